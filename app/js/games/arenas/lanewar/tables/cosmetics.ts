/*
 * Holds the catalogue of wearable items and unfolds it into forms that are easy to look up. Items
 * are written as short rows, nested by hero and then by slot, so a row need not repeat either.
 * When the module loads, the nested table is flattened into a list of full records, and an index
 * by id is built from that list, so both share the same objects. Rarity data stands apart, and
 * rows refer to it by key. The constants are computed from top to bottom, so the table must stay
 * above those derived from it.
 */
import type { TextPair } from '#shell/texts.ts';

/**
 * The literal types of this tuple define the slot names, and its order sets how a hero's items
 * follow one another in the flat list. Without as const the elements would widen to string and the
 * slot type would accept any text. The names also go into item ids, so renaming one changes the
 * ids of its items.
 */
export const SLOT_ORDER = ['weapon', 'head', 'back'] as const;
/**
 * Indexing the tuple type with number gives the union of its elements. A fourth entry in the tuple
 * widens this union, and the compiler then rejects each wardrobe that has no rows for it.
 */
export type CosmeticSlot = (typeof SLOT_ORDER)[number];

/**
 * The weights add up to 100, so each can be read as a percentage: a draw by weight would give
 * plain 60 times in 100 and wonder twice. Changing one weight shifts the real share of the others
 * too. The cast to TextPair keeps a name from widening to a string array of unknown length.
 */
export const RARITY = {
  plain: { weight: 60, color: '#b8c4d0', name: ['обычное', 'common'] as TextPair },
  fine: { weight: 28, color: '#60b0ff', name: ['доброе', 'good'] as TextPair },
  grand: { weight: 10, color: '#d070ff', name: ['княжеское', 'princely'] as TextPair },
  wonder: { weight: 2, color: '#ffb030', name: ['сказочное', 'fabled'] as TextPair },
};
export type Rarity = keyof typeof RARITY;
/**
 * Runs from the heaviest weight to the lightest: 60, 28, 10, 2. The annotation checks that each
 * entry is a real rarity but not that the list is complete, so a rarity added to the table must be
 * added here by hand.
 */
export const RARITY_ORDER: readonly Rarity[] = ['plain', 'fine', 'grand', 'wonder'];
export const HERO_BIAS = 0.7;

/**
 * The unfolded form of one row, with hero and slot taken from the place where the row stood. Other
 * modules can import this form, while Row stays private to this one.
 */
export interface Cosmetic {
  /**
   * Hero, slot and variant joined by underscores, for example tharok_weapon_double. A hero key may
   * itself hold an underscore, as in frost_lady_back_wings, so splitting the id does not reliably
   * give back its parts; read the fields instead.
   */
  id: string;
  hero: string;
  slot: CosmeticSlot;
  /** The variant of the figure. */
  variant: string;
  /**
   * Hex colours in the order the row gives them, from none to three. Many rows name none, so a
   * reader has to cope with an empty list.
   */
  colours: readonly string[];
  /**
   * A key into the rarity table, not a copy of its data, so a new weight or colour there applies
   * without touching the rows.
   */
  rarity: Rarity;
  name: TextPair;
}

/**
 * Fields are told apart by position alone and four of the five are plain strings, so the compiler
 * catches a wrong rarity but not swapped texts. Colours are one string parted by spaces, or an
 * empty string for none. Heroes may share a variant: cape serves both tharok and gorehook, each
 * with its own colours.
 */
type Row = readonly [variant: string, colours: string, rarity: Rarity, ru: string, en: string];
/**
 * Each slot takes exactly three rows; a missing or a fourth one is a type error. The types do not
 * check that the three variants differ, yet they must, because the variant is what tells ids apart
 * within one slot.
 */
type Wardrobe = Readonly<Record<CosmeticSlot, readonly [Row, Row, Row]>>;

/** Three for each hand, head and back. */
const wardrobes: Readonly<Record<string, Wardrobe>> = {
  tharok: {
    weapon: [
      ['double', '', 'fine', 'Топор «И нашим, и вашим»', 'Axe of Both Edges'],
      ['bone', '', 'plain', 'Мосол великана', "Giant's Knucklebone"],
      ['inferno', '', 'wonder', 'Топор из кузни преисподней', 'Axe from the Forge Below'],
    ],
    head: [
      ['top', '', 'grand', 'Цилиндр чёрного дня', 'Hat of the Black Day'],
      ['bow', '#ffffff', 'plain', 'Бантик от дочки', "His Daughter's Bow"],
      ['ushanka', '#5a4030 #a03030', 'fine', 'Ушанка палача', "Headsman's Fur Hat"],
    ],
    back: [
      ['cape', '#30202a #f0c860', 'fine', 'Красный плащ трёх поклонов', 'Red Cape of Three Bows'],
      ['banner', '#f0e8d8 #d04040', 'grand', 'Стяг лобного места', 'Banner of the Scaffold'],
      ['pillow', '', 'plain', 'Подушка под последнюю голову', 'Cushion for the Last Head'],
    ],
  },
  kordan: {
    weapon: [
      ['hammer', '#5a3a22 #c0c8d8 #d04040', 'fine', 'Молот Ровняй-Гора', 'Hammer Hill-Leveller'],
      ['umbrella', '#4c5d92 #f0e0c0', 'plain', 'Зонт от ста стрел', 'Umbrella Against a Hundred Arrows'],
      ['sabre', '#fff0c0 #c04040 #ffe080', 'wonder', 'Сабля Матушкин Наказ', "Sabre Mother's Word"],
    ],
    head: [
      ['bucket', '', 'plain', 'Шлем из ведра, первый', 'His First Helmet, a Bucket'],
      ['crown', '#e0e8f8 #60a0ff', 'grand', 'Корона, от которой отказался', 'The Crown He Refused'],
      ['halo', '', 'wonder', 'Нимб павших товарищей', 'Halo of Fallen Friends'],
    ],
    back: [
      ['rags', '#6a3030 #3a2020', 'plain', 'Плащ, в который завернул друга', 'The Cloak He Wrapped a Friend In'],
      ['wings', '#ffffff #d0d8f0', 'grand', 'Крылья хранителя', "Guardian's Wings"],
      ['clock', '', 'fine', 'Часы с заставы, стоят на полночи', 'Border Clock, Stopped at Midnight'],
    ],
  },
  gorehook: {
    weapon: [
      ['pan', '', 'plain', 'Сковорода Шкворчи-Людей', 'Pan Sizzle-the-Lads'],
      ['ladle', '', 'fine', 'Половник на семерых', 'Ladle for Seven'],
      ['fish', '', 'grand', 'Рыба, проглотившая царя', 'The Fish That Ate a King'],
    ],
    head: [
      ['chef', '', 'plain', 'Колпак людоеда', "Ogre's Cook Cap"],
      ['candle', '', 'fine', 'Свеча, чтобы видеть, кого ешь', 'Candle to See Whom You Eat'],
      ['samovar', '', 'wonder', 'Котёл на голове', 'Pot for a Hat'],
    ],
    back: [
      ['barrel', '', 'plain', 'Бочка с богатырём (был)', 'Barrel with a Hero (Gone)'],
      ['cape', '#f0f0f0 #d04040', 'fine', 'Скатерть-самоедка', 'The Tablecloth That Ate'],
      ['shell', '#b06a50 #f0c0a0', 'grand', 'Панцирь морского чуда', 'Shell of the Sea Monster'],
    ],
  },
  bomgar: {
    weapon: [
      ['torch', '', 'fine', 'Факел набата', 'Torch of the Alarm'],
      ['hammer', '#7a5a34 #d0a040 #8a3030', 'plain', 'Колотушка лешего', "Wood Goblin's Clapper"],
      ['parcel', '#d06080 #fff0a0', 'grand', 'Гостинец, который звенит', 'A Present That Rings'],
    ],
    head: [
      ['wreath', '', 'plain', 'Венок из поля, где лёг полк', 'Wreath from the Field of the Fallen'],
      ['propeller', '', 'grand', 'Вертушка пацана с третьего этажа', 'Propeller of the Kid from the Third Floor'],
      ['antlers', '', 'fine', 'Рога златорогого оленя', 'Antlers of the Golden Stag'],
    ],
    back: [
      ['clock', '#504080 #fff8e0', 'fine', 'Часы башни, что сгорела', 'Clock of the Tower That Burnt'],
      ['wings', '#e0b050 #b08030', 'wonder', 'Бронзовые крылья', 'Bronze Wings'],
      ['pillow', '#d0e0f8 #6080c0', 'plain', 'Перина трёх царевен', 'Featherbed of Three Princesses'],
    ],
  },
  saivor: {
    weapon: [
      ['umbrella', '#f08030 #ffe0a0', 'fine', 'Зонт Ветряной Невесты', "The Wind Bride's Umbrella"],
      ['sabre', '#b0ffe0 #308060 #60ffc0', 'grand', 'Клинок Зелёный Вихрь', 'Blade Green Whirl'],
      ['broom', '', 'plain', 'Метла старой ведьмы, угнанная', 'A Witch’s Broom, Stolen'],
    ],
    head: [
      ['mask', '#fff4e0 #e08030', 'fine', 'Маска с бала у Кощея', 'Mask from the Deathless Ball'],
      ['hood', '#b05020', 'plain', 'Капюшон Огненной Ночи', 'Hood of the Fiery Night'],
      ['crown', '', 'wonder', 'Корона первого парня на танцах', 'Crown of the Best Dancer in the Yard'],
    ],
    back: [
      ['kite', '', 'grand', 'Змей, пойманный за хвост', 'Kite Caught by the Tail'],
      ['cape', '#e08a30 #ffe090', 'plain', 'Плащ, сотканный на бегу', 'Cape Woven at a Run'],
      ['banner', '#8030a0 #ffd040', 'fine', 'Знамя бродячих скоморохов', 'Banner of the Wandering Jesters'],
    ],
  },
  twinnow: {
    weapon: [
      ['torch', '#40304a #70b0ff', 'fine', 'Факел Не-Боюсь-Не-Боюсь', 'Torch Not-Scared-Not-Scared'],
      ['sword', '#e0c0ff #8040c0 #ffffff', 'grand', 'Меч брата (он не знает)', "His Brother's Sword (He Doesn't Know)"],
      ['fish', '#b0a0d0 #f0e8ff', 'plain', 'Рыба о двух хвостах', 'Fish with Two Tails'],
    ],
    head: [
      ['bucket', '#6a5a8a', 'plain', 'Ведро, в нём не страшно', 'A Bucket; Inside It Is Safe'],
      ['top', '#4a2a6a #f0d060', 'fine', 'Цилиндр с тремя зайцами', 'Top Hat with Three Hares'],
      ['propeller', '#8040c0 #f0c040', 'wonder', 'Вертушка Семи Близнецов', 'Propeller of the Seven Twins'],
    ],
    back: [
      ['wings', '#d0c0f0 #9070c0', 'grand', 'Крылья храброго брата', "The Brave Brother's Wings"],
      ['shell', '', 'fine', 'Панцирь черепахи, обогнавшей смерть', 'Shell of the Tortoise That Outran Death'],
      ['pack', '', 'plain', 'Рюкзак беглеца из дома', "Runaway's Rucksack"],
    ],
  },
  farsel: {
    weapon: [
      ['blunderbuss', '', 'plain', 'Раструб Гром-За-Лесом', 'Blunderbuss Thunder-Beyond-the-Wood'],
      ['brass', '', 'fine', 'Труба Слышно-За-Морем', 'Brass Heard-Across-the-Sea'],
      ['dragon', '', 'wonder', 'Огнедышащий змей, ручной', 'Fire-Breathing Dragon, Tame'],
    ],
    head: [
      ['ushanka', '', 'plain', 'Ушанка северных застав', 'Fur Hat of the Northern Marches'],
      ['top', '#2a3a2a #d0a040', 'grand', 'Шляпа с пером жар-птицы', 'Hat with a Firebird Feather'],
      ['antlers', '', 'fine', 'Рога, снятые за три версты', 'Antlers Shot from Three Leagues'],
    ],
    back: [
      ['jetpack', '', 'grand', 'Ранец Лети-Голубчик', 'Pack Fly-My-Dove'],
      ['barrel', '', 'plain', 'Бочка пороха, почти полная', 'Barrel of Powder, Nearly Full'],
      ['quiver', '', 'fine', 'Колчан трёх стрел', 'Quiver of Three Arrows'],
    ],
  },
  pyrelle: {
    weapon: [
      ['lantern', '', 'plain', 'Фонарь с болотным огоньком', 'Lantern with a Marsh Light'],
      ['torch', '#40201a #ff6020', 'fine', 'Спичка ростом с хозяйку', 'A Match as Tall as Herself'],
      ['staff', '#201418 #ff8030 #ff5010', 'wonder', 'Посох из сердца вулкана', 'Staff from the Heart of a Volcano'],
    ],
    head: [
      ['candle', '', 'fine', 'Свеча именинницы, семь лет', 'Birthday Candle, Aged Seven'],
      ['wizard', '#a02020 #ffc040', 'plain', 'Колпак сестры огня', "Fire's Sister's Hat"],
      ['halo', '#ffb060', 'grand', 'Венец утренней зари', 'Crown of the Red Dawn'],
    ],
    back: [
      ['wings', '#ff7030 #c02818', 'wonder', 'Крылья жар-птицы', 'Firebird Wings'],
      ['cape', '#40181a #ff9030', 'fine', 'Плащ с пожара', 'Cape from the Great Fire'],
      ['barrel', '#a03028 #e0e0e0', 'plain', 'Бочка воды (мама велела)', 'Barrel of Water (Mum Insisted)'],
    ],
  },
  malgrin: {
    weapon: [
      ['quill', '', 'plain', 'Перо чёрного лебедя', 'Black Swan Quill'],
      ['stamp', '', 'fine', 'Печать семи молчаний', 'Seal of Seven Silences'],
      ['lantern', '#302030 #ff4050', 'grand', 'Лампа бессонного', 'Lamp of the Sleepless'],
    ],
    head: [
      ['goggles', '#302028 #ff6070', 'fine', 'Очки, в которых виден грех', 'Glasses That Show Your Sin'],
      ['horns', '#2a1c20 #5a2a3a', 'plain', 'Рога, выросшие от злости', 'Horns Grown of Spite'],
      ['crown', '#5a2030 #ff3040', 'wonder', 'Корона Всех-Помню', 'Crown I-Remember-You-All'],
    ],
    back: [
      ['rags', '#4a2030 #2a1018', 'plain', 'Мантия в чернилах и слезах', 'Gown of Ink and Tears'],
      ['pack', '#5a5048 #f0e8d0', 'fine', 'Книга обид, том первый', 'The Book of Slights, Volume One'],
      ['banner', '#281418 #ff4050', 'grand', 'Свиток с твоим именем', 'Scroll with Your Name'],
    ],
  },
  frost_lady: {
    weapon: [
      ['staff', '#e0f0ff #ffffff #a0e0ff', 'fine', 'Сосулька с крыши мира', 'Icicle off the Roof of the World'],
      ['umbrella', '#a0d0f0 #ffffff', 'plain', 'Зонт из инея', 'Umbrella of Rime'],
      ['shovel', '#b0e0f8 #6080a0', 'grand', 'Лопата Снежной Вдовы', "Snow Widow's Shovel"],
    ],
    head: [
      ['ushanka', '#f4f8ff #70a0d0', 'plain', 'Шапка пропавшего ямщика', 'Hat of the Lost Coachman'],
      ['crown', '#c0f0ff #4080ff', 'wonder', 'Корона первого льда', 'First Ice Crown'],
      ['bow', '#80c0ff', 'fine', 'Лента с ледяной косы', 'Ribbon from an Icy Plait'],
    ],
    back: [
      ['wings', '#e8f8ff #a0d0f0', 'grand', 'Крылья метели', 'Blizzard Wings'],
      ['cape', '#5080c0 #ffffff', 'fine', 'Фата зимней невесты', "Winter Bride's Veil"],
      ['pillow', '#ffffff #90c0f0', 'plain', 'Сугроб, в котором спят', 'The Drift One Sleeps In'],
    ],
  },
  voidcaller: {
    weapon: [
      ['lantern', '#201838 #a060ff', 'fine', 'Фонарь, который светит тьмой', 'A Lantern That Shines Dark'],
      ['bomb', '#140c24 #c080ff', 'plain', 'Шар проглоченной луны', 'Ball of the Swallowed Moon'],
      ['staff', '#1a1030 #d0a0ff #8040ff', 'grand', 'Посох Без-Конца-Без-Края', 'Staff Without End'],
    ],
    head: [
      ['antlers', '#5a4080', 'plain', 'Рога того, кого не было', 'Antlers of One Who Never Was'],
      ['halo', '#c0a0ff', 'grand', 'Кольцо вокруг ничего', 'A Ring Around Nothing'],
      ['samovar', '#8070a0', 'wonder', 'Котёл ночи', 'Cauldron of Night'],
    ],
    back: [
      ['rags', '#40287a #1a1030', 'plain', 'Лоскуты чужих снов', "Rags of Other People's Dreams"],
      ['wings', '#5030a0 #2a1850', 'wonder', 'Крылья, которых нет', 'Wings That Are Not There'],
      ['clock', '#2a1c48 #d0c0ff', 'fine', 'Часы без завтра', 'A Clock Without Tomorrow'],
    ],
  },
  minewright: {
    weapon: [
      ['bomb', '', 'fine', 'Бомба по имени Тихоня', 'A Bomb Named Quiet'],
      ['parcel', '', 'plain', 'Клад с подвохом', 'Treasure with a Catch'],
      ['torch', '#5a3a20 #ffe040', 'grand', 'Бенгальский огонь', 'Sparkler'],
    ],
    head: [
      ['bucket', '#c0a030', 'plain', 'Каска, нашли отдельно', 'Helmet, Found Separately'],
      ['propeller', '#e0c040 #303030', 'fine', 'Вертушка Улечу-Вернусь', 'Propeller Gone-and-Back'],
      ['candle', '#e04030 #ffe080', 'wonder', 'Фитиль вместо чуба', 'A Fuse for a Forelock'],
    ],
    back: [
      ['jetpack', '#d0a030 #ff8020', 'grand', 'Ранец Выше-Ёлок', 'Pack Over-the-Firs'],
      ['banner', '#f0f0f0 #30a040', 'fine', 'Флажок «Сюда можно»', '"This Way" Flag'],
      ['barrel', '#8a4030 #ffe040', 'plain', 'Бочка. Честно, просто бочка', 'A Barrel. Honestly, Just a Barrel'],
    ],
  },
};

/**
 * Unfolds hero by hero, then slot by slot in the fixed order, then row by row: twelve heroes with
 * three slots of three rows give 108 records. Both outer steps use flatMap, since map would leave
 * lists inside lists. Splitting an empty colour string yields one empty string, which the filter
 * drops, so '' becomes an empty list and '#5a4030 #a03030' becomes two entries.
 */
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
/**
 * Finds an item without scanning the list. If two items shared an id, the later would silently
 * replace the earlier here while the list kept both. An id that matches no item gives undefined at
 * run time, so ids from outside need a check.
 */
export const BY_ID: Readonly<Record<string, Cosmetic>> = Object.fromEntries(COSMETICS.map((one) => [one.id, one]));
/** Heroes who have anything to put on. */
export const SLOTS: Readonly<Record<string, Wardrobe>> = wardrobes;
