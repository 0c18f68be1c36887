#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game {

class LocalizationGlyph;

// A panel whose child "Number" tells the gravity in percent. While that changes, the sound follows it too.
class GravityDisplayController final : public Component {
    COMPONENT(GravityDisplayController, Component)
public:
    float updateInterval = 0.1f; // s, during a change

    void SetGravityTxt(); // only the first call counts
    void EventHandler(bool _gravityChange);

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnFrame() override;

private:
    int ShownValue() const;
    void Write() const;
    void Refresh();

    Ref<LocalizationGlyph> _text;
    bool needUpdate = false, _inited = false;
    float _interval = 0;           // s since the last refresh
    int _min = 30, _progress = 70; // shown without gravity, and added at the full one
};

} // namespace game
