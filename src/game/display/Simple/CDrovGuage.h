#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

/// A bar that fills from the left as the value grows. Call `BuildOn()`, then `moveBar()`.
class CDrovGuage : public Clip {
public:
    using Clip::Clip;

    virtual void Create();
    virtual void Destroy() { mCur = mMax = 0; }
    virtual void Clean();
    virtual void Build(); ///< sets the value to the maximum; call `moveBar()` afterwards
    virtual void UnBuild() {}
    virtual void BuildOn(int current, int full); ///< sets the value and its text; call `moveBar()` afterwards
    virtual void moveBar();                      ///< draws the bar with the current value

protected:
    /// Returns the name of the text field, or null if the gauge shows no text.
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

/// The heat of the forge. `ForgeRest` adds a text: the time until the forge has cooled down.
class CGuageHeat : public CDrovGuage {
public:
    using CDrovGuage::CDrovGuage;
};

/// The progress of a piece of equipment to its next evolution.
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
