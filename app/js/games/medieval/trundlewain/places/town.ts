/*
 * Furnishes the town in the `World` it is given: market square, inn, forge, healer, the other
 * homes, gate arches and two walking routes. A step works out a `Site`, hands it to the builders
 * from `build.ts`, and records named places in `W.spots`, beside entries in `W.uses`, `W.signs`
 * and `W.routes`. Buildings are given as offsets from the centre of the town and turned toward it,
 * whereas arches and routes use world coordinates. No step here reads what another has written,
 * but the arches ask `W.height`, so the land must be shaped before `buildTown` runs.
 */
import {
  banner,
  barrel,
  bed,
  container,
  crate,
  facing,
  fence,
  fire,
  house,
  part,
  signpost,
  stall,
  table,
  toWorld,
  wallLine,
  well,
} from './build.ts';
import { PLACES } from './map.ts';
import type { Site } from './records.ts';
import type { World } from './world.ts';

/**
 * Offsets below are added to this centre, so moving the town's entry in `PLACES` moves the
 * buildings and fences. The arches and routes at the end would stay behind, since they hold world
 * coordinates.
 */
const { x: tx, z: tz } = PLACES.town!;

/** A building of the town that looks at the square. */
const site = (dx: number, dz: number): Site => ({ x: tx + dx, z: tz + dz, rot: facing(dx, dz, 0, 0) });

/** Who stands behind a counter looks over it. */
const keeper = (W: World, o: Site, id: string, lx: number, lz: number): void => {
  // `rot` is how the site itself is turned; half a turn more makes the person look the other way
  // along the same axis. A site without `rot` counts as unturned.
  W.spots[id] = { ...toWorld(o, lx, lz), yaw: (o.rot ?? 0) + Math.PI };
};

function square(W: World): void {
  const stalls = [
    ['market', 11, -10, 'cloth_red'],
    ['tailor', 21, -14, 'cloth_blue'],
    ['pies', 11, 11, 'cloth_gold'],
    ['fish', 21, 15, 'cloth_green'],
    ['pots', -11, 12, 'cloth_gold'],
    ['used', -21, 15, 'cloth_red'],
  ] as const;
  for (const [id, dx, dz, cloth] of stalls) {
    const o = site(dx, dz);
    stall(W, o, cloth);
    keeper(W, o, `stall_${id}`, 0, -0.3);
    crate(W, o, 2.3, -0.6, 0.7);
    barrel(W, o, -2.3, -0.4);
    // The wares rotate with the stall's `dx`, so that stalls differ. Adding 40 keeps the sum
    // positive, because `%` in JavaScript keeps the sign and a negative index would find no
    // material. With `dx` -21 the first heap gets (0 - 21 + 40) % 4 = 3, which is iron, and the
    // next one 20 % 4 = 0, which is linen.
    for (const [at, mat] of [-1.1, -0.4, 0.4, 1.1].map(
      (x, index) => [x, ['linen', 'barrel', 'hay', 'iron'][(index + dx + 40) % 4]!] as const,
    ))
      part(W, o, { x: at, z: 0.9, y: 0.95, w: 0.42, h: 0.2, d: 0.36, mat, solid: false });
  }
  const stage = site(-9, -9);
  part(W, stage, { w: 4.4, h: 0.55, d: 3, mat: 'plank' });
  part(W, stage, { s: 'prism', y: 3.1, w: 4.8, h: 0.8, d: 3.2, mat: 'cloth_gold', solid: false });
  for (const x of [-2, 2]) part(W, stage, { x, z: -1.2, w: 0.16, h: 3.2, d: 0.16, mat: 'wood_dark', solid: false });
  keeper(W, stage, 'crier', 0, 0);
  const board = site(-17, -7);
  part(W, board, { y: 0.7, w: 2.2, h: 1.5, d: 0.14, mat: 'board' });
  for (const x of [-1.1, 1.1]) part(W, board, { x, w: 0.16, h: 2.4, d: 0.16, mat: 'wood_dark' });
  // The board can be used at this point; the parts above only make it visible, so both must take
  // their place from the same site.
  W.uses.push({ kind: 'board', x: board.x, z: board.z });
  well(W, { x: tx - 7, z: tz + 8 });
  W.spots.town_square = { x: tx + 2, z: tz - 2 };
}

function inn(W: World): void {
  const o = site(-33, -28);
  house(W, o, { w: 16, d: 10, h: 3.2, top: 4 });
  wallLine(W, o, [2.4, -1.6, 6.4, -1.6], { t: 0.6, h: 1, mat: 'plank' });
  for (const x of [3, 4.2, 5.4]) barrel(W, o, x, -4.2);
  keeper(W, o, 'innkeeper', 4.4, -2.8);
  for (const x of [-6.8, -5, -3.2]) bed(W, o, [x, -3.4], 'inn');
  table(W, o, -4.6, 1.6, 2.4);
  table(W, o, 4.8, 1.9, 2.4);
  container(W, o, 'inn_chest', [-1.4, -4.2, 0.14], {
    name: 'Сундук постояльца',
    items: [
      ['ale', 2],
      ['leftboot', 1],
      ['dagger', 1],
    ],
    gold: 14,
    fac: 'folk',
  });
  // The `!` holds because `site` always fills in `rot`, although the type lets it be absent.
  signpost(W, { ...toWorld(o, 3.4, 7.4), rot: o.rot! }, 'Трактир «Три развилки»', 0, 2.6);
  W.spots.inn = toWorld(o, 0, 1.6);
}

function forge(W: World): void {
  const o = site(32, -26);
  for (const x of [-4, 0, 4]) for (const z of [-3, 3]) part(W, o, { x, z, w: 0.24, h: 3, d: 0.24, mat: 'beam' });
  part(W, o, { s: 'prism', y: 2.9, w: 10, h: 2.2, d: 7.8, mat: 'roof_shingle' });
  wallLine(W, o, [-4, -3, 4, -3], { t: 0.3, h: 3, mat: 'stone' });
  part(W, o, { x: -2.4, z: -2, w: 2, h: 1.1, d: 1.5, mat: 'stone' });
  // The embers start at 1.1, exactly the height of the stone block beneath them. Change one number
  // and the other has to follow; the anvil below depends in the same way on its 0.62 block.
  part(W, o, { x: -2.4, z: -2, y: 1.1, w: 1.4, h: 0.12, d: 1, mat: 'embers', solid: false });
  part(W, o, { x: -2.4, z: -2.4, y: 2.6, w: 1.2, h: 3.4, d: 1, mat: 'stone', solid: false });
  part(W, o, { x: 1.3, z: -0.4, w: 0.5, h: 0.62, d: 0.5, mat: 'wood_dark' });
  part(W, o, { x: 1.3, z: -0.4, y: 0.62, w: 0.95, h: 0.22, d: 0.34, mat: 'iron', solid: false });
  part(W, o, { x: 3.1, z: 1.6, w: 1.6, h: 0.9, d: 0.5, mat: 'plank' });
  keeper(W, o, 'smith', 1.3, -1.5);
  container(W, o, 'forge_chest', [-3.4, 1.6], {
    name: 'Ящик с браком',
    items: [
      ['nails', 6],
      ['sickle', 1],
      ['hook', 1],
    ],
    fac: 'folk',
  });
  signpost(W, { ...toWorld(o, -5, 5), rot: o.rot! }, 'Кузница. Руки, ноги, гвозди');
}

/** Where the others live, under which roof, and what lies in their chests. */
const plain = [
  {
    x: -58,
    z: -20,
    roof: 'roof_thatch',
    items: [
      ['bread', 2],
      ['wool', 1],
    ],
    gold: 6,
  },
  {
    x: 57,
    z: -15,
    roof: 'roof_shingle',
    items: [
      ['cheese', 2],
      ['silverware', 1],
    ],
    gold: 11,
  },
  {
    x: 55,
    z: 29,
    roof: 'roof_thatch',
    items: [
      ['honey', 1],
      ['knife', 1],
    ],
    gold: 3,
  },
  {
    x: -57,
    z: 24,
    roof: 'roof_shingle',
    items: [
      ['cloth', 2],
      ['candles', 3],
    ],
    gold: 9,
  },
  {
    x: -17,
    z: -46,
    roof: 'roof_thatch',
    items: [
      ['boots', 1],
      ['leftboot', 1],
    ],
    gold: 0,
  },
  {
    x: 31,
    z: -50,
    roof: 'roof_shingle',
    items: [
      ['wine', 2],
      ['salt', 1],
    ],
    gold: 18,
  },
  {
    x: -21,
    z: 48,
    roof: 'roof_shingle',
    items: [
      ['amber', 1],
      ['soap', 2],
    ],
    gold: 4,
  },
  {
    x: 33,
    z: 50,
    roof: 'roof_thatch',
    items: [
      ['arrows', 12],
      ['pelt', 1],
    ],
    gold: 2,
  },
  {
    x: -13,
    z: -33,
    roof: 'roof_shingle',
    items: [
      ['fish', 2],
      ['nails', 3],
    ],
    gold: 5,
  },
  {
    x: 19,
    z: 37,
    roof: 'roof_thatch',
    items: [
      ['wool', 1],
      ['pie', 1],
    ],
    gold: 7,
  },
  {
    x: -13,
    z: 35,
    roof: 'roof_shingle',
    items: [
      ['potion', 1],
      ['soap', 1],
    ],
    gold: 12,
  },
  {
    x: 48,
    z: -37,
    roof: 'roof_thatch',
    items: [
      ['hatchet', 1],
      ['bread', 1],
    ],
    gold: 3,
  },
  {
    x: -46,
    z: -39,
    roof: 'roof_thatch',
    items: [
      ['cloth', 1],
      ['spice', 1],
    ],
    gold: 8,
  },
] as const;

function homes(W: World): void {
  const healer = site(35, 22);
  house(W, healer, { w: 9, d: 7.4 });
  bed(W, healer, [-3.4, -1.9]);
  table(W, healer, 2.6, -1.4, 1.6);
  keeper(W, healer, 'healer', 0.6, -2.2);
  container(W, healer, 'healer_chest', [3.6, 1.2, 0.14], {
    name: 'Аптечный сундук',
    items: [
      ['herbs', 3],
      ['bandage', 4],
      ['soap', 1],
    ],
    fac: 'folk',
  });
  signpost(W, { ...toWorld(healer, 2.6, 5.2), rot: healer.rot! }, 'Лекарь. Больно один раз');

  const own = site(-36, 26);
  house(W, own, { w: 8.6, d: 7.2, roof: 'roof_thatch' });
  bed(W, own, [-3.2, -1.8], 'house');
  table(W, own, 1.8, -1.8, 1.5);
  container(W, own, 'house_chest', [3.4, 0.9, 0.14], { name: 'Сундук в доме', items: [['candles', 2]], fac: 'folk' });
  signpost(W, { ...toWorld(own, 2.6, 5.4), rot: own.rot! }, 'Продаётся! Почти не течёт!');
  W.spots.house = toWorld(own, 0, 5);
}

function neighbours(W: World): void {
  // The position in `plain` decides size, chimney and names. Index 1 gives a house 9 wide and 7.6
  // deep without a chimney, the chest `town_2` and the spot `home_2`. A new entry therefore
  // belongs at the end: put in the middle, it would rename and reshape the homes after it.
  plain.forEach(({ x, z, roof, items, gold }, index) => {
    const o = site(x, z);
    house(W, o, { w: 8 + (index % 3), d: 6.6 + (index % 2), roof, hasChimney: index % 3 !== 1 });
    bed(W, o, [-2.8, -1.6]);
    table(W, o, 1.6, -1.7, 1.4);
    // The pairs are built anew because `plain` is `as const`, and its readonly tuples do not fit a
    // list that may change.
    container(W, o, `town_${index + 1}`, [3, 1.1, 0.14], {
      name: 'Сундук горожан',
      items: items.map(([id, n]) => [id, n]),
      gold,
      fac: 'folk',
    });
    barrel(W, o, 3.4, 4.4);
    if (index % 2) crate(W, o, -3.2, 4.5);
    W.spots[`home_${index + 1}`] = toWorld(o, 0, 5.2);
  });
}

function gates(W: World): void {
  // World x and z, the turn of the arch, the text over it and the name of its spot.
  const ways = [
    [12.3, 49, 0, 'Развилки. Кошельки вперёд!', 'town_gate'],
    [-63, 108, 1.57, 'Развилки. Налево кормят!', 'town_west'],
    [66, 115.5, 1.57, 'Развилки. Скидка вчера!', 'town_east'],
    [9, 174, 0, 'Развилки. Рыбу не трогать!', 'town_south'],
  ] as const;
  for (const [x, z, rot, text, id] of ways) {
    const o = { x, z, rot };
    for (const side of [-4.4, 4.4]) {
      part(W, o, { x: side, w: 0.6, h: 5, d: 0.6, mat: 'beam' });
      part(W, o, { x: side, w: 1.2, h: 0.8, d: 1.2, mat: 'stone' });
      // A brace sits at 0.72 of the post's distance: 4.4 becomes about 3.17, and with a width of
      // 2.2 it reaches from roughly 2.07 to 4.27, up against the post.
      part(W, o, { x: side * 0.72, y: 3.7, w: 2.2, h: 0.2, d: 0.2, mat: 'beam', solid: false });
    }
    part(W, o, { y: 4.6, w: 10, h: 0.45, d: 0.5, mat: 'beam', solid: false });
    part(W, o, { s: 'prism', y: 5, w: 10.6, h: 0.9, d: 1.8, mat: 'roof_shingle', solid: false });
    W.signs.push({ x, z, y: W.height(x, z) + 4.1, rot, text });
    banner(W, o, -6, 0, 'cloth_red', 5.4);
    // The spot lies 2 m to the side of the middle, along the beam. An unturned arch shifts it in
    // x, so `town_gate` is at 14.3, 49; an arch turned by a quarter shifts it in z, so `town_west`
    // is at -63, 110.
    W.spots[id] = { x: x + (rot ? 0 : 2), z: z + (rot ? 2 : 0) };
  }
  // Unlike the arches, these fence ends are offsets from the centre of the town.
  for (const [x1, z1, x2, z2] of [
    [-30, -62, -6, -66],
    [60, -44, 68, -28],
    [-44, 44, -30, 56],
    [46, 44, 62, 40],
  ] as const)
    fence(W, { x: tx, z: tz }, [x1, z1, x2, z2]);
  fire(W, { x: tx + 27, z: tz + 3 });
}

export function buildTown(W: World): void {
  square(W);
  inn(W);
  forge(W);
  homes(W);
  neighbours(W);
  gates(W);
  W.routes.town = [
    [-9, 122],
    [-25, 113],
    [-46, 109],
    [-27, 101],
    [-3, 92],
    [8, 72],
    [17, 92],
    [42, 114],
    [26, 117],
    [5, 132],
    [4, 152],
    [-8, 132],
  ];
  W.routes.watch = [
    [8, 60],
    [-4, 104],
    [-52, 110],
    [-4, 114],
    [54, 116],
    [4, 118],
    [6, 164],
    [2, 112],
  ];
}
