/*
 * Prepares the other cars for drawing: states() gathers race rivals and traffic, drops those far
 * from the camera, seats an animated driver in the near ones and returns the closest few. Figures
 * are remembered by car object in a WeakMap, so the same person stays at the wheel between frames
 * and is let go together with the car. The player's own driver is kept apart and made anew when
 * his rig key changes.
 */
import type { Game } from '../drive/game.ts';
import { RIVALS } from '../festival/rivals.ts';
import { animate, type Figure, figureOf } from '../people/driver.ts';
import { type Look, lookOf, rigKey, stranger } from '../people/look.ts';
import type { CarState } from '../view/car-drawing.ts';

/**
 * Closer to the camera than this, a car gets a visible driver; the cost of a figure is spent only
 * there.
 */
const seatNear = 24;
/**
 * Ids of the rivals who get a woman's look; an id not listed here gets a man's.
 */
const women = new Set(['velta', 'zenta', 'laima', 'countess', 'rita', 'mother', 'ninka', 'sisters', 'queen']);
const faces = new Map<string, Look>();
/** A rival always looks the same. */
export function rivalLook(id: string): Look {
  let look = faces.get(id);
  const wanted = women.has(id) ? 'f' : 'm';
  // Tries one seed after another from a start of its own for each rival until the sex fits; the
  // third in RIVALS begins at 62. Changing the order of RIVALS therefore changes faces. A look
  // already remembered ends the loop at once.
  for (let seed = Object.keys(RIVALS).indexOf(id) * 31; !look || look.sex !== wanted; seed++) look = stranger(seed);
  faces.set(id, look);
  return look;
}

/** Whoever else is on the road, as it is drawn: their cars, their lights, and who sits in them. */
export class Company {
  private readonly people = new WeakMap<object, Figure>();
  private own: { key: string; figure: Figure } | undefined;

  private personOf(car: object, look: () => Look): Figure {
    let figure = this.people.get(car);
    // The look comes as a function, so it is worked out only when a car gets its figure for the
    // first time.
    if (!figure) this.people.set(car, (figure = figureOf(look())));
    return figure;
  }

  /** The player's own driver, as he is dressed now. */
  driverOf({ profile }: Game): Figure {
    const look = lookOf(profile.driver);
    const key = rigKey(look);
    // Building a figure is saved for a changed key; otherwise the same one is handed out again and
    // keeps its pose.
    if (this.own?.key !== key) this.own = { key, figure: figureOf(look) };
    return this.own.figure;
  }

  states(game: Game, cam: { x: number; z: number }, dt: number, isDark: boolean, most: number): CarState[] {
    const list: [number, CarState][] = [];
    const add = (
      car: object & { x: number; z: number; steer: number; yaw: number },
      v: number,
      look: () => Look,
      state: CarState,
    ) => {
      const away = Math.hypot(car.x - cam.x, car.z - cam.z);
      // Leaves before any figure is made or moved, so distant cars cost only this measurement.
      if (away > 520) return;
      if (away < seatNear) {
        const figure = this.personOf(car, look);
        // Turn rate from speed and steering angle: speed 10 with steer 0.1 gives about 0.39, and
        // so about 3.9 sideways for the driver to lean against.
        const yawRate = (v * Math.tan(car.steer)) / 2.6;
        animate(figure, dt, { steer: car.steer, speed: v, latG: v * yawRate, lonG: 0, yawRate, simple: true });
        state.driver = figure;
      }
      // The driver has to be set before this copy is taken. The distance travels along for
      // sorting.
      list.push([away, { ...state, far: away > 60 }]);
    };
    const lights = isDark ? 1 : 0;
    for (const rival of game.race?.rivals ?? [])
      add(rival, rival.v, () => rivalLook(rival.def.id), {
        id: rival.id,
        x: rival.x,
        y: rival.y,
        z: rival.z,
        yaw: rival.yaw,
        pitch: rival.pitch,
        roll: rival.roll,
        steer: rival.steer,
        spin: rival.wheel,
        paint1: rival.paint1,
        paint2: rival.paint2,
        livery: 'number',
        brake: rival.brake,
        lights,
        popup: lights,
        dmg: game.theirDamage(rival),
      });
    // Traffic draws on 24 strangers, so the cars with uid 1 and 25 have drivers who look alike.
    for (const car of game.traffic.cars)
      add(car, car.v, () => stranger(car.uid % 24), {
        id: car.id,
        x: car.x,
        y: car.y,
        z: car.z,
        yaw: car.yaw,
        pitch: car.pitch,
        roll: car.roll,
        steer: car.steer,
        spin: car.wheel,
        paint1: car.paint1,
        dirt: 0.2,
        brake: car.brake,
        lights,
        popup: lights,
        dmg: game.theirDamage(car),
      });
    // Sorting comes before cutting, so when there are more than allowed it is the farthest that go
    // missing.
    return list
      .sort((one, other) => one[0] - other[0])
      .slice(0, most)
      .map(([, state]) => state);
  }
}
