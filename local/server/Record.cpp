#include "Record.h"

#include <chrono>
#include <cmath>
#include <cstdlib>

namespace {

constexpr char until = '@'; ///< starts a countdown's value: the moment at which it ends

std::string inLanguage(const std::string& text, const std::string& language)
{
    const std::size_t bar = text.find(" | ");
    if (bar == std::string::npos) return text;
    return language == "ko" ? text.substr(bar + 3) : text.substr(0, bar);
}

} // namespace

double secondsNow()
{
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

Record::Field::operator int() const
{
    const std::string value = text();
    if (!value.starts_with(until)) return std::atoi(value.c_str());
    return std::max(0, int(std::ceil(std::atof(value.c_str() + 1) - secondsNow())));
}

Record::Field& Record::Field::operator=(const std::string& value)
{
    auto field = record_.attribute(name_);
    if (!field) field = record_.append_attribute(name_);
    field.set_value(value.c_str());
    return *this;
}

void Record::Field::countDown(double seconds)
{
    *this = until + std::to_string(secondsNow() + seconds);
}

void Record::writeInto(pugi::xml_node answer, const std::string& language) const
{
    if (node_.text()) { // a line of a dialogue keeps its attributes
        auto copy = answer.append_copy(node_);
        copy.text().set(inLanguage(node_.text().get(), language).c_str());
        return;
    }
    auto element = answer.append_child(node_.name());
    for (const auto field : node_.attributes()) {
        const std::string value = field.value();
        const std::string sent =
            value.starts_with(until) ? std::to_string(int((*this)[field.name()])) : inLanguage(value, language);
        element.append_child(field.name()).text().set(sent.c_str());
    }
    for (const auto child : node_.children())
        if (child.type() == pugi::node_element) Record(child).writeInto(element, language);
}
