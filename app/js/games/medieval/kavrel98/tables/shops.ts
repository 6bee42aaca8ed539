/*
 * Holds the trade data: what each shop sells and buys, which town stock an item draws on, who fits
 * prostheses for which side, and a few fixed numbers. Nothing is computed here; the tables meet
 * through item ids. An id from sells can be looked up in GOODS, whose first value names a stock
 * that several items share, as bread, pie, beer and stew share grain. Many sold items, such as
 * knife or bow, have no row in GOODS, so that lookup must allow for undefined.
 */
import type { ItemKind } from './items.ts';

export interface Shop {
  name: string;
  /**
   * Item ids, not the ids used for looks or missiles: the hat is strawHat here but straw among the
   * heads in people.ts, and the axe that flies is throwingAxe, not taxe. They are plain strings,
   * so the compiler does not catch a misspelt one.
   */
  sells: readonly string[];
  /**
   * Kinds, not ids, and checked by the compiler. The list is independent of sells: the tanner
   * sells rope and salt but takes only hide and trophy.
   */
  buys: readonly ItemKind[];
  /** Only for those who belong there. */
  team?: 'guard' | 'elf' | 'villain';
  /**
   * The quotation marks are part of the text, so do not add more when showing it. Prices spoken
   * here are fixed words: the innkeeper asks five for stew and two for beer whatever is charged
   * elsewhere, so a change of price has to be made here too.
   */
  greets: string;
}
/**
 * Four shops are closed to outsiders: armoury and leib belong to guard, forge and frol to villain.
 * The other ten leave team out, so an absent team means open to all sides and must not be compared
 * with the player's team.
 */
export const SHOPS: Readonly<Record<string, Shop>> = {
  smith: {
    name: 'Кузница Гордея',
    sells: [
      'knife',
      'sickle',
      'axe',
      'cleaver',
      'sword',
      'mace',
      'longsword',
      'poleaxe',
      'shield',
      'helm',
      'bracers',
      'greaves',
      'collar',
      'mail',
      'plate',
      'throwingAxe',
    ],
    buys: ['weapon', 'shield', 'armor', 'helm'],
    greets: '«Кисть покажи. Широкая. Под такую рукоять толще, на два серебра.»',
  },
  fletcher: {
    name: 'Лучник Тетива',
    sells: ['bow', 'crossbow', 'arrow', 'bolt', 'javelin', 'spear', 'staff', 'snare'],
    buys: ['bow', 'ammo', 'goods'],
    greets: '«Два пальца у меня на левой, оба меткие. Стрелы по восьми, десяток.»',
  },
  sharnir: {
    name: 'Мастерская Шарнира',
    sells: ['ironHand', 'hookHand', 'carvedHand', 'ironLeg', 'pegLeg', 'willowLeg', 'hingeLeg', 'patch', 'crutch'],
    buys: ['pros'],
    greets: '«Сядь. Рукав закатай. У каждой руки своя история, расскажу, пока меряю.»',
  },
  healer: {
    name: 'Лекарня Травника',
    sells: ['bandage', 'tincture', 'salve', 'crutch', 'patch'],
    buys: ['cure'],
    greets: '«Язык. Запястье. Девяносто ударов, сядь. Потом скажешь, зачем пришёл.»',
  },
  baker: {
    name: 'Пекарня Опары',
    sells: ['bread', 'pie', 'cheese', 'apple', 'stew'],
    buys: ['food', 'meat'],
    greets: '«Локти в муке, не обнимаю. Хлеб по три, два каравая, ещё жжётся.»',
  },
  tanner: {
    name: 'Кожевня Мездры',
    sells: ['cap', 'strawHat', 'rope', 'bracers', 'salt'],
    buys: ['hide', 'trophy'],
    greets: '«Нос зажми, привыкнешь через год. Шкуру клади мехом вниз, пальцем проверю.»',
  },
  trader: {
    name: 'Лавка Безмена',
    sells: [
      'torch',
      'rope',
      'salt',
      'cloth',
      'stakes',
      'staff',
      'club',
      'fork',
      'cap',
      'strawHat',
      'driedMeat',
      'crutch',
    ],
    buys: ['tool', 'goods', 'trophy', 'hide', 'weapon', 'food', 'ammo'],
    greets: '«Спина гнётся, цена нет. Полпуда сукна, фунт соли. Руки держи на прилавке.»',
  },
  inn: {
    name: '«Колесо»',
    sells: ['stew', 'beer', 'mead', 'pie', 'bread', 'driedMeat'],
    buys: ['meat', 'food'],
    greets: '«Ноги под стол, локти на стол. Похлёбка пять, пиво два, слушать даром.»',
  },
  armoury: {
    name: 'Дворцовая оружейная',
    sells: ['sword', 'mace', 'bardiche', 'spear', 'shield', 'kettle', 'coif', 'mail', 'crossbow', 'bolt', 'greaves'],
    buys: ['weapon', 'shield', 'armor', 'helm'],
    team: 'guard',
    greets: '«Плечи ровно. Ремень на третью дырку. Теперь бери.»',
  },
  leib: {
    name: 'Дворцовый лазарет',
    sells: ['bandage', 'tincture', 'salve'],
    buys: ['cure'],
    team: 'guard',
    greets: '«Сапоги за порогом. Ногу на скамью. Которая болит, ту и ставь.»',
  },
  korni: {
    name: 'Дом «Ясень»',
    sells: ['bow', 'arrow', 'javelin', 'spear', 'cleaver', 'snare', 'berries', 'willowLeg', 'carvedHand'],
    buys: ['hide', 'meat', 'goods', 'trophy', 'bow', 'ammo'],
    greets: '«Ладонь к ладони. Шершавая, значит, свой. Меняем честно, вес на вес.»',
  },
  zelya: {
    name: 'Дом «Ива»',
    sells: ['bandage', 'salve', 'tincture', 'mushroom'],
    buys: ['cure'],
    greets: '«Дыши. Ещё. Левый бок свистит. Садись к свету.»',
  },
  forge: {
    name: 'Кузня форта',
    sells: ['axe', 'cleaver', 'flail', 'club', 'throwingAxe', 'shield', 'hookHand', 'pegLeg', 'helm'],
    buys: ['weapon', 'shield', 'armor', 'helm'],
    team: 'villain',
    greets: '«Пальцы все? Жаль. С крюком у меня дешевле.»',
  },
  frol: {
    name: 'Угол костоправа',
    sells: ['bandage', 'tincture', 'crutch'],
    buys: ['cure'],
    team: 'villain',
    greets: '«Хрустнет раз. Терпи. Второго раза я не беру денег.»',
  },
};

/** Which of the town's stocks an item comes from, and how much of it there is on a usual day. */
export const GOODS: Readonly<Record<string, readonly [key: string, usual: number]>> = {
  bread: ['grain', 60],
  pie: ['grain', 60],
  beer: ['grain', 60],
  stew: ['grain', 60],
  cloth: ['cloth', 30],
  bandage: ['cloth', 30],
  sword: ['iron', 40],
  axe: ['iron', 40],
  mace: ['iron', 40],
  bolt: ['iron', 40],
  salt: ['salt', 20],
};

/** Who else fits prostheses, and for whom. */
export const SIDE_PROS: Readonly<
  Record<
    string,
    { items: readonly string[]; stat: 'respect' | 'service' | 'loyalty'; need: number; share?: number; master: string }
  >
> = {
  elf: { items: ['carvedHand', 'willowLeg'], stat: 'respect', need: 10, master: 'Берёста Локоток' },
  guard: { items: ['ironHand', 'ironLeg'], stat: 'service', need: 15, share: 0.3, master: 'Бронник Кость' },
  villain: { items: ['hookHand', 'pegLeg'], stat: 'loyalty', need: 0, share: 0.2, master: 'Костоправ Фрол' },
};

/**
 * Unlike the tables above, this object is not typed as read-only, so a write to it would compile
 * and change the terms for every importer.
 */
export const MERC = { day: 6, most: 3, hire: 24 };
export const ROOM = 8;
export const SAFE = 26;
/**
 * Added to State.hour late in the evening, this runs past midnight, 22 + 3 = 25, so State.day has
 * to move along with it.
 */
export const FIT_HOURS = 3;
/**
 * A fraction of one, on the same scale as share in SIDE_PROS, where guard has 0.3 and villain 0.2.
 */
export const OWN_SHARE = 0.1;
