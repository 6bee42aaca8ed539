/*
 * Lays out the ferry mission: four of its areas are built here, the fifth comes from engine, and
 * the mission record at the end joins them with the scenes spoken on the way. The area functions
 * fill a fresh Builder and return its def. Doors name their counterpart as area:door, so the keys
 * in areas and the door ids must agree. Progress runs through flag names such as fight_gangway or
 * seen_shore, which pair with the id of a fight or scene. The deck also registers roll, which
 * keeps its pending wave in game.own.
 */
import { Builder } from '../rules/builder.ts';
import { hurtPlayer } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env, Mission } from '../rules/records.ts';
import { TICK } from '../rules/tables.ts';
import { engine } from './engine.ts';
import { around, cold, every, from, gate, line, north, rows, south, toEast, toWest, warm } from './parts.ts';

/**
 * Shared weather for the crossing. Pier, deck and bridge take it as it stands, the saloon spreads
 * it and replaces a part, and engine gets it as a base, so a change to music, say, reaches all
 * five areas.
 */
const night: Partial<Env> = {
  fog: [0.09, 0.13, 0.2],
  far: 54,
  sun: [0.42, 0.5, 0.74],
  sunDir: [-0.45, -0.7, 0.3],
  sky: [0.34, 0.4, 0.56],
  ground: [0.16, 0.2, 0.26],
  music: 'ferry',
  air: 'rain',
  far2: 'waves',
};

/** The deck leans, and everybody on it goes a little with it. */
export function roll(game: Game): void {
  const { player, foes, t } = game;
  // The push swings between plus and minus 2.2 units a second, scaled by TICK to one step. A full
  // sway takes 2π / 0.5, about 12.6 seconds, and over it the drift cancels out for someone who
  // stays on the ground.
  const lean = Math.sin(t * 0.5) * 2.2 * TICK;
  // The in test comes first because the list mixes the player with foes, and it lets TypeScript
  // read boss on those that have it. Bosses and whoever is in the air are not moved.
  for (const one of [player, ...foes]) if (one.ground && !('boss' in one && one.boss)) one.x += lean;
  // A wave is announced only during a fight and lands 1.5 later: a warning at t = 19 strikes on
  // the first step with t at 20.5 or more. Once announced it lands even if the fight ends in
  // between, because the lines below do not ask for one.
  if (every(game, 19) && game.fight) {
    game.msg('Волна с левого борта! Прыгайте!', 1.6);
    game.sfx('swell');
    game.own.wave = t + 1.5;
  }
  if (!game.own.wave || t < game.own.wave) return;
  // Zero stands for no wave pending. Clearing it before the blow makes one warning strike once
  // rather than on the later steps too.
  game.own.wave = 0;
  game.sfx('wave');
  game.shake = 0.5;
  game.ev({ t: 'explode', x: player.x, y: player.y + 0.2, z: player.z, r: 8, kind: 'tears' });
  // Foes on the ground are swept toward positive x, while bosses keep their footing. Being in the
  // air at this one moment is enough to escape, for foes and player alike.
  for (const foe of foes) if (foe.ground && !foe.boss) Object.assign(foe, { vx: 7, vy: 4, ground: false });
  if (player.ground) hurtPlayer(game, 7, undefined, { knock: true, kb: 4 });
}

function pier(): AreaDef {
  const b = new Builder();
  b.env(night, 'Пристань').start(0, 4, north);
  b.bounds(-14, 0, 14, 48)
    .block(-34, -3, -10, 34, -1.2, 70, 'water')
    .floor(-12, 0, 12, 48, 0, 'deck')
    .wallX(0, -12, 12, 5, 'facade');
  // The visible rail is only 1.1 high, so an undrawn block stands on it up to 9 and keeps a jump
  // from carrying anyone into the water.
  for (const x of [-12, 12])
    b.wallZ(x, 0, 48, 1.1, 'wood').block(x - 0.2, 1.1, 0, x + 0.2, 9, 48, 'wood', { render: false, invisible: true });
  b.wallX(48, -12, 12, 4, 'rust', [gate(0)]);
  rows(b, { kind: 'crates', half: 0.6, height: 1.6 }, [
    [-9, 12],
    [8, 18],
    [-8, 30],
    [9, 38],
  ] as const);
  rows(b, { kind: 'bench' }, [
    [-10.6, 6, toEast],
    [10.6, 9, toWest],
  ] as const);
  for (const [x, z] of [
    [-10, 20],
    [10, 28],
    [-10, 42],
    [6, 46],
  ] as const)
    b.solid('lamppost', x, z, 0.15, 3).light(x, 3, z, warm, 1.5);
  b.breaks('crate', 10, [-9, 14], [8, 20], [-8, 32], [4, 8]).breaks('vase', 10, [10, 44]);
  b.scene('ticket', [-8, 1, 8, 8]);
  b.fight(
    'queue',
    [-11.4, 9, 11.4, 26],
    [
      [...around('hodul', 4, 0, 18, 6), ...around('strelok', 2, 0, 25, 5)],
      [...around('claw', 4, 0, 18, 7), { type: 'horist', x: 0, z: 24 }],
      [...around('latnik', 3, 0, 18, 6), ...around('pes', 3, 0, 18, 8)],
    ],
  );
  b.fight(
    'gangway',
    [-11.4, 28, 11.4, 47],
    [
      [...around('frost', 4, 0, 38, 6)],
      [{ type: 'mega', x: 0, z: 42 }, ...around('balerina', 3, 0, 36, 6)],
      [...around('plasch', 3, 0, 38, 6), ...around('strelok', 4, 0, 42, 8)],
    ],
  );
  // Opens on gangway, the second of the two fights; queue is not asked for here.
  b.door('n', 0, 47.3, south, 'deck:s', { need: 'fight_gangway' });
  return b.def;
}

/** Everybody is aboard whom one has ever made angry. */
function deck(): AreaDef {
  const b = new Builder();
  b.env(night, 'Грузовая палуба');
  b.bounds(-13, 0, 13, 62).block(-50, -4, -20, 50, -2.4, 90, 'water').floor(-11, 0, 11, 62, 0, 'deck');
  for (const x of [-11, 11])
    b.wallZ(x, 0, 62, 1.1, 'iron').block(x - 0.2, 1.1, 0, x + 0.2, 9, 62, 'iron', { render: false, invisible: true });
  b.wallX(0, -11, 11, 5, 'rust', [gate(0)]).wallX(62, -11, 11, 5, 'rust', [gate(0)]);
  b.door('s', 0, 0.7, north, 'pier:n').door('n', 0, 61.3, south, 'engine:s', { need: 'fight_both' });
  b.solid('mast', 0, 22, 0.3, 8)
    .solid('funnel', 0, 44, 1, 4)
    .solid('crates', -8, 12, 0.6, 1.6)
    .solid('crates', 8, 34, 0.6, 1.6)
    .solid('crane', 8, 52, 0.3, 8, -1.2);
  // One gun on either side, both turned inboard across the zone of the first fight.
  b.thing({ kind: 'cannon', x: -8.6, y: 0, z: 30, spin: toEast }).thing({
    kind: 'cannon',
    x: 8.6,
    y: 0,
    z: 14,
    spin: toWest,
  });
  rows(b, { kind: 'lifebuoy' }, [
    [-10.7, 20, toEast],
    [10.7, 40, toWest],
  ] as const);
  b.light(0, 5, 12, warm, 1.6).light(0, 5, 32, cold, 1.6).light(0, 5, 54, warm, 1.6);
  b.breaks('crate', 10, [-8, 14], [8, 36], [-9, 50], [9, 59]).item('frag_m9_a', -9.4, 59);
  b.hint(
    [-8, 2, 8, 7],
    'Палуба кренится, волна идёт слева. Пушку можно спустить мечом: она не разбирает, кто виноват.',
  );
  b.fight(
    'old',
    [-10.4, 8, 10.4, 30],
    [
      [...around('pugalo', 7, 0, 18, 7)],
      [...around('hodul', 4, 0, 18, 7), { type: 'mega', x: 0, z: 27 }],
      [...around('pes', 5, 0, 18, 7), { type: 'organ', x: 0, z: 28 }],
    ],
  );
  // Starts 3 units past the end of the first zone, so the two fights do not overlap. Its id is
  // what the north door waits for.
  b.fight(
    'both',
    [-10.4, 33, 10.4, 61],
    [
      [...around('latnik', 4, 0, 48, 7)],
      [...around('balerina', 3, 0, 50, 6), ...around('frost', 3, 0, 52, 8)],
      [{ type: 'mega', x: -5, z: 52 }, { type: 'mega', x: 5, z: 52 }, ...around('plasch', 2, 0, 48, 5)],
    ],
  );
  b.each(roll);
  return b.def;
}

function saloon(): AreaDef {
  const b = new Builder();
  // Later keys win, so the saloon swaps fog, light and air for its own while far, sunDir, music
  // and far2 still come from night.
  b.env(
    {
      ...night,
      fog: [0.16, 0.1, 0.1],
      sun: [0.2, 0.16, 0.14],
      sky: [0.5, 0.4, 0.36],
      ground: [0.3, 0.2, 0.18],
      air: 'dust',
    },
    'Салон обиженных',
  );
  b.room(-12, 0, 12, 34, 5, {
    wall: 'wallpaper',
    floor: 'parquet',
    ceil: 'wood',
    gaps: { s: [gate(0)], n: [gate(0)] },
  });
  b.door('s', 0, 0.7, north, 'engine:n').door('n', 0, 33.3, south, 'bridge:s', { need: 'fight_grudge' });
  rows(b, { kind: 'table', half: 0.6, height: 0.9 }, [
    [-6, 10],
    [6, 10],
    [-6, 24],
    [6, 24],
  ] as const);
  b.solid('piano', 0, 29, 1.1, 1.2, south);
  for (const z of [8, 17, 26]) b.light(0, 4, z, warm, 1.6);
  b.breaks('chair', 7, [-4, 9], [4, 11], [-8, 23], [8, 26])
    .breaks('vase', 11, [-11, 32], [11, 32])
    .item('frag_m9_b', 10.6, 3);
  b.scene('saloon', [-9, 3, 9, 10]);
  b.fight(
    'grudge',
    [-11.4, 6, 11.4, 32.6],
    [
      [...around('plaksa', 7, 0, 18, 8)],
      [...around('strelok', 4, 0, 20, 8), ...around('claw', 3, 0, 18, 5), { type: 'horist', x: 0, z: 26 }],
      [...around('latnik', 2, 0, 18, 5), ...around('frost', 2, 0, 18, 7), ...around('balerina', 2, 0, 20, 5)],
    ],
  );
  // Shares its zone with the grudge fight. The text promises a minute and a half and seconds holds
  // the same 90, so change them together.
  b.trial('peace', -10, 29, [-11.4, 6, 11.4, 32.6], [around('plaksa', 5, 0, 18, 8), around('pugalo', 4, 0, 18, 7)], {
    name: 'Мировая',
    rule: 'arm',
    text: 'Полторы минуты, и только рукой: извиниться, бросить, раскрутить.',
    seconds: 90,
  });
  return b.def;
}

function bridge(): AreaDef {
  const b = new Builder();
  b.env(night, 'Капитанский мостик');
  b.bounds(-17, 0, 17, 36).block(-60, -6, -20, 60, -4.4, 70, 'water').floor(-15, 0, 15, 36, 0, 'deck');
  for (const x of [-15, 15])
    b.wallZ(x, 0, 36, 1.1, 'iron').block(x - 0.2, 1.1, 0, x + 0.2, 9, 36, 'iron', { render: false, invisible: true });
  b.wallX(0, -15, 15, 5, 'rust', [gate(0)]).wallX(36, -15, 15, 5, 'wood', [gate(0)]);
  b.door('s', 0, 0.7, north, 'saloon:n').door('n', 0, 35.3, south, 'end', { need: 'seen_shore' });
  b.solid('funnel', -11, 32, 1, 4)
    .solid('funnel', 11, 32, 1, 4)
    .light(-9, 4, 26, warm, 1.8)
    .light(9, 4, 10, cold, 1.8)
    .light(0, 6, 18, [0.8, 0.8, 1], 1.6);
  // The way out is a chain: the duel scene is named as the cut of the boss, his death is awaited
  // as bossDead_kaldor by the shore scene, and having seen that scene satisfies the north door.
  // Break one of the last two names and the door stays shut.
  b.boss({ type: 'kaldor', x: 0, z: 26, face: south, zone: [-14, 2, 14, 34], cut: 'duel' });
  b.scene('shore', [-14, 1, 14, 35], 'bossDead_kaldor');
  return b.def;
}

/**
 * The keys of scenes are the ids used by b.scene and by the cut of the boss. Areas are functions,
 * so nothing is built until one is called; engine is wrapped because it needs night. In a line the
 * first argument is the speaker, who need not stand on stage: choir, hand and sheaf have no actor
 * entry. Entries in acts do use actor keys. Where a line needs both a view and acts, the result of
 * from is spread into one object with them.
 */
export const ferry: Mission = {
  id: 'm9',
  name: 'Акт девятый. Паром обиженных',
  verse: 'Дверь на том берегу. Ключ на этом пароме. Все, кого мы обидели, уже на борту.',
  par: { time: 980, style: 14500, orbs: 1450 },
  start: 'pier',
  areas: { pier, deck, engine: () => engine(night), saloon, bridge },
  scenes: {
    ticket: {
      actors: { tarven: ['tarven', 0, 5, north], clerk: ['gunner', 0, 10, south, { pose: 'talk' }] },
      lines: [
        line(
          'clerk',
          'Паром «Никогда не прощу». Отправление по накоплении. Билет обиженному бесплатно.',
          from([-1.8, 1.7, 7], [0, 1.6, 10]),
        ),
        line('tarven', 'Меня ДВЕРЬ обидела!', from([2, 1.6, 7.8], [0, 1.6, 5])),
        line('clerk', 'Это стаж. Проходите. Кстати, весь рейс: ваши знакомые.', from([-1.8, 1.7, 7], [0, 1.6, 10])),
        line('choir', '(с борта) ТАР-ВЕ-Е-ЕН! МЫ ТЕБЯ ПО-О-ОМНИМ!', from([0, 2.6, 9], [0, 1.6, 30])),
        line('hand', 'ПРИЯТНО. ОБО МНЕ НЕ ЗАБЫЛИ.', from([1.2, 1.3, 6.6], [0.2, 1.2, 5])),
      ],
    },
    saloon: {
      actors: {
        tarven: ['tarven', 0, 5, north],
        a: ['scarecrow', -2.4, 11, south, { pose: 'sit' }],
        b: ['weeper', 0, 12, south],
        c: ['mega', 2.8, 12, south, { pose: 'arms' }],
      },
      lines: [
        line('a', 'Вот он. В первом акте. Даже не поздоровался.', from([0.4, 1.5, 8.4], [-2.4, 1, 11])),
        line('b', 'А меня взорвал. То есть я сам. Но при нём!', from([-1.6, 1.4, 9], [0, 1, 12])),
        line('tarven', 'Господа! Я пою за дверь! За НАШУ дверь! У каждого есть дверь, которая…', {
          ...from([1.8, 1.6, 7.8], [0, 1.6, 5]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('sheaf', 'У МЕНЯ БЫЛ АМБАР.', from([0.6, 1.6, 8.6], [2.8, 2, 12])),
        line('tarven', '…амбар. Простите. Я правда не здоровался. ДО-БРЫЙ ВЕ-ЧЕР!', from([1.8, 1.6, 7.8], [0, 1.6, 5])),
        line('choir', 'ДО-О-ОБРЫЙ! …НО МЫ УЖЕ ВСТА-А-АЛИ!', from([0, 1.8, 7], [0, 1.4, 12])),
      ],
    },
    duel: {
      actors: { tarven: ['tarven', 0, 8, north, { combat: true }], kaldor: ['kaldor', 0, 25, south, { pose: 'arms' }] },
      lines: [
        line('kaldor', 'Тарвен. Ты всё ещё входишь на полтакта раньше.', from([2.6, 1.7, 21], [0, 1.7, 25])),
        line('tarven', 'А ты всё ещё уходишь на полтакта раньше. Ключ!', from([-1.8, 1.6, 11.4], [0, 1.6, 8])),
        line(
          'kaldor',
          'Я вожу их восемь лет. Всех, кто хлопнул дверью. Знаешь, где они выходят? Нигде. Я не причаливаю.',
          from([2.6, 1.7, 21], [0, 1.7, 25]),
        ),
        line(
          'tarven',
          'Калдор. В тот вечер… я стоял под дверью и тянул «ля». Ты слышал?',
          from([-1.2, 1.5, 10.4], [0, 1.6, 8]),
        ),
        line('kaldor', 'Слышал. Фальшивил. …Я плакал. Доставай меч.', {
          ...from([1.6, 1.6, 22.4], [0, 1.7, 25]),
          acts: { kaldor: { pose: 'stand' } },
        }),
      ],
    },
    shore: {
      actors: { tarven: ['tarven', 0, 17, north], kaldor: ['kaldor', 1.8, 19.6, toWest, { pose: 'sit' }] },
      lines: [
        line(
          'kaldor',
          'Вот ключ. Бери. Я его не сдавал, не плавил и не вешал. Я просто держал.',
          from([-1.5, 1.6, 18.9], [1.8, 1.1, 19.6]),
        ),
        line('tarven', 'Пойдём со мной. Чаю выпьем. Дуэтом.', from([-0.9, 1.6, 20.2], [0, 1.5, 17])),
        line(
          'kaldor',
          'Сначала причалю. Люди восемь лет не были на берегу. …Тарвен. Там твой дом?',
          from([-1.5, 1.6, 18.9], [1.8, 1.1, 19.6]),
        ),
        line('tarven', 'Там. Вон же он, в городской стене… А ПОЧЕМУ СТЕНА ИДЁ-Ё-ЁТ?!', {
          ...from([0, 1.3, 20.4], [0, 1.7, 17]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('hand', 'ВСТАЛА И ПОШЛА. С НАШЕЙ ДВЕРЬЮ. УВАЖАЮ.'),
      ],
    },
  },
};
