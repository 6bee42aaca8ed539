/*
 * Builds the table of items that can be looked up by id. Each call to shelf takes a group of
 * entries, stamps them with a category, works out the price of whatever is made from parts, and
 * stores the result in one shared record. Prices are added up on the spot from entries already
 * stored, so the calls must run with parts before the things made of them. All of this happens
 * once, while the module loads, and the finished record is exported at the end. The entries hold
 * numbers, flags and words only; none carries a function.
 */
import type { TextPair } from '#shell/texts.ts';
import type { Stats, Status, Target, Use } from '../rules/types.ts';

/**
 * An entry does not name its own category. It comes from the shelf call that holds it, so moving
 * an item between calls changes this.
 */
export type Category = 'goods' | 'basic' | 'arms' | 'armour' | 'magic' | 'help' | 'secret' | 'great';

/**
 * One finished item. Only the name, note, category and cost are sure to be there; a reader must
 * treat everything else as possibly absent. Most flags appear only as true, so absent means no.
 */
export interface ItemDef {
  /**
   * In each pair here the Russian text comes first and the English second.
   */
  name: TextPair;
  /** What it does when used, or by itself; values in braces are read from `v`. */
  does?: TextPair;
  /**
   * Flavour only, and required. What the item really does belongs in the text above or in the
   * numbers.
   */
  note: TextPair;
  /**
   * Filled in by shelf and placed after the entry's own fields, so it wins over anything spread
   * from them.
   */
  cat: Category;
  /**
   * The whole price. For an item made from parts it already includes the parts and the recipe, so
   * adding them again would count them twice.
   */
  cost: number;
  /**
   * Ids of the parts. An id may stand twice when two of the same are needed, as with the twigs in
   * the wand, and it is then paid for twice. Each part must already be in the table when this item
   * is added.
   */
  from?: readonly string[];
  /**
   * What is paid on top of the parts. In the finished table it exists only on items that have
   * parts, and it may be 0, as for thornmail, which costs just the sum of its pieces.
   */
  recipe?: number;
  /**
   * A count of uses: 1 for a pie or a scroll, 3 for the flask. For the wand the 20 is also the
   * number of spells its text says it can remember. Items that are used without being spent leave
   * it out.
   */
  charges?: number;
  /**
   * Set on the flask alone, apart from its active key. Its text adds that it fills at the
   * fountain, which the other charged goods do not promise.
   */
  bottle?: boolean;
  /**
   * Shared by the listening stick and the wand built from it, so both can be known by one flag and
   * not by two ids.
   */
  stick?: boolean;
  /**
   * Written on each entry of the secret shelf as well as being its category. The shelf call does
   * not set the flag, so a new item there needs it by hand.
   */
  secret?: boolean;
  /**
   * Separate from noBuy: the vowstone has both, while the moonwax can only not be bought.
   */
  noSell?: boolean;
  /** It is found, not bought. */
  noBuy?: boolean;
  /**
   * The full bonus of this item. The stats of the parts are not added by shelf, so a built item
   * must state everything it gives: a belt has 7 strength, and Kiru, made from one, lists 16 of
   * its own. Resistances, evasion, leech and the like are shares, so 0.16 means 16 percent.
   */
  stats?: Partial<Stats>;
  /**
   * Not passed on from the parts. Each kind of footwear made from plain boots has to set it again.
   */
  boots?: boolean;
  treads?: number;
  /**
   * The text makes the healing and the pace depend on nobody fighting. The stats hold the full
   * figures and no such condition; this flag is the only mark of it.
   */
  tranquil?: boolean;
  /**
   * Marks the slow healing of the text. The 1.6 percent is written only in the words here, so
   * changing the words does not change a number in this table.
   */
  heart?: boolean;
  /**
   * Stands for effects the stats cannot express, such as an ultimate that is ready a quarter
   * sooner. As with the flag above, the table gives the amount only in words.
   */
  scepter?: boolean;
  /** Blows also hurt those beside the victim. */
  cleave?: boolean;
  /**
   * Key of the effect when used. It usually equals the item's id but need not: the wand has stick
   * here, so two items share one effect. Do not use it as an id.
   */
  active?: string;
  /**
   * What has to be aimed at. The entries here use none, point, unit and ally, and each item with
   * an active key has one.
   */
  tgt?: Target;
  /**
   * How far the use reaches, given only where something is aimed at. It is not the attack range,
   * which sits in stats, as on the thornstaff. The scroll's 99,999 serves as no limit.
   */
  range?: number;
  /**
   * In seconds. Some charged goods, such as the pie, have none and are held back by their count
   * alone.
   */
  cd?: number;
  /**
   * The mana price of one use. Absent on many items, which then name no price at all.
   */
  mana?: number;
  /**
   * A rough purpose, such as heal, escape or ward, given to each item with an active key. It does
   * not say whether the item can be used: the scroll is marked never and still has an effect.
   */
  use?: Use;
  /**
   * An extra effect on a hit. Where chance is missing, the text promises the effect on each blow,
   * as for the rotpebble. The extension lead has 0.25, 140 and 4: one blow in four sparks for 140
   * through up to four. Related items share a status tag, so Kiru and The Reconciled both use
   * kiru, and the two armour breakers both use rotpebble.
   */
  blow?: { chance?: number; dmg?: number; jumps?: number; status?: Partial<Status> };
  /** Hurts everybody around, per second. */
  burn?: number;
  /**
   * Set on the glasses only, which have no active key: they work by being carried. The 900 of
   * their text is not stored as a number.
   */
  sight?: boolean;
}

/**
 * What an entry must supply. The category is left out because shelf adds it, and the cost may be
 * missing because it can be worked out from the parts. The id is not a field at all; it is the key
 * in the group.
 */
type Given = Omit<ItemDef, 'cost' | 'cat'> & { cost?: number };

/**
 * Filled by the shelf calls below and read by them too, since later prices are looked up here.
 */
const all: Record<string, ItemDef> = {};
/**
 * Adds one group under one category. Parts may come from an earlier call or from higher up in the
 * same group, never from further down. An id used twice replaces the earlier entry without any
 * notice, while prices already worked out from it stay as they were.
 */
const shelf = (cat: Category, items: Record<string, Given>) => {
  // Entries come out in the order they are written, which the pricing needs. That holds for names
  // like these; keys that look like whole numbers would jump to the front.
  for (const [id, item] of Object.entries(items)) {
    // Stays undefined for an item without parts. Otherwise the sum starts at the recipe, or at 0
    // without one: Kiru is 700 + 450 + 520 = 1670, Mirel 700 + 450 + 450 = 1600, and The
    // Reconciled 0 + 1670 + 1600 = 3270. The exclamation mark checks nothing at run time, so a
    // misspelt or later part throws while the module loads.
    const parts = item.from?.reduce((sum, part) => sum + all[part]!.cost, item.recipe ?? 0);
    // Order matters here: the recipe of 0 is only a default that the entry may replace, while
    // category and cost come last and win. A cost written in the entry beats the sum of the parts,
    // even when it is 0, because ?? passes over only null and undefined. With neither a cost nor
    // parts, the price is 0.
    all[id] = { recipe: 0, ...item, cat, cost: item.cost ?? parts ?? 0 };
    // Takes the default 0 off again for items without parts. So a recipe field that is present,
    // even at 0, tells a reader that the item is put together from others.
    if (!item.from) delete all[id].recipe;
  }
};

// Each entry has its own price and no parts, so this group leans on nothing before it. Durations
// and amounts, such as 240 health in 12 seconds, stand only in the words; the fields give what is
// needed to use the item, like charges, aim and cooldown.
shelf('goods', {
  tp: {
    name: ['Свиток «Я уже выхожу»', '"On My Way" Scroll'],
    cost: 60,
    charges: 1,
    active: 'tp',
    tgt: 'point',
    range: 99_999,
    cd: 80,
    use: 'never',
    does: ['Через 3 секунды вы у любой своей постройки', 'In 3 seconds you stand at any building of yours'],
    note: [
      'Топнул ногой, свистнул, и вот он, родной порог.',
      'He stamped, he whistled, and there stood his own doorstep.',
    ],
  },
  pirog: {
    name: ['Пирог с капустой', 'Cabbage Pie'],
    cost: 90,
    charges: 1,
    active: 'pirog',
    tgt: 'none',
    use: 'heal',
    does: [
      'Возвращает 240 здоровья за 12 секунд, если вас не бьют',
      'Gives back 240 health in 12 seconds, unless somebody hits you',
    ],
    note: [
      'Съел дурак корочку, стал ни дурак, ни корочки.',
      'The fool ate the crust, and there was neither crust nor fool.',
    ],
  },
  kompot: {
    name: ['Компот', 'Stewed Fruit'],
    cost: 60,
    charges: 1,
    active: 'kompot',
    tgt: 'none',
    use: 'heal',
    does: ['Возвращает 160 маны за 18 секунд', 'Gives back 160 mana in 18 seconds'],
    note: ['И была в том ковше вишня от семи садов.', 'And in that ladle were cherries from seven orchards.'],
  },
  mango: {
    name: ['Заморский фрукт', 'Foreign Fruit'],
    cost: 70,
    charges: 1,
    active: 'mango',
    tgt: 'none',
    use: 'heal',
    stats: { healthRegen: 0.4 },
    does: ['Сразу даёт 120 маны', 'Gives 120 mana at once'],
    note: [
      'Упало с неба за морем, откатилось к порогу.',
      'It fell from the sky beyond the sea and rolled to the door.',
    ],
  },
  dust: {
    name: ['Пыль с антресолей', 'Attic Dust'],
    cost: 80,
    charges: 1,
    active: 'dust',
    tgt: 'none',
    cd: 15,
    use: 'handy',
    does: ['12 секунд видно всех невидимок рядом', 'For 12 seconds all unseen ones nearby are seen'],
    note: [
      'Дунула бабка в печную трубу, и стало видно бесов.',
      'Granny blew up the chimney, and the demons could be seen.',
    ],
  },
  obs: {
    name: ['Глаз на палке', 'Eye on a Stick'],
    cost: 60,
    charges: 1,
    active: 'obs',
    tgt: 'point',
    range: 500,
    cd: 1,
    use: 'ward',
    does: ['6 минут смотрит вокруг', 'Looks around for 6 minutes'],
    note: ['Воткни у тропы и спи: оно не спит.', 'Plant it by the path and sleep. It does not.'],
  },
  sentry: {
    name: ['Нос на палке', 'Nose on a Stick'],
    cost: 70,
    charges: 1,
    active: 'sentry',
    tgt: 'point',
    range: 500,
    cd: 1,
    use: 'ward',
    does: ['7 минут чует невидимых в 900 шагах', 'Smells the unseen within 900 for 7 minutes'],
    note: ['Чую, чую, невидимым духом пахнет!', 'I smell, I smell an unseen soul!'],
  },
  bottle: {
    name: ['Термос', 'Flask'],
    cost: 600,
    charges: 3,
    bottle: true,
    active: 'bottle',
    tgt: 'none',
    cd: 0.5,
    use: 'heal',
    does: [
      'Глоток: 110 здоровья и 60 маны. Наполняется у фонтана',
      'A sip: 110 health and 60 mana. Fills at the fountain',
    ],
    note: [
      'Пей, брат, живая. А в другой была мёртвая, да я пролил.',
      'Drink, brother, this is the water of life. The other one I spilt.',
    ],
  },
  gem: {
    name: ['Бабушкины очки', "Grandmother's Glasses"],
    cost: 900,
    sight: true,
    does: [
      'Видно всех невидимых в 900 шагах. Теряется со смертью',
      'The unseen within 900 are seen. Lost when you fall',
    ],
    note: ['Наденешь, и видно, кто под чужим лицом ходит.', 'Put them on and see who walks about in another’s face.'],
  },
});

// The simple pieces from which most later items are built. They have fixed prices and must be
// stored before any group that names them. Changing one price here moves the price of everything
// made from it, through as many steps as there are: 10 more on the quickedge is 10 more on Kiru
// and on The Reconciled.
shelf('basic', {
  twig: {
    name: ['Прутик', 'Twig'],
    cost: 50,
    stats: { str: 1, agi: 1, int: 1 },
    note: ['Сломал веточку, а лес за ним встал и пошёл.', 'He broke off a twig, and the forest got up and followed.'],
  },
  mitten: {
    name: ['Варежка', 'Mitten'],
    cost: 140,
    stats: { str: 3 },
    note: [
      'Жила в ней мышь, потом заяц, потом медведь. Держит!',
      'A mouse lived in it, then a hare, then a bear. It held.',
    ],
  },
  slipper: {
    name: ['Тапок', 'Slipper'],
    cost: 140,
    stats: { agi: 3 },
    note: [
      'Искали, кому впору. Нашли, кто метнул.',
      'They sought the foot it fitted. They found the arm that threw it.',
    ],
  },
  cap: {
    name: ['Шапочка отличника', "Star Pupil's Cap"],
    cost: 140,
    stats: { int: 3 },
    note: [
      'Надел дурак колпачок и впервые задумался.',
      'The fool put on the cap, and for the first time fell to thinking.',
    ],
  },
  ring: {
    name: ['Гайка', 'Hex Nut'],
    cost: 170,
    stats: { healthRegen: 1.5 },
    note: [
      'Потёр, а из неё никто не вышел. Бока только зажили.',
      'He rubbed it, and nobody came out. But it was warm.',
    ],
  },
  boots: {
    name: ['Ботинки', 'Boots'],
    cost: 450,
    boots: true,
    stats: { walkSpeed: 45 },
    note: ['Семь вёрст за шаг. Эти полторы.', 'Seven leagues a stride. These do one and a half.'],
  },
  belt: {
    name: ['Ремень силача', "Strongman's Belt"],
    cost: 450,
    stats: { str: 7 },
    note: ['Затянул потуже, и вырвал дуб с корнем.', 'He drew it tight and pulled up an oak by the roots.'],
  },
  bandana: {
    name: ['Косынка ловкача', "Trickster's Scarf"],
    cost: 450,
    stats: { agi: 7 },
    note: ['Повяжи сестрин платок, и стрела обойдёт.', 'Wear your sister’s scarf, and the arrow goes round.'],
  },
  robe: {
    name: ['Халат учёного', "Scholar's Gown"],
    cost: 450,
    stats: { int: 7 },
    note: [
      'Семь лет в нём сидел над книгой, на восьмой книга заговорила.',
      'Seven years he sat in it over a book. In the eighth the book spoke.',
    ],
  },
  gloves: {
    name: ['Перчатки без пальцев', 'Fingerless Gloves'],
    cost: 450,
    stats: { attackSpeed: 18 },
    note: ['Рук не видно, только шлепки слышно.', 'No hands were seen, only slaps were heard.'],
  },
  quickedge: {
    name: ['Шустрый ножик', 'Quickedge'],
    cost: 520,
    stats: { dmg: 10 },
    note: ['Сам режет, сам ищет, что бы ещё.', 'It cuts by itself, and looks round for more.'],
  },
  club: {
    name: ['Скалка', 'Rolling Pin'],
    cost: 900,
    stats: { dmg: 18 },
    note: [
      'Раскатала старуха тесто. Раскатала и змея.',
      'The old wife rolled the dough flat. She rolled the dragon flat.',
    ],
  },
  chainmail: {
    name: ['Кольчужка', 'Chain Mail'],
    cost: 550,
    stats: { armor: 4 },
    note: ['Связана из ста колец от ста невест.', 'Linked of a hundred rings from a hundred brides.'],
  },
  steelcowl: {
    name: ['Ведро с прорезью', 'Steel Cowl'],
    cost: 850,
    stats: { armor: 4, healthRegen: 3 },
    note: ['Сидел под ним царевич, думали, умывается.', 'A prince sat beneath it. They thought he was washing.'],
  },
  stonehide: {
    name: ['Крышка от бочки', 'Stonehide'],
    cost: 300,
    stats: { armor: 2, hp: 60 },
    note: ['Стояла бочка в море, в бочке рос богатырь.', 'A barrel floated on the sea, and in it grew a hero.'],
  },
  cloak: {
    name: ['Плащ от умных слов', 'Cloak Against Long Words'],
    cost: 600,
    stats: { magicResist: 0.16 },
    note: ['Ему заговор, а он: «Чего?»', 'They cast a spell on him, and he said: “You what?”'],
  },
  stick: {
    name: ['Подслушка', 'Listening Stick'],
    cost: 200,
    charges: 10,
    stick: true,
    active: 'stick',
    tgt: 'none',
    cd: 12,
    use: 'heal',
    does: [
      'Копит чужие заклинания рядом; каждое вернёт 15 здоровья и маны',
      'Gathers spells cast nearby; each gives back 15 health and mana',
    ],
    note: ['Приложи к земле: за горой говорят о тебе.', 'Put it to the ground: beyond the hill they speak of you.'],
  },
  vial: {
    name: ['Капля крови', 'Drop of Blood'],
    cost: 700,
    stats: { leech: 0.14 },
    note: ['Одна капля, а волк на неё три дня шёл.', 'One drop, and the wolf followed it for three days.'],
  },
});

// Dearer parts, again with fixed prices. This call has to come before the groups below, since
// bigheart, starglass, platemail and others are named there as parts. The armour loss of the
// rotpebble is a negative number in its status, and t is its length in seconds.
shelf('secret', {
  platemail: {
    name: ['Медное пузо', 'Copper Belly'],
    cost: 1350,
    secret: true,
    stats: { armor: 9 },
    note: ['Грызла его лиса, грызла щука. Щука плакала.', 'The fox bit it, the pike bit it. The pike wept.'],
  },
  talisman: {
    name: ['Талисман «Не попали»', '"Missed Me" Talisman'],
    cost: 1250,
    secret: true,
    stats: { evasion: 0.15 },
    note: [
      'Стреляли в него трижды. Стрелки живы, им стыдно.',
      'Three times they shot at him. The archers live, and are ashamed.',
    ],
  },
  grimmaul: {
    name: ['Хмурый топор', 'Grimmaul'],
    cost: 1500,
    secret: true,
    stats: { dmg: 28 },
    note: [
      'Лежал на дне, никого не трогал. Достали на свою голову.',
      'It lay at the bottom and harmed no one. They had to fetch it up.',
    ],
  },
  larkcall: {
    name: ['Перья жаворонка', 'Larkcall'],
    cost: 1000,
    secret: true,
    stats: { agi: 14 },
    note: [
      'Три пера, три зари, и ни одной ты не проспишь.',
      'Three feathers, three dawns, and you shall not sleep through one.',
    ],
  },
  rotpebble: {
    name: ['Камешек из ботинка', 'Rotpebble'],
    cost: 950,
    secret: true,
    stats: { dmg: 8 },
    blow: { status: { tag: 'rotpebble', t: 5, armor: -3 } },
    does: ['Удар снимает 3 брони на 5 секунд', 'A blow takes 3 armour for 5 seconds'],
    note: [
      'Принцесса на нём не спала. Рыцарь на нём не устоял.',
      'On it no princess could sleep. On it no knight could stand.',
    ],
  },
  holy_shard: {
    name: ['Кубок победителей', 'Victors’ Cup'],
    cost: 3200,
    secret: true,
    stats: { dmg: 58 },
    note: ['Тяжела чаша. Потому и пьют из неё вдвоём.', 'Heavy is the cup. That is why two drink from it.'],
  },
  starglass: {
    name: ['Стёклышко от звезды', 'Star Glass'],
    cost: 1100,
    secret: true,
    stats: { manaRegen: 3, healthRegen: 5 },
    note: ['Упала звезда в колодец, вычерпали стёклышко.', 'A star fell down the well, and they drew up this glass.'],
  },
  bigheart: {
    name: ['Грелка', 'Hot-Water Bottle'],
    cost: 1100,
    secret: true,
    stats: { hp: 260 },
    note: ['Нёс за пазухой уголёк, донёс, не загасил.', 'He carried an ember under his coat, and it never went out.'],
  },
});

// The first group with prices worked out from parts. The wand comes to 150 + 200 + 50 + 50 = 450,
// and the tranquil boots to 100 + 450 + 170 + 170 = 890. All their parts lie in the basic and
// secret groups, so the entries here could change places without harm.
shelf('help', {
  wand: {
    name: ['Справочник сплетен', 'Book of Gossip'],
    from: ['stick', 'twig', 'twig'],
    recipe: 150,
    charges: 20,
    stick: true,
    active: 'stick',
    tgt: 'none',
    cd: 12,
    use: 'heal',
    stats: { str: 2, agi: 2, int: 2 },
    does: ['Как подслушка, но помнит 20 заклинаний', 'Like the stick, but remembers 20 spells'],
    note: ['Всё знает, всё помнит, никому не скажет. Скажет.', 'Knows all, keeps all, tells no one. It will tell.'],
  },
  tranquil: {
    name: ['Домашние валенки', 'House Boots'],
    from: ['boots', 'ring', 'ring'],
    recipe: 100,
    boots: true,
    tranquil: true,
    stats: { walkSpeed: 65, healthRegen: 12 },
    does: ['Лечат и несут, пока никто ни с кем не дерётся', 'Heal and carry you while nobody fights anybody'],
    note: ['Шёл тихо, пришёл далеко.', 'He went softly, and he went far.'],
  },
  arcaneboots: {
    name: ['Галоши кудесника', 'Wizard’s Galoshes'],
    from: ['boots', 'robe'],
    recipe: 250,
    boots: true,
    active: 'arcaneboots',
    tgt: 'none',
    cd: 50,
    use: 'heal',
    stats: { walkSpeed: 48, mp: 220 },
    does: ['Возвращают 150 маны всем своим рядом', 'Give back 150 mana to all friends nearby'],
    note: [
      'Скрипнули раз, и вспомнили все, что забыли.',
      'They creaked once, and all remembered what they had forgotten.',
    ],
  },
  soupbowl: {
    name: ['Полковая кухня', 'Field Kitchen'],
    from: ['steelcowl', 'ring', 'twig', 'twig'],
    recipe: 600,
    active: 'soupbowl',
    tgt: 'none',
    mana: 100,
    cd: 55,
    use: 'heal',
    stats: { armor: 5, healthRegen: 4, str: 2, agi: 2, int: 2 },
    does: ['Лечит всех своих рядом на 270', 'Heals all friends nearby by 270'],
    note: [
      'Котелок, вари! Котелок варил. Деревня сыта, соседняя тоже.',
      'Boil, little pot! It boiled. The village was full, and the next one.',
    ],
  },
  shover: {
    name: ['Палка-подгонялка', 'Hurry-Up Stick'],
    from: ['robe', 'ring', 'mitten'],
    recipe: 900,
    active: 'shover',
    tgt: 'ally',
    range: 800,
    mana: 80,
    cd: 18,
    use: 'escape',
    stats: { int: 10, hp: 120 },
    does: ['Толкает вас или своего на 600 вперёд', 'Pushes you or a friend 600 forwards'],
    note: ['Пни дурака, он царство найдёт.', 'Kick the fool, and he will find a kingdom.'],
  },
  umbrella: {
    name: ['Великанов зонт', 'Giant’s Umbrella'],
    from: ['cloak', 'ring', 'bigheart'],
    recipe: 500,
    active: 'umbrella',
    tgt: 'none',
    mana: 100,
    cd: 50,
    use: 'save',
    stats: { magicResist: 0.18, hp: 200, healthRegen: 4 },
    does: ['Все свои рядом переживут 350 урона', 'All friends nearby bear 350 damage unhurt'],
    note: ['Спрятались под листом пятеро, и гроза прошла.', 'Five hid beneath one leaf, and the storm went by.'],
  },
});

// Nothing here is made from anything else in this group. A long way up from cheap parts is paid
// for by the recipe: the hopper is 1900 + 140 + 140 = 2180. It also shows that bonuses are not
// carried over, for it lists no stats though both its parts have some. Emberglow has a single
// part, which is allowed: 1400 + 3200 = 4600.
shelf('magic', {
  treads: {
    name: ['Сапоги-трансформеры', 'Undecided Boots'],
    from: ['boots', 'gloves', 'mitten'],
    recipe: 300,
    boots: true,
    treads: 10,
    active: 'treads',
    tgt: 'none',
    cd: 0.3,
    use: 'handy',
    stats: { walkSpeed: 50, attackSpeed: 22 },
    does: [
      'Сила, ловкость или разум: передумать можно всегда',
      'Strength, agility or wits: you can always change your mind',
    ],
    note: [
      'Направо пойдёшь, силён будешь. Налево, ловок. Прямо, поумнеешь.',
      'Go right and be strong. Go left and be quick. Go straight and grow wise.',
    ],
  },
  hopper: {
    name: ['Кнопка «Вон там»', 'Over-There Button'],
    from: ['cap', 'slipper'],
    recipe: 1900,
    active: 'hopper',
    tgt: 'point',
    range: 1100,
    cd: 14,
    use: 'chase',
    does: [
      'Вы уже вон там. Не работает 3 секунды после удара',
      'You are over there already. Not within 3 seconds of a hit',
    ],
    note: ['Закрой глаза. Открывай.', 'Shut your eyes. Now open them.'],
  },
  stoolstaff: {
    name: ['Посох табуреточника', "Stool Maker's Staff"],
    from: ['robe', 'robe', 'starglass'],
    recipe: 1900,
    active: 'stoolstaff',
    tgt: 'unit',
    range: 800,
    mana: 200,
    cd: 22,
    use: 'disable',
    stats: { int: 24, manaRegen: 4, healthRegen: 5 },
    does: ['Превращает врага в табуретку на 3 секунды', 'Turns an enemy into a stool for 3 seconds'],
    note: [
      'Был царевич, стал о трёх ногах. Поцелуй, авось встанет.',
      'He was a prince. Now he has three legs. Kiss him, who knows.',
    ],
  },
  windbag: {
    name: ['Мешок ветра', 'Bag of Wind'],
    from: ['robe', 'slipper', 'ring'],
    recipe: 900,
    active: 'windbag',
    tgt: 'unit',
    range: 600,
    mana: 150,
    cd: 24,
    use: 'disable',
    stats: { int: 10, walkSpeed: 25, manaRegen: 2 },
    does: [
      'Кружит врага в воздухе 2,4 секунды. Там его не достать',
      'Whirls an enemy in the air for 2.4 seconds, out of everybody’s reach',
    ],
    note: ['Развязал дурак мешок, и улетела свадьба.', 'The fool untied the bag, and away flew the wedding.'],
  },
  scepter: {
    name: ['Царская грамота', 'Tsar’s Charter'],
    from: ['belt', 'bandana', 'robe', 'bigheart'],
    recipe: 1500,
    scepter: true,
    stats: { str: 10, agi: 10, int: 10, hp: 180 },
    does: [
      'Главная способность готова на четверть раньше; Майнрайту — дальше руки',
      'The ultimate is ready a quarter sooner; Minewright gets longer arms',
    ],
    note: ['Кому в руки дастся, тому и сказка вся.', 'Whoever can hold it, his is the tale.'],
  },
  scythe: {
    name: ['Коса несудьбы', 'Scythe of Bad Luck'],
    from: ['robe', 'starglass', 'robe', 'cloak'],
    recipe: 1700,
    active: 'scythe',
    tgt: 'unit',
    range: 700,
    mana: 180,
    cd: 26,
    use: 'nuke',
    stats: { int: 32, manaRegen: 5, spell: 0.1 },
    does: ['Снимает 150 и столько же, сколько трёхкратный разум', 'Takes 150 and three times your wits'],
    note: [
      'Шла баба с косой, спросила дорогу. Не отвечай.',
      'She came by with a scythe and asked the way. Do not answer.',
    ],
  },
  emberglow: {
    name: ['Солнышко', 'Emberglow'],
    from: ['holy_shard'],
    recipe: 1400,
    burn: 55,
    stats: { dmg: 62, evasion: 0.1 },
    does: ['Всем врагам рядом жарко: 55 урона в секунду', 'All enemies nearby feel hot: 55 damage a second'],
    note: [
      'Украл он солнце, в избу принёс. Теперь ищет, где была изба.',
      'He stole the sun and brought it home. He is still looking for his home.',
    ],
  },
});

// Thornmail has a recipe of 0 and so costs exactly its parts, 1350 + 550 + 900 = 2800. The heart
// names two parts twice, and the order in which they are listed makes no difference to the sum:
// 1500 + 1100 + 450 + 450 + 1100 = 4600.
shelf('armour', {
  hood: {
    name: ['Капюшон «Не слышу»', '"Can\'t Hear You" Hood'],
    from: ['cloak', 'ring', 'ring'],
    recipe: 450,
    stats: { magicResist: 0.24, healthRegen: 6 },
    note: ['Звала его Лихо по имени. Лихо охрипло.', 'Misfortune called him by his name, till she was hoarse.'],
  },
  vanguard: {
    name: ['Дверь', 'Door'],
    from: ['stonehide', 'bigheart', 'ring'],
    recipe: 300,
    stats: { hp: 340, healthRegen: 6, armor: 4 },
    note: ['Тяни дверь на себя, дурак! Снял и унёс.', 'Take care of the door, they said. So he took it along.'],
  },
  thornmail: {
    name: ['Свитер с иголками', 'Prickly Jumper'],
    from: ['platemail', 'chainmail', 'club'],
    recipe: 0,
    active: 'thornmail',
    tgt: 'none',
    mana: 25,
    cd: 25,
    use: 'save',
    stats: { armor: 12, dmg: 20 },
    does: ['5 секунд возвращает обидчикам 80 % их ударов', 'For 5 seconds gives back 80 % of every blow'],
    note: [
      'Сплела сестра из крапивы, сказала: не снимай.',
      'His sister wove it of nettles and said: never take it off.',
    ],
  },
  headphones: {
    name: ['Наушники', 'Headphones'],
    from: ['club', 'belt', 'cloak'],
    recipe: 1700,
    active: 'headphones',
    tgt: 'none',
    mana: 50,
    cd: 70,
    use: 'save',
    stats: { str: 10, dmg: 24 },
    does: ['6 секунд на вас не действует магия', 'For 6 seconds no magic reaches you'],
    note: [
      'Пели ему русалки, а он ногой притопывал. Не им.',
      'The mermaids sang to him, and he tapped his foot. Not to them.',
    ],
  },
  heart: {
    name: ['Сердце дома', 'Heart of the House'],
    from: ['bigheart', 'belt', 'belt', 'bigheart'],
    recipe: 1500,
    heart: true,
    stats: { str: 34, hp: 500 },
    does: [
      'Пока вас не трогают, возвращает 1,6 % здоровья в секунду',
      'While nobody touches you it gives back 1.6 % of your health a second',
    ],
    note: [
      'Смерть его в яйце, яйцо в утке, утка улетела.',
      'His death is in an egg, the egg in a duck, and the duck has flown.',
    ],
  },
});

// The order inside this group counts: Kiru and Mirel must stay above The Reconciled, which is
// priced from their finished costs. The others need only basic and secret parts, so starfang is
// 600 + 1500 + 3200 = 5300. Words and numbers are written separately, so a changed chance or
// duration needs its text changed in both languages as well.
shelf('arms', {
  madness: {
    name: ['Маска «Сейчас покажу»', '"I\'ll Show You" Mask'],
    from: ['vial', 'quickedge'],
    recipe: 450,
    active: 'madness',
    tgt: 'none',
    mana: 25,
    cd: 20,
    use: 'self',
    stats: { dmg: 14, leech: 0.16, attackSpeed: 12 },
    does: [
      '6 секунд: удары вдвое чаще, броня на 8 хуже',
      'For 6 seconds blows come twice as fast, and 8 armour is gone',
    ],
    note: ['Примерил волчью морду, а она приросла.', 'He tried on the wolf’s face, and it grew fast.'],
  },
  kiru: {
    name: ['Кирю', 'Kiru'],
    from: ['belt', 'quickedge'],
    recipe: 700,
    stats: { str: 16, dmg: 14 },
    blow: { chance: 0.3, status: { tag: 'kiru', t: 3, walkShare: -0.25 } },
    does: ['Иногда удар замедляет на четверть', 'Now and then a blow slows by a quarter'],
    note: [
      'Было у кузнеца два сына. Этот ушёл, хлопнув дверью.',
      'A smith had two sons. This is the one who slammed the door.',
    ],
  },
  mirel: {
    name: ['Мирель', 'Mirel'],
    from: ['bandana', 'gloves'],
    recipe: 700,
    stats: { agi: 16, attackSpeed: 18, walkSpeed: 18 },
    note: ['А этот ушёл в окно.', 'And this is the one who left by the window.'],
  },
  kiru_mirel: {
    name: ['Помирившиеся', 'The Reconciled'],
    from: ['kiru', 'mirel'],
    recipe: 0,
    stats: { str: 18, agi: 18, dmg: 18, attackSpeed: 20, walkSpeed: 28 },
    blow: { chance: 0.4, status: { tag: 'kiru', t: 4, walkShare: -0.3 } },
    does: ['Удары замедляют почти на треть', 'Blows slow by nearly a third'],
    note: [
      'Встретились братья на мосту. Обнялись. Мосту конец.',
      'The brothers met on the bridge. They embraced. That was the bridge.',
    ],
  },
  chain: {
    name: ['Удлинитель', 'Extension Lead'],
    from: ['gloves', 'club'],
    recipe: 1300,
    stats: { dmg: 26, attackSpeed: 30 },
    blow: { chance: 0.25, dmg: 140, jumps: 4 },
    does: ['Каждый четвёртый удар искрит по четверым', 'Every fourth blow sparks through four of them'],
    note: [
      'Ударил гром в первого, второго, третьего. Четвёртый не успел сказать.',
      'Thunder struck the first, the second, the third. The fourth had no time to tell.',
    ],
  },
  butterfly: {
    name: ['Бабочка', 'Butterfly'],
    from: ['larkcall', 'talisman', 'quickedge'],
    recipe: 1500,
    stats: { agi: 34, evasion: 0.3, dmg: 24, attackSpeed: 26 },
    note: [
      'Ловил её царь, ловил сорок лет. Царство заросло.',
      'A king chased it for forty years. The kingdom grew over.',
    ],
  },
  starfang: {
    name: ['Звёздный клык', 'Starfang'],
    from: ['grimmaul', 'holy_shard'],
    recipe: 600,
    stats: { dmg: 92, crit: 0.3 },
    does: ['Каждый третий удар двойной', 'Every third blow counts double'],
    note: ['Откусила комета месяц, сломала зуб.', 'A comet bit the moon and broke a tooth.'],
  },
  thornstaff: {
    name: ['Шест с кисточкой', 'Thornstaff'],
    from: ['club', 'gloves', 'gloves', 'grimmaul'],
    recipe: 600,
    stats: { dmg: 52, attackSpeed: 40, range: 60 },
    blow: { chance: 0.3, status: { tag: 'thornstaff', t: 0.3, stun: true } },
    does: ['Иногда удар оглушает на миг', 'Now and then a blow stuns for a moment'],
    note: ['Прикоснулся, и заснул на сто лет. Ну, на миг.', 'He touched it and slept a hundred years. Well, a moment.'],
  },
  broom: {
    name: ['Метла дворника', "Yard Keeper's Broom"],
    from: ['club', 'ring', 'quickedge'],
    recipe: 900,
    cleave: true,
    active: 'broom',
    tgt: 'point',
    range: 300,
    cd: 8,
    use: 'handy',
    stats: { dmg: 34, healthRegen: 5, manaRegen: 1.5 },
    does: ['Метёт и соседей; валит деревья', 'Sweeps the neighbours as well; fells trees'],
    note: ['Мела старуха крыльцо, вымела войско.', 'The old woman swept her porch, and swept away an army.'],
  },
  sheet: {
    name: ['Простыня привидения', "Ghost's Sheet"],
    from: ['quickedge', 'slipper', 'gloves'],
    recipe: 1300,
    active: 'sheet',
    tgt: 'none',
    mana: 75,
    cd: 28,
    use: 'escape',
    stats: { dmg: 22, attackSpeed: 34 },
    does: ['Вас не видно 12 секунд, или до первого удара', 'Nobody sees you for 12 seconds or until you strike'],
    note: [
      'Шла простыня лесом, волки крестились.',
      'A sheet walked through the forest, and the wolves said their prayers.',
    ],
  },
  rotfang: {
    name: ['Заноза', 'Splinter'],
    from: ['rotpebble', 'rotpebble', 'grimmaul'],
    recipe: 0,
    stats: { dmg: 52 },
    blow: { status: { tag: 'rotpebble', t: 6, armor: -7 } },
    does: ['Удар снимает 7 брони на 6 секунд', 'A blow takes 7 armour for 6 seconds'],
    note: [
      'Вытащи, лев просил. Вытащи, царь просил. Не вынимается.',
      'Pull it out, begged the lion. Pull it out, begged the king. It stays.',
    ],
  },
});

// Things that are found. Their cost of 0 is written out, and noBuy is what keeps them from being
// free goods, since the price alone would not say so. They have no parts, so they also end up
// without a recipe field.
shelf('great', {
  vowstone: {
    name: ['Камень «Честное слово»', 'Vowstone'],
    cost: 0,
    noSell: true,
    noBuy: true,
    does: ['Упав, вы встанете на том же месте', 'When you fall you rise again on the spot'],
    note: [
      'Кто слово сдержит, тот трижды не умрёт. Ну, дважды.',
      'Who keeps his word shall not die three times. Well, twice.',
    ],
  },
  moonwax: {
    name: ['Лунный сыр', 'Moonwax'],
    cost: 0,
    charges: 1,
    noBuy: true,
    active: 'moonwax',
    tgt: 'none',
    use: 'heal',
    does: ['Сразу полное здоровье и мана', 'Full health and mana at once'],
    note: ['Спустился старик с месяца, оставил ломоть.', 'An old man climbed down from the moon and left a slice.'],
  },
});

/**
 * The same object as the one filled above, not a copy, and exported only after the last shelf
 * call. Readonly is checked by the compiler alone and covers just the record: the fields inside an
 * entry can still be written, and such a change would be seen by everyone who reads the table. An
 * id that was never stored gives undefined.
 */
export const ITEMS: Readonly<Record<string, ItemDef>> = all;
