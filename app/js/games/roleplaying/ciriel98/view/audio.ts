/*
 * Turns names into game audio. A small table describes effects as lists of strokes (pitched tones
 * or noise bursts with start time, length and volume), and three helpers fill in the defaults so
 * that an entry states only what differs. The type of valid names is derived from the table's
 * keys, so a new effect needs only a new entry. One class hands the table and the tunes to a
 * single sound card, which its methods then share, and names that are not in the table are dropped
 * before they reach the card.
 */
import { createSoundCard, type Recipe, type SoundCard } from '#kits/games/sound-card.ts';
import type { Stroke } from '#kits/games/strokes.ts';
import { tunes } from './tunes.ts';

/**
 * The extra settings are spread last, so they override the defaults: tone(160, 0.1, { vol: 0.12 })
 * plays at 0.12 instead of 0.28. They are typed as a plain object and the result is cast, so the
 * compiler does not catch a misspelt setting here.
 */
const tone = (f: number, dur: number, more: object = {}): Stroke => ({ f, dur, vol: 0.28, r: 0.08, ...more }) as Stroke;
const burst = (f: number, dur: number, more: object = {}): Stroke =>
  ({ noise: true, f, dur, vol: 0.3, r: 0.06, ...more }) as Stroke;
/**
 * Spaces the pitches evenly by start time. The default length is 1.6 gaps, so neighbours overlap:
 * the click starts its notes at 0 and 0.04, each lasting 0.064. Because the extras come last they
 * can change the wave, but an "at" among them would put the whole run on one start time.
 */
const run = (pitches: readonly number[], gap: number, dur = gap * 1.6, more = {}): Stroke[] =>
  pitches.map((f, at) => tone(f, dur, { at: at * gap, wave: 'triangle', ...more }));

/**
 * Strokes without "at" have no stated start, while the others give an offset within the same
 * effect. The closing "as const satisfies" checks each entry as a recipe yet keeps the exact keys,
 * which the type of names below depends on.
 */
const sounds = {
  click: run([620, 830], 0.04),
  no: [tone(160, 0.1, { wave: 'square', vol: 0.12 })],
  // In the story
  steps: [
    burst(260, 0.05, { vol: 0.2 }),
    burst(240, 0.05, { at: 0.3, vol: 0.22 }),
    burst(270, 0.05, { at: 0.6, vol: 0.24 }),
  ],
  paper: [burst(3200, 0.12, { to: 1800, vol: 0.16 }), burst(2800, 0.16, { at: 0.18, to: 4000, vol: 0.14 })],
  gate: [
    tone(420, 0.4, { to: 760, wave: 'sawtooth', vol: 0.05, a: 0.1 }),
    tone(700, 0.3, { at: 0.5, to: 480, wave: 'sawtooth', vol: 0.05 }),
  ],
  bell: [
    tone(1320, 0.5, { ratio: 2.76, index: 2, r: 0.9, vol: 0.2 }),
    tone(1320, 0.5, { at: 0.3, ratio: 2.76, index: 2, r: 0.9, vol: 0.18 }),
  ],
  door: [burst(380, 0.16, { to: 150, vol: 0.3 }), tone(88, 0.14, { at: 0.14, vol: 0.4 })],
  knock: [0, 0.16, 0.32, 0.8].map((at) => tone(170, 0.04, { at, to: 110, vol: 0.4 })),
  lift: [tone(60, 1.4, { to: 44, wave: 'sawtooth', vol: 0.12, a: 0.2 }), burst(240, 1.4, { vol: 0.1, a: 0.2 })],
  rain: [burst(4200, 1.6, { vol: 0.08, a: 0.3, r: 0.6 })],
  thunder: [burst(120, 1.4, { to: 60, vol: 0.6, r: 0.8 }), burst(700, 0.2, { vol: 0.2 })],
  wind: [burst(500, 1.6, { to: 1100, q: 3, vol: 0.18, a: 0.5, r: 0.6 })],
  water: [burst(900, 0.9, { to: 400, q: 1.2, vol: 0.26, a: 0.1 }), ...run([520, 430, 610], 0.16, 0.1, { vol: 0.06 })],
  spoon: [
    tone(2400, 0.05, { ratio: 1.7, index: 1, r: 0.2, vol: 0.12 }),
    tone(2200, 0.05, { at: 0.22, ratio: 1.7, index: 1, r: 0.2, vol: 0.1 }),
  ],
  lamp: [burst(2600, 0.05, { vol: 0.14 }), tone(880, 0.3, { at: 0.05, wave: 'sine', vol: 0.14, r: 0.3 })],
  thud: [tone(90, 0.16, { to: 40, vol: 0.6 }), burst(300, 0.1, { vol: 0.3 })],
  horn: [tone(220, 1, { wave: 'sawtooth', vol: 0.1, a: 0.05 }), tone(277, 1, { wave: 'sawtooth', vol: 0.08, a: 0.05 })],
  memory: run([392, 523, 659, 784, 1046], 0.13, 0.6, { wave: 'sine', vol: 0.16 }),
  // In fights
  swing: [burst(900, 0.08, { to: 2600, q: 1.2, vol: 0.22 })],
  clash: [tone(1900, 0.06, { ratio: 1.4, index: 3, r: 0.22, vol: 0.2 }), burst(4200, 0.06, { vol: 0.3 })],
  hit: [burst(700, 0.08, { to: 180, vol: 0.42 }), tone(140, 0.1, { to: 60, vol: 0.5 })],
  shot: [tone(900, 0.1, { to: 200, wave: 'sawtooth', vol: 0.16 }), burst(2200, 0.05, { vol: 0.16 })],
  force: [tone(110, 0.3, { to: 320, wave: 'sine', vol: 0.5 }), burst(400, 0.26, { to: 1600, q: 1.4, vol: 0.26 })],
  heal: run([523, 659, 784, 988], 0.07, 0.3, { wave: 'sine', vol: 0.2 }),
  guard: [tone(392, 0.12, { vol: 0.2 }), tone(523, 0.14, { at: 0.05, vol: 0.16 })],
  down: [tone(280, 0.3, { to: 60, wave: 'triangle', vol: 0.4 }), burst(360, 0.16, { at: 0.16, vol: 0.26 })],
  fall: [tone(900, 0.7, { to: 160, wave: 'sine', vol: 0.18 }), burst(300, 0.14, { at: 0.74, vol: 0.3 })],
  place: [burst(260, 0.5, { to: 900, vol: 0.4 }), tone(70, 0.4, { vol: 0.5 })],
  win: run([523, 659, 784, 1046, 784, 1046], 0.11, 0.36),
  lose: run([392, 349, 311, 262], 0.2, 0.5),
  // On the field
  slide: [burst(320, 0.34, { to: 200, vol: 0.3 })],
  open: [burst(900, 0.1, { vol: 0.2 }), tone(200, 0.2, { to: 300, at: 0.06, vol: 0.26 })],
  sense: run([330, 440, 660, 990], 0.08, 0.5, { wave: 'sine', vol: 0.13 }),
  seen: run([988, 1318], 0.06, 0.12, { wave: 'square', vol: 0.09 }),
  find: run([784, 1046, 1318], 0.07, 0.24),
  // In the air
  ignite: [burst(200, 0.8, { to: 1600, vol: 0.3 }), tone(80, 0.8, { to: 240, wave: 'sawtooth', vol: 0.16 })],
  laser: [tone(1500, 0.05, { to: 500, wave: 'square', vol: 0.045 })],
  boom: [burst(900, 0.22, { to: 140, vol: 0.4 }), tone(110, 0.2, { to: 40, vol: 0.4 })],
  blast: [burst(600, 0.8, { to: 60, vol: 0.6 }), tone(80, 0.6, { to: 30, vol: 0.6 })],
  dash: [burst(600, 0.18, { to: 3400, q: 1.2, vol: 0.26 })],
  radio: [burst(3000, 0.05, { vol: 0.1 }), tone(1200, 0.04, { at: 0.04, vol: 0.06 })],
  alarm: [tone(740, 0.1, { wave: 'square', vol: 0.08 }), tone(740, 0.1, { at: 0.16, wave: 'square', vol: 0.08 })],
  save: run([659, 784, 988], 0.07, 0.2, { vol: 0.16 }),
} as const satisfies Readonly<Record<string, Recipe>>;

export type Sound = keyof typeof sounds;
/**
 * Narrows a free string to a known key, so that the card can be called without a cast.
 */
export const isSound = (name: string): name is Sound => name in sounds;

/** One for the whole game: story, menus, fights and flights share it. */
export class Audio {
  /**
   * The card is typed by the effect names, so playing an unlisted one directly is a compile error.
   * Tune titles stay plain strings.
   */
  readonly card: SoundCard<Sound, string> = createSoundCard<Sound, string>({ sounds, music: tunes });

  click(): void {
    this.card.play('click');
  }
  /**
   * Builds its stroke on the spot because the pitch varies by caller; the battle menus use 500 for
   * back, 700 for list steps and 900 for targets.
   */
  blip(frequency: number): void {
    this.card.strike([{ f: frequency, dur: 0.018, vol: 0.055, wave: 'triangle', r: 0.03 }]);
  }
  /**
   * Accepts any string, so effect names may come from data. An unknown name makes no sound and
   * raises no error.
   */
  sfx(name: string): void {
    if (isSound(name)) this.card.play(name);
  }
  /**
   * Callers say null for no title, while the card is given undefined in that case.
   */
  music(title: string | null): void {
    this.card.music(title ?? undefined);
  }
}
