#pragma once

#include "lib/Updater.h"

/// The actions on fan clans. So far it only tells those who watch them.
struct ClanLogic {
    static inline Updater clan_updater;
};
