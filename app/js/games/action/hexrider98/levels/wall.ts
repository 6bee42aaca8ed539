/*
 * Builds the mission m10, a walk from the street over the roofs and through the gatehouse to a
 * boss, and then home. The first three areas are joined by doors that open on the last fight of
 * the area before, and they share a callback that shakes the view now and then. The arena works
 * differently: the death of the boss sets a flag, and a zone handler moves the player to home.
 * There a scene plays, and its flag lets another handler clear the mission. Area keys, entry
 * names, scene ids and flags must agree across the functions and the exported record.
 */
import { Builder } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission } from '../rules/records.ts';
import { around, cold, every, fire, from, gate, line, north, rows, south, toEast, toWest, warm } from './parts.ts';

/**
 * The common light of the act. Street and gatehouse take it as it is; the others spread it and
 * override a few keys, such as a far of 80 on the roofs and 90 in the arena.
 */
const dawn: Partial<Env> = {
  fog: [0.42, 0.3, 0.32],
  far: 70,
  sun: [1.1, 0.7, 0.46],
  sunDir: [0.6, -0.55, 0.35],
  sky: [0.5, 0.46, 0.6],
  ground: [0.34, 0.26, 0.26],
  music: 'wall',
  air: 'ash',
  far2: 'town',
};

/** Somewhere behind the roofs it takes another step. */
const steps = (game: Game): void => {
  // While a boss is present the tremor stays silent, so it does not mix with the fight. The
  // callback is attached by street, roofs and gatehouse.
  if (!every(game, 9) || game.boss) return;
  game.shake = 0.55;
  game.sfx('slam');
};

function street(): AreaDef {
  const b = new Builder();
  b.env(dawn, 'Кирпичная улица').start(0, 4, north).each(steps);
  b.room(-12, 0, 12, 64, 9, { wall: 'facade', floor: 'gravel', gaps: { n: [gate(0)] } });
  for (const z of [10, 24, 38, 52]) {
    b.solid('lamppost', -9, z, 0.15, 3).light(-9, 3, z, warm, 1.2);
    b.prop('posters', 11.6, z + 4, toWest);
  }
  rows(b, { kind: 'cart', half: 0.9, height: 1.2 }, [
    [7, 14, 0.6],
    [-6, 32, 2],
    [6, 48, -0.5],
  ] as const);
  rows(b, { kind: 'bench' }, [
    [10.4, 22, toWest],
    [-10.4, 44, toEast],
  ] as const);
  b.breaks('crate', 11, [8, 16], [-7, 34], [9, 30], [-9, 58]).breaks('vase', 11, [10, 6], [-10, 6], [10, 60]);
  // The start at z 4 lies inside this rectangle, so the opening scene needs no step from the
  // player. The first fight zone begins at z 10, beyond its far edge at 8.
  b.scene('walks', [-9, 1, 9, 8]);
  b.fight(
    'bricks',
    [-11, 10, 11, 32],
    [
      [...around('pugalo', 5, 0, 20, 7), ...around('hodul', 3, 0, 24, 6)],
      [...around('latnik', 4, 0, 20, 7), ...around('strelok', 2, 0, 30, 6)],
      [...around('pes', 4, 0, 20, 7), { type: 'organ', x: 0, z: 30 }, ...around('gladius', 3, 0, 18, 5)],
    ],
  );
  b.fight(
    'square',
    [-11, 35, 11, 62],
    [
      [...around('claw', 5, 0, 48, 8)],
      [...around('balerina', 3, 0, 48, 7), ...around('frost', 3, 0, 52, 7)],
      [
        { type: 'mega', x: -5, z: 54 },
        { type: 'mega', x: 5, z: 54 },
        { type: 'horist', x: 0, z: 60 },
      ],
    ],
  );
  b.door('n', 0, 63.3, south, 'roofs:s', { need: 'fight_square' });
  return b.def;
}

/** Over the roofs, by hooks that somebody meant for washing. */
function roofs(): AreaDef {
  const b = new Builder();
  b.env({ ...dawn, far: 80 }, 'Крыши').each(steps);
  b.bounds(-16, 0, 16, 96);
  // One roof is a block 9 deep whose top is at y, so the same y must be used for what stands on
  // it. With half at 11 it is narrower than the bounds, which reach 16, and 5 on either side is
  // left open.
  const roof = (z0: number, z1: number, y: number, half = 11) =>
    b.block(-half, y - 9, z0, half, y, z1, 'facade', { top: 'roof', side: 'facade' });
  roof(0, 22, 0);
  // The slabs cover z 0 to 22, 34 to 58 and 70 to 96, which leaves two gaps of 12. Their heights
  // differ too: 0, then 1.2, then 0.4.
  roof(34, 58, 1.2);
  roof(70, 96, 0.4);
  b.wallX(0, -11, 11, 5, 'brick', [gate(0)]).wallX(96, -11, 11, 5, 'brick', [gate(0)], { y: 0.4 });
  b.door('s', 0, 0.7, north, 'street:n').door('n', 0, 95.3, south, 'gatehouse:s', { y: 0.4, need: 'fight_washing' });
  // One grip hangs over each gap, at z 30 and 66. Both are 8 from the edge one leaves and 4 from
  // the edge one reaches. Moving a roof means moving its grip.
  b.grip(0, 7, 30).grip(0, 8, 66);
  // The third number is the height of the roof underneath and has to match the slab at that z. A
  // chimney rises 2 above it and the fire glows 1 higher: at z 40 the brick spans 1.2 to 3.2 and
  // the light sits at 4.2.
  for (const [x, z, y] of [
    [-8, 8, 0],
    [8, 16, 0],
    [-7, 40, 1.2],
    [7, 52, 1.2],
    [-8, 76, 0.4],
    [8, 88, 0.4],
  ] as const)
    b.block(x - 0.8, y, z - 0.8, x + 0.8, y + 2, z + 0.8, 'brick').light(x, y + 3, z, fire, 0.9);
  b.breaks('vase', 12, [9, 4], [-9, 19], [9, 37, 1.2], [-9, 55, 1.2], [9, 92, 0.4]).item('frag_m10_a', -9, 37, 1.2);
  b.hint([-9, 14, 9, 21], 'Дальше по крюкам. Лицом к крюку и L.');
  // Both fight zones keep 0.6 inside their slab, 34.6 to 57.4 here against 34 to 58. They start
  // once the player has landed, not while he hangs over the gap.
  b.fight(
    'chimney',
    [-10.6, 34.6, 10.6, 57.4],
    [
      [...around('plasch', 4, 0, 46, 6)],
      [...around('strelok', 4, 0, 48, 8), ...around('hodul', 3, 0, 44, 5)],
      [...around('latnik', 3, 0, 46, 6), ...around('gladius', 4, 0, 46, 8)],
    ],
  );
  b.fight(
    'washing',
    [-10.6, 70.6, 10.6, 95.4],
    [
      [...around('claw', 4, 0, 82, 7), ...around('plaksa', 3, 0, 86, 5)],
      [...around('balerina', 4, 0, 82, 7)],
      [{ type: 'mega', x: 0, z: 86 }, ...around('frost', 3, 0, 82, 7), { type: 'horist', x: 0, z: 92 }],
    ],
  );
  return b.def;
}

function gatehouse(): AreaDef {
  const b = new Builder();
  b.env(dawn, 'Казармы у ворот').each(steps);
  b.room(-17, 0, 17, 44, 7, { wall: 'brick', floor: 'stone', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'roofs:n').door('n', 0, 43.3, south, 'arena:s', { need: 'fight_guard' });
  rows(b, { kind: 'stonecolumn', half: 0.6, height: 6 }, [
    [-7, 12],
    [7, 12],
    [-7, 30],
    [7, 30],
  ] as const);
  b.thing({ kind: 'cannon', x: -14, y: 0, z: 21, spin: toEast }).thing({
    kind: 'cannon',
    x: 14,
    y: 0,
    z: 23,
    spin: toWest,
  });
  // The factors push the two parts apart from a shared x of 15: the torch goes out to 16.65, close
  // to the wall at 17, and its light comes in to 14.25, clear of the brick.
  for (const z of [8, 22, 36])
    for (const x of [-15, 15])
      b.prop('torch', x * 1.11, z, x < 0 ? toEast : toWest, { y: 2.8 }).light(x * 0.95, 3.2, z, warm, 1.3);
  b.breaks('crate', 11, [-15, 5], [15, 5], [15, 41], [-15, 41]).item('frag_m10_b', 15, 14);
  b.fight(
    'guard',
    [-16, 5, 16, 42],
    [
      [...around('latnik', 6, 0, 22, 9)],
      [...around('pugalo', 5, 0, 20, 8), ...around('hodul', 3, 0, 26, 8), ...around('strelok', 2, 0, 38, 8)],
      [{ type: 'organ', x: -10, z: 36 }, { type: 'organ', x: 10, z: 36 }, ...around('claw', 4, 0, 20, 7)],
      [{ type: 'mega', x: -7, z: 30 }, { type: 'mega', x: 7, z: 30 }, ...around('plasch', 3, 0, 22, 7)],
    ],
  );
  // Three waves answer to the three parts named in the text, and forgiven is 5, so the sixth
  // mistake starts it over, as the text says. The rule is untouched, with seconds left at 0. Text
  // and numbers should be edited together.
  b.trial(
    'finale',
    -14,
    33,
    [-16, 5, 16, 42],
    [around('pugalo', 4, 0, 22, 7), around('latnik', 2, 0, 22, 6), around('claw', 3, 0, 22, 7)],
    {
      name: 'Генеральный прогон',
      rule: 'untouched',
      text: 'Три отделения, пять помарок. За шестую всё сначала.',
      seconds: 0,
      forgiven: 5,
    },
  );
  return b.def;
}

/** The heart beats at 0, 6.8, 10: what the arm throws flies there. */
function arena(): AreaDef {
  const b = new Builder();
  b.env({ ...dawn, far: 90, air: 'ash' }, 'Там, где стояла стена').start(0, -9, north);
  // The floor is wider than the bounds, 30 to either side against 16, so the ground carries on
  // under the houses. Those stand at x 22 and beyond, out of reach, as scenery.
  b.bounds(-16, -18, 16, 22).floor(-30, -18, 30, 30, 0, 'earth');
  for (const x of [-15, 15]) b.wallZ(x, -18, 14, 5, 'brick');
  b.wallX(-18, -15, 15, 5, 'brick', [gate(0)]).door('s', 0, -17.3, north, 'gatehouse:n');
  b.solid('rock', -12, -12, 0.9, 0.9)
    .solid('rock', 12, -4, 0.9, 0.9)
    .light(-10, 4, -8, warm, 1.4)
    .light(10, 4, 2, cold, 1.2);
  rows(b, { kind: 'house' }, [
    [-22, 6],
    [23, 2],
    [-24, -8],
    [24, -10],
  ] as const);
  // The boss stands at 0, 11.2 facing south, and the sits scene places its actor on the same point
  // and heading. Keep the two equal, or the wall will jump between scene and fight.
  b.boss({ type: 'morvash', x: 0, z: 11.2, face: south, zone: [-14, -16, 14, 13], cut: 'sits' });
  // The one door here leads back to the gatehouse, so this handler is the way forward. Its zone
  // covers the fighting ground, which means the player is normally inside it when bossDead_morvash
  // is set. The name start refers to the entry that home defines.
  b.on([-14, -17, 14, 13], 'homeward', (game) => game.enterArea('home', 'start'), { need: 'bossDead_morvash' });
  return b.def;
}

function home(): AreaDef {
  const b = new Builder();
  // House, door and path repeat the coordinates of the road in the first act, and the music and
  // petals return as well. A change to the house there should be made here too, if the place is to
  // be recognised.
  b.env({ ...dawn, fog: [0.6, 0.46, 0.42], air: 'petals', music: 'vineyard' }, 'Кирпичная, 7').start(0, 12, south);
  b.room(-10, 0, 10, 22, 3.4, { wall: 'hedge', floor: 'grass' });
  b.block(-2.6, -0.9, 1, 2.6, 0.04, 21, 'earth')
    .solid('house', 0, -1.4, 2.6, 8)
    .prop('homedoor', 0, 0.7)
    .light(0, 3, 3, warm, 1.6);
  rows(b, { kind: 'tree', half: 0.3, height: 3 }, [
    [-8, 5],
    [8, 9],
    [-8, 17],
  ] as const);
  b.scene('door', [-9, 1, 9, 21]);
  // This covers the same rectangle as the scene above, and the start at z 12 is inside it. The
  // need for cut_door is what keeps the order: without it the mission would be cleared before the
  // scene had played.
  b.on([-9, 1, 9, 21], 'over', (game) => game.clearMission(), { need: 'cut_door' });
  return b.def;
}

export const wall: Mission = {
  id: 'm10',
  name: 'Акт десятый. Стена пошла',
  verse: 'Дверь уходит. Ключ у нас. Город держит шляпу.',
  par: { time: 920, style: 15500, orbs: 1550 },
  start: 'street',
  areas: { street, roofs, gatehouse, arena, home },
  scenes: {
    walks: {
      actors: { tarven: ['tarven', 0, 5, north], vesta: ['vesta', 2, 9, south, { pose: 'talk' }] },
      lines: [
        line('vesta', 'Тарвен! Я вышла за хлебом, а дом УШЁЛ! С моим чайником!', from([-1.4, 1.7, 6.2], [2, 1.6, 9])),
        line('tarven', 'Я верну! Ключ при мне! Девять актов, Веста! ДЕ-ВЯТЬ!', {
          ...from([2.4, 1.6, 7.8], [0, 1.6, 5]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('vesta', 'А она куда идёт-то? Стена?', from([-1.4, 1.7, 6.2], [2, 1.6, 9])),
        line('hand', 'НАРУЖУ. ВСЕ ИДУТ НАРУЖУ.', from([1.2, 1.3, 6.6], [0.2, 1.2, 5])),
        line('vesta', 'И ТИХО ТАМ! …А, ладно. Сегодня можно громко.', from([-1.4, 1.7, 6.2], [2, 1.6, 9])),
      ],
    },
    sits: {
      actors: { tarven: ['tarven', 0, -10, north, { combat: true }], morvash: ['morvash', 0, 11.2, south] },
      lines: [
        line('morvash', 'ТРИ-И-ИСТА ЛЕТ. ВСЕ ВХО-О-ОДЯТ. ВСЕ ВЫХО-О-ОДЯТ. Я СТО-Ю.', from([7, 2, -8], [0, 6, 11])),
        line('tarven', 'Госпожа стена! У вас сзади моя дверь! Зелёная!', from([-1.8, 1.6, -6.6], [0, 1.6, -10])),
        line(
          'morvash',
          'У МЕНЯ СОРО-О-ОК ДВЕРЕЙ. И НИ ОДНА-А НЕ ДЛЯ МЕНЯ-А-А. Я ПОШЛА ИСКАТЬ СВОЮ-У-У.',
          from([0, 1.4, -4], [0, 6.6, 11]),
        ),
        line('hand', 'ТАРВЕН. ОНА КАК МЫ.', from([1.4, 1.4, -7.8], [0.2, 1.3, -10])),
        line(
          'tarven',
          'Как мы. Только в ней тысяча тонн и мой чайник. Рука! Лови всё, что летает!',
          from([-1.8, 1.6, -6.6], [0, 1.6, -10]),
        ),
      ],
    },
    door: {
      actors: {
        tarven: ['tarven', 0, 2.3, south],
        vesta: ['vesta', 2.2, 4, -2.4],
        kaldor: ['kaldor', -2.4, 4.4, 2.4, { pose: 'arms' }],
        crow: ['crow', -1, 5.6, south, { y: 0.1 }],
      },
      lines: [
        line('tarven', 'Ключ. Замок. Ля минор. …Повернул! ОН ПОВЕРНУ-У-УЛСЯ!', from([3, 1.7, 6], [0, 1.6, 2.2])),
        line('tarven', 'Толкаю… Не идёт. ТОЛКА-А-АЮ! НЕ ИДЁТ! За что?! ДЕСЯТЬ АКТОВ! ЗА ЧТО-О-О?!', {
          ...from([1.6, 1.5, 4.4], [0, 1.5, 2]),
          acts: { tarven: { pose: 'chop' } },
        }),
        line('vesta', 'Тарвен.', from([-0.4, 1.6, 5.8], [2.2, 1.6, 4])),
        line('kaldor', 'Тарвен. Там табличка. Всегда была.', from([0.2, 1.6, 6.6], [-2.4, 1.6, 4.4])),
        line('crow', 'Кар. («На себя».)', from([0.4, 0.7, 7.4], [-1, 0.3, 5.6])),
        line('tarven', '…Она…', {
          ...from([1.4, 1.6, 4.2], [0, 1.6, 2.2]),
          acts: { tarven: { pose: 'stand' } },
          seconds: 2.4,
        }),
        line('hand', 'ДВЕРЬ ОТКРЫВАЛАСЬ НАРУЖУ.', { seconds: 2.6 }),
        line('choir', 'НА-РУ-ЖУ-У-У!!!', {
          ...from([0, 2.2, 9], [0, 1.8, 0]),
          acts: { tarven: { pose: 'sing', face: north } },
        }),
        line(
          'vesta',
          'Ну заходите уже. Чайник, между прочим, вскипел. Пока ходили.',
          from([-0.4, 1.6, 5.8], [2.2, 1.6, 4]),
        ),
      ],
    },
  },
};
