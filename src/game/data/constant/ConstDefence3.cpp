/*
 * Holds the tables of the tower defence battles. Each of the five tables starts as an embedded
 * document, so it has content before any answer arrives. The `init` methods then pass the server's
 * answers through `replace`, which swaps a table only if the answer contains the expected list.
 * The tutorial documents are constant and stay as embedded.
 */
#include "game/data/constant/ConstDefence3.h"

#include "game/data/PlayerScoped.h"
#include "lib/Log.h"
#include "platform/Embedded.h"

StoredElement ConstDefence3::TOWER_MODEL_XML = builtIn("tower");
StoredElement ConstDefence3::SHOT_MODEL_XML = builtIn("shot");
StoredElement ConstDefence3::BULLET_MODEL_XML = builtIn("bullet");
StoredElement ConstDefence3::SKILL_MODEL_XML = builtIn("skill");
StoredElement ConstDefence3::ENEMY_MODEL_XML = builtIn("enemy");
// Must stay below the five tables: objects at namespace scope in one file are initialised in the
// order of their definition, so the tables are already loaded when they are passed here.
const ServerScoped of_server(ConstDefence3::TOWER_MODEL_XML, ConstDefence3::SHOT_MODEL_XML,
                             ConstDefence3::BULLET_MODEL_XML, ConstDefence3::SKILL_MODEL_XML,
                             ConstDefence3::ENEMY_MODEL_XML);

const StoredElement ConstDefence3::TUTORIAL_MAP = builtIn("first-battle-map");
const StoredElement ConstDefence3::TUTORIAL_SPAWN = builtIn("first-battle-spawn");
const StoredElement ConstDefence3::TUTORIAL_HERO = builtIn("first-battle-heroes");
const StoredElement ConstDefence3::TUTORIAL_SCENARIO = builtIn("scenario1");
const StoredElement ConstDefence3::TUTORIAL_SCENARIO2 = builtIn("scenario2");
const StoredElement ConstDefence3::TUTORIAL_SCENARIO3 = builtIn("scenario3");
const StoredElement ConstDefence3::TUTORIAL_SCENARIO4 = builtIn("scenario4");
const StoredElement ConstDefence3::TUTORIAL_SCENARIO5 = builtIn("scenario5");
const StoredElement ConstDefence3::TUTORIAL_SCENARIO6 = builtIn("scenario6");

namespace {

/// Replaces a table with the answer. Ignores an answer without the list, such as an error, so that the engine always
/// has a table.
void replace(StoredElement& table, const Element& answer, const char* list)
{
    if (!answer.child(list)) return Log::e("[ConstDefence3]", "an answer without", list);
    // The whole answer becomes the table, not just the list inside it.
    table = StoredElement(answer);
}

} // namespace

void ConstDefence3::initTower(const Element& answer)
{
    replace(TOWER_MODEL_XML, answer, "tower_list");
}
void ConstDefence3::initShot(const Element& answer)
{
    replace(SHOT_MODEL_XML, answer, "shot_list");
}
void ConstDefence3::initBullet(const Element& answer)
{
    replace(BULLET_MODEL_XML, answer, "bullet_list");
}
void ConstDefence3::initSkill(const Element& answer)
{
    replace(SKILL_MODEL_XML, answer, "skill_list");
}
void ConstDefence3::initEnemy(const Element& answer)
{
    replace(ENEMY_MODEL_XML, answer, "enemy_list");
}

StoredElement ConstDefence3::builtIn(const std::string& name)
{
    // `name` has neither folder nor extension: "tower" reads
    // "game/data/constant/defence/tower.xml". There is no fallback for a name without an embedded
    // document.
    return StoredElement(std::string(Embedded::find("game/data/constant/defence/" + name + ".xml").value()));
}
