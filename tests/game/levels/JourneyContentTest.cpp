// What holds the journey's rooms together stands in several files, and a forgotten one shows late: as a fall.
#include <doctest/doctest.h>

#include <map>
#include <set>

#include "engine/loop/TestWorld.h"
#include "engine/resource/ResourceFile.h"
#include "engine/type/Content.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTablesManager.h"

namespace game {

namespace {

struct Room {
    int before = 0;             // the one that it is placed against
    std::set<int> loads, names; // by its areas; also by those that unload, and by its checkpoints

    // Walks the whole tree, so the keys count at whatever depth they stand. The preIds are added
    // up: a room may hold one that is not 0, for two would make the id of neither.
    void Collect(const Content& content) {
        before += content["preId"].AsInt();
        names.insert(content["sceneId"].AsInt());
        for (const Content& id : content["sceneIds"].Items()) loads.insert(id.AsInt());
        for (const Content& item : content.Items()) Collect(item);
        for (const auto& [key, value] : content.Members()) Collect(value);
    }
};

std::map<int, Room> JourneyRooms() {
    std::map<int, Room> rooms;
    const auto scenes = DataTablesManager::GetCsvData("DRScene");
    for (int row = 0; row < scenes->num(); ++row) {
        const std::string path = "rooms/" + std::string(scenes->get(row, "AssetName")) + "_b";
        Room& room = rooms[scenes->getInt(row, "Id")];
        room.Collect(Content::Parse(ResourceFile::Find(path, {".json"})->Read(), path));
        room.names.insert(room.loads.begin(), room.loads.end());
    }
    const auto checkPoints = DataTablesManager::GetCsvData("DRCheckPoint");
    // A checkpoint's id is its room's with one digit more: 100103 / 10 gives 10010. What it loads
    // in addition counts as named by that room.
    for (const auto& [id, row] : checkPoints->Datadic())
        for (const std::string& extra : checkPoints->getArrayById(id, "ExtraLoad"))
            rooms[std::stoi(std::string(id)) / 10].names.insert(std::atoi(extra.c_str()));
    return rooms;
}

} // namespace

TEST_CASE("content: rooms that name only their neighbours, and load the next one") {
    TestWorld world;
    DataTablesManager::Init();
    std::map<int, Room> rooms = JourneyRooms();
    for (const auto& [id, room] : rooms) {
        // One preId on either side is enough to join two rooms. Asking rooms[other] may add an
        // empty room to the map during the loop; that leaves the iterators of a std::map valid,
        // and an empty room names nothing.
        for (const int other : room.names)
            if (other > 0 && room.before != other && rooms[other].before != id)
                FAIL_CHECK("room " << id << " or an ExtraLoad of its checkpoints names " << other
                                   << ", but neither has the other as its preId");
        // Only loads counts here, not names: a room that is merely unloaded or stands in an
        // ExtraLoad would not be there when he walks on.
        if (room.before && !rooms[room.before].loads.contains(id))
            FAIL_CHECK("room " << room.before << " needs a RoomLoader for " << id);
    }
}

TEST_CASE("content: each checkpoint that saves has its picture for the load screen") {
    TestWorld world;
    DataTablesManager::Init();
    const auto checkPoints = DataTablesManager::GetCsvData("DRCheckPoint");
    // The row's id is also the name of the picture, and rows without IsSave need none. FAIL_CHECK
    // goes on, so one run lists all that are missing.
    for (const auto& [id, row] : checkPoints->Datadic())
        if (checkPoints->getboolById(id, "IsSave") &&
            !ResourceFile::Find("Sprites/ChapterPic/" + std::string(id), {".jpg"}))
            FAIL_CHECK("take it: tools/checkpoint-pictures.sh " << id);
}

} // namespace game
