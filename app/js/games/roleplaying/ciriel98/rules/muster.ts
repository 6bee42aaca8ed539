/*
 * Builds the units that a fight is made of, from a party member's record and its HEROES entry or
 * from an ENEMIES entry. Both builders finish with the same blank fighting state. The result is a
 * new object and the party record is left as it was, so changes to a unit's hp or fp do not reach
 * the record from here.
 */
import { ENEMIES } from '../tables/enemies.ts';
import { HEROES } from '../tables/heroes.ts';
import type { Member } from './state.ts';
import type { Row, Unit } from './unit.ts';

/**
 * A function and not a shared constant: each unit needs its own status object and queue, or a
 * change to one would show on all.
 */
const blank = () => ({
  status: {},
  next: 0,
  queue: [] as string[],
  talked: false,
  rage: false,
  breach: false,
  disarmed: 0,
  pushes: 0,
  hazardCool: 0,
  grounded: 0,
  cycle: 0,
});

/** Somebody of the party as he comes into a fight. */
export function heroUnit(record: Member, slot: number, help: boolean): Unit {
  const { mig, wil, agi, sta, name, look, weapon } = HEROES[record.id]!;
  const more = help ? 1.25 : 1;
  // Level 1 has the bare table value. At level 5 a mig of 10 becomes 10 + 4 × 0.55 = 12.2, left
  // unrounded.
  const grown = (value: number, share = 0.55) => value + (record.level - 1) * share;
  const maxhp = Math.round(record.maxhp * more);
  const maxfp = Math.round(record.maxfp * more);
  return {
    id: record.id,
    side: 'party',
    key: record.id,
    name,
    kind: 'sentient',
    look,
    beast: '',
    weapon,
    row: 'front',
    slot,
    hp: help ? maxhp : Math.max(1, Math.min(record.hp, maxhp)),
    maxhp,
    fp: help ? maxfp : record.fp,
    maxfp,
    mig: grown(mig),
    wil: grown(wil),
    agi: grown(agi, 0.3),
    sta: grown(sta, 0.35),
    level: record.level,
    ai: '',
    boss: false,
    elite: false,
    fake: false,
    blade: null,
    shield: false,
    fly: false,
    deflectLevel: record.level >= 12 ? 3 : record.level >= 8 ? 2 : 1,
    ...blank(),
  };
}

/**
 * number keeps apart foes of the same key, since ids are looked up during the fight. toughness
 * scales hit points alone: 40 at 1.5 become 60. An unknown key throws.
 */
export function enemyUnit(key: string, row: Row, slot: number, number: number, toughness: number): Unit {
  const def = ENEMIES[key];
  if (!def) throw new Error(`no enemy ${key}`);
  const { name, kind, look, beast, weapon, mig, wil, agi, sta, ai, weight } = def;
  const maxhp = Math.round(def.hp * toughness);
  return {
    id: `${key}_${number}`,
    side: 'enemy',
    key,
    name,
    kind,
    look,
    beast,
    weapon,
    row,
    slot,
    hp: maxhp,
    maxhp,
    fp: 0,
    maxfp: 0,
    mig,
    wil,
    agi,
    sta,
    level: 1,
    ai,
    ...(weight && { weight }),
    boss: def.boss ?? false,
    elite: def.elite ?? false,
    fake: def.fake ?? false,
    blade: def.blade ?? null,
    shield: def.shield ?? false,
    fly: def.fly ?? false,
    ...blank(),
  };
}
