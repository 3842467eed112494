#include "game/display/page/BgPage.h"

#include "game/common/data/ImageResource.h"

const Announce<BgPage> announced("game.display.page.BgPage");

void BgPage::setMap(const std::string& name)
{
    if (name == map_key) return;
    map_key = name;
    ImageResource::request(
        "images", name,
        [this](const auto& picture, const std::string& arrived) {
            if (arrived == map_key) instBg.setPicture(picture);
        },
        name);
}
