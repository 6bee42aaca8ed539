/*
 * Builds the catalogue of wearable things and of the sets they form, once, when the module loads.
 * Compact rows become full artifacts with a price taken from their rank and a text generated from
 * their bonuses; each spell also yields a scroll. Both kinds end up in one table keyed by id. Sets
 * are assembled from the same rows, which name their set by id, so an item's membership is written
 * in one place only.
 */
import type { ArtRank } from '../rules/types.ts';
import type { Artifact, ArtSet, Gear } from './records.ts';
import { SPELLS } from './spells.ts';
import { tellGear } from './tell-gear.ts';

/** Where things are worn, in the order in which they are tried. */
export const ART_SLOTS: readonly (readonly [slot: string, label: string])[] = [
  ['head', 'Голова'],
  ['neck', 'Шея'],
  ['body', 'Доспех'],
  ['weapon', 'Оружие'],
  ['shield', 'Щит'],
  ['cloak', 'Плащ'],
  ['ring1', 'Кольцо'],
  ['ring2', 'Кольцо'],
  ['feet', 'Обувь'],
  ['pouch1', 'Поклажа'],
  ['pouch2', 'Поклажа'],
  ['pouch3', 'Поклажа'],
];

/**
 * Each tuple is read by position: index 2 is the price that every row of that rank receives, so a
 * plain thing costs 1500 and a crown one 18000. Changing a number here reprices the whole rank at
 * once. Scrolls borrow only the rank names 'plain' and 'rare' and work out their own cost, so they
 * don't follow these prices.
 */
export const ART_RANKS: Readonly<Record<ArtRank, readonly [name: string, color: string, cost: number]>> = {
  plain: ['Обычная вещь', '#c8c0b0', 1500],
  rare: ['Редкая вещь', '#80b0e8', 4000],
  relic: ['Реликвия', '#e8b848', 9000],
  crown: ['Вещь короны', '#d878e0', 18000],
};

/**
 * The order of the fields matters beyond the destructuring below, because ART_SETS reads the set
 * id as row[6] and the item id as the first element. A new field belongs after set, or that index
 * must move with it. The compiler checks rank and fx, but slot and set are plain strings, so a
 * typing slip in either passes unnoticed. Rows say 'ring' or 'pouch' without a number, while
 * ART_SLOTS numbers those places: ring1 and ring2, pouch1 to pouch3.
 */
type Row = readonly [id: string, name: string, slot: string, rank: ArtRank, fx: Gear, tale: string, set?: string];

/**
 * Ids must be unique, since the final table is keyed by them and a later duplicate would silently
 * replace an earlier row. Row order is kept too: it becomes the order of ARTIFACTS and of the
 * items within a set. The pieces of a set ask for different places, so a whole set can be worn
 * together; 'market' alone asks for one kind twice, with two pouch items against three pouch
 * places. The tale is only flavour, because the bonuses are put into words from fx. Mind the units
 * in fx: atk and def are whole points, while shotPct, sorcery, spellBack and xp are fractions such
 * as 0.05.
 */
const rows: readonly Row[] = [
  // ── Sets ──
  ['marketscale', 'Весы честного купца', 'pouch', 'rare', { dayGold: 250 }, 'Честные. Купец был другой.', 'market'],
  [
    'marketpurse',
    'Кошель без дна',
    'pouch',
    'rare',
    { dayGold: 250 },
    'Деньги в него падают долго и с эхом.',
    'market',
  ],
  ['marketseal', 'Печать Лиги', 'ring', 'relic', { dayGold: 500 }, 'Ставится на договоры и на колбасу.', 'market'],

  ['kurgancrown', 'Венец из корней', 'head', 'rare', { def: 2 }, 'Корни ещё живы и растут внутрь.', 'kurgan'],
  ['kurganchain', 'Цепь предков', 'neck', 'rare', { power: 2 }, 'Каждое звено кто-нибудь да помнит.', 'kurgan'],
  [
    'kurgansword',
    'Меч, положенный рядом',
    'weapon',
    'relic',
    { atk: 4 },
    'Положили, чтобы не вставал. Не помогло.',
    'kurgan',
  ],

  ['barkmask', 'Маска из коры', 'head', 'rare', { def: 1, luck: 1 }, 'Сто колец. Улыбается по одному.', 'bark'],
  ['barkshield', 'Щит из комля', 'shield', 'rare', { def: 3 }, 'Весной зацветает, в бою неловко.', 'bark'],
  [
    'barkcloak',
    'Плащ прошлой осени',
    'cloak',
    'relic',
    { steps: 3, sight: 1 },
    'Шуршит на чужих, молчит при своих.',
    'bark',
  ],

  ['foregauntlet', 'Рукавица мастера', 'weapon', 'rare', { atk: 3 }, 'Правая. Левую мастер не отдал.', 'anvil'],
  ['foreapron', 'Фартук из чугуна', 'body', 'rare', { def: 3 }, 'Греет зимой. Летом тоже греет.', 'anvil'],
  ['foreboots', 'Сапоги на шлаке', 'feet', 'relic', { steps: 3, atk: 1 }, 'Следы остывают к вечеру.', 'anvil'],

  ['pearlhelm', 'Раковина слухача', 'head', 'rare', { wis: 3 }, 'Внутри шумит море и немного соседи.', 'pearl'],
  ['pearlbelt', 'Пояс ловца', 'body', 'rare', { def: 2, boatSteps: 4 }, 'На нём утонуло трое. Он не тонет.', 'pearl'],
  [
    'pearlring',
    'Кольцо глубины',
    'ring',
    'relic',
    { water: 1, power: 2 },
    'Вода под ним становится твёрже и обиднее.',
    'pearl',
  ],

  ['decreering', 'Перстень подписи', 'ring', 'rare', { wis: 2 }, 'Подписывает сам. Читает потом.', 'decree'],
  [
    'decreerobe',
    'Горностай присутствия',
    'cloak',
    'rare',
    { morale: 1 },
    'В нём присутствуют, даже если ушли.',
    'decree',
  ],
  [
    'decreerod',
    'Жезл повеления',
    'weapon',
    'relic',
    { atk: 2, power: 2 },
    'Указывает. Остальное происходит само.',
    'decree',
  ],

  [
    'moonhelm',
    'Шлем первой луны',
    'head',
    'relic',
    { yasna: 1, wis: 2 },
    'Сквозь него видно завтрашний вечер.',
    'moons',
  ],
  [
    'moonplate',
    'Латы второй луны',
    'body',
    'relic',
    { morok: 1, def: 4 },
    'Серебро не тускнеет, тускнеет хозяин.',
    'moons',
  ],
  ['moonblade', 'Клинок четвёртой луны', 'weapon', 'relic', { zhar: 1, atk: 4 }, 'Режет тени, а тем больно.', 'moons'],
  ['moonmirror', 'Щит пятой луны', 'shield', 'relic', { glub: 1, def: 3 }, 'В нём всегда прилив.', 'moons'],

  ['wanderstaff', 'Посох дорог', 'weapon', 'rare', { steps: 2 }, 'Сам выбирает развилку. Обычно верно.', 'road'],
  ['wanderhat', 'Шляпа с полями', 'head', 'plain', { steps: 1, sight: 1 }, 'Поля засеяны мелкой травой.', 'road'],
  ['wandershoes', 'Башмаки соседа', 'feet', 'plain', { steps: 2 }, 'Сосед ушёл далеко. Башмаки нашли раньше.', 'road'],
  [
    'wanderbag',
    'Котомка на вырост',
    'pouch',
    'rare',
    { steps: 1, manaDay: 2 },
    'В ней всегда есть яблоко. Одно и то же.',
    'road',
  ],

  ['warhorn', 'Рог общего сбора', 'pouch', 'rare', { morale: 1 }, 'Слышно даже тем, кто притворяется спящим.', 'war'],
  ['warbanner', 'Знамя без герба', 'cloak', 'rare', { atk: 2 }, 'Каждый видит на нём своё.', 'war'],
  ['warhelm', 'Шлем с зарубками', 'head', 'relic', { atk: 2, def: 2 }, 'Зарубки делал не хозяин.', 'war'],
  ['warplate', 'Панцирь уцелевшего', 'body', 'relic', { def: 4, morale: 1 }, 'Уцелел панцирь.', 'war'],

  // ── Single things: what one finds first ──
  ['tinpot', 'Походный котелок', 'head', 'plain', { def: 1 }, 'Каска, если перевернуть. Суп, если вернуть.'],
  ['fork', 'Вилы правды', 'weapon', 'plain', { atk: 1 }, 'Правд у них три.'],
  ['lid', 'Крышка от бочки', 'shield', 'plain', { def: 1 }, 'Пахнет капустой. Это деморализует врага.'],
  ['candle', 'Свеча звездочёта', 'pouch', 'plain', { power: 1 }, 'Звёзд при ней не видно, зато видно карту.'],
  ['slate', 'Грифельная доска', 'pouch', 'plain', { wis: 1 }, 'На ней ещё можно прочесть «дважды два».'],
  ['foxtail', 'Лисий хвост', 'pouch', 'plain', { luck: 1 }, 'Лиса просила вернуть при случае.'],
  ['whistle', 'Костяной свисток', 'neck', 'plain', { morale: 1 }, 'Свистит весело. Из чего сделан, не говорят.'],
  ['spyglass', 'Треснувшая труба', 'pouch', 'plain', { sight: 2 }, 'Врагов видно вдвое больше. Это трещина.'],
  ['boots', 'Сапоги всмятку', 'feet', 'plain', { steps: 1 }, 'Мягкие, как утро в отпуске.'],
  ['oar', 'Лёгкое весло', 'pouch', 'plain', { boatSteps: 5 }, 'Гребёт и за того парня.'],
  ['vest', 'Стёганый жилет', 'body', 'plain', { def: 1 }, 'Семь слоёв, в восьмом зашит рубль.'],
  ['ringtin', 'Оловянное кольцо', 'ring', 'plain', { atk: 1 }, 'Обещали жениться. Не успели.'],
  ['ringglass', 'Стеклянное кольцо', 'ring', 'plain', { manaDay: 1 }, 'Берегите от ссор.'],
  ['ringbone', 'Кольцо из косточки', 'ring', 'plain', { luck: 1 }, 'Вишнёвой.'],
  ['inkwell', 'Непроливайка', 'pouch', 'plain', { mana: 10 }, 'Пролилась дважды.'],
  ['sackwood', 'Топор лесника', 'weapon', 'plain', { dayWood: 1 }, 'Лесник ушёл в книжники.'],
  ['sackore', 'Кирка деда', 'weapon', 'plain', { dayOre: 1 }, 'Дед просил не ронять.'],
  ['arrowcase', 'Тул с запасом', 'pouch', 'plain', { shotPct: 0.05 }, 'На одну стрелу больше, чем думает враг.'],

  // ── Worth a detour ──
  ['frostneedle', 'Ледяная спица', 'weapon', 'rare', { power: 2, glub: 1 }, 'Шапку ею не свяжешь. Проверено.'],
  ['emberlamp', 'Лампа с жар-углём', 'pouch', 'rare', { zhar: 1, power: 1 }, 'Греет руки, пугает скатерти.'],
  ['mothveil', 'Вуаль из моли', 'head', 'rare', { morok: 1, wis: 1 }, 'Тонкая работа. Моль не отвлекать.'],
  ['dawnbell', 'Утренний колокольчик', 'neck', 'rare', { yasna: 1, morale: 1 }, 'Звонит за минуту до рассвета и беды.'],
  ['mossbook', 'Книга во мху', 'pouch', 'rare', { tlen: 1, wis: 1 }, 'Страницы перевернутся, когда дорастут.'],
  ['generalbaton', 'Жезл обоза', 'weapon', 'rare', { tactics: 1, atk: 1 }, 'Указывает, где встать. Обоз встаёт.'],
  ['falconhood', 'Соколиный клобучок', 'head', 'rare', { sight: 3, luck: 1 }, 'Сокол в отставке, клобучок служит.'],
  ['doublecoin', 'Монета с двумя орлами', 'pouch', 'rare', { luck: 2 }, 'Решка подала жалобу.'],
  [
    'drumskin',
    'Барабан из-под шапки',
    'pouch',
    'rare',
    { morale: 1, speed: 1 },
    'Под него идут быстрее, лишь бы замолчал.',
  ],
  ['ironribbon', 'Железная лента', 'neck', 'rare', { def: 3 }, 'На память. Память тяжёлая.'],
  ['quillspear', 'Копьё-перо', 'weapon', 'rare', { atk: 2, wis: 2 }, 'Пишет по живому.'],
  ['moatshield', 'Щит с подъёмным мостом', 'shield', 'rare', { def: 3 }, 'Мост маленький, но поднимается.'],
  ['velvetboots', 'Сапоги бесшумного', 'feet', 'rare', { steps: 3 }, 'Хозяина так и не услышали.'],
  ['ropecloak', 'Плащ из канатов', 'cloak', 'rare', { boatSteps: 8, def: 1 }, 'Узлы можно читать. Ругательства.'],
  ['silverladle', 'Лунный черпак', 'pouch', 'rare', { dayMoonsilver: 1 }, 'Черпать из отражения, не с поверхности.'],
  ['amberbee', 'Пчела в янтаре', 'pouch', 'rare', { dayAmber: 1 }, 'Работает до сих пор.'],
  ['saltpig', 'Солонка-свинья', 'pouch', 'rare', { daySalt: 1 }, 'Хрюкает, когда полна.'],
  ['coalheart', 'Сердце печки', 'pouch', 'rare', { dayEmber: 1 }, 'Печка не возражала, она остыла к нему.'],
  ['ringdebt', 'Кольцо должника', 'ring', 'rare', { dayGold: 300 }, 'Кто-то платит до сих пор. Лучше не знать кто.'],
  ['ringecho', 'Кольцо эха', 'ring', 'rare', { sorcery: 0.05 }, 'Повторяет заклинание шёпотом. Шёпот считается.'],
  ['thriftring', 'Кольцо бережливой', 'ring', 'rare', { manaCut: 1 }, 'Она и на смерть опоздала: шла пешком.'],
  ['leechbelt', 'Пояс костоправа', 'body', 'rare', { hp: 1 }, 'Щёлкает на каждом шагу. На здоровье.'],

  // ── What songs are about ──
  ['sevenleague', 'Сапоги на семь вёрст', 'feet', 'relic', { steps: 5 }, 'Восьмую версту идут сами, вхолостую.'],
  ['waterwalkers', 'Плетёнки рыбака', 'feet', 'relic', { water2: 1 }, 'Рыба смотрит на подошвы и думает о своём.'],
  [
    'dragoncrown',
    'Венец с чешуёй',
    'head',
    'relic',
    { atk: 3, def: 3 },
    'Дракон линяет раз в сто лет и не следит за вещами.',
  ],
  [
    'hourglass',
    'Часы, где песок вверх',
    'pouch',
    'relic',
    { speed: 1, luck: 1 },
    'Вчера было бы поздно. Сегодня в самый раз.',
  ],
  ['widowmaker', 'Сабля «Не ждите»', 'weapon', 'relic', { atk: 6 }, 'Написано на клинке, для родных.'],
  ['oakwall', 'Щит «За мной очередь»', 'shield', 'relic', { def: 6 }, 'Очередь стоит и никуда не торопится.'],
  ['stormglass', 'Гроза в бутылке', 'neck', 'relic', { power: 4 }, 'Пробку держать, пальцы беречь.'],
  ['owlbook', 'Совиный часослов', 'pouch', 'relic', { wis: 5 }, 'Читает вас ночью.'],
  [
    'thornmirror',
    'Зеркало с шипами',
    'shield',
    'relic',
    { spellBack: 0.2, def: 2 },
    'Чужое колдовство видит себя и расстраивается.',
  ],
  [
    'gearheart',
    'Заводное сердце',
    'neck',
    'relic',
    { machinePct: 0.5, atk: 2 },
    'Машины его слушаются. Люди заводятся.',
  ],
  ['storycloak', 'Плащ рассказчика', 'cloak', 'relic', { xp: 0.15, morale: 1 }, 'В каждой дыре по истории.'],
  ['seedpouch', 'Мешочек первых семян', 'pouch', 'relic', { growth: 10 }, 'Посеешь на войне, взойдёт в казарме.'],

  // ── One of each ──
  [
    'eighthcrown',
    'Корона восьмой луны',
    'head',
    'crown',
    { atk: 3, def: 3, power: 3, wis: 3 },
    'Носили семеро. Восьмой ещё не родился или уже одевается.',
  ],
  [
    'calendar',
    'Календарь войны',
    'pouch',
    'crown',
    { speed: 1, steps: 4, luck: 2 },
    'Вторники в нём вырваны. Кем, выяснится в среду.',
  ],
  ['firstword', 'Первое слово', 'neck', 'crown', { sorcery: 0.15, manaDay: 8, power: 4 }, 'Второе сказали зря.'],
  ['lastsword', 'Меч последнего довода', 'weapon', 'crown', { atk: 10 }, 'До него обычно договариваются.'],
  ['homewall', 'Стена из дома', 'shield', 'crown', { def: 10 }, 'Кусок обоев ещё держится.'],
  ['quietstone', 'Камень тишины', 'ring', 'crown', { spellBack: 0.35, def: 4 }, 'Рядом с ним даже эхо извиняется.'],
  ['sunboots', 'Сапоги полудня', 'feet', 'crown', { steps: 7, morale: 1 }, 'Тень в них не поспевает и срезает углы.'],
  [
    'mothercloak',
    'Материнский платок',
    'cloak',
    'crown',
    { hp: 3, armour: 0.1, morale: 1 },
    'Под ним помещается войско. И все поели.',
  ],
];

/**
 * Prices by item id that take precedence over the price of the rank. With no entries, every row
 * costs what its rank says. The lookup uses ??, so an entry of 0 would count as a real price and
 * make the item free, where || would fall back to the rank.
 */
const cheaper: Readonly<Record<string, number>> = {};

/**
 * The description is the generated bonus text, a full stop and then the tale, so changing fx
 * changes the text with it and the tale must not repeat the numbers. For 'widowmaker' the relic
 * rank gives a cost of 9000, and the text starts with what tellGear says of { atk: 6 }. When a row
 * has no set, spreading undefined adds nothing, so the key is absent altogether instead of present
 * with an undefined value.
 */
const made = rows.map(
  ([id, name, slot, rank, fx, tale, set]): Artifact => ({
    id,
    name,
    about: `${tellGear(fx)}. ${tale}`,
    slot,
    rank,
    cost: cheaper[id] ?? ART_RANKS[rank][2],
    fx,
    ...(set && { set }),
  }),
);

/** A spell that is carried until somebody can learn it. */
const scrolls = Object.values(SPELLS).map(
  ({ id, name, circle }): Artifact => ({
    id: `scroll-${id}`,
    name: `Свиток «${name}»`,
    about: 'Пока свиток надет, заклинание известно герою.',
    slot: 'pouch',
    rank: circle < 3 ? 'plain' : 'rare',
    cost: 400 + circle * 400,
    fx: {},
    scroll: id,
  }),
);

/**
 * Joins items and scrolls under their ids, items first. The 'scroll-' prefix keeps a spell's
 * scroll from overwriting an item that happens to share the spell's id. Scroll prices rise by 400
 * a circle from a base of 400: a first-circle scroll costs 800 and is plain, a second-circle one
 * costs 1200 and is still plain, and a third-circle one costs 1600 and is rare. A scroll's fx is
 * empty because its use lies in the scroll field, which holds the spell id.
 */
export const ARTIFACTS: Readonly<Record<string, Artifact>> = Object.fromEntries(
  [...made, ...scrolls].map((art) => [art.id, art]),
);

/**
 * Two bonuses are kept for each set: two for wearing a pair of its pieces, full for wearing all of
 * them. The size of the set isn't stated here; it follows from how many rows carry the id, which
 * is three or four at present.
 */
type SetRow = readonly [id: string, name: string, two: Gear, full: Gear];
/**
 * The id must match the last field of the item rows letter for letter. Neither side is checked
 * against the other: a set that no row mentions ends up with an empty item list, and a row that
 * mentions an unlisted set keeps its set id without any entry in ART_SETS. Adding a piece to an
 * existing set also raises what full demands of the player.
 */
const sets: readonly SetRow[] = [
  ['market', 'Прилавок Лиги', { dayGold: 500 }, { dayGold: 1500 }],
  ['kurgan', 'Погребение князя', { def: 2 }, { atk: 3, power: 3, morale: 1 }],
  ['bark', 'Наряд лешего', { steps: 2 }, { luck: 2, steps: 3, growth: 10 }],
  ['anvil', 'Смена мастера', { atk: 2 }, { atk: 3, def: 3, machinePct: 0.5 }],
  ['pearl', 'Приданое глубины', { glub: 1 }, { water2: 1, power: 3, manaDay: 5 }],
  ['decree', 'Полное присутствие', { wis: 2 }, { spellBack: 0.2, atk: 3, def: 3 }],
  ['moons', 'Четыре луны', { manaCut: 1 }, { sorcery: 0.2, atk: 3, def: 3, power: 3 }],
  ['road', 'Снаряжение странника', { steps: 2 }, { steps: 5, sight: 3, luck: 1 }],
  ['war', 'Полная выкладка', { morale: 1 }, { atk: 4, def: 4, speed: 1 }],
];

/**
 * For each set, picks the rows whose seventh field equals the set's id and keeps only their ids,
 * in row order: 'market' gets marketscale, marketpurse and marketseal. It searches rows and not
 * ARTIFACTS, so scrolls can't become part of a set. Both bonus texts are generated once here,
 * which keeps them in step with the numbers in the sets table.
 */
export const ART_SETS: Readonly<Record<string, ArtSet>> = Object.fromEntries(
  sets.map(([id, name, two, full]) => [
    id,
    {
      id,
      name,
      items: rows.filter((row) => row[6] === id).map(([item]) => item),
      two,
      twoAbout: tellGear(two),
      full,
      fullAbout: tellGear(full),
    },
  ]),
);
