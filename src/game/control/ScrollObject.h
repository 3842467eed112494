#pragma once

#include <functional>

#include "platform/Clip.h"
#include "platform/Leaves.h"

/// A window onto content that the player drags up and down: help and notice texts, mail, server list. No inertia; the
/// ends are hard. Screens put their items into `mc`, then call fillBack, resize and gotoTop; a tap on an item counts
/// only while `is_moved` is false.
class ScrollObject : public Container {
public:
    std::shared_ptr<Container> mc = std::make_shared<Container>(); ///< the content

    bool no_scroll = false; ///< the content fits
    bool is_moved = false;  ///< the current or last press became a drag

    /// Called after each step with the content's y and height.
    void setMoveFunction(std::function<void(double y, double height)> function) { moveFunction = std::move(function); }

    /// The way of the screen's own bar clip: its top, and its length with the clip's height.
    void setNewBarPos(int top, int track);

    /// Without a bar clip, and unless `noBar`, a thin bar shows while the content is dragged.
    void init(double width, double height, bool noBar = false, Clip* barClip = nullptr);

    void resize(int extra = 0, int fixedHeight = 0); ///< after the content changed
    void fillBack();                                 ///< presses between the items start a drag too
    void gotoTop(bool reset = false);                ///< `reset` also forgets the last drag

private:
    void press();
    void move();
    void release();
    void placeBar();

    std::shared_ptr<Area> mask_mc;
    std::shared_ptr<Panel> bar;
    std::shared_ptr<Area> ground; ///< behind the items
    std::function<void(double, double)> moveFunction;
    double view_width = 0, view_height = 0;
    bool no_bar = false;
    Clip* bar_mc = nullptr;
    int new_bar_y_min = 0, new_bar_y_max = 0;
    double start_stage_y = 0, start_mc_y = 0, min_mc_y = 0, bar_ratio = 0;
    Listening moves, releases;
};
