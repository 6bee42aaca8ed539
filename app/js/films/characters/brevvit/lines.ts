/*
 * These lines turn a timed script into spoken dialogue and matching bilingual subtitles. The cast
 * gives four speakers their voices, `dialogue` joins those voices to the script, and the subtitles
 * are then worked out from the finished speech, so a changed start time moves both sound and text.
 */
import { readingTime } from '#kits/films/captions.ts';
import { type Cast, dialogue, voice, withoutStress } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { DURATION } from './dance.ts';

/**
 * `satisfies` checks the voices against `Cast` while keeping the four names in the type.
 */
export const cast = {
  radio: voice('announcer', { through: 'radio', pace: 1.12, level: 0.9 }),
  gramsel: voice('bass', { pan: -0.2 }),
  otvik: voice('youth', { pan: 0.25 }),
  plindor: voice('man', { pan: 0.1, range: 1.4 }),
} satisfies Cast;

/**
 * Rows must stay in order of time, because a subtitle is cut off by the start of the row after it.
 */
export const speech = dialogue(cast, [
  [1.2, 'radio', 'Внима́ние. На ле́стнице граждани́н. Сча́стлив.', { en: 'Attention. Citizen on the stairs. Happy.' }],
  [5.9, 'radio', 'Причи́на не ука́зана.', { en: 'No reason given.' }],
  [16.9, 'gramsel', 'Пре́мия?', { en: 'A bonus?' }],
  [18.1, 'otvik', 'Прове́рили. Вы́говор.', { en: 'We checked. A reprimand.' }],
  [29.2, 'gramsel', 'Мо́жет, пя́тница?', { en: 'Friday, then?' }],
  [30.8, 'otvik', 'Четве́рг.', { en: 'Thursday.' }],
  [41.2, 'gramsel', 'Пьян?', { en: 'Drunk?' }],
  [42, 'otvik', 'Дыша́л в тру́бку. Тру́бка запе́ла.', { en: 'He blew into the tube. The tube played a tune.' }],
  [56.6, 'gramsel', 'Пиши́: враща́лся.', { en: 'Write: “did rotate”.' }],
  [58.4, 'otvik', 'Ско́лько раз?', { en: 'How many times?' }],
  [59.6, 'gramsel', 'Оди́н и три деся́тых.', { en: 'One point three.' }],
  [77.9, 'gramsel', 'Спу́стимся и спро́сим.', { en: 'We go down and ask him.' }],
  [79.9, 'otvik', 'То́лько не в такт.', { way: 'whisper', en: 'But not in time with the music.' }],
  [83.4, 'gramsel', 'Мы при исполне́нии.', { way: 'solemn', en: 'We are on duty.' }],
  [90.4, 'gramsel', 'Ты идёшь в такт!', { en: 'You are walking in time!' }],
  [92.2, 'otvik', 'Я ме́жду! Наро́чно!', { way: 'excited', en: 'I’m in between! On purpose!' }],
  [94.6, 'gramsel', 'Э́то синко́па, сержа́нт.', { en: 'That is called syncopation, sergeant.' }],
  [102.5, 'gramsel', 'Граждани́н! Причи́на сча́стья?', { way: 'shout', en: 'Citizen! Your reason for being happy?' }],
  [105.45, 'plindor', 'Лифт почини́ли!', { way: 'excited', en: 'They’ve fixed the lift!' }],
  [108.4, 'otvik', 'Причи́на уважи́тельная.', { en: 'The reason is accepted.' }],
]);

/**
 * A subtitle stays long enough to be heard and read, unless the next line begins. The first, at
 * 1.2, appears at 1.1 and goes by 5.85, as the next speaks at 5.9. `en` falls back to `read`, so
 * `read` must be unpacked first.
 */
export const subtitles: Subtitle[] = speech.map(({ at, end, text, read = withoutStress(text), en = read }, index) => [
  at - 0.1,
  Math.min(Math.max(end + 0.6, at + readingTime(read)), speech[index + 1]?.at ?? DURATION) - 0.05,
  [read, en],
]);
