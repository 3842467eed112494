#pragma once

#include <map>
#include <optional>
#include <vector>

#include "SkillEffects.h"
#include "platform/DisplayObject.h"
#include "platform/Sprite.h"
#include "platform/Stage.h"
#include "rules/Battle.h"

namespace defence {

/// Draws towers, enemies and the skills that hit them, from the farthest to the nearest, with the enemies' ailments and
/// health bars.
class Figures : public DisplayObject {
public:
    explicit Figures(const SkillEffects& skills) : skills_(skills) {}

    void show(const Battle* battle); ///< `battle`: null to draw nothing

    Rect bounds() const override { return {0, 0, Stage::width, Stage::height}; }
    bool isDrawing() const override { return true; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    struct Kind {
        Sprite body, shadow;
        std::optional<Sprite> foot;
    };

    struct Stand {
        Sprite tower;
        std::optional<Sprite> hero; ///< empty until the picture is loaded
        double veil = 1;            ///< opacity; lower while the tower hides an enemy
    };

    struct Item {
        double y;
        const Enemy* enemy = nullptr;
        Clip* skill = nullptr;
        std::size_t tower = 0;
    };

    const Kind& kindOf(const EnemyKind& enemy);
    void collect();
    void fetchHero(std::size_t number);
    bool hidesSomebody(const Tower& tower) const;
    void drawTower(const Brush& brush, std::size_t number);
    void drawEnemy(const Brush& brush, const Enemy& enemy);
    void drawSufferings(const Brush& brush, const Enemy& enemy, double high) const;
    void drawLife(const Brush& brush, const Enemy& enemy);

    const SkillEffects& skills_;
    const Battle* battle_ = nullptr;
    std::vector<Stand> towers_;
    std::map<int, Kind> kinds_;
    std::vector<Item> items_; ///< what to draw, from the farthest to the nearest
};

} // namespace defence
