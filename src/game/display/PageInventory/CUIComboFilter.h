#pragma once

#include "platform/Classes.h"

struct EquipModel;

/// A list of equipment types from which the player chooses one, or all.
class CUIComboFilter : public Clip {
public:
    explicit CUIComboFilter(const ArtNode& art);

    std::function<void()> chosen;

    void Build(); ///< marks the chosen equipment type
    bool shows(const EquipModel& model) const;
    std::string label() const; ///< returns the name of the chosen equipment type

private:
    int current_ = -1; ///< the chosen type; -1 shows all types
};
