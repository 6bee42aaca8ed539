/*
 * Builds the table of items once, while the module loads, and gives lookups over it. Each helper
 * fills in the defaults of its family and hands the result to put, which writes one record into a
 * shared object. Later spreads win, so a call can override a default of its helper. The helpers
 * are constants, so they have to stand above their first call. Readers get the table itself, a
 * lookup by id that can miss, and a price that may depend on condition.
 */
import type { ItemDef } from '../rules/records.ts';

/**
 * Filled by put and exported below under a read-only type. It is an ordinary object, so it also
 * inherits names such as toString, which the lookup has to shut out.
 */
const items: Record<string, ItemDef> = {};
type More = Partial<ItemDef>;

/**
 * Makes value and weight compulsory while the rest stays optional, so an item without a price or a
 * weight doesn't compile.
 */
type Costs = More & Pick<ItemDef, 'value' | 'weight'>;
/**
 * The only place that writes to the table. An id used twice replaces the earlier record without a
 * word, so ids must be unique across all categories.
 */
const put = (id: string, cat: ItemDef['cat'], name: string, about: string, more: Costs) => {
  items[id] = { id, cat, name, about, ...more };
};
/**
 * The spread comes last, so a fist weapon can change wtype and skill from melee to unarmed. No
 * twoHand is set here; a blade that needs both hands has to say so.
 */
const blade = (id: string, name: string, about: string, more: Costs) =>
  put(id, 'weapon', name, about, { wtype: 'melee', skill: 'melee', model: id, ...more });
/**
 * Required strips the optional marks, so a gun can't be declared with its magazine, ammo or reload
 * time left out.
 */
type Shot = Required<Pick<ItemDef, 'dmg' | 'rof' | 'spread' | 'mag' | 'ammo' | 'reload'>>;
/**
 * Takes shot out of the argument and spreads it, so the stored record is flat and has mag and ammo
 * at its top level, with no shot key. The order is defaults, shot, then the rest: pm starts as a
 * two-handed rifle with range 60 and ends as a one-handed pistol with range 35.
 */
const gun = (id: string, name: string, about: string, { shot, ...more }: Costs & { shot: Shot }) =>
  put(id, 'weapon', name, about, {
    wtype: 'rifle',
    twoHand: true,
    skill: 'guns',
    range: 60,
    model: id,
    ...shot,
    ...more,
  });
/**
 * Bombs stack, unlike the other weapons here, so itemValue prices them without regard to
 * condition. Damage and blast come from the call, as there is no default for either.
 */
const bomb = (id: string, name: string, about: string, more: Costs) =>
  put(id, 'weapon', name, about, {
    wtype: 'throw',
    thrown: true,
    skill: 'explosives',
    rof: 0.8,
    range: 24,
    stack: true,
    model: id,
    ...more,
  });
/**
 * Costs doesn't demand a slot, so the compiler won't miss it; every call has to name body, head or
 * eyes itself. Clothes don't stack, so their price falls with condition.
 */
const wear = (id: string, name: string, about: string, more: Costs) =>
  put(id, 'apparel', name, about, { model: id, ...more });
const aid = (id: string, name: string, about: string, more: Costs) =>
  put(id, 'aid', name, about, { stack: true, ...more });
/**
 * Value and weight go by position here, and weight is 0.3 when left out. The last argument can
 * change even the category, since put spreads it over cat.
 */
const thing = (id: string, name: string, about: string, value: number, weight = 0.3, more: More = {}) =>
  put(id, 'misc', name, about, { value, weight, stack: true, ...more });

// Worth 1 and weightless, so a sum of values is also a number of talons. The loot tables of boxes,
// creatures and people name it by this id.
put('talon', 'money', 'Талон', 'Бумажка с печатью. За печать и берут.', {
  value: 1,
  weight: 0,
  stack: true,
  currency: true,
});
// Goes straight to put, so it gets no model, which blade would have set to the id.
put('fist', 'weapon', 'Кулак', 'Всегда с собой, и патронов не просит.', {
  value: 0,
  weight: 0,
  wtype: 'unarmed',
  skill: 'unarmed',
  dmg: 7,
  rof: 1.7,
  range: 1.5,
});

// Overrides both melee defaults. Changing only one of them would leave wtype and skill at odds.
blade('kastet', 'Кастет', 'Четыре кольца, и ни одно не обручальное.', {
  value: 35,
  weight: 0.3,
  dmg: 13,
  rof: 1.7,
  range: 1.5,
  wtype: 'unarmed',
  skill: 'unarmed',
});
blade('rukavica', 'Рукавица сталевара', 'Пневматика от пресса. Здороваться снимайте.', {
  value: 420,
  weight: 5,
  dmg: 34,
  rof: 0.9,
  range: 1.6,
  wtype: 'unarmed',
  skill: 'unarmed',
  str: 6,
});
blade('knife', 'Нож наборный', 'Рукоять из колец: дерево, кожа, дерево, кожа. Колбаса его боится.', {
  value: 45,
  weight: 0.4,
  dmg: 15,
  rof: 1.7,
  range: 1.7,
});
blade('lopatka', 'Лопатка сапёрная', 'Копает, рубит, жарит яичницу. Спросите, чего она не умеет.', {
  value: 60,
  weight: 1.2,
  dmg: 20,
  rof: 1.3,
  range: 1.9,
});
blade('lom', 'Лом', 'Против него приёма нет, но есть цена.', {
  value: 40,
  weight: 3,
  dmg: 22,
  rof: 1,
  range: 2,
  str: 5,
});
blade('armatura', 'Арматура с бетоном', 'Кусок дома, который обиделся.', {
  value: 25,
  weight: 4,
  dmg: 26,
  rof: 0.85,
  range: 2.1,
  str: 6,
});
blade('axe', 'Топор', 'Для дров. А что, вам для чего-то другого?', { value: 70, weight: 2, dmg: 27, rof: 1, range: 2 });
blade('sabre', 'Сабля', 'С острова. Своё отрубила ещё до вас.', {
  value: 240,
  weight: 1.4,
  dmg: 32,
  rof: 1.35,
  range: 2.2,
});
// The only blade that takes both hands. It has the highest dmg of them, 42, but with rof 0.65 the
// product is 27.3, against 43.2 for the sabre at 32 and 1.35.
blade('kuvalda', 'Кувалда', 'Двенадцать фунтов аргумента.', {
  value: 110,
  weight: 6,
  dmg: 42,
  rof: 0.65,
  range: 2.2,
  str: 7,
  twoHand: true,
});
// The longest reach among the blades, 2.3, is paid for with the lowest dmg, 11.
blade('remen', 'Ремень с пряжкой', 'Воспитывал три поколения.', {
  value: 20,
  weight: 0.5,
  dmg: 11,
  rof: 1.5,
  range: 2.3,
});

// Three overrides turn the rifle defaults into a pistol. Its p9 rounds also feed revolver and pp,
// so a change in their supply touches all three.
gun('pm', 'Пистолет служебный', 'Лежал в сейфе двадцать лет и соскучился.', {
  value: 160,
  weight: 0.8,
  shot: { dmg: 17, rof: 3, spread: 0.022, mag: 8, ammo: 'p9', reload: 1.6 },
  wtype: 'pistol',
  twoHand: false,
  range: 35,
});
gun('revolver', 'Револьвер «Дедушка»', 'Семь патронов. Восьмой вам уже не понадобится.', {
  value: 190,
  weight: 0.9,
  shot: { dmg: 24, rof: 1.8, spread: 0.018, mag: 7, ammo: 'p9', reload: 4.2 },
  wtype: 'pistol',
  twoHand: false,
  range: 40,
  perRound: true,
});
gun('raketnica', 'Ракетница', 'Зовёт на помощь и сразу помогает.', {
  value: 140,
  weight: 0.9,
  shot: { dmg: 30, rof: 0.9, spread: 0.03, mag: 1, ammo: 'flare', reload: 1.8 },
  wtype: 'pistol',
  twoHand: false,
  range: 30,
  fire: true,
});
// Overrides only the range, so it stays a two-handed rifle by default. Beside dvustvolka it has
// the same shells, pellets and magazine, but a spread of 0.09 against 0.05 and a range of 16
// against 28.
gun('obrez', 'Обрез', 'Было ружьё, стало мнение.', {
  value: 130,
  weight: 1.8,
  shot: { dmg: 10, rof: 1.8, spread: 0.09, mag: 2, ammo: 'shell', reload: 2.4 },
  pellets: 8,
  range: 16,
});
gun('dvustvolka', 'Двустволка', 'На утку. Утки кончились, привычка осталась.', {
  value: 220,
  weight: 3.2,
  shot: { dmg: 11, rof: 1.6, spread: 0.05, mag: 2, ammo: 'shell', reload: 2.5 },
  pellets: 8,
  range: 28,
});
gun('trehlineika', 'Трёхлинейка', 'Старше всех, кого вы знаете, и стреляет лучше.', {
  value: 310,
  weight: 4,
  shot: { dmg: 48, rof: 0.75, spread: 0.007, mag: 5, ammo: 'r7', reload: 3.2 },
  range: 90,
});
// Trades rate for reach: dmg times rof is 36.4, nearly the 36 of the plain trehlineika, while the
// range grows from 90 to 140.
gun('snaiper', 'Трёхлинейка с трубой', 'Труба от школьного телескопа. Видно, что у соседа на ужин.', {
  value: 690,
  weight: 4.6,
  shot: { dmg: 52, rof: 0.7, spread: 0.005, mag: 5, ammo: 'r7', reload: 3.4 },
  range: 140,
  scope: 4,
});
gun('karabin', 'Карабин охранный', 'С проходной. Пропуск спрашивать не научен.', {
  value: 460,
  weight: 3.4,
  shot: { dmg: 30, rof: 2.4, spread: 0.011, mag: 10, ammo: 'r7', reload: 2.6 },
  range: 80,
});
gun('pp', 'Трещотка', 'Собрана в гараже из кровати и обиды.', {
  value: 330,
  weight: 2.8,
  shot: { dmg: 12, rof: 9, spread: 0.036, mag: 30, ammo: 'p9', reload: 2.3 },
  auto: true,
  range: 30,
});
gun('avtomat', 'Автомат «Швейка»', 'Строчит ровно. Бабушка бы гордилась.', {
  value: 780,
  weight: 3.5,
  shot: { dmg: 20, rof: 8.5, spread: 0.018, mag: 30, ammo: 'r5', reload: 2.4 },
  auto: true,
  range: 60,
});
// The creature hobot names this id as its weapon and drops nails, the ammo used here, so renaming
// either id means changing the creature too.
gun('gvozdomet', 'Гвоздомёт', 'Строительный. Прибивает вопрос к стенке.', {
  value: 270,
  weight: 3,
  shot: { dmg: 14, rof: 5, spread: 0.03, mag: 40, ammo: 'nail', reload: 2.8 },
  auto: true,
  range: 25,
});
// Tied to the creature udarnik in the same way, by its weapon and by the cells it drops.
gun('dugovik', 'Дуговик', 'Сварочный аппарат, которому надоело варить. Прыгает с одного на другого.', {
  value: 920,
  weight: 6,
  shot: { dmg: 38, rof: 1.1, spread: 0.01, mag: 6, ammo: 'cell', reload: 2.6 },
  arc: true,
  range: 26,
  str: 6,
});
// Counts as explosives although gun would make it guns; the skill given here is spread last and
// wins.
gun('raspylitel', 'Распылитель красный', 'От колорадского жука. Жук теперь вот такой, а средство то же.', {
  value: 360,
  weight: 5,
  shot: { dmg: 9, rof: 10, spread: 0.05, mag: 60, ammo: 'fuel', reload: 3 },
  auto: true,
  fire: true,
  range: 9,
  skill: 'explosives',
});

bomb('limonka', 'Граната рубчатая', 'Положите на место. Медленно.', { value: 65, weight: 0.6, dmg: 95, blast: 7 });
bomb('rgd', 'Граната гладкая', 'Как яблоко, только на пять секунд.', { value: 50, weight: 0.4, dmg: 70, blast: 6 });
bomb('kokteil', 'Бутылка с фитилём', 'Коктейль. Пьют соседи.', {
  value: 25,
  weight: 0.7,
  dmg: 30,
  blast: 4,
  fire: true,
});
bomb('shashka', 'Шашка', 'Рыбаки скинулись.', { value: 80, weight: 0.4, dmg: 120, blast: 7 });
// Carries mine and, from the defaults, thrown as well. Code that tells the two apart has to test
// mine first.
bomb('mina', 'Мина круглая', 'Лежит и ждёт. Терпения у неё больше, чем у вас.', {
  value: 90,
  weight: 2,
  dmg: 130,
  blast: 6,
  mine: true,
});

// These ids must match the ammo strings of the guns above, and each of the eight is used by at
// least one. The as const keeps every row a tuple, so id is a string and value a number; otherwise
// each would be either, and put would refuse them.
for (const [id, name, value, weight, about] of [
  ['p9', 'Патрон пистолетный', 2, 0.01, 'Маленький, а в разговоре весомый.'],
  ['r5', 'Патрон короткий', 3, 0.012, 'Для «Швейки». Иголок нет, есть эти.'],
  ['r7', 'Патрон винтовочный', 4, 0.02, 'Латунь. В обойме по пять, в жизни по одному.'],
  ['shell', 'Патрон охотничий', 3, 0.04, 'Дробь. Каждому достанется.'],
  ['flare', 'Ракета сигнальная', 8, 0.08, 'Красная. Праздник, который всегда с тобой.'],
  ['nail', 'Гвозди', 1, 0.01, 'Сотка. Прямые, почти не ношенные.'],
  ['cell', 'Банка кислотная', 9, 0.2, 'Аккумулятор. Не пейте. Вас уже спрашивали?'],
  ['fuel', 'Горючее', 1, 0.02, 'Пахнет детством механика.'],
] as const)
  put(id, 'ammo', name, about, { value, weight, stack: true });

wear('telnik', 'Тельняшка', 'Полосы горизонтальные, жизнь тоже.', { slot: 'body', value: 25, weight: 0.3, dt: 1 });
wear('rubaha', 'Рубаха в клетку', 'Клетка есть, птичка улетела.', { slot: 'body', value: 15, weight: 0.3, dt: 0 });
wear('vyshivanka', 'Вышиванка', 'Крестиком. Каждый крестик кому-то в глаза стоил.', {
  slot: 'body',
  value: 90,
  weight: 0.3,
  dt: 0,
  bonus: { barter: 5 },
});
wear('pidzhak', 'Пиджак с плечами', 'Плечи свои, остальное подтянется.', {
  slot: 'body',
  value: 70,
  weight: 1,
  dt: 1,
  bonus: { speech: 5 },
});
wear('olimpiika', 'Олимпийка', 'Три полоски. Раньше бегали, теперь догоняют.', {
  slot: 'body',
  value: 40,
  weight: 0.6,
  dt: 1,
  bonus: { agi: 1 },
});
wear('vatnik', 'Ватник', 'Тепло, как у мамы, и так же тяжело снять.', { slot: 'body', value: 55, weight: 2, dt: 3 });
wear('kozhanka', 'Кожанка', 'Скрипит раньше, чем вы думаете.', { slot: 'body', value: 120, weight: 2.5, dt: 5 });
wear('shinel', 'Шинель', 'До пола. Пол и подметает.', { slot: 'body', value: 130, weight: 3, dt: 5 });
wear('zhupan', 'Жупан', 'С кушаком. В кушаке влезает ужин.', {
  slot: 'body',
  value: 210,
  weight: 2.4,
  dt: 6,
  bonus: { melee: 8 },
});
wear('specovka', 'Спецовка', 'Карман для карандаша, карман для отвёртки, карман для карманов.', {
  slot: 'body',
  value: 45,
  weight: 1,
  dt: 2,
  bonus: { repair: 6 },
});
wear('labcoat', 'Халат лаборанта', 'Белый. Был.', {
  slot: 'body',
  value: 60,
  weight: 0.6,
  dt: 0,
  bonus: { science: 8, medicine: 4 },
});
wear('halat', 'Халат банный', 'Вышли на минутку. Двадцать лет назад.', { slot: 'body', value: 12, weight: 0.8, dt: 0 });
wear('kamuflyazh', 'Плащ огородный', 'Нашит ботвой. Козы подходят знакомиться.', {
  slot: 'body',
  value: 95,
  weight: 1.2,
  dt: 2,
  bonus: { sneak: 12 },
});
wear('ozk', 'Костюм резиновый', 'Внутри своя погода.', { slot: 'body', value: 260, weight: 4, dt: 3, rr: 45 });
wear('bronik', 'Жилет с пластинами', 'Пластины от холодильника «Днепр». Внутри свежесть.', {
  slot: 'body',
  value: 380,
  weight: 7,
  dt: 11,
});
// The highest dt of all the clothes, 18, with a weight of 16. A bonus may be negative, so whoever
// adds bonuses up must not expect gains alone.
wear('stalevar', 'Доспех сталевара', 'Держит печь. Вас-то уж удержит.', {
  slot: 'body',
  value: 900,
  weight: 16,
  dt: 18,
  bonus: { agi: -1, str: 1 },
});
// The keys of bonus aren't only skills: attributes such as agi and luck, and carry here, share the
// same record.
wear('zhilet', 'Жилет рыбацкий', 'Двадцать три кармана. В одном червяк, найдёте.', {
  slot: 'body',
  value: 65,
  weight: 0.7,
  dt: 1,
  bonus: { carry: 15 },
});
wear('konvoi', 'Куртка дозорного', 'На спине номер. Под номером человек.', {
  slot: 'body',
  value: 240,
  weight: 3.4,
  dt: 8,
});
wear('kozhuh', 'Кожух', 'Овца давно простила.', { slot: 'body', value: 150, weight: 3, dt: 5, bonus: { end: 1 } });
wear('frak', 'Фрак из оперы', 'Тенор не возвращался. Фрак не возвращали.', {
  slot: 'body',
  value: 180,
  weight: 1,
  dt: 0,
  bonus: { speech: 10 },
});
wear('plashpalatka', 'Плащ-палатка', 'И плащ, и палатка, и крыша, если сосед не видит.', {
  slot: 'body',
  value: 75,
  weight: 1.5,
  dt: 2,
});
wear('kepka', 'Кепка', 'Думает за вас.', { slot: 'head', value: 12, weight: 0.1, dt: 0 });
wear('panama', 'Панама', 'Солнце одно на всех, тень своя.', {
  slot: 'head',
  value: 15,
  weight: 0.1,
  dt: 0,
  bonus: { luck: 1 },
});
wear('ushanka', 'Ушанка', 'Уши вниз, новости мимо.', { slot: 'head', value: 35, weight: 0.4, dt: 1 });
wear('kaska', 'Каска строителя', 'Кирпич был. Каска осталась.', { slot: 'head', value: 50, weight: 0.5, dt: 3 });
wear('shlem', 'Шлем стальной', 'Суп из него вкуснее.', { slot: 'head', value: 120, weight: 1.3, dt: 5 });
wear('papaha', 'Папаха', 'С ней вы на голову выше. На эту.', {
  slot: 'head',
  value: 90,
  weight: 0.5,
  dt: 1,
  bonus: { melee: 5 },
});
wear('kosynka', 'Косынка', 'Бабушка завязала. Не развяжете.', {
  slot: 'head',
  value: 14,
  weight: 0.1,
  dt: 0,
  bonus: { barter: 3 },
});
wear('svarka', 'Маска сварщика', 'Смотреть можно, только не на что.', {
  slot: 'head',
  value: 110,
  weight: 1.4,
  dt: 6,
  bonus: { per: -1 },
});
wear('bersirka', 'Бескозырка', 'Ленточки слева, ветер справа.', { slot: 'head', value: 40, weight: 0.1, dt: 0 });
wear('gasmask', 'Противогаз', 'Вдох, выдох, хобот.', { slot: 'eyes', value: 130, weight: 0.9, dt: 1, rr: 25 });
wear('ochki', 'Очки на резинке', 'Одно стекло от других очков. Зато оба видят.', {
  slot: 'eyes',
  value: 30,
  weight: 0.1,
  dt: 0,
  glasses: true,
  bonus: { per: 1 },
});
wear('chernye', 'Очки чёрные', 'В них все кажутся должниками.', {
  slot: 'eyes',
  value: 55,
  weight: 0.1,
  dt: 0,
  glasses: true,
  bonus: { speech: 4 },
});
wear('monokl', 'Лупа часовщика', 'Видно, где вас обманули. Поздно, но видно.', {
  slot: 'eyes',
  value: 75,
  weight: 0.1,
  dt: 0,
  bonus: { barter: 6 },
});
wear('plavat', 'Маска для плавания', 'Дно видно. Лучше бы нет.', { slot: 'eyes', value: 20, weight: 0.2, dt: 0 });
wear('respirator', 'Респиратор', 'Лепесток. Любит, не любит, кашляет.', {
  slot: 'eyes',
  value: 45,
  weight: 0.1,
  dt: 0,
  rr: 12,
});
wear('sportkostyum', 'Костюм «На выход»', 'Выход теперь там же, где вход.', {
  slot: 'body',
  value: 85,
  weight: 0.8,
  dt: 1,
  bonus: { sneak: 4 },
});
wear('rybak', 'Роба речника', 'Рыба принимает за своего.', { slot: 'body', value: 80, weight: 2, dt: 3, rr: 12 });
wear('doktor', 'Халат доктора', 'Карман оттянут на одну сторону. Там печать.', {
  slot: 'body',
  value: 70,
  weight: 0.6,
  dt: 0,
  bonus: { medicine: 8 },
});
wear('kazak', 'Рубаха островная', 'Рукава широкие, чтобы было чем махать.', {
  slot: 'body',
  value: 60,
  weight: 0.6,
  dt: 2,
  bonus: { melee: 4 },
});

aid('bint', 'Бинт', 'Стираный. Заслуженный.', { value: 12, weight: 0.1, heal: 20 });
aid('aptechka', 'Аптечка', 'Йод, зелёнка, инструкция. Инструкцию съели.', { value: 45, weight: 0.5, heal: 70 });
aid('antirad', 'Йодная настойка', 'На спирту, чтобы не обидно.', { value: 55, weight: 0.2, cleanse: 220 });
// Heals at once by the record, while the gains to agi and str sit in effect, together with their
// own time t.
aid('stimul', 'Укол «Бодрость»', 'Бегать хочется. Куда, не сказано.', {
  value: 60,
  weight: 0.1,
  heal: 25,
  effect: { mods: { agi: 2, str: 1 }, t: 120 },
});
aid('borsch', 'Борщ', 'Вчерашний. Позавчерашний был хуже, он ещё не знал жизни.', {
  value: 14,
  weight: 0.6,
  food: 55,
  heal: 25,
});
aid('salo', 'Сало', 'Не спрашивайте, чьё. Вкусно же?', { value: 12, weight: 0.3, food: 35, heal: 8 });
aid('hleb', 'Хлеб', 'Корка твёрдая, душа мягкая.', { value: 5, weight: 0.5, food: 25, heal: 4 });
aid('taranka', 'Таранка', 'Светится? Так это чешуя.', { value: 7, weight: 0.2, food: 18, rads: 4, heal: 4 });
aid('konservy', 'Консервы', 'Кто-то в томате.', { value: 9, weight: 0.5, food: 40, heal: 6 });
aid('kavun', 'Кавун', 'Стучите. Если отвечает, не берите.', { value: 8, weight: 3, food: 20, drink: 40, heal: 6 });
aid('abrikos', 'Абрикосы', 'С дерева, которое никто не сажал. Все собирали.', {
  value: 4,
  weight: 0.3,
  food: 12,
  drink: 8,
  heal: 3,
});
aid('voda', 'Вода', 'Кипячёная. При вас? При вас и кипятили.', { value: 6, weight: 0.6, drink: 50 });
aid('gazirovka', 'Газировка с сиропом', 'За три копейки. Копейки теперь дороже.', {
  value: 10,
  weight: 0.4,
  drink: 45,
  effect: { mods: { speech: 6 }, t: 240 },
});
// Negative rads take away what the positive 4 of taranka adds. The same effect both raises str and
// lowers per.
aid('samogon', 'Самогон', 'Слеза. Чья, узнаете утром.', {
  value: 18,
  weight: 0.5,
  drink: 10,
  rads: -30,
  effect: { mods: { str: 1, per: -1 }, t: 180 },
});
aid('kompot', 'Компот', 'Третье блюдо. Первых двух не было.', { value: 6, weight: 0.4, drink: 40, heal: 4 });
aid('chai', 'Чай из самовара', 'Самовар помнит гостей лучше хозяина.', {
  value: 6,
  weight: 0.3,
  drink: 40,
  effect: { mods: { end: 1 }, t: 240 },
});

// Books don't stack and aren't misc, so itemValue lowers their price with condition: at 0.5 one is
// worth 65 * 0.625 = 40.625. The last column names the skill, and must be spelled as the skill
// keys are elsewhere.
for (const [id, name, about, teaches] of [
  ['kn_guns', '«Баллистика для дачников»', 'Глава первая: куда девать соседа.', 'guns'],
  ['kn_repair', '«Холодильник „Днепр“. Паспорт»', 'Паспорт выдан, прописка есть.', 'repair'],
  ['kn_medicine', '«Первая помощь. Вторая помощь»', 'Третьей, пишут, не понадобится.', 'medicine'],
  ['kn_science', '«ЭВМ и вы»', '«Вы» напечатано мелко.', 'science'],
  ['kn_barter', '«Как просить и не краснеть»', 'Обложка красная.', 'barter'],
  ['kn_sneak', '«Календарь грибника»', 'Тихо ходить, смотреть под ноги, никому не говорить где.', 'sneak'],
] as const)
  put(id, 'book', name, about, { value: 65, weight: 0.5, teaches });

thing('lampa', 'Лампочка', 'Целая! Не трясите.', 12, 0.1);
thing('provod', 'Провод медный', 'Раньше по нему говорили.', 9);
thing('podshipnik', 'Подшипник', 'Крутится. А вы?', 10);
thing('samovar', 'Самовар', 'Медный, с характером.', 140, 5);
thing('budilnik', 'Будильник', 'Звонит, когда считает нужным.', 15);
thing('domino', 'Домино без «рыбы»', 'Рыбу съели.', 8);
thing('ikra', 'Банка из-под икры', 'Пустая. Запах ещё платёжеспособный.', 5);
thing('shkatulka', 'Шкатулка из ракушек', 'Привет из Бердянска. Море тоже передавало.', 30);
thing('chasy', 'Часы с кукушкой', 'Кукушка в отпуске.', 45, 1);
// The weight of 0 has to be written out; leaving it off would give 0.3, as a default replaces only
// undefined.
thing('znachok', 'Значок ГТО', '«Готов». К чему, стёрлось.', 18, 0);
thing('plastinka', 'Пластинка', 'Шипит, но по делу.', 22, 0.2);
thing('klei', 'Клей «Момент»', 'Остановился.', 8);
// Moves to aid through the last argument, yet keeps the stacking that thing sets.
thing('semechki', 'Семечки', 'Разговорный жанр.', 3, 0.1, { cat: 'aid', food: 5 });
/**
 * Turns stacking off again, so each paper or key is an item by itself. The value is 0 and the
 * category stays misc, so condition plays no part in the price.
 */
const quest = (id: string, name: string, about: string) =>
  thing(id, name, about, 0, 0.2, { quest: true, stack: false });
quest('perfokarta', 'Перфокарта АСУ «Днепр»', 'Дырки пробиты. Кем, видно по почерку.');
quest('spravka', 'Справка 14-б', 'Дана в том, что дана.');
quest('pechat', 'Печать Комендатуры', 'Круглая. Без неё и дождь не идёт.');
quest('bulava', 'Булава Сечи', 'Тяжелее, чем кажется. Власть.');
quest('kniga_ucheta', 'Книга учёта кооператива', 'Вторая. Первая для проверяющих.');
quest('filtr', 'Фильтр насосный', 'Вода без него имеет мнение.');
quest('trubka', 'Трубка Нечуя', 'Вишнёвая. Курили трое, пережила двоих.');
quest('pismo', 'Письмо без марки', 'Запечатано хлебом.');
quest('lenta', 'Лента магнитная', 'Голос на ней ещё не знает, чем кончилось.');
quest('koza_kolokol', 'Колокольчик козы Клавы', 'Звенит обиженно.');
quest('proekt', 'Проект Второй очереди', 'Папка с тесёмками. Тесёмки завязаны бантиком.');
quest('kluch_mashzal', 'Ключ от машинного зала', 'Пахнет маслом и ответственностью.');

/**
 * The same object as items, not a copy. The type forbids writing but nothing is frozen, and an
 * unknown id yields undefined although the type promises a record; item is the lookup that admits
 * it.
 */
export const ITEMS: Readonly<Record<string, ItemDef>> = items;
/**
 * Looks at own keys only. A plain items[id] would answer an id such as constructor with a function
 * from the prototype.
 */
export const item = (id: string): ItemDef | undefined => (Object.hasOwn(items, id) ? items[id] : undefined);
/**
 * An unknown id is worth 0. Stacks and misc keep their full value; for the rest a quarter remains
 * at condition 0 and the other three quarters grow with it. A karabin at 460 gives 115 at 0, 287.5
 * at 0.5 and 460 at 1. The result is neither rounded nor clamped, so cond should lie between 0 and
 * 1.
 */
export const itemValue = (id: string, cond = 1): number => {
  const def = item(id);
  if (!def) return 0;
  return def.stack || def.cat === 'misc' ? def.value : def.value * (0.25 + 0.75 * cond);
};
