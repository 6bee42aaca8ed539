/*
 * Lays out a descent from a yard at height 1024 to a station at 0, then west through an anteroom
 * to an eight-sided office. Entering the cage starts the ride, which passes three open landings
 * whose occupants face the shaft. Tags and wave names tie the parts together: deeds and events
 * name them as plain strings, so a renamed one has to change at both ends. The exit lies behind a
 * door that events open.
 */
import { Plan } from './plan.ts';

/** Level nine: the way down is long, and the doors on the landings are open. At the bottom somebody cries. */
const plan = new Plan();
/**
 * Height of the surface. Ceilings up here are written as TOP plus the headroom, while everything
 * below uses plain heights down to 0.
 */
const TOP = 1024;

// The top station, under a sky that has given up.
plan.style({ floor: TOP, ceil: TOP + 256, light: 168, wall: 'SILICATE', ground: 'F_ASPHALT', roof: 'SKY' });
plan.room(-416, 256, 416, 960);
plan.crates('RUST', 56, [
  [-256, 640, 96, 64],
  [160, 512, 64, 96],
]);
plan.hidden(416, 832, 448, 896);
plan.room(448, 736, 640, 928, { secret: true, ceil: TOP + 112, wall: 'BRICK', roof: 'C_BEAMS', light: 136 });
plan.door(-64, 224, 64, 256, { face: 'DOORBIG' });

// The cage in its shaft. The lever stands in the middle of it.
plan.style({ wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL', light: 144, ceil: TOP + 192 });
// Entering sends the floor tagged 'cage' to 0, the height of the bottom station, and calls the
// wave 'ride', whose members are put further down.
plan.room(-224, -224, 224, 224, {
  tag: 'cage',
  ground: 'F_HAZARD',
  face: 'HAZARD',
  enter: [
    ['say', 'liftdown', 'whistle'],
    ['floor', 'cage', 0, 1],
    ['wave', 'ride'],
  ],
});
// Bears the same tag as the larger square around it, so that the 48-unit rim and the middle go
// down together. With a tag of its own it would stay behind at the top.
plan.room(-176, -176, 176, 176, { tag: 'cage', face: 'HAZARD' });

// Three landings. Nobody has told them that the lift does not stop.
plan.style({ wall: 'TIMBER', ground: 'F_GRAVEL', roof: 'C_ROCK', light: 120 });
// The landings divide the drop of 1024 evenly, at 768, 512 and 256, each with 128 of headroom.
// Each shares an edge with the shaft and has no door: east, south, then east again.
plan.room(224, 32, 512, 224, { floor: 768, ceil: 896 });
plan.room(-160, -512, 160, -224, { floor: 512, ceil: 640 });
plan.room(224, -224, 512, -32, { floor: 256, ceil: 384 });

// The bottom station.
plan.style({ floor: 0, ceil: 160, wall: 'GRANITE', ground: 'F_CONCRETE', roof: 'C_BEAMS', light: 136 });
// Its east edge is the shaft's west edge, and its floor is where the cage ends, so one walks
// straight out.
plan.room(-608, -256, -224, 256);
plan.lamps(96, [[-416, 0]]);
plan.hidden(-480, 256, -416, 288);
plan.room(-544, 288, -352, 480, { secret: true, wall: 'WALLPAPER', light: 144 });
plan.style({ wall: 'WOOD', ground: 'F_CARPET', roof: 'C_PLASTER', light: 152, ceil: 176 });
plan.door(-640, -64, -608, 64, { face: 'DOORWOOD' });
plan.room(-1088, -160, -640, 160);
// As tall as the ceiling of 176, so these stand as solid pillars rather than boxes to look over.
plan.crates('HONOURS', 176, [
  [-960, -160, 128, 32],
  [-960, 128, 128, 32],
]);
plan.window(-1120, -160, -1088, -96);
plan.window(-1120, 96, -1088, 160);
plan.door(-1120, -64, -1088, 64, { face: 'DOORBIG' });

// His office. It was meant for meetings.
plan.style({ wall: 'BLACKMARBLE', ground: 'F_MARBLE', roof: 'C_STAR', light: 144, ceil: 320 });
// The corners run in order around the room, 1280 wide and 1664 deep. The east side at x -1120 has
// to stay in line with the door and the two windows.
plan.poly([
  [-1120, -512],
  [-1120, 512],
  [-1376, 832],
  [-2144, 832],
  [-2400, 512],
  [-2400, -512],
  [-2144, -832],
  [-1376, -832],
]);
plan.room(-2176, -96, -1120, 96, { ground: 'F_CARPET', light: 168 });
plan.columns('RELIEF', 96, [
  [-1456, -352],
  [-1456, 352],
  [-1872, -512],
  [-1872, 512],
]);
// A dais 24 high. It overlaps the last 32 units of the carpet; by the rule of innermost the dais
// takes them, with an area of 131072 against 202752.
plan.room(-2400, -256, -2144, 256, { floor: 24, face: 'WOOD', ground: 'F_PARQUET', light: 176, wall: 'CURTAIN' });
plan.crates('COUNTER', 40, [
  [-1680, -704, 128, 64],
  [-1680, 640, 128, 64],
]);
plan.hidden(-1808, -864, -1744, -832);
plan.room(-1872, -1056, -1680, -864, { secret: true, wall: 'GAUGES', light: 136, ceil: 128 });

// The door on his right. Home.
plan.style({ ceil: 160, wall: 'PAINT', ground: 'F_LINO', roof: 'C_PLASTER', light: 176 });
// No plate or room here opens this door; it waits for the events 'spared' or 'chief' at the end of
// the file. The level's one exit plate is in the room behind it.
plan.door(-1808, 832, -1712, 864, { face: 'DOORWOOD', door: { remote: true, stay: true }, tag: 'mercy' });
plan.room(-1856, 864, -1664, 1152, { roof: 'C_LAMP', light: 208 });
plan.plate(-1760, 1152, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan.panels('POSTER', [[-608, 192]], 96).panels('PIPES', [
  [-320, -256],
  [-320, 256],
]);
plan.put('lamppost', [
  [-368, 304],
  [384, 288],
  [-384, 928],
]);
plan.put('barrel', [
  [-384, 448],
  [-384, 480],
  [-576, -224],
  [-576, 224],
  [-1184, 480],
  [-2304, 448],
]);
plan.put('ficus', [
  [-672, -128],
  [-672, 128],
  [-1056, 0],
]);
plan.put('floorlamp', [
  [-2368, -224],
  [-2368, 224],
]);
plan.put('statue', [
  [-1248, -544],
  [-1248, 544],
]);
plan.put('phone', [[-2176, 192]]);
plan.put('bench', [[-1760, 1088]]);

plan.put('shotgun', [[0, 832]]);
plan.put('ssg', [[-96, 800]]);
plan.put('chaingun', [[96, 800]]);
// This one and the next two each lie in a secret room: off the yard, off the bottom station and
// off the office. The three before them stand in the open yard.
plan.put('rocket_launcher', [[544, 832]]);
plan.put('plasma_rifle', [[-448, 384]]);
plan.put('biggun', [[-1776, -960]]);
plan.put('shellbox', [
  [-320, 576],
  [-1696, 672],
]);
// Options hold for a whole call, which is why one kind of thing is put several times with
// different ones.
plan.put(
  'shellbox',
  [
    [-704, 0],
    [-2304, -544],
  ],
  { spare: 2 },
);
plan.put(
  'shellbox',
  [
    [320, 416],
    [-576, 0],
  ],
  { spare: 1 },
);
plan.put('bulletbox', [
  [-320, 544],
  [-2304, 544],
]);
plan.put('bulletbox', [[-1600, -672]], { spare: 2 });
plan.put(
  'bulletbox',
  [
    [352, 416],
    [-576, 96],
  ],
  { spare: 1 },
);
plan.put('rocketbox', [
  [608, 768],
  [-1664, -672],
  [-2112, 704],
]);
plan.put('rocketbox', [[-576, -96]], { spare: 2 });
plan.put('rocketbox', [[-1600, 672]], { spare: 1 });
plan.put('cellbox', [
  [-512, 448],
  [-1712, -1024],
  [-1408, -704],
]);
plan.put('cellbox', [[-1408, 704]], { spare: 2 });
plan.put(
  'cellbox',
  [
    [-384, 448],
    [-2112, -704],
  ],
  { spare: 1 },
);
plan.put('cells', [
  [-1840, -1024],
  [-1840, -896],
  [-864, 96],
]);
plan.put('medikit', [
  [-64, 928],
  [64, 928],
  [-320, 384],
  [-448, 224],
  [-448, -224],
  [-864, -96],
  [-1184, 384],
  [-1184, -384],
  [-2240, 608],
  [-2240, -608],
]);
plan.put('bandage', [
  [256, 928],
  [-256, 928],
  [-1024, 96],
  [-1024, -96],
]);
plan.put('armour', [[608, 896]]);
plan.put('vest', [[0, 768]]);
plan.put('samovar', [
  [-384, 320],
  [-1712, -896],
]);
plan.put('icon', [[-1776, -1024]]);
plan.put('tea', [
  [-2272, -160],
  [-2272, -128],
  [-2272, 128],
  [-2272, 160],
  [-512, 320],
]);
plan.put('helmet', [
  [480, 768],
  [480, 896],
  [512, 768],
]);

plan.put('watchman', [
  [-256, 512, 90],
  [256, 640, 90],
]);
plan.put('fitter', [
  [0, 384, 90],
  [320, 320, 90],
]);
plan.put('imp', [
  [-160, 416, 90],
  [160, 416, 90],
]);
// From here the landings are filled in the order in which the cage passes them: 768, 512, then
// 256. Their angles, 180 on the east side and 90 on the south, look into the shaft.
plan.put(
  'imp',
  [
    [288, 96, 180],
    [288, 176, 180],
  ],
  { ambush: true },
);
plan.put('speaker', [[416, 128, 180]], { ambush: true });
plan.put(
  'shockworker',
  [
    [-96, -288, 90],
    [96, -288, 90],
  ],
  { ambush: true },
);
plan.put('imp', [[0, -448, 90]], { ambush: true });
plan.put('foreman', [[416, -128, 180]], { ambush: true });
plan.put(
  'fitter',
  [
    [288, -176, 180],
    [288, -80, 180],
  ],
  { ambush: true },
);
// The riders belong inside the cage: their spots are near the corners of the inner square, and the
// angles point to its middle, as 225 does from (160, 160). The boiler that follows joins the same
// wave.
plan.put(
  'soul',
  [
    [160, 160, 225],
    [-160, 160, 315],
  ],
  { wave: 'ride' },
);
plan.put('boiler', [[160, -160, 135]], { wave: 'ride', skill: 3 });
plan.put('fitter', [
  [-480, 160, 0],
  [-480, -160, 0],
]);
plan.put('foreman', [[-544, 0, 0]]);
plan.put('speaker', [
  [-896, 64, 0],
  [-896, -64, 0],
]);
plan.put('overtimer', [[-1024, 96, 0]]);
plan.put('chief', [[-2272, 0, 0]], { ambush: true });
// Called by the event 'angered', together with the boilers and the accountant below.
plan.put(
  'imp',
  [
    [-1312, -640, 45],
    [-1312, 640, 315],
    [-2240, 480, 0],
    [-2240, -480, 0],
  ],
  { wave: 'anger' },
);
plan.put(
  'boiler',
  [
    [-1760, 700, 0],
    [-1760, -700, 0],
  ],
  { wave: 'anger' },
);
plan.put('accountant', [[-1600, 0, 180]], { wave: 'anger', skill: 3 });

// On the hard shifts nobody is on leave.
plan.put('boiler', [[-1472, 0, 0]], { skill: 3 });
plan.put('foreman', [[-960, 0, 0]], { skill: 3 });
// Stands on the middle landing, at 512, among the shockworkers and the imp put there above.
plan.put('speaker', [[64, -416, 90]], { skill: 3 });

/**
 * Both 'spared' and 'chief' open the door 'mercy', so either outcome leads to the exit. 'angered'
 * opens nothing: it calls the wave and sets the light at that door to 96. Unlike the other levels
 * here, this one names no next level. The start looks south, towards the big door and the cage.
 */
export const greatlift = plan.map({
  id: 'greatlift',
  name: ['Большая клеть', 'The Great Lift'],
  sky: 'SKY3',
  music: 'greatlift',
  par: 480,
  start: { x: 0, y: 896, angle: 270 },
  events: {
    angered: [
      ['wave', 'anger'],
      ['light', 'mercy', 96],
    ],
    spared: [['open', 'mercy']],
    chief: [
      ['open', 'mercy'],
      ['say', 'flooropen', 'bdopn'],
    ],
  },
});
