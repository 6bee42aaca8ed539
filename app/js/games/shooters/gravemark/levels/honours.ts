/*
 * Builds a straight way north, from a small metal room through a vestibule, a long nave and an
 * apse down to the exit, with a museum to the west and a reading room to the east. The nave is a
 * puzzle of eight levers: one opens the apse, the others call up a wave named after their side and
 * row. One list of rows places plinths, levers and statues alike, while the waves and their
 * positions are written out by hand and must be kept in step with it.
 */
import { Plan } from './plan.ts';

/**
 * Level five: the hall of honour. A lever behind the left statue opens the exit. There are several left statues, and
 * from the other end of the hall there are several others.
 */
const plan = new Plan();

plan.style({ floor: 0, ceil: 160, light: 160, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL' });
plan.room(-96, -928, 96, -736, { roof: 'C_LAMP' });
plan.door(-48, -736, 48, -704, { face: 'DOORBIG' });
plan.style({ wall: 'WOOD', ground: 'F_CARPET', roof: 'C_PLASTER', light: 152 });
plan.room(-224, -704, 224, -416);
plan.lamps(96, [[0, -560]]);
plan.crates('HONOURS', 160, [
  [-224, -640, 32, 128],
  [192, -640, 32, 128],
]);
plan.door(-64, -416, 64, -384, { face: 'DOORWOOD' });

// The nave: four heroes on either side, and a carpet that leads to the ninth.
plan.style({ ceil: 320, wall: 'MARBLE', ground: 'F_MARBLE', roof: 'C_STAR', light: 144 });
plan.room(-512, -384, 512, 1408, { tag: 'nave' });
// Shares the tag 'nave' with the room around it, so the lever's 'light' deed brings both to 88,
// though they start at 176 and 144.
plan.room(-96, -384, 96, 1408, { ground: 'F_CARPET', light: 176, tag: 'nave' });
// Four pairs, each 192 before a statue row, which puts every pair after the first midway between
// two rows, 384 apart.
plan.columns(
  'BLACKMARBLE',
  64,
  [-160, 224, 608, 992].flatMap(
    (y) =>
      [
        [-256, y],
        [256, y],
      ] as const,
  ),
);
/**
 * The y of each statue's centre. An index into this list also becomes part of a wave's name, so
 * inserting or reordering rows changes which wave a lever calls.
 */
const rows = [32, 416, 800, 1184];
// Crates are given by their low corner, hence y - 48 for a plinth of 96. The x values centre them
// on -400 and 400, where the statues stand, and leave 64 units between plinth and wall to reach
// the lever.
for (const x of [-448, 352])
  plan.crates(
    'MARBLE',
    24,
    rows.map((y) => [x, y - 48, 96, 96] as const),
  );
rows.forEach((y, at) => {
  // The last row, y 1184, and on the east wall alone. That is the left side for somebody looking
  // south, and the right for somebody coming from the entrance.
  const isRight = at === 3;
  // Every lever on the west wall is a wrong one. The second, at y 416, calls 'left1'.
  plan.plate(-512, y, {
    width: 64,
    tex: 'LEVER',
    deeds: [
      ['say', 'wrongleft', 'chiefact'],
      ['wave', `left${at}`],
    ],
  });
  // The right lever calls 'honour' instead of a numbered wave, so there is no 'right3' to put
  // anything in.
  plan.plate(512, y, {
    width: 64,
    tex: 'LEVER',
    deeds: isRight
      ? [
          ['open', 'apse'],
          ['say', 'rightleft', 'bdopn'],
          ['light', 'nave', 88],
          ['wave', 'honour'],
        ]
      : [
          ['say', 'wrongright', 'noway'],
          ['wave', `right${at}`],
        ],
  });
});

// The museum of labour, to the west: its exhibits still work.
plan.style({ ceil: 176, wall: 'WOOD', ground: 'F_PARQUET', roof: 'C_PLASTER', light: 136 });
// Sits between the second and third plinths, which end at y 464 and begin at 752. Moving the rows
// could block it; the same goes for the reading room's door between the first two.
plan.door(-544, 560, -512, 656, { face: 'DOORWOOD' });
plan.room(-1184, 320, -544, 896);
plan.crates('RELIEF', 128, [
  [-960, 448, 64, 128],
  [-768, 640, 64, 128],
]);
plan.room(-1088, 704, -960, 832, { floor: 16, face: 'MARBLE', light: 192, roof: 'C_LAMP' });
plan.lamps(96, [
  [-640, 416],
  [-864, 832],
]);
plan.hidden(-1216, 384, -1184, 448);
plan.room(-1408, 320, -1216, 512, { secret: true, wall: 'FOLDERS', light: 136 });

// The reading room, to the east: a gallery of books, and silence with somebody in it.
plan.style({ ceil: 224, wall: 'FOLDERS', ground: 'F_PARQUET', light: 120 });
plan.door(512, 176, 544, 272, { face: 'DOORWOOD' });
plan.room(544, -64, 1248, 640);
// A raised strip along the east wall of the same room. The stairs climb its 72 units over a run of
// 160 and must end at x 1120, where the strip begins.
plan.room(1120, -64, 1248, 640, { floor: 72, face: 'WOOD' });
plan.stairs([960, 224, 1120, 352], 'east', [0, 72], 4);
plan.crates('FOLDERS', 96, [
  [672, 32, 192, 32],
  [672, 128, 192, 32],
  [672, 416, 192, 32],
  [672, 512, 192, 32],
]);
plan.lamps(
  96,
  [
    [640, 288],
    [896, 288],
  ],
  { effect: 'flicker' },
);
// Repeats the gallery's floor of 72, as does the room behind it, since this opening is reached
// from up there and not from the reading room's floor.
plan.hidden(1152, 640, 1216, 672, { floor: 72 });
plan.room(1088, 672, 1280, 864, { floor: 72, secret: true, wall: 'WALLPAPER', light: 152 });

// The apse opens only to those who know their left from their left.
plan.style({ ceil: 256, wall: 'RELIEF', ground: 'F_MARBLE', roof: 'C_STAR', light: 168 });
// Carries the tag that the right lever opens. The only exit plate lies beyond, so the level cannot
// be finished without that lever.
plan.door(-64, 1408, 64, 1440, { face: 'DOORBIG', door: { remote: true, stay: true }, tag: 'apse' });
plan.poly([
  [-224, 1440],
  [224, 1440],
  [384, 1600],
  [384, 1824],
  [224, 1984],
  [-224, 1984],
  [-384, 1824],
  [-384, 1600],
]);
// Centred in the apse, whose y runs from 1440 to 1984. The ninth statue is put on the same point
// and faces south, towards the door.
plan.round(0, 1712, 96, 8, { floor: 32, face: 'BLACKMARBLE', ground: 'F_CARPET', light: 208 });
plan.hidden(-416, 1680, -384, 1744);
plan.room(-576, 1616, -416, 1808, { secret: true, wall: 'BLACKMARBLE', light: 120, ceil: 144 });
plan.door(-48, 1984, 48, 2016);
plan.stairs([-64, 2016, 64, 2208], 'north', [0, -96], 5, { ceil: 144, wall: 'GRANITE', light: 128 });
// The stairs go down from 0 to -96, so the last room starts there; a ceiling of 48 gives it 144 of
// headroom.
plan.style({ floor: -96, ceil: 48, wall: 'GRANITE', light: 144 });
plan.room(-96, 2208, 96, 2400, { wall: 'METAL', ground: 'F_PLATE', roof: 'C_LAMP', light: 176 });
plan.plate(0, 2400, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan
  .panels('RELIEF', [
    [-512, 224],
    [-512, 992],
    [512, 992],
    [512, 608],
  ])
  .panels('HONOURS', [
    [-320, -384],
    [320, -384],
  ]);
// The same rows as the plinths, eight statues in all, each looking across the carpet at the one
// opposite.
plan.put(
  'statue',
  rows.flatMap(
    (y) =>
      [
        [-400, y, 0],
        [400, y, 180],
      ] as const,
  ),
);
plan.put('statue', [[0, 1712, 270]]);
plan.put('column', [
  [-288, 1600],
  [288, 1600],
  [-288, 1824],
  [288, 1824],
]);
plan.put('ficus', [
  [-192, -448],
  [192, -448],
  [-192, -672],
  [192, -672],
]);
plan.put('lamppost', [
  [-160, -320],
  [160, -320],
  [-160, 1344],
  [160, 1344],
]);
plan.put('floorlamp', [
  [-1152, 864],
  [608, 608],
]);
plan.put('table', [
  [736, 288],
  [1024, 544],
]);
plan.put('trolley', [[-1024, 768]]);
plan.put('barrel', [
  [-576, 352],
  [1216, -32],
  [608, -32],
]);

plan.put('shotgun', [[-160, -480]]);
plan.put('shellbox', [[160, -480]]);
plan.put('shellbox', [[-608, 864]], { spare: 2 });
plan.put('shellbox', [[1184, 608]], { spare: 1 });
plan.put('shells', [
  [-480, -352],
  [-480, 1376],
  [480, 1376],
  [-1120, 640],
]);
plan.put('shells', [[576, 480]], { spare: 2 });
plan.put('shells', [[480, -352]], { spare: 1 });
plan.put('bulletbox', [[0, -672]], { spare: 2 });
plan.put('bulletbox', [[1184, 0]], { spare: 1 });
plan.put('clip', [
  [-480, 224],
  [-640, 576],
  [1088, -32],
]);
plan.put('clip', [[960, 608]], { spare: 2 });
plan.put('clip', [[480, 608]], { spare: 1 });
plan.put('chaingun', [[-1024, 416]]);
// The three secret rooms hold one weapon each: this one off the gallery, the rocket launcher off
// the museum and the plasma rifle off the apse.
plan.put('ssg', [[1184, 768]]);
plan.put('rocket_launcher', [[-1344, 416]]);
plan.put('rocketbox', [
  [-1280, 480],
  [-512, 1712],
]);
plan.put('rocketone', [
  [-1056, 352],
  [-1024, 352],
  [1216, 832],
]);
plan.put('plasma_rifle', [[-480, 1648]]);
plan.put('cells', [
  [-544, 1648],
  [-544, 1776],
  [320, 1712],
]);
plan.put('bandage', [
  [-480, 608],
  [480, 224],
  [-1152, 352],
  [576, 384],
]);
plan.put('medikit', [
  [-160, -672],
  [160, -672],
  [-704, 864],
  [1088, 608],
  [-320, 1712],
  [320, 1760],
]);
plan.put('armour', [[1120, 704]]);
plan.put('vest', [[0, -480]]);
plan.put('samovar', [[-480, 1776]]);
plan.put('tea', [
  [736, 240],
  [736, 336],
  [1024, 480],
  [-1376, 352],
  [-1376, 480],
]);
plan.put('helmet', [
  [-1120, 800],
  [-928, 800],
  [1152, 832],
  [1152, 704],
  [1248, 704],
]);

plan.put('watchman', [
  [-128, -320, 90],
  [128, -320, 90],
  [-320, 224, 0],
  [320, 608, 180],
]);
plan.put('imp', [
  [-320, 608, 270],
  [320, 224, 270],
  [0, 608, 270],
]);
plan.put('fitter', [
  [0, 1088, 270],
  [-160, 1280, 270],
  [160, 1280, 270],
]);
plan.put('foreman', [[0, 1344, 270]], { skill: 3 });
plan.put('imp', [
  [-832, 416, 0],
  [-1056, 576, 0],
]);
plan.put('fitter', [
  [-1120, 480, 0],
  [-864, 768, 0],
]);
plan.put('speaker', [[-640, 800, 315]]);
plan.put('soul', [
  [768, 224, 180],
  [960, 448, 180],
  [768, 576, 180],
]);
plan.put('overtimer', [
  [896, 96, 180],
  [896, 480, 180],
]);
plan.put('imp', [
  [1184, 224, 180],
  [1184, 416, 180],
]);
// The names from here to 'right2' must match those the levers build from side and row. The left
// waves face 180, towards the west wall and its levers, from the nave side of the plinth; the
// right ones mirror them with 0.
plan.put(
  'imp',
  [
    [-320, 32, 180],
    [-256, 96, 180],
  ],
  { wave: 'left0' },
);
plan.put(
  'soul',
  [
    [-320, 416, 180],
    [-256, 480, 180],
    [-256, 320, 180],
  ],
  { wave: 'left1' },
);
plan.put(
  'shockworker',
  [
    [-320, 800, 180],
    [-256, 864, 180],
  ],
  { wave: 'left2' },
);
plan.put(
  'fitter',
  [
    [-320, 1184, 180],
    [-256, 1120, 180],
  ],
  { wave: 'left3' },
);
plan.put('imp', [[320, 32, 0]], { wave: 'right0' });
plan.put('shockworker', [[320, 416, 0]], { wave: 'right1' });
plan.put('speaker', [[320, 800, 0]], { wave: 'right2' });
// Called by the right lever, at (512, 1184). These two and the second imp below look roughly that
// way; the first imp stands near the entrance and looks up the carpet.
plan.put(
  'overtimer',
  [
    [0, 800, 45],
    [-160, 1184, 0],
  ],
  { wave: 'honour' },
);
plan.put(
  'imp',
  [
    [0, -256, 90],
    [160, 992, 45],
  ],
  { wave: 'honour' },
);
// Stands behind the round pedestal, between it and the door to the stairs, so the way out leads
// past it.
plan.put('boiler', [[0, 1856, 270]]);
plan.put('foreman', [[-192, 1888, 315]]);
plan.put('soul', [
  [256, 1600, 225],
  [256, 1856, 225],
]);

// On the hard shifts nobody is on leave.
plan.put('speaker', [[0, 224, 270]], { skill: 3 });
plan.put('boiler', [[-800, 576, 0]], { skill: 3 });
plan.put(
  'soul',
  [
    [-256, 1088, 270],
    [256, 1088, 270],
  ],
  { skill: 3 },
);

export const honours = plan.map({
  id: 'honours',
  name: ['Зал почёта', 'The Hall of Honour'],
  sky: 'SKY1',
  music: 'honours',
  par: 420,
  next: 'gallery',
  start: { x: 0, y: -880, angle: 90 },
});
