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

/// Whether two records, of which one may be newer, are of the same thing.
bool isSame(const Hero& one, const Hero& other);
bool isSame(const ItemModel& one, const ItemModel& other);
bool isSame(const RewardObject& one, const RewardObject& other);

/// Cells of which the player chooses one. A tooltip tells about it until he taps elsewhere on the screen; without one
/// the choice stays. `Get` is the cell's operation that answers what it shows.
template <class Cell, class Tooltip, auto Get>
class CellBundle : public Clip {
public:
    using Record = std::remove_cvref_t<std::invoke_result_t<decltype(Get), const Cell&>>;

    explicit CellBundle(const ArtNode& art) : Clip(art)
    {
        collect(*this);
        for (Cell* cell : cells_) cell->picked = [this](Cell& picked) { ShowSelected(picked); };
    }

    /// The screen that it stands on carries the tooltip, and takes what is chosen there.
    void SetSprite(View& screen, TypeTooltip offers = TypeTooltip::NONE, typename Tooltip::Screen actions = {})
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

    const std::vector<Cell*>& cells() const { return cells_; } ///< in the order of the art

    const Container* spared = nullptr; ///< a part of the screen that needs the choice: a tap on it doesn't end it

    const Record& GetCurSelect() const { return selected_; }

    /// Lights it up, on whichever page it is.
    void DisplaySelected(const Record& record)
    {
        selected_ = record;
        for (Cell* cell : cells_) light(*cell);
    }

    virtual void UnSelected()
    {
        DisplaySelected(nullptr);
        if (tooltip_) tooltip_->Hide();
    }

protected:
    /// A tap on a cell.
    virtual void ShowSelected(Cell& cell)
    {
        DisplaySelected(std::invoke(Get, cell));
        if (tooltip_) tooltip_->Show(cell);
    }

    /// A cell that is filled anew has lost its light.
    void light(Cell& cell) const
    {
        selected_&& std::invoke(Get, cell) == selected_ ? cell.Selected() : cell.UnSelected();
    }

    /// What is shown may no longer be what was chosen.
    virtual void closeTooltip()
    {
        if (tooltip_ && tooltip_->visible) UnSelected();
    }

    /// After a build: the chosen thing may have a new record, and who reads about it reads on. When it is gone, or on
    /// another page, its tooltip closes. One that has gone with its screen has taken the choice along.
    void keepChosen()
    {
        if (selected_ && tooltip_ && !tooltip_->visible) DisplaySelected(nullptr);
        const Cell* cell = seen([this](const Record& record) { return record == selected_; });
        if (!cell) cell = seen([this](const Record& record) { return record && isSame(*record, *selected_); });
        cell ? DisplaySelected(std::invoke(Get, *cell)) : closeTooltip();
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
