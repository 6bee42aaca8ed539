/*
 * Lays out one mission as a set of functions that each fill a Builder and return its def, then
 * joins them in the quarry record. Doors name their counterpart as area:door, and flags in
 * game.flags carry progress from area to area: fights open doors, while lamps thin the fog and
 * together open the way to the altar. The route runs from ramp into pit, out to the two drifts and
 * back, then through altar and crusher to nest. The altar's scene is tied to inherit, which gives
 * the player a second form.
 */
import { Builder } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission } from '../rules/records.ts';
import { crusher } from './crusher.ts';
import { around, cold, from, gate, line, north, rows, south, toEast, toWest, violet, warm } from './parts.ts';

/** One sees as far as one's arm reaches, until somebody lights the lamps. */
const fog: Partial<Env> = {
  fog: [0.52, 0.56, 0.6],
  far: 17,
  sun: [0.5, 0.52, 0.56],
  sunDir: [0.3, -0.9, 0.2],
  sky: [0.6, 0.64, 0.7],
  ground: [0.36, 0.36, 0.38],
  music: 'quarry',
  air: 'dust',
  far2: 'peaks',
};
/** Each lamp pushes the fog back a little. */
const lamps = ['lampRamp', 'lampPit', 'lampWest', 'lampEast'];
/**
 * Hooked into ramp and pit only. A lamp lit in a drift therefore sets its flag at once, but
 * neither the fog nor lampsLit answers until the player is back in one of those two areas.
 */
const clearUp = (game: Game) => {
  const lit = lamps.filter((flag) => game.flags.has(flag)).length;
  // No lamp gives 17, two give 41 and all four give 65.
  const wanted = 17 + lit * 12;
  // Goes 2 percent of the remaining way per call, so the view opens gently: from 17 towards 29 the
  // first step is 0.24, and about half the distance is still left after 35 calls.
  game.env.far += (wanted - game.env.far) * 0.02;
  // The altar door in pit waits for this one flag instead of checking four.
  if (lit === lamps.length) game.flags.add('lampsLit');
};

/**
 * The way down into the quarry: a straight lane with two fights, of which the second holds the
 * exit shut.
 */
function ramp(): AreaDef {
  const b = new Builder();
  // The spread gives this area a top-level object of its own, so a new value for far in it cannot
  // leak into the shared fog.
  b.env({ ...fog }, 'Съезд')
    .start(0, 4, north)
    .each(clearUp);
  b.room(-12, 0, 12, 60, 7, { wall: 'cliff', floor: 'gravel', gaps: { n: [gate(0)] } });
  // These ledges narrow the 24 wide room to a lane from x -8 to 8. The zones of the scene, the
  // hint and both fights span exactly that width, so nobody walks down the lane without crossing
  // them.
  b.block(-12, 0, 0, -8, 2.4, 60, 'cliff').block(8, 0, 0, 12, 2.4, 60, 'cliff');
  b.solid('cart', -5, 12, 0.9, 1.2, 0.4)
    .solid('crane', 6, 30, 0.3, 8, -1.2)
    .solid('rock', 4, 16, 0.9, 0.9)
    .solid('rock', -5, 34, 0.9, 0.9);
  rows(b, { kind: 'barrel', half: 0.4, height: 1 }, [
    [-7, 20],
    [-6.2, 21],
    [7, 44],
  ] as const);
  b.breaks('rockpile', 10, [6, 8], [-6, 27], [5, 39]).breaks('crate', 7, [-6.6, 13], [6.6, 22], [-4, 52]);
  b.scene('caw', [-8, 1, 8, 9]);
  // Stands in the pause between the fights, which end at z 29 and begin again at z 34. The switch
  // must bear a name from lamps, or clearUp would not count it.
  b.switch('lampRamp', 0, 31).solid('lamppost', 0, 32, 0.15, 3).light(0, 3, 31, warm, 1.2);
  b.hint([-8, 10, 8, 14], 'Туман густой, как кисель вчерашний. Рычаги зажигают фонари: ударьте.');
  // Each inner list is one wave. Since around starts half a step in, four at radius 5 stand on the
  // diagonals, the first near (3.5, 25.5), and not on the axes.
  b.fight(
    'mist',
    [-8, 15, 8, 29],
    [
      around('pugalo', 4, 0, 22, 5),
      [...around('hodul', 2, 0, 22, 4), ...around('strelok', 2, 0, 26, 4)],
      [...around('pugalo', 3, 0, 22, 5), ...around('pes', 2, 0, 24, 4)],
    ],
  );
  b.fight(
    'cart',
    [-8, 34, 8, 56],
    [
      around('pes', 3, 0, 46, 5),
      [...around('hodul', 3, 0, 44, 5), { type: 'strelok', x: 0, z: 53 }],
      [{ type: 'latnik', x: 0, z: 50 }, ...around('pugalo', 3, 0, 44, 5)],
    ],
  );
  // The flag is fight_ plus the name of the fight, so renaming cart would lock this door. The mist
  // fight is not asked for. The target is the door called north in pit, which in turn leads back
  // to ramp:pit.
  b.door('pit', 0, 59.2, south, 'pit:north', { need: 'fight_cart' });
  return b.def;
}

/**
 * The hub of the mission. Its fight frees the two drifts, and the lamps found there free the
 * altar.
 */
function pit(): AreaDef {
  const b = new Builder();
  b.env({ ...fog }, 'Котлован').each(clearUp);
  // North is +z. Gaps and doors are placed separately and have to agree: gate(30) opens z 28.3 to
  // 31.7, and the west and east doors stand at z 30.
  b.room(-26, 0, 26, 46, 12, {
    wall: 'cliff',
    floor: 'rockfloor',
    gaps: { s: [gate(0)], w: [gate(30)], e: [gate(30)], n: [gate(0)] },
  });
  b.door('north', 0, 0.7, north, 'ramp:pit');
  // Two shelves of stone, and stairs that somebody has cut in a good mood.
  b.block(-26, 0, 36, 26, 2.4, 46, 'cliff').stairs(-3, 30, 3, 36, 0, 2.4, 'n');
  // A shelf 1.8 high, with stairs that climb westwards from x -14 to -18. Things put on it must
  // carry that height themselves, as two of the rock piles and the trial below do.
  b.block(-26, 0, 0, -18, 1.8, 20, 'cliff').stairs(-18, 6, -14, 12, 0, 1.8, 'w');
  b.block(18, 0, 0, 26, 1.8, 20, 'cliff').stairs(14, 6, 18, 12, 0, 1.8, 'e');
  b.solid('varnholdStatue', 0, 20, 1.1, 4, south).solid('crane', -10, 24, 0.3, 8, 1);
  rows(b, { kind: 'rock', half: 0.9, height: 0.9 }, [
    [8, 9],
    [-9, 14],
    [11, 26],
    [-12, 33],
  ] as const);
  // On the north shelf, so switch and post both take its height of 2.4, and the light hangs 3.1
  // above the stone.
  b.switch('lampPit', 0, 41, 2.4).solid('lamppost', 1.4, 41.6, 0.15, 3, 0, { y: 2.4 }).light(0, 5.5, 41, warm, 1.3);
  b.breaks('rockpile', 12, [-22, 6, 1.8], [22, 6, 1.8], [-20, 16, 1.8], [14, 40, 2.4], [-14, 40, 2.4]).breaks(
    'crate',
    8,
    [8, 32],
    [-7, 6],
  );
  b.item('frag_m2_a', 23, 17, 1.8);
  // The zone stops at z 34, before the north shelf begins at z 36. Behind the doors that wait for
  // fight_dig hang two of the four lamps, so the altar depends on this fight too.
  b.fight(
    'dig',
    [-17, 4, 17, 34],
    [
      [...around('pugalo', 5, 0, 20, 8), ...around('strelok', 2, 0, 30, 5)],
      [...around('latnik', 2, 0, 18, 6), ...around('hodul', 3, 0, 24, 7)],
      [...around('pes', 4, 0, 20, 9), { type: 'mega', x: 0, z: 28 }],
    ],
  );
  b.door('west', -25.3, 30, toEast, 'west:in', { need: 'fight_dig' });
  b.door('east', 25.3, 30, toWest, 'east:in', { need: 'fight_dig' });
  // The flag comes from clearUp and not from a switch or a fight. The y lifts the door onto the
  // north shelf.
  b.door('altar', 0, 45.3, south, 'altar:in', {
    y: 2.4,
    need: 'lampsLit',
    shut: 'Проход темнее тьмы. Горят не все фонари: загляните в штреки слева и справа.',
  });
  // Begun from the west shelf, hence the closing 1.8, but fought below: six at radius 10 around
  // (0, 19) stand between z 10.3 and 27.7, inside the zone.
  b.trial(
    'silence',
    -22,
    12,
    [-25, 4, 17, 34],
    [around('strelok', 6, 0, 19, 10)],
    {
      name: 'Расстрельная репетиция',
      rule: 'gun',
      text: 'Шестеро суфлёров, и ни одного мечом. Их пули летят обратно, если встретить их клинком.',
      seconds: 80,
    },
    1.8,
  );
  return b.def;
}

/**
 * One plan for both side galleries, each a dead end with its own foes, lamp and find. The id must
 * equal the name of the door in pit, because the way back is put together from it.
 */
function drift(id: 'west' | 'east'): AreaDef {
  const b = new Builder();
  const isWest = id === 'west';
  // No hook widens the view here, so the lamps leave far at 24.
  b.env(
    { ...fog, fog: [0.16, 0.17, 0.2], far: 24, sky: [0.32, 0.34, 0.4], sun: [0.1, 0.1, 0.1], ground: [0.2, 0.19, 0.2] },
    isWest ? 'Левый штрек' : 'Правый штрек',
  );
  b.room(-7, 0, 7, 44, 5, { wall: 'cliff', floor: 'rockfloor', ceil: 'cliff', gaps: { s: [gate(0)] } });
  b.door('in', 0, 0.7, north, `pit:${id}`);
  // Timber frames, 9 apart. The posts fill x 5.4 to 5.8 on either side, and the beam ends flush
  // with their outer faces, its top at 4.7 under a ceiling of 5.
  for (const z of [8, 17, 26, 35]) {
    for (const x of [-5.6, 5.6]) b.block(x - 0.2, 0, z - 0.2, x + 0.2, 5, z + 0.2, 'wood');
    b.block(-5.8, 4.3, z - 0.25, 5.8, 4.7, z + 0.25, 'wood')
      .prop('torch', isWest ? -5.3 : 5.3, z, isWest ? toEast : toWest, { y: 2.4 })
      .light(isWest ? -4.4 : 4.4, 3, z, warm, 1.1);
  }
  rows(b, { kind: 'barrel', half: 0.4, height: 1 }, [
    [-5, 12],
    [5, 22],
    [4.4, 23],
  ] as const);
  b.solid('cart', 0, 40, 0.9, 1.2, 0.2)
    .breaks('rockpile', 10, [-5, 30], [5, 12], [5.4, 41])
    .breaks('crate', 8, [-5, 41], [-4, 20]);
  const lamp = isWest ? 'lampWest' : 'lampEast';
  // Within the zone of the deep fight, though no door asks for that fight.
  b.switch(lamp, 4.5, 37);
  b.fight(
    'prop',
    [-6.4, 6, 6.4, 22],
    isWest
      ? [around('pes', 3, 0, 15, 4), [...around('pugalo', 4, 0, 14, 4), { type: 'claw', x: 0, z: 20 }]]
      : [around('hodul', 4, 0, 14, 4), [...around('strelok', 2, 0, 19, 3), ...around('claw', 2, 0, 12, 3)]],
  );
  b.fight(
    'deep',
    [-6.4, 25, 6.4, 43],
    isWest
      ? [[{ type: 'latnik', x: 0, z: 38 }, ...around('pugalo', 3, 0, 33, 4)], around('claw', 3, 0, 34, 4)]
      : [[{ type: 'mega', x: 0, z: 38 }], [...around('latnik', 2, 0, 34, 4), ...around('pes', 2, 0, 36, 3)]],
  );
  // The pit holds frag_m2_a, so west yields b and east c, and no id occurs twice.
  b.item(`frag_m2_${isWest ? 'b' : 'c'}`, -5.4, 42);
  return b.def;
}

/** Here the arm is promised something, and the grips wake up. */
function altar(): AreaDef {
  const b = new Builder();
  b.env(
    {
      ...fog,
      fog: [0.1, 0.07, 0.16],
      far: 44,
      sky: [0.34, 0.28, 0.52],
      ground: [0.18, 0.14, 0.24],
      sun: [0.1, 0.08, 0.16],
    },
    'Наследство',
  );
  // Built from loose floors and walls, because the ground breaks off at z 24 and resumes at z 50.
  // The bounds have to cover both halves and the gap between them.
  b.bounds(-16, 0, 16, 74);
  b.floor(-12, 0, 12, 24, 0, 'darkstone')
    .wallX(0, -12, 12, 8, 'cliff', [gate(0)])
    .wallZ(-12, 0, 24, 8, 'cliff')
    .wallZ(12, 0, 24, 8, 'cliff');
  b.door('in', 0, 0.7, north, 'pit:altar');
  b.solid('varnholdStatue', 0, 17, 1.1, 4, south).light(0, 3, 14.6, violet, 2.2);
  for (const x of [-6, 6])
    for (const z of [7, 15])
      b.solid('stonecolumn', x, z, 0.6, 6)
        .prop('torch', x, z - 0.7, south, { y: 2.4 })
        .light(x, 3, z - 1.2, violet, 0.9);
  b.scene('legacy', [-7, 8, 7, 16]);
  // A chasm, with three hooks over it.
  b.floor(-4, 33.4, 4, 43.6, 0.5, 'cliff').grip(0, 6.5, 31).grip(0, 6.8, 47.4);
  // The far bank. The first grip, at z 31, hangs over the 9.4 wide gap before the island, the
  // second, at z 47.4, over the 6.4 wide one before this floor.
  b.floor(-13, 50, 13, 73, 0, 'darkstone')
    .wallX(73, -13, 13, 8, 'cliff', [gate(0)])
    .wallZ(-13, 50, 73, 8, 'cliff')
    .wallZ(13, 50, 73, 8, 'cliff');
  b.breaks('rockpile', 12, [-10, 5], [10, 5], [-11, 71], [11, 71]).breaks('vase', 10, [2, 39, 0.5]);
  // The last argument holds the hint back until inherit has set that flag. Its zone ends at z 23,
  // one step before the edge.
  b.hint([-11, 17, 11, 23], 'Крюки проснулись. Встаньте лицом к крюку и позовите руку: L.', 'evilLegacy');
  for (const x of [-9, 9]) b.solid('lamppost', x, 60, 0.15, 3).light(x, 3, 60, cold, 1.2);
  b.fight(
    'heirs',
    [-12.4, 51, 12.4, 72.4],
    [
      [...around('claw', 3, 0, 62, 6), ...around('strelok', 2, 0, 70, 5)],
      [...around('latnik', 3, 0, 62, 6), { type: 'plasch', x: 0, z: 68 }],
      [{ type: 'mega', x: -5, z: 66 }, { type: 'mega', x: 5, z: 66 }, ...around('pes', 2, 0, 58, 4)],
    ],
  );
  b.door('out', 0, 72.3, south, 'crusher:s', { need: 'fight_heirs' });
  return b.def;
}

function nest(): AreaDef {
  const b = new Builder();
  b.env({ ...fog, far: 60, fog: [0.6, 0.56, 0.58], sun: [1.1, 0.9, 0.72], sky: [0.56, 0.58, 0.72] }, 'Гнездо');
  b.room(-11, 0, 11, 26, 3, { wall: 'cliff', floor: 'gravel', gaps: { s: [gate(0)], n: [gate(0)] } });
  // The way out needs the scene, not a fight: seen_nest belongs to the scene placed below, whose
  // zone lies across the path between the two doors.
  b.door('in', 0, 0.7, north, 'crusher:n').door('out', 0, 25.3, south, 'end', { need: 'seen_nest' });
  b.solid('deadtree', 0, 18, 0.4, 4).solid('rock', -6, 12, 0.9, 0.9).solid('rock', 7, 20, 0.9, 0.9);
  b.breaks('rockpile', 14, [-8, 22], [8, 6]).scene('nest', [-9, 8, 9, 22]);
  return b.def;
}

/**
 * The keys of areas are the names used in door targets, and the keys of scenes those given to
 * b.scene. Areas are functions, so drift and crusher are wrapped to bind their arguments without
 * being built yet.
 */
export const quarry: Mission = {
  id: 'm2',
  name: 'Акт второй. Каменоломня в тумане',
  verse: 'Дверь не видна. Рука не видна. Видна ворона. Нет, это нос.',
  par: { time: 840, style: 14000, orbs: 1400 },
  start: 'ramp',
  areas: { ramp, pit, west: () => drift('west'), east: () => drift('east'), altar, crusher: () => crusher(fog), nest },
  scenes: {
    caw: {
      actors: { tarven: ['tarven', 0, 6, north], crow: ['crow', 1, 11, south, { y: 0.4 }] },
      lines: [
        line(
          'tarven',
          'ТУМА-АН! Где кончаюсь я и начинается каменоломня? Рука, ты здесь?',
          from([2.4, 1.7, 9], [0, 1.6, 6]),
        ),
        line('hand', 'Я ДЕРЖУ ТЕБЯ ЗА ШАРФ.'),
        line('tarven', 'А я думал, это судьба.'),
        line(
          'crow',
          'Кар! (Ключ при ней. Летит вниз, в котлован. Насмешливо, на три четверти.)',
          from([-0.6, 0.9, 8.6], [1, 0.7, 11]),
        ),
        line('tarven', 'Она поёт на три четверти! С МОИМ КЛЮЧОМ!', {
          ...from([2.4, 1.7, 9], [0, 1.6, 6]),
          acts: { tarven: { pose: 'sing' }, crow: { hide: true } },
        }),
      ],
    },
    legacy: {
      actors: { tarven: ['tarven', 0, 12, north, { pose: 'talk' }] },
      lines: [
        line('idol', 'Левая. Ты меня слышишь, левая?', from([0, 1.4, 9], [0, 3.6, 17])),
        line('hand', 'Я НА СМЕНЕ.', from([1.8, 1.5, 14], [0.2, 1.3, 12])),
        line(
          'idol',
          'Бабушка твоя держала этот карьер. Вот этой вот. То есть тобой. Наследство: крюки, все. И второй голос.',
          from([0, 1.4, 9], [0, 3.6, 17]),
        ),
        line('tarven', 'Стойте! Какая бабушка? У неё была бабушка?', {
          ...from([1.8, 1.5, 14], [0, 1.6, 12]),
          acts: { tarven: { pose: 'shrug' } },
        }),
        line('hand', 'У ВСЕХ ЕСТЬ БАБУШКА, ТАРВЕН. ПОЁМ?'),
        line('idol', 'RAVOK! Бас! Со второй октавы! И-И-И…', from([0, 1.4, 9], [0, 3.6, 17])),
        line('tarven', 'НА-РУ-ЖУ-У! …Ой. Это я? Это мы? Какой низ! ДВЕРИ ДРОЖАТ!', {
          ...from([0, 0.8, 14.6], [0, 1.7, 12]),
          acts: { tarven: { pose: 'sing' } },
        }),
      ],
    },
    nest: {
      actors: { tarven: ['tarven', 0, 13, north], crow: ['crow', 0.3, 17.3, south, { y: 3.5 }] },
      lines: [
        line(
          'tarven',
          'Гнездо! Блестящее! Ложки, пуговицы, чья-то медаль «За тишину»… а ключ?',
          from([2.2, 1.5, 15.6], [0, 1.6, 13]),
        ),
        line('crow', 'Кар. (Сдала. В литейную. На вес. Хорошо дали.)', from([-1, 3.2, 14], [0.3, 3.7, 17.3])),
        line('tarven', 'В ЛИ-ТЕЙ-НУЮ?! Моя дверь! Мой ля минор! На ВЕС?!', {
          ...from([0, 1, 15.6], [0, 1.7, 13]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('hand', 'ОНА ЧЕСТНАЯ ПТИЦА. ПОКАЗАЛА КВИТАНЦИЮ.'),
      ],
    },
  },
  on: { cut_legacy: inherit },
};

/** The promise of the idol: hooks answer, and the second voice wakes. */
function inherit(game: Game): void {
  // Releases the hint about the hooks at the edge of the chasm.
  game.flags.add('evilLegacy');
  game.save.ravok = true;
  // Fills the gauge to its maximum, whatever it held before.
  game.player.ravok = game.ravokMax;
  game.hintMsg('Шкала под здоровьем теперь поёт: Q включает облик Ravok. Вдвоём громче.');
}
