/*
 * Keeps the moodlets of each person as pairs of id and minutes left, and sums them into one mood
 * that sets the face. `addMood` puts one in and lets traits and family answer it, `stepMoods` runs
 * the time down, and `needMoods` names those that last as long as a need is low. A missing `moods`
 * list means somebody who has no moods, and he is passed over. The rest deals with traits: drawing
 * them, finding them out, acting on them and reading them from saves.
 */
import { bySex } from '#lib/by-sex.ts';
import { clamp } from '#lib/numbers.ts';
import { ADS } from '../tables/ads.ts';
import { MOODLETS } from '../tables/moods.ts';
import { HIDDEN_TRAITS, TRAITS, traitOf } from '../tables/traits.ts';
import { choose, roll } from './core.ts';
import * as House from './house.ts';
import { find } from './rel.ts';
import { hold } from './sim.ts';
import { mark } from './stats.ts';
import { type Age, has, owns, post, type Sim, type World } from './types.ts';

/** The scale of a mood. */
export const MIN = -100;
export const MAX = 100;
/**
 * How near two people must be outdoors to count as together. Three times this, 21, is where
 * `sameRoom` gives up without asking for rooms.
 */
const ROOM_REACH = 7;
const COUNTS: Readonly<Record<Age, number>> = { baby: 1, toddler: 2, child: 3, teen: 4, adult: 5, elder: 5 };
/**
 * Sleep broken off with at least this much energy leaves no bad mood.
 */
const BROKEN_SLEEP = 60;
const CHAT_HEARD = 5;

/** What happens to whom somebody's traits make feel otherwise. */
const SWAPS: Readonly<Record<string, readonly [trait: string, other: string]>> = {
  lonely: ['loner', ''],
  dirty: ['slob', ''],
  trashSmell: ['slob', ''],
  fired: ['calmSoul', 'demoted'],
};

/**
 * Held and timed moodlets count alike. With `steelNerves` a −20 enters the sum as −12. The sum is
 * clamped only at the end, so good and bad cancel out in full first.
 */
export const moodOf = (sim: Sim): number =>
  sim.moods
    ? clamp(
        listMoods(sim).reduce((sum, [id]) => sum + valueFor(sim, MOODLETS[id]!.value), 0),
        MIN,
        MAX,
      )
    : 0;

/** Nerves of steel feel bad things less. */
const valueFor = (sim: Sim, value: number): number => (value < 0 && owns(sim, 'steelNerves') ? 0.6 * value : value);

/** Held ones first, each part with the strongest first. */
export function listMoods(sim: Sim): [id: string, left: number][] {
  // Strength is the size of the value without its sign, so −30 stands before 20. Equal ones go by
  // id, which keeps the order from jumping about.
  const rank = ([one]: [string, number], [other]: [string, number]) =>
    Math.abs(MOODLETS[other]!.value) - Math.abs(MOODLETS[one]!.value) || (one < other ? -1 : 1);
  // Held ones have no time of their own and carry 0, which here does not mean that they have run
  // out.
  const held = sim.held.map((id): [string, number] => [id, 0]).sort(rank);
  // Sorted as a copy, so the stored list keeps its order.
  return [...held, ...[...(sim.moods ?? [])].sort(rank)];
}

export function addMood(world: World, sim: Sim, wanted: string, minutes?: number): void {
  // A trait can turn one moodlet into another before anything else is looked at: a `calmSoul` who
  // is `fired` gets `demoted`.
  const [trait, other] = SWAPS[wanted] ?? [];
  const id = trait && has(sim, trait) ? other! : wanted;
  const moodlet = MOODLETS[id];
  // A moodlet without a length cannot be added here; such ones can only be held.
  if (!sim.moods || !moodlet?.mins || ignores(sim, id)) return;
  // The factor also applies to minutes given by the caller: 100 minutes of something bad last a
  // `calmSoul` 60, and 100 of something good last 210 with both `excitable` and `longSmile`.
  const left = (minutes ?? moodlet.mins) * lifeFactor(sim, moodlet.value);
  // Moodlets of one slot push each other out. The same id is kept, so that it can be lengthened
  // below.
  if (moodlet.slot) sim.moods = sim.moods.filter(([one]) => one === id || MOODLETS[one]!.slot !== moodlet.slot);
  const known = sim.moods.find(([one]) => one === id);
  // The longer time wins and the two are not added up: 20 new minutes on top of 30 left leave 30.
  // A repeat also brings no new reaction.
  if (known) known[1] = Math.max(known[1], left);
  else {
    // It goes into the list before anybody reacts, since a reaction may call `addMood` again for
    // the same person.
    sim.moods.push([id, left]);
    reactTo(world, sim, id, moodlet.value);
  }
  if (moodlet.value < 0) mark(sim, 'badMood');
}
/**
 * Asked after the swap, so it sees the id that would really be added.
 */
const ignores = (sim: Sim, id: string): boolean =>
  (has(sim, 'slob') && ['grubby', 'dirty', 'trashSmell'].includes(id)) || (has(sim, 'evil') && id === 'jealous');
const lifeFactor = (sim: Sim, value: number): number =>
  value < 0
    ? has(sim, 'calmSoul')
      ? 0.6
      : has(sim, 'hotHeaded')
        ? 1.4
        : 1
    : (has(sim, 'excitable') ? 1.4 : has(sim, 'grumpy') ? 0.7 : 1) * (owns(sim, 'longSmile') ? 1.5 : 1);

export function stepMoods(sim: Sim, dt: number): void {
  if (!sim.moods) return;
  for (const mood of sim.moods) mood[1] -= dt;
  // The list is rebuilt only when something has run out, and before the mood is summed, so that
  // the face no longer shows what is over.
  if (sim.moods.some(([, left]) => left <= 0)) sim.moods = sim.moods.filter(([, left]) => left > 0);
  const mood = moodOf(sim);
  // The lower two bounds are exclusive: −14 is still calm, −15 is sad and −45 is awful.
  sim.face = mood >= 45 ? 'happy' : mood >= 5 ? 'good' : mood > -15 ? 'calm' : mood > -45 ? 'sad' : 'awful';
}

/** What needs do to a mood for as long as they are low. */
export function needMoods({ needs }: Sim): string[] {
  if (!needs) return [];
  const { hunger, energy, bladder, hygiene, social, fun } = needs;
  // Each need gives one moodlet at most, the worse one tested first: a hunger of 10 is `starving`
  // and not also `hungry`.
  return [
    hunger < 12 ? 'starving' : hunger < 32 ? 'hungry' : '',
    energy < 10 ? 'exhausted' : energy < 27 ? 'tired' : '',
    bladder < 22 ? 'needToilet' : '',
    hygiene < 15 ? 'smelly' : hygiene < 36 ? 'grubby' : '',
    social < 20 ? 'lonely' : '',
    fun < 20 ? 'bored' : '',
  ].filter(Boolean);
}

/** An act ends before its time. */
export function actDropped(world: World, sim: Sim): void {
  // Has to be called while the act is still on the person, since its phase and time left are read
  // from there.
  const { act, needs } = sim;
  if (!act || !needs) return;
  if (act.ad === 'bed_sleep' && act.phase === 'run' && needs.energy < BROKEN_SLEEP) addMood(world, sim, 'wokenUp');
  // Time spent is the whole length less what is left: 20 minutes with 15 left is 5, just enough.
  if (act.listen && act.mins - act.left >= CHAT_HEARD) addMood(world, sim, 'niceChat');
}

// Who is in a room with whom.

export function sameRoom(one: Sim, other: Sim): boolean {
  if (one.lot !== other.lot || one.floor !== other.floor || !one.lot) return false;
  if (one.car || other.car || one.inside || other.inside) return false;
  const away = Math.hypot(one.x - other.x, one.z - other.z);
  // Spares the room lookup for people far apart; it holds indoors as well.
  if (away > 3 * ROOM_REACH) return false;
  const { house, x, z } = one.lot;
  // Rooms are looked up in the lot's own coordinates, so its corner is taken off first.
  const [here, there] = [one, other].map((sim) => House.roomAt(house, sim.floor, sim.x - x, sim.z - z));
  // Room 0 is the open air, which has no walls to settle it, so there nearness decides.
  return here === there && (here !== 0 || away <= ROOM_REACH);
}

// Traits.

export const fits = (list: readonly string[], id: string): boolean =>
  !list.includes(id) && !list.some((one) => traitOf(one)?.against.includes(id) || traitOf(id)?.against.includes(one));

/**
 * Draws at random and throws away what repeats or clashes. The number of tries is bounded, so the
 * list may end up shorter than the age allows.
 */
export function randomTraits(world: Pick<World, 'rs'>, age: Age): string[] {
  const list: string[] = [];
  const all = Object.keys(TRAITS);
  for (let tries = 0; tries < 400 && list.length < COUNTS[age]; tries++) {
    const id = choose(world, all);
    if (fits(list, id)) list.push(id);
  }
  // A hidden trait comes on top of the count and is not tested against the others, so an adult can
  // have six.
  const rare = roll(world);
  if (rare < 0.2) list.push(choose(world, Object.keys(HIDDEN_TRAITS)));
  return list;
}

/**
 * Of himself and of anybody not `free` one knows everything; of others only what `learn` has
 * written down.
 */
const knownTraits = (sim: Sim, other: Sim): string[] =>
  sim === other || !other.free ? other.traits : (sim.knows[other.id] ?? []);

export const traitName = (id: string, sim: Sim): string => {
  const trait = traitOf(id)!;
  return bySex({ gender: sim.sex }, trait.name, trait.her);
};

export const traitLine = (sim: Sim, other: Sim): string => {
  const known = knownTraits(sim, other);
  const names = known.map((id) => traitName(id, other).toLowerCase());
  // With five traits of which two are known, the line names two and says that 3 more are out of
  // sight.
  const hidden = other.traits.length - known.length;
  return [...names, ...(hidden > 0 ? [`ещё ${hidden} за кадром`] : [])].join(', ');
};

export function learn(world: World, sim: Sim, other: Sim): void {
  // Nothing is left over for those who are known in full, so no record is written for them.
  const unknown = other.traits.filter((id) => !knownTraits(sim, other).includes(id));
  if (unknown.length === 0) return;
  const id = choose(world, unknown);
  sim.knows[other.id] = [...(sim.knows[other.id] ?? []), id];
  mark(sim, 'learn');
  post(world, 'learn', `${sim.name} узнаёт: ${other.name}, оказывается, ${traitName(id, other).toLowerCase()}`, {
    sim: sim.id,
    quiet: true,
  });
}

/** Whoever feels something is seen by his family, and traits answer. */
function reactTo(world: World, sim: Sim, id: string, value: number): void {
  // Leaving out `thrilled` here keeps it from answering itself.
  if (value > 0 && id !== 'thrilled' && (has(sim, 'excitable') || has(sim, 'easilyImpressed'))) {
    addMood(world, sim, 'thrilled');
    // The cheer is shown only by somebody idle, so that it does not break into what he is doing.
    if (sim.state === 'idle') hold(sim, 2, 'cheer');
  }
  // Only family in the same room takes notice, and only of strong feelings: exactly −10 or 10 is
  // not enough.
  for (const mate of world.family) {
    if (mate === sim || !mate.moods || !sameRoom(sim, mate)) continue;
    if (value < -10 && id !== 'gloat' && has(mate, 'evil')) addMood(world, mate, 'gloat');
    if (value > 10 && id !== 'thrilled' && has(mate, 'grumpy')) bubble(mate, 'storm');
  }
}
export const bubble = (sim: Sim, icon: string, minutes = 4): void => {
  sim.bubble = icon;
  sim.bubbleLeft = minutes;
};

/**
 * Asks and stamps in one go, so it has to stand last in a condition; earlier, a failed roll would
 * still use up the rest. Stamped at 1000 with a rest of 600, it refuses at 1599 and agrees at
 * 1600.
 */
const ready = (sim: Sim, key: string, now: number, rest: number): boolean => {
  if ((sim.traitState[key] ?? -1e9) > now - rest) return false;
  sim.traitState[key] = now;
  return true;
};

/** What traits make somebody do on the spur of the moment: an action, or nothing. */
export function urge(world: World, sim: Sim, now: number): { ad: string; with?: Sim } | undefined {
  // The worry sends him to the stove for as long as the moodlet lasts. One that arises just below
  // takes effect at the next call.
  if (has(sim, 'neurotic') && sim.moods?.some(([id]) => id === 'stoveWorry')) return { ad: 'stove_check' };
  if (has(sim, 'neurotic') && roll(world) < 0.004 && ready(sim, 'stove', now, 600))
    addMood(world, sim, 'stoveWorry', 240);
  if (!has(sim, 'goodTrait')) return undefined;
  // The first in family order is taken, not the saddest, and sleepers are left alone.
  const sad = world.family.find(
    (mate) => mate !== sim && mate.lot === sim.lot && !mate.inside && moodOf(mate) < -20 && mate.clip !== 'sleep',
  );
  return sad && roll(world) < 0.3 && ready(sim, 'comfort', now, 240) ? { ad: 'cheer_up', with: sad } : undefined;
}

/** Actions that traits answer when they are over. */
export function afterAct(world: World, sim: Sim, ad: string, partner?: Sim): void {
  if (ad === 'tv_watch' && has(sim, 'goodHumor')) hold(sim, 2, 'laugh');
  if (ad === 'tv_watch' && has(sim, 'tearful')) hold(sim, 2, 'cry');
  if (partner && has(sim, 'inappropriate') && roll(world) < 0.2) {
    bubble(sim, 'storm');
    const rel = find(world, sim, partner);
    // The value stops at the bottom of its scale: −98 becomes −100 and not −102.
    if (rel) rel.v = Math.max(-100, rel.v - 4);
  }
  if (has(sim, 'easilyImpressed') && ad === 'statue_view') addMood(world, sim, 'thrilled');
  // Whatever did somebody good could have done him better: he looks at it once more.
  const didGood = ADS[ad]?.steps.some(({ gain }) => Object.values(gain).some((amount) => amount > 0));
  if (has(sim, 'perfectionist') && didGood) bubble(sim, 'eye', 2);
}

// Saves.

export function unpackMoods(stored: unknown): [string, number][] | null {
  // No list is a valid state and stays null, unlike a damaged list, which throws.
  if (stored === null || stored === undefined) return null;
  const isList =
    Array.isArray(stored) &&
    stored.every((one) => Array.isArray(one) && typeof one[0] === 'string' && Number.isFinite(one[1]));
  if (!isList) throw new Error('повреждены мудлеты жителя');
  // An unknown id is refused at once, because summing the mood later takes each id to be in the
  // table.
  for (const [id] of stored as [string, number][])
    if (!MOODLETS[id]) throw new Error(`неизвестный мудлет в файле: ${id}`);
  // Each pair is made anew, so that running time down does not change the data that was read.
  return (stored as [string, number][]).map(([id, left]) => [id, left]);
}

export function unpackTraits(
  stored: unknown,
): [traits: string[], knows: Record<number, string[]>, state: Record<string, number>] {
  if (!Array.isArray(stored) || stored.length !== 3 || !Array.isArray(stored[0]))
    throw new Error('повреждены черты жителя');
  // Names are later looked up without a check, so each trait has to exist by now.
  for (const id of stored[0]) if (!traitOf(String(id))) throw new Error(`неизвестная черта в файле: ${id}`);
  // Stored as three parts in this order: traits, what is known of others, and the times that
  // `ready` has stamped.
  return [[...stored[0]], { ...stored[1] }, { ...stored[2] }];
}
