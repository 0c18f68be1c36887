#pragma once

#include <vector>

#include "engine/base/Colour.h"
#include "engine/camera/CameraRig.h"
#include "engine/run/Subscription.h"
#include "game/foundation/Names.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

struct SpecPic {
    RECORD(SpecPic)
    Ref<SpriteRenderer> Pic;
    Colour SetColor;
};

// The tints of some pictures from a checkpoint on.
struct SpecPicGroup {
    RECORD(SpecPicGroup)
    int CkpId = 0;
    std::vector<SpecPic> Pics;
};

// The root of a chapter's painted background: goes with the camera, and shows while its chapter lasts.
class OutdoorBgController final : public Component {
    COMPONENT(OutdoorBgController, Component)
public:
    static constexpr int FrameOrder = CameraRig::FrameOrder + 1; // any earlier, and it would shake on screen

    int ChapterIndex = 0;
    Ref<Transform> BasePic; // the pictures that fade with the chapter are on and below it

    void Init(); // once, as soon as there is a checkpoint
    void CrossChapter(int chapterIndex);
    void CrossChapterLerp(float time, int chapterIndex);
    void SetGroupPics(float time, int chapterIndex, int ckpID);

protected:
    void OnCreated() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    const SpecPicGroup* GroupOf(int checkpoint) const;
    void KeepTints(const std::vector<SpecPic>& tints);
    std::vector<SpecPic> EnterChapter(int chapterIndex);

    std::vector<SpecPicGroup> PicGroup;
    Ref<Transform> ControlItems; // active only in its chapter; may be empty
    bool fixedCameraDistance = false;
    float cameraDistance = 25;

    std::vector<SpecPic> _pics; // the base pictures, with the colours that they have when seen
    SubscriptionGroup _crossDispose, _spDispose;
    int m_Chapter = 0; // the one that shows or fades in
    bool m_inited = false;
};

} // namespace game
