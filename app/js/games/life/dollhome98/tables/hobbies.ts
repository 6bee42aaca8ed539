/*
 * Turns small text tables into typed, read-only lists and lookups for cooking, fishing, planting,
 * finds, painting, writing, household upgrades and coupons. The compact tables hold one entry to a
 * row with columns between bars; `rows` hands a row over as strings, and the callback beside it
 * names the columns by position and converts numbers and marks. It is all built once, when the
 * module loads, and importers share the same objects. Since columns are read by place, a table and
 * its callback have to change together.
 */
import { rows } from '../rules/core.ts';

/**
 * Runs from worst to best, so the index is the grade: 0 is 'Ужасное', 6 is 'Загляденье'. Moving a
 * word changes what a given number says.
 */
export const QUALITY = [
  'Ужасное',
  'Так себе',
  'Обычное',
  'Хорошее',
  'Очень хорошее',
  'Отличное',
  'Загляденье',
] as const;
/**
 * Index of the last word in QUALITY, written by hand. It has to move with the list: an eighth word
 * would make the top index 7.
 */
export const PERFECT = 6;

export interface Recipe {
  id: string;
  name: string;
  level: number;
  /**
   * Holds either 'drink' or 'meal', though typed as a plain string. Whatever lacks the drink mark
   * is a meal, breakfasts included.
   */
  kind: string;
  meat: boolean;
  /**
   * Zero-based place in the table, so oatmeal is 0 and salad is 5. A row inserted higher up shifts
   * the ones below it.
   */
  order: number;
  hunger: number;
  price: number;
  /** Only from five to eleven in the morning. */
  morning: boolean;
  text: string;
}
/**
 * Id | name | level | hunger | price | one mark or nothing | words. The mark column keeps its bars
 * even when empty, or the words would slide into its place.
 */
const recipes = `
oatmeal|Овсянка|0|36|6|morning|Первая всегда подгорает. И вторая.
toast|Тост с чем нашлось|0|30|5|morning|Нашлось.
eggs|Яичница|1|40|8|morning|Глазунья смотрит с упрёком.
pancakes|Блины|3|48|9|morning|Первый комом, комом гордятся.
cheesecakes|Сырники|4|50|11|morning|Держат форму лучше хозяина.
salad|Салат из дачного|0|34|8||Гусеница не входит. Обычно.
sandwich|Бутерброд на троих|0|36|7|meat|Третий просил без хлеба.
macaroni|Макароны по-морскому|1|48|10|meat|Моря нет, морские остались.
potato|Картошка как у людей|1|50|8||Люди подтвердили.
soup_pea|Гороховый суп|1|50|10||Музыкальный номер после обеда.
soup_fish|Уха из обещанной рыбы|2|54|13|meat|Обещали карпа, вышел рассказ.
pilaf|Плов без спора|3|60|16|meat|Спор начался на моркови.
cutlets|Котлеты тёщины|2|56|15|meat|Рецепт выдан под расписку.
dumplings|Пельмени семейного подряда|3|58|14|meat|Лепили шестеро, ел седьмой.
vareniki|Вареники с вишней|3|52|13||Косточка найдена стоматологом.
borsch|Борщ на два дня|4|64|18|meat|На второй день умнее.
pizza|Пицца «Четыре остатка»|3|58|15|meat|Пятый остаток спасся.
mushrooms|Жульен|4|54|17||Грибы собирал сосед. Сосед здоров.
cabbage_pie|Пирог с капустой|4|58|14||Капуста не подозревала.
fish_fried|Камбала одной стороной|5|60|20|meat|Вторая сторона на завтра.
stew|Рагу «Что было»|2|54|12||Чего не было, не положили.
rolls|Голубцы|5|62|18|meat|Завернуты лучше подарков.
chicken|Курица табака, не курит|5|64|21|meat|Бросила в среду.
casserole|Запеканка школьная|1|46|9||Вкус детства и немного линолеума.
lasagna|Лазанья с картой|6|66|24|meat|Слоёв семь, дна не нашли.
roast|Жаркое воскресное|6|70|28|meat|В понедельник не подаётся.
duck|Утка с яблоком во рту|7|72|34|meat|Яблоко просит слова.
crab|Краб «Извините»|7|68|38|meat|Ходит боком даже в меню.
souffle|Суфле|8|52|30||Не хлопать дверью. Не дышать.
fish_pie|Рыбник на именины|8|74|33|meat|Именинник не рыба.
cake|Торт «Первая полоса»|9|56|36||Крем набран жирным.
camball|Камбала в пальто|10|80|48|meat|Пальто съедобное. Пуговицы нет.
compote|Компот|0|14|4|drink|Сухофрукты ожили.
cocoa|Какао с пенкой|1|18|5|drink|Пенку снимают шёпотом.
kvass|Квас с характером|2|20|6|drink|Открывать от себя.
`;
/**
 * Marks are compared as a whole, so a row can be morning, meat or drink but not two of them at
 * once. Borsch, for example, comes out as level 4, hunger 64, price 18, a meal with meat; salad,
 * with no mark, is a meal with both flags false.
 */
export const RECIPES: readonly Recipe[] = rows(recipes).map(
  ([id, name, level, hunger, price, marks, words], order) => ({
    id: id!,
    name: name!,
    level: Number(level),
    kind: marks === 'drink' ? 'drink' : 'meal',
    meat: marks === 'meat',
    order,
    hunger: Number(hunger),
    price: Number(price),
    morning: marks === 'morning',
    text: words!,
  }),
);
/**
 * Scans the list from the top and gives undefined for an unknown id, so callers must handle that.
 * The result is the shared table entry and not a copy.
 */
export const recipeOf = (id: string): Recipe | undefined => RECIPES.find((one) => one.id === id);

export interface Fish {
  id: string;
  name: string;
  water: 'sea' | 'river' | 'pond';
  level: number;
  night: boolean;
  /**
   * Id of another fish in this same table, or an empty string if none is needed. Renaming goby,
   * for one, means changing the pike row too.
   */
  bait: string;
  kg: number;
  value: number;
}
/**
 * Id | name | water | level | kg | value | marks. Marks are split by spaces and may be combined,
 * as in the last row. The closing bar stays even without marks.
 */
const fish = `
goby|Бычок|sea|0|.2|6|
sprat|Килька заблудшая|sea|0|.1|4|
perch|Окунь|river|0|.4|9|
gudgeon|Пескарь премудрый|river|0|.1|5|
crucian|Карась|pond|0|.5|8|
roach|Плотва|river|1|.3|8|
flounder|Камбала|sea|1|1.1|18|
tench|Линь ленивый|pond|2|1.2|19|
mullet|Кефаль|sea|2|1.4|24|
bream|Лещ|river|3|2|28|
carp|Карп|pond|3|3.2|34|
eel|Угорь|river|4|1.6|42|night
mackerel|Скумбрия|sea|3|.9|22|
pike|Щука|river|5|4.5|56|bait:goby
garfish|Сарган с носом|sea|4|.8|33|
turbot|Калкан|sea|6|5.5|78|
burbot|Налим|river|6|2.8|60|night
catfish|Сом (не Пётр)|river|7|22|140|night
mirror|Карп зеркальный|pond|6|5|80|
squid|Кальмар вежливый|sea|7|2.2|88|night
sturgeon|Осётр|river|8|14|210|bait:crucian
moonfish|Рыба-луна|sea|8|40|260|night
goldfish|Рыбка золотая, в отпуске|pond|9|.3|400|bait:gudgeon
swordfish|Меч-рыба без ножен|sea|9|60|420|bait:mackerel
monster|Тот самый, который сорвался|sea|10|88|800|night bait:squid
`;
/**
 * Unlike the recipes, marks are searched for inside the column, so `night bait:squid` gives night
 * true and bait 'squid'. A bait id containing "night" would therefore set the flag as well. The
 * water column is only cast, so a misspelt one passes the compiler.
 */
export const FISH: readonly Fish[] = rows(fish).map(([id, name, water, level, kg, value, marks]) => ({
  id: id!,
  name: name!,
  water: water as Fish['water'],
  level: Number(level),
  night: marks!.includes('night'),
  bait: /bait:(\w+)/.exec(marks!)?.[1] ?? '',
  kg: Number(kg),
  value: Number(value),
}));

export interface PlantKind {
  id: string;
  name: string;
  /**
   * What one picked piece is called, which may differ from the plant: Картофель bears a
   * Картофелина.
   */
  produce: string;
  value: number;
  rarity: 'common' | 'rare';
  juicy: boolean;
  level: number;
  /** Days until it bears. */
  days: number;
}
/**
 * Id | name | produce | value | rarity | level | days | mark. The order differs from that of the
 * interface. Days may be fractional, as the tomato's 2.5.
 */
const plants = `
cucumber|Огурец|Огурец|8|common|0|2|
tomato|Помидор|Помидор|9|common|0|2.5|juicy
carrot|Морковь|Морковка|7|common|0|2|juicy
potato|Картофель|Картофелина|6|common|0|2.5|
onion|Лук|Луковица|6|common|0|2|
pea|Горох|Стручок|7|common|1|2|
cabbage|Капуста|Кочан|12|common|1|3|
strawberry|Клубника|Клубничина|14|common|2|2.5|juicy
pumpkin|Тыква|Тыква|22|common|3|4|
pepper|Перец|Перчинка|16|common|3|3|
grape|Виноград|Гроздь|24|rare|4|3.5|juicy
melon|Дыня|Дыня|32|rare|5|4|juicy
watermelon|Арбуз|Арбуз|40|rare|6|4.5|juicy
zucchini|Кабачок преданный|Кабачок|10|common|1|2|
moneyplant|Денежное дерево|Лист с водяным знаком|90|rare|8|6|
lifeplant|Молодильный куст|Молодильное яблоко|160|rare|9|7|juicy
`;
/**
 * Rarity is cast without a check, so the table itself must keep to 'common' or 'rare'. Juicy needs
 * the mark column to be exactly that word.
 */
export const PLANTS: readonly PlantKind[] = rows(plants).map(
  ([id, name, produce, value, rarity, level, days, marks]) => ({
    id: id!,
    name: name!,
    produce: produce!,
    value: Number(value),
    rarity: rarity as PlantKind['rarity'],
    juicy: marks === 'juicy',
    level: Number(level),
    days: Number(days),
  }),
);
/**
 * Same contract as `recipeOf`: first match or undefined.
 */
export const plantOf = (id: string): PlantKind | undefined => PLANTS.find((one) => one.id === id);

interface FindSet {
  id: string;
  name: string;
  verb: string;
  /**
   * Place words split from one column by spaces, so a place name cannot contain a space.
   */
  places: string[];
}
interface Find {
  id: string;
  /**
   * Id of the owning set, which is a key of SETS.
   */
  set: string;
  name: string;
  value: number;
}
/** Set: name, verb, where; then its finds with their values, the rarest last. */
const sets = `
shells|Ракушки|Подобрать|meadow park|Гребешок:6,Мидия пустая:4,Рапан:14,Ракушка с морем внутри:20,Ракушка с радио внутри:60,Домик улитки, сдан:9
stones|Камни|Поднять|rock hill|Камень обычный:2,Кремень:8,Гранит науки:16,Янтарь с комаром:48,Комар без янтаря:5,Аметист:70,Метеорит местный:140,Камень с сердца:90
bugs|Жуки|Поймать|meadow forest|Божья коровка:5,Майский жук, опоздал:7,Жук-солдат:9,Жук-пожарный:11,Бронзовка:18,Жук-олень:34,Жук в галстуке:75,Светлячок:22
butterflies|Бабочки|Поймать|meadow hill park|Капустница:4,Лимонница:7,Павлиний глаз:16,Адмирал:22,Адмирал в отставке:30,Бражник:40,Махаон:64,Опечатка:88
mushrooms|Грибы|Сорвать|forest|Сыроежка, сырая:5,Маслёнок:8,Лисичка:11,Подберёзовик:13,Белый:28,Белый, но стесняется:36,Трюфель:120,Гриб с часами:95
berries|Ягоды|Собрать|forest meadow|Земляника:6,Черника:7,Ежевика без ежа:9,Морошка:18,Клюква развесистая:34,Волчья ягода, волк против:12
lost|Потерянное|Поднять|park hill|Пуговица:2,Ключ от вчера:10,Зонт левый:14,Перчатка-одиночка:6,Очки для близи, далеко:12,Билет на прошлый год:8,Медаль за терпение:55,Письмо не вам:20
old|Древности|Выкопать|rock forest|Черепок:9,Монета с профилем соседа:30,Подкова налево:16,Якорь малый:44,Табличка «не копать»:65,Зуб города:80,Сундук без дна:110,Карта этого места:150
`;
/**
 * Reads the first four columns only; the finds in the fifth are taken by FINDS from the same text.
 * `meadow park` becomes two places.
 */
export const SETS: Readonly<Record<string, FindSet>> = Object.fromEntries(
  rows(sets).map(([id, name, verb, places]) => [
    id!,
    { id: id!, name: name!, verb: verb!, places: places!.split(' ') },
  ]),
);
/**
 * Names may hold commas of their own, so the split happens only at a comma that follows a colon
 * and digits. In `Божья коровка:5,Майский жук, опоздал:7` the cut falls after 5, and the comma
 * after "жук" stays in the name.
 */
export const FINDS: Readonly<Record<string, Find>> = Object.fromEntries(
  rows(sets).flatMap(([set, , , , all]) =>
    all!.split(/(?<=:\d+),/).map((one, at) => {
      // A name must not contain a colon, since only the first two parts are kept. The value falls
      // back to 1 when a piece has no colon.
      const [name = '', value = '1'] = one.split(':');
      // The id is the set plus the position, so the second bug is `bugs1`. Inserting a find in the
      // middle renumbers those after it; add new ones at the end to keep existing ids.
      return [`${set}${at}`, { id: `${set}${at}`, set: set!, name, value: Number(value) }] as const;
    }),
  ),
);

/** Painting styles from the easiest to the last. */
export const PAINT_STYLES = [
  { id: 'doodle', name: 'Каракули', level: 0, value: 8 },
  { id: 'abstract', name: 'Абстракция', level: 1, value: 18 },
  { id: 'stilllife', name: 'Натюрморт', level: 2, value: 34 },
  { id: 'landscape', name: 'Пейзаж', level: 3, value: 52 },
  { id: 'portrait', name: 'Портрет', level: 4, value: 80 },
  { id: 'cubism', name: 'Кубизм', level: 5, value: 120 },
  { id: 'seascape', name: 'Марина', level: 6, value: 170 },
  { id: 'copy', name: 'Копия великого', level: 7, value: 240 },
  { id: 'epic', name: 'Полотно во всю стену', level: 9, value: 420 },
] as const;

/**
 * Sorted by level, but royalty does not rise with it throughout: poems at level 6 bring 74 for 10
 * hours, while historic at level 5 brings 84 for 16.
 */
export const GENRES = [
  { id: 'notes', name: 'Заметки на салфетках', level: 0, hours: 6, royalty: 12 },
  { id: 'kitchen', name: 'Кулинарный детектив', level: 1, hours: 9, royalty: 22 },
  { id: 'romance', name: 'Любовь на остановке', level: 2, hours: 11, royalty: 34 },
  { id: 'humour', name: 'Смешное сквозь слёзы', level: 3, hours: 12, royalty: 46 },
  { id: 'fishing', name: 'Рыбацкая фантастика', level: 3, hours: 12, royalty: 50 },
  { id: 'mystery', name: 'Кто съел суп', level: 4, hours: 14, royalty: 66 },
  { id: 'historic', name: 'История двора', level: 5, hours: 16, royalty: 84 },
  { id: 'poems', name: 'Поэма о мэре', level: 6, hours: 10, royalty: 74 },
  { id: 'drama', name: 'Драма в трёх комнатах', level: 7, hours: 20, royalty: 125 },
  { id: 'masterpiece', name: 'Роман, который не дочитают', level: 9, hours: 30, royalty: 230 },
] as const;

/**
 * Some lists hold whole titles, while others are halves: `places` is worded to follow `things`, as
 * in 'Туман за рынком', and `novelTail` is in the genitive to follow `novel`, as in 'Тайна
 * бухгалтера'.
 */
export const TITLE_WORDS = {
  still: ['Яблоко отсутствует', 'Груши до ссоры', 'Чайник в профиль', 'Стол после гостей', 'Лимон, который думал'],
  abstract: ['Понедельник', 'Шум', 'Почти', 'Левое чувство', 'Сквозняк', 'Не звонили'],
  classic: ['Дама с котлетой', 'Утро на складе', 'Последний день очереди', 'Девятый вал белья'],
  things: ['Вечер', 'Туман', 'Тропинка', 'Лодка', 'Дождь', 'Забор'],
  places: ['у Шепелявки', 'за рынком', 'над заливом', 'без маяка', 'у соседей'],
  novel: ['Тайна', 'Возвращение', 'Невеста', 'Племянник', 'Тень', 'Последний'],
  novelTail: ['третьего чайника', 'бухгалтера', 'камбалы', 'участка 17', 'вчерашнего супа', 'маячника'],
} as const;

export interface Upgrade {
  id: string;
  name: string;
  text: string;
  level: number;
  /**
   * These are `base` values from objects.ts and not ids: `kitchen_sink` covers both `sink` and
   * `sink_lux` there.
   */
  models: string[];
  cost: number;
  /**
   * Left out altogether when the row names none, so test for its presence before reading the
   * factor.
   */
  boost?: [need: string, factor: number];
}
/**
 * Id | name | words | level | models by commas | cost | need:factor or nothing.
 */
const upgrades = `
unbreakable|Вечная гайка|Ломаться будет нечему.|6|tv,stereo,computer,stove,dishwasher,toilet,shower,kitchen_sink|90|
fireproof|Негорючая конфорка|Пожарные расстроены.|4|stove,grill|70|
quickheat|Быстрый нагрев|Обед раньше аппетита.|2|stove|40|hunger:1.15
channels|Лишние каналы|На одном показывают вас.|1|tv|30|fun:1.25
bass|Басы|Соседи узнают ритм ногами.|2|stereo|35|fun:1.25
processor|Второй процессор|Первый теперь командует.|3|computer|80|fun:1.15
games|Скрытая игра|Начальство не найдёт.|1|computer|25|fun:1.2
pillow|Умная подушка|Храпит вместо вас.|2|bed|45|energy:1.15
mattress|Матрас без памяти|Ничего не расскажет.|4|bed|80|energy:1.25
springs|Новые пружины|Обещали не петь.|1|sofa,armchair|30|fun:1.2
pressure|Напор|Мыло догонять у двери.|2|shower|35|hygiene:1.2
heater|Тёплая вода всегда|Даже когда её нет.|3|bath,shower|50|hygiene:1.15
flush|Тихий смыв|Газету больше ничто не заглушает.|1|toilet|25|fun:1.6
selfclean|Сам себя моет|Стесняется, но моет.|5|toilet,stove|95|
shelflight|Лампа над строкой|Мелкий шрифт сдался.|1|bookshelf|25|fun:1.15
`;
/**
 * `hunger:1.15` becomes ['hunger', 1.15]. With an empty column the spread receives an empty string
 * and adds no property, so unbreakable, fireproof and selfclean have no `boost` key.
 */
export const UPGRADES: readonly Upgrade[] = rows(upgrades).map(([id, name, words, level, models, cost, boost]) => ({
  id: id!,
  name: name!,
  text: words!,
  level: Number(level),
  models: models!.split(','),
  cost: Number(cost),
  ...(boost && { boost: [boost.split(':')[0]!, Number(boost.split(':')[1])] as [string, number] }),
}));

/**
 * The key and the kind inside the tuple are the same word and should stay so. A factor below 1
 * makes something cheaper, as 0.5 for half price; `shop` is above 1 because there it is the sum
 * received that grows.
 */
export const COUPONS: Readonly<Record<string, readonly [name: string, kind: string, factor: number]>> = {
  groceries: ['Продукты, минус треть', 'groceries', 0.67],
  repair: ['Мастер за полцены', 'repair', 0.5],
  seeds: ['Семена почти даром', 'seeds', 0.5],
  shop: ['В «Утре» примут дороже', 'shop', 1.2],
  parts: ['Гайки со скидкой', 'parts', 0.6],
};
