#pragma once

#include <map>
#include <optional>
#include <vector>

#include "Log.h"
#include "platform/DisplayObject.h"
#include "platform/Sprite.h"
#include "platform/Stage.h"

namespace squads {

struct Place {
    Point foot;
    double size;
};

/// Draws the fighters of both squads, with their movements, blows and states.
class Ranks : public DisplayObject {
public:
    void show(const Log& log);           ///< begins to show a battle; keeps pointers into `log`
    void apply(const Log::Event& event); ///< shows an event; called at the event's frame
    void passTo(double frame) { now_ = frame; }

    /// Ends the battle: shows the best fighter in the middle and the squad's survivors beside it. All others fade.
    void gather(int side, int best);

    bool isComplete() const;     ///< whether all pictures are loaded
    double left(int side) const; ///< returns the remaining health, from 0 to 1
    /// Returns the sum of all damage that a squad has taken. Healing doesn't reduce the sum.
    double taken(int side) const { return taken_[side]; }
    int bestOf(int side) const; ///< returns the fighter who has done most damage
    double doneBy(int fighter) const { return figures_[fighter].done; }
    Point middleOf(int fighter) const;
    Point headOf(int fighter) const;
    Point footOf(int fighter) const { return figures_[fighter].foot; }
    double sizeOf(int fighter) const { return figures_[fighter].size; }

    Rect bounds() const override { return {0, 0, Stage::width, Stage::height}; }
    bool isDrawing() const override { return true; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    static constexpr double never = -1000;

    /// A blow that hits or misses at `frame`. Its animation begins earlier.
    struct Blow {
        int frame, whom;
        bool hits;
    };

    struct Figure {
        const Log::Fighter* fighter;
        Point foot;
        double size, hp;
        bool is_boss;
        double strength = 1;        ///< scales the length of the health bar
        double done = 0;            ///< damage done to others
        std::optional<Sprite> body; ///< empty until the picture is loaded
        std::vector<Blow> blows;
        double struck = never, healed = never, casts = never, fell = never;
        std::optional<Place> honour;    ///< where the figure stands when the battle is over, see `gather()`
        std::map<Deed, double> suffers; ///< states such as `Burn`, and the frames at which they end
    };

    struct Pose {
        Point foot,         ///< the fighter's place
            at;             ///< the current position, which differs from `foot` during a movement
        double size, ahead; ///< `ahead`: 1 looks to the right, -1 to the left
        Sprite::Pose body;
    };

    void sortByDepth();
    void fetchPicture(std::size_t number);
    double gathered() const; ///< 0 during the battle; then rises to 1 while the survivors line up
    const Blow* blowOf(const Figure& figure) const;
    Pose poseOf(const Figure& figure) const;
    void drawGround(const Brush& brush, const Figure& figure, const Pose& pose) const;
    void drawFigure(const Brush& brush, const Figure& figure) const;
    void drawHit(const Brush& brush, const Figure& figure, Point middle, double way) const;
    void drawSigns(const Brush& brush, const Figure& figure) const;
    void drawBolts(const Brush& brush) const;

    std::vector<Figure> figures_;
    std::vector<std::size_t> order_; ///< figures, from the farthest to the nearest
    std::array<double, 2> taken_{};
    double now_ = 0, favoured_until_ = never, over_at_ = never;
    int favoured_ = 0;
};

} // namespace squads
