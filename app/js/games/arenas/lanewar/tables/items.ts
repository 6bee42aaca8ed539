import type { TextPair } from '#shell/texts.ts';
import type { Stats, Status, Target, Use } from '../rules/types.ts';

export type Category = 'goods' | 'basic' | 'arms' | 'armour' | 'magic' | 'help' | 'secret' | 'great';

export interface ItemDef {
  name: TextPair;
  /** What it does when used, or by itself; values in braces are read from `v`. */
  does?: TextPair;
  note: TextPair;
  cat: Category;
  cost: number;
  from?: readonly string[];
  recipe?: number;
  charges?: number;
  bottle?: boolean;
  stick?: boolean;
  secret?: boolean;
  noSell?: boolean;
  /** It is found, not bought. */
  noBuy?: boolean;
  st?: Partial<Stats>;
  boots?: boolean;
  treads?: number;
  tranquil?: boolean;
  heart?: boolean;
  scepter?: boolean;
  /** Blows also hurt those beside the victim. */
  cleave?: boolean;
  active?: string;
  tgt?: Target;
  range?: number;
  cd?: number;
  mana?: number;
  use?: Use;
  blow?: { chance?: number; dmg?: number; jumps?: number; status?: Partial<Status> };
  /** Hurts everybody around, per second. */
  burn?: number;
  sight?: boolean;
}

type Given = Omit<ItemDef, 'cost' | 'cat'> & { cost?: number };

const all: Record<string, ItemDef> = {};
const shelf = (cat: Category, items: Record<string, Given>) => {
  for (const [id, item] of Object.entries(items)) {
    const parts = item.from?.reduce((sum, part) => sum + all[part]!.cost, item.recipe ?? 0);
    all[id] = { recipe: 0, ...item, cat, cost: item.cost ?? parts ?? 0 };
    if (!item.from) delete all[id].recipe;
  }
};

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
    note: ['Самая частая неправда в чате.', 'The most frequent untruth in the chat.'],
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
    note: ['Мама передала. Всем хватит.', 'From mum. There is enough for everybody.'],
  },
  kompot: {
    name: ['Компот', 'Stewed Fruit'],
    cost: 60,
    charges: 1,
    active: 'kompot',
    tgt: 'none',
    use: 'heal',
    does: ['Возвращает 160 маны за 18 секунд', 'Gives back 160 mana in 18 seconds'],
    note: ['Из одной груши. Груша просила не уточнять.', 'Made of one pear. The pear declines to comment.'],
  },
  mango: {
    name: ['Заморский фрукт', 'Foreign Fruit'],
    cost: 70,
    charges: 1,
    active: 'mango',
    tgt: 'none',
    use: 'heal',
    st: { hpr: 0.4 },
    does: ['Сразу даёт 120 маны', 'Gives 120 mana at once'],
    note: ['Никто не знает, как его чистить.', 'Nobody knows how to peel it.'],
  },
  dust: {
    name: ['Пыль с антресолей', 'Attic Dust'],
    cost: 80,
    charges: 1,
    active: 'dust',
    tgt: 'none',
    cd: 15,
    use: 'handy',
    does: [
      '12 секунд видно всех невидимок рядом: они чихают',
      'For 12 seconds all unseen ones nearby are seen: they sneeze',
    ],
    note: ['Там ещё лыжи. Не трогайте лыжи.', 'The skis are up there, too. Leave the skis.'],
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
    note: ['Моргает. Не смотрите, когда он моргает.', 'It blinks. Do not look when it does.'],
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
    note: ['Простуженные продаются дешевле. Не берите.', 'Those with a cold are cheaper. Do not.'],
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
      'Чай. Всегда ещё горячий, и никто не проверял почему.',
      'Tea. Always still hot, and nobody has looked into why.',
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
    note: ['Она видит, что вы без шапки.', 'She can see that you are not wearing a hat.'],
  },
});

shelf('basic', {
  twig: {
    name: ['Прутик', 'Twig'],
    cost: 50,
    st: { str: 1, agi: 1, int: 1 },
    note: ['С него начинали все великие. И все невеликие.', 'All the great ones began with it. So did the rest.'],
  },
  mitten: {
    name: ['Варежка', 'Mitten'],
    cost: 140,
    st: { str: 3 },
    note: ['Вторая на резинке. Резинка у противника.', 'The other one hangs on the string. The enemy has the string.'],
  },
  slipper: {
    name: ['Тапок', 'Slipper'],
    cost: 140,
    st: { agi: 3 },
    note: ['Левый. Правый ещё летит.', 'The left one. The right one is still in the air.'],
  },
  cap: {
    name: ['Шапочка отличника', "Star Pupil's Cap"],
    cost: 140,
    st: { int: 3 },
    note: ['Жмёт. Значит, растёте.', 'It pinches. That means you are growing.'],
  },
  ring: {
    name: ['Гайка', 'Hex Nut'],
    cost: 170,
    st: { hpr: 1.5 },
    note: ['М12. Предложение было искренним.', 'M12. The proposal was sincere.'],
  },
  boots: {
    name: ['Ботинки', 'Boots'],
    cost: 450,
    boots: true,
    st: { ms: 45 },
    note: ['Помощь пришла через три минуты и купила именно их.', 'Help came three minutes late and bought these.'],
  },
  belt: {
    name: ['Ремень силача', "Strongman's Belt"],
    cost: 450,
    st: { str: 7 },
    note: ['Держит живот и репутацию.', 'Holds a belly and a reputation.'],
  },
  bandana: {
    name: ['Косынка ловкача', "Trickster's Scarf"],
    cost: 450,
    st: { agi: 7 },
    note: ['Спадает на глаза в лучшие моменты.', 'Slips over the eyes at the best moments.'],
  },
  robe: {
    name: ['Халат учёного', "Scholar's Gown"],
    cost: 450,
    st: { int: 7 },
    note: ['В кармане пропуск в другую игру.', 'There is a pass to another game in its pocket.'],
  },
  gloves: {
    name: ['Перчатки без пальцев', 'Fingerless Gloves'],
    cost: 450,
    st: { as: 18 },
    note: ['Зато пальцы свои.', 'The fingers are your own.'],
  },
  quickedge: {
    name: ['Шустрый ножик', 'Quickedge'],
    cost: 520,
    st: { dmg: 10 },
    note: ['Режет хлеб до того, как вы решили, какой.', 'Cuts the bread before you have decided which.'],
  },
  club: {
    name: ['Скалка', 'Rolling Pin'],
    cost: 900,
    st: { dmg: 18 },
    note: ['Выдана тёщей. С возвратом.', 'On loan from a mother-in-law.'],
  },
  chainmail: {
    name: ['Кольчужка', 'Chain Mail'],
    cost: 550,
    st: { armor: 4 },
    note: ['Стирать отдельно от светлого.', 'Wash apart from the whites.'],
  },
  steelcowl: {
    name: ['Ведро с прорезью', 'Steel Cowl'],
    cost: 850,
    st: { armor: 4, hpr: 3 },
    note: ['Внутри очень хорошо поётся.', 'Singing sounds splendid inside.'],
  },
  stonehide: {
    name: ['Крышка от бочки', 'Stonehide'],
    cost: 300,
    st: { armor: 2, hp: 60 },
    note: ['Бочка справляется без неё.', 'The barrel manages without.'],
  },
  cloak: {
    name: ['Плащ от умных слов', 'Cloak Against Long Words'],
    cost: 600,
    st: { mr: 0.16 },
    note: ['Непромокаемый и непробиваемый, как владелец.', 'Waterproof and impenetrable, like its owner.'],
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
    note: ['«Я всё слышала», — говорит палка.', '"I heard that," says the stick.'],
  },
  vial: {
    name: ['Капля крови', 'Drop of Blood'],
    cost: 700,
    st: { leech: 0.14 },
    note: ['Томатный сок. Не говорите никому.', 'Tomato juice. Tell nobody.'],
  },
});

shelf('secret', {
  platemail: {
    name: ['Кираса «Самовар»', 'Samovar Cuirass'],
    cost: 1350,
    secret: true,
    st: { armor: 9 },
    note: ['Есть краник. Чай входит в цену.', 'It has a tap. Tea is included.'],
  },
  talisman: {
    name: ['Талисман «Не попали»', '"Missed Me" Talisman'],
    cost: 1250,
    secret: true,
    st: { evasion: 0.15 },
    note: ['Прежний владелец потерял его ровно один раз.', 'Its last owner lost it exactly once.'],
  },
  grimmaul: {
    name: ['Хмурый топор', 'Grimmaul'],
    cost: 1500,
    secret: true,
    st: { dmg: 28 },
    note: ['Не злой. У него лицо такое.', 'Not angry. That is just its face.'],
  },
  larkcall: {
    name: ['Перья жаворонка', 'Larkcall'],
    cost: 1000,
    secret: true,
    st: { agi: 14 },
    note: ['Будят в пять утра. Все три.', 'They wake you at five. All three.'],
  },
  rotpebble: {
    name: ['Камешек из ботинка', 'Rotpebble'],
    cost: 950,
    secret: true,
    st: { dmg: 8 },
    blow: { status: { tag: 'rotpebble', t: 5, armor: -3 } },
    does: ['Удар снимает 3 брони на 5 секунд', 'A blow takes 3 armour for 5 seconds'],
    note: ['Мешает всем. Теперь не вам.', 'Bothers everyone. Now it is not you.'],
  },
  holy_shard: {
    name: ['Кубок за участие', 'Cup for Taking Part'],
    cost: 3200,
    secret: true,
    st: { dmg: 58 },
    note: ['Самый тяжёлый. Его давали всем.', 'The heaviest of all. Everybody got one.'],
  },
  starglass: {
    name: ['Стёклышко от звезды', 'Star Glass'],
    cost: 1100,
    secret: true,
    st: { mpr: 3, hpr: 5 },
    note: ['Через него видно, что завтра обойдётся.', 'Through it one can see that tomorrow will be all right.'],
  },
  bigheart: {
    name: ['Грелка', 'Hot-Water Bottle'],
    cost: 1100,
    secret: true,
    st: { hp: 260 },
    note: ['Резиновая, а греет как родная.', 'Rubber, yet warm like family.'],
  },
});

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
    st: { str: 2, agi: 2, int: 2 },
    does: ['Как подслушка, но помнит 20 заклинаний', 'Like the stick, but remembers 20 spells'],
    note: ['С алфавитным указателем.', 'With an index.'],
  },
  tranquil: {
    name: ['Домашние валенки', 'House Boots'],
    from: ['boots', 'ring', 'ring'],
    recipe: 100,
    boots: true,
    tranquil: true,
    st: { ms: 65, hpr: 12 },
    does: ['Лечат и несут, пока никто ни с кем не дерётся', 'Heal and carry you while nobody fights anybody'],
    note: ['Скандалов не выносят.', 'They cannot bear a scene.'],
  },
  arcaneboots: {
    name: ['Галоши доцента', "Lecturer's Galoshes"],
    from: ['boots', 'robe'],
    recipe: 250,
    boots: true,
    active: 'arcaneboots',
    tgt: 'none',
    cd: 50,
    use: 'heal',
    st: { ms: 48, mp: 220 },
    does: ['Возвращают 150 маны всем своим рядом', 'Give back 150 mana to all friends nearby'],
    note: ['Скрипят цитатами.', 'They squeak quotations.'],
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
    st: { armor: 5, hpr: 4, str: 2, agi: 2, int: 2 },
    does: ['Лечит всех своих рядом на 270', 'Heals all friends nearby by 270'],
    note: ['Добавка есть всегда. Это не угроза.', 'There are always seconds. That is no threat.'],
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
    st: { int: 10, hp: 120 },
    does: ['Толкает вас или своего на 600 вперёд', 'Pushes you or a friend 600 forwards'],
    note: ['Вежливая версия вышла на рынок и не продалась.', 'A polite version came out and did not sell.'],
  },
  umbrella: {
    name: ['Общий зонт', 'Shared Umbrella'],
    from: ['cloak', 'ring', 'bigheart'],
    recipe: 500,
    active: 'umbrella',
    tgt: 'none',
    mana: 100,
    cd: 50,
    use: 'save',
    st: { mr: 0.18, hp: 200, hpr: 4 },
    does: ['Все свои рядом переживут 350 урона', 'All friends nearby bear 350 damage unhurt'],
    note: ['Кто держит, тот и мокнет.', 'Whoever holds it gets wet.'],
  },
});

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
    st: { ms: 50, as: 22 },
    does: [
      'Сила, ловкость или разум: передумать можно всегда',
      'Strength, agility or wits: you can always change your mind',
    ],
    note: ['Инструкция противоречит сама себе.', 'The manual contradicts itself.'],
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
    note: ['На ней написано «не нажимать». Стёрлось.', 'It said "do not press". That has worn off.'],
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
    st: { int: 24, mpr: 4, hpr: 5 },
    does: ['Превращает врага в табуретку на 3 секунды', 'Turns an enemy into a stool for 3 seconds'],
    note: ['Одна проверяющая дошла с такой до пятой главы.', 'One tester got to chapter five with one.'],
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
    st: { int: 10, ms: 25, mpr: 2 },
    does: [
      'Кружит врага в воздухе 2,4 секунды. Там его не достать',
      'Whirls an enemy in the air for 2.4 seconds, out of everybody’s reach',
    ],
    note: ['Филипп возит такой и говорит, что овёс.', 'Philip carries one like it and says it is oats.'],
  },
  scepter: {
    name: ['Диплом с отличием', 'Degree with Honours'],
    from: ['belt', 'bandana', 'robe', 'bigheart'],
    recipe: 1500,
    scepter: true,
    st: { str: 10, agi: 10, int: 10, hp: 180 },
    does: [
      'Главная способность готова на четверть раньше; Майнрайту — дальше руки',
      'The ultimate is ready a quarter sooner; Minewright gets longer arms',
    ],
    note: ['Красный. Пахнет нафталином и победой.', 'Red. Smells of mothballs and victory.'],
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
    st: { int: 32, mpr: 5, spell: 0.1 },
    does: ['Снимает 150 и столько же, сколько трёхкратный разум', 'Takes 150 and three times your wits'],
    note: ['Для травы тоже годится. Трава против.', 'Good for grass as well. The grass objects.'],
  },
  emberglow: {
    name: ['Солнышко', 'Emberglow'],
    from: ['holy_shard'],
    recipe: 1400,
    burn: 55,
    st: { dmg: 62, evasion: 0.1 },
    does: ['Всем врагам рядом жарко: 55 урона в секунду', 'All enemies nearby feel hot: 55 damage a second'],
    note: ['Смотреть можно только на соседа.', 'You may look only at your neighbour.'],
  },
});

shelf('armour', {
  hood: {
    name: ['Капюшон «Не слышу»', '"Can\'t Hear You" Hood'],
    from: ['cloak', 'ring', 'ring'],
    recipe: 450,
    st: { mr: 0.24, hpr: 6 },
    note: ['Капюшон тоже не слышит.', 'The hood cannot hear you either.'],
  },
  vanguard: {
    name: ['Дверь', 'Door'],
    from: ['stonehide', 'bigheart', 'ring'],
    recipe: 300,
    st: { hp: 340, hpr: 6, armor: 4 },
    note: ['Дубовая. Табличка «Без стука не входить».', 'Oak. "Knock before entering."'],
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
    st: { armor: 12, dmg: 20 },
    does: ['5 секунд возвращает обидчикам 80 % их ударов', 'For 5 seconds gives back 80 % of every blow'],
    note: ['Связан с любовью. Любовь колется.', 'Knitted with love. Love is scratchy.'],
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
    st: { str: 10, dmg: 24 },
    does: ['6 секунд на вас не действует магия. И советы', 'For 6 seconds no magic reaches you. Nor advice'],
    note: ['Играет одна песня. Зато какая.', 'They play one song. But what a song.'],
  },
  heart: {
    name: ['Сердце дома', 'Heart of the House'],
    from: ['bigheart', 'belt', 'belt', 'bigheart'],
    recipe: 1500,
    heart: true,
    st: { str: 34, hp: 500 },
    does: [
      'Пока вас не трогают, возвращает 1,6 % здоровья в секунду',
      'While nobody touches you it gives back 1.6 % of your health a second',
    ],
    note: ['Стучит. Откройте, это вам.', 'It beats. Do open, it is for you.'],
  },
});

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
    st: { dmg: 14, leech: 0.16, as: 12 },
    does: [
      '6 секунд: удары вдвое чаще, зато броня на 8 хуже',
      'For 6 seconds blows come twice as fast, and 8 armour is gone',
    ],
    note: ['Показали. Теперь снимите.', 'You showed them. Now take it off.'],
  },
  kiru: {
    name: ['Кирю', 'Kiru'],
    from: ['belt', 'quickedge'],
    recipe: 700,
    st: { str: 16, dmg: 14 },
    blow: { chance: 0.3, status: { tag: 'kiru', t: 3, msPct: -0.25 } },
    does: ['Иногда удар замедляет на четверть', 'Now and then a blow slows by a quarter'],
    note: ['Красный брат. Дуется на зелёного.', 'The red brother. Sulks at the green one.'],
  },
  mirel: {
    name: ['Мирель', 'Mirel'],
    from: ['bandana', 'gloves'],
    recipe: 700,
    st: { agi: 16, as: 18, ms: 18 },
    note: ['Зелёный брат. Первый перестал разговаривать.', 'The green brother. He stopped talking first.'],
  },
  kiru_mirel: {
    name: ['Помирившиеся', 'The Reconciled'],
    from: ['kiru', 'mirel'],
    recipe: 0,
    st: { str: 18, agi: 18, dmg: 18, as: 20, ms: 28 },
    blow: { chance: 0.4, status: { tag: 'kiru', t: 4, msPct: -0.3 } },
    does: ['Удары замедляют почти на треть', 'Blows slow by nearly a third'],
    note: ['Обнялись. Очень остро обнялись.', 'They embraced. A very sharp embrace.'],
  },
  chain: {
    name: ['Удлинитель', 'Extension Lead'],
    from: ['gloves', 'club'],
    recipe: 1300,
    st: { dmg: 26, as: 30 },
    blow: { chance: 0.25, dmg: 140, jumps: 4 },
    does: ['Каждый четвёртый удар искрит по четверым', 'Every fourth blow sparks through four of them'],
    note: ['Третья розетка лишняя. Четвёртая — враг.', 'The third socket is too many. The fourth is an enemy.'],
  },
  butterfly: {
    name: ['Бабочка', 'Butterfly'],
    from: ['larkcall', 'talisman', 'quickedge'],
    recipe: 1500,
    st: { agi: 34, evasion: 0.3, dmg: 24, as: 26 },
    note: [
      'Живая. Зовут Зина. Поймать нельзя ни её, ни вас.',
      'Alive. Her name is Zina. Neither she nor you can be caught.',
    ],
  },
  starfang: {
    name: ['Звёздный клык', 'Starfang'],
    from: ['grimmaul', 'holy_shard'],
    recipe: 600,
    st: { dmg: 92, crit: 0.3 },
    does: ['Каждый третий удар двойной', 'Every third blow counts double'],
    note: ['Выпал у кометы. Комета шепелявит.', 'A comet lost it. The comet lisps.'],
  },
  thornstaff: {
    name: ['Шест с кисточкой', 'Thornstaff'],
    from: ['club', 'gloves', 'gloves', 'grimmaul'],
    recipe: 600,
    st: { dmg: 52, as: 40, range: 60 },
    blow: { chance: 0.3, status: { tag: 'thornstaff', t: 0.3, stun: true } },
    does: ['Иногда удар оглушает на миг', 'Now and then a blow stuns for a moment'],
    note: ['Кисточка тактическая.', 'The tassel is tactical.'],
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
    st: { dmg: 34, hpr: 5, mpr: 1.5 },
    does: ['Метёт и соседей; валит деревья', 'Sweeps the neighbours as well; fells trees'],
    note: ['Подметено. Можно воевать.', 'It is swept. You may fight now.'],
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
    st: { dmg: 22, as: 34 },
    does: ['Вас не видно 12 секунд, или до первого удара', 'Nobody sees you for 12 seconds or until you strike'],
    note: ['С меткой прачечной.', 'With a laundry mark.'],
  },
  rotfang: {
    name: ['Заноза', 'Splinter'],
    from: ['rotpebble', 'rotpebble', 'grimmaul'],
    recipe: 0,
    st: { dmg: 52 },
    blow: { status: { tag: 'rotpebble', t: 6, armor: -7 } },
    does: ['Удар снимает 7 брони на 6 секунд', 'A blow takes 7 armour for 6 seconds'],
    note: ['Маленькая, а разговоров.', 'Small, but all the talk is of it.'],
  },
});

shelf('great', {
  vowstone: {
    name: ['Камень «Честное слово»', 'Vowstone'],
    cost: 0,
    noSell: true,
    noBuy: true,
    does: ['Упав, вы встанете на том же месте', 'When you fall you rise again on the spot'],
    note: ['Гротак обещал вернуть. Вернул.', 'Grothak promised to give it back. He did.'],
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
    note: ['Дырки настоящие.', 'The holes are genuine.'],
  },
});

export const ITEMS: Readonly<Record<string, ItemDef>> = all;
