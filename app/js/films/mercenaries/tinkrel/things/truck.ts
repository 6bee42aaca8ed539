// His truck: x points ahead, the stake bed lies behind.
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { G, METAL } from '../../kit/tinkrel-props.ts';
import type { Drawer } from '../../kit/types.ts';
import { cyl } from '../../kit/zippet-props.ts';
import { PAINT } from './camp-things.ts';

/**
 * wheelR is also the height of the axles, and frontX places both the front wheels and the fenders,
 * so these stay together when a value changes.
 */
export const TR = { wheelR: 0.4, halfW: 0.86, frontX: 0.98 } as const;
const { wheelR, halfW, frontX } = TR;
const white = 0xffffff;
const sides = [-1, 1] as const;

function fender(b: Builder, x: number, z: number, stretch: number, colour: Colour): void {
  // An arch 0.1 wider than the wheel, flattened to 0.85 in height: its top is at 0.4 + 0.425 =
  // 0.825, just over the tyre's 0.8. The angle runs from the front over the top to the back.
  const R = wheelR + 0.1;
  const on = (a: number, radius: number, dz: number): V => [
    x + Math.cos(a) * radius * stretch,
    wheelR + 0.85 * radius * Math.sin(a),
    z + dz,
  ];
  for (let at = 0; at < 12; at++) {
    const [a, c] = [(at / 12) * Math.PI, ((at + 1) / 12) * Math.PI];
    const n = (angle: number): V => [Math.cos(angle), Math.sin(angle), 0];
    b.quad(on(a, R, 0.17), on(a, R, -0.17), on(c, R, -0.17), on(c, R, 0.17), colour, null, [n(a), n(a), n(c), n(c)]);
    // This and the next quad are the two rims, 0.05 deep, that give the arch its thickness. It has
    // no inner surface.
    b.quad(on(a, R - 0.05, 0.17), on(a, R, 0.17), on(c, R, 0.17), on(c, R - 0.05, 0.17), colour);
    b.quad(on(a, R, -0.17), on(a, R - 0.05, -0.17), on(c, R - 0.05, -0.17), on(c, R, -0.17), colour);
  }
}

function buildPaint(b: Builder): void {
  const box = (w: number, h: number, d: number, x: number, y: number, z = 0) =>
    b.at(x, y, z, () => b.box(w, h, d, white, { uvScale: 1.2 }));
  box(1.5, 0.8, 2 * halfW, -0.2, 1);
  box(1.4, 0.5, 1.02, 0.75, 1.12);
  box(1.36, 0.06, 0.92, 0.75, 1.38);
  for (const side of sides) {
    // The same distance from the middle as the wheels in buildDark, so each arch is centred over
    // its tyre.
    fender(b, frontX, side * (halfW - 0.05), 1.05, white);
    box(0.9, 0.08, 0.34, 1.48, 0.5, side * (halfW - 0.05));
  }
}
function buildCab(b: Builder): void {
  const hw = halfW - 0.04;
  b.at(-0.28, 1.7, 0, () => b.box(1.24, 0.62, 2 * hw, white, { uvScale: 1.2 }));
  b.at(-0.28, 2.04, 0, () => b.box(1.22, 0.06, 2 * hw - 0.2, white, { uvScale: 1.2 }));
  // Round off the long edges of the roof. Their axes lie where the flat panel ends, at hw - 0.1,
  // and a radius of 0.1 brings them flush with the cab's sides.
  for (const side of sides) cyl(b, [-0.89, 2, side * (hw - 0.1)], [0.33, 2, side * (hw - 0.1)], 0.1, white, 10);
}
function buildGlass(b: Builder): void {
  const [low, high] = [
    [0.08, 0.094, 0.118, 0],
    [0.227, 0.263, 0.322, 0.08],
  ];
  // One colour per corner. Each pane must therefore list its two lower corners first, so that it
  // brightens upwards.
  const colours = [low, low, high, high];
  // Stands 0.006 outside the cab's side at 0.82. The windscreen at x 0.346 keeps the same distance
  // from the cab's front at 0.34.
  const z = halfW - 0.034;
  b.quad([-0.82, 1.45, z], [0.18, 1.45, z], [0.18, 1.95, z], [-0.72, 1.95, z], colours);
  b.quad([0.18, 1.45, -z], [-0.82, 1.45, -z], [-0.72, 1.95, -z], [0.18, 1.95, -z], colours);
  const w = halfW - 0.12;
  b.quad([0.346, 1.45, w], [0.346, 1.45, -w], [0.346, 1.96, -w], [0.346, 1.96, w], colours);
}

/** The hub looks along +z. */
function wheel(b: Builder, x: number, z: number, facing: 1 | -1): void {
  // Prisms are built along y; this turns that axis to z, and facing decides which way the hub
  // looks. In the rings below, y therefore means the distance outwards from the wheel's middle.
  b.push(M4.translate(x, wheelR, z), M4.rotX((facing * Math.PI) / 2));
  const ring = (count: number, r0: number, y0: number, r1: number, y1: number, colour: Colour) =>
    b.prism(count, r0, r0, y0, r1, r1, y1, colour);
  ring(18, wheelR, -0.13, wheelR, 0.13, G.tire);
  // From here on each ring starts where the one before ends or just beyond, so the smaller ones
  // stay visible on top.
  ring(18, 0.66 * wheelR, 0.131, 0.66 * wheelR, 0.135, 0x8c867c);
  ring(16, 0.42 * wheelR, 0.135, 0.36 * wheelR, 0.16, 0x3a4048);
  ring(12, 0.12 * wheelR, 0.16, 0.1 * wheelR, 0.18, G.chrome);
  b.pop();
}
function buildDark(b: Builder): void {
  // side serves as the facing as well, which turns the hubs outwards on both sides.
  for (const side of sides) for (const x of [frontX, -2.75]) wheel(b, x, side * (halfW - 0.05), side);
  b.at(-1.2, 0.6, 0, () => b.box(5, 0.16, 0.8, 0x2a2a2c));
  // Grille, lamps and a bumper that has met somebody.
  b.at(1.46, 1.1, 0, () => b.box(0.03, 0.44, 0.8, 0x2c2e30));
  for (let at = -3; at <= 3; at++) b.at(1.48, 1.1, at * 0.11, () => b.box(0.02, 0.4, 0.03, G.chrome));
  b.at(1.72, 0.56, 0, () => b.box(0.1, 0.16, 1.86, G.chrome));
  for (const side of sides) {
    // Turns the prisms' y axis to point ahead, so the housing widens towards the front and the
    // pale lens closes it.
    b.push(M4.translate(1.34, 1.12, side * 0.62), M4.rotZ(-Math.PI / 2));
    b.prism(14, 0.09, 0.09, -0.12, 0.13, 0.13, 0.08, G.dark);
    b.prism(14, 0.115, 0.115, 0.08, 0.1, 0.1, 0.095, [0.95, 0.88, 0.66, 0.35]);
    b.pop();
  }
}
function buildBed(b: Builder): void {
  const [x0, x1] = [-3.9, -1];
  b.at(-2.45, 0.9, 0, () => b.box(2.9, 0.2, 2 * halfW + 0.1, 0x4a3628));
  for (const side of sides) {
    for (let i = 0; i < 7; i++) {
      // Seven stakes from -3.84 to -1.06, about 0.46 apart. The inset of 0.06 keeps them, 0.09
      // wide, within the ends of the bed.
      const x = x0 + 0.06 + ((x1 - x0 - 0.12) * i) / 6;
      b.at(x, 1.5, side * (halfW + 0.02), () => b.box(0.09, 1, 0.07, 0x4e3a2c));
    }
    // The slats reach 0.005 into the stakes' outer faces, so no gap shows between them.
    for (const y of [1.25, 1.55, 1.85]) b.at(-2.45, y, side * (halfW + 0.07), () => b.box(2.9, 0.12, 0.04, 0x5a4434));
  }
  // Closes the rear at the same heights as the sides. The end towards the cab has no slats.
  for (const y of [1.25, 1.55, 1.85]) b.at(x0 - 0.04, y, 0, () => b.box(0.04, 0.12, 2 * halfW + 0.1, 0x5a4434));
}
function buildLockers(b: Builder): void {
  // White and apart from the bed, since they are drawn with a texture of their own.
  for (const side of sides) b.at(-1.6, 0.66, side * (halfW - 0.1), () => b.box(1, 0.34, 0.3, white));
}

/**
 * The keys also define TruckParts; a new entry needs its own draw call in drawTruck to be seen.
 */
const BUILDERS = {
  truckPaint: buildPaint,
  truckCab: buildCab,
  truckGlass: buildGlass,
  truckDark: buildDark,
  truckBed: buildBed,
  lockers: buildLockers,
} as const;
export type TruckParts = Record<keyof typeof BUILDERS, Mesh>;
export const buildTruck = (r: Renderer): TruckParts =>
  Object.fromEntries(Object.entries(BUILDERS).map(([key, build]) => [key, r.build(build)])) as TruckParts;

export function drawTruck(
  target: Drawer,
  P: TruckParts,
  M: ArrayLike<number>,
  T: (key: string) => Texture | null,
): void {
  // Shared by body and cab so that their paint matches.
  const paint = { texture: T('truck'), tint: [0.34, 0.38, 0.45], spec: [0.18, 12], rim: 0.35 };
  target.draw(P.truckPaint, M, paint);
  target.draw(P.truckCab, M, paint);
  target.draw(P.truckGlass, M, { spec: [0.6, 40], rim: 0.2 });
  target.draw(P.truckDark, M, METAL);
  // The tint comes after PAINT, so it would win even if PAINT were given one.
  target.draw(P.truckBed, M, { texture: T('rust'), ...PAINT, tint: [0.82, 0.68, 0.58] });
  target.draw(P.lockers, M, { texture: T('lockers'), ...PAINT });
}
