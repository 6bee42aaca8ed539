/*
 * Works out what a skill does at a given level: its plain values, its mana cost and the pack of
 * damage it deals. spellPack raises the skill's damage ranges by synBonus and a caller's factor,
 * then adds chill, freeze, stun and knock, which neither of them touches. scalePack multiplies a
 * finished pack later under the same split, strengthening damage but not its side effects.
 */
import { num, range as rangeOf } from './scaled.ts';
import type { Damage, Element, Ent, Skill } from './types.ts';

type Named = 'range' | 'r' | 'len' | 'n' | 'val' | 'dur' | 'chance' | 'life';

export const sval = (skill: Skill, name: Named, level: number): number => num(skill[name], level);

export const manaCost = (skill: Skill, level: number): number => Math.max(0, num(skill.mana, level));

/** Points in kindred skills count, not what things add to them. */
export function synBonus(one: Ent, skill: Skill): number {
  if (one.kind !== 'hero') return 0;
  // The result is a percentage: a kindred skill worth 10 with 3 points in it adds 30, and one
  // without points adds 0.
  return Object.entries(skill.syn ?? {}).reduce((sum, [id, each]) => sum + each * (one.char.skills[id] ?? 0), 0);
}

export function spellPack(one: Ent, skill: Skill, level: number, factor = 1): Damage {
  // With a bonus of 30 and a factor of 0.5, k is 0.65, so a range of 10 to 20 becomes 6.5 to 13.
  const k = (1 + synBonus(one, skill) / 100) * factor;
  const pack: Damage = {};
  for (const [element, spec] of Object.entries(skill.dmg ?? {})) {
    const [low, high] = rangeOf(spec, level);
    // Poison is kept as one averaged number with a duration, 2 unless the skill sets its own,
    // where other elements keep a low and high pair.
    if (element === 'poison') Object.assign(pack, { poison: ((low + high) / 2) * k, pdur: skill.pdur ?? 2 });
    else pack[element === 'phys' ? 'ph' : (element as Exclude<Element, 'poison'>)] = [low * k, high * k];
  }
  if (skill.chill) pack.chill = num(skill.chill, level);
  else if (pack.cold) pack.chill = 3;
  if (skill.freeze && skill.kind !== 'buff') pack.freeze = num(skill.freeze, level);
  if (skill.stun) pack.stun = num(skill.stun, level);
  if (skill.knock) pack.knock = skill.knock;
  return pack;
}

/**
 * Returns a new pack and leaves the given one alone, since the same pack may be scaled again.
 */
export function scalePack(pack: Damage, factor: number): Damage {
  const scaled: Damage = { ...pack };
  for (const key of ['ph', 'fire', 'cold', 'light', 'magic', 'poison'] as const) {
    const value = pack[key];
    if (value === undefined) continue;
    Object.assign(scaled, {
      [key]: typeof value === 'number' ? value * factor : [value[0] * factor, value[1] * factor],
    });
  }
  return scaled;
}
