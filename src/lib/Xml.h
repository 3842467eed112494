#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

/// An element of a server's answer, or an empty one where the answer has none: everything can be asked of it. It keeps
/// its document alive, so that a record may hold on to a part of it.
class Element {
public:
    struct Parsed;

    Element() = default;

    /// Reads a whole answer: exactly one root element. Text without any markup gives an empty root.
    static Parsed parse(std::string_view text);

    explicit operator bool() const { return bool(node_); }
    std::string_view name() const { return node_.name(); }

    Element child(const char* name) const { return {document_, node_.child(name)}; }
    std::vector<Element> children(const char* name = nullptr) const; ///< all of them without a name
    std::string attribute(const char* name) const;                   ///< without white space at the ends

    /// Its own text without white space at the ends; with elements inside, their markup.
    std::string text() const;
    int integer() const;
    double real() const;

    /// The children of that name, read as a record's field of that kind reads them.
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
    std::string reason; ///< why it was refused; empty when it wasn't

    explicit operator bool() const { return reason.empty(); }
};

/// An element that waits for its reader. It is kept as text, which takes a fraction of the room.
class StoredElement {
public:
    StoredElement() = default;
    explicit StoredElement(std::string markup) : markup_(std::move(markup)) {}
    explicit StoredElement(const Element& element) : markup_(element.markup()) {}

    Element read() const { return Element::parse(markup_).root; }

private:
    std::string markup_;
};

/// How element texts become values: lists of elements of one name are read as one.
namespace xml {

std::string text(pugi::xml_node node);
std::string textOfAll(pugi::xml_node parent, std::string_view name); ///< the markup of several, one a line
double real(std::string_view text);                                  ///< empty gives 0, what is no number NaN
int integer(std::string_view text);
std::int64_t whole(std::string_view text); ///< for scores that outgrow 32 bits

} // namespace xml
