#pragma once

#include <memory>
#include <vector>

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

struct Hero;
struct HeroModel;

/// The large card of a hero.
class CSlotHeroCur : public Clip {
public:
    explicit CSlotHeroCur(const ArtNode& art);

    void BuildOnHero(const std::shared_ptr<Hero>& hero); ///< empties the card if `hero` is null
    /// Shows a hero model. If the player owns this hero, also shows the hero's current level, otherwise level 1.
    /// Empties the card if `model` is null.
    void BuildOnHeroModel(const std::shared_ptr<const HeroModel>& model);
    /// Shows a hero model in the collection book, at level 1. Also shows whether the hero is new, and whether the
    /// player owns the hero.
    void BuildForCatalogue(const std::shared_ptr<const HeroModel>& model);

    const std::shared_ptr<const HeroModel>& getHeroModel() const { return model_; }

private:
    void Clean();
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
