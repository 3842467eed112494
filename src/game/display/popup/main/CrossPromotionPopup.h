#pragma once

#include "game/display/popup/Popup.h"

/// An advertisement for another game: a picture as large as the screen allows, and a button that leads to the store.
class CrossPromotionPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    /// `id`: id of the advertised game in the store.
    void onActivated(std::shared_ptr<Picture> picture, std::string id, std::function<void()> callback);

private:
    void leave();

    Bitmap& instPicture = part("instPicture");
    Button& btn_promotion_quit = part("btn_promotion_quit");
    Button& btn_promotion_link = part("btn_promotion_link");
    std::string link;
    std::function<void()> close_callback;
};
