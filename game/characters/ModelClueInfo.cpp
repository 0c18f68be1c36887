/*
 * Gives a character's modules short access to each other. InitModule stores the character, and
 * each accessor looks its module up anew through it, so a module that is absent shows up at the
 * call that needs it, as an exception naming it.
 */
#include "game/characters/ModelClueInfo.h"

#include "engine/base/Error.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterBrain.h"
#include "game/characters/model/ModelController.h"
#include "game/characters/motor/CharacterMotor2D.h"

namespace game {

COMPONENT_FIELDS(ModelClueInfo) {}

void ModelClueInfo::InitModule(CharacterController& character) {
    m_Character = character;
    // Set after the character is stored, so whoever sees it true finds the character as well.
    IsInit = true;
}

// Turns a null pointer into a MissingReference with a readable text, such as "the character has no
// motor", so callers get a reference and need no check.
template <class T>
static T& Needed(T* module, const char* what) {
    if (!module) throw MissingReference(std::string("the character has no ") + what);
    return *module;
}

CharacterData& ModelClueInfo::Data() const { return Needed(Character().Data.get(), "data"); }
CharacterBrain& ModelClueInfo::Brain() const { return Needed(Character().m_Input.Get(), "brain"); }
StateManager& ModelClueInfo::States() const { return Needed(Character().m_StateManager.Get(), "states"); }
SkillManager& ModelClueInfo::Skills() const { return Needed(Character().m_skill.Get(), "skills"); }
AbilityManager& ModelClueInfo::Abilities() const {
    return Needed(Character().m_AbilityManager.Get(), "abilities");
}
CharacterMotor2D& ModelClueInfo::Motor() const { return Needed(Character().m_Motor2D.Get(), "motor"); }
// The body is reached through the motor, so without a motor the error names that.
CharacterBody& ModelClueInfo::Body() const { return Motor().Body(); }
RigidBody& ModelClueInfo::Rig() const { return Needed(Character().m_rigidbody.Get(), "rigid body"); }
Detection& ModelClueInfo::Senses() const { return Needed(Character().m_Detection.Get(), "detection"); }
Interact& ModelClueInfo::Interaction() const { return Needed(Character().m_Interact.Get(), "Interact"); }
ModelController& ModelClueInfo::Model() const { return Needed(Character().m_ModelController.Get(), "model"); }
// Two lookups: a missing model is reported before missing animators.
SpriteAnimators& ModelClueInfo::Animat() const { return Needed(Model().m_Animats.Get(), "animators"); }
CharacterGraphics& ModelClueInfo::Graphics() const {
    return Needed(Model().characterGraphics.Get(), "graphics");
}

// Unlike the accessors above, this accepts a character without a brain and then returns actions
// with their default values. They are static, so the returned reference stays valid after the
// call.
const CharacterActionInfo& ModelClueInfo::Actions() const {
    static constexpr CharacterActionInfo kNone;
    return Character().m_Input ? Brain().characterAction : kNone;
}

} // namespace game
