/*
 * Turns a running game into a plain record and builds a game from one again. serialize copies the
 * named fields of actors, wagons and game, writes sets and maps as arrays, and clones the whole.
 * restore takes for granted the shape that isSavedGame checks. The same field lists serve both
 * ways, so a new field of an actor's body, a mind or the game survives a save only once it is
 * listed; unlisted actor fields start from newActor and newMind.
 */
import { isRecord } from '#lib/records.ts';
import { rebuildGarrison } from '../minds/garrison.ts';
import type { World } from '../places/world.ts';
import { Game } from './game.ts';
import { newActor, newMind } from './people.ts';
import type { Actor, Mind, Wagon } from './records.ts';
import { KINDS } from './tables.ts';

/** A play-through as it is kept: plain values, and the valley only where it has changed. */
export interface SavedGame {
  v: 1;
  pf: Game['pf'];
  actors: SavedActor[];
  /**
   * Id of the player's actor; restore relies on finding it among the actors.
   */
  hero: number;
  wagons: object[];
  // biome-ignore lint/suspicious/noExplicitAny: the rest is laid over a new game, name by name.
  rest: Record<string, any>;
  random: number;
  gates: World['gates'];
  burn: World['burn'];
  chests: Record<
    string,
    { items: World['containers'][number]['items']; gold: number; fac: string | null; open: boolean }
  >;
}
type SavedActor = Record<string, unknown> & { kind: string; x: number; z: number };

/**
 * The task of a mind is kept, but not its passing state: path, target and timers start afresh
 * through newMind.
 */
const mindFields = [
  'mode',
  'post',
  'route',
  'ri',
  'center',
  'r',
  'wanderer',
  'squad',
  'wagon',
  'follow',
  'order',
  'holdAt',
  'spyTarget',
] as const;

export function serAI(a: Actor): Record<string, unknown> {
  const mind = Object.fromEntries(mindFields.map((field) => [field, a.ai[field]]));
  return { ...mind, garrison: a.garrison, harness: a.harness, wagonSeat: a.wagonSeat, revealed: a.revealed };
}

export function deserAI(a: Actor, s: Record<string, unknown>): void {
  a.ai = newMind();
  // A field that was undefined when saved keeps the value newMind gave it.
  for (const field of mindFields)
    if (s[field] !== undefined) Object.assign(a.ai, { [field]: s[field] } as Partial<Mind>);
  a.garrison = (s.garrison as string | undefined) ?? null;
  a.harness = (s.harness as number | undefined) ?? null;
  a.wagonSeat = (s.wagonSeat as number | undefined) ?? null;
  a.revealed = s.revealed === true;
}

/**
 * Without gone, moving, alarm and barred, which restore sets itself.
 */
const wagonFields = [
  'id',
  'group',
  'kind',
  'fac',
  'name',
  'route',
  'idx',
  'x',
  'z',
  'yaw',
  'speed',
  'cows',
  'driver',
  'guards',
  'robbed',
  'tag',
  'arrived',
  't',
  'arriveT',
] as const;

export function serWagon(w: Wagon): object {
  const { name, items, gold, fac } = w.cargo;
  return { ...Object.fromEntries(wagonFields.map((field) => [field, w[field]])), cargo: { name, items, gold, fac } };
}

/**
 * No blow, action, stun or falling body is kept; newActor decides how those begin again after a
 * load.
 */
const bodyFields = [
  ...[
    'id',
    'x',
    'y',
    'z',
    'yaw',
    'fac',
    'kind',
    'role',
    'name',
    'title',
    'look',
    'dead',
    'deadT',
    'hp',
    'maxHp',
    'bleed',
    'stamina',
  ],
  ...[
    'limbs',
    'pros',
    'stumps',
    'inv',
    'gold',
    'equip',
    'slot',
    'drawn',
    'torch',
    'leftMain',
    'skills',
    'skillXp',
    'disguised',
    'arrested',
  ],
] as const;

function packActor(a: Actor): SavedActor {
  const body = Object.fromEntries(bodyFields.map((field) => [field, a[field as keyof Actor]]));
  return {
    ...body,
    hostile: [...a.hostile],
    aware: [...a.aware],
    tags: [...a.tags],
    ai: serAI(a),
  } as unknown as SavedActor;
}

function unpackActor(g: Game, saved: SavedActor): Actor {
  // Made first for its unsaved fields; the saved id then replaces the one it was given.
  const a = newActor(g, saved.kind, saved.x, saved.z);
  for (const field of bodyFields) if (saved[field] !== undefined) Object.assign(a, { [field]: saved[field] });
  a.hostile = new Set(saved.hostile as number[]);
  a.aware = new Map(saved.aware as [number, { known: boolean; s: number }][]);
  a.tags = new Set(saved.tags as string[]);
  deserAI(a, saved.ai as Record<string, unknown>);
  return a;
}

const gameFields = [
  ...[
    'squads',
    'pools',
    'rep',
    'flags',
    'stats',
    'time',
    'tick',
    'lastDay',
    'haggle',
    'haggleCut',
    'shopMood',
    'reprimands',
    'lastBreach',
  ],
  ...['quest', 'decals', 'drops', 'nextId', 'nextCaravan', 'nextRaid', 'hardness'],
] as const;

export function serialize(g: Game): SavedGame {
  const chests = Object.fromEntries(
    g.world.containers.map(({ id, items, gold, fac, open }) => [id, { items, gold, fac, open }]),
  );
  const record: SavedGame = {
    v: 1,
    pf: g.pf,
    hero: g.player.id,
    random: g.R.state,
    gates: g.world.gates,
    burn: g.world.burn,
    chests,
    actors: g.actors.map(packActor),
    wagons: g.wagons.filter(({ gone }) => !gone).map(serWagon),
    rest: Object.fromEntries(gameFields.map((field) => [field, g[field as keyof Game]])),
  };
  // What goes on must not change what was kept.
  return structuredClone(record);
}

/** Whether something from outside can be a game at all. */
export const isSavedGame = (data: unknown): data is SavedGame =>
  isRecord(data) &&
  data.v === 1 &&
  ['elf', 'emp', 'evil'].includes(String(data.pf)) &&
  Array.isArray(data.actors) &&
  data.actors.some((a) => isRecord(a) && a.id === data.hero) &&
  data.actors.every((a) => isRecord(a) && String(a.kind) in KINDS && Number.isFinite(a.x) && Number.isFinite(a.z)) &&
  [data.rest, data.gates, data.burn, data.chests].every(isRecord) &&
  Array.isArray(data.wagons);

/** The valley comes from its seed, and takes over what the record tells of it. */
export function restore(saved: SavedGame, world: World): Game {
  // Cloned, so that playing on leaves the record fit for another load.
  const { pf, hero, actors, wagons, rest, random, gates, burn, chests } = structuredClone(saved);
  const name = String(actors.find(({ id }) => id === hero)!.name);
  const g = new Game({ faction: pf, name, world, isEmpty: true });
  for (const field of gameFields) if (field in rest) Object.assign(g, { [field]: rest[field] });
  // newActor works on this game while the actors are built, so the saved counter is set aside and
  // put back after them.
  const { nextId } = g;
  g.actors = actors.map((one) => unpackActor(g, one));
  g.nextId = nextId;
  // Comes after the actors are built, so no draw made on the way shifts the saved sequence.
  g.R.setState(random);
  // unpackActor overwrites ids, so the index is made anew from the final ones.
  g.byId.clear();
  for (const a of g.actors) g.byId.set(a.id, a);
  g.player = g.byId.get(hero)!;
  // The flag is not among bodyFields.
  g.player.player = true;
  g.wagons = wagons.map((one) => ({ ...(one as Wagon), gone: false, moving: true, alarm: 0, barred: 0 }));
  // Goes by the ids of the world: saved gates it does not know are left out, and one the record
  // lacks keeps its fresh state.
  for (const id of Object.keys(world.gates)) Object.assign(world.gates[id]!, gates[id]);
  for (const id of Object.keys(world.burn)) Object.assign(world.burn[id]!, burn[id]);
  for (const one of world.containers) Object.assign(one, chests[one.id]);
  // Comes after the saved gates and houses are in place, so that the colliders can follow them.
  world.rebuildNavColliders();
  rebuildGarrison(g);
  g.refresh();
  return g;
}
