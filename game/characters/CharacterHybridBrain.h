#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/characters/CharacterBrain.h"

namespace game {

struct InputData { // actions of the input mapping
    RECORD(InputData)
    std::string player = "Player1", horizontal, vertical, jump;
};

// For trying characters out: it reads input by name, or plays a sequence, or follows something.
class CharacterHybridBrain final : public CharacterBrain {
    COMPONENT(CharacterHybridBrain, CharacterBrain)
public:
    struct TimedAction {
        RECORD(TimedAction)
        float duration = 1; // s
        bool right = false, left = false, jump = false;
    };
    enum class Behaviour { Sequence, Follow };

    bool IsAI() const override { return m_IsAI; }
    void SetBrainType(bool ai); // what that kind needs is missing: a warning, and nothing changes
    void UpdateInput(float dt) override;

private:
    const char* Missing(bool ai) const;
    void ReadInput();
    void PlaySequence();
    void Follow();

    bool m_IsAI = false;
    std::optional<InputData> m_InputData;
    Behaviour m_Behaviour = Behaviour::Sequence;
    std::vector<TimedAction> m_Sequence; // repeats
    Ref<Transform> m_Target;
    float m_ReachDistance = 1;
    float m_RefreshTime = 0.5f; // s between two looks at the target

    size_t m_Next = 0;
    float m_Wait = 0; // s until the next decision
};

} // namespace game
