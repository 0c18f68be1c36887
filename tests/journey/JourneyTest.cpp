#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"
#include "tests/journey/Walkthrough.h"

using namespace journey;

// A room that has no next one yet ends in the end screen; the walkthrough after that begins anew.
TEST_CASE("journey: from the logo through the opening and all walkthroughs, one after another") {
    std::optional<Player> player(std::in_place, kNewGame);
    player->WatchOpening();
    for (const auto& [checkPoint, walkthrough] : AllWalkthroughs()) {
        if (player->IsAtTheEnd()) player.emplace(checkPoint);
        player->Expect(player->CheckPoint() == checkPoint, "he has come to " + std::to_string(checkPoint));
        walkthrough(*player);
    }
}

static std::vector<int> AllCheckPoints() {
    const TestWorld world;
    const game::CSVReader& table = game::CSV::DRCheckPoint::Instance();
    std::vector<int> ids;
    for (int row = 0; row < table.num(); ++row) ids.push_back(table.getInt(row, "CheckPointId"));
    return ids;
}

TEST_CASE("journey: the game starts at each checkpoint of the table, on firm ground") {
    for (const int checkPoint : AllCheckPoints()) {
        Player player(checkPoint);
        player.Wait(1);
        player.Expect(player.CheckPoint() == checkPoint && player.IsOnGround(),
                      "he stands at his checkpoint");
    }
}
