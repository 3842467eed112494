/*
 * Plays back a battle that is already decided, frame by frame. prepare() reads the log and resets
 * the state, then frame() waits for the pictures and calls the callback. After start(), each frame
 * moves `now` on by pace(), and passTo() applies the events that are due before it brings figures,
 * skills and numbers to the same moment. When the events are used up, the result is shown for a
 * while and end() tells the listeners. The log must live as long as ranks and casts show it, since
 * both keep pointers into it.
 */
#include "BattleBase.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/common/InterSwf.h"
#include "game/common/SoundControl.h"
#include "game/common/data/ImageResource.h"
#include "lib/StringUtil.h"
#include "platform/Classes.h"

using squads::Deed;
using squads::Log;

namespace {

const Announce<BattleBase> announced("game.battle.BattleBase");

constexpr int own = 0, other = 1;
constexpr int outcome_lasts = 66, ///< frames for which the result is shown
    patience = 96;                ///< longest wait for pictures, in frames

/// Returns a text with a squad's bonuses, such as "Line-up +25%  Form -8%".
std::string helpsOf(const Log::Side& side)
{
    std::string helps;
    for (const auto& [key, percent] : {std::pair{"UI_BATTLE_TEXT_LINE_UP", side.line_up},
                                       {"UI_BATTLE_TEXT_FORM", side.form},
                                       {"UI_BATTLE_TEXT_RUNES", side.runes}}) {
        if (percent == 0) continue;
        // These strings close the attribute and the tag. Only a gain needs a sign, because
        // to_string() writes the minus itself.
        const char* color = percent > 0 ? "#c8ff9a'>+" : "#ffb8a0'>";
        helps += (helps.empty() ? "" : "   ") + textOf(key) + " <font color='" + color + std::to_string(percent) +
                 "%</font>";
    }
    return helps;
}

std::string percentOf(double share)
{
    // Rounds to the nearest whole percent: 0.375 becomes "38%".
    return std::to_string(std::lround(100 * share)) + "%";
}

/// Returns the sound of a hero's blow (`of` is 0) or skill (`of` is 1 or 2). Each race of heroes has its own sounds.
std::string soundOf(const HeroModel& hero, int of)
{
    constexpr const char* races[] = {"Heaven", "Mortal", "Nature", "Dark"};
    constexpr int first = 2029, count = 4;
    const auto race = std::find(std::begin(races), std::end(races), hero.type) - std::begin(races);
    // An unknown race gives 4, which the remainder turns into 0, so it sounds like Heaven.
    // Example: Nature is 2, so its skill 1 has the number 2029 + 4 + 2 = 2035.
    return "battle_skill" + std::to_string(first + count * of + int(race) % count);
}

} // namespace

BattleBase::BattleBase(const ArtNode& art) : BattleEngine(art), corners{corner("own"), corner("other")}
{
    area.onClick([this] { hurry(); });
    // Toggles the pause during the replay or the wait for pictures. At other times the flag is
    // cleared.
    pauses = InterSwf::inter_battle_pause.watch([this] { stands_still = (runs || ready) && !stands_still; });
    onFrame([this] { frame(); });
}

BattleBase::Corner BattleBase::corner(const std::string& name) const
{
    // Runs while the object is still being constructed, so it may use only what the base class
    // offers, such as part().
    return {part(name + ".text_name"), part(name + ".text_power"), part(name + ".text_helps"), part(name + ".life")};
}

void BattleBase::prepare(const Element& answer, const std::function<void()>& when_ready)
{
    runs = stands_still = false;
    // Frees the previous log, into which ranks and casts still point until their show() calls
    // below.
    log = std::make_unique<const Log>(answer);
    next = 0;
    now = 0;
    waited = taps = over = 0;
    // `now` starts at 0 again. An old entry such as 500 would keep its sound silent, as 10 - 500
    // is less than the required rest.
    heard.clear();
    numbers.clear();
    ranks.show(*log);
    // Must follow ranks.show(), because the skills are placed by the new figures' heads and feet.
    casts.show(*log, ranks);
    ImageResource::show(ground, "images", "ground/" + log->place);
    for (const int side : {own, other}) {
        const Log::Side& squad = log->sides[side];
        corners[side].text_name.setText(squad.name);
        corners[side].text_power.setText(StringUtil::commaInt(squad.power));
        corners[side].text_helps.setMarkup(helpsOf(squad));
    }
    damage.visible = log->sides[other].is_boss;
    favour.visible = honour.visible = outcome.visible = false;
    showState();
    ready = when_ready;
}

/// Calls `ready` when all pictures are loaded. After a few seconds, calls it even if pictures are missing.
void BattleBase::waitForPictures()
{
    // Empties `ready` before calling it, so that it runs only once.
    if (ranks.isComplete() || ++waited > patience) std::exchange(ready, nullptr)();
}

void BattleBase::start()
{
    runs = true;
}

/// The first tap doubles the speed, the second one ends the replay.
void BattleBase::hurry()
{
    if (!runs || stands_still) return;
    ++taps;
    if (taps > 1) end();
}

/// Returns the speed of the replay. The last blow is shown in slow motion.
double BattleBase::pace() const
{
    constexpr double last_moments = 14;
    // The length of an incomplete log is 0, so without isComplete() its whole replay would be
    // slow. Example: of 600 frames, those after 586 pass in half steps.
    if (over == 0 && log->isComplete() && now > log->frames - last_moments) return 0.5;
    return taps > 0 ? 2 : 1;
}

void BattleBase::frame()
{
    paused.visible = stands_still;
    if (stands_still) return;
    if (ready) return waitForPictures();
    if (!runs) return;
    passTo(now + pace());
    // An incomplete log is over as soon as its events are used up, and it ends at once, without a
    // result. For a complete log, `over` starts to count: 1 shows the result, 67 ends the replay.
    const bool is_over = next == log->events.size() && now >= log->frames;
    if (is_over && (!log->isComplete() || ++over > outcome_lasts))
        end();
    else if (over == 1)
        showOutcome();
}

void BattleBase::passTo(double frame)
{
    now = frame;
    // Several events can be due at once, above all at double speed. They are sorted by frame, so
    // the loop stops at the first one that lies ahead.
    for (; next < log->events.size() && log->events[next].frame <= now; ++next) apply(log->events[next]);
    ranks.passTo(now);
    casts.passTo(now);
    numbers.frame();
    showState();
}

void BattleBase::apply(const Log::Event& event)
{
    ranks.apply(event);
    // For Favoured, `who` is a squad and must not be used as the index of a fighter.
    const HeroModel* hero = event.what == Deed::Favoured ? nullptr : log->fighters[event.who].hero.get();
    if (event.what == Deed::Favoured) {
        favoured_from = event.frame;
        favour_ribbon.setLook(event.who == own ? "ribbon-blue" : "ribbon-red");
        text_favour.setText(textOf("UI_BATTLE_TEXT_FAVOUR", {log->sides[event.who].name}));
    } else if (event.what == Deed::Casts) {
        // The log numbers these skills 2 and 3, soundOf() numbers them 1 and 2.
        say(soundOf(*hero, int(event.amount) - 1), 8);
    } else if (event.what == Deed::Hits || event.what == Deed::Smites) {
        say(soundOf(*hero, 0), 10);
    }
    const bool is_great = event.what == Deed::Smites || event.what == Deed::Strikes;
    if (event.what == Deed::Heals)
        numbers.rise(event.amount, ranks.headOf(event.whom), "squad-healed");
    else if (event.whom >= 0 && event.what != Deed::Misses)
        numbers.rise(event.amount, ranks.headOf(event.whom), is_great ? "squad-smitten" : "squad-struck");
}

/// Plays a sound, unless it was already played in the last `rests` frames. Otherwise, a battle with many fighters would
/// be too loud.
void BattleBase::say(const std::string& sound, int rests)
{
    const auto last = heard.find(sound);
    if (last != heard.end() && now - last->second < rests) return;
    heard[sound] = now;
    SoundControl::play(sound);
}

void BattleBase::showState()
{
    for (const int side : {own, other}) corners[side].life.scale_x = ranks.left(side);
    // The clip's frames count from 1, those of the battle from 0.
    versus.stopAt(int(now) + 1);
    text_damage.setText(StringUtil::commaInt(std::int64_t(ranks.taken(other))));
    text_hint.setText(textOf(taps > 0 ? "UI_BATTLE_TEXT_TO_THE_END" : "UI_BATTLE_TEXT_FASTER"));
    const double since = now - favoured_from;
    favour.visible = over == 0 && favoured_from > 0 && since < favour.frames();
    if (favour.visible) favour.stopAt(int(since) + 1);
    text_hint.visible = over == 0 && !favour.visible;
    if (over > 0) {
        honour.stopAt(over);
        outcome.stopAt(over);
    }
}

void BattleBase::showOutcome()
{
    // Reached only with a complete log, so both squads have at least one fighter.
    honour.visible = outcome.visible = true;
    damage.visible = false;
    honour.stopAt(1);
    outcome.stopAt(1);
    const int winner = log->won ? own : other;
    const bool is_raid = log->sides[other].is_boss;
    // From here on, `damage` is this text and hides the clip of the same name.
    const std::string damage = StringUtil::commaInt(std::int64_t(ranks.taken(other)));
    outcome_ribbon.setLook(log->won ? "ribbon-gold" : "ribbon-red");
    text_outcome.setText(is_raid ? textOf("UI_BATTLE_TEXT_DAMAGE", {damage})
                                 : textOf("UI_BATTLE_TEXT_WINS", {log->sides[winner].name}));
    // Neither squad was defeated.
    const bool time_is_up = !is_raid && ranks.left(own) > 0 && ranks.left(other) > 0;
    text_time.setText(
        time_is_up ? textOf("UI_BATTLE_TEXT_TIME_IS_UP", {percentOf(ranks.left(own)), percentOf(ranks.left(other))})
                   : "");
    // A raid honours the player's squad even if it lost. The index also fits log->fighters,
    // because Ranks keeps the same order.
    const int best = ranks.bestOf(is_raid ? own : winner);
    const HeroModel& hero = *log->fighters[best].hero;
    ranks.gather(log->fighters[best].side, best);
    text_best.setText(
        textOf("UI_BATTLE_TEXT_BEST", {hero.name, StringUtil::commaInt(std::int64_t(ranks.doneBy(best)))}));
}

void BattleBase::end()
{
    // Cleared before the listeners are told, so that the state of a battle they might begin at
    // once isn't overwritten.
    runs = stands_still = false;
    InterSwf::battle_end_updater.update();
}
