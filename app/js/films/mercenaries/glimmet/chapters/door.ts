// A door is guarded so well that nobody comes in, either.
import { GlimmetCast } from '../../kit/cast.ts';
import {
  airborne,
  also,
  between,
  blend,
  flatCrate,
  gunPlace,
  moved,
  nod,
  posed,
  ray,
  run,
  sitFloor,
  stand,
  supine,
  teacher,
} from '../acting.ts';
import { garageDuo, grabHulmar, leanHulmar, upsideSalvik } from '../garage.ts';
import { faceCam } from '../lair.ts';
import { audience, lessonProps } from '../lessons.ts';
import { LS } from '../places.ts';
import { type Actor, clamp, M4, type Scene, type SceneProp, says, V3, zcam, zp, zpose, zprop } from '../scene.ts';
import { grinZippet, hud, zippetLoop } from '../stage.ts';
import type { Shot } from '../timeline.ts';

// ── The door ──

const doorSign = (): SceneProp[] => [
  { kind: 'sign', tex: 'lessons', M: M4.chain(M4.translate(...zp('coin', 9.15, 1.6, -2.78)), M4.scale(0.8, 0.52, 1)) },
];
/**
 * Four shots share this acting and differ only in the camera passed in. Gestures follow the film
 * time t, so they run on across the cuts, while the camera's lt starts again with each shot.
 */
const theDoor =
  (camera: (lt: number) => Scene['camera']) =>
  (t: number, lt: number): Scene => {
    // The raised right hand outlasts the pointing by 0.4 seconds. The conditional spreads leave a
    // key out entirely when its time is not on, so no undefined value is handed over for a hand.
    const [h, m] = garageDuo(t, {
      hface: says('hulmar', t, { mouth: 'shut', brows: t > 68.6 ? 'up' : 'flat' }),
      mface: says('salvik', t, { mouth: 'shut', ...(t > 72 ? { eyes: 'half' as const } : {}) }),
      point: t > 63 && t < 65,
      ...(t > 63 && t < 65.4 ? { hR: [-0.5, 0.32, 0.34] } : {}),
      ...(t > 69.2 && t < 72.2 ? { hL: [0.3, 0.34, 0.5] } : {}),
    });
    return {
      set: 'coin',
      actors: [h, posed(m, { nk: [-0.18 + nod(t), 0, 0] })],
      props: doorSign(),
      camera: camera(lt)!,
    };
  };

/**
 * Each row is x, z and yaw of a resting place, local to the coin set. The row number is also the
 * runner's number in arrivals and gones.
 */
const heap = [
  [0.75, 1.15, 2.3],
  [1.25, 0.55, -0.6],
  [0.9, 0.85, 1.1],
] as const;
/** Who has been stopped lies behind the doorkeeper, and does not hold it against him. */
const stopped = (i: number, since = 9): Actor => {
  // Valid for i from 0 to 2. The default of 9 seconds is far beyond the flight time, so callers
  // that leave it out get someone who has long landed.
  const [x, z, yaw] = heap[i]!;
  // The flight lasts 0.32 seconds: 0.08 seconds after the throw gives 0.25. A negative time is
  // held at 0, the starting point.
  const flies = clamp(since / 0.32);
  // The third lies 0.2 higher because his place almost coincides with the first one's.
  const lying = supine('zippet', x, z, yaw, { y: i === 2 ? 0.2 : 0 });
  // Only the position of this pose is used. The body's direction in flight is worked out
  // separately below.
  const from = airborne('zippet', [-0.9, 1.2, 0.4], [0.4, 1, 0], [1, 0, 0.3]);
  // A straight line to the resting place plus a hop. The hop is highest, at 1.2, when flies is
  // 0.625, which is 0.2 seconds after the throw.
  const p = V3.add(V3.lerp(from.p!, lying.p!, flies), [0, 1.2 * Math.sin(Math.PI * Math.min(1, flies * 0.8)), 0]);
  // The two direction vectors stay at right angles while they turn together through 5 radians,
  // which makes a tumble without skewing the body.
  const pose =
    flies >= 1
      ? lying
      : airborne(
          'zippet',
          p,
          [Math.cos(flies * 5), Math.sin(flies * 5), 0.2],
          [-Math.sin(flies * 5), Math.cos(flies * 5), 0],
        );
  // Everything above is in local coordinates and is converted once, here. Callers must not convert
  // the pose again.
  return {
    cls: 'zippet',
    team: i === 1 ? 'tarq' : 'red',
    face: flies >= 1 ? { eyes: 'crazy', mouth: 'smile' } : { eyes: 'wide', mouth: 'scream', open: 0.8 },
    pose: zpose('coin', pose),
  };
};
const arrivals = [74.8, 76.8, 78.3] as const;
/**
 * Each throw comes exactly one second after the matching arrival. These times start the flights
 * and the dust, whereas who is held or lying comes from zippetLoop.
 */
const gones = [75.8, 77.8, 79.3] as const;
function doorkeeper(t: number, lt: number): Scene {
  const { zippet, corpses } = zippetLoop(t);
  const runners: Actor[] = [];
  // Gives the first arrival still ahead, or -1 after the last one, which is why next is tested
  // before it is used as an index.
  const next = arrivals.findIndex((at) => t < at);
  const team = (i: number) => (i === 1 ? 'tarq' : 'red');
  if (next >= 0 && !zippet) {
    // A runner is shown only in his last second. Half a second before arrival he is at -1.62 - 2.8
    // = -4.42, and at zero he reaches -1.62, exactly where the standing pose takes over.
    const until = arrivals[next]! - t;
    if (until < 1)
      runners.push({
        cls: 'zippet',
        team: team(next),
        face: { mouth: 'grin', open: 0.4 },
        pose: zpose('coin', run('zippet', -1.62 - until * 5.6, 0.36, Math.PI / 2, t * 2.2)),
      });
  }
  if (zippet) {
    // The body switches to the held pose as soon as grab is above 0, but the startled face waits
    // until 0.1, so he is lifted a moment before he notices.
    const { grab, i } = zippet;
    const standing = stand('zippet', -1.62, 0.36, Math.PI / 2, { hR: [-0.3, 0.4, 0.2] });
    // The feet kick with opposite signs, one forward while the other goes back.
    const held = airborne('zippet', [-1.3, 1.12, 0.36], [0.25, 1, 0], [1, 0, 0], {
      fL: [0.16, -0.75, 0.2 * Math.sin(t * 22)],
      fR: [-0.16, -0.75, -0.2 * Math.sin(t * 22)],
    });
    runners.push({
      cls: 'zippet',
      team: team(i),
      face: grab > 0.1 ? { mouth: 'o', eyes: 'wide' } : says('zippet', t, { mouth: 'grin', open: 0.3 }),
      pose: zpose('coin', grab > 0 ? held : standing),
    });
  }
  // Nobody at the door counts as no grip, so the doorman lowers his arms and spreads them between
  // two runners.
  const grab = zippet?.grab ?? 0;
  const doorman = grabHulmar(t, { face: { mouth: grab ? 'grin' : 'smile', open: 0.5 } });
  const rest = posed(
    doorman,
    grab ? { hL: [0.17, 0.16, 0.5], hR: [-0.17, 0.16, 0.5] } : { hL: [0.34, -0.1, 0.36], hR: [-0.34, -0.1, 0.36] },
  );
  // The dust starts 0.3 seconds after a throw, just as the 0.32 second flight ends, and at the
  // same heap place the body lands on.
  return {
    set: 'coin',
    actors: [rest, ...runners, ...corpses.map((i) => stopped(i, t - gones[i]!))],
    props: doorSign(),
    blasts: gones.map((from, i) => ({
      kind: 'dust',
      at: zp('coin', heap[i]![0], 0.1, heap[i]![1]),
      from: from + 0.3,
      size: 0.5,
    })),
    camera: zcam('coin', [-0.6, 1.45, 4.9 - 0.06 * lt], [-0.45, 0.94, 0.2], 40),
  };
}
function nobodyRan(t: number, lt: number): Scene {
  const him = leanHulmar(t);
  // The heap is shifted as a whole after conversion, so the three keep their arrangement while
  // moving back behind the doorkeeper.
  return {
    set: 'coin',
    actors: [
      also(him, {
        face: says('hulmar', t, { mouth: 'smile', eyes: 'half' }),
        pose: { nk: [0.12, 0.12 * Math.sin(t * 0.8), 0] },
      }),
      ...[0, 1, 2].map((i) => moved(stopped(i), [0.35, 0, -2.1])),
    ],
    hud: hud(t, { bubbles: lt > 2.9 ? [{ at: zp('coin', 1.35, 0.75, -1.1), size: 40 + 4 * Math.sin(t * 9) }] : [] }),
    props: [zprop('coin', 'bacon', -0.85, 0.03, -1.3, { pitch: -Math.PI / 2, yaw: 0.5 })],
    camera: zcam('coin', [0.75 - 0.05 * lt, 1.4, 2.2], [0.35, 1.12, -2.3], 40),
  };
}
/** For him it is everybody else. */
function doctor(t: number, lt: number): Scene {
  const drift = 0.04 * Math.sin(t * 2);
  const him = also(upsideSalvik(0.15, 0.6, 0.25), {
    face: says('salvik', t, { mouth: lt > 5.4 ? 'o' : 'shut', eyes: 'wide' }),
  });
  // The floating height goes into the pose before the muzzle is computed from it. Taken from him
  // instead, the beam would start 0.35 below the gun.
  const shifted = posed(him, { p: V3.add(him.pose!.p!, [0, 0.35 + drift, 0]) });
  const patient = stopped(0);
  // The picture starts upside down, at a roll of π, which puts the hanging doctor upright. It
  // turns level between 4.9 and 6 seconds.
  const turn = Math.PI * (1 - between(lt, 4.9, 6));
  const muzzle = M4.point(gunPlace(shifted), [0, 0, 0.4]);
  // Beam and glow share this point, 0.1 above the first one in the heap, so the light sits where
  // the ray ends.
  const aim = V3.add(patient.pose!.p!, [0, 0.1, 0]);
  return {
    set: 'coin',
    actors: [shifted, ...[0, 1, 2].map((i) => stopped(i))],
    props: [],
    things: [ray(muzzle, aim, 0.08 + 0.015 * Math.sin(t * 31), [0.35, 0.6, 1])],
    fx: [{ kind: 'glow', p: aim, s: 1.2, col: [0.3, 0.55, 1], alpha: 0.6 + 0.2 * Math.sin(t * 17) }],
    camera: zcam('coin', [0.3, 1.15, 4.4 - 0.08 * lt], [0.4, 0.95, 0.6], 40, { roll: turn }),
  };
}

// ── The fourth runner ──

const bolts = [96.1, 96.6] as const;
function madeIt(t: number, lt: number): Scene {
  // He slides from 3.3 to 3 in the first half second. The next shot places him at 3 from the
  // start, so the cut does not move him.
  const grinning = grinZippet(2.15, 3.3 - 0.3 * between(lt, 0, 0.5), Math.PI, t);
  const him = { ...grinning, pose: zpose(LS, grinning.pose!), face: says('zippet', t, grinning.face) };
  const sitting = audience(t).slice(2, 4);
  // The last map counts over the joined list, where 0 is the newcomer. He keeps his grin, and only
  // the two seated ones change face after a second.
  return {
    set: 'lesson',
    actors: [
      him,
      ...sitting.map((one, at) =>
        posed(one, {
          nk: [0, (at ? 1.2 : -1.2) * between(lt, 0.7, 1.1), 0],
          sp: [-0.1, (at ? 0.5 : -0.5) * between(lt, 0.7, 1.1), 0],
        }),
      ),
    ].map((actor, at) => (at && lt > 1 ? { ...actor, face: { mouth: 'o', eyes: 'wide' } } : actor)) as Actor[],
    props: lessonProps(),
    camera: zcam('lesson', [1.9, 1.3, -1.5 + 0.05 * lt], [1.75, 0.92, 2.2], 40, { shake: 0.02, shakeT: t * 2 }),
  };
}
/** Two who have just remembered something. */
function chalk(t: number, lt: number): Scene {
  const grinning = grinZippet(2.15, 3, Math.PI, t);
  const leaving = audience(t)
    .slice(2, 4)
    .map((one, at): Actor => {
      // Seconds since this one's own start, negative before it. The shot begins at 95.8, so they
      // leave 0.3 and 0.8 seconds in.
      const since = t - bolts[at]!;
      const [x, z] = at ? [2.8, 1.2] : [1.2, 2];
      const face = { mouth: 'scream', open: 0.7, eyes: 'wide' } as const;
      // Until his time comes he keeps his seated pose, already converted by audience, and only
      // screams.
      if (since < 0) return { ...one, face };
      const way = at ? 1 : -1;
      // They flee to opposite sides. Half a second after his start, the second is at x 2.8 + 2.3 =
      // 5.1 and z 1.2 - 0.35 = 0.85.
      const pose = run(one.cls, x + way * since * 4.6, z - since * 0.7, way * (Math.PI / 2 + 0.15), since * 2.3);
      return { ...one, face, pose: zpose(LS, pose) };
    });
  // The dust positions repeat the starting points of the two runs and have to change with them.
  return {
    set: 'lesson',
    actors: [{ ...grinning, pose: zpose(LS, grinning.pose!) }, ...leaving],
    props: lessonProps(),
    blasts: bolts.map((from, at) => ({ kind: 'dust', at: zp(LS, at ? 2.8 : 1.2, 0.1, at ? 1.2 : 2), from, size: 0.8 })),
    camera: zcam('lesson', [1.95, 1.3, -1.55 - 0.1 * lt], [1.85, 0.92, 2.2], 42),
  };
}
/** There is plenty of room now. */
function roomNow(t: number, lt: number): Scene {
  const grinning = grinZippet(-0.7, 1.35, Math.PI - 0.35, t);
  // Same place and yaw as the standing pose, so the blend lowers him without sliding or turning
  // him.
  const seat = sitFloor('zippet', -0.7, 1.35, Math.PI - 0.35, { splay: 0.5 });
  // These hands are written over the blended pose. Otherwise the seat's hand positions would draw
  // them off the gun while he sits down.
  const { hR, hL } = GlimmetCast.twoHanded('shotgun', grinning.gunOpts);
  const sits = between(lt, 2.5, 3);
  // The close-up is aimed at a teacher taken at time 0, so the camera does not follow his small
  // movements. It cuts at 2.6, when sitting down has only just begun.
  return {
    set: 'lesson',
    actors: [
      { ...grinning, pose: zpose(LS, { ...blend(grinning.pose!, seat, sits), hR, hL }) },
      teacher(t, { mouth: lt > 3.2 ? 'smile' : 'shut', brows: 'up' }, false),
    ],
    props: flatCrate(lessonProps()),
    camera:
      lt < 2.6
        ? faceCam(teacher(0, {}, false), 1.9 - 0.05 * lt, 0.06, 0.2, 36, { lu: -0.1 })
        : zcam('lesson', [-1.15 + 0.04 * lt, 1.55, 3.6], [0.35, 0.86, -0.6], 38),
  };
}

/**
 * The first four entries are one continuous scene seen by four cameras. Start and end are film
 * seconds without gaps, and the scenes compare t with such times directly.
 */
export const shots: readonly Shot[] = [
  [60.4, 63, 'door', theDoor((lt) => zcam('coin', [11.7, 1.6, 2.3 - 0.05 * lt], [11.85, 1.32, -1.6], 42))],
  [63, 67.5, 'doorkeeper', theDoor((lt) => zcam('coin', [10.75, 1.62, 0.15], [12.42, 1.6, -1.62], 34 - 0.3 * lt))],
  [67.5, 69, 'wayIn', theDoor(() => zcam('coin', [12.9, 1.85, -0.1], [11.35, 1.62, -1.55], 32))],
  [69, 73.6, 'neither', theDoor((lt) => zcam('coin', [11.6, 1.45, 3.4 + 0.1 * lt], [11.85, 1.2, -1.6], 42))],
  [73.6, 79.9, 'runners', doorkeeper],
  [79.9, 84.9, 'nobodyRan', nobodyRan],
  [84.9, 92.3, 'doctor', doctor],
  [92.3, 95.8, 'madeIt', madeIt],
  [95.8, 97.4, 'chalk', chalk],
  [97.4, 102.2, 'roomNow', roomNow],
];
