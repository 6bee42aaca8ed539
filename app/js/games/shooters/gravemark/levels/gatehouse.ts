import { Plan } from './plan.ts';

/**
 * Level one teaches by its rooms: a weapon behind bars shows that doors are worth looking for, steps behind a door that
 * ears are worth having, a lamp that wavers that somebody stands under it.
 */
const plan = new Plan();

// The yard before the gate. The bus has gone.
plan.style({ floor: 0, ceil: 224, light: 176, wall: 'SILICATE', ground: 'F_ASPHALT', roof: 'SKY' });
plan.room(0, 0, 576, 512);
plan.room(0, 192, 64, 320, { ceil: 128, wall: 'GATE' });
plan.block(160, 384, 288, 448, 'POSTER', 96);

// The hall with its turnstiles, and the watchman's booth behind bars.
plan.style({ ceil: 144, light: 160, wall: 'PAINT', ground: 'F_LINO', roof: 'C_PLASTER' });
plan.door(576, 224, 608, 288, { face: 'DOORWOOD' });
plan.room(608, 64, 1088, 448);
plan.room(736, 192, 864, 320, { roof: 'C_LAMP', light: 208 });
plan.block(960, 64, 992, 192, 'RAIL', 40).block(960, 256, 992, 288, 'RAIL', 40).block(960, 352, 992, 448, 'RAIL', 40);
plan.room(1088, 96, 1120, 224, { floor: 40, ceil: 96, wall: 'FRAME', light: 176 });
plan.plate(1120, 160, { bars: 'BARS', blocks: 'all' });
plan.room(1120, 64, 1344, 256, { ceil: 112, wall: 'WOOD', light: 192, ground: 'F_PARQUET' });
plan.door(1184, 256, 1248, 288, { face: 'DOORWOOD' });

// The passage behind the hall. One hears it before one sees it.
plan.style({ light: 128, wall: 'PAINT' });
plan.door(1088, 320, 1120, 384);
plan.room(1120, 288, 1728, 416, { ceil: 128 });
plan.room(1408, 288, 1536, 416, { ceil: 128, light: 176, effect: 'random', roof: 'C_LAMP', tag: 'passage' });

// The pass office, to the north: two windows, no queue, the blue key.
plan.style({ light: 144, wall: 'WOOD', ground: 'F_PARQUET', ceil: 128 });
plan.door(1440, 416, 1504, 448, { face: 'DOORWOOD' });
plan.room(1216, 448, 1728, 896);
plan.block(1216, 640, 1376, 672, 'COUNTER', 40).block(1440, 640, 1728, 672, 'COUNTER', 40);
plan.room(1216, 672, 1728, 896, { light: 112, effect: 'flicker', wall: 'CABINET' });
plan.room(1568, 800, 1632, 864, {
  floor: 16,
  face: 'STEP',
  light: 208,
  roof: 'C_LAMP',
  enter: [
    ['light', 'passage', 64],
    ['light', 'cloak', 80],
    ['open', 'closet'],
  ],
});

// The closet that opens on the way back.
plan.style({ light: 96, wall: 'BRICK', ground: 'F_CONCRETE' });
plan.hidden(1248, 416, 1344, 448, { wall: 'PAINT', door: { remote: true, stay: true }, tag: 'closet' });
plan.room(1248, 448, 1344, 544, { ceil: 112 });

// The cloakroom, with a hole behind the coats.
plan.style({ light: 136, wall: 'LOCKER', ground: 'F_TILE', ceil: 128 });
plan.door(1728, 320, 1760, 384);
plan.room(1760, 192, 2208, 640, { tag: 'cloak' });
plan.block(1888, 288, 1920, 544, 'LOCKER').block(2048, 288, 2080, 544, 'LOCKER');
plan.hidden(2208, 224, 2240, 288);
plan.room(2240, 160, 2432, 352, { secret: true, light: 112, wall: 'BRICK', ground: 'F_PLANK' });

// The blue door, the shaft yard, the cage.
plan.style({ light: 160, wall: 'PANEL', ground: 'F_CONCRETE' });
plan.door(1952, 640, 2016, 672, { face: 'DOORBLUE', door: { key: 'blue' } });
plan.room(1856, 672, 2112, 800, { ceil: 128, wall: 'PIPES' });
plan.style({ ceil: 256, wall: 'SILICATE', ground: 'F_ASPHALT', roof: 'SKY', light: 168 });
plan.room(1600, 928, 2368, 1440);
plan.stairs([1920, 800, 2048, 928], 'north', [0, 48], 4, {
  ceil: 176,
  wall: 'PANEL',
  roof: 'C_PLASTER',
  ground: 'F_CONCRETE',
});
plan.areas.find(({ pts }) => pts[0]![0] === 1600)!.floor = 48;
plan.room(1600, 1216, 1792, 1440, { floor: 96, face: 'PANEL' });
plan.stairs([1792, 1312, 1888, 1408], 'west', [48, 96], 3, {});
plan.style({ ceil: 176, floor: 48, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL', light: 144 });
plan.door(2368, 1120, 2400, 1248, { face: 'DOORBIG' });
plan.room(2400, 1088, 2592, 1280, { light: 176, roof: 'C_LAMP' });
plan.plate(2592, 1184, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });
// Behind the boards of the yard: what the watchman hid for the holidays.
plan.hidden(1568, 1280, 1600, 1344, { floor: 96, wall: 'SILICATE' });
plan.room(1440, 1248, 1568, 1376, { floor: 96, secret: true, light: 128, wall: 'BRICK' });

plan.put('lamppost', [
  [96, 96],
  [96, 416],
  [480, 448],
  [1664, 992],
  [2304, 992],
  [2304, 1376],
]);
plan.put('barrel', [
  [512, 64],
  [480, 64],
  [1696, 1120],
  [1728, 1120],
  [2272, 1280],
]);
plan.put('ficus', [
  [640, 96],
  [640, 416],
  [1248, 864],
]);
plan.put('clip', [
  [352, 416],
  [1008, 128],
  [1152, 352],
  [1680, 480],
  [1792, 224],
  [2176, 608],
  [1664, 1376],
]);
plan.put('shotgun', [[1216, 160]]);
plan.put('shells', [
  [1312, 96],
  [1312, 224],
  [1248, 704],
  [2176, 224],
  [1888, 704],
  [2080, 704],
]);
plan.put('bandage', [
  [1152, 96],
  [1696, 864],
  [1792, 608],
  [2272, 192],
]);
plan.put('medikit', [
  [2336, 1408],
  [1504, 1312],
]);
plan.put('tea', [
  [768, 96],
  [800, 96],
  [832, 96],
  [1472, 608],
  [1984, 224],
  [1984, 256],
  [1984, 288],
]);
plan.put('helmet', [
  [1136, 400],
  [1680, 400],
  [1792, 416],
  [1792, 448],
  [2176, 416],
  [2176, 448],
]);
plan.put('vest', [[2368, 256]]);
plan.put('backpack', [[1504, 1280]]);
plan.put('bluekey', [[1600, 832]]);
plan.put('phone', [[1312, 96]]);
plan.put('table', [[1248, 96]]);
plan.put('bench', [
  [700, 416],
  [780, 416],
]);
plan.put('hanglamp', [
  [1312, 352],
  [1632, 352],
]);

plan.put('watchman', [
  [1040, 224, 180],
  [1024, 400, 180],
]);
plan.put('watchman', [
  [1312, 384, 180],
  [1600, 320, 180],
]);
plan.put('imp', [[1472, 352, 180]]);
plan.put('watchman', [
  [1280, 768, 270],
  [1664, 704, 270],
]);
plan.put('fitter', [[1472, 768, 270]]);
plan.put('imp', [[1296, 496, 270]], { ambush: true });
plan.put('imp', [[1312, 496, 270]], { ambush: true, skill: 3 });
plan.put('watchman', [
  [1824, 256, 90],
  [2144, 576, 180],
]);
plan.put('imp', [
  [1984, 592, 270],
  [2112, 224, 180],
]);
plan.put('fitter', [[1984, 736, 270]], { skill: 2 });
plan.put('imp', [
  [1664, 1312, 0],
  [2240, 1376, 225],
  [1696, 1408, 0],
]);
plan.put('fitter', [
  [2304, 1184, 180],
  [1792, 1056, 0],
]);
plan.put('watchman', [
  [2016, 1376, 270],
  [2112, 1344, 270],
  [2496, 1184, 180],
]);
plan.put('shockworker', [[2208, 1024, 180]], { skill: 3 });

export const gatehouse = plan.map({
  id: 'gatehouse',
  name: ['Проходная', 'The Gatehouse'],
  sky: 'SKY1',
  music: 'gatehouse',
  par: 150,

  start: { x: 128, y: 256, angle: 0 },
  demo: { x: 832, y: 256, angle: 0 },
});
