/*
 * Keeps the guild from `Build` in shared ownership, so that a later tap can open its details.
 */
#pragma once

#include "game/data/bean/Guild.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A row of the guild list.
class CSlotGuild : public Clip {
public:
    explicit CSlotGuild(const ArtNode& art);

    void Build(const std::shared_ptr<Guild>& guild);

private:
    std::shared_ptr<Guild> guild_;
};
