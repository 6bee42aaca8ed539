import { speech } from '#kits/games/babble.ts';
import { hearing } from '#kits/games/hearing.ts';
import { createSoundCard, type Recipe } from '#kits/games/sound-card.ts';
import { fading, type Sampler, type Samples, sliding } from '#lib/music/samples.ts';
import { themes } from './themes.ts';

const shot = (body: number, crack: number, tail: number, seed: number) => (s: Sampler) =>
  s.norm(
    s.mix(
      [s.biquad(s.noise(0.5, fading(body), seed), { type: 'lowpass', at: sliding(5200, 500, 0.18) }), 0, 1],
      [s.biquad(s.noise(0.06, fading(crack), seed + 1), { type: 'highpass', at: 1800 }), 0, 0.7],
      [s.tone(0.18, sliding(190, 52, 0.12), fading(0.06)), 0, 0.9],
      [s.biquad(s.noise(0.9, fading(tail), seed + 2), { type: 'bandpass', at: 700, quality: 0.5 }), 0.05, 0.28],
    ),
    0.85,
  );

const dog = (pitches: readonly number[], long: number) => (s: Sampler) =>
  s.norm(
    s.mix(
      ...pitches.map((pitch, at): [Samples, number, number] => [
        s.formants(
          s.mix(
            s.tone(
              long,
              sliding(pitch, pitch * 0.62, long),
              (time) => Math.sin(Math.PI * Math.min(1, time / long)) ** 0.5,
              'saw',
            ),
            s.noise(long, fading(long / 3), at + 3),
          ),
          [
            [640, 200, 1],
            [1300, 300, 0.6],
          ],
        ),
        at * (long + 0.09),
        1,
      ]),
    ),
    0.8,
  );

const voices = [118, 146, 88];
export const variants = 5;
const babble = Object.fromEntries(
  voices.flatMap((pitch, voice) =>
    Array.from({ length: variants }, (_, at) => [
      `voice${voice}_${at}`,
      (s: Sampler) => speech(s, pitch, 0.55 + at * 0.28, voice * 31 + at * 7 + 5),
    ]),
  ),
) as Record<string, Recipe>;

export const sounds = {
  ...babble,
  shot_pistol: shot(0.045, 0.012, 0.16, 3),
  shot_smg: shot(0.04, 0.01, 0.12, 11),
  shot_rifle: shot(0.075, 0.02, 0.34, 21),
  shot_machinegun: shot(0.05, 0.016, 0.2, 31),
  shot_rocket: 'cannon',
  cannon: 'cannon',
  explosion: 'blast',
  tankhit: ['clang', { pitch: 0.6 }],
  empty: 'click',
  draw: 'cloth',
  reload: 'reload',
  throw: 'swish',
  clink: ['coin', { pitch: 0.6 }],
  pain: 'hurt',
  death: 'bodyFall',
  punch: 'punch',
  step_grass: 'stepGrass',
  step_gravel: 'stepGravel',
  step_snow: 'stepSnow',
  step_stone: 'stepStone',
  step_wood: 'stepWood',
  step_metal: 'stepMetal',
  step_water: 'stepWater',
  door_open: 'doorOpen',
  door_close: 'doorClose',
  gate: 'doorCreak',
  unlock: 'lock',
  dog_bark: dog([420, 400], 0.13),
  dog_growl: 'growl',
  dog_yelp: dog([760], 0.22),
  dog_happy: dog([520, 560, 540], 0.08),
  dog_bite: 'bite',
  planting: 'zip',
  planted: 'switch',
  work: 'switch',
  cut: ['typing', { pitch: 0.7 }],
  tick: 'tick',
  stamp: 'knock',
  take: 'pickUp',
  goal: [
    { f: 523, dur: 0.09, vol: 0.2 },
    { at: 0.1, f: 659, dur: 0.09, vol: 0.2 },
    { at: 0.2, f: 784, dur: 0.25, vol: 0.2, r: 0.2 },
  ],
  ally: [
    { f: 392, dur: 0.1, vol: 0.16 },
    { at: 0.1, f: 523, dur: 0.2, vol: 0.16, r: 0.15 },
  ],
  siren: 'siren',
  code: 'accept',
  ui_click: [{ f: 900, to: 500, dur: 0.03, vol: 0.14 }],
  // What goes round.
  wind: 'wind',
  fire: 'fire',
  water: 'sea',
  hum: ['engine', { pitch: 0.5 }],
  tank: ['engine', { pitch: 0.7 }],
} as const satisfies Record<string, Recipe>;

export const hasSound = (name: string): boolean => Object.hasOwn(sounds, name);

export const createAudio = (volumes: { effects: number; music: number }) =>
  createSoundCard({
    sounds: sounds as Record<string, Recipe>,
    music: themes,
    hears: hearing.natural(0.085, 170),
    volumes,
    apart: 0.03,
  });
