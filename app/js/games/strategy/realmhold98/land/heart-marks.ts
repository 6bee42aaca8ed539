/*
 * Shows one player what is known of where the Heart lies, as a mark on the large map, a mark on
 * the small one, and a sentence. Both marks start from `searched`, which turns the area given by
 * `heartArea` into a rectangle of cells, or null when there is nothing to show on this level. A
 * single cell gets a cross, anything larger a frame. `heartText` also covers a Heart already dug
 * up, which it looks for first.
 */
import { heartArea, menhirsOf } from '../rules/heart.ts';
import * as Holdings from '../rules/holdings.ts';
import { obj } from '../rules/realm.ts';
import type { GameState } from '../rules/types.ts';
import { PLAYER_NAMES } from '../tables/constants.ts';
import type { Camera, Rect } from './ground.ts';
import { T } from './ground.ts';

// What a player knows of the Heart, on the map, on the small map, and in words.

const pink = '#ff5078';

/** The cells in which it must lie, on this level. */
function searched(state: GameState, player: number, level: number): (Rect & { isSure: boolean }) | null {
  // The returned rectangle counts cells, not pixels; the callers scale it.
  const area = state.players[player] ? heartArea(state, player) : null;
  if (area?.l !== level) return null;
  const { w: columns, h: rows } = state.map;
  const half = Math.floor(area.size / 2);
  // Cuts the area off at the map's border: size 5 around column 1 would start at -1, so it begins
  // at 0 and is 4 wide.
  const [x, y] = [Math.max(0, area.c - half), Math.max(0, area.r - half)];
  const [right, bottom] = [Math.min(columns, area.c - half + area.size), Math.min(rows, area.r - half + area.size)];
  return { x, y, w: right - x, h: bottom - y, isSure: area.size === 1 };
}

function cross(pen: CanvasRenderingContext2D, x: number, y: number, reach: number): void {
  pen.beginPath();
  pen.moveTo(x - reach, y - reach);
  pen.lineTo(x + reach, y + reach);
  pen.moveTo(x + reach, y - reach);
  pen.lineTo(x - reach, y + reach);
  pen.stroke();
}

/** Over the fog as well: one may go there without ever having been. */
export function markHeart(
  pen: CanvasRenderingContext2D,
  {
    state,
    pid,
    level,
    camera,
    view,
    time,
  }: { state: GameState; pid: number; level: number; camera: Camera; view: Rect; time: number },
): void {
  const area = searched(state, pid, level);
  if (!area) return;
  const [x, y] = [view.x + area.x * T - camera.x, view.y + area.y * T - camera.y];
  pen.save();
  // Swings between 0.5 and 1, once in about 2.1 units of `time`.
  pen.globalAlpha = 0.75 + 0.25 * Math.sin(time * 3);
  pen.strokeStyle = pink;
  pen.lineWidth = area.isSure ? 5 : 3;
  if (area.isSure) cross(pen, x + T / 2, y + T / 2, 10);
  else {
    pen.setLineDash([12, 8]);
    pen.strokeRect(x + 2, y + 2, area.w * T - 4, area.h * T - 4);
  }
  pen.restore();
}

/** On the small map, whose corner and scale are given. */
export function markSmall(
  pen: CanvasRenderingContext2D,
  { state, pid, level }: { state: GameState; pid: number; level: number },
  { left, top, scale }: { left: number; top: number; scale: number },
): void {
  const area = searched(state, pid, level);
  if (!area) return;
  pen.save();
  pen.strokeStyle = pink;
  pen.lineWidth = area.isSure ? 2 : 1;
  // The half pixel puts a line of width 1 squarely on one row of pixels instead of blurring it
  // over two.
  const [x, y] = [Math.round(left + area.x * scale) + 0.5, Math.round(top + area.y * scale) + 0.5];
  if (area.isSure) cross(pen, x + scale / 2, y + scale / 2, 3);
  else pen.strokeRect(x, y, Math.max(3, Math.round(area.w * scale)), Math.max(3, Math.round(area.h * scale)));
  pen.restore();
}

const colourOf = ({ players }: GameState, owner: number) => PLAYER_NAMES[players[owner]?.color ?? owner] ?? 'Неведомый';

/** Where the Heart is, as far as this player knows; nothing on a land without one. */
export function heartText(state: GameState, pid: number): string | null {
  // The order matters: a living bearer comes before a holding, and both before the ground, so the
  // search is described only while nobody has the Heart.
  const bearer = state.heroes.find(({ alive, heart }) => alive && heart);
  if (bearer)
    return bearer.owner === pid
      ? `Сердце несёт ${bearer.name}. Ждут в любом вашем городе.`
      : `Сердце выкопал ${colourOf(state, bearer.owner).toLowerCase()} игрок. Отнимается вместе с победой.`;
  const home = Holdings.list(state).find(({ heart }) => heart);
  if (home)
    return home.owner === pid
      ? `Сердце дома: ${home.name}`
      : `Сердце увезли в город ${home.name}. Кто возьмёт город, тому оно и бьётся.`;
  if (!state.map.heart) return null;
  const area = heartArea(state, pid);
  const all = menhirsOf(state);
  // Without an area yet, only the number of menhirs is told.
  if (!area) return `Сердце в земле. Где, знают менгиры: их здесь ${all}.`;
  const where = area.l > 0 ? ' под землёй' : '';
  if (area.size === 1) return `Сердце${where} под крестом на карте. Встать туда и утром копать.`;
  // Counts only the menhirs read that can still be found among the objects.
  const read = state.players[pid]!.menhirs.filter((id) => obj(state, id)).length;
  return `Сердце${where} в розовой рамке на карте. Менгиров прочитано: ${read} из ${all}.`;
}
