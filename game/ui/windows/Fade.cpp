/*
 * Moves a group's opacity to a target from its present value, or just waits when there is no
 * group.
 */
#include "game/ui/windows/Fade.h"

namespace game {

Tween Fade(const Ref<UiGroup>& group, float alpha, float seconds) {
    if (!group) return Tween::Hold(seconds);
    return Tween::Value(
        group.As<Referable>(), [group] { return group->Alpha(); }, [group](float a) { group->SetAlpha(a); },
        alpha, seconds);
}

} // namespace game
