/*
 * Turns a running mission into a plain record, puts such a record back into a newly made mission,
 * and tells whether stored data has the shape of one. Actors, sirens and goods are known only by
 * their position in their lists, so the new mission has to be made from the same seed, or fates
 * would fall on the wrong people. Copies are made both on the way out and on the way in, so that
 * play never changes a mark and one mark can be used again.
 */
import { isRecord } from '#lib/records.ts';
import type { Game } from './game.ts';
import type { Stats } from './rating.ts';
import type { Good, Objective } from './records.ts';

/** What has become of somebody; who stands where he was put is left out. */
type Fate = 'down' | 'surrendered' | 'free' | 'saved' | 'fed' | 'here';

/** What is kept of a mission whenever an aim is fulfilled. Whoever is left stands at his post again, and is calm. */
export interface Mark {
  mission: string;
  skill: number;
  /** People are made by chance, and all that follows counts them in their order. */
  seed: number;
  past: string[];
  at: { x: number; z: number; yaw: number; hp: number };
  carried: Pick<Game, 'own' | 'ammo' | 'mag' | 'items' | 'charges' | 'cur'>;
  stats: Stats;
  goals: Record<string, Objective['state']>;
  people: Record<number, [fate: Fate, x: number, z: number]>;
  /** Seconds that a charge has still to tick. */
  works: Record<string, number>;
  /** Ids of targets and tanks, numbers of sirens and goods, ids of zones. */
  down: string[];
  cut: number[];
  taken: number[];
  dropped: Good[];
  entered: string[];
}

const round = (value: number) => Math.round(value * 100) / 100;
/**
 * Gives the positions of the matches, not the matches themselves.
 */
const placesWhere = <One>(list: readonly One[], test: (one: One) => unknown) =>
  list.flatMap((one, at) => (test(one) ? [at] : []));

/**
 * The order of the tests decides, because several flags can hold at once: a saved person is also
 * freed, and whoever was freed and then died counts as down.
 */
function fateOf({ dead, saved, freed, beh, ai, hidden, post }: Game['actors'][number]): Fate | undefined {
  if (dead) return 'down';
  if (saved) return 'saved';
  if (freed) return 'free';
  if (ai.state === 'surrender') return 'surrendered';
  if (beh === 'fed') return 'fed';
  // Members of a group start hidden, so those already called in must be noted, or they would be
  // missing after the return.
  return post.group !== undefined && !hidden ? 'here' : undefined;
}

export function markOf(game: Game): Mark {
  const { player, def, own, ammo, mag, items, charges, cur } = game;
  const people: Mark['people'] = {};
  for (const [at, actor] of game.actors.entries()) {
    const fate = fateOf(actor);
    if (fate) people[at] = [fate, round(actor.x), round(actor.z)];
  }
  // Dropped goods are kept whole in their own list. Leaving them out here makes the numbers count
  // only what the level itself laid out, as in a new mission.
  const goods = def.pickups.filter(({ dropped }) => dropped === undefined);
  // Health is stored as at least 40, so whoever reaches an aim with 12 hp goes on from there with
  // 40. Finished works without a fuse are entered with 0.
  const mark: Mark = {
    mission: game.mission.id,
    skill: game.skill,
    seed: game.seed,
    past: [...game.past],
    at: { x: round(player.x), z: round(player.z), yaw: round(player.yaw), hp: Math.max(40, Math.round(player.hp)) },
    carried: { own, ammo, mag, items, charges, cur },
    stats: game.stats,
    goals: Object.fromEntries(game.objectives.map(({ id, state }) => [id, state])),
    people,
    works: Object.fromEntries(def.plants.filter(({ done }) => done).map(({ id, fuse = 0 }) => [id, round(fuse)])),
    down: [...game.targets.filter(({ down }) => down), ...game.tanks.filter(({ dead }) => dead)].map(({ id }) => id),
    cut: placesWhere(def.alarms, ({ cut }) => cut),
    taken: placesWhere(goods, ({ taken }) => taken),
    dropped: game.pickups.filter(({ dropped }) => dropped !== undefined),
    entered: def.zones.filter(({ entered }) => entered).map(({ id }) => id),
  };
  // Until here the mark shares its weapons, ammunition and statistics with the game, and further
  // play would change them.
  return structuredClone(mark);
}

/** In a mission that has just been made of the same chance. */
export function goToMark(game: Game, mark: Mark): void {
  const { player, def, W } = game;
  const { x, z, yaw, hp } = mark.at;
  const [x0, z0, x1, z1] = def.bounds;
  // Outside the bounds, or right on their edge, the player keeps the start and the health of the
  // new mission. The height is not stored but taken from the ground.
  if (x > x0 && x < x1 && z > z0 && z < z1) Object.assign(player, { x, z, yaw, hp, y: W.groundAt(x, z) });
  Object.assign(game, structuredClone(mark.carried));
  Object.assign(game.stats, mark.stats);
  // An aim that the mark does not know starts open.
  for (const goal of game.objectives) goal.state = mark.goals[goal.id] ?? 'open';
  for (const [at, [fate, px, pz]] of Object.entries(mark.people)) {
    const actor = game.actors[Number(at)];
    if (actor) meet(game, actor, fate, px, pz);
  }
  for (const plant of def.plants) {
    // Asks whether the id is there, not for its value, since 0 seconds is a valid entry.
    if (!Object.hasOwn(mark.works, plant.id)) continue;
    plant.done = true;
    // The 0 stored for a work without a fuse must not turn it into one with a timer.
    if (plant.fuse !== undefined) plant.fuse = mark.works[plant.id]!;
  }
  for (const target of game.targets) target.down = mark.down.includes(target.id);
  // A tank that came with a group is hidden in a new mission, so its wreck has to be shown.
  for (const tank of game.tanks) if (mark.down.includes(tank.id)) Object.assign(tank, { dead: true, hidden: false });
  for (const [at, siren] of def.alarms.entries()) siren.cut = mark.cut.includes(at);
  for (const zone of def.zones) zone.entered = mark.entered.includes(zone.id);
  for (const [at, good] of def.pickups.entries()) good.taken = mark.taken.includes(at);
  // Needs the taken flags set just above.
  game.pickups = [...def.pickups.filter(({ taken }) => !taken), ...structuredClone(mark.dropped)];
}

function meet({ W }: Game, actor: Game['actors'][number], fate: Fate, x: number, z: number): void {
  actor.hidden = false;
  // He only becomes visible and stays at his post; the stored place is not used.
  if (fate === 'here') return;
  // The others are put where they were, and what their fate changes is set afterwards.
  Object.assign(actor, { x, z, y: W.groundAt(x, z, actor.r) });
  if (fate === 'down') Object.assign(actor, { dead: true, deadT: 9, hp: 0, weapon: null });
  else if (fate === 'saved') Object.assign(actor, { freed: true, saved: true, ally: true });
  else if (fate === 'free')
    Object.assign(actor, { freed: true, ally: true, beh: actor.tpl === 'agent' ? 'follow' : 'flee' });
  else if (fate === 'fed') actor.beh = 'fed';
  else {
    Object.assign(actor, { surrender: 1, weapon: null });
    actor.ai.state = 'surrender';
  }
}

/**
 * Texts such as "5" do not pass, nor do NaN and infinity, because nothing is converted.
 */
const areNumbers = (record: unknown, names: readonly string[]) =>
  isRecord(record) && names.every((name) => Number.isFinite(record[name]));
const areTexts = (list: unknown) => Array.isArray(list) && list.every((one) => typeof one === 'string');

/** Whether somebody could go on there: a mark is used whole or not at all. */
export function isMark(stored: unknown, missions: readonly string[]): stored is Mark {
  if (!isRecord(stored)) return false;
  const { mission, skill, seed, past, at, carried, stats, goals, people, works, down, cut, taken, dropped, entered } =
    stored;
  // The order matters: carried must be known to be a record before its fields are read, and people
  // before its values are looked through.
  return (
    missions.includes(String(mission)) &&
    [0, 1, 2].includes(skill as number) &&
    Number.isFinite(seed) &&
    areNumbers(at, ['x', 'z', 'yaw', 'hp']) &&
    isRecord(carried) &&
    areNumbers(carried, ['charges']) &&
    [carried.own, carried.items, past, down, entered].every(areTexts) &&
    [carried.ammo, carried.mag, goals, people, works].every(isRecord) &&
    Object.values(people as object).every((one) => Array.isArray(one) && one.length === 3) &&
    areNumbers(stats, ['time', 'shots', 'hits', 'kills', 'headshots', 'dmgTaken', 'alarms', 'dishonor', 'minHp']) &&
    [cut, taken, dropped].every(Array.isArray)
  );
}
