#include "game/display/popup/main/AgreementPopup.h"

#include "game/logic/LoginServer.h"
#include "game/logic/PlayerLogic.h"

const Announce<AgreementPopup> announced{{.key = "agree", .back_key = false}};

namespace {

constexpr double view_width = 392.5, view_height = 355.2;

} // namespace

AgreementPopup::Term::Term(const AgreementPopup& popup, const std::string& number)
    : text_notice(popup.part("insAgree" + number + ".text_notice")), window(popup.part("insBenefit" + number)),
      bar(popup.part("bar" + number)), track(popup.part("instBgScroll" + number)),
      btn_agree(popup.part("btn_agree" + number))
{
}

void AgreementPopup::Term::show(const std::string& text)
{
    text_notice.setText(text);
    bar.visible = track.visible = int(text_notice.textHeight()) > int(view_height);
    btn_agree.visible = true;
    scroll->fillBack();
    scroll->resize();
    scroll->gotoTop(true);
}

void AgreementPopup::onCreated()
{
    for (Term& term : terms) {
        term.text_notice.growWithText();
        term.scroll->setNewBarPos(120, 370);
        term.scroll->init(view_width, view_height, true, &term.bar);
        term.scroll->mc->add(term.text_notice.shared_from_this());
        term.window.add(term.scroll);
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
    if (terms[0].btn_agree.visible || terms[1].btn_agree.visible) return;
    close();
    LoginServer::term();
}
