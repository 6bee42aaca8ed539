/*
 * Keeps what people are to each other: one record per pair in world.rels, with a value from -100
 * to 100 and a set of flags. find only looks, while make also creates, and change goes through
 * make to move the value. Names for a tie are computed on demand, by statusOf from the record and
 * by kinship from parents, surname and home.
 */
import { hasPerk } from './stats.ts';
import { has, nowOf, owns, type Rel, type Sim, type World } from './types.ts';

/** Flags of a pair. */
export const MET = 1;
export const ROMANCE = 2;
export const COUPLE = 4;
export const SPOUSE = 8;
export const ENGAGED = 16;
export const OATH = 32;
export const EX = 64;
export const LOVE = COUPLE | SPOUSE | ENGAGED;
/**
 * Not a flag like those above but the least value that counts as friendship.
 */
export const FRIEND = 40;

/**
 * The smaller id goes first, so 7 with 3 and 3 with 7 both give "3,7" and share one record.
 */
const keyOf = (a: number, b: number): string => (a < b ? `${a},${b}` : `${b},${a}`);

export const find = (world: World, a: Sim, b: Sim): Rel | undefined => world.rels.get(keyOf(a.id, b.id));

export function make(world: World, a: Sim, b: Sim): Rel {
  const key = keyOf(a.id, b.id);
  let rel = world.rels.get(key);
  if (!rel) {
    rel = { a: Math.min(a.id, b.id), b: Math.max(a.id, b.id), v: 0, f: 0, last: -1, by: -1 };
    world.rels.set(key, rel);
  }
  return rel;
}

/**
 * Expects sim to be one of the pair; otherwise the result is simply the one stored as a.
 */
export const other = (world: World, rel: Rel, sim: Sim): Sim => world.dollhome[rel.a === sim.id ? rel.b : rel.a]!;
export const listOf = (world: World, sim: Sim): Rel[] =>
  [...world.rels.values()].filter(({ a, b }) => a === sim.id || b === sim.id);

/** What one is to the other by blood: nothing for strangers. */
export function kinship(a: Sim, b: Sim): string {
  // The word says what b is to a, so b's sex chooses it: a child asked about its father gets
  // "отец". One common parent is enough for brother or sister.
  const [his, hers] = b.sex === 'm' ? [0, 1] : [1, 0];
  const word = (male: string, female: string) => (his < hers ? male : female);
  if (a.parents.includes(b.id)) return word('отец', 'мать');
  if (b.parents.includes(a.id)) return word('сын', 'дочь');
  if (a.parents.some((id) => b.parents.includes(id))) return word('брат', 'сестра');
  return a.kinOf === b.kinOf && a.home === b.home ? 'родня' : '';
}
/**
 * Two people without parents on record may share a surname and a home, as a married couple does,
 * so they don't count as blood relatives.
 */
export const isKin = (a: Sim, b: Sim): boolean =>
  kinship(a, b) !== '' && !(a.parents.length === 0 && b.parents.length === 0);

export const STATUS_ORDER = [
  'spouse',
  'engaged',
  'couple',
  'best',
  'goodFriend',
  'friend',
  'pal',
  'known',
  'stranger',
  'cool',
  'enemy',
  'oldEnemy',
] as const;
export type Status = (typeof STATUS_ORDER)[number];
export const STATUS_NAMES: Readonly<Record<Status, string>> = {
  spouse: 'семья по штампу',
  engaged: 'обручены',
  couple: 'пара',
  best: 'лучшие друзья',
  goodFriend: 'близкие друзья',
  friend: 'друзья',
  pal: 'приятели',
  known: 'здороваются',
  stranger: 'не знакомы',
  cool: 'не здороваются',
  enemy: 'враги',
  oldEnemy: 'заклятые враги',
};

/**
 * Flags outweigh the value: a pair with an oath are old enemies even at 90, unless a love flag is
 * set. The bounds are checked from the top down, so 40 is a friend, 39 a pal and -20 already cool.
 */
export function statusOf({ v, f }: Rel): Status {
  if (f & SPOUSE) return 'spouse';
  if (f & ENGAGED) return 'engaged';
  if (f & COUPLE) return 'couple';
  if (f & OATH) return 'oldEnemy';
  if (!(f & MET)) return 'stranger';
  if (v >= 85) return 'best';
  if (v >= 65) return 'goodFriend';
  if (v >= FRIEND) return 'friend';
  if (v >= 18) return 'pal';
  if (v > -20) return 'known';
  if (v > -55) return 'cool';
  return v > -85 ? 'enemy' : 'oldEnemy';
}

export const friendsOf = (world: World, sim: Sim): Sim[] =>
  listOf(world, sim)
    .filter((rel) => rel.f & MET && rel.v >= FRIEND)
    .map((rel) => other(world, rel, sim));

const FIRST_IMPRESSION = 15;

export function change(world: World, a: Sim, b: Sim, by: number): Rel {
  const rel = make(world, a, b);
  const either = (test: (one: Sim) => boolean) => test(a) || test(b);
  // A gain of 10 becomes 16.9 if one of the pair is friendly and one is a charmer, be it the same
  // person or not. For a loss only b's temper counts: -10 becomes -14.
  const factor =
    by > 0
      ? (either((one) => has(one, 'friendly')) ? 1.3 : 1) * (either((one) => owns(one, 'charmer')) ? 1.3 : 1)
      : has(b, 'hotHeaded')
        ? 1.4
        : 1;
  // Has to be read before MET is set below, or the bonus would never be given.
  const first = by > 0 && !(rel.f & MET) && either((one) => hasPerk(one, 'popular')) ? FIRST_IMPRESSION : 0;
  rel.v = Math.max(-100, Math.min(100, rel.v + by * factor + first));
  rel.f |= MET;
  rel.last = nowOf(world);
  return rel;
}

/** Who lives together knows each other, and likes it more or less. */
export function acquaint(world: World): void {
  const { dollhome } = world;
  for (const sim of dollhome)
    for (const mate of dollhome) {
      // Taking only the higher id as mate handles each pair once and skips a person paired with
      // himself.
      if (mate.id <= sim.id || mate.kinOf !== sim.kinOf || mate.home !== sim.home) continue;
      const rel = make(world, sim, mate);
      // Lands between 45 and 90, so housemates start at least as friends. Ids 0 and 1 give 45 + 17
      // = 62.
      rel.v = 45 + ((sim.id * 31 + mate.id * 17) % 46);
      rel.f |= MET;
      rel.last = 0;
      const areAdults = sim.age === 'adult' || sim.age === 'elder';
      const isCouple = areAdults && sim.parents.length === 0 && mate.parents.length === 0 && sim.sex !== mate.sex;
      const taken = [sim, mate].some((one) => listOf(world, one).some(({ f }) => f & SPOUSE));
      // Only the first person listed in a home can open a marriage, and taken keeps him from a
      // second one.
      if (isCouple && !taken && dollhome.findIndex(({ home }) => home === sim.home) === sim.id)
        rel.f |= SPOUSE | COUPLE | ROMANCE;
    }
}
