#include "Names.h"

#include <functional>
#include <set>
#include <stdexcept>
#include <string>

#include "lib/StringUtil.h"

namespace {

std::set<std::string, std::less<>> known;

} // namespace

void Names::learn(pugi::xml_node tree)
{
    known.insert(tree.name());
    for (const auto field : tree.attributes()) known.insert(field.name());
    for (const char* column : {"name", "fields", "answers"}) // of the protocol and of what is kept
        if (std::string_view(tree.name()) == "record" || std::string_view(tree.name()) == "request")
            for (const std::string& name : StringUtil::split(tree.attribute(column).value(), " "))
                known.insert(name.substr(0, name.find('*')));
    for (const auto child : tree.children()) learn(child);
}

void Names::expect(std::string_view name)
{
    if (known.empty() || known.contains(name)) return;
    throw std::logic_error("no record or field is called \"" + std::string(name) +
                           "\": new ones go into world/kept.xml");
}
