/*
 * Builds lists of rewards from a reward text, from the `rewarded` element of an answer, or from a
 * card. Parsing a text only creates entries to show, while `procDataFromRewarded()` also passes
 * each record to the data class that keeps it. `MakeDataWithCode()` splits the text and leaves
 * each part to the virtual `entryOf()`, which `CRewardQuest` extends with the letters for
 * resources. The free functions find out the type of an entry with `dynamic_cast` to get its name
 * and amount.
 */
#include "game/data/CReward.h"

#include <algorithm>
#include <set>
#include <typeinfo>

#include "game/Setting.h"
#include "game/control/GameVarControl.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Hero.h"
#include "game/data/model/CardReward.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

namespace {

/// A resource: its letter in a reward text such as "g0*500", and the name of its element in answers.
struct Resource {
    char letter;
    const char* element;
    RewardResource::Type type;
};

// `CRewardQuest` searches these letters first, so none of them may be 'i', 'e', 'h' or 'r': it
// would hide that kind of entry.
constexpr Resource resources[] = {{'g', "gold", RewardResource::Gold},
                                  {'x', "exp", RewardResource::Experience},
                                  {'m', "medal", RewardResource::Medal},
                                  {'$', "cash", RewardResource::Cash},
                                  {'v', "vip_exp", RewardResource::VipExperience}};

std::string nameOf(int type, int model_id)
{
    switch (type) {
    case RewardResource::Gold:
        return L::g("UI_FRAME_TEXT_SILVER_VIEW_STR");
    case RewardResource::Experience:
        return L::g("UI_FRAME_TEXT_EXP_VIEW_STR");
    case RewardResource::Medal:
        return L::g("UI_FRAME_TEXT_MEDAL_VIEW_STR");
    // Players see `Cash` as gold and `Gold` as silver.
    case RewardResource::Cash:
        return L::g("UI_FRAME_TEXT_GOLD_VIEW_STR");
    case RewardResource::VipExperience:
        return L::g(Setting::IS_OSTREL ? "UI_REWARE_RESOURCE_TEXT_MSG_NOBLE_EXP"
                                       : "UI_REWARE_RESOURCE_TEXT_MSG_VIP_EXP");
    // Only this type uses `model_id`. The name stays empty if the tables lack the hero.
    case RewardResource::HeroResource: {
        const auto model = HeroData::getModel(model_id);
        return model ? L::g("UI_REWARD_RESOURCE_TEXT_MSG_HERO_TEXT", model->grade, model->name) : "";
    }
    }
    return "";
}

/// Stores the records of `list` and appends them to `entries`. Returns false if the answer doesn't contain the list.
template <class Store>
bool enter(std::vector<std::shared_ptr<RewardObject>>& entries, const Element& rewarded, const char* list,
           const char* row, Store update)
{
    const Element rows = rewarded.child(list);
    if (!rows) return false;
    // Null records are skipped, because users of the list dereference its entries without a check.
    for (const Element& element : rows.children(row))
        if (auto entry = update(element)) entries.push_back(std::move(entry));
    return true;
}

/// Returns a copy of a stored stack. A message may show the reward for a while, and later answers change the stack.
template <class Stack>
std::shared_ptr<Stack> asWon(const std::shared_ptr<Stack>& stored)
{
    return stored ? std::make_shared<Stack>(*stored) : nullptr;
}

/// Shows a badge for new things of this kind, such as "Hero" or "Item". The badge is stored as a client setting with
/// this name. Unknown names are ignored, because a server could use them to overwrite other settings.
void markNew(const std::string& kind)
{
    static const std::set<std::string> kinds = {"Equip", "Hero", "Item", "Package", "EquipPiece", "HeroPiece", "Rune"};
    if (kinds.contains(kind)) GameVarControl::save(kind, true);
}

// This function and the next three only fill in an id and a number. They don't touch what the
// player owns.
std::shared_ptr<RewardObject> item(int id, int count)
{
    auto entry = std::make_shared<Item>();
    entry->item_id = id;
    entry->count = count;
    return entry;
}

std::shared_ptr<RewardObject> equip(int id, int count)
{
    auto entry = std::make_shared<Equip>();
    entry->equip_id = id;
    entry->count = count;
    return entry;
}

// For a hero, the number after the star is the enhancement and not an amount: "h105*2" is one hero
// with enhancement 2.
std::shared_ptr<RewardObject> hero(int id, int enhance)
{
    auto entry = std::make_shared<Hero>();
    entry->hero_id = id;
    entry->enhance = enhance;
    return entry;
}

std::shared_ptr<RewardObject> rune(int id, int count)
{
    auto entry = std::make_shared<Rune>();
    entry->rune_id = id;
    entry->count = count;
    return entry;
}

} // namespace

// Amounts carry a name from their constructor; the other types look theirs up in their model on
// each call.
std::string nameOf(const RewardObject& thing)
{
    const auto named = [](const auto& model) { return model ? model->name : ""; };
    if (const auto* item = dynamic_cast<const Item*>(&thing)) return named(item->model());
    if (const auto* piece = dynamic_cast<const Equip*>(&thing)) return named(piece->model());
    if (const auto* hero = dynamic_cast<const Hero*>(&thing)) return named(hero->model());
    if (const auto* rune = dynamic_cast<const Rune*>(&thing)) return named(rune->model());
    const auto* amount = dynamic_cast<const RewardResource*>(&thing);
    return amount ? amount->name : "";
}

int countOf(const RewardObject& thing)
{
    // `org_count` is the part of the stack that isn't new: a count of 12 with an `org_count` of 10
    // means that 2 were received.
    if (const auto* item = dynamic_cast<const Item*>(&thing)) return item->count - item->org_count;
    if (const auto* rune = dynamic_cast<const Rune*>(&thing)) return rune->count - rune->org_count;
    // A piece of equipment with a count of 0 still counts as one.
    if (const auto* piece = dynamic_cast<const Equip*>(&thing)) return std::max(1, piece->count);
    const auto* amount = dynamic_cast<const RewardResource*>(&thing);
    // Heroes end up here and count as 1, whatever their enhancement.
    return amount ? amount->amount : 1;
}

bool isStored(const RewardObject& thing)
{
    return dynamic_cast<const Item*>(&thing) || dynamic_cast<const Equip*>(&thing);
}

std::string inWords(const CReward& reward)
{
    std::string words;
    for (const auto& thing : reward.reward_list) {
        const std::string name = nameOf(*thing);
        // Skipped before the comma is added, so that an entry without a name leaves no gap in the
        // text.
        if (name.empty()) continue;
        const int count = countOf(*thing);
        words += (words.empty() ? "" : ", ") + name + (count == 1 ? "" : " x" + StringUtil::commaInt(count));
    }
    return words;
}

RewardResource::RewardResource(int type, int amount, int model_id)
    : type(type), amount(amount), name(nameOf(type, model_id)), model_id(model_id)
{
}

std::shared_ptr<CReward> CReward::without(const RewardObject& thing) const
{
    // The copy has its own list but shares the entries with this reward. An entry must therefore
    // be replaced, not changed in place.
    auto rest = std::make_shared<CReward>(*this);
    // Entries match by type and name, not by id, and only the first match is reduced or removed.
    const auto same = std::ranges::find_if(rest->reward_list, [&](const auto& entry) {
        return typeid(*entry) == typeid(thing) && nameOf(*entry) == nameOf(thing);
    });
    if (same == rest->reward_list.end()) return rest;
    const auto* stack = dynamic_cast<const Item*>(same->get());
    // Only items can be reduced. For other types `others` is null, and the whole entry is removed
    // below.
    auto others = stack ? std::make_shared<Item>(*stack) : nullptr;
    // The cast is valid because the search has compared the exact types. Raising `org_count`
    // lowers what `countOf()` returns, while `count` stays the same.
    if (others) others->org_count += static_cast<const Item&>(thing).count;
    if (others && countOf(*others) > 0)
        *same = others;
    else
        rest->reward_list.erase(same);
    return rest;
}

void CReward::MakeDataWithCode(const std::string& code)
{
    reward_list.clear();
    for (const std::string& token : StringUtil::split(code, " ")) {
        if (token.empty()) continue;
        // Without a star, `star` is the length of the token, so the id reaches to its end: "i7"
        // gives the id 7 and an empty count. In "g0*500", `star` is 2, the id is 0 and the count
        // 500.
        const std::size_t star = std::min(token.find('*'), token.size());
        const std::string count = star < token.size() ? token.substr(star + 1) : "";
        if (auto entry = entryOf(token[0], xml::integer(token.substr(1, star - 1)), xml::integer(count)))
            reward_list.push_back(std::move(entry));
    }
}

std::shared_ptr<RewardObject> CReward::entryOf(char letter, int id, int count) const
{
    switch (letter) {
    case 'i':
        return item(id, count);
    case 'e':
        return equip(id, count);
    case 'h':
        return hero(id, count);
    case 'r':
        return rune(id, count);
    }
    return nullptr;
}

void CReward::procDataFromRewarded(const Element& rewarded)
{
    GameVarControl::getSO();
    reward_list.clear();
    // The order of these calls is the order of the entries. `first()` thus prefers equipment, then
    // heroes, items and runes.
    if (enter(reward_list, rewarded, "equip_list", "equip", EquipData::updateOne)) markNew("Equip");
    if (enter(reward_list, rewarded, "hero_list", "hero", HeroData::updateOne)) markNew("Hero");
    // One item list can mix several kinds, so each stack sets the badge for its model's type,
    // instead of one badge for the list.
    const auto enterItem = [](const Element& element) {
        const auto stack = ItemData::updateOne(element);
        if (const auto model = stack ? stack->model() : nullptr) markNew(model->type);
        return asWon(stack);
    };
    const auto enterRune = [](const Element& element) { return asWon(PvpData::updateOne(element)); };
    enter(reward_list, rewarded, "item_list", "item", enterItem);
    if (enter(reward_list, rewarded, "rune_list", "rune", enterRune)) markNew("Rune");
}

std::shared_ptr<RewardObject> CRewardQuest::entryOf(char letter, int id, int count) const
{
    // The id in the text is ignored for resources: only the letter and the count matter.
    for (const Resource& resource : resources)
        if (resource.letter == letter) return std::make_shared<RewardResource>(resource.type, count);
    return CReward::entryOf(letter, id, count);
}

std::vector<std::shared_ptr<RewardObject>> RewardResource::of(const Element& rewarded)
{
    std::vector<std::shared_ptr<RewardObject>> amounts;
    // An element that is present with the value 0 still yields an entry. The entries follow the
    // order of the table, not that of the answer.
    for (const Resource& resource : resources)
        if (rewarded.child(resource.element))
            amounts.push_back(std::make_shared<RewardResource>(resource.type, rewarded.integer(resource.element)));
    return amounts;
}

void CardReward::setData(const Element& card)
{
    Bean::setData(card);
    const std::string type = card.text("type");
    const int id = card.integer("type_id"), amount = card.integer("amount");
    // An unknown type leaves `reward` null. For a hero, `amount` becomes the enhancement.
    reward = type == "Item"    ? item(id, amount)
             : type == "Equip" ? equip(id, amount)
             : type == "Hero"  ? hero(id, amount)
                               : nullptr;
}
