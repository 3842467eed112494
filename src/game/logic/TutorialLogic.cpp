#include "game/logic/TutorialLogic.h"

#include <algorithm>
#include <map>
#include <vector>

#include "game/display/View.h"

std::string TutorialLogic::type = "none";
int TutorialLogic::en_chk = 0;

namespace {

/// The pages that each step opens, besides those that are always open.
const std::map<std::string, std::vector<std::string>> DATA_CLICK = {
    {"recruit", {"pub"}},
    {"hire", {"pub"}},
    {"equippiece", {"inventory"}},
    {"autoequip", {"hero", "hero_equip"}},
    {"defence", {"attack", "defence"}},
    {"train", {"train"}},
    {"towerupgrade", {"train"}},
    {"equipupgrade", {"equip"}},
    {"heropiece", {"inventory"}},
    {"complete", {"quest"}},
};

std::vector<std::weak_ptr<DisplayObject>> open_views; ///< the latest last

} // namespace

void TutorialLogic::setMc(const std::shared_ptr<Container>& layer)
{
    open_views.clear();
    layer->ignorePointer();
}

void TutorialLogic::check(const std::string&, const std::string& inout, View& view)
{
    if (inout == "in") return open_views.push_back(view.weak_from_this());
    const auto same = [&](const auto& open) { return open.lock().get() == &view; };
    const auto latest = std::find_if(open_views.rbegin(), open_views.rend(), same);
    if (latest != open_views.rend()) open_views.erase(std::next(latest).base());
}

void TutorialLogic::setType(const std::string& new_type)
{
    type = new_type;
}
void TutorialLogic::checkEnchan() {}

bool TutorialLogic::checkClickData(const std::string& key, const std::string& kind)
{
    const auto row = DATA_CLICK.find(type);
    return kind == "page" && row != DATA_CLICK.end() &&
           std::find(row->second.begin(), row->second.end(), key) != row->second.end();
}
