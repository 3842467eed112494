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

    // A battle: asked for behind the curtain, reported when the engine has ended it. The server counts the stars. Who
    // lacks points and potions pays gold, at the price that he has seen. `answered` is told also of a refusal
    static void defenceStart(const Battle& battle, int price, Then<> answered, Begun begun);
    static void defenceEnd(const Battle& battle, int mark, const std::string& extra, Judged judged);

    static void dealCardsLeft(); ///< whoever was killed after a victory turns them up now
    static void getCardReward2(std::function<void()> claimed, std::function<void()> refused);
    static void getCardReward3(std::function<void()> claimed, std::function<void()> refused);
    static void getSectionReward(int section_id, int reward); ///< for its stars; 1 and 2 normal, 3 and 4 elite

    /// Clears a stage again without playing, for points or for tickets.
    static void fastAttack(const Battle& battle, int count, const PaidItems& potions = {}, Judged cleared = {});
    static void fastDefence(const Battle& battle, int count, const PaidItems& tickets = {}, Judged cleared = {});

    /// The heroes on the eight tower places of a section, and the line that each of them stands as; 0 for free ones.
    /// `answered` is told also when the server refuses.
    static void deploy(int section_id, const std::array<int, 8>& heroes, const std::array<int, 8>& lines,
                       std::function<void()> answered);

    static void reqSectionData(int section_id);
};
