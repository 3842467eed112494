#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"

/// Stands where a screen has not been built yet: says so, shows the screen's key, and closes.
template <class Kind>
class Placeholder : public Kind {
public:
    using Kind::Kind;

    static std::shared_ptr<Placeholder> make()
    {
        return std::make_shared<Placeholder>(ArtNode::file("game/display/Placeholder.xml", "symbol"));
    }

    void onCreated() override
    {
        btn_close.onClick([this] { this->close(); });
    }

    void onActivated() override { text_key.setText(this->key); }

private:
    Button& btn_close = this->part("btn_close");
    TextField& text_key = this->part("text_key");
};
