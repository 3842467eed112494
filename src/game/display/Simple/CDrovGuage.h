#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

/// A bar that shows through a mask: the mask slides in from the left as the value grows. Owners call BuildOn, then
/// Stop.
class CDrovGuage : public Clip {
public:
    using Clip::Clip;

    virtual void Create();
    virtual void Destroy() { mCur = mMax = 0; }
    virtual void Clean();
    virtual void Build(); ///< full
    virtual void UnBuild() {}
    virtual void BuildOn(int current, int full); ///< the text; the bar doesn't move yet
    virtual void Stop();                         ///< moves the bar

protected:
    /// The text field, which the gauges name differently, and some don't have.
    virtual const char* textName() const { return nullptr; }

    double mCur = 0, mMax = 0;
    DisplayObject* mpMaskBar = nullptr;
    TextField* text = nullptr;
};

/// Experience of a hero.
class CGuageExpHero : public CDrovGuage {
public:
    using CDrovGuage::CDrovGuage;

protected:
    const char* textName() const override { return "text_exp"; }
};

/// Experience of the player, which the town's top bar shows without a number.
class CGuageExpPlayer : public CDrovGuage {
public:
    using CDrovGuage::CDrovGuage;
};

/// The chance that an enhancement succeeds.
class CGuageSuccess : public CDrovGuage {
public:
    using CDrovGuage::CDrovGuage;
};

/// How hot the forge is. Its time is written by its owner.
class CGuageHeat : public CDrovGuage {
public:
    using CDrovGuage::CDrovGuage;
};

/// How far a piece of equipment has come to its next evolution.
class CGuageEvolution : public CDrovGuage {
public:
    using CDrovGuage::CDrovGuage;

protected:
    const char* textName() const override { return "instTxt"; }
};

/// Experience of a guild.
class CGuageGuildExp : public CDrovGuage {
public:
    using CDrovGuage::CDrovGuage;

protected:
    const char* textName() const override { return "instTxt"; }
};
