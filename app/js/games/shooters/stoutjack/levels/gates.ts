/*
 * Builds three walled yards one inside the other and sends the player through them by turns. The
 * gate 'first' is at the low z side, 'second' at the far side and 'third' at the low side again,
 * so each ring has to be walked from end to end. The fights 'porch', 'back' and 'middle' open
 * those gates in that order, while 'ring' only adds a battle on the way. Inside the last wall
 * 'inner' starts 'doors1', which starts 'doors2', and that opens 'exit' in front of the final
 * trigger.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, from, litter, supplies, weather, yard } from './parts.ts';

/** A gate behind a gate behind a gate. Some of the guests have brought a door of their own. */
export const gates: Entry = {
  name: ['Ворота за воротами за воротами', 'A Gate behind a Gate behind a Gate'],
  sight: [90, 120, 60, 26],
  build,
};

function build() {
  const b = new Builder({
    id: 'gates',
    name: gates.name,
    env: weather.storm,
    bounds: [0, -34, 180, 240],
    start: { x: 90, z: -24, yaw: 0 },
    intro: ['gates1'],
    terrain: { amp: 0.5, base: 0.7, scale: 50, seed: 81 },
  });
  // Three walls around each other; each opens on another side than the last.
  yard(b, [12, 24, 168, 222], 8, { s: 14 }, 'glyphs');
  // Each yard must fit into the one before with room for a corridor: from the outer wall at x 12
  // to this one at 42 are 30 units, from here to the next at 66 are 24.
  yard(b, [42, 60, 138, 188], 9, { n: 14 }, 'glyphs');
  yard(b, [66, 92, 114, 156], 10, { s: 12 }, 'glyphs');
  // The gates have to match the gaps in the walls. This one is 14 wide, like the 14 given to the
  // first yard, and centred on x = 90; its 7.6 stays 0.4 below the wall's 8. The next two keep the
  // same rule with 8.6 and 9.6.
  b.gate('first', 83, 23, 97, 25, 7.6);
  b.gate('second', 83, 187, 97, 189, 8.6);
  b.gate('third', 84, 91, 96, 93, 9.6);
  // Both strips keep to the side corridors of the outer ring, between the walls at 12 and 42 and
  // between those at 138 and 168.
  litter(b, [16, 30, 38, 216], 10, 3);
  litter(b, [142, 30, 164, 216], 10, 4);

  // All four points have a z below 24, so these guests arrive outside the first wall, on the
  // player's side of the closed gate.
  const front = [
    [20, 16],
    [160, 16],
    [60, 20],
    [120, 20],
  ] as const;
  fight(
    b,
    'porch',
    [60, -14, 120, -6],
    [
      from('shield', 2, {
        at: [
          [70, 20],
          [110, 20],
        ],
        every: 1,
        after: 0.4,
      }),
      [
        ...from('shield', 5, { at: front, every: 1, after: 0.8 }),
        ...from('runner', 24, { at: front, every: 0.35, after: 2 }),
      ],
    ],
    ['gate', 'first'],
    ['say', 'gates2'],
  );
  b.row('a_grenades', 3, 60, -10, 5, 0);
  b.row('a_fuel', 3, 112, -10, 5, 0);
  b.row('bread', 5, 80, -28, 5, 0);

  // The outer ring: a long way round, with guests from both ends.
  altar(b, 90, 42, 'w_laser');
  b.row('a_cells', 4, 82, 48, 5, 0);
  b.row('a_cells', 4, 20, 120, 0, 5);
  b.row('a_cells', 4, 160, 120, 0, 5);
  b.row('bread', 4, 24, 100, 0, 4);
  b.row('bread', 4, 156, 100, 0, 4);
  const ring = [
    [24, 50],
    [156, 50],
    [26, 128],
    [154, 128],
  ] as const;
  // No gate among the actions: the second one waits for 'back', at the other end of the ring.
  fight(
    b,
    'ring',
    [60, 30, 120, 50],
    [
      [
        ...from('runner', 30, {
          at: [
            [24, 50],
            [156, 50],
          ],
          every: 0.3,
          after: 0.4,
          r: 4,
        }),
        ...from('scarab', 10, { at: ring, every: 0.8, after: 4 }),
      ],
      [
        ...from('shield', 8, { at: ring, every: 0.9, after: 1 }),
        ...from('ram', 5, { at: ring, every: 1.5, after: 2 }),
        ...from('slinger', 8, { at: ring, every: 0.8, after: 3 }),
        ...from('runner', 26, { at: ring, every: 0.45, after: 4 }),
      ],
    ],
    ['say', 'gates3'],
    ['item', 'feast', 90, 52],
  );
  const back = [
    [24, 210],
    [156, 210],
    [26, 140],
    [154, 140],
    [90, 216],
  ] as const;
  // The area runs from x 14 to 166, nearly wall to wall, so it catches the player whether he comes
  // round by the left corridor or the right. It ends at z 184, just short of the gate it opens at
  // 187.
  fight(
    b,
    'back',
    [14, 170, 166, 184],
    [
      [
        ...from('herald', 3, { at: back, every: 1, after: 0.6 }),
        ...from('brazier', 4, { at: back, every: 1.6, after: 1.5 }),
        ...from('urn', 10, { at: back, every: 0.8, after: 3 }),
        ...from('runner', 24, { at: back, every: 0.25, after: 4 }),
      ],
    ],
    ['gate', 'second'],
    ['say', 'gates4'],
    ['item', 'melon', 90, 200],
  );
  b.secret(
    [14, 26, 24, 36],
    [
      'САМЫЕ МАЛЕНЬКИЕ ВОРОТА В МИРЕ! Джек прошёл в них БОКОМ! И ПО ЧАСТЯМ!',
      'THE SMALLEST GATE IN THE WORLD! Jack went through SIDEWAYS! IN INSTALMENTS!',
    ],
    ['item', 'plate', 18, 32],
  );

  // The middle ring is quiet. For the length of one corridor.
  for (const x of [50, 130]) for (const z of [80, 110, 140, 170]) b.torch(x, z, 2);
  b.prop('bench', 46, 126, { rot: 1.57 });
  // The reward lies at x = 54, outside the area that ends at 50.
  b.secret(
    [43, 122, 50, 130],
    [
      'ЗДЕСЬ СИДЕЛИ ТРИСТА ВОИНОВ! Скамья короткая! ВОИНЫ БЫЛИ ДРУЖНЫЕ!',
      'THREE HUNDRED WARRIORS SAT HERE! It is a short bench! THEY WERE VERY CLOSE!',
    ],
    ['item', 'power', 54, 126],
  );
  b.item('feast', 90, 172);
  b.item('feast', 90, 70);
  b.row('a_cells', 3, 80, 178, 5, 0);
  b.row('a_rockets', 3, 100, 178, 5, 0);
  b.row('a_shells', 3, 126, 150, 0, 4);
  b.row('a_bullets', 3, 54, 150, 0, 4);
  // Two points at either end of the middle ring, z 68 and 180, so that guests come from ahead and
  // from behind.
  const middle = [
    [50, 68],
    [130, 68],
    [54, 180],
    [126, 180],
  ] as const;
  // The player enters this ring at z 188, but the area lies at 64 to 84. Nothing starts until he
  // has gone all the way down, close to the third gate.
  fight(
    b,
    'middle',
    [44, 64, 136, 84],
    [
      [
        ...from('runner', 28, { at: middle, every: 0.42, after: 0.4 }),
        ...from('shield', 6, { at: middle, every: 1.6, after: 6 }),
      ],
      [
        ...from('hopper', 16, { at: middle, every: 0.9, after: 1.5 }),
        ...from('shield', 7, { at: middle, every: 1.4, after: 3 }),
        ...from('scarab', 20, { at: middle, every: 0.7, after: 5 }),
      ],
    ],
    ['gate', 'third'],
    ['say', 'gates5'],
  );

  // And behind the third gate there is, of course, a gate.
  b.prop('colossus', 90, 146, { s: 1.4, rot: Math.PI });
  // A square of 4.8 around the giant's own spot at 90, 146. It is written out in numbers, so
  // moving the prop alone would leave it behind.
  b.hull(87.6, 143.6, 92.4, 148.4, -1, 10);
  const inner = [
    [72, 150],
    [108, 150],
    [72, 98],
    [108, 98],
  ] as const;
  b.row('bread', 4, 72, 116, 0, 4);
  b.item('feast', 90, 100);
  b.row('a_cells', 3, 108, 116, 0, 4);
  // This fight opens nothing. It hands on to 'doors1', and the supplies are spread because they
  // are several actions in one list.
  fight(
    b,
    'inner',
    [70, 104, 110, 114],
    [
      [...from('shield', 10, { at: inner, every: 0.5, after: 0.5 }), ...from('runner', 30, { at: inner, after: 3 })],
      [
        ...from('runner', 40, { at: inner, every: 0.32, after: 2 }),
        ...from('shield', 6, { at: inner, every: 2, after: 6 }),
        ...from('ram', 3, { at: inner, every: 4, after: 10 }),
      ],
    ],
    ...supplies(90, 126, 'a_grenades', 'a_cells', 'feast', 'a_rockets', 'a_grenades'),
    ['say', 'gates6'],
    ['wave', 'doors1'],
  );
  // A hero who has no gate left to go to: now the gate comes to him, in ranks.
  // Those who come from behind leave a gap in their middle.
  const rank = (z: number, after: number) =>
    [70, 75, 80, 85, 95, 100, 105, 110].map((x) => ({ t: 'shield' as const, n: 1, x, z, r: 1, after }));
  // rank() gives eight groups of one, 5 apart, and leaves out x = 90, so even the front rank has a
  // gap of 10 in the middle.
  b.wave(
    'doors1',
    [...rank(140, 5), ...from('runner', 18, { at: inner, every: 0.6, after: 9 })],
    ...supplies(90, 126, 'a_grenades', 'feast', 'a_cells'),
    ['wave', 'doors2'],
  );
  // The filter also drops 85 and 95, which are only 5 from the centre. The rear rank keeps 70, 75,
  // 80, 100, 105 and 110, with a gap of 20. It comes in at z = 98 with an after of 20 against the
  // front rank's 3, so the player has time to turn round.
  b.wave(
    'doors2',
    [
      ...rank(140, 3),
      ...rank(98, 20).filter(({ x }) => Math.abs(x - 90) > 8),
      ...from('runner', 24, { at: inner, every: 0.55, after: 9 }),
    ],
    ['item', 'feast', 90, 126],
    ['gate', 'exit'],
    ['say', 'gates7'],
  );
  b.box(84, 151, 86, 155, -1, 7, 'block');
  b.box(94, 151, 96, 155, -1, 7, 'block');
  // The leaf fits between the two posts, 86 to 94, and is as high as they are.
  b.gate('exit', 86, 151, 94, 152, 7);
  // Needs no after: the area starts at 152.3, behind a gate that ends at 152 and that only
  // 'doors2' opens.
  b.trigger([86, 152.3, 94, 155], ['end']);
  // These are wave names. A fight numbers its own from 1, hence 'back1' for a fight with a single
  // wave.
  b.scenes('porch2', 'back1', 'middle2', 'inner2');
  return b.build();
}
