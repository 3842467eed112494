/*
 * Creates one row for each product through `make_row_` and keeps the rows, so that prices and
 * marks can be refreshed later without rebuilding or scrolling.
 */
#include "game/display/Slot/PaymentList.h"

void PaymentList::Build()
{
    constexpr double top = 10, step = 108;

    rows_.clear();
    mc->removeAll();
    for (const auto& pack : IapLogic::iap_cash_list) {
        const auto row = make_row_();
        row->Build(pack);
        // The row isn't in `rows_` yet, so the size is its index: rows lie at 10, 118, 226.
        row->y = top + step * double(rows_.size());
        rows_.push_back(row);
        mc->add(row);
    }
    fillBack();
    resize();
    gotoTop(true);
}

void PaymentList::Update()
{
    for (const auto& row : rows_) row->Update();
}
