// A guitar has six strings, a lesson five hearers. Not for long.
import {
  also,
  between,
  blend,
  flatCrate,
  gunPlace,
  headOf,
  nod,
  posed,
  run,
  sitFloor,
  stand,
  teacher,
} from '../acting.ts';
import { capFarsel } from '../garage.ts';
import { faceCam, proneCam } from '../lair.ts';
import { audience, lessonProps, pages, sitOnCrate } from '../lessons.ts';
import { SNAPS } from '../lines.ts';
import { HC, LS } from '../places.ts';
import { type Actor, cam, clamp, ease, M4, type Scene, says, V3, zcam, zp, zpose, zprop } from '../scene.ts';
import { card, darkStage, dustLogo } from '../stage.ts';
import type { Shot } from '../timeline.ts';

/**
 * Both are film times compared with t. The first has to lie within 'opening', since fiveLeft shows
 * the string already broken, and the second within 'scope'.
 */
const [firstSnap, secondSnap] = SNAPS;

// ── Alone on a stage ──

/** He plays until a string has had enough. */
function opening(t: number, lt: number): Scene {
  const isBroken = t >= firstSnap;
  // Capping the time at firstSnap freezes the playing at the very moment the string goes, while
  // push and camX still follow lt and keep the camera moving.
  const scene = darkStage(Math.min(t, firstSnap), { push: 0.6 + 2.4 * ease(lt / 10.4), camX: -0.1 + 0.012 * lt });
  const hero = scene.actors![0]!;
  // The start of the recoil is 1 and it fades fast: about 0.37 after 0.2 seconds, under 0.01 after
  // one. looks waits 0.4 seconds and then rises to 1, so he flinches first and turns his head
  // afterwards.
  const jolt = isBroken ? Math.exp(-(t - firstSnap) * 5) : 0;
  const looks = isBroken ? between(t, firstSnap + 0.4, firstSnap + 1) : 0;
  const face = isBroken
    ? { eyes: 'wide', mouth: looks > 0.5 ? 'shut' : 'o', brows: 'up' }
    : { eyes: 'half', mouth: 'smile' };
  // At the snap the head is thrown to 0.2 - 0.3 = -0.1 and the torso to 0.12 - 0.2 = -0.08, and
  // both settle forward again as jolt fades. Before it the pose is left empty, so darkStage's own
  // stays in force.
  const actor = also(hero, {
    face: face as Actor['face'] & object,
    pose: isBroken ? { nk: [0.2 - 0.3 * jolt, 0.35 * looks, 0], sp: [0.12 - 0.2 * jolt, 0, 0] } : {},
  });
  // gunPlace takes the finished actor, not hero, so the broken string shares the recoil of the
  // guitar. The picture comes up from black in 1.6 seconds.
  return {
    ...scene,
    actors: [actor],
    props: [{ kind: 'crate', at: [0, 0, -0.18], sc: [1, 0.58, 1] }],
    ...(isBroken && { things: [{ thing: 'brokenString', M: gunPlace(actor) }] }),
    post: { black: clamp(1 - lt / 1.6) },
  };
}
function fiveLeft(t: number): Scene {
  // Holds the stage at the instant of the snap, so he no longer plays; only face, neck and camera
  // go on with t.
  const scene = darkStage(firstSnap);
  const actor = also(scene.actors![0]!, {
    face: says('tinkrel', t, { mouth: t > 19.2 ? 'smile' : 'shut', brows: t > 19.2 ? 'up' : 'flat' }),
    pose: { nk: [0.02, -0.1 + nod(t), 0] },
  });
  // The 16.4 in the camera distance is this shot's start, as lt isn't used here. It has to move
  // with the table below, or the approach from 1.5 to 1.36 begins somewhere else.
  return {
    ...scene,
    actors: [actor],
    props: [{ kind: 'crate', at: [0, 0, -0.18], sc: [1, 0.58, 1] }],
    things: [{ thing: 'brokenString', M: gunPlace(actor) }],
    camera: faceCam(actor, 1.5 - 0.03 * (t - 16.4), 0.02, 0.22, 32, { lu: -0.05 }),
  };
}

// ── The lesson ──

const pupil = (t: number, face: Actor['face'] = {}): Actor =>
  posed(sitOnCrate('hulmar', HC[0], HC[1], 0.35, 0, 'eguitar2', says('hulmar', t, face)), {
    nk: [0.1, t > 32 && t < 39 ? -0.5 : 0.1 * Math.sin(t), 0],
  });

function lessonWide(t: number, lt: number): Scene {
  return {
    set: 'lesson',
    actors: [...audience(t), pupil(t, { eyes: 'half' }), teacher(t, { mouth: 'smile' })],
    props: flatCrate(lessonProps()),
    camera: zcam('lesson', [0.2 + 0.1 * lt, 1.95, 6.3 - 0.12 * lt], [0.2, 0.75, -1], 40),
    cards: pages(t),
    post: { flash: clamp(0.6 - 2 * lt) },
  };
}
/** They stand to the right: a page of the self-tutor is passing. */
function tasty(t: number, lt: number): Scene {
  // Both are built on every frame because both stay in the scene; isHis only chooses whose face
  // the camera takes. It goes to the teacher for two seconds and then back to the pupil, whose
  // approach has meanwhile continued with lt.
  const [brute, him] = [pupil(t, { brows: 'up', mouth: 'shut' }), teacher(t, { mouth: 'shut' }, false)];
  const isHis = t >= 33.9 && t < 35.9;
  return {
    set: 'lesson',
    actors: [brute, him],
    props: flatCrate(lessonProps()),
    camera: isHis
      ? faceCam(him, 1.75, 0.06, 0.1, 36, { ls: -0.3, lu: -0.1 })
      : faceCam(brute, 2.1 - 0.03 * lt, 0.02, -0.1, 36, { ls: -0.38, lu: -0.14 }),
    cards: pages(t),
  };
}
/** He thinks about what he has heard. */
function secondOne(t: number, lt: number): Scene {
  // The thought arrives at lt 1.1: brows and eyes change at once, while the head, held at 0.35
  // until then, takes another 0.4 seconds to come round to 0.
  const him = teacher(t, { mouth: 'shut', brows: lt > 1.1 ? 'sad' : 'flat', eyes: lt > 1.1 ? 'half' : 'wide' }, false);
  return {
    set: 'lesson',
    actors: [
      posed(him, { nk: [0.05, lt < 1.1 ? 0.35 : 0.35 * (1 - between(lt, 1.1, 1.5)), 0] }),
      pupil(t, { mouth: 'smile' }),
    ],
    props: flatCrate(lessonProps()),
    camera: faceCam(him, 1.25, 0.03, 0.1, 34),
  };
}
/** The marksman excuses himself. */
function stepsBack(t: number, lt: number): Scene {
  // Three stages on the film clock: seated until 44.5, upright by 45.3, walking from 46.9. The
  // shot ends at 47.9, so he covers one second's way, 1.3 in x and 0.9 in z.
  const rises = between(t, 44.5, 45.3);
  const [x, z] = [3.6, 2.6];
  const goes = Math.max(0, t - 46.9);
  const seat = sitFloor('farsel', x, z, Math.PI + 0.3, { hR: [-0.2, rises > 0 ? 0 : 0.62, 0.2] });
  const up = stand('farsel', x, z, Math.PI + 0.3, { nk: [0.15, 0, 0] });
  const leaves = run('farsel', x + goes * 1.3, z + goes * 0.9, 0.95, goes * 1.5, { lean: 0.05 });
  // Once rises is 1 the blend gives the standing pose, which lasts until goes leaves 0. The walk
  // starts from the same x and z, so he doesn't jump.
  const pose = goes > 0 ? leaves : blend(seat, up, rises);
  // Takes the first four hearers only, because the one who leaves is built separately below and
  // needs poses of his own.
  const others = audience(t).slice(0, 4);
  // The heads turn one after another, 0.2 seconds apart, from 41.6 to 42.2. The fourth turns twice
  // as far as the others, 0.7 against 0.35, and all turn 1.3 times further once he walks, so 0.91
  // and 0.455.
  return {
    set: 'lesson',
    actors: [
      ...others.map((one, at) =>
        posed(one, {
          nk: [0, (at === 3 ? 0.7 : 0.35) * between(t, 41.6 + at * 0.2, 42.1 + at * 0.2) * (goes > 0 ? 1.3 : 1), 0],
        }),
      ),
      {
        cls: 'farsel',
        team: 'red',
        grips: { R: 'open', L: 'relax' },
        face: says('farsel', t, { mouth: 'shut', brows: 'up' }),
        pose: zpose(LS, pose),
      },
    ],
    props: flatCrate(lessonProps()),
    camera: zcam('lesson', [2.35 + 0.04 * lt, 1.35, -1.9], [2.45, 0.82, 2.2], 42),
  };
}

// ── From the mushroom ──

const mushrooms = [
  zprop('mush', 'mushroomRed', 0, 0, 0, { s: 0.955 }),
  zprop('mush', 'mushroomGreen', -4.6, 0, 3.4, { yaw: 1, s: 0.9 }),
  zprop('mush', 'mushroomGreen', 5, 0, 6, { s: 1.25 }),
];
function onTheCap(t: number, lt: number): Scene {
  const him = also(capFarsel(t), { face: says('farsel', t, { mouth: 'smile', eyes: 'half' }) });
  // The first two seconds show the whole place from outside; after that the camera goes to his
  // face and creeps on with lt.
  const isClose = lt > 2;
  return {
    set: 'mush',
    actors: [him],
    props: mushrooms,
    camera: isClose
      ? proneCam(him, 1.35, -0.16, 0.62 - 0.04 * lt, 38, { look: [0, -0.05, 0] })
      : zcam('mush', [-6.4 + 0.25 * lt, 1.9, -7.6], [0, 2.5, 0.3], 44),
  };
}
function throughTheScope(t: number, lt: number): Scene {
  const isShot = t >= secondSnap;
  const since = t - secondSnap;
  const jolt = isShot ? Math.exp(-since * 5) : 0;
  // As in opening, the teacher's clock stops at the snap, and the recoil throws his head from 0.12
  // to -0.28 before it settles.
  const him = posed(
    teacher(Math.min(t, secondSnap), { mouth: isShot ? 'shut' : 'smile', eyes: isShot ? 'wide' : 'half' }),
    {
      nk: [isShot ? 0.12 - 0.4 * jolt : 0.3, isShot ? 0.3 * between(t, 56.8, 57.2) : -0.2, 0],
    },
  );
  // Two different rates keep the wobble from being a plain circle. It shrinks from 0.055 to a
  // quarter of that, about 0.014, as the aim steadies between 55 and 56.2, and is 0.03 after the
  // shot.
  const sway = V3.mul(
    [Math.sin(t * 1.3), Math.sin(t * 2.1 + 1), 0],
    isShot ? 0.03 : 0.055 * (1 - 0.75 * between(t, 55, 56.2)),
  );
  // A point on the instrument, so it moves with him. The sight rests 0.3 of the way from there to
  // his head and climbs to 0.75 between 56.9 and 57.5.
  const neck = M4.point(gunPlace(him), [0, 0.42, 0.05]);
  const at = V3.add(V3.lerp(neck, headOf(him), 0.3 + 0.45 * between(t, 56.9, 57.5)), sway);
  // The camera stays where it is and only its target moves. Its angle of about 4 degrees magnifies
  // every small sway, so changes to the numbers above show strongly. The recoil lifts the target
  // by 0.18 at most.
  return {
    set: 'lesson',
    actors: [him, pupil(t, { eyes: 'half' })],
    props: flatCrate(lessonProps()),
    things: isShot ? [{ thing: 'brokenString', M: gunPlace(him) }] : [],
    // The fly.
    fx: isShot
      ? []
      : [
          {
            kind: 'puff',
            p: V3.add(neck, [0.012 * Math.sin(t * 9), 0.05 + 0.01 * Math.sin(t * 23), 0.06]),
            s: 0.022,
            col: [0.05, 0.05, 0.05],
            alpha: 1,
          },
        ],
    camera: cam(zp(LS, -4.5, 3.2, 15), V3.add(at, [0, 0.6 * jolt * 0.3, 0]), 4.2 - 0.1 * Math.min(lt, 3)),
    cards: [{ tex: 'scope', x: 0, y: 0, w: 960, h: 540 }],
    post: { flash: isShot ? clamp(0.8 - since * 6) : 0 },
  };
}

/**
 * Each end is the next start, so there is no gap. The two cards repeat their length of 2.1, and
 * the second goes on from 2.2, where the first stopped.
 */
export const shots: readonly Shot[] = [
  [0, 2.1, 'tinyStart', (_, lt) => card('tinyStart', lt, 2.1, { from: 2.1, to: 2.2 })],
  [2.1, 4.2, 'tinyThen', (_, lt) => card('tinyThen', lt, 2.1, { from: 2.2, to: 2.3, fadeOut: 0.4 })],
  [4.2, 16.4, 'opening', opening],
  [16.4, 21, 'fiveLeft', fiveLeft],
  [21, 27.6, 'logo', (_, lt) => dustLogo(lt, true)],
  [27.6, 32.2, 'lesson', lessonWide],
  [32.2, 38.6, 'tasty', tasty],
  [38.6, 41, 'secondOne', secondOne],
  [41, 47.9, 'stepsBack', stepsBack],
  [47.9, 53.2, 'mushroom', onTheCap],
  [53.2, 60.4, 'scope', throughTheScope],
];
