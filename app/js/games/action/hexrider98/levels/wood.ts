/*
 * Builds the mission m4, where the right way is the unlit one. Three clearings come from one
 * function, glade, which takes a description of name, dark side, targets and waves, and a hook for
 * whatever is special to one of them. Wrong exits lead back to the first clearing; the right ones
 * lead on through moon and echo to the ring in trap and the boss in bog. Doors wait for flags set
 * by fights, by the trap or by the closing scene. The palette shade is used here and also handed
 * to the two areas built elsewhere.
 */
import { Builder } from '../rules/builder.ts';
import type { AreaDef, Env, Mission, Spawn } from '../rules/records.ts';
import { echoing, moonlit } from './glades.ts';
import { around, cold, every, from, gate, green, line, north, rows, south, toEast, toWest, warm } from './parts.ts';

const shade: Partial<Env> = {
  fog: [0.12, 0.2, 0.2],
  far: 34,
  sun: [0.34, 0.5, 0.44],
  sunDir: [0.25, -0.9, 0.3],
  sky: [0.36, 0.5, 0.5],
  ground: [0.16, 0.22, 0.16],
  music: 'wood',
  air: 'dust',
  far2: 'trees',
};

/** A ring of trees that nobody passes. */
function grove(b: Builder, half: number, seed: number): void {
  for (let tree = 0; tree < 26; tree++) {
    const angle = (tree / 26) * Math.PI * 2 + seed;
    // No randomness is involved, so a grove looks the same on every visit. The remainder is 0 to
    // 4, which pulls a tree up to 2 inwards. With half 17, seed 6 and tree 0, the remainder of 18
    // by 5 is 3, so out is 14.3 and the tree stands near x -4, z 30.7.
    const out = half - 1.2 - ((tree * 7 + seed * 3) % 5) * 0.5;
    const [x, z] = [Math.sin(angle) * out, half + Math.cos(angle) * out];
    // Trees within 2.8 of either middle line are dropped, which keeps a cross of open ground to
    // the exits. The ring therefore ends up with fewer than 26.
    const isWay = Math.abs(x) < 2.8 || Math.abs(z - half) < 2.8;
    if (!isWay) b.solid(tree % 4 ? 'tree' : 'deadtree', x, z, 0.32, 3.4);
  }
}

interface Glade {
  /**
   * The title does more than appear on screen: it is the fight id, part of the flag the doors wait
   * for, and its length seeds the trees. Renaming a clearing moves its trees, and two clearings
   * with one name would share a flag.
   */
  name: string;
  /** Where the way out lies: the only side on which nobody has lit a lamp. */
  dark: 'n' | 'e' | 'w';
  to: string;
  back: string;
  waves: readonly (readonly Spawn[])[];
  more?(b: Builder): void;
}

const half = 17;
/** Each clearing has three ways on. Two are lit and sing; they lead back to the first. */
function glade({ name, dark, to, back, waves, more }: Glade): AreaDef {
  const b = new Builder();
  b.env(shade, name).start(0, 4, north);
  b.room(-half, 0, half, half * 2, 5, {
    wall: 'hedge',
    floor: 'moss',
    gaps: { s: [gate(0)], n: [gate(0)], e: [gate(half)], w: [gate(half)] },
  });
  grove(b, half, name.length);
  b.block(-0.9, -0.9, 1, 0.9, 0.02, half * 2 - 1, 'earth').block(
    -half + 1,
    -0.9,
    half - 0.9,
    half - 1,
    0.02,
    half + 0.9,
    'earth',
  );
  // The headings point into the clearing, away from the wall behind the door. The lamp below is
  // placed from them, so a heading turned outwards would put it beyond the hedge.
  const ways = {
    n: [0, half * 2 - 0.7, south],
    e: [half - 0.7, half, toWest],
    w: [-half + 0.7, half, toEast],
  } as const;
  for (const side of ['n', 'e', 'w'] as const) {
    const [x, z, face] = ways[side];
    const isRight = side === dark;
    // The three ways wait for the same fight, so a locked door gives no clue. Only the dark side
    // leads to the given target.
    b.door(side, x, z, face, isRight ? to : 'glade1:s', { need: `fight_${name}` });
    if (isRight) continue;
    // Sine and cosine of the heading give a step of 2 into the clearing and 2.4 to the side, so
    // the lamp stands beside the way and not in it. For a heading of pi at 0, 33.3 that comes to
    // -2.4, 31.3.
    const [ax, az] = [x + Math.sin(face) * 2 + Math.cos(face) * 2.4, z + Math.cos(face) * 2 - Math.sin(face) * 2.4];
    b.solid('lamppost', ax, az, 0.15, 3).light(ax, 3, az, warm, 1.7);
  }
  b.door('s', 0, 0.7, north, back);
  b.fight(name, [-half + 1, 3, half - 1, half * 2 - 2], waves);
  rows(b, { kind: 'bush' }, [
    [-7, 9],
    [8, 25],
    [-9, 24],
  ] as const);
  // The hook runs last because it may undo what was built before: the first clearing removes the
  // south door made above.
  more?.(b);
  return b.def;
}

const first = () =>
  glade({
    name: 'Опушка',
    dark: 'n',
    to: 'glade2:s',
    back: 'end0',
    waves: [
      [...around('pugalo', 6, 0, 18, 8), ...around('pes', 2, 0, 24, 4)],
      [...around('claw', 4, 0, 18, 8), { type: 'strelok', x: 0, z: 29 }],
      [...around('latnik', 3, 0, 18, 7), ...around('plaksa', 3, 0, 22, 8)],
      [...around('hodul', 3, 0, 20, 6), ...around('plasch', 2, 0, 22, 6)],
    ],
    more: (b) => {
      b.def.doors = b.def.doors.filter(({ id }) => id !== 's');
      // The wrong ways of the clearings lead to glade1:s. The south door is gone, so this entry
      // has to be set by hand for that target to exist.
      b.def.spawns.s = { x: 0, z: 3, face: north, y: 0 };
      b.scene('lost', [-6, 1, 6, 8]);
      b.solid('tombstone', 3, 7, 0.4, 1).hint(
        [1, 5, 6, 9],
        'На камне: «Зовут — не ходи. Светят — не верь. Где темно, там и дверь».',
      );
      b.breaks('rockpile', 9, [-12, 8], [12, 28]).breaks('vase', 8, [11, 8]);
    },
  });

const second = () =>
  glade({
    name: 'Поляна пней',
    dark: 'w',
    to: 'glade3:s',
    back: 'glade1:n',
    waves: [
      [...around('plaksa', 4, 0, 18, 8), { type: 'horist', x: 0, z: 26 }],
      [...around('latnik', 3, 0, 18, 7), ...around('strelok', 2, 0, 26, 6)],
      [...around('frost', 3, 0, 18, 7), { type: 'horist', x: 0, z: 27 }],
    ],
    more: (b) => {
      b.hint([-6, 2, 6, 6], 'Плаксу не обязательно бить. Рука умеет извиняться: L вплотную.');
      b.breaks('rockpile', 10, [12, 10], [-12, 27]);
    },
  });

const third = () =>
  glade({
    name: 'Поляна без эха',
    dark: 'e',
    to: 'moon:s',
    back: 'glade2:w',
    waves: [
      [...around('pes', 5, 0, 18, 9)],
      [{ type: 'mega', x: 0, z: 22 }, ...around('hodul', 2, 0, 18, 5), { type: 'horist', x: 0, z: 28 }],
      [...around('claw', 3, 0, 18, 7), ...around('plasch', 3, 0, 20, 8)],
    ],
    more: (b) => {
      b.item('frag_m4_a', -12, 28).breaks('vase', 10, [12, 8], [-12, 9]);
      // Waves of three, four and four make the eleven of the title. Five touches are forgiven and
      // the sixth starts it over, as the text tells the player.
      b.trial(
        'bark',
        11,
        26,
        [-half + 1, 3, half - 1, half * 2 - 2],
        [around('pes', 3, 0, 18, 9), around('pes', 4, 0, 18, 9), around('pes', 4, 0, 18, 9)],
        {
          name: 'Одиннадцать диванов',
          rule: 'untouched',
          text: 'Пять раз лизнуть можно. На шестой: сначала. Псов берут рукой и седлают.',
          seconds: 0,
          forgiven: 5,
        },
      );
    },
  });

/** Here they come for ever, until one takes what lies in the middle. */
function trap(): AreaDef {
  const b = new Builder();
  b.env({ ...shade, fog: [0.18, 0.12, 0.22], air: 'petals' }, 'Хоровод');
  b.room(-13, 0, 13, 28, 5, { wall: 'hedge', floor: 'grass', gaps: { s: [gate(0)], n: [gate(0)] } });
  grove(b, 13.5, 4);
  b.door('s', 0, 0.7, north, 'echo:n').door('n', 0, 27.3, south, 'bog:s', {
    need: 'trapOver',
    shut: 'Хоровод не отпускает. Он кружит вокруг чего-то блестящего.',
  });
  b.block(-1.6, 0, 12.4, 1.6, 1.6, 15.6, 'stone', { top: 'moss' })
    .item('frag_m4_trap', 0, 14, 1.6)
    .light(0, 4, 14, cold, 2);
  b.hint([-8, 2, 8, 6], 'Хоровод не кончается сам. Заберите то, вокруг чего он ходит.');
  b.each((game) => {
    const id = 'frag_m4_trap';
    // The state is made once and kept afterwards. If the save already holds this fragment,
    // trapDone starts out true and the exit opens without a fight. The id must match the item
    // lying on the stone.
    game.woods ??= { frag: id, trapDone: game.save.took[id] === true };
    if (game.woods.trapDone) {
      game.flags.add('trapOver');
      return;
    }
    if (every(game, 20)) game.hintMsg('Хоровод не кончается сам. Заберите то, вокруг чего он ходит.');
    const alive = game.foes.filter((foe) => !foe.dead).length;
    // Nothing comes while the player is near the entrance or more than three foes live, so this
    // ring grows to four at most. The two time tests leave the first sixtieth of every third
    // second: at 6.01 both remainders are 0 and a foe appears, at 6.02 the second is 1 and none
    // does.
    if (game.player.z < 5 || alive > 3 || Math.floor(game.t) % 3 || Math.floor(game.t * 60) % 60) return;
    const angle = game.t;
    // Newcomers appear on a circle of radius 8 round the stone at 0, 14. The clock serves as the
    // angle, so three seconds later the next one comes about 3 radians further round. Roughly
    // seven in ten are pugalo.
    game.spawn(game.rng() < 0.7 ? 'pugalo' : 'plaksa', Math.sin(angle) * 8, 14 + Math.cos(angle) * 8);
  });
  return b.def;
}

function bog(): AreaDef {
  const b = new Builder();
  b.env({ ...shade, fog: [0.14, 0.2, 0.16], far: 46 }, 'Болотный театр');
  b.room(-22, 0, 22, 44, 5, { wall: 'hedge', floor: 'moss', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'trap:n').door('n', 0, 43.3, south, 'end', { need: 'seen_curtain' });
  b.block(-18, -0.5, 14, -9, 0.03, 34, 'water').block(9, -0.5, 14, 18, 0.03, 34, 'water');
  for (const x of [-18, -9, 9, 18]) for (const z of [14, 20, 27, 34]) b.prop('reeds', x, z, x + z);
  for (const x of [-19, 19]) for (const z of [8, 38]) b.solid('deadtree', x, z, 0.4, 4);
  for (const x of [-6, 6]) b.solid('lamppost', x, 40, 0.15, 3).light(x, 3, 39, green, 1.6);
  b.light(0, 6, 24, green, 1.8);
  b.boss({ type: 'glauven', x: 0, z: 32, face: south, zone: [-20.6, 2, 20.6, 42], cut: 'duet' });
  // The end is a chain: the death of the boss allows this scene, and seen_curtain then opens the
  // north door.
  b.scene('curtain', [-21, 1, 21, 43], 'bossDead_glauven');
  return b.def;
}

export const wood: Mission = {
  id: 'm4',
  name: 'Акт четвёртый. Лес по кругу',
  verse: 'Дверь не туда. Тропа не туда. Туда только мы, и то не сразу.',
  par: { time: 880, style: 14500, orbs: 1450 },
  start: 'glade1',
  areas: {
    glade1: first,
    glade2: second,
    glade3: third,
    // These two need the palette as an argument, while areas are called without one, hence the
    // small wrappers. The keys moon and echo are what the doors of glade3 and trap refer to.
    moon: () => moonlit(shade),
    echo: () => echoing(shade),
    trap,
    bog,
  },
  scenes: {
    lost: {
      actors: { tarven: ['tarven', 0, 5, north] },
      lines: [
        line(
          'tarven',
          'Лес! Тропа налево: поют. Тропа направо: светят. Прямо: темно и никого. Куда идёт культурный человек?',
          from([2.4, 1.7, 8.4], [0, 1.6, 5]),
        ),
        line('choir', '(слева) СЮ-ДА-А! (справа) НЕТ, СЮ-ДА-А!', from([0, 3, 3], [0, 1.6, 20])),
        line('hand', 'МЕНЯ ТАК В ДЕТСТВЕ ПРОДАЛИ.', from([1.6, 1.4, 7], [0.2, 1.3, 5])),
        line('tarven', 'Рука! Мы здесь уже были! Вон твой след на берёзе!'),
        line('hand', 'ЭТО НЕ БЕРЁЗА. ЭТО БЫЛ СУФЛЁР.'),
      ],
    },
    duet: {
      actors: { tarven: ['tarven', 0, 8, north, { combat: true }], glauven: ['glauven', 0, 32, south] },
      lines: [
        line('la', 'Молодой человек! Мы две скромные артистки!', from([-2.8, 3.6, 25.4], [-1.4, 4.5, 29.4])),
        line('lb', 'Висим тут. Совсем одни. Подойдите!', from([2.8, 3.6, 25.4], [1.4, 4.5, 29.4])),
        line('tarven', 'Дамы! А что это за гора под вами? Она дышит.', from([-1.8, 1.6, 11.4], [0, 1.6, 8])),
        line('la', 'Это мама.', from([-2.8, 3.6, 25.4], [-1.4, 4.5, 29.4])),
        line('glauven', 'Я ГЛАУВЕ-Е-ЕН! ПРИМА-А! ТРИСТА ЛЕТ НА ОДНО-ОЙ КО-О-ОЧКЕ!', from([7, 1.4, 17], [0, 2, 31])),
        line('tarven', 'Браво! А ключ? Длинный такой? Птица пролетала?', from([-1.8, 1.6, 11.4], [0, 1.6, 8])),
        line('glauven', 'ПТИЦУ Я НЕ Е-ЕЛА! ПТИЦА НЕВКУСНО ПЕ-ЕЛА! А ВОТ ТЫ-Ы…', from([7, 1.4, 17], [0, 2, 31])),
      ],
    },
    curtain: {
      actors: { tarven: ['tarven', 0, 18, north], crow: ['crow', 1.6, 21, south, { y: 0.2 }] },
      lines: [
        line(
          'tarven',
          'Спи, примадонна. Цветы я занесу. Кувшинки. Они тут же и растут.',
          from([2.6, 1.6, 21.4], [0, 1.5, 18]),
        ),
        line(
          'crow',
          'Кар. (Летела мимо. Уронила ключ. В санаторий. Он теперь пациент.)',
          from([0.4, 0.8, 19], [1.6, 0.4, 21]),
        ),
        line('tarven', 'КЛЮЧ — ПАЦИЕНТ?!', {
          ...from([0, 1.2, 21.4], [0, 1.6, 18]),
          acts: { tarven: { pose: 'sing' } },
        }),
        line('crow', 'Кар. (Диагноз: нервный. Всё время поворачивается.)', from([0.4, 0.8, 19], [1.6, 0.4, 21])),
      ],
    },
  },
};
