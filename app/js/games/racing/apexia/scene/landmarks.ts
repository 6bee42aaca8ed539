/*
 * Adds the shapes of landmarks to batches and tells how high each one stands. A caller picks a
 * builder from LM by key and hands it a Site; the builder places its shapes around its own origin,
 * y upwards, and returns a height in the same units. Walls with windows go through hall into
 * `walls`, plain solids go straight into `b`, and `m` is left to the builders that come in with
 * MARKS. Nothing is remembered between calls, so running a builder twice on one Site adds its
 * shapes twice.
 */
import type { Rng } from '../core/math.ts';
import { type FacadeName, facadeLayer } from '../pictures/facades.ts';
import { type Batch, type Colour, col, MAT, type Place, shade } from './batch.ts';
import { MARKS } from './marks.ts';
import { surf } from './scene.ts';

/** What a landmark is drawn into: plain shapes, and walls with windows. */
export interface Site {
  b: Batch;
  walls: Batch;
  /** Shows the pictures of `marks`; whatever has none is white there. */
  m: Batch;
  /**
   * Only containers draws from it; the other builders leave it alone, so adding a draw to one of
   * them may shift what containers gets.
   */
  rng: Rng;
}
/** Builds one in its own frame, its front towards −z, and answers its height. */
export type LandmarkBuilder = (site: Site) => number;

const flat = (text: string): Colour => {
  const [r, g, b] = col(text);
  return surf('white', r, g, b);
};
/** Four walls; a bay and a floor of so many metres. */
function hall(
  { walls }: Site,
  x: number,
  z: number,
  hx: number,
  hz: number,
  y0: number,
  y1: number,
  name: FacadeName,
  { bay = 4, floor = 4, tint = 255 } = {},
): void {
  const colour: Colour = [tint, tint, tint, facadeLayer(name)];
  // One repeat of the picture counts as four floors. For the first hall of jacob, 15 high with a
  // floor of 9, v is 15 / 9 / 4, about 0.42. Floors are not rounded and v is 0 at the upper edge,
  // so an incomplete floor ends up at the foot of the wall.
  const v = (y1 - y0) / floor / 4;
  const side = (a: Place, c: Place, normal: Place) => {
    // Bays are rounded to a whole number, at least one, so that no window is cut at a corner: a
    // side of 17 with a bay of 6 gives 2.83, thus 3 bays and u = 0.75.
    const u = Math.max(1, Math.round(Math.hypot(c[0] - a[0], c[2] - a[2]) / bay)) / 4;
    walls.quad(a, c, [c[0], y1, c[2]], [a[0], y1, a[2]], colour, 0, [0, v, u, v, u, 0, 0, 0], normal);
  };
  side([x - hx, y0, z + hz], [x + hx, y0, z + hz], [0, 0, 1]);
  side([x + hx, y0, z - hz], [x - hx, y0, z - hz], [0, 0, -1]);
  side([x + hx, y0, z + hz], [x + hx, y0, z - hz], [1, 0, 0]);
  side([x - hx, y0, z - hz], [x - hx, y0, z + hz], [-1, 0, 0]);
}
function gabled(
  { b }: Site,
  x: number,
  z: number,
  hx: number,
  hz: number,
  y: number,
  rise: number,
  colour: Colour,
  wall: Colour,
): void {
  const [n, s] = [z - hz, z + hz];
  // u runs up the slope and v along the ridge, with one repeat for every 4 units of ridge. The
  // share of the slope comes from hx alone, so a steeper roof stretches its tiles.
  b.quad([x - hx, y, s], [x, y + rise, s], [x, y + rise, n], [x - hx, y, n], colour, 0, [
    0,
    hz / 2,
    hx / 3,
    hz / 2,
    hx / 3,
    0,
    0,
    0,
  ]);
  b.quad([x, y + rise, s], [x + hx, y, s], [x + hx, y, n], [x, y + rise, n], colour, 0, [
    0,
    hz / 2,
    hx / 3,
    hz / 2,
    hx / 3,
    0,
    0,
    0,
  ]);
  // The two gables list their lower corners in opposite order because they look opposite ways.
  b.triangle([x - hx, y, s], [x + hx, y, s], [x, y + rise, s], wall);
  b.triangle([x + hx, y, n], [x - hx, y, n], [x, y + rise, n], wall);
}
const tile = surf('roof_tile');
const copper = flat('#5f8f7c');
const brick = flat('#a05a42');
const gold = flat('#d8b050');

/** Narrower from storey to storey, open where the bells hang. */
function spire(
  { b }: Site,
  z: number,
  base: number,
  tiers: readonly (readonly [r: number, h: number])[],
  colour: Colour,
): number {
  let y = base;
  for (const [at, [r, h]] of tiers.entries()) {
    // This is 0 for the last storey, which is therefore closed and tapers to 0.12 however low it
    // is.
    const next = tiers[at + 1]?.[0] ?? 0;
    // For jacob, [5, 3] is lower than 6 and has a storey above it, so eight posts on a circle of
    // 4.1 stand from 36 to 39. Then [4.2, 38] tapers up to 77, and the rod makes the answer 81.6.
    if (h < 6 && next) {
      for (let k = 0; k < 8; k++)
        b.cyl(Math.cos((k / 8) * 6.283) * r * 0.82, y, z + Math.sin((k / 8) * 6.283) * r * 0.82, r * 0.1, h, 5, colour);
      // The slab reaches 0.1 into the storey above, so no slit is left between them.
      b.cyl(0, y + h - 0.3, z, r, 0.4, 8, colour);
    } else b.cyl(0, y, z, r, h, 8, colour, 0, { r2: next || 0.12 });
    y += h;
  }
  b.cyl(0, y, z, 0.5, 0.9, 6, gold);
  b.beam([0, y, z], [0, y + 4.6, z], 0.16, gold);
  return y + 4.6;
}

/**
 * MARKS is spread first, so an entry written below it would replace one of the same name.
 */
export const LM: Record<string, LandmarkBuilder> = {
  ...MARKS,
  /** The slim one. */
  jacob(site) {
    hall(site, 0, 6, 8.5, 12, -1, 14, 'gothic', { bay: 6, floor: 9 });
    gabled(site, 0, 6, 9, 12, 14, 10, tile, brick);
    hall(site, 0, -12, 4.6, 4.6, -1, 36, 'gothic', { bay: 5, floor: 10 });
    return spire(
      site,
      -12,
      36,
      [
        [5, 3],
        [4.2, 38],
      ],
      copper,
    );
  },
  castle(site) {
    hall(site, 0, 0, 21, 20, -1, 15, 'hansaA', { bay: 3.4, floor: 4, tint: 244 });
    gabled(site, 0, 0, 22, 20, 15, 9, tile, brick);
    for (const [x, z, r, h] of [
      [-20, -18, 5.6, 26],
      [20, 18, 5.6, 24],
      [20, -18, 3.2, 20],
    ] as const) {
      // The drum starts at −1, so its top and the foot of the cone lie at h − 1. On the first
      // tower that is 25, and the cone of 8.4 ends at 33.4; the flagpole starts at 30, hidden
      // inside it.
      site.b.cyl(x, -1, z, r, h, 14, flat('#ece6d8'));
      site.b.cone(x, h - 1, z, r + 0.6, r * 1.5, 14, tile);
    }
    site.b.beam([-20, 30, -18], [-20, 40, -18], 0.2, flat('#e8e8e8'));
    site.b.box(-18.6, 39, -18, 1.4, 0.7, 0.04, flat('#8a2432'));
    return 40;
  },
  hall(site) {
    // This calls the function further up and not the method itself, since a method's name is not
    // in scope in its own body.
    hall(site, 0, 0, 26, 18, -1, 13, 'industryB', { bay: 6, floor: 6 });
    site.b.box(0, 13.5, 0, 27, 0.6, 19, flat('#d0d4d6'));
    for (let x = -24; x <= 24; x += 12) site.b.beam([x, 14, -19], [x, 21, 0], 0.5, flat('#d83a2a'));
    for (let x = -24; x <= 24; x += 12) site.b.beam([x, 21, 0], [x, 14, 19], 0.5, flat('#d83a2a'));
    return 21;
  },
  press(site) {
    hall(site, 0, 0, 9, 22, -1, 84, 'glass', { bay: 3.4, floor: 3.8, tint: 226 });
    site.b.box(0, 84.6, 0, 9.6, 0.6, 22.6, flat('#8a9094'));
    hall(site, 4, 0, 15, 27, -1, 9, 'panelC', { bay: 4, floor: 4 });
    site.b.box(4, 9.3, 0, 15.5, 0.4, 27.5, flat('#8a9094'));
    site.b.box(0, 87, 0, 0.4, 2.2, 15, flat('#d83a2a'), MAT.LAMP);
    return 90;
  },
  watertower(site) {
    const { b } = site;
    b.cyl(0, -1, 0, 6, 25, 12, brick, 0, { r2: 5 });
    b.cyl(0, 24, 0, 7, 9, 12, flat('#c8a888'));
    for (let k = 0; k < 12; k++)
      b.box(Math.cos((k / 12) * 6.283) * 6.8, 28, Math.sin((k / 12) * 6.283) * 6.8, 0.5, 1.6, 0.5, flat('#3a4450'));
    b.cone(0, 33, 0, 7.8, 8, 12, tile);
    return 42;
  },
  bandstand({ b }) {
    const plank = flat('#b88a58');
    const darker = flat('#6a4a2a');
    // i goes round half a circle from +x to −x and j climbs from the low front edge to the high
    // back. at(5, 0) is (0, 4, −20.4) and at(5, 4) is (0, 26, 3.72), with the radius down by 30
    // percent.
    const at = (i: number, j: number): Place => {
      const [a, t] = [(Math.PI * i) / 10, j / 4];
      const radius = 34 * (1 - 0.3 * t);
      return [Math.cos(a) * radius, 4 + 22 * t, -Math.sin(a) * radius * 0.6 + 18 * t];
    };
    for (let i = 0; i < 10; i++)
      for (let j = 0; j < 4; j++) {
        const colour = (i + j) % 2 ? plank : shade(plank, 1.12);
        b.quad(at(i, j), at(i + 1, j), at(i + 1, j + 1), at(i, j + 1), colour);
        // The same corners in reverse order give the shell its other side, a little darker.
        b.quad(at(i, j), at(i, j + 1), at(i + 1, j + 1), at(i + 1, j), shade(colour, 0.7));
      }
    b.box(0, 1, 5, 34, 1, 16, darker);
    for (let x = -27; x <= 27; x += 9) b.box(x, 12, -18, 0.6, 12, 0.6, darker);
    return 28;
  },
  lighthouse({ b }) {
    b.cyl(0, 0, 0, 4, 32, 10, flat('#f0f0ea'), 0, { r2: 2.8, stripes: () => flat('#f0f0ea') });
    // Each band has to lie just outside the tapering wall, or the two would share a surface and
    // flicker. At height 4 the wall measures 3.85 and the band 3.98; taking off 0.27 per band
    // keeps up with the taper.
    for (let k = 0; k < 4; k++) b.cyl(0, 4 + 7 * k, 0, 3.98 - 0.27 * k, 3, 10, flat('#c83028'));
    b.cyl(0, 32, 0, 2.4, 3, 8, flat('#f8f0b0'), MAT.LAMP);
    b.cone(0, 35, 0, 2.8, 2.5, 8, flat('#c83028'));
    return 38;
  },
  grandstand(site) {
    const { b } = site;
    const seat = flat('#2a5ab8');
    for (let i = 0; i < 6; i++)
      b.box(0, 0.8 + 1.3 * i, -6 + 2.2 * i, 80, 0.8 + 1.3 * i, 1.1, i % 2 ? seat : shade(seat, 1.15));
    b.box(0, 13, 1, 80, 0.3, 8, flat('#e8e8e8'));
    for (let x = -80; x <= 80; x += 10) b.box(x, 6.5, 6.5, 0.3, 6.5, 0.3, flat('#b0aca4'));
    hall(site, -86, -2, 4, 4, 0, 16, 'panelC', { bay: 3, floor: 3.2 });
    b.box(-86, 17, -2, 5, 1.5, 5, flat('#e6146e'));
    return 18;
  },
  crane({ b }) {
    const blue = flat('#2a5a9a');
    const yellow = flat('#e8b020');
    for (const x of [-5, 5]) for (const z of [-5, 5]) b.box(x, 6, z, 0.6, 6, 0.6, blue);
    b.box(0, 13, 0, 6, 1, 6, blue);
    b.box(0, 22, 0, 2, 8, 2, yellow);
    b.box(0, 31, 0, 3, 1.5, 4, yellow);
    b.beam([0, 32, 0], [-34, 44, 0], 0.8, yellow);
    b.beam([0, 32, 0], [10, 34, 0], 0.8, yellow);
    b.box(10, 32, 0, 2, 2, 2, flat('#707070'));
    return 45;
  },
  containers({ b, rng }) {
    for (const z of [-7, 0, 7])
      for (let i = -3; i <= 3; i++) {
        // This gives 1 to 3 boxes as long as rng() stays from 0 up to but not including 1. The
        // count is drawn before the colours of its stack, so another order of calls makes another
        // yard.
        const count = 1 + Math.floor(rng() * 3);
        for (let k = 0; k < count; k++) {
          const colour = flat(rng.pick(['#c83a2a', '#2a6ab8', '#e8a020', '#3a8a4a', '#8a8a8a', '#e8e8e0', '#6a3a8a']));
          // Box k is centred at 1.3 + 2.6 · k and rests on the one below; three of them end at
          // 7.8, under the 8 returned. Steps of 12.75 leave 0.55 between boxes 12.2 long.
          b.box(8.5 * i * 1.5, 1.3 + 2.6 * k, z, 6.1, 1.3, 1.25, colour);
        }
      }
    return 8;
  },
};
