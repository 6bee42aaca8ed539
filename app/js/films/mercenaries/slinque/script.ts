/*
 * Holds the spoken part of the film: who speaks, in which voice, what is said and at which second.
 * The voices and the timed lines go through `dialogue`, which yields the finished speech with an
 * end for each line. From that speech and a short list of starting times come the stretches in
 * which somebody lies. The score reads those stretches to silence the double bass, so moving a
 * line here can change the music as well. The steps run once, when the module is loaded, and each
 * needs the one before it.
 */
import { dialogue, type FilmVoice, type ScriptLine, voice } from '#kits/films/speech.ts';

// One of those at the table is somebody else. He says nothing that is not true of himself, and he is very helpful.

export const duration = 200;

/**
 * Shared by hulmar and owner, who differ just in pan and in the owner's room. One at the table
 * speaks with the voice of somebody else, so change the voice here and not in one of the two
 * entries, or the likeness is lost.
 */
const brute = { key: 37, size: 0.84, growl: 0.1, pace: 1.14, range: 1.3 } as const;
/**
 * The keys are the speaker names that the lines use. `satisfies` checks every entry as a FilmVoice
 * and still keeps the exact names, which a plain type annotation would widen to any string.
 * slinque and red are close on purpose of sound: the same pace, and keys of 45 and 43. Settings
 * that are left out are up to `voice`.
 */
const people = {
  /** She speaks over the loudspeakers, and pays the wages. Tomorrow. */
  galya: voice('lady', { key: 56, pace: 1.2, range: 0.85, through: 'megaphone', level: 0.9, room: 0.5 }),
  slinque: voice('man', { key: 45, size: 1.01, pace: 1.16, range: 1.05, breath: 0.16, pan: 0.05 }),
  red: voice('man', { key: 43, size: 0.99, pace: 1.16, range: 1.1, breath: 0.2, pan: -0.1 }),
  korvash: voice('sergeant', { through: 'helmet', pace: 1.25, level: 1.05, pan: -0.25 }),
  zippet: voice('youth', { key: 54, pace: 1.5, range: 1.45, breath: 0.14, pan: 0.1 }),
  hulmar: voice('bass', { ...brute, pan: 0.25 }),
  /** He has been looking for the mustard. */
  owner: voice('bass', { ...brute, pan: -0.5, room: 0.3 }),
  tinkrel: voice('man', { key: 47, size: 1.02, pace: 1.25, range: 1, pan: 0.15 }),
  farsel: voice('man', { key: 42, size: 0.93, pace: 1.15, range: 1, growl: 0.12, pan: -0.15 }),
  salvik: voice('man', { key: 49, size: 1.04, pace: 1.25, range: 1.45, breath: 0.08 }),
} satisfies Record<string, FilmVoice>;
/**
 * The same object under the name other modules import, not a copy.
 */
export const cast = people;

/**
 * Ties the second field of a line to the keys of `people`, so a misspelt or removed speaker is an
 * error when the types are checked and not a silent gap in the film.
 */
type Line = ScriptLine<keyof typeof people>;
/**
 * A line is its start in seconds, the speaker, the Russian text with stress marks, and options:
 * `en` has the English words and `way` the manner, where one is wanted. One drawn-out line also
 * has `read`, the same words without the marks. The starts rise from top to bottom and stay below
 * `duration`. They also serve as keys: `untrue` finds its lines by the exact number, so whoever
 * moves a lying line from 62.3 to 62.5 has to change it there too.
 */
const lines: readonly Line[] = [
  // ── The alarm ──
  [1.75, 'galya', 'Внима́ние! В шта́бе кра́сный шпио́н.', { en: 'Attention! There is a red spy in the base.' }],
  [4.45, 'galya', 'Он вы́глядит, как вы́.', { en: 'He looks like you.' }],
  [6, 'korvash', 'Как я́?!', { way: 'shout', en: 'Like me?!' }],
  [7.1, 'korvash', 'Портфе́ль!', { way: 'shout', en: 'The briefcase!' }],
  [9.95, 'zippet', 'Пожа́р?', { en: 'Is it a fire?' }],
  [10.6, 'korvash', 'Ху́же! Я́!', { way: 'shout', en: 'Worse! It’s me!' }],
  [12.65, 'korvash', 'Ко́д! Кто́ зна́ет ко́д?', { way: 'shout', en: 'The code! Who knows the code?' }],
  [14.6, 'zippet', 'Четы́ре едини́цы!', { way: 'excited', en: 'Four ones!' }],
  [15.95, 'korvash', 'Ти́хо! Шпио́н услы́шит!', { en: 'Quiet! The spy will hear!' }],
  [17.55, 'korvash', 'Оди́н, оди́н… Сби́лся.', { way: 'whisper', en: 'One, one… Lost count.' }],
  [20.1, 'hulmar', 'Я́ помогу́-у!', { way: 'shout', read: 'Я помогу-у!', en: 'I’ll he-e-elp!' }],
  [21.1, 'zippet', 'Уже́ откры́то!', { way: 'shout', en: 'It’s open already!' }],
  [24.25, 'hulmar', 'Портфе́ль це́л!', { way: 'excited', en: 'The briefcase is safe!' }],
  [25.65, 'hulmar', 'Дава́йте я́ подержу́.', { en: 'Let me hold it.' }],
  [27.15, 'zippet', 'А две́рь кто́ поде́ржит?', { en: 'And who’ll hold the door?' }],

  // ── Somebody comes with somebody ──
  [28.75, 'slinque', 'Я́ бы ему́ не дава́л.', { en: 'I shouldn’t let him.' }],
  [30.35, 'korvash', 'Шпио́н!', { way: 'shout', en: 'A spy!' }],
  [31.4, 'slinque', 'Шпио́н. Ва́ш.', { en: 'A spy. Yours.' }],
  [33, 'zippet', 'А э́то кто́?', { en: 'And who’s that?' }],
  [34.1, 'slinque', 'Фа́рсел. Сего́дня не стреля́ет.', { en: 'Farsel. He’s not shooting today.' }],
  [37, 'slinque', 'Кра́сный бы́л у него́. Тепе́рь он зде́сь.', { en: 'The red one paid him a visit. Now he’s here.' }],
  [39.9, 'slinque', 'И вы́глядит, как оди́н из ва́с.', { en: 'And he looks like one of you.' }],
  [42.1, 'korvash', 'Как я́?!', { way: 'shout', en: 'Like me?!' }],
  [43.15, 'slinque', 'Вря́д ли. Он себя́ уважа́ет.', { en: 'I doubt it. He has some self-respect.' }],
  [45.4, 'korvash', 'Спаси́бо.', { way: 'sad', en: 'Thank you.' }],
  [46.3, 'hulmar', 'Портфе́ль я́ уберу́.', { en: 'I’ll move the briefcase.' }],
  [48.15, 'zippet', 'У него́ но́ж в спине́!', { way: 'shout', en: 'He’s got a knife in his back!' }],
  [49.55, 'korvash', 'Проду́ло.', { en: 'Sat in a draught.' }],
  [50.9, 'zippet', 'Хоро́ший. Че́й?', { en: 'Nice one. Whose is it?' }],
  [52.6, 'slinque', 'Мо́й.', { en: 'Mine.' }],
  [54.4, 'slinque', 'То́чно тако́й же. У на́с оди́н магази́н.', { en: 'Exactly the same. We go to the same shop.' }],
  [57.6, 'korvash', 'Как удо́бно!', { en: 'How convenient!' }],
  [58.9, 'slinque', 'Не о́чень. Меня́ за него́ два́жды увольня́ли.', { en: 'Not really. I’ve been fired for him twice.' }],
  [62.3, 'hulmar', 'Не ве́рю. Портфе́ль лу́чше мне́.', { en: 'I don’t trust him. Better give me the briefcase.' }],
  [65.15, 'slinque', 'У него́ е́сть сла́бость.', { en: 'He has a weakness.' }],
  [67.15, 'zippet', 'Кака́я?', { en: 'What is it?' }],
  [68.4, 'slinque', 'Же́нщина. Вы́ её зна́ете.', { en: 'A woman. You know her.' }],
  [70.55, 'korvash', 'Я́ же́нщин не зна́ю!', { en: 'I don’t know any women!' }],
  [72.1, 'slinque', 'Она́ пла́тит ва́м зарпла́ту.', { en: 'She pays your wages.' }],
  [74.1, 'zippet', 'Каку́ю?', { en: 'What wages?' }],

  // ── Three photographs ──
  [77.65, 'korvash', 'Га́ля?!', { way: 'shout', en: 'Galya?!' }],
  [78.6, 'zippet', 'Она́ сказа́ла: за́втра!', { way: 'excited', en: 'She said tomorrow!' }],
  [80.2, 'korvash', 'Она́ с ма́рта говори́т: за́втра!', { en: 'She’s been saying tomorrow since March!' }],
  [82.5, 'hulmar', 'Хорошо́ вы́шла.', { en: 'She’s come out well.' }],
  [84.1, 'hulmar', 'И о́н хорошо́ вы́шел.', { en: 'So has he.' }],
  [86.2, 'zippet', 'Он е́л ры́бу! На мо́й ма́рт!', { way: 'shout', en: 'He ate fish! On my March!' }],
  [88.45, 'hulmar', 'Ры́ба была́ суха́я.', { en: 'The fish was dry.' }],
  [90.5, 'zippet', 'Отку́да ты́ зна́ешь?', { en: 'How do you know?' }],
  [91.65, 'hulmar', 'По гла́зу ви́дно.', { en: 'You can see it in its eye.' }],

  // ── What happened in the night ──
  [93.3, 'slinque', 'Он пришёл но́чью. Его́ никто́ не ви́дел.', { en: 'He came at night. Nobody saw him.' }],
  [96, 'slinque', 'То́лько те́нь.', { en: 'Just a shadow.' }],
  [97.4, 'slinque', 'Ти́нкрел рабо́тал.', { en: 'Tinkrel was working.' }],
  [99, 'tinkrel', 'Кто́ та́м?', { en: 'Who’s there?' }],
  [99.75, 'red', 'Никто́.', { en: 'Nobody.' }],
  [102.4, 'tinkrel', 'Она́ же на гара́нтии!', { way: 'excited', en: 'It’s still under warranty!' }],
  [104.6, 'tinkrel', 'До за́втра…', { way: 'sad', en: 'Till tomorrow…' }],
  [107.4, 'farsel', 'Две́рь закро́й. Ду́ет.', { en: 'Shut the door. There’s a draught.' }],
  [109.25, 'red', 'Коне́чно.', { way: 'sly', en: 'Of course.' }],
  [110.4, 'farsel', 'С то́й стороны́.', { en: 'From the other side.' }],
  [112.1, 'farsel', 'О́.', { en: 'Oh.' }],
  [113.35, 'red', 'Тепе́рь не ду́ет?', { en: 'Better now?' }],
  [115.15, 'farsel', 'Я́ вчера́ полы́ мы́л!', { way: 'shout', en: 'I mopped this floor yesterday!' }],
  [120.65, 'red', 'И пра́вда ду́ет.', { en: 'There is a draught.' }],
  [121.9, 'slinque', 'Он мо́г ста́ть ке́м уго́дно. Ва́ми.', { en: 'He could become anyone. You.' }],
  [124.55, 'slinque', 'Ва́ми.', { en: 'You.' }],
  [125.55, 'salvik', 'Приём око́нчен!', { way: 'shout', en: 'Surgery is closed!' }],
  [127, 'salvik', 'Вы́ без тало́на!', { way: 'shout', en: 'You have no ticket!' }],
  [129.3, 'salvik', 'Э́то же я́… Похуде́л.', { way: 'sad', en: 'But that’s me… I’ve lost weight.' }],
  [132.55, 'salvik', 'Сле́дующий.', { way: 'sly', en: 'Next.' }],
  [134.45, 'korvash', 'Та́к он до́ктор!', { way: 'excited', en: 'So he’s the doctor!' }],
  [135.85, 'slinque', 'Бы́л. До обе́да.', { en: 'He was. Until lunch.' }],
  [138, 'slinque', 'Сейча́с он в э́той ко́мнате.', { en: 'Now he is in this room.' }],
  [139.6, 'slinque', 'Лицо́ и го́лос у него́ чужи́е.', { en: 'His face and voice are borrowed.' }],
  [141.6, 'slinque', 'А своя́ то́лько…', { en: 'All that’s his own is his…' }],

  // ── Everybody knew ──
  [144, 'korvash', 'Гото́во.', { en: 'Done.' }],
  [145.1, 'zippet', 'Он хоте́л что́-то сказа́ть.', { en: 'He was going to say something.' }],
  [146.9, 'hulmar', 'Все́ хотя́т.', { en: 'Everybody is.' }],
  [148.3, 'zippet', 'Я́ сра́зу по́нял, что э́то о́н!', { way: 'excited', en: 'I knew at once it was him!' }],
  [150.1, 'korvash', 'А я́ до того́, как он вошёл!', { en: 'I knew before he came in!' }],
  [152.2, 'zippet', 'По ма́ске!', { way: 'excited', en: 'By the mask!' }],
  [153.2, 'hulmar', 'Он сли́шком мно́го зна́л.', { en: 'He knew too much.' }],
  [155.15, 'korvash', 'То́чно! На́ши ничего́ не зна́ют!', { way: 'excited', en: 'Right! Our people know nothing!' }],
  [157.55, 'zippet', 'А вдру́г на́ш?', { way: 'whisper', en: 'What if he was ours?' }],
  [159, 'korvash', 'Сли́нк! Ты́ на́ш?', { way: 'shout', en: 'Slinque! Are you ours?' }],
  [161.7, 'korvash', 'Молчи́т. Шпио́н.', { en: 'Not talking. A spy.' }],
  [163.5, 'hulmar', 'Тепе́рь мо́жно подержа́ть?', { en: 'May I hold it now?' }],
  [165.15, 'korvash', 'Держи́.', { en: 'Go on.' }],
  [167.65, 'zippet', 'Э́то зарпла́та!', { way: 'excited', en: 'It’s our wages!' }],
  [168.85, 'korvash', 'С ма́рта!', { way: 'tearful', en: 'Since March!' }],
  [170, 'zippet', 'Мы́ её охраня́ли? От себя́?', { en: 'We were guarding them? From ourselves?' }],
  [171.95, 'korvash', 'И ка́к охраня́ли!', { way: 'solemn', en: 'And how well we did it!' }],
  [173.7, 'owner', 'А кто́ две́рь слома́л?', { en: 'Who broke the door?' }],
  [175.2, 'korvash', 'О́н. …Ты́.', { way: 'whisper', en: 'He did. …You did.' }],
  [178.15, 'red', 'Га́ля передаёт приве́т.', { way: 'sly', en: 'Galya sends her love.' }],
  [192.9, 'galya', 'Внима́ние! Шпио́на бо́льше не́т.', { en: 'Attention! The spy is gone.' }],
  [195.35, 'galya', 'Зарпла́ты то́же.', { en: 'So are the wages.' }],
  [196.8, 'korvash', 'За́втра?', { way: 'sad', en: 'Tomorrow?' }],
  [197.75, 'galya', 'За́втра.', { en: 'Tomorrow.' }],
];
/**
 * Joins voices and lines. The script gives no end for a line; `lies` takes it from here, which is
 * why this has to come first.
 */
export const speech = dialogue(people, lines);

/** When somebody says what he knows to be untrue. The bass player cannot stand it. */
const untrue = [62.3, 70.55, 91.65, 99.75, 109.25, 148.3, 150.1, 152.2, 197.75] as const;
/**
 * Pairs of start and end, in the order of `untrue`, which must rise: `session` in the score walks
 * through them once and moves the bass forward after each. With 114 beats a minute a beat lasts
 * 0.526 seconds. If the lie at 62.3 ended at 64, the bass of the session from 28.5 would stop at
 * 62.3, wait 0.1 seconds past the end, and come in on beat 68, at about 64.29. None of the nine
 * times belongs to slinque.
 */
export const lies: readonly (readonly [from: number, to: number])[] = untrue.map((at) => {
  // An exact comparison of fractions is fine here, because both numbers are written out in the
  // same way and not calculated. It does need `dialogue` to hand on `at` unchanged. Should two
  // lines start together, the first one found would count.
  const line = speech.find((each) => each.at === at);
  // Stops the loading of this module, and of the score that imports it, as soon as a listed time
  // has no line. Without this a moved line would go unnoticed until somebody heard the bass play
  // through a lie.
  if (!line) throw new Error(`Nobody lies at ${at}`);
  // The start is the listed time itself; the end follows the finished line, so a change of wording
  // or pace that alters its length moves the return of the bass without any edit here.
  return [at, line.end];
});
