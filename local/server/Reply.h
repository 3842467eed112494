#pragma once

#include <string>
#include <utility>
#include <vector>

#include "Record.h"

/// The answer to a request. Its records are written when it is sent: as the whole action has left them.
class Reply {
public:
    class Element {
    public:
        Element(Reply& reply, pugi::xml_node node) : reply_(&reply), node_(node) {}

        void add(const Record& record);                      ///< once; nothing when it is empty
        void fill(const Record& record) const;               ///< with its fields, at once
        void list(const char* name, const Records& records); ///< below an element of that name
        void set(const char* name, const std::string& value);
        void set(const char* name, int value) { set(name, std::to_string(value)); }
        void mark(const char* name, int value) { node_.append_attribute(name) = value; } ///< <cq id="7">
        Element add(const char* name) { return {*reply_, node_.append_child(name)}; }
        void say(const std::string& text) { node_.text().set(text.c_str()); }
        Element the(const char* name); ///< made when it is missing
        int number(const char* name) const { return node_.child(name).text().as_int(); }

    private:
        Reply* reply_;
        pugi::xml_node node_;
    };

    explicit Reply(std::string language) : language_(std::move(language)) { document_.append_child("response"); }

    Element root() { return {*this, document_.first_child()}; }
    void write(const Record& record);               ///< at once: it is about to go
    void refuse(const std::string& code, int type); ///< instead of all else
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
