#pragma once

#include "game/display/Simple/CDrovGuage.h"

struct Hero;
struct HeroModel;

/// A hero's strength, as the player has him: level and enhancement counted in, what his equipment adds beside it, and
/// how far his level has come.
class CUIStats : public Clip {
public:
    using Clip::Clip;

    void Create();
    void Clean();
    void BuildOn(const std::shared_ptr<HeroModel>& model); ///< without one, it stays as it is

private:
    void showLevel(const Hero& hero);

    TextField& text_level = part("text_level");
    Clip& instIconJob = part("instIconJob");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
    std::vector<TextField*> text_stat_add = parts<TextField>("text_stat_add_", 4);
    CGuageExpHero& instGuage = part("instGuage");
};

/// The strength that every hero of a kind begins with.
class CUIStatsDictionary : public Clip {
public:
    using Clip::Clip;

    void Clean();
    void BuildOn(const std::shared_ptr<HeroModel>& model);

private:
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
};
