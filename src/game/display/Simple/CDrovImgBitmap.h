#pragma once

#include "platform/Leaves.h"

/// Shows a picture of the shared cache through pixels of its own, so that its owner may change or free them.
class CDrovImgBitmap : public Bitmap {
public:
    void Create() {}
    void Build(const std::shared_ptr<Picture>& picture);
    void UnBuild() { setPicture(nullptr); }
    void Destroy() { setPicture(nullptr); }
    void Clear() { setPicture(nullptr); }
    void Grey();
};
