#pragma once

#include "game/interactives/movables/BoxInteractive.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// A box that the exchange arm can aim at.
class ExBoxInteractive : public BoxInteractive {
    COMPONENT(ExBoxInteractive, BoxInteractive)
public:
    using BoxInteractive::CanInteract;
    bool CanInteract(InteractiveType question, Sender) override {
        return question == InteractiveType::ExchangeExec;
    }
};

// One that shows a flame when it burns.
class ExchangeBoxInteract final : public ExBoxInteractive {
    COMPONENT(ExchangeBoxInteract, ExBoxInteractive)
public:
    void Burning() override;
    void BurnTest() { Burning(); }
    void ModelReset() override { PutOut(); } // leaves the box where it is
    Ref<Transform> GetHighlightObj() override { return HighlightObj; }

protected:
    void PutOut() override;
    void OnDestroyed() override { PlayFlameSound(false); }

private:
    void PlayFlameSound(bool on);

    Ref<Transform> eff, HighlightObj;
    Ref<SpriteRenderer> effectSprite_1, effectSprite_2;
    bool m_IsCrackling = false;
};

// Lets the exchange arm swap places with a character, such as an enemy.
class ExchangeAIInteract final : public InteractiveItem {
    COMPONENT(ExchangeAIInteract, InteractiveItem)
public:
    using InteractiveItem::CanInteract;
    bool CanInteract(InteractiveType question, Sender) override {
        return question == InteractiveType::ExchangeExec;
    }
    void StartInteract(InteractiveType request, Sender sender) override;
};

} // namespace game
