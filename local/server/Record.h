#pragma once

#include <cstdint>
#include <cstring>
#include <ctime>
#include <string>
#include <vector>

#include <pugixml.hpp>

double secondsNow();
/// Sets the clock to `moment` and stops it there; 0 lets it run again. Tools set the clock forward again and again, to
/// simulate weeks in a minute.
void setClock(double moment);
std::tm dateNow();

/// A record of a saved game or a table, stored as an XML element. Its fields are the attributes of this element or, in
/// some tables, its child elements. In answers to clients, the fields are child elements.
class Record {
public:
    class Field {
    public:
        Field(pugi::xml_node record, const char* name) : record_(record), name_(name) {}
        Field(const Field&) = default;

        const char* name() const { return name_; }

        operator int() const; ///< returns the value as a number; for a countdown, the seconds left
        double real() const;
        std::string text() const { return value(); }

        bool is(int value) const { return *this == value; }
        bool is(const std::string& text) const { return text == value(); }
        bool is(const Field& other) const { return std::strcmp(value(), other.value()) == 0; }
        /// Two fields would be compared as numbers, and so all names would be equal: use `is()`.
        bool operator==(const Field& other) const = delete;

        Field& operator=(int value) { return *this = std::to_string(value); }
        Field& operator=(const std::string& value);
        Field& operator=(const Field& other) { return *this = other.text(); }
        Field& operator+=(std::int64_t value); ///< adds a number; the result stays within the range of int
        Field& operator-=(std::int64_t value) { return *this += -value; }

        void countDown(double seconds) { countDownTo(secondsNow() + seconds); }
        void countDownTo(double moment);
        /// Whether a countdown has at most `allowed` seconds left. Two more seconds are allowed, because a client's
        /// countdown can end too early: its first second may be shorter.
        bool isOver(int allowed = 0) const;
        double ends() const;            ///< returns the time at which a countdown ends; 0 if the field isn't one
        double secondsSinceEnd() const; ///< returns the seconds since a countdown ended; negative while it runs

    private:
        const char* value() const;

        pugi::xml_node record_;
        const char* name_;
    };

    Record() = default;
    explicit Record(pugi::xml_node node) : node_(node) {}

    explicit operator bool() const { return bool(node_); }
    Field operator[](const char* name) const { return {node_, name}; }
    Field operator[](const std::string& name) const { return {node_, name.c_str()}; }
    pugi::xml_node node() const { return node_; }

    /// Whether the fields have these values: is("grade", 2, "level", 7).
    template <class Value, class... More>
    bool is(const char* field, const Value& value, const More&... more) const
    {
        return (*this)[field].is(value) && is(more...);
    }
    bool is() const { return true; }

    /// Writes the record into an element of an answer, with its texts in this language.
    void fill(pugi::xml_node element, const std::string& language) const;
    /// Writes only the fields, without nested records.
    void fillFields(pugi::xml_node element, const std::string& language) const;

private:
    pugi::xml_node node_;
};

using Records = std::vector<Record>;

/// Returns the first record whose fields have these values, or an empty record if there is none.
template <class... Fields>
Record findIn(const Records& records, const Fields&... fields)
{
    for (const Record& record : records)
        if (record.is(fields...)) return record;
    return {};
}
