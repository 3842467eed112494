/*
 * Runs the screen of a tower-defence battle: it advances the battle once per frame, shows its
 * state and turns taps and drags into skills. The models must be created before a battle is
 * prepared, and a prepared battle stands still until it is started. `chosen` links the input
 * methods: it is -1 or the tower whose skill is being aimed, and it is at least 0 only while a
 * battle exists. After the battle ends, the frames go on for a moment before the result is
 * reported. Figures and shots hold pointers to the battle, so they are detached before it is
 * destroyed.
 */
#include "Play3Base.h"

#include <cmath>

#include "game/common/InterDefence.h"
#include "game/common/InterSwf.h"
#include "game/control/GameVarControl.h"
#include "game/data/Battle.h"
#include "game/data/constant/ConstDefence3.h"
#include "game/display/keepOnScreen.h"
#include "game/display/onTap.h"
#include "lib/L.h"
#include "platform/Classes.h"
#include "platform/Stage.h"
#include "rules/canBeFought.h"

namespace {

const Announce<Play3Base> announced("game.play3.Play3Base");

/// Lets the client check a battle before it opens the screen.
[[maybe_unused]] const auto& check =
    InterDefence::canBeFought = [](const Element& map, const Element& script, const Element& heroes) {
        // Reads the models anew for each check, because no screen that has created them need exist
        // yet.
        const defence::Models models(ConstDefence3::TOWER_MODEL_XML.read(), ConstDefence3::SHOT_MODEL_XML.read(),
                                     ConstDefence3::BULLET_MODEL_XML.read(), ConstDefence3::SKILL_MODEL_XML.read(),
                                     ConstDefence3::ENEMY_MODEL_XML.read());
        return defence::canBeFought(models, map, script, heroes);
    };

constexpr double controls_top = 604; ///< y of the upper edge of the controls at the bottom of the screen
constexpr int end_lasts = 60;        ///< frames from the end of the battle to the result
constexpr double alarm_fades = 0.85; ///< factor by which the alarm fades in each frame

/// Returns a hero's name in the player's language. The names of the heroes in the first battle consist of "L_" and a
/// text key.
std::string nameOf(const std::string& name)
{
    const std::string mark = "L_";
    return name.starts_with(mark) ? textOf(name.substr(mark.size())) : name;
}

} // namespace

Play3Base::Play3Base(const ArtNode& art)
    : DefenceEngine(art), ground(field), figures(field.make<defence::Figures>(skills)),
      shots(field.make<defence::Shots>()), numbers(field.make<defence::Numbers>())
{
    field.on(On::Press, [this](Event& event) {
        if (chosen < 0)
            watch(event.stage);
        else
            aim(event.stage);
    });
    // The skill is chosen on the press, not on the release, so that the player can also drag it
    // from the slot onto the field in one movement.
    for (int i = 0; i < int(slots.size()); ++i)
        slots[i]->on(On::Press, [this, i] {
            // A second tap deselects the skill, except while the tutorial waits for a skill.
            const bool puts_back = i == chosen && !battle->story().halts();
            // `battle` needs no check above: `i == chosen` can only be true while a skill is
            // selected, and then there is a battle.
            choose(puts_back ? -1 : i);
        });
    // Moves and releases are heard at the root, because a drag may begin on a slot and end
    // anywhere on the stage.
    moves = Listening(Stage::root(), On::Move, [this](Event& event) { aim(event.stage); });
    releases = Listening(Stage::root(), On::Release, [this](Event& event) {
        const bool is_covered = paused.visible || !contains(event.target); // by the pause menu or a popup
        if (!is_covered && !btn_pause.contains(event.target)) release(event.stage);
    });

    story.onClick([this] {
        if (battle) battle->nextLine();
        showStory();
    });
    onTap(btn_pause, "btn_click1", [this] { pause(true); });
    onTap(btn_go_on, "btn_click1", [this] { pause(false); });
    onTap(btn_give_up, "btn_click2", [this] {
        // The pause must end first: `frame` does nothing while the menu is visible, so the end of
        // the battle would never be played.
        pause(false);
        if (battle) battle->giveUp();
    });
    pauses = InterDefence::inter_pausePopup.watch([this] { pause(true); });
    onFrame([this] { frame(); });
}

void Play3Base::create(const Element& towers, const Element& shots, const Element& bullets, const Element& skills,
                       const Element& enemies)
{
    models.emplace(towers, shots, bullets, skills, enemies);
}

void Play3Base::setHeader(int area_id, int section_id, int index, int advanced, const std::string& name)
{
    const Battle next{advanced > 0 ? Battle::Advanced : Battle::Stage, section_id, index};
    // An area id of 0 or less leaves out the number and the dot before the name.
    text_title.setText((area_id > 0 ? std::to_string(area_id) + ". " : "") + name + ": " + next.name());
}

void Play3Base::prepare(int player_id, const Element& map, const Element& script, const Element& scenario,
                        const Element& heroes)
{
    // Detaches the figures and shots from the old battle before `emplace` destroys it.
    stop();
    battle.emplace(*models, defence::Battle::Documents{map, script, scenario, heroes}, unsigned(player_id));
    // Replaces the title that `setHeader` has set, so the header has to be set before this.
    if (battle->story().isFirstBattle()) text_title.setText(L::g("UI_DEFENCE_TEXT_FIRST_BATTLE"));
    ground.show(map);
    figures.show(&*battle);
    shots.show(&*battle);
    for (std::size_t i = 0; i < slots.size(); ++i) {
        slots[i]->visible = i < battle->towers().size();
        if (slots[i]->visible) slots[i]->show(battle->towers()[i]);
    }
    alarm.alpha = 0;
    pause(false);
    showState();
}

void Play3Base::start()
{
    runs = battle.has_value();
    if (runs) warnOfToll();
}

/// Warns the player if each enemy that gets through costs more than one life. Each number of lives has its own warning,
/// which appears only once.
void Play3Base::warnOfToll()
{
    const auto [fewest, most] = battle->toll();
    const std::string heard = "toll_" + std::to_string(most);
    if (fewest <= 1 || GameVarControl::has(heard)) return;
    // A toll of 2 to 3 lives is shown as "2–3", and one of exactly 3 as "3". `showStory` puts this
    // text into the line.
    toll = std::to_string(fewest) + (fewest < most ? "–" + std::to_string(most) : "");
    GameVarControl::save(heard, true);
    battle->addLine("UI_DEFENCE_TEXT_TOLL");
    showStory();
}

void Play3Base::stop()
{
    runs = false;
    ended = 0;
    figures.show(nullptr);
    shots.show(nullptr);
    skills.clear();
    voices.clear();
    numbers.clear();
    battle.reset();
    // Comes after the reset: without a battle `choose` can only deselect, and it hides the range
    // and the name.
    choose(-1);
}

void Play3Base::pause(bool is_paused)
{
    // The visibility of the menu is itself the pause flag that `frame` tests. A battle that has
    // been decided can't be paused, so its end always plays through to the result.
    paused.visible = is_paused && battle && battle->outcome() == defence::Battle::Outcome::Open;
}

void Play3Base::frame()
{
    if (!runs || paused.visible) return;
    // Remembered before the step, since a loss of lives is noticed only by comparison. The alarm
    // then jumps to 1 and falls to about 0.2 within ten frames.
    const int lives = battle->lives();
    battle->frame();
    alarm.alpha = battle->lives() < lives ? 1 : alarm.alpha * alarm_fades;
    numbers.frame(*battle);
    skills.frame(*battle);
    voices.frame(*battle);
    showState();
    // `ended` grows only once the battle is over, and the battle keeps moving meanwhile. It is
    // counted after `showState`, so `showEnd` still sees 0 in the first of these frames.
    if (!battle->isOver() || ++ended < end_lasts) return;

    // Cleared before the report, so that the result can't be sent a second time. The text is put
    // together first because the receiver may destroy the battle.
    runs = false;
    const std::string extra = "lives=" + std::to_string(battle->lives()) +
                              ",fallen=" + std::to_string(battle->enemies().fallen()) +
                              ",frames=" + std::to_string(battle->frames());
    InterSwf::defence_result_updater.update(battle->stars(), extra); // `DefencePage` then calls `stop()`
}

// Display

void Play3Base::showState()
{
    text_wave.setText(
        textOf("UI_DEFENCE_TEXT_WAVE", {std::to_string(std::max(1, battle->wave())), std::to_string(battle->waves())}));
    text_lives.setText(std::to_string(battle->lives()));
    text_mana.setText(std::to_string(int(battle->mana())));
    mana.scale_x = battle->mana() / defence::Battle::most_mana;
    const defence::Enemy* greatest = battle->boss();
    boss.visible = greatest;
    if (greatest) boss_life.scale_x = greatest->hp / greatest->full_hp;
    // A selected skill can become unusable while the player is aiming. It is dropped before the
    // slots are drawn, so that none of them is still marked as chosen.
    if (chosen >= 0 && !battle->canCast(chosen)) choose(-1);
    for (std::size_t i = 0; i < battle->towers().size() && i < slots.size(); ++i)
        slots[i]->frame(*battle, int(i), int(i) == chosen);
    showStory();
    showEnd();
}

void Play3Base::showStory()
{
    const std::string* line = battle ? battle->story().line() : nullptr;
    story.visible = line;
    if (line) text_line.setText(textOf(*line, {toll}));

    const auto* pointed = battle && battle->story().arrow() ? &*battle->story().arrow() : nullptr;
    // A line of the story takes precedence: the arrow is placed but stays hidden until the line
    // has been dismissed.
    arrow.visible = pointed && !line;
    if (!pointed) return;
    arrow.x = pointed->at.x;
    arrow.y = pointed->at.y;
    text_hint.setText(textOf(pointed->text));
    // Centres the hint on the arrow first; `keepOnScreen` can then correct the position near an
    // edge.
    hint.x = -hint.bounds().width / 2;
    keepOnScreen(hint);
}

void Play3Base::showEnd()
{
    end.visible = battle->isOver();
    // Sets up the end only in its first frame; later calls would restart the animation from frame
    // 1 each time.
    if (!end.visible || ended > 0) return;
    const bool won = battle->outcome() == defence::Battle::Outcome::Won;
    text_end.setText(textOf(won ? "UI_DEFENCE_TEXT_WON" : "UI_DEFENCE_TEXT_LOST"));
    ribbon.setLook(won ? "ribbon-gold" : "ribbon-red");
    end.playFrom(1);
    rays.visible = won;
}

// Input

void Play3Base::choose(int tower)
{
    // A skill that can't be cast now counts as no choice, so a tap on such a slot also deselects
    // the previous one.
    chosen = battle && battle->canCast(tower) ? tower : -1;
    reach.visible = false;
    named.visible = chosen >= 0;
    if (chosen < 0) return;
    text_skill.setText(nameOf(battle->towers()[chosen].hero.skill_name));
    // The battle is told before the story is shown, because the choice may change what the
    // tutorial points at. The range then starts at the tutorial's target or, without one, at the
    // first enemy, so that it can be seen before the pointer moves.
    battle->choose(chosen);
    showStory();
    if (const auto& asked = battle->story().arrow())
        aim(asked->at);
    else if (const defence::Enemy* first = battle->enemies().first())
        aim(first->at);
}

/// Shows the range of the selected skill around a point.
void Play3Base::aim(Point at)
{
    if (chosen < 0) return;
    // Outside the field or over the controls the range disappears, and `release` takes a hidden
    // range as a sign not to cast.
    reach.visible = at.y < controls_top && field.hits(at);
    if (reach.visible) showReach(at, battle->towers()[chosen].skill->reach());
}

/// Shows the name and the range of the hero in a tapped tower, until the next tap.
void Play3Base::watch(Point at)
{
    constexpr double half = 50, high = 110, foot = 26;
    reach.visible = named.visible = false;
    if (!battle) return;
    for (const defence::Tower& tower : battle->towers()) {
        const double up = tower.at.y - at.y;
        // y grows downwards, so the area reaches from 110 above the tower's foot to 26 below it: a
        // tower at y 400 takes taps from 290 to 426. If several towers match, the last one is
        // shown.
        if (std::abs(at.x - tower.at.x) > half || up > high || up < -foot) continue;
        reach.visible = named.visible = true;
        // `hero.range` is a squared distance, so its root is the radius. The `reach()` of a skill
        // is already a radius.
        showReach(tower.at, std::sqrt(tower.hero.range));
        text_skill.setText(nameOf(tower.hero.name));
    }
}

void Play3Base::showReach(Point middle, double radius)
{
    reach.scale_x = reach.scale_y = 2 * radius / reach.bounds().width;
    // The position is that of the upper left corner: a radius of 90 around x 300 puts the circle
    // at x 210.
    reach.x = middle.x - radius;
    reach.y = middle.y - radius;
}

void Play3Base::release(Point at)
{
    // Letting go over the controls keeps the skill selected. Thus a simple tap on a slot only
    // chooses, and a second tap on the field casts.
    if (chosen < 0 || !reach.visible || at.y >= controls_top) return;
    // If the battle refuses the cast, the choice stays, and the player can try another point.
    if (!battle->cast(chosen, at)) return;
    choose(-1);
    // Shows the mana that is left at once instead of in the next frame.
    showState();
}
