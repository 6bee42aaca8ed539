/*
 * Turns the parts of the town's layout into triangles and draws them by region. When `Walls` is
 * made, each part goes to the heap of the square its centre lies in, and `raise` gives it a shape:
 * a box, a gable roof, a peak or a rock. Those shapes work in the part's own axes and hand corners
 * to the `face` closure, which turns the normal, works out how much sky the face sees and writes
 * vertices to the heap. Each heap then becomes one mesh, and `draw` skips regions out of sight.
 */
import type { OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { clamp } from '#lib/numbers.ts';
import type { Vector } from '#lib/vector.ts';
import { MATERIALS, type Material, type Part } from '../land/blocks.ts';
import { lattice } from '../land/noise.ts';
import { BUILDINGS } from '../land/places.ts';
import type { Terrain } from '../land/terrain.ts';
import type { Layout } from '../land/town.ts';
import type { Sees } from './forest.ts';

/**
 * Bytes a vertex: place at 0, normal and material at 12, picture coordinates at 16, tint and
 * openness at 24. This, `inputs` and the offsets in `Heap.add` must change together.
 */
const stride = 28;
const inputs = [
  { name: 'position', size: 3 },
  { name: 'facing', size: 4, kept: 'byte', as: 'share' },
  { name: 'uv', size: 2 },
  { name: 'tint', size: 4, kept: 'ubyte', as: 'share' },
] as const;
/** Metres that are drawn at once. */
const REGION = 96;

interface Corner {
  p: Vector;
  uv: readonly [number, number];
}

/**
 * A byte buffer that grows as vertices come in. It starts with room for 9362 of them and doubles
 * when the next would not fit.
 */
class Heap {
  private bytes = new ArrayBuffer(1 << 18);
  private view = new DataView(this.bytes);
  count = 0;

  add({ p, uv }: Corner, n: Vector, mat: number, tint: readonly number[], open: number): void {
    if ((this.count + 1) * stride > this.bytes.byteLength) {
      const larger = new ArrayBuffer(this.bytes.byteLength * 2);
      new Uint8Array(larger).set(new Uint8Array(this.bytes));
      this.bytes = larger;
      // A view stays tied to the buffer it was made for, so it has to be made anew or writes would
      // land in the old one.
      this.view = new DataView(larger);
    }
    const at = this.count++ * stride;
    const { view } = this;
    for (let axis = 0; axis < 3; axis++) {
      view.setFloat32(at + axis * 4, p[axis]!, true);
      view.setInt8(at + 12 + axis, Math.round(n[axis]! * 127));
      // A tint of 1 is kept as 159, which leaves room for brighter dyes up to about 1.6 before
      // they are cut off at 255.
      view.setUint8(at + 24 + axis, Math.min(255, Math.round(tint[axis]! * 159)));
    }
    // The fourth byte of the normal holds the material's place in `MATERIALS` as it is, so that
    // list may not outgrow a signed byte, 127.
    view.setInt8(at + 15, mat);
    view.setFloat32(at + 16, uv[0], true);
    view.setFloat32(at + 20, uv[1], true);
    view.setUint8(at + 27, Math.round(open * 255));
  }

  /**
   * A window on the buffer, not a copy: take it after the last `add`, since growing moves the heap
   * to another buffer.
   */
  get numbers(): Uint8Array<ArrayBuffer> {
    return new Uint8Array(this.bytes, 0, this.count * stride);
  }
}

/**
 * Worked out once on loading. `rot` is in degrees here, while the parts in `raise` carry radians.
 * The half sizes are drawn in by 0.1, so a point right at the outer wall counts as outdoors.
 */
const roofs = BUILDINGS.filter(({ kind }) => kind !== 'ruin' && kind !== 'tent').map(({ id, x, z, w, d, rot }) => {
  const r = (rot * Math.PI) / 180;
  return { id, x, z, w: w / 2 - 0.1, d: d / 2 - 0.1, cos: Math.cos(r), sin: Math.sin(r) };
});

/** How much of the sky a place sees: little under a roof, less at the foot of a wall. */
export function openness(layout: Layout, x: number, y: number, z: number): number {
  for (const { id, x: bx, z: bz, w, d, cos, sin } of roofs) {
    const [dx, dz] = [x - bx, z - bz];
    // A cheap test first: the two halves added are never less than the half diagonal, so no place
    // inside is lost, however the house is turned.
    if (Math.abs(dx) > w + d || Math.abs(dz) > w + d) continue;
    // Turns the offset back into the house's own axes, the reverse of what `at` does in `raise`.
    if (Math.abs(dx * cos + dz * sin) >= w || Math.abs(-dx * sin + dz * cos) >= d) continue;
    const house = layout.houses[id]!;
    // From a little below the floor to a little above the roof line counts as indoors. The darker
    // foot of a wall is not decided here but per vertex in `raise`.
    if (y < house.roof + 0.3 && y > house.floor - 0.6) return 0.5;
  }
  return 1;
}

/** Houses, walls and bridges as few meshes. */
export class Walls {
  private readonly tool: Tool;
  private readonly pieces: { mesh: OwnMesh; x: number; y: number; z: number; r: number }[] = [];

  constructor(tool: Tool, layout: Layout, T: Terrain) {
    this.tool = tool;
    const heaps = new Map<string, { heap: Heap; x: number; z: number; y: number }>();
    for (const part of layout.parts) {
      // A part belongs to one region, that of its centre, even if it sticks out. With x = 100 and
      // z = -5 the key is "1 -1" and the region's middle lies at 144, -48.
      const [i, j] = [Math.floor(part.x / REGION), Math.floor(part.z / REGION)];
      const key = `${i} ${j}`;
      let one = heaps.get(key);
      if (!one) heaps.set(key, (one = { heap: new Heap(), x: (i + 0.5) * REGION, z: (j + 0.5) * REGION, y: part.y0 }));
      raise(one.heap, part, layout, T);
    }
    // Half the diagonal of a region is about 68; 82 leaves some 14 metres for height and for parts
    // that reach over the edge. A longer reach could make a part vanish while still in view. The
    // height of the sphere's middle is that of the first part put there.
    for (const { heap, x, y, z } of heaps.values())
      this.pieces.push({ mesh: tool.mesh(inputs, heap.numbers), x, y, z, r: 82 });
  }

  draw(walls: WebGLTexture, sees: Sees): void {
    for (const { mesh, x, y, z, r } of this.pieces) if (sees(x, y, z, r)) this.tool.draw(mesh, { walls });
  }
}

/**
 * Picture lengths to a metre: 0.42 for stone stretches one picture over about 2.4 metres. A
 * material not named here gets 0.5 in `raise`.
 */
const scaleOf: Readonly<Partial<Record<Material, number>>> = {
  stone: 0.42,
  white: 0.3,
  plaster: 0.3,
  log: 0.62,
  plank: 0.72,
  floor: 0.72,
  thatch: 0.5,
  shingle: 0.5,
  tile: 0.5,
  beam: 0.9,
  moss: 0.4,
  dirt: 0.4,
  cloth: 0.36,
  brick: 0.7,
};

function raise(heap: Heap, part: Part, layout: Layout, T: Terrain): void {
  const { x, z, w, d, y0, y1, rot, mat, tint = [1, 1, 1], roof, wall } = part;
  const [c, s] = [Math.cos(rot), Math.sin(rot)];
  // From the part's own axes, `u` along its width and `v` along its depth, to the world. `turn`
  // does the same for directions, without the shift.
  const at = (u: number, y: number, v: number): Vector => [x + u * c - v * s, y, z + u * s + v * c];
  const turn = (n: Vector): Vector => [n[0] * c - n[2] * s, n[1], n[0] * s + n[2] * c];
  const ground = T.heightAt(x, z);
  const face = (
    corners: readonly Corner[],
    normal: Vector,
    material: Material,
    dye: readonly number[] = tint,
    base = 1,
  ) => {
    const n = turn(normal);
    const m = MATERIALS.indexOf(material);
    // Sky is measured once a face, 0.3 metres in front of its middle. That step puts the outside
    // of a house wall outdoors and its inside under the roof, though both belong to the same part.
    const middle = [0, 1, 2].map(
      (axis) => corners.reduce((sum, { p }) => sum + p[axis]!, 0) / corners.length + n[axis]! * 0.3,
    );
    const open = openness(layout, middle[0]!, middle[1]!, middle[2]!) * base;
    // Only upright faces darken at the foot, and only at vertices less than 0.35 above the ground:
    // 1 becomes 0.74 outdoors, 0.5 becomes 0.37 indoors. The ground is taken at the part's centre,
    // so a long part on a slope uses one height throughout.
    const vertex = (corner: Corner) =>
      heap.add(corner, n, m, dye, corner.p[1] < ground + 0.35 && normal[1] === 0 ? open * 0.74 : open);
    for (const k of [0, 1, 2]) vertex(corners[k]!);
    if (corners.length > 3) for (const k of [0, 2, 3]) vertex(corners[k]!);
  };
  const k = scaleOf[mat] ?? 0.5;
  if (roof === 'gable') {
    gable({ w, d, y0, y1, k, at, face, mat, wall });
    return;
  }
  if (roof === 'rock') {
    grown(part, at, face);
    return;
  }
  if (roof === 'peak') {
    peak(part, k, at, face);
    return;
  }
  const side = (a: readonly [number, number], b: readonly [number, number], n: Vector, long: number) => {
    const [low, high] = [y0, y1];
    // Beams and boards run along their own length.
    const isTall = (mat === 'beam' || mat === 'plank') && high - low > long;
    const from = mat === 'log' && high - low > 2 * long ? 1 : 0;
    // Swapping the two coordinates turns the picture by a quarter. A lying beam of 4 by 0.2 metres
    // is swapped, a standing post is not, so the grain follows the longer way in both; logs are
    // swapped only when they stand. Heights are those of the world, so courses meet between parts
    // stacked on each other.
    const uv = (along: number, y: number): readonly [number, number] =>
      from || (mat === 'plank' && !isTall && high - low < 0.4) || (mat === 'beam' && !isTall)
        ? [-y * k, along * k]
        : [along * k, -y * k];
    face(
      [
        { p: at(a[0], low, a[1]), uv: uv(0, low) },
        { p: at(b[0], low, b[1]), uv: uv(long, low) },
        { p: at(b[0], high, b[1]), uv: uv(long, high) },
        { p: at(a[0], high, a[1]), uv: uv(0, high) },
      ],
      n,
      mat,
    );
  };
  const [hw, hd] = [w / 2, d / 2];
  side([-hw, -hd], [hw, -hd], [0, 0, -1], w);
  side([hw, hd], [-hw, hd], [0, 0, 1], w);
  side([hw, -hd], [hw, hd], [1, 0, 0], d);
  side([-hw, hd], [-hw, -hd], [-1, 0, 0], d);
  const lid = (y: number, n: Vector) =>
    face(
      [
        { p: at(-hw, y, -hd), uv: [-hw * k, -hd * k] },
        { p: at(hw, y, -hd), uv: [hw * k, -hd * k] },
        { p: at(hw, y, hd), uv: [hw * k, hd * k] },
        { p: at(-hw, y, hd), uv: [-hw * k, hd * k] },
      ],
      n,
      mat,
    );
  lid(y1, [0, 1, 0]);
  // The underside is left out for parts that rest on or near the ground.
  if (y0 > ground + 0.5) lid(y0, [0, -1, 0]);
}

/** Four slopes that meet in a point. */
function peak(
  { w, d, y0, y1, mat }: Part,
  k: number,
  at: Parameters<typeof grown>[1],
  face: Parameters<typeof grown>[2],
): void {
  const tip = at(0, y1, 0);
  const slope = Math.hypot(w / 2, y1 - y0);
  // The normals are fixed, of length 1, and suit a rise of four to a run of three, whatever the
  // part's own pitch.
  for (const [a, b, n] of [
    [
      [-1, -1],
      [1, -1],
      [0, 0.6, -0.8],
    ],
    [
      [1, -1],
      [1, 1],
      [0.8, 0.6, 0],
    ],
    [
      [1, 1],
      [-1, 1],
      [0, 0.6, 0.8],
    ],
    [
      [-1, 1],
      [-1, -1],
      [-0.8, 0.6, 0],
    ],
  ] as const)
    face(
      [
        { p: at((a[0] * w) / 2, y0, (a[1] * d) / 2), uv: [0, slope * k] },
        { p: at((b[0] * w) / 2, y0, (b[1] * d) / 2), uv: [w * k, slope * k] },
        { p: tip, uv: [(w * k) / 2, 0] },
      ],
      n,
      mat,
    );
}

/** A stone as it lies: eight sides, none like the other. */
function grown(
  { x, z, w, d, y0, y1 }: Part,
  at: (u: number, y: number, v: number) => Vector,
  face: (
    corners: readonly Corner[],
    normal: Vector,
    material: Material,
    dye?: readonly number[],
    base?: number,
  ) => void,
): void {
  const sides = 8;
  // Share of the height, then of the width: widest a little below the middle, narrow at the top.
  const rings = [
    [0, 0.94],
    [0.45, 1],
    [0.82, 0.72],
    [1, 0.34],
  ] as const;
  // Drawn from the stone's place, so stones differ from each other but look the same each time.
  const salt = Math.round(x * 7 + z * 3);
  const corner = (ring: number, side: number): Corner & { local: Vector } => {
    const [high, wide] = rings[ring]!;
    // The angle runs on to a full turn for side 8, while the noise wraps back to side 0. So the
    // ring closes without a gap and the picture doesn't jump backwards on the last side.
    const a = (side / sides) * Math.PI * 2;
    const r = wide * (0.82 + 0.34 * lattice(salt + (side % sides), ring));
    const local: Vector = [
      Math.cos(a) * r * (w / 2),
      y0 + (y1 - y0) * clamp(high + 0.12 * (lattice(salt + (side % sides), ring + 9) - 0.5)),
      Math.sin(a) * r * (d / 2),
    ];
    return { local, p: at(...local), uv: [(a * (w + d)) / 8, -local[1] * 0.42] };
  };
  for (let ring = 0; ring < rings.length - 1; ring++)
    for (let side = 0; side < sides; side++) {
      const list = [corner(ring, side), corner(ring, side + 1), corner(ring + 1, side + 1), corner(ring + 1, side)];
      face(
        list,
        outward(
          list.map(({ local }) => local),
          y0,
          y1,
        ),
        'rock',
      );
    }
  const top = Array.from({ length: sides }, (_, side) => corner(rings.length - 1, side));
  // A fan from the first corner closes the top with six triangles, lit as if level although the
  // rim is uneven.
  for (let side = 1; side < sides - 1; side++) face([top[0]!, top[side]!, top[side + 1]!], [0, 1, 0], 'rock');
}

/** The normal of a face that looks away from the middle. */
function outward([a, b, , c]: readonly Vector[], y0: number, y1: number): Vector {
  // Two edges from the first corner give the cross product; the third corner is passed over. The
  // corners are in the stone's own axes, because `face` turns the normal afterwards.
  const [ux, uy, uz] = [b![0] - a![0], b![1] - a![1], b![2] - a![2]];
  const [vx, vy, vz] = [c![0] - a![0], c![1] - a![1], c![2] - a![2]];
  const n = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
  // Flips the normal if it points towards the middle of the stone, and scales it to length 1 in
  // the same step. A face without area gives NaN here, and `|| 1` then leaves a zero normal.
  const sign =
    Math.sign(n[0]! * a![0] + n[1]! * (a![1] - (y0 + y1) / 2) + n[2]! * a![2]) / Math.hypot(n[0]!, n[1]!, n[2]!) || 1;
  return [n[0]! * sign, n[1]! * sign, n[2]! * sign];
}

interface Gable {
  w: number;
  d: number;
  y0: number;
  y1: number;
  k: number;
  at(u: number, y: number, v: number): Vector;
  face(corners: readonly Corner[], normal: Vector, material: Material, dye?: readonly number[], base?: number): void;
  mat: Material;
  wall?: Material | undefined;
}

/** Two slopes with some thickness, their undersides, and the ends below them. */
function gable({ w, d, y0, y1, k, at, face, mat, wall }: Gable): void {
  const [hw, hd, rise] = [w / 2, d / 2, y1 - y0];
  const slope = Math.hypot(hd, rise);
  const thick = mat === 'thatch' || mat === 'moss' ? 0.24 : 0.1;
  for (const v of [-1, 1]) {
    // Square to the slope: with a half depth of 3 and a rise of 4 the slope is 5 long and the
    // normal (0, 0.6, ±0.8).
    const n: Vector = [0, hd / slope, (v * rise) / slope];
    face(
      [
        { p: at(-hw, y0, v * hd), uv: [0, slope * k] },
        { p: at(hw, y0, v * hd), uv: [w * k, slope * k] },
        { p: at(hw, y1, 0), uv: [w * k, 0] },
        { p: at(-hw, y1, 0), uv: [0, 0] },
      ],
      n,
      mat,
    );
    // The underside lies lower by the thickness, with the normal reversed, and is darkened by 0.55
    // on top of whatever the roof already takes away.
    face(
      [
        { p: at(-hw, y0 - thick, v * hd), uv: [0, slope * k] },
        { p: at(hw, y0 - thick, v * hd), uv: [w * k, slope * k] },
        { p: at(hw, y1 - thick, 0), uv: [w * k, 0] },
        { p: at(-hw, y1 - thick, 0), uv: [0, 0] },
      ],
      [0, -n[1], -n[2]],
      mat === 'cloth' ? 'cloth' : 'plank',
      [0.7, 0.66, 0.6],
      0.55,
    );
    face(
      [
        { p: at(-hw, y0 - thick, v * hd), uv: [0, 0.9] },
        { p: at(hw, y0 - thick, v * hd), uv: [w * k, 0.9] },
        { p: at(hw, y0, v * hd), uv: [w * k, 0.9 - thick * k] },
        { p: at(-hw, y0, v * hd), uv: [0, 0.9 - thick * k] },
      ],
      [0, 0, v],
      mat,
      [0.8, 0.8, 0.8],
    );
    for (const u of [-1, 1]) {
      face(
        [
          { p: at(u * hw, y0 - thick, v * hd), uv: [0, 0.9] },
          { p: at(u * hw, y1 - thick, 0), uv: [slope * k, 0.9] },
          { p: at(u * hw, y1, 0), uv: [slope * k, 0.9 - thick * k] },
          { p: at(u * hw, y0, v * hd), uv: [0, 0.9 - thick * k] },
        ],
        [u, 0, 0],
        mat,
        [0.82, 0.82, 0.82],
      );
    }
  }
  if (!wall) return;
  // The end walls stand 0.42 in from the roof's ends, which leaves an overhang.
  const inner = hw - 0.42;
  const [low, top] = [y0 + 0.1, y1 - thick];
  // Half the depth of the upper slope at the height of `low`, so the wall's lower corners end
  // within the roof's thickness. It divides by the rise, so a roof with a wall needs `y1` above
  // `y0`.
  const deep = hd * (1 - 0.1 / rise);
  const size = 0.5;
  for (const u of [-1, 1]) {
    face(
      [
        { p: at(u * inner, low, -deep), uv: [-deep * size, -low * size] },
        { p: at(u * inner, low, deep), uv: [deep * size, -low * size] },
        { p: at(u * inner, top, 0), uv: [0, -top * size] },
      ],
      [u, 0, 0],
      wall,
    );
  }
}
