#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "platform/ArtError.h"
#include "platform/Geometry.h"

/// An XML element of a layout or theme file. Errors name the file and line of the element. The element
/// remembers which attributes were read, so that `checkAttributes()` can find misspelt attributes.
class ArtNode {
public:
    ArtNode() = default; ///< creates an empty element that belongs to no file

    /// Returns the root element of a layout file that comes with the program or with a module. Each file is parsed
    /// once. Throws an `ArtError` if the root element isn't called `root`.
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
    bool flag(const char* attribute) const; ///< reads "yes" or "no"; returns false if the attribute is absent
    /// Reads numbers that are separated by spaces. Fails unless there are `count` numbers; 0 allows any count. Returns
    /// an empty list if the attribute is absent.
    std::vector<double> numbers(const char* attribute, std::size_t count) const;
    std::optional<Point> point(const char* attribute) const;

    [[noreturn]] void fail(const std::string& reason) const;

    /// Fails if the element has an attribute that was never read.
    void checkAttributes() const;

private:
    struct File;

    ArtNode(std::shared_ptr<File> file, pugi::xml_node node) : file_(std::move(file)), node_(node) {}

    std::shared_ptr<File> file_;
    pugi::xml_node node_;
    mutable std::vector<std::string> asked_ = {};
};
