/*
 * Keeps people out of each other's way: it clears shared tiles, empties occupied bathrooms and
 * gathers eaters round a platter. Making room takes two phases that share sim.aside: makeRoom
 * picks a neighbouring tile and stores its centre there, then stepAside moves the sim towards it
 * with the minutes passed, until he arrives or the target is dropped. Privacy and meals work
 * through the agenda instead, by queueing actions for the others.
 */
import { defAct } from './action.ts';
import { DX, DY, type Tile } from './core.ts';
import type { Game } from './game.ts';
import type { Sim } from './sim.ts';
import type { Ob } from './world.ts';

/** On his own feet, and not on his way. */
const stands = (sim: Sim): boolean =>
  sim.isThere &&
  sim.seatOf === null &&
  sim.lieH === 0 &&
  sim.carriedBy === null &&
  sim.inCrib === null &&
  !sim.swimming &&
  sim.anim !== 'walk' &&
  sim.anim !== 'run';

/** Two never stand in one place: whoever has his hands free steps aside. */
export function makeRoom(game: Game, comer: Sim): void {
  if (comer.seatOf !== null) return;
  const { world } = game;
  const [x, y] = [Math.floor(comer.x), Math.floor(comer.y)];
  const there = game.nearby
    .people(comer, 0.6)
    .find((other) => stands(other) && !other.isBaby && Math.floor(other.x) === x && Math.floor(other.y) === y);
  if (!there) return;
  // The one already there is asked first, then the comer. Somebody whose current action has
  // reserved something keeps his place, and if that holds for both, nobody moves.
  const mover = [there, comer].find(({ queue }) => !queue[0]?.reserved.length);
  if (!mover) return;
  const partner = mover.engage === null ? undefined : game.dollhome.get(mover.engage);
  // Without a partner every tile scores 0 and the stable sort leaves the direction order to
  // decide. With one, the tile nearest to him wins, so the two are not pulled apart.
  const away = ([tx, ty]: Tile) => (partner ? Math.hypot(tx + 0.5 - partner.x, ty + 0.5 - partner.y) : 0);
  const [free] = [0, 1, 2, 3]
    .map((r): Tile => [x + DX[r]!, y + DY[r]!, comer.lv])
    .filter(([tx, ty]) => world.walkable(tx, ty, comer.lv) && world.canStep(x, y, tx, ty, comer.lv))
    .filter(([tx, ty]) => !game.nearby.isTaken(tx, ty, comer.lv, mover))
    // Whoever still waits at the door does not knock from within.
    .filter(([tx, ty]) => !mover.visitor?.waiting || world.roomAt(tx, ty, comer.lv) === 0)
    .sort((a, b) => away(a) - away(b));
  if (free) mover.aside = { x: free[0] + 0.5, y: free[1] + 0.5 };
}

const pace = 2.4;

/** The few steps of somebody who makes room, whatever he is doing. */
export function stepAside(game: Game, sim: Sim, minutes: number): void {
  const { aside } = sim;
  if (!aside) return;
  const [dx, dy] = [aside.x - sim.x, aside.y - sim.y];
  const left = Math.hypot(dx, dy);
  // From anywhere in a tile to the centre of the next is at most hypot(1.5, 0.5), about 1.58, so
  // more than 1.6 means the sim is no longer where the target was chosen.
  if (!stands(sim) || left > 1.6) {
    sim.aside = null;
    return;
  }
  // At 2.4 tiles a minute, 0.25 minutes cover 0.6, so with 1.2 left the share is 0.5. The cap
  // prevents overshooting, and the 0.001 avoids dividing by zero on the spot.
  const share = Math.min(1, (pace * minutes) / Math.max(left, 0.001));
  sim.stand(sim.x + dx * share, sim.y + dy * share);
  const partner = sim.engage === null ? undefined : game.dollhome.get(sim.engage);
  if (partner) sim.turnTo(partner.x, partner.y);
  if (share < 1) return;
  sim.aside = null;
  game.stepped(sim);
}

const roomOf = (game: Game, sim: Sim): number => game.world.roomAt(Math.floor(sim.x), Math.floor(sim.y), sim.lv);

/** Rooms into which nobody walks at the moment. */
export function privateRooms(game: Game, sim: Sim): ReadonlySet<number> {
  const rooms = new Set<number>();
  for (const other of game.dollhome.values())
    if (other.censor && other !== sim && other.lot === sim.lot && other.lv === sim.lv) rooms.add(roomOf(game, other));
  // Room 0 counts as no room, as in askForPrivacy, so it must not be closed to others.
  rooms.delete(0);
  return rooms;
}

/** Whoever stands about in a bathroom that is in use is sent out; the married may stay. */
export function askForPrivacy(game: Game, sim: Sim): void {
  const room = roomOf(game, sim);
  if (!room) return;
  for (const other of game.nearby.people(sim, 7)) {
    const isWelcome = other.isBaby || other.isToddler || game.bonds.peek(sim, other)?.flags.married === true;
    if (isWelcome || !stands(other) || other.queue[0]?.user || roomOf(game, other) !== room) continue;
    if (other.queue[0]?.reserved.length || other.queue.some(({ key }) => key === 'leave_room')) continue;
    if (wayOut(game, other, room)) game.agenda.queueFront(other, 'leave_room', other, { room });
  }
}

const wayOut = (game: Game, sim: Sim, room: number): Tile | null =>
  game.world.nearestWalkable(
    sim.x,
    sim.y,
    6,
    (x, y) => game.world.lotAt(x, y) === sim.lot && game.world.roomAt(x, y, sim.lv) !== room,
    sim.lv,
  );

defAct('leave_room', {
  name: 'Выйти и не подглядывать',
  icon: 'm_door',
  hidden: true,
  *run(a, sim, _, { room }) {
    // The way is looked up again, because he may have moved between queueing and running.
    const tile = wayOut(a.game, sim, Number(room));
    if (!tile) return a.fail();
    a.say('m_door', 2);
    return yield* a.walk([[tile[0], tile[1], sim.lv]], { noCar: true });
  },
});

/** Whoever is at home or on a visit comes to the table. */
export function callToMeal(game: Game, sim: Sim, platter: Ob): void {
  const guests = [...game.dollhome.values()].filter(
    (other) => other.visitor && other.lot === sim.lot && Math.hypot(other.x - sim.x, other.y - sim.y) <= 20,
  );
  // The Set keeps somebody found in both lists from being served twice.
  for (const other of new Set([...game.householdOnLot(sim), ...guests])) {
    if (
      other === sim ||
      other.isBaby ||
      other.isToddler ||
      other.inside !== null ||
      other.needs.hunger > 85 ||
      other.sleeping
    )
      continue;
    if (other.queue.some(({ user }) => user)) continue;
    if (other.queue[0]?.auto) other.queue[0].cancel();
    game.agenda.queue(other, 'serve_plate', platter);
  }
}
