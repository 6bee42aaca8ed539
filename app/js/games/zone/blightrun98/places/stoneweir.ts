/*
 * Lays out the level on which a new game begins: a village, a depot and a farm on two banks of a
 * river, with beasts, caches and woods between. stoneweir() sets up one Builder with terrain and
 * labels, adds the water, and lets the helpers fill it region by region before spawns and the exit
 * are set and b.build() returns the Level. The Builder is the one thing the helpers share. Heights
 * and places are repeated as plain numbers, so bridge, weir and buildings fit the ground only
 * while they match the flats given at the start.
 */
import { people } from '../../kit/people.ts';
import { places } from '../../kit/places.ts';
import { Builder, hut } from '../rules/builder.ts';
import type { Level } from '../rules/records.ts';
import { furnish, tower } from './furnish.ts';

/**
 * Surface height of the river. The crossings are built to plain numbers that assume it, such as
 * the weir's top at -0.22, so raising it drowns the stones unless they are raised too.
 */
const water = -0.5;

/** Камнеброд: a village, a depot, a river with three ways across, and whatever the water has left on its other bank. */
export function stoneweir(): Level {
  // The last flat digs the river bed: z 43 to 53 at y -2.6, drawn from x -330 to 330, well past
  // the bounds of 225, so that no end of it shows. Pairs of flats on either bank, ending at z 31
  // and beginning at z 65, carry the ends of the bridge, the weir and the dam. The hill with h
  // -3.6 is a hollow. The flat at x -162 to -142 names no y, which is why the house upon it is
  // asked for its floor height later.
  const b = new Builder({
    id: 'stoneweir',
    name: places.stoneweir,
    env: { grassCol: [0.15, 0.16, 0.078], dirtCol: [0.215, 0.175, 0.122], rain: 0.4, fog: [24, 128], haze: 0xa4aaa0 },
    bounds: [-225, -225, 225, 225],
    terrain: {
      seed: 41,
      amp: 2.2,
      scale: 62,
      base: 1.9,
      rim: { h: 13, reach: 45 },
      hills: [
        { x: 190, z: 190, r: 60, h: 7 },
        { x: -60, z: -70, r: 45, h: 4 },
        { x: 150, z: -60, r: 40, h: 5 },
        { x: -168, z: -56, r: 22, h: -3.6 },
        { x: 60, z: 190, r: 40, h: 4 },
        { x: -205, z: -190, r: 40, h: 5 },
      ],
      flats: [
        { x0: -100, z0: -208, x1: -44, z1: -163, y: 2, edge: 12 },
        { x0: 54, z0: -138, x1: 128, z1: -60, y: 2.2, edge: 12 },
        { x0: -162, z0: -138, x1: -142, z1: -118, edge: 8 },
        { x0: -10, z0: 14, x1: 10, z1: 31, y: 1.7, edge: 7 },
        { x0: -10, z0: 65, x1: 10, z1: 80, y: 1.7, edge: 7 },
        { x0: -134, z0: 18, x1: -114, z1: 31, y: 1.3, edge: 7 },
        { x0: -134, z0: 65, x1: -114, z1: 76, y: 1.3, edge: 7 },
        { x0: 140, z0: 0, x1: 176, z1: 31, y: 1.6, edge: 7 },
        { x0: 140, z0: 65, x1: 162, z1: 78, y: 1.6, edge: 7 },
        { x0: -102, z0: 98, x1: -82, z1: 120, y: 1.6, edge: 8 },
        { x0: 86, z0: 106, x1: 116, z1: 132, y: 2, edge: 8 },
        { x0: 10, z0: 142, x1: 124, z1: 162, y: 1.8, edge: 8 },
        { x0: -196, z0: 108, x1: -142, z1: 150, y: -0.85, edge: 10 },
        { x0: -330, z0: 43, x1: 330, z1: 53, y: -2.6, edge: 10 },
      ],
      roads: [
        {
          pts: [
            [-94, -224],
            [-86, -206],
            [-76, -186],
            [-34, -166],
            [0, -140],
            [0, 30],
          ],
          w: 5,
        },
        {
          pts: [
            [0, 66],
            [0, 140],
            [-4, 190],
            [0, 224],
          ],
          w: 5,
        },
        {
          pts: [
            [0, -100],
            [40, -98],
            [90, -98],
          ],
          w: 5,
        },
        {
          pts: [
            [0, -22],
            [80, -16],
            [132, -6],
            [150, 18],
          ],
          w: 3,
        },
        {
          pts: [
            [-76, -186],
            [-116, -160],
            [-150, -132],
          ],
          w: 2.6,
        },
        {
          pts: [
            [0, 104],
            [50, 112],
            [92, 118],
          ],
          w: 3,
        },
        {
          pts: [
            [-4, 96],
            [-60, 104],
            [-92, 108],
          ],
          w: 2.6,
        },
        {
          pts: [
            [-60, -168],
            [-90, -90],
            [-122, 22],
          ],
          w: 2.4,
        },
      ],
    },
    labels: [
      { text: ['Калитка', 'The Wicket'], x: -94, z: -214 },
      { text: ['Деревня', 'The Village'], x: -72, z: -186 },
      { text: ['Автобаза', 'The Depot'], x: 92, z: -98 },
      { text: ['Гудящий луг', 'Humming Meadow'], x: -134, z: -146 },
      { text: ['Сквозная лощина', 'Draughty Hollow'], x: -168, z: -56 },
      { text: ['Кислый Сад', 'Sour Orchard'], x: 160, z: -188 },
      { text: ['Мост', 'The Bridge'], x: 0, z: 44 },
      { text: ['Запруда', 'The Weir'], x: -124, z: 44 },
      { text: ['Мельница', 'The Mill'], x: 160, z: 12 },
      { text: ['Насосная', 'The Pump House'], x: -92, z: 110 },
      { text: ['Болото', 'The Bog'], x: -170, z: 130 },
      { text: ['Ферма', 'The Farm'], x: 100, z: 120 },
      { text: ['Вышка', 'The Fire Tower'], x: 180, z: 180 },
      { text: ['Насыпь', 'The Embankment'], x: 62, z: 152 },
    ],
  });
  // The sheet is wider than the bed, z 36 to 61 against 43 to 53, so the shoreline falls on the
  // sloping banks. Over the bed the water is 2.1 deep.
  b.water(-330, 36, 330, 61, water);
  // The bog has its own level. Its flat lies at -0.85, so the water there is just 0.3 deep.
  b.water(-200, 104, -138, 154, -0.55);
  village(b);
  meadow(b);
  depot(b);
  crossings(b);
  northBank(b);
  wilds(b);
  stashes(b);
  lostThings(b);
  // Comes after the places because it marks their ground as clear before it asks for trees.
  woods(b);
  // Stands 6 units inside the village fence, a little east of its gap.
  b.spawn('start', -91, -213, 0.62);
  // The exit in garbage.ts asks for this name. The point is 9 units short of the exit strip at z
  // 213, and yaw π looks south into the map.
  b.spawn('north', -1, 204, Math.PI);
  // The same spot and yaw that depot() gives to 'quillan' in the back room of the garage. If he is
  // moved, this has to go with him.
  b.spawn('hostage', 110, -92, -1.6);
  // 'south' must exist as a spawn in garbage.ts. Unlike the northern exit there, this one names no
  // condition.
  b.exit({
    id: 'to_garbage',
    label: ['На Свалку', 'To the Dump'],
    to: 'garbage',
    spawn: 'south',
    x0: -9,
    z0: 213,
    x1: 9,
    z1: 225,
  });
  return b.build();
}

function village(b: Builder): void {
  // Gaps are measured from the fence's start: -112 plus 15 and 18 leaves x -97 to -94 open, and
  // the wicket is set in the middle of it at -95.5.
  b.fence('x', -112, -78, -219, [[15, 18]]);
  b.prop('wicket', -95.5, -219, { rot: 0 });
  b.sign(['ЗОНА ОПАСНО', 'DANGER ZONE'], -89, 3.2, -218.7, Math.PI, 2.4);
  b.npc('novice', -88, -209, {
    id: 'wicket',
    name: ['Гоша Вторник', 'Gosha Tuesday'],
    dialog: 'wicket',
    yaw: 3.6,
    attitude: 'neutral',
    leash: 4,
    essential: true,
  });
  const shop = hut(b, -62, -202, -51, -192, 'w', { h: 2.8 });
  furnish(b, shop, ['shelf', 'safe', 'shelf', 'barrel']);
  // The shop's door is on the west side, so the counter is longer in z than in x, with the trader
  // 2 units behind it. Its height comes from the shop's floor.
  b.thing('counter', -57.6, -197, [0.45, 1.6, 1.05], { y: shop.y });
  // Set 0.2 outside the west wall. Signs and people do not share one sense of yaw: this
  // west-facing sign has π/2, while the trader looking west has -1.57.
  b.sign(['БАРТЕРОВ', 'BARTEROV'], -62.2, shop.y + 2.55, -197, Math.PI / 2, 2);
  b.npc('trader', -55.6, -197, {
    id: 'barterov',
    name: people.barterov.name,
    dialog: 'barterov',
    yaw: -1.57,
    attitude: 'neutral',
    leash: 0,
    essential: true,
    ignore: true,
  });
  const kitchen = hut(b, -98, -183, -88, -174, 'e');
  furnish(b, kitchen, ['table', 'stove', 'shelf', 'barrel']);
  const post = hut(b, -82, -174, -72, -165, 's');
  furnish(b, post, ['desk', 'shelf', 'stove']);
  b.sign(['ПОЧТА', 'POST'], -77, post.y + 2.6, -174.2, Math.PI, 1.6);
  b.npc('settler', -77, -169, {
    id: 'klava',
    name: ['Клава с почты', 'Klava of the Post'],
    look: 'klava',
    dialog: 'klava',
    yaw: 3.1,
    attitude: 'neutral',
    leash: 0,
    essential: true,
    ignore: true,
  });
  const home = hut(b, -60, -184, -50, -175, 'w');
  furnish(b, home, ['bed', 'stove', 'easel', 'bed']);
  b.npc('settler', -64, -180, {
    id: 'artist',
    name: ['Художник Ряскин', 'Ryaskin the Painter'],
    look: 'artist',
    dialog: 'artist',
    yaw: 1.2,
    attitude: 'neutral',
    leash: 3,
    essential: true,
  });
  b.fire(-74, -188);
  // Shared by the four who sit round the fire at (-74, -188), each facing it. The yaw is the angle
  // whose tangent is dx over dz: from (-76, -189) the fire is 2 and 1 away, which gives 1.1, and
  // from (-72.4, -190) it is -1.6 and 2, which gives about -0.7. Whoever is moved needs a new yaw.
  const seat = { beh: 'camp', sitting: true, attitude: 'neutral', essential: true, leash: 6 } as const;
  b.npc('walker', -76, -189, {
    ...seat,
    id: 'murashkin',
    name: people.murashkin.name,
    look: 'murashkin',
    dialog: 'murashkin',
    yaw: 1.1,
    guitar: true,
    weapon: 'toz',
  });
  b.npc('novice', -72.4, -190, {
    ...seat,
    id: 'kesha',
    name: people.kesha.name,
    look: 'kesha',
    dialog: 'kesha',
    yaw: -0.7,
  });
  b.npc('walker', -75.6, -186, {
    ...seat,
    id: 'post4',
    name: people.post4.name,
    look: 'post4',
    dialog: 'post4',
    yaw: 2.5,
  });
  b.npc('settler', -71.8, -186.6, {
    ...seat,
    id: 'raya',
    name: people.raya.name,
    look: 'raya',
    dialog: 'raya',
    yaw: -2.1,
  });
  b.prop('pot', -73, -187.2);
  for (const [x, z, rot] of [
    [-77.2, -187.6, 0.2],
    [-71.4, -188.6, 0.1],
    [-74, -191.4, 1.5],
  ] as const)
    b.prop('log', x, z, { rot });
  // Tied by the name 'fyodor_home' to something declared outside this level, so the string has to
  // be kept in step with it.
  b.prop('bundle', -70.6, -188.3, { rot: 0.3, after: 'fyodor_home' });
  // The height is taken from the ground at the bowl's own x and z, plus 0.4, which brings it level
  // with the log beside it. The coordinates are written twice and must stay the same.
  b.prop('bowl', -71.4, -188.1, { y: b.h(-71.4, -188.1) + 0.4 });
  // Common to the four of the team. Only 'shpala' adds essential to it; putting that into this
  // object would change the other three as well.
  const team = { group: 'atp_team', attitude: 'neutral', ignore: true, leash: 8 } as const;
  b.npc('master', -66, -187, {
    ...team,
    id: 'shpala',
    name: people.shpala.name,
    look: 'shpala',
    dialog: 'shpala',
    yaw: -1.5,
    essential: true,
  });
  b.npc('walker', -65, -190, {
    ...team,
    id: 'kopeyka',
    name: people.kopeyka.name,
    dialog: 'kopeyka',
    yaw: -1,
    weapon: 'aks74u',
  });
  b.npc('walker', -67, -192.4, {
    ...team,
    id: 'vtoroy',
    name: people.vtoroy.name,
    dialog: 'vtoroy',
    yaw: 0.5,
    weapon: 'sks',
  });
  b.npc('novice', -63.6, -188, {
    ...team,
    id: 'lopukh',
    name: people.lopukh.name,
    look: 'lopukh',
    dialog: 'lopukh',
    yaw: -2,
    weapon: 'toz',
  });
  b.npc('novice', -84, -192, {
    id: 'colander',
    name: ['Дуршлаг', 'Colander'],
    look: 'colander',
    dialog: 'colander',
    beh: 'wander',
    leash: 9,
    attitude: 'neutral',
  });
  // A loop round the village by its corner points. The patrolling walker below starts 2 units from
  // the first of them and finds the path by its name.
  b.path('round', [-48, -166], [-44, -186], [-50, -206], [-80, -204], [-100, -190], [-86, -164]);
  b.npc('walker', -48, -168, { beh: 'patrol', path: 'round', attitude: 'neutral', group: 'camp' });
  b.npc('walker', -43, -170, { yaw: 0.9, attitude: 'neutral', group: 'camp' });
  b.npc('novice', -97, -194, { beh: 'wander', attitude: 'neutral', group: 'camp' });
  b.npc('settler', -86, -186, { beh: 'wander', attitude: 'neutral', group: 'camp', look: 'settler' });
  b.thing('well', -83, -198, [1, 1, 1]);
  b.prop('washing', -92, -200, { rot: 0.5 });
  b.thing('woodpile', -66, -203, [0.6, 1.6, 1.1]);
  // The pairs are centres. The bags take two opposite corners, so (-47, -172) becomes x -49 to -45
  // and z -172.4 to -171.6.
  for (const [x, z] of [
    [-47, -172],
    [-100, -168],
  ] as const)
    b.bags(x - 2, z - 0.4, x + 2, z + 0.4);
  // From the third pole on they follow the main road, 3.8 units from its middle. None stands
  // between z -10 and 92, where the road meets the river.
  for (const [x, z] of [
    [-44, -161],
    [-12, -148],
    [3.8, -110],
    [3.8, -60],
    [3.8, -10],
    [3.8, 92],
    [3.8, 132],
  ] as const)
    b.thing('pole', x, z, [0.12, 0.12, 7]);
}

/** Where one learns to walk. */
function meadow(b: Builder): void {
  // The house lies west of the electric field, with the village to the east, so the straight way
  // to the kettle leads through the anomalies.
  const house = hut(b, -158, -134, -147, -124, 'e');
  furnish(b, house, ['table', 'stove']);
  // The floor height is read from the house, since its flat gives no y of its own.
  b.item('kettle', -152, -128, { y: house.y + 0.02 });
  b.field('electra', 7, -128, -150, 14, ['fuse']);
  // Encloses the whole field, which reaches 14 units round (-128, -150), and leaves a margin about
  // it, so that the zone is entered before the first anomaly.
  b.zone('z_kettle', -146, -172, -100, -128);
  // Centred on the hollow dug by the hill with the negative height, as is the zone that follows.
  // The three share the point (-168, -56) and must move together.
  b.field('draught', 4, -168, -56, 12, ['button', 'feather']);
  b.zone('z_button', -188, -78, -148, -34);
  b.thing('car', -140, -84, [0.85, 2, 1.4], { rot: 0.8, col: 0x7a4a3a });
}

/**
 * Builds the yard from the outside in: fences, garage, people, vehicles and cover, and last the
 * bus stop beside the main road, which lies outside the fence.
 */
function depot(b: Builder): void {
  // Repeats the y of the depot's flat. The garage floor is put 0.1 above it to keep it clear of
  // the ground.
  const y = 2.2;
  // The main gate: -132 plus 30 and 37 opens z -102 to -95, where the road comes in at z -98. The
  // east and north sides have narrow gaps of 2.6, and the south side has none.
  b.fence('z', -132, -66, 60, [[30, 37]]);
  b.fence('z', -132, -66, 122, [[40, 42.6]]);
  b.fence('x', 60, 122, -132);
  b.fence('x', 60, 122, -66, [[12, 14.6]]);
  b.sign(['АВТОБАЗА. СТОЙ', 'DEPOT. STOP'], 59.8, 4.1, -92, Math.PI / 2, 2.6);
  // Made without a roof because the roof is laid by hand below, with a hole in it that a
  // ready-made one would not have. The west door, 8 units from z -112 and 5 wide, faces the main
  // gate.
  const garage = b.building(90, -112, 114, -88, {
    y: y + 0.1,
    h: 4.6,
    tex: 'silicate',
    roof: 'none',
    floorTex: 'concrete',
    doors: [
      ['w', 8, 5, 3.6],
      ['s', 4, 1.8],
    ],
    windows: [
      ['n', 3, 2.4, 1.6, 3],
      ['n', 9, 2.4, 1.6, 3],
      ['w', 17, 2, 1.6, 3],
    ],
  });
  // Underside of the roof, 2.3 plus 4.6, or 6.9. The four slabs leave a square open at x 105 to
  // 107, z -95 to -93, which is the hatch.
  const top = garage.y + garage.h;
  // The flat roof has a hatch over the back room.
  for (const [x0, z0, x1, z1] of [
    [90, -112, 114, -95],
    [90, -95, 105, -93],
    [107, -95, 114, -93],
    [90, -93, 114, -88],
  ] as const)
    b.box(x0, z0, x1, z1, top, top + 0.2, 'concrete');
  // With the next wall this closes off the back room, x 102 to 114 and z -98 to -88. The opening,
  // counted from z -98, lies at z -96.8 to -95 and is the way in at floor level. Both walls end
  // 0.3 short of the outer ones so that they do not run into them.
  b.wall('z', -98, -88.3, 102, 0.3, garage.y, garage.h, 'silicate', [{ a: 1.2, b: 3 }]);
  b.wall('x', 102, 113.7, -98, 0.3, garage.y, garage.h, 'silicate');
  // Stands right under the hatch. Its top is at 4.2, so the drop from the roof's surface at 7.1 is
  // 2.9 and not 4.8. The smaller crate beside it makes a step.
  b.crate(106, -94, 1.9, garage.y);
  b.crate(104.6, -92.6, 1, garage.y);
  // An outside stair along the east wall, rising from the yard at 2.2 to the roof's surface at
  // 7.1.
  b.stairs(114.3, -112, 116.2, -99, y, top + 0.2, 'n', 'metalwall', 0.3);
  // The landing begins at z -99, where the stair ends, and touches the roof's edge at x 114. It
  // has the same thickness and height as the roof, so there is no step between them.
  b.box(114, -99, 116.2, -96, top, top + 0.2, 'metalwall');
  b.lamp(98, garage.y + 4, -102, 13);
  b.lamp(108, garage.y + 3.6, -93, 7, [1, 0.6, 0.35]);
  b.prop('chair', 110, -91.4, { y: garage.y, rot: 1.5 });
  // Placed in the back room, in front of the chair. The spawn 'hostage' repeats this position.
  b.npc('settler', 110, -92, {
    id: 'quillan',
    name: people.quillan.name,
    look: 'quillan',
    dialog: 'quillan',
    beh: 'captive',
    sitting: true,
    ignore: true,
    essential: true,
    attitude: 'friend',
    yaw: -1.6,
  });
  // Spread into the chief and the seven guards. Sluice does not use it.
  const bad = { group: 'atp', attitude: 'enemy' } as const;
  b.npc('enforcer', 100, -107, {
    ...bad,
    id: 'tariff',
    name: people.tariff.name,
    look: 'tariff',
    dialog: 'tariff',
    yaw: -1.57,
    hp: 190,
    items: ['spoon', 'pda'],
    leash: 10,
  });
  // Waits outside the gate, at x 56.4 against the fence's 60. He shares the group 'atp' with the
  // guards but is neutral, so his settings are written out in place of the common ones.
  b.npc('bandit', 56.4, -102.6, {
    group: 'atp',
    id: 'sluice',
    name: ['Шлюз', 'Sluice'],
    dialog: 'sluice',
    yaw: -1.57,
    attitude: 'neutral',
    ignore: true,
    leash: 6,
  });
  // The extra settings are spread last and therefore win over the common ones. The patrolling
  // bandit starts exactly on the first point of 'yard', declared just below.
  for (const [tpl, x, z, more] of [
    ['bandit', 68, -90, {}],
    ['bandit', 74, -112, {}],
    ['enforcer', 84, -98, {}],
    ['bandit', 80, -124, { beh: 'patrol', path: 'yard' }],
    ['bandit', 95, -92, { leash: 12 }],
    ['bandit', 74, -76, {}],
    ['bandit', 103.6, -104, { leash: 8 }],
  ] as const)
    b.npc(tpl, x, z, { ...bad, yaw: -1.6, ...more });
  b.path('yard', [80, -124], [68, -108], [66, -82], [100, -76], [118, -84], [118, -122]);
  b.vehicle('bus', 76, -126, 1.5, { col: 0x9a7038 });
  b.vehicle('truck', 82, -80, 0.4, { col: 0x5a6a4a });
  b.vehicle('car', 66, -120, 1.1, { col: 0x7a3a32 });
  b.vehicle('uaz', 70, -102.6, 1.5);
  b.vehicle('tractor', 106, -78, 2.2);
  for (const [x, z] of [
    [72, -94],
    [73, -95.2],
    [86, -116],
    [88, -84],
    [80, -104],
  ] as const)
    b.crate(x, z, 1.1);
  for (const [x, z] of [
    [64, -86],
    [64.9, -85.4],
    [99, -83],
    [118, -118],
  ] as const)
    b.thing('barrel', x, z, [0.3, 0.3, 0.9]);
  b.fire(70, -84);
  // Lies across the road and ends 10 units before the gate, so it is entered before the guards are
  // reached. The second zone sits 2 units inside the fence on its four sides and carries a name
  // for display.
  b.zone('z_depot', 22, -116, 50, -86);
  b.zone('depot_yard', 62, -130, 120, -68, ['Двор автобазы', 'Depot yard']);
  b.vehicle('bus', 16, -154, 0.3, { col: 0x8a8a4a });
  // The height is the ground's, taken 0.4 to the side of the post, plus 1.9, because no flat
  // levels the ground at the bus stop.
  b.sign(['МАРШРУТ 14', 'ROUTE 14'], 12.4, b.h(12, -148) + 1.9, -148, -2.8, 1.5);
  b.item('strings', 19.4, -157);
}

/** Three ways over the river: money, stones, and dogs. */
function crossings(b: Builder): void {
  // The deck overlaps the levelled banks by one unit at either end, and its top at 1.75 is just
  // 0.05 above their 1.7, so one walks on without a jump.
  b.box(-3.6, 30, 3.6, 66, 1.2, 1.75, 'concrete', { top: 'asphalt' });
  // Fills the space beneath the deck without being drawn. Its top stops 0.01 below the deck's, so
  // that feet rest on the surface one sees.
  b.box(-3.6, 30, 3.6, 66, -4, 1.74, 'concrete', { render: false }); // Nobody walks below: ways lead over it.
  for (const x of [-3.5, 3.35]) b.box(x, 30, x + 0.15, 66, 1.75, 2.7, 'rust');
  // The piers reach from below the river bed at -2.6 up to the underside of the deck at 1.2.
  for (const z of [38, 48, 58]) b.box(-2.4, z - 0.7, 2.4, z + 0.7, -3, 1.2, 'concrete');
  // Two rows of bags with 8 units open between them, in front of the southern end of the bridge.
  for (const [x0, x1] of [
    [-12, -4],
    [4, 12],
  ] as const)
    b.bags(x0, 26.4, x1, 27.2);
  b.sign(['СТОЙ! МОСТ', 'STOP! BRIDGE'], 4.6, 3, 27.6, Math.PI, 2);
  b.prop('barrier', -3.4, 27);
  b.fire(-8, 22);
  // Common to everyone at the bridge, on both banks and on the deck, so that they count as one
  // group.
  const army = { group: 'bridge_army', faction: 'military' } as const;
  b.npc('officer', 2.8, 23.4, { ...army, id: 'borkalin', name: people.borkalin.name, dialog: 'borkalin', yaw: 3.1 });
  b.npc('soldier', -9.4, 20.6, {
    ...army,
    id: 'pugovkin',
    name: ['Рядовой Пуговкин', 'Private Pugovkin'],
    dialog: 'pugovkin',
    yaw: 0.9,
  });
  for (const [x, z, yaw] of [
    [-2.6, 28.4, 3.1],
    [2.4, 46, 3.1],
    [-2.4, 62, 0],
    [5, 70, 0.1],
    [7.4, 24, 2.7],
  ] as const)
    b.npc('soldier', x, z, { ...army, yaw });
  b.vehicle('btr', 12, 18, 2.7);
  // Covers the deck from just behind the bags to 2 units past the far end, and slightly more than
  // its width, so it cannot be crossed without entering the zone.
  b.zone('bridge_post', -4, 28.6, 4, 68, ['Мост', 'The bridge']);
  b.prop('bench', -16.6, 9.6, { rot: 1.2 });
  b.npc('settler', -16, 10, {
    id: 'babushka',
    name: people.babushka.name,
    look: 'babushka',
    dialog: 'babushka',
    beh: 'captive',
    sitting: true,
    ignore: true,
    essential: true,
    attitude: 'neutral',
    yaw: 1.2,
  });
  // The weir: flat stones, one of which hums.
  b.box(-125.2, 33.5, -122.8, 64, -3, -0.22, 'concrete', { top: 'cobble' });
  // On the middle line of the stones and halfway across the river. The stones are 2.4 wide and
  // rise 0.28 above the water, so there is little room to pass it dry.
  b.anomaly('electra', -124, 48);
  // The southern approach to the stones. It ends half a unit after they begin.
  b.zone('z_ford', -136, 12, -110, 34);
  // The dam by the mill.
  b.box(149, 31, 151.4, 66, -3, 1.55, 'planks');
  // The mill stands on the same flat as the southern end of the dam, with its door to the west, on
  // the dam's side.
  const mill = hut(b, 156, 5, 168, 17, 'w', { h: 3.4 });
  furnish(b, mill, ['millstone', 'bed', 'barrel']);
  b.prop('millwheel', 168.6, 20, { y: 1.2 });
  b.npc('settler', 126, -12, {
    id: 'miller',
    name: ['Мельник', 'The Miller'],
    look: 'miller',
    dialog: 'miller',
    yaw: -1.3,
    attitude: 'neutral',
    essential: true,
    ignore: true,
    leash: 3,
  });
  // The pack holds the ground between the mill and the dam, which begins at z 31, so this crossing
  // is paid for with the dogs.
  for (const [x, z] of [
    [152, 24],
    [158, 27],
    [146, 18],
    [163, 22],
    [150, 12],
  ] as const)
    b.mutant('dog', x, z, { group: 'mill_dogs', home: 10, lair: true });
  // Lies round the miller and the road by which one comes, ending before the nearest dog at (150,
  // 12).
  b.zone('z_dogs', 118, -22, 146, 10);
}

function northBank(b: Builder): void {
  // The door begins 5 units from x -98 and is 1.8 wide; the walker with the id 'pump' stands in
  // front of it, 3.5 units outside.
  const pump = b.building(-98, 104, -86, 116, {
    h: 3.4,
    tex: 'silicate',
    roofTex: 'slate',
    floorTex: 'concrete',
    doors: [['s', 5, 1.8]],
    windows: [
      ['e', 4, 2],
      ['w', 4, 2],
    ],
  });
  furnish(b, pump, ['pump', 'table', 'bed']);
  b.npc('walker', -92, 100.5, {
    id: 'pump',
    name: ['Сева Барометр', 'Seva Barometer'],
    dialog: 'pump',
    yaw: 3.1,
    attitude: 'neutral',
    leash: 4,
  });
  // The bog: frogs, a boot, and a lift.
  b.item('boot', -168, 128);
  b.prop('boothouse', -168.6, 128.8);
  // A slab centred on the lift, as in the pond of the other level. Its top at -0.42 is 0.13 above
  // the bog's water, and its foot at -1.2 is below the bed at -0.85.
  b.box(-158.7, 139.3, -157.3, 140.7, -1.2, -0.42, 'asphalt');
  b.anomaly('lift', -158, 140);
  b.mutant('toad', -178, 122, { home: 8 });
  b.mutant('toad', -160, 118, { home: 8 });
  b.mutant('heron', -150, 132);
  b.mutant('heron', -186, 140);
  // Covers the eastern approach and overlaps the water by 2 units, so that it is entered from dry
  // land.
  b.zone('z_bog', -140, 96, -106, 150);
  b.art('bell', -160.6, 142.6);
  // The embankment, with a pipe through it.
  const y = 1.8;
  for (const [x0, x1] of [
    [12, 40],
    [43, 122],
  ] as const)
    b.box(x0, 148, x1, 156, y - 0.5, y + 2.6, 'dirtroad');
  // Lid and floor of the passage left between the two long banks at x 40 to 43. The clear height
  // runs from 1.84 to 3.9, a little over 2 units, so lowering the lid or raising the floor soon
  // shuts it.
  b.box(40, 148, 43, 156, y + 2.1, y + 2.6, 'dirtroad');
  b.box(40, 148, 43, 156, y - 0.5, y + 0.04, 'concrete');
  // The track is drawn but does not collide, so nobody stumbles over its edge of 0.06.
  b.box(12, 151, 122, 153, y + 2.6, y + 2.66, 'rust', { collide: false });
  // The quarter turn lays the wagon's long side along x, the way the embankment runs, and its y is
  // that of the embankment's top.
  b.thing('wagon', 70, 152, [1.5, 7, 3.6], { y: y + 2.6, rot: Math.PI / 2, col: 0x5a4a3a });
  // In the very middle of the pipe, in x and in z.
  b.npc('novice', 41.5, 152, {
    id: 'compass',
    name: ['Вадик Компас', 'Vadik Compass'],
    dialog: 'compass',
    wounded: true,
    storyWound: true,
    beh: 'wounded',
    ignore: true,
    essential: true,
    attitude: 'neutral',
  });
  // The farm, under new management.
  const barn = hut(b, 92, 112, 110, 126, 's', { h: 3.6, roofH: 3, doors: [['s', 7, 3.4, 3]] });
  // Hung from the barn's own floor height, 3 units up, under walls of 3.6.
  b.lamp(101, barn.y + 3, 119, 8);
  b.prop('hay', 97, 121, { y: barn.y });
  b.prop('hay', 120, 114);
  for (const [x, z] of [
    [104, 104],
    [112, 108],
    [90, 132],
  ] as const)
    b.mutant('boar', x, z, { home: 14, group: 'farm' });
  b.net('x', 84, 116, 100);
  b.field('stove', 5, 132, 140, 11, ['drop', 'pie']);
  // The western side of the farm, across the road that leads in. It ends 4 units before the barn.
  b.zone('z_farm', 62, 96, 88, 130);
  b.vehicle('tractor', 82, 108, 1.2);
  // tower() gives back the height of its platform. The ground here is raised by a hill, so the
  // value is not known beforehand; the rifle uses it to lie 0.02 above the boards.
  const top = tower(b, 180, 180, 8);
  b.item('mosin', 180.8, 181, { y: top + 0.02, cond: 0.75 });
  for (const [x, z] of [
    [170, 170],
    [192, 176],
  ] as const)
    b.mutant('goat', x, z, { home: 12 });
}

function wilds(b: Builder): void {
  // Apple trees in rows; nobody picks.
  for (let row = 0; row < 4; row++) for (let at = 0; at < 5; at++) b.tree(140 + at * 9, -204 + row * 9, 'apple', 0.8);
  // The numbers listed are not the final places, since 4 is added to both: the first anomaly comes
  // to (150, -194). The trees stand 9 apart in four rows of five, x 140 to 176 and z -204 to -177,
  // so the four anomalies fall within the orchard.
  for (const [x, z] of [
    [146, -198],
    [160, -188],
    [172, -198],
    [154, -180],
  ] as const)
    b.anomaly('orchard', x + 4, z + 4);
  b.art('pip', 163, -195);
  b.art('ear', 176, -186);
  b.mutant('goat', 140, -174, { home: 12 });
  // The first who want money.
  const bad = { group: 'road', attitude: 'enemy', leash: 16 } as const;
  b.bags(-6, -47, -2.6, -46.2);
  b.fire(8, -44);
  for (const [x, z, yaw] of [
    [-4, -44.6, 3.1],
    [6, -42, 2.8],
    [10, -45, -2.2],
  ] as const)
    b.npc('bandit', x, z, { ...bad, yaw });
  for (const [x, z] of [
    [-40, -112],
    [-46, -118],
    [-36, -120],
  ] as const)
    b.mutant('dog', x, z, { group: 'strays', home: 16 });
  // Much larger than the pack's own ground, so the zone is entered well before the dogs are near.
  b.zone('z_strays', -82, -162, -8, -76);
  b.mutant('boar', -108, -30, { home: 16 });
  b.mutant('mole', 60, 60, { home: 14 });
  b.mutant('mole', 30, 116, { home: 12 });
  b.mutant('hush', -60, 164, { home: 22, lair: true });
  b.mutant('dog', 200, -110, { group: 'west', home: 14 });
  b.mutant('dog', 196, -118, { group: 'west', home: 14 });
  // Two walkers set out together, the first from the path's opening point and the second 3 units
  // beside it.
  b.npc('walker', -30, 96, { beh: 'patrol', path: 'north', attitude: 'neutral' });
  b.npc('novice', -27, 96, { beh: 'patrol', path: 'north', attitude: 'neutral' });
  b.path('north', [-30, 96], [-2, 118], [-4, 180], [-30, 130]);
  b.npc('vowkeep', -3, 196, { yaw: 3.1 });
  b.npc('vowkeep', 4, 198, { yaw: 2.9 });
  for (const [kind, x, z, rot] of [
    ['car', -104, -16, 0.4],
    ['truck', -96, -10, 1.9],
    ['car', -110, -4, 2.6],
    ['uaz', -92, -22, 0.1],
  ] as const)
    b.vehicle(kind, x, z, rot, { flat: false });
  // Its reach of 17 takes in the four wrecks, the farthest about 13.5 from the centre, and also
  // the find 'battery' and the cache 'cars'.
  b.rad(-101, -12, 17, 2.6);
  b.art('battery', -99, -4);
  for (const [x, z] of [
    [-200, -100],
    [-120, -100],
    [-20, -84],
    [60, -40],
    [140, -40],
    [210, -20],
  ] as const)
    b.thing('pylon', x, z, [0.5, 0.5, 20]);
}

function stashes(b: Builder): void {
  // For caches to be hidden. It is spread last, so it would override a kind given earlier in the
  // same literal.
  const secret = { hidden: true, kind: 'backpack' } as const;
  // The y is given here and for the pump house and the mill. It is 0.1 above the flat under the
  // building in these three cases, 2.1 over 2 and 1.7 over 1.6, so a change to such a flat has to
  // be repeated here.
  b.stash('post_box', -73.6, -167, {
    name: ['ящик на почте', 'the box at the post office'],
    items: [['bandage', 2], 'bread'],
    y: 2.1,
  });
  b.stash('kettle_chest', -149, -126, {
    name: ['сундук в доме за лугом', 'the chest beyond the meadow'],
    items: ['obrez', ['12buck', 2], 'medkit'],
  });
  b.stash('garage_box', 112, -110, {
    name: ['верстак в гараже', 'the workbench in the garage'],
    items: ['medkit', ['545', 2], 'tape', 'rgd5'],
  });
  // Lies within the walls that depot() puts round the back room, whose southern wall is at z -98.
  b.stash('back_room', 112, -96.4, { name: ['касса Тарифа', 'Tariff’s till'], items: ['radio', 'vodka', ['9x18', 3]] });
  b.stash('bus_seat', 12.6, -152, {
    name: ['сиденье автобуса', 'a bus seat'],
    items: ['bandage', 'cards', ['9x18', 2]],
    ...secret,
  });
  b.stash('kesha_tree', -122, -196, {
    name: ['дупло Кеши', 'Kesha’s hollow tree'],
    items: ['neighbour', 'milk', ['12buck', 2]],
    ...secret,
  });
  b.stash('compass_box', 118, 164, {
    name: ['ящик Компаса', 'Compass’s box'],
    items: ['sks', ['762', 2], 'medkit'],
    ...secret,
  });
  b.stash('pump_below', -96, 113, {
    name: ['под насосом', 'under the pump'],
    items: ['antirad', 'medkit_army', 'f1'],
    y: 1.7,
  });
  b.stash('mill_floor', 166, 15.4, {
    name: ['закром мельницы', 'the mill’s grain bin'],
    items: ['toz', ['12slug', 2], 'sausage'],
    y: 1.7,
  });
  b.stash('tower_foot', 184, 176, {
    name: ['у подножия вышки', 'at the foot of the tower'],
    items: [['762r', 2], 'tourist'],
    ...secret,
  });
  b.stash('barn_loft', 108, 124, { name: ['кормушка', 'the manger'], items: ['sausage', 'vodka', ['545', 1]] });
  b.stash('orchard_root', 150, -212, {
    name: ['под крайней яблоней', 'under the last apple tree'],
    items: ['antirad', 'lamp', 'flare', 'flares'],
    ...secret,
  });
  b.stash('bog_island', -190, 112, {
    name: ['кочка с флажком', 'the hummock with a flag'],
    items: ['drops', 'medkit', 'gnome'],
    ...secret,
  });
  b.stash('road_block', 12, -40, {
    name: ['общак на дороге', 'the roadblock’s kitty'],
    items: [['9x18', 2], 'sausage', 'keys'],
  });
  b.stash('cars', -106, -20, { name: ['бардачок', 'a glove box'], items: ['545bp', 'radio'], ...secret });
  b.stash('hollow', -184, -66, {
    name: ['нора в лощине', 'a burrow in the hollow'],
    items: ['nagan', ['762n', 2]],
    ...secret,
  });
  b.stash('embankment', 24, 146, {
    name: ['под насыпью', 'under the embankment'],
    items: ['rgd5', 'rgd5', 'bandage'],
    ...secret,
  });
  b.stash('weir', -130, 70, {
    name: ['ящик рыбака', 'an angler’s box'],
    items: ['bread', 'tea', ['9x18p', 2]],
    ...secret,
  });
  b.stash('west_wood', 206, 90, {
    name: ['берёза с зарубкой', 'the notched birch'],
    items: ['pump', ['12buck', 2]],
    ...secret,
  });
  b.stash('north_ditch', -40, 206, {
    name: ['канава у дороги', 'the ditch by the road'],
    items: ['medkit', 'f1', 'milk'],
    ...secret,
  });
  // Loose finds without a name or a container, set along the ways to the depot, the roadblock, the
  // weir and the mill, among others.
  for (const [id, x, z] of [
    ['bandage', 30, -96],
    ['9x18', 33, -100],
    ['vodka', 5, -40],
    ['bread', -94, -203],
    ['medkit', -126, 26],
    ['12buck', 128, -20],
    ['tourist', -6, 98],
    ['antirad', -94, 96],
  ] as const)
    b.item(id, x, z);
}

/** Things that vanish somewhere lie here by the road, each with its tag. */
function lostThings(b: Builder): void {
  // The kind selects what is set down and may be repeated, while name, saying and contents belong
  // to the single thing. The first stands 4.4 units from the middle of the main road; they do not
  // follow if a road is redrawn.
  b.lost('umbrella', 4.4, -122, {
    name: ['раскрытый зонт', 'an open umbrella'],
    says: [
      'Под зонтом сухо. Кто-то пересидел тут целый июль',
      'It is dry underneath. Somebody has sat out a whole July here',
    ],
    items: ['tea'],
  });
  b.lost('suitcase', -4.6, -78, {
    name: ['чемодан с биркой', 'a tagged suitcase'],
    says: [
      'На бирке адрес. Улица есть, города нет',
      'There is an address on the tag. The street exists, the town does not',
    ],
    items: ['bandage', '9x18'],
  });
  b.lost('pram', 3.8, 150, {
    name: ['коляска', 'a pram'],
    says: [
      'Внутри арбуз в чепчике. Кто-то очень спешил',
      'Inside lies a watermelon in a bonnet. Somebody was in a great hurry',
    ],
    items: ['bread', 'milk'],
  });
  b.lost('clock', 38, -23, {
    name: ['будильник на пне', 'an alarm clock on a stump'],
    says: [
      'Он звонил. Вы выключили. Обиделся и пошёл',
      'It was ringing. You switched it off. It took offence and began to go',
    ],
    items: ['keys'],
  });
  b.lost('boots', 82, -12.6, {
    name: ['пара сапог', 'a pair of boots'],
    says: ['Оба левые. Хозяин, видно, ушёл направо', 'Both of them left. The owner must have gone right'],
    items: ['12buck'],
  });
  b.lost('suitcase', 34, 112.6, {
    name: ['портфель', 'a schoolbag'],
    says: [
      'Контрольная по физике, 1986 год. Пятёрка. И показать некому',
      'A physics test from 1986. Full marks, and nobody to show it to',
    ],
    items: ['tourist'],
  });
  b.lost('hat', 70, 117.6, {
    name: ['шляпа на колу', 'a hat on a stake'],
    says: ['Вы примерили. Рядом кто-то хмыкнул', 'You tried it on. Close by, somebody said “hm”'],
    items: ['antirad'],
  });
  b.lost('boots', -80, -112, {
    name: ['валенки', 'felt boots'],
    says: ['Внутри тепло. Спрашивать не стали', 'It is warm inside. One would rather not ask'],
    items: ['vodka'],
  });
  b.lost('suitcase', -95, -72, {
    name: ['ящик «Не кантовать»', 'a box marked THIS SIDE UP'],
    says: ['Стоит на боку с восемьдесят шестого. Гордый', 'It has stood on its side since eighty-six. Proud thing'],
    items: ['lamp'],
  });
}

function woods(b: Builder): void {
  // Boxes round the village, the depot and the bridge, pushed ahead of the b.forest calls. They
  // are needed: the rectangle from (14, -80) to (120, 28) overlaps the depot's box at x 52 to 120,
  // z -80 to -58, and also touches the ground by the bridge.
  b.clear.push(
    { x0: -106, z0: -224, x1: -40, z1: -160 },
    { x0: 52, z0: -140, x1: 130, z1: -58 },
    { x0: -22, z0: 0, x1: 22, z1: 84 },
  );
  // 'birch' is listed twice, so an even pick makes half the plants birches. The same trick gives
  // pines the greater share in some of the lists below.
  const mixed = ['birch', 'pine', 'birch', 'bush'] as const;
  b.forest(-222, -222, -108, -176, 60, mixed);
  b.forest(-222, -170, -166, -80, 50, mixed);
  b.forest(-110, -150, -14, -40, 80, mixed);
  b.forest(14, -222, 132, -168, 75, mixed);
  b.forest(132, -166, 222, -30, 80, ['pine', 'pine', 'deadbush']);
  b.forest(14, -80, 120, 28, 65, mixed);
  b.forest(-222, -30, -136, 30, 36, mixed);
  b.forest(-108, -30, -20, 30, 45, ['birch', 'willow', 'bush']);
  b.forest(-222, 62, -140, 104, 34, ['willow', 'deadbush', 'bush']);
  // The trees in the bog: few of them, and given a gap of 4 that no other call here sets.
  b.forest(-200, 108, -142, 150, 16, ['willow', 'deadbush'], { gap: 4 });
  b.forest(-130, 122, -12, 222, 110, ['pine', 'pine', 'birch', 'deadbush']);
  b.forest(12, 70, 84, 140, 46, mixed);
  b.forest(12, 164, 164, 222, 80, ['pine', 'birch', 'bush']);
  b.forest(124, 70, 222, 164, 60, mixed);
}
