// The places of the film. `FarselSets.draw(fx, W, 'hut', T, { outside: true })` draws one; what is white takes a picture.
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { stars } from '#kits/films/things/sky.ts';
import { wheel } from '#kits/films/things/vehicles.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { SurfaceSet } from '../kit/scene.ts';
import type { Drawer, Point } from '../kit/types.ts';
import { cyl } from '../kit/zippet-props.ts';

type On = (key: string) => Builder;
type Textures = (key: string) => Texture | null;
const white = 0xffffff;

// ── Pieces of land ──

/** Soft noise, −1 to 1. */
export function noise(x: number, y: number, seed: number): number {
  // Value noise: the four corners of the cell around (x, y) get fixed random values, which are
  // blended across the cell. Equal arguments give equal results, so shapes built from it stay the
  // same from run to run.
  const [i, j] = [Math.floor(x), Math.floor(y)];
  // Has slope 0 at both ends, so neighbouring cells join without a crease: 0.25 becomes 0.156, and
  // 0.5 stays 0.5.
  const smooth = (k: number) => k * k * (3 - 2 * k);
  const [u, v] = [smooth(x - i), smooth(y - j)];
  const at = (a: number, b: number) => hash(a * 57 + b * 131 + seed * 17.3, 3);
  return 2 * lerp(lerp(at(i, j), at(i + 1, j), u), lerp(at(i, j + 1), at(i + 1, j + 1), u), v) - 1;
}

/**
 * The middle of the picture, u = 0.5, lies towards −z, and its two edges meet behind at +z. The
 * dome starts 0.2 rad below the horizon, so no gap shows under it: with R = 260 the rim lies about
 * 52 below the centre. The picture's height runs from 0.08 at the rim to 0.98 at the zenith, which
 * puts the horizon near 0.18.
 */
function skyDome(b: Builder, R: number): void {
  b.grid(36, 10, (u, v) => {
    const az = (u * 2 - 1) * Math.PI;
    const e = -0.2 + v * (Math.PI / 2 + 0.2);
    const place = [Math.sin(az) * Math.cos(e) * R, Math.sin(e) * R, -Math.cos(az) * Math.cos(e) * R];
    return b.vertex(place, [0, 1, 0], [1, 1, 1, 1], u, clamp(0.08 + 0.9 * v));
  });
}
/**
 * An upright band of 48 pieces without top or bottom. The picture goes round three times, one for
 * every 16 pieces, so `u` runs up to 3 and the texture has to repeat. Three whole turns are what
 * makes the seam at seg = 48 fit the start.
 */
function mesaRing(b: Builder, R: number, h: number, y0: number): void {
  const own: Colour = [1, 1, 1, 0.75];
  const at = (seg: number, y: number) => {
    const a = (seg / 48) * 2 * Math.PI;
    return [Math.sin(a) * R, y, -Math.cos(a) * R];
  };
  const n = [0, 0, 1];
  for (let seg = 0; seg < 48; seg++) {
    const [u0, u1] = [(3 * seg) / 48, (3 * (seg + 1)) / 48];
    b.quad(
      at(seg, y0),
      at(seg + 1, y0),
      at(seg + 1, y0 + h),
      at(seg, y0 + h),
      own,
      [
        [u0, 0],
        [u1, 0],
        [u1, 1],
        [u0, 1],
      ],
      [n, n, n, n],
    );
  }
}

export const BOULDER_COLS = [0xa86a4a, 0xb87a58, 0x96583c, 0xc08a66] as const;
export interface Boulder {
  x: number;
  z: number;
  s: number;
}
/**
 * Scatters `n` stones in the rectangle, given as x0, z0, x1, z1. The seed and the order of the
 * `g()` calls decide everything, so an added or moved call reshuffles the stones that come after
 * it. The result tells where the stones lie; `s` is the half-depth before turning, and the other
 * half-width may reach 1.6 × `s`.
 */
export function boulders(
  b: Builder,
  n: number,
  [x0, z0, x1, z1]: Point,
  seed: number,
  sMin: number,
  sMax: number,
): Boulder[] {
  const g = rand(seed);
  return Array.from({ length: n }, () => {
    const [x, z] = [lerp(x0!, x1!, g()), lerp(z0!, z1!, g())];
    // The product of two draws favours small stones: two draws of 0.5 give a quarter of the range,
    // so 0.06 to 0.35 yields about 0.13.
    const s = lerp(sMin, sMax, g() * g());
    const [turn, rx, ry] = [g() * Math.PI, s * (1 + 0.6 * g()), s * (0.6 + 0.3 * g())];
    // The centre is only 0.3 × `s` above the ground, while the half-height is 0.6 to 0.9 × `s`.
    // The stone therefore sits partly in the ground instead of touching it at one point.
    b.push(M4.translate(x, 0.3 * s, z), M4.rotY(turn));
    b.ellipsoid(rx, ry, s, 9, 6, BOULDER_COLS[Math.floor(g() * BOULDER_COLS.length)]!);
    b.pop();
    return { x, z, s };
  });
}

/**
 * The side of an upright cylinder with its picture laid `ur` times around and `vr` times up. The
 * normals point straight out at the corners, so it shades round in spite of its `n` flat faces. It
 * has no ends: `fort` lays a disc on its barrels, and `tower` sets a cone over the tank. `ur` has
 * to be whole for the picture to close at the seam.
 */
function cylUV(
  b: Builder,
  cx: number,
  cz: number,
  r: number,
  y0: number,
  y1: number,
  n: number,
  colour: Colour,
  ur: number,
  vr: number,
): void {
  const at = (side: number, y: number) => {
    const a = (side / n) * 2 * Math.PI;
    return [cx + Math.sin(a) * r, y, cz + Math.cos(a) * r];
  };
  const out = (side: number) => {
    const a = (side / n) * 2 * Math.PI;
    return [Math.sin(a), 0, Math.cos(a)];
  };
  for (let side = 0; side < n; side++) {
    const [u0, u1] = [(ur * side) / n, (ur * (side + 1)) / n];
    b.quad(
      at(side, y0),
      at(side + 1, y0),
      at(side + 1, y1),
      at(side, y1),
      colour,
      [
        [u0, 0],
        [u1, 0],
        [u1, vr],
        [u0, vr],
      ],
      [out(side), out(side + 1), out(side + 1), out(side)],
    );
  }
}

type Pole = readonly [x: number, z: number, height: number, yaw: number];
/**
 * The order matters: `wires` joins each entry to the one before it, so a pole inserted out of
 * order sends its wires back along the road.
 */
export const ROAD_POLES: readonly Pole[] = [
  [6.5, 8, 7.2, 0],
  [6.8, -18, 7.4, 0.03],
  [7.2, -46, 7, -0.02],
  [7.4, -76, 7.3, 0.04],
  [7.2, -108, 7.1, 0],
  [6.6, -142, 7.4, -0.03],
  [5.6, -178, 7, -0.05],
];
const INSULATORS = [-0.85, -0.35, 0.35, 0.85] as const;
/**
 * The insulators start at h − 0.52 and are 0.12 high, so they end at h − 0.4. `wires` fastens at h
 * − 0.42, just inside their heads; whoever moves one has to move the other.
 */
function pole(b: Builder, [x, z, h, yaw]: Pole): void {
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  b.prism(7, 0.13, 0.13, 0, 0.11, 0.11, h, 0x5a4636, { flat: false });
  b.at(0, h - 0.6, 0, () => b.box(1.9, 0.13, 0.13, 0x4e3c2e));
  b.at(0, h - 1.15, 0, () => b.box(1.3, 0.11, 0.11, 0x4e3c2e));
  for (const dx of INSULATORS)
    b.at(dx, h - 0.52, 0, () => b.prism(6, 0.04, 0.04, 0, 0.03, 0.03, 0.12, 0x8a8c90, { flat: false }));
  b.pop();
}
/**
 * Hangs one wire per insulator between neighbouring poles, so seven poles give 6 × 4 = 24 wires.
 * Fewer than two poles give none. The ends use the same offsets and yaw as `pole`, otherwise the
 * wires would miss turned crossbars.
 */
function wires(b: Builder, poles: readonly Pole[], sag = 0.03): void {
  for (let at = 1; at < poles.length; at++)
    for (const dx of INSULATORS) {
      const [from, to] = [poles[at - 1]!, poles[at]!].map(
        ([x, z, h, yaw]): V => [x + dx * Math.cos(yaw), h - 0.42, z - dx * Math.sin(yaw)],
      ) as [V, V];
      const span = V3.len(V3.sub(to, from));
      const line = Array.from({ length: 11 }, (_, i): V => {
        const p = V3.lerp(from, to, i / 10);
        // A sine arch stands in for the hanging curve: zero at both ends and `span * sag` in the
        // middle. Poles 33 apart with a sag of 0.03 let the wire drop by about 1.
        return [p[0], p[1] - Math.sin((i / 10) * Math.PI) * span * sag, p[2]];
      });
      K.tube(
        b,
        line,
        line.map(() => 0.02),
        4,
        0x1a1816,
      );
    }
}

/**
 * Each tuft is two upright cards of width and height `s` that cross at its place, so it does not
 * vanish when seen edge on. Both turns are drawn separately, hence the angle between them varies.
 * The normals point up, so the cards take light as the ground does and not as walls would.
 */
function tufts(b: Builder, count: number, [x0, z0, x1, z1]: Point, seed: number, s0: number, s1: number): void {
  const g = rand(seed);
  const up = [0, 1, 0];
  for (let tuft = 0; tuft < count; tuft++) {
    const [x, z, s] = [lerp(x0!, x1!, g()), lerp(z0!, z1!, g()), lerp(s0, s1, g())];
    for (const turn of [g() * Math.PI, g() * Math.PI + Math.PI / 2]) {
      const [dx, dz] = [(Math.cos(turn) * s) / 2, (Math.sin(turn) * s) / 2];
      b.quad([x - dx, 0, z - dz], [x + dx, 0, z + dz], [x + dx, s, z + dz], [x - dx, s, z - dz], white, null, [
        up,
        up,
        up,
        up,
      ]);
    }
  }
}

/**
 * Takes its chance from the caller's `g`: two draws for the stem and four for each of the 26
 * leaves. Several plants on one `g` thus depend on their order. The stem ends at 0.55 × `h`, and
 * leaves of 0.18 to 0.33 × `h` go up from there, so the plant stays below about 0.88 × `h`.
 */
function yucca(b: Builder, x: number, z: number, h: number, g: Random, colour: number): void {
  const top: V = [x + 0.3 * (g() - 0.5), 0.55 * h, z + 0.3 * (g() - 0.5)];
  K.tube(b, [[x, 0, z], top], [0.12, 0.09], 6, colour);
  for (let leaf = 0; leaf < 26; leaf++) {
    const [az, e] = [2 * Math.PI * g(), 0.2 + 1.2 * g()];
    const long = 0.3 * h * (0.6 + 0.5 * g());
    const way: V = [Math.sin(az) * Math.cos(e), Math.sin(e), Math.cos(az) * Math.cos(e)];
    K.tube(b, [top, V3.add(top, V3.mul(way, long))], [0.012 * h, 0.003], 3, shade(0x7c8450, 0.8 + 0.4 * g()));
  }
}

/** A cone that weather has been at. */
function peak(b: Builder, x: number, z: number, base: number, h: number, seed: number, colour: Colour): void {
  const paint = readColour(colour);
  b.grid(16, 8, (u, k) => {
    const a = u * 2 * Math.PI;
    // The remainder brings the angle at u = 1 back to 0, so the noise there equals that at u = 0
    // and the cone closes; the sine is periodic by itself. At k = 1 the radius is 0 whatever the
    // noise says, which makes the tip.
    const r = base * (1 - k) * (1 + 0.32 * noise(2 * (a % (2 * Math.PI)), 3 * k, seed) + 0.12 * Math.sin(5 * a + seed));
    const normal = V3.norm([Math.cos(a), 0.6, Math.sin(a)]);
    return b.vertex([x + Math.cos(a) * r, h * k, z + Math.sin(a) * r * 0.8], normal, paint, 3 * u, (h * k) / 8);
  });
}

const red = 0xb8704e;
/** Layers of red stone with a flat head; each is as hard as it wants to be. */
function rockTower(b: Builder, x: number, z: number, radius: number, h: number, seed: number, colour = red): void {
  const sides = 12;
  const levels = 8;
  // Gives a corner from its numbers alone, so neighbouring faces that ask for the same corner meet
  // without gaps. `side % sides` leads the last face back to the first corner.
  const place = (side: number, level: number): V => {
    const a = ((side % sides) / sides) * 2 * Math.PI;
    const k = level / levels;
    const hard = 0.82 + 0.18 * hash(level + seed * 3, 1);
    const rough =
      1 + 0.2 * noise(3 * Math.cos(a) + seed, 3 * Math.sin(a), seed) + 0.1 * (hash(side % sides, seed) - 0.5);
    // The level sets the hardness, hence whole layers stand out or recede. The tower narrows
    // quickly at first and then slowly: a factor of 0.72 at half height and 0.58 at the top,
    // before roughness. The lowest ring is widened by 1.35 as a foot.
    const r = radius * hard * rough * (1 - 0.42 * k ** 0.6) * (k === 0 ? 1.35 : 1);
    return [x + Math.sin(a) * r, h * k, z + Math.cos(a) * r];
  };
  const top: V = [x, h * 1.01, z];
  for (let side = 0; side < sides; side++) {
    for (let level = 0; level < levels; level++) {
      // Depends on the level and not on the side, so a layer has one tone all the way round.
      const tone = 0.78 + 0.4 * hash(level * 5 + seed, 2);
      b.quad(
        place(side, level),
        place(side + 1, level),
        place(side + 1, level + 1),
        place(side, level + 1),
        shade(colour, tone),
      );
    }
    b.tri(place(side, levels), place(side + 1, levels), top, shade(colour, 1.15));
  }
}

/** A wall of rock along places on the ground; it comes forward and goes back by up to `deep`. */
function cliffWall(
  b: Builder,
  line: readonly (readonly [number, number])[],
  h: number,
  seed: number,
  colour: number,
  deep: number,
): void {
  const points: [number, number][] = [];
  for (let at = 1; at < line.length; at++) {
    const [[x0, z0], [x1, z1]] = [line[at - 1]!, line[at]!];
    // Cuts a stretch into parts of about 5, so that the noise has corners to move: from (−12, 30)
    // to (−14, 0) it is 30.1 long and gets 6 parts. The minimum of 1 keeps the start of a very
    // short stretch.
    const parts = Math.max(1, Math.round(Math.hypot(x1 - x0, z1 - z0) / 5));
    for (let part = 0; part < parts; part++) points.push([lerp(x0, x1, part / parts), lerp(z0, z1, part / parts)]);
  }
  // The loops push only the start of each part, so the last place has to be added here. The line
  // needs at least two places to give a wall; an empty one fails at this step.
  points.push([...line.at(-1)!]);
  const levels = 7;
  const place = (at: number, level: number): V => {
    const [x, z] = points[at]!;
    const k = level / levels;
    const out = deep * noise(x * 0.21 + level * 0.7, z * 0.21, seed);
    const back = deep * (0.55 * k + 0.25 * hash(level, seed));
    // The wall leans away from x = 0 as it rises, to the left for negative x and to the right
    // otherwise. At x = 0 the sign would be 0 and the lean would disappear, hence the 1.
    const away = Math.sign(x) || 1;
    // Only the top row varies in height, by up to 16 percent, so the upper edge is ragged while
    // the layers below stay level.
    const high = h * k * (1 + (level === levels ? 0.16 * noise(x * 0.08, z * 0.08, seed + 1) : 0));
    return [x + away * back + out * 0.6, high, z + out * 0.6];
  };
  for (let at = 1; at < points.length; at++)
    for (let level = 0; level < levels; level++)
      b.quad(
        place(at - 1, level),
        place(at, level),
        place(at, level + 1),
        place(at - 1, level + 1),
        shade(colour, 0.76 + 0.4 * hash(level * 7 + seed, 4)),
      );
}

/** A gate that nobody has built: so wide, so thick, so deep. */
function arch(
  b: Builder,
  x: number,
  z: number,
  yaw: number,
  wide: number,
  thick: number,
  deep: number,
  colour: number,
) {
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  const steps = 18;
  // Walks a flattened half circle from the left foot to the right one. The thickness is 1.4 ×
  // `thick` at the feet and 0.9 × `thick` at the crown. For `wide` 62 and `thick` 10 the opening
  // is about 31 × 0.62 = 19 high before roughness. `front` only shifts z and has no part in the
  // noise, so front and back edges match.
  const at = (i: number, outer: boolean, front: number): V => {
    const a = (i / steps) * Math.PI;
    const rough = 0.12 * thick * noise(i * 0.7, outer ? 3 : 9, 5);
    const r = wide / 2 + (outer ? thick * (0.9 + 0.5 * Math.abs(Math.cos(a))) : 0) + rough;
    // Both feet are pushed down by 1, so that they end in the ground and not on it.
    return [-Math.cos(a) * r, Math.sin(a) * r * 0.62 - (a === 0 || i === steps ? 1 : 0), (front * deep) / 2];
  };
  for (let i = 0; i < steps; i++) {
    const tone = shade(colour, 0.82 + 0.3 * hash(i, 8));
    b.quad(at(i, false, 1), at(i + 1, false, 1), at(i + 1, true, 1), at(i, true, 1), tone);
    b.quad(at(i + 1, false, -1), at(i, false, -1), at(i, true, -1), at(i + 1, true, -1), tone);
    b.quad(at(i, false, -1), at(i + 1, false, -1), at(i + 1, false, 1), at(i, false, 1), shade(colour, 0.6));
    b.quad(at(i, true, 1), at(i + 1, true, 1), at(i + 1, true, -1), at(i, true, -1), shade(colour, 1.2));
  }
  b.pop();
}

/** Flat ground; its picture repeats every `tile` metres. */
function plane(b: Builder, [x0, z0, x1, z1]: Point, y: number, tile: number, colour: Colour = white, cells = 1): void {
  const paint = readColour(colour);
  // z runs from z1 to z0 while x rises; in that order the surface turns its upper side outwards,
  // as the normal says. The picture is tied to x and z and not to the rectangle, so two planes
  // with the same `tile` continue each other. More `cells` add corners but no relief.
  b.grid(cells, cells, (u, v) => {
    const [x, z] = [lerp(x0!, x1!, u), lerp(z1!, z0!, v)];
    return b.vertex([x, y, z], [0, 1, 0], paint, x / tile, -z / tile);
  });
}
const boxT = (
  b: Builder,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  d: number,
  colour: Colour = white,
  tiling?: number,
): void => {
  // Leaves `uvScale` out when no tiling is given, so the builder's own default applies. The place
  // is the middle of the box: to stand on the ground it needs y = h / 2.
  b.at(x, y, z, () => b.box(w, h, d, colour, tiling === undefined ? {} : { uvScale: tiling }));
};
/** A wall in the plane z = `z` that looks to +z, or with `facing` −1 to −z; `holes` are left open. */
type Hole = readonly [x0: number, x1: number, y0: number, y1: number];
/**
 * A hole leaves up to four rectangles: strips below and above over the full width, and pieces left
 * and right of it. The hole has to lie within the area, or the strips would overlap or stick out.
 */
function wallZ(b: Builder, [x0, x1, y0, y1]: Hole, z: number, tiling: number, hole?: Hole, facing = 1): void {
  const part = ([a, c, d, e]: Hole) => {
    // A hole that touches an edge leaves a strip without width or height, which is dropped here.
    if (c - a < 1e-6 || e - d < 1e-6) return;
    const corners: V[] = [
      [a, d, z],
      [c, d, z],
      [c, e, z],
      [a, e, z],
    ];
    // Facing −1 swaps left and right corners, which turns the order round so that it agrees with
    // the reversed normal.
    const ordered = facing > 0 ? corners : [corners[1]!, corners[0]!, corners[3]!, corners[2]!];
    const n = [0, 0, facing];
    b.quad(
      ordered[0]!,
      ordered[1]!,
      ordered[2]!,
      ordered[3]!,
      white,
      ordered.map(([x, y]) => [x * tiling, y * tiling]),
      [n, n, n, n],
    );
  };
  if (!hole) {
    part([x0, x1, y0, y1]);
    return;
  }
  part([x0, x1, y0, hole[2]]);
  part([x0, x1, hole[3], y1]);
  part([x0, hole[0], hole[2], hole[3]]);
  part([hole[1], x1, hole[2], hole[3]]);
}
/** The same across: in the plane x = `x`, looking to `facing` × x. Holes count z instead of x. */
function wallX(b: Builder, area: Hole, x: number, tiling: number, facing: 1 | -1, hole?: Hole): void {
  b.push(M4.translate(x, 0, 0), M4.rotY((facing * Math.PI) / 2));
  // Turned, its x runs along −z or +z.
  const turn = ([a, c, d, e]: Hole): Hole => (facing > 0 ? [-c, -a, d, e] : [a, c, d, e]);
  wallZ(b, turn(area), 0, tiling, hole && turn(hole));
  b.pop();
}

// ── The road ──

function roadRocks(on: On): void {
  const b = on('');
  const left = [
    [-12, 30],
    [-14, 0],
    [-16, -30],
    [-15, -70],
    [-20, -110],
    [-26, -150],
  ] as const;
  // Runs from far to near, while `left` runs from near to far. The direction decides which way the
  // faces of `cliffWall` turn, and like this both walls turn them to the road.
  const right = [
    [60, -170],
    [48, -130],
    [54, -100],
    [70, -80],
  ] as const;
  cliffWall(b, left, 30, 3, red, 2.5);
  cliffWall(b, right, 26, 7, red, 2.5);
  for (const [x, z, r, h, seed] of [
    [-7.5, -6, 3.2, 6.5, 11],
    [-8.5, -16, 2.6, 5, 13],
    [24, -70, 6, 12, 17],
    [36, -45, 5, 16, 19],
    [42, -110, 8, 26, 23],
    [78, -175, 12, 36, 31],
    [-58, -192, 10, 26, 37],
    [50, -196, 9, 22, 41],
  ] as const)
    rockTower(b, x, z, r, h, seed);
  arch(b, -6, -200, 0.05, 62, 10, 7, red);
}
function board(on: On, x: number, y: number, z: number, w: number, h: number): void {
  boxT(on(''), x, y, z, w, h, 0.25, 0xd8ccb8);
  const b = on('billboard');
  // The box is 0.25 thick, so its front is at z + 0.125. The picture lies 2 mm before it; on the
  // same plane the two would flicker.
  const f = z + 0.127;
  b.quad(
    [x - w / 2, y - h / 2, f],
    [x + w / 2, y - h / 2, f],
    [x + w / 2, y + h / 2, f],
    [x - w / 2, y + h / 2, f],
    white,
  );
}
function roadProps(on: On): void {
  const b = on('');
  for (const each of ROAD_POLES) pole(b, each);
  wires(b, ROAD_POLES, 0.025);
  cyl(b, [5.6, 0, -14], [5.6, 2.3, -14], 0.045, 0x8a8a8a, 6);
  b.at(5.6, 2.1, -13.94, () => b.box(0.75, 0.42, 0.03, 0xe8dcb8));
  for (const x of [11.5, 17.5]) cyl(b, [x, 0, -42], [x, 3.2, -42], 0.14, 0x5a4636, 6);
  board(on, 14.5, 4.6, -42.15, 7.4, 3.2);
  // One `g` serves the places and the plants themselves, so a changed plant also moves those after
  // it.
  const g = rand(141);
  for (let at = 0; at < 6; at++) {
    const [x, z, h] = [6 + 10 * g(), -20 - 40 * g(), 2.5 + 2 * g()];
    yucca(b, x, z, h, g, 0x5a4a30);
  }
}
function roadGround(on: On): void {
  const road = on('road');
  const n = [0, 1, 0];
  for (let at = 0; at < 30; at++) {
    // Thirty pieces of 8 cover z from 12 to −228, each with the whole picture. They lie at 0.01
    // because the sand is at 0 and would otherwise fight with them.
    const [z0, z1] = [12 - at * 8, 4 - at * 8];
    road.quad([-3.4, 0.01, z0], [3.4, 0.01, z0], [3.4, 0.01, z1], [-3.4, 0.01, z1], white, null, [n, n, n, n]);
  }
  plane(on('sand'), [-90, -230, 100, 40], 0, 5, white, 10);
  boulders(on(''), 14, [3.9, -50, 9, 2], 157, 0.06, 0.35);
}

// ── In the cab ──

function dashboard(on: On): void {
  const b = on('');
  boxT(b, 0, -0.04, -0.12, 2.2, 0.08, 0.62, 0x4c4c42);
  boxT(b, 0, -0.03, 0.2, 2.2, 0.06, 0.06, 0x3a3a32);
  boxT(b, 0, -0.18, 0.26, 2.2, 0.28, 0.06, 0x44443a);
  for (const x of [-0.7, -0.35, 0.35, 0.7]) boxT(b, x, -0.17, 0.295, 0.24, 0.06, 0.012, 0x22221e);
  boxT(b, 0, 0.03, -0.18, 0.2, 0.06, 0.12, 0x5a5a50);
  boxT(b, 0, 0.012, -0.44, 2.2, 0.03, 0.08, 0x26241f);
  boxT(b, -0.06, 0.32, -0.49, 0.07, 0.62, 0.05, 0x3a362e);
  for (const x of [-1.1, 1]) boxT(b, x, 0.32, -0.46, 0.08, 0.7, 0.08, 0x3a362e);
  boxT(b, 0, 0.66, -0.52, 2.2, 0.06, 0.06, 0x3a362e);
  const cable: V[] = [
    [-0.95, 0.06, -0.47],
    [-0.55, 0.4, -0.5],
    [-0.25, 0.62, -0.51],
  ];
  K.tube(b, cable, [0.012, 0.01, 0.008], 6, 0x1a1816);
}
/** Doors, seats and roof: what is behind a driver who is looked at. */
function cabin(on: On): void {
  const b = on('');
  const [trim, metal, leather] = [0x6a5c46, 0xa8916c, 0x7a4430];
  for (const s of [-1, 1]) {
    const x = s < 0 ? -1.13 : 1.06;
    boxT(b, x, -0.52, 0.6, 0.06, 1.04, 2.1, trim);
    boxT(b, x + s * -0.035, -0.24, 0.62, 0.03, 0.06, 0.5, shade(trim, 0.7));
    boxT(b, x, 0.03, 0.6, 0.09, 0.07, 2.1, metal);
    boxT(b, x, 0.66, 0.6, 0.08, 0.08, 2.1, metal);
    boxT(b, x, 0.33, 1.36, 0.08, 0.62, 0.1, metal);
    for (const seat of [-0.45, 0.5])
      if (s < 0) {
        b.push(M4.translate(seat, 0.0, 1.3), M4.rotX(0.12));
        b.box(0.52, 0.62, 0.14, leather);
        for (const rib of [-0.16, 0, 0.16]) b.at(rib, 0, -0.072, () => b.box(0.012, 0.56, 0.008, shade(leather, 0.7)));
        b.pop();
        boxT(b, seat, -0.42, 1.04, 0.54, 0.16, 0.54, leather);
      }
  }
  boxT(b, 0, 0.73, 0.55, 2.3, 0.05, 2.2, 0x8a7a60);
  boxT(b, 0, -0.15, 1.62, 2.3, 1.75, 0.05, shade(trim, 0.75));
}
/** A ridge passes on the left; it ends nowhere. */
function cabOutside(on: On): void {
  const ridge = on('cliff');
  // A function of z alone, so neighbouring strips agree on their common edge and the outline has
  // no steps. It stays between 3.85 and 7.
  const height = (z: number) => 7 * (0.55 + 0.45 * Math.abs(noise(0.05 * z, 0, 3)));
  const n = [1, 0, 0];
  for (let at = 0; at < 40; at++) {
    const [z0, z1] = [200 - at * 11.5, 200 - (at + 1) * 11.5];
    const [h0, h1] = [height(z0), height(z1)];
    ridge.quad(
      [-70, -3, z0],
      [-70, -3, z1],
      [-70, h1, z1],
      [-70, h0, z0],
      white,
      [
        [z0 / 12, -3 / 12],
        [z1 / 12, -3 / 12],
        [z1 / 12, h1 / 12],
        [z0 / 12, h0 / 12],
      ],
      [n, n, n, n],
    );
  }
}
/** Ahead there is always the same: it does not come nearer. */
const cabAhead = (on: On): void => {
  const n = [0, 0, 1];
  on('mesas').quad(
    [-90, -3, -90],
    [90, -3, -90],
    [90, 8, -90],
    [-90, 8, -90],
    white,
    [
      [0, 0],
      [1.3, 0],
      [1.3, 1],
      [0, 1],
    ],
    [n, n, n, n],
  );
};
/** What slides by, in steps of 33 metres: sand, road, poles. */
export const PASSING = 33;
/**
 * The piece is moved by 0 to 33 and then jumps back, so what it holds has to repeat within 33. The
 * sand does so 6 times at 5.5, the road 4 times at 8.25, and the poles stand 33 apart with equal
 * height and yaw. Whatever is added here has to fit the same step. The stretch also reaches well
 * past the cab at both ends, so no end comes into view while it moves.
 */
function cabPassing(on: On): void {
  plane(on('sand'), [-75, -132, 90, 99], -1.9, 5.5, white, 6);
  const road = on('road');
  const n = [0, 1, 0];
  for (let at = 0; at < 16; at++) {
    const [z0, z1] = [33 - at * 8.25, 33 - (at + 1) * 8.25];
    road.quad([-3.2, -1.86, z0], [3.2, -1.86, z0], [3.2, -1.86, z1], [-3.2, -1.86, z1], white, null, [n, n, n, n]);
  }
  const b = on('');
  const poles = [66, 33, 0, -33, -66, -99, -132].map((z): Pole => [-9, z, 6.5, 0]);
  b.push(M4.translate(0, -1.9, 0));
  for (const each of poles) pole(b, each);
  wires(b, poles);
  b.pop();
}

/** Its nose looks along +z. */
function van(on: On): void {
  const [body, dark, glass] = [0xc8ae88, 0x2a2620, [0.2, 0.28, 0.32, -0.9] as Colour];
  const skin = on('van');
  const b = on('');
  const [w, low, high] = [0.95, 0.5, 2.15];
  // From the tail to the nose: how far along, and how high.
  const side = [
    [-2.2, high - 0.05],
    [-2.05, high],
    [0.95, high],
    [1.45, 1.35],
    [2.15, 1.22],
    [2.25, 0.95],
  ] as const;
  for (let at = 1; at < side.length; at++) {
    const [[z0, h0], [z1, h1]] = [side[at - 1]!, side[at]!];
    const uv = [
      [z0 / 2, low / 2],
      [z1 / 2, low / 2],
      [z1 / 2, h1 / 2],
      [z0 / 2, h0 / 2],
    ];
    // The right side lists its corners from nose to tail so that it faces outwards too. The
    // picture corners are reordered in the same way, which keeps it at the same z and height as on
    // the left.
    skin.quad([w, low, z1], [w, low, z0], [w, h0, z0], [w, h1, z1], white, [uv[1]!, uv[0]!, uv[3]!, uv[2]!]);
    skin.quad([-w, low, z0], [-w, low, z1], [-w, h1, z1], [-w, h0, z0], white, uv);
    skin.quad([-w, h0, z0], [-w, h1, z1], [w, h1, z1], [w, h0, z0], white, uv);
  }
  skin.quad([w, low, -2.2], [-w, low, -2.2], [-w, high - 0.05, -2.2], [w, high - 0.05, -2.2], white);
  skin.quad([-w, low, 2.25], [w, low, 2.25], [w, 0.95, 2.25], [-w, 0.95, 2.25], white);
  b.quad([-w, low, -2.2], [w, low, -2.2], [w, low, 2.25], [-w, low, 2.25], 0x1c1814);
  // What he has not looked at from below since he bought it.
  cyl(b, [0.2, 0.42, -2], [0.2, 0.42, 1.6], 0.05, 0x5a4a3c, 8);
  for (const z of [-1.3, 1.4]) cyl(b, [-0.8, 0.36, z], [0.8, 0.36, z], 0.06, 0x3a3430, 8);
  for (const s of [-1, 1]) {
    // Puts the panes 6 mm outside the skin. They are 0.01 thick, so their inner side still clears
    // it by 1 mm.
    const x = s * (w + 0.006);
    b.at(x, 1.66, 0.62, () => b.box(0.01, 0.48, 0.72, glass));
    b.at(x, 1.66, -0.55, () => b.box(0.01, 0.42, 0.9, glass));
    b.at(x, 1.66, -1.6, () => b.box(0.01, 0.42, 0.7, glass));
    b.at(x, 1.05, 0, () => b.box(0.014, 0.05, 4.2, 0x7a3a28));
    b.at(s * 0.72, 0.85, 2.26, () => b.ellipsoid(0.13, 0.13, 0.05, 14, 8, [0.98, 0.95, 0.8, 0.5]));
    b.at(s * 0.82, 0.9, -2.21, () => b.box(0.12, 0.22, 0.03, [0.75, 0.1, 0.08, 0.35]));
    b.at(s * 0.44, 1.62, -2.205, () => b.box(0.66, 0.46, 0.012, glass));
    b.at(s * 1.12, 1.5, 1.2, () => b.box(0.2, 0.26, 0.05, dark));
    for (const z of [-1.3, 1.4]) b.at(s * 0.82, 0.34, z, () => wheel(b, 0.34, 0.22, 0x9a8a70));
  }
  b.at(0, 1.15, -2.212, () => b.box(0.015, 1.3, 0.012, dark));
  b.at(0, 0.72, -2.22, () => b.box(0.5, 0.12, 0.012, 0xe8e0c8));
  b.at(0, 0.48, -2.26, () => b.box(1.9, 0.12, 0.1, 0x8a8478));
  b.at(0, 0.48, 2.3, () => b.box(1.9, 0.13, 0.12, 0x8a8478));
  // Follows the slope of the outline from (0.95, 2.15) to (1.45, 1.35). Its lean is atan(0.5 /
  // 0.8) = 0.56, and its middle (1.2, 1.75) is shifted slightly outwards so that the pane lies
  // over the skin. A changed outline needs new numbers here.
  b.push(M4.translate(0, 1.76, 1.215), M4.rotX(-0.56));
  b.box(1.66, 0.78, 0.012, glass);
  b.pop();
  // On the roof: a rack, a crate, and water for two days.
  for (const z of [-1.7, -0.9, -0.1, 0.6]) b.at(0, high + 0.08, z, () => b.box(1.7, 0.03, 0.04, dark));
  for (const x of [-0.8, 0.8]) b.at(x, high + 0.1, -0.55, () => b.box(0.03, 0.04, 2.4, dark));
  boxT(on('crate'), -0.25, high + 0.34, -1.2, 0.9, 0.42, 0.7);
  b.at(0.45, high + 0.3, -0.3, () => b.box(0.3, 0.38, 0.4, shade(body, 0.6)));
}

// ── The room with the mirror ──

export const ROOM = { x0: -0.95, x1: 0.95, y1: 2.5, z1: 1.9 } as const;
/**
 * Shared by the wall, the bars and the glass, which therefore fit each other. The opening lies in
 * the wall at z = 0 and is not centred: its middle is x = −0.015.
 */
export const MIRROR_HOLE = { x0: -0.23, x1: 0.2, y0: 1.36, y1: 1.97 } as const;

const mirrorWall = (on: On): void => {
  const { x0, x1, y0, y1 } = MIRROR_HOLE;
  wallZ(on('tiles'), [ROOM.x0, ROOM.x1, 0, ROOM.y1], 0, 1.6, [x0, x1, y0, y1]);
};
/** Four bars just outside the opening: centre and size. */
export const MIRROR_BARS = ((): readonly (readonly [x: number, y: number, w: number, h: number])[] => {
  const { x0, x1, y0, y1 } = MIRROR_HOLE;
  // The opening is 0.43 × 0.61. The upper and lower bars are longer by two bar widths, 0.478, and
  // so fill the corners; the side bars are just as high as the opening and do not overlap them.
  const [cx, cy, w, h] = [(x0 + x1) / 2, (y0 + y1) / 2, x1 - x0, y1 - y0];
  const bar = 0.024;
  return [
    [cx, y0 - bar / 2, w + 2 * bar, bar],
    [cx, y1 + bar / 2, w + 2 * bar, bar],
    [x0 - bar / 2, cy, bar, h],
    [x1 + bar / 2, cy, bar, h],
  ];
})();
function mirrorFrame(on: On): void {
  const b = on('');
  for (const [x, y, w, h] of MIRROR_BARS) boxT(b, x, y, 0.012, w, h, 0.03, 0x8a8c88);
  b.at(0, 1.1, 0.16, () => {
    b.prism(18, 0.2, 0.15, -0.12, 0.24, 0.18, 0, 0xdedcd4, { capTop: false });
    b.prism(18, 0.225, 0.165, 0, 0.15, 0.11, -0.09, 0xeeece6, { capBottom: false, capTop: false });
    b.disc(0.15, 18, 0xd4d2ca, -0.09);
  });
  boxT(b, 0, 1.11, 0.03, 0.5, 0.02, 0.06, 0xcfcdc5);
  const tap: V[] = [
    [0.08, 1.12, 0.03],
    [0.08, 1.22, 0.05],
    [0.04, 1.24, 0.1],
  ];
  K.tube(b, tap, [0.01, 0.009, 0.008], 8, [0.72, 0.72, 0.69, -0.6]);
  cyl(b, [0, 0, 0.16], [0, 1, 0.16], 0.05, 0xc8c6be, 12);
}
function roomBack(on: On): void {
  // The three walls look inwards. The fourth side, at z = 0, belongs to `mirrorWall`, so this
  // piece is open there by itself.
  const { x0, x1, y1, z1 } = ROOM;
  wallZ(on('siding'), [x0, x1, 0, y1], z1, 1, undefined, -1);
  wallX(on('siding'), [0, z1, 0, y1], x0, 1, 1);
  wallX(on('siding'), [0, z1, 0, y1], x1, 1, -1);
  plane(on('floor'), [x0, 0, x1, z1], 0, 1.2);
  on('').quad([x0, y1, 0], [x1, y1, 0], [x1, y1, z1], [x0, y1, z1], 0x9a9484);
}
function rack(on: On): void {
  const b = on('');
  const z = ROOM.z1;
  for (const x of [-0.35, 0.1]) {
    boxT(b, x, 1.62, z - 0.03, 0.03, 0.08, 0.06, 0x3a3836);
    boxT(b, x, 1.6, z - 0.03, 0.03, 0.02, 0.05, 0x3a3836);
  }
  for (const [x, y, w, h] of [
    [-0.05, 1.05, 0.3, 0.26],
    [0.27, 1.05, 0.28, 0.24],
    [0.1, 1.31, 0.36, 0.26],
    [0.32, 1.32, 0.24, 0.28],
  ] as const)
    boxT(on('crate'), x + 0.1 + w / 2, y + h / 2, z - 0.2, w, h, 0.3, white, 3);
  boxT(b, 0.2, 0.9, z - 0.2, 0.75, 0.04, 0.42, 0x6a5444);
  // His coat hangs where it always hangs.
  b.at(-0.35, 1.2, z - 0.09, () => b.ellipsoid(0.15, 0.42, 0.07, 12, 8, 0x6a5a3c));
}
/** Flat cards with their middle at the origin. */
const photo =
  (w: number, h: number) =>
  (b: Builder): void => {
    // `photo(w, h)` only fixes the size and returns the function that `build` hands to the
    // renderer. With the middle at the origin, a card turns about its own centre when it is hung.
    b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], white);
  };

// ── Where one telephones ──

function phonePost(on: On): void {
  const b = on('');
  K.tube(
    b,
    [
      [0, 0, 0],
      [0, 4.5, 0],
      [0, 9, 0],
    ],
    [0.16, 0.15, 0.14],
    9,
    0x6a5e52,
  );
  const cable: V[] = [
    [0.12, 0.6, 0.04],
    [0.15, 1.9, 0.06],
    [0.16, 3.2, 0.08],
  ];
  K.tube(b, cable, [0.012, 0.012, 0.012], 5, 0x5a2a20);
  for (const y of [1.55, 2.35]) boxT(b, 0.16, y, 0.08, 0.025, 0.02, 0.02, 0xb8b8b0);
  boulders(b, 25, [-20, -40, 20, -10], 201, 0.4, 2.5);
  // The wire that leads from here to somewhere.
  const line: readonly Pole[] = [
    [0, 0, 9, 0.5],
    [16, -26, 8, 0.5],
    [32, -54, 8, 0.5],
    [50, -84, 8, 0.5],
  ];
  // The first entry is the telephone post, which is already made as a tube, so it gets no second
  // pole here. It stays in `line` because the first wires begin at it. Its crossbar is added below
  // at 8.4, which is 9 − 0.6 as in `pole`, with the same yaw of 0.5.
  for (const each of line.slice(1)) pole(b, each);
  b.push(M4.translate(0, 8.4, 0), M4.rotY(0.5));
  b.box(1.9, 0.13, 0.13, 0x4e3c2e);
  b.pop();
  wires(b, line);
  const g = rand(205);
  yucca(b, -5.5, -9, 3.4, g, 0x5a4a30);
  yucca(b, 6.5, -12, 4, g, 0x5a4a30);
}

// ── The lookout tower ──

/** A mast of four legs with a ladder in front; the boards are at `MAST`. */
export const MAST = 8.2;
function tower(on: On): void {
  const b = on('');
  b.push(M4.translate(-7, 0, 2));
  b.prism(20, 2.5, 2.5, 4.6, 0.3, 0.3, 5.8, 0x7a7c7c);
  for (const [x, z] of [
    [-1.8, 1.4],
    [1.8, 1.4],
    [0, -2.2],
  ] as const)
    cyl(b, [x, 0, z], [x, 4.6, z], 0.05, 0x5a5a58, 4);
  b.pop();
  // Comes from another builder than the cone and the legs, so the shift to (−7, 2) above does not
  // apply and the place is written out.
  cylUV(on('tank'), -7, 2, 2.35, 2.3, 4.6, 20, white, 3, 1);
  boxT(b, 11, 4.1, 4, 7.4, 0.25, 6.4, 0xb8a078);
  boxT(on('adobe'), 11, 2, 4, 7, 4, 6, white, 0.4);
  for (const x of [8.6, 11.4, 13.6]) boxT(b, x, 2.4, 7.01, 1, 0.9, 0.05, 0x3a2e24);
  boulders(b, 14, [-12, 7, 14, 14], 301, 1, 2.6);
  for (const x of [-1, 1])
    for (const z of [-0.9, 0.3]) cyl(b, [x * 1.25, 0, z * 1.2], [x * 0.85, MAST, z], [0.09, 0.075], 0x6a4a30, 6);
  for (let at = 0; at < 4; at++) {
    const [y0, y1] = [at * 2 + 0.2, at * 2 + 2.1];
    // The half-width of the mast at height y, as the legs narrow from 1.25 to 0.85; at 4.1 it is
    // 1.05. The braces start and end on it and so meet the legs. The highest one ends at 8.1, just
    // under the boards.
    const x = (y: number) => lerp(1.25, 0.85, y / MAST);
    for (const z of [-0.95, 0.32]) {
      cyl(b, [-x(y0), y0, z], [x(y1), y1, z], 0.03, 0x7a5a3c, 5);
      cyl(b, [x(y0), y0, z], [-x(y1), y1, z], 0.03, 0x7a5a3c, 5);
    }
  }
  for (const x of [-0.2, 0.2]) cyl(b, [x, 0, 0.62], [x, MAST + 0.9, 0.52], 0.025, 0x8a6a48, 6);
  // Rungs from 0.3 to 8.1. Their z goes back with the height, as the rails lean, to within about a
  // centimetre; a fixed z would leave the upper ones floating before the rails.
  for (let rung = 0; rung < 27; rung++) {
    const y = 0.3 + rung * 0.3;
    cyl(b, [-0.2, y, 0.62 - (0.1 * y) / MAST], [0.2, y, 0.62 - (0.1 * y) / MAST], 0.017, 0x9a7a54, 5);
  }
  boxT(on('floor'), 0, MAST, -0.35, 2.3, 0.1, 1.6, white, 0.8);
  boxT(on('rust'), 0, MAST + 2.35, -0.35, 2.6, 0.06, 1.9, white, 0.5);
  for (const x of [-1.05, 1.05])
    for (const z of [-1.05, 0.35]) cyl(b, [x, MAST, z], [x, MAST + 2.35, z], 0.04, 0x6a4a30, 6);
  for (const y of [0.5, 0.95]) boxT(b, 0, MAST + y, -1.05, 2.1, 0.06, 0.05, 0x7a5a3c);
  for (const x of [-1.05, 1.05]) boxT(b, x, MAST + 0.95, -0.35, 0.05, 0.06, 1.4, 0x7a5a3c);
}

// ── High up ──

/** Towers of the canyon, seen from the perch: azimuth, distance and measures. */
export const VISTA = ((): readonly (readonly [x: number, z: number, r: number, h: number, seed: number])[] => {
  // Evaluated once on loading, so `vista` and other readers see the same places. The distance lies
  // between 18 and 128, the radius between 4 and 13, the height between 12 and 38. Each tower gets
  // a seed of its own, 403 to 448, and thus its own shape.
  const g = rand(401);
  return Array.from({ length: 46 }, (_, i) => {
    const [a, r] = [2 * Math.PI * g(), 18 + 110 * g()];
    return [Math.sin(a) * r, Math.cos(a) * r, 4 + 9 * g(), 12 + 26 * g(), 403 + i] as const;
  });
})();
function vista(on: On): void {
  const b = on('');
  // The plain lies 16 below the place one looks from, so towers up to that height stay under the
  // eye and the tallest rise about 22 above it. The sand has its own builder and is given −16
  // directly.
  b.push(M4.translate(0, -16, 0));
  for (const [x, z, r, h, seed] of VISTA) rockTower(b, x, z, r, h, seed);
  arch(b, -10, 150, Math.PI + 0.2, 55, 10, 7, red);
  b.pop();
  plane(on('sand'), [-200, -200, 200, 200], -16, 7, white, 8);
}
function vistaRim(on: On): void {
  const points = Array.from({ length: 25 }, (_, i): [number, number] => {
    // `i % 24` makes the 25th place equal to the first, so the wall closes into a ring. The radius
    // swings around 85, and the two waves keep it between 60 and 110.
    const a = (2 * Math.PI * (i % 24)) / 24;
    const r = 85 + 15 * Math.sin(3 * a) + 10 * Math.cos(5 * a);
    return [Math.sin(a) * r, Math.cos(a) * r];
  });
  const b = on('');
  b.push(M4.translate(0, -16, 0));
  cliffWall(b, points, 22, 431, 0xa8644a, 4);
  b.pop();
}
function perch(on: On): void {
  const b = on('');
  // The middle is at −0.05 with a thickness of 0.1, so the upper side of the boards is exactly y =
  // 0, from which the rest of the perch is measured.
  boxT(on('floor'), 0, -0.05, 0, 3, 0.1, 2.6, white, 0.8);
  for (const x of [-1.45, 1.45]) for (const z of [-1.25, 1.25]) cyl(b, [x, -0.6, z], [x, 2.5, z], 0.055, 0x6a4a30, 6);
  for (const y of [0.5, 0.98]) {
    for (const z of [-1.25, 1.25]) boxT(b, 0, y, z, 2.9, 0.07, 0.05, 0x7a5a3c);
    for (const x of [-1.45, 1.45]) boxT(b, x, y, 0, 0.05, 0.07, 2.5, 0x7a5a3c);
  }
  boxT(on('rust'), 0, 2.52, 0, 3.4, 0.05, 3, white, 0.5);
  // A cushion, for whoever knows that it will take a while.
  b.at(-0.9, 0.07, 0.75, () => b.ellipsoid(0.3, 0.08, 0.25, 14, 7, 0x9a4a38));
  for (const [x, z, turn] of [
    [0.9, 1.0, 0.1],
    [0.45, 1.05, -0.08],
    [0.68, 1.02, 0.04],
  ] as const) {
    // The angle also picks the layer: only the sack with 0.04 falls between 0 and 0.05 and lies at
    // 0.28, on the other two at 0.1. A new angle may therefore drop it or lift another.
    b.push(M4.translate(x, turn > 0 && turn < 0.05 ? 0.28 : 0.1, z), M4.rotY(turn));
    b.ellipsoid(0.25, 0.1, 0.16, 12, 7, 0xb89a70);
    b.pop();
  }
}
/** A tongue of rock over the plain. Whoever lies on it looks to −z. */
function ledge(on: On): void {
  const b = on('cliff');
  b.grid(14, 16, (u, v) => {
    const [x, z] = [lerp(-2.6, 2.6, u), lerp(3.5, -1.75, v)];
    // How far a place is beyond the rim, 0 on top; beyond the front it counts double, so the rock
    // breaks off more steeply there.
    const edge = Math.max(0, Math.abs(x) - 1.7) + Math.max(0, -1.25 - z) * 2;
    // Around the origin the bumps shrink from 0.05 to 0.0075, so that a body can lie there without
    // sinking in.
    const flat = Math.hypot(x * 0.7, z) < 1.5 ? 0.15 : 1;
    // The fall grows with the square, and past 0.75 another 2 are taken off, which makes the drop
    // sheer. At x = 2.6, z = 0 the edge is 0.9, so y is about −1.46 − 2 = −3.46.
    const y = 0.05 * flat * noise(x * 2.4, z * 2.4, 451) - edge ** 2 * 1.8 - (edge > 0.75 ? 2 : 0);
    return b.vertex(
      [x, y, z],
      V3.norm([0.25 * noise(x * 3, z * 3, 453), 1, 0.25 * noise(x * 3, z * 3, 455)]),
      [1, 1, 1, 0],
      x / 3,
      z / 3,
    );
  });
}

// ── His hut ──

const HUT = { x0: -1.8, x1: 1.9, z0: -2.05, z1: 1.4, y1: 2.5 } as const;
/**
 * Sits in the wall at x1, so its first two numbers are z and not x, as `wallX` expects.
 */
const WINDOW: Hole = [-0.1, 0.95, 1.05, 1.95];
function hut(on: On): void {
  // Three walls only: the side at z1 stays open. The opening in the wall at z0 is repeated by hand
  // in the frame bars further down, which have to follow if it moves.
  const { x0, x1, z0, z1, y1 } = HUT;
  wallX(on('floor#wall'), [z0, z1, 0, y1], x0, 0.9, 1);
  wallX(on('floor#wall'), [z0, z1, 0, y1], x1, 0.9, -1, WINDOW);
  wallZ(on('floor#wall'), [x0, x1, 0, y1], z0, 0.9, [0.25, 1.05, 1.2, 1.9]);
  plane(on('floor'), [x0, z0, x1, z1], 0, 1.3);
  const b = on('');
  for (const x of [-1.2, 0, 1.2]) boxT(b, x, y1 - 0.06, -0.3, 0.12, 0.14, 3.6, 0x4a3424);
  on('rust').quad([x0, y1, z0], [x1, y1, z0], [x1, y1, z1], [x0, y1, z1], white, [
    [0, 0],
    [2, 0],
    [2, 2],
    [0, 2],
  ]);
  for (const y of [1.2, 1.9]) boxT(b, 0.65, y, z0 + 0.03, 0.9, 0.05, 0.09, 0x5a4028);
  for (const x of [0.25, 0.65, 1.05]) boxT(b, x, 1.55, z0 + 0.03, 0.04, 0.7, 0.06, 0x5a4028);
  // A shelf, and a map of places from which one sees well.
  boxT(b, -0.85, 1.95, z0 + 0.12, 1.3, 0.03, 0.24, 0x6a4a30);
  boxT(b, -0.2, 1.5, z0 + 0.012, 0.5, 0.36, 0.01, 0xe0d0a8);
  K.tube(
    b,
    [
      [-0.4, 1.42, z0 + 0.022],
      [-0.25, 1.55, z0 + 0.022],
      [-0.1, 1.5, z0 + 0.022],
      [0, 1.6, z0 + 0.022],
    ],
    [0.004, 0.004, 0.004, 0.004],
    4,
    0xa83a28,
  );
}
const hutCrates = (on: On): void => {
  const b = on('crate');
  // Size first, then the middle. The y is half the height in each row, 0.36 for 0.72, so the
  // crates stand on the floor; a new height needs a new y.
  for (const [w, h, d, x, y, z] of [
    [0.6, 0.6, 0.6, -1.45, 0.3, 0.8],
    [0.9, 0.6, 0.75, 0.3, 0.3, 0.35],
    [0.8, 0.72, 0.7, 0.9, 0.36, -0.3],
    [0.75, 0.64, 0.7, -0.9, 0.32, 0.2],
    [1.2, 0.6, 0.9, -1, 0.3, -1.4],
  ] as const)
    boxT(b, x, y, z, w, h, d, white, 1);
};
function hallOutside(on: On): void {
  // Ends at x = −0.86 and lies at −0.2. `draw` puts the wide `sand` piece of this set at −0.22, so
  // this one stays on top where the two overlap.
  plane(on('sand'), [-40, -30, -0.86, 20], -0.2, 1 / 0.35, 0xfff0e0, 6);
  boxT(on('siding'), -8, 2.5, -2.5, 6, 5, 9, 0xf0c8a0, 0.4);
  const n = V3.norm([0.6, 0.8, 0]);
  on('').quad([-4.6, 5, 2.5], [-4.6, 5, -7.5], [-8, 7.2, -7.5], [-8, 7.2, 2.5], 0xb06a44, null, [n, n, n, n]);
  const b = on('');
  boxT(b, -4.98, 1.05, -0.6, 0.06, 2.1, 1, 0x5a3a24);
  for (const z of [-5, -2.6, 1]) {
    boxT(b, -4.98, 2, z, 0.05, 0.9, 0.8, [0.2, 0.26, 0.3, -0.8]);
    boxT(b, -4.95, 1.52, z, 0.14, 0.06, 0.95, 0x5a3a24);
  }
}

// ── The others' place ──

/** Where fence posts and the slats of the gate stand. */
export const FENCE = Array.from({ length: 16 }, (_, i) => -12 + 1.6 * i);
/**
 * Eight slats from 3.3 to 5.54. At 0.22 wide and 0.32 apart they leave gaps of 0.1.
 */
export const SLATS = Array.from({ length: 8 }, (_, i) => 3.3 + 0.32 * i);
function fort(on: On): void {
  const n = [0, 0, 1];
  on('adobe').quad(
    [-30, 0, -24],
    [30, 0, -24],
    [30, 7, -24],
    [-30, 7, -24],
    white,
    [
      [0, 0],
      [14, 0],
      [14, 1.8],
      [0, 1.8],
    ],
    [n, n, n, n],
  );
  plane(on('sand'), [-40, -40, 40, 10], 0, 4, white, 6);
  const b = on('');
  for (const x of FENCE) boxT(b, x, 0.6, -20.5, 0.14, 1.2, 0.14, 0x7a5434);
  // The posts in `FENCE` run from −12 to 12; 24.4 lets the rails reach 0.2 past the middle of the
  // outer ones.
  for (const y of [0.45, 1]) boxT(b, 0, y, -20.42, 24.4, 0.1, 0.06, 0x8a6040);
  for (const x of SLATS) boxT(b, x, 1.2, -22.6, 0.22, 2.4, 0.06, 0x7a5a3e);
  boxT(b, 1.4, 2.4, -19, 0.36, 4.8, 0.36, 0x6a4a30);
  boxT(b, -2.6, 2.4, -21.8, 0.4, 4.8, 0.4, 0x6a4a30);
  boxT(b, 0, 4.9, -21, 14, 0.3, 0.5, 0x5e4028);
  for (const [x, z] of [
    [-0.42, -18.95],
    [-1.9, -20],
    [2.6, -23.2],
  ] as const) {
    cylUV(on('barrel'), x, z, 0.3, 0, 0.9, 16, white, 1, 1);
    // `cylUV` leaves its ends open, so the lid is laid on at its height of 0.9.
    b.at(x, 0.9, z, () => b.disc(0.3, 16, 0xa08424));
  }
  boxT(on('crate'), 0.2, 0.35, -22.4, 1.5, 0.7, 0.7, white, 1);
  for (const x of [-6.5, 8]) boxT(b, x, 4.2, -23.9, 1.1, 1.2, 0.1, 0x3a2a1e);
}

// ── A town that one drives through ──

function townProps(on: On): void {
  const b = on('');
  boxT(b, -0.5, 3.3, 0.05, 5.2, 0.2, 0.4, 0x8a7a66);
  for (const x of [6, 11]) cyl(b, [x, 0, -8], [x, 4.8, -8], 0.16, 0x5a4636, 6);
  board(on, 8.5, 6.4, -8.15, 7.6, 3.4);
  const wire: V[] = [
    [-14, 6, -16],
    [-6, 5.6, -10],
    [2, 6.2, -6],
  ];
  K.tube(b, wire, [0.02, 0.02, 0.02], 4, 0x1a1816);
  for (const x of [-3, 2]) boxT(b, x, 1.65, 0.05, 0.3, 3.3, 0.36, 0x8a7a66);
  cyl(b, [2, 0, -6], [2, 6.4, -6], 0.1, 0x5a4636, 6);
  for (const [x, z, w, h, d, key] of [
    [-9, -9, 7, 4.4, 6, 'adobe'],
    [-16.5, -9.5, 6, 3.6, 6, 'siding'],
    [1.5, -15, 8, 5, 6, 'adobe#b'],
    [16, -14, 9, 4.2, 6, 'rust'],
  ] as const) {
    boxT(on(key), x, h / 2, z, w, h, d, white, 0.35);
    boxT(b, x, h + 0.1, z, w + 0.3, 0.24, d + 0.3, 0x9a7c58);
    // Three openings at a third of the width to each side and in the middle: for x = −9 and w = 7
    // they are at −11.33, −9 and −6.67. They are sunk 1 cm into the front and stand out by 5 cm.
    for (let at = 0; at < 3; at++) boxT(b, x - w / 3 + (at * w) / 3, 1.9, z + d / 2 + 0.02, 0.8, 1, 0.06, 0x3a2e24);
  }
  peak(on('cliff'), -30, -70, 26, 24, 61, white);
  peak(on('cliff'), 34, -84, 30, 30, 67, white);
  plane(on('sand'), [-60, -90, 60, 20], 0, 5, white, 6);
  const road = on('road');
  const n = [0, 1, 0];
  for (let at = 0; at < 12; at++) {
    // This road runs along x, not z. The corners are listed so that the picture's width still goes
    // across the road and its height along it, as on the others.
    const [x0, x1] = [-48 + at * 8, -40 + at * 8];
    road.quad(
      [x0, 0.015, 1],
      [x0, 0.015, -5.4],
      [x1, 0.015, -5.4],
      [x1, 0.015, 1],
      white,
      [
        [0, 0],
        [1, 0],
        [1, 1],
        [0, 1],
      ],
      [n, n, n, n],
    );
  }
}

// ── All of them ──

const pieces = {
  roadRocks,
  roadProps,
  roadGround,
  dashboard,
  cabin,
  cabOutside,
  cabAhead,
  cabPassing,
  van,
  mirrorWall,
  mirrorFrame,
  roomBack,
  rack,
  phonePost,
  tower,
  vista,
  vistaRim,
  perch,
  ledge,
  hut,
  hutCrates,
  hallOutside,
  fort,
  townProps,
  // The ending `Grass` is more than a name: `draw` tests for it and turns blending on. Grass under
  // another name would be drawn without it. Both strips start at 3.7 and so leave the road, which
  // ends at 3.4, free.
  roadGrass(on: On) {
    tufts(on('grass'), 60, [-6.5, -60, -3.7, 4], 151, 0.25, 0.6);
    tufts(on('grass'), 60, [3.7, -60, 9, 4], 153, 0.25, 0.7);
  },
  phoneGrass: (on: On) => tufts(on('grass'), 28, [-7, -9, 8, -0.6], 207, 0.16, 0.42),
  ledgeGrass(on: On) {
    tufts(on('grass'), 9, [-1.9, -0.9, -0.9, 1.5], 457, 0.16, 0.34);
    tufts(on('grass'), 7, [0.9, -0.9, 1.9, 1.5], 459, 0.16, 0.34);
  },
  // One wide ground at y = 0 for several sets. `draw` lowers it where a set needs it deeper, so it
  // is built only once.
  sand: (on: On) => plane(on('sand'), [-160, -160, 160, 160], 0, 6, white, 10),
} as const satisfies Record<string, (on: On) => void>;
type Piece = keyof typeof pieces;

/**
 * The keys of `pieces` and the single meshes share one object, so a new piece must not take a name
 * such as `dome` or `glass`: `build` writes those last and they would replace it.
 */
export type SetMeshes = Record<Piece, SurfaceSet> & {
  dome: Mesh;
  stars: Mesh;
  mesaRing: Mesh;
  photo: Mesh;
  photoHulmar: Mesh;
  glass: Mesh;
};

/**
 * Makes the geometry for all sets at once, to be kept and passed to the drawing functions as `W`.
 * The ring of mountains has a radius of 235 and the dome 260, so the ring stands before the sky.
 * `glass` fills the mirror's opening 2 mm before the wall; none of the functions here draws it, so
 * that is up to the caller.
 */
function build(r: Renderer): SetMeshes {
  const made = Object.entries(pieces).map(([name, fill]) => [name, new SurfaceSet(r, fill)] as const);
  const { x0, x1, y0, y1 } = MIRROR_HOLE;
  return {
    ...(Object.fromEntries(made) as Record<Piece, SurfaceSet>),
    dome: r.build((b) => skyDome(b, 260)),
    stars: r.build((b) => stars(b, 5, 260, 240)),
    mesaRing: r.build((b) => mesaRing(b, 235, 24, -2)),
    photo: r.build(photo(0.125, 0.146)),
    photoHulmar: r.build(photo(0.145, 0.145)),
    glass: r.build((b) => b.quad([x0, y0, 0.002], [x1, y0, 0.002], [x1, y1, 0.002], [x0, y1, 0.002], white)),
  };
}

/**
 * `outside` matters only for `hut` and `scroll` only in `drawOutside`. `pre` reaches the pieces of
 * a set but neither the sky nor the photographs.
 */
export interface SetOptions {
  /** The land before the window of the hut. */
  outside?: boolean;
  /** How far the land beside the cab has passed, in lengths of its picture. */
  scroll?: number;
  /** What the sky is multiplied with. */
  sky?: Point;
  /** Where the camera stands: the horizon never comes nearer. */
  eye?: Point;
  /** Acts after everything: what a mirror shows. */
  pre?: ArrayLike<number>;
}

/**
 * The pieces are drawn in this order. Grass is blended and comes last in its sets, so that the
 * ground behind it is already there. A piece listed nowhere, such as `van`, is built all the same
 * and can be drawn from `W` directly.
 */
export const SETS = {
  road: ['roadGround', 'roadRocks', 'roadProps', 'roadGrass'],
  dash: ['dashboard'],
  cab: ['dashboard', 'cabin'],
  phone: ['sand', 'phonePost', 'phoneGrass'],
  tower: ['sand', 'tower'],
  perch: ['vista', 'vistaRim', 'perch'],
  hut: ['hut', 'hutCrates'],
  fort: ['fort'],
  ledge: ['vista', 'vistaRim', 'ledge', 'ledgeGrass'],
  room: ['mirrorWall', 'mirrorFrame', 'roomBack'],
  town: ['townProps'],
  hall: ['hallOutside', 'sand'],
} as const satisfies Record<string, readonly Piece[]>;
export type SetName = keyof typeof SETS;
/**
 * For these `draw` leaves out the sky. Around `dash` and `cab` the land comes from `drawOutside`,
 * which draws its own sky and has to be called separately.
 */
const indoors: readonly SetName[] = ['dash', 'cab', 'room', 'fort'];

/** Sky and far mountains. */
function drawSky(fx: Drawer, W: SetMeshes, T: Textures, { sky = [1, 1, 1], eye = [0, 0, 0] }: SetOptions): void {
  // The dome follows the camera in all three directions, so one can never come closer to it. The
  // ring follows in x and z but keeps its height, so a higher camera sees it lower.
  const [x, y, z] = eye as V;
  const far: DrawOptions = { glows: true, noFog: true, tint: sky };
  fx.draw(W.dome, M4.translate(x, y, z), { ...far, texture: T('sky') });
  // Dark skies bring out the stars: of the lights in `ENV`, only `night` with 0.16 is below 0.5.
  // They are not tinted, as the night's factor would nearly put them out. They come after the dome
  // and before the ring, whose blending needs what is behind it.
  if (sky[0]! < 0.5) fx.draw(W.stars, M4.translate(x, y, z), { glows: true, noFog: true });
  fx.draw(W.mesaRing, M4.translate(x, 0, z), { ...far, texture: T('mesas'), blend: true });
}

/** The land around a cab that drives. */
function drawOutside(fx: Drawer, W: SetMeshes, T: Textures, options: SetOptions): void {
  drawSky(fx, W, T, options);
  // One unit of `scroll` is 12 for the ridge and 36 for the road, so what is near goes by three
  // times as fast. At `scroll` 1 the road piece stands at 36 % 33 = 3. `cabAhead` gets no matrix
  // and stays where it is.
  const passed = 12 * (options.scroll ?? 0);
  W.cabAhead.draw(fx, T, null, { glows: true, blend: true, tint: options.sky ?? [1, 1, 1] });
  W.cabOutside.draw(fx, T, M4.translate(0, 0, passed % 132));
  W.cabPassing.draw(fx, T, M4.translate(0, 0, (3 * passed) % PASSING));
}

function draw(fx: Drawer, W: SetMeshes, name: SetName, T: Textures, options: SetOptions = {}): void {
  const { pre, outside } = options;
  if (!indoors.includes(name) && (name !== 'hut' || outside)) drawSky(fx, W, T, options);
  // Puts the land 0.6 below the floor of the hut. Without `outside` the hut gets neither land nor
  // sky.
  if (name === 'hut' && outside) W.sand.draw(fx, T, M4.translate(0, -0.6, 0));
  for (const piece of SETS[name]) {
    // 2 cm below the hall's own sand at −0.2, so that the two do not flicker where they overlap.
    const low = piece === 'sand' && name === 'hall' ? M4.translate(0, -0.22, 0) : null;
    // Spreading an absent `pre` adds nothing, so the key is missing altogether instead of being
    // present as undefined.
    W[piece].draw(fx, T, low, { ...(pre && { pre }), ...(piece.endsWith('Grass') && { blend: true }) });
  }
}

/** Three people whom he has in mind while he washes. */
function drawPhotos(fx: Drawer, W: SetMeshes, T: Textures, hulmarTex: Texture | null): void {
  const look: DrawOptions = { spec: [0.3, 20], rim: 0.2 };
  // Turned about its own middle first and then moved; the other way round the card would swing
  // about the origin of the room. The cards hang 6 to 8 mm before the wall at z = 0, to the right
  // of the mirror's frame.
  const place = (x: number, y: number, z: number, turn: number) => M4.chain(M4.translate(x, y, z), M4.rotZ(turn));
  fx.draw(W.photo, place(0.29, 1.84, 0.006, 0.05), { ...look, texture: T('photoTinkrel') });
  // The only picture that the caller hands over instead of `T`, so it can change while the film
  // runs without touching the other textures.
  fx.draw(W.photoHulmar, place(0.295, 1.655, 0.008, -0.03), { ...look, texture: hulmarTex });
  fx.draw(W.photo, place(0.288, 1.47, 0.006, 0.04), { ...look, texture: T('photoZippet') });
}

export const FarselSets = { build, draw, drawSky, drawOutside, drawPhotos } as const;
