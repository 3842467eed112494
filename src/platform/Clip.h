#pragma once

#include <concepts>
#include <typeinfo>

#include "platform/ArtNode.h"
#include "platform/Container.h"

/// A container with numbered animation frames, whose parts are described in a layout file. Screens and widgets derive
/// from it and bind the named parts that they use:
///
///     Button& btn_ok = part("btn_ok");
class Clip : public Container {
public:
    Clip() = default;
    explicit Clip(const ArtNode& art);
    ~Clip() override;

    int frame() const { return frame_; } ///< the current frame, counted from 1
    int frames() const { return frames_; }
    bool playing() const { return plays_; }

    void play();
    void stop() { plays_ = false; }
    void playFrom(int frame);
    void stopAt(int frame); ///< stops at the first or last frame if there is no such frame

    /// A named part, which can be assigned to a reference such as `Button&`. The assignment throws an `ArtError` if the
    /// layout file has no part with this name, or if the part has another type.
    class Part {
    public:
        template <class T>
        requires std::derived_from<T, DisplayObject>
        operator T&() const
        {
            if (auto* found = dynamic_cast<T*>(object_)) return *found;
            owner_.missing(name_, typeid(T));
        }

    private:
        friend class Clip;
        Part(const Clip& owner, std::string name, DisplayObject* object)
            : owner_(owner), name_(std::move(name)), object_(object)
        {
        }

        const Clip& owner_;
        std::string name_;
        DisplayObject* object_;
    };

    /// Returns a part by its name; "instE.text_message" is a part of the part "instE".
    Part part(const std::string& name) const { return {*this, name, findPart(name)}; }

    template <class T>
    T& part(const std::string& name) const
    {
        return part(name);
    }

    /// Returns `count` parts with numbered names. If `start` is "instSlot_", they are "instSlot_0", "instSlot_1", ...
    template <class T>
    std::vector<T*> parts(const std::string& start, int count, int first = 0) const
    {
        std::vector<T*> found;
        for (int i = first; i < first + count; ++i) found.push_back(&static_cast<T&>(part(start + std::to_string(i))));
        return found;
    }

    DisplayObject* findPart(const std::string& name) const; ///< returns null if the layout file has no such part

private:
    friend class ArtBuilder;
    friend class Stage;

    /// Controls how a child looks in each animation frame.
    struct Timed {
        struct Key {
            int frame;
            double x, y, scale_x, scale_y, alpha, turn;
            bool eases; ///< whether changes slow down before this key; otherwise, their speed is constant
        };

        std::shared_ptr<DisplayObject> child;
        std::vector<std::pair<int, int>> shown; ///< ranges of frames that contain the child; empty if all frames do
        std::vector<Key> keys;

        void apply(int frame) const;
    };

    [[noreturn]] void missing(const std::string& name, const std::type_info& kind) const;
    void advance();
    void show(int frame);

    ArtNode art_;
    /// The parts that the layout file defines for this clip. Parts that were removed from the screen stay in this list.
    std::vector<std::shared_ptr<DisplayObject>> parts_;
    std::vector<Timed> timed_;
    int frame_ = 1, frames_ = 1;
    bool plays_ = false, plays_once_ = false;
};
