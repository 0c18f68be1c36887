#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Transform.h"
#include "game/foundation/Names.h"

// Movers that are added to an object, move it, call back and remove themselves.
namespace game {

// In straight lines: to a point, after a target, or along a path.
class LineMove final : public Component {
    COMPONENT(LineMove, Component)
public:
    enum class MoveType { smooth, uniform, physical };
    enum class MoveWay { PlayOnce, Loop, PingPong };
    using Over = Callback<void()>;

    Callback<void(int)> curNodeCallBack; // a way point is reached

    // To a point, or to where that transform is now. The constant is a speed; when smooth, a duration.
    // While it moves to a point or along a path it takes no other.
    void InitSetting(Vector3 endPos, float constant, Over over, MoveType type, float precision);
    void InitSetting(const Transform& endPos, float constant, Over over, MoveType type, float precision);
    // After a target, wherever it goes.
    void InitSetting(Transform& target, float speed, Over over, float precision);
    // Along a path, with one speed or one for each way point. The way points leave their parents.
    void InitSetting(std::vector<Ref<Transform>> waypoints, std::vector<float> speeds, MoveWay way,
                     MoveType type, float precision);

    void Stop() { m_start = false; } // a chase goes on
    void CarryOn() { m_start = true; }
    void overMove(bool iscallBack);
    void GetNextWP();
    void zUpdate(); // a step of the chase

protected:
    void OnFrame() override;

private:
    void Step();
    int PassWaypoint(); // gives the one after it

    Over OverCallBack;
    Vector3 m_nextPoint;
    float m_precision = 0.3f, m_speed = 0;
    bool m_start = false, forward = true;
    MoveType m_MoveType = MoveType::uniform;
    MoveWay m_MoveWay = MoveWay::PlayOnce;
    std::vector<float> m_constant;
    std::vector<Ref<Transform>> m_waypoints;
    int m_curNodeId = 0;
    Ref<Transform> m_endPosTrans;
};

// Goes to one of its destinations, and to the next when it is told.
class AutomaticGuards final : public Component {
    COMPONENT(AutomaticGuards, Component)
public:
    void OnEndPoint();
    void OnStop();
    void NexNode(); // nothing after the last

protected:
    void OnStart() override;

private:
    void SetOff();

    std::vector<Ref<Transform>> endpos;
    float splee = 20; // units a second
    int id = 0;       // of its destination
    bool m_stop = false;
    Ref<LineMove> line;
};

// Turns its forward axis towards a target, and flies along it.
class TraceMove final : public Component {
    COMPONENT(TraceMove, Component)
public:
    float m_RotSpeed = 20, m_MoveSpeed = 8, closeDis = 0.1f;
    Vector3 off; // from the target to the goal

    void init(Transform& go, Callback<void()> callback);
    void MoveOver(); // also when the target is gone

protected:
    void OnFrame() override;

private:
    Ref<Transform> m_tag;
    Callback<void()> callBack;
    bool isStar = false; // it has followed a target
};

} // namespace game
