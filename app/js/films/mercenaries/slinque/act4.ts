// Everybody knew all along. Then the briefcase is opened.
import { ease } from '#kits/films/frame.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { HeroFace, Point, PoseRecord, Team } from '../kit/types.ts';
import { HE } from './act1.ts';
import { korvashStand, zippetStand } from './act2.ts';
import { redSlinqueWalk } from './act3.ts';
import { TOP } from './sets.ts';
import {
  alive,
  axes,
  CX,
  cam,
  chestOf,
  cigFx,
  ENV,
  gestureAt,
  HX,
  hand,
  headPos,
  hulmarFace,
  korvashHolding,
  merge,
  person,
  SX,
  seg,
  slinqueFace,
  standPose,
  stateOf,
  withRotary,
  X,
} from './shots.ts';
import type { HeroEntry, PropRecord, SlinqueStage } from './stage-types.ts';

/**
 * Shared base for shots with the standing set and the door open. Callers spread it first and then
 * add their own fields, so anything written after the spread, such as env, replaces the value from
 * here.
 */
const inRoom = (shot: string): Pick<SlinqueStage, 'shot' | 'kind' | 'set' | 'door' | 'env'> => ({
  shot,
  kind: '3d',
  set: 'base',
  env: ENV.room,
  door: { open: true },
});
/**
 * Keeps the return type of inRoom, so the two can be swapped in a shot without touching anything
 * else; only the light differs.
 */
const atMap = (shot: string): ReturnType<typeof inRoom> => ({ ...inRoom(shot), env: ENV.map });

/** On his back, arms flung out. What he was about to say lies somewhere else. */
export function lyingSlinque(t: number, at: Point, yaw: number, team: Team = 'tarq'): HeroEntry {
  // The limb targets below are world points built from these two axes, so a change of yaw swings
  // the whole body round the hips instead of twisting it.
  const { fwd, side } = axes(yaw);
  // The height is fixed at 0.14 and at[1] is ignored, so he can only lie on a floor at height 0.
  const p: V = [at[0]!, 0.14, at[2]!];
  const from = (ahead: number, aside: number, up: number): V =>
    V3.add(V3.add(p, V3.add(V3.mul(fwd, ahead), V3.mul(side, aside))), [0, up, 0]);
  // Swapping the axes is what lays him down: the pose's forward points at the ceiling and its up
  // runs along the yaw direction. Head and hands therefore lie on the positive side of fwd, and
  // the feet at -0.92 and -0.88 on the other.
  const pose: PoseRecord = {
    p,
    fwd: [0, 1, 0],
    up: fwd,
    sp: [0, 0.1, 0.05],
    nk: [0.25, 0.4, 0],
    // Face up, his left is the other side.
    fLw: from(-0.92, -0.22, 0.04),
    fRw: from(-0.88, 0.15, 0.04),
    kLw: from(-0.4, 0, 1),
    kRw: from(-0.4, 0, 1),
    hLw: from(0.35, -0.5, -0.08),
    hRw: from(0.05, 0.45, -0.08),
  };
  return {
    who: 'slinque',
    team,
    st: stateOf('slinque', pose),
    face: slinqueFace(t, X.shock, { lidU: 0.2 }),
    opts: { noHead: true },
  };
}
/**
 * The one resting place for every shot that shows him on the floor. lookDownShot, askHimShot and
 * noAnswerShot all go through lying, so the body can't shift between cuts.
 */
const LIES: V = [4.35, 0, 2.75];
const lying = (t: number) => lyingSlinque(t, LIES, 0.5);

// ── Afterwards ──

/** What comes out of the barrel is the only thing that moves. */
export function doneShot(t: number): SlinqueStage {
  // Recoil is 0.06 at 143.5 and dies away quickly: half a second later it is 0.06 * e^-3, about
  // 0.003. Before 143.5 the same formula gives more than 0.06, so the shot counts on starting no
  // earlier.
  const kick = 0.06 * Math.exp(-(t - 143.5) * 6);
  const man = korvashHolding(
    t,
    standPose('korvash', { at: [3.05, 0, 1.25], yaw: 0.75 }),
    t < 144.9 ? 'aim' : 'low',
    t < 143.9 ? SX.grimace : SX.proud,
    kick,
  );
  // Taken from the posed gun's own matrix, so the smoke starts at the barrel through the recoil
  // and after the switch from aim to low at 144.9. The smoke holds at 0.4 until 144.2 and is gone
  // by 145.
  const muzzle = M4.point(man.shotgun!, [0, 0.022, 0.63]);
  const h = headPos(man);
  return {
    ...atMap('done'),
    heroes: [man],
    camera: cam(V3.add(h, [0.95, -0.12, 0.85]), V3.add(h, [0.12, -0.1, 0.1]), 42),
    smoke: [{ p: muzzle, n: 7, a: 0.4 * (1 - seg(t, 144.2, 145)), rise: 0.5 }],
    blur: 0.15,
  };
}
/** Three of them look down. */
const three = (
  t: number,
  faces: readonly [HeroFace, HeroFace, HeroFace],
  look: readonly [number, number, number] = [0, 0, 0],
  down = 0,
): HeroEntry[] => {
  // The result is ordered trooper, runner, he, and faces and look use the same order. Callers pick
  // people out by position, so reordering here would put the wrong person in the close-ups.
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3.05, 0, 1.25], yaw: 0.45, nk: [down, look[0], 0] }),
    'low',
    faces[0],
  );
  // The gesture keys are absolute times and not counted from the start of a shot. Whichever shot
  // calls three at a given t gets the same gesture, so his arms carry on across a cut.
  const runner = zippetStand(
    t,
    [3.8, 0, 1.4],
    0.1,
    [
      [0, 'loose'],
      [148.2, 'ask', 0.25],
      [149.9, 'cross', 0.35],
      [152.1, 'ask', 0.2],
      [153.4, 'loose', 0.4],
    ],
    faces[1],
    { nk: [down, look[1], 0] },
  );
  // The shared down value goes into all three necks as the first component, while look gives each
  // his own second one.
  const pose = alive(
    standPose('hulmar', { at: [4.7, 0, 1.25], yaw: -0.3, nk: [down, look[2], 0], spread: 0.1 }),
    'hulmar',
    t,
  );
  // The face and the fields of HE come after the spread, so they win over whatever withRotary
  // returns under the same keys.
  const he: HeroEntry = {
    ...withRotary(pose, [[0.05, -0.34, 0.42], -Math.PI / 2 - 0.35, -0.4]),
    face: hulmarFace(t, faces[2]),
    ...HE,
  };
  return [trooper, runner, he];
};
export function lookDownShot(t: number): SlinqueStage {
  // A hard switch with no easing. At 146.7 the trooper's look jumps from 0.1 to 0.6 and the
  // runner's from 0 to 0.5, while the shared nod drops from 0.32 to 0.02: they stop looking down
  // and turn in the same frame.
  const turn = t > 146.7 ? 0.5 : 0;
  return {
    ...atMap('lookDown'),
    heroes: [
      ...three(t, [SX.calm, CX.calm, HX.calm], [0.1 + turn, turn, 0], 0.32 - 0.3 * (t > 146.7 ? 1 : 0)),
      lying(t),
    ],
    camera: cam([2.3, 2.25, 3.72], [4, 0.92, 1.6], 62),
  };
}
export function everybodyIsShot(t: number): SlinqueStage {
  // All three are posed and two thrown away, which keeps him exactly where the group shots have
  // him. three returns a plain array, so the cast is what tells the compiler that a third entry
  // exists.
  const [, , he] = three(t, [SX.calm, CX.calm, { ...HX.pleased, browUp: 0.2 }]) as [HeroEntry, HeroEntry, HeroEntry];
  // The camera hangs on his head, so it rides along with any movement of the pose and he keeps his
  // place in the frame.
  const h = headPos(he);
  return {
    ...atMap('everybodyIs'),
    heroes: [he],
    camera: cam(V3.add(h, [-0.12, -0.12, 0.92]), V3.add(h, [0, -0.1, 0]), 36),
    blur: 0.2,
  };
}
export function allAlongShot(t: number): SlinqueStage {
  // A slow push over five seconds: the camera goes from x 3.3 to 3.45 and from z 3.35 to 3.15
  // while its target stays put.
  const k = seg(t, 148.1, 153.1);
  return {
    ...atMap('allAlong'),
    heroes: three(
      t,
      [t < 150 ? SX.calm : SX.proud, t < 150 ? CX.grin : t < 152 ? CX.tight : CX.grin, HX.helpful],
      [0.55, -0.45, 0.4],
    ),
    camera: cam([3.3 + 0.15 * k, 1.48, 3.35 - 0.2 * k], [3.55, 1.42, 1.25], 46),
  };
}
export function knewTooMuchShot(t: number): SlinqueStage {
  // The runner is still posed between them but left out of heroes below, so only the outer two are
  // seen.
  const [trooper, , he] = three(
    t,
    [t < 155 ? SX.calm : SX.smile, CX.calm, { ...HX.calm, lidU: 0.38 }],
    [0.6, 0, 0.25],
  ) as [HeroEntry, HeroEntry, HeroEntry];
  return { ...atMap('knewTooMuch'), heroes: [trooper, he], camera: cam([4.6, 1.5, 3.5], [3.92, 1.42, 1.2], 42) };
}
export function whatIfShot(t: number): SlinqueStage {
  const [, runner] = three(t, [SX.calm, { ...CX.sad, browUp: 0.3 }, HX.calm], [0, -0.2, 0], 0.1) as [
    HeroEntry,
    HeroEntry,
  ];
  const h = headPos(runner);
  return {
    ...atMap('whatIf'),
    heroes: [runner],
    camera: cam(V3.add(h, [0.18, -0.06, 0.82]), V3.add(h, [0, -0.06, 0]), 36),
    blur: 0.2,
  };
}
/** Science: one asks, and waits. */
export function askHimShot(t: number): SlinqueStage {
  // One value drives both back and neck, so the trooper bends as one piece within 0.3 seconds. His
  // shouting face ends at 160.4, and at 160.7 he turns his head.
  const bend = ease(seg(t, 158.7, 159));
  const trooper = korvashHolding(
    t,
    standPose('korvash', {
      at: [3.6, 0, 2.35],
      yaw: 0.95,
      sp: [0.25 * bend, 0, 0],
      nk: [0.3 * bend, t > 160.7 ? 0.3 : 0, 0],
    }),
    'rest',
    t < 160.4 ? SX.shout : SX.calm,
  );
  const runner = zippetStand(t, [4.7, 0, 1.65], -0.1, [[0, 'loose']], CX.tight, { sp: [0.2, 0, 0], nk: [0.25, 0, 0] });
  return {
    ...atMap('askHim'),
    heroes: [trooper, runner, lying(t)],
    camera: cam([6.05, 1.8, 3.6], [4.0, 0.86, 2.05], 54),
  };
}
export function noAnswerShot(t: number): SlinqueStage {
  const k = seg(t, 160.5, 161.6);
  // Wrist, cigarette, smoke and camera are all worked out from the posed body. Moving LIES moves
  // the whole close-up with it.
  const man = lying(t);
  const hand2 = man.st.m.pts.wristR;
  // Only x and z come from the wrist; the height is set to 0.03 so that the cigarette lies near
  // the floor whatever height the hand has.
  const cigarette: V = [hand2[0] + 0.12, 0.03, hand2[2] + 0.05];
  return {
    ...atMap('noAnswer'),
    heroes: [man],
    camera: cam(
      [hand2[0] + 0.55 - 0.05 * k, 0.42, hand2[2] + 0.42],
      [hand2[0] - 0.05, 0.06, hand2[2] - 0.05],
      44,
      0.05,
    ),
    props: [{ kind: 'cig', M: M4.chain(M4.translate(...cigarette), M4.rotY(0.6)) }],
    smoke: [{ p: V3.add(cigarette, [0.04, 0.01, 0.06]), n: 6, a: 0.25, rise: 0.28 }],
  };
}
export function notTalkingShot(t: number): SlinqueStage {
  const man = korvashStand(t, [3.6, 0, 2.2], 0.6, SX.proud, 0);
  const h = headPos(man);
  return {
    ...atMap('notTalking'),
    heroes: [man],
    camera: cam(V3.add(h, [0.2, -0.18, 0.92]), V3.add(h, [0, -0.06, 0]), 38),
    blur: 0.2,
  };
}

// ── The briefcase ──

const CASE: V = [4.35, TOP, 0.2];
/**
 * Built once when the module loads and shared by every openCase prop, so it must not be changed in
 * place.
 */
const caseAt = M4.translate(...CASE);
const openCase = (open: number): PropRecord => ({ kind: 'caseOpen', M: caseAt, open });
/**
 * Both reach and open run from 0 to 1. Reach brings the hands from beside the case to the lid and
 * leans him forward by up to 0.3; open must be the same number the caller gives openCase, or hands
 * and lid come apart.
 */
const behindTable = (t: number, face: HeroFace, reach: number, open: number): HeroEntry => {
  const pose = alive(
    standPose('hulmar', {
      at: [4.35, 0, -0.42],
      yaw: 0,
      sp: [0.1 + 0.3 * reach, 0, 0],
      nk: [-0.12 * reach, 0, 0],
      spread: 0.1,
    }),
    'hulmar',
    t,
  );
  // Only the elbows of this gesture are used. The hands are replaced by the two placed on the lid
  // further down.
  const rest = gestureAt('hulmar', chestOf('hulmar', pose), [[0, 'loose']], t);
  // His hands lift the lid until it goes on by itself.
  const turn = 1.75 * Math.min(open, 0.42);
  // The hands go along until open is 0.42 and have fully let go at 0.8, while the lid itself
  // carries on to 1.
  const letGo = ease(seg(open, 0.42, 0.8));
  // Follows an arc of radius 0.34. Closed, the hands are at TOP + 0.15 and z -0.04. At open 0.42
  // the turn is 0.735, which puts them near TOP + 0.38 and z 0.05. Once letGo reaches 1 they are
  // back at the starting point.
  const edge = (x: number): V => [
    CASE[0] + x,
    TOP + 0.15 + 0.34 * Math.sin(turn) * (1 - letGo),
    CASE[2] + 0.1 - 0.34 * Math.cos(turn * (1 - letGo)),
  ];
  // The sign of x mirrors the hands: 0.2 is the left and -0.2 the right. Without reach they sit
  // wider, at 0.3 to either side, and close in as he takes hold.
  const on = (x: number) =>
    hand(V3.lerp([CASE[0] + 1.5 * x, 1, -0.15], edge(x), reach), [-0.2 * Math.sign(x), -0.3, 1], [0, -1, 0], 'flat');
  return {
    who: 'hulmar',
    team: 'tarq',
    st: stateOf('hulmar', { ...pose, ...rest.elbows }, { L: on(0.2), R: on(-0.2) }),
    face: hulmarFace(t, face),
    ...HE,
  };
};
export function mayIShot(t: number): SlinqueStage {
  // The lid stays shut while reach climbs to 1 by 164.4. opensShot starts with reach at 1, so the
  // hands are already on the case after the cut.
  const he = behindTable(t, HX.helpful, ease(seg(t, 163.6, 164.4)), 0);
  return {
    ...inRoom('mayI'),
    heroes: [
      he,
      korvashHolding(
        t,
        standPose('korvash', { at: [3.2, 0, -0.45], yaw: 0.7, nk: [0, 0.5, 0] }),
        'rest',
        t > 165 ? SX.smile : SX.calm,
      ),
    ],
    props: [openCase(0)],
    camera: cam([4.6, 1.2, 2.2], [4, 1.28, -0.3], 46),
  };
}
/** A light that none of them has seen since March. */
export function opensShot(t: number): SlinqueStage {
  // This single curve drives lid, hands, light, glow and faces. He smiles once it passes 0.4, the
  // other two react at 0.5, a moment after him.
  const open = ease(seg(t, 165.95, 166.9));
  const he = behindTable(t, open > 0.4 ? { ...HX.pleased, smile: 0.9 } : HX.calm, 1, open);
  const runner = zippetStand(t, [5.2, 0, -0.5], -0.6, [[0, 'loose']], open > 0.5 ? CX.shock : CX.tight, {
    sp: [0.2, 0, 0],
    nk: [0.15, 0.2, 0],
  });
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3.3, 0, -0.45], yaw: 0.75, sp: [0.15, 0, 0], nk: [0.2, 0, 0] }),
    'rest',
    open > 0.5 ? { round: 0.8, jaw: 0.4 } : SX.calm,
  );
  // The room's key light is blended, not swapped: the vertical part of its direction goes from
  // -0.72 to 0.5 as the lid rises. The glow's size and strength are both multiplied by open, so
  // nothing shines from a closed case.
  return {
    ...inRoom('opens'),
    env: {
      ...ENV.room,
      key: {
        dir: V3.lerp([-0.35, -0.72, -0.6], [0, 0.5, -0.85], open),
        col: V3.lerp([1.12, 0.94, 0.7], [0.95, 0.78, 0.5], open),
      },
      ambBot: [0.3 + 0.25 * open, 0.24 + 0.18 * open, 0.2 + 0.06 * open],
    },
    heroes: [he, runner, trooper],
    props: [openCase(open)],
    glows: [{ p: V3.add(CASE, [0, 0.42, -0.05]), s: 2.4 * open, tint: [1, 0.74, 0.32], a: 0.2 * open }],
    camera: cam([4.28, 1.12, 2], [4.25, 1.22, -0.3], 50),
  };
}
export function wagesShot(t: number): SlinqueStage {
  // Nobody is in this shot; the only movement is the camera sliding 0.1 along x above the open
  // case.
  const k = seg(t, 167.5, 168.8);
  return {
    ...inRoom('wages'),
    props: [openCase(1)],
    camera: cam([CASE[0] - 0.12 + 0.1 * k, 1.52, CASE[2] - 0.42], [CASE[0], TOP + 0.03, CASE[2] + 0.03], 38, 0.06),
    glows: [{ p: V3.add(CASE, [0, 0.1, 0]), s: 0.9, tint: [1, 0.8, 0.4], a: 0.28 }],
  };
}
/** Tears run out from under a helmet; nobody has to see where they come from. */
export function marchShot(t: number): SlinqueStage {
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3.35, 0, -0.45], yaw: 0.6, nk: [0.05, 0, 0.1] }),
    'rest',
    { ...SX.sad, smile: 0.35, wide: 0.3 },
  );
  const h = headPos(trooper);
  return {
    ...inRoom('march'),
    heroes: [trooper],
    camera: cam(V3.add(h, [0.5, -0.14, 0.72]), V3.add(h, [0, -0.07, 0]), 36),
    blur: 0.2,
  };
}
export function guardedShot(t: number): SlinqueStage {
  const runner = zippetStand(
    t,
    [3.75, 0, -0.55],
    0.45,
    [
      [0, 'loose'],
      [169.9, 'shrug', 0.25],
      [171.6, 'loose', 0.3],
    ],
    t < 171.7 ? CX.sad : CX.grin,
    { nk: [0.05, -0.35, 0] },
  );
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3, 0, -0.4], yaw: 0.75, nk: [-0.08 * ease(seg(t, 171.8, 172.1)), 0.2, 0] }),
    'rest',
    t < 171.7 ? SX.sad : SX.proud,
  );
  // Behind them somebody closes a lid very softly.
  const he = behindTable(t, HX.pleased, 1, 1 - ease(seg(t, 171.6, 172.8)));
  // The lid takes the same closing curve that was handed to behindTable, and the two must stay
  // alike. Running open backwards makes the hands rise to meet the falling lid between 0.8 and
  // 0.42 and then bring it down.
  return {
    ...inRoom('guarded'),
    heroes: [runner, trooper, he],
    props: [openCase(1 - ease(seg(t, 171.6, 172.8)))],
    camera: cam([3.35, 1.38, 2.1], [3.7, 1.28, -0.4], 46),
  };
}

// ── The other one ──

const HIS_PLACE: V = [5.25, 0, 1.45];

/**
 * One name for the prop kind used by owner.
 */
const SANDWICH = 'sandwich';
/** He has a sandwich in one hand and a question in the other. */
function owner(t: number): { he: HeroEntry; sandwich: PropRecord } {
  // whoBrokeShot and twoOfThemShot both get him from here, so his place, gesture and sandwich
  // agree over the cut. His head comes up between 174.7 and 175, and the face turns to shock at
  // 174.9, during that movement.
  const pose = alive(
    standPose('hulmar', {
      at: [0.28, 0, 0],
      yaw: Math.PI / 2,
      nk: [0.2 - 0.2 * ease(seg(t, 174.7, 175)), 0, 0],
      spread: 0.08,
    }),
    'hulmar',
    t,
    'owner',
  );
  const chest = chestOf('hulmar', pose);
  const rest = gestureAt(
    'hulmar',
    chest,
    [
      [0, 'loose'],
      [173.9, 'ask', 0.3],
    ],
    t,
  );
  // Set in chest space, so the hand with the sandwich moves with his breathing body and takes no
  // part in the asking gesture.
  const L = hand(M4.point(chest, [0.2, 0.12, 0.42]), M4.dir(chest, [-0.7, 0.1, 0.6]), M4.dir(chest, [0, 1, 0]), 'open');
  // L has to come after rest.hands, or the gesture's own left hand would replace the one holding
  // the sandwich.
  const st = stateOf('hulmar', { ...pose, ...rest.elbows }, { ...rest.hands, L });
  // The sandwich sits 0.11 along the fingers and 0.035 higher than the hand's target. It follows
  // the hand's position, but its own turn is fixed at 0.6.
  const M = M4.chain(M4.translate(...V3.add(L.target, V3.add(V3.mul(L.fingers, 0.11), [0, 0.035, 0]))), M4.rotY(0.6));
  return {
    he: {
      who: 'hulmar',
      team: 'tarq',
      st,
      face: hulmarFace(t, t < 174.9 ? { browInUp: 0.7, lidU: 0.6 } : HX.shock, 'owner'),
    },
    sandwich: { kind: SANDWICH, M },
  };
}
export function whoBrokeShot(t: number): SlinqueStage {
  const { he, sandwich } = owner(t);
  const h = headPos(he);
  const k = seg(t, 173.3, 174.95);
  return {
    ...inRoom('whoBroke'),
    heroes: [he],
    props: [sandwich],
    camera: cam([2.5 - 0.15 * k, 1.2, 0.55], V3.add(h, [0, -0.28, 0]), 38),
  };
}
/** The trooper counts them, and gets one too many. */
export function twoOfThemShot(t: number): SlinqueStage {
  const { he, sandwich } = owner(t);
  // Trooper and runner share this quarter second, so both heads swing to the second man together.
  // The trooper's body turns too, from yaw 0.9 to 0.5, and his face changes halfway.
  const turn = ease(seg(t, 175.45, 175.7));
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [2.5, 0, 0.95], yaw: 0.9 - 0.4 * turn, nk: [0, 0.5 - 1.1 * turn, 0] }),
    'low',
    turn > 0.5 ? { round: 0.6, jaw: 0.2 } : SX.calm,
  );
  const runner = zippetStand(t, [2.75, 0, -0.85], 0.6, [[0, 'loose']], CX.shock, { nk: [0, 0.3 - 0.9 * turn, 0] });
  // He stands at HIS_PLACE, where the next two shots pick him up again.
  const pose = alive(standPose('hulmar', { at: HIS_PLACE, yaw: -Math.PI / 2 + 0.3, spread: 0.1 }), 'hulmar', t);
  const rest = gestureAt('hulmar', chestOf('hulmar', pose), [[0, 'loose']], t);
  const st = stateOf('hulmar', { ...pose, ...rest.elbows }, { ...rest.hands });
  const other: HeroEntry = { who: 'hulmar', team: 'tarq', st, face: hulmarFace(t, HX.calm), ...HE };
  return {
    ...inRoom('twoOfThem'),
    heroes: [he, trooper, runner, other],
    props: [sandwich, carried(other)],
    camera: cam([3.25, 1.8, 3.75], [3.6, 1.02, 0], 62),
  };
}
/**
 * Reads the left wrist from the solved pose, so it needs a finished entry. Only the position is
 * followed; the case keeps its own angles however the hand turns. twoOfThemShot stands above this
 * const, which works because the shots run after the module has loaded.
 */
const carried = ({ st }: HeroEntry): PropRecord => {
  const [x, y, z] = st.m.pts.wristL;
  return {
    kind: 'briefcase',
    M: M4.chain(M4.translate(x, y - 0.1, z), M4.rotY(0.4), M4.rotX(-Math.PI / 2), M4.translate(0, -0.055, 0.18)),
  };
};
/** A large man stands still. His shadow has time for a cigarette. */
export function shadowSmokesShot(t: number): SlinqueStage {
  // Both figures stand on this same point, so the thin shadow starts at the large man's feet.
  const at = HIS_PLACE;
  const pose = alive(standPose('hulmar', { at, yaw: 0.15, spread: 0.1 }), 'hulmar', t);
  const rest = gestureAt('hulmar', chestOf('hulmar', pose), [[0, 'loose']], t);
  const he: HeroEntry = {
    who: 'hulmar',
    team: 'tarq',
    st: stateOf('hulmar', { ...pose, ...rest.elbows }, rest.hands),
    face: hulmarFace(t, HX.calm),
  };
  // He is handed only to floorShadow and never to heroes, so what is seen of him is the shadow.
  const thin = person(
    'slinque',
    'red',
    t,
    { at, yaw: 0.5 },
    [
      [0, 'loose'],
      [176.65, 'smoke', 0.45],
      [177.35, 'smokeTalk', 0.4],
    ],
    {},
    { cig: true },
  );
  // Camera and target move together from the man down to the floor, the target from height 1.25 to
  // 0.12. They arrive at 176.9, before the second smoking gesture begins at 177.35.
  const k = ease(seg(t, 176.1, 176.9));
  return {
    ...inRoom('shadowSmokes'),
    heroes: [he],
    floorShadow: { heroes: [thin], dir: V3.norm([-0.85, -0.8, 0.28]), y: 0.006 },
    camera: cam(V3.lerp([4.1, 1.75, 3.72], [4, 2.5, 3.72], k), V3.lerp([5.1, 1.25, 1.4], [4.3, 0.12, 1.78], k), 52),
  };
}
export function greetingsShot(t: number): SlinqueStage {
  const k = seg(t, 177.6, 178.2);
  const at = HIS_PLACE;
  // A triangle: 0 at 177.6, full at 177.9, 0 again at 178.2. The peak falls exactly where k
  // reaches 0.5 and the two men are exchanged, so the swap happens in the thickest smoke.
  const puff = 1 - Math.abs(2 * k - 1);
  // A second cloud for the end of the shot; it rises within 0.2 seconds and, through the max
  // below, stays at full strength.
  const gone = seg(t, 179.75, 179.95);
  // Four clouds stacked from 0.4 to 1.8 cover a standing figure from the legs to the head.
  const smoke = [0.4, 0.9, 1.4, 1.8].map((y) => ({
    p: [at[0] - 0.1, y, at[2] + 0.25] as V,
    n: 7,
    a: Math.max(puff, gone),
    rise: 0.5,
    s: 3.2,
  }));
  // Both branches use the same spot, yaw, smoke and camera. Any difference in these would show as
  // a jump at 177.9.
  if (k < 0.5) {
    const pose = alive(standPose('hulmar', { at, yaw: -0.25, spread: 0.1 }), 'hulmar', t);
    const rest = gestureAt('hulmar', chestOf('hulmar', pose), [[0, 'loose']], t);
    const he: HeroEntry = {
      who: 'hulmar',
      team: 'tarq',
      st: stateOf('hulmar', { ...pose, ...rest.elbows }, rest.hands),
      face: hulmarFace(t, HX.pleased),
      ...HE,
    };
    return { ...inRoom('greetings'), heroes: [he], smoke, camera: cam([4.4, 1.55, 3.05], [5.18, 1.44, 1.45], 44) };
  }
  const man = person(
    'slinque',
    'red',
    t,
    { at, yaw: -0.25, nk: [0.05, 0, 0.06] },
    [
      [0, 'smokeTalk'],
      [179.2, 'smoke', 0.4],
    ],
    slinqueFace(t, X.smug, { look: [0, 0] }, true),
    { cig: true },
  );
  return merge(
    {
      ...inRoom('greetings'),
      heroes: [man],
      props: [carried(man)],
      smoke,
      camera: cam([4.4, 1.55, 3.05], [5.18, 1.44, 1.45], 44),
    },
    cigFx(man),
  );
}

// ── The row, and after it ──

export function lineupSlinque(t: number): HeroEntry {
  const pose = {
    ...alive(
      standPose('slinque', { at: [-1, 0, -0.05], yaw: 0.15, sp: [0.05, 0, 0], nk: [-0.05, 0.1, 0.05] }),
      'slinque',
      t,
      'red',
    ),
    eR: [-0.8, -0.5, -0.1],
  };
  // Taken from the pose after alive has moved it, so both hands placed through at follow the chest
  // and don't hang still in the air.
  const chest = chestOf('slinque', pose);
  const at = (local: V, fingers: V, palm: V, shape: string) =>
    hand(M4.point(chest, local), M4.dir(chest, fingers), M4.dir(chest, palm), shape);
  const st = stateOf('slinque', pose, {
    R: at([-0.2, 0.45, 0.18], [0.05, 1, 0.1], [1, 0, -0.2], 'smoke'),
    L: at([0.27, -0.16, 0.05], [0, -1, 0.1], [-1, 0, 0.1], 'relax'),
  });
  return { who: 'slinque', team: 'red', st, face: slinqueFace(t, X.smug, { look: [0, 0.05] }, true), cig: true };
}
/** The lamp is on, the hall is empty, and somebody leaves it. */
export function leavesShot(t: number): SlinqueStage {
  // Covers 2.1 units in 1.5 seconds. The stride is fed separately from t, so a change to the
  // distance or the times here has to be matched there, or the steps no longer fit the ground
  // covered.
  const k = seg(t, 191, 192.5);
  const man = redSlinqueWalk(t, [-2.2 - 2.1 * k, 0, 0.5], -Math.PI / 2, 0.95 * t);
  // The same entry stands in heroes and in the shadow, with hideHeroes set, so the walk is told by
  // the shadow on the floor. The fade ends at 192.5, together with the walk.
  return {
    shot: 'leaves',
    kind: '3d',
    set: 'base',
    env: ENV.hall,
    door: { open: true },
    heroes: [man],
    hideHeroes: true,
    floorShadow: { heroes: [man], dir: V3.norm([0.45, -0.72, -0.55]), y: 0.006 },
    camera: cam([-5.9, 1.25, 0.95], [-2.9, 0.45, -0.35], 48),
    fade: seg(t, 192.15, 192.5),
  };
}
export function cardsShot(t: number): SlinqueStage {
  // Starts fully dark and clears between 192.54 and 193. The tests run in order of time, so each
  // later branch can rely on the earlier ones having returned.
  if (t < 195.5) return { shot: 'retail', kind: 'card', cards: [{ tex: 'retail' }], dark: 1 - seg(t, 192.54, 193) };
  if (t < 195.95)
    return {
      shot: 'ostler',
      kind: 'card',
      cards: [{ tex: 'retail' }, { tex: 'ostler', alpha: seg(t, 195.5, 195.95) }],
    };
  // From 195.95 the new card has reached full alpha, so the one beneath can be dropped without a
  // visible change. The picture goes dark from 199 to 199.4.
  return { shot: 'ostler', kind: 'card', cards: [{ tex: 'ostler' }], dark: seg(t, 199, 199.4) };
}
