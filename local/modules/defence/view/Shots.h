#pragma once

#include <map>
#include <string>

#include "platform/DisplayObject.h"
#include "platform/Sprite.h"
#include "platform/Stage.h"
#include "rules/Battle.h"

namespace defence {

/// Draws bullets and their hits.
class Shots : public DisplayObject {
public:
    void show(const Battle* battle) { battle_ = battle; }

    Rect bounds() const override { return {0, 0, Stage::width, Stage::height}; }
    bool isDrawing() const override { return true; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    const Sprite* sprite(const std::string& look); ///< returns null if the theme doesn't contain the drawing
    void drawFlying(const Brush& brush, const Bullet& bullet);
    void drawHit(const Brush& brush, const Bullet& bullet);

    const Battle* battle_ = nullptr;
    std::map<std::string, std::optional<Sprite>> sprites_;
};

} // namespace defence
