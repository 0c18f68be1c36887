#include "engine/navigation/Seeker.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/type/Fields.h"

namespace engine {

COMPONENT_FIELDS(Seeker) {}

void Seeker::Request(Vector3 from, Vector3 to, Answer answer) {
    m_From = from;
    m_To = to;
    m_Answer = std::move(answer);
}

void Seeker::Cancel() { m_Answer = nullptr; }

void Seeker::OnFrame() {
    if (IsIdle()) return;
    NotBuilt("Seeker::OnFrame");
    std::exchange(m_Answer, nullptr)(PathResult(m_From, {}));
}

} // namespace engine
