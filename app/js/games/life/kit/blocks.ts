/*
 * Supplies the shared vocabulary of the furniture models: named colours, the types that pass from
 * the furniture table to a model, and helpers that add parts to a `Geo`. The helpers write into
 * the `Geo` they receive and keep no state of their own. Coordinates start at the middle of a
 * thing's foot, with x across, +y towards its front and z up, and sizes are in tiles. Small
 * helpers such as `legs`, `shade` and `ring` serve both the larger ones here and the models, which
 * pick dimensions and colours.
 */
import { type Colour, type Geo, mulCol, type Point, WALL_H } from './geo.ts';

export const WHITE: Colour = [0.96, 0.96, 0.95];
export const BLACK: Colour = [0.09, 0.09, 0.1];
export const DARK: Colour = [0.22, 0.22, 0.25];
export const GREEN: Colour = [0.3, 0.52, 0.2];
export const CHROME: Colour = [0.78, 0.8, 0.84];
export const BRASS: Colour = [0.82, 0.66, 0.3];
export const GLASS: Colour = [0.72, 0.86, 0.92];
export const WOOD: Colour = [0.5, 0.33, 0.19];
export const LIGHT: Colour = [1, 0.93, 0.74];

/** What a thing looks like now: a screen that is on, food on the stove, post in the box. */
export interface State {
  /**
   * Unset does not mean the same everywhere: televisions, computers and the fireplace take it as
   * off, while lamps take it as on and go dark at night only for an explicit `false`.
   */
  on?: boolean;
  play?: string | undefined;
  cooking?: boolean;
  water?: boolean;
  mail?: boolean;
  dirty?: boolean;
  work?: { p: number; by?: number } | undefined;
  c?: string;
  recipe?: string;
  servings?: number;
  /**
   * Lets a model read extra keys such as `channel` or `seed` without declaring them. They arrive
   * as `unknown`, so readers pass them through `Number` with a default.
   */
  [more: string]: unknown;
}

export interface Surroundings {
  /**
   * Left out, this counts as day, so lamps stay unlit.
   */
  night?: boolean;
}

export interface Thing {
  /** Its key in `furniture`. */
  t: string;
  /**
   * Read by index, 0 for a model's `a` and 1 for its `b`. An `undefined` entry falls back to the
   * colour of its kind, so one colour can be replaced without the other.
   */
  col?: readonly (string | undefined)[];
  st?: State;
  id?: number;
  /**
   * `painting_own` takes this as the picture's size, not as the choice of motif, which comes from
   * the state.
   */
  art?: number;
  broken?: boolean;
}

/** A thing's triangles around the middle of its foot. A number it gives is the height that it declares. */
export type Model = (
  g: Geo,
  thing: Thing,
  a: Colour,
  b: Colour,
  st: State,
  env: Surroundings,
) => number | undefined | void;

/** Four legs under the corners of a rectangle. */
export function legs(
  g: Geo,
  hw: number,
  hd: number,
  height: number,
  thick: number,
  colour: Colour,
  inset = 0.03,
): void {
  // `inset` moves the middle of a leg inwards and `thick` is half its width. With `hw` 0.22,
  // `inset` 0.04 and `thick` 0.025 a leg spans 0.155 to 0.205; an inset smaller than `thick` would
  // push it past the edge.
  for (const x of [-hw + inset, hw - inset])
    for (const y of [-hd + inset, hd - inset])
      g.block(x - thick, x + thick, y - thick, y + thick, 0, height, colour, { cell: 'wood' });
}

/**
 * The wall narrows to 0.72 of the radius at the foot and is left open, so that the soil disk 0.03
 * below the rim can be seen. A plant should start slightly above that disk or below it, as
 * `plant_small` does with 0.14 in a pot 0.16 high.
 */
export function pot(g: Geo, colour: Colour, height: number, radius: number, x = 0, y = 0): void {
  g.cyl(x, y, 0, height, radius * 0.72, radius, 12, colour, { noTop: true });
  g.cyl(x, y, height - 0.05, height, radius * 1.08, radius * 1.08, 12, mulCol(colour, 1.1), { noTop: true });
  g.disk(x, y, height - 0.03, radius, radius, 12, [0.24, 0.16, 0.1]);
}

/** The front of a television. Whoever has switched it on sees one of four programmes. */
export function tvSet(
  g: Geo,
  st: State,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  y: number,
  colour: Colour,
  depth: number,
): void {
  // The case reaches this far past the picture on all four sides, so `x0` to `z1` measure the
  // screen and not the whole set.
  const rim = 0.025;
  g.block(x0 - rim, x1 + rim, y, y + depth, z0 - rim, z1 + rim, mulCol(colour, 0.7));
  // The remainder makes channels wrap: 6 shows `screen_2`. Channels should be whole and not
  // negative, or the name falls outside `screen_0` to `screen_3`.
  const cell = st.on ? `screen_${Number(st.channel ?? 0) % 4}` : 'screen_off';
  // Set 0.004 in front of the case, because two surfaces in one plane would flicker through each
  // other.
  g.panel(x0, x1, z0, z1, y + depth + 0.004, WHITE, { cell, e: st.on ? 0.85 : 0 });
}

export function chairBase(
  g: Geo,
  a: Colour,
  b: Colour,
  seat: number,
  back: number,
  { fabric = false, slats = false } = {},
): void {
  // The legs end at `seat` − 0.04, which is 0.01 inside the seat slab, so no gap shows between
  // them.
  legs(g, 0.22, 0.22, seat - 0.04, 0.025, a, 0.04);
  g.block(-0.22, 0.22, -0.22, 0.22, seat - 0.05, seat, b, { cell: fabric ? 'fabric' : 'wood' });
  // A back of zero or less makes a stool.
  if (back <= 0) return;
  for (const x of [-0.22, 0.17]) g.block(x, x + 0.05, -0.24, -0.19, seat, seat + back, a, { cell: 'wood' });
  g.block(-0.22, 0.22, -0.24, -0.19, seat + back - 0.12, seat + back, a, { cell: 'wood' });
  // The slats stop at the underside of the top rail, 0.12 below the top of the back, and are
  // slightly thinner than the posts.
  if (slats) for (const x of [-0.08, 0, 0.08]) g.block(x - 0.015, x + 0.015, -0.235, -0.2, seat, seat + back - 0.12, a);
}

export function armchair(g: Geo, a: Colour, b: Colour, back: number, luxury = false, cell = 'fabric'): void {
  const cloth = { cell };
  g.block(-0.4, 0.4, -0.38, 0.38, 0.06, 0.3, a, cloth);
  // The cushion fills the space between the arms exactly, from −0.3 to 0.3, and runs 0.05 into the
  // back so that no slit opens there.
  g.block(-0.3, 0.3, -0.25, 0.36, 0.3, 0.44, mulCol(a, 1.08), cloth);
  g.block(-0.4, 0.4, -0.4, -0.2, 0.3, 0.3 + back, a, cloth);
  for (const x of [-0.42, 0.3]) g.block(x, x + 0.12, -0.38, 0.38, 0.3, 0.62, mulCol(a, 0.95), cloth);
  for (const x of [-0.35, 0.35]) for (const y of [-0.33, 0.33]) g.cyl(x, y, 0, 0.07, 0.03, 0.03, 5, b, { flat: true });
  if (luxury)
    for (const x of [-0.3, -0.1, 0.1, 0.3]) g.sphere(x, -0.36, 0.3 + back - 0.08, 0.02, 0.02, 0.02, 4, 3, BRASS);
}

/** A sofa as wide as its tiles, with soft cushions. */
export function sofa(g: Geo, width: number, a: Colour, b: Colour, back: number, cell = 'fabric', arms = 0.14): void {
  // Leaves 0.06 free at either end, so sofas on neighbouring tiles don't touch.
  const hw = width / 2 - 0.06;
  const cloth = { cell };
  g.block(-hw, hw, -0.4, 0.34, 0.08, 0.3, mulCol(a, 0.92), cloth);
  g.block(-hw, hw, -0.42, -0.2, 0.3, 0.3 + back, a, cloth);
  for (const side of [-1, 1]) {
    // `arms` 0 makes a sofa without arms; the cushions then share the full width, because `inner`
    // grows by the same amount.
    if (!arms) continue;
    const x = side * (hw - arms / 2);
    g.block(x - arms / 2, x + arms / 2, -0.4, 0.36, 0.3, 0.56, mulCol(a, 0.96), cloth);
    // A ring holds its height, its half sizes along x and y, and its centre. The `map` appends the
    // centre of this arm to all three rings, which form the rounded pad on top.
    g.loft(
      [
        [0.54, arms / 2 + 0.02, 0.38],
        [0.6, arms / 2 + 0.02, 0.38],
        [0.64, arms / 2 - 0.02, 0.34],
      ].map((ring) => [ring[0]!, ring[1]!, ring[2]!, x, -0.02]),
      10,
      a,
      cloth,
    );
  }
  // One cushion per tile, rounded, and at least one. For `width` 2, `hw` is 0.94 and `inner` 1.6,
  // so the centres lie at −0.4 and 0.4.
  const seats = Math.max(1, Math.round(width));
  const inner = 2 * (hw - arms);
  for (let at = 0; at < seats; at++) {
    const x = -inner / 2 + (inner * (at + 0.5)) / seats;
    // Taking 0.012 off each half leaves a seam of 0.024 between neighbours.
    const half = inner / seats / 2 - 0.012;
    g.block(x - half, x + half, -0.22, 0.36, 0.3, 0.43, mulCol(a, 1.08), cloth);
    // The back cushion starts on top of the seat cushion at 0.43, so `back` has to be more than
    // 0.18 for it to have any height.
    g.block(x - half, x + half, -0.24, -0.1, 0.43, 0.3 + back - 0.05, mulCol(a, 1.04), cloth);
  }
  for (const x of [-hw + 0.07, hw - 0.07]) for (const y of [-0.33, 0.27]) g.cyl(x, y, 0, 0.08, 0.025, 0.035, 6, b);
}

/** A bed with its head at −y: `width` and `depth` in tiles. */
export function bed(
  g: Geo,
  width: number,
  depth: number,
  a: Colour,
  b: Colour,
  { head = 0.95, foot = 0.5, cell = 'wood', cloth = 'fabric', high = 0.5 } = {},
): void {
  const [hw, hd] = [width / 2 - 0.06, depth / 2 - 0.05];
  // A height of 0 for `head` or `foot` leaves that board out.
  if (head) g.block(-hw, hw, -hd, -hd + 0.07, 0, head, a, { cell });
  if (foot) g.block(-hw, hw, hd - 0.06, hd, 0, foot, a, { cell });
  for (const side of [-1, 1]) g.block(side * hw - 0.03, side * hw + 0.03, -hd, hd, 0.16, 0.32, a, { cell });
  g.block(-hw + 0.03, hw - 0.03, -hd + 0.07, hd - 0.06, 0.22, high - 0.06, WHITE, { cell: 'fabric' });
  // The blanket is 0.03 wider than the mattress on both sides and starts lower than its top, so it
  // appears to hang over the edges.
  g.block(-hw, hw, -hd + 0.62, hd - 0.05, high - 0.2, high + 0.02, b, { cell: cloth });
  // The turned-down sheet rises 0.015 above the blanket and straddles its upper edge, which hides
  // where the blanket begins.
  g.block(-hw + 0.01, hw - 0.01, -hd + 0.54, -hd + 0.66, high - 0.12, high + 0.035, mulCol(b, 1.25), {
    cell: 'fabric',
  });
  // Beds wider than 1.4 get two pillows, narrower ones a single pillow in the middle. They end
  // 0.51 from the head, just short of the sheet at 0.54.
  for (const x of width > 1.4 ? [-0.45, 0.45] : [0])
    g.loft(
      [
        [high - 0.07, 0.3, 0.17, x, -hd + 0.32],
        [high + 0.02, 0.33, 0.19, x, -hd + 0.32],
        [high + 0.08, 0.26, 0.12, x, -hd + 0.3],
      ],
      10,
      WHITE,
      { cell: 'fabric' },
    );
}

export function cabinet(g: Geo, a: Colour, b: Colour, h: number, { stone = false, noDoors = false } = {}): void {
  g.block(-0.48, 0.48, -0.44, 0.42, 0.08, h - 0.04, b, { cell: 'wood' });
  // Set back 0.04 from the front of the body and darkened, so it reads as a recessed plinth.
  g.block(-0.46, 0.46, -0.4, 0.38, 0, 0.08, mulCol(b, 0.5));
  g.block(-0.5, 0.5, -0.46, 0.5, h - 0.05, h, a, stone ? { cell: 'marble' } : {});
  // Leaves the front bare at y 0.42, where a caller can put something else.
  if (noDoors) return;
  for (const side of [-1, 1]) {
    const [x0, x1] = side < 0 ? [-0.44, -0.02] : [0.02, 0.44];
    g.block(x0, x1, 0.42, 0.44, 0.14, h - 0.1, mulCol(b, 1.06), { cell: 'wood' });
    const at = side < 0 ? -0.08 : 0.05;
    // The handles hang from the top edge, not from the floor: with `h` 0.9 the doors run from 0.14
    // to 0.8 and the handles from 0.6 to 0.7. A very low cabinet would leave them hanging below
    // the doors.
    g.block(at, at + 0.03, 0.44, 0.47, h - 0.3, h - 0.2, CHROME);
  }
}

export function table(
  g: Geo,
  width: number,
  depth: number,
  h: number,
  a: Colour,
  b: Colour,
  { top = 'wood', pedestal = false, leg = 0.03, apron = false } = {},
): void {
  const [hw, hd] = [width / 2 - 0.06, depth / 2 - 0.06];
  g.block(-hw, hw, -hd, hd, h - 0.05, h, a, { cell: top });
  if (pedestal) {
    g.cyl(0, 0, 0, h - 0.05, 0.06, 0.06, 6, b);
    g.cyl(0, 0, 0, 0.04, 0.26, 0.26, 8, b, { flat: true });
  } else legs(g, hw, hd, h - 0.05, leg, b, 0.05);
  if (apron) g.block(-hw + 0.03, hw - 0.03, -hd + 0.03, hd - 0.03, h - 0.14, h - 0.05, b, { cell: 'wood' });
}

export function shelf(g: Geo, width: number, a: Colour, b: Colour, h: number, luxury = false): void {
  const hw = width / 2 - 0.04;
  const wood = { cell: 'wood' };
  g.block(-hw, hw, -0.34, -0.26, 0, h, a, wood);
  for (const x of [-hw, hw - 0.06]) g.block(x, x + 0.06, -0.34, 0.2, 0, h, a, wood);
  g.block(-hw, hw, -0.34, 0.24, h - 0.05, h, a, wood);
  for (let board = 0; board < 4; board++) {
    // The step is a quarter of the inner height, so the top serves as the upper limit of the last
    // compartment. With `h` 1.9 the boards start at 0.05, 0.5, 0.95 and 1.4.
    const z = 0.05 + (board * (h - 0.1)) / 4;
    g.block(-hw + 0.06, hw - 0.06, -0.3, 0.18, z, z + 0.03, a, wood);
  }
  // A single picture of books covers all compartments. It stands at y 0.1, and the boards reach
  // 0.18, so they jut out in front and divide it.
  g.panel(-hw + 0.06, hw - 0.06, 0.08, h - 0.05, 0.1, WHITE, { cell: 'books' });
  if (!luxury) return;
  g.block(-hw - 0.02, hw + 0.02, -0.36, 0.28, h, h + 0.1, b, wood);
  g.block(-hw, hw, 0.2, 0.26, 0, 0.08, b, wood);
}

export function stove(g: Geo, a: Colour, b: Colour, st: State, luxury = false): void {
  g.block(-0.48, 0.48, -0.44, 0.44, 0.04, 0.9, a, { top: 'stove_top', topc: WHITE });
  g.block(-0.4, 0.4, 0.44, 0.46, 0.12, 0.66, b);
  // The oven window changes from black to orange while something cooks; it lies in front of the
  // door, which ends at 0.46.
  g.block(-0.34, 0.34, 0.46, 0.47, 0.2, 0.56, st.cooking ? [0.9, 0.5, 0.2] : BLACK, { e: st.cooking ? 0.45 : 0 });
  g.block(-0.3, 0.3, 0.46, 0.5, 0.66, 0.7, CHROME);
  g.block(-0.48, 0.48, -0.46, -0.36, 0.9, luxury ? 1.2 : 1.05, b);
  for (const x of [-0.3, -0.1, 0.1, 0.3]) g.cyl(x, 0.44, 0.78, 0.8, 0.03, 0.03, 6, BLACK, { flat: true });
  if (!st.cooking) return;
  g.cyl(-0.2, -0.18, 0.9, 1, 0.13, 0.12, 8, DARK, { top: 'white', topc: [0.9, 0.7, 0.4] });
  g.cyl(-0.2, 0.18, 0.9, 0.91, 0.14, 0.14, 8, [1, 0.45, 0.1], { e: 1 });
}

export function computer(g: Geo, st: State, a: Colour, b: Colour, luxury = false): void {
  // Not a thickness but the y at which the case ends in front; the back stays at −0.2. The luxury
  // model is therefore 0.22 deep and the plain one 0.32, and the screen follows at `depth` +
  // 0.005.
  const depth = luxury ? 0.02 : 0.12;
  g.block(-0.2, 0.2, -0.24, 0.08, 0, 0.06, a);
  g.block(-0.22, 0.22, -0.2, depth, 0.06, 0.42, a);
  g.panel(
    -0.18,
    0.18,
    0.1,
    0.38,
    depth + 0.005,
    WHITE,
    st.on ? { cell: 'pc_screen', e: 0.85 } : { cell: 'screen_off' },
  );
  g.block(-0.24, 0.24, 0.16, 0.34, 0, 0.02, WHITE, { top: 'keyboard' });
  g.block(0.3, 0.36, 0.2, 0.28, 0, 0.02, a);
  if (luxury) g.block(-0.46, -0.3, -0.3, 0.2, 0, 0.5, b);
  else g.block(-0.46, -0.26, -0.3, 0.2, 0, 0.44, a, { front: mulCol(a, 0.94) });
}

/** Twelve steps over three tiles, from the front of the next storey down to the back. */
export function stairsModel(g: Geo, a: Colour, b: Colour, open = false): number {
  // The top of the last step is 12 × `rise`, exactly `WALL_H`, so the stairs end level with the
  // next floor.
  const rise = WALL_H / 12;
  for (let step = 0; step < 12; step++) {
    const y = -1.5 + 0.25 * step;
    // Open steps are thin boards, each 0.03 deeper than the spacing so that they overlap the next
    // one. Closed steps are blocks that reach down to the floor.
    if (open) g.block(-0.44, 0.44, y, y + 0.28, (step + 1) * rise - 0.05, (step + 1) * rise, a, { cell: 'wood' });
    else g.block(-0.46, 0.46, y, y + 0.25, 0, (step + 1) * rise, a, { cell: 'wood' });
  }
  for (const side of [-1, 1]) {
    if (open) g.beam([side * 0.46, -1.5, 0], [side * 0.46, 1.5, WALL_H], 0.035, b);
    const x = side * 0.47;
    for (const y of [-1.35, 0, 1.35]) {
      // The height of the slope at this y: 0 at −1.5, half of `WALL_H` in the middle. It keeps the
      // posts standing on the flight.
      const z = ((y + 1.5) / 3) * WALL_H;
      g.block(x - 0.025, x + 0.025, y - 0.025, y + 0.025, z, z + 0.92, b);
    }
    g.beam([x, -1.42, 0.92], [x, 1.42, WALL_H + 0.86], 0.03, b);
  }
  // Declared a little above the handrail, whose upper end lies at `WALL_H` + 0.86, so the height
  // covers the whole model and not just the steps.
  return WALL_H + 0.95;
}

const meals: Readonly<Record<string, Colour>> = {
  pizza: [0.9, 0.6, 0.25],
  salad: [0.4, 0.7, 0.3],
  spaghetti: [0.9, 0.75, 0.4],
};

/**
 * Whether the plate is dirty comes from the parameter; `st.dirty` is not consulted, so the caller
 * has to pass it on.
 */
export function plateGeo(g: Geo, st: State, dirty = false, platter = false): void {
  const r = platter ? 0.22 : 0.15;
  const food = meals[st.recipe ?? ''] ?? [0.75, 0.45, 0.25];
  // A whole pizza lies on a board instead of a plate. Once dirty it takes the ordinary path below,
  // like other dishes.
  if (platter && !dirty && st.recipe === 'pizza') {
    g.block(-0.24, 0.24, -0.24, 0.24, 0, 0.06, [0.85, 0.8, 0.7]);
    g.cyl(0, 0, 0.06, 0.075, 0.2, 0.2, 10, food);
    return;
  }
  g.cyl(0, 0, 0, 0.025, 0.85 * r, r, 10, WHITE, { flat: true });
  if (dirty) {
    g.disk(0, 0, 0.027, 0.6 * r, 0.5 * r, 7, [0.55, 0.45, 0.3]);
    return;
  }
  // Missing or zero servings count as 3. The cap of 6 suits the spacing of one radian: the last
  // portion sits at 5 radians, still short of a full turn of about 6.28.
  const portions = platter ? Math.min(6, st.servings || 3) : 1;
  for (let at = 0; at < portions; at++) {
    const [x, y] = platter ? [0.1 * Math.cos(at), 0.1 * Math.sin(at)] : [0, 0];
    g.sphere(x, y, 0.04, 0.08, 0.07, 0.04, 6, 3, food);
  }
}

/** A lamp's shade, which shines at night. */
export function shade(
  g: Geo,
  x: number,
  y: number,
  z: number,
  height: number,
  r0: number,
  r1: number,
  colour: Colour,
  isLit: boolean,
): void {
  // The shade is open at the top, and the disk just below the rim closes it. Both switch to the
  // same light colour, or the lid would stay dark in a lit lamp.
  g.cyl(x, y, z, z + height, r0, r1, 12, isLit ? LIGHT : colour, { noTop: true, e: isLit ? 0.95 : 0 });
  g.disk(x, y, z + height - 0.01, r1, r1, 12, isLit ? LIGHT : mulCol(colour, 0.8), { e: isLit ? 0.95 : 0 });
}

/** A picture on a wall, whose back is at y −0.5. */
export function framed(g: Geo, hw: number, z0: number, z1: number, frame: Colour, cell: string, rim = 0.04): void {
  // The frame fills y −0.5 to −0.48 and the picture lies 0.006 before it. `hw`, `z0` and `z1`
  // measure the picture; the rim is added outside.
  const y = -0.48;
  g.block(-hw - rim, hw + rim, -0.5, y, z0 - rim, z1 + rim, frame, { cell: 'wood' });
  g.panel(-hw, hw, z0, z1, y + 0.006, WHITE, { cell });
}

/**
 * One large ball with five smaller ones around it. Sizes, heights and tints come from remainders
 * of `seed`, not from chance, so the same seed gives the same crown on each build.
 */
export function crown(g: Geo, x: number, y: number, z: number, r: number, h: number, colour: Colour, seed = 1): void {
  g.sphere(x, y, z, r, r, h, 9, 6, colour, { cell: 'foliage' });
  for (let at = 0; at < 5; at++) {
    // 1.26 radians is about a fifth of a turn, which spreads the five lumps evenly; `seed` turns
    // them all together.
    const angle = at * 1.26 + seed;
    const size = r * (0.5 + 0.14 * ((at * 7 + seed) % 3));
    g.sphere(
      x + 0.62 * r * Math.cos(angle),
      y + 0.62 * r * Math.sin(angle),
      z + h * (0.1 + 0.18 * ((at + seed) % 3)) - h * 0.3,
      size,
      size,
      size * 0.85,
      8,
      5,
      mulCol(colour, 0.88 + 0.09 * ((at * 3 + seed) % 4)),
      { cell: 'foliage' },
    );
  }
}

/**
 * Calls `act` for `count` evenly spaced points, counter-clockwise from the angle `from`. With
 * radius 1 the points double as directions: four of them give (1, 0), (0, 1), (−1, 0) and (0, −1).
 * A count of 0 does nothing.
 */
export const ring = (
  count: number,
  radius: number,
  act: (x: number, y: number, at: number) => void,
  from = 0,
): void => {
  for (let at = 0; at < count; at++) {
    const angle = from + (2 * Math.PI * at) / count;
    act(radius * Math.cos(angle), radius * Math.sin(angle), at);
  }
};

export type { Colour, Geo, Point };
