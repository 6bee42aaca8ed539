/*
 * Lays out one level through calls on a single Plan: style() gives heights, light and textures,
 * the shapes give the ground, put() places things, and map() makes the exported record.
 * Neighbouring spaces are joined by doors or hidden strips 32 units thick whose edges repeat the
 * coordinates of both sides, so moving a wall means moving its neighbour too. Entering the lamps'
 * spot on the veranda opens the cabins and calls the wave named beach, which fills the sand behind
 * whoever has crossed it.
 */
import { Plan } from './plan.ts';

/** Level ten, for who has a voucher: the works' holiday home. Everybody is resting. Do not make a noise. */
const plan = new Plan();

plan.style({ floor: 0, ceil: 128, light: 176, wall: 'WOOD', ground: 'F_CARPET', roof: 'C_PLASTER' });
plan.room(-384, -128, -128, 128);
plan.door(-128, -32, -96, 32, { face: 'DOORWOOD' });

// The beach. The sea goes all the way round; one can touch it.
plan.style({ ceil: 128, light: 208, wall: 'SEA', ground: 'F_SAND', roof: 'SKY' });
plan.poly([
  [-96, -384],
  [288, -768],
  [1248, -768],
  [1536, -480],
  [1536, 480],
  [1248, 768],
  [288, 768],
  [-96, 384],
]);
plan.round(736, 0, 288, 12, { floor: -24, ground: 'F_WATER', face: 'F_SAND' });
plan.round(736, 0, 96, 8, { ground: 'F_SAND', face: 'F_SAND' });
// The planks start on the rim of the water, 736 - 288 = 448, and end at 672, which is 32 units
// inside the island's rim at 736 - 96 = 640, so no gap is left to step over.
plan.room(448, -32, 672, 32, { ground: 'F_PLANK', face: 'WOOD' });
plan.room(1088, -640, 1280, -448, { ground: 'F_GRASS' });
plan.room(192, 480, 384, 640, { ground: 'F_GRASS' });
// Midpoints of three sides of each lawn. The fourth side has no fence and is the way in: x = 1088
// for the first lawn, x = 384 for the second.
for (const [x, y] of [
  [1184, -640],
  [1280, -544],
  [1184, -448],
  [192, 560],
  [288, 640],
  [288, 480],
] as const) {
  plan.plate(x, y, { bars: 'FENCE', blocks: 'all' });
}

// The dining veranda, with today's samovar.
plan.style({ floor: 16, ceil: 144, light: 176, wall: 'WALLPAPER', ground: 'F_PLANK', roof: 'C_BEAMS', face: 'WOOD' });
plan.door(1536, -48, 1568, 48, { floor: 16, face: 'DOORWOOD' });
plan.style({ face: undefined });
plan.room(1568, -320, 2080, 320);
plan.crates('COUNTER', 24, [
  [1696, -192, 128, 96],
  [1696, 96, 128, 96],
]);
// The deeds run in this order. callWave() refuses a name it has had before, so entering again
// brings nobody new.
plan.lamps(96, [[1920, 0]], {
  enter: [
    ['open', 'cabins'],
    ['wave', 'beach'],
    ['say', 'quiet', 'allo'],
  ],
});
plan.hidden(2080, 192, 2112, 256, { floor: 16 });
plan.room(2112, 128, 2304, 320, { floor: 16, secret: true, wall: 'BATH', light: 152 });

// The changing cabins. Occupied.
plan.style({ floor: 0, ceil: 112, light: 120, wall: 'WOOD', ground: 'F_PLANK', roof: 'C_BEAMS' });
for (const x of [512, 736, 960]) {
  // The tag ties these doors to the open deed on the veranda. For x = 512 the door spans 512 to
  // 576 and the cabin 480 to 608, which leaves 32 units of wall on either side; the next cabin
  // begins at 704.
  plan.hidden(x, 768, x + 64, 800, { wall: 'SEA', door: { remote: true, stay: true }, tag: 'cabins' });
  plan.room(x - 32, 800, x + 96, 928);
}
plan.hidden(736, -800, 800, -768, { wall: 'SEA' });
plan.room(672, -992, 864, -800, { secret: true, light: 144 });

// The bus stop. There is one bus a day, and it goes to work.
plan.style({ floor: 16, ceil: 160, light: 160, wall: 'SILICATE', ground: 'F_ASPHALT', roof: 'C_PLASTER' });
plan.door(1792, -352, 1888, -320, { face: 'DOORBIG', floor: 16 });
plan.room(1696, -608, 1984, -352);
// Halfway along the far wall, since (1696 + 1984) / 2 = 1840.
plan.plate(1840, -608, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan.put('palm', [
  [64, -320],
  [64, 320],
  [480, -640],
  [992, 640],
  [1184, -544],
  [288, 560],
  [1440, 416],
  [736, 64],
]);
plan.put('deckchair', [
  [288, -448],
  [416, -544],
  [544, -576],
  [928, -576],
  [928, 544],
  [544, 576],
  [416, 448],
]);
plan.put('table', [[1184, 544]]);
plan.put('ficus', [
  [-352, 96],
  [-352, -96],
]);
plan.put('kettle', [[1632, 0]]);
plan.put('floorlamp', [
  [2048, -288],
  [2048, 288],
]);

plan.put('shotgun', [[-192, 96]]);
plan.put('ssg', [[768, -896]]);
plan.put('shellbox', [
  [-192, -96],
  [2208, 288],
]);
// With spare 2 this is left out once the skill's thrift is 2 or more. Spare 1 goes at thrift 1
// already, and a thing without spare stays whatever the thrift.
plan.put('shellbox', [[1248, -512]], { spare: 2 });
plan.put('shells', [
  [192, -384],
  [224, 608],
]);
plan.put('shells', [[1312, 512]], { spare: 2 });
plan.put('shells', [[1600, 288]], { spare: 1 });
plan.put('chaingun', [[1248, -576]]);
plan.put('bulletbox', [[352, 512]]);
plan.put('bulletbox', [[1600, -288]], { spare: 2 });
plan.put('rocket_launcher', [[2208, 160]]);
plan.put('rocketbox', [
  [704, -960],
  [2272, 224],
]);
plan.put('plasma_rifle', [[736, -64]]);
plan.put('cellbox', [
  [832, -960],
  [2016, 0],
]);
plan.put('medikit', [
  [-256, 96],
  [1376, 0],
  [1600, 224],
  [2048, -224],
  [1728, -576],
]);
plan.put('bandage', [
  [288, -640],
  [288, 704],
  [1440, -384],
]);
plan.put('armour', [[832, -832]]);
plan.put('vest', [[-256, -96]]);
plan.put('samovar', [[1920, 0]]);
plan.put('tea', [
  [1728, -144],
  [1792, -144],
  [1728, 144],
  [1792, 144],
  [1184, 496],
  [352, -448],
  [480, 592],
]);
plan.put('helmet', [
  [704, -832],
  [2144, 288],
  [2144, 160],
]);
plan.put('blindfold', [[736, 0]]);

// On skills with a leave number, placed() drops monsters by their index in the things list: with
// 4, those at 0, 4, 8 and so on. A thing put in earlier shifts the indices and so changes who is
// missing.
plan.put(
  'imp',
  [
    [320, -384, 45],
    [576, -512, 90],
    [896, -512, 90],
  ],
  { ambush: true },
);
plan.put(
  'fitter',
  [
    [448, 384, 270],
    [896, 480, 270],
  ],
  { ambush: true },
);
plan.put('cook', [[1152, 416, 225]]);
plan.put('soul', [
  [1280, -256, 180],
  [1280, 256, 180],
]);
plan.put('overtimer', [[736, -480, 90]]);
plan.put('speaker', [[1440, 0, 180]]);
plan.put('watchman', [
  [1632, 128, 180],
  [1632, -128, 180],
]);
// These wait in the cabins from the start and belong to no wave; 270 degrees turns them towards
// the doors at y = 768.
plan.put(
  'imp',
  [
    [544, 864, 270],
    [992, 864, 270],
  ],
  { ambush: true },
);
plan.put('shockworker', [[768, 864, 270]], { ambush: true });
// Absent until the wave is called, yet counted in the level's kills from the beginning. Angle 0
// looks along growing x, towards the veranda.
plan.put('boiler', [[736, 320, 0]], { wave: 'beach' });
plan.put(
  'imp',
  [
    [1344, 128, 0],
    [1344, -128, 0],
  ],
  { wave: 'beach' },
);
plan.put('fitter', [[1472, 64, 0]], { wave: 'beach' });
plan.put('foreman', [[1248, 0, 0]], { wave: 'beach' });
plan.put('speaker', [[1840, -512, 90]]);

// On the hard shifts nobody is on leave.
plan.put('boiler', [[1088, 0, 180]], { skill: 3 });
// Placed from skill 3 upwards; on the default skill of 2 it is neither spawned nor counted.
plan.put('cook', [[1952, 224, 180]], { skill: 3 });
plan.put('soul', [[512, 256, 0]], { skill: 3 });

export const seaside = plan.map({
  id: 'seaside',
  name: ['Дом отдыха «Прибой»', 'The Surf Holiday Home'],
  sky: 'SKY1',
  music: 'seaside',
  par: 240,
  next: 'honours',
  start: { x: -320, y: 0, angle: 0 },
});
