/*
 * Advances the festival's stunts by one time step: trials() goes through the game's definitions
 * and hands each to the handler for its kind, with a run along a street for whatever is neither
 * trap nor jump. A running attempt lives in game.stuntState under the stunt's id, and its mere
 * presence there means it has started; a trap keeps only its id in game.passed. A completed
 * attempt goes to stuntResult, which stores the best value and pays for it. activeStunt reads the
 * same state for display and changes nothing.
 */
import type { Game } from '../drive/game.ts';
import { addXp } from './progress.ts';
import type { StuntDef } from './records.ts';
import { Route } from './route.ts';
import { novelty } from './skills.ts';

export interface StuntState {
  t: number;
  pts: number;
  idx: number;
  /** Where a flight began. */
  x: number;
  z: number;
}
const begin = (game: Game): StuntState => ({ t: 0, pts: 0, idx: 0, x: game.veh.x, z: game.veh.z });
/**
 * Keyed by the definition object itself, so one definition is planned once and a copy of it would
 * be planned anew.
 */
const routes = new WeakMap<StuntDef, Route>();
/** A way through the streets, planned when somebody comes near for the first time. */
export function routeOf({ world }: Pick<Game, 'world'>, stunt: StuntDef): Route {
  let route = routes.get(stunt);
  if (!route) routes.set(stunt, (route = Route.fromVia(world, [stunt.a!, stunt.b!])));
  return route;
}

export function stuntResult(game: Game, def: StuntDef, value: number): void {
  const { profile, entry } = game;
  // Counts the limits reached: with limits 100, 150 and 200, a value of 160 gives two stars.
  const starsFor = (reached: number) => def.stars.filter((limit) => reached >= limit).length;
  const before = profile.stunts[def.id] ?? 0;
  if (entry.lent) {
    // As in races: whoever wants stars and money comes in a car of his own.
    game.emit({ t: 'lentStunt', stunt: def, value, stars: starsFor(value) });
    return;
  }
  const [stars, had] = [starsFor(value), starsFor(before)];
  const improved = value > before;
  if (improved) profile.stunts[def.id] = value;
  // Only stars beyond the earlier best are paid: going from one to three brings 800, while a
  // repeat brings just the novelty part.
  const xp = Math.round(100 * novelty(game)) + 400 * Math.max(0, stars - had);
  // Paid once per stunt, since the best value stored above already holds three stars the next
  // time.
  const cr = stars === 3 && had < 3 ? 2500 : 0;
  profile.credits += cr;
  game.emit({ t: 'stunt', stunt: def, value, stars, best: Math.max(before, value), improved, xp, cr });
  addXp(game, xp);
}

/**
 * The first running stunt in the order of the definitions wins; a second one running beside it is
 * not reported.
 */
export function activeStunt(game: Game): { d: StuntDef; value: number; t: number } | null {
  for (const d of game.stuntDefs) {
    const state = game.stuntState[d.id];
    if (!state) continue;
    if (d.kind !== 'zone') return { d, value: Math.round(state.pts), t: state.t };
    const route = routeOf(game, d);
    const { s } = route.project(game.veh.x, game.veh.z, state.idx);
    // Average speed so far, metres per second turned into km/h: 100 in 5 seconds gives 72. Just
    // after the start the tiny divisor would make it leap, so it stays 0.
    return { d, value: state.t < 0.2 ? 0 : Math.round((s / state.t) * 3.6), t: state.t };
  }
  return null;
}

/** From one end to the other; whoever leaves the street has thought better of it. */
function along(game: Game, d: StuntDef, dt: number): void {
  const { veh, stuntState } = game;
  const state = stuntState[d.id];
  const [ax, az] = d.a!;
  if (!state) {
    // This cheap box test comes before routeOf, so no route is planned for a start that is far
    // away.
    if (Math.abs(veh.x - ax) > 40 || Math.abs(veh.z - az) > 40 || veh.speed < 6 || game.race) return;
    const route = routeOf(game, d);
    const found = route.project(veh.x, veh.z, 0, 8);
    const [fx, fz] = veh.forward;
    // The nose against the direction of the street: for unit vectors, above 0.6 means within about
    // 53 degrees.
    const isAhead = fx * route.tx[found.i]! + fz * route.tz[found.i]! > 0.6;
    if (isAhead && found.s > 1 && found.s < 26 && found.d < route.hw[found.i]! + 2) stuntState[d.id] = begin(game);
    return;
  }
  const route = routeOf(game, d);
  state.t += dt;
  const found = route.project(veh.x, veh.z, state.idx, 12);
  state.idx = found.i;
  if (d.kind === 'drift') {
    const [fx, fz] = veh.forward;
    // Slip angle from sideways against forward speed, the same to either side: 5 across and 10
    // ahead give about 0.46. A spin beyond 1.35 earns nothing.
    const angle = Math.atan2(Math.abs(-veh.vx * fz + veh.vz * fx), Math.abs(veh.u));
    if (veh.speed > 6 && angle > 0.15 && angle < 1.35 && !veh.air) state.pts += dt * veh.speed * (0.5 + angle) * 14;
  }
  // Tested before the finish, so leaving the street, taking too long or entering a race ends the
  // attempt without a result.
  if (found.d > route.hw[found.i]! + 16 || state.t > 240 || game.race) {
    delete stuntState[d.id];
    return;
  }
  if (found.s < route.total - 8) return;
  const value = d.kind === 'drift' ? Math.round(state.pts) : Math.round((found.s / state.t) * 3.6);
  // Removed before the result goes out, so whoever hears the event finds no attempt still running.
  delete stuntState[d.id];
  stuntResult(game, d, value);
}

/** One is quick there, or one is not. */
function trap(game: Game, d: StuntDef): void {
  const { veh } = game;
  const away = Math.hypot(veh.x - d.at![0], veh.z - d.at![1]);
  const passed = game.passed.has(d.id);
  // Counts within 9 but is armed again only beyond 45, so circling close by doesn't score
  // repeatedly.
  if (passed && away > 45) game.passed.delete(d.id);
  if (passed || away > 9 || veh.speed < 8) return;
  game.passed.add(d.id);
  stuntResult(game, d, Math.round(veh.speed * 3.6));
}

function jump(game: Game, d: StuntDef, dt: number): void {
  const { veh, stuntState, world } = game;
  const state = stuntState[d.id];
  if (!state) {
    // The world's own place for the jump goes before the one in the definition.
    const [x, z] = world.jumps.get(d.id) ?? d.at!;
    if (veh.air && Math.hypot(veh.x - x, veh.z - z) < 12 && veh.speed > 6) stuntState[d.id] = begin(game);
    return;
  }
  state.t += dt;
  // Straight from the take-off point to here, not the length of the path flown.
  state.pts = Math.hypot(veh.x - state.x, veh.z - state.z);
  // Landing ends the flight, and so do 8 seconds in the air.
  if (veh.air && state.t < 8) return;
  delete stuntState[d.id];
  // Small hops over kerbs end here without a result.
  if (state.pts > 3 && state.t > 0.25) stuntResult(game, d, Math.round(state.pts));
}

export function trials(game: Game, dt: number): void {
  for (const d of game.stuntDefs) {
    if (d.kind === 'trap') trap(game, d);
    else if (d.kind === 'jump') jump(game, d, dt);
    else along(game, d, dt);
  }
}
