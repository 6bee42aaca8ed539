// The dark stage, title cards, the logo, displays, runners who come to a lesson, and a mop.
import { rand } from '#lib/gpu/chance.ts';
import { inLanguage } from '#shell/texts.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import type { CastId } from '../kit/types.ts';
import {
  type Actor,
  cam,
  clamp,
  ease,
  type Fields,
  type Hud,
  lerp,
  lightsTinkrel,
  M4,
  type Point,
  type PoseRecord,
  type Scene,
  type SceneProp,
  strum,
  type Team,
  tinkrelHero,
  V3,
} from './scene.ts';
import { CHAT, GRIN, TIMER } from './script.ts';

const { stand } = GlimmetPose;

/**
 * The stance comes from `stand`, lowered by `sit`, and then three things are changed on a copy of
 * it: both feet go forward and both hands go to the guitar. The spread of `pose` has to come
 * first, or it would undo those changes.
 */
export function guitarist(
  cls: CastId,
  _team: Team,
  x: number,
  z: number,
  yaw: number,
  t: number,
  { sit = 0.38, nk, rate = 2.4 }: { sit?: number; nk?: Point; rate?: number } = {},
): PoseRecord {
  const pose = stand(cls, x, z, yaw, {
    dy: -sit,
    sp: [0.12, 0, 0],
    nk: nk ?? [0.12 + 0.03 * Math.sin(3.1 * t), -0.12, 0],
  });
  // This is the facing direction on the floor. A yaw of 0 gives [0, 0, 1], so the feet move along
  // +z, and at any other yaw the legs still stretch out in front of the body.
  const ahead = [Math.sin(yaw), 0, Math.cos(yaw)];
  // The right hand takes its height from `strum` at `rate`, while the left drifts by at most 0.02,
  // slowly enough to look like a hand on the neck of the instrument.
  const { hR, hL } = GlimmetCast.twoHanded('guitar', {
    hROff: [0, strum(t, rate), 0.01],
    hLOff: [0, 0.02 * Math.sin(1.3 * t), 0],
  });
  return {
    ...pose,
    fLw: V3.add(pose.fLw!, V3.mul(ahead, 0.34)),
    fRw: V3.add(pose.fRw!, V3.mul(ahead, 0.3)),
    hR,
    hL,
  };
}

/**
 * `push` runs the camera in: 0 leaves it at z 5.2, and 1 brings it to 4.6 and lowers it by 0.05.
 * `camX` is added to both the eye and the point it looks at, so the view slides sideways without
 * turning.
 */
export function darkStage(t: number, { push = 0, camX = 0 }: { push?: number; camX?: number } = {}): Scene {
  return {
    set: 'dark',
    actors: [
      tinkrelHero({
        pose: guitarist('tinkrel', 'tarq', 0, 0, 0, t),
        gun: 'guitar',
        face: { mouth: 'shut' },
        grips: { L: 'grip', R: 'open' },
        shadow: false,
      }),
    ],
    props: [{ kind: 'crate', at: [0, 0, -0.18] }],
    fx: [{ kind: 'glow', p: [0, 1, -1.2], s: 3.2, col: [0.55, 0.48, 0.34], alpha: 0.5 }],
    camera: cam([camX + 0.05, 0.9 - 0.05 * push, 5.2 - 0.6 * push], [camX, 0.8, 0], 30),
    grade: [0.95, 0.86, 0.7, 0.3],
    vignette: 1.2,
    grain: 0.03,
  };
}

/** A picture over the whole frame that comes closer or goes away. */
export function card(
  tex: string,
  lt: number,
  duration: number,
  options: { zoomDur?: number; from?: number; to?: number; fadeIn?: number; fadeOut?: number } = {},
): Scene {
  // With the defaults the picture starts at 1.3 times the frame and settles to fit it when the
  // card ends. Pass a `from` smaller than `to` to make it come closer instead.
  const { zoomDur = duration, from = 1.3, to = 1, fadeIn, fadeOut } = options;
  // The position below is worked out from this scale so that the picture keeps its centre at 480,
  // 270. At 1.3 it is 1248 wide and starts at x -144, which leaves 144 over on either side.
  const s = lerp(from, to, ease(lt / zoomDur));
  // An absent or zero fade skips the division and gives no black. With a duration of 3 and a
  // `fadeOut` of 0.5, black begins at 2.5 and is half there at 2.75.
  const out = fadeOut ? clamp((lt - (duration - fadeOut)) / fadeOut) : 0;
  const come = fadeIn ? clamp(1 - lt / fadeIn) : 0;
  return {
    set: null,
    bg: [0, 0, 0],
    cards: [{ tex, x: 480 - 480 * s, y: 270 - 270 * s, w: 960 * s, h: 540 * s }],
    post: { black: out + come },
  };
}

/**
 * The logo drops from 2.6 times its size to its own size within 0.35 s and then bobs by 4 units.
 * The weapons follow from 1.1 s on and are in place at 1.6 s.
 */
export function dustLogo(lt: number, isFlashing: boolean): Scene {
  const s = lerp(2.6, 1, ease(clamp(lt / 0.35)));
  const guns = clamp((lt - 1.1) / 0.5);
  // Until 1.1 s `guns` is 0, which counts as false, so no weapon is in the scene at all. After
  // that the minigun rises by 0.8 and the rocket sinks by 0.8 into place.
  const props: SceneProp[] = guns
    ? [
        {
          kind: 'minigun',
          M: M4.chain(M4.translate(-26.5, 0.55 - 0.8 * (1 - guns), -1.6), M4.rotY(-0.9), M4.rotX(-0.35), M4.scale(1.6)),
        },
        {
          kind: 'rocket',
          M: M4.chain(M4.translate(-27.5, 3.2 + 0.8 * (1 - guns), 1.2), M4.rotY(0.3), M4.rotZ(-0.5), M4.scale(1.5)),
        },
      ]
    : [];
  // Width and height grow by the same factor, and half of each is taken off below, so the logo
  // shrinks towards its centre and not towards a corner.
  const [w, h] = [660 * s, 495 * s];
  return {
    set: 'dust',
    camera: cam([-20, 1.1, 0], [-40, 2.7, 0], 44),
    props,
    cards: [{ tex: 'logo', x: 495 - w / 2, y: 262 + 4 * Math.sin(1.4 * lt) - h / 2, w, h }],
    post: isFlashing ? { flash: clamp(1 - lt / 0.25) } : {},
    grade: [0.92, 0.9, 0.95, 0.3],
  };
}

/**
 * The mouth swings between 0.2 and 0.8 open and so never quite closes. `isClose` alters only the
 * camera, so a cut between the two views at the same `lt` keeps the face in step.
 */
export function hulmarHelmet(lt: number, isClose: boolean): Scene {
  return {
    set: 'dust',
    envOver: { fogColor: [0.18, 0.17, 0.16] },
    actors: [
      {
        cls: 'hulmar',
        team: 'red',
        hat: 'horned',
        itemR: 'munchel',
        grips: { R: 'grip' },
        face: { mouth: 'open', open: 0.5 + 0.3 * Math.sin(9 * lt), eyes: 'half', mask: 0x1c1a1a },
        pose: stand('hulmar', 0, 0, 0, {
          sp: [0.05, 0, 0],
          nk: [0.05, 0.1, 0],
          hR: [-0.05, 0.38, 0.32],
          hL: [0.36, -0.2, 0.15],
        }),
      },
    ],
    camera: cam([0.25, 1.75, isClose ? 1.05 : 1.6], [0, 1.6, 0], isClose ? 36 : 40),
    grade: [0.75, 0.68, 0.6, 0.35],
    vignette: 0.8,
  };
}

/** What the game in which all this seems to happen shows at its upper edge, and what people write below it. */
export function hud(t: number, extra?: Partial<Hud>): Hud | null {
  let timer = '';
  let team: Team = 'red';
  // The last entry in list order that has begun wins, so TIMER must stay sorted by start time. An
  // entry without a side keeps the team of the one before it.
  for (const [from, text, side] of TIMER) {
    if (from > t) continue;
    timer = inLanguage(text);
    if (side) team = side;
  }
  // While there is no timer text, the chat is left out too, and the caller gets either a copy of
  // `extra` or null.
  if (!timer) return extra ? { ...extra } : null;
  // A line shows from its start up to but not including its end, so two lines that meet at one
  // moment don't both show there. `extra` is spread last and can replace the chat as well as the
  // timer.
  const chat = CHAT.filter(([from, to]) => from <= t && t < to).map(([, , line]) => inLanguage(line));
  return { timer, team, chat, ...extra };
}

export interface CrowdMember {
  cls: CastId;
  x: number;
  z: number;
  yaw: number;
  /** Where in his step he is, and how fast he goes. */
  ph: number;
  rate: number;
}
const crowdClasses = (
  'hulmar korvash torchel hulmar grennik korvash torchel hulmar zippet korvash ' +
  'grennik torchel hulmar farsel korvash torchel hulmar grennik korvash'
).split(' ') as CastId[];
/**
 * The crowd is built once, when the module loads, from a fixed seed. Each member takes five
 * numbers in the order x, z, yaw, ph, rate, so one more draw or a reordered class list changes
 * those who come after.
 */
export const CROWD: readonly CrowdMember[] = (() => {
  const g = rand(42);
  const members = crowdClasses.map((cls, at): CrowdMember => {
    // Members stand six to a row, one unit apart, and are shifted by up to 0.225 either way.
    // Number 7, for instance, starts from x -2 and z -2.4.
    const x = -3 + (at % 6) + 0.45 * (g() - 0.5);
    const z = -3.4 + Math.floor(at / 6) + 0.45 * (g() - 0.5);
    return { cls, x, z, yaw: -1.75 + 0.7 * (g() - 0.5), ph: g(), rate: 1.4 + 1.3 * g() };
  });
  // One more stands apart from the grid at a place set by hand, and takes no random numbers.
  return [...members, { cls: 'hulmar', x: 0.4, z: 0.9, yaw: -1.7, ph: 0.3, rate: 1.1 }];
})();

/**
 * Each row holds the times of arrival, seizure and end, on the same clock as the `t` of
 * `zippetLoop`. The rows must not overlap, because the loop has room for only one runner at a
 * time.
 */
const cycles = [
  [74.8, 75.3, 75.8],
  [76.8, 77.3, 77.8],
  [78.3, 78.8, 79.3],
] as const;
export interface ZippetLoop {
  zippet: { t0: number; grab: number; i: number } | null;
  corpses: number[];
}
/** Three runners, one after the other: each arrives, is seized, and joins those before him. */
export function zippetLoop(t: number): ZippetLoop {
  const loop: ZippetLoop = { zippet: null, corpses: [] };
  cycles.forEach(([arrive, grab, gone], i) => {
    if (t >= gone) loop.corpses.push(i);
    else if (t >= arrive) loop.zippet = { t0: arrive, grab: clamp((t - grab) / 0.3), i };
  });
  return loop;
}

/**
 * The same `gunOpts` go to the hands and to the actor, so that the grip and the gun agree; change
 * them in one place only. `extra` comes last and replaces whole fields, so a `pose` given there
 * discards this one.
 */
export function grinZippet(x: number, z: number, yaw: number, _t: number, extra: Fields = {}): Actor {
  const gunOpts = { pitch: -0.15, off: [0, 0.05, 0.08] };
  const { hR, hL } = GlimmetCast.twoHanded('shotgun', gunOpts);
  return {
    ...GRIN,
    gun: 'shotgun',
    gunOpts,
    face: { mouth: 'grin', open: 0.8, eyes: 'crazy' },
    pose: stand('zippet', x, z, yaw, { sp: [0.32, 0, 0], nk: [-0.35, 0, 0], hR, hL }),
    ...extra,
  };
}

export function mopper(t: number): { actor: Actor; props: SceneProp[] } {
  // One swing drives both the sideways shift of the mop and its turn, which keeps them in step; a
  // full stroke takes about 2 s. The actor and the mop also share the base yaw of Math.PI + 0.3.
  const sw = Math.sin(3.2 * t);
  return {
    actor: lightsTinkrel({
      face: { mouth: 'shut' },
      grips: { L: 'grip', R: 'grip' },
      pose: stand('tinkrel', 6.5, 30.5, Math.PI + 0.3, {
        sp: [0.25, 0, 0],
        hR: [-0.08, -0.02, 0.4],
        hL: [0.06, 0.25, 0.32],
      }),
    }),
    props: [
      {
        kind: 'mop',
        M: M4.chain(M4.translate(6.5 + 0.25 * sw, 1.05, 30), M4.rotY(Math.PI + 0.3 + 0.4 * sw), M4.rotX(0.95)),
      },
      { kind: 'bucket', at: [5.6, 0, 31.4], yaw: 0.3 },
    ],
  };
}
