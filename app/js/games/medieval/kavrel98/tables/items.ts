/**
 * Lists the things that can be carried, worn, eaten or traded, each under a string id that bags
 * and other tables use to refer to it. The hand-written rows may leave out the lot size; ITEMS is
 * built from them once, at load, with that gap filled, and is what the rest should read. The
 * lookups for name and weight go through ITEMS and put up with an unknown id instead of throwing.
 * PROS adds to the prosthesis items what they mean for a body, under the same ids.
 */
export type ItemKind =
  | 'money'
  | 'weapon'
  | 'shield'
  | 'bow'
  | 'ammo'
  | 'armor'
  | 'helm'
  | 'food'
  | 'cure'
  | 'hide'
  | 'meat'
  | 'trophy'
  | 'pros'
  | 'tool'
  | 'goods'
  | 'paper';
/**
 * An entry as found in ITEMS, where `lot` is certain to be there; the rows use a looser form of
 * this type in which it may be missing. The id is not part of the entry, only its key, so code
 * that passes an entry on has to carry the id along.
 */
export interface ItemInfo {
  name: string;
  /**
   * Sorts by use, not by look: javelin and throwing axe are 'ammo' like arrows, a straw hat is a
   * 'helm', and the crutch is a 'tool', not a 'pros'. Code that asks for one kind will get these
   * too.
   */
  kind: ItemKind;
  /** Of one lot, in silver. */
  base: number;
  /**
   * How many pieces the base price buys. Arrows cost 8 for 10, so 0.8 silver apiece, and bread 3
   * for 2, so 1.5. The weight is counted the other way, per piece: a lot of ten arrows weighs 0.6
   * kg. Taking `base` as the price of one arrow would make it ten times too dear.
   */
  lot: number;
  /** Kilograms of one. */
  kg: number;
  /** What it does for whoever eats or drinks it. */
  life?: number;
  /**
   * Each food has both this and `life`. Among the cures, tincture and salve have `life` only and
   * the bandage has neither, so a missing value has to count as nothing gained, or a sum turns
   * into NaN.
   */
  breath?: number;
  /**
   * Words for the player, from which nothing here is computed. Some repeat a number, so look at
   * them when changing one: the grain sack speaks of one and a half poods, about 24.6 kg, beside a
   * `kg` of 24.
   */
  about: string;
}

/** Sold one by one, unless the row says otherwise. */
const rows: Readonly<Record<string, Omit<ItemInfo, 'lot'> & { lot?: number }>> = {
  silver: { name: 'Серебро', kind: 'money', base: 1, kg: 0.004, about: 'Холодит ладонь недолго.' },
  // To fight with.
  knife: { name: 'Нож', kind: 'weapon', base: 12, kg: 0.3, about: 'С ладонь длиной. Режет хлеб, шкуру и разговор.' },
  sickle: { name: 'Серп', kind: 'weapon', base: 8, kg: 0.5, about: 'Гнут под колос. Чужой локоть тоже входит.' },
  club: { name: 'Дубина', kind: 'weapon', base: 5, kg: 1.9, about: 'Комель дуба. Рёбра под ней считаются вслух.' },
  axe: { name: 'Топор', kind: 'weapon', base: 26, kg: 1.2, about: 'Бородка цепляет край щита.' },
  cleaver: { name: 'Тесак', kind: 'weapon', base: 30, kg: 1.1, about: 'Широкий, в три пальца. Рука не отстаёт.' },
  sword: { name: 'Меч', kind: 'weapon', base: 62, kg: 1.3, about: 'Два локтя стали. Кисть устаёт последней.' },
  mace: {
    name: 'Булава',
    kind: 'weapon',
    base: 48,
    kg: 1.8,
    about: 'Шесть перьев. Кольчугу не режет, она ломает то, что под ней.',
  },
  flail: { name: 'Кистень', kind: 'weapon', base: 34, kg: 1.4, about: 'Гиря на цепи. Приходит позже руки.' },
  staff: { name: 'Посох', kind: 'weapon', base: 7, kg: 1.3, about: 'Ясень. Держать двумя, стучать одним концом.' },
  spear: {
    name: 'Копьё',
    kind: 'weapon',
    base: 28,
    kg: 1.9,
    about: 'Рост с четвертью. Вблизи перехватывают под самое перо.',
  },
  fork: { name: 'Вилы', kind: 'weapon', base: 9, kg: 1.8, about: 'Три зубца. Навоз с них лучше обтереть заранее.' },
  longsword: {
    name: 'Двуручный меч',
    kind: 'weapon',
    base: 124,
    kg: 2.6,
    about: 'Нужны две руки. Считаются любые две.',
  },
  poleaxe: { name: 'Секира', kind: 'weapon', base: 96, kg: 2.7, about: 'Плечи помнят её до утра.' },
  bardiche: {
    name: 'Бердыш',
    kind: 'weapon',
    base: 88,
    kg: 3,
    about: 'Полумесяц в локоть. Ноги берегут от своего же замаха.',
  },
  shield: {
    name: 'Щит',
    kind: 'shield',
    base: 24,
    kg: 3.4,
    about: 'Липа и железо по краю. Левое плечо станет шире правого.',
  },
  bow: {
    name: 'Лук',
    kind: 'bow',
    base: 40,
    kg: 0.8,
    about: 'Тянет два пуда. Пальцы сперва облезут, потом привыкнут.',
  },
  crossbow: { name: 'Арбалет', kind: 'bow', base: 78, kg: 3.2, about: 'Взводят спиной, спускают пальцем.' },
  arrow: { name: 'Стрела', kind: 'ammo', base: 8, lot: 10, kg: 0.06, about: 'Вынимают назад. Бывает, что и вперёд.' },
  bolt: { name: 'Болт', kind: 'ammo', base: 12, lot: 10, kg: 0.08, about: 'Короткий, с палец толщиной.' },
  javelin: {
    name: 'Сулица',
    kind: 'ammo',
    base: 12,
    lot: 3,
    kg: 0.9,
    about: 'Застрянет в щите, и рука со щитом не поднимется.',
  },
  throwingAxe: { name: 'Топорик', kind: 'ammo', base: 14, lot: 2, kg: 0.7, about: 'Два оборота на девять шагов.' },
  // To wear.
  mail: { name: 'Кольчуга', kind: 'armor', base: 130, kg: 9, about: 'Девять тысяч колец, и все на плечах.' },
  plate: { name: 'Нагрудник', kind: 'armor', base: 190, kg: 8, about: 'Под ним жарко сердцу.' },
  bracers: { name: 'Наручи', kind: 'armor', base: 36, kg: 1.2, about: 'Кость цела, синяк во всю руку.' },
  greaves: { name: 'Поножи', kind: 'armor', base: 38, kg: 1.8, about: 'Голень скажет спасибо, колено промолчит.' },
  collar: { name: 'Горжет', kind: 'armor', base: 44, kg: 0.9, about: 'Шею не повернуть. Зато она есть.' },
  helm: { name: 'Шлем', kind: 'helm', base: 40, kg: 1.9, about: 'Внутри слышно, как стучит в висках.' },
  kettle: { name: 'Железная шляпа', kind: 'helm', base: 34, kg: 1.7, about: 'Дождь с полей течёт за ворот соседу.' },
  coif: { name: 'Койф', kind: 'helm', base: 46, kg: 1.2, about: 'Кольца мёрзнут к бороде.' },
  cap: { name: 'Шапка', kind: 'helm', base: 5, kg: 0.2, about: 'Войлок. Ушам тепло.' },
  strawHat: { name: 'Соломенная шляпа', kind: 'helm', base: 3, kg: 0.1, about: 'Затылок не сгорит.' },
  // To eat.
  bread: {
    name: 'Хлеб',
    kind: 'food',
    base: 3,
    lot: 2,
    kg: 0.5,
    about: 'Полкраюхи на рот. Дёснам мягко.',
    life: 6,
    breath: 20,
  },
  cheese: { name: 'Сыр', kind: 'food', base: 6, kg: 0.6, about: 'Пахнет ногой, на вкус лучше.', life: 9, breath: 25 },
  pie: { name: 'Пирог с рыбой', kind: 'food', base: 7, kg: 0.5, about: 'Кости вынуты. Почти.', life: 13, breath: 30 },
  apple: {
    name: 'Кислое яблоко',
    kind: 'food',
    base: 2,
    lot: 4,
    kg: 0.12,
    about: 'Скулы сводит, глаза открываются.',
    life: 2,
    breath: 12,
  },
  stew: {
    name: 'Похлёбка',
    kind: 'food',
    base: 5,
    kg: 0.7,
    about: 'Согревает сверху вниз, до пяток.',
    life: 16,
    breath: 45,
  },
  beer: { name: 'Пиво', kind: 'food', base: 2, kg: 0.8, about: 'Колени добреют.', life: 2, breath: 35 },
  mead: { name: 'Медовуха', kind: 'food', base: 6, kg: 0.8, about: 'Язык длиннее, ноги короче.', life: 4, breath: 60 },
  driedMeat: {
    name: 'Вяленое мясо',
    kind: 'food',
    base: 8,
    lot: 2,
    kg: 0.2,
    about: 'Жевать до вечера. Зубы по одному не считать.',
    life: 10,
    breath: 25,
  },
  mushroom: {
    name: 'Рыжики',
    kind: 'food',
    base: 3,
    lot: 3,
    kg: 0.1,
    about: 'Берут сидя, чтобы не кланяться дважды.',
    life: 3,
    breath: 8,
  },
  berries: {
    name: 'Морошка',
    kind: 'food',
    base: 3,
    lot: 3,
    kg: 0.1,
    about: 'Пальцы потом рыжие.',
    life: 3,
    breath: 10,
  },
  // To mend.
  bandage: {
    name: 'Бинт',
    kind: 'cure',
    base: 8,
    lot: 2,
    kg: 0.05,
    about: 'Льняной, в ладонь шириной. Узел не на ране, а рядом.',
  },
  tincture: {
    name: 'Настойка',
    kind: 'cure',
    base: 16,
    kg: 0.3,
    about: 'Жжёт от языка до пояса. Рану снаружи тоже.',
    life: 30,
  },
  salve: {
    name: 'Мазь',
    kind: 'cure',
    base: 10,
    kg: 0.2,
    about: 'Барсучий жир. Спина узнаёт его с закрытыми глазами.',
    life: 16,
  },
  // What the forest gives.
  hareHide: { name: 'Заячья шкурка', kind: 'hide', base: 3, kg: 0.2, about: 'Греет одно ухо.' },
  foxHide: { name: 'Лисья шкура', kind: 'hide', base: 9, kg: 0.5, about: 'Воротник сам ложится к шее.' },
  wolfHide: { name: 'Волчья шкура', kind: 'hide', base: 13, kg: 2, about: 'Собаки обходят того, кто в ней.' },
  deerHide: { name: 'Оленья шкура', kind: 'hide', base: 14, kg: 3, about: 'Сапогам на ноги, обеим.' },
  elkHide: { name: 'Лосиная шкура', kind: 'hide', base: 19, kg: 6, about: 'Держит нож, если удар ленивый.' },
  boarHide: { name: 'Кабанья шкура', kind: 'hide', base: 11, kg: 4, about: 'Щетина колет и мёртвая.' },
  bearHide: { name: 'Медвежья шкура', kind: 'hide', base: 46, kg: 9, about: 'Пуд с лишним. Спят под ней вдвоём.' },
  goatHide: { name: 'Козья шкура', kind: 'hide', base: 7, kg: 1.5, about: 'Пахнет хозяйкой.' },
  sheepFleece: { name: 'Руно', kind: 'hide', base: 8, kg: 2, about: 'Руки после него мягкие.' },
  badgerHide: { name: 'Барсучья шкура', kind: 'hide', base: 7, kg: 1, about: 'Под сиденье: поясница не стынет.' },
  game: { name: 'Дичь', kind: 'meat', base: 5, kg: 1, about: 'Кусок с руку. С кровью легче, без крови дольше.' },
  feather: { name: 'Перья', kind: 'goods', base: 3, lot: 5, kg: 0.01, about: 'Стрелам и подушкам.' },
  tallow: { name: 'Сало', kind: 'goods', base: 5, kg: 1, about: 'Сапоги пьют его, как люди пиво.' },
  antlers: { name: 'Рога', kind: 'trophy', base: 22, kg: 4, about: 'Весят, как ребёнок, который не слушается.' },
  tusk: { name: 'Клык', kind: 'trophy', base: 12, kg: 0.2, about: 'С палец. Тот, что указывает.' },
  claw: {
    name: 'Медвежий коготь',
    kind: 'trophy',
    base: 9,
    lot: 2,
    kg: 0.05,
    about: 'На шнурок. Грудь чешется, но виду больше.',
  },
  // What stands in for a limb.
  ironHand: { name: 'Железная рука', kind: 'pros', base: 150, kg: 2.4, about: 'Три фунта железа на трёх ремнях.' },
  hookHand: { name: 'Крюк', kind: 'pros', base: 64, kg: 1, about: 'Не разжимается. Оттого и держит.' },
  carvedHand: { name: 'Резная рука', kind: 'pros', base: 48, kg: 0.7, about: 'Груша. Пальцы вырезаны, ногти тоже.' },
  ironLeg: { name: 'Железная голень', kind: 'pros', base: 140, kg: 3, about: 'Шаг слышно через улицу.' },
  pegLeg: {
    name: 'Деревяшка',
    kind: 'pros',
    base: 26,
    kg: 1.1,
    about: 'Дуб. Сырой землёй не ходить: вязнет по колено.',
  },
  willowLeg: {
    name: 'Ивовая голень',
    kind: 'pros',
    base: 58,
    kg: 0.8,
    about: 'Плетёная, дышит. Пружинит на третий день.',
  },
  hingeLeg: { name: 'Шарнирная голень', kind: 'pros', base: 170, kg: 2, about: 'Гнётся там, где гнулась своя.' },
  patch: { name: 'Повязка на глаз', kind: 'pros', base: 6, kg: 0.03, about: 'Ветер больше не заходит в голову.' },
  crutch: { name: 'Костыль', kind: 'tool', base: 9, kg: 1.2, about: 'Подмышка обижается неделю.' },
  // To carry, to light, to give.
  torch: { name: 'Факел', kind: 'tool', base: 4, lot: 2, kg: 0.5, about: 'Рука светлая, спина тёмная.' },
  rope: { name: 'Верёвка', kind: 'tool', base: 6, kg: 1.5, about: 'Двадцать локтей. Ладони помнят каждый.' },
  stakes: { name: 'Колья', kind: 'tool', base: 5, kg: 3, about: 'Семь штук, тёсаны с трёх сторон.' },
  snare: { name: 'Петля', kind: 'tool', base: 6, kg: 0.2, about: 'Волос и жила. Затягивается от страха.' },
  salt: { name: 'Соль', kind: 'goods', base: 9, kg: 1, about: 'Фунт. Щиплет там, где порезано.' },
  cloth: { name: 'Сукно', kind: 'goods', base: 12, kg: 1.4, about: 'Три локтя, на одну спину.' },
  // Bales of the ox carts.
  breadBasket: {
    name: 'Короб хлеба',
    kind: 'goods',
    base: 16,
    kg: 12,
    about: 'Двадцать краюх. Спина тёплая, пока несёшь.',
  },
  grainSack: {
    name: 'Мешок зерна',
    kind: 'goods',
    base: 18,
    kg: 24,
    about: 'Полтора пуда. Ложится между лопаток, как родной.',
  },
  clothBale: { name: 'Тюк сукна', kind: 'goods', base: 30, kg: 14, about: 'Мягкий. На нём спят, пока не поймают.' },
  saltSack: { name: 'Мешок соли', kind: 'goods', base: 34, kg: 18, about: 'Мокрой рубахой не нести: щиплет.' },
  ironBar: { name: 'Крица', kind: 'goods', base: 38, kg: 22, about: 'Холодит плечо и совесть.' },
  oreBasket: { name: 'Корзина руды', kind: 'goods', base: 14, kg: 28, about: 'Камень, который обещали железом.' },
  wineCask: { name: 'Бочонок вина', kind: 'goods', base: 36, kg: 20, about: 'Булькает в такт шагу. Шаг сбивается.' },
  cheeseWheel: { name: 'Круг сыра', kind: 'goods', base: 20, kg: 10, about: 'Катится сам, но не туда.' },
  leatherRoll: { name: 'Скатка кожи', kind: 'goods', base: 24, kg: 12, about: 'Пахнет будущими сапогами.' },
  toolBox: { name: 'Ящик инструмента', kind: 'goods', base: 32, kg: 16, about: 'Гремит, как зубы у возницы.' },
  waxBlock: { name: 'Брус воска', kind: 'goods', base: 22, kg: 9, about: 'Остаются отпечатки всех, кто брал.' },
  oilJar: { name: 'Кувшин масла', kind: 'goods', base: 26, kg: 15, about: 'Держать двумя. Роняют один раз.' },
  plans: { name: 'Планы', kind: 'paper', base: 0, kg: 0.02, about: 'Чужая рука, мелко. Углы прожжены.' },
  gramota: { name: 'Грамота', kind: 'paper', base: 0, kg: 0.02, about: 'Печать величиной с ладонь.' },
  letter: { name: 'Письмо', kind: 'paper', base: 0, kg: 0.02, about: 'Сложено вчетверо, пахнет чужим карманом.' },
  oldHand: {
    name: 'Рука в тряпице',
    kind: 'trophy',
    base: 0,
    kg: 0.6,
    about: 'Мужская, правая. На пальце след кольца.',
  },
};

/**
 * The order inside the literal matters: 1 is put down first and the row is spread over it, so a
 * row's own lot wins. The knife ends up with 1 and the arrow keeps 10; the other way round, each
 * lot would be 1. A row that spelled out an undefined lot would wipe the default. The entries are
 * fresh copies, and the rows stay as written.
 */
export const ITEMS: Readonly<Record<string, ItemInfo>> = Object.fromEntries(
  Object.entries(rows).map(([id, row]) => [id, { lot: 1, ...row }]),
);
/**
 * An unknown id comes back unchanged, so a missing row shows as a bare id on the screen instead of
 * breaking it.
 */
export const nameOfItem = (id: string): string => ITEMS[id]?.name ?? id;
/** What a bag weighs, and from when on one does not run with it. */
export const weigh = (bag: readonly { id: string; n: number }[]): number =>
  bag.reduce((sum, { id, n }) => sum + (ITEMS[id]?.kg ?? 0) * n, 0);
/**
 * In kilograms, to be held against what weigh returns. Two grain sacks are 48, a third makes 72
 * and is over; two ore baskets with mail on top, 56 + 9 = 65, are still under. An empty bag weighs
 * 0 and so does an unknown id, which means a misspelt item never slows its bearer. Coins count as
 * well: a thousand silver is 4 kg.
 */
export const HEAVY = 70;

/** What each prosthesis is for a body. */
export interface Pros {
  /**
   * Hands go with 'fore', legs with 'shin', and the patch alone with 'eye'.
   */
  part: 'fore' | 'shin' | 'eye';
  /**
   * Not enough to tell a prosthesis by: 'iron' stands for both a hand and a shin, so read it
   * together with `part`. The patch has no kind, and code that picks by kind needs a way through
   * for it.
   */
  kind?: 'iron' | 'hinge' | 'hook' | 'carved' | 'peg' | 'willow';
  /**
   * Text for the player, not a rule that code could test.
   */
  gives: string;
  /**
   * The limits are put in words only: no bow with the iron hand, no running on the peg leg, no
   * heavy load on the willow one. There is no flag beside them, so a rewording changes what is
   * promised and not what happens.
   */
  lacks: string;
}
/**
 * Shares its keys with the rows of kind 'pros', and the two match one for one, eight and eight. A
 * new prosthesis needs a row in both: without the item it has no price or weight, without this
 * entry no body part. Weight stays with the item, which is where the iron shin's 3 kg against the
 * peg's 1.1 is found.
 */
export const PROS: Readonly<Record<string, Pros>> = {
  ironHand: {
    part: 'fore',
    kind: 'iron',
    gives: 'Держит меч и принимает удар, как щит',
    lacks: 'Тетиву не чувствует: лук не натянуть',
  },
  hookHand: {
    part: 'fore',
    kind: 'hook',
    gives: 'Держит нож, ведро и чужой щит за край',
    lacks: 'Лук и двуручное не взять, кошку не погладить',
  },
  carvedHand: {
    part: 'fore',
    kind: 'carved',
    gives: 'Держит щит, факел и ложку',
    lacks: 'Оружие выскользнет, удар её расколет',
  },
  ironLeg: {
    part: 'shin',
    kind: 'iron',
    gives: 'Несёт груз, рубить её бесполезно',
    lacks: 'Тяжёлая: не бегает, красться на ней никак',
  },
  pegLeg: { part: 'shin', kind: 'peg', gives: 'Ходит', lacks: 'Не бегает, в грязи вязнет, по камню стучит' },
  willowLeg: {
    part: 'shin',
    kind: 'willow',
    gives: 'Ходит тихо, бегает вполсилы',
    lacks: 'Носить на ней тяжёлое нельзя: хрустнет',
  },
  hingeLeg: {
    part: 'shin',
    kind: 'hinge',
    gives: 'Бегает почти как своя',
    lacks: 'Скрипит: зверь слышит раньше, чем видит',
  },
  patch: { part: 'eye', gives: 'Не дует', lacks: 'Видит столько же, сколько без неё' },
};
