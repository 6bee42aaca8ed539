/*
 * Runs the errands that sims are offered, take on, and finish or miss. step is the clock: it adds
 * time spent at places, closes errands that are done or overdue, and now and then has pick choose
 * a row of OPPS for offer. One offer at a time waits in world.opps until accept turns it into an
 * errand or decline clears it. An errand keeps an id and counters, while title, goal and reward
 * are looked up in OPPS. Times are in minutes, 1440 to a day.
 */
import { ADS } from '../tables/ads.ts';
import { OPPS, type Opp, PAY, SELF } from '../tables/opps.ts';
import { SKILLS } from '../tables/skills.ts';
import { agree, choose, money, roll, timeText } from './core.ts';
import { earn, type Option, value } from './econ.ts';
import { boss, coworkers, lotOf as placeOf } from './jobs.ts';
import { addMood } from './moods.ts';
import { adAllowed } from './queue.ts';
import { FRIEND, find, MET } from './rel.ts';
import { practice } from './skills.ts';
import { bump } from './stats.ts';
import {
  type Errand,
  type Goal,
  has,
  isAtLeast,
  type Lot,
  nowOf,
  type Opps,
  post,
  type Sim,
  type Stored,
  type Thing,
  type World,
} from './types.ts';

const COOL_DAYS = 5;
const FAIL_PERF = 12;
const FAIL_REL = 8;
const LUCK = 0.06;
const LUCK_ANY = 0.012;
const LUCK_SUM = [5, 60] as const;

/**
 * A seed of 0 counts as 1, and no offer comes before minute 2040.
 */
export const fresh = (seed: number): Opps => ({
  rs: (seed || 1) ^ 0x0bb5,
  next: 1440 + 600,
  offer: null,
  active: [],
  cool: {},
});

/**
 * Draws no random number: day and sim decide, so eligible and accept get the same person on the
 * same day while the list stays the same. On day 3 sim 4 with 10 candidates gets place (93 + 4) %
 * 10 = 7. An empty list gives null.
 */
function targetFor(world: World, sim: Sim, role: string): Sim | null {
  if (role === 'boss') return boss(world, sim);
  const pool = world.dollhome.filter((one) => one.free && !one.duty && isAtLeast(one, 'teen'));
  const list =
    role === 'coworker'
      ? sim.job
        ? coworkers(world, sim, sim.job).filter(({ free }) => free)
        : []
      : role === 'politics'
        ? pool.filter(({ work }) => work?.id === 'politics')
        : pool;
  return list[(world.day * 31 + sim.id) % Math.max(1, list.length)] ?? null;
}

export const activeOf = ({ opps }: World, sim: Sim): Errand[] => opps.active.filter((one) => one.sim === sim.id);

const isFriend = (world: World, sim: Sim, one: Sim): boolean => (find(world, sim, one)?.v ?? 0) >= FRIEND;

/**
 * A friend goal needs somebody who isn't a friend yet, and then still has to pass the checks that
 * follow.
 */
function eligible(world: World, sim: Sim, { kind, key, goal, reward }: Opp): boolean {
  if (goal[0] === 'friend') {
    const one = targetFor(world, sim, goal[1]);
    if (!one || isFriend(world, sim, one) || !isAtLeast(sim, 'teen')) return false;
  }
  if (kind === 'career') return sim.job?.id === key;
  if (kind === 'grade') return sim.school !== null;
  if (reward.skill && !isAtLeast(sim, 'teen')) return false;
  return isAtLeast(sim, goal[0] === 'visit' ? 'teen' : 'child');
}

/**
 * Passes over kinds the sim already holds, while cool is shared by the whole world. If career rows
 * are among the candidates, the choice is narrowed to them in 60 of 100 cases; without them that
 * roll isn't made.
 */
export function pick(world: World, sim: Sim, kinds: readonly string[] | null = null): Opp | null {
  const held = activeOf(world, sim).map(({ id }) => OPPS[id]!.kind);
  const { opps } = world;
  let list = Object.values(OPPS).filter(
    (row) =>
      (!kinds || kinds.includes(row.kind)) &&
      !held.includes(row.kind) &&
      (opps.cool[row.id] ?? 0) <= nowOf(world) &&
      eligible(world, sim, row),
  );
  const career = list.filter(({ kind }) => kind === 'career');
  if (career.length > 0 && roll(opps) < 0.6) list = career;
  return list.length > 0 ? choose(opps, list) : null;
}

export function offer(world: World, sim: Sim, row: Opp, isAtWork: boolean): void {
  world.opps.offer = { id: row.id, sim: sim.id, at: nowOf(world), work: Number(isAtWork) };
  post(world, 'opp', `${isAtWork ? 'На работе предлагают: ' : 'Звонок: '}${row.title} (${sim.name})`, {
    sim: sim.id,
    opp: row.id,
    offer: true,
  });
}

export function accept(world: World): void {
  const { opps } = world;
  if (!opps.offer) return;
  const { id, sim } = opps.offer;
  const row = OPPS[id]!;
  const now = nowOf(world);
  const errand: Errand = { id, sim, at: now, until: now + row.days * 1440, target: -1, base: 0, have: 0, paid: 0 };
  // A snapshot, so that deeds before the errand don't count: with the counter at 7 now and 3
  // needed, the errand is done at 10.
  errand.base = counted(world, errand);
  opps.active.push(errand);
  opps.offer = null;
  if (row.goal[0] !== 'friend') return;
  const hero = world.dollhome[sim]!;
  // The target is fixed here for the whole errand. If nobody is found it stays -1, and progress
  // stays at 0.
  const one = targetFor(world, hero, row.goal[1]) ?? targetFor(world, hero, 'any');
  if (!one) return;
  errand.target = one.id;
  post(world, 'opp', `«${row.title}». Кто: ${one.name} ${one.surname}`, { sim });
}
export function decline(world: World): void {
  const { opps } = world;
  // A refused or lapsed offer rests for 2 days, a closed errand for COOL_DAYS.
  if (opps.offer) opps.cool[opps.offer.id] = nowOf(world) + 2 * 1440;
  opps.offer = null;
}

function end(world: World, task: Errand): void {
  const { opps } = world;
  // Compares the errand itself, not its id, as two sims can hold the same row.
  opps.active = opps.active.filter((one) => one !== task);
  opps.cool[task.id] = nowOf(world) + COOL_DAYS * 1440;
}
export function drop(world: World, task: Errand): void {
  end(world, task);
  post(world, 'opp', `Задание отменено: «${OPPS[task.id]!.title}»`);
}
export function fail(world: World, task: Errand): void {
  const { kind, key, title } = OPPS[task.id]!;
  const sim = world.dollhome[task.sim]!;
  end(world, task);
  // Strikes only a sim who still has the job the errand belongs to. The value stops at 0: a perf
  // of 8 becomes 0, not -4.
  const job = kind === 'career' && sim.job?.id === key ? sim.job : null;
  if (job) job.perf = Math.max(0, job.perf - FAIL_PERF);
  const rel = world.dollhome[task.target] && find(world, sim, world.dollhome[task.target]!);
  if (rel) rel.v = Math.max(-100, rel.v - FAIL_REL);
  post(world, 'opp', `Срок вышел: «${title}» (${sim.name})${job ? `, производительность −${FAIL_PERF}` : ''}`, {
    failed: true,
    bad: true,
    sim: sim.id,
  });
}

/** The counter of deeds from which an errand counts. */
function counted(world: World, { id, sim }: Errand): number {
  const [kind, key] = OPPS[id]!.goal;
  const memo = world.dollhome[sim]!.wish?.memo;
  if (!memo) return 0;
  const record = { deed: memo.deeds, soc: memo.soc, act: memo.acts, go: memo.go }[kind];
  return record?.[key] ?? 0;
}

/**
 * A visit counts minutes, so n = 2 needs 120; deliveries count things, and a friendship is 0 or 1.
 * The rest is how far a counter has grown since accept.
 */
export function progress(world: World, task: Errand): [have: number, need: number] {
  const [kind, , n] = OPPS[task.id]!.goal;
  if (kind === 'visit') return [task.have, n * 60];
  if (kind === 'deliver') return [task.have, n];
  if (kind === 'friend') {
    const one = world.dollhome[task.target];
    return [one && isFriend(world, world.dollhome[task.sim]!, one) ? 1 : 0, 1];
  }
  return [counted(world, task) - task.base, n];
}

export function progressText(world: World, task: Errand): string {
  const [have, need] = progress(world, task);
  const [kind] = OPPS[task.id]!.goal;
  if (kind === 'visit' || kind === 'place') return `${timeText(Math.min(have, need))} из ${timeText(need)}`;
  if (kind === 'perf' || kind === 'skill') return `сейчас ${have}, нужно ${need}`;
  if (kind === 'friend') return have >= need ? 'дружба есть' : 'пока не друзья';
  return `${Math.min(have, need)} из ${need}`;
}

export function rewardText({ reward }: Pick<Opp, 'reward'>): string {
  const parts = [
    reward.money ? `§${money(reward.money)}` : '',
    reward.items ? 'оплата за вещи' : '',
    reward.perf ? `+${reward.perf} к работе` : '',
    reward.skill ? SKILLS[reward.skill[0]]!.name.toLowerCase() : '',
    reward.grade ? `+${reward.grade} к оценке` : '',
  ].filter(Boolean);
  return parts.length > 0 ? parts.join(', ') : reward.mood ? 'хорошее настроение' : '';
}

function complete(world: World, task: Errand): void {
  const row = OPPS[task.id]!;
  const sim = world.dollhome[task.sim]!;
  const { money: sum, perf, skill, grade, mood, items } = row.reward;
  end(world, task);
  // What deliver gathered is paid out only if the reward has items: 100 in money and 40 gathered
  // make 140.
  const paid = (sum ?? 0) + (items ? task.paid : 0);
  if (paid) earn(world, paid, `«${row.title}»: +§${money(paid)}`, sim);
  if (perf && sim.job?.id === row.key) sim.job.perf = Math.min(100, sim.job.perf + perf);
  if (skill) practice(world, sim, skill[0], 1, skill[1]);
  if (grade && sim.school) sim.school.grade = Math.min(100, sim.school.grade + grade);
  addMood(world, sim, mood ?? 'amused');
  bump(sim, 'errands');
  post(world, 'opp', `Сделано: «${row.title}» (${sim.name}). ${rewardText(row)}`, { sim: sim.id, done: true });
}

/** Time is spent at places, deadlines pass, the telephone rings. */
export function step(world: World, dt: number): void {
  const { opps } = world;
  const now = nowOf(world);
  // Goes over a copy, since complete and fail take errands out of active.
  for (const task of [...opps.active]) {
    const sim = world.dollhome[task.sim]!;
    const [kind, , , place] = OPPS[task.id]!.goal;
    if (kind === 'visit' && sim.inside?.id === place) task.have += dt;
    const [have, need] = progress(world, task);
    // Done is tested before the deadline, so an errand finished at the last moment still counts.
    if (have >= need) complete(world, task);
    else if (now > task.until) fail(world, task);
  }
  // A waiting offer holds up new ones and lapses after 300 minutes.
  if (now < opps.next || opps.offer) {
    if (opps.offer && now > opps.offer.at + 300) decline(world);
    return;
  }
  // The next call is 420 to 1019 minutes away; a roll of 0.5 gives 720. It is set before the
  // checks below, so a call that finds nobody awake, or the clock outside 480 to 1260, is lost and
  // not put off.
  opps.next = now + 420 + Math.floor(roll(opps) * 600);
  const awake = world.family.filter((sim) => sim.needs && isAtLeast(sim, 'child') && sim.act?.ad !== 'bed_sleep');
  if (awake.length === 0 || world.clock < 480 || world.clock > 1260) return;
  const sim = choose(opps, awake);
  const isAtWork = sim.inside !== null && sim.job !== null && placeOf(world, sim.inside.id)?.kind === 'work';
  const row = pick(world, sim, isAtWork ? ['career'] : null);
  if (row) offer(world, sim, row, isAtWork);
}

export function lotOf(world: World, { id }: Pick<Errand, 'id'>): Lot | undefined {
  return placeOf(world, OPPS[id]!.goal[3]);
}

/**
 * Describes the visit under way, or gives null if the sim isn't inside the place of an unfinished
 * one. MET is a bit in f, so the people listed are those this sim has met.
 */
export function status(world: World, sim: Sim) {
  const task = activeOf(world, sim).find((one) => {
    const [kind, , n, place] = OPPS[one.id]!.goal;
    return kind === 'visit' && place === sim.inside?.id && one.have < n * 60;
  });
  if (!task || !sim.inside) return null;
  const left = Math.max(0, OPPS[task.id]!.goal[2] * 60 - task.have);
  return {
    state: null,
    school: false,
    opp: true,
    place: sim.inside,
    left,
    tone: null,
    tones: null,
    inside: world.dollhome.filter(
      (one) => one !== sim && one.inside === sim.inside && (find(world, sim, one)?.f ?? 0) & MET,
    ),
    text: `${sim.name}: «${OPPS[task.id]!.title}», ещё ${timeText(Math.ceil(left))}`,
  };
}

/**
 * Keeps the place in the bag beside the thing, because deliver removes by index.
 */
const deliverable = (sim: Sim, kind: string): [Thing, number][] =>
  (sim.bag ?? []).map((thing, at): [Thing, number] => [thing, at]).filter(([{ k }]) => k === kind);

export function lotMenu(world: World, sim: Sim, goal: Goal): Option[] {
  return activeOf(world, sim).flatMap((task): Option[] => {
    const { title, goal: row } = OPPS[task.id]!;
    const [kind, key, n, place] = row;
    if (place !== goal.enter?.id) return [];
    if (kind === 'visit') return [{ label: `Задание: ${title}`, icon: 'star', go: goal }];
    const left = n - task.have;
    const count = deliverable(sim, key).length;
    return [
      {
        label: `Сдать: ${title} (${Math.min(count, left)} из ${left})`,
        icon: 'basket',
        go: goal,
        deliver: task.id,
        closed: count === 0 ? 'Нужных вещей в инвентаре нет' : null,
      },
    ];
  });
}

/**
 * Hands things in from the end of the bag and returns how many went. Their worth, times PAY for
 * the kind or 1, gathers in task.paid until complete.
 */
export function deliver(world: World, sim: Sim, id: string): number {
  const task = activeOf(world, sim).find((one) => one.id === id);
  if (!task) return 0;
  const { title, goal } = OPPS[id]!;
  const left = goal[2] - task.have;
  const given = deliverable(sim, goal[1]).slice(-left);
  let sum = 0;
  // Goes backwards because splice moves what lies behind: with places 1 and 4, taking 1 first
  // would shift the other to 3.
  for (const [thing, at] of given.toReversed()) {
    sum += value(world, sim, thing);
    sim.bag!.splice(at, 1);
  }
  task.have += given.length;
  task.paid += Math.round(sum * (PAY[goal[1]] ?? 1));
  post(world, 'opp', `Сдано для «${title}»: ${given.length} из ${left}`, { sim: sim.id });
  return given.length;
}

export const selfMenu = (_world: World, sim: Sim): Option[] =>
  SELF.filter((id) => adAllowed(ADS[id]!, sim)).map((id) => ({
    label: ADS[id]!.name,
    icon: ADS[id]!.icon,
    ad: id,
    closed: id === 'music_concert' && !sim.bag?.some(({ k }) => k === 'guitar') ? 'Нужна гитара в инвентаре' : null,
  }));

/**
 * Sims inside a place, in a car or on their home lot find nothing. The sum lies between 5 and 60:
 * a roll of 0.5 gives 32.5, rounded to 33.
 */
export function luck(world: World): void {
  for (const sim of world.family) {
    if (!sim.needs || sim.inside || sim.car || sim.lot === sim.home) continue;
    if (roll(world.opps) >= (has(sim, 'lucky') ? LUCK : LUCK_ANY)) continue;
    const sum = Math.round(LUCK_SUM[0] + roll(world.opps) * (LUCK_SUM[1] - LUCK_SUM[0]));
    earn(world, sum, `${sim.name}: на дороге нашлись деньги, +§${sum}`, sim);
    addMood(world, sim, 'foundIt');
    bump(sim, 'wallet');
  }
}
export const daysLeft = (world: World, { until }: Errand): string => {
  // Hours are rounded up and don't fall below 0. Above 30 they are shown as days, so 36 hours read
  // as 2 days.
  const hours = Math.max(0, Math.ceil((until - nowOf(world)) / 60));
  return hours > 30
    ? `осталось ${Math.round(hours / 24)} ${agree(Math.round(hours / 24), 'день', 'дня', 'дней')}`
    : `осталось ${hours} ч`;
};

// Saves.

export const pack = ({ opps: o, news }: World): unknown[] => [
  o.rs,
  o.next,
  o.offer && [o.offer.id, o.offer.sim, o.offer.at, o.offer.work],
  o.active.map((t) => [t.id, t.sim, t.at, t.until, t.target, t.base, t.have, t.paid]),
  Object.entries(o.cool),
  news.map(({ day, text }) => [day, text]),
];
/**
 * Checks what pack wrote and hands it on unchanged for apply. world.dollhome has to be filled by
 * now, as sims are looked up there. The 6 is the number of entries in pack, so both have to change
 * together.
 */
export function unpack(world: World, stored: Stored): Stored {
  if (stored === null || stored === undefined) return null;
  if (!Array.isArray(stored) || stored.length !== 6 || !Number.isFinite(stored[0]) || !Array.isArray(stored[3]))
    throw new Error('повреждены возможности');
  if (stored[2] && !OPPS[stored[2][0]]) throw new Error('неизвестная возможность в файле');
  for (const [id, sim] of stored[3])
    if (!OPPS[id] || !world.dollhome[sim]) throw new Error('неизвестная возможность в файле');
  return stored;
}
/**
 * Starts afresh, so a save without this part still gets a usable state and no old news. The order
 * of the fields has to match pack, as they are stored without names.
 */
export function apply(world: World, stored: Stored): void {
  world.opps = fresh(world.seed);
  world.news = [];
  if (!stored) return;
  const [rs, next, asked, active, cool, news] = stored;
  world.opps = {
    rs,
    next,
    offer: asked && { id: asked[0], sim: asked[1], at: asked[2], work: asked[3] },
    active: active.map(([id, sim, at, until, target, base, have, paid]: Stored) => ({
      id,
      sim,
      at,
      until,
      target,
      base,
      have,
      paid,
    })),
    cool: Object.fromEntries(cool),
  };
  world.news = news.map(([day, text]: Stored) => ({ day, text }));
}
