/*
 * Keeps which documents are found, by kind and id, and runs the screen that shows one. Init fills
 * the map from the table and the saves; AcquireDoc marks a find, saves it and reports
 * achievements. Both the pickup and the menus open the screen through ActiveDocScreen, where
 * Showing lets one request through at a time. When the screen closes, OnScreenClosed undoes what
 * its way of opening did: it resumes the game or brings the pause menu back.
 */
#include "game/ui/documents/DocumentMgr.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/message/Messages.h"
#include "engine/resource/Resources.h"
#include "engine/resource/Template.h"
#include "engine/resource/TextAsset.h"
#include "engine/ui/Focus.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/camera/GameCameraManager.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/store/SdkManager.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/ui/documents/DocumentScreen.h"
#include "game/ui/pause/PauseUI.h"
#include "game/ui/windows/UIManager.h"

namespace game {

using Util::DataDefine;
using Util::SaveMgr;

constexpr float kMenuLeavingTime = 0.25f;           // s
constexpr int kCollector = 1001, kAllSparks = 1002; // achievements

void DocumentMgr::Init() {
    const CSVReader& table = CSV::DRDocuments::Instance();
    for (int row = 0; row < table.num(); ++row) {
        const int id = table.getInt(row, "ID");
        // The kind is the id without its last digit: 120013 / 10 = 12001, which is Sir.
        AllDocs[DocumentType(id / 10)][id] = SaveMgr::Instance().GetData(
            SaveMgr::SaveKey::Document, id, false, DataDefine::SavePath_MaxProgress);
    }
}

int DocumentMgr::GetDocCount(DocumentType type) {
    return int(std::ranges::count(GetDocs(type), true, &Documents::value_type::second));
}

std::string DocumentMgr::GetDocNum(DocumentType type) {
    return std::to_string(GetDocCount(type)) + "/" + std::to_string(GetDocTotal(type));
}

std::string DocumentMgr::TextOf(int id) {
    // The id must have a row in the table, as the result is used unchecked.
    const std::string name = CSV::DRDocuments::getline(id)->Content;
    // The shown language comes first and English stands in when it has no file. If both fail, the
    // error is logged and the text is empty.
    for (const LanguageType language : {Util::GlobalData().ShowLanguage(), LanguageType::English}) {
        const std::string& folder = GameSystemManager::Instance().GetAllLanInfo().at(language).Folder;
        if (const Ref<TextAsset> text = Resources::Load<TextAsset>("GameDocs/" + folder + "/" + name))
            return text->Text();
    }
    Log::Error("The document " + std::to_string(id) + " has no text GameDocs/en/" + name + ".txt");
    return "";
}

void DocumentMgr::AcquireDoc(int id) {
    const auto type = DocumentType(id / 10);
    if (!GetDocs(type).contains(id)) return Log::Error("DRDocuments has no row " + std::to_string(id));
    // Before the test for an earlier find, so picking up a known document still shows it.
    ActiveDocScreen(id, false);
    // Marks it found and returns the old mark. For a document found before, nothing is saved or
    // counted again.
    if (std::exchange(AllDocs[type][id], true)) return;
    SaveMgr::Instance().SaveData(SaveMgr::SaveKey::Document, id, true, DataDefine::SavePath_MaxProgress);
    SdkManager::Instance().IncrementingAchievement(kCollector);
    // The new find is already in the count: with the last of 3 sparks this compares 3 with 3.
    if (GetDocCount(DocumentType::Spark) >= GetDocTotal(DocumentType::Spark))
        SdkManager::Instance().UnlockAchievement(kAllSparks);
}

// The screen

void DocumentMgr::ActiveDocScreen(int id, bool openFromUi) {
    // Claims the screen at once, so a second request during the delay below is dropped as well.
    if (std::exchange(Showing, true)) return;
    if (!openFromUi) {
        GameSystemManager::Instance().PauseGame(true, false, true);
        return ShowScreen(id, false);
    }
    if (const Ref<PauseUI> pause = UIManager::Instance().GetUI<PauseUI>()) pause->Show(false);
    // Gives the pause menu time to go. In real time, so a halted game clock cannot hold it up.
    m_Opening = Tween::Hold(kMenuLeavingTime).InRealTime().OnEnd([this, id] { ShowScreen(id, true); });
}

void DocumentMgr::ShowScreen(int id, bool openFromUi) {
    // Made at the first use and then kept for later documents.
    if (!DocScreen) {
        DocScreen = Instantiate(*Resources::Load<Template>("UI/DocumentScreen")).Get<DocumentScreen>();
        DocScreen->OnGetComp();
    }
    DocScreen->Show(id, [this, openFromUi] { OnScreenClosed(openFromUi); });
}

void DocumentMgr::OnScreenClosed(bool openFromUi) {
    // Cleared before the message, so its receivers already find no document showing.
    Showing = false;
    Messages::Send("MSG_DOCUMENT", true);
    if (!openFromUi) {
        GameSystemManager::Instance().PauseGame(false, false, true);
    } else if (const Ref<PauseUI> pause = UIManager::Instance().GetUI<PauseUI>()) {
        pause->ShowNoScroll();
        Focus::Select(UIManager::DocBtn);
        GameCameraManager::Instance().ActivateBlur(true);
    }
}

void DocumentMgr::CloseDocScreen() {
    // An opening still in its delay must not bring up the screen after the level is left. In that
    // case no close callback comes, which is why Showing is also cleared here.
    m_Opening.Kill();
    if (DocScreen) DocScreen->Close(0);
    Showing = false;
}

} // namespace game
