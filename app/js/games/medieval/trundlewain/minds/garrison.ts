/*
 * Keeps the posts of each place manned. rebuildGarrison turns the GARRISON table into the flat
 * list g.garrison, spawnSlot puts an actor into one slot, and refill later replaces whoever fell.
 * Slot and actor point at each other by id, and a rebuild finds the living holders again through
 * the actor's side of that tie. resetPos needs no slot: it puts a single actor back to his order.
 */
import type { Spot } from '../places/records.ts';
import type { Game } from '../rules/game.ts';
import { distance, spawn } from '../rules/people.ts';
import type { Actor, Garrison, Mind } from '../rules/records.ts';
import { GARRISON, KINDS } from '../rules/tables.ts';
import { openNear } from './ways.ts';

const dearest = 4;
/**
 * A pool of 4 pays for one replacement and drops to 2, which is below dearest, so the next one is
 * refused.
 */
const price = 2;

/** Every post there is, each with whoever holds it. */
export function rebuildGarrison(g: Game): void {
  // Must be read from the actors, for the old slots are thrown away below; without it every post
  // would look empty and be filled twice.
  const holders = new Map(g.actors.filter((a) => a.garrison && !a.dead).map((a) => [a.garrison, a.id]));
  g.garrison = Object.entries(GARRISON).flatMap(([place, defs]) =>
    defs.flatMap((def, index) =>
      def.notIf === g.pf
        ? []
        : Array.from({ length: def.n }, (_, i): Garrison => {
            // A row skipped by notIf still uses up its index, so the ids of the rows after it
            // don't shift.
            const id = `${place}:${index}:${i}`;
            return { id, place, def, i, actor: holders.get(id) ?? null, wait: 0 };
          }),
    ),
  );
}

function orderOf(g: Game, { place, def, i }: Garrison): { at: Spot; ai: Partial<Mind> } {
  const { x, z } = g.world.places[place]!;
  const post = def.at?.[i];
  if (post) {
    const spot: Spot =
      typeof post === 'string'
        ? g.world.spots[post]!
        : { x: post[0], z: post[1], ...(post[2] !== undefined && { yaw: post[2] }) };
    // A copy, so that a change to his post can't move the shared spot of the world.
    return { at: spot, ai: { mode: 'post', post: { ...spot } } };
  }
  if (def.route) {
    const route = g.world.routes[def.route]!;
    // Spreads them along the way: four on a route of ten points start at 0, 2, 5 and 7.
    const ri = Math.floor((i * route.length) / def.n) % route.length;
    // Some go round the other way later: nobody walks in a column through a town.
    return { at: { x: route[ri]![0], z: route[ri]![1] }, ai: { mode: 'route', route: def.route, ri } };
  }
  const r = def.r ?? 12;
  const angle = i * 2.4 + x;
  return {
    at: { x: x + Math.cos(angle) * r * 0.7, z: z + Math.sin(angle) * r * 0.7 },
    ai: { mode: 'wander', center: { x, z }, r },
  };
}

export function spawnSlot(g: Game, slot: Garrison): Actor {
  const { at, ai } = orderOf(g, slot);
  // A named spot is taken to the point, as is one with its own height; bare numbers from the table
  // are moved to open ground.
  const isExact = ai.mode === 'post' && at.y === undefined && typeof slot.def.at?.[slot.i] === 'string';
  const [x, z] = isExact || at.y !== undefined ? [at.x, at.z] : openNear(g.world, at.x, at.z);
  const a = spawn(g, slot.def.kind, x, z, { ai, ...(at.yaw !== undefined && { yaw: at.yaw }) });
  a.y = at.y ?? g.world.floorAt(x, z, a.y + 0.4);
  a.garrison = slot.id;
  slot.actor = a.id;
  return a;
}

export function refill(g: Game): void {
  for (const slot of g.garrison) {
    const holder = slot.actor === null ? undefined : g.byId.get(slot.actor);
    if (holder && !holder.dead) continue;
    const { fac, role } = KINDS[slot.def.kind]!;
    if (role === 'boss' || (fac !== 'folk' && g.pools[fac] < dearest)) continue;
    // At 20 a call the ninth call reaches 180. While the player is within 110 the count goes on,
    // so the post is filled at the first call after he has left.
    slot.wait += 20;
    if (slot.wait < 180 || distance(g.player, g.world.places[slot.place]!) < 110) continue;
    slot.wait = 0;
    spawnSlot(g, slot);
    if (fac !== 'folk') g.pools[fac] = Math.max(0, g.pools[fac] - price);
  }
}

export function resetPos(g: Game, a: Actor): void {
  const { ai } = a;
  // Whoever rides, marches or follows gets his place from others and must not be torn away from
  // it.
  if (
    a.wagonSeat !== null ||
    a.harness !== null ||
    a.tags.has('army') ||
    ai.squad !== undefined ||
    ai.wagon !== undefined ||
    ai.follow !== undefined
  )
    return;
  if (distance(a, g.player) < 60) return;
  if (ai.mode === 'post' && ai.post) {
    const { x, z, y, yaw } = ai.post;
    Object.assign(a, { x, z, y: y ?? g.world.floorAt(x, z, g.world.groundAt(x, z) + 0.4) });
    if (yaw !== undefined) a.yaw = yaw;
  }
  ai.target = undefined;
  ai.state = 'idle';
  ai.path = undefined;
  a.want = { x: 0, z: 0 };
  a.vx = a.vz = 0;
}
