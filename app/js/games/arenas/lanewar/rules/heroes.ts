/*
 * Turns a hero's present state into one step of action. tickHero takes a single path: an illusion
 * is handed to tickSummon, a running channel shuts out a cast, and a cast shuts out orders. follow
 * works on hero.order step after step until its done callback clears it. A cast order becomes
 * hero.casting in approach, and wind counts that down on later steps before it calls perform.
 */
import type { StatusTag } from '../tables/statuses.ts';
import { ability, abRange, perform, refusal, tendAbilities } from './abilities.ts';
import { giveGold, pickupDrop, tendItems } from './economy.ts';
import type { Game } from './game.ts';
import { tendAuras, useItem } from './items-used.ts';
import { tickSummon } from './minds.ts';
import { canStrike, doAttack, moveToward, turn } from './moving.ts';
import { DT } from './numbers.ts';
import { endChannel } from './orders.ts';
import { acquire, angleTo, canAttack, canSee, dist, isStunned } from './query.ts';
import { addStatus } from './status.ts';
import type { Aim, Rune, Unit } from './types.ts';

/** What a hero does in one step of the match. */
export function tickHero(game: Game, hero: Unit): void {
  if (hero.illusion) {
    tickSummon(game, hero);
    return;
  }
  tendAbilities(hero, DT);
  // Adding the id staggers the heroes over the ticks: id 3 has its turn at ticks 12, 27 and 42.
  // tendItems gets DT * 15 to make up for the ticks between.
  if ((game.tickN + hero.id) % 15 === 0) {
    tendItems(game, hero, DT * 15);
    tendAuras(game, hero);
    hero.def.kit?.tick?.(game, hero);
  }
  if (hero.channel) {
    hero.anim.moving = false;
    channel(game, hero);
    return;
  }
  if (hero.casting) {
    wind(game, hero);
    return;
  }
  follow(game, hero);
}

function channel(game: Game, hero: Unit): void {
  const { channel } = hero;
  if (!channel) return;
  if (isStunned(hero)) {
    endChannel(game, hero, false);
    return;
  }
  // The last step may be shorter than DT, so the seconds handed to tick add up to the channel's
  // length and not beyond it.
  const seconds = Math.min(DT, channel.left);
  channel.left -= DT;
  channel.tick?.(seconds);
  // tick may itself have ended or replaced the channel; the identity check keeps it from being
  // ended twice.
  if (channel.left <= 0 && hero.channel === channel) endChannel(game, hero, true);
}

const castTime = 0.22;

function wind(game: Game, hero: Unit): void {
  const casting = hero.casting!;
  hero.anim.moving = false;
  casting.left -= DT;
  if (casting.left > 0) return;
  // Cleared before the checks below, so a target that died or slipped out of sight during the
  // windup drops the cast without perform.
  hero.casting = undefined;
  const { aim, slot } = casting;
  if (aim.target && (aim.target.dead || !canSee(game, hero.team, aim.target))) return;
  perform(game, hero, slot as number, aim);
}

function follow(game: Game, hero: Unit): void {
  const { order } = hero;
  if (!order) {
    idle(game, hero);
    return;
  }
  const done = () => {
    hero.order = undefined;
    hero.anim.moving = false;
  };
  const { x = hero.x, y = hero.y, target } = order;
  switch (order.type) {
    case 'hold':
      hero.anim.moving = false;
      break;
    case 'move':
      // An unfinished attack holds the hero in place, and the order waits for it.
      if (!hero.attack || hero.attack.isDone) if (moveToward(game, hero, x, y, 12)) done();
      break;
    case 'attack':
      if (!target || !doAttack(game, hero, target)) done();
      break;
    case 'amove': {
      // A target is dropped once it is more than 500 beyond range. A new one is sought on one tick
      // in four, and on the others the hero walks on towards the point.
      if (!hero.target || !canAttack(game, hero, hero.target) || dist(hero, hero.target) > hero.stats.range + 500)
        hero.target = (game.tickN + hero.id) % 4 === 0 ? acquire(game, hero, 350) : undefined;
      if (hero.target && doAttack(game, hero, hero.target)) break;
      if (moveToward(game, hero, x, y, 40)) done();
      break;
    }
    case 'pickup':
      pickUp(game, hero, done);
      break;
    case 'cast':
      approach(game, hero, order.slot as number, { x, y, target }, done);
      break;
    case 'item':
      if (useItem(game, hero, order.slot!, { x, y, target })) done();
      break;
  }
}

/** Whoever stands about defends himself. */
function idle(game: Game, hero: Unit): void {
  hero.anim.moving = false;
  if (hero.target && canAttack(game, hero, hero.target) && dist(hero, hero.target) < hero.stats.range + 250) {
    doAttack(game, hero, hero.target);
    return;
  }
  // Searching one tick in eight keeps idle heroes cheap; between searches the target stays empty.
  hero.target = (game.tickN + hero.id) % 8 === 0 && canStrike(hero) ? acquire(game, hero, 0, true) : undefined;
}

function approach(game: Game, hero: Unit, slot: number, aim: Aim, done: () => void): void {
  const reason = refusal(hero, slot);
  if (reason) {
    if (!hero.bot) game.fail(hero, reason);
    done();
    return;
  }
  const { tgt } = ability(hero, slot);
  const { target } = aim;
  if (target && (target.dead || !canSee(game, hero.team, target))) {
    done();
    return;
  }
  const to = target ?? aim;
  if (tgt !== 'none' && target !== hero) {
    // The target's radius counts towards the reach: range 600 against radius 40 allows a distance
    // of 640.
    const range = abRange(hero, slot) + (target ? target.r : 0);
    // This one ability skips the walk into range but still has to turn towards its aim.
    const isThrown = hero.heroId === 'gorehook' && slot === 0;
    if (!isThrown && dist(hero, to) > range) {
      moveToward(game, hero, to.x, to.y, range - 10);
      return;
    }
    if (turn(hero, angleTo(hero, to)) > 0.25) return;
  }
  // The order goes first and the windup follows, so from the next step tickHero runs wind and not
  // this method again.
  done();
  hero.casting = { left: castTime, slot, isItem: false, aim };
}

function pickUp(game: Game, hero: Unit, done: () => void): void {
  const { rune, drop } = hero.order!;
  const thing = rune ?? drop;
  // Somebody else may have taken the thing on the way, so its presence is checked again each step.
  const isThere = rune ? game.runes.includes(rune) : drop !== undefined && game.drops.includes(drop);
  if (!thing || !isThere) {
    done();
    return;
  }
  if (!moveToward(game, hero, thing.x, thing.y, 90)) return;
  done();
  if (rune) takeRune(game, hero, rune);
  else pickupDrop(game, hero, drop!);
}

export function takeRune(game: Game, hero: Unit, rune: Rune): void {
  game.runes = game.runes.filter((one) => one !== rune);
  game.emit({ type: 'rune', unit: hero, kind: rune.kind });
  game.sfx('rune', hero.x, hero.y, { unit: hero });
  const tag = `rune_${rune.kind}` as StatusTag;
  const bottle = hero.items.find((item) => item?.id === 'bottle');
  if (bottle) bottle.charges = 3;
  if (rune.kind === 'bounty') {
    // Each hero of the team gets the full sum, not a share. At 600 seconds it is 36 + 10 * 2.2 =
    // 58; Math.max keeps a negative clock from lowering it.
    const sum = 36 + Math.max(0, game.time / 60) * 2.2;
    for (const one of game.heroes)
      if (one.team === hero.team) giveGold(game, one, sum, true, one === hero ? hero : undefined);
  } else if (rune.kind === 'fury')
    addStatus(game, hero, { tag, t: 40, dmg: (hero.stats.dmgMin + hero.stats.dmgMax) / 2, buff: true });
  else if (rune.kind === 'haste') addStatus(game, hero, { tag, t: 22, walkSpeed: 400, buff: true });
  else if (rune.kind === 'arcane') addStatus(game, hero, { tag, t: 50, arcane: true, buff: true });
  else if (rune.kind === 'regen') addStatus(game, hero, { tag, t: 30, regenPct: 6, buff: true });
  else if (rune.kind === 'hush') addStatus(game, hero, { tag, t: 40, invis: true, buff: true });
  else for (const side of [-1, 1]) game.copyHero(hero, hero.x + side * 70, hero.y + side * 70, 0.35, 2, 60);
}
