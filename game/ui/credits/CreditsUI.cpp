/*
 * Plays the credits as one timed show. InitData sorts the table's rows into groups, and DoShow
 * walks through them stage by stage with m_Cursor, which the steps share and move forward, so
 * their order matters. Behind the text two image slots take turns: one shows while the other waits
 * with the next picture. AfterLogo runs beside the show for the music and the skipping. The show
 * ends by itself or through CloseAction, and both send the message to leave.
 */
#include "game/ui/credits/CreditsUI.h"

#include <fmt/format.h>
#include <algorithm>

#include "engine/base/Text.h"
#include "engine/message/Messages.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/text/TextMesh.h"
#include "engine/resource/Resources.h"
#include "engine/run/Routine.h"
#include "engine/type/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Focus.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/UiImage.h"
#include "game/frame/audio/AudioTool.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/frame/settings/SettingTypes.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "game/frame/texts/LocalizedTexts.h"
#include "game/ui/credits/CreditsLanguage.h"
#include "game/ui/windows/Fade.h"
#include "game/ui/windows/UIManager.h"
#include "game/ui/windows/UiSound.h"
#include "game/ui/windows/WindowParts.h"

namespace game {

using Util::DataDefine;
using Util::SaveMgr;

constexpr float kPictureFadeTime = 1.5f, kLogoFadeTime = 1; // s
constexpr float kMusicDelay = 0.2f, kSkipDelay = 5;         // s after the logo
constexpr float kNameCellWidth = 160;
// The groups that belong to the Chinese stage, which the English show passes over.
constexpr int kLastPicture = 7, kChineseGroups = 3;
// A stage that no title can exceed, so ShowName goes on to the end of the table.
constexpr int kAllStages = std::numeric_limits<int>::max();

COMPONENT_FIELDS(CreditsUI) {
    FIELD(LogoShowTime, "LogoShowTime");
    FIELD(ShortShowTime, "ShortShowTime");
    FIELD(LongShowTime, "LongShowTime");
    FIELD(music, "music");
}

// Writes one row of the table in the language of the credits, with its font, size and colour.
static void SetTxt(TextMesh& text, int id) {
    const auto row = CSV::DRCredits::getline(id);
    const bool isChinese = ShowsChinese(),
               isSimplified = CreditsLanguage() == LanguageType::ChineseSimplified;
    std::string words = !isChinese ? row->EN : isSimplified ? row->CNS : row->CNT;
    if (words == "-1") return text.SetText("");
    // A negative Chinese size means that the row is set like English: with -1 and an English size
    // of 30, it gets size 30 and the English font.
    const int size = isChinese ? row->CN_FontSize : row->EN_FontSize;
    text.SetSize(float(size < 0 ? row->EN_FontSize : size));
    text.SetFont(Util::ExtendTool::GetFont(size < 0 ? LanguageType::English : CreditsLanguage()));
    if (row->SplitCapital) {
        // Split by letters, not bytes, because a Chinese character takes several bytes in UTF-8.
        // "Art" with a capital size of 40 becomes "<size=40>A</size>rt".
        const std::u32string letters = ToLetters(words);
        words = fmt::format("<size={}>{}</size>{}", isChinese ? row->CN_CapitalSize : row->EN_CapitalSize,
                            FromLetters(letters.substr(0, 1)), FromLetters(letters.substr(1)));
    }
    text.SetText(fmt::format("<color=#{}>{}</color>", row->FontColor, words));
}

void CreditsUI::OnGetComp() {
    UIBase::OnGetComp();
    m_bg = PartOf<UiGroup>(*this, "BG");
    m_nameShow = PartOf<UiGroup>(*this, "NameShow");
    m_picShow = PartOf<UiGroup>(*this, "PicShow");
    m_localization = PartOf<UiGroup>(*this, "Localization");
    m_thanks = PartOf<UiGroup>(*this, "Thanks");
    m_pcs = {PartOf<UiGroup>(*this, "Pic1"), PartOf<UiGroup>(*this, "Pic2")};
}

void CreditsUI::Init() {
    UIBase::Init();
    // Covers the pictures until DoShow fades it out after the logo.
    m_bg->SetAlpha(1);
    for (const Ref<UiGroup>& page : {m_nameShow, m_picShow, m_localization, m_thanks, m_pcs[0], m_pcs[1]})
        page->SetAlpha(0);
    AllowSkip(false);
    InitData();
    StartRoutine(DoShow());
}

void CreditsUI::InitData() {
    m_stageData.clear();
    const CSVReader& table = CSV::DRCredits::Instance();
    for (int row = 0; row < table.num(); ++row) {
        // The hundreds make the group: row 1203 goes to title 1200, and row 1200 is the title
        // itself and no entry.
        const int id = table.getInt(row, "ID"), key = id - id % 100;
        auto group = std::ranges::find(m_stageData, key, &Group::title);
        // Groups keep the order in which they first appear in the table, which is the order of the
        // show.
        if (group == m_stageData.end()) group = m_stageData.insert(group, {key, {}});
        if (id != key) group->entries.push_back(id);
    }
    m_Cursor = m_curPc = 0;
    SetSprite(0, 1);
    // m_curPicId is the picture loaded last, the one that waits in the hidden slot.
    SetSprite(1, m_curPicId = 2);
    Fade(m_pcs[0], 1, kPictureFadeTime);
}

const CreditsUI::Group* CreditsUI::Current() const {
    return m_Cursor < m_stageData.size() ? &m_stageData[m_Cursor] : nullptr;
}

// Skipping

void CreditsUI::AllowSkip(bool allow) {
    m_canSkip = allow;
    closeBtn->Object().SetActive(allow);
    if (allow) Focus::Select(closeBtn->Object());
}

void CreditsUI::Close(float) {
    // Takes no notice of the time, and of the call itself while skipping is not allowed.
    if (m_canSkip) CloseAction();
}

void CreditsUI::OnFrame() {
    if (m_canSkip && WantsBack()) CloseAction();
}

void CreditsUI::CloseAction() {
    // First, so that a second press can't start the leaving again.
    AllowSkip(false);
    // Otherwise AfterLogo could allow skipping once more, and DoShow could send its own message
    // later.
    StopAllRoutines();
    const auto leave = [window = Ref<CreditsUI>(*this)] {
        Util::AudioTool::Instance().StopMusic();
        Messages::Send("MSG_LEAVE_END_SCENE");
        // Checked after the message, whose receivers may have removed the window. The base is
        // called directly because the own Close does nothing once skipping is off.
        if (window) window->UIBase::Close(0);
    };
    UIManager::Instance().ShowMask(true, leave);
}

// The show

Routine CreditsUI::DoShow() {
    constexpr auto kShown = SaveMgr::SaveKey::CreditsShown;
    const bool wasShown = SaveMgr::Instance().GetData(kShown, false, DataDefine::SavePath_MaxProgress);
    PlayUiSound(Util::UiAudioType::logoShow);
    co_await ShowMask(false);
    co_await Seconds(LogoShowTime);
    // Not waited for: it keeps its own time beside the show.
    StartRoutine(AfterLogo(wasShown));
    co_await Fade(m_bg, 0, kLogoFadeTime);
    co_await ShowPic(1);
    co_await ShowName(1, true);
    if (ShowsChinese()) {
        co_await ShowPic(3);
        co_await ShowName(3, true);
    } else {
        // Stands in for the two steps above, which would have moved the cursor past these groups.
        m_Cursor += kChineseGroups;
        // Leaves out picture 3: the next switch shows 2 and then loads 4, so from stage 5 on both
        // ways show the same pictures.
        ++m_curPicId;
        co_await NextFrame();
    }
    co_await ShowPic(4);
    co_await ShowName(4, true);
    co_await ShowPic(5);
    co_await ShowLocalization();
    SwitchPic();
    // The last names keep the row height of the stage before.
    co_await ShowName(kAllStages, false);
    Fade(m_thanks, 1, LongShowTime);
    co_await Seconds(2 * LongShowTime);
    co_await ShowMask(true);
    // Written only when the show has run to its end, so skipping is offered from the next time on.
    if (!wasShown) SaveMgr::Instance().SaveData(kShown, true, DataDefine::SavePath_MaxProgress);
    AllowSkip(false);
    Messages::Send("MSG_LEAVE_END_SCENE");
}

Routine CreditsUI::AfterLogo(bool wasShown) {
    co_await Seconds(kMusicDelay);
    Util::AudioTool::Instance().PlayMusic(music);
    // The two waits add up to kSkipDelay: 0.2 s and then 4.8 s.
    co_await Seconds(kSkipDelay - kMusicDelay);
    AllowSkip(wasShown);
}

Routine CreditsUI::ShowMask(bool show) {
    // Shared with the callback, which may still come after this routine has been stopped and its
    // locals are gone.
    const auto isDone = std::make_shared<bool>(false);
    UIManager::Instance().ShowMask(show, [isDone] { *isDone = true; });
    while (!*isDone) co_await NextFrame();
}

Routine CreditsUI::ShowPic(int key) {
    // At stage 1 the first picture is already fading in from InitData.
    if (key != 1) SwitchPic();
    const bool isSimplified = CreditsLanguage() == LanguageType::ChineseSimplified;
    const std::pair<const char*, bool> logos[] = {{"logo_cn", key == 1 && isSimplified},
                                                  {"logo_en", key == 1 && !isSimplified},
                                                  {"logo_quarn", key == 3},
                                                  {"logo_vesk", key == 4},
                                                  {"logo_brisel", key == 5}};
    for (const auto& [name, shows] : logos) PartOf<Transform>(*m_picShow, name)->Object().SetActive(shows);
    if (const Group* group = Current()) {
        SetTxt(*PartOf<TextMesh>(*m_picShow, "title"), group->title);
        SetTxt(*PartOf<TextMesh>(*m_picShow, "name"), group->entries.empty() ? -1 : group->entries.front());
    }
    Fade(m_picShow, 1, ShortShowTime);
    // One half for fading in, the other for standing still. The fade out is not waited for; the
    // step that follows begins with a pause of the same length.
    co_await Seconds(2 * ShortShowTime);
    Fade(m_picShow, 0, ShortShowTime);
}

Routine CreditsUI::ShowName(int maxT, bool setsRowHeight) {
    while (true) {
        // Moves on before showing anything, since the group under the cursor was used by the step
        // before.
        ++m_Cursor;
        Fade(m_nameShow, 0, ShortShowTime);
        co_await Seconds(ShortShowTime);
        // The thousands make the stage: with maxT 3, title 3200 is shown and title 4000 ends it.
        // The cursor stays on that group, where the next ShowPic finds it.
        if (!Current() || Current()->title / 1000 > maxT) co_return;
        FillNames(*Current(), setsRowHeight);
        Fade(m_nameShow, 1, ShortShowTime);
        co_await Seconds(2 * ShortShowTime);
    }
}

void CreditsUI::FillNames(const Group& group, bool setsRowHeight) {
    GridLayout& grid = *PartOf<GridLayout>(*m_nameShow, "grid");
    if (setsRowHeight) grid.SetCellSize({kNameCellWidth, CSV::DRCredits::getline(group.title)->GridHeight});
    ShowCopies(m_Lines, PartOf<Transform>(grid, "node")->Object(), grid.Object(), group.entries.size() + 1);
    for (size_t i = 0; i <= group.entries.size(); ++i)
        SetTxt(*m_Lines[i]->GetBelow<TextMesh>(), i == 0 ? group.title : group.entries[i - 1]);
}

Routine CreditsUI::ShowLocalization() {
    // Gives the logo page time to fade out.
    co_await Seconds(ShortShowTime);
    ++m_Cursor;
    if (const Group* group = Current()) {
        SetTxt(*PartOf<TextMesh>(*m_localization, "title"), group->title);
        const auto lines = PartOf<Transform>(*m_localization, "lan")->GetAllBelow<TextMesh>();
        // The window has a fixed number of lines; entries beyond them are dropped, and spare lines
        // keep their text.
        for (size_t i = 0; i < std::min(lines.size(), group->entries.size()); ++i)
            SetTxt(*lines[i], group->entries[i]);
    }
    Fade(m_localization, 1, LongShowTime);
    co_await Seconds(2 * LongShowTime);
    co_await Fade(m_localization, 0, ShortShowTime);
}

// The pictures behind it

void CreditsUI::SetSprite(size_t slot, int id) {
    // If the picture can't be found, the slot keeps its old one.
    if (const Ref<Sprite> picture = Resources::Borrow<Sprite>("Sprites/Credits/" + std::to_string(id)))
        m_pcs[slot]->Get<UiImage>()->SetSprite(picture);
}

void CreditsUI::SwitchPic() {
    if (m_curPicId >= kLastPicture) return;
    Fade(m_pcs[1 - m_curPc], 1, kPictureFadeTime);
    // The old slot gets its new picture only when it has faded out, and m_curPc changes there too.
    // A second switch has to wait until then, or it would fade the same two slots again.
    Fade(m_pcs[m_curPc], 0, kPictureFadeTime).OnEnd([this] {
        SetSprite(m_curPc, ++m_curPicId);
        m_curPc = 1 - m_curPc;
    });
}

} // namespace game
