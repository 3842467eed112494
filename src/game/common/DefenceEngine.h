#pragma once

#include "lib/Xml.h"
#include "platform/Clip.h"

/// The tower-defence battle. The module "Defence3" contains the implementation, "game.play3.Play3Base". The engine
/// reports the result through `InterSwf::defence_result_updater`.
class DefenceEngine : public Clip {
public:
    using Clip::Clip;

    /// Sets the tables that all battles use. Must be called once, before any other function.
    virtual void create(const Element& towers, const Element& shots, const Element& bullets, const Element& skills,
                        const Element& enemies) = 0;

    /// Describes the next battle. `name` is the section's name. `advanced` is the mode of an advanced battle, which is
    /// also its `index`, and 0 for any other battle.
    virtual void setHeader(int area_id, int section_id, int index, int advanced, const std::string& name) = 0;
    virtual void prepare(int player_id, const Element& map, const Element& script, const Element& scenario,
                         const Element& heroes) = 0;
    virtual void start() = 0;
    virtual void stop() = 0;
};
