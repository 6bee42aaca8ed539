/*
 * Describes projectiles, remains, weapons and items as chains of builder calls, with x ahead and z
 * up. Apart from gibMeshes, which keeps its own list, the exported functions pass a key and a
 * recipe to meshOf, so a shape is built on the first request and shared afterwards. Weapon recipes
 * get their glowing colour from WEAPONS, and itemMesh uses the same recipes under keys of its own.
 * Order matters within a recipe, since shine affects only what follows it.
 */
import type { Vec } from '../rules/records.ts';
import { type ItemKey, itemOf, WEAPONS, WP } from '../rules/tables.ts';
import { MB, type Mesh, meshOf } from './mesh.ts';

const dark = 0x2c2e34;
const steel = 0x7c828c;
const brass = 0xb8903c;
const wood = 0x7a4e28;

// ── What flies ──

export const projectileMesh = (kind: string): Mesh =>
  meshOf(`proj_${kind}`, (mb) => {
    // The body ends at x 6, where the cone begins with the same radius of 1.6 and runs to a point
    // at 9. Two thin boxes crossed at the tail make the fins. A kind other than 'rocket' gets the
    // round shape below, under its own key.
    if (kind === 'rocket') {
      mb.cyl('x', -6, 6, 1.6, 1.6, 6, [0.5, 0.45, 0.4]).cyl('x', 6, 9, 1.6, 0, 6, [0.7, 0.2, 0.1]);
      return mb.box([-5, 0, 0], [3, 5, 0.4], [0.3, 0.3, 0.3]).box([-5, 0, 0], [3, 0.4, 5], [0.3, 0.3, 0.3]);
    }
    return mb.sphere([0, 0, 0], [3, 3, 3.6], 8, 5, [0.25, 0.32, 0.22]).box([0, 0, 3], [1.2, 1.2, 2], [0.6, 0.6, 0.6]);
  });

const bone: Vec = [0.8, 0.72, 0.6];
const flesh: Vec = [0.5, 0.06, 0.04];
let gibs: Mesh[] | undefined;
/** What remains, in five kinds. */
export function gibMeshes(): Mesh[] {
  // Built on the first call; later calls return the same array and meshes, so a caller must not
  // change them.
  gibs ??= [
    new MB().sphere([0, 0, 0], [4.5, 4, 5], 8, 5, bone).box([2.5, 0, -2], [3, 5, 3], bone),
    new MB().box([0, 0, 0], [7, 9, 6], flesh),
    new MB().cyl('z', -5, 5, 2, 1.6, 5, flesh),
    new MB().box([0, 0, 0], [4, 4, 4], [0.6, 0.1, 0.08]),
    new MB().cyl('z', -4, 4, 1.4, 1.4, 5, bone),
  ].map((mb) => mb.finish());
  return gibs;
}
export const brassMesh = (): Mesh => meshOf('brass', (mb) => mb.cyl('x', -1.6, 1.6, 0.5, 0.5, 5, [0.85, 0.65, 0.25]));

// ── Weapons: the grip lies at the middle, the muzzle ahead ──

const weapons: Readonly<Record<number, (mb: MB, glow: Vec) => MB>> = {
  // Recipes are looked up by weapon number and take the glowing colour as an argument. Here the
  // glowing hub reaches 0.8 to each side and the disc only 0.4, so the hub shows on both faces.
  [WP.GAUNTLET]: (mb, glow) =>
    mb
      .box([0, 0, 0], [10, 5, 5], steel)
      .box([-4, 0, -1], [4, 6, 6], 0x8a2c20)
      .cyl('y', -0.4, 0.4, 5, 5, 10, 0xc8ccd4, [8, 0, 0])
      .shine(0.8)
      .cyl('y', -0.8, 0.8, 1.6, 1.6, 8, glow, [8, 0, 0]),
  // The two thin barrels lie 0.8 to each side with a radius of 0.7, which leaves a gap of 0.2
  // between them. The dark ring from 19 to 20.4 encloses their ends.
  [WP.MACHINEGUN]: (mb, glow) =>
    mb
      .box([0, 0, 0], [11, 2.6, 3.4], 0x4a4e58)
      .box([-6.6, 0, -0.8], [5, 2, 4.4], wood, 0.8)
      .cyl('x', 5, 12, 1.7, 1.5, 8, 0x5c6270, [0, 0, 0.3])
      .cyl('x', 12, 20, 0.7, 0.7, 6, steel, [0, 0.8, 0.3])
      .cyl('x', 12, 20, 0.7, 0.7, 6, steel, [0, -0.8, 0.3])
      .cyl('x', 19, 20.4, 1.7, 1.7, 8, dark, [0, 0, 0.3])
      .box([-1.6, 0, -3.4], [2.2, 1.8, 4.4], wood)
      .box([2.6, 0, -4], [2.8, 1.8, 5.4], steel, 1.15)
      .box([7, 0, 2.3], [1, 0.7, 1.6], dark)
      .shine(0.7)
      .box([0, 0, 1.9], [6, 0.7, 0.4], glow),
  [WP.SHOTGUN]: (mb, glow) =>
    mb
      .cyl('x', 0, 20, 1.3, 1.3, 7, steel, [0, 1.2, 1])
      .cyl('x', 0, 20, 1.3, 1.3, 7, steel, [0, -1.2, 1])
      .box([9, 0, -1], [7, 3.4, 2.4], wood)
      .box([-3, 0, -1], [8, 2.6, 4], wood)
      .shine(0.6)
      .box([0, 0, 2.6], [3, 1, 0.6], glow),
  // The glowing band has a radius of 2.95, while the barrel has narrowed to about 2.7 there; a
  // smaller band would vanish inside it.
  [WP.GRENADE]: (mb, glow) =>
    mb
      .cyl('x', 4, 15, 2.8, 2.4, 8, 0x4e5a3c)
      .cyl('x', 15, 16, 3, 3, 8, dark)
      .cyl('x', -1, 5, 3.6, 3.6, 8, dark, [0, 0, -1])
      .box([-5, 0, -2], [6, 2.4, 4], wood)
      .shine(0.7)
      .cyl('x', 6, 7, 2.95, 2.95, 8, glow),
  // The tube widens at both ends. The glowing strips span 2.5 to 2.9 sideways, so they are sunk
  // into the tube of radius 2.6 and still stand out.
  [WP.ROCKET]: (mb, glow) =>
    mb
      .cyl('x', -9, 17, 2.6, 2.6, 8, 0x6a3c34)
      .cyl('x', 17, 20, 2.6, 3.8, 8, dark)
      .cyl('x', -12, -9, 3.6, 2.6, 8, dark)
      .box([1, 0, -4], [2.6, 2, 5], dark)
      .box([6, 0, 3.2], [4, 1.4, 2], steel)
      .shine(0.8)
      .box([2, 2.7, 0], [6, 0.4, 1], glow)
      .box([2, -2.7, 0], [6, 0.4, 1], glow),
  [WP.LIGHTNING]: (mb, glow) => {
    mb.box([-1, 0, 0], [9, 4, 5], 0x4a5068).box([-2, 0, -4], [2.4, 2, 4], dark);
    // Three rods stand a third of a turn apart, 2.4 from the axis. With a radius of 0.6 they leave
    // 1.8 free inside, enough for the glowing ball of radius 1.5.
    for (const turn of [0, 1, 2]) {
      const angle = (turn / 3) * Math.PI * 2 + 0.5;
      mb.cyl('x', 3, 17, 0.6, 0.5, 5, brass, [0, Math.cos(angle) * 2.4, Math.sin(angle) * 2.4]);
    }
    return mb.shine(1).sphere([11, 0, 0], [1.5, 1.5, 1.5], 6, 4, glow).cyl('x', 3, 10, 0.5, 0.5, 5, glow);
  },
  // The rails' inner faces lie 0.95 from the middle and the glowing bar reaches 0.35, so it stays
  // visible between them. It runs from -4 to 20, one unit short of the rails at each end.
  [WP.RAILGUN]: (mb, glow) =>
    mb
      .box([8, 1.4, 0.6], [26, 0.9, 2], steel)
      .box([8, -1.4, 0.6], [26, 0.9, 2], steel)
      .box([-4, 0, 0], [10, 4, 4.6], 0x3c5a48)
      .box([-5, 0, -4], [2.6, 2, 4], dark)
      .cyl('x', -3, 4, 1, 1, 6, dark, [0, 0, 3.6])
      .shine(0.9)
      .box([8, 0, 0.6], [24, 0.7, 0.8], glow),
  [WP.PLASMA]: (mb, glow) =>
    mb
      .box([0, 0, 0], [12, 4.4, 5], 0x54466a)
      .cyl('x', 6, 15, 1.9, 1.3, 7, dark)
      .box([-2, 0, -4], [2.4, 2, 4], dark)
      .shine(1)
      .cyl('y', -2.6, 2.6, 1.9, 1.9, 8, glow, [1, 0, 1.2])
      .cyl('x', 15, 15.6, 1.4, 1.4, 7, glow),
  // The glowing disc ends at 18.7, just ahead of the muzzle ring at 18.5; ending behind that would
  // hide it under the ring's lid.
  [WP.BFG]: (mb, glow) =>
    mb
      .box([0, 0, 0], [14, 7, 7], 0x46503c)
      .cyl('x', 7, 17, 4, 3.4, 8, steel)
      .cyl('x', 17, 18.5, 4.4, 4.4, 8, dark)
      .box([-4, 0, -5.4], [3, 2.4, 5], dark)
      .shine(1)
      .sphere([2, 0, 3.8], [3, 2.4, 1.6], 8, 4, glow)
      .cyl('x', 18, 18.7, 3, 3, 8, glow),
};

/**
 * A number without a recipe falls back to the machine gun's shape, but it still needs an entry in
 * WEAPONS for its colour. The colour is spread into a new array.
 */
export const weaponMesh = (wp: number): Mesh =>
  meshOf(`weapon ${wp}`, (mb) => (weapons[wp] ?? weapons[WP.MACHINEGUN]!)(mb, [...WEAPONS[wp]!.col]));

// ── What lies about ──

function cross(mb: MB, size: number, colour: Vec | number): MB {
  // The bars are 0.5 thick, so an extra 0.3 leaves their backs 0.05 clear of the cube and no two
  // faces share a plane.
  const far = size / 2 + 0.3;
  mb.shine(0.5);
  for (const side of [-1, 1]) {
    mb.box([0, far * side, 0], [size * 0.62, 0.5, size * 0.2], colour).box(
      [0, far * side, 0],
      [size * 0.2, 0.5, size * 0.62],
      colour,
    );
    mb.box([far * side, 0, 0], [0.5, size * 0.62, size * 0.2], colour).box(
      [far * side, 0, 0],
      [0.5, size * 0.2, size * 0.62],
      colour,
    );
  }
  // Glow is switched off again, so a part added after the cross would not shine by accident.
  return mb.shine(0);
}

/**
 * The body narrows to 0.86 of its size at the top, two smaller boxes form the shoulders, and the
 * light plate shines on the +x side.
 */
const vest = (mb: MB, colour: number, light: number) =>
  mb
    .box([0, 0, 0], [8, 17, 15], colour, 0.86)
    .box([0, 9, 8], [8, 6, 5], colour, 0.7)
    .box([0, -9, 8], [8, 6, 5], colour, 0.7)
    .shine(0.5)
    .box([4.2, 0, 2], [0.6, 8, 3], light);

/**
 * A bright ball of radius 7 in a flat disc of radius 11. The disc has half the colour: [1, 0.8,
 * 0.25] becomes [0.5, 0.4, 0.125].
 */
const powerup = (mb: MB, colour: Vec) =>
  mb
    .shine(0.9)
    .sphere([0, 0, 0], [7, 7, 7], 10, 6, colour)
    .shine(0.2)
    .cyl('z', -1, 1, 11, 11, 14, [colour[0] * 0.5, colour[1] * 0.5, colour[2] * 0.5]);

/**
 * Items with a shape of their own. A key left out here is drawn by itemMesh as a weapon or as an
 * ammunition box.
 */
const things: Partial<Record<ItemKey, (mb: MB) => MB>> = {
  shard: (mb) => mb.box([0, 0, -2], [3, 7, 9], 0x4a9a5a, 0.3),
  jacket: (mb) => vest(mb, 0xc8a020, 0xfff0a0),
  plate: (mb) => vest(mb, 0xb82418, 0xffa080),
  bandage: (mb) => mb.box([0, 0, -4], [9, 3.4, 2], 0xe0b088).shine(0.3).box([0, 0, -2.8], [3.6, 3.5, 0.6], 0xfff0e0),
  health: (mb) => cross(mb.box([0, 0, 0], [13, 13, 13], 0xe8e8e0), 13, 0xe03020),
  bighealth: (mb) => cross(mb.box([0, 0, 0], [16, 16, 16], 0xf0d060), 16, 0xe03020),
  /** A jar with three kinds of fruit. */
  compote: (mb) =>
    mb
      .shine(0.35)
      .cyl('z', -10, 5, 7, 7, 12, 0xb02848)
      .shine(0)
      .cyl('z', 5, 8, 7, 5, 12, 0xd8e4e8)
      .cyl('z', 8, 10.4, 5.6, 5.6, 12, 0xe8c040)
      .shine(0.3)
      .sphere([5, 3, -4], [2.2, 2.2, 2.2], 6, 4, 0xffa030)
      .sphere([-4, 5, 0], [2.2, 2.2, 2.2], 6, 4, 0x70102c)
      .sphere([2, -6, -2], [2.1, 2.1, 2.1], 6, 4, 0xe8d060),
  quad: (mb) => powerup(mb, [0.25, 0.4, 1]),
  battlesuit: (mb) => powerup(mb, [1, 0.8, 0.25]),
  regen: (mb) => powerup(mb, [1, 0.3, 0.3]),
  medkit: (mb) => cross(mb.box([0, 0, 0], [8, 14, 10], 0x3c6a40).box([0, 0, 6], [2, 6, 2], dark), 10, 0xf0f0f0),
  teleporter: (mb) =>
    mb.cyl('z', -7, -3, 7, 5, 8, steel).shine(0.9).sphere([0, 0, 1], [4.5, 4.5, 4.5], 8, 5, [0.6, 0.5, 1]),
};

export const itemMesh = (key: ItemKey): Mesh =>
  meshOf(`item ${key}`, (mb) => {
    const { type, wp = 0 } = itemOf(key);
    // Own shapes come first, so an item without a weapon number must be listed in things;
    // otherwise the default 0 is used to look up a weapon's colour.
    if (things[key]) return things[key](mb);
    if (type === 'weapon') return weapons[wp]!(mb, [...WEAPONS[wp]!.col]);
    // Ammunition: a box in the colour of its weapon.
    const col: Vec = [...WEAPONS[wp]!.col];
    // The lid is one unit longer and wider than the box. The coloured strips begin at the box's
    // sides, 5 from the middle, and stand out by 0.4.
    mb.box([0, 0, -3], [14, 10, 10], 0x4a4c44).box([0, 0, 3], [15, 11, 2], dark).shine(0.7);
    return mb.box([0, 5.2, -3], [10, 0.4, 4], col).box([0, -5.2, -3], [10, 0.4, 4], col);
  });
