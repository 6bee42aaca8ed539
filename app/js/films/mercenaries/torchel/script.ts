/*
 * Sets the length of the film, the voices that speak in it and the times at which they speak. Each
 * row given to dialogue holds a start time, a key of cast, the Russian text with its stress marks,
 * and options such as the manner of speaking and the English wording. The key ties a row to its
 * voice, so the two tables have to change together. The questions of kadry carry the scene from
 * one witness to the next. One figure is heard in two ways: torchel gives the muffled sounds that
 * others hear, inside the clear words he means.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

// Two witnesses tell what he did, and every word of it is true. The pictures show how he remembers it himself.

export const duration = 147.72;

/**
 * Kept apart from the cast as a constant so that 'helmet' stays a literal type and does not widen
 * to a plain string when it is passed to voice.
 */
const muffled = { through: 'helmet', key: 45, size: 0.98, range: 1.7, pace: 1.05 } as const;
/**
 * The property names here are the speaker names used in the rows below, so renaming one means
 * renaming it in its rows too. Two pairs belong together: phone keeps zippet's 'youth' and nearly
 * his key, 55 against 54, but has more breath and goes through 'telephone'; torchel and inside are
 * set far apart on purpose of contrast, key 45 against 62.
 */
export const cast = {
  /** Human resources: she has written down worse. */
  kadry: voice('lady', { key: 56, pace: 1.2, range: 0.75, pan: 0.25 }),
  hulmar: voice('bass', { key: 38, size: 0.84, pace: 1.14, range: 1.2, pan: -0.15 }),
  zippet: voice('youth', { key: 54, pace: 1.5, range: 1.5, breath: 0.14, pan: 0.15 }),
  /** The same one, from farther and farther away. */
  phone: voice('youth', { key: 55, pace: 1.45, range: 1.5, breath: 0.3, through: 'telephone', pan: 0.2 }),
  farsel: voice('grandfather', { key: 44, shake: 0, growl: 0.1, pace: 0.95, range: 0.7 }),
  slinque: voice('man', { key: 47, pace: 1.05, range: 0.9, breath: 0.3, pan: -0.3 }),
  /** What one hears of him. */
  torchel: voice('man', muffled),
  /** What he says. */
  inside: voice('girl', { key: 62, pace: 1, range: 1.45, breath: 0.1 }),
};

/**
 * Builds the options for a torchel row. The spoken text carries stress marks that steer the voice,
 * while read holds the same sounds without them and with a leading dash. English gets its own
 * spelling of the noise, so a change to one mumble touches three strings.
 */
const mumble = (read: string, en: string) => ({ read, en });
/**
 * Rows stand in rising order of time. A row has no end time, so the room for a line is the gap to
 * the next row: the question at 34.2 has 0.9 before the answer at 35.1, while the shout at 104.2
 * is followed by 8.7 without a new line. The last row starts at 144.9 and leaves 2.82 until
 * duration; moving it later, or making it longer, means checking that constant as well.
 */
export const speech = dialogue(cast, [
  [2.5, 'kadry', 'Де́ло но́мер три. Что вы ви́дели?', { en: 'File number three. What did you see?' }],
  [6.35, 'hulmar', 'Он шёл.', { en: 'He came walking.' }],
  [8.1, 'hulmar', 'И всем сра́зу ста́ло тепло́.', { en: 'And all at once, everybody felt warm.' }],
  [11.3, 'kadry', 'Вы его́ бои́тесь?', { en: 'Are you afraid of him?' }],
  [12.7, 'hulmar', 'Я? Я никого́ не бою́сь.', { way: 'solemn', en: 'Me? I fear nobody.' }],
  [17.05, 'hulmar', 'Э́то он?!', { way: 'whisper', en: 'Is that him?!' }],
  [18.1, 'kadry', 'Э́то моя́ ру́чка.', { way: 'bored', en: 'That is my pen.' }],
  [20.1, 'kadry', 'Вы дрожи́те.', { en: 'You are shivering.' }],
  [21.15, 'hulmar', 'У вас не то́пят.', { way: 'sad', en: 'Your heating is off.' }],
  [22.5, 'kadry', 'То́пят по зая́вке.', { way: 'bored', en: 'Heating is by written request.' }],
  [
    24.05,
    'zippet',
    'А я вообще́ не бою́сь! Я быстре́е!',
    { way: 'excited', en: 'Well, I am not scared at all! I am faster!' },
  ],
  [
    26.45,
    'zippet',
    'Он же не бе́гает. Он... прихо́дит.',
    { way: 'whisper', en: 'He never even runs. He just... arrives.' },
  ],
  [29.25, 'zippet', 'Но я не бою́сь!', { way: 'shout', en: 'But I am not scared!' }],
  [32.5, 'kadry', 'Свиде́тель вы́шел.', { way: 'bored', en: 'The witness has stepped out.' }],
  [34.2, 'kadry', 'А вы кто?', { en: 'And who are you?' }],
  [35.1, 'slinque', 'Меня́ здесь нет.', { way: 'whisper', en: 'I am not here.' }],
  [36.7, 'kadry', 'Так и запишу́.', { way: 'bored', en: 'I will put that down.' }],
  [38.3, 'kadry', 'Он что́-нибудь говори́т?', { en: 'Does he ever say anything?' }],
  [40.2, 'hulmar', 'Всегда́. Никто́ не по́нял.', { en: 'Always. Nobody has understood a word.' }],
  [42.9, 'torchel', 'Мфу́! Мфу-мфу́!', mumble('— Мфу! Мфу-мфу!', 'Mmph! Mmph-mmph!')],
  [45.6, 'torchel', 'Мфу мфу́-мфу-мфу?', mumble('— Мфу мфу-мфу-мфу?', 'Mmph mmph-mmph-mmph?')],
  [48.1, 'kadry', 'А что он сам там ви́дит?', { en: 'And what does he see in there himself?' }],
  [50, 'hulmar', 'Никто́ не спра́шивал.', { way: 'whisper', en: 'Nobody ever asked.' }],
  [53.9, 'inside', 'Ой! Кому́ ра́дугу?', { way: 'excited', en: 'Oh! Who wants a rainbow?' }],
  [56.5, 'kadry', 'Опиши́те ме́сто.', { en: 'Describe the place.' }],
  [57.9, 'hulmar', 'По́ле. Всё так и сия́ло.', { way: 'sad', en: 'A field. Everything was glowing.' }],
  [61.1, 'inside', 'Ля-ля-ля́, ля-ля́!', { way: 'excited', en: 'La-la-la, la-la!' }],
  [64.1, 'hulmar', 'Я к нему́. Ру́ки развёл...', { en: 'I went up to him, arms wide...' }],
  [66.7, 'inside', 'Малы́ш!', { way: 'excited', en: 'Little one!' }],
  [68, 'hulmar', 'И полете́л.', { way: 'sad', en: 'And off I flew.' }],
  [70.1, 'kadry', 'Далеко́?', { en: 'Far?' }],
  [71.1, 'hulmar', 'До сосе́дней ка́рты.', { en: 'Into the next map.' }],
  [73.5, 'inside', 'Догоню́-ю́!', { way: 'excited', read: 'Догоню-ю!', en: "I'll ca-atch you!" }],
  [75.85, 'torchel', 'Мфу-мфу-мфу́-у́!', mumble('— Мфу-мфу-мфу-у!', 'Mmph-mmph-mmph-mmph!')],
  [77.3, 'hulmar', 'Догна́л.', { way: 'sad', en: 'He did.' }],
  [78.9, 'phone', 'А меня́ пря́мо закружи́ло!', { en: 'And me, I was all in a whirl!' }],
  [81.95, 'phone', 'Он говори́т: угоща́йся!', { en: 'He goes: have a taste!' }],
  [83.7, 'torchel', 'Мфу-мфу-мфу́!', mumble('— Мфу-мфу-мфу!', 'Mmph-mmph-mmph!')],
  [85.1, 'phone', 'Ну я и разрумя́нился. Весь.', { en: 'So I got a bit of colour. All over.' }],
  [88.1, 'hulmar', 'До́ктор вообще́ свети́лся.', { en: 'The doctor was positively radiant.' }],
  [90, 'inside', 'Приве́т!', { way: 'excited', en: 'Hello!' }],
  [91.2, 'kadry', 'А сара́й?', { en: 'And the shed?' }],
  [92.1, 'hulmar', 'Сара́й он согре́л.', { way: 'sad', en: 'He warmed up the shed.' }],
  [95.2, 'kadry', 'Как его́ при́няли в го́роде?', { en: 'How was he received in town?' }],
  [97.3, 'hulmar', 'Горячо́.', { way: 'solemn', en: 'Warmly.' }],
  [99.1, 'inside', 'Все в кружо́к!', { way: 'excited', en: 'Everybody in a ring!' }],
  [102.2, 'kadry', 'Все се́меро бы́ли ра́ды?', { en: 'Were all seven of them happy?' }],
  [104.2, 'phone', 'Аж подпры́гивали!', { way: 'excited', en: 'They were hopping!' }],
  [112.9, 'farsel', 'Я то́лько... прикури́ть проси́л.', { way: 'tearful', en: 'I only... asked for a light.' }],
  [117.1, 'torchel', 'Мфу?', mumble('— Мфу?', 'Mmph?')],
  [119.2, 'kadry', 'Жа́лобы есть?', { en: 'Any complaints?' }],
  [121.5, 'kadry', 'Жа́лоб нет.', { way: 'bored', en: 'No complaints.' }],
  [123, 'hulmar', 'Ты же убежа́л.', { en: 'Thought you ran away.' }],
  [124, 'zippet', 'Там то́же он.', { way: 'whisper', en: 'He was there, too.' }],
  [126.1, 'torchel', 'Мфу́.', mumble('— Мфу.', 'Mmph.')],
  [127.5, 'inside', 'Ой. Замёрзли!', { way: 'sad', en: 'Oh. They are freezing!' }],
  [130, 'kadry', 'Э́то докуме́нт!', { way: 'shout', en: 'That is a document!' }],
  [133.6, 'inside', 'Гре́йтесь, малыши́.', { en: 'There you go, little ones.' }],
  [136.1, 'zippet', 'Тепло́-о́...', { read: 'Тепло-о...', en: 'Wa-arm...' }],
  [137.5, 'kadry', 'А где его́ де́ло?', { en: 'And where is his file?' }],
  [139.2, 'hulmar', 'Гори́т.', { en: 'Fired.' }],
  [141.4, 'kadry', 'Де́ло закры́то. Сгоре́ло на рабо́те.', { way: 'bored', en: 'Case closed. Burnt out on the job.' }],
  [144.9, 'inside', 'Кому́ ещё?', { way: 'excited', en: 'Who is next?' }],
]);
