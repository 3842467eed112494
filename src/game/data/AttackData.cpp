/*
 * Keeps the tables of sections, stages, monsters and towers, along with the player's own sections.
 * The model functions fill the tables from answers, and `init` then links the stages to their
 * sections, so both tables must be loaded before it. The player's sections are replaced as a whole
 * by `initSection` and patched one by one afterwards.
 */
#include "game/data/AttackData.h"

#include "game/Setting.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/constant/ConstDefence2.h"
#include "game/data/constant/ConstDefence3.h"

std::map<int, std::shared_ptr<SectionModel>> AttackData::section_model_map;
std::map<int, std::shared_ptr<TowerModel>> AttackData::tower_init_map;
std::map<int, std::shared_ptr<CardReward>> AttackData::card_reward;

namespace {

std::map<int, std::shared_ptr<StageModel>> stages; ///< by StageModel::key
std::map<int, std::shared_ptr<MonsterModel>> monsters;
Records<&Section::section_id> sections;
const PlayerScoped of_player(AttackData::card_reward, AttackData::mSelectSectionId, sections);
const ServerScoped of_server(AttackData::section_model_map, AttackData::tower_init_map, stages, monsters);

} // namespace

void AttackData::initSectionModel(const Element& answer)
{
    // This builds new section models without their stages, so `init` has to follow to attach them
    // again.
    section_model_map = makeMap(answer.child("section_model_list").children("section_model"), &SectionModel::id);
}

void AttackData::initStageModel(const Element& answer)
{
    stages = makeMap(answer.child("stage_model_list").children("stage_model"), &StageModel::key);
}

void AttackData::initMonsterModel(const Element& answer)
{
    monsters = makeMap(answer.child("monster_model_list").children("monster_model"), &MonsterModel::id);
}

void AttackData::init()
{
    for (const auto& [key, stage] : stages) {
        const auto section = findRecord(section_model_map, stage->section_id);
        // A stage whose section is unknown is left out.
        if (!section) continue;
        // Type 1 goes to the ordinary stages, every other type to the second list.
        if (stage->type == 1)
            section->addStage(stage);
        else
            section->addAhStage(stage);
    }
    // The towers come from a built-in table, not from an answer.
    towerInit((Setting::IS_OSTREL ? ConstDefence3::TOWER_MODEL_XML : ConstDefence2::TOWER_MODEL_XML()).read());
}

void AttackData::towerInit(const Element& table)
{
    // Without a `tower_list` the present towers stay; with one, the whole map is replaced.
    if (const Element rows = table.child("tower_list"))
        tower_init_map = makeMap(rows.children("tower"), &TowerModel::key);
}

std::shared_ptr<const SectionModel> AttackData::getSectionModel(int id)
{
    return findRecord(section_model_map, id);
}
std::shared_ptr<const MonsterModel> AttackData::getMonsterModel(int id)
{
    return findRecord(monsters, id);
}

void AttackData::initSection(const Element& answer)
{
    sections.replace(answer.child("section_list").children("section"));
}

void AttackData::updateSection(const Element& section)
{
    sections.patch(section);
}

void AttackData::updateSectionList(const Element& answer)
{
    // Sections that the answer doesn't list keep their state.
    for (const Element& section : answer.child("section_list").children("section")) updateSection(section);
}

std::shared_ptr<Section> AttackData::getSection(int section_id)
{
    return sections.find(section_id);
}

bool AttackData::hasTower(int hero_id)
{
    // Looks through all sections of the player, not just the selected one.
    return std::ranges::any_of(sections.all(), [=](const auto& section) { return section->getValidHero(hero_id); });
}

// Returns 1 or 0. After the tutorial, it is 1 while the last stage index in section 1 is below 10:
// index 9 gives 1, index 10 gives 0. Without section 1 it is 0.
int AttackData::chkTutoState()
{
    const auto first = getSection(1);
    return GameData::tutorialIsOver() && first && first->getLastStageIdx() < 10;
}

// Returns 1 from stage index 5 of section 1 until the player has section 2. For indexes 5 to 9
// without section 2, `chkTutoState` returns 1 as well, so callers can't treat the two as
// exclusive.
int AttackData::chkTutoState2()
{
    const auto first = getSection(1);
    return GameData::tutorialIsOver() && first && first->getLastStageIdx() >= 5 && !getSection(2);
}
