// All of content/, without rasterising a picture or running a room.
#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/loop/TestWorld.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/drawing/Shader.h"
#include "engine/resource/ObjectReader.h"
#include "engine/resource/ResourceFile.h"
#include "engine/resource/Resources.h"
#include "engine/sound/Player.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTablesManager.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

using Exists = std::function<bool(const std::string& name)>;

Exists File(std::string folder, std::vector<std::string> endings = {".json"}, std::string suffix = "") {
    return [=](const std::string& name) {
        return ResourceFile::Find(folder + name + suffix, endings).has_value();
    };
}
Exists RowOf(const char* table) {
    return [=](const std::string& id) {
        return game::DataTablesManager::GetCsvData(table)->Find(id) != nullptr;
    };
}
const Exists kText = RowOf("DRLatin"); // another test asks for all languages
const Exists kSoundFile = File("", {".ogg", ".wav"});
const Exists kPicture = File("", {".svg", ".png", ".jpg"});

bool IsSound(const std::string& name) {
    const sound::Project& project = sound::Player::Current().GetProject();
    const auto [event, rest] = project.FindEvent(name);
    if (!event) return project.FindState("music", name) != nullptr;
    return std::ranges::all_of(event->play.files, [&](std::string file) {
        if (const size_t star = file.find('*'); star != file.npos) file.replace(star, 1, rest);
        return kSoundFile(file);
    });
}

// Fields that name something by a plain text or a number: "Key", or "Type.Key" for one type alone.
const std::map<std::string, Exists> kFields = {
    {"LocalizationText.ID", kText},
    {"TextID", kText},
    {"ResetTxtId", kText},
    {"GlobalConfig.Id", kText},
    {"Material.Shader", [](const std::string& name) { return bool(Shader::Find(name)); }},
    {"OpenWindow.Window", File("UI/Template/")},
    {"SoundSource.Event", IsSound},
    {"SoundPart.Event", IsSound},
    {"DocumentID", RowOf("DRDocuments")},
    {"resPath", File("")},
    {"preId", RowOf("DRScene")},
    {"nextId", RowOf("DRScene")},
    {"sceneId", RowOf("DRScene")},
    {"sceneIds", RowOf("DRScene")},
    {"CheckPoint.Id", RowOf("DRCheckPoint")},
};

// The same for the tables; a cell may hold several, with ";" between them.
const struct {
    const char *table, *column;
    Exists exists;
} kColumns[] = {
    {"DRAmbient", "Audio", IsSound},
    {"DRCheckPoint", "Ambient", RowOf("DRAmbient")},
    {"DRCheckPoint", "ExtraLoad", RowOf("DRScene")},
    {"DRCheckPoint", "Filter", RowOf("DRFilters")},
    {"DRDocuments", "ID", kText},
    {"DRDocuments", "Content", File("GameDocs/en/", {".txt"})},
    {"DRFilters", "Name", File("Volumes/")},
    {"DRFlashback", "Pic", File("Sprites/Flashback/", {".svg", ".png", ".jpg"})},
    {"DRScene", "BgResId", RowOf("DREntity")},
};

void Follow(const std::string& name, const Exists& exists, const std::string& place) {
    if (name.empty() || name == "0" || name == "-1") return; // none
    if (!exists(name)) FAIL_CHECK(place << ": there is no \"" << name << "\"");
}

Exists RuleFor(const std::string& type, const std::string& key, const std::string& text) {
    for (const std::string& field : {type + "." + key, key})
        if (const auto rule = kFields.find(field); rule != kFields.end()) return rule->second;
    const bool plays = key != "Stop" && key != "Pause" && key != "Resume";
    if (plays && text.starts_with("Play_")) return IsSound;
    if (text.starts_with("Sounds/") && text.find('*') == text.npos) return kSoundFile;
    return nullptr;
}

void FollowNames(const Content& content, const std::string& type, const std::string& key,
                 const std::string& file) {
    for (const Content& item : content.Items()) FollowNames(item, type, key, file);
    for (const auto& [inner, value] : content.Members())
        FollowNames(value, content.Has("type") ? content["type"].AsText() : type, inner, file);
    const bool isNumber = content.GetKind() == Content::Kind::Int;
    const std::string name = isNumber ? std::to_string(content.AsInt()) : content.AsText();
    if (const Exists exists = RuleFor(type, key, name)) Follow(name, exists, file + ": " + key);
}

// Loading follows what fields refer to: templates, pictures, clips, objects.
void CheckJson(const std::string& path) {
    if (kPicture(path) && path.starts_with("Sprites/")) return; // is read with its picture
    const ResourceFile file = *ResourceFile::Find(path, {".json"});
    const Content content = Content::Parse(file.Read(), file.OnDisk());
    if (path.starts_with("rooms/"))
        ObjectReader::Read(content, file.OnDisk());
    else if (content.Has("objects") || content.Has("type"))
        CHECK(Resources::Load<Asset>(path));
    else
        CHECK_MESSAGE(!path.starts_with("Sprites/"), "there is no picture beside it");
    FollowNames(content, "", "", file.OnDisk());
}

void CheckPicture(const std::string& path) { CHECK(Resources::Load<Sprite>(path)); }

void CheckOgg(const std::string& path) {
    std::string start(4, ' ');
    std::ifstream("content/" + path + ".ogg", std::ios::binary).read(start.data(), 4);
    CHECK(start == "OggS");
}

const std::map<std::string, void (*)(const std::string& path)> kEndings = {
    {".json", CheckJson}, {".svg", CheckPicture}, {".png", CheckPicture}, {".jpg", CheckPicture},
    {".ogg", CheckOgg},   {".txt", nullptr},      {".md", nullptr},
};

} // namespace

TEST_CASE("content: every file loads, and all that it names is there") {
    Screen::Open(DrawingMode::Off);
    TestWorld world;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator("content")) {
        if (!entry.is_regular_file()) continue;
        const std::string path = entry.path().lexically_relative("content").replace_extension().string();
        CAPTURE(path);
        const auto check = kEndings.find(entry.path().extension().string());
        if (check == kEndings.end())
            FAIL_CHECK("nothing reads a file with this ending");
        else if (check->second)
            CHECK_NOTHROW(check->second(path));
    }
}

TEST_CASE("content: all that the tables name is there") {
    TestWorld world;
    game::DataTablesManager::Init();
    for (const auto& [name, column, exists] : kColumns) {
        const auto table = game::DataTablesManager::GetCsvData(name);
        CHECK_MESSAGE(std::ranges::count(table->Keys(), column) == 1,
                      std::string(name) << " has no " << std::string(column));
        for (const auto& [id, row] : table->Datadic())
            for (const auto part : std::views::split(row[column], ';'))
                Follow(std::string(part.begin(), part.end()), exists,
                       std::string(name) + " " + std::string(id) + ": " + column);
    }
}
