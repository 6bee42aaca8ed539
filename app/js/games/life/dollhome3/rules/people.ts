/*
 * Makes sims and households, and decides what two sims may do with each other. randomSim draws a
 * person from the Rng, with pickTraits and ltwOptions filling in what the caller left open.
 * socialTest judges one social action from bond, ages and households, and socialMenu turns its
 * answer into a menu entry, so both must agree on the meaning of null, true and a reason. jealousy
 * lowers the same bonds that socialTest reads. moveInto settles a household on a lot and frees its
 * old one through vacate.
 */
import { FIRST_F, FIRST_M, LAST } from '../../kit/names.ts';
import { makeLook } from '../tables/looks.ts';
import { SOCIAL_CATS, SOCIAL_KEYS, SOCIALS } from '../tables/socials.ts';
import { AGE_INFO, COLORS, FOODS, MUSIC, TRAIT_KEYS, TRAITS, ZODIAC } from '../tables/traits.ts';
import { LTW } from '../tables/wishes.ts';
import { type Age, ageIdx, hashStr, isAdultish, type Rng } from './core.ts';
import type { Game, Household } from './game.ts';
import { Sim } from './sim.ts';
import { lotValue, rezone } from './town.ts';

/**
 * It is enough that one of the two lists the other.
 */
export const conflicts = (one: string, other: string): boolean =>
  (TRAITS[one]?.conflicts.includes(other) || TRAITS[other]?.conflicts.includes(one)) === true;

/** At most so many traits that go together, the given ones first. */
export function pickTraits(rng: Rng, age: Age, n: number, preset: readonly string[] = []): string[] {
  const chosen = preset.slice(0, n);
  const allowed = TRAIT_KEYS.filter((key) => ageIdx(TRAITS[key]!.age) <= ageIdx(age));
  // The cap ends the loop when nothing fitting is left, so fewer than n may come back. Preset
  // traits are taken as given, without a check of age or conflicts.
  for (let draw = 0; draw < 200 && chosen.length < n; draw++) {
    const key = rng.pick(allowed);
    if (!chosen.includes(key) && !chosen.some((other) => conflicts(other, key))) chosen.push(key);
  }
  return chosen;
}

/**
 * Each matching trait is worth 3 points, so two matches give 6 before the random part. Without an
 * rng, ties keep the order of the LTW table because the sort is stable.
 */
export function ltwOptions(traits: readonly string[], rng: Rng | null, count = 5): string[] {
  return Object.entries(LTW)
    .map(([key, dream]) => ({
      key,
      score: 3 * dream.traits.filter((trait) => traits.includes(trait)).length + (rng?.next() ?? 0),
    }))
    .sort((a, b) => b.score - a.score)
    .slice(0, count)
    .map(({ key }) => key);
}

export function zodiacOf(traits: readonly string[]): string {
  const counts = ZODIAC.map((sign) => sign.traits.filter((trait) => traits.includes(trait)).length);
  const most = Math.max(...counts);
  if (most > 0) return ZODIAC[counts.indexOf(most)]!.name;
  // With no matching trait the sign comes from a hash, so the same traits in the same order give
  // the same sign again; without traits it is the first.
  return ZODIAC[traits.length ? hashStr(traits.join(',')) % 12 : 0]!.name;
}

type Wanted = Partial<Pick<Sim, 'gender' | 'age' | 'first' | 'last' | 'traits' | 'look' | 'ltw'>> & {
  base?: Partial<Sim['look']>;
};

/**
 * Given traits still go through pickTraits, which fills them up to the number for the age or cuts
 * them down to it.
 */
export function randomSim(rng: Rng, opt: Wanted = {}): Sim {
  const gender = opt.gender ?? (rng.chance(0.5) ? 'm' : 'f');
  const age = opt.age ?? 'ya';
  const first = opt.first ?? rng.pick(gender === 'm' ? FIRST_M : FIRST_F);
  const last = opt.last ?? rng.pick(LAST);
  const traits = pickTraits(rng, age, AGE_INFO[age].traits, opt.traits);
  const look = opt.look ?? makeLook(rng, gender, age, opt.base);
  const fav = { food: rng.pick(FOODS), music: rng.pick(MUSIC), color: rng.pick(COLORS)[0] as string };
  const voice = rng.range(0.2, 0.8);
  const sim = new Sim({ gender, age, first, last, traits, look, fav, voice });
  if (ageIdx(age) >= 3) sim.ltw = opt.ltw ?? ltwOptions(traits, rng, 1)[0]!;
  return sim;
}

/**
 * What a knows of b is kept in their bond under a's id, and pushing to that array is what records
 * it. Null means there was nothing left to learn.
 */
export function revealTrait(game: Game, a: Sim, b: Sim, all = false): string[] | null {
  const { known } = game.bonds.of(a, b);
  const mine = (known[a.id] ??= []);
  const hidden = b.traits.filter((trait) => !mine.includes(trait));
  if (hidden.length === 0) return null;
  const learnt = all || a.hasReward('observant') ? hidden : [game.pickLuck(hidden)];
  mine.push(...learnt);
  return learnt;
}

/** Who is with one of two and sees them flirt. */
export function jealousy(game: Game, a: Sim, b: Sim): void {
  for (const s of game.dollhome.values()) {
    if (s === a || s === b || s.dead || s.hidden || s.sleeping || !s.isThere || Math.hypot(s.x - a.x, s.y - a.y) > 10)
      continue;
    // Both directions are checked, because the witness may be attached to either of the two, or to
    // both, and each has a separate daily mark.
    for (const [cheat, other] of [
      [a, b],
      [b, a],
    ] as const) {
      const flags = game.bonds.peek(s, cheat)?.flags;
      if (!flags?.steady && !flags?.engaged && !flags?.married) continue;
      // Once a day is enough.
      const saw = `saw${cheat.id}`;
      // A mark set at minute 600 blocks until minute 2040. The default of -9999 lets the first
      // sight count even at minute 0.
      if (game.t - Number(s.flags[saw] ?? -9999) < 1440) continue;
      s.flags[saw] = game.t;
      s.addMood('betrayed', game.t);
      game.bonds.add(s, cheat, -40);
      game.bonds.add(s, other, -30);
      game.notify(`${s.first} видит: ${cheat.first}, ${other.first} и подмигивания. Это измена!`, {
        sim: s,
        icon: 'm_broken',
      });
      if (s.has('hot_headed')) s.addMood('boiling', game.t);
    }
  }
}

const kin = (game: Game, a: Sim, b: Sim): boolean =>
  game.bonds.familyLabel(a, b) !== null || game.bonds.peek(a, b)?.flags.kin === true;

const isTogether = (game: Game, a: Sim, b: Sim): boolean => {
  const flags = game.bonds.peek(a, b)?.flags;
  return (flags?.married || flags?.engaged || flags?.steady || flags?.ex) === true;
};

/** One belongs to the other's family by somebody else's marriage. */
const areInLaws = (game: Game, a: Sim, b: Sim): boolean => {
  // Couples and former couples leave first, since a child in the house related to both would
  // otherwise make them in-laws. A case that does count is a man's brother and his wife, all in
  // one household.
  if (a.hh !== b.hh || isTogether(game, a, b)) return false;
  const hh = game.hh(a);
  const isOf = (one: Sim, other: Sim) => kin(game, one, other) || game.bonds.peek(one, other)?.flags.married === true;
  return (hh ? game.members(hh) : []).some((one) => one !== a && one !== b && isOf(one, a) && isOf(one, b));
};

/** Romance is for grown-ups who are not related. */
export const mayLove = (game: Game, a: Sim, b: Sim): boolean =>
  isAdultish(a.age) && isAdultish(b.age) && !kin(game, a, b) && !a.svc && !b.svc && !areInLaws(game, a, b);

/** Null when it is not offered at all, true when it may be done, else the reason why not. */
export function socialTest(game: Game, a: Sim, b: Sim, key: string): true | string | null {
  // A null hides the action from the menu, while a reason shows it disabled, so the place of a
  // check in this sequence decides which of the two wins.
  const social = SOCIALS[key];
  if (!social || a === b || !b.isThere || b.isBaby || a.isBaby || a.isToddler) return null;
  const rel = game.bonds.peek(a, b);
  const { v, flags } = { v: rel?.v ?? 0, flags: rel?.flags ?? {} };
  if (b.isToddler && social.cat !== 'kids' && social.who !== 'family') return null;
  if (social.romance && !mayLove(game, a, b)) return null;
  if (social.who === 'grown' && !(isAdultish(a.age) && isAdultish(b.age))) return null;
  if (social.who === 'kid' && ageIdx(b.age) > 2 && !(key === 'help_homework' && b.age === 'teen')) return null;
  if (social.who === 'kid' && key === 'help_homework' && !b.inv.some((item) => item.k === 'homework')) return null;
  if (social.who === 'family' && a.hh !== b.hh) return null;
  if (social.who === 'guest' && (!b.visitor || (key !== 'invite_in' && !game.isActive(a)))) return null;
  if (key === 'invite_in' && (!b.visitor?.waiting || b.visitor.lot !== game.hh(a)?.lot)) return null;
  if (social.needs && !flags[social.needs] && !(social.needs === 'romance' && (flags.steady || flags.married)))
    return null;
  if (social.not && flags[social.not]) return null;
  if (key === 'first_kiss' && flags.kissed) return null;
  if (key === 'go_steady' && flags.married) return null;
  if (key === 'break_up' && flags.married) return null;
  if (key === 'make_friends' && flags.st_friend) return null;
  if (key === 'best_friends' && flags.bff) return null;
  if (key === 'move_in' && (a.hh === b.hh || !game.homeLot(a))) return null;
  if (key === 'apologize' && v > -5) return null;
  if (key === 'borrow' && a.hh === b.hh) return null;
  if ((key === 'propose' || key === 'wed') && takenElsewhere(game, a, b)) return 'Кое-кто уже не свободен';
  // Too close hides the action, too distant gives a reason. With from 20 and to 60, a value of 10
  // shows it disabled, 30 lets it pass and 70 hides it.
  if (v > social.to) return null;
  if (v < social.from) return social.cat === 'romance' ? 'Рано. Соседи ещё не привыкли' : 'Вы не настолько знакомы';
  if (b.sleeping) return 'Спит. Потом, потом';
  return true;
}

/** Somebody is married to a third person. */
export function takenElsewhere(game: Game, a: Sim, b: Sim): boolean {
  // A marriage counts when exactly one of the pair is in it: for ids 3 and 5, the key 3:7 does,
  // while 3:5 and 7:8 do not. A dead spouse frees the other, and an id not found in the dollhome
  // is treated as living.
  for (const [key, rel] of game.bonds.rels) {
    if (!rel.flags.married) continue;
    const ids = key.split(':').map(Number);
    const [hasA, hasB] = [ids.includes(a.id), ids.includes(b.id)];
    if (hasA !== hasB && ids.every((id) => !game.dollhome.get(id)?.dead)) return true;
  }
  return false;
}

export interface MenuEntry {
  label: string;
  key?: string;
  icon?: string;
  disabled?: string | null;
  target?: unknown;
  opt?: Record<string, unknown>;
  sub?: MenuEntry[];
  special?: () => void;
}

export function socialMenu(game: Game, a: Sim, b: Sim): MenuEntry[] {
  const found = SOCIAL_KEYS.flatMap((key) => {
    const answer = socialTest(game, a, b, key);
    const { name, cat, top, icon } = SOCIALS[key]!;
    return answer === null
      ? []
      : [
          {
            cat,
            top,
            entry: {
              label: name,
              icon,
              key: `soc_${key}`,
              target: b,
              disabled: answer === true ? null : answer,
            } satisfies MenuEntry,
          },
        ];
  });
  const first = found.filter(({ top }) => top).map(({ entry }) => entry);
  const rest = Object.entries(SOCIAL_CATS).flatMap(([key, { name, icon }]) => {
    const sub = found.filter(({ cat, top }) => cat === key && !top).map(({ entry }) => entry);
    return sub.length ? [{ label: name, icon, sub }] : [];
  });
  return [...first, ...rest];
}

export function newHousehold(game: Game, name: string, data: readonly Partial<Sim>[]): Household {
  const hh = game.addHousehold(name, -1, 0, null);
  for (const record of data) {
    const sim = game.addSim(new Sim({ ...record, npc: false }), hh);
    sim.ageDays = 0;
  }
  // Set after the loop because it counts the members: up to two get 20000, four get 23000.
  hh.funds = 20_000 + 1500 * Math.max(0, game.members(hh).length - 2);
  return hh;
}

/** Nobody lives there any more: whoever pays for what stands there may have it. */
export function vacate(game: Game, lotId: number): void {
  // An id without a lot is ignored, so moveInto can call this for a household that has no home
  // yet.
  const lot = game.lots[lotId];
  if (!lot) return;
  Object.assign(lot, { hh: null, sale: true, price: lotValue(game.world, lot) });
  rezone(lot);
}

export function moveInto(game: Game, hh: Household, lotId: number): true | string {
  const lot = game.lots[lotId];
  // Both refusals come before the first change, so a failed move leaves funds and lots untouched.
  if (!lot || (lot.hh !== null && lot.hh !== undefined)) return 'Участок занят';
  const price = lot.price || lot.value || 0;
  if (hh.funds < price) return 'Не хватает денег';
  hh.funds -= price;
  // The old lot must be freed while hh.lot still points to it; after the next assignment this
  // would put the new home up for sale.
  vacate(game, hh.lot);
  hh.lot = lotId;
  Object.assign(lot, { hh: hh.id, sale: false, zone: 'home', dirty: true });
  for (const sim of game.members(hh)) {
    game.agenda.hardStop(sim);
    game.placeAtHome(sim, hh);
    sim.addMood('new_home', game.t);
  }
  hh.movedIn = game.t;
  hh.welcomed = false;
  return true;
}
