import { mulberry32, pick } from '../random.ts';
import { nearest, scale, seedOf, writeKey } from './compose.ts';
import { readChord } from './notation.ts';
import { readWords } from './singing.ts';

export interface TuneWishes {
  /** The same seed gives the same tune, as far as the words allow. */
  seed: string;
  /** The chord that the song is at home in; the first one when left out. */
  home?: string;
  /** Refrains lie higher than verses. */
  isHigh?: boolean;
  /** Sixteenths of a bar. */
  bar?: number;
}

const vowel = /[аеёиоуыэюя_]/i;

/** Which syllables of a line carry an acute. */
const stressesOf = (line: string): boolean[] =>
  [...line].flatMap((sign, at, all) => (vowel.test(sign) ? [all[at + 1] === '\u0301' || /ё/i.test(sign)] : []));

/**
 * Finds a melody for words. Each line gets as many bars as the others, with a breath at its end; accents fall on beats,
 * and beats on notes of the chord. Two lines ask, two answer, and the last one comes home.
 */
export function singable(
  words: string,
  chords: string,
  { seed, home: homeName, isHigh = false, bar = 16 }: TuneWishes,
): string {
  const random = mulberry32(seedOf(seed), 1);
  const bars = chords
    .trim()
    .split(/\s+/)
    .flatMap((word) => {
      const names = word.split(',').map(readChord);
      return Array.from({ length: bar }, (_, at) => names[Math.floor((at * names.length) / bar)]!);
    });
  const home = homeName ? readChord(homeName) : bars[0]!;
  const tones = scale[home.tones[1] === 3 ? 'minor' : 'major'].map((step) => (home.root + step) % 12);
  const lines = words.split(' / ');
  const room = Math.floor(bars.length / lines.length);
  const moves = Array.from({ length: 2 }, () =>
    Array.from({ length: 24 }, () => pick(random, [-2, -1, -1, 0, 1, 1, 2])),
  );
  const swaying = pick(random, ['x.x.', 'xx..', '.x.x', 'xxx.']);
  const middle = isHigh ? 73 : 68;
  return lines
    .map((line, index) => {
      const count = readWords(line.replaceAll('\u0301', '')).length;
      const stresses = stressesOf(line);
      const lengths = sway(rhythmOf(count, stresses, room), stresses, swaying);
      let at = index * room;
      let key = middle + (index % 4 === 2 ? 3 : 0);
      const notes = lengths.map((length, syllable) => {
        const chord = bars[at]!;
        const inChord = chord.tones.map((tone) => (chord.root + tone) % 12);
        const isEnd = syllable === count - 1;
        const wanted = key + moves[index % 2]![syllable % 24]! * 2;
        const kept = wanted > middle + 7 ? wanted - 5 : wanted < middle - 6 ? wanted + 5 : wanted;
        const isHome = isEnd && index === lines.length - 1;
        key = nearest(kept, isHome ? [chord.root] : at % 4 === 0 || isEnd ? inChord : tones);
        at += length;
        return writeKey(key) + lengthSign(length);
      });
      const rest = (index + 1) * room - at;
      return rest > 0 ? `${notes.join(' ')} z${lengthSign(rest)}` : notes.join(' ');
    })
    .join(' | ');
}

/** A length in sixteenths as melodies write it, in eighths. */
const lengthSign = (length: number) => (length % 2 === 0 ? String(length / 2) : `${length}/`);

/** Lengths of a line's syllables in sixteenths: eighths where they fit, accents on the beat, a long last one. */
function rhythmOf(count: number, stresses: readonly boolean[], room: number): number[] {
  const breath = Math.min(8, Math.floor(room / 4));
  // As slow as the words allow, so that nobody has to hurry.
  const unit = [4, 2, 1].find((length) => count * length <= room - breath) ?? 1;
  if (count * unit > room) throw new Error(`${count} syllables do not fit into ${room / 16} bars`);
  const lengths = Array<number>(count).fill(unit);
  let spare = room - breath - count * unit;
  let at = 0;
  for (let index = 0; index < count; index++) {
    const beat = unit * 2;
    const missing = (beat - (at % beat)) % beat;
    if (index > 0 && stresses[index] && missing > 0 && missing <= spare) {
      lengths[index - 1]! += missing;
      at += missing;
      spare -= missing;
    }
    at += lengths[index]!;
  }
  lengths[count - 1]! += Math.min(spare, unit * 3);
  return lengths;
}

/** Pairs of even notes become a long and a short one, where the pattern says so and no accent would leave its beat. */
function sway(lengths: readonly number[], stresses: readonly boolean[], pattern: string): number[] {
  const swayed = [...lengths];
  let at = 0;
  let pair = 0;
  for (let index = 0; index + 1 < swayed.length; index++) {
    const [long, short] = [swayed[index]!, swayed[index + 1]!];
    const isPair = at % (long * 2) === 0 && long === short && long % 2 === 0 && !stresses[index + 1];
    if (isPair && pattern[pair++ % pattern.length] === 'x') {
      swayed[index] = long * 1.5;
      swayed[index + 1] = long * 0.5;
    }
    at += long;
  }
  return swayed;
}
