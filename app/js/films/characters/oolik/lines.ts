/*
 * Sets down who says what and when, and turns it into speech and subtitles. Each entry of the
 * script gives a start in seconds, a speaker, the Russian words with their stress marks, and
 * options with the English. The script is joined to the voices by the speaker's key, and the
 * subtitles are drawn from the finished speech, so both follow one set of times.
 */
import { dialogue, linesOf, type ScriptLine, voice } from '#kits/films/speech.ts';
import type { Who } from './cast.ts';

/**
 * In seconds. The last line starts at 59.48, so a shorter film would lose the closing quarrel.
 */
export const duration = 60;

/**
 * The keys must match the speakers in the script. The seven people have seven different pans, from
 * -0.35 to 0.35, which keeps them apart when they speak together.
 */
export const voices = {
  oddrick: voice('youth', { pan: -0.1 }),
  drovik: voice('bass', { pan: 0.15 }),
  vesmi: voice('girl', { pan: 0.3 }),
  tarrun: voice('lady', { pan: -0.35 }),
  dunmo: voice('nerd', { pan: -0.2 }),
  fandro: voice('child', { pan: 0.35, size: 0.95 }),
  wistel: voice('woman', { pan: 0.05 }),
  juke: voice('robot', { through: 'radio', room: 1 }),
};

type Voices = Who | 'juke';
/**
 * Starts rise down the list, but lines may overlap: 10.6, 10.75 and 10.85 bring three voices
 * within a quarter of a second. Where read is given it can differ from the text: tarrun's has the
 * word three times, the text once.
 */
const script: readonly ScriptLine<Voices>[] = [
  [0.2, 'oddrick', 'Я бу́ду звездо́й!', { en: 'I am going to be a star!' }],
  [2.15, 'drovik', 'Держи́ сда́чу, звезда́.', { en: 'Here is your change, star.' }],
  [4.3, 'oddrick', 'Одна́ моне́та. Одна́ пе́сня.', { en: 'One coin. One song.' }],
  [8.85, 'juke', 'Чью пе́сню ста́вить?', { en: 'Whose song shall I play?' }],
  [10.6, 'oddrick', 'Мою́!', { en: 'Mine!' }],
  [10.75, 'fandro', 'Мою́!', { read: 'Мою!', en: 'Mine!' }],
  [10.85, 'tarrun', 'Мою́!', { read: 'Мою! Мою! Мою!', en: 'Mine! Mine! Mine!' }],
  [
    11.75,
    'vesmi',
    'Ме́дленную! Меня́ с ле́та никто́ не приглаша́л.',
    {
      en: 'A slow one! Nobody has asked me to dance since summer.',
    },
  ],
  [15.2, 'tarrun', 'Под ме́дленную я не вста́ну!', { en: 'With a slow one I shall never get up again!' }],
  [17.6, 'fandro', 'Никому́ не дви́гаться!', { way: 'shout', en: 'Nobody move!' }],
  [19.3, 'drovik', 'Э́то горчи́ца.', { way: 'bored', en: 'That is mustard.' }],
  [20.7, 'fandro', 'О́страя.', { way: 'sly', en: 'Hot mustard.' }],
  [22, 'dunmo', 'Три войны́ начали́сь из-за пе́сни.', { en: 'Three wars have begun over a song.' }],
  [24.7, 'oddrick', 'А кто победи́л?', { en: 'And who won?' }],
  [26, 'dunmo', 'Бараба́нщик.', { en: 'The drummer.' }],
  [28.1, 'dunmo', 'Вот так они́ и начина́ются.', { way: 'sad', en: 'And that is how they begin.' }],
  [30.3, 'oddrick', 'Я!', { way: 'shout', en: 'Me!' }],
  [30.85, 'vesmi', 'Я!', { way: 'shout', en: 'Me!' }],
  [31.4, 'fandro', 'Я! Я!', { way: 'shout', en: 'Me! Me!' }],
  [
    32.15,
    'wistel',
    'Я то́лько на бу́кве «Ю»! Не говори́те, чем ко́нчится!',
    {
      way: 'excited',
      en: 'I have only got to L! Don’t tell me what comes next!',
    },
  ],
  [38.1, 'juke', 'Поня́тно. Мою́.', { en: 'I see. Mine.' }],
  [42.1, 'drovik', 'Но́ги вы́три.', { en: 'Wipe your feet.' }],
  [51.6, 'drovik', 'Звезда́…', { way: 'whisper', en: 'Star…' }],
  [56.2, 'drovik', 'Я там протёр.', { way: 'bored', en: 'I have just wiped that.' }],
  [57.35, 'oddrick', 'Есть у кого́ моне́та?', { en: 'Has anybody got a coin?' }],
  [59.3, 'oddrick', 'Мою́!', { en: 'Mine!' }],
  [59.4, 'fandro', 'Мою́!', { en: 'Mine!' }],
  [59.48, 'tarrun', 'Мою́!', { read: 'Мою! Мою! Мою!', en: 'Mine! Mine! Mine!' }],
];

export const speech = dialogue(voices, script);
export const subtitles = linesOf(speech);
