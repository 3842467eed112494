/*
 * Fills the card, stats and message from a hired hero and restarts the stage clip at each
 * activation.
 */
#include "game/display/popup/hero/HireSuccessPopup.h"

#include "game/common/SoundControl.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"

const Announce<HireSuccessPopup> announced{{.key = "hire_success"}};

void HireSuccessPopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click2", [this] { close(); });
}

void HireSuccessPopup::onActivated(std::shared_ptr<Hero> hero, std::string message)
{
    const auto model = hero->model();
    // The model is tested first, so a hero without one gets the ordinary sound.
    SoundControl::play(model && model->isRare() ? "high_star" : "success");
    text_message.setText(message);
    instSlotHeroCur.BuildOnHero(hero);
    instUIStats.BuildOn(model);
    instStage.playFrom(1);
}
