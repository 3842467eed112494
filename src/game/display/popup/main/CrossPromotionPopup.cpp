/*
 * Fits an advertisement's picture and its two buttons to the screen, and opens the advertised
 * game's store page when the link button is tapped. Both buttons end in `leave()`, which closes
 * the popup and then runs the caller's callback.
 */
#include "game/display/popup/main/CrossPromotionPopup.h"

#include <algorithm>

#include "game/Config.h"
#include "game/Setting.h"
#include "game/common/net/Request.h"
#include "game/display/GameView.h"
#include "platform/App.h"

const Announce<CrossPromotionPopup> announced{{.key = "cross_promotion"}};

namespace {

std::string storePage(const std::string& id)
{
    // For the id `abc`, `encoded` is `id=abc`. The `market:` link takes this whole as its query,
    // while the App Store address takes just the part after the `=`.
    const std::string encoded = Parameters({{"id", id}}).encoded();
    return Setting::IS_IOS ? "https://apps.apple.com/kr/app/" + encoded.substr(encoded.find('=') + 1)
                           : "market://details?" + encoded;
}

} // namespace

void CrossPromotionPopup::onCreated()
{
    instPicture.ignorePointer();
    btn_promotion_quit.onClick([this] { leave(); });
    btn_promotion_link.onClick([this] {
        App::openLink(link);
        leave();
    });
}

void CrossPromotionPopup::onActivated(std::shared_ptr<Picture> picture, std::string id, std::function<void()> callback)
{
    if (!id.empty()) link = storePage(id);
    close_callback = std::move(callback);
    if (!picture) return;

    // The smaller ratio lets the whole picture fit. On a screen of 1200 by 600, a picture of 400
    // by 300 gets min(3, 2) = 2, so it becomes 800 by 600 and is placed at x = 200, y = 0.
    const double scale = std::min(Config::SCREEN_WIDTH / picture->width(), Config::SCREEN_HEIGHT / picture->height());
    const double width = picture->width() * scale, height = picture->height() * scale;
    instPicture.setPicture(picture);
    for (DisplayObject* part :
         std::initializer_list<DisplayObject*>{&instPicture, &btn_promotion_quit, &btn_promotion_link})
        part->scale_x = part->scale_y = scale;
    instPicture.x = (Config::SCREEN_WIDTH - width) / 2;
    instPicture.y = (Config::SCREEN_HEIGHT - height) / 2;
    btn_promotion_quit.x = instPicture.x + width - btn_promotion_quit.width();
    btn_promotion_quit.y = instPicture.y;
    btn_promotion_link.x = instPicture.x;
    btn_promotion_link.y = instPicture.y + height - btn_promotion_link.height();
}

void CrossPromotionPopup::leave()
{
    // Emptying the member before the call means that the callback runs once, and that it may open
    // this popup again with a new callback.
    const auto callback = std::exchange(close_callback, {});
    close();
    if (callback) callback();
}
