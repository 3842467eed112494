/*
 * Fills a few lines of text and closes on confirmation.
 */
#include "game/display/popup/main/RebirthAlertPopup.h"

#include "game/data/Value.h"

const Announce<RebirthAlertPopup> announced{{.key = "rebirth_alert"}};

void RebirthAlertPopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click2", [this] { close(); });
}

void RebirthAlertPopup::onActivated()
{
    // The keys count from 1, so the three fields show `ValueRebirthMsg1` to `ValueRebirthMsg3`.
    for (std::size_t i = 0; i < text_desc.size(); ++i)
        text_desc[i]->setText(Value::getString("ValueRebirthMsg" + std::to_string(i + 1)));
}
