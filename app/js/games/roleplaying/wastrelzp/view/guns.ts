/*
 * Builds the meshes of hand-held items from numbers in code and says where the hands, the muzzle
 * and the aiming line sit on each. A model id picks an entry of GUNS, whose build appends extruded
 * outlines, tubes and lofted rings to a fresh GunMesh. Mesh and grips share one space: -z points
 * forward, +y up and x across. Material and tint are state kept on the builder, so a raw
 * tubeAlong, loft, blob or box call takes what tone set last. Pieces that move are drawn inside
 * part, which notes the run of corners they added.
 */
import type { ItemDef, Triple3 } from '../rules/records.ts';
import { vec } from './m4.ts';
import { material } from './materials.ts';
import { earcut, type Radius, type Span } from './mesh.ts';
import { blob, RigDef, type Ring, SkinBuilder, tubeAlong } from './skin.ts';

/** Where a hand closes: its kind, the middle, the thickness and the lean. */
export interface Grip {
  /**
   * Upright foregrips count as 'handle' just as hafts do; what tells them apart is the direction
   * in t.
   */
  s: 'fore' | 'handle' | 'pistol';
  c: Triple3;
  R: number;
  /**
   * In this table it runs from -0.9 on the long rifles to 0.34 on the revolver, and hafts leave it
   * out.
   */
  a?: number;
  /**
   * Direction of the thing being held: [0, 0, -1] for hafts, [0, 1, 0] for upright foregrips and
   * [1, 0, 0] for the kastet, which lies across the palm.
   */
  t?: Triple3;
  ro?: number;
  /**
   * Describes the hand, not the mesh: raspylitel sets it although its build draws no 'trigger'
   * part, so one can't be inferred from the other.
   */
  trig?: boolean;
}
export interface GunModel {
  /**
   * Must only append. It can be handed a mesh that already holds geometry, as when snaiper runs
   * the trehlineika build before adding its own pieces, so it can't count on starting at corner
   * zero.
   */
  build(mb: GunMesh): void;
  r: Grip;
  /**
   * Present on two-handed items only; one-handed ones have no such key.
   */
  l?: Grip;
  /**
   * For melee items this is the striking tip, and for thrown ones a point 0.05 ahead of the origin
   * at the height of the hand.
   */
  muzzle: Triple3;
  /** Height of the line that one aims along. */
  sight?: number;
}
/** A weapon's mesh, and which corners belong to parts that move. */
export class GunMesh extends SkinBuilder {
  /**
   * Half-open ranges, [first corner, one past the last], keyed by part name. A part that adds 40
   * corners to a mesh of 100 is stored as [100, 140].
   */
  readonly parts: Record<string, readonly [number, number]> = {};
  /**
   * Everything build adds while it runs belongs to the part, including geometry from another
   * model's build. Using the same name twice in one mesh keeps just the later range, so each
   * moving piece needs its own name or has to be drawn in one call.
   */
  part(name: string, build: () => void): void {
    const start = this.n;
    build();
    this.parts[name] = [start, this.n];
  }
}
/**
 * A single bone at the origin, shared by each mesh made here. Geometry is bound to 'root', and
 * movement of pieces relies on the corner ranges in parts instead of on bones.
 */
const rig = new RigDef([{ name: 'root', pos: [0, 0, 0] }]);

type Tint = Triple3;
const steel: Tint = [158, 162, 168];
const wood: Tint = [150, 104, 62];
const dark: Tint = [84, 86, 92];
const brass: Tint = [206, 168, 88];
const blk: Tint = [52, 53, 58];

/**
 * The setting stays in force until the next tone, and slab and tube call tone themselves. A raw
 * tubeAlong or loft that follows one of them therefore needs its own tone call if it is to look
 * different.
 */
function tone(mb: SkinBuilder, name: string, tint: Tint): void {
  mb.setMat(material(name));
  mb.setTint(...tint);
}
/**
 * Makes the winding of each triangle from firstIndex on agree with its stored normal. The first
 * corner's normal stands for the whole triangle, which suits the flat faces of slab. firstIndex
 * has to be the start of a triangle, or corners of neighbouring triangles would be mixed.
 */
export function orient(mb: SkinBuilder, firstIndex: number): void {
  const p = (i: number): Triple3 => [mb.pos[i * 3]!, mb.pos[i * 3 + 1]!, mb.pos[i * 3 + 2]!];
  for (let i = firstIndex; i < mb.idx.length; i += 3) {
    const [a, b, c] = [mb.idx[i]!, mb.idx[i + 1]!, mb.idx[i + 2]!];
    const normal: Triple3 = [mb.nrm[a * 3]!, mb.nrm[a * 3 + 1]!, mb.nrm[a * 3 + 2]!];
    // The cross product of two edges is the normal that the winding implies; a negative dot
    // product means it points against the stored one. Swapping the last two corners reverses the
    // winding without moving anything. Triangles without area give 0 and are left alone.
    if (vec.dot(vec.cross(vec.sub(p(b), p(a)), vec.sub(p(c), p(a))), normal) < 0)
      [mb.idx[i + 1], mb.idx[i + 2]] = [c, b];
  }
}
/**
 * Extrudes an outline in the z/y plane to thickness w, centred on x. The profile is a flat list of
 * z, y pairs, closed from the last point back to the first, and must not cross itself. Either
 * direction round the outline works, since the rim normals and orient adapt to it.
 */
function slab(mb: SkinBuilder, name: string, tint: Tint, w: number, profile: readonly number[], x = 0): void {
  tone(mb, name, tint);
  mb.bindTo('root');
  // Remembered so that orient touches just the triangles of this slab and not what the mesh held
  // before.
  const first = mb.idx.length;
  const pts = Array.from({ length: profile.length / 2 }, (_, i) => [profile[i * 2]!, profile[i * 2 + 1]!] as const);
  const list = earcut(pts);
  // Both faces reuse one triangle list with opposite normals, so one of them comes out wound the
  // wrong way until orient turns it. Texture coordinates are position times 4, which keeps the
  // pattern at one scale on slabs of different size.
  for (const s of [-1, 1]) {
    const ids = pts.map(([z, y]) => mb.v([x + (s * w) / 2, y, z], [s, 0, 0], [z * 4, y * 4]));
    for (let i = 0; i < list.length; i += 3) mb.tri(ids[list[i]!]!, ids[list[i + 1]!]!, ids[list[i + 2]!]!);
  }
  // Twice the signed area of the outline, of which just the sign is used: positive when it runs
  // from +z towards +y. For the corners (0,0), (1,0), (1,1), (0,1) the terms are 0, 1, 1 and 0,
  // giving 2.
  const turn = pts.reduce((sum, [z, y], i) => {
    const [nz, ny] = pts[(i + 1) % pts.length]!;
    return sum + z * ny - nz * y;
  }, 0);
  // Each edge gets four corners of its own instead of sharing those of the faces, because a corner
  // holds one normal and sharing would blur the hard edge. A profile of 4 points thus adds 8 face
  // corners and 16 rim corners.
  for (const [i, [z, y]] of pts.entries()) {
    const [nz, ny] = pts[(i + 1) % pts.length]!;
    // Two equal neighbouring points give length 0; dividing by 1 instead keeps NaN out of the
    // normals.
    const L = Math.hypot(nz - z, ny - y) || 1;
    const way = Math.sign(turn) || 1;
    // The edge turned by a quarter so that it points out of the outline. In the unit square above,
    // the edge from (0,0) to (1,0) has dz = 1 and dy = 0, so the normal is y = -1, facing down and
    // outwards. A negative way flips it for outlines that run the other way round.
    const n: Triple3 = [0, (-(nz - z) / L) * way, ((ny - y) / L) * way];
    const [a, b, c, d] = [
      mb.v([x - w / 2, y, z], n, [0, 0]),
      mb.v([x + w / 2, y, z], n, [w * 4, 0]),
      mb.v([x + w / 2, ny, nz], n, [w * 4, L * 4]),
      mb.v([x - w / 2, ny, nz], n, [0, L * 4]),
    ];
    mb.tri(a, b, c);
    mb.tri(a, c, d);
  }
  orient(mb, first);
}
/**
 * Draws a bent strip as one slab per pair of neighbouring points: w is its width across x, th its
 * thickness in the z/y plane. A single point draws nothing.
 */
function bar(mb: SkinBuilder, name: string, tint: Tint, w: number, th: number, pts: readonly number[], x = 0): void {
  for (let i = 2; i < pts.length; i += 2) {
    const [z0, y0, z1, y1] = [pts[i - 2]!, pts[i - 1]!, pts[i]!, pts[i + 1]!];
    const L = Math.hypot(z1 - z0, y1 - y0) || 1;
    const [dz, dy] = [(z1 - z0) / L, (y1 - y0) / L];
    // The first two values shift sideways by half the thickness, the last two lengthwise by 0.4 of
    // it. Stretching each piece at both ends makes neighbours overlap at a bend, where square ends
    // would leave an open wedge. With th = 0.005 the shifts are 0.0025 and 0.002.
    const [oz, oy, ez, ey] = [(-dy * th) / 2, (dz * th) / 2, dz * 0.4 * th, dy * 0.4 * th];
    slab(
      mb,
      name,
      tint,
      w,
      [z0 - ez + oz, y0 - ey + oy, z1 + ez + oz, y1 + ey + oy, z1 + ez - oz, y1 + ey - oy, z0 - ez - oz, y0 - ey - oy],
      x,
    );
  }
}
interface TubeMore {
  x?: number;
  y1?: number;
  sides?: number;
  capA?: boolean;
  capB?: boolean;
  double?: boolean;
}
/**
 * A straight tube between two z values. It is level at y unless opts.y1 gives the far end another
 * height, and a pair for r makes it taper from the first end to the second.
 */
function tube(
  mb: SkinBuilder,
  name: string,
  tint: Tint,
  y: number,
  [z0, z1]: Span,
  r: Radius,
  opts: TubeMore = {},
): void {
  const [r0, r1] = typeof r === 'number' ? [r, r] : r;
  const { x = 0, y1 = y, sides = 10, capA = true, capB = true, double = false } = opts;
  tone(mb, name, tint);
  tubeAlong(
    mb,
    [
      [x, y, z0],
      [x, y1, z1],
    ],
    [r0, r1],
    { sides, capA, capB, double, ref: [0, 1, 0] },
  );
}
/**
 * Fakes a hole with a near-black plug instead of cutting the barrel. With z at the muzzle, the
 * plug starts 0.002 inside and ends 0.0012 in front, so its end isn't level with the barrel's cap,
 * where the two would flicker. It has no sideways offset, so paired barrels draw their own.
 */
function bore(mb: SkinBuilder, y: number, z: number, r: number): void {
  tube(mb, 'rubber', [10, 10, 11], y, [z + 0.002, z - 0.0012], r, { sides: 8 });
}
/** Round rings, upright or along the barrel. */
const upright = (list: readonly (readonly [number, number])[]): Ring[] =>
  list.map(([y, r]) => ({ c: [0, y, 0], rx: r, rz: r, b: 'root' }));
/**
 * Takes z, radius and an optional second radius; without the third number the ring is a circle.
 * The rukavica uses it to flatten its front, as in 0.066 by 0.058.
 */
const lying = (y: number, list: readonly (readonly [number, number, number?])[]): Ring[] =>
  list.map(([z, r, deep = r]) => ({ c: [0, y, z], rx: r, rz: deep, b: 'root' }));
const lie = { U: [0, 1, 0], V: [1, 0, 0], b: 'root', capA: true, capB: true } as const;
const stand = { b: 'root', capA: true, capB: true } as const;
/**
 * Thirteen points at steps of 30 degrees, so the last falls on the first and closes the circle. It
 * stands in the z/y plane at the given x, and the wire is slightly thicker for the larger of the
 * two radii in use.
 */
const ringLoop = (mb: SkinBuilder, y: number, z: number, r: number, x: number): void => {
  tone(mb, 'metalGrey', brass);
  tubeAlong(
    mb,
    Array.from(
      { length: 13 },
      (_, k): Triple3 => [x, y + r * Math.sin((k * Math.PI) / 6), z + r * Math.cos((k * Math.PI) / 6)],
    ),
    [r > 0.0115 ? 0.0016 : 0.0015],
    { sides: 4, capB: false },
  );
};

/**
 * Base to be spread into other grips. Callers replace c and R on a copy, so the shared object
 * itself stays unchanged.
 */
const hand: Grip = { s: 'pistol', c: [0, 0, 0], R: 0.018 };
const haft = (z: number, R = 0.018, t: Triple3 = [0, 0, -1]): Grip => ({ s: 'handle', c: [0, 0, z], R, t });
/** Blades and hafts are held around an axis that runs along them. */
const melee = (build: GunModel['build'], tip: number, grip = haft(0.02), l?: Grip): GunModel => ({
  build,
  r: grip,
  muzzle: [0, 0, tip],
  ...(l && { l }),
});
/**
 * The hand closes at height y on the axis of the item. The default of 0.045 is about the middle of
 * a grenade body that stands on y = 0 and is nearly 0.1 tall.
 */
const thrown = (build: GunModel['build'], y = 0.045, R = 0.03): GunModel => ({
  build,
  r: { ...hand, c: [0, y, 0], R },
  muzzle: [0, y, -0.05],
});

/** Stock, receiver, barrel: what long guns have in common. */
function longGun(
  mb: GunMesh,
  {
    barrel,
    end,
    stock = wood,
    r = 0.009,
    fore = -0.36,
  }: { barrel: number; end: number; stock?: Tint; r?: number; fore?: number },
): void {
  // Butt and wrist of the stock, drawn from the receiver back to z = 0.4, where the rubber pad
  // takes over.
  slab(
    mb,
    'gunWood',
    stock,
    0.036,
    [
      0.02, 0.034, 0.06, 0.026, 0.3, 0.012, 0.4, 0.012, 0.4, -0.11, 0.37, -0.116, 0.16, -0.046, 0.07, -0.034, 0.03,
      -0.03, 0.006, -0.008,
    ],
  );
  slab(mb, 'rubber', [60, 50, 46], 0.038, [0.4, 0.014, 0.412, 0.012, 0.412, -0.112, 0.4, -0.112]);
  // Shares two corners with the butt, (0.02, 0.034) and (0.006, -0.008), so the wood runs on
  // without a gap. If one outline changes there, the other has to follow.
  slab(mb, 'gunWood', stock, 0.036, [0.02, 0.034, 0.006, -0.008, -0.1, -0.002, fore, 0.016, fore, 0.048, -0.1, 0.05]);
  // Here barrel is a height and end the z of the muzzle. The breech is a quarter thicker than the
  // muzzle: with r = 0.009 it goes from 0.01125 to 0.009.
  tube(mb, 'gunMetal', dark, barrel, [-0.02, end], [r * 1.25, r], { sides: 10 });
  bore(mb, barrel, end, r * 0.6);
}
/**
 * z and y place the whole group. The guard is fixed, while the blade inside it is a part of its
 * own so that it can move. Call this at the top level of a build, since inside another part the
 * blade's corners would belong to both ranges.
 */
const trigger = (mb: GunMesh, z = -0.04, y = -0.004): void => {
  bar(mb, 'gunMetal', blk, 0.009, 0.005, [z + 0.045, y, z + 0.036, y - 0.032, z - 0.006, y - 0.032, z - 0.016, y]);
  mb.part('trigger', () => bar(mb, 'gunMetal', steel, 0.006, 0.005, [z + 0.022, y, z + 0.014, y - 0.022]));
};
const pistolGrip = (mb: GunMesh, tint: Tint, w = 0.028): void =>
  slab(mb, 'gunWood', tint, w, [-0.022, 0.03, 0.024, 0.034, 0.05, -0.06, 0.042, -0.07, 0.006, -0.064, -0.006, -0.01]);
/**
 * Shared by the rifles, which spread it into their entries. Moving a hand here moves it on each of
 * them, so it has to fit the common stock that longGun draws.
 */
const rifleHands = {
  r: { s: 'pistol', c: [0, -0.008, 0.085], R: 0.02, a: -0.9, trig: true },
  l: { s: 'fore', c: [0, 0.02, -0.25], R: 0.024 },
} as const;

/**
 * The builds look up other entries, such as GUNS.magazine, only when they run. By then the table
 * is complete, so the order of entries doesn't matter.
 */
export const GUNS: Readonly<Record<string, GunModel>> = {
  kastet: melee(
    (mb) => {
      tone(mb, 'metalGrey', [170, 150, 96]);
      // Four finger loops at x = -0.033, -0.011, 0.011 and 0.033. Each path has 11 points over 10
      // steps, so it ends where it began and closes without an end cap.
      for (let i = 0; i < 4; i++)
        tubeAlong(
          mb,
          Array.from(
            { length: 11 },
            (_, k): Triple3 => [
              -0.033 + 0.022 * i,
              0.045 + 0.01 * Math.sin((2 * Math.PI * k) / 10),
              0.012 * Math.cos((2 * Math.PI * k) / 10),
            ],
          ),
          [0.0042],
          { sides: 6, capB: false },
        );
      slab(mb, 'metalGrey', [170, 150, 96], 0.086, [0.014, 0.03, 0.014, 0.036, -0.014, 0.036, -0.014, 0.03]);
      slab(
        mb,
        'metalGrey',
        [170, 150, 96],
        0.05,
        [0.018, 0, 0.01, 0.03, -0.01, 0.03, -0.018, 0, -0.006, -0.012, 0.006, -0.012],
      );
    },
    -0.05,
    { ...hand, c: [0, 0.012, 0], R: 0.012, t: [1, 0, 0] },
  ),
  rukavica: melee(
    (mb) => {
      tone(mb, 'robotPaint', [120, 110, 90]);
      mb.loft(
        lying(0.01, [
          [0.1, 0.05],
          [0.04, 0.062],
          [-0.06, 0.066, 0.058],
          [-0.12, 0.058, 0.05],
        ]),
        { ...lie, sides: 12, n: 3 },
      );
      for (let i = 0; i < 4; i++)
        tube(mb, 'metalGrey', steel, 0.05, [-0.04, -0.13], [0.009, 0.008], { x: -0.04 + 0.027 * i });
      for (const x of [-0.03, 0.03]) tube(mb, 'metalGrey', [180, 150, 90], 0.07, [0.08, -0.06], 0.012, { x });
      tone(mb, 'glow', [255, 150, 60]);
      // A box is given no bone, unlike rings and blobs, so the root is bound by hand as slab does
      // for itself.
      mb.bindTo('root');
      mb.box([0, 0.07, 0.02], [0.03, 0.01, 0.04], 0, 3);
    },
    -0.14,
    { ...hand, c: [0, 0.01, -0.02], R: 0.01 },
  ),
  knife: melee(
    (mb) => {
      // Six discs, each 0.016 long at a spacing of 0.017, which leaves a groove of 0.001 between
      // them. The first starts at z = 0.058 and the last ends at -0.043, just inside the guard.
      for (let i = 0; i < 6; i++)
        tube(
          mb,
          i % 2 ? 'leather' : 'gunWood',
          i % 2 ? [90, 70, 50] : [150, 120, 90],
          0.012,
          [0.058 - 0.017 * i, 0.042 - 0.017 * i],
          0.0135,
          { sides: 9 },
        );
      tube(mb, 'metalGrey', steel, 0.012, [0.064, 0.058], [0.012, 0.013], { sides: 9 });
      slab(mb, 'metalGrey', steel, 0.05, [-0.04, -0.004, -0.04, 0.03, -0.046, 0.03, -0.046, -0.004]);
      slab(
        mb,
        'metalGrey',
        [190, 194, 200],
        0.004,
        [-0.046, 0.002, -0.046, 0.024, -0.14, 0.022, -0.185, 0.013, -0.165, 0.004, -0.11, 0],
      );
      // Lies over the upper half of the blade and is 0.0005 thicker in all, so it stands out by
      // 0.00025 on either side. At equal thickness the two surfaces would coincide and flicker.
      slab(
        mb,
        'metalGrey',
        [120, 124, 130],
        0.0045,
        [-0.046, 0.016, -0.046, 0.024, -0.14, 0.022, -0.17, 0.016, -0.14, 0.017],
      );
    },
    -0.185,
    { ...haft(0.01, 0.0135), c: [0, 0.012, 0.008] },
  ),
  lopatka: melee((mb) => {
    tube(mb, 'gunWood', wood, 0, [0.14, -0.33], [0.017, 0.016], { sides: 9 });
    tube(mb, 'gunWood', wood, 0, [0.16, 0.13], 0.02, { sides: 9 });
    slab(mb, 'paintGreen', [80, 96, 70], 0.014, [-0.31, -0.01, -0.31, 0.01, -0.34, 0.012, -0.34, -0.012]);
    slab(
      mb,
      'paintGreen',
      [86, 100, 74],
      0.004,
      [-0.33, -0.075, -0.33, 0.075, -0.49, 0.072, -0.52, 0.04, -0.54, 0, -0.52, -0.04, -0.49, -0.072],
    );
    // A rib along the middle, twice as thick as the blade, so 0.002 of it shows on both sides.
    slab(mb, 'paintGreen', [70, 86, 62], 0.008, [-0.33, -0.01, -0.33, 0.01, -0.48, 0.006, -0.48, -0.006]);
  }, -0.54),
  lom: melee(
    (mb) => {
      tone(mb, 'rust', [120, 70, 50]);
      tubeAlong(
        mb,
        [
          [0, -0.01, 0.12],
          [0, 0, 0],
          [0, 0, -0.5],
          [0, 0.02, -0.56],
          [0, 0.07, -0.585],
          [0, 0.1, -0.575],
        ],
        [0.012, 0.012, 0.012, 0.011, 0.009, 0.006],
        { sides: 6 },
      );
      // Starts at the same point and radius as the long run, so the two tubes meet without a step.
      tubeAlong(
        mb,
        [
          [0, -0.01, 0.12],
          [0, -0.025, 0.15],
          [0, -0.03, 0.17],
        ],
        [0.012, 0.009, 0.004],
        { sides: 6 },
      );
    },
    -0.58,
    haft(0.03, 0.013),
  ),
  armatura: melee(
    (mb) => {
      tone(mb, 'rust', [110, 80, 64]);
      // Points every 0.035 from z = 0.08 to -0.62, with the radius alternating between 0.0095 and
      // 0.0115. The swelling at every second point makes the ribs of the rod.
      tubeAlong(
        mb,
        Array.from({ length: 21 }, (_, k): Triple3 => [0, 0, 0.08 - 0.035 * k]),
        Array.from({ length: 21 }, (_, k) => (k % 2 ? 0.0115 : 0.0095)),
        { sides: 6 },
      );
      tone(mb, 'concrete', [140, 136, 128]);
      blob(mb, 'root', [0.006, 0.01, -0.63], [0.06, 0.05, 0.07], 8, 6);
      blob(mb, 'root', [-0.02, -0.02, -0.6], [0.04, 0.035, 0.05], 7, 5);
    },
    -0.7,
    haft(0.02, 0.012),
  ),
  axe: melee((mb) => {
    tone(mb, 'gunWood', wood);
    tubeAlong(
      mb,
      [
        [0, -0.01, 0.12],
        [0, 0, -0.1],
        [0, 0, -0.35],
        [0, 0.012, -0.52],
      ],
      [0.019, 0.016, 0.016, 0.018],
      { sides: 9 },
    );
    // Three slabs thin the head from 0.022 round the haft over 0.012 to 0.004 at the edge. The
    // last is mostly buried in the middle one and shows where it sticks out, up to y = 0.158
    // against 0.155.
    slab(
      mb,
      'metalGrey',
      steel,
      0.022,
      [-0.44, 0.03, -0.44, -0.012, -0.5, -0.02, -0.53, -0.012, -0.53, 0.03, -0.5, 0.034],
    );
    slab(mb, 'metalGrey', steel, 0.012, [-0.44, 0.03, -0.44, 0.12, -0.455, 0.15, -0.53, 0.155, -0.53, 0.03]);
    slab(mb, 'metalGrey', [200, 204, 210], 0.004, [-0.445, 0.12, -0.455, 0.15, -0.535, 0.158, -0.535, 0.12]);
  }, -0.55),
  sabre: melee(
    (mb) => {
      tone(mb, 'leather', [70, 40, 34]);
      tubeAlong(
        mb,
        [
          [0, -0.008, 0.07],
          [0, 0, 0.02],
          [0, 0.004, -0.035],
        ],
        [0.013, 0.0145, 0.013],
        { sides: 9 },
      );
      tone(mb, 'metalGrey', brass);
      tubeAlong(
        mb,
        [
          [0, -0.012, 0.076],
          [0, -0.05, 0.05],
          [0, -0.058, 0],
          [0, -0.03, -0.036],
        ],
        [0.004, 0.0045, 0.005, 0.005],
        { sides: 6 },
      );
      slab(mb, 'metalGrey', brass, 0.05, [-0.036, -0.022, -0.036, 0.026, -0.044, 0.026, -0.044, -0.022]);
      // The blade is a chain of 12 quads along a parabola. Its height narrows from 0.03 to about
      // 0.015 and then runs to a point of 0.002 in the final piece. Halfway, at k = 6, the lower
      // edge is at z = -0.434, y = 0.028 and the blade is 0.0255 high.
      for (let k = 0; k < 12; k++) {
        const at = (t: number): [number, number] => [-0.044 - 0.78 * t, 0.002 + 0.105 * t * t];
        const [[z0, y0], [z1, y1]] = [at(k / 12), at((k + 1) / 12)];
        // w1 of one piece uses the same formula as w0 of the next, so neighbours share both
        // corners and no gap opens along the curve.
        const [w0, w1] = [0.03 - 0.018 * (k / 12) ** 2, k === 11 ? 0.002 : 0.03 - 0.018 * ((k + 1) / 12) ** 2];
        slab(mb, 'metalGrey', [198, 202, 208], 0.0046, [z0, y0, z0, y0 + w0, z1, y1 + w1, z1, y1]);
      }
    },
    -0.82,
    { ...haft(0.01, 0.0145), c: [0, 0.002, 0.01] },
  ),
  kuvalda: melee(
    (mb) => {
      tone(mb, 'gunWood', wood);
      tubeAlong(
        mb,
        [
          [0, 0, 0.22],
          [0, 0, -0.62],
        ],
        [0.021, 0.018],
        { sides: 9 },
      );
      slab(
        mb,
        'metalGrey',
        dark,
        0.085,
        [-0.58, -0.04, -0.58, 0.11, -0.59, 0.12, -0.65, 0.12, -0.66, 0.11, -0.66, -0.04, -0.65, -0.05, -0.59, -0.05],
      );
      // Striking plates for the top and bottom of the head. The second pair descends, which
      // reverses the direction of the outline; slab works out its outward side from the area, so
      // both come out right.
      for (const [a, b] of [
        [0.12, 0.128],
        [-0.05, -0.058],
      ] as const)
        slab(mb, 'metalGrey', [140, 142, 146], 0.075, [-0.585, a, -0.585, b, -0.655, b, -0.655, a]);
    },
    -0.66,
    haft(0.12, 0.02),
    haft(-0.16, 0.02),
  ),
  pm: {
    r: { ...hand, c: [0, -0.018, 0.02], R: 0.017, a: 0.28, trig: true },
    muzzle: [0, 0.048, -0.13],
    sight: 0.066,
    build(mb) {
      pistolGrip(mb, [92, 56, 40]);
      slab(mb, 'gunMetal', blk, 0.024, [0.03, 0.03, 0.03, 0.04, -0.12, 0.04, -0.12, 0.022, -0.03, 0.018]);
      // The rear grooves and the front sight are inside the part so that they travel with the
      // slide, while the barrel drawn afterwards stays put.
      mb.part('slide', () => {
        slab(mb, 'gunMetal', dark, 0.026, [0.034, 0.04, 0.036, 0.062, -0.118, 0.062, -0.124, 0.056, -0.124, 0.04]);
        for (let n = 0; n < 5; n++)
          slab(mb, 'gunMetal', blk, 0.0268, [
            0.024 - n * 0.006,
            0.044,
            0.024 - n * 0.006,
            0.058,
            0.021 - n * 0.006,
            0.058,
            0.021 - n * 0.006,
            0.044,
          ]);
        slab(mb, 'gunMetal', blk, 0.004, [-0.106, 0.062, -0.104, 0.068, -0.112, 0.068, -0.116, 0.062]);
      });
      tube(mb, 'gunMetal', steel, 0.05, [-0.12, -0.13], 0.006);
      bore(mb, 0.05, -0.13, 0.0045);
      trigger(mb, -0.034, 0.02);
      // Reuses the loose magazine's mesh, whose origin already fits the grip. A change to that
      // entry therefore changes the loaded pistol too.
      mb.part('mag', () => GUNS.magazine!.build(mb));
    },
  },
  revolver: {
    r: { ...hand, c: [0, -0.02, 0.026], R: 0.0175, a: 0.34, trig: true },
    muzzle: [0, 0.054, -0.17],
    sight: 0.072,
    build(mb) {
      slab(
        mb,
        'gunWood',
        [116, 70, 44],
        0.03,
        [-0.012, 0.026, 0.03, 0.036, 0.046, 0.01, 0.06, -0.056, 0.05, -0.076, 0.012, -0.07, 0.008, -0.02],
      );
      slab(mb, 'gunMetal', dark, 0.024, [0.03, 0.036, 0.028, 0.066, -0.062, 0.066, -0.066, 0.03, -0.012, 0.022]);
      mb.part('drum', () => {
        tube(mb, 'gunMetal', steel, 0.045, [-0.006, -0.052], 0.021, { sides: 14 });
        // Seven chambers on a circle of 0.0185, where 0.8976 is a seventh of a full turn in
        // radians. They end 0.001 in front of the drum and reach 0.0227 from its axis against the
        // drum's 0.021, so they show as dark marks on the face and along the rim.
        for (let n = 0; n < 7; n++)
          tube(mb, 'gunMetal', blk, 0.045 + 0.0185 * Math.cos(n * 0.8976), [-0.01, -0.053], 0.0042, {
            x: 0.0185 * Math.sin(n * 0.8976),
            sides: 6,
          });
      });
      tube(mb, 'gunMetal', dark, 0.054, [-0.06, -0.17], [0.0095, 0.0085]);
      bore(mb, 0.054, -0.17, 0.005);
      slab(mb, 'gunMetal', blk, 0.004, [-0.15, 0.062, -0.152, 0.074, -0.162, 0.07, -0.166, 0.062]);
      mb.part('hammer', () => bar(mb, 'gunMetal', steel, 0.007, 0.008, [0.026, 0.05, 0.04, 0.07, 0.05, 0.072]));
      trigger(mb, -0.02, 0.026);
    },
  },
  raketnica: {
    r: { ...hand, c: [0, -0.02, 0.02], R: 0.018, a: 0.26, trig: true },
    muzzle: [0, 0.052, -0.18],
    sight: 0.08,
    build(mb) {
      pistolGrip(mb, [160, 70, 44], 0.032);
      slab(mb, 'gunMetal', brass, 0.03, [0.03, 0.03, 0.026, 0.07, -0.02, 0.074, -0.03, 0.026]);
      tube(mb, 'gunMetal', brass, 0.052, [-0.01, -0.18], [0.021, 0.0215], { sides: 14 });
      bore(mb, 0.052, -0.18, 0.017);
      trigger(mb, -0.03, 0.024);
    },
  },
  obrez: {
    r: { ...hand, c: [0, -0.02, 0.05], R: 0.02, a: -0.6, trig: true },
    l: { s: 'fore', c: [0, 0.02, -0.13], R: 0.024 },
    muzzle: [0, 0.044, -0.33],
    sight: 0.066,
    build(mb) {
      slab(
        mb,
        'gunWood',
        wood,
        0.036,
        [0.0, 0.034, 0.05, 0.03, 0.12, -0.02, 0.14, -0.06, 0.12, -0.072, 0.07, -0.046, 0.02, -0.012],
      );
      slab(mb, 'gunMetal', steel, 0.04, [0.02, -0.004, 0.02, 0.062, -0.07, 0.066, -0.07, 0.006]);
      slab(mb, 'gunWood', wood, 0.042, [-0.07, 0.008, -0.07, 0.034, -0.2, 0.034, -0.2, 0.016]);
      // The dark muzzle plugs belong to the part as well, or they would hang in the air when the
      // barrels swing. They are drawn as tubes because bore has no x.
      mb.part('barrels', () => {
        for (const x of [-0.0115, 0.0115]) {
          tube(mb, 'gunMetal', dark, 0.046, [-0.06, -0.33], [0.0125, 0.0115], { x });
          tube(mb, 'rubber', [10, 10, 11], 0.046, [-0.328, -0.3315], 0.0088, { x, sides: 8 });
        }
      });
      trigger(mb, -0.03, 0);
    },
  },
  dvustvolka: {
    ...rifleHands,
    muzzle: [0, 0.056, -0.76],
    sight: 0.074,
    build(mb) {
      // Used for its wood here. The common barrel is cut short at the end of the forestock, and
      // the visible pair is drawn below as a movable part.
      longGun(mb, { barrel: 0.03, end: -0.3, fore: -0.3 });
      slab(mb, 'gunMetal', steel, 0.042, [0.03, -0.004, 0.03, 0.07, -0.08, 0.074, -0.08, 0.006]);
      mb.part('barrels', () => {
        for (const x of [-0.0115, 0.0115]) {
          tube(mb, 'gunMetal', dark, 0.056, [-0.07, -0.76], [0.0125, 0.011], { x });
          tube(mb, 'rubber', [10, 10, 11], 0.056, [-0.758, -0.7615], 0.0088, { x, sides: 8 });
        }
        tube(mb, 'metalGrey', brass, 0.071, [-0.745, -0.75], 0.003, { sides: 6 });
      });
      trigger(mb);
    },
  },
  trehlineika: {
    ...rifleHands,
    muzzle: [0, 0.05, -0.86],
    sight: 0.076,
    build(mb) {
      longGun(mb, { barrel: 0.05, end: -0.86, fore: -0.6 });
      slab(mb, 'gunMetal', steel, 0.03, [0.03, 0.032, 0.03, 0.062, -0.14, 0.062, -0.14, 0.034]);
      slab(mb, 'gunMetal', blk, 0.022, [-0.02, 0, -0.03, -0.03, -0.11, -0.024, -0.12, 0.004]);
      // Body, handle and knob form one range, so they move as a single piece.
      mb.part('bolt', () => {
        tube(mb, 'gunMetal', steel, 0.052, [0.075, -0.03], 0.009);
        tone(mb, 'gunMetal', steel);
        tubeAlong(
          mb,
          [
            [0, 0.052, -0.01],
            [0.05, 0.046, -0.008],
          ],
          [0.005],
          { sides: 6 },
        );
        blob(mb, 'root', [0.054, 0.045, -0.008], [0.0095, 0.0095, 0.0095], 8, 6);
      });
      // Bands round barrel and forestock. They are 0.04 wide against the wood's 0.036 and so stand
      // out on both sides.
      for (const z of [-0.34, -0.56])
        slab(mb, 'gunMetal', blk, 0.04, [z, 0.012, z, 0.062, z - 0.014, 0.062, z - 0.014, 0.012]);
      slab(mb, 'gunMetal', blk, 0.004, [-0.82, 0.056, -0.822, 0.077, -0.83, 0.077, -0.836, 0.056]);
      trigger(mb);
    },
  },
  snaiper: {
    ...rifleHands,
    muzzle: [0, 0.05, -0.86],
    sight: 0.108,
    build(mb) {
      // Takes over the whole rifle, including its 'bolt' and 'trigger' ranges, and then adds the
      // scope. The sight height of this entry is the scope's axis, 0.108, instead of the rifle's
      // 0.076.
      GUNS.trehlineika!.build(mb);
      // The mounts reach up to y = 0.096 while the underside of the scope is at 0.108 - 0.0145 =
      // 0.0935, so they sink into it and leave no gap.
      for (const z of [0.0, -0.12])
        slab(mb, 'gunMetal', blk, 0.016, [z, 0.056, z, 0.096, z - 0.016, 0.096, z - 0.016, 0.056]);
      tube(mb, 'gunMetal', blk, 0.108, [0.08, -0.2], 0.0145, { sides: 12 });
      tube(mb, 'gunMetal', blk, 0.108, [0.08, 0.12], [0.0145, 0.02], { sides: 12 });
      tube(mb, 'gunMetal', blk, 0.108, [-0.19, -0.25], [0.0145, 0.021], { sides: 12 });
      tube(mb, 'glass', [90, 130, 150], 0.108, [-0.249, -0.251], 0.018, { sides: 12 });
      tube(mb, 'metalGrey', brass, 0.12, [-0.06, -0.08], 0.008, { sides: 8 });
    },
  },
  karabin: {
    ...rifleHands,
    muzzle: [0, 0.048, -0.66],
    sight: 0.078,
    build(mb) {
      longGun(mb, { barrel: 0.046, end: -0.66, fore: -0.42, stock: [120, 78, 46] });
      slab(mb, 'gunMetal', dark, 0.034, [0.05, 0.03, 0.05, 0.064, -0.15, 0.066, -0.16, 0.03]);
      slab(mb, 'gunMetal', blk, 0.024, [-0.03, 0, -0.034, -0.05, -0.1, -0.046, -0.11, 0.004]);
      tube(mb, 'gunMetal', dark, 0.068, [-0.16, -0.4], 0.007);
      // Both pieces are shifted to +x. The first covers x = 0.009 to 0.019 and so sticks out 0.002
      // from the receiver, whose flank is at 0.017; the second reaches on to 0.045 as the handle.
      mb.part('bolt', () => {
        slab(mb, 'gunMetal', steel, 0.01, [-0.02, 0.044, -0.02, 0.056, -0.1, 0.056, -0.1, 0.044], 0.014);
        slab(mb, 'gunMetal', steel, 0.03, [-0.08, 0.046, -0.08, 0.054, -0.092, 0.054, -0.092, 0.046], 0.03);
      });
      slab(mb, 'gunMetal', blk, 0.004, [-0.62, 0.052, -0.622, 0.079, -0.63, 0.079, -0.636, 0.052]);
      trigger(mb);
    },
  },
  pp: {
    r: { ...hand, c: [0, -0.03, 0.02], R: 0.018, a: 0.2, trig: true },
    l: { s: 'handle', c: [0, -0.05, -0.16], R: 0.016, t: [0, 1, 0] },
    muzzle: [0, 0.046, -0.42],
    sight: 0.086,
    build(mb) {
      pistolGrip(mb, [110, 80, 56], 0.03);
      tube(mb, 'rust', [124, 120, 116], 0.046, [0.09, -0.24], 0.0225, { sides: 12 });
      // Dark bands on the barrel jacket, 0.012 long at a spacing of 0.022. Their radius of 0.0192
      // lifts them 0.0012 above the steel tube of 0.018, so they read as slots.
      for (let n = 0; n < 5; n++)
        tube(mb, 'rubber', [14, 14, 15], 0.046, [-0.25 - n * 0.022, -0.262 - n * 0.022], 0.0192, { sides: 12 });
      tube(mb, 'gunMetal', steel, 0.046, [-0.24, -0.38], 0.018, { sides: 12 });
      tube(mb, 'gunMetal', dark, 0.046, [-0.36, -0.42], 0.008);
      bore(mb, 0.046, -0.42, 0.005);
      mb.part('bolt', () =>
        slab(mb, 'gunMetal', steel, 0.022, [0.0, 0.05, 0.0, 0.058, -0.012, 0.058, -0.012, 0.05], 0.028),
      );
      // The left hand's grip, at z = -0.16 and y = -0.05, lies within this outline, so it has to
      // move along if the magazine is placed elsewhere.
      mb.part('mag', () =>
        slab(mb, 'gunMetal', blk, 0.022, [-0.135, 0.03, -0.135, -0.12, -0.172, -0.126, -0.172, 0.03]),
      );
      tone(mb, 'metalGrey', dark);
      tubeAlong(
        mb,
        [
          [0, 0.05, 0.08],
          [0, 0.03, 0.26],
          [0, -0.08, 0.27],
          [0, -0.084, 0.24],
        ],
        [0.007],
        { sides: 6 },
      );
      slab(mb, 'gunMetal', blk, 0.005, [-0.36, 0.062, -0.362, 0.088, -0.37, 0.088, -0.374, 0.062]);
      slab(mb, 'gunMetal', blk, 0.02, [0.0, 0.066, 0.0, 0.084, -0.01, 0.084, -0.014, 0.066]);
      trigger(mb, -0.036, 0.014);
    },
  },
  avtomat: {
    r: { ...hand, c: [0, -0.034, 0.04], R: 0.018, a: 0.24, trig: true },
    l: { s: 'fore', c: [0, 0.03, -0.24], R: 0.024 },
    muzzle: [0, 0.05, -0.56],
    sight: 0.098,
    build(mb) {
      slab(mb, 'gunWood', wood, 0.028, [0.01, 0.012, 0.06, 0.012, 0.076, -0.07, 0.048, -0.082, 0.03, -0.04]);
      slab(mb, 'gunMetal', dark, 0.036, [0.1, 0.01, 0.1, 0.06, 0.07, 0.074, -0.13, 0.074, -0.14, 0.014]);
      slab(mb, 'gunWood', wood, 0.034, [0.1, 0.056, 0.1, 0.014, 0.34, -0.046, 0.36, -0.044, 0.36, 0.05, 0.34, 0.052]);
      slab(mb, 'gunWood', wood, 0.042, [-0.14, 0.016, -0.14, 0.062, -0.33, 0.058, -0.33, 0.024]);
      tube(mb, 'gunMetal', dark, 0.05, [-0.13, -0.54], [0.0085, 0.008]);
      tube(mb, 'gunMetal', dark, 0.07, [-0.14, -0.4], 0.007);
      tube(mb, 'gunMetal', blk, 0.05, [-0.53, -0.56], 0.0115);
      bore(mb, 0.05, -0.56, 0.005);
      mb.part('bolt', () =>
        slab(mb, 'gunMetal', steel, 0.03, [-0.02, 0.05, -0.02, 0.058, -0.034, 0.058, -0.034, 0.05], 0.026),
      );
      // Five slabs follow a curve that bends forward as it drops, from z = -0.05, y = 0.012 to z =
      // -0.12, y = -0.138. Neighbours share their rear corner, while the front corners differ by
      // 0.004 in height, which leaves a small notch between the segments.
      mb.part('mag', () => {
        for (let k = 0; k < 5; k++) {
          const at = (t: number): [number, number] => [-0.05 - 0.07 * t * t, 0.012 - 0.15 * t];
          const [[z0, y0], [z1, y1]] = [at(k / 5), at((k + 1) / 5)];
          slab(mb, 'gunMetal', blk, 0.023, [z0, y0, z1, y1, z1 - 0.046, y1 + 0.008, z0 - 0.046, y0 + 0.004]);
        }
      });
      slab(mb, 'gunMetal', blk, 0.005, [-0.47, 0.056, -0.472, 0.1, -0.482, 0.1, -0.488, 0.056]);
      slab(mb, 'gunMetal', blk, 0.022, [-0.13, 0.07, -0.13, 0.096, -0.15, 0.09, -0.17, 0.066]);
      trigger(mb, -0.012, 0.012);
    },
  },
  gvozdomet: {
    r: { ...hand, c: [0, -0.03, 0.03], R: 0.02, a: 0.1, trig: true },
    l: { s: 'fore', c: [0, 0.0, -0.16], R: 0.028 },
    muzzle: [0, 0.03, -0.32],
    sight: 0.1,
    build(mb) {
      slab(
        mb,
        'paintRed',
        [206, 150, 50],
        0.05,
        [0.08, 0.02, 0.08, 0.09, -0.12, 0.094, -0.18, 0.07, -0.18, 0.0, 0.0, 0.006],
      );
      slab(mb, 'rubber', [50, 50, 52], 0.034, [0.01, 0.02, 0.06, 0.02, 0.07, -0.08, 0.02, -0.08]);
      tube(mb, 'metalGrey', steel, 0.03, [-0.17, -0.32], [0.015, 0.01], { sides: 8 });
      bore(mb, 0.03, -0.32, 0.005);
      mb.part('mag', () => slab(mb, 'metalGrey', dark, 0.02, [-0.18, 0.01, -0.26, 0.016, -0.16, -0.13, -0.11, -0.13]));
      tone(mb, 'rubber', [60, 56, 54]);
      tubeAlong(
        mb,
        [
          [0, 0.06, 0.08],
          [0, 0.03, 0.16],
          [0.03, -0.1, 0.2],
        ],
        [0.01],
        { sides: 8 },
      );
      trigger(mb, -0.03, 0.006);
    },
  },
  dugovik: {
    r: { ...hand, c: [0, -0.034, 0.05], R: 0.019, a: 0.2, trig: true },
    l: { s: 'handle', c: [0, -0.03, -0.18], R: 0.018, t: [0, 1, 0] },
    muzzle: [0, 0.05, -0.54],
    sight: 0.12,
    build(mb) {
      slab(mb, 'gunWood', [70, 66, 60], 0.03, [0.02, 0.014, 0.07, 0.014, 0.084, -0.08, 0.05, -0.086, 0.036, -0.04]);
      slab(mb, 'robotPaint', [86, 120, 126], 0.1, [0.26, -0.02, 0.26, 0.1, -0.06, 0.1, -0.06, 0.01, 0.1, 0.0]);
      // Seven rings in two alternating colours, thinning from 0.03 to 0.021. Each is 0.025 long at
      // a spacing of 0.034, so the steel core drawn next shows in the gaps of 0.009.
      for (let n = 0; n < 7; n++)
        tube(
          mb,
          'metalGrey',
          n % 2 ? brass : [190, 96, 50],
          0.05,
          [-0.07 - n * 0.034, -0.095 - n * 0.034],
          0.03 - n * 0.0015,
          { sides: 14 },
        );
      tube(mb, 'metalGrey', steel, 0.05, [-0.05, -0.44], [0.012, 0.01]);
      tone(mb, 'metalGrey', [190, 96, 50]);
      // A mirrored pair of prongs: they leave the barrel at its centre, spread to 0.03 and close
      // in to 0.012 at the muzzle, leaving an open gap between the tips.
      for (const s of [-1, 1])
        tubeAlong(
          mb,
          [
            [0, 0.05, -0.42],
            [s * 0.03, 0.05, -0.47],
            [s * 0.012, 0.05, -0.54],
          ],
          [0.006, 0.006, 0.002],
          { sides: 6 },
        );
      slab(mb, 'rubber', [40, 40, 42], 0.026, [-0.16, 0.02, -0.2, 0.02, -0.2, -0.07, -0.164, -0.07]);
      tone(mb, 'glow', [110, 200, 255]);
      mb.bindTo('root');
      mb.box([0, 0.1, 0.08], [0.03, 0.014, 0.1], 0, 3);
      tone(mb, 'rubber', [40, 36, 36]);
      tubeAlong(
        mb,
        [
          [0.03, 0.08, 0.2],
          [0.08, 0.1, 0.1],
          [0.05, 0.08, -0.04],
        ],
        [0.007],
        { sides: 6 },
      );
      trigger(mb, 0, 0.006);
    },
  },
  raspylitel: {
    r: { ...hand, c: [0, 0.01, -0.005], R: 0.02, a: 0.1, trig: true },
    l: { s: 'fore', c: [0, 0.06, -0.14], R: 0.045 },
    muzzle: [0, 0.1, -0.3],
    sight: 0.16,
    build(mb) {
      tone(mb, 'paintRed', [180, 80, 40]);
      mb.loft(
        lying(0.1, [
          [0.03, 0.03],
          [0, 0.045],
          [-0.2, 0.045],
          [-0.23, 0.032],
        ]),
        { ...lie, sides: 14 },
      );
      tube(mb, 'metalGrey', steel, 0.1, [-0.23, -0.3], [0.02, 0.014]);
      bore(mb, 0.1, -0.3, 0.008);
      slab(
        mb,
        'rubber',
        [60, 60, 60],
        0.034,
        [0.02, 0.06, -0.03, 0.06, -0.028, 0.02, -0.02, -0.03, 0.012, -0.034, 0.02, -0.02],
      );
      tone(mb, 'rubber', [50, 50, 50]);
      tubeAlong(
        mb,
        [
          [0, -0.03, 0],
          [0, -0.07, 0.02],
          [0.02, -0.12, 0.06],
        ],
        [0.012, 0.011, 0.011],
        { sides: 8, capB: false },
      );
      tube(mb, 'metalGrey', steel, 0.14, [-0.05, -0.15], 0.014);
    },
  },
  limonka: thrown((mb) => {
    tone(mb, 'paintGreen', [96, 116, 74]);
    // shape adds relief by angle and ring index: rings 1 to 4 get 0.003 where cos(8 * ph) exceeds
    // 0.3, while the first and last stay plain so that the end caps remain round.
    mb.loft(
      upright([
        [0, 0.006],
        [0.012, 0.022],
        [0.035, 0.03],
        [0.06, 0.03],
        [0.083, 0.022],
        [0.094, 0.01],
      ]),
      { ...stand, sides: 12, shape: (ph, _ring, k) => (k >= 1 && k <= 4 && Math.cos(8 * ph) > 0.3 ? 0.003 : 0) },
    );
    tone(mb, 'metalGrey', steel);
    tubeAlong(
      mb,
      [
        [0, 0.092, 0],
        [0, 0.112, 0],
      ],
      [0.011],
      { sides: 8 },
    );
    slab(
      mb,
      'metalGrey',
      steel,
      0.014,
      [0.006, 0.108, 0.006, 0.116, -0.012, 0.11, -0.03, 0.02, -0.026, 0.02, -0.006, 0.106],
    );
    ringLoop(mb, 0.11, 0.016, 0.012, 0.016);
  }),
  rgd: thrown((mb) => {
    tone(mb, 'paintGreen', [86, 98, 74]);
    mb.loft(
      upright([
        [0, 0.006],
        [0.01, 0.022],
        [0.04, 0.028],
        [0.07, 0.026],
        [0.09, 0.018],
        [0.098, 0.008],
      ]),
      { ...stand, sides: 12 },
    );
    tone(mb, 'metalGrey', steel);
    tubeAlong(
      mb,
      [
        [0, 0.096, 0],
        [0, 0.114, 0],
      ],
      [0.01],
      { sides: 8 },
    );
    slab(
      mb,
      'metalGrey',
      steel,
      0.012,
      [0.005, 0.11, 0.005, 0.118, -0.012, 0.112, -0.026, 0.03, -0.022, 0.03, -0.005, 0.108],
    );
    ringLoop(mb, 0.112, 0.014, 0.011, 0.014);
  }),
  kokteil: thrown(
    (mb) => {
      tone(mb, 'glass', [90, 140, 90]);
      mb.loft(
        upright([
          [-0.03, 0.034],
          [0.07, 0.036],
          [0.09, 0.03],
          [0.11, 0.015],
          [0.16, 0.013],
          [0.17, 0.015],
        ]),
        { ...stand, sides: 12 },
      );
      tone(mb, 'cloth', [200, 190, 160]);
      // A sleeve round the bottle with no caps asked for. Its radii lie just outside the glass,
      // 0.035 against about 0.0346 at y = 0, and have to grow along with it.
      mb.loft(
        upright([
          [0, 0.035],
          [0.05, 0.037],
        ]),
        { b: 'root', sides: 12 },
      );
      tubeAlong(
        mb,
        [
          [0, 0.165, 0],
          [0.008, 0.2, 0.004],
          [0.004, 0.23, -0.006],
        ],
        [0.012, 0.01, 0.006],
        { sides: 6 },
      );
    },
    0.03,
    0.036,
  ),
  shashka: thrown(
    (mb) => {
      tone(mb, 'paintRed', [200, 190, 150]);
      mb.loft(
        lying(0.04, [
          [-0.05, 0.025],
          [0.05, 0.025],
        ]),
        { ...lie, sides: 6, n: 4 },
      );
      tone(mb, 'cloth', [60, 60, 60]);
      tubeAlong(
        mb,
        [
          [0, 0.06, 0.05],
          [0, 0.08, 0.07],
          [0.01, 0.09, 0.1],
        ],
        [0.004],
        { sides: 4 },
      );
    },
    0.04,
    0.025,
  ),
  mina: thrown(
    (mb) => {
      tone(mb, 'paintGreen', [80, 96, 70]);
      mb.loft(
        upright([
          [-0.02, 0.054],
          [0.015, 0.056],
          [0.025, 0.05],
          [0.03, 0.03],
          [0.038, 0.026],
        ]),
        { ...stand, sides: 16 },
      );
      tone(mb, 'rubber', [50, 54, 46]);
      blob(mb, 'root', [0, 0.04, 0], [0.024, 0.008, 0.024], 10, 5);
    },
    0,
    0.04,
  ),
  magazine: thrown((mb) => {
    slab(mb, 'gunMetal', blk, 0.019, [0.014, 0, -0.012, 0, -0.016, -0.098, 0.018, -0.1]);
    slab(mb, 'gunMetal', dark, 0.025, [0.021, -0.098, -0.019, -0.096, -0.019, -0.106, 0.023, -0.108]);
    tube(mb, 'metalGrey', brass, 0.004, [0.006, -0.012], 0.0045, { sides: 7 });
    tube(mb, 'metalGrey', [150, 110, 60], 0.004, [-0.012, -0.02], [0.0045, 0.002], { sides: 7 });
  }),
  clip: thrown((mb) => {
    // Five rounds stacked downwards 0.0105 apart, from y = 0 to -0.042. The steel strip behind
    // them spans y = 0.008 to -0.05 and so covers the lowest one, whose underside is at about
    // -0.048.
    for (let i = 0; i < 5; i++) {
      tube(mb, 'metalGrey', brass, -0.0105 * i, [0.03, -0.034], [0.0062, 0.0055], { sides: 8 });
      tube(mb, 'metalGrey', [130, 100, 60], -0.0105 * i, [-0.034, -0.052], [0.0045, 0.0015], { sides: 8 });
    }
    slab(mb, 'metalGrey', steel, 0.016, [0.034, 0.008, 0.026, 0.008, 0.026, -0.05, 0.034, -0.05]);
  }),
  remen: melee(
    (mb) => {
      const at = (t: number): [number, number] => [-0.055 - 0.8 * t, 0.004 + 0.07 * t * t];
      const line = Array.from({ length: 11 }, (_, k) => k / 10);
      // One closed outline: along the lower edge to the tip, then back along the upper edge in
      // reverse. Without the reversal the outline would cross itself and earcut could not fill it
      // properly. The strap narrows from 0.04 to 0.028, and toReversed returns a copy, so line
      // keeps its order.
      slab(mb, 'leather', [40, 30, 26], 0.012, [
        ...line.flatMap((t) => [at(t)[0], at(t)[1] - 0.008]),
        ...line.toReversed().flatMap((t) => [at(t)[0], at(t)[1] + 0.032 - 0.012 * t]),
      ]);
      slab(mb, 'metalGrey', brass, 0.014, [-0.055, -0.006, -0.055, 0.038, -0.085, 0.038, -0.085, -0.006]);
      slab(mb, 'metalGrey', brass, 0.014, [-0.82, 0.06, -0.86, 0.062, -0.86, 0.082, -0.82, 0.088]);
    },
    -0.86,
    { ...haft(-0.06, 0.016), c: [0, 0.016, -0.066] },
  ),
};

/**
 * Returns a new mesh on each call, so callers may alter the result without affecting other items.
 * An id that GUNS doesn't have gives an empty mesh without parts instead of an error.
 */
export function gunMesh(modelId: string, _definition: Partial<ItemDef> = {}): GunMesh {
  const mb = new GunMesh(rig);
  GUNS[modelId]?.build(mb);
  return mb;
}
