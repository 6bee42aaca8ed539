/*
 * Paints the map page: first the land, then found places, quest markers and the player's arrow on
 * top. The land is the costly part, so it is painted once onto its own canvas and afterwards
 * merely scaled and shifted. Everything else is computed anew per call from the player's position
 * and the chosen place.
 */
import { COVER } from '../land/map.ts';
import type { Game } from '../rules/game.ts';
import type { MarkerPlace } from '../rules/quests.ts';
import type { Place } from '../rules/records.ts';

const colours: Readonly<Record<number, string>> = {
  [COVER.water]: '#1c1206',
  [COVER.wood]: '#6e4a18',
  [COVER.park]: '#76521c',
  [COVER.urban]: '#4e3410',
  [COVER.works]: '#523410',
  [COVER.rubble]: '#7a3c14',
};
let land: HTMLCanvasElement | undefined;

function paintLand({ world: { map, town } }: Game): HTMLCanvasElement {
  const side = 1024;
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side });
  const pen = canvas.getContext('2d')!;
  // Turns world coordinates from -2048 to 2048 into pixels from 0 to 1024; 0 lands on 512.
  const at = (value: number) => ((value + 2048) / 4096) * side;
  const size = side / map.cols;
  for (let r = 0; r < map.rows; r++)
    for (let c = 0; c < map.cols; ) {
      const cover = map.cover[r * map.cols + c]!;
      let n = 1;
      // Joins equal neighbours in a row into one rectangle, which saves many fills. n starts at 1,
      // so the loop moves on even when no neighbour matches.
      while (c + n < map.cols && map.cover[r * map.cols + c + n] === cover) n++;
      pen.fillStyle = colours[cover] ?? '#5e3f14';
      // The extra half pixel covers the fine seams that fractional cell sizes would leave.
      pen.fillRect(c * size, r * size, n * size + 0.5, size + 0.5);
      c += n;
    }
  pen.strokeStyle = '#c98a34';
  for (const { pts, width } of map.roads) {
    pen.lineWidth = Math.max(1, width / 5);
    pen.beginPath();
    for (const [x, z] of pts) pen.lineTo(at(x), at(z));
    pen.stroke();
  }
  pen.fillStyle = '#e0a24a';
  for (const { poly } of town.buildings) {
    pen.beginPath();
    for (const [x, z] of poly) pen.lineTo(at(x), at(z));
    pen.fill();
  }
  return canvas;
}

/** The land around the player, with what he has found and what he looks for. */
export function paintMap(canvas: HTMLCanvasElement, game: Game, markers: readonly MarkerPlace[], chosen?: Place): void {
  land ??= paintLand(game);
  const pen = canvas.getContext('2d')!;
  const { width, height } = canvas;
  // Indoors the player's coordinates belong to the room, so the last position outside is used
  // instead.
  const [px, pz] = game.cell.exterior ? [game.player.x, game.player.z] : game.lastExt;
  const middle = chosen ? [(chosen.x + px) / 2, (chosen.z + pz) / 2] : [px, pz];
  // World width of the view, at least 700. For a place 1000 away it is 1500: with the middle
  // halfway between, both ends lie 500 from it and within the 750 to either side.
  const reach = Math.max(700, chosen ? Math.hypot(chosen.x - px, chosen.z - pz) * 1.5 : 0);
  const k = width / reach;
  // The page shows the map smaller than it is painted, and letters and dots are to stay as large.
  const unit = width / (canvas.clientWidth || width);
  const at = (x: number, z: number): [number, number] => [
    width / 2 + (x - middle[0]!) * k,
    height / 2 + (z - middle[1]!) * k,
  ];
  pen.fillStyle = '#140c04';
  pen.fillRect(0, 0, width, height);
  pen.imageSmoothingEnabled = true;
  pen.drawImage(land, ...at(-2048, -2048), 4096 * k, 4096 * k);
  pen.font = `${12 * unit}px "Courier New", monospace`;
  pen.textAlign = 'center';
  const dot = (x: number, z: number, r: number, colour: string, name?: string) => {
    const [sx, sy] = at(x, z);
    pen.fillStyle = colour;
    pen.strokeStyle = '#140c04';
    pen.beginPath();
    pen.arc(sx, sy, r * unit, 0, 7);
    pen.fill();
    pen.stroke();
    if (!name) return;
    pen.lineWidth = 3 * unit;
    // The dark outline goes first, so the letters stay whole on top of it.
    pen.strokeText(name, sx, sy - 12 * unit);
    pen.fillText(name, sx, sy - 12 * unit);
    pen.lineWidth = 1;
  };
  for (const { x, z, found, id, name } of game.locations)
    if (found)
      dot(
        x,
        z,
        id === chosen?.id ? 6 : 4,
        id === chosen?.id ? '#fff0b8' : '#ffb642',
        id === chosen?.id ? name : undefined,
      );
  for (const { x, z } of markers) dot(x, z, 5, '#ff6a3c');
  const [sx, sy] = at(px, pz);
  // The arrow is turned and scaled through the canvas itself; restore keeps that from affecting
  // later painting.
  pen.save();
  pen.translate(sx, sy);
  pen.rotate(game.player.yaw);
  pen.scale(unit, unit);
  pen.fillStyle = '#fff';
  pen.beginPath();
  for (const [x, y] of [
    [0, -9],
    [6, 7],
    [0, 3],
    [-6, 7],
  ] as const)
    pen.lineTo(x, y);
  pen.fill();
  pen.restore();
}
