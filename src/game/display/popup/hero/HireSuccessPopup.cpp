#include "game/display/popup/hero/HireSuccessPopup.h"

#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"

const Announce<HireSuccessPopup> announced{{.key = "hire_success"}};

void HireSuccessPopup::onCreated()
{
    part<Button>("btn_ok").onClick([this] { close(); });
}

void HireSuccessPopup::onActivated(std::shared_ptr<Hero> hero, std::function<void()> then)
{
    then_ = std::move(then);
    instSlotHeroCur.Clean();
    instUIStats.Clean();
    instSlotHeroCur.BuildOnHero(hero);
    if (hero) instUIStats.BuildOn(hero->model());
}

void HireSuccessPopup::onDeactivated()
{
    if (const auto then = std::exchange(then_, {})) then();
}
