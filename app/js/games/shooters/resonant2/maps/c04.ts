/*
 * Builds the Airboat map, a winding river that is computed instead of typed out. c04 paints lanes,
 * joins, buildings and ponds onto a grid, turns the grid into rows for Build, and then places the
 * boat, ramps, gate, guards and scripts on the result. Drift, reeds and trees are scattered by
 * hash2 on the loop counter, with a different second number for each property, so lane, column and
 * size vary separately. Painting order matters, since later rectangles cover earlier ones, and
 * rescueStation must get the builder before done.
 */
import { hash2 } from '../rules/math.ts';
import { letters, rescueStation } from './unlisted/c04.ts';
import { Build, goal, grid, hint, inArea, m, say } from './util.ts';

/**
 * Changing this moves the end of the river, but the ramps, the gate, the hut and the ponds sit at
 * fixed cells and would stay behind.
 */
const lanes = 9;
const wide = 62;
/** The upper row of a lane; each is two cells wide, and they meet at their ends in turn. */
const laneRow = (lane: number) => 1 + lane * 3;
/**
 * With 9 lanes this is 1 + 8 * 3 = 25, so the last lane fills rows 25 and 26, and the rock frame
 * lies on row 27.
 */
const last = laneRow(lanes - 1);

/** The Airboat. A river that doubles back eight times, reeds, a gate, and two ramps of which one is larger. */
export function c04() {
  // The six extra columns leave room beyond the rock for the r cells, which run to column 66.
  const cells = grid(wide + 6, lanes * 3 + 2, ' ').rect('g', 0, 0, wide - 1, lanes * 3);
  cells.frame('R', 0, 0, wide - 1, lanes * 3);
  for (let lane = 0; lane < lanes; lane++) {
    const row = laneRow(lane);
    cells.rect('~', 2, row, wide - 3, row + 1);
    // Even lanes end at columns 58 and 59, odd ones at 2 and 3. Lane 0 therefore drops into lane 1
    // on the right, through row 3, and lane 1 into lane 2 on the left, through row 6. The boat
    // runs towards higher x in even lanes and lower x in odd ones, which is why the two ramps face
    // opposite ways.
    const end = lane % 2 === 0 ? wide - 4 : 2;
    if (lane < lanes - 1) cells.rect('~', end, row + 2, end + 1, row + 2);
  }
  // Painted after the river on purpose: the boathouse covers the head of lane 0, the r cells break
  // through the rock frame on the right, and the small g patches stand as islands in the water.
  // Ponds lie on the single row between two lanes.
  cells
    .rect('h', 1, 1, 3, 2)
    .rect('w', 4, 1, 5, 2)
    .rect('d', 30, 12, 34, 12)
    .rect('k', 35, 12, 36, 12)
    .rect('d', wide - 4, last, wide - 2, last + 1)
    .rect('r', wide - 1, last - 1, wide + 4, last + 1)
    .set('x', wide + 1, last + 2)
    // Ponds, so that it is no pipe.
    .rect('~', 20, 3, 24, 3)
    .rect('~', 44, 6, 48, 6)
    .rect('~', 14, 15, 20, 15)
    .rect('g', 22, 5, 23, 5)
    .rect('g', 46, 7, 46, 7)
    .rect('g', 17, 14, 17, 14)
    .rect('~', 30, 21, 38, 21)
    .rect('g', 34, 20, 35, 20)
    .rect('g', 20, 22, 21, 22);
  // The grid is read here, so painting has to be finished by now. The letters r and x have no
  // entry below and come from letters.
  const b = new Build(
    cells.rows(),
    {
      '~': { f: -3, t: 'sand', w: 'dirt', wl: 0 },
      w: { f: -3, t: 'sand', w: 'wood', c: 4.4, wl: 0, room: 'boathouse', rt: 'metal_rust', ct: 'wood' },
      g: { f: 1.5, t: 'grass', w: 'dirt' },
      R: { f: 5, t: 'grass', w: 'rock' },
      h: { f: 0.6, t: 'wood', w: 'wood', c: 4.4, room: 'boathouse', rt: 'metal_rust', ct: 'wood' },
      d: { f: 0.6, t: 'wood', w: 'wood' },
      k: { f: 0.6, t: 'wood', w: 'brick', c: 3.4, walled: true, rt: 'metal_rust' },
      ...letters,
    },
    'dusk',
    { x: 1.6, z: 1.7, yaw: 1.4 },
    { weapons: ['crowbar', 'pistol'] },
  );
  b.camera(9, 2.5, 1.9, 2.4)
    // ── The boathouse ──
    .lamp(2.2, 2, 3.2)
    .lamp(4.6, 2, 6.6)
    .vehicle('airboat', 4.9, 2, Math.PI / 2)
    .prop('stool', 2.6, 1.4)
    .prop('tire', 1.4, 2.7)
    .prop('barrel', 3.6, 2.75)
    .fridge(1.35, 1.35, { yaw: Math.PI / 2 })
    .item('ammo_pistol', 2, 2.8)
    .npc('person', 2.9, 2.5, {
      tag: 'captain',
      speaker: 'captain',
      yaw: -1.2,
      lines: [
        [
          'Тормоза есть. Сын ставил. Куда поставил, не сказал.',
          "There's brakes. My son put them in. Never said where.",
        ],
        ['Руль влево, она вправо. Потом послушает.', 'Wheel left, she goes right. Then she listens.'],
        ['В камыше не стой. Там ждут.', "Don't stop in the reeds. There's some waiting."],
        ['Не, я тут. Вдруг вернётся, а меня нет.', "No, I'm staying. He might come back, and me not here."],
      ],
    })
    .hand('ЛОДКИ. ВОЗВРАЩАЙСЯ', 2.5, 1, 'n', { w: 3, y: 2.2 });

  // ── The first ramp: a fallen bridge ──
  const bridge = (c: number, lane: number, dir: 'x+' | 'x-', high: number, long: number) => {
    const row = laneRow(lane);
    // The ramp ends near column c whichever way it faces. For bridge(40, 1, 'x-', 1.5, 1.8) it
    // spans 40.3 to 42.1 and is entered from the right; for the second, 'x+' with 2.2, it spans
    // 31.8 to 34.
    const from = dir === 'x+' ? c - long : c + 0.3;
    b.ramp(from, row, from + long, row + 2, dir, -0.5, high, 'wood');
    // The pier just past the lip, which a slow boat meets. Its top stays 0.35 under the ramp's
    // high end: 1.15 for the first, 1.75 for the second.
    b.box(
      m(c) + (dir === 'x+' ? 0.1 : -0.6),
      -3,
      m(row),
      m(c) + (dir === 'x+' ? 1.3 : 0.6),
      high - 0.35,
      m(row + 2),
      'metal_rust',
    );
  };
  bridge(40, 1, 'x-', 1.5, 1.8);
  bridge(34, 4, 'x+', 2.1, 2.2);
  b.sign('ТРАМПЛИН', 44, 4, 'n', { y: 3.9, w: 2.4, glow: true }).sign('ТРАМПЛИН ПОБОЛЬШЕ', 29, 13, 'n', {
    y: 1.9,
    w: 3.4,
    glow: true,
  });

  // ── The Concord's gate, and the hut that opens it ──
  b.def.doors.push({
    tag: 'gate',
    type: 'slide',
    base: [m(33), -2, m(10), m(33) + 0.5, 3.4, m(12)],
    move: [0, 5.2, 0],
    speed: 0.4,
    use: false,
    locked: true,
    tex: 'dominion',
  });
  // Two posts close the ends of the sliding gate, which spans rows 10 and 11, the whole width of
  // lane 3. The button in the hut shares the word gate with that door, but the script further down
  // is what links them.
  b.block(33.06, 9.9, 1, 1.2, 8, 'dominion', -3)
    .block(33.06, 12.14, 1, 1.2, 8, 'dominion', -3)
    .door(35, 12, 'w', { at: 1.5, wide: 1.4, tag: 'hut' })
    .button('gate', 36.4, 12, 's')
    .lamp(36, 12.5, 2.8)
    .lamp(31.5, 12.5, 3.6)
    .fridge(36.6, 12.3, { yaw: -Math.PI / 2 })
    .charger('health', 35.5, 12, 'n')
    .item('ammo_pistol', 35.7, 12.8)
    .prop('canister', 32.2, 12.3)
    .prop('canister', 32.4, 12.4)
    .prop('crate', 30.5, 12.7, { contains: 'medkit' })
    .prop('boards', 30.2, 12.1, { yaw: 0 })
    .npc('patrolhelm', 32.8, 12.5, { tag: 'gate guard', yaw: Math.PI })
    .npc('patrolhelm', 34.2, 12.6, { tag: 'gate guard', yaw: Math.PI })
    .sign('ШЛЮЗ ЗАБОТИТСЯ О ВАС', 33.5, 12, 's', { y: 2.4, w: 2.6 });

  // ── People on the banks, and what floats ──
  for (const [c, r] of [
    [15, 3.4],
    [38, 6.4],
    [50, 9.4],
    [20, 9.5],
    [12, 12.5],
    [45, 15.5],
    [28, 18.4],
    [50, 18.5],
    [15, 21.4],
    [42, 24.4],
  ] as const)
    b.npc('patrolhelm', c, r, { tag: 'bank' });
  for (let at = 0; at < 26; at++) {
    const lane = Math.floor(hash2(at, 5) * lanes);
    const c = 8 + hash2(at, 6) * (wide - 16);
    // Keeps columns 27 to 46 free of drift around the ramps and the gate. The lane is not looked
    // at, so the strip is empty in all nine, and fewer than 26 pieces may be placed.
    if (Math.abs(c - 40) < 6 || Math.abs(c - 33) < 6) continue;
    b.prop(at % 3 ? 'barrel' : 'crate', c, laneRow(lane) + 0.3 + hash2(at, 7) * 1.4, { y: -0.4 });
  }
  for (let at = 0; at < 90; at++) {
    // Reeds hug one edge of the lane or the other, 0.15 or 1.85 into its two rows, and leave the
    // middle open.
    const row = laneRow(Math.floor(hash2(at, 1) * lanes)) + (hash2(at, 2) > 0.5 ? 1.85 : 0.15);
    b.decor('reeds', 7 + hash2(at, 3) * (wide - 12), row, {
      y: -0.5,
      yaw: hash2(at, 9) * 3,
      size: 0.8 + hash2(at, 4) * 0.5,
    });
  }
  for (let at = 0; at < 70; at++) {
    // Picks one of the eight rows between lanes; 2.5 past the lane's upper row is the middle of
    // that strip.
    const row = laneRow(Math.floor(hash2(at, 11) * (lanes - 1))) + 2.5;
    const c = 7 + hash2(at, 12) * (wide - 14);
    // The 1.5 is the f of the g cells, so ponds, joins, the dock and the hut get no tree. Change
    // it there and here together, and in the y below, or no tree will grow on the grass.
    if (b.legendAt(c, row).f !== 1.5) continue;
    b.decor(at % 5 ? 'tree' : 'deadtree', c, row, { y: 1.5, size: 0.8 + hash2(at, 13) * 0.7 });
  }

  // ── Caches on dry land ──
  b.cache(20, 6, 21, 7)
    .item('medkit', 20.5, 6.5)
    .item('ammo_pistol', 20.6, 6.3)
    .cache(22, 5, 24, 6)
    .item('vial', 23, 5.5)
    .cache(17, 14, 18, 15)
    .item('medkit', 17.5, 14.5)
    .item('ammo_pistol', 17.3, 14.7)
    .lamp(wide - 2.6, last + 1, 3.4)
    .sign('ЗАХВАТ →', wide - 2.5, last + 1, 's', { y: 1.8, w: 1.8 })
    .prop('crate', wide - 2.4, last + 0.3, { contains: 'medkit' });

  // The ramp calls fire upstream of each ramp: columns 44 to 54 before the one at 40, and 20 to 28
  // before the one at 34. The gate script holds at until, so the goal of going down the river
  // comes back once the player drives again. Someone who presses the button before entering the
  // gate area is not told to open it, thanks to the not.
  b.script(
    'arrive',
    ['start'],
    [
      ['music', 'boat'],
      goal('Сесть в аэролодку', 'Take the airboat'),
      ['wait', 1.5],
      say(
        'captain',
        'Лодку бери. Мост они перекрыли. А реку… реку поди перекрой.',
        "Take the boat. They've shut the bridge. The river, though… you try shutting a river.",
        5,
      ),
      hint('[use]: сесть и выйти.', '[use]: get in and out.', 5),
    ],
  )
    .script(
      'off',
      ['drives'],
      [
        goal('Вниз по реке', 'Down the river'),
        ['music', 'boat'],
        ['wait', 2],
        say('captain', 'Тормоза!.. Слева! Или он справа…', 'Brakes! … On the left! Or did he put them…', 3),
      ],
    )
    .script('first ramp', inArea(44, 4, 54, 6), [
      say('radio', 'Впереди моста нет. Был. Гони, не думай.', "No bridge ahead. There was. Go fast, don't think.", 3.5),
    ])
    .script(
      'at the gate',
      ['all', inArea(33, 10, 44, 13), ['not', ['button', 'gate']]],
      [
        goal('Открыть шлюз из будки на берегу', 'Open the gate from the hut on the bank'),
        ['save'],
        say(
          'concord',
          'Уважаемая лодка! Мы так рады вам. Заглушите, пожалуйста, мотор: за вами уже выехали.',
          'Dear boat! We are delighted to see you. Kindly stop your engine: a car is already on its way.',
          5.4,
        ),
      ],
    )
    .script(
      'gate',
      ['button', 'gate'],
      [
        ['open', 'gate'],
        goal('Назад в лодку', 'Back to the boat'),
        ['save'],
        say(
          'radio',
          'Открылся. Слышно, как пошла… Давай назад, в лодку.',
          "It's open. I can hear her going… Back to the boat. Quick.",
          3.6,
        ),
        ['until', ['drives']],
        goal('Вниз по реке', 'Down the river'),
      ],
    )
    .script('second ramp', inArea(20, 13, 28, 15), [
      say(
        'radio',
        'Дальше прыжок больше. Я зажмурюсь, ладно?',
        "Next jump's a bigger one. I'll shut my eyes, all right?",
        3.5,
      ),
    ]);
  // Adds to the same builder, using the r and x cells painted past the rock at the end of the last
  // lane.
  rescueStation(b);
  b.litter('gR', ['tuft', 'tuft', 'stones', 'sticks']);
  return b.done();
}
