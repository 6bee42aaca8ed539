/*
 * Holds every spoken line with its second, its speaker and its English text, and the voices that
 * say them. The speaker in each row is a key of cast, and dialogue joins the two into speech. The
 * faces in moves.ts read their mouth shapes from speech, so a line that moves here takes the lips
 * with it. The keys of his face, the starts of the shots and the times in the props are numbers of
 * their own and have to be moved by hand.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

// A questionnaire on a tape asks him everything. He has one answer, and shows with two fingers how much he means by it.

export const duration = 112;

/**
 * These names are used again as plain strings, in the rows below and where the mouths are read, so
 * renaming one means changing both.
 */
export const cast = {
  /** On a cassette: nothing stops it. */
  office: voice('lady', { key: 55, pace: 1.16, range: 0.8, through: 'radio', pan: -0.25 }),
  grennik: voice('man', { key: 41, size: 0.94, pace: 0.92, range: 1.5, breath: 0.08, growl: 0.12 }),
  hulmar: voice('bass', { key: 38, size: 0.84, pace: 1.12, range: 1.3 }),
  zippet: voice('youth', { key: 54, pace: 1.5, range: 1.45, breath: 0.14, pan: -0.2 }),
  farsel: voice('grandfather', { key: 44, shake: 0, growl: 0.1, pace: 0.9, range: 0.6, pan: 0.2 }),
};

/**
 * Shared by all his answers but the long shout at 20, which has its own text. The accents mark the
 * stress.
 */
const little = 'Чуть-чу́ть.';
/**
 * Rows stand in the order of their start. An answer hangs together with the picture: the one at
 * 6.85 follows a cut at 6.55 and a new face at 6.6. Leave such a lead when moving a line. Where
 * read is given, it stands beside the written text as a second spelling.
 */
export const speech = dialogue(cast, [
  [2.5, 'office', 'Анке́та подры́вника. Вопро́с пе́рвый.', { en: 'Questionnaire for blasters. Question one.' }],
  [5, 'office', 'Вы разбира́етесь в те́хнике?', { en: 'Are you good with appliances?' }],
  [6.85, 'grennik', little, { en: 'A little bit.' }],
  [8.5, 'office', 'Поря́док на столе́ соблюда́ете?', { en: 'Do you keep a tidy desk?' }],
  [11.05, 'grennik', little, { way: 'solemn', en: 'A little bit.' }],
  [13, 'office', 'По́рох в быту́ применя́ете?', { en: 'Do you use gunpowder at home?' }],
  [14.95, 'grennik', little, { way: 'sly', en: 'A little bit.' }],
  [18.75, 'office', 'Вы торо́питесь?', { en: 'Are you in a hurry?' }],
  [20, 'grennik', 'Чуть-чу-у́-у́-ть!', { way: 'shout', read: 'Чуть-чу-у-у-уть!', en: 'A little bi-i-i-it!' }],
  [21.25, 'office', 'Несча́стные слу́чаи бы́ли?', { en: 'Any accidents at work?' }],
  [23.02, 'grennik', little, { way: 'whisper', en: 'A little bit.' }],
  [24.4, 'office', 'Ско́лько у вас глаз?', { en: 'How many eyes do you have?' }],
  [26.75, 'grennik', little, { way: 'sad', en: 'A little bit.' }],
  [28.15, 'office', 'Сосе́ди жа́луются?', { en: 'Do the neighbours complain?' }],
  [30, 'grennik', little, { en: 'A little bit.' }],
  [31.3, 'farsel', 'Опя́ть.', { way: 'bored', en: 'Again.' }],
  [35.5, 'office', 'Вы пьёте на рабо́те?', { en: 'Do you drink at work?' }],
  [41.2, 'zippet', 'Сро́чная посы́лка-а-а!', { way: 'excited', en: 'Urgent parce-e-el!' }],
  [43.75, 'grennik', little, { way: 'solemn', en: 'A little bit.' }],
  [50.6, 'office', 'Защи́тные очки́ но́сите?', { en: 'Do you wear safety goggles?' }],
  [53.35, 'grennik', little, { way: 'solemn', en: 'A little bit.' }],
  [55.4, 'office', 'Гото́вить уме́ете?', { en: 'Can you cook?' }],
  [59.15, 'grennik', little, { way: 'tearful', en: 'A little bit.' }],
  [60.5, 'office', 'Что у вас ещё це́ло?', { en: 'What do you have left in one piece?' }],
  [62.85, 'grennik', little, { way: 'sad', en: 'A little bit.' }],
  [65.2, 'office', 'Вы ждёте госте́й?', { en: 'Are you expecting anybody?' }],
  [67.35, 'grennik', little, { way: 'whisper', en: 'A little bit.' }],
  [69.35, 'hulmar', 'Ма́стер! Наш то́стер гото́в?', { way: 'excited', en: 'Repairman! Is our toaster ready?' }],
  [72.05, 'grennik', little, { way: 'sly', en: 'A little bit.' }],
  [73.45, 'hulmar', 'Побежа́л! Како́й се́рвис!', { way: 'excited', en: 'He’s running! What service!' }],
  [75.75, 'office', 'Вы лю́бите клие́нтов?', { en: 'Do you love your customers?' }],
  [78.75, 'grennik', little, { way: 'sly', en: 'A little bit.' }],
  [83.15, 'hulmar', 'О! Как но́вый!', { way: 'excited', en: 'Oh! Like new!' }],
  [84.2, 'hulmar', 'А почему́ ти́кает?', { en: 'But why does it tick?' }],
  [85.45, 'hulmar', 'Э́то опа́сно?', { way: 'sad', en: 'Is it dangerous?' }],
  [86.42, 'grennik', little, { way: 'excited', en: 'A little bit.' }],
  [91.5, 'office', 'И после́днее. Вы ошиба́етесь?', { en: 'One last thing. Do you ever make mistakes?' }],
  [94, 'grennik', little, { way: 'sad', en: 'A little bit.' }],
  [106.5, 'hulmar', 'А ма́сла нет?', { way: 'sad', en: 'Any butter?' }],
  [108.1, 'grennik', little, { way: 'sly', en: 'A little bit.' }],
]);

/** When something blows up: the tune breaks off there, each time in the same bar. */
export const bangs = [17.4, 34.548, 48.326, 87.45] as const;
