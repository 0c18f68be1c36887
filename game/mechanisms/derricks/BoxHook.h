#pragma once

#include "engine/object/Component.h"
#include "engine/run/Tween.h"
#include "game/foundation/IResetable.h"
#include "game/foundation/IRestoreBase.h"
#include "game/foundation/time/PendingCall.h"

namespace game {

class BoxInteractive;

// Holds the box below it until it hears "MSG_ACTIVATE" on.
class BoxHook final : public Component, public IResetable, public IRestoreBase {
    COMPONENT(BoxHook, Component)
public:
    void ReleaseHook();
    void ResetState() override;
    void RestoreToSavedStatus(int lastStep) override; // only moves the box

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnActivate(bool on);
    void HangIn();
    void TurnClaws(float degrees);
    void SetBoxFree(bool isFree) const;

    Ref<Transform> hook1, hook2;
    Ref<Transform> ResetPos; // where the dropped box lies

    Ref<BoxInteractive> box;
    Tween m_Turn1, m_Turn2;
    PendingCall m_HangIn;
};

} // namespace game
