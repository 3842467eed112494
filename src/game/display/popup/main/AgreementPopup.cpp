/*
 * Uses the visibility of the two agree buttons as the record of what has been accepted. Each tap
 * hides its button and calls chkAndClose, which closes the popup and calls LoginServer::term once
 * both are hidden.
 */
#include "game/display/popup/main/AgreementPopup.h"

#include "game/logic/LoginServer.h"
#include "game/logic/PlayerLogic.h"

const Announce<AgreementPopup> announced{{.key = "agree", .back_key = false}};

AgreementPopup::Term::Term(const AgreementPopup& popup, const std::string& number)
    : scroll(popup.part("scroll" + number)), text_notice(scroll.part("text_notice")),
      btn_agree(popup.part("btn_agree" + number))
{
}

void AgreementPopup::Term::show(const std::string& text)
{
    text_notice.setText(text);
    scroll.toTop();
    // Each activation starts with both documents unaccepted.
    btn_agree.visible = true;
}

void AgreementPopup::onCreated()
{
    for (Term& term : terms) {
        onTap(term.btn_agree, "btn_click1", [this, &term] {
            term.btn_agree.visible = false;
            chkAndClose();
        });
    }
}

void AgreementPopup::onActivated()
{
    terms[0].show(PlayerLogic::agreement1);
    terms[1].show(PlayerLogic::agreement2);
}

void AgreementPopup::chkAndClose()
{
    // After the first acceptance, the other button is still visible and the popup stays open, in
    // whichever order they are tapped.
    if (terms[0].btn_agree.visible || terms[1].btn_agree.visible) return;
    close();
    LoginServer::term();
}
