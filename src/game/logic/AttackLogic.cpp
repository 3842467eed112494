#include "game/logic/AttackLogic.h"

#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"

void AttackLogic::deploy(int section_id, const std::array<int, 8>& heroes, const std::array<int, 8>& lines,
                         std::function<void()> answered)
{
    Action request("defence/doDeploy");
    request.with("section_id", section_id);
    std::string sub_type;
    for (std::size_t place = 0; place < heroes.size(); ++place) {
        request.with("h" + std::to_string(place + 1), heroes[place]);
        sub_type += std::to_string(lines[place]);
    }
    request.with("sub_type", sub_type)
        .quest("DeployTowerCount")
        .whenRefused(answered)
        .send([answered](const Answer& answer) {
            GameData::update(answer);
            answered();
        });
}

void AttackLogic::defenceEnd(int mark, const std::string& extra)
{
    Action("defence/doDefenceEnd")
        .with("section_id", AttackData::curr_section_id)
        .with("stage_idx", AttackData::curr_stage_idx)
        .with("mark", mark)
        .with("extra", extra)
        .with("did", AttackData::in_defence_key)
        .quest("DefenceCompleteCount")
        .send([](const Answer& answer) {
            GameData::update(answer);
            GameView::loadPopup(answer.integer("star") > 0 ? "attack_win" : "attack_lose");
        });
}

void AttackLogic::reqSectionData(int section_id)
{
    Action("defence/SectionData").with("section_id", section_id).quietly().unchecked().send([](const Answer& answer) {
        GameData::update(answer);
    });
}
