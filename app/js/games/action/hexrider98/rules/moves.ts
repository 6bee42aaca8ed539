/*
 * Holds the strokes and their worth as constant data, built once when the module loads. GROUND and
 * AIR are looked up by the string of presses so far, SPECIAL and OTHER by name. Each key of the
 * two press tables longer than one letter extends another key of the same table, so a chain can
 * grow press by press: spsp is reached through s, sp and sps. A string that is absent, such as a
 * sixth press on the ground, yields undefined and has no stroke. OTHER holds bare points and
 * damage, not a Move.
 */
import type { Move, MoveHit } from './records.ts';

/**
 * Everything about a stroke that may be left out, such as its title, lunge or needs. The fields
 * that move() takes by position are omitted here, so the type checker refuses a rest that would
 * overwrite them when it is spread last.
 */
type Rest = Omit<Move, 'id' | 'anim' | 'dur' | 'next' | 'hits' | 'pts'>;
/**
 * Packs a table row into a Move. In each row the blows come in rising t, the last t lies before
 * next, and next lies before dur: ssp strikes at 0.18 and 0.36, has next at 0.4 and lasts 0.7.
 * Keep that order when timings change. A stroke with several blows adds up: spss maps five times
 * to four blows of 8 and a last one of 18, 50 in all if each lands, and spsp gives seven times 8
 * plus 30, which is 86.
 */
const move = (
  id: string,
  anim: string,
  [dur, next]: readonly [number, number],
  pts: number,
  hits: readonly MoveHit[],
  rest: Rest = {},
): Move => ({ id, anim, dur, next, pts, hits, ...rest });

/**
 * The plain blow that the short ground strokes share. s and ss hold this very object, so changing
 * it at run time would change both; sss and sps spread it into a copy and replace only what
 * differs, so sss strikes at 0.16 for 14 but keeps kb 2 and stun 0.45. It names no arc or reach,
 * and swordObjects then falls back to 150 degrees and 2.7.
 */
const light: MoveHit = { t: 0.13, dmg: 11, kb: 2, stun: 0.45 };

/**
 * Strokes by the presses that lead to them: `s` at once, `p` after a pause. Whoever only hammers gets the first aria; who
 * listens to the beat gets the others.
 */
export const GROUND: Readonly<Record<string, Move>> = {
  s: move('s', 'slashR', [0.42, 0.22], 7, [light], { lunge: [5, 0.03, 0.14] }),
  ss: move('ss', 'slashL', [0.42, 0.22], 8, [light], { lunge: [5, 0.03, 0.14] }),
  sss: move('sss', 'cross', [0.48, 0.26], 10, [{ ...light, t: 0.16, dmg: 14 }], { lunge: [6, 0.04, 0.18] }),
  ssss: move('ssss', 'chop', [0.72, 0.46], 18, [{ t: 0.24, dmg: 26, kb: 9, up: 4, knock: true, arc: 130 }], {
    title: 'Ария уборки: Стулья составить!',
    choir: 'СО-СТА-ВИТЬ!',
    lunge: [7, 0.1, 0.26],
  }),
  sssss: move(
    'sssss',
    'spin',
    [0.85, 0.6],
    26,
    [{ t: 0.26, dmg: 30, kb: 11, up: 5, knock: true, arc: 360, reach: 3.3 }],
    {
      title: 'Ария уборки, на бис: И столы!',
      choir: 'И СТО-ЛЫ-Ы!',
      needs: 'bis',
    },
  ),
  sssp: move('sssp', 'rise', [0.7, 0.36], 20, [{ t: 0.2, dmg: 22, up: 10.5, kb: 1, stun: 0.8 }], {
    title: 'Ария гастронома: Кто последний в очереди?',
    choir: 'НЕ Я-А!',
  }),
  ssp: move('ssp', 'spin', [0.7, 0.4], 16, [
    { t: 0.18, dmg: 12, kb: 1, stun: 0.5, arc: 360, reach: 3 },
    { t: 0.36, dmg: 12, kb: 3, stun: 0.5, arc: 360, reach: 3 },
  ]),
  ssps: move(
    'ssps',
    'thrust',
    [0.8, 0.5],
    24,
    [{ t: 0.22, dmg: 34, kb: 13, up: 3, knock: true, arc: 70, reach: 3.6 }],
    {
      title: 'Ария входа: Дверь открывалась наружу!',
      choir: 'НА-РУ-ЖУ-У!',
      lunge: [14, 0.08, 0.26],
    },
  ),
  sspp: move('sspp', 'chop', [0.95, 0.62], 28, [{ t: 0.42, dmg: 48, kb: 4, stun: 1.1, arc: 120, reach: 3 }], {
    title: 'Ария гардероба: Кто сел на мою шляпу?',
    choir: 'ОН СЕ-ЕЛ!',
  }),
  sp: move('sp', 'slashL', [0.55, 0.3], 12, [{ t: 0.2, dmg: 20, kb: 3, stun: 0.6, arc: 170 }], {
    lunge: [6, 0.05, 0.2],
  }),
  sps: move('sps', 'slashR', [0.4, 0.2], 9, [{ ...light, dmg: 13 }], { lunge: [6, 0.02, 0.14] }),
  spss: move(
    'spss',
    'flurry',
    [0.9, 0.66],
    24,
    [0.1, 0.2, 0.3, 0.4, 0.52].map((t, at) =>
      at < 4
        ? { t, dmg: 8, kb: 0.5, stun: 0.5, arc: 80, reach: 3 }
        : { t, dmg: 18, kb: 8, up: 4, knock: true, reach: 3.2 },
    ),
    { title: 'Ария кассы: Сдачу оставьте себе!', choir: 'СЕ-БЕ! СЕ-БЕ!', lunge: [3, 0.05, 0.5] },
  ),
  spsp: move(
    'spsp',
    'flurry',
    [1.3, 1.05],
    34,
    [0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.88].map((t, at) =>
      at < 7
        ? { t, dmg: 8, kb: 0.3, stun: 0.5, arc: 100, reach: 3.2 }
        : { t, dmg: 30, kb: 12, up: 5, knock: true, reach: 3.6 },
    ),
    { title: 'Ария почты: Сорок писем без ответа!', choir: 'БЕЗ О-ТВЕ-ТА-А!', needs: 'flurry', lunge: [2, 0.05, 0.8] },
  ),
  spp: move('spp', 'chop', [0.62, 0.36], 15, [{ t: 0.24, dmg: 26, kb: 2, stun: 0.7, arc: 120 }], {
    lunge: [5, 0.05, 0.2],
  }),
  spps: move(
    'spps',
    'rise',
    [0.8, 0.44],
    24,
    [
      { t: 0.16, dmg: 14, kb: 1, stun: 0.5, arc: 150 },
      { t: 0.3, dmg: 24, up: 11, kb: 1, stun: 0.8, arc: 150, reach: 3 },
    ],
    { title: 'Ария лестницы: Лифт не работает!', choir: 'ПЕШ-КО-ОМ!', rise: 6 },
  ),
  sppp: move(
    'sppp',
    'quake',
    [1.1, 0.74],
    32,
    [{ t: 0.46, dmg: 44, kb: 7, up: 7, knock: true, arc: 360, reach: 4.2 }],
    {
      title: 'Ария подъезда: Сосед снизу!',
      choir: 'СТУ-ЧИ-ИТ!',
      needs: 'quake',
    },
  ),
};

/**
 * Strokes in the air, by the same presses as on the ground but never more than three. The keys
 * repeat those of GROUND, so the ids carry an a in front: key ss gives id ass, and an id alone
 * tells the two tables apart. The sign of up matters: the strokes that keep a chain going have a
 * positive one, while sss with -14 and spp with -10 turn it downwards. spp is also the one stroke
 * here with dive in place of rise.
 */
export const AIR: Readonly<Record<string, Move>> = {
  s: move('as', 'slashR', [0.36, 0.18], 8, [{ t: 0.1, dmg: 10, up: 4, kb: 1, stun: 0.5, arc: 170 }], { rise: 2.4 }),
  ss: move('ass', 'slashL', [0.36, 0.18], 9, [{ t: 0.1, dmg: 11, up: 4, kb: 1, stun: 0.5, arc: 170 }], { rise: 2.4 }),
  sss: move('asss', 'chop', [0.55, 0.4], 18, [{ t: 0.2, dmg: 26, kb: 6, up: -14, knock: true, arc: 150 }], {
    title: 'Воздушная ария: Кто живёт под лестницей?',
    choir: 'МЫ ЖИВЁ-ОМ!',
    rise: 2,
  }),
  ssp: move(
    'assp',
    'spin',
    [0.6, 0.36],
    18,
    [
      { t: 0.12, dmg: 12, up: 4.6, kb: 0.5, stun: 0.6, arc: 360, reach: 3 },
      { t: 0.3, dmg: 14, up: 5.4, kb: 0.5, stun: 0.6, arc: 360, reach: 3 },
    ],
    { title: 'Воздушная ария: Зонт забыли!', choir: 'ЗА-БЫ-ЛИ!', rise: 4.4 },
  ),
  sp: move('asp', 'cross', [0.44, 0.22], 12, [{ t: 0.14, dmg: 16, up: 5, kb: 1, stun: 0.6, arc: 170 }], { rise: 3 }),
  sps: move(
    'asps',
    'thrust',
    [0.6, 0.4],
    20,
    [{ t: 0.16, dmg: 26, kb: 14, up: 4, knock: true, reach: 3.4, arc: 100 }],
    {
      title: 'Воздушная ария: Посторонитесь, рояль!',
      choir: 'РО-Я-А-АЛЬ!',
      rise: 2,
    },
  ),
  spp: move('aspp', 'quake', [1.2, 0.9], 28, [{ t: 0.2, dmg: 16, up: -10, kb: 1, stun: 0.6, arc: 360 }], {
    title: 'Воздушная ария: Занавес!',
    choir: 'ЗА-НА-ВЕ-ЕС!',
    needs: 'airFall',
    dive: 26,
  }),
};

/** Strokes that are asked for by a direction, a run or a wait. */
export const SPECIAL = {
  thrust: move(
    'thrust',
    'thrust',
    [0.66, 0.42],
    14,
    [{ t: 0.2, dmg: 22, kb: 9, up: 2, stun: 0.6, arc: 70, reach: 3.2 }],
    {
      lunge: [19, 0.06, 0.26],
    },
  ),
  launch: move('launch', 'rise', [0.6, 0.3], 14, [{ t: 0.15, dmg: 14, up: 11, kb: 0.6, stun: 0.9, arc: 130 }], {
    title: 'Подъём: Встать, суд идёт!',
    choir: 'ВСТА-ЛИ!',
  }),
  dive: move('dive', 'dive', [1.4, 1], 16, [{ t: 0.06, dmg: 12, up: -12, kb: 1, stun: 0.5, arc: 360, reach: 1.9 }], {
    title: 'Спуск: Осторожно, ступенька!',
    choir: 'ОЙ!',
    dive: 24,
  }),
  airThrust: move('airThrust', 'thrust', [0.5, 0.34], 16, [{ t: 0.12, dmg: 20, kb: 5, up: 4, stun: 0.7, reach: 3.2 }], {
    needs: 'airThrust',
    lunge: [18, 0.02, 0.24],
    rise: 1.5,
  }),
  run: move('run', 'slashL', [0.7, 0.44], 15, [{ t: 0.2, dmg: 24, kb: 6, up: 3, knock: true, arc: 200, reach: 3 }], {
    title: 'Выход: Я тут живу!',
    choir: 'С КА-КИХ ПО-ОР?',
    needs: 'runSlash',
    lunge: [15, 0.02, 0.3],
  }),
  roll: move('roll', 'spin', [0.55, 0.34], 14, [{ t: 0.14, dmg: 18, kb: 2, up: 5, knock: true, arc: 360 }], {
    needs: 'rollSlash',
  }),
  swell1: move('swell1', 'cross', [0.6, 0.4], 16, [{ t: 0.14, dmg: 34, kb: 6, stun: 0.8, arc: 150, reach: 3.2 }], {
    lunge: [9, 0.02, 0.16],
  }),
  swell2: move(
    'swell2',
    'spin',
    [0.75, 0.5],
    26,
    [{ t: 0.18, dmg: 58, kb: 9, up: 5, knock: true, arc: 240, reach: 3.8 }],
    {
      title: 'Долгая нота: А-а-а-а!',
      choir: 'А-А-А!',
      needs: 'swell2',
      lunge: [12, 0.02, 0.2],
    },
  ),
  swell3: move(
    'swell3',
    'quake',
    [0.95, 0.66],
    44,
    [
      { t: 0.22, dmg: 50, kb: 2, stun: 1, arc: 360, reach: 4.6 },
      { t: 0.4, dmg: 60, kb: 14, up: 7, knock: true, arc: 360, reach: 5 },
    ],
    { title: 'Нота, за которую платят отдельно!', choir: 'ПЛА-ТИ-ИМ!', needs: 'swell3' },
  ),
  counter: move('counter', 'cross', [0.5, 0.3], 30, [{ t: 0.08, dmg: 34, kb: 8, stun: 1.2, arc: 200, reach: 3.2 }], {
    title: 'Сшибка: После вас!',
    choir: 'НЕТ, ПО-СЛЕ ВА-АС!',
  }),
} satisfies Record<string, Move>;

/** Shots and what the arm does: they strike by other ways, but the meter counts them like strokes. */
export const OTHER = {
  gun: { pts: 2, dmg: 5 },
  airGun: { pts: 3, dmg: 5 },
  gunCharged: { pts: 12, dmg: 30 },
  gunFan: { pts: 12, dmg: 12 },
  gunEnd: { pts: 20, dmg: 34 },
  buster: { pts: 26 },
  busterAir: { pts: 32 },
  spinFoe: { pts: 34 },
  ride: { pts: 40 },
  sorry: { pts: 45 },
  ravok: { pts: 30 },
  ravokEnd: { pts: 60 },
  taunt: { pts: 12 },
} as const;
