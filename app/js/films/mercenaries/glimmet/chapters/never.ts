// What happened before. None of it did.
import { GlimmetCast } from '../../kit/cast.ts';
import { hands, sitFloor, stand } from '../acting.ts';
import { faceCam } from '../lair.ts';
import {
  type Actor,
  cam,
  clamp,
  ease,
  lerp,
  M4,
  type PoseRecord,
  type Scene,
  type SceneCard,
  says,
  V3,
} from '../scene.ts';
import { card } from '../stage.ts';
import type { Shot } from '../timeline.ts';

/**
 * The scratches jump 12 times a second through three positions, -30, 10 and 50. At 0.1 seconds the
 * step is 1, which gives x 10.
 */
const oldFilm = (lt: number): SceneCard => ({
  tex: 'scratches',
  x: -30 + 40 * Math.floor((lt * 12) % 3),
  y: 0,
  w: 990,
  h: 540,
  alpha: 0.32,
});
/**
 * Grade, vignette and grain come after the spread, so they win over anything a scene sets. Cards
 * are joined instead, with the scratches first, so a scene can add its own without losing them.
 */
const never = (scene: Omit<Scene, 'set'>, lt: number): Scene => ({
  set: 'recap',
  ...scene,
  cards: [oldFilm(lt), ...(scene.cards ?? [])],
  grade: [1.08, 0.94, 0.72, 0.45],
  vignette: 0.8,
  grain: 0.05,
});
function previously(t: number, lt: number): Scene {
  // The title shrinks from 1.5 times its size to full frame in a quarter second. Position and size
  // use the same factor to keep it centred: at 1.5 it begins at x -240 and is 1440 wide, so its
  // middle is still 480.
  const pop = lt < 0.25 ? lerp(1.5, 1, ease(lt / 0.25)) : 1;
  return never(
    {
      actors: [],
      camera: cam([-15 + lt * 0.8, 4.2, 13], [0, -1.2, -2], 46),
      cards: [{ tex: 'previously', x: 480 - 480 * pop, y: 270 - 270 * pop, w: 960 * pop, h: 540 * pop }],
      post: { flash: clamp(0.8 - lt * 3) },
    },
    t,
  );
}
/** He has enough. */
function fullUp(t: number, lt: number): Scene {
  const him: Actor = {
    cls: 'hulmar',
    team: 'red',
    grips: { L: 'open', R: 'relax' },
    face: says('hulmar', t, { mouth: 'smile', eyes: 'half', brows: 'up' }),
    pose: stand('hulmar', -0.5, 0, 0.35, {
      nk: [0.02, -0.35, 0],
      hL: [0.36, 0.2 + 0.02 * Math.sin(t * 3), 0.42],
      hR: [-0.12, -0.05, 0.26],
    }),
  };
  // The sandwiches have a fixed place between the two and hang on no hand. Moving either actor
  // means moving them too.
  return never(
    {
      actors: [
        him,
        {
          cls: 'salvik',
          team: 'red',
          face: { mouth: 'o', eyes: 'wide', brows: 'up' },
          pose: stand('salvik', 0.95, 0.35, -1.1, { hL: [0.14, 0.06, 0.42], hR: [-0.14, 0.06, 0.42] }),
        },
      ],
      props: [{ kind: 'sandwiches', at: [0.55, 1.12, 0.52] }],
      camera: cam([0.25, 1.55, 3.5 - 0.08 * lt], [0.1, 1.3, 0], 38),
    },
    lt,
  );
}
function wrong(t: number, lt: number): Scene {
  // Built before the scene because the tears are placed from his solved pose and the camera is
  // aimed at him.
  const him: Actor = {
    cls: 'slinque',
    team: 'tarq',
    grips: { R: 'open' },
    face: says('slinque', t, { mouth: 'frown', brows: 'sad', eyes: lt > 2.2 ? 'shut' : 'half' }),
    pose: stand('slinque', 3, 0.2, 0.2, { nk: [0.15, 0.1, 0.08], hR: [-0.05, 0.12, 0.2] }),
  };
  return never(
    {
      actors: [him],
      // Tears, as far as one can tell through a mask.
      fx: [0, 1].map((k) => {
        // Runs from 0 to 1 about every 1.1 seconds and starts over. The second tear is half a
        // round behind, so one is halfway down when the other begins.
        const fall = (lt * 0.9 + k * 0.5) % 1;
        // Measured from the solved head, so the tears follow a change of stance. Each sinks 0.16
        // and fades from 1 to 0.3 on the way.
        const eye = V3.add(GlimmetCast.solve('slinque', him.pose!).pts.head, [
          k ? -0.035 : 0.055,
          0.01 - 0.16 * fall,
          0.112,
        ]);
        return { kind: 'glow', p: eye, s: 0.04, col: [0.6, 0.85, 1], alpha: 1 - fall * 0.7 };
      }),
      camera: faceCam(him, 1.05 - 0.03 * lt, 0, 0.1, 34),
    },
    lt,
  );
}
function swept(t: number, lt: number): Scene {
  // One swing for both the mop's shift and its tilt, so it leans towards the side it moves to or
  // away from it consistently. A full sweep takes about 2.4 seconds.
  const sw = Math.sin(2.6 * t);
  const him: Actor = {
    cls: 'grennik',
    team: 'red',
    grips: { L: 'grip', R: 'grip' },
    face: says('grennik', t, { mouth: 'smile' }),
    pose: stand('grennik', -6, 0, 0.25, { nk: [0.05, 0.1, 0], hR: [-0.08, -0.05, 0.36], hL: [0.08, 0.22, 0.3] }),
  };
  // The mop is tilted around its own origin first and moved into place last. With the translation
  // on the right, the tilt would swing it around the set's origin. The grenades are stacked 0.13
  // apart.
  return never(
    {
      actors: [him],
      props: [
        { kind: 'mop', M: M4.chain(M4.translate(-5.9 + 0.1 * sw, 0.98, 0.48), M4.rotZ(0.12 * sw), M4.rotX(-0.22)) },
        { kind: 'bucket', at: [-5.1, 0, 0.35] },
        ...[0, 1, 2, 3].map((k) => ({
          kind: 'grenade',
          at: [-7.1 - k * 0.0, 0.12 + k * 0.13, -0.5],
          yaw: Math.PI / 2,
        })),
      ],
      camera: cam([-5.7, 1.45, 3.7 - 0.08 * lt], [-5.95, 1.05, 0], 38),
    },
    lt,
  );
}
/** On the parapet, with his legs over the water. */
const dangling = (cls: 'zippet', x: number, options: Parameters<typeof sitFloor>[4]): PoseRecord => ({
  ...sitFloor(cls, x, 1.38, 0, options),
  p: [x, 0.66, 1.4],
  fLw: [x + 0.14, 0.24, 1.86],
  fRw: [x - 0.14, 0.2, 1.8],
  kL: [0.1, 0.7, 1],
  kR: [-0.1, 0.7, 1],
});
/**
 * The dangling pose fixes the seat at z 1.4, and cup and camera target repeat that depth. A
 * different parapet position has to be changed in all of them.
 */
function noHurry(t: number, lt: number): Scene {
  const him: Actor = {
    cls: 'zippet',
    team: 'tarq',
    grips: { L: 'open', R: 'open' },
    face: says('zippet', t, { mouth: 'smile', eyes: 'half' }),
    pose: dangling('zippet', 6, {
      splay: 0.9,
      nk: [-0.05, 0, 0.04 * Math.sin(t)],
      hL: [0.42, -0.1, 0.3],
      hR: [-0.42, -0.1, 0.3],
    }),
  };
  return never(
    {
      actors: [him],
      props: [{ kind: 'sodaCup', at: [6.5, 0.56, 1.4] }],
      camera: cam([6.4, 1.05, 4.4 - 0.06 * lt], [6, 0.72, 1.4], 38),
    },
    lt,
  );
}
function everybodyPassed(t: number, lt: number): Scene {
  const row = ['zippet', 'korvash', 'hulmar', 'salvik', 'slinque', 'grennik'] as const;
  // The absolute value turns the sine into bounces that do not go below the floor. The singer
  // takes number 0 and the row 1 to 6, so each has a different phase.
  const jump = (k: number) => Math.abs(Math.sin(t * 5 + k * 1.3));
  return never(
    {
      actors: [
        {
          cls: 'tinkrel',
          team: 'tarq',
          eyewear: 'none',
          gun: 'guitar',
          face: says('tinkrel', t, { mouth: 'grin', open: 0.5 }),
          pose: stand('tinkrel', 0, 0.75, 0, { y: 0.16 * jump(0), ...hands('guitar') }),
        },
        ...row.map((cls, k): Actor => {
          // Centres six people on 0: the first stands at -2.3 and the last at 2.3. The yaw of -x *
          // 0.08 turns the outer ones slightly inwards.
          const x = (k - 2.5) * 0.92;
          const up = 0.24 * jump(k + 1);
          return {
            cls,
            team: k % 2 ? 'tarq' : 'red',
            hat: 'party',
            grips: { L: 'open', R: 'open' },
            face: { mouth: 'grin', open: 0.7 },
            pose: stand(cls, x, -0.35, -x * 0.08, { y: up, hL: [0.22, 0.66, 0.1], hR: [-0.22, 0.66, 0.1] }),
          };
        }),
      ],
      camera: cam([0, 1.5, 6 - 0.12 * lt], [0, 1.2, 0], 40),
      fx: Array.from({ length: 26 }, (_, k) => {
        // Each scrap falls from 2.7 to 0.1 in about 2.9 seconds and begins again at the top. The
        // offset per number spreads them over the height from the first frame.
        const fall = (lt * 0.35 + k * 0.137) % 1;
        const col = [
          [1, 0.3, 0.3],
          [0.3, 0.7, 1],
          [1, 0.85, 0.2],
        ][k % 3]!;
        // The scatter comes from the scrap's number and not from chance, so the same moment gives
        // the same picture each time it is drawn.
        return {
          kind: 'puff' as const,
          p: [Math.sin(k * 2.4) * 3, 2.7 - 2.6 * fall, 0.9 + Math.cos(k * 1.7) * 0.7],
          s: 0.05,
          col,
          alpha: 1,
        };
      }),
    },
    lt,
  );
}

/**
 * The title card at the end is told to last 2.5 seconds, the length of its own entry, and has to
 * be adjusted with it.
 */
export const shots: readonly Shot[] = [
  [144, 147.6, 'previously', previously],
  [147.6, 151.1, 'fullUp', fullUp],
  [151.1, 154.6, 'wrong', wrong],
  [154.6, 158, 'swept', swept],
  [158, 161.3, 'noHurry', noHurry],
  [161.3, 164.5, 'passed', everybodyPassed],
  [164.5, 167, 'never', (_, lt) => card('bigNever', lt, 2.5, { from: 1.06, to: 1 })],
];
