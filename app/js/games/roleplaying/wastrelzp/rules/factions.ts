/*
 * Decides who fights whom and what deeds cost in the eyes of a faction. Fame and infamy lie in
 * game.rep; repLevel turns the pair into a standing, which hostileToPlayer reads together with the
 * marks on an actor, and hostileTo builds on that for any two actors. Deeds run the other way:
 * handleHit and witnessCrime can end in crime, which rouses members nearby and adds infamy through
 * addRep. Enough infamy lowers the standing until people of that faction turn on the player by
 * themselves.
 */
import { FACTIONS } from '../tables/kinds.ts';
import type { Actor } from './actor.ts';
import { bark, enterCombat } from './alarm.ts';
import { apart } from './core.ts';
import type { Game } from './game.ts';
import type { Hit, WorldObject } from './records.ts';

/** Creatures that were fed, spoken to or given a mark belong to nobody's war. */
export const CALM = 'calm';
const gangs = ['shpana', 'raiders'];

/**
 * The answer is the same whichever side comes first, but the order of the tests counts: calm
 * outweighs beasts, and beasts outweigh gangs. Shpana against raiders counts two gangs and is no
 * war; shpana against sich counts one and is. Two actors without a faction are equal and stay at
 * peace.
 */
export function factionWar({ flags }: Pick<Game, 'flags'>, fa: string | undefined, fb: string | undefined): boolean {
  if (fa === fb) return false;
  const sides = [fa, fb];
  if (sides.includes(CALM)) return false;
  if (sides.includes('beasts')) return true;
  const gang = sides.filter((side) => gangs.includes(side ?? '')).length;
  if (gang > 0) return gang === 1;
  if (sides.includes('robots')) return false;
  return sides.includes('komendatura') && sides.includes('sich') && !!flags.bridgeWar;
}

export interface Standing {
  id: string;
  name: string;
  v: number;
}
/** What a faction calls somebody of this fame and infamy. */
export function repLevel(fame: number, inf: number): Standing {
  const both = fame - inf;
  // Must come before the ladder, which would hide it: fame 80 with infamy 25 differs by 55, yet
  // the answer is mixed with v 0, not idol.
  if (fame >= 25 && inf >= 25) return { id: 'mixed', name: 'Неоднозначный', v: 0 };
  // Each side of the ladder goes from the far end inwards, so the first match is the strongest.
  // Fame 30 and infamy 12 leave 18, which passes 50 and 25 and stops at accepted.
  if (both >= 50) return { id: 'idol', name: 'Почётный', v: 3 };
  if (both >= 25) return { id: 'liked', name: 'Уважаемый', v: 2 };
  if (both >= 10) return { id: 'accepted', name: 'Свой', v: 1 };
  if (both <= -50) return { id: 'enemy', name: 'Враг', v: -3 };
  if (both <= -25) return { id: 'hated', name: 'Ненавистный', v: -2 };
  if (both <= -10) return { id: 'shunned', name: 'Подозрительный', v: -1 };
  return { id: 'neutral', name: 'Нейтралитет', v: 0 };
}
/**
 * A faction without a record counts as 0 and 0, so it comes out neutral.
 */
export const standing = ({ rep }: Pick<Game, 'rep'>, faction: string | undefined): Standing => {
  const record = rep[faction ?? ''];
  return repLevel(record?.fame ?? 0, record?.inf ?? 0);
};
const shortName = (faction: string): string => FACTIONS.find(({ id }) => id === faction)?.short ?? faction;

/**
 * The first test that answers wins. A companion is no foe even if marked hostile. Whoever has a
 * cdef is a foe unless something below excuses him; whoever has none is judged by the standing of
 * his faction, and -2 is enough, as with no fame and 25 infamy.
 */
export function hostileToPlayer(game: Game, actor: Actor): boolean {
  if (actor.isPlayer || actor.dead || actor.companion) return false;
  if (actor.hostile) return true;
  const { cdef, provoked } = actor;
  if (cdef) {
    // Asked before the excuses, so a neutral or calm creature still fights back once it is
    // provoked.
    if (provoked) return true;
    if (cdef.neutral || actor.faction === CALM) return false;
    if (actor.beast && !actor.big && game.player.sheet.has('trainer')) return false;
    return !(actor.robot && (game.flags.plannerPass || standing(game, 'planner').v >= 1));
  }
  return game.rep[actor.faction ?? ''] !== undefined && standing(game, actor.faction).v <= -2;
}

export function hostileTo(game: Game, a: Actor | undefined, b: Actor | undefined): boolean {
  if (!a || !b || a === b || a.dead || b.dead) return false;
  if (a.isPlayer) return hostileToPlayer(game, b);
  if (b.isPlayer) return hostileToPlayer(game, a);
  // A companion stands in for the player here: the other one is his foe exactly when he is the
  // player's.
  if (a.companion || b.companion) {
    if (a.companion && b.companion) return false;
    return hostileToPlayer(game, a.companion ? b : a);
  }
  // A grudge works in one direction: a may hold b for a foe while the reverse question still
  // answers no.
  return a.ai?.grudge === b.id || factionWar(game, a.faction, b.faction);
}

export function addRep(game: Game, faction: string, fame: number, inf: number): void {
  const record = game.rep[faction];
  if (!record) return;
  const before = repLevel(record.fame, record.inf);
  // Only gains are raised: 10 fame becomes 15, a loss stays as it is. The event at the end still
  // carries the plain numbers.
  const louder = fame > 0 && game.player.sheet.has('legend') ? 1.5 : 1;
  record.fame = Math.max(0, record.fame + fame * louder);
  record.inf = Math.max(0, record.inf + inf);
  const after = repLevel(record.fame, record.inf);
  // Silent while the level stays the same. From 9 infamy without fame, an assault leads to 12,
  // neutral turns to shunned, and the message is a warning because v fell.
  if (after.id !== before.id) game.msg(`${shortName(faction)}: ${after.name}`, after.v < before.v ? 'warn' : 'rep');
  game.ev.emit('rep', { f: faction, fame, inf });
}

/**
 * From nothing, one murder gives -12, shunned; a second gives -24, one short of hated. A kind that
 * is not listed still rouses people but adds no infamy.
 */
const infamy: Readonly<Record<string, number>> = { assault: 3, murder: 12, theft: 2 };

/** Whoever is of the victim's people and near enough takes it to heart. */
export function crime(game: Game, victim: { x: number; z: number; faction?: string | undefined }, kind: string): void {
  const { faction } = victim;
  if (!faction || !game.rep[faction]) return;
  const { crimeT } = game.flags;
  // Deeds this close in game time count as one. The skipped ones do not move crimeT, so the span
  // runs from the first.
  if (crimeT !== undefined && game.time - crimeT < 0.02) return;
  game.flags.crimeT = game.time;
  for (const actor of game.cell.actors) {
    if (actor.dead || !actor.ai || actor.faction !== faction || actor === victim || actor.isPlayer) continue;
    if (apart(actor, victim) > 40) continue;
    // Companions of the same faction are alerted too, but do not turn against the player.
    actor.hostile = !actor.companion;
    Object.assign(actor.ai, { alerted: true, aware: 1.2 });
  }
  addRep(game, faction, 0, infamy[kind] ?? 0);
}

export function witnessCrime(game: Game, { owner }: Pick<WorldObject, 'owner'>, kind = 'theft'): boolean {
  const { player, cell } = game;
  const isSeen = cell.actors.some((actor) => {
    if (actor.dead || !actor.ai || actor.isPlayer || actor.faction !== owner || apart(actor, player) > 25) return false;
    if (!cell.cw.los(actor.x, actor.y + 1.6, actor.z, player.x, player.y + 1.2, player.z)) return false;
    if (!player.sneak) return true;
    // With a sneak skill of 80 the bound is 56, so draws from 0 up to 56 leave the player unseen
    // by this witness, unless he stands within 4. Each further witness draws anew until one sees.
    const draw = game.rng() * 100;
    return draw >= 0.7 * player.sheet.skill('sneak') || apart(actor, player) <= 4;
  });
  if (isSeen) {
    game.msg(`Вас заметили! Кража у фракции «${shortName(owner ?? '')}».`, 'warn');
    game.addKarma(-5);
    // The place of the player stands in for a victim, so the circle of the angry is drawn around
    // him.
    crime(game, { x: player.x, z: player.z, faction: owner }, kind);
  } else if (kind === 'theft') game.addKarma(-2);
  return isSeen;
}

/** How near somebody must stand to a fight to be hit by mistake. */
const inTheWay = 45;
/** How long a fight goes on after its last foe: the shot that felled him flies on. */
const afterwards = 3;

/** In a fight with others a friend forgives what hits him by mistake, but not for ever. */
export function isStray(game: Game, target: Actor): boolean {
  if (Number(target.flags.strays ?? 0) > 12 || hostileToPlayer(game, target)) return false;
  // The dead are judged by time alone, since hostileToPlayer answers no for them. Without fellT
  // the default makes the gap realT + 3, which is not below 3, so old bodies excuse nothing.
  const isFoe = (one: Actor) =>
    one.dead
      ? game.realT - Number(one.flags.fellT ?? -afterwards) < afterwards
      : one.combat && hostileToPlayer(game, one);
  return game.cell.actors.some((one) => one !== target && apart(one, target) < inTheWay && isFoe(one));
}

/** How somebody takes a blow. */
export function handleHit(game: Game, target: Actor, { src }: Hit): void {
  const { ai } = target;
  if (!src || target.dead || !ai) return;
  const isFighting = ai.state === 'combat' || ai.state === 'flee';
  if (src.isPlayer || src.companion) {
    if (isStray(game, target)) {
      // One charge of shot is one mistake.
      if (game.realT - Number(target.flags.strayT ?? -9) > 0.3)
        Object.assign(target.flags, { strays: Number(target.flags.strays ?? 0) + 1, strayT: game.realT });
      bark(game, target, 'hurt');
      return;
    }
    // Asked before the marks are set, so only the blow that makes a new foe counts as an assault;
    // striking somebody already hostile costs no reputation here.
    if (!hostileToPlayer(game, target)) {
      target.provoked = true;
      if (!target.cdef) {
        target.hostile = true;
        crime(game, target, 'assault');
      }
    }
    Object.assign(ai, { alerted: true, aware: 1.5 });
    if (!isFighting) enterCombat(game, target, src);
    else if (!ai.target || ai.target.dead) ai.target = src;
    if (!target.cdef && game.rng.chance(0.4)) bark(game, target, 'hurt');
  } else if (!target.isPlayer) {
    const isFoe = hostileTo(game, target, src);
    // A neighbour who fires at others has not meant him.
    if (!isFoe && src.faction === target.faction && src.ai?.target && src.ai.target !== target) return;
    // From now on hostileTo answers yes for this pair, even within one faction.
    if (!src.dead && !isFoe) ai.grudge = src.id;
    if (ai.state !== 'combat') enterCombat(game, target, src);
  }
}
