#pragma once

#include <memory>
#include <string>

#include "game/foundation/Singleton.h"

namespace game {

class CSVReader;
enum class FrameRate;
enum class GraphicQuality;
enum class LanGenre;
enum class LanguageType;

namespace Util {

// What the whole game knows about the present run. Each flag is set and cleared by its owner.
class GlobalDataState : public Singleton<GlobalDataState> {
public:
    int CurScene = 0;
    int CurCheckPoint = 0;
    std::string Controller;   // describes the game pad that was used last
    bool DualShock = false;   // and whether it is one
    bool ShowingMask = false; // from the start of its fade-in to the end of its fade-out
    std::string GPUName;
    int MemorySize = 0;                            // MB
    std::shared_ptr<const CSVReader> CurLanReader; // the text table of the language's script family
    LanGenre CurLanGenre{};                        // Latin
    float TimeScale = 1;                           // the normal one, taken up again after a pause
    bool IsWindowActive = false;
    bool IsCamFixed = false; // the camera looks at something else than the player
    bool HasInGame = false;  // a level is running
    bool IsInScenario = false;
    bool QuitingToMenu = false;
    bool LoadLevelInGame = false;
    bool IsEndGame = false;
    bool UseFixedUpdate = true;
    int InitFilter = 0;
    GraphicQuality CurQuality{}, RecQuality{}; // none
    FrameRate CurFrame{}, RecFrame{};
    bool IsDpadOn = false;
    bool IsPad = false; // a tablet or a desktop
    bool IsDevMode = true;
    float GlobalExCom = 0; // brightness
    static constexpr bool IsDebug = false;

    bool ControllerInUse() const; // the player plays with a game pad; input::LastUsed() tells the others
    LanguageType ShowLanguage() const { return m_ShowLanguage; }
    void SetShowLanguage(LanguageType language); // picks the script family and its text table too
    float GravityPercent();                      // 0 to 1, saved in "InGame.sav" by whoever changes it
    void SetGravityPercent(float percent);       // values outside are refused
    float CurFrictionFactor();                   // of what is pushed or lifted, by whether there is gravity

private:
    LanguageType m_ShowLanguage{};
    float m_GravityPercent = -1; // not read yet
};

inline GlobalDataState& GlobalData() { return GlobalDataState::Instance(); }

} // namespace Util
} // namespace game
