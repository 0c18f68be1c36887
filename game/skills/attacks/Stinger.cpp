/*
 * Sorts what a flying stinger strikes into a HitState, and keeps a two-point line stretched
 * between two places as the chain. A strike only names the kind of hit and sounds the pierce for
 * the player; whoever called it has to act on the state.
 */
#include "game/skills/attacks/Stinger.h"

#include "engine/picture/lines/LineRenderer.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/ai/AIComponent.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

COMPONENT_FIELDS(Stinger) {}

// In slow motion it is slower than all else.
float Stinger::StepLength() const { return ChainedHead::StepLength() * Clock::TimeScale(); }

Stinger::HitState Stinger::Strike(SceneObject& object) {
    if (object.Tag() == "Player_Vehicle") return HitState::Null;
    if (object.Tag() == "AI") {
        const Ref<AIComponent> ai = object.Get<AIComponent>();
        // An enemy without an AIComponent counts as no ball, so the stinger flies through it.
        return ai && ai->aiType == Util::AIType::Ball ? HitState::BallAI : HitState::Null;
    }
    if (object.Tag() != "Player") return HitState::Other;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::dizePierce);
    return HitState::Player;
}

COMPONENT_FIELDS(StingerChain) {
    FIELD(rootPos, "rootPos");
    FIELD(pos, "pos");
}

void StingerChain::OnLateFrame() {
    const Ref<LineRenderer> line = Get<LineRenderer>();
    // Until both ends are set, the line stays as it was.
    if (!line || !rootPos || !pos) return;
    line->SetPointCount(2);
    line->SetPoint(0, rootPos->Position());
    line->SetPoint(1, pos->Position());
}

} // namespace game
