#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "game/display/Tooltip/TypeTooltip.h"
#include "game/display/View.h"

/// Cells of which the player chooses one. A tooltip tells about it until he taps elsewhere on the screen; without one
/// the choice stays.
template <class Cell, class Tooltip>
class CellBundle : public Clip {
public:
    explicit CellBundle(const ArtNode& art) : Clip(art)
    {
        collect(*this);
        for (Cell* cell : cells_) cell->picked = [this](Cell& picked) { ShowSelected(picked); };
    }

    /// The screen that it stands on carries the tooltip, and takes what is chosen there.
    template <class... Actions>
    void SetSprite(View& screen, TypeTooltip offers = TypeTooltip::NONE, Actions... actions)
    {
        tooltip_ = Classes::make<Tooltip>();
        tooltip_->SetAddToMC(screen);
        tooltip_->SetBelongToMC(offers, std::move(actions)...);
        taps_ = Listening(screen, On::Click, [this](const Event& tap) {
            const auto is_tapped = [&](const Cell* cell) { return cell->GetValid() && cell->contains(tap.target); };
            if (std::none_of(cells_.begin(), cells_.end(), is_tapped)) UnSelected();
        });
    }

    const std::vector<Cell*>& cells() const { return cells_; } ///< in the order of the art

    virtual void UnSelected()
    {
        for (Cell* cell : cells_) cell->UnSelected();
        if (tooltip_) tooltip_->Hide();
    }

protected:
    /// A tap on a cell, which lights up by itself.
    virtual void ShowSelected(Cell& cell)
    {
        for (Cell* other : cells_) other->UnSelected();
        if (tooltip_) tooltip_->Show(cell);
    }

    /// What the cells showed may be gone.
    void closeTooltip()
    {
        if (tooltip_ && tooltip_->visible) UnSelected();
    }

    bool hasTooltip() const { return tooltip_ != nullptr; }

private:
    void collect(const Container& container)
    {
        for (const auto& child : container.children())
            if (auto* cell = dynamic_cast<Cell*>(child.get()))
                cells_.push_back(cell);
            else if (const auto* inner = dynamic_cast<const Container*>(child.get()))
                collect(*inner);
    }

    std::vector<Cell*> cells_;
    std::shared_ptr<Tooltip> tooltip_;
    Listening taps_;
};
