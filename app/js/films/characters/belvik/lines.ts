/*
 * Sets every spoken line on one timeline and works out the subtitles from it. An entry of speech
 * gives a start in seconds, a voice from cast, the Russian with its stress marks, and the English.
 * The lines that dialogue returns also have an end, which subtitles needs, so a line moved in
 * speech takes its subtitle along.
 */
import { readingTime } from '#kits/films/captions.ts';
import { type Cast, dialogue, voice, withoutStress } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';
import type { TextPair } from '#shell/texts.ts';

export const DURATION = 36;

export const cast = {
  belvik: voice('bass', { pace: 0.95 }),
  gavro: voice('sergeant', { pan: -0.25 }),
  /** Gavro, as he is heard in the bedroom. */
  caller: voice('sergeant', { through: 'telephone', pan: 0.2 }),
  mavette: voice('girl', { pan: 0.2, range: 0.7 }),
  granny: voice('grandmother', { pan: 0.3 }),
  /** The same old woman, already on her way. */
  onBoard: voice('grandmother', { through: 'telephone', pan: 0.2 }),
} satisfies Cast;

export const speech = dialogue(cast, [
  [3.55, 'gavro', 'Бе́лвик! Авто́бус!', { way: 'shout', en: 'Belvik! The bus!' }],
  [5.7, 'mavette', 'Э́то води́телю.', { en: 'That’s for the driver.' }],
  [7.75, 'caller', 'Бе́лвик! Просни́сь!', { way: 'shout', en: 'Belvik! Wake up!' }],
  [9.35, 'belvik', 'Я не сплю́!', { way: 'shout', en: 'I am not asleep!' }],
  [11.7, 'gavro', 'А где ты?', { read: 'А где ты?', en: 'Where are you, then?' }],
  [14.4, 'belvik', 'Е́ду.', { way: 'bored', read: 'Еду.', en: 'Driving.' }],
  [16.1, 'belvik', 'Две́ри закрыва́ются.', { way: 'bored', en: 'Mind the doors.' }],
  [20.9, 'granny', 'Ой, пое́хали!', { way: 'excited', en: 'Oh! We’re off!' }],
  [22.7, 'onBoard', 'У ры́нка останови́те!', { en: 'Let me off at the market!' }],
  [24.9, 'belvik', 'Ры́нок.', { way: 'bored', en: 'Market.' }],
  [
    27.3,
    'gavro',
    'По расписа́нию…',
    {
      way: 'whisper',
      read: 'По расписанию… Впервые за одиннадцать лет.',
      en: 'On time… For the first time in eleven years.',
    },
  ],
  [30.1, 'mavette', 'Чай осты́л.', { way: 'sad', en: 'The tea’s gone cold.' }],
  [34.2, 'belvik', 'Я не сплю́!', { way: 'shout', en: 'I am not asleep!' }],
]);

/** The two lines that stand in the picture itself. */
export const STRIP = [8, 11.2] as const;
export const stripLines: TextPair = ['— Белвик! Проснись!\n— Я не сплю!', '— Belvik! Wake up!\n— I am not asleep!'];

/**
 * Lines that start from 7.5 to 11.2 are left out, because the strip shows them. A subtitle stays
 * 0.8 seconds past the voice or for the reading time, whichever is longer, but goes 0.1 before the
 * next kept line, just as that one's subtitle appears: the first is gone by 5.6 at the latest.
 * Without read, the text loses its stress marks; without en, both languages show the same.
 */
export const subtitles: Subtitle[] = speech
  .filter(({ at }) => at < STRIP[0] - 0.5 || at > STRIP[1])
  .map(({ at, end, text, read = withoutStress(text), en = read }, index, all) => [
    at - 0.1,
    Math.min(Math.max(end + 0.8, at + readingTime(read)), (all[index + 1]?.at ?? DURATION) - 0.1),
    [read, en],
  ]);
