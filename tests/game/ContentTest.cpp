// All of content/, without rasterising a picture or running a room.
#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <sstream>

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

// Makes a test that looks for folder + name + suffix with one of the endings: File("UI/Template/")
// asked for "Pause" looks for UI/Template/Pause.json. The strings are captured by copy, because
// the test outlives this call.
Exists File(std::string folder, std::vector<std::string> endings = {".json"}, std::string suffix = "") {
    return [=](const std::string& name) {
        return ResourceFile::Find(folder + name + suffix, endings).has_value();
    };
}
// The table is fetched when a name is tested, not here: the constants below are built before main,
// when no test has set anything up. Only the pointer to the table's name is kept, so pass a
// literal.
Exists RowOf(const char* table) {
    return [=](const std::string& id) {
        return game::DataTablesManager::GetCsvData(table)->Find(id) != nullptr;
    };
}
const Exists kText = RowOf("DRLatin"); // another test asks for all languages
const Exists kSoundFile = File("", {".ogg", ".wav"});
const Exists kPicture = File("", {".svg", ".png", ".jpg"});

// A name may be an event or, failing that, a state of "music". An event counts only if all its
// files are there; one that plays no files passes.
bool IsSound(const std::string& name) {
    const sound::Project& project = sound::Player::Current().GetProject();
    const auto [event, rest] = project.FindEvent(name);
    if (!event) return project.FindState("music", name) != nullptr;
    return std::ranges::all_of(event->play.files, [&](std::string file) {
        // The rest that FindEvent returns takes the place of the star: with the rest "Iron", a
        // file "Sounds/Step_*" is looked for as "Sounds/Step_Iron". The file is a copy, so the
        // project keeps its star.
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
    {"PadWindow", File("UI/Template/")},
    {"TouchWindow", File("UI/Template/")},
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

// A missing name is reported without ending the test, so one run lists them all.
void Follow(const std::string& name, const Exists& exists, const std::string& place) {
    if (name.empty() || name == "0" || name == "-1") return; // none
    if (!exists(name)) FAIL_CHECK(place << ": there is no \"" << name << "\"");
}

// Finds the test for a field, or null if its value names nothing that can be looked up. "Type.Key"
// is tried before "Key", so a rule for one type wins over the general one. Without a rule for the
// field, the text itself decides by how it begins.
Exists RuleFor(const std::string& type, const std::string& key, const std::string& text) {
    for (const std::string& field : {type + "." + key, key})
        if (const auto rule = kFields.find(field); rule != kFields.end()) return rule->second;
    // Under these three keys a text that begins with "Play_" is not looked up as a sound.
    const bool plays = key != "Stop" && key != "Pause" && key != "Resume";
    if (plays && text.starts_with("Play_")) return IsSound;
    // A path with a star is a pattern and no file of its own; IsSound tests such paths with the
    // star filled in.
    if (text.starts_with("Sounds/") && text.find('*') == text.npos) return kSoundFile;
    return nullptr;
}

// Walks the whole tree and tests each value under the nearest type above it and the key that holds
// it. An object without a "type" passes on the type of the one around it, so its fields still find
// their "Type.Key" rules.
void FollowNames(const Content& content, const std::string& type, const std::string& key,
                 const std::string& file) {
    // Items keep the key of their list, so that one rule for "sceneIds" serves every number in it.
    for (const Content& item : content.Items()) FollowNames(item, type, key, file);
    for (const auto& [inner, value] : content.Members())
        FollowNames(value, content.Has("type") ? content["type"].AsText() : type, inner, file);
    // Tables are searched by text, so the number 12 is looked up as "12". The numbers 0 and -1
    // become the texts that Follow takes for none.
    const bool isNumber = content.GetKind() == Content::Kind::Int;
    const std::string name = isNumber ? std::to_string(content.AsInt()) : content.AsText();
    if (const Exists exists = RuleFor(type, key, name)) Follow(name, exists, file + ": " + key);
}

// Loading follows what fields refer to: templates, pictures, clips, objects.
void CheckJson(const std::string& path) {
    if (kPicture(path) && path.starts_with("Sprites/")) return; // is read with its picture
    // The path comes from a walk over the files themselves, so the result can be used without
    // asking whether there is one.
    const ResourceFile file = *ResourceFile::Find(path, {".json"});
    const Content content = Content::Parse(file.Read(), file.OnDisk());
    // Rooms go through the reader directly, and files with objects or a type load as assets. What
    // is left is plain data, for which parsing was the test. Under Sprites/ nothing may be left,
    // since a file with a picture beside it has already returned above.
    if (path.starts_with("rooms/"))
        ObjectReader::Read(content, file.OnDisk());
    else if (content.Has("objects") || content.Has("type"))
        CHECK(Resources::Load<Asset>(path));
    else
        CHECK_MESSAGE(!path.starts_with("Sprites/"), "there is no picture beside it");
    FollowNames(content, "", "", file.OnDisk());
}

void CheckPicture(const std::string& path) { CHECK(Resources::Load<Sprite>(path)); }

// Looks only at the four letters with which an Ogg file starts. If the file is shorter or cannot
// be opened, some of the spaces stay and the comparison fails.
void CheckOgg(const std::string& path) {
    std::string start(4, ' ');
    std::ifstream("content/" + path + ".ogg", std::ios::binary).read(start.data(), 4);
    CHECK(start == "OggS");
}

// A null check means that the ending is known and needs no test. An ending that is not listed
// fails, so a new kind of file needs an entry here.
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
        // Resources go by their path below content/ without the ending: content/Sprites/a.png
        // becomes Sprites/a.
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
        // Without this, a renamed column would show up only as odd cells, or not at all.
        CHECK_MESSAGE(std::ranges::count(table->Keys(), column) == 1,
                      std::string(name) << " has no " << std::string(column));
        // A cell "a;b" gives two names. An empty part, as after a last ";", counts as none in
        // Follow.
        for (const auto& [id, row] : table->Datadic())
            for (const auto part : std::views::split(row[column], ';'))
                Follow(std::string(part.begin(), part.end()), exists,
                       std::string(name) + " " + std::string(id) + ": " + column);
    }
}

namespace {

// Kinds that no room has a use for, and why.
const struct {
    // Only the kinds are read by the test; the reason is for people. The kinds are split at
    // spaces, and literals on several lines are joined as they are, so a line that goes on must
    // end with a space.
    const char *reason, *kinds;
} kWithoutUse[] = {
    {"parts of windows", "CaptureScreenshot MenuUI MyButton SettingUI UnScrollRect"},
    {"leave a level: Escape ends the game, and no room can bring the robot back",
     "AppCoreControl ModelTurnPoint"},
    {"show pictures with words, of which there are none", "LocalizationImage LocalizationSprite"},
    {"one use of it switches its listeners on and off again", "InteractiveEventTrigger"},
    {"checks a board that checks itself", "BaguaPuzzleCheckButton"},
    {"made by code, not by a room",
     "Axle BorrowedListener CharacterCollisions ExplodableMgr GameObjPool GameSystemManager LineMove "
     "ParabolicMove RopeForceNode SeamlessMapManager Timer TimeNet WindVfx"},
    {"for vehicles with another motor, or another side to show, than ours have", "CartMotor2D DizeSkin"},
    {"heard by code alone, or without any effect",
     "AnimatorEvents FsmTimer GetAllWayPoints MechanicalArm SceneCamera SceneObjectRoot SubSceneController "
     "TrimBox"},
    {"states that do nothing, and that nothing enters", "EnergyCubeIdleState ZephStageInteract"},
    {"entry points that nothing calls",
     "BezierCurve BlockDetectArea CarDetectArea EnemyAudioTool SceneAreaRestorer SceneSelfRestorer "
     "SoundMaterial "
     "TraceMove WindEffect"},
};

// What content names: files by their paths, and kinds.
struct Mentions {
    std::set<std::string> texts, kinds;
    // Takes every text, as any of them may be the path of a blueprint. The keys of members are not
    // taken, so a path used as a key does not count as a mention.
    void Collect(const Content& content) {
        texts.insert(content.AsText());
        kinds.insert(content["type"].AsText());
        for (const Content& item : content.Items()) Collect(item);
        for (const auto& [key, value] : content.Members()) Collect(value);
    }
};

// A blueprint is only an offer: it counts once a room or another used file names it.
std::set<std::string> NamedKinds() {
    std::map<std::string, Content> offers;
    Mentions used;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator("content")) {
        if (entry.path().extension() != ".json") continue;
        const std::string path = entry.path().lexically_relative("content").replace_extension().string();
        const Content content = Content::Parse(ResourceFile::Find(path, {".json"})->Read(), path);
        if (path.starts_with("Blueprints/"))
            offers[path] = content;
        else
            used.Collect(content);
    }
    // Collects from a blueprint in the same step that marks it for removal, so that none is
    // collected twice.
    const auto use = [&](const auto& offer) {
        const bool isUsed = used.texts.contains(offer.first);
        if (isUsed) used.Collect(offer.second);
        return isUsed;
    };
    // A blueprint may be named by another that comes after it in the map. If a room names B and B
    // names A, the first pass takes B, the second A, and the third takes nothing and ends the
    // loop. Blueprints that only name each other stay out.
    while (std::erase_if(offers, use)) {
    }
    return used.kinds;
}

// The registry also holds the engine's kinds and those of tests.
std::set<std::string> KindsOfTheGame() {
    // The second group is the kind: COMPONENT_FIELDS(WillingMachine) gives "WillingMachine". The
    // macro must start its line and have the name on that same line, or the kind is not found.
    const std::regex described(R"(^\w+_(FIELDS|SETTINGS)\((\w+))");
    std::set<std::string> kinds;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator("game")) {
        if (entry.path().extension() != ".cpp") continue;
        std::ifstream source(entry.path());
        std::smatch match;
        for (std::string line; std::getline(source, line);)
            if (std::regex_search(line, match, described)) kinds.insert(match[2]);
    }
    return kinds;
}

std::set<std::string> Words(const std::string& text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

} // namespace

TEST_CASE("content: each kind that a level maker can place or call has an example") {
    const std::set<std::string> named = NamedKinds(), ours = KindsOfTheGame();
    std::set<const TypeInfo*> shown; // with their bases
    // A base counts as shown once a kind derived from it is, so it needs no example of its own.
    for (const TypeInfo* type : TypeInfo::All())
        if (named.contains(type->Name()))
            for (; type; type = type->Base()) shown.insert(type);
    std::set<std::string> missing;
    for (const TypeInfo* type : TypeInfo::All())
        if (!type->IsAbstract() && ours.contains(type->Name()) && !shown.contains(type))
            missing.insert(type->Name());

    std::string excused;
    for (const auto& [reason, kinds] : kWithoutUse) excused += std::string(kinds) + " ";
    // Each excuse must still be needed: erase returns 0 for a kind that has an example or does not
    // exist, and the check fails. Words returns a set, so a kind listed twice is erased only once.
    for (const std::string& kind : Words(excused))
        CHECK_MESSAGE(missing.erase(kind), kind << " has an example, or is no kind: take it off the list");
    // What is left has neither an example nor an excuse.
    for (const std::string& kind : missing)
        FAIL_CHECK(kind << " is in no room: show it in a try-out room, or tell in kWithoutUse why not");
}
