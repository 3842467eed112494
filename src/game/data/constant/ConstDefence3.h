#pragma once

#include "lib/Xml.h"

/// What the defence engine is given. The login replaces the five tables by the server's; the documents of the first
/// battles are the client's own.
class ConstDefence3 {
public:
    static StoredElement TOWER_MODEL_XML, SHOT_MODEL_XML, BULLET_MODEL_XML, SKILL_MODEL_XML, ENEMY_MODEL_XML;

    static const StoredElement TUTORIAL_MAP, TUTORIAL_SPAWN,
        TUTORIAL_HERO; ///< the battle that every new player begins with
    static const StoredElement TUTORIAL_SCENARIO;
    static const StoredElement TUTORIAL_SCENARIO2, TUTORIAL_SCENARIO3, TUTORIAL_SCENARIO4, TUTORIAL_SCENARIO5,
        TUTORIAL_SCENARIO6; ///< of the campaign's first five battles

    static void initTower(const Element& answer);
    static void initShot(const Element& answer);
    static void initBullet(const Element& answer);
    static void initSkill(const Element& answer);
    static void initEnemy(const Element& answer);

    /// A document of the program's own, from the files beside this one.
    static StoredElement builtIn(const std::string& name);
};
