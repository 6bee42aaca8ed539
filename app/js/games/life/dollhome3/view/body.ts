/*
 * Poses a person from ready-made body parts and adds him to a shared geometry. A sim's parts are
 * built in the space of their own joints and kept by his look. Each call then walks the joints
 * from the ground through hips and chest to head, arms and legs, multiplying one matrix onto the
 * last and pushing each part with the result. Offsets run along local axes: x sideways, y
 * forwards, z up.
 */
import { type Colour, Geo } from '../../kit/geo.ts';
import type { Sim } from '../rules/sim.ts';
import type { Look } from '../tables/looks.ts';
import { eyes, head, mouth } from './face.ts';
import { dims, type Figure, figureOf, HIP, NECK, SHIN, THIGH } from './figure.ts';
import * as limbs from './limbs.ts';
import type { Limb, Pose } from './poses.ts';

// Small matrices, in column order.

type Mat = Float32Array;
const identity = (): Mat => new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1]);
/**
 * Gives a times b, so b acts first on a point and a after it. out must be neither a nor b, as both
 * are still read while it is filled.
 */
function mul(a: Mat, b: Mat, out = new Float32Array(16)): Mat {
  for (let c = 0; c < 4; c++)
    for (let r = 0; r < 4; r++)
      out[c * 4 + r] =
        a[r]! * b[c * 4]! + a[4 + r]! * b[c * 4 + 1]! + a[8 + r]! * b[c * 4 + 2]! + a[12 + r]! * b[c * 4 + 3]!;
  return out;
}
const move = (x: number, y: number, z: number): Mat => {
  const m = identity();
  m[12] = x;
  m[13] = y;
  m[14] = z;
  return m;
};
const turnX = (a: number): Mat => {
  const m = identity();
  const [c, s] = [Math.cos(a), Math.sin(a)];
  m[5] = c;
  m[6] = s;
  m[9] = -s;
  m[10] = c;
  return m;
};
const turnY = (a: number): Mat => {
  const m = identity();
  const [c, s] = [Math.cos(a), Math.sin(a)];
  m[0] = c;
  m[2] = -s;
  m[8] = s;
  m[10] = c;
  return m;
};
const turnZ = (a: number): Mat => {
  const m = identity();
  const [c, s] = [Math.cos(a), Math.sin(a)];
  m[0] = c;
  m[1] = s;
  m[4] = -s;
  m[5] = c;
  return m;
};
const grow = (k: number): Mat => {
  const m = identity();
  m[0] = m[5] = m[10] = k;
  return m;
};
/**
 * The leftmost matrix is the outermost. The wrapper matters: reduce also passes an index, which
 * mul would take for out.
 */
const all = (...list: Mat[]): Mat => list.reduce((one, other) => mul(one, other));

interface Parts {
  key: string;
  pelvis: Float32Array;
  torso: Float32Array;
  head: Float32Array;
  lids: Float32Array;
  eyes: Float32Array;
  /**
   * Indexed by pose.mouth; a number without a mouth falls back to the first.
   */
  mouths: Float32Array[];
  arm: Float32Array;
  fore: Float32Array;
  thigh: Float32Array;
  shin: Float32Array;
  foot: Float32Array;
}

const made = (build: (g: Geo) => void, atlas: Geo['atlas']): Float32Array => {
  const g = new Geo(atlas);
  build(g);
  return g.toArray();
};

function buildParts(sim: Sim, key: string, atlas: Geo['atlas'], now: number): Parts {
  const figure = figureOf(sim, now);
  const part = (build: (g: Geo, figure: Figure) => void) => made((g) => build(g, figure), atlas);
  return {
    key,
    pelvis: part(limbs.pelvis),
    torso: part(limbs.torso),
    head: part((g) => head(g, figure, sim)),
    arm: part(limbs.arm),
    fore: part(limbs.fore),
    thigh: part(limbs.thigh),
    shin: part(limbs.shin),
    foot: part(limbs.foot),
    eyes: part((g) => eyes(g, figure, false)),
    lids: part((g) => eyes(g, figure, true)),
    mouths: [0, 1, 2, 3].map((kind) => part((g) => mouth(g, kind, figure.face + 0.001 + 0.002 * figure.big))),
  };
}

/** Whoever changes a look makes a new one, and so a new body. */
const bodies = new WeakMap<Look, Parts>();

function partsOf(sim: Sim, atlas: Geo['atlas'], now: number): Parts {
  // The belly grows in steps, so that the triangles are rebuilt at a step and not in every frame:
  // 0.55 and 0.6 both give 3, 0.7 gives 4.
  const belly = sim.preg ? Math.floor(dims(sim, now).preg * 6) : 0;
  const key = `${sim.age}${sim.outfit}${sim.outfit === 'work' ? (sim.job?.c ?? '') : ''}${belly}`;
  const there = bodies.get(sim.look);
  if (there?.key === key) return there;
  const parts = buildParts(sim, key, atlas, now);
  bodies.set(sim.look, parts);
  return parts;
}

interface Placing {
  x: number;
  y: number;
  z: number;
  yaw: number;
  pose: Pose;
  now?: number;
  opacity?: number;
  tint?: Colour;
}

interface Emitted {
  head: [number, number, number];
  hand: Mat;
  k: number;
}

/** Adds a whole person; tells where his head is, and how a thing in his right hand stands. */
export function emitSim(
  geo: Geo,
  sim: Sim,
  atlas: Geo['atlas'],
  { x, y, z, yaw, pose, now = 0, opacity, tint }: Placing,
): Emitted {
  const parts = partsOf(sim, atlas, now);
  const { k, head: big } = dims(sim, now);
  const put = (part: Float32Array, matrix: Mat) => geo.push(part, matrix, tint, opacity);
  const angle = yaw + pose.spin - Math.PI / 2; // Local +y is where he looks.
  const legs = sim.isKid ? 0.9 : 1;
  // grow comes last, so the offsets of all later joints are in body units and scale with k.
  let root = all(move(x, y, z), turnZ(angle), grow(k));
  // A lie of 1 turns him a quarter onto his back, with the hips over the given place, and bob then
  // runs along the body. Otherwise the hips are raised by HIP, shortened for a child by the same
  // 0.9 as his legs.
  if (pose.lie !== 0) root = all(root, move(0, 0, 0.11), turnX((Math.PI / 2) * pose.lie), move(0, 0, pose.bob));
  else root = mul(root, move(0, 0, HIP * legs - pose.drop + pose.bob));
  const hips = all(root, turnY(pose.side * 0.5));
  put(parts.pelvis, hips);
  // Takes back the hips' sideways tip and adds as much the other way: without a lean, a side of
  // 0.2 tips the hips by 0.1 and leaves the chest at -0.1.
  const chest = all(hips, turnX(-pose.lean), turnY(-pose.side), turnZ(pose.twist));
  put(parts.torso, chest);
  const neck = all(
    chest,
    move(0, 0, NECK + 0.02),
    turnZ(pose.turn),
    turnX(-pose.nod),
    turnY(pose.tilt),
    grow((sim.isKid ? 1.14 : 1.27) * big),
  );
  put(parts.head, neck);
  put(pose.lids ? parts.lids : parts.eyes, neck);
  put(parts.mouths[pose.mouth] ?? parts.mouths[0]!, neck);
  let hand = chest;
  const leg = (side: number, [swing, spread, bend]: Limb) => {
    const thigh = all(hips, move(side * 0.078, 0, -0.03), turnY(-side * spread), turnX(swing), grow(legs));
    put(parts.thigh, thigh);
    const shin = all(thigh, move(0, 0, -THIGH), turnX(bend));
    put(parts.shin, shin);
    // The foot inherits swing and bend. Past a swing of 1 both are taken back fully: 1.4 and -1.2
    // turn it by -0.2, level with the hips. Below that only half is: 0.4 and -0.6 turn it by 0.1.
    put(
      parts.foot,
      all(shin, move(0, 0, -SHIN + 0.04), turnX(pose.lie ? -0.6 : -(swing + bend) * (swing > 1 ? 1 : 0.5))),
    );
  };
  leg(1, pose.lL);
  leg(-1, pose.lR);
  const shoulder = (sim.gender === 'f' ? 0.14 : 0.159) + 0.042 * (sim.look.fat || 0.3) + 0.016 * (sim.look.fit || 0.4);
  const limb = (side: number, [swing, spread, bend]: Limb) => {
    // Spread arms go outwards, also when they are raised.
    const outwards = Math.cos(swing) < 0 ? side : -side;
    // The arm hangs along -z. A swing past a quarter turn points it up, where an unchanged
    // sideways turn would carry it across the body, hence the other sign.
    const arm = all(chest, move(side * shoulder, 0, 0.445), turnY(outwards * spread), turnX(swing));
    put(parts.arm, arm);
    const fore = all(arm, move(0, 0, -0.265), turnX(bend));
    put(parts.fore, fore);
    if (side < 0) hand = all(fore, move(0, 0, -0.27));
  };
  limb(1, pose.aL);
  limb(-1, pose.aR);
  // The last column of a matrix is where its origin lands; the 0.13 is scaled with the head.
  const at = all(neck, move(0, 0, 0.13));
  return { head: [at[12]!, at[13]!, at[14]!], hand, k };
}
