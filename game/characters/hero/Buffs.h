#pragma once

#include "game/foundation/Names.h"

namespace game {

class ZephrinCharacterData;

// Changes the hero's walk or jump for a while: Data().AddBuff(std::make_shared<SpeedBuff>(0.5f, 2.0f, true)).
class BuffBase {
public:
    explicit BuffBase(float duration) : _duration(duration) {}
    virtual ~BuffBase() = default;

    virtual void Apply(ZephrinCharacterData&) const {} // in each step, onto fresh values
    void UpdateBuff(float dt) { _takedTime += dt; }
    virtual bool IsOver() const { return _duration <= _takedTime; }

private:
    float _duration, _takedTime = 0; // s
};

// Several multiply. Without a duration it lasts until it is removed.
class SpeedBuff final : public BuffBase {
public:
    SpeedBuff(float speedFactor, float duration, bool hasDuration)
        : BuffBase(duration), _speedFactor(speedFactor), _hasDuration(hasDuration) {}

    void Apply(ZephrinCharacterData& data) const override;
    bool IsOver() const override { return _hasDuration && BuffBase::IsOver(); }

private:
    float _speedFactor;
    bool _hasDuration;
};

// Of several the newest counts.
class JumpForceBuff final : public BuffBase {
public:
    JumpForceBuff(float force, float duration) : BuffBase(duration), _exForce(force) {}

    void Apply(ZephrinCharacterData& data) const override;

private:
    float _exForce;
};

} // namespace game
