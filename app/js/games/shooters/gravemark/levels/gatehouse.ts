import { Plan } from './plan.ts';

/**
 * Level one teaches by its rooms: a weapon behind bars shows that doors are worth looking for, steps behind a door that
 * ears are worth having, a lamp that wavers that somebody stands under it.
 */
const plan = new Plan();

// The yard before the gate. The bus has gone.
plan.style({ floor: 0, ceil: 224, light: 176, wall: 'SILICATE', ground: 'F_ASPHALT', roof: 'SKY' });
plan.room(0, 0, 576, 512);
plan.room(-64, 160, 0, 352, { ceil: 128, wall: 'GATE', light: 144 });
plan.room(384, 0, 576, 96, { floor: 8, face: 'STEP', ground: 'F_CONCRETE' });
plan.crates('POSTER', 96, [[128, 416, 192, 32]]);
plan.room(64, 64, 256, 160, { ground: 'F_GRASS' });
// Safety at work: who shoots at the poster finds out what it was for.
plan.plate(224, 416, {
  tex: 'POSTER',
  on: 'shoot',
  deeds: [
    ['open', 'stash'],
    ['say', 'poster', 'swtchn'],
  ],
});
plan.hidden(192, -32, 256, 0, { tag: 'stash', door: { remote: true, stay: true }, ceil: 0 });
plan.room(128, -192, 320, -32, { secret: true, ceil: 112, wall: 'BRICK', roof: 'C_BEAMS', light: 128 });

// The hall with its turnstiles, and the watchman's booth behind bars.
plan.style({ ceil: 144, light: 152, wall: 'PAINT', ground: 'F_LINO', roof: 'C_PLASTER' });
plan.door(576, 224, 608, 288, { face: 'DOORWOOD' });
plan.room(608, 64, 1088, 448);
plan.lamps(128, [
  [800, 160],
  [800, 352],
]);
plan.crates('RAIL', 40, [
  [960, 64, 32, 128],
  [960, 256, 32, 32],
  [960, 352, 32, 96],
]);
plan.window(1088, 96, 1120, 224, { bars: 'BARS', light: 176 });
plan.room(1120, 64, 1344, 256, { ceil: 112, wall: 'WOOD', light: 192, ground: 'F_PARQUET' });
plan.door(1184, 256, 1248, 288, { face: 'DOORWOOD' });

// The passage behind the hall. One hears it before one sees it.
plan.style({ light: 120, ceil: 128 });
plan.door(1088, 320, 1120, 384);
plan.room(1120, 288, 1728, 416);
plan.room(1408, 288, 1536, 416, { light: 176, effect: 'random', roof: 'C_LAMP', tag: 'passage' });

plan.sign(1392, 352, 'SIGN_PASSES', true);

// What opens on the way back.
plan.style({ light: 80, wall: 'BRICK', ground: 'F_CONCRETE' });
plan.hidden(1568, 256, 1664, 288, { wall: 'PAINT', door: { remote: true, stay: true }, tag: 'closet' });
plan.room(1536, 128, 1696, 256);

// The pass office, to the north: two windows, no queue, the blue pass.
plan.style({ light: 136, wall: 'WOOD', ground: 'F_PARQUET' });
plan.door(1440, 416, 1504, 448, { face: 'DOORWOOD' });
plan.room(1216, 448, 1728, 896);
plan.lamps(96, [
  [1344, 544],
  [1600, 544],
]);
plan.room(1216, 672, 1728, 896, { light: 104, effect: 'flicker', wall: 'CABINET' });
plan.crates('COUNTER', 40, [
  [1216, 640, 160, 32],
  [1440, 640, 288, 32],
]);
plan.crates('CABINET', 96, [
  [1344, 768, 32, 128],
  [1504, 736, 32, 96],
]);
plan.room(1568, 800, 1632, 864, {
  floor: 16,
  face: 'STEP',
  light: 208,
  roof: 'C_LAMP',
  enter: [
    ['light', 'passage', 56],
    ['light', 'cloak', 72],
    ['open', 'closet'],
    ['say', 'lightsoff', 'swtchn'],
  ],
});
// The inspector's own cupboard.
plan.hidden(1184, 768, 1216, 832, { wall: 'CABINET' });
plan.room(1056, 736, 1184, 864, { secret: true, wall: 'FOLDERS', light: 144 });

// The cloakroom, with a hole behind the lockers.
plan.style({ light: 136, wall: 'LOCKER', ground: 'F_TILE' });
plan.door(1728, 320, 1760, 384);
plan.room(1760, 192, 2208, 640, { tag: 'cloak' });
plan.crates('LOCKER', 128, [
  [1888, 288, 32, 256],
  [2048, 288, 32, 256],
]);
plan.hidden(2208, 224, 2240, 288);
plan.room(2240, 160, 2432, 352, { secret: true, light: 112, wall: 'BRICK', ground: 'F_PLANK' });

// The blue door, and up to the shaft yard.
plan.style({ light: 136, wall: 'PIPES', ground: 'F_CONCRETE' });
plan.door(1952, 640, 2016, 672, { face: 'DOORBLUE', door: { key: 'blue' } });
plan.room(1856, 672, 2112, 800);
plan.style({ floor: 48, ceil: 256, wall: 'SILICATE', ground: 'F_ASPHALT', roof: 'SKY', light: 168 });
plan.room(1600, 928, 2368, 1504);
plan.stairs([1920, 800, 2048, 928], 'north', [0, 48], 4, { ceil: 176, wall: 'PANEL', roof: 'C_PLASTER', light: 144 });
// The signal box: a platform with a good view, and somebody who has been enjoying it.
plan.room(1600, 1248, 1824, 1504, { floor: 112, face: 'PANEL', ground: 'F_PLANK' });
plan.stairs([1824, 1376, 1984, 1472], 'west', [48, 112], 5, { ground: 'F_PLANK' });
plan.crates('RUST', 56, [
  [2112, 1088, 96, 64],
  [1760, 1056, 64],
  [2176, 1312, 64, 96],
]);
plan.hidden(1568, 1312, 1600, 1376, { floor: 112 });
plan.room(1440, 1280, 1568, 1408, { floor: 112, ceil: 208, secret: true, light: 128, wall: 'BRICK', roof: 'C_BEAMS' });

// The cage. It only goes down.
plan.style({ ceil: 176, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL', light: 144 });
plan.door(2368, 1120, 2400, 1248, { face: 'DOORBIG' });
plan.room(2400, 1088, 2592, 1280, { light: 176, roof: 'C_LAMP' });
plan.plate(2592, 1184, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan.panels('HONOURS', [[832, 448]]).panels('POSTER', [[832, 64]]);
plan.put('lamppost', [
  [96, 256],
  [352, 208],
  [480, 448],
  [1664, 992],
  [2304, 992],
  [2304, 1440],
]);
plan.put('barrel', [
  [512, 144],
  [544, 144],
  [2080, 1120],
  [2272, 1232],
  [2304, 1232],
]);
plan.put('ficus', [
  [640, 96],
  [640, 416],
  [1248, 864],
]);
plan.put('bench', [
  [448, 48],
  [720, 416],
]);
plan.put('hanglamp', [
  [1312, 352],
  [1632, 352],
]);
plan.put('phone', [[1312, 96]]);
plan.put('table', [[1248, 96]]);

plan.put('clip', [
  [352, 464],
  [1008, 128],
  [1152, 352],
  [1680, 480],
  [1792, 224],
  [2176, 608],
  [1632, 1472],
]);
plan.put('shotgun', [[1216, 160]]);
plan.put('shells', [
  [1312, 176],
  [1312, 224],
  [1248, 704],
  [2176, 224],
  [1888, 704],
  [2080, 704],
  [1664, 1280],
]);
plan.put('bandage', [
  [1152, 96],
  [1696, 864],
  [1792, 608],
  [2272, 192],
]);
plan.put('medikit', [
  [2336, 1472],
  [1504, 1344],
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
plan.put('vodka', [[160, -160]]);
plan.put('backpack', [[1504, 1376]]);
plan.put('shellbox', [[1120, 800]]);
plan.put('bluekey', [[1600, 832]]);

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
plan.put('fitter', [[1440, 800, 270]]);
plan.put(
  'imp',
  [
    [1584, 192, 90],
    [1648, 192, 90],
  ],
  { ambush: true },
);
plan.put('imp', [[1616, 148, 90]], { ambush: true, skill: 3 });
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
  [1664, 1344, 0],
  [2240, 1440, 225],
  [1696, 1440, 0],
]);
plan.put('fitter', [
  [2304, 1184, 180],
  [1792, 1184, 0],
]);
plan.put('watchman', [
  [2016, 1312, 270],
  [2112, 1408, 270],
  [2496, 1184, 180],
]);
plan.put('shockworker', [[2208, 1024, 180]], { skill: 3 });

// On the hard shifts nobody is on leave.
plan.put(
  'fitter',
  [
    [832, 400, 180],
    [2016, 1184, 270],
  ],
  { skill: 3 },
);
plan.put(
  'imp',
  [
    [1632, 608, 270],
    [1824, 576, 0],
  ],
  { skill: 3 },
);
plan.put('speaker', [[2240, 1184, 180]], { skill: 3 });

export const gatehouse = plan.map({
  id: 'gatehouse',
  name: ['Проходная', 'The Gatehouse'],
  sky: 'SKY1',
  music: 'gatehouse',
  par: 210,
  next: 'lockers',
  start: { x: 96, y: 320, angle: 352 },
  demo: { x: 832, y: 256, angle: 0 },
});
