#pragma once

#include "game/common/DefenceEngine.h"
#include "game/data/Battle.h"
#include "game/display/page/Page.h"

/// The screen for all battles of the campaign. Passes the data of a battle to the engine and reports the result to the
/// server. The data of a new player's first battle comes with the client, and its result isn't reported.
class DefencePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(Battle battle, Element script, Element heroes);

    bool stepBack() override; ///< opens the engine's pause menu
    void realStart();         ///< called after the transition into the battle

private:
    void onDefenceEnd(int mark, const std::string& extra);

    std::shared_ptr<DefenceEngine> base;
    Registration result_, away_, unattended_;
    Battle battle_;
};
