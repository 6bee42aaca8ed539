/*
 * Lays out one level as a series of calls on a single `Plan`, which `plan.map` turns into the
 * exported map at the end. Rooms, doors and windows come first, then wall panels, furniture,
 * supplies and foes. The way leads east from the start through the office to the till with the
 * yellow pass, back to the yellow door in the south, on to the red pass, and west to the exit.
 * Tags and wave names tie the office to the till, so they must be spelt alike in both places.
 */
import { Plan } from './plan.ts';

/**
 * Level eight: an office with low walls. Who cannot fly has to walk round them, who can does not. When the account is
 * closed, the walls go down, and everybody comes at once.
 */
const plan = new Plan();

// A style holds for the calls after it until another one changes it, so moving a room past a
// `style` call changes its look, height and light. Rectangles are given by two corners, west and
// south first.
plan.style({ floor: 0, ceil: 144, light: 160, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL' });
plan.room(-480, -96, -288, 96, { roof: 'C_LAMP' });
plan.door(-288, -48, -256, 48, { face: 'DOORBIG' });
plan.style({ wall: 'WALLPAPER', ground: 'F_CARPET', roof: 'C_PLASTER', light: 152, ceil: 128 });
plan.room(-256, -192, -32, 192);
plan.window(-32, 96, 0, 192);
plan.window(-32, -192, 0, -96);
plan.door(-32, -48, 0, 48, { face: 'DOORWOOD' });

// The office: five walls as high as a knee, each with its gap at the other end.
plan.style({ ceil: 176, wall: 'CABINET', ground: 'F_LINO', light: 152 });
plan.room(0, -640, 1856, 640, { tag: 'office' });
// The lamps carry the tag of the office as well, so that they go dim with it when the till is
// stepped on.
plan.lamps(
  96,
  [
    [128, -448],
    [128, 448],
    [448, 0],
    [768, 448],
    [768, -448],
    [1088, 0],
    [1408, 448],
    [1408, -448],
    [1728, 0],
  ],
  { tag: 'office' },
);
plan.style({ face: 'WOOD', ground: 'F_PLANK' });
// The gaps alternate: the walls at 256, 896 and 1536 stop at y 448 and are open to the north,
// those at 576 and 1216 begin at -448 and are open to the south. Whoever walks has to cross the
// office from side to side for each wall.
for (const [x, from, to] of [
  [256, -640, 448],
  [576, -448, 640],
  [896, -640, 448],
  [1216, -448, 640],
  [1536, -640, 448],
] as const) {
  // The floor of 28 is the whole wall. The till lowers everything tagged `walls` to 0, the level
  // of the office, and the way back is then straight.
  plan.room(x, from, x + 32, to, { floor: 28, tag: 'walls' });
}
for (const [x, y] of [
  [96, -256],
  [416, -320],
  [416, 256],
  [736, 192],
  [736, -256],
  [1056, 320],
  [1056, -320],
  [1376, 128],
  [1376, -256],
] as const) {
  // Desks of 64 by 128, four units lower than the walls and without a tag, so they stay when the
  // walls go down.
  plan.room(x, y, x + 64, y + 128, { floor: 24, ground: 'F_PLANK', face: 'COUNTER' });
}

// The cash desk, at the end of it all. The yellow pass is in the till.
plan.style({ face: undefined, wall: 'WOOD', ground: 'F_PARQUET', ceil: 128, light: 168 });
plan.window(1856, 64, 1888, 192, { bars: 'BARS' });
plan.door(1856, -64, 1888, 0);
plan.room(1888, -192, 2272, 256);
// Crates are given by corner and size, unlike rooms. This counter runs from x 1888 to 2112 between
// the door and the till, so one has to go round its eastern end.
plan.crates('COUNTER', 40, [[1888, 32, 224, 32]]);
plan.sign(2016, -96, 'SIGN_CASH', true);
// The yellow pass lies in the middle of this square, at 2096, 144, so it cannot be fetched without
// setting off the deeds listed under `enter`.
plan.room(2048, 96, 2144, 192, {
  floor: 16,
  face: 'STEP',
  light: 208,
  roof: 'C_LAMP',
  enter: [
    ['floor', 'walls', 0, 2],
    ['light', 'office', 96],
    ['wake', 'office'],
    ['wave', 'closing'],
    ['say', 'closing', 'whistle'],
  ],
});
// Behind it lies a secret store with an ssg, two helmets, rockets and cells.
plan.hidden(2272, -128, 2304, -64);
plan.room(2304, -192, 2496, 0, { secret: true, wall: 'METAL', light: 144 });

// The archive, to the north: everything about everybody.
plan.style({ wall: 'FOLDERS', ground: 'F_CONCRETE', ceil: 160, light: 104 });
// No key is asked for here, so the archive can be visited before the till.
plan.door(672, 640, 768, 672);
plan.room(352, 672, 1280, 1216);
// The shelves are 128 high under a ceiling of 160, which leaves a gap of 32 above them.
plan.crates('FOLDERS', 128, [
  [448, 768, 32, 352],
  [576, 768, 32, 352],
  [896, 768, 32, 352],
  [1024, 768, 32, 352],
  [1152, 768, 32, 352],
]);
// A sunken square between the shelves, 24 below the archive floor, with the plasma rifle in its
// middle.
plan.room(640, 896, 864, 1088, {
  floor: -24,
  ground: 'F_CARPET',
  face: 'STEP',
  light: 152,
  roof: 'C_LAMP',
  effect: 'flicker',
});
plan.hidden(320, 1088, 352, 1152);
plan.room(128, 1024, 320, 1216, { secret: true, wall: 'WALLPAPER', light: 144 });

// The director's corridor, to the south, and the way down. The red door asks for the skull.
plan.style({ wall: 'WOOD', ground: 'F_CARPET', ceil: 144, light: 144, roof: 'C_PLASTER' });
plan.door(1632, -672, 1728, -640, { face: 'DOORYELLOW', door: { key: 'yellow' } });
plan.room(1312, -1216, 2048, -672);
// As high as the ceiling set above, 144, so these two stand as pillars with no gap over them.
plan.crates('HONOURS', 144, [
  [1472, -960, 32, 192],
  [1856, -960, 32, 192],
]);
plan.lamps(96, [[1680, -864]]);
// The raised end of the corridor, opposite the yellow door. The red pass lies on it, at 1680,
// -1152.
plan.room(1600, -1216, 1760, -1056, { floor: 24, face: 'STEP', wall: 'CURTAIN', light: 184 });
plan.door(1280, -1024, 1312, -928, { face: 'DOORRED', door: { key: 'red' } });
plan.style({ wall: 'BLACKMARBLE', ground: 'F_MARBLE', light: 128 });
plan.room(864, -1152, 1280, -800);
plan.hidden(1024, -1184, 1088, -1152);
plan.room(960, -1376, 1152, -1184, { secret: true, wall: 'MARBLE', light: 136 });
plan.door(832, -1024, 864, -928, { face: 'DOORBIG' });
plan.room(640, -1072, 832, -880, { wall: 'METAL', ground: 'F_PLATE', roof: 'C_LAMP', light: 176 });
// Set in the west wall of the last room, facing the door through which one comes in.
plan.plate(640, -976, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan
  .panels('HONOURS', [
    [1856, 384],
    [1856, -384],
  ])
  .panels(
    'GLASS',
    [
      [320, -640],
      [960, -640],
      [1216, 640],
    ],
    256,
  );
plan.put('ficus', [
  [-224, -160],
  [-224, 160],
  [32, 608],
  [1824, 608],
  [1824, -608],
  [1344, -1184],
  [2016, -1184],
]);
plan.put('floorlamp', [
  [1344, -704],
  [2016, -704],
  [2240, 224],
]);
plan.put('phone', [[1920, 128]]);
plan.put('stool', [
  [192, -192],
  [512, -256],
  [512, 320],
  [832, 256],
  [1152, 384],
  [1472, 192],
]);
plan.put('barrel', [
  [1248, 1184],
  [384, 704],
  [1312, -608],
  [1792, 576],
]);

// The shotgun lies straight ahead behind the first door, before the office and its foes are
// reached.
plan.put('shotgun', [[-224, 0]]);
plan.put('ssg', [
  [2400, -96],
  [-224, 64],
]);
plan.put('chaingun', [[-64, 160]]);
plan.put('plasma_rifle', [[752, 992]]);
plan.put('rocket_launcher', [[1056, -1312]]);
plan.put('biggun', [[224, 1120]]);
plan.put('shellbox', [
  [-64, -160],
  [1152, -608],
]);
plan.put('shellbox', [[1984, -1120]], { spare: 2 });
plan.put(
  'shellbox',
  [
    [-192, -160],
    [64, -608],
  ],
  { spare: 1 },
);
plan.put('shells', [
  [32, -608],
  [1248, 704],
]);
plan.put('shells', [[1472, -608]], { spare: 2 });
plan.put(
  'shells',
  [
    [832, 608],
    [1824, 512],
  ],
  { spare: 1 },
);
plan.put('bulletbox', [[800, -608]]);
plan.put(
  'bulletbox',
  [
    [-160, -160],
    [1376, -1120],
  ],
  { spare: 1 },
);
plan.put('clip', [[1504, 608]]);
plan.put(
  'clip',
  [
    [1152, 608],
    [960, 1184],
  ],
  { spare: 2 },
);
plan.put('clip', [[192, 608]], { spare: 1 });
plan.put('cellbox', [[160, 1056]]);
plan.put('cellbox', [[1920, -704]], { spare: 1 });
plan.put('cells', [
  [704, 928],
  [800, 1056],
  [1120, -832],
]);
plan.put('cells', [[2464, -160]], { spare: 2 });
plan.put('rocketbox', [
  [1120, -1344],
  [2464, -32],
]);
plan.put('rocketone', [
  [416, 704],
  [1216, 1184],
  [1344, -800],
  [992, -1216],
]);
plan.put('bandage', [
  [64, 608],
  [480, -608],
  [832, -608],
  [1440, 608],
  [1248, 1088],
]);
plan.put('medikit', [
  [-160, 160],
  [640, 608],
  [1120, -608],
  [1792, -608],
  [384, 1088],
  [2240, 0],
  [1376, -704],
  [2016, -960],
  [896, -832],
  [896, -1120],
]);
plan.put('armour', [[160, 1184]]);
plan.put('vest', [[-96, 0]]);
plan.put('armour', [[-128, -64]]);
plan.put('samovar', [[1120, -1216]]);
plan.put('plan', [[224, 1056]]);
// Each of these five stands on one of the desks: 128, -192, for example, is the middle of the desk
// from 96, -256 to 160, -128. If a desk is moved, its tea has to move too.
plan.put('tea', [
  [128, -192],
  [448, 320],
  [768, 256],
  [1088, 384],
  [1408, 192],
]);
plan.put('helmet', [
  [2336, -32],
  [2336, -160],
  [992, -1344],
]);
plan.put('yellowkey', [[2096, 144]]);
plan.put('redkey', [[1680, -1152]]);

// The third number is the direction faced: 0 is east, 90 north, 180 west, towards the entrance.
plan.put('watchman', [
  [128, 256, 180],
  [128, -512, 90],
  [416, 512, 180],
]);
plan.put('imp', [
  [416, 64, 180],
  [448, -512, 90],
  [736, 0, 180],
  [1056, 128, 180],
]);
plan.put('fitter', [
  [768, 512, 180],
  [1088, -512, 180],
  [1440, 512, 180],
]);
plan.put('accountant', [
  [1088, -128, 180],
  [1728, 448, 180],
]);
plan.put('accountant', [[1408, 320, 180]], { skill: 3 });
plan.put('soul', [
  [1376, -512, 180],
  [1728, 256, 180],
  [1728, -512, 180],
]);
plan.put('speaker', [[1408, -64, 180]]);
plan.put('accountant', [[2176, -96, 180]]);
plan.put('fitter', [[1952, 224, 180]]);
// The wave `closing` is called by the till. All of it faces east, where the player then stands,
// and its seven places put at least one foe into each of the six lanes between the walls.
plan.put(
  'imp',
  [
    [160, 0, 0],
    [736, -512, 0],
    [1056, 512, 0],
  ],
  { wave: 'closing' },
);
plan.put(
  'shockworker',
  [
    [416, 384, 0],
    [1408, -384, 0],
  ],
  { wave: 'closing' },
);
plan.put('overtimer', [[1728, -320, 0]], { wave: 'closing' });
plan.put('boiler', [[928, 0, 0]], { wave: 'closing' });
plan.put('overtimer', [
  [512, 1152, 270],
  [976, 736, 270],
]);
plan.put('imp', [
  [416, 928, 0],
  [1104, 928, 270],
  [1216, 1120, 180],
]);
plan.put('accountant', [[752, 1152, 270]]);
// The foremen and the cook look north, at the yellow door, with the red pass behind them.
plan.put('foreman', [[1600, -960, 90]]);
plan.put('foreman', [[1776, -960, 90]], { skill: 3 });
plan.put('speaker', [
  [1408, -1152, 45],
  [1984, -1056, 135],
]);
plan.put('cook', [[1680, -1008, 90]], { skill: 3 });
plan.put('fitter', [[1376, -800, 45]]);
// These two face the red door from either side of the hall.
plan.put('shockworker', [
  [1024, -896, 0],
  [1024, -1056, 0],
]);
plan.put('imp', [[928, -976, 0]]);

// On the hard shifts nobody is on leave.
plan.put('boiler', [[1376, 448, 180]], { skill: 3 });
plan.put(
  'soul',
  [
    [736, 352, 180],
    [1056, -384, 180],
  ],
  { skill: 3 },
);
plan.put('foreman', [[1088, -960, 0]], { skill: 3 });

/**
 * Comes last, when everything has been laid and put. The start is in the small room in the west,
 * and angle 0 looks at its door.
 */
export const accounts = plan.map({
  id: 'accounts',
  name: ['Бухгалтерия', 'The Accounts Office'],
  sky: 'SKY2',
  music: 'accounts',
  par: 480,
  next: 'greatlift',
  start: { x: -416, y: 0, angle: 0 },
});
