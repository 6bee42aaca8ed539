/*
 * Builds the four areas of one mission and the record that joins them. Each area function fills a
 * Builder and returns its def. Doors name their target as area:door, which gives the path under,
 * draughts, board, box, and a door's need ties it to a fight or a scene. On the board one word
 * such as 'psy' links a square's kind, its fight, its title and its square_ handler, so all four
 * must be spelled alike. Those fights are marked isCalled, and the handlers at the end of the
 * mission record start them.
 */
import { Builder } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission, Spawn } from '../rules/records.ts';
import { draughts } from './draughts.ts';
import { around, cold, from, gate, line, north, rows, south, toEast, toWest, violet, warm } from './parts.ts';

/**
 * The common look of the mission. The board takes it as it is; the other areas spread it first and
 * then write their own keys over it, so a change here reaches them only where they set nothing
 * themselves.
 */
const table: Partial<Env> = {
  fog: [0.16, 0.12, 0.2],
  far: 64,
  sun: [1, 0.8, 0.56],
  sunDir: [0.35, -0.85, 0.35],
  sky: [0.5, 0.46, 0.6],
  ground: [0.34, 0.28, 0.32],
  music: 'board',
  air: 'dust',
  far2: 'peaks',
};

/** Under the table: crumbs as large as rocks. */
function underneath(): AreaDef {
  const b = new Builder();
  // Keys after the spread win: far becomes 40 here instead of 64, and the shared table itself is
  // not changed.
  b.env({ ...table, fog: [0.1, 0.08, 0.12], far: 40, sun: [0.3, 0.24, 0.2] }, 'Под столом').start(0, 4, north);
  b.room(-15, 0, 15, 46, 12, { wall: 'velvet', floor: 'carpet', ceil: 'wood', gaps: { n: [gate(0)] } });
  // Four table legs, each 2.6 wide and 12 high, which is the height of the room, so they reach the
  // ceiling.
  for (const [x, z] of [
    [-11, 12],
    [11, 12],
    [-11, 36],
    [11, 36],
  ] as const)
    b.block(x - 1.3, 0, z - 1.3, x + 1.3, 12, z + 1.3, 'wood');
  rows(b, { kind: 'rock', half: 0.9, height: 0.9 }, [
    [-4, 16],
    [6, 24],
    [-7, 28],
  ] as const);
  rows(b, { kind: 'pawn', half: 0.8, height: 2.6 }, [
    [7, 34],
    [-6, 38],
  ] as const);
  b.light(-6, 5, 10, warm, 1.6).light(6, 5, 24, warm, 1.6).light(0, 5, 40, violet, 1.8);
  b.breaks('rockpile', 10, [9, 8], [-9, 22], [12, 30], [-13, 42])
    .breaks('crate', 9, [-13, 5], [13, 43])
    .item('frag_m7_a', 13, 24);
  // The start at (0, 4) lies inside this zone, and the zone ends at z 8, where the zone of the
  // fight begins. The talk about the rules therefore comes before the first wave.
  b.scene('rules', [-9, 1, 9, 8]);
  b.fight(
    'crumbs',
    [-14, 8, 14, 43],
    [
      [...around('pugalo', 5, 0, 20, 8), ...around('pes', 2, 0, 26, 5)],
      [...around('claw', 4, 0, 20, 8), ...around('strelok', 3, 0, 34, 8)],
      [...around('latnik', 3, 0, 22, 8), ...around('plaksa', 4, 0, 26, 7)],
      [
        { type: 'mega', x: -5, z: 30 },
        { type: 'mega', x: 5, z: 30 },
        { type: 'horist', x: 0, z: 38 },
      ],
    ],
  );
  // The need is 'fight_' and the id of the fight above. Rename one without the other and the door
  // waits for a fight that does not exist.
  b.door('n', 0, 45.3, south, 'draughts:s', { need: 'fight_crumbs' });
  return b.def;
}

/**
 * Written in the order of travel. The index pairs each kind with its place, and the length must
 * stay 24: four sides of six squares.
 */
const kinds = [
  'start', 'orbs', 'pugala', 'tea', 'psy', 'again', 'latniki', 'orbs', 'back', 'primy', 'tea', 'plaschi',
  'again', 'orbs', 'kogti', 'tea', 'organy', 'back', 'moroz', 'orbs', 'snopy', 'tea', 'again', 'end',
] as const; // biome-ignore format: as it lies on the table

/** Around the edge of the board, as such games go. */
const places = kinds.map((_, at): readonly [number, number] => {
  // Each side holds six squares, and a corner opens the next side. Square 5 is at (10, 3), square
  // 6 is the corner (15, 3), and square 8 has row 1 and along 2, which gives (15, 13).
  const [row, along] = [Math.floor(at / 6), at % 6];
  const sides = [
    [-15 + along * 5, 3],
    [15, 3 + along * 5],
    [15 - along * 5, 33],
    [-15, 33 - along * 5],
  ] as const;
  // A twenty-fifth kind would give row 4, for which there is no side; the mark hides that from the
  // type checker, and the loop over places in board would then fail.
  return sides[row]!;
});

/** Squares that bite: who stands on them, in waves. */
const squares: Readonly<Record<string, readonly (readonly Spawn[])[]>> = {
  pugala: [around('pugalo', 6, 0, 18, 7), around('hodul', 4, 0, 18, 6)],
  psy: [around('pes', 5, 0, 18, 7), around('pes', 3, 0, 18, 5)],
  latniki: [around('latnik', 4, 0, 18, 6)],
  primy: [around('balerina', 4, 0, 18, 6)],
  plaschi: [around('plasch', 5, 0, 18, 7)],
  kogti: [around('claw', 5, 0, 18, 6), around('claw', 2, 0, 18, 4)],
  organy: [[...around('organ', 3, 0, 18, 7), ...around('pugalo', 3, 0, 18, 4)]],
  moroz: [around('frost', 5, 0, 18, 6)],
  snopy: [around('mega', 3, 0, 18, 6)],
};
/**
 * Keyed like squares. A biting square without a title here would hand undefined to the message.
 */
const titles: Readonly<Record<string, string>> = {
  pugala: '«Огород тётушки. Пропалывайте!»',
  psy: '«Вас лает вся мебель».',
  latniki: '«Проверка билетов. В латах».',
  primy: '«Пригласите даму. Дама уже крутится».',
  plaschi: '«Гардероб перепутал номерки».',
  kogti: '«Кто наступил на кошку?»',
  organy: '«Соседи купили орган. Три».',
  moroz: '«Отопление дадут в среду».',
  snopy: '«Урожай пришёл сам».',
};

function board(): AreaDef {
  const b = new Builder();
  b.env(table, 'Партия').start(-15, 0.6, north, 0.3);
  b.bounds(-22, -4, 22, 40).floor(-22, -4, 22, 40, 0, 'wood');
  // The low slab in the middle has its top at 0.3. The gap in the far wall is at x -15, in line
  // with the door 'out' below; move both together.
  b.block(-10.5, 0, 7.5, 10.5, 0.3, 28.5, 'board')
    .wallX(40, -22, 22, 2, 'wood', [gate(-15)])
    .wallX(-4, -22, 22, 2, 'wood')
    .wallZ(-22, -4, 40, 2, 'wood')
    .wallZ(22, -4, 40, 2, 'wood');
  // Undrawn boxes that give the squares something to stand on, level with the slab at 0.3. They
  // are 2.7 wide at a step of 5, so 2.3 of plain floor lies between neighbours.
  for (const [x, z] of places) b.block(x - 1.35, -0.2, z - 1.35, x + 1.35, 0.3, z + 1.35, 'board', { render: false });
  // The pawns stand inside the slab's edges, hence y 0.3 and not the floor's 0.
  for (const [x, z] of [
    [-8, 10],
    [8, 10],
    [-8, 26],
    [8, 26],
  ] as const)
    b.solid('pawn', x, z, 0.7, 2.6, 0, { y: 0.3 });
  b.light(0, 8, 18, warm, 2.6).light(-16, 5, 33, cold, 1.4).light(16, 5, 3, cold, 1.4);
  b.thing({ kind: 'die', x: 0, y: 0.3, z: 18, r: 1.2 });
  // Kinds and places are read side by side by index, and the game begins at index 0, the 'start'
  // square.
  b.board({ kinds, places, pos: 0, left: 0 });
  b.hint([-21, -3, 21, 6], 'Ударьте кубик в середине доски: вы поскачете по клеткам. Что на клетке, то и правда.');
  b.breaks('vase', 12, [-20, 20], [20, 14], [20, 37], [-20, -2]).item('frag_m7_b', 20, -2);
  // All biting squares share nearly the whole hall as their zone, so they must not begin by zone:
  // isCalled leaves the start to the square handlers.
  for (const [id, waves] of Object.entries(squares)) b.fight(id, [-20, -3, 20, 39], waves, { isCalled: true });
  // Called by square_end when the last square is reached. The door 'out' needs this fight, so
  // winning the small ones does not open it.
  b.fight(
    'final',
    [-20, -3, 20, 39],
    [
      [...around('latnik', 3, 0, 18, 7), ...around('strelok', 2, 0, 30, 8)],
      [{ type: 'mega', x: 0, z: 18 }, ...around('balerina', 3, 0, 18, 7), { type: 'horist', x: 0, z: 28 }],
      [...around('frost', 2, 0, 18, 5), ...around('claw', 3, 0, 18, 7), ...around('plasch', 2, 0, 18, 9)],
    ],
    { isCalled: true },
  );
  b.trial('hand', 19, 24, [-20, -3, 20, 39], [around('pugalo', 6, 0, 18, 7)], {
    name: 'Партия левой рукой',
    rule: 'arm',
    text: 'Шестеро за минуту, и всех добивает рука: L вплотную.',
    seconds: 70,
  });
  b.door('out', -15, 39.3, south, 'box:s', {
    need: 'fight_final',
    shut: 'Партия не окончена. Дойдите до последней клетки.',
  });
  return b.def;
}

function box(): AreaDef {
  const b = new Builder();
  b.env({ ...table, fog: [0.2, 0.14, 0.16] }, 'Коробка от игры');
  b.room(-14, 0, 14, 30, 6, { wall: 'sheet', floor: 'board', gaps: { s: [gate(0)], n: [gate(0)] } });
  // The way on hangs on a chain: the fight 'losers' lets the scene 'prize' play, and having seen
  // that scene opens this door. The target 'end' is no area of this mission.
  b.door('s', 0, 0.7, north, 'board:out').door('n', 0, 29.3, south, 'end', { need: 'seen_prize' });
  rows(b, { kind: 'pawn', half: 0.8, height: 2.6 }, [
    [-9, 8],
    [9, 8],
    [-9, 22],
    [9, 22],
  ] as const);
  b.solid('bigdie', -4, 20, 0.9, 1.8, 0.4).light(0, 5, 14, warm, 2.2).breaks('crate', 12, [-12, 27], [12, 27], [12, 4]);
  b.fight(
    'losers',
    [-13, 3, 13, 28],
    [
      [...around('pes', 3, 0, 15, 6), ...around('claw', 3, 0, 15, 8)],
      [...around('latnik', 2, 0, 15, 5), ...around('balerina', 2, 0, 18, 6), ...around('strelok', 2, 0, 26, 8)],
      [{ type: 'mega', x: -5, z: 18 }, { type: 'mega', x: 5, z: 18 }, ...around('frost', 2, 0, 13, 4)],
    ],
  );
  b.scene('prize', [-13, 3, 13, 28], 'fight_losers');
  return b.def;
}

/**
 * Makes the handler for one biting square; the id is bound once, when the mission record is built.
 * The old entry of the fight has to be deleted before startFight, and it is looked up in the
 * current area, so the handler belongs to landings on the board.
 */
const square = (id: string) => (game: Game) => {
  game.msg(titles[id]!, 3);
  // The same square bites anew each time one lands on it.
  game.aState(game.areaId).fights.delete(id);
  game.startFight(id);
};

/**
 * Areas are given as functions, so each is built when it is asked for. draughts needs the common
 * look as an argument, hence the arrow around it.
 */
export const boardGame: Mission = {
  id: 'm7',
  name: 'Акт седьмой. Партия с кубиком',
  verse: 'Дверь на клетке последней. Ключ вместо фишки. Кубик сегодня не в духе.',
  par: { time: 860, style: 12500, orbs: 1450 },
  start: 'under',
  areas: { under: underneath, draughts: () => draughts(table), board, box },
  scenes: {
    rules: {
      actors: {
        tarven: ['tarven', 0, 5, north],
        a: ['hound', -2, 11, south],
        b: ['dancer', 0.4, 11.6, south],
        c: ['gunner', 2.4, 11, south, { pose: 'talk' }],
      },
      lines: [
        line('c', 'Ходим по очереди! Уже сорок лет! Чей ход?', from([-1.8, 1.6, 7.6], [1, 1.2, 11.2])),
        line('tarven', 'Моя фишка закатилась к вам! Длинная! Железная!', from([2.2, 1.6, 7.8], [0, 1.6, 5])),
        line(
          'b',
          'А, новенький! Он стоит на финише. Хотите забрать — дойдите.',
          from([-1.2, 1.6, 8.4], [0.4, 1.5, 11.6]),
        ),
        line('tarven', 'А правила?'),
        line('c', 'Правила съела собака.', from([-1.8, 1.6, 7.6], [1, 1.2, 11.2])),
        line('a', 'ГАВ. (Отличные были правила.)', from([-3, 1, 8.4], [-2, 0.8, 11])),
        line('hand', 'БРОСАЮ Я. Я У НЕГО ЛЁГКАЯ.', from([1.2, 1.3, 6.6], [0.2, 1.2, 5])),
      ],
    },
    prize: {
      actors: { tarven: ['tarven', 0, 14, north], crow: ['crow', 1.7, 17, south, { y: 0.2 }] },
      lines: [
        line('tarven', 'Финиш! Ключ! Я ВЫИГРАЛ! Сорок лет никто не выигрывал!', {
          ...from([0, 1.4, 17.4], [0, 1.6, 14]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('crow', 'КАР!', from([0.5, 0.8, 14.8], [1.7, 0.4, 17])),
        line('tarven', 'Птица. Я тебя умоляю. Я тебя, можно сказать, пою.', {
          ...from([2.4, 1.6, 17.2], [0, 1.5, 14]),
          acts: { tarven: { pose: 'stand' } },
        }),
        line(
          'crow',
          'Кар. (В правилах было: победитель отдаёт приз вороне. Собака подтвердит.)',
          from([0.5, 0.8, 14.8], [1.7, 0.4, 17]),
        ),
        line('crow', 'Кар! (Несу на колокольню. Там ему звон поставят.)', { acts: { crow: { hide: true } } }),
        line('hand', 'НА КОЛОКОЛЬНЮ. ПЕШКОМ. ВВЕРХ.', from([1.4, 1.4, 16], [0.2, 1.3, 14])),
        line('tarven', 'Нет! Сверху! У них наверху трамвайная остановка!', from([2.4, 1.6, 17.2], [0, 1.5, 14])),
      ],
    },
  },
  on: {
    ...Object.fromEntries(Object.keys(squares).map((id) => [`square_${id}`, square(id)])),
    // Unlike the handlers made by square, this one leaves the record of the fight alone, as the
    // door 'out' depends on it.
    square_end(game) {
      game.msg('Последняя клетка! Проигравшие не согласны.', 3);
      game.startFight('final');
    },
  },
};
export { toEast, toWest };
