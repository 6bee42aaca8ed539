/*
 * Keeps the beasts of the land: herds are mere numbers in `S.fauna` while the player is far off,
 * and single beasts in `S.beasts` once `census` finds him near. For each of them `beastStep` lets
 * wounds bleed, asks the mind of its species for a steering, moves it and lands its bite. The
 * minds share the beast's `brain`, which holds its state, goal, flight and trail; a blow reaches
 * them through `hitBy` and `hitTime`, which `strikeBeast` writes and `hitter` reads. Death goes
 * through `kill`, which lowers the herd's number and leaves a carcass that `skin` can use once.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { apart, farFrom, rng, SIZE, turnTo, wrapAngle } from '../core.ts';
import { beastDead, layOut, legsLeft, NP } from '../flesh/anim.ts';
import { hurt, type Ring } from '../flesh/blows.ts';
import { stash } from '../flesh/body.ts';
import { FRAME } from '../flesh/frames.ts';
import { idOf, isPlayer, type Soul, soulOf } from '../flesh/souls.ts';
import { pool } from '../flesh/wounds.ts';
import { roadLine } from '../land/places.ts';
import { steer } from '../minds/steer.ts';
import { blocked, of } from '../move/nav.ts';
import * as Senses from '../move/senses.ts';
import type { World } from '../move/world.ts';
import { GROUPS, type Herd, SPECIES } from '../tables/beasts.ts';
import type {
  Beast,
  BeastBrain,
  BeastKit,
  Carcass,
  GameEvent,
  HerdNote,
  Person,
  Place,
  Player,
  Spot,
  Stack,
  State,
  Steering,
} from '../types.ts';

export { GROUPS, legsLeft, NP, SPECIES };

/**
 * Herds appear nearer than this and vanish only beyond `IDLE`. The 60 metres between keep a herd
 * from coming and going while the player walks along the border.
 */
export const ACTIVE = 130;
export const IDLE = 190;
export const SKIN_TIME = 5;

// ── Numbers ──

export function fauna(S: State): Record<string, HerdNote> {
  // Filled in once and then kept, so losses and regrowth last. Whoever reads the numbers goes
  // through this function and need not care whether they exist yet.
  S.fauna ??= Object.fromEntries(
    GROUPS.map(({ id, at: [x, z], n: [least, most] }) => {
      // Drawn from the herd's place alone, so a herd starts with the same number in each game.
      // With 3 to 6 beasts and u = 0.5 it is 3 + floor(0.5 × 4) = 5.
      const u = rng(31 * x + 17 * z)();
      return [id, { count: least + Math.floor(u * (most - least + 1)), max: most, lost: 0, day: S.day, active: false }];
    }),
  );
  return S.fauna;
}

/**
 * The seed is a whole number from 0 to 99 that sets neighbours apart: id 5 gives 85, id 7 gives
 * 59. Pack turns, the hare's doubling and the crows' circles are shifted by it.
 */
const freshBrain = (id: number): BeastBrain => ({ state: 'graze', tick: 0, seed: (id * 37) % 100 });

interface MakeOptions {
  group?: string | null;
  owner?: string | null;
  home?: Spot;
  leader?: boolean;
  sex?: 'm' | 'f';
  /**
   * May be passed as undefined, since `spawnGroup` hands on `group.alt` whether or not the herd
   * has one; `make` then leaves the field out of the beast.
   */
  alt?: number | undefined;
}
/**
 * Only builds the beast; the caller puts it into `S.beasts` and takes care that the id is new.
 * Size and shade are drawn from the id, so the same id, species and sex look the same again.
 */
export function make(
  id: number,
  species: string,
  x: number,
  z: number,
  yaw: number,
  W: World,
  options: MakeOptions = {},
): Beast {
  const { life, body, colours, fly } = SPECIES[species]!;
  const { sex = id % 2 ? 'm' : 'f', group = null, owner = null, home = [x, z], leader = false, alt } = options;
  const draw = rng(id * 71 + 3);
  // Males come out at about 0.97 to 1.11, females at 0.87 to 1.01, so a large female can outgrow a
  // small male.
  const size = (sex === 'm' ? 1.04 : 0.94) * (0.93 + 0.14 * draw());
  const light = 0.86 + 0.28 * draw();
  // One factor from 0.86 to 1.14 goes over skin, hair and main colour alike, so the parts of a
  // coat still match.
  const tint = (colour: readonly number[]) => colour.map((value) => clamp(value * light)) as BeastKit['skin'];
  const y = W.terrain.meshHeightAt(x, z) + (fly ? (alt ?? 20) : 0);
  return {
    id,
    beast: species,
    sex,
    mv: {
      pos: [x, y, z],
      vel: [0, 0, 0],
      yaw,
      speed: 0,
      onGround: !fly,
      crouch: false,
      walk: true,
      stamina: 100,
      tired: false,
      eye: body.high * 1.1,
      chair: null,
      pushing: null,
      ladder: null,
    },
    kit: { fig: sex, skin: tint(colours.skin), hair: tint(colours.hair), main: tint(colours.main), size, cut: {} },
    fight: { life, max: life, bleed: 0, down: null, hitBy: null, hitTime: -100, act: null },
    home: [...home],
    group,
    owner,
    leader,
    ...(alt !== undefined && { alt }),
    brain: freshBrain(id),
  };
}

/**
 * Turns a herd's number into beasts. An unknown, empty or already present herd gives an empty list
 * and changes nothing.
 */
export function spawnGroup(S: State, group: Herd, W: World): Beast[] {
  const note = fauna(S)[group.id];
  if (!note || note.active || note.count === 0) return [];
  // `nextId` grows with each beast made, so a herd that comes back does not stand where it stood
  // before.
  const random = rng(13 * (S.nextId || 1) + group.at[0]);
  const { mind, fly } = SPECIES[group.kind]!;
  const isLed = mind === 'pack' || mind === 'boar';
  const made = Array.from({ length: note.count }, (_, head) => {
    // The root spreads them evenly over the circle; without it they would crowd in the middle.
    // With r = 20 and a draw of 0.25 the distance is 10 × 0.5 = 5 metres.
    const [angle, far] = [random() * 2 * Math.PI, ((group.r ?? 6) / 2) * Math.sqrt(random())];
    const x = clamp(group.at[0] + Math.cos(angle) * far, 4, SIZE - 4);
    const z = clamp(group.at[1] + Math.sin(angle) * far, 4, SIZE - 4);
    // The first of a pack, of boars or of a herd is male; of all others about a third are.
    // `mindHerd` relies on this, for there only males strike back.
    const sex = head === 0 && (isLed || mind === 'herd') ? 'm' : random() < 0.35 ? 'm' : 'f';
    const beast = make(S.nextId++, group.kind, x, z, random() * 2 * Math.PI, W, {
      group: group.id,
      owner: group.owner ?? null,
      home: group.at,
      leader: head === 0 && isLed,
      sex,
      alt: group.alt,
    });
    beast.groupR = group.r ?? 6;
    if (fly) beast.brain.ang = random() * 2 * Math.PI;
    return beast;
  });
  S.beasts.push(...made);
  // Goes together with the push above: without it the next `census` would set the same herd down a
  // second time.
  note.active = true;
  // Counts the deaths since this appearance, by which `kill` decides when a pack breaks.
  note.lost = 0;
  S.version++;
  return made;
}

const isHunting = ({ brain }: Beast) => brain.state === 'hunt' || brain.state === 'charge' || brain.state === 'attack';

/**
 * Takes the beasts away but leaves `count` alone, for they are not dead. Wounds are forgotten: the
 * herd returns as newly made beasts.
 */
function despawn(S: State, id: string): void {
  S.beasts = S.beasts.filter(({ group }) => group !== id);
  fauna(S)[id]!.active = false;
  S.version++;
}

/** Lets herds appear and vanish around the player, and their numbers grow again. */
export function census(S: State, W: World): void {
  const notes = fauna(S);
  for (const { id } of GROUPS) {
    const note = notes[id]!;
    // Growth is reckoned once a day, however often `census` is called.
    if (note.day >= S.day) continue;
    // Half a beast for each day passed, rounded up: one day gives 1, five days in one go give 3,
    // and never more than `max`. A herd that is present does not grow.
    if (!note.active && note.count < note.max)
      note.count = Math.min(note.max, note.count + Math.ceil((S.day - note.day) / 2));
    // Set for present herds too, so the days spent near the player are not made up for afterwards.
    note.day = S.day;
  }
  // Without a player the focus takes his place; with neither, nothing appears or vanishes.
  const centre = S.player?.mv.pos ?? S.focus;
  if (!centre) return;
  for (const group of GROUPS) {
    const note = notes[group.id]!;
    const far = farFrom(centre, group.at);
    // A pack that was broken stays away until its `scared` time is over, even if the player stands
    // on its ground.
    if (!note.active && far < ACTIVE && (note.scared ?? 0) < S.time) spawnGroup(S, group, W);
    else if (note.active && far > IDLE && !S.beasts.some((beast) => beast.group === group.id && isHunting(beast)))
      despawn(S, group.id);
  }
  crows(S, W);
}

/** They come to whatever lies about, a little later, and go when it is gone. */
function crows(S: State, W: World): void {
  const quarry: Spot[] = [
    ...S.bodies
      .filter(({ cause, frozen, born, carrier }) => cause !== 'ko' && frozen && !carrier && S.time - born > 40)
      .map(({ frames }): Spot => [frames[33]!, frames[35]!]),
    ...S.carcasses.filter(({ born, piece }) => !piece && S.time - born > 60).map(({ at }): Spot => at),
  ];
  // Only crows without a group belong to the dead; those of a herd are left to `census`.
  const flying = S.beasts.filter(({ beast, group }) => beast === 'crow' && !group);
  for (const crow of flying) {
    const { over } = crow.brain;
    // Whatever lies within 6 metres of the old spot will do, so a crow stays when one body goes
    // and another lies beside it.
    if (over && quarry.some((at) => Math.hypot(at[0] - over[0], at[1] - over[1]) < 6)) continue;
    crow.brain.over = null;
  }
  S.beasts = S.beasts.filter((crow) => !flying.includes(crow) || crow.brain.over);
  for (const at of quarry.slice(0, 4)) {
    const there = S.beasts.filter(
      ({ brain }) => brain.over && Math.hypot(at[0] - brain.over[0], at[1] - brain.over[1]) < 6,
    ).length;
    // At most one crow joins each of the first four spots per call, until three circle there. The
    // limit of 90 counts all beasts, not just crows.
    if (there >= 3 || S.beasts.length > 90) continue;
    const crow = make(S.nextId++, 'crow', clamp(at[0] + 9, 2, SIZE - 2), at[1], 0, W, { home: at, alt: 16 });
    crow.brain.over = [...at];
    // Sets the three off at 0, 2 and 4 radians, about a third of a circle apart.
    crow.brain.ang = there * 2;
    S.beasts.push(crow);
  }
}

// ── What they perceive ──

const isNight = ({ hour }: Pick<State, 'hour'>) => hour < 5.5 || hour > 20.5;

/**
 * Goes from the cheapest test to the dearest: distance, smell, hearing, and last the clear line to
 * the chest. With `ears` null, hearing is left out and nothing blocks the view.
 */
export function senses(b: Beast, q: Soul | Beast, W: World, S: State, ears: typeof Senses | null = Senses): boolean {
  const d = apart(b.mv.pos, q.mv.pos);
  if (d < 3) return true;
  const [sight, hearing, smell] = SPECIES[b.beast]!.sense;
  const night = isNight(S);
  // By night smell reaches its full range and by day 0.6 of it; with sight it is the other way
  // round.
  if (d < smell * (night ? 1 : 0.6)) return true;
  // The shorter of two ranges counts. With a loudness of 10 the noise carries 16 metres, but a
  // beast whose hearing ends at 12 notices it only within 12.
  if (ears && d < Math.min(hearing, 1.6 * ears.loudness(q))) return true;
  // Who bends down is a bush until he is near.
  if (sight === 0 || d >= sight * (night ? 0.6 : 1) * (q.mv.crouch ? 0.6 : 1)) return false;
  const { pos, eye } = b.mv;
  const to = ears ? ears.chest(q) : ([q.mv.pos[0], q.mv.pos[1] + 1.2, q.mv.pos[2]] as const);
  return ears ? ears.clear(W, [pos[0], pos[1] + eye, pos[2]], to) : true;
}

/** Who comes against the wind is not smelt: one learns to come near a stag. */
function smellsLess(b: Beast, q: Soul, wind: Spot): boolean {
  // Compares the way to the person with the wind, which must have length 1. Wind [1, 0] and
  // someone 3 east and 4 south give 3 / 5 = 0.6, above 0.2, so his scent is carried off. If both
  // stand on one point, `far` becomes 1 and nothing is divided by zero.
  const [dx, dz] = [q.mv.pos[0] - b.mv.pos[0], q.mv.pos[2] - b.mv.pos[2]];
  const far = Math.hypot(dx, dz) || 1;
  return (dx * wind[0] + dz * wind[1]) / far > 0.2;
}

/** The nearest one that a beast has reason to fear. */
export function threat(b: Beast, S: State, W: World, r: number, wind: Spot = [1, 0]): Soul | Beast | null {
  // `least` shrinks with each one noticed, so whoever is farther off drops out before the costly
  // senses are asked.
  let best: Soul | Beast | null = null;
  let least = r;
  const consider = (q: Soul | Beast) => {
    const d = apart(b.mv.pos, q.mv.pos);
    if (d >= least || q.fight.down) return;
    const isAgainst = !('beast' in q) && smellsLess(b, q, wind);
    // `senses` knows nothing of the wind and would smell him regardless. So whoever crouches, is
    // quiet and out of sight on the lee side is passed over here, down to 3 metres.
    if (isAgainst && d > 3 && q.mv.crouch && Senses.loudness(q) * 1.6 < d && !sees(b, q, W, S)) return;
    if (!senses(b, q, W, S)) return;
    best = q;
    least = d;
  };
  consider(S.player);
  for (const person of S.people) if (person.kit.side !== 'straw') consider(person);
  // Of the other beasts only packs are feared, and packs do not fear each other.
  for (const other of S.beasts)
    if (SPECIES[other.beast]!.mind === 'pack' && SPECIES[b.beast]!.mind !== 'pack') consider(other);
  return best;
}

/**
 * Stricter than `senses`: he must also be within 2.4 radians of where the beast looks, so straight
 * behind it he is unseen. The wrap matters: bearings of 3 and −3 lie 0.28 apart, not 6.
 */
const sees = (b: Beast, q: Soul, W: World, S: State) =>
  apart(b.mv.pos, q.mv.pos) < SPECIES[b.beast]!.sense[0] * (isNight(S) ? 0.6 : 1) * (q.mv.crouch ? 0.55 : 1) &&
  Math.abs(wrapAngle(Math.atan2(q.mv.pos[0] - b.mv.pos[0], b.mv.pos[2] - q.mv.pos[2]) - b.mv.yaw)) < 2.4 &&
  Senses.clear(W, [b.mv.pos[0], b.mv.pos[1] + b.mv.eye, b.mv.pos[2]], Senses.chest(q));

// ── Where they go ──

function wanderGoal(b: Beast, r: number, W: World, rnd: Random): Spot {
  for (let attempt = 0; attempt < 6; attempt++) {
    const [angle, far] = [rnd() * 2 * Math.PI, r * Math.sqrt(rnd())];
    const goal: Spot = [
      clamp(b.home[0] + Math.cos(angle) * far, 3, SIZE - 3),
      clamp(b.home[1] + Math.sin(angle) * far, 3, SIZE - 3),
    ];
    if (!blocked(of(W), ...goal)) return goal;
  }
  // After six blocked tries it goes home. A copy, so that no goal shares the array of `home`.
  return [...b.home];
}

/**
 * In seven cases of ten it heads for the forest road, up to 15 metres off a point on each axis, if
 * the road passes within 260 metres of home; else anywhere within 120 metres.
 */
function roamGoal(b: Beast, W: World, rnd: Random): Spot {
  const near = roadLine('forest').pts.filter(([x, z]) => Math.hypot(x - b.home[0], z - b.home[1]) < 260);
  if (near.length && rnd() < 0.7) {
    const [x, z] = near[Math.floor(rnd() * near.length)]!;
    return [x + (rnd() - 0.5) * 30, z + (rnd() - 0.5) * 30];
  }
  return wanderGoal(b, 120, W, rnd);
}

interface GoOptions {
  walk?: boolean;
  sprint?: boolean;
  reach?: number;
}
/**
 * Null tells the callers that there is nowhere further to go: they rest, or strike.
 */
export function go(
  b: Beast,
  goal: Spot,
  dt: number,
  S: State,
  W: World,
  { walk = false, sprint = false, reach = 1 }: GoOptions = {},
): Steering | null {
  // Left on the beast because `move` picks the pace from it when there is no sprint.
  b.mv.walk = walk;
  // Climbers need no path around things and make straight for the goal, turning by 4 radians a
  // second at most.
  if (!SPECIES[b.beast]!.climb) {
    const way = steer(b, goal, dt, S, W, { walk, sprint, reach });
    return way && { ...way, sprint };
  }
  if (farFrom(b.mv.pos, goal) < reach) return null;
  const yaw = Math.atan2(goal[0] - b.mv.pos[0], b.mv.pos[2] - goal[1]);
  return { fwd: 1, side: 0, yaw: turnTo(b.mv.yaw, yaw, 4 * dt), sprint };
}

const still = (b: Beast): Steering => ({ fwd: 0, side: 0, yaw: b.mv.yaw });

function graze(b: Beast, r: number, S: State, W: World, dt: number, rnd: Random): Steering | null {
  const { brain } = b;
  brain.state = 'graze';
  // Until this time the last choice holds, be it rest or goal. `move` sets it to 0 when the way is
  // barred, which brings a new choice here.
  if (S.time >= (brain.goalUntil ?? 0)) {
    // By day it rests in 45 of 100 cases. By night 60 sleep first and 45 of 100 of the remainder
    // eat, so 78 stay where they are. Packs do not sleep.
    const isLate = isNight(S) && SPECIES[b.beast]!.mind !== 'pack' && rnd() < 0.6;
    if (isLate || rnd() < 0.45) {
      brain.goal = null;
      brain.pose = isLate ? 'sleep' : 'eat';
      brain.goalUntil = S.time + 4 + rnd() * 8;
    } else {
      brain.goal = wanderGoal(b, r, W, rnd);
      brain.pose = null;
      // A goal it cannot reach is given up after this time.
      brain.goalUntil = S.time + 20;
    }
  }
  if (!brain.goal) return still(b);
  const way = go(b, brain.goal, dt, S, W, { walk: true });
  if (way) return way;
  brain.goal = null;
  brain.pose = 'eat';
  brain.goalUntil = S.time + 3 + rnd() * 6;
  return still(b);
}

/**
 * Only notes the flight; the steering comes from `flee`, or for goats from their own search. The
 * place is copied, so the beast runs from where the danger was and not from where it has gone
 * since.
 */
function startled(b: Beast, from: ArrayLike<number>, until: number): void {
  b.brain.state = 'flee';
  b.brain.pose = null;
  b.brain.path = null;
  b.brain.fleeFrom = [from[0]!, from[1]!, from[2]!];
  b.brain.fleeUntil = until;
}

/** What lands beside a shy beast makes it jump aside; it does not go far. */
export function shyAway(S: State, at: Place): void {
  // One already in flight is left alone, or this short scare would cut its longer flight down to
  // 1.2.
  for (const b of S.beasts) {
    const { mind } = SPECIES[b.beast]!;
    if ((mind === 'shy' || mind === 'herd' || mind === 'goat') && b.brain.state !== 'flee' && apart(b.mv.pos, at) < 4)
      startled(b, at, S.time + 1.2);
  }
}

/** Away, and around whatever stands there. */
function flee(b: Beast, dt: number, W: World): Steering {
  const { pos, yaw } = b.mv;
  const from = b.brain.fleeFrom!;
  const away = Math.atan2(pos[0] - from[0], from[2] - pos[2]);
  let best = away;
  // Looks 4 metres ahead, first straight away from the danger and then ever further to both sides,
  // up to 1.6 radians. The first free spot wins; if none is free it runs straight away and `move`
  // sorts out the rest.
  for (const off of [0, 0.5, -0.5, 1, -1, 1.6, -1.6]) {
    const [x, z] = [pos[0] + Math.sin(away + off) * 4, pos[2] - Math.cos(away + off) * 4];
    if (
      x < 6 ||
      z < 6 ||
      x > SIZE - 6 ||
      z > SIZE - 6 ||
      !W.isFree(x, z, W.terrain.meshHeightAt(x, z), 0.4) ||
      W.terrain.waterAt(x, z) > W.terrain.heightAt(x, z) + 0.8
    )
      continue;
    best = away + off;
    break;
  }
  b.mv.walk = false;
  return { fwd: 1, side: 0, yaw: turnTo(yaw, best, 6 * dt), sprint: true };
}

/** Strikes with horns, tusks or teeth; the harm comes in the middle of the leap. */
function lunge(b: Beast, at: Soul, dt: number): Steering {
  // A strike already under way is kept. Begun afresh at each step, its time would never reach the
  // moment at which `beastStep` lets it bite.
  if (!b.fight.act) b.fight.act = { t: 0, at: idOf(at) };
  b.brain.state = 'attack';
  const yaw = Math.atan2(at.mv.pos[0] - b.mv.pos[0], b.mv.pos[2] - at.mv.pos[2]);
  return { fwd: 0.6, side: 0, yaw: turnTo(b.mv.yaw, yaw, 7 * dt) };
}

/**
 * Fresh beasts carry a `hitTime` of −100, so at time 0 none of them takes itself for struck.
 */
const hitter = (S: State, b: Beast, within: number): Soul | undefined =>
  S.time - b.fight.hitTime < within ? soulOf(S, b.fight.hitBy) : undefined;

export interface Mind {
  S: State;
  W: World;
  dt: number;
  rnd: Random;
  events: GameEvent[];
  wind: Spot;
}

export function mindShy(b: Beast, { S, W, dt, rnd, wind }: Mind, r = 26): Steering | null {
  const { brain } = b;
  const species = SPECIES[b.beast]!;
  // Looks about only four times a second, since `threat` goes through all people and beasts. The
  // flight below is steered at each step.
  if (S.time >= (b.brain.tick ?? 0)) {
    brain.tick = S.time + 0.25;
    const from = hitter(S, b, 6) ?? threat(b, S, W, r, wind);
    if (from) startled(b, from.mv.pos, S.time + 5);
  }
  if (brain.state === 'flee' && S.time < (brain.fleeUntil ?? 0)) {
    const hit = hitter(S, b, 6);
    // Whoever has struck it and stands within 2.5 metres is struck back, if the species can; hares
    // just run.
    if (hit && species.attack && b.beast !== 'hare' && apart(b.mv.pos, hit.mv.pos) < 2.5) return lunge(b, hit, dt);
    const way = flee(b, dt, W);
    // Every second span it doubles back and forth.
    if (b.beast === 'hare' && Math.floor(S.time * 1.6 + brain.seed) % 2 === 0)
      way.yaw += Math.sin(7 * S.time + brain.seed) * 0.8 * 4 * dt;
    return way;
  }
  return graze(b, b.groupR ?? 30, S, W, dt, rnd);
}

export function mindHerd(b: Beast, { S, W, dt, rnd, wind }: Mind): Steering | null {
  const { brain } = b;
  if (S.time >= brain.tick) {
    brain.tick = S.time + 0.3;
    // One look serves for many: whoever notices the danger takes along its group within 40 metres,
    // and all flee from the same place.
    const from = hitter(S, b, 8) ?? threat(b, S, W, 30, wind);
    if (from)
      for (const mate of S.beasts)
        if (mate === b || (mate.group === b.group && apart(mate.mv.pos, b.mv.pos) < 40))
          startled(mate, from.mv.pos, S.time + 7);
  }
  const hit = b.sex === 'm' ? hitter(S, b, 4) : undefined;
  if (hit && SPECIES[b.beast]!.attack && apart(b.mv.pos, hit.mv.pos) < 3) return lunge(b, hit, dt);
  if (brain.state === 'flee' && S.time < (brain.fleeUntil ?? 0)) return flee(b, dt, W);
  return graze(b, 30, S, W, dt, rnd);
}

export function mindGoat(b: Beast, { S, W, dt, rnd, wind }: Mind): Steering | null {
  const { brain, mv } = b;
  if (S.time >= brain.tick) {
    brain.tick = S.time + 0.3;
    const from = hitter(S, b, 6) ?? threat(b, S, W, 25, wind);
    if (from) startled(b, from.mv.pos, S.time + 6);
  }
  if (brain.state !== 'flee' || S.time >= (brain.fleeUntil ?? 0)) return graze(b, 25, S, W, dt, rnd);
  const from = brain.fleeFrom!;
  // Weighs eight directions by height and by distance from the danger, a metre of height being
  // worth 3.3 metres of distance. Height 14 at 12 metres gives 17.6 and beats height 10 at 22
  // metres with 16.6, so goats run uphill even past the danger.
  let best = { yaw: mv.yaw, score: Number.NEGATIVE_INFINITY };
  for (let k = 0; k < 8; k++) {
    const yaw = (k * Math.PI) / 4;
    const [x, z] = [mv.pos[0] + Math.sin(yaw) * 6, mv.pos[2] - Math.cos(yaw) * 6];
    if (x < 5 || z < 5 || x > SIZE - 5 || z > SIZE - 5) continue;
    const score = W.terrain.heightAt(x, z) + 0.3 * Math.hypot(x - from[0], z - from[2]);
    if (score > best.score) best = { yaw, score };
  }
  mv.walk = false;
  return { fwd: 1, side: 0, yaw: turnTo(mv.yaw, best.yaw, 5 * dt), sprint: true };
}

export function mindStock(b: Beast, { S, W, dt, rnd }: Mind): Steering | null {
  const { brain } = b;
  // Farm beasts do not ask `threat` at all: people and wolves may stand beside them, and only a
  // blow drives them off.
  const hit = hitter(S, b, 5);
  if (hit) {
    if (SPECIES[b.beast]!.attack?.kick && apart(b.mv.pos, hit.mv.pos) < 2.2) return lunge(b, hit, dt);
    startled(b, hit.mv.pos, S.time + 3);
    return flee(b, dt, W);
  }
  const { lead } = brain;
  if (lead && !lead.done) {
    brain.state = 'led';
    const way = go(b, lead.to, dt, S, W, { walk: true, reach: lead.reach ?? 1.5 });
    if (way) return way;
    // Marks the errand as finished, so from the next step on the beast grazes instead of walking
    // to the same spot again.
    lead.done = true;
    return still(b);
  }
  return graze(b, b.groupR ?? 6, S, W, dt, rnd);
}

// ── Those who hunt ──

/** Follows what bleeds, drop by drop in the order in which it was shed. */
export function track(b: Beast, S: State, W: World, dt: number): 'seen' | Spot | null {
  const trail = b.brain.track;
  if (!trail) return null;
  // The quarry may be a person or a beast; one that is gone or down ends the trail.
  const target = soulOf(S, trail.target) ?? S.beasts.find(({ id }) => id === trail.target);
  if (!target || target.fight.down) {
    b.brain.track = null;
    return null;
  }
  // Counts as seen only within 14 metres, however far the senses reach; beyond that it must follow
  // the blood.
  if (apart(b.mv.pos, target.mv.pos) < 14 && senses(b, target, W, S)) {
    trail.lost = 0;
    return 'seen';
  }
  // Takes the oldest drop that is younger than the last one passed. So it goes the way the quarry
  // went and does not turn back to drops behind it.
  const next = S.blood
    .filter(({ x, z, born }) => born > trail.last && farFrom(b.mv.pos, [x, z]) < 12)
    .sort((one, other) => one.born - other.born)[0];
  if (next) {
    if (farFrom(b.mv.pos, [next.x, next.z]) < 1.2) trail.last = next.born;
    trail.at = [next.x, next.z];
    return trail.at;
  }
  // Without a new drop it keeps to the last one for 20 seconds and then gives up. If there was
  // none yet, `at` is null and the pack grazes on while the trail still runs.
  trail.lost += dt;
  if (trail.lost > 20) b.brain.track = null;
  return trail.at;
}

const packWary = (S: State) => (isNight(S) ? 34 : 18);

/** A pack circles, drives and bites; it fears fire, and who has killed two of it. */
export function mindPack(b: Beast, mind: Mind): Steering | null {
  const { S, W, dt, rnd, wind } = mind;
  const { brain } = b;
  const hit = hitter(S, b, 8);
  if (!brain.track && S.time >= brain.tick) {
    brain.tick = S.time + 0.5;
    const prey = hit ?? (threat(b, S, W, packWary(S), wind) as Soul | null);
    if (prey && !('beast' in prey)) {
      const id = idOf(prey);
      // Each gets a trail of its own, since `last` and `lost` differ from beast to beast. Starting
      // 60 back lets them use blood that was shed before they noticed anyone.
      for (const mate of S.beasts)
        if (mate.group === b.group && !mate.brain.track)
          mate.brain.track = { target: id, lost: 0, last: S.time - 60, at: null };
      if (b.group) S.prey[b.group] = id;
    }
  }
  const found = track(b, S, W, dt);
  if (!found) {
    if (isHunting(b)) brain.state = 'graze';
    // Must come before `graze`, which finds a goal that still holds and simply walks there. Only
    // the leader roams like this.
    if (b.leader && isNight(S) && S.time >= (brain.goalUntil ?? 0)) {
      brain.goal = roamGoal(b, W, rnd);
      brain.goalUntil = S.time + 60;
    }
    return graze(b, b.groupR ?? 30, S, W, dt, rnd);
  }
  if (found !== 'seen') {
    brain.state = 'hunt';
    return go(b, found, dt, S, W, { sprint: false }) ?? still(b);
  }
  const prey = soulOf(S, brain.track!.target);
  if (!prey) return still(b);
  const d = apart(b.mv.pos, prey.mv.pos);
  // A torch keeps them at a distance.
  const fear = prey.fight.torch ? 7 : 0;
  // Each spends one turn of 2.6 seconds in three charging, and the seed shifts the turns. At time
  // 14 the first part is 5: seed 85 gives 90 % 3 = 0 and charges, seed 59 gives 64 % 3 = 1 and
  // circles.
  const turn = Math.floor(S.time / 2.6 + brain.seed) % 3;
  const yaw = Math.atan2(prey.mv.pos[0] - b.mv.pos[0], b.mv.pos[2] - prey.mv.pos[2]);
  if (d < 1.5 && !fear) return lunge(b, prey, dt);
  if (fear && d < fear) {
    startled(b, prey.mv.pos, S.time + 1);
    return flee(b, dt, W);
  }
  if (turn !== 0 && d < 8) {
    brain.state = 'hunt';
    b.mv.walk = false;
    // Odd seeds circle one way and even ones the other. Within 5 metres 1.9 radians lead a little
    // outwards, beyond that 1.2 lead inwards, so the ring settles at about 5 metres.
    const side = brain.seed % 2 ? 1 : -1;
    return { fwd: 1, side: 0, yaw: turnTo(b.mv.yaw, yaw + side * (d < 5 ? 1.9 : 1.2), 5 * dt) };
  }
  brain.state = 'charge';
  return go(b, [prey.mv.pos[0], prey.mv.pos[2]], dt, S, W, { sprint: true, reach: 1.2 }) ?? lunge(b, prey, dt);
}

/** Boar and bear let one pass at a distance, warn, and then come. */
export function mindBoar(b: Beast, mind: Mind): Steering | null {
  const { S, W, dt, rnd, wind } = mind;
  const { brain } = b;
  const hit = hitter(S, b, 10);
  if (S.time >= brain.tick) {
    brain.tick = S.time + 0.4;
    // How near one may come: 11 metres to a bear, 9 to a leading boar, 6 to the others. Whoever
    // struck it counts at any distance.
    const near = hit ?? threat(b, S, W, b.beast === 'bear' ? 11 : b.leader ? 9 : 6, wind);
    if (near && !('beast' in near)) brain.track = { target: idOf(near), lost: 0, last: S.time, at: null };
    else if (near) startled(b, near.mv.pos, S.time + 3);
  }
  if (brain.state === 'flee' && S.time < (brain.fleeUntil ?? 0)) return flee(b, dt, W);
  const prey = brain.track ? soulOf(S, brain.track.target) : undefined;
  // Lets go of whoever is down or more than 75 metres from its home, so it cannot be drawn across
  // the land. `apart` reads places of three numbers, hence the 0 in the middle.
  if (!prey || prey.fight.down || apart(prey.mv.pos, [b.home[0], 0, b.home[1]]) > 75) {
    brain.track = null;
    return graze(b, b.groupR ?? 26, S, W, dt, rnd);
  }
  const d = apart(b.mv.pos, prey.mv.pos);
  if (d > 26) {
    brain.track = null;
    return still(b);
  }
  // A boar of 60 life runs once it has less than 15; a bear fights on.
  if (b.fight.life < b.fight.max * 0.25 && b.beast === 'boar') {
    startled(b, prey.mv.pos, S.time + 8);
    return flee(b, dt, W);
  }
  if (d < SPECIES[b.beast]!.attack!.reach + 0.2) return lunge(b, prey, dt);
  brain.state = 'charge';
  return go(b, [prey.mv.pos[0], prey.mv.pos[2]], dt, S, W, { sprint: true, reach: 0.9 }) ?? lunge(b, prey, dt);
}

/**
 * Sets place, speed and yaw itself, for birds go through neither `minds` nor `move`.
 */
export function birdStep(b: Beast, _S: State, dt: number, W: World): null {
  const { brain, mv } = b;
  const { speed } = SPECIES[b.beast]!;
  const isCrow = b.beast === 'crow';
  if (isCrow && !brain.over) return null;
  const centre = isCrow ? brain.over! : b.home;
  const [high, r] = isCrow ? [14 + (brain.seed % 6), 7 + (brain.seed % 5)] : [b.alt ?? 40, b.groupR ?? 40];
  // Dividing by r keeps the speed over ground the same on any circle: speed 8 at r = 40 is 0.2
  // radians a second. Even and odd ids go round in opposite ways.
  brain.ang = (brain.ang ?? 0) + ((b.id % 2 ? -1 : 1) * speed[0] * dt) / r;
  const before: Place = [...mv.pos];
  // Measured at the centre, so a bird does not rise and sink with each hill below its circle.
  const ground = Math.max(W.terrain.heightAt(...centre), W.terrain.waterAt(...centre));
  mv.pos = [
    centre[0] + Math.cos(brain.ang) * r,
    ground + high + 2 * Math.sin(0.7 * brain.ang),
    centre[1] + Math.sin(brain.ang) * r,
  ];
  // Keeps a step of no length from dividing by zero.
  const t = Math.max(0.001, dt);
  mv.vel = [(mv.pos[0] - before[0]) / t, (mv.pos[1] - before[1]) / t, (mv.pos[2] - before[2]) / t];
  mv.speed = Math.hypot(mv.vel[0], mv.vel[2]);
  mv.yaw = Math.atan2(mv.vel[0], -mv.vel[2]);
  mv.onGround = false;

  return null;
}

/**
 * Holds no entry for birds, so `beastStep` must have dealt with them before it looks here.
 */
const minds = {
  shy: mindShy,
  herd: mindHerd,
  goat: mindGoat,
  stock: mindStock,
  pack: mindPack,
  boar: mindBoar,
} as const;
const bleedRate = 1.6;

/** One step of a beast: what it wants, where it gets to, what it strikes. */
export function beastStep(b: Beast, ring: Ring, wind: Spot, dt: number): void {
  const { S, W, rnd, events } = ring;
  const species = SPECIES[b.beast]!;
  if (b.fight.bleed > 0) {
    // Many wounds bleed longer but not faster than `bleedRate`. A bleed of 0.5 fades in 10 seconds
    // and costs about 2.5 life on the way.
    b.fight.life -= Math.min(b.fight.bleed, bleedRate) * dt;
    b.fight.bleed = Math.max(0, b.fight.bleed - 0.05 * dt);
    if (Math.floor(S.time * 1.2 + b.id) !== Math.floor((S.time - dt) * 1.2 + b.id))
      pool(S, b.mv.pos[0], b.mv.pos[2], 0.1, S.time, b.mv.pos[1]);
    if (b.fight.life <= 0) {
      // Stops here, for a dead beast must neither move nor bite.
      kill(S, b, W, events);
      return;
    }
  }
  // Whoever is harnessed goes where the cart goes.
  if (b.hitch) return;
  if (species.mind === 'bird') {
    birdStep(b, S, dt, W);
    return;
  }
  const way = minds[species.mind](b, { S, W, dt, rnd, events, wind });
  move(b, way ?? still(b), dt, W);
  const { act } = b.fight;
  if (!act) return;
  act.t += dt;
  const { harm, reach, every } = species.attack ?? { harm: 4, reach: 1, every: 1.5 };
  const target = soulOf(S, act.at);
  // `done` lets it bite once per strike, and only if the target is still near, so one can step
  // aside in time. The act stays until `every` is over, which holds back the next strike.
  if (act.t > 0.32 && !act.done) {
    act.done = true;
    if (target && apart(target.mv.pos, b.mv.pos) < reach + 0.35) bite(ring, b, target, harm);
  }
  if (act.t > every) b.fight.act = null;
}

function bite(ring: Ring, b: Beast, target: Soul, harm: number): void {
  const { events, rnd } = ring;
  const at: Place = [target.mv.pos[0], target.mv.pos[1] + 0.7, target.mv.pos[2]];
  // A shield helps only if it is raised and the beast is within 1.2 radians of where the target
  // looks. Then it costs stamina instead of blood: harm 20 takes 14.
  const isGuarded =
    target.fight.guard &&
    target.fight.shield &&
    Math.abs(wrapAngle(Math.atan2(b.mv.pos[0] - target.mv.pos[0], target.mv.pos[2] - b.mv.pos[2]) - target.mv.yaw)) <
      1.2;
  if (isGuarded) {
    target.mv.stamina = Math.max(0, target.mv.stamina - harm * 0.7);
    events.push({ kind: 'blocked', by: 'shield', who: b.id, to: idOf(target), at, power: 1 });
    return;
  }
  const part = [7, 8, 9, 10, 2, 5, 6][Math.floor(rnd() * 7)]!;
  // Mail and pads do not add up; mail alone counts if both are worn. Harm 20 against mail comes to
  // between 9.6 and 14.4.
  const worn = target.kit.armor.includes('mail') ? 0.6 : target.kit.armor.includes('pads') ? 0.8 : 1;
  hurt(ring, target, { harm: harm * worn * (0.8 + 0.4 * rnd()), part, by: null, isSharp: true, at });
  if (b.beast === 'boar' || b.beast === 'bear' || b.beast === 'elk')
    target.fight.stun = Math.max(target.fight.stun, 0.5);
  events.push({
    kind: 'hit',
    who: b.id,
    to: idOf(target),
    at,
    part,
    material: 'flesh',
    harm,
    weapon: b.beast,
    beast: true,
  });
}

function move(b: Beast, way: Steering, dt: number, W: World): void {
  const { mv } = b;
  const { speed } = SPECIES[b.beast]!;
  // On three legs it goes at half speed, on two or fewer not at all, though it can still turn.
  const lame = legsLeft(b.kit) <= 2 ? 0 : legsLeft(b.kit) === 3 ? 0.5 : 1;
  const pace = (way.sprint ? speed[2] : mv.walk ? speed[0] : speed[1]) * way.fwd * lame;
  mv.yaw = way.yaw;
  // Nears the wanted speed by the same law at any number of frames: a step of 0.1 closes 39 of 100
  // parts of the gap.
  const grip = 1 - Math.exp(-5 * dt);
  mv.vel[0] += (Math.sin(mv.yaw) * pace - mv.vel[0]) * grip;
  mv.vel[2] += (-Math.cos(mv.yaw) * pace - mv.vel[2]) * grip;
  const [x, z] = [clamp(mv.pos[0] + mv.vel[0] * dt, 3, SIZE - 3), clamp(mv.pos[2] + mv.vel[2] * dt, 3, SIZE - 3)];
  const ground = W.groundAt(x, z, mv.pos[1]);
  const r = Math.max(0.2, SPECIES[b.beast]!.body.rx);
  if (W.isFree(x, z, ground, r) && W.terrain.waterAt(x, z) < ground + 0.9) mv.pos = [x, ground, z];
  else {
    // Slips along: first on one axis, then on the other.
    const [gx, gz] = [W.groundAt(x, mv.pos[2], mv.pos[1]), W.groundAt(mv.pos[0], z, mv.pos[1])];
    if (W.isFree(x, mv.pos[2], gx, r)) mv.pos = [x, gx, mv.pos[2]];
    else if (W.isFree(mv.pos[0], z, gz, r)) mv.pos = [mv.pos[0], gz, z];
    else {
      // Barred on both axes, it stops, turns a little and lets its grazing goal lapse, so that it
      // does not push against the same wall.
      mv.vel = [0, 0, 0];
      mv.yaw += 1.5 * dt;
      b.brain.goalUntil = 0;
    }
  }
  mv.speed = Math.hypot(mv.vel[0], mv.vel[2]);
}

// ── Death, and what one takes from it ──

export function strikeBeast(ring: Ring, b: Beast, by: Soul, harm: number, at: Place, isSharp: boolean): void {
  const { S, W, events } = ring;
  b.fight.life -= harm;
  b.fight.hitBy = idOf(by);
  b.fight.hitTime = S.time;
  // A sharp blow of 25 adds a bleed of 1; blunt ones add none.
  if (isSharp) b.fight.bleed += harm * 0.04;
  // Stays set, so the owner resents the death even if the beast bleeds out much later.
  if (b.owner && isPlayer(by)) b.angered = true;
  events.push({ kind: 'hitBeast', who: idOf(by), beast: b.id, species: b.beast, at, harm });
  if (b.fight.life <= 0) kill(S, b, W, events);
}

/**
 * The kit is copied because `skin` recolours it. The frames stay empty until `lay` has run.
 */
function carcassOf(b: Beast, S: State): Carcass {
  return {
    id: b.id,
    beast: b.beast,
    kit: { ...b.kit, cut: { ...b.kit.cut } },
    at: [b.mv.pos[0], b.mv.pos[2]],
    born: S.time,
    frames: new Float32Array(0),
    yaw: b.mv.yaw,
    group: b.group ?? null,
    owner: b.owner ?? null,
  };
}

export function kill(S: State, b: Beast, W: World, events: GameEvent[]): Carcass {
  const carcass = lay(carcassOf(b, S), W);
  S.carcasses.push(carcass);
  // Beyond 40 the oldest goes, skinned or not.
  if (S.carcasses.length > 40) S.carcasses.shift();
  // Makes a new list instead of cutting the old one, so a loop that is going through the beasts
  // does not skip any.
  S.beasts = S.beasts.filter((one) => one !== b);
  b.fight.down = 'dead';
  const note = b.group ? fauna(S)[b.group] : undefined;
  if (note && b.group) {
    // This loss outlasts the herd's vanishing; only the days in `census` make it good.
    note.count = Math.max(0, note.count - 1);
    note.lost++;
    // The second death since it appeared breaks a pack, or the first if it was the leader. It then
    // stays away for 900 seconds, which is twelve hours of 75.
    if (SPECIES[b.beast]!.mind === 'pack' && (note.lost >= 2 || b.leader)) {
      note.scared = S.time + 900;
      S.prey[b.group] = null;
      for (const mate of S.beasts)
        if (mate.group === b.group) {
          mate.brain.track = null;
          startled(mate, b.mv.pos, S.time + 14);
        }
      events.push({ kind: 'packFlees', group: b.group });
    }
  }
  if (b.owner && b.angered) {
    S.relations[b.owner] = (S.relations[b.owner] ?? 0) - 5;
    events.push({ kind: 'owner', beast: b.id, owner: b.owner, change: -5 });
  }
  events.push({
    kind: 'kill',
    who: b.fight.hitBy,
    beast: b.id,
    species: b.beast,
    carcass: carcass.id,
    at: [...b.mv.pos],
  });
  S.version++;
  return carcass;
}

/** Lays parts that were cut off on the ground. */
export function piece(S: State, b: Beast, parts: readonly number[], at: Place): Carcass {
  // Works on a copy, so the beast's own frames stay as they are.
  const frames = Float32Array.from(
    b.frames ?? layOut(SPECIES[b.beast]!, beastDead(SPECIES[b.beast]!, b.id), b.mv.pos, b.mv.yaw),
  );
  for (const part of parts) {
    const o = part * FRAME;
    // Turns each part differently, so that several pieces do not lie in parallel.
    const turn = b.mv.yaw + 0.7 * part;
    const [s, c] = [Math.sin(turn), Math.cos(turn)];
    // On its side: what was up now points along the ground.
    frames.set([0, -1, 0, c, 0, s, -s, 0, c], o);
    // Lowers a part to the ground but does not lift one that already lies deeper.
    frames[o + 10] = Math.min(frames[o + 10]!, at[1] + 0.01);
  }
  const made: Carcass = {
    id: S.nextId++,
    beast: b.beast,
    kit: { ...b.kit, cut: {} },
    at: [at[0], at[2]],
    born: S.time,
    frames,
    piece: true,
    parts: [...parts],
  };
  S.carcasses.push(made);
  S.version++;
  return made;
}

/**
 * Fills in the frames of the carcass it is given and returns that same one.
 */
export function lay(carcass: Carcass, W: World): Carcass {
  const species = SPECIES[carcass.beast]!;
  const [x, z] = carcass.at;
  const y = W.groundAt(x, z, W.terrain.heightAt(x, z) + 0.6);
  carcass.frames = layOut(species, beastDead(species, carcass.id), [x, y, z], carcass.yaw ?? 0, carcass.kit.size);
  return carcass;
}

/**
 * The tool may be in the bag or in the hand; who holds it makes no difference.
 */
export const canSkin = (
  _player: Pick<Player, 'kit'> | Person,
  bag: readonly Stack[],
  weapon?: string | null,
): boolean =>
  bag.some(({ id, n }) => (id === 'knife' || id === 'cleaver' || id === 'sickle') && n > 0) ||
  weapon === 'knife' ||
  weapon === 'cleaver' ||
  weapon === 'sickle';

/**
 * Null means there is nothing to take: it was skinned before, or is only a piece. Antlers come
 * from males alone. The list returned is new, so the table of species stays untouched.
 */
export function skin(S: State, carcass: Carcass, bag: Stack[]): Stack[] | null {
  if (carcass.skinned || carcass.piece) return null;
  const got = SPECIES[carcass.beast]!.yield.filter(([id]) => id !== 'antlers' || carcass.kit.fig === 'm').map(
    ([id, n]) => ({ id, n }),
  );
  for (const { id, n } of got) stash(bag, id, n);
  // Without this mark the same carcass would yield again and again.
  carcass.skinned = true;
  Object.assign(carcass.kit, { skin: [0.5, 0.12, 0.1], hair: [0.42, 0.1, 0.08], main: [0.6, 0.18, 0.14] });
  S.version++;
  return got;
}
