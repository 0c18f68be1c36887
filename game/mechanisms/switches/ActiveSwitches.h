#pragma once

#include <optional>
#include <vector>

#include "engine/picture/SpriteRenderer.h"
#include "game/foundation/Names.h"

// Signs that show "on" or "off". Content calls them; no reset touches them.
namespace game {

// Shows its child "active" or its child "inactive".
class ActiveSwitch : public Component {
    COMPONENT(ActiveSwitch, Component)
public:
    bool saveControl = false; // begins by showing activeState
    bool initSwitch = false;  // else by showing initState; with neither it begins as it was made
    bool initState = false;
    bool activeState = false;

    virtual void Init() { Show(); }
    void SwitchActive(bool active);
    virtual void SwitchStatus(int) {}

protected:
    void OnCreated() override;
    virtual void Show();
};

// Each of its children has those two.
class ActiveSwitchGroup final : public ActiveSwitch {
    COMPONENT(ActiveSwitchGroup, ActiveSwitch)
protected:
    void Show() override;
};

// Goes through the children of an object, one at a time.
class ChildRun {
public:
    void Start() { *this = ChildRun(true); }
    bool IsGoing() const { return m_start; }
    Ref<Transform> Advance(const Transform& parent, float interval); // whose turn it is in this frame, if any

    explicit ChildRun(bool isGoing = false) : m_start(isGoing) {}

private:
    bool m_start;
    int m_index = 0;
    float m_timer = 0; // s
};

// Switches its children on or off, one after another.
class ActivateEntityContinuous final : public ActiveSwitch {
    COMPONENT(ActivateEntityContinuous, ActiveSwitch)
public:
    float timerDelta = 0.1f; // s

protected:
    void Show() override { m_Run.Start(); }
    void OnFrame() override;

private:
    ChildRun m_Run;
};

// Gives its children one of several colours, one after another.
class SpriteColorChangeContinuous final : public ActiveSwitch {
    COMPONENT(SpriteColorChangeContinuous, ActiveSwitch)
public:
    std::vector<Colour> Colors;
    std::vector<float> TimerDeltas; // s, one for each colour
    int ColorStatus = 0;            // the first colour

    void Init() override { SwitchStatus(ColorStatus); }
    void SwitchStatus(int status) override; // nothing for a colour that it lacks

protected:
    void OnFrame() override;

private:
    ChildRun m_Run;
    int m_status = -1;
};

// Swaps pictures.
class SpriteSwitch final : public ActiveSwitch {
    COMPONENT(SpriteSwitch, ActiveSwitch)
public:
    std::vector<Ref<SpriteRenderer>> pics;
    std::vector<Ref<Sprite>> actives, inactives; // one for each of them
    bool colorChange = false;
    float color = 0; // the grey of "off"

    void Init() override { ShowPictures(initState); }

protected:
    void Show() override { ShowPictures(activeState); }

private:
    void ShowPictures(bool active) const;
};

} // namespace game
