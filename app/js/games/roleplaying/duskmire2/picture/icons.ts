/** Pictures of things, painted from their bases: a cell of the pack is 28 units wide and high. */
import { shade, strHash } from '../rules/core.ts';
import { baseOf } from '../rules/items.ts';
import type { Base, Item } from '../rules/types.ts';
import { mk, oval, type Pen, type Point, trace, whenDensityChanges } from './shapes.ts';

/**
 * The cache holds at most this many pictures; `itemIcon` drops the one made first when it grows
 * past that.
 */
const most = 600;
const kept = new Map<string, HTMLCanvasElement>();
// Kept canvases were made for the old density and would look blurred or oversharp, so they are
// painted anew on demand.
whenDensityChanges(() => kept.clear());

// ── What all painters use ──

export function metal(c: Pen, x0: number, y0: number, x1: number, y1: number, col: string): CanvasGradient {
  const fill = c.createLinearGradient(x0, y0, x1, y1);
  for (const [at, amount] of [
    [0, -0.25],
    [0.25, 0.45],
    [0.5, 0],
    [0.75, -0.3],
    [1, -0.55],
  ] as const)
    fill.addColorStop(at, shade(col, amount));
  return fill;
}
/**
 * Works across only, from a lit left side to a dark right one, with a lighter streak at 0.45 that
 * passes for grain.
 */
export function wood(c: Pen, x0: number, x1: number, col: string): CanvasGradient {
  const fill = c.createLinearGradient(x0, 0, x1, 0);
  for (const [at, amount] of [
    [0, 0.2],
    [0.3, 0],
    [0.45, 0.12],
    [0.6, -0.1],
    [1, -0.5],
  ] as const)
    fill.addColorStop(at, shade(col, amount));
  return fill;
}
/**
 * Quality goes before tier, so a magic blade has the same blue tint at tiers 0 and 2. Plain things
 * take the colour of their tier, and a tier without one falls back to the first.
 */
export function metalCol(item: Item, { tier }: Pick<Base, 'tier'>): string {
  if (item.q === 'unique') return '#d8b870';
  if (item.q === 'set') return '#98c890';
  if (item.q === 'runeword') return '#d0c0a0';
  if (item.q === 'rare') return '#c8c4a0';
  if (item.q === 'magic') return '#a0a8d0';
  return ['#a0a2aa', '#b4b8c4', '#c8d0e0'][tier] ?? '#a0a2aa';
}
const path = (c: Pen, ...points: readonly Point[]) => trace(c, points, true);
/**
 * Strokes whatever path is current, so it has to follow the path it belongs to before another one
 * begins. After `oval` it counts on that ellipse still being the current path.
 */
function outline(c: Pen): void {
  c.strokeStyle = 'rgba(10,6,4,.9)';
  c.lineWidth = 1.1;
  c.lineJoin = 'round';
  c.stroke();
}
/**
 * Fills first and outlines afterwards, so that the dark line lies on top of the fill at full
 * width.
 */
const shape = (c: Pen, fill: string | CanvasGradient, ...points: readonly Point[]) => {
  path(c, ...points);
  c.fillStyle = fill;
  c.fill();
  outline(c);
};
/**
 * `fillRect` leaves the current path alone, so this may stand between laying a path and using it.
 */
const rect = (c: Pen, fill: string | CanvasGradient, x: number, y: number, w: number, h: number) => {
  c.fillStyle = fill;
  c.fillRect(x, y, w, h);
};
/**
 * The border is centred on the edge, so half a unit of it falls outside the given box.
 */
const edged = (
  c: Pen,
  fill: string | CanvasGradient,
  x: number,
  y: number,
  w: number,
  h: number,
  edge = 'rgba(0,0,0,.7)',
) => {
  rect(c, fill, x, y, w, h);
  c.strokeStyle = edge;
  c.lineWidth = 1;
  c.strokeRect(x, y, w, h);
};
/**
 * Gives a number from 0 to n - 1 that stays the same for the same text. The painters choose
 * colours with it instead of with chance, so a thing looks alike whenever it is painted again.
 */
export const hashc = (text: string, n: number): number => Math.abs(strHash(text)) % n;
const stroke = (c: Pen, col: string, width: number, ...points: readonly Point[]) => {
  c.strokeStyle = col;
  c.lineWidth = width;
  trace(c, points);
  c.stroke();
};
/** A round thing that shines: white toward the upper left, dark at its rim. */
function gem(
  c: Pen,
  x: number,
  y: number,
  r: number,
  col: string,
  stops: readonly [number, number] = [0.4, 0.6],
  isEdged = false,
): void {
  // The light starts 0.35 r up and left of the middle but ends on the full circle, which makes the
  // disc look round. `stops` holds where the pure colour sits and how much the rim is darkened.
  const light = c.createRadialGradient(x - 0.35 * r, y - 0.35 * r, 0, x, y, r);
  light.addColorStop(0, '#ffffff');
  light.addColorStop(stops[0], col);
  light.addColorStop(1, shade(col, -stops[1]));
  oval(c, light, x, y, r);
  if (isEdged) outline(c);
}

/**
 * Sizes come in units of 28 for a cell, whatever the real size of the canvas: a base of 2 by 3
 * cells gets w = 56 and h = 84. Most measures are shares of w and h, while plain numbers are fixed
 * units.
 */
type Painter = (c: Pen, w: number, h: number, item: Item, base: Base) => void;
const stones = ['#ff3040', '#40a0ff', '#40ff80', '#ffe040', '#c060ff', '#ffffff'];
/**
 * Qualities not named here, such as set and runeword, get `other`. The cast only quiets the type
 * checker; a missing key gives undefined at run time.
 */
const byQuality = (item: Item, unique: string, magic: string, rare: string, other: string) =>
  ({ unique, magic, rare })[item.q as 'unique'] ?? other;

// ── Weapons ──

const sword: Painter = (c, w, h, item, base) => {
  // The blade is a share of the width but at least 3 wide: in one cell a one-handed sword gets
  // 4.48, a two-handed one 5.6.
  const b = Math.max(3, base.hands === 2 ? 0.2 * w : 0.16 * w);
  const x = w / 2;
  shape(
    c,
    metal(c, x - b / 2, 0, x + b / 2, 0, metalCol(item, base)),
    [x, 3],
    [x + b / 2, 9],
    [x + b / 2, 0.68 * h],
    [x - b / 2, 0.68 * h],
    [x - b / 2, 9],
  );
  rect(c, 'rgba(255,255,255,0.35)', x - 0.5, 10, 1, 0.55 * h);
  // Guard, grip and pommel come after the blade, so the guard hides the outline at its lower end.
  rect(c, base.tier ? '#b09040' : '#8a6a30', x - 0.32 * w, 0.68 * h, 0.64 * w, 4);
  rect(c, '#4a3020', x - 2, 0.68 * h + 4, 4, 0.2 * h);
  oval(c, '#b09040', x, 0.92 * h, 3);
};
const handle = (c: Pen, x: number, colour: string, wide: number, y: number, long: number) =>
  rect(c, wood(c, x - wide / 2, x + wide / 2, colour), x - wide / 2, y, wide, long);
const axe: Painter = (c, w, h, item, base) => {
  const x = w / 2;
  handle(c, x, '#6a4a2a', 4, 0.12 * h, 0.85 * h);
  // A second head is the first one mirrored through `side`, its shine included, for two-handed
  // axes and two named bases.
  for (const side of base.hands === 2 || ['double_axe', 'battle_axe'].includes(base.id) ? [1, -1] : [1])
    shape(
      c,
      metal(c, x, 0, x + side * 0.46 * w, 0.3 * h, metalCol(item, base)),
      [x + side * 2, 0.12 * h],
      [x + side * 0.42 * w, 0.04 * h],
      [x + side * 0.46 * w, 0.38 * h],
      [x + side * 2, 0.3 * h],
    );
};
const mace: Painter = (c, w, h, _item, { type }) => {
  const x = w / 2;
  handle(c, x, '#5a4a3a', 4, 0.25 * h, 0.72 * h);
  const head = c.createRadialGradient(x - 3, 0.14 * h, 0, x, 0.18 * h, 0.3 * w);
  head.addColorStop(0, '#e0e0e8');
  head.addColorStop(1, '#4a4a52');
  // Eight studs sit an eighth of a turn apart (0.785) at 0.3 w. They come before the head, whose
  // radius of 0.28 w covers their inner halves.
  if (type === 'mace')
    for (let at = 0; at < 8; at++)
      rect(
        c,
        '#9a9aa2',
        x + Math.cos(at * 0.785) * 0.3 * w - 1.5,
        0.18 * h + Math.sin(at * 0.785) * 0.3 * w - 1.5,
        3,
        3,
      );
  oval(c, head, x, 0.18 * h, 0.28 * w);
  outline(c);
  // Scepters share this painter and differ by type: they get no studs, but a golden disc with a
  // red middle over the head.
  if (type !== 'scepter') return;
  oval(c, '#e0c060', x, 0.18 * h, 0.18 * w);
  oval(c, '#c02040', x, 0.18 * h, 0.08 * w);
};
const club: Painter = (c, w, h, _item, { id }) => {
  const x = w / 2;
  shape(
    c,
    wood(c, x - 0.22 * w, x + 0.22 * w, '#7a5a34'),
    [x - 2, 0.97 * h],
    [x - 0.22 * w, 0.08 * h],
    [x + 0.22 * w, 0.08 * h],
    [x + 2, 0.97 * h],
  );
  // Any other base than the plain club gets six nails, odd ones on the right and even ones on the
  // left, stepping down from 0.12 h to 0.47 h.
  if (id !== 'club')
    for (let at = 0; at < 6; at++)
      rect(c, '#b0b0b8', at % 2 ? x + 0.18 * w : x - 0.24 * w, (0.12 + 0.07 * at) * h, 4, 2);
};
const hammer: Painter = (c, w, h, item, base) => {
  const x = w / 2;
  handle(c, x, '#5a4030', 4, 0.15 * h, 0.82 * h);
  // The shine runs from top to bottom here, since the head lies crosswise on its handle.
  edged(c, metal(c, 0, 0.05 * h, 0, 0.28 * h, metalCol(item, base)), x - 0.38 * w, 0.06 * h, 0.76 * w, 0.2 * h);
};
const spear: Painter = (c, w, h, item, base) => {
  const x = w / 2;
  const col = metalCol(item, base);
  handle(c, x, '#7a5a34', 3, 0.14 * h, 0.84 * h);
  shape(
    c,
    metal(c, x - 4, 0, x + 4, 0, col),
    [x, 2],
    [x + 4, 0.1 * h],
    [x + 2, 0.16 * h],
    [x - 2, 0.16 * h],
    [x - 4, 0.1 * h],
  );
  // The side prongs are 2 wide, so starting at -6 and 4 puts them at equal distances from the
  // shaft.
  if (base.id === 'trident') for (const dx of [-6, 4]) rect(c, col, x + dx, 0.06 * h, 2, 0.1 * h);
};
const polearm: Painter = (c, w, h, item, base) => {
  // The shaft stands left of the middle to leave room for the blade, which reaches 0.95 w.
  const x = 0.4 * w;
  handle(c, x, '#6a4a2a', 3, 0.05 * h, 0.93 * h);
  shape(
    c,
    metal(c, x, 0, x + 0.55 * w, 0.2 * h, metalCol(item, base)),
    [x + 1.5, 0.06 * h],
    [x + 0.55 * w, 0.02 * h],
    [x + 0.5 * w, 0.24 * h],
    [x + 1.5, 0.2 * h],
  );
};
const staff: Painter = (c, w, h, item) => {
  const x = w / 2;
  shape(
    c,
    wood(c, x - 3, x + 3, '#6a4a28'),
    [x - 2, 0.98 * h],
    [x - 3, 0.12 * h],
    [x + 3, 0.12 * h],
    [x + 2, 0.98 * h],
  );
  for (let at = 0; at < 3; at++) rect(c, '#4a3018', x - 3, (0.3 + 0.2 * at) * h, 6, 2);
  // The stone tells the quality, as the wood of the shaft is the same for all.
  gem(c, x, 0.08 * h, 6, byQuality(item, '#ff8030', '#6080ff', '#ffd040', '#a08060'));
};
const wand: Painter = (c, w, h, _item, { id }) => {
  const x = w / 2;
  const isBone = ['bone_wand', 'grim_wand', 'lich_wand'].includes(id);
  shape(
    c,
    isBone ? '#d8d0b8' : wood(c, x - 2.5, x + 2.5, '#7a5a34'),
    [x - 1.5, 0.95 * h],
    [x - 2.5, 0.3 * h],
    [x + 2.5, 0.3 * h],
    [x + 1.5, 0.95 * h],
  );
  // Bone wands end in a small skull and stop here; the others get a glow whose last colour is
  // fully transparent, so that it fades without an edge.
  if (isBone) {
    oval(c, '#e8e0c8', x, 0.2 * h, 0.3 * w);
    outline(c);
    for (const dx of [-4, 1]) rect(c, '#1a1010', x + dx, 0.18 * h, 3, 3);
    return;
  }
  const tip = c.createRadialGradient(x, 0.2 * h, 0, x, 0.2 * h, 6);
  tip.addColorStop(0, '#ffffff');
  tip.addColorStop(0.5, '#60a0ff');
  tip.addColorStop(1, 'rgba(0,0,80,0)');
  oval(c, tip, x, 0.2 * h, 6);
};
const claw: Painter = (c, w, h, item, base) => {
  const x = w / 2;
  const col = metalCol(item, base);
  for (const dx of [-0.3 * w, 0.3 * w - 3]) rect(c, '#4a3020', x + dx, 0.7 * h, 3, 0.25 * h);
  rect(c, '#4a3020', x - 0.3 * w, 0.8 * h, 0.6 * w, 3);
  // Two bases have a single blade in the middle. The rest have three, and all of them overlap the
  // crossbar painted before.
  for (const o of ['katar', 'wrist_blade'].includes(base.id) ? [0] : [-0.18 * w, 0, 0.18 * w])
    shape(
      c,
      metal(c, x + o - 3, 0, x + o + 3, 0, col),
      [x + o, 4],
      [x + o + 3, 0.18 * h],
      [x + o + 3, 0.72 * h],
      [x + o - 3, 0.72 * h],
      [x + o - 3, 0.18 * h],
    );
};
const orb: Painter = (c, w, h, item) => {
  const r = 0.36 * Math.min(w, h);
  const [x, y] = [w / 2, h / 2];
  gem(c, x, y, r, byQuality(item, '#ff9040', '#6070ff', '#ffd040', '#80c0ff'), [0.3, 0.7], true);
  c.strokeStyle = '#c0a040';
  c.lineWidth = 2;
  // Two arcs of the golden setting, in radians clockwise from the right: one hugs the lower right
  // of the orb, the other the upper left about half a turn away.
  for (const [from, to] of [
    [0.3, 1.2],
    [3.4, 4.3],
  ] as const) {
    c.beginPath();
    c.arc(x, y, r, from, to);
    c.stroke();
  }
};
const bow: Painter = (c, w, h, _item, { tier }) => {
  const x = 0.42 * w;
  // The same curve is drawn twice, dark at 5 wide and then lighter at 3, which leaves a dark rim
  // of 1 on both sides.
  for (const [colour, width] of [
    ['#3a2410', 5],
    [tier ? '#9a7a40' : '#8a6a3a', 3],
  ] as const) {
    c.strokeStyle = colour;
    c.lineWidth = width;
    c.beginPath();
    c.moveTo(x + 2, 3);
    c.quadraticCurveTo(x - 0.55 * w, h / 2, x + 2, h - 3);
    c.stroke();
  }
  stroke(c, '#e0e0d0', 1, [x + 2, 4], [x + 2, h - 4]);
  rect(c, '#5a3a1a', x - 0.2 * w, h / 2 - 6, 5, 12);
};
const xbow: Painter = (c, w, h) => {
  const x = w / 2;
  handle(c, x, '#6a4a2a', 6, 0.12 * h, 0.84 * h);
  c.strokeStyle = '#8a8a90';
  c.lineWidth = 3;
  c.beginPath();
  c.moveTo(4, 0.3 * h);
  c.quadraticCurveTo(x, 0.12 * h, w - 4, 0.3 * h);
  c.stroke();
  // The string bends down to 0.42 h in the middle, so the bow looks drawn.
  stroke(c, '#e0e0d0', 1, [4, 0.3 * h], [x, 0.42 * h], [w - 4, 0.3 * h]);
};
const dagger: Painter = (c, w, h, item, base) => {
  const x = w / 2;
  const col = metalCol(item, base);
  // The wavy blade swaps its widths between the sides: 5 right and 2 left at 0.24 h, then 2 right
  // and 5 left at 0.42 h. It stays 7 wide while its middle sways by 1.5 either way.
  const isWavy = base.id === 'kris';
  shape(
    c,
    metal(c, x - 4, 0, x + 4, 0, col),
    [x, 4],
    [x + (isWavy ? 5 : 3.4), 0.24 * h],
    [x + (isWavy ? 2 : 3.4), 0.42 * h],
    [x + 3.4, 0.6 * h],
    [x - 3.4, 0.6 * h],
    [x - (isWavy ? 5 : 3.4), 0.42 * h],
    [x - (isWavy ? 2 : 3.4), 0.24 * h],
  );
  rect(c, '#8a6a30', x - 0.28 * w, 0.6 * h, 0.56 * w, 3);
  rect(c, '#3c2618', x - 2, 0.6 * h + 3, 4, 0.24 * h);
  oval(c, '#b09040', x, 0.92 * h, 2.6);
};
const javelin: Painter = (c, w, h, item, base) => {
  // Painted from left to right, so a later one lies over the one before. The outer tips start at 6
  // and the middle one at 3, which lets it stand out.
  for (const dx of [-6, 0, 6]) {
    const x = w / 2 + dx;
    handle(c, x, '#8a6a3c', 2.4, 0.16 * h, 0.8 * h);
    shape(
      c,
      metal(c, x - 3, 0, x + 3, 0, metalCol(item, base)),
      [x, 3 + Math.abs(dx) / 2],
      [x + 3, 0.14 * h],
      [x, 0.2 * h],
      [x - 3, 0.14 * h],
    );
  }
};

// ── What one wears ──

const helm: Painter = (c, w, h, item, base) => {
  const { id, type, def } = base;
  const x = w / 2;
  // The second number of `def` serves as a measure of how heavy the piece looks; without `def` it
  // counts as 0 and the helm is cloth.
  const top = def?.[1] ?? 0;
  if (type === 'circlet' || id === 'crown') {
    // Unless the piece is unique, its tier has to be 0, 1 or 2, because there is no fallback
    // colour here.
    const gold = item.q === 'unique' ? '#f0d070' : ['#c8a850', '#d8c080', '#e8e0f0'][base.tier]!;
    const points: Point[] = [[0.1 * w, 0.72 * h]];
    // Lays a zigzag of five points and four dips from left to right, the middle point highest. The
    // two points added after it lead back along the lower rim.
    for (let at = 0; at <= 4; at++) {
      points.push([(0.1 + at * 0.2) * w, (at === 2 ? 0.14 : 0.26) * h]);
      if (at < 4) points.push([(0.2 + at * 0.2) * w, (type === 'circlet' ? 0.5 : 0.42) * h]);
    }
    points.push([0.9 * w, 0.72 * h], [x, 0.82 * h]);
    shape(c, metal(c, 0.1 * w, 0, 0.9 * w, 0.3 * h, gold), ...points);
    // Counting on from a hash of the id and wrapping at 6 gives three neighbouring colours of
    // `stones`, so no two of the gems are alike: a start of 5 takes 5, 0 and 1.
    for (let at = 0; at < 3; at++)
      gem(c, (0.3 + at * 0.2) * w, 0.64 * h + (at === 1 ? 2 : 0), 2.8, stones[(hashc(id, 6) + at) % 6]!);
    return;
  }
  // Below 8 the helm is a cap: brown whatever its quality, with a flatter lower rim, a band and a
  // button, and without the eye slits that follow.
  const isCloth = top < 8;
  const col = isCloth ? '#7a5634' : metalCol(item, base);
  c.beginPath();
  c.moveTo(0.14 * w, 0.78 * h);
  c.lineTo(0.14 * w, 0.46 * h);
  c.bezierCurveTo(0.14 * w, 0.04 * h, 0.86 * w, 0.04 * h, 0.86 * w, 0.46 * h);
  c.lineTo(0.86 * w, 0.78 * h);
  c.quadraticCurveTo(x, (isCloth ? 0.7 : 0.92) * h, 0.14 * w, 0.78 * h);
  c.fillStyle = metal(c, 0.14 * w, 0, 0.86 * w, 0.3 * h, col);
  c.fill();
  outline(c);
  if (isCloth) {
    stroke(c, shade(col, -0.4), 2.4, [0.15 * w, 0.66 * h], [x, 0.6 * h], [0.85 * w, 0.66 * h]);
    oval(c, shade(col, 0.3), x, 0.13 * h, 3);
    return;
  }
  rect(c, '#0c0806', 0.24 * w, 0.5 * h, 0.22 * w, 4);
  rect(c, '#0c0806', 0.54 * w, 0.5 * h, 0.22 * w, 4);
  // The nose guard comes after the eye slits and stands in the gap between them, from 0.46 w to
  // 0.54 w.
  rect(c, metal(c, x - 3, 0, x + 3, 0, shade(col, 0.15)), x - 2.5, 0.3 * h, 5, 0.46 * h);
  if (id === 'mask')
    for (const dx of [-0.18, 0.18]) stroke(c, '#0c0806', 1.4, [x + dx * w - 4, 0.72 * h], [x + dx * w + 4, 0.74 * h]);
  if (id === 'full_helm' || id === 'casque')
    for (let at = 0; at < 4; at++) oval(c, '#0c0806', (0.26 + at * 0.16) * w, 0.72 * h, 1.2);
  if (id === 'winged_helm')
    for (const side of [-1, 1])
      shape(
        c,
        '#f0ecdc',
        [x + side * 0.34 * w, 0.44 * h],
        [x + side * 0.48 * w, 0.04 * h],
        [x + side * 0.42 * w, 0.3 * h],
        [x + side * 0.49 * w, 0.28 * h],
        [x + side * 0.4 * w, 0.52 * h],
      );
  if (id === 'casque') shape(c, '#a02828', [x - 2, 0.16 * h], [x - 6, 0], [x + 8, 0.02 * h], [x + 2, 0.16 * h]);
};

const robes = new Set(['quilted_armor', 'mage_robe']);
const body: Painter = (c, w, h, item, base) => {
  const { id, def } = base;
  const top = def?.[1] ?? 0;
  const x = w / 2;
  const isGolden = item.q === 'unique' || item.q === 'set';
  const leather =
    id === 'mage_robe' ? '#4a4a80' : id === 'wyrm_hide' ? '#4a7a50' : id === 'quilted_armor' ? '#8a7a5c' : '#7a5434';
  // From 26 on a body piece is painted as metal, but robes and the wyrm hide stay soft however
  // well they protect. Only metal takes its colour from `metalCol`; soft pieces just turn lighter
  // when unique or set.
  const isMetal = top >= 26 && !robes.has(id) && id !== 'wyrm_hide';
  const col = isMetal ? metalCol(item, base) : isGolden ? shade(leather, 0.2) : leather;
  const long = robes.has(id) ? 0.96 : 0.88;
  shape(
    c,
    metal(c, 0.08 * w, 0, 0.92 * w, 0.4 * h, col),
    [0.32 * w, 0.06 * h],
    [0.42 * w, 0.13 * h],
    [0.58 * w, 0.13 * h],
    [0.68 * w, 0.06 * h],
    [0.95 * w, 0.18 * h],
    [0.92 * w, 0.4 * h],
    [0.78 * w, 0.4 * h],
    [0.76 * w, 0.62 * h],
    [0.84 * w, long * h],
    [0.16 * w, long * h],
    [0.24 * w, 0.62 * h],
    [0.22 * w, 0.4 * h],
    [0.08 * w, 0.4 * h],
    [0.05 * w, 0.18 * h],
  );
  rect(c, shade(col, -0.55), 0.24 * w, 0.6 * h, 0.52 * w, 4);
  oval(c, '#c0a040', x, 0.6 * h + 2, 3);
  // Three finishes share the outline above: 60 and more gets ridges and shoulder plates, 26 to 59
  // gets rings, and soft pieces get laces.
  if (isMetal && top >= 60) {
    stroke(c, shade(col, 0.4), 1.4, [x, 0.16 * h], [x, 0.58 * h]);
    stroke(c, shade(col, -0.5), 1.2, [0.26 * w, 0.34 * h], [x, 0.42 * h], [0.74 * w, 0.34 * h]);
    for (const side of [-1, 1]) {
      oval(
        c,
        metal(c, x + side * 0.4 * w - 8, 0, x + side * 0.4 * w + 8, 0.3 * h, shade(col, 0.1)),
        x + side * 0.4 * w,
        0.2 * h,
        7,
        6,
      );
      outline(c);
    }
  } else if (isMetal)
    for (let row = 0; row < 8; row++)
      for (let at = 0; at < 8; at++) {
        c.strokeStyle = shade(col, -0.45);
        c.lineWidth = 0.8;
        c.beginPath();
        // Lower half circles in eight rows, odd rows shifted by 2, read as mail. The last row ends
        // just above the belt.
        c.arc(0.27 * w + at * 0.066 * w + (row % 2) * 2, 0.2 * h + row * 0.05 * h, 2, 0, Math.PI);
        c.stroke();
      }
  else {
    for (let at = 0; at < 4; at++)
      stroke(c, '#d0b888', 1, [x - 4, (0.2 + at * 0.09) * h], [x + 4, (0.23 + at * 0.09) * h]);
    if (id === 'studded_leather')
      for (let at = 0; at < 10; at++)
        oval(c, '#b8b8c0', (0.3 + (at % 2) * 0.4) * w, (0.18 + Math.floor(at / 2) * 0.09) * h, 1.6);
  }
  if (id === 'court_plate' || id === 'last_plate') gem(c, x, 0.3 * h, 4.4, id === 'last_plate' ? '#d03040' : '#4080e0');
};

export interface ShieldIcon {
  kind: 'round' | 'kite' | 'tower';
  col: string;
  rim: string;
}
/**
 * Needs only the id, so that others can ask for the look of a shield without painting it. The
 * first list wants the whole id; after it a part is enough and the first match wins, so
 * `dragon_shield` is a kite. Ids that match nothing are round and grey.
 */
export function shieldType({ id }: Pick<Base, 'id'>): ShieldIcon {
  const has = (...words: string[]) => words.some((word) => id.includes(word));
  if (['buckler', 'heater', 'small_shield', 'round_shield', 'defender'].includes(id))
    return { kind: 'round', col: '#7a5a3a', rim: '#a09070' };
  if (has('kite', 'dragon', 'scutum', 'monarch')) return { kind: 'kite', col: '#6a2020', rim: '#c0b080' };
  if (has('tower', 'pavise', 'gothic', 'aegis', 'ancient')) return { kind: 'tower', col: '#4a4a6a', rim: '#b0b0c0' };
  if (has('bone')) return { kind: 'round', col: '#d8d0b8', rim: '#a09880' };
  return { kind: 'round', col: '#5a5a60', rim: '#c0c0c8' };
}
const shield: Painter = (c, w, h, item, base) => {
  const { kind, col, rim } = shieldType(base);
  const edge = item.q === 'unique' || item.q === 'set' ? '#e0c060' : rim;
  const [x, y] = [w / 2, h / 2];
  // Draws the whole outline at a given size, so that the rim can be painted at 1 and the face over
  // it at 0.82. What is left of the first one is the edge.
  const draw = (size: number, fill: string | CanvasGradient) => {
    c.beginPath();
    const [rx, ry] = [0.44 * w * size, 0.45 * h * size];
    // The smaller radius is used both ways, so a round shield stays a circle in a tall picture: 56
    // by 84 gives 24.64.
    if (kind === 'round') c.ellipse(x, y, Math.min(rx, ry), Math.min(rx, ry), 0, 0, 7);
    else if (kind === 'kite') {
      c.moveTo(x - rx, y - ry * 0.8);
      c.quadraticCurveTo(x, y - ry * 1.1, x + rx, y - ry * 0.8);
      c.quadraticCurveTo(x + rx, y + ry * 0.4, x, y + ry);
      c.quadraticCurveTo(x - rx, y + ry * 0.4, x - rx, y - ry * 0.8);
    } else c.rect(x - rx, y - ry, 2 * rx, 2 * ry);
    c.fillStyle = fill;
    c.fill();
    outline(c);
  };
  draw(1, metal(c, 0, 0, w, h, edge));
  draw(0.82, metal(c, 0, 0, w, h, col));
  if (kind === 'tower') {
    stroke(c, '#c0a040', 4, [x, 0.14 * h], [x, 0.86 * h]);
    stroke(c, '#c0a040', 4, [0.18 * w, 0.4 * h], [0.82 * w, 0.4 * h]);
  } else if (base.id === 'dragon_shield')
    shape(
      c,
      '#e0b040',
      [x, 0.2 * h],
      [x + 9, 0.4 * h],
      [x + 4, 0.44 * h],
      [x + 6, 0.66 * h],
      [x, 0.56 * h],
      [x - 6, 0.66 * h],
      [x - 4, 0.44 * h],
      [x - 9, 0.4 * h],
    );
  else {
    if (kind === 'kite') stroke(c, shade(col, 0.35), 3, [x, 0.16 * h], [x, 0.84 * h]);
    gem(c, x, y - (kind === 'kite' ? 4 : 0), 0.13 * w, edge, [0.4, 0.6], true);
  }
  // The spikes are measured in fixed units, from 14 to 22 out of the middle, an eighth of a turn
  // apart.
  if (base.id === 'spiked_shield')
    for (let at = 0; at < 8; at++)
      shape(
        c,
        '#d8d8e0',
        [x + Math.cos(at * 0.785 - 0.14) * 14, y + Math.sin(at * 0.785 - 0.14) * 14],
        [x + Math.cos(at * 0.785) * 22, y + Math.sin(at * 0.785) * 22],
        [x + Math.cos(at * 0.785 + 0.14) * 14, y + Math.sin(at * 0.785 + 0.14) * 14],
      );
  if (base.id === 'bone_shield') for (const dx of [-7, 7]) oval(c, '#201810', x + dx, y - 9, 3.4, 4);
};

/**
 * The limits belong to the higher step: 9 gives the first colour, 10 the second and 30 the third.
 */
const worn = (top: number, one: string, two: string, three: string) => (top < 10 ? one : top < 30 ? two : three);
const gloves: Painter = (c, w, h, _item, { def }) => {
  const col = worn(def?.[1] ?? 0, '#7a5634', '#8a8a92', '#b0b0b8');
  // Both gloves are the same outline moved sideways, with thumb and fingers on the same side.
  for (const ox of [0.04 * w, 0.52 * w]) {
    shape(
      c,
      metal(c, ox, 0, ox + 0.42 * w, 0, col),
      [ox + 2, 0.95 * h],
      [ox + 0.4 * w, 0.95 * h],
      [ox + 0.42 * w, 0.45 * h],
      [ox + 0.36 * w, 0.12 * h],
      [ox + 0.24 * w, 0.1 * h],
      [ox + 0.2 * w, 0.3 * h],
      [ox + 0.08 * w, 0.2 * h],
      [ox + 2, 0.4 * h],
    );
    rect(c, 'rgba(0,0,0,0.25)', ox + 1, 0.7 * h, 0.4 * w, 3);
  }
};
const boots: Painter = (c, w, h, _item, { def }) => {
  const col = worn(def?.[1] ?? 0, '#6a4a2a', '#7a7a82', '#a8a8b0');
  // As with the gloves, one outline is moved across, so both toes point to the right.
  for (const ox of [0.02 * w, 0.5 * w]) {
    shape(
      c,
      metal(c, ox, 0, ox + 0.46 * w, 0, col),
      [ox + 0.08 * w, 3],
      [ox + 0.34 * w, 3],
      [ox + 0.34 * w, 0.6 * h],
      [ox + 0.46 * w, 0.72 * h],
      [ox + 0.46 * w, 0.95 * h],
      [ox + 0.04 * w, 0.95 * h],
      [ox + 0.06 * w, 0.6 * h],
    );
    rect(c, 'rgba(0,0,0,0.3)', ox + 0.07 * w, 0.25 * h, 0.28 * w, 2);
  }
};
const belt: Painter = (c, w, h, _item, { rows = 1 }) => {
  const isLarge = rows > 3;
  edged(c, wood(c, 0, w, isLarge ? '#6a5030' : '#7a5a3a'), 2, 0.25 * h, w - 4, 0.5 * h, 'rgba(0,0,0,0.6)');
  // The buckle comes last and hides studs beneath it: at w = 56 they start at 6, 14.8, 23.6, 32.4
  // and 41.2, and the buckle spans 22 to 34.
  if (isLarge) for (let at = 0; at < 5; at++) rect(c, '#b0b0b8', 6 + (at * (w - 12)) / 5, 0.42 * h, 3, 3);
  edged(c, metal(c, w / 2 - 6, 0, w / 2 + 6, h, '#c0a040'), w / 2 - 6, 0.18 * h, 12, 0.64 * h);
};

// ── Small things ──

const own = (item: Item, base: Base) => String(item.uid ?? base.id);
const ring: Painter = (c, w, h, item, base) => {
  const id = own(item, base);
  const [x, y] = [w / 2, h / 2 + 2];
  const isGold = hashc(id, 2) === 0;
  for (const [colour, width] of [
    [isGold ? '#d8b040' : '#c0c0cc', 3.5],
    [isGold ? '#8a6010' : '#6a6a74', 1],
  ] as const) {
    c.strokeStyle = colour;
    c.lineWidth = width;
    c.beginPath();
    c.ellipse(x, y, 0.28 * w, 0.22 * h, 0, 0, 7);
    c.stroke();
  }
  // The added letter gives the stone a hash of its own, so that its colour doesn't follow from the
  // choice of metal.
  gem(c, x, y - 0.22 * h, 4, stones[hashc(`${id}g`, 6)]!, [0.5, 0.6]);
};
const amulet: Painter = (c, w, h, item, base) => {
  c.strokeStyle = '#b09040';
  c.lineWidth = 1;
  c.beginPath();
  c.moveTo(4, 4);
  c.quadraticCurveTo(w / 2, 0.7 * h, w - 4, 4);
  c.stroke();
  const x = w / 2;
  shape(c, metal(c, x - 7, 0, x + 7, h, '#d8b040'), [x, 0.45 * h], [x + 7, 0.65 * h], [x, 0.95 * h], [x - 7, 0.65 * h]);
  // Counting to 5 leaves out the last of the six `stones`, so an amulet never gets the white one.
  gem(c, x, 0.67 * h, 3.5, stones[hashc(`${own(item, base)}a`, 5)]!, [0.5, 0.6]);
};
const charm: Painter = (c, w, h, item, base) => {
  const col = ['#a06030', '#6080a0', '#80a060', '#a08040', '#8060a0'][hashc(`${own(item, base)}c`, 5)]!;
  shape(c, metal(c, 0, 0, w, h, col), [w / 2, 3], [w - 4, 0.3 * h], [w - 5, h - 4], [5, h - 4], [4, 0.3 * h]);
  c.strokeStyle = 'rgba(255,255,220,0.5)';
  c.lineWidth = 1;
  c.beginPath();
  c.arc(w / 2, 0.55 * h, 0.2 * Math.min(w, h), 0, 7);
  c.stroke();
};
const scroll: Painter = (c, w, h, _item, { spell }) => {
  edged(c, '#d8c8a0', 4, 0.3 * h, w - 8, 0.4 * h, '#6a5a3a');
  for (const x of [4, w - 4]) oval(c, '#b0a080', x, h / 2, 3, 0.22 * h);
  // The seal tells scrolls apart: blue for the spell `tp`, red for the others. Tomes do the same
  // with their cover.
  oval(c, spell === 'tp' ? '#2040c0' : '#c02020', w / 2, h / 2, 3);
};
const tome: Painter = (c, w, h, _item, { spell }) => {
  edged(c, metal(c, 4, 0, w - 4, 0, spell === 'tp' ? '#2a3a8a' : '#8a2a2a'), 4, 4, w - 8, h - 8, '#1a1010');
  rect(c, '#d8c8a0', w - 7, 6, 3, h - 12);
  oval(c, '#c0a040', w / 2 - 1, h / 2, 4);
};
const key: Painter = (c, w, h) => {
  const col = '#8a8070';
  c.strokeStyle = col;
  c.lineWidth = 2.5;
  c.beginPath();
  c.arc(0.35 * w, 0.3 * h, 5, 0, 7);
  c.stroke();
  stroke(c, col, 2.5, [0.42 * w, 0.4 * h], [0.75 * w, 0.8 * h], [0.85 * w, 0.7 * h]);
  stroke(c, col, 2.5, [0.65 * w, 0.68 * h], [0.72 * w, 0.6 * h]);
};
const quiver: Painter = (c, w, h, _item, { ammo }) => {
  // The arrows go first, since the quiver starts at 0.25 h and has to cover the lower ends of
  // their shafts.
  for (let at = 0; at < 4; at++) {
    const x = 6 + (at * (w - 12)) / 4;
    rect(c, '#8a6a3a', x, 2, 2, 0.25 * h);
    rect(c, ammo === 'bow' ? '#e0e0e0' : '#6a6a70', x - 1, 1, 4, 5);
  }
  edged(c, wood(c, 4, w - 4, '#6a4424'), 4, 0.25 * h, w - 8, 0.72 * h, '#2a1a0a');
};
const rune: Painter = (c, w, h, _item, { rune: code = '' }) => {
  const [x, y] = [w / 2, h / 2];
  oval(c, metal(c, 0, 0, w, h, '#6a6258'), x, y, 0.38 * w, 0.4 * h, 0.3);
  outline(c);
  // The sign is read off the bits of the hash. One upright is cut for all runes, its top shifted
  // by n % 3, and four further cuts depend on one bit each. With n = 13 the top starts at -3 and
  // the cuts for 1, 4 and 8 are added. Two codes may end up with the same sign.
  const n = Math.abs(strHash(code));
  const cut = (ax: number, ay: number, bx: number, by: number) =>
    stroke(c, '#ff9a30', 1.5, [x + ax, y + ay], [x + bx, y + by]);
  cut(-4 + (n % 3), -7, -3, 7);
  if (n & 1) cut(-3, -3, 5, -7);
  if (n & 2) cut(-3, 1, 5, 6);
  if (n & 4) cut(2, -7, 2, 7);
  if (n & 8) cut(-3, 0, 4, 0);
};
const quest: Painter = (c, w, h, item, base) => {
  if (base.id === 'q_brakkum') {
    // Borrows the hammer, with copies that fix quality and tier, so the colour is that of a unique
    // and the real item stays untouched.
    hammer(c, w, h, { ...item, q: 'unique' }, { ...base, tier: 0 });
    return;
  }
  if (base.id === 'q_tome') {
    edged(c, metal(c, 4, 0, w - 4, 0, '#4a5a2a'), 4, 4, w - 8, h - 8, '#1a1a0a');
    return;
  }
  edged(c, '#d0c090', 6, 6, w - 12, h - 12, '#5a4a2a');
  // Lines of writing on both sides of the middle strip, 8 apart and four at most. A sheet 56 high
  // has all four, one 28 high only the line at 12.
  for (let y = 12; y < h - 10; y += 8) {
    if ((y - 12) / 8 > 3) break;
    stroke(c, '#3a2a1a', 1, [10, y], [w / 2 - 5, y]);
    stroke(c, '#3a2a1a', 1, [w / 2 + 5, y], [w - 10, y]);
  }
  rect(c, base.id === 'q_scroll2' ? '#2040a0' : '#a02020', w / 2 - 2, 6, 4, h - 12);
};
/** Tobble's. */
const questweapon: Painter = (c, w, h) => {
  const x = w / 2;
  shape(
    c,
    wood(c, x - 6, x + 6, '#9a7040'),
    [x - 6, 4],
    [x + 6, 4],
    [x + 3, 0.55 * h],
    [x + 2.4, 0.96 * h],
    [x - 2.4, 0.96 * h],
    [x - 3, 0.55 * h],
  );
  rect(c, '#5a3a1e', x - 6.5, 0.1 * h, 13, 4);
  rect(c, '#5a3a1e', x - 4.5, 0.3 * h, 9, 3);
};

/**
 * The tier sets the size. It comes from `rejuv` if there is one, 4 above 0.5 and 2 otherwise, or
 * else from a digit in third place of the id: `hp3` gives 3, and no digit gives 1.
 */
export function potion(c: Pen, w: number, h: number, col: string, b: Base): void {
  const tier = b.rejuv ? (b.rejuv > 0.5 ? 4 : 2) : Number(/^..(\d)/.exec(b.id)?.[1] ?? 1);
  const s = 0.55 + 0.09 * tier;
  // All heights are measured up from this line, so bottles of different sizes stand on the same
  // floor.
  const by = h - 3;
  const [bw, bh] = [0.36 * w * s, 0.5 * h * s];
  const x = w / 2;
  oval(c, 'rgba(210,220,230,0.35)', x, by - 0.6 * bh, bw, 0.6 * bh);
  // The outer radius is kept above the inner one of 1, even when the bottle is tiny.
  const liquid = c.createRadialGradient(x - 0.4 * bw, by - 0.8 * bh, 1, x, by - 0.5 * bh, Math.max(1.2, 1.1 * bw));
  liquid.addColorStop(0, '#ffffff');
  liquid.addColorStop(0.3, col);
  liquid.addColorStop(1, shade(col, -0.65));
  oval(c, liquid, x, by - 0.5 * bh, 0.92 * bw, 0.5 * bh);
  rect(c, 'rgba(200,210,220,0.5)', x - 2.5, by - 1.35 * bh, 5, 0.35 * bh);
  rect(c, '#8a6a3a', x - 3, by - 1.5 * bh, 6, 3);
}
/**
 * Binds a colour to `potion`, whose arguments differ from those of a painter.
 */
const liquor =
  (col: string): Painter =>
  (c, w, h, _item, base) =>
    potion(c, w, h, col, base);

const gemColours: Readonly<Record<string, string>> = {
  ruby: '#e02838',
  sapphire: '#3070f0',
  topaz: '#f0c030',
  emerald: '#20b050',
  amethyst: '#a040e0',
};
const stone: Painter = (c, w, h, _item, { id, tier }) => {
  // The id without its last digit names the kind, so `ruby3` is a `ruby`. Kinds missing from
  // `gemColours` are white, and the skull has a picture of its own.
  const kind = id.replace(/\d$/, '');
  const size = 0.62 + tier * 0.09;
  const [x, y, r] = [w / 2, h / 2, 11 * size];
  if (kind === 'skull') {
    oval(c, metal(c, x - r, 0, x + r, 0, '#d8d0b8'), x, y - 1, r * 0.85);
    outline(c);
    rect(c, '#c8c0a8', x - r * 0.4, y + r * 0.5, r * 0.8, r * 0.5);
    for (const dx of [-0.36, 0.36]) oval(c, '#1a1010', x + dx * r, y - 0.05 * r, 0.24 * r, 0.28 * r);
    return;
  }
  const col = gemColours[kind] ?? '#ffffff';
  // Six corners a sixth of a turn apart (1.047), the first at about 30 degrees below the right.
  // Inside this painter the name hides the `ring` painter above.
  const ring = (far: number): Point[] =>
    Array.from({ length: 6 }, (_, at) => [
      x + Math.cos(at * 1.047 + 0.52) * far,
      y + Math.sin(at * 1.047 + 0.52) * far,
    ]);
  const [outer, inner] = [ring(r), ring(r * 0.5)];
  // Each facet joins an outer side to the inner one, and `% 6` leads the last back to the first.
  // The shades put the light at the upper left: facet 3 there is brightest, facet 0 at the lower
  // right darkest. Tier 0 is duller all round.
  outer.forEach((point, at) => {
    const next = (at + 1) % 6;
    path(c, point, outer[next]!, inner[next]!, inner[at]!);
    c.fillStyle = shade(col, [-0.45, -0.35, 0, 0.35, 0.25, -0.1][at]! - (tier === 0 ? 0.2 : 0));
    c.fill();
  });
  path(c, ...inner);
  c.fillStyle = shade(col, 0.25);
  c.fill();
  // The outer ring has to be laid again, because `outline` would otherwise trace the inner one.
  path(c, ...outer);
  outline(c);
  oval(c, 'rgba(255,255,255,.8)', x - r * 0.25, y - r * 0.3, 1.4);
  if (tier === 0)
    stroke(c, 'rgba(0,0,0,.6)', 1, [x - r * 0.2, y - r * 0.5], [x + r * 0.1, y], [x - r * 0.1, y + r * 0.7]);
};
const gold: Painter = (c, w, h) => {
  for (let at = 0; at < 7; at++)
    gem(c, w / 2 + (hashc(`${at}x`, 13) - 6), h / 2 + (hashc(`${at}y`, 9) - 3), 4, '#e8c040', [0.5, 0.5], true);
};

/**
 * Keyed by the type of the base. Some types share a painter that tells them apart itself, and
 * `gem` leads to `stone` because the name `gem` belongs to the helper for shiny discs.
 */
export const DRAW: Readonly<Partial<Record<string, Painter>>> = {
  sword,
  axe,
  mace,
  scepter: mace,
  club,
  hammer,
  spear,
  polearm,
  staff,
  wand,
  claw,
  orb,
  bow,
  xbow,
  dagger,
  javelin,
  helm,
  body,
  shield,
  gloves,
  boots,
  belt,
  ring,
  amulet,
  charm,
  scroll,
  tome,
  key,
  quiver,
  rune,
  quest,
  questweapon,
  hpot: liquor('#d02020'),
  mpot: liquor('#2848e0'),
  rpot: liquor('#a030c0'),
  gem: stone,
  gold,
};

/** The picture of a thing at a size of its cells. */
export function itemIcon(it: Item, cell = 28): HTMLCanvasElement {
  const base = baseOf(it);
  const isOwn = base.cat === 'jewel' || base.cat === 'charm';
  // The name has to hold whatever changes the picture. A painter that starts to read another field
  // of the item needs it added here, or things that differ would share one picture. A missing
  // `uid` joins as nothing, which suits `own` falling back to the base.
  const name = [it.base, it.q, cell, isOwn ? it.uid : ''].join('|');
  const known = kept.get(name);
  if (known) return known;
  const type = base.type === 'circlet' ? 'helm' : base.type;
  // A type without a painter still gets a picture: body armour for the category `armor`, a sword
  // for the rest.
  const draw = DRAW[type] ?? (base.cat === 'armor' ? body : sword);
  const made = mk(base.w * cell, base.h * cell, (c) => {
    // Painters keep counting in units of 28. With a cell of 56 a base of 2 by 3 gets a picture of
    // 112 by 168, drawn at twice the scale.
    c.scale(cell / 28, cell / 28);
    draw(c, 28 * base.w, 28 * base.h, it, base);
  });
  kept.set(name, made);
  // A map keeps the order of insertion, so its first key is the picture made longest ago; being
  // asked for again doesn't renew it. The canvas handed out is the kept one, so drawing on it
  // would change the icon for everyone.
  if (kept.size > most) kept.delete(kept.keys().next().value!);
  return made;
}
