/*
 * Builds the compressor level through one Plan: areas first, then wall panels, furniture, pickups
 * and staff, and finally the exported map. Later areas lie inside or across earlier ones, and the
 * style in force when an area is added supplies what its own options leave out. The tags and wave
 * names are the wiring: the breaker in the control room acts on the hall, the gallery, the phone
 * door and the wave called silence. The opened phone room holds the blue key, and the blue door
 * leads to the exit.
 */
import { Plan } from './plan.ts';

/** Level three: machines that hide every step. Who stops them hears how many steps there were. */
const plan = new Plan();

// The way in, from the south.
plan.style({ floor: 0, ceil: 144, light: 152, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL' });
plan.room(1056, -928, 1248, -736, { roof: 'C_LAMP' });
plan.door(1104, -736, 1200, -704, { face: 'DOORBIG' });
plan.style({ ceil: 128, light: 128, wall: 'PIPES', ground: 'F_CONCRETE' });
plan.room(1056, -704, 1248, -544);
plan.sign(1152, -576, 'SIGN_STOP', false);
// Bridges the 32 units between the passage and the secret room, whose edges lie at x 1248 and
// 1280.
plan.hidden(1248, -656, 1280, -592);
plan.room(1280, -704, 1440, -544, { secret: true, wall: 'BRICK', light: 112 });
plan.door(1104, -544, 1200, -512);

// The hall: eight walls, a ring of oil, an island with the mother of all compressors.
plan.style({ ceil: 288, light: 144, wall: 'RUST', ground: 'F_PLATE', roof: 'C_BEAMS' });
// Everything tagged hall is darkened together by the breaker, so an area added to this room needs
// the tag as well, or it keeps its light.
plan.poly(
  [
    [704, -512],
    [1600, -512],
    [1792, -320],
    [1792, 576],
    [1600, 768],
    [704, 768],
    [512, 576],
    [512, -320],
  ],
  { tag: 'hall' },
);
// The oil lies 40 below the hall floor. The smaller round after it names no floor, returns to the
// style's 0 and so leaves a ring between radius 272 and 384.
plan.round(1152, 128, 384, 8, { floor: -40, ground: 'F_SLUDGE', face: 'METAL', tag: 'hall', light: 112 });
plan.round(1152, 128, 272, 8, { face: 'METAL', tag: 'hall', light: 168 });
// A floor of 288 meets the ceiling of 288, so nothing is left open and the round stands as a solid
// pillar.
plan.round(1152, 128, 104, 8, { floor: 288, face: 'MACHINE' });
// The two grates lie at floor level across the ring, west and east. They reach over the rims of
// both rounds, and the builder cuts the edges where they cross.
plan.room(768, 80, 928, 176, { ground: 'F_GRATE', face: 'METAL', tag: 'hall' });
plan.room(1376, 80, 1536, 176, { ground: 'F_GRATE', face: 'METAL', tag: 'hall' });
// Halfway out of the oil: from -40 to -20, then to 0. The same step is repeated on the north side.
plan.room(1120, -256, 1184, -160, { floor: -20, face: 'STEP', tag: 'hall' });
plan.room(1120, 416, 1184, 512, { floor: -20, face: 'STEP', tag: 'hall' });
// Three corners only. A fourth machine at 640, 352 would run into the stairs that begin at 704,
// 448.
plan.crates('MACHINE', 112, [
  [640, -256, 96, 160],
  [1568, -256, 96, 160],
  [1568, 352, 96, 160],
]);

// The gallery on the north side, with stairs for those who come and a lift for those who carry.
plan.style({ floor: 128, face: 'METAL', ground: 'F_GRATE', light: 144 });
plan.room(704, 640, 1600, 768, { tag: 'gallery' });
// The direction is that of the climb, here from the hall floor at y 448 up to the gallery at y
// 640.
plan.stairs([704, 448, 800, 640], 'north', [0, 128], 6);
// Rests at the gallery's 128, which comes from the style, and needs no tag because its own borders
// answer to use.
plan.room(1504, 544, 1600, 640, { lift: {}, face: 'LIFT', ground: 'F_HAZARD' });

// The control room above it all.
plan.style({ face: undefined, ceil: 256, wall: 'GAUGES', ground: 'F_LINO', roof: 'C_PLASTER', light: 168 });
plan.door(1104, 768, 1200, 800);
plan.window(960, 768, 1056, 800);
plan.window(1248, 768, 1344, 800);
plan.room(928, 800, 1376, 1056);
plan.crates('COUNTER', 40, [
  [992, 928, 128, 32],
  [1184, 928, 128, 32],
]);
// Works once, since it asks for no repeat. Each name has to match its target: the tags hall,
// gallery and phone on areas above and below, and the wave silence on the staff near the end.
plan.plate(1152, 1056, {
  width: 64,
  tex: 'BREAKER',
  deeds: [
    ['rest', 'hall'],
    ['light', 'hall', 72],
    ['light', 'gallery', 88],
    ['open', 'phone'],
    ['wave', 'silence'],
    ['say', 'lightsoff', 'pstop'],
  ],
});
plan.hidden(896, 896, 928, 960);
plan.room(736, 832, 896, 1024, { secret: true, wall: 'FOLDERS', light: 144 });

// Behind this door somebody has been waiting for a call.
plan.style({ floor: 0, ceil: 128, wall: 'WALLPAPER', ground: 'F_CARPET', roof: 'C_PLASTER', light: 160 });
// Remote means that the builder gives the door no special for use, so the breaker's open deed is
// what lets the player in to the blue key.
plan.door(480, 96, 512, 160, { face: 'DOORWOOD', door: { remote: true, stay: true }, tag: 'phone' });
// Has no width, so the wall is not cut for it and the whole line carries the deed. The builder
// wants a line within one unit of this spot, so it must follow the door if that moves.
plan.plate(504, 128, { deeds: [['say', 'allo', 'allo']], repeat: true });
plan.room(192, 0, 480, 256);
plan.room(288, 96, 384, 160, { roof: 'C_LAMP', light: 208 });

// Pipes to the east: low, long, and with a corner.
plan.style({ ceil: 88, wall: 'PIPES', ground: 'F_CONCRETE', roof: 'C_METAL', light: 96 });
// The opening is 80 high, just under the passage's ceiling of 88.
plan.door(1792, 96, 1824, 160, { high: 80 });
plan.room(1824, 32, 2336, 224);
plan.room(1984, 32, 2048, 224, { light: 144, effect: 'flicker', roof: 'C_LAMP' });
// Opens north out of the low passage, at y 224, into the secret room that begins at 256.
plan.hidden(2112, 224, 2176, 256);
plan.room(2048, 256, 2240, 416, { secret: true, light: 112, wall: 'RUST' });
plan.style({ ceil: 192, wall: 'RUST', ground: 'F_PLATE', light: 136 });
plan.poly([
  [2336, 0],
  [2464, -128],
  [2656, -128],
  [2784, 0],
  [2784, 224],
  [2656, 352],
  [2464, 352],
  [2336, 224],
]);
plan.round(2560, 112, 72, 8, { floor: 96, face: 'GAUGES' });
plan.style({ ceil: 128, wall: 'PANEL', light: 112, ground: 'F_CONCRETE', roof: 'C_PLASTER' });
plan.room(2496, 352, 2624, 960);
plan.room(2208, 832, 2496, 960);
// Climbs west from x 2208 to 1984 and gains 128, which brings the long way round up to the height
// of the control room.
plan.stairs([1984, 832, 2208, 960], 'west', [0, 128], 7, { ceil: 256 });
plan.room(1408, 832, 1984, 960, { floor: 128, ceil: 256 });
plan.room(1632, 832, 1760, 960, { floor: 128, ceil: 256, light: 168, roof: 'C_LAMP', effect: 'random' });
// The door ends at x 1376, the east wall of the control room, and closes the loop that began at
// the hall's east door.
plan.door(1376, 864, 1408, 928, { floor: 128 });

// Blue door, goods, and down.
plan.style({ floor: 0, ceil: 144, wall: 'PANEL', ground: 'F_CONCRETE', light: 128 });
// Set into the hall's west wall, south of the phone door. Beyond it lie the store and the exit.
plan.door(480, -224, 512, -160, { face: 'DOORBLUE', door: { key: 'blue' } });
plan.room(160, -416, 480, -64);
// Three numbers describe a square crate: corner and size. The one at 224, -128 with size 64 just
// reaches the wall at y -64.
plan.crates('WOOD', 48, [
  [224, -384, 64],
  [288, -384, 64],
  [384, -160, 64],
]);
plan.crates('WOOD', 96, [[224, -128, 64]]);
plan.door(128, -288, 160, -192, { face: 'DOORBIG' });
plan.room(-64, -336, 128, -144, { wall: 'METAL', ground: 'F_PLATE', roof: 'C_LAMP', light: 176 });
plan.plate(-64, -240, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

// The points must lie on the hall's outline: x 512 and 1792 are its west and east walls, y -512
// its south wall.
plan
  .panels('GAUGES', [
    [512, 416],
    [512, -32],
    [1792, 384],
    [1792, -160],
  ])
  .panels('PIPES', [
    [832, -512],
    [1472, -512],
  ]);
plan.put('compressor', [
  [1152, -64],
  [1152, 320],
  [960, 128],
  [1344, 128],
]);
plan.put('barrel', [
  [576, -288],
  [1728, -288],
  [1728, 544],
  [2400, 32],
  [2720, 192],
  [192, -96],
  [1856, 64],
]);
plan.put('phone', [[240, 128]]);
plan.put('floorlamp', [[224, 224]]);
plan.put('ficus', [[448, 32]]);
plan.put('trolley', [
  [1440, -448],
  [864, -448],
]);
plan.put('hanglamp', [
  [1152, -624],
  [2560, 480],
  [2560, 736],
  [2368, 896],
]);
plan.put('chain', [
  [800, -320],
  [1504, 320],
  [800, 320],
]);

plan.put('shotgun', [[1088, -672]]);
plan.put('shells', [
  [1216, -672],
  [1632, 672],
  [1344, 832],
]);
plan.put(
  'shells',
  [
    [672, -416],
    [2752, 32],
    [448, 224],
  ],
  { spare: 2 },
);
plan.put(
  'shells',
  [
    [1856, 192],
    [464, -112],
  ],
  { spare: 1 },
);
plan.put('shellbox', [[1088, -608]]);
plan.put('shellbox', [[1344, 1024]], { spare: 1 });
plan.put('clip', [
  [2304, 64],
  [960, 832],
]);
plan.put(
  'clip',
  [
    [736, 704],
    [448, -384],
  ],
  { spare: 2 },
);
plan.put(
  'clip',
  [
    [1632, -416],
    [2528, 928],
  ],
  { spare: 1 },
);
plan.put('bulletbox', [[2560, -96]], { spare: 2 });
plan.put('bulletbox', [[1216, -576]], { spare: 1 });
plan.put('chaingun', [[2560, 256]]);
// The reward in the secret room behind the folders, west of the control room.
plan.put('ssg', [[816, 928]]);
plan.put('rocketone', [
  [2144, 352],
  [2176, 352],
  [768, 864],
]);
plan.put('bandage', [
  [576, 32],
  [1728, 32],
  [2304, 192],
  [1440, 864],
]);
plan.put('medikit', [
  [1152, 256],
  [2592, 704],
  [416, 64],
  [1376, -624],
  [1024, -448],
  [1280, -448],
]);
plan.put('armour', [[2080, 304]]);
plan.put('helmet', [
  [1088, 832],
  [1120, 832],
  [1184, 832],
  [1216, 832],
  [1312, -672],
  [1312, -640],
]);
plan.put('tea', [
  [1344, -576],
  [1376, -576],
  [1024, 992],
  [1280, 992],
  [800, 960],
]);
plan.put('lamp', [[1408, -672]]);
// Kept in the phone room, so the blue door depends on the breaker having been thrown.
plan.put('bluekey', [[256, 192]]);

// An angle of 270 looks south, so the first watchman faces whoever comes in from the start.
plan.put('watchman', [
  [1152, -608, 270],
  [800, -416, 45],
  [1504, -416, 135],
]);
plan.put('imp', [
  [640, 320, 0],
  [1664, 64, 180],
  [1024, 320, 270],
  [1280, -32, 180],
]);
plan.put('fitter', [
  [896, 704, 270],
  [1408, 704, 270],
  [1600, -448, 135],
]);
plan.put('watchman', [
  [1152, 704, 270],
  [1056, 1008, 270],
  [1248, 1008, 270],
]);
plan.put('speaker', [[1152, 976, 270]]);
plan.put('shockworker', [
  [2208, 128, 180],
  [2272, 160, 180],
]);
plan.put('shockworker', [[2112, 96, 180]], { skill: 3 });
plan.put('imp', [
  [2432, 192, 180],
  [2688, 64, 180],
  [2560, 640, 270],
]);
plan.put('fitter', [
  [2560, 896, 270],
  [1696, 896, 0],
]);
// Placed in the phone room, beside the blue key.
plan.put('foreman', [[288, 64, 0]], { ambush: true });
plan.put('imp', [[256, 224, 0]], { ambush: true, skill: 3 });
// These belong to the wave that the breaker names. The spelling must be the same in both places,
// here and in the next group.
plan.put(
  'overtimer',
  [
    [800, 32, 0],
    [1504, 224, 180],
    [1152, -384, 90],
  ],
  { wave: 'silence' },
);
plan.put(
  'imp',
  [
    [704, -384, 45],
    [1632, 608, 225],
  ],
  { wave: 'silence' },
);
plan.put('imp', [
  [320, -256, 0],
  [256, -160, 0],
]);
plan.put('fitter', [[32, -240, 0]]);

// On the hard shifts nobody is on leave.
plan.put(
  'soul',
  [
    [960, 480, 270],
    [1504, -224, 180],
  ],
  { skill: 3 },
);
plan.put('fitter', [[2560, 288, 180]], { skill: 3 });
plan.put('boiler', [[1152, 512, 270]], { skill: 3 });

/**
 * The start lies in line with the first door, whose middle is at x 1152, and looks north at it.
 */
export const compressors = plan.map({
  id: 'compressors',
  name: ['Компрессорная', 'The Compressors'],
  sky: 'SKY1',
  music: 'compressors',
  par: 330,
  next: 'canteen',
  start: { x: 1152, y: -880, angle: 90 },
});
