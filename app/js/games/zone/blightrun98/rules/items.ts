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

add(
  'weapon',
  'knife',
  90,
  ['Нож', 'Knife'],
  ['Хлеб, верёвка, консервы. Для остального короток.', 'Bread, rope, tins. Too short for anything else.'],
  { slot: 'knife', range: 1.9, dmg: 38, rate: 0.55 },
);
add(
  'weapon',
  'shovel',
  260,
  ['Сапёрная лопатка', 'Trench spade'],
  ['Короткая, острая с трёх сторон. Копать тоже можно.', 'Short, sharp on three sides. You can dig with it, too.'],
  { slot: 'knife', range: 2.2, dmg: 60, rate: 0.8 },
);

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
    slot,
    mag,
    ammo: ammo.split(' '),
    reload,
    spread,
    aim,
    dmg,
    rate,
    kick,
    loud,
    modes: [1],
    wear: 0.0012,
    sound: slot === 'pistol' ? 'pistol' : 'rifle',
    ...extra,
  });

gun(
  'pm',
  'pistol',
  ['Табельный пистолет', 'Service pistol'],
  ['Восемь патронов. Считай вслух, девятого нет.', 'Eight rounds. Count aloud, there is no ninth.'],
  [700, 8, '9x18 9x18p', 1.6, 2.6, 0.9, 26, 0.18, 1.4, 45],
);
gun(
  'fort',
  'pistol',
  ['Пистолет «Дюжина»', 'Dozen pistol'],
  [
    'Двенадцать патронов, бьёт ровно. За него у костра уважают.',
    'Twelve rounds, shoots straight. They respect you for it at the fire.',
  ],
  [1500, 12, '9x18 9x18p', 1.6, 2.2, 0.7, 28, 0.16, 1.3, 45],
);
gun(
  'nagan',
  'pistol',
  ['Старый револьвер', 'Old revolver'],
  ['Дедов. Заряжать долго, а в грязи не клинит.', 'Somebody’s grandfather’s. Slow to load, but mud won’t jam it.'],
  [900, 7, '762n', 3.4, 2.2, 0.6, 36, 0.38, 1.9, 42],
  { wear: 0.0004 },
);
gun(
  'flare',
  'pistol',
  ['Ракетница', 'Flare gun'],
  [
    'Полминуты света. Хватает, чтобы сосчитать, сколько их вокруг.',
    'Half a minute of light. Long enough to count how many there are.',
  ],
  [400, 1, 'flares', 1.8, 2.5, 1.5, 55, 0.6, 2.5, 30],
  { sound: 'flare' },
);
gun(
  'obrez',
  'pistol',
  ['Обрез', 'Sawn-off'],
  ['Помещается под куртку. Бьёт на один стол.', 'Fits under a jacket. Good across one table.'],
  [650, 2, '12buck 12slug', 2.4, 6, 4.4, 17, 0.28, 4.5, 75],
  { pellets: 8, sound: 'shotgun' },
);
gun(
  'pp91',
  'rifle',
  ['ПП «Веник»', 'Broom SMG'],
  ['Тридцать патронов за два вздоха. Дальше двора не бери.', 'Thirty rounds in two breaths. No use beyond a yard.'],
  [2600, 30, '9x18 9x18p', 2.1, 3.1, 1.3, 22, 0.075, 0.7, 45],
  { modes: [0, 1], sound: 'smg' },
);
gun(
  'toz',
  'rifle',
  ['Двустволка', 'Double-barrel'],
  [
    'С ней тут по уткам ходили. Кучно до тридцати шагов.',
    'People went after ducks with these. Tight up to thirty paces.',
  ],
  [1100, 2, '12buck 12slug', 2.3, 3.6, 2.4, 19, 0.3, 3.6, 75],
  { pellets: 8, sound: 'shotgun' },
);
gun(
  'pump',
  'rifle',
  ['Помповое ружьё', 'Pump gun'],
  [
    'Шесть зарядов. Передёрни в темноте, и полдвора ляжет.',
    'Six shells. Work the slide in the dark, and half the yard lies down.',
  ],
  [3400, 6, '12buck 12slug', 3.2, 3.4, 2.2, 18, 0.75, 3.4, 75],
  { pellets: 8, sound: 'shotgun' },
);
gun(
  'sks',
  'rifle',
  ['Карабин «Десятка»', 'Tenner carbine'],
  [
    'Десять патронов, бьёт куда смотришь. Бери, если дают.',
    'Ten rounds, and it hits what you look at. If you’re offered one, take it.',
  ],
  [2900, 10, '762', 2.9, 2.6, 0.35, 46, 0.24, 2, 90],
);
gun(
  'mosin',
  'rifle',
  ['Трёхлинейка', 'Three-line rifle'],
  ['Один выстрел, один кабан. Плечо потом неделю помнит.', 'One shot, one boar. Your shoulder remembers for a week.'],
  [3100, 5, '762r', 3.2, 3, 0.16, 92, 1.25, 3.8, 110],
  { wear: 0.0005 },
);
gun(
  'aks74u',
  'rifle',
  ['Автомат «Коротыш»', 'Shorty rifle'],
  [
    'Короткий, в машине удобный. Дальше ста шагов одни нервы.',
    'Short, good in a car. Past a hundred paces it’s only nerves.',
  ],
  [4200, 30, '545 545bp', 2.4, 3, 0.95, 30, 0.09, 1, 85],
  { modes: [0, 1] },
);
gun(
  'ak74',
  'rifle',
  ['Автомат «Неваляшка»', 'Roly-Poly rifle'],
  ['Ронял, топил, закапывал. Стреляет.', 'Dropped it, drowned it, buried it. It shoots.'],
  [6200, 30, '545 545bp', 2.4, 2.6, 0.6, 34, 0.098, 0.9, 90],
  { modes: [0, 3, 1] },
);
gun(
  'abakan',
  'rifle',
  ['Автомат «Двойка»', 'Double-Tap rifle'],
  [
    'Две пули в одну дырку. Редкий, за него в спину бьют.',
    'Two bullets into one hole. Rare: people get shot in the back for it.',
  ],
  [9800, 30, '545 545bp', 2.6, 2.3, 0.45, 35, 0.085, 0.7, 88],
  { modes: [2, 0, 1] },
);
gun(
  'val',
  'rifle',
  ['«Шёпот»', 'Whisper'],
  [
    'Слышно только, как гильза упала. Хозяева долго не живут.',
    'All you hear is the case falling. Its owners don’t last.',
  ],
  [14500, 20, '9x39', 2.5, 2.4, 0.4, 48, 0.085, 0.8, 12],
  { modes: [0, 1], sound: 'silenced', zoom: 2 },
);
gun(
  'svd',
  'rifle',
  ['Винтовка «Длинная рука»', 'Long Arm rifle'],
  [
    'С крыши до моста достаёт. После неё долго не спишь.',
    'Reaches from the roof to the bridge. You don’t sleep well after.',
  ],
  [16500, 10, '762r', 3, 3.4, 0.07, 98, 0.42, 3.2, 115],
  { zoom: 4 },
);
gun(
  'rpk',
  'rifle',
  ['Пулемёт «Пахарь»', 'Ploughman machine gun'],
  [
    'Семьдесят пять патронов. Нести вдвоём, отвечать одному.',
    'Seventy-five rounds. Takes two to carry and one to answer for.',
  ],
  [12800, 75, '762', 4.6, 3.6, 0.9, 42, 0.1, 1.3, 100],
  { modes: [0], sound: 'machinegun' },
);

// ── Rounds ──

const rounds = (id: string, box: number, cost: number, name: TextPair, power = 1, pierce = 1) =>
  add(
    'ammo',
    id,
    cost,
    name,
    power > 1 || pierce > 1
      ? ['Дорогие. Береги на тех, кто в броне.', 'Dear. Keep them for men in armour.']
      : ['Пересчитай вечером, при свете.', 'Count them in the evening, while there’s light.'],
    { box, power, pierce },
  );
rounds('9x18', 20, 60, ['Патроны 9×18', '9×18 rounds']);
rounds('9x18p', 20, 130, ['Патроны 9×18 усиленные', '9×18 hot rounds'], 1.15, 1.5);
rounds('762n', 14, 70, ['Патроны для револьвера', 'Revolver rounds']);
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
suit(
  'jacket',
  500,
  ['Куртка', 'Jacket'],
  ['Ватная. От ветра, от веток, от плохих снов немного.', 'Quilted. For wind, for branches, a little for bad dreams.'],
  { bullet: 0.08, bite: 0.12, burn: 0.05 },
);
suit(
  'neighbour',
  2400,
  ['Кожанка «Сосед»', 'Neighbour leathers'],
  [
    'Кожа толстая, собака не сразу прокусит. На подкладке чужое имя.',
    'Thick leather, a dog needs two bites. Somebody’s name in the lining.',
  ],
  { bullet: 0.18, bite: 0.28, burn: 0.12, acid: 0.1 },
);
suit(
  'fog',
  7800,
  ['Комбинезон «Туман»', 'Fog overalls'],
  [
    'Прорезиненный, швы проклеены. В таком ходят к Печкам и возвращаются.',
    'Rubberised, with sealed seams. People go to the Stoves in these and come back.',
  ],
  { bullet: 0.3, bite: 0.38, burn: 0.3, shock: 0.3, acid: 0.3, dose: 0.3 },
);
suit(
  'plate',
  11500,
  ['Бронежилет «Шкаф»', 'Wardrobe body armour'],
  [
    'Пулю держит, бежать не даёт. Выбирай, чего боишься больше.',
    'Stops a bullet, stops you running. Choose which you fear more.',
  ],
  { bullet: 0.55, bite: 0.5, burn: 0.1, speed: 0.88 },
);
suit(
  'aquarium',
  18500,
  ['Костюм «Аквариум»', 'Aquarium suit'],
  [
    'Замкнутый, со стеклом. Дышишь, и будто кто-то ещё дышит.',
    'Sealed, with a glass front. You breathe, and it sounds like two of you.',
  ],
  { bullet: 0.22, bite: 0.3, burn: 0.65, shock: 0.65, acid: 0.7, dose: 0.75, speed: 0.95 },
);

// ── Artifacts: each gives, and each takes ──

const art = (id: string, cost: number, name: TextPair, about: TextPair, effects: Effects) =>
  add('art', id, cost, name, about, { effects });
art(
  'button',
  900,
  ['Пуговица', 'Button'],
  [
    'Раны затягивает, а есть хочется, как в детстве. Мурлычет.',
    'Closes wounds, and you’re hungry the way you were as a child. It purrs.',
  ],
  { clot: 1.4, hunger: 0.0009 },
);
art(
  'fuse',
  1300,
  ['Пробка', 'Fuse'],
  [
    'С ней ток уходит в землю мимо тебя. Сердце иногда пропускает.',
    'Current goes past you into the ground. Now and then the heart skips.',
  ],
  { shock: 0.45, stamina: -3 },
);
art(
  'battery',
  2300,
  ['Вечная батарейка', 'Everlasting Battery'],
  [
    'Бежишь и не устаёшь. Потом в темноте видно, где ты.',
    'You run and don’t tire. Afterwards people can see you in the dark.',
  ],
  { stamina: 7, rad: 0.22 },
);
art(
  'plumb',
  1600,
  ['Отвес', 'Plumb'],
  [
    'Тянет к земле. Собака с ног не собьёт, но и сам не побежишь.',
    'Pulls you to the ground. A dog won’t knock you over, but you won’t run either.',
  ],
  { bite: 0.25, speed: 0.92 },
);
art(
  'feather',
  2800,
  ['Дверное перо', 'Door Feather'],
  [
    'Ноги сами идут. Кости с ним тонкие, под пули не лезь.',
    'Your feet go by themselves. It thins the bones, keep away from bullets.',
  ],
  { speed: 1.12, bullet: -0.12 },
);
art(
  'drop',
  1500,
  ['Капля', 'Drop'],
  [
    'Был чей-то болт. Жар берёт на себя, а кислоту подпускает.',
    'It was somebody’s bolt. Takes the heat on itself, and lets acid in.',
  ],
  { burn: 0.45, acid: -0.15 },
);
art(
  'pie',
  3300,
  ['Пирожок', 'Pie'],
  [
    'Тёплый, пахнет домом. Греет, лечит, фонит. Не ешь его. Просили не есть.',
    'Warm, smells of home. It heals, and it’s hot in the other sense. Don’t eat it. Whatever you feel.',
  ],
  { hunger: -0.0016, heal: 0.1, rad: 0.18 },
);
art(
  'pip',
  1400,
  ['Косточка', 'Pip'],
  [
    'Из Сада. Держи во рту, кислота не тронет. Не глотай.',
    'Out of the Orchard. Keep it in your mouth, and acid won’t touch you. Don’t swallow.',
  ],
  { acid: 0.45, hunger: 0.0007 },
);
art(
  'ear',
  3600,
  ['Чужое ухо', 'Another’s Ear'],
  [
    'Заживает на тебе всё. А ночью лежишь и слушаешь вместе с ним.',
    'Everything heals. And at night you lie there, listening with it.',
  ],
  { heal: 0.35, stamina: -3.5 },
);
art(
  'minute',
  5200,
  ['Лишняя минута', 'Spare Minute'],
  [
    'Всегда успеваешь. Потом ешь за двоих, как будто и правда двое.',
    'You’re always in time. Then you eat for two, as if there were.',
  ],
  { stamina: 5, clot: 1, hunger: 0.0016 },
);
art(
  'bell',
  4100,
  ['Дзынь', 'Ding'],
  [
    'Звякнет, и пуля уходит выше. Отучишься ходить быстро.',
    'It rings, and the bullet goes high. You’ll forget how to walk fast.',
  ],
  { bullet: 0.24, speed: 0.94, rad: 0.08 },
);
art(
  'receipt',
  7400,
  ['Пустая квитанция', 'Blank Receipt'],
  [
    'Вытягивает дозу. Если долго носить, забываешь, как зовут мать.',
    'Draws out the dose. Carry it too long, and you forget your mother’s name.',
  ],
  { rad: -0.9, heal: -0.06 },
);

// ── Thrown ──

add(
  'grenade',
  'f1',
  380,
  ['Граната «Лимонка»', 'Lemon grenade'],
  [
    'Осколки летят дальше, чем ты её кинешь. За угол.',
    'The fragments fly farther than you can throw it. Get behind a corner.',
  ],
  { fuse: 3.6, dmg: 190, radius: 8 },
);
add(
  'grenade',
  'rgd5',
  260,
  ['Граната лёгкая', 'Light grenade'],
  ['Полегче. Кинул, лёг, досчитал.', 'Lighter. Throw, lie down, count.'],
  { fuse: 3.4, dmg: 140, radius: 6 },
);

// ── Medicine, food and drink ──

const eat = (kind: 'medicine' | 'food', id: string, cost: number, name: TextPair, about: TextPair, use: Use) =>
  add(kind, id, cost, name, about, { use });
eat(
  'medicine',
  'bandage',
  70,
  ['Бинт', 'Bandage'],
  [
    'Мотай туго, конец зубами. Кровь останавливает сразу.',
    'Wind it tight, pull the end with your teeth. Stops the blood at once.',
  ],
  { hp: 8, bleed: -100 },
);
eat(
  'medicine',
  'medkit',
  260,
  ['Аптечка', 'First-aid kit'],
  ['Жгут, йод, укол. До деревни дойдёшь.', 'A tourniquet, iodine, a needle. It’ll get you to the village.'],
  { hp: 50, bleed: -1.5 },
);
eat(
  'medicine',
  'medkit_army',
  620,
  ['Армейская аптечка', 'Army first-aid kit'],
  [
    'Зелёная. Всё внутри и ещё шприц, после которого не страшно.',
    'The green one. It has everything, and a syringe after which you’re not afraid.',
  ],
  { hp: 90, bleed: -100 },
);
eat(
  'medicine',
  'antirad',
  340,
  ['Антирад', 'Antirad'],
  ['Горькие. Ложись набок и терпи, через час отпустит.', 'Bitter. Lie on your side and bear it, it passes in an hour.'],
  { rad: -60 },
);
eat(
  'medicine',
  'drops',
  180,
  ['Капли от всего', 'Drops for Everything'],
  [
    'Лопух гонит, из чего, не говорит. Ноги снова идут.',
    'Burdock’s own. He won’t say what’s in it. Gets you on your feet.',
  ],
  { hp: 12, stamina: 100, drunk: 5 },
);
eat(
  'food',
  'vodka',
  90,
  ['Водка', 'Vodka'],
  [
    'Дозу гонит помаленьку. За Первого, за Олега, за тех, кто в поле.',
    'Drives the dose out, slowly. To the First, to Oleg, to those in the field.',
  ],
  { rad: -22, drunk: 45, food: 0.02 },
);
eat(
  'food',
  'bread',
  40,
  ['Батон', 'Loaf'],
  ['Рая печёт по субботам. Горбушку съедают по дороге.', 'Raya bakes on Saturdays. The crust never gets home.'],
  { food: 0.25, hp: 3 },
);
eat(
  'food',
  'sausage',
  75,
  ['Колбаса', 'Sausage'],
  [
    'Половину себе, половину собакам. Многие живы с этой половины.',
    'Half for you, half for the dogs. That half has saved many a man.',
  ],
  { food: 0.35, hp: 5 },
);
eat(
  'food',
  'tourist',
  110,
  ['Завтрак туриста', 'Tourist’s Breakfast'],
  ['Перловка с мясом. Грей в банке, ешь с ножа.', 'Barley and meat. Heat it in the tin, eat it off the knife.'],
  { food: 0.5, hp: 6 },
);
eat(
  'food',
  'milk',
  95,
  ['Сгущёнка', 'Condensed milk'],
  [
    'Две дырки ножом, и пей. Ребятам на мост отнеси, если лишняя.',
    'Two holes with a knife, and drink. If you’ve one to spare, take it to the lads on the bridge.',
  ],
  { food: 0.3, stamina: 60 },
);
eat(
  'food',
  'tea',
  50,
  ['Термос чая', 'Flask of tea'],
  ['Рая заваривает со зверобоем. Держит тепло до ночи.', 'Raya brews it with St John’s wort. Stays hot till night.'],
  { food: 0.06, stamina: 100, drunk: -40 },
);
eat(
  'food',
  'soup',
  60,
  ['Миска супа', 'Bowl of soup'],
  ['Со дна, где гуща. Ешь, пока горячий.', 'From the bottom, where it’s thick. Eat it while it’s hot.'],
  { food: 0.6, hp: 15 },
);

// ── Tools ──

add(
  'tool',
  'detector',
  800,
  ['Детектор «Отклик»', 'Echo detector'],
  [
    'Чаще пищит, значит, ближе. Запищал ровно, замри и вспоминай, как вошёл.',
    'The faster it beeps, the closer. If the beep turns steady, freeze, and remember how you came in.',
  ],
  { noDrop: true },
);
add(
  'tool',
  'shmel',
  4800,
  ['Детектор «Шмель-2М»', 'Bumblebee 2M detector'],
  [
    'Слышит за тридцать шагов. Тяжёлый, но с ним и старики ходят.',
    'Hears thirty paces ahead. It’s heavy, but the old men swear by it.',
  ],
);
add(
  'tool',
  'bolt',
  1,
  ['Болты', 'Bolts'],
  [
    'Бросай и слушай. Каждый живой тут кому-то должен болт.',
    'Throw it and listen. Everybody alive here owes somebody a bolt.',
  ],
  { noDrop: true },
);
add(
  'tool',
  'binoc',
  450,
  ['Бинокль', 'Binoculars'],
  [
    'Сперва посмотри, потом иди. Если оттуда смотрят тоже, не иди.',
    'Look first, then walk. If something’s looking back, don’t.',
  ],
  { noDrop: true },
);
add(
  'pda',
  'pda',
  120,
  ['Чужой КПК', 'Somebody’s PDA'],
  [
    'Снят с того, кому уже не надо. Там отметки, где он что прятал.',
    'Off somebody who won’t need it. It shows where he hid things.',
  ],
);

// ── What beasts leave ──

const part = (id: string, cost: number, name: TextPair) =>
  add('part', id, cost, name, [
    'Бартеров берёт не торгуясь. Куда сбывает, молчит.',
    'Barterov buys them without haggling. He won’t say who for.',
  ]);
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
junk(
  'spoon',
  150,
  ['Тарифова ложка', 'Tariff’s spoon'],
  ['Алюминиевая. На ручке выцарапано: «Не трожь».', 'Aluminium. Scratched into the handle: “Hands off”.'],
);
junk(
  'radio',
  380,
  ['Приёмник «Ветер»', 'Breeze radio'],
  [
    'Ловит три станции. Ночью четвёртую, та молчит и дышит.',
    'Gets three stations. At night a fourth, which says nothing and breathes.',
  ],
);
junk(
  'lamp',
  210,
  ['Керосинка', 'Oil lamp'],
  [
    'Стекло целое, фитиль новый. С ней в доме сразу кто-то живёт.',
    'The glass is whole, the wick new. With one of these a house is lived in.',
  ],
);
junk(
  'cards',
  90,
  ['Колода без дамы', 'Cards without a queen'],
  [
    'Дамы пик нет. Играли так, клали вместо неё фотокарточку.',
    'No queen of spades. They played without her, and put down a photograph.',
  ],
);
junk(
  'gnome',
  330,
  ['Садовый гном', 'Garden gnome'],
  [
    'С чьей-то клумбы. Хозяйка просила, если найдётся, вернуть.',
    'From somebody’s flower bed. She asked to have him back, if he was found.',
  ],
);
junk(
  'keys',
  45,
  ['Связка ключей', 'Bunch of keys'],
  [
    'Четыре ключа и бирка «дача». Дом искать поздно.',
    'Four keys, and a tag: “cottage”. Too late to look for the house.',
  ],
);
junk(
  'tape',
  65,
  ['Изолента', 'Insulating tape'],
  ['Синяя. Сапог, провод, приклад, очки.', 'Blue. For boots, wires, gunstocks, spectacles.'],
);

// ── What errands are about: none of it can be sold ──

const quest = (id: string, name: TextPair, about: TextPair) => add('quest', id, 0, name, about);
quest(
  'receipt98',
  ['Квитанция № 98', 'Receipt No. 98'],
  [
    '«Ваша вещь найдена. Явиться лично. Окно 4». Заполнено вашей рукой.',
    '“Your thing has been found. Appear in person. Window 4.” Filled in by your own hand.',
  ],
);
quest(
  'flash_quillan',
  ['Вспышка Квиллана', 'Quillan’s flash lamp'],
  [
    'Вместо батареек плёнка. Тридцать шесть кадров до окна 4.',
    'A film in place of batteries. Thirty-six frames to window 4.',
  ],
);
quest(
  'kettle',
  ['Чайник Бартерова', 'Barterov’s kettle'],
  [
    'Синий, эмаль отбита у носика. Двенадцать лет один в доме, а ручка тёплая.',
    'Blue, chipped at the spout. Twelve years alone in the house, and the handle is warm.',
  ],
);
quest(
  'strings',
  ['Две струны', 'Two strings'],
  ['Ми и си, с чужой гитары. Не ржавые.', 'E and B, off another man’s guitar. No rust.'],
);
quest(
  'lid',
  ['Крышка от кастрюли', 'Saucepan lid'],
  ['Вмятина с пятак, как раз напротив сердца.', 'A dent the size of a coin, just over the heart.'],
);
quest(
  'letter',
  ['Письмо рядового', 'A private’s letter'],
  ['«Маме». Заклеено наспех, уголок отходит.', '“To Mum.” Sealed in a hurry, one corner is loose.'],
);
quest(
  'boot',
  ['Левый сапог', 'A left boot'],
  [
    'Сорок второй, левый. Семь лет в болоте, а внутри тёплый.',
    'Size 42, the left. Seven years in the bog, and warm inside.',
  ],
);
quest(
  'fyodor_spoon',
  ['Ложка Фёдора', 'Fyodor’s spoon'],
  [
    'Деревянная, с зарубкой. Вымыта сегодня утром, как и каждое утро.',
    'Wooden, with a notch. Washed this morning, like every morning.',
  ],
);
quest(
  'valve',
  ['Лампа для передатчика', 'Transmitter valve'],
  ['Ещё тёплая. Приёмник в вагоне был выключен.', 'Still warm. The receiver in the van was switched off.'],
);
quest(
  'postbag',
  ['Сумка почтальона', 'Postman’s bag'],
  [
    'Ремень протёрт до блеска. Письма за восемьдесят шестой, все до одного.',
    'The strap is worn to a shine. The letters of ’86, every one of them.',
  ],
);
quest(
  'note',
  ['Записка «Не ходи»', 'Note “Don’t go”'],
  ['«Не ходи». Рука ваша, чернила сырые.', '“Don’t go.” It’s your hand, and the ink is wet.'],
);
quest(
  'passmark',
  ['Квитанция с печатью', 'Stamped receipt'],
  ['Круглая, с зазубриной. Краска пахнет землёй.', 'Round, with a nick in the rim. The ink smells of earth.'],
);
quest(
  'excavator',
  ['Ключ от экскаватора', 'Excavator key'],
  [
    'На верёвочке, с биркой: «Лом». Чей из троих, не сказано.',
    'On a string, with a tag: “Lom”. It doesn’t say which of the three.',
  ],
);

/** Everything that can be carried, by its id. */
export const IT: Readonly<Record<string, ItemDef>> = Object.fromEntries(list.map((item) => [item.id, item]));
