// Twenty people pass, the moon leaves, and a board explains the bacon.

import { project } from '#lib/gpu/camera.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { also, between, gunPlace, headOf, inHand, nod, posed, ray, run, sitFloor, stand } from './acting.ts';
import { drapedFarsel, pins } from './garage.ts';
import { faceCam, moonShot } from './lair.ts';
import { irisCards, pages, seatedPlayer } from './lessons.ts';
import { SNAPS } from './lines.ts';
import { FN, LS } from './places.ts';
import {
  type Actor,
  armed,
  type CastId,
  cam,
  clamp,
  ease,
  hooded,
  lerp,
  M4,
  man,
  type Point,
  playing,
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
} from './scene.ts';
import { CROWD, card, guitarist } from './stage.ts';
import type { Shot } from './timeline.ts';

/**
 * Story time of the last string break. After it lonely() freezes the player and alone() adds the
 * broken string.
 */
const lastSnap = SNAPS[2];
/**
 * Returns a copy without the three gun fields, leaving grips and pose alone, so the hands keep
 * their hold on nothing. Scenes that strip an actor still pass the unstripped one to half(), which
 * places the half guitar from it.
 */
const withoutGun = ({ gun: _, gunM: _m, gunOpts: _o, ...actor }: Actor): Actor => actor;
/** Half a guitar, held as if the rest were there. */
const half = (actor: Actor, kind = 'guitarHalfA'): SceneProp => ({ kind, M: gunPlace(actor) });

// ── The street ──

const street = (actors: readonly Actor[], props: readonly SceneProp[], camera: ShotCamera): Scene => ({
  set: 'gtr',
  actors,
  props,
  camera,
});
/**
 * The seated player that the street scenes start from and then override with also(). With
 * isPlaying false, gunOpts is empty and no strumming is applied.
 */
const busker = (t: number, x: number, z: number, yaw: number, isPlaying = true): Actor =>
  armed({
    cls: 'tinkrel',
    team: 'tarq',
    eyewear: 'none',
    gun: 'guitar',
    gunOpts: isPlaying ? playing(t, 2.4) : {},
    grips: { L: 'grip', R: 'open' },
    face: says('tinkrel', t, { mouth: 'smile' }),
    pose: zpose('gtr', sitFloor('tinkrel', x, z, yaw, { splay: 0.3 })),
  });
/**
 * Serves two shots. The first runs lt from 0 to 4.4; the second starts at 6.2, because 1.8 seconds
 * of hatsOnly lie between them and the crowd is meant to have kept walking. The lt < 6 test
 * therefore gives the hopeful face in the first shot and the sad one in the second.
 */
function passing(t: number, lt: number): Scene {
  const hopeful = busker(t, -0.4, 3.1, 0.35, false);
  // The head follows the crowd from 0.75 round to -0.85 between lt 0.4 and 6.8, so the sweep begun
  // in the first shot ends in the second. The raised left hand drops at 3 seconds; from then on
  // nothing is spread in and the busker's own hand pose stands.
  const him = also(hopeful, {
    face: says('tinkrel', t, lt < 6 ? { mouth: 'smile', brows: 'up' } : { mouth: 'frown', brows: 'sad' }),
    pose: { nk: [0, lerp(0.75, -0.85, clamp((lt - 0.4) / 6.4)), 0], ...(lt < 3 && { hL: [0.42, 0.12, 0.3] as const }) },
  });
  const people = CROWD.map(({ cls, x, z, yaw, ph, rate }, at): Actor => {
    // Ground speed and step rate both grow with rate, so quick walkers also step faster. A rate of
    // 1 gives 1.67 units and 0.94 step phases a second; change one formula and the feet start to
    // slide.
    const speed = 1.25 + 0.42 * rate;
    // Position depends on lt alone, with no state kept between frames, so any moment can be drawn
    // directly. The spread of starting places is stretched by 2.3 and shifted right, and ph
    // offsets both the place and the stride.
    const px = 2.3 * x + 6.4 - speed * lt + ph;
    const walk = run(cls, px, z + 0.7, yaw, ph + lt * (0.72 + 0.22 * rate), { lean: 0.04 });
    return { cls, team: at % 2 ? 'tarq' : 'red', face: { mouth: 'shut' }, pose: zpose('gtr', walk) };
  });
  // Whoever has left the picture costs nothing more.
  const seen = people.filter(({ pose }) => Math.abs(pose!.p![0]! + 60) < 5.6);
  return street(
    [him, ...seen],
    [half(him), zprop('gtr', 'bucket', 0.45, 0, 3.55)],
    zcam('gtr', [0.2, 1.65, 8.2 - 0.05 * lt], [-0.1, 1.05, 1], 42),
  );
}
function hatsOnly(t: number, lt: number): Scene {
  const him = busker(t, -0.4, 3.1, 0.35, false);
  const speaker: Actor = {
    cls: 'korvash',
    team: 'tarq',
    grips: { R: 'point' },
    face: says('korvash', t, { mouth: 'shut' }),
    pose: zpose('gtr', stand('korvash', -1.5, 2.3, 0.85, { nk: [0.15, 0, 0], hR: [-0.62, 0.2, 0.1] })),
  };
  // Three walkers start 0.9 apart and move left at 1.5 units a second. Over the 1.8 seconds of the
  // shot that is 2.7 units, taking the leader from 1.5 to -1.2.
  const others = (['hulmar', 'grennik', 'torchel'] as const).map(
    (cls, at): Actor => ({
      cls,
      team: at % 2 ? 'red' : 'tarq',
      pose: zpose(
        'gtr',
        run(cls, 1.5 + at * 0.9 - lt * 1.5, 1.1 - at * 0.35, -Math.PI / 2, lt * 1.1 + at * 0.4, { lean: 0.04 }),
      ),
    }),
  );
  return street(
    [posed(also(him, { face: { mouth: 'o', brows: 'up' } }), { nk: [-0.2, -0.75, 0] }), speaker, ...others],
    [
      half(him),
      {
        kind: 'sign',
        tex: 'freeHats',
        M: M4.chain(M4.translate(...zp('gtr', -3.5, 1.5, 1.4)), M4.rotY(0.35), M4.scale(1.1, 0.75, 1)),
      },
    ],
    zcam('gtr', [0.1, 1.35, 6.5], [-1.3, 1.02, 2.2], 40),
  );
}
function listener(t: number, lt: number): Scene {
  // The strumming stops at 341.8, just after the head turns to the sleeper at 341.6.
  const him = busker(t, 8.9, 3.9, -0.25, t < 341.8);
  const sleeps = drapedFarsel();
  // One slow wave, about 3.9 seconds long, drives both the sleeper's mouth (open from 0.05 to
  // 0.45) and the small lift of the head, so the two stay in step.
  const breath = Math.sin(t * 1.6);
  return street(
    [
      also(withoutGun(him), {
        face: says('tinkrel', t, { mouth: 'smile', brows: 'up' }),
        pose: { nk: [-0.1, t > 341.6 ? -0.8 : -0.25, 0] },
      }),
      also(sleeps, { face: { open: 0.25 + 0.2 * breath }, pose: { nk: [-1.4 + 0.05 * breath, 0, 0] } }),
    ],
    [half(him)],
    zcam('gtr', [9.4 - 0.06 * lt, 1.35, 7.4], [8, 0.95, 3.7], 40),
  );
}

// ── Up to ten ──

function counting(t: number, lt: number): Scene {
  // The blast, the vanishing crates, the changed face, the flash and the camera shake are all
  // timed from this one moment on the story clock. It falls 5.95 seconds into the shot, and the
  // camera's slow push stops at 5.9, just ahead of it.
  const boom = 352.95;
  const after = t >= boom;
  // From 351 until the blast the right hand points and bobs with the count. Before that both hands
  // rest in front, and after the blast neither hand is overridden.
  const fingers = t > 351 && !after;
  const him: Actor = {
    cls: 'grennik',
    team: 'red',
    ...(after && { hat: 'none', tint: [0.6, 0.54, 0.5] }),
    grips: { L: 'open', R: fingers ? 'point' : 'relax' },
    face: says(
      'grennik',
      t,
      after ? { eyes: 'wide', mouth: t > 355.6 ? 'grin' : 'shut', open: 0.3 } : { mouth: 'smile' },
    ),
    pose: stand('grennik', 0, 0, 0.1, {
      nk: [after ? 0 : 0.04 * Math.sin(t * 5), 0, 0],
      ...(fingers && { hR: [-0.14, 0.3 + 0.05 * Math.abs(Math.sin((t - 351) * 4.6)), 0.36] as const }),
      ...(!fingers && !after && { hR: [-0.42, 0.05, 0.3] as const, hL: [0.42, 0.05, 0.3] as const }),
    }),
  };
  // The actor is left out for the first quarter second after the blast, which covers the jump from
  // his clean look to the scorched one. The flash fades over about 0.29 seconds, so a little of it
  // still lies over him when he returns.
  return {
    set: 'dust',
    actors: t > boom && t < boom + 0.25 ? [] : [him],
    props: [
      ...(after ? [] : [0, 1, 2].map((k) => ({ kind: 'crate', at: [1.15 + k * 0.02, k * 0.46, -0.9], yaw: k * 0.35 }))),
      { kind: 'cone', at: [-1.5, 0, -0.6] },
    ],
    blasts: [
      { at: [1.2, 0.6, -0.9], from: boom, size: 0.8 },
      ...(after ? [{ kind: 'smoke' as const, at: [0, 1.75, 0], from: boom, size: 0.2 }] : []),
    ],
    camera: cam([0.35, 1.45, 3.7 - 0.08 * Math.min(lt, 5.9)], [0.22, 1.28, 0], 38, {
      shake: after ? 0.3 * Math.exp(-(t - boom) * 3) : 0,
      shakeT: t * 7,
    }),
    post: { flash: after ? clamp(1 - (t - boom) * 3.5) : 0 },
  };
}

// ── A delivery ──

function delivery(t: number, lt: number): Scene {
  // Seconds into the shot at which the runner halts. The timer card below counts down from its own
  // 5.9, so the two must be changed together for it to reach zero as he stops.
  const stops = 5.9;
  // The runner covers 3.3 units a second from -9, and the cap on time holds him at 10.47 once he
  // has stopped. The standing pose uses the same x, so he doesn't jump when the run ends.
  const x = -9 + Math.min(lt, stops) * 3.3;
  const drops = 3.6;
  const isThere = lt >= stops;
  const runs = run('zippet', x, 5.3, Math.PI / 2, lt * 2, { hR: [-0.2, 0.62, 0.1] });
  // After the halt he turns from his running direction to face the teacher over 0.3 seconds. At
  // 7.4 the hand comes forward, and at 8 the head bends to it, ahead of the shocked mouth at 8.5.
  const pose = isThere
    ? stand('zippet', x, 5.3, lerp(Math.PI / 2, 0.85, between(lt, stops, stops + 0.3)), {
        nk: [lt > 8 ? 0.3 : 0, 0, 0],
        hR: lt > 7.4 ? [-0.12, 0.12, 0.36] : [-0.2, 0.5, 0.24],
      })
    : runs;
  const him: Actor = {
    cls: 'zippet',
    team: 'red',
    grips: { R: lt > 7.4 ? 'open' : 'fist', L: 'fist' },
    face: says('zippet', t, isThere ? { mouth: lt > 8.5 ? 'o' : 'grin', eyes: 'wide' } : { mouth: 'grin', open: 0.4 }),
    pose: zpose('gtr', pose),
  };
  // Sits at 11.9, a little beyond the stopping point, and joins the scene only after 4.6 seconds,
  // when the runner has reached about 6.2.
  const teacher = busker(t, 11.9, 5.8, -1.1, false);
  const since = lt - drops;
  // Where the runner is at the moment of the drop, 2.88. It repeats the start and speed used for
  // x; if they differ, the plectrum leaps sideways as it leaves the hand.
  const dropX = -9 + drops * 3.3;
  // Held in the hand until the drop, then in free fall: the height is 1.75 less 4.9 times the time
  // squared, which meets the floor limit of 0.02 after about 0.59 seconds. Drift and spin end at
  // 0.6, so it comes to rest 0.84 further along, lying flat.
  const plectrum: SceneThing =
    since < 0
      ? inHand(him, 'R', 'plectrum', [0, -0.14, 0.02])
      : {
          thing: 'plectrum',
          at: zp('gtr', dropX + Math.min(since, 0.6) * 1.4, Math.max(0.02, 1.75 - 4.9 * since * since), 5.45),
          pitch: since < 0.6 ? since * 20 : Math.PI / 2,
        };
  // While he runs, the camera travels beside him. For a while after the drop it falls back by up
  // to 1.5 units along a half sine, towards the lost plectrum. Eye and target take the same
  // offset, so the view slides and doesn't swing. The timer cards go once he halts, so the value
  // can't run below zero.
  return {
    set: 'gtr',
    actors: [
      him,
      ...(lt > 4.6 ? [also(withoutGun(teacher), { face: { mouth: lt > 8.6 ? 'shut' : 'smile', brows: 'up' } })] : []),
    ],
    props: lt > 4.6 ? [half(teacher)] : [],
    things: [plectrum],
    camera: isThere
      ? zcam('gtr', [10.2, 1.4, 9.1], [11, 0.98, 5.4], 40)
      : zcam(
          'gtr',
          [x + 1.4 - (since > 0.1 && since < 1.3 ? 1.5 * Math.sin((since / 1.3) * Math.PI) : 0), 1.3, 9.7],
          [x + 0.4 - (since > 0.1 && since < 1.3 ? 1.5 * Math.sin((since / 1.3) * Math.PI) : 0), 0.98, 5.3],
          42,
        ),
    cards: isThere
      ? []
      : [
          { tex: 'gauge', x: 0, y: 0, w: 960, h: 540 },
          { display: 'gameTimer', value: 5.9 - lt, x: 0, y: 0, w: 960, h: 540 },
          { tex: 'streaks', x: -100, y: -56, w: 1160, h: 652, additive: true, alpha: 0.14 },
        ],
  };
}

// ── A cure ──

function cure(t: number, lt: number): Scene {
  // Growth of the new guitar, from 0 to 1. It sets the guitar's size, the height the beam aims at
  // and how far the owner's head tilts up to watch.
  const grows = between(t, 368.8, 371.6);
  // The beam starts 0.2 seconds before the growth and ends 0.1 after it, so the guitar doesn't
  // change size without the beam on it.
  const isBeaming = t > 368.6 && t < 371.7;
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
  // Taken from the doctor's own gun placement, so the ray still leaves the barrel if his stance or
  // gun pitch is changed.
  const muzzle = M4.point(gunPlace(doctor), [0, 0.02, 0.42]);
  // Climbs from 0.2 to 0.6 above the crate top as the guitar gets taller. The ray and the glow
  // share it.
  const aim = V3.add(place, [0, 0.2 + 0.4 * grows, 0]);
  // The broken half is shown below a growth of 0.25 and the cured guitar from 0.25 on, scaled by
  // that same number. The two tests must stay exact opposites, or both or neither would lie on the
  // crate.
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
  // Squared where it is used, so the moon leaves slowly and gathers speed: at 0.5 it has moved 155
  // of its 620. It is done at 383.9, and the cut to the black ring card follows 0.2 seconds later,
  // with a flash that dies in about 0.13.
  const goes = between(t, 382, 383.9);
  const scene = moonShot(lt, { dy: 620 * goes * goes });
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
  // The player moves only between 390.6 and the last snap. Outside that span he is given time 0,
  // which holds him in one fixed playing pose.
  const player = seatedPlayer(t > lastSnap || t < 390.6 ? 0 : t);
  const since = t - lastSnap;
  // A kick that starts at 1 on the snap and fades fast, down to about 0.08 after half a second. It
  // throws the head back by up to 0.4. Before the snap it must be 0, since the exponential would
  // be huge for negative times.
  const jolt = since > 0 ? Math.exp(-since * 5) : 0;
  return also(player, {
    face: says('tinkrel', t, { mouth: since > 0 ? 'frown' : 'smile', brows: 'sad', eyes: 'half', beard: true }),
    pose: { nk: [0.2 - 0.4 * jolt + (t > 398.4 ? 0.25 * between(t, 398.4, 399.6) : 0), 0.1 * Math.sin(t * 0.9), 0] },
  });
}
/**
 * Turns a point in the scene into a place on the 960 by 540 area that cards are laid out in. It
 * needs the same camera the scene is drawn with, or the iris and the eyes drift off their heads.
 */
const irisAt = (camera: ShotCamera, at: Point): [number, number] => {
  const [x, y] = project(camera, at);
  return [x * 960, y * 540];
};
function alone(t: number, lt: number): Scene {
  const him = lonely(t);
  // Kept in a constant because both the scene and the iris centre depend on it while it is still
  // moving in.
  const camera = zcam(
    FN,
    [0.3, lerp(1.35, 1.1, ease(lt / 12)), lerp(3.9, 2.5, ease(lt / 13))],
    [-0.25, 0.86, -0.6],
    38,
  );
  const closing = between(t, 399.6, 402.6);
  // The iris narrows from 3.4 to 0.26 by 402.6, rests on the face for 0.3 seconds, then shuts
  // completely by 403.4, just before the shot ends at 403.6.
  const s = lerp(3.4, 0.26, closing) * (t > 402.9 ? 1 - between(t, 402.9, 403.4) : 1);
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
/**
 * Those who have lines in these scenes. The lookup in everybody() also narrows the type for
 * says(); anyone not listed keeps the plain face with a shut mouth.
 */
const voices = ['korvash', 'hulmar', 'slinque', 'salvik', 'zippet', 'grennik'] as const;
/**
 * Rebuilds the whole row for a given time, in the order of arc. Other code relies on that order:
 * complaint() cuts a slice from it, and the index sets nods, brows and the moment a pair of eyes
 * opens.
 */
const everybody = (t: number): Actor[] =>
  arc.map(([cls, team, x, z], at): Actor => {
    // Turns the body in towards the middle by 0.12 per unit of distance. The neck gets the same
    // amount with the opposite sign, so at x -2.75 the body turns 0.33 and the head turns back
    // 0.33.
    const yaw = -x * 0.12;
    const base = { mouth: 'shut', brows: at % 3 ? 'sad' : 'up' } as const;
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
  // Multiplying the index by 5, modulo 8, visits the eight slots once each out of row order (0, 5,
  // 2, 7 and so on), so pairs light up here and there, 0.28 seconds apart. Afterwards a pair
  // closes for 0.14 seconds in a cycle of 1.9, shifted by index so they don't blink together.
  // torchel shows no eyes.
  const eyes = everybody(t).flatMap((actor, at): SceneCard[] => {
    const since = t - 403.9 - 0.28 * ((at * 5) % 8);
    const isOpen = since > 0 && (since + at * 0.37) % 1.9 > 0.14;
    if (!isOpen || actor.cls === 'torchel') return [];
    // The pose is solved for its head matrix, and the eyes are set 0.056 to either side in head
    // space, so they follow the nod and sit where the face will be when the light returns.
    const { head } = GlimmetCast.solve(actor.cls, actor.pose!);
    return [-0.056, 0.056].map((side) => {
      const [x, y] = irisAt(camera, M4.point(head, [side, 0.015, 0.1]));
      const high = 15 * clamp(since * 6);
      return { tex: 'puff', x: x - 7, y: y - high / 2, w: 14, h: high };
    });
  });
  // The black card comes first and the eyes after it, so that they lie on top and aren't covered.
  return [{ flat: [0, 0, 0, 1], x: 0, y: 0, w: 960, h: 540 }, ...eyes];
}
function theyCameBack(t: number, lt: number): Scene {
  const opens = between(t, 407.6, 409.4);
  // A fixed time keeps him still, whatever the story clock says; only the turn added below moves
  // him. complaint() does the same, so he holds one pose across these shots.
  const him = lonely(398);
  const turns = between(t, 409.6, 410.3);
  const camera = zcam(FN, [0.2, 1.65, 5.6 - 0.05 * lt], [0.05, 1.02, -1.6], 42);
  const { actors, things } = guests();
  // In the dark the actors are dropped altogether, as the black card hides the set anyway. At
  // 407.6 they appear behind an iris of almost no size, which opens on his head by 409.4 and is
  // then removed.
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
 * Builds a shot function for one speaker, seen from the distance far with the camera off to one
 * side; a negative aside picks the other side. The name must occur in arc, because the lookup is
 * asserted to succeed.
 */
const talking =
  (who: 'korvash' | 'hulmar' | 'slinque', far: number, aside = 0.25) =>
  (t: number, lt: number): Scene => {
    const all = everybody(t);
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
function complaint(t: number, lt: number): Scene {
  const him = lonely(398);
  const shown = also(withoutGun(him), {
    face: says('tinkrel', t, { mouth: 'frown', brows: 'sad', beard: true }),
    pose: { nk: [0.02, 0.3 + 0.1 * Math.sin(t), 0] },
  });
  // The camera is given him and not shown: shown sways its head with the clock, and him does not.
  // The slice takes korvash, hulmar, slinque and salvik by position, so reordering arc changes who
  // sits in the background.
  return {
    set: 'final',
    actors: [shown, ...everybody(t).slice(2, 6)],
    props: [seat(), half(him)],
    camera: faceCam(him, 1.55 - 0.03 * lt, 0.05, 0.3, 38, { lu: -0.06 }),
  };
}

// ── The board ──

const warm = { grade: [1.1, 1.02, 0.9, 0.1], vignette: 0.6 } as const;
function boardComes(_t: number, lt: number): Scene {
  // The board glides in over 3 seconds, and the carriers are placed relative to this same x.
  // Steps, bobbing and roll all end at 3 too, when the carriers change to standing.
  const x = lerp(5.4, 0, ease(lt / 3));
  const step = lt < 3 ? lt * 1.15 : 0;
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
  // From 433 the pointing hand moves a little lower and nearer the middle, as the second paper
  // goes up.
  const points = t > 433 ? [-0.52, 0.34, 0.05] : [-0.46, 0.42, 0.02];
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
  const tight = t >= 433 && t < 435.2;
  // Four views in turn. The close one uses lt - 4 because the shot starts at 429: that makes its
  // push start from zero at 433, with no jump on the cut.
  const camera =
    t < 433
      ? cam([0.1, 1.55, 3.5 - 0.05 * lt], [-0.05, 1.45, -0.5], 38)
      : tight
        ? cam([-0.85, 1.72, 1.35 - 0.05 * (lt - 4)], [-0.92, 1.7, -0.55], 38)
        : t < 440.3
          ? cam([-0.45, 1.66, 1.75 - 0.02 * lt], [-0.5, 1.62, -0.55], 42)
          : cam([0.55, 1.6, 2.1], [0.55, 1.5, -0.4], 38);
  // Goes from 0 to 1 in 0.16 seconds after the given time. A paper starts 0.5 in front of its
  // place and is slapped on: 0.08 seconds in, it is still 0.25 away.
  const drop = (at: number) => clamp((t - at) / 0.16);
  // Matched by index to what pins() returns, so that list must keep this order and hold at most
  // four entries. A fifth would find no time here, and its position would become NaN.
  const times = [429, 433, 435.2, 437.6];
  // The yellow-free detail to keep is the pins' depth: their three times rise, so the filter only
  // ever cuts from the end. An index after filtering still means the same pin, and none shifts in
  // depth when the next arrives.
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
 * The bearded player of the closing scenes. The time passed in drives his strumming, so a constant
 * holds him still, as gift() does with 0.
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
  const him = player(0);
  // The reach takes 0.8 seconds and carries the hand forward from 0.3 to 0.52. The yarn is placed
  // by inHand() from the giver, so it travels along without timing of its own.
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
  // Time is capped at 449.4, so the strumming hand stops there and stays put, a tenth of a second
  // before the cut to the big listener.
  const him = player(Math.min(t, 449.4));
  // Listeners turn 62 percent of the way towards a point just in front of the player. For korvash
  // at -2.3, 0.35 the full angle is about 1.34, so he sits at 0.83. The index shifts the phase of
  // the sway, so the heads don't rock as one.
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
  // Kept out of schoolBench because he has a line to speak and a close-up of his own, from 449.5
  // to 451.2; his eyes half open at 449.9, inside it.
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
  const smiles = t > 451.2;
  const master = also(withoutGun(him), {
    face: { beard: true, mouth: 'smile', eyes: smiles ? 'half' : 'shut', brows: smiles ? 'up' : 'flat' },
    pose: { nk: [smiles ? 0.04 : 0.16, smiles ? -0.1 : 0, 0] },
  });
  const camera = !smiles
    ? t > 449.5
      ? faceCam(brute, 1.5 - 0.04 * (t - 449.5), 0, 0.2, 36, { lu: -0.06 })
      : cam([0.1, 1.35 - 0.02 * lt, lerp(4.9, 4, ease(lt / 3.5))], [0.05, 0.8, -0.2], 40)
    : cam([0.45, 1.12, 2.15 - 0.05 * (t - 451.2)], [0.02, 0.86, 0.1], 38);
  // The iris closes to 0.34 round the player's face by 453.8, waits, and the second factor takes
  // it to nothing between 454 and 454.35, just before the shot ends.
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
 * Start, end, name and a function of story time and time since the start. Here one shot's end is
 * the next one's start, so the act has no gaps. Many scenes compare story time with fixed numbers,
 * so moving a shot means shifting those too.
 */
export const act4: readonly Shot[] = [
  [331, 335.4, 'passing', passing],
  [335.4, 337.2, 'hatsOnly', hatsOnly],
  [337.2, 340, 'gone', (t, lt) => passing(t, 6.2 + lt)],
  [340, 347, 'listener', listener],
  [347, 356, 'counting', counting],
  [356, 366, 'delivery', delivery],
  [366, 378, 'cure', cure],
  [378, 386.2, 'moon', moon],
  [386.2, 403.6, 'alone', alone],
  [403.6, 412.5, 'cameBack', theyCameBack],
  [412.5, 414.1, 'onBusiness', talking('korvash', 1.7)],
  [414.1, 417.8, 'complaint', complaint],
  [417.8, 421.4, 'swapped', talking('hulmar', 1.9)],
  [421.4, 423.2, 'whatFor', complaint],
  [423.2, 425.2, 'bringIt', talking('slinque', 1.5, -0.25)],
  [425.2, 429, 'boardComes', boardComes],
  [429, 442.6, 'board', explained],
  [442.6, 446, 'gift', gift],
  [446, 454.4, 'firstChord', firstChord],
  [454.4, 456, 'tinyEnd', (_, lt) => card('tinyEnd', lt, 1.6, { from: 2.2, to: 2.24, fadeIn: 0.15 })],
];
