#pragma once

#include "game/display/popup/Popup.h"
#include "platform/Scroll.h"

/// Two documents with terms of use, side by side. Closes when the player has accepted both documents.
class AgreementPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    void chkAndClose();

private:
    /// One of the two documents, with the button that accepts it.
    struct Term {
        Term(const AgreementPopup& popup, const std::string& number);

        void show(const std::string& text);

        Scroll& scroll;
        TextField& text_notice;
        Button& btn_agree;
    };

    Term terms[2] = {{*this, "1"}, {*this, "2"}};
};
