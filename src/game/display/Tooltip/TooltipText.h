#pragma once

#include <string>

#include "lib/StringUtil.h"

/// Builds the text of a tooltip, as markup. Each line has a label and a value.
class TooltipText {
public:
    TooltipText& line(const std::string& label_key, const std::string& value);
    TooltipText& line(const std::string& label_key, int value) { return line(label_key, StringUtil::commaInt(value)); }
    TooltipText& lineIfAny(const std::string& label_key, int value)
    {
        return value > 0 ? line(label_key, value) : *this;
    }

    TooltipText& emptyLine();

    operator const std::string&() const { return markup; }

    static std::string colored(const std::string& text, const std::string& color);
    static std::string inGrade(int grade, const std::string& name); ///< returns `name` in the grade's colour

private:
    std::string markup;
};
