/*
 * Describes twelve bots as plain data: looks, temper, favourite weapon and what they say in
 * Russian and English. `BotDef` sets the shape, `BOTS` fills it, and `BotKey` is derived from the
 * filled table, so that the keys are written down in one place. `voices.ts` keys its cries by
 * `BotKey`, and `learn` in `audio.ts` takes the same keys to prepare them. A new entry here
 * therefore needs a cry there before the program passes the type check.
 */
import type { Gender } from '../rules/records.ts';

/**
 * Russian first, English second; both are plain strings, so a swapped pair would pass the type
 * check unnoticed. The halves need not match word for word: Lullabeth's lullabies rhyme in both
 * languages by saying different things. In `goals` each half holds one `*`, and the English one
 * puts `the` before it, so what is filled in must come without an article.
 */
type Pair = readonly [ru: string, en: string];
/**
 * Occasions for a line. `BotDef` has a `Record` over this union, so a kind added here makes each
 * of the twelve entries fail the type check until it has lines for it. `kill` is spoken by the one
 * who struck, `death` by the one who fell. These texts are separate from the cries in `voices.ts`,
 * which are only a word or two long, have the stress marked, and know `pain` as well.
 */
export type LineKind = 'greet' | 'kill' | 'death' | 'chat' | 'win' | 'lose';

/** How somebody is built: what he has on his head and his back, and in which colours. */
export interface Body {
  /**
   * A closed list, so a misspelt head fails the type check. In the table each of the twelve is
   * worn by exactly one bot; a new bot either brings a new head, to be added here first, or
   * becomes the first to share one.
   */
  head:
    | 'cap'
    | 'helmet'
    | 'beetle'
    | 'diva'
    | 'lamp'
    | 'diver'
    | 'samovar'
    | 'box'
    | 'bonnet'
    | 'pigeon'
    | 'kerchief'
    | 'visor';
  /** Shares of the usual measure. */
  tall: number;
  /**
   * Independent of `tall`: Samovarr has the usual height of 1 and the greatest width, 1.3, while
   * Vixtra is the narrowest at 0.84 and the tallest at 1.03. Heights keep closer together than
   * widths and go down to 0.88 for Coombert.
   */
  wide: number;
  /**
   * Colours are written as six hexadecimal digits, two each for red, green and blue: Plimsoll's
   * `main`, 0x2a4fa8, is 42, 79 and 168, a blue. Bots may share a colour, as Norbert and Klavdia
   * do here with 0xe0b090. The word is meant loosely, for Chitterz, a beetle, has a green one.
   */
  skin: number;
  /**
   * The type is a bare `number`. It checks neither the range nor which of the four fields a colour
   * was meant for, so it is up to the writer to stay between 0 and 0xffffff.
   */
  main: number;
  /**
   * Required like the other three, with no default to fall back on. In the table it differs from
   * `main` in each entry; a bot in a single colour would have to repeat that value here.
   */
  second: number;
  /**
   * In eleven of the twelve entries at least one channel stands at ff, Kelpo's 0x70e0e0 being the
   * exception. A new bot with a dull value here would differ from the rest.
   */
  light: number;
}
/**
 * What an entry must have. `goals` and `dives` are optional and rare: Plimsoll alone has goals and
 * Kelpo alone dives, so a reader must cope with undefined for the others. `fav` need not be
 * unique, as Plimsoll and Crateman share 3; the table uses 2 to 9. `fierce` runs from 0.7 to 1.2
 * and `talk` from 0.5 to 1, and the types check neither range.
 */
export interface BotDef {
  /**
   * One spelling for both languages, unlike the texts. In the table it is the key with a capital
   * letter, which nothing enforces. Vixtra also speaks of herself by name, in Cyrillic in the
   * Russian halves, so renaming her means going through her lines as well.
   */
  name: string;
  /**
   * Some facts told here return in the lines and have to change together. Klavdia's eleven years
   * of mopping stand in her tag and in one of her `kill` lines, and Chitterz counts the same
   * eleven in his `chat`.
   */
  tag: Pair;
  /**
   * The table uses `m`, `f` and `n`, the last for Chitterz the beetle, Samovarr the boiler and
   * Coombert the pigeon. The Russian texts are fixed and already carry their endings, such as the
   * feminine ones in Mothilda's `death` and Klavdia's `win`. A change here does not alter them,
   * nor the cries in `voices.ts`, so they must be changed by hand.
   */
  gender: Gender;
  /** The weapon with which he is at home. */
  fav: number;
  /** How much he looks for company rather than for armour. */
  fierce: number;
  /** How readily he talks, 0 to 1. */
  talk: number;
  /** Says aloud where he goes, as a good teacher does; `*` is what lies there. */
  goals?: readonly Pair[];
  /** Goes into slime as others go to the sea. */
  dives?: boolean;
  /**
   * Needed whole: a bot of ordinary build still has to write out `tall: 1`, since no measure or
   * colour may be left out.
   */
  body: Body;
  /**
   * The table gives two lines each for greet, kill, death and chat, and one each for win and lose,
   * ten for a bot. The type would accept an empty list too, from which no line could be picked, so
   * keep at least one. Odd spelling can belong to the character: Gruffjaw's sore tooth turns many
   * an s into an f in both languages, as in `Filenfe!`, and should survive a spelling check.
   */
  lines: Readonly<Record<LineKind, readonly Pair[]>>;
}

/**
 * `as const` keeps the exact keys and values, and `satisfies` checks each entry against `BotDef`
 * without widening it. The price is that `BOTS[key]` with a `BotKey` is a union whose members do
 * not all have `goals` or `dives`; code that reads these has to hold the entry as a `BotDef`
 * first. The table is read-only to the type checker but not frozen when it runs. The English texts
 * use the curly apostrophe, which, unlike the straight one, needs no escape inside single quotes.
 */
export const BOTS = {
  plimsoll: {
    name: 'Plimsoll',
    tag: [
      'Учитель физкультуры. Кричит, куда бежит, чтобы весь класс успел. Болеют за него всем районом.',
      'Teaches physical education. Shouts where he’s running, so that the whole class keeps up. The entire borough supports him.',
    ],
    gender: 'm',
    fav: 3,
    fierce: 0.7,
    talk: 1,
    goals: [
      ['Бегу, мне нужно: *. Не отстаём!', 'Running for the *. Keep up!'],
      ['Кто первый, тому *! Я старый, мне фору!', 'First one there gets the *! I’m old, I need a head start!'],
      ['Смотрим на меня! Впереди *. Локти прижали!', 'Eyes on me! Ahead of us, the *. Elbows in!'],
      [
        'На контрольной спрошу, где что лежит. Записываем: *.',
        'Where things lie will be in the test. Write this down: the *.',
      ],
      ['Дышим! Вдох, выдох, *!', 'Breathe! In, out, the *!'],
      [
        'У кого справка, сидит на скамейке. Остальные за мной, там *!',
        'Whoever has a sick note sits on the bench. The rest after me, to the *!',
      ],
      ['Шнурки завязали? Жду. Не жду! Там *!', 'Laces tied? I’ll wait. I won’t! The *!'],
      [
        'Время пошло! Секундомер упал в лаву, считаем вслух. Финиш: *.',
        'The clock’s running! It fell into the lava, so count aloud. The finish is the *.',
      ],
      ['Вижу: *. Это не мне, это для здоровья!', 'I can see the *. It isn’t for me, it’s for my health!'],
      [
        'По лужам не бегаем! Особенно по оранжевым! Обходим, и вот он приз: *.',
        'No running through puddles! Orange ones least of all! We go round, and there’s our prize, the *.',
      ],
    ],
    body: { head: 'cap', tall: 1, wide: 1.05, skin: 0xd8a27a, main: 0x2a4fa8, second: 0xe8e8ec, light: 0xffd040 },
    lines: {
      greet: [
        [
          'Становись! Разминка: бегаем, прыгаем, в лаве не стоим!',
          'Line up! Warm-up: we run, we jump, we don’t stand in the lava!',
        ],
        [
          'Так, орлы, форма у всех? Пошли, пошли, пошли!',
          'Right, my eagles, everybody got their kit? Off we go, off we go!',
        ],
      ],
      kill: [
        ['Не спим! Колени выше!', 'No dozing! Knees up!'],
        ['Встал, отряхнулся, ещё разок!', 'Up you get, dust yourself off, once more!'],
      ],
      death: [
        ['Вот! Вот это бросок! Все видели, как он бросил?!', 'There! What a throw! Did everybody see that throw?!'],
        ['Ух! Молодец! Через нос дышим!', 'Oof! Well done! Breathe through the nose!'],
      ],
      chat: [
        ['Мяч никто не видел? Зелёный. Тикал.', 'Anybody seen my ball? Green. It was ticking.'],
        [
          'Кто моет после нас пол? Я бы её в сборную взял, честное слово.',
          'Who mops up after us? I’d have her in the team, I swear.',
        ],
      ],
      win: [
        ['Всем пятёрки! Мне тоже! Марш в раздевалку!', 'Top marks for all! For me, too! Changing rooms, quick march!'],
      ],
      lose: [
        ['Горжусь! Слышишь? Горжусь! Слеза это, не пот!', 'I’m proud! Do you hear? Proud! That’s a tear, not sweat!'],
      ],
    },
  },
  gruffjaw: {
    name: 'Gruffjaw',
    tag: [
      'Отставной сержант. Болит зуб. Ненавидит всех, поимённо.',
      'A retired sergeant. His tooth hurts. Hates everybody, by name.',
    ],
    gender: 'm',
    fav: 5,
    fierce: 1.2,
    talk: 0.7,
    body: { head: 'helmet', tall: 1.02, wide: 1.25, skin: 0xb98462, main: 0x5a6238, second: 0x39402a, light: 0xff5030 },
    lines: {
      greet: [
        ['Фтой! Кто тут жуёт?! УБЬЮ!', 'Halt! Who if chewing here?! I’ll KILL him!'],
        ['Фуб. Болит. Уйдите вфе.', 'Tooth. Hurtf. Get out, all of you.'],
      ],
      kill: [
        ['Молчать!', 'Filenfe!'],
        ['А мне, думаешь, не больно?!', 'And you think I’m not hurting?!'],
      ],
      death: [
        ['А-А-А! По зубу! ПО ЗУБУ БИЛ, ГАД!', 'AAAGH! The tooth! You hit the TOOTH, you fwine!'],
        ['Запомню. Вфех запомню.', 'I’ll remember that. I remember everybody.'],
      ],
      chat: [
        ['Третью ночь не фплю. Третью!', 'Third night without fleep. Third!'],
        ['Ведро не трогать. Фказал же: НЕ ТРОГАТЬ!', 'Leave that bucket alone. I faid: ALONE!'],
      ],
      win: [['Выиграл. Вфё равно болит.', 'I won. It ftill hurtf.']],
      lose: [
        [
          'Подойди, руку пожму. Не бойфя. Ближе. БЛИЖЕ.',
          'Come, let me fhake your hand. Don’t be afraid. Clofer. CLOFER.',
        ],
      ],
    },
  },
  chitterz: {
    name: 'Chitterz',
    tag: [
      'Жук. Считает вслух. Чем меньше соперников, тем тише.',
      'A beetle. Counts aloud. The fewer are left, the softer he counts.',
    ],
    gender: 'n',
    fav: 8,
    fierce: 1,
    talk: 0.6,
    body: { head: 'beetle', tall: 0.92, wide: 0.95, skin: 0x2f7a4a, main: 0x1e4a3a, second: 0xc8a030, light: 0x60ff90 },
    lines: {
      greet: [
        ['Цк. Пять. Цк. Четыре.', 'Tsk. Five. Tsk. Four.'],
        ['Один, два, мясо. Один, два, мясо.', 'One, two, meat. One, two, meat.'],
      ],
      kill: [
        ['Минус.', 'Minus.'],
        ['Цк-цк. Было. Нет.', 'Tsk-tsk. Was. Is not.'],
      ],
      death: [
        ['Хруст. Мой.', 'Crunch. Mine.'],
        ['Шесть лап. Пять. Четыре…', 'Six legs. Five. Four…'],
      ],
      chat: [
        ['Двадцать три. Двадцать четыре. Броня.', 'Twenty-three. Twenty-four. Armour.'],
        ['Она моет. Я прячусь. Одиннадцать лет.', 'She mops. I hide. Eleven years.'],
      ],
      win: [['Ноль. Ноль. Ноль. Я.', 'Nought. Nought. Nought. Me.']],
      lose: [['Ещё раз. С единицы.', 'Again. From one.']],
    },
  },
  vixtra: {
    name: 'Vixtra',
    tag: [
      'Звезда экрана. Говорит о себе по имени и только хорошее.',
      'A star of the screen. Speaks of herself by name, and well.',
    ],
    gender: 'f',
    fav: 7,
    fierce: 0.9,
    talk: 0.7,
    body: { head: 'diva', tall: 1.03, wide: 0.84, skin: 0xe8b898, main: 0xa01848, second: 0xe8c860, light: 0xff70c0 },
    lines: {
      greet: [
        ['Викстра пришла. Можете начинать завидовать.', 'Vixtra has arrived. You may begin to envy.'],
        [
          'Свет на Викстру! Этих оставьте в темноте, им идёт.',
          'Lights on Vixtra! Leave the others in the dark, it suits them.',
        ],
      ],
      kill: [
        ['И это был ваш крупный план, милый.', 'And that was your close-up, darling.'],
        ['Массовка, не задерживаем!', 'Extras, move along!'],
      ],
      death: [
        ['Викстра не падает! Викстра опускается!', 'Vixtra does not fall! Vixtra descends!'],
        ['Кто писал эту сцену?! Уволен!', 'Who wrote this scene?! Fired!'],
      ],
      chat: [
        [
          'Этой, с ведром, аплодировали громче. Викстра слышала. Викстра запомнила.',
          'They clapped louder for the one with the bucket. Vixtra heard. Vixtra will remember.',
        ],
        [
          'В пятом классе Викстре дали роль пенька. Где теперь тот режиссёр?',
          'At school they cast Vixtra as a tree stump. Where is that director now?',
        ],
      ],
      win: [
        [
          'Викстра благодарит Викстру. Без неё ничего бы не вышло.',
          'Vixtra thanks Vixtra. It could not have been done without her.',
        ],
      ],
      lose: [['Не снимайте. Пожалуйста. Выключите камеру.', 'Don’t film this. Please. Turn the camera off.']],
    },
  },
  norbert: {
    name: 'Norbert',
    tag: [
      'Игрок на тотализаторе. Ставит на себя. В долгах по самый козырёк.',
      'A betting man. Always backs himself. In debt up to his eyeshade.',
    ],
    gender: 'm',
    fav: 2,
    fierce: 0.7,
    talk: 0.7,
    body: { head: 'visor', tall: 0.98, wide: 0.9, skin: 0xe0b090, main: 0x6a6e78, second: 0xd8d4c0, light: 0x80c0ff },
    lines: {
      greet: [
        ['Пять к одному, что я первый! Кто держит?', 'Five to one that I win! Any takers?'],
        [
          'Сегодня попрёт. Я чувствую. Сегодня точно попрёт!',
          'Tonight is the night. I can feel it. Tonight it comes in!',
        ],
      ],
      kill: [
        ['Зашло! ЗАШЛО! Я же говорил!', 'It came in! IT CAME IN! What did I say!'],
        ['Удваиваю!', 'Double or nothing!'],
      ],
      death: [
        ['Нет-нет-нет, я же на себя поставил!', 'No, no, no, I had money on me!'],
        ['Отыграюсь. Ещё одну, и домой.', 'I’ll win it back. One more, and home.'],
      ],
      chat: [
        ['Займите сотню до ракетницы.', 'Lend me a hundred till the rocket launcher.'],
        [
          'На уборщицу дают сорок к одному. Кто ставит на уборщицу, ха-ха. …А сколько дают?',
          'They’re offering forty to one on the cleaner. Who bets on a cleaner, ha ha. …How much, again?',
        ],
      ],
      win: [
        ['ВЫИГРАЛ! Люба! Люба, я выиграл! Выкупай телевизор!', 'I WON! Luba! Luba, I won! Get the television back!'],
      ],
      lose: [['Жене не говорите.', 'Don’t tell my wife.']],
    },
  },
  mothilda: {
    name: 'Mothilda',
    tag: [
      'Летит на свет. Каждый раз любовь, каждый раз лампочка.',
      'Flies to the light. Every time it’s love, every time a bulb.',
    ],
    gender: 'f',
    fav: 6,
    fierce: 1.1,
    talk: 0.6,
    body: { head: 'lamp', tall: 1, wide: 0.86, skin: 0xc8c0b0, main: 0x7a6a9a, second: 0x4a3e62, light: 0xfff0a0 },
    lines: {
      greet: [
        ['Свет… какой тёплый свет…', 'Light… what a warm light…'],
        ['Здравствуй, ракета… ты ко мне?', 'Hello, rocket… are you for me?'],
      ],
      kill: [
        ['Погас… такой молодой…', 'He went out… so young…'],
        ['Прости, прости, ты блестел…', 'Forgive me, you were glittering…'],
      ],
      death: [
        ['Ах… опять обожглась…', 'Ah… burnt again…'],
        ['Тёплый был… настоящий…', 'It was warm… it was real…'],
      ],
      chat: [
        ['А вас кто-нибудь ждёт со светом?', 'Does anybody leave a light on for you?'],
        ['Она одну лампу в зале не гасит. Для меня. Я знаю.', 'She leaves one lamp on in the hall. For me. I know it.'],
      ],
      win: [['Все ушли… а я ещё полетаю…', 'All gone… I’ll fly a little longer…']],
      lose: [['Смотрите… солнце встаёт… какое большое…', 'Look… the sun is coming up… how big it is…']],
    },
  },
  kelpo: {
    name: 'Kelpo',
    tag: ['Водолаз. Моря не видел ни разу. Копит.', 'A diver. Has never seen the sea. Is saving up.'],
    gender: 'm',
    fav: 4,
    fierce: 0.8,
    talk: 0.5,
    dives: true,
    body: { head: 'diver', tall: 0.98, wide: 1.2, skin: 0xc08a5a, main: 0x8a6a30, second: 0x4a3a24, light: 0x70e0e0 },
    lines: {
      greet: [
        ['Буль.', 'Blub.'],
        ['Глубина ноль. Пошёл.', 'Depth: nought. Going down.'],
      ],
      kill: [
        ['На дно!', 'To the bottom!'],
        ['Буль-буль.', 'Blub blub.'],
      ],
      death: [
        ['Шланг! Кто наступил на шланг?', 'The hose! Who’s standing on the hose?'],
        ['Воздуху…', 'Air…'],
      ],
      chat: [
        ['А оно правда солёное?', 'Is it really salty?'],
        ['Говорят, там видно до самого края. И никого.', 'They say you can see to the very edge. And nobody there.'],
      ],
      win: [['Слышите? Шумит. Это в шлеме, но похоже.', 'Do you hear it? The surf. It’s only my helmet, but still.']],
      lose: [['Ничего. Летом поеду.', 'Never mind. I’m going in summer.']],
    },
  },
  samovarr: {
    name: 'Samovarr',
    tag: [
      'Самоходный котёл. Вспыльчив. Дважды дисквалифицирован за рёв.',
      'A boiler on legs. Short-tempered. Twice suspended for roaring.',
    ],
    gender: 'n',
    fav: 9,
    fierce: 1.2,
    talk: 0.6,
    body: { head: 'samovar', tall: 1, wide: 1.3, skin: 0xd8a030, main: 0xb87820, second: 0x6a4414, light: 0xff9040 },
    lines: {
      greet: [
        ['ЧТО ТЫ СКАЗАЛ?! Ты ничего не сказал?! А ПОЧЕМУ?!', 'WHAT DID YOU SAY?! You said nothing?! AND WHY NOT?!'],
        ['СПОКОЕН! Я СОВЕРШЕННО СПОКОЕН!', 'CALM! I’M PERFECTLY CALM!'],
      ],
      kill: [
        ['А НЕ НАДО БЫЛО СМОТРЕТЬ!', 'YOU SHOULDN’T HAVE LOOKED AT ME!'],
        ['ОШПАРЮ! СЛЕДУЮЩИЙ!', 'SCALDED! NEXT!'],
      ],
      death: [
        ['СУДЬЯ!!! СУ-ДЬЯ!!!', 'REFEREE!!! RE-FE-REE!!!'],
        ['ПШ-Ш-Ш-Ш…', 'PSH-SH-SH-SH…'],
      ],
      chat: [
        ['Кто назвал меня чайником?! КТО?!', 'Who called me a kettle?! WHO?!'],
        ['Врач велел считать до десяти. ДЕСЯТЬ!', 'The doctor said to count to ten. TEN!'],
      ],
      win: [['ДА-А-А! …извините, накипело.', 'YE-E-ES! …excuse me, it had been building up.']],
      lose: [['Это был честный бой. ЧЕСТНЫЙ! ПОНЯЛИ?! ЧЕСТНЫЙ!', 'It was a fair fight. FAIR! UNDERSTOOD?! FAIR!']],
    },
  },
  crateman: {
    name: 'Crateman',
    tag: ['Человек-ящик. Утверждает, что его здесь нет.', 'A man in a crate. Maintains that he isn’t here.'],
    gender: 'm',
    fav: 3,
    fierce: 0.9,
    talk: 0.5,
    body: { head: 'box', tall: 0.95, wide: 1.15, skin: 0xa87840, main: 0x8a5c2c, second: 0x5c3c1c, light: 0xffc060 },
    lines: {
      greet: [
        ['Никого нет.', 'Nobody in.'],
        ['Тут ящик. Идите мимо.', 'Just a crate. Keep walking.'],
      ],
      kill: [
        ['Ящик ни при чём.', 'The crate had nothing to do with it.'],
        ['Вам показалось.', 'You imagined it.'],
      ],
      death: [
        ['Ой, крышку! Крышку не надо!', 'Not the lid! Please, not the lid!'],
        ['Светло… закройте…', 'So bright… shut it…'],
      ],
      chat: [
        ['Меня в детстве один раз открыли. Больше не хочу.', 'They opened me once, as a child. Never again.'],
        ['Она меня протёрла и ничего не спросила. Хорошая.', 'She dusted me and asked no questions. I like her.'],
      ],
      win: [['Это не я. Это другой ящик. Но спасибо.', 'That wasn’t me. Another crate. But thank you.']],
      lose: [['Можно я тут постою?', 'May I just stand here?']],
    },
  },
  lullabeth: {
    name: 'Lullabeth',
    tag: [
      'Няня. Поёт колыбельные. Досыпают до конца не все.',
      'A nanny. Sings lullabies. Not everybody wakes from them.',
    ],
    gender: 'f',
    fav: 7,
    fierce: 1,
    talk: 0.8,
    body: { head: 'bonnet', tall: 1, wide: 0.95, skin: 0xf0c8a8, main: 0x28344a, second: 0xf0f0f4, light: 0xa0d0ff },
    lines: {
      greet: [
        [
          'Баю-баю, тише, мышка, ходит плазма, где мальчишка.',
          'Hush-a-bye, my little mouse, plasma walks about the house.',
        ],
        [
          'Раз, два, три, четыре, пять, кто не спит, иду искать.',
          'One, two, three and four and five, who is still awake? Alive?',
        ],
      ],
      kill: [
        ['Спи, глазок. Спи, другой.', 'Sleep, one eye. Sleep, the other.'],
        ['Вот и бай. Вот и всё.', 'Bye-bye, baby. All done.'],
      ],
      death: [
        ['Кто не спит, тому волчок… ох, волчок…', 'The wolf will come for those who… oh, the wolf…'],
        ['Допоёте без меня…', 'Sing the last verse without me…'],
      ],
      chat: [
        [
          'Ходит сон у колонн, дремлет рельса, дремлет он.',
          'Sleep is walking past the wall, sleep the rail and sleep them all.',
        ],
        [
          'Тётя с ведрышком прошла, всех в совочек подмела.',
          'Auntie with her pail came by, swept up those who wouldn’t lie.',
        ],
      ],
      win: [
        ['Спят усталые ракеты, спят гранаты, спите, дети.', 'Now the rockets are in bed, now the heroes all lie dead.'],
      ],
      lose: [['А мне никто никогда не пел.', 'Nobody ever sang to me.']],
    },
  },
  coombert: {
    name: 'Coombert',
    tag: ['Голубь. Держит крышу. Чужих на крыше не любит.', 'A pigeon. Runs the roof. Doesn’t like strangers on it.'],
    gender: 'n',
    fav: 8,
    fierce: 1.1,
    talk: 0.5,
    body: { head: 'pigeon', tall: 0.88, wide: 1, skin: 0x8a94a8, main: 0x5a6478, second: 0xb0b8c8, light: 0xffa040 },
    lines: {
      greet: [
        ['Слышь. Чья крыша? Моя крыша.', 'Oi. Whose roof? My roof.'],
        ['Курлык, я сказал.', 'Coo, I said.'],
      ],
      kill: [
        ['Гуляй отсюда.', 'Hop it.'],
        ['Курлык, понял?', 'Coo, got it?'],
      ],
      death: [
        ['Пацаны! Наших бьют!', 'Lads! They’re doing one of ours!'],
        ['Перо цело? Перо цело…', 'Is the feather all right? The feather is all right…'],
      ],
      chat: [
        ['Хлеб есть? А если найду?', 'Got any bread? What if I search you?'],
        [
          'Тётю с ведром не трогать. Она зимой кормила.',
          'Nobody touches the lady with the bucket. She fed us in winter.',
        ],
      ],
      win: [['Крыша наша. Разлетелись.', 'Our roof. Fly home.']],
      lose: [['Уважаю. Прилетай, зерно есть.', 'Respect. Drop in, there’s grain.']],
    },
  },
  klavdia: {
    name: 'Klavdia',
    tag: [
      'Моет эти арены одиннадцать лет. Видела все ваши матчи. Играет первый раз в жизни.',
      'Has mopped these arenas for eleven years. Has seen all your matches. Plays for the first time in her life.',
    ],
    gender: 'f',
    fav: 5,
    fierce: 1.1,
    talk: 1,
    body: {
      head: 'kerchief',
      tall: 0.94,
      wide: 1.15,
      skin: 0xe0b090,
      main: 0x3a6ab0,
      second: 0xf0e8d0,
      light: 0x80ffff,
    },
    lines: {
      greet: [
        [
          'Ну, давай, милок. Покажи, чему я тебя научила, пока пол тёрла.',
          'Come on then, love. Show me what you learnt while I did the floor.',
        ],
        ['Куда по мытому? Ладно, сегодня можно.', 'Not on my wet floor. Oh well, tonight you may.'],
      ],
      kill: [
        [
          'Налево бежишь. Все налево бегут. Одиннадцать лет смотрю.',
          'You turn left. They all turn left. Eleven years I’ve watched it.',
        ],
        ['Вставай, вставай, пол холодный.', 'Up, up, that floor is cold.'],
      ],
      death: [
        ['Ох ты! А ну ещё!', 'Oh my! Do that again!'],
        ['Вот это попали! Ай, умница!', 'You hit me! Oh, well done, love!'],
      ],
      chat: [
        ['Меня ведь ни разу не позвали. Я бы пошла.', 'Nobody ever asked me, you know. I’d have come.'],
        [
          'Вот тут, у столба, в девяносто втором один плакал. Теперь чемпион.',
          'Here, by this pillar, somebody cried in ninety-two. He’s a champion now.',
        ],
      ],
      win: [['Выиграла… Это что же, это я выиграла?', 'I won… What, do you mean I have won?']],
      lose: [
        [
          'Вот теперь и помереть не стыдно. Шучу, шучу. Завтра в шесть мыть.',
          'Now I can die happy. Only joking. I mop at six.',
        ],
      ],
    },
  },
} as const satisfies Record<string, BotDef>;

/**
 * Grows by itself with the table. `cries` in `voices.ts` is a `Record` over it, so adding a bot
 * without a cry, or renaming a key on one side alone, fails the type check. `learn` also builds
 * buffer names from these keys, such as `death kelpo`, and whoever plays a cry must use the same
 * form.
 */
export type BotKey = keyof typeof BOTS;
/**
 * `Object.keys` is typed as giving plain strings, hence the cast. The order is that of the table,
 * from `plimsoll` to `klavdia`; a key that looks like a whole number would jump to the front. The
 * array is one object shared by whoever imports it, and it is not read-only: sort or shuffle a
 * copy, or the others see the new order too.
 */
export const botKeys = Object.keys(BOTS) as BotKey[];
