#pragma once

#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

namespace game::R_PCB {

enum class PortType { Null = 0, Add = 1, Minu = 2, Blank = 9 }; // Blank: a slot's contact that waits

class Slot;

// A contact. Parts and slots have four: left, top, right, bottom.
class Port final : public Component {
    COMPONENT(Port, Component)
public:
    PortType Type() const { return m_Type; }
    void SetType(PortType type); // and its colour

protected:
    void OnCreated() override { SetType(m_Type); }

private:
    PortType m_Type = PortType::Null;
};

// A part.
class Obe final : public Component {
    COMPONENT(Obe, Component)
public:
    std::vector<Ref<Port>> ports;
    Ref<Slot> slot;    // that it sits in
    bool Lock = false; // it is fixed there
    int Dir = 0;       // quarter turns

    void Rotate();
    void TakeOut();
    void SetPos(Vector3 place); // in the world; it keeps its depth
};

// Shows a part's contact where that is the one that it expects.
class Slot final : public Component {
    COMPONENT(Slot, Component)
public:
    std::vector<Ref<Port>> ports;
    std::vector<PortType> types; // that it expects
    Ref<Obe> obe;                // in it
    bool Lock = false;

    void Expect(const Obe& part);
    void InsertOrRotate(Obe& part);
    void TakeOut();

private:
    void ShowContacts();
};

// A wire between the contacts of two slots.
class Link final : public Component {
    COMPONENT(Link, Component)
public:
    Ref<Port> strPort, endPort;

    void SetPos();
    bool IsLink(); // one end shows plus and the other minus; it takes the colour for that
};

} // namespace game::R_PCB
