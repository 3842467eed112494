#include "Record.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "Language.h"
#include "lib/TimeUtil.h"

namespace {

constexpr char until = '@'; ///< starts a countdown's value: the moment at which it ends

/// "@1798094532.627122". Others may begin so, too: somebody is called "@Rowan".
bool isCountdown(const std::string& value)
{
    return value.starts_with(until) && value.size() > 1 &&
           value.find_first_not_of("0123456789.", 1) == std::string::npos;
}

} // namespace

/// Who sets the date while the server runs changes nothing: the time goes on from where it was.
double secondsNow()
{
    static const double start = TimeUtil::currTime() - TimeUtil::upTime();
    return (start + TimeUtil::upTime()) / 1000;
}

std::tm dateNow()
{
    const auto now = std::time_t(secondsNow());
    return *std::localtime(&now);
}

Record::Field::operator int() const
{
    const std::string value = text();
    return isCountdown(value) ? std::max(0, int(std::ceil(-over()))) : std::atoi(value.c_str());
}

std::string Record::Field::text() const
{
    const auto attribute = record_.attribute(name_);
    return attribute ? attribute.value() : record_.child_value(name_);
}

double Record::Field::real() const
{
    return std::atof(text().c_str());
}

Record::Field& Record::Field::operator=(const std::string& value)
{
    auto field = record_.attribute(name_);
    if (!field) field = record_.append_attribute(name_);
    field.set_value(value.c_str());
    return *this;
}

void Record::Field::countDownTo(double moment)
{
    *this = until + std::to_string(moment);
}

double Record::Field::ends() const
{
    const std::string value = text();
    return isCountdown(value) ? std::atof(value.c_str() + 1) : 0;
}

double Record::Field::over() const
{
    return ends() > 0 ? secondsNow() - ends() : 0;
}

void Record::fill(pugi::xml_node element, const std::string& language) const
{
    if (node_.text()) { // a line of a dialogue keeps its attributes
        for (const auto field : node_.attributes()) element.append_copy(field);
        element.text().set(inLanguage(node_.text().get(), language).c_str());
        return;
    }
    fillFields(element, language);
    for (const auto child : node_.children())
        if (child.type() == pugi::node_element) Record(child).fill(element.append_child(child.name()), language);
}

void Record::fillFields(pugi::xml_node element, const std::string& language) const
{
    for (const auto field : node_.attributes()) {
        const std::string value = field.value();
        const std::string sent =
            isCountdown(value) ? std::to_string(int((*this)[field.name()])) : inLanguage(value, language);
        auto child = element.child(field.name());
        if (!child) child = element.append_child(field.name());
        child.text().set(sent.c_str());
    }
}
