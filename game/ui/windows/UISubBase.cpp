/*
 * Places a sub-window under its parent and blocks its input once the player goes back. Init
 * unblocks it through GainFocus before the base class starts.
 */
#include "game/ui/windows/UISubBase.h"

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiGroup.h"

namespace game {

COMPONENT_FIELDS(UISubBase) { FIELD(Parent, "Parent"); }

void UISubBase::OnGetComp() {
    canvas = Get<UiGroup>();
    // Only a window without a parent takes the base path; otherwise it is just hung below Parent,
    // keeping its local place.
    if (!Parent) return UIBase::OnGetComp(); // opened by itself
    GetTransform().SetParent(Parent->GetTransform(), KeepPlace::Local);
}

void UISubBase::Init() {
    GainFocus();
    UIBase::Init();
}

void UISubBase::GainFocus() { DoBlock(false); }

void UISubBase::DoBlock(bool block) {
    if (!canvas) return;
    canvas->SetInteractable(!block);
    canvas->SetCatchesPointer(!block);
}

void UISubBase::OnFrame() {
    if (!WantsBack()) return;
    // Input is cut before the hand-over, and stays cut until GainFocus is called again.
    DoBlock(true);
    ReturnToParent();
}

} // namespace game
