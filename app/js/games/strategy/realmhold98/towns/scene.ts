/*
 * Turns the list of what a town has built into a picture, and a point on that picture back into a
 * building id. `shown` chooses and orders the entries for both `paint` and `pick`, so the building
 * painted last is the first one tried under the pointer. Pictures named in `ART` load through one
 * shared cache, while the rest is painted anew on every call. `building` stands apart: it paints a
 * single entry, built or not, into a box.
 */
import { createSurface } from '#lib/canvas.ts';
import { speck } from '#lib/noise.ts';
import type { FactionId, Town } from '../rules/types.ts';
import { backdrop, moving } from './backdrops.ts';
import { type Options, oval, type Pen, rect, shade } from './brush.ts';
import { type Entry, HT, LAYOUTS, LOOKS, W } from './layouts.ts';
import { KINDS } from './painters.ts';

export { HT, W };

/** Prepared pictures instead of painted buildings. There are none yet: every scene is painted. */
export interface SceneArt {
  layers: Readonly<Record<string, { src: string }>>;
}
export const ART: Partial<Record<FactionId, SceneArt>> = {};
const pictures = new Map<string, HTMLImageElement>();
/**
 * The first request starts the loading and answers null; later calls answer the picture once it
 * has arrived. A picture that failed keeps a natural width of 0, so it stays null and is not
 * requested again.
 */
function pictureOf(src: string): HTMLImageElement | null {
  let picture = pictures.get(src);
  if (!picture) {
    picture = new Image();
    picture.src = src;
    pictures.set(src, picture);
  }
  return picture.complete && picture.naturalWidth > 0 ? picture : null;
}

type Standing = Pick<Town, 'faction' | 'built'>;
const levelled = ['hall', 'fort', 'guild'] as const;

/** What is drawn of a town, from behind to the front. */
export function shown({ faction, built }: Standing): Entry[] {
  // An upgraded dwelling hides its plain form: with dwell3 and dwell3u built, only dwell3u stays.
  // Levelled ids are left out here, and the loop below puts back the highest of each.
  const ids = new Set(
    built.filter((id) => !/^(hall|fort|guild)\d$/.test(id) && !(/^dwell\d$/.test(id) && built.includes(`${id}u`))),
  );
  for (const prefix of levelled) {
    const best = [5, 4, 3, 2, 1].find((level) => built.includes(`${prefix}${level}`));
    if (best) ids.add(`${prefix}${best}`);
  }
  // Sorted by the foot, y + h, so nearer buildings cover farther ones; equal feet go from left to
  // right. The filter has made a new array, so sorting leaves `LAYOUTS` alone.
  return LAYOUTS[faction].filter(({ id }) => ids.has(id)).sort((a, b) => a.y + a.h - (b.y + b.h) || a.x - b.x);
}

const optionsOf = (id: string, t: number): Options => {
  const level = /^(?:hall|fort|guild|barrow)(\d)$/.exec(id);
  return level ? { t, level: Number(level[1]), up: Number(level[1]) > 1 } : { t, up: /^dwell\du$/.test(id) };
};

/**
 * A layer picture covers the whole scene and is drawn at 0, 0. While it is still loading nothing
 * is drawn, not even the painted form.
 */
function draw(pen: Pen, faction: FactionId, entry: Entry, time: number): void {
  const layer = ART[faction]?.layers[entry.id];
  const picture = layer && pictureOf(layer.src);
  if (picture) pen.drawImage(picture, 0, 0);
  else if (!layer) paintEntry(pen, faction, entry, time);
}
function paintEntry(pen: Pen, faction: FactionId, { id, kind, x, y, w, h }: Entry, time: number): void {
  pen.fillStyle = 'rgba(20,14,24,0.26)';
  pen.beginPath();
  pen.ellipse(x + w / 2 + 6, y + h, w / 2 + 5, Math.min(9, 3 + w / 20), 0, 0, 2 * Math.PI);
  pen.fill();
  KINDS[kind]!(pen, LOOKS[faction], x, y, w, h, optionsOf(id, time));
}

// ── The one under the pointer shines ──

let rims: [Pen, Pen] | null = null;
const around = [
  [-2, 0],
  [2, 0],
  [0, -2],
  [0, 2],
  [-1, -1],
  [1, 1],
  [-1, 1],
  [1, -1],
] as const;
/**
 * Paints the entry alone, makes a gold silhouette of it, and stamps that at eight small offsets
 * before the building goes on top. The two surfaces are made once and reused.
 */
function drawLit(pen: Pen, faction: FactionId, entry: Entry, time: number): void {
  rims ??= [createSurface(W, HT).context, createSurface(W, HT).context];
  const [own, gold] = rims;
  own.clearRect(0, 0, W, HT);
  draw(own, faction, entry, time);
  // 'copy' replaces all that the gold surface held, so it needs no clearing. 'source-in' then lets
  // the gold fill land only where the building left pixels.
  gold.globalCompositeOperation = 'copy';
  gold.drawImage(own.canvas, 0, 0);
  gold.globalCompositeOperation = 'source-in';
  gold.fillStyle = '#ffe890';
  gold.fillRect(0, 0, W, HT);
  for (const [dx, dy] of around) pen.drawImage(gold.canvas, dx, dy);
  pen.drawImage(own.canvas, 0, 0);
}

/** Where nothing stands yet, something grows, or somebody has left a cart. */
function paintPlots(pen: Pen, faction: FactionId, standing: readonly Entry[]): void {
  const look = LOOKS[faction];
  const taken = (x: number, foot: number) =>
    standing.some(
      (one) => x > one.x - 12 && x < one.x + one.w + 12 && foot > one.y + one.h - 34 && foot < one.y + one.h + 20,
    );
  // Entries with the same rounded foot point share one plot.
  const seen = new Set<string>();
  for (const { x, y, w, h } of LAYOUTS[faction]) {
    const [middle, foot] = [Math.round(x + w / 2), Math.round(y + h)];
    const key = `${middle} ${foot}`;
    if (seen.has(key) || w > 300 || taken(middle, foot)) continue;
    seen.add(key);
    // Lower on the picture means nearer and larger: a foot at 200 gives 0.7, one at 410 gives 1.2.
    const size = 0.7 + (foot - 200) / 420;
    for (let at = 0; at < 4; at++) {
      const chance = speck(middle, foot, at);
      const px = middle + (at - 1.5) * w * 0.24 + chance * 10;
      const py = foot - 4 - speck(middle, foot, at + 9) * 16;
      const radius = (7 + chance * 7) * size;
      if (faction === 'forge' || (chance < 0.3 && faction !== 'thicket')) {
        oval(pen, px, py, radius, radius * 0.6, look.stone);
        oval(pen, px + radius * 0.9, py + 3, radius * 0.5, radius * 0.36, look.stone);
      } else {
        rect(pen, px - 1.5, py - radius, 3, radius + 3, look.wood);
        oval(pen, px, py - radius * 1.5, radius, radius * 1.1, look.far);
        oval(pen, px - radius * 0.3, py - radius * 1.8, radius * 0.45, radius * 0.4, shade(look.far, 1.3), {
          rim: false,
        });
      }
    }
  }
}

/** The whole town. */
export function paint(pen: Pen, town: Standing, time: number, hovered: string | null = null): void {
  const { faction } = town;
  const layer = ART[faction]?.layers.background;
  const picture = layer && pictureOf(layer.src);
  if (picture) pen.drawImage(picture, 0, 0);
  else {
    pen.drawImage(backdrop(faction), 0, 0);
    moving(pen, faction, time);
  }
  const standing = shown(town);
  if (!picture) paintPlots(pen, faction, standing);
  for (const entry of standing) {
    if (entry.id === hovered) drawLit(pen, faction, entry, time);
    else draw(pen, faction, entry, time);
  }
}

// ── What is under the pointer ──

const hits = new Map<string, Pen>();
/**
 * Nothing is hit until the picture has loaded. After that an alpha above 40 of 255 counts, so
 * faint edges do not.
 */
function isHit(src: string, x: number, y: number): boolean {
  let pen = hits.get(src);
  if (!pen) {
    const picture = pictureOf(src);
    if (!picture) return false;
    pen = createSurface(W, HT, { willReadFrequently: true }).context;
    pen.drawImage(picture, 0, 0);
    hits.set(src, pen);
  }
  return pen.getImageData(Math.floor(x), Math.floor(y), 1, 1).data[3]! > 40;
}

export function pick(town: Standing, x: number, y: number): string | null {
  const entry = shown(town).findLast((one) => {
    const layer = ART[town.faction]?.layers[one.id];
    if (layer) return isHit(layer.src, x, y);
    return x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h;
  });
  return entry?.id ?? null;
}

/** One building alone, fitted into a box. */
// biome-ignore lint/complexity/useMaxParams: others call it with these
export function building(
  pen: Pen,
  faction: FactionId,
  id: string,
  x: number,
  y: number,
  w: number,
  h: number,
  time: number,
): void {
  const entry = LAYOUTS[faction].find((one) => one.id === id);
  if (!entry) return;
  // The tighter side decides: an entry of 100 by 80 in a box of 116 by 78 gets min(0.94, 0.75,
  // 1.6) = 0.75.
  const k = Math.min(w / (entry.w + 24), h / (entry.h + 24), 1.6);
  pen.save();
  pen.beginPath();
  pen.rect(x, y, w, h);
  pen.clip();
  // Read from the last call back: the middle of the entry's foot goes to the origin, is scaled,
  // and lands 8 above the bottom of the box.
  pen.translate(x + w / 2, y + h - 8);
  pen.scale(k, k);
  pen.translate(-(entry.x + entry.w / 2), -(entry.y + entry.h));
  KINDS[entry.kind]!(pen, LOOKS[faction], entry.x, entry.y, entry.w, entry.h, optionsOf(id, time));
  pen.restore();
}
