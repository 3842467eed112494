#include "Record.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

#include "Calendar.h"
#include "Language.h"
#include "Names.h"
#include "platform/TimeUtil.h"

namespace {

constexpr char until = '@'; ///< begins the value of a countdown, followed by the time at which it ends

/// Whether a value is a countdown, such as "@1798094532.627122". The "@" isn't enough, because a player's name can also
/// begin with it.
bool isCountdown(const char* value)
{
    return value[0] == until && value[1] != 0 && value[1 + std::strspn(value + 1, "0123456789.")] == 0;
}

double set_clock = 0;

} // namespace

/// Returns the seconds since 1970. Changes of the system clock have no effect while the server runs.
double secondsNow()
{
    if (set_clock > 0) return set_clock;
    static const double start = TimeUtil::currTime() - TimeUtil::upTime();
    return (start + TimeUtil::upTime()) / 1000;
}

void setClock(double moment)
{
    set_clock = moment;
}

std::tm dateNow()
{
    return Calendar::dateOf(secondsNow());
}

Record::Field::operator int() const
{
    return isCountdown(value()) ? std::max(0, int(std::ceil(-secondsSinceEnd()))) : std::atoi(value());
}

const char* Record::Field::value() const
{
    if (const auto attribute = record_.attribute(name_)) return attribute.value();
    const auto child = record_.child(name_);
    if (!child) Names::expect(name_);
    return child.child_value();
}

double Record::Field::real() const
{
    return std::atof(value());
}

Record::Field& Record::Field::operator=(const std::string& value)
{
    auto field = record_.attribute(name_);
    if (!field) {
        Names::expect(name_);
        field = record_.append_attribute(name_);
    }
    field.set_value(value.c_str());
    return *this;
}

Record::Field& Record::Field::operator+=(std::int64_t value)
{
    constexpr std::int64_t most = std::numeric_limits<int>::max();
    return *this = int(std::clamp(int(*this) + value, -most, most));
}

void Record::Field::countDownTo(double moment)
{
    *this = until + std::to_string(moment);
}

bool Record::Field::isOver(int allowed) const
{
    constexpr int early = 2;

    return *this <= allowed + early;
}

double Record::Field::ends() const
{
    return isCountdown(value()) ? std::atof(value() + 1) : 0;
}

double Record::Field::secondsSinceEnd() const
{
    const double end = ends();
    return end > 0 ? secondsNow() - end : 0;
}

void Record::fill(pugi::xml_node element, const std::string& language) const
{
    if (node_.text()) { // a line of a dialogue, such as <l t="n">Welcome!</l>: clients expect `t` as an attribute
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
        const char* value = field.value();
        const std::string sent =
            isCountdown(value) ? std::to_string(int((*this)[field.name()])) : inLanguage(value, language);
        auto child = element.child(field.name());
        if (!child) child = element.append_child(field.name());
        child.text().set(sent.c_str());
    }
}
