// Driving people for money, in whatever one sits in.
import { dist, fmtMoney, type Spot } from './core.ts';
import type { Game } from './game.ts';
import * as plan from './plan.ts';
import type { Car, Ped } from './records.ts';

interface Run {
  car: Car;
  /** Who waves, and who sits in the car. */
  hail: Ped | null;
  /**
   * Waiting and riding exclude each other: board clears hail as it sets this.
   */
  fare: Ped | null;
  dest: (Spot & { name: string }) | null;
  /**
   * Seconds until the fare loses patience; what is left on arrival becomes the tip.
   */
  t: number;
  /**
   * Seconds until the next search for somebody to wave.
   */
  next: number;
  len: number;
}

export class Cab {
  run: Run | null = null;
  private readonly game: Game;

  constructor(game: Game) {
    this.game = game;
  }

  toggle(): void {
    if (this.run) {
      this.stop();
      return;
    }
    const { car } = this.game.world.player;
    if (!car || car.m.boat || car.m.bike || car.m.tank || car.m.police) {
      this.game.msg('Бомбить можно только на обычной машине.');
      return;
    }
    // A running mission forbids this unless its current step is itself about fares.
    if (this.game.mission && this.game.mission.cur.do !== 'fares') {
      this.game.msg('Сначала закончи дело.');
      return;
    }
    this.run = { car, hail: null, fare: null, dest: null, t: 0, next: 1, len: 0 };
    this.game.msg('Бомбим! Ищи голосующих на тротуаре.');
  }

  stop(silent = false): void {
    const { run: taxi } = this;
    const { world } = this.game;
    if (!taxi) return;
    // Frees whoever waits and whoever rides, clearing the tag that would keep step from choosing
    // them again. The dead and removed are left alone.
    for (const ped of [taxi.hail, taxi.fare]) {
      if (!ped || ped.dead || ped.removed) continue;
      if (ped.car) world.ejectPed(ped, ped.car);
      Object.assign(ped, { state: 'walk', edge: -1, persist: false, tag: null });
    }
    this.run = null;
    if (!silent) this.game.msg('Бомбить закончили.');
  }

  board(passenger: Ped): void {
    const { run: taxi } = this;
    const { world, city } = this.game;
    if (!taxi) return;
    taxi.hail = null;
    taxi.fare = passenger;
    const away = (id: string) => dist(city.places[id]!.x, city.places[id]!.y, passenger.x, passenger.y);
    const places = plan.FARE_PLACES.filter((id) => city.places[id] && away(id) > 900 && away(id) < 3800);
    // With no place between 900 and 3800 away, the station is used at whatever distance it lies.
    const id = places.length ? world.rng.pick(places) : 'station';
    taxi.dest = city.places[id]!;
    taxi.len = away(id);
    // A trip of 2800 gives 2800 / 140 + 20 = 40 s.
    taxi.t = taxi.len / 140 + 20;
    this.game.msg(world.rng.pick(this.game.story.FARE_LINES).replace('{place}', taxi.dest.name), 'story', 4);
  }

  step(dt: number): void {
    const { run: taxi } = this;
    const { world } = this.game;
    if (!taxi) return;
    const { car } = taxi;
    if (car.dead || car.removed || taxi.fare?.dead) {
      this.stop();
      return;
    }
    const isHere = world.player.car === car;
    const isSlow = Math.hypot(car.vx, car.vy) < 26;
    if (taxi.fare) {
      taxi.t -= dt;
      const { x, y } = taxi.dest!;
      // Tested before the timer, so arriving in the very step in which it runs out still pays.
      if (isHere && isSlow && dist(car.x, car.y, x, y) < 50) this.pay(taxi.fare);
      else if (taxi.t <= 0) {
        this.game.msg('Выйду здесь. Пешком дойду, я и раньше ходил.', 'story', 4);
        this.release(taxi.fare);
      }
      return;
    }
    const { hail } = taxi;
    if (hail) {
      if (hail.dead || hail.removed || dist(hail.x, hail.y, car.x, car.y) > 1300) taxi.hail = null;
      else if (isHere && isSlow && dist(hail.x, hail.y, car.x, car.y) < 100) {
        // Set once, so pedEnter is not restarted at each step. If the car drives off again, the
        // ped goes back to waving.
        if (hail.state !== 'enter') Object.assign(hail, { state: 'enter', goalCar: car });
      } else if (hail.state !== 'hail' && !isSlow) hail.state = 'hail';
      return;
    }
    taxi.next -= dt;
    if (taxi.next > 0) return;
    taxi.next = 1;
    // Runs once a second at most. The lower bound of 120 keeps people right beside the car from
    // being chosen.
    const free = world.peds.find(
      (ped) =>
        ped.state === 'walk' &&
        !ped.cop &&
        !ped.gang &&
        !ped.tag &&
        !ped.car &&
        !ped.isPlayer &&
        dist(ped.x, ped.y, car.x, car.y) < 800 &&
        dist(ped.x, ped.y, car.x, car.y) > 120,
    );
    if (!free) return;
    // The tag and persist mark the ped as taken until stop or release clears them.
    Object.assign(free, { state: 'hail', persist: true, tag: 'fare', wave: 0 });
    taxi.hail = free;
  }

  private pay(fare: Ped): void {
    const { run: taxi } = this;
    const { world } = this.game;
    const tip = Math.max(0, taxi!.t);
    this.game.prog.stats.fares++;
    this.game.sfx('cash');
    // A trip of 2800 with 20 s left is worth 40 + 93.3 + 40, about 173, before addScore has its
    // say.
    const points = this.game.addScore(40 + taxi!.len / 30 + tip * 2, world.px, world.py);
    this.game.msg(`Расплатились: ${fmtMoney(points)} руб.${tip > 15 ? ' Сверху яблоко.' : ''}`, 'info');
    this.release(fare);
  }

  private release(fare: Ped): void {
    if (fare.car) this.game.world.ejectPed(fare, fare.car);
    Object.assign(fare, { state: 'walk', edge: -1, persist: false, tag: null });
    // The run itself goes on, and the search resumes after 2 s. It has to exist here, so stop must
    // not come first.
    Object.assign(this.run!, { fare: null, dest: null, next: 2 });
  }
}
