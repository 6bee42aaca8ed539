/*
 * Builds an open plain with two fights and a door that stands alone in the middle of it. The
 * player meets 'stomp' first, passes the closed door at z 118, and starts 'feast' among the tables
 * beyond. Its last action starts 'thousand', which starts 'host', and only that wave opens 'home'.
 * So the level ends behind the player: from the feast he has to go back to the door, where the end
 * trigger lies.
 */
import { Builder } from '../rules/builder.ts';
import type { Entry } from '../rules/records.ts';
import { altar, fight, from, litter, weather } from './parts.ts';

/** A plain where the horizon moves. The table is laid; the Host is at home. */
export const horizon: Entry = {
  name: ['Равнина, где ходит горизонт', 'A Plain Where the Horizon Walks'],
  sight: [110, 210, 70, 16],
  build,
};

function build() {
  const b = new Builder({
    id: 'horizon',
    name: horizon.name,
    env: weather.last,
    bounds: [0, 0, 220, 290],
    start: { x: 110, z: 10, yaw: 0 },
    intro: ['horizon1'],
    terrain: { amp: 1.6, base: 1.8, scale: 60, seed: 101 },
    rim: { edge: 5, tamp: 1.2 },
  });
  litter(b, [10, 24, 210, 110], 18, 3);
  // The ammunition is laid out in pairs about x = 110, the middle of the plain: 60 and 160, 66 and
  // 154. The bread runs across between them, from 90 to 126.
  b.row('bread', 5, 90, 26, 9, 0);
  b.row('a_cells', 3, 60, 40, 0, 5);
  b.row('a_shells', 3, 66, 40, 0, 5);
  b.row('a_rockets', 3, 154, 40, 0, 5);
  b.row('a_fuel', 3, 160, 40, 0, 5);
  const wide = [
    [40, 96],
    [180, 96],
    [110, 104],
    [20, 50],
    [200, 50],
  ] as const;
  // The first wave is one mason straight ahead. The two that follow use the wide set of doors, two
  // of which, at z 50, are nearly level with the player.
  fight(
    b,
    'stomp',
    [70, 30, 150, 40],
    [
      from('mason', 1, { at: [[110, 84]], every: 1, after: 0.4 }),
      [
        ...from('runner', 80, { at: wide, every: 0.24, after: 0.6, r: 6 }),
        ...from('mason', 2, {
          at: [
            [70, 96],
            [150, 96],
          ],
          every: 2,
          after: 4,
        }),
      ],
      [
        ...from('scarab', 30, { at: wide, every: 0.3, after: 1.5 }),
        ...from('hopper', 20, { at: wide, every: 0.5, after: 3 }),
        ...from('ram', 6, { at: wide, every: 1.5, after: 5 }),
      ],
    ],
    ['say', 'horizon2'],
    ['item', 'feast', 110, 80],
  );

  // A house of which only the door is left.
  b.box(104, 118, 106, 120, -1, 6, 'lime');
  b.box(114, 118, 116, 120, -1, 6, 'lime');
  // The lintel starts at 5.4, exactly where the gate below it ends, and overlaps the tops of the
  // posts, which reach 6. No slit is left between them.
  b.box(104, 118, 116, 120, 5.4, 7, 'winged', { uvs: 12 });
  // Anybody can walk round this gate, so a trigger behind it would not be guarded. The one below
  // lies inside the leaf instead, z 118.4 to 119.6 within 118 to 120, and can't be reached until
  // 'host' has opened it. Keep it inside if the gate is moved.
  b.gate('home', 106, 118, 114, 120, 5.4, 'gate');
  // It opens when nobody is left to go through it but the watchman.
  b.trigger([106, 118.4, 114, 119.6], ['end']);
  // Found on the near side of the door, while the reward waits on the far side at z = 126. The way
  // there is round the frame.
  b.secret(
    [105, 112, 115, 117.4],
    [
      'ДВЕРЬ БЕЗ ДОМА! Джек вышиб её ногой! Она была открыта! ОН ВЫШИБ ЕЁ ЕЩЁ РАЗ!',
      'A DOOR WITHOUT A HOUSE! Jack kicked it in! It was open! HE KICKED IT IN AGAIN!',
    ],
    ['item', 'power', 110, 126],
  );
  b.secret(
    [12, 128, 26, 142],
    [
      'ОСТАНОВКА НА КРАЮ СВЕТА! Отсюда уезжают только В ЗАКАТ!',
      'A BUS STOP AT THE END OF THE WORLD! Buses leave INTO THE SUNSET ONLY!',
    ],
    ['item', 'plate', 19, 136],
  );
  b.prop('sign', 19, 132, { rot: 2.6, picture: 'bus' });
  b.prop('bench', 23, 137, { rot: 1.3 });
  // Here the altar holds ammunition, not a weapon.
  altar(b, 90, 132, 'a_balls');
  b.row('a_balls', 3, 126, 132, 4, 0);
  b.row('a_cells', 4, 102, 140, 5, 0);
  b.row('a_rockets', 4, 102, 144, 5, 0);
  b.row('a_grenades', 4, 102, 148, 5, 0);

  // The feast: tables for a thousand, and everybody comes at once.
  for (const x of [60, 84, 136, 160]) {
    // Four rows of four, sixteen tables. They are 24 apart in z and 12 long, which leaves gaps of
    // 12 to slip through.
    for (const z of [176, 200, 224, 248]) {
      b.prop('table', x, z, { length: 12 });
      // The hull covers the table's length of 12 along z. Its top is worked out at the table's own
      // x and z, because the terrain here is uneven and a fixed number would not suit all sixteen.
      b.hull(x - 1, z - 6, x + 1, z + 6, -1, b.h(x, z) + 1.9);
    }
  }
  for (const [x, z] of [
    [48, 166],
    [172, 166],
    [48, 262],
    [172, 262],
    [110, 186],
    [110, 240],
  ] as const)
    b.torch(x, z, 2.4);
  for (const x of [30, 190])
    for (const z of [170, 214, 258]) {
      // Turned by the side they stand on, as seen from x = 110, so that the two rows mirror each
      // other.
      b.prop('colossus', x, z, { s: 1.5, rot: x > 110 ? -Math.PI / 2 : Math.PI / 2 });
      b.hull(x - 2.4, z - 2.4, x + 2.4, z + 2.4, -1, b.h(x, z) + 10);
    }
  const feast = [
    [20, 160],
    [200, 160],
    [20, 270],
    [200, 270],
    [110, 276],
    [110, 160],
  ] as const;
  // The area ends at z = 172, just where the first tables begin at 170, so the fight starts as the
  // player steps in among them. The items come before the wave in the list of actions, to be there
  // for 'thousand'.
  fight(
    b,
    'feast',
    [60, 160, 160, 172],
    [
      [
        ...from('runner', 84, { at: feast, every: 0.08, after: 0.5, r: 6 }),
        ...from('urn', 14, { at: feast, every: 1, after: 5 }),
      ],
      [
        ...from('shield', 10, { at: feast, every: 0.7, after: 1 }),
        ...from('herald', 4, { at: feast, every: 1.5, after: 2 }),
        ...from('mason', 4, { at: feast, every: 2, after: 4 }),
        ...from('hush', 6, { at: feast, every: 1.4, after: 6 }),
      ],
      [
        ...from('brazier', 7, { at: feast, every: 1.2, after: 2 }),
        ...from('slinger', 14, { at: feast, every: 0.5, after: 3 }),
        ...from('hopper', 20, { at: feast, every: 0.5, after: 5 }),
        ...from('runner', 40, { at: feast, every: 0.16, after: 7 }),
      ],
    ],
    ['item', 'feast', 110, 214],
    ['item', 'power', 110, 200],
    ['item', 'power', 110, 226],
    ['item', 'a_cells', 104, 200],
    ['item', 'a_rockets', 116, 200],
    ['item', 'plate', 110, 208],
    ['say', 'horizon4'],
    ['wave', 'thousand'],
  );
  // All that is left of the list, at once. He has had coffee for it.
  b.wave(
    'thousand',
    [
      ...from('runner', 230, { at: feast, every: 0.1, after: 5, r: 8 }),
      ...from('urn', 24, { at: feast, every: 0.5, after: 7 }),
    ],
    ['item', 'feast', 110, 214],
    ['item', 'plate', 110, 200],
    ['say', 'horizon3'],
    ['wave', 'host'],
  );
  // These rows lie between the tables, not under them: bread at 98 and 122 in the middle aisle,
  // cells at 74 and rockets at 146 in the side ones.
  b.row('bread', 6, 98, 196, 0, 9);
  b.row('bread', 6, 122, 196, 0, 9);
  b.row('a_cells', 4, 74, 184, 0, 12);
  b.row('a_rockets', 4, 146, 184, 0, 12);
  b.row('a_bullets', 5, 40, 190, 0, 12);
  b.row('a_shells', 5, 180, 190, 0, 12);
  b.row('a_fuel', 4, 72, 190, 0, 12);
  // The runners are a trickle beside the host, with an every of 1.1 where 'thousand' has 0.1.
  // Opening 'home' is what makes the end reachable; without that action the level could not be
  // finished.
  b.wave(
    'host',
    [
      { t: 'host', n: 1, x: 110, z: 262, r: 1, after: 4 },
      ...from('runner', 44, { at: feast, every: 1.1, after: 12 }),
      ...from('ram', 4, { at: feast, every: 12, after: 25 }),
    ],
    ['say', 'horizon5'],
    ['gate', 'home'],
    ['item', 'bread', 110, 214],
  );
  b.scenes('stomp3', 'feast2', 'feast3', 'thousand');
  return b.build();
}
