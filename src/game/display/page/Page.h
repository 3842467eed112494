#pragma once

#include "game/display/GameView.h"
#include "game/display/Registry.h"

/// A large screen, such as the town or the shop. Up to eight pages can be open, one above the other.
class Page : public ScreenOf<Page> {
public:
    using ScreenOf::ScreenOf;

    static constexpr const char* kind_name = "Page";
    static constexpr auto show = GameView::loadPage;

    static std::shared_ptr<Page> getPage(const std::string& key) { return as(registry().get(key)); }
    static std::shared_ptr<Page> findPage(const std::string& key) { return as(registry().find(key)); }
    static void destroyPage(Page& page) { registry().destroy(page); }

    void close() override; ///< removes the page, then opens the page that `back_to` names, if any
};
