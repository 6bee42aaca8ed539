import type { Aim, FactionId, TerrainId } from '../rules/types.ts';

/** All places are shares of the map's width and height. */
type Spot = readonly [x: number, y: number];

export interface MapPlan {
  id: string;
  name: string;
  about: string;
  size: readonly [w: number, h: number];
  seed: number;
  par: number;
  /** The first is the human's. A people of `null` is drawn. */
  lords: readonly { at: Spot; faction: FactionId | null; ruler: string }[];
  villages: readonly { at: Spot; faction: FactionId }[];
  ground: readonly { at: Spot; terrain: TerrainId }[];
  /** When given, all else is sea. */
  islands?: readonly { at: Spot; radius: number }[];
  lakes?: readonly { at: Spot; radius: number }[];
  /** How much of the land is forest and rock, 0 to 1. */
  wild?: number;
  /** The lower half repeats the upper one, turned around: for an even fight. */
  isEven?: boolean;
  aim?: Aim;
  /** Signs beside the first town, for those who have never played. */
  signs?: readonly string[];
  /** A campaign's map: what is told before and after it. */
  story?: readonly [before: string, after: string];
}

const rulers = {
  holm: 'Король Хольм XVI',
  berta: 'Маркграфиня Берта',
  pen: 'Верховный Пень',
  arg: 'Хан Аргамак',
  tihon: 'Отец-настоятель Тихон',
  bog: 'Казначей Водян',
  clock: 'Мастер Полдень',
  goose: 'Барон фон Гусь',
};

export const MAPS: readonly MapPlan[] = [
  // ── The campaign ──
  {
    id: 'neighbour',
    name: 'Сосед справа',
    about: 'Маленькая карта для первой войны. Сосед учится вместе с вами.',
    size: [36, 36],
    seed: 11,
    par: 25,
    lords: [
      { at: [0.22, 0.72], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.25], faction: 'mire', ruler: rulers.goose },
    ],
    villages: [{ at: [0.5, 0.5], faction: 'knight' }],
    ground: [
      { at: [0.2, 0.7], terrain: 'grass' },
      { at: [0.8, 0.25], terrain: 'swamp' },
      { at: [0.3, 0.2], terrain: 'grass' },
      { at: [0.75, 0.8], terrain: 'dirt' },
    ],
    wild: 0.32,
    signs: [
      'Рудник у дома — ваш, если прогнать сторожа. Сегодня рано. Наймите войско, зайдите на пятый день.',
      'Каждый день город строит одно здание. Каждую неделю прибывают новые бойцы.',
    ],
    story: [
      'Барон фон Гусь прислал письмо: ваш забор стоит на его тени. Приложен меч. Дядя, от которого вам достался замок, оставил совет: «Не отвечай письменно».',
      'Барон сдался и попросил подписать забор. На обороте письма нашлась карта: дядин замок был не один. Было восемь. Куда делись остальные, знают соседи.',
    ],
  },
  {
    id: 'ford',
    name: 'Брод без моста',
    about: 'Два берега, два брода и лесной суд, который уже вынес решение.',
    size: [40, 36],
    seed: 23,
    par: 28,
    lords: [
      { at: [0.18, 0.3], faction: 'knight', ruler: 'Вы' },
      { at: [0.82, 0.7], faction: 'wood', ruler: rulers.pen },
    ],
    villages: [
      { at: [0.2, 0.8], faction: 'knight' },
      { at: [0.8, 0.22], faction: 'wood' },
    ],
    ground: [
      { at: [0.2, 0.5], terrain: 'grass' },
      { at: [0.8, 0.6], terrain: 'grass' },
      { at: [0.5, 0.1], terrain: 'dirt' },
      { at: [0.55, 0.9], terrain: 'swamp' },
    ],
    lakes: [
      { at: [0.5, 0.12], radius: 0.12 },
      { at: [0.5, 0.5], radius: 0.13 },
      { at: [0.5, 0.88], radius: 0.12 },
    ],
    wild: 0.34,
    story: [
      'Второй дядин замок по суду отошёл лесу. Суд состоял из пня, совы и лисы, которая вела протокол и заметала следы.',
      'Решение отменено: судья пророс в землю и не явился. В дупле нашли опись имущества. Третий замок унесли. Целиком.',
    ],
  },
  {
    id: 'dust',
    name: 'Пыль впереди коня',
    about: 'Степь быстра. Три недели на то, чтобы не дать ей разогнаться.',
    size: [44, 44],
    seed: 35,
    par: 32,
    lords: [
      { at: [0.2, 0.2], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.8], faction: 'steppe', ruler: rulers.arg },
    ],
    villages: [
      { at: [0.8, 0.2], faction: 'steppe' },
      { at: [0.2, 0.8], faction: 'knight' },
      { at: [0.5, 0.5], faction: 'guild' },
    ],
    ground: [
      { at: [0.2, 0.2], terrain: 'grass' },
      { at: [0.8, 0.75], terrain: 'sand' },
      { at: [0.5, 0.5], terrain: 'dirt' },
      { at: [0.85, 0.2], terrain: 'sand' },
      { at: [0.2, 0.85], terrain: 'grass' },
    ],
    wild: 0.24,
    story: [
      'Третий замок стоит теперь в степи на колёсах. Хан Аргамак уверяет, что замок прискакал сам и остаться решил тоже сам.',
      'Замок вернули, колёса оставили: пригодятся. Хан признался, что четвёртый видел у прихожан. Те говорят шёпотом и никогда не отпираются. От чего — не уточняют.',
    ],
  },
  {
    id: 'bells',
    name: 'Семь тихих колоколов',
    about: 'Три лорда и один приход, где прихожан всё больше.',
    size: [48, 48],
    seed: 47,
    par: 38,
    lords: [
      { at: [0.18, 0.8], faction: 'knight', ruler: 'Вы' },
      { at: [0.5, 0.16], faction: 'parish', ruler: rulers.tihon },
      { at: [0.83, 0.78], faction: 'guild', ruler: rulers.clock },
    ],
    villages: [
      { at: [0.2, 0.3], faction: 'parish' },
      { at: [0.8, 0.3], faction: 'guild' },
      { at: [0.5, 0.62], faction: 'knight' },
    ],
    ground: [
      { at: [0.2, 0.8], terrain: 'grass' },
      { at: [0.5, 0.15], terrain: 'snow' },
      { at: [0.85, 0.75], terrain: 'dirt' },
      { at: [0.5, 0.6], terrain: 'grass' },
      { at: [0.15, 0.3], terrain: 'snow' },
    ],
    wild: 0.34,
    story: [
      'Четвёртый замок отдали приходу под склад. Что хранят на складе, стало ясно ночью, когда оно пошло в обход.',
      'Склад опустел, колокола молчат. Пономарь передал вам дядину шкатулку, запертую на замок, который открывается с моря.',
    ],
  },
  {
    id: 'isles',
    name: 'Острова Кому Нужнее',
    about: 'Между вами и врагом вода. Лодка стоит дня, высадка — ещё дня.',
    size: [52, 48],
    seed: 59,
    par: 45,
    lords: [
      { at: [0.2, 0.28], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.7], faction: 'mire', ruler: rulers.bog },
    ],
    villages: [
      { at: [0.22, 0.78], faction: 'wood' },
      { at: [0.78, 0.2], faction: 'guild' },
    ],
    ground: [
      { at: [0.2, 0.28], terrain: 'grass' },
      { at: [0.8, 0.7], terrain: 'swamp' },
      { at: [0.22, 0.78], terrain: 'grass' },
      { at: [0.78, 0.2], terrain: 'sand' },
    ],
    islands: [
      { at: [0.22, 0.28], radius: 0.21 },
      { at: [0.78, 0.7], radius: 0.21 },
      { at: [0.22, 0.8], radius: 0.15 },
      { at: [0.78, 0.2], radius: 0.15 },
    ],
    wild: 0.24,
    story: [
      'Дядя любил море и прятал от него замки на островах. Болотная Казна нашла один и считает его теперь своим дном.',
      'В шкатулке лежал компас без севера и записка: «Если читаешь это, ты догадался приплыть. Остальное закопано».',
    ],
  },
  {
    id: 'spade',
    name: 'Копать здесь',
    about: 'Побеждает тот, кто первым выкопает корону. Обелиски знают где.',
    size: [52, 52],
    seed: 61,
    par: 40,
    lords: [
      { at: [0.2, 0.5], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.2], faction: 'wood', ruler: rulers.pen },
      { at: [0.8, 0.82], faction: 'parish', ruler: rulers.tihon },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'mire' },
      { at: [0.3, 0.15], faction: 'knight' },
      { at: [0.3, 0.85], faction: 'knight' },
    ],
    ground: [
      { at: [0.2, 0.5], terrain: 'grass' },
      { at: [0.8, 0.2], terrain: 'grass' },
      { at: [0.8, 0.8], terrain: 'snow' },
      { at: [0.5, 0.5], terrain: 'swamp' },
      { at: [0.3, 0.9], terrain: 'sand' },
    ],
    wild: 0.3,
    aim: { kind: 'relic', text: 'Выкопайте Первую корону раньше других. Или останьтесь один.' },
    story: [
      'Закопано, оказывается, было не золото, а то, из-за чего всё началось. Лопаты в округе подорожали втрое.',
      'Корона оказалась мала. Зато внутри выцарапано: «Седьмой замок держит тот, кто мне больше всех должен».',
    ],
  },
  {
    id: 'debt',
    name: 'Город Должников',
    about: 'Возьмите город посреди карты. Все остальные хотят того же.',
    size: [56, 56],
    seed: 73,
    par: 36,
    lords: [
      { at: [0.16, 0.18], faction: 'knight', ruler: 'Вы' },
      { at: [0.84, 0.18], faction: 'steppe', ruler: rulers.arg },
      { at: [0.84, 0.84], faction: 'guild', ruler: rulers.clock },
      { at: [0.16, 0.84], faction: 'mire', ruler: rulers.bog },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'guild' },
      { at: [0.5, 0.14], faction: 'wood' },
      { at: [0.5, 0.88], faction: 'parish' },
    ],
    ground: [
      { at: [0.16, 0.18], terrain: 'grass' },
      { at: [0.84, 0.18], terrain: 'sand' },
      { at: [0.84, 0.84], terrain: 'dirt' },
      { at: [0.16, 0.84], terrain: 'swamp' },
      { at: [0.5, 0.5], terrain: 'grass' },
    ],
    wild: 0.3,
    aim: { kind: 'town', text: 'Займите Город Должников посреди карты раньше других.' },
    story: [
      'Больше всех дяде задолжал целый город. Он заперся изнутри и делает вид, что никого нет дома.',
      'Город открыл ворота и казну. Казна была пуста, но в книге долгов стояла последняя строка: ваша собственная подпись. Детская.',
    ],
  },
  {
    id: 'uncle',
    name: 'Дядя',
    about: 'Последняя карта. Три соседа, один родственник.',
    size: [64, 64],
    seed: 89,
    par: 55,
    lords: [
      { at: [0.15, 0.85], faction: 'knight', ruler: 'Вы' },
      { at: [0.85, 0.85], faction: 'parish', ruler: rulers.tihon },
      { at: [0.15, 0.15], faction: 'wood', ruler: rulers.pen },
      { at: [0.85, 0.15], faction: 'knight', ruler: 'Дядя' },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'guild' },
      { at: [0.5, 0.86], faction: 'steppe' },
      { at: [0.14, 0.5], faction: 'mire' },
      { at: [0.86, 0.5], faction: 'knight' },
    ],
    ground: [
      { at: [0.15, 0.85], terrain: 'grass' },
      { at: [0.85, 0.85], terrain: 'snow' },
      { at: [0.15, 0.15], terrain: 'grass' },
      { at: [0.85, 0.15], terrain: 'dirt' },
      { at: [0.5, 0.5], terrain: 'sand' },
    ],
    lakes: [{ at: [0.38, 0.4], radius: 0.08 }],
    wild: 0.32,
    story: [
      'В восьмом замке горел свет. На стене стоял дядя, живой, в халате. Он крикнул, что завещание было учебным и что вы отлично справились. А теперь — экзамен.',
      'Дядя сдал ключи, халат и тайну: замков было девять. Девятый он строил из песка, когда ему было шесть. С него, говорит, всё и началось. Вечером вы пошли посмотреть на прибой.',
    ],
  },
  // ── For an evening ──
  {
    id: 'duel',
    name: 'Зеркало',
    about: 'Две одинаковые половины. Виноватых, кроме себя, искать негде.',
    size: [36, 36],
    seed: 97,
    par: 28,
    lords: [
      { at: [0.25, 0.2], faction: null, ruler: 'Вы' },
      { at: [0.75, 0.8], faction: null, ruler: rulers.berta },
    ],
    villages: [{ at: [0.8, 0.3], faction: 'knight' }],
    ground: [
      { at: [0.25, 0.2], terrain: 'grass' },
      { at: [0.8, 0.3], terrain: 'dirt' },
      { at: [0.5, 0.5], terrain: 'grass' },
    ],
    wild: 0.3,
    isEven: true,
  },
  {
    id: 'cross',
    name: 'Четыре угла',
    about: 'Четыре лорда, посередине то, чего хватит на одного.',
    size: [60, 60],
    seed: 101,
    par: 50,
    lords: [
      { at: [0.16, 0.16], faction: null, ruler: 'Вы' },
      { at: [0.84, 0.16], faction: null, ruler: rulers.arg },
      { at: [0.84, 0.84], faction: null, ruler: rulers.berta },
      { at: [0.16, 0.84], faction: null, ruler: rulers.bog },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'knight' },
      { at: [0.5, 0.16], faction: 'steppe' },
      { at: [0.5, 0.84], faction: 'mire' },
    ],
    ground: [
      { at: [0.16, 0.16], terrain: 'grass' },
      { at: [0.84, 0.16], terrain: 'sand' },
      { at: [0.84, 0.84], terrain: 'snow' },
      { at: [0.16, 0.84], terrain: 'swamp' },
      { at: [0.5, 0.5], terrain: 'dirt' },
    ],
    wild: 0.32,
  },
  {
    id: 'archipelago',
    name: 'Большая Вода',
    about: 'Четыре лорда, семь островов и очередь на верфь.',
    size: [60, 60],
    seed: 113,
    par: 65,
    lords: [
      { at: [0.17, 0.2], faction: null, ruler: 'Вы' },
      { at: [0.83, 0.2], faction: null, ruler: rulers.bog },
      { at: [0.83, 0.8], faction: null, ruler: rulers.clock },
      { at: [0.17, 0.8], faction: null, ruler: rulers.berta },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'mire' },
      { at: [0.5, 0.12], faction: 'guild' },
      { at: [0.5, 0.88], faction: 'wood' },
    ],
    ground: [
      { at: [0.17, 0.2], terrain: 'grass' },
      { at: [0.83, 0.2], terrain: 'swamp' },
      { at: [0.83, 0.8], terrain: 'dirt' },
      { at: [0.17, 0.8], terrain: 'grass' },
      { at: [0.5, 0.5], terrain: 'sand' },
    ],
    islands: [
      { at: [0.18, 0.2], radius: 0.16 },
      { at: [0.82, 0.2], radius: 0.16 },
      { at: [0.82, 0.8], radius: 0.16 },
      { at: [0.18, 0.8], radius: 0.16 },
      { at: [0.5, 0.5], radius: 0.14 },
      { at: [0.5, 0.12], radius: 0.1 },
      { at: [0.5, 0.88], radius: 0.1 },
    ],
    wild: 0.22,
  },
  {
    id: 'long',
    name: 'Длинная зима',
    about: 'Большая карта для тех, кто сказал «ещё один ход» в девять вечера.',
    size: [72, 64],
    seed: 127,
    par: 60,
    lords: [
      { at: [0.14, 0.5], faction: null, ruler: 'Вы' },
      { at: [0.5, 0.14], faction: null, ruler: rulers.pen },
      { at: [0.86, 0.5], faction: null, ruler: rulers.tihon },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'parish' },
      { at: [0.2, 0.18], faction: 'wood' },
      { at: [0.82, 0.16], faction: 'guild' },
      { at: [0.5, 0.86], faction: 'steppe' },
    ],
    ground: [
      { at: [0.14, 0.5], terrain: 'snow' },
      { at: [0.5, 0.14], terrain: 'grass' },
      { at: [0.86, 0.5], terrain: 'snow' },
      { at: [0.5, 0.55], terrain: 'snow' },
      { at: [0.5, 0.9], terrain: 'dirt' },
    ],
    lakes: [{ at: [0.3, 0.75], radius: 0.07 }],
    wild: 0.32,
  },
];

export const CAMPAIGN: readonly MapPlan[] = MAPS.filter(({ story }) => story);
export const mapPlan = (id: string): MapPlan | undefined => MAPS.find((plan) => plan.id === id);
