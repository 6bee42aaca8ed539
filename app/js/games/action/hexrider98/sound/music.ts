/*
 * Holds the scores of places, screens and bosses, and plays those of places in two layers whose
 * balance follows the fight. A place is arranged once into events sorted by step; `play` is then
 * called with a step and its time, finds the events of that step in the loop and strikes them into
 * the gain node of their layer. `heat` may come before or after the first `play`, since `isHot` is
 * kept and the layers are built from it. The other tunes are plain data, handed to the sound card
 * as they are.
 */
import { strike } from '#kits/games/strokes.ts';
import type { Band, Theme } from '#kits/games/themes.ts';
import { arrange, type MusicEvent, strokeOf, type Tune } from '#kits/games/tunes.ts';

type Parts = Tune['parts'];
/**
 * Both sets of parts are arranged over the same `chords` and `bpm`, so the fight fits the calm at
 * whatever step it comes in.
 */
interface PlaceTune {
  bpm: number;
  chords: string;
  calm: Parts;
  /** What joins when somebody attacks. */
  fight: Parts;
}

/** Both layers always play; a fight only lets the second one be heard. */
export class PlaceMusic implements Theme {
  /**
   * Seconds in a sixteenth, a quarter of a beat: at 108 beats a minute, 60 / 108 / 4 is about
   * 0.139.
   */
  readonly step: number;
  private readonly calm: Map<number, MusicEvent[]>;
  private readonly fight: Map<number, MusicEvent[]>;
  /**
   * Steps in one round, taken from the calm parts alone. The fight is looked up with the same
   * remainder, so any event of it beyond this length would not be reached.
   */
  private readonly length: number;
  private band: Band | undefined;
  /**
   * Calm first, fight second. Undefined until the first `play`, because gain nodes need the audio
   * context of a band.
   */
  private layers: [GainNode, GainNode] | undefined;
  private isHot = false;

  constructor({ bpm, chords, calm, fight }: PlaceTune) {
    this.step = 60 / bpm / 4;
    const [one, other] = [arrange({ bpm, chords, parts: calm }), arrange({ bpm, chords, parts: fight })];
    this.length = one.len;
    this.calm = byStep(one.ev);
    this.fight = byStep(other.ev);
  }

  heat(isHot: boolean): void {
    // Kept before the early return: when no band has played yet, this flag is all that remains of
    // the call, and `play` sets the first gains by it.
    this.isHot = isHot;
    const { band, layers } = this;
    if (!band || !layers) return;
    const now = band.output.context.currentTime;
    layers[0].gain.setTargetAtTime(isHot ? 0.6 : 1, now, 0.4);
    // The last number is a time constant: after one of them 63 percent of the way is done, after
    // three 95. So the fight is nearly full after 0.18 seconds, but takes about 2.4 to die away.
    // The calm layer only sinks to 0.6, which keeps the tune of the place under the drums.
    layers[1].gain.setTargetAtTime(isHot ? 1 : 0, now, isHot ? 0.06 : 0.8);
  }

  play(step: number, at: number, band: Band): void {
    // The layers are tied to the output of one band. When another band comes, new ones are made
    // for it; otherwise the strokes would go on into the old output.
    if (band !== this.band) {
      const layer = (gain: number) => {
        const node = new GainNode(band.output.context, { gain });
        node.connect(band.output);
        return node;
      };
      this.band = band;
      // The same levels that `heat` moves to, but set at once, so a place that starts during a
      // fight does not have to swell first. Change the numbers in both places.
      this.layers = [layer(this.isHot ? 0.6 : 1), layer(this.isHot ? 1 : 0)];
    }
    // The step counts on and the music goes round: in a round of 128 steps, step 130 plays what
    // lies at 2.
    const now = step % this.length;
    for (const event of this.calm.get(now) ?? []) strike(this.layers![0], band.noise, at, strokeOf(event, this.step));
    // Fight events are struck only while it is hot, and from the running step, so the drums enter
    // in the middle of a bar and in time. When the heat ends no new ones are struck, and the slow
    // fade in `heat` covers the tails of those already sounding.
    if (!this.isHot) return;
    for (const event of this.fight.get(now) ?? []) strike(this.layers![1], band.noise, at, strokeOf(event, this.step));
  }
}

/**
 * Gathers events by the whole step in which they begin, as `play` asks only for whole numbers.
 * Events at 4 and 4.5 both lie under 4, in the order they came. A step without events has no
 * entry, hence the `?? []` at the lookups.
 */
function byStep(events: readonly MusicEvent[]): Map<number, MusicEvent[]> {
  const steps = new Map<number, MusicEvent[]>();
  // The list found so far is spread into the new one, because `set` alone would keep only the last
  // event of a step and lose the rest of a chord.
  for (const event of events) steps.set(Math.floor(event.t), [...(steps.get(Math.floor(event.t)) ?? []), event]);
  return steps;
}

/**
 * Brass and bass share one riff an octave apart, so a fight needs only one line of its own. Riffs
 * and drums are sixteen signs long, one for each step of a bar; a sign too few would shift the
 * pattern against the tune.
 */
const rock = (riff: string, drums = 'k-h-s-h-k-khs-h-'): Parts => [
  { by: 'drum', vol: 0.34, figure: drums },
  { by: 'brass', vol: 0.13, octave: 2, figure: riff },
  { by: 'bass', vol: 0.28, octave: 1, figure: riff },
];

/** One for each place. The refrain `e5 d5 c5 a4`, "na-ru-zhu", lies hidden in all of them. */
export const places: Readonly<Record<string, PlaceTune>> = {
  vineyard: {
    bpm: 108,
    chords: 'Am F C G Am F E E',
    calm: [
      {
        by: 'flute',
        vol: 0.12,
        tune: 'e5:4 d5:4 c5:4 a4:4 | f4:6 a4:2 c5:8 | e5:4 g5:4 e5:4 c5:4 | d5:12 .:4 | e5:4 d5:4 c5:4 a4:4 | f5:6 e5:2 d5:8 | b4:4 c5:4 d5:4 b4:4 | e5:12 .:4',
      },
      { by: 'pluck', vol: 0.1, octave: 3, figure: '1-5-8-5-3-5-8-5-' },
    ],
    fight: rock('1-1.1-1-..1-5-8-'),
  },
  quarry: {
    bpm: 92,
    chords: 'Em Em C D Em Em Am B',
    calm: [
      {
        by: 'bell',
        vol: 0.1,
        tune: 'b4:8 e5:8 | .:8 d5:4 c5:4 | e5:8 g5:8 | f#5:12 .:4 | b4:8 e5:8 | .:4 d5:4 c5:4 a4:4 | c5:8 e5:8 | d#5:12 .:4',
      },
      { by: 'strings', vol: 0.05, octave: 2, figure: '1---------------' },
      { by: 'pluck', vol: 0.07, octave: 2, figure: '1...5...8.......' },
    ],
    fight: rock('1-..1-1.8-..5-3-', 'k..hs..hk.k.s..h'),
  },
  foundry: {
    bpm: 124,
    chords: 'Dm Dm Bb C Dm Dm Gm A',
    calm: [
      { by: 'drum', vol: 0.14, octave: 0, figure: 't...h..ht...h.h.' },
      { by: 'bass', vol: 0.2, octave: 1, figure: '1..1..1.1..1..5.' },
      {
        by: 'brass',
        vol: 0.07,
        tune: 'a4:4 .:12 | d5:2 .:2 c5:2 .:2 a4:4 .:4 | f4:8 .:8 | e4:4 g4:4 .:8 | a4:4 .:12 | e5:2 d5:2 c5:2 a4:2 .:8 | g4:8 bb4:8 | a4:12 .:4',
      },
    ],
    fight: rock('1.111.111.111.51', 'k.hhs.hhk.k.s.hh'),
  },
  wood: {
    bpm: 84,
    chords: 'Bm G A F#m Bm G Em F#',
    calm: [
      {
        by: 'flute',
        vol: 0.11,
        tune: 'f#5:6 e5:2 d5:4 b4:4 | .:4 d5:4 g5:8 | e5:6 c#5:2 a4:8 | .:8 c#5:8 | f#5:6 e5:2 d5:4 b4:4 | g4:8 b4:8 | e5:4 d5:4 b4:8 | a#4:12 .:4',
      },
      { by: 'bell', vol: 0.045, octave: 4, figure: '1.....5.....3...' },
      { by: 'strings', vol: 0.045, octave: 2, figure: '5---------------' },
    ],
    fight: rock('1--.1--.5--.8-5-', 'k..ts..tk.ttt.s.'),
  },
  spa: {
    bpm: 112,
    chords: 'F Dm Gm C F Dm Bb C',
    calm: [
      { by: 'organ', vol: 0.05, octave: 3, figure: '1...3.5.1...3.5.' },
      { by: 'bass', vol: 0.15, octave: 2, figure: '1.......5.......' },
      {
        by: 'flute',
        vol: 0.1,
        tune: 'c5:4 d5:2 c5:2 a4:8 | f4:4 a4:4 d5:8 | d5:4 c5:4 bb4:4 g4:4 | c5:12 .:4 | e5:4 d5:4 c5:4 a4:4 | f5:8 d5:8 | bb4:4 d5:4 f5:4 d5:4 | e5:12 .:4',
      },
    ],
    fight: rock('1.5.8.5.1.5.3.5.', 'k.h.s.h.k.k.s.hh'),
  },
  ball: {
    bpm: 138,
    chords: 'Gm Gm Cm D Gm Eb Cm D',
    calm: [
      { by: 'strings', vol: 0.07, octave: 3, figure: '1...5.5.1...5.5.' },
      { by: 'bass', vol: 0.16, octave: 2, figure: '1...............' },
      {
        by: 'strings',
        vol: 0.1,
        tune: 'd5:6 eb5:2 d5:4 bb4:4 | g4:8 bb4:8 | c5:4 eb5:4 g5:8 | f#5:12 .:4 | d5:4 c5:4 bb4:4 g4:4 | eb5:8 g5:8 | eb5:4 d5:4 c5:4 a4:4 | d5:12 .:4',
      },
    ],
    fight: rock('1...1.1.1...5.8.', 'k..hs.h.k..hs.hh'),
  },
  board: {
    bpm: 118,
    chords: 'C Am F G C E Am G',
    calm: [
      { by: 'pluck', vol: 0.11, octave: 3, figure: '1.3.5.3.8.5.3.5.' },
      {
        by: 'bell',
        vol: 0.08,
        tune: 'e5:2 .:2 d5:2 .:2 c5:2 .:2 a4:2 .:2 | c5:4 e5:4 a5:8 | f5:2 .:2 a5:2 .:2 c6:8 | b5:4 g5:4 d5:8 | e5:2 .:2 g5:2 .:2 c6:8 | b5:4 g#5:4 e5:8 | c5:4 e5:4 a5:4 e5:4 | g5:12 .:4',
      },
    ],
    fight: rock('1.1.5.5.8.8.5.3.', 'k.h.s.h.k.h.s.ss'),
  },
  tower: {
    bpm: 100,
    chords: 'Cm Ab Fm G Cm Ab Bb G',
    calm: [
      { by: 'bell', vol: 0.09, octave: 2, figure: '1.......5.......' },
      { by: 'strings', vol: 0.05, octave: 3, figure: '1-------3-------' },
      {
        by: 'organ',
        vol: 0.05,
        tune: 'g4:8 eb5:8 | c5:8 ab4:8 | f4:8 c5:4 ab4:4 | b4:12 .:4 | eb5:4 d5:4 c5:4 g4:4 | c5:8 eb5:8 | d5:4 f5:4 bb5:8 | b4:12 .:4',
      },
    ],
    fight: rock('1-5-1-5-1-5-8-5-', 'k.t.s.t.k.tts.hh'),
  },
  ferry: {
    bpm: 96,
    chords: 'Dm C Bb A Dm F Gm A',
    calm: [
      { by: 'pluck', vol: 0.09, octave: 2, figure: '1.5.8.5.1.5.8.5.' },
      {
        by: 'flute',
        vol: 0.1,
        tune: 'f5:6 e5:2 d5:8 | e5:6 d5:2 c5:8 | d5:6 c5:2 bb4:8 | a4:12 .:4 | d5:4 f5:4 a5:8 | a5:4 g5:4 f5:4 c5:4 | bb4:4 d5:4 g5:8 | e5:4 d5:4 c#5:4 a4:4',
      },
    ],
    fight: rock('1-1.5-5.8-8.5-3.', 'k.hhk.s.k.hhk.s.'),
  },
  wall: {
    bpm: 128,
    chords: 'Am G F E Am C F E',
    calm: [
      { by: 'bass', vol: 0.2, octave: 1, figure: '1...1...1...5.3.' },
      { by: 'drum', vol: 0.14, octave: 0, figure: 't.......t...t.t.' },
      {
        by: 'brass',
        vol: 0.09,
        tune: 'e5:4 d5:4 c5:4 a4:4 | b4:4 d5:4 g5:8 | a5:4 f5:4 c5:8 | e5:12 .:4 | e5:4 d5:4 c5:4 a4:4 | g5:8 e5:8 | f5:4 e5:4 d5:4 c5:4 | b4:12 .:4',
      },
    ],
    fight: rock('111.111.111.5181', 'kkhhskhhkkhhskss'),
  },
};

const heavy = ({
  bpm,
  chords,
  melody,
  riff,
  drums,
}: {
  bpm: number;
  chords: string;
  /**
   * One bar for each chord, parted by `|`, and the lengths in a bar add up to 16: `a5:4 f5:4
   * d5:8`. Each boss has the refrain `e5 d5 c5 a4` as one whole bar, the fourth for `doktor` and
   * the third for the others.
   */
  melody: string;
  /**
   * Given to brass and bass alike, as in `rock`; the strings keep a figure of their own that is
   * the same for all bosses.
   */
  riff: string;
  drums: string;
}): Tune => ({
  bpm,
  chords,
  parts: [
    { by: 'lead', vol: 0.08, tune: melody },
    { by: 'brass', vol: 0.12, octave: 2, figure: riff },
    { by: 'bass', vol: 0.26, octave: 1, figure: riff },
    { by: 'drum', vol: 0.34, octave: 0, figure: drums },
    { by: 'strings', vol: 0.04, octave: 3, figure: '1---5---8---5---' },
  ],
});

/** Seven for those who have a title, two for the screens. */
export const tunes: Readonly<Record<string, Tune>> = {
  menu: {
    bpm: 88,
    chords: 'Am F C G Am Dm E E',
    parts: [
      {
        by: 'organ',
        vol: 0.08,
        tune: 'a4:8 c5:4 e5:4 | f5:8 e5:4 c5:4 | e5:4 d5:4 c5:4 a4:4 | d5:12 .:4 | a4:8 c5:4 e5:4 | a5:8 f5:8 | e5:4 d5:4 c5:4 b4:4 | e5:12 .:4',
      },
      { by: 'pluck', vol: 0.08, octave: 3, figure: '1.5.8.5.3.5.8.5.' },
      { by: 'bass', vol: 0.2, octave: 1, figure: '1.......1.....5.' },
      { by: 'drum', vol: 0.1, octave: 0, figure: '........s.......' },
    ],
  },
  results: {
    bpm: 116,
    chords: 'C G Am F C G F C',
    parts: [
      {
        by: 'brass',
        vol: 0.09,
        tune: 'e5:4 d5:4 c5:4 a4:4 | b4:4 d5:4 g5:8 | c5:4 e5:4 a5:8 | a5:4 g5:4 f5:8 | e5:4 g5:4 c6:8 | b5:4 a5:4 g5:8 | f5:4 e5:4 d5:8 | c5:12 .:4',
      },
      { by: 'bass', vol: 0.22, octave: 1, figure: '1...5...1...5...' },
      { by: 'drum', vol: 0.24, octave: 0, figure: 'k...s...k.k.s...' },
      { by: 'strings', vol: 0.06, octave: 3, figure: '1-------3-------' },
    ],
  },
  pyrrak: heavy({
    bpm: 142,
    chords: 'Dm Bb C A',
    melody: 'a5:4 f5:4 d5:8 | bb4:4 d5:4 f5:8 | e5:4 d5:4 c5:4 a4:4 | c#5:8 e5:8',
    riff: '1.111.151.111.53',
    drums: 'k.hhs.hhkkhhs.hh',
  }),
  glauven: heavy({
    bpm: 116,
    chords: 'Gm Eb F D',
    melody: 'g5:6 f5:2 eb5:8 | eb5:6 d5:2 bb4:8 | e5:4 d5:4 c5:4 a4:4 | f#4:8 a4:8',
    riff: '1--.5--.8--.5-3-',
    drums: 'k..hs..hk.khs..h',
  }),
  doktor: heavy({
    bpm: 150,
    chords: 'Am E F C',
    melody: 'c5:4 e5:4 a5:4 e5:4 | g#5:8 b5:8 | a5:4 f5:4 c5:8 | e5:4 d5:4 c5:4 a4:4',
    riff: '1...5.5.1...5.5.',
    drums: 'k...s.s.k...s.s.',
  }),
  lyustra: heavy({
    bpm: 146,
    chords: 'Bm G Em F#',
    melody: 'f#5:4 d5:4 b4:8 | b5:4 g5:4 d5:8 | e5:4 d5:4 c5:4 a4:4 | a#4:8 c#5:8',
    riff: '1..15..51..18..5',
    drums: 'k..hs.hhk..hs.hs',
  }),
  zvonar: heavy({
    bpm: 110,
    chords: 'Cm Ab Fm G',
    melody: 'g5:8 eb5:8 | c5:8 ab4:8 | e5:4 d5:4 c5:4 a4:4 | b4:8 d5:8',
    riff: '1-1.1-1.5-5.8-8.',
    drums: 't.t.s.t.k.t.s.tt',
  }),
  kaldor: heavy({
    bpm: 152,
    chords: 'Em C D B',
    melody: 'b5:4 g5:4 e5:8 | g5:4 e5:4 c5:8 | e5:4 d5:4 c5:4 a4:4 | d#5:8 f#5:8',
    riff: '1.1.8.1.1.1.8.5.',
    drums: 'k.hhs.hkk.hhs.hh',
  }),
  morvash: heavy({
    bpm: 132,
    chords: 'Am F Dm E',
    melody: 'a5:8 e5:8 | f5:8 c5:8 | e5:4 d5:4 c5:4 a4:4 | g#4:8 b4:8',
    riff: '111.111.511.8581',
    drums: 'kkhhskhhkkhhssss',
  }),
};
