/*
 * Holds the film's length, its beat, and everything that is said in it, in seconds from the start.
 * Two tables of lines, the originals and their translation, share one cast; each is sorted by time
 * and handed to `dialogue`, and `speech` joins the two results. Subtitles come from the
 * translation alone, plus a few bracketed notes for the stretch where the translator is away. A
 * translated line mostly starts half a second or more after the line it answers, such as 3.9 s and
 * then 4.6 s. Nothing computes that delay, so whoever moves an original has to move its
 * translation too.
 */
import { dialogue, linesOf, type ScriptLine, voice } from '#kits/films/speech.ts';
import type { Subtitle } from '#kits/films/video.ts';

/**
 * In seconds. `shotAt` clamps every time to this and the test samples shots up to it, so it has to
 * stay beyond the last cut, at 113.95 s, and beyond the last translated line, which starts at
 * 117.25 s.
 */
export const duration = 118.6;
/** 150 beats a minute, the first at 0.18 s: cuts fall on halves of them. */
export const bpm = 150;
/**
 * Beat zero does not fall on time zero. Changing this shifts what `beat` returns, but not the
 * times in the tables below or the cuts in the timeline, which are written out in seconds.
 */
export const firstBeat = 0.18;
/**
 * Beats are 0.4 s apart and fractions are welcome: `beat(1)` is 0.58, and `beat(95.5)` is 0.18 +
 * 38.2 = 38.38, where the timeline cuts to the card `six`.
 */
export const beat = (count: number): number => firstBeat + (count * 60) / bpm;

/** One man speaks everybody, and behind him one still hears who spoke. */
export const cast = {
  pulmok: voice('nerd', { key: 46, size: 1, nose: 0.45, range: 0.28, pace: 1.1, level: 1.15, room: 0.02 }),
  sabrel: voice('lady', { level: 0.4, pan: 0.1, room: 0.3 }),
  guard: voice('sergeant', { through: 'helmet', level: 0.36, pan: -0.25, room: 0.35 }),
  other: voice('bass', { through: 'helmet', level: 0.36, pan: 0.3, room: 0.35 }),
  keeper: voice('grandfather', { level: 0.42, pan: -0.1, room: 0.15 }),
  tape: voice('announcer', { level: 0.42, room: 0.6 }),
};
/**
 * Taken from the keys of `cast`, so a line in either table can only name a speaker who has a
 * voice, and renaming a voice shows up as a type error in the lines that use it.
 */
type Who = keyof typeof cast;

/** What is really said. The language has one word that everybody should know. */
const spoken: readonly ScriptLine<Who>[] = [
  [0.3, 'tape', 'Люмве́й! Нара́то ве́рно!', { way: 'solemn' }],
  [3.9, 'sabrel', 'А́рэ но вета́ми.', { way: 'whisper' }],
  [6.0, 'guard', 'Дама́ра! Гардеро́бо! До сэ́йшо!', { way: 'shout' }],
  [8.9, 'sabrel', 'Сэ́йшо, сэ́йшо.', { way: 'sly' }],
  [11.9, 'other', 'Ни́мо карта́на.'],
  [17.3, 'sabrel', 'Во́ро та́ки миа́но дора́ми!', { way: 'sad' }],
  [19.4, 'guard', 'Ва́ра ди сда́ти!', { way: 'excited' }],
  [22.1, 'other', 'Гардеро́бо!', { way: 'shout' }],
  [25.0, 'guard', 'Гардеро́бо! Гардеро́бо!', { way: 'shout' }],
  [29.7, 'guard', 'До сэ́йшо! Дама́ра!', { way: 'tearful' }],
  [38.9, 'guard', 'Гардеро́бо!', { way: 'tearful' }],
  [41.2, 'sabrel', 'Мэ́а ли, то́ва рэ́йна, со́ло ва́но.', { way: 'sad' }],
  [44.1, 'sabrel', 'Э́та ми́ра но вета́на…', { way: 'tearful' }],
  [49.2, 'sabrel', 'Пасса́то. Тарди́мо.', { way: 'sly' }],
  [52.2, 'guard', 'Гардеро́бо!', { way: 'shout' }],
  [56.3, 'other', 'Ми́а пози́то…', { way: 'bored' }],
  [58.8, 'guard', 'Но́й ва́мо бу́но!', { way: 'tearful' }],
  [73.2, 'guard', 'Гардеро́бо!', { way: 'excited' }],
  [74.5, 'other', 'До сэ́йшо!', { way: 'shout' }],
  [82.3, 'guard', 'Гардеро́бо клоза́то!', { way: 'shout' }],
  [83.5, 'other', 'Гардеро́бо клоза́то!', { way: 'shout' }],
  [84.6, 'guard', 'Гардеро́бо!', { way: 'tearful' }],
  [92.98, 'sabrel', 'Но ра́спо пер па́расо.', { way: 'bored' }],
  [94.0, 'sabrel', 'Но?', { way: 'excited' }],
  [100.45, 'other', 'Гар… де…', { way: 'whisper' }],
  [105.0, 'keeper', 'Ну́мэро?'],
  [107.1, 'keeper', 'Сэ́йшо ду́о.', { way: 'solemn' }],
  [108.3, 'sabrel', 'Пре́го!', { way: 'tearful' }],
  [109.4, 'keeper', 'Э́сто ва́нса.'],
  [111.4, 'keeper', 'Э пето́лька!'],
  [112.75, 'sabrel', 'Пето́лька.', { way: 'sly' }],
];

/** What the translator makes of it. */
const translated: readonly ScriptLine<Who>[] = [
  [
    0.85,
    'pulmok',
    'Студия Пульмо́к представля́ет. Снима́ли не мы́.',
    {
      read: 'Студия «Пульмок» представляет. Снимали не мы.',
      en: 'Pulmok Studio presents. Others filmed it.',
    },
  ],
  [4.6, 'pulmok', 'Я верну́лась.', { en: 'I have returned.' }],
  [6.7, 'pulmok', 'Госпожа́. Неразбо́рчиво. До шести́.', { en: 'My lady. Unintelligible. Until six.' }],
  [9.55, 'pulmok', 'До шести́ я счита́ть уме́ю.', { en: 'I can count until six.' }],
  [12.5, 'pulmok', 'Никого́ не ви́жу.', { en: 'I see nobody.' }],
  [17.9, 'pulmok', 'Вы забра́ли то́, что мне до́рого.', { en: 'You took what is dear to me.' }],
  [20.2, 'pulmok', 'Вы са́ми сда́ли.', { en: 'You handed it over yourself.' }],
  [22.7, 'pulmok', 'Опя́ть э́то сло́во.', { en: 'That word again.' }],
  [25.9, 'pulmok', 'Два́ ра́за.', { en: 'Twice.' }],
  [30.3, 'pulmok', 'До шести́, госпожа́.', { en: 'Until six, my lady.' }],
  [
    33.9,
    'pulmok',
    'Да́льше пока́ са́ми. Я за словарём.',
    {
      en: 'You are on your own for a bit. I am off to get the dictionary.',
    },
  ],
  [46.5, 'pulmok', 'Верну́лся. Она́ что-нибудь говори́ла?', { en: 'I am back. Did she say anything?' }],
  [49.75, 'pulmok', 'Пропусти́те. Опа́здываю.', { en: 'Let me through. I am late.' }],
  [52.75, 'pulmok', 'На гэ́ мно́го сло́в.', { read: 'На «г» много слов.', en: 'There are many words in G.' }],
  [55.0, 'pulmok', 'Вы́стрелы.', { en: 'Gunshots.' }],
  [56.9, 'pulmok', 'Я про́сто полежу́.', { en: 'I will just lie here.' }],
  [59.3, 'pulmok', 'Мы́ же по-хоро́шему.', { en: 'We did ask nicely.' }],
  [63.3, 'pulmok', 'Хра́п.', { en: 'Snoring.' }],
  [65.9, 'pulmok', 'Му́зыка.', { en: 'Music.' }],
  [73.9, 'pulmok', 'Нашёл. Гарнизо́н.', { en: 'Found it. Garrison.' }],
  [79.15, 'pulmok', 'Ше́сть.', { en: 'Six.' }],
  [82.6, 'pulmok', 'Гарнизо́н закрыва́ется.', { en: 'The garrison is closing.' }],
  [84.15, 'pulmok', 'Гара́ж закрыва́ется.', { en: 'The garage is closing.' }],
  [85.65, 'pulmok', 'Гарпу́н закрыва́ется.', { en: 'The garlic is closing.' }],
  [87.35, 'pulmok', 'Антра́кт.', { en: 'Intermission.' }],
  [93.5, 'pulmok', 'За зонты́ не отвеча́ем.', { en: 'Not liable for umbrellas.' }],
  [95.95, 'pulmok', 'Оби́дно.', { en: 'That hurts.' }],
  [96.75, 'pulmok', 'Коне́ц.', { en: 'The end.' }],
  [98.1, 'pulmok', 'Не́т.', { en: 'No.' }],
  [102.5, 'pulmok', 'А́.', { en: 'Oh.' }],
  [103.55, 'pulmok', 'Гардеро́б.', { en: 'Cloakroom.' }],
  [105.5, 'pulmok', 'Номеро́к.', { en: 'Your token.' }],
  [107.5, 'pulmok', 'Ше́сть ноль две́.', { read: 'Шесть ноль две.', en: 'Two minutes past six.' }],
  [108.75, 'pulmok', 'Пожа́луйста.', { en: 'Please.' }],
  [109.85, 'pulmok', 'Э́ти спеша́т.', { en: 'That one is fast.' }],
  [111.75, 'pulmok', 'И пете́льку прише́йте.', { en: 'And sew a loop on that coat.' }],
  [113.2, 'pulmok', 'Пришью́.', { en: 'I will.' }],
  [115.2, 'pulmok', 'Спаси́бо арти́стам сту́дии.', { en: 'Thanks to the artists of the studio.' }],
  [117.25, 'pulmok', 'Пожа́луйста.', { en: 'You are welcome.' }],
];

/**
 * Sorts a copy by start time, the first element of a line, so the tables stay untouched and a line
 * may be added anywhere in them. Lines with the same start keep the order they are written in.
 */
const inOrder = (lines: readonly ScriptLine<Who>[]) => lines.toSorted(([one], [other]) => one - other);
/**
 * Kept apart from the originals because the subtitles are made from this part alone.
 */
export const translation = dialogue(cast, inOrder(translated));
export const originals = dialogue(cast, inOrder(spoken));
/**
 * One run after the other, not merged by time: the originals go on to 112.75 s before the
 * translation begins again at 0.85 s. Code that needs a single order in time has to sort this
 * itself.
 */
export const speech = [...originals, ...translation];

/** While he looks for the dictionary nobody translates; whoever only reads should not miss less than the others. */
const untranslated: readonly Subtitle[] = [
  [38.9, 40.4, ['(переводчика нет)', '(the translator is out)']],
  [41.2, 44, ['(она говорит о самом главном)', '(she speaks of what matters most)']],
  [44.1, 46, ['(и плачет)', '(and weeps)']],
];
/**
 * The notes are appended at the end, so the sort is what puts them in their place. They fill the
 * gap between the translator's lines at 33.9 s and 46.5 s, and the last of them ends at 46 s,
 * before he is back. Their starts repeat those of the originals at 38.9, 41.2 and 44.1 s and have
 * to move with them.
 */
export const subtitles: readonly Subtitle[] = [...linesOf(translation), ...untranslated].toSorted(
  ([one], [other]) => one - other,
);
