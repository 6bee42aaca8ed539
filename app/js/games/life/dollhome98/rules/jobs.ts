/*
 * Handles careers, part-time work and school, from the first offer to the pension. Options come
 * from the computer or from a workplace, and hire puts a fresh state into the main or the side
 * slot. From then on step drives each state through its day: stepShift sends the sim off, work
 * raises performance or grade, and finishShift pays or, if nobody came, missed punishes. A state's
 * day field marks that day as settled, and at holds the start of a running shift, with 0 meaning
 * none. Promotion, demotion and firing follow from performance, level and misses.
 */
import { bySex } from '#lib/by-sex.ts';
import { clamp } from '#lib/numbers.ts';
import { ADS, adsOf } from '../tables/ads.ts';
import {
  CAREERS,
  type Career,
  careerOf,
  HATE,
  LOVE,
  PART_TIME,
  type Req,
  SCHOOL_TONES,
  TOWN_CAREERS,
  WORK_TONES,
} from '../tables/careers.ts';
import { KINDS } from '../tables/objects.ts';
import { type Dice, lower, money, roll, timeText } from './core.ts';
import { earn, type Option } from './econ.ts';
import { addMood, moodOf } from './moods.ts';
import { adAllowed, add, goAct, list } from './queue.ts';
import { change, FRIEND, find, friendsOf, MET } from './rel.ts';
import { wantsCar } from './sim.ts';
import { bump, level, stat } from './stats.ts';
import {
  type Goal,
  has,
  type Item,
  isAtLeast,
  type JobState,
  type Lot,
  nowOf,
  owns,
  post,
  type SchoolState,
  type Sim,
  type Stored,
  type World,
} from './types.ts';

const OFFERS = 4;
const PENSION = 0.4;
/**
 * Minutes. Caps the time allowed for the way, and busyInside uses it as the longest wait before a
 * shift.
 */
const LEAD_MAX = 150;
const WAKE_BEFORE = 55;
const TRUANT = 12;
/**
 * Performance lost for a missed day. TRUANT is the same for school grades.
 */
const MISS_PERF = 22;
const MISS_FIRE = 3;
/** The minute at which somebody without a penny reads the vacancies. */
const SEEK = 600;
const DEMOTED_PERF = 45;
const ASK_FLOOR = 55;
const ASK_FAIL = 8;
const FRIEND_VISIT = 0.3;
const LATE_AFTER = 15;
/**
 * Minutes after the start at which somebody who has not come is counted as absent.
 */
const GONE_AFTER = 150;
export const BONUS_HOURS = 12;
const SCHOOL: Pick<Career, 'lot' | 'start' | 'end'> = { lot: 'school', start: 8 * 60 + 30, end: 14 * 60 };

type AnyState = JobState | SchoolState;
/**
 * The two kinds of state are told apart by this key alone, so a job state must never carry a
 * grade.
 */
export const isSchool = (state: AnyState): state is SchoolState => 'grade' in state;
export const def = (job: JobState): Career => careerOf(job.id)!;
const hoursOf = (state: AnyState): Pick<Career, 'lot' | 'start' | 'end'> => (isSchool(state) ? SCHOOL : def(state));
export const lotOf = (world: World, id: string): Lot | undefined => world.lots.find((lot) => lot.id === id);
/**
 * Days 0 to 4 of each week are workdays, 5 and 6 are free.
 */
export const isWorkday = (day: number): boolean => day % 7 < 5;
/**
 * Gives the live objects, so changes to them reach the sim. The list itself is new, which lets a
 * sim be fired while it is being walked.
 */
export const statesOf = ({ job, side, school }: Sim): AnyState[] => [job, side, school].filter((one) => one !== null);

// Steps of a career.

export const top = (job: JobState): number => def(job).pay.length;
/**
 * Tells what the given step demands. For step 6 the career's own skills need 5, 3 and 1 in their
 * listed order, a skill of the branch needs 2, and careers that ask for friends need 3 of them.
 * Amounts of 0 or less drop out.
 */
export function reqsFor(career: Career, step: number, branch: string | null): Req[] {
  if (step < 2) return [];
  if (career.isPartTime) return career.reqs.map(([key]) => [key, step - 1] as const);
  const own = (branch && career.branches[branch]?.reqs) || [];
  const reqs = career.reqs.map(([key], at): Req => [key, Math.max(0, step - 1 - 2 * at)]);
  // A branch skill is skipped if the career asks for it already, even as one of several
  // alternatives.
  const more = own
    .filter(([key]) => !reqs.some(([one]) => one.split('|').includes(key)))
    .map(([key]): Req => [key, step - 4]);
  const friends: Req[] =
    ['politics', 'crime', 'business'].includes(career.id) && step > 3 ? [['friends', step - 3]] : [];
  return [...reqs, ...more, ...friends].filter(([, amount]) => amount > 0);
}
/**
 * A key may name alternatives, split by a bar; one skill that is high enough will do.
 */
export const meets = (world: World, sim: Sim, [key, amount]: Req): boolean =>
  key === 'friends'
    ? friendsOf(world, sim).length >= amount
    : key.split('|').some((skill) => level(sim, skill) >= amount);

/**
 * An empty list also comes back without a job or at the top step, so callers must check for the
 * top themselves.
 */
export function missing(world: World, sim: Sim, job: JobState | null = sim.job): Req[] {
  if (!job || job.level >= top(job)) return [];
  const career = def(job);
  // Just before the fork no branch is fixed yet, so the one that promote would pick now is used.
  const branch = job.branch ?? (job.level + 1 === career.branchAt ? pickBranch(world, sim, career) : null);
  return reqsFor(career, job.level + 1, branch).filter((req) => !meets(world, sim, req));
}

/**
 * Takes the branch with the highest sum of skill levels, counting only the first of several
 * alternatives. A branch without demands scores 3, friends score 0, and a tie keeps the earlier
 * branch.
 */
export function pickBranch(_world: World, sim: Sim, { branches }: Career): string {
  let [best, most] = ['', Number.NEGATIVE_INFINITY];
  for (const [id, { reqs }] of Object.entries(branches)) {
    const sum =
      reqs.length === 0
        ? 3
        : reqs.reduce((all, [key]) => all + (key === 'friends' ? 0 : level(sim, key.split('|')[0]!)), 0);
    if (sum > most) [best, most] = [id, sum];
  }
  return best;
}

/**
 * Finds the first thing at home that teaches one of the skills, in the order of the house's items,
 * passing over what is gone or not allowed to this sim.
 */
export function trainerFor(_world: World, sim: Sim, key: string) {
  const skills = key.split('|');
  for (const item of sim.home?.house.items ?? [])
    for (const ad of adsOf(KINDS[item.kind]!.base))
      if (ad.skill && skills.includes(ad.skill[0]) && !item.gone && adAllowed(ad, sim))
        return { lot: sim.home!, item, skill: ad.skill[0], ad };
  return null;
}

/**
 * Shared titles come first, then those of the branch: with four shared ones, step 6 is the second
 * title of the branch. With no branch chosen the first one stands in, and the last shared title
 * covers gaps.
 */
export const titleAt = ({ titles, branches }: Career, step: number, branch: string | null, sex: number): string => {
  const own = branch ? branches[branch]?.titles : undefined;
  const row =
    step > titles.length
      ? (own ?? Object.values(branches)[0]?.titles ?? titles)[step - titles.length - 1]
      : titles[step - 1];
  return (row ?? titles.at(-1)!)[sex]!;
};
export const title = (sim: Sim, job: JobState | null = sim.job): string =>
  job ? titleAt(def(job), job.level, job.branch, sim.sex === 'm' ? 0 : 1) : '';
/**
 * A step above the table gets the last rate. Steps count from 1, so 0 has no pay.
 */
const payAt = ({ pay }: Career, step: number): number => pay[Math.min(pay.length, step) - 1]!;
export const pay = (job: JobState): number => payAt(def(job), job.level);
export const hoursText = ({ start, end }: Career): string => `${start / 60}:00–${end / 60}:00`;

// Offers.

const isGrown = (sim: Sim): boolean => isAtLeast(sim, 'teen');
/** Has this job already: its offers are left out. */
export const canWork = (sim: Sim, { id }: Pick<Career, 'id'>): boolean => sim.job?.id === id || sim.side?.id === id;
/**
 * Hours that only touch do not overlap: work until 17:00 and work from 17:00 fit together.
 */
const overlaps = (one: Career, other: Career): boolean => one.start < other.end && other.start < one.end;
/**
 * Only a sim with a main job whose hours leave room gets a side job. In every other case the new
 * career takes the main slot and replaces what is there.
 */
const slotFor = (sim: Sim, career: Career): 'job' | 'side' =>
  sim.job && !overlaps(def(sim.job), career) && sim.job.id !== career.id ? 'side' : 'job';

export function whyNot(sim: Sim, career: Career): string | null {
  if (!isGrown(sim)) return 'Работа с подросткового возраста';
  if (canWork(sim, career)) return 'Уже там работает';
  if (sim.age === 'teen' && !career.isPartTime) return 'Подросткам пока только подработка';
  // School hours are laid over a copy of the career only because overlaps wants two careers.
  return sim.school && overlaps({ ...career, ...SCHOOL }, career) ? 'В это время уроки' : null;
}

export function dailyOffers(world: World, sim: Sim): Career[] {
  const pool = [...Object.values(CAREERS), ...Object.values(PART_TIME)].filter((career) => !canWork(sim, career));
  // A dice of its own, seeded by day and sim, so opening the menu again neither reshuffles the
  // offers nor uses up the world's rolls. Day 3 and sim 2 give 23757 + 209458 = 233215.
  const dice: Dice = { rs: (world.day * 7919 + sim.id * 104729) >>> 0 };
  const chosen: Career[] = [];
  // Splicing takes each offer out of the pool, so none comes twice; a small pool simply gives
  // fewer.
  while (pool.length > 0 && chosen.length < OFFERS)
    chosen.push(...pool.splice(Math.floor(roll(dice) * pool.length), 1));
  return chosen;
}

export function offerOption(world: World, sim: Sim, career: Career): Option {
  const place = lotOf(world, career.lot)?.name ?? career.lot;
  const slot = slotFor(sim, career);
  const note =
    slot === 'side'
      ? ' Вторая работа: часы не пересекаются.'
      : sim.job && sim.job.id !== career.id
        ? ' Заменит нынешнюю работу.'
        : '';
  return {
    label: `${career.name}: ${titleAt(career, 1, null, sim.sex === 'm' ? 0 : 1)}, §${payAt(career, 1)}/ч`,
    icon: 'job',
    job: career.id,
    closed: whyNot(sim, career),
    tip: {
      title: career.name,
      text: `${hoursText(career)}, по будням. Место: ${place}. Начало с первой ступени.${note}`,
    },
  };
}

/**
 * Each offer carries its career id as the pick, because the act needs to know which one was
 * chosen.
 */
export function computerMenu(world: World, sim: Sim, lot: Lot, item: Item): Option[] {
  if (!isGrown(sim)) return [{ label: 'Найти работу…', icon: 'job', closed: 'Работа с подросткового возраста' }];
  return [
    {
      label: 'Найти работу…',
      icon: 'job',
      section: dailyOffers(world, sim).map((career) => ({
        ...offerOption(world, sim, career),
        ad: 'job_find',
        lot,
        item: item.index,
        pick: career.id,
      })),
    },
    {
      label: ADS.job_home!.name,
      icon: 'job',
      ad: 'job_home',
      lot,
      item: item.index,
      closed: sim.job ? null : 'Сначала нужна работа',
    },
  ];
}

const offersAt = (lot: Lot): Career[] =>
  [...Object.values(CAREERS), ...Object.values(PART_TIME)].filter((career) => career.lot === lot.id);

export function lotMenu(world: World, sim: Sim, goal: Goal): Option[] {
  const lot = goal.enter;
  if (!lot) return [];
  const options: Option[] = [];
  for (const state of statesOf(sim)) {
    // The way to work is offered only while the shift can still be joined: from 45 minutes before
    // its start until its end, and not once the day is settled.
    if (hoursOf(state).lot !== lot.id || !onShift(world, state)) continue;
    const where = isSchool(state) ? 'в школу' : 'на работу';
    options.push({ label: `Пойти ${where}`, icon: 'job', go: { ...goal, car: false }, work: true });
    if (wantsCar(world, sim, goal))
      options.push({
        label: `Поехать ${where}`,
        icon: 'job',
        go: { ...goal, car: true },
        work: true,
        closed: sim.hasCar ? null : 'Машины водят взрослые',
      });
  }
  const offers = offersAt(lot).filter((career) => !canWork(sim, career));
  if (offers.length > 0)
    options.push({
      label: 'Устроиться…',
      icon: 'job',
      section: offers.map((career) => ({ ...offerOption(world, sim, career), go: goal })),
    });
  return options;
}

/**
 * The -1 in day, asked and queued matches no real day, so nothing counts as done yet. Performance
 * starts in the middle.
 */
export const freshJob = (world: World, id: string): JobState => ({
  id,
  branch: null,
  level: 1,
  perf: 50,
  day: -1,
  at: 0,
  worked: 0,
  late: false,
  tone: 'normal',
  misses: 0,
  lows: 0,
  hired: world.day,
  asked: -1,
  first: true,
  queued: -1,
});
const freshSchool = (): SchoolState => ({
  grade: 60,
  homework: false,
  homeworkDue: false,
  hwDone: 0,
  day: -1,
  at: 0,
  worked: 0,
  late: false,
  tone: 'normal',
  misses: 0,
  queued: -1,
});

/**
 * Checks again what the menu checked, as other callers come without a menu. False means nothing
 * has changed.
 */
export function hire(world: World, sim: Sim, id: string): boolean {
  const career = careerOf(id);
  if (!career || whyNot(sim, career)) return false;
  const slot = slotFor(sim, career);
  sim[slot] = freshJob(world, id);
  // Whoever is hired late in the day begins tomorrow.
  if (world.clock > career.start) sim[slot]!.day = world.day;
  bump(sim, 'hired');
  post(
    world,
    'job',
    `${sim.name} ${bySex({ gender: sim.sex }, 'принят', 'принята')}: ${title(sim, sim[slot]).toLowerCase()}. ${hoursText(career)}, по будням`,
    { sim: sim.id },
  );
  return true;
}

// Shifts.

const onShift = (world: World, state: AnyState): boolean => {
  const { start, end } = hoursOf(state);
  return isWorkday(world.day) && state.day !== world.day && world.clock >= start - 45 && world.clock < end;
};
/** The shift that runs now: somebody is there. */
const stateAt = (world: World, sim: Sim): AnyState | null =>
  statesOf(sim).find((state) => state.at > 0 && sim.inside?.id === hoursOf(state).lot && state.day !== world.day) ??
  null;

function leadFor(world: World, sim: Sim, lot: Lot): number {
  const { home } = sim;
  if (!home) return 30;
  const away = Math.hypot(home.doorOut[0] - lot.doorOut[0], home.doorOut[1] - lot.doorOut[1]) * 1.3;
  // Up to 62 tiles the way is reckoned at 2.4 a minute, beyond that at 14 a minute plus a fixed
  // half hour. A straight 40 tiles count as 52 and give 28 + 4 = 32 minutes; 100 count as 130 and
  // give 39 + 4 = 43.
  return Math.min(LEAD_MAX, Math.round(away < 62 ? away / 2.4 + 6 : away / 14 + 30) + (world ? 4 : 0));
}

/**
 * The earliest shift still open today decides. A start at 540 with a lead of 32 gives 540 - 32 -
 * 55 = 453, which is 7:33. Null means no reason to get up for work.
 */
export function wakeAt(world: World, sim: Sim): number | null {
  if (!isWorkday(world.day)) return null;
  const times = statesOf(sim).flatMap((state) => {
    const lot = lotOf(world, hoursOf(state).lot);
    return state.day === world.day || !lot ? [] : [hoursOf(state).start - leadFor(world, sim, lot) - WAKE_BEFORE];
  });
  return times.length > 0 ? Math.min(...times) : null;
}

export function busyInside(world: World, sim: Sim): boolean {
  if (!sim.inside) return false;
  if (stateAt(world, sim)) return true;
  if (!isWorkday(world.day)) return false;
  // Waiting at the workplace before the shift counts as busy as well, up to LEAD_MAX minutes
  // ahead.
  return statesOf(sim).some((state) => {
    const { lot, start, end } = hoursOf(state);
    return state.day !== world.day && lot === sim.inside!.id && world.clock >= start - LEAD_MAX && world.clock < end;
  });
}

/** Sends somebody off in time, lets him work while he is there, and ends the day. */
function stepShift(world: World, sim: Sim, state: AnyState, dt: number): void {
  // Settled days and weekends end here, which is why finishShift and missed must both set the day.
  if (state.day === world.day || !isWorkday(world.day)) return;
  const { lot: id, start, end } = hoursOf(state);
  const lot = lotOf(world, id)!;
  const { clock } = world;
  if (
    clock >= start - leadFor(world, sim, lot) &&
    clock < end - 60 &&
    state.queued !== world.day &&
    sim.inside !== lot
  ) {
    // Noted before the act is added, so the sim is sent only once a day even if the act is later
    // dropped.
    state.queued = world.day;
    const [x, z] = lot.doorOut;
    // Whoever is ordered about by the player does that first, and then runs.
    const isFree = list(sim).every((act) => act.auto);
    // Running is for those who still have orders to finish, or who have less than 12 minutes until
    // the start.
    const isLate = !isFree || clock > start - 12;
    add(world, sim, goAct({ x, z, enter: lot, lot: null, run: isLate }, { work: true }), isFree);
    post(world, 'job', `${sim.name}: пора ${isSchool(state) ? 'в школу' : 'на работу'}. Автобус не ждёт`, {
      sim: sim.id,
      quiet: isFree,
    });
  }
  if (sim.inside === lot && clock >= start && clock < end) {
    // The shift begins with the first step inside during working hours, not on arrival, so time
    // spent waiting earlier is not paid.
    if (!state.at) {
      state.at = nowOf(world);
      state.late = clock > start + LATE_AFTER;
    }
    work(world, sim, state, dt);
  }
  // Leaving the building ends a running shift just as the closing hour does. If it never began,
  // work from 9:00 to 17:00 counts as missed at 11:30, the earlier of 16:30 and 150 minutes after
  // the start.
  if (state.at && (clock >= end || sim.inside !== lot)) finishShift(world, sim, state);
  else if (!state.at && clock >= Math.min(end - 30, start + GONE_AFTER)) missed(world, sim, state);
}

/**
 * One step of a running shift. Rates are per hour, and a tone not in the list falls back to the
 * first work tone.
 */
function work(world: World, sim: Sim, state: AnyState, dt: number): void {
  const tone = (isSchool(state) ? SCHOOL_TONES : WORK_TONES).find(({ id }) => id === state.tone) ?? WORK_TONES[0];
  const needs = sim.needs!;
  const mood = moodOf(sim);
  const hours = dt / 60;
  state.worked += dt;
  // With a tone of 1, mood 65 gives 1.7 * 1.5 = 2.55 points an hour. Mood -65 gives 0.85 - 1.6 =
  // -0.75, so a miserable sim loses ground even while working.
  const by = (1.7 * tone.perf * (1 + mood / 130) - (mood < -30 ? 1.6 : 0)) * hours;
  if (isSchool(state)) state.grade = clamp(state.grade + by * 0.7, 0, 100);
  else {
    state.perf = clamp(state.perf + by, 0, 100);
    // Promotion can come in the middle of a shift. The whole shift is then paid at the new rate,
    // since the wage is worked out at the end.
    if (state.perf >= 100 && missing(world, sim, state).length === 0 && state.level < top(state))
      promote(world, sim, state, true);
  }
  // Inside this method the name hides the imported change for relations, which is why warm stands
  // outside.
  const change = (need: 'energy' | 'fun' | 'social', amount: number) => {
    needs[need] = clamp(needs[need] + amount * hours, 0, 100);
  };
  change('energy', -0.8 * tone.energy);
  change('fun', -2 * tone.fun);
  change('social', tone.social < 0 ? 9 : 3);
  // There is a canteen, and there are washrooms.
  needs.hunger = Math.max(needs.hunger, 38);
  // Only lifts a low value: 20 becomes 55, while 80 stays.
  needs.bladder = Math.max(needs.bladder, 55);
  if (tone.id === 'talk' || tone.id === 'boss') {
    // The boss tone warms the superior, if there is one. Talking picks a mate by the clock, so the
    // partner changes with the hour; the 1 keeps an empty list from dividing by zero.
    const mate =
      tone.id === 'boss' && !isSchool(state)
        ? boss(world, sim, state)
        : coworkers(world, sim, state)[Math.floor(world.clock / 60) % Math.max(1, coworkers(world, sim, state).length)];
    if (mate) warm(world, sim, mate, 2.6 * hours);
  }
}
const warm = (world: World, sim: Sim, mate: Sim, by: number): void => void change(world, sim, mate, by);

/**
 * Settles the day for both kinds of state. The hours are read before the counter goes back to 0,
 * and only time really worked is paid.
 */
function finishShift(world: World, sim: Sim, state: AnyState): void {
  const { end } = hoursOf(state);
  state.day = world.day;
  state.at = 0;
  const hours = state.worked / 60;
  state.worked = 0;
  if (isSchool(state)) {
    // The penalty is for homework given earlier and still open; the next line then gives new
    // homework. On the first school day nothing is due, so nothing is lost.
    if (!state.homework && state.homeworkDue) state.grade = Math.max(0, state.grade - 5);
    Object.assign(state, { homework: false, homeworkDue: true, hwDone: 0 });
    maybeFriend(world, sim);
    // Day 4 is the last school day of the week.
    if (world.day % 7 === 4) report(world, sim);
    bump(sim, 'schoolDays');
    return;
  }
  // Eight hours at 20 make 160, or 184 with the raise reward.
  const wage = Math.round(hours * pay(state) * (owns(sim, 'raise') ? 1.15 : 1));
  // Only staying to within five minutes of the end pays off old absences. Four such shifts wipe
  // out one miss.
  if (world.clock >= end - 5) {
    state.misses = Math.max(0, state.misses - 0.25);
    state.first = false;
  }
  if (state.late) state.perf = Math.max(0, state.perf - 3);
  bump(sim, 'shifts');
  stat(sim, 'shifts');
  earn(world, wage, `${sim.name}: зарплата +§${money(wage)}${state.late ? ', минус взгляд на часы' : ''}`, sim);
  // Counts low shifts in a row. One shift at 20 or better starts the count anew, and the second
  // low one demotes.
  state.lows = state.perf < 20 ? state.lows + 1 : 0;
  if (state.lows >= 2) demote(world, sim, state);
}

export function leaveEarly(world: World, sim: Sim): void {
  const state = stateAt(world, sim);
  if (!state) return;
  // The penalty comes before finishShift, so it already counts when that checks for low
  // performance.
  if (isSchool(state)) state.grade = Math.max(0, state.grade - 8);
  else state.perf = Math.max(0, state.perf - 12);
  finishShift(world, sim, state);
}
export const setTone = (world: World, sim: Sim, tone: string): void => {
  const state = stateAt(world, sim);
  // The tone stays on the state and so holds for later shifts too. Outside a running shift the
  // call does nothing.
  if (state) state.tone = tone;
};

export function step(world: World, dt: number): void {
  for (const sim of [...world.family]) {
    if (!sim.needs) continue;
    const goesToSchool = sim.age === 'child' || sim.age === 'teen';
    // School follows age alone: it is created when the age is right, kept while it lasts, and
    // dropped afterwards.
    if (goesToSchool) sim.school ??= freshSchool();
    else sim.school = null;
    for (const state of statesOf(sim)) stepShift(world, sim, state, dt);
    // The clock is below dt only in the first step after midnight, so the pension comes once a
    // day.
    if (sim.pension && world.clock < dt) earn(world, sim.pension, `${sim.name}: пенсия +§${money(sim.pension)}`, sim);
  }
  // True only in the step that crosses the minute, whatever the length of dt.
  if (world.clock >= SEEK && world.clock - dt < SEEK) seekWork(world);
}

/** An empty purse sends somebody to the vacancies, unasked. */
function seekWork(world: World): void {
  const { family, funds, day } = world;
  // Anyone in the family with a job, even a side job, stops the search, as does a purse above 150.
  if (day < 2 || funds > 150 || family.some(({ job, side }) => job || side)) return;
  // Adults who are not elders go first; failing that, the first one of working age in the family.
  const sim = family.find((one) => isAtLeast(one, 'adult') && one.age !== 'elder') ?? family.find(isGrown);
  const career = sim && dailyOffers(world, sim).find((one) => !whyNot(sim, one));
  if (career) hire(world, sim, career.id);
}

export function missed(world: World, sim: Sim, state: AnyState): void {
  state.day = world.day;
  // The miss is counted even with the reward for guilt-free days. That reward holds off the loss
  // of performance and the firing on this occasion only, so the count can matter later.
  state.misses++;
  if (isSchool(state)) {
    state.grade = Math.max(0, state.grade - TRUANT);
    addMood(world, sim, 'truant');
    post(world, 'job', `Прогул школы: ${sim.name}`, { sim: sim.id, bad: true });
    return;
  }
  const isGuiltFree = owns(sim, 'guiltFreeVacation');
  if (!isGuiltFree) state.perf = Math.max(0, state.perf - MISS_PERF);
  post(
    world,
    'job',
    `Пропущен рабочий день: ${sim.name} (${def(state).name})${isGuiltFree ? ', без последствий' : ''}`,
    { sim: sim.id, bad: true },
  );
  if (!isGuiltFree && state.misses >= MISS_FIRE) fire(world, sim, state);
}

export function promote(world: World, sim: Sim, job: JobState, isFull: boolean): void {
  const career = def(job);
  // The level rises first, because the branch, the bonus and the title below all depend on the new
  // step.
  job.level++;
  if (job.level === career.branchAt && !job.branch) job.branch = pickBranch(world, sim, career);
  job.perf = 50;
  job.lows = 0;
  addMood(world, sim, 'promoted');
  bump(sim, 'promoted');
  bump(sim, `career_${job.id}`);
  // Twelve hours at the new rate: a pay of 30 gives 360. Promotions that were asked for come
  // without it.
  const bonus = isFull ? BONUS_HOURS * pay(job) : 0;
  if (bonus) world.funds += bonus;
  post(
    world,
    'job',
    `${sim.name}: повышение! Теперь ${title(sim, job).toLowerCase()}${bonus ? `, премия §${money(bonus)}` : ''}`,
    { sim: sim.id, promoted: true },
  );
  const stage =
    job.level >= 5
      ? `${sim.name} ${sim.surname} теперь ${title(sim, job).toLowerCase()}. Коллеги хлопали дверью, но от радости.`
      : '';
  if (stage) world.news.push({ day: world.day, text: stage });
}

export function askRaise(world: World, sim: Sim, job: JobState | null = sim.job): boolean {
  if (!job || job.asked === world.day || job.level >= top(job)) return false;
  // Set before the outcome is known, so a refusal also uses up the day's one try.
  job.asked = world.day;
  const head = boss(world, sim, job);
  const rel = head ? (find(world, sim, head)?.v ?? 0) : 0;
  // Performance 85 and a relation of 40 with the boss give 0.5 + 0.2 = 0.7. At exactly 55 without
  // any liking the odds are 0, and the request fails.
  const odds = (job.perf - ASK_FLOOR) / 60 + rel / 200 + (has(sim, 'schmoozer') ? 0.15 : 0);
  if (job.perf >= ASK_FLOOR && missing(world, sim, job).length === 0 && roll(world) < odds) {
    promote(world, sim, job, false);
    return true;
  }
  job.perf = Math.max(0, job.perf - ASK_FAIL);
  post(world, 'job', `Начальство говорит «не сейчас». Производительность −${ASK_FAIL} (${sim.name})`, {
    sim: sim.id,
    bad: true,
  });
  return false;
}

/**
 * On the lowest step there is nowhere to fall, so the sim is fired. Otherwise the branch is kept,
 * and climbing again leads back into the same one.
 */
function demote(world: World, sim: Sim, job: JobState): void {
  job.lows = 0;
  if (job.level <= 1) {
    fire(world, sim, job);
    return;
  }
  job.level--;
  job.perf = DEMOTED_PERF;
  addMood(world, sim, 'demoted');
  post(world, 'job', `${sim.name}: понижение, теперь ${title(sim, job).toLowerCase()}`, { sim: sim.id, bad: true });
}

function endJob(sim: Sim, job: JobState): void {
  // If the main job ends, the side job moves up into its place. If the side job ends, the main one
  // stays. Either way the side slot is empty afterwards.
  if (sim.job === job) sim.job = sim.side;
  sim.side = null;
  sim.lastJob = job.id;
}
export function fire(world: World, sim: Sim, job: JobState): void {
  endJob(sim, job);
  addMood(world, sim, 'fired');
  post(world, 'job', `Увольнение: ${sim.name} (${def(job).name})`, { sim: sim.id, bad: true });
}
export function quit(world: World, sim: Sim, job: JobState | null = sim.job): boolean {
  if (!job) return false;
  endJob(sim, job);
  post(world, 'job', `${sim.name} уходит с работы: ${def(job).name}`, { sim: sim.id });
  return true;
}
export function retire(world: World, sim: Sim): boolean {
  const { job } = sim;
  if (sim.age !== 'elder' || !job) return false;
  const { start, end } = def(job);
  // Must be worked out before the job is cleared. Pay 50 for eight hours a day gives 50 * 8 * 0.4
  // = 160. A side job adds nothing and is given up as well.
  sim.pension = Math.round(pay(job) * ((end - start) / 60) * PENSION);
  sim.lastJob = job.id;
  sim.job = null;
  sim.side = null;
  post(world, 'job', `${sim.name} уходит на пенсию: §${sim.pension} в день`, { sim: sim.id });
  return true;
}

// People at work and at school.

export const coworkers = (world: World, sim: Sim, state: AnyState): Sim[] =>
  isSchool(state)
    ? classmates(world, sim)
    : world.dollhome.filter((one) => one !== sim && (one.free ? one.work?.id : one.job?.id) === state.id);
export const classmates = (world: World, sim: Sim): Sim[] =>
  world.dollhome.filter((one) => one !== sim && one.age === sim.age && one.free);
const levelAt = (one: Sim): number => (one.free ? one.work?.level : one.job?.level) ?? 0;

/**
 * The coworker with the highest level above the sim's own; equals do not count, and the first wins
 * a tie. Null if nobody stands higher.
 */
export function boss(world: World, sim: Sim, job: JobState | null = sim.job): Sim | null {
  if (!job) return null;
  return coworkers(world, sim, job).reduce<Sim | null>(
    (best, one) => (levelAt(one) > Math.max(job.level, best ? levelAt(best) : 0) ? one : best),
    null,
  );
}

export const gradeName = (grade: number): string =>
  grade >= 85 ? 'Отлично' : grade >= 60 ? 'Хорошо' : grade >= 40 ? 'Удовлетворительно' : 'Вызвать родителей';
export function report(world: World, sim: Sim): void {
  const grade = sim.school?.grade ?? 50;
  // Grades from 40 up to just under 60 change no mood.
  if (grade >= 60) addMood(world, sim, 'goodGrades');
  else if (grade < 40) addMood(world, sim, 'badGrades');
  post(world, 'job', `${sim.name}: табель за неделю, «${gradeName(grade).toLowerCase()}»`, { sim: sim.id });
}

export function homeworkDone(world: World, sim: Sim): boolean {
  const { school } = sim;
  // False if nothing is due, so repeating the call brings no second bonus to the grade.
  if (!school?.homeworkDue || school.homework) return false;
  school.homework = true;
  school.homeworkDue = false;
  school.hwDone = 0;
  school.grade = Math.min(100, school.grade + 3);
  // The mood is taken out of both lists at once, instead of lingering until held moods are next
  // worked out.
  sim.moods = sim.moods?.filter(([id]) => id !== 'homework') ?? null;
  sim.held = sim.held.filter((id) => id !== 'homework');
  if (sim.skill) stat(sim, 'homeworks');
  bump(sim, 'homework');
  post(world, 'job', `${sim.name}: уроки сделаны`, { sim: sim.id, quiet: true });
  return true;
}

function maybeFriend(world: World, sim: Sim): void {
  if (roll(world) >= FRIEND_VISIT) return;
  // The first fitting classmate is taken, not a random one. Anybody already visiting or on duty is
  // passed over, and without a friend among them nobody comes.
  const mate = classmates(world, sim).find(
    (one) => !one.visit && !one.duty && (find(world, sim, one)?.v ?? 0) >= FRIEND,
  );
  if (!mate) return;
  post(
    world,
    'visit',
    `После школы в гости придёт ${bySex({ gender: mate.sex }, 'одноклассник', 'одноклассница')} ${mate.name}`,
    { sim: sim.id, guest: mate.id, in: 60, stay: 180 },
  );
}

/**
 * Names the moods that last as long as their cause does. Love is tested before hate, so a
 * workaholic never has the wrong job.
 */
export function heldMoods(_world: World, sim: Sim): string[] {
  const { job, school } = sim;
  const result: string[] = [];
  if (school?.homeworkDue && !school.homework) result.push('homework');
  if (job) {
    if (has(sim, 'workaholic') || LOVE[job.id]?.some((trait) => has(sim, trait))) result.push('loveJob');
    else if (HATE[job.id]?.some((trait) => has(sim, trait))) result.push('wrongJob');
  }
  // Either job may count, but only while its shift is running.
  const isHard = [job, sim.side].some((one) => one && one.at > 0 && one.tone === 'hard');
  if (isHard && (sim.needs?.energy ?? 100) < 30) result.push('overworked');
  return result;
}

const metInside = (world: World, sim: Sim): Sim[] =>
  world.dollhome.filter((one) => one !== sim && one.inside === sim.inside && (find(world, sim, one)?.f ?? 0) & MET);

export function status(world: World, sim: Sim) {
  const state = stateAt(world, sim);
  // Null outside a running shift; past this point metInside can rely on the sim being in a
  // building.
  if (!state || !sim.inside) return null;
  const left = Math.max(0, hoursOf(state).end - world.clock);
  return {
    state,
    school: isSchool(state),
    opp: false,
    place: sim.inside,
    left,
    tone: state.tone as string | null,
    tones: (isSchool(state) ? SCHOOL_TONES : WORK_TONES) as
      | readonly { id: string; name: string; icon: string }[]
      | null,
    inside: metInside(world, sim),
    text: `${sim.name} ${isSchool(state) ? 'учится' : 'работает'}, ещё ${timeText(Math.ceil(left))}`,
  };
}

export function describe(world: World, sim: Sim): string {
  // The household's own job goes before the work drawn for townspeople.
  const work = sim.job ?? sim.work;
  if (work) {
    const career = careerOf(work.id)!;
    const name = titleAt(career, work.level, work.branch, sim.sex === 'm' ? 0 : 1);
    return `Работает: ${lower(name)}, ${lotOf(world, career.lot)?.name ?? ''}`;
  }
  if (sim.school || sim.age === 'child' || sim.age === 'teen') return 'Учится в школе';
  return sim.pension ? 'На пенсии' : '';
}

export function assignTown(world: World, sim: Sim, dice: Dice): void {
  sim.work = null;
  const place = sim.day?.[1] ? world.lots[sim.day[1][1]] : undefined;
  if ((sim.age === 'adult' || sim.age === 'elder') && place?.kind === 'work') {
    // Whoever works in a house with a career of its own has that one.
    const own = TOWN_CAREERS.find((id) => CAREERS[id]!.lot === place.id);
    // Drawn even when the place has a career of its own, so the number of rolls stays the same and
    // later draws from these dice do not shift.
    const drawn = TOWN_CAREERS[Math.floor(roll(dice) * TOWN_CAREERS.length)]!;
    // The power favours low steps: a roll of 0.5 becomes about 0.33 and gives step 4 instead of 6.
    const step = Math.min(10, 1 + Math.floor(roll(dice) ** 1.6 * 10));
    const branches = Object.keys(CAREERS[own ?? drawn]!.branches);
    const branch = branches[Math.floor(roll(dice) * branches.length)] ?? null;
    // These places give work only through a career of their own; without one the sim stays without
    // work.
    if (own || !['fire', 'museum', 'cannery', 'pier'].includes(place.id))
      sim.work = { id: own ?? drawn, level: step, branch };
  } else if (sim.age === 'teen' && roll(dice) < 0.3) {
    const ids = Object.keys(PART_TIME);
    sim.work = { id: ids[Math.floor(roll(dice) * ids.length)]!, level: 1 + Math.floor(roll(dice) * 3), branch: null };
  }
}

// Saves.

const packJob = (job: JobState | null): unknown =>
  job && [
    job.id,
    job.branch,
    job.level,
    job.perf,
    job.day,
    job.at,
    job.worked,
    Number(job.late),
    job.tone,
    job.misses,
    job.lows,
    job.hired,
    job.asked,
    Number(job.first),
    job.queued,
  ];
const readJob = (stored: Stored): JobState | null => {
  if (!stored) return null;
  // Fields are read by position, so the count must match what packJob writes. The id is checked
  // because def relies on the career being there.
  if (!Array.isArray(stored) || stored.length !== 15 || !careerOf(stored[0]))
    throw new Error('повреждена работа жителя');
  const [id, branch, step, perf, day, at, worked, late, tone, misses, lows, hired, asked, first, queued] = stored;
  return {
    id,
    branch,
    level: step,
    perf,
    day,
    at,
    worked,
    late: !!late,
    tone,
    misses,
    lows,
    hired,
    asked,
    first: !!first,
    queued,
  };
};
/**
 * Six entries in a fixed order, which unpack takes apart by position. Flags become 0 or 1 and are
 * turned back on reading.
 */
export const pack = ({ job, school: s, pension, lastJob, side, work: town }: Sim): unknown[] => [
  packJob(job),
  s && [
    s.grade,
    Number(s.homework),
    Number(s.homeworkDue),
    s.hwDone,
    s.day,
    s.at,
    s.worked,
    Number(s.late),
    s.tone,
    s.misses,
    s.queued,
  ],
  pension || 0,
  lastJob,
  packJob(side),
  town && [town.id, town.level, town.branch],
];
export function unpack(stored: Stored): Pick<Sim, 'job' | 'school' | 'pension' | 'lastJob' | 'side' | 'work'> {
  if (!Array.isArray(stored) || stored.length !== 6) throw new Error('повреждена работа жителя');
  const [job, s, pension, lastJob, side, town] = stored;
  return {
    job: readJob(job),
    school: s && {
      grade: s[0],
      homework: !!s[1],
      homeworkDue: !!s[2],
      hwDone: s[3],
      day: s[4],
      at: s[5],
      worked: s[6],
      late: !!s[7],
      tone: s[8],
      misses: s[9],
      queued: s[10],
    },
    pension,
    lastJob,
    side: readJob(side),
    work: town && { id: town[0], level: town[1], branch: town[2] },
  };
}
