/*
 * Turns a running game into a plain record and back. saveGame rebuilds the untouched map and
 * stores only the tiles and things that differ from it, next to the plain fields and the actors.
 * restoreGame creates a fresh game from the same episode, floor, skill and seed, and lays those
 * differences over it, so both directions depend on buildLevel giving the same level.
 */
import { ENEMIES } from '../data/enemies.ts';
import type { Belongings, Game, GameOptions } from './game.ts';
import { addStatic, buildLevel, type Level } from './level.ts';
import { type Actor, atRest, type Mode } from './records.ts';

/** Fields that are kept as they stand. */
const plainFields = [
  'time',
  'px',
  'py',
  'angle',
  'tileX',
  'tileY',
  'keys',
  'projectiles',
  'effects',
  'pushwall',
  'areaLinks',
  'secrets',
  'kills',
  'treasures',
  'health',
  'ammo',
  'weapons',
  'weapon',
  'chosen',
  'lives',
  'score',
  'nextExtra',
  'oldScore',
  'invulnerable',
  'noclip',
  'fastRun',
  'infiniteAmmo',
  'heldCheatUsed',
  'exitType',
  'floorTics',
  'stats',
  'totalTime',
] as const satisfies readonly (keyof Game)[];

/**
 * The order is part of the record: each saved tile lists its values in this sequence.
 */
const tileFields = ['solid', 'wall', 'push', 'area', 'exitAt'] as const satisfies readonly (keyof Level)[];

type SavedThing = [x: number, y: number, spr: string];

export interface SavedGame {
  version: 1;
  episode: number;
  floor: number;
  skill: number;
  seed: number;
  random: number;
  fields: Record<string, unknown>;
  /** Tiles that differ from the map: index, then the tile fields. */
  tiles: number[][];
  doors: [state: string, pos: number, tics: number][];
  /** Things of the map that are gone, and things that were dropped. Older saves count those that are gone. */
  taken: (SavedThing | number)[];
  dropped: SavedThing[];
  totalKills: number;
  actors: SavedActor[];
  /** The episode is over, and its tale still to be read. */
  mode?: Mode;
  /** Older records lack it: their floor would begin with a pistol. */
  brought?: Belongings;
}

type Resting = keyof typeof atRest;
type SavedActor = Omit<Actor, 'def' | Resting> & Partial<Pick<Actor, Resting>>;

/**
 * Leaves out def, which restoreGame looks up again by type.
 */
function writeActor({ def: _, ...actor }: Actor): SavedActor {
  // A field still at its resting value is dropped: dist is written only when it is not 0, hp
  // always.
  const isTold = ([field, value]: [string, unknown]) => !(field in atRest) || value !== atRest[field as Resting];
  return Object.fromEntries(Object.entries(actor).filter(isTold)) as SavedActor;
}

export function saveGame(game: Game): SavedGame {
  const { level, episode, floor, skill, seed } = game;
  const fresh = buildLevel(game.maps[episode]![floor]!, skill);
  const tiles: number[][] = [];
  for (let tile = 0; tile < level.solid.length; tile++) {
    if (tileFields.some((field) => level[field][tile] !== fresh[field][tile])) {
      tiles.push([tile, ...tileFields.map((field) => level[field][tile]!)]);
    }
  }
  // Counts on dropped things standing behind those of the map in statics.
  const ofMap = fresh.statics.length;
  // The mode is written only outside play; restoreGame reads its absence as 'play'.
  return {
    version: 1,
    episode,
    floor,
    skill,
    seed,
    random: game.randomPlace,
    fields: Object.fromEntries(plainFields.map((field) => [field, game[field]])),
    tiles,
    doors: level.doors.map(({ state, pos, tics }) => [state, pos, tics]),
    taken: level.statics.slice(0, ofMap).flatMap(({ active, x, y, spr }) => (active ? [] : [[x, y, spr]])),
    dropped: level.statics.slice(ofMap).flatMap(({ active, x, y, spr }) => (active ? [[x, y, spr]] : [])),
    totalKills: level.totals.kills,
    actors: game.actors.map(writeActor),
    ...(game.mode !== 'play' && { mode: game.mode }),
    brought: structuredClone(game.brought),
  };
}

/** Throws when the record is none of a game. */
export function restoreGame(data: unknown, create: (options: GameOptions) => Game): Game {
  const saved = data as SavedGame;
  // The cast above checks nothing, so this test turns away foreign data, null included.
  if (saved?.version !== 1) throw new Error('This is no saved game of a known kind');
  const { episode, floor, skill, seed } = saved;
  const game = create({ episode, floor, skill, seed });
  const { level } = game;
  for (const field of plainFields) {
    // Null passes, as pushwall is null whenever no wall moves.
    if (saved.fields[field] === undefined) throw new Error(`The saved game lacks ${field}`);
    // Cloned, so that the running game does not write into the record.
    Object.assign(game, { [field]: structuredClone(saved.fields[field]) });
  }
  for (const [tile, ...values] of saved.tiles) {
    for (const [index, field] of tileFields.entries()) level[field][tile!] = values[index]!;
  }
  for (const [index, [state, pos, tics]] of saved.doors.entries()) {
    // Doors are matched by their index in the level.
    Object.assign(level.doors[index]!, { state, pos, tics });
  }
  for (const thing of saved.taken) takeAway(level, thing);
  for (const [x, y, spr] of saved.dropped) addStatic(level, x, y, spr);
  level.totals.kills = saved.totalKills;
  // Later parts win: resting values first, then what was saved, then the definition of the type.
  game.actors = saved.actors.map((actor) => ({ ...atRest, ...structuredClone(actor), def: ENEMIES[actor.type] }));
  game.occ.fill(-1);
  // Occupancy is not stored but rebuilt from the tile each actor holds, which may differ from
  // where it stands. The dying and the dead hold none.
  for (const { id, tx, ty, state } of game.actors) {
    if (state !== 'dead' && state !== 'die') game.occ[ty * level.w + tx] = id;
  }
  // Set after the level is built, so that rolls made during creation cannot shift the sequence.
  game.randomPlace = saved.random;
  game.areaDirty = true;
  game.mode = saved.mode ?? 'play';
  // Without saved belongings the new game's own are used, with the score from oldScore, restored
  // above.
  game.brought = structuredClone(saved.brought) ?? { ...game.brought, score: game.oldScore };
  return game;
}

function takeAway({ statics, statAt, w }: Level, gone: SavedThing | number): void {
  // Only active things match, so two equal things on one tile are removed by two entries.
  const index =
    typeof gone === 'number'
      ? gone
      : statics.findIndex(({ x, y, spr, active }) => active && x === gone[0] && y === gone[1] && spr === gone[2]);
  const thing = statics[index];
  if (!thing) return; // A newer map has it no more.
  thing.active = false;
  const tile = thing.y * w + thing.x;
  if (statAt[tile] === index) statAt[tile] = -1;
}
