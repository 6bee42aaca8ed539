/*
 * Turns a moment of the film into a plain description of one frame: camera, actors, weapon,
 * overlay, blur and title. `stage` picks the shot by real time, then asks for the camera, actors
 * and gun at the shown time, which can lag while the picture stutters. The camera has to come
 * first, because the actors and the sway of the gun are worked out from the eye.
 */
import { ease, within } from '#kits/films/frame.ts';
import type { V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Actor } from './cast.ts';
import type { GunState } from './gun.ts';
import { actorsAt, isDark, modelAt } from './people.ts';
import { wordsLeft } from './script.ts';
import { cameraAt, moments, type Screen, type Shot, shotOf, shownAt, type View } from './track.ts';
import type { ENV, SetName } from './world.ts';

export interface Hud {
  /** A name and a number, `СЕЛО|19`. */
  map: string;
  stance: string;
  /**
   * Counts the words left in the script, not rounds.
   */
  ammo: string;
  belt?: boolean;
  cross?: 'dot' | 'ticks';
  drop?: boolean;
}
export interface Stage {
  t: number;
  screen: Screen;
  set: SetName;
  /** Its `env` lights the world in place of the set's own light. */
  camera: View & { env?: keyof typeof ENV };
  actors: Actor[];
  gun: GunState;
  /**
   * Null for shots without a `map`, whatever else they set.
   */
  hud: Hud | null;
  noHud?: boolean;
  arrow: { x: number; y: number; w: number; h: number } | null;
  /** How blurred the world is, and the card that lies over it. */
  blur: number;
  title?: { name: string; k: number };
}

/** Weapons are lowered where somebody is polite. */
const lowAt = (t: number): number =>
  Math.max(
    within(t, 24.2, 26.8, 0.4),
    within(t, 28, 33, 0.5),
    within(t, 69, 72, 0.4),
    within(t, 77.6, 85, 0.6),
    within(t, 52, 53.2, 0.5),
  );

function gunAt(shot: Shot, t: number, view: View): GunState {
  // The view 0.08 seconds earlier shows how fast the player turns. Half the sideways change, held
  // to 0.05 either way, pushes the gun against the turn: a change of 0.2 gives 0.1, is cut to
  // 0.05, and moves it by -0.05.
  const before = cameraAt(shot, t - 0.08).fwd;
  const turn = clamp((view.fwd[0] - before[0]) * 0.5, -0.05, 0.05);
  // The same factor as in `cameraAt`, so the hands swing in time with the head.
  const step = (view.eye[0] + view.eye[2]) * 4.4;
  const sway: V = [-turn + 0.006 * Math.sin(step), 0.005 * Math.cos(2 * step), 0];
  return {
    mode: shot.gun,
    flash: false,
    ...(shot.twoHand && { twoHand: true }),
    sleeve: shot.sleeve ?? 'sleeve',
    low: lowAt(t),
    sway,
    t,
  };
}

/** Everything that a frame shows. */
export function stage(time: number): Stage {
  const shot = shotOf(time);
  // The slow stretch starts and ends with the `ctrlOut` shot, so the shown time stays inside the
  // shot picked by real time.
  const t = shownAt(time);
  const view = cameraAt(shot, t);
  const { map, stance = 'stand', belt, cross, drop } = shot;
  // The inventory and model screens also use the `road` set and come after `closes`, so they get
  // the night light too.
  const isNight = (shot.set === 'road' && t >= moments.closes) || (shot.set === 'cellar' && isDark(t));
  const naming = shot.set === 'bunker' ? ease((t - 7.9) / 0.35) : 0;
  const ending = shot.screen === 'end' ? ease((t - shot.start) / 0.3) : 0;
  // Ammo is counted by real time, so it keeps falling while the picture stands still. The two
  // titles can't meet, as one needs the bunker and the other the end screen.
  return {
    t,
    screen: shot.screen,
    set: shot.set,
    camera: { ...view, ...(isNight && { env: 'night' as const }) },
    actors:
      shot.screen === 'model'
        ? [modelAt(t)]
        : shot.screen === 'world' || shot.screen === 'end'
          ? actorsAt(shot.set, t, view.eye)
          : [],
    gun: gunAt(shot, t, view),
    hud: map
      ? {
          map,
          stance,
          ammo: `${wordsLeft(time)}`,
          ...(belt && { belt }),
          ...(cross && { cross }),
          ...(drop && { drop }),
        }
      : null,
    noHud: naming > 0.5,
    arrow:
      shot.screen === 'model' && t > 47.4 && t < moments.turns
        ? { x: 238 + 10 * Math.sin(7 * t), y: 214, w: 130, h: 46 }
        : shot.screen === 'model' && t > moments.turns + 1.6
          ? { x: 262 + 10 * Math.sin(7 * t), y: 282, w: 130, h: 46 }
          : null,
    blur: Math.max(naming, ending) * 3,
    ...(naming > 0 && { title: { name: 'name', k: naming } }),
    ...(ending > 0 && { title: { name: 'end', k: ending } }),
  };
}
