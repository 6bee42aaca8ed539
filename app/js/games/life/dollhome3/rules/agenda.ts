/*
 * Keeps each sim's queue of actions moving and wears down needs. The front of the queue is the one
 * that runs: `step` starts it, drives its scenes and passes it to `end` when its task is dead.
 * `queue` tests an order and adds it at the back, while `queueFront` puts one next in line without
 * asking. A normal cancel lets the front script wind down, whereas `hardStop` cuts it off and does
 * the cleaning up itself. An empty queue leads to a new idea after a pause.
 */
import { clamp } from '#lib/numbers.ts';
import { ACTS, Action, type Options, type Target } from './action.ts';
import { leaveCar } from './cars.ts';
import { haveIdea } from './choice.ts';
import type { Game } from './game.ts';
import { bladderFail, starve } from './life.ts';
import { makeRoom, stepAside } from './manners.ts';
import { NEEDS, type Sim } from './sim.ts';

/** What everybody does, and means to do next. */
export class Agenda {
  /** When each kind of thing was used last, by anybody. */
  readonly lastUse = new Map<string, number>();
  private readonly game: Game;

  constructor(game: Game) {
    this.game = game;
  }

  /** Why it cannot be done, or true. */
  allows(key: string, sim: Sim, target: Target): true | string {
    const def = ACTS[key];
    if (!def || sim.dead) return 'Сейчас нельзя';
    if (!def.test) return true;
    try {
      const answer = def.test(sim, target, this.game);
      // A refusal without words becomes an empty text, for which `queue` shows no tip.
      return answer === true ? true : typeof answer === 'string' ? answer : '';
    } catch {
      return 'Сейчас нельзя';
    }
  }

  queue(sim: Sim | null | undefined, key: string, target: Target, opt: Options = {}): Action | null {
    const { game } = this;
    const def = ACTS[key];
    if (!def || !sim || sim.dead) return null;
    const answer = this.allows(key, sim, target);
    if (answer !== true) {
      if (opt.user && answer) game.tip(sim, answer);
      return null;
    }
    const action = new Action(game, sim, def, target, { ...opt });
    if (opt.user) {
      const [running] = sim.queue;
      // An order by the player drops waiting deeds that sims chose themselves. With an own deed A
      // running, an own B and an ordered C waiting, the queue becomes A, C; A is told to stop, and
      // the new order comes third.
      sim.queue = sim.queue.filter((one, at) => at === 0 || one.user);
      if (running && (running.auto || (running.def.soft && sim.queue.length === 1))) running.cancel();
      // The running action counts towards the eight.
      if (sim.queue.length >= 8) return null;
      sim.idleT = 0;
    }
    sim.queue.push(action);
    return action;
  }

  /**
   * `allows` is not asked here, so callers answer for whether the deed makes sense.
   */
  queueFront(sim: Sim | null | undefined, key: string, target: Target, opt: Options = {}): Action | null {
    const def = ACTS[key];
    if (!def || !sim || sim.dead) return null;
    const action = new Action(this.game, sim, def, target, { ...opt });
    if (sim.queue.length === 0) sim.queue.push(action);
    else {
      if (!opt.quiet) sim.queue[0]!.cancel();
      // Placed second, because the running action must stay in front until its script has ended.
      // With `quiet` it is not even cancelled but finishes first.
      sim.queue.splice(1, 0, action);
    }
    return action;
  }

  cancel(sim: Sim, action: Action): void {
    action.cancel();
    // The front one stays in the queue, since `step` has to drive it to its end and `end` frees
    // what it holds.
    if (sim.queue[0] !== action) sim.queue = sim.queue.filter((one) => one !== action);
  }

  /** Ends what somebody does, this instant. */
  hardStop(sim: Sim): void {
    const { game } = this;
    const { world } = game;
    sim.scenes?.clear();
    // With the scenes cleared no script gets to finish, so slots are released here, and the outfit
    // is restored below.
    for (const action of sim.queue) {
      action.cancelled = true;
      action.done = true;
      action.release();
    }
    if (sim.queue[0]?.outfitBefore) sim.wear(sim.queue[0].outfitBefore);
    sim.queue = [];
    // Must be read before `getUp`, which ends the very state it asks about.
    const wasIn = sim.seatOf !== null || sim.lieH > 0 || sim.swimming;
    sim.getUp();
    sim.leaveOff();
    if (sim.riding !== null) leaveCar(game, sim);
    // Getting up inside furniture may leave him on a blocked tile, so he is put where he came
    // from, or else on a walkable tile within 6.
    if (wasIn && !world.walkable(Math.floor(sim.x), Math.floor(sim.y), sim.lv)) {
      const tile = sim.enterFrom ?? world.nearestWalkable(sim.x, sim.y, 6, null, sim.lv);
      if (tile) game.putAt(sim, tile[0], tile[1], tile[2] ?? sim.lv);
    }
    sim.comeFrom(null);
    sim.inside = null;
  }

  step(sim: Sim, dt: number): void {
    const { game } = this;
    if (sim.dead) return;
    if (sim.aside) stepAside(game, sim, dt);
    if (!sim.svc) this.decay(sim, dt);
    // Somebody carried follows his carrier; his needs have sunk already, but his own queue rests.
    if (sim.carriedBy !== null) {
      const carrier = game.dollhome.get(sim.carriedBy);
      if (carrier) sim.goAlong(carrier);
      return;
    }
    const front = sim.queue[0];
    if (!front) {
      sim.idleT += dt;
      if (sim.idleT >= sim.nextIdea) haveIdea(game, sim);
      return;
    }
    if (!front.task) {
      // Cancelled before it began: it ends without its script ever running.
      if (front.cancelled) front.done = true;
      else front.start();
    } else sim.scenes.step(dt);
    // Counts minutes of standing idle during an unfinished action. Any other animation, or being
    // inside a building, sets it back to zero.
    sim.stillT = sim.anim === 'idle' && !front.done && sim.inside === null ? sim.stillT + dt : 0;
    if (sim.stillT > 60) {
      // It came to nothing; he shakes his head and thinks of something else.
      this.hardStop(sim);
      sim.stillT = 0;
      return;
    }
    if (front.task?.dead) front.done = true;
    if (front.done) this.end(sim, front);
  }

  private end(sim: Sim, action: Action): void {
    const { game } = this;
    action.release();
    if (action.outfitBefore !== null) sim.wear(action.outfitBefore);
    sim.queue = sim.queue.filter((one) => one !== action);
    sim.idleT = 0;
    // One who has just failed thinks a little before the next idea.
    sim.nextIdea = action.ok ? 0.5 + 2 * game.luck() : 3 + 4 * game.luck();
    // Somebody seated or lying keeps his pose, so the next action can go on in the same seat.
    if (sim.seatOf === null && sim.lieH === 0) {
      sim.move('idle');
      sim.hold(sim.carry ? 'baby' : null);
      makeRoom(game, sim);
    }
    const { target } = action;
    // A target with a `layer` is an object, and its kind is stamped; tiles come as arrays and are
    // passed over.
    if (action.ok && !Array.isArray(target) && target && 'layer' in target) this.lastUse.set(target.t, game.t);
    if (action.ok && !action.cancelled) game.note(sim, { k: 'do', what: action.key, user: action.user });
  }

  private decay(sim: Sim, dt: number): void {
    const { needs } = sim;
    const rests = sim.sleeping;
    for (const { key, decay } of NEEDS) {
      let loss = decay * dt;
      // Asleep, energy does not sink, social and fun sink at a quarter and the rest at half. Later
      // factors multiply: hunger asleep with `hardly_hungry` falls at 0.25 of its rate.
      if (rests) loss *= key === 'energy' ? 0 : key === 'social' || key === 'fun' ? 0.25 : 0.5;
      if (key === 'hunger' && sim.hasReward('hardly_hungry')) loss /= 2;
      if (key === 'bladder' && sim.hasReward('steel_bladder')) loss /= 2;
      if (key === 'hygiene' && sim.hasReward('clean')) loss /= 2;
      if (key === 'energy' && sim.flags.ch_athletic) loss *= 0.8;
      if (key === 'social' && sim.has('loner')) loss *= 0.5;
      needs[key] = clamp(needs[key] - loss, -100, 100);
    }
    // Small people sleep where they are laid.
    if (sim.isBaby && (sim.inCrib !== null || sim.lieH > 0)) {
      // Sleep starts below 40 and ends at 95, and the gap keeps him from flickering between the
      // two. At 0.6 a minute that takes about 92 minutes, unless hunger or bladder wakes him
      // earlier.
      if (needs.energy < 40) sim.fallAsleep();
      if (sim.sleeping) needs.energy = Math.min(100, needs.energy + 0.6 * dt);
      if (needs.energy >= 95 || needs.hunger < -20 || needs.bladder < -20) sim.wakeUp();
    }
    if (sim.inside !== null) return;
    if (needs.bladder <= -98) bladderFail(this.game, sim);
    if (needs.energy <= -98 && !sim.passedOut && !sim.sleeping && !sim.isBaby) {
      // Set before queueing, or every further step below the limit would add another `pass_out`.
      sim.passedOut = true;
      this.queueFront(sim, 'pass_out', sim);
    }
    if (needs.hunger <= -100 && !sim.isKid) starve(this.game, sim, dt);
  }
}
