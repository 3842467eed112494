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

/// The figures of both squads, the nearer ones in front: how they stand, strike and suffer.
class Ranks : public DisplayObject {
public:
    void show(const Log& log);           ///< from the beginning; the log must stay
    void apply(const Log::Event& event); ///< when its time has come
    void passTo(double frame) { now_ = frame; }
    void gather(int side, int best); ///< the best in the middle, those who still stand beside him; the others leave

    bool isComplete() const;                                           ///< all pictures are here
    double left(int side) const;                                       ///< the share of the squad's health
    double taken(int side) const { return taken_[std::size_t(side)]; } ///< health, whatever was healed again
    int bestOf(int side) const; ///< the fighter who has taken most from the others
    double doneBy(int fighter) const { return figures_[std::size_t(fighter)].done; }
    Point middleOf(int fighter) const;
    Point headOf(int fighter) const;
    Point footOf(int fighter) const { return figures_[std::size_t(fighter)].foot; }
    double sizeOf(int fighter) const { return figures_[std::size_t(fighter)].size; }

    Rect bounds() const override { return {0, 0, Stage::width, Stage::height}; }
    bool isDrawing() const override { return true; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    static constexpr double never = -1000;

    /// A blow that he gives at that frame; he begins it earlier.
    struct Blow {
        int frame, whom;
        bool hits;
    };

    struct Figure {
        const Log::Fighter* fighter;
        Point foot;
        double size, hp;
        bool is_boss;
        double strength = 1;        ///< as long is his bar
        double done = 0;            ///< what he has taken from others
        std::optional<Sprite> body; ///< as soon as the picture is here
        std::vector<Blow> blows;
        double struck = never, healed = never, casts = never, fell = never;
        std::optional<Place> honour;           ///< where he stands when all is over
        std::map<std::string, double> suffers; ///< until when
    };

    struct Pose {
        Point foot, at;     ///< where he stands, and where he is while he moves
        double size, ahead; ///< 1 to the right, -1 to the left
        Sprite::Pose body;
    };

    void sortByDepth();
    void fetchPicture(std::size_t number);
    double gathered() const; ///< from 0 to 1, once all is over
    const Blow* blowOf(const Figure& figure) const;
    Pose poseOf(const Figure& figure) const;
    void drawGround(const Brush& brush, const Figure& figure, const Pose& pose) const;
    void drawFigure(const Brush& brush, const Figure& figure) const;
    void drawHit(const Brush& brush, const Figure& figure, Point middle, double way) const;
    void drawSigns(const Brush& brush, const Figure& figure) const;
    void drawBolts(const Brush& brush) const;

    std::vector<Figure> figures_;
    std::vector<std::size_t> order_; ///< from the farthest to the nearest
    std::array<double, 2> taken_{};
    double now_ = 0, favoured_until_ = never, over_at_ = never;
    int favoured_ = 0;
};

} // namespace squads
