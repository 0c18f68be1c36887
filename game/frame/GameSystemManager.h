#pragma once

#include <map>
#include <vector>

#include "game/foundation/time/Timer.h"
#include "game/frame/configs/EnvironmentConfigGroup.h"
#include "game/frame/configs/GlobalConfig.h"
#include "game/frame/configs/LightConfig.h"
#include "game/frame/configs/SceneConfig.h"

namespace game {

// Starts the game's services in order, drives them in each frame, and pauses the game.
class GameSystemManager final : public Component {
    COMPONENT(GameSystemManager, Component)
public:
    static GameSystemManager& Instance(); // the one in a loaded scene, else a new one; it lasts

    bool IsPause = false;
    std::vector<LanguageType> SupportedLanguages;
    std::map<int, SceneData> AllScene;
    std::map<int, std::map<Util::BaseLightType, std::vector<LightData>>> AllLight;

    // Once. "callback" comes some frames later, when input and windows are there; a missing resource ends the
    // start with a message on the screen.
    void Init(Callback<void()> callback);
    bool IsInited() const { return _isInited; }

    bool CanPause() const;
    void PauseGame(bool isPause, bool blurInteract, bool touchUIInteract); // nothing outside a level
    void TryPauseGame();                                                   // the touch button
    void TryResumeGame();
    void SetHardware();

    // Loaded at the first request; empty while they cannot be.
    Ref<Util::GlobalConfig> globalConfig();
    Ref<SceneConfig> sceneConfig();
    Ref<LightConfig> lightConfig();
    Ref<EnvironmentConfigGroup> EnvironmentConfigs();
    const std::map<LanguageType, Util::LanData>& GetAllLanInfo() { return globalConfig()->GetAllLanInfo(); }
    const std::map<std::string, int>& GetKeyIds() { return globalConfig()->GetKeyIds(); }

protected:
    void OnFrame() override;
    void OnDestroyed() override;

private:
    bool CheckContent();
    void InitInputManager();
    void InitGlobalData();
    void InitLanguage();
    void InitScenes();
    void InitLights();
    void TogglePause();
    void HoldPlayer();
    void ReleasePlayer(); // a moment later

    Ref<Util::GlobalConfig> m_globalConfig;
    Ref<SceneConfig> m_sceneConfig;
    Ref<LightConfig> m_lightConfig;
    Ref<EnvironmentConfigGroup> _environmentConfigs;
    bool _isInited = false;
    Callback<void()> _initCallback;
    Timer::ProcHandle tp; // unlocks the player's input after a pause
};

} // namespace game
