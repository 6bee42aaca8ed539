/*
 * Plays a mission in a person's place by producing one Command for each step. About every 24 steps
 * think lists wishes, takes the nearest one it can reach, and stores goal and path; in between,
 * command reacts in a fixed order to an inspector, a grenade, a tank and an enemy, and walks the
 * path only if none of them claims the step. The helpers write into one shared Command, so a later
 * one overrides an earlier one. The loop in play feeds these commands to the game until the
 * mission ends or the time is up.
 */
import { wayFrom } from '#kits/games/doorways.ts';
import { away, findCover, newMind, turnBetween, yawTo } from '#kits/games/minds.ts';
import type { WalkGrid } from '#kits/games/walk-grid.ts';
import { clamp } from '#lib/numbers.ts';
import { clarity } from '../minds/senses.ts';
import { weapons } from '../rules/arms.ts';
import { type Game, still } from '../rules/game.ts';
import { isDue, placesOf } from '../rules/goals.ts';
import { eye } from '../rules/hero.ts';
import type { Actor, Command, Plant, Tank } from '../rules/records.ts';
import { waysOver } from '../rules/world.ts';

/**
 * One place worth going to. The height y matters only for shooting.
 */
interface Spot {
  x: number;
  z: number;
  y?: number;
  id?: string;
  /** What is to be done there. */
  act: 'use' | 'be' | 'strike' | 'shoot';
  /**
   * Set only for a strike, so that the bot can face the man where he is now and not where he was
   * when the spot was chosen.
   */
  actor?: Actor;
}

/** Plays a mission by itself: quietly, past everybody's eyes, or loudly. It knows the map, and little else. */
export class Bot {
  private readonly game: Game;
  private readonly isQuiet: boolean;
  /** Goes for the sirens first. */
  private readonly cuts: boolean;
  /**
   * Game time of the last plan. The value -9 lies far enough back that the next thought plans
   * anew, which is why other methods set it again.
   */
  private plannedAt = -9;
  private grid: WalkGrid;
  private path: readonly (readonly [number, number])[] = [];
  private at = 0;
  private goal: Spot | undefined;
  /**
   * Steps left until the next thought; others lower it to hurry one along.
   */
  private thinkT = 0;
  /**
   * Steps left until use may be pressed again.
   */
  private usedT = 0;
  private stuckT = 0;
  private waitedT = 0;
  /**
   * Until this game time the bot neither waits nor hides.
   */
  private braveUntil = -9;
  private hides = 0;
  private before = { x: 0, z: 0 };
  /**
   * Rounded position to the game time until which that place is left out, because no way led
   * there.
   */
  private readonly hopeless = new Map<string, number>();
  /**
   * Count of items and of finished plants at the last thought; a change means that doors may have
   * opened.
   */
  private locked = '';

  constructor(game: Game, isQuiet: boolean, cuts = true) {
    this.game = game;
    this.cuts = cuts;
    this.isQuiet = isQuiet;
    // Has to come after game is set, since ways reads it.
    this.grid = this.ways();
  }

  /** Whoever has the key plans his way through the door. */
  private ways(): WalkGrid {
    const { W, def, items } = this.game;
    // A lock opens with the item of that name, or once the plant of that name is done.
    const isOpen = (lock?: string) =>
      !lock || items.includes(lock) || def.plants.some(({ id, done }) => done && id === lock);
    return waysOver(W, def, ({ locked }) => isOpen(locked));
  }

  /** What it does in the next step. */
  command(): Command {
    const { game } = this;
    const foe = this.foe();
    this.thinkT--;
    this.usedT--;
    // Thinking is the costly part, so it runs once in 24 steps, which is 0.4 seconds at the 60
    // steps a second that play counts with.
    if (this.thinkT <= 0) {
      this.thinkT = 24;
      this.think();
    }
    const command = { ...still };
    // Comes before everything else: someone in disguise who is being questioned neither fights nor
    // walks on.
    if (game.inspectT > 0 && game.disguised) return this.answer(command);
    if (this.leapAway(command)) return command;
    const tank = this.tankInSight();
    if (tank) return this.aimAt(command, tank.x, tank.y + 1.3, tank.z, 3, true);
    if (foe) this.fight(command, foe);
    else this.walk(command);
    // Reloads below half a magazine: with 30 rounds, from 14 down. A weapon without a magazine
    // compares with 0 and is left alone.
    if (game.cur && !command.fire && (game.mag[game.cur] ?? 1) < (weapons[game.cur].mag ?? 0) * 0.5)
      command.reload = true;
    return command;
  }

  // ── What to do next ──

  private think(): void {
    const { items, def } = this.game;
    const keys = `${items.length} ${def.plants.filter(({ done }) => done).length}`;
    if (keys !== this.locked) {
      // Skipped at the first thought, because the constructor has just built the grid.
      if (this.locked && def.doors.some(({ locked }) => locked)) this.grid = this.ways();
      this.locked = keys;
      // What could not be reached before may be reachable now.
      this.hopeless.clear();
    }
    // The costs have to be on the grid before any path is searched, or the path would lead through
    // somebody's sight.
    if (this.isQuiet) this.markDanger();
    const { player } = this.game;
    const wishes = this.wishes().filter(
      ({ x, z }) => (this.hopeless.get(`${Math.round(x)} ${Math.round(z)}`) ?? 0) < this.game.realT,
    );
    const { goal } = this;
    // Spots with an id are compared by it. Others are rebuilt at every thought, so a distance
    // under 0.6 has to do.
    const isSame = ({ x, z, act, id }: Spot) => goal?.act === act && (id ? goal.id === id : away({ x, z }, goal) < 0.6);
    // Who has begun with something stays with it.
    const worth = (wish: Spot) => away(wish, player) - (isSame(wish) ? 40 : 0);
    // The current goal counts as 40 nearer: at a distance of 50 it scores 10 and still beats a new
    // one at 12.
    wishes.sort((one, other) => worth(one) - worth(other));
    const [first] = wishes;
    // A way over half the map costs more than it changes in a second.
    if (first && isSame(first) && this.at < this.path.length && this.game.realT - this.plannedAt < 1.8) return;
    this.plannedAt = this.game.realT;
    // At most four searches in one thought. Each failure is set aside for 6 seconds, so the next
    // thought gets further down the list.
    for (const wish of wishes.slice(0, 4)) {
      const path = wayFrom(this.game.W, this.grid, player, wish.x, wish.z, 40_000, this.game.def.gaps);
      if (!path) {
        this.hopeless.set(`${Math.round(wish.x)} ${Math.round(wish.z)}`, this.game.realT + 6);
        continue;
      }
      this.goal = wish;
      this.path = path;
      this.at = 0;
      return;
    }
    this.goal = undefined;
  }

  /**
   * The groups are ranked by the early returns: health, a burning fuse, quiet work, ammunition, a
   * bazooka, then the objectives. Distance decides only within the group that is returned.
   */
  private wishes(): Spot[] {
    const { game } = this;
    const { player, def, pickups } = game;
    const hurt = pickups.filter(({ kind }) => kind === 'medkit');
    if (player.hp < 55 && hurt.some((one) => away(one, player) < 70))
      return hurt.map(({ x, z }) => ({ x, z, act: 'be' }));
    const bomb = def.plants.find((plant) => plant.done && (plant.fuse ?? 0) > 0 && away(plant, player) < 14);
    if (bomb) {
      const yaw = yawTo(bomb, player);
      // Six places 17 away from the bomb, the first straight on from where the player stands; the
      // rest serve if that one cannot be reached.
      return [0, 0.8, -0.8, 1.6, -1.6, 3].map((more) => ({
        x: bomb.x + Math.sin(yaw + more) * 17,
        z: bomb.z + Math.cos(yaw + more) * 17,
        act: 'be',
      }));
    }
    if (this.isQuiet) {
      const uniform = pickups.find(({ item }) => item === 'uniform');
      if (uniform && !game.alarm) return [{ x: uniform.x, z: uniform.z, act: 'be' }];
      const near = this.victim();
      // With a siren before him he does not turn back for somebody far away.
      const isBusy = this.goal?.act === 'use' && away(this.goal, player) < 9;
      if (near && !(isBusy && away(near, player) > 8)) return [near];
      const sirens = game.disguised || !this.cuts ? [] : def.alarms.filter(({ cut }) => !cut);
      if (sirens.length && !game.alarm) return sirens.map(({ x, z }) => ({ x, z, act: 'use' }));
    }
    if (this.rounds() < 24) {
      const arms = pickups.filter((one) => /^(kar98|mp40|stg44|rounds)$/.test(one.kind) && away(one, player) < 45);
      if (arms.length) return arms.map(({ x, z }) => ({ x, z, act: 'be' }));
    }
    const tanks = game.tanks.filter(
      (tank) =>
        !tank.dead &&
        !tank.hidden &&
        game.objectives.some(({ ids, state }) => state === 'open' && ids?.includes(tank.id)),
    );
    // Only a tank that an open objective names is worth the detour, and only while there is
    // nothing to fire at it.
    if (tanks.length && !this.isQuiet && !(game.ammo.rocket || game.mag.bazooka)) {
      const arms = pickups.filter(
        ({ kind }) => kind === 'bazooka' || (kind === 'rounds' && game.own.includes('bazooka')),
      );
      if (arms.length) return arms.map(({ x, z }) => ({ x, z, act: 'be' }));
    }
    const spots = game.objectives
      .filter((goal) => !goal.optional && isDue(game, goal))
      .flatMap((goal) => this.spotsOf(goal.type, placesOf(game, goal)));
    return [...spots, ...this.keys()];
  }

  /** What is left for everything that shoots far. */
  private rounds(): number {
    const { own, mag, ammo } = this.game;
    // A set, because guns may share a kind of ammunition: two guns with 5 and 8 loaded and one
    // stock of 20 make 33, not 53.
    const kinds = new Set(own.flatMap((id) => (weapons[id].cat === 2 ? (weapons[id].ammo ?? []) : [])));
    const loaded = own.reduce((sum, id) => sum + (weapons[id].cat === 2 ? (mag[id] ?? 0) : 0), 0);
    return [...kinds].reduce((sum, kind) => sum + (ammo[kind] ?? 0), loaded);
  }

  private spotsOf(type: string, places: ReturnType<typeof placesOf>): Spot[] {
    const { def } = this.game;
    return places.map(({ x, z, y, id }) => {
      // When a charge or other work belongs to the place, the bot goes to where that work is done.
      // Its id keeps the goal the same from one thought to the next.
      const plant = def.plants.find((one) => one.target === id && !one.done);
      if (plant) return { x: plant.x, z: plant.z, act: 'use', id: plant.id };
      const act = type === 'do' || type === 'free' || type === 'saved' ? 'use' : type === 'down' ? 'shoot' : 'be';
      return { x, z, y, act, id };
    });
  }

  /** Whatever opens a locked door, or is needed for a work. */
  private keys(): Spot[] {
    const { def, pickups, items } = this.game;
    // Names of locks and needs together. They are matched against items lying about, and against
    // plants by their id or by what they give.
    const wanted = new Set([
      ...def.doors.flatMap(({ locked }) => locked ?? []),
      ...def.plants.flatMap(({ needs }) => needs ?? []),
    ]);
    const uniform = this.isQuiet && !this.game.alarm ? 'uniform' : '';
    return [
      ...pickups
        .filter(({ item }) => item && !items.includes(item) && (wanted.has(item) || item === uniform))
        .map(({ x, z }) => ({ x, z, act: 'be' as const })),
      ...def.plants
        .filter(({ id, gives, done }) => !done && (wanted.has(id) || (gives && wanted.has(gives))))
        .map(({ x, z, id }) => ({ x, z, id, act: 'use' as const })),
    ];
  }

  /** Somebody who looks elsewhere, and whose back can be reached. */
  private victim(): Spot | undefined {
    const { player, actors, disguised } = this.game;
    if (disguised) return undefined;
    const near = actors
      .filter((one) => isEnemy(one) && one.kind === 'human' && one.ai.state === 'idle' && away(one, player) < 15)
      .sort((one, other) => away(one, player) - away(other, player))[0];
    if (!near) return undefined;
    const { x, z, yaw } = near;
    // Forward is (sin yaw, cos yaw), so subtracting it leads behind the back: someone at yaw 0
    // looks along +z and is reached at z - 0.75.
    return { x: x - Math.sin(yaw) * 0.75, z: z - Math.cos(yaw) * 0.75, act: 'strike', actor: near };
  }

  /** Where somebody low would be seen. Whoever stands guard turns his head; whoever walks does not wait. */
  private markDanger(): void {
    const { grid, game } = this;
    // Enemies move, so the costs of the last thought are wiped before new ones are written.
    grid.navCost.fill(0);
    // In disguise the grid stays without costs, and the way is simply the short one.
    if (game.disguised) return;
    for (const one of game.actors) {
      if (!isEnemy(one) || one.beh === 'fed') continue;
      if (one.kind === 'dog') grid.markCost(one.x, one.z, 5.5, 60);
      const care = one.ai.state === 'alert' ? 1.25 : (one.post.eyes ?? 1);
      const sight = game.def.env.sight * 0.72 * game.sk.eyes * care * (one.kind === 'dog' ? 0.6 : 1);
      const wide = one.pathId ? 1.1 : 1.6;
      // Where he is going, he will soon be.
      for (const [x, z] of one.ai.path?.slice(one.ai.pathI, one.ai.pathI + 2) ?? []) {
        const far = Math.min(13, away(one, { x, z }));
        const yaw = yawTo(one, { x, z });
        for (let at = 2; at < far; at += 2.5)
          grid.markCost(one.x + Math.sin(yaw) * at, one.z + Math.cos(yaw) * at, 4, 60);
      }
      // Covers the field of view with overlapping patches. The near 60 percent cost 60 and the
      // rest 30; both lie above the limit of 20 in mustWait.
      for (let far = 1.5; far < sight; far += 2.5) {
        for (let turn = -wide; turn <= wide; turn += 0.4) {
          // Someone on a route is taken by where he looks now, a guard by the direction of his
          // post, with a wider fan for the turning of his head.
          const yaw = (one.pathId ? one.yaw : one.home.yaw) + turn;
          grid.markCost(one.x + Math.sin(yaw) * far, one.z + Math.cos(yaw) * far, 1.6, far < sight * 0.6 ? 60 : 30);
        }
      }
    }
  }

  /** Better a minute in the grass than a second in somebody's eyes. */
  private mustWait(x: number, z: number): boolean {
    const { grid, game } = this;
    const costOf = (px: number, pz: number) => grid.navCost[grid.cellOf(px, pz)] ?? 0;
    const { player } = game;
    const far = Math.hypot(x - player.x, z - player.z) || 1;
    // Looks 1.5 ahead on the straight line to the next point.
    const ahead = costOf(player.x + ((x - player.x) / far) * 1.5, player.z + ((z - player.z) / far) * 1.5);
    const { realT } = game;
    // Waits only on quiet ground with danger in front. Whoever already stands in danger has to
    // move on.
    if (ahead < 20 || costOf(player.x, player.z) >= 20 || realT < this.braveUntil) return false;
    // Nobody waits for ever: then he goes, and sees how far he comes.
    if (++this.waitedT > 12 * 60) {
      // Reached after 720 waiting steps, 12 seconds in all. The count adds up over separate waits
      // and goes back to 0 only here.
      this.waitedT = 0;
      this.braveUntil = realT + 14;
    }
    return true;
  }

  // ── Moving ──

  private walk(command: Command): void {
    const { game, goal } = this;
    const { player } = game;
    if (!goal) return;
    // Once the path is used up, the goal itself is the next point.
    const next = this.path[this.at] ?? [goal.x, goal.z];
    const [x, z] = next;
    if (this.at < this.path.length && away(player, { x, z }) < (this.at === this.path.length - 1 ? 0.35 : 0.4))
      this.at++;
    const far = away(player, goal);
    const isThere = far < 1.6;
    // Comes first, so that waiting, planting and getting unstuck can replace the movement it sets.
    this.go(command, x, z);
    if (this.isQuiet && !game.disguised) {
      this.tread(command);
      // While hiding, the goal is not worked on at all.
      if (this.backOff(command)) return;
      if (this.mustWait(x, z)) Object.assign(command, { fwd: 0, strafe: 0, crouch: true });
    }
    if (game.disguised) command.walk = true;
    const { focus } = game;
    if (goal.act === 'strike' && goal.actor) {
      // Changes only where he looks. The steps were worked out from the present yaw and still lead
      // along the path.
      this.face(command, goal.actor.x, goal.actor.z);
      if (focus?.kind === 'strike') command.use = true;
      // The victim may turn or walk on, so the spot behind him is renewed at least every 4 steps.
      if (far < 2.5) this.thinkT = Math.min(this.thinkT, 4);
    } else if (goal.act === 'use') {
      if (far < 2.2) this.face(command, goal.x, goal.z);
      // Stands still until the planting is over.
      if (game.planting) Object.assign(command, { fwd: 0, strafe: 0 });
      else if (focus && this.isWanted(focus.o) && this.usedT <= 0) {
        // Presses at most once in 12 steps and does not hold the key down.
        command.use = true;
        this.usedT = 12;
      }
    } else if (goal.act === 'shoot') this.shootAt(command, goal);
    if (isThere && goal.act === 'be') this.thinkT = Math.min(this.thinkT, 3);
    // Last, because it judges by the final movement whether he wanted to move at all.
    this.unstick(command);
  }

  private isWanted(o: object): boolean {
    const { goal } = this;
    if (!goal) return false;
    // The object in focus may be of another kind. Without a done field it still passes, since only
    // true rules it out.
    const { x, z, done } = o as Plant;
    return away({ x, z }, goal) < 1.2 && done !== true;
  }

  private shootAt(command: Command, { x, z, y = 0 }: Spot): void {
    const { player, W } = this.game;
    const [ex, ey, ez] = eye(player);
    const far = away(player, { x, z });
    const isTank = this.game.tanks.some((tank) => away(tank, { x, z }) < 2);
    // The line of sight ends 15 percent short of the target, so that the target's own bulk need
    // not block it: from 20 away it is tested up to 17. Tanks are left to tankInSight.
    if (isTank || far > 30 || !W.sees(ex, ey, ez, x + (ex - x) * 0.15, y + 1, z + (ez - z) * 0.15)) return;
    this.aimAt(command, x, y + 0.9, z, 2, true);
  }

  /** Somebody begins to wonder: behind the next thing that hides him, until it is forgotten. */
  private backOff(command: Command): boolean {
    const { game } = this;
    const { player, realT } = game;
    if (realT < this.braveUntil) return false;
    // True for about one step in nine, which keeps the sight tests for all actors rare.
    if (realT % 0.15 < 0.017) {
      const watcher = game.actors.find(
        (one) => isEnemy(one) && one.ai.sus > 0.12 && away(one, player) > 4 && clarity(game, one) > 0,
      );
      if (watcher) this.hideFrom(watcher);
    }
    if (realT > this.hideUntil) return false;
    // The route is used up from the front. With nothing left he stays crouched where he is until
    // the time is over.
    const [next] = this.hidePath;
    if (next && away(player, { x: next[0], z: next[1] }) < 0.5) this.hidePath.shift();
    if (next) this.go(command, ...next);
    command.crouch = true;
    // He has left his path, so the next thought must not keep it.
    this.plannedAt = -9;
    return true;
  }

  private hidePath: [number, number][] = [];
  private hideUntil = -9;

  private hideFrom(watcher: Actor): void {
    const { game, grid } = this;
    const { player, realT } = game;
    const isHiding = this.hidePath.length > 0 && realT < this.hideUntil;
    // Each new look prolongs the hiding, but a route already under way is kept.
    this.hideUntil = realT + 3.5;
    if (isHiding) return;
    // The sixth new hiding place within one count brings 16 seconds of courage, or a watchful
    // guard could hold him up for ever.
    if (++this.hides > 5) {
      this.hides = 0;
      this.braveUntil = realT + 16;
    }
    // findCover expects somebody with a mind and a home, so a copy of the player gets these
    // fields; the player himself is not changed.
    const walker = { ...player, tvx: 0, tvz: 0, home: player, leash: 0, ai: newMind(() => 0) };
    const cover = findCover(game.W, grid, walker, { x: watcher.x, y: watcher.y + 1.65, z: watcher.z }, [20, 60]);
    const path = cover && grid.path(player.x, player.z, cover.x, cover.z, 900);
    const yaw = yawTo(watcher, player);
    // Without cover he goes 5 straight away from the watcher.
    this.hidePath = path?.length
      ? ([...path] as [number, number][])
      : [[player.x + Math.sin(yaw) * 5, player.z + Math.cos(yaw) * 5]];
  }

  /** How he sets his feet: the nearer somebody is, the lower. */
  private tread(command: Command): void {
    const { player, actors } = this.game;
    // Without any enemy the result is 99.
    const nearest = actors.reduce((least, one) => (isEnemy(one) ? Math.min(least, away(one, player)) : least), 99);
    if (nearest < this.game.def.env.sight * 1.25) command.crouch = true;
  }

  private go(command: Command, x: number, z: number): void {
    const { player } = this.game;
    const far = Math.hypot(x - player.x, z - player.z);
    // So close to the point the direction means little and would only make him spin.
    if (far > 0.05) this.face(command, x, z);
    if (far > 0.05) this.steer(command, x, z);
  }

  private face(command: Command, x: number, z: number): void {
    const { player } = this.game;
    // Limited for each step, so a large turn is spread over several. The look returns to level at
    // the same time.
    command.turn = clamp(turnBetween(player.yaw, yawTo(player, { x, z })), -0.2, 0.2);
    command.look = clamp(-player.pitch, -0.1, 0.1);
  }

  private unstick(command: Command): void {
    const { player, realT } = this.game;
    // Compares positions about twice a second. Standing still on purpose does not count as being
    // stuck.
    if (realT % 0.5 < 0.017) {
      const hasMoved = away(player, this.before) > 0.25;
      this.stuckT = hasMoved || (!command.fwd && !command.strafe) ? 0 : this.stuckT + 1;
      this.before = { x: player.x, z: player.z };
    }
    // From the second count on he jumps and steps aside, to the other side at each count. Beyond 6
    // he gives up and plans anew at once.
    if (this.stuckT < 2) return;
    command.jump = true;
    command.strafe = this.stuckT % 2 ? 1 : -1;
    if (this.stuckT > 6) {
      this.plannedAt = -9;
      this.thinkT = 0;
      this.stuckT = 0;
    }
  }

  // ── Fighting ──

  /** From a grenade at his feet he runs wherever there is room. */
  private leapAway(command: Command): boolean {
    const { game, grid } = this;
    const { player } = game;
    const near = game.projs.find((one) => one.kind !== 'bazooka' && one.t > 0.6 && away(one, player) < 7);
    if (!near) return false;
    // Starts from the present distance, so only a place further from the grenade can win.
    let [most, to] = [away(near, player), undefined as { x: number; z: number } | undefined];
    for (let turn = 0; turn < 12; turn++) {
      const [sin, cos] = [Math.sin((turn / 6) * Math.PI), Math.cos((turn / 6) * Math.PI)];
      // Tests three points on the way, not just the end, so that he does not run against something
      // narrow. A negative cell lies outside the grid.
      const isFree = [0.8, 1.6, 2.4].every((far) => {
        const cell = grid.cellOf(player.x + sin * far, player.z + cos * far);
        return cell >= 0 && grid.navOK[cell] === 1;
      });
      const spot = { x: player.x + sin * 2.4, z: player.z + cos * 2.4 };
      if (isFree && away(near, spot) > most) [most, to] = [away(near, spot), spot];
    }
    if (to) this.steer(command, to.x, to.z);
    // With no way out it answers false, and the step goes to whatever comes next.
    return to !== undefined;
  }

  /** Whoever fights, runs for the siren, or stands in the way of a loud one. */
  private foe(): Actor | undefined {
    const { game } = this;
    const { player, W } = game;
    const [x, y, z] = eye(player);
    // The quiet bot leaves the unsuspecting alone and counts only those who fight or run for the
    // siren. The loud one counts everybody except an inspector.
    const isDanger = ({ ai }: Actor) => /combat|raise/.test(ai.state) || (!this.isQuiet && ai.state !== 'inspect');
    const seen = game.actors.filter(
      (one) =>
        isEnemy(one) &&
        isDanger(one) &&
        away(one, player) < (this.isQuiet ? 60 : 40) &&
        W.sees(x, y, z, one.x, one.y + one.h * 0.85, one.z),
    );
    // Whoever runs for the siren counts as 40 nearer: at 45 he comes before a fighter at 6.
    const worth = (one: Actor) => away(one, player) - (one.ai.state === 'raise' ? 40 : 0);
    return seen.sort((one, other) => worth(one) - worth(other))[0];
  }

  private fight(command: Command, foe: Actor): void {
    const { game } = this;
    const { player } = game;
    const far = away(player, foe);
    // A submachine gun only makes noise at some distance.
    const reach = 0.5 / Math.max(0.008, game.cur ? weapons[game.cur].aimed : 1);
    // Up to 14 away he aims high on a man, further off or at a dog nearer the middle. Beyond reach
    // he aims without firing: aimed at 0.01 gives a reach of 50, and the floor of 0.008 caps it at
    // 62.5.
    this.aimAt(command, foe.x, foe.y + foe.h * (far < 14 && foe.kind === 'human' ? 0.9 : 0.68), foe.z, 2, far < reach);
    const cover = this.coverFrom(foe);
    if (cover) {
      const left = away(player, cover);
      // Follows the route until 1.2 before the cover, then goes straight in. He steers without
      // turning, so the aim stays on the enemy.
      const [x, z] = left > 1.2 ? (this.coverPath[0] ?? [cover.x, cover.z]) : [cover.x, cover.z];
      if (this.coverPath.length > 0 && away(player, { x, z }) < 0.7) this.coverPath.shift();
      if (left > 0.4) this.steer(command, x, z);
      // Up to fire, down to breathe.
      else command.crouch = game.realT % 2.3 > 1.3 || player.w.state === 'reload';
      return;
    }
    command.crouch = far > 9;
    // Sidesteps make it hard to hit him.
    command.strafe = far > 6 ? Math.sign(Math.sin(game.realT * 3.1)) * 0.7 : 0;
    command.fwd = far < 4 ? -1 : 0;
    // Too far to hit: he goes on along his path, and walk then replaces the turn and steps set
    // above.
    if (far > reach && this.path.length > this.at) this.walk(command);
  }

  private cover: { x: number; z: number } | undefined;
  private coverPath: [number, number][] = [];
  /**
   * Game time of the last search for cover.
   */
  private coverT = -9;

  private coverFrom(foe: Actor): { x: number; z: number } | undefined {
    const { game, grid } = this;
    const { player, W, realT } = game;
    if (foe.kind === 'dog' || away(player, foe) < 7) return undefined;
    // A search holds for 4 seconds, also when it found nothing.
    if (realT - this.coverT < 4) return this.cover;
    this.coverT = realT;
    const walker = { ...player, tvx: 0, tvz: 0, home: player, leash: 0, ai: newMind(() => 0) };
    this.cover = findCover(W, grid, walker, { x: foe.x, y: foe.y + 1.5, z: foe.z }, [10, 24]);
    const path = this.cover && grid.path(player.x, player.z, this.cover.x, this.cover.z, 900);
    // Cover that cannot be reached counts as none.
    if (!path) this.cover = undefined;
    this.coverPath = [...(path ?? [])] as [number, number][];
    return this.cover;
  }

  /** Walks somewhere without looking there. */
  private steer(command: Command, x: number, z: number): void {
    const { player } = this.game;
    const far = Math.hypot(x - player.x, z - player.z) || 1;
    const [dx, dz] = [(x - player.x) / far, (z - player.z) / far];
    const [sin, cos] = [Math.sin(player.yaw), Math.cos(player.yaw)];
    // Splits the direction into a part along the view and a part across it. At yaw 0, a point
    // towards +z gives fwd 1, and a point towards +x gives strafe -1.
    command.fwd = dx * sin + dz * cos;
    command.strafe = -dx * cos + dz * sin;
  }

  private tankInSight(): Tank | undefined {
    const { game } = this;
    const { player, W } = game;
    // With nothing to fire, a tank is no target, and the bot goes on to its other choices.
    if (!(game.mag.bazooka || game.ammo.rocket)) return undefined;
    const [x, y, z] = eye(player);
    return game.tanks.find(
      (one) =>
        !one.dead &&
        !one.hidden &&
        away(one, player) < 55 &&
        away(one, player) > 7 &&
        W.sees(x, y, z, one.x, one.y + 1.6, one.z),
    );
  }

  private aimAt(command: Command, x: number, y: number, z: number, cat: number, mayFire: boolean): Command {
    const { game } = this;
    const { player, cur } = game;
    const [ex, ey, ez] = eye(player);
    const yaw = Math.atan2(x - ex, z - ez);
    const pitch = Math.atan2(y - ey, Math.hypot(x - ex, z - ez));
    const [aside, up] = [turnBetween(player.yaw, yaw), pitch - player.pitch];
    command.turn = clamp(aside, -0.25, 0.25);
    command.look = clamp(up, -0.25, 0.25);
    command.aim = true;
    // For a tank the bazooka, otherwise the first gun of category 2 with anything loaded or in
    // stock, and the colt when there is none.
    const wanted =
      cat === 3
        ? 'bazooka'
        : (game.own.find((id) => weapons[id].cat === 2 && (game.mag[id] || game.ammo[weapons[id].ammo!])) ?? 'colt');
    // Changing the weapon and firing exclude each other within one step. He fires only when both
    // angles are within 0.03, so the turn usually takes a few steps first.
    if (cur !== wanted && game.own.includes(wanted)) command.cat = weapons[wanted].cat;
    else if (mayFire && Math.abs(aside) < 0.03 && Math.abs(up) < 0.03) command.fire = true;
    return command;
  }

  /** Papers in hand, and up to the inspector. */
  private answer(command: Command): Command {
    const { game } = this;
    const asks = game.actors.find(({ ai, dead }) => !dead && ai.state === 'inspect');
    // Nobody asks any more: the command stays as it is, and he stands still.
    if (!asks) return command;
    if (game.cur !== 'papers') command.cat = 5;
    this.go(command, asks.x, asks.z);
    command.walk = true;
    // Near enough to show the papers, so the steps set by go are taken back.
    if (away(asks, game.player) < 2.8) {
      Object.assign(command, { fwd: 0, strafe: 0 });
      if (this.usedT <= 0) {
        command.use = true;
        this.usedT = 12;
      }
    }
    return command;
  }
}

/**
 * A dog needs no weapon to count. As a constant below the class it is not ready while the module
 * loads, so a Bot may only run after that.
 */
const isEnemy = ({ dead, hidden, ally, tpl, ai, saved, weapon, kind }: Actor): boolean =>
  (weapon !== null || kind === 'dog') &&
  !dead &&
  !hidden &&
  !ally &&
  !saved &&
  tpl !== 'worker' &&
  ai.state !== 'surrender' &&
  ai.state !== 'flee';

/** Plays until the end, or until so many seconds have passed. */
export function play(game: Game, isQuiet: boolean, cuts = true, seconds = 1200): Game {
  const bot = new Bot(game, isQuiet, cuts);
  // Time is counted in steps, 60 to a second, so the default of 1200 seconds ends after 72,000
  // ticks.
  for (let step = 0; step < seconds * 60 && !game.done && !game.failed; step++) {
    game.tick(bot.command());
    // Nobody reads the events here, and they would pile up over a long mission.
    game.events = [];
  }
  // The same object that came in, now played through; the caller reads done or failed from it, and
  // neither is set if the time ran out.
  return game;
}
