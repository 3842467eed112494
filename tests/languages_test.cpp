#include <gtest/gtest.h>

#include "Files.h"
#include "Tables.h"
#include "Texts.h"
#include "game/control/GameVarControl.h"

namespace {

/// If this test fails, `build/texts LANGUAGE` prints the missing texts, ready for translation.
TEST(Languages, HaveAllTexts)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    for (const std::string language : GameVarControl::language_list) {
        if (language == "en") continue;
        const Texts::Missing missing = Texts::missing(language);
        for (const auto& lines : {missing.client, missing.server, Texts::errors(language)})
            for (const std::string& line : lines) ADD_FAILURE() << language << ": " << line;
    }
}

/// Translators can look up the language file's entry for a text that they see on the screen.
TEST(Languages, FindTheLineOfAText)
{
    const std::pair<const char*, const char*> cases[] = {
        {"Lager", "UI_FRAME_IMAGE_BTN_NORMAL_INVENTORY Lager"},
        {"Schaffe Etage 12 des Dungeons.", "Clear floor # of the dungeon. | "},
        {"MerryFox", "MerryFox"},
    };
    for (const auto& [shown, line] : cases)
        EXPECT_NE(Texts::lineOf("de", shown).find(line), std::string::npos) << Texts::lineOf("de", shown);
}

} // namespace
