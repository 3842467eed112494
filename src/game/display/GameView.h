#pragma once

#include <array>
#include <memory>
#include <string>

#include "game/display/Activation.h"

class Container;
class Effect;
class Page;
class Popup;
class View;

/// The screen manager: a page on each of eight layers, a stack of popups over a dimming cover, toasts, effects, the
/// tutorial's dialog pages, the loading spinner and the input lock. The functions take the key of a screen, such as
/// "hero". If the screen's class is known, `Page::open()` or `Popup::open()` is simpler.
class GameView {
public:
    static constexpr int PAGE_LAYER_LEVEL = 8;

    /// The page on each layer, or null.
    static std::array<std::shared_ptr<Page>, PAGE_LAYER_LEVEL> level_page_map;

    /// Holds the guide arrow and the dialog pages, above all other screens.
    static std::shared_ptr<Container> tutorial_layer;

    static void init(Container& root);

    /// Opens a page on its layer, see `ViewProperty::level`. Dialog pages are shown above all other screens, one after
    /// another.
    static void loadPage(const std::string& key, const Activation& given = {});
    static void unloadPage(Page& page);
    static void removePageLevel(int level);

    static void loadPopup(const std::string& key, const Activation& given = {});
    static void unloadPopup(Popup& popup);
    static void unloadPopupByKey(const std::string& key);
    static bool chkPopupDup(const std::string& key); ///< whether the popup is open

    static void unloadToast(Popup& toast);

    static void loadEffect(const std::string& key, const Activation& given = {});
    static void unloadEffect(Effect& effect);
    static void unloadEffectByKey(const std::string& key);

    /// Blocks all taps, and soon shows a spinner. Each `addLoading()` needs a `removeLoading()`: the last one ends
    /// both.
    static void addLoading();
    static void removeLoading();
    static void removeAllLoading();
    static int getLoadingCount();

    /// Blocks all taps until `unlock()` is called with the same name. Several names can block taps at the same time.
    static void lock(const std::string& name);
    static void unlock(const std::string& name);

    static const View* top(); ///< the topmost popup or, if no popup is open, the topmost page except the chat; or null
    static bool isOnTop(const Page& page); ///< whether `page` is shown and no other page covers it
    /// Whether no popup, toast, effect, battle or loading cover is shown, and no page is busy, see `View::isBusy()`.
    static bool isQuiet();

    static bool onBackButton(); ///< returns false if there was nothing to close
    static void shutdown();

    static void invisibleTutorialLayer(bool hide);
};
