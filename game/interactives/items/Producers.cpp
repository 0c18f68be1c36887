// What fills a stretch of a room from a pool. All are known to content only.

#include "engine/message/Messages.h"
#include "engine/physics/Collider.h"
#include "engine/type/Fields.h"
#include "game/characters/items/ItemController.h"
#include "game/interactives/items/ItemPools.h"
#include "game/interactives/movables/BoxInteractive.h"
#include "game/interactives/movables/HugeBoxInteractive.h"
#include "game/interactives/powered/DamageZeph.h"
#include "game/levels/scenes/ComponentAction.h"

namespace game {

// Things without a DamageZeph are left as they are.
static void BreakDoll(SceneObject& made) {
    if (const Ref<DamageZeph> doll = made.Get<DamageZeph>()) doll->Dismember({});
}

// One thing at each place, at the start and after each reset. The first few are spoilt.
class RowProducer : public Component, public IResetable {
    COMPONENT(RowProducer, Component)
public:
    // Everything out has to be back in the pool before the row is made, or the old things would
    // stay beside the new. With three places and no other user of the pool, the start makes three;
    // the first reset reuses two and makes one, since the pool holds its last one back; from the
    // second reset on, three of the four are reused.
    void ResetState() override {
        itemProducer->RecycleAll();
        ProduceRow();
    }

protected:
    // Called right after production, for the places with an index below m_SpoiltCount: with a
    // count of 2, the first and second in bornPos. A count of 0 spoils nothing, and one above the
    // number of places spoils the whole row.
    virtual void Spoil(SceneObject& made) const = 0;

    void OnStart() override { ProduceRow(); }
    void ProduceRow() {
        for (int i = 0; i < int(bornPos.size()); ++i) {
            // A managed pool always returns an object, so it is not checked before Spoil.
            const Ref<SceneObject> made = itemProducer->ProduceOn(*bornPos[i]);
            if (i < m_SpoiltCount) Spoil(*made);
        }
    }

    // Each subclass registers this under its own name for content, which is why it is missing from
    // the fields of this class.
    int m_SpoiltCount = 0;

private:
    std::vector<Ref<Transform>> bornPos;
    Ref<ManagedRecyclingSys> itemProducer;
};
COMPONENT_FIELDS(RowProducer) {
    FIELD(bornPos, "bornPos");
    FIELD(itemProducer, "itemProducer");
}

class BoxesProducer final : public RowProducer {
    COMPONENT(BoxesProducer, RowProducer)
    void StartMove() { ProduceRow(); }
    // Both the character data and the box itself are told to burn. Data of another type is passed
    // over, and the box still burns.
    void Spoil(SceneObject& made) const override {
        const Ref<BoxInteractive> box = made.Get<BoxInteractive>();
        if (!box) return;
        if (auto* const data = dynamic_cast<ItemCharacterData*>(&box->Data())) data->Burning();
        box->Burning();
    }
};
COMPONENT_FIELDS(BoxesProducer) {
    FIELD(m_SpoiltCount, "burningBoxCount");
    CALL(StartMove);
}

class RagdollProducer final : public RowProducer {
    COMPONENT(RagdollProducer, RowProducer)
    void StartProduce() { ProduceRow(); }
    void Spoil(SceneObject& made) const override { BreakDoll(made); }
};
COMPONENT_FIELDS(RagdollProducer) {
    FIELD(m_SpoiltCount, "destroyCount");
    CALL(StartProduce);
}

// A box for each enemy that comes in.
class TriggeredBoxesPoducer final : public Component {
    COMPONENT(TriggeredBoxesPoducer, Component)
protected:
    // Counts entries and not enemies, so one that leaves and comes back gets another box. The
    // count is never set back.
    void OnTriggerEnter(Collider& other) override {
        if (other.Object().Tag() != "AI") return;
        const auto box = itemProducer->ProduceOn(*bornPos)->Get<HugeBoxInteractive>();
        // Written for unmarked boxes too, because a reused one may still carry the mark from an
        // earlier round. The count starts at 0, so a markIndex of 2 marks the third box.
        if (box && needMarkPlayerBox) box->vibrationOnReset = markIndex == _produceIndex;
        ++_produceIndex;
    }

private:
    Ref<Transform> bornPos;
    Ref<ManagedRecyclingSys> itemProducer;
    bool needMarkPlayerBox = false;
    int markIndex = 0, _produceIndex = 0;
};
COMPONENT_FIELDS(TriggeredBoxesPoducer) {
    FIELD(bornPos, "bornPos");
    FIELD(itemProducer, "itemProducer");
    FIELD(needMarkPlayerBox, "needMarkPlayerBox");
    FIELD(markIndex, "markIndex");
}

// One thing whenever it hears off, as it does from a conveyor that has come to a stand.
class ProduceItemByEvent : public Component, public IResetable {
    COMPONENT(ProduceItemByEvent, Component)
public:
    // What was produced stays out; a reset of this producer takes nothing back.
    void ResetState() override {}

protected:
    // A hook for subclasses to change the thing just produced, before anyone else gets it from
    // here.
    virtual void Treat(SceneObject&) const {}

    void OnCreated() override {
        Messages::AddTo(*this, "MSG_ACTIVATE", Bind<&ProduceItemByEvent::MsgHandles>(*this));
    }

    Ref<ManagedRecyclingSys> managedRecyclingSys;

private:
    // Acts on false only; a message with true changes nothing.
    void MsgHandles(bool isActive) {
        if (!isActive) Treat(*managedRecyclingSys->Produce());
    }
};
COMPONENT_FIELDS(ProduceItemByEvent) { FIELD(managedRecyclingSys, "managedRecyclingSys"); }

// Whole dolls at its first places, or broken ones at its second.
class ProduceRagdollByEvent final : public ProduceItemByEvent {
    COMPONENT(ProduceRagdollByEvent, ProduceItemByEvent)
public:
    void ProduceDamaged() { SetUp(*secondPos, *secondBornPos, true); }
    // The first setup is also the state after a reset, whatever content gave for isProduceDamage.
    void ResetState() override { SetUp(*firstPos, *firstBornPos, false); }

private:
    void Treat(SceneObject& made) const override {
        if (isProduceDamage) BreakDoll(made);
    }
    // Moves the shared pool itself, so anything else that uses this pool is affected as well. The
    // birth place is set second: should it hang below the pool, moving the pool would carry it
    // along. Things already produced stay as they are.
    void SetUp(const Transform& pool, const Transform& birth, bool isDamaged) {
        managedRecyclingSys->GetTransform().SetPosition(pool.Position());
        managedRecyclingSys->producePos->SetPosition(birth.Position());
        isProduceDamage = isDamaged;
    }

    bool isProduceDamage = false;
    Ref<Transform> firstPos, firstBornPos, secondPos, secondBornPos;
};
// isProduceDamage is open to content, so a producer can begin with broken dolls before either
// setup has been called.
COMPONENT_FIELDS(ProduceRagdollByEvent) {
    FIELD(isProduceDamage, "isProduceDamage");
    FIELD(firstPos, "firstPos");
    FIELD(firstBornPos, "firstBornPos");
    FIELD(secondPos, "secondPos");
    FIELD(secondBornPos, "secondBornPos");
}

// Common base of the two actions below, which differ only in the setup they call on the producer.
class DollProducerAction : public ComponentAction<ProduceRagdollByEvent> {
    SCRIPT_ACTION(DollProducerAction, ScriptAction)
protected:
    DollProducerAction() : ComponentAction("Not found RagdollProducer") {}
};
SCRIPT_ACTION_FIELDS(DollProducerAction) { FIELD(target, "target"); }

class ProduceDamagedDollAct final : public DollProducerAction {
    SCRIPT_ACTION(ProduceDamagedDollAct, DollProducerAction)
    void Act(ProduceRagdollByEvent& producer) override { producer.ProduceDamaged(); }
};
SCRIPT_ACTION_FIELDS(ProduceDamagedDollAct) {}

class ResetProduceRagdollAct final : public DollProducerAction {
    SCRIPT_ACTION(ResetProduceRagdollAct, DollProducerAction)
    void Act(ProduceRagdollByEvent& producer) override { producer.ResetState(); }
};
SCRIPT_ACTION_FIELDS(ResetProduceRagdollAct) {}

} // namespace game
