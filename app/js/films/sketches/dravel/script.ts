/*
 * Holds the words and the clock which picture and sound both follow. Rows of start, speaker,
 * Russian text and options go through dialogue and come out as speech, whose lines carry at, end
 * and who. The stage moves mouth and eyes by them, the film shows them as lines and the soundtrack
 * speaks them.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

/** A star announces a game, from a card. The card has another side. */
export const duration = 58.6;

/**
 * Seconds from the start, shared by stage.ts and sound.ts so that a movement and its noise stay
 * together. They are fitted to the lines: he looks up at 36.2, before his answer at 37, and runs
 * at 43.55, just after the shout at 43.2.
 */
export const moments = {
  /** The card is turned round. */
  turns: [22, 22.7],
  /** He looks up from it. */
  wakes: 36.2,
  runs: 43.55,
  poster: 48.6,
} as const;

/**
 * The keys are the names used in the rows below. The stage also looks for 'mark' and 'host' as
 * plain strings, so a renamed key has to be changed there too.
 */
export const cast = {
  host: voice('lady', { pan: 0.6, pace: 1.02 }),
  mark: voice('bass', { key: 41, level: 1.1 }),
  announcer: voice('announcer', { room: 0.3 }),
};

export const speech = dialogue(cast, [
  [0.9, 'host', 'Марк Дра́вель! О чём э́та игра́?', { en: 'Mark Dravel! What is this game about?' }],
  [
    4.3,
    'mark',
    'О бу́дущем. Па́уза. Взгляд вдаль.',
    { way: 'solemn', en: 'About the future. Pause. Gaze into the distance.' },
  ],
  [10.6, 'host', 'Како́й в ней год?', { en: 'What year is it set in?' }],
  [12.4, 'mark', 'Четы́ре ты́сячи шестьдеся́т три́.', { way: 'solemn', en: 'Four thousand and sixty-three.' }],
  [15.9, 'host', 'А вы са́ми в неё игра́ли?', { en: 'And have you played it yourself?' }],
  [18.1, 'mark', 'Не говори́ть, что не игра́л.', { way: 'solemn', en: 'Do not say that you have not played it.' }],
  [20.7, 'host', 'Я́сно. А да́льше?', { en: 'I see. Go on?' }],
  [
    23.3,
    'mark',
    'Кефи́р. Батаре́йки. Два́ кило́ карто́шки.',
    { way: 'solemn', en: 'Kefir. Batteries. Two kilos of potatoes.' },
  ],
  [28.6, 'host', 'Како́й жесто́кий мир!', { way: 'whisper', en: 'What a cruel world!' }],
  [30.9, 'mark', 'В ше́сть забра́ть Ди́му.', { way: 'solemn', en: 'Collect Dima at six.' }],
  [33.4, 'host', 'Ди́ма — э́то гла́вный геро́й?', { en: 'Is Dima the hero?' }],
  [37, 'mark', 'Ди́ма — э́то мой сын.', { way: 'sad', en: 'Dima is my son.' }],
  [40, 'mark', 'Кото́рый час?', { en: 'What time is it?' }],
  [41.5, 'host', 'Полови́на восьмо́го.', { en: 'Half past seven.' }],
  [43.2, 'mark', 'Ди́ма!', { way: 'shout', en: 'DIMA!' }],
  [46, 'host', 'Како́й актёр…', { way: 'whisper', en: 'What an actor…' }],
  [49.3, 'announcer', '«Вольтре́йвен». Уже́ в магази́нах.', { en: '“Voltraven”. Already in the shops.' }],
  [53.1, 'announcer', 'Ди́ма. Ещё в са́дике.', { en: 'Dima. Still at the kindergarten.' }],
]);
