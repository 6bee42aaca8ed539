/*
 * Sets down who says what and when, in Russian with stress marks and in English, and derives the
 * subtitles from the same rows. `film.ts` also reads `speech` to open the mouths, so a changed
 * time moves voice, lips and subtitle together.
 */
import { type Cast, dialogue, voice, withoutStress } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { DURATION } from './walk.ts';

/**
 * The keys are the names under which `film.ts` asks for a mouth, so a speaker must be called here
 * as in the scene.
 */
export const cast = {
  finger: voice('grandfather', { pan: -0.3, pace: 1.15 }),
  skerrow: voice('man'),
  pusher: voice('youth', { pan: 0.45, pace: 1.15 }),
  tower: voice('woman', { pan: -0.4, pace: 1.15 }),
  sinking: voice('lady', { pan: -0.4, pace: 1.1 }),
  cord: voice('man', { key: 50, pan: -0.35, pace: 1.2 }),
  late: voice('youth', { key: 57, pan: 0.2, pace: 1.35 }),
  dangling: voice('bass', { pan: 0.4, through: 'wall', pace: 1.1 }),
} satisfies Cast;

/** Of each trouble one hears as much as one sees. */
export const speech = dialogue(cast, [
  [0.25, 'finger', 'Оди́н вопро́с!', { en: 'Just one question!' }],
  [1.75, 'skerrow', 'Я почти́ пришёл.', { en: 'I’m nearly there.' }],
  [5.1, 'pusher', 'За́перто!', { en: 'It’s locked!' }],
  [7, 'tower', 'Не дыши́те!', { en: 'Nobody breathe!' }],
  [8.9, 'sinking', 'Я сни́зила показа́тели.', { en: 'My figures are going down.' }],
  [10.75, 'dangling', 'Нашёл сквозня́к!', { en: 'Found the draught!' }],
  [12.3, 'cord', 'Разгово́р затяну́лся!', { en: 'This call is dragging on!' }],
  // Once more from the beginning, and now everybody is helped.
  [14.25, 'skerrow', 'Да.', { en: 'Yes.' }],
  [15.1, 'finger', 'Оди́ннадцать ле́т!', { en: 'Eleven years!' }],
  [16.6, 'late', 'Совеща́ние отмени́ли!', { en: 'The meeting’s off!' }],
  [18.15, 'skerrow', 'Я почти́ пришёл.', { en: 'I’m nearly there.' }],
  [19.5, 'pusher', 'И на себя́ за́перто!', { en: 'It’s locked the other way, too!' }],
  [21.4, 'tower', 'Тепе́рь ду́йте!', { en: 'Now everybody blow!' }],
  [22.9, 'sinking', 'Показа́тели расту́т!', { en: 'My figures are going up!' }],
  [24.75, 'dangling', 'Нашёл седьмо́й эта́ж!', { en: 'Found the seventh floor!' }],
  [26.5, 'cord', 'Э́то ва́с!', { en: 'It’s for you!' }],
]);
/**
 * A subtitle comes 0.1 early and stays up to 0.7 after the voice, but goes when the next one
 * comes. With rows at 0.25 and 1.75 the first is gone by 1.65, just as the second appears. The
 * last has no successor and is bounded by `DURATION`.
 */
export const subtitles: Subtitle[] = speech.map(({ at, end, text, en }, index) => {
  const read = withoutStress(text);
  return [at - 0.1, Math.min(end + 0.7, (speech[index + 1]?.at ?? DURATION) - 0.1), [read, en ?? read]];
});
