/*
 * Lays out every map as a plan rather than as a grid of tiles: its size, who starts where, which
 * ground lies around which points, and optionally water, a special goal and a story. Places are
 * given as shares, so a plan has to be multiplied by its size before it means tiles. Campaign maps
 * and single maps live together in one list, and the presence of a story is the only thing that
 * tells them apart. The campaign is filtered out of that list once at load, and lookups by id
 * search the whole of it.
 */
import type { Aim, FactionId, TerrainId } from '../rules/types.ts';

/** All places are shares of the map's width and height. */
type Spot = readonly [x: number, y: number];

/**
 * To place a spot, multiply x by the width and y by the height: [0.22, 0.72] on a map of 36 by 36
 * comes to 7.92 and 25.92, which still has to be brought to whole tiles. Fields with a question
 * mark are simply missing from plans that do not use them, so a reader must treat undefined as
 * "none". The required lists could be empty as far as the type goes, but every plan below has at
 * least two lords and one village.
 */
export interface MapPlan {
  /**
   * The key that mapPlan searches by. It must be unique among the plans, since a second one with
   * the same id would never be found. Ids of spells are a separate set, so the plan and the spell
   * that are both called spade do not clash.
   */
  id: string;
  name: string;
  /**
   * A single line without line breaks, unlike the story texts, which carry their own newline
   * characters to keep the verses apart.
   */
  about: string;
  /**
   * Width comes first. Several maps are not square, so equal shares may cover different distances:
   * on the map of 72 by 64, a tenth is 7.2 tiles across but 6.4 down.
   */
  size: readonly [w: number, h: number];
  /**
   * Each plan has its own number. A seeded generator gives the same sequence for the same seed, so
   * altering this number changes whatever is drawn from it, even if the rest of the plan stays
   * put.
   */
  seed: number;
  /**
   * Set by hand for each map and not derived from the size: the map of 56 by 56 has 36, while the
   * smaller one of 52 by 48, with its islands, has 45.
   */
  par: number;
  /** The first is the human's. A people of `null` is drawn. */
  lords: readonly { at: Spot; faction: FactionId | null; ruler: string }[];
  /**
   * Unlike a lord, a village always names its faction; null is not allowed here. Where islands are
   * given, a village has to lie within one of them, or it would stand in the sea: on the map
   * isles, [0.22, 0.78] is 0.02 from the centre of an island of radius 0.15. On an even map, a
   * place in the upper half stands for two: turned around, the village of duel at [0.8, 0.3]
   * answers to [0.2, 0.7].
   */
  villages: readonly { at: Spot; faction: FactionId }[];
  /**
   * Points and not areas: an entry has no radius, so it does not say how far its terrain reaches.
   * Many points lie on or near a lord's start and so give him his home ground, as the swamp at
   * [0.8, 0.25] does for the baron on the first map. The type would accept water too, but the
   * plans make their water with islands and lakes instead.
   */
  ground: readonly { at: Spot; terrain: TerrainId }[];
  /** When given, all else is sea. */
  islands?: readonly { at: Spot; radius: number }[];
  /**
   * Water on a map that is otherwise land, so no plan has both lakes and islands. Size and place
   * matter together. On the map ford, three lakes stand in one column at x 0.5; measured by height
   * they cover 0 to 0.24, 0.37 to 0.63 and 0.76 to 1. That leaves two gaps of 0.13, about 4.7
   * tiles each on a height of 36, and these are the two fords the text speaks of. Enlarging or
   * shifting a lake can close one.
   */
  lakes?: readonly { at: Spot; radius: number }[];
  /** How much of the land is forest and rock, 0 to 1. */
  wild?: number;
  /** The lower half repeats the upper one, turned around: for an even fight. */
  isEven?: boolean;
  /**
   * Given only by the maps spade and debt; a plan without it has no special goal. The aim holds a
   * kind and a text but no place. For debt, the town meant by the text is the village at [0.5,
   * 0.5], so moving that village would make the words about the middle of the map untrue.
   */
  aim?: Aim;
  /** Signs beside the first town, for those who have never played. */
  signs?: readonly string[];
  /** A campaign's map: what is told before and after it. */
  story?: readonly [before: string, after: string];
}

/**
 * Names that several plans share, kept in one place so that a ruler is spelled alike on each map.
 * There is no type annotation on purpose of checking: the compiler knows the exact keys, and a
 * mistyped one is an error. A name is not bound to a people: the khan leads the steppe on the map
 * dust, but has a drawn faction on cross. The human player, and the uncle on the last campaign
 * map, are written out directly in their plans.
 */
const rulers = {
  holm: 'Король Хольм XVI',
  berta: 'Маркграфиня Берта',
  pen: 'Верховный Пень',
  arg: 'Хан Аргамак',
  tihon: 'Отец-настоятель Тихон',
  bog: 'Казначей Водян',
  clock: 'Мастер Полдень',
  goose: 'Барон фон Гусь',
};

/**
 * The order counts, because CAMPAIGN keeps it: the first eight plans are played as one tale, each
 * story picking up from the one before. In those eight every lord has a fixed people and the human
 * is always the knight; in the last four every lord's faction is null and is drawn. The human must
 * stay first in lords, since no other mark sets him apart in the data. For duel, the two starts
 * are exact half-turns of each other: 1 - 0.25 = 0.75 and 1 - 0.2 = 0.8.
 */
export const MAPS: readonly MapPlan[] = [
  // ── The campaign ──
  {
    id: 'neighbour',
    name: 'Сосед справа',
    about: 'Для первой войны, для первой шишки: сосед воюет, как вы, — по книжке.',
    size: [36, 36],
    seed: 11,
    par: 25,
    lords: [
      { at: [0.22, 0.72], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.25], faction: 'mire', ruler: rulers.goose },
    ],
    villages: [{ at: [0.5, 0.5], faction: 'knight' }],
    ground: [
      { at: [0.2, 0.7], terrain: 'grass' },
      { at: [0.8, 0.25], terrain: 'swamp' },
      { at: [0.3, 0.2], terrain: 'grass' },
      { at: [0.75, 0.8], terrain: 'dirt' },
    ],
    wild: 0.32,
    signs: [
      'Стой! Не ходи на рудник нагишом: сторож сидит там с большим ножом. Найми в городе войско и приходи на пятый день: рудник будет твой.',
      'Дом что ни день — и город растёт. Неделя прошла — прибывает народ.',
    ],
    story: [
      'Эй, народ честной, подходи, не стой!\nПомер дядя, племянник рад:\nдядин замок и дядин сад!\nА сосед справа, барон фон Гусь,\nпишет: «Ругаться я не берусь,\nно забор твой стоит на моей тени.\nВот тебе меч. И уж извини!»\nДядя в приписке учил родного:\n«Письмом не отвечай. Ни слова».',
      'Барон сдаётся, барон пищит, в одну канаву — и меч, и щит.\nА на письме, с изнанки, — карта! Дядя был человек азарта:\nзамков имел не один, а восемь! Где остальные? Соседей спросим!',
    ],
  },
  {
    id: 'ford',
    name: 'Брод без моста',
    about: 'Бродов два, а мостов — ни доски. На том берегу судят пни да пеньки.',
    size: [40, 36],
    seed: 23,
    par: 28,
    lords: [
      { at: [0.18, 0.3], faction: 'knight', ruler: 'Вы' },
      { at: [0.82, 0.7], faction: 'wood', ruler: rulers.pen },
    ],
    villages: [
      { at: [0.2, 0.8], faction: 'knight' },
      { at: [0.8, 0.22], faction: 'wood' },
    ],
    ground: [
      { at: [0.2, 0.5], terrain: 'grass' },
      { at: [0.8, 0.6], terrain: 'grass' },
      { at: [0.5, 0.1], terrain: 'dirt' },
      { at: [0.55, 0.9], terrain: 'swamp' },
    ],
    lakes: [
      { at: [0.5, 0.12], radius: 0.12 },
      { at: [0.5, 0.5], radius: 0.13 },
      { at: [0.5, 0.88], radius: 0.12 },
    ],
    wild: 0.34,
    story: [
      'Замок второй — за рекой, в бору.\nГлядь, а на башне сидят, как в пиру,\nпень, да сова, да лисица-сестрица.\n«Суд, — говорят, — изволил решиться:\nзамок-то наш, он зелен и мшист!»\nТак ведь и я, если мыться, чист!\nБрода тут два, а моста ни доски.\nТочи-ка, племянник, мечи да носки.',
      'Пень в землю врос, лиса дала дёру, сова покатилась с крылечка под гору.\nЗамок вернули! А третий, тишком, украли, братцы. Весь. Целиком!',
    ],
  },
  {
    id: 'dust',
    name: 'Пыль впереди коня',
    about: 'Степь на привале, кони в тени. Три недели у вас, не проспите их, ни-ни!',
    size: [44, 44],
    seed: 35,
    par: 32,
    lords: [
      { at: [0.2, 0.2], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.8], faction: 'steppe', ruler: rulers.arg },
    ],
    villages: [
      { at: [0.8, 0.2], faction: 'steppe' },
      { at: [0.2, 0.8], faction: 'knight' },
      { at: [0.5, 0.5], faction: 'guild' },
    ],
    ground: [
      { at: [0.2, 0.2], terrain: 'grass' },
      { at: [0.8, 0.75], terrain: 'sand' },
      { at: [0.5, 0.5], terrain: 'dirt' },
      { at: [0.85, 0.2], terrain: 'sand' },
      { at: [0.2, 0.85], terrain: 'grass' },
    ],
    wild: 0.24,
    story: [
      'Едет по степи, пыля и скрипя,\nдядин замок — и мимо тебя!\nХан Аргамак приделал колёса\nи смотрит честно, не пряча носа:\n«Сам прискакал! Сам пасётся в поле!\nЯ ли перечу гостю в воле?»\nСтепь разгонится — не удержать.\nТри недели тебе, чтоб её обуздать.',
      'Замок — домой, а колёса тоже: пригодятся, дорога дороже.\nХан на прощанье шепнул, бледнея: «Четвёртый там, где земля чернее.\nТам прихожане. Их всё больше. Ходи потише — живи подольше».',
    ],
  },
  {
    id: 'bells',
    name: 'Семь тихих колоколов',
    about: 'Три лорда живых да один приход, и в нём прибывает, прибывает народ.',
    size: [48, 48],
    seed: 47,
    par: 38,
    lords: [
      { at: [0.18, 0.8], faction: 'knight', ruler: 'Вы' },
      { at: [0.5, 0.16], faction: 'parish', ruler: rulers.tihon },
      { at: [0.83, 0.78], faction: 'guild', ruler: rulers.clock },
    ],
    villages: [
      { at: [0.2, 0.3], faction: 'parish' },
      { at: [0.8, 0.3], faction: 'guild' },
      { at: [0.5, 0.62], faction: 'knight' },
    ],
    ground: [
      { at: [0.2, 0.8], terrain: 'grass' },
      { at: [0.5, 0.15], terrain: 'snow' },
      { at: [0.85, 0.75], terrain: 'dirt' },
      { at: [0.5, 0.6], terrain: 'grass' },
      { at: [0.15, 0.3], terrain: 'snow' },
    ],
    wild: 0.34,
    story: [
      'Колоколов семь, и все молчат.\nПрихожане в ряд стоят и стоят.\nКто вчера помер, нынче в строю:\nкум увидал там родню свою!\nДядин четвёртый у них под замком,\nи ходят они вокруг босиком.\nБей, да не жди, пока станет темно:\nих и без нас прибывает полно.',
      'Колокола качнулись: бом! И легли прихожане рядком да ладком.\nА пономарь несёт шкатулку: дядина! Заперта! Тряхнёшь — гулко.\nКлюч от неё не в земле, не в огне. Ключ, говорят, на морском на дне.',
    ],
  },
  {
    id: 'isles',
    name: 'Острова Кому Нужнее',
    about: 'Кругом вода, господа! День — сесть в лодку, день — вылезть, вот беда.',
    size: [52, 48],
    seed: 59,
    par: 45,
    lords: [
      { at: [0.2, 0.28], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.7], faction: 'mire', ruler: rulers.bog },
    ],
    villages: [
      { at: [0.22, 0.78], faction: 'wood' },
      { at: [0.78, 0.2], faction: 'guild' },
    ],
    ground: [
      { at: [0.2, 0.28], terrain: 'grass' },
      { at: [0.8, 0.7], terrain: 'swamp' },
      { at: [0.22, 0.78], terrain: 'grass' },
      { at: [0.78, 0.2], terrain: 'sand' },
    ],
    islands: [
      { at: [0.22, 0.28], radius: 0.21 },
      { at: [0.78, 0.7], radius: 0.21 },
      { at: [0.22, 0.8], radius: 0.15 },
      { at: [0.78, 0.2], radius: 0.15 },
    ],
    wild: 0.24,
    story: [
      'Дядя любил солёный вал,\nдядя замки на острова раскидал!\nА Болотная Казна тут как тут:\nчто плохо лежит, то на дно гребут.\n«Мокро — так наше! — сказал Водян. —\nИ дядя твой нам не капитан!»\nЛодка съест день, и высадка — день.\nГреби, племянник, покуда не лень!',
      'Щёлкнул ларчик! А в нём, гляди, компас без севера и: «Приди!\nРаз догадался приплыть, племяш, значит, на плечах у тебя не шалаш.\nПрочее всё закопано. Лопату в руки! Дядя». И клякса. Вот его штуки!',
    ],
  },
  {
    id: 'spade',
    name: 'Копать здесь',
    about: 'Кто корону выроет первым, тот и прав. Обелиски подскажут, где, не соврав.',
    size: [52, 52],
    seed: 61,
    par: 40,
    lords: [
      { at: [0.2, 0.5], faction: 'knight', ruler: 'Вы' },
      { at: [0.8, 0.2], faction: 'wood', ruler: rulers.pen },
      { at: [0.8, 0.82], faction: 'parish', ruler: rulers.tihon },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'mire' },
      { at: [0.3, 0.15], faction: 'knight' },
      { at: [0.3, 0.85], faction: 'knight' },
    ],
    ground: [
      { at: [0.2, 0.5], terrain: 'grass' },
      { at: [0.8, 0.2], terrain: 'grass' },
      { at: [0.8, 0.8], terrain: 'snow' },
      { at: [0.5, 0.5], terrain: 'swamp' },
      { at: [0.3, 0.9], terrain: 'sand' },
    ],
    wild: 0.3,
    aim: { kind: 'relic', text: 'Выкопайте Первую корону раньше других. Или останьтесь один.' },
    story: [
      'Думал — золото? Думал — клад?\nПервая корона там, говорят!\nИз-за неё-то и вышла драка,\nпрадед на прадеда, как собака!\nЛопата нынче дороже коня,\nроют бароны средь бела дня.\nГде она, знают одни обелиски.\nРой же, пока соседи не близко!',
      'Вырыл корону, примерил — мала! Знать, у прадеда голова была\nс репу. Внутри нацарапано криво: «Город мне должен — и жив, и счастливо\nзамок седьмой мой держит в залоге». Шапку в охапку — и по дороге!',
    ],
  },
  {
    id: 'debt',
    name: 'Город Должников',
    about: 'В серёдке город, вокруг — лорда четыре. Кто первый вошёл, тот и барин в квартире.',
    size: [56, 56],
    seed: 73,
    par: 36,
    lords: [
      { at: [0.16, 0.18], faction: 'knight', ruler: 'Вы' },
      { at: [0.84, 0.18], faction: 'steppe', ruler: rulers.arg },
      { at: [0.84, 0.84], faction: 'guild', ruler: rulers.clock },
      { at: [0.16, 0.84], faction: 'mire', ruler: rulers.bog },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'guild' },
      { at: [0.5, 0.14], faction: 'wood' },
      { at: [0.5, 0.88], faction: 'parish' },
    ],
    ground: [
      { at: [0.16, 0.18], terrain: 'grass' },
      { at: [0.84, 0.18], terrain: 'sand' },
      { at: [0.84, 0.84], terrain: 'dirt' },
      { at: [0.16, 0.84], terrain: 'swamp' },
      { at: [0.5, 0.5], terrain: 'grass' },
    ],
    wild: 0.3,
    aim: { kind: 'town', text: 'Займите Город Должников посреди карты раньше других.' },
    story: [
      'Дяде должен весь город до нитки.\nЗаперты ставни, заперты калитки,\nсвет погасили, сидят в темноте,\nшепчут: «Нас нету! Мы нынче не те!»\nСкачут к воротам ещё три соседа:\nим тоже должны, говорят, с того лета.\nКто первым вошёл, того и ключи.\nВлезай — да погромче им закричи!',
      'Отперли! Глядь, а в казне — одна мышь. В книге долгов — строка. Ты стоишь,\nчитаешь: «Племянник. Взял замок. Песочный. Вернуть обещал. Долг — бессрочный».\nРука-то твоя! Детские каракули! Тут даже стражники в шлемы заплакали.',
    ],
  },
  {
    id: 'uncle',
    name: 'Дядя',
    about: 'Последняя карта, трое врагов: два соседа да дядя, жив-здоров.',
    size: [64, 64],
    seed: 89,
    par: 55,
    lords: [
      { at: [0.15, 0.85], faction: 'knight', ruler: 'Вы' },
      { at: [0.85, 0.85], faction: 'parish', ruler: rulers.tihon },
      { at: [0.15, 0.15], faction: 'wood', ruler: rulers.pen },
      { at: [0.85, 0.15], faction: 'knight', ruler: 'Дядя' },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'guild' },
      { at: [0.5, 0.86], faction: 'steppe' },
      { at: [0.14, 0.5], faction: 'mire' },
      { at: [0.86, 0.5], faction: 'knight' },
    ],
    ground: [
      { at: [0.15, 0.85], terrain: 'grass' },
      { at: [0.85, 0.85], terrain: 'snow' },
      { at: [0.15, 0.15], terrain: 'grass' },
      { at: [0.85, 0.15], terrain: 'dirt' },
      { at: [0.5, 0.5], terrain: 'sand' },
    ],
    lakes: [{ at: [0.38, 0.4], radius: 0.08 }],
    wild: 0.32,
    story: [
      'Свечка горит в восьмом окне.\nДядя! Живой! Стоит на стене\nв халате и машет: «Племянник, здорово!\nЯ не помирал! Вот честное слово!\nУчил я тебя, дурака, воевать.\nВыучил? Ну, приходи сдавать!»\nА сбоку подходят ещё два соседа.\nОх, непростая будет беседа!',
      'Дядя отдал и ключи, и халат. Сел на ступеньку, и сам не рад.\n«Девять их было. Девятый, родной, строили мы на песке с тобой.\nШесть тебе было. Накрыла волна. Ты заревел. Я сказал: „Не война!\nНовый построим“. Да вот, не успел…» Вечер. Прибой. И дядя запел.',
    ],
  },
  // ── For an evening ──
  {
    id: 'duel',
    name: 'Зеркало',
    about: 'Поровну леса, поровну гор. Проиграл — сам себе и позор.',
    size: [36, 36],
    seed: 97,
    par: 28,
    lords: [
      { at: [0.25, 0.2], faction: null, ruler: 'Вы' },
      { at: [0.75, 0.8], faction: null, ruler: rulers.berta },
    ],
    villages: [{ at: [0.8, 0.3], faction: 'knight' }],
    ground: [
      { at: [0.25, 0.2], terrain: 'grass' },
      { at: [0.8, 0.3], terrain: 'dirt' },
      { at: [0.5, 0.5], terrain: 'grass' },
    ],
    wild: 0.3,
    isEven: true,
  },
  {
    id: 'cross',
    name: 'Четыре угла',
    about: 'Четыре угла, а пирог один, и каждый с ложкой, и сам господин.',
    size: [60, 60],
    seed: 101,
    par: 50,
    lords: [
      { at: [0.16, 0.16], faction: null, ruler: 'Вы' },
      { at: [0.84, 0.16], faction: null, ruler: rulers.arg },
      { at: [0.84, 0.84], faction: null, ruler: rulers.berta },
      { at: [0.16, 0.84], faction: null, ruler: rulers.bog },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'knight' },
      { at: [0.5, 0.16], faction: 'steppe' },
      { at: [0.5, 0.84], faction: 'mire' },
    ],
    ground: [
      { at: [0.16, 0.16], terrain: 'grass' },
      { at: [0.84, 0.16], terrain: 'sand' },
      { at: [0.84, 0.84], terrain: 'snow' },
      { at: [0.16, 0.84], terrain: 'swamp' },
      { at: [0.5, 0.5], terrain: 'dirt' },
    ],
    wild: 0.32,
  },
  {
    id: 'archipelago',
    name: 'Большая Вода',
    about: 'Семь островов, четыре лорда. Лодка мала, а плывёт гордо!',
    size: [60, 60],
    seed: 113,
    par: 65,
    lords: [
      { at: [0.17, 0.2], faction: null, ruler: 'Вы' },
      { at: [0.83, 0.2], faction: null, ruler: rulers.bog },
      { at: [0.83, 0.8], faction: null, ruler: rulers.clock },
      { at: [0.17, 0.8], faction: null, ruler: rulers.berta },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'mire' },
      { at: [0.5, 0.12], faction: 'guild' },
      { at: [0.5, 0.88], faction: 'wood' },
    ],
    ground: [
      { at: [0.17, 0.2], terrain: 'grass' },
      { at: [0.83, 0.2], terrain: 'swamp' },
      { at: [0.83, 0.8], terrain: 'dirt' },
      { at: [0.17, 0.8], terrain: 'grass' },
      { at: [0.5, 0.5], terrain: 'sand' },
    ],
    islands: [
      { at: [0.18, 0.2], radius: 0.16 },
      { at: [0.82, 0.2], radius: 0.16 },
      { at: [0.82, 0.8], radius: 0.16 },
      { at: [0.18, 0.8], radius: 0.16 },
      { at: [0.5, 0.5], radius: 0.14 },
      { at: [0.5, 0.12], radius: 0.1 },
      { at: [0.5, 0.88], radius: 0.1 },
    ],
    wild: 0.22,
  },
  {
    id: 'long',
    name: 'Длинная зима',
    about: 'Карта большая, зима длинна. «Ещё один ход!» — а в окне весна.',
    size: [72, 64],
    seed: 127,
    par: 60,
    lords: [
      { at: [0.14, 0.5], faction: null, ruler: 'Вы' },
      { at: [0.5, 0.14], faction: null, ruler: rulers.pen },
      { at: [0.86, 0.5], faction: null, ruler: rulers.tihon },
    ],
    villages: [
      { at: [0.5, 0.5], faction: 'parish' },
      { at: [0.2, 0.18], faction: 'wood' },
      { at: [0.82, 0.16], faction: 'guild' },
      { at: [0.5, 0.86], faction: 'steppe' },
    ],
    ground: [
      { at: [0.14, 0.5], terrain: 'snow' },
      { at: [0.5, 0.14], terrain: 'grass' },
      { at: [0.86, 0.5], terrain: 'snow' },
      { at: [0.5, 0.55], terrain: 'snow' },
      { at: [0.5, 0.9], terrain: 'dirt' },
    ],
    lakes: [{ at: [0.3, 0.75], radius: 0.07 }],
    wild: 0.32,
  },
];

/**
 * Having a story is the whole test, so giving one to a single map would also put it into the
 * campaign, at its place in MAPS. The tuple itself is what counts: even two empty strings would
 * pass, as an array is truthy. At present this yields eight plans, from neighbour to uncle. They
 * are the same objects as in MAPS, not copies, so a plan from here equals the one mapPlan returns
 * for its id.
 */
export const CAMPAIGN: readonly MapPlan[] = MAPS.filter(({ story }) => story);
/**
 * Walks the list and returns the first match, or undefined for an unknown id, which the caller has
 * to handle. It searches MAPS and not CAMPAIGN, so it finds duel as readily as neighbour. The list
 * is short enough for a plain search to do without an index.
 */
export const mapPlan = (id: string): MapPlan | undefined => MAPS.find((plan) => plan.id === id);
