/*
 * Sets the time and the words of a film of 94 units. A cast of voices is defined first, then
 * handed to `dialogue` together with a list of lines, each naming a speaker from that cast and the
 * moment at which he starts. The list runs in rising time order, and the last line starts at 90.1,
 * which leaves 3.9 for its sound and the ending. Jokes depend on the gaps between neighbouring
 * starts, so shifting one line usually means shifting those that answer it.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

// A parcel leaves the house before anybody has said for whom it is. What he tells about it is one thing; what lies between
// his sentences is another.

export const duration = 94;

/**
 * The keys are the speaker names used as the second item of the lines below, so renaming one means
 * renaming it in each of its lines. Each voice starts from a base kind and overrides a few
 * settings; what is left out stays with the defaults of `voice`. The pans put korvash on one side
 * and office and player on the other, while zippet and hulmar set none.
 */
export const cast = {
  zippet: voice('youth', { key: 54, pace: 1.5, range: 1.45, breath: 0.14 }),
  korvash: voice('sergeant', { through: 'helmet', pan: -0.3, level: 1.1 }),
  /** Blue, large, and the only one who knows what is going on. */
  hulmar: voice('bass', { key: 38, size: 0.84, pace: 1.12, range: 1.3 }),
  office: voice('lady', { key: 55, pace: 1.12, range: 0.8, pan: 0.2, room: 0.3 }),
  player: voice('grandfather', { pan: 0.3, pace: 1 }),
};

/**
 * An entry is start, speaker, spoken text and options. The spoken text carries stress marks; `en`
 * holds the translation, and `read` a second wording where the written form differs, as in «…ру!»
 * for a spoken «Ру!». Five broken-off sentences of hulmar are each followed by the next number of
 * zippet's count: 24.15 by 25.3, 41.45 by 42.15. These pairs have to move together. The first
 * sentence of korvash, cut at 4.35, is finished only at 83.3, after a stretch of almost 14 without
 * a new line, so its two halves must still fit when either is reworded.
 */
export const speech = dialogue(cast, [
  [2.2, 'korvash', 'Сро́чная посы́лка! Отда́шь её…', { en: 'Urgent parcel! Give it to…' }],
  [4.35, 'zippet', 'По́нял!', { way: 'excited', en: 'Got it!' }],
  [5.15, 'korvash', 'Кому́?', { en: 'To whom?' }],
  [5.75, 'zippet', 'Кому́ на́до!', { en: 'To whoever needs it!' }],
  // What he sees across the yard.
  [7, 'zippet', 'Сна́йпер!', { way: 'whisper', en: 'A sniper!' }],
  [7.65, 'zippet', 'Пу́шка!', { way: 'whisper', en: 'A cannon!' }],
  [8.3, 'zippet', 'Хи́мик!', { way: 'whisper', en: 'A chemist!' }],
  [9.5, 'zippet', 'Сигна́лят!', { way: 'whisper', en: 'Signals!' }],
  [10.2, 'zippet', 'Заса́да!', { way: 'whisper', en: 'An ambush!' }],
  [10.9, 'zippet', 'А э́тот угрожа́ет!', { en: 'And that one is threatening me!' }],
  [11.95, 'zippet', 'Всё я́сно. Пять секу́нд.', { en: 'All clear. Five seconds.' }],
  [13.2, 'zippet', 'Засека́йте!', { way: 'excited', en: 'Time me!' }],
  [16.1, 'hulmar', 'О! Э́то…', { way: 'excited', en: 'Oh! That’s…' }],
  [18.45, 'zippet', 'Оди́н!', { way: 'shout', en: 'One!' }],
  [20.6, 'zippet', 'Пу́ли! Каки́е ме́дленные!', { way: 'excited', en: 'Bullets! So slow!' }],
  [22.95, 'zippet', 'Э-ге-ге-ге́й!', { way: 'shout', en: 'Yee-hee-hee!' }],
  [24.15, 'hulmar', 'Э́то моя́…', { way: 'excited', en: 'That’s my…' }],
  [25.3, 'zippet', 'Второ́й!', { way: 'shout', en: 'Two!' }],
  [27.6, 'hulmar', 'Э́то моя́ по…', { way: 'excited', en: 'That’s my p…' }],
  [29.6, 'player', 'Ры́ба.', { way: 'bored', read: '— Рыба.', en: 'Game blocked.' }],
  [30.45, 'zippet', 'Тре́тий!', { way: 'shout', en: 'Three!' }],
  // An hour later.
  [32.1, 'office', 'Зи́ппет. Отде́л ка́дров.', { en: 'Zippet. Staff office.' }],
  [
    34.15,
    'zippet',
    'Я уже́ здесь! Я здесь давно́!',
    { way: 'excited', en: 'I’m here already! I’ve been here for ages!' },
  ],
  [
    35.75,
    'zippet',
    'Извини́те! То есть не́ за что!',
    { way: 'excited', read: 'Извините! То есть не за что!', en: 'Sorry! I mean, you’re welcome!' },
  ],
  [37.55, 'office', 'Вы опозда́ли на час.', { en: 'You are an hour late.' }],
  [39.1, 'zippet', 'Я бежа́л пря́мо сюда́!', { en: 'I ran straight here!' }],
  [41.45, 'hulmar', 'Э́то моя́ посы́…', { way: 'excited', en: 'That’s my parc…' }],
  [42.15, 'zippet', 'Четвёртый!', { way: 'shout', en: 'Four!' }],
  [42.78, 'office', 'А э́то что?', { en: 'And what is that?' }],
  [43.45, 'zippet', 'Отня́ть хоте́ли!', { way: 'excited', en: 'They wanted to take it!' }],
  [
    44.6,
    'zippet',
    'Пя́теро! Во! И все на одно́ лицо́!',
    { way: 'excited', en: 'Five of them! Huge! All with the same face!' },
  ],
  [46.95, 'hulmar', 'Э́то моя́ посы́лк…', { en: 'That’s my parcel…' }],
  [48.45, 'zippet', 'Пя́тый!', { way: 'shout', en: 'Five!' }],
  [49.2, 'zippet', 'Я ему́: не отда́м! А он как зарычи́т!', { way: 'excited', en: 'I said: never! And he roared at me!' }],
  [51.75, 'hulmar', 'Где расписа́ться?', { way: 'sad', en: 'Where do I sign?' }],
  [53.4, 'zippet', 'Пришло́сь примени́ть си́лу.', { way: 'solemn', en: 'I had to use force.' }],
  [55.75, 'hulmar', 'Мо́жет, я подви́нусь?', { en: 'Shall I move over?' }],
  [57.5, 'zippet', 'Ско́рость, си́ла и…', { en: 'Speed, strength and…' }],
  [58.85, 'zippet', 'И я! Запиши́те: победи́л!', { way: 'excited', en: 'And me! Write it down: he won!' }],
  [61.05, 'office', 'А кому́ посы́лка?', { en: 'Who is the parcel for?' }],
  [62.5, 'zippet', 'Вра́г не до́лжен знать!', { way: 'whisper', en: 'The enemy must not know!' }],
  [63.65, 'office', 'На ней напи́сано.', { en: 'It says so on it.' }],
  [64.72, 'zippet', 'Я бегу́! Я не чита́ю!', { way: 'excited', en: 'I run! I don’t read!' }],
  [66.1, 'zippet', 'Хул… ма́…', { en: 'Hul… ma…' }],
  [67.3, 'hulmar', 'Ру!', { way: 'excited', read: '…ру!', en: '…r!' }],
  [68.3, 'hulmar', 'Наколе́нники!', { way: 'excited', en: 'Knee pads!' }],
  [69.45, 'zippet', 'Секу́нда в секу́нду!', { way: 'excited', en: 'Right on the second!' }],
  // Somebody has not finished his sentence yet.
  [83.3, 'korvash', '…Отда́шь её Ху́лмару.', { en: '…Give it to Hulmar.' }],
  [85.5, 'korvash', 'Си́нему. Он ждёт.', { en: 'The blue one. He’s waiting.' }],
  [87.2, 'zippet', 'По́нял!', { way: 'excited', en: 'Got it!' }],
  [88.9, 'hulmar', 'А нало́котники?', { way: 'sad', en: 'And the elbow pads?' }],
  [90.1, 'zippet', 'Бегу́!', { way: 'shout', en: 'Coming!' }],
]);
