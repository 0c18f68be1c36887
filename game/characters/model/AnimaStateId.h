#pragma once

#include "game/foundation/Names.h"

namespace game {

// What code can ask a character's animator to show. Animators test the number ("StateId"), so the order is
// fixed; each defines only those that its character uses. Max is no animation.
// clang-format off
enum class AnimaStateId {
    /*   0 */ Idle, Walk, Jump, JumpFail, PPStart,
    /*   5 */ Push, Pull, Interact, Sliding, InTheAir,
    /*  10 */ ZipLine, Ground, HoldStart, Holding, HoldingSliding,
    /*  15 */ HoldingWalk, HoldingJump, HoldingGround, HoldEnd, HoldRope,
    /*  20 */ Unactivated, Nopilot, Activate, PilotDown, PilotUp,
    /*  25 */ NopilotInTheAir, HangActivate, DownActivate, Die, Curious,
    /*  30 */ Dazzling, Idle_head, CabinDoor, CabinDoorPulling, CabinDoorEnd,
    /*  35 */ Ground_1, Ground_2, PPStart_low, Push_low, Pull_low,
    /*  40 */ Struggle, RopeUp, RopeFront, RopeRear, WalkBigWindC,
    /*  45 */ WalkBigWindA, HideStart, Hide, TouchReady, LightSwing_F,
    /*  50 */ LightSwing_B, WalkSlow, Takeoff, AttackReady_G, Attacking_G,
    /*  55 */ AttackWait_G, AttackFail_G, AttackReady_F, Attacking_F, AttackWait_F,
    /*  60 */ AttackFail_F, Supspension, AlertCheck, Lookaround, StartAlertCheck,
    /*  65 */ CloseAttackHitDown, CloseAttackPuncture, FallDown, Idel_Rs, Drag_RS,
    /*  70 */ ReDrag_RS, PushWall, PushWallLoop, RotatePush, Feature,
    /*  75 */ PropUp, DownFlee, GetUp, CrawlIdle, CrawlMove,
    /*  80 */ StoopUp, FearIdle, Fear, Geton, CarSteer,
    /*  85 */ Roar, Idle_1, Idle_2, Idle_3, Idle_4,
    /*  90 */ Shock, Shock_Idle, Shock_Run, Surprised, CrawlStart,
    /*  95 */ CrawlEndForward, CrawlEndBackward, TumbleTaxi, Tumble, FeignDeath,
    /* 100 */ BodyUp, FeignDeathLoop, CrawlEndForwardAir, StartRun, Run,
    /* 105 */ ScanSuccessR, ShootStingerStartR, ShootStingerStartL, ShootStingerR, ShootStingerL,
    /* 110 */ ShootStingerBackR, ShootStingerBackL, GroundThrow, AirThrow, SlotInteract,
    /* 115 */ HoldingAir, Kneeldown, JumpBackR, JumpBackL, StartRunL,
    /* 120 */ RunL, RunStopR, RunStopL, ScanSuccessL, Idle_Alert,
    /* 125 */ JumpUpStart, JumpUp, JumpUpEnd, JumpDownStart, JumpDown,
    /* 130 */ JumpDownEnd, PlotLook, Drowning, Drowning_2, DrowningFall,
    /* 135 */ Crouch, Catch, ShootStingerBackR1, ShootStingerBackL1, BossCheck1,
    /* 140 */ Catch1, BendLook, BossCheck2, MoveCheck, BowLook,
    /* 145 */ Stagger, BossParterreCatch, PreHit, Electring, ElectricFinish,
    /* 150 */ ElectricRecover, Idle_Alert_L, RunFast, Fly_Grasp, Fly_Grasp2,
    /* 155 */ InCabin, ActiveArm, ArmIdle, ArmCatch, ArmPick,
    /* 160 */ InactiveArm, InstantActiveArm, ParalysisInWater, ParalysisFall, LooseContact,
    /* 165 */ ParalysisToCreep_P, CreepToParalysis_P, ParalysisCreepIdle, ParalysisCreepIdle_1, ParalysisCreep,
    /* 170 */ Plot1, Plot2, Plot4, Defend, Counterattack,
    /* 175 */ ArmPickIdle, BeCatched, ArmPickEnd, BeCatchedIdle, BeDropped,
    /* 180 */ GroundToUp, GroundFear, GroundDazzling, FearToCurious, Impact_RS,
    /* 185 */ ElectricRecoveryToIdle, InjuredMove, InjuredIdle, OpenDoor, OpenDoor_2,
    /* 190 */ BreachStart, BreachReady, BreachLoop, BreachFinish, InjuredGround,
    /* 195 */ InjuredGroundIdle, Fight, InjuredGetUp, Stroke, StrokeIdle,
    /* 200 */ StrokeFinish, CounterattackFinish, InjuredStroke, WormOut, InjuredFallDown,
    /* 205 */ InjuredLookBoss, InjuredLookBossIdle, InjuredLookBossFinish, Breach_Start_1, Breach_Start_2,
    /* 210 */ Breach_Start_3, Breach_Start_4, Breach_Start_5, InjuredInteract, InjuredTouchReady,
    /* 215 */ Sag, InguredGoundGetUp, BallAIRoll, KickBall, DestoryIdle,
    /* 220 */ SelfDestruct, FearExplosionDie, FearRun, Drag, Sit,
    /* 225 */ SitIdle, DragStart, StartWalk, LookRobert, LookDown,
    /* 230 */ LookRaise, JumpFront, JumpFrontGround, Electring_2, ElectricDie,
    /* 235 */ PushFall_RS, IdleOnSlope_Up, IdleOnSlope_Down, StartMoveOnSlope_Up, StartMoveOnSlope_Down,
    /* 240 */ MoveOnSlope_Up, MoveOnSlope_Down, FrozeInCabin_Active, FrozeInCabin_Idle, Max,
};
// clang-format on

} // namespace game
