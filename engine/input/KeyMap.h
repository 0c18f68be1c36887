#pragma once

#include <string>
#include <vector>

#include "engine/input/Key.h"
#include "engine/input/Pads.h"
#include "engine/object/Ref.h"

namespace engine {

enum class InputKind { Keyboard, Pad };
enum class AxisSide { Full, Positive, Negative }; // Full: a stick's axis; buttons count as Positive

// One key or part of a pad that moves an action.
struct Binding {
    int id = 0; // never used twice in a run
    int action = -1;
    AxisSide side = AxisSide::Positive;
    Key key = Key::None;
    PadElement element = PadElement::None;

    std::string KeyName() const;     // "None" for a part of a pad
    std::string ElementName() const; // "Space", "LeftX"
};

// What moves the actions of one category on one kind of device.
class KeyMap final : public Referable {
public:
    // "padType": the map is only for pads of this type; empty: for all that have none of their own.
    KeyMap(InputKind kind, std::string category, std::string padType = "")
        : m_Kind(kind), m_Category(std::move(category)), m_PadType(std::move(padType)) {}

    InputKind Kind() const { return m_Kind; }
    const std::string& Category() const { return m_Category; }
    const std::string& PadType() const { return m_PadType; }

    const std::vector<Binding>& Bindings() const { return m_Bindings; }
    const Binding* Find(int bindingId) const; // null when it is gone
    std::vector<Binding> Using(Key key) const;

    void Clear() { m_Bindings.clear(); }
    void Add(Binding binding); // gives it its id
    void Remove(int bindingId);
    void Change(int bindingId, Key key);

private:
    InputKind m_Kind;
    std::string m_Category, m_PadType;
    std::vector<Binding> m_Bindings;
};

} // namespace engine
