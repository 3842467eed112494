#pragma once

#include "lib/Xml.h"
#include "platform/Clip.h"

/// The tower-defence battle, as the page that holds it sees it. The module "Defence3" brings it as
/// "game.play3.Play3Base"; it tells its result through InterSwf and pauses when InterDefence asks it to.
class DefenceEngine : public Clip {
public:
    using Clip::Clip;

    /// Once, before all else: the tables that every battle is made of.
    virtual void create(const Element& towers, const Element& shots, const Element& bullets, const Element& skills,
                        const Element& enemies) = 0;

    /// Names the next battle. `advanced` is its mode, 0 for a normal one.
    virtual void setHeader(int area_id, int section_id, int index, int advanced, const std::string& name) = 0;
    virtual void prepare(int player_id, const Element& map, const Element& script, const Element& scenario,
                         const Element& heroes) = 0;
    virtual void start() = 0;
    virtual void stop() = 0;
};
