/*
 * Lays out one level as a fixed list of builder calls: a dump crossed by roads, with its
 * buildings, people, beasts, anomalies and caches. garbage() makes a single Builder with bounds,
 * terrain and labels, passes it through private helpers, and returns what b.build() yields. The
 * helpers return nothing and share no state but that Builder. Positions are plain x and z numbers,
 * so a flat, its label, its building and its caches agree by matching values alone, and moving a
 * place means changing them together. levelOf in levels.ts runs garbage() once and keeps the
 * result.
 */
import { people } from '../../kit/people.ts';
import { places } from '../../kit/places.ts';
import { Builder, hut } from '../rules/builder.ts';
import type { Level } from '../rules/records.ts';
import { furnish, tower } from './furnish.ts';

/** Свалка: all that nobody has asked for yet, in heaps, with a register. */
export function garbage(): Level {
  // Centre x, centre z and height of the big heaps. The list is read twice, for the hills in the
  // terrain and for the rubbish strewn over them further down, so an edit here moves both. Caches
  // and finds near a heap carry their own numbers and stay behind.
  const heaps = [
    [-60, -60, 9],
    [60, -20, 8],
    [-30, 40, 7],
    [110, 60, 9],
    [-170, 20, 10],
    [30, -90, 8],
    [-90, 90, 8],
    [170, -10, 7],
    [60, 110, 7],
    [-190, -140, 9],
    [180, -150, 8],
    [30, 150, 6],
  ] as const;
  // The flats prepare level ground for the helpers: the register at x 54 to 70, z 32 to 39 stands
  // within the flat x 44 to 78, z 24 to 50 at y 2. Three of them lie below zero and make hollows:
  // the goats' pit at -2.6, the ravine at -2 and the pond at -0.2. Roads that meet repeat the same
  // point, such as (0, -40), where the track to the excavator leaves the main road, so a junction
  // has to be moved in both lists.
  const b = new Builder({
    id: 'garbage',
    name: places.garbage,
    env: { grassCol: [0.165, 0.15, 0.09], dirtCol: [0.22, 0.19, 0.152], rain: 0.5, fog: [20, 118], haze: 0xa39f90 },
    bounds: [-225, -225, 225, 225],
    terrain: {
      seed: 77,
      amp: 1.8,
      scale: 48,
      base: 1,
      rim: { h: 15, reach: 40 },
      hills: heaps.map(([x, z, h]) => ({ x, z, r: 34, h })),
      flats: [
        { x0: -12, z0: -222, x1: 12, z1: -196, y: 1, edge: 10 },
        { x0: -74, z0: -164, x1: -48, z1: -138, y: 1.6, edge: 9 },
        { x0: 44, z0: 24, x1: 78, z1: 50, y: 2, edge: 10 },
        { x0: -122, z0: 8, x1: -94, z1: 34, y: 2, edge: 10 },
        { x0: -130, z0: 54, x1: -114, z1: 70, y: -2.6, edge: 9 },
        { x0: -178, z0: -98, x1: -126, z1: -66, y: 1.2, edge: 10 },
        { x0: 136, z0: -74, x1: 164, z1: -48, y: 1.8, edge: 10 },
        { x0: 84, z0: -164, x1: 120, z1: -134, y: 1.6, edge: 10 },
        { x0: -172, z0: 112, x1: -124, z1: 160, y: 1.4, edge: 12 },
        { x0: -26, z0: 176, x1: 26, z1: 224, y: 2, edge: 10 },
        { x0: -52, z0: 78, x1: -28, z1: 102, y: -0.2, edge: 9 },
        { x0: 106, z0: 108, x1: 136, z1: 134, y: -2, edge: 10 },
      ],
      roads: [
        {
          pts: [
            [0, -224],
            [0, -180],
            [18, -120],
            [0, -40],
            [24, 20],
            [50, 36],
          ],
          w: 5,
        },
        {
          pts: [
            [24, 20],
            [6, 90],
            [-6, 150],
            [0, 224],
          ],
          w: 5,
        },
        {
          pts: [
            [2, -176],
            [-40, -156],
            [-60, -150],
          ],
          w: 3,
        },
        {
          pts: [
            [0, -40],
            [-60, -10],
            [-100, 18],
          ],
          w: 3,
        },
        {
          pts: [
            [18, -120],
            [80, -90],
            [140, -62],
          ],
          w: 3,
        },
        {
          pts: [
            [-6, 150],
            [-80, 130],
            [-130, 120],
          ],
          w: 2.6,
        },
      ],
    },
    labels: [
      { text: ['Въезд', 'The Way In'], x: 0, z: -204 },
      { text: ['Радиобудка', 'The Radio Cabin'], x: -60, z: -150 },
      { text: ['Реестр', 'The Register'], x: 60, z: 37 },
      { text: ['Экскаватор', 'The Excavator'], x: -108, z: 20 },
      { text: ['Козлиная яма', 'Goats’ Pit'], x: -122, z: 62 },
      { text: ['Вагоны', 'The Wagons'], x: -152, z: -82 },
      { text: ['Старая почта', 'The Old Post Office'], x: 150, z: -61 },
      { text: ['Пункт приёма', 'The Scrapyard'], x: 102, z: -150 },
      { text: ['Вчерашний Луг', 'Yesterday’s Meadow'], x: -148, z: 136 },
      { text: ['Говорящий овраг', 'The Talking Ravine'], x: 120, z: 120 },
      { text: ['Пруд диктора', 'The Announcer’s Pond'], x: -40, z: 90 },
      { text: ['Северные ворота', 'The North Gate'], x: 0, z: 198 },
      { text: ['Гора левых сапог', 'Mount Left Boot'], x: 30, z: -90 },
    ],
  });
  // The pond's surface at 0.15 lies 0.35 above its flat at -0.2. The rectangle reaches 6 units
  // beyond that flat on all four sides, so the waterline falls on the sloping edge and not at the
  // rim of the sheet.
  b.water(-58, 72, -22, 108, 0.15);
  radio(b);
  register(b);
  diggers(b);
  wagons(b);
  postOffice(b);
  scrapyard(b);
  meadow(b);
  northGate(b);
  // Caches, vehicles, wandering beasts and trees for the whole map are gathered here, including
  // the caches that belong inside buildings made by the helpers above.
  odds(b);
  lostThings(b);
  // Four lesser heaps go on each hill at fixed offsets. The hill at (-60, -60) gets them at (-57,
  // -58), (-65, -54), (-51, -67) and (-70, -68).
  for (const [x, z] of heaps)
    for (const [dx, dz] of [
      [3, 2],
      [-5, 6],
      [9, -7],
      [-10, -8],
    ] as const)
      b.thing('heap', x + dx, z + dz, [1.7, 1.7, 1.5]);
  // Whoever comes in walks between what nobody has asked for.
  for (const [x, z, size] of [
    [-13, -186, 2],
    [19, -180, 2.2],
    [-29, -178, 1.6],
    [28, -165, 1.7],
    [-12, -150, 1.6],
    [32, -130, 1.8],
  ] as const)
    b.thing('heap', x, z, [1.7 * size, 1.7 * size, 1.5 * size], { size });
  // Both names lead to one place, 'start' for beginning on this level and 'south' for the exit in
  // stoneweir.ts that asks for it by name. The point is 9 units clear of the exit strip, which
  // ends at z -212, so an arrival does not stand in the way out. Yaw 0 looks towards +z, into the
  // map.
  b.spawn('start', 0, -203, 0);
  b.spawn('south', 0, -203, 0);
  // Yaw π looks back towards -z, into the map, from 6 units short of the northern exit strip.
  b.spawn('from_ploughmark', 0, 205, Math.PI);
  // The spawn name must match a b.spawn in the target level; 'north' is declared in stoneweir.ts.
  // These are plain strings, so the compiler does not notice a misspelt one.
  b.exit({
    id: 'to_stoneweir',
    label: ['В Камнеброд', 'To Stoneweir'],
    to: 'stoneweir',
    spawn: 'north',
    x0: -9,
    z0: -225,
    x1: 9,
    z1: -212,
  });
  // The strip lies 9 units behind the fence that northGate() draws at z 202, and is reached
  // through the gap there. It names a condition, 'stamped', and brings its own text about the
  // missing stamp; the exit to Stoneweir has neither.
  b.exit({
    id: 'to_ploughmark',
    label: places.ploughmark,
    to: 'ploughmark',
    spawn: 'start',
    needs: 'stamped',
    x0: -5,
    z0: 211,
    x1: 5,
    z1: 225,
    closed: ['Без печати Маррика у поля стреляют.', 'Without Marrik’s stamp they shoot at the field.'],
  });
  return b.build();
}

/**
 * The walls follow the cabin's flat of x -74 to -48, z -164 to -138. The building handle goes
 * straight to furnish(), and the cache 'pelka_box' in odds() relies on this footprint to be
 * indoors.
 */
function radio(b: Builder): void {
  const cabin = b.building(-66, -155, -57, -146, {
    h: 2.8,
    tex: 'metalwall',
    roofTex: 'tin',
    floorTex: 'planks',
    doors: [['e', 3.2, 1.8]],
    windows: [['s', 3, 2]],
  });
  furnish(b, cabin, ['transmitter', 'bed', 'table']);
  b.thing('mast', -70, -144, [0.6, 0.6, 20]);
  b.npc('settler', -62, -151, {
    id: 'pelka',
    name: people.pelka.name,
    look: 'pelka',
    dialog: 'pelka',
    yaw: 1.5,
    attitude: 'neutral',
    essential: true,
    ignore: true,
    leash: 0,
  });
  // The shared group name ties the four dogs together. They stand east of the cabin, the side on
  // which its door is.
  for (const [x, z] of [
    [-50, -146],
    [-46, -154],
    [-52, -160],
    [-44, -148],
  ] as const)
    b.mutant('dog', x, z, { group: 'pelka_dogs', home: 8 });
}

/**
 * The door is on the 's' side, which is the lower z: it begins 7 units from x 54, so it spans x 61
 * to 62.8. Counter, sign and trader are lined up with it at x 62.
 */
function register(b: Builder): void {
  const office = b.building(54, 32, 70, 39, {
    h: 2.9,
    tex: 'metalwall',
    roof: 'gable',
    roofTex: 'blueroof',
    roofH: 1,
    floorTex: 'planks',
    doors: [['s', 7, 1.8]],
    windows: [
      ['s', 2, 2],
      ['s', 11, 2],
    ],
  });
  furnish(b, office, ['shelf', 'shelf', 'safe', 'shelf']);
  // The y comes from the building handle, so the counter stays on the office floor if the ground
  // beneath is changed.
  b.thing('counter', 62, 36.4, [1.6, 0.45, 1.05], { y: office.y });
  // Hung 0.2 outside the wall at z 32, so that the wall does not swallow it, and 0.2 below the
  // building's height of 2.9.
  b.sign(['РЕЕСТР', 'REGISTER'], 62, office.y + 2.7, 31.8, Math.PI, 2.2);
  b.npc('trader', 62, 37.6, {
    id: 'marrik',
    name: people.marrik.name,
    look: 'marrik',
    dialog: 'marrik',
    yaw: Math.PI,
    attitude: 'neutral',
    essential: true,
    ignore: true,
    leash: 0,
  });
  b.fire(56, 26);
  // Shared settings for those sitting by the fire at (56, 26). A yaw is the angle whose tangent is
  // dx over dz towards the target: from (54, 25) that is 2 and 1, hence 1.1. The master and the
  // novice below join the same group without sitting.
  const seat = { beh: 'camp', sitting: true, attitude: 'neutral', leash: 6, group: 'dumpers' } as const;
  for (const [x, z, yaw] of [
    [54, 25, 1.1],
    [57.6, 24.6, -0.7],
    [56.6, 28, 2.8],
  ] as const)
    b.npc('walker', x, z, { ...seat, yaw });
  b.npc('master', 48, 30, { yaw: -1.8, attitude: 'neutral', group: 'dumpers' });
  b.npc('novice', 70, 28, { beh: 'wander', attitude: 'neutral', group: 'dumpers' });
  b.bags(44, 25, 44.8, 33);
  b.vehicle('wagon', 76, 42, 0.1, { col: 0x4a5a6a });
}

function diggers(b: Builder): void {
  b.thing('excavator', -108, 24, [1.4, 2.6, 2.6], { rot: 0.7 });
  const kin = { attitude: 'neutral', essential: true, leash: 5, faction: 'blightrun' } as const;
  b.npc('settler', -102, 17, {
    ...kin,
    id: 'lom1',
    name: ['Лом Старший', 'Lom the Elder'],
    look: 'lom1',
    dialog: 'lom1',
    yaw: 1.2,
  });
  b.npc('settler', -114, 15, {
    ...kin,
    id: 'lom2',
    name: ['Лом Младший', 'Lom the Younger'],
    look: 'lom2',
    dialog: 'lom2',
    yaw: -1.2,
  });
  // The item called 'excavator' lies in the goats' pit at (-122, 62), about 40 units from the
  // machine of that name, with a goat of the 'porters' group on either side.
  b.item('excavator', -122, 62);
  for (const [x, z] of [
    [-118, 58],
    [-126, 66],
  ] as const)
    b.mutant('goat', x, z, { home: 5, group: 'porters' });
  b.prop('tent', -98, 28, { rot: 0.4 });
}

function wagons(b: Builder): void {
  for (const [x, z, rot, col] of [
    [-168, -74, 0.1, 0x6a3a28],
    [-140, -72, 0.05, 0x4a5a3a],
    [-168, -94, 0.12, 0x5a4a3a],
  ] as const)
    b.vehicle('wagon', x, z, rot, { col });
  b.vehicle('cistern', -134, -92, 0.3);
  // The mail van stands open; its boards are the only firm ground here.
  const van = b.building(-157, -87, -147, -79, {
    y: 1.7,
    h: 2.7,
    tex: 'planks',
    roofTex: 'tin',
    floorTex: 'planks',
    doors: [['s', 4, 2.2]],
  });
  // The steps climb 0.5, from the flat's 1.2 to the van's floor at 1.7. They are centred on x
  // -151.8 to meet the door, which spans x -153 to -150.8; shift the van and the steps must follow
  // by hand.
  b.stairs(-153.4, -88.2, -150.2, -87, 1.2, 1.7, 'n', 'planks', 0.25);
  furnish(b, van, ['shelf', 'shelf', 'radioset']);
  // Lifted 0.02 above the boards so that it does not sink into the floor.
  b.item('valve', -152, -82, { y: van.y + 0.02 });
  b.mutant('mole', -146, -74, { home: 12 });
  b.mutant('mole', -160, -92, { home: 12 });
  // Centred 2 units west of the cistern, so that the cistern stands well within it.
  b.rad(-136, -92, 10, 2);
}

function postOffice(b: Builder): void {
  const post = b.building(141, -69, 159, -53, {
    h: 3.6,
    tex: 'plaster',
    roofTex: 'slate',
    floorTex: 'tiles',
    doors: [
      ['w', 6, 2.4],
      ['n', 12, 1.8],
    ],
    windows: [
      ['s', 3, 2],
      ['s', 8, 2],
      ['s', 13, 2],
      ['e', 5, 2],
    ],
  });
  // The inner wall parts the hall at z -61. Its opening is counted from the start of the wall:
  // 141.3 plus 9 and 10.8 gives x 150.3 to 152.1. The wall also stops at x 154, short of the east
  // wall at 159. The postbag lies on the north side and the postman on the south.
  b.wall('x', 141.3, 154, -61, 0.3, post.y, 3.6, 'plaster', [{ a: 9, b: 10.8 }]);
  furnish(b, post, ['shelf', 'desk', 'shelf', 'shelf']);
  b.sign(['ПОЧТА', 'POST OFFICE'], 140.8, post.y + 3, -62, Math.PI / 2, 2.6);
  b.item('postbag', 150, -57, { y: post.y + 0.02 });
  b.mutant('postman', 150, -65, { id: 'postman', home: 16, lair: true });
  // Covers the ground before the west door and ends 2 units short of the building, so that it is
  // entered on the approach and not from indoors.
  b.zone('z_post', 112, -80, 139, -44);
}

function scrapyard(b: Builder): void {
  // One group and one attitude for the six people of the yard. The second enforcer stands inside
  // the shed, near the cache 'scrap_safe'.
  const bad = { group: 'scrap', attitude: 'enemy' } as const;
  const shed = hut(b, 100, -160, 114, -150, 'w', { tex: 'metalwall', roofTex: 'tin' });
  furnish(b, shed, ['table', 'safe', 'bed']);
  for (const [tpl, x, z] of [
    ['enforcer', 96, -146],
    ['bandit', 88, -152],
    ['bandit', 102, -140],
    ['enforcer', 107, -155],
    ['bandit', 90, -138],
    ['bandit', 116, -144],
  ] as const)
    b.npc(tpl, x, z, { ...bad, yaw: -2.4 });
  b.fire(96, -142);
  // The gap is measured from the fence's start: -166 plus 14 and 19 leaves z -152 to -147 open on
  // the west side.
  b.fence('z', -166, -132, 82, [[14, 19]]);
  for (const [x, z] of [
    [86, -146],
    [92, -156],
    [94, -150],
  ] as const)
    b.crate(x, z, 1.1);
  b.vehicle('truck', 112, -138, 1.2, { col: 0x6a5a3a });
  b.vehicle('car', 88, -160, 0.3, { col: 0x4a6a7a });
}

function meadow(b: Builder): void {
  // Five clocks stand in a ring of radius 11.5 round (-148, 138). The step 1.257 is a fifth of a
  // full turn, so the first is at (-136.5, 138) and the second near (-144.4, 148.9).
  for (let at = 0; at < 5; at++)
    b.anomaly('clock', -148 + Math.cos(at * 1.257) * 11.5, 138 + Math.sin(at * 1.257) * 11.5);
  // A square of 5 by 5 about the centre of the ring, with the find 'minute' in its middle. The
  // centre is written separately in the ring, the zone and the find, so the three must be moved
  // together.
  b.zone('meadow_heart', -150.5, 135.5, -145.5, 140.5);
  b.art('minute', -148, 138);
  b.item('note', -130, 126);
  b.npc('settler', -126, 117, {
    id: 'watchman',
    name: ['Сторож вчерашнего', 'The Watchman of Yesterday'],
    look: 'watchman',
    dialog: 'watchman',
    yaw: -0.8,
    attitude: 'neutral',
    essential: true,
    ignore: true,
    leash: 3,
  });
  b.prop('booth', -123.6, 118, { rot: -0.8 });
  // From here on the helper furnishes the talking ravine, on the far side of the map from the
  // meadow. The find 'ear' lies exactly midway between the two echoes.
  b.anomaly('echo', 118, 116);
  b.anomaly('echo', 124, 126);
  b.art('ear', 121, 121);
  // Larger than the ravine's flat, by 12 units at the low sides and 8 at the high ones, so it is
  // entered before the ground drops.
  b.zone('z_echo', 94, 96, 144, 142);
  b.mutant('hush', 130, 140, { home: 20, lair: true });
}

function northGate(b: Builder): void {
  // The gap of 57 to 63 from x -60 leaves x -3 to 3 open, and the gate is set in its middle. The
  // way to the northern exit leads through it.
  b.fence('x', -60, 60, 202, [[57, 63]]);
  b.prop('gate', 0, 202);
  b.sign(['ДАЛЬШЕ ПОЛЕ', 'FIELD AHEAD'], 5, 4.2, 201.6, Math.PI, 2.4);
  // The group is shared by five keepers. Only the two with an id and a dialogue are given an
  // attitude here; the three in the loop pass none.
  const guard = { group: 'vow' } as const;
  b.npc('vowkeep', -8, 190, {
    ...guard,
    id: 'ustav',
    name: ['Устав', 'Ustav'],
    look: 'ustav',
    dialog: 'ustav',
    yaw: 2.9,
    attitude: 'neutral',
    essential: true,
    leash: 5,
  });
  b.npc('vowkeep', 4.4, 198.6, {
    ...guard,
    id: 'gatekeeper',
    name: ['Привратник Засов', 'Bolt the Gatekeeper'],
    dialog: 'gatekeeper',
    yaw: 3.1,
    attitude: 'neutral',
    essential: true,
    leash: 4,
  });
  for (const [x, z, yaw] of [
    [-4.6, 199, 3.1],
    [-16, 184, 2.4],
    [15, 186, -2.6],
  ] as const)
    b.npc('vowkeep', x, z, { ...guard, yaw });
  const post = hut(b, -24, 186, -14, 196, 'e', { tex: 'silicate', roofTex: 'slate' });
  furnish(b, post, ['desk', 'stove', 'bed', 'bed']);
  b.fire(-7, 186);
  // tower() returns a height, which is not needed here because nothing is laid on top.
  tower(b, 22, 194, 5);
}

/** What has fallen off the lorries, and waits by the road to be missed. */
function lostThings(b: Builder): void {
  // The first argument is a kind and not a unique id: 'suitcase' also serves for the violin case
  // and 'clock' for the market scales, while the name says what is found. Places are set by hand
  // beside the roads. At z -158 the main road runs at x 6.6, so this one is 4.8 from its middle; a
  // road that is moved leaves these behind.
  b.lost('suitcase', 11.4, -158, {
    name: ['чемодан, один из пары', 'a suitcase, one of a pair'],
    says: ['Второй уехал на море. Пишет', 'The other one went to the seaside. It writes'],
    items: ['bread', '9x18'],
  });
  b.lost('clock', 15.4, -92, {
    name: ['часы с кукушкой', 'a cuckoo clock'],
    says: [
      'Кукушка вышла, посмотрела на вас и ушла пересчитывать',
      'The cuckoo came out, looked at you, and went back in to count again',
    ],
    items: ['tape'],
  });
  b.lost('boots', -9.4, 158, {
    name: ['галоши', 'galoshes'],
    says: ['Стоят носками к выходу. Умные', 'They point to the way out. Clever things'],
    items: ['bandage'],
  });
  b.lost('hat', -31, -157, {
    name: ['панама с ромашкой', 'a sunhat with a daisy'],
    says: ['Ромашка живая. Кто-то её поливает', 'The daisy is alive. Somebody waters it'],
    items: ['545'],
  });
  b.lost('pram', -49, -18.6, {
    name: ['коляска с письмами', 'a pram full of letters'],
    says: ['Все начинаются с «Ты только не волнуйся»', 'They all begin with “Now don’t you worry”'],
    items: ['tea', 'cards'],
  });
  b.lost('umbrella', -84, 3, {
    name: ['зонт, бирка № 4004', 'an umbrella, tag No. 4004'],
    says: ['Дождя не было с мая. Зонт не верит', 'There has been no rain since May. The umbrella does not believe it'],
    items: ['antirad'],
  });
  b.lost('suitcase', 116, -76, {
    name: ['футляр от скрипки', 'a violin case'],
    says: ['Пустой. Но если открыть быстро, ещё слышно', 'Empty. But open it quickly and you can still hear her'],
    items: ['762'],
  });
  b.lost('clock', -60, 132, {
    name: ['весы с рынка', 'scales from a market'],
    says: [
      'Показывают на сто граммов больше. Вот кого тут искали',
      'They show a hundred grams too much. So that is whom they were after',
    ],
    items: ['vodka'],
  });
}

function odds(b: Builder): void {
  // The lift, the slab under it and the beasts about it belong to the pond at (-40, 90).
  b.anomaly('lift', -40, 88);
  // A slab 1.4 across, centred on the lift. Its top at 0.22 shows 0.07 above the water at 0.15,
  // and its foot at -1 goes well under the pond's bed, so no gap appears beneath.
  b.box(-40.7, 87.3, -39.3, 88.7, -1, 0.22, 'asphalt');
  b.mutant('toad', -46, 94, { home: 8 });
  b.mutant('toad', -34, 84, { home: 8 });
  b.mutant('heron', -30, 98);
  b.art('bell', -42.5, 85);
  b.field('stove', 4, 176, 40, 10, ['pie', 'drop']);
  b.field('electra', 5, 60, -66, 11, ['fuse', 'battery']);
  b.field('draught', 3, -16, 130, 8, ['feather']);
  // Lies at the centre of the heap labelled Mount Left Boot. The boots, the dogs of the 'boots'
  // group and the cache 'boot_hill' are set around that same hill.
  b.art('receipt', 30, -90);
  b.art('plumb', -170, 22);
  b.prop('boots', 30, -86);
  b.prop('boots', 26, -94, { rot: 1 });
  for (const [x, z] of [
    [26, -70],
    [20, -74],
    [32, -66],
  ] as const)
    b.mutant('dog', x, z, { group: 'boots', home: 14 });
  b.mutant('boar', -20, -110, { home: 16 });
  b.mutant('boar', 190, 90, { home: 16 });
  // The two bandits hold the junction at (0, -40), where the track to the excavator branches off.
  const bad = { group: 'track', attitude: 'enemy', leash: 18 } as const;
  for (const [x, z] of [
    [-2, -44],
    [4, -36],
  ] as const)
    b.npc('bandit', x, z, { ...bad, yaw: 3 });
  b.npc('walker', 8, -186, { yaw: 3.4, attitude: 'neutral' });
  // These two start side by side near the first point of 'spine', which is declared just after
  // them. The link is the name alone.
  b.npc('novice', 3, 60, { beh: 'patrol', path: 'spine', attitude: 'neutral' });
  b.npc('walker', 6, 60, { beh: 'patrol', path: 'spine', attitude: 'neutral' });
  b.path('spine', [8, 70], [-4, 140], [-4, 176], [10, 96]);
  // A colour of 0 means that none is given: the tractor and the tank pass an empty object. Plain
  // black could therefore not be asked for through this list.
  for (const [kind, x, z, rot, col] of [
    ['bus', 30, -150, 1, 0x6a7a4a],
    ['truck', -28, -60, 0.5, 0x5a5a4a],
    ['car', 40, 6, 2, 0x7a6a3a],
    ['tractor', -76, 44, 1, 0],
    ['car', 110, -24, 0.2, 0x5a3a4a],
    ['tank', 196, -60, 0.6, 0],
  ] as const)
    b.vehicle(kind, x, z, rot, col ? { col } : {});
  b.vehicle('heli', -190, 70, 0.8);
  // Shares its centre with the helicopter. The cache 'heli_box' is less than 6 units away, so it
  // has to be fetched from within the radiation.
  b.rad(-190, 70, 18, 3);
  b.prop('piano', 14, 30, { rot: 0.6 });
  // Spread into the caches that are to be hidden. The five that leave it out stand inside
  // buildings raised by the helpers above.
  const secret = { hidden: true, kind: 'backpack' } as const;
  b.stash('register_safe', 68.6, 33.4, {
    name: ['полка невостребованного', 'the unclaimed shelf'],
    items: ['tea', 'bandage', 'cards'],
  });
  // Contents are either a bare item name or a pair of a name and a number; both forms may stand in
  // one list.
  b.stash('pelka_box', -58.4, -147.6, { name: ['ящик Пельки', 'Pelka’s box'], items: ['radio', 'tape', ['9x18p', 1]] });
  b.stash('scrap_safe', 112, -152, {
    name: ['сейф приёмщика', 'the scrap man’s safe'],
    items: ['ak74', ['545bp', 2], 'medkit_army'],
  });
  b.stash('post_drawer', 157, -67, {
    name: ['до востребования', 'poste restante'],
    items: ['antirad', 'milk', ['762', 2]],
  });
  b.stash('mail_van', -155.6, -80.4, { name: ['почтовый мешок', 'a mailbag'], items: ['medkit', 'lamp'] });
  b.stash('heli_box', -186, 66, { name: ['чёрный ящик', 'the black box'], items: ['plate', 'f1', 'f1'], ...secret });
  b.stash('tank_hatch', 200, -64, { name: ['люк танка', 'the tank’s hatch'], items: ['rpk', ['762', 3]], ...secret });
  b.stash('boot_hill', 36, -96, {
    name: ['правый сапог', 'the one right boot'],
    items: ['abakan', ['545', 3]],
    ...secret,
  });
  b.stash('pond', -26, 76, {
    name: ['под удочкой', 'under a fishing rod'],
    items: ['drops', 'sausage', 'shovel'],
    ...secret,
  });
  b.stash('ravine', 134, 110, {
    name: ['ниша в овраге', 'a niche in the ravine'],
    items: ['medkit_army', ['9x39', 2]],
    ...secret,
  });
  b.stash('piano_lid', 15.6, 31, {
    name: ['под крышкой рояля', 'under the piano’s lid'],
    items: ['gnome', 'tea'],
    ...secret,
  });
  b.stash('stoves', 188, 46, { name: ['остывшая печь', 'a cold stove'], items: ['bread', 'bread', 'pump'], ...secret });
  b.stash('bus30', 34, -146, { name: ['под сиденьем', 'under a seat'], items: ['fort', ['9x18p', 2]], ...secret });
  b.stash('north_tower', 22, 198, {
    name: ['под вышкой Стражи', 'under the Vowkeep’s tower'],
    items: ['svd', ['762r', 2]],
    ...secret,
  });
  b.stash('goat_pit', -128, 56, {
    name: ['козлиная лёжка', 'where the goats sleep'],
    items: ['keys', 'medkit', ['12slug', 2]],
    ...secret,
  });
  b.stash('meadow', -168, 154, {
    name: ['то, что вы спрячете завтра', 'what you will hide tomorrow'],
    items: ['aquarium'],
    ...secret,
  });
  b.stash('sw_heap', -196, -146, {
    name: ['холодильник', 'a refrigerator'],
    items: ['sausage', 'milk', 'rgd5'],
    ...secret,
  });
  b.stash('se_heap', 186, -156, {
    name: ['чемодан без ручки', 'a suitcase without a handle'],
    items: ['fog', 'medkit'],
    ...secret,
  });
  b.stash('spine_sign', -12, 118, {
    name: ['за указателем', 'behind the signpost'],
    items: ['antirad', ['545', 2]],
    ...secret,
  });
  b.stash('west_drum', 214, 150, { name: ['барабан', 'the drum'], items: ['val', ['9x39', 2]], ...secret });
  for (const [id, x, z] of [
    ['545', 12, -190],
    ['medkit', 6, -182],
    ['bandage', -44, -140],
    ['tourist', 40, 34],
    ['antirad', -140, -64],
    ['12buck', 80, -94],
  ] as const)
    b.item(id, x, z);
  // Boxes round the register, the north gate and the meadow, pushed before the first b.forest call
  // so that they are known by the time trees are asked for. The rectangles below do not enter
  // them, though two touch the gate's box, at x -30 and x 30. Widening a rectangle makes the boxes
  // matter.
  b.clear.push(
    { x0: 40, z0: 18, x1: 82, z1: 54 },
    { x0: -30, z0: 170, x1: 30, z1: 224 },
    { x0: -170, z0: 114, x1: -126, z1: 162 },
  );
  // 'deadbush' is listed twice on purpose of weight: an even pick from the four entries gives it
  // half the places.
  const dead = ['deadbush', 'birch', 'deadbush', 'bush'] as const;
  // Corner, opposite corner and number of plants, 328 in sum. The rectangles lie along the borders
  // and between the places, leaving the buildings' ground open.
  for (const [x0, z0, x1, z1, n] of [
    [-222, -222, -20, -170, 46],
    [20, -222, 222, -170, 46],
    [-222, -60, -130, 110, 46],
    [130, 0, 222, 222, 60],
    [-120, 130, -30, 222, 40],
    [30, 120, 120, 200, 34],
    [-120, -130, 0, -60, 30],
    [30, -60, 130, 10, 26],
  ] as const)
    b.forest(x0, z0, x1, z1, n, dead);
}
