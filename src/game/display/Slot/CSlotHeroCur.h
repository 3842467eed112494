#pragma once

#include <memory>
#include <vector>

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

struct Hero;
struct HeroModel;

/// The large card of a hero that a screen is about.
class CSlotHeroCur : public Clip {
public:
    explicit CSlotHeroCur(const ArtNode& art);

    void Clean();

    // With nothing to show it stays as it is
    void BuildOnHero(const std::shared_ptr<Hero>& hero);
    void
    BuildOnHeroModel(const std::shared_ptr<const HeroModel>& model); ///< as strong as the player's own, if he has it
    /// As the collection shows a kind of hero: at its first level, with a mark when it is new and when the player has
    /// it.
    void BuildForCatalogue(const std::shared_ptr<const HeroModel>& model);

    const std::shared_ptr<const HeroModel>& getHeroModel() const { return model_; }

private:
    void show(const HeroModel& model, int level, int enhance);

    Panel& instBg = part("instBg");
    Bitmap& instRsc = part("instRsc");
    DisplayObject& instBgName = part("instBgName");
    TextField& text_name = part("text_name");
    TextField& text_level = part("text_level");
    Clip& instIconJob = part("instIconJob");
    std::vector<Clip*> pips_ = parts<Clip>("instIcon_", 3);
    Clip& effect_new = part("effect_new");
    DisplayObject& img_back = part("img_back");

    std::shared_ptr<const HeroModel> model_;
};
