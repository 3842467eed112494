#pragma once

#include "game/data/Conquest.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// The schedule and the participants of a conquest, with buttons to join, to leave and to enter it. Shown in the
/// lobbies of both conquests.
class ConquestGate : public Clip {
public:
    using Clip::Clip;

    /// A player or a guild that takes part in the conquest.
    struct Party {
        std::string name;
        int grade = 0;      ///< grade of a guild; 0 for players
        std::string region; ///< name of the drawing for the participant's region
    };

    void load(Conquest& conquest, std::function<void()> join); ///< `join` is called when the player taps "btn_join"

    /// `queue` is a text about the waiting participants.
    void Build(const Conquest& conquest, const std::string& queue, const std::vector<Party>& parties);

    bool has_rewards = false; ///< whether players can collect rewards after this kind of conquest
    std::string refusal;      ///< tells why the player can't join now; empty if nothing prevents it

private:
    void showParties(const std::vector<Party>& parties);
    void showSchedule(const GcqMainModel* schedule);
};
