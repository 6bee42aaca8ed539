/*
 * Composes the longer sounds of the machine from small helpers that only build descriptions. The
 * helpers pad, bell and echoed return lists, which are spread into a cue: two notes for a pad or
 * bell, six for an echoed bell, so the startup has 43 sounds and lasts 5.4 seconds. Start times
 * count from the beginning of the cue, while the points of a level, pitch or filter course count
 * from the start of their own sound. The two halves of a pad at 220 lie 0.968 hertz apart and so
 * beat about once a second.
 */
import { course, glide, type Note, tone } from '../../lib/voice.ts';
import type { Cue, Sound } from './cue.ts';

/** A soft chord note that swells and dies away, a hair out of tune with itself so that it seems to breathe. */
const pad = (pitch: number, at: number, peak: number, length: number): Note[] =>
  [-1, 1].map((side) => ({
    wave: 'triangle',
    pitch: pitch * (1 + side * 0.0022),
    at,
    level: course([0, 0.0001], [length * 0.3, peak], [length, 0.0001]),
    length,
  }));

/** Struck glass: the note and an overtone that is gone sooner. */
const bell = (pitch: number, at: number, peak: number, length: number): Note[] => [
  tone('sine', pitch, peak, length, at),
  tone('sine', pitch * 2.756, peak * 0.35, length * 0.35, at),
];

/** The same bell again and again from farther away. */
const echoed = (pitch: number, at: number, peak: number, length: number): Note[] =>
  [0, 1, 2].flatMap((echo) => bell(pitch, at + echo * 0.26, peak * 0.42 ** echo, length));

/**
 * Noise that grows duller and quieter together: the lowpass moves from one frequency to the other
 * while the level falls to 0.001, both over the whole length, so a longer rumble also closes more
 * slowly. It returns a single sound and is placed in a cue without spreading, unlike the lists of
 * pad and bell. The start comes last and may be left out; in the gunshot the first rumble begins
 * at once and ends at 0.28, while the second runs from 0.1 to 1.0 beneath it as the tail.
 */
const rumble = (from: number, to: number, peak: number, length: number, at = 0): Sound => ({
  noise: true,
  at,
  filter: { type: 'lowpass', frequency: glide(from, to, length) },
  level: glide(peak, 0.001, length),
  length,
});

/** The sounds that are this machine's own: its coming and going, its devices, its visitors. */
export const systemCues = {
  // Wind fills the flag, and the sun comes up behind it.
  playStartup: [
    {
      noise: true,
      filter: { type: 'bandpass', frequency: course([0, 320], [1.1, 1500], [3, 500]), quality: 1.2 },
      level: course([0, 0.0001], [0.9, 0.05], [3, 0.0001]),
      length: 3,
    },
    ...pad(73.42, 0, 0.12, 5.4),
    ...pad(146.83, 0, 0.08, 5.2),
    ...pad(220, 0.15, 0.07, 5),
    ...pad(277.18, 0.5, 0.05, 4.6),
    ...pad(329.63, 0.9, 0.05, 4.4),
    ...pad(440, 1.3, 0.04, 4),
    ...echoed(587.33, 0.1, 0.12, 1.6),
    ...echoed(880, 0.42, 0.11, 1.6),
    ...echoed(1108.73, 0.74, 0.1, 1.7),
    ...echoed(1318.51, 1.06, 0.1, 1.8),
    ...echoed(1760, 1.7, 0.08, 2.6),
  ],
  playShutdown: [
    ...pad(146.83, 0, 0.08, 2.8),
    ...pad(220, 0, 0.065, 2.6),
    ...pad(293.66, 0.3, 0.05, 2.4),
    ...echoed(1318.51, 0, 0.09, 1),
    ...echoed(1108.73, 0.3, 0.09, 1.1),
    ...echoed(880, 0.6, 0.1, 1.2),
    ...echoed(587.33, 0.95, 0.11, 1.8),
  ],
  playNotification: [...bell(880, 0, 0.1, 0.4), ...bell(1174.66, 0.09, 0.08, 0.6)],
  playInformation: [...bell(783.99, 0, 0.09, 0.5), ...bell(1046.5, 0.12, 0.09, 0.5), ...bell(1567.98, 0.24, 0.06, 0.9)],
  // A function, so that each crumpling has its own timing, colour and loudness. The nine creases
  // are 0.045 apart with up to 0.02 of chance added; as the chance is smaller than the spacing,
  // they keep their order. The last one starts between 0.36 and 0.38 and is over by 0.44, just
  // before the rumble at 0.46 and the falling tone at 0.47 that close the cue. With a tenth crease
  // the noise could last until 0.485 and run into that ending, so the two later start times depend
  // on the number of creases.
  playRecycle: () => [
    ...Array.from(
      { length: 9 },
      (_, crease): Sound => ({
        noise: true,
        at: crease * 0.045 + Math.random() * 0.02,
        filter: { type: 'bandpass', frequency: 1400 + Math.random() * 2600, quality: 1.4 },
        level: glide(0.14 + Math.random() * 0.1, 0.001, 0.06),
        length: 0.06,
      }),
    ),
    rumble(900, 160, 0.22, 0.16, 0.46),
    tone('triangle', glide(190, 70, 0.1), 0.14, 0.12, 0.47),
  ],

  playCdSpinUp: [
    tone('triangle', glide(180, 90, 0.05), 0.12, 0.06),
    {
      wave: 'sawtooth',
      pitch: course([0, 55], [1.3, 290], [2.4, 310]),
      at: 0.2,
      level: course([0, 0.0001], [0.9, 0.012], [1.7, 0.012, 'linear'], [2.4, 0.0001]),
      length: 2.4,
    },
    {
      noise: true,
      at: 0.2,
      filter: { type: 'bandpass', frequency: course([0, 300], [1.3, 2600], [2.4, 2800]), quality: 2 },
      level: course([0, 0.0001], [1, 0.06], [1.7, 0.05, 'linear'], [2.4, 0.0001]),
      length: 2.4,
    },
    ...[1.35, 1.47, 1.53, 1.72].map((at) => tone('square', glide(240, 120, 0.02), 0.03, 0.025, at)),
  ],

  playPingleUhOh: [
    {
      pitch: course([0, 392], [0.07, 470], [0.15, 415]),
      level: course([0, 0.001], [0.02, 0.2], [0.15, 0.001]),
      length: 0.16,
    },
    {
      pitch: course([0, 300], [0.08, 330], [0.26, 262]),
      at: 0.2,
      level: course([0, 0.001], [0.02, 0.22], [0.28, 0.001]),
      length: 0.29,
    },
  ],
  playSentrelPigSqueal: [0, 0.34].flatMap((at): Sound[] => [
    {
      wave: 'sawtooth',
      pitch: course([0, 620], [0.07, 1500], [0.16, 1250], [0.3, 720]),
      at,
      level: course([0, 0.001], [0.03, 0.11], [0.2, 0.09], [0.31, 0.001]),
      length: 0.32,
    },
    {
      noise: true,
      at,
      filter: { type: 'bandpass', frequency: course([0, 1500], [0.08, 3600], [0.3, 1700]), quality: 4 },
      level: course([0, 0.001], [0.04, 0.16], [0.3, 0.001]),
      length: 0.3,
    },
  ]),

  // Seven strokes of noise go back and forth: even ones sweep the filter down from 3600 to 2000,
  // odd ones up from 2200 to 3600, so the first and the last both go down. Starts are 0.085 apart
  // plus up to 0.015 of chance, drawn anew at each call. Two neighbours are therefore at least
  // 0.07 apart and, at a length of 0.075, overlap by 0.005 at the most, which keeps the strokes
  // distinct. The last begins by 0.525 and the whole is over by 0.6.
  playPinnetScribble: () =>
    Array.from(
      { length: 7 },
      (_, stroke): Sound => ({
        noise: true,
        at: stroke * 0.085 + Math.random() * 0.015,
        filter: {
          type: 'bandpass',
          frequency: stroke % 2 ? glide(2200, 3600, 0.07) : glide(3600, 2000, 0.07),
          quality: 2.5,
        },
        level: course([0, 0.001], [0.025, 0.09], [0.075, 0.001]),
        length: 0.075,
      }),
    ),
  playWoofinBark: [0, 0.27].flatMap((at): Sound[] => [
    {
      wave: 'sawtooth',
      pitch: course([0, 210], [0.04, 430], [0.14, 170]),
      at,
      level: course([0, 0.001], [0.02, 0.12], [0.15, 0.001]),
      length: 0.15,
    },
    {
      noise: true,
      at,
      filter: { type: 'bandpass', frequency: 950, quality: 1.2 },
      level: course([0, 0.001], [0.015, 0.16], [0.11, 0.001]),
      length: 0.12,
    },
  ]),

  playBlightrunGuitar: [
    [164.81, 0, 1.6],
    [246.94, 0.32, 1.4],
    [329.63, 0.64, 1.3],
    [392, 0.96, 1.5],
    [369.99, 1.44, 1.1],
    [329.63, 1.76, 1.1],
    [246.94, 2.08, 1.3],
    [164.81, 2.56, 2.4],
    [246.94, 2.6, 2.3],
    [329.63, 2.64, 2.2],
  ].flatMap(([pitch = 0, at = 0, length = 1]) => [
    tone('triangle', pitch, 0.1, length, at),
    tone('sawtooth', pitch * 2.002, 0.018, length * 0.3, at),
  ]),
  playZoneDrone: [
    ...pad(41.2, 0, 0.12, 6),
    ...pad(61.74, 0.4, 0.07, 5.4),
    ...pad(87.31, 1.2, 0.03, 4.4),
    {
      noise: true,
      filter: { type: 'bandpass', frequency: course([0, 260], [3, 620], [6, 220]), quality: 6 },
      level: course([0, 0.0001], [2.4, 0.09], [6, 0.0001]),
      length: 6,
    },
  ],
  playBlowout: [
    {
      wave: 'sawtooth',
      pitch: course([0, 48], [1.6, 96], [3.6, 30]),
      level: course([0, 0.001], [1.5, 0.13], [3.6, 0.001]),
      length: 3.6,
    },
    {
      noise: true,
      filter: { type: 'lowpass', frequency: course([0, 90], [1.6, 2400], [4.2, 80]) },
      level: course([0, 0.001], [1.6, 0.5], [4.2, 0.001]),
      length: 4.2,
    },
  ],
  playGunshot: [
    rumble(5200, 300, 0.5, 0.28),
    tone('triangle', glide(160, 45, 0.12), 0.3, 0.16),
    rumble(900, 120, 0.12, 0.9, 0.1),
  ],
} satisfies Record<string, Cue>;
