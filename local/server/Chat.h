#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <vector>

constexpr const char* chat_key = "local-server"; ///< it shows who speaks, and guards nothing

/// The chat of all players of this world, in rooms: one for everybody, one for each guild and each conquest. The
/// world's people talk in the first, rarely; in his guild and in a war, the player's mates answer him.
class Chat {
public:
    /// Who asks, as his client says it.
    struct Speaker {
        std::string name;
        std::string guild, conquest, clan, team; ///< ids; "0" when he is in none

        static Speaker read(const std::string& identity);
    };

    using Names = std::vector<std::string>;

    /// Takes a line into the room of a type, as the client numbers them; false when the speaker is in none. `mates` are
    /// the people of this world who share it with him.
    bool say(const Speaker& who, int type, const std::string& text, double now, const Names& mates = {});

    /// What can be read in the speaker's rooms; in the first only what comes after a line.
    std::string answer(const Speaker& who, std::int64_t last_line, const std::string& language, double now);

private:
    struct Line {
        std::int64_t id;
        std::string name, text;
        double at;
        bool is_translated = false; ///< the people speak all languages
        std::string listener = "";  ///< whom "$" stands for there
    };
    using Room = std::deque<Line>;
    struct Planned {
        double at;
        std::string name, text, room, listener = "";
    };

    std::string replyIn(const std::string& room) const;
    void expect(Planned line);
    void add(const std::string& room, Line line);
    void talk(double now);
    void plan(double at);

    std::map<std::string, Room> rooms_;
    std::int64_t last_id_ = 0; ///< of the lines in all rooms: who changes his guild goes on with newer ones
    std::deque<Planned> planned_;
    double next_talk_ = 0;
};
