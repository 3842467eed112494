/*
 * Shows a long row of heroes with seven cards that are used in turn. `init()` collects the heroes
 * of a grade, and `gotoTop()` must follow to draw them. Dragging moves the strip, and `fill()`
 * then gives new heroes only to the cards whose number has changed.
 */
#include "game/display/PageDictionary/DictionaryScroll.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/display/Config.h"
#include "game/display/onTap.h"
#include "game/display/popup/hero/DictionaryDetailPopup.h"
#include "lib/StringUtil.h"
#include "platform/Stage.h"

const Announce<DictionaryScroll> announced;

namespace {

constexpr int step = 300, margin = 30, in_window = 3;

}

DictionaryScroll::DictionaryScroll(const ArtNode& art) : Clip(art)
{
    follow(*this);
    for (CSlotHeroCur* card : instCard)
        onTap(*card, "btn_click1", [card] { DictionaryDetailPopup::load(card->getHeroModel()); });
}

void DictionaryScroll::init(int grade)
{
    const auto add = [&](const std::shared_ptr<HeroModel>& hero) {
        const bool is_there = std::find(heroes_.begin(), heroes_.end(), hero) != heroes_.end();
        // Drops unknown heroes and other grades, and keeps an announced hero from appearing again
        // when the whole list follows.
        if (hero && hero->grade == grade && !is_there) heroes_.push_back(hero);
    };
    if (GameData::hero_event)
        for (const std::string& id : StringUtil::split(GameData::hero_event->hero_ids, ","))
            add(HeroData::getModel(std::atoi(id.c_str())));
    // Heroes without a name or description appear only if the event announces them.
    for (const auto& hero : HeroData::getHeroModelList())
        if (!hero->name.empty() && !hero->desc.empty()) add(hero);
}

void DictionaryScroll::gotoTop()
{
    instStrip.x = 0;
    fill(true);
}

/// The card before the window is ready, too.
void DictionaryScroll::fill(bool anew)
{
    // With the strip at -950, three cards have passed, so the cards show heroes 2 to 8. With 20
    // heroes, `last` is 13, which keeps the final seven in use.
    const std::size_t passed = std::size_t(-instStrip.x / step), last = std::max(heroes_.size(), cards) - cards;
    const std::size_t first = std::min(passed > 0 ? passed - 1 : 0, last);
    for (std::size_t number = first; number < first + cards; ++number) {
        CSlotHeroCur& card = *instCard[number % cards];
        // `shown_` starts with zeros, so hero 0 would pass for drawn if the first call didn't ask
        // for a new start.
        if (!anew && shown_[number % cards] == number) continue;
        shown_[number % cards] = number;
        card.x = margin + step * double(number);
        card.Clean();
        // With fewer than seven heroes, the cards left over are hidden.
        card.visible = number < heroes_.size();
        if (card.visible) card.BuildForCatalogue(heroes_[number]);
    }
}

void DictionaryScroll::OnMouseDown()
{
    press_ = Stage::pointer().x;
    start_ = instStrip.x;
}

void DictionaryScroll::OnMouseMove()
{
    // With 20 heroes, the strip ends at -300 * (20 - 3) = -5100.
    const double way = Stage::pointer().x - press_, end = -step * (double(heroes_.size()) - in_window);
    // So small a movement still counts as a tap.
    if (std::abs(way) <= Config::SCROLL_MOVE_LIMIT) return;
    Stage::drag(); // no card is tapped
    // With two heroes, `end` is 300; the limit of 0 keeps the strip still and the bounds in order.
    instStrip.x = std::clamp(start_ + way, std::min(end, 0.0), 0.0);
    fill();
}
