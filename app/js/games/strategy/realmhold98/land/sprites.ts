/*
 * Draws the small marks that lie over the land in a frame, and builds the little picture of a
 * whole level. The frame drawers take a pen and pixel places and keep nothing between calls; the
 * passed time alone moves the flag. A caravan ends by calling the flag drawer for its owner's
 * colour, while footsteps turn cells into pixels through the camera. The level picture is
 * separate: it makes its own canvas from the game state, with terrain colours split into channels
 * once at load.
 */
import { createSurface } from '#lib/canvas.ts';
import * as MapData from '../rules/map-data.ts';
import type { Caravan, GameState } from '../rules/types.ts';
import { PLAYER_COLORS, RESOURCES } from '../tables/constants.ts';
import { TERRAINS } from '../tables/grounds.ts';
import { OBJ } from '../tables/objects.ts';
import { type Camera, type Rect, T } from './ground.ts';

type Pen = CanvasRenderingContext2D;

// Small things that are drawn over the ground in each frame.

/** The colour of each resource. */
export const RES = Object.fromEntries(RESOURCES.map(({ id, color }) => [id, color]));

/**
 * The point x, y is the top of the pole. Only the tip of the cloth moves, by up to 1.5 pixels
 * either way, and x in the phase keeps flags in different places from waving in step.
 */
export function flag(pen: Pen, x: number, y: number, colour: string, time: number): void {
  pen.fillStyle = '#3a2414';
  pen.fillRect(x, y, 2, 22);
  const wave = 1.5 * Math.sin(6 * time + x);
  pen.beginPath();
  pen.moveTo(x + 2, y);
  pen.lineTo(x + 14, y + 3 + wave);
  pen.lineTo(x + 2, y + 9);
  pen.closePath();
  pen.fillStyle = colour;
  pen.fill();
  pen.strokeStyle = 'rgba(0,0,0,0.6)';
  pen.lineWidth = 1;
  pen.stroke();
}

export interface Route {
  /**
   * Days count from 0, which is today; the label on the map shows day + 1.
   */
  steps: readonly { c: number; r: number; day: number }[];
}
/** The footsteps of a planned way: green today, yellow later. */
export function steps(
  pen: Pen,
  path: Route | null | undefined,
  camera: Camera,
  view: Rect,
  text: (text: string, x: number, y: number) => void,
): void {
  const list = path?.steps ?? [];
  // A way that ends today gets no day numbers at all.
  const isLong = list.some(({ day }) => day > 0);
  list.forEach(({ c, r, day }, at) => {
    const x = Math.round(view.x + c * T - camera.x + 16);
    const y = Math.round(view.y + r * T - camera.y + 16);
    const next = list[at + 1];
    pen.fillStyle = day === 0 ? '#5ce04c' : '#f4d840';
    pen.strokeStyle = '#000000';
    pen.lineWidth = 1;
    if (next) {
      // Two prints set apart in height read as a left and a right foot. The last cell has no next
      // step and gets a round mark instead.
      for (const [dx, dy] of [
        [-3, -2],
        [1, -4],
      ] as const) {
        pen.fillRect(x + dx, y + dy, 4, 5);
        pen.strokeRect(x + dx - 0.5, y + dy - 0.5, 5, 6);
      }
    } else {
      pen.beginPath();
      pen.arc(x, y, 6, 0, 2 * Math.PI);
      pen.fill();
      pen.stroke();
    }
    // The number stands on the last step of each day. Days 0, 0, 1 put "1" on the second step and
    // "2" on the third, because a missing next step also differs from the day.
    if (isLong && next?.day !== day) text(String(day + 1), x + 6, y - 14);
  });
}

export function caravan(
  pen: Pen,
  { dir }: Pick<Caravan, 'dir'>,
  x: number,
  y: number,
  colour: string,
  time: number,
): void {
  pen.save();
  pen.translate(x + 16, y + 26);
  // The cart is drawn facing right around its own origin, so a negative scale turns it left
  // without a second set of numbers.
  if (dir < 0) pen.scale(-1, 1);
  pen.fillStyle = 'rgba(0,0,0,0.3)';
  pen.beginPath();
  pen.ellipse(0, 2, 15, 4, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.fillStyle = '#8a5c30';
  pen.fillRect(-13, -8, 22, 6);
  pen.fillStyle = '#f0e4c8';
  pen.strokeStyle = '#3a2414';
  pen.lineWidth = 1;
  pen.beginPath();
  pen.moveTo(-13, -8);
  pen.quadraticCurveTo(-2, -22, 9, -8);
  pen.closePath();
  pen.fill();
  pen.stroke();
  for (const wheel of [-9, 5]) {
    pen.fillStyle = '#4a3018';
    pen.beginPath();
    pen.arc(wheel, -1, 3.5, 0, 2 * Math.PI);
    pen.fill();
    pen.stroke();
  }
  pen.fillStyle = '#7a5638';
  pen.fillRect(9, -9, 9, 5);
  pen.fillRect(16, -12, 3, 4);
  pen.fillRect(10, -4, 1, 5);
  pen.fillRect(16, -4, 1, 5);
  pen.restore();
  // Comes after restore, since the flag wants plain screen coordinates and must not be mirrored
  // with the cart.
  flag(pen, x + 4, y - 2, colour, time);
}

/**
 * Splits '#rrggbb' into three numbers by shifting: '#5ce04c' would give 92, 224 and 76.
 */
const channels = TERRAINS.map(({ color }) => {
  const value = Number.parseInt(color.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255] as const;
});

/** A whole level, one pixel for each cell: black where the player has never been. */
export function minimap(
  { map, players, heroes }: Pick<GameState, 'map' | 'players' | 'heroes'>,
  level: number,
  player: number,
  inSight: ArrayLike<number>,
): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(map.w, map.h);
  const picture = pen.createImageData(map.w, map.h);
  const seen = players[player]?.seen[level];
  const ground = map.ter[level]!;
  for (let at = 0; at < ground.length; at++) {
    const isKnown = !seen || seen[at] === 1;
    // Brightness of the cell: full in sight, 0.62 where only remembered, 0 where never seen. A
    // road lifts it by a fifth, so a remembered road gets 0.744. Image data clamps at 255, so a
    // bright road cannot wrap round to dark.
    const share = isKnown ? (inSight[at] ? 1 : 0.62) * (map.road[level]?.[at] ? 1.2 : 1) : 0;
    const colour = channels[ground[at]!]!;
    for (const channel of [0, 1, 2] as const) picture.data[at * 4 + channel] = colour[channel] * share;
    // New image data starts transparent, so even black cells need their alpha set.
    picture.data[at * 4 + 3] = 255;
  }
  // This replaces the pixels of the whole canvas, so the dots below have to come later.
  pen.putImageData(picture, 0, 0);
  const dot = (c: number, r: number, size: number, owner: number) => {
    pen.fillStyle = owner < 0 ? '#d8d0c0' : PLAYER_COLORS[players[owner]?.color ?? owner]!;
    pen.fillRect(c, r, size, size);
  };
  for (const object of map.objs) {
    if (object.gone || object.l !== level || !OBJ[object.t]?.flagged) continue;
    // An object is judged and marked at its entry cell, or at its own cell when it has none.
    const door = MapData.entry(object) ?? object;
    if (seen && !seen[MapData.idx(map, door.c, door.r)]) continue;
    if (object.t === 'town') dot(object.c + 1, object.r, 3, object.owner);
    else if (object.owner >= 0) dot(door.c, door.r, 1, object.owner);
  }
  // Heroes need present sight, not just a cell seen once, so a hero who walks off into the dark
  // leaves no dot behind.
  for (const hero of heroes)
    if (hero.alive && hero.l === level && inSight[MapData.idx(map, hero.c, hero.r)]) {
      pen.fillStyle = '#ffffff';
      pen.fillRect(hero.c, hero.r, 1, 1);
    }
  return canvas;
}
