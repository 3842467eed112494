#include "game/main/sub/GooglePlay.h"

GooglePlay::GooglePlay()
{
    if (property.provider.empty()) property.provider = "googleplay";
    start();
}
