/*
 * Holds the film's timetable: its length, the moment of the landing, the voices, the lines with
 * their start times, and the captions. Spoken lines go through `speak` with a voice from `cast`,
 * sung ones are read from a melody and shifted, and both end up in `speech`. Stage and sound read
 * that one list, so a changed time reaches mouths and voices alike. The cuts in stage.ts are
 * written separately, most of them just before the line they serve.
 */
import { type Spoken, speak, voice } from '#kits/films/speech.ts';
import { readSinging } from '#lib/music/singing.ts';
import type { TextPair } from '#shell/texts.ts';

/** A knight would like to pass unheard. He has brought a bard. */
export const duration = 30;
/** Quiet hours begin with the second that bears their number. */
export const lands = 22.882;
/**
 * A beat lasts 0.5 s. The singing, the band's song and the bard's sway all count by this number.
 */
export const bpm = 120;

export const cast = {
  knight: voice('sergeant', { key: 47, growl: 0.18, pan: -0.25, level: 1.05 }),
  bard: voice('youth', { fall: 0, vibrato: 0.4, breath: 0.05, pan: 0.25, level: 0.95, room: 0.3 }),
  boss: voice('giant', { level: 1.25, room: 0.3 }),
};

const says = (at: number, who: 'knight' | 'boss', text: string, en: string, way?: Spoken['way']): Spoken =>
  speak({ at, who, text, en, ...(way && { way }) }, cast[who]);

/** Every verse is sung higher than the one before, and none is sung more softly. */
function sings(at: number, read: string, en: string, melody: string, words: string, higher: number, loud = 1): Spoken {
  // 15 / 120 gives a grid of 0.125 s, a quarter of a beat.
  const all = readSinging(melody, words, 15 / bpm, at);
  // Nobody sings on under a boss.
  const heard = at < lands ? all.filter((note) => note.at < lands - 0.1) : all;
  // A note that begins before the landing is cut to end there: one at 22.5 gets at most 0.382 s.
  // Notes starting in the last 0.1 s are already gone, so no scrap is left. `higher` may be
  // negative, as in the last verse.
  const notes = heard.map((note, index) => ({
    ...note,
    length: at < lands ? Math.min(note.length, lands - note.at) : note.length,
    key: note.key + higher,
    loud,
    isStressed: index % 2 === 0,
  }));
  // Taken after the trimming, so `end` respects the landing; a verse needs at least one note left.
  const last = notes.at(-1)!;
  return { at, who: 'bard', text: read, read, en, notes, end: last.at + last.length };
}
/**
 * Verses with a melody of their own keep its first four notes and change the ending.
 */
const tune = 'E A A B c2 A2';

export const speech: readonly Spoken[] = [
  sings(0, '♪ Крадёмся мы ти-и-ихо!', '♪ We tiptoe so qui-i-etly!', tune, 'Крадёмся мы тихо', 0),
  says(2.5, 'knight', 'Ти́ше! Он спит наверху́.', 'Hush! He sleeps upstairs.', 'whisper'),
  sings(5, '♪ Никто нас не слы-ы-ышит!', '♪ And nobody hea-a-ars us!', tune, 'Никто нас не слышит', 2),
  says(7.6, 'knight', 'Я́ сказа́л: ти́ше.', 'I said: quieter.'),
  sings(9.75, '♪ Не будим мы стра-ажу!', '♪ We’re waking no gua-ards!', 'E A A B c A', 'Не будим мы стражу', 3),
  says(11.55, 'knight', 'Ти́ше! Ти́ше!', 'Quieter! Quieter!', 'shout'),
  sings(
    13,
    '♪ НЕ БУДИМ МЫ СТРА-А-АЖУ!',
    '♪ WE’RE WAKING NO GUA-A-ARDS!',
    'E A A B e4 c3',
    'Не будим мы стражу',
    5,
    1.25,
  ),
  says(16, 'knight', 'Я́ са́мый ти́хий ры́царь!', 'I am the QUIETEST knight alive!', 'shout'),
  sings(18, '♪ Особенно бо-о-осса!', '♪ Especially not the bo-o-oss!', tune, 'Особенно босса', 7, 1.3),
  sings(20.25, '♪ А завтра погода…', '♪ Tomorrow, the weather…', 'E A A B e7 c2', 'А завтра погода', 9, 1.35),
  says(23.62, 'boss', 'По́сле двадцати́ трёх — ти́хо.', 'After twenty-three: quiet.'),
  sings(27.1, '♪ Крадёмся… мы… тихо…', '♪ We tiptoe… so… quietly…', tune, 'Крадёмся мы тихо', -5, 0.5),
];

export interface Caption {
  from: number;
  to: number;
  text: TextPair;
}
/** Lines are parted by a bar. */
export const CAPTIONS: readonly Caption[] = [
  { from: 0.25, to: 2.3, text: ['КУПЛЕТ 9', 'VERSE 9'] },
  { from: 2.5, to: 4.75, text: ['ПЛАН БЫЛ:|ПРОЙТИ ТИХО', 'THE PLAN WAS:|SNEAK PAST'] },
  { from: 5, to: 7.3, text: ['КУПЛЕТ 10', 'VERSE 10'] },
  { from: 9.75, to: 11.5, text: ['КУПЛЕТ 11', 'VERSE 11'] },
  { from: 13.1, to: 15.9, text: ['КУПЛЕТ 11,|НО ГРОМЧЕ', 'VERSE 11,|BUT LOUDER'] },
  { from: 18.1, to: 20.1, text: ['КУПЛЕТ 12', 'VERSE 12'] },
  { from: 20.3, to: 21.9, text: ['КУПЛЕТ 13|(О ПОГОДЕ)', 'VERSE 13|(THE WEATHER)'] },
  { from: 27.4, to: 29.7, text: ['КУПЛЕТ 14', 'VERSE 14'] },
];
