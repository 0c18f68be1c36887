#pragma once

#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/message/Listeners.h"
#include "engine/object/Transform.h"
#include "game/characters/CharacterTypes.h"
#include "game/characters/interact/SkillType.h"

namespace engine {
class RigidBody;
}

namespace game {

class AbilityManager;
class CharacterBrain;
class CharacterData;
class CharacterGraphics;
class CharacterMotor2D;
class Detection;
class IInteractive;
class Interact;
class LayerModel;
class ModelClueInfo;
class ModelController;
class SkillManager;
class SpriteAnimators;
class StateManager;

// The base of every character: the robot, the human, enemies, vehicles, boxes. It assembles its modules,
// steps them in the order that its class fixes, and holds its flags.
class CharacterController : public Component {
    COMPONENT(CharacterController, Component)
public:
    // Characters step after what carries them, whichever was made first; else they lag a step behind a lift.
    static constexpr int FrameOrder = 10;

    using Done = Callback<void(bool)>; // of a scripted move: true when it arrived

    CharacterController();
    ~CharacterController() override;

    const uint32_t sole; // a running number, not the id of CharacterMgr
    bool IsAuto = false; // calls Init itself when it is created
    CharacterType m_Type = CharacterType::Zephrin;
    bool isInit = false;
    bool isActive = true; // takes its steps
    UpdateType updateType = UpdateType::FixedUpdate;

    // There from Init on; each module may be missing.
    std::unique_ptr<CharacterData> Data;
    Ref<Transform> m_transform;
    Ref<RigidBody> m_rigidbody;
    Ref<AbilityManager> m_AbilityManager;
    Ref<CharacterBrain> m_Input;
    Ref<StateManager> m_StateManager;
    Ref<Interact> m_Interact;
    Ref<IInteractive> m_IInteractive; // how others use this character
    Ref<CharacterMotor2D> m_Motor2D;
    Ref<SkillManager> m_skill;
    Ref<LayerModel> m_layerModel;
    Ref<Detection> m_Detection;
    Ref<ModelController> m_ModelController;

    bool isInjured = false;
    bool isShock = false;                 // stands in an electric area
    int Volume = 1;                       // of the water that it displaces
    float PrepareInteract = 1.0f;         // from this near others take their stance to use it
    float externalVeclocityFactor = 1.0f; // scales pushes from outside
    StateMachineController<MovementState> movementController;
    StateMachineController<PoseState> poseController;

    virtual void Init(); // once; later calls do nothing
    virtual void UpdateBehaviour(float) {}
    float StepTime() const; // s, of this character's steps

    Ref<SpriteAnimators> m_Animators() const;
    Ref<CharacterGraphics> m_CharacterGraphics() const;
    Vector3 Position() const { return GetTransform().Position(); }
    Vector3 Dir() const; // where it faces

    // Each takes one flag or several: Lock(Locked::Move | Locked::Jump, true).
    virtual void Lock(Locked locked, bool set);
    void Lock(bool set, std::initializer_list<Locked> flags);
    virtual void LockNoAll();
    bool IsLock(Locked locked) const { return HasFlags(m_Locked, locked); }
    Locked Locks() const { return m_Locked; }
    virtual void SetEnvironment(Environment environment, bool set);
    bool IsEnvironment(Environment environment) const { return HasFlags(m_Environment, environment); }
    virtual void SetZephCom(SkillType skillType, bool set); // gives or takes a skill module
    bool IsZephCom(SkillType skillType) const { return HasFlags(m_ZephCom, skillType); }
    void SetAttribute(CharacterAttributeType type, bool set) { SetFlags(m_AttributeType, type, set); }
    bool IsAttribute(CharacterAttributeType type) const { return HasFlags(m_AttributeType, type); }

    // Its weight, with all that stands on it or that it holds.
    PressLv pressLv = PressLv::Lv1;
    std::vector<Ref<CharacterController>> PressLvCharacter; // standing directly on it
    Listeners<> PressLvChangeAction;                        // called by whoever changed the weight
    void UpdatePressLv();
    // The own weights of these and of all that stand on them, each one once.
    static int GetPressLvCharacterPressLv(const std::vector<Ref<CharacterController>>& list);

    // Scripted moves. A character that knows none does nothing and never calls back.
    virtual void MoveTo(Vector2 target, float speed, float distSqr, Done callback);
    virtual void FlyTo(Vector3 target, float speed, float rotateSpeed, float distSqr, float startDelay,
                       bool isSuspension, bool autoRotate, float rotationAngle, Done callback);
    virtual void FlyWithCurve(float duration, const std::vector<Vector3>& curvePoints, Done callback);
    virtual void Land(Callback<void()> callback);

    virtual void AddExternalVelocity(Vector3) {} // a push of a belt, a spring or an explosion
    virtual bool IsDie() const { return false; }
    virtual void Die(DieType) {}
    virtual bool beAttackable() const { return true; }
    virtual void SetAttackable(bool) {}
    virtual void SetParent(Ref<Transform> parent); // empty: none

protected:
    // The phases of Init, in order.
    virtual void InitData();
    virtual void ModuleAddInit() {} // finds the modules, then InitModules
    virtual void StartModule();     // GetModule of all in "infos"

    void InitModules(); // all modules of the own object join "infos" and get InitModule

    // The parts of a step. Each skips a module that is missing or locked.
    void StepBrain(float dt); // under Locked::Input its actions are cleared instead
    void StepStates(float dt);
    void StepSkills(float dt);
    void StepAbilities(float dt);
    void StepMotor(float dt);
    void StepModel(float dt); // the graphics, then the model controller

    void OnCreated() override;
    void OnStep() override { Tick(UpdateType::FixedUpdate); }
    void OnFrame() override { Tick(UpdateType::Update); }
    void OnLateFrame() override { Tick(UpdateType::LateUpdate); }
    void OnDestroyed() override;

    std::vector<Ref<ModelClueInfo>> infos;
    Environment m_Environment = Environment::Ordinary;

private:
    void Tick(UpdateType moment);

    CharacterAttributeType m_AttributeType{};
    SkillType m_ZephCom = SkillType::Null;
    Locked m_Locked = Locked::Null;
};

} // namespace game
