/*
 * Turns the state of the world into one command for each step, so that a level can be played
 * without a player. Each call of `to` looks for an enemy first, then for something useful nearby,
 * and only then heads for the goal it was given. Walking follows a way found on a grid, and doors
 * or boards in front are dealt with as they come. The timers add up dt, so one bot has to be kept
 * from step to step.
 */
import { GridWays } from '#lib/grid-ways.ts';
import { Breakable, type Door, HealthStation, Station } from './rules/core.ts';
import { type Enemy, natures } from './rules/enemies.ts';
import { type Command, still, type World } from './rules/world.ts';

interface Place {
  x: number;
  z: number;
}

/** Places of half a metre: finer than the level's cells, so that one squeezes past a table. */
const fine = 2;
/**
 * Radians in a second: with steps of 1/60 s the bot turns by at most 0.083 in each.
 */
const turnSpeed = 5;

/**
 * Angle 0 looks towards smaller z and grows towards larger x. Sine and cosine bring the difference
 * between -π and π, so that the bot turns the short way: -6 becomes 0.28.
 */
const angleTo = ({ player }: World, { x, z }: Place) => {
  const way = Math.atan2(x - player.x, player.z - z) - player.angle;
  return Math.atan2(Math.sin(way), Math.cos(way));
};
const distance = (one: Place, other: Place) => Math.hypot(one.x - other.x, one.z - other.z);

/** Plays as somebody does who knows the way: walks, opens, breaks, crawls, fights, and looks after himself. */
export class Bot {
  private readonly world: World;
  private way: Place[] = [];
  /**
   * Goal and `world.changes` in one text: once it differs, the kept way is out of date.
   */
  private wayOf = '';
  private age = 0;
  /**
   * Seconds of play so far; taps, sidesteps and the way out when stuck take their rhythm from it.
   */
  private pulse = 0;
  private thinksAt = 0;
  private wish: Place | undefined;

  constructor(world: World) {
    this.world = world;
  }

  /** Goes to a place and uses what is there; answers what to press in this step. */
  to(goal: Place, dt: number): Command {
    const { world } = this;
    const { player } = world;
    this.pulse += dt;
    const foe = this.threat();
    if (foe) return this.fight(foe, dt);
    // The search for supplies may have to find several ways, so it runs about every 0.7 s and its
    // answer is kept in between.
    if (this.pulse > this.thinksAt) {
      this.thinksAt = this.pulse + 0.7;
      this.wish = this.need();
    }
    const wish = this.wish ?? goal;
    if (distance(player, wish) < 1.25 && world.sees(player.x, player.z, wish.x, wish.z, true)) {
      const turn = this.turn(wish, dt);
      if (wish instanceof Breakable)
        return { ...still, turn, fire: true, forward: 0.2, weapon: player.crowbar ? 'crowbar' : 'mug' };
      const isThere = world.target && distance(world.target, wish) < 0.4;
      const closer = isThere ? 0 : 0.4;
      // `use` comes as taps: `pulse % 0.4` is below dt for about one step in 0.4 s, while `uses`
      // stays on.
      return { ...still, turn, forward: closer, uses: true, use: this.pulse % 0.4 < dt, crouch: this.isLow() };
    }
    return this.walk(wish, dt);
  }

  private turn(place: Place, dt: number): number {
    const way = angleTo(this.world, place);
    return Math.max(-turnSpeed * dt, Math.min(turnSpeed * dt, way));
  }

  /** Coats hate to be lit. */
  private wantsLamp(): boolean {
    const { level, player } = this.world;
    return level.number === 1 && !(player.z < 20 && player.x > 29 && player.x < 40);
  }

  private isLow(): boolean {
    const { player, props } = this.world;
    return props.some(
      ({ type, x, z }) => type === 'vent' && Math.abs(player.x - x) < 1.7 && Math.abs(player.z - z) < 5.6,
    );
  }

  private threat(): Enemy | undefined {
    const { world } = this;
    const { player } = world;
    const awake = world.enemies.filter(
      (one) =>
        one.mood !== 'dead' &&
        one.mood !== 'idle' &&
        distance(one, player) < (player.weapon === 'pistol' ? 11 : 4) &&
        world.sees(player.x, player.z, one.x, one.z),
    );
    // `filter` has made a new array, so sorting it leaves the order of `world.enemies` alone.
    return awake.sort((one, other) => distance(one, player) - distance(other, player))[0];
  }

  private fight(foe: Enemy, dt: number): Command {
    const { player } = this.world;
    const away = distance(foe, player);
    const off = Math.abs(angleTo(this.world, foe));
    const hasRounds = player.pistol && player.clip + player.reserve > 0;
    const weapon = hasRounds ? 'pistol' : player.crowbar ? 'crowbar' : 'mug';
    const reach = weapon === 'pistol' ? 30 : 1.6;
    // With the pistol it backs away from anything nearer than 4; by hand it closes in to 1.35,
    // inside the reach of 1.6.
    const forward = weapon === 'pistol' ? (away < 4 ? -1 : 0) : away > 1.35 ? 1 : -0.3;
    // The sign flips every π / 2, about 1.6 s, so it dodges left and right in turn.
    const side = foe.mood === 'wind' || foe.kind === 'flask' ? Math.sign(Math.sin(this.pulse * 2)) : 0;
    const slope = Math.atan2(foe.y + natures[foe.kind].height / 2 - this.world.eyeHeight(), Math.max(0.5, away));
    const look = Math.max(-2 * dt, Math.min(2 * dt, slope - player.pitch));
    const command = {
      forward,
      side,
      look,
      turn: this.turn(foe, dt),
      fire: off < 0.09 && away < reach,
      crouch: this.isLow(),
    };
    return { ...still, ...command, weapon };
  }

  /** What lies about and would do good now, and what may hold it: crates and cupboards. */
  private need(): Place | undefined {
    const { player, pickups, breakables, stations } = this.world;
    const [isHurt, isShort] = [player.hp < 60, player.pistol && player.reserve < 60];
    if (!isHurt && !isShort) return undefined;
    const wanted: Place[] = [
      ...pickups.filter(({ type, used }) => !used && ((type === 'health' && isHurt) || (type === 'ammo' && isShort))),
      ...breakables.filter(({ type, solid }) => type === 'crate' && solid),
      ...stations.filter((one) => one instanceof Station && one.type === 'cupboard' && !one.open && one.uses === 0),
      ...stations.filter((one) => isHurt && one instanceof HealthStation && one.charge > 0),
    ];
    // Nearest first, and `find` stops at the first one that can be reached, so far fewer ways may
    // be searched than there are things.
    return wanted
      .filter((one) => distance(player, one) < 9)
      .sort((one, other) => distance(player, one) - distance(player, other))
      .find((one) => this.find(one) !== undefined);
  }

  private walk(goal: Place, dt: number): Command {
    const { world } = this;
    const { player } = world;
    this.age += dt;
    const name = `${goal.x} ${goal.z} ${world.changes}`;
    if (name !== this.wayOf || this.age > 1) {
      this.wayOf = name;
      this.age = 0;
      // Where no way begins, it has squeezed itself between two things: one step to any side helps.
      const [s, c] = [Math.sin(this.pulse * 2), Math.cos(this.pulse * 2)];
      this.way = this.find(goal) ?? [{ x: player.x + s, z: player.z + c }];
    }
    // The last place is kept, or there would be nothing to walk to before the next search.
    while (this.way.length > 1 && distance(player, this.way[0]!) < 0.35) this.way.shift();
    const next = this.way[0] ?? goal;
    const ahead = { x: player.x + Math.sin(player.angle) * 0.6, z: player.z - Math.cos(player.angle) * 0.6 };
    const hurdle = this.hurdle(ahead);
    const off = Math.abs(angleTo(world, next));
    // `lamp` is a press of the switch and not the wished state, so it is true only while the two
    // differ.
    const command = { turn: this.turn(next, dt), crouch: this.isLow(), lamp: this.wantsLamp() !== player.lamp };
    // A door has an `axis`, and boards or crates do not: the one gets taps of `use`, the others
    // are struck.
    if (hurdle && 'axis' in hurdle) return { ...still, ...command, use: this.pulse % 0.4 < dt, forward: 0.2 };
    const weapon = player.crowbar ? 'crowbar' : 'mug';
    if (hurdle) return { ...still, ...command, turn: this.turn(hurdle, dt), fire: true, forward: 0.3, weapon };
    return { ...still, ...command, forward: off < 0.5 ? 1 : 0, run: off < 0.2 && world.roomId !== 'coats' };
  }

  /** The closed door or the boards that one is about to run into. */
  private hurdle({ x, z }: Place): Door | Breakable | undefined {
    const { world } = this;
    return [...world.doors, ...world.breakables].find((one) => {
      const [ex, ez] = world.extent(one);
      return one.solid && Math.abs(one.x - x) < ex + 0.25 && Math.abs(one.z - z) < ez + 0.25;
    });
  }

  private find(goal: Place): Place[] | undefined {
    const { world } = this;
    const { level, player } = world;
    const [width, height] = [level.width * fine, level.depth * fine];
    const bodies = world.props.filter(({ solid }) => solid).map((one) => ({ ...one, size: world.extent(one) }));
    const hurdles = world.breakables.filter(({ solid }) => solid).map((one) => ({ ...one, size: world.extent(one) }));
    const touches = (
      x: number,
      z: number,
      { x: ox, z: oz, size: [ex, ez] }: (typeof bodies)[0] | (typeof hurdles)[0],
    ) => Math.abs(x - ox) < ex + 0.25 && Math.abs(z - oz) < ez + 0.25;
    const place = (x: number, y: number) => [(x + 0.5) / fine, (y + 0.5) / fine] as const;
    // The corners lie just inside the square: for column 3, with its middle at 1.75, they are at
    // 1.51 and 1.99.
    const isOpen = (x: number, z: number) =>
      [-0.24, 0.24].every((dx) => [-0.24, 0.24].every((dz) => level.cellAt(x + dx, z + dz) !== 0));
    const ways = new GridWays({
      width,
      height,
      allowed: (column, row) => {
        const [x, z] = place(column, row);
        return isOpen(x, z) && !bodies.some((one) => touches(x, z, one));
      },
      // A square with a crate costs as much as six free ones, so the way breaks through only where
      // going round is longer.
      cost: (column, row) => (hurdles.some((one) => touches(...place(column, row), one)) ? 6 : 1),
    });
    const start = { x: player.x * fine, y: player.z * fine };
    // Something solid covers its own squares, so a place within 1.1 that sees it will do. That is
    // inside the 1.25 at which `to` starts to use things.
    const isThere = (x: number, y: number) => {
      const at = place(x, y);
      const far = Math.hypot(at[0] - goal.x, at[1] - goal.z);
      return far < 0.4 || (far < 1.1 && world.sees(at[0], at[1], goal.x, goal.z, true));
    };
    return ways.find(start, isThere)?.map(({ x, y }) => ({ x: place(x, y)[0], z: place(x, y)[1] }));
  }
}
