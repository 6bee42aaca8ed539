/*
 * Works out shifts and school hours from the clock and the tables, and turns time spent there into
 * performance, pay, moods and notices. currentShift stores nothing: it derives the shift from
 * game.t, while job.doneDay and flags.skip keep a finished or skipped one from coming up again.
 * startShift opens a shift; endShift closes it, pays, and hands over to promote or fireSim when
 * performance reaches an end of its scale. School runs in the same way through schoolShift,
 * schoolTick and endSchool. Bills gather in hh.bills until payBills empties the list, and
 * repoCheck reports those left too long. The selling functions turn things in sim.inv into money.
 */
import { bySex } from '#lib/by-sex.ts';
import { formFor } from '#lib/counted.ts';
import { clamp } from '#lib/numbers.ts';
import { CAREERS, type Career, type Level, SCHOOL } from '../tables/careers.ts';
import { OBJECTS } from '../tables/objects.ts';
import { COLLECT } from '../tables/skills.ts';
import { DAY, dowOf, fmtMoney, HOUR } from './core.ts';
import type { Game, Household } from './game.ts';
import type { Item, Sim } from './sim.ts';
import { gainSkill } from './wishes.ts';

export interface Shift {
  place: string;
  /**
   * Start and end are absolute game time, on the same scale as game.t, so the end of a night shift
   * simply lies in the next day.
   */
  start: number;
  end: number;
  /**
   * The day on which the shift begins, also for a night shift. doneDay and flags.skip are compared
   * with this number, not with today's.
   */
  day: number;
  hours: number;
  /**
   * Pay for one hour; endShift multiplies it by the hours and by the share worked.
   */
  pay: number;
}

export const jobDef = (sim: Sim): Career | undefined => (sim.job ? CAREERS[sim.job.c] : undefined);

/**
 * Levels count from 1. With branchAt 6, level 5 is levels[4] of the common ladder and level 6 is
 * levels[0] of the branch. A branch name that the career does not have falls back to its first
 * branch, so a job without a choice still has a level.
 */
const levelAt = (career: Career, lvl: number, branch: string): Level | undefined => {
  if (lvl < career.branchAt) return career.levels[lvl - 1];
  const chosen = career.branches[branch] ?? Object.values(career.branches)[0];
  return chosen?.levels[lvl - career.branchAt];
};
export const jobLevel = (sim: Sim): Level | undefined => {
  const career = jobDef(sim);
  return career && levelAt(career, sim.job!.lvl, sim.job!.branch);
};
/**
 * The longest branch sets the limit: branchAt 6 with branches of 4 and 5 levels gives 10. On the
 * shorter branch levelAt finds nothing at level 10, and nextLevelDef turns that into null.
 */
const maxLevel = (career: Career): number =>
  career.branchAt - 1 + Math.max(...Object.values(career.branches).map(({ levels }) => levels.length));
export const jobTitle = (sim: Sim): string => jobLevel(sim)?.title ?? '';

/**
 * Gives the shift that is running or still to come today, so a caller has to compare start with
 * game.t to know whether it has begun. Null means no job, a day off, or a shift that is over, done
 * or skipped.
 */
export function currentShift(game: Game, sim: Sim): Shift | null {
  const [career, level] = [jobDef(sim), jobLevel(sim)];
  if (!career || !level || !sim.job) return null;
  const today = Math.floor(game.t / DAY);
  // A shift from 22 for 8 hours reaches 30, past 24. At three in the morning it belongs to
  // yesterday, and yesterday's weekday decides whether it takes place.
  const isNight = level.start + level.hours > 24;
  const shiftOn = (day: number): Shift | null => {
    if (!career.days[dowOf(day)]) return null;
    const start = day * DAY + level.start * HOUR;
    const end = start + level.hours * HOUR;
    if (game.t >= end || sim.job!.doneDay === day || sim.flags.skip === day) return null;
    return { place: career.place, start, end, day, hours: level.hours, pay: level.pay };
  };
  // Yesterday's night shift goes on after midnight, whatever today is.
  return (isNight && shiftOn(today - 1)) || shiftOn(today);
}

/**
 * Expects a sim with a job. The first 15 units of time after the start are still punctual; beyond
 * that performance falls by 8, unless the sim has the green_light reward.
 */
export function startShift(game: Game, sim: Sim, shift: Shift): void {
  const job = sim.job!;
  Object.assign(job, { inShift: true, startT: game.t, worked: 0 });
  if (game.t <= shift.start + 15 || sim.hasReward('green_light')) return;
  job.perf = clamp(job.perf - 8, -100, 100);
  sim.addMood('late_work', game.t);
  game.notify(`${sim.first} опоздал${bySex(sim, '', 'а')} на работу. Начальник недоволен.`, {
    sim,
    icon: 'm_clock',
    minor: true,
  });
}

/**
 * Null both at the top of the career and without a job; promote relies on this before it raises
 * the level.
 */
export function nextLevelDef(sim: Sim): Level | null {
  const career = jobDef(sim);
  if (!career || !sim.job) return null;
  const next = sim.job.lvl + 1;
  return next > maxLevel(career) ? null : (levelAt(career, next, sim.job.branch) ?? null);
}

export function hire(game: Game, sim: Sim, career: string): void {
  // The job has to be set before currentShift and jobTitle below, as both read it. Taking on a new
  // career starts over at level 1 with no performance carried along.
  sim.job = { c: career, lvl: 1, branch: '', perf: 0, inShift: false, startT: 0, doneDay: -1 };
  const running = currentShift(game, sim);
  // currentShift also returns a shift that is still ahead. With a start at 9:00, somebody hired at
  // 8:31 has that day marked as done, while at 8:30 he is still expected.
  if (running && game.t > running.start - 30) sim.job.doneDay = running.day; // Nobody is late on the day he is taken on.
  sim.addMood('hired', game.t);
  game.note(sim, { k: 'career', event: 'hired', c: career });
  game.notify(
    `${sim.first} теперь ${bySex(sim, 'работает сам', 'работает сама')}: «${jobTitle(sim)}». Мама уже обзвонила всех.`,
    { sim, icon: CAREERS[career]!.icon },
  );
}

/** What a day's work does: performance, money, a step up, or the door. */
export function endShift(game: Game, sim: Sim, shift: Shift, minutes: number): void {
  const { job } = sim;
  const [career, level] = [jobDef(sim), jobLevel(sim)];
  if (!job || !career || !level) return;
  job.inShift = false;
  // From here on currentShift no longer returns this shift, even if the sim leaves long before its
  // end.
  job.doneDay = shift.day;
  // Overtime counts for nothing: 10 hours on an 8-hour shift still give a share of 1. The share
  // scales both the performance and the pay.
  const share = clamp(minutes / (shift.hours * HOUR), 0, 1);
  const asked = Object.entries(level.skills ?? {});
  // The mean of skill over need. One strong skill makes up for a weak one only up to 1.4, and the
  // lower bound of 1 for the need avoids a division by zero. A level that asks for nothing counts
  // as fully ready.
  const ready = asked.length
    ? asked.reduce((sum, [skill, need]) => sum + clamp(sim.skillLevel(skill) / Math.max(1, need), 0, 1.4), 0) /
      asked.length
    : 1;
  // Mood 50 and skill 2 where 4 is needed give 4.5 − 0.75 = 3.75 for a full shift, before traits
  // and rewards. Below a readiness of 0.55 the skills pull performance down.
  const gain =
    (sim.mood / 100) * 9 +
    (ready - 0.55) * 15 +
    (sim.has('workaholic') ? 4 : 0) +
    (sim.has('ambitious') ? 2 : 0) +
    (sim.hasReward('boss_friend') ? 5 : 0);
  job.perf = clamp(job.perf + gain * share, -100, 100);
  // With pay 20 and 6 of 8 hours worked, 20 × 8 × 0.75 gives 120. It is earned before promote, so
  // the day is still paid at the old level.
  game.earn(sim, Math.round(level.pay * shift.hours * share), 'Зарплата');
  game.note(sim, { k: 'career', event: 'shift' });
  sim.addMood(sim.mood < 0 ? 'hard_work' : sim.has('couch_potato') ? 'slacked' : 'hard_work', game.t);
  if (job.perf >= 100) promote(game, sim);
  else if (job.perf <= -100) fireSim(game, sim);
}

export function promote(game: Game, sim: Sim): void {
  const { job } = sim;
  const career = jobDef(sim);
  if (!job || !career || !nextLevelDef(sim)) {
    // At the top of the ladder performance drops back to 60, otherwise it would stay at 100 and
    // each further good shift would end up here again.
    if (job) job.perf = 60;
    return;
  }
  job.lvl++;
  job.perf = 10;
  // The branch is settled on reaching branchAt. The active household gets the first one at once
  // and a dialog on top, so the job is complete even if no hook answers; for others the branch is
  // drawn at random.
  if (job.lvl === career.branchAt && !job.branch) {
    const keys = Object.keys(career.branches);
    job.branch = keys[game.isActive(sim) ? 0 : game.rng.int(0, keys.length - 1)]!;
    if (game.isActive(sim)) game.hooks.dialog?.('branch', { sim, career });
  }
  // Uses the new level, so it has to come after the level and branch are set. Level 3 with pay 25
  // brings 180 + 100 = 280.
  const bonus = 60 * job.lvl + jobLevel(sim)!.pay * 4;
  game.earn(sim, bonus, 'Премия');
  sim.addMood('promoted', game.t);
  game.note(sim, { k: 'career', event: 'promoted', lvl: job.lvl });
  game.notify(`${sim.first} ${bySex(sim, 'повышен', 'повышена')}: «${jobTitle(sim)}». Премия ${fmtMoney(bonus)}.`, {
    sim,
    icon: career.icon,
    kind: 'promotion',
  });
  if (game.isActive(sim)) game.sound('promotion', sim);
}

function fireSim(game: Game, sim: Sim): void {
  // The title must be read before the job is cleared, or the notice would name an empty one.
  const title = jobTitle(sim);
  sim.job = null;
  sim.addMood('fired', game.t);
  game.note(sim, { k: 'career', event: 'fired' });
  game.notify(`${sim.first} уволен${bySex(sim, '', 'а')} с должности «${title}». Работу придётся искать заново.`, {
    sim,
    icon: 'm_sad',
  });
}

export function skipWork(game: Game, sim: Sim): void {
  const shift = currentShift(game, sim);
  if (!shift || !sim.job) return;
  // Set for the day on which the shift begins, so currentShift returns null for it while the next
  // day is unaffected.
  sim.flags.skip = shift.day;
  sim.job.perf = clamp(sim.job.perf - 20, -100, 100);
  // Walks a copy, so that the loop does not depend on what cancelling does to the queue.
  // Performance may reach −100 here, but dismissal is decided in endShift.
  for (const action of [...sim.queue]) if (action.key === 'go_work') game.agenda.cancel(sim, action);
  game.note(sim, { k: 'career', event: 'skip' });
  game.notify(`${sim.first} взял${bySex(sim, '', 'а')} отгул. Начальству это не понравилось.`, {
    sim,
    icon: 'm_briefcase',
    minor: true,
  });
}

/**
 * Like currentShift, this also returns hours that have not begun yet. They last up to and
 * including the end, and stop earlier once endSchool has noted the day.
 */
export function schoolShift(game: Game, sim: Sim): { start: number; end: number } | null {
  const day = Math.floor(game.t / DAY);
  if (!sim.school || !SCHOOL.days[dowOf(day)]) return null;
  const { start, hours } = sim.age === 'teen' ? SCHOOL.teen : SCHOOL.child;
  const from = day * DAY + start * HOUR;
  const end = from + hours * HOUR;
  return game.t > end || sim.school.day === day ? null : { start: from, end };
}

export function schoolTick(game: Game, sim: Sim, dt: number): void {
  const shift = schoolShift(game, sim);
  // Waits only for hours still to begin. Without a shift the lines below run all the same, so this
  // must be called just for sims who are at school.
  if (!sim.school || (shift && game.t < shift.start)) return;
  const rate = sim.mood >= 40 ? 2 : sim.mood >= 0 ? 1 : sim.mood >= -35 ? -1 : -2.5;
  // The rate is doubled per 60 units of time: a mood of 40 brings 4 points, one of −40 costs 5.
  sim.school.perf = clamp(sim.school.perf + ((rate * dt) / 60) * 2, -100, 100);
  gainSkill(game, sim, 'logic', 0.1 * dt);
  sim.addNeed('social', 0.2 * dt);
}

export function endSchool(game: Game, sim: Sim, early: boolean): void {
  if (!sim.school) return;
  sim.school.day = Math.floor(game.t / DAY);
  if (early) sim.school.perf = clamp(sim.school.perf - 10, -100, 100);
  // Homework that is still in the inventory is not doubled; it keeps its progress and its old day.
  if (!sim.inv.some(({ k }) => k === 'homework')) sim.inv.push({ k: 'homework', p: 0, day: sim.school.day });
  game.notify(`${sim.first} вернул${bySex(sim, 'ся', 'ась')} из школы. Не забудьте сделать уроки!`, {
    sim,
    icon: 'm_book',
    minor: true,
  });
}

/**
 * Takes the first threshold that is met, so the steps must stay in falling order. 60 is an A, 59 a
 * B, and below −40 it is an F.
 */
const gradeOf = (perf: number): string => {
  const steps = [
    [85, 'A+'],
    [60, 'A'],
    [35, 'B'],
    [0, 'C'],
    [-40, 'D'],
  ] as const;
  return steps.find(([least]) => perf >= least)?.[1] ?? 'F';
};

export function reportCards(game: Game): void {
  for (const sim of game.dollhome.values()) {
    if (sim.dead || !sim.school) continue;
    const grade = gradeOf(sim.school.perf);
    sim.school.grade = grade;
    if (grade === 'A' || grade === 'A+') {
      sim.addMood('report_a', game.t);
      for (const id of sim.parents) game.dollhome.get(id)?.addMood('proud_parent', game.t);
    }
    if (grade === 'F') sim.addMood('report_f', game.t);
    game.note(sim, { k: 'grade', grade });
    game.notify(`${sim.first} получил${bySex(sim, '', 'а')} табель. Оценка за неделю: ${grade}.`, {
      sim,
      icon: 'm_book',
    });
  }
}

/**
 * Counts the land and the table price of visible things, not what a thing is worth now. 20000
 * gives 240 + 40 = 280; one frugal member lowers that to 238, and a second changes nothing more.
 */
function billAmount(game: Game, hh: Household): number {
  const lot = game.lots[hh.lot];
  if (!lot) return 0;
  let value = lot.land;
  for (const ob of game.world.eachInLot(lot.id)) if (!OBJECTS[ob.t]!.hidden) value += OBJECTS[ob.t]!.price;
  const bill = Math.round(value * 0.012 + 40);
  return game.members(hh).some((sim) => sim.has('frugal')) ? Math.round(bill * 0.85) : bill;
}

const mailboxOf = (game: Game, hh: Household) => game.world.objectsInLot(hh.lot, ({ t }) => t === 'mailbox')[0];

export function sendBills(game: Game): void {
  const hh = game.active;
  if (!hh || hh.lot < 0) return;
  const amount = billAmount(game, hh);
  // The debt exists even where no mailbox stands; the box merely shows that mail has come.
  hh.bills.push({ amount, t: game.t, paid: false });
  const box = mailboxOf(game, hh);
  if (box) {
    box.st.mail = true;
    game.dirtyObjs();
  }
  game.notify(`Пришли счета на ${fmtMoney(amount)}. Оплатите их у почтового ящика в течение трёх дней.`, {
    icon: 'm_money',
    force: true,
  });
}

export const unpaid = (hh: Household): number =>
  hh.bills.reduce((sum, { amount, paid }) => sum + (paid ? 0 : amount), 0);

export function payBills(game: Game, sim: Sim): void {
  const hh = game.hh(sim);
  const total = hh ? unpaid(hh) : 0;
  if (!hh || total === 0) return;
  // All or nothing: with too little money not even a single bill is paid.
  if (hh.funds < total) {
    game.notify(`Не хватает денег, чтобы оплатить счета (${fmtMoney(total)}).`, { sim, icon: 'm_money' });
    return;
  }
  hh.funds -= total;
  // Marked before the list is emptied, so that a bill somebody still refers to reads as paid.
  for (const bill of hh.bills) bill.paid = true;
  hh.bills = [];
  const box = mailboxOf(game, hh);
  if (box) box.st.mail = false;
  game.dirtyObjs();
  game.fx('money', sim, `−${fmtMoney(total)}`, 3, false);
  game.note(sim, { k: 'bills' });
  game.notify(`Счета оплачены: ${fmtMoney(total)}.`, { sim, icon: 'm_money', minor: true });
}

export function repoCheck(game: Game): void {
  const hh = game.active;
  if (!hh || hh.lot < 0) return;
  const late = hh.bills.filter(({ paid, t }) => !paid && game.t - t > 7200);
  // One open repo service at a time. The bills stay in the list, so without this test the next
  // call would order another for the same debt.
  if (late.length === 0 || game.services.some(({ kind, done }) => kind === 'repo' && !done)) return;
  game.services.push({
    kind: 'repo',
    at: game.t,
    lot: hh.lot,
    amount: late.reduce((sum, { amount }) => sum + amount, 0),
  });
}

export function deliverPaper(game: Game): void {
  const hh = game.active;
  if (!hh || hh.lot < 0) return;
  const { world } = game;
  const box = mailboxOf(game, hh);
  // With two newspapers lying about, no third is brought.
  if (!box || world.objectsInLot(hh.lot, ({ t }) => t === 'newspaper').length >= 2) return;
  const tile = world.nearestWalkable(
    box.x,
    box.y,
    3,
    (x, y) => world.lotAt(x, y) === hh.lot && !world.layer.ground[world.li(x, y)],
  );
  if (tile) world.placeObject('newspaper', tile[0], tile[1], 0, { st: { day: game.day } });
}

export function payRoyalties(game: Game): void {
  for (const hh of game.households.values()) {
    // Added up before the weeks are counted down, so the last week is still paid: 50 for 2 weeks
    // comes twice, then the entry is dropped.
    const sum = hh.royalties.reduce((total, { weekly, weeks }) => total + (weeks > 0 ? weekly : 0), 0);
    hh.royalties = hh.royalties.map((one) => ({ ...one, weeks: one.weeks - 1 })).filter(({ weeks }) => weeks > 0);
    if (sum <= 0) continue;
    hh.funds += sum;
    if (hh.id === game.activeHH)
      game.notify(`Пришли гонорары за книги: ${fmtMoney(sum)}.`, { icon: 'sk_writing', minor: true, force: true });
  }
}

/** What somebody would pay for it; nothing for homework. Furniture is second-hand as soon as one has it. */
export function worthOf({ k, c, value, broken }: Item): number {
  if (k === 'collect') return COLLECT[String(c)]?.value ?? 10;
  // A thing whose value is missing or not a number is worth 0, and sell leaves such things in the
  // inventory.
  const price = typeof value === 'number' ? value : 0;
  return k === 'obj' ? Math.round(price * (broken === true ? 0.3 : 0.66)) : price;
}

/** A picture has found a wall that is not the painter's. */
export function sold(game: Game, sim: Sim, what: string, value: number): void {
  if (what === 'painting') sim.count('paintingsSold');
  game.note(sim, { k: 'sell', what, value });
}

export function sellItems(game: Game, sim: Sim, kinds: readonly string[]): void {
  sell(game, sim, (item) => kinds.includes(item.k));
}

export function sell(game: Game, sim: Sim, isChosen: (item: Item) => boolean): void {
  // Worthless things stay with the sim even when chosen. The goods are then taken out by identity,
  // so an equal item that was not chosen remains.
  const goods = sim.inv.filter((item) => isChosen(item) && worthOf(item) > 0);
  sim.inv = sim.inv.filter((item) => !goods.includes(item));
  for (const item of goods) sold(game, sim, item.k, worthOf(item));
  const [sum, count] = [goods.reduce((all, item) => all + worthOf(item), 0), goods.length];
  if (sum <= 0) return;
  game.earn(sim, sum, 'Продажа');
  game.notify(`${sim.first} продаёт ${count} ${formFor(count, 'вещь', 'вещи', 'вещей')} за ${fmtMoney(sum)}.`, {
    sim,
    icon: 'm_money',
    minor: true,
  });
}
