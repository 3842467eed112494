#pragma once

#include <functional>
#include <memory>

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

struct Hero;
struct HeroModel;

/// The small card of a hero in every list.
class CSlotHero : public Clip {
public:
    explicit CSlotHero(const ArtNode& art);

    /// What it tells beside name, kind and level.
    enum class View {
        Plain,
        Status,   ///< what the hero does: trains, stands as a tower, fights in the arena
        Material, ///< how far the hero is enhanced
    };

    void Clean();
    void BuildOn(const std::shared_ptr<Hero>& hero, View view = View::Plain);
    void BuildStatus(); ///< anew, for a hero who trains
    void BuildOnHeroModel(const std::shared_ptr<const HeroModel>& model);

    /// A place in the list of what a rebirth needs. `hero_id` tells: an owned hero; 0, the kind of `exp`, which the
    /// player hasn't; below 0, any hero of that grade.
    void BuildForMaterialList(const std::shared_ptr<Hero>& entry);

    const std::shared_ptr<Hero>& GetHero() const { return hero_; }
    std::shared_ptr<const HeroModel> GetHeroModel() const;
    int GetHeroId() const;                            ///< of the hero or the kind; 0 when it is empty
    bool GetValid() const { return hero_ || model_; } ///< it shows something

    /// Hears of a tap. It unselects the others; the card lights up by itself.
    std::function<void(CSlotHero& card)> picked;
    void Selected() { instSelected.visible = true; }
    void UnSelected() { instSelected.visible = false; }

    void ShowLock(bool locked = true); ///< a place that the player can't use yet; who stands there shines through

private:
    void show(const HeroModel& model);
    void pick();

    Panel& instHeroBg = part("instHeroBg");
    Bitmap& instRsc = part("instRsc");
    DisplayObject& instBgName = part("instBgName");
    TextField& text_name = part("text_name");
    TextField& text_level = part("text_level");
    Clip& instIconJob = part("instIconJob");
    Clip& instEnhance = part("instEnhance");
    DisplayObject& inst_img_train_bg = part("inst_img_train_bg");
    TextField& lbl_text_train = part("lbl_text_train");
    DisplayObject& deploy = part("deploy");
    DisplayObject& equip = part("equip");
    DisplayObject& instNotOwn = part("instNotOwn");
    Clip& instNeedHero = part("instNeedHero");
    Clip& instLock = part("instLock");
    DisplayObject& instSelected = part("instSelected");

    std::shared_ptr<Hero> hero_;
    std::shared_ptr<const HeroModel> model_;
};
