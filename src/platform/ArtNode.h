#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "platform/ArtError.h"
#include "platform/Geometry.h"

/// One element of an art or theme file. Knows where it stands, so that a mistake can be told with file and line, and
/// which attributes were asked for, so that a misspelt one is a mistake too.
class ArtNode {
public:
    ArtNode() = default; ///< an empty node without file

    /// An art file of the program, or one that a module brought; read once. The root element must bear the name.
    static ArtNode file(const std::string& path, const std::string& root);
    static bool hasFile(const std::string& path);
    static void addFile(const std::string& path, std::string content);

    static ArtNode text(const std::string& path, std::string_view content, const std::string& root);

    explicit operator bool() const { return bool(node_); }
    std::string kind() const { return node_.name(); }
    std::vector<ArtNode> children() const;

    bool has(const char* attribute) const;
    std::string get(const char* attribute, const std::string& otherwise = "") const;
    std::string need(const char* attribute) const;
    double number(const char* attribute, double otherwise) const;
    bool flag(const char* attribute) const; ///< "yes" or "no"; absent is no
    std::vector<double> numbers(const char* attribute,
                                std::size_t count) const; ///< separated by blanks; empty when absent
    std::optional<Point> point(const char* attribute) const;

    [[noreturn]] void fail(const std::string& reason) const;

    /// Fails when the element has an attribute that nobody asked for.
    void checkAttributes() const;

private:
    struct File;

    ArtNode(std::shared_ptr<File> file, pugi::xml_node node) : file_(std::move(file)), node_(node) {}

    std::shared_ptr<File> file_;
    pugi::xml_node node_;
    mutable std::vector<std::string> asked_ = {};
};
