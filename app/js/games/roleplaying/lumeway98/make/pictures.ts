/*
 * Paints abilities, cones and portraits and hands them out one by one as raw pixels. The generator
 * draws a picture only when the next is asked for, so the caller can write each away before
 * another is made. Each is drawn on an Ink twice as wide and high and goes through halved before
 * it is yielded.
 */
import { Ink } from '../../kit/lumeway/figures/ink.ts';
import { coneKit } from '../art/cone-kit.ts';
import { STORED_CONES } from '../art/cone-stored.ts';
import { drawAbility, drawSplash } from '../art/splash.ts';
import { CHARS } from '../data/chars.ts';
import { FOLK } from '../data/folk.ts';

export interface Painted {
  folder: 'abilities' | 'cones' | 'splash';
  name: string;
  width: number;
  height: number;
  bytes: Uint8ClampedArray;
}

/** Painted twice as large and halved: edges are softer than one pass makes them. */
function halved(ink: Ink): { width: number; height: number; bytes: Uint8ClampedArray } {
  const [width, height] = [ink.width / 2, ink.height / 2];
  const bytes = new Uint8ClampedArray(width * height * 4);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++)
      for (let part = 0; part < 4; part++) {
        // Averages a square of four pixels: 10, 20, 30 and 40 become 25. Alpha is not averaged but
        // set to 255, so the picture is opaque throughout.
        const at = (dx: number, dy: number) => ink.px[((2 * y + dy) * ink.width + 2 * x + dx) * 4 + part]!;
        bytes[(y * width + x) * 4 + part] = part === 3 ? 255 : (at(0, 0) + at(1, 0) + at(0, 1) + at(1, 1)) / 4;
      }
  return { width, height, bytes };
}

/** Everything that is kept as a file: 168 abilities, 67 cones and 64 portraits. */
export function* pictures(): Generator<Painted> {
  for (const id of Object.keys(CHARS)) {
    for (const letter of ['q', 'e', 't', 'r'] as const) {
      const ink = new Ink(128, 128, 64, 64);
      drawAbility(ink, id, letter);
      yield { folder: 'abilities', name: `${id}-${letter}`, ...halved(ink) };
    }
  }
  for (const [id, paint] of Object.entries(STORED_CONES)) {
    const ink = new Ink(320, 448, 100, 140);
    paint(coneKit(ink));
    yield { folder: 'cones', name: id, ...halved(ink) };
  }
  for (const id of Object.keys(FOLK)) {
    // Folk who are not playable characters get a portrait only if they ask for one with hasSplash.
    if (!Object.hasOwn(CHARS, id) && !FOLK[id]!.hasSplash) continue;
    const ink = new Ink(400, 560, 100, 140);
    drawSplash(ink, id);
    yield { folder: 'splash', name: id, ...halved(ink) };
  }
}
