#include "game/display/page/BgPage.h"

#include "game/common/data/ImageResource.h"

const Announce<BgPage> announced{{.key = "bg", .always_open = true}};

void BgPage::setMap(const std::string& name)
{
    constexpr double patience = 10'000;

    wanted = name;
    if (name == shown_map) return;
    next_try = Clock::after(patience, [this] { setMap(wanted); }); // the picture may be lost on its way
    ImageResource::request("images", name,
                           whileAlive([this](const std::shared_ptr<Picture>& picture, const std::string& arrived) {
                               if (arrived != wanted) return;
                               instBg.setPicture(picture); // the old land stays until then
                               shown_map = arrived;
                           }),
                           name);
}
