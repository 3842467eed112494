#pragma once

#include <string>
#include <vector>

#include <pugixml.hpp>

/// A record of a world or a table, as the files hold it: its fields are attributes. The client is sent a child element
/// for each.
class Record {
public:
    class Field {
    public:
        Field(pugi::xml_node record, const char* name) : record_(record), name_(name) {}

        operator int() const; ///< of a countdown: the seconds left
        std::string text() const { return record_.attribute(name_).value(); }

        Field& operator=(int value) { return *this = std::to_string(value); }
        Field& operator=(const std::string& value);
        Field& operator+=(int value) { return *this = *this + value; }
        Field& operator-=(int value) { return *this = *this - value; }
        void countDown(double seconds);

    private:
        pugi::xml_node record_;
        const char* name_;
    };

    Record() = default;
    explicit Record(pugi::xml_node node) : node_(node) {}

    explicit operator bool() const { return bool(node_); }
    Field operator[](const char* name) const { return {node_, name}; }
    Field operator[](const std::string& name) const { return {node_, name.c_str()}; }
    pugi::xml_node node() const { return node_; }

    /// Writes the record into an answer. A text "Gate | 성문" is English and Korean: the player's language is sent.
    void writeInto(pugi::xml_node answer, const std::string& language) const;

private:
    pugi::xml_node node_;
};

using Records = std::vector<Record>;

double secondsNow();
