// Where everybody sits who fell, and what is to be read at the end.
import { ease, lerp } from '#kits/films/frame.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { VossikSalvik } from '../kit/heroes/salvik.ts';
import { VossikZippet } from '../kit/heroes/zippet.ts';
import type { Actor, CastId, Point } from '../kit/types.ts';
import { mourner } from './act1.ts';
import { grennikFace, salvikFace, voiceOf, zippetFace } from './faces.ts';
import { ENV } from './places.ts';
import {
  bodyOf,
  cam,
  chestOf,
  gripHand,
  guestState,
  hand,
  poseSit,
  poseStand,
  salvikStand,
  salvikState,
  seg,
  spline,
} from './shots.ts';
import type { GuestState, Item, Partly, SalvikStage, SalvikState } from './stage-types.ts';
import { SalvikProps } from './things/props.ts';

// ── Who waits ──

interface Patient {
  cls: CastId;
  team: 'red' | 'tarq';
  x: number;
  z: number;
  yaw: number;
  /**
   * Serves twice: it picks the texture of the slip, so 17 shows slip17, and it shifts the phase of
   * the idle sway in seated, so neighbours do not rock in step.
   */
  n: number;
  /** How far the slip with his number hangs before his chest. */
  out: number;
  mood: Actor['face'];
}
/**
 * Row line and seat height are shared by figures, chairs and loose things, so a change here moves
 * them together. The patient at z -1.75 sits outside the row and keeps his own z.
 */
const SEAT = { z: -3.02, y: 0.44 } as const;
const patients: readonly Patient[] = [
  {
    cls: 'hulmar',
    team: 'tarq',
    x: -1.85,
    z: SEAT.z,
    yaw: 0,
    n: 17,
    out: 0.27,
    mood: { mouth: 'smile', brows: 'sad' },
  },
  {
    cls: 'farsel',
    team: 'tarq',
    x: -1.1,
    z: SEAT.z,
    yaw: 0.1,
    n: 23,
    out: 0.16,
    mood: { mouth: 'shut', brows: 'sad' },
  },
  { cls: 'torchel', team: 'red', x: -0.42, z: SEAT.z, yaw: -0.1, n: 40, out: 0.22, mood: {} },
  {
    cls: 'man',
    team: 'tarq',
    x: -4.05,
    z: -1.75,
    yaw: Math.PI / 2,
    n: 99,
    out: 0.17,
    mood: { mouth: 'frown', eyes: 'half' },
  },
  {
    cls: 'tinkrel',
    team: 'tarq',
    x: 2.45,
    z: SEAT.z,
    yaw: -0.15,
    n: 41,
    out: 0.2,
    mood: { mouth: 'shut', eyes: 'half' },
  },
];
/**
 * The turn is applied before the shift, so a chair rotates on its own spot and stays under the
 * patient, whose pose takes the same x, z and yaw.
 */
const seatOf = ({ x, z, yaw }: Pick<Patient, 'x' | 'z' | 'yaw'>): Matrix =>
  M4.chain(M4.translate(x, 0, z), M4.rotY(yaw));
/**
 * The offsets are in the frame of the chest, so the slip leans and turns with its wearer. A larger
 * out keeps it clear of a thicker body.
 */
const slip = (chest: ArrayLike<number>, out: number, n: number): Item => ({
  kind: 'slip',
  n,
  M: M4.chain(chest, M4.translate(0, 0.14, out), M4.rotX(-0.12), M4.scale(1.75)),
});

/**
 * Poses one extra, then solves the bones once here, because the slip needs the chest matrix before
 * anything is drawn.
 */
function seated(t: number, { cls, team, x, z, yaw, n, out, mood }: Patient): { actor: Actor; slip: Item } {
  const D = GlimmetCast.D[cls];
  const idle = Math.sin(t * 0.7 + n);
  // When the doors fly open all heads turn.
  const turn = ease(seg(t, 230.95, 231.3)) * Math.max(-0.9, Math.min(0.9, 0.5 * (1.2 - x)));
  // The turn aims at x 1.2, where the doors are: from x -1.85 the raw value 1.525 is capped at
  // 0.9, from x 2.45 it is -0.625, the other way. As long as turn is 0 the head hangs by 0.16 and
  // sways; any other value lifts it and replaces the sway.
  const pose = poseSit(D, {
    at: [x, 0, z],
    yaw,
    seat: SEAT.y,
    sp: [0.12 + 0.02 * idle, 0, 0],
    nk: [0.16 * (turn ? 0 : 1), turn || 0.2 * idle, 0],
    hL: [0.16, -0.02, 0.3],
    hR: [-0.16, -0.02, 0.3],
  });
  const shouts = voiceOf('korvash', t).jaw;
  // After 231.7 all patients scream with the jaw of korvash, so one voice track moves every one of
  // these mouths.
  const face = t > 231.7 ? ({ mouth: 'scream', open: shouts, brows: 'angry' } as const) : mood;
  const actor: Actor = { cls, team, pose, ...(face && { face }), shadow: false };
  return { actor, slip: slip(GlimmetCast.solve(cls, pose).chest, out, n) };
}

/** Those who speak have bodies of their own, where there are any. */
function speaker(
  t: number,
  cls: 'korvash' | 'grennik',
  x: number,
  nk: Point,
  n: number,
): { state: GuestState; slip: Item } {
  // Hand positions are scaled by the shoulder width of the body in use, so both speakers rest
  // their hands in proportion.
  const { D } = bodyOf(cls);
  const pose = poseSit(D, {
    at: [x, 0, SEAT.z],
    seat: SEAT.y,
    sp: [0.1, 0, 0],
    nk,
    hL: [D.shX * 0.7, -0.02, 0.3],
    hR: [-D.shX * 0.7, -0.02, 0.3],
  });
  const voice = voiceOf(cls, t).jaw;
  // grennikFace already mixes in the voice, whereas the plain face for korvash has to be given its
  // jaw here.
  const face = cls === 'grennik' ? grennikFace(t, { browUp: 0.4 }) : { jaw: 0.6 * voice, frown: 0.3 };
  const state = guestState(cls, pose, null, { face });
  return { state, slip: slip(state.m.chest, cls === 'korvash' ? 0.27 : 0.19, n) };
}

/** What the sign shows: it counts what is left on the shelf. */
export const servingAt = (t: number): number => (t < 226.05 ? 7 : t < 230.86 ? 6 : 5);

/**
 * Builds the whole room for a moment and lays part over it last. A setOpts in part would therefore
 * replace the serving number, which is why the shots below spread the record's setOpts when they
 * add the doors.
 */
export function waiting(part: Partly, t: number): SalvikStage {
  const others = patients.map((patient) => seated(t, patient));
  // They look up to the sign, and the one who knows looks at the one who asks.
  const up = ease(seg(t, 225.9, 226.3)) * (1 - ease(seg(t, 227.4, 227.8)));
  // A positive turn faces greater x, so korvash goes from 0.2 to 0.55 towards grennik, who sits
  // 0.75 further along and turns by -0.5 to meet him.
  const asks = speaker(t, 'korvash', -3.4, [-0.35 * up, 0.2 + 0.35 * ease(seg(t, 227.6, 228)), 0], 9);
  const knows = speaker(t, 'grennik', -2.65, [-0.1 * up, -0.5 * ease(seg(t, 227.4, 227.9)), 0.06], 8);
  const headSeat = M4.chain(M4.translate(-4.08, 0.625, SEAT.z + 0.05), M4.rotY(0.5));
  const spoken = voiceOf('slinque', t).jaw;
  // The four bare numbers are the seats of the head, the two speakers and the dove. They repeat
  // the x values used for those figures, so both places must change together.
  const chairs: Item[] = [
    ...patients.map((patient): Item => ({ kind: 'chair', M: seatOf(patient) })),
    ...[-4.08, -3.4, -2.65, 3.15].map((x): Item => ({ kind: 'chair', M: M4.translate(x, 0, SEAT.z) })),
  ];
  const dove = mourner([3.15, 0.55, SEAT.z + 0.06], t, 200, 0.1);
  return {
    kind: '3d',
    set: 'waiting',
    env: ENV.waiting,
    setOpts: { serving: servingAt(t) },
    actors: others.map(({ actor }) => actor),
    guests: [asks.state, knows.state],
    items: [
      ...chairs,
      ...others.map((other) => other.slip),
      asks.slip,
      knows.slip,
      { kind: 'head', M: headSeat, jaw: spoken, look: [0.3 * Math.sin(t * 0.6), 0.15] },
      { kind: 'slip', n: 2, M: M4.chain(M4.translate(-4.02, 0.5, SEAT.z + 0.25), M4.rotX(-0.5), M4.scale(1.3)) },
      { kind: 'slip', n: 11, M: M4.chain(M4.translate(3.15, 0.5, SEAT.z + 0.25), M4.rotX(-0.5), M4.scale(1.3)) },
    ],
    doves: [dove],
    ...part,
  };
}

// ── Shots ──

export function zippetWalk(t: number): GuestState {
  // One progress value drives the step and the gesture: z runs from -3.9 to -2.6, and the arms go
  // wide once k passes 0.3, at about z -3.51. Until then null is passed for the hands.
  const k = ease(seg(t, 230.95, 232.4));
  const pose = poseStand(VossikZippet.D, {
    at: [1.2, 0, lerp(-3.9, -2.6, k)],
    sp: [-0.1, 0, 0],
    nk: [-0.2, 0, 0],
  });
  const chest = chestOf(VossikZippet, pose);
  // Points and directions are given in the chest frame, and side mirrors them, so one formula
  // serves both arms.
  const wide = (side: 1 | -1) =>
    hand(M4.point(chest, [0.62 * side, 0.38, 0.02]), M4.dir(chest, [side, 0.2, 0]), M4.dir(chest, [0, 0, 1]), 'open');
  return guestState('zippet', pose, k > 0.3 ? { L: wide(1), R: wide(-1) } : null, { face: zippetFace(t, 'happy') });
}

export function shotWaiting(t: number): SalvikStage {
  // Eye and target run on the same eased progress with keys at 0, 0.5 and 1, so the view drifts
  // along the row without the two getting out of step.
  const w = ease(seg(t, 224.391, 230.856));
  const eye = spline([
    [0, [-1.5, 1.2, 0.6]],
    [0.5, [-2.6, 1.3, 0.4]],
    [1, [-3.5, 1.25, 0.6]],
  ]);
  const at = spline([
    [0, [-1.9, 1, -3.2]],
    [0.5, [-3.1, 1.2, -3]],
    [1, [-4, 1.4, -3.2]],
  ]);
  return waiting({ shot: 'waiting', camera: cam(eye(w), at(w), 50) }, t);
}
/**
 * The doors begin to open at 230.86, the moment at which servingAt falls to 5, and heads start
 * turning slightly later, at 230.95.
 */
export function shotDoors(t: number): SalvikStage {
  const open = ease(seg(t, 230.86, 231.3));
  const record = waiting({ shot: 'doors', camera: cam([1.15, 1.05, 0.9], [1.2, 1.3, -3.4], 50) }, t);
  return {
    ...record,
    setOpts: { ...record.setOpts, doorsOpen: open },
    zippet: zippetWalk(t),
    glows: [{ p: [1.2, 2.55, -3.3], s: 0.5, a: 0.5, tint: [1, 0.4, 0.3] }],
  };
}
/** What he sees: everybody has the same question. */
export function shotEverybody(t: number): SalvikStage {
  const record = waiting({ shot: 'everybody', camera: cam([0.1, 1.3, -1.1], [-2.1, 0.98, -3], 52) }, t);
  return { ...record, setOpts: { ...record.setOpts, doorsOpen: 1 } };
}

// ── The row ──

export function lineupSalvik(t: number): SalvikState {
  const pose = salvikStand({
    at: [3.35, 0, 0.05],
    yaw: -0.35,
    sp: [0.06, -0.1, 0],
    nk: [-0.1, 0.12, 0.06],
    spread: 0.1,
  });
  const chest = chestOf(VossikSalvik, pose);
  // The saw hangs in the chest frame, and the left hand is taken from its grip, so moving the saw
  // carries that hand along. The right hand is placed from the chest alone.
  const saw = M4.chain(chest, M4.translate(0.32, 0.5, 0.18), M4.rotZ(-0.25), M4.rotY(-0.4));
  const hands = {
    L: gripHand(SalvikProps.grip('saw', 'L', saw), 0.03),
    R: hand(
      M4.point(chest, [-0.22, -0.18, 0.18]),
      M4.dir(chest, [0.1, -1, 0.2]),
      M4.dir(chest, [0.8, 0, 0.3]),
      'relax',
    ),
  };
  return salvikState(pose, hands, {
    outfit: 'coat',
    saw,
    pack: { meter: 0.2 },
    face: salvikFace(t, 'mad', { jaw: 0.08, look: [0.15, 0.05] }),
  });
}
export function lineupGrennik(t: number): GuestState {
  const hero = bodyOf('grennik');
  const pose = poseStand(hero.D, { at: [2.55, 0, 0.45], yaw: -0.3, sp: [0.12, 0.1, 0] });
  const chest = chestOf(hero, pose);
  // Kept apart from L because both are needed: local is relative to the chest and goes into the as
  // option, while L is the same placement in the world, for the separate launcher mesh and the
  // hands.
  const local = M4.chain(M4.translate(0, -0.06, 0.36), M4.rotY(0.25), M4.rotX(-0.15));
  const L = M4.mul(chest, local);
  const on = (p: Point, fingers: Point, palm: Point) =>
    hand(M4.point(L, p), M4.dir(L, fingers), M4.dir(L, palm), 'grip');
  return guestState(
    'grennik',
    pose,
    {
      R: on([-0.05, -0.1, -0.12], [0.3, -0.2, 0.8], [1, 0, 0]),
      L: on([0.06, -0.04, 0.2], [-0.3, -0.3, 0.8], [-1, 0, 0]),
    },
    { launcher: L, face: grennikFace(t, 'laugh'), as: { gun: 'grenade', gunM: local } },
  );
}

// ── Cards ──

export function shotCards(t: number): SalvikStage {
  // Later entries lie over earlier ones. While a quote fades in, the one before stays at full
  // strength beneath it: at 242.05 quote2 is half visible over quote1, with no dip to black
  // between them.
  const cards = (shot: string, ...list: (readonly [tex: string, alpha: number])[]): SalvikStage => ({
    shot,
    kind: 'card',
    cards: list.map(([tex, alpha]) => ({ tex, alpha })),
  });
  if (t < 239.8) return { shot: 'cards', kind: 'black' };
  if (t < 241.8) return cards('cards', ['quote1', seg(t, 239.8, 240.5)]);
  if (t < 243.05) return cards('cards', ['quote1', 1], ['quote2', seg(t, 241.8, 242.3)]);
  if (t < 244.744) return cards('cards', ['quote2', 1], ['quote3', seg(t, 243.05, 243.3)]);
  // The change to f2p is a hard cut; its second layer stays at alpha 0 until 246, and the renderer
  // skips it that long.
  if (t < 247.83) return cards('f2p', ['f2p', 1], ['f2pUrl', seg(t, 246, 246.5)]);
  return { shot: 'f2p', kind: 'black' };
}
export type { V };
