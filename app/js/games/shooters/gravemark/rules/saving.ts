/*
 * Turns a running game into a plain record and builds a game from such a record. Writing keeps
 * little more than differences: the level is compared with a freshly built one, and things with
 * what usual() expects of them. Reading starts from the same fresh level, lays the differences
 * over it and asks the same usual() for whatever was left out. Both directions therefore have to
 * agree on usual() and on the short names in `fields`. References between things are stored as ids
 * and resolved once all the things exist.
 */
import { type Belongings, Game } from './game.ts';
import { remove, spawn } from './life.ts';
import type { Button, GameMap, Player, Power, SidePart, State, Thing, Thinker } from './records.ts';
import { thingType } from './things.ts';
import { WEAPONS } from './weapons/table.ts';

/** A thing as saved: what is as the map or its kind has it is left out. */
interface SavedThing {
  id: number;
  /** Its place in the map's list. */
  from?: number;
  /**
   * Present just when `from` is not; otherwise the map's own entry names the type.
   */
  type?: string;
  /**
   * Left out for the first `spawn` state, which readThing assumes when it is missing.
   */
  state?: [label: string, index: number];
  /**
   * Kept when it differs from the frame of the state, as with the puff of a blow, whose frame is
   * set by hand.
   */
  frame?: string;
  target?: number;
  /**
   * Holds the numbers under the short names from `fields`.
   */
  [field: string]: unknown;
}

/**
 * The player without references: the body and the attacker become ids, and weapon states become
 * label and index. The body points back to the player, so the objects themselves could not go into
 * JSON.
 */
type SavedPlayer = Omit<Player, 'mo' | 'attacker' | 'psp'> & {
  mo: number;
  attacker?: number;
  psp: { state?: [string, number]; tics: number; sx: number; sy: number }[];
};

export interface SavedGame {
  map: string;
  skill: number;
  chance: number;
  nextId: number;
  episodeTime: number;
  leveltime: number;
  soundValid: number;
  player: SavedPlayer;
  /** Older records lack it: their level begins again with a pistol. */
  brought?: Belongings;
  mobjs: SavedThing[];
  thinkers: Thinker[];
  buttons: Button[];
  waves: string[];
  /** Sectors that differ from the map. */
  sectors: [index: number, floor: number, ceil: number, light: number, hurt: number, secret: boolean][];
  /** Sectors on the player's plan. */
  mapped: number[];
  /** Sectors in which the player was heard. */
  heard: number[];
  sides: [index: number, part: SidePart, tex: string][];
  /**
   * Ids of specials that the fresh map has on its lines and the saved level no longer has.
   */
  spent: number[];
}

/** The plain fields of a thing under the short names they are saved by. */
const fields = {
  x: 'x',
  y: 'y',
  z: 'z',
  px: 'X',
  py: 'Y',
  pz: 'Z',
  angle: 'a',
  momx: 'u',
  momy: 'v',
  momz: 'w',
  height: 'h',
  flags: 'f',
  health: 'l',
  floorz: 'F',
  ceilingz: 'C',
  tics: 't',
  movedir: 'd',
  movecount: 'c',
  reactiontime: 'r',
  threshold: 'g',
} as const;
type Field = keyof typeof fields;

const stateName = ({ label, index }: State): [string, number] => [label, index];

// ── Out ──

/** What a thing's fields are unless something happened to it. */
function usual(thing: Thing): Record<Field, number> {
  // The answer depends on the thing's position, state and spawn point, so these must be right
  // before reading asks for it. A thing resting at x 300 is expected to have px 300 too, and then
  // neither momentum nor old position is written.
  const { info, spawnPoint, x, y, z, state } = thing;
  // NaN equals nothing, not even itself, so a field expected to be NaN is always written. That
  // holds for z and ceilingz, and for x and y when the thing has no place in the map.
  return {
    x: spawnPoint?.x ?? Number.NaN,
    y: spawnPoint?.y ?? Number.NaN,
    z: Number.NaN,
    px: x,
    py: y,
    pz: z,
    angle: spawnPoint?.angle ?? 0,
    momx: 0,
    momy: 0,
    momz: 0,
    height: info.height,
    flags: info.flags,
    health: info.health,
    floorz: z,
    ceilingz: Number.NaN,
    tics: state.tics,
    movedir: 8,
    movecount: 0,
    reactiontime: 8,
    threshold: 0,
  };
}

function writeThing(thing: Thing): SavedThing {
  const saved: SavedThing = { id: thing.id };
  if (thing.spawnPoint) saved.from = thing.spawnPoint.index;
  else saved.type = thing.type;
  const { label, index } = thing.state;
  if (label !== 'spawn' || index !== 0) saved.state = [label, index];
  if (thing.frame !== thing.state.frame) saved.frame = thing.frame;
  if (thing.target) saved.target = thing.target.id;
  const expected = usual(thing);
  for (const field of Object.keys(fields) as Field[]) {
    if (thing[field] !== expected[field]) saved[fields[field]] = thing[field];
  }
  return saved;
}

export function writeGame(game: Game): SavedGame {
  const { L, player, info } = game;
  const { mo, attacker, psp, ...rest } = player;
  // Built from the same map and skill that readGame will use, so a difference from it is exactly
  // what reading has to put back.
  const fresh = new Game({ maps: game.maps, skill: game.skill, map: info.id }).L;
  // Several lines can share one special, and lines without one add nothing, so the ids are
  // gathered in a set.
  const left = new Set(L.lines.flatMap(({ special }) => special?.id ?? []));
  const used = new Set(fresh.lines.flatMap(({ special }) => special?.id ?? []));
  // Lists and nested objects are copied, so playing on does not change a record already made.
  return {
    map: info.id,
    skill: game.skill,
    chance: game.rng.state,
    nextId: game.nextId,
    episodeTime: game.episodeTime,
    leveltime: game.leveltime,
    soundValid: game.soundValid,
    player: {
      ...structuredClone(rest),
      mo: mo.id,
      attacker: attacker && !attacker.removed ? attacker.id : undefined,
      psp: psp.map(({ state, ...sprite }) => ({ ...sprite, state: state && stateName(state) })),
    },
    brought: structuredClone(game.brought),
    mobjs: game.mobjs.filter(({ removed }) => !removed).map(writeThing),
    thinkers: structuredClone(game.thinkers),
    buttons: structuredClone(game.buttons),
    waves: [...game.waves],
    sectors: L.sectors.flatMap(({ index, floor, ceil, light, hurt, secret }) => {
      const before = fresh.sectors[index]!;
      // One difference is enough to write all five values: a lift halfway down also stores its
      // unchanged ceiling and light.
      const isSame =
        floor === before.floor &&
        ceil === before.ceil &&
        light === before.light &&
        hurt === before.hurt &&
        secret === before.secret;
      // flatMap removes one level of array, hence the tuple inside another array.
      return isSame ? [] : [[index, floor, ceil, light, hurt, secret] as SavedGame['sectors'][number]];
    }),
    mapped: L.sectors.filter(({ mapped }) => mapped).map(({ index }) => index),
    heard: L.sectors.filter(({ soundTarget }) => soundTarget).map(({ index }) => index),
    sides: L.sides.flatMap((side) =>
      (['mid', 'upper', 'lower'] as const).flatMap((part) =>
        side[part] === fresh.sides[side.index]![part]
          ? []
          : [[side.index, part, side[part]] as [number, SidePart, string]],
      ),
    ),
    spent: [...used].filter((id) => !left.has(id)),
  };
}

// ── In ──

/** Builds the game anew; throws when the record does not fit together. */
export function readGame(saved: SavedGame, maps: readonly GameMap[]): Game {
  const game = new Game({ maps, skill: saved.skill, map: saved.map });
  // The fresh map's things must go, or they would stand beside the saved ones.
  for (const thing of game.mobjs) remove(game, thing);
  game.mobjs = [];
  // Floors and ceilings are restored before any thing is spawned among them.
  readLevel(game, saved);
  const things = new Map(saved.mobjs.map((record) => [record.id, readThing(game, record)]));
  const thingOf = (id: number | undefined): Thing | undefined => (id === undefined ? undefined : things.get(id));
  // A second pass, because a target may come later in the list than whoever hunts it. An id
  // without a record gives no target.
  for (const { id, target } of saved.mobjs) things.get(id)!.target = thingOf(target);
  readPlayer(game, saved.player, thingOf);
  // Has to follow readPlayer, which puts the restored body into game.player.mo.
  for (const index of saved.heard) game.L.sectors[index]!.soundTarget = game.player.mo;
  if (saved.brought) game.brought = structuredClone(saved.brought);
  // The chance and the next id are set after all spawning, so nothing used up while building can
  // shift them.
  game.rng.state = saved.chance;
  game.nextId = saved.nextId;
  game.episodeTime = saved.episodeTime;
  game.leveltime = saved.leveltime;
  game.soundValid = saved.soundValid;
  // Whatever was reported while building is dropped and not played to the user.
  game.events = [];
  return game;
}

function readLevel(game: Game, saved: SavedGame): void {
  const { L } = game;
  for (const [index, floor, ceil, light, hurt, secret] of saved.sectors) {
    Object.assign(L.sectors[index]!, { floor, ceil, light, hurt, secret });
  }
  for (const [index, part, tex] of saved.sides) L.sides[index]![part] = tex;
  for (const index of saved.mapped) L.sectors[index]!.mapped = true;
  for (const id of saved.spent) game.spend(L.specials[id]!);
  game.thinkers = structuredClone(saved.thinkers);
  game.buttons = structuredClone(saved.buttons);
  game.waves = [...saved.waves];
}

/**
 * Finds a state by its saved name. An unknown label or an index past the end throws, so a record
 * that does not fit these tables is refused.
 */
function stateOf(info: { st: Readonly<Record<string, readonly State[]>> }, [label, index]: readonly [string, number]) {
  const state = info.st[label]?.[index];
  if (!state) throw new Error(`No state ${label} ${index}`);
  return state;
}

function readThing(game: Game, saved: SavedThing): Thing {
  const { id, from, state = ['spawn', 0], frame } = saved;
  // Compared with undefined because 0 is a valid place in the list.
  const placed = from === undefined ? undefined : game.info.things[from]!;
  const type = placed?.type ?? saved.type!;
  const x = (saved.x as number | undefined) ?? placed!.x;
  const y = (saved.y as number | undefined) ?? placed!.y;
  const thing = spawn(game, type, x, y, saved.z as number);
  // Replaces the id that spawn gave, since targets, the attacker and the player refer to the saved
  // one.
  thing.id = id;
  thing.state = stateOf(thingType(type), state);
  thing.frame = frame ?? thing.state.frame;
  thing.bright = thing.state.bright;
  if (placed) {
    // The map gives degrees and the game uses radians: 90 becomes π/2. usual() reads this angle,
    // so the spawn point is set before it is called.
    const angle = ((placed.angle ?? 0) * Math.PI) / 180;
    thing.spawnPoint = { index: from!, type, x: placed.x, y: placed.y, angle };
  }
  const expected = usual(thing);
  for (const field of Object.keys(fields) as Field[]) {
    const value = (saved[fields[field]] as number | undefined) ?? expected[field];
    // Catches fields that have no usual value. JSON turns NaN into null, which counts as missing
    // here, so a lost z ends in an error and not in a thing at NaN.
    if (!Number.isFinite(value)) throw new Error(`The ${field} of thing ${id} is lost`);
    thing[field] = value;
  }
  return thing;
}

function readPlayer(game: Game, saved: SavedPlayer, thingOf: (id?: number) => Thing | undefined): void {
  const mo = thingOf(saved.mo);
  if (!mo) throw new Error('Nobody is playing');
  const { psp, attacker, ...rest } = structuredClone(saved);
  const { player } = game;
  // A power that the record does not mention counts as not running.
  for (const power of Object.keys(player.powers) as Power[]) rest.powers[power] ??= 0;
  Object.assign(player, rest, { mo, attacker: thingOf(attacker) });
  mo.player = player;
  // Comes after the assignment above, because the states are looked up in the table of the weapon
  // now ready.
  player.psp = [psp[0]!, psp[1]!].map(({ state, ...sprite }) => ({
    ...sprite,
    state: state && stateOf(WEAPONS[player.ready], state),
  })) as Player['psp'];
}
