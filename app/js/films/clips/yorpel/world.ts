/*
 * Works out, for a moment of the song, where the camera, the car, the people and the things stand.
 * `worldFor` looks up the shot's `cam` in `SCENES` and hands the method the time `t` in seconds
 * and the progress `u` through the shot; the method poses its cast and ends in `view`, or alters a
 * world that another scene has made. Motion is computed from `t` and `u` and not added up from
 * frame to frame, so a picture does not depend on the one before it. Many scenes have times from
 * the shot table written into them, and these must move with it.
 */
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { drift, path3, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { CastWorld } from '../kit/cast/stage.ts';
import type { CastActor } from '../kit/cast/types.ts';
import type { Choreography } from '../kit/dance.ts';
import { CAR } from './car.ts';
import { DANCER_IDS } from './cast.ts';
import { road, roadMatrix } from './land.ts';
import {
  coupleCast,
  dancer,
  dancers,
  FIELD_HE,
  fieldCast,
  goldenCast,
  headOf,
  hitcher,
  inCar,
  pair,
  placed,
  type Spot,
  singerAt,
  slotOf,
  ten,
  walkInPlace,
} from './people.ts';
import { beatAt, type Take } from './shots.ts';

type Point = readonly number[];
const { sin, cos, PI } = Math;

/**
 * `m` takes a point from the car's own measure into the scene. Cameras and passengers that go
 * through it stay with the car.
 */
export interface CarState {
  m: Matrix;
  /** How far the wheels have turned, and how far the door is open. */
  spin: number;
  door: number;
}
export interface World extends CastWorld {
  car?: CarState;
  /** Where the road lies. */
  road: number;
  /** The middle of the frame that somebody holds up. */
  frame?: V;
  /** The low sun, seen from the middle of the picture. */
  sun?: readonly [number, number];
  bloom: boolean;
  silhouette: boolean;
  hands: boolean;
  /** What waits in the grass while its people dance. */
  luggage: boolean;
  /** It was left at the roadside. */
  lamp?: V;
  keys?: V;
}
/**
 * `cast` is taken out of the partial world and added again because scenes hand over actors that
 * need not be placed yet; `view` does that.
 */
interface Extras extends Partial<Omit<World, 'cast'>> {
  cast?: readonly CastActor[];
}
/**
 * Fills in what a scene leaves unsaid; whatever is in `rest` wins over the defaults. The whole
 * cast goes through `placed` here, even those a scene has placed already to find a head or a hand.
 * Joints should therefore be changed before this call, not after it.
 */
const view = (eye: Point, at: Point, fov: number, { cast = [], ...rest }: Extras = {}): World => ({
  eye,
  at,
  fov,
  far: 4200,
  road: 9,
  bloom: false,
  silhouette: false,
  hands: false,
  luggage: true,
  ...rest,
  cast: cast.map(placed),
});
/**
 * The offset runs along the axes of the scene and does not turn with the actor. Each caller passes
 * somebody who has been through `placed`.
 */
const near = (one: CastActor, dx: number, dy: number, dz: number): V => V3.add(headOf(one), [dx, dy, dz]);
/**
 * Three unequal speeds keep the axes from swinging together, and no axis strays further than
 * `much`. Being a function of `t`, it gives the same tremor whenever the same moment is drawn.
 */
const shake = (t: number, much: number): V => [much * sin(t * 7.3), much * sin(t * 9.1 + 1), much * sin(t * 5.7 + 2)];

// ── On the road ──

export const AIR_SPEED = 11.5;
/**
 * The distance along the road: 20 when the first air shot begins at 4.6, and 20 + 11.5 × 16.9 =
 * 214.35 at 21.5, where the man with the lamp stands.
 */
export const way = (t: number): number => 20 + AIR_SPEED * (t - 4.6);
/**
 * Distance divided by the wheel's radius is the angle in radians, so the wheels roll without
 * sliding. The small bounce is applied in the car's own measure, before the road places it.
 */
const driving = (t: number, aside = -1.25, s = way(t)): CarState => ({
  m: M4.mul(roadMatrix(s, aside), M4.translate(0, 0.008 * sin(t * 13), 0)),
  spin: s / CAR.wheelR,
  door: 0,
});
/** A camera that goes along with the car. */
const onCar =
  (from: Point, to: Point, at: Point, fov: number, extras: (t: number) => Extras = () => ({})) =>
  (t: number, u: number): World => {
    const car = driving(t);
    // `from`, `to` and `at` are given in the car's measure, so the view bends with the road. What
    // `extras` returns comes last and replaces the cast, which is why `waveBack` has to name the
    // pair again.
    return view(V3.add(M4.point(car.m, drift(from, to, u)), shake(t, 0.006)), M4.point(car.m, at), fov, {
      car,
      cast: pair(car.m, t),
      ...extras(t),
    });
  };
const fromAir =
  (dx: number, high: number, back: number, ahead: number) =>
  (t: number, u: number): World => {
    const car = driving(t);
    const p = road(way(t));
    // The offsets are added to the point on the road and not turned by the car's matrix, so the
    // view from above keeps its direction while the road winds beneath it.
    return view([p[0] + dx + 5 * u, high - 3 * u, p[2] - back], [p[0], 0, p[2] + ahead], 44, {
      car,
      cast: pair(car.m, t),
    });
  };

const speed = 17;
/** They wave, they do not stop. The car comes out of the distance and is gone at `at`. */
function passBy(
  t: number,
  u: number,
  at: number,
  who: readonly (readonly [index: number, x: number, z: number, ry: number])[],
  place: Matrix = M4.ident(),
  from: 'behind' | 'across' | 'car' = 'behind',
): World {
  // The car is level with the origin of `place` at the moment `at`. For `fishMan`, with `at` 40.7,
  // it is at -20.4 when the shot begins at 39.5 and at 13.6 when it ends at 41.5.
  const z = (t - at) * speed;
  const car: CarState = {
    m: M4.mul(place, M4.translate(-0.75, 0.008 * sin(t * 13), z)),
    spin: z / CAR.wheelR,
    door: 0,
  };
  // In the two views from beside the road the people are turned further round, on top of the `ry`
  // each of them brings.
  const turn = from === 'behind' ? 0 : 0.85;
  const waits = who.map(([index, x, depth, ry]) => ({
    ...hitcher(index, { x, z: depth, ry: ry + turn }, t, at),
    base: place,
  }));
  const cameras = {
    behind: [drift([-2.5, 1.32, 3.9], [-2.4, 1.34, 3.5], u), [-2.5, 1.12, -4], 40],
    // The car wipes over them; then they stand there as before.
    across: [drift([3.2, 1.2, 2.1], [2.9, 1.2, 1.9], u), [-3.4, 1.12, -0.1], 34],
    // As those see them who have no room.
    car: [[-1.75, 1.4, clamp(z * 0.55, -9, 5) + 1.6], [-3.4, 1.14, -0.1], 44],
  } as const;
  // Eye and target are in the measure of `place`, like the car and the people, so one set of
  // cameras serves the straight road and the canyon. The `car` view follows the car at 0.55 of its
  // distance, held between -9 and 5 and then moved by 1.6: it travels from -7.4 to 6.6 at most.
  const [eye, target, fov] = cameras[from];
  return view(M4.point(place, eye), M4.point(place, target), fov, {
    car,
    road: 0,
    cast: [...waits, ...(Math.abs(z) < 60 ? pair(car.m, t) : [])],
  });
}
/**
 * The spot the driving car reaches at 21.5. `lampMan`, `waveBack` and the photograph share it, so
 * he is found at the same bend each time.
 */
const lampPlace = roadMatrix(way(21.5));

// ── Parked ──

const parked = (door = 0.9): CarState => ({ m: M4.chain(M4.translate(4.1, 0, 0.6), M4.rotY(PI)), spin: 0, door });
const still: Choreography = [[0, 'slow']];
/** On foot, with all he has. */
function marcher(index: number, spot: Spot, t: number): CastActor {
  const one = hitcher(index, spot, t, 0); // He has given up holding out his thumb.
  const phase = PI * beatAt(t) + index;
  Object.assign(one.pose, {
    face: 'smile',
    neck: [0, 0.1 * sin(t + index), 0],
    hipL: [0.34 * sin(phase), 0, 0.04],
    hipR: [-0.34 * sin(phase), 0, 0.04],
    knL: [0.12 + 0.5 * Math.max(0, -sin(phase - 0.5)), 0, 0],
    knR: [0.12 + 0.5 * Math.max(0, sin(phase - 0.5)), 0, 0],
  });
  return one;
}
/** Somebody goes by behind them. */
const passing = (t: number, from: number): CastActor[] =>
  [0, 1, 2, 6, 9].map((index, at) =>
    marcher(index, { x: 4.4 + (t - from) * 1.15 - at * 0.95, z: -3.4 - 0.3 * (at % 2), ry: PI / 2 - 0.35 }, t),
  );
const withPhone = (t: number): CastActor => {
  const one = singerAt('he', [[0, 'slow']], { x: 2.3, z: 1.2, ry: -0.5 }, t, { grips: { L: 'relax', R: 'hold' } });
  one.pose.shR = [1.35, 0, 0.95];
  one.pose.elR = [0.35, 0, 0];
  one.pose.neck = [-0.05, 0, 0.1];
  // The phone hangs on the right forearm, so it goes along when the arm is posed differently. The
  // actor is not placed yet; `selfieClose` does that before it asks for the head.
  return { ...one, props: [{ id: 'yorpelPhone', part: 'foreR', at: [0, -0.33, 0.05], rot: [-1.2, 0, 0] }] };
};

// ── In the field ──

const solo = (t: number, ry: number) => placed(singerAt('he', [[0, 'singsOut']], { x: 0, z: 0, ry }, t));
const back = { bloom: true };
const group =
  (from: Point, to: Point, at: Point, fov: number, extras: Extras = {}) =>
  (t: number, u: number): World =>
    view(drift(from, to, ease(u)), at, fov, { cast: fieldCast(t), ...extras });
/** Some of the ten, near. */
const some =
  (indices: readonly number[], from: Point, to: Point, at: Point, fov: number) =>
  (t: number, u: number): World =>
    view(drift(from, to, u), at, fov, {
      cast: indices.map((index, place) =>
        dancer(index, t, { x: (place - (indices.length - 1) / 2) * 0.95, z: -0.3 * (place % 2), ry: 0 }),
      ),
    });
/**
 * The target shifts by half of `apart`, so the middle of the picture goes along when the two stand
 * further from each other.
 */
const golden =
  (from: Point, to: Point, fov: number, apart = 0) =>
  (t: number, u: number): World => {
    const cast = goldenCast(t, 0, 0, apart);
    return view(drift(from, to, u), [0.03 + apart / 2, 1.26, 0], fov, {
      cast,
      bloom: true,
      sun: [0.36 - 0.1 * u, 0.2],
    });
  };
const shadowPlay =
  (angle: number) =>
  (t: number, u: number): World =>
    view([3.2 * sin(angle + 0.2 * u), 0.42, 6.6], [0, 1.35, 0], 38, {
      cast: dancers(t),
      silhouette: true,
      bloom: true,
      sun: [0, 0.08],
      luggage: false,
    });

const [first, last] = [0, DANCER_IDS.length - 1];
/**
 * They stand at z = 2.45, the depth of the `frame` in the scene of that name, and face each other
 * across it. Move the one and the other has to follow.
 */
const holders = (t: number): CastActor[] => [
  dancer(first, t, { x: -0.8, z: 2.45, ry: PI / 2 }, [[0, 'frameHold']]),
  dancer(last, t, { x: 0.8, z: 2.45, ry: -PI / 2 }, [[0, 'frameHold']]),
];
const fullCar = (t: number): CarState => {
  // `Math.max` keeps the base from going below zero, where a power of 1.12 would give NaN. Until
  // 129.4 the car stands at -5.2; the exponent makes it gather speed slowly, to about 1.24 at
  // 132.6, when the photograph is taken. The 0.05 taken off the height lets it hang low.
  const z = -5.2 + 1.75 * Math.max(0, t - 129.4) ** 1.12;
  return {
    m: M4.chain(M4.translate(-0.2, 0.006 * sin(t * 17) - 0.05, z), M4.rotY(-0.04)),
    spin: z / CAR.wheelR,
    door: 0,
  };
};

type Scene = (t: number, u: number) => World;
/**
 * `t` is the time of the song and `u` the part of the shot that has passed. The entries named
 * `photo…` need `t` alone, since a photograph has no course.
 */
export const SCENES: Readonly<Record<string, Scene>> = {
  ident: (_t, u) => view([0.25 - 0.3 * u, 0.12, 4.6 - 0.5 * u], [0, 0.06, 0], 36),

  air: fromAir(-7, 21, 34, 30),
  air2: fromAir(1.5, 8.5, 17, 16),
  drive: onCar([0.45, 1.66, 2.95], [-0.2, 1.62, 2.75], [0, 1.08, -0.1], 33),
  drive2: onCar([-3.5, 1.15, 1.6], [-3.3, 1.2, 0.9], [0, 0.92, 0.1], 40),
  waveBack: onCar([-0.5, 1.42, 2.7], [-0.35, 1.45, 2.5], [0.02, 1.08, -0.8], 46, (t) => {
    // The car is worked out a second time because `extras` receives the time and not the car. With
    // `lampPlace` as his base the man stays behind while the camera rides away.
    const car = driving(t);
    return { cast: [...pair(car.m, t), { ...hitcher(0, { x: -3.4, z: 0, ry: 0.5 }, t, 21.5), base: lampPlace }] };
  }),
  standUp: onCar([2.3, 0.85, 3.6], [1.7, 0.95, 3.5], [-0.1, 1.3, 0], 42),
  wheelHands: onCar([1.12, 1.42, 0.75], [1.02, 1.4, 0.85], [0.3, 0.9, 0.2], 42),
  low: onCar([2.3, 0.32, 2.9], [2.1, 0.3, 2.5], [0.2, 0.72, 0], 44),
  lampMan: (t, u) => passBy(t, u, 21.5, [[0, -3.3, 0.6, 0.3]], lampPlace),

  /** Out of the canyon come all whom nobody has taken along. */
  march(t, u) {
    const base = roadMatrix(180);
    // Rows of four, 1.7 apart, with every second walker half a metre behind. Number 5 begins at x
    // = -0.4 and z = -2.2, and all advance by 1.1 a second from the start of the shot.
    const cast = DANCER_IDS.map((_, index) => ({
      ...marcher(
        index,
        { x: -1.5 + 1.1 * (index % 4), z: -1.7 * Math.floor(index / 4) - 0.5 * (index % 2) + 1.1 * (t - 87.5), ry: 0 },
        t,
      ),
      base,
    }));
    return view(M4.point(base, [1.9 - 0.6 * u, 1.2, 8.2]), M4.point(base, [0.1, 1.25, 0]), 38, { cast });
  },
  /** One behind the other before the sun, and nobody has a car. */
  caravan(t, u) {
    const cast = DANCER_IDS.map((_, index) =>
      marcher(index, { x: 4.6 - 1.15 * index + 1.1 * (t - 91.4), z: 0, ry: PI / 2 }, t),
    );
    return view([0.6 * u, 0.5, 9.5], [0.6 * u, 1.25, 0], 36, {
      cast,
      road: 40,
      silhouette: true,
      bloom: true,
      sun: [0.1, 0.05],
    });
  },
  /** A two-seater in the evening: whoever goes on foot is faster. */
  overtaken(t, u) {
    const z = 0.55 * (t - 95.4);
    const car: CarState = {
      m: M4.translate(-0.2, 0.012 * sin(t * 21), z),
      spin: z / CAR.wheelR,
      door: 0,
    };
    // They gain 2.5 - 0.55 = 1.95 a second on the car. The first begins 3 behind and draws level
    // after about 1.5 seconds; the last begins 7.8 behind and does so after 4, just as the shot
    // ends. Odd places pass on one side, even ones on the other.
    const walkers = [0, 1, 7, 5, 8].map((index, at) =>
      marcher(index, { x: at % 2 ? 2 : -2.2, z: -3 - 1.2 * at + 2.5 * (t - 95.4), ry: 0 }, t),
    );
    return view(drift([-3.4, 1.5, 6.6], [-2.6, 1.5, 7], u), [-0.2, 1, z], 42, {
      car,
      road: 0,
      cast: [...pair(car.m, t), ...walkers],
    });
  },

  leanCar(t) {
    const k = span(t, 8.84, 16.3);
    const eyes = [
      [2.3, 1.42, -2.2],
      [2.12, 1.46, -1.7],
      [0.75, 1.5, 0.9],
      [3.1, 1.38, 7.2],
    ];
    // This has to come before the singer is posed, because his `ry` is taken from it. He follows
    // the path without the tremor, which is added for the camera alone.
    const eye = path3(eyes, k);
    const car = parked(0.15);
    const spot = { x: 2.92, z: -0.35, ry: 0 };
    // He looks after whoever goes around him.
    spot.ry = Math.atan2(eye[0] - spot.x, eye[2] - spot.z);
    const he = placed(
      singerAt(
        'he',
        [
          [0, 'slow'],
          [11, 'singsOut'],
        ],
        spot,
        t,
      ),
    );
    const she = inCar('she', 'yorpelGirl', [[0, 'rideHigh']], [0.3, 0], car.m, t);
    // Between 12 and 13.4 she turns half round in her seat. The target leaves his head for the car
    // at 15.6, after the lens has begun to widen at 13.6.
    she.pose.ry = PI * rise(t, 12, 13.4);
    return view(
      V3.add(eye, shake(t, 0.004)),
      V3.lerp(near(he, 0, -0.1, 0), [4.7, 1.05, 0.6], rise(t, 15.6, 16.6)),
      lerp(30, 38, rise(t, 13.6, 16.3)),
      {
        car,
        cast: [he, she],
      },
    );
  },
  fishMan: (t, u) => passBy(t, u, 40.7, [[1, -3.25, 0.7, 0.3]]),
  ballet: (t, u) =>
    passBy(t, u, 43, [
      [2, -3.1, 0.5, 0.3],
      [3, -3.85, 0.1, 0.35],
      [4, -4.6, 0.5, 0.35],
    ]),
  trumpet: (t, u) =>
    passBy(
      t,
      u,
      48.5,
      [
        [5, -3.0, 0.6, 0.3],
        [6, -4.1, -0.5, 0.35],
      ],
      M4.ident(),
      'across',
    ),
  flippers: (t, u) =>
    passBy(
      t,
      u,
      50.6,
      [
        [7, -2.95, 0.8, 0.3],
        [8, -3.75, 0.1, 0.35],
        [9, -3.3, -0.9, 0.3],
      ],
      M4.ident(),
      'car',
    ),
  chin(t, u) {
    const she = placed(singerAt('she', still, { x: 2.99, z: -0.19, ry: -PI / 4 }, t));
    const he = placed(singerAt('he', still, { x: 2.55, z: 0.25, ry: 0.75 * PI }, t));
    // There is something at her chin. Now it is at his finger.
    const k = rise(t, 44.7, 45.4) * (1 - rise(t, 46.3, 46.9));
    // `k` is the product of a rise and a fall, so the arm goes up from 44.7, stays from 45.4 to
    // 46.3 and is down again at 46.9. The photograph at 45.6 falls into the time it is up.
    he.pose.shR = V3.lerp([0.05, 0, 0.12], [1.25, 0, 0.05], k);
    he.pose.elR = [lerp(0.2, 0.75, k), 0, 0];
    he.pose.grips = { L: 'relax', R: 'point' };
    return view(
      V3.add([2.37, headOf(he)[1] - 0.04, 1.06], V3.mul([0.05, 0, -0.06], u)),
      near(she, -0.08, -0.06, 0),
      32,
      {
        car: parked(),
        cast: [she, he],
      },
    );
  },
  selfie(t, u) {
    return view(drift([-1.9, 1.05, 5.2], [-1.7, 1.08, 5], u), [2.9, 1.3, 0.6], 30, {
      car: parked(),
      cast: [withPhone(t), ...passing(t, 51.2)],
    });
  },
  selfieClose(t, u) {
    const he = placed(withPhone(t));
    const she = singerAt('she', [[0, 'seatWave']], { x: 2.75, z: 0.25, ry: -0.6 }, t);
    return view(V3.lerp(near(he, -0.95, -0.12, 0.9), near(he, -0.85, -0.1, 0.85), u), near(he, 0.1, 0.05, -0.2), 34, {
      car: parked(),
      cast: [he, she, ...passing(t, 52.6)],
    });
  },

  walkIn(t) {
    // Until 60.5 the camera follows the path; in the next half second it is handed over to a point
    // just before his face. The target starts for his head earlier, at 59.2, so that he is already
    // in the middle when the camera closes in.
    const close = rise(t, 60.5, 61);
    const he = placed(singerAt('he', FIELD_HE, walkInPlace(t, 4, 'he'), t));
    const she = singerAt('she', FIELD_HE, walkInPlace(t, 5, 'she'), t);
    const others = DANCER_IDS.map((_, index) => dancer(index, t, walkInPlace(t, index)));
    const eyes = [
      [0.3, 1, 6.8],
      [0.2, 1.05, 5.4],
      [0.3, 1.25, 4.4],
      [0.45, 1.4, 3.6],
    ];
    const eye = V3.lerp(path3(eyes, span(t, 55.48, 60.5)), near(he, 0.12, -0.04, 1.05), close);
    return view(
      V3.add(eye, shake(t, 0.01)),
      V3.lerp([0, 1.1, -3], near(he, 0, -0.1, 0), rise(t, 59.2, 60.6)),
      lerp(42, 36, close),
      {
        cast: [he, she, ...others],
        luggage: false,
        ...back,
      },
    );
  },
  soloSun1(t, u) {
    const he = solo(t, 0);
    return view(V3.lerp(near(he, 0.35, -0.75, 1.6), near(he, 0.2, -0.7, 1.4), u), near(he, 0, -0.25, 0), 36, {
      cast: [he],
      sun: [0.5, 0.18],
      luggage: false,
      ...back,
    });
  },
  soloSun2(t, u) {
    const he = solo(t, 0.15);
    return view(drift([2.6, 1, 3.6], [0.6, 1.1, 2], ease(u)), near(he, 0, -0.45, 0), lerp(34, 32, u), {
      cast: [he],
      sun: [-0.4, 0.14],
      luggage: false,
      ...back,
    });
  },
  soloClose(t, u) {
    const he = solo(t, -0.1);
    return view(V3.lerp(near(he, -0.25, -0.05, 0.85), near(he, -0.15, -0.04, 0.95), u), near(he, 0, -0.06, 0), 34, {
      cast: [he],
      sun: [0.35, 0.2],
      luggage: false,
      ...back,
    });
  },
  dolly(t, u) {
    const eyes = [
      [0.1, 1.3, 4.6],
      [0.2, 1.35, 8.5],
      [0.3, 1.4, 13.5],
    ];
    const others = DANCER_IDS.map((_, index) => {
      const spot = slotOf(index);
      return dancer(index, t, { ...spot, z: spot.z - 0.8, ry: 0 });
    });
    return view(path3(eyes, u), drift([0, 1.25, 1.6], [0, 1, 0], u), 32, {
      cast: [...coupleCast(t, 0, 1.6, 0.9), ...others],
    });
  },
  frame(t) {
    // The camera at z = 4.4 looks through the frame at 2.45 to the couple at -13.5, so all three
    // depths belong together.
    return view([0.02, 1.3, 4.4], [0, 1.2, -6], 30, {
      cast: [...coupleCast(t, 0, -13.5, 0.9), ...holders(t)],
      frame: [0, 1.22, 2.45],
      luggage: false,
      ...back,
    });
  },
  dance1: group([0.5, 1.1, 5.3], [-0.4, 1.15, 4.9], [0, 1.02, 0], 40),
  dance2: group([-2.3, 1.4, 4.1], [-1, 1.3, 4.6], [0.1, 1.0, 0], 42),
  dance3: group([0, 1.1, 3.6], [0, 1.25, 5.4], [0, 1.05, 0], 42),
  dance4: group([2.2, 1.9, 4.6], [0.4, 1.7, 5.3], [0, 0.95, 0], 42),
  dancersL: some([0, 1, 2], [0.5, 1.2, 2.9], [0.1, 1.25, 2.8], [0, 1.2, 0], 40),
  dancersR: (t, u) => ({
    ...some([7, 8, 9], [-0.5, 1.2, 2.9], [-0.1, 1.25, 2.8], [0, 1.2, 0], 40)(t, u),
    lamp: [0.5, 0, 1],
  }),
  ballerinas: some([2, 3, 4], [0.9, 0.7, 3.1], [0.3, 0.75, 3], [0, 1.05, 0], 42),
  feet: some([3, 7, 6, 9], [0.7, 0.3, 2.3], [-0.3, 0.28, 2.2], [0, 0.34, 0], 40),
  /** While the others dance, one tries what it would be like. */
  triesWheel(t, u) {
    const car = parked(0);
    // He is the second of those who sit in the full car later, taken out of `ten` with his seat.
    // Until 75.3 he looks from side to side; then his head comes to rest and his face changes.
    const driver = ten(car.m, t)[1]!;
    driver.pose.face = t > 75.3 ? 'happy' : 'sly';
    driver.pose.neck = [0, t > 75.3 ? 0.1 : 0.55 * sin(3.4 * t), 0];
    return view(M4.point(car.m, drift([-0.4, 2.1, 2.1], [0.1, 1.95, 1.6], u)), M4.point(car.m, [0.3, 1.15, 0]), 30, {
      car,
      cast: [driver],
    });
  },
  circle(t, u) {
    const around = DANCER_IDS.map((_, index) => {
      // Ten people share the circle evenly, so the 10 must stay equal to the number of
      // `DANCER_IDS`. An `ry` of the angle plus PI faces the middle: number 0 stands at (0, 3)
      // when `t` is 108 and looks towards the car.
      const angle = (index / 10) * 2 * PI + 0.35 * (t - 108);
      return dancer(index, t, { x: 3 * sin(angle), z: 3 * cos(angle), ry: angle + PI });
    });
    // The only car for miles, and all go round it.
    const car: CarState = { m: M4.rotY(0.5), spin: 0, door: 0 };
    return view([0.6 * sin(u), 4.6 - 0.6 * u, 7.6], [0, 0.6, 0], 44, {
      car,
      road: 7,
      cast: [...pair(car.m, t), ...around],
    });
  },
  lampField(t, u) {
    const one = placed(hitcher(0, { x: 0, z: 0, ry: 0.15 }, t));
    one.pose.neck = [0, 0.1 * sin(t), 0.08 * sin(PI * beatAt(t))];
    return view(drift([-0.7, 1.25, 2.9], [-0.45, 1.3, 2.6], u), [0.16, 1.25, 0], 42, {
      cast: [one],
      bloom: true,
      lamp: [0.42, 0, 0.06],
      luggage: false,
    });
  },
  golden3: golden([0.9, 1.25, 2.4], [0.6, 1.3, 2.1], 38, 0.14),
  golden4: golden([0.05, 1.35, 2.2], [0, 1.36, 1.75], 36),
  shadows: shadowPlay(0.25),
  shadows2: shadowPlay(-0.35),
  /** Who gives away his car should look the other one in the eye. */
  keys(t, u) {
    const k = rise(t, 119.9, 120.7);
    const he = placed(singerAt('he', still, { x: 0.42, z: 0.2, ry: -1.05 }, t));
    const old = placed(dancer(1, t, { x: -0.42, z: 0.2, ry: 1.05 }, still));
    // The arm is changed on an actor who has been placed already, so he is placed again; otherwise
    // the forearm would still be where it was before. One gives with the right and the other takes
    // with the left, as they face each other.
    const give = (one: CastActor, side: 'L' | 'R') => {
      one.pose[`sh${side}`] = V3.lerp([0.05, 0, 0.12], [0.95, 0, 0], k);
      one.pose[`el${side}`] = [lerp(0.2, 0.75, k), 0, 0];
      return placed(one);
    };
    const giver = give(he, 'R');
    const others = [0, 2, 5, 6].map((index, at) => dancer(index, t, { x: -2 + at * 1.35, z: -1.6, ry: 0.1 }));
    const she = goldenCast(t, 1.45, 0.35)[1]!;
    she.pose.ry = -0.9;
    return view(drift([0, 1.35, 3.4], [-0.05, 1.32, 2.9], u), [0.08, 1.2, 0], 40, {
      cast: [giver, give(old, 'L'), ...others, she],
      keys: M4.point(giver.m!.foreR, [0, -0.36, 0.03]),
      bloom: true,
    });
  },
  hands: (_t, u) =>
    view([0, 0.56, 0.86 - 0.08 * u], [0, 0.505, 0], 40, { hands: true, bloom: true, sun: [0.1, 0.16], luggage: false }),

  carFull(t, u) {
    const car = fullCar(t);
    return view(drift([-2.5, 1.55, 3.4], [-2.4, 1.45, 5.9], u), V3.lerp([-0.3, 1.05, -4], [-0.2, 1.15, 0.8], u), 44, {
      car,
      road: 0,
      cast: ten(car.m, t),
    });
  },
  thumbs(t, u) {
    const [he, she] = [
      singerAt('he', [[0, 'hitch']], { x: -0.15, z: 0, ry: 0.1 }, t, { grips: { L: 'relax', R: 'thumb' } }),
      singerAt('she', [[0, 'hitch']], { x: -0.95, z: 0.1, ry: 0.15 }, t, { grips: { L: 'relax', R: 'thumb' } }),
    ];
    return view(drift([0.1, 1.2, 4.2], [0.1, 1.3, 5.6], u), [-0.1, 1.1, 0], 38, {
      road: 3.9,
      cast: [he, she],
      lamp: [-1.75, 0, -0.15],
      bloom: true,
    });
  },

  // ── What they have photographed ──
  photoLamp(t) {
    const one = { ...hitcher(0, { x: -3.3, z: 0, ry: 0.15 }, t), base: lampPlace };
    return view(M4.point(lampPlace, [-2.9, 1.35, 2.6]), M4.point(lampPlace, [-3.05, 1.2, 0]), 42, {
      cast: [one],
      road: 0,
      roll: 0.12,
    });
  },
  photoChin(t) {
    // Takes the scene at the true second of the photograph, so the gesture is the same, and moves
    // and tilts the camera. `u` is fixed at 0.5 because a photograph stands still.
    const world = SCENES.chin!(t, 0.5);
    return { ...world, eye: V3.add(world.eye, [-0.15, 0.1, 0.35]), roll: -0.16 };
  },
  photoSelfie(t) {
    const world = SCENES.selfieClose!(t, 0.6);
    // He is the first in the cast of `selfieClose`. The change comes after `view` has placed him,
    // which will do for a face but not for a joint.
    world.cast[0]!.pose.face = 'sleep';
    return { ...world, fov: 44 };
  },
  photoAll(t) {
    return view([0.1, 1.5, 6.4], [0, 1, 0], 44, { cast: fieldCast(t) });
  },
  photoFrame(t) {
    return { ...SCENES.frame!(t, 0), eye: [0.3, 1.35, 5], fov: 34 };
  },
  photoGolden(t) {
    // `goldenCast` gives him first and her second, as `keys` also counts on. Here he alone is
    // kept.
    const [he] = goldenCast(t, 0, 0);
    he!.pose.face = 'half|oh';
    he!.pose.blink = true;
    return view([0.2, 1.5, 1.2], [0.27, 1.5, 0], 38, { cast: [he!], roll: 0.1 });
  },
  photoCar(t) {
    const car = fullCar(t);
    // Eye and target are in the car's measure, so the view from behind stays with it wherever
    // `fullCar` has got to.
    return view(M4.point(car.m, [1.4, 1.7, -5.2]), M4.point(car.m, [0, 1, 0]), 40, {
      car,
      road: 0,
      cast: ten(car.m, t),
    });
  },
};
/**
 * The `cam` must be a key of `SCENES`; the `!` does not check it, and an unknown name fails at the
 * call. The closing shot, `photos`, has no entry here and cannot be passed.
 */
export const worldFor = (t: number, { cam, start, end }: Take): World => SCENES[cam]!(t, span(t, start, end));
