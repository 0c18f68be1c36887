/*
 * Draws a laser beam as a set of lines between two points, with a flash at the start, an effect at
 * the end and a looping state for its sound. A derived skill sets the ends with DrawStart and
 * DrawEnd, turns the beam on with ShowBeam and ends it with StartFade, whose routine thins it out
 * and finishes in PutOut. The last drawn ends stay in _pos1 and _pos2, and the sparks of the fade
 * are laid between them.
 */
#include "game/skills/attacks/LaserSkill.h"

#include "engine/picture/lines/LineRenderer.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/run/Clock.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/frame/audio/AudioTool.h"

namespace game {

constexpr float kLaserFadeTime = 1; // s
constexpr float kLaserSparksWidth = 0.2f;

COMPONENT_FIELDS(LaserSkill) {
    FIELD(weaponRange, "weaponRange");
    FIELD(detectLayerMask, "detectLayerMask");
    FIELD(shootPos, "shootPos");
    FIELD(laserFlashEffect, "laserFlashEffect");
    FIELD(laserHitEffect, "laserHitEffect");
    FIELD(preShootEffect, "preShootEffect");
    FIELD(laserRenderers, "laserRenderers");
    FIELD(laserWidths, "laserWidths");
}

void LaserSkill::InitModule(CharacterController& character) {
    EnemySkill::InitModule(character);
    // One width for each line, so that SetLineWidths can index both lists alike; a missing width
    // becomes 0, which hides its line.
    laserWidths.resize(laserRenderers.size());
    EnableLineRenderers(false);
}

void LaserSkill::InitSkill() {
    EnemySkill::InitSkill();
    // The fade has to stop before PutOut, or its next frame would go on drawing and put the beam
    // out a second time.
    m_Fade.Stop();
    PutOut();
    SetLineRenderersPos(0, {});
    SetLineRenderersPos(1, {});
}

// The lines and effects are left as they are; only the fade, the sparks and the sound end here.
void LaserSkill::OnDisabled() {
    EnemySkill::OnDisabled();
    m_Fade.Stop();
    Silence();
}

// The beam

void LaserSkill::ShowBeam() {
    // The last fade has left the widths at zero.
    SetLineWidths(1);
    EnableLineRenderers(true);
    laserFlashEffect->SetActive(true);
}

void LaserSkill::DrawStart(Vector3 start) {
    _pos1 = start;
    SetLineRenderersPos(0, start);
    laserFlashEffect->GetTransform().SetPosition(start);
}

void LaserSkill::DrawEnd(Vector3 end, bool isHit) {
    _pos2 = end;
    SetLineRenderersPos(1, end);
    laserHitEffect->GetTransform().SetPosition(end);
    // Undoes the shrinking of the previous fade.
    laserHitEffect->GetTransform().SetLocalScale(Vector3::One);
    laserHitEffect->SetActive(isHit);
}

void LaserSkill::PlayHitSound(bool isPlay) {
    // Posts only on a change, so callers may repeat themselves without starting or stopping the
    // sound twice.
    if (std::exchange(_isPlayingHitSound, isPlay) == isPlay) return;
    Util::AudioTool::Instance().PostSound(Object(), Util::AiAudioType::bossLasering, isPlay);
}

// Its end

void LaserSkill::StartFade() {
    // Cleared at once, though the beam stays visible for the fade, so that IsFiring is false from
    // here on.
    isShoot = false;
    if (m_Fade.IsDone()) m_Fade = StartRoutine(Fade());
}

void LaserSkill::StopFade() {
    if (m_Fade.IsDone()) return;
    m_Fade.Stop();
    PutOut();
}

// Width and hit effect shrink in a straight line: after 0.25 s they are at 0.75. The start follows
// BeamStart while the far end stays where it was last drawn. Time is added before drawing, so the
// last step can overshoot, say to 1.02 s, and the maximum keeps that at 0.
Routine LaserSkill::Fade() {
    ScatterSparks();
    for (float time = 0; time < kLaserFadeTime;) {
        time += Clock::FrameTime();
        const float left = std::max(0.0f, 1 - time / kLaserFadeTime);
        DrawStart(BeamStart());
        SetLineWidths(left);
        laserHitEffect->GetTransform().SetLocalScale(Vector3::One * left);
        co_await NextFrame();
    }
    PutOut();
}

// The template destroys itself once it is stopped and its last spark has gone.
void LaserSkill::ScatterSparks() {
    if (m_Sparks) m_Sparks->Stop();
    SceneObject& sparks =
        Instantiate(*Resources::Load<Template>("Templates/Effect/BossLaserSparks"), (_pos1 + _pos2) / 2);
    sparks.GetTransform().SetRight(_pos2 - _pos1);
    m_Sparks = sparks.Get<ParticleSystem>();
    // The effect stands at the middle of the beam and is stretched to its length: ends at x = 0
    // and x = 6 put it at 3, with a shape 6 long.
    m_Sparks->SetShapeScale({Distance(_pos1, _pos2), kLaserSparksWidth, kLaserSparksWidth});
    m_Sparks->Play();
}

void LaserSkill::PutOut() {
    Silence();
    EnableLineRenderers(false);
    for (const Ref<SceneObject>& effect : {laserFlashEffect, laserHitEffect, preShootEffect})
        effect->SetActive(false);
}

void LaserSkill::Silence() {
    isShoot = false;
    // The reference is given up with the stop, because the stopped effect goes on to destroy
    // itself.
    if (const Ref<ParticleSystem> sparks = std::exchange(m_Sparks, nullptr)) sparks->Stop();
    PlayHitSound(false);
}

// Its lines

void LaserSkill::EnableLineRenderers(bool isEnable) {
    for (const Ref<LineRenderer>& line : laserRenderers) line->SetEnabled(isEnable);
}

void LaserSkill::SetLineRenderersPos(int posIndex, Vector3 pos) {
    for (const Ref<LineRenderer>& line : laserRenderers) line->SetPoint(posIndex, pos);
}

void LaserSkill::SetLineWidths(float part) {
    for (size_t i = 0; i < laserRenderers.size(); ++i) {
        // Each line keeps its share: a width of 0.4 at part 0.5 is drawn at 0.2.
        laserRenderers[i]->SetStartWidth(laserWidths[i] * part);
        laserRenderers[i]->SetEndWidth(laserWidths[i] * part);
    }
}

} // namespace game
