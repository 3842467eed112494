#include <gtest/gtest.h>

#include "Files.h"
#include "Tables.h"
#include "Texts.h"
#include "game/control/GameVarControl.h"

namespace {

/// `build/texts LANGUAGE` prints what a language lacks, ready to be translated.
TEST(Languages, LackNothing)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    for (const std::string language : GameVarControl::language_list) {
        if (language == "en") continue;
        const Texts::Missing missing = Texts::missing(language);
        for (const auto& lines : {missing.client, missing.server, Texts::mistakes(language)})
            for (const std::string& line : lines) ADD_FAILURE() << language << ": " << line;
    }
}

} // namespace
