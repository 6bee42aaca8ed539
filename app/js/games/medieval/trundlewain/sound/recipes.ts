/*
 * Describes the game's sounds as plain data: every entry of SOUNDS is a list of voices, each
 * either filtered noise or a tone. The small helpers build these voices, so that the table holds
 * little more than numbers. hiss and ring make one voice each, again repeats a voice at even
 * distances in time, and step and throat combine them into footsteps and speech. Voices of one
 * entry start together unless at delays them, and nothing here keeps state or plays anything.
 */
import type { NoiseVoice, ToneVoice } from './audio.ts';

type Voice = NoiseVoice | ToneVoice;
/**
 * One voice of noise. Since more is spread last, it adds fields such as q or at and would also
 * replace any of the four given by position.
 */
const hiss = (dur: number, f0: number, f1: number, vol: number, more: Partial<NoiseVoice> = {}): NoiseVoice => ({
  dur,
  f0,
  f1,
  vol,
  ...more,
});
/**
 * One voice of tone, a sine unless more names another wave. The default must stand before the
 * spread, or the triangle, square and sawtooth sounds of the table would all turn into sines.
 */
const ring = (dur: number, f0: number, f1: number, vol: number, more: Partial<ToneVoice> = {}): ToneVoice => ({
  dur,
  f0,
  f1,
  vol,
  wave: 'sine',
  ...more,
});
/**
 * Calls make with 0, 1, 2 and so on, and starts each voice apart seconds after the one before. The
 * coins use 4 turns at 0.045, so they start at 0, 0.045, 0.09 and 0.135. Because at is written
 * after the spread, a delay set inside make is lost. An entry that needs uneven gaps, such as the
 * cuckoo or the rooster, has to list its voices by hand.
 */
const again = (times: number, apart: number, make: (turn: number) => Voice): Voice[] =>
  Array.from({ length: times }, (_, turn) => ({ ...make(turn), at: turn * apart }));

/**
 * A footstep is a scrape of noise that ends at half its first frequency, with a short low thump at
 * half the volume beneath it. For grass, step(1600, 0.05, 0.1, 0.8) gives noise from 1600 to 800
 * at volume 0.05 and a thump at 0.025. Only the scrape differs in pitch between surfaces; the
 * thump goes from 92 to 50 for all of them.
 */
const step = (f: number, vol: number, dur = 0.08, q = 1.2): Voice[] => [
  hiss(dur, f, f * 0.5, vol, { q }),
  ring(0.05, 92, 50, vol * 0.5),
];
/**
 * Three syllables 0.13 seconds apart, each made of a sawtooth tone and a noise that start
 * together. The middle syllable begins 12 percent higher: with f = 126 the tones start at 126,
 * 141.12 and 126, and all end at 103.32. The noise starts higher each time, at 900, 1160 and 1420,
 * and is half as loud as the tone.
 */
const throat = (f: number, vol: number): Voice[] => [
  ...again(3, 0.13, (turn) => ring(0.13, f * (1 + 0.12 * (turn % 2)), f * 0.82, vol, { wave: 'sawtooth', att: 0.03 })),
  ...again(3, 0.13, (turn) => hiss(0.12, 900 + turn * 260, 700, vol * 0.5, { q: 4 })),
];

/** All sixty sounds of the valley. */
export const SOUNDS: Readonly<Record<string, readonly Voice[]>> = {
  ui: [ring(0.05, 640, 420, 0.16, { wave: 'triangle' })],
  page: [hiss(0.16, 3200, 1400, 0.12), hiss(0.1, 5200, 2600, 0.08, { at: 0.09 })],
  note: [hiss(0.2, 2600, 1200, 0.14), ring(0.3, 523, 520, 0.06, { at: 0.06, wave: 'triangle' })],
  quest: [
    ring(0.5, 392, 392, 0.12, { wave: 'triangle' }),
    ring(0.5, 523, 523, 0.12, { at: 0.14, wave: 'triangle' }),
    ring(0.9, 659, 659, 0.13, { at: 0.28, wave: 'triangle' }),
  ],
  place: [ring(0.7, 330, 330, 0.08, { wave: 'triangle' }), ring(1, 494, 494, 0.08, { at: 0.16, wave: 'triangle' })],
  bad: [ring(0.3, 220, 160, 0.14, { wave: 'square' }), ring(0.5, 165, 110, 0.14, { at: 0.2, wave: 'square' })],
  coins: again(4, 0.045, (turn) => ring(0.16, 2400 + turn * 380, 2300, 0.07, { wave: 'triangle' })),
  drink: again(3, 0.13, (turn) => ring(0.1, 240 + turn * 40, 420, 0.16)),
  eat: again(3, 0.16, () => hiss(0.08, 1800, 700, 0.16, { q: 2 })),
  chest: [hiss(0.34, 420, 240, 0.2, { q: 7 }), ring(0.1, 130, 70, 0.2, { at: 0.3 })],
  equip: [hiss(0.12, 1400, 500, 0.16), ring(0.14, 900, 620, 0.05, { wave: 'triangle' })],
  pick: [hiss(0.1, 900, 1700, 0.14)],
  whoosh: [hiss(0.22, 700, 1900, 0.2, { q: 1.6 })],
  whoosh_s: [hiss(0.15, 900, 1500, 0.13, { q: 1.4 })],
  whoosh_h: [hiss(0.34, 320, 1100, 0.28, { q: 1.5 })],
  cut: [hiss(0.12, 2600, 600, 0.3, { q: 0.8 }), ring(0.13, 190, 70, 0.28)],
  thud: [hiss(0.1, 700, 200, 0.3), ring(0.17, 140, 52, 0.4)],
  clang: [
    ring(0.5, 1890, 1850, 0.1, { wave: 'square' }),
    ring(0.4, 2710, 2650, 0.07, { wave: 'triangle' }),
    hiss(0.06, 5000, 3000, 0.2),
  ],
  shield: [ring(0.18, 240, 120, 0.34, { wave: 'triangle' }), hiss(0.09, 1300, 500, 0.3)],
  wood: [ring(0.22, 170, 84, 0.4, { wave: 'triangle' }), hiss(0.13, 1000, 320, 0.34)],
  crash: [...again(5, 0.09, (turn) => hiss(0.3, 900 - turn * 110, 200, 0.34)), ring(0.6, 90, 40, 0.5)],
  bow: [ring(0.2, 300, 150, 0.2, { wave: 'triangle' }), hiss(0.1, 2400, 1200, 0.14)],
  xbow: [ring(0.12, 420, 120, 0.26, { wave: 'square' }), hiss(0.08, 1800, 600, 0.24)],
  arrow: [ring(0.1, 330, 190, 0.2, { wave: 'triangle' }), hiss(0.04, 3000, 1600, 0.16)],
  arrowhit: [hiss(0.08, 1500, 400, 0.28), ring(0.1, 180, 80, 0.26)],
  ignite: [hiss(0.9, 300, 1600, 0.3, { q: 0.7 })],
  fire: again(5, 0.21, (turn) => hiss(0.07 + (turn % 2) * 0.1, 1500 + turn * 300, 700, 0.1, { q: 3 })),
  bell: [
    ring(4, 262, 261, 0.26, { att: 0.004 }),
    ring(3, 524, 523, 0.12, { att: 0.004 }),
    ring(2, 786, 785, 0.09, { att: 0.004 }),
    ring(1.3, 1090, 1088, 0.05, { att: 0.004 }),
  ],
  horn: [
    ring(1.3, 196, 198, 0.2, { wave: 'sawtooth', att: 0.12 }),
    ring(1.3, 294, 296, 0.1, { wave: 'sawtooth', att: 0.15 }),
  ],
  drum: again(4, 0.3, (turn) => ring(0.26, turn === 3 ? 110 : 82, 44, 0.44)),
  reprimand: [ring(0.2, 740, 740, 0.1, { wave: 'square' }), ring(0.35, 555, 540, 0.1, { at: 0.2, wave: 'square' })],
  victory: [0, 4, 7, 12, 16].map((tone, at) =>
    ring(0.9, 262 * 2 ** (tone / 12), 262 * 2 ** (tone / 12), 0.11, { at: at * 0.15, wave: 'triangle' }),
  ),
  wolf: [ring(0.6, 130, 96, 0.26, { wave: 'sawtooth', att: 0.1 }), hiss(0.6, 500, 300, 0.16, { q: 3 })],
  wolf_bite: [hiss(0.12, 1500, 400, 0.26, { q: 2 }), ring(0.2, 210, 120, 0.2, { wave: 'sawtooth' })],
  wolf_die: [ring(0.7, 640, 240, 0.2, { wave: 'triangle', att: 0.04 })],
  howl: [ring(1.1, 300, 610, 0.14, { att: 0.3 }), ring(1.7, 610, 420, 0.14, { at: 0.9, att: 0.2 })],
  bear: [ring(1, 96, 58, 0.34, { wave: 'sawtooth', att: 0.12 }), hiss(1, 380, 200, 0.24, { q: 2 })],
  cow: [ring(1.2, 150, 118, 0.22, { wave: 'sawtooth', att: 0.2 }), hiss(1.1, 600, 420, 0.08, { q: 5 })],
  cow_die: [ring(1.4, 170, 70, 0.28, { wave: 'sawtooth', att: 0.1 })],
  die_m: [
    ring(0.6, 200, 90, 0.22, { wave: 'sawtooth', att: 0.03 }),
    hiss(0.5, 900, 400, 0.14, { q: 4 }),
    ring(0.2, 70, 40, 0.34, { at: 0.6 }),
  ],
  die_w: [
    ring(0.6, 420, 210, 0.18, { wave: 'sawtooth', att: 0.03 }),
    hiss(0.5, 1300, 700, 0.12, { q: 4 }),
    ring(0.2, 70, 40, 0.3, { at: 0.6 }),
  ],
  voice_m: throat(126, 0.09),
  voice_w: throat(228, 0.075),
  step_grass: step(1600, 0.05, 0.1, 0.8),
  step_road: step(900, 0.07),
  step_stone: step(2100, 0.08, 0.05, 2.4),
  step_wood: [ring(0.09, 190, 110, 0.12, { wave: 'triangle' }), hiss(0.05, 800, 400, 0.06)],
  step_water: [hiss(0.22, 700, 1900, 0.13, { q: 1.4 })],
  step_sand: step(1200, 0.045, 0.13, 0.6),
  step_snow: step(2800, 0.06, 0.12, 2.4),
  creak: [ring(0.5, 340, 270, 0.05, { wave: 'sawtooth', att: 0.12 }), hiss(0.5, 900, 1300, 0.05, { q: 9 })],
  hooves: again(2, 0.16, () => ring(0.08, 120, 66, 0.16)),
  anvil: [
    ring(0.9, 1480, 1470, 0.12, { wave: 'triangle', att: 0.002 }),
    ring(0.5, 3310, 3290, 0.05, { wave: 'triangle', att: 0.002 }),
  ],
  bird: again(4, 0.12, (turn) => ring(0.09, 2700 + (turn % 3) * 500, 3300, 0.03)),
  cuckoo: [ring(0.24, 740, 730, 0.06), ring(0.4, 590, 580, 0.06, { at: 0.34 })],
  owl: [ring(0.3, 390, 370, 0.08, { att: 0.06 }), ring(0.7, 360, 330, 0.08, { at: 0.45, att: 0.1 })],
  cricket: again(6, 0.055, () => ring(0.035, 4300, 4200, 0.014, { wave: 'triangle' })),
  rooster: [
    ring(0.2, 620, 880, 0.09, { wave: 'sawtooth' }),
    ring(0.16, 900, 860, 0.09, { at: 0.22, wave: 'sawtooth' }),
    ring(0.7, 940, 560, 0.1, { at: 0.4, wave: 'sawtooth' }),
  ],
  wind: [hiss(3.4, 260, 420, 0.07, { q: 1.4 })],
  lap: [hiss(0.8, 500, 260, 0.07, { q: 1 })],
  crowd: again(5, 0.23, (turn) => hiss(0.2, 500 + ((turn * 237) % 500), 460, 0.045, { q: 6 })),
  frog: again(3, 0.14, () => ring(0.11, 310, 240, 0.05, { wave: 'square' })),
};
