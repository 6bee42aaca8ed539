/*
 * Holds the training battles as plain data: who fights, on what ground, what the player is told
 * and when. A few small helpers build the repeated parts, namely hint conditions, a stream across
 * the field and a hero with default numbers. Two kinds of functions sit in the data: hint
 * conditions look at the running battle, and a goal looks at its outcome. Both only read what they
 * are given and keep no state of their own. Sides are told by index throughout, 0 for the first
 * entry of the setup's sides and 1 for the second, so conditions and goals must agree with the
 * side the player holds.
 */
import type { Battle, BattleCell, BattleHero, BattleResult, BattleSetup, FactionId } from '../rules/types.ts';

/** Twelve battles of a few minutes, each of which teaches one thing. */
export interface Trial {
  /**
   * Distinct within the table, so it can tell one trial from another; the name beside it is
   * Russian text for reading.
   */
  id: string;
  name: string;
  /**
   * The people on the player's side. Where that side has a hero, this equals the hero's faction,
   * and nothing but care keeps the two the same when one is edited.
   */
  people: FactionId;
  /**
   * The people on the other side, or null where the enemy is not one of the peoples, as with the
   * scarecrows, the boars and wolves, the ogres and the pirates. Code that reads it has to allow
   * for null.
   */
  foe: FactionId | null;
  /**
   * Index into the setup's sides. It is 1 only in the trial 'inside', where the player holds the
   * walls on the right; in the others the player is side 0. Changing it means changing the people,
   * the foe and every condition or goal that names a side by number.
   */
  player: 0 | 1;
  /** What it teaches, for the list. */
  lesson: string;
  /** How its own chronicle leads into it. */
  story: string;
  /**
   * The whole starting position. A stack may carry its own cell in at, column first and row
   * second, as the first five trials do; the later ones leave it out and give only unit and count.
   * These objects live as long as the module, and readonly on the list does not protect what lies
   * inside them, so a write into a setup would still be there when the same trial is read again.
   */
  setup: BattleSetup;
  /**
   * Each hint pairs a condition with its text. In every trial the first hint holds from the start,
   * and a second one, where there is one, waits for a round or for something to happen on the
   * field. A condition gets the battle alone, not the trial, so it has to know by itself which
   * side is the player's and whether there is a siege.
   */
  hints: readonly { when(battle: Battle): boolean; text: string }[];
  /** When it is not won by beating everybody. */
  goal?: { text: string; isMet(outcome: BattleResult, battle: Battle): boolean };
}

/**
 * Ignores the battle, so a hint with this condition is due at once, whatever the state. It would
 * hide nothing behind it only if later hints have conditions of their own, which they do.
 */
const start = () => true;
/**
 * Makes a condition out of a round number. The comparison is "at least", not "equal", so the hint
 * stays due after its round has gone by: fromRound(3) is false in round 2 and true in rounds 3, 4
 * and later.
 */
const fromRound = (round: number) => (battle: Battle) => battle.round >= round;
/**
 * Fills one column with water cells over rows 0 to 9 and leaves the ford rows open. For column 7
 * with fords 4 and 5 it gives eight cells, [7, 0, 3] to [7, 3, 3] and [7, 6, 3] to [7, 9, 3]. The
 * return type on the last arrow keeps the three numbers a tuple; without it they would widen to a
 * plain number array. An empty ford list closes the column from edge to edge.
 */
const brook = (column: number, fords: readonly number[]): BattleCell[] =>
  Array.from({ length: 10 }, (_, r) => r)
    .filter((r) => !fords.includes(r))
    .map((r): BattleCell => [column, r, 3]);

/**
 * Lays the given hero over modest defaults, so a trial writes out only what differs. The spread
 * has to come last, or the defaults would win. For 'fedot' atk becomes 3 and machines 1 is added,
 * while def 2, power 2, level 3 and mana 30 stay, with no spells. Lists and ranks are replaced
 * whole, not merged. A key passed as undefined would also wipe out its default. The empty lists
 * are made anew at each call, so two heroes never share one.
 */
const hero = (more: BattleHero): BattleHero => ({
  atk: 2,
  def: 2,
  power: 2,
  level: 3,
  mana: 30,
  spells: [],
  perks: [],
  ranks: {},
  ...more,
});

/**
 * Every trial has its own seed. Several texts repeat numbers from the setup beside them and must
 * be edited together with it: the three stacks and three scarecrows of 'clicks', the two bushes of
 * 'inside' (plant: 2), the 1100 gold of 'letter', the two reflections of 'convergence' (mirror:
 * 2). Only 'shades' and 'letter' have a goal of their own. The one in 'letter' asks just whether
 * side 0 fled, so it can be met without winning, and it is false when nobody has fled.
 */
export const TRIALS: readonly Trial[] = [
  {
    id: 'clicks',
    name: 'Три щелчка',
    people: 'league',
    foe: null,
    player: 0,
    lesson: 'Кто когда ходит',
    story:
      'Подходи, народ! Урок свежий, на три щелчка! Три пугала мешают торговле, а у вас как раз три отряда. Дешевле победы вы сегодня не найдёте.',
    setup: {
      seed: 11,
      ground: 'meadow',
      obstacles: [
        [7, 0, 2],
        [7, 9, 2],
      ],
      sides: [
        {
          hero: null,
          stacks: [
            { unit: 'crossbow', count: 14, at: [2, 2] },
            { unit: 'rider', count: 5, at: [3, 5] },
            { unit: 'pikeman', count: 16, at: [5, 8] },
          ],
        },
        {
          hero: null,
          stacks: [
            { unit: 'scarecrows', count: 1, at: [9, 2] },
            { unit: 'scarecrows', count: 1, at: [10, 5] },
            { unit: 'scarecrows', count: 1, at: [9, 8] },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Чья клетка светится жёлтым, тот и ходит. Кто следующий, видно в полосе наверху: слева направо, без очереди никто не лезет!\n\nЩёлкните пугало. Отряд сам подойдёт или выстрелит.',
      },
    ],
  },
  {
    id: 'brook',
    name: 'Стрелки за ручьём',
    people: 'thicket',
    foe: null,
    player: 0,
    lesson: 'Стрелков надо беречь',
    story: 'Ручей рыл русло сорок дождей. Брод один. Кабаны идут напиться и не собираются вытирать копыта.',
    setup: {
      seed: 21,
      ground: 'forest',
      obstacles: [...brook(7, [4, 5]), [3, 1, 1], [4, 8, 2]],
      sides: [
        {
          hero: null,
          stacks: [
            { unit: 'hedgehog', count: 15, at: [1, 2] },
            { unit: 'boletus', count: 24, at: [5, 5] },
            { unit: 'hedgehog', count: 15, at: [1, 7] },
          ],
        },
        {
          hero: null,
          stacks: [
            { unit: 'boars', count: 7, at: [12, 2] },
            { unit: 'boars', count: 6, at: [13, 5] },
            { unit: 'wolves', count: 11, at: [12, 8] },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Иглуны бьют издалека. Дальше восьми клеток игла слабеет вдвое, а если враг встал вплотную, выстрела нет совсем.\n\nБоровики широкие. Встанут в броде, и ручей станет стеной.',
      },
      {
        // Due when a living enemy stack stands well past the stream. The water is in column 7, so
        // an enemy in the ford or in column 6 does not count yet, while one in column 5 does. The
        // side test is needed because the player's own stacks start in columns 1 and 5 and would
        // satisfy the rest at once; the count test leaves out stacks with nobody in them. It tells
        // of the present moment and can turn false again if that stack dies or goes back.
        when: (battle) => battle.stacks.some((stack) => stack.side === 1 && stack.count > 0 && stack.c <= 5),
        text: 'Перешли. Бывает с одним дождём из трёх.\n\nСтрелку тесно: отойдите на пустую клетку или щёлкните врага и бейте вблизи, вполсилы.',
      },
    ],
  },
  {
    id: 'word',
    name: 'Первое слово',
    people: 'forge',
    foe: 'thicket',
    player: 0,
    lesson: 'Герой колдует раз в раунд',
    story: 'Железо, смирно! Сегодня говорит огонь. Дубины встали тесно, это ошибка. Ошибку использовать!',
    setup: {
      seed: 31,
      ground: 'ash',
      obstacles: [
        [6, 1, 0],
        [7, 8, 0],
      ],
      sides: [
        {
          hero: hero({
            name: 'Василиса Белый Накал',
            hid: 'vasilisa',
            faction: 'forge',
            power: 5,
            mana: 34,
            spells: ['fireball', 'sparkle', 'brazier', 'slow'],
            ranks: { zhar: 1 },
          }),
          stacks: [
            { unit: 'hammerer', count: 14, at: [2, 3] },
            { unit: 'gunner', count: 8, at: [1, 5] },
            { unit: 'hammerer', count: 14, at: [2, 7] },
          ],
        },
        {
          hero: null,
          stacks: [
            { unit: 'boletus', count: 34, at: [11, 4] },
            { unit: 'hedgehog', count: 15, at: [12, 5] },
            { unit: 'woodwife', count: 6, at: [12, 4] },
            { unit: 'boletus', count: 30, at: [11, 6] },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Книга, откройсь! Кнопка «Чары» или клавиша C.\n\nОгненный ком рвётся на семи клетках. Враги стоят кучей. Куча, приготовиться!',
      },
      {
        // Watches side 0, the player's side in this trial and the only one with a hero. The match
        // is exact: any value of acted other than 1, lower or higher, makes the condition false.
        // The text takes it as the sign that the hero has already spoken in this round.
        when: (battle) => battle.sides[0].acted === 1,
        text: 'Заклинание сказано, а отряд хода не потерял. Ходи, отряд!\n\nГерой снова заговорит в следующем раунде. Мана не бесконечна, врага это не утешает.',
      },
    ],
  },
  {
    id: 'patience',
    name: 'Ждать умеют мёртвые',
    people: 'barrows',
    foe: 'league',
    player: 0,
    lesson: 'Кто ждёт, ходит дважды подряд',
    story:
      'Деды, они идут строем, с пиками. — А ты куда торопишься? Мы вот не торопились, и погляди, как долго служим.',
    setup: {
      seed: 41,
      ground: 'steppe',
      obstacles: [
        [7, 2, 0],
        [7, 7, 0],
      ],
      sides: [
        {
          hero: null,
          stacks: [
            { unit: 'ashhound', count: 10, at: [2, 2] },
            { unit: 'oldguard', count: 12, at: [2, 5] },
            { unit: 'ashhound', count: 10, at: [2, 8] },
          ],
        },
        {
          hero: null,
          stacks: [
            { unit: 'pikeman', count: 22, at: [11, 3] },
            { unit: 'shieldman', count: 9, at: [11, 5] },
            { unit: 'pikeman', count: 22, at: [11, 7] },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Не беги на пики, внучек. Жми «Ждать». — Они подойдут, ты ударишь, а следом сразу твой новый ход. Выйдет два удара подряд.\n\nНаведи на «Ждать», и полоса сверху покажет, что будет.',
      },
      {
        when: fromRound(3),
        text: 'Зольному псу не отвечают, деды. — Потому что он рассыпается. Бей и отходи, мы так зайцев ели.',
      },
    ],
  },
  {
    id: 'change',
    name: 'Сдача',
    people: 'league',
    foe: null,
    player: 0,
    lesson: 'Отвечают один раз за раунд',
    story:
      'Увалень стоит поперёк дороги и сдачу даёт дубиной! Но сдача у него одна на раунд. Кто платит первым, тот и дурак, так что пошлите подешевле!',
    setup: {
      seed: 51,
      ground: 'highland',
      obstacles: [
        [5, 1, 0],
        [9, 8, 0],
      ],
      sides: [
        {
          hero: null,
          stacks: [
            { unit: 'militia', count: 12, at: [4, 3] },
            { unit: 'militia', count: 12, at: [4, 7] },
            { unit: 'collector', count: 14, at: [2, 4] },
            { unit: 'lancer', count: 7, at: [2, 6] },
          ],
        },
        { hero: null, stacks: [{ unit: 'ogres', count: 4, at: [10, 5] }] },
      ],
    },
    hints: [
      {
        when: start,
        text: 'На каждый удар отвечают, но только раз за раунд! Первым ударит ополченец и получит дубиной. Зато остальным сдачи не достанется.\n\nВзыскателю не отвечают никогда. Вот это товар!',
      },
    ],
  },
  {
    id: 'outside',
    name: 'Ворота отставить',
    people: 'forge',
    foe: 'throne',
    player: 0,
    lesson: 'Осада снаружи',
    story: 'Стена! Именем Горна приказываю тебе быть воротами! Не слушается. Катапульта, объясни!',
    setup: {
      seed: 61,
      ground: 'palegrass',
      obstacles: [
        [5, 2, 2],
        [6, 8, 0],
      ],
      siege: { fort: 1, faction: 'throne', dmg: 18 },
      sides: [
        {
          hero: hero({
            name: 'Прасковья Клёпаная',
            hid: 'praskovya',
            faction: 'forge',
            atk: 4,
            def: 3,
            machines: 2,
            level: 5,
            mana: 20,
            spells: ['frenzy', 'sparkle'],
            high: 'blast',
          }),
          stacks: [
            { unit: 'gatebreaker', count: 9 },
            { unit: 'mortarman', count: 13 },
            { unit: 'anvilman', count: 22 },
            { unit: 'steamram', count: 8 },
            { unit: 'mortarman', count: 13 },
          ],
        },
        {
          hero: null,
          stacks: [
            { unit: 'quill', count: 28 },
            { unit: 'mirrorman', count: 17 },
            { unit: 'page', count: 44 },
            { unit: 'clockmaid', count: 8 },
            { unit: 'quill', count: 28 },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Катапульта, слушай! Её ход наступит сам. Тогда «Метнуть» и щёлкнуть по стене или по воротам.\n\nОдной дыры хватает. Башни стреляют каждый раунд, так что не рассусоливать!',
      },
      {
        // Due once any piece of the fortress is at exactly 0 hp; a piece that is merely damaged
        // does not count. The non-null mark on siege rests on this trial's setup having one. The
        // same condition in a trial without a siege would throw on its first check instead of
        // giving false.
        when: (battle) => battle.siege!.pieces.some(({ hp }) => hp === 0),
        text: 'Проход есть! Стреляющим: из-за стены они попадают вполсилы. Наковальщикам: вперёд, звенеть!',
      },
    ],
  },
  {
    id: 'inside',
    name: 'Никого нет дома',
    people: 'thicket',
    foe: 'forge',
    player: 1,
    lesson: 'Осада изнутри',
    story: 'Терновник рос шестьдесят колец, чтобы один раз пригодиться. Снаружи железо. Внутри тихо и много игл.',
    setup: {
      seed: 71,
      ground: 'forest',
      obstacles: [
        [4, 3, 1],
        [6, 6, 2],
        [3, 8, 1],
      ],
      siege: { fort: 2, faction: 'thicket', dmg: 22 },
      sides: [
        {
          hero: hero({ name: 'Федот Кувалда', hid: 'fedot', faction: 'forge', atk: 3, machines: 1 }),
          stacks: [
            { unit: 'hammerer', count: 36 },
            { unit: 'ironram', count: 11 },
            { unit: 'gunner', count: 17 },
            { unit: 'hammerer', count: 36 },
            { unit: 'spark', count: 48 },
          ],
        },
        {
          hero: hero({
            name: 'Калина',
            hid: 'kalina',
            faction: 'thicket',
            power: 4,
            mana: 30,
            plant: 2,
            spells: ['mend', 'roots', 'thicketspell'],
            ranks: { yasna: 1, glub: 1 },
          }),
          stacks: [
            { unit: 'hedgehog', count: 26, guard: 2 },
            { unit: 'thornwife', count: 6, guard: 2 },
            { unit: 'boletus', count: 36, guard: 2 },
            { unit: 'lynx', count: 11, guard: 2 },
            { unit: 'hedgehog', count: 22, guard: 2 },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Вы справа, за стеной. Ворота открываются своим и закрыты чужим.\n\nСначала посадите два куста. Кто в нём стоит, того издалека не видно, и пищали молчат. Куст растёт за один раздумчивый вдох.',
      },
      {
        // The same test as in 'outside', but told to the defender: there the hole is the player's
        // way in, here it is what the player has to plug. It too relies on the siege in its own
        // setup.
        when: (battle) => battle.siege!.pieces.some(({ hp }) => hp === 0),
        text: 'Пролом. Широкого боровика в пролом, за ним терновницу. Дождь лился здесь и раньше, лес не растаял.',
      },
    ],
  },
  {
    id: 'shades',
    name: 'Одолженные',
    people: 'barrows',
    foe: 'throne',
    player: 0,
    lesson: 'Поднятые уходят после боя',
    story:
      'Деды, дайте дружину на вечер. — Бери, но до петухов верни. И чтоб своих привёл хотя бы два десятка, а не одни кафтаны.',
    setup: {
      seed: 81,
      ground: 'steppe',
      obstacles: [
        [6, 4, 0],
        [8, 2, 0],
      ],
      sides: [
        {
          hero: hero({
            name: 'Дремуч Внук',
            hid: 'dremuch',
            faction: 'barrows',
            power: 5,
            level: 6,
            mana: 40,
            high: 'kurgan',
            spells: ['mend', 'bonedance', 'weakness', 'slow'],
            ranks: { tlen: 1 },
          }),
          stacks: [
            { unit: 'rustman', count: 24 },
            { unit: 'shade', count: 34 },
            { unit: 'crone', count: 6 },
            { unit: 'rustman', count: 24 },
          ],
        },
        {
          hero: null,
          stacks: [
            { unit: 'page', count: 44 },
            { unit: 'mirrorman', count: 15 },
            { unit: 'quill', count: 20 },
            { unit: 'clockmaid', count: 8 },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: '«Заживление» поднимает павших, но на время: после боя они уйдут. — Правильно, мы только на побывку.\n\n«Костяной хоровод» поднимает насовсем. Приказ «Зов кургана» вернёт целый отряд, до петухов.',
      },
      {
        when: fromRound(3),
        text: 'Правой кнопкой по отряду видно, сколько в нём одолженных. — И не проси оставить. Знаем мы вас, потом не дозовёшься.',
      },
    ],
    goal: {
      text: 'Победить и привести домой хотя бы двадцать своих',
      // Both halves are needed: side 0 wins, and the left numbers of its entries add up to at
      // least 20. The army starts with 24 + 34 + 6 + 24 = 88. A victory with 6, 4, 0 and 9 left
      // makes 19 and misses the goal; one more creature meets it. The sum is taken over all stacks
      // together, so no single stack has to survive. Starting from 0 lets an empty list add up to
      // 0 and not throw.
      isMet: ({ winner, lost }) => winner === 0 && lost[0].reduce((sum, { left }) => sum + left, 0) >= 20,
    },
  },
  {
    id: 'decks',
    name: 'Пока не упали доски',
    people: 'tide',
    foe: null,
    player: 0,
    lesson: 'Бой на палубах',
    story:
      'Их капитан потом мыл нам палубу. Но сперва он хотел её занять, а ещё раньше крикнул «на абордаж» и забыл про доски.',
    setup: {
      seed: 91,
      deck: true,
      ground: 'water',
      obstacles: [],
      sides: [
        {
          hero: hero({
            name: 'Ондрей Отмель',
            hid: 'ondrey',
            faction: 'tide',
            power: 3,
            mana: 24,
            flood: true,
            spells: ['icicle', 'wave', 'waterskin'],
            ranks: { glub: 1 },
          }),
          stacks: [
            { unit: 'postpelican', count: 11 },
            { unit: 'diver', count: 18 },
            { unit: 'crab', count: 34 },
            { unit: 'songmaid', count: 6 },
          ],
        },
        {
          hero: null,
          stacks: [
            { unit: 'pirates', count: 15 },
            { unit: 'poachers', count: 14 },
            { unit: 'pirates', count: 15 },
            { unit: 'bandits', count: 28 },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Доски упали в третьем раунде. А до этого через воду переходили только те, кто плавает или летает, то есть вы.\n\nТак что два раунда были ваши. Певунья пела, и раненые вставали.',
      },
      {
        when: fromRound(3),
        text: 'Вот и доски. Теперь все ходят посередине, в четыре ряда. Кто встал на доске, тот и закрыл её, а волна смыла остальных.',
      },
    ],
  },
  {
    id: 'letter',
    name: 'Письмо важнее',
    people: 'throne',
    foe: 'barrows',
    player: 0,
    lesson: 'Бегство и откуп',
    story: 'Вчера постановлено: письмо доставить. Войско в постановлении не упомянуто, потому его судьба свободна.',
    setup: {
      seed: 101,
      ground: 'saltflat',
      obstacles: [
        [7, 3, 0],
        [7, 6, 0],
      ],
      sides: [
        {
          hero: hero({
            name: 'Аполлон Присутственный',
            hid: 'apollon',
            faction: 'throne',
            level: 5,
            atk: 3,
            def: 4,
            mana: 26,
            spells: ['fog', 'slow', 'slumber'],
            mirror: 1,
          }),
          gold: 1100,
          stacks: [
            { unit: 'knight', count: 4 },
            { unit: 'mirrorman', count: 16 },
            { unit: 'quill', count: 18 },
            { unit: 'page', count: 26 },
          ],
        },
        {
          hero: hero({ name: 'Горислав Третий', hid: 'gorislav', faction: 'barrows', atk: 5, def: 4, level: 9 }),
          stacks: [
            { unit: 'prince', count: 3 },
            { unit: 'chariot', count: 10 },
            { unit: 'oldguard', count: 50 },
            { unit: 'gravehound', count: 24 },
            { unit: 'mound', count: 5 },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Победа на поле не предписана и не получится. Предписано уйти с письмом.\n\n«Бежать» спасает героя. «Откуп» спасает и войско, но в казне 1100 золотых, а просят больше. Чем меньше войска, тем дешевле откуп.',
      },
      {
        when: fromRound(2),
        text: 'Наведите на «Откуп», пока он не загорелся: ждать его можно, но не вечно. Вчерашним числом вам разрешено бояться.',
      },
    ],
    goal: { text: 'Уйти с поля живым: бегством или за откуп', isMet: ({ fled }) => fled?.side === 0 },
  },
  {
    id: 'heat',
    name: 'Белый накал',
    people: 'forge',
    foe: 'tide',
    player: 0,
    lesson: 'Жар: помогает, пока не сожжёт',
    story: 'Железо, грейся! Горячее бьёт больнее. Но кто перегрелся, тот горит сам. Гореть без приказа запрещено!',
    setup: {
      seed: 111,
      ground: 'ash',
      obstacles: [
        [6, 2, 0],
        [8, 7, 0],
        [7, 4, 0],
      ],
      sides: [
        {
          hero: hero({
            name: 'Матрёна Вторая Смена',
            hid: 'matryona',
            faction: 'forge',
            atk: 3,
            def: 3,
            level: 6,
            warcry: true,
            high: 'blast',
            heatStart: 2,
            slag: 1,
            mana: 20,
            spells: ['sparkle', 'frenzy'],
          }),
          stacks: [
            { unit: 'hammerer', count: 24 },
            { unit: 'salamander', count: 5 },
            { unit: 'gunner', count: 11 },
            { unit: 'spark', count: 40 },
          ],
        },
        {
          hero: hero({ name: 'Сидор Якорь', hid: 'sidor', faction: 'tide', def: 4, level: 4 }),
          stacks: [
            { unit: 'crab', count: 46 },
            { unit: 'diver', count: 26 },
            { unit: 'hippocamp', count: 5 },
            { unit: 'hermitcrab', count: 22 },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'Огоньки под числом отряда: жар. Каждый удар прибавляет один, каждый огонёк прибавляет силы.\n\nНа пяти отряд вспыхнет. «Оборона» снимает два, ходьба один. Остывать по очереди, железо!',
      },
      {
        when: fromRound(2),
        text: 'Приказы, к исполнению! «Боевой клич» торопит всех, «Полный поддув» раскаляет всех. Второй давать, когда враг рядом и ходов осталось мало.',
      },
    ],
  },
  {
    id: 'convergence',
    name: 'Восьмая луна',
    people: 'throne',
    foe: 'tide',
    player: 0,
    lesson: 'Всё сразу',
    story:
      'Решающее сражение выиграно вчера. Сегодня, под Схождением, его надлежит провести. Просьба не отклоняться от итога.',
    setup: {
      seed: 121,
      ground: 'palegrass',
      moon: { id: 'convergence' },
      obstacles: [
        [5, 1, 2],
        [9, 3, 0],
        [6, 6, 2],
        [8, 8, 0],
      ],
      sides: [
        {
          hero: hero({
            name: 'Глафира Подпись',
            hid: 'glafira',
            faction: 'throne',
            atk: 4,
            def: 4,
            power: 7,
            level: 9,
            mana: 60,
            tactics: 3,
            mirror: 2,
            mirrorShare: 0.4,
            warcry: true,
            high: 'decree',
            spells: ['slumber', 'slow', 'fury', 'double', 'swap', 'fog', 'weakness'],
            ranks: { morok: 2 },
          }),
          morale: 1,
          stacks: [
            { unit: 'knight', count: 5 },
            { unit: 'fanmaid', count: 8 },
            { unit: 'mirrorguard', count: 13 },
            { unit: 'censor', count: 26 },
            { unit: 'chandelier', count: 3 },
            { unit: 'mantle', count: 1 },
          ],
        },
        {
          hero: hero({
            name: 'Варвара Дно',
            hid: 'varvara',
            faction: 'tide',
            atk: 4,
            def: 5,
            power: 6,
            level: 9,
            mana: 50,
            flood: true,
            high: 'ebb',
            spells: ['icering', 'wave', 'chill', 'icicle', 'waterskin'],
            ranks: { glub: 2 },
          }),
          stacks: [
            { unit: 'surfrider', count: 4 },
            { unit: 'stormpelican', count: 9 },
            { unit: 'joysinger', count: 5 },
            { unit: 'hermitcrab', count: 28 },
            { unit: 'turtle', count: 2 },
            { unit: 'kraken', count: 1 },
          ],
        },
      ],
    },
    hints: [
      {
        when: start,
        text: 'До боя дозволено трое: расставить отряды в синей полосе, отразить двух лучших в зеркале, сказать «К бою!».\n\nОтражение исчезает от первой царапины, зато бьёт по-настоящему. Врагу об этом сообщено вчера, он не читал.',
      },
      {
        // Asks for more than fromRound(2), which looks at the round alone. This trial has a stage
        // before the fighting, where stacks are placed and reflections chosen as the first hint
        // says, so the battle must also have started before the advice on orders is due.
        when: (battle) => battle.started && battle.round >= 2,
        text: 'Приказы героя: «Высочайший указ» отнимает ход у сильнейшего врага. Под Схождением любое колдовство сильнее, и чужое тоже.',
      },
    ],
  },
];
