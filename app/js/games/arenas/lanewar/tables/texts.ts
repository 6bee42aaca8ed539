/*
 * Holds the wording of menus, shop, talents, help and match events, nearly all of it as pairs with
 * Russian at index 0 and English at index 1. Tables ending in "as const satisfies" have a closed
 * set of keys that the compiler knows; those typed as a Record over string take any key, and a
 * miss yields undefined at run time. The plain arrays are addressed by position, so there order
 * matters. Choosing the language and replacing marks such as {0} is left to the code that shows a
 * line. No table reads another, so each can be edited by itself.
 */
import type { TextPair } from '#shell/texts.ts';

/** Every text of the screens. */
export const texts = {
  title: [
    'Три дороги, десять героев, виноват всегда пятый',
    'Three lanes, ten heroes, and the fifth one is always to blame',
  ],
  lesson: ['Первая партия', 'First match'],
  play: ['Играть', 'Play'],
  heroes: ['Герои', 'Heroes'],
  armory: ['Гардероб', 'Wardrobe'],
  exit: ['Выход', 'Exit'],
  back: ['Назад', 'Back'],
  start: ['К выбору героя', 'To the heroes'],
  lobby: ['Комната', 'Lobby'],
  side: ['За кого', 'Side'],
  mode: ['Как', 'How'],
  modePick: ['Выбрать героя', 'Pick a hero'],
  modeRandom: ['Кто попадётся', 'Whoever comes'],
  modeWatch: ['Смотреть', 'Watch'],
  level: ['ур.', 'lv.'],
  levelName: ['Соперники', 'Opponents'],
  diff0: ['Мелюзга', 'The small fry'],
  diff1: ['Наш двор', 'Our yard'],
  diff2: ['Тот двор', 'The other yard'],
  diff3: ['Чемпионы района', 'Champions of the borough'],
  diffNote0: ['Ревут, если обидеть. Не обижай.', 'They howl if you hurt them. Be nice.'],
  diffNote1: ['Свои. Наваляют, но потом помирятся.', 'Our own. They will beat you up and make up again.'],
  diffNote2: ['Те самые, что отняли у нас мяч в мае.', 'The ones who took our ball in May.'],
  diffNote3: [
    'Их знают по именам даже дворники. Звать старших бесполезно.',
    'Even the street sweepers know their names. Calling big brothers is no use.',
  ],
  cheatsOn: ['☑ Коды с минусом разрешены', '☑ Codes with a minus are on'],
  cheatsOff: ['☐ Коды с минусом запрещены', '☐ Codes with a minus are off'],
  name: ['Имя', 'Name'],
  record: ['Побед {0}, поражений {1}', '{0} won, {1} lost'],
  pickTitle: ['Выберите героя', 'Pick a hero'],
  confirm: ['Чур мой!', 'Bagsy!'],
  taken: ['Занят', 'Taken'],
  waitingFor: ['Остальные дерутся за героев…', 'The others are fighting over heroes…'],
  loading: ['За горами, за лесами…', 'Beyond the hills, beyond the woods…'],
  menu: ['Пауза', 'Pause'],
  resume: ['Продолжить', 'Resume'],
  options: ['Настройки', 'Options'],
  help: ['Как играть', 'How to play'],
  keys: ['Клавиши', 'Keys'],
  quit: ['Уйти из партии', 'Leave the match'],
  optSfx: ['Звуки', 'Sounds'],
  optMusic: ['Музыка', 'Music'],
  optEdge: ['Двигать вид у края окна', 'Scroll at the edge'],
  optNums: ['Цифры урона', 'Damage numbers'],
  optQuick: ['Колдовать сразу под указатель', 'Cast at the pointer at once'],
  optHp: ['Здоровье крипов', "Creeps' health"],
  optFps: ['Счётчик кадров', 'Frame counter'],
  shop: ['Лавка', 'Shop'],
  shopAdvice: ['Советуем', 'We advise'],
  buy: ['Купить', 'Buy'],
  sell: ['Продать', 'Sell'],
  talents: ['Таланты', 'Talents'],
  gold: ['золота', 'gold'],
  buyback: ['Выкупиться', 'Buy back'],
  respawnIn: ['Вернётесь через {0} с', 'Back in {0} s'],
  collectionDone: ['В сундуках больше ничего нет: у вас всё', 'Nothing is left for the chests: you own everything'],
  openChest: ['Открыть сундук ({0})', 'Open a chest ({0})'],
  noChests: ['Сундуков нет. Их дают за партии.', 'No chests. Matches bring them.'],
  owned: ['Собрано {0} из {1}', '{0} of {1} collected'],
  wear: ['Надеть', 'Wear'],
  takeOff: ['Снять', 'Take off'],
  notYours: ['Ещё в каком-то сундуке', 'Still in some chest'],
  victory: ['Победа', 'Victory'],
  defeat: ['Поражение', 'Defeat'],
  over: ['Партия окончена', 'The match is over'],
  toTitle: ['В меню', 'To the menu'],
  again: ['Ещё партию', 'Another match'],
  lessonDone: ['Теперь и вас возьмут во двор', 'Now the yard will let you play'],
  cheatsRefused: ['Читы выключены в настройках лобби.', 'Cheats are disabled in the lobby.'],
  noShop: ['Лавка далеко', 'The shop is far away'],
  silenced: ['Сейчас не получится', 'You cannot do that now'],
  cooldown: ['Ещё не готово', 'Not ready yet'],
  notEnoughMana: ['Не хватает маны', 'Not enough mana'],
  notEnoughGold: ['Не хватает золота', 'Not enough gold'],
  inventoryFull: ['Сумка полна', 'Your bag is full'],
  unlearned: ['Этому ещё надо научиться', 'You have yet to learn this'],
  learnIt: ['Выучить', 'Learn'],
  passive: ['действует само', 'works by itself'],
  mana: ['мана', 'mana'],
  seconds: ['с', 's'],
  kda: ['У/С/П', 'K/D/A'],
  hits: ['Добито', 'Last hits'],
  worth: ['Богатство', 'Net worth'],
  chat: ['Сказать:', 'Say:'],
  donkey: ['Филипп', 'Philip'],
  nextBuy: ['Дальше', 'Next'],
  target: ['Укажите цель. Esc — передумать', 'Choose a target. Esc to think again'],
  glyph: ['Глиф: 5 с ваши стены не ломаются', 'Glyph: for 5 s your walls do not break'],
  scan: ['Прислушаться: есть ли там кто', 'Listen whether anybody is there'],
  night: ['ночь', 'night'],
  day: ['день', 'day'],
  roles: ['Место', 'Place'],
  loses: ['Погибель', 'Bane'],
  regret: ['Во дворе', 'In the yard'],
  fatal: ['Партия прервалась', 'The match broke off'],
} as const satisfies Record<string, TextPair>;
/**
 * The legal keys of texts, taken from the table itself, so a new screen text needs no second
 * declaration. Some keys belong together by their last digit: diff2 is "The other yard" and
 * diffNote2 is the remark about the ball, so a further level of opponents needs both a diff and a
 * diffNote. Marks must agree between the languages: record uses {0} for wins and {1} for losses in
 * both, and dropping one from a translation would lose that number for half the players.
 */
export type TextKey = keyof typeof texts;

/**
 * Names of the three attributes as they stand alone. The Russian is in the nominative, "сила",
 * while statNames below has "силы", the form that suits a number before it. The English of str and
 * agi is the same in both tables, which makes them look like duplicates; merging them would spoil
 * the Russian.
 */
export const attributeNames = {
  str: ['сила', 'strength'],
  agi: ['ловкость', 'agility'],
  int: ['разум', 'wits'],
} as const satisfies Record<string, TextPair>;
/**
 * Labels for the four places in a team. The keys are what code refers to, and the labels can be
 * reworded freely: off reads "hard lane" and carry "hope of the team". Because the key set is
 * closed, asking for a fifth role by name fails to compile until it has an entry here.
 */
export const roleNames = {
  carry: ['надежда команды', 'hope of the team'],
  mid: ['средняя дорога', 'middle lane'],
  off: ['трудная дорога', 'hard lane'],
  support: ['помощник', 'support'],
} as const satisfies Record<string, TextPair>;

/** What the values of abilities are called in the talents. */
export const valueNames: Readonly<Record<string, TextPair>> = {
  dmg: ['урон', 'damage'],
  cd: ['с ожидания', 's of cooldown'],
  attackSpeed: ['% скорости ударов', '% attack speed'],
  walkSpeed: ['скорости', 'speed'],
  dur: ['с действия', 's of duration'],
  threshold: ['порог', 'threshold'],
  mana: ['маны', 'mana'],
  len: ['длины', 'length'],
  dps: ['урона в секунду', 'damage a second'],
  slow: ['% замедления', '% slow'],
  manaRegen: ['маны в секунду', 'mana a second'],
  stacks: ['раза', 'times over'],
  hp: ['здоровья', 'health'],
  pct: ['% здоровья', '% of health'],
  n: ['штук', 'of them'],
  str: ['силы за добавку', 'strength a helping'],
  range: ['дальности', 'range'],
  r: ['радиуса', 'radius'],
  absorb: ['защиты', 'protection'],
  armor: ['брони', 'armour'],
  healthRegen: ['здоровья в секунду', 'health a second'],
  crit: ['% двойных ударов', '% double blows'],
  jumps: ['прыжка', 'jumps'],
  deals: ['% силы копий', '% strength of copies'],
  heal: ['лечения', 'healing'],
};

/**
 * Labels to stand after a number, which is why the Russian is in the genitive and the percent sign
 * opens the label. With 12 in front, evasion reads "12% of blows miss you"; a fraction such as
 * 0.12 would have to be turned into a percentage first. The keys overlap with valueNames above,
 * but the tables are not interchangeable: str is "strength" here and "strength a helping" there,
 * and mana goes by mp here but by mana there. A stat with no entry yields undefined, so add its
 * label together with the stat.
 */
export const statNames: Readonly<Record<string, TextPair>> = {
  str: ['силы', 'strength'],
  agi: ['ловкости', 'agility'],
  int: ['разума', 'wits'],
  hp: ['здоровья', 'health'],
  mp: ['маны', 'mana'],
  healthRegen: ['здоровья в секунду', 'health a second'],
  manaRegen: ['маны в секунду', 'mana a second'],
  armor: ['брони', 'armour'],
  magicResist: ['% защиты от магии', '% magic resistance'],
  walkSpeed: ['скорости', 'speed'],
  dmg: ['урона', 'damage'],
  attackSpeed: ['% скорости ударов', '% attack speed'],
  range: ['дальности', 'range'],
  castRange: ['дальности заклинаний', 'cast range'],
  leech: ['% удара возвращается здоровьем', '% of a blow comes back as health'],
  evasion: ['% промахов по вам', '% of blows miss you'],
  crit: ['% двойных ударов', '% double blows'],
  spell: ['% силы заклинаний', '% spell strength'],
};

/**
 * Headings for the shelves of the shop. Mind the spelling of the keys: the category is armour,
 * while the stat in statNames is armor, and neither works in the other's table. String keys keep
 * the order in which they are written, so code that walks this object meets goods first and secret
 * last; moving a line here can therefore move it on the screen.
 */
export const categoryNames = {
  goods: ['В дорогу', 'For the road'],
  basic: ['Простое', 'Simple'],
  help: ['Для всех', 'For everybody'],
  magic: ['Хитрое', 'Clever'],
  armour: ['Чтобы жить', 'To stay alive'],
  arms: ['Чтобы бить', 'To hit'],
  secret: ['Тайная лавка', 'Secret shop'],
} as const satisfies Record<string, TextPair>;

/** Ten, and all of them true: what the yard knows. */
export const tips: readonly TextPair[] = [
  [
    'Крип платит тому, кто ударил последним. Стоял рядом и махал? Ну и молодец, иди без денег.',
    'A creep pays whoever hits last. You stood there waving? Good for you, no money.',
  ],
  [
    'Не трогай героя под его башней. Она это видит, и целых три секунды ей не до крипов.',
    'Never touch a hero under his tower. It sees you, and for three seconds it forgets the creeps.',
  ],
  [
    'Ослик сначала идёт в тайную лавку, потом к тебе. Не ори на него. Он старается.',
    'The donkey goes to the secret shop first, then to you. Don’t shout at him. He’s trying.',
  ],
  [
    'Зашёл за дерево, и тебя не видно. Спроси Светку, она до сих пор ищет.',
    'Step behind a tree and nobody sees you. Ask Svetka, she’s still looking.',
  ],
  [
    'Две пары ботинок быстрее не бегут. Мы пробовали. Обе пары жалко.',
    'Two pairs of boots don’t run faster. We tried. A pity about the boots.',
  ],
  [
    'Своего крипа, у которого меньше половины здоровья, добей сам: врагу меньше достанется.',
    'Finish off your own creep once it’s below half health: the enemy gets less.',
  ],
  [
    'С холма видно всё вниз, а снизу вверх ничего. Кто на холме, тот король.',
    'From a hill you see all below, from below nothing above. Whoever is on the hill is king.',
  ],
  [
    'Купил не то? Десять секунд, и лавка вернёт все деньги. Потом только половину, жадина.',
    'Bought the wrong thing? For ten seconds the shop gives it all back. After that half, the miser.',
  ],
  [
    'После пятой минуты каждую чётную у реки лежит сильная руна. Кто первый, того и тапки.',
    'After minute five a strong rune lies at the river on every even minute. Finders keepers.',
  ],
  [
    'Снесли все шесть казарм? Твои крипы станут здоровенные. Стой за ними и ори.',
    'All six barracks down? Your creeps grow huge. Stand behind them and yell.',
  ],
];

/**
 * The help page in reading order: first the mouse and the keys, then how to behave on the lane,
 * then the order in which buildings fall, and the remaining keys last. The lines have no keys of
 * their own, so inserting one shifts the index of those after it. The controls are spelt out as
 * plain text, Q, W, E, R, 1–6, T, B, A, S, G, X and the rest, and are not drawn from any table of
 * bindings. Whoever moves a command to another key has to correct both languages here as well.
 */
export const helpLines: readonly TextPair[] = [
  [
    'Правая кнопка: идти, бить, поднимать. Левая: выбрать цель или нажать то, что нарисовано.',
    'Right button: walk, hit, pick up. Left button: choose a target or press what is drawn.',
  ],
  [
    'Q, W, E, R — способности. Новое очко: жёлтый плюс над способностью, или Ctrl и её клавиша.',
    'Q, W, E, R are the abilities. A new point: the yellow plus above one, or Ctrl and its key.',
  ],
  [
    '1–6 — вещи, T — свиток домой или к башне, B — лавка. Покупать можно отовсюду, ослик привезёт.',
    '1–6 are items, T the scroll to any building of yours, B the shop. Buy from anywhere: the donkey brings it.',
  ],
  [
    'A и щелчок — идти и бить всех по пути. S — стоять. Пробел — показать героя. Стрелки двигают вид.',
    'A and a click: walk and hit all on the way. S: stand. Space: show your hero. Arrows move the view.',
  ],
  [
    'Идите за своими крипами, не перед ними: башня стреляет сначала в них.',
    'Walk behind your creeps, not before them: the tower shoots at them first.',
  ],
  [
    'Последний удар по крипу приносит золото, стояние рядом — опыт.',
    'The last hit on a creep brings gold, standing near brings experience.',
  ],
  [
    'Мало здоровья — уходите к фонтану: там оно вернётся за несколько секунд.',
    'Low on health? Go to the fountain: it gives it back in seconds.',
  ],
  [
    'Башни падают по порядку: первая, вторая, третья, казармы, две последние, древо или шпиль. Кто потерял его, проиграл.',
    'Towers fall in order: first, second, third, barracks, the last two, then the ancient. Whoever loses it has lost.',
  ],
  [
    'G — глиф, X — прислушаться, Tab — счёт, Enter — крикнуть своим.',
    'G is the glyph, X listens to a place, Tab shows the score, Enter shouts to your team.',
  ],
];

/**
 * The two sides by index: 0 is the Dawnhold, 1 the Gloamfell. tournamentNames below has the same
 * length, so one side index serves for both arrays, and 1 gives either "The Gloamfell" or "The
 * Substitutes". Keep the two in step: reversing one of them would hang the wrong name on a team in
 * watched matches, and an index of 2 finds nothing in either.
 */
export const sideNames: readonly TextPair[] = [
  ['Стражи Зари', 'The Dawnhold'],
  ['Стражи Мрака', 'The Gloamfell'],
];
/** In a watched match they are called as in the first tournament. */
export const tournamentNames: readonly TextPair[] = [
  ['Пятеро с Моста', 'Five from the Bridge'],
  ['Замена', 'The Substitutes'],
];

/** Bots under their own names. */
export const BOT_NAMES: readonly string[] = [
  'Mishka',
  'BOBR',
  'Сеня_с_мамой',
  'Kefir2000',
  'Тётя_Люба',
  'shpala',
  'Geolog',
  'Dozhdik',
  'ne_ya',
  'Прапор',
  'Zhuk_v_7b',
  'Komar',
  'Слесарь6',
  'vtoroy_blin',
  'Marmelad',
];

/**
 * Another name for TextPair, not a type of its own: the two can be passed for each other without a
 * cast. It serves the three tables below, announcements, messages and battleCries, so a change to
 * it reaches them and leaves the screen texts above alone.
 */
type Line = TextPair;
/**
 * Loud lines for the great moments of a match. Those ending in Own and Theirs depend on who is
 * listening: one fallen tower is towerOwn for the side that lost it and towerTheirs for the other.
 * The numbered keys have gaps. Rows run from 2 to 5, but streaks exist for 3, 5, 7 and 9 alone, so
 * a key built from a streak of 5 finds "terror of three roads" while one built from 4 finds
 * undefined, and the caller must be ready for that. Where {0} occurs it stands for a name; horn,
 * grothak, donkey and the tower and barracks lines have none.
 */
export const announcements: Readonly<Record<string, Line>> = {
  horn: ['Трубят рога, гудит земля! Пошли!', 'Horns are blowing, the earth is humming! Go!'],
  first: ['{0}: первая кровь, да не последняя!', '{0}: first blood, and not the last!'],
  grothak: ['Пал Гротак, гора живая! Дрогнули берега!', 'Grothak the living hill has fallen! The banks shook!'],
  vowstone: ['{0} держит заветный камень!', '{0} holds the stone of vows!'],
  donkey: ['ФИЛИППА ОБИДЕЛИ! НУ ВСЁ!', 'THEY HURT PHILIP! THAT DOES IT!'],
  towerOwn: ['Ой, пала башня наша родимая!', 'Woe, our own dear tower has fallen!'],
  towerTheirs: ['Рухнула башня вражья!', 'The tower of the foe is down!'],
  raxOwn: ['Горит, горит казарма наша!', 'Our barracks burn!'],
  raxTheirs: ['Горит казарма вражья!', 'The barracks of the foe burn!'],
  row2: ['{0}: одним махом двоих!', '{0}: two at one blow!'],
  row3: ['{0}: одним махом троих!', '{0}: three at one blow!'],
  row4: ['{0}: ОДНИМ МАХОМ ЧЕТВЕРЫХ!', '{0}: FOUR AT ONE BLOW!'],
  row5: ['{0}: ВСЕХ ПЯТЕРЫХ! СТО ЛЕТ О ТОМ ПЕТЬ!', '{0}: ALL FIVE! THEY WILL SING OF IT FOR A HUNDRED YEARS!'],
  streak3: ['{0}: разгулялась сила молодецкая!', '{0}: the hero’s blood is up!'],
  streak5: ['{0}: гроза трёх дорог!', '{0}: terror of three roads!'],
  streak7: ['{0}: кто выйдет навстречу?', '{0}: who will stand in the way?'],
  streak9: ['{0}: НИКТО НЕ ВЫЙДЕТ!', '{0}: NOBODY WILL!'],
};
/**
 * Quieter lines that tell who did what. The grammar fixes what may replace {0}: grothakKilled and
 * glyphUsed have plural verbs and suit a team, as in "The Dawnhold have beaten Grothak.", whereas
 * vowstoneTaken and cheated are in the singular and suit one hero or player. Lunch takes no name,
 * and its 20 seconds are written into both texts, so a different length of truce means editing
 * them by hand. Some events have a line in announcements too: there the fall of Grothak is cried
 * without saying whose doing it was, and here the victors are named.
 */
export const messages: Readonly<Record<string, Line>> = {
  grothakKilled: ['{0} одолели Гротака.', '{0} have beaten Grothak.'],
  glyphUsed: ['{0} включили глиф.', '{0} have used their glyph.'],
  vowstoneTaken: ['{0} поднимает камень «Честное слово».', '{0} picks up the Vowstone.'],
  cheated: ['{0} шепчет заклинание с минусом. Так нечестно!', '{0} whispers a spell with a minus. No fair!'],
  lunch: [
    'ОБЕД! Обе рати сели за один стол. 20 секунд никто никого не бьёт.',
    'DINNER! Both hosts sit down at one table. For 20 seconds nobody hits anybody.',
  ],
};

/** What a hero cries when he does what he is sung for. */
export const battleCries: Readonly<Record<string, Line>> = {
  tharok: ['ПРОСТИ, БРАТ!', 'FORGIVE ME, BROTHER!'],
  kordan: ['НЕ СЕГОДНЯ!', 'NOT TODAY!'],
  gorehook: ['ИДИ СЮДА, СЛАДКИЙ!', 'COME HERE, SWEETLING!'],
  bomgar: ['БОМ-М-М!', 'BO-O-ONG!'],
  saivor: ['ВСЕ В КРУГ!', 'INTO THE RING!'],
  twinnow: ['НАС ТЬМА! МАМА!', 'WE ARE LEGION! MUMMY!'],
  farsel: ['ТРЕТЬЯ ПУГОВИЦА!', 'THE THIRD BUTTON!'],
  pyrelle: ['ТРЕТЬЯ СПИЧКА!', 'THE THIRD MATCH!'],
  malgrin: ['А ПОМНИШЬ?!', 'DO YOU REMEMBER?!'],
  frost_lady: ['НЕ ПЛАЧЬ…', 'DO NOT WEEP…'],
  voidcaller: ['ОТГАДАЛ ЗАГАДКУ?', 'HAVE YOU GUESSED?'],
  minewright: ['ТУТ ЧИСТО!', 'ALL CLEAR!'],
};
