#pragma once

#include "game/logic/IapLogic.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A pack of gold that costs real money.
class PaymentSlot : public Clip {
public:
    explicit PaymentSlot(const ArtNode& art);

    void Build(const IapLogic::Product& pack);
    virtual void Update(); ///< updates the price and the bonus for a first purchase

protected:
    virtual void buy() const;
    bool isFirstPurchase(int packs_with_bonus) const;

    IapLogic::Product pack_;

private:
    Panel& instPicture = part("instPicture");
    TextField& text_desc1 = part("text_desc1");
    TextField& text_desc2 = part("text_desc2");
    TextField& text_desc3 = part("text_desc3");
    DisplayObject& instEvent = part("instEvent");
    TextField& lbl_text_money = part("instBtn.lbl_text_money");
};
