/*
 * Carries out spells: rings, bolts, chains, fire walls, storms, curses, buffs and leaps. Most take
 * a skill and its level, read their numbers through `sval` or `num`, and then either spawn
 * missiles, lay patches on the ground or deal damage at once. Enemies are found with
 * `enemiesNear`, given the caster's team, or 0 where the hero alone casts. Effects and sounds are
 * sent to the game separately from the damage, so changing one does not change the other.
 */
import { MISSILES } from '../tables/skills.ts';
import { overhead, sfx, vfx } from './events.ts';
import { damage } from './fights.ts';
import { enemiesNear } from './figures.ts';
import { nearestWalkable, walkable } from './land/area.ts';
import { lay, layer, spawn } from './missiles.ts';
import { scalePack, spellPack, sval, synBonus } from './power.ts';
import { recalc } from './recalc.ts';
import { num, range as rangeOf } from './scaled.ts';
import { angleTo, away } from './space.ts';
import type { Cast } from './summons.ts';
import type { Buff, Damage, Element, Ent, Game, Hero, Pair, Skill } from './types.ts';
import { provoke } from './waking.ts';

/**
 * A ready pack replaces the one made from the pair. Poison takes the middle of the pair: 10 to 20
 * gives 15, with a `pdur` of 2. Elements without a branch of their own fall to lightning.
 */
export function nova(game: Game, caster: Ent, element: Element, [low, high]: Pair, ready?: Damage): void {
  const pack: Damage =
    ready ??
    (element === 'fire'
      ? { fire: [low, high] }
      : element === 'cold'
        ? { cold: [low, high], chill: 3 }
        : element === 'poison'
          ? { poison: (low + high) / 2, pdur: 2 }
          : { light: [low, high] });
  const shared = new Set<number>();
  // Where the table has no ring for the element, the lightning one is shown; the damage stays as
  // it was.
  const look = `nova_${MISSILES[`nova_${element}`] ? element : 'light'}`;
  for (let at = 0; at < 40; at++) {
    const missile = spawn(game, look, caster, caster, (at / 40) * Math.PI * 2, pack);
    missile.hit = shared; // The ring strikes everybody once, however many of its parts pass through.
  }
  vfx(game, { k: 'ring', x: caster.x, y: caster.y, dur: 0.55, el: element, r: 5.5 });
}

/**
 * Takes a share of the life an enemy has now, not of its full life, so repeated casts bite less
 * and less.
 */
export function staticField(game: Game, one: Ent, radius: number, percent: number): void {
  const floor = game.diff === 0 ? 0.01 : 0.34;
  for (const enemy of enemiesNear(game, one.x, one.y, radius, one.team)) {
    let amount = (enemy.hp * percent) / 100;
    // A boss loses half as much and is not pushed below the floor. With 1000 full life and a floor
    // of 0.34, at 350 a 25 percent cast would take 43.75 but is held to 10. Below 340 the amount
    // turns negative and is skipped by the next line.
    if (enemy.boss) amount = Math.min(amount / 2, enemy.hp - enemy.hpMax * floor);
    if (amount > 0) damage(game, one, enemy, { light: [amount, amount] });
  }
  vfx(game, { k: 'static', x: one.x, y: one.y, dur: 0.5, r: radius });
  sfx(game, 'static', one.x, one.y);
}

export function teleport(game: Game, one: Ent, x: number, y: number): boolean {
  const far = away(one, x, y);
  // A leap beyond 16 is cut to 16 along the same line: 20 away gives a share of 0.8. At distance 0
  // the division is not reached.
  const share = far > 16 ? 16 / far : 1;
  const spot = nearestWalkable(game.area, one.x + (x - one.x) * share, one.y + (y - one.y) * share, 2);
  if (!spot) {
    overhead(game, 'Сюда нельзя');
    return false;
  }
  // Sent before the move, and again after it, so that both ends show the effect.
  vfx(game, { k: 'tele', x: one.x, y: one.y, dur: 0.4 });
  one.x = spot.x;
  one.y = spot.y;
  // The old path starts from the place left behind and must not be followed from the new one; for
  // the hero the order goes too.
  one.path = null;
  if (one.kind === 'hero') one.order = null;
  vfx(game, { k: 'tele', x: one.x, y: one.y, dur: 0.4 });
  sfx(game, 'teleport', one.x, one.y);
  return true;
}

export function fireWall(game: Game, one: Ent, x: number, y: number, skill: Skill, level: number): void {
  const length = sval(skill, 'len', level);
  // The wall stands at a right angle to the line from the caster to the point.
  const across = angleTo(one, x, y) + Math.PI / 2;
  const k = 1 + synBonus(one, skill) / 100;
  const [low, high] = rangeOf(skill.dmg?.fire, level);
  // Patches 0.8 apart, from one end to the other: a length of 3 gives four, at -1.5, -0.7, 0.1 and
  // 0.9.
  for (let at = -length / 2; at <= length / 2; at += 0.8) {
    const [px, py] = [x + Math.cos(across) * at, y + Math.sin(across) * at];
    // Blocked cells leave a gap; the wall goes on behind them.
    if (!walkable(game.area, Math.floor(px), Math.floor(py))) continue;
    // The factor 0.25 in the pack matches `tick`, so four ticks add up to the table's range. A
    // range of 8 to 12 without bonus gives 2 to 3 a tick.
    lay(game, layer(one), 'firewall', px, py, {
      r: 0.65,
      dur: Number(skill.dur),
      tick: 0.25,
      el: 'fire',
      pack: { fire: [low * 0.25 * k, high * 0.25 * k] },
    });
  }
  sfx(game, 'firewall', x, y);
}

export function buff(game: Game, one: Ent, skill: Skill, level: number): void {
  const sub = skill.sub!;
  // A duration of 0, which is also what a missing one gives, becomes 60.
  const t = num(skill.dur, level) || 60;
  // Functions, so that only the record that is needed gets worked out. A skill not listed gets the
  // plain one with `val`.
  const records: Record<string, () => Buff> = {
    frozen_armor: () => ({ t, edef: num(skill.edef, level), freeze: num(skill.freeze, level) }),
    // Not ended by time. `val` and `max` start out equal, so the full strength stays known if
    // `val` falls.
    bone_armor: () => ({ t: Number.POSITIVE_INFINITY, val: num(skill.absorb, level), max: num(skill.absorb, level) }),
    burst: () => ({ t, ias: num(skill.ias, level), frw: num(skill.frw, level) }),
    fade: () => ({ t, val: num(skill.val, level) }),
    holy_shield: () => ({ t, edef: num(skill.edef, level), block: num(skill.block, level) }),
    shout: () => ({ t, edef: num(skill.edef, level) }),
  };
  const record = records[sub]?.() ?? { t, val: num(skill.val, level) };
  // This one goes on enemies, with a copy for each so that they do not share one record. The
  // others go on the caster, where a new cast replaces the old record under the same key.
  if (sub === 'battle_cry')
    for (const enemy of enemiesNear(game, one.x, one.y, sval(skill, 'r', level), one.team))
      enemy.fx.buffs.battle_cry = { ...record };
  else one.fx.buffs[sub] = record;
  sfx(game, `buff_${sub}`, one.x, one.y);
  vfx(game, { k: 'buff', x: one.x, y: one.y, dur: 0.8, follow: one.id, ...(skill.el && { el: skill.el }) });
  if (one.kind !== 'hero') return;
  // Taken before `recalc`, which may change the full life. With 50 of 100 and a new maximum of
  // 150, the hero ends at 75 and stays half healthy.
  const share = one.hp / one.hpMax;
  recalc(game);
  if (sub === 'battle_orders') one.hp = one.hpMax * share;
}

export function curse(game: Game, one: Ent, skill: Skill, level: number, x: number, y: number): void {
  const r = sval(skill, 'r', level);
  const [t, val] = [sval(skill, 'dur', level), sval(skill, 'val', level)];
  for (const enemy of enemiesNear(game, x, y, r, one.team)) {
    // There is one place for a curse, so a new one replaces the old. On a boss it lasts 0.6 of the
    // time: 10 becomes 6.
    enemy.fx.curse = { type: skill.sub!, t: enemy.boss ? t * 0.6 : t, val };
    if (enemy.kind === 'mon') provoke(game, enemy, one);
  }
  vfx(game, { k: 'curse', x, y, dur: 0.7, r, sub: skill.sub! });
  sfx(game, 'curse', x, y);
}

export function castBolts(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  const count = Math.max(1, Math.floor(sval(skill, 'n', level) || 1));
  const pack = spellPack(hero, skill, level);
  const bearing = angleTo(hero, cast.x, cast.y);
  const gap = skill.look === 'cbolt' ? 0.2 : 0.14;
  for (let at = 0; at < count; at++) {
    // The bolts are spread evenly about the bearing and share one pack. Two with a gap of 0.14 go
    // at -0.07 and 0.07 radians.
    const missile = spawn(game, skill.look!, hero, hero, bearing + (at - (count - 1) / 2) * gap, pack, {
      target: cast.target,
      tx: cast.x,
      ty: cast.y,
    });
    // Missiles that fly in an arc do not get the skill's blast here.
    if (skill.blast && !missile.def.arc) missile.blast = skill.blast;
  }
  sfx(game, `cast_${skill.look}`, hero.x, hero.y);
}

export function stream(game: Game, hero: Hero, skill: Skill, level: number): void {
  const reach = sval(skill, 'range', level);
  const pack = scalePack(spellPack(hero, skill, level), 0.5);
  for (const enemy of enemiesNear(game, hero.x, hero.y, reach, 0)) {
    // The angle between the hero's facing and the enemy, from 0 to pi, whichever side it is on.
    // Adding 5 pi keeps the remainder positive: straight ahead it is pi, and taking pi away leaves
    // 0.
    const turn = Math.abs(((angleTo(hero, enemy.x, enemy.y) - hero.dir + Math.PI * 5) % (Math.PI * 2)) - Math.PI);
    // Within 0.5 radians to either side, or so close that facing does not matter.
    if (turn < 0.5 || away(hero, enemy.x, enemy.y) < 0.9) damage(game, hero, enemy, pack);
  }
  vfx(game, {
    k: 'stream',
    x: hero.x,
    y: hero.y,
    z: 0.8,
    dur: 0.3,
    r: reach,
    s: hero.dir,
    el: skill.el ?? 'fire',
    follow: hero.id,
  });
  sfx(game, 'stream', hero.x, hero.y);
}

export function chainBolt(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  const struck = new Set<number>();
  let from: { x: number; y: number } = hero;
  let pack = spellPack(hero, skill, level);
  // A living target goes first; failing that, an enemy near the point aimed at.
  let next = cast.target && !cast.target.dead ? cast.target : enemiesNear(game, cast.x, cast.y, 2.5, 0)[0];
  // Too far for the first strike: nothing is hit, though the sound still plays.
  if (next && away(next, hero.x, hero.y) > 14) next = undefined;
  const jumps = Math.floor(sval(skill, 'n', level));
  for (let left = jumps; next && left > 0; left--) {
    const to: Ent = next;
    vfx(game, {
      k: 'bolt',
      x: from.x,
      y: from.y,
      dur: 0.25,
      el: 'light',
      pts: [
        { x: from.x, y: from.y },
        { x: to.x, y: to.y },
      ],
    });
    // Marked before the next search, so the chain does not come back to anyone already struck.
    struck.add(to.id);
    damage(game, hero, to, pack);
    // Each jump keeps 92 percent: 100, then 92, then 84.64.
    pack = scalePack(pack, 0.92);
    from = { x: to.x, y: to.y };
    next = enemiesNear(game, to.x, to.y, 6, 0, { exclude: struck }).sort(
      (a, b) => away(a, to.x, to.y) - away(b, to.x, to.y),
    )[0];
  }
  sfx(game, 'chain', hero.x, hero.y);
}

export function storm(game: Game, one: Ent, skill: Skill, level: number, x: number, y: number): void {
  const [r, dur] = [sval(skill, 'r', level), sval(skill, 'dur', level)];
  const pack = spellPack(one, skill, level);
  const el: Element | undefined = skill.dmg?.cold ? 'cold' : skill.dmg?.fire ? 'fire' : undefined;
  const more: { r: number; dur: number; el?: Element } = { r, dur, ...(el && { el }) };
  if (skill.sub === 'meteor') {
    // The meteor lays two things: a warning that holds the full pack as its blast, and a smaller,
    // longer burning patch with 6 percent of the pack a tick.
    lay(game, layer(one), 'warn', x, y, { ...more, tick: 9, pack, blast: pack });
    lay(game, layer(one), 'firewall', x, y, {
      r: r * 0.7,
      dur: dur + 2.5,
      tick: 0.5,
      t: 0,
      el: 'fire',
      pack: scalePack(pack, 0.06),
    });
  } else {
    const k = skill.sub === 'spikes' ? 'spikes' : 'storm';
    // Other storms have no single strike; 30 percent of the pack is dealt on each tick.
    lay(game, layer(one), k, x, y, { ...more, tick: 0.5, pack: scalePack(pack, 0.3) });
  }
  sfx(game, `storm_${skill.sub}`, x, y);
}
