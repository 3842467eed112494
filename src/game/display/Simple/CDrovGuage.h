#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

/// A bar that fills from the left as the value grows. If its layout file (`.xml`) contains the text field "instTxt",
/// the field shows the value. There are several layout files, for example `CGuageExpHero.xml`.
class CDrovGuage : public Clip {
public:
    using Clip::Clip;

    void BuildOn(int current, int full);
    void BuildFull(); ///< shows a full bar without a text

private:
    DisplayObject& instMask = part("instMask");
    TextField* text = dynamic_cast<TextField*>(findPart("instTxt"));
};
