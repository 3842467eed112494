#include "Casts.h"

#include <algorithm>
#include <cmath>

#include "game/common/data/ImageResource.h"
#include "game/data/constant/ConstDefence3.h"
#include "lib/StringUtil.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

namespace squads {

namespace {

/// Returns the first hit of a skill, and the skill's other hits in the same frame. `cast` is the index of the event
/// that begins the skill.
std::vector<const Log::Event*> strikesOf(const Log& log, std::size_t cast)
{
    constexpr int soon = 30;
    const Log::Event& caster = log.events[cast];
    std::vector<const Log::Event*> strikes;
    for (std::size_t i = cast + 1; i < log.events.size() && log.events[i].frame <= caster.frame + soon; ++i) {
        const Log::Event& event = log.events[i];
        if (event.who != caster.who) continue;
        if (event.what == Deed::Casts) break;
        if (event.what == Deed::Strikes && (strikes.empty() || event.frame == strikes.front()->frame))
            strikes.push_back(&event);
    }
    return strikes;
}

/// Flattens the rings on the ground. The animations are made for the defence battle, which is seen from above, but
/// squads are seen from the side.
void layDown(const Clip& picture)
{
    constexpr double seen_from_aside = 0.4;
    for (const auto& part : picture.children())
        if (part->name.starts_with("reach")) part->turn = 0, part->scale_y = part->scale_x * seen_from_aside;
}

/// Plays the animations of `items`. The clip of an item is created when its animation begins, and removed at its end.
template <class Item, class Make>
void play(Container& where, std::vector<Item>& items, double frame, Make make)
{
    for (Item& item : items) {
        if (frame < item.begins || (item.clip && !item.clip->parent())) continue;
        if (!item.clip) {
            item.clip = make(item);
            where.add(item.clip);
        }
        const int at = int(frame - item.begins) + 1;
        item.clip->stopAt(at);
        layDown(*item.clip);
        if (at > item.clip->frames()) where.remove(*item.clip);
    }
}

Element tableRow(int skill)
{
    for (const Element& row : ConstDefence3::SKILL_MODEL_XML.read().child("skill_list").children("skill"))
        if (row.integer("id") == skill) return row;
    return {};
}

} // namespace

void Casts::show(const Log& log, const Ranks& ranks)
{
    pictures_.removeAll();
    names_.removeAll();
    strikes_.clear();
    calls_.clear();
    for (std::size_t i = 0; i < log.events.size(); ++i) {
        const Log::Event& event = log.events[i];
        if (event.what != Deed::Casts || event.amount < 2 || event.amount > 3) continue;
        const HeroModel& hero = *log.fighters[event.who].hero;
        const HeroModel::Skill& skill = hero.skills[std::size_t(event.amount) - 1];
        calls_.push_back({double(event.frame), &skill, ranks.headOf(event.who), event.amount == 3, nullptr});
        addStrikes(log, ranks, i);
    }
}

/// Adds an animation for each target. If there are four targets or more, adds a single animation in the middle of them.
void Casts::addStrikes(const Log& log, const Ranks& ranks, std::size_t cast)
{
    constexpr std::size_t crowd = 4;
    constexpr double single = 1.15;  // scale of the animation for one target; large targets enlarge it further
    constexpr double for_all = 1.15; // scale of the animation for four or more targets
    const auto strikes = strikesOf(log, cast);
    if (strikes.empty()) return;
    std::vector<Point> places;
    Point middle;
    for (const Log::Event* strike : strikes) {
        const Point foot = ranks.footOf(strike->whom);
        places.push_back(foot);
        middle.x += foot.x / double(strikes.size());
        middle.y += foot.y / double(strikes.size());
    }
    const bool is_crowd = strikes.size() >= crowd;
    if (is_crowd) places = {middle};

    const Log::Event& caster = log.events[cast];
    const int skill = log.fighters[caster.who].hero->skills[std::size_t(caster.amount) - 1].id;
    for (const Element& effect : tableRow(skill).child("effect_list").children("effect")) {
        const auto hits = StringUtil::split(effect.text("hit_frame"), ",");
        const int first = effect.real("atk") > 0 ? xml::integer(hits.front()) : 8;
        for (const Point& place : places)
            strikes_.push_back({double(strikes.front()->frame - first), effect.integer("image"), place,
                                is_crowd ? for_all : single * ranks.sizeOf(strikes.front()->whom), nullptr});
    }
}

void Casts::passTo(double frame)
{
    play(pictures_, strikes_, frame, [](const Strike& strike) {
        const std::string name = "game.play3.skill." + std::to_string(strike.image);
        const auto picture = Classes::hasArt(name) ? Classes::make(name) : std::make_shared<Clip>();
        picture->x = strike.at.x;
        picture->y = strike.at.y;
        picture->scale_x = picture->scale_y = strike.size;
        return picture;
    });
    play(names_, calls_, frame, [](const Call& call) {
        constexpr double half = 120, room = 8, below_corners = 166;
        const auto clip = Classes::make(call.is_great ? "game.battle.GreatCall" : "game.battle.Call");
        clip->x = std::clamp(call.at.x, half + room, Stage::width - half - room);
        clip->y = std::max(call.at.y, below_corners);
        clip->part<TextField>("all.text_skill").setText(call.skill->name);
        ImageResource::show(clip->part("all.img"), "images", call.skill->image, "png");
        return clip;
    });
}

} // namespace squads
