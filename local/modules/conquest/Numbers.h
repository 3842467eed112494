#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/Sprite.h"
#include "platform/TextField.h"

namespace cq {

/// Draws numbers on the land. Numbers for damage, healing and points rise and fade.
class Numbers {
public:
    void write(const Brush& brush, const std::string& number, const std::string& look, Point at,
               double alpha = 1) const;
    void rise(std::string number, const char* look, Point from);
    void frame();
    void draw(const Brush& brush) const; ///< draws the rising numbers
    void clear();

private:
    struct Rising {
        std::string number;
        const char* look;
        Point from;
        int age = 0; ///< frames
    };

    std::vector<Rising> rising_;
    mutable std::map<std::string, std::shared_ptr<TextField>> texts_; ///< cached text fields, by look and number
};

} // namespace cq
