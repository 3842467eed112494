/*
 * Turns pugixml nodes into strings and numbers for the getters of `Element`. A getter fetches its
 * text through `xml::text()` and hands it to a converter together with the node, so that a warning
 * can name the field. `real()` decides what counts as a number, and the integer converters fall
 * back on it. Elements share ownership of their document, because a `pugi::xml_node` is only a
 * pointer into it.
 */
#include "lib/Xml.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include "lib/Log.h"
#include "lib/Number.h"

namespace {

bool isBlank(char letter)
{
    return letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n';
}

// The result points into the memory of `text`, so it must be copied before that memory goes away.
std::string_view trimmed(std::string_view text)
{
    while (!text.empty() && isBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && isBlank(text.back())) text.remove_suffix(1);
    return text;
}

std::string markupOf(pugi::xml_node node)
{
    struct Writer : pugi::xml_writer {
        std::string text;
        void write(const void* data, std::size_t size) override { text.append(static_cast<const char*>(data), size); }
    } writer;
    node.print(writer, "", pugi::format_raw);
    // The move is explicit because a member of a local object isn't moved automatically on return.
    return std::move(writer.text);
}

bool isText(pugi::xml_node node)
{
    return node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata;
}

double notANumber(pugi::xml_node field)
{
    // Without a field there is nothing to name, so the caller gets NaN without a warning.
    if (field) Log::once("[answer]", std::string(field.parent().name()) + "/" + field.name() + " isn't a number");
    return std::numeric_limits<double>::quiet_NaN();
}

} // namespace

std::string xml::text(pugi::xml_node node)
{
    const pugi::xml_node first = node.first_child();
    if (!first) return {};
    if (isText(first) && !first.next_sibling()) return std::string(trimmed(first.value()));

    std::string all;
    for (const pugi::xml_node child : node.children()) {
        // A single element inside is enough: the text collected so far is dropped, and the result
        // includes the tags of `node` itself.
        if (child.type() == pugi::node_element) return markupOf(node);
        // Pieces are joined before trimming, so blanks between them survive: "a " followed by a
        // CDATA section "b" gives "a b".
        if (isText(child)) all += child.value();
    }
    return std::string(trimmed(all));
}

std::string xml::textOfAll(pugi::xml_node parent, std::string_view name)
{
    std::string all;
    for (const pugi::xml_node child : parent.children())
        if (child.name() == name) all += (all.empty() ? "" : "\n") + markupOf(child);
    return all;
}

double xml::real(std::string_view text, pugi::xml_node field)
{
    if (text.empty()) return 0;
    // `std::from_chars` doesn't accept a leading plus sign.
    if (text.front() == '+') text.remove_prefix(1);
    const std::size_t digit = text.starts_with('-') ? 1 : 0;
    double value = 0;
    // `std::from_chars` would also accept "inf" and "nan". Requiring a digit or a point after the
    // optional minus rejects them.
    const bool is_number =
        digit < text.size() && (std::isdigit(static_cast<unsigned char>(text[digit])) || text[digit] == '.');
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be used up: "12px" stops at the "p" and counts as no number.
    if (!is_number || end != text.data() + text.size()) return notANumber(field);
    // `std::from_chars` leaves `value` unchanged when out of range, whereas `std::strtod` returns
    // infinity for "1e999".
    if (error == std::errc::result_out_of_range) return std::strtod(std::string(text).c_str(), nullptr);
    return error == std::errc() ? value : notANumber(field);
}

int xml::integer(std::string_view text, pugi::xml_node field)
{
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error == std::errc() && end == text.data() + text.size()) return value;
    // Reached by texts such as "", "+7", "3.5" or a number beyond 32 bits.
    return toInt32(real(text, field));
}

std::int64_t xml::whole(std::string_view text, pugi::xml_node field)
{
    constexpr double most = 9.2e18;
    // Runs first even for plain integers, because it filters out and logs texts that aren't
    // numbers.
    const double value = real(text, field);
    if (std::isnan(value)) return 0;
    // A double holds only 53 bits exactly, so 9007199254740993 would lose its last digit. Plain
    // integers are therefore parsed again.
    std::int64_t exact = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), exact);
    if (error == std::errc() && end == text.data() + text.size()) return exact;
    // Converting a double beyond the 64-bit range is undefined. The limit lies just below 2^63, so
    // "1e30" becomes 9200000000000000000.
    return std::int64_t(std::clamp(value, -most, most));
}

Element::Parsed Element::parse(std::string_view text)
{
    auto document = std::make_shared<pugi::xml_document>();
    // The text itself is dropped; the caller gets an empty "root" element and no reason.
    if (text.find('<') == std::string_view::npos) return {{document, document->append_child("root")}, ""};

    const auto result = document->load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) return {{}, result.description() + (" at " + std::to_string(result.offset))};
    int roots = 0;
    for (const pugi::xml_node node : document->children()) roots += node.type() == pugi::node_element;
    // pugixml accepts several elements at the top level, so "<a/><b/>" gets this far and fails
    // with "2 root elements".
    if (roots != 1) return {{}, std::to_string(roots) + " root elements"};
    return {{document, document->document_element()}, ""};
}

std::vector<Element> Element::children(const char* name) const
{
    std::vector<Element> found;
    for (const pugi::xml_node child : node_.children())
        if (child.type() == pugi::node_element && (!name || std::string_view(child.name()) == name))
            found.push_back({document_, child});
    return found;
}

std::string Element::attribute(const char* name) const
{
    return std::string(trimmed(node_.attribute(name).value()));
}
std::string Element::text() const
{
    return xml::text(node_);
}
int Element::integer() const
{
    return xml::integer(text(), node_);
}
double Element::real() const
{
    return xml::real(text(), node_);
}

std::string Element::text(const char* name) const
{
    // If there is no such child, this is a null node, whose text is empty.
    const pugi::xml_node first = node_.child(name);
    if (first && first.next_sibling(name)) return xml::textOfAll(node_, name);
    return xml::text(first);
}

int Element::integer(const char* name) const
{
    return xml::integer(text(name), node_.child(name));
}
// A missing child gives 0 without a warning. Repeated children give markup, which isn't a number,
// so the result is NaN.
double Element::real(const char* name) const
{
    return xml::real(text(name), node_.child(name));
}
std::int64_t Element::whole(const char* name) const
{
    return xml::whole(text(name), node_.child(name));
}
std::string Element::markup() const
{
    return markupOf(node_);
}
