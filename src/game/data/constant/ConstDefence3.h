#pragma once

#include "lib/Xml.h"

/// XML documents for the tower defence battles.
class ConstDefence3 {
public:
    // Built-in tables, replaced by the server's tables during the login
    static StoredElement TOWER_MODEL_XML, SHOT_MODEL_XML, BULLET_MODEL_XML, SKILL_MODEL_XML, ENEMY_MODEL_XML;

    // The first battle of every new player, before the campaign
    static const StoredElement TUTORIAL_MAP, TUTORIAL_SPAWN, TUTORIAL_HERO;
    static const StoredElement TUTORIAL_SCENARIO;

    // Explanations for the first battles of the campaign: TUTORIAL_SCENARIO2 belongs to battle 1, and so on
    static const StoredElement TUTORIAL_SCENARIO2, TUTORIAL_SCENARIO3, TUTORIAL_SCENARIO4, TUTORIAL_SCENARIO5,
        TUTORIAL_SCENARIO6;

    static void initTower(const Element& answer);
    static void initShot(const Element& answer);
    static void initBullet(const Element& answer);
    static void initSkill(const Element& answer);
    static void initEnemy(const Element& answer);

    /// Reads a built-in document from the folder `defence`.
    static StoredElement builtIn(const std::string& name);
};
