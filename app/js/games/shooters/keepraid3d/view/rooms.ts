import { CEILINGS, GROUNDS } from '../art/grounds.ts';
import { TEXTURES } from '../data/walls.ts';
import type { Door, Level } from '../rules/level.ts';

interface Cover {
  /** Beginnings of the names of its walls. */
  walls: string;
  ground: keyof typeof GROUNDS;
  ceiling: keyof typeof CEILINGS;
  door: string;
  /** What there is of light without a lamp, of 256. */
  light: number;
}

/** What belongs to which walls; the last one fits all. */
const covers: readonly Cover[] = [
  { walls: 'wood books crates', ground: 'planks', ceiling: 'beams', door: 'doorpine', light: 128 },
  { walls: 'marble violet tapestry', ground: 'slabs', ceiling: 'coffers', door: 'doorred', light: 146 },
  { walls: 'metal console pipes elevator switch', ground: 'plates', ceiling: 'panels', door: 'door', light: 130 },
  { walls: 'tiles', ground: 'tiles', ceiling: 'plaster', door: 'door', light: 172 },
  { walls: 'hedge', ground: 'grass', ceiling: 'plaster', door: 'dooroak', light: 150 },
  { walls: 'rock', ground: 'earth', ceiling: 'rough', door: 'dooroak', light: 112 },
  { walls: 'brick', ground: 'cobbles', ceiling: 'plaster', door: 'door', light: 128 },
  { walls: '', ground: 'flags', ceiling: 'vault', door: 'dooroak', light: 122 },
];

/** Kinds of rooms; those under the open sky follow after the others. */
export const ROOM_KINDS = covers.length;

export const groundOf = (kind: number) => GROUNDS[covers[kind % ROOM_KINDS]!.ground];
export const lightIn = (kind: number): number => covers[kind]!.light;
export const ceilingOf = (kind: number) => CEILINGS[covers[kind]!.ceiling];

const kindOfWall = TEXTURES.map((texture) =>
  covers.findIndex(({ walls }) => walls.split(' ').some((name) => texture.startsWith(name))),
);

const lockedDoors = [0, TEXTURES.indexOf('doorlock1'), TEXTURES.indexOf('doorlock2')];
const doorsInWalls = kindOfWall.map((kind) => TEXTURES.indexOf(covers[kind]!.door));

/** The texture code of a door: a lock shows, and else the door goes with its wall. */
export const doorTexture = ({ lock, frame }: Door): number => 1 + (lockedDoors[lock] || doorsInWalls[frame - 1]!);

/** The kind of room that each tile belongs to: most of its walls decide. */
export function roomKinds({ w, area, solid, wall, openAreas }: Level): Uint8Array {
  const walls: number[][] = [];
  const steps = [1, -1, w, -w];
  for (let tile = 0; tile < area.length; tile++) {
    if (solid[tile]) continue;
    const counts = (walls[area[tile]!] ??= new Array(ROOM_KINDS).fill(0));
    for (const step of steps) if (solid[tile + step]) counts[kindOfWall[wall[tile + step]! - 1]!]!++;
  }
  const kinds = walls.map((counts, room) => {
    const kind = counts.indexOf(Math.max(...counts));
    return openAreas.includes(room) ? kind + ROOM_KINDS : kind;
  });
  // A wall has the kind of a room beside it, for when it is pushed away.
  return Uint8Array.from(area, (room, tile) => {
    const beside = room < 0 ? steps.map((step) => area[tile + step] ?? -1).find((other) => other >= 0) : room;
    return kinds[beside ?? -1] ?? ROOM_KINDS - 1;
  });
}
