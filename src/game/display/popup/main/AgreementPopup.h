#pragma once

#include "game/control/ScrollObject.h"
#include "game/display/popup/Popup.h"

/// The two terms, side by side. It closes when the player has agreed to both.
class AgreementPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void chkAndClose();

private:
    /// One of the texts with its button.
    struct Term {
        Term(const AgreementPopup& popup, const std::string& number);

        void show(const std::string& text);

        TextField& text_notice;
        Clip& window;
        Clip& bar;
        Clip& track;
        Button& btn_agree;
        std::shared_ptr<ScrollObject> scroll = std::make_shared<ScrollObject>();
    };

    Term terms[2] = {{*this, "1"}, {*this, "2"}};
};
