/**
 * How each sound is put together. `b` is a burst of noise (when, how long, how loud, filter, from, to, sharpness), `t` a tone
 * (when, pitch, how long, how loud, wave), `g` a tone that glides (when, from, to, how long, how loud, wave, band).
 */
export type Burst = readonly [
  'b',
  at: number,
  long: number,
  peak: number,
  filter: BiquadFilterType,
  from: number,
  to?: number | undefined,
  q?: number,
];
/**
 * The pitch stays level, and there is no filter to set. Several tones with the same start make a
 * chord: `bell` begins four at 0, and the higher ones die first, 1568 after 0.8 and 262 after 2.6.
 */
export type Tone = readonly ['t', at: number, pitch: number, long: number, peak: number, wave?: OscillatorType];
/**
 * Fields go by position, so a wave has to be written before a band can be given. Equal `from` and
 * `to` are allowed: the second stroke of `horn` holds 196 that way, to have a level tone with a
 * band, for which `Tone` has no field.
 */
export type Glide = readonly [
  'g',
  at: number,
  from: number,
  to: number,
  long: number,
  peak: number,
  wave?: OscillatorType,
  band?: number,
];
/**
 * The letter in front tells the three apart, and the compiler narrows the other fields by it.
 * Strokes carry their own start, so they may overlap, and their order in a list does not set the
 * order in time.
 */
export type Stroke = Burst | Tone | Glide;

/**
 * A footfall in two parts: a low knock whose band sinks to 0.7 of its start, and just after it a
 * scrape half as loud. `stepStone` gives 760 falling to 532 for 0.06, then 2800 from 0.012 on, for
 * 0.042 at 0.085. The `undefined` holds the place of `to`; without it 0.7 would be read as a
 * frequency and not as the sharpness.
 */
const step = (low: number, high: number, peak: number, long = 0.09): readonly Stroke[] => [
  ['b', 0, long, peak, 'bandpass', low, low * 0.7, 1.1],
  ['b', 0.012, long * 0.7, peak * 0.5, 'highpass', high, undefined, 0.7],
];
/**
 * Metal on metal: a short hiss and three tones. The factors 1.47 and 2.13 are not whole numbers,
 * so the tones do not melt into one note as harmonics would. `clash1` rings at 1180, about 1735
 * and about 2513, with peaks of 0.096, 0.078 and 0.06; the higher ones start a little later and
 * end sooner. The hiss does not follow `pitch`, so that changes the ring alone.
 */
const clash = (pitch: number, peak: number): readonly Stroke[] => [
  ['b', 0, 0.06, peak, 'highpass', 2600, 4200, 1],
  ['t', 0, pitch, 0.34, peak * 0.32, 'triangle'],
  ['t', 0.004, pitch * 1.47, 0.26, peak * 0.26, 'triangle'],
  ['t', 0.006, pitch * 2.13, 0.18, peak * 0.2, 'sine'],
];
/**
 * One band of noise that moves from `from` to `to`. The calls below all rise, and weight comes
 * from a lower, longer sweep: `swingLight` goes from 900 to 2600 in 0.16, `swingHeavy` from 360 to
 * 1300 in 0.28.
 */
const swish = (from: number, to: number, long: number, peak: number): readonly Stroke[] => [
  ['b', 0, long, peak, 'bandpass', from, to, 1.6],
];
/**
 * A sine that drops an octave, with a dull knock at its start. `long` stretches the sine but not
 * the knock, which stays at 0.05, so a long thud still begins sharply. In `fallHard` the sine
 * falls from 86 to 43 over 0.3, and the knock has half its peak, 0.3.
 */
const thud = (pitch: number, peak: number, long = 0.16): readonly Stroke[] => [
  ['g', 0, pitch, pitch * 0.5, long, peak, 'sine'],
  ['b', 0, 0.05, peak * 0.5, 'lowpass', 900, 300],
];
/**
 * Two glides that are slightly out of tune, which makes the voice rougher than one would. The
 * second starts 1 percent above the first and ends 1 percent below it, at half the loudness and
 * twice the band. For `cryF` that is 390 to 240 beside 393.9 to 237.6, with bands of 1300 and
 * 2600.
 */
const voice = (from: number, to: number, long: number, peak: number, band = 900): readonly Stroke[] => [
  ['g', 0, from, to, long, peak, 'sawtooth', band],
  ['g', 0.01, from * 1.01, to * 0.99, long * 0.9, peak * 0.5, 'triangle', band * 2],
];
/**
 * `every` is the time from one chirp to the next; a chirp fills 0.6 of it, so a gap stays between
 * them. `rise` is a factor: above 1 the chirp climbs, below 1 it falls, as in `finch` from 3900 to
 * 3042. `as const` keeps the result a tuple; without it the letter would widen to a plain string
 * and no longer fit `Stroke`.
 */
const chirps = (pitch: number, count: number, every: number, peak: number, rise = 1.3): readonly Stroke[] =>
  Array.from({ length: count }, (_, k) => ['g', k * every, pitch, pitch * rise, every * 0.6, peak, 'sine'] as const);
/**
 * The remainder scatters the pitches between 3100 and 4299 without chance, so a recipe sounds
 * alike each time: the first five are 3100, 3731, 3162, 3793 and 3224. A smaller count is the
 * beginning of a larger one, and `pay` is `coins` with three more.
 */
const coins = (count: number): readonly Stroke[] =>
  Array.from({ length: count }, (_, k) => ['t', k * 0.055, 3100 + ((k * 631) % 1200), 0.09, 0.07, 'triangle'] as const);

/**
 * Built once, when the module is loaded, and shared by whoever plays from it. `satisfies` checks
 * the strokes but keeps the exact keys, which a plain type annotation would widen to string. Names
 * that end in a number are variants; they are equal entries here, and the choice between them is
 * made by the caller.
 */
export const SOUNDS = {
  // Feet.
  stepSoft: step(240, 1700, 0.15),
  stepSoft2: step(200, 1500, 0.14),
  stepStone: step(760, 2800, 0.17, 0.06),
  stepStone2: step(680, 3100, 0.16, 0.055),
  stepWood: [['g', 0, 190, 120, 0.07, 0.15, 'triangle'], ...step(520, 1900, 0.12, 0.06)],
  stepWood2: [['g', 0, 165, 110, 0.08, 0.15, 'triangle'], ...step(470, 1700, 0.12, 0.06)],
  stepWater: [
    ['b', 0, 0.2, 0.2, 'bandpass', 900, 380, 1.4],
    ['b', 0.06, 0.16, 0.11, 'highpass', 2200, 1300],
  ],
  stepSnow: [
    ['b', 0, 0.13, 0.16, 'bandpass', 1500, 900, 2.4],
    ['b', 0.05, 0.09, 0.1, 'bandpass', 2300, 1500, 3],
  ],
  stepPeg: [
    ['g', 0, 340, 220, 0.05, 0.2, 'triangle'],
    ['b', 0, 0.03, 0.16, 'bandpass', 1900, 1300, 2],
  ],
  stepIron: [...clash(1900, 0.09), ['b', 0, 0.05, 0.1, 'bandpass', 900, 600, 1]],
  stepWillow: [
    ['b', 0, 0.07, 0.1, 'bandpass', 1300, 800, 3],
    ['g', 0.03, 620, 500, 0.04, 0.03, 'triangle'],
  ],
  stepHinge: [['g', 0, 1400, 1750, 0.06, 0.028, 'sawtooth', 1900], ...step(300, 1600, 0.12)],
  crutch: [['g', 0, 260, 190, 0.06, 0.17, 'triangle']],
  crawl: [['b', 0, 0.32, 0.11, 'bandpass', 420, 260, 1]],
  land: [...thud(120, 0.34), ...step(260, 1400, 0.2, 0.12)],
  fallHard: [...thud(86, 0.6, 0.3), ['b', 0.02, 0.2, 0.34, 'lowpass', 1300, 300]],
  jump: [['b', 0, 0.12, 0.08, 'bandpass', 700, 1100, 1]],
  splash: [
    ['b', 0, 0.5, 0.36, 'bandpass', 700, 300, 0.9],
    ['b', 0.05, 0.4, 0.2, 'highpass', 2600, 1200],
  ],
  swim: [['b', 0, 0.5, 0.13, 'bandpass', 520, 300, 1.2]],
  ladder: [
    ['g', 0, 230, 170, 0.06, 0.13, 'triangle'],
    ['b', 0, 0.04, 0.07, 'bandpass', 1500],
  ],
  wheel: [
    ['g', 0, 320, 300, 0.13, 0.03, 'sawtooth', 900],
    ['b', 0, 0.2, 0.05, 'bandpass', 400, 300, 1],
  ],
  // Blows.
  swingLight: swish(900, 2600, 0.16, 0.12),
  swingBlade: swish(700, 2100, 0.2, 0.15),
  swingHeavy: swish(360, 1300, 0.28, 0.2),
  swingChain: [...swish(600, 1800, 0.24, 0.13), ...coins(3)],
  thrust: swish(1400, 2900, 0.13, 0.12),
  windUp: [['b', 0, 0.13, 0.05, 'bandpass', 500, 800, 1]],
  clash1: clash(1180, 0.3),
  clash2: clash(1420, 0.28),
  clash3: clash(960, 0.32),
  parry: [...clash(1760, 0.36), ['t', 0.02, 2640, 0.6, 0.09, 'sine']],
  shield1: [...thud(150, 0.42, 0.13), ['b', 0, 0.05, 0.3, 'bandpass', 1300, 800, 1.4]],
  shield2: [...thud(124, 0.44, 0.15), ['t', 0, 720, 0.12, 0.07, 'triangle']],
  shieldBreak: [...thud(96, 0.5, 0.24), ['b', 0.02, 0.18, 0.34, 'bandpass', 1900, 700, 1]],
  hitFlesh: [['b', 0, 0.09, 0.4, 'lowpass', 1400, 420], ...thud(130, 0.32, 0.1)],
  hitFlesh2: [['b', 0, 0.1, 0.38, 'lowpass', 1700, 360], ...thud(108, 0.32, 0.12)],
  hitBone: [['b', 0, 0.05, 0.4, 'bandpass', 1500, 900, 2], ...thud(150, 0.36, 0.1)],
  hitMail: [...coins(2), ['b', 0, 0.09, 0.32, 'bandpass', 2600, 1700, 1], ...thud(140, 0.26, 0.1)],
  hitPlate: [...clash(640, 0.34), ...thud(170, 0.22, 0.1)],
  hitStraw: [['b', 0, 0.16, 0.34, 'bandpass', 1900, 900, 0.8]],
  hitWood: [
    ['g', 0, 330, 190, 0.08, 0.34, 'triangle'],
    ['b', 0, 0.04, 0.24, 'bandpass', 1700, 1000, 1.2],
  ],
  sever: [
    ['b', 0, 0.15, 0.5, 'lowpass', 2300, 320],
    ...thud(96, 0.4, 0.2),
    ['b', 0.05, 0.05, 0.24, 'bandpass', 1400, 900, 3],
  ],
  kick: [...thud(170, 0.4, 0.12), ['b', 0, 0.05, 0.2, 'lowpass', 900]],
  hook: [['g', 0, 420, 260, 0.12, 0.2, 'triangle'], ...clash(820, 0.14)],
  wall: [...clash(780, 0.2), ['b', 0, 0.08, 0.24, 'bandpass', 900, 500, 1]],
  bodyFall: [...thud(78, 0.42, 0.26), ['b', 0.03, 0.22, 0.2, 'lowpass', 700, 240]],
  drop: [...clash(900, 0.12), ['b', 0.06, 0.06, 0.1, 'bandpass', 1400]],
  // What flies.
  draw: [
    ['b', 0, 0.5, 0.05, 'bandpass', 500, 900, 5],
    ['g', 0.1, 90, 130, 0.4, 0.03, 'sawtooth', 400],
  ],
  bow: [
    ['g', 0, 220, 110, 0.16, 0.3, 'triangle'],
    ['b', 0, 0.08, 0.2, 'bandpass', 1600, 700, 1],
  ],
  crossbow: [['b', 0, 0.05, 0.44, 'bandpass', 1300, 700, 1], ...thud(150, 0.34, 0.1)],
  reload: [
    ['g', 0, 190, 250, 0.3, 0.05, 'sawtooth', 700],
    ['b', 0.34, 0.03, 0.2, 'bandpass', 2600, 2000, 3],
  ],
  throw: swish(500, 1500, 0.2, 0.14),
  whistle: [['b', 0, 0.24, 0.14, 'bandpass', 3400, 1900, 6]],
  stickWood: [
    ['g', 0, 420, 260, 0.06, 0.3, 'triangle'],
    ['g', 0.02, 96, 84, 0.3, 0.08, 'sawtooth', 300],
  ],
  stickGround: [...thud(150, 0.2, 0.09), ['b', 0, 0.05, 0.12, 'lowpass', 1200]],
  stickFlesh: [['b', 0, 0.08, 0.34, 'lowpass', 1900, 500], ...thud(120, 0.2, 0.09)],
  pull: [['b', 0, 0.13, 0.2, 'bandpass', 700, 1500, 2]],
  // Bodies.
  gruntM1: voice(128, 92, 0.24, 0.24, 640),
  gruntM2: voice(146, 100, 0.28, 0.24, 720),
  gruntM3: voice(110, 84, 0.3, 0.25, 560),
  gruntF1: voice(250, 190, 0.24, 0.2, 1000),
  gruntF2: voice(280, 200, 0.28, 0.2, 1150),
  cryM: voice(190, 120, 0.6, 0.28, 800),
  cryF: voice(390, 240, 0.6, 0.24, 1300),
  deathM: voice(170, 62, 1.1, 0.26, 700),
  deathF: voice(330, 130, 1, 0.22, 1100),
  shoutM: [...voice(160, 210, 0.2, 0.28, 900), ['g', 0.22, 210, 170, 0.3, 0.26, 'sawtooth', 1000]],
  shoutF: [...voice(300, 390, 0.2, 0.24, 1300), ['g', 0.22, 390, 320, 0.3, 0.22, 'sawtooth', 1400]],
  breath: [
    ['b', 0, 0.4, 0.06, 'bandpass', 900, 1500, 1.4],
    ['b', 0.5, 0.5, 0.07, 'bandpass', 1300, 700, 1.4],
  ],
  heart: [...thud(58, 0.34, 0.16), ['g', 0.2, 52, 40, 0.14, 0.26, 'sine']],
  bandage: [
    ['b', 0, 0.24, 0.1, 'bandpass', 2600, 3400, 2],
    ['b', 0.32, 0.18, 0.09, 'bandpass', 2200, 3000, 2],
  ],
  bound: [['b', 0, 0.1, 0.13, 'bandpass', 1900, 2600, 2]],
  skin: [['b', 0, 0.3, 0.13, 'bandpass', 1100, 700, 2.4]],
  eat: [
    ['b', 0, 0.06, 0.14, 'bandpass', 1500, 900, 2],
    ['b', 0.17, 0.06, 0.13, 'bandpass', 1300, 800, 2],
    ['b', 0.33, 0.06, 0.12, 'bandpass', 1600, 900, 2],
  ],
  drink: [
    ['g', 0, 280, 460, 0.09, 0.1, 'sine'],
    ['g', 0.17, 300, 480, 0.09, 0.1, 'sine'],
    ['g', 0.34, 290, 470, 0.09, 0.09, 'sine'],
  ],
  // Hands and houses.
  take: [['b', 0, 0.07, 0.12, 'bandpass', 1300, 2100, 1.2]],
  coins: coins(5),
  pay: coins(8),
  fit: [
    ['b', 0, 0.05, 0.2, 'bandpass', 1900, 1300, 2],
    ...clash(1300, 0.12),
    ['g', 0.3, 240, 220, 0.2, 0.05, 'sawtooth', 800],
  ],
  wear: [['b', 0, 0.2, 0.12, 'bandpass', 900, 1700, 1], ...coins(2)],
  torch: [['b', 0, 0.6, 0.18, 'bandpass', 500, 1500, 0.8]],
  torchOut: [['b', 0, 0.5, 0.16, 'highpass', 3000, 1200]],
  chop: [
    ['g', 0, 260, 130, 0.1, 0.44, 'triangle'],
    ['b', 0, 0.06, 0.36, 'bandpass', 1500, 800, 1],
  ],
  hammer: clash(1560, 0.2),
  saw: [
    ['b', 0, 0.26, 0.08, 'bandpass', 1900, 2700, 3],
    ['b', 0.34, 0.26, 0.07, 'bandpass', 2500, 1700, 3],
  ],
  tick: [['t', 0, 1250, 0.03, 0.05, 'triangle']],
  click: [
    ['t', 0, 820, 0.05, 0.09, 'triangle'],
    ['b', 0, 0.02, 0.06, 'bandpass', 2300],
  ],
  page: [['b', 0, 0.16, 0.08, 'bandpass', 2600, 3900, 1]],
  door: [['g', 0, 150, 190, 0.5, 0.05, 'sawtooth', 700]],
  bell: [
    ['t', 0, 523, 2.2, 0.2, 'sine'],
    ['t', 0, 1256, 1.4, 0.09, 'sine'],
    ['t', 0, 1568, 0.8, 0.06, 'sine'],
    ['t', 0, 262, 2.6, 0.1, 'sine'],
  ],
  jingle: [
    ['t', 0, 2640, 0.16, 0.07, 'triangle'],
    ['t', 0.11, 2960, 0.16, 0.07, 'triangle'],
    ['t', 0.2, 2490, 0.2, 0.07, 'triangle'],
    ['t', 0.37, 2960, 0.16, 0.06, 'triangle'],
  ],
  horn: [
    ['g', 0, 140, 196, 0.18, 0.24, 'sawtooth', 600],
    ['g', 0.18, 196, 196, 1.1, 0.28, 'sawtooth', 700],
  ],
  order: voice(170, 210, 0.22, 0.2, 1000),
  goal: [
    ['t', 0, 440, 0.3, 0.1, 'triangle'],
    ['t', 0.14, 660, 0.5, 0.1, 'triangle'],
  ],
  place: [
    ['t', 0, 294, 0.5, 0.08, 'triangle'],
    ['t', 0.16, 440, 0.7, 0.08, 'triangle'],
  ],
  // Beasts and birds.
  wolf: [
    ['g', 0, 240, 470, 0.5, 0.14, 'triangle', 700],
    ['g', 0.5, 470, 440, 1.1, 0.16, 'triangle', 700],
    ['g', 1.6, 440, 220, 0.6, 0.1, 'triangle', 600],
  ],
  snarl: [
    ['b', 0, 0.5, 0.24, 'bandpass', 340, 520, 3],
    ['g', 0, 92, 120, 0.5, 0.16, 'sawtooth', 420],
  ],
  bite: [
    ['b', 0, 0.05, 0.34, 'bandpass', 1700, 900, 1.4],
    ['b', 0.03, 0.1, 0.24, 'lowpass', 900],
  ],
  yelp: [['g', 0, 760, 430, 0.2, 0.2, 'triangle', 1200]],
  boar: [
    ['b', 0, 0.2, 0.26, 'bandpass', 420, 300, 2.4],
    ['g', 0.2, 130, 90, 0.3, 0.22, 'sawtooth', 380],
  ],
  bear: [
    ['g', 0, 86, 128, 0.4, 0.3, 'sawtooth', 340],
    ['b', 0, 1, 0.24, 'bandpass', 260, 420, 2],
    ['g', 0.4, 128, 70, 0.7, 0.3, 'sawtooth', 340],
  ],
  stag: [
    ['g', 0, 150, 230, 0.4, 0.2, 'sawtooth', 620],
    ['g', 0.4, 230, 130, 0.8, 0.2, 'sawtooth', 560],
  ],
  hare: [['b', 0, 0.07, 0.08, 'bandpass', 2900, 2200, 2]],
  sheep: [['g', 0, 420, 360, 0.5, 0.12, 'sawtooth', 1100]],
  goat: [['g', 0, 520, 430, 0.4, 0.12, 'sawtooth', 1300]],
  ox: [
    ['g', 0, 130, 170, 0.4, 0.2, 'sawtooth', 420],
    ['g', 0.4, 170, 110, 0.9, 0.2, 'sawtooth', 400],
  ],
  horse: [
    ['g', 0, 900, 420, 0.7, 0.12, 'sawtooth', 1500],
    ['b', 0.6, 0.4, 0.1, 'bandpass', 300, 200, 1],
  ],
  crow: [
    ['g', 0, 620, 470, 0.17, 0.14, 'sawtooth', 1300],
    ['g', 0.26, 600, 450, 0.19, 0.14, 'sawtooth', 1300],
  ],
  heron: [['g', 0, 420, 330, 0.3, 0.12, 'sawtooth', 900]],
  owl: [
    ['g', 0, 360, 340, 0.3, 0.1, 'sine'],
    ['g', 0.5, 350, 300, 0.7, 0.1, 'sine'],
  ],
  cuckoo: [
    ['t', 0, 660, 0.2, 0.08, 'sine'],
    ['t', 0.28, 528, 0.32, 0.08, 'sine'],
  ],
  woodpecker: Array.from({ length: 11 }, (_, k) => ['b', k * 0.055, 0.025, 0.12, 'bandpass', 1500, 1300, 4] as const),
  lark: chirps(3100, 9, 0.07, 0.045, 1.25),
  finch: chirps(3900, 5, 0.1, 0.05, 0.78),
  thrush: [...chirps(2300, 3, 0.16, 0.06, 1.4), ['g', 0.6, 2900, 2100, 0.2, 0.05, 'sine']],
  frog: Array.from({ length: 4 }, (_, k) => ['g', k * 0.16, 300, 380, 0.09, 0.06, 'sawtooth', 900] as const),
  cricket: chirps(4500, 10, 0.045, 0.022, 1.02),
  bat: chirps(7200, 4, 0.08, 0.014, 1.2),
  dog: [
    ['g', 0, 310, 210, 0.12, 0.18, 'sawtooth', 800],
    ['g', 0.3, 320, 210, 0.13, 0.18, 'sawtooth', 800],
  ],
  rooster: [
    ['g', 0, 620, 900, 0.2, 0.1, 'sawtooth', 1600],
    ['g', 0.24, 900, 1100, 0.2, 0.11, 'sawtooth', 1800],
    ['g', 0.46, 1100, 700, 0.6, 0.1, 'sawtooth', 1600],
  ],
  // Weather.
  gust: [['b', 0, 1.8, 0.1, 'bandpass', 260, 520, 0.8]],
  branch: [
    ['g', 0, 190, 260, 0.34, 0.04, 'sawtooth', 900],
    ['b', 0.3, 0.05, 0.12, 'bandpass', 1900, 1100, 2],
  ],
  fire: [['b', 0, 0.04, 0.1, 'bandpass', 2300, 1500, 3]],
} satisfies Readonly<Record<string, readonly Stroke[]>>;
/**
 * Taken from the keys, so a new recipe is a valid name at once, and a renamed one shows up as a
 * type error wherever the old name is written out. A name that comes in with a `sound` event is
 * cast and escapes that check.
 */
export type SoundName = keyof typeof SOUNDS;
