#pragma once

#include <memory>

#include "game/display/PageFrame/CNPC.h"

struct SectionModel;

/// The people who walk the roads of the section that the town shows. They set out one after another, and share the
/// ground with the towers: whoever is further down stands in front.
class CLayerNPC : public Clip {
public:
    using Clip::Clip;

    void Create(Container& ground, const DisplayObject& words_rectangle); // where they talk by themselves
    void Build(const SectionModel& section);                              ///< nothing new as long as it is the same
    void UnBuild();

    void BeginUpdateNPC();
    void EndUpdateNPC();

private:
    void update();
    void sortByDepth();
    void launchNext();

    Container* ground_ = nullptr;
    std::vector<std::shared_ptr<CNPC>> mNPCArray;
    int mCurSectionId = 0;
    int mNPCAppearCount = 0; ///< frames since the last one set out
    std::size_t mCurAppearIndex = 0;
};
