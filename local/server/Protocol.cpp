#include "Protocol.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <sstream>

#include "Tables.h"

namespace {

/// Names of parameters, elements or fields, each with a mark: "?" for optional parameters, "*" for elements that may
/// have any fields.
using Names = std::map<std::string, char>;

Names namesIn(const Record& row, const char* field)
{
    Names names;
    std::istringstream words(row[field].text());
    for (std::string word; words >> word;) {
        const char mark = std::isalnum(static_cast<unsigned char>(word.back())) ? ' ' : word.back();
        if (mark != ' ') word.pop_back();
        names[word] = mark;
    }
    return names;
}

const Names* find(const std::string& name, const std::map<std::string, Names>& all)
{
    const auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}

/// Returns the names in the column `field` of protocol.xml, for each value of the column `key`.
std::map<std::string, Names> column(const char* field, const char* key)
{
    std::map<std::string, Names> all;
    for (const Record& row : Tables::rows("protocol")) all[row[key].text()] = namesIn(row, field);
    return all;
}

/// Whether every request may have this parameter: `locale`, `p` or the time. `p` is the length of the data sent with
/// POST. The time is sent as a name without a value.
bool isCommon(const std::string& name)
{
    return name == "locale" || name == "p" || std::all_of(name.begin(), name.end(), ::isdigit);
}

void keepOnly(const Names& names, pugi::xml_node element)
{
    for (auto child = element.first_child(); child;) {
        const auto next = child.next_sibling();
        if (child.type() == pugi::node_element && !names.contains(child.name())) element.remove_child(child);
        child = next;
    }
}

void keepFields(pugi::xml_node record)
{
    static const auto fields_of = column("fields", "name");
    if (const Names* fields = find(record.name(), fields_of)) keepOnly(*fields, record);
    for (const auto child : record.children()) keepFields(child);
}

const Names* elementsOf(const std::string& path)
{
    static const auto answers = column("answers", "path");
    return find(path, answers);
}

} // namespace

std::string Protocol::breaches(const std::string& path, const Query& query)
{
    if (path.starts_with("model/")) return ""; // requests for the game's tables aren't checked
    static const auto takes = column("takes", "path");
    const Names* parameters = find(path, takes);
    if (!parameters) return path + " is no request\n";
    std::string all;
    for (const auto& [name, value] : query)
        if (!parameters->contains(name) && !isCommon(name) && name != price) all += path + " takes no " + name + "\n";
    for (const auto& [name, mark] : *parameters)
        if (mark != '?' && !query.contains(name)) all += path + " lacks " + name + "\n";
    return all;
}

bool Protocol::promises(const std::string& path, const std::string& element)
{
    const Names* elements = elementsOf(path);
    return elements && elements->contains(element);
}

std::string Protocol::promised(const std::string& path, const std::string& answer)
{
    const Names* promises = elementsOf(path);
    pugi::xml_document document;
    if (!promises || !document.load_string(answer.c_str())) return answer;
    const auto response = document.document_element();
    Names elements = *promises;
    elements["message"];
    keepOnly(elements, response);
    for (const auto element : response.children())
        if (elements[element.name()] != '*') keepFields(element);
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return text.str();
}
