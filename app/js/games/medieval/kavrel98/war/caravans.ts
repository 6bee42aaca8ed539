/*
 * Moves caravans along their roads and settles what happens when somebody attacks one. A caravan
 * far from the player is only a record: a distance s, carts, and a crew list; close by, wake turns
 * that record into people and oxen in S.people and S.beasts, and sleep folds them back. On each
 * step stepCaravans sends out what is due, wakes or puts to sleep by distance, and lets drive
 * decide whether the caravan goes, stands or follows the player. Blows come in through react,
 * which fills c.seen and resets c.quiet, and those two fields then govern halting, witnesses and
 * going on. Blame is recorded once per caravan, by a witness who gets away or by survivors nobody
 * is near.
 */
import type { Random } from '#lib/random.ts';
import { apart, farFrom, HOUR, pickOf, yawTo } from '../core.ts';
import { make as makeBeast } from '../fauna/beasts.ts';
import { member, stash } from '../flesh/body.ts';
import { fighter } from '../flesh/combat-record.ts';
import { pointAt } from '../land/polyline.ts';
import { brain, captive } from '../minds/ai.ts';
import { resolveBox, type World } from '../move/world.ts';
import * as Econ from '../play/econ.ts';
import type { Beast, GameEvent, Person, Place, State, Steering } from '../types.ts';
import {
  BELLS,
  CART_LEN,
  CLEAR,
  GAP,
  HAVEN,
  HAVENS,
  KEEP,
  KINDS,
  kinds,
  lineOf,
  logAhead,
  PULL,
  QUIET,
  routes,
  SEE,
  SPEED,
} from './roads.ts';
import type { Caravan, CaravanKind, Caravans, Cart, Crew } from './types.ts';

/** Carts get their oxen and people within the first distance, and lose them beyond the second. */
export const NEAR = 135;
/**
 * The band between the two distances keeps a caravan from flickering: at 150 it stays as it was,
 * awake or asleep.
 */
export const FAR = 175;
/** Days after which a finished one is forgotten. */
const MEMORY = 7;

export function state(S: State): Caravans {
  // The record is created on first use. Readers such as byId and react go through S.caravans
  // directly and so create nothing.
  S.caravans ??= { list: [], spawned: {}, sawn: {}, blame: [], stores: {}, heard: {} };
  return S.caravans;
}
export const byId = (S: State, id: number | undefined): Caravan | undefined =>
  S.caravans?.list.find((one) => one.id === id);
export const ownerOf = ({ kind }: Pick<Caravan, 'kind'>): string => KINDS[kind].owner;
export const bales = ({ carts }: Pick<Caravan, 'carts'>): number =>
  carts.reduce((sum, cart) => sum + cart.bales.length, 0);
/**
 * Finds only people who are in the world. For a sleeping caravan the crew sits in c.crew instead,
 * so code that handles both cases has to ask c.live first.
 */
export const crewOf = (S: State, c: Caravan): Person[] => S.people.filter(({ convoy }) => convoy?.id === c.id);
export const beastsOf = (S: State, c: Caravan): Beast[] => S.beasts.filter(({ hitch }) => hitch?.id === c.id);
export const able = (p: Pick<Person, 'fight' | 'state'>): boolean => !p.fight.down && !captive(p);
/**
 * hostile is compared with null because 0 is a real value here: it stands for the player.
 */
export const fightOn = (S: State, c: Caravan): boolean =>
  crewOf(S, c).some((p) => able(p) && p.fight.hostile !== null && p.brain?.plan === 'fight');

// ── Departures ──

export function make(S: State, kind: CaravanKind, _day: number, s: number, rnd: Random): Caravan {
  const { carts: count, silver, goods, guards } = KINDS[kind];
  // Each later cart starts CART_LEN + GAP further back, so with s = 0 all but the first begin at a
  // negative distance. Only the last cart carries silver, 0.8 to 1.2 times the table's amount: 100
  // becomes something from 80 to 120.
  const carts = Array.from({ length: count }, (_, i): Cart => {
    const n = 5 + Math.floor(rnd() * 3);
    return {
      i,
      s: s - i * (CART_LEN + GAP),
      yaw: 0,
      pos: null,
      animal: { life: 130, cut: {}, dead: false },
      beast: null,
      bales: Array.from({ length: n }, () => pickOf(goods, rnd)),
      silver: i === count - 1 ? Math.round(silver * (0.8 + 0.4 * rnd())) : 0,
      bells: true,
    };
  });
  const crew: Crew[] = [
    ...carts.map((): Crew => ({ role: 'driver', side: 'town' })),
    ...Array.from({ length: guards[0] }, (): Crew => ({ role: 'escort', side: guards[1] })),
  ];
  // total keeps the number of bales at departure. Bales may vanish from the carts later, and
  // bales(c) / total is then the share that gets through.
  const caravan: Caravan = {
    id: S.nextId++,
    kind,
    s,
    state: 'go',
    live: false,
    crew,
    carts,
    seen: [],
    quiet: QUIET * 2,
    waitT: 0,
    stopDay: null,
    passed: false,
    total: carts.reduce((sum, cart) => sum + cart.bales.length, 0),
    told: false,
    done: false,
    doneDay: null,
    robbed: false,
    hunted: false,
    intro: false,
  };
  state(S).list.push(caravan);
  return caravan;
}

/**
 * The field at sets the rhythm, not a first day: with at = 5 and every = 3 the days 5, 8 and 11
 * match, but so does day 2, since −3 % 3 equals 0.
 */
export const departs = (kind: CaravanKind, day: number) => (day - KINDS[kind].at) % KINDS[kind].every === 0;

export function schedule(S: State, rnd: Random): void {
  const { spawned } = state(S);
  const [day, hour] = [S.day ?? 1, S.hour ?? 0];
  for (const kind of kinds) {
    const key = `${kind}:${day}`;
    // Only today is looked at, so a departure on a day that was skipped altogether is not made up
    // for. The key in spawned keeps one kind from leaving twice on the same day.
    if (spawned[key] || !departs(kind, day) || hour < KINDS[kind].hour) continue;
    spawned[key] = true;
    // When the hour is already past, the caravan starts as far along as it would have come: two
    // hours late means 2 * HOUR * SPEED. The cap keeps a very late one within the first 60 percent
    // of its road.
    const s = Math.min(Math.max(0, hour - KINDS[kind].hour) * HOUR * SPEED, 0.6 * routes()[kind].line.length);
    make(S, kind, day, s, rnd);
  }
}

/** Those who are on the road already when a game begins. */
export function init(S: State, rnd: Random): void {
  const { spawned } = state(S);
  for (const kind of kinds)
    for (let day = S.day; day >= Math.max(1, S.day - 2); day--) {
      // Hours since that departure. On day 3 at 6 o'clock, one that left on day 2 at 8 has been
      // under way for 24 + 6 − 8 = 22 hours; a negative number means it has yet to leave.
      const hours = (S.day - day) * 24 + S.hour - KINDS[kind].hour;
      if (!departs(kind, day) || hours < 0) continue;
      spawned[`${kind}:${day}`] = true;
      const s = hours * HOUR * SPEED * 0.6;
      // One that would be within 30 of the end is marked as spawned but not made. The break below
      // then applies either way, so at most the latest departure of each kind is on the road.
      if (s < routes()[kind].line.length - 30) make(S, kind, day, s, rnd);
      break;
    }
}

// ── Carts and oxen ──

export function place(c: Caravan, W: World): void {
  if (c.state === 'led') return;
  const line = lineOf(c);
  for (const cart of c.carts) {
    // A cart that stands keeps its position. After being led it may be well off the road, and
    // working it out from c.s again would throw it back there.
    if (c.state === 'stopped' && cart.pos) continue;
    cart.s = c.s - cart.i * (CART_LEN + GAP);
    // The second point, half a unit further on, gives the direction of the road and thus the
    // cart's yaw.
    const [at, on] = [pointAt(line, cart.s), pointAt(line, cart.s + 0.5)];
    cart.yaw = yawTo([at.x, at.z], [on.x, on.z], true);
    cart.pos = [at.x, W.groundAt(at.x, at.z, W.terrain.meshHeightAt(at.x, at.z) + 0.4), at.z];
  }
}

/**
 * Pins every ox in front of its cart, so oxen of a caravan have no movement of their own. The
 * speed only fills in velocity and does not move anything; callers pass 0 while the carts stand.
 */
export function hitch(S: State, c: Caravan, W: World, speed: number): void {
  for (const ox of beastsOf(S, c)) {
    const cart = c.carts[ox.hitch!.cart];
    if (!cart?.pos) continue;
    // The forward direction at a given yaw is (sin, −cos): at yaw 0 the ox stands PULL away
    // towards negative z.
    const [s, z] = [Math.sin(cart.yaw), -Math.cos(cart.yaw)];
    const at = [cart.pos[0] + s * PULL, cart.pos[2] + z * PULL] as const;
    ox.mv.pos = [at[0], W.groundAt(at[0], at[1], cart.pos[1] + 0.4), at[1]];
    Object.assign(ox.mv, { yaw: cart.yaw, vel: [s * speed, 0, z * speed], speed, onGround: true });
  }
}

/** What belongs to carts stands in the way. */
export function cartBoxes(S: State, W: World): void {
  const boxes = state(S).list.flatMap((c) =>
    c.live && !c.done
      ? c.carts.flatMap((cart) => {
          if (!cart.pos) return [];
          const [x, y, z] = cart.pos;
          const box = resolveBox({
            x,
            z,
            w: 1.6,
            d: CART_LEN,
            rot: (cart.yaw * 180) / Math.PI,
            y0: y - 0.3,
            y1: y + 1.15,
            kind: 'wood',
          });
          // The tag with the caravan's id is how the next call tells these boxes from everything
          // else in W.dyn and replaces them.
          return [{ ...box, cart: c.id }];
        })
      : [],
  );
  // The second condition matters when no box is left: the old ones still have to be taken out
  // once. With neither old nor new boxes the array stays untouched.
  if (boxes.length || W.dyn.some(({ cart }) => cart !== undefined))
    W.dyn = [...W.dyn.filter(({ cart }) => cart === undefined), ...boxes];
}

// ── Why it stands ──

export function canGo(S: State, c: Caravan): 'ox' | 'driver' | 'guards' | null {
  const live = new Set(beastsOf(S, c).map(({ id }) => id));
  // While awake, a cart whose beast id no longer belongs to a hitched ox counts as having lost it.
  // Asleep, cart.beast is null and animal.dead alone decides.
  if (c.carts.some(({ animal, beast }) => animal.dead || (c.live && beast !== null && !live.has(beast)))) return 'ox';
  if (c.live) {
    const crew = crewOf(S, c).filter(able);
    // One driver fit to work is enough for all the carts, but one who is off to tell what he saw
    // no longer counts.
    if (!crew.some(({ role, tell }) => role === 'driver' && !tell)) return 'driver';
    const hasEscort = KINDS[c.kind].guards[0] > 0;
    return c.seen.length && hasEscort && !crew.some(({ role }) => role === 'escort') ? 'guards' : null;
  }
  // A crew entry without a person has not been made yet, and so counts as fit.
  const can = (role: Crew['role']) => c.crew.some((one) => one.role === role && (!one.person || able(one.person)));
  if (!can('driver')) return 'driver';
  return c.seen.length && !can('escort') ? 'guards' : null;
}

export function milestones(S: State, c: Caravan, events: GameEvent[]): void {
  const { line, town } = routes()[c.kind];
  if (!c.passed && c.s >= town) {
    c.passed = true;
    // The town gets what is left of the load: with 8 of 10 bales aboard, an amount of 10 adds 8 to
    // the stock, which is held at 90. passed is set first, so this happens once.
    const share = c.total ? bales(c) / c.total : 1;
    const { stock } = Econ.state(S);
    for (const [key, amount] of Object.entries(KINDS[c.kind].supply ?? {}))
      Econ.setStock(S, key, Math.min(90, (stock[key] ?? 0) + amount * share));
    events.push({ kind: 'supplied', caravan: c.id, sort: c.kind, share });
  }
  // Comes after the supply, so a caravan that passes the town and reaches the end in one step
  // still delivers before it is ended.
  if (c.s >= line.length) arrive(S, c, events);
}

function arrive(S: State, c: Caravan, events: GameEvent[]): void {
  const { world } = S;
  c.state = 'arrived';
  if (c.kind === 'treasury' && world) world.sides.guard.alarm = Math.max(0, world.sides.guard.alarm - 1);
  if (c.kind === 'bread' && world) world.sides.villain.stock.silver += 6;
  const at = c.carts[0]!.pos;
  events.push({
    kind: 'arrived',
    caravan: c.id,
    sort: c.kind,
    share: c.total ? bales(c) / c.total : 1,
    ...(at && { at }),
  });
  // Sets done, after which stepCaravans passes this caravan over, so nobody arrives twice.
  end(S, c);
}

/** Carts, oxen and people leave the road for good. */
export function end(S: State, c: Caravan): void {
  c.done = true;
  c.doneDay = S.day;
  if (!c.live) return;
  c.live = false;
  S.beasts = S.beasts.filter(({ hitch: own }) => own?.id !== c.id);
  // Witnesses on their way and people in a squad outlive the caravan. The next line cuts the squad
  // people loose from it, while a witness keeps convoy until tellStep has finished with him.
  S.people = S.people.filter((p) => p.convoy?.id !== c.id || p.tell || p.squad);
  for (const p of S.people) if (p.convoy?.id === c.id && !p.tell) delete p.convoy;
  S.version++;
}

// ── Witnesses ──

export function testify(S: State, c: Caravan, sides: readonly string[], events: GameEvent[]): void {
  if (c.told) return;
  // However many witnesses get through, the caravan is blamed on somebody only once.
  c.told = true;
  const owner = ownerOf(c);
  const player = sides.includes('player');
  // The player is kept apart from the sides: ['player', 'elf'] becomes player = true and sides =
  // ['elf']. His own relations with the owner drop by 25 for the treasury and by 15 for the rest.
  const accused = sides.filter((side) => side !== 'player');
  state(S).blame.push({ kind: c.kind, owner, sides: accused, player, day: S.day });
  if (player) S.relations[owner] = (S.relations[owner] ?? 0) - (c.kind === 'treasury' ? 25 : 15);
  const { at, name } = HAVENS[KINDS[c.kind].haven]!;
  events.push({ kind: 'witness', caravan: c.id, owner, sides: accused, player, haven: name, spot: at });
}

function tellStep(S: State, p: Person, events: GameEvent[]): void {
  const { tell } = p;
  if (!tell) return;
  const c = byId(S, tell.id);
  // Whoever is out of sight has got away.
  const isGone = apart(p.mv.pos, S.player.mv.pos) > FAR * 0.7 && !c?.live;
  // A witness has to come within HAVEN of his goal, unless he is gone: more than 122.5 from the
  // player, with his caravan asleep, ended or forgotten.
  if (!isGone && farFrom(p.mv.pos, tell.haven) > HAVEN) return;
  if (c) testify(S, c, tell.sides, events);
  delete p.tell;
  delete p.convoy;
  p.act = { kind: 'stand', post: [p.mv.pos[0], p.mv.pos[2]], face: p.mv.yaw };
  // One who got away is taken out of the world. One who reached the haven stays standing there,
  // without convoy, until forgetRoads clears him.
  if (isGone) S.people = S.people.filter((one) => one !== p);
}

function sendWitnesses(S: State, c: Caravan): void {
  // Drivers run for the haven as soon as somebody has been seen. Escorts stay until the fight is
  // over and it has been quiet for more than 2 * QUIET.
  const isCalm = !fightOn(S, c) && c.quiet > 2 * QUIET;
  for (const p of crewOf(S, c)) {
    if (!able(p) || p.tell || (p.role === 'escort' && !isCalm)) continue;
    // Both lists are copies, so sides that join the attack after he has left are not in his
    // testimony.
    p.tell = { id: c.id, haven: [...HAVENS[KINDS[c.kind].haven]!.at], sides: [...c.seen] };
  }
}

/**
 * Runs only while the caravan stands. Near the player it sends witnesses and measures the quiet,
 * which starts from zero as long as anybody fights; the days are counted only when it is asleep.
 */
export function stoppedStep(S: State, c: Caravan, dt: number): void {
  c.waitT += dt;
  if (c.live) {
    if (c.seen.length) sendWitnesses(S, c);
    c.quiet = fightOn(S, c) ? 0 : c.quiet + dt;
    return;
  }
  c.quiet += dt;
  c.stopDay ??= S.day;
  // With KEEP = 3, a caravan whose stopDay is 4 is cleared away on day 7. Starting off again
  // resets stopDay.
  if (S.day - c.stopDay >= KEEP) end(S, c);
}

export function settleFar(S: State, c: Caravan, events: GameEvent[]): void {
  if (c.live || c.state !== 'stopped') return;
  // Once nobody is near, one survivor fit to walk is enough to tell at once. This comes before the
  // next line, because that one drops the witnesses from the crew and they count here.
  if (c.seen.length && !c.told && c.crew.some(({ person }) => person && able(person))) testify(S, c, c.seen, events);
  c.crew = c.crew.filter(({ person }) => !person?.tell);
}

// ── Alarm ──

export function alarm(S: State, c: Caravan | undefined, who: Person | State['player'] | undefined): void {
  if (!c || !who || c.state === 'arrived' || c.done) return;
  const isPlayer = !('id' in who);
  // A player is noted twice, as 'player' and under his team, and testify separates the two again.
  // He is recognised by having no id.
  for (const side of isPlayer ? ['player', who.team] : [who.team ?? who.kit.side])
    if (!c.seen.includes(side)) c.seen.push(side);
  c.quiet = 0;
  // The sides and the broken quiet are noted for a sleeping caravan too; only the reactions below
  // need people in the world.
  if (!c.live) return;
  for (const p of crewOf(S, c)) {
    if (!able(p)) continue;
    p.brain ??= brain();
    // Drivers flee from where the attacker stood for the next 10 of S.time. Escorts take him on
    // only if they have no foe yet and are nearer than SEE, so a second attacker does not pull
    // them off the first.
    if (p.role === 'driver') Object.assign(p.brain, { fleeUntil: S.time + 10, foePos: [...who.mv.pos] });
    else if (p.fight.hostile === null && apart(p.mv.pos, who.mv.pos) < SEE) {
      p.fight.hostile = isPlayer ? 0 : who.id;
      Object.assign(p.brain, { lostT: 0, last: [...who.mv.pos], ignoreUntil: 0 });
    }
  }
}

/** Blows on drivers, escorts and oxen are seen by all of them. */
export function react(S: State, events: GameEvent[]): void {
  if (!S.caravans) return;
  for (const event of [...events]) {
    if (event.kind !== 'hit' && event.kind !== 'kick' && event.kind !== 'hitBeast') continue;
    const striker = event.who === 0 ? S.player : S.people.find(({ id }) => id === event.who);
    if (!striker) continue;
    // A kick or hit may land on an ox as well, so event.to is tried against the carts too. People
    // and oxen draw their ids from the same counter, S.nextId, so one number cannot mean both.
    const ox = event.kind === 'hitBeast' ? event.beast : event.to;
    const struck = S.people.find(({ id }) => id === event.to && event.kind !== 'hitBeast');
    const id =
      struck?.convoy?.id ??
      S.caravans.list.find((c) => c.live && c.carts.some(({ beast }) => beast !== null && beast === ox))?.id;
    // Somebody of the same caravan who strikes his fellows or an ox raises no alarm.
    if (id === undefined || striker === struck || ('id' in striker && striker.convoy?.id === id)) continue;
    alarm(S, byId(S, id), striker);
  }
  // Witnesses get on with their errand in every call, whether or not a blow has fallen.
  for (const p of [...S.people]) if (p.tell) tellStep(S, p, events);
}

// ── Near and far ──

export function makeCrew(S: State, one: Crew, W: World, rnd: Random): Person {
  // He is made at the origin and is in the world only once wake has put him beside his cart.
  const p = member(S.nextId++, one.side, 0, 0, 0, W);
  p.role = one.role;
  delete p.home;
  if (one.role === 'driver') {
    p.fight = fighter({ weapon: null });
    p.sack = [{ id: 'bread', n: 1 }];
    return p;
  }
  // Guards of another side keep what member gave them, and only weak ones are stripped down to a
  // club. The mail and helm further down are for the town's escorts.
  if (one.side !== 'town') {
    if (one.weak) {
      Object.assign(p.kit, { armor: [], head: null });
      p.fight = fighter({ weapon: 'club', exp: 'recruit' });
    }
    return p;
  }
  const weapon = rnd() < 0.6 ? 'sword' : 'spear';
  p.fight = fighter({ weapon, shield: rnd() < 0.7, exp: one.weak ? 'recruit' : 'soldier' });
  Object.assign(p.kit, { armor: one.weak ? [] : ['mail'], head: one.weak ? null : 'helm' });
  p.sack = [{ id: 'bandage', n: 1 }];
  stash(p.sack, 'silver', 3 + Math.floor(rnd() * 8));
  return p;
}

/** Where somebody of the crew walks: beside his cart. */
export function besideCart(c: Caravan, cart: number, side: number): Place | null {
  const own = c.carts[Math.min(cart, c.carts.length - 1)];
  if (!own?.pos) return null;
  // Worked through at yaw 0, where s = 0 and z = −1: side 2 gives an offset of 2.3 and stands 2.3
  // towards positive x and 0.4 ahead. Side −1, the driver's, comes out 1.7 the other way and
  // almost level with the ox.
  const [s, z] = [Math.sin(own.yaw), -Math.cos(own.yaw)];
  // To the right lies (−tz, tx).
  const ahead = side > 0 ? 0.4 : PULL * 0.8;
  const off = side * (Math.abs(side) > 1 ? 1.15 : 1.7);
  return [own.pos[0] + s * ahead - z * off, own.pos[1], own.pos[2] + z * ahead + s * off];
}

export function wake(S: State, c: Caravan, W: World, rnd: Random): void {
  // The carts need their positions first, since people and oxen are placed from them.
  place(c, W);
  const escorts = c.crew.filter(({ role }) => role === 'escort');
  for (const one of c.crew) {
    const p = one.person ?? makeCrew(S, one, W, rnd);
    const at = escorts.indexOf(one);
    // Drivers take the carts in order, and escorts are dealt round. With two carts and three
    // escorts the third goes to cart 0 again, on side 2, so that he walks outside the first.
    const cart = at < 0 ? c.crew.filter(({ role }) => role === 'driver').indexOf(one) : at % c.carts.length;
    const side = at < 0 ? -1 : at >= c.carts.length ? 2 : 1;
    p.convoy = { id: c.id, role: one.role, cart, side };
    const spot = besideCart(c, cart, side);
    if (spot) p.mv.pos = [spot[0], W.groundAt(spot[0], spot[2], spot[1] + 0.4), spot[2]];
    p.mv.yaw = c.carts[cart]?.yaw ?? 0;
    p.mv.vel = [0, 0, 0];
    p.brain = undefined;
    S.people.push(p);
  }
  // The people are in S.people now, and sleep fills this list again. Leaving them in both places
  // would bring everybody in twice at the next waking.
  c.crew = [];
  for (const cart of c.carts) {
    if (cart.animal.dead || !cart.pos) continue;
    const ox = makeBeast(S.nextId++, 'ox', cart.pos[0], cart.pos[2], cart.yaw, W, { owner: ownerOf(c) });
    ox.hitch = { id: c.id, cart: cart.i };
    // Wounds carry over from the cart's record, so going away and coming back does not heal an ox.
    ox.fight.life = cart.animal.life;
    ox.kit.cut = { ...cart.animal.cut };
    cart.beast = ox.id;
    S.beasts.push(ox);
  }
  c.live = true;
  S.version++;
  // The oxen were made on the spot of the cart itself; this moves them in front of it.
  hitch(S, c, W, 0);
}

export function sleep(S: State, c: Caravan): void {
  // A witness within 90 of the player stays in the world and goes on walking, so he does not
  // vanish before his eyes.
  const gone = crewOf(S, c).filter((p) => !p.tell || apart(p.mv.pos, S.player.mv.pos) > 90);
  for (const p of gone) {
    p.brain = undefined;
    p.anim = undefined;
    p.frames = undefined;
    p.gear = undefined;
    c.crew.push({ role: p.convoy!.role, side: p.team ?? 'town', person: p });
  }
  S.people = S.people.filter((p) => !gone.includes(p));
  for (const ox of beastsOf(S, c)) {
    const cart = c.carts[ox.hitch!.cart];
    if (!cart) continue;
    cart.animal = { life: ox.fight.life, cut: { ...ox.kit.cut }, dead: false };
    cart.beast = null;
  }
  S.beasts = S.beasts.filter(({ hitch: own }) => own?.id !== c.id);
  // The loop above has cleared beast for every ox that was still there. An id left over therefore
  // means the ox is missing, and its cart wakes without one next time.
  for (const cart of c.carts)
    if (cart.beast !== null) {
      cart.animal.dead = true;
      cart.beast = null;
    }
  c.live = false;
  S.version++;
}

// ── A step ──

/** An ox that is led trots, as long as somebody jogs before him. */
const LED = 3.7;
const REINS = 18;

/** Behind whoever holds the harness, one cart after the other. */
function follow(S: State, c: Caravan, dt: number, W: World): number {
  const { pos } = S.player.mv;
  // Where somebody has got through, a cart does, too.
  const trail = (c.trail ??= []);
  const last = trail.at(-1);
  // The trail is a row of points more than 1 apart, of which the newest 40 are kept.
  if (!last || farFrom(pos, last) > 1) trail.push([pos[0], pos[2]]);
  if (trail.length > 40) trail.shift();
  let [lead, gap]: [Place, number] = [pos, PULL + 2.2];
  let speed = 0;
  for (const cart of c.carts) {
    if (!cart.pos) continue;
    const isFirst = cart.i === 0;
    // The cart closes the distance down to gap but covers no more than LED * dt: 4 too far behind
    // at dt = 0.1, it moves 0.37. Closer than gap it stands, and never backs up.
    const go = Math.min(Math.max(0, apart(cart.pos, lead) - gap), LED * dt);
    while (isFirst && trail.length > 1 && farFrom(cart.pos, trail[0]!) < 1.2) trail.shift();
    if (go > 0) {
      // Only the first cart steers by the trail. The others head straight for the cart before
      // them.
      const to = isFirst && trail[0] ? trail[0] : ([lead[0], lead[2]] as const);
      cart.yaw = Math.atan2(to[0] - cart.pos[0], cart.pos[2] - to[1]);
      const [x, z] = [cart.pos[0] + Math.sin(cart.yaw) * go, cart.pos[2] - Math.cos(cart.yaw) * go];
      cart.pos = [x, W.groundAt(x, z, cart.pos[1] + 0.3), z];
      speed = Math.max(speed, go / dt);
    }
    [lead, gap] = [cart.pos, CART_LEN + GAP];
  }
  // The speed of the fastest cart, which hitch then gives to all the oxen.
  return speed;
}

function trunkStep(S: State, c: Caravan, dt: number): boolean {
  const log = logAhead(S, c);
  if (!log) return false;
  const isManned = c.live ? crewOf(S, c).some((p) => able(p) && !p.tell) : c.crew.length > 0;
  // waitT grows only while the caravan stands and starts from zero at each halt. So a crew needs
  // longer than CLEAR for a trunk, and does not touch it once somebody has been seen attacking.
  if (isManned && !c.seen.length && c.waitT + dt > CLEAR) {
    S.caravans!.sawn[log.id] = { state: 'gone', t: 0, day: S.day };
    return false;
  }
  return true;
}

function drive(S: State, c: Caravan, dt: number, W: World, events: GameEvent[]): void {
  if (c.state === 'led') {
    c.quiet += dt;
    hitch(S, c, W, follow(S, c, dt, W));
    // Measured after the carts have followed. Being more than REINS behind, or the player going
    // down, ends the leading and leaves the carts where they are.
    if (apart(c.carts[0]!.pos!, S.player.mv.pos) < REINS && !S.player.fight.down) return;
    Object.assign(c, { state: 'stopped', waitT: 0 });
    events.push({ kind: 'toast', text: 'Упряжь выскользнула. Вол не скаковой', seconds: 3 });
    return;
  }
  // trunkStep has to come first, because asking it is also what clears the trunk in the end.
  const isHeld =
    trunkStep(S, c, dt) ||
    canGo(S, c) !== null ||
    (c.live && (fightOn(S, c) || (c.seen.length > 0 && c.quiet < QUIET)));
  // Halting and going on have different thresholds. After an attack, with QUIET = 10, a quiet
  // below 10 stops a live caravan, but it sets off only above 30; in between it stays as it is.
  if (isHeld && c.state === 'go') {
    Object.assign(c, { state: 'stopped', waitT: 0 });
    events.push({ kind: 'halted', caravan: c.id, ...(c.carts[0]!.pos && { at: c.carts[0]!.pos }) });
  } else if (!isHeld && c.state === 'stopped' && (!c.seen.length || c.quiet > 3 * QUIET))
    Object.assign(c, { state: 'go', waitT: 0, stopDay: null });
  if (c.state === 'stopped') {
    stoppedStep(S, c, dt);
    if (c.live) hitch(S, c, W, 0);
    else settleFar(S, c, events);
    return;
  }
  c.s += SPEED * dt;
  c.quiet += dt;
  // Asleep, the carts get a position just once and are not moved after that; c.s carries the
  // journey.
  if (c.live || !c.carts[0]!.pos) place(c, W);
  if (c.live) hitch(S, c, W, SPEED);
  milestones(S, c, events);
}

/** Where the first cart is, also while nobody sees it. */
export function whereIs(c: Caravan): Place {
  const { pos } = c.carts[0]!;
  if (c.live && pos) return pos;
  if (c.state !== 'go' && pos) return pos;
  // A sleeping caravan on the move is found by its distance along the road, since its carts'
  // stored positions are not kept up. The height is simply 0.
  const { x, z } = pointAt(lineOf(c), c.s);
  return [x, 0, z];
}

/** Far away everybody goes where he is led; close by he walks there himself. */
export function stepCaravans(S: State, dt: number, W: World, rnd: Random, events: GameEvent[], isFar = false): void {
  const record = state(S);
  schedule(S, rnd);
  const eye = S.player?.mv.pos ?? S.focus;
  for (const c of record.list) {
    if (c.done) continue;
    if (!isFar && eye) {
      const far = apart(whereIs(c), eye);
      // A led caravan is not put to sleep, however far the player is. With isFar set, nobody wakes
      // or sleeps in this step.
      if (!c.live && far < NEAR) wake(S, c, W, rnd);
      else if (c.live && far > FAR && c.state !== 'led') sleep(S, c);
    }
    drive(S, c, dt, W, events);
    // live is asked again because drive may just have ended the caravan.
    if (c.live) keepUp(S, c, W);
  }
}

/** Those whom nobody sees are beside their cart at once. */
function keepUp(S: State, c: Caravan, W: World): void {
  for (const p of crewOf(S, c)) {
    // Only people 86 or more from the player are moved in one jump. Nearer ones have to walk,
    // which crewDuty sees to.
    if (p.tell || !able(p) || apart(p.mv.pos, S.player.mv.pos) < 86) continue;
    const spot = besideCart(c, p.convoy!.cart, p.convoy!.side);
    if (spot && apart(spot, p.mv.pos) > 1) p.mv.pos = [spot[0], W.groundAt(spot[0], spot[2], spot[1] + 0.4), spot[2]];
  }
}

/** What is long over takes no room in a save. */
export function forgetRoads(S: State): void {
  const record = state(S);
  // tellStep looks the caravan up by its id, so one with a witness still on the way is kept past
  // its time.
  const isAwaited = (id: number) => S.people.some(({ tell }) => tell?.id === id);
  // One finished on day 4 is kept through day 10 and dropped on day 11.
  record.list = record.list.filter(
    ({ done, doneDay, id }) => !done || S.day - (doneDay ?? S.day) < MEMORY || isAwaited(id),
  );
  record.blame = record.blame.filter(({ day }) => S.day - day < MEMORY);
  // The day is the part behind the colon: 'bread:12' goes on day 16. That is late enough, as
  // schedule asks only about today and init looks two days back.
  for (const key of Object.keys(record.spawned)) if (S.day - Number(key.split(':')[1]) > 3) delete record.spawned[key];
  for (const id of Object.keys(record.heard)) if (!byId(S, Number(id))) delete record.heard[Number(id)];
  // Whoever has told his tale goes home, once nobody looks.
  const isLeftOver = ({ role = '' }: Person) => role === 'driver' || role === 'escort' || /^[egv]-/.test(role);
  // The pattern in isLeftOver also catches the foes of a deed, whose role is a deed's id such as
  // 'v-carry'. People with a convoy or a squad stay.
  S.people = S.people.filter((p) => p.convoy || p.squad || !isLeftOver(p) || apart(p.mv.pos, S.player.mv.pos) < FAR);
}

/** How somebody of a crew walks, as long as nothing else concerns him. */
export function crewDuty(
  p: Person,
  S: State,
  steer: (to: readonly [number, number], options: { walk?: boolean; reach?: number }) => Steering | null,
): Steering | undefined {
  // Returning undefined means the crew gives him nothing to do; still means he is to stand. The
  // witness's errand comes before everything else, even when his caravan is over.
  const still = { fwd: 0, side: 0, yaw: p.mv.yaw };
  // The reach is 2 less than HAVEN, so he stops well inside the circle that tellStep checks.
  if (p.tell) return steer(p.tell.haven, { reach: HAVEN - 2 }) ?? still;
  const { convoy } = p;
  const c = convoy && byId(S, convoy.id);
  if (!convoy || !c || c.done) return undefined;
  // Escorts look where they have last seen somebody.
  const last = p.brain?.last;
  if (
    convoy.role === 'escort' &&
    c.seen.length &&
    c.quiet > 1 &&
    c.quiet < 2 * QUIET &&
    last &&
    apart(last, p.mv.pos) < 50
  )
    return steer([last[0], last[2]], { walk: true, reach: 2.5 }) ?? { ...still, yaw: p.mv.yaw + 0.03 };
  const spot = besideCart(c, convoy.cart, convoy.side);
  if (!spot) return still;
  const far = apart(spot, p.mv.pos);
  const yaw = c.carts[convoy.cart]?.yaw ?? p.mv.yaw;
  // How he goes depends on the distance: at 12 he is steered, at 5 he runs straight for his spot,
  // at 1.5 he walks. Within 0.35 he faces the way the cart does and keeps pace with it.
  if (far > 9) return steer([spot[0], spot[2]], { reach: 0.8 }) ?? still;
  if (far < 0.35) return { fwd: c.state === 'go' ? 0.8 : 0, side: 0, yaw };
  p.mv.walk = far < 2.2;
  return { fwd: 1, side: 0, yaw: Math.atan2(spot[0] - p.mv.pos[0], p.mv.pos[2] - spot[2]) };
}

/** Carts that ring within hearing. */
export function hears(S: State, pos: ArrayLike<number>): { c: Caravan; at: Place; d: number }[] {
  return (S.caravans?.list ?? []).flatMap((c) => {
    if (!c.live || c.state !== 'go' || c.done) return [];
    // One entry per caravan is enough: the first belled ox in range counts, even if another is
    // nearer.
    for (const ox of beastsOf(S, c)) {
      const d = apart(ox.mv.pos, pos);
      if (c.carts[ox.hitch!.cart]?.bells && d <= BELLS)
        return [{ c, at: [ox.mv.pos[0], ox.mv.pos[1] + 1.2, ox.mv.pos[2]] as Place, d }];
    }
    return [];
  });
}
