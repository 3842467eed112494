/*
 * Collects markup in one string, putting a break before each line except the first, and returns
 * itself so that calls can be chained.
 */
#include "game/display/Tooltip/TooltipText.h"

#include "game/display/CDrovutil.h"
#include "lib/L.h"

TooltipText& TooltipText::line(const std::string& label_key, const std::string& value)
{
    if (!markup.empty()) markup += "<br>";
    markup += colored(L::g(label_key) + ":", "#ffba00") + " " + value;
    return *this;
}

TooltipText& TooltipText::emptyLine()
{
    // One break is enough, because the next line() adds another.
    markup += "<br>";
    return *this;
}

std::string TooltipText::colored(const std::string& text, const std::string& color)
{
    return "<font color='" + color + "'>" + text + "</font>";
}

std::string TooltipText::inGrade(int grade, const std::string& name)
{
    return colored(name, CDrovutil::GetColorOnGradeHtml(grade));
}
