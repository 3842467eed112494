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

/// The one screen manager: a page on each of eight levels, a stack of popups over a dimming cover, toasts, effects, the
/// tutorial's dialog pages, the loading spinner and the input lock. Who knows a screen's class opens it by that; here
/// each has a key, as tables and close buttons name it. Speeches says who speaks next, ScreenNews what is new.
class GameView {
public:
    static constexpr int PAGE_LAYER_LEVEL = 8;

    /// The page on each level, or null.
    static std::array<std::shared_ptr<Page>, PAGE_LAYER_LEVEL> level_page_map;

    /// Holds the guide arrow and the dialog pages, above all other screens.
    static std::shared_ptr<Container> tutorial_layer;

    static void init(Container& root);

    /// A page that speaks stands on the tutorial layer instead of its level; only one at a time.
    static void loadPage(const std::string& key, const Activation& given = {});
    static void unloadPage(Page& page);
    static void removePageLevel(int level);

    static void loadPopup(const std::string& key, const Activation& given = {});
    static void unloadPopup(Popup& popup);
    static void unloadPopupByKey(const std::string& key);
    static bool chkPopupDup(const std::string& key); ///< whether the popup stands on the stack

    static void unloadToast(Popup& toast);

    static void loadEffect(const std::string& key, const Activation& given = {});
    static void unloadEffect(Effect& effect);
    static void unloadEffectByKey(const std::string& key);

    /// The spinner shows, and takes all presses, while more loadings were added than removed.
    static void addLoading();
    static void removeLoading();
    static void removeAllLoading();
    static int getLoadingCount();

    /// Takes all presses while any name is locked.
    static void lock(const std::string& name);
    static void unlock(const std::string& name);

    static bool isOnTop(const Page& page); ///< no other page lies over it
    static bool isQuiet();                 ///< no popup, effect, battle or spinner has the player's attention

    static bool onBackButton(); ///< false: nothing is left that it could close
    static void shutdown();

    /// Whether the running tutorial lets the key be opened.
    static bool chkTutorialClick(const std::string& key, const std::string& kind);
    static void invisibleTutorialLayer(bool hide);
};
