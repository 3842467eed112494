#include "game/display/GameView.h"

#include <algorithm>
#include <vector>

#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/display/DialogPage.h"
#include "game/display/Effect/Effect.h"
#include "game/display/ScreenNews.h"
#include "game/display/Speeches.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/Page.h"
#include "game/display/popup/Popup.h"
#include "lib/Log.h"
#include "lib/StringSet.h"
#include "platform/Classes.h"

std::array<std::shared_ptr<Page>, GameView::PAGE_LAYER_LEVEL> GameView::level_page_map;
std::shared_ptr<Container> GameView::tutorial_layer;

namespace {

constexpr int chat_level = 7, full_screen_level = 6, first_sub_level = 2, town_level = 1;

std::array<std::shared_ptr<Container>, GameView::PAGE_LAYER_LEVEL> page_layer_list;
std::shared_ptr<Container> popup_back_layer, popup_front_layer, effect_layer, toast_layer;
std::shared_ptr<Clip> popup_cover_layer, effect_cover_layer, loading_layer, lock_layer;

/// An entry in the list of open popups. One popup can have several entries: if `SimplePopup` is opened with a second
/// message before the player has closed the first one, it shows the second message, then the first one again.
struct Opened {
    std::shared_ptr<Popup> popup;
    Activation activation;
    bool waits = false; ///< true while the same popup shows another message, which came later
};
std::vector<Opened> popup_list; ///< all open popups; the last one is on top

Point popup_start_point; ///< the point on which popups and toasts are centred
int loading_count = 0;
/// For how many frames the player has been waiting for the server. Below 0 while there is something new to see.
int loading_frames = 0;
StringSet lock_set;

/// Returns `given`, or empty arguments if `given` is null. Throws if the screen can't be opened without arguments, so
/// call this function before changing any layer.
Activation orNothing(const Activation& given, const ViewProperty& about)
{
    return given ? given : about.opening({});
}

/// Returns all visible screens, from bottom to top.
std::vector<std::shared_ptr<View>> seenViews()
{
    std::vector<std::shared_ptr<View>> views;
    std::vector<std::shared_ptr<Container>> layers(page_layer_list.begin(), page_layer_list.end());
    layers.insert(layers.end(),
                  {popup_back_layer, popup_front_layer, effect_layer, toast_layer, GameView::tutorial_layer});
    for (const auto& layer : layers)
        for (const auto& child : layer->children())
            if (const auto view = std::dynamic_pointer_cast<View>(child); view && layer->visible) views.push_back(view);
    return views;
}

void centre(Popup& popup)
{
    popup.x = popup_start_point.x - popup.popup_width / 2;
    popup.y = popup_start_point.y - popup.popup_height / 2;
}

void loadToast(const std::string& key, const Activation& given)
{
    const Activation activation = orNothing(given, Popup::about(key));
    const auto toast = Popup::getPopup(key);
    centre(*toast);
    toast->enter(*toast_layer, activation);
    Log::i("[Toast load]", key);
}

bool takesChat(int level)
{
    const auto& page = GameView::level_page_map[level];
    return page && page->prop->with_chat;
}

/// Shows the shade of the top page only. Otherwise each open page would darken the land a bit more.
void shadeOnce()
{
    bool is_top = true;
    for (int level = full_screen_level - 1; level >= first_sub_level; --level)
        if (const auto& page = GameView::level_page_map[level])
            if (DisplayObject* shade = page->Container::find("shade")) shade->visible = std::exchange(is_top, false);
}

/// Updates which page layers are visible. Called after a page was opened or closed.
void pageDisplayUpdate()
{
    const auto& pages = GameView::level_page_map;
    const bool full_screen = pages[full_screen_level] != nullptr;
    const bool sub_page = std::any_of(pages.begin() + first_sub_level, pages.begin() + full_screen_level,
                                      [](const auto& page) { return page != nullptr; });
    for (int level = 0; level < chat_level; ++level)
        page_layer_list[level]->visible = full_screen ? level == full_screen_level : !(sub_page && level == town_level);
    page_layer_list[chat_level]->visible =
        full_screen ? takesChat(full_screen_level) : !sub_page && takesChat(town_level);
    shadeOnce();
    ScreenNews::notifySoon(); // updates screens that were covered when their data changed
}

/// Returns whether the curtain before a battle is shown, or another effect with the property `below_popups`.
bool hasCurtain()
{
    const auto& effects = effect_layer->children();
    return std::any_of(effects.begin(), effects.end(),
                       [](const auto& effect) { return static_cast<const Effect&>(*effect).prop->below_popups; });
}

/// Returns whether the popups are shown above the effects. An open popup can demand this with the property
/// `above_effects`, and an effect with the property `below_popups`.
bool areAboveEffects()
{
    return std::any_of(popup_list.begin(), popup_list.end(), [waits = hasCurtain()](const Opened& opened) {
        return waits || opened.popup->prop->above_effects;
    });
}

/// Covers the screens behind the effects. A curtain hides them itself, and opens onto a bright screen: then the cover
/// only takes the taps.
void coverBehindEffects()
{
    effect_cover_layer->visible = !effect_layer->children().empty();
    effect_cover_layer->alpha = hasCurtain() ? 0 : 1;
}

void stackLayers(Container& root)
{
    using Layers = std::vector<std::shared_ptr<DisplayObject>>;
    const Layers popups{popup_back_layer, popup_cover_layer, popup_front_layer},
        effects{effect_cover_layer, effect_layer},
        top{toast_layer, GameView::tutorial_layer, loading_layer, lock_layer};
    for (const Layers& layers : {areAboveEffects() ? effects : popups, areAboveEffects() ? popups : effects, top})
        for (const auto& layer : layers) root.add(layer);
}

/// Places the top popup in front of the dimming cover, and the others behind it.
void layOutPopups()
{
    popup_cover_layer->visible = !popup_list.empty();
    for (const Opened& opened : popup_list)
        if (!opened.waits) (&opened == &popup_list.back() ? popup_front_layer : popup_back_layer)->add(opened.popup);
}

/// Fades the loading cover in if the answer takes a while. Otherwise, each action would darken the screen for a moment.
/// Called at each frame while the cover takes the taps, and once afterwards.
void fadeLoading()
{
    constexpr double patience = 9, fade = 4; // in frames

    if (loading_count > 0) {
        ++loading_frames;
    } else {
        loading_frames = 0;
        loading_layer->stop();
        loading_layer->off(On::Frame, fadeLoading);
    }
    loading_layer->alpha = hasCurtain() ? 0 : std::clamp((loading_frames - patience) / fade, 0.0, 1.0);
}

void showLoading()
{
    constexpr int look = 24; // in frames

    loading_layer->visible = loading_count > 0;
    if (loading_count > 0) {
        loading_layer->play();
        loading_layer->onFrame(fadeLoading);
    } else {
        // After many actions, the client sends further requests at once, such as for the quests. The cover must not
        // darken the celebration of what the action has brought.
        loading_frames = -look;
    }
}

} // namespace

void GameView::init(Container& root)
{
    Page::init();
    Popup::init();
    Effect::init();

    tutorial_layer = std::make_shared<Container>();
    TutorialLogic::setMc(tutorial_layer);
    Speeches::init(tutorial_layer);
    ScreenNews::init(seenViews);

    const auto makeCover = [] { return Classes::make("game.resource.object.Cover"); };
    for (auto& layer : page_layer_list) layer = std::make_shared<Container>();
    level_page_map.fill(nullptr);
    popup_list.clear();

    popup_back_layer = std::make_shared<Container>();
    popup_cover_layer = makeCover();
    popup_front_layer = std::make_shared<Container>();
    popup_start_point = {popup_cover_layer->width() / 2, popup_cover_layer->height() / 2};
    popup_cover_layer->visible = false;

    effect_cover_layer = makeCover();
    effect_cover_layer->visible = false;
    effect_layer = std::make_shared<Container>();
    toast_layer = std::make_shared<Container>();
    toast_layer->ignorePointerWithChildren();
    lock_layer = makeCover();
    lock_layer->alpha = 0;
    lock_layer->visible = false;
    lock_set = {};
    loading_layer = Classes::make("game.resource.object.MCSpotLoading");
    loading_count = loading_frames = 0;
    loading_layer->visible = false;
    loading_layer->alpha = 0;

    for (const auto& layer : page_layer_list) root.add(layer);
    stackLayers(root);
}

void GameView::loadPage(const std::string& key, const Activation& given)
{
    const ViewProperty& about = Page::about(key);
    if (!about.is_dialog && !TutorialLogic::mayOpen(key)) return TutorialLogic::alert();

    const Activation activation = orNothing(given, about);
    const auto page = Page::getPage(key);
    if (about.is_dialog) return Speeches::begin(std::static_pointer_cast<DialogPage>(page), activation);
    const int level = about.level;
    if (level_page_map[level] == page) return page->activate(activation);
    removePageLevel(level);

    level_page_map[level] = page;
    TutorialLogic::screensChanged();
    page->enter(*page_layer_list[level], activation);
    Log::i("[Page load]", key);
    pageDisplayUpdate();
}

void GameView::unloadPage(Page& page)
{
    if (Speeches::end(page)) return;
    const int level = page.prop->level;
    if (level_page_map[level].get() != &page) return;
    const auto kept = level_page_map[level];
    Log::i("[Page unload]", page.key);
    TutorialLogic::screensChanged();
    page.exit();
    if (page.prop->disposable) Page::destroyPage(page);
    if (level_page_map[level] == kept) level_page_map[level].reset();
    pageDisplayUpdate();
}

void GameView::removePageLevel(int level)
{
    if (const auto page = level_page_map[level]) unloadPage(*page);
}

void GameView::loadPopup(const std::string& key, const Activation& given)
{
    const ViewProperty& about = Popup::about(key);
    if (about.is_toast) return loadToast(key, given);
    const Activation activation = orNothing(given, about);
    const auto popup = Popup::getPopup(key);
    centre(*popup);
    for (Opened& earlier : popup_list) earlier.waits |= earlier.popup == popup;
    popup_list.push_back({popup, activation});
    layOutPopups();
    stackLayers(*popup_front_layer->parent());
    TutorialLogic::screensChanged();
    popup->enter(*popup_front_layer, activation);
    Log::i("[Popup load]", key);
}

void GameView::unloadPopup(Popup& popup)
{
    const auto same = [&](const Opened& opened) { return opened.popup.get() == &popup; };
    const auto entry = std::find_if(popup_list.rbegin(), popup_list.rend(), same);
    if (entry == popup_list.rend()) return;
    const auto kept = entry->popup;
    popup_list.erase(std::next(entry).base());
    TutorialLogic::screensChanged();
    popup.exit();

    layOutPopups();
    // If the closed message has hidden an older message of the same popup, show the older one again.
    const auto earlier = std::find_if(popup_list.rbegin(), popup_list.rend(), same);
    if (earlier != popup_list.rend() && std::exchange(earlier->waits, false)) {
        layOutPopups();
        popup.onAdded();
        popup.activate(Activation(earlier->activation));
    }
    stackLayers(*popup_front_layer->parent());
    Log::i("[Popup unload]", popup.key);
}

void GameView::unloadPopupByKey(const std::string& key)
{
    unloadPopup(*Popup::getPopup(key));
}

bool GameView::chkPopupDup(const std::string& key)
{
    return std::any_of(popup_list.begin(), popup_list.end(), [&](const Opened& it) { return it.popup->key == key; });
}

void GameView::unloadToast(Popup& toast)
{
    if (toast.parent() != toast_layer.get()) return;
    toast.exit();
    Log::i("[Toast unload]", toast.key);
}

void GameView::loadEffect(const std::string& key, const Activation& given)
{
    const Activation activation = orNothing(given, Effect::about(key));
    Effect::getEffect(key)->enter(*effect_layer, activation);
    coverBehindEffects();
    Log::i("[effect load]", key);
}

void GameView::unloadEffect(Effect& effect)
{
    if (!effect.shown()) return;
    effect.exit();
    coverBehindEffects();
    Log::i("[Effect unload]", effect.key);
}

void GameView::unloadEffectByKey(const std::string& key)
{
    unloadEffect(*Effect::getEffect(key));
}

void GameView::addLoading()
{
    ++loading_count;
    Log::i("[loading add]");
    showLoading();
}

void GameView::removeLoading()
{
    loading_count = std::max(0, loading_count - 1);
    Log::i("[loading remove]");
    showLoading();
}

void GameView::removeAllLoading()
{
    loading_count = 0;
    Log::i("[loading all remove]");
    showLoading();
}

int GameView::getLoadingCount()
{
    return loading_count;
}

void GameView::lock(const std::string& name)
{
    lock_set.add(name);
    Log::i("[lock add]", name);
    lock_layer->visible = lock_set.size > 0;
}

void GameView::unlock(const std::string& name)
{
    lock_set.remove(name);
    Log::i("[lock remove]", name);
    lock_layer->visible = lock_set.size > 0;
}

const View* GameView::top()
{
    if (!popup_list.empty()) return popup_list.back().popup.get();
    for (int level = full_screen_level; level >= town_level; --level)
        if (level_page_map[level]) return level_page_map[level].get();
    return nullptr;
}

bool GameView::isOnTop(const Page& page)
{
    const auto above = level_page_map.begin() + page.prop->level + 1, end = level_page_map.begin() + chat_level;
    return page.shown() && std::all_of(above, end, [](const auto& other) { return !other; });
}

bool GameView::isQuiet()
{
    return popup_list.empty() && loading_count == 0 && effect_layer->children().empty() &&
           toast_layer->children().empty() && !level_page_map[full_screen_level] &&
           std::none_of(level_page_map.begin(), level_page_map.end(),
                        [](const auto& page) { return page && page->isBusy(); });
}

bool GameView::onBackButton()
{
    if (loading_count > 0) return true;
    if (Speeches::stepBack()) return true;
    if (const auto page = level_page_map[full_screen_level]; page && page->stepBack()) return true;
    // The back key must not close screens that an effect hides.
    if (!effect_layer->children().empty() && !areAboveEffects()) {
        auto& effect = static_cast<Effect&>(*effect_layer->children().back());
        if (effect.isAcceptBackButton()) effect.close();
        return true;
    }
    if (!popup_list.empty()) {
        const auto top = popup_list.back().popup;
        if (top->stepBack()) return true;
        if (top->isAcceptBackButton()) return unloadPopup(*top), true;
    }
    for (int level = chat_level; level >= town_level; --level) {
        const auto page = level_page_map[level];
        if (!page) continue;
        if (TutorialLogic::mayOpen(page->key) || TutorialLogic::leadsOutOf(*page)) {
            if (page->stepBack()) return true;
            if (level > town_level && page->isAcceptBackButton()) return unloadPage(*page), true;
        }
        if (level < chat_level) break; // every page except the chat covers the pages below it
    }
    return false;
}

void GameView::shutdown()
{
    InterDevice::goto_shutdown.update();
}

void GameView::invisibleTutorialLayer(bool hide)
{
    tutorial_layer->visible = !hide;
}
