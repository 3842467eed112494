#include "game/logic/QuestLogic.h"

#include <algorithm>
#include <compare>
#include <map>
#include <set>
#include <utility>

#include "game/Ui.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/QuestData.h"
#include "game/logic/Action.h"
#include "lib/L.h"
#include "lib/Log.h"
#include "lib/StringUtil.h"
#include "platform/Clock.h"

QuestLogic::Dialog QuestLogic::pop_list;

namespace {

/// The dialogue lines of the last answer with a `script`. An empty `script` removes the lines. `showQuestPop()` shows
/// these lines before the lines of the quests.
std::vector<Element> extra_script;

constexpr int whole_step = 0, introduction = -1;

/// What the client tells the server by itself.
struct Report {
    int quest_id = 0, quest_seq = 0;
    int condition = 0; ///< the number of the fulfilled condition, `whole_step` or `introduction`

    auto operator<=>(const Report&) const = default;
};
constexpr Report no_report; ///< stands for a reload of the quests that has nothing to do with a report
std::set<Report> heard;     ///< introductions that the player has heard, but whose steps the server hasn't begun yet

/// The pause before the client repeats a report that hasn't advanced its quest.
struct Pause {
    double length = 0, end = 0; ///< in milliseconds
};
std::map<Report, Pause> pauses;
Clock::Timer next_try; ///< the next reload of the quests
double next_time = 0;  ///< when it is due
const PlayerScoped of_player(QuestLogic::pop_list, extra_script, heard, pauses, next_try, next_time);

void readScript(const Answer& answer)
{
    if (const Element script = answer.child("script")) extra_script = script.children("l");
}

void addLines(const std::vector<Element>& lines)
{
    for (const Element& l : lines) {
        QuestLogic::pop_list.push_back(std::make_shared<QuestDialogLog>());
        QuestLogic::pop_list.back()->setData(l);
    }
}

std::shared_ptr<Quest> questOf(const Element& element)
{
    for (const auto& quest : QuestData::quest_list)
        if (element && quest->qseq == element.integer("qseq")) return quest;
    return nullptr;
}

std::string describe(const std::vector<std::shared_ptr<RewardObject>>& rewards)
{
    std::string text;
    for (const auto& reward : rewards)
        text += nameOf(*reward) + " " + StringUtil::commaInt(countOf(*reward)) + (reward == rewards.back() ? "" : ", ");
    return L::g("UI_QUEST_LOGIC_TEXT_MSG_GET", text);
}

/// Begins a pause before the report may be repeated. Each pause is twice as long as the last one.
void beginPause(const Report& report)
{
    constexpr double shortest = 2000, longest = 60'000;

    Pause& pause = pauses[report];
    pause.length = std::clamp(2 * pause.length, shortest, longest);
    pause.end = Clock::now() + pause.length;
}

/// Reloads the quests after the report's pause. The client's quests may be outdated, and then the tutorial couldn't go
/// on. If the report is still due, the reload brings it again.
void askAnew(const Report& report)
{
    const double end = std::max(pauses[report].end, Clock::now());
    if (next_try.pending() && next_time <= end) return; // that reload leads back here if necessary
    next_time = end;
    next_try = Clock::after(end - Clock::now(), [] { QuestLogic::loadQuestList(false); });
}

/// Returns whether the quest still lacks what the report is about.
bool isOpen(const Report& report)
{
    return std::ranges::any_of(QuestData::quest_list, [&](const auto& quest) {
        if (quest->group_id != report.quest_id || quest->seq != report.quest_seq) return false;
        if (report.condition == introduction) return quest->seq_state == Quest::STATE_PREINTRO;
        return quest->seq_state == Quest::STATE_PROGRESS &&
               (report.condition == whole_step || !quest->conditions()[report.condition - 1].reached());
    });
}

/// Creates an action that advances a quest. The client checks the quests after every change of the player's game, and
/// may create the same action twice before the first answer arrives. Then the second action isn't sent.
Action check(const char* path, int quest_id, int quest_seq)
{
    return Action(path)
        .with("quest_id", quest_id)
        .with("quest_seq", quest_seq)
        .unlessAsked()
        .ifLost(Retry::UntilRefused);
}

/// Sends a report that the client has created without a tap of the player. A server may refuse it, or accept it but
/// leave the quest as it was. Then the client repeats it after a pause: without a pause, the loading cover would never
/// disappear. The player doesn't see refusals of a repeated report, because the server may have counted the first one.
void sendByItself(Action action, const Report& report, Then<const Answer&> loaded = {})
{
    if (const auto last = pauses.find(report); last != pauses.end()) {
        if (Clock::now() < last->second.end) return askAnew(report);
        action.hidingRefusals();
    }
    action.whenAnswered([report] { beginPause(report); })
        .whenRefused([report] { askAnew(report); })
        .send([report, loaded = std::move(loaded)](const Answer& answer) {
            if (isOpen(report))
                askAnew(report);
            else
                pauses.erase(report);
            loaded(answer);
        });
}

const Registration conditions = QuestData::condition_met.watch(
    [](const Quest& quest, int slot) { QuestLogic::checkReach(quest.group_id, quest.seq, slot); });
const Registration ends =
    QuestData::all_met.watch([](const Quest& quest) { QuestLogic::checkReady(quest.group_id, quest.seq); });

} // namespace

void QuestLogic::loadQuestList(bool first)
{
    Question request("quest/QuestList");
    if (first && !GameData::tutorialIsOver()) // the tutorial can't begin without its quests
        request.withoutCover();
    else
        request.inBackground();
    const auto repeat = [] {
        beginPause(no_report);
        askAnew(no_report);
    };
    request.whenRefused(repeat).send([repeat](const Answer& answer) {
        QuestData::reload(answer);
        if (QuestData::quest_list.empty() && !GameData::tutorialIsOver()) {
            Log::w("[tutorial]", "can't go on, because the player has no quests");
            repeat();
        }
        showQuestPop();
    });
}

void QuestLogic::checkReach(int quest_id, int quest_seq, int slot, int value1, int value2)
{
    Action action = check("quest/doCheckReach", quest_id, quest_seq);
    action.with("idx", slot).with("value1", value1).with("value2", value2);
    sendByItself(std::move(action), {quest_id, quest_seq, slot});
}

void QuestLogic::checkReady(int quest_id, int quest_seq)
{
    const auto loaded = [](const Answer& answer) {
        const auto quest = questOf(answer.child("quest"));
        if (quest && quest->seq_state == Quest::STATE_READY)
            ui().toast(L::g("UI_QUEST_LOGIC_TEXT_TOAST_COMPLETE", quest->name));
        readScript(answer);
        showQuestPop();
        ui().levelUp(answer.gains);
    };
    sendByItself(check("quest/doCheckReady", quest_id, quest_seq), {quest_id, quest_seq, whole_step}, loaded);
}

void QuestLogic::checkIntro(int quest_id, int quest_seq)
{
    const Report report{quest_id, quest_seq, introduction};
    heard.insert(report);
    sendByItself(check("quest/doCheckIntro", quest_id, quest_seq).withoutCover(), report, [report](const Answer&) {
        if (!isOpen(report)) heard.erase(report);
    });
}

void QuestLogic::checkComplete(int quest_id, int quest_seq)
{
    const auto loaded = [](const Answer& answer) {
        readScript(answer);
        const auto rewards = answer.gains.all();
        QuestData::progressUpdate(answer.child("new_quest_list"));
        QuestData::progressUpdate(answer.child("daily_quest_chk"));
        if (rewards->first())
            ui().tell(describe(rewards->reward_list), *rewards, showQuestPop);
        else
            showQuestPop();
        ui().levelUp(answer.gains);
    };
    check("quest/doCheckComplete", quest_id, quest_seq)
        .with("quest", QuestData::progress("CompleteDailyQuestCount"))
        .whenDoneUnheard([](const Belongings& owned_before) {
            if (Belongings::now().wereTradedSince(owned_before))
                tellDone(L::g("UI_CONNECT_POPUP_TEXT_MSG_DONE"), owned_before);
            else
                showQuestPop();
        })
        .whenRefused([] { askAnew(no_report); })
        .storing({.checks_quests = false})
        .send(loaded);
}

void QuestLogic::showQuestPop()
{
    pop_list.clear();
    addLines(extra_script);
    const auto quests = QuestData::quest_list;
    const auto heard_before = std::exchange(heard, {}); // `checkIntro()` adds those that are still new
    for (const auto& quest : quests) {
        const bool is_new = quest->seq_state == Quest::STATE_PREINTRO;
        if (is_new &&
            (quest->script_xml.empty() || heard_before.contains({quest->group_id, quest->seq, introduction}))) {
            checkIntro(quest->group_id, quest->seq);
        } else if (!quest->script_xml.empty()) {
            addLines(quest->script_xml);
            pop_list.back()->quest_id = quest->group_id;
            pop_list.back()->quest_seq = quest->seq;
        }
    }
    if (!pop_list.empty()) ui().speak(pop_list);
}
