/*
 * Holds the film's dialogue and the voices that speak it, on the same clock in seconds that the
 * stage uses. The voices come first, since the type of a line takes its permitted speakers from
 * them; the timed lines follow, and dialogue() joins both into speech. A second, smaller set of
 * lines goes through the same call to become chorus, which sounds over one line of the main track.
 * Much of the humour lies in repetition, above all in the plea to ask just one question and the
 * call for the next patient, so rewording one occurrence, in Russian or English, weakens the
 * others.
 */
import { dialogue, type FilmVoice, type ScriptLine, voice } from '#kits/films/speech.ts';

// Somebody is operated on in a room that was once a bakery. He is awake and asks what one would ask. Outside, everybody has
// just one quick question.

export const duration = 248.5;

/**
 * The keys are the speaker names used in the lines. Checking with satisfies rather than annotating
 * as Record<string, FilmVoice> keeps those keys literal; with the annotation any string would pass
 * as a speaker. The voices are told apart by numbers as well as by type: crust is a bass like
 * hulmar, but lower in key (33 against 37), smaller in size (0.76 against 0.84), slower and with
 * four times the growl. The pans set speakers apart, slinque furthest to the left at -0.35 and
 * blue furthest to the right at 0.3.
 */
const people = {
  /** Never raises his voice; it is the patients who do. */
  salvik: voice('man', { key: 49, size: 1.04, pace: 1.1, range: 1.45, breath: 0.08, pan: -0.08 }),
  hulmar: voice('bass', { key: 37, size: 0.84, growl: 0.1, pace: 1.04, range: 1.3, pan: 0.12 }),
  /** The same, done to a turn. */
  crust: voice('bass', { key: 33, size: 0.76, growl: 0.4, pace: 0.9, through: 'demon', level: 1.15 }),
  zippet: voice('youth', { key: 54, pace: 1.45, range: 1.45, breath: 0.14 }),
  korvash: voice('sergeant', { through: 'helmet', level: 1.05 }),
  grennik: voice('man', { key: 44, size: 0.95, growl: 0.32, pace: 1.15, range: 1.5 }),
  tinkrel: voice('man', { key: 47, size: 1.02, pace: 1.3, range: 0.9, pan: 0.2 }),
  /** There is nothing of him but this. */
  slinque: voice('lady', { key: 45, size: 1, pace: 1.02, range: 0.9, breath: 0.16, pan: -0.35, room: 0.25 }),
  blue: voice('youth', { key: 49, pan: 0.3, pace: 1.05 }),
} satisfies Record<string, FilmVoice>;
/**
 * The same object under another name, not a copy, so whoever imports cast sees the very voices
 * that speech and chorus are built with.
 */
export const cast = people;

/**
 * Derived from people, so a misspelt speaker does not compile, and removing a voice from people
 * flags the lines that still use it.
 */
type Line = ScriptLine<keyof typeof people>;
/**
 * A line is its start, its speaker, the Russian text with stress marks, and options: how it is
 * said, the English, and for two lines a reading without stress marks. Starts ascend; keep them so
 * when inserting. There is no end time, so a longer text or a slower voice may run into the next
 * line. Many starts answer to the picture: at 84.35 Hulmar notices the dark about 0.2 s after the
 * light changes, and zippet's question at 172.75 has little more than a second before he vanishes
 * at about 173.9.
 */
const lines: readonly Line[] = [
  // ── The field ──
  [5.8, 'korvash', 'А-а-а́!', { way: 'shout', en: 'Aaah!' }],
  [8.3, 'korvash', 'Я живо́й.', { en: 'I’m alive.' }],
  [9.35, 'zippet', 'До́ктор! До́ктор!', { way: 'shout', en: 'Doctor! Doctor!' }],
  [10.75, 'zippet', 'Мне́ то́лько спроси́ть!', { way: 'shout', en: 'I’ve just got one question!' }],
  [13.05, 'zippet', 'Вы́ то́же к до́ктору?', { en: 'You here for the doctor, too?' }],
  [14.45, 'zippet', 'Тогда́ за мно́й!', { way: 'shout', en: 'Then you’re behind me!' }],
  [19.15, 'salvik', 'Сле́дующий!', { en: 'Next!' }],

  // ── The theatre ──
  [20.75, 'salvik', 'На что́ жа́луемся?', { en: 'What seems to be the trouble?' }],
  [22.35, 'hulmar', 'Щеко́тно.', { en: 'It tickles.' }],
  [24.3, 'hulmar', 'А я́ не до́лжен спа́ть?', { en: 'Shouldn’t I be asleep?' }],
  [26.3, 'salvik', 'Заче́м? С ва́ми так хорошо́.', { en: 'Why? You’re such good company.' }],
  [28.9, 'hulmar', 'А почему́ го́луби?', { en: 'Why are there doves?' }],
  [30.6, 'salvik', 'Зде́сь была́ пека́рня.', { en: 'This used to be a bakery.' }],
  [32.6, 'hulmar', 'А ла́мпа?', { en: 'And the lamp?' }],
  [33.6, 'salvik', 'Гре́ла бу́лочки.', { en: 'Kept the buns warm.' }],
  [35.2, 'hulmar', 'А пила́?', { en: 'And the saw?' }],
  [36.15, 'salvik', 'Бато́ны.', { en: 'Long loaves.' }],
  [37.5, 'hulmar', 'А я́?', { en: 'And me?' }],
  [38.5, 'salvik', 'Вы́ без изю́ма. Я́ смотре́л.', { en: 'No raisins in you. I’ve looked.' }],
  [41.7, 'salvik', 'Се́рдце не подняло́сь.', { way: 'sad', en: 'The heart hasn’t risen.' }],
  [44, 'hulmar', 'А в тёплое ме́сто?', { en: 'Tried a warm place?' }],
  [45.9, 'salvik', 'Лу́чше. Та́ймер от пе́чки.', { en: 'Better. The oven timer.' }],
  [50.1, 'salvik', 'Пе́карь до кра́сного не крути́л.', { en: 'The baker never turned it up to the red.' }],
  [52.75, 'hulmar', 'А почему́?', { en: 'Why not?' }],
  [53.9, 'salvik', 'Сейча́с узна́ем.', { way: 'sly', en: 'We’re about to learn.' }],
  [57.3, 'hulmar', 'Э́то бы́ло моё?', { en: 'Was that mine?' }],
  [59, 'salvik', 'Бы́ло.', { en: 'It was.' }],
  [61.1, 'salvik', 'Поищу́ посвеже́е.', { en: 'I’ll look for a fresher one.' }],
  [63.7, 'slinque', 'За́нято!', { en: 'Occupied!' }],
  [64.9, 'salvik', 'Мне́ то́лько се́рдце.', { en: 'I’m only after a heart.' }],
  [66.7, 'slinque', 'Большо́е вчера́шнее.', { way: 'bored', en: 'The big one’s yesterday’s.' }],
  [68.6, 'salvik', 'Зато́ большо́е!', { way: 'excited', en: 'But it’s big!' }],
  [70.9, 'salvik', 'На двена́дцать персо́н!', { way: 'excited', en: 'Serves twelve!' }],
  [74.5, 'hulmar', 'Не вле́зет.', { en: 'It won’t go in.' }],
  [75.7, 'salvik', 'Вдохни́те.', { en: 'Breathe in.' }],
  [78.1, 'hulmar', 'Вле́зло.', { way: 'excited', en: 'It went in.' }],
  [84.35, 'hulmar', 'Темно́.', { en: 'It’s dark.' }],
  [85.5, 'salvik', 'Про́бки.', { en: 'Fuses.' }],
  [87.1, 'hulmar', 'А у пе́каря вышиба́ло?', { en: 'Did the baker blow them, too?' }],
  [89.3, 'salvik', 'Ка́ждое у́тро.', { en: 'Every morning.' }],
  [91.1, 'hulmar', 'А где́ он тепе́рь?', { en: 'Where is he now?' }],
  [93.3, 'salvik', 'Рабо́тает.', { en: 'At work.' }],
  [95, 'hulmar', 'А вы́ где́ учи́лись?', { en: 'And where did you study?' }],
  [97.6, 'salvik', 'Зде́сь.', { en: 'Here.' }],
  [102.7, 'hulmar', 'О́! С отли́чием!', { way: 'excited', en: 'Ooh! With honours!' }],
  [104.35, 'salvik', 'По бу́лочкам.', { en: 'In buns.' }],
  [108.9, 'salvik', 'Закрыва́ем!', { en: 'Closing up!' }],
  [112.4, 'hulmar', 'Па́хнет вани́лью.', { en: 'I smell vanilla.' }],
  [114.1, 'salvik', 'Э́то вы́.', { en: 'That’s you.' }],
  [116.2, 'salvik', 'Пила́. Ска́лка. Ве́нчик.', { en: 'Saw. Rolling pin. Whisk.' }],
  [119, 'salvik', 'Го́луби… Одного́ не́т.', { en: 'Doves… One is missing.' }],
  [124.8, 'hulmar', 'Э́то живо́т.', { en: 'That’s my stomach.' }],
  [126.9, 'salvik', 'Коне́чно.', { en: 'Of course.' }],
  [129.5, 'salvik', 'Гото́во.', { en: 'Done.' }],
  [130.5, 'salvik', 'Тепе́рь осту́дим.', { en: 'Now we let you cool.' }],
  [131.75, 'salvik', 'На́ во́здухе!', { way: 'sly', read: 'На воздухе!', en: 'Outdoors!' }],

  // ── The valley ──
  [144.5, 'hulmar', 'Ско́лько наро́ду!', { en: 'What a lot of people!' }],
  [146.55, 'salvik', 'Жива́я о́чередь.', { en: 'A queue of the living.' }],
  [148.2, 'hulmar', 'Пока́.', { en: 'So far.' }],
  [149.2, 'grennik', 'Я са́м себе́ до́ктор!', { way: 'shout', en: 'I’m my own doctor!' }],
  [153.1, 'grennik', 'Запиши́те меня́.', { way: 'sad', en: 'Put me down for an appointment.' }],
  [155.1, 'salvik', 'На когда́?', { en: 'For when?' }],
  [156.5, 'grennik', 'На вчера́.', { way: 'sad', en: 'For yesterday.' }],
  [161.9, 'grennik', 'А ещё мо́жно?', { way: 'excited', en: 'Can I have seconds?' }],
  [163.5, 'salvik', 'Одна́ в одни́ ру́ки.', { en: 'One per customer.' }],
  [166.1, 'zippet', 'До́ктор! Мне́ то́лько спроси́ть!', { way: 'excited', en: 'Doctor! Just one question!' }],
  [168.25, 'salvik', 'Спра́шивайте.', { en: 'Ask away.' }],
  [169.45, 'zippet', 'Пото́м!', { way: 'shout', en: 'Later!' }],
  [170.55, 'zippet', 'Я здоро́в!', { way: 'excited', en: 'I’m cured!' }],
  [171.42, 'zippet', 'А-а́!', { way: 'shout', en: 'Aah!' }],
  [172.75, 'zippet', 'Вы́ кра́йний?', { way: 'shout', en: 'Are you the end of the queue?' }],
  [178.15, 'hulmar', 'О́! К на́м!', { way: 'excited', en: 'Ooh! For us!' }],
  [179.35, 'hulmar', 'А что́ на кра́сном?', { en: 'So what’s in the red?' }],
  [180.95, 'salvik', 'Поня́тия не име́ю!', { way: 'excited', en: 'No idea!' }],
  [185.2, 'salvik', 'Ко́рочка…', { way: 'whisper', en: 'Crust…' }],
  [190, 'hulmar', 'Тепло́ пошло́!', { way: 'excited', en: 'I’m getting warm!' }],
  [192, 'hulmar', 'О-о-о́!', { way: 'shout', en: 'O-o-oh!' }],
  [198.5, 'crust', 'Кто́ после́дний?', { read: 'Кто последний?', en: 'Who’s last in line?' }],
  [200.25, 'tinkrel', 'Мы́ не стои́м!', { way: 'whisper', en: 'We’re not queueing!' }],
  [201.35, 'salvik', 'Сле́дующий!', { way: 'excited', en: 'Next!' }],
  [202.6, 'salvik', 'Сле́дующий!', { way: 'excited', en: 'Next!' }],
  [203.85, 'salvik', 'Сле́дующие два́дцать!', { way: 'excited', en: 'The next twenty!' }],
  [206.7, 'blue', 'Я за ва́ми не стоя́л!', { way: 'shout', en: 'I wasn’t even behind you!' }],
  [219.2, 'hulmar', 'Уф. Осты́л.', { en: 'Phew. Cooled off.' }],
  [221.55, 'salvik', 'А во́т и после́дний.', { en: 'And there’s the last one.' }],
  [222.95, 'blue', 'А мне́ то́лько спроси́ть.', { way: 'sad', en: 'I’ve just got one question.' }],

  // ── The waiting room ──
  [225, 'korvash', 'Бы́ло се́мь. Ста́ло ше́сть.', { en: 'It was seven. Now it’s six.' }],
  [227.8, 'grennik', 'Э́то не о́чередь. Э́то бу́лочки.', { en: 'That’s not the queue. That’s the buns.' }],
  [231.05, 'zippet', 'Мне́ то́лько спроси́ть!', { way: 'excited', en: 'I’ve just got one question!' }],
  [232.45, 'korvash', 'Все́м то́лько спроси́ть!', { way: 'shout', en: 'We’ve all just got one question!' }],
  [242.05, 'hulmar', 'Бо́льно?', { en: 'Does it hurt?' }],
  [243.2, 'salvik', 'Немно́го.', { en: 'A bit.' }],
];
/**
 * The main track, with English for each line. Korvash's shout at 232.45 is the one that chorus
 * doubles: its three voices start at 232.42, 232.45 and 232.5, close enough to sound like one
 * crowd yet not quite together. They carry no English of their own, so if his line moves or
 * changes its words, those three have to be changed with it.
 */
export const speech = dialogue(people, lines);
/** The whole waiting room says the same; one subtitle is enough. */
export const chorus = dialogue(people, [
  [232.45, 'grennik', 'Все́м то́лько спроси́ть!', { way: 'shout' }],
  [232.5, 'blue', 'Все́м то́лько спроси́ть!', { way: 'shout' }],
  [232.42, 'slinque', 'Все́м то́лько спроси́ть!', { way: 'shout' }],
]);
