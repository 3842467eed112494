/*
 * Loads the background picture by name and swaps it in when it arrives.
 */
#include "game/display/page/BgPage.h"

#include "game/common/data/ImageResource.h"

const Announce<BgPage> announced{{.key = "bg", .always_open = true}};

void BgPage::setMap(const std::string& name)
{
    // Set even if the map is already shown, so that a picture still loading for another map is
    // dropped on arrival.
    wanted = name;
    if (name == shown_map) return;
    ImageResource::request("images", name,
                           whileAlive([this](const std::shared_ptr<Picture>& picture, const std::string& arrived) {
                               if (arrived != wanted) return;
                               instBg.setPicture(picture); // replaces the old picture, which was shown during loading
                               shown_map = arrived;
                           }),
                           name);
}
