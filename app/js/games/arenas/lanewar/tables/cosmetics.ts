import type { TextPair } from '#shell/texts.ts';

export const SLOT_ORDER = ['weapon', 'head', 'back'] as const;
export type CosmeticSlot = (typeof SLOT_ORDER)[number];

export const RARITY = {
  plain: { weight: 60, color: '#b8c4d0', name: ['обычное', 'common'] as TextPair },
  fine: { weight: 28, color: '#60b0ff', name: ['приличное', 'decent'] as TextPair },
  grand: { weight: 10, color: '#d070ff', name: ['парадное', 'Sunday best'] as TextPair },
  wonder: { weight: 2, color: '#ffb030', name: ['небывалое', 'unheard of'] as TextPair },
};
export type Rarity = keyof typeof RARITY;
export const RARITY_ORDER: readonly Rarity[] = ['plain', 'fine', 'grand', 'wonder'];
export const HERO_BIAS = 0.7;

export interface Cosmetic {
  id: string;
  hero: string;
  slot: CosmeticSlot;
  /** The variant of the figure. */
  variant: string;
  colours: readonly string[];
  rarity: Rarity;
  name: TextPair;
}

type Row = readonly [variant: string, colours: string, rarity: Rarity, ru: string, en: string];
type Wardrobe = Readonly<Record<CosmeticSlot, readonly [Row, Row, Row]>>;

/** Three for each hand, head and back. */
const wardrobes: Readonly<Record<string, Wardrobe>> = {
  tharok: {
    weapon: [
      ['double', '', 'fine', 'Топор «И нашим, и вашим»', '"Both Sides" Axe'],
      ['bone', '', 'plain', 'Мосол с характером', 'Bone with a Temper'],
      ['inferno', '', 'wonder', 'Топор, который забыли выключить', 'The Axe Somebody Left On'],
    ],
    head: [
      ['top', '', 'grand', 'Цилиндр для приговоров', 'Sentencing Hat'],
      ['bow', '#ffffff', 'plain', 'Бантик вежливости', 'Bow of Courtesy'],
      ['ushanka', '#5a4030 #a03030', 'fine', 'Ушанка «Не слышу возражений»', '"No Objections Heard" Fur Hat'],
    ],
    back: [
      ['cape', '#30202a #f0c860', 'fine', 'Парадный плащ с извинениями', 'Dress Cape with Apologies'],
      ['banner', '#f0e8d8 #d04040', 'grand', 'Флаг «Простите»', '"Sorry" Flag'],
      ['pillow', '', 'plain', 'Подушка для клиента', "Client's Cushion"],
    ],
  },
  kordan: {
    weapon: [
      ['hammer', '#5a3a22 #c0c8d8 #d04040', 'fine', 'Молоток оценщика', "Assessor's Hammer"],
      ['umbrella', '#4c5d92 #f0e0c0', 'plain', 'Зонт компании', 'Company Umbrella'],
      ['sabre', '#fff0c0 #c04040 #ffe080', 'wonder', 'Сабля «Особые условия»', '"Special Terms" Sabre'],
    ],
    head: [
      ['bucket', '', 'plain', 'Шлем из хозяйственного', 'Helmet from Household Goods'],
      ['crown', '#e0e8f8 #60a0ff', 'grand', 'Корона франшизы', 'Crown of Excess'],
      ['halo', '', 'wonder', 'Нимб с рассрочкой', 'Halo on Instalments'],
    ],
    back: [
      ['rags', '#6a3030 #3a2020', 'plain', 'Плащ после страхового случая', 'Cloak After the Event'],
      ['wings', '#ffffff #d0d8f0', 'grand', 'Крылья хранителя', "Guardian's Wings"],
      ['clock', '', 'fine', 'Часы «Рассмотрим за 30 дней»', '"Within 30 Days" Clock'],
    ],
  },
  gorehook: {
    weapon: [
      ['pan', '', 'plain', 'Сковорода с завтраком', 'Pan, Breakfast Included'],
      ['ladle', '', 'fine', 'Половник правосудия', 'Ladle of Justice'],
      ['fish', '', 'grand', 'Рыба дня', 'Catch of the Day'],
    ],
    head: [
      ['chef', '', 'plain', 'Колпак шефа', "Chef's Hat"],
      ['candle', '', 'fine', 'Свеча для ужина вдвоём', 'Candle for a Dinner for Two'],
      ['samovar', '', 'wonder', 'Самовар на подумать', 'Thinking Samovar'],
    ],
    back: [
      ['barrel', '', 'plain', 'Бочка с рассолом', 'Barrel of Brine'],
      ['cape', '#f0f0f0 #d04040', 'fine', 'Скатерть-плащ', 'Tablecloth Cape'],
      ['shell', '#b06a50 #f0c0a0', 'grand', 'Панцирь краба, который спорил', 'Shell of a Crab Who Argued'],
    ],
  },
  bomgar: {
    weapon: [
      ['torch', '', 'fine', 'Факел пожарного звона', 'Fire Alarm Torch'],
      ['hammer', '#7a5a34 #d0a040 #8a3030', 'plain', 'Колотушка сторожа', "Watchman's Beater"],
      ['parcel', '#d06080 #fff0a0', 'grand', 'Подарок, который тикает в такт', 'A Present That Keeps Time'],
    ],
    head: [
      ['wreath', '', 'plain', 'Венок с луга', 'Meadow Wreath'],
      ['propeller', '', 'grand', 'Вертушка «Сейчас улечу»', '"About to Fly" Propeller'],
      ['antlers', '', 'fine', 'Рога для ворон', 'Antlers for the Crows'],
    ],
    back: [
      ['clock', '#504080 #fff8e0', 'fine', 'Часы башни, из которой ушёл', 'Clock of the Tower He Left'],
      ['wings', '#e0b050 #b08030', 'wonder', 'Бронзовые крылья', 'Bronze Wings'],
      ['pillow', '#d0e0f8 #6080c0', 'plain', 'Подушка от эха', 'Pillow Against Echoes'],
    ],
  },
  saivor: {
    weapon: [
      ['umbrella', '#f08030 #ffe0a0', 'fine', 'Зонт для вальса', 'Waltzing Umbrella'],
      ['sabre', '#b0ffe0 #308060 #60ffc0', 'grand', 'Клинок «Белый танец»', '"Ladies\' Choice" Blade'],
      ['broom', '', 'plain', 'Партнёрша, которая не жалуется', 'A Partner Who Never Complains'],
    ],
    head: [
      ['mask', '#fff4e0 #e08030', 'fine', 'Маска с выпускного', 'Mask from the School Ball'],
      ['hood', '#b05020', 'plain', 'Капюшон от сквозняка на поворотах', 'Hood for Windy Turns'],
      ['crown', '', 'wonder', 'Корона танцплощадки', 'Dance Floor Crown'],
    ],
    back: [
      ['kite', '', 'grand', 'Змей, который тоже кружится', 'A Kite That Spins as Well'],
      ['cape', '#e08a30 #ffe090', 'plain', 'Плащ, который догоняет', 'The Cape That Catches Up'],
      ['banner', '#8030a0 #ffd040', 'fine', 'Афиша «Только сегодня»', '"Tonight Only" Poster'],
    ],
  },
  twinnow: {
    weapon: [
      ['torch', '#40304a #70b0ff', 'fine', 'Факел, чтобы не бояться', 'Torch Against Being Afraid'],
      ['sword', '#e0c0ff #8040c0 #ffffff', 'grand', 'Меч на двоих', 'Sword for Two'],
      ['fish', '#b0a0d0 #f0e8ff', 'plain', 'Рыба-зеркало', 'Mirror Carp'],
    ],
    head: [
      ['bucket', '#6a5a8a', 'plain', 'Домик', 'Little House'],
      ['top', '#4a2a6a #f0d060', 'fine', 'Цилиндр с запасным выходом', 'Top Hat with an Emergency Exit'],
      ['propeller', '#8040c0 #f0c040', 'wonder', 'Вертушка «Я тут ни при чём»', '"Nothing to Do with Me" Propeller'],
    ],
    back: [
      ['wings', '#d0c0f0 #9070c0', 'grand', 'Крылья храбреца (взаймы)', "Hero's Wings (on Loan)"],
      ['shell', '', 'fine', 'Панцирь на всякий случай', 'Just-in-Case Shell'],
      ['pack', '', 'plain', 'Рюкзак, чтобы сразу уехать', 'Ready-to-Leave Rucksack'],
    ],
  },
  farsel: {
    weapon: [
      ['blunderbuss', '', 'plain', 'Раструб «До востребования»', '"Poste Restante" Blunderbuss'],
      ['brass', '', 'fine', 'Труба дальнего следования', 'Long-Distance Brass'],
      ['dragon', '', 'wonder', 'Дракон первого класса', 'First-Class Dragon'],
    ],
    head: [
      ['ushanka', '', 'plain', 'Ушанка северного отделения', 'Fur Hat of the Northern Branch'],
      ['top', '#2a3a2a #d0a040', 'grand', 'Шляпа главпочтамта', 'Head Office Hat'],
      ['antlers', '', 'fine', 'Рога «Олень доставит»', '"Delivered by Deer" Antlers'],
    ],
    back: [
      ['jetpack', '', 'grand', 'Авиапочта', 'Air Mail'],
      ['barrel', '', 'plain', 'Бочка: верх здесь, кажется', 'Barrel: This Way Up, Probably'],
      ['quiver', '', 'fine', 'Тубус с чертежами', 'Tube of Blueprints'],
    ],
  },
  pyrelle: {
    weapon: [
      ['lantern', '', 'plain', 'Фонарь, который просил не трясти', 'The Lantern That Asked Not to Be Shaken'],
      ['torch', '#40201a #ff6020', 'fine', 'Спичка в натуральную величину', 'Life-Sized Match'],
      ['staff', '#201418 #ff8030 #ff5010', 'wonder', 'Посох вечной дачи', 'Staff of Endless Summer'],
    ],
    head: [
      ['candle', '', 'fine', 'Свечка именинницы', 'Birthday Candle'],
      ['wizard', '#a02020 #ffc040', 'plain', 'Колпак из несгораемого', 'Fireproof Hat'],
      ['halo', '#ffb060', 'grand', 'Ореол «Горячо»', '"Hot Surface" Halo'],
    ],
    back: [
      ['wings', '#ff7030 #c02818', 'wonder', 'Крылья моли, которая долетела', 'Wings of the Moth That Made It'],
      ['cape', '#40181a #ff9030', 'fine', 'Плащ с подпалинами', 'Singed Cape'],
      ['barrel', '#a03028 #e0e0e0', 'plain', 'Огнетушитель (пустой)', 'Fire Extinguisher (Empty)'],
    ],
  },
  malgrin: {
    weapon: [
      ['quill', '', 'plain', 'Перо последнего слова', 'Last-Word Quill'],
      ['stamp', '', 'fine', 'Печать «Отказано»', '"Refused" Stamp'],
      ['lantern', '#302030 #ff4050', 'grand', 'Лампа ночного архива', 'Night Archive Lamp'],
    ],
    head: [
      ['goggles', '#302028 #ff6070', 'fine', 'Очки для мелкого шрифта', 'Fine Print Glasses'],
      ['horns', '#2a1c20 #5a2a3a', 'plain', 'Рога из дела № 13', 'Horns from File No. 13'],
      ['crown', '#5a2030 #ff3040', 'wonder', 'Корона того, кто помнит', 'Crown of Him Who Remembers'],
    ],
    back: [
      ['rags', '#4a2030 #2a1018', 'plain', 'Мантия в чернилах', 'Ink-Stained Gown'],
      ['pack', '#5a5048 #f0e8d0', 'fine', 'Архив с собой', 'Portable Archive'],
      ['banner', '#281418 #ff4050', 'grand', 'Список на сегодня', "Today's List"],
    ],
  },
  frost_lady: {
    weapon: [
      ['staff', '#e0f0ff #ffffff #a0e0ff', 'fine', 'Сосулька с крыши', 'Icicle off the Roof'],
      ['umbrella', '#a0d0f0 #ffffff', 'plain', 'Зонт от оттепели', 'Umbrella Against the Thaw'],
      ['shovel', '#b0e0f8 #6080a0', 'grand', 'Лопата снежной королевы двора', 'Shovel of the Yard’s Snow Queen'],
    ],
    head: [
      ['ushanka', '#f4f8ff #70a0d0', 'plain', 'Шапка, которую она просит носить', 'The Hat She Asks Everybody to Wear'],
      ['crown', '#c0f0ff #4080ff', 'wonder', 'Корона из первого льда', 'First Ice Crown'],
      ['bow', '#80c0ff', 'fine', 'Бантик минус двадцать', 'Twenty-Below Bow'],
    ],
    back: [
      ['wings', '#e8f8ff #a0d0f0', 'grand', 'Крылья метели', 'Blizzard Wings'],
      ['cape', '#5080c0 #ffffff', 'fine', 'Штора с открытого окна', 'Curtain of the Open Window'],
      ['pillow', '#ffffff #90c0f0', 'plain', 'Сугроб карманный', 'Pocket Snowdrift'],
    ],
  },
  voidcaller: {
    weapon: [
      ['lantern', '#201838 #a060ff', 'fine', 'Фонарь, который светит тьмой', 'A Lantern That Shines Dark'],
      ['bomb', '#140c24 #c080ff', 'plain', 'Шар на подумать', 'Ball to Think About'],
      ['staff', '#1a1030 #d0a0ff #8040ff', 'grand', 'Указка лектора', "Lecturer's Pointer"],
    ],
    head: [
      ['antlers', '#5a4080', 'plain', 'Рога отсутствующего оленя', 'Antlers of an Absent Deer'],
      ['halo', '#c0a0ff', 'grand', 'Кольцо, в котором ничего', 'A Ring with Nothing in It'],
      ['samovar', '#8070a0', 'wonder', 'Чай из ниоткуда', 'Tea from Nowhere'],
    ],
    back: [
      ['rags', '#40287a #1a1030', 'plain', 'Обрывки разговора', 'Scraps of Conversation'],
      ['wings', '#5030a0 #2a1850', 'wonder', 'Крылья, которых нет', 'Wings That Are Not There'],
      ['clock', '#2a1c48 #d0c0ff', 'fine', 'Часы без времени', 'A Clock Without Time'],
    ],
  },
  minewright: {
    weapon: [
      ['bomb', '', 'fine', 'Бомба по имени Тихоня', 'A Bomb Named Quiet'],
      ['parcel', '', 'plain', 'Посылка без обратного адреса', 'Parcel with No Return Address'],
      ['torch', '#5a3a20 #ffe040', 'grand', 'Бенгальский огонь', 'Sparkler'],
    ],
    head: [
      ['bucket', '#c0a030', 'plain', 'Каска с прошлого раза', 'Helmet from Last Time'],
      ['propeller', '#e0c040 #303030', 'fine', 'Вертушка после взрыва', 'Post-Explosion Propeller'],
      ['candle', '#e04030 #ffe080', 'wonder', 'Фитиль на голове', 'Fuse on the Head'],
    ],
    back: [
      ['jetpack', '#d0a030 #ff8020', 'grand', 'Ранец «Выше нос»', '"Chin Up" Pack'],
      ['banner', '#f0f0f0 #30a040', 'fine', 'Флажок «Проверено»', '"Checked" Flag'],
      ['barrel', '#8a4030 #ffe040', 'plain', 'Бочка. Просто бочка', 'A Barrel. Just a Barrel'],
    ],
  },
};

export const COSMETICS: readonly Cosmetic[] = Object.entries(wardrobes).flatMap(([hero, slots]) =>
  SLOT_ORDER.flatMap((slot) =>
    slots[slot].map(([variant, colours, rarity, ru, en]) => ({
      id: `${hero}_${slot}_${variant}`,
      hero,
      slot,
      variant,
      colours: colours.split(' ').filter(Boolean),
      rarity,
      name: [ru, en] as const,
    })),
  ),
);
export const BY_ID: Readonly<Record<string, Cosmetic>> = Object.fromEntries(COSMETICS.map((one) => [one.id, one]));
/** Heroes who have anything to put on. */
export const SLOTS: Readonly<Record<string, Wardrobe>> = wardrobes;
