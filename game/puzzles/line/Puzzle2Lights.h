/*
 * Declares the lights of the line puzzle: two kinds that share a circle scan and differ in what
 * turns them on, and an end point that only measures distance. The scanning lights need their
 * manager to know whether play is on.
 */
#pragma once

#include "engine/base/Colour.h"
#include "engine/base/Layers.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game::Puzzle {

class Puzzle2Mgr;

// Feels the line's head, and its pieces between two bends.
class Puzzle2Sensor : public Component {
    COMPONENT(Puzzle2Sensor, Component)
public:
    bool isOn = false;
    // Set by Puzzle2Mgr::OnStart; until then the sensor counts as out of play.
    Ref<Puzzle2Mgr> manager;

protected:
    bool IsInPlay() const;
    bool IsTouched() const;

private:
    LayerMask scanMask;
    float scanRadius = 0.32f;
};

class Puzzle2Light final : public Puzzle2Sensor {
    COMPONENT(Puzzle2Light, Puzzle2Sensor)
protected:
    void OnStep() override;

private:
    Colour onColor{1, 0.92156863f, 0.015686275f, 1}, offColor;
};

// While it is touched, no good one is on.
class Puzzle2LightBad final : public Puzzle2Sensor {
    COMPONENT(Puzzle2LightBad, Puzzle2Sensor)
protected:
    void OnStep() override;
};

class Puzzle2LightEnd final : public Component {
    COMPONENT(Puzzle2LightEnd, Component)
public:
    // The edge counts as inside: with 0.32, a head 0.3 away passes and one 0.33 away does not.
    bool Check(const Transform& t) const {
        return Distance(GetTransform().Position(), t.Position()) <= scanRadius;
    }

private:
    float scanRadius = 0.32f;
};

} // namespace game::Puzzle
