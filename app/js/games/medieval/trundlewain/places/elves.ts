/*
 * Raises the settlement around PLACES.village and a smaller camp around PLACES.camp. buildElves
 * runs oak and homes first, then sets out the shop, the fire, the walking route and the camp
 * itself. Everything ends up in the shared World: blocks and chests through the helpers of
 * build.ts, named positions, routes and burn records straight into W.spots, W.routes and W.burn.
 * Ground heights are asked of W.height, so the land has to be ready before this runs.
 */
import {
  banner,
  barrel,
  bed,
  container,
  crate,
  facing,
  fire,
  house,
  part,
  signpost,
  stall,
  table,
  tent,
  toWorld,
} from './build.ts';
import { PLACES } from './map.ts';
import type { Site } from './records.ts';
import type { World } from './world.ts';

const { x: vx, z: vz } = PLACES.village!;

/** The oak under which everything is decided, with a landing in its crown. */
function oak(W: World): void {
  const o = { x: vx - 6, z: vz - 9 };
  part(W, o, { s: 'cyl', w: 5.4, h: 17, d: 5.4, mat: 'bark' });
  // Seven steps of 0.9 radians make 6.3, almost exactly one full turn, so the roots ring the trunk
  // evenly.
  for (let root = 0; root < 7; root++) {
    const angle = root * 0.9;
    part(W, o, { s: 'cone', x: Math.cos(angle) * 2.8, z: Math.sin(angle) * 2.8, w: 2.2, h: 3.4, d: 2.2, mat: 'bark' });
  }
  // Each row reads x, z, height of the bottom, width. The lowest leaves begin 13 above the ground,
  // well over the landing at 6.
  const crown = [
    [0, 0, 15, 17],
    [7, 3, 13, 12],
    [-7, 2, 14, 13],
    [2, -7, 13, 12],
    [-3, 7, 14, 11],
    [0, 0, 22, 12],
  ] as const;
  for (const [x, z, y, size] of crown)
    part(W, o, { s: 'sphere', x, z, y, w: size, h: size * 0.72, d: size, mat: 'crown', solid: false });
  // Planks 0.25 thick laid at 5.75 put the walking surface at 6. The rails, the ramp, the chest
  // and the crown spot all count on that 6, so they have to move together.
  for (let board = 0; board < 10; board++) {
    const angle = (board / 10) * 6.283;
    part(W, o, {
      x: Math.sin(angle) * 4.4,
      z: -Math.cos(angle) * 4.4,
      y: 5.75,
      w: 3.3,
      h: 0.25,
      d: 3.4,
      rot: angle,
      mat: 'plank',
    });
    // The posts must not be solid: the one of board 5 stands at z 5.9, in the middle of where the
    // ramp meets the landing, and would bar the way up.
    const rail = {
      x: Math.sin(angle) * 5.9,
      z: -Math.cos(angle) * 5.9,
      w: 0.1,
      h: 1,
      d: 0.1,
      mat: 'wood_dark',
      solid: false,
    };
    part(W, o, { ...rail, y: 6 });
  }
  // With a depth of 11.6 around z 11.7 it runs from 5.9 to 17.5 and so overlaps the planks, which
  // end at 6.1, without a gap.
  part(W, o, { s: 'ramp', x: 0, z: 11.7, w: 2.2, h: 6, d: 11.6, rot: Math.PI, mat: 'plank' });
  container(W, o, 'oak_chest', [-4.2, -1.6, 6], {
    name: 'Сундук в кроне',
    items: [
      ['elfcloak', 1],
      ['amber', 2],
      ['arrows', 20],
    ],
    fac: 'elf',
  });
  for (const [x, z, mat] of [
    [5.6, 5, 'cloth_green'],
    [-5.6, 6, 'cloth_gold'],
  ] as const)
    banner(W, o, x, z, mat, 4.6);
  W.spots.village_center = { x: vx + 3, z: vz + 6 };
  W.spots.elder = { x: vx + 1, z: vz + 0.5, yaw: 2.3 };
  W.spots.crown = { x: o.x + 4.4, z: o.z, y: W.height(o.x, o.z) + 6 };
}

function homes(W: World): void {
  const sites = [
    [-32, -14],
    [-37, 10],
    [-22, 32],
    [3, 38],
    [24, 31],
    [13, -37],
    [-14, -39],
    [26, -20],
  ] as const;
  const loot = [
    [
      ['herbs', 2],
      ['bread', 1],
    ],
    [
      ['arrows', 15],
      ['hood', 1],
    ],
    [
      ['honey', 2],
      ['potion', 1],
    ],
    [
      ['cloth', 1],
      ['candles', 1],
    ],
    [
      ['bracers', 1],
      ['cheese', 1],
    ],
    [
      ['wool', 2],
      ['ale', 1],
    ],
    [
      ['shortbow', 1],
      ['arrows', 8],
    ],
    [
      ['amber', 1],
      ['pie', 2],
    ],
  ] as const;
  // The index pairs a home with its row of loot, so both lists need the same length. Names count
  // from 1: index 0 gives elf_1, elf_chest_1 and grove_1.
  sites.forEach(([dx, dz], index) => {
    const burn = `elf_${index + 1}`;
    const o: Site = { x: vx + dx, z: vz + dz, rot: facing(dx, dz, 0, 2), burn };
    // The key is the same one the site carries in its burn field, which ties the blocks of the
    // house to this record.
    W.burn[burn] = { x: o.x, z: o.z, state: 'ok', fire: 0, by: null, t: 0 };
    house(W, o, { w: 7 + (index % 2), d: 6.4, h: 2.7, wall: 'log', roof: 'roof_moss', top: 3.8, hasChimney: false });
    part(W, o, { s: 'cone', x: 0, z: 0, y: 5.9, w: 1.4, h: 2.4, d: 1.4, mat: 'roof_moss', solid: false });
    bed(W, o, [-2.3, -1.6], 'elfhome');
    container(W, o, `elf_chest_${index + 1}`, [2.2, -1.8, 0.14], {
      name: 'Эльфийский ларь',
      items: loot[index]!.map(([id, n]) => [id, n]),
      gold: 3 + index * 2,
      fac: 'elf',
    });
    // The house is 6.4 deep and ends at 3.2, so this point lies 1.6 outside its wall.
    W.spots[`grove_${index + 1}`] = toWorld(o, 0, 4.8);
  });
  // The offset repeats the third entry of sites; if that home moves, this has to follow.
  W.spots.elfhealer = { ...toWorld({ x: vx - 22, z: vz + 32, rot: facing(-22, 32, 0, 2) }, 1.5, 5), yaw: 0.6 };
}

export function buildElves(W: World): void {
  oak(W);
  homes(W);
  const shop: Site = { x: vx + 13, z: vz - 9, rot: facing(13, -9, 0, 4) };
  stall(W, shop, 'cloth_green');
  W.spots.bowyer = { ...toWorld(shop, 0, -0.3), yaw: shop.rot! + Math.PI };
  crate(W, shop, 2.4, -0.5);
  barrel(W, shop, -2.4, -0.3);
  fire(W, { x: vx + 7, z: vz + 15 });
  // Both logs lie about 4 from the fire at (7, 15).
  for (const [dx, dz, rot] of [
    [4, 17.6, 0.2],
    [10.4, 13.2, 1.2],
  ] as const)
    part(W, { x: vx + dx, z: vz + dz, rot }, { w: 2.4, h: 0.42, d: 0.5, mat: 'bark' });
  signpost(W, { x: vx + 31, z: vz + 12, rot: 1.4 }, 'Листва. Дуб занят!');
  W.routes.grove = [
    [vx + 16, vz + 20],
    [vx - 8, vz + 25],
    [vx - 25, vz + 6],
    [vx - 20, vz - 20],
    [vx + 4, vz - 26],
    [vx + 18, vz - 2],
  ];
  const { x, z } = PLACES.camp!;
  const camp = { x, z };
  fire(W, camp);
  for (const [dx, dz] of [
    [-7, -5],
    [7, -6],
    [-6, 8],
  ] as const)
    tent(W, { x: x + dx, z: z + dz, rot: facing(dx, dz, 0, 0) }, 'cloth_green');
  bed(W, { ...camp, y: W.height(x, z) - 0.14 }, [8, 5]);
  table(W, camp, 2, 8, 1.6);
  container(W, camp, 'camp_chest', [-9, 2], {
    name: 'Партизанский сундук',
    items: [
      ['torch', 2],
      ['arrows', 20],
      ['bread', 3],
      ['crossbow', 1],
    ],
    gold: 22,
    fac: 'elf',
  });
  container(W, camp, 'camp_box', [4, -9], {
    name: 'Казённый ящик без казны',
    items: [
      ['silverware', 2],
      ['seal', 1],
    ],
    fac: 'elf',
  });
  W.spots.camp_fire = { x: x + 2, z: z + 2 };
}
