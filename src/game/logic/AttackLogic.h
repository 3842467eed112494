#pragma once

#include <array>
#include <functional>
#include <string>

/// The actions of the campaign.
class AttackLogic {
public:
    /// The heroes on the eight tower places of a section, and the line that each of them stands as; 0 for free ones.
    /// `answered` is told also when the server refuses.
    static void deploy(int section_id, const std::array<int, 8>& heroes, const std::array<int, 8>& lines,
                       std::function<void()> answered);

    /// Reports the battle that AttackData names, whose stars the server counts.
    static void defenceEnd(int mark, const std::string& extra);

    static void reqSectionData(int section_id);
};
