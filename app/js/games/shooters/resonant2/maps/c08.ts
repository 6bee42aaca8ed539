/*
 * Builds a coast map whose ground is computed: terrain picks a letter for each cell, the letters
 * become rows, and a legend gives each letter its floor and surface. One Build then collects what
 * stands on that ground, mostly placed by column and row, and the scripts that run the level.
 * Scripts find things by tag, group, path or id, so a renamed object must be renamed there too.
 * Play leads from the buggy through the tunnel to the fire, then to the fuses and the pier.
 * lighthouse receives the same builder before done closes the work.
 */
import { lighthouse } from './unlisted/c08.ts';
import { Build, goal, hint, inArea, m, say } from './util.ts';

const wide = 54;
const high = 33;
/** Rock and sand, by their heights. */
const RK: Readonly<Record<number, string>> = { 2: 'a', 5: 'b', 6: 'c', 7: 'd' };
const SD: Readonly<Record<number, string>> = { 0: 's', 1: 'S' };
/** Column, row and radius of what the road winds around. */
const outcrops: readonly (readonly [number, number, number])[] = [
  [9, 10, 2.4],
  [8, 20, 3],
  [15, 15, 3.4],
  [16, 24, 2.2],
  [21, 8, 2.4],
  [23, 20, 3.6],
  [29, 13, 2.6],
  [30, 25, 2],
  [46, 9, 2],
  [45, 20, 2.6],
];

/** Which letter stands in a cell of the coast. */
export function terrain(c: number, r: number): string {
  // The first match wins, so the border is settled before anything else. With wide at 54, columns
  // 0 and 53 are rock, and so are rows 0 and 1; the south has no such wall and runs out into '~'.
  if (r <= 1 || c <= 0 || c >= wide - 1) return 'R';
  if (r >= 30) return '~';
  // The remainder is 0 to 2, so the key is 5, 6 or 7 and the lookup cannot miss. In row 3, column
  // 1 gives 16 % 3 = 1 and 'c', column 2 gives 23 % 3 = 2 and 'd', column 3 gives 30 % 3 = 0 and
  // 'b'.
  if (r <= 4) return RK[5 + ((7 * c + 3 * r) % 3)]!;
  // Rows up to 4 are settled above, so this fills rows 5, 6 and 24 to 29. The opening it leaves in
  // columns 33 to 42, rows 7 to 23, is what the tunnel roof in c08 covers; move one and the other
  // must follow.
  if (c >= 33 && c <= 42 && (r <= 6 || r >= 24)) return 'R';
  // Stretching the row distance by 1.2 makes an outcrop wider than it is deep. The one at [8, 20,
  // 3] takes column 11 (distance 3) and row 22 (2.4), but not row 23 (3.6).
  if (outcrops.some(([oc, or, radius]) => Math.hypot(c - oc, (r - or) * 1.2) <= radius)) return RK[2]!;
  if (r >= 27) return SD[0]!;
  return c >= 49 ? RK[2]! : SD[1]!;
}

/** The Coast. A buggy, a tunnel, a fire, a pier without power; and if something hums behind you, it is not the sea. */
export function c08() {
  const rows = Array.from({ length: high }, (_row, r) =>
    Array.from({ length: wide }, (_cell, c) => terrain(c, r)).join(''),
  );
  const b = new Build(
    rows,
    {
      R: { f: 9, t: 'rock', w: 'rock', closed: true },
      a: { f: 2.4, t: 'rock', w: 'rock' },
      b: { f: 5, t: 'rock', w: 'rock', closed: true },
      c: { f: 6, t: 'rock', w: 'rock', closed: true },
      d: { f: 7, t: 'grass', w: 'rock', closed: true },
      s: { f: -0.2, t: 'sand', smooth: true },
      S: { f: 1, t: 'sand', smooth: true },
      '~': { f: -3, t: 'sand', wl: -0.5 },
      ' ': { f: -3, wl: -0.5, closed: true },
    },
    'day',
    { x: 3.2, z: 7, yaw: 1.2 },
    { suit: true, weapons: ['crowbar', 'gravgun', 'pistol', 'shotgun'] },
  );
  b.camera(4.4, 24, 1.4)
    // ── Where the buggy stands ──
    .vehicle('buggy', 4.6, 7.4, 1.4)
    .block(2.2, 6, 4, 4, 3, 'metal_rust')
    .fridge(2.9, 6.6, { yaw: 1.57 })
    .prop('tire', 3.8, 6.4)
    .prop('tire', 3.85, 6.45, { y: 1.4 })
    .prop('barrel', 3.2, 8.2)
    .item('ammo_shells', 3.3, 6.4)
    .chargerAt('ammo', 2.2, 6.53, 0)
    // ── Three fuses lie far apart ──
    .item('fuse', 4, 24, { tag: 'fuse west' })
    .block(4, 24, 1, 1, 0.8, 'crate')
    .decor('car', 5, 23.4, { yaw: 0.7 })
    .npc('sandmite', 3, 23, { tag: 'beach' })
    .npc('sandmite', 5.4, 24.6, { tag: 'beach' })
    .item('fuse', 26, 6.2, { tag: 'fuse north' })
    .block(26, 6.2, 1, 1, 0.8, 'crate')
    .npc('patrolhelm', 25, 7.4, { tag: 'north' })
    .npc('soldier', 27.2, 7, { tag: 'north' })
    .prop('canister', 26.4, 7.2)
    .item('fuse', 37.5, 21.6, { tag: 'fuse tunnel' })
    .block(37.5, 21.6, 1, 1, 0.8, 'crate')
    .npc('zombie', 36, 20.5, { tag: 'cave', sleep: true })
    .npc('zombie', 39, 21, { tag: 'cave', sleep: true })
    .npc('leapmite', 37, 19.4, { tag: 'cave' })
    // ── The tunnel: what hums cannot follow ──
    .sign('ТОННЕЛЬ', 33, 12, 'w', { w: 0.1, h: 0.1 });
  // The roof over the gap that terrain leaves between the two rock masses. box wants world units,
  // hence m() on columns and rows but not on the heights; its top at 9 is level with the floor of
  // 'R'.
  b.box(m(33), 7, m(7), m(43), 9, m(24), 'rock');
  for (const [c, r] of [
    [35.5, 10],
    [40, 10],
    [35.5, 15],
    [40, 15],
    [37.5, 20],
  ] as const) {
    b.lamp(c, r, 5.4, { reach: 18, col: [1, 0.75, 0.45] });
    // Each pillar is set off from its lamp, so the light is not buried in rock: the lamp at column
    // 35.5, row 10 gets its pillar at 36.9 and 11.6.
    b.block(c + 1.4, r + 1.6, 2.4, 2.4, 6.2, 'rock');
  }
  b.prop('canister', 38.4, 12.4)
    .prop('barrel', 36.6, 13)
    .cache(41, 21, 43, 24)
    .item('medkit', 42, 22.6)
    .item('ammo_rocket', 41.6, 22.4)
    // ── The fire ──
    .decor('campfire', 46.5, 13.4)
    .hazard('campfire', 'fire', 46.4, 13.3, 46.6, 13.5, 0.8, 1.6)
    .lamp(46.5, 13.4, 1, { bare: true, reach: 10, col: [1, 0.6, 0.25] })
    .npc('rebel', 47.2, 13, { tag: 'camp', yaw: -1.2, hold: true })
    .npc('rebel', 46.2, 14.2, { tag: 'camp', yaw: 2.8, hold: true })
    .npc('medic', 45.9, 12.9, { tag: 'camp', yaw: 1 })
    .prop('stool', 46.9, 13.9)
    .prop('melon', 47.4, 13.7)
    .fridge(48.3, 12.6, { yaw: -1.57 })
    .item('w_rpg', 47, 12.4)
    .item('soup', 46.1, 13.7)
    .item('soup', 46.9, 13.1)
    .charger('ammo', 48.5, 14, 'e')
    .charger('health', 48.5, 13, 'e')
    .decor('logs', 45.2, 14.4, { yaw: 0.5 })
    .cache(43, 17, 44, 18)
    .item('cell', 43.5, 17.5)
    .cache(15, 14, 16, 15.5)
    .item('medkit', 15.5, 14.8)
    // ── The pier ──
    .block(46, 29.6, 6, 18, 0.35, 'wood', -0.5)
    .block(44.6, 27.4, 2.4, 2.4, 2.6, 'metal_rust')
    .lamp(46, 28, 4)
    .decor('streetlamp', 45.2, 28.6)
    .prop('barrel', 46.5, 30.6)
    .sign('ПРИЧАЛ', 44.6, 27.4, 'n', { w: 0.1, h: 0.1 })
    .path('behind', [10, 2, 26], [20, 12, 24], [30, 14, 24], [46, 14, 26], [46, 24, 24], [24, 22, 24]);
  // Added to the definition directly, in world units. The rusty block at the same spot is 2.4
  // wide, so its side lies 1.2 from the centre and 1.33 puts the button just outside it. It stays
  // locked until the 'power' script, holding all three fuses, sends its press action.
  b.def.buttons.push({
    id: 'winch',
    x: m(44.6) + 1.33,
    y: 1.1,
    z: m(27.4),
    yaw: Math.PI / 2,
    locked: true,
    says: ['Нет тока. Нужны три предохранителя.', 'No power. It wants three fuses.'],
  });
  // Odd columns get a patrolhelm and even ones a soldier, three of each here. A new post must miss
  // the outcrops: [13, 22] is about 3.8 from the one at [16, 24], whose radius is 2.2.
  for (const [c, r] of [
    [12, 12],
    [19, 12],
    [18, 18],
    [27, 17],
    [13, 22],
    [28, 22],
  ] as const)
    b.npc(c % 2 ? 'patrolhelm' : 'soldier', c, r, { tag: 'road' });
  for (const [c, r] of [
    [11, 17],
    [20, 15],
    [26, 10],
    [45, 16],
    [46, 23],
  ] as const)
    b.prop('barrel', c, r).prop('crate', c + 0.4, r + 0.2);
  // Columns run from 3 to 47.2 and rows alternate between 3.4 and 4.4, which keeps the trees on
  // the high northern band. Multiples of three give a dead tree, so 6 of the 18.
  for (let at = 0; at < 18; at++) b.decor(at % 3 ? 'tree' : 'deadtree', 3 + at * 2.6, 3.4 + (at % 2), { size: 1.2 });
  b.npc('gunship', 8, 3, { y: 28, dropGroup: 'gunship', tag: 'gunship', patrol: 'behind' });

  // The camp script halts at its until step while the gunship lives, and only then sets the fuse
  // goal. 'power' asks for the three tagged fuses alone, in whatever order they were found.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'dawn'],
      goal('Взять багги', 'Take the buggy'),
      ['wait', 1.5],
      say(
        'radio',
        'Берег. Если сзади гудит, это не море.',
        "The shore. If something hums behind you, it isn't the sea.",
        3.6,
      ),
    ],
  )
    .script(
      'off',
      ['drives'],
      [
        goal('Доехать до костра за тоннелем', 'Drive to the fire beyond the tunnel'),
        hint('Пушка на багги стреляет туда, куда вы смотрите.', 'The gun on the buggy shoots where you look.', 5),
        ['wait', 14],
        ['group', 'gunship'],
        ['hunt', 'gunship'],
        ['music', 'machine'],
        say(
          'radio',
          'Слышишь? Канонерка. Пули ей ничего. В тоннель. В тоннель!',
          'Hear it? Gunship. Bullets do nothing. The tunnel. Get in the tunnel!',
          4,
        ),
      ],
    )
    .script('camp', inArea(43, 10, 49, 17), [
      ['save'],
      goal('Пять ракет в канонерку', 'Five rockets for the gunship'),
      say(
        'rebel',
        'Сюда! К костру! Ракет пять! Шестой нет!',
        "Over here! By the fire! Five rockets! There's no sixth!",
        4,
      ),
      ['until', ['clear', 'gunship']],
      ['music', 'dawn'],
      ['save'],
      goal('Найти три предохранителя для причала', 'Find three fuses for the pier'),
      say(
        'rebel',
        'Села… Села, зараза. Слушай. Причал без тока. Предохранители растащили: один на запад, один к северным скалам, один в тоннеле.',
        "She's down… Down, the cow. Listen. No power at the pier. They carried the fuses off: one west, one by the north cliffs, one in the tunnel.",
        7.6,
      ),
    ])
    .script(
      'power',
      ['all', ['item', 'fuse west'], ['item', 'fuse north'], ['item', 'fuse tunnel']],
      [
        ['press', 'winch', false],
        goal('К причалу, на юг от костра', 'To the pier, south of the fire'),
        ['save'],
        say(
          'radio',
          'Три. Хватит. К причалу давай, на юг от костра. Ребята уже сети убрали.',
          "Three. That'll do. Get to the pier, south of the fire. The lads have pulled the nets in.",
          5.2,
        ),
      ],
    );
  lighthouse(b);
  b.litter('abcdsS', ['stones', 'tuft', 'tuft', 'sticks'], { share: 0.4 });
  return b.done();
}
