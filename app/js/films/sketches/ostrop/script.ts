/*
 * Gives the film's timetable as plain data: the length, the moments that picture and sound share,
 * the voices, the spoken lines and the bursts of fire. Times are in seconds from the start of the
 * film. The stage and the soundtrack both read `moments`, `SHOTS` and `RATE`, so a change to one
 * of these moves what is seen together with what is heard. Spoken lines carry their own literal
 * times and do not follow a moved moment, and the same holds for many windows written as numbers
 * in the stage and the soundtrack.
 */
import { dialogue, voice } from '#kits/films/speech.ts';
import type { Burst } from '../kit/bursts.ts';

/** Somebody has to close a gate in a village. Somebody else is hot. */
export const duration = 146;

/** Moments on which picture and sound agree. */
export const moments = {
  /** Cuts. */
  yard: 15,
  lane: 55.5,
  field: 78,
  /** The gate of the yard is closed, torn open, and gone. */
  closed: 31,
  opened: 35.2,
  tornOff: 38,
  /** The washing machine goes behind the shed, and comes back. */
  hides: 43.4,
  returns: 46,
  /** Fortochkin lets go of his pole, and lands. */
  slips: 68.2,
  burns: 69.3,
  /** A tin stands before the player, and jumps over him. */
  tinLands: 71.9,
  tinJumps: 73.8,
  /** Everything hangs in the air, falls, and flies again. */
  shut: 112,
  drop: 113.1,
  ajar: 132.7,
  lift: 134.2,
} as const;

/**
 * The keys are the speakers' names, which the second place of each line in `speech` must match.
 * The soundtrack gets this same object, so levels and places are set here alone. A negative `pan`
 * lies to the left: `fort` at -0.1 and `gena` at 0.1 stand a little apart when they talk in turn.
 */
export const cast = {
  lyonya: voice('man', { level: 1.1, room: 0.02 }),
  radio: voice('announcer', { through: 'megaphone', pan: 0.25, level: 0.85 }),
  fort: voice('nerd', { pan: -0.1 }),
  gena: voice('giant', { pan: 0.1, level: 1.2 }),
  tenant: voice('grandfather', { through: 'wall', pan: 0.4 }),
};

/**
 * A line is its start, its speaker, the Russian text with stress marks, and options with the
 * English translation. Starts rise down the list. Several are tuned by hand to a moment:
 * «Гото́во!» at 31.2 comes 0.2 s after `closed` at 31, and has to be moved with it. The radio's
 * lines, except the last one at 142.9, also have a creak and a crackle in the soundtrack's literal
 * lists: for the line at 8.3 these are at 7.7 and 8, so shifting the line means shifting both.
 */
export const speech = dialogue(cast, [
  [1.7, 'lyonya', 'Ма́лые Сквозняки́. Зада́ние на три мину́ты.', { en: 'Lesser Draughts. A three-minute job.' }],
  [5.5, 'lyonya', 'Закры́ть кали́тку, и домо́й.', { en: 'Close a gate, go home.' }],
  [8.3, 'radio', 'До́брое у́тро! Ве́тер сла́бый. Места́ми таз.', { en: 'Good morning! Light winds. Scattered basins.' }],
  [13.1, 'lyonya', 'Таз.', { way: 'bored', en: 'A basin.' }],

  [15.5, 'fort', 'Сто́йте! Фо́рточкин, коми́ссия по сквозняка́м.', { en: 'Halt! Fortochkin, Commission on Draughts.' }],
  [19.3, 'lyonya', 'Я кали́тку закры́ть. Ду́ет.', { en: 'I’m here to close the gate. There’s a draught.' }],
  [21.9, 'fort', 'Не ду́ет! Вот спра́вка.', { en: 'There is no draught! Here is the certificate.' }],
  [25.2, 'lyonya', 'О, Ге́на! Ты чего́ тако́й зелёный?', { en: 'Oh, Gena! Why so green?' }],
  [28, 'gena', 'У-уф…', { en: 'Phew…' }],
  [31.2, 'lyonya', 'Гото́во!', { en: 'Done!' }],
  [32.7, 'lyonya', 'Ге́на, ты куда́?', { en: 'Gena, where are you off to?' }],
  [35.6, 'gena', 'Ху́-ух…', { way: 'sad', en: 'Aaah…' }],
  [36.7, 'lyonya', 'Я же то́лько закры́л!', { en: 'I only just closed it!' }],
  [39, 'lyonya', 'Улете́ла.', { way: 'bored', en: 'There it goes.' }],
  [43.5, 'lyonya', 'Почти́ попа́л.', { way: 'bored', en: 'Nearly had it.' }],
  [47, 'lyonya', 'С та́зом!', { en: 'It’s brought the basin!' }],
  [
    49,
    'radio',
    'Уточня́ем прогно́з. Ве́тер до трёх стира́льных маши́н в секу́нду.',
    { en: 'A correction. Winds of up to three washing machines per second.' },
  ],

  [57.2, 'tenant', 'За́нято!', { way: 'shout', en: 'Occupied!' }],
  [61, 'fort', 'Ве́тра нет! Я про́сто стою́!', { way: 'shout', en: 'There is no wind! I am merely standing!' }],
  [63.9, 'lyonya', 'Вы виси́те.', { way: 'bored', en: 'You’re hanging.' }],
  [65.5, 'fort', 'Э́то отде́льный недоста́ток!', { way: 'shout', en: 'That is an isolated shortcoming!' }],
  [72.5, 'lyonya', '«Не взба́лтывать».', { way: 'bored', en: '“Do not shake.”' }],
  [75, 'radio', 'Поры́вами до вертолёта.', { en: 'Gusting up to a helicopter.' }],

  [79.5, 'lyonya', 'Вон она́, кали́тка! А где забо́р?', { en: 'There’s the gate! Where’s the fence?' }],
  [83, 'radio', 'Забо́р улете́л в пя́тницу.', { en: 'The fence left on Friday.' }],
  [89.3, 'fort', 'Сквозня́к подтверждён.', { way: 'solemn', en: 'Draught confirmed.' }],
  [91.8, 'fort', 'Распиши́тесь.', { way: 'solemn', en: 'Sign here.' }],
  [93.3, 'lyonya', 'Пото́м!', { en: 'Later!' }],
  [99.2, 'lyonya', 'И пу́ли туда́ же!', { en: 'The bullets, too!' }],
  [102.4, 'tenant', 'Всё ещё за́нято!', { way: 'shout', en: 'Still occupied!' }],
  [110.3, 'lyonya', 'И-и… раз!', { en: 'And… heave!' }],

  [117.8, 'lyonya', 'Ти́хо.', { way: 'whisper', en: 'Quiet.' }],
  [119.4, 'radio', 'Ве́тра нет. Всем спаси́бо.', { en: 'No wind. Thank you, everybody.' }],
  [125.4, 'gena', 'Ду́шно.', { en: 'Stuffy.' }],
  [127.4, 'fort', 'Ду́шно — э́то друга́я коми́ссия.', { en: 'Stuffy is a different commission.' }],
  [131, 'lyonya', 'Ге́на. Не на́до.', { en: 'Gena. Don’t.' }],
  [135, 'tenant', 'Да что ж тако́е!', { way: 'tearful', en: 'Oh, for pity’s sake!' }],
  [137, 'gena', 'Хорошо́!', { en: 'Lovely!' }],
  [139.7, 'radio', 'Ве́тер сла́бый. Места́ми…', { en: 'Light winds. Scattered…' }],
  [142.9, 'radio', 'Вы́.', { en: 'You.' }],
]);

/** Bursts of fire. None of them hits anything. */
export const SHOTS: readonly Burst[] = [
  [41.4, 42.9],
  [58.9, 59.7],
  [70.3, 71.2],
  [96.4, 98.2],
];
/** Shots a second. */
export const RATE = 10;
