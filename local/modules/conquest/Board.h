#pragma once

#include <memory>
#include <optional>
#include <string>

#include "Numbers.h"
#include "State.h"
#include "platform/DisplayObject.h"
#include "platform/Sprite.h"

namespace cq {

/// The land from above: whose is what, who stands where, who walks and who fights.
class Board : public DisplayObject {
public:
    explicit Board(std::vector<Point> middles) : middles_(std::move(middles)) {}

    void clear();
    void show(const State& state);         ///< a new war; the state must stay
    void frame(double seconds);            ///< of the war that have passed
    void flash(int place);                 ///< it has fallen to somebody, or was tapped
    void showChanges(const State& before); ///< in numbers that rise from where it was

    std::array<int, heroes_each> wishes{}; ///< where the player's heroes were sent, before the server says so
    std::array<bool, heroes_each> chosen{};
    std::array<bool, places> offered{}; ///< could be tapped next

    Rect bounds() const override;
    bool isDrawing() const override { return true; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    struct Piece {
        std::optional<Sprite> bust;            ///< as soon as the picture is here
        Point at;                              ///< walks there from where he was
        bool is_seen = false, is_first = true; ///< the first of his group
        int group = 1;                         ///< how many stand with him
        double health = 1;                     ///< theirs, on average
        int fell = -1000;                      ///< the frame at which he did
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
    void tellHealth(const State& before, int place);
    double beat() const { return seconds_ * beats_a_second; }

    const State* state_ = nullptr;
    std::vector<Point> middles_;
    std::array<Piece, seats * heroes_each> pieces_;
    std::vector<std::size_t> order_; ///< from the farthest to the nearest
    Numbers numbers_;
    std::array<int, places> fallen_{}; ///< the frames at which they did
    double seconds_ = 0;
    int frame_ = 0;
};

} // namespace cq
