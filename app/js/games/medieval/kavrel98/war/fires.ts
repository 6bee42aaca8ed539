/*
 * Burns the village's houses, sends people for water, lets torch bearers set fires and springs the
 * pits and snares. A house's fire lies between 0 and 1: ignite() starts it, fireStep() makes it
 * grow and eat the house, and bucketStep() takes it down one load at a time. Each carrier's place
 * in that round is kept in p.bucket, which call() hands out and bucketJob() renews or removes.
 * Traps go from placeTrap() into the village record, where trapStep() watches them.
 */
import type { Random } from '#lib/random.ts';
import { apart, farFrom } from '../core.ts';
import { caps } from '../flesh/caps.ts';
import { buildingOf, WELLS } from '../land/places.ts';
import type { Terrain } from '../land/terrain.ts';
import { town } from '../land/town.ts';
import * as Weather from '../land/weather.ts';
import { captive } from '../minds/ai.ts';
import type { World } from '../move/world.ts';
import type { Act, GameEvent, Person, Player, Spot, State, Steering } from '../types.ts';
import { smokeOver } from './houses.ts';
import type { Trap } from './types.ts';

/** How far one hears somebody shout for water. */
const CALL = 70;
const FILL = 2.4;
/**
 * The share of fire one bucket takes away: a house just lit at 0.18 is out after one, while 0.85
 * needs three even if it does not grow meanwhile.
 */
const POUR = 0.3;
const IGNITE = 2;

type Steer = (to: Spot, options: { walk?: boolean; sprint?: boolean; reach?: number }) => Steering | null;

const burning = (S: State): string[] =>
  Object.entries(S.village?.houses ?? {}).flatMap(([id, { fire, burnt }]) => (fire > 0 && !burnt ? [id] : []));
const centre = (id: string): Spot => {
  const { x, z } = buildingOf(id)!;
  return [x, z];
};

/** Seven flames of each burning house, as lights. */
export function flames(S: State, T: Terrain): [number, number, number, number, number, number, number][] {
  return burning(S).flatMap((id) => {
    const { fire } = S.village!.houses[id]!;
    const { at, w, d, roof } = town(T).houses[id]!;
    return Array.from({ length: 7 }, (_, k): [number, number, number, number, number, number, number] => {
      // The first flame stands in the middle, the other six on an oval at 0.38 of the house's
      // width and depth. The length of the id shifts the start, so houses do not all flicker in
      // one pattern.
      const [a, far] = [1.7 * k + id.length, k ? 0.38 : 0];
      const y = roof - 1.2 + 0.9 * (k % 3);
      return [
        at[0] + Math.cos(a) * w * far,
        y,
        at[1] + Math.sin(a) * d * far,
        1,
        k % 2 ? 0.6 : 0.42,
        0.1,
        2 + 4.5 * fire,
      ];
    });
  });
}

/**
 * Refuses a house that is unknown, burnt down or already alight. Without the last test a second
 * torch would throw a great fire back to 0.18.
 */
export function ignite(S: State, id: string, by: string): boolean {
  const house = S.village?.houses[id];
  if (!house || house.burnt || house.fire > 0) return false;
  house.fire = 0.18;
  smokeOver(S, centre(id));
  S.village!.version++;
  void by;
  return true;
}

export function fireStep(S: State, dt: number, rnd: Random, events: GameEvent[]): void {
  const { village } = S;
  if (!village) return;
  // The list is taken before the loop, so a house lit by sparks inside it begins to burn in the
  // next call.
  const list = burning(S);
  if (!list.length) return;
  const { rain } = Weather.at(S);
  for (const id of list) {
    const house = village.houses[id]!;
    // Where nobody looks, those who live there carry water all the same.
    const water = 0.012 * rain * 3 + (village.live ? 0 : 0.016);
    // Dry weather in a live village adds 0.0125 per unit of time, so 0.18 grows to full in about
    // 66. In an unwatched village the 0.016 outweighs this and the fire shrinks. Rain of about
    // 0.35 is enough to hold it level.
    house.fire = Math.min(1, house.fire + (0.0125 - water) * dt);
    house.hp -= 1.5 * house.fire * dt;
    // Tested before the house's points, so a fire that dies in the same step saves the house even
    // at zero and lifts it to 20.
    if (house.fire <= 0) {
      house.fire = 0;
      house.hp = Math.max(20, house.hp);
      events.push({ kind: 'fireOut', house: id });
    } else if (house.hp <= 0) {
      Object.assign(house, { hp: 0, fire: 0, burnt: true });
      village.version++;
      village.hourSet = '';
      events.push({ kind: 'houseBurnt', house: id, at: [centre(id)[0], 0, centre(id)[1]] });
    } else if (house.fire > 0.85 && rnd() < 0.006 * dt) {
      const [x, z] = centre(id);
      // Takes the first whole house within 24 in the order of the record, not the nearest one. The
      // chance above grows with dt, so it does not depend on how often the step runs.
      const next = Object.keys(village.houses).find((one) => {
        const { burnt, fire } = village.houses[one]!;
        return one !== id && !burnt && fire === 0 && Math.hypot(centre(one)[0] - x, centre(one)[1] - z) < 24;
      });
      if (next) ignite(S, next, 'искры');
    }
  }
}

// ── Water ──

/** Shouts for water: whoever has hands comes. */
export function call(S: State, pos: ArrayLike<number>): number {
  const { village } = S;
  // The house nearest to the shout is chosen once for all who answer. The result counts just those
  // newly sent: carriers already at work are passed over.
  const [house] = burning(S).sort((a, b) => farFrom(pos, centre(a)) - farFrom(pos, centre(b)));
  if (!village || !house) return 0;
  let n = 0;
  for (const p of S.people) {
    const isFit = p.villager !== undefined && !p.fight.down && p.fight.hostile === null && !captive(p);
    if (!isFit || p.squad === 'player' || p.bucket || !caps(p.kit).carry || apart(p.mv.pos, pos) > CALL) continue;
    p.bucket = { house, phase: 'well', t: 0 };
    n++;
  }
  return n;
}

/**
 * Keeps the present house while it burns and otherwise turns the carrier to another burning one.
 * His phase is left alone, so a full bucket is not wasted. When nothing burns the bucket is taken
 * away.
 */
export function bucketJob(S: State, p: Person): Act | null {
  const { bucket } = p;
  const { village } = S;
  if (!bucket || !village) return null;
  const house = village.houses[bucket.house];
  if (house && house.fire > 0 && !house.burnt) return { kind: 'bucket' };
  const [next] = burning(S);
  if (next) {
    Object.assign(bucket, { house: next });
    return { kind: 'bucket' };
  }
  delete p.bucket;
  village.hourSet = '';
  return null;
}

const doorOf = (id: string, W: World): Spot => town(W.terrain).doors[id]?.at ?? centre(id);

export function bucketStep(p: Person, S: State, dt: number, W: World, steer: Steer): Steering | undefined {
  // Has to come before p.bucket is read, because it may change the house or delete the bucket.
  if (!bucketJob(S, p)) return undefined;
  const bucket = p.bucket!;
  const still = { fwd: 0, side: 0, yaw: p.mv.yaw };
  // Twenty people find no room at the rim of one well: those behind reach over the others' shoulders.
  const room = Math.min(2, 0.1 * S.people.reduce((sum, one) => sum + Number(one.bucket !== undefined), 0));
  if (bucket.phase === 'well') {
    const well = WELLS.toSorted((a, b) => farFrom(p.mv.pos, a) - farFrom(p.mv.pos, b))[0]!;
    // No steering means he has arrived. With 12 carriers the reach is 1.9 + 1.2 = 3.1.
    const way = steer(well, { sprint: true, reach: 1.9 + room });
    if (way) return way;
    bucket.t += dt;
    if (bucket.t >= FILL) Object.assign(bucket, { phase: 'house', t: 0 });
    return still;
  }
  const way = steer(doorOf(bucket.house, W), { reach: 2.6 + room });
  if (way) return way;
  const house = S.village!.houses[bucket.house]!;
  house.fire = Math.max(0, house.fire - POUR);
  if (house.fire === 0) house.hp = Math.max(20, house.hp);
  Object.assign(bucket, { phase: 'well', t: 0 });
  return still;
}

/** Somebody with a torch on his way to a door. */
export function torchStep(p: Person, S: State, dt: number, W: World, steer: Steer): Steering | undefined {
  const { arson } = p;
  const house = arson && S.village?.houses[arson.house];
  // The errand ends when the house is gone, burnt down or alight by another hand.
  if (!arson || !house || house.burnt || house.fire > 0) {
    delete p.arson;
    return undefined;
  }
  if (!p.fight.shield) p.fight.torch = true;
  const way = steer(doorOf(arson.house, W), { walk: true, reach: 1.8 });
  if (way) return way;
  // Time counts only once he stands at the door, and after 2 units he lights the house.
  arson.t += dt;
  if (arson.t >= IGNITE) {
    ignite(S, arson.house, p.name ?? 'чужой');
    delete p.arson;
  }
  return { fwd: 0, side: 0, yaw: p.mv.yaw };
}

// ── Pits and snares ──

const need = { pit: ['stakes', 'Нет кольев для ямы'], snare: ['snare', 'Нет петли'] } as const;

export function placeTrap(
  S: State,
  P: Player,
  kind: Trap['kind'],
): { ok: true; trap: Trap } | { ok: false; why: string } {
  const { village } = S;
  const [item, why] = need[kind];
  const stack = P.bag.find(({ id, n }) => id === item && n > 0);
  if (!stack || !village) return { ok: false, why };
  // The trap lies 1.2 in front of the player, along his yaw.
  const at: Spot = [P.mv.pos[0] + Math.sin(P.mv.yaw) * 1.2, P.mv.pos[2] - Math.cos(P.mv.yaw) * 1.2];
  // Checked before the item is taken, so a refusal costs nothing. Sprung traps do not block the
  // spot.
  if (village.traps.some((one) => one.armed && Math.hypot(one.at[0] - at[0], one.at[1] - at[1]) < 1.5))
    return { ok: false, why: 'Здесь уже стоит ловушка' };
  stack.n--;
  if (stack.n === 0) P.bag.splice(P.bag.indexOf(stack), 1);
  const trap: Trap = { id: `tr${village.next++}`, kind, at, armed: true, by: 'player', day: S.day };
  village.traps.push(trap);
  village.version++;
  return { ok: true, trap };
}

/** Whoever does not belong to the village steps into what it has laid. */
export function trapStep(S: State, events: GameEvent[]): void {
  const { village } = S;
  if (!village?.traps.length) return;
  for (const trap of village.traps) {
    // Traps farther than 90 from the player are not looked at and stay armed.
    if (!trap.armed || farFrom(S.player.mv.pos, trap.at) > 90) continue;
    const p = S.people.find(
      (one) =>
        one.team !== 'elf' &&
        one.squad !== 'player' &&
        !one.fight.down &&
        one.kit.side !== 'straw' &&
        farFrom(one.mv.pos, trap.at) < 0.75,
    );
    if (!p) continue;
    trap.armed = false;
    village.version++;
    // The longer stun wins, so a trap cannot shorten one already running. A snare holds for 6 and
    // does no harm, a pit holds for 3 but wounds.
    p.fight.stun = Math.max(p.fight.stun, trap.kind === 'pit' ? 3 : 6);
    if (trap.kind === 'pit') {
      p.fight.life -= 38;
      p.fight.bleed.medium += 12;
    }
    events.push({ kind: 'trapped', trap: trap.kind, who: p.id, name: p.name, at: [...p.mv.pos] });
  }
  // Above 24 traps, those sprung on earlier days are dropped. Armed ones stay, so the list may
  // remain longer than that.
  if (village.traps.length > 24) village.traps = village.traps.filter(({ armed, day }) => armed || day === S.day);
}
