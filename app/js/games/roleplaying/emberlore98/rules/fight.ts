/*
 * Turns orders into movement, casts and blows, and settles what they do: damage, healing, effects,
 * threat, falls, and the start and end of combat. fightOn drives a tick: delayed hits that are
 * due, then projectiles, then fields, then each creature's effects, recovery and order. cmdAbility
 * and cmdAttack merely store an order; obey closes the distance and then hands over to perform or
 * basicAttack, whose blows reach damage and, at zero health, fall. The functions call one another
 * mostly through game, which also holds the shared lists of hits, projectiles and fields. A change
 * to a party member's sustained modes must mark the cached party numbers dirty.
 */
import { clamp } from '#lib/numbers.ts';
import { AB } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import { INJURIES } from '../tables/people.ts';
import { hasOnBack, mainWeapon, recalc, resistChance, style } from './character.ts';
import type { Game } from './game.ts';
import { faceTo, hardStates, INCAP, incap, isAlive, ST_NAME } from './states.ts';
import type { Ability, AreaBlow, Bomb, Creature, Effect, Item, Point, Projectile, Target } from './types.ts';

const has = (c: Creature, status: string): boolean => c.effects.some(({ st }) => st === status);
/**
 * Measured on the ground plane; height plays no part.
 */
const distance = (a: { x: number; z: number }, b: { x: number; z: number }) => Math.hypot(a.x - b.x, a.z - b.z);

export interface PartyNumbers {
  /**
   * A factor on the wait between basic attacks, so a value below 1 means faster blows.
   */
  partySpdApplied?: number;
  move?: number;
  /**
   * Dealt as a separate piece of damage after a party member's weapon blow lands; coldAdd works
   * the same way.
   */
  fireAdd?: number;
  coldAdd?: number;
  /** Keeps fire and cold off everybody. */
  warm?: number;
}

/** What sustained modes give to everybody in the party. */
export function partyMods(game: Game): PartyNumbers {
  // A key stays absent when no mode supplies it, so readers bring their own default: 1 for the
  // speed factor, 0 for the sums.
  const numbers: PartyNumbers = {};
  for (const c of game.party) {
    if (!isAlive(c)) continue;
    for (const id of c.sustained) {
      const { partySpd, partyMove, partyFire, partyCold, partyWarm } = AB[id]?.fx.sus ?? {};
      // Speed factors multiply, hence the start at 1: two modes of 0.9 give 0.81. The other
      // numbers are sums and start at 0.
      if (partySpd) numbers.partySpdApplied = (numbers.partySpdApplied ?? 1) * partySpd;
      if (partyMove) numbers.move = (numbers.move ?? 0) + partyMove;
      if (partyFire) numbers.fireAdd = (numbers.fireAdd ?? 0) + partyFire;
      if (partyCold) numbers.coldAdd = (numbers.coldAdd ?? 0) + partyCold;
      if (partyWarm) numbers.warm = (numbers.warm ?? 0) + partyWarm;
    }
  }
  return numbers;
}
/**
 * Cached, because weapon blows, basic attacks and weather damage all ask for it. The numbers are
 * rebuilt on the first request after _pmDirty was set, which toggleSustained and fall do.
 */
export function partyNumbers(game: Game): PartyNumbers {
  if (game._pmDirty) {
    game.pm = game.partyMods();
    game._pmDirty = false;
  }
  return game.pm;
}

/**
 * Needed after a change to mods, injuries or sustained modes; otherwise c.stats goes on showing
 * the old state.
 */
export function refresh(_game: Game, c: Creature): void {
  recalc(c);
}

// ── Effects ──

export function addEffect(game: Game, c: Creature, effect: Effect): void {
  // Identity is the id and not the status, so two effects with different ids may carry the same st
  // side by side.
  c.effects = c.effects.filter(({ id }) => id !== effect.id); // They refresh and do not add up.
  // The running time t is kept on a copy, which leaves the caller's object unchanged.
  c.effects.push({ ...effect, t: effect.dur });
  const { st } = effect;
  // An incapacitating status breaks off a cast in progress. Mana and cooldown are charged in
  // perform, so the broken cast costs neither.
  if (st && INCAP.has(st)) {
    c.cast = null;
    c.pending = null;
    if (st === 'knock') Object.assign(c, { anim: 'knock', animT: 0 });
    game.float(c, ST_NAME[st]!, '#fd6');
  } else if (st === 'pin' || st === 'mute') {
    if (st === 'mute') c.cast = null;
    game.float(c, ST_NAME[st]!, '#fd6');
  }
  // Effects without mods leave the stats alone and need no recalculation.
  if (effect.mods) game.refresh(c);
}

/** What may take hold of somebody. */
interface Grip {
  status: string;
  seconds: number;
  /** What stands against it, and the power that it has to overcome. */
  resistance: string;
  power: number;
}
/**
 * True means that the status took hold. The effect id is built from the status, so a second stun
 * from somebody else replaces the first and restarts its time.
 */
export function tryStatus(game: Game, source: Creature, target: Creature, grip: Grip): boolean {
  const { status, seconds, resistance, power } = grip;
  if (!isAlive(target)) return false;
  // Immunity covers just the states in hardStates; other statuses go on to the resistance roll.
  if (target.stats.immune && hardStates.includes(status)) {
    game.float(target, 'Невосприимчив', '#aaa');
    return false;
  }
  // With a resistChance of 30, a roll of 0.2 resists (20 < 30) and a roll of 0.4 does not. The
  // resistance 'none' skips the roll and draws no random number.
  if (resistance !== 'none' && game.rng.next() * 100 < resistChance(target, resistance, power)) {
    game.float(target, 'Сопротивление', '#aaa');
    return false;
  }
  game.addEffect(target, { id: `st_${status}`, st: status, dur: seconds, src: source.uid });
  return true;
}

function runEffects(game: Game, c: Creature, dt: number): void {
  let isChanged = false;
  // Goes over a snapshot, since fall empties the list and expiry replaces it while the loop runs.
  for (const effect of [...c.effects]) {
    effect.t = (effect.t ?? effect.dur) - dt;
    if (effect.dot && isAlive(c)) {
      const source = game.creature(effect.src ?? 0);
      // dot is harm per second: 4 with a dt of 0.05 takes 0.2. It is subtracted directly and does
      // not pass through damage, so armour does not lessen it, it causes no threat and it does not
      // wake a sleeper.
      c.hp -= effect.dot * dt;
      if (c.hp <= 0) game.fall(c, source);
    }
    if (effect.t > 0) continue;
    c.effects = c.effects.filter((one) => one !== effect);
    // Remembered so that the stats are recalculated once after the loop, however many effects ran
    // out.
    isChanged ||= Boolean(effect.mods);
    // Somebody who fell in this same pass must keep the 'dead' animation.
    if (effect.st === 'knock' && isAlive(c)) Object.assign(c, { anim: 'getup', animT: 0 });
  }
  if (isChanged) game.refresh(c);
}

/**
 * Brings the downed back to their feet but does nothing for the dead. Without a healer the health
 * returns and no threat arises.
 */
export function healEnt(game: Game, c: Creature, amount: number, healer?: Creature | null): void {
  if (c.dead) return;
  // Under noRegen 30% gets through: 50 becomes 15.
  const restored = c.effects.some(({ mods }) => mods?.noRegen) ? Math.round(amount * 0.3) : amount;
  const before = c.hp;
  c.hp = Math.min(c.stats.hpMax, c.hp + restored);
  if (c.down && c.hp > 0) Object.assign(c, { down: false, anim: 'getup', animT: 0 });
  // What was really restored after the cap. At 90 of 100 health a heal of 30 gains 10, so each
  // aware living hostile adds 5 threat against the healer.
  const gain = c.hp - before;
  if (Math.round(gain) > 0) game.float(c, `+${Math.round(gain)}`, '#5f5');
  game.emit('fx', { fx: 'heal', uid: c.uid });
  if (!healer) return;
  for (const foe of game.ents)
    if (foe.faction === 'hostile' && foe.aware && isAlive(foe)) game.addThreat(foe, healer, gain / 2);
}

export function addThreat(_game: Game, c: Creature, causer: Creature, amount: number): void {
  c.threat[causer.uid] = (c.threat[causer.uid] ?? 0) + amount;
}

/**
 * Party and allies count 1, hostiles 2 and everybody else 0. The sum is 3 just for 1 + 2, so
 * neutrals are nobody's foe and the answer is the same both ways round.
 */
export function isFoeOf(_game: Game, a: Creature, b: Creature): boolean {
  const side = ({ faction }: Creature) =>
    faction === 'party' || faction === 'ally' ? 1 : faction === 'hostile' ? 2 : 0;
  return side(a) + side(b) === 3;
}

// ── The beginning and the end ──

export function alert(game: Game, c: Creature, alerter?: Creature | null): void {
  // Repeated calls are harmless to the alarm itself, but each one with an alerter adds another 5
  // threat to c.
  if (c.faction !== 'hostile') return;
  c.aware = true;
  c.asleep = false;
  if (alerter) game.addThreat(c, alerter, 5);
  for (const other of game.ents) {
    if (other === c || other.faction !== 'hostile' || other.aware || !isAlive(other)) continue;
    // Members of the same group wake at any distance, other hostiles when nearer than 9. They are
    // marked directly and not through alert, so the alarm does not spread from one to the next.
    const isFriend = Boolean(c.group) && other.group === c.group;
    if (!isFriend && distance(c, other) >= 9) continue;
    other.aware = true;
    other.asleep = false;
    if (alerter) game.addThreat(other, alerter, 3);
  }
  if (!game.combat) game.startCombat();
}

export function startCombat(game: Game): void {
  game.combat = true;
  if (game.party.some(({ mouse }) => mouse)) game.setMouse(false);
  game.emit('combat', { on: true });
  game.sound('combat');
  // Followers stop walking when the fight begins. The leader keeps a walking order unless auto is
  // on.
  for (const c of game.party) if (c.order?.type === 'move' && (c !== game.leader || game.auto)) c.order = null;
  // Automatic play is not paused, even with autoPause set.
  if (!game.autoPause || game.auto) return;
  game.paused = true;
  game.emit('pause', { on: true });
}

export function endCombat(game: Game): void {
  game.combat = false;
  for (const c of game.party) {
    if (c.down) {
      Object.assign(c, { down: false, anim: 'getup', animT: 0 });
      // A tenth of full health, but at least 1: 84 gives 8, and 4 would round to 0 and is raised
      // to 1.
      c.hp = Math.max(1, Math.round(c.stats.hpMax / 10));
      // Set by fall. Somebody healed back up before the end of combat skips this branch, and the
      // flag is cleared below without an injury.
      if (c.pendingInjury) {
        const injury = game.rng.pick(INJURIES);
        if (!c.injuries.includes(injury.id)) c.injuries.push(injury.id);
        game.refresh(c);
        game.log(`${c.name} получает травму: ${injury.name}.`, 'bad');
      }
    }
    c.pendingInjury = false;
    c.target = null;
    // Attack orders end with the fight; orders of other types stay.
    if (c.order?.type === 'attack') c.order = null;
  }
  // Fields vanish at once, while delayed hits and projectiles remain in their lists and still
  // land.
  game.fields = [];
  game.emit('combat', { on: false });
}

// ── Blows ──

interface Blow {
  ranged?: boolean;
  /**
   * Seconds until the blow lands; at 0 it lands within the call.
   */
  delay?: number;
  mult?: number;
  /**
   * Runs only on a hit, after the damage, so the target may already have fallen by then.
   */
  after?: () => void;
}
/** Decides at once whether a weapon hits; the blow lands after the delay. */
export function attackRoll(game: Game, attacker: Creature, target: Creature, blow: Blow = {}): boolean {
  // Hit, critical and amount are all settled here, and land merely applies them. The returned
  // value is therefore the roll: it may be true although the target falls to something else before
  // the blow arrives.
  const { delay = 0, mult = 1, after } = blow;
  const { stats } = attacker;
  const isHelpless = incap(target);
  // Against the helpless or out of stealth there is no roll to hit.
  const isSure = attacker.stealthCrit || isHelpless;
  // att 60 against def 20 gives 40 percent, or 37 at range. The limits keep a rolled blow between
  // 12 and 97.
  const chance = clamp(stats.att - target.stats.def + (blow.ranged ? -3 : 0), 12, 97);
  const isHit = isSure || game.rng.next() * 100 < chance;
  // A helpless target adds 15 points: crit 10 becomes 25. Stealth makes the blow critical
  // outright.
  const isCrit = attacker.stealthCrit || (isHit && game.rng.next() * 100 < stats.crit + (isHelpless ? 15 : 0));
  // Used up by one blow, so a second blade struck in the same attack rolls normally.
  attacker.stealthCrit = false;
  const shared = attacker.faction === 'party' ? game.partyNumbers() : {};
  // A middle roll of 0.5 gives a factor of 0.88 + 0.12 = 1, so dmg 10 deals 10, or 18 when
  // critical.
  const amount = stats.dmg * mult * (0.88 + 0.24 * game.rng.next()) * (isCrit ? 1.8 : 1);
  const land = () => {
    // The target may have fallen during the delay.
    if (!isAlive(target)) return;
    if (!isHit) {
      game.float(target, 'мимо', '#aaa');
      // A miss gives the attacker away too. On a hit, damage sees to the alarm.
      game.alert(target, attacker);
      return;
    }
    game.sound(isCrit ? 'hit_crit' : 'hit');
    game.damage(target, { by: attacker, amount, element: 'phys', isCrit });
    // Separate calls let each element meet its own protection. If the blow itself felled the
    // target, damage returns at its first check.
    if (shared.fireAdd) game.damage(target, { by: attacker, amount: shared.fireAdd, element: 'fire' });
    if (shared.coldAdd) game.damage(target, { by: attacker, amount: shared.coldAdd, element: 'cold' });
    after?.();
  };
  if (delay > 0) game.hits.push({ t: delay, act: land });
  else land();
  return isHit;
}

/**
 * The amount is what arrives before armour and resistance; damage works out what gets through.
 */
interface Harm {
  by: Creature;
  amount: number;
  element: string;
  isCrit?: boolean;
}
export function damage(game: Game, target: Creature, { by, amount, element, isCrit = false }: Harm): void {
  if (!isAlive(target) || game.mode === 'cutscene') return;
  const { stats } = target;
  const isWeather = element === 'fire' || element === 'cold';
  const scarf = isWeather && target.faction === 'party' ? (game.partyNumbers().warm ?? 0) : 0;
  // Armour counts 0.55 a point against physical harm and 0.12 against the rest, where the
  // resistance to that element is added. Warmth from party modes helps party members against fire
  // and cold.
  const shield = element === 'phys' ? stats.arm * 0.55 : (stats.mods[element] ?? 0) + stats.arm * 0.12 + scarf;
  // The difficulty factor applies to harm done by hostiles, whoever receives it.
  const harsh = by.faction === 'hostile' ? game.rules.foeDmg : 1;
  // At least a fifth gets through. With arm 20 the physical shield is 11: an amount of 20 deals 9,
  // while 10 would fall below zero and deals 2. The factors come afterwards and scale that minimum
  // as well.
  const dealt = Math.max(amount * 0.2, amount - shield) * (stats.mods.taken ?? 1) * harsh;
  target.hp -= dealt;
  // Being hurt wakes a sleeper; other effects stay.
  target.effects = target.effects.filter(({ st }) => st !== 'sleep');
  if (Math.round(dealt) > 0)
    game.float(
      target,
      `${Math.round(dealt)}${isCrit ? '!' : ''}`,
      target.faction === 'party' ? '#f77' : isCrit ? '#fb4' : '#fff',
    );
  game.emit('fx', { fx: 'hit', uid: target.uid, el: element });
  if (target.mouse) game.setMouse(false);
  if (target.faction === 'hostile') {
    // Threat must come before fall at the end: even a foe killed by the first blow still raises
    // the alarm among its companions.
    game.addThreat(target, by, dealt);
    if (!target.aware) game.alert(target, by);
  }
  if (by.faction === 'party') game.stats.dealt = (game.stats.dealt ?? 0) + Math.round(dealt);
  if (target.hp <= 0) game.fall(target, by);
}

/** Friends are knocked out, all others die. */
export function fall(game: Game, c: Creature, killer?: Creature | null): void {
  // Several sources may bring the same creature to zero; this check keeps kills, experience and
  // loot from being counted twice.
  if (!isAlive(c)) return;
  c.hp = 0;
  Object.assign(c, { cast: null, pending: null, order: null, path: null, anim: 'dead', animT: 0 });
  // Emptied before refresh, so that the stats are recalculated without the lost mods.
  c.effects = [];
  game.refresh(c);
  if (c.faction === 'party') {
    c.down = true;
    // Becomes an injury in endCombat if the member is still down when the fight ends.
    c.pendingInjury = true;
    // Modes end with the fall and do not return on getting up. That is why healEnt and endCombat
    // can raise somebody without touching _pmDirty.
    c.sustained = [];
    game._pmDirty = true;
    game.log(`${c.name} падает.`, 'bad');
    if (game.party.every((one) => !isAlive(one))) game.defeat();
    return;
  }
  c.dead = true;
  game.emit('fx', { fx: 'death', uid: c.uid });
  if (c.faction !== 'hostile') return;
  // Without a party or ally killer there is no experience, but loot, the area's record and the
  // group check still follow.
  if (killer?.faction === 'party' || killer?.faction === 'ally') {
    game.stats.kills = (game.stats.kills ?? 0) + 1;
    game.giveXp(c.xpValue);
  }
  if (c.loot) game.dropPouch(c);
  // Noted in the state of the area under the creature's own key.
  if (c.objKey) game.stateFor(game.areaId).dead[c.objKey] = 1;
  // Comes after dead is set, or the fallen creature could still count as a living member of its
  // group.
  game.checkGroup(c.group);
}

export function defeat(game: Game): void {
  game.mode = 'dead';
  // A script name in this flag replaces the usual 'dead' event. The mode has already changed when
  // the script starts.
  const script = game.flags.on_defeat;
  if (typeof script === 'string') game.runScript(script);
  else game.emit('dead', {});
}

/** When the last of a group has fallen, the story may go on. */
export function checkGroup(game: Game, group?: string): void {
  // Creatures with no group or in the group 'spawn' set no flag and start no script.
  if (!group || group === 'spawn' || game.ents.some((c) => c.group === group && c.faction === 'hostile' && isAlive(c)))
    return;
  // The flag is set at once, but the script is handed to game.later and not run in the middle of a
  // fall.
  game.set(`cleared_${group}`);
  game.later(() => game.tryScript(`cleared_${group}`));
}

/** Strikes everybody in a circle. */
export function doAoe(game: Game, source: Creature, area: AreaBlow, [x, z]: Point): Creature[] {
  game.emit('fx', { fx: 'area', x, z, r: area.r, el: area.el });
  const amount = area.base + (area.sp ?? 0) * source.stats.sp;
  // The circle needs to touch the body, not the centre: r 3 reaches somebody of radius 0.5 at 3.5.
  // With ff friends are struck as well, but not the source and not neutrals. The list is fixed
  // before the first blow.
  const struck = game.ents.filter(
    (c) =>
      isAlive(c) &&
      Math.hypot(c.x - x, c.z - z) <= area.r + c.radius &&
      (game.isFoeOf(source, c) || (area.ff && c !== source && c.faction !== 'neutral')),
  );
  for (const c of struck) {
    if (amount > 0) game.damage(c, { by: source, amount: amount * (0.9 + 0.2 * game.rng.next()), element: area.el });
    // Those felled by the damage receive no status or effect.
    if (!isAlive(c)) continue;
    const dur = area.dur ?? 4;
    const { st, res = 'phys', power = 0 } = area;
    if (st) game.tryStatus(source, c, { status: st, seconds: dur, resistance: res, power });
    if (area.mods || area.dot) {
      const marks = { ...(area.mods && { mods: area.mods }), ...(area.dot && { dot: area.dot, el: area.el }) };
      // Areas with the same id refresh one effect. Fields from perform share the id 'field', so
      // two of them overlapping leave a single aoe_field on a creature.
      game.addEffect(c, { id: `aoe_${area.id ?? area.el}`, dur, src: source.uid, ...marks });
    }
  }
  return struck;
}

// ── Orders ──

const needs: Readonly<Record<string, string>> = {
  shield: 'Нужен щит',
  bow: 'Нужен лук',
  '2h': 'Нужно двуручное оружие',
  dual: 'Нужны два клинка',
};

/**
 * The one place that sets the price; canUse, toggleSustained and perform all ask here.
 */
export function abilityCost(_game: Game, _c: Creature, ability: Ability): number {
  return ability.cost;
}

/** Null, or why not now. */
export function canUse(game: Game, c: Creature, id: string, target?: Creature | Target | null): string | null {
  // The order of the checks decides which reason the player reads. cmdAbility asks when the order
  // is given, and obey asks again once the creature is in reach.
  const ability = AB[id];
  if (!ability || !c.abilities.includes(id)) return 'Эту способность ещё не выучили';
  // A running mode may be switched off whatever the mana, cooldown or state.
  if (c.sustained.includes(id)) return null;
  if (incap(c)) return 'Сейчас не до того';
  if (c.cls === 'mage' && has(c, 'mute')) return 'Слова вылетели из головы';
  if (ability.need && style(c) !== ability.need)
    return needs[ability.need]! + (hasOnBack(c, ability.need) ? '. Оно за спиной: сменить оружие, X' : '');
  // cds holds the game time at which the ability is ready again, not the seconds left.
  if ((c.cds[id] ?? 0) > game.time) return 'Ещё не готово';
  if (c.mp < game.abilityCost(c, ability)) return 'Не хватает маны';
  // A bare point has no faction and skips the checks of sides.
  if (target && 'faction' in target) {
    if (ability.tgt === 'foe' && !game.isFoeOf(c, target)) return 'Это не враг';
    if (ability.tgt === 'ally' && (game.isFoeOf(c, target) || target.faction === 'neutral')) return 'Это не друг';
  }
  return null;
}

const isCreature = (target: Creature | Target): target is Creature => 'faction' in target;

/**
 * True means that the order was accepted or the mode toggled, not that the ability has worked.
 * Mana is spent later in perform, except for sustained modes.
 */
export function cmdAbility(
  game: Game,
  c: Creature,
  id: string,
  aimed?: Creature | Target | null,
  isAi = false,
): boolean {
  const ability = AB[id];
  const problem = game.canUse(c, id, aimed);
  if (problem || !ability) {
    // Only a player's own command gets an explanation; automatic ones fail silently.
    if (c.faction === 'party' && !game.auto && !isAi) game.toast(problem ?? '', 'warn');
    return false;
  }
  if (ability.kind === 'sus') {
    game.toggleSustained(c, id);
    return true;
  }
  const target = ability.tgt === 'self' ? c : aimed;
  if (!target) return false;
  const isPoint = !isCreature(target);
  // The uid lets obey follow a moving creature; x and z record where it stood when the order was
  // given. ground is set only for a bare point, which cannot die or leave.
  c.order = {
    type: 'ability',
    id,
    uid: target.uid,
    x: target.x,
    z: target.z,
    ground: ability.tgt === 'ground' && isPoint,
    ...(isAi && { ai: 1 as const }),
  };
  // Drops the old route, so that obey looks for one to the new goal.
  c.path = null;
  return true;
}

/**
 * Ignored without a message when the target is no foe or has already fallen.
 */
export function cmdAttack(game: Game, c: Creature, target: Creature, isAi = false): void {
  if (!game.isFoeOf(c, target) || !isAlive(target)) return;
  c.order = { type: 'attack', uid: target.uid, ...(isAi && { ai: 1 as const }) };
  c.target = target.uid;
  c.path = null;
}

export function toggleSustained(game: Game, c: Creature, id: string): void {
  const ability = AB[id]!;
  // Switching off costs nothing and returns no mana.
  if (c.sustained.includes(id)) {
    c.sustained = c.sustained.filter((one) => one !== id);
    game.refresh(c);
    game._pmDirty = true;
    game.float(c, `${ability.name}: выкл`, '#aaa');
    return;
  }
  const cost = game.abilityCost(c, ability);
  if (c.mp < cost) return;
  c.mp -= cost;
  c.sustained.push(id);
  // Everybody forgets the threat built up by c, and the next weapon blow is a sure critical.
  if (id === 'stealth') {
    c.stealthCrit = true;
    for (const one of game.ents) delete one.threat[c.uid];
  }
  game.refresh(c);
  game._pmDirty = true;
  Object.assign(c, { anim: 'cast', animT: 0 });
  game.float(c, ability.name, '#9cf');
  game.emit('fx', { fx: 'sustain', uid: c.uid, ab: id });
  game.sound('sustain');
}

// ── Things that fly ──

export function spawnProjectile(
  game: Game,
  source: Creature,
  target: Creature | Target,
  kind: string,
  onHit: ((at: Point) => void) | null,
  speed = kind === 'arrow' ? 26 : 15,
): Projectile {
  // Starts half a unit ahead of the source, where face 0 looks along +z. A creature as target is
  // remembered by uid and followed; a point stays where it is.
  const projectile: Projectile = {
    kind,
    x: source.x + Math.sin(source.face) * 0.5,
    y: source.y + (source.look.kind === 'ogre' ? 2.5 : 1.3),
    z: source.z + Math.cos(source.face) * 0.5,
    src: source.uid,
    tgt: isCreature(target) ? target.uid : null,
    tx: target.x,
    tz: target.z,
    ground: !isCreature(target) && Boolean(target.ground),
    speed,
    onHit,
    t: 0,
  };
  game.projectiles.push(projectile);
  // With nothing to show, the shot lands within this call: onHit has already run when the
  // projectile is returned.
  if (game.headless) {
    game.projectiles = game.projectiles.filter((one) => one !== projectile);
    onHit?.([projectile.tx, projectile.tz]);
  }
  return projectile;
}

function flyOn(game: Game, dt: number): void {
  for (const shot of [...game.projectiles]) {
    const target = shot.tgt === null ? undefined : game.creature(shot.tgt);
    // Follows a living target. Once the target falls, the shot flies on to the last place known.
    if (target && isAlive(target)) [shot.tx, shot.tz] = [target.x, target.z];
    shot.t += dt;
    const [dx, dz] = [shot.tx - shot.x, shot.tz - shot.z];
    const away = Math.hypot(dx, dz);
    const step = shot.speed * dt;
    const ground = game.L!.nav.heightAt(shot.tx, shot.tz) + (shot.ground ? 0.1 : 1.1);
    // Lands when this step covers the rest of the way, or after 4 seconds in any case. Past this
    // check away is greater than step, so the divisions below cannot meet zero.
    if (away <= step || shot.t > 4) {
      // Removed before onHit, so that whatever the callback sets off does not find it still
      // flying.
      game.projectiles = game.projectiles.filter((one) => one !== shot);
      shot.onHit?.([shot.tx, shot.tz]);
      continue;
    }
    shot.x += (dx / away) * step;
    shot.z += (dz / away) * step;
    // Height closes by the same share as the ground distance. A bomb is also lifted during its
    // first half second: at t 0.1 by 0.4 * 12 = 4.8 units a second, fading to nothing.
    shot.y += ((ground - shot.y) * step) / away + (shot.kind === 'bomb' ? Math.max(0, 0.5 - shot.t) * dt * 12 : 0);
  }
}

export function basicAttack(game: Game, c: Creature, target: Creature): void {
  faceTo(c, target);
  Object.assign(c, { anim: 'attack', animT: 0 });
  const quick = c.faction === 'party' ? (game.partyNumbers().partySpdApplied ?? 1) : 1;
  // Seconds until the next attack: spd 2 with a party factor of 0.9 gives 1.8. fightOn counts it
  // down and obey waits for zero.
  c.swing = c.stats.spd * quick;
  // Leaving stealth does not clear stealthCrit, so attackRoll below still finds it.
  if (c.sustained.includes('stealth')) game.toggleSustained(c, 'stealth');
  const kind = style(c);
  // Staffs and bolts make no roll to hit: the harm is done on arrival if the target still lives.
  // dmg 10 with sp 20 gives 16.
  if (kind === 'staff' || c.t?.bolt) {
    const element = mainWeapon(c)?.staff ?? c.t?.bolt ?? 'spirit';
    const amount = c.stats.dmg + 0.3 * c.stats.sp;
    game.spawnProjectile(
      c,
      target,
      `staff_${element}`,
      () => isAlive(target) && game.damage(target, { by: c, amount, element }),
      18,
    );
    game.sound('staff');
  } else if (kind === 'bow') {
    // The arrow has no onHit and is there to be seen; the roll on the next line does its harm at
    // once.
    game.spawnProjectile(c, target, 'arrow', null, 30);
    game.attackRoll(c, target, { ranged: true });
    game.sound('bow');
  } else {
    game.sound('swing');
    game.attackRoll(c, target, { delay: 0.28 });
    // The second blade follows half the time, a little later and scaled by offMult.
    if (kind === 'dual' && game.rng.chance(0.5)) game.attackRoll(c, target, { delay: 0.45, mult: c.stats.offMult });
  }
}

export function throwBomb(game: Game, c: Creature, bomb: Bomb, target: { x: number; z: number }, item: Item): void {
  faceTo(c, target);
  Object.assign(c, { anim: 'throw', animT: 0 });
  // The fixed values come last and override the bomb's own. With ff the thrower's friends are
  // struck too, though doAoe spares the thrower.
  const area = { ...bomb, res: 'phys', ff: true, power: 15, id: item.id };
  const point = { uid: null, x: target.x, z: target.z, ground: true };
  game.spawnProjectile(c, point, 'bomb', (at) => void game.doAoe(c, area, at), 12);
  game.sound('throw');
}

/** Drinks, eats or throws something of the bag; null, or why not. */
export function useItem(game: Game, c: Creature, id: string, target?: { x: number; z: number } | null): string | null {
  // Nothing is taken from the bag until the checks have passed, so a refusal costs no item.
  const item = ITEMS[id];
  const { use } = item ?? {};
  if (!item || !use) return 'Этим не воспользуешься';
  if (game.count(id) < 1) return 'Нет в инвентаре';
  if (use.bomb) {
    if (!target) return 'Куда бросать?';
    if (distance(c, target) > 11) return 'Слишком далеко';
    game.take(id, 1);
    game.throwBomb(c, use.bomb, target, item);
    return null;
  }
  // A reviving item goes to the first downed member of the party, or to c when nobody is down.
  const patient = use.rise ? (game.party.find(({ down }) => down) ?? c) : c;
  if (incap(c) && patient === c) return 'Сейчас не до того';
  game.take(id, 1);
  if (use.rise) {
    // healEnt does the raising: with hpMax 120 the member gets up with 48.
    if (patient.down) game.healEnt(patient, patient.stats.hpMax * 0.4, c);
    // Injuries go even when nobody was down; then they are those of c.
    patient.injuries = [];
  }
  if (use.heal) game.healEnt(patient, use.heal, c);
  if (use.mana) patient.mp = Math.min(patient.stats.mpMax, patient.mp + use.mana);
  // Removes whatever harms over time or carries a status, and keeps effects that have nothing but
  // mods.
  if (use.cure) patient.effects = patient.effects.filter(({ dot, st }) => !dot && !st);
  if (use.mods) game.addEffect(patient, { id: `item_${id}`, dur: use.dur ?? 60, mods: use.mods });
  game.refresh(patient);
  game.sound(item.type === 'food' ? 'eat' : 'drink');
  return null;
}

// ── What abilities do ──

function perform(game: Game, c: Creature, id: string, target: Target): void {
  // Runs when the cast is complete. Mana and cooldown are charged here and not at its start.
  const ability = AB[id]!;
  const { fx } = ability;
  c.mp -= game.abilityCost(c, ability);
  c.cds[id] = game.time + ability.cd;
  const aimed = target.uid === null ? undefined : game.creature(target.uid);
  // A creature is struck where it stands now, not where it stood when the order was given.
  const place: Point = aimed ? [aimed.x, aimed.z] : [target.x, target.z];
  if (ability.tgt !== 'self') faceTo(c, { x: place[0], z: place[1] });
  Object.assign(c, { anim: fx.hit && !fx.r ? 'attack' : 'cast', animT: 0 });
  game.float(c, ability.name, '#9cf');
  game.emit('fx', { fx: 'ability', uid: c.uid, ab: id, x: place[0], z: place[1] });
  game.sound(fx.el ?? (fx.heal ? 'heal' : 'ability'));
  const dur = fx.dur ?? 8;
  // The same faction exactly, so a party member's group heal passes over allies. The downed are
  // included, which lets a reviving ability reach them.
  const friends = game.ents.filter(
    (one) => !one.dead && !one.gone && !game.isFoeOf(c, one) && one.faction === c.faction,
  );
  // The part that needs no roll. Curing comes first, or it would strip away a dot added by the
  // same ability. The effect takes the ability's id, so using it again refreshes it.
  const mark = (one: Creature) => {
    if (fx.cure) one.effects = one.effects.filter(({ dot, st }) => !dot && !st);
    if (fx.heal) game.healEnt(one, fx.heal + (fx.sp ?? 0) * c.stats.sp, c);
    if (fx.mods || fx.dot)
      game.addEffect(one, { id, dur, src: c.uid, ...(fx.mods && { mods: fx.mods }), ...(fx.dot && { dot: fx.dot }) });
  };
  // With fx.hit the weapon rolls, and after runs only if it lands. Without it the damage is
  // certain, and after follows if the target survives.
  const strike = (one: Creature) => {
    const after = () => {
      const { st, stDur = dur, res = 'phys', pow = 0 } = fx;
      if (st) game.tryStatus(c, one, { status: st, seconds: stDur, resistance: res, power: pow + c.lvl });
      if (isAlive(one) && (fx.mods || fx.dot)) mark(one);
    };
    if (fx.hit) {
      // atan2 gives the direction from attacker to target. A target facing nearly the same way has
      // its back turned; 0.3 allows about 72 degrees to either side. From behind, fx.hit 1.5
      // counts as 3.
      const isBehind = fx.special === 'back' && Math.cos(one.face - Math.atan2(one.x - c.x, one.z - c.z)) > 0.3;
      game.attackRoll(c, one, { mult: fx.hit * (isBehind ? 2 : 1), delay: ability.need === 'bow' ? 0 : 0.25, after });
      return;
    }
    const amount = (fx.base ?? 0) + (fx.sp ?? 0) * c.stats.sp;
    if (amount) game.damage(one, { by: c, amount: amount * (0.9 + 0.2 * game.rng.next()), element: fx.el ?? 'spirit' });
    // Seven tenths of the amount before spread and armour, not of what was really dealt.
    if (fx.special === 'drain') game.healEnt(c, amount * 0.7);
    if (isAlive(one)) after();
  };
  const foesNear = (x: number, z: number, r: number) =>
    game.ents.filter(
      (one) => isAlive(one) && game.isFoeOf(c, one) && Math.hypot(one.x - x, one.z - z) <= r + one.radius,
    );

  if (fx.own) game.addEffect(c, { id: `own_${id}`, dur, mods: fx.own });
  if (fx.threat) for (const foe of foesNear(c.x, c.z, fx.r ?? 8)) game.addThreat(foe, c, fx.threat);
  // Puts the caster on top of each list; the 0 covers an empty one. With 40 for another, 25 for
  // the caster and fx.threat 10, the line above makes 35 and this one 50.
  if (fx.special === 'taunt')
    for (const foe of foesNear(c.x, c.z, fx.r!))
      foe.threat[c.uid] = Math.max(0, ...Object.values(foe.threat)) + fx.threat!;
  else if (fx.special === 'party')
    for (const one of friends) Math.hypot(one.x - c.x, one.z - c.z) <= fx.r! && mark(one);
  else if (fx.special === 'healall') {
    for (const one of friends) if (Math.hypot(one.x - c.x, one.z - c.z) <= fx.r! && (fx.rise || !one.down)) mark(one);
  } else if (fx.special === 'foes') for (const one of foesNear(c.x, c.z, fx.r!)) mark(one);
  else if (fx.special === 'around') {
    for (const one of foesNear(c.x, c.z, fx.r!)) strike(one);
    game.emit('fx', { fx: 'area', x: c.x, z: c.z, r: fx.r, el: fx.el ?? 'phys' });
  } else if (fx.special === 'vanish') {
    for (const one of game.ents) delete one.threat[c.uid];
    c.stealthCrit = true;
  } else if (fx.special === 'pilfer') {
    if (aimed) strike(aimed);
    // No more than the party owns: at level 3 it is 11, or 7 if only 7 is left.
    const stolen = Math.min(game.gold, 5 + c.lvl * 2);
    game.gold -= stolen;
    if (stolen) game.log(`${c.name} крадёт монеты: ${stolen}.`, 'bad');
  } else if (fx.field) {
    const area: AreaBlow = { r: fx.r!, el: fx.el!, base: fx.base!, ...pickArea(ability), power: 10, id: 'field' };
    // tick 0 makes the field strike as soon as fightOn next reaches it.
    game.fields.push({ x: place[0], z: place[1], r: fx.r!, t: fx.field, tick: 0, src: c.uid, area });
  } else if (ability.tgt === 'ground') {
    // Chosen when the ability goes off, not when it lands: walking out of the circle during the
    // flight does not help.
    let struck = foesNear(place[0], place[1], fx.r!);
    // The first three in the order of game.ents, not the nearest three.
    if (fx.special === 'three') struck = struck.slice(0, 3);
    const land = () => {
      game.emit('fx', { fx: 'area', x: place[0], z: place[1], r: fx.r, el: fx.el ?? 'phys' });
      for (const one of struck) strike(one);
    };
    if (fx.el && fx.special !== 'three')
      game.spawnProjectile(c, { uid: null, x: place[0], z: place[1], ground: true }, `staff_${fx.el}`, land);
    else land();
  } else if (ability.tgt === 'foe' && aimed) {
    // Stops 1.2 short of the foe: from 5 away the leap covers 3.8. Below 1.6 nobody moves.
    if (fx.special === 'leap') {
      const away = Math.hypot(aimed.x - c.x, aimed.z - c.z);
      if (away > 1.6)
        game.stepMove(c, ((aimed.x - c.x) / away) * (away - 1.2), ((aimed.z - c.z) / away) * (away - 1.2));
    }
    if (fx.el && !fx.hit) game.spawnProjectile(c, aimed, `staff_${fx.el}`, () => isAlive(aimed) && strike(aimed));
    else strike(aimed);
  } else mark(aimed ?? c);
  // Starts the fight at once, even if the projectile has yet to arrive.
  if (!game.combat && ability.tgt === 'foe' && aimed) game.alert(aimed, c);
}
/**
 * Copies only what the ability sets, so that the defaults in doAoe still apply, such as 4 seconds
 * for a missing dur.
 */
const pickArea = ({ fx }: Ability): Partial<AreaBlow> => ({
  ...(fx.sp && { sp: fx.sp }),
  ...(fx.mods && { mods: fx.mods }),
  ...(fx.dur && { dur: fx.dur }),
  ...(fx.st && { st: fx.st }),
  res: fx.res ?? 'phys',
});

// ── The tick ──

/** Carries out what somebody was told: closes in, casts, strikes. */
export function obey(game: Game, c: Creature, dt: number): void {
  // A running cast comes before any order; a new order waits until it is over.
  if (c.cast) {
    c.cast.t -= dt;
    if (c.cast.t > 0) return;
    const { id, target } = c.cast;
    c.cast = null;
    perform(game, c, id, target);
    return;
  }
  const { order } = c;
  if (!order || order.type === 'hold') return;
  if (order.type === 'move' || order.type === 'use') {
    // The path is sought on the first tick of the order, and the order is dropped if there is
    // none.
    if (!c.path && !game.pathTo(c, order.x!, order.z!)) c.order = null;
    else if (game.moveAlong(c, dt)) {
      c.order = null;
      c.path = null;
      if (order.type === 'use') game.arrive(c, order);
    } else if (order.obj && game.isWithinReach(c, order.obj)) {
      // An object counts as reached as soon as it is within reach, even before the path ends.
      c.order = null;
      c.path = null;
      game.arrive(c, order);
    }
    return;
  }
  const target = typeof order.uid === 'number' ? game.creature(order.uid) : undefined;
  const ability = order.type === 'ability' ? AB[order.id!]! : undefined;
  // A point cannot be gone, and one's own self is a valid target. An ability for allies accepts
  // the downed and gives up only on the dead, which makes reviving possible.
  const isGone =
    !order.ground && (!target || (target !== c && (ability?.tgt === 'ally' ? target.dead : !isAlive(target))));
  if (isGone) {
    c.order = null;
    c.path = null;
    return;
  }
  const goal = target ?? { x: order.x!, z: order.z!, radius: 0 };
  // An ability with range 0 takes the bow's range if it needs a bow, and otherwise 99. A weapon
  // adds both bodies: range 1.5 with radii of 0.5 reaches 1.5 + 1 - 0.38 = 2.12.
  const reach = ability
    ? ability.range || (ability.need === 'bow' ? c.stats.range : 0) || 99
    : c.stats.range + goal.radius + c.radius - 0.38;
  const away = Math.hypot(goal.x - c.x, goal.z - c.z);
  // Closer than 2.2 counts as seen without a test of sight.
  const isSeen = away < 2.2 || game.sees(c, goal);
  if (target !== c && (away > reach + (ability ? goal.radius : 0) || !isSeen)) {
    // The pinned keep their order and carry on when the pin ends.
    if (has(c, 'pin')) return;
    // The goal may be moving, so the path is sought anew whenever this countdown runs out.
    c.repath -= dt;
    if (!c.path || c.repath <= 0) game.pathTo(c, goal.x, goal.z);
    const isThere = game.moveAlong(c, dt, 1.12);
    // A wall or a closed door is between them, and nobody comes out.
    const [x, z] = c.pathGoal ?? [goal.x, goal.z];
    // Only the leader gives up, on the player's own order and outside combat; others keep the
    // order and try again.
    if (isThere && !order.ai && !game.combat && c === game.leader && Math.hypot(goal.x - x, goal.z - z) < 0.5) {
      c.order = null;
      c.path = null;
      game.toast('Туда не добраться', 'warn');
    }
    return;
  }
  c.path = null;
  if (ability) {
    // The follow-up order is set before the ability goes off; the local order still holds the old
    // one for the lines below.
    c.order = c.order?.ai ? null : game.afterAbility(c, target);
    // Mana, weapon or state may have changed on the way.
    if (game.canUse(c, order.id!, target)) return;
    const aim: Target = { uid: order.uid ?? null, x: order.x!, z: order.z!, ground: order.ground ?? false };
    if (ability.cast > 0) {
      c.cast = { id: order.id!, t: ability.cast, target: aim };
      Object.assign(c, { anim: 'cast', animT: 0 });
      if (target !== c) faceTo(c, goal);
    } else perform(game, c, order.id!, aim);
    return;
  }
  if (target && target !== c) {
    faceTo(c, target);
    // The order stays in place, so the attack repeats each time swing has run down.
    if (c.swing <= 0) game.basicAttack(c, target);
  }
}

/** Whoever was told to use an ability goes on fighting the same foe. */
export function afterAbility(game: Game, c: Creature, target?: Creature): Creature['order'] {
  // Null after helping a friend or oneself, or when the foe has fallen. The ai mark makes obey
  // treat the attack as not given by the player.
  return target && game.isFoeOf(c, target) && isAlive(target) ? { type: 'attack', uid: target.uid, ai: 1 } : null;
}

function recover(game: Game, c: Creature, dt: number): void {
  // The downed must not regain health here, for only healEnt and endCombat also set them on their
  // feet.
  if (!isAlive(c)) return;
  const { stats } = c;
  const regen = stats.mods.regen ?? 0;
  const calm = game.combat ? 0 : 1;
  if (c.faction === 'party' || regen) {
    // Out of combat a party member regains 3.5% a second: 3.5 at hpMax 100. The regen mod works in
    // combat too, and for others as well.
    const own = c.faction === 'party' ? calm * stats.hpMax * 0.035 : 0;
    c.hp = Math.min(stats.hpMax, c.hp + (regen + own) * dt);
  }
  // With wil 20 it is 2.1 a second in combat and 9.1 outside.
  c.mp = Math.min(stats.mpMax, c.mp + (1.1 + stats.a.wil! * 0.05 + calm * 7) * dt);
}

export function fightOn(game: Game, dt: number): void {
  // A snapshot, because act may fell somebody or change the list. Each hit leaves the list before
  // it acts.
  for (const hit of [...game.hits]) {
    hit.t -= dt;
    if (hit.t > 0) continue;
    game.hits = game.hits.filter((one) => one !== hit);
    hit.act();
  }
  flyOn(game, dt);
  for (const field of [...game.fields]) {
    field.t -= dt;
    field.tick -= dt;
    const source = game.creature(field.src);
    // Strikes about once a second while its source can be found. Expiry is checked afterwards, so
    // a strike due on the last tick still happens.
    if (field.tick <= 0 && source) {
      field.tick = 1;
      game.doAoe(source, field.area, [field.x, field.z]);
    }
    if (field.t <= 0) game.fields = game.fields.filter((one) => one !== field);
  }
  for (const c of [...game.ents]) {
    if (c.gone) continue;
    c.animT += dt;
    // Cleared each tick, so the stride at the end advances only for those who are marked as moving
    // after this point.
    c.moving = false;
    if (c.dead) continue;
    // Effects run before the incap check, so somebody whose stun ends now may act in this same
    // tick.
    runEffects(game, c, dt);
    c.swing = Math.max(0, c.swing - dt);
    recover(game, c, dt);
    if (incap(c)) continue;
    if (game.walkFreely(c, dt)) continue;
    // Deciding comes first, so an order given here is carried out without waiting a tick.
    game.decide(c, dt);
    game.obey(c, dt);
  }
  for (const c of game.ents) if (c.moving) c.walkPhase += dt * game.speedOf(c) * 1.9;
}
