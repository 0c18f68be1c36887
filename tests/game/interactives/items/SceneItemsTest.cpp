/*
 * Checks how saved items are placed in rooms, and how destructibles are found by their ids. An
 * item's row lists checkpoints and a place for each; the checkpoint reached last decides which
 * place holds and which checkpoint resets the item. The cases with rooms write such a row into the
 * level's data, set the save point and enter the level again, so that the items are made from that
 * row. The last two cases register destructibles with the LevelManager and destroy them again.
 */
#include <doctest/doctest.h>

#include "engine/resource/Resources.h"
#include "game/frame/GameSystemManager.h"
#include "game/frame/GlobalData.h"
#include "game/frame/saves/SaveMgr.h"
#include "game/interactives/items/DestructableObj.h"
#include "game/interactives/items/ItemMgr.h"
#include "game/levels/checkpoints/CheckPoint.h"
#include "game/levels/checkpoints/SaveItem.h"
#include "game/levels/flow/LevelManager.h"
#include "tests/game/levels/SmallJourney.h"
#include "tests/game/levels/Witness.h"
#include "tests/journey/Player.h"

namespace game {

namespace {

// Builds a row for an item; Pos at x = 9 is the place used when the lists are empty. An id of 0
// shows up in the names below as LevelLogic_1, an id of 2 as LevelLogic_2.
ItemInfo LogicRow(std::vector<int> checkPoints, std::vector<Vector3> places, int id = 0) {
    ItemInfo row;
    row.ItemType = Util::SaveItemType::LevelLogic;
    row.ItemId = id;
    row.CkpIds = std::move(checkPoints);
    row.ResetPos = std::move(places);
    row.Pos = {9, 0, 0};
    return row;
}

struct RoomWithItems {
    // Enters the level anew at a checkpoint, with this row as the only item of the room. Row and
    // save point must be set before EnterLevel, which builds the level from them.
    void Restart(int checkPoint, int room, const ItemInfo& row) {
        GameSystemManager::Instance().AllScene[room].Info.SetItemData({row});
        // Until this robot is gone, the conditions below could still be met by the level that is
        // being left.
        const Ref<CharacterController> oldRobot = player.Robot();
        Util::SaveMgr::Instance().SaveInt(Util::SaveMgr::SaveKey::SavePoint, checkPoint);
        LevelManager::Instance().EnterLevel(false);
        player.Wait({"the level runs", [&] {
                         return !oldRobot && LevelManager::Instance().IsUnderWay() &&
                                !Util::GlobalData().ShowingMask;
                     }});
    }
    static bool ResetsTheItem(int checkPoint) {
        // Throws away what was told earlier, so that only what this one reset causes is counted.
        Witness::Story();
        LevelManager::Instance().GetCheckPoint(checkPoint)->ResetObjectsState();
        return !Witness::Story().empty();
    }

    // The rooms have to exist before the player starts in them, so this order matters.
    SmallJourney rooms;
    journey::Player player{100101};
};

} // namespace

TEST_CASE("items: one belongs to the last of its checkpoints that was reached") {
    // At 100101 none of the item's checkpoints is reached, so the first holds. 100202 lies between
    // two of them and falls back to 100201. 100301 is past all three, but 100209 has no place, so
    // 100203 holds with x = 3.
    const struct {
        int current, own;
        float x;
    } cases[] = {{100101, 100201, 1}, {100203, 100203, 3}, {100202, 100201, 1}, {100301, 100203, 3}};
    TestWorld world;
    for (const auto& [current, own, x] : cases) {
        Util::GlobalData().CurCheckPoint = current;
        SaveItem& item = SceneObject::Create("").Add<SaveItem>();
        item.Init(LogicRow({100201, 100203, 100209}, {{1, 0, 0}, {3, 0, 0}}), true); // one place is missing
        CHECK(item.LastChkpId == own);
        CHECK(item.GetTransform().LocalPosition().x == x);
        // Fed with a copy of its own data, the item must keep its name and place.
        item.Init(ItemInfo(item), false);
        CHECK(item.Object().Name() == "LevelLogic_1");
        CHECK(item.GetTransform().LocalPosition().x == x);
    }
}

TEST_CASE_FIXTURE(RoomWithItems,
                  "items: one is handed from checkpoint to checkpoint, and stays where it is") {
    Restart(100201, 10020, LogicRow({100201, 100202}, {{4, 0, 0}, {14, 0, 0}}));
    const Transform& item = player.Find("/Second/ItemHolder/LevelLogic_1").GetTransform();
    CHECK(ResetsTheItem(100201));
    CHECK_FALSE(ResetsTheItem(100202));
    player.Reach(100202);
    // Reaching the next checkpoint changes who resets the item: now only 100202 does, and 100201
    // no longer.
    CHECK(ResetsTheItem(100202));
    CHECK_FALSE(ResetsTheItem(100201));
    // Its place for 100202 would be 14, but reaching a checkpoint does not move an item that is
    // already there.
    CHECK(item.LocalPosition().x == 4);
}

TEST_CASE_FIXTURE(RoomWithItems,
                  "items: rooms behind the player get none, and a blueprint without marker is reported") {
    GameSystemManager::Instance().AllScene[10010].Info.SetItemData({LogicRow({}, {})});
    // Has to come before Restart, as the message is logged while the level is being built.
    player.ExpectInLog("LevelLogic_2 has no SaveItem");
    Restart(100201, 10020, LogicRow({}, {}, 2));
    CHECK(player.Find("/Second/ItemHolder").GetTransform().Child(0).LocalPosition().x == 9);
    // Room 10010 has a row too, but the player starts beyond it, so no holder is made there.
    CHECK_FALSE(player.Find("First").GetTransform().FindChild("ItemHolder"));
}

TEST_CASE_FIXTURE(RoomWithItems, "items: a death and a restart put a box where the checkpoint wants it") {
    ItemInfo row = LogicRow({100201, 100202}, {{0, 0.62f, 0}, {5, 0.62f, 0}});
    row.ItemType = Util::SaveItemType::NormalBox;
    // Looks the box up at each call, so it also works after the level has been entered anew.
    const auto boxX = [&] { return player.Find("NormalBox_1").GetTransform().LocalPosition().x; };
    Restart(100201, 10020, row);
    player.Reach(100202);
    // Still at the first place; only the death or the restart below brings it to 5.
    CHECK(std::abs(boxX()) < 0.01f);
    player.MayDie();
    player.Robot().Die(DieType::Tumble);
    player.AwaitRevival();
    CHECK(boxX() == doctest::Approx(5).epsilon(0.01));
    Restart(100202, 10020, row);
    CHECK(boxX() == doctest::Approx(5).epsilon(0.01));
}

TEST_CASE("items: a destructible is found by its id while it exists") {
    TestWorld world;
    const Ref<DestructableObj> pillar =
        SceneObject::Create("Pillar").Add<DestructableObj>([](DestructableObj& d) {
            // Id and AutoRegist are set through the function given to Add, and the object gets
            // registered without a call to Regist().
            d.Id = 7;
            d.AutoRegist = true;
        });
    CHECK(LevelManager::Instance().GetDestructableObj(7) == pillar);
    DestroyNow(pillar->Object());
    CHECK_FALSE(LevelManager::Instance().GetDestructableObj(7));
}

TEST_CASE("items: a try-out room tells of two destructibles with one id") {
    journey::Player player("tryout/alert_bot");
    // Both messages have to be announced before the twin is registered. The first comes from the
    // shared id 7, the second when the two are destroyed one after the other and the id is no
    // longer there.
    player.ExpectInLog("Destructable Object Has Same Id 7");
    player.ExpectInLog("Destructable Object Not Has Id 7");
    auto& twin = SceneObject::Create("Twin").Add<DestructableObj>([](DestructableObj& d) { d.Id = 7; });
    twin.Regist();
    Destroy(twin.Object());
    player.Wait(0.1f);
    Destroy(player.Find("Lookout"));
    player.Wait(0.1f);
}

} // namespace game
