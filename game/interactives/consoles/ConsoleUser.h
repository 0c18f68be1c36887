#pragma once

#include "game/characters/CharacterController.h"

namespace game {

class IKManager;
enum class AnimaStateId;

// What a console does to the character at it. It remembers what it took from him, and Leave gives all of that
// back. Hands and head are skipped on a character that has none.
class ConsoleUser {
public:
    static constexpr float kAtOnce = -1; // as a speed of the hands

    explicit ConsoleUser(Ref<CharacterController> character = {}) : m_Character(std::move(character)) {}

    explicit operator bool() const { return bool(m_Character); }
    const Ref<CharacterController>& Character() const { return m_Character; }
    CharacterController* operator->() const { return &*m_Character; }

    void Lock(Locked locks);
    void Unlock(Locked locks); // those that were taken here
    void Shelter();            // from the wind
    void Leave();              // he is free, and nobody is here; harmless when he is gone

    void Stop() const;
    void Face(bool right) const;
    void Teleport(Vector3 place) const; // his motor; the object follows with its step
    void PutAt(Vector3 place) const;
    void Glide(Vector3 place, float rate) const; // this share of the way a second
    void Show(AnimaStateId animation) const;

    Ref<IKManager> Limbs() const; // may be empty
    void SetHands(bool on) const;
    void Reach(Vector3 place, float speed = kAtOnce) const; // with both hands
    void LookAt(Vector3 place, float weight) const;
    void Relax() const;            // hands and head follow the clips again
    bool HasLetGoOfButton() const; // in this step
    bool HoldsButton() const;

private:
    Ref<CharacterController> m_Character;
    Locked m_Locks{};
    bool m_IsSheltered = false;
};

} // namespace game
