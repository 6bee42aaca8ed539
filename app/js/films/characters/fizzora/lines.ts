/*
 * Holds the film's clock and all its speech. Two scripts on the same time line, one in the
 * characters' own tongue and one by the narrator, go through dialogue with the same cast. Joined
 * they make the sound; apart they serve different ends, since the translation alone gives the
 * subtitles and the originals alone move mouths. The shots and songs of the film read their voice
 * levels and tempo from here.
 */
import { dialogue, linesOf, mouthOf, type ScriptLine, voice } from '#kits/films/speech.ts';

export const DURATION = 96;
/**
 * Earlier than DURATION on purpose: the narrator's lines at 92.85 and 94.85 start after this
 * point, so the sound needs the remaining four seconds.
 */
export const VISUAL_END = 91.93;
/** The beat to which most cuts fall. */
export const BPM = 158.36;
/**
 * Start of a bar in seconds, counted from 0. A bar has four beats, so it lasts 240 / 158.36 =
 * 1.516 s, and 0.024 shifts the whole grid: barAt(0) is 0.024 and barAt(8) is about 12.15.
 */
export const barAt = (bar: number): number => 0.024 + (bar * 240) / BPM;

/** One man speaks everybody, a moment late; behind him one still hears them. */
export const cast = {
  pulmok: voice('nerd', { key: 46, size: 1, nose: 0.45, range: 0.28, pace: 1.1, level: 1.15, room: 0.02 }),
  fizzora: voice('child', { level: 0.42, room: 0.15 }),
  tarvessa: voice('girl', { level: 0.38, pan: -0.3, room: 0.15 }),
  harlune: voice('lady', { key: 52, level: 0.5, room: 0.35 }),
  gobbrel: voice('imp', { level: 0.36, pan: -0.3, room: 0.1 }),
  other: voice('imp', { key: 66, level: 0.36, pan: 0.35, room: 0.1 }),
  slime: voice('ghost', { key: 64, level: 0.4, pan: 0.2, room: 0.2 }),
  tape: voice('announcer', { level: 0.42, room: 0.6 }),
};
/**
 * Taken from the keys of cast, so a line given to a name without a voice does not compile.
 */
type Who = keyof typeof cast;

/**
 * The first number is the start in seconds of film time, in rising order. The shots use the same
 * clock with their own literal times: the cry at 26.75 comes just after the face changes at 26.7
 * in dueDate. Move a line and its shot has to move too.
 */
const spoken: readonly ScriptLine<Who>[] = [
  [14.7, 'fizzora', 'Би́бло, би́бло, ла́ла ми́а!', { way: 'excited' }],
  [17.7, 'fizzora', 'Ла́ла, но э́ла фи́ни!', { way: 'excited' }],
  [21.0, 'tarvessa', 'Фи́ни?', { way: 'bored' }],
  [22.35, 'fizzora', 'Но фи́ни.', { way: 'sly' }],
  [24.3, 'tape', 'Жари́ло!', { way: 'shout' }],
  [26.75, 'fizzora', 'До сэ́йшо?!', { way: 'excited' }],
  [28.6, 'gobbrel', 'Фи́ни?', { way: 'excited' }],
  [29.2, 'other', 'Фи́ни?', { way: 'shout' }],
  [33.7, 'gobbrel', 'Фи́ни? Фи́ни?', { way: 'shout' }],
  [36.75, 'other', 'Э́, фи́ни?', { way: 'sly' }],
  [40.65, 'slime', 'Фи́ни?', { way: 'sad' }],
  [48.55, 'harlune', 'Но тре́ма, ка́ра. Со́ло но́та.', { way: 'sly' }],
  [52.95, 'gobbrel', 'О́й.', { way: 'sad' }],
  [61.3, 'fizzora', 'Ха́! Ха-ха́! Ха́!', { way: 'excited' }],
  [64.1, 'fizzora', 'Ле́го, ле́го!', { way: 'shout' }],
  [74.3, 'fizzora', 'Ле́го, но фи́ни!', { way: 'shout' }],
  [79.9, 'gobbrel', 'Фи́ни?', { way: 'excited' }],
  [81.7, 'other', 'Фи́ни? Фи́ни?', { way: 'shout' }],
  [83.1, 'gobbrel', 'Фи́ни?', { way: 'tearful' }],
  [87.15, 'fizzora', 'Би́бло!', { way: 'shout' }],
  [88.25, 'harlune', 'Фи́ни то́мо пе́рмо.', { way: 'solemn' }],
  [89.75, 'harlune', 'То́мо дуо́мо…', { way: 'sly' }],
];

/**
 * Each answer starts a little after the line it renders, 15.3 after 14.7 for instance, so the
 * original is heard first. Lines without an original describe the picture or read out what is
 * written in it.
 */
const translated: readonly ScriptLine<Who>[] = [
  [0.7, 'pulmok', 'Темно́.', { en: 'It is dark.' }],
  [2.2, 'pulmok', 'За́пись включи́л ра́но.', { en: 'I pressed Record too early.' }],
  [4.7, 'pulmok', 'Сцена́рий, Ми́рта Кно́пп.', { en: 'Written by Mirta Knopp.' }],
  [6.45, 'pulmok', 'Режиссёр, она́ же.', { en: 'Directed by same.' }],
  [8.0, 'pulmok', 'Рису́нки, она́ же, ле́вой.', { en: 'Drawn by same, left hand.' }],
  [9.82, 'pulmok', 'Му́зыка, сосе́д.', { en: 'Music by a neighbour.' }],
  [11.15, 'pulmok', 'Взры́вы настоя́щие.', { en: 'The explosions are real.' }],
  [12.75, 'pulmok', 'Кни́га. Неразбо́рчиво.', { en: 'The book. Unintelligible.' }],
  [15.3, 'pulmok', 'Поёт. Кни́гу взяла́, кни́га хоро́шая.', { en: 'She sings. Borrowed a book, a good one.' }],
  [18.3, 'pulmok', 'Припе́в. Конца́ пока́ не зна́ю.', { en: 'Chorus. I do not know the ending yet.' }],
  [21.45, 'pulmok', 'Дочита́ла?', { en: 'Finished it?' }],
  [22.8, 'pulmok', 'Почти́.', { en: 'Almost.' }],
  [24.75, 'pulmok', 'Это назва́ние.', { en: 'That is the title.' }],
  [27.2, 'pulmok', 'Что́, уже́ сего́дня?', { en: 'What, today already?' }],
  [29.1, 'pulmok', 'Чем ко́нчилось?', { en: 'How does it end?' }],
  [31.5, 'pulmok', 'Пры́г. Ско́к.', { en: 'Hop. Skip.' }],
  [34.2, 'pulmok', 'Чем ко́нчилось?', { en: 'How does it end?' }],
  [37.1, 'pulmok', 'Извини́те, а чем ко́нчилось?', { en: 'Excuse me, how does it end?' }],
  [41.05, 'pulmok', 'И желе́ спра́шивает.', { en: 'The jelly asks, too.' }],
  [45.0, 'pulmok', 'Пози́рует.', { en: 'She is posing.' }],
  [46.6, 'pulmok', 'О́й. Библиоте́карь.', { en: 'Oh. The librarian.' }],
  [
    49.0,
    'pulmok',
    'Не бо́йся. Я не сержу́сь. Я про́сто записа́ла.',
    {
      en: 'Do not be afraid. I am not angry. I just wrote it down.',
    },
  ],
  [53.2, 'pulmok', 'Соболе́знуем.', { en: 'Our condolences.' }],
  [54.7, 'pulmok', 'Библиоте́ка.', { way: 'whisper', en: '(whispering) The library.' }],
  [56.72, 'pulmok', 'Продли́ть.', { en: 'Extend.' }],
  [57.38, 'pulmok', 'Поду́мать.', { en: 'Think.' }],
  [58.05, 'pulmok', 'Отказа́ть.', { en: 'Refuse.' }],
  [58.72, 'pulmok', 'Продли́ть.', { en: 'Extend.' }],
  [59.38, 'pulmok', 'Поду́мать.', { en: 'Think.' }],
  [60.05, 'pulmok', 'Отказа́ть.', { en: 'Refuse.' }],
  [61.4, 'pulmok', 'Продли́ли. На́ семь мину́т.', { read: 'Продлили. На семь минут.', en: 'Extended. By seven minutes.' }],
  [64.0, 'pulmok', 'Бежи́т чита́ть.', { en: 'She runs off to read.' }],
  [66.65, 'pulmok', 'Ти́ше.', { way: 'whisper', en: '(whispering) Quiet.' }],
  [67.7, 'pulmok', 'На цы́почках.', { way: 'whisper', en: '(whispering) On tiptoe.' }],
  [69.05, 'pulmok', 'Взры́в.', { way: 'whisper', en: '(whispering) Explosion.' }],
  [70.3, 'pulmok', 'Ве́чер. Но́чь.', { en: 'Evening. Night.' }],
  [72.15, 'pulmok', 'Плака́т. Чем ко́нчилось.', { en: 'A banner. How does it end.' }],
  [74.1, 'pulmok', 'Де́нь.', { en: 'Day.' }],
  [76.5, 'pulmok', 'Зака́т.', { en: 'Sunset.' }],
  [77.95, 'pulmok', 'Но́чь.', { en: 'Night.' }],
  [80.2, 'pulmok', 'Сно́ва де́нь.', { en: 'Day again.' }],
  [
    83.3,
    'pulmok',
    'Опя́ть зака́т. А сро́к всё ещё сего́дня.',
    {
      en: 'Another sunset. And it is still due today.',
    },
  ],
  [87.3, 'pulmok', 'Успе́ла.', { en: 'She made it.' }],
  [88.6, 'pulmok', 'Коне́ц пе́рвого то́ма.', { en: 'End of volume one.' }],
  [90.1, 'pulmok', 'Второ́й на рука́х у…', { en: 'Volume two is out with…' }],
  [91.6, 'pulmok', 'Неразбо́рчиво.', { en: 'Unintelligible.' }],
  [92.85, 'pulmok', 'Спаси́бо арти́стам сту́дии.', { en: 'Thanks to the artists of the studio.' }],
  [94.85, 'pulmok', 'Никого́ нет до́ма.', { en: 'Nobody is home.' }],
];

/**
 * Kept apart from the translation because the mouths are read from this list; the narrator must
 * not move anybody's lips.
 */
export const originals = dialogue(cast, spoken);
export const translation = dialogue(cast, translated);
/**
 * Both languages sound together. The low levels in cast, 0.36 to 0.5 against 1.15 for the
 * narrator, keep the originals underneath.
 */
export const speech = [...originals, ...translation];
export const subtitles = linesOf(translation);

/** How loudly somebody in the picture speaks, 0 to 1. */
const level = (who: string) => (t: number) => Math.min(1, mouthOf(originals, who, t).open * 1.25);
/**
 * An opening of 0.6 gives 0.75, and from 0.8 upwards the level stays at 1.
 */
export const fizzoraVoice = level('fizzora');
/**
 * The tape is left out, so its shout at 24.3 does not count as somebody speaking in the picture.
 */
const others = ['harlune', 'tarvessa', 'gobbrel', 'other', 'slime'].map(level);
/**
 * The loudest speaker of the moment, not a sum, so overlapping lines still stay within 1. It does
 * not tell who speaks; a shot that uses it for one mouth must have no other speaker in it.
 */
export const VOICE = (t: number): number => Math.max(fizzoraVoice(t), ...others.map((of) => of(t)));
