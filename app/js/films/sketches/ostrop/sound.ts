/*
 * Puts together the whole soundtrack: beds of weather, music, speech and single effects. Wherever
 * something moves by rule, its noise is worked out from the functions and tables that move the
 * picture, so steps, shots, hops and falls are heard when they are seen. Other effects hang on
 * `moments` or on literal times. The lists are computed once, while the module loads, so the
 * tables and arrow functions that they use have to be declared above them. The piano is added by a
 * function that works on the finished track's sampler directly.
 */
import { type EffectCue, type FilmSound, type Soundtrack, steps } from '#kits/films/soundtrack.ts';
import type { EffectName } from '#lib/music/effects.ts';
import { fading } from '#lib/music/samples.ts';
import { camera, footfalls } from './cam.ts';
import { flight, outskirts, polka } from './music.ts';
import { type Entry, landsAfter, procession, type Thing } from './procession.ts';
import type { Kind } from './props.ts';
import { cast, duration, moments, RATE, SHOTS, speech } from './script.ts';
import { delayOf } from './stage.ts';
import { aloft, tables } from './tables.ts';
import { type SetName, shots } from './track.ts';

const {
  yard,
  lane,
  field,
  closed,
  opened,
  tornOff,
  hides,
  returns,
  slips,
  burns,
  tinLands,
  tinJumps,
  shut,
  drop,
  ajar,
  lift,
} = moments;

/** What a thing says when it comes down. */
const thuds: Partial<Record<Kind, readonly [sound: EffectName, pitch: number, level: number]>> = {
  washer: ['can', 0.6, 0.8],
  washerBasin: ['can', 0.55, 0.9],
  basin: ['clang', 1.5, 0.35],
  can: ['blast', 0.6, 0.6],
  outhouse: ['knock', 0.5, 0.8],
  bed: ['boing', 0.7, 0.35],
  fridge: ['bodyFall', 0.7, 0.7],
  sofa: ['bodyFall', 0.9, 0.5],
  wardrobe: ['doorSlam', 0.8, 0.5],
  television: ['knock', 0.8, 0.5],
  bicycle: ['bell', 1.3, 0.4],
  car: ['boing', 0.5, 0.3],
  carUp: ['stepMetal', 0.5, 0.8],
  btr: ['bodyFall', 0.4, 1],
  ybtr: ['bodyFall', 0.45, 1],
  cistern: ['gong', 0.8, 0.3],
};

/** Left or right of the player, and how loud from there. */
function heardFrom([x, , z]: readonly number[], t: number): { pan: number; loud: number } {
  // The direction is taken against the camera's yaw, which is in degrees: 0 is ahead and positive
  // is right. Through the sine, a thing right behind the player sounds from the middle, like one
  // in front.
  const { eye, yaw } = camera(t);
  const [dx, dz] = [x! - eye[0], z! - eye[2]];
  const angle = Math.atan2(dx, -dz) - (yaw * Math.PI) / 180;
  // The 2 in the distance keeps it from reaching zero. Sounds have full strength up to about 4.6
  // away, and at 10 about 0.49 is left. Height does not count.
  return { pan: Math.sin(angle) * 0.8, loud: Math.min(1, 5 / Math.hypot(dx, dz, 2)) };
}

/**
 * Gives one cue or none, as a list that callers can spread. Kinds without an entry in `thuds` are
 * silent, and `much` makes a landing heavier or lighter.
 */
function thud(thing: Thing, at: number, much = 1): EffectCue[] {
  const sound = thuds[thing.kind];
  if (!sound) return [];
  const { pan, loud } = heardFrom(thing.p, at);
  const [name, pitch, level] = sound;
  // Faint thuds are left out. With `much` at 1 that happens beyond about 31, with the 0.7 of a hop
  // beyond about 22.
  return loud * much < 0.16
    ? []
    : [
        [
          at,
          name,
          { pitch: pitch * (0.94 + ((thing.i * 5) % 4) * 0.04), level: level * loud * much, pan, seed: thing.i + 1 },
        ],
      ];
}

/** Each time that something that hops touches the ground. */
const hops = (table: readonly Entry[], from: number, to: number): EffectCue[] =>
  table.flatMap((entry, i) => {
    // Landings are found by solving for them: a hop touches the ground where 3.1t + 1.7i is a
    // multiple of π, about once in 1.01 s. These two numbers have to agree with the movement in
    // the procession, or the sound drifts away from the picture.
    if (!entry.hop) return [];
    const cues: EffectCue[] = [];
    // The first landing that is not before the window or the entry's own start. For entry 0 from
    // 11.6, 35.96 / π is 11.45, so `n` is 12 and the time about 12.16.
    const first = Math.ceil((3.1 * Math.max(from, entry.from) + 1.7 * i) / Math.PI);
    for (let n = first; ; n++) {
      const at = (n * Math.PI - 1.7 * i) / 3.1;
      // This is the only way out of the loop, so the earlier of the two ends has to be a finite
      // number.
      if (at > Math.min(to, entry.to)) return cues;
      const thing = procession(table, at).find((each) => each.i === i);
      // The thing is looked up by its `i`, since at that time it may be absent. One that is 1.4 or
      // higher makes no sound, because it is not at the ground.
      if (thing && thing.p[1] < 1.4) cues.push(...thud(thing, at, 0.7));
    }
  });
/**
 * Takes the end of the first shot that shows the set, and fails at loading if there is none.
 */
const endOf = (set: SetName) => shots.find((shot) => shot.set === set)!.end;

/** All that hung in the air comes down, and the basin takes its time. */
const falls: EffectCue[] = procession(aloft, shut).flatMap((thing) => {
  // The start is the same `drop` plus `delayOf` that `aloftAt` uses for the picture, and
  // `landsAfter` adds the time of the fall. The positions are those at `shut`, when everything
  // stopped in the air.
  const at = drop + delayOf(thing) + landsAfter(thing);
  if (thing.kind !== 'basin')
    return [
      ...thud(thing, at, 1.6),
      ...(thing.i % 4 === 1 ? [[at + 0.04, 'crash', { level: 0.3, seed: thing.i }] as EffectCue] : []),
    ];
  let [time, step] = [at, 0.42];
  // The basin rings 17 times. The pauses shrink from 0.42 by a factor of 0.78, so the last ring
  // comes about 1.87 s after the first, at a level near 0.09. The cue has to take `time` before it
  // is moved on, or the first ring would miss the landing.
  return Array.from({ length: 17 }, (_, ring): EffectCue => {
    const cue: EffectCue = [
      time,
      'clang',
      { pitch: 1.45 + ring * 0.012, level: 0.5 * 0.9 ** ring, pan: 0.15, seed: 3 },
    ];
    time += step;
    step *= 0.78;
    return cue;
  });
});

/**
 * Both ends of a burst get a shot: 41.4 to 42.9 at 10 a second makes 16. The small addend saves
 * the last one when the subtraction comes out a hair below a whole number.
 */
const bullets: EffectCue[] = SHOTS.flatMap(([from, to]) =>
  Array.from(
    { length: Math.floor((to - from) * RATE + 1e-6) + 1 },
    (_, shot): EffectCue => [
      from + shot / RATE,
      'shot',
      { level: 0.42, pitch: 1 + (shot % 3) * 0.02, seed: (shot % 4) + 1, room: 0.5 },
    ],
  ),
);

/**
 * Wind is left out wherever a gate is shut, from `closed` to `opened` and from `shut` until just
 * before `lift`, so that closing it is heard as quiet. Birds or a fly take its place there. The
 * polka breaks off 0.05 s before the lock at `shut`, and a bed or tune that overran that moment
 * would spoil the silence.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  room: 0.4,
  beds: [
    ['wind', 0, yard, 0.3],
    ['crow', 3.2, 4.6, 0.4, -0.6],
    ['wind', yard, closed, 0.5],
    ['birds', closed + 0.3, opened, 0.5],
    ['wind', opened, lane, 1.1],
    ['wind', lane, field, 1.2],
    ['wind', field, shut, 1.1],
    ['fly', 118.6, ajar, 0.4, 0.2],
    ['wind', lift - 0.4, duration, 1.3],
    ['fire', 56, 62, 0.3, 0.4],
  ],
  music: [
    [outskirts, 0.5, 26, 0.5, 2],
    [polka, 39.9, hides + 1.2, 0.42, 0.2],
    [polka, returns, 49, 0.42, 0.2],
    [polka, 53, 68, 0.44, 0.4],
    [polka, 77, shut - 0.05, 0.5, 0.02],
    [flight, lift + 0.6, duration, 0.55, 0.8],
  ],
  effects: [
    ...steps('stepGravel', footfalls, { level: 0.34 }),
    ...bullets,
    ...hops(tables.road, 11.6, yard),
    ...hops(tables.yard, 39, lane),
    ...hops(tables.lane, lane, endOf('lane')),
    ...hops(tables.field, field, shut),
    // The loudspeaker turns, and would like to be heard.
    ...[7.7, 48.5, 74.6, 82.5, 118.9, 139.2].map(
      (at, index): EffectCue => [at, 'doorCreak', { pitch: 1.9, seconds: 0.4, level: 0.22, pan: 0.3, seed: index + 1 }],
    ),
    ...[8, 48.7, 74.8, 82.7, 119.1, 139.4].map(
      (at, index): EffectCue => [at, 'static', { seconds: 0.3, level: 0.16, pan: 0.3, seed: index + 1 }],
    ),
    [23.9, 'paper', { level: 0.8, pan: -0.1 }],
    // The gate of the yard.
    [29.7, 'doorCreak', { level: 0.5, pitch: 1.1 }],
    [closed, 'lock', { level: 1 }],
    ...steps('stepGrass', [32.1, 32.42, 32.73, 33.05, 33.36, 33.68, 33.99, 34.3, 34.62, 34.9], {
      level: 1.1,
      pitch: 0.55,
      pan: -0.1,
    }),
    [opened - 0.08, 'doorSlam', { level: 1 }],
    [opened, 'whoosh', { level: 0.9, seconds: 1.4, pitch: 0.7 }],
    [tornOff, 'crash', { level: 0.5, pitch: 1.2 }],
    [tornOff + 0.1, 'swish', { level: 0.8, seconds: 1, pitch: 0.7, pan: 0.4 }],
    [hides + 1.5, 'doorCreak', { level: 0.2, pan: 0.7 }],
    [returns + 0.1, 'gong', { level: 0.2, pitch: 1.7, pan: 0.5 }],
    [slips, 'slideUp', { level: 0.35 }],
    [slips + 0.1, 'swish', { level: 0.9 }],
    [burns, 'blast', { level: 0.9 }],
    [burns + 0.12, 'crash', { level: 0.5, pitch: 0.8 }],
    [burns + 1.1, 'squeak', { level: 0.14, pan: -0.3 }],
    ...[2, 1, 0].map((before): EffectCue => [tinLands - before, 'blast', { level: 0.8 - before * 0.24, pitch: 0.55 }]),
    [tinLands + 0.25, 'gong', { level: 0.22, pitch: 0.6 }],
    [tinJumps, 'boing', { level: 0.6, pitch: 0.5 }],
    [tinJumps + 2.1, 'blast', { level: 0.5, pitch: 0.55 }],
    [75.7, 'helicopter', { seconds: 3.4, level: 0.9 }],
    [79, 'doorCreak', { level: 0.3, pitch: 0.6, pan: -0.4 }],
    [92.9, 'paper', { level: 0.5 }],
    [93.5, 'swish', { level: 0.4, pan: 0.4 }],
    [110.7, 'doorCreak', { level: 0.9, seconds: 1.2, pitch: 0.85 }],
    [shut, 'lock', { level: 1.4 }],
    ...falls,
    // Somebody has slept through all of it.
    [106.8, 'snore', { level: 0.5, pan: 0.5 }],
    [118.5, 'snore', { level: 0.34, pan: 0.3, seed: 2 }],
    [122.4, 'snore', { level: 0.26, pan: -0.5, seed: 3 }],
    [141.9, 'snore', { level: 0.6, pan: 0.4, seed: 4 }],
    // He needs one finger.
    [ajar, 'doorCreak', { level: 0.9, seconds: 1.3, pitch: 0.75 }],
    [lift, 'whoosh', { level: 1, seconds: 2, pitch: 0.6 }],
    [lift + 0.6, 'crash', { level: 0.3, pitch: 1.1 }],
    [143.5, 'whoosh', { level: 1, seconds: 1.6, pitch: 0.8 }],
    [duration - 0.6, 'clang', { pitch: 1.45, level: 0.5 }],
  ],
  more: pianoFalls,
};

/** A piano comes down: everything it can, at once. */
function pianoFalls(track: Soundtrack): void {
  // There has to be a piano among the things in the air, since a missing one stops the sound here.
  // Its time of landing is found as in `falls`.
  const piano = procession(aloft, shut).find(({ kind }) => kind === 'piano')!;
  const at = drop + delayOf(piano) + landsAfter(piano);
  const { sampler: s } = track;
  // Eight tones from low to high, with up to 0.08 s between their starts, so that they smear into
  // one blow and do not sound like a struck chord.
  for (const [pitch, late] of [
    [65, 0],
    [98, 0.01],
    [139, 0.02],
    [196, 0],
    [233, 0.03],
    [311, 0.02],
    [466, 0.05],
    [740, 0.08],
  ] as const)
    track.add(s.tone(2.2, pitch, fading(0.5)), at + late, 0.09, -0.2, 0.5);
}
