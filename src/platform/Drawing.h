#pragma once

#include <cairo.h>

#include "platform/ArtNode.h"

/// Draws the layers of a look. The elements are described at the top of game/theme/panels.xml.
class Drawing {
public:
    Drawing(cairo_t* cairo, double width, double height) : cairo_(cairo), size_{width, height} {}

    void draw(const ArtNode& look);

private:
    void drawLayers(const ArtNode& parent);
    void drawLayer(const ArtNode& layer);
    bool trace(const ArtNode& layer); ///< returns false if the layer isn't a shape
    void traceBox(const ArtNode& layer);
    void traceStar(const ArtNode& layer);
    void traceDrum(const ArtNode& layer);
    void traceTop(const ArtNode& drum);
    void arc(Point middle, double radius, double from, double to); ///< part of a circle on the ground, seen from above
    void tracePath(const ArtNode& layer);
    void group(const ArtNode& layer);
    void use(const ArtNode& layer);
    void paintGroup(double alpha); ///< paints everything drawn since cairo_push_group()

    void paint(const ArtNode& layer);
    void fill(const ArtNode& layer, const char* with = "fill");
    void drawWithin(const ArtNode& layer);
    void blurred(const ArtNode& layer, double blur);
    void grain(double strength);
    void setSource(const ArtNode& layer, const std::string& paint);
    bool isSeen(const Rect& place) const; ///< whether any part of `place` is inside the clipping area
    /// Converts `at`, which is measured from the side that the attribute `from` names.
    Point anchored(const ArtNode& layer, Point at) const;

    /// Reads lengths, alternately along the width and the height. "50%" is half of the width or the height.
    std::vector<double> lengths(const ArtNode& layer, const char* attribute) const;

    cairo_t* cairo_;
    Point size_;
};
