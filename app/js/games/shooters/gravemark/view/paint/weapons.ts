/*
 * Builds the pictures of the weapon in the player's hands and passes each to a callback under its
 * name. The guns and the saw are lists of boxes, cylinders and rounded shapes, arms included,
 * which model turns into a picture; the fist is painted straight onto a canvas. Numbers such as
 * recoil, dip or open give the separate frames of one weapon. A flash needs the size and origin of
 * the weapon picture it belongs to, so the resting frame is painted first and kept in a variable.
 */
import { blob, edge, limb } from './marks.ts';
import { box, cyl, ell, grooves, HEAVY_CAMY, model, type Part, trimmed } from './model.ts';
import { rng } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';

type Put = (name: string, pic: Pic) => void;

/** Parts a little higher, further to the right or further away. */
const moved = (parts: readonly Part[], dx: number, dy: number, dz = 0): Part[] =>
  parts.map((part) => {
    // A cylinder stores both ends, z0 and z1, where the other kinds have one z; moving one end
    // alone would stretch it. The parts are copied, so the list handed in is not changed.
    if (part.kind === 'cyl') return { ...part, x: part.x + dx, y: part.y + dy, z0: part.z0 + dz, z1: part.z1 + dz };
    return { ...part, x: part.x + dx, y: part.y + dy, z: part.z + dz };
  });

/**
 * Creases: depth is cut into half units and every third one is 1.5 darker, so z 0.2 is in a crease
 * and z 0.6 is not.
 */
const sleeve = (_x: number, _y: number, z: number) => (Math.floor(z * 2) % 3 === 0 ? -1.5 : 0);

/** Canvas gloves, issued once a quarter. */
const seam = (x: number, y: number, z: number) => (Math.floor((x + y + z) * 5) % 2 ? -0.7 : 0);

/** A fist around a grip, and the arm behind it. */
function grasp(x: number, y: number, z: number, size = 1): Part[] {
  // Four fingers 0.62 apart going down, from 0.95 above the centre of the grip to 0.91 below it at
  // size 1. Their lean towards the viewer, 0.1 for each, does not grow with size.
  const fingers = Array.from({ length: 4 }, (_, at) =>
    ell(
      x - 1.05 * size,
      y + (0.95 - at * 0.62) * size,
      z - 0.1 * at,
      0.62 * size,
      0.4 * size,
      0.8 * size,
      R.TAN,
      7,
      seam,
    ),
  );
  return [
    ell(x + 0.3 * size, y, z - 0.6, 1.35 * size, 1.6 * size, 1.3 * size, R.TAN, 6, seam),
    ell(x + 0.95 * size, y + 1.1 * size, z + 0.2, 0.5 * size, 0.5 * size, 1.2 * size, R.TAN, 7, seam),
    ...fingers,
    ell(x + 1.2 * size, y - 2.4 * size, z - 2.6, 1.7 * size, 2.2 * size, 2 * size, R.OLIVE, 6, sleeve),
  ];
}

/** The other hand, under the barrel, with its arm from the lower left. */
function foreHand(x: number, y: number, z: number, size = 1): Part[] {
  const knuckles = Array.from({ length: 4 }, (_, at) =>
    ell(
      x + 1 * size,
      y + 0.35 * size,
      z - 1.5 * size + at * 0.95 * size,
      0.5 * size,
      0.85 * size,
      0.52 * size,
      R.TAN,
      7,
      seam,
    ),
  );
  return [
    ell(x - 0.3 * size, y - 0.6 * size, z, 1.5 * size, 1.1 * size, 2.1 * size, R.TAN, 6, seam),
    ...knuckles,
    ell(x - 2 * size, y - 2.1 * size, z - 2.6 * size, 1.7 * size, 1.5 * size, 2.8 * size, R.OLIVE, 6, sleeve),
    ell(x - 3.8 * size, y - 3.6 * size, z - 5.4 * size, 1.9 * size, 1.8 * size, 3 * size, R.OLIVE, 6, sleeve),
  ];
}

function pistol(raise: number, recoil: number): Pic {
  const y = -2.4 + raise;
  // Recoil enters through z alone, and with it go the slide, its sights and the serration, while
  // the frame at 14.8, the grip and the hand stay. raise lifts them all together.
  const z = 15 - recoil;
  const serrated = (_x: number, _y: number, at: number) => (at < z - 2.6 && Math.floor(at * 3.4) % 2 ? -2.4 : 0);
  const parts = [
    box(0, y, z, 2, 1.4, 10, R.STEEL, 6, serrated),
    box(0, y + 0.72, z + 0.6, 1.1, 0.16, 8.4, R.GRAY, 4),
    box(0.5, y + 0.66, z + 0.4, 0.7, 0.24, 2.2, R.GRAY, 2),
    box(0, y - 0.9, 14.8, 1.6, 0.7, 9, R.GRAY, 5),
    box(0, -4 + raise, 12.6, 1.6, 3, 2.4, R.BROWN, 6, grooves(0.5, 1.5)),
    box(0, y + 0.95, z + 4.5, 0.28, 0.5, 0.5, R.YELLOW, 11),
    box(-0.6, y + 0.95, z - 4.3, 0.4, 0.5, 0.6, R.GRAY, 3),
    box(0.6, y + 0.95, z - 4.3, 0.4, 0.5, 0.6, R.GRAY, 3),
    box(0, y + 0.5, z - 5.1, 0.34, 0.9, 0.3, R.GRAY, 4),
    ...grasp(0.2, -4.2 + raise, 12, 0.9),
  ];
  return model(moved(parts, 1.1, 0, 2.4));
}

function shotgun(pump: number, dip: number): Pic {
  // The fore-end and the hand on it both subtract back, so they slide together: a full pump brings
  // the wood from 20 to 29 down to 16 to 25.
  const back = pump * 4;
  const parts = [
    box(0, -3.1, 13.4, 1.7, 1.7, 6, R.GRAY, 5, (_x, y) => (y > -2.4 ? 2 : 0)),
    box(0.5, -2.3, 14, 0.6, 0.3, 2.4, R.GRAY, 2),
    cyl(0, -2.55, 0.64, 13, 45, R.STEEL, 7),
    cyl(0, -3.7, 0.52, 13, 41, R.STEEL, 5),
    cyl(0, -3.6, 1.18, 20 - back, 29 - back, R.BROWN, 7, grooves(1.3)),
    box(0, -3.5, 9.4, 1.3, 1.5, 3.4, R.BROWN, 6, grooves(0.9, 1)),
    box(0, -1.75, 43.6, 0.3, 0.5, 0.7, R.YELLOW, 10),
    ...foreHand(-0.4, -4.5, 24 - back, 1.15),
    ...grasp(0.7, -4.6, 9.6, 0.95),
  ];
  return model(moved(parts, 1.3, 0.5 - dip, 1.6), HEAVY_CAMY * 0.7);
}

/** Two barrels side by side; opened, one sees down both. */
function twin(open: number, shells: number, dip: number): Pic {
  // A fully open gun drops its barrels by 0.9, the block behind them by half of that and the hand
  // on the grip not at all, which looks like a hinge. shells is only tested for being non-zero: 1
  // would also show two.
  const drop = open * 0.9;
  const parts = [
    cyl(-0.72, -2.9 - drop, 0.74, 12, 38, R.STEEL, open ? 6 : 8, undefined, open > 0),
    cyl(0.72, -2.9 - drop, 0.74, 12, 38, R.STEEL, open ? 6 : 8, undefined, open > 0),
    box(0, -2.3 - drop, 25, 0.4, 0.3, 26, R.GRAY, 6),
    box(0, -3.7 - drop * 0.5, 11.2, 3, 2.1, 4, R.RUST, 6),
    box(0, -4.2 - drop, 22, 2.5, 1.2, 10, R.BROWN, 7, grooves(2.2, 1.5)),
    ...(shells
      ? [cyl(-0.72, -2.2 - drop, 0.6, 9.4, 11.6, R.RED, 9), cyl(0.72, -2.2 - drop, 0.6, 9.4, 11.6, R.RED, 9)]
      : []),
    ...grasp(1.3, -5, 9.6, 1),
    ...(open ? foreHand(-2.4, -3.8, 10.5, 1) : foreHand(-0.8, -5.1, 22, 1.2)),
  ];
  return model(moved(parts, 0.8, 0.6 - dip, 2), HEAVY_CAMY * 0.7);
}

function chaingun(phase: number): Pic {
  const barrels = Array.from({ length: 6 }, (_, at) => {
    // Six barrels stand 60 degrees apart and one phase turns them by 30, so phase 2 would look the
    // same as phase 0 and two pictures are enough to spin.
    const angle = ((at * 60 + phase * 30) * Math.PI) / 180;
    return cyl(0.72 * Math.cos(angle), -3.4 + 0.72 * Math.sin(angle), 0.3, 16, 38, R.STEEL, 8);
  });
  const ring = (z: number) => cyl(0, -3.4, 1.18, z, z + 1, R.GRAY, 5);
  const belt = Array.from({ length: 6 }, (_, at) =>
    box(1.9 + at * 0.42, -4.1 - at * at * 0.05, 13, 0.3, 0.5, 2.6, at % 2 ? R.YELLOW : R.ORANGE, 9),
  );
  return model(
    [
      box(0, -4.3, 12.6, 3.2, 2.4, 5, R.GRAY, 5),
      box(0, -3, 12.8, 2.2, 0.5, 4.4, R.STEEL, 7, grooves(0.9, 2)),
      box(-1.2, -2.5, 13, 0.3, 1.1, 0.4, R.GRAY, 4),
      box(1.2, -2.5, 13, 0.3, 1.1, 0.4, R.GRAY, 4),
      box(0, -1.95, 13, 2.7, 0.35, 0.5, R.BROWN, 7),
      ...belt,
      ring(16),
      ring(25),
      ring(34),
      ...barrels,
      ...grasp(2.3, -4.9, 9.8, 0.95),
      ...foreHand(-2.5, -4.6, 12.5, 0.95),
    ],
    HEAVY_CAMY,
  );
}

function launcher(recoil: number): Pic {
  const parts = [
    cyl(0, -4.2, 1.6, 12, 36, R.OLIVE, 7, (_x, _y, z) => ((z > 17 && z < 18) || (z > 27 && z < 28) ? -4 : 0)),
    cyl(0, -4.2, 2, 34.4, 37, R.OLIVE, 9),
    box(0, -2.3, 20, 0.7, 0.9, 3, R.GRAY, 5),
    cyl(0, -4.2, 1.25, 11.8, 12.4, R.GRAY, 4),
    box(0, -4.2, 11.7, 1.8, 0.3, 0.2, R.STEEL, 9),
    box(0, -4.4, 13, 3.8, 1, 2, R.GRAY, 4),
    ...grasp(2.1, -5.2, 11.6, 1.05),
    ...foreHand(-2, -5.6, 19, 1.15),
  ];
  return model(moved(parts, 0, recoil * 0.5, -recoil), HEAVY_CAMY);
}

function coil(isHot: boolean): Pic {
  const glow = isHot ? 15 : 11;
  const rings = [17, 20.5, 24, 27.5].map((z) => cyl(0, -3.6, 1.55, z, z + 1.3, R.CYAN, glow));
  return model(
    [
      box(0, -4.4, 13, 3, 2.2, 6, R.STEEL, 6),
      box(0, -3.2, 13.4, 2, 0.4, 5, R.GRAY, 5, grooves(1, 2)),
      box(0, -2.95, 13.4, 0.5, 0.3, 4.6, R.CYAN, glow),
      cyl(-1.7, -3.7, 0.45, 11, 19, R.RED, 7, grooves(1.6, 2)),
      cyl(1.7, -3.7, 0.45, 11, 19, R.RED, 7, grooves(1.6, 2)),
      ell(0.9, -3, 11.4, 0.55, 0.55, 0.4, R.TAN, 12),
      cyl(0, -3.6, 0.95, 15, 33, R.STEEL, 8),
      ...rings,
      ...grasp(2.1, -5, 10, 0.95),
      ...foreHand(-1.6, -5.3, 17, 1.05),
    ],
    HEAVY_CAMY,
  );
}

function bigGun(charge: number): Pic {
  // Charges of 0, 0.5, 1 and 2 give 7, 9, 11 and 15; the cap keeps anything above 2 at 15.
  const glow = Math.min(15, 7 + 4 * charge);
  const ribs = [12, 14.4, 16.8].map((z) => box(0, -3.1, z, 5.2, 0.5, 0.8, R.GRAY, 4));
  return model(
    [
      box(0, -4.9, 14, 5.4, 3, 8, R.STEEL, 6),
      ...ribs,
      box(0, -4.9, 24, 4.4, 3, 5, R.GRAY, 5),
      cyl(0, -4.5, 1.7, 26, 33, R.STEEL, 7),
      cyl(0, -3.6, 2.3, 18.4, 19, R.YELLOW, 7),
      cyl(0, -3.6, 2.3, 21, 21.6, R.YELLOW, 7),
      ell(0, -3.2, 20, 1.9, 1.9, 2.1, R.GREEN, glow),
      box(-2.5, -3.4, 14, 0.45, 0.6, 7.4, R.GREEN, glow),
      box(2.5, -3.4, 14, 0.45, 0.6, 7.4, R.GREEN, glow),
      ...grasp(3.2, -5, 10, 1.05),
      ...foreHand(-3.2, -5, 14, 1.05),
    ],
    HEAVY_CAMY,
  );
}

function saw(jolt: number): Pic {
  // The teeth alternate along z, and each jolt moves the pattern by a quarter of its period, so
  // jolts 0 to 3 run on smoothly into 0 again. The height test leaves the middle of the blade, 0.7
  // either way from -3.4, without teeth.
  const teeth = (_x: number, y: number, z: number) =>
    Math.floor(z * 1.6 + jolt * 0.5) % 2 && Math.abs(y + 3.4) > 0.7 ? -4 : 0;
  const parts = [
    box(0, -4.4, 12, 4, 3.2, 6, R.ORANGE, 8, grooves(3, 1)),
    box(0, -2.5, 12, 1.1, 0.7, 5, R.GRAY, 5),
    box(-0.4, -3.4, 24, 0.7, 2.2, 20, R.STEEL, 9, teeth),
    cyl(1.5, -3.2, 0.7, 9, 10.4, R.GRAY, 4),
    ...grasp(1.8, -4.9, 9.4, 1.05),
    ...foreHand(-1.8, -2.8, 12, 0.95),
  ];
  return model(moved(parts, (jolt % 2) * 0.12, -(jolt % 3) * 0.1), HEAVY_CAMY);
}

/** A bare fist: waiting, drawn back, in somebody's face. It is too close for a model, and painted by hand. */
function fist(ahead: number, across: number): Pic {
  const pic = new Pic(190, 130).origin(95, 124);
  const size = 1 + ahead * 0.25;
  const x = 126 - across * 36;
  const y = 74 - ahead * 20;
  // Every part is placed and scaled around the middle of the hand, so it grows as one piece: with
  // ahead and across at 1, size is 1.25 and the middle moves from (126, 74) to (90, 54).
  const at = (dx: number, dy: number) => [x + dx * size, y + dy * size] as const;
  const bone = (
    from: readonly [number, number],
    to: readonly [number, number],
    r0: number,
    r1: number,
    ramp: number,
    shade: number,
  ) => limb(pic, ...from, ...to, r0 * size, r1 * size, ramp, shade, 6);
  // Painted from back to front: sleeve, cuff, wrist, back of the hand, fingers, and the thumb last
  // across them.
  bone(at(30, 70), at(20, 34), 17, 14, R.OLIVE, 6);
  bone(at(19, 38), at(16, 34), 15, 15, R.OLIVE, 8);
  bone(at(17, 32), at(5, 8), 9.5, 10, R.SKIN, 7);
  blob(pic, ...at(0, 0), 17 * size, 14 * size, R.SKIN, 7);
  for (let finger = 0; finger < 4; finger++) {
    const left = -13 + finger * 7.6;
    const top = -9 + Math.abs(finger - 1.3) * 1.5;
    bone(at(left, top), at(left - 1.5, top + 13), 4.5, 4, R.SKIN, 9);
    pic.rect(
      Math.round(x + (left - 2) * size),
      Math.round(y + (top + 5) * size),
      Math.round(4 * size),
      1,
      C(R.SKIN, 4),
    );
  }
  bone(at(-14, 9), at(3, 10), 4.4, 3.8, R.SKIN, 9);
  return trimmed(edge(pic));
}

/** The muzzle flash of a weapon, in a picture of the same size. */
function flash(weapon: Pic, x: number, y: number, r: number, ramp: number): Pic {
  // The rays reach 1.6 * r to the side, so a margin of 1.7 * r holds them even at the edge of the
  // weapon. r 9 gives 16 pixels against 14.4.
  const margin = Math.ceil(r * 1.7);
  // The origin moves by the same margin as the picture grew, so weapon and flash line up when both
  // are placed by their origin.
  const pic = new Pic(weapon.w + margin * 2, weapon.h + margin * 2).origin(weapon.ox + margin, weapon.oy + margin);
  // x counts from the origin of the weapon, but y counts from the top row of its picture, which is
  // why oy is absent from the next line.
  const middleX = weapon.ox + margin + x;
  const middleY = y + margin;
  const random = rng(Math.round(r * 10));
  for (let ray = 0; ray < 8; ray++) {
    const angle = (ray * Math.PI) / 4 + (random() - 0.5) * 0.6;
    limb(
      pic,
      middleX,
      middleY,
      middleX + Math.cos(angle) * 1.6 * r,
      middleY + Math.sin(angle) * 1.2 * r,
      1.4,
      0.9,
      ramp,
      15,
      0,
    );
  }
  blob(pic, middleX, middleY, r, 0.8 * r, ramp, 14, 2);
  blob(pic, middleX, middleY, r / 2, 0.4 * r, R.GRAY, 15, 0);
  return pic;
}

/** How much lower long barrels are held, so that one sees whom they point at. */
const BELOW_AIM = 14;

const lowered =
  (put: Put): Put =>
  (name, pic) => {
    // dy is set on the picture itself before it is passed on. The flashes of these weapons go
    // through here too, or their dy would differ from that of the barrels.
    pic.dy = BELOW_AIM;
    put(name, pic);
  };

/** What everybody has with him when he comes, and what he finds first. */
export function paintFirstWeapons(put: Put): void {
  const low = lowered(put);
  put('HANDA', fist(0, 0));
  // Negative values draw the fist back: it shrinks to 0.9625 of its size and sits at about (133,
  // 77), lower and further right than at rest.
  put('HANDB', fist(-0.15, -0.2));
  put('HANDC', fist(0.5, 0.6));
  put('HANDD', fist(1, 1));
  const ready = pistol(0, 0);
  low('PISTA', ready);
  low('PISTB', pistol(0.5, 1.2));
  low('PISTC', pistol(0.25, 0.4));
  low('PISTFA', flash(ready, 10, -4, 9, R.YELLOW));
  const gun = shotgun(0, 0);
  low('PUMPA', gun);
  low('PUMPB', shotgun(0.4, 0.3));
  low('PUMPC', shotgun(0.8, 0.6));
  low('PUMPD', shotgun(1, 0.7));
  low('PUMPFA', flash(gun, 5, -2, 13, R.ORANGE));
}

export function paintOtherWeapons(put: Put): void {
  const low = lowered(put);
  [0, 1, 2, 3].forEach((jolt) => {
    put(`SAW${'ABCD'[jolt]}`, saw(jolt));
  });
  const both = twin(0, 0, 0);
  low('TWINA', both);
  // From B to G the gun dips, opens, shows two shells and closes again, while the dip goes from
  // 0.8 to 1.1 and back to 0.5. D and E differ in the shells alone.
  low('TWINB', twin(0, 0, 0.8));
  low('TWINC', twin(0.5, 0, 1.1));
  low('TWIND', twin(1, 0, 1.1));
  low('TWINE', twin(1, 2, 1.1));
  low('TWINF', twin(0.5, 0, 0.8));
  low('TWING', twin(0, 0, 0.5));
  low('TWINFA', flash(both, 3, -2, 17, R.ORANGE));
  const rotary = chaingun(0);
  put('CHAINA', rotary);
  put('CHAINB', chaingun(1));
  put('CHAINFA', flash(rotary, 0, 2, 11, R.YELLOW));
  const tube = launcher(0);
  put('TUBEA', tube);
  put('TUBEB', launcher(2.4));
  put('TUBEFA', flash(tube, 0, 2, 15, R.ORANGE));
  const cool = coil(false);
  put('COILA', cool);
  put('COILB', coil(true));
  put('COILFA', flash(cool, 0, 0, 10, R.CYAN));
  const idle = bigGun(0);
  put('GREENA', idle);
  put('GREENB', bigGun(1));
  put('GREENC', bigGun(2));
  put('GREEND', bigGun(0.5));
  put('GREENFA', flash(idle, 0, 4, 20, R.GREEN));
}
