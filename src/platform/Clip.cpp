/*
 * Builds a clip from its layout and changes its parts from frame to frame. `play()` hands the clip
 * to the stage, `advance()` moves on by one frame, and `show()` applies the new frame to each
 * timed child. The destructor tells the stage to forget the clip.
 */
#include "platform/Clip.h"

#include "platform/ArtBuilder.h"
#include "platform/Stage.h"
#include "platform/TypeName.h"

Clip::Clip(const ArtNode& art) : art_(art)
{
    if (art) ArtBuilder(*this).build(art);
}

Clip::~Clip()
{
    Stage::forgetClip(*this);
}

void Clip::play()
{
    // A clip with a single frame has nothing to animate and isn't handed to the stage.
    plays_ = frames_ > 1;
    if (plays_) Stage::play(*this);
}

void Clip::playFrom(int frame)
{
    show(frame);
    play();
}

void Clip::stopAt(int frame)
{
    stop();
    show(frame);
}

void Clip::advance()
{
    // A clip that plays once stays on its last frame; others start again at frame 1.
    if (plays_once_ && frame_ == frames_) return stop();
    if (plays_) show(frame_ == frames_ ? 1 : frame_ + 1);
}

void Clip::show(int frame)
{
    frame_ = std::clamp(frame, 1, frames_);
    for (const Timed& timed : timed_) timed.apply(frame_);
}

void Clip::Timed::apply(int frame) const
{
    child->present = shown.empty() || std::any_of(shown.begin(), shown.end(), [frame](const auto& range) {
                         return frame >= range.first && frame <= range.second;
                     });
    if (keys.empty()) return;

    // The keys must be sorted by frame. Between keys at frames 1 and 11, frame 6 gives `way` =
    // 0.5. Before the first key and from the last one on, `from` and `to` are the same key, so its
    // values hold.
    const auto next = std::find_if(keys.begin(), keys.end(), [frame](const Key& key) { return key.frame > frame; });
    const Key& to = next == keys.end() ? keys.back() : *next;
    const Key& from = next == keys.begin() ? to : *(next - 1);
    double way = to.frame == from.frame ? 1 : double(frame - from.frame) / (to.frame - from.frame);
    // Fast at first, then slower: 0.5 becomes 1 - 0.125 = 0.875.
    if (to.eases) way = 1 - std::pow(1 - way, 3);
    const auto between = [way](double a, double b) { return a + (b - a) * way; };
    child->x = between(from.x, to.x);
    child->y = between(from.y, to.y);
    child->scale_x = between(from.scale_x, to.scale_x);
    child->scale_y = between(from.scale_y, to.scale_y);
    child->alpha = between(from.alpha, to.alpha);
    child->turn = between(from.turn, to.turn);
}

DisplayObject* Clip::findPart(const std::string& name) const
{
    // "instE.text_message" looks up "instE" here and the rest inside it. The first part with a
    // matching name decides, even if the rest isn't found there.
    const std::size_t dot = name.find('.');
    const std::string own = name.substr(0, dot);
    for (const auto& held : parts_) {
        if (held->name != own) continue;
        if (dot == std::string::npos) return held.get();
        const std::string inner = name.substr(dot + 1);
        if (const auto* clip = dynamic_cast<const Clip*>(held.get())) return clip->findPart(inner);
        const auto* button = dynamic_cast<const Container*>(held.get());
        return button ? button->find(inner) : nullptr;
    }
    return nullptr;
}

void Clip::missing(const std::string& name, const std::type_info& kind) const
{
    art_.fail("the class " + typeName(typeid(*this)) + " needs a " + typeName(kind) + " named \"" + name + "\" here");
}
