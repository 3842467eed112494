#pragma once

#include "game/display/PageBattleRune/CRuneEntryBundle.h"
#include "game/display/page/Page.h"

/// The runes that strengthen the squad, and what each of them does.
class BattleRunePage : public Page {
public:
    using Page::Page;

    static void load(); ///< loads the equipped runes, then opens the page

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    static constexpr int slots = 6, always_open = 2;

    CRuneEntryBundle& instRuneBundle = part("instRuneBundle");
    std::vector<Button*> instBtn = parts<Button>("instBtn_", slots); ///< shown in slots that are open and empty
    std::vector<Clip*> instLock = parts<Clip>("instLock_", slots - always_open);
    std::vector<TextField*> text_rune = parts<TextField>("text_rune_", slots);
    TextField& text_desc = part("text_desc");
};
