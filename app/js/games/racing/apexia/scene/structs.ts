/*
 * Turns records of garages, container stacks, timber, heaps, tanks, planes, fountains, signposts
 * and name plates into geometry in the batches of a chunk. `structMesh` sets the position and yaw
 * on two batches, picks the builder by the struct's type and lets it write in local coordinates.
 * The builder returns a height, by which the chunk's vertical extent grows. Shapes that vary take
 * their variation from the struct's seed, so one record gives the same shape again. The batches
 * belong to the chunk and are used by others too, so a transform that has been set must be cleared
 * afterwards.
 */
import { rng } from '../core/math.ts';
import { boardUv, plainUv, plateUv } from '../pictures/boards.ts';
import type { NamePlate, Signpost, Struct } from '../world/records.ts';
import { type Batch, type Colour, col, MAT, type Place, shade, WHITE } from './batch.ts';
import { blank, uv, vq } from './props.ts';
import { type Chunk, surf } from './scene.ts';

const tinted = (name: string, text: string): Colour => {
  const [r, g, b] = col(text);
  return surf(name, r, g, b);
};
/** A box whose picture repeats every so many metres. */
function clad(b: Batch, at: Place, half: Place, colour: Colour, metres: number, roof = colour): void {
  const [hx, hy, hz] = half;
  // Takes half sizes, hence the doubling. A wall 12.4 long and 2.6 high with `metres` 5 gets 6.2 ×
  // 2 / 5 = 2.48 repeats across and 1.3 × 2 / 5 = 0.52 up.
  const wrap = (w: number, h: number) => [0, h, w, h, w, 0, 0, 0].map((value) => (value * 2) / metres);
  // The faces across x span depth and height, those across z span width and height, so each pair
  // needs its own repeats or the picture would stretch.
  b.box(...at, hx, hy, hz, colour, 0, { top: roof, uvX: wrap(hz, hy), uvZ: wrap(hx, hy), uvTop: wrap(hx, hz) });
}

const paints = ['#b04a34', '#3f6a94', '#c89a3a', '#4f7f58', '#8c9094', '#d4d4cc', '#7a4a3a', '#2f5560'];
/**
 * Returns a height above the struct's own ground, at least that of the geometry, for `chunk.grow`.
 * `street` is a second batch for parts with a picture from the props; of these builders, `garages`
 * uses it.
 */
type Builder = (b: Batch, struct: Struct, street: Batch) => number;

/** Each lies along its own x axis, its front towards −z. */
const builders: Readonly<Record<Struct['type'], Builder>> = {
  garages(b, { n, seed }, street) {
    const random = rng(seed);
    // Each garage takes 3.1 along x and the row is centred: with `n` 3 the length is 9.3 and the
    // doors stand at -3.1, 0 and 3.1.
    const length = n * 3.1;
    clad(b, [0, 1.3, 0], [length / 2, 1.3, 3], tinted('slate', '#e8dccc'), 5, tinted('asph', '#9a9a9c'));
    b.box(0, 2.66, -0.1, length / 2 + 0.15, 0.09, 3.25, tinted('white', '#77716a'));
    for (let k = 0; k < n; k++) {
      const x = -length / 2 + 3.1 * (k + 0.5);
      const door = shade(col(random.pick(['#c8d0c8', '#a8b8c4', '#d0b8a0', '#b8c0a0', '#c8a898', '#e0dcd0'])), 0.95);
      // The wall ends at z = -3, so the door stands 0.03 in front of it; in the same plane the two
      // would flicker.
      vq(street, [x - 1.3, -3.03], [x + 1.3, -3.03], [0.02, 2.3], [0, 0, -1], door, 0, uv('garage'));
    }
    return 4;
  },
  stack(b, { n, seed }) {
    const random = rng(seed);
    let top = 0;
    for (let i = 0; i < n; i++) {
      for (const z of [-5.1, -1.7, 1.7, 5.1]) {
        // Drawn anew for each place in the four rows, so heights differ; a place that draws 0
        // stays empty.
        const high = random.int(0, 3);
        for (let k = 0; k < high; k++)
          clad(
            b,
            [(i - (n - 1) / 2) * 6.4, 1.3 + 2.6 * k, z],
            [3, 1.28, 1.22],
            tinted('rib', random.pick(paints)),
            2.4,
          );
        // Keeps the tallest pile: layers are 2.6 apart, so two containers give 5.2.
        top = Math.max(top, high * 2.6);
      }
    }
    return top;
  },
  timber(b, { n, seed }) {
    const random = rng(seed);
    // One draw settles the whole struct: packs of sawn wood, or round logs in rows of 7, 6, 5 and
    // 4. Subtracting (6 - row) / 2 centres each row, so its logs lie over the gaps of the row
    // below.
    const isSawn = random.chance(0.5);
    for (let i = 0; i < n; i++) {
      const x = (i - (n - 1) / 2) * 6;
      if (isSawn)
        for (const z of [-1.5, 0.1, 1.6])
          for (let k = 0; k < random.int(1, 3); k++) {
            // A bearer under each pack: it reaches from 0.02 to 0.18 and the pack starts at 0.2,
            // and both climb by 1.15 per layer.
            b.box(x, 0.1 + 1.15 * k, z, 2.6, 0.08, 0.1, tinted('white', '#7a6248'));
            clad(b, [x, 0.7 + 1.15 * k, z], [2.7, 0.5, 0.68], tinted('bark', '#f4d8a4'), 2);
          }
      else
        for (let row = 0; row < 4; row++)
          for (let k = 0; k < 7 - row; k++) log(b, x, 0.3 + row * 0.5, (k - (6 - row) / 2) * 0.62, 2.7, 0.3);
    }
    return 4;
  },
  heap(b, { n, seed }) {
    const random = rng(seed);
    const colour = tinted('ground', random.pick(['#4a4a4e', '#c8b48c', '#8c8478', '#5a5048']));
    const sides = 14;
    // Three uneven rings from foot to shoulder, with `n` as the radius. The lowest lies about 0.4
    // below ground, so that the edge does not hover where the ground falls away.
    const rings = [1, 0.62, 0.22].map((share, row) =>
      Array.from({ length: sides }, (_, k): Place => {
        const away = n * share * random.range(0.9, 1.06);
        const angle = (k / sides) * Math.PI * 2;
        return [
          Math.cos(angle) * away,
          [-0.4, n * 0.28, n * 0.52][row]! * random.range(0.94, 1.06),
          Math.sin(angle) * away,
        ];
      }),
    );
    // Normals come from a formula and not from the faces, which lets the heap shade as one soft
    // mound. The fixed upward part n × 0.9 also keeps the length above zero: at [n, 0, 0] the
    // normal is about [0.74, 0.67, 0].
    const soft = (p: Place): Place => {
      const length = Math.hypot(p[0], n * 0.9, p[2]);
      return [p[0] / length, (n * 0.9) / length, p[2] / length];
    };
    // Three rings and the peak make 43 vertices. Each side takes two quads and one triangle, 6 + 6
    // + 3 = 15 indices.
    b.need(sides * 3 + 1, sides * 15);
    // Must be read before the first vertex goes in: the indices below count from here, ring after
    // ring, `sides` vertices to a ring.
    const first = b.n;
    for (const p of rings.flat()) b.v(p[0], p[1], p[2], p[0] / 3, p[2] / 3, ...soft(p), colour, MAT.SOIL);
    const peak = b.v(0, n * 0.56, 0, 0, 0, 0, 1, 0, colour, MAT.SOIL);
    for (let k = 0; k < sides; k++) {
      const next = (k + 1) % sides;
      for (const row of [0, 1])
        b.quadIdx(
          first + row * sides + next,
          first + row * sides + k,
          first + (row + 1) * sides + k,
          first + (row + 1) * sides + next,
        );
      b.tri(peak, first + 2 * sides + next, first + 2 * sides + k);
    }
    return n * 0.6;
  },
  tank(b, { n, seed }) {
    // The seed is used by its remainders, without a generator: `n` 5 and seed 3 give 5 × (0.9 + 3
    // × 0.08) = 5.7.
    const high = n * (0.9 + (seed % 5) * 0.08);
    const r = n - 0.6;
    const white = tinted('white', seed % 3 ? '#dcdcd4' : '#a8b4b0');
    b.cyl(0, 0, 0, r, high, 20, white, 0, { top: false });
    b.cone(0, high, 0, r, 0.9, 20, shade(white, 0.9));
    for (const y of [high * 0.33, high * 0.66])
      b.cyl(0, y, 0, r + 0.06, 0.16, 20, tinted('white', '#8a8e8c'), 0, { top: false });
    // Nine steps climb round the outside, from angle -1.9 to -0.62, each a ninth of the height
    // above the last.
    for (let k = 0; k < 9; k++) {
      const angle = -1.9 + k * 0.16;
      b.box(
        Math.cos(angle) * (r + 0.3),
        (high * (k + 0.5)) / 9,
        Math.sin(angle) * (r + 0.3),
        0.34,
        0.05,
        0.34,
        tinted('white', '#6c7274'),
      );
    }
    return high + 1;
  },
  plane(b, { seed }) {
    const random = rng(seed);
    const white = tinted('white', '#f0f0ee');
    const line = tinted('white', random.pick(['#2a5a9a', '#3a7a4a', '#b03a3a', '#d8902a']));
    // One cross-section of the hull. Neighbouring rings are joined point by point, so each must
    // have the same ten points in the same order.
    const body = (z: number, r: number, y = 3.1): Place[] =>
      Array.from(
        { length: 10 },
        (_, k): Place => [Math.cos((k / 10) * Math.PI * 2) * r, y + Math.sin((k / 10) * Math.PI * 2) * r, z],
      );
    const rings = [body(-15, 0.2, 2.8), body(-14, 0.95, 2.95), body(-12, 1.6), body(7, 1.6), body(14.5, 0.35, 3.9)];
    for (let row = 1; row < rings.length; row++)
      for (let k = 0; k < 10; k++) {
        const next = (k + 1) % 10;
        const [p, q] = [rings[row - 1]!, rings[row]!];
        b.quad(p[next]!, p[k]!, q[k]!, q[next]!, k === 9 || k === 4 ? line : white);
      }
    for (const side of [-1, 1]) {
      // `root` is the depth at the hull, `tip` the reach sideways; the outer edge keeps 36 % of
      // the depth, so 5.2 tapers to 1.87. The first call makes the main wing, the second the
      // tailplane.
      const wing = (root: number, tip: number, z: number, sweep: number, y: number, rise: number): void => {
        const [a, c, d, e]: Place[] = [
          [0.9 * side, y, z],
          [tip * side, y + rise, z + sweep],
          [tip * side, y + rise, z + sweep + root * 0.36],
          [0.9 * side, y, z + root],
        ];
        // Mirroring by `side` reverses the winding, so the corner order is swapped to keep the
        // white face on top and the darker one below.
        const up = side > 0;
        b.quad(...((up ? [e, d, c, a] : [a, c, d, e]) as [Place, Place, Place, Place]), white);
        b.quad(...((up ? [a, c, d, e] : [e, d, c, a]) as [Place, Place, Place, Place]), shade(white, 0.7));
      };
      wing(5.2, 14, -2.6, 5, 2.3, 0.7);
      wing(2.8, 5, 11.2, 1.8, 4, 0.3);
      b.cyl(4.4 * side, 0.1, 0.6, 0.5, 0.7, 8, tinted('white', '#222426'));
      b.box(4.4 * side, 1.4, 0.6, 0.1, 0.9, 0.1, tinted('white', '#8a8e90'));
      b.box(4.8 * side, 1.75, -1.6, 0.72, 0.72, 1.7, white);
      b.box(4.8 * side, 1.75, -3.32, 0.6, 0.6, 0.06, tinted('white', '#2a2c2e'));
      b.box(1.62 * side, 3.5, -2.4, 0.02, 0.2, 8.4, tinted('white', '#28323c'));
    }
    b.box(0, 1, -11.6, 0.1, 0.7, 0.1, tinted('white', '#8a8e90'));
    b.cyl(0, 0.1, -11.6, 0.4, 0.6, 8, tinted('white', '#222426'));
    const [a, c, d, e]: Place[] = [
      [0, 4.4, 9.4],
      [0, 9, 13.2],
      [0, 9, 15.4],
      [0, 4.2, 14.2],
    ];
    // The fin has no thickness; it is drawn once in each winding so that it shows from both sides.
    b.quad(a!, c!, d!, e!, line);
    b.quad(e!, d!, c!, a!, line);
    b.box(0, 3.9, -12.3, 0.9, 0.26, 0.5, tinted('white', '#28323c'));
    return 10;
  },
  fountain(b, { n: r }) {
    const stone = tinted('white', '#c8c2b6');
    b.cyl(0, -0.2, 0, r, 0.7, 24, stone, 0, { r2: r - 0.06, topCol: stone });
    // The basin's top lies at -0.2 + 0.7 = 0.5, so the water at 0.53 covers it and leaves a stone
    // rim 0.42 wide.
    b.disc(0, 0.53, 0, r - 0.42, 24, tinted('white', '#5f93a8'), MAT.ROAD);
    b.cyl(0, 0.4, 0, 0.34, 1.2, 10, stone);
    b.cyl(0, 1.5, 0, 0.3, 0.34, 14, stone, 0, { r2: 1.2, topCol: tinted('white', '#7fb0c2') });
    const water = tinted('white', '#e4f2f8');
    b.cone(0, 1.8, 0, 0.16, 2.3, 6, water);
    for (let k = 0; k < 10; k++) {
      const [c, s] = [Math.cos((k / 10) * Math.PI * 2), Math.sin((k / 10) * Math.PI * 2)];
      // A jet in four straight pieces from the rim inwards: with `r` 4 it starts 3.3 from the
      // middle and ends at 1.12. The term 4t(1 - t) is 0 at both ends and 1 halfway, which puts
      // the top at 0.55 + 1.3 = 1.85.
      const arc = Array.from({ length: 5 }, (_, at): Place => {
        const t = at / 4;
        const away = (r - 0.7) * (1 - t * 0.66);
        return [c * away, 0.55 + 4 * t * (1 - t) * 1.3, s * away];
      });
      for (let at = 1; at < 5; at++) b.beam(arc[at - 1]!, arc[at]!, 0.035, water);
    }
    return 5;
  },
};

function log(b: Batch, x: number, y: number, z: number, half: number, r: number): void {
  const bark = tinted('bark', '#a08468');
  for (let k = 0; k < 6; k++) {
    const at = (angle: number, px: number): Place => [px, y + Math.sin(angle) * r, z + Math.cos(angle) * r];
    const [p, q] = [(k / 6) * Math.PI * 2, ((k + 1) / 6) * Math.PI * 2];
    b.quad(at(p, x - half), at(p, x + half), at(q, x + half), at(q, x - half), bark, 0, [0, 0, 2, 0, 2, 0.2, 0, 0.2]);
    // The two ends face opposite ways, so the corners swap places to turn both caps outwards.
    for (const side of [-1, 1]) {
      const end = tinted('white', '#d8b888');
      const [one, other] = side > 0 ? [q, p] : [p, q];
      b.triangle([x + half * side, y, z], at(one, x + half * side), at(other, x + half * side), end);
    }
  }
}

export function structMesh(chunk: Chunk, struct: Struct): void {
  const { x, y, z, yaw, type } = struct;
  const [b, street] = [chunk.g('surf'), chunk.g('street')];
  for (const batch of [b, street]) batch.setM(x, y, z, yaw);
  street.uvw = blank;
  // The builder runs while this argument is worked out, so the geometry is written here, between
  // `setM` and `clearM`. The margin of 1 either way also covers parts sunk into the ground.
  chunk.grow(y - 1, y + builders[type](b, struct, street) + 1);
  for (const batch of [b, street]) batch.clearM();
}

const grey = col('#8a9094');
/** A wide board on two poles, its face to whoever comes. */
export function signpost(chunk: Chunk, { id, x, y, z, yaw }: Signpost): void {
  const b = chunk.g('dirboards');
  // The poles get no coordinates of their own, so they take this plain spot of the board picture;
  // otherwise lettering could show on them.
  b.uvw = plainUv;
  b.setM(x, y, z, yaw);
  for (const side of [-1.7, 1.7]) b.cyl(side, 0, 0, 0.08, 5, 6, grey);
  vq(b, [-2.3, 0.1], [2.3, 0.1], [2.6, 4.9], [0, 0, 1], WHITE, 0, boardUv(id));
  const back = [...plainUv, ...plainUv, ...plainUv, ...plainUv];
  // The back lies at 0.04, behind the face at 0.1. The poles have radius 0.08, so they stay hidden
  // from the front and stand out behind.
  vq(b, [-2.3, 0.04], [2.3, 0.04], [2.6, 4.9], [0, 0, -1], col('#9aa0a4'), 0, back);
  b.clearM();
  chunk.grow(y - 1, y + 6);
}

/**
 * A single face towards +z, centred on the record's position, 1.24 wide and 0.2 high. It leaves
 * the chunk's vertical extent as it is.
 */
export function namePlate(chunk: Chunk, { x, y, z, yaw, text }: NamePlate): void {
  const b = chunk.g('dirboards');
  b.setM(x, y, z, yaw);
  vq(b, [-0.62, 0], [0.62, 0], [-0.1, 0.1], [0, 0, 1], WHITE, 0, plateUv(text));
  b.clearM();
}
