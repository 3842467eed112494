#pragma once

#include <array>

#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// A hero whom the player had already makes him stronger: a new mark is struck into his card, and his strength grows.
class ComposeSuccessPopup : public With<Popup, std::shared_ptr<Hero>, int, std::function<void()>, int> {
public:
    using With::With;

    /// `is_of_event`: a toast about that follows.
    static void load(const std::shared_ptr<Hero>& hero, bool is_of_event = false);

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero, int chkEvent, std::function<void()> then, int effect) override;
    void onDeactivated() override;

private:
    using Stats = std::array<int, 4>;

    Stats statsOf(int enhance_less) const;
    void show(int enhance_less);
    void strike();
    void reBuild();
    void initEffect();

    Button& btn_ok = part("btn_ok");
    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    TextField& text_level = part("text_level");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
    std::vector<TextField*> text_stat_add = parts<TextField>("text_stat_add_", 4);
    std::vector<Clip*> effects = parts<Clip>("effect", 3, 1); ///< the mark falls into its place
    std::vector<Clip*> marks = parts<Clip>("instMark", 3, 1); ///< and shines there
    Clip& instCountEffect = part("instCountEffect");

    std::shared_ptr<Hero> hero_;
    std::function<void()> then_;
    int chkEvent_ = 0;
    bool moves_ = false; ///< the mark is being struck: OK waits
};
