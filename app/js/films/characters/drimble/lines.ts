import { dialogue, linesOf, mouthOf, type ScriptLine, voice } from '#kits/films/speech.ts';

/** One hears only her. */
export const cast = { lera: voice('girl', { pace: 1.06, room: 0.03 }) };

const script: readonly ScriptLine<'lera'>[] = [
  [0.3, 'lera', 'Бюро́ нахо́док? Я́ кольцо́ нашла́.', { en: 'Lost property? I have found a ring.' }],
  [2.72, 'lera', 'Кру́глое. Внутри́ пу́сто.', { en: 'Round. Empty inside.' }],
  [5.32, 'lera', 'На па́лец? На забо́р налеза́ет.', { en: 'On a finger? It fits on a fence.' }],
  [8.08, 'lera', 'О́строе.', { en: 'Sharp.' }],
  [9.05, 'lera', 'Сквозь него́ ви́дно дво́р, две́ кры́ши…', { en: 'Through it you see a yard, two roofs…' }],
  [11.35, 'lera', 'и воробья́. Ви́дите?', { en: 'and a sparrow. Can you see it?' }],
  [13.35, 'lera', 'Ско́лько сто́ит?', { en: 'What does it go for?' }],
  [14.38, 'lera', 'Не стои́т. Лежи́т.', { en: 'It does not go. It lies there.' }],
];
export const speech = dialogue(cast, script);
export const subtitles = linesOf(speech);

/** How loud she is, 0 to 1. */
export const VOICE = (t: number): number => mouthOf(speech, 'lera', t).open;
/** What she is saying, if anything. */
export const speechAt = (t: number): string | undefined => speech.find(({ at, end }) => t >= at && t < end)?.text;
