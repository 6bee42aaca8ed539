/*
 * Creates the town's people, families first and then the singles in the hostel, each with a look,
 * perhaps a car, and two timetables. populate walks the tables, derives age and sex, draws a look,
 * builds the record with createSim and lets plan fill in day and rest. One dice object runs
 * through it all, so a roll added, dropped or moved changes what is drawn after it. An id is the
 * person's position in the returned array, and lookups elsewhere rely on that.
 */
import { FIRST_F, lastOf, sexOf } from '../../kit/names.ts';
import { FAMILIES, SINGLES } from '../tables/families.ts';
import { choose, type Dice, HOUR, hashOf, roll } from './core.ts';
import type { Age, DayPlan, Look, Lot, Sex, Sim } from './types.ts';

/**
 * The bounds are exclusive: 5 is already a child, 19 an adult, 62 an elder.
 */
const ageOf = (years: number): Age =>
  years < 2
    ? 'baby'
    : years < 5
      ? 'toddler'
      : years < 13
        ? 'child'
        : years < 19
          ? 'teen'
          : years < 62
            ? 'adult'
            : 'elder';

/**
 * Илья or Костя would come out as a woman by the ending test below, so this list is asked before
 * it.
 */
const men = ['Илья', 'Кузьма', 'Костя', 'Гоша', 'Антон'];
const sexByName = (name: string): Sex =>
  sexOf(name) ?? (men.includes(name) ? 'm' : FIRST_F.includes(name) || /[ая]$/.test(name) ? 'f' : 'm');

export const HAIRS = 15;
/**
 * With kin given, skin is copied in about 80% of cases and hair, except for elders, in about 60%.
 * Elders have hair 7 or 8, which % 7 folds back to 0 or 1 for a younger relative. Cuts 0 to 14
 * belong to men, 15 to 29 to women.
 */
export const lookOf = (dice: Dice, sex: Sex, age: Age, kin?: Look): Look => ({
  skin: kin && roll(dice) < 0.8 ? kin.skin : Math.floor(roll(dice) * 6),
  hair:
    age === 'elder'
      ? 7 + Math.floor(roll(dice) * 2)
      : kin && roll(dice) < 0.6
        ? kin.hair % 7
        : Math.floor(roll(dice) * 7),
  cut: Math.floor(roll(dice) * HAIRS) + (sex === 'f' ? HAIRS : 0),
  eyes: Math.floor(roll(dice) * 5),
  top: Math.floor(roll(dice) * 14),
  legs: Math.floor(roll(dice) * 9),
  shoes: Math.floor(roll(dice) * 5),
  extra: pickExtra(dice, sex, age),
  build: Math.floor(roll(dice) * 3),
});

const pickExtra = (dice: Dice, sex: Sex, age: Age): number => {
  // A single roll is cut into bands. For a grown man 0.22 to 0.36 gives 2 and up to 0.5 gives 3;
  // for the others 0.22 to 0.34 gives 5.
  const drawn = roll(dice);
  if (drawn < 0.22) return 1;
  if (sex === 'm' && (age === 'adult' || age === 'elder')) return drawn < 0.36 ? 2 : drawn < 0.5 ? 3 : 0;
  return drawn < 0.34 ? 5 : 0;
};

/**
 * kinOf keeps the surname as the table spells it, while surname is fitted to the sex, so relatives
 * have to be matched by kinOf. Without a home the person starts at 0, 0. The timetables stay null
 * until plan sets them.
 */
export function createSim(id: number, name: string, surname: string, age: Age, look: Look, home: Lot | null): Sim {
  const sex = sexByName(name);
  const [x, z] = home?.doorOut ?? [0, 0];
  return {
    id,
    name,
    surname: lastOf(surname, sex),
    sex,
    age,
    look,
    about: '',
    home,
    free: true,
    parents: [],
    kinOf: surname,
    traits: [],
    x,
    y: 0,
    z,
    floor: 0,
    lot: home,
    yaw: 0,
    state: 'idle',
    live: false,
    inside: home,
    hasCar: false,
    goal: null,
    thenGo: null,
    order: null,
    after: null,
    keepAfter: null,
    path: [],
    wp: 0,
    trip: null,
    car: null,
    ride: null,
    seat: null,
    seatW: 0,
    wantUp: false,
    stuck: 0,
    clip: 'idle',
    phase: (id * 0.37) % 1,
    blend: 1,
    fromClip: 'idle',
    fromPhase: 0,
    hold: 0,
    holdClip: null,
    useClip: null,
    bubble: null,
    bubbleLeft: 0,
    day: null,
    rest: null,
    dayIndex: -1,
    visit: null,
    duty: null,
    work: null,
    idleIn: 0,
    line: null,
    replyIn: 0,
    chatWith: -1,
    chatLeft: 0,
    couples: null,
    mingleIn: 0,
    chatLines: 0,
    needs: null,
    act: null,
    queue: [],
    moods: null,
    held: [],
    face: 'calm',
    knows: {},
    traitState: {},
    skill: null,
    job: null,
    side: null,
    school: null,
    pension: 0,
    lastJob: null,
    bag: null,
    wish: null,
    happy: 0,
    dream: null,
    rewards: null,
    novel: null,
  };
}

/** Forty families and thirty people by themselves; the order is frozen, since saves name them by it. */
export function populate(lots: readonly Lot[], dice: Dice): Sim[] {
  const people: Sim[] = [];
  const of = (id: string) => lots.find((lot) => lot.id === id)!;
  FAMILIES.forEach(({ name, about, members }, at) => {
    const home = of(`home${at + 1}`);
    home.name = `Дом семьи ${familyName(name)}`;
    home.about = about;
    const parents: number[] = [];
    let kin: Look | undefined;
    for (const { name: first, years, job } of members) {
      const age = ageOf(years);
      const sex = sexByName(first);
      const look = lookOf(dice, sex, age, parents.length > 0 && years < 30 ? kin : undefined);
      const sim = createSim(people.length, first, name, age, look, home);
      // Only the first member's look is handed down, whoever the parents turn out to be.
      kin ??= look;
      // The first two members over 25 become the parents, and those under 30 who follow get a copy
      // of the list so far. A family must therefore name parents before children. A third member
      // of 27 counts as a child, a second one of 27 as a parent.
      if (parents.length < 2 && years > 25) parents.push(sim.id);
      else if (years < 30) sim.parents = [...parents];
      sim.about = about;
      // A hash of the name decides about the car, not the dice, so this rule can change without
      // shifting later draws. Three of four remainders give a car here, one of four among the
      // singles.
      sim.hasCar = age === 'adult' && (hashOf(first + name) & 3) > 0;
      plan(sim, job, lots, dice);
      people.push(sim);
    }
  });
  const hostel = of('hostel');
  for (const { name, surname, years, job } of SINGLES) {
    const age = ageOf(years);
    const sim = createSim(people.length, name, surname, age, lookOf(dice, sexByName(name), age), hostel);
    sim.hasCar = age === 'adult' && (hashOf(name + surname) & 3) === 0;
    sim.about = 'Комната с чайником. Чайник общительный.';
    plan(sim, job, lots, dice);
    people.push(sim);
  }
  return people;
}

/** «семьи Сомовых», «семьи Синица». */
export const familyName = (name: string): string => (/(ов|ев|ёв|ин|ын)$/.test(name) ? `${name}ых` : name);

/** What somebody does from hour to hour, so that one learns who passes at eight. */
/** Every other one takes his sandwich to the nearest bench, if there is one near. */
function lunch({ id }: Sim, lots: readonly Lot[], work: number): DayPlan {
  // work is used as a position in lots, so a lot's index has to match its place in that array.
  const from = lots[work]!;
  const away = (lot: Lot) =>
    Math.hypot(lot.x + lot.w / 2 - from.x - from.w / 2, lot.z + lot.d / 2 - from.z - from.d / 2);
  const [park] = lots.filter(({ kind }) => kind === 'park').sort((a, b) => away(a) - away(b));
  if (!park || id % 2 || away(park) > 70) return [];
  // Id 6 leaves 102 % 70 = 32 minutes after 11:40 and is back at work 45 + 10 = 55 minutes later.
  const at = 11 * HOUR + 40 + ((id * 17) % 70);
  return [
    [at, park.index],
    [at + 45 + ((id * 5) % 20), work],
  ];
}

/**
 * Both timetables are lists of a time and a lot index, starting at 0 with home. The rolls happen
 * in the order the entries are written.
 */
function plan(sim: Sim, job: string, lots: readonly Lot[], dice: Dice): void {
  if (!sim.home) return;
  const home = sim.home.index;
  const index = (id: string) => lots.find((lot) => lot.id === id)!.index;
  const outings = lots.filter(({ kind }) => kind === 'park').map((lot) => lot.index);
  const shops = lots.filter(({ kind }) => kind === 'shop').map((lot) => lot.index);
  // Shifts by up to half the spread either way: late(70) gives -35 to 35.
  const late = (spread: number) => Math.round((roll(dice) - 0.5) * spread);
  const out = () => choose(dice, roll(dice) < 0.6 ? outings : shops);
  const evening = (from: number): DayPlan =>
    roll(dice) < 0.55
      ? [
          [from, out()],
          [from + 80 + late(60), home],
        ]
      : [[from, home]];
  if (sim.age === 'baby' || sim.age === 'toddler') {
    sim.day = [[0, home]];
    sim.rest = [[0, home]];
    return;
  }
  if (sim.age === 'child' || (sim.age === 'teen' && !job))
    sim.day = [[0, home], [7 * HOUR + 30 + late(30), index('school')], ...evening(14 * HOUR + 30 + late(40))];
  else if (job) {
    const isLate = job === 'restaurant' || job === 'cinema' || job === 'warehouse' || job === 'hall';
    const start = (isLate ? 11 : 8) * HOUR - 20 + late(70);
    sim.day = [
      [0, home],
      [start, index(job)],
      ...(isLate ? [] : lunch(sim, lots, index(job))),
      ...evening(start + 8.5 * HOUR + late(30)),
    ];
  } else
    sim.day = [
      [0, home],
      [9 * HOUR + late(90), out()],
      [11 * HOUR + late(60), home],
      [14 * HOUR + late(90), choose(dice, shops)],
      [15 * HOUR + 40 + late(40), out()],
      [17 * HOUR + 30 + late(80), home],
    ];
  // The spreads are small enough to keep the times rising: the first outing starts by 11:15 at the
  // latest, and the way home begins at 11:45 at the earliest.
  sim.rest = [
    [0, home],
    [10 * HOUR + late(150), out()],
    [12 * HOUR + 30 + late(90), home],
    [15 * HOUR + late(120), out()],
    [18 * HOUR + late(150), home],
  ];
}
