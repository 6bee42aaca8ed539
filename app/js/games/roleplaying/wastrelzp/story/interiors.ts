/*
 * Describes the indoor places of the game as data and exports them as one table keyed by room id.
 * Each room() call runs while the module loads, cuts its drawn plan into rows and adds the result
 * to a shared list; the last statement turns that list into the table and adds a ceiling height
 * where one is given. The drawing and the other fields are tied together by single characters: a
 * digit in the plan is a person's mark, and capital letters or furniture letters are the keys
 * under which notes, loot, spawns, things and named containers are listed. Changing a character in
 * a plan therefore means changing its key too.
 */
import type { Interior } from '../tables/interior.ts';

/** A room is told by its house, its plan and what is special in it; `house+8` is a second door, eight metres along. */
type Room = Omit<Interior, 'plan'> & { plan: string };
/**
 * Filled by the room() calls below and read once at the end, so a room added after INTERIORS is
 * built would not get into the table.
 */
const rooms: Interior[] = [];
/**
 * Trimming takes off the source indentation, and the filter drops the empty first row left by the
 * line break after the opening backtick. Both have a price: a row cannot begin or end with a
 * meaningful space, so open floor is drawn with dots, and a blank row inside a plan vanishes and
 * pulls the rows below it up by one. Widths are not checked or padded. The other fields pass
 * through unchanged.
 */
const room = ({ plan, ...rest }: Room): void => {
  const lines = plan.split('\n').map((line) => line.trim());
  rooms.push({ ...rest, plan: lines.filter(Boolean) });
};
/**
 * Marks follow the order of the names, starting at 1: who('marko', 'firma') gives marko '1' and
 * firma '2', and the plan has to contain those digits. Reordering the names swaps the people's
 * places. Nine names is the limit for a plan of single characters, as a tenth would get the mark
 * '10'.
 */
const who = (...names: readonly string[]): Interior['npcs'] => names.map((id, at) => ({ id, mark: String(at + 1) }));
/**
 * The presets are spread into rooms that share a look. A field written after the spread replaces
 * the preset's value, while one written before it would be overwritten. With `as const` the names
 * keep their literal types instead of widening to string.
 */
const office = { wall: 'plasterWhite', floor: 'parquet' } as const;
const shop = { wall: 'plasterYellow', floor: 'tile' } as const;
/**
 * This preset and plant also carry a light of three numbers; office, shop and flat leave the light
 * unset unless the room gives its own.
 */
const hut = { wall: 'logs', floor: 'wood', light: [1, 0.78, 0.5] } as const;
const plant = { wall: 'brickRed', floor: 'concrete', light: [0.8, 0.88, 0.9] } as const;
const flat = { wall: 'wallpaper', floor: 'lino' } as const;

// ── Вознесенка ──
room({
  id: 'poliklinika',
  name: 'Поликлиника',
  house: 'poliklinika',
  plan: `
  ##W##W##W##W###
  #b..b.#s.dl.s.#
  #.....#...h...#
  #.P......1...c#
  #.....#.......#
  #b..i.#z..A..l#
  ####.####.#####
  #u..........fu#
  #.......D.....#
  ###############`,
  wall: 'tile',
  floor: 'lino',
  light: [0.95, 1, 0.96],
  sign: 'ПОЛИКЛИНИКА',
  npcs: who('doctor'),
  notes: { A: 'zhurnal' },
  loot: {
    l: [
      ['bint', 1, 2, 3],
      ['antirad', 0.7, 1, 1],
    ],
    c: [
      ['rubaha', 1, 1, 1],
      ['talon', 1, 5, 12],
    ],
  },
});
// The house is dom14 with an offset of -9: the plus is the separator and the minus belongs to the
// number. The last two rows of the plan are 6 characters wide against 10 above them, and they stay
// that way because nothing pads them, so code that reads a cell by column must allow for short
// rows. This is the only room with a `locked` value.
room({
  id: 'kv3',
  name: 'Квартира 3, Аркадий Львович',
  house: 'dom14+-9',
  plan: `
  ##W###W###
  #a..#g..w#
  #..1....s#
  #t..#..A.#
  ##.##b..y#
  #k...#####
  #f..D#
  ######`,
  ...flat,
  locked: 100,
  npcs: who('arkadiy'),
  notes: { A: 'noty' },
});
// Shares dom14 with flat 3, but at +9 instead of -9, so the two doors lie 18 metres apart along
// the same house. The title says nobody lives here, yet the mark 1 in the plan belongs to fima.
room({
  id: 'kv7',
  name: 'Квартира 7, никого',
  house: 'dom14+9',
  plan: `
  ###W###W##
  #b.w#t..k#
  #...#...f#
  #A..1....#
  #c..#h..z#
  ######D###
  ##########`,
  ...flat,
  notes: { A: 'kv7' },
  npcs: who('fima'),
});
room({
  id: 'kv12',
  name: 'Квартира 12, баба Нюра',
  house: 'dom16+-8',
  plan: `
  ##W####W##
  #b.y#k..f#
  #...#...t#
  #w..1..h.#
  #c.A#q...#
  ######D###
  ##########`,
  ...flat,
  npcs: who('nyura'),
  notes: { A: 'recept' },
  owner: 'vozn',
});
// The loot keys f and f2 are separate entries for the same plan letter, which is drawn three times
// here. Throughout the rooms a numbered key stays within the count of its letter in the plan; keep
// to that when furniture is removed. The digits 1 and 2 standing in the plan are people and have
// nothing to do with the 2 in f2.
room({
  id: 'stolovaya',
  name: 'Столовая «Ничего другого»',
  house: 'stolovaya',
  plan: `
  ##W##W##W##W##
  #k.k.f.#ut..t#
  #..1...j....h#
  #ffn.........#
  ########ut.tu#
  #A..2........#
  #z.......D...#
  ##############`,
  ...shop,
  sign: 'СТОЛОВАЯ',
  npcs: who('galya', 'vasilek'),
  owner: 'vozn',
  notes: { A: 'menyu' },
  loot: {
    f: [
      ['borsch', 1, 1, 2],
      ['kompot', 1, 1, 2],
    ],
    f2: [['salo', 1, 1, 2]],
  },
});
room({
  id: 'masterskaya',
  name: 'Мастерская Тимофея',
  house: 'masterskaya',
  plan: `
  ##W###W##W##
  #x..x..r..r#
  #..........#
  #r..1..A..c#
  #..........#
  #d.h..D...o#
  ############`,
  ...plant,
  sign: 'РЕМОНТ ВСЕГО',
  npcs: who('timofey'),
  notes: { A: 'smeta' },
  loot: {
    r: [
      ['provod', 1, 2, 4],
      ['podshipnik', 0.8, 1, 2],
    ],
    c: [
      ['lom', 1, 1, 1],
      ['nail', 1, 10, 30],
    ],
  },
});

// ── Комендатура ──
room({
  id: 'komendatura',
  name: 'Комендатура',
  house: 'komendatura',
  plan: `
  ##W##W##W##W##W###
  #d.h.s#d..h#s...v#
  #..1..#..2.#.d.3.#
  #z....#....#..h..#
  ##.####.#####.####
  #u..............u#
  #l...|....|..A..l#
  #u......D.......z#
  ##################`,
  ...office,
  sign: 'КОМЕНДАТУРА',
  owner: 'komendatura',
  npcs: who('lapsha', 'zhanna_k', 'polyn'),
  notes: { A: 'prikaz' },
  named: { v: ['komend_safe', 'Сейф коменданта', 70] },
  loot: {
    v: [
      ['talon', 1, 90, 160],
      ['pm', 1, 1, 1],
      ['p9', 1, 20, 30],
      ['stimul', 1, 1, 2],
    ],
  },
});
// The plan has three % signs in one row, and `named` gives them the keys %1 to %3, each with its
// own id and title. Each cell also holds one capital letter, A to C, that places its prisoner.
// Adding a cell takes a new % sign, a new letter and an entry in both lists.
room({
  id: 'kpz',
  name: 'КПЗ',
  house: 'kpz',
  plan: `
  ############
  #b.A#b.B#.b#
  #...#...#C.#
  #i%.#i%.#%##
  ##.##..##..#
  #......1...#
  #l.d....D.v#
  ############`,
  wall: 'plasterGrey',
  floor: 'concrete',
  light: [0.74, 0.82, 0.8],
  owner: 'komendatura',
  npcs: who('muha'),
  named: {
    '%1': ['kpz_1', 'Камера первая', 55],
    '%2': ['kpz_2', 'Камера вторая', 55],
    '%3': ['kpz_3', 'Камера третья', 55],
  },
  spawns: [
    ['prisoner', 'A', 'prisoner'],
    ['prisoner', 'B', 'prisoner'],
    ['prisoner', 'C', 'prisoner'],
  ],
});
// In the row with j1 the digit is a square of its own, the mark of kryzhan, and not a numbered j.
// The letter n holds ammunition and bandages under one key, r the tins; v is drawn but has no
// entry here.
room({
  id: 'sklad',
  name: 'Склад Комендатуры',
  house: 'sklad',
  plan: `
  ####W####W##
  #r.r.r.r..n#
  #..........#
  #j1.r.r.r.n#
  #j.........#
  #..A.r.r.r.#
  #...D.....v#
  ############`,
  ...plant,
  sign: 'СКЛАД',
  owner: 'komendatura',
  npcs: who('kryzhan'),
  notes: { A: 'opis' },
  loot: {
    r: [['konservy', 1, 2, 4]],
    n: [
      ['r7', 1, 10, 25],
      ['bint', 1, 2, 4],
    ],
  },
});
room({
  id: 'budka',
  name: 'Будка на мосту',
  house: 'budka',
  plan: `
  ######
  #d.h.#
  #..1.#
  #l.D.#
  ######`,
  ...hut,
  npcs: who('drozd'),
});

// ── Сечь ──
room({
  id: 'kurin',
  name: 'Курень',
  house: 'kurin',
  plan: `
  ###W###W###W###
  #b.b.b...b.b.b#
  #.............#
  #..ut..1..tu..#
  #o...........c#
  #s..A..2.....v#
  #......D......#
  ###############`,
  ...hut,
  sign: 'КУРЕНЬ',
  owner: 'sich',
  npcs: who('marko', 'firma'),
  notes: { A: 'zakon' },
  named: { v: ['firma_chest', 'Сундук Фирмы', 60], c: ['ataman_chest', 'Сундук атамана', 75] },
  loot: {
    v: [
      ['perfokarta', 1, 1, 1],
      ['talon', 1, 60, 110],
      ['chernye', 1, 1, 1],
    ],
    c: [
      ['talon', 1, 80, 140],
      ['bulava', 1, 1, 1],
    ],
  },
});
room({
  id: 'kuznya',
  name: 'Кузня',
  house: 'kuznya',
  plan: `
  ##W####W##
  #k..x..r.#
  #..1.....#
  #x...r..o#
  #n..D..c.#
  ##########`,
  ...hut,
  sign: 'КУЗНЯ',
  owner: 'sich',
  npcs: who('panas'),
});
room({
  id: 'shinok',
  name: 'Шинок',
  house: 'shinok',
  plan: `
  ##W###W####
  #o..o1f..s#
  #jj.....jj#
  #.........#
  #ut..2.tuA#
  #y........#
  #ut..D.tu.#
  ###########`,
  ...hut,
  sign: 'ШИНОК',
  owner: 'sich',
  npcs: who('odarka', 'gricko'),
  notes: { A: 'schet' },
});
room({
  id: 'lekarnya',
  name: 'Знахарь',
  house: 'lekarnya',
  plan: `
  ###W###W##
  #b..s..s.#
  #...1..o.#
  #b.......#
  #i..D..qA#
  ##########`,
  ...hut,
  npcs: who('lukyan'),
  notes: { A: 'travy' },
});

// ── Кооператив ──
room({
  id: 'rynok',
  name: 'Крытый рынок',
  house: 'rynok',
  plan: `
  ##W##W##W##W##W##W##
  #n.1.n#o.2.o#..3.r.#
  #jjj..#jjj..#jjj...#
  #..................#
  #...|...|....|..|..#
  #..................#
  #jjj..#jjj..#u..A..#
  #s.4.s#f.5.f#t.....#
  #.....#.....#......#
  #........D.......z.#
  ####################`,
  ...shop,
  sign: 'РЫНОК',
  owner: 'coop',
  npcs: who('levchenko', 'sonya', 'gvozdik', 'pravdin', 'marfa'),
  notes: { A: 'pravila' },
});
// The letter v joins two tables: `named` gives the container its id and title, `loot` its
// contents. It is drawn once, so both entries mean the same safe. Moving the safe needs only the
// plan changed, but a new letter has to be changed in all three places.
room({
  id: 'kontora',
  name: 'Контора кооператива',
  house: 'kontora',
  plan: `
  ##W##W##W##W##
  #v.s#d.h..s.z#
  #...#..1.....#
  #dh2......a..#
  #...#....A...#
  ##.####.######
  #u.....D...u.#
  ##############`,
  ...office,
  sign: 'КОНТОРА',
  owner: 'coop',
  npcs: who('shpic', 'solomon'),
  notes: { A: 'dogovor' },
  named: { v: ['coop_safe', 'Сейф кооператива', 80] },
  loot: {
    v: [
      ['talon', 1, 160, 260],
      ['monokl', 1, 1, 1],
    ],
  },
});
// The light comes after the plant preset on purpose of order: placed before the spread, it would
// be replaced by plant's 0.8, 0.88, 0.9. The mark A stands for a thing here, two kavun, and not
// for a note as in most rooms.
room({
  id: 'lednik',
  name: 'Ледник',
  house: 'lednik',
  plan: `
  ############
  #n.n.n.n.n.#
  #..........#
  #f.f..1..f.#
  #..........#
  #n.n..D..A.#
  ############`,
  ...plant,
  light: [0.6, 0.8, 1],
  owner: 'coop',
  npcs: who('frosya'),
  things: { A: ['kavun', 2] },
});

// ── Машина ──
room({
  id: 'mashzal',
  name: 'Машинный зал',
  house: 'mashzal',
  plan: `
  ######W###W###W###W###W#####
  #m.m.m.m.m.m.m.m.m.m.m.m..l#
  #..........................#
  #...~....~....p1...~....~..#
  #..........................#
  #m.m...............A..m.m..#
  #....|.....|.....|.....|...#
  #..........2...............#
  #d.h...............u....u..#
  #z.........3.D.............#
  ############################`,
  wall: 'granite',
  floor: 'tile',
  light: [0.62, 0.9, 0.84],
  sign: 'МАШИННЫЙ ЗАЛ',
  npcs: who('planner', 'zina', 'vosmoj'),
  notes: { A: 'plan' },
  spawns: [['udarnik', 'A', 'smena']],
});

// ── Город ──
room({
  id: 'shkola',
  name: 'Школа № 77',
  house: 'shkola',
  plan: `
  ##W##W##W##W##W##
  #t.t.t.#s.s.s.s.#
  #h.h.h.#........#
  #..1...#..t.h...#
  #p.....#...B....#
  ###.######..#####
  #l..............#
  #l...A...D...2.z#
  #################`,
  ...office,
  sign: 'ШКОЛА',
  npcs: who('inna', 'petya'),
  notes: { A: 'sochinenie' },
  spawns: [['medvedka', 'B', 'podpol']],
});
room({
  id: 'banya',
  name: 'Баня',
  house: 'banya',
  plan: `
  ###W####W##
  #~..#u...u#
  #...1.....#
  #u.u#.....#
  #i.i#l.A.l#
  ####..D..q#
  ###########`,
  wall: 'tile',
  floor: 'tile',
  light: [1, 0.86, 0.7],
  sign: 'БАНЯ',
  npcs: who('zhora'),
  notes: { A: 'venik' },
});
room({
  id: 'kino',
  name: 'Кинотеатр «Ракета»',
  house: 'kino',
  plan: `
  ################
  #."""""""""".A.#
  #..............#
  #.====..====...#
  #..............#
  #.====..====...#
  #..............#
  #.====..====.2.#
  #..............#
  #s.r1......u...#
  #......D.....z.#
  ################`,
  wall: 'carpet',
  floor: 'carpet',
  light: [0.8, 0.56, 0.44],
  sign: '«РАКЕТА»',
  npcs: who('edik', 'alla'),
  notes: { A: 'afisha' },
});
room({
  id: 'nasosnaya',
  name: 'Насосная',
  house: 'nasosnaya',
  plan: `
  ##W####W##
  #~.~.~..r#
  #........#
  #p..1..A.#
  #........#
  #l..D..x.#
  ##########`,
  ...plant,
  npcs: who('stepanych'),
  notes: { A: 'truba' },
});
// Five loot keys, s to s5, share out the books and other finds among the twelve s drawn in the
// plan, so the remaining shelves have no entry of their own. Only kn_guns and kn_barter have a
// first number below 1.
room({
  id: 'biblioteka',
  name: 'Библиотека',
  house: 'biblioteka',
  plan: `
  ##W##W##W##W##
  #s.s.s.s.s.s.#
  #............#
  #s.s.s..t.h..#
  #.......1....#
  #s.s.s..A..z.#
  #......D...d.#
  ##############`,
  ...office,
  sign: 'БИБЛИОТЕКА',
  npcs: who('sofya'),
  notes: { A: 'formulyar' },
  owner: 'vozn',
  loot: {
    s: [['kn_repair', 1, 1, 1]],
    s2: [['kn_guns', 0.6, 1, 1]],
    s3: [['kn_barter', 0.8, 1, 1]],
    s4: [['proekt', 1, 1, 1]],
    s5: [['semechki', 1, 1, 3]],
  },
});
room({
  id: 'apteka',
  name: 'Аптека № 3',
  house: 'apteka',
  plan: `
  ##W###W####
  #s.s.s.s.l#
  #....1....#
  #jjjjj.jj.#
  #......A..#
  #u...D...z#
  ###########`,
  ...shop,
  sign: 'АПТЕКА',
  npcs: who('lyusya'),
  owner: 'vozn',
  notes: { A: 'iod' },
});
room({
  id: 'planetariy',
  name: 'Планетарий',
  house: 'planetariy',
  plan: `
  #####W#####
  ##.u.u.u.##
  #.........#
  #u..x.1..u#
  #.........#
  #u......A.#
  ##.......##
  ##d..D..s##
  ###########`,
  wall: 'plasterGrey',
  floor: 'carpet',
  light: [0.5, 0.56, 0.86],
  sign: 'ПЛАНЕТАРИЙ',
  npcs: who('venedikt'),
  notes: { A: 'zvezda' },
});
room({
  id: 'cirk',
  name: 'Цирк',
  house: 'cirk',
  plan: `
  ##########################
  #uuuuuuuuuuu..uuuuuuuuuuu#
  #uuuuuuuuuuu..uuuuuuuuuuu#
  #uu....................uu#
  #uu....................uu#
  #uu....................uu#
  #uu....................uu#
  #uu....................uu#
  #........................#
  #........................#
  #uu....................uu#
  #uu.........B..........uu#
  #uu....................uu#
  #uu....................uu#
  #uu....................uu#
  #uu....................uu#
  #uu..............A.....uu#
  #uuuuuuuuuu..1.uuuuuuuuuu#
  #l.......................#
  #l....c......D....2..z...#
  ##########################`,
  wall: 'carpet',
  floor: 'dirtRoad',
  light: [1, 0.8, 0.56],
  sign: 'ЦИРК',
  npcs: who('karlo', 'manya'),
  notes: { A: 'programma' },
  loot: {
    c: [
      ['kokteil', 1, 1, 2],
      ['aptechka', 1, 1, 1],
    ],
    l2: [['frak', 1, 1, 1]],
  },
});
room({
  id: 'depo',
  name: 'Трамвайное депо',
  house: 'depo',
  plan: `
  ####W####W####W####
  #x..r..r....o..o..#
  #.................#
  #.................#
  #..&&&&&&&&&&..1..#
  #.................#
  #.................#
  #..&&&&&&&&&&..A..#
  #.................#
  #.................#
  #l......D.......x.#
  ###################`,
  ...plant,
  sign: 'ДЕПО',
  npcs: who('nonna'),
  notes: { A: 'marshrut' },
  loot: { o: [['cell', 1, 1, 2]] },
});
room({
  id: 'avtobus',
  name: 'Автостанция',
  house: 'avtobus',
  plan: `
  ##W##W##W##W##
  #u..u..u..u..#
  #......2.....#
  #jj1.........#
  #s.....A..f..#
  #......D.....#
  ##############`,
  ...shop,
  sign: 'АВТОСТАНЦИЯ',
  npcs: who('raya', 'sumkin'),
  notes: { A: 'raspisanie' },
});
// Keeps the parquet of the office preset and replaces only its wall. The three passengers take the
// marks 2 to 4 because adel comes first in the list; a name put in front of her would shift all
// four.
room({
  id: 'vokzal',
  name: 'Вокзал',
  house: 'vokzal',
  plan: `
  ###W###W###W###W###W###
  #u..u..u..#s..1..s#u..#
  #.........#jjj..jj#...#
  #...2....3............#
  #.....|......|.....|..#
  #u..u..u..A.....u..u..#
  #...........4.........#
  #l.........D.........z#
  #######################`,
  ...office,
  wall: 'plasterYellow',
  sign: 'ВОКЗАЛ',
  npcs: who('adel', 'pass1', 'pass2', 'pass3'),
  notes: { A: 'poezd' },
});
room({
  id: 'rechvokzal',
  name: 'Речной вокзал',
  house: 'rechvokzal',
  plan: `
  ##W##W##W##W##
  #s.d.h.#u..u.#
  #...1........#
  #a.....#..2..#
  #......#.A...#
  ##.###.####..#
  #.....D......#
  ##############`,
  ...office,
  sign: 'РЕЧНОЙ ВОКЗАЛ',
  npcs: who('zhanna', 'matros'),
  notes: { A: 'locia' },
});
// Nobody from `npcs` is here, so the plan has no digits. The note lies at B because A is taken by
// the spawn. Four loot keys, n to n4, serve nine n in the plan, and the fuel is split between n3
// and n4 in unequal amounts.
room({
  id: 'pakgauz',
  name: 'Пакгауз',
  house: 'pakgauz',
  plan: `
  ###############
  #n.n.n...n.n.n#
  #.............#
  #n.n..A..B..n.#
  #.............#
  #o.o...D...r.r#
  ###############`,
  ...plant,
  notes: { B: 'kontrabanda' },
  spawns: [['shpana', 'A', 'pakgauz!']],
  loot: {
    n: [['gazirovka', 1, 2, 4]],
    n2: [['kokteil', 1, 1, 2]],
    n3: [['fuel', 1, 60, 90]],
    n4: [['fuel', 1, 50, 80]],
  },
});
room({
  id: 'baken',
  name: 'Дом бакенщика',
  house: 'baken',
  plan: `
  ##W###W##
  #b..k.f.#
  #...1...#
  #t.h..A.#
  #o..D..c#
  #########`,
  ...hut,
  npcs: who('kuzma'),
  notes: { A: 'bakeny' },
});
room({
  id: 'elevator',
  name: 'Элеватор',
  house: 'elevator',
  plan: `
  ##############
  #~..~..~..~..#
  #............#
  #r..1....A.n.#
  #....D.....n.#
  ##############`,
  ...plant,
  npcs: who('feodosiy'),
  notes: { A: 'zerno' },
});
room({
  id: 'dacha',
  name: 'Дача Гарика',
  house: 'dacha',
  plan: `
  ##W###W##
  #b..t.s.#
  #..h1...#
  #k....A.#
  #f..D..w#
  #########`,
  ...hut,
  npcs: who('garik'),
  notes: { A: 'partiya' },
});
room({
  id: 'hutor',
  name: 'Хата Пантелея',
  house: 'hutor',
  plan: `
  ##W###W##
  #b..k.q.#
  #...1...#
  #t.h....#
  #c..D.A.#
  #########`,
  ...hut,
  npcs: who('panteley'),
  notes: { A: 'kolodec' },
});
room({
  id: 'hutor2',
  name: 'Хата Уляны',
  house: 'hutor2',
  plan: `
  ##W###W##
  #w..k.b.#
  #...1...#
  #t.h..y.#
  #z..D..c#
  #########`,
  ...hut,
  npcs: who('ulyana'),
});
room({
  id: 'teplica',
  name: 'Теплицы',
  house: 'teplica',
  plan: `
  ##W##W##W##W##W##
  #z.z.z.z.z.z.z.z#
  #...............#
  #z.z.z..1.z.z.z.#
  #...............#
  #z.z.z.A..z.z.z.#
  #r......D.....o.#
  #################`,
  wall: 'glass',
  floor: 'dirtRoad',
  light: [0.9, 1, 0.8],
  sign: 'ТЕПЛИЦЫ',
  npcs: who('iya'),
  notes: { A: 'tomat' },
});
// The spawn marks run A, B, C, E, F: D is skipped because every plan already has exactly one D of
// its own, which no table here binds. Using it as a mark would give that square two meanings.
room({
  id: 'ptichnik',
  name: 'Птичник',
  house: 'ptichnik',
  plan: `
  ########W##W########
  #n..A..n..B...n..C.#
  #..................#
  #..E..n......n..F..#
  #.........D........#
  ####################`,
  wall: 'plasterWhite',
  floor: 'dirtRoad',
  spawns: [
    ['broiler', 'A', 'ptichnik'],
    ['broiler', 'B', 'ptichnik'],
    ['broiler', 'C', 'ptichnik'],
    ['broiler', 'E', 'ptichnik'],
    ['rooster', 'F', 'ptichnik'],
  ],
});
room({
  id: 'inkubator',
  name: 'Инкубатор',
  house: 'inkubator',
  plan: `
  ##W###W##
  #~.~..r.#
  #...1...#
  #x....A.#
  #d.hD..l#
  #########`,
  ...plant,
  sign: 'ПТИЦЕФАБРИКА',
  npcs: who('marusya'),
  notes: { A: 'yaico' },
});
room({
  id: 'storozhka',
  name: 'Сторожка',
  house: 'storozhka',
  plan: `
  ##W####
  #b..k.#
  #..1..#
  #t.h.A#
  #c.D..#
  #######`,
  ...hut,
  npcs: who('tihon'),
  notes: { A: 'imena' },
});
// The id efir occurs twice, once as the person at mark 2 and once as the note at mark A. They sit
// in different fields, so renaming one does not call for renaming the other.
room({
  id: 'studiya',
  name: 'Студия «Привет, базар»',
  house: 'studiya',
  plan: `
  ####W###W##
  #y.d.#r.r.#
  #..1......#
  #h...#..2.#
  #a...#.A..#
  #z..D#..s.#
  ###########`,
  wall: 'carpet',
  floor: 'parquet',
  sign: 'РАДИО',
  npcs: who('rosa', 'efir'),
  notes: { A: 'efir' },
});
// The office preset supplies the floor, and the grey wall after it wins over the white one. The
// three raiders share the group name tihie and stand at B, C and E, while A holds the note; v ties
// the director's safe to its contents.
room({
  id: 'zavodouprav',
  name: 'Заводоуправление',
  house: 'zavodouprav',
  plan: `
  ##W##W##W##W###
  #d.s#d..h.v..s#
  #...#....B....#
  #.1.....A.....#
  ##.####.#######
  #l...C....E..l#
  #......D......#
  ###############`,
  ...office,
  wall: 'plasterGrey',
  npcs: who('tihiy'),
  notes: { A: 'holod' },
  named: { v: ['raider_safe', 'Сейф директора', 65] },
  loot: {
    v: [
      ['kniga_ucheta', 1, 1, 1],
      ['talon', 1, 60, 120],
      ['revolver', 1, 1, 1],
    ],
  },
  spawns: [
    ['raiders', 'B', 'tihie'],
    ['raiders', 'C', 'tihie'],
    ['raiders', 'E', 'tihie'],
  ],
});
// The three capital letters go to three different tables: A to the note, B to the spawn, C to the
// filtr. Loot has the key r2 without a plain r, although the plan draws two r, so only the
// numbered one is given contents.
room({
  id: 'ceh1',
  name: 'Цех холодильников',
  house: 'ceh1',
  plan: `
  ####W####W####W####W##
  #f.f.f.f.f.f.f.f.f.f.#
  #....................#
  #x...x...x...A...x...#
  #.........B..........#
  #f.f.f...~.~...f.f.f.#
  #....................#
  #r..r.....D....C..n..#
  ######################`,
  ...plant,
  light: [0.56, 0.76, 0.9],
  notes: { A: 'konveyer' },
  things: { C: ['filtr'] },
  loot: { r2: [['stalevar', 1, 1, 1]] },
  spawns: [['hobot', 'B', 'uborka']],
});
room({
  id: 'svalka',
  name: 'Дворец на свалке',
  house: 'svalka',
  plan: `
  ###W####W##
  #a..s.g..n#
  #...1.....#
  #e..t..A.c#
  #n..hD...o#
  ###########`,
  wall: 'carpet',
  floor: 'carpet',
  light: [1, 0.76, 0.56],
  npcs: who('kuzmich'),
  notes: { A: 'korona' },
  loot: {
    c: [
      ['samovar', 1, 1, 1],
      ['plastinka', 1, 1, 3],
    ],
  },
});

/** Halls are higher than rooms. */
const heights: Readonly<Record<string, number>> = {
  mashzal: 6,
  rynok: 5,
  cirk: 9,
  kino: 5,
  depo: 6,
  vokzal: 5,
  ceh1: 7,
  ptichnik: 4,
  planetariy: 5,
  elevator: 6,
  teplica: 4,
  sklad: 4.5,
  pakgauz: 5,
  lednik: 4,
  nasosnaya: 4,
  shkola: 3.6,
  biblioteka: 3.6,
  kurin: 3.6,
};
/**
 * Each room is copied with `high` added when its id is listed in heights: kurin gets 3.6, while
 * kv3 has no entry, so undefined is spread, adds nothing and leaves the key absent. A height of 0
 * would be dropped in the same way. Ids have to be unique, since a later room with the same id
 * replaces the earlier one without an error. An id renamed above but not in heights loses its
 * height just as quietly, as both are plain strings to the type checker.
 */
export const INTERIORS: Readonly<Record<string, Interior>> = Object.fromEntries(
  rooms.map((one) => [one.id, { ...one, ...(heights[one.id] && { high: heights[one.id] }) }]),
);
