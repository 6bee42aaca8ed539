/*
 * Builds four areas of the foundry mission, takes the fifth from mill, and ends with the mission
 * record and its scenes. The route runs yard, machine, bridge, mill, pouring, and the door strings
 * must match that chain in both directions. What opens the way differs: a won fight in the yard,
 * on the bridge and in the mill, three cut ropes in the machine hall, and a watched scene after
 * the boss in the last area. Flags carry this state from one step to the next.
 */
import { Builder } from '../rules/builder.ts';
import type { AreaDef, Env, Mission } from '../rules/records.ts';
import { mill } from './mill.ts';
import { around, every, fire, from, gate, line, north, rows, south, toEast, toWest } from './parts.ts';

/**
 * Common look of the mission: spread with small changes in yard, bridge and pouring, used plain in
 * machine, and passed to mill as a base.
 */
const heat: Partial<Env> = {
  fog: [0.24, 0.11, 0.09],
  far: 52,
  sun: [0.7, 0.36, 0.2],
  sunDir: [0.3, -0.85, 0.4],
  sky: [0.62, 0.48, 0.46],
  ground: [0.52, 0.32, 0.22],
  music: 'foundry',
  air: 'sparks',
  far2: 'town',
};

function yard(): AreaDef {
  const b = new Builder();
  b.env({ ...heat, fog: [0.3, 0.14, 0.14] }, 'Проходная').start(0, 5, north);
  // Only the north wall has a gap, since the mission starts in here and there is no area to go
  // back to.
  b.room(-15, 0, 15, 46, 7, { wall: 'brick', floor: 'gravel', gaps: { n: [gate(0)] } });
  rows(b, { kind: 'crates', half: 0.6, height: 1.6 }, [
    [-12, 8],
    [11, 10],
    [12, 24],
    [-11, 32],
  ] as const);
  rows(b, { kind: 'pipes', half: 0.6, height: 5 }, [
    [-14, 16],
    [14, 30],
  ] as const);
  b.solid('ladle', -7, 24, 0.8, 1.4)
    .light(-7, 2, 24, fire, 1.3)
    .solid('furnace', 8, 41, 1.6, 4, south)
    .light(8, 1.6, 38, fire, 2.2)
    .solid('gears', -9, 43, 1, 3, south);
  b.breaks('crate', 9, [-12, 10], [12, 12], [12.4, 26], [-12, 34]).breaks('rockpile', 10, [10, 36]);
  b.scene('scales', [-10, 1, 10, 9]);
  b.fight(
    'shift',
    [-14, 10, 14, 42],
    [
      [...around('pugalo', 4, 0, 24, 7), ...around('hodul', 2, 0, 30, 4)],
      [...around('strelok', 3, 0, 34, 7), ...around('claw', 3, 0, 20, 6)],
      [...around('latnik', 2, 0, 30, 5), ...around('pes', 3, 0, 22, 7)],
    ],
  );
  b.door('hall', 0, 45.3, south, 'machine:in', { need: 'fight_shift' });
  return b.def;
}

/** A machine sets a blade rolling. Three ropes hold the gate. */
function machine(): AreaDef {
  const b = new Builder();
  b.env(heat, 'Цех гироклинка');
  b.room(-18, 0, 18, 44, 9, { wall: 'brick', floor: 'iron', ceil: 'rust', gaps: { s: [gate(0)], n: [gate(0)] } });
  // No fight raises ropesCut: the step function near the end of this method adds it once all three
  // ropes are down. Winning the press fight alone does not open the gate.
  b.door('in', 0, 0.7, north, 'yard:hall').door('out', 0, 43.3, south, 'bridge:in', {
    need: 'ropesCut',
    shut: 'Ворота держат три троса. Меч их не берёт. Берёт гироклинок.',
  });
  b.thing({ kind: 'machine', x: -13, y: 0, z: 6, out: [-9, 9], r: 0.9 });
  // Undrawn body for the machine above, centred on it: x from -13.9 to -12.1 and z from 5.3 to 6.7
  // around (-13, 6).
  b.block(-13.9, 0, 5.3, -12.1, 1.6, 6.7, 'iron', { render: false });
  // The ropes are numbered 0 to 2 in the order listed, and that number becomes the flag: the rope
  // at (-14, 26) is rope1.
  for (const [at, [x, z]] of (
    [
      [14, 12],
      [-14, 26],
      [10, 36],
    ] as const
  ).entries()) {
    b.thing({ kind: 'rope', x, y: 0, z, r: 1.2, flag: `rope${at}` }).light(x, 2.5, z, fire, 1.1);
  }
  for (const z of [10, 22, 34]) b.light(0, 6, z, [1, 0.7, 0.46], 2.3);
  // Along the walls only: the blade needs the floor.
  for (const [x, z] of [
    [-16, 20],
    [16, 31],
    [-6, 41.6],
    [6, 41.6],
  ] as const)
    b.solid('stonecolumn', x, z, 0.6, 6);
  b.solid('furnace', -16.6, 38, 1.6, 4, toEast)
    .light(-12, 1.6, 38, fire, 2)
    .solid('furnace', 16.6, 24, 1.6, 4, toWest)
    .light(12, 1.6, 24, fire, 2);
  b.prop('pipes', 17, 6, 0).prop('gears', 0, 43, south, { y: 4.4 });
  b.breaks('crate', 9, [16, 4], [-16, 14], [-16, 42], [16, 42]).item('frag_m3_a', 16.5, 16);
  b.fight(
    'press',
    [-17.4, 8, 17.4, 43],
    [
      [...around('pugalo', 6, 0, 24, 9)],
      [...around('claw', 3, 0, 22, 8), ...around('strelok', 3, 0, 34, 8)],
      [{ type: 'mega', x: 0, z: 34 }, ...around('hodul', 4, 0, 22, 8)],
    ],
  );
  b.hint(
    [-17, 1, 17, 7],
    'Подойдите к машине: она выкатит клинок. Ударьте по нему так, чтобы покатился в светящийся трос.',
    'seen_scales',
  );
  // Adding ropesCut again on later steps changes nothing. The list 0, 1, 2 is written by hand, so
  // a fourth rope would need its number here, or the gate would open without it.
  b.each((game) => {
    if ([0, 1, 2].every((at) => game.flags.has(`rope${at}`))) game.flags.add('ropesCut');
  });
  // The text speaks of thirteen and of one minute, which are the 8 + 5 spawns and the 60 seconds
  // given here. Change them together.
  b.trial('carousel', 15.5, 20, [-17.4, 8, 17.4, 43], [around('pugalo', 8, 0, 25, 9), around('hodul', 5, 0, 25, 9)], {
    name: 'Перевыполнение',
    rule: 'time',
    text: 'Тринадцать за смену. Смена: минута. Гироклинок тоже считается.',
    seconds: 60,
  });
  return b.def;
}

function bridge(): AreaDef {
  const b = new Builder();
  b.env({ ...heat, fog: [0.28, 0.09, 0.05] }, 'Мост над плавкой');
  // The bounds are wider than the walkway and no rail is built, so its sides are open to the lava,
  // whose surface lies at -8.
  b.bounds(-16, 0, 16, 70).block(-16, -9, 0, 16, -8, 70, 'lava');
  for (const z of [10, 30, 50]) b.light(0, -5, z, fire, 3);
  // Five slabs meet edge to edge at z 16, 26, 44 and 54, so there is no gap to jump. The narrow
  // ones are 6 wide, the two that hold the fights 18 and 20.
  b.floor(-7, 0, 7, 16, 0, 'grate')
    .floor(-3, 16, 3, 26, 0, 'grate')
    .floor(-9, 26, 9, 44, 0, 'iron')
    .floor(-3, 44, 3, 54, 0, 'grate')
    .floor(-10, 54, 10, 70, 0, 'iron');
  b.wallX(0, -7, 7, 7, 'brick', [gate(0)]).wallX(70, -10, 10, 7, 'brick', [gate(0)]);
  b.door('in', 0, 0.7, north, 'machine:out').door('out', 0, 69.3, south, 'mill:s', { need: 'fight_catwalk' });
  for (const [x, z] of [
    [-6, 3],
    [6, 3],
    [-8, 30],
    [8, 40],
  ] as const)
    b.solid('pipes', x, z, 0.6, 5);
  b.solid('crane', 8, 60, 0.3, 8, -1.4).breaks('crate', 10, [-8, 42], [8, 28], [-9, 68]);
  // The zone stays 0.4 inside its slab, which runs from 26 to 44 in z, so the fight is held on the
  // wide part and off the narrow walks.
  b.fight(
    'rail',
    [-8.6, 26.4, 8.6, 43.6],
    [
      [...around('hodul', 3, 0, 35, 5), { type: 'plasch', x: 0, z: 41 }],
      [...around('plasch', 3, 0, 35, 6)],
      [...around('latnik', 3, 0, 36, 5), ...around('strelok', 2, 0, 42, 5)],
    ],
  );
  b.fight(
    'catwalk',
    [-9.6, 54.4, 9.6, 69.4],
    [
      [...around('claw', 4, 0, 62, 5)],
      [{ type: 'mega', x: 0, z: 65 }, ...around('pugalo', 4, 0, 60, 5)],
      [...around('latnik', 2, 0, 62, 5), ...around('frost', 2, 0, 66, 4)],
    ],
  );
  b.item('frag_m3_b', -9, 68);
  b.hint([-6, 1, 6, 8], 'Внизу плавка. Плащи надувает жаром: сорвите их заряженной пулей или облаком Ravok.');
  return b.def;
}

function pouring(): AreaDef {
  const b = new Builder();
  b.env({ ...heat, far: 60 }, 'Плавильня');
  b.room(-20, 0, 20, 42, 12, { wall: 'brick', floor: 'rockfloor', ceil: 'rust', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('in', 0, 0.7, north, 'mill:n').door('out', 0, 41.3, south, 'end', { need: 'seen_recast' });
  for (const [x, z, rot] of [
    [-17, 10, toEast],
    [17, 10, toWest],
    [-17, 30, toEast],
    [17, 30, toWest],
  ] as const)
    b.solid('furnace', x, z, 1.6, 4, rot).light(x * 0.82, 2, z, fire, 2.4);
  b.solid('ladle', -11, 38, 0.8, 1.4)
    .solid('ladle', 11, 38, 0.8, 1.4)
    .light(0, 6, 11, [1, 0.66, 0.42], 2.6)
    .light(0, 6, 21, [1, 0.72, 0.5], 2.8)
    .light(0, 6, 32, [1, 0.66, 0.42], 2.6);
  // Three names hang together here: ladle is the scene tied to the boss, bossDead_pyrrak admits
  // the recast scene, and seen_recast on the out door waits for that one.
  b.boss({ type: 'pyrrak', x: 0, z: 32, face: south, zone: [-18.6, 2, 18.6, 40], cut: 'ladle' });
  b.scene('recast', [-18, 1, 18, 41], 'bossDead_pyrrak');
  // The furnaces cough: sparks, and a heart or two for whoever is in need.
  b.each((game) => {
    const { boss, player } = game;
    // Stops once the boss is won and does nothing while there is none. The drop falls at x -10 or
    // 10, and the last number is larger for a player in need: 12 at 50 hp, 25 at 49.
    if (boss && !boss.won && every(game, 22))
      game.dropOrbs(game.rng.sign() * 10, 3, 20, 1, 'green', player.hp < 50 ? 25 : 12);
  });
  return b.def;
}

/**
 * mill is wrapped in a function because it wants heat as its base. The scene keys scales, ladle
 * and recast are the ids used above; the ladle scene is not linked to the solids of that name.
 */
export const foundry: Mission = {
  id: 'm3',
  name: 'Акт третий. Литейная без сна',
  verse: 'Дверь холодна. Ключ раскалён. Ковш просил не трогать.',
  par: { time: 760, style: 11500, orbs: 1250 },
  start: 'yard',
  areas: { yard, machine, bridge, mill: () => mill(heat), pouring },
  scenes: {
    scales: {
      actors: { tarven: ['tarven', 0, 6, north], weigh: ['gunner', 1.6, 11, south, { pose: 'talk' }] },
      lines: [
        line(
          'weigh',
          'Металлолом налево, ложки направо, ключи в плавку. У вас что?',
          from([-1.6, 1.6, 8.2], [1.6, 1.5, 11]),
        ),
        line('tarven', 'У меня ДО-О-ОМ! Закрытый! А ключ у ВА-АС!', {
          ...from([2.2, 1.6, 8.6], [0, 1.6, 6]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line(
          'weigh',
          'Ворона сдавала? Проходная помнит. Тридцать граммов, ля минор, с запахом супа.',
          from([-1.6, 1.6, 8.2], [1.6, 1.5, 11]),
        ),
        line('weigh', 'Он уже у Пиррака. Пиррак льёт из ключей один большой ключ. От всего.'),
        line('tarven', 'От ВСЕГО? …Рука, не смотри на меня так.', {
          ...from([2.2, 1.6, 8.6], [0, 1.6, 6]),
          acts: { tarven: { pose: 'stand' } },
        }),
        line('hand', 'Я ДУМАЮ О ХОЛОДИЛЬНИКЕ.'),
      ],
    },
    ladle: {
      actors: { tarven: ['tarven', 0, 8, north, { combat: true }], pyrrak: ['pyrrak', 0, 28, south, { pose: 'sing' }] },
      lines: [
        line('pyrrak', 'КУ-У-УЙ! ЖЕЛЕ-Е-ЕЗО! ПОКА-А Я ГОРЯ-АЧ!', from([5, 1.4, 19], [0, 2.8, 28])),
        line('tarven', 'Маэстро! В вашем рагу мой ключ!', from([-1.8, 1.6, 11.4], [0, 1.6, 8])),
        line(
          'pyrrak',
          'ТУТ ТЫ-ЫСЯЧА КЛЮЧЕЙ! ТЫ-ЫСЯЧА ДВЕРЕЙ! И НИ ОДНА-А НЕ ПУСКАЛА МЕНЯ-А! Я СЛИШКОМ ШИРО-О-ОК!',
          from([5, 1.4, 19], [0, 2.8, 28]),
        ),
        line('hand', 'ЕМУ ТОЖЕ НЕ ОТКРЫВАЮТ.', from([-1.8, 1.6, 11.4], [0, 1.6, 8])),
        line('pyrrak', 'И НЕ ТРО-ОГАЙТЕ КОВШ! ОН ГОРЯ-АЧИЙ! Я ПРОВЕРЯ-АЛ!', from([3, 1, 22], [0, 3, 28])),
      ],
    },
    recast: {
      actors: { tarven: ['tarven', 0, 20, north, { pose: 'talk' }], crow: ['crow', 2, 23, south, { y: 0.2 }] },
      lines: [
        line(
          'tarven',
          'Он остывает. И в форме: ключ! Один на всех! Красивый! Мой! …Почему он длиной с весло?',
          from([2.6, 1.6, 23.4], [0, 1.5, 20]),
        ),
        line('hand', 'ВИДИМО, ОТ БОЛЬШОЙ ДВЕРИ.'),
        line('crow', 'КАР!', from([0.6, 0.8, 21], [2, 0.4, 23])),
        line('tarven', 'НЕТ. Птичка. Он же тяжёлый. Ты его не… она его подняла. ОНА ЕГО ПОДНЯЛА-А-А!', {
          ...from([0, 1.2, 23.4], [0, 1.6, 20]),
          acts: { tarven: { pose: 'sing' }, crow: { hide: true } },
        }),
        line('choir', '(из печи) НА-РУ-ЖУ-У… В ЛЕ-Е-ЕС…', from([0, 1.8, 15], [0, 2, 30])),
      ],
    },
  },
};
