#pragma once

#include <concepts>
#include <typeinfo>

#include "platform/ArtNode.h"
#include "platform/Container.h"

/// A container with numbered frames, laid out by an art file. Screens and widgets derive from it: the class and its art
/// are one thing, and the class binds the named parts that it talks to:
///
///     Button& btn_ok = part("btn_ok");
class Clip : public Container {
public:
    Clip() = default;
    explicit Clip(const ArtNode& art);
    ~Clip() override;

    int frame() const { return frame_; } ///< from 1
    int frames() const { return frames_; }
    bool playing() const { return plays_; }

    void play();
    void stop() { plays_ = false; }
    void playFrom(int frame);
    void stopAt(int frame); ///< numbers outside the clip are held within it

    /// A named part on its way into a reference of its class. A part that the art lacks, or has as another kind, ends
    /// the program with both names.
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

    /// The part of that name; "instE.text_message" names a part of a part.
    Part part(const std::string& name) const { return {*this, name, findPart(name)}; }

    template <class T>
    T& part(const std::string& name) const
    {
        return part(name);
    }

    /// Parts whose names differ in a number: "instSlot_" with 0, 1, 2, ...
    template <class T>
    std::vector<T*> parts(const std::string& start, int count, int first = 0) const
    {
        std::vector<T*> found;
        for (int i = first; i < first + count; ++i) found.push_back(&static_cast<T&>(part(start + std::to_string(i))));
        return found;
    }

    DisplayObject* findPart(const std::string& name) const; ///< null when the art has none of that name

private:
    friend class ArtBuilder;
    friend class Stage;

    /// What the frames do to one child.
    struct Timed {
        struct Key {
            int frame;
            double x, y, scale_x, scale_y, alpha, turn;
            bool eases; ///< arrives slowly; else at an even pace
        };

        std::shared_ptr<DisplayObject> child;
        std::vector<std::pair<int, int>> shown; ///< first and last frames; empty: always
        std::vector<Key> keys;

        void apply(int frame) const;
    };

    [[noreturn]] void missing(const std::string& name, const std::type_info& kind) const;
    void advance();
    void show(int frame);

    ArtNode art_;
    std::vector<std::shared_ptr<DisplayObject>> parts_; ///< what the art laid out stays alive, also when taken off
    std::vector<Timed> timed_;
    int frame_ = 1, frames_ = 1;
    bool plays_ = false, plays_once_ = false;
};
