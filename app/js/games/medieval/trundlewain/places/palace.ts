/*
 * Builds the walled palace around PLACES.palace, with a gate in the south wall. buildPalace has
 * walls raise the ring, gate and towers, then adds the hall, barracks, armoury, kitchen and yard.
 * Furniture and chests are placed in the measures of their own house, and toWorld turns such a
 * point into a world position when a spot is needed. Gate, spots and patrol route are written into
 * the World directly. No site here carries a burn key.
 */
import {
  banner,
  barrel,
  bed,
  container,
  crate,
  crenellate,
  facing,
  house,
  part,
  signpost,
  table,
  toWorld,
  tower,
  wallLine,
  well,
} from './build.ts';
import { PLACES } from './map.ts';
import type { Site } from './records.ts';
import type { World } from './world.ts';

const { x: px, z: pz } = PLACES.palace!;
/**
 * Half the width and half the depth. The corners lie about 61 from the centre, just inside the
 * palace's radius of 64, so the walls stand on level ground.
 */
const [hw, hd] = [46, 40];
const wall = { t: 2, h: 7.5, mat: 'stone' };

function walls(W: World, o: Site): void {
  // The south side stops at x 4 and -4 to leave an opening of 8 for the gate.
  const lines = [
    [-hw, -hd, hw, -hd],
    [hw, -hd, hw, hd],
    [hw, hd, 4, hd],
    [-4, hd, -hw, hd],
    [-hw, hd, -hw, -hd],
  ] as const;
  for (const line of lines) {
    wallLine(W, o, line, wall);
    crenellate(W, o, line, wall);
  }
  const ground = W.height(px, pz);
  // Keyed by the same text that the wall piece below passes as its gate; the two must agree. The
  // position is the middle of the opening.
  W.gates.palace_gate = {
    id: 'palace_gate',
    name: 'Ворота дворца',
    x: px,
    z: pz + hd,
    closed: false,
    hp: 400,
    max: 400,
  };
  wallLine(W, o, [-4, hd, 4, hd], { t: 0.6, h: 5, mat: 'gate', gate: 'palace_gate' });
  // Closes the wall above the gate: 5 of gate and 2.5 of stone make 7.5, level with the rest of
  // the wall.
  wallLine(W, o, [-4, hd, 4, hd], { t: 2, h: 2.5, dy: 5, mat: 'stone' });
  for (const [x, z, w, h] of [
    [-hw, -hd, 7, 12],
    [hw, -hd, 7, 12],
    [hw, hd, 7, 12],
    [-hw, hd, 7, 12],
    [-7, hd, 5.4, 10.5],
    [7, hd, 5.4, 10.5],
  ] as const) {
    const at = { x: px + x, z: pz + z, y: ground };
    tower(W, at, { w, h, mat: 'stone' }, true);
    // Width tells the corner towers, 7 wide, from the pair beside the gate, 5.4 wide. The banner
    // of a corner starts at h + 5, just below the roof's tip at h + 5.4, so that no gap shows
    // between them.
    if (w > 6) {
      part(W, at, { s: 'cone', y: h + 0.4, w: w * 0.9, h: 5, d: w * 0.9, mat: 'roof_blue', solid: false });
      banner(W, { ...at, y: ground + h + 5 }, 0, 0, 'cloth_blue', 3.4);
    } else banner(W, at, 0, 3.2, 'cloth_blue', 7.4);
  }
}

export function buildPalace(W: World): void {
  const o: Site = { x: px, z: pz, rot: 0 };
  walls(W, o);
  const hall = { x: px, z: pz - 26 };
  house(W, hall, { w: 28, d: 14, h: 7.6, wall: 'stone', roof: 'roof_blue', top: 6.5 });
  for (const x of [-11.5, 11.5]) {
    // The hall's front lies at pz - 19, so these two stand with their middles 1 ahead of it.
    tower(W, { x: px + x, z: pz - 18 }, { w: 4.2, h: 12, mat: 'stone' }, true);
    part(W, { x: px + x, z: pz - 18 }, { s: 'cone', y: 12.3, w: 4.6, h: 5.6, d: 4.6, mat: 'roof_blue', solid: false });
  }
  part(W, hall, { z: 0, y: 0.15, w: 2, h: 0.03, d: 12, mat: 'cloth_red', solid: false });
  // A step 0.5 high; the back and the seat of the throne both start at 0.5 to rest on it.
  part(W, hall, { z: -5.4, w: 4, h: 0.5, d: 2.4, mat: 'stone' });
  part(W, hall, { z: -5.9, y: 0.5, w: 1.4, h: 2.6, d: 0.3, mat: 'gold', solid: false });
  part(W, hall, { z: -5.4, y: 0.5, w: 1.3, h: 0.5, d: 0.9, mat: 'cloth_red', solid: false });
  table(W, hall, 8, -2, 3);
  // The hall is not turned, so plain sums do: the table stands at pz - 28 and the clerk 1.4 behind
  // it.
  W.spots.clerk = { x: px + 8, z: pz - 29.4, yaw: Math.PI };
  container(W, hall, 'treasury', [-11, -4.6, 0.14], {
    name: 'Казна (опись утеряна)',
    items: [
      ['silverware', 4],
      ['seal', 1],
      ['gauntlets', 1],
    ],
    gold: 120,
    fac: 'emp',
  });
  container(W, hall, 'wardrobe', [11, 3, 0.14], {
    name: 'Гардероб короля',
    items: [
      ['leftboot', 3],
      ['cloth', 2],
    ],
    gold: 5,
    fac: 'emp',
  });

  const barracks: Site = { x: px - 31, z: pz - 4, rot: facing(-31, -4, 0, -4) };
  house(W, barracks, { w: 17, d: 8, wall: 'stone', roof: 'roof_blue' });
  for (const x of [-7, -5, -3, 3.4, 5.4]) bed(W, barracks, [x, -2.4], 'barracks');
  container(W, barracks, 'barracks_chest', [7.4, -2.4, 0.14], {
    name: 'Солдатский сундук',
    items: [
      ['bandage', 3],
      ['ale', 3],
      ['tabard', 1],
    ],
    gold: 12,
    fac: 'emp',
  });

  const armoury: Site = { x: px + 31, z: pz - 4, rot: facing(31, -4, 0, -4) };
  house(W, armoury, { w: 13, d: 8, wall: 'stone', roof: 'roof_blue' });
  // A wall piece only 1 high serves as the counter. The armourer stands 1.3 behind it, at z -1.9,
  // turned half a circle from the house.
  wallLine(W, armoury, [-2.6, -0.6, 2.6, -0.6], { t: 0.6, h: 1, mat: 'plank' });
  W.spots.armourer = { ...toWorld(armoury, 0, -1.9), yaw: armoury.rot! + Math.PI };
  container(W, armoury, 'armoury_chest', [5, -2.6, 0.14], {
    name: 'Оружейный ящик',
    items: [
      ['sword', 1],
      ['roundshield', 1],
      ['arrows', 20],
    ],
    fac: 'emp',
  });
  for (const x of [-5, -4.2, 4, 5])
    part(W, armoury, { x, z: -3.3, y: 0.14, w: 0.12, h: 2, d: 0.12, mat: 'iron', solid: false });

  const kitchen: Site = { x: px - 28, z: pz + 25, rot: facing(-28, 25, 0, 18) };
  house(W, kitchen, { w: 9, d: 7, roof: 'roof_thatch' });
  table(W, kitchen, -1.8, -1.6, 2);
  container(W, kitchen, 'kitchen_chest', [3, -2, 0.14], {
    name: 'Ларь с припасами',
    items: [
      ['pie', 3],
      ['cheese', 2],
      ['salt', 1],
    ],
    fac: 'emp',
  });

  well(W, { x: px + 17, z: pz + 18 });
  // Three practice figures in a row, each a post with a straw body and head that do not collide.
  for (const dx of [-16, -12, -8]) {
    part(W, { x: px + dx, z: pz + 14 }, { w: 0.2, h: 1.8, d: 0.2, mat: 'wood_dark' });
    part(W, { x: px + dx, z: pz + 14 }, { y: 0.9, w: 0.6, h: 0.8, d: 0.4, mat: 'hay', solid: false });
    part(W, { x: px + dx, z: pz + 14 }, { s: 'sphere', y: 1.7, w: 0.36, h: 0.4, d: 0.36, mat: 'hay', solid: false });
  }
  for (const [x, z] of [
    [30, 26],
    [32, 26.6],
    [31, 28],
  ] as const)
    crate(W, o, x, z, 1);
  barrel(W, o, 28, 28);
  signpost(W, { x: px + 12, z: pz + 48, rot: 0.1 }, 'Дворец. Вытирайте обе ноги!');
  // The gate is at pz + 40, so this lies 14 outside it and 6 beyond the signpost.
  W.spots.gate_out = { x: px, z: pz + 54 };
  W.spots.commander = { x: px + 7, z: pz + 8, yaw: 2.9 };
  W.spots.palace_yard = { x: px - 2, z: pz + 16 };
  W.routes.palace = [
    [px - 4, pz - 4],
    [px + 20, pz + 6],
    [px + 22, pz + 30],
    [px + 4, pz + 26],
  ];
}
