#pragma once

#include "game/data/bean/Clan.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// A post on the board of a streamer's fan clan. The post can be removed by its author, by the masters of the clan's
/// guilds and by the streamer.
class ClanBoardSlot : public Clip {
public:
    explicit ClanBoardSlot(const ArtNode& art);

    void Build(const std::shared_ptr<ClanBoard>& post);

private:
    std::shared_ptr<ClanBoard> post_;
};
