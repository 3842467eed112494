#pragma once

#include "game/control/ScrollObject.h"
#include "game/display/Slot/PaymentSlot.h"

/// The packs of gold, one below the other.
class PaymentList : public ScrollObject {
public:
    using MakeRow = std::function<std::shared_ptr<PaymentSlot>()>;

    explicit PaymentList(MakeRow make_row = Classes::make<PaymentSlot>) : make_row_(std::move(make_row)) {}

    void Build();  ///< anew, from the first
    void Update(); ///< in place: the player may be reading

private:
    MakeRow make_row_;
    std::vector<std::shared_ptr<PaymentSlot>> rows_;
};
