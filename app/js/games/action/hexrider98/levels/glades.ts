/*
 * Builds two woodland clearings, each with a twist that runs step by step. Both start from the
 * same shell, which returns its Builder still open so that the caller can add light, a hint and a
 * fight before taking the def. The first moves a patch of light by the clock alone; the second
 * counts repeated moves in game.own and answers with a double.
 */
import { Builder } from '../rules/builder.ts';
import type { Game } from '../rules/game.ts';
import type { AreaDef, Env } from '../rules/records.ts';
import { around, cold, gate, north, rows, south, violet } from './parts.ts';

/** A clearing with one way in and one way out. */
function clearing(env: Partial<Env>, name: string, [back, to]: readonly [string, string], need: string): Builder {
  const b = new Builder();
  b.env(env, name);
  b.room(-15, 0, 15, 36, 5, { wall: 'hedge', floor: 'moss', gaps: { s: [gate(0)], n: [gate(0)] } });
  // The caller's fight id has to fit need, as moon fits fight_moon, or the north door stays shut.
  b.door('s', 0, 0.7, north, back).door('n', 0, 35.3, south, to, { need });
  for (let tree = 0; tree < 20; tree++) {
    const angle = (tree / 20) * Math.PI * 2 + 0.16;
    const [x, z] = [Math.sin(angle) * (12.6 + (tree % 3) * 0.6), 18 + Math.cos(angle) * (15.4 + (tree % 2) * 0.6)];
    // Leaves a lane to both gates at x = 0. Tree 0 comes out at sin(0.16) * 12.6, about 2.0, and
    // is dropped; so are 9, 10 and 19, which leaves 16 standing.
    if (Math.abs(x) > 3.4) b.solid(tree % 3 ? 'tree' : 'deadtree', x, z, 0.32, 3.4);
  }
  return b;
}

/** The moon has one beam, and nobody can be struck in the dark. */
export function moonlit(usual: Partial<Env>): AreaDef {
  const b = clearing(
    { ...usual, fog: [0.07, 0.09, 0.17], sky: [0.3, 0.36, 0.56], sun: [0.14, 0.18, 0.3], far: 40 },
    'Лунная сцена',
    ['glade3:e', 'echo:s'],
    'fight_moon',
  );
  rows(b, { kind: 'mushrooms' }, [
    [-6, 8],
    [7, 14],
    [-8, 26],
    [5, 30],
  ] as const);
  b.light(0, 5, 18, cold, 1.5).breaks('rockpile', 10, [-9, 8], [9, 28]);
  b.hint([-9, 2, 9, 7], 'У луны один луч, и в тени никого не ударишь. Стойте в свете, остальные придут сами.');
  b.fight(
    'moon',
    [-13, 5, 13, 33],
    [
      [...around('pugalo', 5, 0, 18, 8), ...around('plaksa', 2, 0, 22, 6)],
      [...around('claw', 3, 0, 18, 7), ...around('hodul', 2, 0, 20, 8)],
      [...around('latnik', 2, 0, 18, 6), ...around('pes', 3, 0, 18, 8)],
    ],
  );
  b.each((game) => {
    const turn = game.t * 0.2;
    // The centre goes round (0, 18) once in about 31 seconds and is at most 6 away from it. With a
    // radius of 6.6 the middle of the clearing stays lit throughout.
    game.beam = { x: Math.sin(turn) * 5, z: 18 + Math.cos(turn) * 6, r: 6.6 };
  });
  return b.def;
}

const echoes = [
  'Эхо: «…овторю! Повторю!»',
  'Эхо: «Это уже было! Было! Было!»',
  'Эхо: «И я так могу! Могу!»',
  'Эхо: «Свежо! Ежо! Жо!»',
];

/** Whoever strikes twice alike is repeated. */
function answer(game: Game): void {
  const { style, own, player, fight } = game;
  // A tiny idle marks a hit that has just landed, so an old pair in hist is not counted on and on.
  const isNew = style.idle < 0.02 && fight !== undefined;
  if (!isNew || style.hist.at(-1) !== style.hist.at(-2) || style.hist.at(-1) === 'kill') return;
  own.echo = (own.echo ?? 0) + 1;
  // Only a third repeat is answered. With three doubles alive that turn is lost, since the count
  // has already moved on, and the next chance comes three repeats later.
  if (own.echo % 3 || game.foes.filter((foe) => foe.minion && !foe.dead).length > 2) return;
  // Four units behind the player's back; the clamps below keep the double inside the hedge when he
  // stands close to it.
  const [x, z] = [player.x - Math.sin(player.face) * 4, player.z - Math.cos(player.face) * 4];
  const double = game.spawn('pugalo', Math.max(-11, Math.min(11, x)), Math.max(6, Math.min(30, z)), {
    minion: true,
    hp: 0.5,
  });
  const text = echoes[(own.echo / 3) % echoes.length]!;
  game.ev({ t: 'verse', text, x: double.x, y: double.y + 2.4, z: double.z });
  game.sfx('choir', double.x, double.y, double.z);
}

export function echoing(usual: Partial<Env>): AreaDef {
  const b = clearing(
    { ...usual, fog: [0.14, 0.2, 0.24], far: 40 },
    'Поляна с эхом',
    ['moon:n', 'trap:s'],
    'fight_echo',
  );
  b.solid('rock', -5, 12, 0.9, 0.9)
    .solid('rock', 6, 24, 0.9, 0.9)
    .light(-6, 4, 12, violet, 1.4)
    .light(6, 4, 25, cold, 1.4);
  b.breaks('rockpile', 10, [9, 9], [-9, 28]).breaks('vase', 9, [-9, 10], [9, 27]);
  b.hint([-9, 2, 9, 7], 'Здесь живёт эхо. Ударите дважды одинаково, и оно выйдет повторить.');
  b.fight(
    'echo',
    [-13, 5, 13, 33],
    [
      [...around('pugalo', 4, 0, 18, 7), { type: 'horist', x: 0, z: 27 }],
      [...around('frost', 2, 0, 18, 6), ...around('strelok', 2, 0, 26, 7)],
      [...around('claw', 4, 0, 18, 8), { type: 'plasch', x: 0, z: 24 }],
      [{ type: 'mega', x: 0, z: 24 }, ...around('hodul', 3, 0, 18, 7)],
    ],
  );
  b.each(answer);
  return b.def;
}
