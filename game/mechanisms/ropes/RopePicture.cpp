/*
 * Walks along the line's points in steps of m_Spacing and lays one piece on each step. Pieces are
 * kept and reused from frame to frame; surplus ones are hidden.
 */
#include "game/mechanisms/ropes/RopePicture.h"

#include "engine/base/Maths.h"
#include "engine/object/SceneObject.h"
#include "engine/object/Transform.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/type/Fields.h"

namespace game {

COMPONENT_FIELDS(RopePicture) {
    FIELD(m_Piece, "Piece");
    FIELD(m_Spacing, "Spacing");
}

void RopePicture::OnLateFrame() {
    const Ref<LineRenderer> line = Get<LineRenderer>();
    if (!line || line->PointCount() == 0 || !m_Piece || m_Spacing <= 0) return;
    size_t count = 0;
    Vector3 from = line->Points().front();
    for (const Vector3& point : line->Points()) {
        // What is left of a segment carries over: with spacing 0.2, points at 0 and 0.5 give
        // pieces up to 0.4, and the next starts there. A spacing of 0 would never end.
        while (Distance(from, point) >= m_Spacing) {
            const Vector3 to = MoveTowards(from, point, m_Spacing);
            Lay(count++, std::exchange(from, to), to);
        }
    }
    for (; count < m_Laid.size(); ++count) m_Laid[count]->SetActive(false);
}

void RopePicture::Lay(size_t index, Vector3 from, Vector3 to) {
    // Indices rise by one from 0, so at most one piece is lacking.
    if (index == m_Laid.size()) m_Laid.push_back(Instantiate(*m_Piece, &Object()));
    SceneObject& piece = *m_Laid[index];
    piece.SetActive(true);
    piece.GetTransform().SetPosition((from + to) / 2);
    piece.GetTransform().SetEulerAngles({0, 0, SignedAngle(Vector2::Down, Vector2(to - from))});
}

} // namespace game
