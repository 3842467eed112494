#pragma once

#include <memory>

#include "game/display/PageFrame/CNPC.h"

struct SectionModel;

/// The people who walk along the roads of the current section. They start one after another. People and towers are in
/// the same container, which is sorted by `y`, so people can walk behind a tower or in front of it.
class CLayerNPC : public Clip {
public:
    using Clip::Clip;

    /// Adds the people to `ground`. Inside `words_rectangle`, people sometimes talk by themselves; elsewhere, they talk
    /// only when tapped.
    void Create(Container& ground, const DisplayObject& words_rectangle);
    void Build(const SectionModel& section); ///< lets the people walk, on new routes if the section has changed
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
    int mNPCAppearCount = 0; ///< animation frames since one of the people last began to walk
    std::size_t mCurAppearIndex = 0;
};
