#pragma once

#include <map>
#include <string>

class DisplayObject;

/// The texts that have too little room on the screens, for those who translate them.
class Crowded {
public:
    explicit Crowded(std::string language) : language_(std::move(language)) {}

    void look();        ///< at all that the display shows now
    void print() const; ///< the worst first

private:
    struct Text {
        double too_long; ///< 0.2: a fifth of it is too much
        std::string faults, part, shown;
    };

    void look(const DisplayObject& object);

    const std::string language_;
    std::map<std::string, Text> texts_; ///< the worst place of each
};
