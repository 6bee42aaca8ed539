// Four places of a year, her room, and what stands in the photographs.
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { Batches } from '#kits/films/textures.ts';
import { block, cushion, lit, put, rod, sheet } from '#kits/films/things/build.ts';
import { lamp, potPlant, shelf, sofa, table } from '#kits/films/things/furniture.ts';
import { cup } from '#kits/films/things/household.ts';
import type { DaytimeName } from '#kits/films/things/sky.ts';
import { bench, house } from '#kits/films/things/street.ts';
import { car } from '#kits/films/things/vehicles.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';

type Point = readonly number[];
const white = 0xffffff;

/** Ground in pieces of at most four metres; its texture runs so often across and along. */
export function flatY(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y: number,
  col: Colour,
  uv: readonly [number, number] = [1, 1],
): void {
  // Yard ground, 32 by 22 metres, becomes 8 by 6 pieces. At least one piece is made, so a narrow
  // strip such as a parking line still works and nothing is divided by zero.
  const [nx, nz] = [Math.max(1, Math.ceil((x1 - x0) / 4)), Math.max(1, Math.ceil((z1 - z0) / 4))];
  // Rows run from z1 back to z0, which makes the four corners go counter-clockwise seen from
  // above. Callers give the smaller x and z first.
  const corner = (i: number, j: number) => [lerp(x0, x1, i / nx), y, lerp(z1, z0, j / nz)];
  // Counted over the whole area and not per piece, so the texture runs on across the seams.
  const place = (i: number, j: number) => [(uv[0] * i) / nx, (uv[1] * j) / nz];
  for (let j = 0; j < nz; j++)
    for (let i = 0; i < nx; i++) {
      const four = [
        [i, j],
        [i + 1, j],
        [i + 1, j + 1],
        [i, j + 1],
      ] as const;
      const corners = four.map(([u, v]) => corner(u, v));
      b.quad(
        corners[0]!,
        corners[1]!,
        corners[2]!,
        corners[3]!,
        col,
        four.map(([u, v]) => place(u, v)),
      );
    }
}

/** The same place always grows the same tree. */
export function buildTree(b: Builder, x: number, z: number, rad: number, hgt: number, col: number): void {
  // The trunk ends at half the height; the blobs of the crown have their middles between 0.55 and
  // 0.9 of it.
  b.at(x, 0, z, () => b.prism(6, 0.15, 0.15, 0, 0.1, 0.1, 0.5 * hgt, 0x4a3a2a));
  // The seed comes from the position: a tree at -5.5, -6 gets -15. Moving a tree therefore changes
  // its shape as well.
  const g = rand(Math.floor(13 * x + 7 * z + 99));
  for (let blob = 0; blob < 5; blob++) {
    // The order of the draws shapes the tree; one more call to g in this loop would change what
    // follows it. The crown is made shallower in z than in x.
    const at = [x + (g() - 0.5) * rad, hgt * (0.55 + 0.35 * g()), z + (g() - 0.5) * 0.6 * rad] as const;
    const size = [rad * (0.5 + 0.4 * g()), rad * (0.45 + 0.3 * g()), 0.5 * rad] as const;
    const colour = shade(col, 0.85 + 0.3 * g());
    b.at(...at, () => b.ellipsoid(...size, 8, 5, colour));
  }
}

/** An overhead wire that sags in its middle. */
export function wire(b: Builder, a: Point, c: Point, sag: number, wd: number): void {
  // The factor 4 * k * (1 - k) is 0 at both ends and 1 in the middle, so the wire hangs exactly
  // sag below the straight line there.
  const at = (k: number) => V3.sub(V3.lerp(a, c, k), [0, 4 * sag * k * (1 - k), 0]);
  for (let step = 0; step < 12; step++) {
    const [from, to] = [at(step / 12), at((step + 1) / 12)];
    // An upright ribbon, wd high. Each piece starts where the last one ended, so there are no
    // gaps.
    b.quad(from, to, V3.add(to, [0, wd, 0]), V3.add(from, [0, wd, 0]), [0.18, 0.18, 0.2, 1]);
  }
}

const poles = (b: Builder, xs: readonly number[], z: number) => {
  for (const x of xs) {
    b.at(x, 0, z, () => b.prism(8, 0.1, 0.1, 0, 0.07, 0.07, 5.4, 0x6a5a48));
    // The wires are fastened 0.55 to either side at height 5.18, just above this bar and inside
    // its half width of 0.65.
    b.at(x, 5.1, z, () => b.box(1.3, 0.09, 0.09, 0x5a4a3a));
  }
  // Leaving out the first pole shifts the index by one, so xs[at] is the pole before x. With [-9,
  // 0.6, 10] the first pass joins -9 to 0.6. The poles must be listed in order.
  xs.slice(1).forEach((x, at) => {
    for (const side of [-0.55, 0, 0.55]) wire(b, [xs[at]! + side, 5.18, z], [x + side, 5.18, z], 0.45, 0.025);
  });
};

function yard(B: Batches): void {
  const b = B.on('');
  // 8 by 5.5 repeats on 32 by 22 metres make one repeat every four metres both ways, so the grass
  // is not stretched.
  flatY(B.on('grass'), -16, -14, 16, 8, 0, white, [8, 5.5]);
  const planks = B.on('plank');
  // Sixteen panels, each 1.58 wide in a step of 1.6, which leaves a thin gap between neighbours.
  for (let piece = -8; piece < 8; piece++)
    planks.quad(
      [piece * 1.6, 0.04, -4.2],
      [piece * 1.6 + 1.58, 0.04, -4.2],
      [piece * 1.6 + 1.58, 1.72, -4.2],
      [piece * 1.6, 1.72, -4.2],
      white,
    );
  // The posts stand at -4.26 and are 0.1 deep, so their fronts lie 0.01 behind the planks and do
  // not flicker through them.
  for (let post = -4; post <= 4; post++) b.at(post * 3.2, 0.9, -4.26, () => b.box(0.12, 1.8, 0.1, 0x4a4038));
  for (const [x, z, rad, hgt] of [
    [-5.5, -6, 1.9, 4.6],
    [-1.5, -7.5, 1.7, 5.2],
    [3.2, -6.2, 1.8, 4.2],
    [7.5, -7, 2.2, 5],
  ] as const)
    buildTree(b, x, z, rad, hgt, 0x5a8a3c);
  poles(b, [-9, 0.6, 10], -9);
  put(b, [6.4, -10.5], () => house(b));
  const tufts = B.on('tuft');
  // A fixed seed, so the tufts stand in the same places each time the yard is built.
  const g = rand(8);
  for (let tuft = 0; tuft < 34; tuft++) {
    // The first 18 grow along the foot of the fence, the other 16 are scattered from there towards
    // the front.
    const [x, z] = [(g() - 0.5) * 13, tuft < 18 ? -4 + g() * 0.5 : -3.4 + g() * 4.6];
    // Keeps the middle free, where people stand. A skipped tuft draws no size, so changing these
    // limits also moves the tufts that come after.
    if (Math.abs(x) < 1.6 && z > -2.6) continue;
    const size = 0.3 + 0.3 * g();
    tufts.quad([x - size, 0, z], [x + size, 0, z], [x + size, size, z], [x - size, size, z], white);
  }
}

function room(B: Batches): void {
  const b = B.on('');
  const paper = B.on('wallpaper');
  // Four repeats over 6.4 metres here and three over 4.9 on the side walls give a pattern of
  // nearly the same size, about 1.6 metres.
  paper.quad([-3.2, 0, -1.9], [3.2, 0, -1.9], [3.2, 2.7, -1.9], [-3.2, 2.7, -1.9], white, [
    [0, 0],
    [4, 0],
    [4, 1.7],
    [0, 1.7],
  ]);
  for (const side of [-1, 1]) {
    const walls = [
      [side * 3.2, 0, -1.9],
      [side * 3.2, 0, 3],
      [side * 3.2, 2.7, 3],
      [side * 3.2, 2.7, -1.9],
    ] as const;
    // A little darker than the white of the back wall, which sets the corners of the room apart.
    paper.quad(...walls, 0xe8e4dc, [
      [0, 0],
      [3, 0],
      [3, 1.7],
      [0, 1.7],
    ]);
  }
  flatY(B.on('plank'), -3.2, -1.9, 3.2, 3, 0, 0xffd8a8, [5, 2]);
  // The skirting board ends 0.005 in front of the wall, so the two surfaces do not share a plane.
  b.at(0, 0.06, -1.88, () => b.box(6.4, 0.12, 0.03, 0xf4f0e6));
  flatY(b, -3.2, -1.9, 3.2, 3, 2.7, 0xf4f0e8);
  sheet(B.on('poster'), 0.72, 0.96, white, 1.28, -1.88, -0.98);
  put(b, [-1.5, -1.35], () => sofa(b, { width: 1.9, colour: 0x5a7a6a }));
  // The television stands where he can see himself in it.
  put(b, [1.35, -1.5], () => block(b, 1.2, 0.52, 0.5, 0x8a5a34, 0.02));
  // The last number, 0.52, is the height of the cabinet built just before, so the set stands on
  // top of it.
  put(b, [1.35, -1.5, 0, 0.52], () => {
    block(b, 0.86, 0.68, 0.46, 0x2a2c32, 0.04);
    // One number gives both the foot and the tip of a rod: -0.12 ends at about -0.48 and 0.02 at
    // about 0.14, so they spread unevenly.
    for (const x of [-0.12, 0.02])
      rod(
        b,
        [
          [x, 0.68, 0],
          [x * 4.4 + 0.05, 1.1, -0.05],
        ],
        0.007,
        0xb8bcc4,
      );
  });
  // The front of the television is at -1.5 + 0.23, that is -1.27. The screen lies 0.008 before it;
  // if the set is moved, this must follow.
  sheet(B.on('paused'), 0.68, 0.5, lit(white, 1), 0.62, -1.262, 1.35);
  put(b, [2.55, -1.45], () => lamp(b));
  put(b, [-2.85, -1.4], () => potPlant(b, 1.1, 0x4a8044, 2));
  put(b, [0.35, -1.72, 0, 1.55], () => shelf(b, { width: 0.9, height: 0.5, depth: 0.24 }));
}

function park(B: Batches): void {
  const b = B.on('');
  flatY(B.on('asphalt'), -16, -14, 16, 8, 0, white, [12, 8]);
  // Raised by 0.006 so that the lines do not flicker against the asphalt beneath them.
  for (let line = -3; line <= 3; line++) flatY(b, line * 2.7 - 0.05, -4.4, line * 2.7 + 0.05, -0.9, 0.006, 0xe8e4d4);
  // A car that has seen more than its owner, with its emblem polished.
  put(b, [-2.1, -2.9, -0.5], () => car(b, { colour: 0x7a2c3a }));
  const glass = B.on('glass');
  // Glass and badge go to builders of their own, so the car's position and turn have to be
  // repeated for them. Change these numbers together with those of the car.
  glass.push(M4.translate(-2.1, 0, -2.9), M4.rotY(-0.5));
  glass.quad([-0.62, 0.98, 0.98], [0.62, 0.98, 0.98], [0.54, 1.34, 0.42], [-0.54, 1.34, 0.42], white);
  // Undoes the push; without it, whatever is added to this builder later would be moved to the car
  // as well.
  glass.pop();
  const badge = B.on('badge');
  badge.push(M4.translate(-2.1, 0, -2.9), M4.rotY(-0.5));
  sheet(badge, 0.2, 0.2, white, 0.52, 2.16);
  badge.pop();
  const planks = B.on('plank');
  // Doors 2.3 wide stand in a step of 2.7. The pillars between them are 0.42, which covers the
  // remaining 0.4 with a slight overlap.
  for (let gate = -3; gate <= 3; gate++) {
    planks.quad(
      [gate * 2.7 - 1.15, 0, -6],
      [gate * 2.7 + 1.15, 0, -6],
      [gate * 2.7 + 1.15, 2.1, -6],
      [gate * 2.7 - 1.15, 2.1, -6],
      gate % 2 ? 0xc8e0c0 : 0xe0c8b8,
    );
    b.at(gate * 2.7 + 1.35, 1.25, -6.02, () => b.box(0.42, 2.5, 0.1, 0x9a948a));
  }
  // The beam reaches from 2.1 to 2.7, so it starts exactly where the doors end.
  b.at(0, 2.4, -6.05, () => b.box(19.5, 0.6, 0.16, 0x8a8478));
  poles(b, [-9, 1.8, 11], -8);
  for (const x of [-7, 6.6]) buildTree(b, x, -8.6, 2, 5, 0x7a8a3c);
}

function snow(B: Batches): void {
  const b = B.on('');
  flatY(B.on('snow'), -16, -14, 16, 8, 0, white, [5, 3.5]);
  for (const [x, z, rad, hgt] of [
    [-6, -6, 1.8, 4.4],
    [-3.2, -8, 1.7, 5.2],
    [2.8, -7.4, 1.9, 4.6],
    [6, -5.6, 1.7, 4],
  ] as const)
    buildTree(b, x, z, rad, hgt, 0xd8e0ea);
  // Flattened mounds with their middles just below the ground, so that the upper half shows as a
  // bank of snow.
  for (const [x, z, size] of [
    [-4.4, -3.6, 1.4],
    [4.8, -3.8, 1.7],
    [0.4, -5.2, 2.2],
  ] as const)
    b.at(x, -0.06, z, () => b.ellipsoid(size, 0.42, 0.8, 16, 8, 0xe8ecf2));
  poles(b, [-10, -0.8, 9], -8.5);
  put(b, [-4.7, -1.6, 0.4], () => bench(b, 1.6, 0x7a5a40));
  b.at(-4.7, 0.5, -1.6, () => b.ellipsoid(0.7, 0.06, 0.2, 12, 6, 0xf2f5fa));
}

function girlsRoom(B: Batches): void {
  const b = B.on('');
  sheet(B.on('wall'), 4.4, 3.2, white, 0, -0.9);
  const boxes = B.on('box');
  // The box is 0.3 high around 0.98, so its underside is at 0.83, just above the table's 0.82.
  boxes.push(M4.translate(-0.72, 0.98, -0.62), M4.rotY(0.3));
  boxes.box(0.42, 0.3, 0.28, white);
  boxes.pop();
  put(b, [-0.65, -0.62], () => table(b, { width: 1, height: 0.82, depth: 0.44, colour: 0xf0d8c0 }));
  put(b, [0.95, -0.7], () => shelf(b, { width: 0.7, height: 1.5, depth: 0.26, colour: 0xf2e2d0 }));
  // Somebody soft who waits with her.
  b.at(0.55, 0.98, -0.4, () => {
    b.ellipsoid(0.13, 0.15, 0.11, 14, 10, 0xf4b8c8);
    b.at(0, 0.19, 0.01, () => b.ellipsoid(0.11, 0.1, 0.1, 14, 10, 0xf4b8c8));
    // Ears and eyes are made once per side, mirrored by the sign of x.
    for (const side of [-1, 1]) {
      b.at(side * 0.05, 0.33, 0, () => b.ellipsoid(0.026, 0.09, 0.02, 9, 7, 0xf4b8c8));
      b.at(side * 0.036, 0.2, 0.1, () => b.ellipsoid(0.011, 0.014, 0.006, 8, 6, 0x2a1a20));
    }
  });
  // Its top at 0.83 is where the soft toy's body ends, 0.98 - 0.15; the two heights belong
  // together.
  put(b, [0.55, -0.44], () => block(b, 0.5, 0.83, 0.36, 0xf0d0b8, 0.03));
}

/**
 * The key here is 'girls', while the timeline calls her scene 'girl'; the two names are not
 * interchangeable.
 */
export const places = { yard, room, park, snow, girls: girlsRoom } satisfies Record<string, (B: Batches) => void>;
export type Place = keyof typeof places;
/** What stands over them; rooms have ceilings. */
export const skies: Partial<Record<Place, DaytimeName>> = { yard: 'noon', park: 'evening', snow: 'grey' };

// ── Things of the photographs ──

/** A heap of sand, of which one may think what one likes. */
export const HEAP = { radius: 1.35, high: 0.92 } as const;
/** How high it is at a place. */
export const heapAt = (x: number, z: number): number => {
  // The distance as a share of the radius: 0 in the middle, 1 at the rim.
  const far = Math.hypot(x, z) / HEAP.radius;
  // Half a cosine wave, level at the top and at the rim. Halfway out it is about 0.41 high.
  // Without the test for the rim the wave would rise again outside. The summit scene uses this as
  // its ground, so his feet meet the sand.
  return far >= 1 ? 0 : HEAP.high * (0.5 + 0.5 * Math.cos(Math.PI * far ** 0.9));
};

/**
 * Each thing is built around its own origin, and some choose that point with care: the flag where
 * it is held, the finger at its joint, the snow head in its middle.
 */
export const things = {
  heap(b: Builder) {
    b.grid(32, 12, (u, v) => {
      // u goes once around and v goes from the rim at 0 to the middle at 1.
      const [angle, far] = [u * 2 * Math.PI, HEAP.radius * (1 - v)];
      // Shifts the distance by up to five percent. The height is read after the shift, so the
      // rippled points still lie on the surface that heapAt describes.
      const ripple = 1 + 0.05 * Math.sin(angle * 5 + v * 9);
      const [x, z] = [Math.sin(angle) * far * ripple, Math.cos(angle) * far * ripple];
      const tone = 0.94 + 0.08 * Math.sin(u * 90 + v * 50);
      return b.vertex(
        [x, heapAt(x, z), z],
        [Math.sin(angle) * 0.6, 0.8, Math.cos(angle) * 0.6],
        [0.85 * tone, 0.7 * tone, 0.42 * tone, 0],
      );
    });
  },
  flag(b: Builder) {
    // The pole reaches 0.3 below the origin, which leaves a piece for the hand beneath the cloth.
    b.prism(7, 0.012, 0.012, -0.3, 0.01, 0.01, 0.85, 0x8a6a44);
    for (let strip = 0; strip < 6; strip++) {
      // Depends on the edge and not on the strip: the right edge of one strip and the left edge of
      // the next get the same value, so the cloth does not tear.
      const wave = (at: number) => 0.03 * Math.sin(at * 1.3);
      const [x0, x1] = [strip * 0.07, (strip + 1) * 0.07];
      b.quad(
        [x0, 0.58, wave(strip)],
        [x1, 0.58, wave(strip + 1)],
        [x1, 0.84, wave(strip + 1)],
        [x0, 0.84, wave(strip)],
        strip % 2 ? 0xd83a2c : 0xe8503c,
      );
    }
  },
  bucket(b: Builder) {
    // Open at the top and wider there than at the bottom.
    b.prism(14, 0.09, 0.09, 0, 0.12, 0.12, 0.17, 0x2f78c8, { capTop: false });
    // Nine points on a half circle, from one side of the rim to the other. Both ends are at 0.17,
    // the height of the bucket, and the top is at 0.27.
    const handle = Array.from({ length: 9 }, (_, at) => [
      Math.cos((at / 8) * Math.PI) * 0.12,
      0.17 + Math.sin((at / 8) * Math.PI) * 0.1,
      0,
    ]);
    // The tube wants a thickness for each point, hence the second list of equal length.
    K.tube(
      b,
      handle,
      handle.map(() => 0.007),
      5,
      0xf0c040,
    );
  },
  goose(b: Builder) {
    b.at(0, 0.34, 0, () => b.ellipsoid(0.14, 0.14, 0.24, 14, 10, 0xf6f4ee));
    b.at(0, 0.42, -0.22, () => b.ellipsoid(0.07, 0.05, 0.12, 10, 6, 0xe8e4da));
    K.tube(
      b,
      [
        [0, 0.4, 0.17],
        [0, 0.58, 0.24],
        [0, 0.76, 0.22],
        [0, 0.82, 0.26],
      ],
      [0.07, 0.045, 0.04, 0.045],
      9,
      0xf6f4ee,
    );
    b.at(0, 0.83, 0.28, () => b.ellipsoid(0.052, 0.05, 0.07, 12, 8, 0xf8f6f0));
    // A prism grows upwards, so a quarter turn about x lays the beak forward.
    b.push(M4.translate(0, 0.82, 0.34), M4.rotX(Math.PI / 2));
    b.prism(8, 0.03, 0.02, 0, 0.012, 0.008, 0.08, 0xf08a20);
    b.pop();
    for (const side of [-1, 1]) {
      b.at(side * 0.046, 0.85, 0.3, () => b.ellipsoid(0.009, 0.011, 0.01, 8, 6, 0x14161a));
      b.at(side * 0.13, 0.37, -0.02, () => b.ellipsoid(0.03, 0.09, 0.2, 10, 8, 0xe6e2d8));
      // The legs reach up to 0.26, while the body's underside is at 0.2, so their upper ends are
      // hidden inside it.
      b.at(side * 0.06, 0.12, 0, () => b.prism(6, 0.012, 0.012, -0.1, 0.012, 0.012, 0.14, 0xe07a1c));
      b.at(side * 0.06, 0.012, 0.04, () => b.box(0.07, 0.018, 0.11, 0xe07a1c));
    }
  },
  loaf(b: Builder) {
    // The loaf is longest in y as built; the turn lays it along x. The cuts come after the pop and
    // are therefore placed in upright coordinates.
    b.push(M4.rotZ(Math.PI / 2));
    b.ellipsoid(0.055, 0.17, 0.05, 12, 10, 0xc8823a);
    b.pop();
    for (const x of [-0.08, 0, 0.08]) b.at(x, 0.045, 0, () => b.ellipsoid(0.012, 0.012, 0.04, 6, 4, 0xe8b870));
  },
  /** A car for one coin and one child. */
  ride(b: Builder) {
    for (const side of [-1, 1]) {
      b.at(side * 0.33, 0.3, 0, () => b.ellipsoid(0.1, 0.2, 0.62, 12, 10, 0xe83a2c));
      for (const z of [-0.36, 0.36]) {
        b.push(M4.translate(side * 0.4, 0.14, z), M4.rotZ(Math.PI / 2));
        b.prism(16, 0.13, 0.13, -0.05, 0.13, 0.13, 0.05, 0x1c1c20);
        // The hub is 0.006 longer than the tyre on either side, so it shows instead of sinking
        // into it.
        b.prism(12, 0.06, 0.06, -0.056, 0.06, 0.06, 0.056, 0xf0c83a);
        b.pop();
      }
      b.at(side * 0.2, 0.36, 0.62, () => b.ellipsoid(0.075, 0.075, 0.04, 12, 8, lit(0xfff4c0, 0.7)));
    }
    b.at(0, 0.3, 0.5, () => b.ellipsoid(0.36, 0.2, 0.2, 14, 10, 0xe83a2c));
    b.at(0, 0.32, -0.54, () => b.ellipsoid(0.36, 0.26, 0.12, 14, 10, 0xe83a2c));
    // The middle point is the lowest, at 0.18, and the ends are drawn back in z, so the grin
    // curves around the front of the car.
    const grin = Array.from({ length: 9 }, (_, at) => [
      lerp(-0.2, 0.2, at / 8),
      0.24 - 0.06 * Math.sin((at / 8) * Math.PI),
      0.69 - 0.04 * Math.abs(at - 4) * 0.3,
    ]);
    K.tube(
      b,
      grin,
      grin.map(() => 0.014),
      5,
      0xfff8e8,
    );
    b.at(0, 0.2, 0, () => b.box(0.6, 0.05, 0.95, 0x8a1c18));
    // Fifteen points for fourteen steps: the last falls on the first and closes the ring.
    const wheel = Array.from({ length: 15 }, (_, at) => [
      Math.cos((at / 14) * 2 * Math.PI) * 0.09,
      0.55 + Math.sin((at / 14) * 2 * Math.PI) * 0.08,
      0.36,
    ]);
    K.tube(
      b,
      wheel,
      wheel.map(() => 0.013),
      6,
      0x1c1c20,
    );
  },
  stand(b: Builder) {
    // The height of this base, 0.12, is repeated in the ground of the ride scene; change both
    // together.
    put(b, [0, 0], () => block(b, 0.8, 0.12, 0.9, 0x3a6ab0, 0.03));
    // The column reaches from 0.1, inside the base, to 0.34, the height at which rideAt places the
    // car.
    b.at(0, 0.22, 0, () => b.prism(10, 0.06, 0.06, -0.12, 0.05, 0.05, 0.12, [0.75, 0.76, 0.8, -0.4]));
    put(b, [0.72, 0.1], () => block(b, 0.2, 0.72, 0.2, 0xf0c83a, 0.02));
  },
  pie(b: Builder) {
    b.ellipsoid(0.085, 0.04, 0.05, 14, 8, 0xd89a4a);
    for (const x of [-0.045, -0.015, 0.015, 0.045])
      b.at(x, 0.034, 0, () => b.ellipsoid(0.008, 0.01, 0.018, 6, 4, 0xa86a2a));
  },
  thinTree(b: Builder) {
    b.prism(9, 0.155, 0.155, 0, 0.135, 0.135, 3.4, 0x5a4a3c);
    for (let knot = 0; knot < 9; knot++) {
      // Turning 2.4 radians from one knot to the next winds them around the trunk, so they do not
      // line up.
      const angle = knot * 2.4;
      b.at(Math.sin(angle) * 0.14, 0.3 + knot * 0.31, Math.cos(angle) * 0.14, () =>
        b.ellipsoid(0.035, 0.06, 0.02, 7, 5, 0x443628),
      );
    }
    for (const [x, y] of [
      [0.7, 3.3],
      [-0.8, 3.1],
      [0.3, 3.8],
    ] as const) {
      // A branch starts in the middle of the trunk, 0.9 below its tip, which hides the joint, and
      // gets thinner outwards.
      K.tube(
        b,
        [
          [0, y - 0.9, 0],
          [x * 0.6, y - 0.3, 0.05],
          [x, y, 0.1],
        ],
        [0.06, 0.04, 0.015],
        6,
        0x5a4a3c,
      );
      b.at(x * 0.7, y - 0.24, 0.05, () => b.ellipsoid(0.24, 0.03, 0.07, 9, 5, 0xf2f5fa));
    }
  },
  snowman(b: Builder) {
    // Just two balls: the head is a thing of its own, because it has to fall off and roll.
    for (const [y, size] of [
      [0.36, 0.42],
      [0.95, 0.3],
    ] as const)
      b.at(0, y, 0, () => b.ellipsoid(size, size * 0.94, size, 20, 14, 0xf0f3f8));
    for (const y of [0.86, 1, 1.12]) b.at(0, y, 0.295, () => b.ellipsoid(0.022, 0.022, 0.012, 8, 6, 0x1c1c20));
    for (const side of [-1, 1]) {
      K.tube(
        b,
        [
          [side * 0.25, 1.02, 0],
          [side * 0.5, 1.16, 0.06],
          [side * 0.68, 1.3, 0.04],
        ],
        [0.016, 0.013, 0.008],
        5,
        0x5a4028,
      );
      K.tube(
        b,
        [
          [side * 0.56, 1.2, 0.05],
          [side * 0.6, 1.32, 0.12],
        ],
        [0.009, 0.005],
        5,
        0x5a4028,
      );
    }
    // Thirteen points close the ring. At height 1.2 the scarf covers the place where the head,
    // whose middle rests at 1.41, meets the upper ball.
    const scarf = Array.from({ length: 13 }, (_, at) => [
      Math.sin((at / 12) * 2 * Math.PI) * 0.2,
      1.2,
      Math.cos((at / 12) * 2 * Math.PI) * 0.2,
    ]);
    K.tube(
      b,
      scarf,
      scarf.map(() => 0.045),
      7,
      0xd83a3a,
    );
  },
  snowHead(b: Builder) {
    // The origin is the middle of the head, so the turns from snowHeadAt roll it about its centre.
    b.ellipsoid(0.215, 0.205, 0.21, 18, 12, 0xf4f7fb);
    b.push(M4.translate(0, -0.01, 0.19), M4.rotX(Math.PI / 2));
    b.prism(8, 0.03, 0.03, 0, 0.004, 0.004, 0.22, 0xf07a1c);
    b.pop();
    for (const side of [-1, 1]) b.at(side * 0.075, 0.055, 0.19, () => b.ellipsoid(0.02, 0.024, 0.012, 8, 6, 0x16161a));
    // The square lifts the outer teeth: the middle one is at -0.095, the last ones at -0.063,
    // which makes a smile.
    for (let tooth = -2; tooth <= 2; tooth++)
      b.at(tooth * 0.038, -0.095 + 0.008 * tooth * tooth, 0.178, () =>
        b.ellipsoid(0.011, 0.011, 0.008, 7, 5, 0x16161a),
      );
    b.at(0, 0.13, -0.01, () => b.prism(16, 0.2, 0.2, 0, 0.15, 0.15, 0.2, [0.56, 0.6, 0.66, -0.4]));
  },
  drift(b: Builder) {
    // The middles of these mounds lie at or near the ground, so roughly the upper halves are seen.
    // The largest is about 0.74 high.
    b.at(0, 0.02, 0, () => b.ellipsoid(1.05, 0.72, 0.85, 24, 12, 0xeaeef4));
    b.at(0.7, 0, 0.3, () => b.ellipsoid(0.7, 0.36, 0.6, 18, 10, 0xe4e9f0));
    b.at(-0.8, 0, 0.2, () => b.ellipsoid(0.6, 0.3, 0.5, 18, 10, 0xe4e9f0));
  },
  bin(b: Builder) {
    // Each pass makes one end wall and one long wall. The bin has neither lid nor floor.
    for (const side of [-1, 1]) {
      b.at(side * 0.55, 0.4, 0, () => b.box(0.05, 0.8, 0.9, 0xd8442c));
      b.at(0, 0.4, side * 0.45, () => b.box(1.14, 0.8, 0.05, 0xd8442c));
    }
    // The toys are 0.17 in radius around 0.66, so their heads look out over the rim at 0.8.
    for (const [x, colour] of [
      [-0.3, 0xf4b8c8],
      [0.05, 0x8ac8f0],
      [0.34, 0xf0d860],
    ] as const)
      b.at(x, 0.66, -0.2, () => {
        b.ellipsoid(0.17, 0.17, 0.15, 12, 9, colour);
        for (const side of [-1, 1]) b.at(side * 0.1, 0.16, 0, () => b.ellipsoid(0.05, 0.05, 0.03, 8, 6, colour));
      });
  },
  /** One of three fingers; it hangs from its joint. */
  finger(b: Builder) {
    // The first point is the origin, so turning the thing swings the finger from its joint. It
    // bows outwards to 0.19 and comes back in to 0.07 at the tip.
    K.tube(
      b,
      [
        [0, 0, 0],
        [0, -0.16, 0.17],
        [0, -0.4, 0.19],
        [0, -0.52, 0.07],
      ],
      [0.032, 0.034, 0.03, 0.018],
      7,
      [0.82, 0.84, 0.88, -0.5],
    );
  },
  crown(b: Builder) {
    b.ellipsoid(0.14, 0.12, 0.14, 16, 10, [0.9, 0.76, 0.3, -0.5]);
    b.prism(10, 0.03, 0.03, 0, 0.03, 0.03, 6, [0.7, 0.72, 0.76, -0.4]);
  },
  coin(b: Builder) {
    b.push(M4.rotX(Math.PI / 2));
    b.prism(20, 0.13, 0.13, -0.015, 0.13, 0.13, 0.015, [0.98, 0.78, 0.2, 0.3]);
    b.pop();
    // Deeper than the coin is thick, 0.045 against 0.03, so the mark stands out on both faces.
    b.box(0.03, 0.13, 0.045, [0.8, 0.54, 0.1, 0.3]);
  },
  feather(b: Builder) {
    b.ellipsoid(0.012, 0.06, 0.004, 6, 6, 0xffffff);
  },
  cup: (b: Builder) => cup(b),
  cushion: (b: Builder) => cushion(b, 0.4, 0.14, 0.4, 0xd8a040),
} satisfies Record<string, (b: Builder) => unknown>;
export type Thing = keyof typeof things;

/** Every place with the surfaces it is made of. */
export const buildPlace = (place: Place): Batches => {
  // Makes new batches on each call and keeps none, so a caller who needs a place again should hold
  // on to the result.
  const batches = new Batches();
  places[place](batches);
  return batches;
};
