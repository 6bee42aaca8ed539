/*
 * Defines everything that can be carried, as plain rows that other modules look up by id in `IT`.
 * Each section has a small helper that fills in what its rows share and passes them to `add`,
 * which collects them in `list`. `IT` is made from that list at the very end, so a row has to be
 * added above it while the module loads. A row holds what is common to a kind of thing, while the
 * state of a single piece, such as its condition or loaded rounds, sits in the `Item` record.
 */
import type { TextPair } from '#shell/texts.ts';

export type Kind =
  'weapon' | 'suit' | 'ammo' | 'art' | 'grenade' | 'part' | 'quest' | 'medicine' | 'food' | 'tool' | 'pda' | 'junk';

/** What something does as long as it is worn; amounts for a second, shields from 0 to 1. */
export interface Effects {
  /** Health, dose, strength and hunger for each second. */
  heal?: number;
  /**
   * Positive adds to the dose and negative draws it out. In the same way, a negative `heal` or
   * `stamina` takes strength away, and a negative `hunger` is the helpful one.
   */
  rad?: number;
  stamina?: number;
  hunger?: number;
  /** How quickly wounds close. */
  clot?: number;
  /**
   * Also counts against blasts, because `hurtPlayer` maps both kinds of harm to this field.
   */
  bullet?: number;
  bite?: number;
  shock?: number;
  burn?: number;
  acid?: number;
  /**
   * Not among the shields that `hurtPlayer` looks up. Its table knows bullet, bite, shock, burn
   * and acid.
   */
  dose?: number;
  /** Factor on the speed. */
  speed?: number;
}

/**
 * Amounts that take effect with the use, where `Effects` holds what works while a thing is worn.
 * Negative numbers take away, which is what one wants for `bleed` and `rad`.
 */
export interface Use {
  hp?: number;
  bleed?: number;
  rad?: number;
  food?: number;
  drunk?: number;
  stamina?: number;
  says?: TextPair;
}

/**
 * One shape for all kinds, so most fields are optional and belong to some kinds only. `mag`,
 * `ammo` and `reload` come with guns, `box`, `power` and `pierce` with rounds, `fuse` and `radius`
 * with grenades. Code that reads them with an exclamation mark relies on having the right kind in
 * hand.
 */
export interface ItemDef {
  id: string;
  kind: Kind;
  /**
   * Russian first, English second, the order in which `Game.inLanguage` picks.
   */
  name: TextPair;
  about: TextPair;
  cost: number;
  slot?: 'knife' | 'pistol' | 'rifle';
  mag?: number;
  /**
   * Ids of rounds, and their order counts: when the loaded kind runs out, `startReload` takes the
   * first in this list that is carried.
   */
  ammo?: readonly string[];
  box?: number;
  reload?: number;
  /**
   * Degrees from the hip, with `aim` the value at full aim. `spreadDeg` blends between the two.
   */
  spread?: number;
  aim?: number;
  /**
   * How far a blow reaches. `knifeAttack` passes it on as the longest distance of its trace.
   */
  range?: number;
  dmg?: number;
  /**
   * Handed to the projectile when it is thrown. A bolt has none in its row and gets its 8 from
   * `throwThing`.
   */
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

/**
 * Filled by the calls below in their order. If two rows had the same id, the later one would win
 * in `IT`.
 */
const list: ItemDef[] = [];
const add = (item: ItemDef) => list.push(item);
type Named = Pick<ItemDef, 'id' | 'name' | 'about' | 'cost'>;

// ── Blades and guns ──

add({
  kind: 'weapon',
  id: 'knife',
  cost: 90,
  name: ['Нож', 'Knife'],
  about: ['Хлеб, верёвка, консервы. Для остального короток.', 'Bread, rope, tins. Too short for anything else.'],
  slot: 'knife',
  range: 1.9,
  dmg: 38,
  rate: 0.55,
});
// Takes the knife's slot and is swung by the same `knifeAttack`. Blow for blow it does 60 against
// 38, and even with the slower rate it comes out ahead: 60 / 0.8 = 75 a second against 38 / 0.55,
// about 69.
add({
  kind: 'weapon',
  id: 'shovel',
  cost: 260,
  name: ['Сапёрная лопатка', 'Trench spade'],
  about: [
    'Короткая, острая с трёх сторон. Копать тоже можно.',
    'Short, sharp on three sides. You can dig with it, too.',
  ],
  slot: 'knife',
  range: 2.2,
  dmg: 60,
  rate: 0.8,
});

/**
 * What `ItemDef` leaves optional is required here, so a gun without a reload time or a magazine
 * does not compile.
 */
type Shot = Required<Pick<ItemDef, 'mag' | 'reload' | 'spread' | 'aim' | 'dmg' | 'rate' | 'kick' | 'loud'>>;
/** `ammo`: all rounds that fit, between blanks. */
type Gun = Omit<ItemDef, 'kind' | 'ammo' | keyof Shot> & { slot: 'pistol' | 'rifle'; shot: Shot & { ammo: string } };
/**
 * The order of the spreads matters. The defaults come first, so `rest` can replace `modes`, `wear`
 * and `sound`. `ammo` stands after `shot`, because there it is still one string: '9x18 9x18p'
 * becomes a list of two ids. Without a sound of its own, a gun sounds like its slot.
 */
const gun = ({ shot, ...rest }: Gun) =>
  add({
    kind: 'weapon',
    modes: [1],
    wear: 0.0012,
    sound: rest.slot,
    ...shot,
    ammo: shot.ammo.split(' '),
    ...rest,
  });

gun({
  id: 'pm',
  slot: 'pistol',
  cost: 700,
  name: ['Табельный пистолет', 'Service pistol'],
  about: ['Восемь патронов. Считай вслух, девятого нет.', 'Eight rounds. Count aloud, there is no ninth.'],
  shot: { mag: 8, ammo: '9x18 9x18p', reload: 1.6, spread: 2.6, aim: 0.9, dmg: 26, rate: 0.18, kick: 1.4, loud: 45 },
});
// Fires the same two rounds as the service pistol, so both draw on one supply in the bag.
gun({
  id: 'fort',
  slot: 'pistol',
  cost: 1500,
  name: ['Пистолет «Дюжина»', 'Dozen pistol'],
  about: [
    'Двенадцать патронов, бьёт ровно. За него у костра уважают.',
    'Twelve rounds, shoots straight. They respect you for it at the fire.',
  ],
  shot: { mag: 12, ammo: '9x18 9x18p', reload: 1.6, spread: 2.2, aim: 0.7, dmg: 28, rate: 0.16, kick: 1.3, loud: 45 },
});
// Its `wear` stands outside `shot` and replaces the default: 0.0004 is a third of the usual
// 0.0012, so a thousand shots cost 0.4 of its condition. No other gun takes its round.
gun({
  id: 'nagan',
  slot: 'pistol',
  cost: 900,
  name: ['Старый револьвер', 'Old revolver'],
  about: [
    'Дедов. Заряжать долго, а в грязи не клинит.',
    'Somebody’s grandfather’s. Slow to load, but mud won’t jam it.',
  ],
  shot: { mag: 7, ammo: '762n', reload: 3.4, spread: 2.2, aim: 0.6, dmg: 36, rate: 0.38, kick: 1.9, loud: 42 },
  wear: 0.0004,
});
// With one round in it, every shot is followed by a reload. The sound has to be named, or it would
// bang like a pistol.
gun({
  id: 'flare',
  slot: 'pistol',
  cost: 400,
  name: ['Ракетница', 'Flare gun'],
  about: [
    'Полминуты света. Хватает, чтобы сосчитать, сколько их вокруг.',
    'Half a minute of light. Long enough to count how many there are.',
  ],
  shot: { mag: 1, ammo: 'flares', reload: 1.8, spread: 2.5, aim: 1.5, dmg: 55, rate: 0.6, kick: 2.5, loud: 30 },
  sound: 'flare',
});
// A shotgun in the pistol slot, so it can be carried beside a rifle. It shares its shells with the
// two long shotguns, but full aim brings it only to 4.4 degrees, against their 2.4 and 2.2.
gun({
  id: 'obrez',
  slot: 'pistol',
  cost: 650,
  name: ['Обрез', 'Sawn-off'],
  about: ['Помещается под куртку. Бьёт на один стол.', 'Fits under a jacket. Good across one table.'],
  shot: { mag: 2, ammo: '12buck 12slug', reload: 2.4, spread: 6, aim: 4.4, dmg: 17, rate: 0.28, kick: 4.5, loud: 75 },
  pellets: 8,
  sound: 'shotgun',
});
// Sits in the rifle slot but eats pistol rounds, and so competes with the service pistol for them.
// At 0.075 seconds a shot the 30 rounds last a little over two seconds.
gun({
  id: 'pp91',
  slot: 'rifle',
  cost: 2600,
  name: ['ПП «Веник»', 'Broom SMG'],
  about: [
    'Тридцать патронов за два вздоха. Дальше двора не бери.',
    'Thirty rounds in two breaths. No use beyond a yard.',
  ],
  shot: { mag: 30, ammo: '9x18 9x18p', reload: 2.1, spread: 3.1, aim: 1.3, dmg: 22, rate: 0.075, kick: 0.7, loud: 45 },
  modes: [0, 1],
  sound: 'smg',
});
gun({
  id: 'toz',
  slot: 'rifle',
  cost: 1100,
  name: ['Двустволка', 'Double-barrel'],
  about: [
    'С ней тут по уткам ходили. Кучно до тридцати шагов.',
    'People went after ducks with these. Tight up to thirty paces.',
  ],
  shot: { mag: 2, ammo: '12buck 12slug', reload: 2.3, spread: 3.6, aim: 2.4, dmg: 19, rate: 0.3, kick: 3.6, loud: 75 },
  pellets: 8,
  sound: 'shotgun',
});
// Holds three times what the double-barrel does, but 0.75 seconds between shots against 0.3 make
// it the slower of the two until the other has to reload.
gun({
  id: 'pump',
  slot: 'rifle',
  cost: 3400,
  name: ['Помповое ружьё', 'Pump gun'],
  about: [
    'Шесть зарядов. Передёрни в темноте, и полдвора ляжет.',
    'Six shells. Work the slide in the dark, and half the yard lies down.',
  ],
  shot: { mag: 6, ammo: '12buck 12slug', reload: 3.2, spread: 3.4, aim: 2.2, dmg: 18, rate: 0.75, kick: 3.4, loud: 75 },
  pellets: 8,
  sound: 'shotgun',
});
// Takes over all the defaults of `gun`: one shot for each pull, the usual wear and the sound of
// its slot. Its round 762 is not the 762r of the bolt rifle, nor the 762n of the revolver.
gun({
  id: 'sks',
  slot: 'rifle',
  cost: 2900,
  name: ['Карабин «Десятка»', 'Tenner carbine'],
  about: [
    'Десять патронов, бьёт куда смотришь. Бери, если дают.',
    'Ten rounds, and it hits what you look at. If you’re offered one, take it.',
  ],
  shot: { mag: 10, ammo: '762', reload: 2.9, spread: 2.6, aim: 0.35, dmg: 46, rate: 0.24, kick: 2, loud: 90 },
});
// Aimed, it strays by 0.16 degrees, but from the hip by 3, nearly twenty times as much. It shares
// the round 762r with the long-range rifle further down.
gun({
  id: 'mosin',
  slot: 'rifle',
  cost: 3100,
  name: ['Трёхлинейка', 'Three-line rifle'],
  about: [
    'Один выстрел, один кабан. Плечо потом неделю помнит.',
    'One shot, one boar. Your shoulder remembers for a week.',
  ],
  shot: { mag: 5, ammo: '762r', reload: 3.2, spread: 3, aim: 0.16, dmg: 92, rate: 1.25, kick: 3.8, loud: 110 },
  wear: 0.0005,
});
// Three guns fire 545 and 545bp, this one with the widest spread of them. From the hip it gives 3
// degrees, and 0.95 at full aim.
gun({
  id: 'aks74u',
  slot: 'rifle',
  cost: 4200,
  name: ['Автомат «Коротыш»', 'Shorty rifle'],
  about: [
    'Короткий, в машине удобный. Дальше ста шагов одни нервы.',
    'Short, good in a car. Past a hundred paces it’s only nerves.',
  ],
  shot: { mag: 30, ammo: '545 545bp', reload: 2.4, spread: 3, aim: 0.95, dmg: 30, rate: 0.09, kick: 1, loud: 85 },
  modes: [0, 1],
});
// Three fire modes: as long as the trigger is held, three at a time, and single shots.
gun({
  id: 'ak74',
  slot: 'rifle',
  cost: 6200,
  name: ['Автомат «Неваляшка»', 'Roly-Poly rifle'],
  about: ['Ронял, топил, закапывал. Стреляет.', 'Dropped it, drowned it, buried it. It shoots.'],
  shot: { mag: 30, ammo: '545 545bp', reload: 2.4, spread: 2.6, aim: 0.6, dmg: 34, rate: 0.098, kick: 0.9, loud: 90 },
  modes: [0, 3, 1],
});
// The first mode listed fires two rounds with a pull. At 0.085 seconds apart the second leaves
// almost together with the first.
gun({
  id: 'abakan',
  slot: 'rifle',
  cost: 9800,
  name: ['Автомат «Двойка»', 'Double-Tap rifle'],
  about: [
    'Две пули в одну дырку. Редкий, за него в спину бьют.',
    'Two bullets into one hole. Rare: people get shot in the back for it.',
  ],
  shot: { mag: 30, ammo: '545 545bp', reload: 2.6, spread: 2.3, aim: 0.45, dmg: 35, rate: 0.085, kick: 0.7, loud: 88 },
  modes: [2, 0, 1],
});
// Heard as far as 12, where the other guns in the rifle slot reach from 45 to 115. It takes one
// kind of round only, so `changeAmmo` finds nothing to change to.
gun({
  id: 'val',
  slot: 'rifle',
  cost: 14500,
  name: ['«Шёпот»', 'Whisper'],
  about: [
    'Слышно только, как гильза упала. Хозяева долго не живут.',
    'All you hear is the case falling. Its owners don’t last.',
  ],
  shot: { mag: 20, ammo: '9x39', reload: 2.5, spread: 2.4, aim: 0.4, dmg: 48, rate: 0.085, kick: 0.8, loud: 12 },
  modes: [0, 1],
  sound: 'silenced',
  zoom: 2,
});
// The narrowest aim in the table, 0.07 degrees, and the strongest zoom. From the hip it strays by
// 3.4, so the gain comes from aiming alone.
gun({
  id: 'svd',
  slot: 'rifle',
  cost: 16500,
  name: ['Винтовка «Длинная рука»', 'Long Arm rifle'],
  about: [
    'С крыши до моста достаёт. После неё долго не спишь.',
    'Reaches from the roof to the bridge. You don’t sleep well after.',
  ],
  shot: { mag: 10, ammo: '762r', reload: 3, spread: 3.4, aim: 0.07, dmg: 98, rate: 0.42, kick: 3.2, loud: 115 },
  zoom: 4,
});
// Its modes list only 0, so there are no single shots to choose. A full magazine lasts about 75 *
// 0.1 = 7.5 seconds, and loading the next takes 4.6.
gun({
  id: 'rpk',
  slot: 'rifle',
  cost: 12800,
  name: ['Пулемёт «Пахарь»', 'Ploughman machine gun'],
  about: [
    'Семьдесят пять патронов. Нести вдвоём, отвечать одному.',
    'Seventy-five rounds. Takes two to carry and one to answer for.',
  ],
  shot: { mag: 75, ammo: '762', reload: 4.6, spread: 3.6, aim: 0.9, dmg: 42, rate: 0.1, kick: 1.3, loud: 100 },
  modes: [0],
  sound: 'machinegun',
});

// ── Rounds ──

const rounds = (id: string, box: number, cost: number, name: TextPair, power = 1, pierce = 1) =>
  add({
    kind: 'ammo',
    id,
    cost,
    name,
    about:
      power > 1 || pierce > 1
        ? ['Дорогие. Береги на тех, кто в броне.', 'Dear. Keep them for men in armour.']
        : ['Пересчитай вечером, при свете.', 'Count them in the evening, while there’s light.'],
    box,
    power,
    pierce,
  });
// The ids must match the words in the guns' `ammo`. With power and pierce both left at 1, a row
// gets the plain text about counting, and with either above 1 the one about armour.
rounds('9x18', 20, 60, ['Патроны 9×18', '9×18 rounds']);
// Hits harder as well as piercing better: the service pistol's 26 becomes 26 * 1.15 = 29.9.
rounds('9x18p', 20, 130, ['Патроны 9×18 усиленные', '9×18 hot rounds'], 1.15, 1.5);
rounds('762n', 14, 70, ['Патроны для револьвера', 'Revolver rounds']);
rounds('545', 30, 160, ['Патроны 5,45', '5.45 rounds']);
// Power stays at 1, so against somebody without armour it does no more than the plain round at
// less than half the cost.
rounds('545bp', 30, 340, ['Патроны 5,45 БП', '5.45 AP rounds'], 1, 2.2);
rounds('762', 30, 210, ['Патроны 7,62', '7.62 rounds']);
// Piercing at 1.6, so it is described as a dear round, although the two rifles that use it have no
// cheaper one.
rounds('762r', 10, 150, ['Патроны винтовочные', 'Rifle rounds'], 1, 1.6);
rounds('12buck', 10, 80, ['Дробь 12 калибра', '12-gauge shot']);
// The factor 5.5 applies to the low damage figure that the shotguns carry for shot: 19 for the
// double-barrel becomes 104.5.
rounds('12slug', 10, 120, ['Жаканы 12 калибра', '12-gauge slugs'], 5.5, 1.3);
rounds('9x39', 20, 420, ['Патроны 9×39', '9×39 rounds'], 1, 1.8);
rounds('flares', 4, 60, ['Ракеты сигнальные', 'Signal flares']);

// ── What one wears ──

const suit = (row: Named & { effects: Effects }) => add({ kind: 'suit', ...row });
// Worn alone it keeps off 8% of a bullet, so 25 damage becomes 23 before the skill's factor. Shock
// and acid are not listed, because it does nothing against them.
suit({
  id: 'jacket',
  cost: 500,
  name: ['Куртка', 'Jacket'],
  about: [
    'Ватная. От ветра, от веток, от плохих снов немного.',
    'Quilted. For wind, for branches, a little for bad dreams.',
  ],
  effects: { bullet: 0.08, bite: 0.12, burn: 0.05 },
});
// Adds a little against acid to what the jacket covers, and more than doubles its bullet and bite
// shields. Shock still goes straight through.
suit({
  id: 'neighbour',
  cost: 2400,
  name: ['Кожанка «Сосед»', 'Neighbour leathers'],
  about: [
    'Кожа толстая, собака не сразу прокусит. На подкладке чужое имя.',
    'Thick leather, a dog needs two bites. Somebody’s name in the lining.',
  ],
  effects: { bullet: 0.18, bite: 0.28, burn: 0.12, acid: 0.1 },
});
// The first suit here that covers all five kinds of harm and the dose too. It has no `speed`, so
// it does not slow its wearer.
suit({
  id: 'fog',
  cost: 7800,
  name: ['Комбинезон «Туман»', 'Fog overalls'],
  about: [
    'Прорезиненный, швы проклеены. В таком ходят к Печкам и возвращаются.',
    'Rubberised, with sealed seams. People go to the Stoves in these and come back.',
  ],
  effects: { bullet: 0.3, bite: 0.38, burn: 0.3, shock: 0.3, acid: 0.3, dose: 0.3 },
});
// Keeps off more than half: a bullet of 40 comes through as 18 before the skill's factor. The
// price is a speed of 0.88 and next to nothing against anomalies, with 0.1 for burns and no shield
// for shock or acid.
suit({
  id: 'plate',
  cost: 11500,
  name: ['Бронежилет «Шкаф»', 'Wardrobe body armour'],
  about: [
    'Пулю держит, бежать не даёт. Выбирай, чего боишься больше.',
    'Stops a bullet, stops you running. Choose which you fear more.',
  ],
  effects: { bullet: 0.55, bite: 0.5, burn: 0.1, speed: 0.88 },
});
suit({
  id: 'aquarium',
  cost: 18500,
  name: ['Костюм «Аквариум»', 'Aquarium suit'],
  about: [
    'Замкнутый, со стеклом. Дышишь, и будто кто-то ещё дышит.',
    'Sealed, with a glass front. You breathe, and it sounds like two of you.',
  ],
  effects: { bullet: 0.22, bite: 0.3, burn: 0.65, shock: 0.65, acid: 0.7, dose: 0.75, speed: 0.95 },
});

// ── Artifacts: each gives, and each takes ──

const art = (row: Named & { effects: Effects }) => add({ kind: 'art', ...row });
// The gain is `clot`. The positive `hunger` is the price, since it makes food go faster.
art({
  id: 'button',
  cost: 900,
  name: ['Пуговица', 'Button'],
  about: [
    'Раны затягивает, а есть хочется, как в детстве. Мурлычет.',
    'Closes wounds, and you’re hungry the way you were as a child. It purrs.',
  ],
  effects: { clot: 1.4, hunger: 0.0009 },
});
// Shields nearly half of a shock and costs 3 stamina for each second it is worn, needed or not.
art({
  id: 'fuse',
  cost: 1300,
  name: ['Пробка', 'Fuse'],
  about: [
    'С ней ток уходит в землю мимо тебя. Сердце иногда пропускает.',
    'Current goes past you into the ground. Now and then the heart skips.',
  ],
  effects: { shock: 0.45, stamina: -3 },
});
// The dose is the price: 0.22 a second is about 13 in a minute, so one dose of antirad, which
// takes off 60, makes up for some four and a half minutes.
art({
  id: 'battery',
  cost: 2300,
  name: ['Вечная батарейка', 'Everlasting Battery'],
  about: [
    'Бежишь и не устаёшь. Потом в темноте видно, где ты.',
    'You run and don’t tire. Afterwards people can see you in the dark.',
  ],
  effects: { stamina: 7, rad: 0.22 },
});
// Here the price is a factor and not an amount: anything below 1 slows, so 0.92 takes 8% off the
// speed.
art({
  id: 'plumb',
  cost: 1600,
  name: ['Отвес', 'Plumb'],
  about: [
    'Тянет к земле. Собака с ног не собьёт, но и сам не побежишь.',
    'Pulls you to the ground. A dog won’t knock you over, but you won’t run either.',
  ],
  effects: { bite: 0.25, speed: 0.92 },
});
// The speed factor lies above 1 and so is the gain. The negative shield is the price: on its own
// it turns 25 damage from a bullet into 28, and with a total at or below zero the suit takes no
// wear from the hit.
art({
  id: 'feather',
  cost: 2800,
  name: ['Дверное перо', 'Door Feather'],
  about: [
    'Ноги сами идут. Кости с ним тонкие, под пули не лезь.',
    'Your feet go by themselves. It thins the bones, keep away from bullets.',
  ],
  effects: { speed: 1.12, bullet: -0.12 },
});
// Works like the feather's weakness, but for acid: without other protection, 20 damage becomes 23.
art({
  id: 'drop',
  cost: 1500,
  name: ['Капля', 'Drop'],
  about: [
    'Был чей-то болт. Жар берёт на себя, а кислоту подпускает.',
    'It was somebody’s bolt. Takes the heat on itself, and lets acid in.',
  ],
  effects: { burn: 0.45, acid: -0.15 },
});
// Two gains and one price. The negative `hunger` feeds, `heal` mends, and the dose rises by 0.18 a
// second.
art({
  id: 'pie',
  cost: 3300,
  name: ['Пирожок', 'Pie'],
  about: [
    'Тёплый, пахнет домом. Греет, лечит, фонит. Не ешь его. Просили не есть.',
    'Warm, smells of home. It heals, and it’s hot in the other sense. Don’t eat it. Whatever you feel.',
  ],
  effects: { hunger: -0.0016, heal: 0.1, rad: 0.18 },
});
art({
  id: 'pip',
  cost: 1400,
  name: ['Косточка', 'Pip'],
  about: [
    'Из Сада. Держи во рту, кислота не тронет. Не глотай.',
    'Out of the Orchard. Keep it in your mouth, and acid won’t touch you. Don’t swallow.',
  ],
  effects: { acid: 0.45, hunger: 0.0007 },
});
// Gives the most health of the artifacts, 100 in about 286 seconds, and drains 3.5 stamina a
// second in return.
art({
  id: 'ear',
  cost: 3600,
  name: ['Чужое ухо', 'Another’s Ear'],
  about: [
    'Заживает на тебе всё. А ночью лежишь и слушаешь вместе с ним.',
    'Everything heals. And at night you lie there, listening with it.',
  ],
  effects: { heal: 0.35, stamina: -3.5 },
});
// Two gains again, stamina and clotting, paid for with the fastest hunger in this table.
art({
  id: 'minute',
  cost: 5200,
  name: ['Лишняя минута', 'Spare Minute'],
  about: [
    'Всегда успеваешь. Потом ешь за двоих, как будто и правда двое.',
    'You’re always in time. Then you eat for two, as if there were.',
  ],
  effects: { stamina: 5, clot: 1, hunger: 0.0016 },
});
// One gain with two prices, since it both slows and adds to the dose.
art({
  id: 'bell',
  cost: 4100,
  name: ['Дзынь', 'Ding'],
  about: [
    'Звякнет, и пуля уходит выше. Отучишься ходить быстро.',
    'It rings, and the bullet goes high. You’ll forget how to walk fast.',
  ],
  effects: { bullet: 0.24, speed: 0.94, rad: 0.08 },
});
// The one artifact that lowers the dose. In 100 seconds it draws out 90 and costs 6 health, so
// whoever wears it for long needs something that heals.
art({
  id: 'receipt',
  cost: 7400,
  name: ['Пустая квитанция', 'Blank Receipt'],
  about: [
    'Вытягивает дозу. Если долго носить, забываешь, как зовут мать.',
    'Draws out the dose. Carry it too long, and you forget your mother’s name.',
  ],
  effects: { rad: -0.9, heal: -0.06 },
});

// ── Thrown ──

add({
  kind: 'grenade',
  id: 'f1',
  cost: 380,
  name: ['Граната «Лимонка»', 'Lemon grenade'],
  about: [
    'Осколки летят дальше, чем ты её кинешь. За угол.',
    'The fragments fly farther than you can throw it. Get behind a corner.',
  ],
  fuse: 3.6,
  dmg: 190,
  radius: 8,
});
// The kind that `npcThrow` uses when none is named, so the id must stay. An actor's throw flies
// for at most 1.8 seconds, which leaves at least 1.6 of the fuse once it is down.
add({
  kind: 'grenade',
  id: 'rgd5',
  cost: 260,
  name: ['Граната лёгкая', 'Light grenade'],
  about: ['Полегче. Кинул, лёг, досчитал.', 'Lighter. Throw, lie down, count.'],
  fuse: 3.4,
  dmg: 140,
  radius: 6,
});

// ── Medicine, food and drink ──

const eat = (row: Named & { kind: 'medicine' | 'food'; use: Use }) => add(row);
// `hurtPlayer` lets bleeding rise to 4 at most, so -100 stops it however bad it is.
eat({
  kind: 'medicine',
  id: 'bandage',
  cost: 70,
  name: ['Бинт', 'Bandage'],
  about: [
    'Мотай туго, конец зубами. Кровь останавливает сразу.',
    'Wind it tight, pull the end with your teeth. Stops the blood at once.',
  ],
  use: { hp: 8, bleed: -100 },
});
// Gives far more health than a bandage but only eases the blood: bleeding at 4 would still be at
// 2.5 afterwards.
eat({
  kind: 'medicine',
  id: 'medkit',
  cost: 260,
  name: ['Аптечка', 'First-aid kit'],
  about: ['Жгут, йод, укол. До деревни дойдёшь.', 'A tourniquet, iodine, a needle. It’ll get you to the village.'],
  use: { hp: 50, bleed: -1.5 },
});
// Joins the bandage's full stop to the bleeding with the largest amount of health in the table.
eat({
  kind: 'medicine',
  id: 'medkit_army',
  cost: 620,
  name: ['Армейская аптечка', 'Army first-aid kit'],
  about: [
    'Зелёная. Всё внутри и ещё шприц, после которого не страшно.',
    'The green one. It has everything, and a syringe after which you’re not afraid.',
  ],
  use: { hp: 90, bleed: -100 },
});
eat({
  kind: 'medicine',
  id: 'antirad',
  cost: 340,
  name: ['Антирад', 'Antirad'],
  about: [
    'Горькие. Ложись набок и терпи, через час отпустит.',
    'Bitter. Lie on your side and bear it, it passes in an hour.',
  ],
  use: { rad: -60 },
});
// Even 5 of `drunk` counts while it lasts, because `spreadDeg` asks only whether the value is
// above zero and then widens the spread by 30%.
eat({
  kind: 'medicine',
  id: 'drops',
  cost: 180,
  name: ['Капли от всего', 'Drops for Everything'],
  about: [
    'Лопух гонит, из чего, не говорит. Ноги снова идут.',
    'Burdock’s own. He won’t say what’s in it. Gets you on your feet.',
  ],
  use: { hp: 12, stamina: 100, drunk: 5 },
});
// Takes off about a third of what antirad does. The 45 of `drunk` does not spoil the aim more than
// the 5 of the drops, but there is more of it to get rid of.
eat({
  kind: 'food',
  id: 'vodka',
  cost: 90,
  name: ['Водка', 'Vodka'],
  about: [
    'Дозу гонит помаленьку. За Первого, за Олега, за тех, кто в поле.',
    'Drives the dose out, slowly. To the First, to Oleg, to those in the field.',
  ],
  use: { rad: -22, drunk: 45, food: 0.02 },
});
// `food` is a share of the full value 1 that `healPlayer` sets, so four loaves make up for an
// empty stomach.
eat({
  kind: 'food',
  id: 'bread',
  cost: 40,
  name: ['Батон', 'Loaf'],
  about: ['Рая печёт по субботам. Горбушку съедают по дороге.', 'Raya bakes on Saturdays. The crust never gets home.'],
  use: { food: 0.25, hp: 3 },
});
eat({
  kind: 'food',
  id: 'sausage',
  cost: 75,
  name: ['Колбаса', 'Sausage'],
  about: [
    'Половину себе, половину собакам. Многие живы с этой половины.',
    'Half for you, half for the dogs. That half has saved many a man.',
  ],
  use: { food: 0.35, hp: 5 },
});
eat({
  kind: 'food',
  id: 'tourist',
  cost: 110,
  name: ['Завтрак туриста', 'Tourist’s Breakfast'],
  about: ['Перловка с мясом. Грей в банке, ешь с ножа.', 'Barley and meat. Heat it in the tin, eat it off the knife.'],
  use: { food: 0.5, hp: 6 },
});
eat({
  kind: 'food',
  id: 'milk',
  cost: 95,
  name: ['Сгущёнка', 'Condensed milk'],
  about: [
    'Две дырки ножом, и пей. Ребятам на мост отнеси, если лишняя.',
    'Two holes with a knife, and drink. If you’ve one to spare, take it to the lads on the bridge.',
  ],
  use: { food: 0.3, stamina: 60 },
});
// The -40 does not quite undo one vodka: of its 45 there are 5 left, and the aim still suffers.
eat({
  kind: 'food',
  id: 'tea',
  cost: 50,
  name: ['Термос чая', 'Flask of tea'],
  about: [
    'Рая заваривает со зверобоем. Держит тепло до ночи.',
    'Raya brews it with St John’s wort. Stays hot till night.',
  ],
  use: { food: 0.06, stamina: 100, drunk: -40 },
});
// The most filling food here at 0.6, and the one that gives the most health, though still less
// than a third of a first-aid kit.
eat({
  kind: 'food',
  id: 'soup',
  cost: 60,
  name: ['Миска супа', 'Bowl of soup'],
  about: ['Со дна, где гуща. Ешь, пока горячий.', 'From the bottom, where it’s thick. Eat it while it’s hot.'],
  use: { food: 0.6, hp: 15 },
});

// ── Tools ──

add({
  kind: 'tool',
  id: 'detector',
  cost: 800,
  name: ['Детектор «Отклик»', 'Echo detector'],
  about: [
    'Чаще пищит, значит, ближе. Запищал ровно, замри и вспоминай, как вошёл.',
    'The faster it beeps, the closer. If the beep turns steady, freeze, and remember how you came in.',
  ],
  noDrop: true,
});
// Unlike the detector above, it is not marked `noDrop`.
add({
  kind: 'tool',
  id: 'shmel',
  cost: 4800,
  name: ['Детектор «Шмель-2М»', 'Bumblebee 2M detector'],
  about: [
    'Слышит за тридцать шагов. Тяжёлый, но с ним и старики ходят.',
    'Hears thirty paces ahead. It’s heavy, but the old men swear by it.',
  ],
});
// Thrown by `throwThing`, which asks for this very id to give it more speed than a grenade and a
// fuse of its own.
add({
  kind: 'tool',
  id: 'bolt',
  cost: 1,
  name: ['Болты', 'Bolts'],
  about: [
    'Бросай и слушай. Каждый живой тут кому-то должен болт.',
    'Throw it and listen. Everybody alive here owes somebody a bolt.',
  ],
  noDrop: true,
});
add({
  kind: 'tool',
  id: 'binoc',
  cost: 450,
  name: ['Бинокль', 'Binoculars'],
  about: [
    'Сперва посмотри, потом иди. Если оттуда смотрят тоже, не иди.',
    'Look first, then walk. If something’s looking back, don’t.',
  ],
  noDrop: true,
});
add({
  kind: 'pda',
  id: 'pda',
  cost: 120,
  name: ['Чужой КПК', 'Somebody’s PDA'],
  about: [
    'Снят с того, кому уже не надо. Там отметки, где он что прятал.',
    'Off somebody who won’t need it. It shows where he hid things.',
  ],
});

// ── What beasts leave ──

const part = (id: string, cost: number, name: TextPair) =>
  add({
    kind: 'part',
    id,
    cost,
    name,
    about: [
      'Бартеров берёт не торгуясь. Куда сбывает, молчит.',
      'Barterov buys them without haggling. He won’t say who for.',
    ],
  });
// Beast parts differ in id, cost and name only, and `part` gives them all the same description.
part('tail', 120, ['Собачий хвост', 'Dog’s tail']);
part('tusk', 240, ['Клык кабана', 'Boar’s tusk']);
part('beak', 300, ['Клюв цапли', 'Heron’s beak']);
part('claw', 360, ['Коготь крота', 'Mole’s claw']);
part('horn', 320, ['Козлиный рог', 'Goat’s horn']);
part('gland', 280, ['Жабий пузырь', 'Toad’s bladder']);
part('glint', 900, ['Глаз тихони', 'Hush’s eye']);
part('stamp', 1100, ['Марка почтальона', 'Postman’s stamp']);

// ── Odds and ends ──

const junk = (row: Named) => add({ kind: 'junk', ...row });
// The helper adds nothing but the kind, so these rows have no effects and no use. This spoon is
// another thing than the errand's `fyodor_spoon`, which costs nothing.
junk({
  id: 'spoon',
  cost: 150,
  name: ['Тарифова ложка', 'Tariff’s spoon'],
  about: ['Алюминиевая. На ручке выцарапано: «Не трожь».', 'Aluminium. Scratched into the handle: “Hands off”.'],
});
junk({
  id: 'radio',
  cost: 380,
  name: ['Приёмник «Ветер»', 'Breeze radio'],
  about: [
    'Ловит три станции. Ночью четвёртую, та молчит и дышит.',
    'Gets three stations. At night a fourth, which says nothing and breathes.',
  ],
});
junk({
  id: 'lamp',
  cost: 210,
  name: ['Керосинка', 'Oil lamp'],
  about: [
    'Стекло целое, фитиль новый. С ней в доме сразу кто-то живёт.',
    'The glass is whole, the wick new. With one of these a house is lived in.',
  ],
});
junk({
  id: 'cards',
  cost: 90,
  name: ['Колода без дамы', 'Cards without a queen'],
  about: [
    'Дамы пик нет. Играли так, клали вместо неё фотокарточку.',
    'No queen of spades. They played without her, and put down a photograph.',
  ],
});
junk({
  id: 'gnome',
  cost: 330,
  name: ['Садовый гном', 'Garden gnome'],
  about: [
    'С чьей-то клумбы. Хозяйка просила, если найдётся, вернуть.',
    'From somebody’s flower bed. She asked to have him back, if he was found.',
  ],
});
junk({
  id: 'keys',
  cost: 45,
  name: ['Связка ключей', 'Bunch of keys'],
  about: [
    'Четыре ключа и бирка «дача». Дом искать поздно.',
    'Four keys, and a tag: “cottage”. Too late to look for the house.',
  ],
});
junk({
  id: 'tape',
  cost: 65,
  name: ['Изолента', 'Insulating tape'],
  about: ['Синяя. Сапог, провод, приклад, очки.', 'Blue. For boots, wires, gunstocks, spectacles.'],
});

// ── What errands are about: none of it can be sold ──

const quest = (row: Omit<Named, 'cost'>) => add({ kind: 'quest', cost: 0, ...row });
// Keep this id apart from the artifact `receipt`: ids are the keys of `IT`, and a shared one would
// leave a single row for both. The cost of 0 comes from the helper.
quest({
  id: 'receipt98',
  name: ['Квитанция № 98', 'Receipt No. 98'],
  about: [
    '«Ваша вещь найдена. Явиться лично. Окно 4». Заполнено вашей рукой.',
    '“Your thing has been found. Appear in person. Window 4.” Filled in by your own hand.',
  ],
});
quest({
  id: 'flash_quillan',
  name: ['Вспышка Квиллана', 'Quillan’s flash lamp'],
  about: [
    'Вместо батареек плёнка. Тридцать шесть кадров до окна 4.',
    'A film in place of batteries. Thirty-six frames to window 4.',
  ],
});
quest({
  id: 'kettle',
  name: ['Чайник Бартерова', 'Barterov’s kettle'],
  about: [
    'Синий, эмаль отбита у носика. Двенадцать лет один в доме, а ручка тёплая.',
    'Blue, chipped at the spout. Twelve years alone in the house, and the handle is warm.',
  ],
});
quest({
  id: 'strings',
  name: ['Две струны', 'Two strings'],
  about: ['Ми и си, с чужой гитары. Не ржавые.', 'E and B, off another man’s guitar. No rust.'],
});
quest({
  id: 'lid',
  name: ['Крышка от кастрюли', 'Saucepan lid'],
  about: ['Вмятина с пятак, как раз напротив сердца.', 'A dent the size of a coin, just over the heart.'],
});
quest({
  id: 'letter',
  name: ['Письмо рядового', 'A private’s letter'],
  about: ['«Маме». Заклеено наспех, уголок отходит.', '“To Mum.” Sealed in a hurry, one corner is loose.'],
});
quest({
  id: 'boot',
  name: ['Левый сапог', 'A left boot'],
  about: [
    'Сорок второй, левый. Семь лет в болоте, а внутри тёплый.',
    'Size 42, the left. Seven years in the bog, and warm inside.',
  ],
});
quest({
  id: 'fyodor_spoon',
  name: ['Ложка Фёдора', 'Fyodor’s spoon'],
  about: [
    'Деревянная, с зарубкой. Вымыта сегодня утром, как и каждое утро.',
    'Wooden, with a notch. Washed this morning, like every morning.',
  ],
});
quest({
  id: 'valve',
  name: ['Лампа для передатчика', 'Transmitter valve'],
  about: ['Ещё тёплая. Приёмник в вагоне был выключен.', 'Still warm. The receiver in the van was switched off.'],
});
quest({
  id: 'postbag',
  name: ['Сумка почтальона', 'Postman’s bag'],
  about: [
    'Ремень протёрт до блеска. Письма за восемьдесят шестой, все до одного.',
    'The strap is worn to a shine. The letters of ’86, every one of them.',
  ],
});
quest({
  id: 'note',
  name: ['Записка «Не ходи»', 'Note “Don’t go”'],
  about: ['«Не ходи». Рука ваша, чернила сырые.', '“Don’t go.” It’s your hand, and the ink is wet.'],
});
// The third thing here called a receipt, again under an id of its own. Code has to go by the id,
// since names may be alike.
quest({
  id: 'passmark',
  name: ['Квитанция с печатью', 'Stamped receipt'],
  about: ['Круглая, с зазубриной. Краска пахнет землёй.', 'Round, with a nick in the rim. The ink smells of earth.'],
});
quest({
  id: 'excavator',
  name: ['Ключ от экскаватора', 'Excavator key'],
  about: [
    'На верёвочке, с биркой: «Лом». Чей из троих, не сказано.',
    'On a string, with a tag: “Lom”. It doesn’t say which of the three.',
  ],
});

/** Everything that can be carried, by its id. */
export const IT: Readonly<Record<string, ItemDef>> = Object.fromEntries(list.map((item) => [item.id, item]));
