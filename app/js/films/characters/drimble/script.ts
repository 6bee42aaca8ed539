import { ease, lerp } from '#kits/films/frame.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { GirlPose, Mouth } from './cast.ts';
import { speech, speechAt, VOICE } from './lines.ts';

export const DURATION = 16;
export const CUTS = [2.6, 5.2, 8.03, 8.9, 13.2] as const;
export const shotIndexAt = (t: number): number => CUTS.filter((cut) => cut <= t).length;

export const ENV: Lighting = {
  sunDir: V3.norm([-0.62, -0.72, -0.5]),
  sunColor: [0.72, 0.62, 0.46],
  ambTop: [0.6, 0.64, 0.7],
  ambBottom: [0.52, 0.48, 0.4],
  fogColor: [0.8, 0.86, 0.86],
  fogNear: 6,
  fogFar: 40,
  clear: [0.7, 0.84, 0.92],
};

// ── Keys that ease within a shot, and never over a cut ──

export type Keys<T> = readonly (readonly [time: number, keys: Partial<T>])[];
export const interpolable = (a: unknown, b: unknown): boolean =>
  (typeof a === 'number' && typeof b === 'number') || (Array.isArray(a) && Array.isArray(b));

function mix(a: unknown, b: unknown, k: number): unknown {
  if (typeof a === 'number') return lerp(a, b as number, k);
  return (a as number[]).map((part, at) => lerp(part, (b as number[])[at]!, k));
}

export function compile<T extends object>(list: Keys<T>, cuts: readonly number[] = CUTS): (t: number) => Partial<T> {
  const fields = new Map<string, [time: number, value: unknown][]>();
  for (const [time, keys] of list)
    for (const [name, value] of Object.entries(keys)) {
      const entries = fields.get(name) ?? [];
      fields.set(name, entries);
      entries.push([time, value]);
    }
  return (t) => {
    const now: Record<string, unknown> = {};
    for (const [name, entries] of fields) {
      const i = Math.max(
        0,
        entries.findLastIndex(([time]) => time <= t),
      );
      const [t0, a] = entries[i]!;
      const [t1, b] = entries[i + 1] ?? [0, undefined];
      const stays = t <= t0 || !entries[i + 1] || !interpolable(a, b) || cuts.some((cut) => t0 < cut && cut <= t1);
      now[name] = stays ? a : mix(a, b, ease((t - t0) / (t1 - t0)));
    }
    return now as Partial<T>;
  };
}

/** Where nobody listens to her voice, her mouth is written down: it opens on each syllable. */
const mouthKeys: Keys<GirlPose> = speech.flatMap(({ at, end, notes }): [number, Partial<GirlPose>][] => {
  const isHeard = [1, 3, 4].includes(shotIndexAt(at));
  if (isHeard)
    return [
      [at - 0.02, { mouth: 'talk' }],
      [end + 0.04, { mouth: 'shut' }],
    ];
  const moves = notes.flatMap((note): [number, Partial<GirlPose>][] => [
    [note.at, { mouth: note.isStressed ? 'open' : 'talk' }],
    [note.at + note.length * 0.8, { mouth: 'shut' }],
  ]);
  return [...moves, [end, { mouth: 'shut' }]];
});

const keys: Keys<GirlPose> = [
  // She has telephoned before.
  [
    0,
    {
      pos: [-0.02, 0.9, 0],
      yaw: 0.16,
      lean: 0,
      roll: 0.03,
      nk: [0, -0.2, 0.1],
      eyes: 'open',
      gaze: [-0.3, 0.2],
      ear: 1,
    },
  ],
  [0, { ring: [0.53, 1.13, -0.08] }],
  [0.9, { nk: [0.08, -0.1, 0.14], gaze: [0, 0] }],
  [1.35, { pos: [-0.02, 0.9, 0], ring: [0.53, 1.13, -0.08], nk: [0.02, 0, 0.1] }],
  // There it is.
  [1.8, { pos: [0.035, 0.89, 0], roll: -0.05, nk: [-0.06, 0.42, 0.02], gaze: [0.6, 0], ring: [0.56, 1.19, -0.06] }],
  [2.25, { ring: [0.56, 1.16, -0.06], nk: [0, 0.3, 0.06] }],
  [2.6, { pos: [0, 0.9, 0], yaw: 0.08, roll: 0, nk: [0.02, 0.1, 0.1], gaze: [0.3, 0.1], ring: [0.57, 1.29, 0.1] }],
  [3.2, { nk: [0.1, 0.02, 0.14], gaze: [0, 0], ring: [0.57, 1.33, 0.1] }],
  [3.6, { ring: [0.57, 1.29, 0.1] }],
  // She checks whether it is.
  [4.15, { roll: -0.06, nk: [0.04, 0.5, 0], gaze: [0.8, 0], eyes: 'open' }],
  [4.5, { nk: [0.04, 0.5, 0], roll: -0.06 }],
  [4.85, { roll: 0, nk: [0, 0.05, 0.14], gaze: [0, 0.1], eyes: 'half' }],
  // On a finger? She has tried.
  [5.2, { pos: [0, 0.9, 0], yaw: -0.05, lean: 0.02, nk: [0.06, -0.05, 0.14], eyes: 'half', gaze: [0, 0] }],
  [5.2, { ring: [0.54, 1.13, -0.08] }],
  [5.75, { lean: 0.1, nk: [-0.14, 0, 0.2], eyes: 'open', gaze: [0, 0.5] }],
  [6.3, { pos: [-0.03, 0.9, 0], yaw: 0.2, lean: 0, nk: [0, 0.5, 0], gaze: [0.7, 0.2], ring: [0.56, 1.2, -0.12] }],
  [6.9, { ring: [0.56, 1.18, -0.12], nk: [0, 0.45, 0.02] }],
  [7.5, { pos: [0, 0.9, 0], yaw: 0, nk: [0.02, 0.05, 0.14], gaze: [0, 0], ring: [0.54, 1.13, -0.08] }],
  // Half a leaf goes by on either side of her nose.
  [8.03, { yaw: 0, lean: 0, roll: 0, nk: [0, 0, 0.06], eyes: 'open', gaze: [0, 0.5], ring: [0.7, 1.2, 0] }],
  [8.2, { gaze: [0, 0.5] }],
  [8.75, { gaze: [0, -0.8], nk: [0.03, 0, 0.06] }],
  [8.9, { yaw: 0.06, nk: [0, 0.1, 0.1], gaze: [0.4, 0.1], eyes: 'open', ring: [0.57, 1.29, 0.1] }],
  [9.7, { roll: -0.04, nk: [0.04, 0.34, 0.04], gaze: [0.7, 0], ring: [0.56, 1.33, 0.12] }],
  [10.4, { roll: 0.02, nk: [-0.1, -0.1, 0.12], gaze: [-0.3, 0.8] }],
  [10.95, { nk: [-0.1, 0.2, 0.08], gaze: [0.4, 0.8] }],
  [11.5, { roll: 0, nk: [0.02, -0.35, 0.1], gaze: [-0.8, 0.3], ring: [0.55, 1.3, 0.14] }],
  // She holds it up to whoever listens.
  [12, { nk: [0.03, 0.04, 0.1], gaze: [0.1, 0], ring: [0.5, 1.27, 0.2] }],
  [13.1, { nk: [0, 0, 0.05], gaze: [0, 0], ring: [0.05, 1.22, 0.56] }],
  [
    13.2,
    { yaw: 0, lean: 0, roll: 0, nk: [0, -0.1, 0.12], eyes: 'open', gaze: [0, 0.1], ring: [0.1, 1.14, 1.2], ear: 1 },
  ],
  [13.95, { nk: [-0.04, -0.1, 0.2], eyes: 'open', gaze: [0, 0.3] }],
  [14.3, { nk: [0.06, 0, 0.04], eyes: 'half', gaze: [0, -0.1] }],
  [15.12, { ear: 1, nk: [0, 0, 0.04], eyes: 'half' }],
  [15.34, { ear: 0, nk: [0.1, -0.3, 0.02], gaze: [-0.5, -0.3] }],
  [15.5, { nk: [0, 0, 0.1], gaze: [0, 0], eyes: 'half' }],
];
export const GIRL_TRACK = compile<GirlPose>(
  [...keys, ...mouthKeys, [0, { mouth: 'shut' }] as const, [15.42, { mouth: 'smirk' }] as const].toSorted(
    ([one], [other]) => one - other,
  ),
);

// ── What is seen ──

export function cameraAt(t: number, shot: number) {
  if (shot === 0 || shot === 2 || shot === 5) return { eye: [0, 1.14, 1.38], at: [0, 1.08, 0], fov: 46 };
  if (shot !== 3) return { eye: [0, 1.23, 0.94], at: [0, 1.19, 0], fov: 42 };
  const u = clamp((t - 8.03) / 0.87);
  return { eye: [lerp(-0.01, 0.01, u), lerp(1.325, 1.318, u), 0.44], at: [0, 1.318, 0], fov: 32 };
}

/** The mouth that a voice makes, unless it is told to do something of its own. */
export function mouthFor(keyed: Mouth, shot: number, v: number): Mouth {
  if (![1, 3, 4].includes(shot) || keyed === 'o' || keyed === 'smirk' || keyed === 'shut') return keyed;
  return v > 0.58 ? 'wide' : v > 0.38 ? 'open' : v > 0.2 ? 'talk' : keyed;
}

export function stage(raw: number) {
  const t = clamp(raw, 0, DURATION);
  const shot = shotIndexAt(t);
  const pose = GIRL_TRACK(t);
  const voice = VOICE(t);
  pose.mouth = mouthFor(pose.mouth ?? 'shut', shot, voice);
  return { t, shot, env: ENV, camera: cameraAt(t, shot), voice, speech: speechAt(t), pose };
}

/** How large the ring is through which one looks: it comes, stays, and shuts when she hangs up. 3 is out of sight. */
export function peepAt(t: number): number {
  if (t < 12.7) return 3;
  if (t < CUTS[4]) return lerp(2.2, 1, ease((t - 12.7) / 0.5));
  return 1 - ease((t - 15.5) / 0.36);
}
