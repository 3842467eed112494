#pragma once

#include "game/data/model/ItemModel.h"
#include "game/display/Simple/CountPicker.h"
#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// The base of popups in which the player buys or sells a number of items. They show the price for the chosen number.
class CountPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<const ItemModel> item);
    void onChanged() override { buildPrice(); }

protected:
    virtual int most() const { return 99; }
    virtual void buildPrice() = 0; ///< called after each change of the number
    virtual void act() = 0;        ///< buys or sells the items; called after the player's tap has closed the popup

    const ItemModel& item() const { return *instSlot.itemModel(); }
    int count() const { return instCount.count(); }

private:
    CSlotAsset& instSlot = part("instSlot");
    CountPicker& instCount = part("instCount");
    TextField& text_name = part("text_name");
    TextField& text_desc = part("text_desc");
};
