// What the whole palace has been about.
import type { Acting } from '#kits/films/person/person.ts';
import { type Pose, solve } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { ShotAt } from './act1.ts';
import { burst } from './fx.ts';
import { originals } from './lines.ts';
import { keeperSize, solveSabrel } from './poses.ts';
import {
  at,
  blank,
  blink,
  ease,
  guard,
  lerp,
  look,
  mix3,
  PI,
  S,
  type Scene,
  sabrel,
  seg,
  VOICE_MOUTH,
  walking,
} from './shots.ts';
import { hookAt } from './world.ts';

/** One does not go to a counter with a sword. */
const isUnarmed = true;

/** He stands behind his counter, as long as anybody remembers. */
function keeper(t: number, pose: Pose = {}, acting: Acting = {}): NonNullable<Scene['keeper']> {
  // The mouth follows his recorded lines at time t, so a shot need not time it.
  const voice = mouthOf(originals, 'keeper', t);
  // What a shot passes comes last and replaces whole entries: a shot that gives `sp` loses the
  // sway set here, and `grips` is not merged by hand.
  return {
    pose: {
      p: [0.05, 0.905, -1.2],
      yaw: 0,
      sp: [0.08 + 0.01 * S(t * 1.7), 0, 0],
      hL: [0.24, -0.14, 0.26],
      hR: [-0.24, -0.14, 0.26],
      ...pose,
    },
    acting: { mood: 'tired', open: voice.open, wide: voice.wide, grips: 'relax', ...acting },
  };
}
/**
 * Turned upside down, so that the handle points up. The origin lies 0.08 below the hook, which
 * puts the bend of the handle at the height of the hook.
 */
const hanging: Scene['umbrellas'][number] = {
  p: [hookAt[0], hookAt[1] - 0.08, hookAt[2] + 0.02],
  turn: [PI, 0, 0],
  open: 0,
};
/**
 * The base of every shot here. It is spread first, so a shot that sets `umbrellas` takes the
 * hanging one away. The `hanging` object itself is shared between frames and must not be changed.
 */
const place = (): Scene => ({ ...blank('cloakroom', 'cloakroom'), umbrellas: [hanging] });
/**
 * Flat on the counter and 0.1 across, since the coin is modelled 1 wide. Shots differ in how far
 * it has been pushed along z.
 */
const tokenOn = (z: number): Scene['coin'] => ({ p: [0.06, 1.066, z], rx: -PI / 2, ry: 0, rz: 0.1, s: 0.1 });

export const arrival: ShotAt = (t) => {
  const since = t - 104.18;
  const isThere = since > 0.75;
  // Time is held at 0.75, so after t = 104.93 `stop` remains the last moment of the walk. The
  // standing figure takes its place from there, and its yaw repeats PI + 0.35, so she does not
  // jump when one replaces the other.
  const stop = walking(Math.min(since, 0.75), 0.75, 1.9, PI + 0.35, 1.5, { isUnarmed }, 8);
  return {
    ...place(),
    keeper: keeper(t, { nk: [0.35 - 0.3 * ease(seg(t, 104.7, 105)), 0.1, 0] }),
    sabrel: isThere
      ? sabrel(stop.pos[0]!, stop.pos[2]!, PI + 0.35, { sp: [0.1 + 0.05 * S(t * 9), 0, 0], isUnarmed })
      : stop,
    camera: look([-1.25, 1.62, 3.3 - 0.2 * seg(t, 104.18, 105.38)], [0.06, 1.58, -0.9], 49),
  };
};

export const handsItIn: ShotAt = (t) => {
  // One value moves the coin, the hand and the camera, which keeps them together.
  const slide = ease(seg(t, 105.55, 106.05));
  const z = lerp(-0.32, -0.44, slide);
  const back = ease(seg(t, 106.2, 106.38));
  return {
    ...place(),
    keeper: keeper(t),
    coin: tokenOn(z),
    sabrel: sabrel(0.28, 0.02, PI + 0.1, {
      isUnarmed,
      hRw: [0.245 + 0.12 * back, 1.125 + 0.06 * back, z + 0.075 + 0.1 * back],
      eR: [-0.8, 0.3, -0.2],
      handR: 'point',
      sp: [0.5, 0, 0],
    }),
    camera: look(
      mix3([-0.34, 1.56, 0.3], [-0.12, 1.44, -0.05], slide),
      mix3([0.12, 1.16, -0.62], [0.07, 1.08, -0.48], slide),
      38,
    ),
  };
};

export const late: ShotAt = (t) => {
  // Rises from 106.7 to 106.95, holds, and falls from 107.1 to 107.35. The product is one glance
  // away and back that drives neck, body and gaze together.
  const looks = ease(seg(t, 106.7, 106.95)) * (1 - ease(seg(t, 107.1, 107.35)));
  return {
    ...place(),
    coin: tokenOn(-0.5),
    keeper: keeper(
      t,
      { nk: [0.12 - 0.3 * looks, 0.9 * looks, 0], sp: [0.08, 0.35 * looks, 0], hR: [-0.12, -0.12, 0.34] },
      { mood: 'determined', gaze: [looks * 0.4, looks * 0.3] },
    ),
    camera: look([0.02, 1.6, 0.42 - 0.3 * ease(seg(t, 107.2, 108.3))], [0.14, 1.6, -1.2], 42),
  };
};

/** The whole guard has come to see how it ends. */
export const please: ShotAt = (t) => {
  // Runs over the whole second of the shot and drives both the tilt of her head and the slow move
  // of the camera.
  const k = seg(t, 108.38, 109.38);
  const mouth = VOICE_MOUTH(t);
  // Built before the scene because the camera needs her solved head. A flat mouth becomes a frown,
  // so she looks unhappy between her words too.
  const her = sabrel(0.2, 0.4, PI, {
    isUnarmed,
    eyes: blink(t, 'wide'),
    mouth: mouth === 'flat' ? 'frown' : mouth,
    hL: [0.07, 0.02, 0.24],
    hR: [-0.07, 0.02, 0.24],
    eL: [0.9, -0.7, 0],
    eR: [-0.9, -0.7, 0],
    handL: 'open',
    handR: 'open',
    nk: [0.1, 0.05, 0.14 * ease(k)],
  });
  const { head } = solveSabrel(her).pts;
  // They turn by their place: 0.175 more than PI at x = 1.75 and 0.075 less at -0.75, so the row
  // does not look drilled.
  const onlooker = (x: number, z: number, tilt: number) =>
    guard(x, z, PI + 0.1 * x, 'low', t, {
      rifle: false,
      visor: 'wide',
      nk: [0.1, 0, tilt],
      hL: [0.1, 0.02, 0.26],
      hR: [-0.1, 0.02, 0.26],
      free: 'open',
    });
  // The guards stand at z = 1.8 and beyond, behind her at 0.4, and the camera looks past her head
  // from the counter's side, so both are in the picture.
  return {
    ...place(),
    sabrel: her,
    guards: [onlooker(-0.75, 2, 0.3), onlooker(0.95, 1.8, -0.3), onlooker(0.2, 2.7, 0.2), onlooker(1.75, 2.6, 0.1)],
    camera: look(at(head, -0.12, 0.02, -1.15 + 0.1 * k), at(head, 0.05, -0.1, 0), 44),
  };
};

const keeperGives = (t: number) => {
  // The right hand goes from his side to out over the counter between 109.75 and 110.3, and his
  // body leans along with it.
  const k = ease(seg(t, 109.75, 110.3));
  return keeper(
    t,
    {
      hR: mix3([-0.2, 0.02, 0.2], [-0.1, 0.16, 0.42], k),
      eR: [-0.9, -0.5, 0],
      nk: [0.02, 0.18 * S(t * 3), 0.08],
      sp: [0.12 * k, 0, 0],
    },
    { mood: 'proud', grips: { R: 'hold', L: 'relax' } },
  );
};

export const relents: ShotAt = (t) => {
  const he = keeperGives(t);
  // Solves the very pose that is drawn and takes a point in the hand's own frame. The umbrella
  // follows the reach without keys of its own; a different pose here would let it float beside the
  // fist.
  const fist = M4.point(solve(he.pose, keeperSize).handR, [0, -0.075, 0.012]);
  // This list replaces the umbrella on the hook, so there is one and not two.
  return {
    ...place(),
    keeper: he,
    // By its middle, the handle towards her.
    umbrellas: [{ p: V3.add(fist, [0.34, 0.04, 0.12]), turn: [0.2, 0.4, 1.45], open: 0 }],
    camera: look([0.2, 1.6, 0.95 - 0.1 * seg(t, 109.38, 110.58)], [0.08, 1.5, -1.2], 44),
  };
};

export const opened: ShotAt = (t) => {
  const open = seg(t, 110.85, 111.05);
  // The second term runs from 111.05 to 111.3, after `open` has reached 1, and lets the canopy
  // swing before it settles.
  const spring = open + 0.12 * S(PI * seg(t, 111.05, 111.3));
  const her = sabrel(0.1, 1, 0.2, {
    isUnarmed,
    hR: [-0.16, 0.1, 0.28],
    eR: [-0.8, -0.8, 0],
    handR: 'grip',
    propR: 'umbrella',
    dirR: [0.06, 1, 0.1],
    canopy: spring,
    eyes: open > 0.3 ? 'shut' : 'open',
    mouth: 'smile',
    nk: [-0.12, 0.1, 0.06],
  });
  // Solved from the same pose, so that the petals start 0.55 above her head wherever she stands.
  const { head } = solveSabrel(her).pts;
  // She holds the umbrella as a prop, so the list on the wall is empty. The petals count their
  // time from 110.85, when the canopy starts to open. The flash is strongest at 111.05 with 0.4
  // and has gone by 111.3.
  return {
    ...place(),
    umbrellas: [],
    sabrel: her,
    petals: t > 110.85 ? burst(77, 70, at(head, -0.1, 0.55, 0), 1.7, t - 110.85, { speed: 2, scale: 0.07 }) : [],
    camera: look([0.45, 1.5, 3.6 - 0.2 * seg(t, 110.58, 111.58)], [0.02, 1.72, 0.9], 46),
    flash: 0.4 * open * (1 - seg(t, 111.05, 111.3)),
    flashColor: [1, 0.85, 0.92],
  };
};

/** He has seen her coat. */
export const theLoop: ShotAt = (t) => {
  const up = ease(seg(t, 111.58, 111.9));
  // Added to the raised position alone, so the wagging grows with `up` and the resting hand keeps
  // still.
  const wag = S(t * 13) * 0.03;
  return {
    ...place(),
    umbrellas: [],
    keeper: keeper(
      t,
      { hR: mix3([-0.24, -0.14, 0.26], [-0.16 + wag, 0.22, 0.32], up), eR: [-0.9, -0.8, 0], nk: [0.16, 0, 0] },
      { mood: 'thinking', brows: 0.6, gaze: [0, 0], grips: { R: 'point', L: 'relax' } },
    ),
    camera: look([0.1, 1.62, 0.35], [0.04, 1.58, -1.2], 40),
  };
};
