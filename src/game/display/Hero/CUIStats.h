#pragma once

#include "game/display/Simple/CDrovGuage.h"

struct Hero;
struct HeroModel;

/// A hero's grade and stats. If the player owns the hero, the stats include the effects of level and enhancement. The
/// bonus from the hero's equipment is shown beside the stats.
class CUIStatsSe : public Clip {
public:
    using Clip::Clip;

    void BuildOn(const std::shared_ptr<const HeroModel>& model); ///< empty if `model` is null

private:
    TextField& text_level = part("text_level");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
    std::vector<TextField*> text_stat_add = parts<TextField>("text_stat_add_", 4);
};

/// Like `CUIStatsSe`, with the hero's type and the progress to the next level.
class CUIStats : public CUIStatsSe {
public:
    using CUIStatsSe::CUIStatsSe;

    void BuildOn(const std::shared_ptr<const HeroModel>& model);

private:
    void showLevel(const Hero& hero);

    Clip& instIconJob = part("instIconJob");
    CDrovGuage& instGuage = part("instGuage");
};

/// The stats of a hero model at the first level.
class CUIStatsDictionary : public Clip {
public:
    using Clip::Clip;

    void BuildOn(const HeroModel& model);

private:
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
};
