#pragma once

#include "engine/object/Callback.h"
#include "engine/script/TreeTask.h"
#include "game/foundation/Singleton.h"

namespace engine {
class Camera;
}

namespace game {

class FlashbackPanel;

// Interrupts play with a slide show of memories, between two white flashes.
class FlashbackMgr : public Singleton<FlashbackMgr> {
public:
    bool Showing = false; // the panel is there
    float LerpTime = 1;   // s of a flash

    void Show(int id);                             // nothing while one runs, from its first flash on
    void Abort();                                  // the level is left
    bool IsRunning() const { return m_IsRunning; } // from its first flash on
    bool IsShowingFlashback() const { return Showing; }
    bool IsFlashing() const { return m_Flashes > 0; } // the white would hide a menu
    Ref<Camera> GetCam() const;                       // empty unless it is showing

    // Fades the screen to white, calls, and fades back.
    void Flash(float seconds, Callback<void()> atWhite);

private:
    void ShowPanel();
    void EndShow();
    void RemovePanel();

    int ID = 0;
    Ref<FlashbackPanel> Panel;
    bool m_IsRunning = false;
    int m_Flashes = 0;
};

class FlashbackAction final : public TreeTask {
    TREE_TASK(FlashbackAction, TreeTask)
public:
    void OnStart() override { FlashbackMgr::Instance().Show(id); }

private:
    int id = 0;
};

} // namespace game
