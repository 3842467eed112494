#pragma once

#include "game/common/DefenceEngine.h"
#include "game/data/Battle.h"
#include "game/display/page/Page.h"

/// The screen of every battle of the campaign. It hands the engine what a battle is made of, and the result to the
/// server, which judges it. The first battle, right after a new player has a name, is the client's own.
class DefencePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(Battle battle, Element script, Element heroes);

    bool stepBack() override; ///< the engine has a menu for who wants to leave
    void realStart();         ///< once the curtain of the way in has gone

private:
    void onDefenceEnd(int mark, const std::string& extra);

    std::shared_ptr<DefenceEngine> base;
    Registration result_, away_, unattended_;
    Battle battle_;
};
