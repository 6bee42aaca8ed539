/*
 * Lays out the mine through one Plan, with areas first, then props, pickups and staff, and last
 * the exported map. Most of it hangs on tags: areas tagged dark or cavern are lit together by the
 * breaker in the substation, which also opens the gate and calls the wave named shift. To reach it
 * the player fetches the yellow key from the north face and crosses the bridge in the south. The
 * last door, tagged home, is opened by the map's cyber event instead of a plate.
 */
import { Plan } from './plan.ts';

/** Level six: a mine without light. The switch at its far end turns it on for everybody. */
const plan = new Plan();
/**
 * Light and tag travel together, so whatever is styled with this starts at 56 and is found by the
 * breaker's deeds for dark.
 */
const dark = { light: 56, tag: 'dark' };

plan.style({ floor: 0, ceil: 144, light: 160, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL' });
plan.room(-96, -96, 96, 96, { roof: 'C_LAMP' });
plan.door(96, -48, 128, 48, { face: 'DOORBIG' });

// The lamp room: the last one that works.
plan.style({ wall: 'TIMBER', ground: 'F_GRAVEL', roof: 'C_BEAMS', light: 128, ceil: 128 });
// Not part of the dark: this style is set before the tag comes in, so the breaker leaves the room
// as it is.
plan.room(128, -192, 512, 192);
plan.lamps(96, [[320, 0]], { roof: 'C_LAMP' });

// Gallery forty: a crooked tunnel with niches.
plan.style({ wall: 'ROCK', ground: 'F_ROCK', roof: 'C_ROCK', ceil: 136, ...dark });
// The tunnel ends on x 1344 between y 192 and 352, while the junction's edge there runs from 160
// to 448. The builder cuts that edge into three pieces: the middle one is open between both, the
// outer two are walls.
plan.poly([
  [512, -64],
  [768, -64],
  [1024, 192],
  [1344, 192],
  [1344, 352],
  [960, 352],
  [704, 96],
  [512, 96],
]);
// The first of two niches off the tunnel's south side. Each touches it along one edge, y -64 here
// and y 192 for the next.
plan.room(704, -224, 832, -64, { wall: 'TIMBER' });
plan.room(1088, 64, 1216, 192, { wall: 'TIMBER' });
plan.poly(
  [
    [1344, 160],
    [1664, -96],
    [1856, 32],
    [1856, 448],
    [1632, 640],
    [1344, 448],
  ],
  { ceil: 200 },
);
// The floor of 200 reaches the ceiling of the junction around it, which makes this a solid column.
plan.round(1600, 256, 64, 6, { floor: 200, face: 'ORE' });
// Rails north, rails south.
plan.room(1504, 512, 1632, 1088, { ceil: 128, wall: 'TIMBER' });
// A niche beside the northern rails; the southern ones have its like on their west side.
plan.room(1632, 768, 1760, 896, { ceil: 112, wall: 'ORE' });
plan.room(1696, -544, 1824, 64, { ceil: 128, wall: 'TIMBER' });
plan.room(1568, -416, 1696, -288, { ceil: 112, wall: 'ORE' });

// The north face: terraces cut into ore. The yellow pass hangs on a dead man's hook.
plan.style({ ceil: 240, wall: 'ORE' });
plan.poly(
  [
    [1216, 1088],
    [1920, 1088],
    [2080, 1248],
    [2080, 1664],
    [1920, 1824],
    [1216, 1824],
    [1056, 1664],
    [1056, 1248],
  ],
  { tag: 'dark' },
);
// Three terraces, each inside the one before and all backed against y 1824, rise by 24 to 24, 48
// and 72.
plan.room(1216, 1440, 1920, 1824, { floor: 24, face: 'ROCK' });
plan.room(1344, 1568, 1792, 1824, { floor: 48, face: 'ROCK' });
// The empty tag takes the top terrace out of the dark. It keeps its own light of 136, before and
// after the breaker.
plan.room(1472, 1696, 1664, 1824, { floor: 72, face: 'ROCK', light: 136, tag: '' });
plan.crates('ORE', 72, [
  [1184, 1280, 96, 64],
  [1824, 1280, 96, 96],
]);
plan.hidden(1024, 1376, 1056, 1440);
// Sets its own tag and ceiling, because the style still says dark and 240.
plan.room(832, 1312, 1024, 1504, { secret: true, wall: 'TIMBER', light: 112, tag: '', ceil: 128 });

// The south: a bridge over what has been burning since 1974.
plan.style({ ceil: 224, wall: 'ROCK' });
plan.poly([
  [1408, -1216],
  [2112, -1216],
  [2208, -1088],
  [2208, -672],
  [2080, -544],
  [1440, -544],
  [1312, -672],
  [1312, -1088],
]);
// Leaves a rim at floor 0 all round, 64 units wide to the south and 96 to the north. Its tag
// differs from dark, so the breaker does not change its light.
plan.poly(
  [
    [1440, -1152],
    [2080, -1152],
    [2144, -1056],
    [2144, -736],
    [2048, -640],
    [1472, -640],
    [1376, -736],
    [1376, -1056],
  ],
  { floor: -64, ground: 'F_SLAG', hurt: 10, light: 120, effect: 'glow', face: 'ROCK', tag: 'pit' },
);
// Spans the pit exactly, from y -1152 to -640, at the style's floor of 0. It names no hurt, and
// the builder takes that as 0.
plan.room(1696, -1152, 1824, -640, { ground: 'F_PLANK', face: 'TIMBER', light: 104, tag: '' });
// A way out of the pit on the west side, in steps of 22, 22 and 20: from -64 to -42, then -20,
// then the rim at 0. The pair further down does the same on the east side.
plan.room(1376, -928, 1440, -864, { floor: -42, face: 'ROCK', light: 104, tag: '' });
plan.room(1344, -928, 1376, -864, { floor: -20, face: 'ROCK', light: 88, tag: '' });
plan.room(2080, -928, 2144, -864, { floor: -42, face: 'ROCK', light: 104, tag: '' });
plan.room(2144, -928, 2176, -864, { floor: -20, face: 'ROCK', light: 88, tag: '' });
// Lies straight ahead of the bridge, whose middle is also at x 1760.
plan.door(1728, -1248, 1792, -1216, { face: 'DOORYELLOW', door: { key: 'yellow' } });

// The substation. Light for everybody.
plan.style({ floor: 0, ceil: 160, wall: 'GAUGES', ground: 'F_PLATE', roof: 'C_METAL', light: 136, tag: '' });
plan.room(1568, -1568, 1952, -1248);
plan.crates('MACHINE', 112, [
  [1568, -1568, 96, 160],
  [1856, -1568, 96, 160],
]);
// Works once and does everything together. The tags dark, cavern and gate must match areas in this
// file, and shift must match the wave of the staff placed further down.
plan.plate(1760, -1568, {
  width: 64,
  tex: 'BREAKER',
  deeds: [
    ['light', 'dark', 152],
    ['light', 'cavern', 160],
    ['wake', 'dark'],
    ['wake', 'cavern'],
    ['open', 'gate'],
    ['wave', 'shift'],
    ['say', 'lightson', 'swtchx'],
  ],
});
// Opens east out of the substation into the store with the plasma rifle and the rocket launcher.
plan.hidden(1952, -1408, 1984, -1344);
plan.room(1984, -1472, 2176, -1280, { secret: true, wall: 'RUST', light: 120 });

// The great cavern to the east, where the chief mechanic keeps his grudge.
plan.style({ ceil: 320, wall: 'GRANITE', ground: 'F_ROCK', roof: 'C_ROCK', light: 48, tag: 'cavern' });
// Has a tag of its own, so the cavern's light deed passes it by and it needs a light here. Its
// height is named as well, since the cavern's ceiling is at 320. Being remote, it opens for the
// breaker and not for use.
plan.door(1856, 192, 1888, 320, {
  face: 'DOORBIG',
  door: { remote: true, stay: true },
  tag: 'gate',
  light: 96,
  high: 128,
});
plan.poly([
  [1888, 128],
  [2144, -128],
  [2784, -192],
  [3104, 32],
  [3200, 384],
  [3040, 768],
  [2656, 896],
  [2208, 768],
  [1888, 448],
]);
// This and the next three are solid columns, because their floor equals the cavern's ceiling of
// 320.
plan.round(2400, 192, 80, 6, { floor: 320, face: 'ORE' });
plan.round(2784, 480, 96, 7, { floor: 320, face: 'ORE' });
plan.round(2400, 576, 64, 6, { floor: 320, face: 'GRANITE' });
plan.round(2848, 96, 64, 6, { floor: 320, face: 'GRANITE' });
plan.crates('RUST', 48, [
  [2560, 320, 96, 96],
  [2144, 256, 64, 96],
]);
plan.style({ floor: 0, ceil: 144, wall: 'TIMBER', ground: 'F_PLATE', roof: 'C_METAL', light: 144, tag: '' });
// Starts at x 3168, a little inside the cavern's pointed east end, whose slanting wall is at about
// 3173 when y is 448. The whole front of the door therefore stands clear of the slant. Nothing but
// the cyber event names the tag home.
plan.door(3168, 352, 3232, 448, { face: 'DOORBIG', door: { remote: true, stay: true }, tag: 'home' });
plan.room(3232, 304, 3424, 496, { wall: 'METAL', roof: 'C_LAMP', light: 176 });
// Centred on the east wall, which runs from y 304 to 496, so the plate covers 368 to 432.
plan.plate(3424, 400, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan.put('hanglamp', [
  [768, -128],
  [1152, 128],
]);
plan.put('trolley', [
  [1568, 1024],
  [1760, -480],
  [576, 64],
]);
plan.put('fire', [
  [480, 160],
  [1344, 1152],
  [1792, 1152],
]);
plan.put('bones', [
  [1696, 832],
  [1632, -352],
  [1568, 1760],
  [2240, 64],
  [2944, 640],
]);
plan.put('helmets', [
  [832, 32],
  [1440, 224],
  [2688, 64],
]);
plan.put('barrel', [
  [1248, 288],
  [1792, 96],
  [1888, 1152],
  [1504, -576],
  [2016, -576],
  [2080, 64],
  [2560, 768],
  [3040, 224],
]);
plan.put('chain', [
  [1600, 64],
  [1536, 1408],
  [2560, 96],
]);

plan.put('shotgun', [[416, -128]]);
// The first lies in the secret room off the north face, the second in the lamp room before the
// dark begins.
plan.put('ssg', [
  [928, 1376],
  [352, 160],
]);
plan.put('shellbox', [
  [416, 128],
  [1728, 800],
  [1600, -1312],
]);
plan.put('shellbox', [[2176, 480]], { spare: 2 });
plan.put('shells', [
  [768, -192],
  [2016, 192],
]);
plan.put('shells', [[1152, 96]], { spare: 2 });
plan.put(
  'shells',
  [
    [2048, 1536],
    [1408, -1184],
  ],
  { spare: 1 },
);
plan.put('chaingun', [[160, 160]]);
plan.put('bulletbox', [
  [160, -160],
  [1920, -1312],
]);
plan.put('bulletbox', [[2976, 96]], { spare: 1 });
plan.put(
  'clip',
  [
    [1824, 384],
    [2112, -640],
  ],
  { spare: 2 },
);
plan.put(
  'clip',
  [
    [1376, 416],
    [1504, 1120],
  ],
  { spare: 1 },
);
// In the secret store by the substation, within reach before the cavern is entered.
plan.put('plasma_rifle', [[2112, -1376]]);
plan.put('cellbox', [[2144, -1440]]);
plan.put('cellbox', [[1952, 288]], { spare: 2 });
plan.put('cellbox', [[2976, 576]], { spare: 1 });
plan.put('rocket_launcher', [[2080, -1376]]);
plan.put('medikit', [
  [2016, 352],
  [2976, 96],
]);
plan.put('rocketbox', [
  [2112, -1312],
  [2304, 704],
]);
plan.put('rocketbox', [[2720, -128]], { spare: 2 });
plan.put('rocketone', [
  [1440, 1552],
  [1696, 1552],
  [2944, 480],
]);
plan.put('rocketone', [[2528, 512]], { spare: 2 });
plan.put('rocketone', [[1600, -384]], { spare: 1 });
plan.put('cells', [
  [1184, 160],
  [2240, 320],
]);
plan.put('lamp', [
  [224, 0],
  [896, 1440],
]);
plan.put('bandage', [
  [576, -32],
  [1728, 832],
  [1632, -320],
  [1120, 1632],
  [1504, -1184],
]);
plan.put('armour', [[1920, -1472]]);
plan.put('medikit', [
  [1600, -1376],
  [1920, -1376],
  [480, -160],
  [1280, 240],
  [1888, 1632],
  [2176, -1120],
  [1760, -1312],
  [2208, 224],
  [2688, 768],
  [3072, 512],
]);
plan.put('armour', [[2016, -1440]]);
plan.put('vest', [[160, 0]]);
plan.put('samovar', [[2080, -1312]]);
plan.put('helmet', [
  [736, -192],
  [800, -192],
  [1120, 96],
  [896, 1344],
  [960, 1344],
]);
// On the top terrace, which is 72 up and the one lit spot of the north face. The yellow door
// beyond the bridge needs it.
plan.put('yellowkey', [[1568, 1760]]);

// The first two stand in the tunnel's niches and look north into it, across the path of whoever
// passes.
plan.put(
  'imp',
  [
    [768, -128, 90],
    [1152, 96, 90],
    [896, 160, 180],
  ],
  { ambush: true },
);
plan.put('soul', [
  [1216, 256, 180],
  [1472, 192, 180],
]);
plan.put('shockworker', [
  [1728, 192, 180],
  [1568, 448, 180],
]);
plan.put('overtimer', [
  [1568, 832, 270],
  [1760, -320, 90],
]);
// In the niches beside the rails, each turned towards the tunnel: 180 is west and 0 is east.
plan.put(
  'imp',
  [
    [1696, 800, 180],
    [1632, -384, 0],
  ],
  { ambush: true },
);
plan.put('fitter', [
  [1344, 1504, 270],
  [1792, 1504, 270],
]);
plan.put('boiler', [[1568, 1600, 270]]);
plan.put('soul', [
  [1280, 1632, 0],
  [1856, 1632, 180],
]);
plan.put('speaker', [[1568, 1376, 270]]);
// All three stand on the rim of the pit, two on the north side and one at the far end of the
// bridge, looking back along it.
plan.put('imp', [
  [1568, -592, 0],
  [1952, -592, 180],
  [1760, -1184, 90],
]);
plan.put('fitter', [
  [1408, -1120, 45],
  [2144, -1120, 135],
]);
plan.put('foreman', [[1760, -1440, 90]]);
// The wave named by the breaker. These places lie along the way back from the substation to the
// gate, as do those of the fitters and the speaker that follow, one of them on the bridge itself.
plan.put(
  'imp',
  [
    [1696, 0, 90],
    [1568, 704, 270],
    [1760, -192, 270],
  ],
  { wave: 'shift' },
);
plan.put(
  'fitter',
  [
    [1408, 288, 0],
    [1760, -800, 270],
  ],
  { wave: 'shift' },
);
plan.put('speaker', [[1024, 256, 0]], { wave: 'shift' });
plan.put(
  'imp',
  [
    [2304, 384, 180],
    [2560, 128, 180],
  ],
  { ambush: true },
);
plan.put(
  'shockworker',
  [
    [2656, 640, 180],
    [2720, 0, 180],
  ],
  { ambush: true },
);
// The map's event is keyed by this name and opens the last door, so the level cannot be finished
// without a cyber in it.
plan.put('cyber', [[2976, 320, 180]], { ambush: true });

// On the hard shifts nobody is on leave.
plan.put('boiler', [[1760, -392, 90]], { skill: 3 });
plan.put('overtimer', [[1440, 352, 180]], { skill: 3 });
plan.put('foreman', [[2560, 576, 180]], { skill: 3 });

/**
 * The start looks east towards the first door.
 */
export const gallery = plan.map({
  id: 'gallery',
  name: ['Галерея сорок', 'Gallery Forty'],
  sky: 'SKY2',
  music: 'gallery',
  par: 480,
  next: 'pumps',
  start: { x: 0, y: 0, angle: 0 },
  events: {
    cyber: [
      ['open', 'home'],
      ['say', 'flooropen', 'bdopn'],
    ],
  },
});
