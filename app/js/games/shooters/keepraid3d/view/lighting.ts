import { DECOR } from '../data/things.ts';
import { TEXTURES } from '../data/walls.ts';
import { DIRS4 } from '../rules/directions.ts';
import type { Level, Sky } from '../rules/level.ts';
import { lightIn, ROOM_KINDS, roomKinds } from './rooms.ts';

/** Light is kept for a quarter of a tile each way, as a factor of 0 to 256; above it stands the kind of room. */
export const FINE = 4;
export const KIND_SHIFT = 9;
export const LIGHT = (1 << KIND_SHIFT) - 1;

/** What there is of light under each sky. */
const daylight: Readonly<Record<Sky, number>> = { day: 236, dusk: 196, night: 150, storm: 196 };

interface Lamp {
  x: number;
  y: number;
  strength: number;
  reach: number;
}

/** Walls that shine into the room before them. */
const shiningWalls: Readonly<Record<string, readonly [strength: number, reach: number]>> = {
  stonewindow: [0.4, 3.5],
  console: [0.3, 2.5],
  tilesslime: [0.16, 2],
};

function lampsOf(level: Level): Lamp[] {
  const lamps: Lamp[] = [];
  for (const { x, y, spr } of level.statics) {
    const light = DECOR[spr]?.light;
    if (light) lamps.push({ x: x + 0.5, y: y + 0.5, strength: light[0], reach: light[1] });
  }
  const { w, h, solid, wall } = level;
  for (let y = 1; y < h - 1; y++) {
    for (let x = 1; x < w - 1; x++) {
      const light = shiningWalls[TEXTURES[wall[y * w + x]! - 1] ?? ''];
      if (!light) continue;
      for (const [dx, dy] of DIRS4) {
        if (solid[(y + dy) * w + x + dx]) continue;
        lamps.push({ x: x + 0.5 + dx * 0.55, y: y + 0.5 + dy * 0.55, strength: light[0], reach: light[1] });
      }
    }
  }
  return lamps;
}

/** Whether light passes: walls stop it, and doors, which it still reaches. */
function reaches({ w, solid, doorAt }: Level, from: Lamp, x: number, y: number): boolean {
  const steps = Math.ceil(Math.max(Math.abs(x - from.x), Math.abs(y - from.y)) * 3);
  const end = Math.floor(y) * w + Math.floor(x);
  for (let step = 1; step < steps; step++) {
    const tile =
      Math.floor(from.y + ((y - from.y) * step) / steps) * w + Math.floor(from.x + ((x - from.x) * step) / steps);
    if (solid[tile] || (doorAt[tile] !== -1 && tile !== end)) return false;
  }
  return true;
}

/** The light of a floor: an even dusk, and the lamps with the shadows of the walls. */
export function lightOf(level: Level): Uint16Array<ArrayBuffer> {
  const { w, h, solid } = level;
  const width = w * FINE;
  const kinds = roomKinds(level);
  const kindAt = (cell: number) => kinds[Math.floor(cell / (width * FINE)) * w + Math.floor((cell % width) / FINE)]!;
  const brightness = [...Array(ROOM_KINDS).keys()].map(lightIn);
  const light = Float32Array.from(
    { length: width * h * FINE },
    (_, cell) => brightness[kindAt(cell)] ?? daylight[level.sky ?? 'day'],
  );
  for (const lamp of lampsOf(level)) {
    const { x, y, reach, strength } = lamp;
    const toRow = Math.min(h * FINE - 1, Math.ceil((y + reach) * FINE));
    const toColumn = Math.min(width - 1, Math.ceil((x + reach) * FINE));
    for (let row = Math.max(0, Math.floor((y - reach) * FINE)); row <= toRow; row++) {
      for (let column = Math.max(0, Math.floor((x - reach) * FINE)); column <= toColumn; column++) {
        const [atX, atY] = [(column + 0.5) / FINE, (row + 0.5) / FINE];
        const away = Math.hypot(atX - x, atY - y) / reach;
        if (away >= 1 || solid[Math.floor(atY) * w + Math.floor(atX)]) continue;
        if (reaches(level, lamp, atX, atY)) light[row * width + column]! += 256 * strength * (1 - away) ** 1.5;
      }
    }
  }
  return Uint16Array.from(light, (value, cell) => Math.min(256, value) | (kindAt(cell) << KIND_SHIFT));
}
