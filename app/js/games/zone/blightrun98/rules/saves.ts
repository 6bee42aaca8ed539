/*
 * Turns the running game into plain data and back. One pair of functions handles a single level,
 * the other the whole game: serialize adds a fresh snapshot of the current level to those of
 * levels already left, and takeRecord enters the saved level, puts the general state back and then
 * lets restoreLevel fill it. Everything passes through a deep copy, so play and record share no
 * objects.
 */
import { reviveActor } from '../minds/actors.ts';
import { arrive } from '../minds/humans.ts';
import { hooks } from '../story/hooks.ts';
import { markHazards } from './anomalies.ts';
import type { Game } from './game.ts';
import { IT } from './items.ts';
import type { Actor, SaveRecord, Snapshot } from './records.ts';

const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T;

/** What a level keeps while nobody is there. */
export function snapshot(game: Game): Snapshot {
  // An actor's ai can point at other actors through its target, so it stays out of the copy;
  // reviveActor gets the record without it.
  return {
    actors: game.actors.map(({ ai: _ai, anim: _anim, ...actor }) => copy(actor)),
    items: copy(game.items),
    stashes: copy(game.stashes),
    anomalies: game.anomalies.map(({ type, x, z, y, r, spawned }) => ({
      type,
      x,
      z,
      y,
      r,
      ...(spawned && { spawned }),
    })),
    leftAt: game.time,
  };
}

/** The dead are cleared away after six hours, except those whom the story still needs. */
const hours = 6;

export function restoreLevel(game: Game, state: Snapshot): void {
  // Without leftAt no time counts as passed, so nobody is cleared away and nobody arrives.
  const away = game.time - (state.leftAt ?? game.time);
  const isLong = away > hours * 3600;
  const isKept = ({ dead, essential, inv }: Pick<Actor, 'dead' | 'essential' | 'inv'>) =>
    !isLong || !dead || essential === true || inv.some(({ id }) => IT[id]?.kind === 'quest');
  game.actors = state.actors.filter(isKept).map((record) => reviveActor(game, copy(record)));
  // Whoever was on his way an hour ago has arrived.
  for (const one of away > 3600 ? game.actors : []) {
    if (one.dead || one.beh !== 'goto' || !one.goal) continue;
    const [x, z] = one.goal;
    Object.assign(one, { x, z, y: game.world.groundAt(x, z) });
    arrive(one);
  }
  game.items = copy(state.items);
  game.stashes = copy(state.stashes);
  // The stored fields are spread last and win over these defaults; an anomaly comes back idle,
  // whatever it was doing.
  game.anomalies = state.anomalies.map((one) => ({ t: 0, state: 'idle', cd: 0, seed: game.rng() * 100, ...one }));
  markHazards(game);
}

export function serialize(game: Game): SaveRecord {
  const { x, y, z, yaw, pitch, hp, stamina, bleed, rad, food, drunk } = game.player;
  const { skill, time, realT, levelId, uid, inv, money, slots, cur, flags, quests, questOrder, activeQuest } = game;
  const { diary, news, knownStashes, goodwill, stats, levelStates, weather, traders, said } = game;
  // The current level goes in after levelStates, so its fresh snapshot replaces an older one of
  // the same id. Of the news only the last 40 entries are kept.
  return copy({
    v: 1,
    skill,
    time,
    realT,
    level: levelId,
    uid,
    player: { x, y, z, yaw, pitch, hp, stamina, bleed, rad, food, drunk },
    inv,
    money,
    slots,
    cur,
    flags,
    quests,
    questOrder,
    activeQuest,
    diary,
    knownStashes,
    goodwill,
    stats,
    news: news.slice(-40),
    levels: { ...levelStates, [levelId]: snapshot(game) },
    weather,
    traders,
    said,
  });
}

/** Everything back to where it was. */
export function takeRecord(game: Game, stored: SaveRecord): void {
  const { player, level, levels, uid, realT, activeQuest = null, traders, said = {}, ...record } = copy(stored);
  const {
    time,
    inv,
    money,
    slots,
    cur,
    flags,
    quests,
    questOrder,
    diary,
    news,
    knownStashes,
    goodwill,
    stats,
    weather,
  } = record;
  game.enterLevel(level);
  // Clock and weather stand still while a level is built.
  Object.assign(game, {
    time,
    realT,
    steps: Math.round(realT * 60),
    inv,
    money,
    slots,
    cur,
    flags,
    quests,
    questOrder,
    activeQuest,
    diary,
    news,
    knownStashes,
    goodwill,
    stats,
    weather,
    said,
  });
  if (traders) game.traders = traders;
  // The clock must be set by now: this snapshot was taken at the saved time, so away is 0 and all
  // its dead still lie there.
  restoreLevel(game, levels[level]!);
  // The current level now lives in the game itself; only the others wait as snapshots.
  const { [level]: _here, ...others } = levels;
  game.levelStates = others;
  // The higher counter wins, so that numbers already given out are not given again.
  game.uid = Math.max(uid, game.uid);
  Object.assign(game.player, player, { drunk: player.drunk ?? 0, onGround: true });
  if (game.player.hp <= 0) Object.assign(game.player, { hp: 20, bleed: 0 }); // Once one could save in the moment of death.
  for (const zone of game.def.zones) if (game.inRect(zone, player.x, player.z)) game.zoneIn[zone.id] = true;
  game.exitIn = game.def.exits.findLast((exit) => game.inRect(exit, player.x, player.z))?.id ?? null;
  hooks.onLoad?.(game);
}
