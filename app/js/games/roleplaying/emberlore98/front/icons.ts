/*
 * Paints the small pictures of the game on canvases from outlines written as path strings. glyph
 * fills one outline; ui sets it bare, while item and ability put it on a tile whose colours come
 * from the tables. These three return data URLs and go through kept, so the same picture at the
 * same size is painted once. portrait2d draws a simple face from ovals and is painted anew on each
 * call.
 */
import type { Look } from '../rules/types.ts';
import { AB } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';

/** Pictures of 32 by 32, as outlines to fill. */
const shapes: Readonly<Record<string, string>> = {
  sword: 'M26 3l3 3-15 15 2 2-2 2-3-3-5 5-2-2 5-5-3-3 2-2 2 2z',
  greatsword: 'M27 2l3 3-16 17 3 3-2 2-4-3-5 5-3-3 5-5-3-4 2-2 3 3z M10 14l8 8-1.500 1.500-8-8z',
  dagger: 'M23 6l3 3-10 10 2 2-2 2-3-2-4 4-2-2 4-4-2-3 2-2 2 2z',
  axe: 'M8 27L20 12l2 2L10 29z M17 5c5-3 11 0 12 7-3 0-6 2-8 5l-8-8c2-1 3-2 4-4z',
  greataxe:
    'M7 28L22 9l2 2L9 30z M19 3c5-2 10 1 11 7-3 0-5 2-6 5l-9-8c2-1 3-2 4-4z M14 8c-5 1-8 5-6 10 2-2 5-2 8 0l5-6z',
  mace: 'M8 27l9-11 2 2-9 11z M16 12l2-6 4 2 5-2-1 5 3 4-5 1-2 5-4-3-5 0 2-4z',
  maul: 'M8 28l9-12 3 2-9 12z M13 9l7-6 10 11-7 6z',
  ladle: 'M7 4l3-1 7 15c5-1 9 2 9 6s-4 6-8 6-7-3-7-6c0-2 1-3 2-4z',
  bow: 'M9 3c14 2 18 12 16 26l-2-1c1-12-3-20-14-23z M9 4l15 24-1 1L8 5z M5 24l14-14-1-3 6-1-1 6-3-1L6 25z',
  staff:
    'M9 29L20 12l2 1.500L11 30.500z M22 2c4 0 7 3 7 6s-3 6-6 6-6-3-6-6 2-6 5-6z M23 5c-2 0-3 1-3 3s1 3 3 3 3-1 3-3-1-3-3-3z',
  shield: 'M16 2l11 4c0 11-3 19-11 24C8 25 5 17 5 6z M16 6L9 8.500c0 8 2 13 7 17z',
  cloth: 'M11 4c2 3 8 3 10 0l8 5-3 6-3-1v15H9V14l-3 1-3-6z',
  robe: 'M12 3c2 3 6 3 8 0l7 6-3 7-2-1 4 15H6l4-15-2 1-3-7z',
  leather: 'M11 4c2 3 8 3 10 0l7 5-3 6-2-1v13l-7 3-7-3V14l-2 1-3-6z M15 10h2v16h-2z',
  chain: 'M11 4c2 3 8 3 10 0l8 5-3 6-3-1v12h-3v3h-2v-3h-4v3h-2v-3H9V14l-3 1-3-6z',
  plate: 'M10 3l6 3 6-3 7 6-3 7-3-1-1 8-6 6-6-6-1-8-3 1-3-7z M15 9v17h2V9z',
  hood: 'M16 3c8 0 12 8 12 16l-3 9c0-9-3-15-9-15S7 19 7 28l-3-9C4 11 8 3 16 3z M16 15c4 0 6 4 6 9l-6 4-6-4c0-5 2-9 6-9z',
  helmet: 'M16 4c8 0 12 6 12 13v10h-7v-8h-3v10h-4V19h-3v8H4V17C4 10 8 4 16 4z',
  hat: 'M2 24c6 5 22 5 28 0l-7-3C21 12 20 6 14 2c0 7-4 12-5 19z',
  gloves: 'M8 29v-9l-4-6 3-2 4 4V5c0-2 3-2 3 0v8h1V3c0-2 3-2 3 0v10h1V5c0-2 3-2 3 0v9h1V8c0-2 3-2 3 0v12l-3 9z',
  boots: 'M9 3h9v16l9 5c2 1 2 5 0 5H9z M9 8h9v2H9z',
  ring: 'M16 9c6 0 10 4 10 10s-4 10-10 10S6 25 6 19 10 9 16 9z M16 13c-3.500 0-6 2.500-6 6s2.500 6 6 6 6-2.500 6-6-2.500-6-6-6z M11 4l5-3 5 3-5 6z',
  neck: 'M5 3c1 10 5 15 11 15S26 13 27 3l2 1c-1 11-6 17-13 17S4 15 3 4z M16 18l5 5-5 7-5-7z',
  belt: 'M2 12h28v9H2z M12 10h9v13h-9z M15 13v7h3v-7z',
  potion: 'M13 2h6v3h-1v6l7 12c1 4-1 7-4 7H11c-3 0-5-3-4-7l7-12V5h-1z',
  food: 'M4 17c0-7 5-10 12-10s12 3 12 10z M3 19h26c0 6-4 9-8 9H11c-4 0-8-3-8-9z',
  bomb: 'M14 11h5v3c5 1 8 4 8 8 0 5-5 9-11 9S5 27 5 22c0-4 4-7 9-8z M18 9c0-5 5-6 8-4l-1 2c-2-1-5 0-5 3z M27 1l1 3 3 1-3 1-1 3-1-3-3-1 3-1z',
  leaf: 'M27 3c1 12-3 21-14 22l-6 5-2-2 4-5C6 12 14 4 27 3z M23 7L10 22l1 1z',
  flower:
    'M16 2c4 0 5 5 3 8 3-2 8 0 8 4s-5 5-8 3c2 3 1 8-3 8s-5-5-3-8c-3 2-8 1-8-3s5-6 8-4c-2-3-1-8 3-8z M15 22h2v9h-2z',
  mushroom: 'M16 3c8 0 13 6 13 12H3C3 9 8 3 16 3z M12 16h8l2 11c0 3-12 3-12 0z',
  jar: 'M10 3h12v4l3 4v15c0 3-2 4-4 4H11c-2 0-4-1-4-4V11l3-4z M9 14v9h14v-9z',
  beet: 'M16 10c7-1 11 3 10 9-1 5-6 7-9 12-3-5-10-7-11-12-1-6 3-10 10-9z M15 10C9 8 8 3 10 1c3 2 5 5 6 9 0-4 3-8 7-8 1 4-2 7-6 8z',
  sack: 'M12 3h8l-2 5c6 3 9 9 9 15 0 4-3 6-6 6H11c-3 0-6-2-6-6C5 17 8 11 14 8z',
  fish: 'M2 16C8 7 18 7 24 14l6-5v14l-6-5C18 25 8 25 2 16z M8 14a1.500 1.500 0 1 0 .1 0z',
  rock: 'M6 27L3 17l7-9 10-3 9 9-1 11-9 4z',
  pot: 'M9 4h14v4l-2 2c5 3 7 8 6 12-1 5-5 8-11 8S6 27 5 22c-1-4 1-9 6-12L9 8z',
  bone: 'M7 3c2 0 4 2 3 5l12 12c3-1 5 1 5 3s-1 3-3 3c0 2-1 3-3 3s-4-2-3-5L6 12c-3 1-5-1-5-3s1-3 3-3c0-2 1-3 3-3z',
  stick: 'M4 26L24 4l3 2L7 29z M17 11l7 1-1 2-7-1z',
  ball: 'M16 4a12 12 0 1 0 .1 0z M7 12c6 1 13 0 18-4l1 2c-5 5-13 6-20 5z M6 20c8 2 15 0 21-4v3c-5 4-13 6-20 4z',
  gear: 'M13 2h6l1 4 4-2 4 4-2 4 4 1v6l-4 1 2 4-4 4-4-2-1 4h-6l-1-4-4 2-4-4 2-4-4-1v-6l4-1-2-4 4-4 4 2z M16 11a5 5 0 1 0 .1 0z',
  feather: 'M28 3C16 3 9 10 8 20l-4 8 2 1 4-7c10 0 17-7 18-19z M22 9L11 21l1 1z',
  spoon: 'M24 3c4 0 6 4 4 8-2 3-6 4-8 3L7 29l-3-2 13-16c0-4 3-8 7-8z',
  coin: 'M16 4a12 12 0 1 0 .1 0z M16 8a8 8 0 1 1-.1 0z M14 11h4v10h-4z',
  scroll:
    'M7 3h18c3 0 4 3 3 5h-5v17c0 3-2 5-5 5H5c3-1 4-3 4-5V8H4c0-3 1-5 3-5z M12 11h8v2h-8z M12 16h8v2h-8z M12 21h8v2h-8z',
  knife: 'M27 4c1 5-2 11-9 16l-3-3z M14 18l3 3-8 9-4-4z',
  nut: 'M8 12c0-5 4-8 8-8s8 3 8 8z M9 14h14c0 8-3 13-7 16-4-3-7-8-7-16z M15 1h2v4h-2z',
  book: 'M4 5c5-2 9-1 12 2 3-3 7-4 12-2v21c-5-2-9-1-12 2-3-3-7-4-12-2z M15 9v16h2V9z',
  wax: 'M16 3c6 0 8 3 9 7 5 3 5 9 1 12-1 5-6 8-10 7-5 1-9-2-10-7-4-3-4-9 1-12 1-4 4-7 9-7z M16 10l2 4 4 1-3 3 1 4-4-2-4 2 1-4-3-3 4-1z',
  string: 'M4 26C4 10 14 4 20 10s-6 14-8 8 8-14 16-8l-1 2C20 8 14 14 14 17s8-2 5-6-13 2-13 15z',
  map: 'M3 6l8-3 10 3 8-3v23l-8 3-10-3-8 3z M11 5v20h1V5z M20 7v20h1V7z',
  goblet: 'M7 3h18c0 9-2 14-7 15v7l6 3v2H8v-2l6-3v-7C9 17 7 12 7 3z',
  bucket: 'M4 10h24l-3 19c0 2-18 2-18 0z M5 9C6 0 26 0 27 9l-2 0C23 3 9 3 7 9z',
  mouse:
    'M7 17c0-6 6-9 12-8 1-4 8-4 8 1 3 3 4 6 3 9-3 4-9 5-15 5-5 4-10 3-12 0l2-1c2 2 5 2 7 1-3-1-5-4-5-7z M24 14a1.300 1.300 0 1 0 .1 0z',
  chest: 'M4 14c0-7 3-9 12-9s12 2 12 9z M4 16h9v4h6v-4h9v11H4z M15 14h2v4h-2z',
  bell: 'M16 3c6 1 8 6 8 12l4 8H4l4-8c0-6 2-11 8-12z M13 25h6c0 4-6 4-6 0z',
  cloak: 'M12 4h8l8 24c-5 3-9 0-12 2-3-2-7 1-12-2z M14 4l2 22 2-22z',
  shard: 'M10 3l13 5 4 14-9 8-12-9z M12 7l2 16 2-15z',
  key: 'M10 4a7 7 0 1 1-1 14 7 7 0 0 1 1-14z M10 8a3 3 0 1 0 .1 0z M15 14l14 11-3 4-3-2 1-2-3-2-2 2-3-2 1-2-4-3z',
  door: 'M7 3h18v27H7z M10 6v21h12V6z M19 16a1.500 1.500 0 1 0 .1 0z',
  shout: 'M4 12h5l11-8v22L9 20H4z M23 10c4 3 4 8 0 12l-1-2c3-3 3-6 0-8z M26 6c7 5 7 14 0 19l-1-2c5-4 5-11 0-15z',
  fist: 'M8 9h4V6h5v3h5l3 3v10l-5 7H11l-5-8v-9z M12 12v6h2v-6z M17 12v6h2v-6z',
  blades: 'M27 3l2 2-20 21-4 2 2-4z M5 3L3 5l20 21 4 2-2-4z',
  heart: 'M16 29C4 20 2 13 5 8s9-4 11 1c2-5 8-6 11-1s1 12-11 21z',
  eye: 'M2 16C8 6 24 6 30 16 24 26 8 26 2 16z M16 10a6 6 0 1 0 .1 0z M16 13a3 3 0 1 1-.1 0z',
  mask: 'M3 9c8-3 18-3 26 0 1 8-2 15-8 15-3 0-3-4-5-4s-2 4-5 4C5 24 2 17 3 9z M8 13l6 3-6 1z M24 13l-6 3 6 1z',
  hand: 'M10 30l-6-13 2-2 5 5V6h3v9h1V3h3v12h1V5h3v11h1V9h3v12l-4 9z',
  dots: 'M8 8l3-5 3 5z M20 12l3-5 3 5z M5 20l3-5 3 5z M15 22l3-5 3 5z M8 30l3-5 3 5z M22 28l3-5 3 5z',
  drum: 'M4 12c0-5 24-5 24 0v11c0 6-24 6-24 0z M7 12c2 3 16 3 18 0-3-2-15-2-18 0z M22 2l3 1-7 9-2-1z',
  boot: 'M9 3h9v16l9 5c2 1 2 5 0 5H9z',
  needle: 'M28 2L12 22l-2-2z M10 21c-6 0-7 8-1 7s9-8 16-5l-1 2c-5-2-9 4-14 5-9 1-9-11 0-11z',
  scarf: 'M6 8c6 5 14 5 20 0l2 5c-4 4-8 5-11 5l2 12h-6l-1-12c-4 0-6-2-8-5z',
  note: 'M12 5l15-3v18c0 4-8 5-8 1s5-4 6-3V8l-11 2v14c0 4-8 5-8 1s5-4 6-3z',
  snow: 'M15 2h2v9l7-5 1 2-7 5 7 4v0l-1 3-7-5v5l0 9h-2v-9l-7 6-1-3 7-5-7-5 1-2 7 5z',
  tree: 'M16 2l9 11h-5l7 9h-9v8h-4v-8H5l7-9H7z',
  flame:
    'M17 2c1 7 9 9 9 18 0 6-4 10-10 10S6 26 6 20c0-5 3-7 5-11 1 3 2 4 3 5 2-4 1-8 3-12z M16 18c-3 3-4 5-3 7s5 3 6 0-1-4-3-7z',
  star: 'M16 2l4 9 10 1-8 7 3 10-9-5-9 5 3-10-8-7 10-1z',
  ear: 'M11 28c-3-6-6-10-5-16C7 5 12 2 17 3c7 1 10 7 8 13-2 4-6 5-7 9s-5 6-7 3z M12 13c0-5 8-6 8 0 0 3-3 3-4 6l-2-1c0-3 3-3 3-5s-3-2-3 1z',
  paw: 'M16 15c5 0 9 6 8 10s-5 3-8 3-7 1-8-3 3-10 8-10z M7 10a3 4 0 1 0 .1 0z M25 10a3 4 0 1 0 .1 0z M12 4a3 4 0 1 0 .1 0z M20 4a3 4 0 1 0 .1 0z',
  hero: 'M16 3a6 6 0 1 1-.1 0z M5 29c0-9 4-13 11-13s11 4 11 13z',
  party:
    'M10 7a5 5 0 1 1-.1 0z M22 7a5 5 0 1 1-.1 0z M2 28c0-7 3-10 8-10s7 3 7 10z M18 28c0-4-1-7-2-8 1-1 3-2 6-2 5 0 8 3 8 10z',
  bag: 'M11 8c0-8 10-8 10 0h5l2 20H4L6 8z M13 8h6c0-5-6-5-6 0z',
  gears:
    'M10 3h4l1 3 3 1 2 3-2 3 1 4-4 1-2 3h-3l-2-3-4-1 0-4-2-3 2-3 3-1z M12 9a3 3 0 1 0 .1 0z M22 17h3l1 3 3 2-1 4-3 1-2 3h-3l-1-3-3-2 1-4 3-1z',
  menu: 'M4 6h24v4H4z M4 14h24v4H4z M4 22h24v4H4z',
  pause: 'M8 5h6v22H8z M18 5h6v22h-6z',
  hold: 'M13 3h6v16h-6z M9 22h14v6H9z',
  craft: 'M5 27l12-14 3 3L8 30z M14 9l5-6 10 9-6 5z M4 6l4-3 4 5-3 3z',
  quest: 'M13 3h7l-1 17h-5z M16 23a3.500 3.500 0 1 1-.1 0z',
  attack: 'M26 3l3 3-15 15 2 2-2 2-3-3-5 5-2-2 5-5-3-3 2-2 2 2z',
};

/**
 * Edge colours of item tiles, indexed by tier. A tier beyond the last entry would have no colour.
 */
export const TIER_COL: readonly string[] = ['#6a6050', '#7a7060', '#8a9a6a', '#6a8aba', '#b08a3a'];
/**
 * Finished pictures as data URLs, by key. Nothing here removes an entry, so every new mix of name,
 * size and colour stays in memory.
 */
const cache = new Map<string, string>();

/**
 * Parsed outlines, by name alone: one path serves all sizes, since the scaling happens as it is
 * drawn.
 */
const paths = new Map<string, Path2D>();
/**
 * Fills with whatever colour and shadow the pen carries, from its present origin, so the caller
 * sets those first.
 */
export function glyph(pen: CanvasRenderingContext2D, name: string, size: number): void {
  let path = paths.get(name);
  if (!path) {
    // An unknown name becomes a star and is remembered as one under the name asked for.
    path = new Path2D(shapes[name] ?? shapes.star);
    paths.set(name, path);
  }
  // Saved and restored, or the scale would stay on the caller's pen and shrink or stretch what is
  // drawn next.
  pen.save();
  // Outlines are 32 units wide: a size of 64 doubles them, a size of 16 halves them.
  pen.scale(size / 32, size / 32);
  // By the even-odd rule an outline within another cuts a hole, whichever way it was drawn. The
  // eye of the key and the inside of the ring depend on it.
  pen.fill(path, 'evenodd');
  pen.restore();
}

/**
 * Each call has its own canvas, so no colour, shadow or shift carries over from one picture to the
 * next. The drawing must be finished when draw returns, as the picture is read straight after it.
 */
function paint(size: number, draw: (pen: CanvasRenderingContext2D) => void): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  draw(canvas.getContext('2d')!);
  return canvas.toDataURL();
}
/**
 * make runs only when the key is new. The key therefore has to name everything that changes the
 * picture; anything left out would bring back a picture made for other values.
 */
function kept(key: string, make: () => string): string {
  let found = cache.get(key);
  if (!found) {
    found = make();
    cache.set(key, found);
  }
  return found;
}
/**
 * Acts on all that this pen draws afterwards. Canvas shadows ignore the scale, so blur and offset
 * are the same few pixels at every size.
 */
const shadow = (pen: CanvasRenderingContext2D) =>
  Object.assign(pen, { shadowColor: 'rgba(0,0,0,0.9)', shadowBlur: 3, shadowOffsetY: 1 });
function fall(pen: CanvasRenderingContext2D, size: number, from: string, to: string): CanvasGradient {
  const made = pen.createLinearGradient(0, 0, 0, size);
  made.addColorStop(0, from);
  made.addColorStop(1, to);
  return made;
}

/**
 * The prefix in the key keeps interface, item and ability pictures apart, even when a name and a
 * size are shared. A dash stands for no colour given, as in 'u:bag:26:-'.
 */
export const ui = (name: string, size = 32, colour?: string): string =>
  kept(`u:${name}:${size}:${colour ?? '-'}`, () =>
    paint(size, (pen) => {
      shadow(pen);
      // A given colour is laid on flat; without one the picture gets the gold gradient.
      pen.fillStyle = colour ?? fall(pen, size, '#f0dca0', '#a07830');
      glyph(pen, name, size);
    }),
  );

/** A tile with a picture: its ground tells the quality, its light comes from above. */
function tile(
  size: number,
  name: string,
  ground: readonly [string, string],
  edge: string,
  ink: readonly [string, string],
): string {
  return paint(size, (pen) => {
    // The light starts up and to the left of the middle. The outer circle reaches past the
    // corners: at size 48 its radius is 36, and a corner lies about 34 from the middle.
    const round = pen.createRadialGradient(size * 0.4, size * 0.3, 1, size / 2, size / 2, size * 0.75);
    round.addColorStop(0, ground[0]);
    round.addColorStop(1, ground[1]);
    pen.fillStyle = round;
    pen.fillRect(0, 0, size, size);
    pen.strokeStyle = edge;
    // A twentieth of the size, but never under 1.5: a tile of 48 gets 2.4, one of 26 gets 1.5.
    pen.lineWidth = Math.max(1.5, size / 20);
    // A stroke lies half on either side of its line, so it is moved in by half its width; on the
    // very edge the outer half would be cut off.
    pen.strokeRect(pen.lineWidth / 2, pen.lineWidth / 2, size - pen.lineWidth, size - pen.lineWidth);
    // Only now, after ground and edge, so that the glyph alone throws a shadow.
    shadow(pen);
    // The glyph takes 0.72 of the tile, with 0.14 left free on every side.
    pen.translate(size * 0.14, size * 0.14);
    pen.fillStyle = fall(pen, size * 0.72, ...ink);
    glyph(pen, name, size * 0.72);
  });
}

/**
 * Glyph colours by item type, from light to dark. A type used in ITEMS needs a row here unless its
 * items bring a tint or restore mana or cure; without any of these, the spread in tile would fail.
 */
const inks: Readonly<Record<string, readonly [string, string]>> = {
  weapon: ['#f0f2f6', '#7a8290'],
  shield: ['#e8c890', '#8a5a2a'],
  armor: ['#e0c8a8', '#7a5a3a'],
  accessory: ['#ffe8a0', '#b07820'],
  potion: ['#ff9a8a', '#a8242a'],
  food: ['#f8d8a0', '#a86a2a'],
  bomb: ['#f0a080', '#6a2a1a'],
  stuff: ['#c8d8a0', '#5a7a3a'],
  gift: ['#f8c0d0', '#a84a6a'],
  book: ['#e8d8b0', '#8a6a3a'],
  quest: ['#fff0b0', '#d89a20'],
};
export const item = (id: string, size = 48): string =>
  kept(`i:${id}:${size}`, () => {
    // An id that is not in the table still gets a tile: a star in the colours of 'stuff', with the
    // edge of tier 0.
    const known = ITEMS[id];
    const tier = TIER_COL[known?.tier ?? 0]!;
    // What an item does goes before how it is tinted: mana makes it blue, a cure green, and mana
    // wins if it has both.
    const blue: readonly [string, string] | undefined = known?.use?.mana
      ? ['#a0c8ff', '#2a4aa8']
      : known?.use?.cure
        ? ['#c0f0b0', '#3a8a3a']
        : undefined;
    return tile(
      size,
      known?.icon ?? 'star',
      ['#3a3228', '#17120e'],
      tier,
      blue ?? (known?.tint ? [known.tint, '#2a2018'] : inks[known?.type ?? 'stuff']!),
    );
  });

/**
 * Grounds by element. One without a row here falls through to the other tests in ability.
 */
const schools: Readonly<Record<string, readonly [string, string]>> = {
  fire: ['#7a2a12', '#260a06'],
  cold: ['#2a5a7a', '#0a1a2a'],
  nature: ['#3a5a24', '#101c08'],
  spirit: ['#4a2a6a', '#160a24'],
};
export const ability = (id: string, size = 48): string =>
  kept(`a:${id}:${size}`, () => {
    const known = AB[id];
    // The element decides first, then healing, then whether it is sustained; the rest are red. A
    // healing ability of the nature school therefore has the nature ground, not the healing one.
    const ground =
      schools[known?.fx.el ?? ''] ??
      (known?.fx.heal
        ? ['#2a5a3a', '#0a1c10']
        : known?.kind === 'sus'
          ? ['#5a4a1a', '#1c1608']
          : ['#5a2a2a', '#1c0a0a']);
    // The cast is needed because the bare arrays above are inferred as lists of any length, while
    // tile wants pairs.
    return tile(size, known?.icon ?? 'star', ground as [string, string], '#a8843a', ['#fff4d0', '#d8a850']);
  });

/**
 * Not kept: every call paints and encodes again, so a caller that needs the face often should hold
 * on to the result.
 */
export function portrait2d(look: Look, size = 64): string {
  return paint(size, (pen) => {
    // Places and radii are fractions of the size, so the face keeps its proportions: at 64, a
    // radius of 0.22 is about 14 pixels.
    const oval = (x: number, y: number, rx: number, ry: number, colour: string, from = 0, to = Math.PI * 2) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.ellipse(x * size, y * size, rx * size, ry * size, 0, from, to);
      pen.fill();
    };
    pen.fillStyle = '#1a1612';
    pen.fillRect(0, 0, size, size);
    // Whoever is not a humanoid gets a body and a head in one colour and nothing else. A look
    // without a kind counts as humanoid.
    if (look.kind && look.kind !== 'humanoid') {
      oval(0.5, 0.6, 0.3, 0.25, look.col ?? '#8a6a40');
      oval(0.5, 0.38, 0.2, 0.18, look.col ?? '#8a6a40');
      return;
    }
    oval(0.5, 0.45, 0.22, 0.28, look.skin ?? '#e0b896');
    // From π to 2π is the upper half, since y grows downwards. It is painted after the face and
    // covers its crown: the hair reaches from 0.14 to 0.26, the face starts at 0.17.
    oval(0.5, 0.26, 0.24, 0.12, look.hair ?? '#3a2414', Math.PI, Math.PI * 2);
  });
}

/**
 * The members differ in use: item, ability, ui and portrait2d return a data URL, while glyph draws
 * on a pen that the caller brings. cache is the live map, so a change made to it from outside
 * counts for the next picture asked for.
 */
export const ICONS = { item, ability, ui, glyph, portrait2d, cache };
