#pragma once

#include "game/display/Simple/CDrovGuage.h"

struct Hero;
struct HeroModel;

/// A hero's grade and strength, as the player has him: level and enhancement counted in, and what his equipment adds
/// beside it.
class CUIStatsSe : public Clip {
public:
    using Clip::Clip;

    void Clean();
    void BuildOn(const std::shared_ptr<const HeroModel>& model); ///< without one, it stays as it is

private:
    TextField& text_level = part("text_level");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
    std::vector<TextField*> text_stat_add = parts<TextField>("text_stat_add_", 4);
};

/// The same, with the hero's kind and how far his level has come.
class CUIStats : public CUIStatsSe {
public:
    using CUIStatsSe::CUIStatsSe;

    void Create();
    void Clean();
    void BuildOn(const std::shared_ptr<const HeroModel>& model);

private:
    void showLevel(const Hero& hero);

    Clip& instIconJob = part("instIconJob");
    CGuageExpHero& instGuage = part("instGuage");
};

/// The strength that every hero of a kind begins with.
class CUIStatsDictionary : public Clip {
public:
    using Clip::Clip;

    void Clean();
    void BuildOn(const std::shared_ptr<const HeroModel>& model);

private:
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
};
