// Components with one purpose each, to put on objects while trying something out.

#include "engine/base/Application.h"
#include "engine/input/Keyboard.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/effects/Volume.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/Resources.h"
#include "engine/resource/SceneLoader.h"
#include "engine/resource/Template.h"
#include "engine/run/Tween.h"
#include "engine/type/Fields.h"
#include "game/characters/CharacterHybridBrain.h"
#include "game/effects/screen/RippleEffect.h"

namespace game {

// A camera that is in a room only for who edits it.
class DevCamera final : public Component {
    COMPONENT(DevCamera, Component)
protected:
    void OnCreated() override { Object().SetActive(false); }
};
COMPONENT_FIELDS(DevCamera) {}

// E and Q walk through all scenes.
class WalkthroughManager final : public Component {
    COMPONENT(WalkthroughManager, Component)
public:
    void NextScene() { GoTo(currentSceneIndex + 1); }
    void PreviousScene() { GoTo(currentSceneIndex - 1); }
    void Exit() { Application::Quit(); }

protected:
    void OnCreated() override {
        // The walk comes by the scene that it began in, and two walkers would each load their own next one.
        if (SceneObject::FindAll<WalkthroughManager>().size() > 1) return Destroy(Object());
        KeepAcrossScenes(Object());
    }
    void OnFrame() override {
        if (Keyboard::WentDown(Key::E)) return NextScene();
        if (Keyboard::WentDown(Key::Q)) return PreviousScene();
        if (Keyboard::WentDown(Key::Escape)) Exit();
    }

private:
    void GoTo(int index) {
        const std::vector<std::string> scenes = SceneLoader::Names();
        if (index < 0 || index >= std::ssize(scenes)) return;
        currentSceneIndex = index;
        SceneLoader::Load(scenes[index]);
    }

    int currentSceneIndex = 0;
};
COMPONENT_FIELDS(WalkthroughManager) {
    FIELD(currentSceneIndex, "currentSceneIndex");
    CALL(NextScene);
    CALL(PreviousScene);
    CALL(Exit);
}

// B hands a character from the player to its script, and back.
class BrainSwitcher final : public Component {
    COMPONENT(BrainSwitcher, Component)
protected:
    void OnFrame() override {
        if (Keyboard::WentDown(Key::B)) brain->SetBrainType(!brain->IsAI());
    }

private:
    Ref<CharacterHybridBrain> brain;
};
COMPONENT_FIELDS(BrainSwitcher) { FIELD(brain, "brain"); }

// Shows another arm in place of the parts of the old one, out and back.
class ChangeArmTest final : public Component {
    COMPONENT(ChangeArmTest, Component)
public:
    void StartChange() {
        m_Change.Kill();
        ShowNewArm(true);
        Transform& arm = newArm->GetTransform();
        m_Change = Tween::Sequence({Tween::Move(arm, &Vector3::x, -2, 3), Tween::Hold(2),
                                    Tween::Move(arm, &Vector3::x, 1.67f, 3)})
                       .OnEnd({*this, [this] { ShowNewArm(false); }});
    }

protected:
    void OnStart() override { newArm->SetActive(false); }

private:
    void ShowNewArm(bool show) {
        newArm->SetActive(show);
        for (const Ref<SceneObject>& part : originalArmComps) part->SetActive(!show);
    }

    std::vector<Ref<SceneObject>> originalArmComps;
    Ref<SceneObject> newArm;
    Tween m_Change;
};
COMPONENT_FIELDS(ChangeArmTest) {
    FIELD(originalArmComps, "originalArmComps");
    FIELD(newArm, "newArm");
    CALL(StartChange);
}

// Lays a ripple over the picture for as long as it lives.
class PostEffectsTest final : public Component {
    COMPONENT(PostEffectsTest, Component)
protected:
    void OnStart() override {
        m_Volume = Volume::Quick(Object().Layer(), 100);
        RippleEffect& ripple = m_Volume->Profile()->Add<RippleEffect>();
        ripple.enabled.Override(true);
        ripple.position.Override({0.1f, 0.4f});
    }
    void OnDestroyed() override {
        if (m_Volume) Destroy(m_Volume->Object());
    }

private:
    Ref<Volume> m_Volume;
};
COMPONENT_FIELDS(PostEffectsTest) {}

// Sends its body to the left.
class ToolsTest final : public Component {
    COMPONENT(ToolsTest, Component)
public:
    void Test() { Get<RigidBody>()->AddForce({-f, 0}); }
    void Tests() { Get<RigidBody>()->SetVelocity({-f, 0}); }

private:
    float f = 1000;
};
COMPONENT_FIELDS(ToolsTest) {
    FIELD(f, "f");
    CALL(Test);
    CALL(Tests);
}

// A text in the screen's upper left corner.
class GUIInfo final : public Component {
    COMPONENT(GUIInfo, Component)
protected:
    void OnEnabled() override { m_Label = Instantiate(*Resources::Load<Template>("UI/Dev/Info")); }
    void OnFrame() override {
        if (m_Label) m_Label->GetBelow<TextMesh>()->SetText(text);
    }
    void OnDisabled() override {
        if (m_Label) Destroy(*m_Label);
    }

private:
    std::string text;
    Ref<SceneObject> m_Label;
};
COMPONENT_FIELDS(GUIInfo) { FIELD(text, "text"); }

} // namespace game
