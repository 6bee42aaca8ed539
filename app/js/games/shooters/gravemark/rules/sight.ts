import { sideOf } from '../levels/geometry.ts';
import type { Game } from './game.ts';
import { MF } from './measures.ts';
import { linesAlong } from './near.ts';
import type { Line, Thing } from './records.ts';

export const lineSideOf = ({ x1, y1, dx, dy }: Line, x: number, y: number): 0 | 1 =>
  sideOf(x, y, x1, y1, dx, dy) >= 0 ? 0 : 1;

/** The gap that a line leaves between its two sectors. */
export function opening({ L }: Game, { front, back }: Line): { top: number; bottom: number } {
  const one = L.sectors[front]!;
  const other = L.sectors[back]!;
  return { top: Math.min(one.ceil, other.ceil), bottom: Math.max(one.floor, other.floor) };
}

/** How far along a way it meets a line, from 0 to 1; -1 when it does not. */
export function shareAt(x: number, y: number, dx: number, dy: number, line: Line): number {
  const determinant = dx * line.dy - dy * line.dx;
  if (determinant === 0) return -1;
  const awayX = line.x1 - x;
  const awayY = line.y1 - y;
  const onLine = (awayX * dy - awayY * dx) / determinant;
  if (onLine < 0 || onLine > 1) return -1;
  const share = (awayX * line.dy - awayY * line.dx) / determinant;
  return share >= 0 && share <= 1 ? share : -1;
}

/** Whether one thing sees any part of another. */
export function checkSight(game: Game, thing: Thing, other: Thing): boolean {
  const { sectors } = game.L;
  const eye = thing.z + thing.height * 0.75;
  const dx = other.x - thing.x;
  const dy = other.y - thing.y;
  let highest = other.z + other.height - eye;
  let lowest = other.z - eye;
  for (const line of linesAlong(game, thing.x, thing.y, other.x, other.y)) {
    const share = shareAt(thing.x, thing.y, dx, dy, line);
    if (share < 0) continue;
    if (line.back < 0) return false;
    const front = sectors[line.front]!;
    const back = sectors[line.back]!;
    const top = Math.min(front.ceil, back.ceil);
    const bottom = Math.max(front.floor, back.floor);
    if (top <= bottom) return false;
    if (share === 0) continue;
    highest = Math.min(highest, (top - eye) / share);
    lowest = Math.max(lowest, (bottom - eye) / share);
    if (highest <= lowest) return false;
  }
  return true;
}

export interface Hit {
  /** From 0 to 1 along the way. */
  share: number;
  line?: Line;
  thing?: Thing;
}

/** All lines, and bodies that can be hurt, on a straight way, the nearest first. */
export function trace(game: Game, thing: Thing, angle: number, distance: number): Hit[] {
  const dx = Math.cos(angle) * distance;
  const dy = Math.sin(angle) * distance;
  const hits: Hit[] = [];
  for (const line of linesAlong(game, thing.x, thing.y, thing.x + dx, thing.y + dy)) {
    const share = shareAt(thing.x, thing.y, dx, dy, line);
    if (share >= 0) hits.push({ share, line });
  }
  for (const other of game.mobjs) {
    if (!(other.flags & MF.SHOOTABLE) || other.removed || other === thing) continue;
    const awayX = other.x - thing.x;
    const awayY = other.y - thing.y;
    const along = (awayX * dx + awayY * dy) / distance;
    const beside = (awayX * dy - awayY * dx) / distance;
    if (along <= 0 || along - other.radius > distance || Math.abs(beside) > other.radius) continue;
    hits.push({ share: Math.max(0, along - other.radius / 2) / distance, thing: other });
  }
  return hits.sort((one, other) => one.share - other.share);
}

/** How far up and down a shot may bend to find somebody. */
const BEND = 0.65;

/** Looks for somebody to shoot at, leaves them in `lineTarget` and answers the slope to them. */
export function aimLine(game: Game, thing: Thing, angle: number, distance: number): number {
  const { sectors } = game.L;
  const from = muzzleOf(thing);
  let highest = BEND;
  let lowest = -BEND;
  game.lineTarget = undefined;
  for (const { share, line, thing: other } of trace(game, thing, angle, distance)) {
    const away = Math.max(1, share * distance);
    if (line) {
      if (line.back < 0) return 0;
      const { top, bottom } = opening(game, line);
      if (top <= bottom) return 0;
      const front = sectors[line.front]!;
      const back = sectors[line.back]!;
      if (front.floor !== back.floor) lowest = Math.max(lowest, (bottom - from) / away);
      if (front.ceil !== back.ceil) highest = Math.min(highest, (top - from) / away);
      if (highest <= lowest) return 0;
    } else if (other) {
      const top = Math.min(highest, (other.z + other.height - from) / away);
      const bottom = Math.max(lowest, (other.z - from) / away);
      if (top < bottom) continue;
      game.lineTarget = other;
      return (top + bottom) / 2;
    }
  }
  return 0;
}

/** Where shots leave a body. */
export const muzzleOf = ({ z, height }: Thing): number => z + height / 2 + 8;
