#pragma once

#include "engine/navigation/PathResult.h"
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

namespace engine {

// Asks the room's NavAreas for ways, one at a time.
class Seeker : public Component {
    COMPONENT(Seeker, Component)
public:
    using Answer = Callback<void(const PathResult&)>;

    bool IsIdle() const { return !m_Answer; }
    // Answers in the next frame. A start or goal inside a wall counts as the nearest free place. A request
    // that still waits is dropped.
    void Request(Vector3 from, Vector3 to, Answer answer);
    void Cancel(); // no answer comes

protected:
    void OnFrame() override;
    void OnDisabled() override { Cancel(); }

private:
    Vector3 m_From, m_To;
    Answer m_Answer;
    int m_Frame = 0; // of the request
};

} // namespace engine
