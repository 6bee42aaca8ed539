/*
 * Builds the wagons and the sails of the mill into a mesh that the caller provides. Each function
 * first works out its directions from an angle, then appends boxes, bars and quads in world
 * coordinates through the helpers of gear. Nothing is kept between calls: wheels and sails turn
 * because their angle is reckoned anew from the time. The mesh therefore has to be filled again
 * for each new moment.
 */
import type { World } from '../places/world.ts';
import type { Wagon } from '../rules/records.ts';
import { boxAt, C_CLOTH, C_WOOD, colour, plus, segBox, type Vec } from './gear.ts';
import type { Mesh } from './mesh.ts';

const cloths: Readonly<Record<string, number>> = { emp: 0x5c80b8, evil: 0x6a4484, folk: 0xd8c49a, elf: 0x6a9448 };

/** An ox wagon, its load under a cloth on hoops. */
export function drawWagon(mb: Mesh, w: Wagon, world: World): void {
  const [c, s] = [Math.cos(w.yaw), Math.sin(w.yaw)];
  // A yaw of 0 looks towards -z, with +x on the right.
  const fwd: Vec = [s, 0, -c];
  const right: Vec = [c, 0, s];
  // It lies on the road with all four wheels.
  const ground = (ahead: number) => world.height(w.x + s * ahead, w.z - c * ahead);
  const [front, back] = [ground(1.6), ground(-1.6)];
  // Heights of 10.4 in front and 10 behind, 3.2 metres apart, give a rise of 0.125 and a base of
  // 10.2; 1.6 ahead that leads back to 10.4.
  const rise = (front - back) / 3.2;
  const base = (front + back) / 2;
  // Turns the wagon's own measures (ahead, to the right, up) into a place in the world; the parts
  // below are all set through it.
  const at = (ahead: number, aside: number, up: number): Vec => [
    w.x + s * ahead + c * aside,
    base + up + rise * ahead,
    w.z - c * ahead + s * aside,
  ];
  // fwd climbs with the road but up stays upright, just as `at` reckons, so boxes and corners fit
  // together on a slope.
  const axes = { right, up: [0, 1, 0] as Vec, fwd: [s, rise, -c] as Vec };
  const wood = colour(0x9a7040);
  const dark = colour(0x5a3e26);
  boxAt(mb, at(0, 0, 0.86), axes, [1.9, 0.12, 3.9], wood, C_WOOD);
  for (const side of [-0.94, 0.94]) boxAt(mb, at(-0.2, side, 1.16), axes, [0.08, 0.5, 3.5], wood, C_WOOD);
  boxAt(mb, at(-1.94, 0, 1.16), axes, [1.9, 0.5, 0.08], wood, C_WOOD);
  boxAt(mb, at(1.3, 0, 1.24), axes, [1.7, 0.1, 0.5], dark, C_WOOD);
  const cloth = colour(w.robbed ? 0x8a7a62 : (cloths[w.fac] ?? 0xd8c49a));
  // Seven points on a half ellipse, from the right side over the top to the left, for six panels
  // of cloth.
  const arch = Array.from(
    { length: 7 },
    (_, k) => [Math.cos((k / 6) * Math.PI) * 0.98, Math.sin((k / 6) * Math.PI) * 1.15] as const,
  );
  // A robbed wagon shows three loose crates instead of hoops and cloth.
  if (w.robbed)
    for (const [ahead, aside] of [
      [-1, 0.3],
      [0.2, -0.4],
      [-0.4, 0.5],
    ] as const)
      boxAt(mb, at(ahead, aside, 1.14), axes, [0.55, 0.44, 0.5], colour(0xa8824e), C_WOOD);
  else
    for (let k = 1; k < arch.length; k++) {
      const [[x0, y0], [x1, y1]] = [arch[k - 1]!, arch[k]!];
      // The angle halfway along the panel, so that its normal points straight out from the arch.
      const middle = ((k - 0.5) / 6) * Math.PI;
      const n = plus([right[0] * Math.cos(middle), Math.sin(middle), right[2] * Math.cos(middle)], fwd, 0);
      mb.quad(
        [at(-1.95, x0, 1.4 + y0), at(0.95, x0, 1.4 + y0), at(0.95, x1, 1.4 + y1), at(-1.95, x1, 1.4 + y1)],
        n,
        [
          [0.01, 0.2],
          [0.23, 0.2],
          [0.23, 0.05],
          [0.01, 0.05],
        ],
        cloth,
      );
      for (const end of [-1.95, 0.95])
        segBox(mb, at(end, x0, 1.4 + y0), at(end, x1, 1.4 + y1), [0.06, 0.06], fwd, dark, C_CLOTH);
    }
  // A standing wagon takes its id as the angle, which holds the wheels still but not all alike.
  const turn = w.moving ? w.t * w.speed * 1.6 : w.id;
  for (const ahead of [-1.25, 1.25])
    for (const side of [-1.1, 1.1])
      for (let spoke = 0; spoke < 8; spoke++) {
        const [a, b] = [turn + (spoke / 8) * 6.283, turn + ((spoke + 1) / 8) * 6.283];
        const rim = (angle: number) => at(ahead + Math.sin(angle) * 0.56, side, 0.58 + Math.cos(angle) * 0.56);
        segBox(mb, rim(a), rim(b), [0.1, 0.08], right, dark, C_WOOD);
        // Only odd steps get a spoke, so a wheel has eight pieces of rim and four spokes.
        if (spoke % 2) segBox(mb, at(ahead, side, 0.58), rim(a), [0.06, 0.05], right, wood, C_WOOD);
      }
  // Shaft and yoke are there only until the wagon has arrived.
  if (!w.arrived) {
    segBox(mb, at(1.9, 0, 0.8), at(4, 0, 0.86), [0.09, 0.09], right, wood, C_WOOD);
    segBox(mb, at(3.9, -1, 1.06), at(3.9, 1, 1.06), [0.1, 0.1], [0, 1, 0], wood, C_WOOD);
  }
}

/** The sails of the mill go round, whatever the miller says. */
export function drawSails(
  mb: Mesh,
  world: World,
  time: number,
  sees: (x: number, y: number, z: number) => boolean,
): void {
  // heapsOf leaves this part out, so it is drawn here alone; a world without a mill draws nothing.
  const hub = world.parts.find(({ top }) => top === 'sails');
  if (!hub || !sees(hub.x, hub.y, hub.z)) return;
  const [c, s] = [Math.cos(hub.rot), Math.sin(hub.rot)];
  const out: Vec = [-s, 0, c];
  const right: Vec = [c, 0, s];
  const middle = plus([hub.x, hub.y + 0.15, hub.z], out, 0.8);
  for (let sail = 0; sail < 4; sail++) {
    const turn = time * 0.5 + (sail * Math.PI) / 2;
    // way runs along the arm and side stands square to it, both in the plane of the wheel. At turn
    // = 0 they are right and up.
    const way: Vec = [right[0] * Math.cos(turn), Math.sin(turn), right[2] * Math.cos(turn)];
    const side: Vec = [right[0] * -Math.sin(turn), Math.cos(turn), right[2] * -Math.sin(turn)];
    segBox(mb, middle, plus(middle, way, 5.4), [0.14, 0.14], out, colour(0x6a4a2e), C_WOOD);
    // The cloth covers the arm from 1.35 to 5.25 metres and lies wholly on one side of it, from
    // about 0.1 to 1.15.
    boxAt(
      mb,
      plus(plus(middle, way, 3.3), side, 0.62),
      { right: side, up: out, fwd: way },
      [1.05, 0.04, 3.9],
      colour(0xe8dcc0),
      C_CLOTH,
    );
  }
}
