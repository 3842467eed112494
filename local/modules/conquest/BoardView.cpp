// The drawing functions of `Board`.

#include <algorithm>
#include <cmath>

#include "Board.h"
#include "game/display/Battle/Signs.h"
#include "platform/Stage.h"

namespace cq {

namespace {

constexpr double usual_scale = 0.8, ///< for the drawings of most places
    main_scale = 0.78;              ///< for the drawings of homes and thrones
constexpr int moment = 24;          ///< frames for which a highlight or a fallen hero is visible

// `named("home", 2)` returns "cq-home-2".
std::string named(const char* what, int number)
{
    return "cq-" + std::string(what) + "-" + std::to_string(number);
}

// The throne has a single drawing, while the other kinds have one per `number`. Kinds without a
// case of their own use the village drawings.
std::string lookOf(const Place& place)
{
    switch (place.kind) {
    case Kind::Home:
        return named("home", place.number);
    case Kind::Throne:
        return "cq-throne";
    case Kind::Tower:
        return named("tower", place.number);
    case Kind::Shrine:
        return named("shrine", place.number);
    case Kind::Spring:
        return named("spring", place.number);
    default:
        return named("village", place.number);
    }
}

/// Returns a sprite from the cache, or creates it.
const Sprite& sprite(const std::string& look, Point foot = {0.5, 0.5})
{
    // The key is the look alone, so the `foot` of the first call also counts for later ones: a
    // look needs the same `foot` everywhere. The returned references stay valid, because a map
    // doesn't move its elements when it grows.
    static std::map<std::string, Sprite> sprites;
    const auto known = sprites.find(look);
    return known == sprites.end() ? sprites.emplace(look, Sprite(look, {}, foot)).first->second : known->second;
}

const Sprite& sprite(const char* what, int number, Point foot = {0.5, 0.5})
{
    return sprite(named(what, number), foot);
}

} // namespace

// Paints from the ground up, as later drawings cover earlier ones: land, claims, borders and
// roads, then places and pieces mixed by depth, then effects and numbers. The positions and
// `order_` come from the last `frame()`; nothing here changes them.
void Board::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (!state_) return;
    const Brush brush{canvas, to_stage, alpha};
    const Point middle{Stage::width / 2, Stage::height / 2};
    sprite("land", state_->land).show(brush, middle);
    for (int place = 0; place < places; ++place) drawClaim(brush, place);
    for (int place = 0; place < places; ++place) drawBorder(brush, place);
    sprite("roads", state_->land).show(brush, middle);
    std::size_t next = 0;
    for (int place = 0; place < places; ++place) { // from the farthest row to the nearest
        const double foot = middles_[place].y + 14;
        // Places and pieces must both run from small to large `y` for this to work. A piece is
        // drawn before the place if it is above the place's foot line. Heroes who stand at a place
        // have their target at 36 below its middle, beyond the line at 14, so they appear in front
        // of it.
        for (; next < order_.size() && pieces_[order_[next]].at.y < foot; ++next) drawPiece(brush, order_[next]);
        drawPlace(brush, place);
    }
    for (; next < order_.size(); ++next) drawPiece(brush, order_[next]);
    drawFallen(brush);
    drawShots(brush);
    drawGoals(brush);
    drawPowers(brush);
    numbers_.draw(brush);
}

void Board::drawClaim(const Brush& brush, int place) const
{
    const Place& here = state_->land_places[place];
    const Point middle = middles_[place];
    // With `taken` at 50, the owner's claim has an opacity of 0.7, while the taker's has grown to
    // a size of 0.725 and pulses between 0.5 and 1.
    const double taken = here.taken / 100.0, pulse = 0.75 + 0.25 * std::sin(frame_ * 0.35);
    if (here.team != nobody) sprite("claim", here.team).show(brush, middle, {1, 1, 0, 1 - 0.6 * taken});
    if (here.taker != nobody && taken > 0) {
        const double size = 0.45 + 0.55 * taken;
        sprite("claim", here.taker).show(brush, middle, {size, size, 0, pulse});
    }
}

/// Draws the part of a team's border that runs along this place. The place is a hexagon: a side gets a line if
/// the neighbouring place there doesn't belong to the same team. The lines lie slightly inside the hexagon, so that
/// they don't cover another team's border.
void Board::drawBorder(const Brush& brush, int place) const
{
    constexpr double inside = 0.045, near = 4;
    constexpr Point corners[] = {{0, -64}, {122.5, -32}, {122.5, 32}, {0, 64}, {-122.5, 32}, {-122.5, -32}};
    const int team = state_->land_places[place].team;
    if (team == nobody) return;
    const Point middle = middles_[place];
    // Adding 6 lets the index go below 0, as with `side - 1` at side 0.
    const auto corner = [&](int i) { return corners[(i + 6) % 6]; };
    const auto goesOn = [&](int side) { // whether the neighbouring place at this side belongs to the same team
        // The sum of a side's two corners leads to the neighbour's middle: side 0 gives (122.5,
        // -96), side 1 gives (245, 0). At the edge of the map no middle is found there, and the
        // side gets a line.
        const Point beyond{middle.x + corner(side).x + corner(side + 1).x,
                           middle.y + corner(side).y + corner(side + 1).y};
        for (std::size_t i = 0; i < middles_.size(); ++i)
            if (std::hypot(middles_[i].x - beyond.x, middles_[i].y - beyond.y) < near)
                return state_->land_places[i].team == team;
        return false;
    };
    // The border consists of straight lines. Returns the point near corner `i` where two of them meet.
    const auto bend = [&](int i, bool goes_on, int next) {
        // If the border goes on into the neighbouring hexagon, the point slides along the shared
        // side, where the neighbour's line ends too. Otherwise it moves towards the middle. Corner
        // 0 at (0, -64) thus becomes about (-5.5, -62.6) on the way to corner 5, or (0, -61.1) on
        // the way to the middle.
        const Point at = corner(i), on = goes_on ? corner(next) : Point{};
        return Point{middle.x + at.x + inside * (on.x - at.x), middle.y + at.y + inside * (on.y - at.y)};
    };
    for (int side = 0; side < 6; ++side)
        if (!goesOn(side))
            sprite("border", team)
                .stretch(brush, bend(side, goesOn(side - 1), side - 1), bend(side + 1, goesOn(side + 1), side + 2), 1);
}

void Board::drawPlace(const Brush& brush, int place) const
{
    const Place& here = state_->land_places[place];
    const Point middle = middles_[place], foot{middle.x, middle.y + 14};
    if (offered[place])
        sprite("cq-here").show(brush, {middle.x, middle.y + 8}, {0.8, 0.8, 0, 0.55 + 0.45 * std::sin(frame_ * 0.25)});
    sprite("cq-shadow").show(brush, foot, {0.95, 1});
    const bool is_greater = here.kind == Kind::Home || here.kind == Kind::Throne;
    const double size = is_greater ? main_scale : usual_scale;
    sprite(lookOf(here), {0.5, is_greater ? 0.938 : 0.927}).show(brush, foot, {size, size});
    drawFlags(brush, here, {middle.x + 44, middle.y + 12});
    // For a viewer without a team, `own()` equals the team of a neutral place, hence the second
    // check. The alarm blinks: 8 frames on, 8 frames off.
    if (here.team == state_->own() && here.team != nobody && here.taken > 0 && frame_ / 8 % 2 == 0)
        sprite("cq-alarm").show(brush, {middle.x + 44, middle.y - 62}, {0.8, 0.8});
    if (const double since = frame_ - flashed_at_[place]; since < moment) {
        const double way = since / moment;
        sprite("cq-here").show(brush, {middle.x, middle.y + 8}, {0.5 + way, 0.5 + way, 0, 1 - way});
    }
    if (isContested(place)) {
        const double size = 0.55 + 0.07 * std::sin(frame_ * 0.6);
        sprite("cq-swords").show(brush, {middle.x, middle.y - 44}, {size, size, 4 * std::sin(frame_ * 0.45)});
        // A new blow begins after 5 frames, and its number picks a spot that looks random: blow 3
        // gives 6 to the right and 15 down. Meanwhile the spark shrinks from 0.9 to 0.3. `place *
        // 5` gives the places different blow numbers at the same moment.
        const int blow = (frame_ + place * 5) / 5;
        const double spark = 0.9 - 0.15 * ((frame_ + place * 5) % 5);
        sprite("cq-spark")
            .show(brush, {middle.x + blow * 37 % 70 - 35, middle.y + 12 + blow * 23 % 22}, {spark, spark});
    }
}

/// Draws the flags of a place. While another team captures the place, the old flag sinks and the new one rises.
void Board::drawFlags(const Brush& brush, const Place& place, Point foot) const
{
    constexpr double high = 40;
    if (place.team == nobody && place.taker == nobody) return;
    const double taken = place.taken / 100.0;
    sprite("cq-pole", {0.5, 1}).show(brush, foot);
    // `at` runs from 0, the bottom, to 1, the top. With `taken` at 25, the old flag is at 0.75 and
    // the new one at 0.25. `foot.x` shifts the wave, so that flags side by side don't flutter in
    // step.
    const auto fly = [&](int team, double at) {
        const double wave = 1 + 0.05 * std::sin(frame_ * 0.3 + foot.x);
        sprite("flag", team, {0, 0.5}).show(brush, {foot.x + 2, foot.y - 16 - high * at}, {0.85 * wave, 0.85});
    };
    if (place.team != nobody) fly(place.team, 1 - taken);
    if (place.taker != nobody && taken > 0) fly(place.taker, taken);
}

/// Draws fallen heroes, who rise from the land and fade.
void Board::drawFallen(const Brush& brush) const
{
    constexpr double high = 46;
    for (const Piece& piece : pieces_) {
        // `fell` starts at -1000, so a hero who hasn't fallen gets a value far above 1 and is
        // skipped.
        const double way = double(frame_ - piece.fell) / moment;
        if (way > 1 || !piece.bust) continue;
        sprite("cq-soul").show(brush, {piece.at.x, piece.at.y - 24 - high * way}, {1, 1, 0, 0.9 * (1 - way)});
        piece.bust->show(brush, {piece.at.x, piece.at.y - 4 - high * way}, {1, 1, 0, 0.8 * (1 - way)});
    }
}

void Board::drawPiece(const Brush& brush, std::size_t i) const
{
    const Piece& piece = pieces_[i];
    const Hero& hero = state_->heroes[i];
    const int team = State::teamOf(int(i));
    const bool is_own = state_->has(int(i)), walks = hero.next != nobody;
    const bool fights = !walks && isContested(hero.place);
    const double size = walks ? 0.8 : 1;
    // Only the bust hops and leans, while the ring and the foot stay on the ground. Adding `i`
    // keeps the pieces from moving in step.
    const double hop = walks    ? 3 * std::abs(std::sin(frame_ * 0.45 + double(i)))
                       : fights ? 4 * std::abs(std::sin(frame_ * 0.7 + double(i)))
                                : 0;
    const double lean = fights ? 7 * std::sin(frame_ * 0.7 + double(i)) : 0;
    // A negative width mirrors the bust of a hero who walks to the right.
    const double way = walks && middles_[hero.next].x > middles_[hero.place].x ? -1 : 1;
    if (is_own) sprite("cq-own").show(brush, {piece.at.x, piece.at.y - 3}, {size, size}); // a ring on the ground
    sprite("foot", team).show(brush, {piece.at.x, piece.at.y - 4}, {size * 1.1, size * 1.1});
    if (piece.bust) piece.bust->show(brush, {piece.at.x, piece.at.y - 4 - hop}, {size * way, size, lean, 1});
    if (hero.brave_until > tick())
        sprite("cq-brave").show(brush, {piece.at.x + 20 * size, piece.at.y - 34}, {0.8, 0.8});
    // Returning here skips the count as well, which a walker doesn't need: `walk()` has set its
    // group to 1.
    if (walks && piece.health > 0.99) return;
    const double wide = 40 * size;
    Signs::bar(brush, {piece.at.x - wide / 2, piece.at.y + 6}, wide, piece.health, named("life", team));
    if (piece.group == 1) return;
    sprite("count", team).show(brush, {piece.at.x + 19, piece.at.y - 8});
    numbers_.write(brush, std::to_string(piece.group), "cq-many", {piece.at.x + 19, piece.at.y - 8});
}

/// Draws an arrow that flies from each tower to its target again and again.
void Board::drawShots(const Brush& brush) const
{
    constexpr int flight = 12;
    for (int place = 0; place < places; ++place) {
        const int target = state_->land_places[place].target;
        // The target is the index of a hero. One who isn't visible on the map gets no arrows.
        if (target == nobody || !pieces_[target].is_seen) continue;
        const Point top{middles_[place].x, middles_[place].y - 56};
        const Point to{pieces_[target].at.x, pieces_[target].at.y - 22};
        const double way = double(frame_ % flight) / flight;
        const double turn = std::atan2(to.y - top.y, to.x - top.x) * 180 / M_PI;
        sprite("cq-shot").show(brush, {top.x + (to.x - top.x) * way, top.y + (to.y - top.y) * way}, {0.8, 0.8, turn});
    }
}

void Board::drawGoals(const Brush& brush) const
{
    if (state_->seat == nobody) return;
    for (int i = 0; i < heroes_each; ++i) {
        const Hero& hero = state_->heroes[state_->seat * heroes_each + i];
        const Piece& piece = pieces_[state_->seat * heroes_each + i];
        if (!hero.isThere() || hero.hasFallen()) continue;
        // An order that is still unanswered goes before the goal in the state, so the sign moves
        // at once.
        const int goal = wishes[i] != nobody ? wishes[i] : hero.goal;
        // A hero who already stands at the goal gets no sign. One on the road keeps it, even if
        // the goal is the place it comes from.
        if (goal != hero.place || hero.next != nobody)
            sprite("cq-goal", {0.5, 0.83}).show(brush, {middles_[goal].x - 46, middles_[goal].y + 18}, {0.75, 0.75});
        if (chosen[i])
            sprite("mark-here").show(brush, {piece.at.x, piece.at.y - 62 + 4 * std::sin(frame_ * 0.3)}, {1, 1, 90});
    }
}

void Board::drawPowers(const Brush& brush) const
{
    constexpr double lasts = 2.4;
    constexpr const char* effects[] = {"cq-strike", "cq-heal", "cq-heal"};
    for (int place = 0; place < places; ++place) {
        const Place& here = state_->land_places[place];
        // Measured in ticks, so the effect follows the war's clock and not the number of frames. A
        // negative value means that this clock hasn't reached the power yet.
        const double since = tick() - here.power_at;
        if (here.power < 0 || here.power > 2 || since < 0 || since > lasts) continue;
        const double way = since / lasts;
        const Point middle = middles_[place];
        if (here.power == 0) {
            constexpr double flash = 0.2;
            if (way < flash)
                sprite("cq-spark")
                    .show(brush, {middle.x, middle.y + 20}, {1 + 14 * way, 1 + 9 * way, 0, 0.9 * (1 - way / flash)});
            // The strike is hidden between 0.15 and 0.25 of its time, so it flickers once.
            sprite(effects[0], {0.5, 0.88})
                .show(brush, {middle.x, middle.y + 30}, {1.15, 1.15, 0, way < 0.15 || way > 0.25 ? 1 - way : 0});
        } else
            sprite(effects[1], {0.5, 0.75}).show(brush, {middle.x, middle.y + 34 - 30 * way}, {1, 1, 0, 1 - way * way});
    }
}

} // namespace cq
