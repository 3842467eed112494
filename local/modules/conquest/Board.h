#pragma once

#include <memory>
#include <optional>
#include <string>

#include "Numbers.h"
#include "State.h"
#include "platform/DisplayObject.h"
#include "platform/Sprite.h"

namespace cq {

/// Draws the land from above: the places with their owners, the heroes, and their fights.
class Board : public DisplayObject {
public:
    explicit Board(std::vector<Point> middles) : middles_(std::move(middles)) {}

    void clear();
    void show(const State& state);         ///< begins to show a war; keeps a pointer to `state`
    void frame(double seconds);            ///< called each frame; `seconds`: time since the war began
    void flash(int place);                 ///< highlights a place that was captured or tapped
    void showChanges(const State& before); ///< shows damage, healing and points as rising numbers

    /// Orders that the server hasn't answered yet: the place to which each of the player's heroes is sent. `nobody`
    /// means that there is no such order.
    std::array<int, heroes_each> wishes{};
    std::array<bool, heroes_each> chosen{};
    std::array<bool, places> offered{}; ///< places to highlight for the next tap

    Rect bounds() const override;
    bool isDrawing() const override { return true; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    struct Piece {
        std::optional<Sprite> bust; ///< empty until the picture is loaded
        Point at;                   ///< moves smoothly, see `arrange()`
        bool is_seen = false,       ///< whether the hero is on the map
            is_first = true;        ///< of each group of heroes, only the first is drawn
        int group = 1;              ///< number of heroes in the group
        double health = 1;          ///< average health of the group, from 0 to 1
        int fell = -1000;           ///< the frame at which the hero fell
    };

    void fetchPicture(std::size_t hero);
    void arrange();
    void gather(int place);
    void walk();
    bool isContested(int place) const;
    void drawClaim(const Brush& brush, int place) const;
    void drawBorder(const Brush& brush, int place) const;
    void drawPlace(const Brush& brush, int place) const;
    void drawFlags(const Brush& brush, const Place& place, Point foot) const;
    void drawPiece(const Brush& brush, std::size_t hero) const;
    void drawShots(const Brush& brush) const;
    void drawPowers(const Brush& brush) const;
    void drawGoals(const Brush& brush) const;
    void drawFallen(const Brush& brush) const;
    void showHealth(const State& before, int place);
    double tick() const { return seconds_ * ticks_a_second; }

    const State* state_ = nullptr;
    std::vector<Point> middles_;
    std::array<Piece, seats * heroes_each> pieces_;
    std::vector<std::size_t> order_; ///< visible pieces, from the farthest to the nearest
    Numbers numbers_;
    std::array<int, places> flashed_at_{}; ///< for each place, the frame in which `flash()` was last called
    double seconds_ = 0;
    int frame_ = 0;
};

} // namespace cq
