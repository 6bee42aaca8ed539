/*
 * Moves bands of men over the war map, from setting out to coming home. launch adds a group to the
 * shared world record, and stepGroups then carries it along its line, turning it into people on
 * the map near the player and back into a bare number farther off. At the end of the line arrived
 * picks a storm, a settled fight or an errand, after which home turns the group round and
 * bringHome unloads it. Men on the road still count in their side's total, so a change to a
 * group's n has to be followed by lostOnRoad.
 */
import type { Random } from '#lib/random.ts';
import { between } from '#lib/random.ts';
import { apart, farFrom, HOUR, yawTo } from '../core.ts';
import { anchorOf, member } from '../flesh/body.ts';
import { fighter } from '../flesh/combat-record.ts';
import { pose } from '../flesh/pose.ts';
import { FORT_PTS, inTown } from '../land/places.ts';
import { type Line, pointAt, polyline } from '../land/polyline.ts';
import { captive, toBody } from '../minds/ai.ts';
import { of, route } from '../move/nav.ts';
import type { World } from '../move/world.ts';
import { DISPATCHES, GROUP_NAMES } from '../tables/dispatches.ts';
import { nameFor } from '../tables/people.ts';
import type { GameEvent, Person, Spot, State, Team } from '../types.ts';
import { able, alarm, crewOf, end, ownerOf, whereIs } from './caravans.ts';
import { burnFar } from './houses.ts';
import { joinRoads, KINDS, lineOf } from './roads.ts';
import { personOf, roomAt, rulesOf, stashRow } from './roster.ts';
import type { Caravan, Entry, Group, GroupKind, Loot, Post, WorldRecord } from './types.ts';

/** Names as they follow «идут на». */
export const POSTS: Readonly<
  Record<string, { name: string; where: string; at: Spot; gate?: Spot; side: Team; men: number }>
> = {
  korni: { name: 'Корни', where: 'у Корней', at: [440, 866], side: 'elf', men: 0 },
  palace: { name: 'дворец', where: 'у дворца', at: [1208, 700], gate: [1142, 700], side: 'guard', men: 0 },
  fort: { name: 'форт', where: 'у форта', at: [229, 196], gate: [232, 248], side: 'villain', men: 0 },
  outpost: { name: 'заставу', where: 'на заставе', at: [984, 312], side: 'guard', men: 8 },
  camp: { name: 'лагерь рубщиков', where: 'в лагере рубщиков', at: [562, 470], side: 'villain', men: 4 },
};
/**
 * These three posts have men 0 in POSTS because their garrison is worked out by atHome from the
 * side's total. The outpost and the camp keep a count of their own in post.men.
 */
export const HOME: Readonly<Record<Team, string>> = { elf: 'korni', guard: 'palace', villain: 'fort' };
/** Need and weight of each factor. */
export const READINESS = {
  logs: [120, 30],
  iron: [30, 15],
  men: [58, 25],
  intel: [30, 15],
  morale: [65, 15],
} as const;
/**
 * Distance at which two hostile groups that are not live come to blows in meet.
 */
export const CONTACT = 34;
export const BURY = { every: 60, age: 240 };
/**
 * Speed along the way: far for groups that are just numbers, near for those walking as people.
 */
const pace = { far: 1.9, near: 1.5 };
/**
 * A group wakes below 125 and falls asleep above 170. The gap keeps one that walks along the edge
 * from switching back and forth at every step.
 */
const NEAR = 125;
const FAR = 170;
const MEMORY = 7;

/**
 * Builds the record on the first call, so functions that go through here need no setup. Sides and
 * men of the posts are copied out of POSTS, and a captured post changes the copy while the table
 * stays as it is.
 */
export function state(S: State): WorldRecord {
  S.world ??= {
    next: 1,
    groups: [],
    raidsOn: {},
    sides: {
      elf: { people: 44, fighters: 17 },
      guard: { men: 72, alarm: 0, anger: {} },
      villain: {
        men: 60,
        ladders: 0,
        ram: 0,
        stock: { logs: 24, iron: 6, silver: 60 },
        intel: 0,
        morale: 56,
        readiness: 0,
        anger: {},
      },
    },
    posts: Object.fromEntries(
      Object.entries(POSTS).map(([id, { side, men }]): [string, Post] => [id, { side, men, idle: 0 }]),
    ),
    hurt: [],
    reports: [],
    dropped: 0,
    traces: [],
    assault: null,
    buryT: 0,
    planned: 0,
    unsaid: [],
  };
  return S.world;
}

// ── What is heard ──

export const evilOf = (S: State): string => S.campaign?.villainName || 'Злого';

/**
 * The spot is copied, so a caller may go on changing its own array afterwards.
 */
export function report(S: State, side: string, text: string, at: Spot, level: number): void {
  state(S).reports.push({ side, text, at: [...at], level, day: S.day });
}

/**
 * Keyed by the terrain's zone number. Zone 3, the old forest, is also tested by number in powerOf
 * and ambushPlan.
 */
const zones: Readonly<Record<number, string>> = {
  1: 'у Мостовицы',
  2: 'под дворцом',
  3: 'в старом лесу',
  4: 'на высотах',
  5: 'на южной равнине',
  6: 'на лугах',
};
export const whereOf = (W: World, [x, z]: Spot): string => zones[W.terrain.zoneAt(x, z)] ?? 'в поле';

/** Tells the player's side what has happened, in its own way of speaking. */
export function dispatch(
  S: State,
  key: string,
  at: Spot,
  level: number,
  values: Record<string, string | number> = {},
): void {
  const world = state(S);
  // A key without lines for the player's team is passed over in silence, so callers may dispatch
  // without asking whose news it is.
  const list = DISPATCHES[key]?.[S.player.team];
  if (!list?.length) return;
  // Dropped and kept reports together make a count that pruning in forgetWar does not set back, so
  // the choice of line keeps moving on. With 4 dropped, 3 kept, day 2 and 4 lines: 7 + 6 = 13, and
  // 13 % 4 picks the line at index 1.
  const line = list[(world.dropped + world.reports.length + S.day * 3) % list.length]!;
  // A placeholder without a value becomes empty text. The capital letter is set afterwards, since
  // a filled-in value may open the line.
  const text = line.replace(/\{(\w+)\}/g, (_, name: string) => String(values[name] ?? ''));
  report(S, S.player.team, text.charAt(0).toUpperCase() + text.slice(1), at, level);
}

// ── Groups set out ──

export interface LaunchOptions {
  /**
   * Id of a post, as in POSTS. Without it the group has nothing to take on arrival, and an attack
   * is counted under 'none'.
   */
  target?: string;
  fire?: boolean;
  dogs?: boolean;
  home?: string;
  /**
   * A ready-made way. If it is left out, wayOf looks for one when the group first moves.
   */
  way?: readonly Spot[];
  /**
   * Id of the caravan the group is after.
   */
  prey?: number;
  /**
   * Road to lie beside until lurk finds a caravan to set as prey.
   */
  road?: string;
  /**
   * Row numbers in the side's roster, one per slot. wake uses them to bring out those very people.
   */
  who?: number[];
}

/**
 * Men are not taken off the side's total here: away counts them through the group, and atHome
 * subtracts them. Callers must expect undefined when n is zero or less.
 */
export function launch(
  S: State,
  side: Team,
  kind: GroupKind,
  from: Spot,
  to: Spot,
  n: number,
  { target, fire = false, dogs = false, home = HOME[side], way, prey, road, who }: LaunchOptions = {},
): Group | undefined {
  if (n <= 0) return undefined;
  const world = state(S);
  // n is how many there are now, start how many there were when losses were last charged to the
  // side, and s the distance covered along the way.
  const group: Group = {
    id: `g${world.next++}`,
    side,
    kind,
    from: [...from],
    to: [...to],
    target: target ?? null,
    n,
    start: n,
    s: 0,
    state: 'go',
    live: false,
    crew: [],
    wait: 0,
    quiet: 0,
    back: false,
    day: S.day,
    at: [from[0], 0, from[1]],
    fire,
    dogs,
    home,
    ...(prey !== undefined && { prey }),
    ...(road && { road }),
    ...(way && { way: way.map(([x, z]): Spot => [x, z]) }),
    ...(who && { who }),
  };
  world.groups.push(group);
  const isAttack = kind === 'punish' || kind === 'assault' || kind === 'raid';
  // Counts attacks sent out, whatever becomes of them later.
  if (isAttack) world.raidsOn[target ?? 'none'] = (world.raidsOn[target ?? 'none'] ?? 0) + 1;
  const goal = target ? (POSTS[target]?.name ?? 'место') : 'место';
  report(S, side, `${GROUP_NAMES[kind]}: ${n} чел. идут на ${goal}`, from, isAttack ? 2 : 1);
  return group;
}

/**
 * Joined on first use and then shared by every caller, so the lines have to be treated as
 * read-only.
 */
let ways: { forest: Line; goat: Line } | undefined;
function assaultWays(): { forest: Line; goat: Line } {
  ways ??= {
    forest: joinRoads([
      ['fort-yard', -1],
      ['forest', -1],
      ['bridge', -1],
      ['bridge-street', -1],
      ['tract', 1],
    ]).line,
    goat: joinRoads([
      ['fort-yard', 1],
      ['fort-postern', 1],
      ['goat', -1],
      ['outpost', -1],
    ]).line,
  };
  return ways;
}
export const forestWay = (): Line => assaultWays().forest;
export const goatWay = (): Line => assaultWays().goat;

/**
 * Weak keys let the paths go together with their World.
 */
const found = new WeakMap<World, Map<string, readonly Spot[]>>();
/** A way that exists, from one place to another. */
export function pathOf(W: World, side: Team, from: Spot, to: Spot): readonly Spot[] {
  let known = found.get(W);
  if (!known) found.set(W, (known = new Map()));
  // Coordinates are halved and rounded, so nearby requests share a path: x of 100 and of 100.9
  // both give 50. The way returned may therefore start or end a little off the spot that was asked
  // for.
  const key = [side, ...from, ...to].map((one) => (typeof one === 'number' ? Math.round(one / 2) : one)).join(' ');
  let way = known.get(key);
  if (!way) {
    const { pts } = route(of(W), from, to, { side });
    const list: Spot[] = [[...from]];
    for (const at of [...pts, to]) {
      const last = list.at(-1)!;
      // Points closer than half a unit to the last one are skipped, which keeps segments of almost
      // no length out of the line.
      if (Math.hypot(at[0] - last[0], at[1] - last[1]) > 0.5) list.push([at[0], at[1]]);
    }
    // A line needs two points. When start and goal coincide, a second one is made up one unit
    // along x.
    if (list.length < 2) list.push([from[0] + 1, from[1]]);
    known.set(key, (way = list));
  }
  // This is the cached array itself, which is why wayOf and home copy its points before a group
  // keeps them.
  return way;
}

/**
 * Keyed by the way array and not by the group. Giving a group a new array, as home does, brings a
 * fresh Line by itself, while changing points in place would leave the old Line in use.
 */
const lines = new WeakMap<object, Line>();
export function wayOf(group: Group, W: World): Line {
  group.way ??= pathOf(W, group.side, group.from, group.to).map(([x, z]): Spot => [x, z]);
  let line = lines.get(group.way);
  if (!line) lines.set(group.way, (line = polyline(group.way)));
  return line;
}

// ── Strength ──

export function hostile(S: State, a: Team, b: Team): boolean {
  if (a === b) return false;
  if (a === 'villain' || b === 'villain') return true;
  // Between elves and guards it is the guard's anger alone that decides, whichever of the two is
  // passed first.
  return (state(S).sides.guard.anger.elf ?? 0) >= 50;
}

/** The men of a side who are out in groups. */
export const away = (S: State, side: Team): number =>
  state(S).groups.reduce((sum, group) => sum + (group.side === side && group.state !== 'done' ? group.n : 0), 0);
/**
 * For the elves this is the fighters, not the whole people.
 */
export const menOf = (S: State, side: Team): number => {
  const { sides } = state(S);
  return side === 'elf' ? sides.elf.fighters : sides[side].men;
};
/**
 * Held at zero for the case that more men are out than the total still shows.
 */
export const atHome = (S: State, side: Team): number => Math.max(0, menOf(S, side) - away(S, side));

function lose(S: State, side: Team, n: number): void {
  const { sides } = state(S);
  if (n <= 0) return;
  if (side === 'elf') {
    // Fallen fighters are also missing among the people, at six in ten rounded up: 4 lost fighters
    // take 3 off the people.
    sides.elf.fighters = Math.max(0, sides.elf.fighters - n);
    sides.elf.people = Math.max(0, sides.elf.people - Math.ceil(0.6 * n));
  } else sides[side].men = Math.max(0, sides[side].men - n);
}

/**
 * Charges the side with those missing since the last call and then levels start with n, so calling
 * it twice costs nothing more. With start 10 and n 6 the side loses 4, and floor(1.4) = 1 of them
 * is entered as hurt.
 */
export function lostOnRoad(S: State, group: Group): void {
  lose(S, group.side, group.start - group.n);
  // Some of them were only hurt.
  const hurt = Math.floor(0.35 * Math.max(0, group.start - group.n));
  // The hurt come back after two to four days, depending on their number: 1 gives 2 + 1 = 3 days,
  // 3 gives 2.
  if (hurt) state(S).hurt.push({ side: group.side, n: hurt, day: S.day + 2 + (hurt % 3) });
  group.start = group.n;
}

/**
 * The news goes out before the due entries are filtered away, and once however many entries are
 * due. Returning elves cannot outnumber the people left; the other sides have no such limit.
 */
export function heal(S: State): void {
  const world = state(S);
  if (world.hurt.some(({ side, day }) => side === S.player.team && day <= S.day))
    dispatch(S, 'back', POSTS[HOME[S.player.team]]!.at, 1);
  for (const { side, n, day } of world.hurt) {
    if (day > S.day) continue;
    const { sides } = world;
    if (side === 'elf') sides.elf.fighters = Math.min(sides.elf.people, sides.elf.fighters + n);
    else sides[side].men += n;
  }
  world.hurt = world.hurt.filter(({ day }) => day > S.day);
}

/**
 * Each factor counts up to its need and no further, and the weights add up to 100. In the opening
 * state iron gives 6/30 of 15 = 3, men the full 25, morale 56/65 of 15 = 12.9, logs and intel
 * nothing: 41 in all. Logs in stock do not count until they have become ladders or a ram.
 */
export function readiness(S: State): number {
  const { villain } = state(S).sides;
  const values = {
    logs: 20 * villain.ladders + 60 * villain.ram,
    iron: villain.stock.iron,
    men: villain.men,
    intel: villain.intel,
    morale: villain.morale,
  };
  const score = Object.entries(READINESS).reduce(
    (sum, [key, [need, weight]]) => sum + weight * Math.min(1, values[key as keyof typeof values] / need),
    0,
  );
  villain.readiness = Math.round(score);
  return villain.readiness;
}

// ── Fights far away ──

const skill: Readonly<Record<Team, number>> = { elf: 1.05, guard: 1.2, villain: 1 };

/**
 * Ten elves are worth 10.5 in the open and about 15.2 in zone 3. The spot is [x, height, z], hence
 * indexes 0 and 2.
 */
export function powerOf(group: Pick<Group, 'side' | 'n' | 'at'>, W: World): number {
  const isAtHome = group.side === 'elf' && W.terrain.zoneAt(group.at[0], group.at[2]) === 3;
  return group.n * skill[group.side] * (isAtHome ? 1.45 : 1);
}

/** Where a fight was: those who lie there are met by whoever comes by. */
function trace(S: State, at: Spot, side: Team, dead: number): void {
  const world = state(S);
  // At most six names are kept, and layTraces lays out the first four of them.
  const left = Array.from({ length: Math.min(6, dead) }, (_, k) => nameFor(side, 'm', k * 13 + world.next));
  world.traces.push({
    id: `t${world.next++}`,
    at,
    day: S.day,
    time: S.time,
    dead: left,
    side,
    fire: false,
    done: false,
  });
}

/** So near one sees who lies there. */
const FOUND = 80;

export function layTraces(S: State, W: World): void {
  for (const one of state(S).traces) {
    const { at, side, dead } = one;
    // Traces without a side have nobody to lay out. Marking the rest done on first approach keeps
    // the bodies from being laid again at every later step.
    if (one.done || !side || farFrom(S.player.mv.pos, at) > FOUND) continue;
    one.done = true;
    for (const [k, name] of dead.slice(0, 4).entries()) {
      // Spreads the bodies in a spiral, 2 to 5 units out and 2.4 radians apart, before roomAt
      // settles each place.
      const spot = roomAt(W, [at[0] + Math.cos(k * 2.4) * (2 + k), at[1] + Math.sin(k * 2.4) * (2 + k)]);
      const p = member(S.nextId++, side, ...spot, k * 2, W);
      pose(p, 0);
      const body = toBody(S, Object.assign(p, { name }), [0, 0.2, 0]);
      S.bodies.push(Object.assign(body, { cause: 'steel', counted: true, gcounted: true, vcounted: true }));
    }
    S.version++;
  }
}

/** Who of two wins: the stronger mostly does. */
const wins = (own: number, other: number, rnd: Random): boolean => {
  // Squaring favours the stronger: 20 against 10 wins 400 of 500 times, so 80 percent and not 67.
  // With zero on both sides the divisor becomes 1 and the first one loses.
  const [a, b] = [own ** 2, other ** 2];
  return rnd() < a / (a + b || 1);
};
/**
 * Rounding spares small bands: a fifth of 2 men is 0.4, so nobody falls.
 */
const part = (n: number, share: number): number => Math.min(n, Math.max(0, Math.round(n * share)));

/** Settles a fight; answers who has lost it. */
export function battle(S: State, a: Group, b: Group, W: World, rnd: Random): Group {
  // Uses the power that meet has just set, or the bare number of men. The winner loses 10 to 32
  // percent, the loser 40 to 75. The sides are not charged here; the caller has to do that with
  // lostOnRoad.
  const isWon = wins(a.power ?? a.n, b.power ?? b.n, rnd);
  const [winner, loser] = isWon ? [a, b] : [b, a];
  const before = winner.n + loser.n;
  winner.n -= part(winner.n, 0.1 + 0.22 * rnd());
  loser.n -= part(loser.n, 0.4 + 0.35 * rnd());
  const at: Spot = [a.at[0], a.at[2]];
  trace(S, at, loser.side, before - winner.n - loser.n);
  const { team } = S.player;
  if (winner.side === team || loser.side === team)
    dispatch(S, winner.side === team ? 'won' : 'lost', at, 2, { where: whereOf(W, at) });
  return loser;
}

export function home(S: State, group: Group, W: World): void {
  const post = POSTS[group.home] ?? POSTS[HOME[group.side]]!;
  const from: Spot = [group.at[0], group.at[2]];
  const to = post.gate ?? post.at;
  // s goes back to zero together with the new way, since it measures distance along that way.
  // Starting from group.at lets a group turn round anywhere on its road.
  Object.assign(group, { back: true, s: 0, from, to: [...to], state: 'go', wait: 0 });
  // Has to be set outright: wayOf looks for a way just when there is none, and would go on using
  // the outward one.
  group.way = pathOf(W, group.side, from, to).map(([x, z]): Spot => [x, z]);
  void S;
}

export function meet(S: State, W: World, rnd: Random): void {
  // Live groups are left out, as their men are on the map as people. Groups on their way home also
  // have state 'go' and can be caught.
  const list = state(S).groups.filter(({ state: now, live, n }) => now === 'go' && !live && n > 0);
  for (const [at, a] of list.entries())
    for (const b of list.slice(at + 1)) {
      // The men are checked again because an earlier pair in the same pass may have wiped out one
      // of the two. Spies slip past everybody.
      if (a.n <= 0 || b.n <= 0 || !hostile(S, a.side, b.side) || a.kind === 'spy' || b.kind === 'spy') continue;
      if (apart(a.at, b.at) > CONTACT) continue;
      const before = [a.n, b.n];
      for (const one of [a, b]) one.power = powerOf(one, W);
      const loser = battle(S, a, b, W, rnd);
      for (const [k, one] of [a, b].entries()) {
        lostOnRoad(S, one);
        // The loser turns back in any case. A winner loses at most 32 percent, so it turns back
        // just when rounding takes one man of two.
        if (one === loser || one.n <= before[k]! / 2) home(S, one, W);
      }
    }
}

/** What is left of those who were at a post. */
export function applyDefenders(S: State, id: string, post: Post, left: number): void {
  // For a home post the total is set anew as those away plus those left, the reverse of atHome.
  // With 72 guards, 10 of them out and 50 of the 62 at home left, the total becomes 60.
  const { sides } = state(S);
  const n = Math.max(0, left);
  if (id === 'korni') sides.elf.fighters = away(S, 'elf') + n;
  else if (id === 'palace') sides.guard.men = away(S, 'guard') + n;
  else if (id === 'fort') sides.villain.men = away(S, 'villain') + n;
  else post.men = n;
}

const addLoot = (group: Group, loot: Partial<Loot>): void => {
  // Every key starts at zero, so the sums below do not run into undefined. Later loot is added to
  // what the group already carries.
  group.loot ??= { silver: 0, logs: 0, bread: 0, iron: 0, intel: 0 };
  for (const [key, n] of Object.entries(loot) as [keyof Loot, number][]) group.loot[key] += n;
};

/**
 * Multiplies the defenders' strength; below 1, as at the camp, the place is a hindrance to them.
 */
const walls: Readonly<Record<string, number>> = { korni: 1.15, palace: 1.5, fort: 1.7, outpost: 1.2, camp: 0.8 };

/** A group falls on a post that nobody watches. */
export function take(S: State, group: Group, W: World, rnd: Random, events: GameEvent[]): void {
  // Expects a target with an entry in world.posts, which liveArrive has checked. Losses on both
  // sides are booked before the consequences, and the group heads home whether it won or not.
  const world = state(S);
  const id = group.target!;
  const post = world.posts[id]!;
  const { side } = post;
  const isHome = HOME[side] === id;
  const defenders = isHome ? atHome(S, side) : post.men;
  const { villain } = world.sides;
  const village = S.village;
  // Added to the wall factor. Five traps and a tower raise korni from 1.15 to 1.6, while four
  // ladders and one ram bring the palace from 1.5 down to 0.84. More than four ladders give
  // nothing extra.
  const help =
    id === 'korni'
      ? 0.06 * ((village?.autoTraps ?? 0) + (village?.traps.filter(({ armed }) => armed).length ?? 0)) +
        (village?.upgrades.tower ? 0.15 : 0)
      : id === 'palace' && group.side === 'villain'
        ? -0.09 * Math.min(4, villain.ladders) - 0.3 * villain.ram
        : 0;
  // Luck moves either side by up to a fifth, and an assault counts half as much again and a little
  // more.
  const own = group.n * skill[group.side] * (0.8 + 0.4 * rnd()) * (group.kind === 'assault' ? 1.55 : 1);
  const other = defenders * skill[side] * (walls[id]! + help) * (0.8 + 0.4 * rnd());
  // An empty post falls without a throw. Otherwise wins squares both strengths, so a small lead
  // already tells.
  const isTaken = defenders === 0 || wins(own, other, rnd);
  const at = POSTS[id]!.at;
  const lost = isTaken ? part(defenders, 0.3 + 0.2 * rnd()) : part(defenders, 0.06 + 0.12 * rnd());
  group.n -= isTaken ? part(group.n, 0.12 + 0.16 * rnd()) : part(group.n, 0.35 + 0.25 * rnd());
  lostOnRoad(S, group);
  applyDefenders(S, id, post, defenders - lost);
  // applyDefenders has set the fighters alone, so the people are lowered here by the same share
  // that lose uses.
  if (side === 'elf' && lost) world.sides.elf.people = Math.max(0, world.sides.elf.people - Math.ceil(0.6 * lost));
  trace(S, [at[0] + 20 * (rnd() - 0.5), at[1] + 20 * (rnd() - 0.5)], side, lost);
  events.push({ kind: 'attacked', post: id, taken: isTaken, by: group.side, group: group.id });
  if (group.kind === 'assault' && id === 'palace') settleAssault(S, isTaken);
  else if (id === 'korni') {
    // With fire, a taken village loses one to three houses, and one that held still has a 35
    // percent chance of losing one.
    const burnt = group.fire ? burnFar(S, isTaken ? between(rnd, 1, 3) : Number(rnd() < 0.35), rnd) : 0;
    if (burnt) dispatch(S, 'burnt', at, 3, { n: burnt });
    else dispatch(S, 'village', at, 2);
    if (isTaken) addLoot(group, { bread: 6, silver: 12 });
  } else if (id === 'outpost' || id === 'camp') {
    dispatch(S, isTaken ? 'outpost' : 'outpostHeld', at, 2);
    if (isTaken) {
      post.side = group.side;
      // Half the victors stay as the new garrison, rounded down: of 9 men 4 stay and 5 go home.
      // start is lowered along with n, or the next lostOnRoad would count those who stayed as
      // fallen.
      post.men = Math.floor(group.n / 2);
      group.n -= post.men;
      group.start = group.n;
      group.stayed = post.men;
      addLoot(group, { silver: 10, iron: 4 });
    }
  } else if (id === 'fort' && isTaken) {
    villain.stock.logs = Math.max(0, villain.stock.logs - 30);
    villain.ladders = Math.max(0, villain.ladders - 1);
  }
  home(S, group, W);
}

export function settleAssault(S: State, isTaken: boolean): void {
  const world = state(S);
  // The first result stands, so a second call for the same assault changes nothing and tells
  // nothing.
  if (!world.assault || world.assault.result) return;
  Object.assign(world.assault, { result: isTaken ? 'taken' : 'held', ended: S.day });
  dispatch(S, isTaken ? 'taken' : 'held', POSTS.palace!.at, 3);
  world.sides.guard.alarm = isTaken ? 0 : 1;
}

// ── Partisans ──

export function ambushPlan(S: State, W: World | null, rnd: Random): boolean {
  const { fighters } = state(S).sides.elf;
  // Four fighters are the least, because two have to stay behind when the band is sized below.
  if (fighters < 4 || !S.caravans || !W) return false;
  const korni = POSTS.korni!.at;
  for (const c of S.caravans.list) {
    if ((c.kind !== 'ore' && c.kind !== 'bread') || c.live || c.done || c.state !== 'go' || c.hunted || c.intro)
      continue;
    const line = lineOf(c);
    const now = whereIs(c);
    // Guesses how far the carts will have come by the time the band arrives: from s 100 and 200
    // units off korni it is 100 + 180 + 20 = 300, but not past the end of the road.
    const s = Math.min(line.length, c.s + 0.9 * farFrom(now, korni) + 20);
    const at = pointAt(line, s);
    if (W.terrain.zoneAt(at.x, at.z) !== 3) continue;
    // A failed throw ends the whole search and not just this caravan, so many carts on the road do
    // not raise the chance above one half.
    if (rnd() >= 0.5) return false;
    c.hunted = true;
    const n = Math.min(fighters - 2, between(rnd, 4, 6));
    const group = launch(S, 'elf', 'partisans', korni, [at.x, at.z], n, { prey: c.id });
    if (group) dispatch(S, 'partisans', [at.x, at.z], 1);
    return group !== undefined;
  }
  return false;
}

function ambush(S: State, group: Group, W: World, rnd: Random, events: GameEvent[]): void {
  const c = S.caravans?.list.find(({ id }) => id === group.prey);
  // Carts that are gone, have come to life near the player or are over 160 away cannot be settled
  // by numbers, so the band goes home without a fight or losses.
  if (!c || c.done || c.live || apart(whereIs(c), group.at) > 160) {
    home(S, group, W);
    return;
  }
  const [guards, side] = KINDS[c.kind].guards;
  const isWon = wins(powerOf(group, W), guards * 1.4, rnd);
  group.n -= part(group.n, isWon ? 0.12 * rnd() : 0.3 + 0.2 * rnd());
  lostOnRoad(S, group);
  const at: Spot = [group.at[0], group.at[2]];
  if (isWon) {
    const { sides } = state(S);
    if (side === 'villain') sides.villain.anger.elf = (sides.villain.anger.elf ?? 0) + 15;
    addLoot(group, { bread: c.carts.length * 3 });
    // The food reaches the village at once, since bringHome unloads nothing for the elves. Three
    // carts bring 12, and the stock is kept to one decimal.
    if (S.village) S.village.stock.food = Math.round(((S.village.stock.food ?? 0) + c.carts.length * 4) * 10) / 10;
    if (ownerOf(c) === 'villain') sides.villain.stock.silver = Math.max(0, sides.villain.stock.silver - 8);
    c.robbed = true;
    end(S, c);
    dispatch(S, 'robbed', at, 2);
  } else if (side === 'villain') dispatch(S, 'lost', at, 1, { where: whereOf(W, at) });
  events.push({ kind: 'ambushed', caravan: c.id, won: isWon });
  home(S, group, W);
}

/** The villain's men fall on what drives by. */
function waylay(S: State, group: Group, W: World, rnd: Random): void {
  const c = S.caravans?.list.find(({ id }) => id === group.prey);
  // The villain's own carts are let through. Whatever happens here, the band is sent home at the
  // end.
  if (c && !c.done && !c.live && ownerOf(c) !== 'villain') {
    const [guards] = KINDS[c.kind].guards;
    if (wins(group.n, guards * 1.8, rnd)) {
      const silver = c.carts.reduce((sum, cart) => sum + cart.silver, 0);
      addLoot(group, { silver, bread: 3, iron: c.kind === 'ore' ? 8 : 0 });
      c.robbed = true;
      end(S, c);
      dispatch(S, 'robbed', [group.at[0], group.at[2]], 2);
      if (c.kind === 'treasury') state(S).sides.guard.anger.villain = 90;
    } else group.n -= part(group.n, 0.3);
    lostOnRoad(S, group);
  }
  home(S, group, W);
}

export function recruit(S: State, group: Group, W: World, rnd: Random, events: GameEvent[]): void {
  const { villain } = state(S).sides;
  // The smallest of three limits: room up to 90 men, two to four who are willing, and 10 silver a
  // head. With 60 men, 35 silver and 4 willing, 3 join and 5 silver are left. Zero is the floor,
  // as healed men can push the total over 90.
  const n = Math.max(0, Math.min(90 - villain.men, between(rnd, 2, 4), Math.floor(villain.stock.silver / 10)));
  villain.stock.silver -= 10 * n;
  // The recruits count in the total at once, while group.n stays as it was, so atHome sees them
  // before the group is back.
  villain.men += n;
  group.recruits = n;
  report(S, 'villain', n ? `Вербовка: пришли ${n} чел.` : 'Вербовка: никого не нашли', [group.at[0], group.at[2]], 1);
  events.push({ kind: 'recruited', n, group: group.id });
  home(S, group, W);
}

/**
 * Settles an arrival by numbers. The order of the cases matters: recruiting and caravans come
 * before the post, and a group at a post of its own side just turns back. While a siege is on, an
 * assault stays where it is and is asked again at the next step.
 */
export function liveArrive(S: State, group: Group, W: World, rnd: Random, events: GameEvent[]): void {
  if (group.kind === 'assault' && S.guard?.siege) return;
  const post = group.target ? state(S).posts[group.target] : undefined;
  const { villain } = state(S).sides;
  if (group.kind === 'recruit') recruit(S, group, W, rnd, events);
  else if (group.prey !== undefined) {
    if (group.side === 'elf') ambush(S, group, W, rnd, events);
    else waylay(S, group, W, rnd);
  } else if (!post || post.side === group.side || ['spy', 'patrol', 'logging', 'ambush'].includes(group.kind)) {
    if (group.kind === 'logging' && group.target === 'camp' && (state(S).posts.camp?.idle ?? 0) <= S.day) {
      // Logs go into stock here and into the loot as well. bringHome does not unload logs, so they
      // are not counted twice.
      villain.stock.logs += 12;
      addLoot(group, { logs: 12 });
    }
    if (group.kind === 'spy') {
      const isCaught = rnd() < 0.3;
      dispatch(S, isCaught ? 'caught' : 'spy', POSTS.palace!.at, 1);
      // n has to be zero before lostOnRoad, which charges the difference to start. A caught spy is
      // done on the spot and has no way home.
      if (isCaught) {
        group.n = 0;
        lostOnRoad(S, group);
        group.state = 'done';
        return;
      }
      // The intel is of use to the villain when the group gets back, in bringHome.
      addLoot(group, { intel: 10 });
    }
    home(S, group, W);
  } else take(S, group, W, rnd, events);
}

// ── Men on the map ──

const peopleOf = (S: State, side: Team): readonly Entry[] | undefined =>
  ({ elf: S.village, guard: S.guard, villain: S.army })[side]?.people;

export function wake(S: State, group: Group, W: World): void {
  // The crew kept from the last sleep may be larger than n after a fight settled out of sight, so
  // it is cut to size first.
  group.crew.length = Math.min(group.crew.length, group.n);
  const line = wayOf(group, W);
  const rules = rulesOf[group.side];
  const rows = peopleOf(S, group.side);
  if (!group.crew.length)
    group.crew = Array.from({ length: group.n }, (_, k): Person => {
      // A slot without a row number looks up -1 and finds nothing. Missing or dead rows are
      // replaced with newly made men.
      const row = rows?.[group.who?.[k] ?? -1];
      if (row?.alive && rules) return personOf(S, row, rules, W, rules.centre);
      if (group.kind !== 'spy') return Object.assign(member(S.nextId++, group.side, 0, 0, 0, W), { role: 'raider' });
      // A spy is made as one of the town and then given his real team, weapon and role.
      const one = member(S.nextId++, 'town', 0, 0, 0, W);
      return Object.assign(one, { team: group.side, role: 'spy', fight: fighter({ weapon: 'knife' }) });
    });
  const foe = group.side === 'guard' && group.target === 'korni' ? ('elf' as const) : undefined;
  for (const [slot, p] of group.crew.entries()) {
    // They walk in file, 1.6 apart: with the head at 10, slot 3 stands at 5.2. Whoever would be
    // before the start of the way is put at its start.
    const { x, z, tx, tz } = pointAt(line, Math.max(0, group.s - 1.6 * slot));
    p.mv.pos = [x, W.groundAt(x, z, W.terrain.meshHeightAt(x, z) + 0.4), z];
    p.mv.yaw = yawTo([0, 0], [tx, tz], true);
    p.mv.vel = [0, 0, 0];
    p.march = { id: group.id, slot, ...(foe && { foe }) };
    delete p.home;
    p.brain = undefined;
    // Every third man carries a torch, unless he has a shield.
    if (group.fire && slot % 3 === 0 && !p.fight.shield) p.fight.torch = true;
    S.people.push(p);
  }
  // The men belong to S.people from here on. sleep collects them from there, so keeping them in
  // the crew as well would have them twice.
  group.crew = [];
  group.live = true;
  S.version++;
}

export function sleep(S: State, group: Group): void {
  // Takes those still marching and those marked as having stormed, so that nobody of the group is
  // left on the map.
  const gone = S.people.filter((p) => p.march?.id === group.id || p.stormed === group.id);
  S.people = S.people.filter((p) => !gone.includes(p));
  for (const p of gone) {
    p.brain = undefined;
    p.anim = undefined;
    p.frames = undefined;
    p.gear = undefined;
    delete p.march;
    delete p.stormed;
    delete p.arson;
  }
  // The fallen and the captives leave the map too, but do not go on with the group. n is set from
  // the rest, and lostOnRoad then charges the missing to their side.
  group.crew = gone.filter((p) => !p.fight.down && !captive(p));
  group.n = group.crew.length;
  lostOnRoad(S, group);
  group.live = false;
  S.version++;
}

export function slotOf(S: State, p: Person, W: World): Spot | null {
  const group = p.march && S.world?.groups.find(({ id }) => id === p.march!.id);
  if (!group?.live) return null;
  const { x, z, tx, tz } = pointAt(wayOf(group, W), Math.max(0, group.s - 1.6 * p.march!.slot));
  // Odd slots keep to one side of the line and even ones to the other, 0.8 from its middle and at
  // right angles to the way they walk.
  const side = p.march!.slot % 2 ? 0.8 : -0.8;
  return [x - tz * side, z + tx * side];
}

export const marchers = (S: State, id: string): Person[] => S.people.filter((p) => p.march?.id === id && !p.fight.down);

/** Those whom nobody sees are in their places at once. */
function keepUp(S: State, men: readonly Person[], W: World): void {
  for (const p of men) {
    // Men within 86 of the player are left to walk, as he would see them jump.
    if (apart(p.mv.pos, S.player.mv.pos) < 86) continue;
    const slot = slotOf(S, p, W);
    if (slot && farFrom(p.mv.pos, slot) > 1)
      p.mv.pos = [slot[0], W.groundAt(slot[0], slot[1], W.terrain.meshHeightAt(...slot) + 0.4), slot[1]];
  }
}

/** People who have come where they wanted to fight, close to the player. */
function stormStep(S: State, group: Group, dt: number, W: World): void {
  group.wait += dt;
  // Men on their feet who still march with the group; this number replaces n at every step of the
  // storm.
  const left = marchers(S, group.id).length;
  group.n = left;
  if (left === 0) {
    sleep(S, group);
    group.state = 'done';
    return;
  }
  // The storm lasts until 140 of waiting or until 35 percent or fewer are left. Of 10 men, 4 fight
  // on and 3 turn back.
  if (group.wait < 140 && left > group.start * 0.35) return;
  plunder(S, group);
  home(S, group, W);
  for (const p of marchers(S, group.id)) delete p.arson;
}

/** Bands that have waited for carts, before the player's eyes. */
function fallOn(S: State, group: Group): boolean {
  const c = S.caravans?.list.find(({ id }) => id === group.prey);
  const men = marchers(S, group.id);
  // Needs a caravan that is itself live, a man on his feet and no more than 90 between them.
  // Otherwise arrived goes on with the other cases.
  if (!c?.live || c.done || !men[0] || apart(whereIs(c), group.at) > 90) return false;
  alarm(S, c, men[0]);
  const escorts = crewOf(S, c).filter((p) => p.role === 'escort' && able(p));
  men.forEach((p, at) => {
    // Deals the escorts out in turn: five men against two get 0, 1, 0, 1, 0. Without escorts the
    // divisor is 1 and nobody gets a foe.
    const foe = escorts[at % Math.max(1, escorts.length)];
    if (foe) p.fight.hostile = foe.id;
  });
  // Starting the wait at 60 leaves a fight over carts 80 of the 140 that a storm on a post has.
  Object.assign(group, { state: 'storm', wait: 60 });
  return true;
}

/** What they carry away of what is still there. */
function plunder(S: State, group: Group): void {
  const c = S.caravans?.list.find(({ id }) => id === group.prey);
  if (!c || c.done || c.state === 'led') return;
  // One escort who can still fight and has no tell set is enough to save the goods.
  if (crewOf(S, c).some((p) => p.role === 'escort' && able(p) && !p.tell)) return;
  addLoot(group, {
    silver: c.carts.reduce((sum, cart) => sum + cart.silver, 0),
    bread: c.carts.reduce((sum, cart) => sum + cart.bales.length, 0),
    iron: c.kind === 'ore' ? 8 : 0,
  });
  // The carts are emptied, so the same goods cannot be carried off a second time.
  for (const cart of c.carts) Object.assign(cart, { silver: 0, bales: [] });
  c.robbed = true;
}

/** What somebody who lies beside a road may fall on. */
export const preyOn = (S: State, road: string): Caravan[] => {
  const wanted = road === 'tract' ? ['trade', 'treasury'] : ['ore', 'bread', 'trade'];
  return (S.caravans?.list ?? []).filter(
    (c) =>
      wanted.includes(c.kind) &&
      !c.done &&
      !c.robbed &&
      c.state !== 'stopped' &&
      !c.hunted &&
      KINDS[c.kind].owner !== 'villain',
  );
};

/** So near carts have to come to those who wait, and so long they wait: two days, and a little. */
const AMBUSH = 60;
/**
 * Compared with group.wait, which grows by dt while the band lies there.
 */
const PATIENCE = 50 * HOUR;

/** Lies beside a road until something rings. Answers whether they still wait. */
function lurk(S: State, group: Group, dt: number, W: World): boolean {
  if (!group.road || group.prey !== undefined) return false;
  const c = preyOn(S, group.road).find((one) => apart(whereIs(one), group.at) < AMBUSH);
  if (c) {
    // Answering false lets arrived carry on in the same step, so the band falls on the carts at
    // once. The hunted mark keeps another band from choosing them.
    group.prey = c.id;
    c.hunted = true;
    return false;
  }
  group.wait += dt;
  // Still answers true after sending them home, or arrived would go on and settle an arrival for a
  // group that is already leaving.
  if (group.wait > PATIENCE) home(S, group, W);
  return true;
}

function arrived(S: State, group: Group, dt: number, W: World, rnd: Random, events: GameEvent[]): void {
  if (group.back) {
    // sleep comes first because it fills the crew, and bringHome reads the crew to carry wounds
    // back to the roster.
    if (group.live) sleep(S, group);
    bringHome(S, group);
    return;
  }
  if (lurk(S, group, dt, W)) return;
  const isAttack = group.target && state(S).posts[group.target]?.side !== group.side;
  // Near the player these kinds fight it out as people in stormStep. Out of sight the same arrival
  // is settled by take.
  if (group.live && isAttack && ['raid', 'punish', 'relief'].includes(group.kind)) {
    Object.assign(group, { state: 'storm', wait: 0 });
    events.push({ kind: 'storm', group: group.id, post: group.target, by: group.side });
    return;
  }
  if (group.live && fallOn(S, group)) return;
  if (group.live && group.kind === 'assault') return;
  // The cases in liveArrive work with numbers, so the men are gathered from the map and their
  // losses charged before it is called.
  if (group.live) sleep(S, group);
  liveArrive(S, group, W, rnd, events);
}

function bringHome(S: State, group: Group): void {
  const { villain } = state(S).sides;
  group.state = 'done';
  // Whoever has lost a hand on the way has lost it at home, too.
  for (const p of group.crew) {
    // The mark of the side's rules names the field in which a person keeps his roster row. Men
    // without one have no row to update.
    const row = peopleOf(S, group.side)?.[p[rulesOf[group.side]!.mark] ?? -1];
    if (row) stashRow(row, p, p.fight.life);
  }
  if (group.side !== 'villain' || !group.loot) return;
  const { silver, iron, intel } = group.loot;
  // Just silver, iron and intel are unloaded, and for the villain alone; the other sides return
  // before this.
  villain.stock.silver += silver;
  villain.stock.iron += iron;
  villain.intel += intel;
}

/**
 * One step for every group. With isFar set nobody is woken, and a group that has the hero with it
 * stands still unless it is on the way back.
 */
export function stepGroups(S: State, dt: number, W: World, rnd: Random, events: GameEvent[], isFar = false): void {
  const world = state(S);
  // Finished groups are cleared at the start of the next step, so whoever reads the list after
  // this one can still see them.
  world.groups = world.groups.filter(({ state: now }) => now !== 'done');
  const eye = S.player?.mv.pos ?? S.focus;
  // Goes over a copy, so a group added during the loop waits for the next step.
  for (const group of [...world.groups]) {
    if (group.n <= 0 && !group.live) {
      group.state = 'done';
      continue;
    }
    const line = wayOf(group, W);
    const far = eye ? apart(group.at, eye) : Number.POSITIVE_INFINITY;
    // Whoever has stayed behind no longer marches with them.
    if (group.hero && far > 200) group.hero = false;
    if (isFar && group.hero && !group.back) continue;
    if (!isFar && !group.live && far < NEAR) wake(S, group, W);
    else if (group.live && far > FAR) sleep(S, group);
    if (group.state === 'storm') {
      // A storm whose men have been put to sleep because the player went too far cannot be fought
      // out, so the group breaks off.
      if (group.live) stormStep(S, group, dt, W);
      else home(S, group, W);
      continue;
    }
    if (group.live) {
      const men = marchers(S, group.id);
      // With nobody marching the old number stands for now, since men marked as having stormed may
      // still be about. If there are none of those either, sleep brings n to zero and the next
      // step closes the group.
      group.n = men.length || group.n;
      if (!men.length && !S.people.some(({ stormed }) => stormed === group.id)) {
        sleep(S, group);
        continue;
      }
      keepUp(S, men, W);
      // Nobody leaves his comrades behind in a fight.
      const isClose = group.target === 'korni' && farFrom(group.at, POSTS.korni!.at) < 75;
      // One man in a fight halts the whole group. Within 75 of korni they press on regardless, so
      // that a scuffle at the edge does not stop them short of the village.
      if (!isClose && men.some((p) => p.brain?.plan === 'fight')) continue;
    }
    const speed = group.live ? pace.near : pace.far;
    group.s = Math.min(line.length, group.s + speed * dt);
    const { x, z } = pointAt(line, group.s);
    group.at = [x, 0, z];
    // Live groups count as arrived 62 from the middle of korni, without walking to the end of
    // their line.
    const isThere = group.live && !group.back && group.target === 'korni' && farFrom(group.at, POSTS.korni!.at) < 62;
    if (group.s >= line.length - 0.5 || isThere) arrived(S, group, dt, W, rnd, events);
  }
  // Runs once after everybody has moved, so the distances compared belong to the same moment.
  meet(S, W, rnd);
}

// ── What is left of it ──

export function bury(S: State, dt: number): void {
  const world = state(S);
  world.buryT += dt;
  if (world.buryT < BURY.every) return;
  world.buryT = 0;
  // Bodies go when they lie still in town, are not being carried, did not just get knocked out and
  // are older than BURY.age. Those outside the town stay.
  const isDue = (body: State['bodies'][number]) => {
    const [x, , z] = anchorOf(body);
    return body.frozen && !body.carrier && body.cause !== 'ko' && S.time - body.born > BURY.age && inTown(x, z);
  };
  const before = S.bodies.length;
  S.bodies = S.bodies.filter((body) => !isDue(body));
  if (before === S.bodies.length) return;
  S.version++;
}

export function forgetWar(S: State): void {
  const world = state(S);
  const kept = world.reports.filter(({ day }) => S.day - day < MEMORY);
  // What is removed is added to dropped, which keeps the count used by dispatch from falling.
  world.dropped += world.reports.length - kept.length;
  world.reports = kept;
  // Kept for the day itself and the three after it.
  world.traces = world.traces.filter(({ day }) => S.day - day < 4);
  // Smoke stays for the day of its fire, matched by exact position. The smoke's spot has a height
  // in the middle, so its index 2 meets index 1 of the trace.
  S.smokes = S.smokes.filter(({ at }) =>
    world.traces.some((one) => one.fire && one.day === S.day && one.at[0] === at[0] && one.at[1] === at[2]),
  );
}

export function nextTreasury(S: State): number | null {
  const { at, every, hour } = KINDS.treasury;
  let day = S.day;
  // Steps to the next day that fits the schedule, passing over today once the hour has come. If at
  // were 3 and every 5, then day 8 after that hour would give 13.
  while ((day - at) % every !== 0 || (day === S.day && S.hour >= hour)) day++;
  // A day a week or more ahead is answered with null.
  return day - S.day < 7 ? day : null;
}
/**
 * Reads S.world directly, so asking does not create the record.
 */
export const spyNews = (S: State): boolean =>
  (S.world?.groups ?? []).some(({ kind, side, state: now }) => kind === 'spy' && side === 'villain' && now !== 'done');

export const fortGate: Spot = [...FORT_PTS.gate!];
