/*
 * Runs the palace guard and the player's service in it: posts by the hour, orders of the day,
 * trophies, punishment and the siege. muster() gives one order a day, orderStep() follows it until
 * it is fulfilled or its hour has passed, and gains and losses go through note() into a book.
 * evening() adds up that book to decide on a penalty, and cellStep() carries out the jail. run()
 * does this in play, far() a shorter round while hours pass, and both work on the one record that
 * state() creates. line() only reads it, to tell the player what to do next.
 */
import type { Random } from '#lib/random.ts';
import { apart, farFrom, yawTo } from '../core.ts';
import { stash } from '../flesh/body.ts';
import { bleed } from '../flesh/combat-record.ts';
import { body as movement } from '../move/move.ts';
import type { World } from '../move/world.ts';
import { ENDINGS } from '../tables/endings.ts';
import { GUARD_MEN, GUARD_WOMEN, KEYS, TEN } from '../tables/rosters.ts';
import { ORDERS, RANKS, ROUTES, SIGHTS } from '../tables/service.ts';
import type { Act, GameEvent, Player, Spot, State } from '../types.ts';
import * as Caravans from './caravans.ts';
import { census, corpses, folkRow, lieAt, mendRows, register, roomAt, routine } from './roster.ts';
import type { Ending, Group, GuardRecord, Guardsman, Order } from './types.ts';
import * as War from './world.ts';

/**
 * The points of the wall follow one another round the yard, and post() steps through them with the
 * hours, so their order matters. The first one is also where the player stands on a wall order.
 */
export const PALACE = {
  gate: [1146, 696] as Spot,
  yard: [1178, 700] as Spot,
  treasury: [1214, 684] as Spot,
  tower: [1223, 700] as Spot,
  wall: [
    [1156, 674],
    [1156, 652],
    [1180, 637],
    [1220, 637],
    [1258, 660],
    [1258, 700],
    [1258, 742],
    [1220, 763],
    [1180, 763],
    [1156, 748],
    [1156, 726],
  ] as readonly Spot[],
  cell: [1250, 646] as Spot,
};
export const ADIT = { mouth: [318, 134] as Spot, exit: [196, 156] as Spot };
const STABLE: Spot = [1215, 591];

/**
 * Key people, the ten and the plain guards follow in this order, and each row's i is its place in
 * the list. joinGroup() looks rows up by that number, so rows must not be moved or removed.
 */
function roster(): Guardsman[] {
  const rows = KEYS.guard.map(
    (key, i): Guardsman => ({ ...folkRow(i, key, key === 'sotnik' ? 'commander' : key), ten: false }),
  );
  // Slots run from 0 to 3 and go on at 5: the fifth of the ten gets slot 5, and nobody on the roll
  // holds slot 4. post() takes beds, places in line and work from the slot.
  for (const [j, { name }] of TEN.entries())
    rows.push({
      i: rows.length,
      name,
      fig: name === 'Потап' ? 'b' : 'm',
      role: 'ten',
      ten: true,
      slot: j < 4 ? j : j + 1,
      alive: true,
      debt: 0,
      wound: null,
      away: false,
    });
  // The first ten names are entered as men, so GUARD_MEN is expected to hold ten. The post from 0
  // to 3 picks one of the four groups of points in post().
  for (const [j, [name]] of [...GUARD_MEN, ...GUARD_WOMEN].entries())
    rows.push({
      i: rows.length,
      name,
      fig: j < 10 ? 'm' : 'f',
      role: 'guard',
      ten: false,
      post: j % 4,
      alive: true,
      debt: 0,
      wound: null,
      away: false,
    });
  return rows;
}

/**
 * Creates the record on first use and returns the same object afterwards. The tick of 0 lets the
 * first run() do its slower steps at once.
 */
export function state(S: State): GuardRecord {
  S.guard ??= {
    people: roster(),
    live: false,
    hourSet: '',
    daily: 0,
    tick: 0,
    book: [],
    order: null,
    duty: false,
    trophies: null,
    loot: [],
    fighting: 0,
    evening: 0,
    jail: null,
    gramota: false,
    ladders: [],
    gate: { broken: false, life: 100 },
    siege: false,
    adit: false,
  };
  return S.guard;
}

// ── Who stands where ──

function post(row: Guardsman, S: State, W: World): Act {
  // A siege overrides everything else. After it the ten follow their own day, and the others work
  // in shifts.
  const { i } = row;
  const { hour } = S;
  const stand = (at: Spot, face: number, more: Partial<Act> = {}): Act => ({
    kind: 'stand',
    post: roomAt(W, at),
    face,
    ...more,
  });
  if (S.guard?.siege) {
    // Half of them behind the gate, the others along the western wall.
    const k = i - KEYS.guard.length;
    // Odd indices stand behind the gate, even ones along the wall. There k = 20 gives 108 % 92 =
    // 16, so z is 670.
    return i % 2
      ? stand([1160 + (k % 4) * 2, 693 + (k % 7) * 2.4], -Math.PI / 2)
      : stand([1156, 654 + ((k * 5.4) % 92)], -Math.PI / 2);
  }
  if (row.ten) {
    const slot = row.slot!;
    // Six stand in a row for the morning line: slot 7 is second in the second row, at 1181.6 and
    // 695.8.
    if (hour >= 6.5 && hour < 8)
      return stand([1180 + (slot % 6) * 1.6, 694 + Math.floor(slot / 6) * 1.8], -Math.PI / 2);
    if (hour >= 22 || hour < 6) return lieAt(W, [1176.4 + (slot % 6) * 2.8, slot > 5 ? 665.6 : 662], 0);
    if (hour >= 12 && hour < 13.5) return stand([1204 + (slot % 5) * 1.7, 729 - Math.floor(slot / 5) * 1.8], 2);
    const jobs: readonly Spot[] = [
      [1187, 686],
      [1192, 687],
      [1170, 716],
      [1166, 690],
      [1200, 690],
    ];
    // There are five places of work, so slot 7 shares one with slot 2 and is moved aside by 2.2
    // and 1.4 to keep them apart.
    const [x, z] = jobs[slot % 5]!;
    return stand(
      [x + (slot > 4 ? 2.2 : 0), z + (slot > 4 ? 1.4 : 0)],
      slot * 1.3,
      slot % 3 ? {} : { kind: 'work', job: 'sew' },
    );
  }
  // The day has four quarters of six hours, and a third of the indices is off in each. With i = 4
  // the quarter from 12 gives 2 + 4 = 6, which is off, and the next gives 7, which is not.
  const isOff = (Math.floor(hour / 6) + i) % 3 === 0;
  if (isOff && (hour >= 22 || hour < 6)) return lieAt(W, [1177.8 + (i % 6) * 2.8, i % 2 ? 664.6 : 661.4], Math.PI);
  if (isOff) return stand([1174 + (i % 8) * 1.9, 671 + (i % 2)], -Math.PI / 2 + (i % 3) - 1);
  const points: readonly (readonly Spot[])[] = [
    [PALACE.gate, [1146, 705], [1158, 692]],
    PALACE.wall,
    [PALACE.treasury, [1206, 676], [1220, 676]],
    [PALACE.tower, [1222, 692], [1222, 708]],
  ];
  // Rows without a post, such as the key people, belong to the gate.
  const own = points[row.post ?? 0]!;
  // The place changes every three hours. On the wall with its 11 points, i = 20 at 9 o'clock gives
  // 23 % 11, the second point.
  const at = own[(i + Math.floor(hour / 3)) % own.length]!;
  return stand(at, yawTo([1208, 700], at, true));
}

export const RULES = register<Guardsman>({
  side: 'guard',
  mark: 'guardman',
  counted: 'gcounted',
  centre: [1208, 700],
  near: 175,
  far: 225,
  // The text changes four times an hour. The bounds in post(), such as 6.5 and 13.5, fall on
  // quarters, so each of them brings a new key.
  key: (S) => `${Math.floor(S.hour * 4)} ${S.guard?.siege}`,
  post,
  // Lowers the number of men in the war record, and the starting number of a group if the dead man
  // marched in one. The dispatch is sent only when the player serves in the guard.
  died(S, row, body, events) {
    const { guard } = War.state(S).sides;
    guard.men = Math.max(0, guard.men - 1);
    const group = War.state(S).groups.find(({ who }) => who?.includes(row.i));
    if (group) group.start--;
    if (S.player.team === 'guard') War.dispatch(S, 'dead', [body.frames[33]!, body.frames[35]!], 1, { who: row.name });
    events.push({ kind: 'guardDead', name: row.name });
  },
});

/**
 * The roll is meant to hold 40 fewer than the war record: 70 men leave 30 living rows, unless the
 * key people and the ten make a larger floor. Only plain guards who are not in the world are
 * struck off, from the end of the list.
 */
function sync(S: State, record: GuardRecord): void {
  const least = Math.max(KEYS.guard.length + TEN.length, War.state(S).sides.guard.men - 40);
  let living = record.people.filter(({ alive }) => alive).length;
  for (const row of record.people.toReversed()) {
    if (living <= least) return;
    if (!row.alive || row.spawned || row.role !== 'guard') continue;
    row.alive = false;
    living--;
  }
}

// ── Service ──

export const rankOf = (service: number): string => RANKS.findLast(({ at }) => service >= at)!.name;

/**
 * Changes the service, writes the reason into the book and returns the new total. The events are
 * optional, so a caller without a list still gets the change itself.
 */
export function note(S: State, d: number, why: string, events?: GameEvent[]): number {
  const standing = (S.standing ??= { service: 0, respect: 0, loyalty: 0 });
  const before = standing.service;
  // Rounded to a tenth, so that repeated halves and fractions leave no long decimals in the sum.
  standing.service = Math.round((before + d) * 10) / 10;
  const { book } = state(S);
  book.push({ day: S.day, hour: Math.floor(S.hour), d, why });
  // The book keeps the last 60 entries. evening() needs just those of the current day.
  if (book.length > 60) book.shift();
  events?.push({ kind: 'service', d, why, total: standing.service });
  if (rankOf(before) !== rankOf(standing.service))
    events?.push({ kind: 'rank', rank: rankOf(standing.service), up: standing.service > before });
  // At -10 or below the player is expelled, which ends the campaign. An ending already made is
  // left as it is.
  if (standing.service <= -10 && S.player.team === 'guard' && !S.campaign?.ending) finish(S, 'expelled');
  return standing.service;
}

/**
 * The id must be one of those in ENDINGS.guard. As with the village, the first ending is kept and
 * returned again.
 */
export function finish(S: State, id: string): Ending {
  const campaign = (S.campaign ??= { side: 'guard', villainName: null });
  if (campaign.ending) return campaign.ending;
  const made: Ending = { id, ...ENDINGS.guard[id]!, day: S.day, side: 'guard' };
  Object.assign(campaign, { ending: made, after: true });
  War.state(S).ending = made;
  state(S).endingNew = true;
  return made;
}

/** Which of the four it is, on the morning after. */
export function endingOf(S: State): string {
  // A palace that was taken is settled first, and without a held assault the time was quiet. To
  // have stood takes seven living of the ten and 30 men, so seven with 29 men is limped.
  const { assault, sides } = War.state(S);
  if (assault?.result === 'taken') return 'fell';
  if (assault?.result !== 'held') return 'quiet';
  const ten = state(S).people.filter(({ ten: isOne, alive }) => isOne && alive).length;
  return ten >= 7 && sides.guard.men >= 30 ? 'stood' : 'limped';
}

// ── Orders ──

export function makeOrder(S: State, kind: string, rnd: Random): Order {
  // The kind must exist in ORDERS. A skip is added only when it is above zero, so other orders
  // lack the field altogether.
  const { name, text, until, skip } = ORDERS[kind]!;
  const order: Order = {
    kind,
    name,
    text,
    day: S.day,
    until,
    state: 'given',
    away: false,
    seen: 0,
    at: null,
    pts: null,
    i: 0,
    ...(skip > 0 && { skip }),
  };
  const places: Readonly<Record<string, Spot>> = {
    gate: PALACE.gate,
    wall: [PALACE.wall[0]![0] + 0.5, PALACE.wall[0]![1]],
    treasury: PALACE.treasury,
    tower: PALACE.tower,
    duty: STABLE,
    escort: [884, 950],
  };
  // The spot is copied, so the order owns it and the shared places of PALACE cannot be changed
  // through it. Patrol, raid and relief have no entry here and begin with no place.
  if (places[kind]) order.at = [...places[kind]];
  if (kind === 'patrol') {
    const keys = Object.keys(ROUTES);
    const route = keys[Math.floor(rnd() * keys.length)]!;
    // The route's points are copied for the same reason, and order.i counts which of them comes
    // next.
    Object.assign(order, { route, pts: ROUTES[route]!.pts.map(([x, z]): Spot => [x, z]) });
    order.name = `${name}: ${ROUTES[route]!.name}`;
  }
  return order;
}

export function pickOrder(S: State, rnd: Random): string {
  const record = state(S);
  const { posts, groups } = War.state(S);
  // Asking spends the penalty: the mark is cleared as it is read, so stable duty comes once. It
  // goes before every other kind of order.
  if (record.duty) {
    record.duty = false;
    return 'duty';
  }
  if (S.day === 8 && posts.outpost?.side === 'guard') return 'relief';
  if (groups.some(({ side, kind, day, back }) => side === 'guard' && kind === 'punish' && day === S.day && !back))
    return 'raid';
  // Escort falls on day 3 and then on each seventh day: 10, 17 and so on.
  if (S.day >= 3 && (S.day - 3) % 7 === 0) return 'escort';
  const isSpied = groups.some(
    ({ side, kind, target, state: now }) =>
      side === 'villain' && kind === 'spy' && target === 'palace' && now !== 'done',
  );
  // A name listed twice is twice as likely. With a spy about, two of four chances are the gate,
  // and the treasury and tower are left out.
  const list = isSpied ? ['gate', 'gate', 'wall', 'patrol'] : ['gate', 'wall', 'treasury', 'tower', 'patrol', 'patrol'];
  return list[Math.floor(rnd() * list.length)]!;
}

/**
 * Turns the ten and the commander, as far as they are present, on their feet and not in a squad,
 * into a marching group. It returns undefined, with nobody moved, when none of them can go or no
 * group is launched.
 */
export function joinGroup(S: State, W: World, kind: string): Group | undefined {
  const record = state(S);
  const ten = S.people.filter((p) => {
    const row = record.people[p.guardman ?? -1];
    return row && (row.ten || row.role === 'commander') && !p.fight.down && !p.squad;
  });
  if (!ten.length) return undefined;
  const isRelief = kind === 'relief';
  const from: Spot = [...War.POSTS.palace!.gate!];
  const target = isRelief ? 'outpost' : 'korni';
  const group = War.launch(S, 'guard', isRelief ? 'relief' : 'punish', from, War.POSTS[target]!.at, ten.length, {
    target,
    fire: !isRelief,
    dogs: !isRelief,
    who: ten.map((p) => p.guardman!),
  });
  if (!group) return undefined;
  group.hero = true;
  group.crew = ten;
  // The men leave the world's people and live on in group.crew, so nobody exists twice. Their rows
  // are marked away until homecoming() finds them in no unfinished group.
  S.people = S.people.filter((p) => !ten.includes(p));
  for (const p of ten) Object.assign(record.people[p.guardman!]!, { spawned: false, away: true });
  // marchStep() finds the group again through this id.
  if (record.order) record.order.group = group.id;
  void W;
  return group;
}

/** Those who marched and came back are at home again. */
function homecoming(S: State, record: GuardRecord): void {
  // Collects everybody still listed in an unfinished guard group. Whoever is marked away but is
  // not in this set has come home.
  const out = new Set(
    War.state(S).groups.flatMap(({ side, who, state: now }) => (side === 'guard' && now !== 'done' ? (who ?? []) : [])),
  );
  for (const row of record.people) if (row.away && !out.has(row.i)) row.away = false;
}

function fulfil(S: State, order: Order, events: GameEvent[]): void {
  // The state changes first, so orderStep() passes over the order from now on and the gain is paid
  // once.
  order.state = 'done';
  note(S, ORDERS[order.kind]!.gain, `наряд: ${order.name.toLowerCase()}`, events);
  events.push({ kind: 'orderDone', order: order.kind });
}

function marchStep(S: State, order: Order, W: World, events: GameEvent[]): void {
  const group = War.state(S).groups.find(({ id }) => id === order.group);
  // No group yet: the ten wait until the player comes within 22 of the gate.
  if (!order.group) {
    if (farFrom(S.player.mv.pos, War.POSTS.palace!.gate!) < 22) {
      joinGroup(S, W, order.kind);
      events.push({ kind: 'toast', text: 'Десяток в воротах. Левой!', seconds: 4 });
    }
    return;
  }
  // A group that has turned back, or has left the list, counts as the march being done.
  if (!group || group.back) {
    fulfil(S, order, events);
    return;
  }
  const isLate = apart(group.at, S.player.mv.pos) > 130;
  // The order remembers that the player fell behind, so each straying costs one point and not one
  // per step. Nothing is charged while the wounded man keeps him back.
  if (isLate && !order.away && S.campaign?.prohor !== 'wounded') note(S, -1, 'отстал от десятка', events);
  order.away = isLate;
  if (order.kind === 'relief' && group.s > 170 && !S.campaign?.prohor) prohor(S, events);
}

function escortStep(S: State, order: Order, events: GameEvent[]): void {
  // A treasury caravan that finished today is still found, so that its result can be judged.
  const c = S.caravans?.list.find(({ kind, done, doneDay }) => kind === 'treasury' && (!done || doneDay === S.day));
  if (!c) return;
  const near = apart(Caravans.whereIs(c), S.player.mv.pos) < 70;
  order.at = [Caravans.whereIs(c)[0], Caravans.whereIs(c)[2]];
  if (near) order.seen++;
  // Each step near the caravan adds one to seen, and at least 61 are needed by the time it
  // arrives. If it arrives with fewer, the order costs 1 point once the caravan is done; if it
  // does not arrive at all, it costs 2.
  if (c.state === 'arrived' && order.seen > 60) fulfil(S, order, events);
  else if (c.done) {
    order.state = 'done';
    note(
      S,
      c.state === 'arrived' ? -1 : -2,
      c.state === 'arrived' ? 'казна пришла без охраны' : 'казна не дошла',
      events,
    );
  }
}

function orderStep(S: State, record: GuardRecord, W: World, rnd: Random, events: GameEvent[]): void {
  const { order } = record;
  if (!order || order.state === 'done') return;
  // The time limit comes before the progress, so standing at the post after the hour no longer
  // helps. Escort and relief cost 1.5, other orders 0.5.
  if (S.hour >= order.until || S.day > order.day) {
    order.state = 'done';
    delete order.skip;
    note(
      S,
      order.kind === 'escort' || order.kind === 'relief' ? -1.5 : -0.5,
      `наряд не исполнен: ${order.name.toLowerCase()}`,
      events,
    );
    return;
  }
  const { pos } = S.player.mv;
  if (order.kind === 'relief' || order.kind === 'raid') marchStep(S, order, W, events);
  else if (order.kind === 'escort') escortStep(S, order, events);
  else if (order.pts) {
    // The points of a patrol count only in their order, each from within 9. The last one fulfils
    // the order.
    if (farFrom(pos, order.pts[order.i]!) > 9) return;
    order.i++;
    if (order.i === order.pts.length) fulfil(S, order, events);
    else events.push({ kind: 'toast', text: SIGHTS[(S.day * 5 + order.i) % SIGHTS.length]!, seconds: 5 });
  } else if (order.at && farFrom(pos, order.at) < 4) {
    // Ten steps at the post are enough, and they need not be in a row: walking off does not reset
    // the count.
    order.seen++;
    if (order.seen === 3) events.push({ kind: 'toast', text: SIGHTS[Math.floor(rnd() * SIGHTS.length)]!, seconds: 6 });
    if (order.seen >= 10) fulfil(S, order, events);
  }
}

// ── Прохор ──

export function prohor(S: State, events: GameEvent[]): boolean {
  const { campaign } = S;
  const p = S.people.find(({ name, fight }) => name === 'Прохор' && !fight.down);
  // Happens once in a campaign, and only if he is in the world and on his feet. Otherwise nothing
  // changes and a later call may try again.
  if (!campaign || campaign.prohor || !p) return false;
  // The cuts are copied with one added, not changed in place, in case the old object is used
  // elsewhere.
  p.kit.cut = { ...p.kit.cut, rShin: 'fresh' };
  p.fight.bleed = { ...bleed(), medium: 120 };
  p.noAid = true;
  delete p.march;
  p.act = { kind: 'stand', post: [p.mv.pos[0], p.mv.pos[2]], face: p.mv.yaw };
  campaign.prohor = 'wounded';
  events.push(
    { kind: 'prohor', who: p.id, at: [...p.mv.pos] },
    {
      kind: 'toast',
      text: 'Прохор ступил в чужую петлю. Правый сапог, новый, остался в ней. Перевязать: [B]',
      seconds: 8,
    },
  );
  S.version++;
  return true;
}

// ── Trophies, the evening, the cell ──

export function lootNote(S: State, id: string, n: number): void {
  if (S.player.team === 'guard') state(S).loot.push([id, n]);
}

function trophyStep(S: State, record: GuardRecord, events: GameEvent[]): void {
  const isFight = S.people.some(
    (p) =>
      p.fight.hostile !== null &&
      (p.fight.hostile === 0 || p.guardman !== undefined) &&
      apart(p.mv.pos, S.player.mv.pos) < 40 &&
      p.brain?.plan === 'fight',
  );
  if (isFight) record.fighting = S.time;
  // Waits until more than 8 units of time have passed since the last fighting. While earlier
  // trophies are still open, the new loot stays where it is.
  if (!record.fighting || S.time - record.fighting <= 8 || record.trophies) return;
  record.fighting = 0;
  if (!record.loot.length) return;
  // Three results in five mean handing over. On day 2 at time 100.4 the sum is 14 + 100 = 114, the
  // remainder 4, and the men keep what they took.
  const rule = (S.day * 7 + Math.floor(S.time)) % 5 < 3 ? 'hand' : 'keep';
  record.trophies = { day: S.day, rule, taken: record.loot, handed: false };
  // A new list is begun, because the old one now belongs to the trophies and must not grow any
  // further.
  record.loot = [];
  events.push({ kind: 'trophies', rule });
}

/**
 * Returns null when nothing is due, otherwise the number of pieces given, which may be 0.
 */
export function handIn(S: State, P: Player, events?: GameEvent[]): number | null {
  const { trophies } = state(S);
  if (trophies?.rule !== 'hand' || trophies.handed) return null;
  let n = 0;
  for (const [id, count] of trophies.taken) {
    const stack = P.bag.find((one) => one.id === id);
    // Only what is still in the bag can be taken: with 3 on the list and 2 left, 2 go. The point
    // of service is given all the same.
    const taken = Math.min(count, stack?.n ?? 0);
    if (!stack || !taken) continue;
    stack.n -= taken;
    n += taken;
    if (stack.n === 0) P.bag.splice(P.bag.indexOf(stack), 1);
  }
  trophies.handed = true;
  note(S, 1, 'трофеи сданы по описи', events);
  return n;
}

export function evening(S: State, rnd: Random, events: GameEvent[]): void {
  const record = state(S);
  // Runs once a day, at the first call from 21 o'clock on.
  if (record.evening >= S.day || S.hour < 21) return;
  record.evening = S.day;
  const { trophies } = record;
  if (trophies?.rule === 'hand' && !trophies.handed && trophies.taken.length && rnd() < 0.5)
    note(S, -2, 'трофеи не сданы, узнали', events);
  record.trophies = null;
  // Adds up today's losses, including the one just written for kept trophies. That -2 and a missed
  // order at -0.5 make -2.5, which means the stable; with a missed escort it is -3.5, and that
  // means the cell.
  const bad = record.book.reduce((sum, { day, d }) => sum + (day === S.day && d < 0 ? d : 0), 0);
  if (bad <= -3) {
    record.jail = { until: S.day + 1, inCell: false };
    events.push({ kind: 'jail' });
  } else if (bad <= -2) {
    record.duty = true;
    events.push({ kind: 'penalty', text: 'Наряд на завтра: чистить конюшню' });
  }
  // The gramota is given once, at the first evening with 6 or more service.
  if (S.standing.service >= 6 && !record.gramota) {
    record.gramota = true;
    stash(S.player.bag, 'gramota', 1);
    events.push({ kind: 'gramota' });
  }
}

function cellStep(S: State, record: GuardRecord, W: World, events: GameEvent[]): void {
  const { jail } = record;
  if (!jail) return;
  const { hour } = S;
  // The sentence begins at night, whichever side of midnight it is. The player is moved into the
  // cell, and his former order is replaced.
  if (!jail.inCell && (hour >= 22 || hour < 6)) {
    jail.inCell = true;
    const [x, z] = roomAt(W, PALACE.cell);
    S.player.mv = movement(W, x, z, -Math.PI / 2);
    // The night there is long only for who sits in it.
    const skip = hour >= 22 ? 30.2 - hour : 6.2 - hour;
    // This order is already done, so orderStep() leaves it alone, and it matters for its skip, the
    // hours to pass. At 23 o'clock that is 30.2 - 23 = 7.2, so 7; at 5.9 it is held at 1.
    record.order = {
      kind: 'duty',
      name: 'Холодная',
      text: 'Сидеть',
      day: S.day,
      until: 24,
      state: 'done',
      away: false,
      seen: 0,
      at: null,
      pts: null,
      i: 0,
      skip: Math.max(1, Math.round(skip)),
    };
    events.push({ kind: 'cell' });
  } else if ((jail.inCell || S.day > jail.until) && hour >= 6 && hour < 12) {
    // Release comes between 6 and 12, also for somebody who never reached the cell once the last
    // day has passed.
    record.jail = null;
    // The cell's order is known by its name alone, so the name here and above must stay the same.
    if (record.order?.name === 'Холодная') delete record.order.skip;
    events.push({ kind: 'released' });
  }
}

// ── Under the ground ──

export function useAdit(S: State, W: World, P: Player): 'fort' | 'mine' | false {
  // The passage works only after run() has marked it as found.
  if (!S.guard?.adit) return false;
  if (farFrom(P.mv.pos, ADIT.mouth) < 4) {
    P.mv = movement(W, ...roomAt(W, ADIT.exit), Math.PI);
    return 'fort';
  }
  if (farFrom(P.mv.pos, ADIT.exit) < 3) {
    // The way back ends about 4.5 from the mouth, outside the 4 that the first test asks for,
    // unless roomAt() moves the spot.
    P.mv = movement(W, ...roomAt(W, [ADIT.mouth[0] + 2, ADIT.mouth[1] + 4]), Math.PI);
    return 'mine';
  }
  return false;
}

// ── Steps ──

export function muster(S: State, rnd: Random, events: GameEvent[]): void {
  const record = state(S);
  // An order of today blocks another one even when it is done. None is given before 7, in jail or
  // after the ending.
  if (record.order?.day === S.day || S.hour < 7 || record.jail || S.campaign?.after) return;
  record.order = makeOrder(S, pickOrder(S, rnd), rnd);
  events.push({ kind: 'muster', order: record.order.kind });
}

export function daily(S: State): void {
  const record = state(S);
  record.daily = S.day;
  mendRows(record.people, () => 25);
}

/** The yard lies at 36 m, and whoever is above this stands on its western wall. */
const ON_WALL = 40;

/** Behind the wall a ladder leads up on either side of the gate; on top others stand against it. */
function siegeLine(S: State): { text: string; at: Spot } {
  const { pos } = S.player.mv;
  const nearest = (spots: readonly Spot[]) => spots.toSorted((a, b) => farFrom(pos, a) - farFrom(pos, b))[0];
  // Only ladders that are still up count. Without one the player is sent to the gate.
  const ladder = nearest(state(S).ladders.flatMap(({ up, top }) => (up ? [top] : [])));
  if (!ladder) return { text: 'Приступ. Лестниц больше нет, ворота держать', at: PALACE.gate };
  // He must be on the western side as well as high enough; otherwise he is shown the nearer of the
  // two ways up.
  if (pos[0] < 1153 && pos[1] > ON_WALL) return { text: 'Столкнуть лестницу: [E]', at: ladder };
  return {
    text: 'Приступ. На стену по лестнице: [E], потом [W]',
    at: nearest([
      [1153, 682],
      [1153, 720],
    ])!,
  };
}

export function line(S: State): { text: string; at?: Spot } | null {
  // The most pressing matter is shown: siege, an army within 420, the order in hand, and trophies
  // last.
  const { order, siege, trophies } = state(S);
  if (siege) return siegeLine(S);
  const assault = S.world?.assault;
  const army = !assault?.result && S.world?.groups.find(({ id, back }) => id === assault?.group && !back);
  if (army && apart(army.at, S.player.mv.pos) < 420)
    return { text: 'С запада идёт войско. Встать в воротах', at: PALACE.gate };
  if (order && order.state === 'given') {
    const at = order.pts?.[order.i] ?? order.at;
    const march = order.kind === 'relief' || order.kind === 'raid';
    const group = march && S.world?.groups.find(({ id }) => id === order.group);
    // On a march the mark follows the group, and before it sets out it points at the palace gate.
    // Other orders use the next patrol point or their own place.
    const to = group ? ([group.at[0], group.at[2]] as Spot) : march ? War.POSTS.palace!.gate! : at;
    if (at && !order.pts && order.kind !== 'escort' && farFrom(S.player.mv.pos, at) < 4)
      return { text: `Наряд «${order.name}»: стоять здесь, скоро сменят` };
    return {
      text: `Наряд «${order.name}»: ${order.text.charAt(0).toLowerCase()}${order.text.slice(1)}`,
      ...(to && { at: to }),
    };
  }
  if (trophies?.rule === 'hand' && !trophies.handed && trophies.taken.length)
    return { text: 'Трофеи сдать сотнику по описи, до девяти вечера', at: PALACE.yard };
  return null;
}

export function run(S: State, _dt: number, W: World, rnd: Random, events: GameEvent[]): void {
  const record = state(S);
  census(S, record, RULES, W);
  corpses(S, record, RULES, events);
  record.tick -= _dt;
  if (record.tick > 0) return;
  // Steps that count, such as order.seen, go up once per round of this tick, so changing its
  // length changes how long an order takes.
  record.tick = 1;
  routine(S, record, RULES, W);
  homecoming(S, record);
  const { pos } = S.player.mv;
  // Service is only for a player in the guard, and it stops with the ending. Posts, deaths and the
  // roll go on without it.
  if (S.player.team === 'guard' && !S.campaign?.after) {
    muster(S, rnd, events);
    orderStep(S, record, W, rnd, events);
    trophyStep(S, record, events);
    // It happens on the way to the outpost, or, if nobody goes there, before the gate.
    if (S.day >= 9 && S.hour > 8 && S.hour < 18 && farFrom(pos, PALACE.yard) < 45) prohor(S, events);
    // The evening comes before the cell, so a sentence passed after 22 is carried out in the same
    // step.
    evening(S, rnd, events);
    cellStep(S, record, W, events);
  }
  // On the wall means within 1.6 of its line and more than 5 above the ground there.
  if (Math.abs(pos[0] - 1151.5) < 1.6 && pos[1] > W.terrain.heightAt(pos[0], pos[2]) + 5)
    events.push({ kind: 'onWall' });
  if (!record.adit && farFrom(S.player.mv.pos, ADIT.mouth) < 7) {
    record.adit = true;
    events.push({ kind: 'toast', text: 'Штольня. Из неё тянет кашей форта', seconds: 5 });
  }
  sync(S, record);
}

/** While hours pass: orders run out, evenings and cells are kept. */
export function far(S: State, W: World, rnd: Random, events: GameEvent[]): void {
  if (S.campaign?.after) return;
  const record = state(S);
  const { order } = record;
  // An order that ran out is settled before muster(), which would replace it and lose the penalty.
  // The costs are the same as in orderStep().
  if (order?.state === 'given' && (S.day > order.day || S.hour >= order.until)) {
    order.state = 'done';
    delete order.skip;
    note(
      S,
      order.kind === 'escort' || order.kind === 'relief' ? -1.5 : -0.5,
      `наряд не исполнен: ${order.name.toLowerCase()}`,
      events,
    );
  }
  muster(S, rnd, events);
  evening(S, rnd, events);
  cellStep(S, record, W, events);
}
