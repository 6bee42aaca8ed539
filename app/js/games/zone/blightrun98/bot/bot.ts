/*
 * Drives a game step by step with the same kind of commands a player gives, so that whole
 * stretches can be played without one. Walks go through `step`, which looks after health first,
 * then fights whoever is in sight, and otherwise follows a planned path; `climb` and `attack` send
 * their commands straight to `tick`. The planned path, its index and its countdown are shared by
 * walking and fighting. Failure is reported by throwing, with the place and time in most messages.
 */
import { away, turnBetween, yawTo } from '#kits/games/minds.ts';
import { clamp } from '#lib/numbers.ts';
import { countOf, has, inSlot, pickUp } from '../rules/bag.ts';
import { Game, still } from '../rules/game.ts';
import { eye } from '../rules/hero.ts';
import { IT } from '../rules/items.ts';
import type { Actor, Command, Point } from '../rules/records.ts';
import { serialize } from '../rules/saves.ts';
import { ANOMALIES } from '../rules/tables.ts';
import { sell, sellPrice } from '../rules/trade.ts';
import { dialogIdOf, talkWith } from '../story/talks.ts';

interface Way {
  /** How near is near enough. */
  within?: number;
  /**
   * Time allowed, counted as 60 steps to a second; `go` throws once it is used up. The default of
   * 240 gives 14,400 steps.
   */
  seconds?: number;
  /** Runs past everybody instead of fighting. */
  runs?: boolean;
  /** Until this is so. */
  until?(game: Game): boolean;
}

/** Plays by keys, like anybody else. It knows the map and what answers say, and little else. */
export class Bot {
  /**
   * Replaced by `goOnWith`, so callers should read it anew after a reload instead of keeping an
   * older reference.
   */
  game: Game;
  /** All sounds that were made on the way. */
  readonly heard = new Set<string>();
  /** Called after each step and each answer; it may throw to break off. */
  onStep: (game: Game, deed: 'step' | 'answer') => void = () => {};
  private path: readonly Point[] = [];
  private at = 0;
  /**
   * Steps left until the path is planned again. Both `step` and `next` count it down.
   */
  private planT = 0;
  /**
   * Checks in a row, half a second apart, at which the walker had hardly moved.
   */
  private stuckT = 0;
  private before = { x: 0, z: 0 };
  /**
   * Steps since the last foe was in sight; reloading waits for this to pass 20.
   */
  private calmT = 0;

  constructor(game: Game) {
    this.game = game;
  }

  private tick(command: Partial<Command> = {}): void {
    // `still` fills in every key the command leaves out. Events are read and then dropped, so the
    // next step does not meet them again. Death throws before `onStep`, which therefore sees only
    // a living player.
    this.game.tick({ ...still, ...command });
    for (const event of this.game.events) if (event.t === 'sound') this.heard.add(event.s);
    this.game.events = [];
    if (this.game.player.dead) throw new Error(`Died at ${this.whereabouts}`);
    this.onStep(this.game, 'step');
  }

  get whereabouts(): string {
    const { player, levelId, realT } = this.game;
    return `${levelId} ${player.x.toFixed(0)} ${player.z.toFixed(0)} after ${realT.toFixed(0)} s`;
  }

  // ── Going ──

  go(x: number, z: number, { within = 1.2, seconds = 240, runs = false, until }: Way = {}): void {
    // An empty path makes the first step plan anew, whatever index the last walk left behind.
    this.path = [];
    for (let step = 0; step < seconds * 60; step++) {
      const { player } = this.game;
      // Given `until`, distance no longer counts and `within` has no effect.
      if (until ? until(this.game) : away(player, { x, z }) < within) return;
      this.step(x, z, runs);
    }
    throw new Error(`Did not get to ${x} ${z}: ${this.whereabouts}`);
  }

  wait(seconds: number): void {
    // Goes through `step` and not `tick`, so wounds are still treated and foes still fought while
    // time passes.
    for (let step = 0; step < seconds * 60; step++) this.step(this.game.player.x, this.game.player.z, false);
  }

  /** Straight through these points, where no plan leads: over a roof, down a hatch. */
  climb(...points: Point[]): void {
    // Nothing here heals, fights or minds traps. Each point has its own limit of about 900 steps,
    // or 15 seconds.
    for (const [x, z] of points) {
      for (let step = 0; away(this.game.player, { x, z }) > 0.45; step++) {
        if (step > 900) throw new Error(`Did not climb to ${x} ${z}: ${this.whereabouts}`);
        this.tick(this.towards(x, z, false));
      }
    }
  }

  private step(x: number, z: number, runs: boolean): void {
    const { game } = this;
    const { player } = game;
    // Asked for before the foe, since healing is added to the command in a fight as well as on a
    // walk.
    const care = this.care();
    const foe = runs ? undefined : this.foe();
    if (foe) {
      this.calmT = 0;
      this.tick({ ...this.fight(foe, x, z), ...care });
      return;
    }
    this.calmT++;
    const gun = this.calmT > 20 ? this.reload() : {};
    this.planT--;
    // Plans again every 240 steps, or as soon as the last point is passed. Without a way it heads
    // straight for the goal.
    if (this.planT <= 0 || this.at >= this.path.length) {
      this.planT = 240;
      this.path = game.world.way(player, x, z, 120_000) ?? [[x, z]];
      this.at = 0;
    }
    const [px, pz] = this.path[this.at] ?? [x, z];
    if (away(player, { x: px, z: pz }) < 0.6) this.at++;
    const command = { ...this.towards(px, pz, runs || player.stamina > 60), ...care, ...gun };
    // The bolt goes first.
    const trap = game.anomalies.find(
      (one) => ANOMALIES[one.type]!.cd > 0 && away(one, player) < one.r + 1 && ahead(player, one),
    );
    // Assigned last so that its zero `fwd` beats the walking command. A trap that is cooling, or
    // does no damage, is walked through.
    if (trap && trap.state !== 'cool' && ANOMALIES[trap.type]!.dmg > 0) Object.assign(command, this.probe(trap));
    if (game.steps % 30 === 0) {
      // Standing before a trap is no sign of being stuck, nor is having nearly arrived.
      const isStuck = away(player, this.before) < 0.2 && away(player, { x, z }) > 1.5 && !trap;
      this.stuckT = isStuck ? this.stuckT + 1 : 0;
      this.before = { x: player.x, z: player.z };
      if (this.stuckT > 3) this.planT = 0;
    }
    // From the second failed check it jumps and sidesteps, changing sides each time: 2 gives -1, 3
    // gives 1. At 4 the path is planned again too.
    if (this.stuckT > 1) Object.assign(command, { jump: true, strafe: this.stuckT % 2 ? 1 : -1 });
    this.tick(command);
  }

  /** Stands before a trap, throws a bolt into it, and goes on as soon as it rests. */
  private probe(trap: { x: number; z: number; state: string }): Partial<Command> {
    const { game } = this;
    const command = {
      ...this.face(trap.x, trap.z),
      dpitch: clamp(-0.25 - game.player.pitch, -0.1, 0.1),
      fwd: 0,
      strafe: 0,
      sprint: false,
    };
    // The bolt must be in hand first; throwing starts on a later step, and then at most once in 50
    // steps while the trap is idle.
    if (game.cur !== 'bolt') return { ...command, slot: 'bolt' };
    return { ...command, fire: trap.state === 'idle' && game.steps % 50 === 0 };
  }

  private face(x: number, z: number): { dyaw: number } {
    const { player } = this.game;
    // Turns by at most 0.25 radians a step, so a full radian takes four steps.
    return { dyaw: clamp(turnBetween(player.yaw, yawTo(player, { x, z })), -0.25, 0.25) };
  }

  private towards(x: number, z: number, sprint: boolean): Partial<Command> {
    const { player } = this.game;
    // Splits the direction into forward and sideways parts, so it moves the right way while the
    // view is still turning. For a goal a quarter turn off, `fwd` is 0 and `strafe` is -1. The
    // angle needs no wrapping, as sine and cosine repeat.
    const yaw = yawTo(player, { x, z }) - player.yaw;
    return { ...this.face(x, z), fwd: Math.cos(yaw), strafe: -Math.sin(yaw), sprint };
  }

  // ── Staying alive ──

  private care(): Partial<Command> {
    const { game } = this;
    const { player, steps } = game;
    // Looks three times a second and uses one thing at a time. The first need that can be met
    // wins: bleeding, then health, radiation and hunger.
    if (steps % 20 !== 0) return {};
    if (player.bleed > 0.3 && has(game, 'bandage')) return { quick: 2 };
    if (player.hp < 55 && (has(game, 'medkit') || has(game, 'medkit_army'))) return { quick: 1 };
    if (player.rad > 45 && (has(game, 'antirad') || has(game, 'vodka'))) return { quick: 3 };
    if (player.food < 0.3 && ['bread', 'sausage', 'tourist'].some((id) => has(game, id))) return { quick: 4 };
    return {};
  }

  private foe(): Actor | undefined {
    const { game } = this;
    const { player, world, actors } = game;
    const [x, y, z] = eye(player);
    let best: Actor | undefined;
    // Shrinks to the distance of each foe found, so the nearest wins and those farther off skip
    // the costly line of sight.
    let least = 45;
    for (const one of actors) {
      if (one.dead || one.hidden || one.wounded || one.ignore || one.invis > 0.7) continue;
      const far = away(one, player);
      if (far >= least || game.attitudeOf(one, 'player') >= 0) continue;
      const isAwake = one.ai.state === 'combat' || one.ai.state === 'hunt';
      // Mutants that have not noticed anybody are left in peace.
      if (one.kind === 'mutant' && !isAwake) continue;
      if (one.type === 'postman' && far > 5) continue;
      if (world.sees(x, y, z, one.x, one.y + one.h * 0.8, one.z)) [best, least] = [one, far];
    }
    return best;
  }

  /** As far as his gun hits anything; beyond that he goes on, and keeps his eyes on the other. */
  private fight(foe: Actor, x1: number, z1: number): Partial<Command> {
    const { game } = this;
    const { player } = game;
    const [x, y, z] = eye(player);
    const far = away(player, foe);
    // Aims high on a human nearer than 16 and at the body otherwise. For a standing height of 1.8
    // that is about 1.55 up at a distance of 10, and 1.08 at 20.
    const height = foe.y + foe.h * (foe.kind === 'human' && far < 16 ? 0.86 : 0.6) - foe.crouch * 0.55;
    const aside = turnBetween(player.yaw, yawTo({ x, z }, foe));
    const up = Math.atan2(height - y, Math.hypot(foe.x - x, foe.z - z)) - player.pitch;
    const command: Partial<Command> = { dyaw: clamp(aside, -0.25, 0.25), dpitch: clamp(up, -0.25, 0.25), aim: far > 5 };
    const slot = this.best();
    if (game.cur !== slot && player.w.state === 'idle') return { ...command, slot };
    const record = slot === 'knife' ? undefined : inSlot(game, slot);
    // The nearer the foe, the looser the aim may be: 0.045 radians at a distance of 10, but 0.27
    // at 1 or less.
    const isLined = Math.abs(aside) < 0.02 + 0.25 / Math.max(1, far) && Math.abs(up) < 0.02 + 0.25 / Math.max(1, far);
    if (record && !record.mag) command.reload = true;
    else command.fire = isLined && (slot !== 'knife' || far < 2) && game.steps % 4 < 2;
    // The distance at which the spread grows to 0.35. With an `aim` of 1 degree, a gun in full
    // condition reaches about 18, and one at 0.5 about 12.5. The knife reaches 1.4.
    const reach = record ? 0.35 / Math.tan((IT[record.id]!.aim! * (2.1 - (record.cond ?? 1)) * Math.PI) / 180) : 1.4;
    if (far > reach) {
      command.fire = false;
      // Walks on along the route without firing, while the turn already in the command keeps the
      // view on the foe.
      const [px, pz] = this.next(x1, z1, foe);
      const turn = yawTo(player, { x: px, z: pz }) - player.yaw;
      return { ...command, aim: false, fwd: Math.cos(turn), strafe: -Math.sin(turn) };
    }
    // A low target that never stands still.
    command.crouch = far > 12;
    // Changes sides about every 1.2 seconds.
    command.strafe = Math.sign(Math.sin(game.realT * 2.7));
    command.fwd = far < 5 ? -1 : 0;
    return command;
  }

  /** The next point on the way to whoever is too far away. */
  private next(x: number, z: number, foe: Actor): Point {
    const { game } = this;
    const { player } = game;
    this.planT--;
    // Once the goal is within 3 there is nowhere left to go on to, so the route leads to the foe
    // instead.
    const isLost = away(player, { x, z }) < 3;
    if (this.planT <= 0 || this.at >= this.path.length) {
      this.planT = 90;
      this.path = game.world.way(player, isLost ? foe.x : x, isLost ? foe.z : z, 60_000) ?? [[foe.x, foe.z]];
      this.at = 0;
    }
    const point = this.path[this.at] ?? [foe.x, foe.z];
    if (away(player, { x: point[0], z: point[1] }) < 0.7) this.at++;
    return point;
  }

  /** Whatever still has rounds. */
  private best(): 'knife' | 'pistol' | 'rifle' {
    const { game } = this;
    // The rifle comes before the pistol. An empty magazine still counts if fitting rounds are in
    // the bag, since `fight` reloads it.
    for (const slot of ['rifle', 'pistol'] as const) {
      const record = inSlot(game, slot);
      if (record && (record.mag || IT[record.id]!.ammo!.some((id) => has(game, id)))) return slot;
    }
    return 'knife';
  }

  private reload(): Partial<Command> {
    const { game } = this;
    const slot = this.best();
    if (slot === 'knife') return {};
    const record = inSlot(game, slot)!;
    // Leaves a magazine alone at 60 percent or more: of 30 rounds, 18 are enough and 17 are not.
    // Only the kind of round the gun is set to counts here.
    if (record.mag! >= IT[record.id]!.mag! * 0.6 || !has(game, record.ammo!)) return {};
    return game.cur === slot ? { reload: game.steps % 30 === 0 } : { slot };
  }

  // ── People and things ──

  /** Walks up to somebody and gives answers that contain these words. */
  talk(id: string, ...answers: string[]): string {
    const actor = this.game.actorById(id);
    if (!actor) throw new Error(`${id} is not here: ${this.whereabouts}`);
    // Heads for where the actor stood at first, but measures the distance to where he is now.
    this.go(actor.x, actor.z, { until: ({ player }) => away(player, actor) < 2.5 });
    const talk = talkWith(this.game, actor, dialogIdOf(actor));
    for (const wanted of answers) {
      // Takes the first answer containing the words; the list is read again for each one, as
      // answering changes it.
      const index = talk.answers.findIndex(({ text }) => text.includes(wanted));
      if (index < 0)
        throw new Error(`${id} cannot be told "${wanted}", only ${talk.answers.map(({ text }) => text).join(' / ')}`);
      talk.answer(index);
      this.onStep(this.game, 'answer');
    }
    return talk.says;
  }

  take(id: string): void {
    const thing = this.game.items.find((one) => one.id === id);
    if (!thing) throw new Error(`No ${id} lies here: ${this.whereabouts}`);
    this.go(thing.x, thing.z, { until: ({ player }) => away(player, thing) < 1.8 });
    pickUp(this.game, thing);
    if (countOf(this.game, id) < 1) throw new Error(`${id} was not taken`);
  }

  leave(id: string, way: Way = {}): void {
    const exit = this.game.def.exits.find((one) => one.id === id)!;
    // The `until` given here replaces the caller's, because `travel` should follow only once the
    // game itself reports this exit.
    this.go((exit.x0 + exit.x1) / 2, (exit.z0 + exit.z1) / 2, { ...way, until: (game) => game.exitIn === id });
    this.game.travel(exit);
  }

  /** Fires at somebody who has not expected it, until everybody has. */
  attack(id: string): void {
    const actor = this.game.actorById(id)!;
    this.go(actor.x, actor.z, { until: ({ player }) => away(player, actor) < 16 });
    // Calls `fight` directly because `foe` passes over anyone not yet hostile. It stops after 20
    // seconds at most, without throwing.
    for (let step = 0; step < 1200 && !actor.hostile && !actor.dead; step++)
      this.tick(this.fight(actor, actor.x, actor.z));
  }

  /** Sells what nobody needs, dearest first, until there is enough. */
  sellFor(id: string, sum: number): void {
    const { game } = this;
    const trader = game.traders[id]!;
    // Sorts a copy, so the bag keeps its order and selling cannot disturb the loop. Things with a
    // `use` are kept, even if the sum is not reached.
    const goods = [...game.inv].sort((a, b) => sellPrice(b, trader) - sellPrice(a, trader));
    for (const { uid, id: what } of goods) if (game.money < sum && IT[what]!.use === undefined) sell(game, trader, uid);
  }

  /** Everything through a saved game and back. */
  reloadGame(): void {
    const { lang } = this.game;
    // Going through text keeps only what JSON can hold, so state that lives in memory alone does
    // not slip across. The language is handed over separately.
    this.goOnWith(Game.deserialize(JSON.parse(JSON.stringify(serialize(this.game))), { lang }));
  }

  goOnWith(game: Game): void {
    this.game = game;
    // The old path was planned in the other game. Sounds heard and `onStep` stay with the bot.
    this.path = [];
  }
}

/**
 * Within 1.1 radians, about 63 degrees, to either side of the view.
 */
const ahead = (player: { x: number; z: number; yaw: number }, place: { x: number; z: number }) =>
  Math.abs(turnBetween(player.yaw, yawTo(player, place))) < 1.1;
