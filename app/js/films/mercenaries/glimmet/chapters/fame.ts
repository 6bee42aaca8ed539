// At last there is a public, and it screams.
import { also } from '../acting.ts';
import { crowd, rocker } from '../lessons.ts';
import { cam, clamp, type Scene, type SceneFx, type SceneProp, says } from '../scene.ts';
import type { Shot } from '../timeline.ts';

const speakersOn = (x: number): SceneProp[] => [
  { kind: 'speaker', at: [x, 0, -3], yaw: 0.2 },
  { kind: 'speaker', at: [x, 1.2, -3], yaw: 0.3 },
];
/**
 * Three beams 1.3 apart around x: for 4.6 they stand at 3.3, 4.6 and 5.9. Each swings up to 0.4
 * either way, and the offset of 2 per beam keeps them from swinging together.
 */
const spots = (t: number, x: number): SceneFx[] =>
  [0, 1, 2].map((k) => ({
    kind: 'shaft',
    p: [x + (k - 1) * 1.3, 2.4, -2.8],
    s: [1.1, 4.8],
    col: [
      [1, 0.4, 0.8],
      [0.4, 0.7, 1],
      [1, 0.8, 0.3],
    ][k]!,
    alpha: 0.65,
    spin: 0.4 * Math.sin(t * 2.2 + k * 2),
  }));
function star(t: number, lt: number): Scene {
  // The head shakes at the same rate of 8.4 that pulses both cards below, so picture and player
  // share one beat. The body rocks at half that rate.
  const him = also(rocker(t, { nk: [0.35 * Math.sin(t * 8.4), 0, 0], sp: [-0.12 + 0.08 * Math.sin(t * 4.2), 0, 0] }), {
    face: lt > 3.6 ? { mouth: 'grin', eyes: 'shut' } : {},
  });
  // The opening flash starts at 0.7 and is gone after about 0.23 seconds.
  return {
    set: 'dark',
    actors: [him],
    props: speakersOn(3.4),
    fx: spots(t, 4.6),
    cards: [
      { tex: 'warpHaze', x: 0, y: 0, w: 960, h: 540, alpha: 0.16 + 0.08 * Math.sin(t * 8.4) },
      { tex: 'streaks', x: -60, y: -34, w: 1080, h: 608, additive: true, alpha: 0.25 + 0.2 * Math.sin(t * 8.4) },
    ],
    camera: cam([7.6 - 0.1 * lt, 0.55, -0.6], [4.75, 1.05, -2.1], 38, { roll: 0.1 * Math.sin(t * 2.1) }),
    post: { flash: clamp(0.7 - lt * 3) },
  };
}
function fans(t: number, lt: number): Scene {
  // A cut inside the shot. It falls 3 seconds after the start at 322.2, hence the lt - 3 in the
  // upper camera. The light beams are left out of the view from above.
  const isAbove = t >= 325.2;
  // Only salvik has lines here. His crowd face is handed to says as the base, so his own
  // expression is the starting point.
  return {
    set: 'dark',
    actors: crowd(t, true).map((actor) =>
      actor.cls === 'salvik' ? also(actor, { face: says('salvik', t, actor.face) }) : actor,
    ),
    props: speakersOn(-5),
    things: [{ thing: 'crab', at: [-2 + 0.1 * Math.sin(t * 5), 0, 0.4], yaw: 0.5 * Math.sin(t * 1.7), s: 1.35 }],
    fx: isAbove ? [] : spots(t, -2),
    camera: isAbove
      ? cam([-2, 2.9 - 0.3 * (lt - 3), 2.6 - 0.2 * (lt - 3)], [-2, 0.35, 0.3], 42)
      : cam([-2 + 0.1 * lt, 1.95, 4.9], [-2, 1.5, 0.3], 40),
  };
}
function thankYou(t: number, lt: number): Scene {
  // The player is held at time 0 and only bows: deepest at 0.6 seconds with 0.5, upright again at
  // 1.2, and the clamp prevents a second bow.
  const him = rocker(0, { nk: [0.1, 0, 0], sp: [0.5 * Math.sin(clamp(lt / 1.2) * Math.PI), 0, 0] });
  return {
    set: 'dark',
    actors: [also(him, { face: says('tinkrel', t, { mouth: 'smile', eyes: 'half', beard: true }) })],
    props: speakersOn(3.4),
    fx: spots(t, 4.6),
    camera: cam([7.1, 1.1, -1.3], [4.8, 1.0, -2.15], 34),
  };
}

/**
 * fans and its inner cut at 325.2 belong together: a new start time needs a new cut time and a new
 * offset in the camera.
 */
export const shots: readonly Shot[] = [
  [317, 322.2, 'star', star],
  [322.2, 328.2, 'fans', fans],
  [328.2, 331, 'thankYou', thankYou],
];
