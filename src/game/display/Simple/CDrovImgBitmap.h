#pragma once

#include "platform/Leaves.h"

/// Shows a copy of a picture from the shared cache, so that its pixels can be changed.
class CDrovImgBitmap : public Bitmap {
public:
    void Create() {}
    void Build(const std::shared_ptr<Picture>& picture);
    void UnBuild() { setPicture(nullptr); }
    void Destroy() { setPicture(nullptr); }
    void Clear() { setPicture(nullptr); }
    void Grey();
};
