import { arrange, type PartPlan } from '#lib/music/arrange.ts';
import type { BandName } from '#lib/music/bands.ts';
import { readMelody } from '#lib/music/notation.ts';
import type { Score } from '#lib/music/score.ts';
import { foes, isHole, type Motif, motifs, type OwnLine, people, plain, type Rhyme } from './data.ts';
import type { Hearing } from './hearing.ts';
import type { TaleState } from './tale.ts';

/** Five tones from which no wrong song can be made, and two more above and below. */
const tones = ['E', 'G', 'A', 'c', 'd', 'e', 'g'];
const shapes: Readonly<Record<string, readonly number[]>> = {
  joy: [2, 3, 4, 5, 4, 5],
  sad: [5, 4, 3, 4, 3, 2],
  laugh: [2, 4, 2, 4, 5, 3],
  calm: [3, 3, 2, 3, 4, 3],
  brave: [1, 3, 4, 5, 5, 6],
  own: [3, 2, 3, 4, 3, 2],
};
/** Lines that rhyme also end on the same tone and in the same step. */
const ends: Readonly<Record<Rhyme, readonly [tone: number, first: readonly number[], second: readonly number[]]>> = {
  a: [2, [2, 2, 2, 2], [2, 2, 4]],
  b: [3, [3, 1, 2, 2], [2, 2, 4]],
  c: [2, [2, 2, 3, 1], [3, 1, 4]],
  d: [4, [3, 1, 3, 1], [2, 2, 4]],
  e: [1, [2, 2, 2, 2], [3, 1, 4]],
};

/** Seven syllables, two bars. */
export function melodyOf({ rhyme, ...line }: Motif | OwnLine): string {
  const [end, first, second] = ends[rhyme];
  const heights = [...shapes['mood' in line ? line.mood : 'own']!, end];
  const bar = (lengths: readonly number[], from: number) =>
    lengths.map((length, at) => tones[heights[from + at]!]! + length).join(' ');
  return `${bar(first, 0)} | ${bar(second, 4)}`;
}

/** The same as tones for the sound card: what somebody hums before it is sung. */
export function hummed(line: Motif | OwnLine, bpm: number): { at: number; f: number; dur: number }[] {
  const step = 15 / bpm;
  return readMelody(melodyOf(line)).map(({ at, length, keys }) => ({
    at: at * step * 0.7,
    f: 440 * 2 ** ((keys[0]! - 69) / 12),
    dur: length * step * 0.6,
  }));
}

const rest = 'z8 | z8';
const chords = 'Am F C G Am F G Am';

interface Sung {
  line: Motif | OwnLine;
  singer: string;
}

/** Four lines, each by whoever has it: the others wait. */
function verse(lines: readonly Sung[]): PartPlan {
  const singers = [...new Set(lines.map(({ singer }) => singer))];
  const parts = singers.map((singer) => ({
    singer,
    melody: lines.map((one) => (one.singer === singer ? melodyOf(one.line) : rest)).join(' | '),
    words: lines.flatMap((one) => (one.singer === singer ? [plain(one.line.text)] : [])).join(' / '),
  }));
  const [first, ...vocals] = parts;
  return { chords: chordsFor(lines.length), ...first!, vocals };
}

const chordsFor = (lines: number) =>
  `${chords} Dm F G Am`
    .split(' ')
    .slice(0, lines * 2)
    .join(' ');

const voices = (names: readonly string[]): Score['singers'] =>
  Object.fromEntries(names.map((name, at) => [name, { size: 1.1, ...people[name]?.voice, pan: ((at % 3) - 1) * 0.3 }]));

/** How a foe sings when he is neither man nor woman. */
const foeVoice = { size: 1.06, shift: -12, growl: 0.16, nose: 0.2 };

/** What was put together with somebody: his own lines, and those that he was given. */
export function songWith({ id, fills }: Pick<Hearing, 'id' | 'fills'>): Score {
  const { name, style, bpm, lines } = foes[id]!;
  const sung = lines.map((line, at): Sung => {
    if (!isHole(line)) return { line, singer: 'foe' };
    return { line: motifs[fills[at]!]!, singer: 'usta' };
  });
  return arrange({
    title: name,
    style: style as BandName,
    bpm,
    form: 'verse',
    singers: { ...voices(['usta']), foe: foeVoice },
    parts: { verse: { ...verse(sung), as: 'refrain' } },
  });
}

/** Whoever gave a line sings it at the wedding, if he has come; the others share what nobody claims. */
function singersOf(lines: readonly string[], guests: readonly string[], choir: readonly string[]): Map<string, string> {
  const singers = new Map<string, string>();
  let turn = 0;
  for (const id of lines) {
    const { from } = motifs[id]!;
    const own = choir.includes(from) ? from : guests.includes(from) ? 'guest' : choir[turn++ % choir.length]!;
    singers.set(id, own);
  }
  return singers;
}

/** Puts lines together so that the first is friends with the third and the second with the fourth, as far as they go. */
export function versesOf(lines: readonly string[], otherwise = lines[0]): string[][] {
  const shelves = new Map<Rhyme, string[]>();
  for (const id of lines) {
    const { rhyme } = motifs[id]!;
    shelves.set(rhyme, [...(shelves.get(rhyme) ?? []), id]);
  }
  const verses: string[][] = [];
  for (;;) {
    const pairs = [...shelves.values()].filter(({ length }) => length > 1).sort((a, b) => b.length - a.length);
    const [one, other] = pairs;
    if (!one || !other) break;
    verses.push([one.shift()!, other.shift()!, one.shift()!, other.shift()!]);
  }
  const left = [...shelves.values()].flat();
  while (left.length) {
    const [a, b, c, d] = left.splice(0, 4) as [string, ...string[]];
    // What is left alone is said three times, and the last time otherwise.
    verses.push(b ? [a, b, c ?? a, d ?? b] : [a, a, a, otherwise!]);
  }
  return verses;
}

/** The new song: all the lines that were sung to somebody, and a refrain of the player's own. */
export function weddingSong(
  { woven, refrain }: Pick<TaleState, 'woven' | 'refrain'>,
  guests: readonly string[],
  choir: readonly string[] = ['usta'],
): Score {
  const others = woven.filter((id) => !refrain.includes(id));
  const verses = versesOf(others, refrain.at(-1));
  const by = singersOf([...others, ...refrain], guests, choir);
  const sung = (id: string): Sung => ({ line: motifs[id]!, singer: by.get(id)! });
  const parts: Record<string, PartPlan> = {
    refrain: verse(refrain.map((id) => ({ line: motifs[id]!, singer: 'usta' }))),
  };
  const form = ['intro'];
  verses.forEach((lines, at) => {
    parts[`verse${at}`] = verse(lines.map(sung));
    form.push(`verse${at}`);
    if (at % 2 || at === verses.length - 1) form.push('refrain');
  });
  const singers = [...new Set(['usta', ...others.map((id) => sung(id).singer)])];
  return arrange({
    title: 'Новая песня',
    style: 'polka',
    bpm: 116,
    form: [...form, 'ending'].join(' '),
    singers: { ...voices(singers), guest: foeVoice },
    parts,
  });
}

const line = (text: string, rhyme: Rhyme): Sung => ({ line: { text, rhyme }, singer: 'usta' });

/** With this every evening begins. */
export const openingSong = (): Score =>
  arrange({
    title: 'Skysong',
    style: 'orchestra',
    bpm: 112,
    form: 'verse refrain',
    singers: voices(['usta']),
    parts: {
      verse: verse([
        line('Я спросила у реки', 'a'),
        line('Я спросила у звезды', 'b'),
        line('Я спросила… вот, а ты?', 'd'),
        line('Ты чего набрал воды?', 'b'),
      ]),
      refrain: verse([
        line('Небо держится на том', 'a'),
        line('Кто его споёт потом', 'd'),
        line('Небо держится на вас', 'b'),
        line('Спойте, спойте, спойте раз', 'a'),
      ]),
    },
  });
