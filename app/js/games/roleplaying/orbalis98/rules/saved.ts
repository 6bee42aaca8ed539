import { isRecord } from '#lib/records.ts';
import { keepSeen, loadArea } from './area.ts';
import { resetUids, uidsUpTo } from './creature.ts';
import type { Game } from './game.ts';
import type { AreaState, Creature, Place, Stack } from './types.ts';

/** What outlives an area. */
export interface SavedGame {
  version: number;
  chance: number;
  uid: number;
  flags: Game['flags'];
  vars: Game['vars'];
  told?: string;
  quests: Game['quests'];
  journal: Game['journal'];
  xp: number;
  credits: number;
  inv: Stack[];
  roster: Record<string, Partial<Creature>>;
  active: string[];
  leaderId: string;
  areaStates: Record<string, AreaState>;
  shopStock: Game['shopStock'];
  align: number;
  time: number;
  stats: Game['stats'];
  customDeck: string[] | null;
  areaId: string;
  at: Place;
}

const passing: readonly (keyof Creature)[] = [
  'interact',
  'onArrive',
  'path',
  'queue',
  'runTo',
  'loot',
  'credits',
  'anim',
];

export function serialize(game: Game): SavedGame {
  keepSeen(game);
  const roster = Object.fromEntries(
    Object.entries(game.roster).map(([pid, c]) => [
      pid,
      Object.fromEntries(Object.entries(c).filter(([key]) => !passing.includes(key as keyof Creature))),
    ]),
  );
  const { flags, vars, quests, journal, xp, credits, inv, active, leaderId, areaStates, shopStock } = game;
  const { align, time, stats, customDeck, told } = game;
  const at: Place = [game.leader?.x ?? 0, game.leader?.z ?? 0];
  const record: SavedGame = {
    version: 1,
    chance: game.rng.state,
    uid: uidsUpTo(),
    flags,
    vars,
    quests,
    journal,
    xp,
    credits,
    inv,
    roster,
    active,
    leaderId,
    areaStates,
    shopStock,
    align,
    time,
    stats,
    customDeck,
    told,
    at,
    areaId: game.area?.id ?? '',
  };
  return JSON.parse(JSON.stringify(record)) as SavedGame; // The game goes on and must not change it.
}

export const isSavedGame = (data: unknown): data is SavedGame =>
  isRecord(data) &&
  data.version === 1 &&
  typeof data.areaId === 'string' &&
  Array.isArray(data.at) &&
  isRecord(data.roster) &&
  isRecord(data.roster.player) &&
  Array.isArray(data.active);

export function deserialize(game: Game, saved: SavedGame): void {
  game.resetState();
  const { roster, areaId, at, chance, uid, version: _, ...rest } = JSON.parse(JSON.stringify(saved)) as SavedGame;
  Object.assign(game, rest);
  for (const [pid, member] of Object.entries(roster)) {
    const nothing = { interact: null, onArrive: null, path: null, queue: [], runTo: null, loot: [], credits: null };
    game.roster[pid] = { ...member, ...nothing, anim: { a: 'idle', t: 0 } } as unknown as Creature;
  }
  resetUids(uid);
  game.mode = 'play';
  loadArea(game, areaId, at);
  game.rng.state = chance; // Placing people has used some of it.
}
