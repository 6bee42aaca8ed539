// Where it happens: a sweet country, and the same places as everybody else knows them.
import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { heightField } from '#lib/gpu/shapes.ts';
import { clamp } from '#lib/numbers.ts';
import { SurfaceSet } from '../kit/scene.ts';
import type { Drawer, Point } from '../kit/types.ts';
import type { SetName } from './shot.ts';

/**
 * Hands out the builder for one texture key. Each builder carries its own stack of transforms, so
 * a piece made of two materials has to push its position on both.
 */
type On = (key: string) => Builder;
type Height = (x: number, z: number) => number;

/**
 * The argument of ease is 1 at the centre, 0 at the radius and negative beyond it, so a hump stays
 * local only because ease holds its lower end there.
 */
const hump = (x: number, z: number, cx: number, cz: number, radius: number, height: number): number =>
  height * ease(1 - Math.hypot(x - cx, z - cz) / radius);

// ── Ground of the sweet country ──

/** Its grass is combed in wide stripes. */
const landColour = (x: number, z: number, y = 0): number => {
  // The inner sine bends the stripes as z grows, and the second wave varies their strength;
  // together they stay between -1.5 and 1.5.
  const stripe = Math.sin(0.35 * x + 0.8 * Math.sin(0.11 * z)) + 0.5 * Math.sin(0.21 * z + 1);
  // The tests run from the brightest stripe down. Height counts only in the last band, at -0.4 or
  // below, where ground above 1.5 turns peach instead of green.
  return stripe > 0.75 ? 0xe4ffc8 : stripe > -0.4 ? 0xffffff : y > 1.5 ? 0xfff0d8 : 0xd0f4b8;
};
/** From before one's feet to the cottage and on into the hills. */
export const pathCurve = (k: number): V => {
  // k from 0 to 1 runs z from -2 to 40; k = 0.5 gives z = 19.
  const z = -2 + 42 * k;
  // The bend fades in over the first 14 units, so the path starts at exactly x = 0.4 and swings
  // fully from z = 12 on. The height then comes from pathH, which is declared further down; that
  // works as long as nobody calls pathCurve while the module is still loading.
  const x = 0.4 + 2.1 * Math.sin(0.16 * z + 0.3) * clamp((z + 2) / 14);
  return [x, pathH(x, z), z];
};
/**
 * Keeps the ground level within 7 units of the origin and lets the hills reach full height at 25,
 * since (25 - 7) / 18 = 1. Road, stones and posts take their height from here, so they follow any
 * change.
 */
export const pathH: Height = (x, z) => {
  const far = ease((Math.hypot(x, z) - 7) / 18);
  return (
    far * (0.5 * Math.sin(0.21 * x + 0.4) * Math.cos(0.16 * z) + hump(x, z, -18, 38, 22, 6) + hump(x, z, 20, 44, 24, 7))
  );
};
/**
 * Low waves with four hills laid over them. The valley uses it directly and the vista samples it
 * stretched and shifted, so moving a hill changes both sets.
 */
const valleyH: Height = (x, z) =>
  1.1 * Math.sin(0.13 * x) * Math.cos(0.1 * z) +
  hump(x, z, -26, 34, 24, 9) +
  hump(x, z, 24, 42, 26, 11) +
  hump(x, z, -6, 78, 34, 12) +
  hump(x, z, 46, 84, 34, 16);
/**
 * The ripple is zero up to z = 4 and complete at z = 20, which leaves the foreground flat. The
 * field after the harvest uses half of this height.
 */
const meadowH: Height = (x, z) =>
  0.3 * Math.sin(0.12 * x) * Math.cos(0.1 * z) * clamp((z - 4) / 16) +
  hump(x, z, 30, 70, 30, 6) +
  hump(x, z, -40, 80, 26, 5);

// ── Pieces ──

/** A dome whose picture stands upright: its lowest row is the horizon. */
export function skyDome(b: Builder, R: number, lowest = -0.15): void {
  const white = readColour([1, 1, 1, 1]);
  b.grid(36, 12, (u, v) => {
    // u goes round the horizon and v climbs from the lowest angle, in radians, to the zenith. The
    // minus sign reverses the order of the vertices round the dome, so removing it would turn the
    // faces over.
    const [a, e] = [-2 * Math.PI * u, lerp(lowest, Math.PI / 2, v)];
    const n: V = [Math.sin(a) * Math.cos(e), Math.sin(e), Math.cos(a) * Math.cos(e)];
    // The normals point back at the centre because the dome is seen from within. The factor 3 lays
    // the picture three times round the horizon, so its left and right edges have to match.
    return b.vertex(V3.mul(n, R), V3.mul(n, -1), white, 3 * u, v);
  });
}
/**
 * Lays one flat quad per pair of neighbouring points, half to each side of the line. Fewer than
 * two points draw nothing. Neighbours in the list must differ and must not lie straight above one
 * another, or there is no sideways direction to take. Each quad finds its own side, so corners
 * meet neatly only where the points lie close together in a bend. Reversing the list gives the
 * same strip.
 */
export function ribbonRoad(b: Builder, points: readonly V[], half: number, colour: Colour, lift = 0.03): void {
  const up: V = [0, 1, 0];
  for (let at = 1; at < points.length; at++) {
    const [a, c] = [points[at - 1]!, points[at]!];
    const side = V3.mul(V3.norm(V3.cross(up, V3.norm(V3.sub(c, a)))), half);
    // Lifting both ends keeps the strip from flickering against the ground it lies on. Strips on
    // top of each other need different lifts.
    const [low, high] = [V3.add(a, [0, lift, 0]), V3.add(c, [0, lift, 0])];
    b.quad(V3.sub(low, side), V3.add(low, side), V3.add(high, side), V3.sub(high, side), colour, null, [
      up,
      up,
      up,
      up,
    ]);
  }
}
const pastels = [0xf6c0d8, 0xc8b8f0, 0xb8e0f4, 0xf8e4b0, 0xd0f0c0];
/**
 * Sets n striped hills round the origin as a backdrop. The seed fixes the sequence of random
 * numbers, so the ring looks the same on every build; adding or moving a call of g changes the
 * hills that come after it.
 */
export function buildCandyRing(b: Builder, R: number, n: number, seed: number): void {
  const g = rand(seed);
  for (let at = 0; at < n; at++) {
    const a = (2 * Math.PI * at) / n + 0.2 * g();
    const distance = R * (0.9 + 0.25 * g());
    const height = 14 + 26 * g();
    const width = 18 + 22 * g();
    // Bands are six units high: y = 5 gives floor(45 / 6) = 7, odd, so pastel, and y = 10 gives 8,
    // even, so nearly white.
    const colorAt = ([, y]: Point) => (Math.abs(Math.floor((y! + 40) / 6)) % 2 ? pastels[at % 5]! : 0xfff8fc);
    // Turning by the same angle that places the hill points its thinner axis, 0.6 of the width, at
    // the centre and shows the broad side to the viewer.
    b.push(M4.translate(distance * Math.sin(a), -2, distance * Math.cos(a)), M4.rotY(a));
    b.ellipsoid(width, height, 0.6 * width, 14, 16, 0xfff8fc, { colorAt }).pop();
  }
}
/**
 * Stands on the origin, so callers move it into place first. Each tower has a cone from its top h
 * to h + 2.2 r, a little wider than the shaft: the middle one is 9 high and ends at 12.52.
 */
export function buildCastle(b: Builder): void {
  for (const [x, z, r, h] of [
    [0, 0, 1.6, 9],
    [4, 1, 1.2, 7],
    [-3.5, 2, 1.1, 6],
    [1.5, -3, 1, 8],
  ] as const) {
    b.push(M4.translate(x, 0, z));
    b.prism(10, r, r, 0, r, r, h, 0xf4f4f8, { flat: false });
    b.prism(10, 1.3 * r, 1.3 * r, h, 0.05, 0.05, h + 2.2 * r, 0xb8c8f0, { flat: false });
    b.pop();
  }
  b.box(9, 4, 6, 0xf0f0f6, { base: true });
}
function buildPathStones(b: Builder): void {
  const g = rand(21);
  const tones = [0xcf9a5e, 0xd8a868, 0xc08a52, 0xe0b476];
  for (let stone = 0; stone < 130; stone++) {
    // The scatter reaches 1.3 to either side while the road is only 1.05 wide on each, so some
    // stones end up in the grass. Height is asked again at the shifted spot, because the ground
    // there differs from that on the curve.
    const c = pathCurve(g());
    const [x, z] = [c[0] + 2.6 * (g() - 0.5), c[2] + 0.8 * (g() - 0.5)];
    b.push(M4.translate(x, pathH(x, z) + 0.02, z), M4.rotY(Math.PI * g()));
    b.ellipsoid(0.22 + 0.14 * g(), 0.05, 0.16 + 0.1 * g(), 10, 4, tones[stone % 4]!).pop();
  }
  for (let post = 0; post < 14; post++) {
    // Fourteen posts run from k = 0.35 to 0.935. The cap at 1 takes effect only from a sixteenth
    // post on, and would then stack the extra ones at the end of the path.
    const [x, , z] = pathCurve(Math.min(1, 0.35 + 0.045 * post));
    // Each post asks for the ground at its own foot, since the two sides of the path can differ in
    // height.
    for (const s of [-2.1, 2.1])
      b.at(x + s, pathH(x + s, z), z, () => b.box(0.14, 0.9 + 0.12 * (post % 3), 0.14, 0x9a6a44, { base: true }));
  }
}
const dots = [0xffe46a, 0xffffff, 0xf6a8d0, 0xa8c8ff];
function buildMeadow(on: On): void {
  heightField(on('landGrass'), [-60, -20, 60, 90], meadowH, { columns: 40, rows: 40, colour: landColour, uvSize: 5 });
  const b = on('');
  for (let road = 0; road < 4; road++) {
    const points = Array.from({ length: 51 }, (_, at): V => {
      const [x, k] = [-60 + 2.4 * at, at / 50];
      // The roads lie 7 apart and each swings by 2.5, so two neighbours keep at least 2 between
      // their middles and do not cross.
      const z = 6 + 7 * road + 2.5 * Math.sin(9 * k + road);
      return [x, meadowH(x, z), z];
    });
    ribbonRoad(b, points.toReversed(), 0.28, road % 2 ? 0xf6a8c0 : 0xf08ab0, 0.05);
  }
  const g = rand(31);
  for (let dot = 0; dot < 80; dot++)
    b.at(-50 + 100 * g(), 0.05, -10 + 60 * g(), () => b.ellipsoid(0.06, 0.06, 0.06, 6, 4, dots[dot % 4]!));
  buildCandyRing(b, 130, 12, 51);
  // Sunk by 0.3 so that the flat base does not hover where the meadow slopes away.
  b.at(-22, meadowH(-22, 62) - 0.3, 62, () => buildCastle(b));
}
function buildVista(on: On): void {
  // Reuses the valley at another scale and offset, flat within 10 units of the origin and at full
  // strength from 50. The castle at (14, 60) thus samples valleyH at (41.2, 98), on the flank of
  // the 16-high hill centred at (46, 84).
  const height: Height = (x, z) => 0.75 * valleyH(0.8 * x + 30, 0.8 * z + 50) * clamp((Math.hypot(x, z) - 10) / 40);
  // The first match wins: pink patches go over violet ones, and the usual stripes fill what is
  // left.
  const colour = (x: number, z: number, y: number) =>
    Math.sin(0.08 * x + 0.06 * z) > 0.6
      ? 0xf6a0c8
      : Math.sin(0.05 * x - 0.09 * z) > 0.7
        ? 0xb8a0f0
        : landColour(x, z, y);
  heightField(on('landGrass'), [-150, -20, 150, 240], height, { columns: 60, rows: 52, colour, uvSize: 12.5 });
  buildCandyRing(on(''), 190, 14, 53);
  // The outer call moves the builder and the inner one fetches it again, so the castle is placed
  // right only when the same key gives the same builder.
  on('').at(14, height(14, 60), 60, () => buildCastle(on('')));
}
/** Lollipops, mounds of ice and a river of milk, seen from above. */
function buildValley(on: On): void {
  heightField(on('landHill'), [-90, -24, 90, 130], valleyH, { columns: 48, rows: 42, colour: landColour, uvSize: 12 });
  const b = on('');
  const river = Array.from({ length: 40 }, (_, at): V => {
    const z = -8 + 3 * at;
    // The tree loop below repeats this formula to keep off the river, so both must change
    // together.
    const x = 3 + 7 * Math.sin(0.06 * z + 0.6);
    return [x, valleyH(x, z), z];
  });
  ribbonRoad(b, river.toReversed(), 2.1, 0xfff6fc, 0.12);
  // The narrower strip lies 0.06 above the wide one and leaves 0.7 of pale bank on either side.
  ribbonRoad(b, river.toReversed(), 1.4, 0xbfe6ff, 0.18);
  buildCandyRing(b, 150, 13, 57);
  b.at(-9, valleyH(-9, 46) - 0.2, 46, () => buildCastle(b));
  const g = rand(59);
  for (let tree = 0; tree < 46; tree++) {
    const [x, z] = [-42 + 84 * g(), 8 + 70 * g()];
    // Keeps trunks at least 3.4 from the middle of the river, measured along x. A tree dropped
    // here has not drawn its size yet, so changing this limit also shifts the random numbers, and
    // with them the places, of the trees that follow. The count of 46 is therefore an upper limit.
    if (Math.abs(x - 3 - 7 * Math.sin(0.06 * z + 0.6)) < 3.4) continue;
    const size = 0.7 + 0.9 * g();
    b.at(x, valleyH(x, z), z, () => {
      b.prism(6, 0.14, 0.14, 0, 0.12, 0.12, 2 * size, 0xffffff);
      // The crown reaches down to 1.65 times the size and the trunk up to 2 times, so they overlap
      // without a gap.
      b.at(0, 2.5 * size, 0, () =>
        b.ellipsoid(size, 0.85 * size, size, 10, 7, [0xfaa0c4, 0x94d0f8, 0xc4a8f4, 0xfce080, 0xfcb884][tree % 5]!),
      );
    });
  }
}
/** A square with houses that lean towards each other. */
const HOUSES = [
  [-5.4, 5.6, 0.95, 0xf8b8cc, 0x78a8e8],
  [5.6, 6.4, -1, 0xb8e0f4, 0xf890b0],
  [-6.2, 10.4, 0.8, 0xf8e4b0, 0xa888e0],
  [6, 11.4, -0.8, 0xd8c8f8, 0x70c8b0],
  [-3.6, 16, 0.3, 0xcdf0c0, 0xf49060],
  [2.6, 16.8, -0.15, 0xffd8e6, 0x78a8e8],
] as const;
function buildTown(on: On): void {
  // The ground is level, which lets houses and canes stand at y = 0 without asking for a height.
  heightField(on('petals'), [-30, -14, 30, 40], () => 0, { columns: 10, rows: 9, colour: 0xffffff, uvSize: 4 });
  const b = on('');
  buildCandyRing(b, 90, 11, 61);
  for (const [at, [x, z, yaw, wall, roof]] of HOUSES.entries()) {
    const tall = 2.7 + 0.5 * (at % 3);
    // Even entries of HOUSES stand on the left and odd ones on the right, and the sign of the lean
    // follows that order. A new house has to keep the alternation or it will lean outwards.
    b.push(M4.translate(x, 0, z), M4.rotY(yaw), M4.rotZ(at % 2 ? 0.03 : -0.03));
    b.box(3.4, tall, 3, wall, { base: true });
    b.box(3.5, 0.3, 3.1, 0xffffff, { base: true });
    // A four-sided prism has its corners on the axes until the phase turns it by 45 degrees. Half
    // the roof's width is then 2.75 × 0.707 = 1.94 against 1.7 for the wall, which makes the
    // eaves.
    b.prism(4, 2.75, 2.5, tall, 0.25, 0.25, tall + 2, roof, { phase: Math.PI / 4 });
    b.at(0, tall + 2.1, 0, () => b.ellipsoid(0.28, 0.28, 0.28, 10, 7, 0xffe070));
    b.at(0.55, 0.85, 1.51, () => b.box(0.8, 1.7, 0.06, roof));
    b.at(0.55, 1.7, 1.52, () => b.ellipsoid(0.42, 0.3, 0.05, 12, 6, 0xffffff));
    b.pop();
    const glass = on('landWindow');
    // The pane goes to a different builder that knows nothing of the house's transforms, so
    // position and yaw are pushed again. At 1.53 it sits just in front of the wall at 1.5.
    glass.push(M4.translate(x, 0, z), M4.rotY(yaw), M4.translate(-0.8, 1.6, 1.53));
    glass.box(0.85, 0.85, 0.05, 0xffffff).pop();
  }
  // Sugar canes with a bow.
  for (const [x, z] of [
    [-2.4, 4.4],
    [2.5, 4.9],
    [-2.6, 9],
    [2.8, 9.6],
  ] as const) {
    // Nine bands of 0.25 make 2.25, starting and ending in red. The ball at 2.42 with radius 0.2
    // reaches down to 2.22 and so covers the top.
    for (let band = 0; band < 9; band++)
      b.at(x, 0, z, () =>
        b.prism(8, 0.07, 0.07, 0.25 * band, 0.07, 0.07, 0.25 * (band + 1), band % 2 ? 0xffffff : 0xf4607c, {
          flat: false,
        }),
      );
    b.at(x, 2.42, z, () => b.ellipsoid(0.2, 0.2, 0.2, 12, 8, 0xfff4b0));
  }
}

// ── The other one ──

const charred = 0x1c120c;
/**
 * The front looks towards negative x, with depth along x and width along z, so callers turn the
 * house to face the street. With a depth of 6 the wall is at -3 and the porch roof reaches out to
 * -5.4. Boxes with base stand on their point; the others, like the parapet, are centred on it.
 */
export function facade(b: Builder, w: number, h: number, d: number, colour: Colour, porch: boolean): void {
  b.box(d, h, w, colour, { base: true, uvScale: 0.35 });
  if (porch) {
    b.at(-d / 2 - 1.2, 3, 0, () => b.box(2.4, 0.12, w, 0x4a3022));
    for (let post = 0; post < 4; post++)
      b.at(-d / 2 - 2.3, 0, lerp(-w / 2 + 0.3, w / 2 - 0.3, post / 3), () =>
        b.box(0.16, 3, 0.16, 0x3a2416, { base: true }),
      );
  }
  b.at(0, h + 0.6, 0, () => b.box(0.4 * d, 1.2, w, colour));
}
/**
 * Builds the same street twice over, before and after. burnt changes colours only, and the random
 * heights come from one seed, so the houses match; a random call made in just one of the two cases
 * would break that.
 */
function buildStreet(on: On, burnt: boolean): void {
  heightField(on('gravel'), [-14, -20, 14, 100], () => 0, {
    columns: 8,
    rows: 30,
    colour: burnt ? 0x8a7a70 : 0xffffff,
    uvSize: 5,
  });
  const g = rand(71);
  const wood = on('siding');
  const b = on('');
  for (const side of [-1, 1]) {
    for (let house = 0; house < 7; house++) {
      const h = 5 + 4 * g();
      // The left row is turned by half a circle so that both rows face the middle. Walls and
      // openings go to separate builders, so both are pushed here and both popped at the end of
      // the house.
      for (const one of [wood, b])
        one.push(M4.translate(9 * side, 0, -6 + 10 * house), M4.rotY(side < 0 ? Math.PI : 0));
      facade(wood, 8.5, h, 6, burnt ? 0x584034 : 0xb08a68, true);
      for (const z of [-2.4, 2.4]) {
        b.at(-3.02, 1.6, z, () => b.box(0.06, 1.4, 1.1, burnt ? 0xff8a30 : 0x2a2420));
        // Measured from the top of the wall, so the upper window follows the random height: at the
        // lowest, 5, it is centred at 3.6, above the porch roof at 3.
        b.at(-3.02, h - 1.4, z, () => b.box(0.06, 1.2, 0.9, burnt ? 0xffa040 : 0x2a2420));
      }
      b.at(-3.02, 1.15, 0, () => b.box(0.07, 2.3, 1.2, burnt ? 0x120c08 : 0x4a2e1c));
      for (const one of [wood, b]) one.pop();
    }
  }
  b.at(4, 0, 90, () => {
    b.box(5, 16, 5, burnt ? 0x2a1a12 : 0x4a3224, { base: true });
    b.prism(4, 3.8, 3.8, 16, 0.1, 0.1, 22, burnt ? 0x221410 : 0x3a2418);
  });
  b.at(-6, 0, 95, () => b.box(3, 10, 3, 0x3a2418, { base: true }));
}
export function buildFrames(b: Builder, seed: number): void {
  const g = rand(seed);
  const beam = (at: V, size: V, tilt = 0) =>
    b
      .push(M4.translate(...at), M4.rotZ(tilt))
      .box(...size, charred)
      .pop();
  for (let frame = 0; frame < 4; frame++) {
    const z = 7 * frame;
    for (let post = 0; post < 6; post++) {
      const h = 7 + 3 * g();
      // Posts are centred at 3.5, so extra length goes both ways: one of 7 spans 0 to 7, one of 10
      // spans -1.5 to 8.5 and sticks out above the crossbeam.
      beam([-6 + 2.4 * post, 3.5, z], [0.22, h, 0.22], 0.15 * (g() - 0.5));
    }
    beam([0, 7, z], [13, 0.24, 0.24], 0.1 * (g() - 0.5));
    beam([0, 3.6, z], [13, 0.2, 0.2], 0.2 * (g() - 0.5));
    for (let brace = 0; brace < 4; brace++) beam([-4 + 3 * brace, 5.2, z], [3.5, 0.18, 0.18], brace % 2 ? 0.6 : -0.6);
  }
  // Centred at z = 10 and 22 long, these reach from -1 to 21 and tie the four frames together, the
  // last of which stands at 21.
  for (let long = 0; long < 6; long++) beam([-6 + 2.4 * long, 7.2, 10], [0.2, 0.2, 22]);
}
function buildShed(on: On): void {
  const wood = on('siding');
  wood.box(2.4, 2.6, 2, 0xffffff, { base: true, uvScale: 0.6 });
  const b = on('');
  b.at(0, 2.6, 0, () => b.box(2.7, 0.15, 2.3, 0x3a2416));
  // The front of the shed is at z = 1, and each layer sits slightly further out, so door and slats
  // do not share a plane with the wall.
  b.at(0.3, 1.1, 1.02, () => b.box(0.9, 2.1, 0.04, 0x8a5430));
  for (const y of [0.6, 1.4]) b.at(0.3, y, 1.05, () => b.box(0.95, 0.08, 0.03, 0x5a3420));
}
/** A field after the harvest. Where he sees trees, there have been some. */
export const STUMPS = [
  [6.5, 9],
  [3, 7],
  [9, 12],
  [-9, 11],
  [-12, 24],
  [12, 22],
  [-2, 26],
  [5, 28],
] as const;
function buildField(on: On): void {
  // The same function shapes the ground and gives the stumps their footing, so they stay seated
  // when the halving changes.
  const height: Height = (x, z) => 0.5 * meadowH(x, z);
  heightField(on('cracked'), [-60, -20, 60, 90], height, { columns: 24, rows: 24, colour: 0xffffff, uvSize: 6 });
  const b = on('');
  const g = rand(77);
  for (const [x, z] of STUMPS) {
    const tall = 1.5 + 1.8 * g();
    b.push(M4.translate(x, height(x, z), z), M4.rotZ(0.2 * (g() - 0.5)));
    b.prism(8, 0.17, 0.17, 0, 0.07, 0.07, tall, charred, { flat: false });
    for (let twig = 0; twig < 3; twig++) {
      const a = 6 * g();
      // A twig leaves the trunk at 0.6 of its height and ends at 1 to 1.3 times it. The list of
      // radii needs one entry per point, here tapering to 0.01.
      K.tube(
        b,
        [
          [0, 0.6 * tall, 0],
          [0.5 * Math.sin(a), 0.85 * tall, 0.5 * Math.cos(a)],
          [0.8 * Math.sin(a), (1 + 0.3 * g()) * tall, 0.7 * Math.cos(a)],
        ],
        [0.06, 0.04, 0.01],
        5,
        charred,
      );
    }
    b.pop();
  }
  for (let post = 0; post < 20; post++)
    b.push(M4.translate(-24 + 2.6 * post, 0, 17 + Math.sin(post)), M4.rotZ(0.3 * (g() - 0.5)))
      .box(0.14, 1.2, 0.14, 0x2a1c12, { base: true })
      .pop();
  b.at(-22, 0, 62, () => b.box(12, 8, 8, 0x2a1c14, { base: true }).prism(4, 8, 6, 8, 1, 1, 12, 0x1c120c));
}
/** The barn of the next map, without its door. */
export const BARN = { x: 2.4, z: 9 } as const;
function buildDesert(on: On): void {
  const height: Height = (x, z) =>
    hump(x, z, -22, 44, 20, 5) + hump(x, z, 26, 52, 24, 7) + 0.12 * Math.sin(0.7 * z + x);
  heightField(on('gravel'), [-60, -12, 60, 90], height, { columns: 30, rows: 26, colour: 0xffd89a, uvSize: 6 });
  const b = on('');
  const g = rand(83);
  // Whoever stands about here has done so for a long time.
  for (const [x, z, tall] of [
    [-4.6, 10, 2.3],
    [-9, 17, 3],
    [7.5, 16, 2.6],
    [-2.2, 22, 2.8],
    [14, 24, 3.2],
  ] as const) {
    const green = 0x5a8a4a;
    b.push(M4.translate(x, height(x, z), z), M4.rotY(6 * g()));
    b.prism(9, 0.24, 0.24, 0, 0.2, 0.2, tall, green, { flat: false });
    b.at(0, tall, 0, () => b.ellipsoid(0.2, 0.2, 0.2, 9, 6, green));
    for (const side of [-1, 1]) {
      const low = (0.35 + 0.25 * g()) * tall;
      // The arm goes out to 0.62 and then straight up by 0.55. The ball at its end matches the
      // last radius, 0.12, and rounds off the tube.
      const arm: V[] = [
        [0, low, 0],
        [0.5 * side, low + 0.05, 0],
        [0.62 * side, low + 0.25, 0],
        [0.62 * side, low + 0.8, 0],
      ];
      K.tube(b, arm, [0.13, 0.13, 0.13, 0.12], 8, green);
      b.at(0.62 * side, low + 0.8, 0, () => b.ellipsoid(0.12, 0.13, 0.12, 8, 6, green));
    }
    b.pop();
  }
  for (let stone = 0; stone < 26; stone++) {
    const [x, z] = [-14 + 28 * g(), 3 + 26 * g()];
    const size = 0.1 + 0.3 * g();
    // Leaves a clear lane in front, 1.6 to each side up to z = 8. The size is drawn before this
    // test, so widening the lane removes stones without moving the others.
    if (Math.abs(x) < 1.6 && z < 8) continue;
    b.at(x, height(x, z), z, () => b.ellipsoid(size, 0.6 * size, 0.8 * size, 7, 5, stone % 2 ? 0xc0885a : 0xa87048));
  }
  const wood = on('siding');
  // Everything about the barn is laid out from its own middle, with the front at z = -1.5, so
  // changing BARN moves walls, roof and frame together.
  for (const one of [wood, b]) one.push(M4.translate(BARN.x, 0, BARN.z));
  wood.box(4.4, 3.2, 3, 0xc87858, { base: true, uvScale: 0.4 });
  // The top is 2.6 by 0.1, which draws the four sides together into a ridge along x; the phase
  // squares the roof with the walls.
  b.prism(4, 3.5, 2.5, 3.2, 2.6, 0.1, 4.7, 0x6a3a2a, { phase: Math.PI / 4 });
  b.at(0, 1.15, -1.505, () => b.box(1.8, 2.3, 0.02, 0x1a100c));
  for (const x of [-0.98, 0.98]) b.at(x, 1.2, -1.53, () => b.box(0.14, 2.4, 0.1, 0xf0e0c8));
  b.at(0, 2.42, -1.53, () => b.box(2.1, 0.14, 0.1, 0xf0e0c8));
  for (const one of [wood, b]) one.pop();
}
/** It stands on its lower edge. */
function buildBarnDoor(b: Builder): void {
  // Slightly smaller than the barn's opening, 1.78 by 2.26 against 1.8 by 2.3, so it fits inside
  // the frame. Changing one size calls for the other.
  b.at(0, 1.13, 0, () => b.box(1.78, 2.26, 0.06, 0xa04a34));
  for (const y of [0.12, 1.13, 2.14]) b.at(0, y, -0.045, () => b.box(1.78, 0.16, 0.04, 0xf0e0c8));
  for (const side of [-1, 1])
    b.push(M4.translate(0, 1.13 + 0.505 * side, -0.04), M4.rotZ(0.5 * side))
      .box(1.9, 0.13, 0.03, 0xf0e0c8)
      .pop();
}
function buildInterior(on: On): void {
  const floor = on('boards');
  floor.quad([-5, 0, 5], [5, 0, 5], [5, 0, -4.5], [-5, 0, -4.5], 0xb89a84, [
    [0, 0],
    [4, 0],
    [4, 4],
    [0, 4],
  ]);
  const wall = on('siding');
  wall.quad([-5, 0, -4.5], [5, 0, -4.5], [5, 4.5, -4.5], [-5, 4.5, -4.5], 0x9a7460, [
    [0, 0],
    [3, 0],
    [3, 1.4],
    [0, 1.4],
  ]);
  for (const s of [-1, 1]) {
    const [near, far]: [V, V] = [
      [5 * s, 0, 5],
      [5 * s, 0, -4.5],
    ];
    // The corner order swaps with the side so that both walls face into the room; using one order
    // for both would turn one of them outwards. The end at z = 5 stays open.
    const [a, c] = s > 0 ? [far, near] : [near, far];
    wall.quad(a, c, [c[0], 4.5, c[2]], [a[0], 4.5, a[2]], 0x86604c, [
      [0, 0],
      [3, 0],
      [3, 1.4],
      [0, 1.4],
    ]);
  }
  const b = on('');
  for (const x of [-3.4, -1.2, 1.2, 3.4]) b.at(x, 2.2, -4.3, () => b.box(0.24, 4.6, 0.24, charred));
  for (const z of [-4.2, -1.6, 1]) b.at(0, 4, z, () => b.box(10, 0.26, 0.26, charred));
  b.push(M4.translate(-2.6, 1.6, -3), M4.rotZ(0.7))
    .box(0.2, 4.4, 0.2, charred)
    .pop();
  b.at(2.9, 0.45, -3.4, () => b.box(0.9, 0.9, 0.9, 0x4a3222));
  b.at(-3.6, 0.5, -2.4, () => b.prism(14, 0.4, 0.4, -0.5, 0.4, 0.4, 0.55, 0x3a2c24, { flat: false }));
}
function buildDoorway(on: On): void {
  // The two wall pieces stand at different depths, -1.7 and -1, and leave the opening between x =
  // -0.42 and 0.75. Through it one sees the back wall at -3.6.
  on('siding').quad([-3, 0, -1.7], [-0.42, 0, -1.7], [-0.42, 3, -1.7], [-3, 3, -1.7], 0x8a7a70, [
    [0, 0],
    [1.4, 0],
    [1.4, 1],
    [0, 1],
  ]);
  on('siding').quad([0.75, 0, -1], [3, 0, -1], [3, 3, -1], [0.75, 3, -1], 0x6a5a52, [
    [0, 0],
    [1.4, 0],
    [1.4, 1],
    [0, 1],
  ]);
  const b = on('');
  for (const x of [-0.02, 0.72]) b.at(x, 1.2, -1.02, () => b.box(0.1, 2.5, 0.16, 0x5a4232));
  b.at(0.35, 2.45, -1.02, () => b.box(0.95, 0.12, 0.18, 0x5a4232));
  b.quad([-4, 0, 1], [4, 0, 1], [4, 0, -4], [-4, 0, -4], 0x3a3230);
  b.quad([-4, 0, -3.6], [4, 0, -3.6], [4, 3.4, -3.6], [-4, 3.4, -3.6], 0x4a3a34);
  const sheet = on('poster');
  sheet.quad([0.95, 1.2, -0.98], [1.45, 1.2, -0.98], [1.45, 1.95, -0.98], [0.95, 1.95, -0.98], 0xffffff);
}

// ── The office ──

/** Floor points of the two chairs. The stove stands between them. */
export const ROOM_CHAIR = [-1.15, -0.3] as const;
export const ZIPPET_SEAT = [1.1, -0.35] as const;
export const STOVE = [0, 0, -0.55] as const;
/**
 * x is the middle of the opening and z the plane of the whole back wall. Window, radiator and
 * notice are placed from z too, so moving it takes them along. buildDoor and draw read the same
 * values, which keeps the leaf fitted to its hole.
 */
export const ROOM_DOOR = { x: 1.9, z: -2.6, w: 0.95, h: 2.15 } as const;

function buildRoom(on: On): void {
  const [b, paper] = [on(''), on('wallpaper')];
  const { x: dx, z, w: dw, h: dh } = ROOM_DOOR;
  on('boards').quad([-3.6, 0, 3.4], [3.6, 0, 3.4], [3.6, 0, z], [-3.6, 0, z], 0xc8b8a8, [
    [0, 0],
    [3, 0],
    [3, 2.6],
    [0, 2.6],
  ]);
  // Texture coordinates are the position divided by 2, so the pattern runs on unbroken across the
  // three pieces round the door. The side walls keep that scale: 6 long and 3 high gives 3 by 1.5.
  const wall = (x0: number, x1: number, y0: number, y1: number) =>
    paper.quad([x0, y0, z], [x1, y0, z], [x1, y1, z], [x0, y1, z], 0xffffff, [
      [x0 / 2, y0 / 2],
      [x1 / 2, y0 / 2],
      [x1 / 2, y1 / 2],
      [x0 / 2, y1 / 2],
    ]);
  wall(-3.6, dx - dw / 2, 0, 3);
  wall(dx + dw / 2, 3.6, 0, 3);
  // Closes the strip above the door, from 2.15 to the ceiling line at 3; the pieces beside it stop
  // at x = 1.425 and begin again at 2.375.
  wall(dx - dw / 2, dx + dw / 2, dh, 3);
  for (const s of [-1, 1]) {
    const ends: [V, V] =
      s > 0
        ? [
            [3.6, 0, z],
            [3.6, 0, 3.4],
          ]
        : [
            [-3.6, 0, 3.4],
            [-3.6, 0, z],
          ];
    paper.quad(ends[0], ends[1], [ends[1][0], 3, ends[1][2]], [ends[0][0], 3, ends[0][2]], 0xf0ecec, [
      [0, 0],
      [3, 0],
      [3, 1.5],
      [0, 1.5],
    ]);
  }
  for (const [x0, x1] of [
    [-3.6, dx - dw / 2],
    [dx + dw / 2, 3.6],
  ] as const)
    b.at((x0 + x1) / 2, 0.06, z + 0.02, () => b.box(x1 - x0, 0.12, 0.03, 0x6a5240));
  for (const s of [-1, 1])
    b.at(dx + (s * (dw + 0.08)) / 2, dh / 2, z + 0.02, () => b.box(0.1, dh + 0.1, 0.08, 0xd8d0c0));
  b.at(dx, dh + 0.05, z + 0.02, () => b.box(dw + 0.18, 0.1, 0.08, 0xd8d0c0));
  // A dark wall and floor 1.6 deep behind the opening, so that an open door shows a corridor and
  // not the void.
  b.quad([0.6, 0, z - 1.6], [3.4, 0, z - 1.6], [3.4, 3, z - 1.6], [0.6, 3, z - 1.6], 0x2a2c38);
  b.quad([0.6, 0, z], [3.4, 0, z], [3.4, 0, z - 1.6], [0.6, 0, z - 1.6], 0x3a3a42);
  // The window, behind slats; below it a radiator that has never been warm.
  const blinds = on('blinds');
  blinds.quad([-2.7, 1.05, z + 0.03], [-0.7, 1.05, z + 0.03], [-0.7, 2.35, z + 0.03], [-2.7, 2.35, z + 0.03], 0xffffff);
  b.at(-1.7, 1, z + 0.08, () => b.box(2.2, 0.06, 0.2, 0xe0dcd0));
  for (const x of [-2.74, -0.66]) b.at(x, 1.7, z + 0.04, () => b.box(0.08, 1.44, 0.06, 0xe0dcd0));
  b.at(-1.7, 2.4, z + 0.04, () => b.box(2.16, 0.08, 0.06, 0xe0dcd0));
  for (let rib = 0; rib < 9; rib++) b.at(-2.3 + 0.15 * rib, 0.5, z + 0.1, () => b.box(0.11, 0.62, 0.12, 0xc8ccc8));
  for (let icicle = 0; icicle < 7; icicle++)
    b.at(-2.28 + 0.2 * icicle, 0.2, z + 0.14, () =>
      b.prism(5, 0.004, 0.004, -0.1 - 0.04 * (icicle % 3), 0.018, 0.018, 0, 0xd4ecf8),
    );
  const notice = on('notice');
  notice.quad([0.45, 1.35, z + 0.02], [1.1, 1.35, z + 0.02], [1.1, 2.15, z + 0.02], [0.45, 2.15, z + 0.02], 0xffffff);
}
function buildDoor(b: Builder): void {
  const { w, h } = ROOM_DOOR;
  // The leaf starts at x = 0 and ends at x = w, standing on the floor; draw counts on this when it
  // shifts it by its width.
  b.at(w / 2, h / 2, 0, () => {
    b.box(w, h, 0.05, 0x8a6a4c);
    for (const y of [-0.5, 0.5]) b.at(0, y, 0.03, () => b.box(0.62, 0.76, 0.015, 0x775840));
    b.at(0.38, -0.05, 0.06, () => b.ellipsoid(0.035, 0.035, 0.035, 10, 7, 0xd0a850));
  });
}
export function buildPlant(b: Builder): void {
  b.prism(14, 0.18, 0.18, 0, 0.22, 0.22, 0.42, 0x3a3634, { flat: false });
  b.disc(0.2, 14, 0x24201c, 0.425);
  const g = rand(61);
  for (let leaf = 0; leaf < 9; leaf++) {
    const a = (2 * Math.PI * leaf) / 9 + 0.3 * g();
    const L = 0.6 + 0.5 * g();
    const stem = Array.from({ length: 7 }, (_, at): V => {
      const k = at / 6;
      // The stem rises and bends over: with L = 1 the tip is 0.5 out and 0.95 high, and has almost
      // levelled off there.
      return [0.5 * k * L * Math.sin(a), 0.4 + k * L - 0.45 * k * k * L, 0.5 * k * L * Math.cos(a)];
    });
    K.tube(
      b,
      stem,
      stem.map(() => 0.008),
      4,
      0x2a3a24,
    );
    // Read from right to left, the leaf is pushed forward by 0.16, tipped down, turned to the
    // stem's direction and carried to its tip. Being 0.22 long each way, it still overlaps the
    // stem by 0.06. Index 6 is the last of the seven points.
    b.push(M4.translate(...stem[6]!), M4.rotY(a), M4.rotX(0.6 + 0.4 * g()), M4.translate(0, 0, 0.16));
    b.ellipsoid(0.12, 0.02, 0.22, 10, 6, 0x34482c).pop();
  }
}
function buildChair(b: Builder): void {
  const wood = 0x7a5a3e;
  b.at(0, 0.46, 0, () => b.box(0.5, 0.05, 0.48, 0x94704c));
  for (const x of [-0.21, 0.21]) {
    b.at(x, 0, 0.19, () => b.box(0.045, 0.46, 0.045, wood, { base: true }));
    // The rear legs run on past the seat to 0.98 and carry the backrest, so the chair faces
    // positive z.
    b.at(x, 0, -0.21, () => b.box(0.045, 0.98, 0.045, wood, { base: true }));
  }
  for (const y of [0.7, 0.9]) b.at(0, y, -0.21, () => b.box(0.44, 0.09, 0.03, 0x94704c));
}

// ── All of them ──

type Made = Readonly<Record<Exclude<SetName, 'inferno'>, SurfaceSet>>;
/**
 * Every name in SetName has a SurfaceSet here, which is what lets draw look one up by name; a new
 * name does not compile until build supplies its set. The plain meshes are drawn on their own
 * because they move or are placed separately.
 */
export interface SetParts extends Made {
  r: Renderer;
  sky: Mesh;
  skyNear: Mesh;
  inferno: SurfaceSet;
  plant: Mesh;
  chair: Mesh;
  door: Mesh;
  barnDoor: Mesh;
}
export function build(r: Renderer): SetParts {
  // Each call starts a fresh SurfaceSet, which passes its own on to the make function, so sets do
  // not share builders.
  const set = (make: (on: On) => void) => new SurfaceSet(r, make);
  return {
    r,
    sky: r.build((b) => skyDome(b, 260, -0.2)),
    skyNear: r.build((b) => skyDome(b, 60, -0.3)),
    path: set((on) => {
      heightField(on('landGrass'), [-60, -12, 60, 90], pathH, { columns: 44, rows: 40, colour: landColour, uvSize: 5 });
      // Lifted by only 0.015, under the stones, whose centres lie 0.02 above the ground.
      ribbonRoad(
        on(''),
        Array.from({ length: 60 }, (_, at) => pathCurve(at / 59)),
        1.05,
        0xf4dca8,
        0.015,
      );
      buildPathStones(on(''));
      buildCandyRing(on(''), 120, 12, 55);
    }),
    valley: set(buildValley),
    meadow: set(buildMeadow),
    vista: set(buildVista),
    town: set(buildTown),
    room: set(buildRoom),
    doorway: set(buildDoorway),
    interior: set(buildInterior),
    shed: set((on) => {
      heightField(on('cracked'), [-30, -30, 30, 30], () => 0, { columns: 8, rows: 8, uvSize: 5 });
      buildShed(on);
    }),
    street: set((on) => buildStreet(on, false)),
    streetBurnt: set((on) => buildStreet(on, true)),
    field: set(buildField),
    desert: set(buildDesert),
    inferno: set((on) => {
      heightField(on('cracked'), [-30, -20, 30, 40], () => 0, { columns: 12, rows: 12, colour: 0x8a5a44, uvSize: 5 });
      buildFrames(on(''), 91);
    }),
    plant: r.build(buildPlant),
    chair: r.build(buildChair),
    door: r.build(buildDoor),
    barnDoor: r.build(buildBarnDoor),
  };
}

/**
 * Names left out, room, doorway and interior, are indoors and get no dome.
 */
const skies: Readonly<Partial<Record<SetName, string>>> = {
  path: 'landSky',
  valley: 'landSky',
  meadow: 'landSky',
  vista: 'landSkyRose',
  town: 'landSkyRose',
  field: 'duskSky',
  desert: 'landSky',
  street: 'duskSky',
  streetBurnt: 'smokeSky',
  shed: 'duskSky',
  inferno: 'smokeSky',
};

function draw(
  fx: Drawer,
  sets: SetParts,
  name: SetName,
  T: (key: string) => Texture | null,
  eye: Point,
  door = 0,
): void {
  const sky = skies[name];
  const dome = name === 'desert' ? sets.skyNear : sets.sky;
  // The dome follows the eye in x and z, so one never walks closer to the sky, but it stays at
  // height 0 so that raising the camera does not raise the horizon. Fog is off because it would
  // swallow a dome 260 away.
  if (sky) fx.draw(dome, M4.translate(eye[0]!, 0, eye[2]!), { texture: T(sky), glows: true, noFog: true });
  sets[name].draw(fx, T, null, { rim: 0 });
  // The other sets have no door, so the door argument has no effect on them.
  if (name !== 'room') return;
  const { x, z, w } = ROOM_DOOR;
  // Shifts the leaf so that its right edge lies on the axis, turns it, then sets that edge at the
  // right side of the opening. With door at 0 it fills 1.425 to 2.375; at 1 it has swung 1.75
  // radians, about 100 degrees, into the room.
  fx.draw(sets.door, M4.chain(M4.translate(x + w / 2, 0, z), M4.rotY(1.75 * door), M4.translate(-w, 0, 0)), {
    spec: [0.15, 12],
  });
}

export const TorchelSets = { build, draw, pathCurve, pathH };
