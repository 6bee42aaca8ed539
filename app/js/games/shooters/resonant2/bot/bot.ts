// Somebody who plays the game without a page: it walks, looks, throws and shoots as a person would, with the same keys.
import { aimDir, chestOf, eye } from '../rules/bodies.ts';
import { CELL } from '../rules/boxes.ts';
import type { Game } from '../rules/game.ts';
import {
  clamp,
  dist,
  distXZ,
  forward,
  rightOf,
  turnBetween,
  type Vec,
  vadd,
  vec,
  vnorm,
  vsub,
  yawTo,
} from '../rules/math.ts';
import type { Command, Npc, Prop } from '../rules/records.ts';
import { type Condition, holds } from '../rules/scripts.ts';
import { GRAVITY, NPCS, WEAPONS } from '../rules/tables.ts';
import { traceLine } from '../rules/weapons.ts';
import { Fighter, throwTowards } from './fighter.ts';
import { Head, still } from './head.ts';

export { still } from './head.ts';

/**
 * Plays the game by yielding commands: a play is a generator that reads the state of the game,
 * yields the keys for one step and goes on when it is asked for the next. Whoever runs it must
 * apply the command and advance the game in between, for the loops end by what they see change
 * there. Bigger plays are made of smaller ones with `yield*`, and share one head, one fighter and
 * the text in `doing`. Most loops have a limit in game time, and a play that dies or runs out of
 * it throws an error saying what it was at.
 */
export type Play = Generator<Command, void, void>;
/**
 * One set of wishes for several plays, which hand it on to one another. A play reads only the ones
 * it knows: `useAt`, for instance, looks at `calm` and nothing else.
 */
interface GoOptions {
  /** How near is near enough. */
  reach?: number;
  /**
   * Height to arrive at. Without it `go` and `put` ask the world where the ground is.
   */
  y?: number;
  run?: boolean;
  /** Takes no notice of enemies. */
  calm?: boolean;
  /** Walks softly. */
  soft?: boolean;
  /** Jumps when it is so near. */
  jump?: number;
  /**
   * Game seconds before the play gives up: 90 for a walk and 60 for a wait when nothing is said.
   */
  seconds?: number;
  /**
   * Ends a walk early, as soon as it holds, even if the time has run out in the same step.
   */
  until?: Condition;
  /** Gives up quietly. */
  tries?: boolean;
}

/**
 * Belongs to one game and one length of step. Run one play at a time: two at once would pull the
 * same head about and overwrite each other's `doing`.
 */
export class Bot {
  readonly game: Game;
  /** Seconds of a step. */
  readonly dt: number;
  /**
   * Goes into the error messages. A play called from inside another overwrites it, so loops that
   * call others set it again.
   */
  doing = '';
  /**
   * The fighter gets this same head, so walking and fighting turn one pair of eyes.
   */
  readonly head: Head;
  readonly fighter: Fighter;

  constructor(game: Game, dt: number) {
    this.game = game;
    this.dt = dt;
    this.head = new Head(game, dt);
    this.fighter = new Fighter(game, this.head);
  }

  // ── Going ──

  /** One step: towards a wish, unless somebody wants to fight. */
  private next(wish: Vec, look: Vec | undefined, { calm = false, soft = false, run = false }: GoOptions): Command {
    // A copy, because the calls below write into the command and `still` is shared by everybody.
    const command = { ...still, sprint: run, walk: soft };
    const foe = calm ? undefined : this.fighter.threat();
    // A foe comes before looking ahead and reloading. The wish is handed over too, so that the
    // fighter knows where the walk was going.
    if (foe) this.fighter.fight(command, foe, wish);
    else {
      if (look) this.head.aim(command, look);
      this.head.steer(command, wish);
      const { player } = this.game;
      const { clip } = player.cur ? WEAPONS[player.cur] : {};
      // Asks for a reload below half a clip and only while none is running: with a clip of 18, at
      // 8 rounds but not at 9. Weapons without a clip never get here.
      if (clip && player.cur && (player.clip[player.cur] ?? 0) < clip * 0.5 && player.reloadT <= 0)
        command.reload = true;
    }
    return command;
  }

  /** To a place in cells. */
  *go(c: number, r: number, options: GoOptions = {}): Play {
    // Cells become metres here. NaN stands for a height not given, and `goTo` puts the height of
    // the ground in its place.
    yield* this.goTo(vec(c * CELL, options.y ?? Number.NaN, r * CELL), options);
  }

  /**
   * Follows a path from point to point and looks for a new one every 2.5 seconds, since doors and
   * things move meanwhile. It returns on arrival, when `until` holds, or with `tries` when the
   * time is over. Otherwise running out of time throws.
   */
  *goTo(goal: Vec, options: GoOptions = {}): Play {
    const { game } = this;
    const { player, world } = game;
    const { reach = 0.7, jump, seconds = 90, until } = options;
    this.doing = `go ${(goal.x / CELL).toFixed(1)}, ${(goal.z / CELL).toFixed(1)}`;
    const end = game.time + seconds;
    let points: Vec[] = [];
    let looked = -9;
    let stuck = 0;
    let before = player.pos;
    const to = vec(goal.x, Number.isNaN(goal.y) ? world.spawnY(goal.x, goal.z) : goal.y, goal.z);
    // Near on the map is not enough: somebody 3 metres below a goal upstairs has not arrived,
    // though the horizontal distance is 0.
    while (distXZ(player.pos, to) > reach || Math.abs(player.pos.y - to.y) > 2) {
      if (until && holds(game, until)) return;
      // Has to stand before the check, which would throw for the same lack of time.
      if (options.tries && game.time > end) return;
      this.check(end);
      if (game.time - looked > 2.5 || points.length === 0) {
        looked = game.time;
        const isOpen = stuck > 2.5; // Then one goes through, whatever stands there.
        // Without a path it walks straight at the goal. Once stuck for long, shut places no longer
        // count, so a path may lead through them.
        points = world.walks.findPath(player.pos, to, isOpen ? undefined : (at) => this.isShut(at)) ?? [to];
      }
      // Points already reached are dropped, but the last one stays, so that there is something
      // left to walk to.
      while (points.length > 1 && distXZ(points[0]!, player.pos) < 0.28) points.shift();
      // Close to the last point it heads for the goal itself, as the path may end a little beside
      // it.
      const next = points.length === 1 && distXZ(points[0]!, player.pos) < 0.4 ? to : (points[0] ?? to);
      const wish = vnorm(vec(next.x - player.pos.x, 0, next.z - player.pos.z));
      const look = vec(player.pos.x + wish.x * 3, eye(player).y, player.pos.z + wish.z * 3);
      const command = this.next(wish, look, options);
      // Comes after the step is made up, because it keeps its hands off a command that already
      // fires.
      this.clearWay(command, wish, stuck);
      // Counts the seconds spent slower than 0.4 metres a second. One faster step sets it back to
      // 0.
      stuck = distXZ(before, player.pos) < 0.4 * this.dt ? stuck + this.dt : 0;
      // A copy: if the game moves the player within the same object, a mere reference would always
      // show a distance of 0.
      before = { ...player.pos };
      // When stuck, the jump key is down for the first 0.3 of each second and then let go.
      // Counting starts to matter after 0.5, so the first such jump comes at 1.0 and the next at
      // 2.0.
      if ((jump && distXZ(player.pos, to) < jump) || (stuck > 0.5 && stuck % 1 < 0.3)) command.jump = true;
      if (stuck > 1.2) {
        const aside = rightOf(player.yaw);
        // The side changes about once a second, as the sine of three times the time changes its
        // sign every 1.05 seconds. So both ways round an obstacle get a try.
        const by = Math.sin(game.time * 3) > 0 ? 1 : -1;
        this.head.steer(command, vnorm(vadd(wish, aside, by * 1.2)));
      }
      // Makes the search above due again in the next step, now with shut places allowed, as 3 is
      // more than the 2.5 asked for there.
      if (stuck > 3) looked = -9;
      yield command;
    }
  }

  /** Straight there through the water, and up the bank. */
  *swim(c: number, r: number, { seconds = 40, reach = 0.8 } = {}): Play {
    const { game } = this;
    const { player } = game;
    // The height is a mere filler: only x and z of this goal are read.
    const goal = vec(c * CELL, 0, r * CELL);
    this.doing = `swim ${c}, ${r}`;
    const end = game.time + seconds;
    // Being near is not the end while swimming or in the air. It takes ground under the feet as
    // well.
    while (distXZ(player.pos, goal) > reach || !player.onGround) {
      this.check(end);
      const wish = vnorm(vec(goal.x - player.pos.x, 0, goal.z - player.pos.z));
      const command = this.next(wish, vec(player.pos.x + wish.x * 3, eye(player).y + 0.4, player.pos.z + wish.z * 3), {
        calm: true,
      });
      // The key stays down on the way and in water. Near the goal and out of the water it is let
      // go, so that the loop can end.
      command.jump = distXZ(player.pos, goal) > reach || player.waterLevel > 0; // There, one lands.
      yield command;
    }
  }

  /** Straight there on hands and knees. */
  *crawl(c: number, r: number, { seconds = 30, reach = 0.5 } = {}): Play {
    const { player } = this.game;
    const goal = vec(c * CELL, 0, r * CELL);
    this.doing = `crawl ${c}, ${r}`;
    const end = this.game.time + seconds;
    while (distXZ(player.pos, goal) > reach) {
      this.check(end);
      const wish = vnorm(vec(goal.x - player.pos.x, 0, goal.z - player.pos.z));
      // Made without `next`, so enemies are ignored and nothing is reloaded on the way.
      const command = { ...still, duck: true };
      this.head.aim(command, vadd(eye(player), wish, 3));
      this.head.steer(command, wish);
      yield command;
    }
  }

  /** Straight there, jumping, without asking for a way. */
  *hop(c: number, r: number, { seconds = 20, reach = 0.6 } = {}): Play {
    // Swimming already holds the jump key until the goal is near, which on dry land makes hops.
    // Errors on the way therefore say `swim`.
    yield* this.swim(c, r, { seconds, reach });
  }

  /** Locked doors, and what nobody can push aside. */
  private isShut(at: Vec): boolean {
    const { game } = this;
    // Does a body with its feet at `at` touch the box, widened all round? It reaches 1.6 up, and
    // whatever ends less than 0.45 above the feet counts as a step. With feet at 0, a crate 0.4
    // high is no obstacle, nor is a beam that starts at 1.7.
    const over = ({ x1, x2, y1, y2, z1, z2 }: Prop['box'], wide: number) =>
      at.x > x1 - wide &&
      at.x < x2 + wide &&
      at.z > z1 - wide &&
      at.z < z2 + wide &&
      at.y < y2 - 0.45 &&
      at.y + 1.6 > y1;
    // Doors that are merely closed do not count, nor do boards or loose things up to 12 in mass:
    // `clearWay` or a push deals with them. A locked door whose key the player has is open to the
    // path too.
    return (
      game.doors.some(
        (door) =>
          door.solid &&
          !door.lift &&
          (door.type === 'field' || (door.locked && !game.player.keys.includes(door.tag ?? ''))) &&
          over(door.box, 0.35),
      ) ||
      game.props.some(
        (prop) =>
          !prop.dead && !prop.held && prop.type !== 'boards' && (prop.frozen || prop.mass > 12) && over(prop.box, 0.28),
      )
    );
  }

  /** Opens doors, and breaks what is only boards. */
  private clearWay(command: Command, wish: Vec, stuck: number): void {
    const { game } = this;
    const { player } = game;
    // Fire is already pressed, and turning the head now would spoil the shot.
    if (command.fire1 || command.fire2) return;
    const from = eye(player);
    // Looks 1.5 metres along the way from a little below the eyes, so that lower things are met as
    // well.
    const hit = traceLine(game, vadd(from, vec(0, -0.4, 0)), wish, 1.5, { ignore: player });
    const thing = hit?.ent;
    if (thing?.kind === 'door' && !thing.open && thing.use && !player.held) {
      const isAimed = this.head.aim(command, hit!.point, 12);
      // Counts only the steps in which the door is aimed at, and presses in one of six. The key is
      // up in between, so a door is not opened and shut at every step.
      command.use = isAimed && ++this.head.presses % 6 === 0;
    } else if (thing?.kind === 'prop' && !thing.frozen && stuck > 1 && player.weapons.gravgun && !player.held) {
      command.slot = this.head.slot('gravgun');
      // Fires in two steps of six, those where the count leaves 0 or 1. Only a walk stuck for over
      // a second gets this far, so things in passing are left alone.
      command.fire1 = this.head.aim(command, hit!.point, 12) && ++this.head.presses % 6 < 2;
    } else if (thing?.kind === 'prop' && thing.type === 'boards' && player.weapons.crowbar) {
      command.slot = this.head.slot('crowbar');
      command.fire1 = this.head.aim(command, hit!.point, 12);
    }
  }

  /**
   * Loops call this before they yield. Death is looked at first, so a dead player is never
   * reported as a mere delay.
   */
  private check(end: number): void {
    const { game } = this;
    if (game.player.dead) throw new Error(`dead while: ${this.doing}`);
    if (game.time > end) {
      const { x, y, z } = game.player.pos;
      throw new Error(
        `no end of: ${this.doing}; stands at ${(x / CELL).toFixed(2)}, ${(z / CELL).toFixed(2)}, height ${y.toFixed(2)}`,
      );
    }
  }

  // ── Hands ──

  *wait(until: Condition | number, { seconds = 60, ...options }: GoOptions = {}): Play {
    const { game } = this;
    const name = `wait ${JSON.stringify(until)}`;
    this.doing = name;
    const begun = game.time;
    // A number is the whole length of the wait, and reaching it is success. With a condition this
    // is the latest moment, and reaching it is an error.
    const end = begun + (typeof until === 'number' ? until : seconds);
    while (typeof until === 'number' ? game.time < end : !holds(game, until)) {
      if (typeof until !== 'number' || game.player.dead) this.check(end);
      // After 14 seconds of waiting for a group to be gone, the rest are probably not coming by
      // themselves.
      const hiding =
        typeof until !== 'number' && until[0] === 'clear' && game.time > begun + 14
          ? this.lastOf(until[1] as string)
          : undefined;
      if (hiding) {
        // Who does not come is looked for.
        yield this.next(vec(), undefined, options);
        // Gives the search 12 seconds and does not mind failing: the loop goes back to waiting and
        // looks again for whoever is left.
        yield* this.goTo(hiding.pos, { reach: 2.2, seconds: 12, until: until as Condition, tries: true });
        this.doing = name;
      }
      yield this.next(vec(), undefined, options);
    }
  }

  /** Somebody of that name who is hidden, or too far for the blue grip. */
  private lastOf(tag: string): Npc | undefined {
    const { game } = this;
    const { player } = game;
    // Takes the first one a walk may help against: alive, on the ground, no sniper and at least
    // 2.5 away, since the search in `wait` stops at 2.2 anyway. Those in plain sight count only
    // when too far off, beyond 14 with `superGG` or beyond 12 if they are no enemies.
    return game.npcsOf(tag).find((npc) => {
      const far = dist(npc.pos, player.pos);
      if (!npc.alive || npc.tipped || NPCS[npc.type].flying || npc.type === 'sniper' || far < 2.5) return false;
      return (
        (player.superGG && far > 14) || (!npc.enemy && far > 12) || !this.head.sees(eye(player), chestOf(npc), npc)
      );
    });
  }

  /** Looks at a point and presses the use key. */
  *useAt(at: Vec, options: GoOptions = {}): Play {
    const { game } = this;
    const end = game.time + 25;
    this.doing = `use ${(at.x / CELL).toFixed(1)}, ${(at.z / CELL).toFixed(1)}`;
    for (;;) {
      this.check(end);
      const command = { ...still };
      const foe = options.calm ? undefined : this.fighter.threat();
      if (foe) {
        // The time goes on during a fight, so a long one can use up the 25 seconds.
        this.fighter.fight(command, foe, vec());
        yield command;
        continue;
      }
      if (this.head.aim(command, at)) {
        // One step with the key down and one with it up, so that the next press is a new one.
        // Returning means that the key was pressed, not that anything came of it: callers look for
        // themselves.
        yield { ...still, use: true };
        yield still;
        return;
      }
      yield command;
    }
  }

  *press(id: string): Play {
    const { game } = this;
    const button = game.buttons.find((one) => one.id === id);
    if (!button) throw new Error(`no button ${id}`);
    // A place 0.9 in front of the button, on the side it faces.
    const before = vadd(button.pos, forward(button.yaw), 0.9);
    // Feet go 1.3 below the button. `goTo` compares heights too, so the button's own height would
    // not do on every floor.
    before.y = button.pos.y - 1.3;
    // A button that already has its flag is left alone, without even walking there. Otherwise walk
    // and press are repeated up to six times.
    for (let tries = 0; tries < 6 && !game.flag(`button:${id}`); tries++) {
      yield* this.goTo(before, { reach: 0.75 });
      yield* this.useAt(button.pos);
    }
    if (!game.flag(`button:${id}`)) throw new Error(`the button ${id} does not answer`);
  }

  /** Presses a button that can be pressed again and again: only the sound of it tells that it worked. */
  *push(id: string): Play {
    // The id must be that of an existing button. There is one press and no look at the result,
    // which is the caller's to judge.
    const button = this.game.buttons.find((one) => one.id === id)!;
    const before = vadd(button.pos, forward(button.yaw), 0.9);
    before.y = button.pos.y - 1.3;
    yield* this.goTo(before, { reach: 0.75 });
    yield* this.useAt(button.pos);
  }

  // After loading, all things are new ones: only their names stay.

  /** What was put in its place is not looked for again. */
  mark(id: string, tag: string): void {
    for (const prop of this.game.props) if (prop.id === id) prop.tag = tag;
  }
  isBurning(id: string): boolean {
    return this.game.props.some((prop) => prop.id === id && prop.burning > 0);
  }

  /** Takes a thing by hand, or with the grip when it is there. */
  *take(tag: string): Play {
    const { game } = this;
    const { player } = game;
    // Looked up afresh each time, first by tag and then by type, because a thing held on to from
    // before may have been replaced.
    const thing = () => game.propsOf(tag)[0] ?? game.props.find(({ type, dead }) => type === tag && !dead);
    const end = game.time + 60;
    for (let tries = 0; player.held?.ent !== thing(); tries++) {
      const prop = thing();
      if (!prop) throw new Error(`there is no ${tag}`);
      this.doing = `take ${tag}`;
      this.check(end);
      // The hands hold something else. A point straight ahead needs no turning, so this just
      // presses the use key to let go.
      if (player.held) yield* this.useAt(vadd(eye(player), aimDir(player)));
      const middle = vadd(prop.pos, vec(0, prop.half.y, 0));
      if (player.weapons.gravgun) {
        const isHidden = !this.head.sees(eye(player), middle, prop);
        // Goes nearer if the thing is over 9 away or out of sight. High things are viewed from 5.5
        // off. A hidden one within 3.1 needs 0.9, because a walk with a reach of 3 would hardly
        // move.
        if (dist(middle, eye(player)) > 9 || isHidden)
          yield* this.goTo(this.under(prop.pos), {
            reach: prop.pos.y > player.pos.y + 2.5 ? 5.5 : isHidden && distXZ(prop.pos, player.pos) < 3.1 ? 0.9 : 3,
            tries: true,
            seconds: 20,
          });
        const command = { ...still, slot: this.head.slot('gravgun') };
        // The middle is worked out again, as the thing may have moved during the walk. The key is
        // down for two tries and up for two.
        command.fire2 = this.head.aim(command, vadd(prop.pos, vec(0, prop.half.y, 0))) && tries % 4 < 2;
        yield command;
      } else {
        if (dist(middle, eye(player)) > 2.1) yield* this.goTo(this.under(prop.pos), { reach: 1.3 });
        yield* this.useAt(vadd(prop.pos, vec(0, prop.half.y, 0)));
      }
    }
  }

  /** Where one stands to reach something, however high it lies. */
  private under({ x, z }: Vec): Vec {
    const { player, world } = this.game;
    // Drops the height of the thing and asks for ground from the player's level, so that a barrel
    // on a shelf gives a place to stand and not the shelf.
    return vec(x, world.spawnY(x, z, player.pos.y + 1.5), z);
  }

  /** Carries what is in the hands to a place and puts it down there. */
  *put(c: number, r: number, options: GoOptions = {}): Play {
    const { game } = this;
    const { player } = game;
    const goal = vec(c * CELL, options.y ?? game.world.spawnY(c * CELL, r * CELL), r * CELL);
    // The caller's options come last and can replace the reach and the calm.
    yield* this.goTo(goal, { reach: 2.1, calm: true, ...options });
    this.doing = `put ${c}, ${r}`;
    const end = game.time + 15;
    while (player.held) {
      this.check(end);
      const command = { ...still };
      const { ent } = player.held;
      const isAimed = this.head.aim(command, vadd(goal, vec(0, 0.5, 0)));
      // Steering follows the thing and not the player. It slows down within half a metre, stops at
      // 0.25, and the thing may already be let go at 0.4.
      const off = vsub(goal, ent.pos);
      this.head.steer(
        command,
        distXZ(goal, ent.pos) > 0.25 ? vec(clamp(off.x, -0.5, 0.5), 0, clamp(off.z, -0.5, 0.5)) : vec(),
      );
      if (isAimed && distXZ(goal, ent.pos) < 0.4) command.use = true;
      yield command;
    }
    yield* this.wait(0.4, { calm: true });
  }

  /** Puts what is in the hands on top of something, so many metres above the ground. */
  *stack(c: number, r: number, top: number): Play {
    const { game } = this;
    const { player } = game;
    const goal = vec(c * CELL, 0, r * CELL);
    yield* this.goTo({ ...goal, y: player.pos.y }, { reach: 2.4, calm: true, tries: true, seconds: 15 });
    const end = game.time + 20;
    while (player.held) {
      this.doing = `stack ${c}, ${r}`;
      this.check(end);
      const command = { ...still };
      const { ent } = player.held;
      const half = ent.kind === 'prop' ? ent.half : vec(0.4, 0.3, 0.4);
      // How far the thing must rise above where it hangs at a level gaze. With eyes at 1.6, half a
      // height of 0.4 and a top of 1.0 that is 1.12 - 1.05 = 0.07.
      const height = top + 0.12 - (eye(player).y - half.y - 0.15);
      const reach = (player.held.mode === 'use' ? 1 : 1.35) + 1.2 * Math.max(half.x, half.y, half.z);
      // The clamp keeps the sine in range, as `asin` gives NaN beyond 1, and the gaze within about
      // 64 degrees.
      const pitch = Math.asin(clamp(height / reach, -0.9, 0.9));
      const flat = distXZ(goal, player.pos);
      this.head.aim(command, vec(goal.x, eye(player).y + Math.tan(pitch) * flat, goal.z));
      const off = flat - reach * Math.cos(pitch);
      const isUp = ent.pos.y > top - 0.02;
      const way = vnorm(vec(goal.x - player.pos.x, 0, goal.z - player.pos.z));
      // Up first, and then over it.
      const by = clamp(isUp ? off : off - 0.8, -0.6, 0.6);
      // Until the thing is up, it is kept 0.8 short so that it does not push against the pile.
      // From 2.4 away with 1.48 of reach the step is 0.12 at first, and 0.6 once it is up. A
      // negative value walks backwards.
      this.head.steer(command, vec(way.x * by, 0, way.z * by));
      if (isUp && distXZ(ent.pos, goal) < 0.12) command.use = true;
      yield command;
    }
    yield* this.wait(0.8, { calm: true });
  }

  /** Holds what it carries at a place until something has come of it. */
  *offer(c: number, r: number, isDone: () => boolean): Play {
    const { game } = this;
    const { player } = game;
    // The walk counts too: it may take 20 of these 25 seconds.
    const end = game.time + 25;
    const at = vec(c * CELL, player.pos.y + 0.7, r * CELL);
    yield* this.goTo({ ...at, y: player.pos.y }, { reach: 2.6, calm: true, tries: true, seconds: 20 });
    while (!isDone()) {
      this.doing = `offer ${c}, ${r}`;
      this.check(end);
      const command = { ...still };
      this.head.aim(command, at);
      const ent = player.held?.ent;
      // How much further the goal is than the thing in the hands. With empty hands it is 0 and the
      // player stands still.
      const off = ent ? distXZ(at, player.pos) - distXZ(ent.pos, player.pos) : 0;
      const way = vnorm(vec(at.x - player.pos.x, 0, at.z - player.pos.z));
      this.head.steer(command, vec(way.x * clamp(off, -0.5, 0.5), 0, way.z * clamp(off, -0.5, 0.5)));
      yield command;
    }
  }

  /** Throws what is in the hands at a point. */
  *throwAt(at: Vec): Play {
    const { game } = this;
    const { player } = game;
    this.doing = 'throw';
    const end = game.time + 12;
    while (player.held) {
      this.check(end);
      const command = { ...still };
      const { ent, mode } = player.held;
      const mass = ent.kind === 'prop' ? ent.mass : 10;
      // The speed the arc is reckoned with. The grip gives 20 for a mass of 50 and never over 22
      // or under 13, while a hand gives 7.5 for a mass of 20. A wrong figure here makes throws
      // fall short or go too far.
      const speed = mode === 'gravgun' ? clamp(24 - mass * 0.08, 13, 22) : 7.5 * clamp(1.3 - mass * 0.015, 0.6, 1.2);
      const point = throwTowards(vadd(ent.pos, vec(0, 0.2, 0)), at, speed, mode === 'gravgun' ? 0.8 : 1.2);
      const from = eye(player);
      const far = distXZ(at, from);
      const isAimed = this.head.aim(command, vec(at.x, from.y + Math.tan(point) * far, at.z));
      // The loop ends when the hands are empty, whether or not the point was hit.
      command.fire1 = isAimed && ++this.head.presses % 4 < 2;
      yield command;
    }
  }

  /** What anybody does after a fight. */
  *heal(below = 75): Play {
    if (this.game.player.hp < below) yield* this.charge('health', 5);
  }

  /** Holds the use key at what gives health, power or rounds. */
  *charge(type: 'health' | 'suit' | 'ammo', seconds = 3): Play {
    const { game } = this;
    // Nearest first. The filter makes a new list, so sorting leaves the game's own in order.
    const charger = game.chargers
      .filter((one) => one.type === type && one.charge > 0)
      .sort((one, other) => dist(one.pos, game.player.pos) - dist(other.pos, game.player.pos))[0];
    if (!charger) return;
    const before = vadd(charger.pos, forward(charger.yaw), 0.8);
    before.y = charger.pos.y - 1.3;
    yield* this.goTo(before, { reach: 0.6, calm: true });
    const end = game.time + seconds;
    // Holds on for the full time, even if the charger runs empty before.
    while (game.time < end && !game.player.dead) yield { ...still, using: true };
  }

  /** Throws a lure pod at a point, and lets others do the work. */
  *lure(at: Vec): Play {
    const { game } = this;
    const before = game.flag('baitThrown');
    const end = game.time + 12;
    // A change of this flag tells that a pod has left the hand.
    while (game.flag('baitThrown') === before) {
      this.check(end);
      const command = { ...still, slot: this.head.slot('lurepod') };
      const far = distXZ(at, game.player.pos);
      // Aims above the point by what the pod falls on its way, reckoned at 15 along and 2 up. For
      // 15 metres the flight is 1 second, and the lift is half of `GRAVITY` less 2.
      command.fire1 =
        this.head.aim(command, vadd(at, vec(0, (GRAVITY * (far / 15) ** 2) / 2 - (2 * far) / 15, 0))) &&
        ++this.head.presses % 4 < 2;
      yield command;
    }
  }

  /** Catches energy balls and throws them at a point until something has come of it. */
  *balls(until: Condition, at: Vec, c: number, r: number): Play {
    const { game } = this;
    const { player } = game;
    const end = game.time + 200;
    while (!holds(game, until)) {
      this.doing = 'balls';
      this.check(end);
      const foe = this.fighter.threat();
      const balls = game.props
        .filter(({ type, dead }) => type === 'dominion_ball' && !dead)
        .sort((one, other) => dist(one.pos, player.pos) - dist(other.pos, player.pos));
      const ball = balls.find(({ pos }) => this.head.sees(eye(player), pos, {}));
      const command = { ...still, slot: this.head.slot('gravgun') };
      // A ball in the hands goes first, then a foe within 26, and only then the next ball.
      if (player.held) {
        const isClear = this.head.sees(eye(player), at, {});
        const isAimed = this.head.aim(command, at, 12);
        if (!isClear) {
          // One step is yielded before walking, because `go` yields nothing when already there.
          // The loop would then spin without the game moving on.
          yield command;
          yield* this.go(c, r, { calm: true, reach: 1.5, y: player.pos.y });
          continue;
        }
        command.fire1 = isAimed && ++this.head.presses % 4 < 2;
      } else if (foe && dist(foe.pos, player.pos) < 26) this.fighter.fight(command, foe, vec());
      else if (ball && dist(ball.pos, player.pos) < 14)
        command.fire2 = this.head.aim(command, vadd(ball.pos, vec(0, 0.2, 0)), 16) && ++this.head.presses % 4 < 2;
      else if (ball) {
        yield command;
        yield* this.goTo(this.under(ball.pos), { reach: 9, seconds: 20, calm: true, tries: true });
        continue;
      } else if (balls[0]) {
        // All of them are behind something.
        yield command;
        yield* this.goTo(this.under(balls[0].pos), { reach: 4, seconds: 20, calm: true, tries: true });
        continue;
      }
      yield command;
    }
  }

  /** Gets into the nearest vehicle. */
  *board(): Play {
    const { game } = this;
    const { player } = game;
    // There has to be at least one vehicle: `reduce` without a start value throws on an empty
    // list.
    const vehicle = game.vehicles.reduce((one, other) =>
      dist(other.pos, player.pos) < dist(one.pos, player.pos) ? other : one,
    );
    for (let tries = 0; tries < 8 && !player.vehicle; tries++) {
      if (dist(vehicle.pos, player.pos) > 2.6)
        yield* this.goTo({ ...vehicle.pos, y: player.pos.y }, { reach: 2.4, seconds: 30 });
      yield* this.useAt(vadd(vehicle.pos, vec(0, 0.6, 0)));
    }
    if (!player.vehicle) throw new Error('the vehicle is locked');
  }

  *leave(): Play {
    // Stops quietly after five tries, so the player may still be sitting there. The wait gives
    // each press time to work.
    for (let tries = 0; tries < 5 && this.game.player.vehicle; tries++) {
      yield { ...still, use: true };
      yield* this.wait(0.6, { calm: true });
    }
  }

  /** Takes things out of the way, one after the other, and throws them somewhere else. */
  *clear(c: number, r: number, reach: number, away: Vec): Play {
    const { game } = this;
    const { player } = game;
    const end = game.time + 60;
    for (let presses = 0; ; presses++) {
      this.doing = `clear ${c}, ${r}`;
      this.check(end);
      const from = eye(player);
      // Chosen anew in every pass, for things roll and fly. `away` has to lie outside the circle,
      // or what is thrown there counts again.
      const thing = game.props
        .filter(({ pos, dead, frozen }) => !dead && !frozen && distXZ(pos, { x: c * CELL, z: r * CELL }) < reach)
        .sort((one, other) => dist(one.pos, from) - dist(other.pos, from))[0];
      if (player.held) {
        yield* this.throwAt(away);
        yield* this.wait(0.6);
      } else if (!thing) return;
      else {
        const command = { ...still, slot: this.head.slot('gravgun') };
        command.fire2 = this.head.aim(command, vadd(thing.pos, vec(0, thing.half.y, 0))) && presses % 4 < 2;
        yield command;
      }
    }
  }

  /** Drives through places, one after the other. */
  *drive(points: readonly (readonly [c: number, r: number])[], { reach = 5, seconds = 60, most = 30 } = {}): Play {
    const { game } = this;
    const { player } = game;
    for (const [c, r] of points) {
      const goal = vec(c * CELL, 0, r * CELL);
      this.doing = `drive ${c}, ${r}`;
      const end = game.time + seconds;
      let slow = 0;
      while (distXZ(player.pos, goal) > reach) {
        this.check(end);
        const { vehicle } = player;
        if (!vehicle) throw new Error(`fell out: ${this.doing}`);
        const turn = turnBetween(vehicle.yaw, yawTo(vehicle.pos, goal));
        slow = Math.abs(vehicle.speed) < 1 ? slow + this.dt : 0;
        const isBacking = slow > 0.8 || (slow < 0 && slow > -1);
        if (slow > 0.8) slow = -1.2;
        if (slow < 0) slow += this.dt;
        const isSharp = Math.abs(turn) > 0.9 && vehicle.speed > 8;
        // Slows down in sharp turns above a speed of 8 and beyond `most`. Steering is full from a
        // turn of 0.4 on, so 0.2 gives half, and it is reversed when going backwards.
        const command = {
          ...still,
          fwd: isBacking ? -1 : isSharp || vehicle.speed > most ? -0.3 : 1,
          side: clamp(-turn * 2.5, -1, 1) * (isBacking ? -1 : 1),
        };
        const foe = this.fighter.threat();
        // Shoots while driving on, and only from the buggy.
        if (foe && vehicle.type === 'buggy') command.fire1 = this.head.aim(command, chestOf(foe), 10);
        yield command;
      }
    }
  }

  /** Shoots whoever can only be hurt so until nobody of that name is left. */
  *beat(tag: string, options: GoOptions = {}): Play {
    // The shooting is done by the steps of `wait`, so `calm` in the options would leave everybody
    // unharmed.
    yield* this.wait(['clear', tag], { seconds: 120, ...options });
  }
}
