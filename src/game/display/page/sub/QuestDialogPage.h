#pragma once

#include "game/display/DialogPage.h"
#include "game/logic/QuestLogic.h"
#include "platform/TextField.h"

/// The dialog of the quests, one line per tap, with or without a picture of the guide. Reports to the server when the
/// player has read a quest's introduction.
class QuestDialogPage : public DialogPage {
public:
    using DialogPage::DialogPage;

    void onCreated() override;
    void onActivated(QuestLogic::Dialog lines);
    void nextDialog() override;
    bool replacesOlderLines() const override { return true; }

private:
    void showLine();

    DisplayObject& instChar = part("instChar");
    Clip& instDialog = part("instDialog");
    TextField& beside_guide = part("instDialog.text_single");
    TextField& alone = part("instDialog.text_alone");

    QuestLogic::Dialog lines_; ///< the lines that aren't shown yet
    std::shared_ptr<QuestDialogLog> curr_log;
};
