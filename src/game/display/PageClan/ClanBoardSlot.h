#pragma once

#include "game/data/bean/Clan.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// A post on the clan's board. The post's author, the masters of the clan's guilds and the clan's broadcaster can
/// remove the post.
class ClanBoardSlot : public Clip {
public:
    explicit ClanBoardSlot(const ArtNode& art);

    void Build(const std::shared_ptr<ClanBoard>& post);

private:
    std::shared_ptr<ClanBoard> post_;
};
