#pragma once

#include <map>
#include <string>

class DisplayObject;

/// Finds texts that are too long for their fields, for translators.
class LongTexts {
public:
    explicit LongTexts(std::string language) : language_(std::move(language)) {}

    void look();        ///< checks all texts on the display
    void print() const; ///< prints the texts, the worst first

private:
    struct Text {
        double too_long; ///< share of the text that doesn't fit: 0.2 is a fifth
        std::string faults, part, shown;
    };

    void look(const DisplayObject& object);

    const std::string language_;
    std::map<std::string, Text> texts_; ///< for each text, the field in which it fits worst
};
