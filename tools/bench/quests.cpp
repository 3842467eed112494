// A tab row and a list of a thousand rows.

#include "bench.h"
#include "game/data/QuestData.h"
#include "game/display/GameView.h"
#include "platform/Clock.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

// Fills the quest table with generated quests, then measures opening the quest page and flinging
// its list. `have()` has to run before the page opens. Each quest gets a group of its own,
// numbered like the quest. The fling is a single long drag without frames in between, and the
// slowest of the 48 frames after it counts.
void have(int count)
{
    std::string quests = "<response>";
    for (int id = 1; id <= count; ++id) {
        const std::string number = std::to_string(id);
        quests += "<quest><qseq>" + number + "</qseq><group_id>" + number +
                  "</group_id><group_type>Normal</group_type><group_state>1</group_state><seq>1</seq>"
                  "<seq_state>3</seq_state><name>Road " +
                  number + "</name><desc>Win ten battles.</desc><reward>i7*3</reward><basic_reward>g" + number +
                  "</basic_reward><cond1>DoDefence</cond1><max_count1>10</max_count1></quest>";
    }
    QuestData::reload(Element::parse(quests + "</response>").root);
}

} // namespace

void benchQuests(Screen& screen)
{
    constexpr double frame = 1000.0 / Stage::frames_per_second;
    constexpr int watched = 48;

    have(1000);
    const auto draw = [&] { screen.draw(Stage::root()); };
    const auto open = [&] {
        // Loading and the first picture are measured together, because the player waits for both.
        GameView::loadPage("quest");
        draw();
    };
    report("milliseconds-to-open-1000-quests", milliseconds(open, 1), 100);

    Stage::press({600, 600});
    Stage::move({600, 200});
    Stage::release({600, 200}); // they fly by
    // Starting at one frame keeps the result at 0 or above: a longest frame of 1.5 frames is
    // reported as 0.5.
    double longest = frame;
    for (int i = 0; i < watched; ++i) {
        const auto show = [&] {
            // The clock advances by exactly one frame however long the drawing takes, so the list
            // moves equally far on slow and fast computers.
            Clock::step(frame);
            draw();
        };
        longest = std::max(longest, milliseconds(show, 1));
    }
    report("frames-late-while-1000-quests-fly-by", longest / frame - 1, 1);
}
