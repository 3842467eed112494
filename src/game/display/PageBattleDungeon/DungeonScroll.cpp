/*
 * Lays the floors out on a strip and lends seven cards to those in sight. `init()` copies the
 * floors, adds a marker at each end and sets their x coordinates, which the other methods rely on.
 * `setData()` redraws the cards and picks a target floor. `moved()` hands out the cards again for
 * the current position, and `tapped()` either glides to a floor or opens it.
 */
#include "game/display/PageBattleDungeon/DungeonScroll.h"

#include <algorithm>

#include "platform/Stage.h"

const Announce<DungeonScroll> announced;

namespace {

constexpr int card_width = 320;
constexpr int first = 680; ///< x coordinate of the middle of the first floor's card
/// Distance from the first or last floor's card to the card that marks the end of the list.
constexpr int beside_ends = 420;

} // namespace

DungeonScroll::DungeonScroll(const ArtNode& art) : Scroll(art)
{
    for (auto& card : cards_) {
        card = Classes::make<CSlotDungeon>();
        card->visible = false;
        // The handler holds a plain pointer, because a shared one would let the card keep itself
        // alive.
        card->onClick([this, shown = card.get()] { tapped(*shown); });
        content_->add(card);
    }
}

void DungeonScroll::init(const DungeonData::Floors& floors)
{
    floors_.clear();
    const auto add = [this](DungeonModel floor, int x) {
        floor.x = x;
        floors_.push_back(std::make_shared<DungeonModel>(std::move(floor)));
    };
    DungeonModel before, behind;
    before.start = behind.end = true;
    before.level = floors.empty() ? 0 : floors.front()->level - 1;
    add(before, first - beside_ends);
    // The third floor is at 680 + 320 * 2 = 1320.
    for (std::size_t i = 0; i < floors.size(); ++i) add(*floors[i], first + card_width * int(i));
    behind.level = floors_.back()->level + 1;
    add(behind, floors_.back()->x + beside_ends);
    // Forgets the old target, so that the next `setData()` scrolls even to the same floor.
    target_ = 0;
}

double DungeonScroll::length() const
{
    // Leaves 680 behind the last floor, as before the first. Fewer than three entries means that
    // there are only markers, or nothing yet.
    return floors_.size() < 3 ? 0 : floors_[floors_.size() - 2]->x + first;
}

double DungeonScroll::positionOf(const DungeonModel& floor) const
{
    return floor.x - window() / 2;
}

double DungeonScroll::depth() const
{
    return end() > 0 ? position() / end() : 0;
}

void DungeonScroll::setData(int last_cleared)
{
    if (floors_.size() < 3) return moved();
    // Keeps the target off the markers: if floor 50 is the last and is cleared, 51 becomes 50.
    const int target =
        std::clamp(chosen_ > 0 ? chosen_ : last_cleared + 1, floors_[1]->level, floors_[floors_.size() - 2]->level);
    // `moved()` skips cards that keep their floor, so a changed state of the floor has to be drawn
    // here.
    for (const auto& card : cards_)
        if (card->floor()) card->Build(card->floor());
    // With an unchanged target, the list stays where the player has scrolled it.
    if (std::exchange(target_, target) == target) return;
    for (const auto& floor : floors_)
        if (floor->level == target) scrollTo(positionOf(*floor));
}

/// Shows the floors in sight. While the list scrolls, a card is drawn again only when it gets another floor.
void DungeonScroll::moved()
{
    const double middle = position() + window() / 2;
    for (const auto& card : cards_) card->visible = false;
    std::shared_ptr<CSlotDungeon> nearest;
    for (std::size_t place = 0; place < floors_.size(); ++place) {
        const auto& floor = floors_[place];
        const double away = std::abs(floor->x - middle);
        if (away > (window() + card_width) / 2) continue;
        // Seven successive entries get seven different cards; entry 8 takes card 1 again.
        const auto& card = cards_[place % cards_.size()];
        if (card->floor() != floor) card->Build(floor);
        card->name = floor->start || floor->end ? "" : "floor_" + std::to_string(floor->level);
        card->visible = true;
        // Dividing by the scale takes out the enlargement from the previous pass.
        card->x = floor->x - card->width() / card->scale_x / 2;
        card->y = (declared->height - card->height() / card->scale_y) / 2;
        // A card 80 from the middle gets 1 - 80 / 320 = 0.75; from 320 on, it gets 0.
        card->setEmphasis(floor->start || floor->end ? 0 : std::max(0.0, 1 - away / card_width));
        if (!nearest || away < card_width / 2) nearest = card;
    }
    // Draws the middle card above its neighbours.
    if (nearest && content_->children().back() != nearest) content_->add(nearest);
}

void DungeonScroll::tapped(const CSlotDungeon& card)
{
    constexpr double slide = 8 / 24.0;

    const DungeonModel& floor = *card.floor();
    if (floor.start || floor.end) return;
    if (std::abs(positionOf(floor) - position()) < 1) return card.TouchButton();
    // With `target_` set too, the next `setData()` doesn't scroll to this floor a second time.
    chosen_ = target_ = floor.level;
    glide(positionOf(floor), slide);
    Stage::changedUnderFinger(); // otherwise, a double tap would stop the floors halfway
}
