// Twenty people pass, one sleeps, one counts to ten, and one delivers.
import { also, between, half, inHand, posed, run, sitFloor, stand, withoutGun } from '../acting.ts';
import { drapedFarsel } from '../garage.ts';
import {
  type Actor,
  armed,
  cam,
  clamp,
  lerp,
  M4,
  playing,
  type Scene,
  type SceneProp,
  type SceneThing,
  type ShotCamera,
  says,
  zcam,
  zp,
  zpose,
  zprop,
} from '../scene.ts';
import { CROWD } from '../stage.ts';
import type { Shot } from '../timeline.ts';

// ── The street ──

const street = (actors: readonly Actor[], props: readonly SceneProp[], camera: ShotCamera): Scene => ({
  set: 'gtr',
  actors,
  props,
  camera,
});
/**
 * Only the playing options depend on isPlaying: with false the guitar stays in his hands but
 * gunOpts is empty. Callers change the face or the turn of the head afterwards with also or posed,
 * so this holds just the defaults.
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
 * Serves two shots. The first runs lt from 0 to 4.4, and 'gone' calls it again with 6.2 + lt, so
 * everything in here has to follow from t and lt alone for the walk to resume in the right place
 * after the cut.
 */
function passing(t: number, lt: number): Scene {
  const hopeful = busker(t, -0.4, 3.1, 0.35, false);
  // His head follows the crowd from yaw 0.75 to -0.85 between lt 0.4 and 6.8; at the first cut, lt
  // 4.4, it has reached 0.75 - 1.6 * 0.625 = -0.25. The change of face at lt 6 falls between the
  // two shots, so neither shows it happening.
  const him = also(hopeful, {
    face: says('tinkrel', t, lt < 6 ? { mouth: 'smile', brows: 'up' } : { mouth: 'frown', brows: 'sad' }),
    pose: { nk: [0, lerp(0.75, -0.85, clamp((lt - 0.4) / 6.4)), 0], ...(lt < 3 && { hL: [0.42, 0.12, 0.3] as const }) },
  });
  const people = CROWD.map(({ cls, x, z, yaw, ph, rate }, at): Actor => {
    const speed = 1.25 + 0.42 * rate;
    // ph shifts both the starting place here and the phase of the gait below. With rate 1 and ph
    // 0, someone listed at x = 2 starts at 11, moves 1.67 a second and is near 3.65 after 4.4
    // seconds. The cadence grows with rate as well, so quick passers take quicker steps.
    const px = 2.3 * x + 6.4 - speed * lt + ph;
    const walk = run(cls, px, z + 0.7, yaw, ph + lt * (0.72 + 0.22 * rate), { lean: 0.04 });
    // The team goes by the place in the whole CROWD, before the filter below, so nobody changes
    // colour when others drop out. The filter reads x after zpose, so its 60 belongs to those
    // coordinates and not to px.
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
  // They walk towards negative x at 1.5 a second. The shot lasts 1.8 seconds, so the first goes
  // from 1.5 to -1.2 and passes behind the speaker, who is nearer the camera at z 2.3.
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
  // He stops playing at 341.8, but his head turns at 341.6: he notices the sleeper a moment before
  // his hands rest. Both are film times, so they don't move along if the shot's start changes.
  const him = busker(t, 8.9, 3.9, -0.25, t < 341.8);
  const sleeps = drapedFarsel();
  // One breath takes 2π / 1.6, about 3.9 seconds. It drives face and neck together: open swings
  // between 0.05 and 0.45 and never quite reaches 0, while the head tips between -1.45 and -1.35.
  const breath = Math.sin(t * 1.6);
  // half gets him as busker built him, gun included, while the actor on show is a copy that went
  // through withoutGun.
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
  // The one moment everything hangs on: crates, hat, tint, blast, shake and flash all switch here.
  // It is lt 5.95, just after the camera's approach ends at lt 5.9, so the shake starts from a
  // camera at rest.
  const boom = 352.95;
  const after = t >= boom;
  // Pointing and the resting hands exclude each other, and after the blast neither applies, so
  // stand decides the hands. The hand bobs with |sin|, once every 0.68 seconds, which gives nearly
  // three counts in the 1.95 seconds before boom.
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
  // He is missing for a quarter of a second. The flash needs 1 / 3.5, about 0.29 seconds, to fade,
  // so he returns changed while a little of it is still left. The shake dies away more slowly,
  // from 0.3 to about 0.015 after one second.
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
  const stops = 5.9;
  // Capping lt at stops leaves him at -9 + 5.9 * 3.3 = 10.47, within reach of the teacher at 11.9.
  // Running and standing share this x, so there is no jump when the pose changes.
  const x = -9 + Math.min(lt, stops) * 3.3;
  const drops = 3.6;
  const isThere = lt >= stops;
  const runs = run('zippet', x, 5.3, Math.PI / 2, lt * 2, { hR: [-0.2, 0.62, 0.1] });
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
  const teacher = busker(t, 11.9, 5.8, -1.1, false);
  const since = lt - drops;
  const dropX = -9 + drops * 3.3;
  // Until lt 3.6 the plectrum hangs on his hand, so him must be built first. Then it falls from
  // 1.75 and meets the floor limit of 0.02 after about 0.59 seconds; drift and spin end at 0.6,
  // and it lies flat at x 2.88 + 0.84 = 3.72.
  const plectrum: SceneThing =
    since < 0
      ? inHand(him, 'R', 'plectrum', [0, -0.14, 0.02])
      : {
          thing: 'plectrum',
          at: zp('gtr', dropX + Math.min(since, 0.6) * 1.4, Math.max(0.02, 1.75 - 4.9 * since * since), 5.45),
          pitch: since < 0.6 ? since * 20 : Math.PI / 2,
        };
  // While he runs, camera and target get the same sideways swing, so the view slides back to the
  // plectrum without turning. At lt 4.25 the swing is at its full 1.5 and the target is at 5.43 -
  // 1.5 = 3.93, close to where the plectrum lies. The timer's 5.9 repeats stops: the cards vanish
  // at that moment, so it never shows a negative value.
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

/**
 * Each row is start, end, name and a function of film time t and time since the start, lt. The 6.2
 * for 'gone' is 337.2 - 331, the time since 'passing' began, so the crowd has walked on during the
 * cut; change it with either start.
 */
export const shots: readonly Shot[] = [
  [331, 335.4, 'passing', passing],
  [335.4, 337.2, 'hatsOnly', hatsOnly],
  [337.2, 340, 'gone', (t, lt) => passing(t, 6.2 + lt)],
  [340, 347, 'listener', listener],
  [347, 356, 'counting', counting],
  [356, 366, 'delivery', delivery],
];
