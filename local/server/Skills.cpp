#include "Skills.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "Tables.h"
#include "lib/StringUtil.h"
#include "squads/Feat.h"

namespace {

using Texts = std::array<std::string, 3>; ///< English, Korean, German

struct Circle {
    int radius; ///< up to this
    Texts one;
};

const std::vector<Circle> circles = {{50, {"a narrow circle", "좁은 원", "engen Kreis"}},
                                     {100, {"the circle", "원", "Kreis"}},
                                     {150, {"a wide circle", "넓은 원", "weiten Kreis"}},
                                     {10'000, {"a huge circle", "거대한 원", "riesigen Kreis"}}};

const std::array<Texts, 6> leaves_behind = {
    {{"", "줍니다", ""},
     {" and slows them", "주고 느리게 만듭니다", " und bremst sie"},
     {" and sets them on fire", "주고 불태웁니다", " und setzt sie in Brand"},
     {" and lays them open to further hits", "주고 받는 피해를 늘립니다", " und macht sie verwundbar"},
     {" and poisons them", "주고 중독시킵니다", " und vergiftet sie"},
     {" and stuns them", "주고 기절시킵니다", " und betäubt sie"}}};

Record inBattle(const std::string& number)
{
    for (const auto skill : Tables::rows("DefenceSkill").front().node().children())
        if (Record(skill)["id"].is(number)) return Record(skill);
    return {};
}

/// "Hits everyone in a wide circle 4 times for 160% of the hero's attack and slows them."
Texts effectOf(const Record& skill)
{
    int places = 0, hits = 0;
    double atk = 0, reach = 0;
    std::size_t ailment = 0;
    for (const auto node : skill.node().child("effect_list").children("effect")) {
        const Record effect(node);
        if (effect["atk"].real() == 0) continue;
        ++places;
        atk = effect["atk"].real();
        reach = std::sqrt(effect["range"].real());
        ailment = std::size_t(int(effect["add"]));
        hits = int(StringUtil::split(effect["hit_frame"].text(), ",").size());
    }
    const auto circle =
        std::find_if(circles.begin(), circles.end(), [&](const Circle& c) { return reach <= c.radius; });
    const std::string share = std::to_string(int(std::lround(atk * 100))) + "%", times = std::to_string(hits);
    std::string english = "Hits everyone in " + circle->one[0], korean = circle->one[1] + " 안의 모든 적에게 ",
                german = "Trifft alle im " + circle->one[2];
    if (places > 1) {
        english += ", at " + std::to_string(places) + " places at once,";
        korean = std::to_string(places) + "곳에서 동시에 " + korean;
        german += ", an " + std::to_string(places) + " Orten zugleich,";
    }
    english += (hits > 1 ? " " + times + " times" : "") + " for " + share + " of the hero's attack" +
               leaves_behind.at(ailment)[0] + ".";
    korean +=
        "영웅 공격력의 " + share + " 피해를 " + (hits > 1 ? times + "번 " : "") + leaves_behind.at(ailment)[1] + ".";
    german += (hits > 1 ? " " + times + "-mal" : "") + " mit " + share + " des Heldenangriffs" +
              leaves_behind.at(ailment)[2] + ".";
    return {english, korean, german};
}

/// The first skill is for the defence, where it costs mana and then rests.
void addPrice(Texts& effect, const Record& skill)
{
    const std::string mana = skill["cost"].text(), rest = skill["delay"].text();
    effect[0] += " Takes " + mana + " mana, then rests for " + rest + " s.";
    effect[1] += " 마나 " + mana + ", 재사용 대기 " + rest + "초.";
    effect[2] += " Kostet " + mana + " Mana und ruht dann " + rest + " s.";
}

} // namespace

void Skills::strengthen(pugi::xml_node skills)
{
    for (const pugi::xml_node skill : skills.children("skill")) {
        const Record known = Tables::find("skills", "id", Record(skill)["id"]);
        for (const pugi::xml_node effect : skill.child("effect_list").children("effect"))
            if (Record(effect)["atk"].real() > 0) effect.child("atk").text().set(known["blow"].text().c_str());
    }
}

void Skills::describe(pugi::xml_node heroes)
{
    for (pugi::xml_node hero : heroes.children("hero_model")) {
        std::istringstream numbers(hero.attribute("skills").value());
        int place = 0;
        for (std::string number; numbers >> number;) {
            const Record known = Tables::find("skills", "id", number), skill = inBattle(number);
            if (!known || !skill) throw std::runtime_error("there is no skill " + number);
            Texts effect = ++place == 1 ? effectOf(skill) : Feat::of(known).words(place);
            const Record told(hero.append_child(("skill" + std::to_string(place) + "_data").c_str()));
            told["id"] = number;
            told["name"] = known["name"].text();
            told["image"] = known["image"].text();
            if (place == 1) addPrice(effect, skill);
            told["desc"] = effect[0] + " | " + effect[1] + " | " + effect[2];
        }
        hero.remove_attribute("skills");
    }
}
