/*
 * Dims the frame that the renderer has already filled, then draws the level's lines over it,
 * centred on the view's position. A line's ink depends on what lies to either side of it, and
 * lines without ink are left out.
 */
import type { Game } from '../rules/game.ts';
import type { Line } from '../rules/records.ts';
import { line } from './hud.ts';
import type { Renderer } from './renderer.ts';

/**
 * Red sits in the lowest byte. 255 << 24 is negative in JavaScript, so >>> 0 makes the result
 * unsigned.
 */
const colour = (red: number, green: number, blue: number) => ((255 << 24) | (blue << 16) | (green << 8) | red) >>> 0;
const ink = {
  wall: colour(220, 60, 30),
  step: colour(150, 105, 60),
  door: colour(240, 200, 60),
  blue: colour(80, 120, 255),
  yellow: colour(255, 240, 80),
  red: colour(255, 40, 40),
  unknown: colour(90, 90, 100),
  exit: colour(90, 240, 90),
  player: colour(255, 255, 255),
} as const;

function inkOf({ L, player }: Game, { front, back, special }: Line): number | undefined {
  // A negative back means that there is no second sector, so it is tested before the lookup.
  const known = L.sectors[front]!.mapped || (back >= 0 && L.sectors[back]!.mapped);
  if (!known && player.powers.map <= 0) return undefined;
  if (special?.deeds.some(([deed]) => deed === 'exit')) return ink.exit;
  if (back < 0) return known ? ink.wall : ink.unknown;
  const one = L.sectors[front]!;
  const other = L.sectors[back]!;
  const door = one.door ?? other.door;
  if (door?.key) return ink[door.key];
  if (door) return door.stay ? ink.wall : ink.door; // Hidden ones look like the wall that they are in.
  if (!known) return ink.unknown;
  return one.floor !== other.floor ? ink.step : undefined;
}

/** The plan of what has been seen, over a darkened view. */
export function drawAutomap(renderer: Renderer, game: Game, zoom: number): void {
  const { fb, W, viewH, vx, vy, va } = renderer;
  // The shift lets bits of one channel slip into the next, and the mask takes them out: 200
  // becomes 50.
  for (let at = 0; at < W * viewH; at++) fb[at] = (0xff000000 | ((fb[at]! >> 2) & 0x3f3f3f)) >>> 0;
  // At zoom 1 the width shows 1500 units.
  const size = (W / 1500) * zoom;
  const toX = (x: number) => W / 2 + (x - vx) * size;
  const toY = (y: number) => viewH / 2 - ((y - vy) * size) / 1.2;
  for (const one of game.L.lines) {
    const drawn = inkOf(game, one);
    if (drawn) line(renderer, toX(one.x1), toY(one.y1), toX(one.x2), toY(one.y2), drawn, viewH);
  }
  const point = (angle: number, far: number) =>
    [toX(vx + Math.cos(va + angle) * far), toY(vy + Math.sin(va + angle) * far)] as const;
  const [tipX, tipY] = point(0, 34);
  for (const side of [2.5, -2.5]) {
    const [x, y] = point(side, 28);
    line(renderer, tipX, tipY, x, y, ink.player, viewH);
  }
}
