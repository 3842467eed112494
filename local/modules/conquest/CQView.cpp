// The parts of the war screen around the land: scores, clock, powers, messages and hints.

#include <algorithm>
#include <cmath>

#include "CQ.h"
#include "Words.h"
#include "game/common/SoundControl.h"
#include "lib/StringUtil.h"

namespace cq {

namespace {

std::string clockOf(double seconds)
{
    const int left = std::max(0, int(std::ceil(seconds)));
    return std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60);
}

} // namespace

void CQ::frame()
{
    if (!onStage()) return;
    channel_.keepUp();
    silent.visible = channel_.isSilent();
    if (is_loaded_) {
        if (!channel_.waits()) board_->wishes.fill(nobody);
        for (int i = 0; i < heroes_each && state_.seat != nobody; ++i) {
            if (state_.ownHero(i).hasFallen() || !leads(i)) board_->chosen[i] = false;
            cards[i]->frame(state_, state_.ownHero(i), goalOf(i), seconds(), board_->chosen[i]);
        }
        offer();
        board_->frame(std::min(seconds(), war_seconds));
        showSides();
        showPowers();
    }
    showHint();
    showCall();
    // When the war ends, the player may still be tapping on the land. So the result and its button appear later.
    constexpr double last_look = 1.7, // seconds until the result appears
        last_taps = 2.9;              // seconds until the button appears
    const bool is_over = is_loaded_ && seconds() > war_seconds && state_.time >= war_seconds;
    if (is_over && !is_over_) {
        clearChoice();
        channel_.close();
        ended_at_ = now();
        call(textOf("UI_CQ_CALL_OVER"), state_.ranking().front());
    }
    is_over_ = is_over;
    result.part<Button>("btn_back").visible = now() > ended_at_ + last_taps;
    if (!is_over || result.visible || now() < ended_at_ + last_look) return;
    result.show(state_);
    SoundControl::play(state_.seat != nobody && state_.placeOf(state_.own()) == 0 ? "cq_win" : "cq_complete");
}

void CQ::showSides()
{
    constexpr double gleams = 0.4; // seconds for which new points are highlighted
    const int leader = state_.leader();
    for (int team = 0; team < teams; ++team) {
        const Clip& side = part("side_" + std::to_string(team));
        const Team& is = state_.sides[team];
        side.part<Panel>("plate").setLook("cq-plate-" + std::to_string(team));
        side.part<Panel>("sign").setLook("cq-sign-" + std::to_string(team));
        side.part<Panel>("frame").visible = team == state_.own();
        side.part<Panel>("crown").visible = team == leader;
        side.part<TextField>("text_name").setText(nameOfSide(state_, team));
        side.part<TextField>("text_gain").setText("+" + StringUtil::commaInt(is.gain));
        side.part<TextField>("text_points").setText(StringUtil::commaInt(is.points));
        side.part<TextField>("text_points").setColor(now() < paid_at_[team] + gleams ? 0xffe98a : 0xffffff);
    }
    const double left = war_seconds - std::max(0.0, seconds());
    text_clock.setText(clockOf(left));
    text_clock.setColor(left > war_seconds - last_minute || std::fmod(now(), 1) < 0.5 ? 0xffffff : 0xff8a5a);
}

void CQ::showPowers()
{
    const double rests = state_.seat == nobody ? 0 : secondsOf(state_.players[state_.seat].power_ready) - seconds();
    for (int power = 0; power < 3; ++power) {
        const Clip& sign = part("power_" + std::to_string(power));
        sign.part<Panel>("look").setLook("cq-power-" + std::to_string(power));
        sign.part<Panel>("rests").visible = sign.part<TextField>("text_rests").visible = rests > 0;
        sign.part<Panel>("aims").visible = aims_ == power;
        if (rests > 0) sign.part<TextField>("text_rests").setText(std::to_string(int(std::ceil(rests))));
    }
}

/// Highlights the places where the selected power has an effect. When the player has been idle for some time,
/// highlights the places of the player's heroes instead.
void CQ::offer()
{
    for (int place = 0; place < places; ++place) {
        board_->offered[place] =
            aims_ != nobody ? hasTarget(place) : !hasChosen() && hasOwn(place) && now() - led_at_ > 12;
    }
}

bool CQ::hasTarget(int place, bool counts_struck) const
{
    const Place& here = state_.land_places[place];
    for (int i = 0; i < int(state_.heroes.size()); ++i) {
        const Hero& hero = state_.heroes[i];
        if (!hero.stands() || hero.place != place) continue;
        const int team = State::teamOf(i);
        const bool is_own = team == state_.own(), is_at_home = here.kind == Kind::Home && here.number == team;
        const bool was_struck = hero.safe_until > seconds() * ticks_a_second;
        const bool is_hurt = hero.health < 100;
        if (aims_ == lightning ? !is_own && !is_at_home && (counts_struck || !was_struck)
                               : is_own && (aims_ != healing || is_hurt))
            return true;
    }
    return false;
}

void CQ::say(const std::string& text, int team, double lasts)
{
    text_told.setText(text);
    sign_told.visible = team != nobody;
    if (team != nobody) sign_told.setLook("cq-sign-" + std::to_string(team));
    told_until_ = now() + lasts;
}

void CQ::call(const std::string& text, int team)
{
    if (team == nobody) team = state_.ranking().front();
    called.part<TextField>("text").setText(text);
    called.part<Panel>("plate").setLook("cq-plate-" + std::to_string(team));
    called.part<Panel>("sign").setLook("cq-sign-" + std::to_string(team));
    const Rect size = called.bounds();
    called.pivot = {size.width / 2, size.height / 2};
    called_at_ = now();
}

/// Animates the announcement: it appears enlarged, shrinks to its size, and fades out.
void CQ::showCall()
{
    constexpr double leaps = 0.2, lasts = 2.5, fades = 0.5; // durations in seconds
    const double age = now() - called_at_;
    called.visible = age < lasts;
    called.scale_x = called.scale_y = 1 + 0.35 * std::max(0.0, 1 - age / leaps);
    called.alpha = std::clamp((lasts - age) / fades, 0.0, 1.0);
}

std::string CQ::hint() const
{
    // The hint explains how to give orders until the player has given this many orders.
    constexpr int lessons = 3;
    if (is_refused_) return textOf("UI_CQ_TELL_NONE");
    if (!is_loaded_) return textOf("UI_CQ_TELL_ASKS");
    if (seconds() < 0) return textOf("UI_CQ_TELL_WAIT", {std::to_string(int(std::ceil(-seconds())))});
    if (is_over_) return textOf("UI_CQ_CALL_OVER");
    if (state_.seat == nobody) return textOf("UI_CQ_TELL_WATCH");
    if (aims_ != nobody) return textOf("UI_CQ_TELL_POWER_" + std::to_string(aims_ + 1));
    if (hasChosen()) return textOf("UI_CQ_TELL_GO");
    const bool has_power = state_.players[state_.seat].power_ready <= seconds() * ticks_a_second;
    if (const double back = firstBackIn(); back > 0)
        return has_power ? textOf("UI_CQ_TELL_FALLEN")
                         : textOf("UI_CQ_TELL_BACK", {std::to_string(int(std::ceil(back)))});
    bool leads_any = false;
    for (int i = 0; i < heroes_each; ++i) leads_any |= leads(i);
    if (!leads_any) return textOf("UI_CQ_TELL_ALONE");
    return orders_ < lessons ? textOf("UI_CQ_TELL_CHOOSE") : advice();
}

/// Returns a hint about the state of the war: that the throne of the player's team is under attack, or how many points
/// the team is ahead or behind. Other places aren't worth the fight: they are usually lost before help arrives.
std::string CQ::advice() const
{
    for (const Place& place : state_.land_places)
        if (place.kind == Kind::Throne && place.team == state_.own() && place.isAttacked())
            return textOf("UI_CQ_TELL_ATTACKED", {nameOf(state_, place)});
    if (state_.leader() == nobody) return textOf("UI_CQ_TELL_CHOOSE");
    const std::vector<int> ranking = state_.ranking();
    const auto points = [&](int team) { return state_.sides[team].points; };
    if (ranking.front() == state_.own())
        return textOf("UI_CQ_TELL_AHEAD", {StringUtil::commaInt(points(ranking[0]) - points(ranking[1]))});
    return textOf("UI_CQ_TELL_BEHIND", {nameOfSide(state_, ranking.front()),
                                        StringUtil::commaInt(points(ranking.front()) - points(state_.own()))});
}

double CQ::firstBackIn() const
{
    double soonest = war_seconds;
    for (std::size_t i = std::size_t(state_.seat) * heroes_each; i < std::size_t(state_.seat + 1) * heroes_each; ++i) {
        const Hero& hero = state_.heroes[i];
        if (hero.isThere() && !hero.hasFallen()) return 0;
        if (hero.isThere()) soonest = std::min(soonest, hero.backIn(seconds()));
    }
    return std::max(1.0, soonest);
}

/// Replaces a message by a hint after some seconds, or immediately if the player selects something.
void CQ::showHint()
{
    const bool asks = aims_ != nobody || hasChosen();
    if (asks) told_until_ = never;
    if (now() < told_until_) return;
    text_told.setText(hint());
    sign_told.visible = state_.own() != nobody;
    if (sign_told.visible) sign_told.setLook("cq-sign-" + std::to_string(state_.own()));
}

} // namespace cq
