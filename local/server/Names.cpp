/*
 * Collects names from XML trees into one shared set, against which later lookups are checked, with
 * digits ignored on both sides.
 */
#include "Names.h"

#include <set>
#include <stdexcept>
#include <string>

#include "lib/StringUtil.h"

namespace {

// While this is empty, expect() accepts everything.
std::set<std::string> known;

/// Removes digits, so that "hero1" to "hero9" are known as one name.
std::string withoutNumber(std::string_view name)
{
    std::string letters(name);
    std::erase_if(letters, [](char letter) { return letter >= '0' && letter <= '9'; });
    return letters;
}

} // namespace

void Names::learn(pugi::xml_node tree)
{
    known.insert(withoutNumber(tree.name()));
    for (const auto field : tree.attributes()) known.insert(withoutNumber(field.name()));
    // These elements also declare names inside attribute values, separated by spaces. The part
    // from '*' on is cut off, then digits are removed: "slot3*2" becomes "slot".
    if (const std::string kind = tree.name(); kind == "record" || kind == "request")
        for (const char* column : {"name", "fields", "answers"})
            for (const std::string& name : StringUtil::split(tree.attribute(column).value(), " "))
                known.insert(withoutNumber(name.substr(0, name.find('*'))));
    for (const auto child : tree.children()) learn(child);
}

void Names::expect(std::string_view name)
{
    if (known.empty() || known.contains(withoutNumber(name))) return;
    throw std::logic_error("no record or field is called \"" + std::string(name) +
                           "\": new ones go into world/kept.xml");
}
