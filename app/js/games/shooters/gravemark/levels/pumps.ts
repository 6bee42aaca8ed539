/*
 * Builds one map from calls on a shared Plan while the module loads; styles carry over from call
 * to call, so moving a call can change its look, height or harm. Raised platforms stand in a
 * burning lake, and three tagged causeways lie at its bottom until a plate lifts them. The first
 * leads to the north pump, whose back rooms hold the second switch and the yellow key; the second
 * crosses to the south pump, where the third is set off. That one reaches the eastern platform and
 * the way out. Each rise also calls a wave of monsters.
 */
import { Plan } from './plan.ts';

/** Level seven: a lake of slag, pumps that still pump, and floors that come up out of what burns. */
const plan = new Plan();

plan.style({ floor: 0, ceil: 144, light: 160, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL' });
plan.room(0, -96, 192, 96, { roof: 'C_LAMP' });
plan.door(192, -48, 224, 48, { face: 'DOORBIG' });
plan.style({ wall: 'PIPES', ground: 'F_CONCRETE', light: 128, ceil: 128 });
// The tag makes this room the target of the pad hidden beside the lake.
plan.room(224, -160, 480, 160, { tag: 'post' });
plan.door(480, -64, 512, 64);

// The lake.
plan.style({ floor: -96, ceil: 336, wall: 'RUST', ground: 'F_SLAG', roof: 'C_BEAMS', light: 152, hurt: 10 });
// The harm of 10 comes from the style, not from this call, so any area drawn before the style is
// changed would burn as well.
plan.poly([
  [512, -768],
  [2112, -768],
  [2304, -576],
  [2304, 576],
  [2112, 768],
  [512, 768],
]);
// Takes the harm away again for all that follows. Ceiling, wall and roof stay those of the lake;
// the platforms at 0 stand 96 above the slag.
plan.style({ hurt: 0, face: 'METAL', ground: 'F_PLATE', light: 160, floor: 0 });
plan.room(512, -256, 736, 256);
// Leads up towards the west, so the lowest tread is the easternmost, from x = 832 to 864. The
// treads lie at -77, -58, -38 and -19.
plan.stairs([736, -256, 864, -160], 'west', [-96, 0], 4, { ground: 'F_GRATE' });
plan.room(1152, 320, 1536, 768);
plan.room(1152, -768, 1536, -320);
plan.room(2080, -256, 2304, 256);
plan.stairs([1024, -704, 1152, -608], 'east', [-96, 0], 4, { ground: 'F_GRATE' });
// Once the causeways are up, each of them parts the lake: every part has its own way out.
plan.stairs([544, 256, 640, 384], 'south', [-96, 0], 4, { ground: 'F_GRATE' });
plan.stairs([1536, 512, 1664, 608], 'west', [-96, 0], 4, { ground: 'F_GRATE' });
plan.stairs([1536, -736, 1664, -640], 'west', [-96, 0], 4, { ground: 'F_GRATE' });
plan.crates('MACHINE', 128, [
  [1216, 416, 128, 96],
  [1344, -512, 128, 96],
]);

// Three causeways. At first they lie on the bottom.
plan.style({ floor: -96, ground: 'F_HAZARD', face: 'METAL', light: 152 });
// The pieces of a causeway meet edge to edge and share one tag, so a single deed lifts them
// together. The first runs east from the landing, north, then east again to the pump at x = 1152.
// Even while down they do no harm, as the style's hurt is still 0.
for (const [tag, parts] of [
  [
    'first',
    [
      [736, 160, 1056, 256],
      [960, 256, 1056, 512],
      [1056, 416, 1152, 512],
    ],
  ],
  ['second', [[1280, -320, 1376, 320]]],
  [
    'third',
    [
      [1536, -544, 1888, -448],
      [1792, -448, 1888, 0],
      [1888, -96, 2080, 0],
    ],
  ],
] as const) {
  for (const [x1, y1, x2, y2] of parts) plan.room(x1, y1, x2, y2, { tag });
}
plan.round(1728, 256, 112, 8, { floor: -96, tag: 'second', ground: 'F_PLATE' });
// Joins the island to the north pump. The island's northern side lies at y = 359, so starting at
// 352 makes the two overlap instead of leaving a gap.
plan.room(1536, 352, 1728, 448, { tag: 'second' });
/**
 * Lifts a causeway from -96 to 0, level with the platforms, and calls its wave in the same go.
 * Keeping the three deeds together means that no plate can raise a floor without its monsters.
 */
const rise = (tag: string, wave: string) =>
  [
    ['floor', tag, 0, 1],
    ['say', 'water', 'pstart'],
    ['wave', wave],
  ] as const;
plan.plate(512, -160, { width: 64, tex: 'LEVER', deeds: rise('first', 'one') });

// The crew's quarters, behind the north pump.
plan.style({ floor: 0, ceil: 128, wall: 'PAINT', ground: 'F_LINO', roof: 'C_PLASTER', light: 136 });
plan.door(1312, 768, 1376, 800);
plan.room(1088, 800, 1600, 1184);
plan.crates('LOCKER', 128, [
  [1216, 960, 32, 224],
  [1440, 960, 32, 224],
]);
plan.lamps(96, [[1344, 896]]);
// Reached past the yellow key, which lies 96 units in front of it, so the causeway to the yellow
// door and the key for it are found together.
plan.plate(1344, 1184, { width: 64, tex: 'SWITCH', deeds: rise('second', 'two') });
plan.hidden(1600, 1056, 1632, 1120);
plan.room(1632, 992, 1824, 1184, { secret: true, wall: 'WALLPAPER', light: 152 });

// The control room, behind the south pump and the yellow door.
plan.style({ wall: 'GAUGES', ground: 'F_PLATE', light: 152 });
// The harm and height of the earlier styles still count here: hurt 0, floor 0 and a ceiling of
// 128.
plan.door(1312, -800, 1376, -768, { face: 'DOORYELLOW', door: { key: 'yellow' } });
plan.room(1024, -1248, 1664, -800);
plan.crates('GAUGES', 56, [
  [1152, -1056, 128, 64],
  [1408, -1056, 128, 64],
]);
// Does one thing more than the other two: it lights the way out from 88 to 160. All five areas
// tagged 'way' change, the channels and their bridges included.
plan.plate(1344, -1248, { width: 64, tex: 'BREAKER', deeds: [...rise('third', 'three'), ['light', 'way', 160]] });
plan.hidden(992, -1056, 1024, -992);
plan.room(800, -1120, 992, -928, { secret: true, wall: 'RUST', light: 120 });

// Who wades along the wall finds where the heat suits went.
plan.hidden(480, -640, 512, -576, { floor: -96, wall: 'RUST' });
// Floor and ceiling are both given, since the style's ceiling of 128 would make the room 224 high
// instead of 128.
plan.room(288, -704, 480, -512, {
  floor: -96,
  ceil: 32,
  secret: true,
  wall: 'BRICK',
  light: 144,
  ground: 'F_CONCRETE',
});

// The pneumatic post takes wet people back to the start.
plan.room(320, -608, 384, -544, { floor: -88, ceil: 32, face: 'STEP', ground: 'F_PAD', light: 208, pad: 'post' });
plan.put('landing', [[352, 0]]);

// Out, past the sluices.
plan.style({ ceil: 160, wall: 'BRICK', ground: 'F_CONCRETE', light: 88, roof: 'C_BEAMS' });
plan.door(2304, -48, 2336, 48, { face: 'DOORBIG' });
plan.room(2336, -192, 2784, 192, { tag: 'way' });
// The channel is cut right across the way, 24 deep, and the grating is cut out of the channel in
// turn. The grating gives no floor and so keeps the style's 0, level with the way.
plan.room(2432, -192, 2496, 192, { floor: -24, ground: 'F_SLUDGE', face: 'BRICK', tag: 'way' });
plan.room(2432, -32, 2496, 32, { ground: 'F_GRATE', face: 'METAL', tag: 'way' });
plan.room(2624, -192, 2688, 192, { floor: -24, ground: 'F_SLUDGE', face: 'BRICK', tag: 'way' });
plan.room(2624, -32, 2688, 32, { ground: 'F_GRATE', face: 'METAL', tag: 'way' });
plan.door(2784, -48, 2816, 48, { face: 'DOORBIG' });
plan.room(2816, -96, 3008, 96, { wall: 'METAL', ground: 'F_PLATE', roof: 'C_LAMP', light: 176 });
plan.plate(3008, 0, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan.panels('PIPES', [
  [832, 768],
  [1856, 768],
  [832, -768],
  [1856, -768],
  [2304, 416],
  [2304, -416],
]);
plan.put('compressor', [
  [1472, 608],
  [1216, -608],
]);
plan.put('hanglamp', [
  [352, 0],
  [2560, 0],
]);
plan.put('barrel', [
  [544, -224],
  [1184, 736],
  [1504, -736],
  [2272, -224],
  [2272, 224],
  [2752, -160],
]);
plan.put('chain', [
  [800, 0],
  [1728, -256],
  [1024, -320],
]);
plan.put('bench', [[1152, 1152]]);
plan.put('steamjet', [
  [896, -512],
  [1856, 512],
  [960, 576],
  [2048, -448],
]);

plan.put('shotgun', [[288, -128]]);
plan.put('shellbox', [[288, 128]]);
plan.put('shellbox', [[1184, 736]], { spare: 2 });
plan.put(
  'shellbox',
  [
    [320, 128],
    [544, 160],
    [1632, -832],
  ],
  { spare: 1 },
);
plan.put('shells', [
  [448, 128],
  [1504, 352],
]);
plan.put(
  'shells',
  [
    [2272, 160],
    [1504, -352],
  ],
  { spare: 2 },
);
plan.put(
  'shells',
  [
    [1184, 352],
    [1056, -832],
  ],
  { spare: 1 },
);
plan.put('bulletbox', [[416, -128]]);
plan.put('bulletbox', [[1632, -1216]], { spare: 2 });
plan.put(
  'bulletbox',
  [
    [448, -128],
    [1504, 736],
  ],
  { spare: 1 },
);
plan.put('chaingun', [[640, 224]]);
plan.put('backpack', [[1568, 832]]);
plan.put('rocket_launcher', [[1184, -736]]);
plan.put('rocketbox', [
  [1728, 1152],
  [1056, -1216],
]);
plan.put('rocketone', [
  [1184, 640],
  [1504, -384],
  [1728, 288],
]);
plan.put('rocketone', [[2240, 224]], { spare: 2 });
// Lies on the island, which stays at the bottom until the second causeway rises, and the
// ammunition beside it comes up with it.
plan.put('plasma_rifle', [[1728, 224]]);
plan.put('cellbox', [[864, -960]]);
plan.put('cellbox', [[1760, 256]], { spare: 1 });
plan.put('cells', [
  [1472, -1184],
  [1216, -1184],
]);
plan.put('cells', [[2368, 160]], { spare: 2 });
plan.put('medikit', [
  [256, 96],
  [544, 192],
  [1504, 480],
]);
plan.put('bandage', [
  [544, 224],
  [1184, 512],
  [1504, -608],
  [2368, -160],
  [1280, 1152],
]);
plan.put('medikit', [
  [448, 0],
  [1184, 704],
  [1504, -704],
  [1568, 1152],
  [1632, -1024],
  [2112, 224],
  [2752, 160],
  [1056, -1024],
]);
plan.put('armour', [[1792, 1024]]);
plan.put('vest', [[352, 64]]);
plan.put('ssg', [[288, 0]]);
// Lies in the hidden room at the level of the lake, beside the pad, so whoever finds it has
// already waded through the slag.
plan.put('overalls', [[416, -608]]);
plan.put('samovar', [[864, -1088]]);
plan.put('tea', [
  [1664, 1152],
  [1664, 1024],
  [1728, 1024],
  [1184, 1120],
]);
plan.put('helmet', [
  [320, -544],
  [320, -672],
  [352, -544],
  [832, -1024],
]);
plan.put('yellowkey', [[1344, 1088]]);

plan.put('watchman', [
  [416, 64, 180],
  [416, -64, 180],
]);
plan.put('imp', [
  [672, -192, 180],
  [672, 192, 180],
]);
plan.put('soul', [
  [1024, 0, 180],
  [1600, -128, 180],
]);
plan.put('fitter', [
  [1216, 352, 225],
  [1472, 352, 225],
  [1216, -352, 135],
]);
plan.put('boiler', [[1728, -576, 180]]);
// Stands on the first stretch of the causeway that has just come up, facing the landing where the
// lever was pulled.
plan.put('imp', [[928, 224, 180]], { wave: 'one' });
plan.put(
  'soul',
  [
    [896, -384, 135],
    [896, 512, 225],
    [1024, 640, 225],
  ],
  { wave: 'one' },
);
plan.put('imp', [
  [1152, 864, 0],
  [1536, 896, 180],
]);
plan.put('fitter', [
  [1152, 1088, 90],
  [1536, 1088, 90],
]);
plan.put('speaker', [[1344, 992, 270]]);
plan.put('boiler', [[1664, 0, 135]], { wave: 'two' });
// Waits on the second causeway, while the overtimer on the platform faces the door of the crew's
// quarters: both meet the player coming back from the switch.
plan.put('fitter', [[1328, 64, 90]], { wave: 'two' });
plan.put('overtimer', [[1344, 640, 90]], { wave: 'two' });
plan.put('imp', [
  [1216, -672, 90],
  [1440, -640, 90],
]);
plan.put('speaker', [[1088, -1184, 45]]);
plan.put('foreman', [[1344, -1152, 90]]);
plan.put('imp', [[1600, -896, 180]]);
plan.put(
  'boiler',
  [
    [1984, 320, 225],
    [1984, -512, 135],
  ],
  { wave: 'three' },
);
// Placed on the south pump's platform and turned towards the yellow door, through which the player
// returns from the breaker.
plan.put(
  'shockworker',
  [
    [1440, -384, 270],
    [1216, -416, 270],
  ],
  { wave: 'three' },
);
plan.put('foreman', [[2208, 0, 180]]);
plan.put('speaker', [[2240, -160, 180]]);
// Stands between the two channels, so the first bridge has to be crossed in its sight.
plan.put('cook', [[2560, -96, 180]]);
plan.put('shockworker', [
  [2560, 96, 180],
  [2736, 0, 180],
]);
plan.put('fitter', [[2912, 0, 180]]);

// On the hard shifts nobody is on leave.
plan.put(
  'boiler',
  [
    [1024, -512, 180],
    [1024, 512, 180],
  ],
  { skill: 3 },
);
plan.put('foreman', [[1152, 1040, 90]], { skill: 3 });

/**
 * Collects all that was drawn and put above. The start lies in the first room and faces east,
 * towards its door.
 */
export const pumps = plan.map({
  id: 'pumps',
  name: ['Насосная', 'The Pumps'],
  sky: 'SKY2',
  music: 'pumps',
  par: 480,
  next: 'accounts',
  start: { x: 64, y: 0, angle: 0 },
});
