/*
 * Draws one map by calls on a single Plan, which are carried out once, when the module is loaded.
 * A style holds for the rooms after it until the next style changes it, so the order of the calls
 * matters. Tags tie the deeds of floors and wall plates to the rooms they change, and wave names
 * tie them to the monsters put further down. The way leads through the hall to the boilers, where
 * the steam is turned off, back to the showers for the yellow key, and out through the laundry.
 */
import { Plan } from './plan.ts';

/** Level two: steam that somebody has to turn off, and lockers with somebody in them. */
const plan = new Plan();

// The cage has arrived.
plan.style({ floor: 0, ceil: 144, light: 160, wall: 'METAL', ground: 'F_PLATE', roof: 'C_METAL' });
plan.room(0, 448, 192, 640, { roof: 'C_LAMP' });
// The 32 units between the rooms become a frame 112 high, and the leaf is set back by 8 on either
// side, from x = 200 to 216. Its ceiling starts at its floor, which is what makes it closed.
plan.door(192, 512, 224, 576, { face: 'DOORBIG' });
plan.style({ ceil: 128, light: 136, wall: 'PAINTB', ground: 'F_LINO', roof: 'C_PLASTER' });
plan.room(224, 448, 480, 640, { tag: 'corridor' });
plan.door(480, 512, 512, 576);

// The changing hall: two rows of lockers, and a lane between them.
plan.style({ ceil: 144, light: 144, wall: 'LOCKER', ground: 'F_TILE' });
plan.room(512, 192, 1472, 896, { tag: 'hall' });
// Pools of light are areas of their own, cut out of the hall, at 144 + 48 = 192. They repeat the
// hall's tag because the deed that later darkens the hall finds its sectors by tag.
plan.lamps(
  96,
  [
    [576, 544],
    [1408, 544],
    [896, 256],
    [896, 832],
  ],
  { tag: 'hall' },
);
// Fills the lane between the two rows and looks like the hall around it, so nothing shows that
// stepping here opens the southern lockers.
plan.room(960, 448, 1088, 640, {
  tag: 'hall',
  enter: [
    ['open', 'lockersA'],
    ['say', 'busy', 'impact'],
  ],
});
// Door and closet swap places between the rows so that both rows open onto the lane: the southern
// one has its doors at y 416 to 448, the northern one at 640 to 672.
for (const [y, door, closet, tag] of [
  [352, 416, 352, 'lockersA'],
  [640, 640, 672, 'lockersB'],
] as const) {
  // As high as the ceiling, 144, so the row is solid except where the doors and closets are cut
  // out of it.
  plan.crates('LOCKER', 144, [[640, y, 704, 96]]);
  for (const x of [704, 960, 1216]) {
    // The door given here replaces the default of a hidden one as a whole, which is why stay is
    // repeated beside remote. The tag sits on the door, as that is what the 'open' deed has to
    // move.
    plan.hidden(x, door, x + 64, door + 32, { door: { remote: true, stay: true }, tag });
    plan.room(x, closet, x + 64, closet + 64, { ceil: 96, light: 80 });
  }
}
// Somebody's own locker goes deeper than the others.
plan.hidden(480, 256, 512, 320);
plan.room(320, 224, 480, 384, { secret: true, wall: 'BRICK', light: 120, ceil: 112 });

// The showers. The steam is hot until somebody closes the valve.
plan.style({ light: 120, wall: 'TILE', ground: 'F_TILE', ceil: 160 });
plan.door(896, 896, 992, 928);
plan.room(640, 928, 1344, 1376);
// Spans the full width of the showers, so nobody reaches the far side without crossing it. The
// valve later sets hurt to 0 by way of the tag.
plan.room(640, 1024, 1344, 1152, { hurt: 10, tag: 'steam', light: 104, effect: 'glow', ground: 'F_WATER' });
plan.crates('BATH', 112, [
  [768, 1184, 32, 192],
  [960, 1184, 32, 192],
  [1152, 1184, 32, 192],
]);
// The yellow key lies in the middle of this patch, at (1264, 1312), so fetching it opens the
// northern lockers, darkens the hall and calls the wave that waits there.
plan.room(1184, 1248, 1344, 1376, {
  wall: 'TILEB',
  enter: [
    ['open', 'lockersB'],
    ['light', 'hall', 88],
    ['wave', 'back'],
  ],
});
plan.hidden(608, 1248, 640, 1312);
plan.room(448, 1184, 608, 1376, { secret: true, wall: 'PIPES', light: 128, ceil: 112 });

// The drying room: coats, and those who wait in them.
plan.style({ light: 104, wall: 'PAINTB', ground: 'F_PLANK', ceil: 128 });
plan.door(1472, 512, 1504, 576);
plan.room(1504, 320, 1888, 800);
plan.room(1632, 480, 1760, 640, { light: 152, roof: 'C_LAMP', effect: 'random' });

// The boilers.
plan.style({ light: 128, wall: 'BRICK', ground: 'F_CONCRETE', ceil: 192, roof: 'C_BEAMS' });
plan.door(1888, 512, 1920, 576);
plan.room(1920, 192, 2496, 896);
// Corners start half a step round, at 22.5 degrees, so flat sides face the compass points. The
// first corner is (2179, 380), and the tank reaches 67 units east, not the full 72.
plan.round(2112, 352, 72, 8, { floor: 144, face: 'RUST', ground: 'C_METAL' });
plan.round(2112, 736, 72, 8, { floor: 144, face: 'RUST', ground: 'C_METAL' });
plan.room(2336, 192, 2496, 896, { floor: 64, face: 'METAL', ground: 'F_GRATE', wall: 'GAUGES' });
// Four treads make five rises, as the gallery itself is the last: 13, 26, 38, 51, then 64.
plan.stairs([2208, 480, 2336, 608], 'east', [0, 64], 4, { ground: 'F_GRATE' });
plan.plate(2496, 544, {
  width: 64,
  tex: 'LEVER',
  deeds: [
    ['hurt', 'steam', 0],
    ['light', 'steam', 144],
    ['say', 'steamoff', 'steam'],
    ['wave', 'valve'],
  ],
});
// The floor must be given, because a hidden door takes its closed ceiling from it. With the
// style's floor of 0 it would open 64 below the gallery.
plan.hidden(2496, 768, 2528, 832, { floor: 64, wall: 'GAUGES' });
plan.room(2528, 704, 2688, 896, { floor: 64, secret: true, wall: 'RUST', light: 144 });

// The laundry, behind the yellow door. Nothing here gets clean.
plan.style({ light: 136, wall: 'TILE', ground: 'F_CONCRETE', ceil: 176, roof: 'C_PLASTER' });
plan.door(896, 160, 992, 192, { face: 'DOORYELLOW', door: { key: 'yellow' } });
plan.room(512, -416, 1408, 160);
plan.room(640, -320, 1280, 64, { floor: -48, wall: 'TILE', face: 'TILE', ground: 'F_TILE' });
// Treads at -36, -24 and -12 lead out of the basin, which lies 48 below the floor around it.
plan.stairs([896, -32, 992, 64], 'north', [-48, 0], 3, { ground: 'F_TILE' });
plan.round(768, -128, 72, 8, { floor: 0, face: 'METAL', ground: 'F_SLUDGE' });
plan.round(1152, -128, 72, 8, { floor: 0, face: 'METAL', ground: 'F_SLUDGE' });
// Level with the southern rim and joined to it, so it can be walked onto without going down into
// the basin.
plan.room(928, -320, 992, -192, { floor: 0, face: 'METAL', ground: 'F_PLATE' });
plan.lamps(96, [
  [576, -128],
  [1344, -128],
]);
plan.door(1408, -176, 1440, -80, { face: 'DOORBIG' });
plan.room(1440, -224, 1632, -32, { wall: 'METAL', ground: 'F_PLATE', roof: 'C_LAMP', light: 176 });
plan.plate(1632, -128, { width: 64, tex: 'EXITPLATE', deeds: [['exit']] });

plan
  .panels('POSTER', [[352, 640]])
  .panels('PIPES', [
    [1920, 288],
    [1920, 800],
  ])
  .panels('TILEB', [[512, -128]]);
plan.put('bench', [
  [352, 624],
  [640, 544],
  [1344, 544],
  [576, 832],
]);
plan.put('steamjet', [
  [704, 1056],
  [832, 1104],
  [960, 1056],
  [1088, 1104],
  [1216, 1056],
  [1312, 1104],
]);
plan.put('overcoat', [
  [1568, 384],
  [1632, 384],
  [1696, 384],
  [1760, 384],
  [1824, 384],
  [1568, 448],
  [1824, 448],
  [1568, 704],
  [1632, 704],
  [1696, 704],
  [1760, 704],
  [1824, 704],
  [1824, 640],
]);
plan.put('barrel', [
  [1952, 224],
  [1984, 224],
  [1952, 864],
  [2304, 224],
  [1376, -384],
  [1344, -384],
]);
plan.put('hanglamp', [
  [352, 544],
  [704, 544],
  [1216, 544],
]);
plan.put('trolley', [
  [576, 96],
  [1344, 96],
]);
plan.put('chain', [
  [2240, 288],
  [2240, 800],
]);

plan.put('shotgun', [[416, 480]]);
plan.put('shells', [
  [448, 608],
  [1440, 224],
  [1856, 768],
]);
plan.put(
  'shells',
  [
    [544, 864],
    [1536, 352],
    [1952, 544],
    [1376, 128],
  ],
  { spare: 2 },
);
plan.put(
  'shells',
  [
    [704, 1344],
    [544, 128],
  ],
  { spare: 1 },
);
plan.put('clip', [
  [256, 480],
  [1440, 864],
  [1856, 352],
  [576, -384],
]);
plan.put(
  'clip',
  [
    [544, 224],
    [2448, 224],
  ],
  { spare: 2 },
);
plan.put('clip', [[1088, 1344]], { spare: 1 });
plan.put('shellbox', [[2592, 768]]);
plan.put('shellbox', [[256, 608]], { spare: 2 });
plan.put('medikit', [
  [544, 480],
  [1088, 960],
]);
// Lies in the secret room off the gallery. What is hidden in secret rooms must stay a bonus, since
// a test finishes the level without it.
plan.put('ssg', [[2640, 832]]);
plan.put('bandage', [
  [672, 960],
  [1312, 960],
  [1856, 544],
  [1280, 128],
  [2448, 864],
]);
plan.put('medikit', [
  [864, 1344],
  [2048, 544],
  [544, -128],
]);
plan.put('tea', [
  [352, 256],
  [384, 256],
  [416, 256],
  [480, 1216],
  [512, 1216],
  [544, 1216],
  [576, 1216],
]);
plan.put('helmet', [
  [576, 224],
  [608, 224],
  [1408, 224],
  [1376, 224],
  [960, -256],
]);
plan.put('vest', [[384, 320]]);
plan.put('samovar', [[528, 1312]]);
plan.put('yellowkey', [[1264, 1312]]);

plan.put('watchman', [
  [448, 544, 180],
  [608, 256, 0],
  [640, 832, 0],
  [1408, 256, 180],
]);
plan.put('imp', [
  [1408, 832, 180],
  [1120, 256, 180],
  [1120, 832, 180],
]);
// These stand in the middle of the southern closets and face north, towards their doors; those in
// the northern row face south. Moving a closet means moving its tenant.
plan.put(
  'imp',
  [
    [736, 384, 90],
    [992, 384, 90],
  ],
  { ambush: true },
);
plan.put('fitter', [[1248, 384, 90]], { ambush: true });
plan.put(
  'imp',
  [
    [736, 704, 270],
    [1248, 704, 270],
  ],
  { ambush: true },
);
plan.put(
  'overtimer',
  [
    [864, 1088, 270],
    [1216, 1120, 270],
  ],
  { ambush: true },
);
plan.put('overtimer', [[1056, 1312, 270]], { ambush: true, skill: 3 });
plan.put('imp', [
  [1600, 416, 180],
  [1792, 672, 180],
]);
plan.put('fitter', [[1728, 352, 180]]);
plan.put('watchman', [
  [2016, 640, 180],
  [2016, 448, 180],
  [2416, 320, 180],
]);
plan.put('fitter', [[2416, 736, 180]]);
plan.put('shockworker', [[2240, 640, 180]]);
// Both appear on the way back from the valve, one in the boiler room and one in the drying room.
plan.put(
  'imp',
  [
    [1984, 544, 0],
    [1696, 560, 0],
  ],
  { wave: 'valve' },
);
// Stands due south of the shower door and faces it, to meet whoever comes out with the key.
plan.put('fitter', [[960, 544, 90]], { wave: 'back' });
plan.put(
  'watchman',
  [
    [576, 544, 0],
    [1408, 544, 180],
  ],
  { wave: 'back' },
);
plan.put('shockworker', [
  [960, -256, 90],
  [1216, 0, 180],
]);
plan.put('imp', [
  [576, -320, 45],
  [1344, -320, 135],
  [576, 0, 0],
]);
plan.put('fitter', [
  [1344, 32, 180],
  [1536, -128, 180],
]);

// On the hard shifts nobody is on leave.
plan.put('fitter', [[1216, 544, 180]], { skill: 3 });
plan.put(
  'imp',
  [
    [1312, 1120, 270],
    [2240, 352, 180],
  ],
  { skill: 3 },
);
plan.put('speaker', [[1344, -224, 135]], { skill: 3 });
plan.put('overtimer', [[1696, 704, 180]], { skill: 3 });

/**
 * The plan's arrays are handed over as they are, not copied. The id is what other maps name as
 * their next, and next and music must exist in their tables.
 */
export const lockers = plan.map({
  id: 'lockers',
  name: ['Раздевалки', 'The Changing Rooms'],
  sky: 'SKY1',
  music: 'lockers',
  par: 270,
  next: 'compressors',
  start: { x: 64, y: 544, angle: 0 },
});
