#include "game/logic/AttackLogic.h"

#include "game/Ui.h"
#include "game/common/InterDefence.h"
#include "game/common/InterDevice.h"
#include "game/control/SOControl.h"
#include "game/data/AttackData.h"
#include "game/data/BattleResult.h"
#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/EventDefense.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/data/model/CardReward.h"
#include "game/data/model/ItemModel.h"
#include "game/data/model/SectionModel.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/QuestLogic.h"
#include "game/logic/StageEvents.h"
#include "lib/L.h"

namespace {

constexpr int all_stars = 3;
/// Stored in place of the reward cards until the server has sent them.
constexpr const char* cards_pending = "<cards/>";

/// The player's silver (`Player::gold`), medals, experience and event points before a request. `fill()` compares them
/// with the current amounts, and stores in the result what the request has brought.
class Purse {
public:
    explicit Purse(const Battle& battle) : place_(battle.place) {}

    void fill(BattleResult& result) const
    {
        const Player& player = *GameData::player;
        result.gold = player.gold - gold_;
        result.medal = player.medal - medal_;
        result.exp = player.exp - exp_;
        result.event_points = eventPoints() - event_points_;
    }

private:
    std::int64_t eventPoints() const
    {
        const auto event = AttackData::eventIn(place_);
        const auto standing = event ? AttackData::getEventPlayer(event->id) : nullptr;
        return standing ? standing->point : 0;
    }

    int place_;
    int gold_ = GameData::player->gold, medal_ = GameData::player->medal, exp_ = GameData::player->exp;
    std::int64_t event_points_ = eventPoints();
};

/// Creates a server request about a battle. The request's path is `advanced` for an advanced battle, otherwise `stage`.
Action about(const Battle& battle, const char* stage, const char* advanced)
{
    const bool is_advanced = battle.kind == Battle::Advanced;
    Action action(is_advanced ? advanced : stage);
    action.with("section_id", battle.place).with(is_advanced ? "idx" : "stage_idx", battle.number);
    return action;
}

void dealCards(const Element& cards)
{
    AttackData::card_reward.clear();
    for (const Element& element : cards.children("item")) {
        const auto card = std::make_shared<CardReward>();
        card->setData(element);
        AttackData::card_reward[card->idx] = card;
    }
}

/// Stores the reward cards that the player hasn't turned over yet, because the server sends them only once. The first
/// card needn't be stored: the server credits it together with the battle.
void keepCards(const Element& cards, int from = 2)
{
    std::string left;
    for (const Element& card : cards.children("item"))
        if (card.integer("idx") >= from) left += card.markup();
    SOControl::setCardsLeft(left.empty() ? "" : "<cards>" + left + "</cards>");
}

Element cardsLeft()
{
    return Element::parse(SOControl::getCardsLeft()).root;
}

/// Claims the reward cards of a victory without showing them, because the answer that contained the cards was lost.
/// There are three cards, but the server credits the first one by itself.
void claimCardsUnseen(Then<> claimed)
{
    const auto claimThen = [](const char* path, const std::function<void()>& next) {
        Action(path).hidingRefusals().whenRefused(next).ifLost(Retry::UntilRefused).send(next);
    };
    const auto end = [claimed] {
        keepCards({});
        claimed();
    };
    claimThen("defence/doGetStageCardReward1", [=] { claimThen("defence/doGetStageCardReward2", end); });
}

BattleResult resultOf(const Battle& battle, const Gains& gains, int stars, const Purse& before)
{
    BattleResult result{.battle = battle, .is_won = stars > 0, .reward = gains.reward, .stars = stars};
    before.fill(result);
    return result;
}

/// Claims a reward card, then removes the card from the stored ones. A refusal also removes the card, because the
/// player may have claimed it before a restart of the client.
void claim(const char* path, int card, std::function<void()> claimed, std::function<void()> refused)
{
    const auto goOn = [card, left = cardsLeft()](const std::function<void()>& next) {
        keepCards(left, card + 1);
        next();
    };
    Action(path)
        .asReport()
        .whenRefused([=] { goOn(refused); })
        .whenDoneUnheard([=](const Belongings&) { goOn(claimed); })
        .send([=] { goOn(claimed); });
}

void clearAgain(const char* path, const Battle& battle, int count, const PaidItems& bought, AttackLogic::Judged cleared)
{
    Action action = about(battle, path, "");
    const auto before = action.stateBefore([=] { return Purse(battle); });
    action.with("count", count).with("buy_count", bought).send([=, cleared = std::move(cleared)](const Answer& answer) {
        PlayerLogic::reqTimerReset();
        QuestLogic::loadQuestList(false); // the answer contains no quests
        cleared(resultOf(battle, answer.gains, all_stars, *before));
        ui().levelUp(answer.gains);
    });
}

} // namespace

void AttackLogic::defenceStart(const Battle& battle, int price, Then<> answered, Begun begun)
{
    Action request = about(battle, "defence/doDefence", "defence/doAhDefence");
    if (battle.kind == Battle::Stage) request.quest("TryClearDefence");
    request.atPrice(price)
        .withoutCover()
        .mustHold("script")
        .whenDoneUnheard(
            [](const Belongings& owned_before) { tellDone(L::g("UI_CONNECT_POPUP_TEXT_MSG_SPENT"), owned_before); })
        .whenAnswered(std::move(answered))
        // The answer's list of heroes describes the towers in this battle, not the heroes that the player owns.
        .storing({.only = {"event_player", "item", "player"}})
        .send([battle, begun = std::move(begun)](const Answer& answer) {
            Battle begins = battle;
            begins.did = answer.text("did");
            const Element map = AttackData::getSectionModel(battle.place)->map_xml.read();
            const Element script = answer.child("script"), heroes = answer.child("hero_list");
            if (!InterDefence::canBeFought || InterDefence::canBeFought(map, script, heroes))
                return begun(begins, script, heroes);
            GameServer::renewGame(); // the server may return what the battle has cost
            ui().tell(L::g("UI_ATTACK_LOGIC_TEXT_MSG_FAULTY"));
        });
}

void AttackLogic::defenceEnd(const Battle& battle, int mark, const std::string& extra, Judged judged)
{
    const auto end = [battle, judged = std::move(judged)](const BattleResult& result, const Gains& gains) {
        if (result.is_won && battle.kind == Battle::Stage) StageEvents::cleared(battle.place, battle.number);
        if (battle.kind == Battle::Advanced) QuestLogic::loadQuestList(false); // the answer contains no quests
        judged(result);
        ui().levelUp(gains);
    };
    Action report = about(battle, "defence/doDefenceEnd", "defence/doAhDefenceEnd");
    const auto before = report.stateBefore([=] { return Purse(battle); });
    const auto endUnheard = [=](const Belongings& owned_before) {
        const auto finish = [=] {
            const Gains gains = Belongings::now().gainsSince(owned_before);
            end(resultOf(battle, gains, mark, *before), gains);
        };
        if (mark == all_stars)
            claimCardsUnseen(finish);
        else
            finish();
    };
    report.with("mark", mark).with("extra", extra).with("did", battle.did).asReport();
    if (battle.kind == Battle::Stage) report.quest("DefenceCompleteCount");
    if (mark == all_stars) SOControl::setCardsLeft(cards_pending);
    // If the answer is lost, the client has to find out whether the server has received the report. A victory always
    // brings a reward, so the client looks for new rewards. A defeat brings no rewards: the client sends the report
    // again, and a refusal proves that the server already had it.
    report.ifLost(mark > 0 ? Retry::UnlessWon : Retry::UntilRefused)
        .whenDoneUnheard(endUnheard)
        .whenRefused(GameServer::renewGame)
        .send([=](const Answer& answer) {
            dealCards(answer.child("stage_card_reward"));
            keepCards(answer.child("stage_card_reward"));
            PlayerLogic::reqTimerReset(); // reloads the heroes: those in the towers may have gained experience
            BattleResult result = resultOf(battle, answer.gains, answer.integer("star"), *before);
            result.has_cards = !AttackData::card_reward.empty();
            if (const auto first = AttackData::card_reward.find(1);
                first != AttackData::card_reward.end() && first->second->reward)
                // Leave out the first card's reward: it is shown when the player turns the card over.
                result.reward = answer.gains.reward->without(*first->second->reward);
            end(result, answer.gains);
        });
}

void AttackLogic::dealCardsLeft()
{
    dealCards(cardsLeft());
    if (SOControl::getCardsLeft() != cards_pending) return;
    claimCardsUnseen([owned_before = Belongings::now()] {
        if (Belongings::now().wereTradedSince(owned_before))
            tellDone(L::g("UI_CONNECT_POPUP_TEXT_MSG_FOUGHT"), owned_before);
    });
}

void AttackLogic::getCardReward2(std::function<void()> claimed, std::function<void()> refused)
{
    claim("defence/doGetStageCardReward1", 2, std::move(claimed), std::move(refused));
}

void AttackLogic::getCardReward3(std::function<void()> claimed, std::function<void()> refused)
{
    claim("defence/doGetStageCardReward2", 3, std::move(claimed), std::move(refused));
}

void AttackLogic::getSectionReward(int section_id, int reward)
{
    constexpr int normal_rewards = 2;

    Action(reward > normal_rewards ? "defence/doGetSectionReward2" : "defence/doGetSectionReward")
        .with("section_id", section_id)
        .with("idx", reward)
        .send([](const Answer& answer) {
            const auto& things = answer.gains.reward->reward_list;
            if (things.empty()) return;
            ui().toast(L::g("UI_ATTACK_LOGIC_TEXT_TOAST_MOVE_REWARD", nameOf(*things.back()), countOf(*things.back())));
        });
}

void AttackLogic::fastAttack(const Battle& battle, int count, const PaidItems& potions, Judged cleared)
{
    clearAgain("defence/doFastAttack", battle, count, potions, std::move(cleared));
}

void AttackLogic::fastDefence(const Battle& battle, int count, const PaidItems& tickets, Judged cleared)
{
    clearAgain("defence/doFastDefence", battle, count, tickets, std::move(cleared));
}

void AttackLogic::deploy(int section_id, const std::array<int, 8>& heroes, const std::array<int, 8>& branches,
                         std::function<void()> answered)
{
    Action request("defence/doDeploy");
    request.with("section_id", section_id);
    std::string sub_type;
    for (std::size_t place = 0; place < heroes.size(); ++place) {
        request.with("h" + std::to_string(place + 1), heroes[place]);
        sub_type += std::to_string(branches[place]);
    }
    const auto towers = [section_id] {
        const auto section = AttackData::getSection(section_id);
        const Section known = section ? *section : Section();
        return std::pair(known.heroes(), known.types);
    };
    request.with("sub_type", sub_type).quest("DeployTowerCount").onlyIfSame(towers).whenRefused(answered);
    request.send(std::move(answered));
}

void AttackLogic::reqSectionData(int section_id, Then<> loaded)
{
    Question request("defence/SectionData");
    request.with("section_id", section_id).hidingRefusals().whenRefused(loaded);
    if (!loaded) request.withoutCover();
    request.send(std::move(loaded));
}
