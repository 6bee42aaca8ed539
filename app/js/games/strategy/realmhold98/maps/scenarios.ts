/*
 * Draws each scenario as a function from its name and description to a finished map document, and
 * DRAWS lets a caller find the function by key. ford is drawn by hand on a blank sketch; the
 * others start from a generated map with a fixed seed and add objects, teams or winning
 * conditions. Each then passes a script to s.tell and ends with s.done. Scripts and conditions
 * refer to objects by tag and to goals by name, so these words must agree within a function.
 * Coordinates set by hand belong to the given size and seed.
 */
import type { MapDocument } from '../rules/types.ts';
import type { MakeOptions } from './rmg/make.ts';
import { Sketch } from './sketch.ts';

// The scenarios, as they are drawn. `make-maps.mjs` writes them into files.

type Words = { name: string; about: string };
/**
 * The order of the arguments is the order of the seats, and a faction may come twice:
 * seats('forge', 'forge') gives two players of the same people.
 */
const seats = (...factions: MakeOptions['seats'][number]['faction'][]): MakeOptions['seats'] =>
  factions.map((faction) => ({ faction }));

/** The first land: one way and one mine, a guard who runs away, and in the second week a neighbour. */
function ford(words: Words): MapDocument {
  // The size of 36 bounds every coordinate below, so columns and rows run from 0 to 35.
  const s = Sketch.blank(words, 36, 2);
  // The wider ground comes first: a cell with c + r = 10 meets both tests and must end as
  // highland, while one with 25 stays steppe.
  s.ground('steppe', (c, r) => c + r < 34);
  s.ground('highland', (c, r) => c + r < 20);
  s.spot('forest', 28, 30, 4).spot('forest', 5, 20, 4).spot('palegrass', 18, 18, 3);
  // The valley is closed by rocks, and the river has one ford.
  s.band(
    'rock',
    [
      [0, 17],
      [8, 21],
      [11, 27],
      [10, 35],
    ],
    1,
  );
  s.band(
    'rock',
    [
      [20, 35],
      [22, 30],
      [30, 24],
      [35, 23],
    ],
    1,
  );
  // The river runs from the left edge to the top edge and so cuts off the corner where the
  // neighbour's town lies.
  s.band(
    'water',
    [
      [0, 25],
      [9, 24],
      [17, 19],
      [24, 13],
      [27, 0],
    ],
    1.4,
  );
  // This strip is the ford. It crosses the river in column 17 and must be drawn after the water,
  // or the water would cover it.
  s.band(
    'sand',
    [
      [17, 23],
      [17, 16],
    ],
    1,
  );
  // These two short strips cut passages through the two rock bands and therefore come after them.
  // Without them the rocks would close off what lies behind.
  s.band(
    'meadow',
    [
      [11, 28],
      [13, 27],
    ],
    1,
  ).band(
    'meadow',
    [
      [28, 25],
      [27, 23],
    ],
    1,
  );
  // The main road runs from the first hero's cell to the second hero's, over the ford in column
  // 17. The two narrower ones branch off at points next to or on it.
  s.road(2, [15, 32], [15, 28], [17, 24], [17, 19], [16, 14], [10, 9], [9, 6]);
  s.road(1, [15, 29], [19, 29]);
  s.road(1, [16, 14], [22, 8]);
  const home = s.town(0, 13, 29, 'league', 'Сдачин');
  s.garrison(home, ['militia', 40], ['crossbow', 16], ['guard', 8]);
  // The tag set below is what 'capture dedovo' in the script listens for, and the goal to take the
  // town bears the same word.
  const foe = s.town(1, 7, 3, 'barrows', 'Дедово');
  foe.tag = 'dedovo';
  s.hero(0, 'agata', 15, 32, { army: s.army(['militia', 30], ['crossbow', 12], ['guard', 4]) });
  s.hero(1, 'nezhdana', 9, 6);
  // Near enough to be seen on the first morning.
  s.put('sawmill', 18, 27, { tag: 'mill' });
  s.put('wood', 17, 26);
  s.put('gold', 18, 30);
  s.put('sign', 16, 26, { text: 'Прямо: брод. Направо: лесопилка. Назад: вы оттуда и пришли.' });
  // The geese stand at the near end of the ford and the ogres in the middle of the river, both on
  // the road. Their tags tie them to the script: beating the geese opens the next goal, and the
  // ogres can be beaten or be taken away by the story.
  s.set('monster', 17, 23, { unit: 'geese', count: 6, max: 6, mood: 'calm', tag: 'geese' });
  s.set('monster', 17, 19, { unit: 'ogres', count: 60, max: 60, mood: 'fierce', tag: 'toll' });
  s.put('orepit', 12, 22);
  s.guarded('chest', 13, 25, ['scarecrows', 8, 'wary']);
  // Offers are given outright here, as nothing on this map is drawn by tier.
  s.put('chest', 20, 22, { offer: 0 });
  s.guarded('saltworks', 25, 28, ['bandits', 16, 'wary']);
  s.put('campfire', 22, 32);
  s.put('swordstone', 26, 32);
  s.put('fountain', 18, 33);
  s.guarded('artifact', 31, 29, ['wolves', 12], { art: 'tinpot' });
  s.put('mill', 32, 33);
  s.put('shrine1', 29, 20, { spell: 'bless' });
  s.guarded('goldmine', 26, 18, ['boars', 16]);
  s.put('chest', 31, 16, { offer: 1 });
  s.guarded('vault', 32, 10, ['golems', 5], { tier: 0 });
  s.put('hamlet', 30, 5);
  s.put('oldteacher', 21, 15);
  s.put('sawmill', 12, 3);
  s.put('orepit', 4, 10);
  s.guarded('silverwell', 19, 4, ['wolves', 14]);
  s.put('barrowstone', 3, 14);
  s.put('menhir', 13, 13);
  // A map drawn by hand needs the place of the heart set by hand as well.
  s.map.heart = { l: 0, c: 20, r: 31 };
  s.stone(7, 15, 'ЗДЕСЬ ЛИГА ПОБЕДИЛА. Ниже старое, глубокое: «Здесь Лига просила воды. Дали».');
  s.stone(24, 23, 'Брод мелкий, переговоры были глубокие.');
  // Decoration comes after everything with a fixed cell, so it cannot take a place that is needed.
  s.scatter(['tree', 'grove', 'bush', 'stone', 'pines', 'rocks', 'tree'], 150);
  // Events at the top lead to the blocks marked with @. Several blocks set a flag and others test
  // it, so the story fits either order: if 'toll' is 1 by day 8, 'neighbour' jumps to 'met';
  // otherwise it drops the ogres itself. In the same way 'second' looks at the flag of the geese.
  // All building events share the block 'built', whose own flag sends every later one to the empty
  // 'more', so the praise is heard once.
  s.tell(`
event day 1 -> morning
event visit mill -> mill
event defeat geese -> geese
event day 2 -> second
event day 5 -> guild
event day 8 -> neighbour
event defeat toll -> over
event capture dedovo -> home
event built hall2 -> built
event built fort2 -> built
event built guild1 -> built
event built market -> built
event built smithy -> built
event built dwell1u -> built
event built dwell2u -> built
event built dwell3 -> built

@built
! if built = 1 -> more
! set built 1
! done build
agata: Стоит! Ровно! Завтра можно ещё одно: стройка по одной в день, чтобы было чего ждать.

@more

@morning
# Понедельник
agata: Доброе утро, и скидка до полудня! Мы в Сдачине, это наш город, а дорога отсюда одна.
agata: Щёлкните по лесопилке за развилкой: появятся следы. Щёлкните ещё раз, и я поеду.

! goal mill Занять лесопилку к востоку от города
! goal build Построить что-нибудь в Сдачине: одно здание в день

@mill
# Первое дело
agata: Два бревна в день, и пилить не нам. Лесопилка теперь под нашим флагом!
Мельник просит передать, что флаг хороший, но он бы взял деньгами.
! done mill
! goal geese Прогнать гусей с дороги к броду

@second
! if geese = 1 -> free
# Вторник
agata: Вчера потрачено, сегодня заработано. В городе на щите «План»: зелёное можно строить.
agata: А на дороге гуси. Правая кнопка скажет, чем кончится бой. Мне уже рассказали: бегством. Не нашим.

@free
# Вторник
agata: Вчера потрачено, сегодня заработано. В городе на щите «План»: зелёное можно строить.
agata: Гуси ещё вчера съехали, дорога до брода наша! Дальше стоят увальни, и правая кнопка честно скажет: рано.

@geese
! set geese 1
# Гуси уходят
Гуси отступили в полном порядке и с оскорблениями. Дорога к броду свободна.
«Старый сторож»: Дальше увальни стоят. Шестьдесят душ. Плату берут за проход, а сдачи не дают.
agata: Не дают сдачи? Считайте, войну нам объявили.
! done geese
! goal wait Дождаться второй недели и нанять войско: в понедельник в городах новые люди

@guild
! if toll = 1 -> calm
# Пятница
agata: Пока увальни сторожат брод, копим. Жилища, потом стена, потом школа счёта: там учат колдовать с процентами.
agata: Кнопка «Нанять всех» берёт лучших. Войско переходит к герою, когда он в городе.

@calm
# Пятница
agata: Брод открыт, а мы ещё не торговали! Жилища, потом стена, потом школа счёта: там учат колдовать с процентами.
agata: Кнопка «Нанять всех» берёт лучших. Войско переходит к герою, когда он в городе.

@neighbour
! if toll = 1 -> met
# Вторая неделя
За рекой затрубили. Увальни переглянулись, сложили мостки и ушли: им за соседа не платили.
«Голос с того берега»: Мы тут лежали тихо, внучка. — Тихо. — А теперь вы гусей гоняете.
! drop toll
! done wait
! goal dedovo Взять Дедово за бродом
agata: Вот и сосед. Торговать не хочет, мириться не умеет. Будем знакомиться!

@met
# Вторая неделя
За рекой затрубили. Мостки стоят, сторожить их больше некому.
«Голос с того берега»: Мы тут лежали тихо, внучка. — Тихо. — А теперь вы шумите на броде.
! done wait
! goal dedovo Взять Дедово за бродом
agata: Вот и сосед. Торговать не хочет, мириться не умеет. Будем знакомиться!

@over
! set toll 1
# Шестьдесят увальней
agata: Мы… победили? Этого в смете не было.
Летопись Лиги запишет: «Увальни сдались по оптовой цене».

@home
# Дедово
Мёртвые расступились и спросили, который час. Им ответили. Они попросили не кричать.
! done dedovo
`);
  return s.done();
}

/** A crown in the middle that everybody sees. */
function crown(words: Words): MapDocument {
  // The size of 48 puts the middle at 24, 24, where the crown is laid; a new size needs a new
  // place for it.
  const s = Sketch.chance(words, { seed: 4100, template: 'ring', w: 48, seats: seats('throne', 'league', 'thicket') });
  // The art must be the one named in the winning condition below, and the tag the one that 'show
  // crown' uses in the script.
  s.guarded('artifact', 24, 24, ['moondrake', 5, 'fierce'], { art: 'eighthcrown', tag: 'crown' });
  // Two ways to win stand side by side: holding the crown, or defeating the others.
  s.win({ kind: 'artifact', art: 'eighthcrown' }, { kind: 'defeat' });
  s.tell(`
event day 1 -> start
event day 15 -> jealous

@start
! show crown 5
# Корона на виду
Посреди земли, на голом холме, лежит корона. Её видно из всех трёх городов, особенно на закате.
Вокруг короны лежат драконы. Их тоже видно.
«Глашатай»: Кто поднимет, тот и прав! Остальные будут правы по очереди.
! goal crown Добраться до короны раньше соседей

@jealous
# Третья неделя
Соседи перестали здороваться. Каждый смотрит на холм, и каждый уверен, что корона смотрит на него.
`);
  return s.done();
}

/** Islands on which nothing grows that could become a boat. */
function nowood(words: Words): MapDocument {
  // The generator knows nothing of the missing wood, so its map is changed afterwards.
  const s = Sketch.chance(words, { seed: 7200, template: 'islands', w: 72, seats: seats('tide', 'league', 'forge') });
  // Sawmills become ore pits in place. Only the type changes, so their cells and other fields stay
  // as generated.
  for (const object of s.map.objs) if (object.t === 'sawmill') object.t = 'orepit';
  // Takes away loose wood and the tree decorations. This makes a new list, and the map is then set
  // on the document again.
  s.map.objs = s.map.objs.filter(({ t }) => t !== 'wood' && t !== 'tree' && t !== 'grove' && t !== 'pines');
  s.doc.map = s.map;
  // Eight points around the middle at 36, 36: four lie 16 cells off along the axes, four lie 8
  // cells off both ways.
  for (const [c, r] of [
    [36, 20],
    [20, 36],
    [52, 36],
    [36, 52],
    [28, 28],
    [44, 44],
    [44, 28],
    [28, 44],
  ] as const) {
    // A failed put costs only that one piece of flotsam. Without the catch a single narrow place
    // would stop the whole scenario.
    try {
      s.put('flotsam', c, r);
    } catch {
      // The sea is narrow there.
    }
  }
  // Runs after the filter above, so whatever it adds is not sifted for wood.
  s.curios();
  // Reaching 40 wood leads to 'rich', which closes the goal 'wood' opened on day 1. The number
  // also stands in that block's title, so change both together.
  s.tell(`
event day 1 -> start
event res wood 40 -> rich

@start
# Острова без леса
Последнее дерево здесь срубили, чтобы построить лодку и привезти дерево. Лодка не вернулась.
«Лодочник»: Брёвна плавают в море. Брёвна есть у соседей. А на берегу только то, что вы принесли в карманах.
! goal wood Найти дерево: в море, на рынке или в чужом кармане

@rich
# Сорок брёвен
На пристани собралась толпа: посмотреть. Дети спрашивали, где у дерева перед.
! done wood
`);
  return s.done();
}

/** Salt that nobody can eat, and that everybody needs. */
function salt(words: Words): MapDocument {
  const s = Sketch.chance(words, { seed: 7300, template: 'ring', w: 72, seats: seats('league', 'tide', 'barrows') });
  // The salt flat is laid before the works: all three points below lie within its radius of 10
  // around the middle.
  s.spot('saltflat', 36, 36, 10);
  for (const [c, r] of [
    [32, 34],
    [40, 34],
    [36, 41],
  ] as const)
    try {
      s.guarded('saltworks', c, r, ['saltcamels', 9]);
    } catch {
      // A guard less, a quarrel more.
    }
  // One colour for gate and keeper, since the story has this keeper give out the seal for this
  // gate. Changing only one of them would part the pair.
  const white = { color: 5 };
  // The yard holds 30 salt, a quarter of the 120 needed to win.
  s.yard('sealgate', white, [
    ['salt', { amount: 15 }],
    ['artifact', { art: 'saltpig' }],
    ['salt', { amount: 15 }],
  ]);
  // Room for the keeper is sought near the middle, and he is put one cell in from the corner that
  // comes back.
  const { c, r } = s.clearing(36, 36, 4, 4);
  s.put('sealkeeper', c + 1, r + 1, white);
  // The 120 is repeated in the script's title and goal, and the event at 60 speaks of half. All of
  // them must move together.
  s.win({ kind: 'goods', res: 'salt', amount: 120 }, { kind: 'defeat' });
  s.tell(`
event day 1 -> start
event res salt 60 -> half

@start
# Сто двадцать пудов
Соль здесь красивая, белая и ни на что не годится: от неё немеет язык, а суп начинает спорить.
Зато её берут в уплату шесть народов, и никто не помнит почему.

Старый соляной амбар стоит под белой печатью. Печать у хранителя на краю солончака, и он отдаст её первому, кто спросит.
! goal salt Собрать 120 пудов соли

@half
# Половина
Амбар скрипит. Сторож просит прибавки: соль ночью шепчет ему цены.
`);
  return s.done();
}

/** Two who look at each other as into a mirror. */
function twins(words: Words): MapDocument {
  // Both seats get the same people, which the story of the two shifts relies on.
  const s = Sketch.chance(words, { seed: 4800, template: 'duel', w: 48, seats: seats('forge', 'forge') });
  // The price of 8 ember is also told in the script as eight measures. Behind the gate lie a chest
  // with its offer set, and an artifact and a scroll without given details.
  s.yard('questgate', { quest: { kind: 'res', res: { ember: 8 } } }, [
    ['chest', { offer: 2 }],
    ['artifact'],
    ['scroll'],
  ]);
  s.tell(`
event day 1 -> start
event day 22 -> letter

@start
# Две смены
За горой стоит такой же завод, с такой же трубой и таким же гудком. Гудят хором, каждый на своё время.
«Мастер участка»: Приказ! Признать вторую смену лишней. Они, говорят, издали такой же.

Между сменами общий склад. Кладовщик отпирает за восемь мер жар-угля и ничью смену не узнаёт в лицо.

@letter
# Письмо из-за горы
«Уважаемые! Просим прекратить существование до конца квартала. С уважением, вы».
`);
  return s.done();
}

/** The short way leads below. */
function cellar(words: Words): MapDocument {
  // Nothing is placed by hand, so the mountain above and the cellar below in the story rest on the
  // template and seed alone.
  const s = Sketch.chance(words, { seed: 4500, template: 'under', w: 48, seats: seats('barrows', 'throne') });
  s.tell(`
event day 1 -> start

@start
# Подпол
Наверху гора, которую никто не перешёл. Внизу погреб, который никто не достроил.
«Ключник»: Лестница крепкая. Сколько ступеней, не считал. Кто считал, тот ещё идёт.
! goal down Найти спуск под землю
`);
  return s.done();
}

/** Whoever reads the menhirs finds what beats. */
function heart(words: Words): MapDocument {
  const s = Sketch.chance(words, {
    seed: 7400,
    template: 'ring',
    w: 72,
    seats: seats('thicket', 'barrows', 'tide', 'throne'),
  });
  // Winning needs the heart or the defeat of the others. The goal in the script describes only the
  // first way.
  s.win({ kind: 'heart' }, { kind: 'defeat' });
  // Day 29 is 4 * 7 + 1, the first day of the fifth week, as the title of its block says.
  s.tell(`
event day 1 -> start
event day 29 -> louder

@start
# Сердце
Ночью слышно, как под землёй что-то стучит. Четыре города делают вид, что это соседи чинят крышу.
Менгиры помнят, где копать. Каждый помнит немного и про своё.
! goal menhir Прочитать менгиры, выкопать Сердце и принести его в город

@louder
# Пятая неделя
Стучит громче. Дети уже пляшут под это, а гарнизон сбивается с шага.
`);
  return s.done();
}

/** A siege that only has to be endured. */
function forty(words: Words): MapDocument {
  const s = Sketch.chance(words, {
    seed: 7600,
    template: 'ring',
    w: 72,
    neutrals: 'strong',
    seats: seats('league', 'forge', 'throne', 'barrows'),
  });
  // Takes the town of seat 0, the first faction in the list. The map must hold one, since the
  // result is used without a test.
  const home = s.map.objs.find(({ t, owner }) => t === 'town' && owner === 0)!;
  // The list of buildings replaces the generated one as a whole; it is not added to it. The tag is
  // what the losing condition below looks for.
  Object.assign(home, {
    tag: 'home',
    name: 'Упрямов',
    built: ['hall1', 'hall2', 'fort1', 'fort2', 'tavern', 'market', 'dwell1', 'dwell2', 'dwell3', 'guild1'],
  });
  // Seat 0 stands alone in team 0, and all others are played by the computer together in team 1.
  // The first seat keeps the 'who' it already had.
  for (const [at, seat] of s.doc.players.entries())
    Object.assign(seat, at === 0 ? { team: 0 } : { team: 1, who: 'ai' });
  // Defeat of the others is not named as a win here: the one condition given is day 42, and losing
  // the tagged town ends the game the other way.
  s.win({ kind: 'days', day: 42 }).lose({ kind: 'keep', tag: 'home' });
  // The days follow from the 42: a third of it is 14, and six weeks of seven days make the whole.
  // A new length means new events and new texts.
  s.tell(`
event day 1 -> start
event day 14 -> third
event day 35 -> soon

@start
# Сорок два дня
Трое соседей поссорились со всем светом, а ближе всех оказался Упрямов.
«Городской голова»: Через сорок два дня у них кончится договор. До тех пор нас как бы нет дома.
! goal hold Удержать Упрямов до конца шестой недели

@third
# Треть срока
Под стеной продают пирожки обеим сторонам. Пирожки перемирия не признают, но остывают поровну.

@soon
# Последняя неделя
У соседей в обозе спорят, чей черёд осаждать. Осталось не проспать.
`);
  return s.done();
}

/** One road, four gates, and everybody wants to drive on it. */
function highway(words: Words): MapDocument {
  // The land comes wholly from these options and the curios added below; the script only gives it
  // a voice.
  const s = Sketch.chance(words, {
    seed: 9600,
    template: 'ring',
    w: 96,
    water: 'few',
    seats: seats('league', 'throne', 'forge', 'tide'),
  });
  s.curios();
  // The second event counts heroes instead of days, so its block may come at any time or not at
  // all.
  s.tell(`
event day 1 -> start
event heroes 4 -> four

@start
# Большак
Дорогу мостили сообща, четыре народа и один спор. Теперь по ней можно дойти до любого из соседей, и это оказалось недостатком.
«Смотритель дороги»: Держитесь правой стороны. Какая правая, решит победитель.

@four
# Четверо в пути
Четыре героя на одной дороге называются армией. Пятый будет считаться пробкой.
`);
  return s.done();
}

/** Gates that open under their own moon only. */
function moons(words: Words): MapDocument {
  const s = Sketch.chance(words, { seed: 7700, template: 'duel', w: 72, seats: seats('throne', 'thicket') });
  // Two opposite corners of the 72 by 72 map, one for each end of the gates.
  const ends = [
    [12, 58],
    [58, 12],
  ] as const;
  // The shift of 5 moves each end towards the middle: (12, 58) becomes (17, 53) and (58, 12)
  // becomes (53, 17). All three moons ask for these same two points, one gate at each end.
  for (const moon of ['green', 'azure', 'gold'] as const)
    for (const [at, [c, r]] of ends.entries()) s.put('moongate', c + (at ? -5 : 5), r + (at ? 5 : -5), { moon });
  s.tell(`
event day 1 -> start

@start
# Лунные ворота
Между городами шесть дней пути. Или один шаг, если под нужной луной.
«Привратник»: Зелёная, лазурная, золотая. В остальные недели я просто стою, и это тоже служба.
! goal gates Запомнить, чья сейчас луна: кнопка «Луны»
`);
  return s.done();
}

/** A quarrel for four people around one lamp. */
function feast(words: Words): MapDocument {
  // No winning condition is set here, so the document keeps whatever the sketch starts with.
  const s = Sketch.chance(words, {
    seed: 7800,
    template: 'ring',
    w: 72,
    neutrals: 'weak',
    seats: seats('league', 'barrows', 'thicket', 'forge'),
  });
  // This is the one script whose first event carries the word 'any'. Keep it when copying an event
  // line from another scenario.
  s.tell(`
event day 1 any -> start

@start
# Застолье
Четверо сели за один стол и разложили одну карту. Чай ещё горячий, дружба тоже.
`);
  return s.done();
}

/** Six around one lake of trouble. */
function sixfold(words: Words): MapDocument {
  // Six seats, each of a different people, which is what the six chronicles of the story stand
  // for.
  const s = Sketch.chance(words, {
    seed: 9700,
    template: 'ring',
    w: 96,
    water: 'few',
    seats: seats('league', 'barrows', 'thicket', 'forge', 'tide', 'throne'),
  });
  s.curios();
  s.tell(`
event day 1 -> start

@start
# Шесть летописей
Шесть народов собрались решить, кто выиграл прошлую войну. К вечеру понедельника началась следующая.
«Летописец»: Пишите разборчиво. Вас ещё будут зачёркивать.
`);
  return s.done();
}

/** Eight yards and no gatekeeper. */
function yards(words: Words): MapDocument {
  const s = Sketch.chance(words, {
    seed: 9800,
    template: 'eight',
    w: 96,
    seats: seats('league', 'league', 'barrows', 'barrows', 'forge', 'forge', 'tide', 'tide'),
  });
  s.doc.players.forEach((seat, at) => {
    // Halving the seat number pairs neighbours: seats 0 and 1 make team 0, seats 6 and 7 make team
    // 3. The factions above are listed in twos for this, so both members of a team have the same
    // people.
    seat.team = at >> 1;
  });
  s.tell(`
event day 1 -> start

@start
# Парами
Кто-то решил, что вдвоём мириться легче. Теперь воюют парами.
«Сосед по двору»: Я прикрою спину. Только скажи, которая твоя.
`);
  return s.done();
}

/** A long weekend. */
function seven(words: Words): MapDocument {
  // The league comes twice, as seats 0 and 6, and the story plays on this seventh town. Two levels
  // are needed because portals are put on level 1 below.
  const s = Sketch.chance(words, {
    seed: 12800,
    template: 'ring',
    w: 128,
    levels: 2,
    water: 'few',
    seats: seats('league', 'barrows', 'thicket', 'forge', 'tide', 'throne', 'league'),
  });
  // Whoever has had enough of the dark comes out in the middle.
  const link = s.put('portal1', 64, 64).id;
  // Both lower portals, each 24 columns from the middle, carry the id of the one upper portal.
  // That one has to be put first, as its id is known only then.
  for (const [c, r] of [
    [40, 64],
    [88, 64],
  ] as const)
    s.put('portal1', c, r, { l: 1, link });
  s.curios();
  s.win({ kind: 'heart' }, { kind: 'defeat' });
  // Day 57 is 8 * 7 + 1, so the second block comes when eight full weeks have passed.
  s.tell(`
event day 1 -> start
event day 57 -> round

@start
# Семеро
Шесть народов, а городов семь. Седьмой утверждает, что он тоже Лига, только настоящая.
«Первая летопись»: Начало войны. Погода хорошая.
«Вторая летопись»: Начало мира. Погода врёт.
! goal all Пережить всех или найти Сердце

@round
# Новый круг
Луны прошли полный круг и начали сначала. Люди заметили это последними.
`);
  return s.done();
}

/** How each is drawn. */
export const DRAWS: Readonly<Record<string, (words: Words) => MapDocument>> = {
  ford,
  twins,
  crown,
  cellar,
  nowood,
  salt,
  moons,
  heart,
  forty,
  feast,
  highway,
  sixfold,
  yards,
  seven,
};
