/*
 * Shows one flashback on its own panel, with its own music and colour volume. Show collects the
 * table rows, gives them to the FlashbackItem and starts a routine that waits for the pictures to
 * end. EndEffect then stops the sounds and starts the closing flash, which carries the stored
 * callback.
 */
#include "game/levels/flashbacks/FlashbackPanel.h"

#include "engine/message/Messages.h"
#include "engine/picture/Camera.h"
#include "engine/picture/effects/Volume.h"
#include "engine/resource/Resources.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "game/foundation/debugging/debug.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/levels/flashbacks/FlashbackItem.h"
#include "game/levels/flashbacks/FlashbackMgr.h"

namespace game {

using Util::AudioTool;
using Util::ObjectAudioType;

constexpr float kVolumePriority = 200, kRestingPriority = -1000;
constexpr int kFirstWithoutMusic = 6;

COMPONENT_FIELDS(FlashbackPanel) {
    FIELD(cam, "cam");
    FIELD(LerpTime, "LerpTime");
}

void FlashbackPanel::OnCreated() {
    item = GetBelow<FlashbackItem>();
    volume = GetBelow<Volume>();
    // Without a volume the message is not registered either, so SwitchVolume can use the volume
    // without a test.
    if (!volume) return;
    volume->SetProfile(Resources::Load<VolumeProfile>("Volumes/Flashback"));
    volume->SetPriority(kVolumePriority);
    Messages::Add("MSG_DOCUMENT", Bind<&FlashbackPanel::SwitchVolume>(*this));
}

void FlashbackPanel::SwitchVolume(bool active) {
    debug::log(active ? "切换闪回状态: True" : "切换闪回状态: False");
    // Leaving the volume global at a high priority, or local at a very low one, decides whether
    // its colours win over others.
    volume->SetGlobal(active);
    volume->SetPriority(active ? kVolumePriority : kRestingPriority);
}

static std::vector<int> RowsOf(int flashback) {
    std::vector<int> ids;
    const CSVReader& table = CSV::DRFlashback::Instance();
    for (int row = 0; row < table.num(); ++row) {
        const int id = table.getInt(row, "ID");
        // The id without its last two digits is the flashback: 304 belongs to 3. Stopping at the
        // first larger one needs a table sorted by id.
        if (id / 100 > flashback) break;
        if (id / 100 == flashback) ids.push_back(id);
    }
    return ids;
}

void FlashbackPanel::Show(int id, Callback<void()> cb) {
    action = std::move(cb);
    AudioTool::Instance().PostSound(AudioTool::Root(), ObjectAudioType::flashbacking);
    if (id < kFirstWithoutMusic)
        AudioTool::Instance().PlayMusicEvent(Util::MusicEventType::flashbackMusic, true);
    else
        debug::log("第六个闪回不播音乐！");
    item->InitData(RowsOf(id));
    StartRoutine(EnterEffect());
}

Routine FlashbackPanel::EnterEffect() {
    co_await NextFrame();
    // DoShow starts the pictures and returns at once, so the waiting is done here with the length
    // that it gives.
    co_await Seconds(item->DoShow());
    EndEffect();
}

void FlashbackPanel::EndEffect() {
    EndSounds();
    FlashbackMgr::Instance().Flash(LerpTime, action);
}

// Static, so that FlashbackMgr can call it after the panel is gone. The resume event answers the
// "Pause_Flashback" that FlashbackMgr::Show posted.
void FlashbackPanel::EndSounds() {
    AudioTool::Instance().PostSound(AudioTool::Root(), ObjectAudioType::flashbacking, false);
    AudioTool::Instance().PostEventByName(AudioTool::Root(), "Resume_Flashback");
}

} // namespace game
