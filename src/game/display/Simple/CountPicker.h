#pragma once

#include <functional>

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/InputField.h"

/// Lets the player choose a number, such as how many items to buy, with buttons or by typing.
class CountPicker : public Clip {
public:
    explicit CountPicker(const ArtNode& art);

    std::function<void()> changed = [] {};

    void start(int most, int count = 1);
    int count() const;

private:
    void choose(int count);

    InputField& text_product_count = part("text_product_count");
    Button& btn_max = part("btn_max");
    int most_ = 1;
    int count_ = 1; ///< the last choice, used while the field is empty
};
