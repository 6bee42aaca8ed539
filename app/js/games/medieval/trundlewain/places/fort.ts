/*
 * Builds the walled fort around PLACES.fort: stake walls with a gate in the west side, towers, a
 * hall, three houses that can burn, a stall and the table with the orders. Each building is a Site
 * with its own centre and turn, and what stands inside is given in that building's measures. The
 * helpers of build.ts place the blocks, while gates, burn records, usable things, spots and the
 * patrol route are written straight into the World. Texts such as fort_gate and evil_1 join the
 * blocks to those records.
 */
import {
  banner,
  barrel,
  bed,
  container,
  crate,
  crenellate,
  facing,
  fire,
  house,
  part,
  signpost,
  stall,
  table,
  toWorld,
  tower,
  wallLine,
} from './build.ts';
import { PLACES } from './map.ts';
import type { Site } from './records.ts';
import type { World } from './world.ts';

const { x: fx, z: fz } = PLACES.fort!;
/**
 * Half the width and half the depth. The corners lie about 50.3 from the centre, inside the fort's
 * radius of 52, where the ground is level.
 */
const [hw, hd] = [38, 33];
const wall = { t: 1, h: 5.6, mat: 'stakes' };

/** Where the orders lie, under an awning. */
function warTable(W: World): void {
  const tableAt: Site = { x: fx + 3, z: fz - 5, rot: 0.4 };
  // The awning is held at 3, the height of these posts. Neither collides, so people can walk up to
  // the table from every side.
  for (const x of [-3.4, 3.4])
    for (const z of [-2.6, 2.6]) part(W, tableAt, { x, z, w: 0.18, h: 3, d: 0.18, mat: 'wood_dark', solid: false });
  part(W, tableAt, { s: 'prism', y: 3, w: 7.6, h: 1.6, d: 6, mat: 'cloth_purple', solid: false });
  part(W, tableAt, { w: 2.8, h: 0.9, d: 1.8, mat: 'wood_dark' });
  part(W, tableAt, { y: 0.9, w: 2.4, h: 0.04, d: 1.5, mat: 'map', solid: false });
  W.uses.push({ kind: 'wartable', x: tableAt.x, z: tableAt.z });
  // The table reaches 0.9 from its middle, so this spot lies 0.7 clear of its edge.
  W.spots.wartable = toWorld(tableAt, 0, 1.6);
  W.spots.herald = { ...toWorld(tableAt, 2.6, 1.6), yaw: 3.6 };
}

export function buildFort(W: World): void {
  const o: Site = { x: fx, z: fz, rot: 0 };
  // The west side comes in two pieces that stop at z 4 and -4; the gate fills the 8 between them.
  for (const line of [
    [-hw, -hd, hw, -hd],
    [hw, -hd, hw, hd],
    [hw, hd, -hw, hd],
    [-hw, hd, -hw, 4],
    [-hw, -4, -hw, -hd],
  ] as const) {
    wallLine(W, o, line, wall);
    crenellate(W, o, line, wall);
  }
  // The id must equal the gate text of the wall piece below, since that is what links the piece to
  // its state and strength.
  W.gates.fort_gate = { id: 'fort_gate', name: 'Ворота форта', x: fx - hw, z: fz, closed: false, hp: 340, max: 340 };
  wallLine(W, o, [-hw, -4, -hw, 4], { t: 0.6, h: 4.6, mat: 'gate', gate: 'fort_gate' });
  // The piece above the gate starts at 4.6, exactly where the gate ends, and tops out at 7.3. It
  // carries no gate id, so it does not belong to the gate.
  wallLine(W, o, [-hw, -4, -hw, 4], { t: 1.4, h: 2.7, dy: 4.6, mat: 'stakes' });
  for (const [x, z] of [
    [-hw, -6],
    [-hw, 6],
    [hw, hd],
    [hw, -hd],
    [-hw, hd],
    [-hw, -hd],
  ] as const) {
    // All six take the ground height of the fort's centre, which keeps their tops on one level.
    // The pair at z -6 and 6 is 4.4 wide and so covers the wall ends at -4 and 4.
    const at = { x: fx + x, z: fz + z, y: W.height(fx, fz) };
    tower(W, at, { w: 4.4, h: 8.4, mat: 'stakes' }, false);
    part(W, at, { s: 'cone', y: 8.4, w: 5.4, h: 4, d: 5.4, mat: 'roof_black', solid: false });
    banner(W, at, 0, 2.9, 'cloth_purple', 6.6);
  }
  const hall: Site = { x: fx + 24, z: fz, rot: facing(24, 0, 0, 0) };
  house(W, hall, { w: 18, d: 11, h: 4.6, wall: 'stone_dark', roof: 'roof_black', top: 6 });
  part(W, hall, { z: -4, w: 1.8, h: 0.6, d: 1.4, mat: 'stone_dark' });
  part(W, hall, { z: -4.5, y: 0.6, w: 1.8, h: 3, d: 0.3, mat: 'cloth_purple', solid: false });
  table(W, hall, 5, -1.6, 3);
  container(W, hall, 'evil_chest', [-7, -3.6, 0.14], {
    name: 'Сундук «Не трогать! Злой!»',
    items: [
      ['sabre', 1],
      ['soap', 2],
      ['spice', 3],
    ],
    gold: 90,
    fac: 'evil',
  });
  container(W, hall, 'evil_diary', [7, 3, 0.14], {
    name: 'Ящик с черновиками',
    items: [
      ['diary', 1],
      ['candles', 4],
    ],
    fac: 'evil',
  });
  W.spots.villain = { x: fx + 12, z: fz + 6, yaw: -1.9 };

  const barracks: Site = { x: fx - 6, z: fz - 22, rot: 0, burn: 'evil_1' };
  const stores: Site = { x: fx + 18, z: fz + 23, rot: Math.PI, burn: 'evil_2' };
  const hay: Site = { x: fx - 28, z: fz + 24, rot: Math.PI, burn: 'evil_3' };
  // Only these three sites carry a burn key, which the non-null mark relies on. A fourth burning
  // house needs its key set and its site added here.
  for (const { x, z, burn } of [barracks, stores, hay]) W.burn[burn!] = { x, z, state: 'ok', fire: 0, by: null, t: 0 };
  house(W, stores, { w: 9, d: 6.6, wall: 'log', roof: 'roof_black', hasChimney: false });
  // The site is turned by half a circle, so both signs flip: the barrel at (-3.4, -2.2) stands at
  // (+3.4, +2.2) from the middle of the house, on the side of the outer wall.
  for (const x of [-3.4, -2.4, 3.2]) barrel(W, stores, x, -2.2);
  container(W, stores, 'stores_chest', [0.4, -2.4, 0.14], {
    name: 'Сундук снабжения зла',
    items: [
      ['potion', 1],
      ['ale', 3],
      ['arrows', 15],
    ],
    fac: 'evil',
  });
  house(W, hay, { w: 8, d: 6, wall: 'log', roof: 'roof_thatch', hasChimney: false });
  for (const x of [-2.6, 2.6]) part(W, hay, { x, z: -1.6, y: 0.14, w: 1.6, h: 1.1, d: 1.4, mat: 'hay' });
  house(W, barracks, { w: 18, d: 8, wall: 'log', roof: 'roof_black' });
  for (const x of [-7.4, -5.6, -3.8, 3.8, 5.6]) bed(W, barracks, [x, -2.4], 'fort');
  container(W, barracks, 'fort_chest', [7.6, -2.4, 0.14], {
    name: 'Общий сундук (был)',
    items: [
      ['ale', 4],
      ['club', 1],
      ['blackcoat', 1],
    ],
    gold: 7,
    fac: 'evil',
  });

  warTable(W);
  const shop: Site = { x: fx - 12, z: fz + 21, rot: Math.PI };
  stall(W, shop, 'cloth_purple');
  W.spots.sutler = { ...toWorld(shop, 0, -0.3), yaw: shop.rot! + Math.PI };
  for (const at of [2.3, 3.2]) barrel(W, shop, at, -0.6);
  crate(W, shop, -2.5, -0.5, 0.9);
  fire(W, { x: fx - 18, z: fz + 5 });
  // Two figures of post, crossbar, head and hat. The last three are marked as not solid, so the
  // thin post is what remains to bump into.
  for (const [dx, dz] of [
    [-26, -14],
    [-26, 15],
  ] as const) {
    part(W, { x: fx + dx, z: fz + dz }, { w: 0.24, h: 2.4, d: 0.24, mat: 'wood_dark' });
    part(W, { x: fx + dx, z: fz + dz }, { y: 1.5, w: 1.7, h: 0.14, d: 0.14, mat: 'wood_dark', solid: false });
    part(W, { x: fx + dx, z: fz + dz }, { s: 'sphere', y: 2.2, w: 0.6, h: 0.6, d: 0.6, mat: 'hay', solid: false });
    part(W, { x: fx + dx, z: fz + dz }, { s: 'cone', y: 2.7, w: 0.9, h: 0.6, d: 0.9, mat: 'roof_black', solid: false });
  }
  signpost(W, { x: fx - hw - 12, z: fz + 8, rot: 1.7 }, 'Форт Злого. Злой дома!');
  W.spots.fort_yard = { x: fx - 14, z: fz - 4 };
  W.spots.fort_muster = { x: fx - 26, z: fz + 6 };
  // This lies 14 outside the gate, while fort_muster lies 12 inside it.
  W.spots.fort_out = { x: fx - hw - 14, z: fz - 1 };
  W.routes.fort = [
    [fx - 24, fz - 10],
    [fx - 24, fz + 12],
    [fx + 6, fz + 22],
    [fx - 2, fz + 8],
  ];
}
