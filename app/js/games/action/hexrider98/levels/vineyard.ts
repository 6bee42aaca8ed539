/*
 * Builds the mission m1: a set of area functions, the scenes they trigger, and the exported record
 * that ties them together. The area functions here fill a Builder and return its def. Door targets
 * are written as area:entry and chain road, terraces, court, press, cellar, nave and crypt, with a
 * way back beside the way on. Progress travels through flags: a fight, scene or lever gets an id,
 * and doors, hints and later fights wait for names such as fight_lane, cut_home or seen_keyless.
 * An id is therefore spelled in several places, and these must change together. After the fights
 * listed under on, taste may drop orbs for a weakened player.
 */
import { Builder } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission } from '../rules/records.ts';
import { cellar } from './cellar.ts';
import { around, every, from, gate, line, north, rows, south, warm } from './parts.ts';

/** An evening that wants to become a night: gold from one side, blue from above. */
const dusk: Partial<Env> = {
  fog: [0.52, 0.34, 0.35],
  far: 58,
  sun: [1.5, 0.9, 0.5],
  sunDir: [0.55, -0.7, 0.4],
  sky: [0.56, 0.5, 0.68],
  ground: [0.42, 0.3, 0.27],
  music: 'vineyard',
  air: 'petals',
  far2: 'hills',
};

/**
 * The lane runs along z from the house near 0 to the gate at 57.2. Flags set the order at its two
 * ends: scare waits for cut_home, and the gate waits for fight_lane. The lane fight names no need,
 * so its own zone, which begins at z 38, decides when it starts.
 */
function road(): AreaDef {
  const b = new Builder();
  b.env(dusk, 'Дорога от дома').start(0, 12, south);
  // This entry shares the spot of start, x 0 and z 12, but looks north along the road instead of
  // south at the door. The callback at the end of road switches the checkpoint to it once the home
  // scene has played.
  b.def.spawns.away = { x: 0, z: 12, y: 0, face: north };
  b.room(-10, 0, 10, 58, 3.4, { wall: 'hedge', floor: 'grass', gaps: { n: [gate(0)] } });
  // The path is a slab sunk into the ground whose top stands 0.04 above the grass at 0. Two
  // surfaces at exactly the same height would flicker where they overlap.
  b.block(-2.6, -0.9, 1, 2.6, 0.04, 57, 'earth');
  // Home. The door does not open.
  b.solid('house', 0, -1.4, 2.6, 8).prop('homedoor', 0, 0.7).prop('posters', 2.1, 0.72);
  b.light(0, 3, 3, warm, 1.4).solid('lamppost', 3.4, 3.4, 0.15, 3);
  // The balcony from which everything is heard.
  b.block(0.4, 4.4, 0.5, 2.5, 4.55, 1.7, 'wood')
    .block(0.4, 5.15, 1.6, 2.5, 5.25, 1.7, 'wood')
    .light(1.4, 6.2, 2.4, warm, 1);
  // The posts begin at 4.5, inside the balcony slab that ends at 4.55, and stop at 5.2, inside the
  // rail that spans 5.15 to 5.25. The small overlaps keep gaps from showing if the heights stay in
  // step.
  for (const x of [0.45, 0.95, 1.45, 1.95, 2.45]) b.block(x - 0.04, 4.5, 1.61, x + 0.04, 5.2, 1.69, 'wood');
  for (const z of [9, 14, 27, 32, 37])
    rows(b, { kind: 'vines' }, [
      [-6.6, z],
      [6.6, z],
    ] as const);
  // Undrawn blocks give the vines above a solid body 1.4 high. They repeat the same z list and the
  // same x of 6.6 to either side, so a row that moves must move in both loops. At x -6.6 a block
  // covers -8.8 to -4.4, which leaves the middle from -4.4 to 4.4 open to walk.
  for (const z of [9, 14, 27, 32, 37])
    for (const x of [-6.6, 6.6]) b.block(x - 2.2, 0, z - 0.2, x + 2.2, 1.4, z + 0.2, 'stone', { render: false });
  rows(b, { kind: 'tree', half: 0.3, height: 3 }, [
    [-8.6, 4],
    [8.4, 20],
    [-8.6, 22],
    [8.6, 44],
    [-8.4, 50],
    [7.8, 54],
  ] as const);
  b.solid('cart', 6, 47, 0.9, 1.2, 0.7);
  b.breaks('vase', 6, [-4, 13], [4, 13], [-4.4, 14]);
  b.breaks('crate', 8, [6.5, 42], [-7, 44], [-6.2, 45]);
  // Rectangles here read as x0, z0, x1, z1. The start point at z 12 lies inside this one, so the
  // way to the door is told at once. The jug hint covers nearly the same ground but waits for
  // cut_home, so the advice changes after the scene.
  b.hint([-9, 8, 9, 15], 'Дом. Наконец-то дом. Подойдите к зелёной двери: W и стрелки.');
  b.scene('home', [-5, 1, 5, 5.4]);
  b.hint([-9, 6, 9, 15], 'Разбейте кувшин: J или левая кнопка мыши. Соседи не обидятся, кувшины их.', 'cut_home');
  // Without the need, a player who walked off before visiting the door would meet the first foes
  // too early. The zone opens at 15.5, just past the jug hint, which ends at 15.
  b.fight(
    'scare',
    [-9.5, 15.5, 9.5, 26],
    [around('pugalo', 2, 0, 22, 3, { hp: 0.55 }), around('pugalo', 3, 0, 21, 4, { hp: 0.7 })],
    { need: 'cut_home' },
  );
  // Whoever is struck at reads of striking, and no longer of jugs.
  b.hint([-9.5, 15, 9.5, 26], 'J или левая кнопка: меч. Четыре удара подряд складываются в арию.', 'started_scare');
  b.hint(
    [-9, 27, 9, 31],
    'K или правая кнопка: револьвер. Пули держат врага на месте, пока до него доходит припев.',
    'fight_scare',
  );
  // The outer array holds the waves, and an inner array holds the foes of one wave. The first wave
  // spreads a ring of two and adds a strelok, three in all; the second is the bare result of
  // around, since that is already a list.
  b.fight(
    'lane',
    [-9.5, 38, 9.5, 52],
    [[...around('pugalo', 2, 0, 46, 4), { type: 'strelok', x: 0, z: 50, hp: 0.7 }], around('pugalo', 3, 0, 45, 4)],
  );
  b.door('gate', 0, 57.2, south, 'terraces:south', { need: 'fight_lane' });
  // Whoever stands there and wonders is told again.
  b.each((game) => {
    // The door has answered: whoever comes back looks along the road.
    if (game.check.spawn === 'start' && game.flags.has('cut_home')) game.check.spawn = 'away';
    // The checkpoint switch above must stay ahead of this return, or it would wait for a quiet
    // moment too. From here on there is only advice, which is held back while a fight is on.
    if (game.fight || !every(game, 12)) return;
    if (!game.flags.has('seen_home')) {
      // The same 15.5 is where the scare zone begins. Before the home scene is seen, a player at z
      // 12 is told the door is beside the posters, and one at z 20 is told to turn round.
      // Afterwards the reminder of the road is given only on the near side, until fight_scare is
      // set.
      const isFar = game.player.z > 15.5;
      game.hintMsg(
        isFar
          ? 'Сначала домой: зелёная дверь в начале дороги. Мышь поворачивает.'
          : 'Зелёная дверь рядом с афишами. Подойдите: W и стрелки.',
      );
    } else if (game.player.z < 15.5 && !game.flags.has('fight_scare'))
      game.hintMsg('Дома не ждут. Дорога идёт от двери к воротам: мышь поворачивает.');
  });
  return b.def;
}

/** Three steps of vines, and somebody waits on each. */
function terraces(): AreaDef {
  const b = new Builder();
  b.env(dusk, 'Террасы');
  b.room(-18, 0, 18, 66, 6, { wall: 'hedge', floor: 'grass', gaps: { s: [gate(0)], n: [gate(0)] } });
  // The north door is raised to 3.6 because it stands on the top terrace. Left at ground height it
  // would be buried in the stone below.
  b.door('south', 0, 0.7, north, 'road:gate').door('north', 0, 65.3, south, 'court:south', {
    y: 3.6,
    need: 'fight_top',
  });
  // The levels are stacked slabs: one reaches from 0 to 1.8 beyond z 24, the next from 1.8 to 3.6
  // beyond z 46. Each flight ends exactly where its slab begins, 19 to 24 and 41 to 46. Whatever
  // is placed further north needs its height given by hand, so a change here also touches the
  // lamps, vines, vases, crates and the fragment.
  b.block(-18, 0, 24, 18, 1.8, 66, 'stone', { top: 'grass' }).stairs(-3, 19, 3, 24, 0, 1.8, 'n');
  b.block(-18, 1.8, 46, 18, 3.6, 66, 'stone', { top: 'grass' }).stairs(-3, 41, 3, 46, 1.8, 3.6, 'n');
  for (const [z, y] of [
    [6, 0],
    [30, 1.8],
    [38, 1.8],
    [60, 3.6],
  ] as const)
    for (const x of [-13, -8, 8, 13]) {
      // As on the road, an undrawn block makes the vines solid, here lifted to its terrace: at z
      // 60 it reaches from 3.6 to 5. The inner blocks, at x -8 and 8, stop at -5.8 and 5.8, so the
      // middle stays clear in front of the stairs.
      b.prop('vines', x, z, 0, { y }).block(x - 2.2, y, z - 0.2, x + 2.2, y + 1.4, z + 0.2, 'stone', { render: false });
    }
  b.solid('cart', 9, 15, 0.9, 1.2, 1).solid('tree', -14, 17, 0.3, 3).solid('tree', 15, 52, 0.3, 3, 0, { y: 3.6 });
  for (const [x, z, y] of [
    [-5, 23, 0],
    [5, 45, 1.8],
    [-5, 62, 3.6],
  ] as const)
    b.solid('lamppost', x, z, 0.15, 3, 0, { y }).light(x, y + 3, z, warm, 1.3);
  b.breaks('vase', 7, [-16, 4], [16, 12], [16, 40, 1.8], [-16, 35, 1.8], [15, 63, 3.6]).breaks(
    'crate',
    8,
    [-15, 12],
    [-16, 50, 3.6],
  );
  b.item('frag_m1_c', 16, 63, 3.6);
  b.hint([-9, 2, 9, 6], 'Shift: смотреть на врага. Вбок и пробел: кувырок. Вперёд и J: выпад.');
  // The zones of low and middle end at z 18.6 and 40.6, just short of the stairs at 19 and 41, so
  // a fight belongs to one level. The way out asks for fight_top alone.
  b.fight(
    'low',
    [-17, 5, 17, 18.6],
    [around('pugalo', 4, 0, 12, 5), [...around('pugalo', 3, 0, 12, 5), { type: 'hodul', x: 0, z: 16 }]],
  );
  b.fight(
    'middle',
    [-17, 25, 17, 40.6],
    [
      around('hodul', 3, 0, 33, 4),
      [...around('pugalo', 4, 0, 33, 5), { type: 'strelok', x: 12, z: 34 }, { type: 'strelok', x: -12, z: 34 }],
      around('pes', 3, 0, 33, 5),
    ],
  );
  b.fight(
    'top',
    [-17, 47, 17, 65],
    [
      [...around('pugalo', 5, 0, 54, 6)],
      [...around('pes', 2, 0, 54, 4), ...around('hodul', 3, 0, 54, 6)],
      [{ type: 'latnik', x: 0, z: 57 }, ...around('pugalo', 3, 0, 52, 5)],
    ],
  );
  return b.def;
}

/** The wine press: barrels, and those who have slept in them. */
function press(): AreaDef {
  const b = new Builder();
  // The spread comes first so that the later keys win. Fog, distance, sky, ground and air are
  // replaced, while the sun, the music and the far hills stay those of dusk.
  b.env(
    { ...dusk, fog: [0.2, 0.12, 0.13], far: 44, sky: [0.5, 0.4, 0.42], ground: [0.32, 0.22, 0.2], air: 'dust' },
    'Давильня',
  );
  b.room(-15, 0, 15, 40, 6.5, { wall: 'plaster', floor: 'wood', ceil: 'wood', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('south', 0, 0.7, north, 'court:nave').door('north', 0, 39.3, south, 'cellar:s', { need: 'fight_barrels' });
  for (const z of [6, 9, 12, 28, 31, 34]) for (const x of [-12.6, 12.6]) b.solid('barrel', x, z, 0.45, 1);
  // The posts rise to 6.5, the height given to the room, so they meet the ceiling. Change one and
  // the other must follow.
  for (const x of [-7, 7]) for (const z of [13, 27]) b.block(x - 0.3, 0, z - 0.3, x + 0.3, 6.5, z + 0.3, 'wood');
  b.solid('gears', 0, 20, 0.6, 3)
    .light(0, 4.6, 12, warm, 1.7)
    .light(0, 4.6, 28, warm, 1.7)
    .light(-11, 2.6, 20, warm, 1)
    .light(11, 2.6, 20, warm, 1);
  b.breaks('vase', 8, [-14, 4], [14, 4], [-14, 37], [14, 37]).breaks('crate', 9, [-10, 20], [10, 20]);
  b.hint([-9, 2, 9, 6], 'E: газ меча. Дёрните в самый миг удара, и цилиндр полон. Следующий удар это запомнит.');
  b.fight(
    'barrels',
    [-14.4, 7, 14.4, 38],
    [
      [...around('pugalo', 6, 0, 20, 8)],
      [...around('hodul', 3, 0, 20, 7), ...around('strelok', 3, 0, 33, 7)],
      [...around('latnik', 2, 0, 22, 6), ...around('pes', 2, 0, 16, 5)],
      [...around('hodul', 4, 0, 20, 8), ...around('pugalo', 3, 0, 24, 5)],
    ],
  );
  return b.def;
}

function court(): AreaDef {
  const b = new Builder();
  b.env(dusk, 'Двор часовни');
  b.room(-16, 0, 16, 34, 5, { wall: 'plaster', floor: 'gravel', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('south', 0, 0.7, north, 'terraces:north');
  // The id leverCourt joins three things: this door, the bar in front of it at z 31.6 to 32, and
  // the switch on the gallery. The door does not ask for the yard fight.
  b.door('nave', 0, 33.3, south, 'press:south', {
    need: 'leverCourt',
    shut: 'Решётка опущена. Рычаг на галерее слева, там, где высоко.',
  });
  // A gallery on the west side, with stairs of its own.
  b.block(-16, 0, 12, -10, 3, 28, 'stone', { top: 'wood' });
  // The stairs climb from 0 to 3 between z 6 and 12 and meet the gallery where it starts. The
  // switch has to carry the same height of 3, or it would hang below or above the boards.
  b.stairs(-13, 6, -10, 12, 0, 3, 'n');
  b.bar('leverCourt', [-1.8, 31.6, 1.8, 32], 4);
  b.switch('leverCourt', -13, 26, 3);
  b.block(10, 0, 18, 16, 4.6, 26, 'brick', { top: 'roof' });
  // No stairs lead up this brick block. The grip hangs at 7.4, which is 2.8 above the roof at 4.6,
  // and the fragment lies on that roof.
  b.grip(13, 7.4, 22).item('frag_m1_a', 13, 22, 4.6);
  b.solid('varnholdStatue', 0, 18, 1.1, 3.6).light(0, 4, 15, warm, 0.8);
  rows(b, { kind: 'tree', half: 0.3, height: 3 }, [
    [13, 6],
    [-13, 3],
  ] as const);
  rows(b, { kind: 'tombstone' }, [
    [8, 6, 0.2],
    [10.5, 9, -0.1],
    [7, 11, 0.1],
  ] as const);
  for (const [x, z] of [
    [-6, 32.8],
    [6, 32.8],
  ] as const)
    b.solid('lamppost', x, z, 0.15, 3).light(x, 3, z - 1, warm);
  b.breaks('tombstone', 9, [12, 12], [13.5, 13.5]).breaks('vase', 7, [-15, 14, 3], [-15, 16, 3], [15, 31]);
  b.hint(
    [-15, 1, 15, 4],
    'L или F: рука дьявола. Лёгкого она притянет к вам, к тяжёлому притянет вас. Спорить с ней можно, толку нет.',
  );
  // The west edge at -9.5 leaves out the gallery, which ends at x -10. The trial below uses the
  // same rectangle.
  b.fight(
    'yard',
    [-9.5, 4, 15.5, 31],
    [
      [...around('pugalo', 3, 0, 22, 5), { type: 'hodul', x: 5, z: 12 }],
      [...around('hodul', 2, 0, 22, 5), { type: 'strelok', x: 9, z: 29 }],
      [...around('pugalo', 4, 0, 14, 6), { type: 'hodul', x: 0, z: 26 }],
    ],
  );
  // The text promises seven within a minute, and the numbers keep that promise: a wave of four and
  // a wave of three, with 60 seconds. Alter a count or the time and the text must follow.
  b.trial('beat', 13, 29.5, [-9.5, 4, 15.5, 31], [around('pugalo', 4, 2, 16, 6), around('hodul', 3, 2, 16, 6)], {
    name: 'Метроном старосты',
    rule: 'time',
    text: 'Семеро за минуту. Староста засёк.',
    seconds: 60,
  });
  return b.def;
}

function nave(): AreaDef {
  const b = new Builder();
  b.env(
    { ...dusk, fog: [0.13, 0.08, 0.14], far: 46, sky: [0.34, 0.28, 0.46], ground: [0.2, 0.14, 0.18], air: 'dust' },
    'Часовня',
  );
  b.room(-11, 0, 11, 44, 9, { wall: 'stone', floor: 'checker', ceil: 'wood', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.block(-1.6, -0.9, 2, 1.6, 0.03, 34, 'carpet');
  b.door('west', 0, 0.7, north, 'cellar:n');
  b.door('north', 0, 43.3, south, 'crypt:south', { need: 'fight_mass' });
  // Columns stand at z 8, 15, 22 and 29. Adding 3.5, half their spacing, sets the windows midway
  // between neighbours, at 11.5, 18.5 and 25.5, with a last pair at 32.5. The light is reddish on
  // the west side and blue on the east.
  for (const z of [8, 15, 22, 29]) {
    for (const x of [-7.6, 7.6]) b.solid('stonecolumn', x, z, 0.5, 6);
    b.prop('window', -10.65, z + 3.5, Math.PI / 2, { y: 2 }).prop('window', 10.65, z + 3.5, -Math.PI / 2, { y: 2 });
    b.light(-9.4, 3.4, z + 3.5, [0.9, 0.4, 0.5], 0.9).light(9.4, 3.4, z + 3.5, [0.4, 0.55, 1], 0.9);
  }
  for (const z of [7, 9, 11]) for (const x of [-4.6, 4.6]) b.solid('pew', x, z, 0.25, 0.9, 0);
  b.solid('altar', 0, 39.4, 1, 1.1, south)
    .light(0, 3, 37.5, warm, 1.7)
    .prop('chandelier', 0, 22, 0, { y: 5.9 })
    .light(0, 5.4, 22, warm, 1.4);
  b.solid('bigorgan', -7.6, 41.5, 1.4, 4, Math.PI * 0.85);
  b.breaks('vase', 8, [-9.6, 5], [9.6, 5], [9.6, 42]).breaks('chair', 5, [-3.4, 30], [3.6, 31], [-4.6, 33]);
  b.hint([-9, 2, 9, 5], 'Меч слышит паузы. Два удара, вдох, ещё удар: это уже другая ария.');
  // The keys of introCut are wave indexes counted from 0: choir goes with the first wave and sheaf
  // with the third, the one that holds the mega. The sheaf scene puts its mega at 0, 33, the same
  // spot as the foe, so the figure does not jump when play resumes. Inserting a wave shifts these
  // keys.
  b.fight(
    'mass',
    [-10.6, 13, 10.6, 37],
    [
      [...around('pugalo', 4, 0, 25, 6), { type: 'strelok', x: -5, z: 35 }, { type: 'strelok', x: 5, z: 35 }],
      [...around('hodul', 3, 0, 26, 6), ...around('pugalo', 2, 0, 20, 4)],
      [{ type: 'mega', x: 0, z: 33 }, ...around('pugalo', 2, 0, 24, 6)],
    ],
    { introCut: { 0: 'choir', 2: 'sheaf' } },
  );
  return b.def;
}

function crypt(): AreaDef {
  const b = new Builder();
  b.env(
    {
      ...dusk,
      fog: [0.07, 0.07, 0.12],
      far: 36,
      sun: [0.1, 0.1, 0.2],
      sky: [0.3, 0.32, 0.48],
      ground: [0.16, 0.14, 0.2],
      air: 'dust',
    },
    'Ключная',
  );
  b.room(-8, 0, 8, 22, 5, {
    wall: 'darkstone',
    floor: 'stone',
    ceil: 'darkstone',
    gaps: { s: [gate(0)], n: [gate(0)] },
  });
  b.door('south', 0, 0.7, north, 'nave:north');
  // Nobody is fought here. The way out ends the chain and waits for seen_keyless, which belongs to
  // the scene in the middle of the room, so the story cannot be walked past.
  b.door('out', 0, 21.3, south, 'end', { need: 'seen_keyless', shut: 'Ключник ещё не допел.' });
  for (const z of [5, 10, 15])
    for (const x of [-7.2, 7.2])
      b.solid('shelf', x, z, 0.5, 2.4, x < 0 ? Math.PI / 2 : -Math.PI / 2).light(x * 0.7, 2.4, z, warm, 0.7);
  b.solid('table', 0, 14, 0.6, 0.9).light(0, 2.6, 13, warm, 1.2);
  b.breaks('vase', 12, [-6, 20], [6, 20], [5, 3]).item('frag_m1_b', -6, 19);
  b.scene('keyless', [-7.5, 6, 7.5, 20]);
  return b.def;
}

/** Whoever has had a hard time in the vineyard may taste it. */
function taste(game: Game): void {
  const { player, maxHp } = game;
  // Exactly 60 percent still counts as a hard time: with a maximum of 100, a player at 60 gets the
  // orbs and one at 61 gets nothing.
  if (player.hp > maxHp * 0.6) return;
  game.dropOrbs(player.x, player.y + 1, player.z, 3, 'green', 12);
  game.msg('Виноград как раз поспел. Угощайтесь.', 2.5);
}

/**
 * The on table is built from fight ids, so lane becomes the key fight_lane with taste as its
 * handler. Fights missing from the list, such as scare and mass, give no grapes. Keys under areas
 * are the first half of door targets, and keys under scenes are the ids used by scene, cut and
 * introCut. The cellar is wrapped in a function because it needs dusk handed to it.
 */
export const vineyard: Mission = {
  id: 'm1',
  name: 'Акт первый. Часовня в винограднике',
  verse: 'Дверь не пускает домой. Ключ не поёт. Ключник не спит.',
  par: { time: 750, style: 10500, orbs: 1100 },
  start: 'road',
  on: Object.fromEntries(
    ['lane', 'low', 'middle', 'top', 'yard', 'barrels', 'casks', 'deep'].map((id) => [`fight_${id}`, taste]),
  ),
  areas: { road, terraces, court, press, cellar: () => cellar(dusk), nave, crypt },
  scenes: {
    home: {
      actors: {
        tarven: ['tarven', 0, 2.2, south, { pose: 'knock' }],
        vesta: ['vesta', 1.5, 1.15, north, { y: 4.55, pose: 'talk' }],
      },
      lines: [
        line(
          'tarven',
          'Четыре концерта. Три моста. Один автобус, и тот не мой. И вот он: ДО-О-ОМ!',
          from([3.4, 1.7, 6.4], [0, 1.6, 1.8]),
        ),
        line('tarven', 'Дверь! Это я! …Дверь? Почему ты не открываешься, дверь?', {
          acts: { tarven: { pose: 'knock' } },
        }),
        line('hand', 'ДАЙ МНЕ. Я ПОПРОСИЛА БЫ ЕЁ ОДИН РАЗ.', from([1.4, 1.6, 3.6], [0.2, 1.3, 2])),
        line('tarven', 'Рука, нет! Прошлую мы попросили. Её до сих пор ищут.'),
        line('vesta', 'Тарве-ен! Полночь! Люди спят! Ключ попробуй!', from([-0.6, 4.2, 5.4], [1.5, 5.7, 1.2])),
        line('tarven', 'Ключ утонул! В супе! На гастролях! О, это была трагедия в трёх порциях!', {
          ...from([2.4, 1.8, 4.8], [0, 1.7, 2]),
          acts: { tarven: { pose: 'sing', face: north } },
        }),
        line('vesta', 'Тогда к ключнику! В часовню, за виноградник! И ТИХО!', from([3.4, 4.6, 4.6], [1.5, 5.8, 1.2])),
        line('tarven', 'ТИХО! Я УМЕЮ ТИ-И-ИХО!', {
          ...from([0, 1.3, 5.6], [0, 1.7, 2]),
          acts: { tarven: { pose: 'sing', face: north } },
        }),
      ],
      player: [0, 9, north],
    },
    choir: {
      actors: {
        tarven: ['tarven', 0, 14.4, north, { combat: true }],
        a: ['scarecrow', -1.6, 27, south, { pose: 'sing' }],
        b: ['scarecrow', 0, 28, south, { pose: 'sing' }],
        c: ['scarecrow', 1.6, 27, south, { pose: 'sing' }],
      },
      lines: [
        line('choir', 'КТО СТУЧИ-ИТ? КТО СТУЧИ-ИТ?', from([2.6, 1.8, 22], [0, 1.5, 28])),
        line('tarven', 'Никто не стучит! Я вошёл! Открыто было!', from([-1.6, 1.8, 18], [0, 1.6, 14.4])),
        line('choir', 'ОТКРЫ-ЫТО БЫ-ЫЛО! …А кто не закрыл?', from([0, 1.3, 23.4], [0, 1.6, 28])),
        line(
          'tarven',
          'Хор. Настоящий хор. Рука, веди себя прилично: у нас аншлаг.',
          from([-1.6, 1.8, 18], [0, 1.6, 14.4]),
        ),
      ],
    },
    sheaf: {
      actors: { tarven: ['tarven', 0, 20, north, { combat: true }], mega: ['mega', 0, 33, south, { pose: 'bow' }] },
      lines: [
        line('sheaf', 'Я ДОЛГО РОС. Я МНОГО ПИЛ ДОЖДЯ.', from([3.4, 1.2, 28], [0, 2.2, 33])),
        line('tarven', 'Он тяжёлый. Рука, кто кого потянет?', from([-1.8, 1.7, 23.4], [0, 1.5, 20])),
        line('hand', 'ОН НАС. НО МЫ СДЕЛАЕМ ВИД.'),
      ],
    },
    keyless: {
      actors: {
        tarven: ['tarven', 0, 10.6, north],
        crow: ['crow', 0, 14, south, { y: 0.9 }],
        keeper: ['gunner', 1.8, 15.8, south, { pose: 'sit' }],
      },
      lines: [
        line(
          'keeper',
          'Ключ от Кирпичной, семь? Был. Висел вот тут сорок лет, хороший ключ, ля минор.',
          from([-2.4, 1.7, 11.6], [1.4, 1.2, 15.6]),
        ),
        line(
          'tarven',
          'БЫ-ЫЛ? Почему «был»? Не пойте мне в прошедшем времени!',
          from([1.8, 1.6, 12.8], [0, 1.6, 10.6]),
        ),
        line('keeper', 'Ворона. Блестит, говорит, красиво. И вынесла.', from([-2.4, 1.7, 11.6], [1.4, 1.2, 15.6])),
        line('crow', 'КАР!', from([0.8, 1.3, 12.2], [0, 1.1, 14])),
        line('keeper', 'Вот эта.', { seconds: 1.6 }),
        line('tarven', 'Птичка. Птиченька. Отдай ключик дяде с мечом.', from([1.8, 1.6, 12.8], [0, 1.6, 10.6])),
        line('crow', 'Кар. (Улетает. В каменоломню. С ключом. На «фа».)', {
          ...from([0.8, 1.3, 12.2], [0, 1.1, 14]),
          acts: { crow: { hide: false } },
        }),
        line('tarven', 'Рука! Мы идём в каменоломню! В ТУМА-А-АН!', {
          ...from([0, 1.2, 13.4], [0, 1.7, 10.6]),
          acts: { tarven: { pose: 'sing' }, crow: { hide: true } },
        }),
      ],
    },
  },
};
