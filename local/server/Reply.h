#pragma once

#include <string>
#include <utility>
#include <vector>

#include "Record.h"

/// The answer to a request. An action adds records, such as a hero, at any time. Their fields are read only when the
/// answer is sent, so that the client gets the final values.
class Reply {
public:
    class Element {
    public:
        Element(Reply& reply, pugi::xml_node node) : reply_(&reply), node_(node) {}

        void add(const Record& record);                      ///< adds a record, unless it is empty or was added before
        void fill(const Record& record) const;               ///< writes the record's current fields into this element
        void list(const char* name, const Records& records); ///< adds the records to the child element `name`
        void set(const char* name, const std::string& value);
        void set(const char* name, int value) { set(name, std::to_string(value)); }
        /// Adds an attribute, as in <cq id="7">.
        void mark(const char* name, int value) { node_.append_attribute(name) = value; }
        Element add(const char* name) { return {*reply_, node_.append_child(name)}; }
        void say(const std::string& text) { node_.text().set(text.c_str()); }
        Element the(const char* name); ///< returns the child element `name`, which is added if it is missing
        int number(const char* name) const { return node_.child(name).text().as_int(); }

    private:
        Reply* reply_;
        pugi::xml_node node_;
    };

    explicit Reply(std::string language) : language_(std::move(language)) { document_.append_child("response"); }

    Element root() { return {*this, document_.first_child()}; }
    void write(const Record& record);               ///< writes a record now, because the action will delete it
    void refuse(const std::string& code, int type); ///< replaces the whole answer by an error code
    std::string text();

private:
    struct Waiting {
        pugi::xml_node element;
        Record record;
    };

    std::string language_;
    pugi::xml_document document_;
    std::vector<Waiting> waiting_;
};
