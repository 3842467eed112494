#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "game/display/Tooltip/TypeTooltip.h"
#include "game/display/View.h"

struct Hero;
struct ItemModel;
struct RewardObject;

/// Returns whether two records describe the same thing, even if one of the records is newer.
bool isSame(const Hero& one, const Hero& other);
bool isSame(const ItemModel& one, const ItemModel& other);
bool isSame(const RewardObject& one, const RewardObject& other);

/// A group of cells. The player can select one of them. `SetSprite()` adds a tooltip that describes the selected cell.
/// `Get` is the function of the cell that returns what the cell shows.
template <class Cell, class Tooltip, auto Get>
class CellBundle : public Clip {
public:
    using Record = std::remove_cvref_t<std::invoke_result_t<decltype(Get), const Cell&>>;

    explicit CellBundle(const ArtNode& art) : Clip(art)
    {
        collect(*this);
        for (Cell* cell : cells_) cell->picked = [this](Cell& picked) { ShowSelected(picked); };
    }

    /// Adds a tooltip for the selected cell. A tap elsewhere on the screen unselects the cell. `offers` selects the
    /// tooltip's buttons, `actions` is what the buttons do.
    void SetSprite(View& screen, TypeTooltip offers = TypeTooltip::NONE, typename Tooltip::Actions actions = {})
    {
        tooltip_ = Classes::make<Tooltip>();
        tooltip_->SetAddToMC(screen);
        tooltip_->SetBelongToMC(offers, std::move(actions));
        taps_ = Listening(screen, On::Click, [this](const Event& tap) {
            const auto is_tapped = [&](const Cell* cell) { return cell->GetValid() && cell->contains(tap.target); };
            const bool is_spared = spared && spared->contains(tap.target);
            if (!is_spared && std::none_of(cells_.begin(), cells_.end(), is_tapped)) UnSelected();
        });
    }

    const std::vector<Cell*>& cells() const { return cells_; } ///< in the order of the layout file (`.xml`)

    const Container* spared = nullptr; ///< a tap on this part of the screen keeps the cell selected

    const Record& GetCurSelect() const { return selected_; }

    /// Selects a record, even if it is on another page.
    void DisplaySelected(const Record& record)
    {
        selected_ = record;
        for (Cell* cell : cells_) highlight(*cell);
    }

    virtual void UnSelected()
    {
        DisplaySelected(nullptr);
        if (tooltip_) tooltip_->Hide();
    }

protected:
    /// Called when a cell is tapped.
    virtual void ShowSelected(Cell& cell)
    {
        DisplaySelected(std::invoke(Get, cell));
        if (tooltip_) tooltip_->Show(cell);
    }

    /// Highlights the cell if it is selected. Call this function each time after filling a cell.
    void highlight(Cell& cell) const
    {
        if (selected_ && std::invoke(Get, cell) == selected_)
            cell.Selected();
        else
            cell.UnSelected();
    }

    /// Called when the player turns the page, and when no cell shows the selected thing.
    virtual void closeTooltip()
    {
        if (tooltip_ && tooltip_->visible) UnSelected();
    }

    /// Updates the selection after the cells were filled again. Closes the tooltip if no cell shows the selected thing.
    void updateSelection()
    {
        // Closing a screen hides its tooltip, but a cell stays selected. Unselect the cell when the screen opens again.
        if (selected_ && tooltip_ && !tooltip_->visible) DisplaySelected(nullptr);
        const Cell* cell = seen([this](const Record& record) { return record == selected_; });
        if (!cell) cell = seen([this](const Record& record) { return record && isSame(*record, *selected_); });
        if (cell)
            DisplaySelected(std::invoke(Get, *cell));
        else
            closeTooltip();
    }

private:
    template <class Fits>
    const Cell* seen(Fits fits) const
    {
        const auto cell = std::ranges::find_if(cells_, [&](const Cell* each) {
            return selected_ && each->parent()->visible && fits(std::invoke(Get, *each));
        });
        return cell == cells_.end() ? nullptr : *cell;
    }

    void collect(const Container& container)
    {
        for (const auto& child : container.children())
            if (auto* cell = dynamic_cast<Cell*>(child.get()))
                cells_.push_back(cell);
            else if (const auto* inner = dynamic_cast<const Container*>(child.get()))
                collect(*inner);
    }

    std::vector<Cell*> cells_;
    Record selected_;
    std::shared_ptr<Tooltip> tooltip_;
    Listening taps_;
};
