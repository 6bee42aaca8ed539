import type { TextPair } from '#shell/texts.ts';
import type { EnemyType } from '../data/enemies.ts';
import { DECOR, PICKUPS } from '../data/things.ts';
import { LEGEND, TEXTURES } from '../data/walls.ts';

export type Sky = 'day' | 'dusk' | 'night' | 'storm';

/** A floor as it is drawn by hand: see `LEGEND` for the characters of its rows. */
export interface FloorMap {
  name: TextPair;
  rows: string;
  /** Where the player begins and looks: `'12,30 n'`. */
  start: string;
  /** Tiles of the push-walls: `'14,8 20,31'`. */
  push?: string;
  /**
   * Who stands where: `'12,5e 14,7wp 20,11na2'`. After the facing (`n ne e se s sw w nw`) may follow `p`, walks a
   * round, `a`, waits in ambush, and the least skill (1 to 3) on which the actor is there.
   */
  actors: Partial<Record<EnemyType, string>>;
  music: string;
  /** Seconds of a good run. */
  par: number;
  ceiling: string;
  ground: string;
  /** The weather, and a tile of each yard that lies open to it: `'dusk 15,6'`. */
  sky?: `${Sky} ${string}`;
}

/** The floors of an episode; the last of ten is its secret one. */
export type EpisodeMap = readonly FloorMap[];

export interface Door {
  x: number;
  y: number;
  state: 'closed' | 'opening' | 'open' | 'closing';
  /** 0 closed to 1 open. */
  pos: number;
  /** Tics spent open. */
  tics: number;
  /** 0 none, 1 or 2: needs that key. */
  lock: number;
  /** The door leaf stands along x: one walks through along y. */
  alongX: boolean;
  /** The texture code of the wall that it hangs in. */
  frame: number;
}

export interface StaticThing {
  x: number;
  y: number;
  spr: string;
  active: boolean;
  block: boolean;
  pick: boolean;
}

export interface Placement {
  type: EnemyType;
  x: number;
  y: number;
  dir: number;
  patrol?: boolean;
  ambush?: boolean;
  variant?: number;
  /** Present from this skill on. */
  skill?: number;
}

export interface Level {
  w: number;
  h: number;
  solid: Uint8Array;
  wall: Uint8Array;
  push: Uint8Array;
  exitAt: Uint8Array;
  area: Int16Array;
  doorAt: Int16Array;
  doors: Door[];
  statAt: Int16Array;
  statics: StaticThing[];
  placements: Placement[];
  start: { x: number; y: number; angle: number };
  totals: { kills: number; secrets: number; treasures: number };
  music: string;
  par: number;
  ceiling: string;
  ground: string;
  sky: Sky | undefined;
  /** Rooms without a roof. */
  openAreas: number[];
  name: TextPair;
}

const facings = ['e', 'se', 's', 'sw', 'w', 'nw', 'n', 'ne'];

/** Builds the record of a floor for one skill; what is not there on that skill does not count. */
export function buildLevel(map: FloorMap, skill = 3): Level {
  const rows = map.rows.trim().split('\n');
  const h = rows.length;
  const w = Math.max(...rows.map((row) => row.length));
  const size = w * h;
  const level: Level = {
    w,
    h,
    solid: new Uint8Array(size),
    wall: new Uint8Array(size),
    push: new Uint8Array(size),
    exitAt: new Uint8Array(size),
    area: new Int16Array(size).fill(-1),
    doorAt: new Int16Array(size).fill(-1),
    doors: [],
    statAt: new Int16Array(size).fill(-1),
    statics: [],
    placements: readActors(map.actors).filter((placement) => (placement.skill ?? 0) <= skill),
    start: readStart(map.start),
    totals: { kills: 0, secrets: 0, treasures: 0 },
    music: map.music,
    par: map.par,
    ceiling: map.ceiling,
    ground: map.ground,
    sky: map.sky?.split(' ')[0] as Sky | undefined,
    openAreas: [],
    name: map.name,
  };
  rows.forEach((row, y) => {
    for (let x = 0; x < w; x++) putSign(level, x, y, row[x] ?? 'A');
  });
  for (const [x, y] of readTiles(map.push ?? '')) {
    level.push[y * w + x] = 1;
    level.totals.secrets++;
  }
  level.totals.treasures = level.statics.filter(({ spr }) => PICKUPS[spr]?.treasure).length;
  level.totals.kills = level.placements.filter(({ type }) => type !== 'ghost').length;
  turnDoors(level);
  fillAreas(level);
  level.openAreas = readTiles(map.sky ?? '').map(([x, y]) => level.area[y * w + x]!);
  return level;
}

function putSign(level: Level, x: number, y: number, sign: string): void {
  const meaning = LEGEND[sign];
  if (!meaning) throw new Error(`The map has an unknown sign ${sign} at ${x},${y}`);
  const tile = y * level.w + x;
  if (meaning.wall) {
    level.solid[tile] = 1;
    level.wall[tile] = 1 + TEXTURES.indexOf(meaning.wall);
    level.exitAt[tile] = meaning.exit ?? 0;
  }
  if (meaning.door !== undefined) {
    level.doorAt[tile] = level.doors.length;
    level.doors.push({ x, y, state: 'closed', pos: 0, tics: 0, lock: meaning.door, alongX: false, frame: 0 });
  }
  if (meaning.thing) addStatic(level, x, y, meaning.thing);
}

export function addStatic(level: Level, x: number, y: number, spr: string): void {
  const tile = y * level.w + x;
  if (level.statAt[tile] === -1) level.statAt[tile] = level.statics.length;
  level.statics.push({ x, y, spr, active: true, block: Boolean(DECOR[spr]?.block), pick: spr in PICKUPS });
}

const readTiles = (list: string): [number, number][] =>
  [...list.matchAll(/(\d+),(\d+)/g)].map(([, x, y]) => [Number(x), Number(y)]);

function readStart(text: string): Level['start'] {
  const [, x, y, facing = 'e'] = /(\d+),(\d+) (\w+)/.exec(text) ?? [];
  return { x: Number(x), y: Number(y), angle: (facings.indexOf(facing) * Math.PI) / 4 };
}

function readActors(actors: FloorMap['actors']): Placement[] {
  return Object.entries(actors).flatMap(([type, list]) =>
    [...list.matchAll(/(\d+),(\d+)([nsew]{1,2})(p?)(a?)([123]?)/g)].map(
      ([, x, y, facing = 'e', patrol, ambush, skill], index): Placement => ({
        type: type as EnemyType,
        x: Number(x),
        y: Number(y),
        dir: facings.indexOf(facing),
        patrol: patrol !== '',
        ambush: ambush !== '',
        skill: Number(skill),
        variant: type === 'ghost' ? index % 4 : 0,
      }),
    ),
  );
}

function turnDoors({ doors, solid, wall, doorAt, w }: Level): void {
  const isFrame = (tile: number) => solid[tile] === 1 || doorAt[tile] !== -1;
  for (const door of doors) {
    const tile = door.y * w + door.x;
    door.alongX = isFrame(tile - 1) && isFrame(tile + 1);
    door.frame = wall[tile - (door.alongX ? 1 : w)]! || wall[tile + (door.alongX ? 1 : w)]!;
  }
}

/** Rooms between walls and doors get a number each; a door belongs to the room before it. */
function fillAreas({ solid, doorAt, area, doors, w, h }: Level): void {
  let next = 0;
  const steps = [1, -1, w, -w];
  for (let start = 0; start < w * h; start++) {
    if (solid[start] || area[start] !== -1 || doorAt[start] !== -1) continue;
    const open = [start];
    area[start] = next;
    for (let tile = open.pop(); tile !== undefined; tile = open.pop()) {
      for (const step of steps) {
        const neighbour = tile + step;
        if (neighbour < 0 || neighbour >= w * h || solid[neighbour] || doorAt[neighbour] !== -1) continue;
        if (area[neighbour] !== -1) continue;
        area[neighbour] = next;
        open.push(neighbour);
      }
    }
    next++;
  }
  for (const { x, y, alongX } of doors) {
    const tile = y * w + x;
    area[tile] = area[tile - (alongX ? w : 1)] ?? -1;
  }
}
