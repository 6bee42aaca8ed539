/*
 * Lays out the five areas of the sixth act and the scenes played in them. Each area function fills
 * a new Builder with room, things, fights and doors and returns its definition. Doors name their
 * goal as area and door, and their needs set the order: garden, cloaks, hall and mirrors follow
 * one another, while the buffet is a side room off the hall. The hall also runs keepPlaying, which
 * carries a meter from call to call and sends in foes when it is empty.
 */
import { Builder } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission } from '../rules/records.ts';
import { TICK } from '../rules/tables.ts';
import { around, cold, from, gate, line, north, rows, south, toEast, toWest, warm } from './parts.ts';

/**
 * The common light of the act. Cloaks and buffet take it as it is; the others spread it into a new
 * object and override single fields, so a change here reaches all five.
 */
const candle: Partial<Env> = {
  fog: [0.26, 0.14, 0.15],
  far: 56,
  sun: [0.62, 0.46, 0.3],
  sunDir: [0.1, -1, 0.15],
  sky: [0.74, 0.6, 0.54],
  ground: [0.5, 0.34, 0.3],
  music: 'ball',
  air: 'dust',
  far2: 'town',
};

/** The band plays as long as somebody gives it a reason. When it stops, the ladies come. */
export function keepPlaying(game: Game): void {
  const { own, fight, style } = game;
  // Between fights and during a trial the meter is held full, so the next fight starts at 100 and
  // not with what the last one left.
  if (!fight || fight.def.trial) {
    own.music = 100;
    return;
  }
  const before = own.music ?? 100;
  // A deed within the last tenth of a second adds 1.1 per call, up to 100. Otherwise 7 are lost
  // per second, so a full meter lasts about 14 seconds without one.
  const now = Math.min(100, style.idle < 0.1 ? before + 1.1 : before - 7 * TICK);
  own.music = now;
  // Compares before and now, so the warning comes in the one call that crosses 40 and not in those
  // below it. It can come again once the meter has climbed back over 40.
  if (before > 40 && now <= 40) game.hintMsg('Оркестр сбивается! Бейте разное, и он поймает такт.');
  if (now > 0) return;
  // Filled up before the foes appear; left at zero, it would call two more in every following
  // step.
  own.music = 100;
  game.msg('Музыка смолкла. Дамы приглашают кавалеров!', 3);
  game.sfx('hiccup');
  const { x, z } = game.player;
  // One on either side, 5 m away, so that he is not struck by both from the same direction. They
  // are marked as minions, unlike the foes of the waves.
  for (const side of [-5, 5]) game.spawn('balerina', x + side, z + 2, { minion: true });
}

function garden(): AreaDef {
  const b = new Builder();
  b.env(
    {
      ...candle,
      fog: [0.1, 0.1, 0.2],
      sky: [0.34, 0.36, 0.56],
      sun: [0.3, 0.36, 0.6],
      ground: [0.2, 0.2, 0.26],
      air: 'snow',
    },
    'Парадная аллея',
  ).start(0, 4, north);
  b.room(-14, 0, 14, 52, 4, { wall: 'hedge', floor: 'gravel', gaps: { n: [gate(0)] } });
  // Ends 4 cm above the floor. At the same height the two surfaces would flicker through each
  // other.
  b.block(-2, -0.9, 1, 2, 0.04, 51, 'carpet');
  for (const z of [10, 22, 34, 46])
    for (const x of [-4.4, 4.4]) b.solid('lamppost', x, z, 0.15, 3).light(x, 3, z, warm, 1.3);
  // The statues stand in pairs and look across the alley at each other, so the side of x decides
  // the turn.
  for (const [x, z] of [
    [-10, 16],
    [10, 16],
    [-10, 30],
    [10, 30],
  ] as const)
    b.solid('angelStatue', x, z, 0.7, 2.6, x < 0 ? toEast : toWest);
  rows(b, { kind: 'bush' }, [
    [-12, 8],
    [12, 8],
    [-12, 40],
    [12, 42],
  ] as const);
  b.breaks('vase', 10, [-9, 6], [9, 6], [12, 24], [-12, 24], [11, 49]);
  // The zone contains the start at z 4, so the scene opens the act without a step being taken. It
  // ends at z 8, before the first fight begins at 9.
  b.scene('invite', [-8, 1, 8, 8]);
  // The zone is nearly as wide as the alley, 26 of 28 m, so one can hardly walk past the fight.
  b.fight(
    'lane',
    [-13, 9, 13, 30],
    [
      [...around('latnik', 3, 0, 20, 7), ...around('pugalo', 3, 0, 16, 7)],
      [...around('pes', 4, 0, 20, 8), { type: 'strelok', x: 0, z: 28 }],
      [...around('balerina', 3, 0, 20, 7)],
    ],
  );
  b.fight(
    'steps',
    [-13, 32, 13, 51],
    [
      [...around('frost', 3, 0, 42, 6), ...around('strelok', 2, 0, 49, 8)],
      [{ type: 'mega', x: 0, z: 45 }, ...around('claw', 3, 0, 40, 6)],
      [...around('latnik', 4, 0, 42, 7)],
    ],
  );
  // The need is the flag of the second fight, so its id has to change here too if it is ever
  // renamed.
  b.door('n', 0, 51.3, south, 'cloaks:s', { need: 'fight_steps' });
  return b.def;
}

function cloaks(): AreaDef {
  const b = new Builder();
  b.env(candle, 'Гардероб');
  b.room(-12, 0, 12, 32, 6, {
    wall: 'wallpaper',
    floor: 'parquet',
    ceil: 'wood',
    gaps: { s: [gate(0)], n: [gate(0)] },
  });
  // The way back is open at any time; the way on waits for the fight.
  b.door('s', 0, 0.7, north, 'garden:n').door('n', 0, 31.3, south, 'hall:s', { need: 'fight_hooks' });
  // The two rows of curtains are turned a quarter against each other. They are solid, so they also
  // break up the lines across the room.
  for (const x of [-8, -4, 4, 8]) for (const z of [12, 20]) b.solid('curtain', x, z, 0.7, 4.4, z === 12 ? 0 : toEast);
  rows(b, { kind: 'mirror' }, [
    [-11.6, 8, toEast],
    [-11.6, 25, toEast],
    [11.6, 8, toWest],
    [11.6, 25, toWest],
  ] as const);
  b.light(0, 4.4, 9, warm, 1.5)
    .light(0, 4.4, 24, warm, 1.5)
    .breaks('chair', 7, [-10, 4], [10, 4], [10, 29])
    .item('frag_m6_a', -10.6, 29);
  // Placed where one comes in, because cloaks appear in all three waves below and a charged shot
  // removes a cloak in one blow.
  b.hint([-8, 2, 8, 6], 'Плащи сторожат сами себя. Заряженный выстрел (держать K) срывает их сразу.');
  b.fight(
    'hooks',
    [-11.4, 5, 11.4, 30],
    [
      [...around('plasch', 4, 0, 16, 6)],
      [...around('plasch', 3, 0, 16, 7), ...around('hodul', 3, 0, 20, 5)],
      [...around('plasch', 5, 0, 16, 7), { type: 'horist', x: 0, z: 28 }],
    ],
  );
  return b.def;
}

function hall(): AreaDef {
  const b = new Builder();
  b.env({ ...candle, far: 70 }, 'Бальный зал');
  b.room(-22, 0, 22, 48, 11, {
    wall: 'wallpaper',
    floor: 'parquet',
    ceil: 'plaster',
    gaps: { s: [gate(0)], n: [gate(0)], e: [gate(24)] },
  });
  // The two ways on open one after the other: the buffet after the waltz, the mirrors after the
  // quadrille.
  b.door('s', 0, 0.7, north, 'cloaks:n')
    .door('n', 0, 47.3, south, 'mirrors:s', { need: 'fight_quadrille' })
    .door('e', 21.3, 24, toWest, 'buffet:w', { need: 'fight_waltz' });
  for (const [x, z] of [
    [-9, 14],
    [9, 14],
    [-9, 34],
    [9, 34],
  ] as const)
    b.prop('chandelier', x, z, x, { y: 7.9 }).light(x, 6.4, z, warm, 2.2);
  // Where one dances, the floor is of marble with a golden edge.
  b.block(-11.3, -0.9, 11.7, 11.3, 0.02, 36.3, 'gold').block(-11, -0.9, 12, 11, 0.035, 36, 'marble');
  // The highest of three layers: gold ends at 0.02, marble at 0.035 and the carpet at 0.05. The
  // marble is 0.3 m smaller on each side, which leaves the golden edge in sight.
  b.block(-3, -0.9, 20, 3, 0.05, 28, 'carpet');
  for (const x of [-18, 18]) for (const z of [8, 18, 30, 40]) b.solid('column', x, z, 0.5, 6);
  b.solid('piano', -16, 44, 1.2, 1.2, toEast).solid('piano', 16, 44, 1.2, 1.2, toWest);
  rows(b, { kind: 'curtain' }, [
    [-21, 13, toEast],
    [-21, 24, toEast],
    [-21, 35, toEast],
    [21, 13, toEast],
    [21, 35, toEast],
  ] as const);
  b.breaks('chair', 7, [-19, 5], [19, 5], [-14, 24], [14, 30]).breaks('vase', 11, [-19, 45], [19, 45]);
  b.hint([-10, 2, 10, 8], 'Музыка не должна смолкнуть. Пока вы поёте мечом по-разному, оркестр играет.');
  // Waltz and quadrille share one zone. The need of the quadrille keeps them apart; without it
  // both could start on the same spot.
  b.fight(
    'waltz',
    [-20.4, 6, 20.4, 46],
    [
      [...around('balerina', 4, 0, 25, 9)],
      [...around('latnik', 4, 0, 25, 10), ...around('strelok', 2, 0, 42, 9)],
      [...around('balerina', 3, 0, 25, 8), ...around('plasch', 3, 0, 30, 10)],
    ],
  );
  b.fight(
    'quadrille',
    [-20.4, 6, 20.4, 46],
    [
      [...around('claw', 4, 0, 25, 9), { type: 'organ', x: 0, z: 41 }],
      [{ type: 'mega', x: -8, z: 30 }, { type: 'mega', x: 8, z: 30 }, ...around('balerina', 2, 0, 22, 6)],
      [{ type: 'organ', x: -12, z: 40 }, { type: 'organ', x: 12, z: 40 }, ...around('frost', 3, 0, 24, 8)],
    ],
    { need: 'fight_waltz' },
  );
  // Registered for this area alone, so the meter has no effect in the other four.
  b.each(keepPlaying);
  return b.def;
}

function buffet(): AreaDef {
  const b = new Builder();
  b.env(candle, 'Буфет');
  b.room(0, -9, 24, 9, 5, { wall: 'wallpaper', floor: 'checker', ceil: 'wood', gaps: { w: [gate(0)] } });
  // Nothing here is needed elsewhere: no door waits for this fight, and the room has no other
  // exit.
  b.door('w', 0.7, 0, toEast, 'hall:e');
  rows(b, { kind: 'banquet', half: 1.2, height: 0.9 }, [
    [9, -5],
    [15, -5],
    [9, 5],
    [15, 5],
  ] as const);
  for (const x of [7, 17]) b.light(x, 3.6, 0, warm, 1.7);
  b.solid('shelf', 23, -4, 0.5, 2.4, toWest)
    .breaks('vase', 12, [22, 6], [22, 7], [21, 7.6], [4, -7])
    .item('frag_m6_b', 22.4, 0);
  // Foes stand around x 13, z 0, which is the middle of the zone.
  b.fight(
    'cakes',
    [3, -8, 23, 8],
    [[...around('plaksa', 6, 13, 0, 6)], [...around('pes', 3, 13, 0, 5), { type: 'mega', x: 19, z: 0 }]],
  );
  // Uses the same zone as the fight, but stands at a spot of its own and has its own rule. The
  // three waves bring 13 guests, and the grade must be reached while some of them live and within
  // 75 seconds.
  b.trial(
    'toast',
    20,
    -6.6,
    [3, -8, 23, 8],
    [around('pugalo', 5, 13, 0, 6), around('balerina', 3, 13, 0, 6), around('hodul', 5, 13, 0, 6)],
    {
      name: 'Тост без повторов',
      rule: 'style',
      text: 'Поднимитесь до «Дуэта с судьбой», пока гости живы. Бить всё время разным.',
      seconds: 75,
    },
  );
  return b.def;
}

function mirrors(): AreaDef {
  const b = new Builder();
  b.env({ ...candle, fog: [0.14, 0.1, 0.16], far: 64 }, 'Под люстрой');
  b.room(-19, 0, 19, 40, 13, {
    wall: 'wallpaper',
    floor: 'checker',
    ceil: 'plaster',
    gaps: { s: [gate(0)], n: [gate(0)] },
  });
  // Waits for the scene and not for the boss: his fall sets bossDead_lyustra, that allows the
  // scene 'fall', and having seen it opens the end. Asking for the boss flag here would let one
  // leave without the scene.
  b.door('s', 0, 0.7, north, 'hall:n').door('n', 0, 39.3, south, 'end', { need: 'seen_fall' });
  b.prop('chandelier', 0, 20, 0, { y: 8.6, s: 1.6 })
    .light(0, 8, 20, warm, 3.4)
    .light(-12, 4, 10, cold, 1.2)
    .light(12, 4, 30, cold, 1.2);
  rows(b, { kind: 'mirror' }, [
    [-18.6, 10, toEast],
    [-18.6, 20, toEast],
    [-18.6, 30, toEast],
    [18.6, 10, toWest],
    [18.6, 20, toWest],
    [18.6, 30, toWest],
  ] as const);
  for (const x of [-15, 15]) for (const z of [5, 35]) b.solid('column', x, z, 0.5, 6);
  // The cut names the scene 'romance' in the mission below, so both have to be renamed together.
  b.boss({ type: 'lyustra', x: 0, z: 30, face: south, zone: [-17.6, 2, 17.6, 38], cut: 'romance' });
  // Covers nearly the whole floor, so the scene begins wherever he stands once the flag is set.
  b.scene('fall', [-18, 1, 18, 39], 'bossDead_lyustra');
  return b.def;
}

/**
 * Ties the names together: start and the doors refer to the keys of areas, scenes and cuts to the
 * keys of scenes. The par values are what a run is graded against. A line may have a speaker who
 * is not among the actors, as the hand does, since it needs no figure of its own.
 */
export const ball: Mission = {
  id: 'm6',
  name: 'Акт шестой. Бал под люстрой',
  verse: 'Дверь в шелках. Ключ в хрустале. Музыка, не умолкай!',
  par: { time: 900, style: 13500, orbs: 1550 },
  start: 'garden',
  areas: { garden, cloaks, hall, buffet, mirrors },
  scenes: {
    invite: {
      actors: { tarven: ['tarven', 0, 5, north], porter: ['angelo', 0, 10, south] },
      lines: [
        line('porter', 'Приглашение?', from([-1.8, 1.7, 7], [0, 1.8, 10])),
        line('tarven', 'Меня пригласил мой ключ! Он у вас ВИСИ-И-ИТ!', {
          ...from([2, 1.6, 7.8], [0, 1.6, 5]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('porter', 'Форма одежды: фрак. Одна перчатка. Левая.', from([-1.8, 1.7, 7], [0, 1.8, 10])),
        line('hand', 'Я И ЕСТЬ ЛЕВАЯ ПЕРЧАТКА.', from([1.2, 1.3, 6.6], [0.2, 1.2, 5])),
        line('porter', '…Фрак тогда не обязателен. Танцуете?', from([-1.8, 1.7, 7], [0, 1.8, 10])),
        line('tarven', 'Я НЕ ОСТАНА-А-АВЛИВАЮСЬ!', {
          ...from([0, 1.2, 8], [0, 1.7, 5]),
          acts: { tarven: { pose: 'sing' } },
        }),
      ],
    },
    romance: {
      actors: {
        tarven: ['tarven', 0, 8, north, { combat: true }],
        lyustra: ['lyustra', 0, 26, south, { pose: 'sing' }],
      },
      lines: [
        line('lyustra', 'Ах! Наконец-то кавалер, который входит без стука!', from([2.8, 1.8, 21], [0, 2.2, 26])),
        line(
          'tarven',
          'Я стучал! Три акта подряд! Мадам, у вас в причёске мой ключ!',
          from([-1.8, 1.6, 11.4], [0, 1.6, 8]),
        ),
        line(
          'lyustra',
          'Он так звенит на сквозняке… Я вишу здесь сто лет. Все танцуют ПОДО мной. Никто — СО мной.',
          from([2.8, 1.8, 21], [0, 2.2, 26]),
        ),
        line('hand', 'ТАРВЕН. ПРИГЛАСИ ДАМУ.', from([-1.4, 1.4, 10.4], [0.2, 1.3, 8])),
        line('tarven', 'Мадам! Один танец. Веду я!', { acts: { tarven: { pose: 'bow' } } }),
        line('lyustra', 'МАЭСТРО! ЧТО-НИБУДЬ ОСТРОЕ!', {
          ...from([1.6, 1.6, 22], [0, 2.3, 26]),
          acts: { lyustra: { pose: 'overhead' } },
        }),
      ],
    },
    fall: {
      actors: { tarven: ['tarven', 0, 18, north, { pose: 'bow' }], crow: ['crow', -1.8, 20.6, south, { y: 0.2 }] },
      lines: [
        line('tarven', 'Спасибо за танец, мадам. Ключ я… где ключ?', from([2.6, 1.6, 21.4], [0, 1.3, 18])),
        line(
          'crow',
          'Кар. (Упал в партер. Закатился под стол. Там играют. Ключ теперь фишка.)',
          from([-0.4, 0.8, 18.4], [-1.8, 0.4, 20.6]),
        ),
        line('tarven', 'И какие там правила?', {
          ...from([0, 1.4, 21.4], [0, 1.6, 18]),
          acts: { tarven: { pose: 'stand' } },
        }),
        line('crow', 'Кар. (Никто не знает. Но кубик с телегу.)', from([-0.4, 0.8, 18.4], [-1.8, 0.4, 20.6])),
      ],
    },
  },
};
