/*
 * Builds meshes for trees and undergrowth in plain numbers, without touching the GPU. A builder
 * collects triangles in one growing array; cones, prisms and leaf cards append to it, and `finish`
 * measures the array and packs it into a `TreeModel`. Chance comes from generators with fixed
 * seeds, so the order in which `rnd` is called is part of each shape: an extra call changes what
 * is drawn after it in the same model. The last two tables describe the flat pictures that stand
 * in for trees far away.
 */
import type { Random } from '#lib/random.ts';
import type { Vector } from '#lib/vector.ts';
import { rng } from '../core.ts';
import { ELDER } from '../land/flora.ts';
import { FAR, REGIONS, region } from './tex.ts';

/** Eight floats a vertex: place, normal, atlas coordinate. */
export interface TreeBuilder {
  a: number[];
  tri(p: readonly Vector[], n: readonly Vector[], uv: readonly (readonly [number, number])[]): void;
  quad(p: readonly Vector[], n: readonly Vector[], uv: readonly (readonly [number, number])[]): void;
}
export function builder(): TreeBuilder {
  const a: number[] = [];
  // Appends three corners of eight numbers, 24 in all, which is why `finish` divides by 24 to
  // count triangles. The array is only ever added to, so a caller may note its length and later
  // rework what came after it.
  const tri: TreeBuilder['tri'] = (p, n, uv) => {
    for (let at = 0; at < 3; at++) a.push(...p[at]!, ...n[at]!, ...uv[at]!);
  };
  return {
    a,
    tri,
    // Cut along the line from corner 0 to corner 2, so the corners must come in order around the
    // edge. It costs six vertices, as nothing is indexed.
    quad(p, n, uv) {
      tri([p[0]!, p[1]!, p[2]!], [n[0]!, n[1]!, n[2]!], [uv[0]!, uv[1]!, uv[2]!]);
      tri([p[0]!, p[2]!, p[3]!], [n[0]!, n[2]!, n[3]!], [uv[0]!, uv[2]!, uv[3]!]);
    },
  };
}

export const lerp3 = (a: Vector, b: Vector, t: number): Vector => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];
const unit = (x: number, y: number, z: number): Vector => {
  // A vector of no length comes back as zeros instead of NaN.
  const long = Math.hypot(x, y, z) || 1;
  return [x / long, y / long, z / long];
};

/** A cone without a base; the region's upper edge gathers at its tip. */
export function cone(b: TreeBuilder, base: number, height: number, radius: number, sides: number, where: string): void {
  const place = REGIONS[where]!;
  // The side falls by `height` over `radius`, so its normal rises by `radius / height` for each
  // step outwards. With radius 3 and height 4 that is (1, 0.75) before scaling, square to the
  // slope.
  const normal = (a: number) => unit(Math.cos(a), radius / height, Math.sin(a));
  for (let k = 0; k < sides; k++) {
    const [a0, a1] = [(2 * Math.PI * k) / sides, (2 * Math.PI * (k + 1)) / sides];
    b.tri(
      [
        [0, base + height, 0],
        [radius * Math.cos(a0), base, radius * Math.sin(a0)],
        [radius * Math.cos(a1), base, radius * Math.sin(a1)],
      ],
      [normal((a0 + a1) / 2), normal(a0), normal(a1)],
      [region(place, (k + 0.5) / sides, 0), region(place, k / sides, 1), region(place, (k + 1) / sides, 1)],
    );
  }
}

/** Wood is told from leaves, which give way to the eye, by where it lies: four pictures further on. */
const wooden = (place: (typeof REGIONS)[string], u: number, v: number): readonly [number, number] => {
  const [x, y] = region(place, u, v);
  return [x + 4, y];
};

/** A tapering trunk or branch. */
export function prism(
  b: TreeBuilder,
  from: Vector,
  to: Vector,
  r0: number,
  r1: number,
  sides: number,
  segments: number,
  where: string,
): void {
  const place = REGIONS[where]!;
  const axis = unit(to[0] - from[0], to[1] - from[1], to[2] - from[2]);
  // `side` must be square to the axis. The second form would shrink to nothing for an upright
  // trunk, as x and z are both 0 there, so steep axes start from x instead. Straight up gives (1,
  // 0, 0), the 1e6 standing in for a z of 0.
  const side = Math.abs(axis[1]) > 0.9 ? unit(1, 0, -axis[0] / (axis[2] || 1e6)) : unit(axis[2], 0, -axis[0]);
  const up: Vector = [
    axis[1] * side[2] - axis[2] * side[1],
    axis[2] * side[0] - axis[0] * side[2],
    axis[0] * side[1] - axis[1] * side[0],
  ];
  // A point on the skin: `k` goes round, `s` from 0 at `from` to 1 at `to`, while the radius runs
  // from `r0` to `r1`. The normal ignores the taper.
  const at = (k: number, s: number): { p: Vector; n: Vector } => {
    const a = (2 * Math.PI * k) / sides;
    const [c, d] = [Math.cos(a), Math.sin(a)];
    const n: Vector = [side[0] * c + up[0] * d, side[1] * c + up[1] * d, side[2] * c + up[2] * d];
    const m = lerp3(from, to, s);
    const r = r0 + (r1 - r0) * s;
    return { p: [m[0] + n[0] * r, m[1] + n[1] * r, m[2] + n[2] * r], n };
  };
  for (let segment = 0; segment < segments; segment++)
    for (let k = 0; k < sides; k++) {
      const [s0, s1] = [segment / segments, (segment + 1) / segments];
      const c = [at(k, s0), at(k + 1, s0), at(k + 1, s1), at(k, s1)];
      // Four sides share the width of the picture, then it starts again: side 3 takes 0.75 to 1
      // and side 4 takes 0 to 0.25. Adding 1 after the remainder keeps the right edge at 1 instead
      // of falling back to 0.
      const [u0, u1] = [(k % 4) / 4, ((k % 4) + 1) / 4];
      b.quad(
        c.map(({ p }) => p),
        c.map(({ n }) => n),
        [wooden(place, u0, 1), wooden(place, u1, 1), wooden(place, u1, 0), wooden(place, u0, 0)],
      );
    }
}

/** Three leafy cards through one point; they are lit as if the whole crown were round. */
export function cards(b: TreeBuilder, centre: Vector, size: number, where: string, crown: Vector, rnd: Random): void {
  const place = REGIONS[where]!;
  // Half a turn is enough, since a card turned by π lies in its own plane again. The three stand
  // 60 degrees apart.
  const turn = rnd() * Math.PI;
  for (let card = 0; card < 3; card++) {
    const a = turn + (card * Math.PI) / 3;
    const tilt = (rnd() - 0.5) * 0.9;
    // `h` lies level and `v` leans by up to 0.45 either way; both have length 1 and stay square to
    // each other, so a card remains a square with edges of `size`.
    const [h, v]: [Vector, Vector] = [
      [Math.cos(a), 0, Math.sin(a)],
      [-Math.sin(a) * Math.sin(tilt), Math.cos(tilt), Math.cos(a) * Math.sin(tilt)],
    ];
    const at = (s: number, t: number): Vector =>
      [0, 1, 2].map((axis) => centre[axis]! + (h[axis]! * s + v[axis]! * t) * size * 0.5) as unknown as Vector;
    const p = [at(-1, -1), at(1, -1), at(1, 1), at(-1, 1)];
    // Normals point away from the middle of the crown rather than off the card, with a push
    // upwards that grows with the size, so crossing cards don't show as flat sheets.
    const n = p.map(([x, y, z]) => unit(x - crown[0], (y - crown[1]) * 1.1 + size * 0.3, z - crown[2]));
    b.quad(p, n, [region(place, 0, 1), region(place, 1, 1), region(place, 1, 0), region(place, 0, 0)]);
  }
}

export function crown(
  b: TreeBuilder,
  rnd: Random,
  clusters: number,
  centre: Vector,
  wide: number,
  high: number,
  card: number,
  leaf: string,
  top: Vector,
  limbs: number,
  limb: number,
  bark: string,
): void {
  for (let i = 0; i < clusters; i++) {
    const a = 2 * Math.PI * rnd();
    // Spreads clusters evenly over a sphere: a draw of 0.5 gives the equator, 0 the lower pole. A
    // plain random angle would crowd them at the poles.
    const e = Math.acos(1 - 2 * rnd()) - Math.PI / 2;
    // Keeps clusters in the outer part, from 0.55 to 1 of the way out. The root favours the
    // outside: a draw of 0.25 gives 0.775.
    const f = 0.55 + 0.45 * Math.sqrt(rnd());
    const c: Vector = [
      centre[0] + wide * f * Math.cos(a) * Math.cos(e),
      centre[1] + high * f * Math.sin(e),
      centre[2] + wide * f * Math.sin(a) * Math.cos(e),
    ];
    // The first `limbs` clusters get a branch that stops at 85 percent of the way, inside the
    // leaves. It draws no random numbers, so changing `limbs` leaves the foliage where it was.
    if (i < limbs) prism(b, top, lerp3(top, c, 0.85), limb, 0.35 * limb, 4, 1, bark);
    const size = card * (0.8 + 0.4 * rnd());
    cards(b, c, size, leaf, centre, rnd);
  }
}

export interface TreeModel {
  data: Float32Array<ArrayBuffer>;
  verts: number;
  tris: number;
  radius: number;
  height: number;
}
/**
 * `radius` is measured from the upright axis through the origin, not from the model's own middle,
 * and `height` from 0, so roots sunk below the ground don't count.
 */
export function finish({ a }: Pick<TreeBuilder, 'a'>): TreeModel {
  let [radius, height] = [0, 0];
  for (let at = 0; at < a.length; at += 8) {
    radius = Math.max(radius, Math.hypot(a[at]!, a[at + 2]!));
    height = Math.max(height, a[at + 1]!);
  }
  return { data: new Float32Array(a), verts: a.length / 8, tris: a.length / 24, radius, height };
}

export function elderModel(): TreeModel {
  const b = builder();
  const rnd = rng(4646);
  const R = ELDER.r;
  prism(b, [0, -0.5, 0], [0.4, 20, -0.3], R, 0.65 * R, 10, 7, 'barkElder');
  // Roots: each starts inside the trunk at 1.2 up and runs out to 4.5, ending below the ground.
  for (let i = 0; i < 5; i++) {
    const a = (2 * Math.PI * i) / 5 + 0.4 * rnd();
    prism(
      b,
      [1.2 * Math.cos(a), 1.2, 1.2 * Math.sin(a)],
      [4.5 * Math.cos(a), -0.4, 4.5 * Math.sin(a)],
      0.75,
      0.2,
      6,
      1,
      'barkElder',
    );
  }
  // Boughs leave the leaning trunk between 14 and 18 up and end inside the crown, so `crown` below
  // is asked for no limbs of its own.
  for (let i = 0; i < 6; i++) {
    const a = (2 * Math.PI * i) / 6 + 0.5 * rnd();
    const [from, to] = [14 + 4 * rnd(), 30 + 6 * rnd()];
    prism(b, [0.3, from, -0.2], [13 * Math.cos(a), to, 13 * Math.sin(a)], 0.9, 0.35, 6, 3, 'barkElder');
  }
  crown(b, rnd, 46, [0, 35, 0], 18, 9, 5, 'leafOak', [0.3, 20, -0.2], 0, 0.5, 'barkElder');
  return finish(b);
}

/** A fern, or a bush, one metre high. */
export function undergrowth(kind: number): TreeModel {
  const b = builder();
  const rnd = rng(77 + kind);
  const place = REGIONS[kind === 0 ? 'fern' : 'bush']!;
  const w = kind === 0 ? 0.75 : 0.9;
  const up: Vector = [0, 1, 0];
  for (let i = 0; i < 3; i++) {
    const a = (Math.PI * i) / 3 + 0.3 * rnd();
    const [c, s] = [Math.cos(a) * w, Math.sin(a) * w];
    b.quad(
      [
        [-c, 0, -s],
        [c, 0, s],
        [c, 1, s],
        [-c, 1, -s],
      ],
      [up, up, up, up],
      [region(place, 0, 1), region(place, 1, 1), region(place, 1, 0), region(place, 0, 0)],
    );
  }
  return finish(b);
}

/** Spruce, pine, oak, birch and a dead one: as tall as in life, for a size of 1. */
export function treeModels(): TreeModel[] {
  const makers: ((b: TreeBuilder, rnd: Random) => void)[] = [
    (b, rnd) => {
      prism(b, [0, -0.4, 0], [0, 7, 0], 0.27, 0.12, 6, 2, 'barkSpruce');
      for (let tier = 0; tier < 7; tier++) {
        const start = b.a.length;
        const share = tier / 6;
        // From the lowest tier to the highest, the radius falls from 3.65 to 0.75 and the base
        // climbs from 1.7 to 12.2. Each cone is taller than the 1.75 between bases, so the tiers
        // overlap and hide the open undersides.
        cone(b, 1.7 + tier * 1.75, 3.6 - 1.1 * share, 2.9 * (1 - share) ** 0.85 + 0.75, 8, 'spruce');
        const a = rnd() * 3;
        const [s, c] = [Math.sin(a), Math.cos(a)];
        // Turns only the tier just added, places and normals alike (offsets 0 and 3), so that the
        // eight edges of one tier don't line up with the next.
        for (let at = start; at < b.a.length; at += 8)
          for (const off of [0, 3]) {
            const [px, pz] = [b.a[at + off]!, b.a[at + off + 2]!];
            [b.a[at + off], b.a[at + off + 2]] = [px * c - pz * s, px * s + pz * c];
          }
      }
    },
    (b, rnd) => {
      prism(b, [0, -0.4, 0], [0.2, 11.5, 0.1], 0.25, 0.11, 7, 3, 'barkPine');
      crown(b, rnd, 13, [0.2, 12.4, 0.1], 2.5, 2.5, 2.9, 'needles', [0.18, 10, 0.1], 6, 0.08, 'barkPine');
    },
    (b, rnd) => {
      prism(b, [0, -0.5, 0], [0.1, 4.6, 0], 0.46, 0.3, 8, 2, 'barkOak');
      crown(b, rnd, 19, [0.1, 7.6, 0], 3.9, 2.9, 3.5, 'leafOak', [0.1, 4.3, 0], 7, 0.17, 'barkOak');
    },
    (b, rnd) => {
      prism(b, [0, -0.4, 0], [0.25, 9, -0.1], 0.17, 0.06, 6, 3, 'barkBirch');
      crown(b, rnd, 17, [0.2, 7.6, -0.1], 1.9, 3.5, 2.1, 'leafBirch', [0.1, 5, 0], 6, 0.055, 'barkBirch');
    },
    (b, rnd) => {
      prism(b, [0, -0.4, 0], [0.5, 8, 0.2], 0.2, 0.05, 6, 3, 'barkSpruce');
      for (let limb = 0; limb < 9; limb++) {
        // The branch's foot shifts with its height, by 0.06 and 0.025 a metre, to follow the
        // leaning trunk.
        const [a, y] = [rnd() * 7, 2.4 + limb * 0.6];
        prism(
          b,
          [y * 0.06, y, y * 0.025],
          [Math.cos(a) * 1.5, y + 0.5 + rnd(), Math.sin(a) * 1.5],
          0.055,
          0.015,
          4,
          1,
          'barkSpruce',
        );
      }
    },
  ];
  // A seed for each kind keeps changes to one tree from reshaping the others.
  return makers.map((make, kind) => {
    const b = builder();
    make(b, rng(610 + kind));
    return finish(b);
  });
}

/** From afar a tree is its picture: how wide and high it is, and where it lies in the atlas. */
export const farSizes = [
  [6.4, 15],
  [6.6, 15.2],
  [9.4, 10.8],
  [6.6, 11.6],
  [5, 8.6],
] as const;
export const farRegions = FAR.map((name) => {
  const place = REGIONS[name]!;
  // Two opposite corners in one row of four numbers, the upper edge first.
  return [...region(place, 0, 0), ...region(place, 1, 1)] as const;
});
