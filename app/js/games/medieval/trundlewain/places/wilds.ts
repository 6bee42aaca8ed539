/*
 * Fills the land outside the town: hay on the fields, three hamlets, the lake shore, farm and
 * mill, sights by the roads, hiding places and finally some signposts. Like the town, it works by
 * handing sites to the builders and leaving named points in `W.spots`, with one entry in `W.uses`
 * for the chronicle stone. The hamlets search for free ground with `W.roadDist`, so the road grid
 * must be filled first, or houses could land on a road. Many groups are piled up from numbers that
 * depend on each other, where the foot of one piece is the height of the piece below.
 */
import {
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
  table,
  tent,
  toWorld,
  tower,
  well,
} from './build.ts';
import { PLACES, WATER_Y } from './map.ts';
import type { Goods, Site } from './records.ts';
import type { World } from './world.ts';

/** Three villages in the mountains, which pay so that nothing is asked. */
function hamlets(W: World): void {
  // The order within `loot` matters: the index gives the chest and the spot their number, sets the
  // gold (0, 3, 6), and makes the second house the stone one.
  const villages: { id: string; text: string; loot: Goods[][] }[] = [
    {
      id: 'upper',
      text: 'Верхние Пни. Нижних нет!',
      loot: [
        [
          ['wool', 2],
          ['cheese', 1],
        ],
        [
          ['hatchet', 1],
          ['pelt', 1],
        ],
        [['bread', 2]],
      ],
    },
    {
      id: 'stones',
      text: 'Камнепадово. Шлемы свои!',
      loot: [
        [['helmet', 1]],
        [
          ['amber', 2],
          ['nails', 4],
        ],
        [
          ['pie', 1],
          ['salt', 2],
        ],
      ],
    },
    {
      id: 'smoke',
      text: 'Дымки. Горим по графику!',
      loot: [
        [['honey', 3]],
        [
          ['spice', 1],
          ['ale', 2],
        ],
        [
          ['fork', 1],
          ['torch', 2],
        ],
      ],
    },
  ];
  for (const { id, text, loot } of villages) {
    const { x, z, r } = PLACES[id]!;
    // Offsets from the middle of this hamlet that are already in use. The list starts empty for
    // each hamlet, so clearance is checked against neighbours here and not against other places.
    const taken: [number, number][] = [];
    /** Somewhere around the middle, off the road and apart from all others. */
    const free = (away: number, room: number): [number, number] => {
      // Walks round a circle in steps of 0.21 rad, starting at 0.4, and takes the first angle that
      // is free. A full turn ends near 6.68; past 7 the place is accepted even if it is not free,
      // since otherwise a crowded hamlet would keep this loop running forever.
      for (let angle = 0.4; ; angle += 0.21) {
        const [dx, dz] = [Math.cos(angle) * away, Math.sin(angle) * away];
        // For a house with `room` 5.6 the road must be more than 8.6 away and each earlier middle
        // more than 11.2. The distance uses the room of the newcomer alone, which is why the large
        // houses choose first and the well, fire and yard fit in afterwards.
        const isFree =
          W.roadDist(x + dx, z + dz).d > room + 3 && taken.every(([ox, oz]) => Math.hypot(ox - dx, oz - dz) > room * 2);
        if (!isFree && angle < 7) continue;
        taken.push([dx, dz]);
        return [dx, dz];
      }
    };
    loot.forEach((items, index) => {
      const [dx, dz] = free(r - 8, 5.6);
      const o: Site = { x: x + dx, z: z + dz, rot: facing(dx, dz, 0, 0) };
      house(W, o, { w: 7.4, d: 6, wall: index === 1 ? 'stone' : 'log', roof: 'roof_thatch' });
      bed(W, o, [-2.4, -1.4]);
      container(W, o, `${id}_${index + 1}`, [2.4, -1.6, 0.14], {
        name: 'Крестьянский сундук',
        items,
        gold: index * 3,
        fac: 'folk',
      });
      W.spots[`${id}_${index + 1}`] = toWorld(o, 0.5, 4.6);
    });
    const [wx, wz] = free(9, 2);
    well(W, { x: x + wx, z: z + wz });
    const [fx, fz] = free(8, 2);
    fire(W, { x: x + fx, z: z + fz });
    signpost(W, { x: x - r + 6, z: z + 7, rot: 0.5 }, text);
    // Where the Evil One chops wood when he has threatened enough.
    const [bx, bz] = free(11, 3.3);
    const yard: Site = { x: x + bx, z: z + bz, rot: facing(bx, bz, 0, 0) };
    part(W, yard, { s: 'cyl', w: 0.9, h: 0.55, d: 0.9, mat: 'bark' });
    // Logs 0 to 3 lie on the ground, 4 to 6 on top. The upper ones start at 0.34, the height of a
    // log, and are shifted by 0.2, about half the spacing, to rest over the gaps: log 4 is at x
    // 2.1, between 1.9 and 2.32.
    for (let log = 0; log < 7; log++)
      part(W, yard, {
        x: 1.9 + (log % 4) * 0.42 + (log > 3 ? 0.2 : 0),
        y: log > 3 ? 0.34 : 0,
        z: -0.4,
        w: 0.36,
        h: 0.34,
        d: 1.1,
        mat: 'bark',
        solid: false,
      });
    W.spots[`${id}_block`] = toWorld(yard, 0, 1.1);
  }
}

function lakeSide(W: World): void {
  const hut: Site = { x: -20, z: 322, rot: facing(-20, 322, -60, 310) };
  house(W, hut, { w: 7, d: 6, wall: 'log', roof: 'roof_thatch' });
  bed(W, hut, [-2.2, -1.4]);
  container(W, hut, 'fisher_chest', [2, -1.6, 0.14], {
    name: 'Рыбацкий сундук',
    items: [
      ['fish', 3],
      ['leftboot', 2],
    ],
    gold: 2,
    fac: 'folk',
  });
  // Stands at the top of the pier: the boards below begin at `WATER_Y` + 0.55 and are 0.2 thick,
  // which makes 0.75. The chest on the pier uses the same height.
  W.spots.fisher = { x: -47, z: 307.4, y: WATER_Y + 0.75, yaw: -1.4 };
  const pier: Site = { x: -43, z: 306, rot: 0.17 };
  // Twelve boards run out from the pier's start, 1.6 apart and 1.66 wide, so they overlap a little
  // and leave no gap. Their top has to stay less than 1 above the water, because `World.mark`
  // opens cells over the lake only for such boards.
  for (let board = 0; board < 12; board++) {
    const at = toWorld(pier, -board * 1.6, 0);
    part(W, { ...at, rot: 0.17 }, { abs: true, y: WATER_Y + 0.55, w: 1.66, h: 0.2, d: 2.4, mat: 'plank' });
    // Boards 2, 5, 8 and 11 get a pair of posts. They begin 4 below the water and are 5.4 high, so
    // they end 1.4 above it, higher than the boards.
    if (board % 3 === 2)
      for (const z of [-1.2, 1.2])
        part(
          W,
          { ...at, rot: 0.17 },
          { abs: true, y: WATER_Y - 4, z, w: 0.24, h: 5.4, d: 0.24, mat: 'wood_dark', solid: false },
        );
  }
  part(
    W,
    { x: -54, z: 309, rot: 0.6 },
    { abs: true, y: WATER_Y - 0.1, w: 3.6, h: 0.5, d: 1.3, mat: 'plank', solid: false },
  );
  container(W, { x: -61.5, z: 303, y: WATER_Y + 0.75 }, 'pier_chest', [0, 0], {
    name: 'Улов',
    items: [
      ['fish', 4],
      ['seal', 1],
    ],
  });
  // The old bell tower stands in the lake up to its windows.
  const spire = { x: -118, z: 318, y: WATER_Y - 5, rot: 0.4 };
  tower(W, spire, { w: 6, h: 12, mat: 'stone' });
  // One window for each wall. The sine and cosine place it 3 from the middle, half the tower's
  // width of 6: side 0 gives x 0, z 3, and a quarter turn gives x 3, z 0.
  for (const side of [0, 0.5, 1, 1.5].map((part) => part * Math.PI))
    part(W, spire, {
      x: Math.sin(side) * 3,
      z: Math.cos(side) * 3,
      y: 8.4,
      w: 1.7,
      h: 2.4,
      d: 0.2,
      rot: -side,
      mat: 'dark',
      solid: false,
    });
  part(W, spire, { s: 'cone', y: 12, w: 7.4, h: 9, d: 7.4, mat: 'roof_moss', solid: false });
  // The cone goes from 12 to 21, so the rod starts a little inside its tip and does not float.
  part(W, spire, { y: 20.6, w: 0.2, h: 2, d: 0.2, mat: 'gold', solid: false });
}

function farms(W: World): void {
  const { x, z } = PLACES.farm!;
  const o: Site = { x, z };
  // `facing` gets offsets from the farm here, with the yard's middle as 0, 0; position and turn
  // must therefore use the same -9 and -7.
  const home: Site = { x: x - 9, z: z - 7, rot: facing(-9, -7, 0, 0) };
  house(W, home, { w: 9, d: 7, roof: 'roof_thatch' });
  bed(W, home, [-3, -1.8]);
  table(W, home, 1.6, -1.8, 1.6);
  container(W, home, 'farm_chest', [3.4, 1, 0.14], {
    name: 'Сундук хуторянина',
    items: [
      ['bread', 3],
      ['sickle', 1],
      ['salt', 1],
    ],
    gold: 8,
    fac: 'folk',
  });
  const barn: Site = { x: x + 11, z: z - 6, rot: facing(11, -6, 0, 0) };
  house(W, barn, { w: 11, d: 8, h: 3.4, wall: 'log', roof: 'roof_thatch', hasChimney: false });
  for (const at of [-4, -2.6, 3.6]) part(W, barn, { x: at, z: -2.4, y: 0.14, w: 1.2, h: 0.9, d: 1, mat: 'hay' });
  container(W, barn, 'barn_chest', [4.4, 1.8, 0.14], {
    name: 'Под сеном',
    items: [
      ['mace', 1],
      ['silverware', 1],
    ],
    gold: 17,
  });
  // Three sides of the pasture, from x -8 to 14 and z 8 to 18. The side at x -8 has no fence, and
  // the `pasture` spot at 3, 13 lies within.
  fence(W, o, [-8, 8, 14, 8]);
  fence(W, o, [14, 8, 14, 18]);
  fence(W, o, [14, 18, -8, 18]);
  W.spots.farm = { x: x + 1, z: z + 2 };
  W.spots.pasture = { x: x + 3, z: z + 13 };
  signpost(W, { x: x + 2, z: z - 17, rot: 0.2 }, 'Хутор Недосол. Корова чужая!');

  const mill: Site = { x: PLACES.mill!.x, z: PLACES.mill!.z, rot: 0.5 };
  part(W, mill, { s: 'cyl', w: 6.4, h: 8, d: 6.4, mat: 'plaster' });
  part(W, mill, { s: 'cone', y: 8, w: 7.6, h: 3.4, d: 7.6, mat: 'roof_shingle', solid: false });
  part(W, mill, { z: 3.1, w: 1.5, h: 2.3, d: 0.4, mat: 'wood_dark', solid: false });
  // The axle is 1.6 long around z 3.6, from 2.8 to 4.4, so it starts inside the wall of radius 3.2
  // and sticks out far enough to hold the sails.
  part(W, mill, { z: 3.6, y: 7, w: 0.3, h: 0.3, d: 1.6, mat: 'wood_dark', solid: false, top: 'sails' });
  for (const at of [-1, 0.2, 1.4]) part(W, mill, { x: 4.6, z: at, w: 0.9, h: 0.6, d: 0.8, mat: 'linen', rot: at });
  container(W, mill, 'mill_chest', [-4.4, 1], {
    name: 'Мельничный ларь',
    items: [
      ['bread', 4],
      ['club', 1],
    ],
    gold: 6,
    fac: 'folk',
  });
  W.spots.miller = toWorld(mill, 2, 5.4);
}

/** Nobody remembers which one it is: the crown is where it should be, the rest was cheaper. */
function king(W: World, o: Site): void {
  // The plan is spread last, so a piece can override the defaults, as the golden crown does with
  // `mat`. The figure begins at 1.3 because it expects a pedestal of that height under it.
  const of = (plan: Parameters<typeof part>[2]) => part(W, o, { solid: false, mat: 'stone', ...plan });
  of({ s: 'cyl', y: 1.3, w: 1.05, h: 1.1, d: 1.05 });
  of({ y: 2.3, w: 0.86, h: 1, d: 0.5 });
  for (const x of [-0.55, 0.55]) of({ x, y: 2.1, z: 0.12, w: 0.26, h: 1.1, d: 0.36 });
  of({ s: 'sphere', y: 3.3, w: 0.66, h: 0.74, d: 0.66 });
  of({ s: 'cyl', y: 3.92, w: 0.62, h: 0.26, d: 0.62, mat: 'gold' });
}

/** The Evil One, as high as four houses. The nose is of marble and has one nostril; the other is in the estimate. */
function portrait(W: World, o: Site): void {
  // This block goes from 18 below the site to 3 above, where the head begins, so that the rock
  // still reaches the ground where the slope falls away. It calls `part` directly and so does not
  // get the `solid: false` that `of` gives the face.
  part(W, o, { y: -18, w: 17, h: 21, d: 9, mat: 'stone_dark' });
  const of = (plan: Parameters<typeof part>[2]) => part(W, o, { solid: false, mat: 'stone', ...plan });
  of({ y: 3, w: 9, h: 11, d: 8 });
  of({ y: 2.4, z: 1.2, w: 6, h: 2.4, d: 8 });
  // The helmet, with both horns.
  of({ y: 13.2, w: 10.4, h: 2.2, d: 9.2, mat: 'stone_dark' });
  of({ s: 'cyl', y: 15.2, w: 8.6, h: 1.9, d: 8.6, mat: 'stone_dark' });
  // The paired features are mirrored by `side`, so one set of numbers keeps both halves equal.
  for (const side of [-1, 1]) {
    of({ x: side * 5.9, y: 13.6, w: 2.4, h: 1.7, d: 2, mat: 'plaster' });
    of({ s: 'cone', x: side * 7, y: 14, w: 2.2, h: 6.4, d: 2.2, mat: 'plaster' });
    // He frowns, and looks towards the road.
    of({ x: side * 2.3, y: 10, z: 4.05, w: 2.5, h: 1.5, d: 0.3, mat: 'plaster' });
    // The front of the head is at z 4. Each layer must end a little further out or it would vanish
    // in the one behind: the white of the eye ends at 4.2, the pupil at 4.35.
    of({ x: side * 1.9, y: 10, z: 4.2, w: 0.9, h: 1.1, d: 0.3, mat: 'dark' });
    of({ x: side * 3, y: 12.1, z: 4.4, w: 1.9, h: 0.8, d: 1.2, mat: 'stone_dark' });
    of({ x: side * 1.5, y: 11.5, z: 4.4, w: 1.7, h: 0.8, d: 1.2, mat: 'stone_dark' });
    // The moustache hangs a little: it has heard about the soap.
    of({ x: side * 1.5, y: 6, z: 4.6, w: 2.6, h: 0.8, d: 1, mat: 'stone_dark' });
    of({ x: side * 3.3, y: 5.4, z: 4.6, w: 1.4, h: 0.9, d: 1, mat: 'stone_dark' });
  }
  of({ y: 8, z: 4.9, w: 1.5, h: 3.6, d: 2, mat: 'plaster' });
  of({ y: 7, z: 5.2, w: 3.2, h: 1.5, d: 2.8, mat: 'plaster' });
  // The nostril starts just below the nose and ends at z 6.65, against 6.6 for the nose, so a thin
  // dark edge shows on both faces.
  of({ x: 0.8, y: 6.98, z: 6.3, w: 0.8, h: 0.6, d: 0.7, mat: 'dark' });
  of({ y: 4.5, z: 4, w: 4.4, h: 0.8, d: 0.4, mat: 'dark' });
  for (const x of [-1.5, -0.5, 0.5, 1.5]) of({ x, y: 4.9, z: 4.1, w: 0.7, h: 0.45, d: 0.4, mat: 'plaster' });
  // Where the second nostril is waited for.
  for (const x of [-7.6, -3.4]) of({ x, y: -3, z: 7, w: 0.3, h: 13, d: 0.3, mat: 'wood_dark' });
  for (const y of [1.4, 6]) of({ x: -5.4, y, z: 6.6, w: 4.8, h: 0.2, d: 1.6, mat: 'plank' });
}

/** On each road stands something for which one stops. */
function sights(W: World): void {
  const stone: Site = { x: PLACES.stone!.x, z: PLACES.stone!.z, rot: 0.5 };
  part(W, stone, { w: 1.9, h: 3.6, d: 0.6, mat: 'chronicle' });
  // Six stones on a circle of radius 5; 1.05 rad is close to a sixth of a turn. Their heights
  // repeat as 1.2, 1.7 and 2.2.
  for (let at = 0; at < 6; at++)
    part(W, stone, {
      x: Math.cos(at * 1.05) * 5,
      z: Math.sin(at * 1.05) * 5,
      w: 0.9,
      h: 1.2 + (at % 3) * 0.5,
      d: 0.6,
      rot: at,
      mat: 'stone',
    });
  W.uses.push({ kind: 'chronicle', x: stone.x, z: stone.z });
  // Twelve pedestals for twelve kings; the stone has lasted longer.
  for (let at = 0; at < 12; at++) {
    // Pedestals come in pairs: half the index moves along the avenue by 13 and 7.6, and the odd
    // one stands 15 across. Number 3 is thus at 183, -272.4. The step runs at about 0.53 rad,
    // which `rot` 0.52 follows, so a new direction needs both changed.
    const [x, z] = [170 + Math.floor(at / 2) * 13, -292 + Math.floor(at / 2) * 7.6 + (at % 2 ? 15 : 0) - 3];
    const o = { x, z, rot: 0.52 };
    part(W, o, { w: 1.5, h: 1.3, d: 1.5, mat: 'stone' });
    // Kings stand on the first three, number 7 keeps a pair of feet, and the others are bare.
    if (at < 3) king(W, o);
    else if (at === 7)
      for (const x of [-0.3, 0.3]) part(W, o, { x, y: 1.3, w: 0.34, h: 0.6, d: 0.7, mat: 'stone', solid: false });
  }
  signpost(W, { x: 162, z: -304, rot: 0.5 }, 'Аллея королей. Место сдаётся!');
  portrait(W, { x: 516, z: 15, rot: facing(516, 15, 497, 36) });
  signpost(W, { x: 503, z: 16, rot: 1.3 }, 'Нос готов. Остальное в смете!');
  // A siege engine that has shot once, and its stone.
  const engine: Site = { x: 236, z: 124, rot: 0.7 };
  part(W, engine, { w: 5.4, h: 0.4, d: 2.6, mat: 'wood_dark' });
  for (const x of [-2, 2])
    for (const z of [-1.5, 1.5])
      part(W, engine, { x, z, s: 'cyl', w: 0.9, h: 0.9, d: 0.9, mat: 'wood_dark', solid: false });
  for (const z of [-1, 1]) {
    part(W, engine, { z, w: 0.34, h: 3.6, d: 0.3, mat: 'beam' });
    // Five short pieces a side lean inward as they rise, from x 1.9 at 0.4 to x 0.3 at 2.8, and
    // form an A around the post.
    for (const step of [0, 1, 2, 3, 4])
      for (const side of [-1, 1])
        part(W, engine, {
          x: side * (1.9 - step * 0.4),
          y: 0.4 + step * 0.6,
          z,
          w: 0.44,
          h: 0.7,
          d: 0.2,
          mat: 'beam',
          solid: false,
        });
  }
  part(W, engine, { y: 3.4, w: 0.3, h: 0.3, d: 2.6, mat: 'iron', solid: false });
  // The arm is a slanting row of overlapping pieces. Piece 4 lies at x -0.2 and height 3.44, which
  // is where the axle passes at 3.4; the weight hangs at the low end.
  for (let at = 0; at < 15; at++)
    part(W, engine, { x: at * 0.5 - 2.2, y: 2 + at * 0.36, w: 0.62, h: 0.42, d: 0.34, mat: 'plank', solid: false });
  part(W, engine, { x: -2.5, y: 0.9, w: 1.3, h: 1.4, d: 1.3, mat: 'stone_dark', solid: false });
  part(W, { x: 258, z: 108 }, { s: 'sphere', y: -0.6, w: 3.2, h: 3, d: 3.2, mat: 'stone', solid: false });
  container(W, engine, 'engine_chest', [3.6, 2.6], {
    name: 'Ящик расчёта',
    items: [
      ['nails', 5],
      ['ironleg', 1],
      ['ale', 1],
    ],
    gold: 15,
  });
}

function hideouts(W: World): void {
  // Stairs around a stump, up to nothing.
  const stump: Site = { x: -312, z: -58, rot: 0 };
  part(W, stump, { s: 'cyl', w: 6, h: 6.6, d: 6, mat: 'bark' });
  // Each step rises by 0.5, below the 0.65 that `World.floorAt` lets a walker climb by default.
  // The last one is 6.5 high, just under the stump's 6.6. A rise above 0.65 would make the chest
  // on top unreachable on foot.
  for (let at = 0; at < 13; at++) {
    const angle = at * 0.42;
    part(W, stump, {
      x: Math.cos(angle) * 3.7,
      z: Math.sin(angle) * 3.7,
      w: 1.9,
      h: 0.5 * (at + 1),
      d: 2,
      rot: angle,
      mat: 'plank',
    });
  }
  // The third number is the height, equal to the stump's, so the chest stands on top of it.
  container(W, stump, 'stump_chest', [-0.6, 0.8, 6.6], {
    name: 'Сундук на пне',
    items: [
      ['elfblade', 1],
      ['potion', 1],
    ],
    gold: 31,
  });
  signpost(W, { x: -334, z: -62, rot: 1.4 }, 'Лестница в никуда. Туда и обратно!');
  // The bard's grave with a view of the town, on the western road.
  const camp: Site = { x: -176, z: 108, rot: 0.3 };
  tent(W, camp, 'cloth_gold');
  fire(W, { x: -172, z: 103 });
  crate(W, camp, 3, 1);
  container(W, camp, 'robber_chest', [-3.4, 1], {
    name: 'Добыча (делить завтра)',
    items: [
      ['cloth', 1],
      ['wine', 1],
      ['cleaver', 1],
    ],
    gold: 26,
  });
  const den: Site = { x: 64, z: 244, rot: 0 };
  for (let at = 0; at < 5; at++)
    part(W, den, {
      x: Math.cos(at * 1.3) * 3.4,
      z: Math.sin(at * 1.3) * 3.4,
      w: 2.6,
      h: 1.6 + (at % 2),
      d: 1.9,
      rot: at * 1.7,
      mat: 'stone',
    });
  const top: Site = { x: PLACES.lookout!.x, z: PLACES.lookout!.z, rot: 0.4 };
  for (const at of [-1.8, 1.8])
    part(W, top, { x: at, z: -2.6, w: 0.16, h: 1.1, d: 0.16, mat: 'wood_dark', solid: false });
  part(W, top, { z: -2.6, y: 0.9, w: 4, h: 0.12, d: 0.14, mat: 'plank', solid: false });
  container(W, top, 'lookout_chest', [-3.6, 1.6], {
    name: 'Сундук дозорного',
    items: [
      ['longbow', 1],
      ['arrows', 10],
      ['cheese', 1],
    ],
    gold: 9,
  });
  // `World.hidesView` keeps the line from this place to the fort free of trees; both take it from
  // `PLACES.lookout`.
  W.spots.lookout = { x: top.x, z: top.z };
  container(W, { x: 397, z: 366, rot: 0.7 }, 'smuggler_chest', [0, 0], {
    name: 'Контрабанда (честная)',
    items: [
      ['spice', 2],
      ['wine', 2],
      ['woodleg', 1],
    ],
    gold: 40,
  });
  for (const [x, z] of [
    [395.4, 363.4],
    [399, 364],
  ] as const)
    barrel(W, { x, z }, 0, 0);
}

/** Hay stands where it was cut. */
function harvest(W: World): void {
  // Three stacks per field, as shares of its width and depth from the middle. Shares stay within
  // 0.5, so the middles lie inside a field of any size: one 40 wide has them at -13.6, 2 and 14.4.
  // `across` also serves as the turn, so that they do not look alike.
  for (const { x, z, w, d, rot } of W.fields)
    for (const [across, down] of [
      [-0.34, -0.3],
      [0.05, 0.32],
      [0.36, -0.12],
    ] as const) {
      const stack = { ...toWorld({ x, z, rot }, across * w, down * d), rot: across };
      part(W, stack, { s: 'cyl', w: 2.3, h: 1.1, d: 2.3, mat: 'hay' });
      part(W, stack, { s: 'cone', y: 1.05, w: 2.6, h: 1.3, d: 2.6, mat: 'hay', solid: false });
    }
}

/**
 * Expects roads and heights to be finished. Signposts at the end stand at fixed world points with
 * no search for free ground.
 */
export function buildWilds(W: World): void {
  harvest(W);
  hamlets(W);
  lakeSide(W);
  farms(W);
  sights(W);
  hideouts(W);
  for (const [x, z, rot, text] of [
    [8, 40, 0.3, 'Дворец прямо! Эльфы налево!'],
    [-196, 84, 0.1, 'Лес платный! Платить эльфам!'],
    [206, 158, 0.2, 'Форт Злого. Вас предупредили!'],
    [22, 190, 0.1, 'Озеро. Колокол бесплатно!'],
    [-14, -352, 0.2, 'Лес. Дворец не отвечает!'],
  ] as const)
    signpost(W, { x, z, rot }, text);
}
