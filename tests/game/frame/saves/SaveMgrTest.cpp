/*
 * Checks that saved progress is found again under the same name, argument and version. The single
 * case writes through the shared SaveMgr instance, reads back, and for a moment changes the
 * version in the GlobalConfig that SaveMgr works with.
 */
#include "game/frame/saves/SaveMgr.h"

#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/resource/Resources.h"
#include "game/frame/settings/SettingTypes.h"

namespace game::Util {

TEST_CASE("progress is kept by name, argument and version") {
    Saves::StayInMemory();
    SaveMgr& saves = SaveMgr::Instance();
    using Key = SaveMgr::SaveKey;
    const Ref<GlobalConfig> config = Resources::Load<GlobalConfig>("Configs/GlobalConfig");
    REQUIRE(config);
    const int version = config->VER_CONFIG.SaveFileVersion;

    CHECK(saves.GetInt(Key::SavePoint) == 0);
    saves.SaveInt(Key::SavePoint, 100101);
    CHECK(!saves.Played());
    saves.SaveInt(Key::SavePoint, 100201);
    CHECK(saves.Played());

    // The stored key joins the name, the argument 7 and the version, which is why the next check
    // can spell it out.
    saves.SaveData(Key::Document, 7, true, DataDefine::SavePath_MaxProgress);
    CHECK(Saves::Has("MaxProgress.sav", "GenericData_Document_7_" + std::to_string(version)));
    saves.SaveData(SettingBtnType::Quality, GraphicQuality::High, DataDefine::SavePath_Setting);
    CHECK(saves.GetData(SettingBtnType::Quality, GraphicQuality::None, DataDefine::SavePath_Setting) ==
          GraphicQuality::High);

    // Raising the version hides the save point without deleting it, so putting the old number back
    // brings 100201 to light again.
    config->VER_CONFIG.SaveFileVersion = version + 1;
    CHECK(saves.GetInt(Key::SavePoint) == 0);
    config->VER_CONFIG.SaveFileVersion = version;
    CHECK(saves.GetInt(Key::SavePoint) == 100201);
    saves.DeleteData(Key::Document, 7, DataDefine::SavePath_MaxProgress);
    CHECK(!saves.GetData(Key::Document, 7, false, DataDefine::SavePath_MaxProgress));
    EndRun();
}

} // namespace game::Util
