// What happened in the night, as somebody tells it who was not there.
import { ease } from '#kits/films/frame.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import type { Hands } from '../kit/stage.ts';
import type { Hand, HeroFace, HeroModule, Point, PoseRecord } from '../kit/types.ts';
import { HE } from './act1.ts';
import { korvashStand, slinqueStand, zippetStand } from './act2.ts';
import { SlinqueProps } from './props.ts';
import { SENTRY, SLINQUE_MAP, TOP } from './sets.ts';
import {
  alive,
  bladeIn,
  CX,
  cam,
  chestOf,
  cigFx,
  ENV,
  type GestureKey,
  gestureAt,
  guestScene,
  guestSpeaks,
  HX,
  hand,
  headOf,
  headPos,
  heroOf,
  hulmarFace,
  merge,
  moods,
  person,
  revolverIn,
  type Standing,
  SX,
  seg,
  shake,
  slinqueFace,
  standAs,
  standPose,
  stateOf,
  walkPose,
  withGesture,
  withRotary,
  X,
} from './shots.ts';
import type { HeroEntry, PropRecord, SlinqueStage } from './stage-types.ts';

/**
 * Computes the third act for any film time t: the night as it is told, in three places, and then
 * the men back at the map. A shot usually poses its figures, reads hands and heads from the solved
 * state to place props and camera, and returns one stage description, often by merging a guest's
 * scene into its own. No frame depends on an earlier one; what has to carry over, such as the
 * device on the sentry, is recomputed from t. Red and other versions of the same figure are kept
 * apart by team. The standing figures of the last part come from the second act.
 */
type Base = Pick<SlinqueStage, 'shot' | 'kind' | 'set' | 'env'>;
/**
 * Takes the set first and the shot name later. The set name is also the key into ENV, so a new
 * place needs a light entry under exactly the same name.
 */
const place =
  (set: 'sentry' | 'hut' | 'salvik') =>
  (shot: string): Base => ({ shot, kind: '3d', set, env: ENV[set] });
const [atSentry, inHut, atDoctor] = [place('sentry'), place('hut'), place('salvik')] as const;
const atMap = (shot: string): Base & Pick<SlinqueStage, 'door'> => ({
  shot,
  kind: '3d',
  set: 'base',
  env: ENV.map,
  door: { open: true },
});

// ── Who plays ──

export function redSlinqueWalk(
  t: number,
  at: Point,
  yaw: number,
  phase: number | null,
  expression: HeroFace = X.sly,
  keys: readonly GestureKey[] = [[0, 'loose']],
  extras: Partial<Standing> = {},
): HeroEntry {
  const standing = { at, yaw, sp: [0.08, 0, 0], nk: [0.05, 0, 0], ...extras };
  // A null phase means standing; a number gives a walking pose at that point of the stride.
  // Callers derive the phase from t, while the position comes from their own path, so pace and
  // ground covered are tuned separately.
  const pose = alive(
    phase === null ? standPose('slinque', standing) : walkPose('slinque', { ...standing, phase }),
    'slinque',
    t,
    'red',
  );
  // The gesture is solved from the chest of this same pose, after the breathing or walking has
  // been added, so the arms move with the trunk.
  const st = withGesture('slinque', pose, gestureAt('slinque', chestOf('slinque', pose), keys, t));
  return { who: 'slinque', team: 'red', st, face: slinqueFace(t, expression, { look: [0.25, 0] }, true) };
}
export function slinqueAiming(t: number, at: Point, yaw: number, raise = 1): HeroEntry {
  // raise blends the right arm from hanging at the hip, at 0, to stretched out in front, at 1. At
  // 0.7 the hand is at height 0.134 and 0.415 forward in chest space. The left arm hangs in either
  // case.
  const pose = {
    ...standPose('slinque', { at, yaw, sp: [0.05, -0.2, 0], nk: [0.02, 0.25, 0] }),
    eR: [-0.6, -0.6, -0.3],
  };
  const chest = chestOf('slinque', pose);
  const mix = (from: Point, to: Point) => V3.lerp(from, to, raise);
  // Positions go through M4.point and directions through M4.dir. Sending a direction through point
  // would add the chest's place in the room to it.
  const st = stateOf('slinque', pose, {
    R: hand(
      M4.point(chest, mix([-0.25, -0.3, 0.1], [-0.12, 0.32, 0.55])),
      M4.dir(chest, mix([0, -1, 0.1], [0.05, 0.05, 1])),
      M4.dir(chest, [1, 0, 0]),
      'grip',
    ),
    L: hand(
      M4.point(chest, [0.27, -0.33 + 0.1, 0.04]),
      M4.dir(chest, [0.05, -1, 0.1]),
      M4.dir(chest, [-1, 0, 0.1]),
      'relax',
    ),
  });
  return { who: 'slinque', team: 'red', st, face: slinqueFace(t, X.cold, { look: [0.1, 0] }, true) };
}
/**
 * Places the weapon from the solved hand, so it must be given the same entry that is drawn.
 */
const revolver = ({ st }: HeroEntry): PropRecord => ({ kind: 'revolver', M: revolverIn(st) });

export function tinkrelState(
  t: number,
  at: Point,
  yaw: number,
  o: { work?: boolean; hands?: false; face?: HeroFace; sp?: Point; nk?: Point } = {},
): HeroEntry {
  // The helper's own options are taken out first, so that just the bends sp and nk are spread into
  // standPose, where they replace the defaults.
  const { work, hands, face, ...bends } = o;
  const pose = {
    ...alive(standPose('tinkrel', { at, yaw, sp: [0.12, 0, 0], nk: [0.05, 0, 0], ...bends }), 'tinkrel', t),
    eR: [-0.7, -0.6, 0],
    eL: [0.7, -0.6, 0],
  };
  const chest = chestOf('tinkrel', pose);
  // Work is a small bob of the right hand, 0.04 up and down at 9 * t, roughly one stroke every 0.7
  // of film time. The left hand keeps still.
  const busy = work ? 0.04 * Math.sin(9 * t) : 0;
  const at2 = (local: V, fingers: V, palm: V, shape: string): Hand =>
    hand(M4.point(chest, local), M4.dir(chest, fingers), M4.dir(chest, palm), shape);
  // hands can be left out or be false. Left out, he holds his hands in front of him as if at work;
  // false gives him the loose gesture instead.
  const both: Hands =
    hands === false
      ? gestureAt('tinkrel', chest, [[0, 'loose']], t).hands
      : {
          R: at2([-0.18, 0.05 + busy, 0.42], [0.2, -0.3, 1], [-0.2, -1, 0], 'grip'),
          L: at2([0.2, -0.1, 0.36], [-0.2, -0.4, 1], [0, -1, 0], 'relax'),
        };
  // The smile is set to zero before the caller's face is spread, so a shot can still bring it
  // back.
  return {
    who: 'tinkrel',
    team: 'tarq',
    st: stateOf('tinkrel', pose, both),
    face: guestSpeaks(t, 'tinkrel', { smileL: 0, smileR: 0, ...face }),
  };
}
/**
 * Borrows the grip matrix of the revolver and shifts it, so the wrench needs no hand fitting of
 * its own.
 */
const wrenchOf = ({ st }: HeroEntry): PropRecord => ({
  kind: 'wrench',
  M: M4.chain(revolverIn(st), M4.translate(0, -0.08, -0.065)),
});

/** The marksman with whatever he needs, by the poses of the cast. */
export function farselActor(
  t: number,
  pose: PoseRecord,
  face: HeroFace,
  item?: 'rifle' | 'kukri',
): Pick<SlinqueStage, 'heroes' | 'props'> {
  // State, as.pose and the weapon all derive from the one pose passed in. For the kukri the as
  // field also gets itemR, the rifle goes without it.
  const st = stateOf('farsel', pose);
  const own = {
    who: 'farsel',
    team: 'tarq',
    st,
    face: guestSpeaks(t, 'farsel', face),
    as: { pose, ...(item === 'kukri' && { itemR: 'knife' }) },
  } as const;
  if (!item) return { heroes: [own] };
  // The rifle hangs on the chest through pose.gunM, so its pose must have the fields of
  // GlimmetPose.aimGun spread in; without them gunM is undefined here. The kukri needs nothing
  // extra, it follows the solved hand.
  return {
    heroes: [own],
    props: [{ kind: item, M: item === 'rifle' ? M4.mul(st.m.chest, pose.gunM!) : bladeIn(st.m, 1.25) }],
  };
}

/**
 * Position and half turn are fixed for every shot; yaw, pitch and dead are all that a shot may
 * vary. The device and the sparks are placed separately and don't follow these values.
 */
const sentryProp = (o: { yaw?: number; pitch?: number; dead?: boolean } = {}): PropRecord => ({
  kind: 'sentry',
  M: M4.mul(M4.translate(...SENTRY), M4.rotY(Math.PI)),
  ...o,
});

// ── The mechanic ──

/** Steep enough for all of him to fit on the floor that we see. */
const flat: Point = V3.norm([0.35, -0.85, 0.6]);
export function shadowShot(t: number): SlinqueStage {
  const u = seg(t, 95.791, 96.917);
  // The same figure goes into heroes and into floorShadow, with hideHeroes set, so that his shadow
  // crosses the floor while he himself stays unseen. The y of 0.006 lifts the shadow off the floor
  // plane.
  const man = redSlinqueWalk(t, [-4.8 + 1.9 * u, 0, -3.05], Math.PI / 2, 0.9 * t);
  return {
    ...atSentry('shadow'),
    heroes: [man],
    hideHeroes: true,
    floorShadow: { heroes: [man], dir: flat, y: 0.006 },
    props: [sentryProp()],
    camera: cam([-2.4, 1.6, -0.9], [-3.1, 0, -2.2], 46),
  };
}
export function corridorRedShot(t: number): SlinqueStage {
  // He advances and turns with one u, and the camera offset is added to his moving head, so he
  // keeps his place in the picture while the room slides past.
  const u = seg(t, 96.917, 98.792);
  const man = redSlinqueWalk(t, [-3.4 + 0.8 * u, 0, -3.3 + 0.5 * u], 2.4 - 0.6 * u, 0.6 * t, X.sly, [
    [96.9, 'loose'],
    [97.6, 'back', 0.6],
  ]);
  const h = headPos(man);
  return {
    ...atSentry('corridorRed'),
    heroes: [man],
    props: [sentryProp()],
    camera: cam(V3.add(h, [0.98, -0.1, -0.2]), V3.add(h, [0, -0.16, 0]), 42),
  };
}
export function sentryShot(t: number): SlinqueStage {
  const u = ease(seg(t, 98.79, 100.45));
  // Posed ahead of the return value because the wrench is read from his hand. He must be the same
  // object in both places.
  const mechanic = tinkrelState(t, [0.3, 0, -0.62], 0.38, { work: true, face: { press: 0.3 } });
  return {
    ...atSentry('sentry'),
    heroes: [mechanic, redSlinqueWalk(t, [3.2 - 0.35 * u, 0, 1.1 - 0.25 * u], -1.95, null)],
    props: [sentryProp({ yaw: 0.3 * Math.sin(0.8 * t) }), wrenchOf(mechanic)],
    camera: cam([-1.6, 0.95, 1.1], [0.75, 0.98, 0.1], 50),
  };
}
const SAP_START: V = [1.75, 0.03, 1.95];
const SAP_END: V = [0.44, 0.87, 0.24];
/**
 * Two moves end to end: it slides along the floor until 101.04, then jumps onto the sentry until
 * 101.4. The slide is finished when the jump begins, so the second blend starts from a fixed
 * point. Later shots call this with their own t and find it sitting at SAP_END.
 */
export function sapperM(t: number): Matrix {
  const slide = ease(seg(t, 100.458, 101.04));
  const jump = ease(seg(t, 101.04, 101.4));
  const low = V3.lerp(SAP_START, [0.25, 0.03, 0.55], slide);
  const p = V3.lerp(low, SAP_END, jump);
  // The turns follow the same two stages: the yaw goes from -0.9 to -0.3 in the slide and to 0.1
  // in the jump, where it also tips by -1.2 about x.
  return M4.chain(
    M4.translate(...p),
    M4.rotY(-0.9 + 0.6 * slide + 0.4 * jump),
    M4.rotX(-1.2 * jump),
    M4.rotZ(0.3 * slide),
  );
}
const sapper = (t: number): PropRecord => ({ kind: 'sapper', M: sapperM(t) });
/**
 * The matrix is column-major, so elements 12 to 14 are its translation.
 */
const placeOf = (M: Matrix): V => [M[12]!, M[13]!, M[14]!];
export function sapperShot(t: number): SlinqueStage {
  // One position serves the camera, its aim and the sparks, so the picture travels with the
  // device. Motion ends at 101.04 with the slide, and sparks start at 101.08, just after it has
  // left the floor.
  const p = placeOf(sapperM(t));
  return {
    ...atSentry('sapper'),
    heroes: [tinkrelState(t, [-0.85, 0, 0.5], Math.PI / 2 + 0.15, { work: true })],
    props: [sentryProp(), sapper(t)],
    camera: cam(V3.add(p, [-0.35, 0.18, 0.55]), V3.add(p, [0.12, 0.02, -0.1]), 48),
    sparks: t > 101.08 ? [{ p, r: 0.12, n: 10 }] : [],
    motion: t < 101.04 ? 0.25 : 0,
  };
}
export function sappedShot(t: number): SlinqueStage {
  // The mechanic needs a moment: the sparks are there from the start of the shot, but body, neck
  // and face begin to react at 101.75.
  const react = ease(seg(t, 101.75, 102.1));
  const p = placeOf(sapperM(t));
  const man = tinkrelState(t, [-0.42, 0, 0.62], Math.PI / 2 + 0.15 + 0.4 * react, {
    sp: [0.12 - 0.1 * react, 0, 0],
    nk: [0.1, -0.5 * react, 0],
    face: { wide: 0.6 * react, round: 0.4 * react },
  });
  // The fast sine of 31 * t with a size of 0.05 makes the sentry shiver instead of sweep, unlike
  // the slow 0.8 * t it has while it works.
  return {
    ...atSentry('sapped'),
    heroes: [man],
    props: [sentryProp({ yaw: 0.05 * Math.sin(31 * t), pitch: 0.15 }), sapper(t)],
    camera: cam([1.55, 1.15, 2.0], [0.15, 0.9, 0.3], 50),
    sparks: [
      { p, r: 0.22, n: 14 },
      { p: V3.add(p, [0.1, 0.35, -0.1]), r: 0.18, n: 8 },
    ],
  };
}
export function sentryDeadShot(t: number): SlinqueStage {
  const u = ease(seg(t, 102.417, 104.083));
  const p = placeOf(sapperM(t));
  // He backs off with the weapon at 0.7, half ready. The revolver is placed from this entry
  // further down, so both move together.
  const man = slinqueAiming(t, [2.4 + 0.7 * u, 0, -1.4 - 0.8 * u], -2.6, 0.7);
  return {
    ...atSentry('sentryDead'),
    heroes: [
      tinkrelState(t, [-0.75, 0, 0.75], 0.6, {
        sp: [0.05, 0, 0],
        nk: [0.05, 0.4, 0],
        hands: false,
        face: { frown: 0.5, wide: 0.3 },
      }),
      man,
    ],
    props: [sentryProp({ pitch: -0.35, dead: true }), sapper(t), revolver(man)],
    camera: cam([-0.9, 1.42, 2.75], [1.05, 1.02, -0.8], 46),
    sparks: [{ p, r: 0.15, n: 6 }],
    smoke: [{ p: V3.add(p, [0, 0.4, 0]), n: 6, a: 0.5, rise: 0.8 }],
  };
}
export function tinkrelShot(t: number): SlinqueStage {
  // The mechanic walks towards the dead sentry and swings his head by up to 0.4 each way. The
  // sentry keeps the pitch and the dead flag of the shot before, which have to agree across the
  // cut.
  const u = ease(seg(t, 104.083, 105.667));
  const man = tinkrelState(t, [-1 + 0.4 * u, 0, -1.6 + 0.7 * u], 0.5, {
    nk: [0, 0.4 * Math.sin(2.5 * t), 0],
    hands: false,
    face: { frown: 0.4 },
  });
  const h = headPos(man);
  return {
    ...atSentry('tinkrel'),
    heroes: [man],
    props: [sentryProp({ pitch: -0.35, dead: true })],
    camera: cam(V3.add(h, [0.3, -0.25, 1.25]), V3.add(h, [0, -0.2, 0]), 44),
  };
}
export function gunShot(t: number): SlinqueStage {
  // The arm comes up between 105.667 and 105.95 and is therefore fully stretched when the flash
  // appears at 106.2.
  const man = slinqueAiming(t, [0.9, 0, 0.9], -2.4, ease(seg(t, 105.667, 105.95)));
  // Worked out once and used for the weapon and for its muzzle, so the flash sits on the barrel
  // wherever the arm points.
  const M = revolverIn(man.st);
  const h = headPos(man);
  // Spreading ENV.sentry first keeps its other values while ambTop and key are replaced. After the
  // flash ends at 106.34 the picture stays for a moment, then darkens from 106.45 to 0.92 at
  // 106.8.
  return {
    ...atSentry('gun'),
    env: { ...ENV.sentry, ambTop: [0.24, 0.2, 0.24], key: { dir: [-0.75, -0.45, 0.5], col: [1.1, 0.66, 0.54] } },
    setOpts: { tint: [0.62, 0.6, 0.68] },
    heroes: [man, tinkrelState(t, [-0.6, 0, -0.6], 0.6, { hands: false, face: { frown: 0.3 } })],
    props: [{ kind: 'revolver', M }],
    camera: cam(V3.add(h, [0.9, -0.35, -0.55]), V3.add(h, [-0.2, -0.1, 0]), 48),
    flashes: t > 106.2 && t < 106.34 ? [{ p: SlinqueProps.revolverMuzzle(M).p, s: 0.35 }] : [],
    dark: 0.92 * seg(t, 106.45, 106.8),
  };
}

// ── The marksman ──

const atWindow = (yaw: number, sp: Point, nk: Point): PoseRecord => {
  // The aiming fields are spread over the standing pose and must come second, since they bring the
  // arms and the gunM that farselActor needs for the rifle.
  const aim = GlimmetPose.aimGun('farsel', 'rifle');
  return { ...standAs('farsel', -1, -1.62, yaw, { sp, nk }), ...aim };
};
export function hutWindowScene(t: number): SlinqueStage {
  // The red man comes up behind him while k runs. At k 0.9, at about 109.96, his phase turns null
  // and he changes from walking to standing.
  const k = seg(t, 107, 110.292);
  const stage: SlinqueStage = {
    ...inHut('hutWindow'),
    setOpts: { skip: ['glow', 'sky'] },
    heroes: [redSlinqueWalk(t, [0.55 - 0.35 * k, 0, 0.2 - 0.8 * k], Math.PI + 0.8, k < 0.9 ? 0.55 * t : null, X.sly)],
    camera: cam([-1.15, 1.55, -3], [-0.7 + 0.08 * k, 1.45, -0.5], 46),
    letterbox: 0.12,
  };
  // Both sides bring heroes of their own, so the shot relies on merge keeping the two lists
  // together.
  return merge(
    stage,
    farselActor(t, atWindow(Math.PI + 0.05, [0.25, 0, 0], [-0.1, 0, 0]), { lidU: 0.38, browDown: 0.3 }, 'rifle'),
  );
}
export function hutInShot(t: number): SlinqueStage {
  const u = ease(seg(t, 111.3, 112.042));
  // He starts at yaw pi, facing the window, and turns by 0.8 with the rifle still at his shoulder.
  // Motion sets in at 111.5, once the turn is under way.
  const pose = {
    ...standAs('farsel', -1, -1.62, Math.PI + 0.8 * u, { sp: [0.15, 0, 0] }),
    ...GlimmetPose.aimGun('farsel', 'rifle'),
  };
  const stage = {
    ...inHut('hutIn'),
    camera: cam([-0.15, 1.62, -0.55], [-1.1, 1.42, -2], 46),
    shafts: true,
    motion: t > 111.5 ? 0.35 : 0,
  };
  return merge(stage, farselActor(t, pose, { lidU: 0.45, browDown: 0.2 }, 'rifle'));
}
export function farselTurnShot(t: number): SlinqueStage {
  const u = ease(seg(t, 112.042, 112.4));
  // The turn covers 1.95 radians, from -1.4 to 0.55, and is over at 112.4. The rest of the shot
  // belongs to his face.
  const pose = standAs('farsel', -1, -1.62, -1.4 + 1.95 * u, { sp: [0.1, 0, 0], nk: [0.05, -0.2, 0] });
  const face = { browUp: 0.9, browInUp: 0.4, lidU: 0.95, jaw: 0.3, round: 0.3 };
  const stage = { ...inHut('farselTurn'), camera: cam([-0.4, 1.72, -0.75], [-1, 1.62, -1.7], 48), shafts: true };
  return merge(
    stage,
    guestScene('farsel', pose, { face: { eyes: 'wide', brows: 'up', mouth: 'o' } }, guestSpeaks(t, 'farsel', face)),
  );
}
export function hutTableShot(t: number): SlinqueStage {
  // One x for the sliding hand: it goes from 0.85 to 0.65 between 112.6 and 113.2, and the hand
  // target follows 0.06 to the side.
  const x = 0.85 - 0.2 * ease(seg(t, 112.6, 113.2));
  const pose = standPose('slinque', { at: [0.95, 0, 1.62], yaw: Math.PI + 0.2, sp: [0.5, 0, 0] });
  const loose = gestureAt('slinque', chestOf('slinque', pose), [[0, 'loose']], t);
  const L = hand([x - 0.06, TOP + 0.03, 1.3], [0.3, -0.2, -1], [0, -1, 0], 'flat');
  // L comes after the loose hands and replaces their left one. Elbows and right hand stay as the
  // gesture gives them.
  const st = stateOf('slinque', { ...pose, ...loose.elbows }, { ...loose.hands, L });
  const man: HeroEntry = { who: 'slinque', team: 'red', st, face: slinqueFace(t, X.sly, {}, true) };
  return {
    ...inHut('hutTable'),
    env: ENV.hutRoom,
    heroes: [man],
    camera: cam([0.3, 1.02, 0.8], [0.68, 0.8, 1.36], 40),
    shafts: true,
  };
}
export function slinqueHutShot(t: number): SlinqueStage {
  // Stays at 0 until 114.3 and serves as a switch as well as a path.
  const lunge = seg(t, 114.3, 115);
  const stage: SlinqueStage = {
    ...inHut('slinqueHut'),
    env: ENV.hutRoom,
    heroes: [
      redSlinqueWalk(t, [0.4, 0, 0.35], Math.PI / 2 - 0.3, null, X.smug, [
        [113.3, 'loose'],
        [113.8, 'chest', 0.5],
      ]),
    ],
    camera: cam([2.2, 1.4, 0.5], [0.2, 1.32, 0.15], 38),
    shafts: true,
    motion: lunge > 0 ? 0.15 : 0,
  };
  // Leaves the attacker out entirely until he moves. Without this he would already be in the room,
  // waiting at x -2.2.
  if (lunge <= 0) return stage;
  // Carries him from x -2.2 to -0.7 by 115. The hR value holds his right hand up in front for the
  // kukri, which farselActor then puts in it.
  const pose = GlimmetPose.run('farsel', -2.2 + 1.5 * lunge, -0.55, Math.PI / 2 + 0.2, 1.5 * t, {
    lean: 0.4,
    hR: [-0.1, 0.45, 0.35],
  });
  return merge(stage, farselActor(t, pose, { browDown: 0.9, sneer: 0.5, wide: 0.5 }, 'kukri'));
}
export function farselCloseShot(t: number): SlinqueStage {
  const pose = standAs('farsel', -0.6, 0.3, Math.PI / 2 + 0.3, { hR: [-0.15, 0.4, 0.3] });
  // Asks for the head from the pose, because the solved entry is made later inside farselActor.
  const h = headOf('farsel', pose);
  const stage = {
    ...inHut('farselClose'),
    env: ENV.hutRoom,
    camera: cam(V3.add(h, [0.62, -0.05, -0.4]), V3.add(h, [0, -0.04, 0]), 40),
    shafts: true,
  };
  return merge(
    stage,
    farselActor(t, pose, { browDown: 0.95, sneer: 0.55, frown: 0.35, wide: 0.45, lidU: 0.4 }, 'kukri'),
  );
}
export function fightShot(t: number): SlinqueStage {
  const u = ease(seg(t, 116.625, 118.125));
  const stage: SlinqueStage = {
    ...inHut('fight'),
    env: ENV.hutRoom,
    heroes: [
      redSlinqueWalk(t, [0.42 - 0.1 * u, 0, 0.45], -Math.PI / 2 - 0.2, null, X.angry, [
        [116.6, 'fists'],
        [117.4, 'chest', 0.3],
      ]),
    ],
    camera: cam(V3.add([-0.05, 1.5, 2.3], shake(t, 0.04, 17)), [-0.05, 1.32, 0.4], 46),
    shafts: true,
    motion: 0.1,
  };
  // Body and arm swing at 6 * t and 5 * t. The two fall back into step after 2 * pi, far longer
  // than this shot lasts, so the struggle never visibly loops.
  const pose = standAs('farsel', -0.45, 0.35, Math.PI / 2 + 0.2, {
    sp: [0.35, 0.3 * Math.sin(6 * t), 0],
    hR: [-0.2 + 0.25 * Math.sin(5 * t), 0.35, 0.4],
  });
  return merge(stage, farselActor(t, pose, { browDown: 0.95, sneer: 0.5, wide: 0.6, jaw: 0.2 }, 'kukri'));
}
export function stabShot(t: number): SlinqueStage {
  const stage: SlinqueStage = {
    ...inHut('stab'),
    env: { ...ENV.hut, ambTop: [0.3, 0.24, 0.2] },
    setOpts: { tint: [0.62, 0.58, 0.55] },
    heroes: [redSlinqueWalk(t, [-0.55, 0, 0.42], Math.PI / 2, null, X.angry, [[0, 'fists']])],
    camera: cam([-0.3, 1.3, 1.75], [-0.12, 1.25, 0.4], 46),
    shafts: true,
    motion: 0.1,
  };
  // Hunched forward with the neck thrown back. No item is passed below, so he has no kukri in his
  // hand any more.
  const pose = standAs('farsel', 0.02, 0.4, Math.PI / 2, { sp: [0.5, 0, 0], nk: [-0.3, 0, 0] });
  return merge(stage, farselActor(t, pose, { browUp: 0.8, lidU: 0.9, jaw: 0.35, round: 0.3 }));
}
export function grappleShot(t: number): SlinqueStage {
  // The dark value exists just between 120.167 and 120.583. Outside that the spread gets false and
  // adds no field at all, which leaves the stage at its normal brightness.
  const stage: SlinqueStage = {
    ...inHut('grapple'),
    env: ENV.hutRoom,
    heroes: [redSlinqueWalk(t, [-0.42, 0, 0.45], Math.PI / 2 + 0.2, null, X.angry, [[0, 'fists']])],
    camera: cam(V3.add([-0.1, 1.36, 1.6], shake(t, 0.03, 19)), [-0.1, 1.32, 0.45], 44),
    shafts: true,
    motion: 0.12,
    ...(t > 120.167 && t < 120.583 && { dark: 0.75 }),
  };
  // Yaw is now -pi / 2, so he faces his opponent, and both hands reach forward at nearly the same
  // height.
  const pose = standAs('farsel', 0.2, 0.45, -Math.PI / 2, {
    sp: [0.3, 0, 0],
    hR: [-0.1, 0.25, 0.4],
    hL: [0.15, 0.2, 0.42],
  });
  return merge(stage, farselActor(t, pose, { browDown: 0.8, wide: 0.7, sneer: 0.4 }, 'kukri'));
}
export function slinqueHutWideShot(t: number): SlinqueStage {
  const stage: SlinqueStage = {
    ...inHut('slinqueHutWide'),
    env: ENV.hutRoom,
    heroes: [
      redSlinqueWalk(t, [0.2, 0, 0.35], 0.35, null, X.cold, [
        [0, 'loose'],
        [120.9, 'chest', 0.4],
      ]),
    ],
    camera: cam([1.9, 1.15, 2.45], [0.05, 1.12, 0.2], 48),
    shafts: true,
  };
  // The body lies on the floor with closed eyes, posed independently of the standing man, who is
  // cold again.
  return merge(stage, farselActor(t, GlimmetPose.prone('farsel', -0.6, -0.5, Math.PI / 2 + 0.3), { blink: 1 }));
}

// ── At the map ──

const ANY_FACE = moods<HeroFace>([
  [121.7, X.cold],
  [123.2, { ...X.angry, browDown: 0.6 }, 0.2],
  [124.4, { ...X.scorn, browUp: 0.5 }, 0.25],
]);
export function anyoneScene(t: number): SlinqueStage {
  // Yaw goes from 0.6 to pi - 0.1, so he begins with his back to the table and ends facing it.
  // That end yaw is the one he has again in thisRoomShot.
  const turn = ease(seg(t, 121.75, 122.6));
  const man = slinqueStand(
    t,
    SLINQUE_MAP,
    0.6 + (Math.PI - 0.7) * turn,
    [
      [121.7, 'smoke'],
      [123.3, 'smokePoint', 0.35],
      [124.6, 'smoke', 0.4],
    ],
    ANY_FACE(t),
    { nk: [0.08, 0, 0.05] },
    { look: [0.15 * turn, 0.05] },
  );
  const h = headPos(man);
  // ENV.talk replaces the map light that atMap sets, so env has to stay after the spread.
  return merge(
    {
      ...atMap('anyone'),
      env: ENV.talk,
      heroes: [man],
      camera: cam(V3.add(h, [0.3, -0.12, -0.95]), V3.add(h, [0, -0.08, 0]), 42, 0.08),
    },
    cigFx(man),
  );
}

// ── The healer ──

export function glassesHand(
  H: Pick<HeroModule, 'solve'> & { lensCenters(m: { head: Matrix }): V[] },
  pose: PoseRecord,
  lift: number,
): Hand {
  // Solves the body once for head and chest, from a shallow copy of the pose. The hand is returned
  // as a plain target, for the caller to solve the arm with.
  const m = H.solve({ ...pose });
  const [one, other] = H.lensCenters(m) as [V, V];
  // The head's own axes, so the offsets below stay right when he bends or turns it. Side is
  // negative x, where the right hand lives.
  const [fwd, up, side] = [M4.dir(m.head, [0, 0, 1]), M4.dir(m.head, [0, 1, 0]), M4.dir(m.head, [-1, 0, 0])];
  const sum = (at: V, ...parts: readonly (readonly [V, number])[]) =>
    parts.reduce((place, [way, k]) => V3.add(place, V3.mul(way, k)), at);
  // The finger tips go to the middle between the lenses, 0.03 in front and 0.02 above.
  const tip = sum(V3.lerp(one, other, 0.5), [fwd, 0.03], [up, 0.02]);
  // The wrist is set back from the tips to the side, below and in front, about 0.136 away in all.
  // Aiming the hand's target at the tips themselves would push it into the face.
  const wrist = sum(tip, [side, 0.1], [up, -0.07], [fwd, 0.06]);
  const rest = M4.point(m.chest, [-0.24, -0.34, 0.06]);
  // lift carries position, finger direction and palm from hanging beside the chest to the glasses.
  // The shape can't be blended and switches from relax to pinch past one half. When up, the palm
  // looks back at the face.
  return {
    target: V3.lerp(rest, wrist, lift),
    fingers: V3.lerp([0, -1, 0], V3.norm(V3.sub(tip, wrist)), lift),
    palm: V3.lerp([1, 0, 0], V3.mul(fwd, -1), lift),
    pose: lift > 0.5 ? 'pinch' : 'relax',
  };
}
/**
 * The coarse face gives guestScene its eyes, brows and mouth; the detailed one goes through
 * guestSpeaks. With an item, itemR is set as well as the item itself; without one, neither is
 * given.
 */
const healer = (t: number, pose: PoseRecord, face: HeroFace, item?: string) =>
  guestScene(
    'salvik',
    pose,
    { face: { eyes: 'wide', brows: 'sad', mouth: 'open', open: 0.6 }, ...(item && { itemR: 'longsword' }) },
    guestSpeaks(t, 'salvik', face),
    item,
  );
export function salvikFightScene(t: number): SlinqueStage {
  // He gives way from x 0.72 to 0.22 while the saw hand bobs by 0.1 around its height of 0.5.
  const u = ease(seg(t, 125.5, 126.875));
  const pose = standAs('salvik', 0.72 - 0.5 * u, 0.2, -Math.PI / 2 - 0.2, {
    sp: [0.25, 0, 0],
    hR: [-0.15, 0.5 + 0.1 * Math.sin(6 * t), 0.35],
  });
  const stage: SlinqueStage = {
    ...atDoctor('salvikFight'),
    heroes: [redSlinqueWalk(t, [-0.65, 0, 0], Math.PI / 2 + 0.3, null, X.angry, [[0, 'fists']])],
    camera: cam([0.45, 1.5, 2.35], [-0.08, 1.32, 0.1], 46),
    motion: 0.06,
  };
  return merge(stage, healer(t, pose, { browDown: 0.9, sneer: 0.5, wide: 0.6, jaw: 0.25, lidU: 0.5 }, 'saw'));
}
export function grabShot(t: number): SlinqueStage {
  // The left hand's x, written as a sum, comes to 0.35 and mirrors the right. Trunk and neck both
  // bend backwards, and no item is passed, so the saw is gone.
  const pose = standAs('salvik', 0.12, 0.15, Math.PI / 2 + 0.6, {
    sp: [-0.25, 0, 0],
    nk: [-0.35, 0, 0],
    hL: [-0.35 + 0.7, 0.45, 0.1],
    hR: [-0.35, 0.3, 0.1],
  });
  const stage: SlinqueStage = {
    ...atDoctor('grab'),
    heroes: [redSlinqueWalk(t, [-0.3, 0, -0.2], Math.PI / 2 + 0.4, null, X.angry, [[0, 'fists']])],
    camera: cam([1.75, 1.42, 1.1], [0, 1.45, 0], 46),
  };
  return merge(stage, healer(t, pose, { browUp: 0.9, browInUp: 0.7, lidU: 1, jaw: 0.45, round: 0.3 }));
}
/** One button of the cigarette case, and there are two doctors. */
export function becomesShot(t: number): SlinqueStage {
  // The exchange is hidden in smoke: at k 0.5, at 128.5, one figure replaces the other. The smoke
  // starts at k 0.15 and is thickest at that same moment, 1.1 plus a rest of 0.15. The rest then
  // thins out until 129.2, after the main cloud has gone.
  const k = seg(t, 128.25, 128.75);
  const change = k >= 0.5;
  // Both figures stand on this spot with yaw 0.55, so nothing but the body changes inside the
  // cloud. Three puffs at heights 0.5, 1 and 1.5 cover him from knee to head.
  const at: V = [-0.35, 0, -0.3];
  const stage: SlinqueStage = {
    ...atDoctor('becomes'),
    camera: cam([0.2, 1.52, 0.95], [-0.33, 1.44, -0.3], 42),
    smoke:
      k > 0.15
        ? [0.5, 1, 1.5].map((y) => ({
            p: [at[0] + 0.1, y, at[2] + 0.4] as V,
            n: 6,
            a: 1.1 * (1 - Math.abs(2 * k - 1)) + 0.15 * (1 - seg(t, 128.6, 129.2)),
            rise: 0.5,
            s: 3.2,
          }))
        : [],
  };
  if (!change) return { ...stage, heroes: [redSlinqueWalk(t, at, 0.55, null, X.sly, [[0, 'chest']])] };
  const pose = standAs('salvik', at[0], at[2], 0.55, {});
  return merge(stage, healer(t, pose, { smileL: 0.6, browDown: 0.3, lidU: 0.42 }));
}
export function salvikFaceShot(t: number): SlinqueStage {
  // The cast is needed because the general hero type doesn't promise lensCenters. The result may
  // be undefined, which the early return below handles.
  const H = heroOf('salvik') as unknown as Parameters<typeof glassesHand>[0] | undefined;
  // Up between 130.1 and 130.35, down again between 130.8 and 131.05. The lids follow the same
  // value, from 1 to 0.6, as the hand reaches the glasses.
  const lift = ease(seg(t, 130.1, 130.35)) * (1 - ease(seg(t, 130.8, 131.05)));
  const pose = standAs('salvik', 0.3, 0.6, Math.PI + 0.3, { sp: [-0.1, 0, 0], nk: [-0.1, 0, 0] });
  const h = headOf('salvik', pose);
  const face = { browUp: 0.9, browInUp: 0.8, lidU: 1 - 0.4 * lift, jaw: 0.3, round: 0.25, frown: 0.2 };
  const stage = {
    ...atDoctor('salvikFace'),
    env: { ...ENV.salvik, key: { dir: [0.25, -0.6, 0.75], col: [0.95, 1, 0.98] }, ambTop: [0.36, 0.4, 0.4] },
    camera: cam(V3.add(h, [-0.24, 0.02, -0.78]), V3.add(h, [0, -0.01, 0]), 36),
  };
  // Without the module there are no lenses to reach for, so he is shown with the same face and
  // pose but without the gesture.
  if (!H) return merge(stage, healer(t, pose, face));
  // Solved here instead of through healer, because that one takes a pose and offers no place for a
  // hand target. The elbow is set to suit the raised arm.
  const st = stateOf('salvik', { ...pose, eR: [-0.9, -0.6, 0.2] }, { R: glassesHand(H, pose, lift) });
  return { ...stage, heroes: [{ who: 'salvik', team: 'tarq', st, face: guestSpeaks(t, 'salvik', face) }] };
}
export function fallShot(t: number): SlinqueStage {
  const u = ease(seg(t, 131.25, 131.958));
  // Leaning, tipping sideways and sinking by 0.5 all use u, so the fall is a single movement that
  // ends exactly at the cut at 131.958.
  const pose = standAs('salvik', 0.2, 0.3, Math.PI / 2, { sp: [-0.3 * u, 0, 0.4 * u], dy: -0.5 * u });
  const stage = { ...atDoctor('fall'), camera: cam([1.9, 1.1, 1.7], [0.2, 1, 0.2], 50), motion: 0.12 };
  return merge(stage, healer(t, pose, { browUp: 0.7, browInUp: 0.8, lidU: 0.6, jaw: 0.5 }));
}
export function topDownShot(t: number): SlinqueStage {
  const u = seg(t, 131.958, 134.333);
  // The view goes almost straight down, where the usual upward y would be nearly parallel to it
  // and leave the roll undefined. Negative z is therefore given as the top of the picture.
  const stage: SlinqueStage = {
    ...atDoctor('topDown'),
    camera: { ...cam([0.15, 2.7 - 0.15 * u, 0.3], [0.1, 0, 0.2], 52), up: [0, 0, -1], near: 0.03, far: 60 },
  };
  // Asked for at time 0 instead of t, so nothing that depends on the time can move in the dead
  // man.
  const dead = healer(0, GlimmetPose.supine('salvik', -0.2, 0, 0.4), { lidU: 0.1, blink: 0.9, jaw: 0.3 });
  const look = ease(seg(t, 132.3, 132.7));
  const crouching = GlimmetPose.crouch('salvik', 0.62, 0.25, -Math.PI / 2, {
    depth: 0.6,
    nk: [-0.55 - 0.5 * look, 0, 0],
  });
  // His own outline crouches beside him, and wears a tie.
  const thin = stateOf('slinque', GlimmetPose.crouch('slinque', 0.62, 0.25, -Math.PI / 2, { depth: 0.6 }));
  // The shadow is thrown by another figure than the one that is seen. It crouches with the same
  // place, yaw and depth as the doctor; change one of them and the shadow comes loose from his
  // feet.
  const shadow = {
    heroes: [{ who: 'slinque', team: 'red', st: thin }],
    dir: V3.norm([0.5, -0.7, -0.45]),
    y: 0.008,
  } as const;
  // Two calls of healer, so the same figure is there twice: lying down and crouching. The living
  // one lifts his head by a further 0.5 from 132.3 and smiles more as he does so.
  return merge(
    merge({ ...stage, floorShadow: shadow }, dead),
    healer(t, crouching, { browDown: 0.5, smileL: 0.3 + 0.4 * look }),
  );
}

// ── This room ──

export function soHeIsShot(t: number): SlinqueStage {
  // All three react at 136.9, and each test repeats that literal: the outer two turn inwards by
  // 0.75 and 0.5, the middle one by -0.6. Changing the moment means changing it four times, the
  // trooper's calm at 135.3 aside.
  const trooper = korvashStand(t, [3, 0, 1.25], 0.5, t < 135.3 ? SX.shout : SX.calm, t > 136.9 ? 0.75 : 0);
  const runner = zippetStand(t, [3.72, 0, 1.45], 0.15, [[0, 'cross']], CX.tight, {
    nk: [0, t > 136.9 ? -0.6 : 0.1, 0],
  });
  const pose = alive(
    standPose('hulmar', { at: [4.6, 0, 1.2], yaw: -0.25, nk: [0, t > 136.9 ? 0.5 : 0, 0], spread: 0.1 }),
    'hulmar',
    t,
  );
  const he: HeroEntry = {
    ...withRotary(pose, [[0.05, -0.34, 0.42], -Math.PI / 2 - 0.35, -0.4]),
    face: hulmarFace(t, HX.calm),
    ...HE,
  };
  const k = seg(t, 134.333, 137.96);
  return {
    ...atMap('soHeIs'),
    heroes: [trooper, runner, he],
    camera: cam([4.1 - 0.25 * k, 1.42, 3.7], [3.8, 1.36, 1.2], 52),
  };
}
const ROOM_FACE = moods<HeroFace>([
  [137.9, X.cold],
  [139.5, X.calm, 0.3],
  [141.3, { ...X.smug, browUp: 0.6 }, 0.35],
]);
export function thisRoomShot(t: number): SlinqueStage {
  // Place and yaw are the same as in headshotShot, which cuts in on this picture and has to match
  // it.
  const man = slinqueStand(
    t,
    SLINQUE_MAP,
    Math.PI - 0.1,
    [
      [137.9, 'smoke'],
      [139.3, 'smokePoint', 0.25],
      [140.6, 'smoke', 0.25],
      [141.6, 'smokeTalk', 0.3],
    ],
    ROOM_FACE(t),
    { nk: [0.08, 0, 0] },
    { look: [0, 0.03] },
  );
  const h = headPos(man);
  const lit = t > 142.62;
  // From 142.62 the light of a shot falls in: a strong warm key and a tinted white of 0.25. This
  // spread must stay behind env, or the normal light would win. The camera has nearly finished its
  // push, from -0.98 to -0.86, by then.
  const stage: SlinqueStage = {
    ...atMap('thisRoom'),
    env: ENV.talk,
    ...(lit && {
      env: { ...ENV.talk, key: { dir: [0, -0.3, 1], col: [2.2, 1.8, 1.2] } },
      white: 0.25,
      whiteCol: [1, 0.85, 0.5],
    }),
    heroes: [man],
    camera: cam(V3.add(h, [-0.1, -0.1, -0.98 + 0.12 * seg(t, 137.96, 142.6)]), V3.add(h, [0, -0.13, 0]), 42),
  };
  return merge(stage, cigFx(man));
}
export function headshotShot(t: number): SlinqueStage {
  const u = seg(t, 142.75, 143.5);
  // Trunk and neck are thrown back with u. The head is switched off through opts, yet headPos is
  // still used below for the camera and the blood.
  const man = person(
    'slinque',
    'tarq',
    t,
    { at: SLINQUE_MAP, yaw: Math.PI - 0.1, sp: [-0.15 * u, 0, 0], nk: [-0.3 * u, 0, 0] },
    [[0, 'loose']],
    slinqueFace(t, X.shock),
    { opts: { noHead: true } },
  );
  const h = headPos(man);
  return {
    ...atMap('headshot'),
    env: ENV.talk,
    heroes: [man],
    camera: cam(V3.add(h, [0.05, -0.12, -0.98]), V3.add(h, [0, -0.15, 0]), 42),
    blood: Array.from({ length: 9 }, (_, i) => {
      // Nine puffs at steps of 0.7 radians reach 5.6, just short of a full circle, so none lies on
      // another. The ring is wider than high: sideways it grows from 0.036 to 0.156, upwards from
      // 0.03 to 0.13, while i % 3 varies the sizes and the opacity sinks to 0.6.
      const a = 0.7 * i;
      return {
        p: V3.add(h, [0.12 * (0.3 + u) * Math.cos(a), 0.05 + 0.1 * (0.3 + u) * Math.sin(a), 0.05 + 0.15 * u]),
        s: 0.22 + 0.35 * u + 0.05 * (i % 3),
        spin: a,
        a: clamp(1 - 0.4 * u),
      };
    }),
  };
}
