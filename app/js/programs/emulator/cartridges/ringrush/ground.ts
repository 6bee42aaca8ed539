/*
 * Paints the backdrop, ground, platforms and loops of a zone. The ground is kept in chunks for the
 * current zone only, and loop pictures are kept per zone, so the slow work pixel by pixel is done
 * once and later frames just copy canvases.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill, repeat } from '../../kit/scenery.ts';
import { earthOf, layerOf, looks, skyOf } from './looks.ts';
import type { RingRush } from './ringrush.ts';
import { sample, worldHeight, type Zone } from './zones.ts';

const chunkWidth = 256;
let chunksOf: Zone | undefined;
let chunks: (OffscreenCanvas | undefined)[] = [];

/** The ground is painted in pieces as wide as the screen, when they first come into sight. */
export function paintGround(context: Brush, game: RingRush, x: number, y: number): void {
  // Chunks are stored by position alone, so those of the last zone must go or they would show up
  // in this one.
  if (chunksOf !== game.zone) {
    chunksOf = game.zone;
    chunks = [];
  }
  const first = Math.floor(x / chunkWidth);
  // Two chunks cover the screen at any offset: with x at 300 they are 1 and 2, drawn at -44 and
  // 212.
  for (const index of [first, first + 1]) {
    if (index * chunkWidth >= game.zone.width) continue;
    chunks[index] ??= paintOnce(chunkWidth, worldHeight, (brush) => paintChunk(brush, game, index * chunkWidth));
    context.drawImage(chunks[index]!, index * chunkWidth - x, -y);
  }
}

function paintChunk(brush: Brush, game: RingRush, from: number): void {
  const earth = earthOf(game.zoneIndex);
  const [light, body, dark] = looks[game.zoneIndex]!.edge;
  for (let column = 0; column < chunkWidth; column++) {
    const x = from + column;
    const top = Math.round(game.groundAt(x));
    if (!Number.isFinite(top)) continue;
    // Earth tiles are laid on multiples of 64 in the world so they join across chunks. With top at
    // 150 the first starts at 128, and the next loop clears rows 128 to 149 again.
    for (let y = top - (top % 64); y < worldHeight; y += 64) brush.drawImage(earth, x % 64, 0, 1, 64, column, y, 1, 64);
    for (let y = top - (top % 64); y < top; y++) brush.clearRect(column, y, 1, 1);
    const hair = 7 + ((x * 5 + (x >> 2) * 3) % 7) - (x % 3);
    fill(brush, dark, column, top, 1, hair + 2);
    fill(brush, body, column, top, 1, hair);
    fill(brush, light, column, top, 1, 2 + ((x >> 1) % 4 === 0 ? 2 : 0));
    // Ground that isn't finite is a gap. A column within one sample of it gets a dark face all the
    // way down.
    const isBrink = !Number.isFinite(game.groundAt(x + sample)) || !Number.isFinite(game.groundAt(x - sample));
    if (isBrink) fill(brush, dark, column, top + 2, 1, worldHeight - top);
  }
}

export function paintPlatform(context: Brush, zone: number, x: number, y: number, width: number): void {
  if (x > 256 || x + width < 0) return;
  const [light, body, dark] = looks[zone]!.edge;
  for (let at = 0; at < width; at += 32) {
    const size = Math.min(32, width - at);
    context.drawImage(earthOf(zone), 0, 0, size, 14, x + at, y + 2, size, 14);
  }
  fill(context, dark, x, y, width, 7);
  fill(context, body, x, y, width, 5);
  fill(context, light, x, y, width, 2);
  fill(context, dark, x, y + 15, width, 1);
  for (const side of [x, x + width - 1]) fill(context, dark, side, y + 1, 1, 15);
}

const loopPictures: (OffscreenCanvas | undefined)[] = [];
export function loopPicture(zone: number): OffscreenCanvas {
  return (loopPictures[zone] ??= paintOnce(132, 132, (brush) => {
    const [light, body, dark] = looks[zone]!.edge;
    for (let y = 0; y < 132; y++) {
      for (let x = 0; x < 132; x++) {
        const away = Math.hypot(x - 66, y - 66);
        if (away < 50 || away > 63) continue;
        // Cuts the circle into 24 parts, which take turns between body and dark in the middle of
        // the band.
        const part = Math.floor(((Math.atan2(y - 66, x - 66) + Math.PI) / Math.PI) * 12);
        const colour = away < 52 ? light : away < 54 ? body : away > 61 ? dark : part % 2 ? body : dark;
        fill(brush, colour, x, y, 1, 1);
      }
    }
  }));
}

export function paintBack(context: Brush, zone: number, scrollX: number, scrollY: number): void {
  context.drawImage(skyOf(zone), 0, 0);
  looks[zone]!.layers.forEach(({ speed }, layer) => {
    // A smaller speed makes a layer lag further behind the scroll, and up and down it moves at
    // half that again.
    repeat(context, layerOf(zone, layer), scrollX * speed, Math.round(20 - scrollY * speed * 0.5), 256);
  });
}
