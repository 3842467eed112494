#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

/// An XML element of a server's answer. An element that the answer doesn't contain is empty, and so are its texts and
/// children. An element keeps its document in memory, so records can store the element.
class Element {
public:
    struct Parsed;

    Element() = default;

    /// Parses an XML document. A text without any tags is no error: the result is an element without content.
    static Parsed parse(std::string_view text);

    explicit operator bool() const { return bool(node_); }
    std::string_view name() const { return node_.name(); }

    Element child(const char* name) const { return {document_, node_.child(name)}; }
    std::vector<Element> children(const char* name = nullptr) const; ///< returns all children if `name` is null
    std::string attribute(const char* name) const; ///< returns the value without white space at both ends

    /// Returns the text without white space at both ends. If there are elements inside, returns the markup.
    std::string text() const;
    int integer() const;
    double real() const;

    /// Return the value of the child element `name`. If several children have this name, `text()` returns the markup of
    /// all of them, one per line.
    std::string text(const char* name) const;
    int integer(const char* name) const;
    double real(const char* name) const;
    std::int64_t whole(const char* name) const;

    std::string markup() const;

    pugi::xml_node node() const { return node_; }

private:
    Element(std::shared_ptr<const pugi::xml_document> document, pugi::xml_node node)
        : document_(std::move(document)), node_(node)
    {
    }

    std::shared_ptr<const pugi::xml_document> document_;
    pugi::xml_node node_;
};

struct Element::Parsed {
    Element root;
    std::string reason; ///< why parsing failed; empty if it succeeded

    explicit operator bool() const { return reason.empty(); }
};

/// An element that is stored as text and parsed when it is needed. The text takes much less memory than a parsed
/// document.
class StoredElement {
public:
    StoredElement() = default;
    explicit StoredElement(std::string markup) : markup_(std::move(markup)) {}
    explicit StoredElement(const Element& element) : markup_(element.markup()) {}

    Element read() const { return Element::parse(markup_).root; }

private:
    std::string markup_;
};

/// Converts the content of elements to values.
namespace xml {

std::string text(pugi::xml_node node);
/// Returns the markup of all children with this name, one per line.
std::string textOfAll(pugi::xml_node parent, std::string_view name);

/// Convert a text to a number. If the text is the content of a `field` and isn't a number, log a warning, once for each
/// field. `real()` returns 0 for an empty text, and NaN if the text isn't a number.
double real(std::string_view text, pugi::xml_node field = {});
int integer(std::string_view text, pugi::xml_node field = {});
std::int64_t whole(std::string_view text, pugi::xml_node field = {}); ///< for scores that don't fit into 32 bits

} // namespace xml
