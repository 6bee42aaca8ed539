/*
 * Defines each sound and both pieces of music of the game, and hands them to a sound card that
 * plays them by name. A recipe is either the name of a ready sound, such a name with options, a
 * list of notes, or a function that computes samples from a Sampler. Small factories make the
 * functions for shots, beasts, hums and voices, so that related sounds differ by a few numbers
 * only. Names are put together from ids used elsewhere, such as a beast's type or an anomaly's
 * key, so renaming one silently cuts that link.
 */
import { speech } from '#kits/games/babble.ts';
import { hearing } from '#kits/games/hearing.ts';
import { createSoundCard, type Recipe } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { fading, type Sampler, type Samples, sliding, swelling } from '#lib/music/samples.ts';
import { guitarLoop } from './guitar.ts';

/**
 * Returns a recipe; the work is done when the card passes a Sampler. Four layers make a shot:
 * noise whose low-pass slides from 5200 to 500, a short bright crack, a tone falling from 190 to
 * low, and a quieter tail that starts 0.05 seconds later. The layers use seed, seed + 1 and seed +
 * 2, so seeds of different guns should lie at least 3 apart, as 3, 11, 21, 31 and 41 do. The sum
 * is levelled to 0.85, so body, crack and tail shape the sound more than its loudness. The shotgun
 * lowers low to 38 for a deeper thud.
 */
const shot =
  (body: number, crack: number, tail: number, seed: number, low = 52) =>
  (s: Sampler) =>
    s.norm(
      s.mix(
        [s.biquad(s.noise(0.5, fading(body), seed), { type: 'lowpass', at: sliding(5200, 500, 0.18) }), 0, 1],
        [s.biquad(s.noise(0.06, fading(crack), seed + 1), { type: 'highpass', at: 1800 }), 0, 0.7],
        [s.tone(0.18, sliding(190, low, 0.12), fading(0.06)), 0, 0.9],
        [s.biquad(s.noise(1.1, fading(tail), seed + 2), { type: 'bandpass', at: 640, quality: 0.5 }), 0.05, 0.3],
      ),
      0.85,
    );

/** A throat: pitches one after the other, with breath and two resonances. */
const throat =
  (pitches: readonly number[], long: number, fall: number, first: number, second: number, rough = 0.5) =>
  (s: Sampler) =>
    s.norm(
      s.mix(
        ...pitches.map((pitch, at): [Samples, number, number] => [
          s.formants(
            s.mix(s.tone(long, sliding(pitch, pitch * fall, long), swelling(long, 0.5), 'saw'), [
              s.noise(long, fading(long / 2), at + 3),
              0,
              rough,
            ]),
            [
              [first, first / 3.4, 1],
              [second, second / 4, 0.6],
            ],
          ),
          at * (long + 0.07),
          1,
        ]),
      ),
      0.8,
    );

/** Bark, bite, pain and end of each beast, from one throat. */
const beast = (type: string, pitch: number, long: number, first: number, second: number): Record<string, Recipe> => ({
  [`m_alert_${type}`]: throat([pitch, pitch * 0.94], long, 0.66, first, second),
  [`m_attack_${type}`]: throat([pitch * 1.2], long * 0.7, 0.5, first * 1.2, second, 1),
  [`m_hurt_${type}`]: throat([pitch * 1.7], long, 0.7, first * 1.3, second * 1.2, 0.3),
  [`m_die_${type}`]: throat([pitch * 1.3], long * 2.6, 0.28, first, second),
});

/**
 * A steady tone that wavers by 3 percent either way. The sine of time × 31 comes round about 4.9
 * times a second, so the hum of an art at 392 moves between roughly 380 and 404. Length and
 * swelling both take seconds, so the sound rises and dies away within its own duration.
 */
const hum = (pitch: number, wave: 'sine' | 'saw' | 'triangle', seconds: number) => (s: Sampler) =>
  s.norm(
    s.tone(seconds, (time) => pitch * (1 + 0.03 * Math.sin(time * 31)), swelling(seconds, 0.6), wave),
    0.6,
  );

/**
 * How many babbles there are for each voice. Their names end in 0 to 4, so code that picks one at
 * random has to stay below this number, and should use it rather than a 5 of its own.
 */
export const variants = 5;
/**
 * Four voices with five variants each give 20 recipes, voice0_0 to voice3_4. Later variants are
 * given a larger third argument, from 0.6 up to 1.96 in steps of 0.34. The seed is different for
 * each of the 20: voice1_2, for example, has pitch 142, third argument 1.28 and seed 37 + 14 + 11
 * = 62. As the seeds are fixed, each name is made from the same numbers in each run.
 */
const babble = Object.fromEntries(
  [118, 142, 88, 240].flatMap((pitch, voice) =>
    Array.from({ length: variants }, (_, at) => [
      `voice${voice}_${at}`,
      (s: Sampler) => speech(s, pitch, 0.6 + at * 0.34, voice * 37 + at * 7 + 11),
    ]),
  ),
) as Record<string, Recipe>;

/**
 * The keys are the names by which the game asks for a sound. Those with m_ end in a beast's key
 * and those with an_ contain an anomaly's, with _charge for the time before the strike; the
 * orchard and the echo have none, since they do not charge. Spread entries come first, so a later
 * line with the same name would replace one of them without a word. Several names may share a
 * recipe, as pain, death and drop do with ready sounds, and a pitch option turns one ready sound
 * into several: step_tiles and step_asphalt are both stepStone, at 1.3 and 0.8.
 */
export const sounds = {
  ...babble,
  ...beast('dog', 410, 0.13, 640, 1300),
  ...beast('boar', 120, 0.3, 380, 900),
  ...beast('heron', 620, 0.34, 1200, 2400),
  ...beast('mole', 300, 0.16, 500, 1900),
  ...beast('goat', 330, 0.42, 700, 1500),
  ...beast('toad', 90, 0.36, 300, 760),
  ...beast('hush', 160, 0.6, 420, 1100),
  ...beast('postman', 74, 0.8, 300, 640),
  heron_scream: throat([900, 840, 880], 0.4, 0.6, 1500, 2900, 0.9),
  dog_happy: throat([520, 560, 540], 0.08, 0.9, 640, 1300),
  shot_pistol: shot(0.045, 0.012, 0.2, 3),
  shot_smg: shot(0.038, 0.01, 0.13, 11),
  shot_rifle: shot(0.07, 0.02, 0.4, 21),
  shot_machinegun: shot(0.055, 0.016, 0.3, 31),
  shot_shotgun: shot(0.11, 0.03, 0.46, 41, 38),
  // Does not go through shot, as it lacks just what makes one loud: no crack, no falling tone and
  // no tail. One short band of noise around 900 remains, levelled to 0.4 against 0.85 for the open
  // guns.
  shot_silenced: (s: Sampler) =>
    s.norm(s.biquad(s.noise(0.14, fading(0.03), 5), { type: 'bandpass', at: 900, quality: 0.8 }), 0.4),
  shot_flare: 'fuse',
  explosion: 'blast',
  reload: 'reload',
  switch: 'cloth',
  empty: 'click',
  click: 'switch',
  throw: 'swish',
  bolt: ['coin', { pitch: 0.8 }],
  clink: ['coin', { pitch: 0.5 }],
  knifehit: 'punch',
  knifewall: ['clang', { pitch: 1.6 }],
  pain: 'hurt',
  death: 'bodyFall',
  bodyfall: 'bodyFall',
  heal: 'zip',
  eat: 'bite',
  drink: 'gulp',
  cloth: 'cloth',
  art: 'sparkle',
  art_hum: hum(392, 'triangle', 1.1),
  drop: 'bodyFall',
  pickup: 'pickUp',
  stash: 'doorCreak',
  money: 'coin',
  detector: [{ f: 1480, dur: 0.045, vol: 0.12, wave: 'square' }],
  geiger: [{ noise: true, f: 3200, q: 3, dur: 0.006, vol: 0.3, r: 0.01 }],
  // What anomalies say before and while they do it.
  an_electra_charge: 'charge',
  an_electra: 'zap',
  an_draught_charge: ['wind', { seconds: 2.2 }],
  an_draught: 'whoosh',
  an_stove_charge: 'match',
  an_stove: 'fuse',
  an_orchard: 'bubbles',
  an_echo: ['room', { seconds: 1 }],
  an_clock_charge: 'tick',
  an_clock: 'rewind',
  an_lift_charge: 'ding',
  an_lift: hum(220, 'triangle', 2.4),
  ding: 'ding',
  teleport: 'teleport',
  thunder: 'thunder',
  step_grass: 'stepGrass',
  step_gravel: 'stepGravel',
  step_stone: 'stepStone',
  step_wood: 'stepWood',
  step_metal: 'stepMetal',
  step_water: 'stepWater',
  step_deep: ['splash', { pitch: 0.7 }],
  step_rust: ['stepMetal', { pitch: 0.76 }],
  step_tiles: ['stepStone', { pitch: 1.3 }],
  step_asphalt: ['stepStone', { pitch: 0.8 }],
  step_cobble: 'stepFloor',
  step_earth: ['stepGravel', { pitch: 0.7 }],
  step_moss: 'stepCarpet',
  step_rubbish: ['stepGravel', { pitch: 1.5 }],
  pda: 'message',
  task: [
    { f: 523, dur: 0.09, vol: 0.16 },
    { at: 0.1, f: 659, dur: 0.09, vol: 0.16 },
    { at: 0.2, f: 784, dur: 0.3, vol: 0.16, r: 0.25 },
  ],
  ui_click: [{ f: 700, to: 420, dur: 0.03, vol: 0.12 }],
  ui_open: 'paper',
  code: 'accept',
  // What goes round.
  wind: 'wind',
  rain: 'rain',
  frogs: ['frog', { seconds: 4 }],
  crickets: 'crickets',
  fire: 'fire',
  river: 'stream',
  guitar: guitarLoop,
} as const satisfies Record<string, Recipe>;

/**
 * Lets a caller test a name it has put together, such as an_orchard_charge, which does not exist.
 * Object.hasOwn looks at the table's own keys only, so toString gives false, where the in operator
 * would find the inherited one.
 */
export const hasSound = (name: string): boolean => Object.hasOwn(sounds, name);

/**
 * Both pieces have eight chords, one for each bar, and figures are written with 16 characters to
 * the bar. The flute's tune has to fit that grid: its eight bars, divided by upright strokes, each
 * add up to 16, as in 6 + 2 + 8. Whoever changes the number of chords has to lengthen or shorten
 * the tune as well. The music during the game is slower and its parts quieter, with the bell
 * sounding twice in four bars.
 */
const themes = {
  menu: {
    bpm: 62,
    chords: 'Am F Dm E Am C G E',
    parts: [
      { by: 'pluck', vol: 0.06, figure: '1.3.5.3.8.5.3.5.', octave: 3 },
      { by: 'strings', vol: 0.03, figure: '1--------------- 5---------------', octave: 3 },
      {
        by: 'flute',
        vol: 0.055,
        tune: 'a4:12 c5:4 | a4:16 | d5:8 f5:8 | e5:16 | e5:6 d5:2 c5:8 | g4:12 a4:4 | b4:8 d5:8 | e5:16',
      },
      { by: 'bass', vol: 0.09, figure: '1---------------', octave: 2 },
    ],
  },
  game: {
    bpm: 48,
    chords: 'Am Am F Em Dm Dm Am E',
    parts: [
      { by: 'strings', vol: 0.02, figure: '1--------------- 5--------------- 3---------------', octave: 3 },
      {
        by: 'bell',
        vol: 0.012,
        figure: '......5......... ................ ..........3..... ................',
        octave: 5,
      },
      { by: 'bass', vol: 0.05, figure: '1............... ................', octave: 2 },
      { by: 'organ', vol: 0.01, figure: '1---------------', octave: 2 },
    ],
  },
} as const satisfies Record<string, Tune>;

/**
 * Joins the two tables above into a sound card; each call asks for a new one. The volumes object
 * is handed on as it comes, with effects and music apart. The cast widens the table to plain
 * string keys, so from here on the compiler no longer catches a wrong name; that is what the test
 * by name is for.
 */
export const createAudio = (volumes: { effects: number; music: number }) =>
  createSoundCard({
    sounds: sounds as Record<string, Recipe>,
    music: themes,
    hears: hearing.natural(0.09, 190),
    volumes,
    apart: 0.03,
  });
