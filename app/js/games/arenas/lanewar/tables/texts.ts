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
  diff0: ['Отпускники', 'On holiday'],
  diff1: ['Соседи', 'Neighbours'],
  diff2: ['Секция', 'The club'],
  diff3: ['Финалисты', 'Finalists'],
  diffNote0: ['Играют одной рукой. В другой чай.', 'They play with one hand. The other holds tea.'],
  diffNote1: ['Знают правила. Спорят о них.', 'They know the rules. They argue about them.'],
  diffNote2: ['Тренируются по вторникам.', 'They practise on Tuesdays.'],
  diffNote3: ['Последний раз проиграли в субботу. Ужину.', 'They last lost on Saturday. To a dinner.'],
  cheatsOn: ['☑ Строки с минусом разрешены', '☑ Lines with a minus work'],
  cheatsOff: ['☐ Строки с минусом запрещены', '☐ Lines with a minus are off'],
  name: ['Имя', 'Name'],
  record: ['Побед {0}, поражений {1}', '{0} won, {1} lost'],
  pickTitle: ['Выберите героя', 'Pick a hero'],
  confirm: ['Беру', 'Mine'],
  taken: ['Занят', 'Taken'],
  waitingFor: ['Остальные думают…', 'The others are thinking…'],
  loading: ['Расставляем деревья', 'Planting the trees'],
  menu: ['Перерыв', 'Break'],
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
  chestGot: ['Сундук', 'Chest'],
  chestDebug: ['Сундук для проверки', 'Test chest'],
  openChest: ['Открыть сундук ({0})', 'Open a chest ({0})'],
  noChests: ['Сундуков нет. Их дают за партии.', 'No chests. Matches bring them.'],
  owned: ['Собрано {0} из {1}', '{0} of {1} collected'],
  wear: ['Надеть', 'Wear'],
  takeOff: ['Снять', 'Take off'],
  plainLook: ['своё', 'his own'],
  notYours: ['Ещё в каком-то сундуке', 'Still in some chest'],
  victory: ['Победа', 'Victory'],
  defeat: ['Поражение', 'Defeat'],
  over: ['Партия окончена', 'The match is over'],
  toTitle: ['В меню', 'To the menu'],
  again: ['Ещё партию', 'Another match'],
  lessonDone: ['Теперь вы знаете, кто виноват', 'Now you know whom to blame'],
  cheatsRefused: ['Читы выключены в настройках лобби.', 'Cheats are disabled in the lobby.'],
  noShop: ['Лавка далеко', 'The shop is far away'],
  silenced: ['Сейчас не получится', 'You cannot do that now'],
  cooldown: ['Ещё не готово', 'Not ready yet'],
  notEnoughMana: ['Не хватает маны', 'Not enough mana'],
  notEnoughGold: ['Не хватает золота', 'Not enough gold'],
  inventoryFull: ['Руки заняты', 'Your hands are full'],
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
  glyph: ['Глиф: 5 с ничто ваше не ломается (G)', 'Glyph: for 5 s nothing of yours breaks (G)'],
  scan: ['Прислушаться: есть ли там кто (X)', 'Listen whether anybody is there (X)'],
  skip: ['Пропустить', 'Skip'],
  night: ['ночь', 'night'],
  day: ['день', 'day'],
  attribute: ['Главное', 'Primary'],
  roles: ['Место', 'Place'],
  loses: ['Как проигрывает', 'How he loses'],
  regret: ['О чём жалеет', 'What he regrets'],
  fatal: ['Партия споткнулась', 'The match has stumbled'],
  paused: ['Пауза', 'Paused'],
} as const satisfies Record<string, TextPair>;
export type TextKey = keyof typeof texts;

export const attributeNames = {
  str: ['сила', 'strength'],
  agi: ['ловкость', 'agility'],
  int: ['разум', 'wits'],
} as const satisfies Record<string, TextPair>;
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
  as: ['% скорости ударов', '% attack speed'],
  ms: ['скорости', 'speed'],
  dur: ['с действия', 's of duration'],
  threshold: ['порог', 'threshold'],
  mana: ['маны', 'mana'],
  len: ['длины', 'length'],
  dps: ['урона в секунду', 'damage a second'],
  slow: ['% замедления', '% slow'],
  mpr: ['маны в секунду', 'mana a second'],
  stacks: ['раза', 'times over'],
  hp: ['здоровья', 'health'],
  pct: ['% здоровья', '% of health'],
  n: ['штук', 'of them'],
  str: ['силы за добавку', 'strength a helping'],
  range: ['дальности', 'range'],
  r: ['радиуса', 'radius'],
  absorb: ['защиты', 'protection'],
  armor: ['брони', 'armour'],
  hpr: ['здоровья в секунду', 'health a second'],
  crit: ['% двойных ударов', '% double blows'],
  jumps: ['прыжка', 'jumps'],
  deals: ['% силы копий', '% strength of copies'],
  heal: ['лечения', 'healing'],
};

export const statNames: Readonly<Record<string, TextPair>> = {
  str: ['силы', 'strength'],
  agi: ['ловкости', 'agility'],
  int: ['разума', 'wits'],
  hp: ['здоровья', 'health'],
  mp: ['маны', 'mana'],
  hpr: ['здоровья в секунду', 'health a second'],
  mpr: ['маны в секунду', 'mana a second'],
  armor: ['брони', 'armour'],
  mr: ['% защиты от магии', '% magic resistance'],
  ms: ['скорости', 'speed'],
  dmg: ['урона', 'damage'],
  as: ['% скорости ударов', '% attack speed'],
  range: ['дальности', 'range'],
  castRange: ['дальности заклинаний', 'cast range'],
  leech: ['% удара возвращается здоровьем', '% of a blow comes back as health'],
  evasion: ['% промахов по вам', '% of blows miss you'],
  crit: ['% двойных ударов', '% double blows'],
  spell: ['% силы заклинаний', '% spell strength'],
};

export const categoryNames = {
  goods: ['В дорогу', 'For the road'],
  basic: ['Простое', 'Simple'],
  help: ['Для всех', 'For everybody'],
  magic: ['Хитрое', 'Clever'],
  armour: ['Чтобы жить', 'To stay alive'],
  arms: ['Чтобы бить', 'To hit'],
  secret: ['Тайная лавка', 'Secret shop'],
} as const satisfies Record<string, TextPair>;

/** Ten, and all of them true. */
export const tips: readonly TextPair[] = [
  [
    'Крип платит только тому, кто ударил последним. Остальные участвовали.',
    'A creep pays only whoever hit it last. The others took part.',
  ],
  [
    'Башня стреляет в того, кто при ней обидел героя. Три секунды. Потом забывает.',
    'A tower shoots at whoever hurts a hero before its eyes. For three seconds. Then it forgets.',
  ],
  [
    'Ослик сначала зайдёт в тайную лавку, а потом к вам. Торопить его можно, но без толку.',
    'The donkey calls at the secret shop first and at yours second. You may hurry him; it does not help.',
  ],
  ['За деревьями вас не видно. Вам, впрочем, тоже.', 'Behind trees nobody sees you. Nor you them.'],
  [
    'Одинаковые ботинки не складываются. Разные тоже.',
    'Two pairs of the same boots do not add up. Nor do two different ones.',
  ],
  [
    'Крипа, у которого меньше половины здоровья, можно добить самому, чтобы врагу не досталось.',
    'You may finish your own creep below half its health, so that the enemy gets nothing.',
  ],
  [
    'С холма видно вниз. Снизу видно, что холм.',
    'From a hill you can see down. From below you can see that there is a hill.',
  ],
  [
    'Купленное по ошибке лавка берёт назад за полную цену, если успеть за десять секунд.',
    'The shop takes a mistake back at full price within ten seconds.',
  ],
  [
    'На чётной минуте после пятой у реки появляется сильная руна. Об этом знают все десятеро.',
    'On even minutes after the fifth a strong rune appears at the river. All ten know it.',
  ],
  [
    'Если упали все шесть вражеских казарм, ваши крипы вырастают. Гордитесь ими.',
    'When all six enemy barracks have fallen, your creeps grow up. Be proud of them.',
  ],
];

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
    'Мало здоровья — уходите. У фонтана оно вернётся за несколько секунд, а вы живым полезнее.',
    'Low on health? Leave. The fountain gives it back in seconds, and you are more use alive.',
  ],
  [
    'Башни падают по порядку: первая, вторая, третья, казармы, две последние, древо или шпиль. Кто потерял его, проиграл.',
    'Towers fall in order: first, second, third, barracks, the last two, then the ancient. Whoever loses it has lost.',
  ],
  [
    'G — глиф, X — прислушаться, Tab — счёт, Enter — сказать команде. Она ответит. Это не всегда помощь.',
    'G is the glyph, X listens to a place, Tab shows the score, Enter talks to the team. It answers. That is not always help.',
  ],
];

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

type Line = TextPair;
export const announcements: Readonly<Record<string, Line>> = {
  horn: ['Пошли!', 'Off we go!'],
  first: ['{0} открывает счёт', '{0} draws first blood'],
  grothak: ['Гротак повержен. Он собирался ужинать', 'Grothak has fallen. He was about to have supper'],
  vowstone: ['{0} держит камень «Честное слово»', '{0} holds the Vowstone'],
  donkey: ['Обидели ослика', 'Somebody hurt the donkey'],
  towerOwn: ['Ваша башня пала', 'Your tower has fallen'],
  towerTheirs: ['Вражеская башня пала', 'An enemy tower has fallen'],
  raxOwn: ['Ваша казарма пала', 'Your barracks have fallen'],
  raxTheirs: ['Вражеская казарма пала', 'Enemy barracks have fallen'],
  row2: ['{0}: двое подряд!', '{0}: two in a row!'],
  row3: ['{0}: трое! Кто-то должен это остановить', '{0}: three! Somebody should stop this'],
  row4: ['{0}: четверо! Пятый прячется', '{0}: four! The fifth is hiding'],
  row5: ['{0}: ВСЕ ПЯТЕРО! Виноватых не осталось', '{0}: ALL FIVE! Nobody is left to blame'],
  streak3: ['{0} вошёл во вкус', '{0} has got a taste for it'],
  streak5: ['{0}: его уже боятся', '{0} is being feared'],
  streak7: ['{0}: о нём рассказывают крипам на ночь', 'Creeps are told of {0} at bedtime'],
  streak9: ['{0}: остановите его хоть кто-нибудь', '{0}: will anybody stop him'],
};
export const messages: Readonly<Record<string, Line>> = {
  grothakKilled: ['{0} одолели Гротака.', '{0} have beaten Grothak.'],
  glyphUsed: ['{0} включили глиф.', '{0} have used their glyph.'],
  vowstoneTaken: ['{0} берёт камень «Честное слово».', '{0} takes the Vowstone.'],
  cheated: ['{0} шепчет что-то с минусом.', '{0} whispers something with a minus.'],
  lunch: [
    'Команды забыли, за что воюют, и ужинают у крепости. 20 секунд.',
    'The teams have forgotten what they fight for and dine at the fortress. 20 seconds.',
  ],
};
