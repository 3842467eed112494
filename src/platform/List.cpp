#include "platform/List.h"

#include <stdexcept>

#include "platform/ArtBuilder.h"
#include "platform/Classes.h"
#include "platform/Stage.h"
#include "platform/TypeName.h"

const Announce<List> announced("list");

namespace {

constexpr std::size_t none = std::size_t(-1);

} // namespace

List::List(const ArtNode& art)
    : Scroll(art, true), row_(art.need("row")), palette_(ArtBuilder::WithPalette::name()),
      columns_(std::size_t(art.number("columns", 1))), step_(art.point("step").value_or(Point{})),
      blank_(content_->children())
{
    if (!Classes::hasArt(row_)) art.fail("there is no art for the row " + row_);
    for (const auto& part : blank_) part->visible = false; // hidden until the list is filled
}

/// Creates the objects that show the visible part of the list.
void List::makeRows()
{
    const ArtBuilder::WithPalette with_palette(palette_);
    const auto first = Classes::make(row_);
    if (step_.x == 0) step_.x = first->width();
    if (step_.y == 0) step_.y = first->height();
    // One line more than fits into the window, because the first and the last line may be only partly visible.
    const auto lines = std::size_t(std::ceil(window() / along(step_))) + 1;
    for (std::size_t i = 0; i < lines * columns_; ++i) {
        rows_.push_back(i ? Classes::make(row_) : first);
        rows_.back()->visible = false;
        content_->add(rows_.back());
    }
    shown_.assign(rows_.size(), none);
}

Point List::placeOf(std::size_t record) const
{
    const double line = double(record / columns_), place = double(record % columns_);
    return across_ ? Point{line * step_.x, place * step_.y} : Point{place * step_.x, line * step_.y};
}

double List::length() const
{
    return double((count_ + columns_ - 1) / columns_) * along(step_);
}

void List::reveal(std::size_t record)
{
    const double from = along(placeOf(record)), to = from + along(step_) - window();
    if (position() > from || position() < to) scrollTo(position() > from ? from : to);
}

void List::refuse(const Clip& row, const std::type_info& wanted) const
{
    throw std::logic_error("the rows of " + (name.empty() ? "a list" : "the list " + name) + " are " +
                           typeName(typeid(row)) + ", not " + typeName(wanted));
}

/// Returns the number of the pressed record, or `none`.
std::size_t List::pressedRecord() const
{
    for (std::size_t i = 0; isPressed() && i < rows_.size(); ++i)
        if (rows_[i]->visible && rows_[i]->hits(Stage::pointer())) return shown_[i];
    return none;
}

/// Shows `count` records. The row under the player's finger may then show another record. So the player's press is
/// cancelled, unless `keeps_tap` is true.
void List::show(std::size_t count, bool keeps_tap, Fill fill)
{
    if (isPressed() && !keeps_tap) Stage::drag();
    if (rows_.empty()) makeRows();
    count_ = count;
    fill_ = std::move(fill);
    for (const auto& part : blank_) part->visible = count == 0;
    settle();
    arrange(true);
}

void List::arrange(bool anew)
{
    if (rows_.empty()) return;
    if (anew) shown_.assign(rows_.size(), none);
    const auto first = std::size_t(std::max(0.0, position()) / along(step_)) * columns_;
    for (std::size_t record = first; record < first + rows_.size(); ++record) {
        const std::size_t i = record % rows_.size();
        Clip& row = *rows_[i];
        const Point place = placeOf(record);
        row.visible = record < count_ && along(place) < position() + window();
        if (!row.visible || shown_[i] == record) continue;
        shown_[i] = record;
        row.x = place.x;
        row.y = place.y;
        row.name = "row_" + std::to_string(record);
        fill_(row, record);
    }
}
