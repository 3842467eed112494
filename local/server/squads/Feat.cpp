/*
 * Reads the skills of heroes from the tables and describes them in English, Korean and German.
 * words() builds the three sentences side by side from the phrase tables, and leftBehind() fills
 * in the numbers of a lasting effect from the table of sufferings. A word from the data that the
 * tables here don't know ends in an exception instead of a sentence with a gap.
 */
#include "Feat.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Tables.h"

namespace {

using Texts = std::array<std::string, 3>; ///< English, Korean, German

constexpr Suffering sufferings[] = {
    {"slow", 96, 0, 1, 0.5},     {"burn", 72, 0.08, 1, 1}, {"shock", 96, 0, 1.15, 1},
    {"poison", 120, 0.05, 1, 1}, {"stun", 36, 0, 1, 0},    {"ward", 96, 0, 0.5, 1},
};

struct Phrase {
    const char* name;
    Texts words;
};

const Phrase struck[] = {
    {"one", {"the foe ahead", "앞의 적에게", "den Gegner vor sich"}},
    {"far", {"a foe behind the front row", "뒷줄의 적 하나에게", "einen Gegner hinter der ersten Reihe"}},
    {"three", {"three foes", "적 셋에게", "drei Gegner"}},
    {"front", {"the front row", "앞줄 전체에", "die vordere Reihe"}},
    {"back", {"the back row", "뒷줄 전체에", "die hintere Reihe"}},
    {"all", {"all foes", "모든 적에게", "alle Gegner"}},
};

/// "%" is the share of harm or speed, "#" the time.
const Phrase suffered[] = {
    {"slow",
     {" and halves their speed for # s", "주고 #초간 속도를 절반으로 줄입니다", " und halbiert # s lang ihr Tempo"}},
    {"burn",
     {" and burns them: % more each second for # s", "주고 #초간 매초 %씩 더 태웁니다",
      " und verbrennt sie: # s lang je Sekunde % mehr"}},
    {"shock",
     {" and lays them open: % more harm for # s", "주고 #초간 받는 피해를 % 늘립니다",
      " und macht sie verwundbar: # s lang % mehr Schaden"}},
    {"poison",
     {" and poisons them: % more each second for # s", "주고 #초간 매초 %씩 중독시킵니다",
      " und vergiftet sie: # s lang je Sekunde % mehr"}},
    {"stun", {" and stuns them for # s", "주고 #초간 기절시킵니다", " und betäubt sie # s lang"}},
};

// words() appends the particles 을 and 이 to the Korean texts. They fit because each text ends in a
// consonant; one that ends in a vowel would need 를 and 가.
const Phrase helped[] = {
    {"weakest", {"the weakest friend", "가장 약한 아군", "den schwächsten Verbündeten"}},
    {"front", {"the front row of friends", "아군 앞줄", "die eigene vordere Reihe"}},
    {"all", {"all friends", "모든 아군", "alle Verbündeten"}},
};

template <std::size_t Count>
const Texts& wordsOf(const Phrase (&phrases)[Count], const std::string& name)
{
    for (const Phrase& phrase : phrases)
        if (phrase.name == name) return phrase.words;
    throw std::runtime_error("no skill can say \"" + name + "\"");
}

std::string percent(double share)
{
    // Rounding matters here: 1.15 - 1 is slightly less than 0.15 in binary, and cutting off the
    // decimals would print 14% instead of 15%.
    return std::to_string(std::lround(share * 100)) + "%";
}

std::string secondsOf(int frames)
{
    // Counts in tenths, so that 36 frames become 15 and print as "1.5", while 96 frames become 40
    // and print as "4".
    const int tenths = int(std::lround(frames * 10 / Feat::second));
    return std::to_string(tenths / 10) + (tenths % 10 ? "." + std::to_string(tenths % 10) : "");
}

/// What a skill leaves behind that strikes so many times as hard.
Texts leftBehind(const std::string& name, double times)
{
    // The Korean sentence needs its verb even if nothing is left behind. The Korean texts in the
    // table bring their own, 주고.
    if (name.empty()) return {"", "줍니다", ""};
    const Suffering& suffering = Suffering::of(name);
    // Only harm grows with the strength of the skill: burn with 0.08 shows 8%, or 16% at twice the
    // strength. Shock has no harm of its own, so its 15% come from 1.15 - 1 and stay the same.
    const double share = suffering.harm > 0 ? suffering.harm * times : suffering.takes - 1;
    // This is a copy, so the placeholders in the table remain for the next call. "ward" has no
    // phrase there and would throw.
    Texts words = wordsOf(suffered, name);
    for (std::string& text : words) {
        if (const std::size_t at = text.find('%'); at != std::string::npos) text.replace(at, 1, percent(share));
        // Each text must contain a "#", because replace() throws if find() finds none. Only "%"
        // may be absent, as for slow and stun.
        text.replace(text.find('#'), 1, secondsOf(suffering.frames));
    }
    return words;
}

} // namespace

const Suffering& Suffering::of(const std::string& name)
{
    const auto* known = std::find_if(std::begin(sufferings), std::end(sufferings),
                                     [&](const Suffering& suffering) { return suffering.name == name; });
    // An empty name throws as well, so callers have to check for it first, as leftBehind() does.
    if (known == std::end(sufferings)) throw std::runtime_error("nobody can suffer \"" + name + "\"");
    return *known;
}

Feat Feat::of(const Record& hero_model, int place)
{
    const Record skill(hero_model.node().child(("skill" + std::to_string(place) + "_data").c_str()));
    return skill ? of(Tables::find("skills", "id", skill["id"])) : Feat();
}

Feat Feat::of(const Record& skill)
{
    return {.on = skill["on"].text(),
            .harm = skill["harm"].real(),
            .leaves = skill["leaves"].text(),
            .helps = skill["helps"].text(),
            .heals = skill["heals"].real()};
}

// Needs a skill that strikes somebody: if `on` is empty, wordsOf() throws. For place 3, harm and
// healing are doubled before they are printed, so a harm of 1.5 reads 300%.
std::array<std::string, 3> Feat::words(int place) const
{
    const double times = place == place_once ? once : 1;
    const std::string share = percent(harm * times), every = std::to_string(blows);
    const Texts& whom = wordsOf(struck, on);
    Texts told = place == place_once
                     ? Texts{"Once a battle: ", "전투마다 한 번: ", "Einmal im Kampf: "}
                     : Texts{"After " + every + " blows: ", every + "번 공격한 뒤: ", "Nach " + every + " Schlägen: "};
    const Texts after = leftBehind(leaves, times);
    told[0] += "strikes " + whom[0] + " for " + share + " of the hero's attack" + after[0] + ".";
    told[1] += whom[1] + " 영웅 공격력의 " + share + " 피해를 " + after[1] + ".";
    told[2] += "trifft " + whom[2] + " mit " + share + " des Heldenangriffs" + after[2] + ".";
    if (helps.empty()) return told;

    const Texts& friends = wordsOf(helped, helps);
    const std::string by = percent(heals * times), ward = secondsOf(Suffering::of("ward").frames);
    if (heals > 0) {
        told[0] += " Heals " + friends[0] + " by " + by + " of it.";
        told[1] += " " + friends[1] + "을 공격력의 " + by + "만큼 회복합니다.";
        told[2] += " Heilt " + friends[2] + " um " + by + " davon.";
    } else {
        told[0] += " Wards " + friends[0] + ": half the harm for " + ward + " s.";
        told[1] += " " + friends[1] + "이 받는 피해를 " + ward + "초간 절반으로 줄입니다.";
        told[2] += " Schützt " + friends[2] + ": " + ward + " s lang halber Schaden.";
    }
    return told;
}
