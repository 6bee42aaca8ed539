/*
 * Lays out the canteen as a series of calls on one Plan, run in order when the module loads, and
 * exports the finished map. Rooms come first, then furniture, pickups and staff, with plan.map as
 * the last step. Each style call names only what changes for the areas after it, so moving a block
 * can alter its heights and textures. The way through runs east from the washroom into the hall,
 * through the kitchen and up the lift to the red key, then back to the red door, the cold store
 * and the exit.
 */
import type { Point } from './geometry.ts';
import { Plan } from './plan.ts';

/** Level four: long sight down a dining hall, a lift for dishes, and a cook who wants clean plates. */
const plan = new Plan();

// Hand-washing first.
plan.style({ floor: 0, ceil: 144, light: 152, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL' });
// The door in the next line begins at x -320, exactly where this room ends. Rooms and doors along
// the route join by such shared edges, so moving one means moving its neighbours.
plan.room(-512, 320, -320, 512, { roof: 'C_LAMP' });
plan.door(-320, 368, -288, 464, { face: 'DOORBIG' });
plan.style({ ceil: 128, wall: 'GLASS', ground: 'F_TILE', roof: 'C_PLASTER', light: 144 });
plan.room(-288, 224, -32, 608);
plan.sign(-160, 416, 'SIGN_DINNER', true);
plan.crates('BATH', 40, [
  [-256, 224, 192, 32],
  [-256, 576, 192, 32],
]);
plan.door(-32, 368, 0, 464, { face: 'DOORWOOD' });

// The hall opens like a fan, down to the stage.
const north = (x: number) => 608 + Math.round((416 * x) / 1408);
/**
 * Mirrors north about y 416. At x 0 the hall reaches from 224 to 608, at x 448 from 92 to 740, and
 * at x 1408 from -192 to 1024.
 */
const south = (x: number) => 224 - Math.round((416 * x) / 1408);
/**
 * Neighbouring terraces ask for the same x and so get the same rounded corners, which leaves no
 * gap between them.
 */
const terrace = (from: number, to: number): Point[] => [
  [from, south(from)],
  [to, south(to)],
  [to, north(to)],
  [from, north(from)],
];
plan.style({ ceil: 240, wall: 'WALLPAPER', ground: 'F_LINO', light: 152 });
plan.poly(terrace(0, 448));
// Each terrace lies 16 lower than the one before: 0, -16, -32.
plan.poly(terrace(448, 928), { floor: -16, face: 'STEP' });
plan.poly(terrace(928, 1408), { floor: -32, face: 'STEP', light: 136 });
plan.columns('TILE', 64, [
  [320, 224],
  [320, 608],
  [704, 128],
  [704, 704],
  [1088, 32],
  [1088, 800],
]);
// The style floor is set to that of the terrace below before its counters are placed. Those at x
// 544 to 800 stand between 448 and 928, where the floor is -16.
plan.style({ floor: -16 }).crates('COUNTER', 24, [
  [544, 256, 64, 160],
  [544, 448, 64, 160],
  [736, 256, 64, 160],
  [736, 448, 64, 160],
]);
plan.style({ floor: -32 }).crates('COUNTER', 24, [
  [1024, 224, 64, 160],
  [1024, 480, 64, 160],
  [1216, 224, 64, 160],
  [1216, 480, 64, 160],
]);
plan.style({ floor: 0 }).crates('COUNTER', 24, [
  [160, 256, 64, 96],
  [160, 480, 64, 96],
]);
plan.lamps(
  128,
  [
    [160, 416],
    [672, 416],
  ],
  { roof: 'C_LAMP', light: 192, floor: 0 },
);
// The lamps were both given floor 0, but the second, at x 672, hangs over the terrace at -16. This
// corrects the area added last, so no other area may be added in between.
plan.areas.at(-1)!.floor = -16;

// The stage. Today's programme: announcements.
plan.style({ wall: 'CURTAIN', ground: 'F_PLANK', ceil: 208, light: 184 });
// The hall's end wall at x 1408 runs from y -192 to 1024 and is shared out: the red door at 32 to
// 96, the stage at 224 to 608, the kitchen door at 672 to 736 and the hatch at 800 to 992.
plan.room(1408, 224, 1664, 608, { floor: 24, face: 'WOOD' });
// Climbs from the lowest terrace at -32 to the stage at 24. The steps stand in the hall, so they
// take its ceiling of 240 instead of the stage's 208.
plan.stairs([1344, 384, 1408, 448], 'east', [-32, 24], 2, { ceil: 240 });
// The style floor is still 0, so the hidden door and the room behind it have to name the stage's
// 24 themselves.
plan.hidden(1664, 384, 1696, 448, { floor: 24 });
plan.room(1696, 320, 1856, 512, { floor: 24, ceil: 152, secret: true, wall: 'BRICK', light: 120 });

// The kitchen, behind its hatch.
plan.style({ floor: -32, ceil: 128, wall: 'TILEB', ground: 'F_TILE', roof: 'C_PLASTER', light: 160 });
plan.door(1408, 672, 1440, 736);
plan.window(1408, 800, 1440, 992, { top: 104 });
plan.room(1440, 640, 2080, 1184);
plan.crates('METAL', 40, [
  [1568, 736, 256, 64],
  [1568, 928, 256, 64],
]);
// Fills the kitchen's corner: 1952 + 128 = 2080 and 1088 + 96 = 1184.
plan.crates('CABINET', 128, [[1952, 1088, 128, 96]]);
plan.room(1888, 704, 1984, 800, { roof: 'C_LAMP', light: 200, effect: 'flicker' });

// The dish lift goes up to those who eat behind closed doors.
plan.style({ ceil: 288, wall: 'FRAME', light: 144, ground: 'F_PLATE' });
// Stands at 160, level with the dining room to the east and 192 above the kitchen. As a lift, its
// open borders already answer to use; the tag is for the call plate in the next line.
plan.room(2080, 864, 2144, 928, { floor: 160, lift: {}, face: 'LIFT', tag: 'dishes' });
// The tag in the deed must match the one on the lift. Repeat is needed because a plate's deeds
// otherwise work once.
plan.plate(2080, 1008, { width: 64, tex: 'CALL', deeds: [['lift', 'dishes']], repeat: true });
plan.style({ floor: 160, ceil: 288, wall: 'WALLPAPER', ground: 'F_CARPET', light: 176 });
plan.room(2144, 704, 2656, 1088);
plan.lamps(96, [
  [2272, 896],
  [2528, 896],
]);
plan.crates('WOOD', 24, [[2336, 832, 128, 128]]);
plan.hidden(2656, 864, 2688, 928);
// Whoever finds the travel desk may go to the seaside. The picture is the door.
plan.room(2688, 800, 2880, 992, { secret: true, wall: 'WOOD', light: 160, roof: 'C_LAMP' });
// The only plate here with the secretexit deed, which goes with secretNext in the map below.
plan.plate(2880, 896, { width: 128, tex: 'SEA', deeds: [['say', 'voucher'], ['secretexit']] });

// The skull door, and the cold store. Do not ask what is hanging there.
plan.style({ floor: -32, ceil: 144, wall: 'BATH', ground: 'F_CONCRETE', roof: 'C_METAL', light: 120 });
// The key also closes this door to monsters, because the builder allows them only doors without
// one.
plan.door(1408, 32, 1440, 96, { face: 'DOORRED', door: { key: 'red' } });
plan.room(1440, -352, 2080, 160);
plan.room(1696, -192, 1824, -64, { light: 176, roof: 'C_LAMP', effect: 'blink' });
plan.crates('BATH', 144, [
  [1600, -224, 32, 256],
  [1888, -224, 32, 256],
]);
// Leads out through the south wall of the cold store, from y -352 to the secret room's edge at
// -384.
plan.hidden(1728, -384, 1792, -352);
plan.room(1664, -544, 1856, -384, { secret: true, wall: 'TILEB', light: 112 });
plan.door(2080, -144, 2112, -48, { face: 'DOORBIG' });
plan.room(2112, -192, 2304, 0, { wall: 'METAL', ground: 'F_PLATE', roof: 'C_LAMP', light: 176 });
// Sits in the middle of a wall 192 long, so its piece runs from y -128 to -64.
plan.plate(2304, -96, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan.put('stool', [
  [512, 304],
  [512, 368],
  [640, 304],
  [640, 528],
  [512, 528],
  [992, 272],
  [1120, 336],
  [992, 560],
  [1184, 272],
  [1312, 560],
]);
plan.put('stove', [
  [1472, 1152],
  [1536, 1152],
  [1600, 1152],
  [1664, 1152],
]);
plan.put('palm', [
  [32, 560],
  [32, 272],
  [2176, 1056],
  [2624, 736],
]);
plan.put('floorlamp', [
  [2624, 1056],
  [2176, 736],
]);
plan.put('chain', [
  [1504, -256],
  [1504, -160],
  [1504, 32],
  [1760, 96],
  [2016, -256],
  [2016, 32],
]);
plan.put('overcoat', [
  [1728, -288],
  [1792, -288],
  [1984, -160],
  [1536, -96],
]);
plan.put('barrel', [
  [1344, 928],
  [1376, 896],
  [2048, 672],
  [1472, 128],
  [2048, 128],
]);
// In the middle of the first metal table, 1568 + 256 / 2 by 736 + 64 / 2.
plan.put('kettle', [[1696, 768]]);

plan.put('shotgun', [[-160, 288]]);
plan.put('shells', [
  [-160, 544],
  [416, 672],
  [1472, -320],
]);
plan.put('shells', [[2048, 1056]], { spare: 2 });
plan.put(
  'shells',
  [
    [64, 256],
    [1344, -96],
  ],
  { spare: 1 },
);
plan.put('shellbox', [[1760, -480]]);
plan.put('shellbox', [[1600, 256]], { spare: 1 });
plan.put('bulletbox', [[-160, 416]], { spare: 2 });
plan.put('shellbox', [[-96, 544]]);
plan.put('clip', [
  [896, 736],
  [1472, 1088],
  [2048, -320],
]);
plan.put('clip', [[1376, 640]], { spare: 2 });
plan.put(
  'clip',
  [
    [64, 576],
    [2624, 1024],
  ],
  { spare: 1 },
);
plan.put('bulletbox', [[1600, 576]], { spare: 1 });
plan.put('chaingun', [[1472, 416]]);
plan.put('ssg', [[1728, 480]]);
plan.put('rocket_launcher', [[1760, 352]]);
plan.put('rocketbox', [[2720, 960]]);
plan.put('rocketone', [
  [2464, 1056],
  [2496, 1056],
]);
plan.put('chainsaw', [[1760, -416]]);
plan.put('bandage', [
  [-80, 272],
  [640, 672],
  [1376, 160],
  [1856, 672],
  [1472, -288],
]);
plan.put('medikit', [
  [-80, 560],
  [32, 352],
  [1088, 896],
  [1888, 1152],
  [2400, 736],
  [2048, -16],
]);
plan.put('armour', [[2784, 832]]);
plan.put('vest', [[480, 416]]);
// One glass at the centre of each of the eight counters on the two lower terraces, so they have to
// move together with the counters.
plan.put('tea', [
  [576, 336],
  [576, 528],
  [768, 336],
  [768, 528],
  [1056, 304],
  [1056, 560],
  [1248, 304],
  [1248, 560],
]);
plan.put('samovar', [[2400, 896]]);
plan.put('helmet', [
  [1856, 992],
  [1888, 992],
  [1920, 992],
]);
// Lies upstairs, beyond the lift, while the door it opens is down in the hall.
plan.put('redkey', [[2592, 896]]);

// The third number is the angle, with 0 for east and 90 for north. Most of the staff in the hall
// look west, towards the way in.
plan.put('watchman', [
  [-96, 416, 180],
  [256, 320, 180],
  [256, 512, 180],
]);
plan.put('imp', [
  [672, 336, 180],
  [864, 512, 180],
  [960, 416, 180],
]);
plan.put('fitter', [
  [1152, 224, 180],
  [1152, 640, 180],
]);
plan.put('speaker', [
  [1504, 320, 180],
  [1504, 512, 180],
]);
plan.put('speaker', [[1600, 416, 180]], { skill: 3 });
// The first two stand in the far corners of the hall and are turned diagonally towards its middle.
plan.put('watchman', [
  [1344, 32, 135],
  [1344, 800, 225],
  [832, 96, 180],
]);
plan.put('cook', [[1888, 864, 180]]);
plan.put('cook', [[1696, 1056, 180]], { skill: 3 });
plan.put('imp', [
  [1504, 864, 180],
  [1856, 1088, 180],
]);
plan.put('fitter', [[2016, 672, 180]]);
plan.put('foreman', [[2400, 1032, 180]], { skill: 3 });
plan.put('fitter', [[2496, 1024, 180]]);
plan.put('watchman', [
  [2304, 768, 180],
  [2560, 768, 180],
]);
plan.put('imp', [[2592, 960, 180]]);
plan.put('shockworker', [
  [1536, 64, 90],
  [1760, 32, 180],
  [1984, -288, 135],
]);
plan.put('overtimer', [
  [1760, -288, 90],
  [1984, 64, 180],
]);
plan.put('cook', [[1984, -96, 180]]);
plan.put('fitter', [[2208, -96, 180]]);

// On the hard shifts nobody is on leave.
plan.put(
  'soul',
  [
    [448, 512, 180],
    [960, 640, 180],
  ],
  { skill: 3 },
);
plan.put('foreman', [[1504, -32, 90]], { skill: 3 });
plan.put('fitter', [[1600, 864, 180]], { skill: 3 });

/**
 * The start is in the first room, facing east to the door into the washroom.
 */
export const canteen = plan.map({
  id: 'canteen',
  name: ['Столовая', 'The Canteen'],
  sky: 'SKY1',
  music: 'canteen',
  par: 390,
  next: 'honours',
  secretNext: 'seaside',
  start: { x: -448, y: 416, angle: 0 },
});
