// Rockets and what they leave, the band, and both teams on the field.
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { clamp } from '../kit/stage.ts';
import type { Actor, CastId, Point, PoseRecord } from '../kit/types.ts';
import { armed, tarq } from './moves.ts';
import { DECK, FARM } from './places.ts';
import type { FxEntry, PlacedThing } from './shot.ts';

// ── Rockets ──

/** Nothing before it is fired and after it has arrived. */
export function rocketFx(a: Point, b: Point, t0: number, t1: number, t: number, extra: object = {}): FxEntry[] {
  // Both ends count: at exactly t0 the rocket still sits at a, and at exactly t1 it is drawn once
  // more at b.
  if (t < t0 || t > t1) return [];
  const k = clamp((t - t0) / (t1 - t0));
  const p = V3.lerp(a, b, k);
  // The trail reaches back 0.45 of the whole way and is held at a while the rocket is young. At k
  // = 1, on a way from x = 0 to x = 10, it runs from 5.5 to 10. What is in `extra` comes last, so
  // it may replace p or dir of the rocket, but it never touches the trail.
  return [
    { kind: 'rocket', p, dir: V3.norm(V3.sub(b, a)), ...extra },
    { kind: 'trail', a: V3.lerp(a, b, Math.max(0, k - 0.45)), b: p, u: k },
  ];
}
/**
 * The age u grows without end, since nothing here takes a blast away again. Whoever reads the
 * entry has to judge when it is over; the light in `lights`, for one, stops at 0.8.
 */
export const boomFx = (p: Point, t0: number, t: number, s: number, seed = 1): FxEntry[] =>
  t < t0 ? [] : [{ kind: 'boom', p, u: t - t0, s, seed }];

// ── The field ──

type Runner = readonly [x: number, z: number, cls: CastId];
const FIELD_TARQ: readonly Runner[] = [
  [0.5, 2.2, 'hulmar'],
  [2.6, 3.6, 'zippet'],
  [-1.2, 4.2, 'tinkrel'],
  [5.2, 2.4, 'grennik'],
  [7.6, 4, 'salvik'],
];
const FIELD_RED: readonly Runner[] = [
  [0.6, -7.4, 'grennik'],
  [3.2, -8, 'hulmar'],
  [-1.4, -8.8, 'zippet'],
  [5.8, -7.2, 'tinkrel'],
  [8, -8.6, 'slinque'],
];
const guns: Partial<Record<CastId, string>> = {
  hulmar: 'minigun',
  zippet: 'scatter',
  tinkrel: 'shotgun',
  grennik: 'grenade',
  salvik: 'mendray',
  slinque: 'pistol',
};
const running = { face: { mouth: 'scream', open: 0.8, brows: 'angry' } } as const;
/**
 * A pistol goes into `itemR` instead of through `armed`. An actor who holds one therefore gets no
 * `gun` here, and `eaters` lays nothing on the ground for him.
 */
const withGun = (actor: Actor): Actor => {
  const gun = guns[actor.cls];
  return gun && gun !== 'pistol' ? armed(actor, gun) : { ...actor, ...(gun && { itemR: gun }) };
};
/**
 * Places come from t alone, counted from second 44, so any moment can be asked for in any order.
 * Blue moves down z at 0.8 a second and red up at 1.2: the first two stand at 26.2 and 18.6 when t
 * = 44, and at 24.28 and 21.48 when t = 46.4.
 */
export function fieldActors(t: number): Actor[] {
  const blue = FIELD_TARQ.map(([x, z, cls], i) => {
    const [px, pz] = [6 - x + 1.2 * Math.sin(0.7 * t + i), 24 + z - 0.8 * (t - 44)];
    return withGun(tarq(cls, GlimmetPose.run(cls, px, pz, Math.PI + 0.3 * Math.sin(i), 1.5 * t + 0.3 * i), running));
  });
  const red = FIELD_RED.map(([x, z, cls], i): Actor => {
    const pose = GlimmetPose.run(cls, 6 - x, 26 + z + 1.2 * (t - 44), 0.1 * i, 1.5 * t + 0.4 * i);
    return withGun({ cls, team: 'red', pose, ...running });
  });
  return [...blue, ...red];
}
/** Where all of them stood when it began to snow maize; they have put their guns down. */
export function eaters(t: number): { actors: Actor[]; drops: { gun: string; p: Point; yaw: number }[] } {
  // The field is asked for one fixed moment, so t moves hands, necks and mouths below but never
  // the places.
  const still = fieldActors(46.4);
  // The index is that of the actor, not of the drop, so an actor without a gun leaves a gap in the
  // yaws and does not turn the others.
  const drops = still.flatMap(({ gun, pose }, i) =>
    gun ? [{ gun, p: [pose!.p![0]! + 0.5, 0.08, pose!.p![2]! + 0.3], yaw: 1.3 * i }] : [],
  );
  const actors = still.map(({ cls, team, pose }, i): Actor => {
    const [x, , z] = pose!.p as [number, number, number];
    // They look up, catch some, and eat it.
    const eats = (0.9 * t + 0.37 * i) % 1;
    // One round of catching and eating takes 1 / 0.9, about 1.1 seconds, and each actor is 0.37 of
    // a round ahead of the one before. Past 0.55 the right hand also shifts 0.1 inwards to the
    // mouth.
    const mouth = eats > 0.55 ? 0.1 : 0;
    // The right hand climbs from 0.34 to 0.5 while `eats` goes from 0.45 to 0.7; at 0.575 it is
    // halfway, at 0.42.
    const hands: Partial<PoseRecord> = {
      hL: [0.22, 0.36, 0.34],
      hR: [-0.16 + mouth, 0.34 + 0.16 * clamp((eats - 0.45) * 4), 0.34 - 0.06 * mouth],
    };
    const yaw = (team === 'red' ? 0.5 : Math.PI - 0.4) + 0.25 * Math.sin(i * 2.1);
    // Built afresh instead of spread from the runner, so neither `gun` nor `itemR` comes along and
    // the hands are empty.
    return {
      cls,
      ...(team && { team }),
      pose: GlimmetPose.stand(cls, x, z, yaw + (x > 3 ? 0.3 : 0), {
        ...hands,
        nk: [-0.35 + 0.1 * Math.sin(3 * t + i), 0.2 * Math.sin(t + i), 0],
      }),
      face: { mouth: eats > 0.55 ? 'grin' : 'o', open: Math.abs(Math.sin(9 * t + i)) * 0.7, brows: 'up' },
      grips: { L: 'open', R: 'relax' },
    };
  });
  return { actors, drops };
}

// ── The bridge ──

const B = FARM.bridge;
export const bridgePlaces = [
  ['torchel', B[0] - 0.6, B[2] + 1.5, Math.PI / 2 + 0.3, 'flamer'],
  ['salvik', B[0] + 0.4, B[2] - 0.5, Math.PI / 2, 'mendray'],
  ['hulmar', B[0] + 0.6, B[2] - 2.2, Math.PI / 2 - 0.3, 'minigun'],
] as const;
/**
 * The time is not used: they stand still. Without `shadow: false`, `drawActor` could lay a shadow
 * under them.
 */
export const bridgeTarq = (_t: number): Actor[] =>
  bridgePlaces.map(([cls, x, z, yaw, gun]) =>
    armed(
      tarq(cls, GlimmetPose.stand(cls, x, z, yaw, { y: DECK }), {
        shadow: false,
        ...(cls === 'torchel' && { tint: [0.62, 0.8, 1.05] }),
      }),
      gun,
    ),
  );

// ── The band ──

export type Plays = 'trumpet' | 'tuba' | 'drum';
/**
 * `at` is measured from the chest, so an instrument follows the body. The drum names no hands
 * because they move with the beat.
 */
const instruments: Readonly<Record<Plays, { at: Matrix; hands: Partial<PoseRecord> }>> = {
  trumpet: {
    at: M4.chain(M4.translate(0, 0.56, 0.12), M4.rotX(-0.16)),
    hands: { hL: [0.055, 0.5, 0.32], hR: [-0.06, 0.53, 0.27], eL: [0.9, -0.5, 0], eR: [-0.9, -0.4, 0] },
  },
  tuba: {
    at: M4.chain(M4.translate(0.04, 0.3, 0.3), M4.rotZ(-0.12)),
    hands: { hL: [0.27, 0.22, 0.26], hR: [-0.14, 0.3, 0.34], eL: [0.9, -0.5, 0], eR: [-0.9, -0.5, 0] },
  },
  drum: { at: M4.translate(0, 0.2, 0.48), hands: {} },
};
export interface Musician {
  actor: Actor;
  things: PlacedThing[];
}
/** Somebody who plays; the drummer beats on each step. */
export function musician(plays: Plays, pose: PoseRecord, beat: number, rests = false): Musician {
  const { at, hands } = instruments[plays];
  // On a whole beat the left hand is up at 0.32 and the right one down at 0.22; half a beat later
  // they have changed places.
  const swing = 0.5 + 0.5 * Math.cos(2 * Math.PI * beat);
  const other = 1 - swing;
  const beats: Partial<PoseRecord> = {
    hL: [0.4 + 0.16 * swing, 0.22 + 0.1 * swing, 0.32],
    hR: [-0.4 - 0.16 * other, 0.22 + 0.1 * other, 0.32],
    eL: [1, -0.2, -0.3],
    eR: [-1, -0.2, -0.3],
  };
  // The order of the choice matters: whoever rests lowers his hands, the drummer too.
  const whole = {
    ...pose,
    ...(rests ? { hL: [0.2, 0.16, 0.3], hR: [-0.16, 0.14, 0.3] } : plays === 'drum' ? beats : hands),
  };
  // Solved only after the hands are settled, and the actor below gets the same `whole`; otherwise
  // instrument and sticks would part from the body.
  const bones = GlimmetCast.solve('man', whole);
  const lowered = M4.chain(M4.translate(0, 0.2, 0.28), M4.rotX(0.5));
  const things: PlacedThing[] = [
    { thing: plays, M: M4.mul(bones.chest, rests && plays === 'trumpet' ? lowered : at) },
    ...wears(bones.head),
  ];
  if (plays === 'drum')
    for (const [side, k] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      const wrist = bones.pts[`wrist${side}`];
      const skin = M4.point(bones.chest, [0.19 * k, 0.24, 0.5]);
      // Read from the right: the stick's y axis is laid along +z, then aimed at the drum skin,
      // then moved to the wrist.
      const M = M4.chain(M4.translate(...wrist), aimed(V3.sub(skin, wrist)), M4.rotX(Math.PI / 2));
      things.push({ thing: 'stick', M });
    }
  const face = rests ? ({ mouth: 'o', brows: 'up', eyes: 'wide' } as const) : ({ mouth: 'o', open: 0.2 } as const);
  return {
    actor: {
      cls: 'man',
      team: 'tarq',
      hat: 'none',
      pose: whole,
      face: plays === 'drum' ? { mouth: 'shut', eyes: 'half' } : face,
      grips: { L: 'fist', R: 'fist' },
    },
    things,
  };
}
/** A helmet and its plume. */
export const wears = (head: ArrayLike<number>): PlacedThing[] => {
  const M = M4.mul(head, M4.translate(0, 0.015, 0));
  return [
    { thing: 'helmet', M, tint: [0.82, 1.15, 1.5] },
    { thing: 'plume', M },
  ];
};
/** Turns what lies along +z towards a place. */
export const aimed = (way: Point): Matrix => {
  // A positive turn about x tips +z downwards, hence the minus. The clamp keeps a rounding error
  // just past 1 from making asin return NaN. Roll is left to the caller.
  const [x, y, z] = V3.norm(way);
  return M4.mul(M4.rotY(Math.atan2(x, z)), M4.rotX(-Math.asin(clamp(y, -1, 1))));
};
