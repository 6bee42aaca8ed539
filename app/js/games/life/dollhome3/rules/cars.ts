/*
 * Moves cars along the streets and carries people in them. A ride finds a lane near either end,
 * has a car come to the first, then hands it the route and yields until it gets there, after which
 * the car is sent away empty. The functions for riding and dismissing set a car's path and phase;
 * the update moves it and turns 'come' into 'wait' and 'go' into 'there', which is what the
 * waiting ride looks for. All of them share game.cars, and who sits where is held twice, in
 * car.sim and in sim.riding.
 */
import { Ways } from '#lib/ways.ts';
import type { Action, Script } from './action.ts';
import { DX, DY, TER, type Tile } from './core.ts';
import type { Game } from './game.ts';
import type { Sim } from './sim.ts';
import type { World } from './world.ts';

export interface Car {
  id: number;
  kind: string;
  colour: string;
  /**
   * Position 2.5 in at lies half-way between path[2] and path[3], so whoever puts in a new path
   * must also set at back to 0.
   */
  path: Tile[];
  /** How far along it, in tiles. */
  at: number;
  x: number;
  y: number;
  /**
   * An angle in radians as Math.atan2 gives it, with 0 for east.
   */
  face: number;
  sim: number | null;
  /** It comes for somebody, waits for him, drives him, or drives off. */
  phase: 'come' | 'wait' | 'go' | 'there' | 'away';
  goal: Tile;
  /**
   * Game time at which the car was called, set off with its rider or was sent away. Old cars are
   * dropped by it, so each new leg has to renew it.
   */
  since: number;
}

const colours = ['#b83a3a', '#3a6ab8', '#e8e0d0', '#4a8a5a', '#c8a040', '#6a5a8a', '#8a9098', '#d87a3a'];
const pace = 8;
const ways = new WeakMap<World, Ways>();

/** Whether a lane leads in this direction: one drives on the right. */
function leads(code: number, r: number): boolean {
  // The two low bits are the direction, the rest is the lane. Code 9 is direction 1 in lane 2 and
  // leads east; code 1 is the same direction in lane 0 and leads west. Direction 3 may be crossed
  // either way.
  const [direction, lane] = [code & 3, code >> 2];
  if (direction === 3) return true;
  if (direction === 1) return lane < 2 ? r === 3 : r === 1;
  return lane < 2 ? r === 2 : r === 0;
}

function streets(world: World): Ways {
  // One graph serves a world for as long as that world lives. It holds on to the road array found
  // here, so a new array put into world.road later would go unseen.
  let made = ways.get(world);
  if (made) return made;
  const { W, H, road } = world;
  made = new Ways(W * H, (cell, visit) => {
    const code = road[cell]!;
    const [x, y] = [cell % W, Math.floor(cell / W)];
    for (let r = 0; r < 4; r++) {
      const [nx, ny] = [x + DX[r]!, y + DY[r]!];
      if (!world.inb(nx, ny)) continue;
      const next = ny * W + nx;
      const to = road[next]!;
      if (!to) continue;
      // Both tiles must lead this way; otherwise a car could leave a crossing into the oncoming
      // lane.
      const isAhead = leads(code, r) && leads(to, r);
      // Sideways, one changes the lane, also over the middle to turn back at somebody's door.
      const isSide = (code & 3) === (to & 3) && (code & 3) !== 3 && (r % 2 === 0) === ((code & 3) === 1);
      // Lanes 0 and 3 cost slightly more, so a long drive drifts to the inner ones. A change of
      // lane costs as much as four tiles ahead, which keeps cars from weaving.
      if (isAhead) visit(next, (to & 3) !== 3 && (to >> 2 === 0 || to >> 2 === 3) ? 1.15 : 1);
      else if (isSide) visit(next, 4);
    }
  });
  ways.set(world, made);
  return made;
}

export function drive(world: World, from: Tile, to: Tile): Tile[] | null {
  const { W } = world;
  const goal = world.idx(to[0], to[1]);
  // No step costs less than 1, so the tiles across plus the tiles down never exceed the true cost
  // of what remains.
  const way = streets(world).find(world.idx(from[0], from[1]), goal, {
    estimate: (cell) => Math.abs((cell % W) - to[0]) + Math.abs(Math.floor(cell / W) - to[1]),
  });
  return way?.arrives ? [from, ...way.cells.map((cell): Tile => [cell % W, Math.floor(cell / W)])] : null;
}

/** The road before a place: that of its lot, or the nearest. */
export function laneAt(game: Game, x: number, y: number): Tile | null {
  const { world } = game;
  const lot = world.lots[world.lotAt(x, y)];
  const from = lot?.lane ?? [x, y];
  const near = game.nearby.roadTile(from);
  if (near) return near;
  let best: Tile | null = null;
  let least = Number.POSITIVE_INFINITY;
  for (const { lane } of world.lots) {
    const away = Math.hypot(lane[0] - x, lane[1] - y);
    if (away < least) [best, least] = [lane, away];
  }
  return best && game.nearby.roadTile(best);
}

/** A car that comes from up the street to take somebody on board. */
export function spawnCar(game: Game, sim: Sim, lane: Tile, goal: Tile, kind = 'car'): Car {
  const { world } = game;
  const code = world.road[world.idx(lane[0], lane[1])]!;
  // The direction of the lane; the car is set up to 15 tiles against it, or fewer where the road
  // or the world ends, so that it arrives with the traffic.
  const back = [0, 1, 2, 3].find((r) => leads(code, r)) ?? 1;
  let from = lane;
  for (let step = 1; step < 16; step++) {
    const [x, y] = [lane[0] - DX[back]! * step, lane[1] - DY[back]! * step];
    if (!world.inb(x, y) || !world.road[world.idx(x, y)]) break;
    from = [x, y];
  }
  // The id is one above the highest in use, so it is unique among present cars but may return
  // after a car is gone. Household 10 gets colour 10 % 8 = 2, the third in the list.
  const car: Car = {
    id: 1 + Math.max(0, ...game.cars.map(({ id }) => id)),
    kind,
    colour: kind === 'car' ? colours[sim.hh % colours.length]! : '#e8c840',
    path: drive(world, from, lane) ?? [lane],
    at: 0,
    x: from[0] + 0.5,
    y: from[1] + 0.5,
    face: 0,
    sim: sim.id,
    phase: 'come',
    goal,
    since: game.t,
  };
  game.cars.push(car);
  return car;
}

/** Sends it away, with nobody in it. */
export function dismiss(game: Game, car: Car): void {
  const here: Tile = [Math.floor(car.x), Math.floor(car.y)];
  const away = game.nearby.roadTile([game.rng.chance(0.5) ? 14 : 190, game.rng.chance(0.5) ? 6 : 138]);
  const road = game.nearby.roadTile(here);
  // Without a route the path is the one tile it stands on. The next update then finds the car at
  // its end, sets since to minus infinity and drops it at once.
  Object.assign(car, {
    phase: 'away',
    sim: null,
    at: 0,
    path: (road && away && drive(game.world, road, away)) ?? [here],
    since: game.t,
  });
}

export function leaveCar(game: Game, sim: Sim): void {
  const car = game.cars.find(({ id }) => id === sim.riding);
  sim.getOut();
  // A tile off the road within 6 is preferred, then anything walkable within 12; if there is
  // neither, he stays where the car was.
  const tile =
    game.world.nearestWalkable(sim.x, sim.y, 6, (x, y) => game.world.ter(x, y) !== TER.road) ??
    game.world.nearestWalkable(sim.x, sim.y, 12);
  if (tile) game.putAt(sim, tile[0], tile[1]);
  if (car) dismiss(game, car);
}

export function updateCars(game: Game, dt: number): void {
  for (const car of game.cars) {
    const last = car.path.length - 1;
    if (car.phase === 'come' || car.phase === 'go' || car.phase === 'away') {
      const isNearEnd = last - car.at < 4 && car.phase !== 'away';
      car.at = Math.min(last, car.at + dt * pace * (isNearEnd ? 0.5 : 1));
      const from = car.path[Math.floor(car.at)]!;
      const to = car.path[Math.min(last, Math.floor(car.at) + 1)]!;
      // The fraction of at blends the two tiles, and 0.5 leads to the tile's middle. At the end
      // from and to are the same tile, so the position settles there.
      const share = car.at % 1;
      const [x, y] = [from[0] + (to[0] - from[0]) * share + 0.5, from[1] + (to[1] - from[1]) * share + 0.5];
      if (to !== from) {
        const wanted = Math.atan2(to[1] - from[1], to[0] - from[0]);
        // Sine and cosine fold the difference into half a turn either way: from 3 to -3 radians
        // the car turns by 0.28 and not by -6.
        const turn = Math.atan2(Math.sin(wanted - car.face), Math.cos(wanted - car.face));
        car.face += turn * Math.min(1, dt * 7);
      }
      // The car closes at least half of the gap to its place in each update, which rounds off the
      // corners of the path.
      car.x += (x - car.x) * Math.min(1, 0.5 + dt * 4);
      car.y += (y - car.y) * Math.min(1, 0.5 + dt * 4);
      if (car.at >= last) {
        if (car.phase === 'come') car.phase = 'wait';
        else if (car.phase === 'go') car.phase = 'there';
        else car.since = Number.NEGATIVE_INFINITY;
      }
    }
    const rider =
      car.sim === null || car.phase === 'come' || car.phase === 'wait' ? undefined : game.dollhome.get(car.sim);
    if (rider) Object.assign(rider, { x: car.x, y: car.y, lot: -1, lv: 0 });
  }
  if (game.cars.length)
    game.cars = game.cars.filter(({ since, phase }) => since > game.t - (phase === 'away' ? 60 : 400));
}

/** Goes by car to the road before a place, and gets out there. */
export function* ride(game: Game, a: Action, sim: Sim, goal: Tile, kind = 'car'): Script<boolean> {
  const { world } = game;
  const [from, to] = [laneAt(game, Math.floor(sim.x), Math.floor(sim.y)), laneAt(game, goal[0], goal[1])];
  const way = from && to && drive(world, from, to);
  if (!from || !to || !way || way.length < 12) return true; // It is not worth it: on foot, then.
  const curb = world.nearestWalkable(from[0], from[1], 4, (x, y) => world.ter(x, y) === TER.walk) ?? from;
  if (!(yield* a.walk([curb], { noCar: true }))) return false;
  const car = spawnCar(game, sim, from, to, kind);
  a.anim('wait');
  // A car that has not arrived after 40 is boarded all the same, since its path is then replaced
  // by one that starts at the lane. This keeps a stuck car from holding him for good.
  for (let waited = 0; car.phase === 'come' && waited < 40; ) {
    if (a.cancelled) break;
    waited += yield* a.tick();
  }
  if (a.cancelled) {
    dismiss(game, car);
    return false;
  }
  a.anim('get_in');
  yield* a.wait(0.4);
  Object.assign(car, { path: way, at: 0, phase: 'go', since: game.t });
  sim.ride(car.id);
  try {
    // The car may also vanish from game.cars by its age, so the phase alone would not be enough to
    // end the loop.
    while (car.phase === 'go' && game.cars.includes(car)) yield* a.tick();
  } finally {
    // Runs as well when the script is closed midway, so nobody is left inside. The test spares him
    // if he has left this car already.
    if (sim.riding === car.id) leaveCar(game, sim);
  }
  game.stepped(sim);
  return true;
}
