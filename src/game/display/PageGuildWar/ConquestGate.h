#pragma once

#include "game/data/GcqData.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The schedule and the participants of a conquest, with buttons to join, to leave and to enter it. Shown in the
/// lobbies of the guilds' conquest and of the personal conquest.
class ConquestGate : public Clip {
public:
    using Clip::Clip;

    /// A player or a guild that takes part in the conquest.
    struct Party {
        std::string name;
        int grade = 0;      ///< grade of a guild; 0 for players
        std::string region; ///< name of the drawing for the participant's region
    };

    void onJoin(std::function<void()> call) { onTap("btn_join", std::move(call)); }
    void onLeave(std::function<void()> call) { onTap("btn_cancel", std::move(call)); }
    void onEnter(std::function<void()> call) { onTap("btn_in", std::move(call)); }

    /// `schedule` is null if no conquest is planned. `queue` is a text about the waiting participants.
    void Build(const ConquestSchedule* schedule, EntryState state, const ConquestEntry& entry, const std::string& queue,
               const std::vector<Party>& parties);

    bool has_rewards = false; ///< whether players can collect rewards after this kind of conquest
    std::string refusal;      ///< tells why the player can't join now; empty if nothing prevents it

private:
    void onTap(const char* button, std::function<void()> call);
    void showParties(const std::vector<Party>& parties);
    void showSchedule(const ConquestSchedule* schedule);
};
