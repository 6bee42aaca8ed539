/*
 * Plays the game by reading the world once a tick and filling in a fresh Input. input() leaves a
 * burning car first, then hands the current mission step to work(), or walks to a ringing
 * telephone when there is no mission. The methods work() chooses from come down to a few movers:
 * reach() decides between car and foot, walk() and face() press the keys on foot, and drive() has
 * the steering rules set the car's controls, which press() turns into keys. Timers run down by
 * 1/60 s per call, so input() must be called once per simulated tick.
 */
import { clamp, dist, pointAt, projectOn, type Spot, wrapAngle } from './rules/core.ts';
import { footpath } from './rules/footpaths.ts';
import type { Game } from './rules/game.ts';
import { copsSee } from './rules/hazards.ts';
import { openWater } from './rules/missions.ts';
import { type Car, type Input, noInput, type Ped } from './rules/records.ts';
import { driveAt, routeDrive } from './rules/steering.ts';
import type { Step } from './rules/steps.ts';

/** What one would have to stand still for. */
const restful: ReadonlySet<string> = new Set([
  'go',
  'get',
  'fetch',
  'drop',
  'wait',
  'collect',
  'take',
  'park',
  'fares',
  'deliver',
]);

/** Somebody who plays by the same keys as everybody, and does every job the short way. */
export class Bot {
  readonly game: Game;
  /**
   * Throttle asked for but not yet pressed as a key; press() carries it from tick to tick, and
   * wheel does the same for steering.
   */
  private gas = 0;
  private wheel = 0;
  private side = 0;
  /**
   * Above 0 while a sidestep lasts. It runs on below 0, and the next sidestep has to wait until it
   * is at −0.4.
   */
  private sideT = 0;
  private enterT = 0;
  private fleeing = 0;
  /**
   * Seconds spent within 60 units of `last`. Many methods read it to give up on what they are
   * doing, so resetting it gives all of them fresh patience.
   */
  private stuck = 0;
  private last: Spot = { x: 0, y: 0 };
  private avoid: Car | undefined;
  private prey: Car | undefined;
  private path: Spot[] = [];
  private pathT = 0;
  private pathTo: Spot = { x: 0, y: 0 };
  private bank: [x: number, y: number] | null = null;
  private bankT = 0;
  private hunted = 0;
  /**
   * Far enough below zero that the first hide() of a new world starts its count afresh.
   */
  private huntedAt = -9;

  constructor(game: Game) {
    this.game = game;
  }

  private get world() {
    return this.game.world;
  }
  private get player() {
    return this.world.player;
  }

  /** Plays until something has come about; answers the simulated seconds, or −1 when it takes too long. */
  play(isDone: (game: Game) => boolean, most: number): number {
    // One turn is one tick of 1/60 s, so `most` = 2 allows 120 updates. The question comes before
    // the update, and a state that already holds answers 0.
    for (let step = 0; step < most * 60; step++) {
      if (isDone(this.game)) return step / 60;
      this.game.update(1 / 60, this.input());
    }
    return -1;
  }

  input(): Input {
    const { game, player } = this;
    const input: Input = { ...noInput, scheme: 'turn' };
    // Runs down before the early return, so the pause between two presses also passes while the
    // player is dead or the game is not in play.
    this.enterT -= 1 / 60;
    if (game.mode !== 'play' || player.dead) return input;
    this.watch();
    const { mission } = game;
    // The player's own position serves as the goal here: leave() needs one only when the car has
    // been stuck and must roll a little first.
    if (player.car?.burning) this.leave(input, player);
    else if (mission) this.work(mission.cur, input);
    else this.answer(input);
    return input;
  }

  /** Whoever has not moved for long tries something else. */
  private watch(): void {
    const { px, py } = this.world;
    // Measured from the last resting point, not from the tick before. Going round in a circle less
    // than 60 wide therefore counts as being stuck, and so does waiting with the brake on.
    if (dist(px, py, this.last.x, this.last.y) > 60) {
      this.stuck = 0;
      this.last = { x: px, y: py };
    } else this.stuck += 1 / 60;
  }

  private answer(input: Input): void {
    const { world, game } = this;
    const away = (id: string) => dist(game.city.places[id]!.x, game.city.places[id]!.y, world.px, world.py);
    // Sorts a copy, so the world's own order of ringing telephones stays as it is. With none
    // ringing no key is pressed.
    const [phone] = [...world.ringing].sort((one, other) => away(one) - away(other));
    if (phone) this.reach(game.city.places[phone]!, input, { foot: true, r: 12 });
  }

  // ── Ways ──

  /** By car when it is far, on foot when it is near or must be. */
  private reach(goal: Spot, input: Input, { foot = false, r = 40, speed = 235 } = {}): void {
    // In a car and without `foot` this keeps driving even at the goal, so a caller that wants to
    // stand still must brake by itself. With `foot` the car is left within 130 and the rest is
    // walked.
    const { world, player } = this;
    const away = dist(world.px, world.py, goal.x, goal.y);
    if (player.tram) {
      input.enter = this.may();
      return;
    }
    if (player.car) {
      const isNear = foot && away < 130;
      if (isNear || player.car.burning || (player.car.m.boat && foot)) {
        // A car faster than 60 is slowed first, and only then is the enter key tried. Boats skip
        // the slowing.
        if (Math.hypot(player.car.vx, player.car.vy) > 60 && !player.car.m.boat) input.down = true;
        else input.enter = this.may();
        if (this.stuck > 4) this.drive(goal, 90, input);
      } else if (away > r * 0.6 || !foot) this.drive(goal, away < 90 ? 50 : speed, input);
      return;
    }
    // The 420 passed on limits only cars with a driver; an empty one may stand up to 1500 away.
    if (away > 420) {
      const car = this.freeCar(420);
      if (car) {
        this.board(car, input);
        return;
      }
    }
    this.walk(goal, input);
  }

  /**
   * Lets a key through once in half a second, about every thirtieth tick. The enter key and the
   * taxi key share the one timer, so pressing either holds back the other.
   */
  private may(): boolean {
    if (this.enterT > 0) return false;
    this.enterT = 0.5;
    return true;
  }

  /** One that stands about, else one whose driver is slow and not farther than `most`. */
  private freeCar(most = Number.POSITIVE_INFINITY): Car | undefined {
    const { x, y } = this.player;
    let [best, least] = [undefined as Car | undefined, 1500];
    for (const car of this.world.cars) {
      const isGood =
        !car.driver &&
        !car.dead &&
        !car.burning &&
        !car.m.boat &&
        !car.m.bike &&
        !car.stalled &&
        car !== this.avoid &&
        !car.m.police;
      if (!isGood || car.hp < car.maxHp * 0.4 || car.mid === 'klop' || car.m.max < 240) continue;
      // A tagged car counts as 500 farther than it is: one at 900 weighs 1400 and loses to an
      // untagged one at 1300. Beyond 1000 a tagged car is not taken at all, as the limit is 1500.
      const away = dist(car.x, car.y, x, y) + (car.tag ? 500 : 0);
      if (away < least) [best, least] = [car, away];
    }
    if (best) return best;
    // Whoever waits at a light has a car, too.
    const isSlow = ({ driver, vx, vy, m, dead }: Car) =>
      driver && !driver.tag && !m.police && !m.bike && !dead && Math.hypot(vx, vy) < 60;
    // Running to and fro between two of them is how one gets arrested.
    const { prey } = this;
    if (prey?.driver && !prey.removed && isSlow(prey) && dist(prey.x, prey.y, x, y) < 300) return prey;
    // The new choice is remembered for the next tick, and becomes undefined when nobody slow is
    // near enough.
    this.prey = this.world.cars
      .filter((car) => isSlow(car) && dist(car.x, car.y, x, y) < most)
      .sort((one, other) => dist(one.x, one.y, x, y) - dist(other.x, other.y, x, y))[0];
    return this.prey;
  }

  private board(car: Car, input: Input): void {
    const { player, world } = this;
    // The enter key is pressed only when the car in reach is the one wanted. If another is nearer
    // he walks on, or he would get into the wrong one.
    const near = world.nearestCarFor(player, car.m.boat ? 66 : 34, car.m.boat);
    if (near === car) input.enter = this.may();
    else this.walk(car, input);
    // After 14 s without getting anywhere the car is struck from the empty ones freeCar() offers.
    // Only one is remembered, so giving up on a second makes the first eligible again.
    if (this.stuck > 14) {
      this.avoid = car;
      this.stuck = 0;
    }
  }

  /** Along the footways when a wall lies between, aside when somebody's car does. */
  private walk(goal: Spot, input: Input): void {
    const { player, game } = this;
    this.pathT -= 1 / 60;
    // A way is kept for 9 s unless the goal has moved more than 60 from where it was when the way
    // was found. The timer starts at 0, so the first walk looks for a way at once.
    if (this.pathT <= 0 || dist(goal.x, goal.y, this.pathTo.x, this.pathTo.y) > 60) {
      this.path = footpath(game.city, player, goal);
      this.pathTo = { x: goal.x, y: goal.y };
      this.pathT = 9;
    }
    // Points closer than 26 are done with. The last point is never walked to: once it alone is
    // left, the goal itself is aimed at.
    while (this.path.length > 1 && dist(this.path[0]!.x, this.path[0]!.y, player.x, player.y) < 26) this.path.shift();
    const next = this.path.length > 1 ? this.path[0]! : goal;
    // Each new sidestep goes to the other side, and lasts longer the longer he has been stuck: 4 s
    // stuck gives 1.5 s aside, and from 10 s on it stays at 3 s.
    if ((player.blockedX || player.blockedY || this.stuck > 3) && this.sideT <= -0.4) {
      this.side = this.side > 0 ? -1 : 1;
      this.sideT = 0.5 + Math.min(2.5, this.stuck * 0.25);
    }
    this.sideT -= 1 / 60;
    // A turn of 1.35 is about 77 degrees, so he goes nearly sideways yet still gains a little on
    // the goal.
    const bearing = Math.atan2(next.y - player.y, next.x - player.x) + (this.sideT > 0 ? this.side * 1.35 : 0);
    this.face(bearing, input);
    const off = Math.abs(wrapAngle(bearing - player.a));
    // Until he faces the way within 0.7 radians he turns on the spot, which keeps him from running
    // wide arcs.
    input.up = off < 0.7;
    input.walk = dist(goal.x, goal.y, player.x, player.y) < 30;
  }

  private face(bearing: number, input: Input): void {
    // Within 0.05 radians neither key is pressed, so he does not twitch left and right about the
    // bearing.
    const off = wrapAngle(bearing - this.player.a);
    input.right = off > 0.05;
    input.left = off < -0.05;
  }

  /** Keys are pressed as often as a foot would press halfway down. */
  private drive(goal: Spot, speed: number, input: Input, isDirect = false, ttl = 6): void {
    const car = this.player.car!;
    // With something frail aboard one drives as with one's own grandmother.
    const careful = (this.game.mission?.knocks ?? null) !== null && car.m.kind !== 'heavy';
    // A direct drive heads straight for the point and ignores the streets, which the last metres
    // into a garage or a parking place need. Boats have no streets to follow.
    if (isDirect || car.m.boat) driveAt(this.world, car, goal.x, goal.y, speed, 1 / 60);
    else
      routeDrive(this.world, car, 1 / 60, goal, this.game.mission?.knocks ? Math.min(speed, 165) : speed, {
        ttl,
        careful,
      });
    this.press(car, input);
  }

  private press({ ctl }: Car, input: Input): void {
    // A key is either down or up, so a fraction is spread over ticks. With thr at 0.4 the sum goes
    // 0.4, then 0.8, which presses and leaves −0.2, then 0.2, then 0.6, which presses again: two
    // ticks of five. The clamp keeps a long demand from piling up and being pressed out after it
    // has ended.
    this.gas = clamp(this.gas + ctl.thr, -1.5, 1.5);
    this.wheel = clamp(this.wheel + ctl.steer, -1.5, 1.5);
    if (this.gas > 0.5) {
      input.up = true;
      this.gas--;
    } else if (this.gas < -0.5) {
      input.down = true;
      this.gas++;
    }
    if (this.wheel > 0.5) {
      input.right = true;
      this.wheel--;
    } else if (this.wheel < -0.5) {
      input.left = true;
      this.wheel++;
    }
  }

  private brake(input: Input): void {
    const { car } = this.player;
    if (!car) return;
    input.hand = true;
    // Below this speed only the hand brake is held. On foot brake() does nothing at all, so
    // callers may use it to mean standing still.
    if (car.fwd > 14) input.down = true;
  }

  // ── Work ──

  private work(step: Step, input: Input) {
    const mission = this.game.mission!;
    const { player, world } = this;
    const { car } = player;
    const thing = mission.thing(step);
    const place = mission.placeOf(step.at);
    // No step but a tram ride can be done from inside a tram, so getting out goes before
    // everything else.
    if (player.tram && step.by !== 'tram') {
      input.enter = this.may();
      return;
    }
    // With the militia behind one, all else waits.
    const isPatient = !step.by?.startsWith('ref:') && (!step.time || step.do === 'wait') && !player.car?.m.boat;
    if (world.wanted.level > 0 && isPatient && restful.has(step.do)) return this.hide(input);
    // Cuts off the four characters of the prefix: 'ref:van' looks up 'van' in the mission's refs.
    // Until he sits in that car, getting it goes before the step itself.
    const by = step.by?.startsWith('ref:') ? (mission.refs.get(step.by.slice(4)) as Car) : undefined;
    if (by && car !== by && step.do !== 'deliver') return this.get(by, input);
    switch (step.do) {
      case 'take':
        return this.get(thing as Car, input);
      case 'start':
        if (car !== thing) this.get(thing as Car, input);
        else input.up = true;
        return;
      case 'get':
        return this.reach(thing as Spot, input, { foot: true, r: 10 });
      case 'collect': {
        const left = mission.pickups
          .filter(({ active }) => active)
          .sort((a, b) => dist(a.x, a.y, world.px, world.py) - dist(b.x, b.y, world.px, world.py));
        if (left[0]) this.reach(left[0], input, { foot: true, r: 10 });
        return;
      }
      case 'fetch':
        return this.pickUp(thing as Ped, input);
      case 'drop':
        if (!car) {
          // Somebody already sitting in a car is joined there, so the passenger is not left
          // behind; otherwise any free car will do, and without one he walks.
          const back = (thing as Ped).car ?? this.freeCar();
          return back ? this.get(back, input) : this.walk(place!, input);
        }
        // Braking starts inside 0.7 of the radius, 42 for the usual 60, so that the car comes to
        // rest well within it.
        if (dist(car.x, car.y, place!.x, place!.y) < (step.r ?? 60) * 0.7) this.brake(input);
        else this.drive(place!, dist(car.x, car.y, place!.x, place!.y) < 200 ? 90 : 235, input);
        return;
      case 'lose':
        return this.hide(input);
      case 'follow':
        return this.trail(thing as Car, input);
      case 'race':
        return this.reach(mission.placeOf(step.ats![mission.cp])!, input, { speed: 300 });
      case 'deliver':
      case 'fit': {
        const garage = this.game.city.garages[step.do === 'fit' ? 'bomb1' : step.garage!]!;
        if (step.do === 'deliver' && thing && car !== thing) return this.get(thing as Car, input);
        return this.into(garage, input);
      }
      case 'park':
        return this.park(place!, input);
      case 'fares':
        return this.ply(input);
      case 'beat':
        return this.beat(thing as Ped, input);
      case 'guard':
        return this.keepWatch(place ?? (thing as Spot), input);
      case 'wreck':
        return this.wreck(thing as Car, input);
      case 'sink':
        return this.sink(thing as Car, input);
      case 'wait':
        // Settles at 0.6 of the radius, 78 for the usual 130, so a little drift does not carry him
        // out of it.
        if (dist(world.px, world.py, place!.x, place!.y) < (step.r ?? 130) * 0.6) this.brake(input);
        else this.reach(place!, input);
        return;
      case 'go':
        return this.go(step, place!, input);
    }
  }

  private get(car: Car, input: Input): void {
    const { player } = this;
    if (player.car === car) return;
    const away = dist(this.world.px, this.world.py, car.x, car.y);
    if (player.car) {
      // The old car is left 170 short of the new one. A boat gets 330, as the way to it may end at
      // the shore.
      if (away < (car.m.boat ? 330 : 170)) this.leave(input, car);
      else this.drive(car, away < 330 ? 100 : 235, input);
    } else if (away > 600 && this.freeCar()) this.board(this.freeCar()!, input);
    else this.board(car, input);
  }

  private leave(input: Input, goal: Spot): void {
    const car = this.player.car!;
    // When stuck for more than 5 s he drives toward the goal instead; once 60 units are covered
    // watch() clears the count and getting out is tried again.
    if (this.stuck > 5) this.drive(goal, 60, input);
    else if (Math.hypot(car.vx, car.vy) > 50) this.brake(input);
    else input.enter = this.may();
  }

  private go({ by, r = 50 }: Step, place: Spot, input: Input) {
    const { player } = this;
    if (by === 'tram') return this.ride(place, input);
    if (by === 'foot') return this.reach(place, input, { foot: true, r: r * 0.6 });
    if (by === 'boat' && !player.car?.m.boat) {
      // The nearest empty boat. With none about no key is pressed, and the search is made again
      // next tick.
      const [boat] = this.world.cars
        .filter(({ m, driver, dead }) => m.boat && !driver && !dead)
        .sort((a, b) => dist(a.x, a.y, player.x, player.y) - dist(b.x, b.y, player.x, player.y));
      return boat && this.get(boat, input);
    }
    if (by && !player.car) {
      const car = this.freeCar();
      return car ? this.board(car, input) : undefined;
    }
    this.reach(place, input, { r });
  }

  /** To the nearest stop of a line that goes there, in, and out again when it is over. */
  private ride(place: Spot, input: Input) {
    const { player, world } = this;
    // Aboard he simply sits. As soon as the step is no longer a tram ride, work() gets him out.
    if (player.tram) return;
    const trams = world.trams.filter(({ path }) => projectOn(path.pts, path.cum, place.x, place.y)[1] < 300);
    const stops = trams.flatMap(({ path, stops: all }) =>
      all.map((s) => {
        // The place to wait lies 70 before the stop along the line and 76 beside the track. With
        // the line running along x (a = 0) that is y + 76 and x unchanged.
        const [x, y, a] = pointAt(path.pts, path.cum, s - 70);
        return { x: x - Math.sin(a) * 76, y: y + Math.cos(a) * 76 };
      }),
    );
    const [stop] = stops.sort(
      (one, other) => dist(one.x, one.y, world.px, world.py) - dist(other.x, other.y, world.px, world.py),
    );
    // Looks only at lines that pass within 300 of the place, so a tram of another line is let go
    // even if it halts right here.
    const isHere = trams.some(
      ({ cars, v }) => v < 20 && cars.some((car) => dist(car.x, car.y, player.x, player.y) < 88),
    );
    if (!player.car && isHere) input.enter = this.may();
    else if (player.car || dist(stop!.x, stop!.y, player.x, player.y) > 14)
      this.reach(stop!, input, { foot: true, r: 12 });
  }

  private pickUp(ped: Ped, input: Input): void {
    const { car } = this.player;
    if (!car) {
      const free = this.freeCar();
      if (free) this.board(free, input);
      return;
    }
    const away = dist(car.x, car.y, ped.x, ped.y);
    // He stays at the wheel and only halts within 88 of the person; nothing here gets out to fetch
    // them.
    if (away < 88) this.brake(input);
    else this.drive(ped, away < 260 ? 80 : 235, input);
  }

  private into(garage: Spot & { front: Spot; a: number }, input: Input): void {
    const { car } = this.player;
    if (!car) {
      const free = this.freeCar();
      if (free) this.board(free, input);
      return;
    }
    const away = dist(car.x, car.y, garage.x, garage.y);
    // First to the point in front, then from 165 straight at the middle, slower as it gets nearer:
    // 0.8 of the distance, so 48 at 60 away, held between 24 and 70. Both axes must be within 15
    // before he brakes.
    if (Math.abs(car.x - garage.x) < 15 && Math.abs(car.y - garage.y) < 15) this.brake(input);
    else if (away < 165) this.drive(garage, Math.max(24, Math.min(70, away * 0.8)), input, true);
    else this.drive(garage.front, away < 400 ? 90 : 235, input);
  }

  private park(place: Spot, input: Input): void {
    const { car } = this.player;
    if (!car) {
      const free = this.freeCar();
      if (free) this.board(free, input);
      return;
    }
    const { net } = this.game.city;
    const lane = net.lanes[net.nearestLane(place.x, place.y)!.lane]!;
    // The points lie flat as x, y, x, y, so this is the direction of the lane's first stretch.
    const a = Math.atan2(lane.pts[3]! - lane.pts[1]!, lane.pts[2]! - lane.pts[0]!);
    const away = dist(car.x, car.y, place.x, place.y);
    const before = { x: place.x - Math.cos(a) * 170, y: place.y - Math.sin(a) * 170 };
    // The car must point along the lane within 0.5 radians and have the place ahead of it within
    // about 0.7. Otherwise he goes round to `before`, 170 back along the lane, and comes in again.
    const isLined =
      Math.abs(wrapAngle(car.a - a)) < 0.5 && wrapAngle(Math.atan2(place.y - car.y, place.x - car.x) - a) ** 2 < 0.5;
    // The final run aims 20 past the place, so the steering still has a point ahead when braking
    // begins at 18.
    if (away < 18) this.brake(input);
    else if (away < 240 && isLined)
      this.drive(
        { x: place.x + Math.cos(a) * 20, y: place.y + Math.sin(a) * 20 },
        Math.max(26, away * 0.55),
        input,
        true,
      );
    else this.drive(before, 200, input);
  }

  private hide(input: Input) {
    const { world, game } = this;
    const car = this.player.car;
    const sprays = Object.values(game.city.garages).filter(({ kind }) => kind === 'spray');
    // Whoever cannot be shaken off is shown another colour.
    this.hunted = game.world.time - this.huntedAt > 3 ? 0 : this.hunted + 1 / 60;
    // Must come after the count above has read the old value. A gap of more than 3 s between two
    // calls counts as a new chase.
    this.huntedAt = world.time;
    // After 45 s of one chase he counts as unseen whatever the militia sees, and makes for the
    // spray garage if the score and the car allow it.
    const isSeen = this.hunted < 45 && copsSee(world, world.px, world.py, 420);
    if (game.prog.score >= 150 && car && !car.m.bike && !isSeen) {
      const [spray] = sprays.sort((a, b) => dist(a.x, a.y, world.px, world.py) - dist(b.x, b.y, world.px, world.py));
      return this.into(spray!, input);
    }
    // Round and round where the streets are wide.
    const corners = [
      'hotel',
      'station',
      'depot',
      'planetarium',
      'library',
      'south',
      'bath',
      'garden',
      'bakery',
      'hospital',
    ];
    const goal = game.city.places[corners[this.fleeing % corners.length]!]!;
    // The index only grows and is wrapped where it is read, so the next chase goes on from the
    // corner where the last one ended.
    if (dist(world.px, world.py, goal.x, goal.y) < 160) this.fleeing++;
    this.reach(goal, input, { speed: 330 });
  }

  private trail(target: Car, input: Input): void {
    const { car } = this.player;
    if (!car && this.world.wanted.level > 0 && target.ai.mode === 'none') {
      this.hide(input);
      return;
    }
    if (!car) {
      const free = this.freeCar();
      if (free) this.board(free, input);
      return;
    }
    const away = dist(car.x, car.y, target.x, target.y);
    const { dest } = target.ai;
    // What remains of the target's own route, read at the lane a car is on; 0 when there is no
    // field or no lane.
    const left = ({ ai }: Car) => target.ai.field?.[ai.lane ?? -1] ?? 0;
    // Ahead means more than 160 less to go: 300 against the target's 500 makes him brake and let
    // the other pass. A 0 on his own side says nothing and is not taken as ahead.
    const isAhead = left(car) > 0 && left(car) + 160 < left(target);
    if (away < 220 || isAhead) this.brake(input);
    // He knows where the other one is going, and takes the same streets.
    else this.drive(dest ?? target, clamp((away - 200) * 1.2, 40, 340), input);
  }

  private beat(ped: Ped | undefined, input: Input) {
    if (!ped || ped.dead) return;
    const { player } = this;
    const away = dist(this.world.px, this.world.py, ped.x, ped.y);
    if (player.car) return away < 170 ? this.leave(input, ped) : this.drive(ped, 200, input);
    if (away > 700 && this.freeCar()) return this.board(this.freeCar()!, input);
    if (away > 20) this.walk(ped, input);
    else this.face(Math.atan2(ped.y - player.y, ped.x - player.x), input);
    // Strikes from 34 on although he walks up to 20, so the blows begin during the last steps.
    input.fire = away < 34;
    if (player.cur !== 'stick' && player.weapons.stick) input.slot = 2;
  }

  private keepWatch(place: Spot, input: Input): void {
    const { world, player } = this;
    // Counts only attackers within 420 of what is guarded, so he is not drawn far off, and of
    // those takes the one nearest to himself.
    const foe = world.peds
      .filter((ped) => ped.state === 'attack' && !ped.dead && dist(ped.x, ped.y, place.x, place.y) < 420)
      .sort((a, b) => dist(a.x, a.y, player.x, player.y) - dist(b.x, b.y, player.x, player.y))[0];
    if (foe) this.beat(foe, input);
    else if (dist(world.px, world.py, place.x, place.y) > 150) this.reach(place, input, { foot: true });
    else this.brake(input);
  }

  private wreck(target: Car, input: Input) {
    const { player, world } = this;
    const away = dist(world.px, world.py, target.x, target.y);
    if (target.bomb || target.fuse > 0) {
      // The goal is the target mirrored through the player, which is straight away from it: player
      // at 100 and target at 80 give 120.
      if (player.car !== target) this.walk({ x: player.x * 2 - target.x, y: player.y * 2 - target.y }, input);
      else if (target.bomb) input.fire = true;
      else this.leave(input, target);
      return;
    }
    const arms = ['rocket', 'petard', 'sawn', 'smg', 'pistol'].findIndex((id) => player.weapons[id]);
    if (player.car) return away < 260 ? this.leave(input, target) : this.drive(target, 235, input);
    if (away > 700 && this.freeCar()) return this.board(this.freeCar()!, input);
    // These slots match the list of weapons above place by place, so both must change together.
    // With no weapon the index is −1, finds nothing and gives slot 1.
    input.slot = [9, 8, 4, 5, 3][arms] ?? 1;
    const isThrown = player.cur === 'petard';
    // The distances to fight from: closer than `near` he backs off, beyond `far` he walks up. A
    // petard needs the most room, bare hands next to none.
    const [near, far] = isThrown ? [150, 195] : arms < 0 ? [0, 30] : [110, 150];
    const bearing = Math.atan2(target.y - player.y, target.x - player.x);
    if (away > far) return this.walk(target, input);
    this.face(bearing, input);
    if (away < near) input.down = true;
    input.fire = Math.abs(wrapAngle(bearing - player.a)) < 0.08;
  }

  /** To the bank, out, and then one only has to look away. */
  private sink(target: Car, input: Input) {
    const { player, game, world } = this;
    const { city } = game;
    // Where the nearest bank is, is looked up twice a second.
    if (world.time > this.bankT) {
      this.bankT = world.time + 0.5;
      this.bank = openWater(city, target, 420);
    }
    const water = this.bank;
    // With the target within 100 of the water he gets out and then presses nothing more.
    if (water && dist(target.x, target.y, ...water) < 100) {
      if (player.car === target) this.leave(input, target);
      return;
    }
    if (player.car !== target) return this.get(target, input);
    const shore = game.city.places.pier!;
    // Without a bank near the target he takes the streets to the pier at 235; once there is one he
    // goes straight at it at 55.
    const goal = water ? { x: water[0], y: water[1] } : shore;
    this.drive(goal, water ? 55 : 235, input, !!water);
  }

  private ply(input: Input) {
    const { game, player } = this;
    const { car } = player;
    // A motorcycle or a militia car will not do for fares, so he gets out and looks for another.
    if (!car || car.m.bike || car.m.police) {
      const free = this.freeCar();
      if (car) input.enter = this.may();
      else if (free) this.board(free, input);
      return;
    }
    const { taxi } = game;
    if (!taxi) {
      input.taxi = this.may();
      return;
    }
    // A passenger aboard comes first, then one who hails, and with neither he cruises toward a
    // fixed square.
    if (taxi.fare) {
      const away = dist(car.x, car.y, taxi.dest!.x, taxi.dest!.y);
      return away < 36 ? this.brake(input) : this.drive(taxi.dest!, away < 160 ? 70 : 250, input);
    }
    if (taxi.hail) this.pickUp(taxi.hail, input);
    else this.drive(game.city.places.sq1905!, 150, input);
  }
}
