#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/animation/ClipField.h"
#include "engine/base/Curve.h"

namespace engine {

// How one field of one object changes: "Bones/Leg:Rotation": [[0, -20], [0.3, 20]]. Numbers, vectors and
// colours follow curves, with flat ones at the keys unless these say more: [time, value, slopeIn, slopeOut].
// All else changes at its key.
class ClipTrack {
public:
    ClipTrack() = default;
    ClipTrack(std::string name, const Content& keys, ContentReader& reader);

    bool IsValid() const { return !m_Keys.empty(); } // else the reader knows why
    const std::string& Name() const { return m_Name; }
    bool IsOwnPosition() const; // of the animator's object
    // What has the field, at or below this object; empty, with a log, when something is missing.
    Ref<Referable> OwnerBelow(SceneObject& object) const;
    const std::shared_ptr<const ClipField>& GetField() const { return m_Field; }
    Value At(float time) const;

private:
    void AddKey(const Content& key, ContentReader& reader, std::vector<std::vector<Curve::Key>>& curves);

    std::string m_Name;
    std::shared_ptr<const ClipField> m_Field;
    std::vector<std::pair<float, Value>> m_Keys; // ascending
    std::vector<Curve> m_Curves;                 // one a number; empty for kinds that change at their keys
};

// Between two values of a kind that curves can follow; else the nearer one. The result has the kind of "to".
Value Mix(const Value& from, const Value& to, float part);

} // namespace engine
