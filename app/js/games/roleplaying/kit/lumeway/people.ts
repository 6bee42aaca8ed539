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
  hair: Hair;
  hairColour: string;
  /** Tips, streaks, or a band in the hair. */
  tint?: string;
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
  sex: 'm' | 'f';
}

export interface Person {
  name: string;
  /** How somebody would describe them who has not asked their name. */
  seen: string;
  about: string;
  look: Look;
}

const skins = {
  pale: '#f6dcc8',
  fair: '#f0c8a4',
  tan: '#d8a074',
  brown: '#a8704a',
  dark: '#7a4a34',
  ash: '#c8c4d8',
} as const;

/** `colours`: hair, eyes, coat, trim and legs; `wears` between blanks, a thing in the hand after `+`, a tint after `~`. */
export function person(
  name: string,
  seen: string,
  about: string,
  [sex, skin, hair, build]: readonly ['m' | 'f', keyof typeof skins, Hair, Look['build']?],
  colours: string,
  things = '',
): Person {
  const [hairColour = '', eyes = '', coat = '', trim = '', legs = ''] = colours
    .split(' ')
    .map((colour) => `#${colour}`);
  const words = things.split(' ').filter(Boolean);
  const marked = (mark: string) => words.find((word) => word.startsWith(mark))?.slice(1);
  const [holds, tint] = [marked('+'), marked('~')];
  const wears = words.filter((word) => !/^[+~]/.test(word));
  const look: Look = { hair, hairColour, skin: skins[skin], eyes, coat, trim, legs, wears, sex };
  return {
    name,
    seen,
    about,
    look: { ...look, ...(build && { build }), ...(holds && { holds }), ...(tint && { tint: `#${tint}` }) },
  };
}

/** Whoever travels on the Express for longer than one stop. */
export const people = {
  trail: person(
    'Пассажир',
    'Человек без чемодана',
    'Билет без даты, чемодан без хозяина. Ручка от чемодана осталась.',
    ['m', 'fair', 'mop'],
    '8a8fa0 e0b040 3c4a6a e8c060 2a2f40',
    'scarf ~c8ccd8 +handle',
  ),
  sabrel: person(
    'Сабрель',
    'Дама с номерком',
    'Сорок человек пытались ей что-то сказать. Зонт забрала, перчатки сняла.',
    ['f', 'pale', 'long', 'slim'],
    '5a2a6e c84a8a 1d151b e8387e 32143e',
    'choker ~ff5ab4 +katana',
  ),
  pellin: person(
    'Пеллин',
    'Девочка, которая едет одна',
    'Едет к бабушке третий год. Бабушка не против, но где она, пока не сказала.',
    ['f', 'fair', 'tails', 'child'],
    'e89050 4a9a6a d84a4a ffe0a0 5a3a4a',
    'bow +hammer',
  ),
  grevald: person(
    'Гревальд',
    'Старик с тростью',
    'Отдал своё имя в ремонт. Мастерская закрылась.',
    ['m', 'pale', 'sweep'],
    'd8d4e0 8a5ac8 2e2440 9a6ad8 1c1828',
    'beard monocle +cane',
  ),
  swiftan: person(
    'Свифтан',
    'Генерал без армии',
    'Армию распустил по домам и с тех пор не знает, кому сказать «вольно».',
    ['m', 'fair', 'tail'],
    'e8d8a0 4a8ae0 e8ecf4 3a6ac8 3a4460',
    'cape +spear',
  ),
  mirrel: person(
    'Миррель',
    'Женщина с кувшинками',
    'Везёт пруд. Частями.',
    ['f', 'pale', 'wave', 'slim'],
    '6ac8a8 2a8a7a d8f0e4 e88ab0 5aa898',
    'flower +orb',
  ),
  wrenna: person(
    'Вренна',
    'Девушка с фотоаппаратом',
    'Снимает только тех, кто отвернулся. Говорит, лица у всех одинаковые.',
    ['f', 'fair', 'bob'],
    'f08ab4 5a7ae0 f4f4fa 6ab8e8 4a5a80',
    'beret +camera',
  ),
  rhaniel: person(
    'Раниэль',
    'Тот, кто не поздоровался',
    'Дал обет молчания на неделю. Неделю не назвал.',
    ['m', 'brown', 'long', 'slim'],
    '2a3a3a 5ae0b8 2c5a54 a0e8cc 1c3430',
    'hood +spear',
  ),
  tibbet: person(
    'Тиббет',
    'Девочка с фонарём на лбу',
    'Роет тоннель до моря. В вагоне это сложнее, чем она думала.',
    ['f', 'tan', 'braid', 'child'],
    '7a5a3a 3a2a1a c89a3a 5a4a3a 4a3a2a',
    'goggles +pick',
  ),
  vessmark: person(
    'Вессмарк',
    'Дежурный по станции',
    'Однофамилец станции. Устал объяснять.',
    ['m', 'pale', 'crop'],
    '3a3450 b08ae0 3c3468 c8a0f0 28244a',
    'cap tie +lantern',
  ),
  thevessmark: person(
    'Тот самый Вессмарк',
    'Мужчина с портрета',
    'Основатель станции. Умер, но не по документам.',
    ['m', 'ash', 'sweep', 'broad'],
    'f0e8d0 e8c050 e8e0c8 c89a3a 8a7a5a',
    'moustache tophat +watch',
  ),
  ilyena: person(
    'Илиена',
    'Проводница',
    'Чай в четыре утра. Никогда не спрашивала билетов: по лицу видно, кому выходить.',
    ['f', 'fair', 'bun'],
    '8a3a2a 5a8a6a 2a5a8a f0c860 1c3a5a',
    'pillbox +tray',
  ),
  fennick: person(
    'Фенник',
    'Пассажир с большими ушами',
    'Слышит, о чём говорят через вагон. Вежливо забывает.',
    ['m', 'tan', 'spiky', 'slim'],
    'e8b870 2ac8b8 5a4a6a 2ac8b8 3a3048',
    'ears scarf +daggers',
  ),
  haldor: person(
    'Хальдор',
    'Человек, которому не холодно',
    'Держит окно открытым. Брат держит его за рукав.',
    ['m', 'pale', 'crop', 'broad'],
    'a0b8d8 4a8ae0 5a7aa8 e8f4ff 3a4a6a',
    'beard furs +shield',
  ),
  sellwyn: person(
    'Селвин',
    'Мальчик с двумя шарфами',
    'Один шарф свой, второй брата. Брату не холодно.',
    ['m', 'pale', 'mop', 'child'],
    'b8d0f0 4a8ae0 8ab0e0 f4f8ff 4a5a80',
    'scarf earmuffs +bell',
  ),
  velia: person(
    'Велия',
    'Женщина со звёздной картой',
    'Знает, где мы. Не знает, зачем.',
    ['f', 'brown', 'wave'],
    '2c2c5a f0c040 28306a f0c860 1c2048',
    'tiara +staff',
  ),
  brakmor: person(
    'Бракмор',
    'Мужчина, который дал слово',
    'Кому и какое, уже не помнит, но держит.',
    ['m', 'dark', 'spiky', 'broad'],
    '5a3a8a c87af0 3a2a5a 9a5ae0 241c3a',
    'patch +greatsword',
  ),
  lutessa: person(
    'Лютесса',
    'Девушка с гитарой без струны',
    'Пятая струна ушла сама. Концерты стали лучше.',
    ['f', 'tan', 'puff'],
    'f05aa0 5ae0f0 3a2a4a f0e05a 5a3a8a',
    'phones +guitar',
  ),
  maelor: person(
    'Маэлор',
    'Садовник с часами',
    'Сажает то, что взойдёт вчера.',
    ['m', 'fair', 'long'],
    '5a8a4a c8a030 3a5a34 d8c060 2c4428',
    'leaves +shears',
  ),
  brosk: person(
    'Броск',
    'Водолаз в отпуске',
    'Достал со дна всё, кроме себя.',
    ['m', 'tan', 'bald', 'broad'],
    'a04a2a 8a3a2a a83a34 f0e8dc 5a2424',
    'beard pearls +anchor',
  ),
  flamlet: person(
    'Фламлет',
    'Парень, который машет всем',
    'Ведёт дневник вслух. Третий год просит подписать.',
    ['m', 'fair', 'spiky', 'slim'],
    'f05a2a f0b030 f0e4d0 e03a2a 5a2a2a',
    'goggles scarf +torch',
  ),
  bladelin: person(
    'Бладелин',
    'Девушка, которая поправляет',
    'Поправляет картины, галстуки, ударения. Нож держит правильно.',
    ['f', 'pale', 'sweep'],
    '3a4a6a 8aa0c0 5a6a8a e8ecf4 3a4a6a',
    'glasses tie +sword',
  ),
  silvette: person(
    'Сильветта',
    'Женщина в серебряном',
    'Играет в шахматы с теми, кто вышел. Ждёт хода.',
    ['f', 'ash', 'bob', 'slim'],
    'e4e8f4 8a5ae0 c0c8dc 7a5ac8 6a7090',
    'earrings +cards',
  ),
  dravick: person(
    'Дравик',
    'Игрок',
    'Поставил обратный билет. Выиграл ещё один туда.',
    ['m', 'fair', 'sweep', 'slim'],
    '2a2028 d83a4a 2a1c2c d8a83a 1c141c',
    'fedora +coin',
  ),
  quillane: person(
    'Квиллана',
    'Дама, которая считает чужие карты',
    'Никогда не играет. Никогда не проигрывает.',
    ['f', 'tan', 'curls'],
    '8a2a3a 3aa88a 3a6a5a e8c878 244038',
    'feather +fan',
  ),
  tamsel: person(
    'Тамсель',
    'Внучка контролёра',
    'Дед пробивал билеты. Она пробивает всё.',
    ['f', 'fair', 'tail'],
    'c86a3a 5a3a2a 8a4a2a e8d0a0 4a2c20',
    'cap +punch',
  ),
  orlec: person(
    'Орлек',
    'Обходчик',
    'Стучит по колёсам и слушает. Колёса жалуются на жизнь.',
    ['m', 'tan', 'crop', 'broad'],
    '4a4038 6a5a4a e07a2a f0f0e0 4a4a50',
    'cap vest +wrench',
  ),
  nerinna: person(
    'Неринна',
    'Настройщица',
    'Везёт рояль по частям. Сейчас едет нота «ля».',
    ['f', 'pale', 'long'],
    '1c1c2a 5a5ae0 1c1c2a f4f4fa 3a3a5a',
    'gloves +fork',
  ),
  galdo: person(
    'Гальдо',
    'Повар вагона-ресторана',
    'В меню одно блюдо. Какое, зависит от тоннеля.',
    ['m', 'brown', 'crop', 'broad'],
    '2c2018 5a3a1a f4f0e8 e05a3a 3a3a44',
    'toque moustache +ladle',
  ),
  pavrin: person(
    'Паврин',
    'Почтальон',
    'Опаздывает с одним письмом. Девять лет.',
    ['m', 'fair', 'curls', 'slim'],
    'd8b060 4aa0c8 3a6ab0 f0d060 28406a',
    'satchel cap +letters',
  ),
  ysmene: person(
    'Исмена',
    'Вдова с телескопом',
    'Муж обещал прислать весточку. Звезда моргнула дважды.',
    ['f', 'dark', 'bun', 'slim'],
    'e8e4f4 f0d870 241c34 b8a0f0 1c1428',
    'veil +telescope',
  ),
  kestrin: person(
    'Кестрин',
    'Девушка с флажками',
    'Сигналит поездам. Иногда просто здоровается.',
    ['f', 'brown', 'tails'],
    '3a2a20 e0b030 e0b830 d83a2a 5a4a2a',
    'kerchief +flags',
  ),
  mirabo: person(
    'Мирабо',
    'Фокусник без кролика',
    'Кролик работает один. Дела у него идут лучше.',
    ['m', 'pale', 'wave', 'slim'],
    '3a1c4a d85ad8 4a2464 f0d0f8 2c1640',
    'tophat moustache +wand',
  ),
  ludvig: person(
    'Людвиг',
    'Человек в пижаме',
    'Проспал свою станцию в среду. Какую среду, не уточняет.',
    ['m', 'pale', 'mop', 'broad'],
    'd8a878 6a8ad0 a8c0f0 f4f4ff 88a0d8',
    'nightcap +pillow',
  ),
  zelna: person(
    'Зельна',
    'Хозяйка потерянных вещей',
    'Помнит каждый зонт в лицо. Людей хуже.',
    ['f', 'tan', 'curls', 'broad'],
    'a8a8b8 5a6a4a 6a5a7a d8c8a0 4a405a',
    'glasses shawl +keys',
  ),
  rufina: person(
    'Руфина',
    'Пожарная на пенсии',
    'Ей тридцать. Пожары кончились раньше.',
    ['f', 'dark', 'crop'],
    'e03a1c f0a020 a02a1c f0d040 3a2020',
    'helmet +axe',
  ),
  ondrell: person(
    'Ондрелл',
    'Скульптор по льду',
    'Лучшие работы не сохранились. Ни одна.',
    ['m', 'ash', 'braid', 'slim'],
    'a8e0f0 3ab0d8 e8f8ff 5ac0e0 6a98b0',
    'apron +chisel',
  ),
  basko: person(
    'Баско',
    'Борец в тесном пиджаке',
    'Обнимает на прощание. Потом просит прощения.',
    ['m', 'brown', 'bald', 'broad'],
    '3a2a20 3a5a3a 4a8a5a f0e0b0 2c4a34',
    'moustache bowtie +fists',
  ),
  lirra: person(
    'Лирра',
    'Девочка с воздушным змеем',
    'Змей летит за поездом. Отстаёт только на поворотах.',
    ['f', 'fair', 'wave', 'child'],
    '8ad0f0 3a7ad0 f0f0a0 5ab0e8 5a80b0',
    'raincoat +kite',
  ),
  vostrik: person(
    'Вострик',
    'Мальчик с рогаткой',
    'Стреляет только по тому, что уже разбито.',
    ['m', 'tan', 'crop', 'child'],
    'c83a1c 3a8a3a 5a7a3a e8c050 4a4a2a',
    'freckles shorts +sling',
  ),
  emmerly: person(
    'Эммерли',
    'Доктор в отпуске',
    'Не лечит. Совсем. Дайте-ка посмотрю.',
    ['f', 'dark', 'sweep'],
    '1c1c24 5ae0d0 f4f8fa 3ac0b0 3a6a70',
    'stethoscope glasses +syringe',
  ),
  dorrin: person(
    'Доррин',
    'Сорок первый караульный',
    'В карауле сорок человек. Он пересчитал и ушёл.',
    ['m', 'fair', 'crop', 'broad'],
    'e0c890 4a6ad8 3a4a8a e8c860 28305a',
    'armour +halberd',
  ),
} as const satisfies Readonly<Record<string, Person>>;

export type PersonId = keyof typeof people;
