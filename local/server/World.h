#pragma once

#include <map>
#include <string>

#include "Record.h"

/// The parameters of a request.
class Query {
public:
    explicit Query(std::multimap<std::string, std::string> values) : values_(std::move(values)) {}

    bool has(const std::string& name) const { return values_.contains(name); }
    std::string text(const std::string& name) const;
    int number(const std::string& name) const;
    std::vector<int> numbers(const std::string& name) const; ///< of a name that stands several times

private:
    std::multimap<std::string, std::string> values_;
};

/// The answer to a request, or an element of it.
class Reply {
public:
    class Element {
    public:
        Element(pugi::xml_node node, std::string language) : node_(node), language_(std::move(language)) {}

        void add(const Record& record);
        void list(const char* name, const Records& records); ///< below an element of that name
        void set(const char* name, const std::string& value);
        void set(const char* name, int value) { set(name, std::to_string(value)); }
        Element element(const char* name) { return {node_.append_child(name), language_}; }

    private:
        pugi::xml_node node_;
        std::string language_;
    };

    explicit Reply(const std::string& language) : root_(document_.append_child("response"), language) {}

    void add(const Record& record) { root_.add(record); }
    void list(const char* name, const Records& records) { root_.list(name, records); }
    template <class Value>
    void set(const char* name, const Value& value)
    {
        root_.set(name, value);
    }
    Element element(const char* name) { return root_.element(name); }

    void refuse(const char* code, int type = 2);
    std::string text() const;

private:
    pugi::xml_document document_;
    Element root_;
};

/// One player's game, from the start that a file of world/ gives.
class World {
public:
    explicit World(const std::string& file);

    /// Goes on where the player stopped. What has been added to the game since then is taken from the start.
    void resume(const std::string& saved);
    void save(const std::string& file) const; ///< never leaves half a game

    Record the(const char* kind) const; ///< the only one of its kind; made when it is missing
    Record add(const char* kind);
    Records all(const char* kind) const;
    Record find(const char* kind, const char* field, int value) const; ///< an empty one when there is none

    void set(const std::string& change); ///< "player.vip=3", "hero.111.level=5": a record may be named by its first field

    void pass();     ///< does what time has brought since the last request
    void remember(); ///< keeps what there is as org_..., so that an answer tells what its action has changed
    void grow();     ///< raises the levels that experience has reached, and what follows from them

    /// Counts the action for the quests that the request names, and tells how they stand.
    void countQuests(const std::string& action, const Query& query, Reply& reply);

private:
    void refill(const char* points, const char* most, const char* countdown, int seconds);

    pugi::xml_document document_;
    pugi::xml_node root_;
};
