import { ITEMS } from '../data/items.ts';
import { FEATS, POWERS } from '../data/tables.ts';
import { attackBonus, damageRange, defense, hasEffect, isDual, rollSave, weaponOf } from './character.ts';
import { approach, castPower, useItemNow } from './commands.ts';
import type { Game } from './game.ts';
import { countItem, removeItem } from './goods.ts';
import { baseWalk, doorAt, los } from './ground.ts';
import { alertGroup, applyDamage, blastReach, explosion, isHostile } from './harm.ts';
import { drawBack, stepAside, strikeOut } from './heavy-blow.ts';
import type { Creature, Order, Strike } from './types.ts';
import { moveAlong, pathTo } from './walking.ts';
import { dist } from './ways.ts';

const roundTime = 3;
/** In the middle of a round a guard or an opening is over. */
const roundDefEnds = roundTime / 2;
/** What a blow of an enemy counts, from a walk to a storm. */
const hardness = [0.6, 1.15, 1.5];
const reach = { melee: 0.95, ranged: 9, throw: 8 };

export function updateCreature(game: Game, c: Creature, dt: number): void {
  c.anim.t += dt;
  if (c.dead) {
    c.deadT += dt;
    return;
  }
  for (let at = c.effects.length - 1; at >= 0; at--) {
    const effect = c.effects[at]!;
    effect.t -= dt;
    if (effect.id === 'plague') {
      effect.tick += dt;
      if (effect.tick >= 3 - 1e-6) {
        effect.tick = 0;
        // One's own people are weakened by it, and do not fall on the way home.
        applyDamage(game, c, { amount: c.faction === 'party' ? Math.min(2, c.hp - 1) : 2, isQuiet: true });
        if (c.dead) return;
      }
    }
    if (effect.t <= 0) c.effects.splice(at, 1);
  }
  if (c.roundT > 0) c.roundT -= dt;
  if (c.roundT <= roundDefEnds) c.roundDef = 0;
  if (hasEffect(c, 'stun') || hasEffect(c, 'knockdown')) {
    c.path = null;
    c.moving = false;
    return;
  }
  if (c.faction === 'party') partyThink(game, c, dt);
  else if (c.faction === 'hostile') hostileThink(game, c, dt);
  else neutralThink(game, c, dt);
  moveAlong(game, c, dt);
}

// ── What they want ──

export function neutralThink(game: Game, c: Creature, dt: number): void {
  const { rng } = game;
  if (c.runTo) {
    const [x, z] = c.runTo;
    const isFar = dist(c.x, c.z, x, z) >= 0.8;
    if (isFar && (c.path || pathTo(game, c, x, z, false))) return;
    c.runTo = null;
    c.path = null;
    const arrived = c.onArrive;
    c.onArrive = null;
    arrived?.();
    return;
  }
  if (!c.wander || c.static || game.dialog) return;
  c.wanderT = (c.wanderT || rng.next() * 4) - dt;
  if (c.wanderT > 0 || c.path) return;
  c.wanderT = 4 + rng.next() * 6;
  const [homeX, homeZ] = c.home ?? [c.x, c.z];
  for (let attempt = 0; attempt < 6; attempt++) {
    const x = homeX + (rng.next() * 2 - 1) * c.wander;
    const z = homeZ + (rng.next() * 2 - 1) * c.wander;
    const [cx, cz] = [Math.floor(x), Math.floor(z)];
    if (!baseWalk(game, cx, cz) || doorAt(game, cx, cz)) continue;
    c.walkSlow = true;
    pathTo(game, c, x, z, false);
    return;
  }
}

export function hostileThink(game: Game, c: Creature, dt: number): void {
  if (!c.aggro) {
    const seen = game
      .partyCreatures()
      .some((one) => !one.dead && dist(one.x, one.z, c.x, c.z) < c.sight && los(game, c.x, c.z, one.x, one.z));
    if (seen && !game.dialog) alertGroup(game, c);
    return;
  }
  if (drawBack(game, c, dt)) return;
  c.thinkT -= dt;
  if (c.thinkT <= 0) {
    c.thinkT = 0.5 + game.rng.next() * 0.4;
    const target = nearestHostileTo(game, c);
    if (target?.uid !== c.target) c.path = null;
    c.target = target?.uid ?? null;
    c.attacking = target !== null;
    const power = c.powers.find((id) => c.fp >= POWERS[id]!.fp);
    if (power && target && c.queue.length === 0 && game.rng.next() < 0.25)
      c.queue.push({ k: 'power', power, target: target.uid });
  }
  fight(game, c);
}

export function partyThink(game: Game, c: Creature, dt: number): void {
  const isLeader = c === game.leader;
  const target = c.target === null ? null : game.creatureByUid(c.target);
  if (c.target !== null && (!target || target.dead || !isHostile(c, target))) {
    Object.assign(c, { target: null, attacking: false });
  }
  if (
    game.combat &&
    c.target === null &&
    game.settings.autoFight &&
    !c.interact &&
    !(isLeader && (c.path || c.moving))
  ) {
    const foe = nearestHostileTo(game, c, 14);
    if (foe) Object.assign(c, { target: foe.uid, attacking: true });
  }
  if (!isLeader && stepAside(game, c)) return;
  if (c.attacking || c.queue.length > 0) {
    if (!isLeader) careForOthers(game, c);
    fight(game, c);
    return;
  }
  if (c.interact) {
    approach(game, c);
    return;
  }
  if (!isLeader && game.leader) follow(game, c, dt);
}

/** Companions who know how to heal do it without being told. */
function careForOthers(game: Game, c: Creature): void {
  if (c.roundT > 0 || c.queue.length > 0) return;
  const power = c.powers.find((id) => POWERS[id]!.heal && POWERS[id]!.fp <= c.fp);
  const weak = game.partyCreatures().find((one) => !one.dead && one.hp < one.maxHp * 0.4);
  if (power && weak) c.queue.push({ k: 'power', power, target: weak.uid });
  else if (c.hp < c.maxHp * 0.3 && countItem(game, 'medpac') > 2)
    c.queue.push({ k: 'item', item: 'medpac', target: c.uid });
}

function follow(game: Game, c: Creature, dt: number): void {
  const leader = game.leader!;
  const away = dist(c.x, c.z, leader.x, leader.z);
  const place = game.active.indexOf(c.pid ?? '');
  c.thinkT -= dt;
  // Who has stopped goes on only when it is worth it.
  if (away < 1.5 + place * 0.5 + (c.path ? 0 : 0.6)) {
    c.path = null;
    return;
  }
  if (c.thinkT > 0 && c.path) return;
  c.thinkT = 0.4;
  c.walkSlow = false;
  if (away > 16 || !pathTo(game, c, leader.x, leader.z, false)) {
    // Nobody is left behind a door that has closed.
    if (away > 10) Object.assign(c, { x: leader.x, z: leader.z, path: null });
  }
}

// ── Rounds ──

function fight(game: Game, c: Creature): void {
  const order = c.queue[0];
  const target = game.creatureByUid(order?.target ?? c.target ?? -1);
  if (!target || (target.dead && !isHelp(order))) {
    c.queue.shift();
    if (!order) Object.assign(c, { target: null, attacking: false });
    return;
  }
  const range = rangeOf(c, order, target);
  const away = dist(c.x, c.z, target.x, target.z);
  const isNear = away <= range && (target === c || range < 2 || los(game, c.x, c.z, target.x, target.z));
  if (!isNear) {
    c.walkSlow = false;
    const end = c.path?.at(-1);
    if (!end || dist(end[0], end[1], target.x, target.z) > 1.6) {
      if (!pathTo(game, c, target.x, target.z, false) && c.faction === 'party' && !order)
        Object.assign(c, { target: null, attacking: false });
    }
    return;
  }
  c.path = null;
  if (target !== c) c.ang = Math.atan2(target.x - c.x, target.z - c.z);
  // An arm that is drawn back is not waited for: what one was told comes at once.
  const isUrgent = order !== undefined && target.heavy?.isDrawn === true;
  if (c.roundT > 0 && !isUrgent) return;
  c.roundT = roundTime;
  if (order) {
    c.queue.shift();
    obey(game, c, order, target);
  } else attack(game, c, target);
}
const isHelp = (order: Order | undefined): boolean => order?.k === 'item' || order?.k === 'power';

function rangeOf(c: Creature, order: Order | undefined, target: Creature): number {
  if (target === c) return 99;
  if (order?.k === 'grenade' || order?.k === 'power') return reach.throw;
  if (order?.k === 'item') return 1.6;
  return weaponOf(c, 'r')?.wt === 'ranged' ? reach.ranged : reach.melee + c.radius + target.radius;
}

function obey(game: Game, c: Creature, order: Order, target: Creature): void {
  if (isHostile(c, target)) game.later(0.4, () => strikeOut(game, target));
  if (order.k === 'attack') attack(game, c, target, order.feat);
  else if (order.k === 'power') castPower(game, c, order.power, target);
  else if (order.k === 'item') useItemNow(game, c, order.item, target);
  else throwGrenade(game, c, order.item, target);
}

function throwGrenade(game: Game, c: Creature, id: string, target: Creature): void {
  const use = ITEMS[id]?.use;
  if (!use || countItem(game, id) < 1) return;
  removeItem(game, id, 1);
  c.anim = { a: 'throw', t: 0 };
  game.later(0.5, () => {
    if (use.dmg) explosion(game, target, { dmg: use.dmg, dc: use.dc ?? 14, by: c });
    else {
      game.emit({ kind: 'fx', fx: 'foam', x: target.x, z: target.z });
      game.sfx('explode');
    }
    if (!use.effect) return;
    for (const one of game.creatures) {
      if (one.dead || !isHostile(c, one) || dist(one.x, one.z, target.x, target.z) > blastReach) continue;
      if (!rollSave(game.rng, one, 'fort', use.dc ?? 14)) one.effects.push({ id: use.effect, t: use.t ?? 5, tick: 0 });
    }
  });
  if (!game.combat) alertFor(game, target);
}
const alertFor = (game: Game, target: Creature): void => {
  if (target.faction === 'hostile') alertGroup(game, target);
};

function attack(game: Game, c: Creature, target: Creature, featId?: string): void {
  const feat = FEATS[featId ?? '']?.attack;
  const weapon = weaponOf(c, 'r');
  const isRanged = weapon?.wt === 'ranged';
  const fits = feat && (!feat.wt || feat.wt === (isRanged ? 'ranged' : 'melee')) ? feat : undefined;
  c.roundDef = fits?.def ?? 0;
  c.anim = { a: isRanged ? 'shoot' : 'swing', t: 0, n: 1 + (fits?.extra ?? 0) };
  const blows: Strike[] = [];
  const add = (hand: 'r' | 'l', delay: number) =>
    blows.push({
      t: delay,
      from: c.uid,
      to: target.uid,
      hand,
      bonus: fits?.ab ?? 0,
      damage: fits?.dmg ?? 0,
      keen: fits?.crit ?? 1,
    });
  add('r', 0.35);
  for (let extra = 0; extra < (fits?.extra ?? 0); extra++) add('r', 0.8 + extra * 0.4);
  if (isDual(c)) add('l', 0.65);
  game.strikes.push(...blows);
  if (isRanged) {
    for (const { t } of blows)
      game.emit({
        kind: 'bolt',
        from: c.uid,
        to: target.uid,
        delay: t - 0.12,
        col: c.faction === 'party' ? '#40d0ff' : '#ff4030',
      });
  }
  if (fits?.stun && !rollSave(game.rng, target, 'fort', fits.stun + c.level))
    target.effects.push({ id: 'stun', t: 2, tick: 0 });
  if (target.faction === 'hostile' && !target.aggro) alertGroup(game, target);
}

export function updateStrikes(game: Game, dt: number): void {
  for (const strike of game.strikes) strike.t -= dt;
  const due = game.strikes.filter(({ t }) => t <= 0);
  game.strikes = game.strikes.filter(({ t }) => t > 0);
  for (const strike of due) land(game, strike);
}

/** The throw of the die: twenty always hits, one never does. */
function land(game: Game, { from, to, hand, bonus, damage, keen }: Strike): void {
  const [c, target] = [game.creatureByUid(from), game.creatureByUid(to)];
  if (!c || !target || c.dead || target.dead) return;
  const { rng, settings } = game;
  const weapon = weaponOf(c, hand);
  game.sfx(weapon?.wt === 'ranged' ? 'blaster' : 'hit');
  const edge = c.faction === 'hostile' ? settings.difficulty * 2 : 0;
  const roll = rng.roll(1, 20);
  const total = roll + attackBonus(c, hand) + bonus + edge;
  const guarded = defense(target);
  if (roll === 1 || (roll < 20 && total < guarded)) {
    game.emit({ kind: 'float', uid: target.uid, text: 'мимо', col: '#a0a8b0' });
    return;
  }
  const isCrit = roll > 20 - (21 - (weapon?.crit ?? 20)) * keen && rng.roll(1, 20) + attackBonus(c, hand) >= guarded;
  const [least, most] = damageRange(c, hand);
  let amount = (rng.int(least, most) + damage) * (isCrit ? (c.faction === 'hostile' ? 1.6 : 2) : 1);
  if (c.faction === 'hostile') amount = Math.ceil(amount * (hardness[settings.difficulty] ?? 1));
  if (isCrit) {
    if (c.faction === 'party') game.stats.crits++;
    game.addLog(`${c.name}: критический удар! ${amount}.`, '#ffd070');
  }
  applyDamage(game, target, { amount, by: c });
  if (weapon?.venom && !target.dead) infect(game, target, ...weapon.venom);
}

/** Some bites go on hurting; a second one adds nothing. */
function infect(game: Game, c: Creature, dc: number, seconds: number): void {
  if (c.mech || hasEffect(c, 'plague') || rollSave(game.rng, c, 'fort', dc)) return;
  c.effects.push({ id: 'plague', t: seconds, tick: 0 });
  game.emit({ kind: 'float', uid: c.uid, text: 'отрава', col: '#a0e060' });
  if (c.faction === 'party') game.addLog(`${c.name}: в ране отрава. Поможет противоядие.`, '#ffb0b0');
}

/** It is over when nobody who has noticed the party stands any more. */
export function updateCombat(game: Game, dt: number): void {
  if (!game.combat || game.duel) return;
  const isOn = game.creatures.some((c) => c.faction === 'hostile' && c.aggro && !c.dead);
  game.quietT = isOn ? 0 : game.quietT + dt;
  if (game.quietT < 0.8 || game.mode === 'gameover') return;
  endCombat(game);
}

export function endCombat(game: Game): void {
  game.combat = false;
  for (const c of game.partyCreatures()) {
    Object.assign(c, { target: null, attacking: false, queue: [], roundDef: 0 });
    if (c.dead) Object.assign(c, { dead: false, hp: 1, deadT: 0, anim: { a: 'idle', t: 0 } });
  }
  game.leaderId = game.ledBefore ?? game.leaderId;
  game.ledBefore = null;
  game.addLog('Бой окончен.', '#a0c8ff');
  game.afterFight();
}

export function nearestHostileTo(game: Game, c: Creature, most = Number.POSITIVE_INFINITY): Creature | null {
  let best: Creature | null = null;
  let least = most;
  for (const one of game.creatures) {
    if (one.dead || !isHostile(c, one) || (one.faction === 'hostile' && !one.aggro)) continue;
    const away = dist(one.x, one.z, c.x, c.z);
    if (away < least) [best, least] = [one, away];
  }
  return best;
}
