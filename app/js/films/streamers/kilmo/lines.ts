/*
 * Holds what is said in the film: the voices, and the lines with their start, speaker, wording and
 * English translation. The voices in cast and the timed rows go to dialogue once, on import, and
 * its result is exported as speech, whose entries the test reads by at, end and text. Times are
 * seconds on the same clock as the pictures: the test expects no hand at 41.3, and the words about
 * the left one refusing start at 41.35. Some lines quote the printed labels, such as the
 * ingredients of the fish or the price of 99.90, so such wordings have to be changed in both
 * places.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

/**
 * Length of the film in seconds, which is 8 minutes and 6 seconds. The last row of speech starts
 * at 482.6, so 3.4 seconds remain for it to be heard. The test also takes this number as the end
 * of the last shot: the length of that shot is DURATION minus its start and has to stay above 1
 * and below 14 seconds, so raising the number alone stretches the final picture until the test
 * fails. A row that started at this time or later would lie outside the film.
 */
export const DURATION = 486;

/**
 * The same constant is a key of cast and the speaker in the rows, so the two can't drift apart. As
 * a const without a type annotation it keeps the literal type 'kilmo', and the computed key in
 * cast is therefore known to the compiler by its name. Annotated as string, it would give cast an
 * index signature that accepts other names as well, and the type of cast could no longer tell a
 * misspelt speaker from a real one.
 */
const cook = 'kilmo';
/**
 * Used for the rows in which he answers in person, at 283.5, 288.2, 291.5 and 440.5. What his
 * instructions say, and what comes from him through the wall, is under 'manual' and
 * 'dromikNextDoor', written out as strings in the rows. A search for this constant therefore
 * doesn't find everything that he says.
 */
const he = 'dromik';
/**
 * Each key is a name that a row of speech may use as its speaker. Five entries make two people:
 * the three for Dromik share 'bass' and a shift of 3 and differ in what the sound passes through,
 * in room, level and pan. A new shift has to be set in all three, or he stops sounding like one
 * man. The cook next door is more than a muffled copy: his key is 47 instead of 45 and his range
 * 1.1 instead of 0.85. The two voices behind the wall have pans of opposite sign, which puts them
 * on different sides.
 */
export const cast = {
  [cook]: voice('man', { key: 45, pace: 1.02, range: 0.85, room: 0.12 }),
  [he]: voice('bass', { shift: 3, room: 0.06 }),
  /** The same man, as his own instructions. */
  manual: voice('bass', { shift: 3, through: 'telephone', level: 1.1 }),
  /** Both of them, each in the other one's room. */
  dromikNextDoor: voice('bass', { shift: 3, through: 'wall', level: 1.25, pan: 0.4 }),
  kilmoNextDoor: voice('man', { key: 47, range: 1.1, through: 'wall', level: 1.3, pan: -0.5 }),
};

/**
 * A row is start, speaker, spoken words and options. The acute accents mark stress; `read` is a
 * written wording where it differs from the spoken one, such as the note in brackets at 434.6.
 * Rows are in order of time and state no end. The test takes that from the result and wants each
 * line to start strictly after the previous one has ended, whoever speaks: the hum at 179.3 must
 * be over before 181, so a longer wording may need later starts after it. The marks depend on each
 * other too: cardboard leads at 382 because its seven beats the five from 377.6.
 */
export const speech = dialogue(cast, [
  // ── The parcel ──
  [0.5, cook, 'Здра́вствуйте. Я́ купи́л всё, что продаёт Дро́мик.', { en: 'Hello. I bought everything Dromik sells.' }],
  [4.6, cook, 'Он бло́гер. А тепе́рь ещё и ры́ба.', { en: 'He’s a blogger. And now he’s also a fish.' }],
  [8.2, cook, 'Ры́ба. Ры́ба в тома́те. Ба́нка без соста́ва.', { en: 'Fish. Fish in tomato. A can without ingredients.' }],
  [12.2, cook, 'Э́то Ревизо́р. Он про́бует после́дним.', { en: 'This is Inspector. He tastes last.' }],
  [16.2, cook, 'У ка́ждого блю́да бу́дут наде́жда, за́пах и оце́нка.', { en: 'Every dish gets a hope, a smell and a mark.' }],
  [
    20.8,
    cook,
    'Коро́бка: се́мь из десяти́. Запо́мните её.',
    { en: 'The cardboard box: seven out of ten. Remember that box.' },
  ],

  // ── The frying pan ──
  [26.3, cook, 'Три́ о́тзыва. Все́ бородаты́е.', { en: 'Three reviews. All of them bearded.' }],
  [29.4, cook, 'Ры́ба натура́льная.', { en: 'Natural fish.' }],
  [32, cook, 'Соста́в: ры́ба, вода́, уве́ренность.', { en: 'Ingredients: fish, water, confidence.' }],
  [35.5, cook, 'Годна́ до: да́.', { en: 'Best before: yes.' }],
  [38.1, cook, 'Открыва́ю. Она́ смо́трит.', { en: 'I’m opening it. It’s looking at me.' }],
  [41.35, cook, 'Ле́вая отказа́лась.', { en: 'The left hand refuses.' }],
  [43.3, cook, 'Беру́ пра́вой.', { en: 'I’ll use the right.' }],
  [46.8, cook, 'Наде́жда: с ко́рочкой вку́сно всё.', { en: 'The hope: anything tastes good with a crust on it.' }],
  [51, cook, 'Ви́лка спра́шивает, обяза́тельно ли э́то.', { en: 'The fork is asking whether this is necessary.' }],
  [55.2, cook, 'Обяза́тельно.', { en: 'It is.' }],
  [
    59.3,
    cook,
    'Со́ус «Отвлека́ющий». Отвлека́ть на́чал ещё в магази́не.',
    { en: '“Distracting” sauce. It began distracting me back at the shop.' },
  ],
  [
    65.2,
    cook,
    'Ревизо́р подошёл на ме́тр. За что́, не зна́ю.',
    { en: 'Inspector has come a metre closer. I don’t know why.' },
  ],
  [70.2, cook, 'За́пах: рыба́лка. Но́чью. Под ло́дкой.', { en: 'The smell: a fishing trip. At night. Under the boat.' }],
  [77.2, cook, 'Меша́ю. Ко́рочка есть. На мне́.', { en: 'I’m stirring. There is a crust. It’s on me.' }],
  [81, cook, 'Два́. Второ́й балл сковоро́дке.', { en: 'Two. The second point goes to the pan.' }],

  // ── The pot ──
  [84, 'manual', 'Меша́й уве́ренно! Ры́ба чу́вствует страх!', { en: 'Stir with confidence! Fish can sense fear!' }],
  [89.5, cook, 'Наде́жда: вода́ всё смо́ет.', { en: 'The hope: water washes everything away.' }],
  [93.2, cook, 'Я́ наде́л перча́тки. Ры́ба то́же про́сит.', { en: 'I’ve put on gloves. The fish would like some, too.' }],
  [98.2, cook, 'Кипи́т. Я́ э́ту конфо́рку не включа́л.', { en: 'It’s boiling. I haven’t turned that ring on.' }],
  [103.5, cook, 'За́пах: прича́л. А у меня́ девя́тый эта́ж.', { en: 'The smell: a pier. And I live on the ninth floor.' }],
  [109, cook, 'Всплыла́ ло́жка. Вчера́шняя.', { en: 'A spoon has surfaced. Yesterday’s.' }],
  [115.3, cook, 'Ревизо́р, не на́до.', { en: 'Inspector, don’t.' }],
  [118.2, cook, 'Ло́жку бо́льше не даю́.', { en: 'It’s not getting another spoon.' }],
  [121, cook, 'Три́. Три́ э́то вода́.', { read: 'Три. Три — это вода.', en: 'Three. The three is the water.' }],

  // ── The microwave ──
  [125.6, cook, 'Микроволно́вка. Наде́жда: бы́стро.', { en: 'The microwave. The hope: it’ll be quick.' }],
  [
    130.3,
    cook,
    'Дро́мик и па́ста. На ба́нке: еда́, кле́й, грунто́вка.',
    { en: 'Dromik’s paste. The jar says: food, glue, primer.' },
  ],
  [136.6, cook, 'Обо́и ей кле́ить мо́жно. Я́ прове́рил.', { en: 'It does hold wallpaper. I checked.' }],
  [143.6, cook, 'За́пах: бы́стро.', { en: 'The smell: quick.' }],
  [146.3, cook, 'Оди́н. Оце́нку поста́вила микроволно́вка.', { en: 'One. The mark was given by the microwave.' }],
  [
    151,
    cook,
    'Карто́шка. Еди́нственное, на чём не́т его́ лица́.',
    { en: 'Potatoes. The only thing without his face on it.' },
  ],
  [157.4, cook, 'Та́к.', { en: 'Right.' }],

  // ── The basin ──
  [
    160.8,
    cook,
    'Су́п ем из та́зика. Таре́лки попроси́ли их не вовлека́ть.',
    { en: 'I’m having the soup from a basin. The plates asked not to be involved.' },
  ],
  [
    167.4,
    cook,
    'Наде́жда: в большо́м объёме не так сты́дно.',
    { en: 'The hope: in large volumes it’s less embarrassing.' },
  ],
  [174.4, cook, 'За́пах: пе́рец, ла́вр и зоопа́рк.', { en: 'The smell: pepper, bay leaf and zoo.' }],
  [179.3, cook, 'М-м.', { read: 'М-м-м.', en: 'Mmm.' }],
  [
    181,
    cook,
    'Не́т, э́то бы́ло не то́ «м-м».',
    { read: 'Нет, это было не то «м-м-м».', en: 'No, it wasn’t that kind of “mmm”.' },
  ],
  [185.4, cook, 'Ревизо́р, ты́ чего́ облизну́лся?', { en: 'Inspector, why did you just lick your lips?' }],
  [190.2, cook, 'Четы́ре. Хоро́ший та́зик.', { en: 'Four. It’s a good basin.' }],
  [194.2, cook, 'Запива́ю. Лимона́д то́же из ры́бы.', { en: 'I’m washing it down. The lemonade is fish, too.' }],

  // ── Noodles ──
  [200.4, cook, 'Лапша́ «Че́стное сло́во».', { en: '“Word of Honour” noodles.' }],
  [203.7, cook, 'Наде́жда: лапшу́ испо́ртить нельзя́.', { en: 'The hope: you can’t ruin noodles.' }],
  [208, cook, 'Залива́ю кипятко́м. Жду́. Не ню́хаю.', { en: 'Boiling water. Waiting. Not sniffing.' }],
  [214.5, cook, 'Поню́хал.', { en: 'I sniffed.' }],
  [217, cook, 'За́пах: мо́жно.', { en: 'The smell: yes, you can.' }],
  [221, cook, 'Она́ де́ржится за ми́ску. Я́ её понима́ю.', { en: 'They’re clinging to the bowl. I understand them.' }],
  [227.5, cook, 'Под столо́м кто́-то мурлы́чет.', { en: 'Somebody is purring under the table.' }],
  [232.2, cook, 'Оди́н. Че́стное сло́во.', { en: 'One. Word of honour.' }],
  [236.5, cook, 'Переры́в. Перекуси́л коро́бкой.', { en: 'A break. I had a bite of the box.' }],
  [240.8, cook, 'Всё ещё се́мь.', { en: 'Still a seven.' }],

  // ── Tomatoes ──
  [245.2, cook, 'Помидо́ры! Наде́жда: помидо́р не ры́ба.', { en: 'Tomatoes! The hope: a tomato is not a fish.' }],
  [250.2, cook, 'Для сме́лости кладу́ их в су́п.', { en: 'For courage, I’m putting them into the soup.' }],
  [255, cook, 'Су́п отодви́нулся.', { en: 'The soup moved aside.' }],
  [260.4, cook, 'Появи́лись комки́. Я́ их не кла́л.', { en: 'Lumps have appeared. I didn’t put them in.' }],
  [265.6, cook, 'Оди́н сказа́л «спаси́бо».', { en: 'One of them said thank you.' }],
  [
    270.4,
    cook,
    'За́пах: помидо́р, кото́рый до́лго дружи́л с ры́бой.',
    { en: 'The smell: a tomato that was friends with a fish for a long time.' },
  ],
  [
    278.5,
    cook,
    'Свет просе́л. Кто́-то включи́л ёлку.',
    { en: 'The lights dipped. Somebody switched on a Christmas tree.' },
  ],
  [
    283.5,
    he,
    'С наступа́ющим! Спра́шивали, настоя́щий ли помидо́р!',
    { en: 'Happy New Year! You asked if the tomato is real!' },
  ],
  [288.2, he, 'Смотри́! Внутри́ то́же помидо́р!', { en: 'Look! There’s tomato on the inside, too!' }],
  [291.5, he, 'Всё, хва́тит смотре́ть.', { en: 'That’s enough looking.' }],
  [293.7, cook, 'А у моего́ внутри́ хребе́т.', { en: 'Mine has a spine.' }],
  [297.2, cook, 'Обо́и у него́, кста́ти, ка́к у меня́.', { en: 'He’s got the same wallpaper as me, by the way.' }],
  [301.4, cook, 'И крова́ть. И карти́на кри́во виси́т.', { en: 'And the same bed. And the picture hangs crooked.' }],
  [308.9, cook, 'Опя́ть ёлка!', { en: 'That tree again!' }],
  [
    311,
    cook,
    'У люде́й мига́ет ёлка. У меня́ мига́ет ку́хня.',
    { en: 'Some people have a tree that blinks. I have a kitchen that blinks.' },
  ],
  [317.4, cook, 'Ем да́льше. Я́ обеща́л три́ста ло́жек.', { en: 'I eat on. I promised three hundred spoons.' }],
  [322.2, cook, 'Э́то была́ четвёртая.', { en: 'That was the fourth.' }],
  [327.3, cook, 'Ле́вая пришла́ поговори́ть.', { en: 'The left hand has come for a talk.' }],
  [331.2, cook, 'Темно́. А кто́ ча́вкает?', { en: 'It’s dark. So who’s slurping?' }],
  [335.3, cook, 'Э́то не я́. Я́ пла́чу.', { en: 'It’s not me. I’m the one crying.' }],
  [339.8, 'manual', 'Ба́нку встряхну́ть! Вопро́сов не задава́ть!', { en: 'Shake the jar! Ask no questions!' }],
  [344.6, cook, 'Почему́-то хочу́ ещё ба́нку.', { en: 'For some reason I want another can.' }],
  [348, cook, 'Два́. По ба́ллу за полови́нку.', { en: 'Two. A point for each half.' }],

  // ── Salad ──
  [352.4, cook, 'Сала́т. Наде́жда: майоне́з всё скро́ет.', { en: 'Salad. The hope: mayonnaise covers everything.' }],
  [
    357.2,
    cook,
    'Майоне́з «Уве́ренный». Перекрыва́ет де́вять вку́сов из десяти́.',
    { en: '“Confident” mayonnaise. It covers nine flavours out of ten.' },
  ],
  [364.8, cook, 'Нашёл деся́тый.', { en: 'I’ve found the tenth.' }],
  [368.2, cook, 'За́пах: майоне́з и трево́га.', { en: 'The smell: mayonnaise and alarm.' }],
  [372.4, cook, 'Ревизо́р, э́то не сто́ит девяти́ жи́зней.', { en: 'Inspector, this isn’t worth nine lives.' }],
  [377.6, cook, 'Пя́ть. Е́сли не е́сть.', { en: 'Five. If you don’t eat it.' }],
  [382, cook, 'Промежу́точный ито́г. Лиди́рует карто́н.', { en: 'The standings so far. Cardboard leads.' }],
  [388.5, cook, 'Карто́н зака́нчивается.', { en: 'We’re running out of cardboard.' }],
  [
    393.2,
    cook,
    'Оста́лась карто́шка. Уж она́-то меня́…',
    { en: 'There are still the potatoes. They, at least, would never…' },
  ],
  [399, cook, 'Поня́тно.', { en: 'I see.' }],

  // ── The fish soup ──
  [402.2, cook, 'После́днее. Уха́ из всего́.', { en: 'The last one. Fish soup of everything.' }],
  [406.2, cook, 'Наде́жда: домо́й. Я́ до́ма.', { en: 'The hope: to go home. I am at home.' }],
  [411.6, cook, 'За́пах…', { en: 'The smell…' }],
  [414.6, cook, 'Привы́к.', { en: 'I’ve got used to it.' }],
  [
    418.2,
    cook,
    'Ревизо́р сиди́т напро́тив. Как на экза́мене.',
    { en: 'Inspector is sitting opposite. As if it were an exam.' },
  ],
  [424.4, cook, 'Дро́мик! Оди́н вопро́с. Ты́ сам э́то е́л?', { en: 'Dromik! One question. Have you eaten this yourself?' }],
  [
    434.6,
    'kilmoNextDoor',
    'Ты́ сам э́то е́л?!',
    { read: '(из-за стены) Ты сам это ел?!', en: '(through the wall) Have you eaten this yourself?!' },
  ],
  [440.5, he, 'Пло́хо слы́шно!', { en: 'Bad connection!' }],
  [442.9, cook, 'Он живёт за мое́й стено́й.', { en: 'He lives behind my wall.' }],
  [446.6, cook, 'Э́то его́ ёлка ест мо́й свет.', { en: 'It’s his tree that eats my light.' }],
  [
    452.4,
    cook,
    'Кладу́ сли́вки. Свои́. Хоть что́-то здесь не его́.',
    { en: 'I’m adding cream. My own. So that something in here isn’t his.' },
  ],
  [459.3, cook, 'Ревизо́р! У тебя́ вся́ жизнь впереди́!', { en: 'Inspector! You have your whole life ahead of you!' }],
  [467.8, cook, 'Он дое́л.', { en: 'He’s finished it.' }],
  [471.4, cook, 'Де́сять. Он поста́вил де́сять.', { en: 'Ten. He gave it a ten.' }],
  [475.5, cook, 'Друго́е он тепе́рь не ест.', { en: 'Now he won’t eat anything else.' }],
  [478.6, cook, 'Дро́мик! Ещё я́щик!', { way: 'shout', en: 'Dromik! Another crate!' }],
  [482.6, 'dromikNextDoor', 'Девяно́сто де́вять девяно́сто!', { en: 'Ninety-nine ninety!' }],
]);
