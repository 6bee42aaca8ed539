/*
 * Builds a dark cellar with two fights, one behind the other, whose sight grows with the player's
 * style. The caller's usual look is spread first and then darkened. A step hung on the area keeps
 * moving env.far towards a distance set by the style rank. Only the second fight, 'deep', holds
 * the far door.
 */
import { Builder } from '../rules/builder.ts';
import type { AreaDef, Env } from '../rules/records.ts';
import { around, gate, north, rows, south, warm } from './parts.ts';

/** Under the press it is as light as somebody sings well: the candles listen. */
export function cellar(usual: Partial<Env>): AreaDef {
  const b = new Builder();
  b.env(
    { ...usual, fog: [0.09, 0.05, 0.08], far: 16, sun: [0.1, 0.06, 0.06], sky: [0.4, 0.32, 0.38], air: 'dust' },
    'Винный погреб',
  );
  b.room(-12, 0, 12, 46, 5, { wall: 'stone', floor: 'earth', ceil: 'stone', gaps: { s: [gate(0)], n: [gate(0)] } });
  b.door('s', 0, 0.7, north, 'press:north').door('n', 0, 45.3, south, 'nave:west', { need: 'fight_deep' });
  for (const z of [7, 10, 13, 30, 33, 36]) for (const x of [-10.4, 10.4]) b.solid('barrel', x, z, 0.45, 1);
  // Columns are as high as the room. Each torch sits 0.7 south of its column's centre, clear of
  // the 0.55 radius, so it faces whoever comes in from the south door.
  for (const z of [12, 24, 36])
    for (const x of [-5.4, 5.4])
      b.solid('stonecolumn', x, z, 0.55, 5)
        .prop('torch', x, z - 0.7, south, { y: 2.3 })
        .light(x, 3, z - 1.3, warm, 1.2);
  b.solid('table', 0, 23, 0.6, 0.9).light(0, 2.4, 23, warm, 1.3);
  rows(b, { kind: 'barrel' }, [
    [-9, 22],
    [9, 24],
  ] as const);
  b.breaks('vase', 9, [-11, 4], [11, 4], [-3, 22], [3, 24]).breaks('crate', 8, [11, 43], [-11, 43]);
  b.hint([-9, 2, 9, 7], 'Свечи здесь горят от пения. Бейте каждый раз по-новому, и станет светло.');
  b.fight(
    'casks',
    [-11.4, 7, 11.4, 24],
    [
      around('pugalo', 4, 0, 16, 5),
      [...around('hodul', 3, 0, 16, 6), { type: 'strelok', x: 0, z: 22 }],
      [...around('pes', 2, 0, 18, 5), ...around('pugalo', 3, 0, 15, 6)],
    ],
  );
  b.fight(
    'deep',
    [-11.4, 26, 11.4, 44],
    [
      [...around('hodul', 3, 0, 35, 6), ...around('pugalo', 2, 0, 32, 4)],
      [{ type: 'latnik', x: 0, z: 39 }, ...around('pes', 3, 0, 34, 6)],
    ],
  );
  b.each(({ env, style }) => {
    // Closes 3% of the gap at each call, so sight glides and never jumps. Rank 0 aims at 16, the
    // starting value; rank 3 aims at 46, and the first step from 16 adds 0.9.
    env.far += (16 + 10 * style.rank - env.far) * 0.03;
  });
  return b.def;
}
