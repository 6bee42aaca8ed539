/*
 * Describes who lives in the world: factions, creatures, nameless people, and the lines they
 * shout. The tables are joined by plain string ids: a human kind names its faction, weapons and
 * clothes, a creature may name a weapon, and loot names items. Barks are keyed by faction, or by
 * creature for two of the robots. Small helpers build the repeated parts while the module loads,
 * and nothing here changes afterwards. A misspelt id passes the compiler wherever the type is just
 * a string, so ids must be checked against the item table by hand.
 */
import type { Creature, Look, Vendor } from '../rules/records.ts';

/**
 * One side in the world. The id is what the other tables refer to, while name, short and desc are
 * texts in Russian.
 */
export interface FactionDef {
  id: string;
  name: string;
  short: string;
  desc: string;
  hasRep: boolean;
}
/**
 * Takes short before name, and both are strings, so swapping them goes unnoticed by the compiler.
 * Reputation is on unless the last argument turns it off.
 */
const faction = (id: string, short: string, name: string, desc: string, hasRep = true): FactionDef => ({
  id,
  short,
  name,
  desc,
  hasRep,
});
/**
 * A list, not a record, so finding a faction means searching by id. The last four, from robots to
 * beasts, have no reputation.
 */
export const FACTIONS: readonly FactionDef[] = [
  faction('vozn', 'Вознесенка', 'Жители Вознесенки', 'Двор, который пережил три власти и две трубы.'),
  faction('komendatura', 'Комендатура', 'Комендатура', 'Печать, очередь, тёплый суп. В таком порядке.'),
  faction('sich', 'Сечь', 'Сечь на острове', 'Воля. Умывальник общий.'),
  faction('coop', 'Кооператив', 'Кооператив «Заря»', 'Продадут вам вас же, но дёшево.'),
  faction('planner', 'Плановик', 'АСУ «Днепр»', 'Считает. И вас уже посчитал.'),
  faction('robots', 'Ударники', 'Ударники плана', 'Ходят на смену, которая не кончилась.', false),
  faction('shpana', 'Шпана', 'Шпана', 'Громкие, потому что страшно.', false),
  faction('raiders', 'Налётчики', 'Налётчики', 'Не грубят и не боятся. С ними хуже.', false),
  faction('beasts', 'Зверьё', 'Зверьё', 'Тоже местные.', false),
];

/**
 * Makes a loot row with a chance of 0.8: talons(2, 14) gives ['talon', 0.8, 2, 14]. The as const
 * keeps it a tuple of four; without it the row would widen to an array of strings and numbers and
 * no longer fit a stock.
 */
const talons = (lo: number, hi: number) => ['talon', 0.8, lo, hi] as const;
/**
 * The key is the creature's id and model is a separate name: broiler uses bird, hobot uses vacuum.
 * Loot is written even when it is empty, whereas dt, knock or weapon are left out where they don't
 * apply, so readers must cope with undefined. Neutral doesn't imply flight: suslik has both
 * neutral and the flee behavior, koza only neutral. The two robots name guns from the item table
 * and drop the ammo of those same guns, so the pairs should change together.
 */
export const CREATURES: Readonly<Record<string, Creature>> = {
  broiler: {
    name: 'Бройлер',
    kind: 'swarm',
    hp: 38,
    speed: 4.6,
    dmg: 9,
    range: 1.3,
    rof: 1.3,
    xp: 12,
    height: 1.2,
    radius: 0.42,
    model: 'bird',
    tint: [226, 216, 190],
    loot: [['salo', 0.5, 1, 1]],
  },
  rooster: {
    name: 'Петух Будильник',
    kind: 'pack',
    hp: 85,
    speed: 5.4,
    dmg: 16,
    range: 1.5,
    rof: 1.1,
    xp: 35,
    dt: 2,
    height: 1.7,
    radius: 0.5,
    model: 'rooster',
    tint: [190, 80, 40],
    loot: [['budilnik', 0.6, 1, 1]],
  },
  medvedka: {
    name: 'Медведка',
    kind: 'brute',
    hp: 170,
    speed: 3.4,
    dmg: 30,
    range: 1.7,
    rof: 0.7,
    xp: 60,
    dt: 8,
    knock: 5,
    big: true,
    height: 1.5,
    radius: 0.8,
    model: 'cricket',
    tint: [116, 78, 48],
    loot: [['provod', 0.4, 1, 2]],
  },
  zhuk: {
    name: 'Колорадский жук',
    kind: 'swarm',
    hp: 24,
    speed: 3.3,
    dmg: 7,
    range: 1.1,
    rof: 1.2,
    xp: 8,
    dt: 4,
    height: 0.7,
    radius: 0.45,
    model: 'beetle',
    tint: [226, 170, 60],
    loot: [],
  },
  sobaka: {
    name: 'Собака с пустыря',
    kind: 'pack',
    hp: 46,
    speed: 6.2,
    dmg: 12,
    range: 1.4,
    rof: 1.2,
    xp: 15,
    height: 0.95,
    radius: 0.38,
    model: 'dog',
    tint: [140, 110, 76],
    loot: [],
  },
  suslik: {
    name: 'Суслик-сигнальщик',
    kind: 'timid',
    hp: 18,
    speed: 5.5,
    dmg: 4,
    range: 1,
    rof: 1,
    xp: 4,
    behavior: 'flee',
    height: 0.7,
    radius: 0.3,
    model: 'gopher',
    tint: [190, 156, 100],
    neutral: true,
    loot: [['semechki', 0.7, 1, 3]],
  },
  koza: {
    name: 'Коза',
    kind: 'brute',
    hp: 70,
    speed: 4,
    dmg: 12,
    range: 1.3,
    rof: 0.8,
    xp: 10,
    knock: 3,
    neutral: true,
    height: 1.1,
    radius: 0.42,
    model: 'goat',
    tint: [220, 214, 200],
    loot: [],
  },
  baklan: {
    name: 'Баклан',
    kind: 'swarm',
    hp: 30,
    speed: 7,
    dmg: 8,
    range: 1.4,
    rof: 1,
    xp: 14,
    flying: true,
    height: 0.8,
    radius: 0.4,
    model: 'cormorant',
    tint: [50, 58, 64],
    loot: [['taranka', 0.8, 1, 2]],
  },
  udarnik: {
    name: 'Ударник',
    kind: 'robot',
    hp: 190,
    speed: 2.4,
    dmg: 26,
    range: 1.8,
    rof: 0.9,
    xp: 70,
    dt: 14,
    big: true,
    knock: 4,
    height: 2.2,
    radius: 0.6,
    model: 'robot',
    tint: [190, 90, 50],
    weapon: 'dugovik',
    loot: [
      ['cell', 0.9, 2, 5],
      ['provod', 0.8, 1, 3],
    ],
  },
  hobot: {
    name: 'Хобот',
    kind: 'robot',
    hp: 110,
    speed: 3,
    dmg: 14,
    range: 1.6,
    rof: 1.2,
    xp: 45,
    dt: 9,
    height: 1.5,
    radius: 0.5,
    model: 'vacuum',
    tint: [120, 150, 130],
    weapon: 'gvozdomet',
    loot: [
      ['nail', 0.9, 8, 24],
      ['podshipnik', 0.6, 1, 2],
    ],
  },
};

/** People without a name of their own. */
export interface HumanKind {
  /**
   * Shared by everybody of the kind, so it can't serve to tell two people apart.
   */
  name: string;
  /**
   * Must be an id from FACTIONS. It often differs from the key of the kind: guard belongs to
   * komendatura.
   */
  faction: string;
  /**
   * Ids of items to choose from. Empty for prisoner and citizen, so a pick from it may find
   * nothing.
   */
  weapons: readonly string[];
  /**
   * Ids of apparel. Each kind names exactly one at present, and all of them are for the body slot.
   */
  wears: readonly string[];
  /**
   * Runs from 60 for citizen to 120 for sichGuard.
   */
  hp: number;
  /**
   * Runs from 1 to 5, the highest being raiders.
   */
  level: number;
  /**
   * Rows of the same shape as a vendor's stock. May be empty, as for prisoner.
   */
  loot: Vendor['stock'];
  /**
   * Each kind has at least three. Keep it from being empty, so that there is a look to pick.
   */
  looks: readonly Look[];
}
/**
 * Gives three looks that differ in build: 0.2, 0.45 and 0.7. The extras are spread last, so a
 * build among them replaces the one from the list, as the 0.9 of coopGuard does. The colour's type
 * allows undefined because the field is optional in Look; the exclamation mark drops that, so a
 * call must pass a real colour.
 */
const men = (top: string, col: Look['topCol'], more: Look = {}): Look[] =>
  [0.2, 0.45, 0.7].map((build) => ({ build, top, topCol: col!, ...more }));
/**
 * Two calls of men give six looks, as for shpana. Citizen has a seventh, written out by hand
 * because it sets sex and has no build. Prisoner and citizen both belong to vozn, so that
 * faction's barks and standing cover them too.
 */
export const HUMANS: Readonly<Record<string, HumanKind>> = {
  shpana: {
    name: 'Шпана',
    faction: 'shpana',
    weapons: ['armatura', 'remen', 'obrez', 'knife'],
    wears: ['olimpiika'],
    hp: 70,
    level: 2,
    loot: [talons(2, 14), ['semechki', 0.8, 1, 4], ['samogon', 0.2, 1, 1]],
    looks: [
      ...men('track', [60, 76, 130], { hat: 'cap', hatCol: [70, 70, 74] }),
      ...men('track', [130, 50, 50], { hair: 'short' }),
    ],
  },
  raiders: {
    name: 'Налётчик',
    faction: 'raiders',
    weapons: ['karabin', 'pp', 'dvustvolka', 'axe'],
    wears: ['kozhanka'],
    hp: 110,
    level: 5,
    loot: [talons(10, 40), ['bint', 0.5, 1, 2], ['konservy', 0.4, 1, 1]],
    looks: [
      ...men('jacket', [58, 50, 44], { mask: 'scarf', hair: 'short' }),
      ...men('vest', [90, 84, 66], { hat: 'helmet', beard: 0.8 }),
    ],
  },
  sichGuard: {
    name: 'Сечевик',
    faction: 'sich',
    weapons: ['sabre', 'trehlineika', 'axe'],
    wears: ['kazak'],
    hp: 120,
    level: 4,
    loot: [talons(5, 20), ['taranka', 0.6, 1, 3]],
    looks: [
      ...men('zhupan', [150, 50, 54], { legs: 'sharovary', hair: 'oseledets', beard: 0.4 }),
      ...men('shirt', [216, 206, 184], { legs: 'sharovary', hat: 'papaha' }),
    ],
  },
  guard: {
    name: 'Дозорный',
    faction: 'komendatura',
    weapons: ['karabin', 'pm', 'dvustvolka'],
    wears: ['konvoi'],
    hp: 110,
    level: 4,
    loot: [talons(5, 20), ['hleb', 0.6, 1, 1]],
    looks: men('coat', [66, 108, 110], { hat: 'cap', hatCol: [50, 84, 88] }),
  },
  coopGuard: {
    name: 'Охрана рынка',
    faction: 'coop',
    weapons: ['dvustvolka', 'kuvalda', 'pm'],
    wears: ['kozhanka'],
    hp: 115,
    level: 4,
    loot: [talons(12, 40), ['hleb', 0.5, 1, 1]],
    looks: men('jacket', [168, 110, 52], { hat: 'cap', build: 0.9 }),
  },
  prisoner: {
    name: 'Сиделец',
    faction: 'vozn',
    weapons: [],
    wears: ['halat'],
    hp: 70,
    level: 1,
    loot: [],
    looks: men('shirt', [150, 150, 156], { hair: 'short', beard: 0.6 }),
  },
  citizen: {
    name: 'Прохожий',
    faction: 'vozn',
    weapons: [],
    wears: ['rubaha'],
    hp: 60,
    level: 1,
    loot: [talons(1, 6)],
    looks: [
      ...men('shirt', [150, 110, 80]),
      ...men('jacket', [90, 96, 110]),
      { sex: 'f', top: 'dress', topCol: [150, 80, 96], hair: 'bun' },
    ],
  },
};

/**
 * Turns an indented block into one bark per line. The inner trim is needed because the second and
 * later lines bring the indentation of the source with them. A blank line in the middle would stay
 * as an empty bark, and an empty text gives one empty string, not an empty list.
 */
const say = (text: string): string[] =>
  text
    .trim()
    .split('\n')
    .map((line) => line.trim());
/**
 * The first key is mostly a faction id, but udarnik and hobot are creature ids beside the general
 * robots. Those two have no idle lines, and planner and beasts have no entry at all, so a lookup
 * may come back undefined at either level. Inside the template strings a line break separates two
 * barks, so a long line must not be wrapped.
 */
export const BARKS: Readonly<Record<string, Readonly<Record<string, readonly string[]>>>> = {
  vozn: {
    spot: say(`Люди добрые, и вы туда же!
      Я тебе сейчас покажу, где у нас выход!
      Тамара, неси сковородку!`),
    hurt: say(`Ой! Ты шо, с рынка сбежал?
      За такое извиняются. Потом!
      Мамочки, рубаха новая!`),
    idle: say(`Шо слышно? А шо надо, чтобы было слышно?
      Вода есть? А вы её просили?
      Вчера было лучше. Завтра скажу то же самое.
      Абрикос в этом году нахальный пошёл.
      Вы к нам или от нас? А разница есть?
      Тише ходите, там тесто.
      Лифт? Есть. Стоит. Он у нас гордый.
      Руки мыли? А что вы ими делали?
      У нас тихо. Это нас ещё не спросили.
      Ходят и ходят. Подмётки дарёные?
      Сахара нет. Но вы и так хорошо выглядите.
      Вон та туча моя. С утра жду.
      Я не сплетничаю. Я веду летопись.
      Худые нынче люди. Зато сохнут быстро.
      Что вы на меня смотрите? Смотрите, смотрите.
      Кому не спится? А я думала, это я громко молчу.`),
  },
  komendatura: {
    spot: say(`Стоять! Номер очереди?
      Оружие на стол, руки в журнал!
      Без предписания драться не положено! Предписываю!`),
    hurt: say(`Это порча имущества!
      В рапорт! Всё пойдёт в рапорт!
      Ай! Фамилию повторите!`),
    idle: say(`Проходим, не задерживаем. Куда? А вам куда надо?
      Печать видели? Не эту, круглую.
      Суп в двенадцать. Вчерашний в одиннадцать.
      Здесь не стоять. И здесь. Стойте между.
      Я вас не видел. Распишитесь, что не видел.
      Окно закрыто. Сквозняк записан на приём.
      Не топчите, это линия. Её чертили три отдела.
      Документ есть? А чувство вины?
      Вольно. Это я себе.
      Жалоб нет. Бумага кончилась.
      Шаг вправо можно. Влево по четвергам.`),
  },
  sich: {
    spot: say(`О! Гость сам пришёл! Саблю мне!
      Хлопцы, тут один невежливый!
      Ты зачем достал? Показать или насовсем?`),
    hurt: say(`Хорошо зашёл, чертяка!
      Это щекотно или уже больно?
      Ай, молодец! Теперь я.`),
    idle: say(`Воля, она как рыба. Чисть сам.
      А кто атаман? А кто спрашивает?
      Остров большой, а присесть негде.
      Точил саблю, точил... Ложка вышла.
      Кто на вахте? А вахта где?
      Усы не трогай, они думают.
      Рыба сегодня гордая. Еле уговорили.
      Я вольный человек. Мне атаман разрешил.
      Песню знаешь? А вторую строчку?
      Чего сухие ходите? Река бесплатная.
      Плыть на тот берег? А он нас звал?`),
  },
  coop: {
    spot: say(`За скандал двойная цена!
      Охрана! Тут покупатель без денег!
      Ты мне товар побьёшь, а я тебя!`),
    hurt: say(`Это войдёт в счёт!
      Моя печень! Вы знаете, почём сейчас печень?
      Бьёт, а не берёт!`),
    idle: say(`Почём? А сколько у вас есть?
      Берите, завтра подорожает. Вчера уже.
      Для вас скидка. Нет, в другую сторону.
      Не трогайте. Потрогали? Теперь купите.
      Сдача? Красивое слово. Дедушкино.
      Образец бесплатно. Нюхать.
      Налетай, подешевело! ...Поздно, подорожало.
      Вам обувь? Какую ногу?
      Это не очередь, это клуб.
      Честное слово, два талона. Без честного три.
      Смотреть можно. Вздыхать за деньги.`),
  },
  shpana: {
    spot: say(`Э! Э, ты куда пошёл? Сюда пошёл!
      Нас много! Вася, скажи, шо нас много!
      Семечки есть? А если найдём?`),
    hurt: say(`Ма-а-ам!
      Не по лицу, мне с ним жить!
      Он дерётся! Пацаны, он правда дерётся!`),
    idle: say(`А чё он? А чё ты?
      Слышь, там шуршит. Сам иди смотри.
      Я не боюсь. Просто тут светлее.
      Ща как свистну. Только губы отогрею.
      Мамка до девяти отпустила.
      Кто на шухере? Я думал, ты.
      Дай подержать. Ну дай.
      Курить вредно. Дай две.`),
  },
  raiders: {
    spot: say(`Добрый день. Стойте, пожалуйста, ровно.
      Слева пусто. Работаем.
      Ничего личного. Вещи тоже наши.`),
    hurt: say(`Учтено.
      Меняемся местами.
      Неплохо. Жаль.`),
    idle: say(`Тихо.
      Два человека за утро. Мало.
      Чай потом.
      Дождь к ночи. Патроны в сухое.
      Кто чистил котёл? Хорошо.
      Здесь красиво. Не привыкайте.
      Считаем до ста. Не пришёл, ищем.`),
  },
  robots: {
    spot: say(`ПРОПУСК. ЕСЛИ НЕТ, ТО ПОЧЕМУ?
      ВЫ НЕ ПО ПЛАНУ. НО МОЖЕМ ОБСУДИТЬ.
      ШЕСТЬ СЕКУНД НА УХОД. ПЯТЬ, ЕСЛИ ТОРГУЕТЕСЬ.`),
    hurt: say(`УЩЕРБ ПРИНЯТ. СДАЧИ НЕТ.
      ЭТА ДЕТАЛЬ БЫЛА ПОСЛЕДНЯЯ.
      НЕ ТРОГАЙТЕ ИНВЕНТАРЬ. ЭТО Я.`),
    idle: say(`ПЛАН ВЫПОЛНЕН. ЧТО ТЕПЕРЬ?
      СМАЗКИ НЕТ. ПОЮ ВСУХУЮ.
      НА МНЕ СИДИТ ПТИЦА. НЕ ДВИГАЮСЬ. СОРОК МИНУТ.
      ПРОХОДИТЕ ПО ОДНОМУ. ВЫ ОДИН? ПО ПОЛОВИНЕ.`),
  },
  udarnik: {
    spot: say(`ТОВАРИЩ, ВЫ МЕШАЕТЕ СМЕНЕ.
      ПРОПУСК? А РОДИТЕЛИ ЗНАЮТ?
      СТО ЧЕТЫРЕ ПРОЦЕНТА. БУДЕТЕ СТО ПЯТЫМ?`),
    hurt: say(`БРАК. НЕ МОЙ.
      ПО НОРМЕ ТРИ УДАРА. У ВАС ЕЩЁ ДВА.`),
  },
  hobot: {
    spot: say(`НАЙДЕН МУСОР. ОЙ, ЗДРАВСТВУЙТЕ.
      НОГИ ПОДНИМИТЕ. ОБЕ.`),
    hurt: say(`МЕШОК ПОЛОН ВАШИХ ГРУБОСТЕЙ.
      ЭТО ГАРАНТИЙНЫЙ СЛУЧАЙ. ВАШ.`),
  },
};
