#include "game/display/popup/main/EvaluationPopup.h"

const Announce<EvaluationPopup> announced{{.key = "evaluate"}};

void EvaluationPopup::load(const std::string& question, std::function<void()> callback)
{
    open<EvaluationPopup>(question, std::move(callback));
}
