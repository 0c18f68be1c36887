/*
 * Moves a chapter's background with the camera and tints its pictures. Init records the colours of
 * the base pictures in _pics, and chapter changes aim at these, or at the same colours with no
 * alpha when another chapter begins. Picture groups change some of the colours from a checkpoint
 * on and write them back to _pics, so that later chapter fades return to them. Chapter and group
 * fades have a subscription each, and a new fade cancels the one before it of its own kind.
 */
#include "game/effects/backgrounds/OutdoorBgController.h"

#include "engine/message/Messages.h"
#include "engine/object/Transform.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"
#include "game/effects/backgrounds/OutdoorBgManager.h"
#include "game/effects/backgrounds/Planet.h"
#include "game/foundation/time/TimedMoves.h"
#include "game/frame/GlobalData.h"

namespace game {

// The chapter is the checkpoint divided by this, without the rest: 312345 belongs to chapter 3.
constexpr int kCheckpointsOfChapter = 100000;

RECORD_FIELDS(SpecPic) {
    FIELD(Pic, "Pic");
    FIELD(SetColor, "SetColor");
}
RECORD_FIELDS(SpecPicGroup) {
    FIELD(CkpId, "CkpId");
    FIELD(Pics, "Pics");
}
COMPONENT_FIELDS(OutdoorBgController) {
    FIELD(ChapterIndex, "ChapterIndex");
    FIELD(PicGroup, "PicGroup");
    FIELD(BasePic, "BasePic");
    FIELD(ControlItems, "ControlItems");
    FIELD(fixedCameraDistance, "fixedCameraDistance");
    FIELD(cameraDistance, "cameraDistance");
}

static void Tint(const std::vector<SpecPic>& tints) {
    for (const auto& [picture, colour] : tints)
        if (picture) picture->SetColour(colour);
}

// From the colours that they have now.
static SubscriptionGroup TintSlowly(Component& owner, std::vector<SpecPic> tints, float time,
                                    Callback<void()> done = {}) {
    std::vector<Colour> from;
    // A missing picture still gets an entry, so that from and tints keep the same indices.
    for (const SpecPic& tint : tints) from.push_back(tint.Pic ? tint.Pic->GetColour() : Colour());
    const auto step = [=](float t) {
        for (size_t i = 0; i < tints.size(); ++i)
            if (tints[i].Pic) tints[i].Pic->SetColour(Lerp(from[i], tints[i].SetColor, t));
    };
    return Util::ExtendTool::DoLerp(owner, time, step, std::move(done));
}

void OutdoorBgController::OnCreated() {
    // There may be no checkpoint yet; then MSG_SCENE_INIT tries again.
    Init();
    Messages::Add("MSG_SCENE_INIT", Bind<&OutdoorBgController::Init>(*this));
    Messages::Add("MSG_CROSS_CHAPTER_SET", Bind<&OutdoorBgController::CrossChapter>(*this));
    Messages::Add("MSG_CROSS_CHAPTER", Bind<&OutdoorBgController::CrossChapterLerp>(*this));
    Messages::Add("MSG_SET_PIC_GROUP", Bind<&OutdoorBgController::SetGroupPics>(*this));
    Planet::Ins().SwitchBg(*this);
}

void OutdoorBgController::OnStart() { OutdoorBgManager::Instance().Register(*this); }

void OutdoorBgController::OnDestroyed() {
    if (OutdoorBgManager::Exists()) OutdoorBgManager::Instance().Unregister(*this);
}

void OutdoorBgController::Init() {
    const int checkpoint = Util::GlobalData().CurCheckPoint, chapter = checkpoint / kCheckpointsOfChapter;
    // A checkpoint below 100000 gives chapter 0 and leaves m_inited unset, so a later call can
    // still do the work.
    if (m_inited || chapter < 1) return;
    m_inited = true;
    // The colours must be read before CrossChapter, which may take the alpha away.
    for (const Ref<SpriteRenderer>& picture : BasePic->GetAllBelow<SpriteRenderer>())
        _pics.push_back({picture, picture->GetColour()});
    CrossChapter(chapter);
    if (chapter != ChapterIndex) return;

    // The last group in the list that the checkpoint has reached wins, so the list has to be in
    // ascending order. With groups at 300100, 300200 and 300300, checkpoint 300250 gives 300200.
    int reached = 0;
    for (const SpecPicGroup& group : PicGroup)
        if (checkpoint >= group.CkpId) reached = group.CkpId;
    if (const SpecPicGroup* group = GroupOf(reached)) {
        Tint(group->Pics);
        // Without this, the next fade into the chapter would bring back the colours from before
        // the group.
        KeepTints(group->Pics);
    }
}

void OutdoorBgController::OnLateFrame() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    const Vector3 eye = camera->GetTransform().Position();
    // With a fixed distance of 25 and the camera at z -10, the background lies at z 15; otherwise
    // it keeps its own depth.
    const float depth = fixedCameraDistance ? eye.z + cameraDistance : GetTransform().Position().z;
    GetTransform().SetPosition({eye.x, eye.y, depth});
}

// Chapters

// Ends the fade from the last one, and gives the colours that the base pictures have in this one.
std::vector<SpecPic> OutdoorBgController::EnterChapter(int chapterIndex) {
    _crossDispose.Cancel();
    m_Chapter = chapterIndex;
    const bool isOwn = chapterIndex == ChapterIndex;
    if (ControlItems) ControlItems->Object().SetActive(isOwn);
    // A copy, so that _pics keeps the alpha for the way back. Only alpha goes to 0, so the
    // pictures fade without a change of hue.
    std::vector<SpecPic> tints = _pics;
    if (!isOwn)
        for (SpecPic& tint : tints) tint.SetColor.a = 0;
    return tints;
}

void OutdoorBgController::CrossChapter(int chapterIndex) {
    if (chapterIndex != m_Chapter) Tint(EnterChapter(chapterIndex)); // a fade into it goes on
}

void OutdoorBgController::CrossChapterLerp(float time, int chapterIndex) {
    // EnterChapter runs before TintSlowly reads the present colours, so the old fade has stopped
    // and the new one goes on from where it stood.
    _crossDispose = TintSlowly(*this, EnterChapter(chapterIndex), time);
}

// Groups

const SpecPicGroup* OutdoorBgController::GroupOf(int checkpoint) const {
    // Only an exact CkpId matches; finding the latest group reached is left to Init.
    const auto found = std::ranges::find(PicGroup, checkpoint, &SpecPicGroup::CkpId);
    return found == PicGroup.end() ? nullptr : &*found;
}

void OutdoorBgController::KeepTints(const std::vector<SpecPic>& tints) {
    for (const SpecPic& tint : tints)
        for (SpecPic& base : _pics)
            if (base.Pic == tint.Pic) base.SetColor = tint.SetColor;
}

// Ignored before Init has done its work, for another chapter or for an unknown group. The old
// group fade is cancelled first, so that two fades do not write to the same pictures. KeepTints is
// the last step, so _pics takes the new colours once the fade is done.
void OutdoorBgController::SetGroupPics(float time, int chapterIndex, int ckpID) {
    const SpecPicGroup* group = GroupOf(ckpID);
    if (!m_inited || chapterIndex != ChapterIndex || !group) return;
    _spDispose.Cancel();
    _spDispose = TintSlowly(*this, group->Pics, time, [this, tints = group->Pics] { KeepTints(tints); });
}

} // namespace game
