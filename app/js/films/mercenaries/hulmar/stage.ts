/*
 * Answers what is to be drawn at second `t`: set, actors, light, camera and extras. `stage` finds
 * the running cut, gives its maker the film's time and the time since the cut began, and lays the
 * result over a few defaults. Most makers come from helpers, one for each kind of shot: him in the
 * warehouse, the form, his tellings, the legend and the battle. No state is kept between calls
 * here, so frames can be asked for in any order.
 */
import { ease } from '#kits/films/frame.ts';
import { span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { lineupAt } from '../kit/lineup.ts';
import { cam, headPos, type Shot, shake } from '../kit/stage.ts';
import type { Env, Stage } from '../kit/types.ts';
import { ballGone, faceAt, laughAt, seatedAt, seatedGun } from './acting.ts';
import {
  afterwards,
  battleHulmar,
  bicycleAt,
  fireFrom,
  firstTelling,
  flashAt,
  polite,
  realFence,
  rider,
  secondTelling,
  tarqActors,
} from './outside.ts';
import { BALL, BATTLE_ENV, type SetName, TABLE, TELLY, WAREHOUSE_ENV, yardEnv } from './sets.ts';

/**
 * One frame's description. The optional fields are switches for single scenes; a maker that leaves
 * one out does not ask for that thing.
 */
export interface HulmarStage extends Stage {
  t: number;
  /**
   * Left out by the form and the closing card, which are pictures without a place.
   */
  set?: SetName | 'lineup';
  camera: Shot;
  env: Env;
  /** Pickets of the garden fence, each in its place. */
  fence?: readonly Matrix[];
  /** What his third telling needs. */
  legend?: boolean;
  /** The paper in the typewriter, over the whole picture; how it is stamped. */
  form?: { zoom: number; stamp: 0 | 1 | 2 };
  /** The neighbour's tape; `near` 1 fills the picture. */
  tape?: number;
  /** Draws him and the ball before what is soft. */
  ball?: V;
  /** Whoever is as soft as the room behind him. */
  blurSplit?: 'hulmar';
  /**
   * Asked for in the first two tellings and after the battle; the legend has none.
   */
  turnips?: boolean;
  /**
   * `battle` asks for it on behalf of its cuts; the tellings do not.
   */
  porch?: boolean;
}

/**
 * `t` is the film's second and `u` the seconds since the cut began. A maker need not return shot,
 * time or light, because `stage` fills them in.
 */
type Maker = (t: number, u: number) => Omit<HulmarStage, 'shot' | 't' | 'u' | 'env'> & { env?: Env };
interface Cut {
  /**
   * The cut runs from this second, inclusive, until the next one's `from`.
   */
  from: number;
  /**
   * Comes out as `shot` and need not be unique: the charge and the firing are both `battleA`.
   */
  id: string;
  make: Maker;
}

// ── In the warehouse ──

/** Him on his box, seen by a camera that knows where his head is. */
const inside =
  (camera: (head: V, t: number, u: number) => Shot, more: Partial<HulmarStage> = {}): Maker =>
  (t, u) => {
    // The pose has to come first, because the camera is placed by the head that results from it.
    const hulmar = seatedAt(t);
    // Carries the ball away in a small arc. At 0 it lies on its crate; halfway it is 0.05 higher;
    // at 1 the sine is zero again and it rests at about [0.33, 0.44, -0.32], beside him.
    const gone = ballGone(t);
    return {
      set: 'warehouse',
      hulmar,
      face: faceAt(t),
      camera: camera(headPos(hulmar), t, u),
      shafts: true,
      ball: [BALL[0] - 0.55 * gone, BALL[1] + 0.08 * Math.sin(Math.PI * gone) - 0.06 * gone, BALL[2] - 0.42 * gone],
      ...more,
    };
  };
/**
 * The camera stands at an offset from his head and creeps along that line, `drift` being the part
 * of the distance covered each second. At the default 0.012 a shot of 2.2 seconds ends 2.6 per
 * cent closer. Since both eye and aim start from the head, he keeps his place in the picture while
 * he moves. `ax` and `ay` shift only the aim.
 */
const near = (dx: number, dy: number, dz: number, fov: number, blur = 0.5, drift = 0.012, ax = 0, ay = -0.03): Maker =>
  inside(
    (h, t, u) =>
      cam(
        V3.add(V3.add(h, [dx, dy, dz]), V3.mul([dx, dy, dz], -drift * u)),
        V3.add(h, [ax, ay + 0.002 * Math.sin(t), 0]),
        fov,
      ),
    {
      blur,
    },
  );

/**
 * A function as `stamp` lets the stamp fall in the middle of a shot, as at 1.35 and 87.75; a
 * number keeps one state throughout. The page grows by 0.012 a second, so that it never stands
 * quite still.
 */
const paper =
  (stamp: 0 | 1 | 2 | ((t: number) => 0 | 1 | 2), zoom = 1.04): Maker =>
  (t, u) => ({
    kind: 'card',
    camera: cam([0, 1, 3], [0, 1, 0], 40),
    form: { zoom: zoom + 0.012 * u, stamp: typeof stamp === 'function' ? stamp(t) : stamp },
  });

// ── Outside ──

const told =
  (
    version: (t: number) => Pick<HulmarStage, 'actors' | 'fence'>,
    gold: number,
    camera: (t: number, u: number) => Shot,
    isInside = false,
  ): Maker =>
  (t, u) => ({
    set: 'yard',
    env: isInside ? fromBehind(yardEnv(gold)) : yardEnv(gold),
    ...version(t),
    camera: camera(t, u),
    wash: [1, 0.86, 0.6, 0.05 + 0.03 * gold],
    turnips: gold < 3,
  });

/** The sun on the other side, when the camera looks away from the fence. */
const fromBehind = (env: Env): Env => ({ ...env, key: { dir: [-0.5, -0.55, 0.62], col: env.key!.col } });

/**
 * Uses the strongest gold, 3, with the sun turned to the other side. Only the bicycle shot brings
 * an actor and a little blur.
 */
const legend =
  (camera: (t: number, u: number) => Shot, withRider = false): Maker =>
  (t, u) => ({
    set: 'yard',
    env: { ...fromBehind(yardEnv(3)), fogNear: 22, fogFar: 120 },
    blur: withRider ? 0.3 : 0,
    legend: true,
    actors: withRider ? [rider(t)] : [],
    camera: camera(t, u),
    wash: [1, 0.82, 0.52, 0.12],
  });

/**
 * What `make` returns is spread last, so a single cut can replace the light, the fence or anything
 * else given here.
 */
const battle =
  (make: (t: number, u: number) => Pick<HulmarStage, 'hulmar' | 'actors' | 'camera'> & Partial<HulmarStage>): Maker =>
  (t, u) => ({ set: 'battle', env: BATTLE_ENV, porch: true, fence: realFence(false), face: faceAt(t), ...make(t, u) });

/**
 * Has to stay sorted by `from`, because `cutAt` takes the last entry that has begun. The final cut
 * has no successor and lasts until the film ends.
 */
const cuts: readonly Cut[] = [
  { from: 0, id: 'form', make: paper((t) => (t > 1.35 ? 1 : 0), 1.02) },
  {
    from: 2.6,
    id: 'hall',
    make: inside((_, _t, u) => cam([-2.9 + 0.1 * u, 2.15, 5.4 - 0.12 * u], [0.05, 1.12, 0], 42)),
  },
  { from: 5.2, id: 'sigh', make: near(0.22, -0.1, 1.5, 34, 0.45, 0.02, 0.05, -0.16) },
  { from: 9, id: 'quiet', make: near(-0.3, 0.02, 0.74, 34, 0.7) },
  {
    from: 11.2,
    id: 'soHigh',
    make: inside((h, _t, u) => cam([0.42, 1.45, 2.15 - 0.03 * u], [0, h[1] - 0.27, 0.2], 34), { blur: 0.35 }),
  },
  { from: 13.55, id: 'blueOne', make: near(-0.12, -0.06, 1.3, 38, 0.6) },
  {
    from: 14.5,
    id: 'firstFence',
    make: told(firstTelling, 0, (_, u) => cam([2.5 - 0.08 * u, 1.2, -3.1], [-0.05, 0.76, 0.2], 44), true),
  },
  { from: 17.75, id: 'firstSum', make: paper(1) },
  { from: 20.85, id: 'howMuch', make: near(-0.16, 0.03, 0.62, 32, 0.75, 0.03) },
  {
    from: 22.75,
    id: 'overTable',
    make: inside((h, _t, u) =>
      cam([TABLE[0] - 0.5, 1.52, TABLE[2] + 1.25], [h[0] - 0.35, h[1] - 0.42 + 0.01 * u, 0], 36),
    ),
  },
  { from: 24.25, id: 'reckons', make: near(0.1, 0.05, 0.5, 30, 0.8, 0.04, 0, 0.01) },
  {
    from: 25.85,
    id: 'remembers',
    make: inside((h, _t, u) => cam([0.6, 1.12, 1.95 - 0.08 * u], [-0.08, h[1] - 0.15, 0], 42), { blur: 0.3 }),
  },
  {
    from: 28.05,
    id: 'asTall',
    make: inside((_, _t, u) => cam([-0.62, 1, 2.05 - 0.06 * u], [0.12, 1.5, 0], 46), { blur: 0.25 }),
  },
  {
    from: 30.05,
    id: 'secondFence',
    make: told(secondTelling, 1.2, (_, u) => cam([-4.9 + 0.25 * u, 1.62, 0.95], [1.2, 0.98, 0.5], 44)),
  },
  {
    from: 31.45,
    id: 'behindFence',
    make: told(secondTelling, 1.2, (_, u) => cam([1.75 - 0.1 * u, 1.5, -3.2], [-0.1, 1.34, 0.2], 46), true),
  },
  { from: 32.75, id: 'secondSum', make: paper(1) },
  { from: 34.95, id: 'pleased', make: near(-0.4, 0.02, 0.8, 34, 0.6) },
  {
    from: 35.797,
    id: 'laughA',
    // Does without `inside`, as the laugh needs a pose of its own. The first number of the offset
    // grows from 0.3 to 0.6 in one second, then falls by 0.34 between `u` 1.2 and 2.0.
    make: (t, u) => {
      const hulmar = seatedGun(
        t,
        [0.3 + 0.3 * Math.min(1, u) - 0.34 * ease((u - 1.2) / 0.8), -0.3, -0.15],
        0.55 - 0.2 * ease((u - 1.2) / 0.8),
        -0.1,
      );
      const h = headPos(hulmar);
      // Grows with the laugh and is zero when its strength is. It is added to the eye but not to
      // the aim, so the view trembles around him.
      const trembles = shake(t, 0.012 * laughAt(t).strength);
      return {
        set: 'warehouse',
        hulmar,
        face: faceAt(t),
        camera: cam(V3.add(V3.add(h, [-0.38, -0.16, 0.62]), trembles), V3.add(h, [0.04, -0.14, 0]), 40),
        blur: 0.8,
        shafts: true,
      };
    },
  },
  {
    from: 38.6,
    id: 'tariff',
    // From behind him: there is a lamp, and somebody who knows tariffs.
    make: inside((_, _t, u) => cam([-0.78 - 0.03 * u, 1.72, -1.12], [-1.02, 1.02, 1.8], 50)),
  },
  { from: 40.9, id: 'special', make: near(-0.34, 0.05, 0.66, 32, 0.75, 0.05) },
  {
    from: 43.85,
    id: 'toTheSky',
    make: inside((_, _t, u) => cam([0.55, 0.98, 1.75 + 0.1 * u], [-0.14, 1.68, 0], 52), { blur: 0.2 }),
  },
  {
    from: 46.2,
    id: 'legendSky',
    make: legend((_, u) => cam([-7 + u, 2.2, 27], [0, 9 + 17 * ease(u / 1.9), 0], 56)),
  },
  { from: 49.15, id: 'legendCrowd', make: legend((_, u) => cam([-7 + 1.8 * u, 3.6 - 0.3 * u, 5], [5, 0.4, 17], 52)) },
  {
    from: 50.9,
    id: 'legendBicycle',
    make: legend((t) => {
      // The camera rides along but covers only 0.8 of the way, while the aim covers 0.97. With the
      // bicycle at x 5 the eye is at 4.4 and looks towards 4.85, so the rider stays in view and
      // still seems to pass.
      const [x] = bicycleAt(t);
      return cam([x * 0.8 + 0.4, 1.3, 3.85], [x * 0.97, 1.02, 6.5], 50);
    }, true),
  },
  { from: 52.75, id: 'soItWas', make: near(0.36, -0.14, 1.25, 38, 0.5, 0.01, 0, 0.02) },
  {
    from: 55.4,
    id: 'armStaysUp',
    make: inside((_, _t, u) => cam([0.75 - 0.03 * u, 1.42, 2.5], [-0.06, 1.5, 0], 40), { blur: 0.2 }),
  },
  { from: 57, id: 'whatTape', make: near(-0.24, 0, 0.72, 34, 0.7, 0.03) },
  { from: 59.05, id: 'television', make: (_, u) => ({ ...televisionShot(u), tape: 0.001 }) },
  {
    from: 61.1,
    id: 'sinks',
    make: inside((_, _t, u) => cam([0.7, 1.4, 2.2 - 0.06 * u], [-0.1, 1.44, 0], 40), { blur: 0.35 }),
  },
  { from: 63.4, id: 'gulps', make: near(0.05, 0.02, 0.58, 32, 0.8, 0.03) },
  {
    from: 64.75,
    id: 'playing',
    // Starts at 2 because the earlier television shot lasted about two seconds, and so takes up
    // the approach where that one stopped. The square then makes it rush: the distance shrinks
    // from 1.15 to roughly 0.53. The tape reaches 1 at 65.767, the very second at which the battle
    // cuts in.
    make: (t, u) => ({ ...televisionShot(2 + u * u * 12), tape: clamp(span(t, 64.95, 65.767)) }),
  },
  {
    from: 65.767,
    id: 'battleA',
    make: battle((t, u) => {
      // The camera's aim swings round within 0.9 seconds, and the motion blur drops from 0.5 to
      // 0.2 as it settles.
      const k = ease(u / 0.9);
      return {
        hulmar: null,
        actors: tarqActors(t),
        // Their faces are in the shade: the sun stands behind them.
        env: { ...BATTLE_ENV, ambTop: [0.7, 0.7, 0.72], ambBot: [0.72, 0.6, 0.5] },
        camera: cam([-5.5, 1.2, 9.5], V3.lerp([-16, 9, 25], [-6, 8, 30], k), 50, -0.08),
        motionBlur: 0.5 - 0.3 * k,
      };
    }),
  },
  {
    from: fireFrom,
    id: 'battleA',
    make: battle((t) => {
      const hulmar = battleHulmar(t, { fire: true, nk: [-0.12, 0.25, 0], lean: 0.12, aim: -0.55, yaw: 0.35 });
      const h = headPos(hulmar);
      // Below his head and looking up, which makes him tower. Time runs three times as fast for
      // the shake, so it rattles with the gun.
      const eye = V3.add(V3.add(h, [0.9, -1.15, 2.7]), shake(t * 3, 0.05));
      return { hulmar, actors: tarqActors(t), camera: cam(eye, V3.add(h, [-0.35, -0.55, 0]), 44), blur: 0.2 };
    }),
  },
  // The flash shows him once more as he was at its beginning.
  {
    from: flashAt + 0.02,
    id: 'flash',
    // Builds the firing shot again, frozen at `flashAt`; its own `u` is reckoned from `fireFrom`,
    // where that cut begins. This cut must start later than `flashAt`, as the 0.02 ensures:
    // otherwise `cutAt` would find this very entry and call it without end.
    make: (t, u) => ({ ...cutAt(flashAt).make(flashAt, flashAt - fireFrom), kind: 'flash', u, t }),
  },
  {
    from: 69.6,
    id: 'inTurnips',
    make: battle((t, u) => ({
      hulmar: afterwards(t),
      actors: polite(t),
      fence: realFence(true),
      turnips: true,
      ball: [0.98, 0.08, -3.05],
      camera: cam([-2.3 + 0.1 * u, 1.25, -0.75], [0.6, 0.68, -3.2], 46),
    })),
  },
  { from: 71.75, id: 'youDidIt', make: near(-0.2, 0.02, 0.9, 34, 0.6, 0.02) },
  {
    from: 73.15,
    id: 'theBall',
    make: inside(() => cam([1.5, 1.1, 1.75], [0.72, 0.68, 0.05], 36), { blur: 0.5, blurSplit: 'hulmar' }),
  },
  { from: 74.38, id: 'whatBall', make: near(0.12, 0, 0.68, 34, 0.7, 0.02) },
  {
    from: 76,
    id: 'lineup',
    // Takes the film's time, not the time since the cut. The row brings its own light, which
    // replaces the warehouse default.
    make: (t) => {
      const { camera, env, ...row } = lineupAt(t);
      return { ...row, set: 'lineup', camera, env };
    },
  },
  { from: 87, id: 'refused', make: paper((t) => (t > 87.75 ? 2 : 1), 1.03) },
  {
    from: 89.5,
    id: 'maker',
    make: (_, u) => ({
      kind: 'card',
      camera: cam([0, 1, 3], [0, 1, 0], 40),
      cards: [{ tex: 'ostler', zoom: 1 + 0.008 * u }],
    }),
  },
];

/**
 * The same place and turn as the crate under it in sets.ts. The television shots are reckoned
 * through this matrix, so they follow if the set is moved here.
 */
export const tvPlace = (): Matrix => M4.chain(M4.translate(...TELLY), M4.rotY(0.85));
function televisionShot(u: number): Omit<HulmarStage, 'shot' | 't' | 'u' | 'env'> {
  // A point in front of the screen in the television's own coordinates, 1.25 away at first and
  // 0.05 nearer for each unit of `u`.
  const front = M4.point(tvPlace(), [-0.05, 0.27, 1.25 - 0.05 * u]);
  return {
    set: 'warehouse',
    hulmar: null,
    camera: cam(front, M4.point(tvPlace(), [-0.05, 0.25, 0]), 40),
    shafts: false,
  };
}

/**
 * Second 40, for example, gives `tariff`, which began at 38.6. A time before 0 matches nothing and
 * falls back to the first cut.
 */
const cutAt = (t: number): Cut => cuts.findLast(({ from }) => from <= t) ?? cuts[0]!;
export const cutTimes = cuts.map(({ from }) => from);

export function stage(t: number): HulmarStage {
  const { id, from, make } = cutAt(t);
  const u = t - from;
  // The order matters: the warehouse light is a default that a maker may replace, while `shot`
  // comes last and is always the id of the cut.
  return { env: WAREHOUSE_ENV, u, t, ...make(t, u), shot: id } as HulmarStage;
}
