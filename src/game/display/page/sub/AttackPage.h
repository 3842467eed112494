#pragma once

#include <array>

#include "game/data/Battle.h"
#include "game/data/bean/Section.h"
#include "game/data/model/SectionModel.h"
#include "game/display/PageAttack/FlagSlot.h"
#include "game/display/PageAttack/SectionStars.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/Tooltip/CTooltipBox.h"
#include "game/display/page/Page.h"

struct EventDefense;

/// Offers a section's battles: ten normal ones, ten elite ones and four advanced modes. Shows the reward, the monsters
/// and the cost of the chosen battle.
class AttackPage : public Page {
public:
    using Page::Page;

    /// Offers the battles of the section that the town shows. `option`: one of `Config::ATTACKOPTION_...`
    static void load(int option = 0);

    void onCreated() override;
    void onActivated(std::shared_ptr<const SectionModel> section, int option);
    void onChanged() override;

private:
    enum Tab { Normal, Elite, Advanced };
    static constexpr int stages_of_tab = Battle::normal_stages, modes = 4;

    void choose(int option);
    void chooseTab(Tab tab);
    void buildTabs();
    void buildEvent();
    void buildMap();
    void buildFlags();
    void buildStage();
    void buildMonsters(const StageModel& stage);
    void buildCost();
    void updateApRemain();
    void offerWorldMap(bool has_no_next);

    bool leaveEndedEvent();
    void start();
    void startQuickly();

    Battle battle() const; ///< the chosen battle
    const StageModel* stage() const;
    int openFlags() const;
    std::shared_ptr<EventDefense> event() const; ///< the event that takes place in this section, or null

    Tabs& tabs = part("tabs");
    std::vector<FlagSlot*> flags = parts<FlagSlot>("insFlag", stages_of_tab, 1);
    Bitmap& mapPos = part("mapPos");
    Area& coverMask = part("coverMask");
    DisplayObject& incCoverBar = part("incCoverBar");
    TextField& lbl_empty_text = part("lbl_empty_text");
    CSlotAssetBundle& instSlotBundleStageReward = part("instSlotBundleStageReward");
    SectionStars& instStars = part("instStars");
    Button& btn_start = part("btn_start");
    Button& btn_quick = part("btn_quick");
    std::array<std::shared_ptr<const MonsterModel>, 4> monsters_;
    std::shared_ptr<CTooltipMonster> monster_tooltip_;

    std::shared_ptr<const SectionModel> section_;
    std::shared_ptr<Section> progress_; ///< null until the client has loaded the section's record
    Tab curTab = Normal;
    int mCurStageIdx = 1, mSelectAhIdx = 1;
    int number_ = 1; ///< the battle that the player has chosen, from 1 to 10; kept when the tab changes
    int price_ = 0;  ///< the battle's price in gold; 0 if the player pays with points or potions
    Registration points_refill_;
};
