import type { TextPair } from '#shell/texts.ts';

export type Kind =
  'weapon' | 'suit' | 'ammo' | 'art' | 'grenade' | 'part' | 'quest' | 'medicine' | 'food' | 'tool' | 'pda' | 'junk';

/** What something does as long as it is worn; amounts for a second, shields from 0 to 1. */
export interface Effects {
  /** Health, dose, strength and hunger for each second. */
  heal?: number;
  rad?: number;
  stamina?: number;
  hunger?: number;
  /** How quickly wounds close. */
  clot?: number;
  bullet?: number;
  bite?: number;
  shock?: number;
  burn?: number;
  acid?: number;
  dose?: number;
  /** Factor on the speed. */
  speed?: number;
}

export interface Use {
  hp?: number;
  bleed?: number;
  rad?: number;
  food?: number;
  drunk?: number;
  stamina?: number;
  says?: TextPair;
}

export interface ItemDef {
  id: string;
  kind: Kind;
  name: TextPair;
  about: TextPair;
  cost: number;
  slot?: 'knife' | 'pistol' | 'rifle';
  mag?: number;
  ammo?: readonly string[];
  box?: number;
  reload?: number;
  spread?: number;
  aim?: number;
  range?: number;
  dmg?: number;
  fuse?: number;
  radius?: number;
  noDrop?: boolean;
  /** Seconds between shots, shots with one pull for each fire mode (0 means all), recoil in degrees, and how far it is heard. */
  rate?: number;
  modes?: readonly number[];
  kick?: number;
  loud?: number;
  /** Condition lost with a shot. */
  wear?: number;
  pellets?: number;
  /** How much nearer a telescope brings. */
  zoom?: number;
  sound?: string;
  /** Of ammunition: factors on the damage and on what armour keeps off. */
  power?: number;
  pierce?: number;
  effects?: Effects;
  use?: Use;
}

type Extra = Omit<ItemDef, 'id' | 'kind' | 'name' | 'about' | 'cost'>;
const list: ItemDef[] = [];
const add = (kind: Kind, id: string, cost: number, name: TextPair, about: TextPair, extra: Extra = {}) =>
  list.push({ id, kind, name, about, cost, ...extra });

// ── Blades and guns ──

add('weapon', 'knife', 90, ['Нож', 'Knife'], ['Открывает консервы и разговоры.', 'Opens tins and conversations.'], { slot: 'knife', range: 1.9, dmg: 38, rate: 0.55 }); // biome-ignore format: a row
add('weapon', 'shovel', 260, ['Сапёрная лопатка', 'Trench spade'], ['Копает, рубит, жарит яичницу.', 'Digs, chops, fries eggs.'], { slot: 'knife', range: 2.2, dmg: 60, rate: 0.8 }); // biome-ignore format: a row

/** Cost, magazine, rounds, reload, spread and aimed spread, damage, rate, kick, loudness. */
type Numbers = readonly [
  cost: number,
  mag: number,
  ammo: string,
  reload: number,
  spread: number,
  aim: number,
  dmg: number,
  rate: number,
  kick: number,
  loud: number,
];
const gun = (
  id: string,
  slot: 'pistol' | 'rifle',
  name: TextPair,
  about: TextPair,
  [cost, mag, ammo, reload, spread, aim, dmg, rate, kick, loud]: Numbers,
  extra: Extra = {},
) =>
  add('weapon', id, cost, name, about, {
    ...{ slot, mag, ammo: ammo.split(' '), reload, spread, aim, dmg, rate, kick, loud, modes: [1], wear: 0.0012 },
    sound: slot === 'pistol' ? 'pistol' : 'rifle',
    ...extra,
  });

gun('pm', 'pistol', ['ПМ', 'PM'], ['Стреляет восемь раз. Попадает, как договоритесь.', 'Fires eight times. Hits are by arrangement.'], [700, 8, '9x18 9x18p', 1.6, 2.6, 0.9, 26, 0.18, 1.4, 45]); // biome-ignore format: a row
gun('fort', 'pistol', ['Форт-12', 'Fort 12'], ['Двенадцать патронов и уверенность в себе.', 'Twelve rounds and self-confidence.'], [1500, 12, '9x18 9x18p', 1.6, 2.2, 0.7, 28, 0.16, 1.3, 45]); // biome-ignore format: a row
gun('nagan', 'pistol', ['Наган', 'Nagant'], ['Помнит три войны и ни о чём не жалеет.', 'Remembers three wars and regrets nothing.'], [900, 7, '762n', 3.4, 2.2, 0.6, 36, 0.38, 1.9, 42], { wear: 0.0004 }); // biome-ignore format: a row
gun('flare', 'pistol', ['Ракетница', 'Flare gun'], ['Ночью делает день. На полминуты.', 'Turns night to day, for half a minute.'], [400, 1, 'flares', 1.8, 2.5, 1.5, 55, 0.6, 2.5, 30], { sound: 'flare' }); // biome-ignore format: a row
gun('obrez', 'pistol', ['Обрез', 'Sawn-off'], ['Полружья. Вторая половина обижена.', 'Half a gun. The other half is offended.'], [650, 2, '12buck 12slug', 2.4, 6, 4.4, 17, 0.28, 4.5, 75], { pellets: 8, sound: 'shotgun' }); // biome-ignore format: a row
gun('pp91', 'rifle', ['ПП «Веник»', 'SMG Broom'], ['Метёт чисто, но недалеко.', 'Sweeps clean, but not far.'], [2600, 30, '9x18 9x18p', 2.1, 3.1, 1.3, 22, 0.075, 0.7, 45], { modes: [0, 1], sound: 'smg' }); // biome-ignore format: a row
gun('toz', 'rifle', ['Двустволка', 'Double-barrel'], ['Один ствол на испуг, второй по делу.', 'One barrel to frighten, one on business.'], [1100, 2, '12buck 12slug', 2.3, 3.6, 2.4, 19, 0.3, 3.6, 75], { pellets: 8, sound: 'shotgun' }); // biome-ignore format: a row
gun('pump', 'rifle', ['Помповое ружьё', 'Pump gun'], ['Щелчок слышат все. После него чаще договариваются.', 'Everybody hears the click and becomes reasonable.'], [3400, 6, '12buck 12slug', 3.2, 3.4, 2.2, 18, 0.75, 3.4, 75], { pellets: 8, sound: 'shotgun' }); // biome-ignore format: a row
gun('sks', 'rifle', ['СКС', 'SKS'], ['Десять патронов, ни одного лишнего слова.', 'Ten rounds and not a word too many.'], [2900, 10, '762', 2.9, 2.6, 0.35, 46, 0.24, 2, 90]); // biome-ignore format: a row
gun('mosin', 'rifle', ['Трёхлинейка', 'Three-line rifle'], ['Старше зоны. Смотрит на неё свысока.', 'Older than the zone, and looks down on it.'], [3100, 5, '762r', 3.2, 3, 0.16, 92, 1.25, 3.8, 110], { wear: 0.0005 }); // biome-ignore format: a row
gun('aks74u', 'rifle', ['АКС «Коротыш»', 'AKS Shorty'], ['Короткий, громкий, обидчивый.', 'Short, loud, easily hurt.'], [4200, 30, '545 545bp', 2.4, 3, 0.95, 30, 0.09, 1, 85], { modes: [0, 1] }); // biome-ignore format: a row
gun('ak74', 'rifle', ['АК-74', 'AK-74'], ['Им можно забивать гвозди. Гвозди довольны.', 'Good for nails, too. The nails are satisfied.'], [6200, 30, '545 545bp', 2.4, 2.6, 0.6, 34, 0.098, 0.9, 90], { modes: [0, 3, 1] }); // biome-ignore format: a row
gun('abakan', 'rifle', ['Автомат «Два-Раза»', 'Rifle Twice'], ['Первые две пули не верят, что их две.', 'Its first two bullets think they are one.'], [9800, 30, '545 545bp', 2.6, 2.3, 0.45, 35, 0.085, 0.7, 88], { modes: [2, 0, 1] }); // biome-ignore format: a row
gun('val', 'rifle', ['«Шёпот»', 'Whisper'], ['Говорит тихо. Слушают внимательно.', 'Speaks softly. People listen.'], [14500, 20, '9x39', 2.5, 2.4, 0.4, 48, 0.085, 0.8, 12], { modes: [0, 1], sound: 'silenced', zoom: 2 }); // biome-ignore format: a row
gun('svd', 'rifle', ['Винтовка «Длинная рука»', 'Rifle Long Arm'], ['Здоровается издалека.', 'Says hello from far away.'], [16500, 10, '762r', 3, 3.4, 0.07, 98, 0.42, 3.2, 115], { zoom: 4 }); // biome-ignore format: a row
gun('rpk', 'rifle', ['Пулемёт «Бухгалтер»', 'Machine gun Accountant'], ['Спишет всё. Подпись ставит сам.', 'Writes everything off and signs for it.'], [12800, 75, '762', 4.6, 3.6, 0.9, 42, 0.1, 1.3, 100], { modes: [0], sound: 'machinegun' }); // biome-ignore format: a row

// ── Rounds ──

const rounds = (id: string, box: number, cost: number, name: TextPair, power = 1, pierce = 1) =>
  add('ammo', id, cost, name, power > 1 || pierce > 1 ? ['Злее обычных.', 'Angrier than usual.'] : ['Кончаются раньше, чем враги.', 'They run out before the enemies do.'], { box, power, pierce }); // biome-ignore format: a row
rounds('9x18', 20, 60, ['Патроны 9×18', '9×18 rounds']);
rounds('9x18p', 20, 130, ['Патроны 9×18 усиленные', '9×18 hot rounds'], 1.15, 1.5);
rounds('762n', 14, 70, ['Патроны для нагана', 'Nagant rounds']);
rounds('545', 30, 160, ['Патроны 5,45', '5.45 rounds']);
rounds('545bp', 30, 340, ['Патроны 5,45 БП', '5.45 AP rounds'], 1, 2.2);
rounds('762', 30, 210, ['Патроны 7,62', '7.62 rounds']);
rounds('762r', 10, 150, ['Патроны винтовочные', 'Rifle rounds'], 1, 1.6);
rounds('12buck', 10, 80, ['Дробь 12 калибра', '12-gauge shot']);
rounds('12slug', 10, 120, ['Жаканы 12 калибра', '12-gauge slugs'], 5.5, 1.3);
rounds('9x39', 20, 420, ['Патроны 9×39', '9×39 rounds'], 1, 1.8);
rounds('flares', 4, 60, ['Ракеты сигнальные', 'Signal flares']);

// ── What one wears ──

const suit = (id: string, cost: number, name: TextPair, about: TextPair, effects: Effects) =>
  add('suit', id, cost, name, about, { effects });
suit('jacket', 500, ['Куртка', 'Jacket'], ['Защищает от вежливых вопросов.', 'Keeps off polite questions.'], { bullet: 0.08, bite: 0.12, burn: 0.05 }); // biome-ignore format: a row
suit('neighbour', 2400, ['Кожанка «Сосед»', 'Leathers Neighbour'], ['Снята с соседа. Сосед не против.', 'Taken off a neighbour, who did not mind.'], { bullet: 0.18, bite: 0.28, burn: 0.12, acid: 0.1 }); // biome-ignore format: a row
suit('fog', 7800, ['Комбинезон «Туман»', 'Overall Fog'], ['Сшит из трёх других.', 'Made of three others.'], { bullet: 0.3, bite: 0.38, burn: 0.3, shock: 0.3, acid: 0.3, dose: 0.3 }); // biome-ignore format: a row
suit('plate', 11500, ['Бронежилет «Шкаф»', 'Armour Wardrobe'], ['Пули остаются снаружи. Скорость тоже.', 'Bullets stay outside, and so does speed.'], { bullet: 0.55, bite: 0.5, burn: 0.1, speed: 0.88 }); // biome-ignore format: a row
suit('aquarium', 18500, ['Костюм «Аквариум»', 'Suit Aquarium'], ['Внутри сухо и слышно только себя.', 'Dry inside, and one hears only oneself.'], { bullet: 0.22, bite: 0.3, burn: 0.65, shock: 0.65, acid: 0.7, dose: 0.75, speed: 0.95 }); // biome-ignore format: a row

// ── Artifacts: each gives, and each takes ──

const art = (id: string, cost: number, name: TextPair, about: TextPair, effects: Effects) =>
  add('art', id, cost, name, about, { effects });
art('button', 900, ['Пуговица', 'Button'], ['Раны застёгиваются. Аппетит расстёгивается.', 'Buttons up wounds and unbuttons the appetite.'], { clot: 1.4, hunger: 0.0009 }); // biome-ignore format: a row
art('fuse', 1300, ['Пробка', 'Fuse'], ['Электра вас жалеет. Сердце сбивается со счёта.', 'Electra spares you. The heart loses count.'], { shock: 0.45, stamina: -3 }); // biome-ignore format: a row
art('battery', 2300, ['Вечная батарейка', 'Everlasting Battery'], ['Бегаешь как новый. Светишься тоже.', 'One runs like new, and glows like it.'], { stamina: 7, rad: 0.22 }); // biome-ignore format: a row
art('plumb', 1600, ['Отвес', 'Plumb'], ['Держит на земле. Очень держит.', 'Keeps one on the ground. Very much so.'], { bite: 0.25, speed: 0.92 }); // biome-ignore format: a row
art('feather', 2800, ['Дверное перо', 'Door Feather'], ['Ноги лёгкие. Голова тоже, и пули это знают.', 'Light feet, light head, and bullets know it.'], { speed: 1.12, bullet: -0.12 }); // biome-ignore format: a row
art('drop', 1500, ['Капля', 'Drop'], ['Бывший болт. Греет в кармане.', 'Once a bolt. Warms the pocket.'], { burn: 0.45, acid: -0.15 }); // biome-ignore format: a row
art('pie', 3300, ['Пирожок', 'Pie'], ['Единственный из той печки. Сытный, если не есть.', 'The only one from that stove. Filling, unless eaten.'], { hunger: -0.0016, heal: 0.1, rad: 0.18 }); // biome-ignore format: a row
art('pip', 1400, ['Косточка', 'Pip'], ['От яблока, которого не было.', 'Of an apple that never was.'], { acid: 0.45, hunger: 0.0007 }); // biome-ignore format: a row
art('ear', 3600, ['Чужое ухо', 'Another’s Ear'], ['Тело слушается и заживает. Вас не слушается сон.', 'The body listens and heals. Sleep does not.'], { heal: 0.35, stamina: -3.5 }); // biome-ignore format: a row
art('minute', 5200, ['Лишняя минута', 'Spare Minute'], ['Её хватает на всё, кроме обеда.', 'Enough for anything but lunch.'], { stamina: 5, clot: 1, hunger: 0.0016 }); // biome-ignore format: a row
art('bell', 4100, ['Дзынь', 'Ding'], ['Пули слегка промахиваются этажом.', 'Bullets get off at the wrong floor.'], { bullet: 0.24, speed: 0.94, rad: 0.08 }); // biome-ignore format: a row
art('receipt', 7400, ['Пустая квитанция', 'Blank Receipt'], ['Радиация уходит под роспись. Здоровье понемногу тоже.', 'Radiation leaves against a signature. So, slowly, does health.'], { rad: -0.9, heal: -0.06 }); // biome-ignore format: a row

// ── Thrown ──

add('grenade', 'f1', 380, ['Граната Ф-1', 'F1 grenade'], ['Бросать дальше, чем стоишь.', 'Throw farther than you stand.'], { fuse: 3.6, dmg: 190, radius: 8 }); // biome-ignore format: a row
add('grenade', 'rgd5', 260, ['Граната РГД-5', 'RGD-5 grenade'], ['Поскромнее. Всё равно отойдите.', 'More modest. Step back all the same.'], { fuse: 3.4, dmg: 140, radius: 6 }); // biome-ignore format: a row

// ── Medicine, food and drink ──

const eat = (kind: 'medicine' | 'food', id: string, cost: number, name: TextPair, about: TextPair, use: Use) =>
  add(kind, id, cost, name, about, { use });
eat('medicine', 'bandage', 70, ['Бинт', 'Bandage'], ['Останавливает кровь и панику.', 'Stops blood and panic.'], { hp: 8, bleed: -100 }); // biome-ignore format: a row
eat('medicine', 'medkit', 260, ['Аптечка', 'First-aid kit'], ['Срок годности прошёл. Годность нет.', 'Its date has passed, its use has not.'], { hp: 50, bleed: -1.5 }); // biome-ignore format: a row
eat('medicine', 'medkit_army', 620, ['Армейская аптечка', 'Army first-aid kit'], ['Лечит по приказу.', 'Heals by order.'], { hp: 90, bleed: -100 }); // biome-ignore format: a row
eat('medicine', 'antirad', 340, ['Антирад', 'Antirad'], ['Горький, как правда о болоте.', 'Bitter as the truth about the bog.'], { rad: -60 }); // biome-ignore format: a row
eat('medicine', 'drops', 180, ['Капли от всего', 'Drops for Everything'], ['От чего именно, стёрлось.', 'For what exactly has worn off.'], { hp: 12, stamina: 100, drunk: 5 }); // biome-ignore format: a row
eat('food', 'vodka', 90, ['Водка', 'Vodka'], ['Выводит дозу. Выводит из себя.', 'Drives out the dose, and oneself.'], { rad: -22, drunk: 45, food: 0.02 }); // biome-ignore format: a row
eat('food', 'bread', 40, ['Батон', 'Loaf'], ['Вчерашний. Здесь это комплимент.', 'Yesterday’s. Here that is a compliment.'], { food: 0.25, hp: 3 }); // biome-ignore format: a row
eat('food', 'sausage', 75, ['Колбаса', 'Sausage'], ['Собаки знают её в лицо.', 'Dogs know it by sight.'], { food: 0.35, hp: 5 }); // biome-ignore format: a row
eat('food', 'tourist', 110, ['Завтрак туриста', 'Tourist’s Breakfast'], ['Турист не вернулся. Завтрак остался.', 'The tourist did not return. Breakfast did.'], { food: 0.5, hp: 6 }); // biome-ignore format: a row
eat('food', 'milk', 95, ['Сгущёнка', 'Condensed milk'], ['Валюта, которой можно намазать.', 'Money that spreads.'], { food: 0.3, stamina: 60 }); // biome-ignore format: a row
eat('food', 'tea', 50, ['Термос чая', 'Flask of tea'], ['Горячий с прошлой недели.', 'Hot since last week.'], { food: 0.06, stamina: 100, drunk: -40 }); // biome-ignore format: a row
eat('food', 'soup', 60, ['Миска супа', 'Bowl of soup'], ['Вдруг он последний, вдруг он хороший.', 'It may be the last, it may be good.'], { food: 0.6, hp: 15 }); // biome-ignore format: a row

// ── Tools ──

add('tool', 'detector', 800, ['Детектор «Отклик»', 'Detector Echo'], ['Пищит. Ровный писк значит, что вы уже внутри.', 'Beeps. A steady beep means you are already inside.'], { noDrop: true }); // biome-ignore format: a row
add('tool', 'shmel', 4800, ['Детектор «Шмель-2М»', 'Detector Bumblebee 2M'], ['Дальнобойный, четыре кило. Можно отмахнуться.', 'Long range, four kilos. Good for fending off, too.']); // biome-ignore format: a row
add('tool', 'bolt', 1, ['Болты', 'Bolts'], ['Болт идёт первым. У болта нет мамы.', 'The bolt goes first. The bolt has no mother.'], { noDrop: true }); // biome-ignore format: a row
add('tool', 'binoc', 450, ['Бинокль', 'Binoculars'], ['Показывает, куда вы не пошли.', 'Shows where you did not go.'], { noDrop: true }); // biome-ignore format: a row
add('pda', 'pda', 120, ['Чужой КПК', 'Somebody’s PDA'], ['Его хозяин что-то прятал. Все что-то прячут.', 'Its owner was hiding something. Everybody is.']); // biome-ignore format: a row

// ── What beasts leave ──

const part = (id: string, cost: number, name: TextPair) => add('part', id, cost, name, ['Кто-то это покупает. Не спрашивайте зачем.', 'Somebody buys these. Do not ask why.']); // biome-ignore format: a row
part('tail', 120, ['Собачий хвост', 'Dog’s tail']);
part('tusk', 240, ['Клык кабана', 'Boar’s tusk']);
part('beak', 300, ['Клюв цапли', 'Heron’s beak']);
part('claw', 360, ['Коготь крота', 'Mole’s claw']);
part('horn', 320, ['Козлиный рог', 'Goat’s horn']);
part('gland', 280, ['Жабий пузырь', 'Toad’s bladder']);
part('glint', 900, ['Глаз тихони', 'Hush’s eye']);
part('stamp', 1100, ['Марка почтальона', 'Postman’s stamp']);

// ── Odds and ends ──

const junk = (id: string, cost: number, name: TextPair, about: TextPair) => add('junk', id, cost, name, about);
junk('spoon', 150, ['Почётная ложка', 'Spoon of Honour'], ['Одна на подвал. Передаётся по наследству.', 'One for the whole cellar, and inherited.']); // biome-ignore format: a row
junk('radio', 380, ['Приёмник «Ветер»', 'Radio Wind'], ['Ловит три станции и одну чужую мысль.', 'Three stations, and somebody’s thought.']); // biome-ignore format: a row
junk('lamp', 210, ['Керосинка', 'Oil lamp'], ['Светит. Иногда раньше, чем зажгли.', 'Gives light, sometimes before it is lit.']); // biome-ignore format: a row
junk('cards', 90, ['Колода без дамы', 'Cards without a queen'], ['Дама ушла за хлебом в восемьдесят девятом.', 'The queen went out for bread in ’89.']); // biome-ignore format: a row
junk('gnome', 330, ['Садовый гном', 'Garden gnome'], ['Каждое утро смотрит в другую сторону.', 'Looks another way each morning.']); // biome-ignore format: a row
junk('keys', 45, ['Связка ключей', 'Bunch of keys'], ['Ни к чему не подходят. Поэтому целы.', 'They fit nothing, and so have survived.']); // biome-ignore format: a row
junk('tape', 65, ['Изолента', 'Insulating tape'], ['На ней тут всё и держится.', 'What holds everything here together.']); // biome-ignore format: a row

// ── What errands are about: none of it can be sold ──

const quest = (id: string, name: TextPair, about: TextPair) => add('quest', id, 0, name, about);
quest('receipt98', ['Квитанция № 98', 'Receipt No. 98'], ['«Ваша вещь найдена. Явиться лично. Окно 4».', '“Your thing has been found. Appear in person. Window 4.”']); // biome-ignore format: a row
quest('flash_quillan', ['Вспышка Квиллана', 'Quillan’s flash lamp'], ['Вместо батареек плёнка. Дорога к окну 4, тридцать шесть кадров.', 'A film in place of batteries: the way to window 4 in thirty-six frames.']); // biome-ignore format: a row
quest('kettle', ['Чайник Бартерова', 'Barterov’s kettle'], ['Свистит сам, от скуки.', 'Whistles by itself, out of boredom.']); // biome-ignore format: a row
quest('strings', ['Две струны', 'Two strings'], ['Ми и си. Те самые.', 'E and B. The very ones.']); // biome-ignore format: a row
quest('lid', ['Крышка от кастрюли', 'Saucepan lid'], ['С вмятиной от пули. Суп пулю простил.', 'Dented by a bullet. The soup has forgiven it.']); // biome-ignore format: a row
quest('letter', ['Письмо рядового', 'A private’s letter'], ['«Маме. В собственные руки».', '“To Mum, in person.”']); // biome-ignore format: a row
quest('boot', ['Левый сапог', 'A left boot'], ['Сорок второй. Обжился, внутри занавески.', 'Size 42. It has settled in; there are curtains.']); // biome-ignore format: a row
quest('valve', ['Лампа для передатчика', 'Transmitter valve'], ['Тёплая. Кто-то недавно говорил.', 'Warm. Somebody has just been speaking.']); // biome-ignore format: a row
quest('postbag', ['Сумка почтальона', 'Postman’s bag'], ['Письма за 1986 год. Все заказные.', 'Letters of 1986, all of them registered.']); // biome-ignore format: a row
quest('note', ['Записка «Не ходи»', 'Note “Don’t go”'], ['Почерк ваш. Чернила ещё не высохли.', 'Your handwriting. The ink is still wet.']); // biome-ignore format: a row
quest('passmark', ['Квитанция с печатью', 'Stamped receipt'], ['Печать Маррика: круглая, как отказ.', 'Marrik’s stamp, round as a refusal.']); // biome-ignore format: a row
quest('excavator', ['Ключ от экскаватора', 'Excavator key'], ['Один на двоих братьев.', 'One between two brothers.']); // biome-ignore format: a row

/** Everything that can be carried, by its id. */
export const IT: Readonly<Record<string, ItemDef>> = Object.fromEntries(list.map((item) => [item.id, item]));
