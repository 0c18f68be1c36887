#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Component.h"
#include "game/foundation/Names.h"

namespace engine {
class Camera;
class Volume;
} // namespace engine

namespace game {

class FlashbackItem;

// Covers the game with a flashback, in a camera and colours of its own.
class FlashbackPanel final : public Component {
    COMPONENT(FlashbackPanel, Component)
public:
    Ref<Camera> cam;

    void Show(int id, Callback<void()> cb); // which comes in the white of the closing flash
    static void EndSounds();                // those of the game go on

protected:
    void OnCreated() override;

private:
    void SwitchVolume(bool active);
    Routine EnterEffect();
    void EndEffect();

    float LerpTime = 1; // s of the closing flash
    Ref<FlashbackItem> item;
    Ref<Volume> volume;
    Callback<void()> action;
};

} // namespace game
