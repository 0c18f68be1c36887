/*
 * Plays a row of pictures one after another. InitData ties each table row to a child canvas, and
 * DoShow starts the animation and tells the caller how long to wait. It must come after InitData,
 * because both the length and the routine read the list built there.
 */
#include "game/levels/flashbacks/FlashbackItem.h"

#include "engine/picture/Sprite.h"
#include "engine/resource/Resources.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/ui/windows/Fade.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

COMPONENT_FIELDS(FlashbackItem) {}

void FlashbackItem::InitData(const std::vector<int>& ids) {
    items.clear();
    for (const int id : ids) {
        // The child's number comes from the list's size, so the item must be appended at the end
        // of each pass, even if its picture was not found.
        const PicItem item{PartOf<UiGroup>(*this, "Pic" + std::to_string(items.size() + 1)),
                           CSV::DRFlashback::getline(id)};
        if (const Ref<Sprite> picture = Resources::Borrow<Sprite>("Sprites/Flashback/" + item.Data->Pic)) {
            item.Canvas->Get<UiImage>()->SetSprite(picture);
            item.Canvas->Get<UiRect>()->SetAnchoredPosition({});
            item.Canvas->GetTransform().SetLocalScale(Vector3::One);
            // Only the first picture starts visible; the others wait for their fade.
            item.Canvas->SetAlpha(items.empty() ? 1 : 0);
        }
        items.push_back(item);
    }
}

float FlashbackItem::DoShow() {
    StartRoutine(ShowPictures());
    float length = 0;
    for (const PicItem& item : items) {
        length += item.Data->EnterDelay + item.Data->Duration + item.Data->ExitDelay;
        // Comparing addresses finds the last item, which has no fade after it. Two pictures with
        // delays of 1, a duration of 4 and a fade of 1 give 6 + 1 + 6 = 13 s.
        if (&item != &items.back()) length += item.Data->FadeTime;
    }
    return length;
}

Routine FlashbackItem::ShowPictures() {
    for (size_t i = 0; i < items.size(); ++i) {
        const PicItem item = items[i];
        const auto& row = *item.Data;
        co_await Seconds(row.EnterDelay);
        Tween::Scale(item.Canvas->GetTransform(), {row.ToScale, row.ToScale, row.ToScale}, row.Duration);
        co_await Tween::MoveLocal(item.Canvas->GetTransform(), row.ToPos, row.Duration);
        // The last picture simply stays; its ExitDelay is still part of the length from DoShow.
        if (i + 1 == items.size()) co_return;
        co_await Seconds(row.ExitDelay);
        Fade(item.Canvas, 0, row.FadeTime).SetEase(Ease::OutQuad);
        co_await Fade(items[i + 1].Canvas, 1, items[i + 1].Data->FadeTime).SetEase(Ease::OutQuad);
    }
}

} // namespace game
