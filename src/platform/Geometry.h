#pragma once

#include <algorithm>
#include <cmath>

struct Point {
    double x = 0, y = 0;

    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    bool empty() const { return width <= 0 || height <= 0; }
    bool contains(Point point) const { return point.x >= x && point.y >= y && point.x < right() && point.y < bottom(); }

    Rect cut(const Rect& other) const
    {
        const double left = std::max(x, other.x), top = std::max(y, other.y);
        return {left, top, std::max(0.0, std::min(right(), other.right()) - left),
                std::max(0.0, std::min(bottom(), other.bottom()) - top)};
    }

    /// Returns the smallest rectangle that contains this one and `other`. Empty rectangles are ignored.
    Rect joined(const Rect& other) const
    {
        if (other.empty()) return *this;
        if (empty()) return other;
        const double left = std::min(x, other.x), top = std::min(y, other.y);
        return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
    }
};

/// Converts coordinates from one space to another: scales, turns and moves them.
struct Transform {
    double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Point apply(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }

    /// Returns the inverse. If the object is scaled to 0, the inverse converts all points to 0, 0.
    Transform inverse() const
    {
        const double determinant = a * d - b * c;
        if (determinant == 0) return {0, 0, 0, 0, 0, 0};
        return {d / determinant,
                -b / determinant,
                -c / determinant,
                a / determinant,
                (c * y - d * x) / determinant,
                (b * x - a * y) / determinant};
    }

    Point invert(Point p) const { return inverse().apply(p); }

    /// Combines two transforms: first `inner`, then this one.
    Transform of(const Transform& inner) const
    {
        const Point at = apply({inner.x, inner.y});
        return {a * inner.a + c * inner.b,
                b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,
                b * inner.c + d * inner.d,
                at.x,
                at.y};
    }

    /// Returns the bounding rectangle of the transformed rectangle.
    Rect around(const Rect& r) const
    {
        const Point p[] = {apply({r.x, r.y}), apply({r.right(), r.y}), apply({r.x, r.bottom()}),
                           apply({r.right(), r.bottom()})};
        const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        const auto [top, bottom] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {left, top, right - left, bottom - top};
    }
};
