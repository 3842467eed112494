#pragma once

#include "game/display/Slot/CSlotHeroCur.h"

/// A hero model in the collection book. A tap opens its details.
class DictionaryCard : public Clip {
public:
    explicit DictionaryCard(const ArtNode& art);

    void Build(const std::shared_ptr<const HeroModel>& hero);

private:
    CSlotHeroCur& instCard = part("instCard");
};
