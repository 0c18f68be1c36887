/*
 * Small helpers for posting sounds on objects, for moving the listener between an object and the
 * player, and for dressing text for display. The sound helpers test their object and event first,
 * so callers may pass empty ones.
 */
#include "game/frame/PresentationTool.h"

#include "engine/sound/SoundListener.h"
#include "game/characters/hero/Robot.h"
#include "game/characters/model/ModelController.h"

namespace game::Util::ExtendTool {

sound::PlayingId PostSound(const SoundEvent& _sound, const Ref<SceneObject>& _obj) {
    return _obj && _sound.IsValid() ? _sound.Post(_obj) : 0;
}

void StopSound(const SoundEvent& _sound, const Ref<SceneObject>& _obj) {
    if (_obj && _sound.IsValid()) _sound.Stop(_obj);
}

static void LetPlayerHear(bool hears) {
    const Ref<CharacterController> player = Player();
    if (!player || !player->m_ModelController) return;
    if (const Ref<SoundListener> ears = player->m_ModelController->Get<SoundListener>())
        ears->SetDefault(hears);
}

void SetDefaultListener(SceneObject& _obj, bool _isSet, bool _playerRelated) {
    // Turning off merely looks for a listener, so none is created just to be destroyed.
    const Ref<SoundListener> ears = _isSet ? _obj.GetOrAdd<SoundListener>() : _obj.Get<SoundListener>();
    if (!ears) return;
    if (_playerRelated) LetPlayerHear(!_isSet);
    ears->SetDefault(_isSet);
    if (!_isSet) DestroyNow(*ears); // a doomed one would be found again in this frame
}

// Works from the right, so inserted commas do not shift the places still to come: -1234567 gets
// one at 5, then at 2, and becomes "-1,234,567".
std::string GetNumFormat(int num) {
    std::string text = std::to_string(num);
    // Keeps a comma from following the minus sign: -123456 stops at 1 and gives "-123,456".
    const int first = num < 0 ? 1 : 0;
    for (int at = int(text.size()) - 3; at > first; at -= 3) text.insert(size_t(at), ",");
    return text;
}

std::string uiToColor(const std::string& text, const std::string& GameColors) {
    return "<color=" + GameColors + ">" + text + "</color>";
}

} // namespace game::Util::ExtendTool
