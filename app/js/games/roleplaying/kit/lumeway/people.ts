/**
 * Turns a terse table of travellers into full records with a name, a first impression, a short
 * text and a look. Each entry goes through `person` while the module loads: it cuts the colours
 * and things at their blanks, finds the skin tone by its name and puts the parts together as a
 * `Look`. Entries are written in the shape of `Told` and come out in the shape of `Person`. The
 * compiler checks the words in `body`, but not what stands inside the two strings, so a slip there
 * shows only in the finished look.
 */
export type Hair =
  | 'crop'
  | 'bob'
  | 'long'
  | 'tails'
  | 'tail'
  | 'braid'
  | 'bun'
  | 'spiky'
  | 'curls'
  | 'wave'
  | 'mop'
  | 'bald'
  | 'puff'
  | 'sweep';

/** What makes a person known from afar. Colours are `#rrggbb`. */
export interface Look {
  /**
   * One of a closed set of words, so a new hairstyle has to be added to `Hair` before an entry can
   * use it.
   */
  hair: Hair;
  /**
   * Present even for the bald: `brosk` and `basko` give one too, because the five colours are told
   * apart by their position alone.
   */
  hairColour: string;
  /** Tips, streaks, or a band in the hair. */
  tint?: string;
  /**
   * The colour itself, already looked up in `skins`, not the name of the tone.
   */
  skin: string;
  eyes: string;
  coat: string;
  trim: string;
  legs: string;
  /** A child is small, a giant is broad. */
  build?: 'child' | 'slim' | 'broad';
  /** Hat, glasses and whatever else one would describe to a policeman. */
  wears: readonly string[];
  /** In the hand. */
  holds?: string;
  /**
   * Comes from the first place in `body` and is copied as it stands. Nothing here derives hair,
   * build or clothes from it.
   */
  sex: 'm' | 'f';
}

/**
 * The finished record. It does not carry its own key, so code that needs to know which person it
 * holds must keep the `PersonId` beside it.
 */
export interface Person {
  /**
   * Text to show, not something to look a person up by; the key in `people` does that. `vessmark`
   * and `thevessmark` have names that differ by only a few words.
   */
  name: string;
  /** How somebody would describe them who has not asked their name. */
  seen: string;
  about: string;
  /**
   * Put together by `person` from `body`, `colours` and `things`, so it is changed by editing
   * those three in the table.
   */
  look: Look;
}

/**
 * Skin tones by name. `as const` keeps the names as literal types, so a misspelt tone in `body`
 * does not compile. The values carry their `#`, while the colours in the table are written without
 * one.
 */
const skins = {
  pale: '#f6dcc8',
  fair: '#f0c8a4',
  tan: '#d8a074',
  brown: '#a8704a',
  dark: '#7a4a34',
  ash: '#c8c4d8',
} as const;

/**
 * The shorthand of the table. `name`, `seen` and `about` pass through unchanged, and the other
 * three are taken apart by `person`.
 */
interface Told {
  name: string;
  seen: string;
  about: string;
  /**
   * Told apart by position. The build may be left out, as in `trail`, and the finished look then
   * has no `build` at all rather than a default one.
   */
  body: readonly [sex: 'm' | 'f', skin: keyof typeof skins, hair: Hair, build?: Look['build']];
  /** Hair, eyes, coat, trim and legs. */
  colours: string;
  /** What is worn, between blanks, a thing in the hand after `+`, a tint after `~`. */
  things?: string;
}
/**
 * Pure: it reads only its argument and `skins`, and builds a new object each time. Nothing is
 * thrown for bad text; a wrong word or colour simply ends up in the look.
 */
export function person({ name, seen, about, body, colours, things = '' }: Told): Person {
  const [sex, skin, hair, build] = body;
  // Order decides what a colour is for. In `trail`, `8a8fa0` becomes the hair colour `#8a8fa0` and
  // the last, `2a2f40`, the legs. Blanks must be single, since a doubled one would make an empty
  // piece that turns into a bare `#` and shifts the colours after it. Anything past the fifth is
  // dropped.
  const [hairColour = '', eyes = '', coat = '', trim = '', legs = ''] = colours
    .split(' ')
    .map((colour) => `#${colour}`);
  // Splitting text without words still yields one empty piece. The filter removes it, and also
  // forgives doubled blanks, so that `wears` never holds an empty word.
  const words = things.split(' ').filter(Boolean);
  // Finds the first word with this mark and cuts the mark off: `+katana` gives `katana`. Without
  // such a word the result is undefined. A second word with the same mark is lost, because `wears`
  // leaves out all marked ones.
  const marked = (mark: string) => words.find((word) => word.startsWith(mark))?.slice(1);
  const [holds, tint] = [marked('+'), marked('~')];
  // Unmarked words keep the order in which they are written. `choker ~ff5ab4 +katana` leaves just
  // `choker`.
  const wears = words.filter((word) => !/^[+~]/.test(word));
  // The part that every look has. `build`, `holds` and `tint` are optional and are added below
  // only if they were given.
  const look: Look = { hair, hairColour, skin: skins[skin], eyes, coat, trim, legs, wears, sex };
  // Spreading an undefined value adds no key, so an optional field that was not given is absent
  // instead of present and undefined. A mark with nothing after it counts as not given. The tint
  // gets its `#` here, as it did not pass through the mapping of the five colours: `~c8ccd8` ends
  // as `#c8ccd8`.
  return {
    name,
    seen,
    about,
    look: { ...look, ...(build && { build }), ...(holds && { holds }), ...(tint && { tint: `#${tint}` }) },
  };
}

/** Whoever travels on the Express for longer than one stop. */
export const people = {
  trail: person({
    name: 'Пассажир',
    seen: 'Человек без чемодана',
    about: 'Билет без даты, чемодан без хозяина. Ручка от чемодана осталась.',
    body: ['m', 'fair', 'mop'],
    colours: '8a8fa0 e0b040 3c4a6a e8c060 2a2f40',
    things: 'scarf ~c8ccd8 +handle',
  }),
  sabrel: person({
    name: 'Сабрель',
    seen: 'Дама с номерком',
    about: 'Сорок человек пытались ей что-то сказать. Зонт забрала, перчатки сняла.',
    body: ['f', 'pale', 'long', 'slim'],
    colours: '5a2a6e c84a8a 1d151b e8387e 32143e',
    things: 'choker ~ff5ab4 +katana',
  }),
  pellin: person({
    name: 'Пеллин',
    seen: 'Девочка, которая едет одна',
    about: 'Едет к бабушке третий год. Бабушка не против, но где она, пока не сказала.',
    body: ['f', 'fair', 'tails', 'child'],
    colours: 'e89050 4a9a6a d84a4a ffe0a0 5a3a4a',
    things: 'bow +hammer',
  }),
  grevald: person({
    name: 'Гревальд',
    seen: 'Старик с тростью',
    about: 'Отдал своё имя в ремонт. Мастерская закрылась.',
    body: ['m', 'pale', 'sweep'],
    colours: 'd8d4e0 8a5ac8 2e2440 9a6ad8 1c1828',
    things: 'beard monocle +cane',
  }),
  swiftan: person({
    name: 'Свифтан',
    seen: 'Генерал без армии',
    about: 'Армию распустил по домам и с тех пор не знает, кому сказать «вольно».',
    body: ['m', 'fair', 'tail'],
    colours: 'e8d8a0 4a8ae0 e8ecf4 3a6ac8 3a4460',
    things: 'cape +spear',
  }),
  mirrel: person({
    name: 'Миррель',
    seen: 'Женщина с кувшинками',
    about: 'Везёт пруд. Частями.',
    body: ['f', 'pale', 'wave', 'slim'],
    colours: '6ac8a8 2a8a7a d8f0e4 e88ab0 5aa898',
    things: 'flower +orb',
  }),
  wrenna: person({
    name: 'Вренна',
    seen: 'Девушка с фотоаппаратом',
    about: 'Снимает только тех, кто отвернулся. Говорит, лица у всех одинаковые.',
    body: ['f', 'fair', 'bob'],
    colours: 'f08ab4 5a7ae0 f4f4fa 6ab8e8 4a5a80',
    things: 'beret +camera',
  }),
  rhaniel: person({
    name: 'Раниэль',
    seen: 'Тот, кто не поздоровался',
    about: 'Дал обет молчания на неделю. Неделю не назвал.',
    body: ['m', 'brown', 'long', 'slim'],
    colours: '2a3a3a 5ae0b8 2c5a54 a0e8cc 1c3430',
    things: 'hood +spear',
  }),
  tibbet: person({
    name: 'Тиббет',
    seen: 'Девочка с фонарём на лбу',
    about: 'Роет тоннель до моря. В вагоне это сложнее, чем она думала.',
    body: ['f', 'tan', 'braid', 'child'],
    colours: '7a5a3a 3a2a1a c89a3a 5a4a3a 4a3a2a',
    things: 'goggles +pick',
  }),
  vessmark: person({
    name: 'Вессмарк',
    seen: 'Дежурный по станции',
    about: 'Однофамилец станции. Устал объяснять.',
    body: ['m', 'pale', 'crop'],
    colours: '3a3450 b08ae0 3c3468 c8a0f0 28244a',
    things: 'cap tie +lantern',
  }),
  thevessmark: person({
    name: 'Тот самый Вессмарк',
    seen: 'Мужчина с портрета',
    about: 'Основатель станции. Умер, но не по документам.',
    body: ['m', 'ash', 'sweep', 'broad'],
    colours: 'f0e8d0 e8c050 e8e0c8 c89a3a 8a7a5a',
    things: 'moustache tophat +watch',
  }),
  ilyena: person({
    name: 'Илиена',
    seen: 'Проводница',
    about: 'Чай в четыре утра. Никогда не спрашивала билетов: по лицу видно, кому выходить.',
    body: ['f', 'fair', 'bun'],
    colours: '8a3a2a 5a8a6a 2a5a8a f0c860 1c3a5a',
    things: 'pillbox +tray',
  }),
  fennick: person({
    name: 'Фенник',
    seen: 'Пассажир с большими ушами',
    about: 'Слышит, о чём говорят через вагон. Вежливо забывает.',
    body: ['m', 'tan', 'spiky', 'slim'],
    colours: 'e8b870 2ac8b8 5a4a6a 2ac8b8 3a3048',
    things: 'ears scarf +daggers',
  }),
  haldor: person({
    name: 'Хальдор',
    seen: 'Человек, которому не холодно',
    about: 'Держит окно открытым. Брат держит его за рукав.',
    body: ['m', 'pale', 'crop', 'broad'],
    colours: 'a0b8d8 4a8ae0 5a7aa8 e8f4ff 3a4a6a',
    things: 'beard furs +shield',
  }),
  sellwyn: person({
    name: 'Селвин',
    seen: 'Мальчик с двумя шарфами',
    about: 'Один шарф свой, второй брата. Брату не холодно.',
    body: ['m', 'pale', 'mop', 'child'],
    colours: 'b8d0f0 4a8ae0 8ab0e0 f4f8ff 4a5a80',
    things: 'scarf earmuffs +bell',
  }),
  velia: person({
    name: 'Велия',
    seen: 'Женщина со звёздной картой',
    about: 'Знает, где мы. Не знает, зачем.',
    body: ['f', 'brown', 'wave'],
    colours: '2c2c5a f0c040 28306a f0c860 1c2048',
    things: 'tiara +staff',
  }),
  brakmor: person({
    name: 'Бракмор',
    seen: 'Мужчина, который дал слово',
    about: 'Кому и какое, уже не помнит, но держит.',
    body: ['m', 'dark', 'spiky', 'broad'],
    colours: '5a3a8a c87af0 3a2a5a 9a5ae0 241c3a',
    things: 'patch +greatsword',
  }),
  lutessa: person({
    name: 'Лютесса',
    seen: 'Девушка с гитарой без струны',
    about: 'Пятая струна ушла сама. Концерты стали лучше.',
    body: ['f', 'tan', 'puff'],
    colours: 'f05aa0 5ae0f0 3a2a4a f0e05a 5a3a8a',
    things: 'phones +guitar',
  }),
  maelor: person({
    name: 'Маэлор',
    seen: 'Садовник с часами',
    about: 'Сажает то, что взойдёт вчера.',
    body: ['m', 'fair', 'long'],
    colours: '5a8a4a c8a030 3a5a34 d8c060 2c4428',
    things: 'leaves +shears',
  }),
  brosk: person({
    name: 'Броск',
    seen: 'Водолаз в отпуске',
    about: 'Достал со дна всё, кроме себя.',
    body: ['m', 'tan', 'bald', 'broad'],
    colours: 'a04a2a 8a3a2a a83a34 f0e8dc 5a2424',
    things: 'beard pearls +anchor',
  }),
  flamlet: person({
    name: 'Фламлет',
    seen: 'Парень, который машет всем',
    about: 'Ведёт дневник вслух. Третий год просит подписать.',
    body: ['m', 'fair', 'spiky', 'slim'],
    colours: 'f05a2a f0b030 f0e4d0 e03a2a 5a2a2a',
    things: 'goggles scarf +torch',
  }),
  bladelin: person({
    name: 'Бладелин',
    seen: 'Девушка, которая поправляет',
    about: 'Поправляет картины, галстуки, ударения. Нож держит правильно.',
    body: ['f', 'pale', 'sweep'],
    colours: '3a4a6a 8aa0c0 5a6a8a e8ecf4 3a4a6a',
    things: 'glasses tie +sword',
  }),
  silvette: person({
    name: 'Сильветта',
    seen: 'Женщина в серебряном',
    about: 'Играет в шахматы с теми, кто вышел. Ждёт хода.',
    body: ['f', 'ash', 'bob', 'slim'],
    colours: 'e4e8f4 8a5ae0 c0c8dc 7a5ac8 6a7090',
    things: 'earrings +cards',
  }),
  dravick: person({
    name: 'Дравик',
    seen: 'Игрок',
    about: 'Поставил обратный билет. Выиграл ещё один туда.',
    body: ['m', 'fair', 'sweep', 'slim'],
    colours: '2a2028 d83a4a 2a1c2c d8a83a 1c141c',
    things: 'fedora +coin',
  }),
  quillane: person({
    name: 'Квиллана',
    seen: 'Дама, которая считает чужие карты',
    about: 'Никогда не играет. Никогда не проигрывает.',
    body: ['f', 'tan', 'curls'],
    colours: '8a2a3a 3aa88a 3a6a5a e8c878 244038',
    things: 'feather +fan',
  }),
  tamsel: person({
    name: 'Тамсель',
    seen: 'Внучка контролёра',
    about: 'Дед пробивал билеты. Она пробивает всё.',
    body: ['f', 'fair', 'tail'],
    colours: 'c86a3a 5a3a2a 8a4a2a e8d0a0 4a2c20',
    things: 'cap +punch',
  }),
  orlec: person({
    name: 'Орлек',
    seen: 'Обходчик',
    about: 'Стучит по колёсам и слушает. Колёса жалуются на жизнь.',
    body: ['m', 'tan', 'crop', 'broad'],
    colours: '4a4038 6a5a4a e07a2a f0f0e0 4a4a50',
    things: 'cap vest +wrench',
  }),
  nerinna: person({
    name: 'Неринна',
    seen: 'Настройщица',
    about: 'Везёт рояль по частям. Сейчас едет нота «ля».',
    body: ['f', 'pale', 'long'],
    colours: '1c1c2a 5a5ae0 1c1c2a f4f4fa 3a3a5a',
    things: 'gloves +fork',
  }),
  galdo: person({
    name: 'Гальдо',
    seen: 'Повар вагона-ресторана',
    about: 'В меню одно блюдо. Какое, зависит от тоннеля.',
    body: ['m', 'brown', 'crop', 'broad'],
    colours: '2c2018 5a3a1a f4f0e8 e05a3a 3a3a44',
    things: 'toque moustache +ladle',
  }),
  pavrin: person({
    name: 'Паврин',
    seen: 'Почтальон',
    about: 'Опаздывает с одним письмом. Девять лет.',
    body: ['m', 'fair', 'curls', 'slim'],
    colours: 'd8b060 4aa0c8 3a6ab0 f0d060 28406a',
    things: 'satchel cap +letters',
  }),
  ysmene: person({
    name: 'Исмена',
    seen: 'Вдова с телескопом',
    about: 'Муж обещал прислать весточку. Звезда моргнула дважды.',
    body: ['f', 'dark', 'bun', 'slim'],
    colours: 'e8e4f4 f0d870 241c34 b8a0f0 1c1428',
    things: 'veil +telescope',
  }),
  kestrin: person({
    name: 'Кестрин',
    seen: 'Девушка с флажками',
    about: 'Сигналит поездам. Иногда просто здоровается.',
    body: ['f', 'brown', 'tails'],
    colours: '3a2a20 e0b030 e0b830 d83a2a 5a4a2a',
    things: 'kerchief +flags',
  }),
  mirabo: person({
    name: 'Мирабо',
    seen: 'Фокусник без кролика',
    about: 'Кролик работает один. Дела у него идут лучше.',
    body: ['m', 'pale', 'wave', 'slim'],
    colours: '3a1c4a d85ad8 4a2464 f0d0f8 2c1640',
    things: 'tophat moustache +wand',
  }),
  ludvig: person({
    name: 'Людвиг',
    seen: 'Человек в пижаме',
    about: 'Проспал свою станцию в среду. Какую среду, не уточняет.',
    body: ['m', 'pale', 'mop', 'broad'],
    colours: 'd8a878 6a8ad0 a8c0f0 f4f4ff 88a0d8',
    things: 'nightcap +pillow',
  }),
  zelna: person({
    name: 'Зельна',
    seen: 'Хозяйка потерянных вещей',
    about: 'Помнит каждый зонт в лицо. Людей хуже.',
    body: ['f', 'tan', 'curls', 'broad'],
    colours: 'a8a8b8 5a6a4a 6a5a7a d8c8a0 4a405a',
    things: 'glasses shawl +keys',
  }),
  rufina: person({
    name: 'Руфина',
    seen: 'Пожарная на пенсии',
    about: 'Ей тридцать. Пожары кончились раньше.',
    body: ['f', 'dark', 'crop'],
    colours: 'e03a1c f0a020 a02a1c f0d040 3a2020',
    things: 'helmet +axe',
  }),
  ondrell: person({
    name: 'Ондрелл',
    seen: 'Скульптор по льду',
    about: 'Лучшие работы не сохранились. Ни одна.',
    body: ['m', 'ash', 'braid', 'slim'],
    colours: 'a8e0f0 3ab0d8 e8f8ff 5ac0e0 6a98b0',
    things: 'apron +chisel',
  }),
  basko: person({
    name: 'Баско',
    seen: 'Борец в тесном пиджаке',
    about: 'Обнимает на прощание. Потом просит прощения.',
    body: ['m', 'brown', 'bald', 'broad'],
    colours: '3a2a20 3a5a3a 4a8a5a f0e0b0 2c4a34',
    things: 'moustache bowtie +fists',
  }),
  lirra: person({
    name: 'Лирра',
    seen: 'Девочка с воздушным змеем',
    about: 'Змей летит за поездом. Отстаёт только на поворотах.',
    body: ['f', 'fair', 'wave', 'child'],
    colours: '8ad0f0 3a7ad0 f0f0a0 5ab0e8 5a80b0',
    things: 'raincoat +kite',
  }),
  vostrik: person({
    name: 'Вострик',
    seen: 'Мальчик с рогаткой',
    about: 'Стреляет только по тому, что уже разбито.',
    body: ['m', 'tan', 'crop', 'child'],
    colours: 'c83a1c 3a8a3a 5a7a3a e8c050 4a4a2a',
    things: 'freckles shorts +sling',
  }),
  emmerly: person({
    name: 'Эммерли',
    seen: 'Доктор в отпуске',
    about: 'Не лечит. Совсем. Дайте-ка посмотрю.',
    body: ['f', 'dark', 'sweep'],
    colours: '1c1c24 5ae0d0 f4f8fa 3ac0b0 3a6a70',
    things: 'stethoscope glasses +syringe',
  }),
  dorrin: person({
    name: 'Доррин',
    seen: 'Сорок первый караульный',
    about: 'В карауле сорок человек. Он пересчитал и ушёл.',
    body: ['m', 'fair', 'crop', 'broad'],
    colours: 'e0c890 4a6ad8 3a4a8a e8c860 28305a',
    things: 'armour +halberd',
  }),
} as const satisfies Readonly<Record<string, Person>>;

/**
 * The union of the table's keys. It works because `satisfies` checks the entries without widening
 * the table to a record of any string. A new entry joins the type by itself, and a renamed key
 * makes code that still uses the old one through this type fail to compile.
 */
export type PersonId = keyof typeof people;
