#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <string>
#include <vector>

constexpr const char* chat_key = "local-server"; ///< encrypts the `Speaker` in requests; it isn't a secret

/// The chat of all players, in rooms: one for everybody, and one for each guild, clan and war. Simulated players
/// sometimes talk in the room for everybody. In the rooms of the guild, the clan and a war, they answer the player.
class Chat {
public:
    /// The sender of a request, as the client describes it.
    struct Speaker {
        std::string name;
        std::string guild, conquest, clan, team; ///< ids of the player's groups, or "0" without such a group

        static Speaker read(const std::string& identity);
    };

    using Names = std::vector<std::string>;

    /// Adds a line to one of the speaker's rooms. `type` is the number that clients use for this kind of room.
    /// `listeners` are the simulated players in the room; one of them may answer. Returns false if the speaker has no
    /// such room.
    bool say(const Speaker& who, int type, const std::string& text, double now, const Names& listeners = {});

    /// Returns the lines in all rooms of the speaker. In the room for everybody, skips the lines that the client
    /// already has: those with ids up to `last_line`.
    std::string answer(const Speaker& who, std::int64_t last_line, const std::string& language, double now);

private:
    struct Line {
        std::int64_t id;
        std::string name, text;
        double at;
        bool is_translated = false; ///< true for lines by simulated players, which are shown in the reader's language
        std::string listener = "";  ///< the player whom a simulated player answers; this name replaces "$" in the text
    };
    using Room = std::deque<Line>;
    /// A line that a simulated player will say later.
    struct Planned {
        double at;
        std::string name, text, room, listener = "";
    };

    std::string replyIn(const std::string& room) const;
    void expect(Planned line);
    void add(const std::string& room, Line line);
    void talk(double now);
    void plan(std::int64_t talk);

    std::map<std::string, Room> rooms_;
    /// The id of the latest line. All rooms share one sequence of ids. So after a change of guild, new lines still have
    /// higher ids than all lines that the player has read.
    std::int64_t last_id_ = 0;
    std::deque<Planned> planned_;
    std::int64_t next_talk_ = 0; ///< number of the next conversation between simulated players
};
