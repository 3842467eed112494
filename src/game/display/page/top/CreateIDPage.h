#pragma once

#include "game/display/page/Page.h"
#include "platform/InputField.h"

/// The screen on which a new player chooses a name. Stays open until the server accepts one.
class CreateIDPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

private:
    void create();
    void firstBattle();
    void showHint() { lbl_text_name.visible = text_input_name.text().empty(); }

    InputField& text_input_name = part("text_input_name");
    TextField& lbl_text_name = part("lbl_text_name");
    Button& btn_create = part("btn_create");
    TextField& text_view2 = part("text_view2");
    TextField& text_desc2 = part("text_desc2"); ///< the caption "Account"
    TextField& text_desc3 = part("text_desc3"); ///< the server's name
    TextField& text_desc4 = part("text_desc4"); ///< the account's name
};
