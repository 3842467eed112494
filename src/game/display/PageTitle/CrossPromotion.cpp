/*
 * Downloads a list of games, then shows their pictures in popups, one at a time. `start()`
 * requests the list, `read()` fills `apps`, and `next()` loads one picture and opens its popup,
 * whose callback calls `next()` again. The pending request or popup holds a `shared_ptr` to the
 * object and so keeps it alive; a `shared_ptr` must already own it when `start()` is called.
 */
#include "game/display/PageTitle/CrossPromotion.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/common/net/Request.h"
#include "game/control/GameVarControl.h"
#include "game/display/popup/main/CrossPromotionPopup.h"
#include "platform/Canvas.h"
#include "platform/Http.h"
#include "platform/Json.h"

void CrossPromotion::start()
{
    if (Setting::PROMOTION_URL.empty()) return;
    const Parameters query = {{"os", Setting::IS_IOS ? "ios" : "aos"},
                              {"id", "com.tessaly.korvanth"},
                              {"country", GameVarControl::language_status},
                              {"screen", "row"}};
    Http::get(Setting::PROMOTION_URL + "/TessExtNotify/ExtNotify.aspx?" + query.encoded(),
              [promotion = shared_from_this()](const HttpAnswer& answer) {
                  if (answer.ok) promotion->read(answer.body);
              });
}

void CrossPromotion::read(const std::string& list)
{
    const auto answer = Json::read(list);
    if (!answer.is_object() || !answer.contains("notilist") || !answer["notilist"].is_array()) return;
    for (const auto& entry : answer["notilist"]) apps.push_back({Json::text(entry, "id"), Json::text(entry, "url")});
    // Without "notilistcnt", `count` is the whole object, which is no number, so the limit is 0
    // and nothing is shown. With 5 entries and a count of 3, 3 remain.
    const auto& count = answer.contains("notilistcnt") ? answer["notilistcnt"] : answer;
    // The service also sends how many games to show at most.
    apps.resize(std::min(apps.size(), count.is_number_unsigned() ? count.get<std::size_t>() : 0));
    next();
}

void CrossPromotion::next()
{
    if (shown == apps.size()) return;
    const App& app = apps[shown];
    Http::get(app.picture + ".png", [promotion = shared_from_this(), id = app.id](const HttpAnswer& answer) {
        const auto picture = answer.ok ? Picture::decode(answer.body) : nullptr;
        // `shown` has not advanced yet, so a picture that fails to load ends the series.
        if (!picture) return;
        ++promotion->shown;
        Popup::open<CrossPromotionPopup>(picture, id, [promotion] { promotion->next(); });
    });
}
