#pragma once

#include <functional>

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/InputField.h"

/// Chooses how many to buy or to sell, by buttons or by typing. It stands in a popup.
class CountPicker : public Clip {
public:
    explicit CountPicker(const ArtNode& art);

    std::function<void()> changed = [] {};

    void start(int most, int count = 1);
    int count() const; ///< also while it is being typed

private:
    void choose(int count);

    InputField& text_product_count = part("text_product_count");
    Button& btn_max = part("btn_max");
    int most_ = 1;
    int count_ = 1; ///< before the player began to type
};
