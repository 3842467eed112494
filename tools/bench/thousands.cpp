// Measures pages with lists of 1000 rows, and the chat while it gets a line per second.

#include <functional>

#include "Hands.h"
#include "bench.h"
#include "game/Config.h"
#include "game/data/GuildData.h"
#include "game/data/MailData.h"
#include "game/data/QuestData.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/logic/ChatLogic.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

/// Returns a list of 1000 records. Replaces each "#" in `record` with the record's number.
Element answerOf(const std::string& list, const std::string& record)
{
    // Each "#" is replaced, also inside longer texts: in record 12, "Road #" becomes "Road 12". A
    // record can therefore not contain a literal "#".
    constexpr int count = 1000;
    std::string text = "<" + list + ">";
    for (int id = 1; id <= count; ++id)
        for (const char c : record) text += c == '#' ? std::to_string(id) : std::string(1, c);
    // The list itself is the root here. Callers that need it inside a "response" element take its
    // markup and wrap it.
    return Element::parse(text + "</" + list + ">").root;
}

/// Measures opening a page and scrolling its list with a swipe.
void benchList(Screen& screen, const std::string& what, const std::function<void()>& open)
{
    constexpr double frame = 1000.0 / Stage::frames_per_second;
    constexpr int watched = 48;

    const auto show = [&] {
        open();
        screen.draw(Stage::root());
    };
    // Measured with a single run, since a second call would open the page when it has already been
    // shown once.
    report("milliseconds-to-open-1000-" + what, milliseconds(show, 1), 100);

    // Drags 300 units upwards and lets go. The loop below doesn't touch the stage again, so it
    // watches what the list does after the swipe.
    Stage::press({600, 500});
    Stage::move({600, 200});
    Stage::release({600, 200});
    // Starting with the length of one frame keeps the reported delay from falling below zero. If
    // the slowest step takes one and a half frames, the result is 0.5.
    double longest = frame;
    for (int i = 0; i < watched; ++i) {
        const auto next = [&] {
            Clock::step(frame);
            screen.draw(Stage::root());
        };
        // Each frame is timed on its own and the longest one counts, because a single late frame
        // is already a visible jerk that an average would hide.
        longest = std::max(longest, milliseconds(next, 1));
    }
    report("frames-late-while-1000-" + what + "-fly-by", longest / frame - 1, 1);
}

/// Measures the CPU time of one chat line per second, with the chat open.
void benchChat(Screen& screen)
{
    // One percent of a second is 10 milliseconds. With one line per second, a line that takes 5
    // milliseconds uses 0.5 percent of a core.
    constexpr int lines = 60, milliseconds_to_percent = 10;

    GameView::removePageLevel(2);
    // Close the error messages of the earlier measurements.
    while (Http::active() || GameView::chkPopupDup("simple")) {
        // Waiting can let another answer arrive, so both conditions are checked again after it.
        // The loop ends when no request is active and no such popup is left.
        GameView::unloadPopupByKey("simple");
        Http::wait(10);
    }
    // Needs a shown screen with btn_open, because the result of find is dereferenced at once. The
    // chat has to be open before lines are added, or drawing them would not be part of the
    // measurement.
    Hands::tap(Hands::middleOf(*Hands::find("btn_open")));
    // This is exactly the text that addLine sends below. The setting stays in place after the
    // measurement.
    Config::restrict_word = "refused";
    bool is_refused = false;
    const auto addLine = [&] { // alternates between two lines, so that each call changes the chat's text
        is_refused = !is_refused;
        if (is_refused)
            ChatLogic::chat("refused", "normal", [] {});
        else
            ChatLogic::ins_repeat_error("normal");
        screen.draw(Stage::root());
    };
    // The fastest of the 60 calls counts. The lambda holds is_refused by reference, so the
    // alternation goes on from call to call.
    report("percent-of-a-core-for-a-line-of-chat-a-second", milliseconds(addLine, lines) / milliseconds_to_percent, 2);
    Hands::tap(Hands::middleOf(*Hands::find("btn_close")));
}

} // namespace

// Runs the measurements one after the other on the same stage. The chat comes last, since
// benchChat first clears away what the lists before it left open.
void benchThousands(Screen& screen)
{
    // Here the list's own name is "response", so the quests are direct children of the root and
    // need no wrapping.
    QuestData::reload(answerOf(
        "response",
        "<quest><qseq>#</qseq><group_id>#</group_id><group_type>Normal</group_type><group_state>1</group_state>"
        "<seq>1</seq><seq_state>3</seq_state><name>Road #</name><desc>Win ten battles.</desc>"
        "<reward>i7*3</reward><basic_reward>g#</basic_reward><cond1>DoDefence</cond1>"
        "<max_count1>10</max_count1></quest>"));
    benchList(screen, "quests", [] { GameView::loadPage("quest"); });

    const std::string guilds =
        answerOf("guild_list", "<guild><id>#</id><name>Lions #</name><grade>3</grade><cur_member>12</cur_member>"
                               "<max_member>20</max_member><master_name>Ann #</master_name>"
                               "<intro>Everybody is welcome here, # times.</intro></guild>")
            .markup();
    // The guilds are handed over after the page is loaded and inside the measured function, so
    // parsing the 1000 records counts towards the opening time.
    benchList(screen, "guilds", [&] {
        GameView::loadPage("guild");
        GuildData::updateSearchList(Element::parse("<response>" + guilds + "</response>").root);
    });

    const std::string letters =
        answerOf("mail_list",
                 "<mail><id>#</id><title>Letter #</title><sender>Ann #</sender><summary>The harvest is good.</summary>"
                 "<reward>i7*#</reward><is_reward>1</is_reward><mail_at>1790000000</mail_at></mail>")
            .markup();
    // Unlike the guilds, the letters are parsed and stored before the measurement, which then
    // covers only loading and drawing the page.
    MailData::updateList(Element::parse("<response>" + letters + "</response>").root);
    benchList(screen, "letters", [] { GameView::loadPage("post"); });
    benchChat(screen);
}
