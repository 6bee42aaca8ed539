/*
 * Builds a furred cat, poses it from a handful of numbers and draws it. makeCat creates the meshes
 * and textures once for a renderer, and solveCat turns a CatState into matrices without drawing
 * anything. items then pairs the meshes with those matrices in one list, which draw and
 * drawCatShadow filter by kind, while drawPaw takes one limb straight from the pose. Torso, neck
 * and limbs are each a solid tube with hair cards scattered over the same surface under the same
 * matrix, so the shape of both has to change together.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { boneM, ik, loft, type Ring, turnM } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { furTexture, grid, scatter, tone } from './fur.ts';
import {
  buildEar,
  buildFangs,
  buildMouth,
  buildTongue,
  buildWhiskers,
  COL,
  earFrame,
  eyeFrame,
  eyeMeshes,
  headFur,
  headMeshes,
  headTexture,
  lookRot,
  mix,
} from './head.ts';

type Point = readonly number[];

// ── Torso ──

/** From the back end to the chest: half the width, and the height above and below the spine. */
export const TORSO: readonly (readonly [s: number, rx: number, ryTop: number, ryBottom: number])[] = [
  [0, 0.012, 0.012, 0.012],
  [0.08, 0.052, 0.044, 0.05],
  [0.28, 0.078, 0.06, 0.072],
  [0.55, 0.075, 0.058, 0.07],
  [0.8, 0.07, 0.054, 0.066],
  [0.94, 0.056, 0.046, 0.054],
  [1, 0.022, 0.022, 0.026],
];
/**
 * Length of the spine: spineAt spreads s from 0 to 1 over z from -0.15 at the back end to 0.15 at
 * the chest.
 */
const longs = 0.3;

/**
 * Finds the first station at or past s and eases between it and the one before. For s = 0.18 these
 * are 0.08 and 0.28, with s halfway between them. Index 0 is skipped so that s = 0 still has a
 * station before it.
 */
export function torsoProfile(s: number): readonly [rx: number, ryTop: number, ryBottom: number] {
  const at = TORSO.findIndex(([from], index) => index > 0 && from >= s);
  // Past the last station the final ring is kept; slice drops its s.
  if (at < 0) return TORSO.at(-1)!.slice(1) as unknown as [number, number, number];
  const [low, high] = [TORSO[at - 1]!, TORSO[at]!];
  const e = ease((s - low[0]) / (high[0] - low[0]));
  return [1, 2, 3].map((part) => lerp(low[part]!, high[part]!, e)) as [number, number, number];
}
/**
 * The sine lifts the middle by the whole arch and leaves both ends where they are.
 */
const spineAt = (s: number, arch: number): V => [0, arch * Math.sin(Math.PI * s), (s - 0.5) * longs];

export const torsoPt =
  (arch: number) =>
  (u: number, v: number): V => {
    const th = 2 * Math.PI * u;
    const [x, y, z] = spineAt(v, arch);
    const [rx, ryTop, ryBottom] = torsoProfile(v);
    const ct = Math.cos(th);
    // u = 0 is the back and u = 0.5 the belly. The lower half of the chest end is pushed forward:
    // under the belly at v = 0.9 that gives 0.006. Switching between ryTop and ryBottom leaves no
    // step, because the cosine is 0 where they meet.
    const bulge = ct < 0 ? 0.012 * clamp((v - 0.8) / 0.2) * -ct : 0;
    return [x + rx * Math.sin(th), y + (ct > 0 ? ryTop : ryBottom) * ct, z + bulge];
  };

/**
 * Each layer is mixed over the last, so order matters: dark back, lighter flanks, cream belly, and
 * the chest on top. The belly begins where ct falls below -0.25 and is full at -0.85; the chest
 * reaches higher up the sides, to ct = 0.35.
 */
export function torsoCol(u: number, v: number): number[] {
  const ct = Math.cos(2 * Math.PI * u);
  const belly = clamp((-ct - 0.25) / 0.6);
  const chest = clamp((v - 0.72) / 0.2) * clamp((0.35 - ct) / 0.9);
  const back = clamp((ct - 0.4) / 0.6);
  let col = mix(COL.fur, COL.furDk, 0.35 * back);
  col = mix(col, COL.furLt, 0.25 * clamp(1 - 1.4 * Math.abs(ct)));
  col = mix(col, COL.creamDk, 0.75 * belly);
  return mix(col, COL.cream, 0.9 * chest);
}

const archOf = 0.022;
function torsoMeshes(r: Renderer): { tube: Mesh; cards: Mesh } {
  const point = torsoPt(archOf);
  // The normal comes from differences between neighbouring points. v is held within 0 to 1, which
  // makes the step one-sided at the ends, while u can run over because sine and cosine wrap. The
  // order along, then around makes the cross product point outwards; swapping them would turn the
  // normals inside out.
  const normal = (u: number, v: number): V => {
    const step = 0.012;
    const around = V3.sub(point(u + step, v), point(u - step, v));
    const along = V3.sub(point(u, Math.min(1, v + step)), point(u, Math.max(0, v - step)));
    return V3.norm(V3.cross(along, around));
  };
  const tube = r.build((b) => grid(b, point, normal, 20, 14, torsoCol, undefined, 3));
  const cards = r.build((b) =>
    scatter(
      b,
      1700,
      53,
      (u, v) => {
        // On the lower chest the hair grows up to 2.1 times as long and droops a little.
        const front = clamp((v - 0.7) / 0.2) * clamp(-Math.cos(2 * Math.PI * u) + 0.3);
        // Darker bands run around the flanks.
        const band = Math.max(0, Math.sin(v * 31)) ** 2 * clamp(Math.cos(2 * Math.PI * u) + 0.5) * 0.55;
        // The bands tint the cards and not the tube. sin(31v) is positive five times along the
        // body, and the bands fade out towards the belly.
        const col = mix(torsoCol(u, v), COL.furDk, band);
        return { p: point(u, v), n: normal(u, v), flow: [0, -0.2 * front, -1], col, len: 1 + 1.1 * front };
      },
      { len: [0.016, 0.028], wid: [0.01, 0.016], lift: [0.15, 0.5], twist: 0.6 },
    ),
  );
  return { tube, cards };
}

// ── Neck, limbs, paws, tail ──

/** One unit long, hanging down; stretched to its bone. */
function neckMeshes(r: Renderer): { tube: Mesh; cards: Mesh } {
  const rx = (k: number) => lerp(0.036, 0.05, k);
  const rz = (k: number) => lerp(0.038, 0.054, k);
  const colour = mix(COL.fur, COL.cream, 0.2);
  // Rings run from y = 0 to -1 and widen on the way down. The unit length lets solveCat stretch
  // the neck to whatever gap lies between head and torso.
  const rings: Ring[] = Array.from({ length: 7 }, (_, i) => ({ y: -i / 6, rx: rx(i / 6), rz: rz(i / 6), col: colour }));
  return {
    tube: r.build((b) => loft(b, rings.toReversed(), 14, { uv: true })),
    cards: r.build((b) =>
      scatter(
        b,
        260,
        71,
        (u, v) => {
          const th = 2 * Math.PI * u;
          // c is positive on the front of the neck, which gets the cream colour and the longer
          // hair.
          const [s, c] = [Math.sin(th), Math.cos(th)];
          return {
            p: [rx(v) * s, -v, rz(v) * c],
            n: V3.norm([s, 0, c]),
            flow: [0, 1, 0],
            col: c > 0.1 ? mix(COL.cream, COL.creamDk, 0.25) : COL.fur,
            len: c > 0 ? 1.3 : 0.9,
          };
        },
        { len: [0.018, 0.03], wid: [0.012, 0.02], lift: [0.3, 0.75] },
      ),
    ),
  };
}

export function buildLimbFur(
  b: Builder,
  length: number,
  r0: number,
  r1: number,
  colour: Point,
  seed: number,
  fluff: number,
): void {
  // fluff sets both the number and the length of the cards: 1.5 for the thigh gives 143 cards, 0.6
  // for the shin gives 57.
  scatter(
    b,
    Math.round(95 * fluff),
    seed,
    (u, v) => {
      // Stopping at 0.95 leaves the lower end of the limb without hair roots, where the next part
      // joins.
      const [th, k] = [2 * Math.PI * u, 0.95 * v];
      const q = lerp(r0, r1, k);
      const [s, c] = [Math.sin(th), Math.cos(th)];
      return {
        p: [q * s, -length * k, 1.05 * q * c],
        n: V3.norm([s, 0.1, c]),
        flow: [0, -1, 0],
        col: tone(colour, 1.02),
        len: fluff,
      };
    },
    { len: [0.01, 0.018], wid: [0.009, 0.014], lift: [0.2, 0.55] },
  );
}
/**
 * Unlike the neck, a limb is built at its real length, so the joints in solveCat must lie about
 * that far apart. The radii and the 1.05 depth repeat those of buildLimbFur, which keeps the hair
 * roots on the skin.
 */
function limbMesh(r: Renderer, length: number, r0: number, r1: number, colour: Point, seed: number, fluff: number) {
  const rings: Ring[] = Array.from({ length: 6 }, (_, i) => {
    const q = lerp(r0, r1, i / 5);
    return { y: (-length * i) / 5, rx: q, rz: 1.05 * q, col: colour };
  });
  return {
    tube: r.build((b) => loft(b, rings.toReversed(), 10, { capTop: true, uv: true })),
    cards: r.build((b) => buildLimbFur(b, length, r0, r1, colour, seed, fluff)),
  };
}

function buildPaw(b: Builder): void {
  b.at(0, 0.01, 0.004, () => b.ellipsoid(0.019, 0.012, 0.024, 12, 8, COL.fur));
  for (const k of [-1.5, -0.5, 0.5, 1.5]) {
    // The outer toes sit farther back: k = 1.5 gives z = 0.0175, k = 0.5 gives 0.0205.
    const [x, z] = [0.0085 * k, 0.022 - 0.003 * Math.abs(k)];
    b.at(x, 0.008, z, () => b.ellipsoid(0.0058, 0.0072, 0.0068, 8, 6, COL.fur));
    // 1.75 radians is a little over a quarter turn, so the claw's upright axis ends up pointing
    // forwards and slightly down.
    b.push(M4.translate(x, 0.006, z + 0.006), M4.rotX(1.75));
    b.prism(4, 0.0014, 0.0014, 0, 0, 0, 0.0065, COL.claw, { capTop: false });
    b.pop();
  }
  b.at(0, 0.002, 0.002, () => b.ellipsoid(0.012, 0.002, 0.014, 8, 4, COL.pad));
}

/** A unit ball of fur; the drawing gives it its size. */
function tailMeshes(r: Renderer): { blob: Mesh; cards: Mesh } {
  return {
    blob: r.build((b) => b.ellipsoid(1, 1, 1, 10, 7, COL.fur)),
    cards: r.build((b) =>
      scatter(
        b,
        48,
        83,
        (u, v) => {
          // Leaving out the last stretch towards both poles keeps hair off the places where
          // neighbouring balls of the tail meet. On a unit ball the point is its own normal, and
          // hair lengths count in radii.
          const [th, ph] = [2 * Math.PI * u, 0.9 * Math.PI * (v - 0.5)];
          const p: V = [Math.sin(th) * Math.cos(ph), Math.sin(ph), Math.cos(th) * Math.cos(ph)];
          return { p, n: p, flow: [0, 1, 0], col: tone(COL.fur, 1.02) };
        },
        { len: [0.8, 1.3], wid: [0.5, 0.8], lift: [0.25, 0.7] },
      ),
    ),
  };
}

// ── Parts and pose ──

const upperArm = 0.118;
/**
 * Both arm lengths go into the meshes and into the reach solved by ik, so together they limit the
 * paw to about 0.252 from the shoulder.
 */
const foreArm = 0.134;

/**
 * Creates renderer resources, so call it once and reuse the result for all frames.
 */
export function makeCat(r: Renderer) {
  return {
    head: headMeshes(r),
    headFur: r.build(headFur),
    coat: r.texture(256, headTexture, { height: 160 }),
    hair: r.texture(128, furTexture),
    eyes: eyeMeshes(r),
    ear: r.build(buildEar),
    whiskers: r.build(buildWhiskers),
    mouth: r.build(buildMouth),
    tongue: r.build(buildTongue),
    fangs: r.build(buildFangs),
    torso: torsoMeshes(r),
    neck: neckMeshes(r),
    upper: limbMesh(r, upperArm, 0.027, 0.02, COL.fur, 91, 0.9),
    fore: limbMesh(r, foreArm, 0.02, 0.0155, COL.fur, 92, 0.7),
    thigh: limbMesh(r, 0.125, 0.056, 0.034, COL.fur, 93, 1.5),
    shin: limbMesh(r, 0.1, 0.03, 0.018, COL.fur, 94, 0.6),
    paw: r.build(buildPaw),
    tail: tailMeshes(r),
  };
}
export type CatParts = ReturnType<typeof makeCat>;

export interface CatState {
  /** How the head turns: down, aside, tilted. */
  nod: Point;
  /** Up and back, as of somebody who holds his breath. */
  stretch: number;
  /** What the eyes look at, in the world. */
  target: Point | null;
  /**
   * How far the mouth is open: 1 turns the jaw by 0.33 radians.
   */
  open: number;
  /** −0.4 wide open, 1 shut. */
  lids: number;
  /** 1 troubled, −1 angry. */
  worry: number;
  /** 0 a slit, 1 round. */
  pupils: number;
  /** 0 upright, 1 flat. */
  ears: number;
  /** Hair stands on end. */
  puff: number;
  /** 1 lies down. */
  lying: number;
  /**
   * Widens the torso by 1.8% and heightens it by 3% at 1; its length stays.
   */
  breath: number;
  /** Where the right front paw reaches, and how far it has come. */
  paw: { to: Point; k: number };
  /** Middles of the tail's balls of fur, from the root, and how much each is pressed flat. */
  tail: readonly (readonly [at: Point, pressed: number])[];
}

export interface CatPose {
  body: Matrix;
  torso: Matrix;
  neck: Matrix;
  head: Matrix;
  /**
   * Index 0 is the side with positive x, index 1 the side with negative x. drawPaw relies on this
   * order.
   */
  limbs: readonly { upper: Matrix; fore: Matrix; paw: Matrix }[];
  legs: readonly { thigh: Matrix; shin: Matrix; paw: Matrix }[];
  state: CatState;
}

/** The cat sits at a place of the floor and faces +z. */
export function solveCat(state: CatState): CatPose {
  const { lying, stretch, breath, nod, paw } = state;
  // Places are given twice, sitting and lying, and blended by the same share, so the parts travel
  // together when he lies down.
  const sits = (one: Point, other: Point): V => V3.lerp(one, other, lying);
  const body = M4.ident();
  const tilt = lerp(1.02, 0.1, lying) + 0.06 * stretch;
  const middle = sits([0, 0.185, -0.035], [0, 0.085, -0.01]);
  // The torso mesh lies along z, and the negative turn lifts its chest end: 1.02 radians when
  // sitting, 0.1 when lying. Breathing is scaled before the turn, in the torso's own axes.
  const torso = M4.chain(M4.translate(...middle), M4.rotX(-tilt), M4.scale(1 + 0.018 * breath, 1 + 0.03 * breath, 1));
  const headAt = V3.add(sits([0, 0.372, 0.084], [0, 0.192, 0.18]), [0, 0.026 * stretch, -0.012 * stretch]);
  const head = M4.mul(M4.translate(...headAt), turnM(nod));
  // The neck is worked out last of the three because it runs from a point inside the head to one
  // inside the torso, and so follows both.
  const [from, to] = [M4.point(head, [0, -0.022, -0.014]), M4.point(torso, [0, 0.004, 0.1])];
  const neck = M4.mul(boneM(from, to, [0, 0, 1]), M4.scale(1.16, V3.len(V3.sub(from, to)), 1.12));
  const limbs = [1, -1].map((side) => {
    const shoulder = sits([side * 0.037, 0.262, 0.035], [side * 0.05, 0.1, 0.1]);
    const stand = sits([side * 0.033, 0.018, 0.086], [side * 0.042, 0.018, 0.24]);
    // Just the paw on the negative side reaches; the other keeps 0 and stays standing.
    const k = side < 0 ? paw.k : 0;
    const wrist = V3.lerp(stand, paw.to, k);
    const { mid, end } = ik(shoulder, wrist, upperArm, foreArm, [side * 0.25, -0.2, -1]);
    // The paw hangs on the end that ik returned rather than on the wished-for wrist, so it stays
    // joined to the forearm. Reaching tips the toes up. Standing, the wrist is at 0.018 and the
    // offset below takes that off again, which puts the paw on the floor.
    const lifted = M4.mul(M4.translate(...end), M4.rotX(-1.1 * k));
    return {
      upper: boneM(shoulder, mid, [0, 0, 1]),
      fore: boneM(mid, end, [0, 0, 1]),
      paw: M4.mul(lifted, M4.translate(0, -0.018, 0.004)),
    };
  });
  // The hind legs need no ik: hip, knee and heel are given. boneM does not stretch a mesh, so the
  // joints have to suit its length; sitting, hip to knee is about 0.126 against a thigh of 0.125.
  const legs = [1, -1].map((side) => {
    const hip = sits([side * 0.045, 0.125, -0.075], [side * 0.05, 0.1, -0.09]);
    const knee = sits([side * 0.082, 0.078, 0.036], [side * 0.085, 0.07, 0.02]);
    const heel: V = [side * 0.072, 0.022, -0.03];
    return {
      thigh: boneM(hip, knee, [side, 0.4, 0]),
      shin: boneM(knee, heel, [0, 1, 0.4]),
      paw: M4.chain(M4.translate(side * 0.072, 0, 0.045), M4.rotY(side * 0.16), M4.scale(1.12)),
    };
  });
  return { body, torso, neck, head, limbs, legs, state };
}

interface Item {
  /**
   * The kind decides which passes a part joins: base makes up shadow and outline, fur goes when he
   * is bald, and whiskers have a switch of their own.
   */
  kind: 'base' | 'fur' | 'whisker' | 'face';
  mesh: Mesh;
  m: Matrix;
  opt: DrawOptions;
}

/** Everything of the cat with its places. */
function items(P: CatParts, pose: CatPose): Item[] {
  const { torso, neck, head, limbs, legs, state } = pose;
  const hair: DrawOptions = { texture: P.hair, rim: 0.25 };
  const list: Item[] = [];
  const add = (kind: Item['kind'], mesh: Mesh, m: Matrix, opt: DrawOptions = {}) => list.push({ kind, mesh, m, opt });
  const limb = ({ tube, cards }: { tube: Mesh; cards: Mesh }, m: Matrix) => {
    add('base', tube, m, hair);
    add('fur', cards, m, hair);
  };
  limb(P.torso, M4.mul(torso, M4.scale(1 + 0.1 * state.puff)));
  limb(P.neck, neck);
  for (const { upper, fore, paw } of limbs) {
    limb(P.upper, upper);
    limb(P.fore, fore);
    add('base', P.paw, paw);
  }
  for (const { thigh, shin, paw } of legs) {
    limb(P.thigh, thigh);
    limb(P.shin, shin);
    add('base', P.paw, paw);
  }
  state.tail.forEach(([at, pressed], index) => {
    // The last ball has no successor, so the gap before it is carried on. A tail therefore needs
    // at least two balls, or none.
    const next = state.tail[index + 1]?.[0] ?? V3.add(at, V3.sub(at, state.tail[index - 1]![0]));
    const size = 0.0225 * (1 + 0.55 * state.puff + 0.22 * Math.sin((index / state.tail.length) * 3));
    const along = boneM(next, at, [0, 0.3, 1]);
    // boneM starts at the next ball. Overwriting the translation, elements 12 to 14, centres the
    // ball on its own point and keeps the direction.
    along.set(at, 12);
    const m = M4.chain(along, M4.scale(size * (1 + 0.5 * pressed), size * 1.35, size));
    // A pressed ball is squashed along the world's height around its own centre, to 40% when
    // pressed is 1. It returns early, so it gets neither hair cards nor a tint.
    if (pressed > 0) {
      // Flat on the ground, whichever way it lies there.
      const flat = M4.chain(M4.translate(0, at[1]!, 0), M4.scale(1, 1 - 0.6 * pressed, 1), M4.translate(0, -at[1]!, 0));
      add('base', P.tail.blob, M4.mul(flat, m), hair);
      return;
    }
    // The last four balls are light. Before them, remainders 3 and 4 of every five make the dark
    // rings.
    const tip =
      index > state.tail.length - 5 ? { tint: [1.36, 1.56, 1.76] } : index % 5 > 2 ? { tint: [0.66, 0.58, 0.55] } : {};
    add('base', P.tail.blob, m, { ...hair, ...tip });
    add('fur', P.tail.cards, m, { ...hair, ...tip });
  });
  addHead(P, head, state, add, hair);
  return list;
}

function addHead(
  P: CatParts,
  head: Matrix,
  state: CatState,
  add: (kind: Item['kind'], mesh: Mesh, m: Matrix, opt?: DrawOptions) => void,
  hair: DrawOptions,
): void {
  const { open, lids, worry, pupils, ears, target } = state;
  // The jaw turns about a hinge slightly below and behind the head's origin, hence the shift there
  // and back around the rotation.
  const jaw = M4.chain(head, M4.translate(0, -0.008, -0.006), M4.rotX(0.33 * open), M4.translate(0, 0.008, 0.006));
  add('base', P.head.upper, head, { texture: P.coat, rim: 0.2 });
  add('base', P.head.jaw, jaw, { texture: P.coat, rim: 0.2 });
  add('fur', P.headFur, head, hair);
  add('face', P.mouth, head);
  // The tongue moves with the jaw, the fangs with the head. Both wait for some opening so that
  // they do not poke through a shut mouth.
  if (open > 0.04) add('face', P.tongue, jaw);
  if (open > 0.12) add('face', P.fangs, head);
  for (const side of [1, -1]) {
    add('base', P.ear, M4.chain(head, earFrame(side, ears), M4.scale(side, 1, 1)));
    const eye = M4.mul(head, eyeFrame(side));
    const turned = M4.mul(eye, lookRot(eye, target, 0.5));
    add('face', P.eyes.ball, turned, { spec: [0.5, 30] });
    add('face', P.eyes.pupil, M4.mul(turned, M4.scale(lerp(0.3, 1.2, pupils), lerp(1, 1.1, pupils), 1)));
    // The gleam uses the eye's resting frame, not the turned one, so it stays in place like a
    // reflection while the eyeball moves.
    if (lids < 0.7) add('face', P.eyes.gleam, eye);
    const brow = M4.mul(eye, M4.rotZ(-side * 0.34 * worry));
    add('face', P.eyes.upper, M4.mul(brow, M4.rotX(lerp(-0.62, 1.08, lids))));
    // Clamped, unlike the upper lid, so a wide-open value below 0 leaves the lower lid where 0
    // puts it.
    add('face', P.eyes.lower, M4.mul(eye, M4.rotX(lerp(0.78, -0.3, clamp(lids)))));
  }
  add('whisker', P.whiskers, head);
}

/** His right front paw alone, for when it leaves the picture it belongs to. */
export function drawPaw(r: Renderer, P: CatParts, { limbs }: CatPose): void {
  const { upper, fore, paw } = limbs[1]!;
  const hair: DrawOptions = { texture: P.hair, rim: 0.25 };
  for (const [part, m] of [
    [P.upper, upper],
    [P.fore, fore],
  ] as const) {
    r.draw(part.tube, m, hair);
    r.draw(part.cards, m, hair);
  }
  r.draw(P.paw, paw);
}

export interface CatOptions {
  outline?: Point;
  outlineScale?: number;
  bald?: boolean;
  noWhiskers?: boolean;
}

export function draw(r: Renderer, P: CatParts, pose: CatPose, options: CatOptions = {}, all: DrawOptions = {}): void {
  const { outline, outlineScale = 1.13, bald, noWhiskers } = options;
  const list = items(P, pose);
  if (outline) {
    const c = M4.point(pose.body, [0, 0.2, -0.02]);
    // The copy grows about a point in the middle of the body, not about the floor, so the rim
    // shows on all sides. At 1.13, something 0.1 from that point moves to 0.113.
    const grown = M4.chain(M4.translate(...c), M4.scale(outlineScale), M4.translate(-c[0], -c[1], -c[2]));
    for (const { kind, mesh, m } of list)
      if (kind === 'base')
        r.draw(mesh, M4.mul(grown, m), { flat: [...outline, 1], noFog: true, blend: true, alpha: 1 });
  }
  for (const { kind, mesh, m, opt } of list) {
    if ((bald && kind === 'fur') || (noWhiskers && kind === 'whisker')) continue;
    // all is spread last and so wins over a part's own options.
    r.draw(mesh, m, { ...opt, ...all });
  }
}

/** A simple outline of him for his shadow on the floor. */
export function drawCatShadow(r: Renderer, P: CatParts, pose: CatPose, options: DrawOptions): void {
  // The caller's options replace those of the parts altogether, and hair, face and whiskers are
  // left out.
  for (const { kind, mesh, m } of items(P, pose)) if (kind === 'base') r.draw(mesh, m, options);
}
