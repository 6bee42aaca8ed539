// The guitar is cured, the moon leaves, and everybody comes back.
import { GlimmetCast } from '../../kit/cast.ts';
import { also, between, gunPlace, half, headOf, irisAt, nod, ray, stand, withoutGun } from '../acting.ts';
import { faceCam, moonShot } from '../lair.ts';
import { irisCards, pages, seatedPlayer } from '../lessons.ts';
import { SNAPS } from '../lines.ts';
import { FN, LS } from '../places.ts';
import {
  type Actor,
  armed,
  type CastId,
  clamp,
  ease,
  hooded,
  lerp,
  M4,
  man,
  type Scene,
  type SceneCard,
  type SceneProp,
  type SceneThing,
  type ShotCamera,
  says,
  type Team,
  tinkrelHero,
  V3,
  zcam,
  zp,
  zpose,
  zprop,
} from '../scene.ts';
import type { Shot } from '../timeline.ts';

/**
 * Shared by the acting and the scene below, so the playing stops, the head jerks and the broken
 * string appears at the same moment.
 */
const lastSnap = SNAPS[2];

// ── A cure ──

function cure(t: number, lt: number): Scene {
  // The growth lies inside the time of the beam, which starts 0.2 seconds earlier and ends 0.1
  // later, so nothing grows without light on it.
  const grows = between(t, 368.8, 371.6);
  const isBeaming = t > 368.6 && t < 371.7;
  // Already in set coordinates. The broken half, the cured guitar and the aim are all built on it
  // and must not be converted again.
  const place = zp(LS, 0.2, 0.27, -0.3);
  const gunOpts = { pitch: 0.18 };
  const doctor = armed({
    cls: 'salvik',
    team: 'tarq',
    gun: 'mendrel',
    gunOpts,
    face: says('salvik', t, { mouth: t > 371.7 ? 'smile' : 'shut', brows: 'flat' }),
    pose: zpose(LS, stand('salvik', -1.25, 0, 1.35, { nk: [0.2, t > 372 ? 0.35 : 0, 0] })),
  });
  // His head rises with the growth, from 0.12 to -0.18, so his look follows the guitar upwards.
  const owner = tinkrelHero({
    face: says('tinkrel', t, t > 371.9 ? { mouth: 'o', eyes: 'wide', brows: 'up' } : { mouth: 'smile', brows: 'up' }),
    pose: zpose(
      LS,
      stand('tinkrel', 1.45, 0.15, -1.2, {
        nk: [0.12 - 0.3 * grows, 0, 0],
        hL: [0.16, 0.02, 0.3],
        hR: [-0.16, 0.02, 0.3],
      }),
    ),
  });
  const muzzle = M4.point(gunPlace(doctor), [0, 0.02, 0.42]);
  // The target climbs from 0.2 to 0.6 above the place as the guitar grows.
  const aim = V3.add(place, [0, 0.2 + 0.4 * grows, 0]);
  // At a growth of 0.25 the broken half is replaced by the whole guitar. The two tests are exact
  // opposites, so one of them is shown and not both. The beam's glow hides the exchange.
  return {
    set: 'lesson',
    actors: [doctor, owner],
    props: [
      zprop(LS, 'crate', 0.2, 0, -0.3, { sc: [1, 0.58, 1] }),
      ...(grows < 0.25
        ? [
            {
              kind: 'guitarHalfB',
              M: M4.chain(
                M4.translate(place[0], place[1] + 0.06, place[2]),
                M4.rotY(1.2),
                M4.rotX(-Math.PI / 2),
                M4.translate(0, -0.3, 0),
              ),
            },
          ]
        : []),
    ],
    things: [
      ...(grows >= 0.25 ? [{ thing: 'curedGuitar' as const, at: place, s: grows, yaw: 0.4 }] : []),
      ...(isBeaming ? [ray(muzzle, aim, 0.09 + 0.02 * Math.sin(t * 31), [0.6, 0.35, 1])] : []),
    ],
    fx: isBeaming ? [{ kind: 'glow', p: aim, s: 1.5, col: [0.6, 0.35, 1], alpha: 0.7 + 0.2 * Math.sin(t * 17) }] : [],
    cards: isBeaming
      ? [
          {
            tex: 'purpleEnergy',
            x: 180,
            y: -40,
            w: 600,
            h: 600,
            additive: true,
            alpha: 0.22 + 0.1 * Math.sin(t * 11),
            rot: t,
          },
        ]
      : [],
    camera:
      t > 375.2 ? faceCam(owner, 1.5, 0.05, 0.15, 36) : zcam(LS, [0.15 + 0.04 * lt, 1.35, 4.3], [0.1, 0.95, -0.1], 42),
    grade: [0.96, 0.92, 0.94, 0.1],
  };
}

// ── The moon ──

function moon(t: number, lt: number): Scene {
  // Squared below, so the moon starts slowly and speeds up: halfway through it has moved 155 of
  // the 620.
  const goes = between(t, 382, 383.9);
  const scene = moonShot(lt, { dy: 620 * goes * goes });
  // From 384.1 the set is dropped for black with a ring in the middle of the 960 by 540 picture.
  // The flash fades within about 0.13 seconds.
  return t >= 384.1
    ? {
        set: null,
        bg: [0, 0, 0],
        cards: [{ tex: 'moonRing', x: 480 - 300, y: 270 - 300, w: 600, h: 600 }],
        post: { flash: clamp(0.4 - (t - 384.1) * 3) },
      }
    : scene;
}

// ── One pupil, one teacher ──

const seat = (): SceneProp => zprop(FN, 'crate', 0, 0, -0.72, { sc: [1, 0.5, 1] });
/** Some time has passed: he has a beard, and half a guitar. */
function lonely(t: number): Actor {
  // He plays only between 390.6 and the last snap. Outside that the time is 0, which holds him in
  // one pose.
  const player = seatedPlayer(t > lastSnap || t < 390.6 ? 0 : t);
  const since = t - lastSnap;
  // The jerk is full at the snap and dies away quickly: after 0.2 seconds about 37 percent is
  // left. It throws the head back by up to 0.4. The test keeps it at 0 beforehand, where the
  // exponential would be huge.
  const jolt = since > 0 ? Math.exp(-since * 5) : 0;
  return also(player, {
    face: says('tinkrel', t, { mouth: since > 0 ? 'frown' : 'smile', brows: 'sad', eyes: 'half', beard: true }),
    pose: { nk: [0.2 - 0.4 * jolt + (t > 398.4 ? 0.25 * between(t, 398.4, 399.6) : 0), 0.1 * Math.sin(t * 0.9), 0] },
  });
}
function alone(t: number, lt: number): Scene {
  const him = lonely(t);
  const camera = zcam(
    FN,
    [0.3, lerp(1.35, 1.1, ease(lt / 12)), lerp(3.9, 2.5, ease(lt / 13))],
    [-0.25, 0.86, -0.6],
    38,
  );
  const closing = between(t, 399.6, 402.6);
  // The iris closes to 0.26 by 402.6, waits 0.3 seconds on his face and is shut at 403.4, before
  // the shot ends at 403.6.
  const s = lerp(3.4, 0.26, closing) * (t > 402.9 ? 1 - between(t, 402.9, 403.4) : 1);
  // Half guitar and broken string are placed from him while he still holds the gun. Only the actor
  // that is shown goes through withoutGun.
  return {
    set: 'final',
    actors: [withoutGun(him)],
    props: [seat(), half(him)],
    things: t > lastSnap ? [{ thing: 'brokenString', M: M4.mul(gunPlace(him), M4.translate(0, -0.6, 0.04)) }] : [],
    fx: [{ kind: 'glow', p: zp(FN, 0, 1, -1.6), s: 4, col: [0.16, 0.2, 0.34], alpha: 0.6 }],
    camera,
    cards: [...pages(t), ...(t > 399.6 ? irisCards(...irisAt(camera, headOf(him)), s) : [])],
  };
}

// ── All of them ──

const arc: readonly (readonly [CastId, Team, number, number])[] = [
  ['zippet', 'red', -2.75, -1.7],
  ['grennik', 'red', -2, -2.35],
  ['korvash', 'red', -1.15, -2.05],
  ['hulmar', 'red', -0.3, -2.75],
  ['slinque', 'tarq', 0.62, -2.1],
  ['salvik', 'tarq', 1.4, -2.4],
  ['torchel', 'red', 2.2, -1.95],
  ['farsel', 'red', 2.85, -2.6],
];
const voices = ['korvash', 'hulmar', 'slinque', 'salvik', 'zippet', 'grennik'] as const;
const everybody = (t: number): Actor[] =>
  arc.map(([cls, team, x, z], at): Actor => {
    // Turns each one a little towards the middle: at x -2.75 the yaw is 0.33.
    const yaw = -x * 0.12;
    const base = { mouth: 'shut', brows: at % 3 ? 'sad' : 'up' } as const;
    // Looks the name up in the list of speakers, which also narrows its type for says. Those who
    // are not listed get undefined and keep the plain face.
    const who = voices.find((name) => name === cls);
    return {
      cls,
      team,
      face: who ? says(who, t, base) : base,
      pose: zpose(
        FN,
        stand(cls, x, z, yaw, {
          nk: [0.12 + nod(t, at), x * 0.12, 0],
          hL: [0.14, -0.08, 0.28],
          hR: [-0.14, -0.08, 0.28],
        }),
      ),
    };
  });
const guests = (): { actors: Actor[]; things: SceneThing[] } => ({
  actors: [
    man('tovrin', { pose: zpose(FN, stand('man', -3.65, -2.5, 0.4)) }),
    hooded({ face: { mouth: 'smile', eyes: 'half' }, pose: zpose(FN, stand('man', 3.75, -2.0, -0.4)) }),
  ],
  things: [
    { thing: 'shorn', at: zp(FN, -1.75, 0, -1.15), yaw: 0.35 },
    { thing: 'crab', at: zp(FN, 1.45, 0, -1.2), yaw: -0.3, s: 1.2 },
  ],
});
/** In the dark one sees who is there by what looks back. */
function eyesInTheDark(t: number, camera: ShotCamera): SceneCard[] {
  // Uses the same people at the same time as the lit scene, so the eyes sit where the faces appear
  // when the iris opens.
  const eyes = everybody(t).flatMap((actor, at): SceneCard[] => {
    // Multiplying by 5 modulo 8 gives the eight places the order 0, 5, 2, 7, 4, 1, 6, 3, so the
    // eyes open scattered and no two at once. The last delay is 1.96 seconds, well before the
    // light at 407.6.
    const since = t - 403.9 - 0.28 * ((at * 5) % 8);
    // Shut for 0.14 seconds in every 1.9. The share per index keeps the blinks apart.
    const isOpen = since > 0 && (since + at * 0.37) % 1.9 > 0.14;
    if (!isOpen || actor.cls === 'torchel') return [];
    const { head } = GlimmetCast.solve(actor.cls, actor.pose!);
    return [-0.056, 0.056].map((side) => {
      // The eye is a point on the solved head projected into the picture, so it needs the very
      // camera the scene uses.
      const [x, y] = irisAt(camera, M4.point(head, [side, 0.015, 0.1]));
      // The lids open to 15 high within a sixth of a second, growing from the middle because y is
      // moved up by half the height.
      const high = 15 * clamp(since * 6);
      return { tex: 'puff', x: x - 7, y: y - high / 2, w: 14, h: high };
    });
  });
  // The black sheet comes first in the list and covers the whole picture, with the eyes after it.
  return [{ flat: [0, 0, 0, 1], x: 0, y: 0, w: 960, h: 540 }, ...eyes];
}
function theyCameBack(t: number, lt: number): Scene {
  // The iris begins to open at 407.6, the same time at which isDark ends. If the two differed,
  // there would be a gap or a jump between darkness and iris.
  const opens = between(t, 407.6, 409.4);
  const him = lonely(398);
  // He turns round only at 409.6, after the iris is fully open at 409.4. Its centre is the head of
  // the unturned pose, so it holds still.
  const turns = between(t, 409.6, 410.3);
  const camera = zcam(FN, [0.2, 1.65, 5.6 - 0.05 * lt], [0.05, 1.02, -1.6], 42);
  const { actors, things } = guests();
  const isDark = t < 407.6;
  return {
    set: 'final',
    actors: isDark
      ? []
      : [
          also(withoutGun(him), {
            face: says('tinkrel', t, { mouth: 'shut', brows: 'sad', beard: true }),
            pose: { nk: [0.1, 1.1 * turns, 0], sp: [0.1, 0.5 * turns, 0] },
          }),
          ...everybody(t),
          ...actors,
        ],
    props: [seat(), half(him)],
    things,
    camera,
    cards: isDark
      ? eyesInTheDark(t, camera)
      : opens < 1
        ? irisCards(...irisAt(camera, headOf(him)), lerp(0.01, 3.6, opens))
        : [],
  };
}
/**
 * Builds a scene for one speaker, with everybody else kept around him. far is the starting
 * distance, and the sign of aside chooses the side on which the view is offset.
 */
const talking =
  (who: 'korvash' | 'hulmar' | 'slinque', far: number, aside = 0.25) =>
  (t: number, lt: number): Scene => {
    const all = everybody(t);
    // Assumes the name is in arc, which holds for the three allowed ones. The speaker is taken
    // from the same list that is drawn, so the camera meets the actual pose.
    const speaker = all.find(({ cls }) => cls === who)!;
    const { things } = guests();
    return {
      set: 'final',
      actors: all,
      props: [],
      things,
      camera: faceCam(speaker, far - 0.04 * lt, 0, aside, 38, { lu: -0.08 }),
    };
  };
/**
 * Serves two shots. His face follows the film time, but the camera's push-in starts anew at 1.55
 * each time.
 */
function complaint(t: number, lt: number): Scene {
  const him = lonely(398);
  const shown = also(withoutGun(him), {
    face: says('tinkrel', t, { mouth: 'frown', brows: 'sad', beard: true }),
    pose: { nk: [0.02, 0.3 + 0.1 * Math.sin(t), 0] },
  });
  // Only the four from korvash to salvik stand behind him. The camera is aimed at him and not at
  // shown, so the slow turning of the head does not move the picture.
  return {
    set: 'final',
    actors: [shown, ...everybody(t).slice(2, 6)],
    props: [seat(), half(him)],
    camera: faceCam(him, 1.55 - 0.03 * lt, 0.05, 0.3, 38, { lu: -0.06 }),
  };
}

/**
 * The times follow on from each other without gaps. complaint appears twice between the speakers,
 * and the darkness in cameBack relies on its start at 403.6.
 */
export const shots: readonly Shot[] = [
  [366, 378, 'cure', cure],
  [378, 386.2, 'moon', moon],
  [386.2, 403.6, 'alone', alone],
  [403.6, 412.5, 'cameBack', theyCameBack],
  [412.5, 414.1, 'onBusiness', talking('korvash', 1.7)],
  [414.1, 417.8, 'complaint', complaint],
  [417.8, 421.4, 'swapped', talking('hulmar', 1.9)],
  [421.4, 423.2, 'whatFor', complaint],
  [423.2, 425.2, 'bringIt', talking('slinque', 1.5, -0.25)],
];
