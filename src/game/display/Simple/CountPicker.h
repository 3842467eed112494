#pragma once

#include <functional>

#include "platform/Classes.h"
#include "platform/InputField.h"

/// Chooses how many to buy, 1 to 99, by buttons or by typing. It stands in a popup.
class CountPicker : public Clip {
public:
    explicit CountPicker(const ArtNode& art);

    std::function<void()> changed;

    int count() const; ///< also while it is being typed
    void choose(int count);

private:
    void makeRoom(bool for_keyboard);

    InputField& text_product_count = part("text_product_count");
    int count_ = 1; ///< before the player began to type
    double home_ = 0; ///< where the popup stands without a keyboard
};
