/*
 * Settles blows, damage, healing, experience and deaths. startAttack begins a wind-up, landAttack
 * strikes or shoots when it ends, and both ways lead into game.damage. damage weakens the amount,
 * drains shields, then health, and calls game.killUnit at zero, which pays rewards by the kind of
 * unit that fell. noteBlow records in hitBy who struck whom, and killChamp reads that to find the
 * winner and helpers. respawn brings a champion back, at the spot of its fall or at the fountain.
 */
import { XP_TABLE } from '../tables/constants.ts';
import { ITEMS } from '../tables/items.ts';
import { MINIONS, TOWER } from '../tables/units.ts';
import { shoot } from './casting.ts';
import type { Game } from './game.ts';
import { kits } from './kits.ts';
import { walkTo } from './moving.ts';
import { addStatus, breakStealth, canAttack, canMove, has, recalc, tagged } from './statuses.ts';
import type { DamageType, Unit } from './types.ts';
import { distance, enemiesIn, near } from './units.ts';

export interface DamageOptions {
  /** A blow, not an ability. */
  attack?: boolean;
  /**
   * Changes only the look of the number; champHit has already multiplied the amount.
   */
  isCrit?: boolean;
  /**
   * Cuts the caster's healing from this damage to 40 percent.
   */
  aoe?: boolean;
  /**
   * Read by spell in casting.ts, to keep splash from splashing again.
   */
  noSplash?: boolean;
  /** Burns and fires: no sum rises, and nothing follows from them. */
  isSilent?: boolean;
}

/** Extras only pretend to hit whoever plays, fall readily, and leave him time to get up: by difficulty. */
const mercy = [
  { taken: 0.5, given: 1.3, away: 0.6 },
  { taken: 0.75, given: 1.1, away: 0.8 },
  { taken: 1, given: 1, away: 1 },
  { taken: 1, given: 1, away: 1 },
] as const;

/**
 * Gives the first item with this effect, or undefined. Empty slots are passed over.
 */
const holds = (unit: Unit, fx: string) => unit.items.find((item) => item && ITEMS[item.id]!.fx === fx);
/** Who answers for what a horse, a tower or a reflection does. */
const masterOf = (unit: Unit | undefined) => unit?.owner ?? unit?.ownerRef ?? unit;

/**
 * Resistances come first, then items, difficulty and the lesson's limits, then shields and health.
 * The result is the amount before shields and is not cut to the health left, so it can exceed what
 * the target lost. Immune targets give 0.
 */
export function damage(
  game: Game,
  source: Unit | undefined,
  target: Unit,
  amount: number,
  type: DamageType,
  options: DamageOptions = {},
): number {
  if (target.dead || has(target, 'stasis') || has(target, 'untargetable') || !game.isStructureVulnerable(target))
    return 0;
  // Abilities do nothing to a ward, and a blow is set to 1 however strong the attacker is.
  if (target.kind === 'ward') {
    if (!options.attack) return 0;
    amount = 1;
    type = 'true';
  }
  const master = masterOf(source);
  const isChamp = master?.kind === 'champ';
  if (source && has(source, 'tired')) amount *= 0.6;
  if (type === 'phys') {
    // Both cuts multiply: 100 armor with 0.2 torn and 0.25 penetration counts as 60, so 62.5
    // percent of the amount gets through. Armor below zero counts as zero and never adds damage.
    const torn = tagged(target, 'rend')?.amt ?? 0;
    amount *= 100 / (100 + Math.max(0, target.st.armor * (1 - torn) * (1 - (source?.apen ?? 0))));
  } else if (type === 'magic') {
    // The share comes off before the flat penetration: 60 resistance becomes 39 with the item, and
    // 30 after a penetration of 9.
    const share = isChamp && master && holds(master, 'void') ? 0.65 : 1;
    amount *= 100 / (100 + Math.max(0, target.st.mr * share - (master?.st.mpen ?? 0)));
  }
  if (target.kind === 'champ') {
    if (options.attack && isChamp && holds(target, 'dull')) amount = Math.max(1, amount - 6);
  } else if (target.kind === 'monster' && isChamp && holds(master!, 'hunter')) amount *= 1.45;
  // Only damage between champions is bent. At the lowest difficulty 100 becomes 50 against the
  // player and 130 from him.
  if (isChamp && target.kind === 'champ' && !game.isLesson) {
    if (target === game.pupil) amount *= mercy[game.diff]!.taken;
    else if (master === game.pupil) amount *= mercy[game.diff]!.given;
  }
  // In the lesson the player loses half, and never the last 60 health: a blow of 200 at 100 health
  // takes 40. His side's structures keep 30 percent in the same way.
  if (game.isLesson && target === game.pupil) amount = Math.min(amount * 0.5, Math.max(0, target.hp - 60));
  else if (game.isLesson && target.structure && target.team === game.pupil?.team)
    amount = Math.min(amount, Math.max(0, target.hp - target.maxHp * 0.3));
  if (source && source !== target) noteBlow(game, master!, target, isChamp);
  // Kept before the shields drain, so healing, thorns and the shown number count what shields
  // absorb.
  const dealt = amount;
  // Shields drain in list order: 70 against shields of 50 and 30 leaves 0 and 10, and health is
  // untouched.
  for (const shield of target.shields) {
    const taken = Math.min(shield.amt, amount);
    shield.amt -= taken;
    amount -= taken;
  }
  target.hp -= amount;
  if (isChamp && master) {
    if (target.kind === 'champ') master.dealt += dealt;
    // Blows heal by ls and abilities by sv, while true damage from abilities heals nothing.
    const back = options.attack ? master.st.ls : type === 'true' ? 0 : master.st.sv * (options.aoe ? 0.4 : 1);
    if (back && !target.structure) game.heal(master, dealt * back, master, true);
    // Strikes back at the source itself, not at its master: 100 dealt returns 37. The reflection
    // is no attack, so two holders of thorns cannot bounce it between them.
    if (options.attack && holds(target, 'thorns') && !options.isSilent)
      game.damage(target, source!, 12 + dealt * 0.25, 'magic', { isSilent: true });
  }
  if (!options.isSilent && dealt >= 1 && (isChamp || target.kind === 'champ')) {
    const colour = options.isCrit ? '#ff5a3a' : type === 'magic' ? '#c0a0ff' : type === 'true' ? '#ffffff' : '#ffb070';
    game.float(
      target,
      `${Math.round(dealt)}${options.isCrit ? '!' : ''}`,
      colour,
      options.isCrit ? 15 : 11,
      master?.id,
    );
  }
  // Comes last, with the master as killer, so a kill by a pet counts for its owner.
  if (target.hp <= 0) game.killUnit(target, master);
  return dealt;
}

function noteBlow(game: Game, master: Unit, target: Unit, isChamp: boolean): void {
  // One entry per attacker, holding the latest time; killChamp later counts those under ten
  // seconds old.
  target.hitBy.set(master, game.time);
  target.lastDmgT = game.time;
  if (isChamp) {
    target.lastChampDmgT = game.time;
    if (target.kind === 'champ') master.passives.rude = game.time;
  }
  // In the lesson nobody is kept from going home.
  if (target.k.channel?.type === 'recall' && !(game.isLesson && target === game.pupil)) {
    game.interruptRecall(target);
    game.emit({ type: 'disturbed', unit: target.id });
  }
  // One blow wakes the whole camp, and autoTarget ignores monsters that are not awake.
  if (target.kind === 'monster') for (const beast of target.camp?.alive ?? [target]) beast.aggro = true;
  target.vis[master.team] = true;
}

export function heal(game: Game, target: Unit, amount: number, source: Unit | undefined, isSilent = false): number {
  if (target.dead) return 0;
  // Burnt halves the amount before the cap: 200 at 450 of 500 health becomes 100 and heals 50. The
  // result is what was really gained.
  const healed = Math.min(target.maxHp - target.hp, amount * (has(target, 'burnt') ? 0.5 : 1));
  target.hp += healed;
  if (healed >= 5 && !isSilent) game.float(target, `+${Math.round(healed)}`, '#70ff90', 11, source?.id);
  return healed;
}

// ── Blows ──

export function startAttack(game: Game, unit: Unit, target: Unit): boolean {
  if (unit.atkCd > 0 || unit.windup > 0) return false;
  // At 1.5 attacks a second the wind-up is 0.2 seconds. The lower bound keeps very fast attackers
  // from striking without one.
  unit.windup = Math.max(0.08, (unit.kind === 'tower' ? 0.1 : 0.3) / unit.st.as);
  unit.struck = target;
  unit.anim.atk = unit.windup + 0.2;
  unit.face = target.x >= unit.x ? 1 : -1;
  // Set at the start of the wind-up, not when the blow lands, so the wind-up does not lengthen the
  // interval.
  unit.atkCd = 1 / unit.st.as;
  if (unit.kind === 'champ') breakStealth(game, unit);
  return true;
}

/** The wind-up has run out: a blow lands at once, a shot flies. */
export function landAttack(game: Game, unit: Unit): void {
  const target = unit.struck;
  // Cleared first, so one wind-up cannot land twice.
  unit.struck = undefined;
  if (!target || target.dead) return;
  if (unit.kind === 'tower') {
    shoot(game, unit, target, { look: 'ray', speed: 2200, onHit: () => towerHit(game, unit, target) });
    game.sfx('towerShot', unit.x, unit.y);
    return;
  }
  // Champions are far or near by their definition, everyone else by a range above 260.
  const isFar = unit.kind === 'champ' ? unit.def.ranged : unit.st.range > 260;
  // Used at once for near blows and on arrival for shots. The target may have died or become
  // untargetable in flight, so both are asked again here.
  const strike = () => {
    if (target.dead || (unit.team !== target.team && has(target, 'untargetable'))) return;
    if (unit.kind === 'champ') champHit(game, unit, target);
    else {
      const weak = unit.kind === 'minion' && target.kind === 'champ' ? 0.5 : 1;
      game.damage(unit, target, unit.st.ad * weak, 'phys', { attack: true });
      if (unit.kind === 'pet') game.sfx('hit', target.x, target.y, unit.owner?.id);
    }
  };
  if (!isFar) {
    strike();
    return;
  }
  const look = unit.kind === 'champ' ? unit.lookFx.proj || unit.cid : unit.mtype || unit.kind;
  shoot(game, unit, target, { look, speed: unit.kind === 'champ' ? 1700 : 1000, onHit: strike });
  if (unit.kind === 'champ') game.sfx(`shot_${unit.def.role === 'aim' ? 'sharp' : 'soft'}`, unit.x, unit.y, unit.id);
}

function champHit(game: Game, unit: Unit, target: Unit): void {
  const { st } = unit;
  // The roll is skipped where no crit is possible, and then the match's own chance is not drawn
  // from.
  const isCrit = !target.structure && st.crit > 0 && game.rng() < st.crit;
  let amount = st.ad * (isCrit ? st.critMul : 1);
  if (!target.structure) {
    // Extras join after the crit, so they are not multiplied: 100 attack damage with a crit of 2
    // and 30 extra makes 230.
    amount += kits[unit.cid]?.hit?.(game, unit, target) ?? 0;
    amount += itemHit(game, unit, target);
  } else amount += st.ap * 0.4;
  game.damage(unit, target, amount, 'phys', { attack: true, isCrit });
  game.sfx(isCrit ? 'crit' : target.structure ? 'hitStone' : 'hit', target.x, target.y, unit.id);
}

/** What items add to a blow. */
function itemHit(game: Game, unit: Unit, target: Unit): number {
  let more = 0;
  const { passives } = unit;
  for (const item of unit.items) {
    switch (item && ITEMS[item.id]!.fx) {
      case 'spellblade':
      case 'spellblade2':
        // Needs an ability cast within the last eight seconds. Setting it to zero uses it up, so a
        // second such item adds nothing to this blow.
        if (!(passives.blade! > game.time)) break;
        passives.blade = 0;
        more += unit.baseAd * (ITEMS[item!.id]!.fx === 'spellblade2' ? 2 : 1);
        break;
      case 'step':
        addStatus(game, unit, { type: 'buff', t: 1.5, tag: 'step', stats: { ms: 25 } });
        break;
      case 'ghost':
        // Five percent of the health left, not of the maximum: 100 at 2000 health. The cap is 60
        // against monsters and 400 otherwise.
        more += Math.min(target.kind === 'monster' ? 60 : 400, target.hp * 0.05);
        break;
      case 'rend': {
        const old = tagged(target, 'rend');
        // Each blow tears 0.04 more, so five reach the limit of 0.2, and a further blow renews the
        // four seconds.
        const amt = Math.min(0.2, (old?.amt ?? 0) + 0.04);
        addStatus(game, target, { type: 'rend', t: 4, tag: 'rend', amt });
        break;
      }
      case 'static':
        // Every fifth blow discharges at up to four enemies around the target.
        passives.static = (passives.static ?? 0) + 1;
        if (passives.static < 5) break;
        passives.static = 0;
        for (const enemy of enemiesIn(game, target.x, target.y, 420, unit.team).slice(0, 4)) {
          game.fx('bolt', target.x, target.y, { x2: enemy.x, y2: enemy.y, colour: '#a0e8ff', t: 0.25 });
          game.damage(unit, enemy, 70 + unit.level * 3, 'magic', { isSilent: true });
        }
        break;
    }
  }
  return more;
}

export function towerHit(game: Game, tower: Unit, target: Unit): void {
  if (target.kind === 'minion') {
    // A share of maximum health as true damage, so a minion's fall does not depend on the tower's
    // strength.
    const { towerPct } = MINIONS[target.mtype]!;
    game.damage(tower, target, target.maxHp * towerPct, 'true', { attack: true });
  } else if (target.kind === 'champ') {
    // Repeated hits on the same champion multiply by 1, 1.4, 1.8 and then 2.2. A hit on anything
    // else in between starts over, since lastTarget changes for every kind.
    tower.heat = tower.lastTarget === target ? Math.min(3, tower.heat + 1) : 0;
    const base = tower.st.ad + (TOWER.adG * game.time) / 60;
    game.damage(tower, target, base * (1 + 0.4 * tower.heat), 'phys', { attack: true });
  } else game.damage(tower, target, tower.st.ad * 1.5, 'phys', { attack: true });
  tower.lastTarget = target;
}

/**
 * Adds half the attacker's radius and all of the target's: range 125 with radii 60 and 50 reaches
 * 205 between centres.
 */
export const attackRange = (unit: Unit, target: Unit): number => unit.st.range + unit.r * 0.5 + target.r;

/**
 * In range the unit stops and strikes when ready; otherwise it walks, unless it is idle, held or
 * still winding up. The walk aims 20 inside the range, so it does not stop right at the edge.
 */
export function attackUnit(game: Game, unit: Unit, target: Unit, isIdle = false): void {
  if (distance(unit, target) <= attackRange(unit, target)) {
    unit.path = undefined;
    unit.anim.moving = false;
    unit.face = target.x >= unit.x ? 1 : -1;
    if (canAttack(unit) && unit.atkCd <= 0) startAttack(game, unit, target);
  } else if (!isIdle && canMove(unit) && unit.windup <= 0)
    walkTo(game, unit, target.x, target.y, attackRange(unit, target) - 20);
}

export function autoTarget(game: Game, unit: Unit, range: number): Unit | undefined {
  const { x, y } = unit;
  let best: Unit | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const one of near(game, x, y, range, (other) => game.validAttackTarget(unit, other))) {
    if ((one.kind === 'monster' && !one.aggro) || (one.kind === 'ward' && !one.vis[unit.team])) continue;
    // The lowest score wins, and champions get a small preference: one at 310 beats a minion at
    // 300, which scores 320.
    const score = Math.hypot(one.x - x, one.y - y) + (one.kind === 'champ' ? 0 : one.structure ? 50 : 20);
    if (score < least) [best, least] = [one, score];
  }
  return best;
}

// ── What a fall brings ──

export function shareXp(game: Game, dead: Unit, xp: number, killer?: Unit): void {
  const receivers = game.champs.filter((one) => !one.dead && one.team !== dead.team && distance(one, dead) < 1400);
  // A champion who makes the kill from farther than 1400 still gets a share.
  if (killer?.kind === 'champ' && !killer.dead && killer.team !== dead.team && !receivers.includes(killer))
    receivers.push(killer);
  const count = receivers.length;
  // Company raises the sum but lowers each share: 100 among three becomes 160, about 53 each. With
  // no receivers the loop gives nothing.
  const share = (xp * (1 + 0.3 * (count - 1))) / count;
  for (const receiver of receivers) giveXp(game, receiver, share);
}

export function giveXp(game: Game, unit: Unit, amount: number): void {
  unit.xp += amount;
  // xp is never reduced, so the table is read as running totals. A large gain can pass several
  // levels in one call, and 18 is the last.
  while (unit.level < 18 && unit.xp >= XP_TABLE[unit.level]!) {
    unit.level++;
    recalc(game, unit);
    game.fx('levelup', unit.x, unit.y, { unit });
    game.emit({ type: 'levelup', unit: unit.id });
    game.sfx('levelup', unit.x, unit.y, unit.id);
  }
}

export function killUnit(game: Game, unit: Unit, killer?: Unit): void {
  // Makes a second call harmless, so rewards are paid once even if several hits land together.
  if (unit.dead) return;
  unit.dead = true;
  game.hasFallen = true;
  unit.hp = 0;
  unit.windup = 0;
  unit.target = undefined;
  if (unit.kind === 'champ') killChamp(game, unit, killer);
  else if (unit.structure) killStructure(game, unit, killer);
  else if (unit.kind === 'monster') killMonster(game, unit, killer);
  else if (unit.kind === 'minion') {
    shareXp(game, unit, unit.xpGives, killer);
    if (killer?.kind === 'champ' && killer.team !== unit.team) {
      killer.cs++;
      game.giveGold(killer, unit.gives, unit);
      game.sfx('coin', unit.x, unit.y, killer.id);
    }
  } else if (unit.kind === 'ward' && killer?.kind === 'champ') game.giveGold(killer, 25, unit);
  if (unit.kind !== 'champ') game.fx(unit.structure ? 'collapse' : 'poof', unit.x, unit.y, { r: unit.r });
}

function killChamp(game: Game, unit: Unit, killer: Unit | undefined): void {
  const { time } = game;
  // Taken as a copy, because hitBy is cleared further down.
  const lately = [...unit.hitBy].filter(
    ([one, at]) => one.kind === 'champ' && one.team !== unit.team && time - at < 10,
  );
  lately.sort((one, other) => other[1] - one[1]);
  // If a tower, minion or monster struck last, the latest enemy champion within ten seconds gets
  // the kill.
  const winner = killer?.kind === 'champ' && killer.team !== unit.team ? killer : lately[0]?.[0];
  const helpers = lately.map(([one]) => one).filter((one) => one !== winner);
  Object.assign(unit, {
    status: [],
    shields: [],
    order: undefined,
    path: undefined,
    dash: undefined,
    stealth: false,
    z: 0,
  });
  game.endChannel(unit);
  unit.hitBy.clear();
  // With the item ready the fall is only a pause: the return below skips deaths, gold, experience
  // and the kill event.
  const wings = unit.items.find((item) => item && ITEMS[item.id]!.fx === 'angel' && item.cd <= 0);
  if (wings) {
    wings.cd = 300;
    unit.reviving = true;
    unit.respawnT = 3.5;
    game.fx('wings', unit.x, unit.y, { unit, t: 3.5 });
    return;
  }
  // At level 10 in minute 25 this is 6 + 20 + 9 = 35 seconds. Time adds nothing before minute 15.
  unit.respawnT = game.isLesson ? 6 : 6 + unit.level * 2 + Math.max(0, time / 60 - 15) * 0.9;
  if (unit === game.pupil) unit.respawnT *= mercy[game.diff]!.away;
  unit.deaths++;
  game.sfx('champDies', unit.x, unit.y, unit.id);
  // Must be read before the winner's kill is counted.
  const isFirst = game.teamStats[0]!.kills + game.teamStats[1]!.kills === 0;
  if (winner) {
    winner.kills++;
    winner.streak++;
    game.teamStats[winner.team]!.kills++;
    // A victim on a streak of 3 is worth 435, one at -3 only 192. The bounds are 510 and 90.
    const worth =
      300 *
      (unit.streak >= 2 ? Math.min(1.7, 1 + 0.15 * unit.streak) : Math.max(0.3, 1 - 0.12 * -Math.min(0, unit.streak)));
    game.giveGold(winner, worth + (isFirst ? 100 : 0), unit);
    for (const helper of helpers) {
      helper.assists++;
      // Helpers split half the worth between them: two of them get 75 each from 300.
      game.giveGold(helper, (worth * 0.5) / helpers.length, unit);
    }
    // One kill ends a run of deaths: -3 goes to 1, not to -2.
    if (winner.streak < 1) winner.streak = 1;
    kits[winner.cid]?.kill?.(game, winner, unit);
  }
  const { streak } = unit;
  // A streak of 5 falls to -1, and -2 goes to -3. The old value has to last until the worth is
  // worked out above.
  unit.streak = Math.min(0, streak) - 1;
  shareXp(game, unit, 90 + unit.level * 48, winner);
  for (const one of game.champs) if (one.team !== unit.team && !one.dead) kits[one.cid]?.fall?.(game, one);
  game.emit({
    type: 'kill',
    killer: winner ?? killer,
    victim: unit,
    helpers,
    streak: winner?.streak ?? 0,
    first: isFirst && !!winner,
  });
}

function killStructure(game: Game, unit: Unit, killer: Unit | undefined): void {
  const team = 1 - unit.team;
  const stats = game.teamStats[team]!;
  if (unit.kind === 'tower') {
    stats.towers++;
    // The fallen are paid too, while the kit effect below reaches only the living.
    for (const champ of game.champs) if (champ.team === team) game.giveGold(champ, TOWER.teamGold);
    if (killer?.kind === 'champ') game.giveGold(killer, TOWER.gold, unit);
    for (const one of game.champs) if (one.team === team && !one.dead) kits[one.cid]?.fall?.(game, one);
  } else if (unit.kind === 'inhib') {
    stats.inhibs++;
    unit.respawnT = 240;
  }
  game.emit({ type: 'structure', unit, killer });
  game.sfx('collapse', unit.x, unit.y);
  if (unit.kind === 'nexus') game.end(team);
}

function killMonster(game: Game, unit: Unit, killer: Unit | undefined): void {
  const { camp } = unit;
  if (killer?.kind === 'champ') {
    game.giveGold(killer, unit.gives, unit);
    killer.cs += 1;
    shareXp(game, unit, unit.xpGives, killer);
  }
  if (!camp) return;
  // The beast's own gold is paid each time, but the camp's gift and timer wait until the last one
  // falls.
  camp.alive = camp.alive.filter((beast) => beast !== unit);
  if (camp.alive.length) return;
  camp.at = game.time + camp.def.again;
  // Without a killer the team becomes 2, which the check below turns away, so nobody gets the
  // gift.
  const team = killer?.team ?? 2;
  const { gives } = camp.def;
  if (team > 1 || !gives) return;
  if (gives === 'dragon') {
    game.dragonStacks[team]!++;
    for (const champ of game.champs) {
      // Stacks belong to the team, so fallen champions are recalculated as well.
      if (champ.team !== team) continue;
      game.giveGold(champ, 100);
      recalc(game, champ);
    }
  } else if (gives === 'vorgul') {
    for (const champ of game.champs) {
      // Unlike the dragon's gold, this gift passes over the fallen.
      if (champ.team !== team || champ.dead) continue;
      game.giveGold(champ, 250);
      addStatus(game, champ, { type: 'buff', t: 180, tag: 'vorgul', stats: { ad: 30, ap: 45, hpReg: 5 } });
    }
    game.praised = { team, until: game.time + 180 };
  } else if (killer) {
    const stats = gives === 'blue' ? { mpReg: 5, cdr: 0.1, ap: 10 } : { ad: 10, hpReg: 3 };
    addStatus(game, killer, { type: 'buff', t: 120, tag: gives, buffIcon: gives as 'blue' | 'red', stats });
  }
  game.emit({ type: 'camp', key: camp.def.key, team, killer });
}

export function respawn(game: Game, unit: Unit): void {
  unit.dead = false;
  // A revival leaves the champion where it fell, with 30 percent of health and mana.
  if (unit.reviving) {
    unit.reviving = false;
    unit.hp = unit.maxHp * 0.3;
    unit.mp = unit.maxMp * 0.3;
    game.fx('revive', unit.x, unit.y, { unit });
    game.sfx('revive', unit.x, unit.y, unit.id);
    return;
  }
  const [x, y] = game.map.fountain[unit.team]!;
  const aside = unit.team === 0 ? 150 : -150;
  unit.x = unit.px = x + aside;
  unit.y = unit.py = y - aside;
  // Comes before filling up, so that health and mana rise to the current maximum.
  recalc(game, unit);
  unit.hp = unit.maxHp;
  unit.mp = unit.maxMp;
  game.emit({ type: 'respawn', unit: unit.id });
}
