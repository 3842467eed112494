#pragma once

#include <map>
#include <string>

class DisplayObject;

/// Finds texts that are too long for their fields, for translators.
class LongTexts {
public:
    explicit LongTexts(std::string language) : language_(std::move(language)) {}

    void look();        ///< checks all texts on the display
    void print() const; ///< the worst first

private:
    struct Text {
        double too_long; ///< 0.2: a fifth of the text is too much
        std::string faults, part, shown;
    };

    void look(const DisplayObject& object);

    const std::string language_;
    std::map<std::string, Text> texts_; ///< each text, at the place where it has the least room
};
