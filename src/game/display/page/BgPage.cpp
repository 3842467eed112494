#include "game/display/page/BgPage.h"

#include "game/common/data/ImageResource.h"

const Announce<BgPage> announced{{.key = "bg", .always_open = true}};

void BgPage::setMap(const std::string& name)
{
    if (name == map_key) return;
    map_key = name;
    ImageResource::request("images", name,
                           whileAlive([this](const std::shared_ptr<Picture>& picture, const std::string& arrived) {
                               if (arrived == map_key) instBg.setPicture(picture); // the old land stays until then
                           }),
                           name);
}
