#pragma once

#include "game/display/DialogPage.h"
#include "game/logic/QuestLogic.h"
#include "platform/TextField.h"

/// What quests have to say, a line a tap: the guide's words beside her, or what is told without her. Whoever has heard
/// a quest's last line has begun it.
class QuestDialogPage : public DialogPage {
public:
    using DialogPage::DialogPage;

    void onCreated() override;
    void onActivated(QuestLogic::Dialog lines);
    void nextDialog() override;
    bool saysAllAnew() const override { return true; }

private:
    void showLine();

    DisplayObject& instChar = part("instChar");
    Clip& instDialog = part("instDialog");
    TextField& beside_guide = part("instDialog.text_single");
    TextField& alone = part("instDialog.text_alone");

    QuestLogic::Dialog lines_; ///< that are still to come
    std::shared_ptr<QuestDialogLog> curr_log;
};
