/*
 * Keeps one figure for each fighter and draws them all, with their bolts, bars and signs. The
 * figures stay in the order of the log's fighters, so the indices in events fit both lists.
 * apply() only records health and the frames in which something happened; poseOf() and the drawing
 * methods derive every movement from these frames and `now_`, so the replay may run at any speed.
 * At the end, gather() gives the best fighters new places. The figures point into the log, which
 * must exist until the next show().
 */
#include "Ranks.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/common/data/ImageResource.h"
#include "game/display/Battle/Signs.h"
#include "game/display/CDrovutil.h"

namespace squads {

namespace {

constexpr double falls = 20, ///< duration of a fighter's fall, in frames
    flies = 7,               ///< duration of a bolt's flight, in frames
    comes = 14;              ///< time that the fighters take to enter the screen, in frames
constexpr Point figure_size{300, 290};
constexpr double head = 0.76; ///< how high most heads reach, as a share of the picture's height
constexpr int in_row = 4;
// Also marks the best fighter's place: poseOf() compares with exactly this value.
constexpr double middle = Stage::width / 2.0;

/// Returns the place of a fighter: the player's squad stands at the left, and the other squad is its mirror image. The
/// back rank is offset, so that all faces are visible. A single fighter is drawn larger.
Place placeOf(const Log& log, const Log::Fighter& fighter)
{
    const auto& all = log.fighters;
    // Counts the fighter too, so 1 means that the fighter is alone.
    const auto beside =
        std::count_if(all.begin(), all.end(), [&](const Log::Fighter& other) { return other.side == fighter.side; });
    const bool is_boss = log.sides[fighter.side].is_boss;
    // Places 1 to 4 and 5 to 8 both give rows 0 to 3. Example: place 6 is row 1 of the back rank,
    // at x 316 - 26 = 290 and y 306 + 126 = 432, with scale 0.5.
    const int row = (fighter.place - 1) % in_row;
    const bool front = fighter.place <= in_row;
    Place place{{(front ? 516.0 : 316.0) - (front ? 14 : 26) * row, (front ? 274 : 306) + 126.0 * row},
                0.48 + 0.02 * row};
    if (beside == 1) place = is_boss ? Place{{330, 622}, 1.45} : Place{{370, 560}, 0.95};
    if (fighter.side == 1) place.foot.x = Stage::width - place.foot.x;
    return place;
}

/// Returns the scale of a fighter's health bar. Fighters with more health than the average of both squads have longer
/// bars.
double strengthOf(const Log& log, const Log::Fighter& fighter)
{
    constexpr double least = 0.7, most = 1.3;
    double all = 0;
    for (const Log::Fighter& other : log.fighters) all += other.hp / double(log.fighters.size());
    // The root softens the differences: 1.44 times the average gives a scale of 1.2, and 4 times
    // the average would give 2 but is cut to 1.3. The average can't be 0, because the log accepts
    // only fighters with health.
    return std::clamp(std::sqrt(fighter.hp / all), least, most);
}

/// Returns the progress of an animation, from 0 to 1; 0 before and after it.
double share(double since, double lasts)
{
    // The result is 0 at the very start too, so callers that test for more than 0 begin just after
    // the event.
    return since >= 0 && since < lasts ? since / lasts : 0;
}

/// Returns how far a fighter moves towards the target, from 0 to 1. Negative while drawing back before the blow.
double reachOf(double since_blow)
{
    // The three phases join without a jump: 0 at -8, -0.35 at -3, 1 at the blow, and 0 again 9
    // frames later. `begins` and `returns` must match the window in blowOf(), or the fighter would
    // jump at its edges.
    constexpr double begins = 8, winds_up = 3, returns = 9, back = -0.35;
    if (since_blow < -winds_up) return back * std::sin(M_PI / 2 * (since_blow + begins) / (begins - winds_up));
    if (since_blow < 0) return 1 + (1 - back) * since_blow / winds_up;
    return std::pow(1 - since_blow / returns, 2);
}

/// Returns how far the picture of a state such as `Poison` is moved aside, so that it doesn't cover the fighter's face.
double asideOf(Deed suffering)
{
    constexpr double shoulder = 34;
    if (suffering == Deed::Poison) return shoulder;
    return suffering == Deed::Shock ? -shoulder : 0;
}

} // namespace

void Ranks::show(const Log& log)
{
    figures_.clear();
    now_ = 0;
    favoured_until_ = over_at_ = never;
    taken_ = {};
    for (const Log::Fighter& fighter : log.fighters) {
        const Place place = placeOf(log, fighter);
        figures_.push_back({.fighter = &fighter,
                            .foot = place.foot,
                            .size = place.size,
                            .hp = fighter.hp,
                            .is_boss = log.sides[fighter.side].is_boss,
                            .strength = strengthOf(log, fighter)});
        // Passes an index, because `figures_` still grows and may move its elements.
        fetchPicture(figures_.size() - 1);
    }
    // Blows are collected in advance, because a fighter begins to move 8 frames before the blow's
    // event is applied.
    for (const Log::Event& event : log.events)
        if (event.what == Deed::Hits || event.what == Deed::Smites || event.what == Deed::Misses)
            figures_[event.who].blows.push_back({event.frame, event.whom, event.what != Deed::Misses});
    // Only this list of indices is sorted. `figures_` must keep its order, because events and
    // picture requests refer to figures by number.
    order_.resize(figures_.size());
    std::iota(order_.begin(), order_.end(), 0);
    sortByDepth();
}

void Ranks::sortByDepth()
{
    // Figures further down the screen are nearer to the viewer and are drawn later, over the
    // others. Once a figure has a place of honour, that place counts.
    const auto depth = [&](std::size_t number) {
        const Figure& figure = figures_[number];
        return figure.honour ? figure.honour->foot.y : figure.foot.y;
    };
    std::stable_sort(order_.begin(), order_.end(), [&](std::size_t a, std::size_t b) { return depth(a) < depth(b); });
}

void Ranks::gather(int side, int best)
{
    // Starts the movement that gathered() measures.
    over_at_ = now_;
    Figure& first = figures_[best];
    first.honour = {{middle, 598}, 1.06};
    first.fell = never; // shows the best fighter even if defeated

    std::vector<Figure*> others;
    // Only survivors of the given side join the best fighter. The rest get no place of honour and
    // fade out.
    for (Figure& figure : figures_)
        if (figure.fighter->side == side && figure.hp > 0 && &figure != &first) others.push_back(&figure);
    std::stable_sort(others.begin(), others.end(), [](const Figure* a, const Figure* b) { return a->done > b->done; });
    // Up to four companions are drawn larger and further apart.
    const double room = others.size() > 4 ? 1 : 1.2;
    for (std::size_t i = 0; i < others.size(); ++i) {
        // Companions stand in pairs, the first of each pair on the left. Example with five or
        // more: numbers 2 and 3 have `steps` 1, so they stand 196 + 146 - 7 = 335 from the middle,
        // at y 556, with scale 0.61.
        const double steps = double(i / 2), aside = room * (196 + 146 * steps - 7 * steps * steps);
        others[i]->honour = {{middle + (i % 2 == 0 ? -aside : aside), 576 - 20 * steps}, room * (0.66 - 0.05 * steps)};
    }
    // The places of honour have changed the depths.
    sortByDepth();
}

double Ranks::gathered() const
{
    constexpr double takes = 14;
    // Fast at first, then slower: after 7 of the 14 frames, about 0.71 of the way is done.
    return over_at_ == never ? 0 : std::sin(M_PI / 2 * std::min(1.0, (now_ - over_at_) / takes));
}

void Ranks::fetchPicture(std::size_t number)
{
    // Only single fighters, with scales of 0.95 and 1.45, exceed this. In the ranks, the scale is
    // at most 0.54.
    constexpr double great = 0.9;
    const std::string name = figures_[number].fighter->hero->figure() + (figures_[number].size > great ? "_great" : "");
    const Log::Fighter* fighter = figures_[number].fighter;
    ImageResource::request(
        "images", name,
        whileAlive([this, number, fighter](const std::shared_ptr<Picture>& picture, const std::string&) {
            // Ignore a picture that was requested for an earlier battle.
            if (number >= figures_.size() || figures_[number].fighter != fighter) return;
            Figure& figure = figures_[number];
            // The picture is laid out for the figure's normal size, so poseOf() later scales it
            // only by the change.
            figure.body.emplace(picture, Point{figure_size.x * figure.size, figure_size.y * figure.size},
                                Point{0.5, 0.985});
        }),
        "", "png");
}

void Ranks::apply(const Log::Event& event)
{
    // Must return before the lookup below, because `who` is a squad here.
    if (event.what == Deed::Favoured) {
        favoured_ = event.who;
        favoured_until_ = event.frame + event.amount;
        return;
    }
    Figure& who = figures_[event.who];
    // Without a target, the deed concerns the fighter itself.
    Figure& whom = event.whom >= 0 ? figures_[event.whom] : who;
    switch (event.what) {
    case Deed::Hits:
    case Deed::Smites:
    case Deed::Strikes:
        whom.struck = event.frame;
        // Only direct damage counts towards the best fighter. `Loses` lowers health and adds to
        // the damage taken, but is credited to nobody.
        who.done += event.amount;
        [[fallthrough]];
    case Deed::Loses:
        // Takes the remaining health from the log instead of subtracting. The cap keeps the bar
        // from exceeding its full length.
        whom.hp = std::min(event.left, whom.fighter->hp);
        taken_[whom.fighter->side] += event.amount;
        break;
    case Deed::Heals:
        whom.hp = std::min(event.left, whom.fighter->hp);
        whom.healed = event.frame;
        break;
    case Deed::Falls:
        // Sets the health itself, as this deed doesn't rely on an earlier one having brought it to
        // 0.
        who.hp = 0;
        who.fell = event.frame;
        break;
    case Deed::Casts:
        who.casts = event.frame;
        break;
    case Deed::Burn:
    case Deed::Poison:
    case Deed::Shock:
    case Deed::Slow:
    case Deed::Stun:
    case Deed::Ward:
        // Stores the end, not the duration: from frame 96 for 30 frames gives 126. A new event of
        // the same kind replaces the old end.
        who.suffers[event.what] = event.frame + event.amount;
        break;
    case Deed::Misses:
    // Needs no record here: show() has already collected the missed blows.
    case Deed::Favoured:
        break;
    }
}

bool Ranks::isComplete() const
{
    // Also true without figures, so a battle without valid squads doesn't wait for pictures.
    return std::all_of(figures_.begin(), figures_.end(), [](const Figure& figure) { return figure.body.has_value(); });
}

double Ranks::left(int side) const
{
    double left = 0, all = 0;
    for (const Figure& figure : figures_)
        if (figure.fighter->side == side) {
            left += figure.hp;
            all += figure.fighter->hp;
        }
    // A side without fighters gives 0 instead of a division by zero.
    return all > 0 ? left / all : 0;
}

int Ranks::bestOf(int side) const
{
    // Damage is never negative, so -1 ranks the other side below everyone on this one. Among
    // equals, the first wins. The side must have a fighter, or the index would belong to the other
    // side.
    const auto worth = [&](const Figure& figure) { return figure.fighter->side == side ? figure.done : -1; };
    const auto best = std::max_element(figures_.begin(), figures_.end(),
                                       [&](const Figure& a, const Figure& b) { return worth(a) < worth(b); });
    return int(best - figures_.begin());
}

Point Ranks::middleOf(int fighter) const
{
    const Figure& figure = figures_[fighter];
    // Uses the fixed place, not the pose, so bolts don't swerve when their target moves.
    return {figure.foot.x, figure.foot.y - figure_size.y * figure.size * 0.36};
}

Point Ranks::headOf(int fighter) const
{
    const Figure& figure = figures_[fighter];
    // Example: at scale 0.48, the head is 290 * 0.48 * 0.76, or about 106, above the foot.
    return {figure.foot.x, figure.foot.y - figure_size.y * figure.size * head};
}

// Movement

const Ranks::Blow* Ranks::blowOf(const Figure& figure) const
{
    constexpr double begins = 8, ends = 9;
    // If the windows of two blows overlap, the earlier blow is played to its end first.
    for (const Blow& blow : figure.blows)
        if (now_ > blow.frame - begins && now_ < blow.frame + ends) return &blow;
    return nullptr;
}

Ranks::Pose Ranks::poseOf(const Figure& figure) const
{
    const double is_over = gathered();
    Pose pose{figure.foot, figure.foot, figure.size, figure.fighter->side == 0 ? 1.0 : -1.0, {}};
    if (figure.honour) {
        const auto& [foot, size] = *figure.honour;
        pose.foot = {figure.foot.x + (foot.x - figure.foot.x) * is_over,
                     figure.foot.y + (foot.y - figure.foot.y) * is_over};
        pose.size += (size - figure.size) * is_over;
        // Companions look towards the middle, while the best fighter keeps the direction of the
        // own side.
        if (foot.x != middle) pose.ahead = foot.x < middle ? 1 : -1;
    }
    // From here on, `at` follows jumps and blows, while `foot` stays on the ground for the shadow
    // and the glow.
    pose.at = pose.foot;
    const double ahead = pose.ahead, large = pose.size / 0.45;
    // The place shifts the phase, so that the fighters don't breathe in step.
    const double breath = 0.012 * std::sin(now_ * 0.16 + figure.foot.x + figure.foot.y);
    pose.body.high = 1 + breath;
    pose.body.wide = 1 - breath;
    // Fighters enter from their own side of the screen.
    pose.at.x -= ahead * 260 * std::pow(std::max(0.0, 1 - now_ / comes), 2);

    // A fighter without health doesn't finish a blow.
    if (const Blow* blow = blowOf(figure); blow && figure.hp > 0) {
        const double reach = reachOf(now_ - blow->frame);
        pose.at.x += ahead * 34 * large * reach;
        // Rises only on the way to the target, so that drawing back doesn't push the figure into
        // the ground.
        pose.at.y -= 10 * large * std::max(0.0, reach);
        pose.body.turn = ahead * 12 * reach;
    }
    if (const double way = share(now_ - figure.casts, 22); way > 0) {
        pose.at.y -= 18 * large * std::sin(M_PI * way);
        pose.body.high += 0.08 * std::sin(M_PI * way);
    }
    if (const double way = share(now_ - figure.struck, 8); way > 0) {
        pose.at.x -= ahead * 9 * std::sin(M_PI * way);
        // Adds to the turn of a blow, as a fighter can strike and be struck at the same time.
        pose.body.turn -= ahead * 7 * (1 - way);
        pose.body.wide += 0.07 * (1 - way);
    }
    if (figure.fell > never) {
        // The fall speeds up: after 10 of 20 frames, the figure has turned by 20 of 80 degrees and
        // still has an alpha of 0.75. The assignment replaces the turns from above.
        const double way = std::min(1.0, (now_ - figure.fell) / falls);
        pose.body.turn = -ahead * 80 * way * way;
        pose.body.alpha = 1 - way * way;
        pose.at.y += 8 * way;
    } else if (figure.honour) {
        // The honoured ones hop for joy, each with a phase of their own.
        pose.at.y -= 22 * std::abs(std::sin(now_ * 0.22 + figure.foot.x));
    } else {
        // `is_over` is 0 during the battle, so this fades only those who are left out at the end.
        pose.body.alpha = 1 - is_over;
    }
    // Example: a fighter of scale 0.48 who moves to a place with scale 0.66 is enlarged by up to
    // 1.375.
    pose.body.high *= pose.size / figure.size;
    pose.body.wide *= ahead * pose.size / figure.size; // mirrors the picture if the fighter looks to the left
    return pose;
}

// Drawing

void Ranks::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    const Brush brush{canvas, to_stage, alpha};
    // Three passes, so that no figure covers a bolt, and neither covers a health bar.
    for (const std::size_t number : order_) drawFigure(brush, figures_[number]);
    drawBolts(brush);
    for (const std::size_t number : order_) drawSigns(brush, figures_[number]);
}

void Ranks::drawGround(const Brush& brush, const Figure& figure, const Pose& pose) const
{
    static const Sprite shadow("monster-shadow"), own("squad-plinth-own", {}, {0.5, 0.3}),
        other("squad-plinth-other", {}, {0.5, 0.3}), glow("squad-favour", {}, {0.5, 0.62});
    const double size = pose.size / 0.62, fades = pose.body.alpha;
    // The shadow follows the figure sideways but stays on the ground during a jump.
    shadow.show(brush, {pose.at.x, pose.foot.y + 14 * size}, {1.7 * size, 1.5 * size, 0, fades});
    if (figure.fighter->side == favoured_ && now_ < favoured_until_) {
        const double beats = 1 + 0.06 * std::sin(now_ * 0.5);
        // The glow fades during the last 12 frames of the favour.
        glow.show(brush, pose.foot, {size * beats, size * beats, 0, std::min(1.0, (favoured_until_ - now_) / 12)});
    }
    (figure.fighter->side == 0 ? own : other).show(brush, pose.at, {size, size, 0, fades});
}

void Ranks::drawFigure(const Brush& brush, const Figure& figure) const
{
    static const Sprite heals("ailment-heal"), ward("squad-ward"), hoard("raid-hoard", {600, 193}, {0.5, 0.7});
    // The fall is finished. gather() resets `fell` for the best fighter, who therefore appears
    // again.
    if (figure.fell > never && now_ - figure.fell >= falls) return;
    const Pose pose = poseOf(figure);
    const double size = figure.size / 0.45, high = figure_size.y * figure.size * head;
    if (!figure.is_boss) drawGround(brush, figure, pose);
    // The picture can be missing, because the replay doesn't wait for it forever.
    if (figure.body) figure.body->show(brush, pose.at, pose.body);
    if (figure.is_boss) hoard.show(brush, pose.foot, {1, 1, 0, pose.body.alpha});
    const Point middle{pose.at.x, pose.at.y - high * 0.47};
    if (const double way = share(now_ - figure.struck, 7); way > 0) drawHit(brush, figure, middle, way);
    // The signs below are only for living fighters, and they disappear when the result is shown.
    if (figure.hp <= 0 || over_at_ > never) return;
    for (const auto& [what, until] : figure.suffers) {
        // States that have ended stay in the map and are skipped.
        if (now_ >= until) continue;
        if (what == Deed::Ward)
            ward.show(brush, middle, {size, size, 0, 0.8 + 0.2 * std::sin(now_ * 0.3)});
        else
            Signs::suffering(brush, wordOf(what), {pose.at.x + asideOf(what) * size, pose.at.y}, high, int(now_));
    }
    if (const double way = share(now_ - figure.healed, 18); way > 0)
        heals.show(brush, {middle.x, middle.y - 40 * way}, {size, size, 0, 1 - way * way});
}

/// Draws a hit. Successive hits appear at different positions, so that they don't cover each other.
void Ranks::drawHit(const Brush& brush, const Figure& figure, Point middle, double way) const
{
    static const Sprite hit("squad-hit");
    // The frame of the hit sets the angle, so it stays the same while the hit is drawn. Hits in
    // successive frames are 2.4 radians apart, about 138 degrees.
    const double aside = 0.16 * figure_size.x * figure.size, angle = figure.struck * 2.4, size = 0.4 + 0.5 * way;
    hit.show(brush, {middle.x + aside * std::cos(angle), middle.y + aside * std::sin(angle)},
             {size, size, 40 * way, 1 - way * way});
}

/// Draws the badge of the fighter's race, the health bar, and a sign for a fighter who has a good day or is tired. The
/// badge has a golden star behind it if a neighbour belongs to the same race.
void Ranks::drawSigns(const Brush& brush, const Figure& figure) const
{
    constexpr Point badge{26, 26};
    static const Sprite home("squad-home"), in_form("squad-in-form"), tired("squad-tired");
    // The order must follow the numbers from GetFrameIndexOnJob(), where 1 is the first badge.
    static const Sprite badges[] = {Sprite("job-heaven", badge), Sprite("job-nature", badge),
                                    Sprite("job-mortal", badge), Sprite("job-dark", badge)};
    constexpr double wide = 68, beside = 9;
    // The bars stay at the fixed places, so they appear only when the fighters have arrived there.
    if (figure.hp <= 0 || now_ < comes || over_at_ > never) return;
    const Log::Fighter& fighter = *figure.fighter;
    // In the ranks, `size` is 1, so a bar is between 47.6 and 88.4 wide. A single fighter of scale
    // 0.95 gets about 1.73 times that.
    const double size = std::max(1.0, figure.size / 0.55), width = wide * size * figure.strength;
    const double high = figure_size.y * figure.size * head + 4;
    const Point left{figure.foot.x - width / 2, figure.foot.y - high}, right{left.x + width, left.y};
    Signs::bar(brush, left, width, figure.hp / fighter.hp, fighter.side == 0 ? "squad-life-own" : "squad-life-other");
    // Drawn before the badge, so that the star lies behind it.
    if (fighter.is_beside_own_race) home.show(brush, {left.x - beside, left.y});
    if (const int race = CDrovutil::GetFrameIndexOnJob(fighter.hero->type); race > 0)
        badges[race - 1].show(brush, {left.x - beside, left.y});
    if (fighter.form != 0) (fighter.form > 0 ? in_form : tired).show(brush, {right.x + beside, right.y});
}

/// Draws each blow as a bolt that flies to its target, in the colour of the attacker's squad.
void Ranks::drawBolts(const Brush& brush) const
{
    static const Sprite own("squad-bolt-own", {}, {0.8, 0.5}), other("squad-bolt-other", {}, {0.8, 0.5});
    for (std::size_t number = 0; number < figures_.size(); ++number) {
        const Figure& figure = figures_[number];
        if (figure.hp <= 0) continue;
        const Blow* blow = blowOf(figure);
        // The bolt exists only in the 7 frames up to the blow, and it arrives exactly in the
        // blow's frame.
        if (!blow || now_ > blow->frame || now_ <= blow->frame - flies) continue;
        const Point from = middleOf(int(number));
        Point to = middleOf(blow->whom);
        // A blow that misses passes above its target.
        if (!blow->hits) to.y -= 70;
        // Example: for a blow in frame 96, the bolt is halfway at 92.5, as 1 - 3.5 / 7 = 0.5.
        const double way = 1 - (blow->frame - now_) / flies;
        const double turn = std::atan2(to.y - from.y, to.x - from.x) * 180 / M_PI;
        (figure.fighter->side == 0 ? own : other)
            .show(brush, {from.x + (to.x - from.x) * way, from.y + (to.y - from.y) * way}, {1, 1, turn, 1});
    }
}

} // namespace squads
