#pragma once

#include <cairo.h>

#include "platform/ArtNode.h"

/// Draws a look, which is a list of layers. The top of game/theme/panels.xml describes the kinds of layers.
class Drawing {
public:
    Drawing(cairo_t* cairo, double width, double height) : cairo_(cairo), size_{width, height} {}

    void draw(const ArtNode& look);

private:
    void drawLayers(const ArtNode& parent);
    void drawLayer(const ArtNode& layer);
    bool trace(const ArtNode& layer); ///< adds the outline of a shape to the path; returns false for other layers
    void traceBox(const ArtNode& layer);
    void traceStar(const ArtNode& layer);
    void traceDrum(const ArtNode& layer);
    void traceTop(const ArtNode& drum);
    /// Adds an arc of a flat ellipse to the path. `radius` is half the width of the ellipse.
    void arc(Point middle, double radius, double from, double to);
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
    /// Converts the position `at` to one that is measured from the top left corner. The layer's attribute `from` names
    /// the sides from which `at` is measured.
    Point anchored(const ArtNode& layer, Point at) const;

    /// Reads a list of lengths, which are horizontal and vertical in turn. "50%" is half of the drawing's width or
    /// height.
    std::vector<double> lengths(const ArtNode& layer, const char* attribute) const;

    cairo_t* cairo_;
    Point size_;
};
