/*
 * Takes its question, buttons and callback handling from `DecidePopup`; it adds its own key and
 * height.
 */
#include "game/display/popup/main/EvaluationPopup.h"

const Announce<EvaluationPopup> announced{{.key = "evaluate", .height = 267}};
