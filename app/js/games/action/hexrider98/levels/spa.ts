/*
 * Describes a sanatorium mission as functions that each build one area, gathered in the spa record
 * at the end. The path leads from lobby through baths and tanks to chamber and office, with
 * solarium as a side room off the baths. Doors wait for flags left by fights, levers or scenes, so
 * these names must match across the calls. Two areas also run a hook of their own: the baths heal
 * whoever stands in a pool, and the tanks count the levers pulled and reward each new one.
 */
import { Builder } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission, Zone } from '../rules/records.ts';
import { TICK } from '../rules/tables.ts';
import { isInside } from '../rules/world.ts';
import { chamber } from './chamber.ts';
import { around, cold, from, gate, green, line, north, rows, south, toEast, toWest, warm } from './parts.ts';

/**
 * The look shared by the whole mission. Lobby and chamber receive this very object, the other
 * areas a spread of it with their own colours and distance laid over it.
 */
const clean: Partial<Env> = {
  fog: [0.34, 0.46, 0.46],
  far: 50,
  sun: [0.7, 0.78, 0.74],
  sunDir: [0.3, -0.9, 0.25],
  sky: [0.6, 0.7, 0.7],
  ground: [0.34, 0.42, 0.42],
  music: 'spa',
  air: 'dust',
  far2: 'hills',
};

/** Warm water does everybody good who stands in it. Everybody. */
const soak =
  (...pools: readonly Zone[]) =>
  (game: Game): void => {
    // The outer call fixes the pools once, and the function it returns is the hook. The amounts
    // are multiplied by TICK, which makes 4 and 6 rates and not sums per call. Pools that
    // overlapped would heal twice; the two in baths lie apart.
    const { player, foes, maxHp } = game;
    for (const pool of pools) {
      // The player's limit comes from game, a foe's from the foe itself. The height test ends the
      // healing for a player who rises to 0.6 or more; foes have no such test.
      if (isInside(player, pool) && player.y < 0.6) player.hp = Math.min(maxHp, player.hp + 4 * TICK);
      // Without the check for dead, the hp of a fallen foe would climb again. Bosses gain nothing
      // from the water.
      for (const foe of foes)
        if (!foe.dead && !foe.boss && isInside(foe, pool)) foe.hp = Math.min(foe.maxHp, foe.hp + 6 * TICK);
    }
  };

/**
 * The entrance, with one scene and then one fight of four waves that holds the only door.
 */
function lobby(): AreaDef {
  const b = new Builder();
  b.env(clean, 'Регистратура').start(0, 4, north);
  b.room(-13, 0, 13, 40, 6, { wall: 'tile', floor: 'tilefloor', ceil: 'plaster', gaps: { n: [gate(0)] } });
  // The lamps hang at 0.7 of the column's x, so 6.3 instead of 9, and shine from the aisle rather
  // than from inside the stone.
  for (const z of [10, 20, 30])
    for (const x of [-9, 9]) b.solid('column', x, z, 0.5, 6).light(x * 0.7, 4.4, z, [0.8, 1, 0.95], 1.1);
  b.solid('banquet', 0, 8, 0.9, 0.9)
    .solid('bench', -11.6, 14, 0.4, 0.5, toEast)
    .solid('bench', 11.6, 24, 0.4, 0.5, toWest)
    .solid('shelf', -11.9, 26, 0.5, 2.4, toEast);
  b.breaks('vase', 9, [-11, 5], [11, 5], [11, 36], [-11, 36]).breaks('chair', 6, [3, 13], [-4, 15], [5, 27]);
  // The start at (0, 4) lies inside this zone, so the scene meets the player on arrival. The fight
  // begins only at z 10, beyond it.
  b.scene('queue', [-8, 1, 8, 7]);
  b.fight(
    'ward',
    [-12, 10, 12, 37],
    [
      [...around('plaksa', 5, 0, 22, 8)],
      [...around('strelok', 3, 0, 32, 6), ...around('claw', 3, 0, 20, 6)],
      [...around('frost', 2, 0, 22, 5), ...around('plaksa', 4, 0, 26, 8)],
      [{ type: 'horist', x: 0, z: 33 }, ...around('latnik', 3, 0, 22, 6)],
    ],
  );
  // Asks for all of ward, the fight above. The name behind the colon is a door in baths, and that
  // door points back to lobby:n.
  b.door('n', 0, 39.3, south, 'baths:s', { need: 'fight_ward' });
  return b.def;
}

/**
 * The warm hall. One list of pools feeds the water, its lights and the healing, so moving a pool
 * there moves all three.
 */
function baths(): AreaDef {
  const b = new Builder();
  const pools: Zone[] = [
    [-14, 10, -5, 24],
    [5, 22, 14, 36],
  ];
  b.env({ ...clean, fog: [0.5, 0.6, 0.6], far: 34 }, 'Тёплый зал');
  b.room(-18, 0, 18, 46, 7, {
    wall: 'tile',
    floor: 'tilefloor',
    ceil: 'plaster',
    gaps: { s: [gate(0)], n: [gate(0)], e: [gate(12)] },
  });
  // The water reaches 0.05 above the floor, low enough to wade in, and its lamp hangs over the
  // middle: the first pool gives (-9.5, 17), which is also where the find below is placed.
  for (const [x0, z0, x1, z1] of pools)
    b.block(x0, -0.6, z0, x1, 0.05, z1, 'water').light((x0 + x1) / 2, 2, (z0 + z1) / 2, [0.4, 0.9, 1], 1.8);
  // One fight opens two ways. The north door goes on with the mission, while the east one leads to
  // the solarium, from which the same door is the only way back.
  b.door('s', 0, 0.7, north, 'lobby:n')
    .door('n', 0, 45.3, south, 'tanks:s', { need: 'fight_steam' })
    .door('e', 17.3, 12, toWest, 'solarium:w', { need: 'fight_steam' });
  rows(b, { kind: 'column', half: 0.5, height: 6 }, [
    [-3, 8],
    [3, 8],
    [-3, 38],
    [3, 38],
    [-16, 30],
    [16, 18],
  ] as const);
  rows(b, { kind: 'bathtub', half: 0.9, height: 0.7 }, [
    [-14, 38],
    [-9, 40],
    [10, 8],
  ] as const);
  b.breaks('vase', 10, [-16, 5], [16, 42], [-16, 43]).item('frag_m5_a', -9.5, 17);
  b.hint([-8, 2, 8, 7], 'В тёплой воде прибывает здоровье. Враги тоже читали путеводитель.');
  b.fight(
    'steam',
    [-17.4, 9, 17.4, 44],
    [
      [...around('pugalo', 5, 0, 26, 10), ...around('plaksa', 3, 0, 20, 6)],
      [...around('balerina', 2, 0, 26, 6), ...around('frost', 3, 0, 30, 9)],
      [...around('claw', 4, 0, 24, 9), { type: 'horist', x: 0, z: 41 }],
      [{ type: 'mega', x: 0, z: 36 }, ...around('plasch', 3, 0, 26, 8)],
    ],
  );
  // Must receive the same pools that were drawn above, or the water would heal in the wrong place.
  b.each(soak(...pools));
  return b.def;
}

/**
 * A side room that no later door depends on. It runs along x, not z, so the entrance is in the
 * west wall and the rings centre on (15, 0).
 */
function solarium(): AreaDef {
  const b = new Builder();
  b.env({ ...clean, fog: [0.5, 0.36, 0.3], sky: [0.7, 0.56, 0.44], far: 40 }, 'Солярий');
  b.room(0, -10, 26, 10, 5, { wall: 'tile', floor: 'tilefloor', ceil: 'plaster', gaps: { w: [gate(0)] } });
  b.door('w', 0.7, 0, toEast, 'baths:e');
  rows(b, { kind: 'steambed', half: 0.6, height: 0.6 }, [
    [8, -7],
    [12, -7],
    [16, -7],
    [8, 7],
    [12, 7],
    [16, 7],
  ] as const);
  for (const x of [6, 13, 20]) b.light(x, 4, 0, [1, 0.75, 0.4], 1.7);
  b.breaks('chair', 7, [22, -7], [22, 7]).item('frag_m5_b', 24, 0);
  // Begins at x 4, which leaves the doorway at x 0.7 outside the fight.
  b.fight(
    'tan',
    [4, -9, 25, 9],
    [
      [...around('strelok', 4, 15, 0, 7)],
      [...around('pes', 5, 15, 0, 7)],
      [...around('frost', 2, 15, 0, 4), ...around('pugalo', 4, 15, 0, 7)],
    ],
  );
  // Uses the same zone as the tan fight. Seven at radius 6 fit into it, since z reaches no further
  // than 6 either way and the zone allows 9.
  b.trial('air', 23.6, -4, [4, -9, 25, 9], [around('pugalo', 7, 15, 0, 6)], {
    name: 'Воздушные ванны',
    rule: 'air',
    text: 'Семеро, и каждый должен пасть в воздухе. Минута.',
    seconds: 60,
  });
  return b.def;
}

/** People in tanks. Three levers let them out. */
function tanks(): AreaDef {
  const b = new Builder();
  b.env(
    {
      ...clean,
      fog: [0.08, 0.16, 0.16],
      far: 44,
      sun: [0.1, 0.16, 0.16],
      sky: [0.32, 0.5, 0.48],
      ground: [0.14, 0.22, 0.2],
    },
    'Отделение покоя',
  );
  b.room(-16, 0, 16, 56, 8, {
    wall: 'labmetal',
    floor: 'grate',
    ceil: 'labmetal',
    gaps: { s: [gate(0)], n: [gate(0)] },
  });
  // Neither fight in this area counts for the north door. It waits for allFree, which the hook at
  // the end sets after the third lever.
  b.door('s', 0, 0.7, north, 'baths:n').door('n', 0, 55.3, south, 'chamber:s', {
    need: 'allFree',
    shut: 'За стеклом стучат. Трое. Уходить вот так неприлично: найдите три рычага.',
  });
  // The entries give the index along with z. The index names the flag and picks the side, so the
  // levers alternate: free0 at (9.4, 17), free1 at (-9.4, 31) and free2 at (9.4, 45).
  for (const [at, z] of [14, 28, 42].entries()) {
    for (const x of [-12, 12]) b.solid('tank', x, z, 1.1, 5).light(x * 0.76, 2.6, z, green, 2);
    b.switch(`free${at}`, at % 2 ? -9.4 : 9.4, z + 3);
  }
  for (const z of [7, 21, 35, 49]) for (const x of [-5, 5]) b.solid('pipes', x, z, 0.6, 5);
  b.breaks('vase', 10, [-14, 5], [14, 5], [14, 53]).breaks('crate', 9, [-14, 36], [14, 22]);
  b.fight(
    'quiet',
    [-15.4, 6, 15.4, 26],
    [
      [...around('plaksa', 4, 0, 16, 7), ...around('frost', 2, 0, 20, 4)],
      [...around('latnik', 3, 0, 16, 6), { type: 'organ', x: 0, z: 23 }],
    ],
  );
  // Covers the levers at z 31 and z 45; the quiet fight covers the one at z 17.
  b.fight(
    'rounds',
    [-15.4, 29, 15.4, 54],
    [
      [...around('claw', 4, 0, 40, 8), ...around('strelok', 2, 0, 50, 6)],
      [...around('balerina', 3, 0, 40, 7), { type: 'organ', x: 0, z: 50 }],
      [
        { type: 'mega', x: -6, z: 44 },
        { type: 'mega', x: 6, z: 44 },
        { type: 'horist', x: 0, z: 51 },
      ],
    ],
  );
  // Polls the flags instead of hearing from the levers, so it needs a memory: own.freed holds the
  // count already paid for.
  b.each((game) => {
    const freed = [0, 1, 2].filter((at) => game.flags.has(`free${at}`)).length;
    // Nothing is stored before the first lever, hence the fallback to 0. Storing the new count at
    // once keeps the orbs from dropping again on the next call.
    if (freed > (game.own.freed ?? 0)) {
      game.own.freed = freed;
      const thanks = [
        '«Спасибо! Я пришёл спросить, где туалет!»',
        '«Какой год? Не говорите!»',
        '«А мой морс? Я заказывал морс!»',
      ];
      // The words follow the count and not the lever, so whichever is pulled first earns the first
      // line. Here freed runs from 1 to 3, which keeps the index within the list.
      game.hintMsg(thanks[freed - 1]!);
      game.dropOrbs(game.player.x, game.player.y + 1, game.player.z, 60);
      game.dropOrbs(game.player.x, game.player.y + 1, game.player.z, 1, 'green', 30);
    }
    if (freed === 3) game.flags.add('allFree');
  });
  return b.def;
}

/**
 * The last area, a chain of flags: the boss falls, bossDead_doktor admits the scene, and
 * seen_discharge opens the door to the end.
 */
function office(): AreaDef {
  const b = new Builder();
  b.env({ ...clean, fog: [0.16, 0.24, 0.26], far: 56 }, 'Кабинет');
  b.room(-18, 0, 18, 38, 9, { wall: 'tile', floor: 'checker', ceil: 'labmetal', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'chamber:n').door('n', 0, 37.3, south, 'end', { need: 'seen_discharge' });
  // The middle pair, at z 19, glows cold between green ones.
  for (const x of [-14, 14])
    for (const z of [8, 19, 30]) b.solid('tank', x, z, 1.1, 5).light(x * 0.8, 2.6, z, z === 19 ? cold : green, 1.7);
  b.solid('bigorgan', 0, 35, 1.5, 4, south).light(0, 6, 20, warm, 1.8);
  // The zone ends at z 33, just before the organ, which is centred on z 35 with a half width of
  // 1.5. The cut names the diagnosis scene below.
  b.boss({ type: 'doktor', x: 0, z: 27, face: south, zone: [-16.6, 2, 16.6, 33], cut: 'diagnosis' });
  // Spans nearly the whole room, so the scene can begin almost wherever the player stands when the
  // boss falls.
  b.scene('discharge', [-17, 1, 17, 37], 'bossDead_doktor');
  return b.def;
}

/**
 * The par values and the texts belong to the mission as a whole. Chamber is wrapped in a function
 * to hand it the shared look, and its place on the route shows in the doors chamber:s and
 * chamber:n.
 */
export const spa: Mission = {
  id: 'm5',
  name: 'Акт пятый. Санаторий «Покой»',
  verse: 'Дверь стерильна. Ключ на процедурах. Больной просил не выписывать.',
  par: { time: 850, style: 16500, orbs: 1800 },
  start: 'lobby',
  areas: { lobby, baths, solarium, tanks, chamber: () => chamber(clean), office },
  scenes: {
    queue: {
      actors: {
        tarven: ['tarven', 0, 4, north],
        nurse: ['vesta', 0, 9.4, south, { pose: 'talk' }],
        patient: ['weeper', 3, 6.4, toWest],
      },
      lines: [
        line('nurse', 'ТИ-ШЕ! Здесь покой! Жалобы?', from([-1.8, 1.7, 6.2], [0, 1.6, 9.4])),
        line('tarven', 'Ключ! Нервный! Длиной с весло! Поступал?', from([2, 1.6, 6.6], [0, 1.6, 4])),
        line(
          'nurse',
          'Четвёртая палата. Не поворачивается к стене. Доктор Вальс назначил тишину.',
          from([-1.8, 1.7, 6.2], [0, 1.6, 9.4]),
        ),
        line('patient', 'А я тут с зубом. С пятницы. Прошлой. Осени.', from([1, 1.3, 6], [3, 1.2, 6.4])),
        line('tarven', 'Тишину?! КЛЮЧУ?! Да он же РЖАВЕЕТ БЕЗ ПЕ-Е-ЕСНИ!', {
          ...from([0, 1.2, 7], [0, 1.7, 4]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('nurse', 'Охрана. Хор. Тихонько.', from([-1.8, 1.7, 6.2], [0, 1.6, 9.4])),
      ],
    },
    diagnosis: {
      actors: { tarven: ['tarven', 0, 8, north, { combat: true }], doktor: ['doktor', 0, 24, south, { pose: 'sing' }] },
      lines: [
        line(
          'doktor',
          'Раз-два-три, раз-два-три… Дышите. Не дышите. Совсем не дышите.',
          from([2.4, 1.7, 20], [0, 1.8, 24]),
        ),
        line('tarven', 'Верните ключ! И людей из банок!', from([-1.8, 1.6, 11], [0, 1.6, 8])),
        line(
          'doktor',
          'В банках нет сквозняков. Нет дверей. Никто не забудет ключ. Гениально, а?',
          from([2.4, 1.7, 20], [0, 1.8, 24]),
        ),
        line('hand', 'У НЕГО ТОЖЕ ДВЕРЬ НЕ ОТКРЫВАЕТСЯ. Я ТАКИХ ЧУВСТВУЮ.'),
        line('doktor', 'Она ОТКРЫВАЕТСЯ! Просто… не в ту… НЕВАЖНО! Сестра! Вальс!', {
          ...from([1.4, 1.5, 21], [0, 1.9, 24]),
          acts: { doktor: { pose: 'point' } },
        }),
      ],
    },
    discharge: {
      actors: { tarven: ['tarven', 0, 18, north], crow: ['crow', 1.8, 20.6, south, { y: 0.2 }] },
      lines: [
        line(
          'tarven',
          'Четвёртая палата… ключ! Ты порозовел! Ты звенишь! Пойдём домой, родной.',
          from([2.6, 1.6, 21.4], [0, 1.5, 18]),
        ),
        line(
          'crow',
          'Кар! (Выписан ещё утром. По приглашению. На бал. В качестве люстры.)',
          from([0.6, 0.8, 18.6], [1.8, 0.4, 20.6]),
        ),
        line('tarven', 'ПОДВЕСКОЙ?! НА ЛЮСТРУ?! …В чём идут на бал?', {
          ...from([0, 1.2, 21.4], [0, 1.6, 18]),
          acts: { tarven: { pose: 'shrug' } },
        }),
        line('hand', 'В ПЕРЧАТКЕ. МНЕ БЕЛУЮ.'),
      ],
    },
  },
};
