#pragma once

#include "game/main/Android.h"

/// The edition for the Android store.
class GooglePlay : public Android {
public:
    GooglePlay();
};
