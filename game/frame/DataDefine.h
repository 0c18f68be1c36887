#pragma once

#include <string_view>

#include "engine/base/Vector.h"
#include "game/foundation/Names.h"

namespace game::Util {

enum class AIType { Player, Dize, Alarm, Mecha, Boss_Land, Boss_Air, Ball, Zephrin, Dize_Mid, Zephrin_Mid };

// The constants of the game.
struct DataDefine {
    static constexpr const char *SavePath_InGame = "InGame.sav", *SavePath_Setting = "Setting.sav",
                                *SavePath_MaxProgress = "MaxProgress.sav", *SavePath_Temp = "Temp.sav";

    // Templates "Character/{0}", by AIType.
    static constexpr std::string_view AIName[] = {
        "Zephrin2D_v3", "DIZE_AI_C",     "AlertBot_AI",    "Mecha_AI", "BossAI_Land", "BossAI_Air", "Ball_AI",
        "Zephrin_AI",   "DIZE_AI_C_Mid", "Zephrin_AI_Mid", ""};
    // Templates "ScreenEffect/{0}", by ScreenEffect.
    static constexpr std::string_view SeName[] = {"NomalGlitchEffect", "WaterEffect", "GlitchEffect",
                                                  "BreachEffect", ""};

    // The on-screen d-pad: factors by the saved size, and its place.
    static constexpr float DpadMul_NoPad[] = {1.2f, 1.3f, 1.4f}, DpadMul_Pad[] = {1.0f, 1.1f, 1.2f};
    static constexpr Vector3 DpadPos_Pad{60, 25, 0}, DpadPos_NoPad{90, 0, 0};

    static constexpr std::string_view DualShockGuids[] = {"c3ad3cad-c7cf-4ca8-8c2e-e3df8d9960bb",
                                                          "71dfe6c8-9e81-428f-a58e-c7e664b7fbed",
                                                          "cd9718bf-a87a-44bc-8716-60a0def28a9f"};

    // Sole ids of characters.
    static constexpr int Player = 1, PlayerEnemy = 2, BallAI = 3, DizeVichle = 4, HumanPlayer = 5;

    static constexpr int FirstSceneID = 10010, FirstCkpID = 100101, SecondCkpID = 100201;

    // Text ids.
    static constexpr int Hint_ScreenShot = 10133, Hint_ConConnect = 10143, Hint_ConDisconnect = 10144;
    static constexpr int Hint_CannotSave = 10190, Hint_SaveLost = 10191;
    static constexpr int Hint_UnknownCheckPoint = 10195, Hint_BrokenRoom = 10196;

    // Holder objects below a room.
    static constexpr const char *AiHolder = "AiHolder", *ItemHolder = "ItemHolder",
                                *PlayerPoints = "PlayerPoints", *BaseLight = "BaseLight";

    // Events that trigger zones send to script machines.
    static constexpr const char *FSM_TrigAct = "TriggerActive", *FSM_TrigInact = "TriggerInactive";
};

} // namespace game::Util
