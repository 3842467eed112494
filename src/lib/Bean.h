#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <tuple>

#include "lib/RemainTimer.h"
#include "lib/Xml.h"

/// Lists the fields of a record that are read from a server's answer:
///
///     struct Item : Bean<Item> {
///         int item_id = 0;
///         int count = 0;
///
///         static constexpr auto nodes = fields<&Item::item_id, &Item::count>();
///     };
///
/// A record with derived values has its own `setData()`, which calls `Bean::setData()` first.
template <auto... Members>
struct Fields {
    static constexpr std::size_t count = sizeof...(Members);
};

template <auto... Members>
constexpr Fields<Members...> fields()
{
    return {};
}

namespace bean {

/// Returns the name of a member: "count" for `&Item::count`. The member is read from the XML element with this name.
template <auto Member>
constexpr std::string_view nameOf()
{
    std::string_view text = __PRETTY_FUNCTION__; // "... [with auto Member = &Item::count; ...]"
    text = text.substr(text.find("Member = ") + 9);
    text = text.substr(0, text.find_first_of(";]"));
    while (text.ends_with(')')) text.remove_suffix(1);
    return text.substr(text.rfind(':') + 1);
}

inline void read(int& field, pugi::xml_node node)
{
    field = xml::integer(xml::text(node), node);
}
inline void read(std::int64_t& field, pugi::xml_node node)
{
    field = xml::whole(xml::text(node), node);
}
inline void read(double& field, pugi::xml_node node)
{
    field = xml::real(xml::text(node), node);
}
inline void read(std::string& field, pugi::xml_node node)
{
    field = xml::text(node);
}
inline void read(RemainTimer& countdown, pugi::xml_node node) ///< starts it
{
    countdown.setCount(xml::integer(xml::text(node), node));
}

inline void readAll(int& field, const std::string& markup)
{
    field = xml::integer(markup);
}
inline void readAll(std::int64_t& field, const std::string& markup)
{
    field = xml::whole(markup);
}
inline void readAll(double& field, const std::string& markup)
{
    field = xml::real(markup);
}
inline void readAll(std::string& field, const std::string& markup)
{
    field = markup;
}
inline void readAll(RemainTimer& countdown, const std::string& markup)
{
    countdown.setCount(xml::integer(markup));
}

} // namespace bean

/// A record that is read from an XML element. Each field takes the text of the child element with the same name. If
/// there is no such child, the field becomes 0 or empty.
template <class Record>
class Bean {
public:
    void setData(const Element& element) { fill(element, Record::nodes); }

protected:
    Bean() = default;

private:
    template <auto... Members>
    void fill(const Element& element, Fields<Members...>)
    {
        static constexpr std::array<std::string_view, sizeof...(Members)> names = {bean::nameOf<Members>()...};
        std::array<pugi::xml_node, sizeof...(Members)> found;
        std::array<bool, sizeof...(Members)> repeated{};

        // The children of an element are usually in the order of the fields, so try the next field first.
        std::size_t next = 0;
        for (const pugi::xml_node child : element.node().children()) {
            const std::string_view name = child.name();
            std::size_t place = next;
            if (place >= names.size() || names[place] != name) {
                place = 0;
                while (place < names.size() && names[place] != name) ++place;
                if (place == names.size()) continue;
            }
            repeated[place] = bool(found[place]);
            if (!found[place]) found[place] = child;
            next = place + 1;
        }

        auto& record = static_cast<Record&>(*this);
        std::size_t place = 0;
        ((repeated[place] ? bean::readAll(record.*Members, xml::textOfAll(element.node(), names[place]))
                          : bean::read(record.*Members, found[place]),
          ++place),
         ...);
    }
};

/// Creates a record from its XML element.
template <class Record>
std::shared_ptr<Record> makeRecord(const Element& element)
{
    auto record = std::make_shared<Record>();
    record->setData(element);
    return record;
}

/// Creates a map of records from a list of XML elements. The field `key` of a record is its key in the map. If several
/// records have the same key, the last one is kept.
template <class Record, class Key>
std::map<Key, std::shared_ptr<Record>> makeMap(const std::vector<Element>& elements, Key Record::*key)
{
    std::map<Key, std::shared_ptr<Record>> records;
    for (const Element& element : elements) {
        auto record = makeRecord<Record>(element);
        // Most lists are sorted by key. For them, inserting at `records.end()` is fast.
        records.insert_or_assign(records.end(), (*record).*key, std::move(record));
    }
    return records;
}
