#pragma once

#include "platform/Classes.h"

/// A number drawn with digit art, centred at x 0. Frames 1 to 10 of a digit symbol show 0 to 9, frame 11 "+" and frame
/// 12 "-".
class CTextForNumbers : public Clip {
public:
    using Clip::Clip;

    void Create() { stop(); }
    void Show(int value, int font = 0, double spacing = overlap);
    void ShowWithF0(int value) { write(value, 0, overlap); }
    void ShowWithF4(int value) { write(value, 4, overlap); }
    void Hide();
    void Destroy() { Hide(); }

private:
    static constexpr double overlap = -8;

    void write(int value, int font, double spacing);

    std::vector<std::shared_ptr<Clip>> mNumberTextClipArray;
};
