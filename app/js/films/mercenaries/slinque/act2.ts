// A body, a knife, and three photographs that hurt more.
import { ease } from '#kits/films/frame.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { mixHands } from '../kit/stage.ts';
import type { HeroFace, Point, PoseRecord } from '../kit/types.ts';
import { briefcase, caseM, HE, overTable } from './act1.ts';
import { CORPSE_AT, SLINQUE_MAP, TOP } from './sets.ts';
import {
  alive,
  CX,
  cam,
  chestOf,
  cigFx,
  ENV,
  type GestureKey,
  gestureAt,
  HX,
  hand,
  headPos,
  hulmarFace,
  knifeInHand,
  korvashHolding,
  merge,
  person,
  type Standing,
  SX,
  seg,
  slinqueFace,
  standPose,
  stateOf,
  withRotary,
  X,
  zippetFace,
} from './shots.ts';
import type { HeroEntry, PropRecord, SlinqueStage } from './stage-types.ts';

/**
 * Turns the film time t into complete stage descriptions for the second act: who is posed where,
 * which props lie about, and where the camera looks. The shot functions keep nothing between
 * frames, so the same t can be asked for in any order. Pose builders come first, since hands, held
 * props and most close cameras are derived from a posed figure, and the shot then wraps the result
 * in a base that names its set and light. The time windows inside the shots are absolute film
 * times, so neighbouring shots agree only because their literals match. Several of the standing
 * figures are built by helpers that the third act borrows too.
 */
type Base = Pick<SlinqueStage, 'shot' | 'kind' | 'set' | 'door' | 'env'>;
const inRoom = (shot: string): Base => ({ shot, kind: '3d', set: 'base', env: ENV.room, door: { open: true } });
const atMap = (shot: string): Base => ({ ...inRoom(shot), env: ENV.map });
/** Who stands there and looks back has the lamp of the table on his face. */
const fromMap = (shot: string): Base => ({ ...inRoom(shot), env: ENV.talk });

// ── The body ──

export function corpsePose(lift = 0): PoseRecord {
  // Lift raises the whole body: the root and all four hand and foot targets gain the same 0.4 * k,
  // so the limbs keep their places relative to the trunk. The up vector gets a little steeper as
  // well, which tilts him while he is in the air.
  const k = clamp(lift);
  const p: V = [CORPSE_AT[0], TOP + 0.13 + 0.4 * k, CORPSE_AT[2]];
  // x and z count from the body's root, but y counts from the table top. The right hand at -0.25
  // therefore hangs below the surface, past the edge, while the left one rests 0.04 above it.
  const at = (x: number, y: number, z: number): V => [p[0] + x, TOP + y + 0.4 * k, p[2] + z];
  return {
    p,
    fwd: [0, -1, 0],
    up: V3.norm([-1, 0.02 + 0.3 * k, 0.1]),
    sp: [0, 0, 0],
    nk: [0.25, 0.4, 0],
    fLw: at(0.95, 0.06, 0.12),
    fRw: at(0.95, 0.06, -0.1),
    kL: [0.1, -1, 0],
    kR: [-0.1, -1, 0],
    hLw: at(-0.55, 0.04, 0.42),
    hRw: at(-0.62, -0.25, -0.45),
  };
}
export function corpseOnTable(lift = 0): HeroEntry {
  // The same pose goes into the solved state and into the as field, so both must come from one
  // call. Two different lifts here would describe two different bodies.
  const pose = corpsePose(lift);
  return { who: 'farsel', team: 'tarq', st: stateOf('farsel', pose), face: { blink: 1, jaw: 0.1 }, as: { pose } };
}
/** Between his shoulders, blade first. */
export const knifeInBack = (lift = 0): Matrix =>
  M4.chain(
    stateOf('farsel', corpsePose(lift)).m.chest,
    M4.translate(0.03, 0.24, -0.2),
    M4.rotX(Math.PI / 2 - 0.18),
    M4.rotY(0.5),
  );
/**
 * The spot is found in chest space, at the x and y of the knife, and then shifted by low in world
 * height. It uses the resting pose without a lift, so it suits shots where he already lies still.
 */
const stain = (low: number, s: number, a: number) => ({
  p: V3.add(M4.point(stateOf('farsel', corpsePose()).m.chest, [0.03, 0.24, -0.13]), [0, low, 0]),
  s,
  a,
});

export function throwShot(t: number): SlinqueStage {
  // Lift runs as 1 - u * u, so he starts slowly and hits the table at full speed: halfway through,
  // lift is still 0.75 and the body hangs 0.3 above its resting height.
  const u = seg(t, 47.541, 47.916);
  // Body and knife get the same lift, otherwise the blade would part from the back during the
  // fall. Motion starts at 0.5 and is gone by 47.64, well before the landing.
  return {
    ...inRoom('throw'),
    heroes: [corpseOnTable(1 - u * u)],
    props: [briefcase, { kind: 'knife', M: knifeInBack(1 - u * u) }],
    camera: cam([4.5, 1.85, 0.45], [4.32, TOP, 0.62], 46, 0.5),
    motion: 0.5 * (1 - seg(t, 47.541, 47.64)),
  };
}
export function knifeShot(t: number): SlinqueStage {
  // Begins at the very time the throw ends, with the default lift of 0, which is also where 1 - u
  // * u arrives. That keeps the body from jumping at the cut.
  const u = seg(t, 47.916, 50.416);
  return {
    ...inRoom('knife'),
    heroes: [corpseOnTable()],
    props: [briefcase, { kind: 'knife', M: knifeInBack() }],
    camera: cam([4.3 + 0.03 * u, 1.44, 1.1], [3.62, TOP + 0.12, 0.62], 34, 0.2),
    blood: [stain(-0.02, 0.15, 0.95)],
  };
}
/** What the dead man would see if he turned round: a lamp, and two experts. */
export function coldShot(t: number): SlinqueStage {
  // Drives the runner's head and his expression together: the neck swings to -0.7 while its
  // forward bend drops from 0.3 to 0.1, and the face changes once turn has passed one half.
  const turn = ease(seg(t, 50.05, 50.3));
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3.36, 0, -0.36], yaw: 0.3, sp: [0.3, 0, 0], nk: [0.32, 0, 0] }),
    'rest',
    SX.calm,
  );
  const runner = person(
    'zippet',
    'tarq',
    t,
    { at: [4.15, 0, -0.34], yaw: -0.3, sp: [0.3, 0, 0], nk: [0.3 - 0.2 * turn, -0.7 * turn, 0] },
    [[0, 'loose']],
    zippetFace(t, turn > 0.5 ? CX.tight : CX.shock),
  );
  // The body is left out of the heroes, because the camera takes its place: it sits low at 0.93
  // and looks up at 1.58 between the two men. The ambBot override has to follow the spread of
  // ENV.room to win.
  return {
    ...inRoom('cold'),
    env: { ...ENV.room, ambBot: [0.5, 0.42, 0.36] },
    heroes: [trooper, runner],
    camera: cam([3.72, 0.93, 1.02], [3.74, 1.58, -0.2], 52, 0.04),
  };
}
export function zippetOverCorpse(t: number): HeroEntry & { pull: number } {
  // First of two stages. The pull is over at 51.45 and the showing starts at 51.6, so the hand has
  // finished rising before it swings away. Overlapping windows would bend the path and drag the
  // knife sideways out of the back.
  const pull = ease(seg(t, 51.05, 51.45));
  const show = ease(seg(t, 51.6, 52.1));
  // His back straightens as he shows the blade: the forward bend falls from 0.42 to 0.12 and the
  // neck bend from 0.1 to 0.
  const pose = alive(
    standPose('zippet', {
      at: [3.62, 0, -0.28],
      yaw: 0.12,
      sp: [0.42 - 0.3 * show, 0, 0],
      nk: [0.1 - 0.1 * show, 0.1, 0],
    }),
    'zippet',
    t,
  );
  const M = knifeInBack();
  const grip = M4.point(M, [0, 0, 0]);
  const chest = chestOf('zippet', pose);
  // The hand begins at the origin of the stuck knife's matrix and rises straight up in world
  // space, from 0.02 above it to 0.24 at full pull.
  const held = V3.add(grip, [0, 0.02 + 0.22 * pull, -0.06]);
  // Given in chest space, so the display position follows the body while it straightens.
  const shown = M4.point(chest, [-0.12, 0.3, 0.34]);
  const R = hand(
    V3.lerp(held, shown, show),
    V3.lerp([0.2, -0.6, 0.9], [0.5, 0.3, 0.8], show),
    V3.lerp([0.9, -0.3, -0.2], [0.7, 0, -0.6], show),
    'grip',
  );
  // Supplies the relaxed left hand and the elbows. It is worked out from the same chest as the
  // right hand, so both arms belong to one posture.
  const loose = gestureAt('zippet', chest, [[0, 'loose']], t);
  // The elbow override for the right arm comes after the loose elbows and therefore wins. The left
  // hand starts flat on the table as a support, 0.05 above the top, and is blended into the loose
  // gesture by show.
  const st = stateOf(
    'zippet',
    { ...pose, ...loose.elbows, eR: [-0.8, -0.2, -0.3] },
    {
      L: mixHands(
        { L: hand([3.95, TOP + 0.05, 0.05], [0.2, -0.1, 1], [0, -1, 0], 'flat') },
        { L: loose.hands.L! },
        show,
      ).L!,
      R,
    },
  );
  // pull travels with the entry so that the caller can decide whether the knife is still in the
  // back or already in the hand, without repeating the time window.
  return {
    who: 'zippet',
    team: 'tarq',
    st,
    face: zippetFace(t, show > 0.5 ? CX.cocky : CX.tight, { look: [0, -0.4 + 0.4 * show] }),
    pull,
  };
}
export function zippetSeatShot(t: number): SlinqueStage {
  const runner = zippetOverCorpse(t);
  // One threshold moves the knife from body to hand and brings up the stain. At 0.2 the hand has
  // risen a mere 0.044 from its first grip, so the change of matrix is hardly seen. Knife and
  // blood must switch on the same test.
  const isOut = runner.pull > 0.2;
  return {
    ...atMap('zippetSeat'),
    heroes: [corpseOnTable(), runner],
    props: [briefcase, { kind: 'knife', M: isOut ? knifeInHand(runner.st) : knifeInBack() }],
    camera: cam([3.92, 1.16, 1.36], V3.add(headPos(runner), [0, -0.42, 0]), 46),
    ...(isOut && { blood: [stain(0, 0.12, 0.9)] }),
  };
}

// ── Standing about ──

export function hulmarStand(t: number, at: Point, yaw: number, expression: HeroFace, look: number): HeroEntry {
  // The look value goes into the second neck component, the sideways turn. In the returned object
  // HE is spread last, so its fields override whatever withRotary produced.
  const pose = alive(standPose('hulmar', { at, yaw, sp: [0.06, 0, 0], nk: [0.04, look, 0], spread: 0.1 }), 'hulmar', t);
  return {
    ...withRotary(pose, [[0.05, -0.36, 0.42], -Math.PI / 2 - 0.35, -0.45]),
    face: hulmarFace(t, expression),
    ...HE,
  };
}
export function zippetStand(
  t: number,
  at: Point,
  yaw: number,
  keys: readonly GestureKey[],
  expression: HeroFace,
  extras: Partial<Standing> = {},
): HeroEntry {
  // Extras replace whole fields, they are not added to the defaults: passing sp drops the slight
  // forward bend of 0.06 altogether.
  return person('zippet', 'tarq', t, { at, yaw, sp: [0.06, 0, 0], ...extras }, keys, zippetFace(t, expression));
}
export function slinqueStand(
  t: number,
  at: Point,
  yaw: number,
  keys: readonly GestureKey[],
  expression: HeroFace,
  extras: Partial<Standing> = {},
  face: HeroFace = {},
): HeroEntry {
  // Picks the latest gesture that has begun, so keys must be in rising order of time. Every name
  // starting with smoke turns cig on: in sameShopShot it is true at 55 with smokeTalk and false at
  // 55.6 with ask. Before the first key the name is empty and cig is false.
  const now = keys.findLast(([from]) => from <= t)?.[1] ?? '';
  return person(
    'slinque',
    'tarq',
    t,
    { at, yaw, sp: [0.05, 0, 0], ...extras },
    keys,
    slinqueFace(t, expression, face),
    { cig: now.startsWith('smoke') },
  );
}
export const korvashStand = (t: number, at: Point, yaw: number, expression: HeroFace, look: number): HeroEntry =>
  korvashHolding(t, standPose('korvash', { at, yaw, nk: [0.02, look, 0] }), 'low', expression);
/**
 * Reads the hand out of the solved state, so the runner must be posed before this is called, and
 * the very same entry must go into the heroes.
 */
const withKnife = (runner: HeroEntry): PropRecord => ({ kind: 'knife', M: knifeInHand(runner.st) });

/** Mine, he says. One word, four safety catches. */
export function mineShot(t: number): SlinqueStage {
  // Place and yaw are shared with the next two shots of him, so he doesn't move across the cuts. A
  // yaw near pi faces him towards negative z, which is why the camera stands at a negative z
  // offset. The empty object merely fills the extras slot to reach the face argument.
  const man = slinqueStand(t, [4.2, 0, 2.3], Math.PI + 0.25, [[0, 'smokeTalk']], X.calm, {}, { look: [0.1, 0] });
  // The camera hangs on the solved head rather than on fixed coordinates, so a change of place,
  // bend or height keeps the framing. The close shots below work in the same way.
  const h = headPos(man);
  return merge(
    {
      ...fromMap('mine'),
      heroes: [man],
      camera: cam(V3.add(h, [-0.15, -0.06, -0.98]), V3.add(h, [0, -0.1, 0]), 36),
      blur: 0.3,
    },
    cigFx(man),
  );
}
export function allAimShot(t: number): SlinqueStage {
  // The rise serves as a trigger: the trooper's hold changes from low to aim when it passes 0.4,
  // early in the window from 53.15 to 53.35.
  const up = ease(seg(t, 53.15, 53.35));
  const man = slinqueStand(t, [4.2, 0, 2.3], Math.PI + 0.25, [[0, 'smoke']], X.scorn);
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3, 0, 1.45], yaw: 0.85 }),
    up > 0.4 ? 'aim' : 'low',
    SX.yell,
  );
  const runner = zippetStand(t, [5.3, 0, 1.35], -0.75, [[0, 'fists']], CX.angry);
  return merge(
    {
      ...fromMap('allAim'),
      heroes: [man, trooper, runner],
      props: [withKnife(runner)],
      camera: cam([4.12, 1.62, -0.05], [4.18, 1.36, 2.2], 54),
    },
    cigFx(man),
  );
}
export function sameShopShot(t: number): SlinqueStage {
  // He speaks through three gestures: smoke until 54.4, then smokeTalk, then ask from 55.5. The
  // key times are film times, so they have to move along with any change to the cut.
  const man = slinqueStand(
    t,
    [4.2, 0, 2.3],
    Math.PI + 0.25,
    [
      [0, 'smoke'],
      [54.4, 'smokeTalk', 0.4],
      [55.5, 'ask', 0.4],
    ],
    X.smug,
    { nk: [0, 0, 0.06] },
  );
  const h = headPos(man);
  return merge(
    {
      ...fromMap('sameShop'),
      heroes: [man],
      camera: cam(V3.add(h, [0.55, -0.18, -1.35]), V3.add(h, [0, -0.24, 0]), 38),
      blur: 0.2,
    },
    cigFx(man),
  );
}
export function convenientShot(t: number): SlinqueStage {
  // Same spot and yaw as the trooper in allAimShot, but with the low hold, so he has taken the gun
  // down without having walked.
  const man = korvashStand(t, [3, 0, 1.45], 0.85, SX.grimace, 0);
  const h = headPos(man);
  return {
    ...atMap('convenient'),
    heroes: [man],
    camera: cam(V3.add(h, [0.78, -0.16, 0.55]), V3.add(h, [0, -0.08, 0]), 36),
    blur: 0.2,
  };
}
export function firedTwiceShot(t: number): SlinqueStage {
  // Still on the same spot, with the yaw 0.35 less than in the shots before. The camera offset
  // moves to the other side of the head to match.
  const man = slinqueStand(
    t,
    [4.2, 0, 2.3],
    Math.PI - 0.1,
    [
      [0, 'smokeTalk'],
      [60.3, 'smoke', 0.5],
    ],
    X.cold,
    { nk: [0.12, 0.15, 0] },
    { look: [-0.3, -0.2] },
  );
  const h = headPos(man);
  return merge(
    {
      ...fromMap('firedTwice'),
      heroes: [man],
      camera: cam(V3.add(h, [-0.5, -0.02, -0.78]), V3.add(h, [0.02, -0.08, 0]), 36),
      blur: 0.2,
    },
    cigFx(man),
  );
}
/** He does not trust people. He trusts handles. */
export function betterMeShot(t: number): SlinqueStage {
  // A rise times a fall: the first factor brings the hand out from 63 to 63.7, the second takes it
  // back from 64.3 to 64.6. In between both factors are 1 and the hand stays on the case.
  const reach = ease(seg(t, 63, 63.7)) * (1 - ease(seg(t, 64.3, 64.6)));
  const pose = alive(
    standPose('hulmar', { at: [4.85, 0, -0.5], yaw: -0.05, sp: [0.1 + 0.15 * reach, 0, 0], spread: 0.1 }),
    'hulmar',
    t,
  );
  const rest = gestureAt('hulmar', chestOf('hulmar', pose), [[0, 'loose']], t);
  // Taken from the case's own matrix, so the hand still finds it when the case is moved. The last
  // -0.04 is added in world space and holds the wrist a little in front of the point.
  const grab = V3.add(M4.point(caseM(), [0, 0.2, -0.2]), [0, 0, -0.04]);
  const to = V3.lerp([4.5, 0.98, -0.1], grab, reach);
  // The right hand is written after the loose hands and replaces theirs; the left one stays loose.
  // His back bends by a further 0.15 with the same reach value, so arm and trunk go out together.
  const st = stateOf(
    'hulmar',
    { ...pose, ...rest.elbows },
    { ...rest.hands, R: hand(to, [0, -0.35, 1], [0, -1, -0.3], 'claw') },
  );
  const he: HeroEntry = { who: 'hulmar', team: 'tarq', st, face: hulmarFace(t, HX.helpful, 'hulmar'), ...HE };
  // The grimace starts at 64.2, just before the hand lets go of the case at 64.3.
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3.5, 0, -0.5], yaw: 0.6, nk: [0, 0.7, 0] }),
    'rest',
    t > 64.2 ? SX.grimace : SX.calm,
  );
  return {
    ...inRoom('betterMe'),
    heroes: [he, trooper, corpseOnTable()],
    props: [briefcase],
    camera: cam([3.75, 1.18, 1.95], [4.42, 1.22, -0.1], 46),
  };
}

export function passShot(t: number): SlinqueStage {
  const u = ease(seg(t, 65.041, 66.916));
  // The yaw goes from about -2.12 to pi - 0.2, about 2.94, by adding 5.06 radians. That is
  // deliberately not the shortest way, which would be 1.22 in the other direction: shortening the
  // sum to an equal end angle would reverse the turn.
  const man = slinqueStand(
    t,
    [4.1 + 0.4 * u, 0, 2.05 + 0.3 * u],
    -Math.PI / 2 - 0.55 + (1.5 * Math.PI + 0.35) * u,
    [
      [65, 'loose'],
      [65.5, 'back', 0.6],
    ],
    X.scorn,
    { nk: [0.02, 0.2, 0.02] },
  );
  // He drifts with the same u as the other man but covers less ground in depth, 0.25 against 0.3,
  // so the two pass through the picture as a pair.
  const runner = zippetStand(t, [3.3 + 0.4 * u, 0, 1.6 + 0.25 * u], Math.PI / 2 + 0.3, [[65, 'loose']], CX.tight, {
    nk: [0, -0.15, 0],
  });
  return {
    ...atMap('pass'),
    heroes: [man, runner],
    props: [withKnife(runner)],
    camera: cam([3.05, 1.62, 1.05], V3.add(headPos(man), [-0.1, -0.25, 0]), 48),
  };
}
export function trioShot(t: number): SlinqueStage {
  // The knife stays in his hand through the shrug because its matrix is read from the posed arm at
  // every t.
  const runner = zippetStand(
    t,
    [3.65, 0, 1.6],
    0.1,
    [
      [66.9, 'loose'],
      [67.2, 'shrug', 0.4],
      [68.2, 'loose', 0.4],
    ],
    CX.cocky,
    { nk: [0.05, 0, 0] },
  );
  return {
    ...atMap('trio'),
    heroes: [
      korvashStand(t, [3, 0, 1.15], 0.4, SX.calm, -0.2),
      runner,
      hulmarStand(t, [4.45, 0, 1.1], -0.35, { browDown: 0.2 }, 0.2),
    ],
    props: [withKnife(runner)],
    camera: cam([3.7, 1.5, 3.1], [3.7, 1.45, 1.2], 50),
  };
}
export function womanShot(t: number): SlinqueStage {
  const man = slinqueStand(
    t,
    SLINQUE_MAP,
    Math.PI - 0.25,
    [
      [0, 'smokeTalk'],
      [69.2, 'smoke', 0.5],
    ],
    X.smug,
    {},
    { look: [0.2, 0] },
  );
  const h = headPos(man);
  // Left as a plain fraction without ease, for a steady push: the camera offset goes from -0.9 to
  // -0.8 in front of the face.
  const k = seg(t, 68.2, 70.4);
  return merge(
    {
      ...fromMap('woman'),
      heroes: [man],
      camera: cam(V3.add(h, [0.45, -0.04, -0.9 + 0.1 * k]), V3.add(h, [0.02, -0.08, 0]), 38),
      blur: 0.15,
    },
    cigFx(man),
  );
}
/** The table is needed for something else now. */
export function noWomenShot(t: number): SlinqueStage {
  // Squared, so the shove starts slowly. Halfway through the window slide is 0.25, at the end 1.
  const slide = seg(t, 71.55, 72.05) ** 2;
  // The lean is ahead of the body: five times slide, capped at 1, is complete when slide reaches
  // 0.2, at about 71.77. He throws his weight in first and the body follows.
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [4.05, 0, -0.5], yaw: 0, sp: [0.05 + 0.2 * Math.min(1, 5 * slide), 0, 0] }),
    'rest',
    t < 71.6 ? SX.shout : SX.proud,
  );
  const pose = corpsePose();
  // Depth grows with slide and the drop with its square, so he slides over the edge before he
  // falls. At slide 0.25 he has gone 0.31 across and sunk only 0.04; at 1 he is 1.25 across and
  // 0.62 down.
  const away: V = [0.1 * slide, -0.62 * slide * slide, 1.25 * slide];
  // Shifts the root p and the targets whose names end in w, since those are world positions.
  // Directions and bends such as fwd, up or kL must stay untouched, or the body would twist
  // instead of travel. A new world target in corpsePose needs that ending too.
  const moved = Object.fromEntries(
    Object.entries(pose).map(([key, value]) => [
      key,
      key === 'p' || key.endsWith('w') ? V3.add(value as V, away) : value,
    ]),
  ) as PoseRecord;
  // Built by hand instead of through corpseOnTable, because that helper takes a lift and not a
  // finished pose. State and as share the moved pose here as well.
  const body: HeroEntry = {
    who: 'farsel',
    team: 'tarq',
    st: stateOf('farsel', moved),
    face: { blink: 1 },
    as: { pose: moved },
  };
  return {
    ...inRoom('noWomen'),
    heroes: [trooper, body],
    props: [briefcase],
    camera: cam([4.35, 1.42, 2.45], [4.02, 1.15, 0], 46),
  };
}
export function sheLiesShot(t: number): SlinqueStage {
  const man = slinqueStand(
    t,
    SLINQUE_MAP,
    Math.PI + 0.1,
    [
      [0, 'smokeTalk'],
      [73.2, 'loose', 0.4],
    ],
    X.cold,
    { nk: [0.05, 0, 0] },
  );
  const h = headPos(man);
  // The smoke effect stops at 73.2, the moment the gesture turns from smokeTalk to loose. The two
  // literals belong together. The empty object gives merge nothing to add after that.
  return merge(
    {
      ...fromMap('wages'),
      heroes: [man],
      camera: cam(V3.add(h, [-0.75, -0.25, -1.5]), V3.add(h, [0.15, -0.28, 0]), 42),
    },
    t < 73.2 ? cigFx(man) : {},
  );
}

// ── The photographs ──

export function tossShot(t: number): SlinqueStage {
  // A very short flight, from 73.791 to 73.916. The folder goes along a straight line from his
  // side towards the table and tumbles by 4 radians about x and 2 about z, with motion at 0.9
  // throughout.
  const u = seg(t, 73.791, 73.916);
  return {
    ...atMap('toss'),
    props: [
      {
        kind: 'folder',
        M: M4.chain(M4.translate(...V3.lerp([4.3, 1.5, 2.2], [3.95, 1, 1], u)), M4.rotX(4 * u), M4.rotZ(2 * u)),
      },
    ],
    camera: cam([3.7, 1.7, 1.2], [4.1, 1.3, 2], 46),
    motion: 0.9,
  };
}
/**
 * Where each photo ends up relative to the pile, with its final turn. The order matters twice: the
 * index sets both the delay and the height in the stack.
 */
const PHOTO_SPOTS: readonly (readonly [dx: number, dz: number, angle: number, tex: string])[] = [
  [-0.1, 0.09, 0.35, 'photo1'],
  [0.17, 0.06, -0.35, 'photo2'],
  [0.08, -0.13, -0.75, 'photo3'],
];
export const photosOnTable = (spread: number): PropRecord[] =>
  PHOTO_SPOTS.map(([dx, dz, a, tex], i) => {
    // Each photo trails the one before by 0.08: at spread 0.5 the three are at 0.7, 0.62 and 0.54.
    // The factor 1.4 makes up for the delay, so that even the last one has passed 1 when spread
    // gets there.
    const k = clamp(1.4 * spread - 0.08 * i);
    // Every photo lies 0.0008 above its neighbour, which keeps overlapping pictures from sharing a
    // plane and flickering. At k 0 they form one pile at 4.05, 0.55, fanned by 0.3 radians each.
    return {
      kind: 'photo',
      tex,
      M: M4.chain(M4.translate(4.05 + k * dx, TOP + 0.004 + 0.0008 * i, 0.55 + k * dz), M4.rotY(a * k + 0.3 * i)),
    };
  });
/**
 * At land 0 the folder hovers 0.256 above the table, tilted by 0.8. At 1 it lies flat at 0.006 and
 * has slid from x 4 to 3.68, which clears the space for the photos.
 */
const folderAt = (land: number): PropRecord => ({
  kind: 'folder',
  M: M4.chain(
    M4.translate(4 - 0.08 * land - 0.24 * land, TOP + 0.006 + 0.25 * (1 - land), 0.75 - 0.09 * land),
    M4.rotY(-0.5),
    M4.rotX(0.8 * (1 - land)),
  ),
});
export function photosTableShot(t: number): SlinqueStage {
  // Takes over at the end of the toss. The photos start to spread at 74, while the folder is still
  // settling until 74.15, so they seem to spill out of it.
  const u = seg(t, 73.916, 75.082);
  return {
    ...inRoom('photosTable'),
    props: [folderAt(ease(seg(t, 73.916, 74.15))), ...photosOnTable(seg(t, 74, 74.6))],
    camera: cam([4 + 0.05 * u, 1.62, 1], [4.05, TOP, 0.58], 40, 0.25),
  };
}
/**
 * Gapless slots of from, to and texture, where null stands for a white flash between pictures.
 * Each end must equal the next start, or a time in the gap would fall through to the last entry.
 */
const schedule = [
  [75.082, 75.207, null],
  [75.207, 75.791, 'photo1'],
  [75.791, 75.916, null],
  [75.916, 76.541, 'photo2'],
  [76.541, 76.666, null],
  [76.666, 77.457, 'photo3'],
] as const;
export function photoCardShot(t: number): SlinqueStage {
  // The start counts and the end does not, so t = 75.207 already belongs to photo1 and not to the
  // flash before it. A time outside the table gets the last photo.
  const [from, to, tex] = schedule.find(([start, end]) => t >= start && t < end) ?? schedule.at(-1)!;
  if (!tex) return { shot: 'photoFlash', kind: 'card', cards: [{ tex: 'photo1', zoom: 1.4 }], white: 1 };
  const u = seg(t, from, to);
  // Every picture comes out of the flash: white starts at 0.8 and is gone once u reaches one
  // sixth. At u = 0.1 it is 0.32. The zoom creeps from 1.32 to 1.4 over the slot.
  return { shot: 'photo', kind: 'card', cards: [{ tex, zoom: 1.32 + 0.08 * u }], white: 0.8 * clamp(1 - 6 * u) };
}

type Faces = readonly [korvash: HeroFace, zippet: HeroFace, hulmar: HeroFace];
/** From where they stood to the table, until they all hang over it. */
export function teamAtTable(
  t: number,
  k: number,
  [korvash, zippet, hulmar]: Faces = [SX.shout, CX.shock, HX.pleased],
): HeroEntry[] {
  // k is the closeness to the table: 0 leaves the three 0.45 further back and upright, 1 puts them
  // at the edge and bent over it. At 0.5 they stand 0.225 back with half the bend.
  const far = 0.45 * (1 - k);
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3.3, 0, -0.5 - far], yaw: 0.3, sp: [0.12 * k, 0, 0], nk: [0.28 * k, 0.1, 0] }),
    'rest',
    korvash,
  );
  // The shrug is tied to film time, from 78.6 to 79.8, so it appears in whichever shot covers that
  // stretch. Later shots find him loose again.
  const runner = person(
    'zippet',
    'tarq',
    t,
    { at: [4.05, 0, -0.42 - far], yaw: 0, sp: [0.2 * k, 0, 0], nk: [0.2 * k, 0, 0] },
    [
      [0, 'loose'],
      [78.6, 'shrug', 0.25],
      [79.8, 'loose', 0.4],
    ],
    zippetFace(t, zippet, { look: [0, -0.35 * k] }),
  );
  const pose = alive(
    standPose('hulmar', {
      at: [4.85, 0, -0.6 - far],
      yaw: -0.3,
      sp: [0.12 * k, 0, 0],
      nk: [0.22 * k, -0.05, 0],
      spread: 0.08,
    }),
    'hulmar',
    t,
  );
  const he: HeroEntry = { ...withRotary(pose, overTable), face: hulmarFace(t, hulmar), ...HE };
  // Callers take the figures apart by position, so this order is fixed. It is the order of the
  // faces tuple as well.
  return [trooper, runner, he];
}
/**
 * The table after the photos have settled: land and spread are both 1, the end state of
 * photosTableShot. The case is a copy with a matrix of its own, so the shared briefcase stays as
 * it was.
 */
const onTable = (): PropRecord[] => [
  { ...briefcase, M: M4.chain(M4.translate(4.85, TOP, 0.62), M4.rotY(-0.3)) },
  folderAt(1),
  ...photosOnTable(1),
];
export function trioTableShot(t: number): SlinqueStage {
  const faces: Faces = t < 80.1 ? [SX.yell, CX.shock, HX.calm] : [SX.grimace, CX.sad, HX.calm];
  return {
    ...inRoom('trioTable'),
    heroes: teamAtTable(t, 1, faces),
    props: onTable(),
    camera: cam([4.05, 1, 1.75], [4.05, 1.35, -0.1], 50),
  };
}
export function sinceMarchShot(t: number): SlinqueStage {
  // Poses the whole group and keeps the trooper, so that he has exactly the stance of the wide
  // shot before it.
  const [trooper] = teamAtTable(t, 1, [SX.grimace, CX.sad, HX.calm]) as [HeroEntry];
  const h = headPos(trooper);
  return {
    ...inRoom('sinceMarch'),
    heroes: [trooper],
    camera: cam(V3.add(h, [0.32, -0.2, 0.75]), V3.add(h, [0, -0.06, 0]), 38),
    blur: 0.2,
  };
}
/** Tenderness looks strange on a man of that size. */
export function cameOutWellShot(t: number): SlinqueStage {
  const [, , he] = teamAtTable(t, 1, [SX.calm, CX.calm, { ...HX.pleased, browInUp: 0.4 }]) as [
    HeroEntry,
    HeroEntry,
    HeroEntry,
  ];
  const h = headPos(he);
  const k = seg(t, 82.3, 86);
  return {
    ...inRoom('cameOutWell'),
    heroes: [he],
    props: onTable(),
    camera: cam(V3.add(h, [-0.42 + 0.08 * k, -0.12, 0.92 - 0.12 * k]), V3.add(h, [0, -0.1, 0]), 36),
    blur: 0.2,
  };
}
export function twoLookShot(t: number): SlinqueStage {
  // Half closeness: both have come up from the photos, with half the bend left.
  const [trooper, runner] = teamAtTable(t, 0.5, [SX.calm, CX.tight, HX.calm]) as [HeroEntry, HeroEntry];
  return {
    ...inRoom('twoLook'),
    heroes: [trooper, runner],
    props: onTable(),
    camera: cam([4.55, 1.5, 1.25], [3.66, 1.46, -0.5], 38),
  };
}
export function zippetAngryShot(t: number): SlinqueStage {
  const runner = zippetStand(
    t,
    [4, 0, 1.3],
    0.05,
    [
      [0, 'loose'],
      [86.2, 'fists', 0.2],
    ],
    CX.angry,
    { nk: [0.1, 0, 0] },
  );
  // The other two are at k 0.2, which puts them 0.36 behind their table places. They go into back
  // instead of heroes, while the runner is alone in heroes and gives the camera its head position.
  const [first, , third] = teamAtTable(t, 0.2, [SX.calm, CX.calm, HX.calm]) as [HeroEntry, HeroEntry, HeroEntry];
  const h = headPos(runner);
  return {
    ...inRoom('zippetAngry'),
    back: [first, third],
    blur: 0.2,
    heroes: [runner],
    camera: cam(V3.add(h, [0.12, -0.08, 0.95]), V3.add(h, [0, -0.14, 0]), 44),
  };
}
export function dryFishShot(t: number): SlinqueStage {
  // His face changes at 89.6 in the middle of the shot, from pleased to raised brows and wide
  // lids.
  const [, , he] = teamAtTable(t, 0.6, [SX.calm, CX.calm, t < 89.6 ? HX.pleased : { browUp: 0.6, lidU: 0.7 }]) as [
    HeroEntry,
    HeroEntry,
    HeroEntry,
  ];
  const h = headPos(he);
  return {
    ...inRoom('dryFish'),
    heroes: [he],
    camera: cam(V3.add(h, [-0.2, -0.08, 0.85]), V3.add(h, [0, -0.08, 0]), 34),
    blur: 0.2,
  };
}
/** The band has stopped, too. */
export function howDoYouKnowShot(t: number): SlinqueStage {
  // Of this group just the third man is used. The other two are posed anew below, because they
  // have to turn towards him and teamAtTable offers no way to change their yaw.
  const turned = teamAtTable(t, 0.6, [SX.calm, CX.tight, t > 91.6 ? HX.helpful : HX.calm]);
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [3.3, 0, -0.7], yaw: 0.75, nk: [0, 0.55, 0] }),
    'rest',
    SX.calm,
  );
  const runner = zippetStand(t, [4.05, 0, -0.6], 0.6, [[0, 'cross']], CX.tight, { nk: [0, 0.55, 0] });
  const k = seg(t, 90.2, 92.9);
  return {
    ...inRoom('howDoYouKnow'),
    heroes: [trooper, runner, turned[2]!],
    props: onTable(),
    camera: cam([4.2, 1.18, 2.3 - 0.15 * k], [4.15, 1.28, -0.4], 46),
  };
}
export function mapBackShot(t: number): SlinqueStage {
  // Yaw 0.15 turns him away from the table. The camera offset of -0.42 therefore lies behind his
  // head, and the aim point at +0.8 looks past him the way he is facing.
  const man = slinqueStand(
    t,
    SLINQUE_MAP,
    0.15,
    [
      [92.9, 'smoke'],
      [94.2, 'smokeTalk', 0.5],
    ],
    X.cold,
    { nk: [0, 0.15, 0] },
    { look: [0.1, 0.05] },
  );
  const h = headPos(man);
  return merge(
    {
      ...fromMap('mapBack'),
      heroes: [man],
      camera: cam(V3.add(h, [0.38, 0.02, -0.42]), V3.add(h, [-0.25, -0.12, 0.8]), 44),
    },
    cigFx(man),
  );
}
