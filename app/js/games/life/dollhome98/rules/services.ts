/*
 * Brings townspeople to the family's house to help, rescue, steal or collect debts, and keeps the
 * mailbox and the record of thefts and neglected children. step drives it: it moves every duty on,
 * then starts what is due by the clock, while call starts what somebody orders. dispatch picks a
 * free person and writes a duty with a list of tasks. stepDuties takes the duty from go through
 * work to leave, taskDone carries out a finished task, and leave charges for the visit. Bills,
 * thefts, strikes and the random state live in world.service.
 */
import { clamp } from '#lib/numbers.ts';
import { KINDS } from '../tables/objects.ts';
import { hashOf, lower, money, roll } from './core.ts';
import { coupon, type Option, spend } from './econ.ts';
import { burning, putOut } from './food.ts';
import * as House from './house.ts';
import { addMood } from './moods.ts';
import { familyName } from './people.ts';
import { dropCurrent } from './queue.ts';
import { faceTo, go, groundY, hold, placesOf } from './sim.ts';
import { callOn, leave as leaveFamily } from './social.ts';
import { bump } from './stats.ts';
import {
  type DutyTask,
  type Item,
  isAtLeast,
  type Lot,
  nowOf,
  owns,
  post,
  type Service,
  type Sim,
  type Stored,
  type World,
} from './types.ts';
import {
  type Chore,
  tasks as choresOf,
  clearChore,
  enjoyOrder,
  giveBack,
  mopSpot,
  repaired,
  takeAway,
} from './upkeep.ts';

/**
 * In minutes of nowOf. A duty that is not finished by then is cut short, and the way home gets the
 * same time again.
 */
const DUTY_LIMIT = 300;
const PATROL = 70;
const MAID_FEE = 25;
const MAID_TASK = 6;
const REPAIR_FEE = 30;
const REPAIR_ITEM = 22;
export const NANNY_HOUR = 12;
const STEAL_MINS = 14;
const NEIGHBOUR = 0.4;
const RECOVER = 0.55;
/**
 * Red bills of 200 send the collector for things worth 250.
 */
const COLLECT_EXTRA = 1.25;

/** Role: the name on its bills, how it is told, and who does it. */
const ROLES: Readonly<Record<string, readonly [name: string, told: string, who: string]>> = {
  maid: ['Уборка', 'Уборка в пути. Свою тряпку считает родной', 'adult'],
  repair: ['Мастер', 'Мастер в пути. Гайка с ним', 'adult'],
  nanny: ['Няня', 'Няня в пути. Сказки с собой', 'teen'],
  police: ['Полиция', 'Полиция в пути. Просят ничего не красть до приезда', 'police'],
  fire: ['Пожарные', 'Пожарные едут. Вода с ними, чай с вас', 'fire'],
  burglar: ['Вор', '', 'crime'],
  collector: ['Коллектор', '', 'adult'],
  pizza: ['Пицца', 'Пицца едет. Она горячая, ругается', 'teen'],
};
/**
 * Roles that are not listed get their ride in dispatch: a burglar or anyone with a car gets none
 * from here, others the carpool.
 */
const RIDES: Readonly<Record<string, string>> = {
  police: 'car_police',
  fire: 'car_fire',
  maid: 'car_van',
  repair: 'car_van',
  collector: 'car_van',
  pizza: 'car_wagon',
};
/**
 * These are bases, not kinds, so an item is looked up in KINDS before it is compared. The same
 * holds for KEEP.
 */
const STEAL = ['tv', 'stereo', 'computer', 'picture', 'aquarium', 'telescope', 'guitar', 'statue', 'clock', 'gnome'];
/**
 * What the collector leaves standing, however large the debt is.
 */
const KEEP = new Set([
  'toilet',
  'bed',
  'crib',
  'fridge',
  'stove',
  'counter',
  'table',
  'chair',
  'phone',
  'shower',
  'bath',
  'sink',
  'kitchen_sink',
  'mailbox',
  'trash',
  'garden',
  'tree',
  'hedge',
  'flowerbed',
  'door',
  'pond',
]);

/**
 * The random state comes from the town's seed, so the same seed gives the same start, and rolls
 * here do not disturb the world's own rs. A seed of 0 counts as 1. Days begin at -1 because 0 is a
 * real day: with 0 the first paper would count as delivered.
 */
export const init = (world: World): Service => ({
  rs: (world.seed || 1) ^ 0x5eed,
  mail: { bills: [], letters: [] },
  out: -1,
  paper: -1,
  burglar: 0,
  maid: 0,
  nanny: 0,
  repair: 0,
  pizza: [],
  stolen: [],
  strikes: 0,
  strikeDay: -1,
  alone: 0,
  asked: -1,
  report: 0,
  done: {},
});

/**
 * Without a family, or with a family that has no home, the first lot stands in.
 */
const homeOf = (world: World): Lot => world.family[0]?.home ?? world.lots[0]!;
const modelOf = ({ kind }: Item): string => KINDS[kind]!.name;
const familyOf = ({ family }: World): string => familyName(family[0]?.kinOf || family[0]?.name || 'без имени');
const tell = (world: World, text: string): void => {
  world.news.push({ day: world.day, text });
};
const members = (world: World): Sim[] => world.family.filter(({ needs }) => needs);

// Who comes.

function staff(world: World, role: string, skip: readonly Sim[] = []): Sim | null {
  // The pool is narrowed by what ROLES asks for: a teen, an adult with the right work, an adult
  // whose day leads to the fire lot, or an adult without a job.
  const wanted = ROLES[role]![2];
  const pool = world.dollhome.filter((one) => one.free && !one.duty && !one.visit && !skip.includes(one));
  // A plan counts as a job too: the second entry of the day names a lot, and a lot of kind work
  // means employed.
  const hasJob = (one: Sim) => one.work !== null || world.lots[one.day?.[1]?.[1] ?? -1]?.kind === 'work';
  const fitting =
    wanted === 'teen'
      ? pool.filter(({ age }) => age === 'teen')
      : wanted === 'police' || wanted === 'crime'
        ? pool.filter(({ age, work }) => age === 'adult' && work?.id === wanted)
        : wanted === 'fire'
          ? pool.filter((one) => one.age === 'adult' && world.lots[one.day?.[1]?.[1] ?? -1]?.id === 'fire')
          : pool.filter((one) => one.age === 'adult' && !hasJob(one));
  // When no fitting officer, firefighter or thief is free, any adult without a job steps in. Teen
  // roles have no such substitute, so the list can be empty and the answer null.
  const list =
    fitting.length > 0 || wanted === 'teen' ? fitting : pool.filter((one) => one.age === 'adult' && !hasJob(one));
  // The hash of the role picks the person, so a role gets the same one again as long as the list
  // stays the same.
  return list[hashOf(role) % Math.max(1, list.length)] ?? null;
}

function dispatch(
  world: World,
  role: string,
  tasks: DutyTask[],
  options: { skip?: Sim[]; long?: boolean; by?: number } = {},
): Sim | null {
  const sim = staff(world, role, options.skip);
  if (!sim) return null;
  const lot = homeOf(world);
  // A crew member who is neither live nor in a car is first set down on a road some way off, and
  // the drive to the house begins there.
  if ((role === 'police' || role === 'fire') && !sim.live && !sim.car) toPatrol(world, sim, lot);
  // i is the task in hand, and wait at -1 means that its time has not begun. An empty list of
  // tasks is allowed: the person comes, finds nothing to do and leaves. A long duty may last 4 ×
  // 300 = 1200 minutes before it has to be extended.
  sim.duty = {
    kind: role,
    lot: lot.index,
    phase: 'go',
    sent: 0,
    door: [...lot.doorOut],
    tasks,
    i: 0,
    wait: -1,
    moving: 0,
    until: nowOf(world) + DUTY_LIMIT * (options.long ? 4 : 1),
    ride: RIDES[role] ?? (sim.hasCar || role === 'burglar' ? null : 'carpool'),
    paid: 0,
    by: options.by ?? -1,
  };
  return sim;
}

function toPatrol(world: World, sim: Sim, lot: Lot): void {
  const [x, z] = lot.doorOut;
  // A door at x 178.5 asks for the node nearest to 248.5, a door at 230 for the one nearest to
  // 160.
  const node = world.roads.nearest(x + (x < 192 ? PATROL : -PATROL), z);
  // The trip, goal and orders of before are wiped together with the old place, since they belong
  // to a way that no longer starts here.
  Object.assign(sim, {
    x: node.x,
    z: node.z,
    floor: 0,
    inside: null,
    state: 'idle',
    trip: null,
    path: [],
    order: null,
    goal: null,
    after: null,
    thenGo: null,
  } satisfies Partial<Sim>);
  sim.lot = world.ground.lotAt(node.x, node.z);
  // Uses the lot that was set one line above, so the two lines cannot change places.
  sim.y = groundY(world, 0, sim.lot, node.x, node.z);
}

/** A place to stand at an item, and what is done there. */
function task(lot: Lot, kind: string, item: Item, mins: number, clip: string, a: string): DutyTask {
  // Places of items are counted from the lot's corner, so the lot's x and z are added. x, z and f
  // say where to stand, tx and tz what to face, and a carries a text that taskDone turns back into
  // an index or a chore.
  const [x, z] = placesOf(lot, item)[0] ?? House.frontOf(item);
  return { kind, x: lot.x + x, z: lot.z + z, f: item.floor, tx: lot.x + item.x, tz: lot.z + item.z, mins, clip, a };
}

function cleanTask(lot: Lot, { kind, item, puddle }: Chore): DutyTask {
  if (puddle) {
    // A puddle is already placed in town coordinates, so no corner is added, and its place serves
    // as its name: at 150, 160 on floor 0 it becomes puddle:150:160:0.
    const [x, z] = mopSpot(lot, puddle);
    return {
      kind: 'clean',
      x,
      z,
      f: puddle[2],
      tx: puddle[0],
      tz: puddle[1],
      mins: 6,
      clip: 'wash',
      a: `puddle:${puddle[0]}:${puddle[1]}:${puddle[2]}`,
    };
  }
  const mins = { dishes: 15, trash: 5, toilet: 10, puddle: 6 }[kind];
  // Dishes at item 12 become dishes:12, which taskDone takes apart again.
  return task(lot, 'clean', lot.house.items[item]!, mins, kind === 'trash' ? 'use' : 'wash', `${kind}:${item}`);
}

// What it costs.

function charge(world: World, fee: number, label: string): boolean {
  // A fee is either paid now or put into the mailbox as a bill, so it is not lost. The answer true
  // means that the money has left the funds.
  if (spend(world, fee)) {
    post(world, 'money', `${label}: оплата −§${money(fee)}`, { amount: -fee });
    return true;
  }
  world.service.mail.bills.push({ amount: fee, day: world.day, red: 0, from: label, paid: 0 });
  post(world, 'money', `${label}: денег не хватило, пришлют счёт на §${money(fee)}`, {
    amount: 0,
    full: true,
    bad: true,
  });
  return false;
}

/**
 * 150 minutes round to 3 hours and cost 36. Less than 90 minutes costs one hour, 12.
 */
export const nannyFee = (minutes: number): number => Math.max(1, Math.round(minutes / 60)) * NANNY_HOUR;

/**
 * Ends the work, charges for it and opens the way home. Somebody who is already leaving is passed
 * over, so a visit is not charged twice. A maid with 4 tasks done costs 25 + 6 × 4 = 49. Two
 * repairs cost 30 + 22 × 2 = 74, times the coupon's factor if there is one, and no repair costs
 * nothing. sent goes back to 0 so that stepDuties orders the trip home.
 */
export function leave(world: World, sim: Sim): void {
  const { duty } = sim;
  if (!duty || duty.phase === 'leave') return;
  const label = `${ROLES[duty.kind]![0]} ${sim.name}`;
  if (duty.kind === 'maid') charge(world, MAID_FEE + MAID_TASK * duty.paid, label);
  else if (duty.kind === 'repair' && duty.paid > 0) {
    if (charge(world, Math.round((REPAIR_FEE + REPAIR_ITEM * duty.paid) * (coupon(world, 'repair') ?? 1)), label))
      for (const one of members(world)) if (one.lot?.index === duty.lot) addMood(world, one, 'repairBill');
  } else if (duty.kind === 'nanny') charge(world, nannyFee(nowOf(world) - (duty.start ?? nowOf(world))), label);
  Object.assign(duty, { phase: 'leave', sent: 0, until: nowOf(world) + DUTY_LIMIT });
}

// The mailbox.

export const unpaid = ({ service }: World) => service.mail.bills.filter(({ paid }) => !paid);
export const due = (world: World): number => unpaid(world).reduce((sum, { amount }) => sum + amount, 0);

export function payBills(world: World, payer: Sim | null = null): number {
  let paid = 0;
  // Red bills come first, then the smaller ones. A bill that is too dear is skipped and the rest
  // still get their turn: with 100 in hand a red 120 stays and a plain 60 is paid. unpaid gives a
  // new array, so the sorting leaves the mailbox in its order.
  for (const bill of unpaid(world).sort((a, b) => b.red - a.red || a.amount - b.amount)) {
    if (!spend(world, bill.amount)) continue;
    bill.paid = 1;
    paid += bill.amount;
  }
  const { mail } = world.service;
  mail.bills = mail.bills.filter((bill) => !bill.paid);
  if (paid)
    post(world, 'money', `Счета оплачены: −§${money(paid)}${due(world) ? '. Остальные подождут и покраснеют' : ''}`, {
      amount: -paid,
    });
  if (paid && payer) bump(payer, 'bills');
  return paid;
}

export function mailText(world: World): string {
  const { letters } = world.service.mail;
  const sum = due(world);
  return (
    [
      sum ? `счета на §${money(sum)}` : '',
      letters.length === 1 ? 'письмо' : letters.length > 1 ? `письма: ${letters.length}` : '',
    ]
      .filter(Boolean)
      .join(', ') || 'пусто'
  );
}

export function mailboxMenu(world: World, sim: Sim, lot: Lot, item: Item): Option[] {
  if (lot !== sim.home) return [];
  const sum = due(world);
  // Infinity when nothing is unpaid, but then the sum is 0 and the entry that uses it is not made.
  const least = Math.min(...unpaid(world).map(({ amount }) => amount));
  const base = { lot, item: item.index };
  return [
    ...(sum
      ? [
          {
            ...base,
            label: `Оплатить счета (§${money(sum)})`,
            icon: 'coin',
            ad: 'pay_bills',
            closed: world.funds < least ? 'Денег не хватает даже на один счёт' : null,
          },
        ]
      : []),
    {
      ...base,
      label: 'Почитать газету',
      icon: 'news',
      ad: 'paper_read',
      closed: world.service.paper === world.day ? null : 'Свежей газеты нет, её приносят в 7:00',
    },
  ];
}

// Thieves and collectors.

export function sendBurglar(world: World): Sim | null {
  const lot = homeOf(world);
  // The dearest thing that is still there and has a base in STEAL; of two equal prices the first
  // stays. If there is none, nobody is sent.
  const target = lot.house.items
    .filter((item) => STEAL.includes(KINDS[item.kind]!.base) && !item.gone)
    .reduce<Item | null>((best, one) => (best && KINDS[best.kind]!.price >= KINDS[one.kind]!.price ? best : one), null);
  return target && dispatch(world, 'burglar', [task(lot, 'steal', target, STEAL_MINS, 'use', String(target.index))]);
}

function steal(world: World, thief: Sim, index: number): void {
  const lot = homeOf(world);
  const item = lot.house.items[index];
  // A thing that went in the meantime is not recorded as a second theft.
  if (!item || item.gone) return;
  takeAway(world, lot, index);
  world.service.stolen.push({ item: index, day: world.day, by: thief.id, lost: 0 });
  for (const sim of members(world)) addMood(world, sim, 'robbed');
  post(world, 'service', `Украли: ${lower(modelOf(item))}. Можно заявить о краже по телефону`, { bad: true });
  tell(world, `Ночью из дома семьи ${familyOf(world)} вынесли ${lower(modelOf(item))}. Полиция просит запирать двери.`);
  // Makes him run on the way home, and tells step that the deed is done.
  if (thief.duty) thief.duty.run = 1;
}

export function chase(world: World, thief: Sim, hero: Sim): void {
  const { duty } = thief;
  if (!duty) return;
  // Cuts off the task in hand and all that follow it. With i at 0 the list becomes empty, and a
  // theft still under way is not carried out.
  duty.tasks.length = duty.i;
  duty.wait = -1;
  leave(world, thief);
  faceTo(hero, thief.x, thief.z);
  hold(hero, 5, 'point');
  bump(hero, 'catchThief');
  bump(hero, 'daring');
  post(world, 'service', `${hero.name} прогоняет вора: ${thief.name}`, { sim: hero.id });
  tell(world, 'Ночью в доме на краю города вора выгнали без полиции. Хозяева не испугались.');
}

/** What is out of the house and in nobody's bag. */
export const lostItems = (world: World): Item[] => {
  // A thing in world.shared or in a family member's bag is gone from its place as well, yet it is
  // not lost.
  const carried = new Set([...world.shared, ...world.family.flatMap(({ bag }) => bag ?? [])].map(({ x }) => x?.item));
  return homeOf(world).house.items.filter(({ gone, index }) => gone && !carried.has(index));
};

/** A van brings the same thing again. A text tells why not. */
export function replace(world: World, sim: Sim, index: number): string | undefined {
  const lot = homeOf(world);
  const item = lot.house.items[index];
  if (!item?.gone) return undefined;
  const { price, name } = KINDS[item.kind]!;
  // The money goes first: if it falls short, the thing stays gone and the text tells why. Success
  // gives undefined, and so does a thing that was not gone.
  if (!spend(world, price)) return 'денег не хватило';
  giveBack(world, lot, index);
  // Otherwise a later police report could still find a thing that is back already.
  world.service.stolen = world.service.stolen.filter((theft) => theft.item !== index);
  post(world, 'money', `Фургон привёз: ${lower(name)}, −§${money(price)}. Старое место узнало`, {
    amount: -price,
    sim: sim.id,
  });
  return undefined;
}

/** The police report on the oldest theft that is still open. */
export function recover(world: World): void {
  const { service } = world;
  // Thefts are added at the end, so the first open one is the oldest. A failed search, a roll of
  // 0.55 or more, marks it lost, and the next report turns to the next theft.
  const theft = service.stolen.find(({ lost }) => !lost);
  if (!theft) return;
  if (roll(service) >= RECOVER) {
    theft.lost = 1;
    post(world, 'service', 'Полиция ничего не нашла', { bad: true });
    return;
  }
  const lot = homeOf(world);
  giveBack(world, lot, theft.item);
  service.stolen = service.stolen.filter((one) => one !== theft);
  post(world, 'service', `Полиция нашла украденное: ${lower(modelOf(lot.house.items[theft.item]!))} снова дома`);
  tell(world, 'Полиция вернула хозяевам украденную вещь. Вора ищут.');
}

function sendCollector(world: World): Sim | null {
  // Plain bills do not count here, and without a red one nobody is sent.
  const debt = Math.round(
    unpaid(world)
      .filter(({ red }) => red)
      .reduce((sum, { amount }) => sum + amount, 0) * COLLECT_EXTRA,
  );
  if (!debt) return null;
  const lot = homeOf(world);
  const price = (item: Item) => KINDS[item.kind]!.price;
  const things = lot.house.items
    .filter((item) => !item.gone && !item.seg && !KEEP.has(KINDS[item.kind]!.base))
    .sort((a, b) => price(b) - price(a));
  let sum = 0;
  const taken: Item[] = [];
  // The dearest go first until the debt is covered: for 250, things of 180 and 90 are taken and
  // one of 40 stays.
  for (const item of things) {
    if (sum >= debt) break;
    taken.push(item);
    sum += price(item);
  }
  return dispatch(
    world,
    'collector',
    taken.map((item) => task(lot, 'take', item, 5, 'use', String(item.index))),
  );
}

export function repo(world: World, collector: Sim, index: number): void {
  const lot = homeOf(world);
  if (lot.house.items[index]?.gone === false || lot.house.items[index]?.gone === undefined) takeAway(world, lot, index);
  const { duty } = collector;
  // taskDone runs before i is raised, so i still points at the task just done. The red bills are
  // struck out after the last task and not before.
  if (!duty || duty.i < duty.tasks.length - 1) return;
  const { mail } = world.service;
  mail.bills = mail.bills.filter(({ red, paid }) => !red && !paid);
  for (const sim of members(world)) addMood(world, sim, 'repo');
  post(world, 'service', 'Коллектор забрал вещи за долги, красные счета закрыты', { bad: true });
  tell(world, `Коллектор вынес мебель из дома семьи ${familyOf(world)}. Счета лучше платить вовремя.`);
}

// Small children.

const smallOnes = (world: World, lot: Lot): Sim[] =>
  members(world).filter((one) => !isAtLeast(one, 'child') && one.lot === lot && !one.inside);
const carer = (world: World, lot: Lot): Sim | undefined =>
  members(world).find((one) => isAtLeast(one, 'teen') && one.lot === lot && !one.inside && !one.car);

function sendNanny(world: World): Sim | null {
  const lot = homeOf(world);
  const [child] = smallOnes(world, lot);
  if (!child) return null;
  return dispatch(world, 'nanny', [watchTask(child)], { long: true });
}
/**
 * An hour's stand one tile beside the place where the child is now. The id goes along so that
 * watch can find the child again.
 */
const watchTask = (child: Sim, clip = 'idle'): DutyTask => ({
  kind: 'watch',
  x: child.x + 1,
  z: child.z,
  f: child.floor,
  tx: child.x,
  tz: child.z,
  mins: 60,
  clip,
  a: String(child.id),
});

/**
 * Runs when an hour of watching is over. While the child is still at home without a teen or adult,
 * another hour is added at its present place and the limit moves on, so the stay has no fixed end.
 * Otherwise the nanny leaves and is charged for.
 */
export function watch(world: World, nanny: Sim, task: DutyTask): void {
  const lot = world.lots[nanny.duty!.lot]!;
  const child = world.dollhome[Number(task.a)];
  if (!child || child.free || child.lot !== lot || carer(world, lot)) {
    leave(world, nanny);
    return;
  }
  nanny.duty!.tasks.push(watchTask(child, roll(world.service) < 0.5 ? 'talk' : 'idle'));
  nanny.duty!.until = nowOf(world) + DUTY_LIMIT;
}

/**
 * Moves the child into the worker's home and out of the family. The last member of a family is not
 * taken. The current act and the queue are dropped, because they belong to the old home, and the
 * strikes begin again from 0.
 */
function takeChild(world: World, worker: Sim, child: Sim): void {
  if (!world.family.includes(child) || world.family.length < 2) return;
  child.townHome = worker.home;
  child.townDay = [[0, worker.home?.index ?? 0]];
  child.townRest = null;
  dropCurrent(world, child);
  child.queue = [];
  leaveFamily(world, child);
  world.service.strikes = 0;
  for (const sim of members(world)) addMood(world, sim, 'heartbreak');
  post(world, 'service', `Опека забрала ${child.name}: малыша слишком часто оставляли одного`, { bad: true });
  tell(world, 'Служба опеки забрала малыша из семьи, где его подолгу оставляли одного.');
}

// Calls.

export function call(world: World, caller: Sim, role: string): Sim | null {
  const lot = homeOf(world);
  const { service } = world;
  let sim: Sim | null = null;
  if (role === 'maid') {
    // This is a switch: one call engages the maid, and step sends her again on later days; the
    // next call ends it and nobody comes.
    service.maid = service.maid ? 0 : 1;
    if (!service.maid) {
      post(world, 'service', 'Уборка больше не придёт. Тряпка обиделась', { sim: caller.id });
      return null;
    }
    sim = dispatch(
      world,
      'maid',
      choresOf(world, lot).map((chore) => cleanTask(lot, chore)),
      { by: caller.id },
    );
  } else if (role === 'nanny') {
    // Stays set after this visit, so stepAlone later sends a nanny by itself instead of asking.
    service.nanny = 1;
    sim = sendNanny(world);
  } else if (role === 'repair') {
    // broken is keyed by item index. The key is already text and goes unchanged into the task as
    // its argument.
    const broken = Object.keys(lot.upkeep?.broken ?? {}).map((index) =>
      task(lot, 'repair', lot.house.items[Number(index)]!, 25, 'tinker', index),
    );
    if (broken.length === 0) {
      post(world, 'service', 'Мастер спросил, что сломано. Ничего. Мастер расстроен', { sim: caller.id });
      return null;
    }
    sim = dispatch(world, 'repair', broken, { by: caller.id });
  } else if (role === 'fire') {
    // There is one task for each fire, yet the first to be finished puts out all that burn at that
    // moment. taskDone walks a copy of the list, so the list itself may shrink meanwhile.
    const fires = (lot.kitchen?.fires ?? []).map((fire) =>
      task(lot, 'fire', lot.house.items[fire.item]!, 6, 'beat', String(fire.item)),
    );
    sim = dispatch(world, 'fire', fires, { by: caller.id });
  } else if (role === 'police') {
    // The thief is noted by id, or as -1 if there is none. Whether he is still on his duty is
    // looked up when the report is done, not now.
    const thief = world.dollhome.find(({ duty }) => duty?.kind === 'burglar');
    sim = dispatch(
      world,
      'police',
      [
        {
          kind: 'report',
          x: lot.doorOut[0],
          z: lot.doorOut[1],
          f: 0,
          tx: lot.doorOut[0],
          tz: lot.doorOut[1] - 1,
          mins: 12,
          clip: 'write',
          a: String(thief?.id ?? -1),
        },
      ],
      { by: caller.id },
    );
  } else if (role === 'pizza') {
    service.pizza.push({ at: nowOf(world) + 30, by: caller.id });
    sim = dispatch(
      world,
      'pizza',
      [
        {
          kind: 'pizza',
          x: lot.doorOut[0],
          z: lot.doorOut[1],
          f: 0,
          tx: lot.doorOut[0],
          tz: lot.doorOut[1] - 1,
          mins: 4,
          clip: 'give',
          a: '',
        },
      ],
      { by: caller.id },
    );
  }
  post(world, 'service', sim ? ROLES[role]![1] : `${ROLES[role]![0]}: никто не приехал. Все уже где-то`, {
    sim: caller.id,
    bad: !sim,
  });
  return sim;
}

// Whoever is on duty does his tasks one after the other.

function taskDone(world: World, sim: Sim, task: DutyTask): void {
  const duty = sim.duty!;
  const lot = world.lots[duty.lot]!;
  const index = Number(task.a);
  if (task.kind === 'clean') {
    // From dishes:12 the x is the item index 12, and z and f are missing. From puddle:150:160:0
    // all three are the place. clearChore gets both readings together with the name of the chore.
    const [chore = '', x, z, f] = task.a.split(':');
    clearChore(lot, chore, Number(x), { tx: Number(x), tz: Number(z), floor: Number(f) });
    enjoyOrder(world, lot);
    duty.paid++;
  } else if (task.kind === 'repair') {
    repaired(world, sim, lot, lot.house.items[index]!);
    duty.paid++;
  } else if (task.kind === 'steal') steal(world, sim, index);
  else if (task.kind === 'take') repo(world, sim, index);
  else if (task.kind === 'watch') watch(world, sim, task);
  else if (task.kind === 'report') {
    const thief = world.dollhome[index];
    if (thief?.duty?.kind === 'burglar') chase(world, thief, sim);
    // The oldest open theft is looked into whether or not a thief was met at the house.
    recover(world);
  } else if (task.kind === 'fire') for (const fire of [...(lot.kitchen?.fires ?? [])]) putOut(world, lot, fire, sim);
  else if (task.kind === 'pizza') {
    charge(world, 24, 'Пицца');
    const table = lot.house.items.find((item) => ['table', 'counter'].includes(KINDS[item.kind]!.base) && !item.gone);
    if (table) {
      // Made on the spot when the lot has no kitchen record yet, so that the meal has a list to go
      // into.
      lot.kitchen ??= { meals: [], fridge: [], fires: [], last: null, cool: {} };
      lot.kitchen.meals.push({
        recipe: 'pizza',
        quality: 3,
        left: 6,
        made: nowOf(world),
        item: table.index,
        by: sim.id,
        own: null,
      });
    }
    world.service.pizza.shift();
  }
}

/**
 * Moves each duty one small step per call. In go and leave the person is sent once, marked by
 * sent, and then waited for until car, goal, order and after are all empty. In work a task passes
 * through setting off, arriving and counting down. People who are not live do not walk to the
 * task: just its time passes for them.
 */
function stepDuties(world: World, dt: number): void {
  for (const sim of world.dollhome) {
    const { duty } = sim;
    if (!duty) continue;
    const lot = world.lots[duty.lot]!;
    // The first overrun sends the person home with the usual charge. A second one, on the way
    // home, simply drops the duty, so nobody stays bound to it when the way cannot be finished.
    if (nowOf(world) >= duty.until) {
      if (duty.phase !== 'leave') leave(world, sim);
      else {
        sim.duty = null;
        sim.dayIndex = -1;
      }
      continue;
    }
    if (duty.phase === 'go') {
      if (!duty.sent) {
        duty.sent = 1;
        const [x, z] = duty.door;
        go(world, sim, { x, z, lot, ride: duty.ride ?? undefined });
      } else if (!sim.car && !sim.goal && !sim.order && !sim.after) {
        duty.phase = 'work';
        duty.start = nowOf(world);
      }
      continue;
    }
    if (duty.phase === 'leave') {
      if (!duty.sent) {
        duty.sent = 1;
        hold(sim, 0, 'idle');
        sim.dayIndex = -1;
        const home = sim.home ?? world.lots[0]!;
        go(world, sim, {
          x: home.doorOut[0],
          z: home.doorOut[1],
          lot: home,
          enter: home,
          ride: duty.ride ?? undefined,
          run: duty.run === 1,
        });
      } else if (!sim.goal && !sim.order && !sim.car && !sim.after) sim.duty = null;
      continue;
    }
    const task = duty.tasks[duty.i];
    if (!task) {
      // Reached when the list is done, and also at once when it was empty from the start.
      leave(world, sim);
      continue;
    }
    if (!duty.moving) {
      duty.moving = 1;
      duty.wait = -1;
      if (sim.live) go(world, sim, { x: task.x, z: task.z, floor: task.f, lot, car: false });
    } else if (duty.wait < 0) {
      if (sim.live && (sim.goal || sim.order)) continue;
      // The time begins on arrival, so a long walk does not eat into the work.
      duty.wait = task.mins;
      faceTo(sim, task.tx, task.tz);
      if (sim.live) hold(sim, task.mins, task.clip);
    } else if ((duty.wait -= dt) <= 0) {
      taskDone(world, sim, task);
      // Raised after taskDone, which may have added a task: that is how the nanny's next hour is
      // found.
      duty.i++;
      duty.moving = 0;
    }
  }
}

// What comes by itself.

const hasDetector = ({ house }: Lot): boolean =>
  house.items.some(({ kind, gone }) => KINDS[kind]!.base === 'detector' && !gone);

/**
 * Says yes a single time for a key and day, and notes it at once. That is why it stands behind the
 * clock tests in step: asked too early, it would use up the day.
 */
const once = (world: World, key: string, day = world.day): boolean => {
  if (world.service.done[key] === day) return false;
  world.service.done[key] = day;
  return true;
};

/**
 * clock counts minutes from midnight, so 420 is 7:00. Duties move first, and the checks after them
 * see where thief and nanny stand now.
 */
export function step(world: World, dt: number): void {
  stepDuties(world, dt);
  const { service, clock, day } = world;
  const lot = homeOf(world);
  if (clock >= 420 && service.paper !== day) {
    service.paper = day;
    post(world, 'paper', 'Пришёл свежий «Вечерний Затон». Вечерний приносят утром', { quiet: true });
  }
  // Bills come on days 1, 4, 8, 11 and so on, from 8:00.
  if (clock >= 480 && (day % 7 === 1 || day % 7 === 4) && once(world, 'bills')) sendBills(world, lot);
  if (clock >= 540 && once(world, 'red'))
    for (const bill of unpaid(world)) {
      // A bill of day 1 turns red on day 4 and can bring the collector from day 6, five days after
      // it was written.
      if (bill.red || day - bill.day < 3) continue;
      bill.red = 1;
      post(world, 'money', `Счёт на §${money(bill.amount)} покраснел. От стыда за вас`, { amount: 0, bad: true });
    }
  if (clock >= 660 && once(world, 'collector') && unpaid(world).some(({ red, day: from }) => red && day - from >= 5))
    sendCollector(world);
  if (clock >= 600 && service.maid && once(world, 'maid')) {
    const list = choresOf(world, lot).map((chore) => cleanTask(lot, chore));
    if (list.length > 0) dispatch(world, 'maid', list);
  }
  // once stands before roll, so there is a single roll a night and not one at every step between
  // 1:50 and 4:00. Days 0 to 2 stay quiet. An alarm lowers the limit for the roll from 0.09 to
  // 0.02.
  if (
    clock >= 110 &&
    clock < 240 &&
    day > 2 &&
    once(world, 'burglar') &&
    roll(service) < (lot.house.alarm ? 0.02 : 0.09)
  )
    sendBurglar(world);
  // On the first evening somebody has to see who has moved in.
  if (clock >= 1035 && clock < 1200 && once(world, 'neighbour') && (day === 0 || roll(service) < NEIGHBOUR))
    callOn(world);
  // A thief with run set has already taken the thing, so the siren is for one still at work.
  const thief = world.dollhome.find(({ duty }) => duty?.kind === 'burglar' && duty.phase === 'work' && !duty.run);
  if (thief && lot.house.alarm && once(world, 'siren')) {
    post(world, 'service', 'Сигнализация кричит: «Вор!» Соседи кричат: «Тише!»', { bad: true });
    if (members(world)[0]) call(world, members(world)[0]!, 'police');
  }
  if (burning(lot) && hasDetector(lot) && members(world)[0] && once(world, 'detector')) {
    post(world, 'fire', 'Датчик дыма кричит и сам набирает пожарных', { bad: true });
    call(world, members(world)[0]!, 'fire');
  }
  stepAlone(world, lot, dt);
}

function sendBills(world: World, lot: Lot): void {
  const worth = lot.house.items.reduce((sum, { kind }) => sum + KINDS[kind]!.price, 0);
  const share = world.family.some((one) => owns(one, 'noBills')) ? 0.5 : 1;
  // Things worth 10000 and a family of three make 28 + 65 + 15 = 108, or 54 with noBills. The
  // share is applied after the clamp, so the least possible bill is 15 and not 30.
  const amount = Math.round(share * clamp(28 + worth * 0.0065 + world.family.length * 5, 30, 400));
  world.service.mail.bills.push({ amount, day: world.day, red: 0, from: 'Свет, вода, вид', paid: 0 });
  post(world, 'money', `В ящике счёт на §${money(amount)}: свет, вода и вид из окна`, { amount: 0 });
}

/** A small child that is alone at home. */
function stepAlone(world: World, lot: Lot, dt: number): void {
  const { service } = world;
  const [child] = smallOnes(world, lot);
  const hasNanny = world.dollhome.some(({ duty }) => duty?.kind === 'nanny');
  // Anybody of teen age or older at home ends the count, and so does a nanny who is still on her
  // way.
  if (!child || carer(world, lot) || hasNanny) {
    service.alone = 0;
    return;
  }
  service.alone += dt;
  // The key holds the two-hour stretch of the day: 13:10 is minute 790 and gives nanny6. If nobody
  // could come, the next stretch brings another try.
  if (service.alone > 4 && service.nanny && once(world, `nanny${Math.floor(world.clock / 120)}`)) sendNanny(world);
  else if (service.alone > 5 && service.asked !== world.day && !service.nanny) {
    service.asked = world.day;
    post(world, 'nanny', `${child.name}: дома никого из взрослых`, { sim: child.id });
  }
  // Four hours alone make a strike, at most one a day. The count runs on afterwards, so a child
  // still alone after midnight brings the next strike at once.
  if (service.alone < 240 || service.strikeDay === world.day) return;
  service.strikeDay = world.day;
  service.strikes++;
  const worker = staff(world, 'maid');
  // From the third strike on the child can be taken, provided that there is an adult to take it
  // in. Without one another letter comes.
  if (service.strikes >= 3 && worker) takeChild(world, worker, child);
  else
    post(world, 'service', `Письмо из опеки: ${child.name} весь день один. Это ${service.strikes} раз из трёх`, {
      bad: true,
    });
}

// Saves.

export const pack = (world: World): unknown => {
  // Duties hang on the people and the alarm on the house, so both are added here to what
  // world.service holds. A duty is written as a pair of id and duty.
  const lot = homeOf(world);
  return {
    ...structuredClone(world.service),
    alarm: Number(lot.house.alarm ?? false),
    detector: Number(hasDetector(lot)),
    duties: world.dollhome.flatMap(({ id, duty }) => (duty ? [[id, structuredClone(duty)]] : [])),
  };
};
/**
 * Checks the record and hands back the same object. The errors come while a save is being read,
 * before the town is changed. A missing record is allowed and gives null, which apply takes as a
 * fresh start.
 */
export function unpack(world: World, stored: Stored): Stored {
  if (stored === null || stored === undefined) return null;
  if (
    typeof stored !== 'object' ||
    !stored.mail ||
    !Array.isArray(stored.mail.bills) ||
    !Array.isArray(stored.duties) ||
    !Number.isFinite(stored.rs)
  )
    throw new Error('повреждены службы');
  for (const [id, duty] of stored.duties)
    if (!world.dollhome[id] || !ROLES[duty?.kind] || !Array.isArray(duty.tasks))
      throw new Error('повреждена служба жителя');
  return stored;
}
export function apply(world: World, stored: Stored): void {
  // Duties of before are cleared first, or people whom the record does not name would go on with
  // them.
  for (const sim of world.dollhome) sim.duty = null;
  // Starting from init gives fields that the record lacks their first values.
  world.service = init(world);
  if (!stored) return;
  // detector is taken out and dropped, since hasDetector works it out from the things in the
  // house. The clone keeps the running game from writing into the loaded record.
  const { alarm, detector: _, duties, ...fields } = structuredClone(stored);
  Object.assign(world.service, fields);
  homeOf(world).house.alarm = !!alarm;
  for (const [id, duty] of duties) world.dollhome[id]!.duty = duty;
}
