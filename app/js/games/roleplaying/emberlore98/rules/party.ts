/*
 * Keeps the player's quests, experience, companions and gear on the shared game state. game.roster
 * holds the companions who have been recruited, while game.party holds those who walk along, and
 * the area's game.ents must agree with it. For that reason joining, leaving and choosing the party
 * change these lists together and then emit an event. A companion outside the party stays in the
 * roster and goes on gaining experience.
 */
import { ORIGINS, QUESTS } from '../story/index.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { EQUIP_SLOTS, ITEMS } from '../tables/items.ts';
import { autoLevel, blankAttributes, gainXp, makeCreature, recalc, xpForLevel } from './character.ts';
import type { Game } from './game.ts';
import type { Creature } from './types.ts';

export function setQuest(game: Game, id: string, stage: number): void {
  const quest = QUESTS[id];
  if (!quest) throw new Error(`quest ${id}`);
  if (ORIGINS[id] && id !== game.origin) return; // Somebody else has begun there.
  const before = game.quests[id] ?? 0;
  // Stages only rise, with one exception: the stage that completes the quest may be set from a
  // higher one. With done at 5, a quest at stage 7 accepts 5 but not 6, and setting 5 again does
  // nothing.
  if (stage <= before && !(quest.done !== undefined && stage === quest.done && stage !== before)) return;
  game.quests[id] = stage;
  // The quest touched last moves to the front of the log, without standing there twice.
  game.questLog = [id, ...game.questLog.filter((one) => one !== id)];
  const done = quest.done !== undefined && stage >= quest.done;
  const failed = quest.fail?.includes(stage) ?? false;
  game.emit('quest', { id, stage, name: quest.name, done, failed, isNew: before === 0 });
  if (done && quest.xp) game.giveXp(quest.xp);
  game.sound(done ? 'quest_done' : 'quest');
}

export function giveXp(game: Game, amount: number, quiet = false): void {
  if (!amount) return;
  // Waiting companions gain as much as those in the party, but the event for a new level goes out
  // only for the player's character and party members. With quiet, only the event for the amount
  // is left out.
  for (const c of [...Object.values(game.roster), game.pc]) {
    if (gainXp(c, amount) === 0) continue;
    if (game.auto || c.autoLevel) autoLevel(c);
    if (c === game.pc || game.party.includes(c)) game.emit('levelup', { uid: c.uid, name: c.name, lvl: c.lvl });
  }
  if (!quiet) game.emit('xp', { n: amount });
}

/**
 * The bounds mirror each other: 25 already earns the friendly word and -25 the cool one, so
 * neutral lies strictly between them.
 */
export function approvalWord(_game: Game, approval: number): string {
  if (approval >= 75) return 'Обожание';
  if (approval >= 50) return 'Тёплые чувства';
  if (approval >= 25) return 'Дружелюбие';
  if (approval > -25) return 'Нейтрально';
  if (approval > -50) return 'Прохладно';
  if (approval > -75) return 'Недовольство';
  return 'Враждебность';
}

/**
 * Looked up by roster key when approval falls; whoever is not listed gets the general line in
 * approve.
 */
const silent: Readonly<Record<string, string>> = {
  ilda: 'Спутница молчит. Но как!',
  soroka: 'Спутница молчит. Но как!',
  gamza: 'Спутница молчит. Но как!',
  rogned: 'Рогнед точит нож. Просто так.',
  pen: 'Дядька Пень покрылся мхом с вашей стороны.',
  dog: 'Сумка посмотрела. Лучше бы укусила.',
};
export function approve(game: Game, key: string, amount: number): void {
  const c = game.roster[key];
  if (!c || c.temp || !amount) return;
  // The stored value stays within -100 and 100, but the event carries the amount asked for: from
  // 95, a gain of 10 stores 100 and reports 10.
  c.approval = Math.max(-100, Math.min(100, c.approval + amount));
  game.emit('approval', { key, n: amount, name: c.name });
  if (amount < 0) game.toast(silent[key] ?? `${c.name} молчит.`, 'plain');
}

export function makeCompanion(game: Game, key: string): Creature {
  const record = COMPANIONS[key];
  if (!record) throw new Error(`companion ${key}`);
  const {
    name,
    race,
    cls,
    sex,
    look,
    attr,
    equip,
    abilities,
    skills,
    build = '',
    behavior,
    tactics,
    temp = false,
  } = record;
  // Lists and objects such as equip, abilities and the rows of tactics are copied, since the
  // creature changes during play and the record in the table must stay as it is for the next use.
  const c = makeCreature({
    key,
    kind: 'party',
    name,
    race,
    cls,
    sex,
    look: { race, sex, ...look },
    lvl: record.lvl,
    xp: xpForLevel(record.lvl),
    base: { ...blankAttributes(), ...attr },
    equip: { ...equip },
    set2: { main: null, off: null, ...record.set2 },
    abilities: [...abilities],
    skills: { ...skills },
    build,
    behavior,
    tactics: tactics.map((row) => ({ ...row })),
    faction: 'party',
    temp,
    autoLevel: true,
  });
  // Whoever joins late has not slept all that time.
  const missing = game.pc.xp - c.xp;
  if (missing > 0 && gainXp(c, missing) > 0) autoLevel(c);
  // Must come before the next two lines, which fill health and mana to the maxima in c.stats.
  recalc(c);
  c.hp = c.stats.hpMax;
  c.mp = c.stats.mpMax;
  return c;
}

/**
 * The player's character counts as one of them, so there is room for three companions.
 */
const most = 4;
export function join(game: Game, key: string): Creature {
  // Somebody who has been in the roster before comes back as the same creature, with level and
  // gear; a new one is made only for an unknown key.
  const c = game.roster[key] ?? game.makeCompanion(key);
  game.roster[key] = c;
  Object.assign(c, { dead: false, down: false, gone: false });
  // Whoever stood here as a person of the scene now walks along.
  game.ents = game.ents.filter((one) => one === c || one.key !== key);
  // With a full party the companion still enters the roster and merely waits, which the join event
  // reports as isWaiting.
  if (!game.party.includes(c) && game.party.length < most) {
    game.party.push(c);
    if (game.L) {
      game.placeEnt(c, ...game.formationSpot(game.party.length - 1));
      if (!game.ents.includes(c)) game.ents.push(c);
    }
  }
  game._pmDirty = true;
  game.emit('party', {});
  if (!COMPANIONS[key]?.temp) game.emit('join', { key, name: c.name, isWaiting: !game.party.includes(c) });
  return c;
}

export function leave(game: Game, key: string): void {
  const c = game.roster[key];
  if (!c) return;
  game.party = game.party.filter((one) => one !== c);
  game.ents = game.ents.filter((one) => one !== c);
  // Temporary companions give back their gear before they are dropped from the roster; after that
  // the creature can no longer be found there. Others stay in the roster for a later join.
  if (c.temp || COMPANIONS[key]?.temp) {
    game.returnGear(c);
    delete game.roster[key];
  }
  if (game.leader === c) game.leader = game.pc;
  game._pmDirty = true;
  game.emit('party', {});
}

export function returnGear(game: Game, c: Creature): void {
  const own = Object.values(COMPANIONS[c.key]?.equip ?? {});
  for (const slot of EQUIP_SLOTS) {
    const id = c.equip[slot];
    if (!id) continue;
    const at = own.indexOf(id);
    // Each piece from the companion's own record is struck off once. If the record lists one
    // dagger and two are worn, the first is kept and the second goes back to the player.
    if (at >= 0) own.splice(at, 1);
    else if (!ITEMS[id]?.fade) game.give(id, 1);
  }
}

export function setActiveParty(game: Game, keys: readonly string[]): void {
  const chosen = keys.flatMap((key) => game.roster[key] ?? []);
  // The player's character comes first, keys not in the roster have dropped out and doubles vanish
  // before the cut to four.
  const party = [game.pc, ...new Set(chosen)].slice(0, most);
  // Needs the old party to tell who is leaving, so it has to run before game.party is replaced.
  game.ents = game.ents.filter((c) => !game.party.includes(c) || party.includes(c));
  game.party = party;
  party.forEach((c, index) => {
    // Those who are in the area already keep their place and condition; only newcomers are revived
    // and placed.
    if (game.ents.includes(c) || !game.L) return;
    Object.assign(c, { dead: false, down: false });
    c.hp = Math.max(1, c.hp);
    // Removes a person of the scene with the same key, so that the companion does not stand there
    // twice.
    game.ents = game.ents.filter((one) => one.key !== c.key);
    game.placeEnt(c, ...game.formationSpot(index));
    game.ents.push(c);
  });
  if (!game.leader || !party.includes(game.leader)) game.leader = game.pc;
  game._pmDirty = true;
  game.emit('party', {});
}
