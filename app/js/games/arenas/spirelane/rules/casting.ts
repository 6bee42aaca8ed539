/*
 * Checks and carries out champions' abilities and personal spells, and moves the shots and traps
 * they leave behind. An ability goes from cast through castCheck to doCast, which pays for it and
 * hands over to the champion's entry in kits; out of range, it becomes an order on the unit
 * instead. Kits deal damage through spell and spellDmg, which end in game.damage, and launch shots
 * through skillshot or shoot. Those shots wait in game.projectiles until updateProjectile moves
 * them and runs their onHit. Refusals come back as short strings, and undefined means the request
 * was accepted.
 */
import { DT } from '../tables/constants.ts';
import { ITEMS } from '../tables/items.ts';
import { SPELLS } from '../tables/units.ts';
import type { DamageOptions } from './fights.ts';
import type { Game } from './game.ts';
import { kits } from './kits.ts';
import { addStatus, breakStealth, CC_TYPES, canAct, has, recalc, tagged } from './statuses.ts';
import type { DamageType, Place, Projectile, Target, Unit } from './types.ts';
import { distance, enemiesIn, near } from './units.ts';

/** The entry of a value for a rank: a list shorter than the rank gives its last one. */
export function valueOf(value: number | readonly number[] | undefined, rank: number): number {
  // Rank 0 means not learned and gives 0. For [10, 20, 30], rank 2 reads 20 and rank 5 still reads
  // 30.
  if (value === undefined || rank < 1) return 0;
  return typeof value === 'number' ? value : (value[Math.min(value.length, rank) - 1] ?? 0);
}

export const abilityValue = (unit: Unit, slot: number, key: string): number =>
  valueOf(unit.def.abilities[slot]!.v[key], unit.ranks[slot]!);

/** What an ability does by its numbers: base, and the shares of what its caster has. */
export function abilityAmount(unit: Unit, slot: number, base: 'd' | 'heal' | 'shield' | 'hp' = 'd'): number {
  // Shares count only as plain numbers; a list per rank under such a key adds 0 here. Ability
  // power goes into every base, the other shares only into damage: a base of 80 with an ap share
  // of 0.5 and 100 ability power gives 130.
  const { v } = unit.def.abilities[slot]!;
  const share = (key: string) => (typeof v[key] === 'number' ? (v[key] as number) : 0);
  return (
    abilityValue(unit, slot, base) +
    share('ap') * unit.st.ap +
    (base === 'd' ? share('adr') * unit.st.ad + share('bad') * unit.bonusAd + share('mana') * unit.maxMp : 0)
  );
}

/**
 * cdr is a fraction: 10 seconds at 0.2 become 8.
 */
export const cooldownOf = (unit: Unit, slot: number): number =>
  valueOf(unit.def.abilities[slot]!.cd, unit.ranks[slot]!) * (1 - unit.st.cdr);
/**
 * Whoever has no mana pool pays 0, whatever the table lists.
 */
export const costOf = (unit: Unit, slot: number): number =>
  unit.maxMp ? valueOf(unit.def.abilities[slot]!.cost, unit.ranks[slot]!) : 0;

/**
 * The first reason that applies is returned, so the order decides what the caller hears. Range is
 * not looked at here; cast does that.
 */
export function castCheck(game: Game, unit: Unit, slot: number, target: Target = {}): string | undefined {
  const ability = unit.def.abilities[slot];
  if (unit.dead) return 'dead';
  if (!ability || !unit.ranks[slot]) return 'rank';
  if (unit.cds[slot]! > 0) return 'cooldown';
  // A recall does not stand in the way, because doCast breaks it off. Any other channel does.
  if (!canAct(unit) || has(unit, 'silence') || unit.dash || (unit.k.channel && unit.k.channel.type !== 'recall'))
    return 'cc';
  if (unit.mp < costOf(unit, slot)) return 'mana';
  const { unit: aimed } = target;
  // Missing or NaN coordinates are refused here, before they can get into distances and facing.
  if (ability.target === 'point') return Number.isFinite(target.x) && Number.isFinite(target.y) ? undefined : 'target';
  if (ability.target === 'self') return undefined;
  if (!aimed || aimed.structure || aimed.kind === 'ward' || !game.targetable(aimed, unit.team)) return 'target';
  if (ability.target === 'enemy' && aimed.team === unit.team) return 'target';
  // The caster passes as its own ally, which is why cast skips the range for that case.
  if (ability.target === 'ally' && (aimed.team !== unit.team || aimed.kind !== 'champ')) return 'target';
  return undefined;
}

/**
 * An undefined result can also mean that the cast is only queued: the unit got an order, and no
 * mana or cooldown was spent yet.
 */
export function cast(game: Game, unit: Unit, slot: number, target: Target = {}): string | undefined {
  const refusal = castCheck(game, unit, slot, target);
  if (refusal) return refusal;
  const { target: aim, range } = unit.def.abilities[slot]!;
  // Abilities on oneself need no range, nor do point abilities that reach 3000 or more.
  const needsRange =
    aim === 'enemy' ||
    aim === 'unit' ||
    (aim === 'ally' && target.unit !== unit) ||
    (aim === 'point' && range < 3000 && !(unit.cid === 'grolith' && slot === 3));
  if (needsRange) {
    // Half the target's radius is taken off, and 10 more is forgiven: with range 600 and a target
    // radius of 60, the centres may be 640 apart.
    const away = target.unit
      ? distance(unit, target.unit) - target.unit.r / 2
      : Math.hypot(target.x! - unit.x, target.y! - unit.y);
    if (away > range + 10) {
      game.interruptRecall(unit);
      unit.order = { type: 'cast', slot, tgt: target };
      unit.path = undefined;
      return undefined;
    }
  }
  return doCast(game, unit, slot, target);
}

/**
 * Checks again, since it can be called without cast and things may have changed while an order
 * waited. It does not test the range, so the caller must have settled that.
 */
export function doCast(game: Game, unit: Unit, slot: number, target: Target): string | undefined {
  const refusal = castCheck(game, unit, slot, target);
  if (refusal) return refusal;
  game.interruptRecall(unit);
  unit.casts[slot]!++;
  const isToggle = unit.cid === 'tessany' && slot === 0;
  // Mana and cooldown are settled before the kit runs, so whatever a kit changes about them
  // afterwards is not overwritten.
  unit.mp -= costOf(unit, slot);
  unit.cds[slot] = cooldownOf(unit, slot);
  unit.anim.cast = 0.36;
  // Without a target the point lies one step ahead of the face, so the kit receives numbers for x
  // and y either way.
  const [x, y] = target.unit ? [target.unit.x, target.unit.y] : [target.x ?? unit.x + unit.face, target.y ?? unit.y];
  if (Math.abs(x - unit.x) > 1) unit.face = x > unit.x ? 1 : -1;
  if (!isToggle) {
    unit.windup = 0;
    // Opens eight seconds in which itemHit in fights.ts may add a spellblade bonus to the next
    // blow. The toggle opens none.
    unit.passives.blade = game.time + 8;
  }
  if (unit.stealth && !(unit.cid === 'shivelle' && slot === 1)) breakStealth(game, unit);
  kits[unit.cid]!.cast[slot]!(game, unit, { ...target, x, y });
  // Each cast takes 0.8 seconds off the other three slots. A value may fall below zero, which
  // castCheck treats as ready.
  if (unit.cid === 'ozmer') for (let other = 0; other < 4; other++) if (other !== slot) unit.cds[other]! -= 0.8;
  game.sfx(`cast_${unit.cid}_${slot}`, unit.x, unit.y, unit.id);
  return undefined;
}

/** Damage of an ability, with what the caster's items add to it. */
export function spellDmg(
  game: Game,
  unit: Unit,
  target: Unit,
  amount: number,
  type: DamageType = 'magic',
  options: DamageOptions = {},
): number {
  if (target.structure || target.kind === 'ward') return 0;
  const dealt = game.damage(unit, target, amount, type, options);
  // Items react only to damage that was really dealt, so an immune target gets no slow or burn.
  if (dealt <= 0) return dealt;
  for (const item of unit.items) {
    // An empty slot matches none of the effects. Burn takes 1.5 percent of maximum health as its
    // flow: 4000 health gives -60, and from 6000 on it stays at -90.
    const fx = item && ITEMS[item.id]!.fx;
    if (fx === 'ice') addStatus(game, target, { type: 'slow', amt: 0.25, t: 1, tag: 'ice' });
    else if (fx === 'burn')
      addStatus(game, target, {
        type: 'burn',
        t: 3,
        tag: 'burn',
        src: unit,
        flow: -Math.min(90, target.maxHp * 0.015),
      });
    else if (fx === 'echo' && !(unit.passives.echo! > game.time)) {
      // The next time is set before the extra damage, and that goes straight to game.damage
      // instead of through spellDmg, so an echo cannot set off another.
      unit.passives.echo = game.time + 6;
      game.damage(unit, target, 90 + unit.st.ap * 0.25, 'magic', { isSilent: true });
      game.fx('ring', target.x, target.y, { r: 90, colour: '#ffe070', t: 0.3 });
    }
  }
  return dealt;
}

/** The damage step of all champions' abilities. */
export function spell(
  game: Game,
  unit: Unit,
  target: Unit,
  amount: number,
  type: DamageType = 'magic',
  options: DamageOptions = {},
): number {
  const dealt = spellDmg(game, unit, target, amount, type, options);
  // The splash starts from half the raw amount, not from what the first target took: 200 gives 100
  // before each victim's own resistance. It goes through spellDmg, so item effects follow but no
  // further splash does.
  if (unit.cid === 'ozmer' && !options.noSplash && tagged(unit, 'fenlash')) {
    for (const other of enemiesIn(game, target.x, target.y, 220, unit.team))
      if (other !== target) spellDmg(game, unit, other, amount / 2, type, { aoe: true, noSplash: true });
  }
  return dealt;
}

// ── Personal spells ──

export function spellCheck(game: Game, unit: Unit, index: number, target: Target = {}): string | undefined {
  const id = unit.spells[index]!;
  const spellDef = SPELLS[id]!;
  if (unit.dead) return 'dead';
  if (unit.spellCds[index]! > 0) return 'cooldown';
  // These three work even while the caster is held; the others need a unit that can act.
  if (!canAct(unit) && id !== 'heal' && id !== 'barrier' && id !== 'cleanse') return 'cc';
  if (spellDef.target === 'enemy') {
    const { unit: aimed } = target;
    if (!aimed || aimed.team === unit.team || !game.targetable(aimed, unit.team) || aimed.structure) return 'target';
    // Smite refuses champions, and every other spell aimed at an enemy accepts only champions.
    if (id === 'smite' ? aimed.kind === 'champ' : aimed.kind !== 'champ') return 'target';
    // Too far is a refusal here. Unlike cast, nothing is queued to walk closer.
    if (distance(unit, aimed) > spellDef.range + aimed.r) return 'range';
  } else if (spellDef.target === 'point' && !(Number.isFinite(target.x) && Number.isFinite(target.y))) return 'target';
  return undefined;
}

/**
 * Keyed by spell id and reached through useSpell after spellCheck, which is why the aimed entries
 * can rely on a unit being there.
 */
const spellEffects: Readonly<Record<string, (game: Game, unit: Unit, target: Target) => void>> = {
  flash(game, unit, { x = 0, y = 0 }) {
    // The 1 avoids a division by zero when the point is the caster's own place. A point nearer
    // than the range is reached exactly, not overshot.
    const away = Math.hypot(x - unit.x, y - unit.y) || 1;
    const reach = Math.min(SPELLS.flash!.range, away);
    game.fx('flash', unit.x, unit.y, { r: 80 });
    blink(game, unit, unit.x + ((x - unit.x) / away) * reach, unit.y + ((y - unit.y) / away) * reach);
    game.fx('flash', unit.x, unit.y, { r: 80 });
  },
  heal(game, unit) {
    const amount = 90 + unit.level * 15;
    // The friend with the lowest share of health within 850 is healed too; with nobody near, only
    // the caster.
    const [friend] = near(
      game,
      unit.x,
      unit.y,
      850,
      (one) => one.kind === 'champ' && one.team === unit.team && one !== unit,
    ).sort((one, other) => one.hp / one.maxHp - other.hp / other.maxHp);
    for (const one of friend ? [unit, friend] : [unit]) {
      game.heal(one, amount, unit);
      game.fx('heal', one.x, one.y, { unit: one });
    }
  },
  barrier(game, unit) {
    game.shield(unit, 100 + unit.level * 20, 2.5);
  },
  smite(game, unit, { unit: aimed }) {
    game.fx('smite', aimed!.x, aimed!.y, { r: 100 });
    game.damage(unit, aimed!, 390 + unit.level * 20, 'true');
  },
  ignite(game, unit, { unit: aimed }) {
    // Spreads the whole over the five seconds: 90 at level 1 is a flow of -18. The burnt status
    // also halves healing in fights.ts.
    const flow = -(70 + unit.level * 20) / 5;
    addStatus(game, aimed!, { type: 'burnt', t: 5, flow, src: unit, tag: 'ignite' });
    game.fx('gossip', aimed!.x, aimed!.y, { unit: aimed!, t: 2 });
  },
  exhaust(game, unit, { unit: aimed }) {
    addStatus(game, aimed!, { type: 'slow', amt: 0.35, t: 2.5, tag: 'exhaust', src: unit });
    // tired is what cuts the victim's damage to 60 percent in fights.ts.
    addStatus(game, aimed!, { type: 'tired', t: 2.5, tag: 'tired' });
    game.fx('yawn', aimed!.x, aimed!.y, { unit: aimed!, t: 2 });
  },
  ghost(game, unit) {
    addStatus(game, unit, { type: 'buff', t: 10, tag: 'ghost', stats: { msp: 0.27 } });
  },
  cleanse(game, unit) {
    // The list is replaced directly, so recalc below has to bring the stats back in line with it.
    unit.status = unit.status.filter(({ type }) => !CC_TYPES.has(type) && type !== 'tired');
    addStatus(game, unit, { type: 'buff', t: 3, tag: 'cleanse', stats: { ten: 0.5 } });
    recalc(game, unit);
    game.fx('heal', unit.x, unit.y, { unit });
  },
  teleport(game, unit, { x = 0, y = 0 }) {
    const [place] = game.units
      .filter((one) => !one.dead && one.team === unit.team && (one.kind === 'tower' || one.kind === 'minion'))
      .sort((one, other) => Math.hypot(one.x - x, one.y - y) - Math.hypot(other.x - x, other.y - y));
    if (!place) return;
    // The landing place is fixed when the channel starts, so a minion that walks on or dies does
    // not change it.
    const [toX, toY] = [place.x + 100, place.y + (unit.team ? -100 : 100)];
    game.fx('portal', toX, toY, { r: 120, t: 3.5 });
    game.channel(unit, 'travel', 3.5, () => blink(game, unit, toX, toY));
  },
};

/**
 * Lands on the nearest walkable place, so callers may pass points inside walls. The previous
 * position moves along, and the old path is dropped because it began elsewhere.
 */
export function blink(game: Game, unit: Unit, x: number, y: number): void {
  const [toX, toY] = game.map.nearestWalkable(x, y);
  unit.x = unit.px = toX;
  unit.y = unit.py = toY;
  unit.path = undefined;
}

export function useSpell(game: Game, unit: Unit, index: number, target: Target = {}): string | undefined {
  const refusal = spellCheck(game, unit, index, target);
  if (refusal) return refusal;
  const id = unit.spells[index]!;
  unit.spellCds[index] = SPELLS[id]!.cd;
  game.interruptRecall(unit);
  spellEffects[id]!(game, unit, target);
  game.sfx(`spell_${id}`, unit.x, unit.y, unit.id);
  return undefined;
}

// ── What flies and lurks ──

export function skillshot(
  game: Game,
  source: Unit,
  { x, y }: Place,
  way: Place,
  given: Partial<Projectile> = {},
): Projectile {
  // The way may have any length: (3, 4) becomes (0.6, 0.8). A zero way stays zero, and such a line
  // shot stands still until its range is used up.
  const length = Math.hypot(way.x, way.y) || 1;
  const shot: Projectile = {
    kind: 'line',
    src: source,
    team: source.team,
    x,
    y,
    px: x,
    py: y,
    dx: way.x / length,
    dy: way.y / length,
    speed: 1200,
    range: 1000,
    width: 60,
    traveled: 0,
    hit: new Set(),
    champsOnly: false,
    look: source.lookFx.proj || source.cid,
    // Returning true stops a line shot at that unit; anything else lets it fly on.
    onHit: () => true,
    ...given,
  };
  game.projectiles.push(shot);
  return shot;
}

/** Something that follows whom it is meant for. */
export function shoot(
  game: Game,
  from: Unit,
  target: Unit,
  { look, speed, owner = from, onHit }: { look: string; speed: number; owner?: Unit; onHit: () => void },
): void {
  // The owner supplies team and credit, while the shot starts where from stands.
  const shot = { kind: 'homing', target, look, speed, onHit } as const;
  skillshot(game, owner, from, { x: target.x - from.x, y: target.y - from.y }, shot);
}

export function updateProjectile(game: Game, shot: Projectile): void {
  shot.px = shot.x;
  shot.py = shot.y;
  const step = shot.speed * DT;
  if (shot.kind === 'homing') {
    const target = shot.target!;
    const [dx, dy] = [target.x - shot.x, target.y - shot.y];
    const away = Math.hypot(dx, dy);
    // A shot whose target died on the way ends without onHit.
    if (target.dead) shot.ended = true;
    else if (away <= step + target.r * 0.4) {
      shot.ended = true;
      shot.onHit(target, shot);
    } else {
      shot.x += (dx / away) * step;
      shot.y += (dy / away) * step;
    }
    return;
  }
  // The last step is cut to what is left: at 980 of 1000 with a step of 60 the shot moves 20.
  // traveled still takes the full step and so passes the range.
  const length = Math.min(step, shot.range - shot.traveled);
  shot.x += shot.dx * length;
  shot.y += shot.dy * length;
  shot.traveled += step;
  // Looked at before the range ends the shot, so units on the last stretch can still be hit. onEnd
  // runs only if none of them stopped it.
  if (shot.kind === 'line') sweep(game, shot, length);
  if (!shot.ended && shot.traveled >= shot.range) {
    shot.ended = true;
    shot.onEnd?.(shot);
  }
}

/** The whole way of the last step is looked at, so that nothing fast flies past. */
function sweep(game: Game, shot: Projectile, length: number): void {
  // This circle around the middle of the step only gathers candidates; the test inside decides.
  const [middleX, middleY] = [shot.x - (shot.dx * length) / 2, shot.y - (shot.dy * length) / 2];
  const touched = near(game, middleX, middleY, shot.width + length / 2 + 60, (one) => {
    if (one.team === shot.team || shot.hit.has(one) || one.structure || one.kind === 'ward' || one.kind === 'trap')
      return false;
    if (shot.champsOnly && one.kind !== 'champ') return false;
    if (has(one, 'untargetable') || has(one, 'stasis')) return false;
    const [dx, dy] = [one.x - shot.px, one.y - shot.py];
    // Finds the nearest point on the step. For a step of 40 and a unit 50 ahead and 30 aside,
    // along is 40 and the distance about 31.6.
    const along = Math.max(0, Math.min(length, dx * shot.dx + dy * shot.dy));
    return Math.hypot(dx - shot.dx * along, dy - shot.dy * along) <= shot.width + one.r * 0.8;
  });
  // Sorted along the flight, so a shot that stops does so at the first unit in its way.
  if (touched.length > 1) touched.sort((a, b) => (a.x - b.x) * shot.dx + (a.y - b.y) * shot.dy);
  for (const one of touched) {
    // Noted before onHit, so a piercing shot strikes each unit once, however many steps it spends
    // inside it.
    shot.hit.add(one);
    if (shot.onHit(one, shot) !== true) continue;
    shot.ended = true;
    return;
  }
}

const stepsOnTraps = new Set(['champ', 'minion', 'monster', 'pet']);

export function updateTrap(game: Game, trap: Unit): void {
  if (trap.dead) return;
  // Life runs down while the trap is still arming, and a trap that runs out goes without
  // triggering.
  trap.life -= DT;
  if (trap.life <= 0) {
    game.killUnit(trap);
    return;
  }
  if (trap.armT > 0) {
    trap.armT -= DT;
    return;
  }
  const [victim] = near(
    game,
    trap.x,
    trap.y,
    trap.trigger,
    (one) =>
      one.team !== trap.team &&
      (trap.champsOnly ? one.kind === 'champ' : stepsOnTraps.has(one.kind)) &&
      !has(one, 'untargetable'),
  );
  if (!victim) return;
  // The trap is dead before its effect runs, so the effect cannot set it off again.
  game.killUnit(trap);
  trap.onTrigger?.(victim, trap);
}
