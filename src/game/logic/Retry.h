#pragma once

#include <memory>

#include "game/common/net/Request.h"

/// No answer has come to what the player has done or asked for: he is asked for another try.
void askForRetry(const std::shared_ptr<Request>& request);
