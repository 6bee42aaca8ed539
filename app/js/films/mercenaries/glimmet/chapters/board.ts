// The board explains the bacon, and a chord is played.
import { also, between, gunPlace, half, headOf, inHand, irisAt, run, sitFloor, stand, withoutGun } from '../acting.ts';
import { pins } from '../garage.ts';
import { faceCam } from '../lair.ts';
import { irisCards } from '../lessons.ts';
import {
  type Actor,
  type CastId,
  cam,
  clamp,
  ease,
  lerp,
  type Scene,
  type SceneThing,
  says,
  type Team,
  tinkrelHero,
  V3,
} from '../scene.ts';
import { card, guitarist } from '../stage.ts';
import type { Shot } from '../timeline.ts';

// ── The board ──

const warm = { grade: [1.1, 1.02, 0.9, 0.1], vignette: 0.6 } as const;
/**
 * Only the shot's own time lt drives this scene. The walk takes 3 seconds of a 3.8 second shot, so
 * the last 0.8 seconds show both carriers standing still.
 */
function boardComes(_t: number, lt: number): Scene {
  // Board and carriers share this x and each carrier adds a fixed dx, which keeps the hands on the
  // load while it slides from 5.4 to 0.
  const x = lerp(5.4, 0, ease(lt / 3));
  const step = lt < 3 ? lt * 1.15 : 0;
  // The hands are written after the spread of run, so they replace its swinging arms with a
  // carrying grip. In the spread's place they would be overwritten.
  const carrier = (cls: CastId, dx: number, z: number, team: Team): Actor => ({
    cls,
    team,
    grips: { L: 'grip', R: 'grip' },
    face: { mouth: 'teeth' },
    pose:
      lt < 3
        ? {
            ...run(cls, x + dx, z, -Math.PI / 2 + 0.1, step, { lean: -0.05 }),
            hL: [0.2, 0.24, 0.36],
            hR: [-0.2, 0.24, 0.36],
          }
        : stand(cls, x + dx, z, -0.5),
  });
  // While walking, the board's height stays between 0.03 and 0.09 and so does not dip below 0. At
  // 3 seconds bob and roll both drop to 0, together with the change from run to stand.
  return {
    set: 'dark',
    actors: [carrier('hulmar', 1.05, -0.85, 'red'), carrier('zippet', -2.35, -0.8, 'tarq')],
    props: [],
    things: [
      {
        thing: 'board',
        at: [x, lt < 3 ? 0.06 + 0.03 * Math.sin(lt * 9) : 0, 0],
        roll: lt < 3 ? 0.03 * Math.sin(lt * 5) : 0,
      },
    ],
    camera: cam([0.1, 1.5, 4.6], [-0.25, 1.32, -0.6], 40),
    ...warm,
  };
}
/** How it all hangs together. */
function explained(t: number, lt: number): Scene {
  const shown = pins(t);
  // The pointing hand shifts at 433, the same moment the camera cuts in close, so the cut hides
  // the jump.
  const points = t > 433 ? [-0.52, 0.34, 0.05] : [-0.46, 0.42, 0.02];
  // At 440.2 the left hand closes, moves forward and receives the yarn. The three conditions use
  // the same time and have to be moved together. Between 431.6 and 440 the head is turned to the
  // other side.
  const him: Actor = {
    cls: 'slinque',
    team: 'tarq',
    grips: { R: 'point', L: t > 440.2 ? 'grip' : 'relax' },
    face: says('slinque', t, { mouth: 'smirk', eyes: 'half' }),
    pose: stand('slinque', 0.92, -0.32, -0.12, {
      nk: [0.02, t > 431.6 && t < 440 ? -0.35 : 0.05, 0],
      hR: points,
      ...(t > 440.2 && { hL: [0.14, 0.14, 0.36] as const }),
    }),
  };
  // The shot starts at 429, so lt is 4 when this close view begins. That is why its push-in uses
  // lt - 4 and starts from exactly 1.35.
  const tight = t >= 433 && t < 435.2;
  // The order of the tests matters: the third view checks only t < 440.3 and relies on the first
  // two having taken everything before 435.2.
  const camera =
    t < 433
      ? cam([0.1, 1.55, 3.5 - 0.05 * lt], [-0.05, 1.45, -0.5], 38)
      : tight
        ? cam([-0.85, 1.72, 1.35 - 0.05 * (lt - 4)], [-0.92, 1.7, -0.55], 38)
        : t < 440.3
          ? cam([-0.45, 1.66, 1.75 - 0.02 * lt], [-0.5, 1.62, -0.55], 42)
          : cam([0.55, 1.6, 2.1], [0.55, 1.5, -0.4], 38);
  // Runs from 0 to 1 in 0.16 seconds and pulls a paper from 0.5 in front of the board onto it. For
  // the paper of 433, t = 433.08 gives 0.5, so it still hangs 0.25 away.
  const drop = (at: number) => clamp((t - at) / 0.16);
  // Matched by index with what pins returns, so a fifth prop would find no time here and get an
  // invalid position. The pins further down repeat three of these times.
  const times = [429, 433, 435.2, 437.6];
  // The pins are filtered before they are numbered. Because their times ascend, each keeps its
  // number as others join, and its depth of -0.555, -0.525 or -0.495 does not jump.
  return {
    set: 'dark',
    actors: [him],
    props: shown.map((prop, at) => ({
      ...prop,
      at: V3.add(prop.at!, [0, 0, 0.5 * (1 - drop(times[at]!))]),
      // Pressed flat by the papers that lie over it.
      ...(prop.kind === 'bacon' && { sc: [1, 1, 0.3] }),
    })),
    things: [
      { thing: 'board' },
      ...[
        [-0.95, 2.17],
        [-0.35, 2.17],
        [-0.7, 1.92],
      ]
        .filter((_, at) => t > [429, 435.2, 437.6][at]!)
        .map(([x, y], at): SceneThing => ({ thing: 'pin', at: [x!, y!, -0.555 + at * 0.03] })),
      ...(t > 440.2 ? [inHand(him, 'L', 'yarn', [0, -0.1, 0.09])] : []),
    ],
    camera,
    ...warm,
  };
}

// ── The first chord ──

const schoolBench: readonly (readonly [CastId, Team, number, number])[] = [
  ['korvash', 'red', -2.3, 0.35],
  ['zippet', 'tarq', -1.3, -1.15],
  ['slinque', 'tarq', 2, -0.55],
  ['salvik', 'tarq', 2.5, 0.45],
  ['grennik', 'red', -2.5, -0.9],
  ['farsel', 'red', 2.6, -1.5],
  ['torchel', 'red', -0.25, -1.9],
];
/**
 * Keeps the guitar on the actor, because callers need him in that state for half and gunPlace
 * before they show him through withoutGun.
 */
const player = (t: number): Actor => {
  const base = tinkrelHero({
    gun: 'guitar',
    grips: { L: 'grip', R: 'open' },
    face: { beard: true },
    pose: guitarist('tinkrel', 'tarq', 0, 0, 0, t, { rate: 1.1, nk: [0.16, 0, 0] }),
  });
  return base;
};
function gift(_t: number, lt: number): Scene {
  // Asked for time 0 throughout, so he holds one playing pose and does not strum while he is given
  // something.
  const him = player(0);
  // Moves the giver's hand from 0.3 to 0.52 forward and lowers it by 0.06. The yarn is placed from
  // that hand and travels along.
  const gives = between(lt, 0.3, 1.1);
  const giver: Actor = {
    cls: 'hulmar',
    team: 'red',
    grips: { R: 'open', L: 'relax' },
    face: { mouth: 'smile', brows: 'up' },
    pose: stand('hulmar', -0.95, 0.45, 1.75, {
      sp: [0.4, 0, 0],
      nk: [0.1, 0, 0],
      hR: [-0.1, 0.02 - 0.06 * gives, 0.3 + 0.22 * gives],
    }),
  };
  // The player looks aside at the giver until 2.4 seconds and has turned back to the front by 2.9.
  // His smile comes earlier, at 1.6.
  return {
    set: 'dark',
    actors: [
      also(withoutGun(him), {
        face: { beard: true, mouth: lt > 1.6 ? 'smile' : 'o', eyes: 'wide', brows: lt > 1.6 ? 'sad' : 'up' },
        pose: { nk: [0.1, -0.5 * (1 - between(lt, 2.4, 2.9)), 0] },
      }),
      giver,
    ],
    props: [{ kind: 'crate', at: [0, 0, -0.18], sc: [1, 0.58, 1] }, half(him)],
    things: [inHand(giver, 'R', 'yarn', [0, -0.12, 0.1])],
    camera: cam([0.75, 1.3, 2.9 - 0.05 * lt], [-0.3, 1.14, 0.1], 40),
    ...warm,
  };
}
/** It cannot be heard. For the first time nobody leaves. */
function firstChord(t: number, lt: number): Scene {
  // His clock stops at 449.4, just before the cut to the listener at 449.5, so the playing pose is
  // frozen from there on.
  const him = player(Math.min(t, 449.4));
  // Each listener turns 62 percent of the way towards the point x 0, z 0.9. At x -2.3, z 0.35 the
  // full angle is about 1.34 and the yaw becomes 0.83. The index shifts the sway, so the heads do
  // not move in step.
  const listeners = schoolBench.map(
    ([cls, team, x, z], at): Actor => ({
      cls,
      team,
      face: { eyes: at % 2 ? 'half' : 'shut', mouth: at % 3 ? 'smile' : 'o', brows: 'sad' },
      pose: sitFloor(cls, x, z, Math.atan2(-x, 0.9 - z) * 0.62, {
        splay: 0.3,
        nk: [0, 0, 0.08 * Math.sin(t * 1.1 + at)],
      }),
    }),
  );
  // Kept out of the bench list because he has lines to speak and the camera needs him by name for
  // his close-up.
  const brute: Actor = {
    cls: 'hulmar',
    team: 'red',
    grips: { L: 'open', R: 'open' },
    face: says('hulmar', t, { eyes: t > 449.9 ? 'half' : 'shut', mouth: 'smile', brows: 'sad' }),
    pose: sitFloor('hulmar', 1.2, -1.3, -0.3, {
      nk: [0.02, -0.1, 0.08 * Math.sin(t)],
      hL: [0.06, 0.1, 0.3],
      hR: [-0.06, 0.12, 0.3],
    }),
  };
  // One switch for the player's eyes, brows and neck and for the last camera, so his look up
  // coincides with the cut to him.
  const smiles = t > 451.2;
  const master = also(withoutGun(him), {
    face: { beard: true, mouth: 'smile', eyes: smiles ? 'half' : 'shut', brows: smiles ? 'up' : 'flat' },
    pose: { nk: [smiles ? 0.04 : 0.16, smiles ? -0.1 : 0, 0] },
  });
  // Wide until 449.5, then the listener's face until 451.2, then the player. Both later push-ins
  // count from their own cut, so neither starts with an offset.
  const camera = !smiles
    ? t > 449.5
      ? faceCam(brute, 1.5 - 0.04 * (t - 449.5), 0, 0.2, 36, { lu: -0.06 })
      : cam([0.1, 1.35 - 0.02 * lt, lerp(4.9, 4, ease(lt / 3.5))], [0.05, 0.8, -0.2], 40)
    : cam([0.45, 1.12, 2.15 - 0.05 * (t - 451.2)], [0.02, 0.86, 0.1], 38);
  // The iris narrows from 3.4 to 0.34 by 453.8, rests for 0.2 seconds and is gone at 454.35, just
  // before the shot ends at 454.4. It is centred on master, whose neck differs from him.
  const shut = between(t, 452.2, 453.8);
  return {
    set: 'dark',
    actors: [master, ...listeners, brute],
    props: [{ kind: 'crate', at: [0, 0, -0.18], sc: [1, 0.58, 1] }, half(him)],
    things: [
      { thing: 'yarnString', M: gunPlace(him) },
      { thing: 'shorn', at: [-1.5, 0, 0.3], yaw: 0.9 },
      { thing: 'crab', at: [1.15, 0, 0.75], yaw: -0.8, s: 1.1 },
    ],
    fx: [{ kind: 'glow', p: [0, 1, -1.2], s: 3.2, col: [0.55, 0.48, 0.34], alpha: 0.5 }],
    camera,
    cards:
      t > 452.2
        ? irisCards(...irisAt(camera, headOf(master)), lerp(3.4, 0.34, shut) * (1 - between(t, 454, 454.35)))
        : [],
    ...warm,
  };
}

/**
 * Start and end are film seconds, and each shot begins where the one before ends. The scene
 * functions hold the same absolute times inside, so moving a shot means moving those as well.
 */
export const shots: readonly Shot[] = [
  [425.2, 429, 'boardComes', boardComes],
  [429, 442.6, 'board', explained],
  [442.6, 446, 'gift', gift],
  [446, 454.4, 'firstChord', firstChord],
  [454.4, 456, 'tinyEnd', (_, lt) => card('tinyEnd', lt, 1.6, { from: 2.2, to: 2.24, fadeIn: 0.15 })],
];
