#pragma once

#include <any>
#include <functional>

#include "platform/Scroll.h"

/// A list of records. Rows exist only for the visible records: a row that leaves the window is reused for another
/// record. In a layout file, the children of the list are shown while it is empty:
///
///     <list name="list" at="74 184" size="1136 464" row="game.display.PageQuest.CSlotQuest" bar="scroll">
///       <text at="100 200" size="900 40" look="hint" key="UI_QUEST_PAGE_TEXT_MSG_EMPTY"/>
///     </list>
///
/// step="0 120" sets the distance between rows; columns="4" step="110 120" makes a grid. A <list> also accepts all
/// attributes of a <scroll>.
class List : public Scroll {
public:
    explicit List(const ArtNode& art);

    /// Shows the records. `build` fills the row of a record:
    ///
    ///     list.fill(quests, [this](CSlotQuest& row, const std::shared_ptr<Quest>& quest) { row.Build(quest); });
    ///     list.fill(quests, &CSlotQuest::Build);
    ///
    /// A row is filled many times with different records, so its class must add listeners in its constructor. The list
    /// keeps its position, even during a drag. Call toTop() when the list shows another tab.
    template <class Records, class Build>
    void fill(Records records, Build build)
    {
        keep(std::move(records), std::function(std::move(build)));
    }

    template <class Records, class Row, class Taken>
    void fill(Records records, void (Row::*build)(Taken))
    {
        fill(std::move(records), [build](Row& row, Taken record) { (row.*build)(std::forward<Taken>(record)); });
    }

    std::size_t size() const { return count_; }
    void reveal(std::size_t record); ///< scrolls until the record is visible

protected:
    double length() const override;
    void moved() override { arrange(false); }

private:
    using Fill = std::function<void(Clip& row, std::size_t record)>;

    template <class Records, class Row, class Taken>
    void keep(Records records, std::function<void(Row&, Taken)> build)
    {
        using Kept = std::shared_ptr<const Records>;
        const Kept now = std::make_shared<const Records>(std::move(records)), *before = std::any_cast<Kept>(&records_);
        const std::size_t under = pressedRecord();
        const bool is_there = before && under < (*before)->size() && under < now->size();
        bool is_same = false;
        if constexpr (requires { (*now)[under] == (*now)[under]; })
            is_same = is_there && (**before)[under] == (*now)[under];
        show(now->size(), is_same, [this, now, build](Clip& row, std::size_t record) {
            auto* fitting = dynamic_cast<Row*>(&row);
            if (!fitting) refuse(row, typeid(Row));
            build(*fitting, (*now)[record]);
        });
        records_ = now;
    }

    [[noreturn]] void refuse(const Clip& row, const std::type_info& wanted) const;
    std::size_t pressedRecord() const;
    void show(std::size_t count, bool keeps_tap, Fill fill);
    void arrange(bool anew);
    void makeRows();
    Point placeOf(std::size_t record) const;

    const std::string row_, palette_;
    const std::size_t columns_;
    Point step_;
    std::vector<std::shared_ptr<DisplayObject>> blank_; ///< shown while the list is empty
    std::vector<std::shared_ptr<Clip>> rows_;
    std::vector<std::size_t> shown_; ///< the number of the record in each row
    std::size_t count_ = 0;
    std::any records_;
    Fill fill_;
};
