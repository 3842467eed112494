#pragma once

#include <array>
#include <functional>
#include <string>

#include "game/data/Battle.h"
#include "game/data/PaidItems.h"
#include "lib/Then.h"

class Element;
struct BattleResult;

/// The actions of the campaign.
class AttackLogic {
public:
    using Begun = Then<const Battle&, const Element& /* script */, const Element& /* heroes */>;
    using Judged = Then<const BattleResult&>;

    /// Requests a battle. `price` is the gold that the player has agreed to pay for missing action points. `answered`
    /// is called when the answer arrives, even if it is a refusal. Then `begun` is called if the battle begins.
    static void defenceStart(const Battle& battle, int price, Then<> answered, Begun begun);

    /// Reports the end of a battle. `mark` is the number of stars that the player has earned, or 0 for a defeat.
    /// `judged` is called with the result, which contains the stars that the server has awarded.
    static void defenceEnd(const Battle& battle, int mark, const std::string& extra, Judged judged);

    static void dealCardsLeft(); ///< restores the reward cards that weren't turned over before the client was closed
    static void getCardReward2(std::function<void()> claimed, std::function<void()> refused);
    static void getCardReward3(std::function<void()> claimed, std::function<void()> refused);
    /// Claims a reward for the stars of a section. `reward` is 1 or 2 for normal stages, 3 or 4 for elite stages.
    static void getSectionReward(int section_id, int reward);

    /// Clear a stage again, `count` times, without a battle. `fastAttack()` costs action points, and `fastDefence()`
    /// costs tickets.
    static void fastAttack(const Battle& battle, int count, const PaidItems& potions = {}, Judged cleared = {});
    static void fastDefence(const Battle& battle, int count, const PaidItems& tickets = {}, Judged cleared = {});

    /// Places heroes as towers in a section. `heroes` contains the hero's id for each of the eight tower places, or 0
    /// for a tower place without a hero. `branches` contains the upgrade branch of each tower: 1 for A, 2 for B.
    /// `answered` is called even after a refusal.
    static void deploy(int section_id, const std::array<int, 8>& heroes, const std::array<int, 8>& branches,
                       std::function<void()> answered);

    /// Reloads the player's progress and towers in a section. If `loaded` is given, shows the loading cover meanwhile,
    /// and then calls `loaded`, even if the server has sent no such record.
    static void reqSectionData(int section_id, Then<> loaded = {});
};
