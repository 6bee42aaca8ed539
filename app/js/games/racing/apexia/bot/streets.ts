// Drives along every street in both directions, and from each district to others:
//   node tools/matches.mjs app/js/games/racing/apexia/bot/streets.ts --matches 16 --from 0 --level 0
// Each match takes its share of the streets; level 1 travels between districts instead.
import { spec } from '../cars/specs.ts';
import { Vehicle } from '../drive/vehicle.ts';
import type { World } from '../world/world.ts';
import { riga } from './city.ts';
import { Driver, type Leg, route } from './driver.ts';

/**
 * Streets are dealt out by id modulo this number, so sixteen seeds in a row cover each street
 * once; with fewer matches some streets are left out.
 */
const SHARES = 16;
interface Trouble {
  what: 'fell' | 'jumped' | 'stuck' | 'hit';
  where: string;
  x: number;
  z: number;
}
interface Result {
  ways: number;
  km: number;
  troubles: Trouble[];
}

/** Tells the first thing that went wrong on a way. */
export function travel(world: World, legs: readonly Leg[], name: string): Trouble | undefined {
  const driver = new Driver(world, legs);
  const veh = new Vehicle(spec('norrvik'), { abs: true, tcs: true, stm: true, auto: true, steer: 'std' });
  const [a, b] = [driver.way[0]!, driver.way[1]!];
  // Yaw 0 looks towards negative z, hence the swapped z terms: from (0, 0) to (0, -10) it is
  // atan2(0, 10) = 0.
  veh.place(a.x, a.z, Math.atan2(b.x - a.x, a.z - b.z), world);
  const trouble = (what: Trouble['what'], more = ''): Trouble => ({
    what,
    where: name + more,
    x: Math.round(veh.x),
    z: Math.round(veh.z),
  });
  let [before, still, air] = [0, 0, 0];
  // No count of steps limits this loop. It ends on arrival or with the first trouble, and a car
  // that makes no headway is caught by the check once a second.
  for (let step = 0; !driver.isThere; step++) {
    veh.step(1 / 60, driver.steer(veh), world);
    air = veh.air ? air + 1 : 0;
    // Only an unbroken flight counts: the 41st step in the air, about 0.7 s, is a jump, while one
    // step on the ground starts the count again.
    if (air > 40) return trouble('jumped');
    if (veh.waterT > 0.2) return trouble('fell');
    for (const event of veh.events)
      if (event.t === 'hit' && event.speed > 2.5) {
        const source = event.obj.src as { type?: string; kind?: string; style?: string } | undefined;
        return trouble('hit', ` (${source?.type ?? source?.kind ?? source?.style ?? event.obj.k})`);
      }
    veh.events = [];
    // Once a second the progress is compared with that of a second ago. Seven slow seconds in a
    // row mean stuck, so a short wait at a corner is forgiven.
    if (step % 60 === 59) {
      still = driver.done - before < 1.5 ? still + 1 : 0;
      before = driver.done;
      if (still > 6) return trouble('stuck');
    }
  }
  return undefined;
}

export function playMatch(seed: number, level: number): Result {
  const world = riga();
  const result: Result = { ways: 0, km: 0, troubles: [] };
  const go = (legs: readonly Leg[], name: string) => {
    const trouble = travel(world, legs, name);
    // A way counts with its full length, even when trouble ends it early.
    result.ways++;
    result.km += legs.reduce((sum, { e }) => sum + e.len, 0) / 1000;
    if (trouble) result.troubles.push(trouble);
  };
  if (level === 0) {
    for (const e of world.edges)
      if (e.id % SHARES === seed % SHARES)
        for (const dir of [1, -1] as const) go([{ e, dir }], `${e.name} ${e.id} ${dir > 0 ? '→' : '←'}`);
    return result;
  }
  // A district is represented by the middle one, in list order, of its nodes with more than two
  // arms; a district without such nodes drops out.
  const homes = world.districts.flatMap(({ id, name }) => {
    const nodes = world.nodes.filter(({ x, z, arms }) => arms.length > 2 && world.districtAt(x, z)?.id === id);
    return nodes.length ? [{ name, node: nodes[nodes.length >> 1]!.id }] : [];
  });
  const from = homes[seed % homes.length]!;
  // One destination in four is taken, shifted by the seed: seed 1 takes places 3, 7, 11 and so on,
  // without its own start.
  for (const [at, to] of homes.entries())
    if (to !== from && (at + seed) % 4 === 0) go(route(world, from.node, to.node), `${from.name} – ${to.name}`);
  return result;
}

export function report(results: readonly Result[]): string {
  const troubles = results.flatMap((one) => one.troubles);
  const sum = (key: 'ways' | 'km') => Math.round(results.reduce((all, one) => all + one[key], 0));
  return [
    `${sum('ways')} ways, ${sum('km')} km, ${troubles.length} troubles`,
    ...troubles.map(({ what, where, x, z }) => `${what}: ${where} at ${x}, ${z}`),
  ].join('\n');
}
