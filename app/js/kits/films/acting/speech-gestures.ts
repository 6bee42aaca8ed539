/*
 * Works out what somebody's hands do from the words and notes of his lines. The stresses are
 * thinned to accents; apart from that, the timed words are cut into phrases, and a phrase gets at
 * most one gesture, set on the loudest vowel of a telling word or else of its middle word. The
 * last gesture given steers the next choice, also from one line to the next, so the lines must
 * come in order of time.
 */
import { withoutStress } from '#lib/music/speaking.ts';
import { type Spoken, stressesOf } from '../speech.ts';
import { hash } from '../tracks.ts';
import type { GestureName } from './gestures.ts';

/** What a word does with the hands of whoever says it. The first row that fits counts. */
const telling: readonly (readonly [RegExp, ...GestureName[]])[] = [
  [/^(привет|здравствуй|здорово|здоров$|пока$|прощай|салют|алло|эй$)/, 'wave'],
  [/^(нет|никогда|никто|нельзя|хватит|стоп|ничего|отстань|довольно|тихо|спокойно)/, 'stop'],
  [/^(я|мне|меня|мной|мой|моя|моё|мои|мою|моей|моих|сам|сама)$/, 'self'],
  [/^(мы|нас|нам|наш|наша|наше|вместе|друзья)/, 'round'],
  [/^(ты|тебя|тебе|тобой|твой|твоя|твоё|вы|вас|вам|ваш|ваша|слушай|смотри)/, 'you'],
  [/^(весь|вся|всё|все|всех|весь|огромн|больш|велик|мир|много|целый|целая|широк)/, 'wide'],
  [/^(мал|маленьк|чуть|немного|тонк|точно|ровно|копе|кро[хш])/, 'pinch'],
  [/^(туда|там|вон|вот|оттуда|назад|прочь|уходи|иди)/, 'there'],
  [/^(думаю|помн|голов|понима|знаю|умн|план|иде[яюи])/, 'think'],
  [/^(люб|серд|душ|дорог|мил)/, 'heart'],
  [/^(один|первый|первое|во-первых|раз)$/, 'one'],
  [/^(клян|победа|убью|война|сила|вперёд|должны|должен)/, 'fist'],
  [/^(почему|зачем|как|что|кто|где|когда|неужели|разве)$/, 'shrug', 'ask'],
];
/**
 * Two names stand here twice, which doubles their share among the phrases without a telling word.
 */
const plain: readonly GestureName[] = ['offer', 'both', 'chop', 'offer', 'weigh', 'both', 'ask'];

export interface SaidWord {
  text: string;
  /** Its loudest vowel. */
  at: number;
  end: number;
}

/** The words of a line with their times. */
export function wordsOf({ text, notes }: Pick<Spoken, 'text' | 'notes'>): SaidWord[] {
  // Notes already given out. A word takes one note for each vowel, so a wrong count would shift
  // the times of all words after it: in "мама пришла" the first word takes notes 0 and 1, the
  // second 2 and 3.
  let used = 0;
  return (
    withoutStress(text)
      .toLowerCase()
      .match(/[а-яё]+/g) ?? []
  ).flatMap((word) => {
    const count = word.match(/[аеёиоуыэюя]/g)?.length ?? 0;
    const sung = notes.slice(used, used + count);
    used += count;
    // A word without a vowel, such as "в", has no note and so no time; it drops out, like words
    // left over when the notes run out.
    if (sung.length === 0) return [];
    const loudest = sung.reduce((one, other) => (other.loud > one.loud ? other : one));
    return [{ text: word, at: loudest.at, end: sung.at(-1)!.at + sung.at(-1)!.length }];
  });
}

/** What somebody's hands say along: gestures with the time of their stroke, and the accents between them. */
export interface HandTalk {
  gestures: readonly { name: GestureName; at: number; until: number }[];
  accents: readonly number[];
}

export function handTalk(lines: readonly Spoken[], who: string, seed = 1): HandTalk {
  const gestures: HandTalk['gestures'][number][] = [];
  const accents: number[] = [];
  // Measured from the last accent kept: stresses at 1.0, 1.3 and 1.5 leave 1.0 and 1.5.
  for (const { at } of stressesOf(lines, who)) if (at - (accents.at(-1) ?? -9) > 0.42) accents.push(at);
  lines.forEach((line, index) => {
    if (line.who !== who || line.notes.length === 0) return;
    phrasesOf(wordsOf(line)).forEach((phrase, at) => {
      const chance = hash(index * 7 + at, seed);
      const found = phrase.flatMap((word) => {
        const row = telling.find(([sense]) => sense.test(word.text));
        // The chance must stay below 1 to hit the row: in the last row 0.4 gives index 1 and 0.6
        // gives index 2.
        return row ? [{ word, name: row[1 + Math.floor(chance * (row.length - 1))] as GestureName }] : [];
      });
      // A telling word whose gesture would repeat the last one gives way to the next telling word
      // of the phrase.
      const best = found.find(({ name }) => name !== gestures.at(-1)?.name);
      const word = best?.word ?? phrase[Math.floor(phrase.length / 2)]!;
      const name = best?.name ?? plain[Math.floor(chance * plain.length)]!;
      const last = gestures.at(-1);
      if (last && word.at - last.at < 0.7) return; // Hands need their time.
      gestures.push({ name, at: word.at, until: phrase.at(-1)!.end + 0.25 });
    });
  });
  return { gestures, accents };
}

/** Parts between two breaths, none longer than some two seconds. */
function phrasesOf(words: readonly SaidWord[]): SaidWord[][] {
  const phrases: SaidWord[][] = [];
  for (const word of words) {
    const now = phrases.at(-1);
    // Runs to the loudest vowel of the new word, as its beginning is not kept.
    const pause = now ? word.at - now.at(-1)!.end : 9;
    if (!now || pause > 0.3 || word.at - now[0]!.at > 2.2) phrases.push([word]);
    else now.push(word);
  }
  return phrases;
}
