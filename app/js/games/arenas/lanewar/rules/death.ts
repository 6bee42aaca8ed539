/*
 * Settles what happens when a unit dies: who is credited, who gets gold and experience, and when
 * the dead return. fall puts the unit into its dead state, then sends it by kind to one of the
 * functions below it. Creeps and wards are taken out of the game by removeLater, while heroes and
 * couriers get a respawnT that Game.rest watches. A fallen ancient, or in the lesson any structure
 * of team 1, sets game.winner and so ends the match.
 */
import { react } from './ai/talk.ts';
import { grothakDeath } from './boss.ts';
import { giveGold, giveXp, spendGold } from './economy.ts';
import type { Game } from './game.ts';
import { endChannel } from './orders.ts';
import { dist, heroBehind, isTrueHero, isWardLike } from './query.ts';
import type { Unit } from './types.ts';

/** Somebody or something falls. */
export function fall(game: Game, unit: Unit, src: Unit | undefined): void {
  // The flag is set before hooks and rewards run, so a further deadly blow on the same unit pays
  // nobody twice.
  if (unit.dead) return;
  unit.dead = true;
  unit.hp = 0;
  unit.anim = { ...unit.anim, kind: 'die', t: 0, moving: false };
  endChannel(game, unit, false);
  unit.attack = unit.order = unit.casting = unit.pushFx = unit.forced = undefined;
  unit.status = [];
  // Taken out of the spatial hash now, although the unit stays in game.units for its death
  // animation or until it respawns.
  game.leaveBucket(unit);
  const killer = heroBehind(game, src);
  if (killer && killer !== unit) killer.def.kit?.onKill?.(game, killer, unit);
  // These pay no experience and count as no kill. A ward still brings 50 gold to an enemy hero who
  // breaks it.
  if (unit.illusion || isWardLike(unit) || unit.kind === 'voidling') {
    if (unit.kind === 'ward' && killer && killer.team !== unit.team) giveGold(game, killer, 50, true, unit);
    game.removeLater(unit, unit.kind === 'voidling' ? 1 : 0);
  } else if (unit.kind === 'hero') heroFalls(game, unit, src, killer);
  else if (unit.structure) structureFalls(game, unit, src, killer);
  else if (unit.kind === 'grothak') grothakDeath(game, unit, killer, src);
  else if (unit.kind === 'courier') courierFalls(game, unit, killer);
  else creepFalls(game, unit, src, killer);
}

/** All who are near enough to have learned something. */
const near = (game: Game, team: number, at: Unit, r = 1500) =>
  game.heroes.filter((hero) => isTrueHero(hero) && !hero.dead && hero.team === team && dist(hero, at) < r);

function shareXp(game: Game, team: number, at: Unit, amount: number): void {
  const heroes = near(game, team, at);
  // The amount is split evenly: 100 among four heroes is 25 for each. With nobody near, the loop
  // does not run and the experience is lost.
  for (const hero of heroes) giveXp(game, hero, amount / heroes.length);
}

function creepFalls(game: Game, unit: Unit, src: Unit | undefined, killer: Unit | undefined): void {
  // Felled by its own side: no gold for anybody, and the enemy learns 40 percent of the usual
  // experience.
  const isDenied = src?.team === unit.team;
  if (killer && isDenied) {
    killer.denies++;
    game.emit({ type: 'deny', unit: killer, x: unit.x, y: unit.y });
  } else if (killer) {
    killer.lastHits++;
    giveGold(game, killer, unit.gold, false, unit);
  }
  // A creep of team 2 belongs to neither side, so the side that felled it learns from it.
  // Otherwise the opposing side learns, whoever struck last.
  const teams = unit.team === 2 ? [src?.team ?? 0] : [1 - unit.team];
  for (const team of teams) if (team < 2) shareXp(game, team, unit, unit.xp * (isDenied ? 0.4 : 1));
  game.removeLater(unit, 1.2);
}

/** Seconds until a hero of that level stands again. */
export const respawnTime = (level: number): number => 5 + level * 2.3;

function heroFalls(game: Game, unit: Unit, src: Unit | undefined, killer: Unit | undefined): void {
  unit.deaths++;
  for (const one of game.heroes) one.def.kit?.onFall?.(game, one, unit);
  const { time } = game;
  // Only loose gold is at risk: 500 of it costs 60. The safe purse is not touched, since the sum
  // never exceeds looseGold.
  const lost = Math.round(unit.looseGold * 0.12);
  spendGold(unit, Math.min(lost, unit.looseGold));
  unit.respawnT = time + respawnTime(unit.level);
  dropGem(game, unit);
  // The items are searched before the backpack; a stone in the stash does not help.
  const place = unit.items.some((item) => item?.id === 'vowstone') ? 'items' : 'backpack';
  const stone = unit[place].findIndex((item) => item?.id === 'vowstone');
  if (stone >= 0) {
    unit[place][stone] = undefined;
    game.vowstoneHolder = undefined;
    unit.vowstoneRevive = { x: unit.x, y: unit.y };
    // Replaces the wait set above, so the hero stands again after four seconds at the spot kept in
    // vowstoneRevive.
    unit.respawnT = time + 4;
  }
  // When the unit fell to its own side or to a neutral, the opposing side still counts as the one
  // that may earn from it.
  const team = src && src.team < 2 && src.team !== unit.team ? src.team : 1 - unit.team;
  // Helping means a hit within the last 18 seconds or standing closer than 900. The killer is left
  // out here, being credited separately.
  const helpers = game.heroes.filter(
    (hero) =>
      isTrueHero(hero) &&
      hero.team === team &&
      hero !== killer &&
      (time - (unit.dmgFrom.get(hero.id) ?? Number.NEGATIVE_INFINITY) < 18 || dist(hero, unit) < 900),
  );
  const streak = unit.streak;
  unit.streak = 0;
  // A hero of level 10 with a streak of 5 is worth 110 + 90 + 4 * 55 = 420. The streak adds at
  // most 440.
  const worth = 110 + unit.level * 9 + Math.min(8, Math.max(0, streak - 1)) * 55;
  const isDenied = src !== undefined && src.team === unit.team;
  // Whoever did the most gets the credit when a tower or a creep did the rest.
  const credited =
    killer && killer.team !== unit.team
      ? killer
      : isDenied
        ? undefined
        : helpers.sort((a, b) => (unit.dmgFrom.get(b.id) ?? 0) - (unit.dmgFrom.get(a.id) ?? 0))[0];
  if (credited) {
    // The streak grows before the kill event below is emitted, so the event tells the new number.
    credited.kills++;
    credited.streak++;
    giveGold(game, credited, worth, true, unit);
    game.teamStats[credited.team]!.kills++;
    if (!game.hasFirstBlood) {
      giveGold(game, credited, 120, true);
      game.emit({ type: 'announce', key: 'first', unit: credited });
    }
    game.hasFirstBlood = true;
    const last = game.lastKill;
    // There is one record for the whole game, so a kill by somebody else breaks the row even
    // within the 14 seconds.
    game.lastKill = {
      id: credited.id,
      time,
      count: last?.id === credited.id && time - last.time < 14 ? last.count + 1 : 1,
    };
  }
  for (const hero of helpers) {
    if (hero === credited) continue;
    hero.assists++;
    // At level 10 with three helpers this is 80 / 1.8, which giveGold rounds to 44. One helper
    // gets the full 80, as the divisor never drops below 1.
    giveGold(game, hero, (40 + unit.level * 4) / Math.max(1, helpers.length * 0.6), true, unit);
  }
  // The credited hero learns even from far away, and the set keeps one who is also near from being
  // counted twice.
  const learned = [...new Set([...near(game, team, unit), ...(credited ? [credited] : [])])];
  // Sharing costs less than an even split: at level 10 one hero gets 470, and two get about 270
  // each.
  for (const hero of learned) giveXp(game, hero, (90 + unit.level * 38) / Math.max(1, learned.length ** 0.8));
  game.emit({
    type: 'kill',
    unit,
    by: credited,
    src,
    streak: credited?.streak ?? 0,
    row: game.lastKill?.count ?? 1,
    ended: streak,
  });
  react(game, 'kill', unit, credited);
  game.sfx('heroDies', unit.x, unit.y, { unit });
}

/** Whoever carries the gem loses it to whoever is quicker. */
function dropGem(game: Game, unit: Unit): void {
  for (const place of ['items', 'backpack'] as const) {
    const at = unit[place].findIndex((item) => item?.id === 'gem');
    if (at < 0) continue;
    // The drop lies where the hero fell, and the slot is emptied below so that the gem is not in
    // two places.
    game.drops.push({ item: unit[place][at]!, x: unit.x, y: unit.y });
    unit[place][at] = undefined;
  }
}

const towerGold = [0, 110, 130, 160, 180];

function structureFalls(game: Game, unit: Unit, src: Unit | undefined, killer: Unit | undefined): void {
  game.map.setFootprint({ kind: unit.kind, p: [unit.x, unit.y] }, false);
  const team = 1 - unit.team;
  const isDenied = src?.team === unit.team;
  if (unit.kind === 'rax') game.raxDead[unit.team]![unit.lane]![unit.raxType as 'melee' | 'ranged'] = true;
  if (unit.kind === 'tower') game.teamStats[team]!.towers++;
  // The tier of the tower is the index into towerGold; other buildings pay 120. Each hero of the
  // opposing side gets the whole sum, not a share.
  const gold = unit.kind === 'tower' ? towerGold[unit.tier]! : 120;
  for (const hero of game.heroes)
    if (isTrueHero(hero) && hero.team === team) giveGold(game, hero, gold * (isDenied ? 0.4 : 1), true);
  if (killer && !isDenied) giveGold(game, killer, 150, true, unit);
  if (unit.kind === 'tower') react(game, 'building', unit, killer);
  game.emit({ type: 'building', unit, team: unit.team, by: killer, isDenied });
  game.sfx('collapse', unit.x, unit.y, { global: true });
  game.fx('quake', { x: unit.x, y: unit.y, r: unit.r * 3 });
  // Six blasts, the last 1.75 seconds after the fall, run through game.later, which goes on
  // working after the match is won.
  if (unit.kind === 'ancient')
    for (let burst = 0; burst < 6; burst++)
      game.later(burst * 0.35, () => {
        const angle = burst * 2.4;
        game.fx('blast', { x: unit.x + Math.cos(angle) * 130, y: unit.y + Math.sin(angle) * 130, r: 170 + burst * 25 });
      });
  const isLast = unit.kind === 'ancient' || (game.isLesson && unit.team === 1);
  // The first side to win keeps the victory; a later fall changes nothing.
  if (isLast && game.winner < 0) {
    game.winner = team;
    game.emit({ type: 'victory', team });
  }
}

function courierFalls(game: Game, unit: Unit, killer: Unit | undefined): void {
  // Splicing empties the load while it is handed out, so each thing returns to its owner's stash
  // once and the donkey comes back with nothing.
  for (const { item, hero } of unit.carry.splice(0)) game.toStash(hero, item);
  unit.respawnT = game.time + 90;
  if (killer) giveGold(game, killer, 100, true, unit);
  game.emit({ type: 'announce', key: 'donkey', unit, team: unit.team });
}
