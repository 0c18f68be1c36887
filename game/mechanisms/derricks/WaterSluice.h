#pragma once

#include "game/mechanisms/derricks/Derrick.h"

namespace game {

class Water2DInteractive;

// A gate of two leaves. With AddWater a crank opens it and so fills a pool; without, it shows a pool's level.
class WaterSluice final : public Derrick {
    COMPONENT(WaterSluice, Derrick)
public:
    float flow = 1; // how far it is open

    void init() override;
    using Derrick::Change;
    void Change(float v, int accurateValue) override;
    void ResetState() override;
    void OpenFully(); // and what it feeds is full: for who comes back
    void Audio(bool ispl);

protected:
    void OnStart() override { ShowStart(); } // a pool that was created later has set its own volume since
    void OnFrame() override;
    void OnDisabled() override { Audio(false); }

private:
    void ShowStart() const;
    void PlaceLeaves(float opening) const;
    void Feed() const;
    void ShowStream() const;

    Ref<Transform> Up; // may be missing
    Ref<Transform> R, L;
    float width = 1; // of a leaf's way, for each unit of flow
    bool AddWater = true;
    Ref<Water2DInteractive> water;
    Ref<SceneObject> finObj;       // shown while it is shut
    Ref<SceneObject> effect;       // the stream
    Vector2 m_Scope{0.5f, 1.1f};   // the least and the most flow
    Vector2 cScope{-0.001f, 2.5f}; // the levels that it follows
    float Speed = 1;

    float baseflow = 0;
    bool isliquidIronTube = false;
};

} // namespace game
