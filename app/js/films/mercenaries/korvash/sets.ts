// A farm that somebody visits, the yard where he tells of it, and the gate that is his audience.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Renderer, Texture } from '#lib/gpu/renderer.ts';
import { SurfaceSet } from '../kit/scene.ts';
import type { Drawer, Point } from '../kit/types.ts';
import { BALCONY, DECK, FARM, HUT, SILO } from './places.ts';

// ── Pieces ──

/** Walls and gables into `b`, the roof into `roofB`; the ridge runs along its own x axis. */
export function shed(
  b: Builder,
  roofB: Builder,
  x: number,
  z: number,
  w: number,
  d: number,
  h: number,
  yaw = 0,
  rh = 1.2,
): void {
  // Everything up to pop is in the shed's own frame, with the floor at 0. The roof goes to another
  // builder, which needs the same push and pop of its own.
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  b.at(0, h / 2, 0, () => b.box(w, h, d, 0xffffff, { uvScale: 0.45 }));
  // The scale of 0.45 matches the walls, so the boards run on into the gable; 0.22 sets its tip
  // about halfway along.
  const uvs = [
    [0, 0],
    [0.45 * d, 0],
    [0.22 * d, 0.45 * rh],
  ];
  // k also swaps the order of the two lower corners, which makes each gable face outwards.
  for (const k of [-1, 1])
    b.tri([(k * w) / 2, h, (k * d) / 2], [(k * w) / 2, h, (-k * d) / 2], [(k * w) / 2, h + rh, 0], 0xffffff, uvs);
  b.pop();
  roofB.push(M4.translate(x, 0, z), M4.rotY(yaw));
  // The roof stands out 0.25 past the gables and 0.3 past the long walls, and its eaves hang 0.05
  // below the wall tops.
  const [ex, ez, ey] = [w / 2 + 0.25, d / 2 + 0.3, h - 0.05];
  roofB.quad([-ex, ey, ez], [ex, ey, ez], [ex, h + rh, 0], [-ex, h + rh, 0], 0x6e5446);
  roofB.quad([ex, ey, -ez], [-ex, ey, -ez], [-ex, h + rh, 0], [ex, h + rh, 0], 0x5e463a);
  roofB.pop();
}

export function cyclone(b: Builder, x: number, z: number, s = 1): void {
  b.push(M4.translate(x, 0, z), M4.scale(s));
  for (const [lx, lz] of [
    [-0.7, -0.7],
    [0.7, -0.7],
    [0.7, 0.7],
    [-0.7, 0.7],
  ] as const)
    b.at(lx, 1.6, lz, () => b.box(0.12, 3.2, 0.12, 0x5a5650));
  // From bottom to top: a funnel widening from 0.15 to 1, a drum, and then a flattened dome that
  // closes the open drum.
  b.prism(16, 0.15, 0.15, 3, 1, 1, 4.4, 0x9a968c, { capTop: false });
  b.prism(16, 1, 1, 4.4, 1, 1, 6.6, 0xa6a196, { capTop: false });
  b.at(0, 6.6, 0, () => b.ellipsoid(1.02, 0.35, 1.02, 16, 5, 0x8e8a80));
  b.at(0.6, 6.9, 0, () => b.prism(10, 0.3, 0.3, 0, 0.3, 0.3, 1.2, 0x8e8a80));
  for (const y of [4.6, 5.1, 5.6, 6.1]) b.prism(16, 1.03, 1.03, y - 0.03, 1.03, 1.03, y + 0.03, 0x6e6a62);
  b.pop();
}

export function fence(
  b: Builder,
  a: Point,
  c: Point,
  h: number,
  col: Colour,
  rails: readonly number[] = [0.45, 0.85],
): void {
  const d = V3.sub(c, a);
  const len = Math.hypot(d[0], d[2]);
  // Posts stand about 2.2 apart and always at both ends. The yard's left fence is 8.72 long, which
  // gives 4 bays and 5 posts; a very short one still gets one bay.
  const bays = Math.max(1, Math.round(len / 2.2));
  for (let post = 0; post <= bays; post++) {
    const [x, y, z] = V3.lerp(a, c, post / bays);
    b.at(x, y + h / 2, z, () => b.box(0.14, h, 0.14, col));
  }
  const [x, y, z] = V3.lerp(a, c, 0.5);
  for (const f of rails) {
    // A rail is a box along z, turned towards c and then tilted up the slope. The tilt is negative
    // because a positive turn about x would lower the far end. The numbers in rails are fractions
    // of h.
    b.push(M4.translate(x, y + h * f, z), M4.rotY(Math.atan2(d[0], d[2])), M4.rotX(-Math.atan2(d[1], len)));
    b.box(0.05, 0.1, Math.hypot(len, d[1]), col).pop();
  }
}

export function deadTree(b: Builder, x: number, z: number, h: number, g: () => number, col: Colour): void {
  // Each call draws one tapering piece and grows two thinner, shorter ones from its end. Starting
  // at depth 3 this makes 1 + 2 + 4 + 8 = 15 pieces. The draws from g must keep their order, as
  // trees that share a generator would otherwise change shape.
  const branch = (p: Point, dir: Point, len: number, rad: number, depth: number): void => {
    const q = V3.add(p, V3.mul(dir, len));
    K.tube(b, [p, q], [rad, 0.7 * rad], 6, col);
    if (depth === 0) return;
    for (let child = 0; child < 2; child++) {
      const a = 2 * Math.PI * g();
      const way = V3.norm(V3.add(dir, [0.7 * Math.cos(a), 0.45 + 0.3 * g(), 0.7 * Math.sin(a)]));
      branch(q, way, len * (0.6 + 0.2 * g()), 0.62 * rad, depth - 1);
    }
  };
  branch([x, 0, z], [0.06, 1, 0], 0.48 * h, 0.22, 3);
}

export function tufts(
  b: Builder,
  g: () => number,
  n: number,
  [x0, z0, x1, z1]: readonly [number, number, number, number],
  hgt: number,
  yAt: (x: number, z: number) => number = () => 0,
): void {
  for (let tuft = 0; tuft < n; tuft++) {
    const x = x0 + (x1 - x0) * g();
    const z = z0 + (z1 - z0) * g();
    const y = yAt(x, z);
    const high = hgt * (0.55 + 0.6 * g());
    const wide = high * (0.9 + 0.5 * g());
    const a = Math.PI * g();
    // Two upright pictures cross at right angles, so a tuft has some width from whichever side it
    // is seen. Their feet are sunk 0.02 to leave no gap at the ground.
    for (const angle of [a, a + Math.PI / 2]) {
      const [dx, dz] = [(Math.cos(angle) * wide) / 2, (Math.sin(angle) * wide) / 2];
      // All four corners share this upward leaning normal, which lights the blades more like the
      // ground than like a wall.
      const normal = [-Math.sin(angle), 0.6, Math.cos(angle)];
      b.quad(
        [x - dx, y - 0.02, z - dz],
        [x + dx, y - 0.02, z + dz],
        [x + dx, y + high, z + dz],
        [x - dx, y + high, z - dz],
        0xffffff,
        null,
        [normal, normal, normal, normal],
      );
    }
  }
}

export function skyDome(b: Builder, R: number): void {
  const at = (i: number, j: number): Point => {
    // The rings run from 0.12 rad below the horizon, which hides the lower edge, to about 1.45
    // rad, short of straight up; the hole there shows the clear colour.
    const [a, e] = [(2 * Math.PI * i) / 28, (j / 8) * (Math.PI / 2) - 0.12];
    return [R * Math.sin(a) * Math.cos(e), R * Math.sin(e), R * Math.cos(a) * Math.cos(e)];
  };
  for (let i = 0; i < 28; i++)
    for (let j = 0; j < 8; j++) {
      // The picture is read along its middle column, so its colours change with height alone.
      const [low, high] = [
        [0.5, j / 8],
        [0.5, (j + 1) / 8],
      ];
      b.quad(at(i + 1, j), at(i, j), at(i, j + 1), at(i + 1, j + 1), 0xffffff, [low!, low!, high!, high!]);
    }
}

/** Flat ground in cells, so that light and haze lie evenly on it. */
function ground(b: Builder, half: number, cells: number, x: number, z: number, scale: number): void {
  // half is half the side: 110 with 22 cells gives cells 10 wide. Texture places come from world
  // places, so the pattern does not depend on the cells.
  b.grid(cells, cells, (u, v) => {
    const [px, pz] = [x + (u - 0.5) * 2 * half, z + (0.5 - v) * 2 * half];
    return b.vertex([px, 0, pz], [0, 1, 0], [1, 1, 1, 0], px * scale, pz * scale);
  });
}
const wood = 0x6a5340;
/** A textured box that stands on the ground. */
const block = (b: Builder, [x, y, z]: Point, [w, h, d]: Point, scale = 0.45, colour: Colour = 0xffffff) =>
  b.at(x!, y! + h! / 2, z!, () => b.box(w!, h!, d!, colour, { uvScale: scale }));
/** A picture on a wall; it looks along `yaw`. */
const picture = (b: Builder, [x, y, z]: Point, w: number, h: number, yaw = 0) => {
  // At yaw 0 the picture looks along +z, at pi along -z. It has no thickness, so callers set it
  // slightly in front of its wall.
  b.push(M4.translate(x!, y!, z!), M4.rotY(yaw));
  b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], 0xffffff);
  b.pop();
};

// ── The farm ──

type On = (key: string) => Builder;

/**
 * on gives the builder for one surface key, and the empty key collects the pieces that carry their
 * own colours. The seed is fixed, so the trees come out the same at each build.
 */
function buildFarm(on: On): void {
  ground(on('dirt'), 110, 22, 4, -8, 0.22);
  const roofs = on('');
  const g = rand(1207);
  // The alley.
  const [ax, , az] = FARM.alley;
  // The walls that face the alley lie at az + 2.6 and az - 3.4, which leaves 6 between them. The
  // pictures hang 0.02 in front, at az + 2.58 and az - 3.38.
  shed(on('corrugated'), roofs, ax - 2, az + 4.9, 15, 4.6, 3, 0, 1.3);
  shed(on('barn'), roofs, ax, az - 5.7, 16, 4.6, 3.1, 0, 1.4);
  picture(on('tarqSign'), [ax - 4, 2.2, az + 2.58], 3.2, 1, Math.PI);
  picture(on('number3'), [ax + 5, 1.7, az - 3.38], 0.7, 0.7);
  picture(on('socket'), [ax - 1.2, 0.6, az + 2.58], 0.3, 0.15, Math.PI);
  for (const [x, z, key] of [
    [ax - 7, az + 1.9, 'dynamite'],
    [ax - 8.1, az + 1.8, 'crate'],
    [ax + 3.4, az - 2.7, 'crate'],
    [ax - 5.9, az + 1.9, 'noise'],
  ] as const)
    block(on(key), [x, 0, z], [0.9, 0.9, 0.9], 1 / 0.9);
  // The house with the balcony, which looks towards the alley.
  const [bx, , bz] = FARM.balcony;
  // Turned by a quarter, the house has its depth of 7 along x. Its front is at bx + 4.2 - 3.5 = bx
  // + 0.7, where the side rails end and the door hangs 0.01 in front.
  shed(on('barn'), roofs, bx + 4.2, bz, 6, 7, 5.6, Math.PI / 2, 1.6);
  block(on('deck'), [bx - 0.1, BALCONY - 0.16, bz], [1.9, 0.16, 3.8], 0.8);
  for (const side of [-1, 1]) {
    roofs.at(bx - 0.95, BALCONY / 2, bz + 1.8 * side, () => roofs.box(0.14, BALCONY, 0.14, wood));
    fence(roofs, [bx - 0.95, BALCONY, bz + 1.8 * side], [bx + 0.7, BALCONY, bz + 1.8 * side], 0.85, wood);
  }
  fence(roofs, [bx - 0.95, BALCONY, bz - 1.8], [bx - 0.95, BALCONY, bz + 1.8], 0.85, wood, [0.4, 0.95]);
  picture(on('door'), [bx + 0.69, BALCONY + 1.05, bz - 0.6], 1, 2.1, -Math.PI / 2);
  // Silos beside the field; the field between them is stubble.
  for (const [x, z, s] of [
    [SILO[0], SILO[2], 1],
    [SILO[0] - 6.5, SILO[2] - 4, 0.9],
  ] as const) {
    on('siloLogo').at(x, 0, z, () => {
      // The builder is asked for again at every step, so on must return the same one for the same
      // key, or push and pop would not meet.
      on('siloLogo').push(M4.rotY(-Math.PI / 2), M4.scale(s));
      on('siloLogo').prism(18, 2.5, 2.5, 0, 2.5, 2.5, 8, 0xffffff, { capTop: false, capBottom: false });
      on('siloLogo').pop();
    });
    roofs.at(x, 8 * s, z, () => roofs.prism(18, 2.65 * s, 2.65 * s, 0, 0.2, 0.2, 1.3 * s, 0x7a6a5c));
  }
  for (const [x, z, w, yaw] of [
    [-22, 38, 40, Math.PI / 2],
    [2, 56, 46, Math.PI],
    [26, 8, 12, 0],
  ] as const)
    picture(on('corn'), [x, 1.1, z], w, 2.4, yaw);
  // Pipe and bridge.
  const [px, , pz] = FARM.pipe;
  // The turn lays the prism's axis along z, and the centre at 0.75, its own radius, rests it on
  // the ground.
  roofs.push(M4.translate(px, 0.75, pz), M4.rotX(Math.PI / 2));
  roofs.prism(18, 0.75, 0.75, -2.4, 0.75, 0.75, 1.6, 0x9a8f80, { capTop: false, capBottom: false });
  // A dark, closed core 0.01 shorter at either end makes the open pipe look hollow.
  roofs.prism(18, 0.66, 0.66, -2.39, 0.66, 0.66, 1.59, 0x3a342e, { capTop: true, capBottom: true });
  roofs.pop();
  const [gx, , gz] = FARM.bridge;
  // The boards are hung by their upper face, which lies exactly at DECK, the height the rails
  // start from.
  block(on('deck'), [gx, DECK - 0.2, gz], [2.5, 0.2, 7.9], 0.5);
  for (const z of [-3.7, 0, 3.6])
    for (const x of [-1.1, 1.1]) roofs.at(gx + x, DECK / 2 - 0.1, gz + z, () => roofs.box(0.2, DECK - 0.2, 0.2, wood));
  fence(roofs, [gx - 1.2, DECK, gz - 3.9], [gx - 1.2, DECK, gz + 3.9], 0.95, wood);
  shed(on('corrugated'), roofs, gx, gz + 7, 7, 6, 5.4, 0, 1.5);
  picture(on('door'), [gx, DECK + 1.05, gz + 3.98], 1, 2.1, Math.PI);
  // What else stands about.
  cyclone(roofs, 20, -30, 1.25);
  cyclone(roofs, -27, -4, 1.1);
  shed(on('barn'), roofs, 14, 14, 8, 5, 3.2, 0.4, 1.6);
  shed(on('corrugated'), roofs, -12, -2, 6, 5, 3, -0.3, 1.3);
  shed(on('corrugated'), roofs, 48, -30, 10, 6, 3.6, 0.5, 1.5);
  shed(on('barn'), roofs, 16, -58, 9, 6, 3.4, -0.2, 1.7);
  for (const [x, z, h] of [
    [-6, -9, 6],
    [24, -40, 7],
    [44, -58, 7],
    [20, 30, 7],
    [-30, -28, 8],
    [7, -34, 6],
  ] as const)
    deadTree(roofs, x, z, h, g, 0x4c3c30);
  fence(roofs, [-9, 0, 8], [9, 0, 8], 1.1, wood);
  fence(roofs, [57, 0, -38], [57, 0, -60], 1.1, wood);
  fence(roofs, [18, 0, -44], [27, 0, -42], 1.1, wood);
}
function buildGrass(b: Builder): void {
  // Grass has its own generator, so more or fewer tufts leave the trees as they are.
  const g = rand(1208);
  for (const [n, area, high] of [
    [90, [-9, 10, 14, 40], 0.55],
    [30, [-8, -8, 8, 7], 0.5],
    [24, [36, -58, 50, -40], 0.6],
    [20, [22, -58, 30, -42], 0.6],
  ] as const)
    tufts(b, g, n, area, high);
}

/** A hut around the origin; its front can leave. */
function buildHut(on: On): void {
  // w and d are half sizes, hence the doubling. The front wall is absent here because drawSet can
  // leave it out.
  const { w, d, h } = HUT;
  block(on('deck'), [0, 0, 0], [2 * w, 0.04, 2 * d], 0.6);
  block(on('barn'), [0, 0, -d], [2 * w, h, 0.1]);
  for (const side of [-1, 1]) block(on('barn'), [side * w, 0, 0], [0.1, h, 2 * d]);
  const b = on('');
  // A table, something to sit on, and what he thinks is art.
  b.at(0.55, 0.72, -0.5, () => b.box(1, 0.05, 0.7, 0x8a6242));
  for (const x of [0.1, 1]) for (const z of [-0.8, -0.2]) b.at(x, 0.36, z, () => b.box(0.06, 0.72, 0.06, 0x6a4a30));
  block(on('crate'), [1.45, 0, -0.55], [0.5, 0.46, 0.5], 2);
  picture(on('tarqSign'), [-0.9, 1.8, -d + 0.06], 1.2, 0.38);
}
function buildFront(on: On): void {
  const { w, d, h, door, lintel } = HUT;
  // Half the width of one panel beside the door: (2.2 - 0.5 - 0.07) / 2 = 0.815, so a panel
  // reaches from 0.57 to the corner at 2.2.
  const half = (w - door - 0.07) / 2;
  for (const side of [-1, 1]) block(on('barn'), [side * (door + 0.07 + half), 0, d], [2 * half, h, 0.1]);
  block(on('barn'), [0, lintel + 0.07, d], [2 * door + 0.14, h - lintel - 0.07, 0.1]);
  // The roof is built with the front, so an open hut loses both together.
  const roof = on('');
  for (const k of [-1, 1])
    roof.quad(
      [-w - 0.3, h - 0.1, k * (d + 0.4)],
      [w + 0.3, h - 0.1, k * (d + 0.4)],
      [w + 0.3, h + 1.1, 0],
      [-w - 0.3, h + 1.1, 0],
      k > 0 ? 0x6e5446 : 0x5e463a,
    );
  for (const k of [-1, 1]) roof.tri([k * w, h, d], [k * w, h, -d], [k * w, h + 1, 0], 0x7a4e3c);
}
function buildFrame(b: Builder): void {
  const { d, door, lintel } = HUT;
  // The frame is a mesh apart from the front and stays standing when that is gone.
  for (const side of [-1, 1]) b.at(side * (door + 0.035), lintel / 2, d, () => b.box(0.08, lintel, 0.16, 0xd8ccb4));
  b.at(0, lintel + 0.035, d, () => b.box(2 * door + 0.15, 0.08, 0.16, 0xd8ccb4));
  b.at(0, 0.03, d + 0.45, () => b.box(0.9, 0.03, 0.5, 0x6a5a3a));
}
/** From its hinge towards +x. */
function buildDoor(on: On): void {
  const { door, lintel } = HUT;
  const b = on('door');
  // The leaf lies between x = 0.01 and 0.99 with the hinge at 0, so a plain turn about y swings
  // it. drawSet then moves the hinge to the frame's left side.
  b.at(door, lintel / 2, 0, () => b.box(2 * door - 0.02, lintel - 0.02, 0.05, 0xffffff));
  on('').at(2 * door - 0.1, 1.02, 0.05, () => on('').ellipsoid(0.03, 0.03, 0.03, 8, 5, 0xe0b050));
}

// ── The yard ──

/** Where the spikes of the gate are; one is free. */
export const SPIKES = [-0.86, -0.52, -0.18, 0.16, 0.5, 0.84, 1.18] as const;
export const GATE = 1.16;

function buildYard(on: On): void {
  ground(on('dirt'), 70, 14, 0, 0, 0.3);
  const b = on('');
  const boards = on('gate');
  for (const x of SPIKES) {
    // Boards 0.3 wide stand 0.34 apart, which leaves gaps of 0.04. They reach from 0.08 to 1.14,
    // where the spikes begin.
    boards.at(x, GATE / 2 + 0.03, 0, () => boards.box(0.3, GATE - 0.1, 0.045, 0xffffff, { uvScale: 0.9 }));
    b.at(x, GATE - 0.02, 0, () => b.prism(6, 0.022, 0.022, 0, 0.012, 0.012, 0.13, 0x5a5650));
  }
  for (const y of [0.32, 0.92]) b.at(0.16, y, -0.045, () => b.box(2.5, 0.1, 0.05, 0x5a4434));
  for (const x of [-1.2, 1.52]) {
    b.at(x, 0.62, 0, () => b.box(0.17, 1.24, 0.17, 0x5a4434));
    b.at(x, 1.27, 0, () => b.box(0.23, 0.06, 0.23, 0x6a5340));
  }
  fence(b, [-1.3, 0, 0], [-10, 0, 0.6], 1.15, wood, [0.3, 0.6, 0.9]);
  fence(b, [1.6, 0, 0], [10, 0, 0.6], 1.15, wood, [0.3, 0.6, 0.9]);
  // Behind the teacher: a barn with his board, and what he keeps for practical work.
  shed(on('barn'), b, 0.4, 8.6, 13, 6, 3.6, 0, 1.8);
  for (const [x, y, z, key] of [
    [-2.5, 0, 4.9, 'dynamite'],
    [-3.5, 0, 5, 'crate'],
    [-2.9, 0.9, 5, 'dynamite'],
    [5, 0, 4.8, 'crate'],
    [-4.7, 0, 4.8, 'noise'],
  ] as const)
    block(on(key), [x, y, z], [0.9, 0.9, 0.9], 1 / 0.9);
  picture(on('number3'), [-3.7, 2.2, 5.58], 0.8, 0.8, Math.PI);
  // Behind the audience: fields.
  const g = rand(1209);
  shed(on('corrugated'), b, -9, -17, 9, 6, 3.2, 0.3, 1.5);
  cyclone(b, 5.5, -20, 1.1);
  for (const [x, z, h] of [
    [-3.4, -9, 6],
    [8, -12, 7],
    [-13, -24, 8],
  ] as const)
    deadTree(b, x, z, h, g, 0x4c3c30);
  picture(on('corn'), [0, 1, -32], 70, 2.6);
}
function buildYardGrass(b: Builder): void {
  const g = rand(1210);
  // This patch stops at z = -0.8, short of the gate; the next one is a strip along the foot of the
  // barn.
  tufts(b, g, 50, [-9, -14, 9, -0.8], 0.55);
  tufts(b, g, 12, [-8, 4.6, 8, 5.4], 0.4);
}

// ── All of them ──

export interface SetLook {
  /** What the hut has lost; the door's angle, and how far it leans. */
  hut?: 'whole' | 'open';
  door?: number;
  /** Rules on the board. */
  rules?: 0 | 1 | 2 | 3;
  /**
   * This changes just the texture of the sky; the evening light has to come with the env.
   */
  isDusk?: boolean;
}
/**
 * The board is a mesh of its own because its texture changes with the rules. It hangs at z = 5.52,
 * in front of its frame, whose face is at 5.535, and of the barn wall at 5.6.
 */
export const buildSets = (r: Renderer) => ({
  farm: new SurfaceSet(r, buildFarm),
  grass: r.build(buildGrass),
  hut: new SurfaceSet(r, buildHut),
  front: new SurfaceSet(r, buildFront),
  frame: r.build(buildFrame),
  door: new SurfaceSet(r, buildDoor),
  yard: new SurfaceSet(r, buildYard),
  yardGrass: r.build(buildYardGrass),
  board: r.build((b) => picture(b, [2.5, 2.15, 5.52], 3.1, 1.95, Math.PI)),
  boardFrame: r.build((b) => b.at(2.5, 2.15, 5.56, () => b.box(3.3, 2.12, 0.05, 0x6a4a30))),
  blood: r.build((b) => {
    // The stains lie 0.0035 in front of the boards, enough to keep the two surfaces apart. The
    // spike at 0.16 is the free one and gets none.
    for (const x of SPIKES) if (x !== SPIKES[3]) picture(b, [x, GATE - 0.14, 0.026], 0.16, 0.26);
  }),
  sky: r.build((b) => skyDome(b, 120)),
});
export type Sets = ReturnType<typeof buildSets>;

const grass = { blend: true, rim: 0 };
export function drawSet(
  target: Drawer,
  W: Sets,
  set: 'farm' | 'yard',
  T: (key: string) => Texture | null,
  { hut = 'whole', door = 0, rules = 0, isDusk }: SetLook = {},
): void {
  // The sky comes first, and the blended grass and stains follow the solid pieces, because
  // blending mixes with what is already drawn.
  target.draw(W.sky, null, { texture: T(isDusk ? 'duskSky' : 'sky'), glows: true, noFog: true });
  if (set === 'farm') {
    W.farm.draw(target, T);
    W.hut.draw(target, T);
    if (hut === 'whole') W.front.draw(target, T);
    target.draw(W.frame, null, { rim: 0.1 });
    // The door turns about its own hinge first and is then moved to the frame; the other order
    // would swing it around the middle of the hut.
    W.door.draw(target, T, M4.chain(M4.translate(-HUT.door, 0, HUT.d), M4.rotY(door)));
    target.draw(W.grass, null, { ...grass, texture: T('tuft') });
    return;
  }
  W.yard.draw(target, T);
  target.draw(W.boardFrame);
  // T has to know board0 to board3, one for each count of rules.
  target.draw(W.board, null, { texture: T(`board${rules}`), rim: 0 });
  target.draw(W.blood, null, { texture: T('blood'), blend: true });
  target.draw(W.yardGrass, null, { ...grass, texture: T('tuft') });
}
