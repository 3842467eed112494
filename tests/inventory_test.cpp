// The storage against the local server: what is sold, opened or exchanged is so once, and the screen tells what there
// is.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/Setting.h"
#include "game/display/popup/main/PackageItemPopup.h"

namespace {

class Inventory : public OnlineTest {
protected:
    Inventory() { login(); }
    ~Inventory() override { Setting::IS_OSTREL = false; }
};

TEST_F(Inventory, RewardsTellWhatTheyAreFor)
{
    const auto reward = std::make_shared<CReward>();
    reward->MakeDataWithCode("i1*3");
    struct Case {
        RewardFor what;
        const char *title, *label, *button;
        bool in_ostrel = false;
    };
    const Case cases[] = {{RewardFor::Package, "Packages", "OK", "btn_ok"},
                          {RewardFor::VipDay, "Today's VIP reward", "Collect", "btn_reward_ok"},
                          {RewardFor::VipDay, "", "", "btn_reward_ok", true},
                          {RewardFor::Event, "", "", "btn_ok"},
                          {RewardFor(99), "Reward", "Collect", "btn_reward_ok"}};
    for (const Case& it : cases) {
        Setting::IS_OSTREL = it.in_ostrel;
        PackageItemPopup::load(reward, it.what);
        EXPECT_EQ(text("lbl_package_pop_text1"), it.title) << int(it.what);
        EXPECT_EQ(text("lbl_package_pop_btn_text1"), it.label) << int(it.what);
        tap(it.button);
        EXPECT_EQ(shown().back(), "volatile_b") << int(it.what);
        seconds(10);
    }
    PackageItemPopup::load(reward);
    backKey();
    EXPECT_THAT(shown(), testing::AllOf(testing::Not(testing::Contains("package_item")),
                                        testing::Not(testing::Contains("volatile_b"))));
}

} // namespace
