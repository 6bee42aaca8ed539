/*
 * Builds the models that are not ordinary people, a dog, a ghost and an armoured walker, from
 * ellipsoids, capsules and boxes, and the muzzle flash that armed figures use as well. Every
 * builder makes a fresh list of primitives from a few pose numbers and keeps no state, so each
 * animation frame is a call with other numbers. In all of them x runs sideways, z upwards from the
 * floor, and minus y faces the viewer when the model is not turned.
 */
import { type Colour, hex, shade } from '#lib/pixels.ts';
import type { Material, Model, Primitive, Vector } from './model.ts';

const ell = (c: Vector, r: Vector, m: Colour | Material, g?: Colour, rot?: number[]): Primitive => ({
  t: 'ell',
  c,
  r,
  m,
  g,
  rot,
});
/**
 * `rb` is the radius at `b` and equals `r` unless given. It stands before `g`, so a capsule with a
 * second colour must name it even when both ends are alike.
 */
const cap = (a: Vector, b: Vector, r: number, m: Colour | Material, rb = r, g?: Colour): Primitive => ({
  t: 'cap',
  a,
  b,
  r,
  rb,
  m,
  g,
});
const box = (c: Vector, h: Vector, m: Colour | Material, g?: Colour, rot?: number[]): Primitive => ({
  t: 'box',
  c,
  h,
  m,
  g,
  rot,
});

/** A guard dog; `stride` swings the legs, `jaw` opens, `rear` lifts the front for a bite. */
export function dogModel(stride = 0, jaw = 0, rear = 0): Model {
  const fur = hex('#8a5c30');
  const belly = hex('#4c3018');
  const saddle = hex('#3a261a');
  // Raises the front in proportion to its distance from the middle: with rear 0.3 the head at y =
  // -16 goes up by 4.8, while everything from y = 0 backwards stays down.
  const lift = (y: number) => (y < 0 ? -y * rear : 0);
  const at = (x: number, y: number, z: number): Vector => [x, y, z + lift(y)];
  const prims: Primitive[] = [
    cap(at(0, 8, 17), at(0, -7, 18), 5, fur, 6, belly),
    ell(at(0, 1, 20), [4.6, 9, 3.6], saddle, hex('#1c1210')),
    cap(at(0, -9, 20), at(0, -14, 26), 4.2, fur, 3.6, belly),
    ell(at(0, -16, 28), [4.4, 4.8, 4.2], fur, belly),
    cap(at(0, -18, 27), at(0, -24, 25.6 + jaw), 2.6, saddle, 1.9),
    cap(at(0, -18, 25.4), at(0, -22.5, 24 - jaw * 2.2), 1.8, fur, 1.3, belly),
    ell(at(0, -25.5, 26.6 + jaw), [1.3, 1, 1.1], hex('#101014')),
    cap(at(0, 12, 19), at(0, 19, 25), 1.8, fur, 1, belly),
    cap(at(0, -11.5, 21), at(0, -12, 23.6), 4.5, hex('#a01c1c'), 4.2),
  ];
  // An open jaw moves the muzzle and nose up by `jaw` and the lower jaw's tip down by 2.2 times as
  // much; the tongue exists only then, or it would stick out of a closed mouth.
  if (jaw) prims.push(ell(at(0, -20.5, 25), [1.6, 2.6, 1.2], hex('#d84040')));
  for (const side of [-1, 1]) {
    prims.push(cap(at(side * 2.8, -14.5, 31), at(side * 3.6, -14, 35.5), 1.7, saddle, 0.7));
    prims.push(ell(at(side * 2, -19.6, 29.2), [0.9, 0.7, 0.9], hex('#ffd040')));
    for (const [y, phase] of [
      [-8, 1],
      [9, -1],
    ] as const) {
      // The product of side and phase moves the legs in diagonal pairs: at stride 1 a front leg
      // and the hind leg of the other side both go 5 units back while the other two go forward.
      const swing = stride * side * phase * 5;
      const knee: Vector = [side * 3.6, y + swing * 0.4, 9 + lift(y)];
      prims.push(cap(at(side * 3.4, y, 16), knee, 2.8, fur, 1.8, belly));
      // A foot that swings forward, with negative swing, is lifted: at -5 it rises by 1.75, so it
      // clears the floor on the way.
      prims.push(cap(knee, [side * 3.6, y + swing, 1.6 + Math.max(0, -swing * 0.35) + lift(y)], 1.7, fur, 1.5, belly));
    }
  }
  return { prims, marks: { head: { p: at(0, -16, 28) } } };
}

const ghostColours = ['#d8e8f4', '#f0a8c8', '#a8e8b0', '#f0d890'];

/** A hooded spirit without feet. */
export function ghostModel(step: number, variant: number): Model {
  const colour = hex(ghostColours[variant % 4]!);
  const shadow = shade(colour, 0.42);
  // The spirit hovers 9 or 11 units up, and the sway changes sign with the step, so two frames are
  // enough for a floating motion.
  const lift = 9 + step * 2;
  const sway = step ? 1.6 : -1.6;
  const prims: Primitive[] = [
    cap([0, 0, lift + 34], [0, 0, lift + 18], 9.5, colour, 11, shadow),
    ell([0, -6.6, lift + 35], [6.2, 4.4, 6.4], hex('#16141e')),
    cap([-9, -2, lift + 27], [-14, -10, lift + 25 - sway], 3.4, colour, 2.4, shadow),
    cap([9, -2, lift + 27], [14, -10, lift + 25 + sway], 3.4, colour, 2.4, shadow),
  ];
  for (const side of [-1, 1]) {
    // The eyes reach y = -11.6 and the dark hollow of the hood only -11, so they stand out from
    // it.
    prims.push(ell([side * 2.6, -10.6, lift + 36], [1.4, 1, 1.9], { c: hex('#fff8d0'), glow: true }));
  }
  for (let fold = 0; fold < 7; fold++) {
    const angle = (fold / 7) * 2 * Math.PI;
    const [x, y] = [Math.cos(angle) * 7.5, Math.sin(angle) * 7.5];
    // Odd folds end 6 units higher, which makes the hem ragged. At step 1 fold 0 ends at 7 and
    // fold 1 at 14.6; the lowest end, fold 2 at step 0, is at 1.8, still clear of the floor.
    const end = lift - 4 + (fold % 2 ? 6 : 0) + sway * (fold % 3);
    prims.push(cap([x, y, lift + 16], [x * 1.25 + sway, y * 1.2, end], 4.4, colour, 1.2, shadow));
  }
  return { prims, marks: {} };
}

export interface MechaPose {
  /** Walking step 0 to 3. */
  step?: number;
  /**
   * 1 fires the gun on the minus x side, 2 the one on the plus x side; 0 or nothing leaves both
   * silent.
   */
  flash?: 0 | 1 | 2;
  /**
   * Dulls the plates, darkens the glass, removes the driver and adds glowing holes.
   */
  broken?: boolean;
}

/** The armoured walker: a man in a boiler with two chain guns. */
export function mechaModel({ step = 0, flash = 0, broken = false }: MechaPose): Model {
  const plate: Material = { c: hex(broken ? '#5c6068' : '#8c96a8'), shine: broken ? 0.2 : 0.6 };
  const dark = hex('#343a48');
  const brass: Material = { c: hex('#c89838'), shine: 0.6 };
  const gun: Material = { c: hex('#484c58'), shine: 0.4 };
  // Steps 1 and 3 give the same pose with both legs under the body; 0 and 2 are the two opposite
  // strides.
  const swing = [5, 0, -5, 0][step % 4]!;
  const prims: Primitive[] = [
    ell([0, 0, 36], [12, 9.5, 11], plate, dark),
    ell([0, -2, 29], [9.5, 8, 5], plate, dark),
    box([0, -8.6, 38], [6, 1.6, 4.4], brass),
    ell([0, -9.6, 38], [5, 1.4, 3.8], { c: hex(broken ? '#181418' : '#1c2c44'), shine: 0.6 }),
    cap([-13, 0, 43], [13, 0, 43], 4, plate, 4, dark),
    cap([-6, 6, 44], [-6, 7, 52], 1.7, gun),
    cap([6, 6, 44], [6, 7, 52], 1.7, gun),
    ell([0, -1, 47], [5, 5, 4.4], plate, dark),
    box([0, -5.4, 47.2], [3.6, 0.9, 0.9], { c: hex(broken ? '#301010' : '#ff4020'), glow: true }),
  ];
  for (const side of [-1, 1]) {
    const stride = side * swing;
    const knee: Vector = [side * 7.5, stride * 0.6 - 2, 15];
    // The foot at the back of the stride is raised, by 2 units at the full 5, ready to come
    // forward.
    const foot: Vector = [side * 8, stride, 3 + Math.max(0, stride) * 0.4];
    prims.push(
      cap([side * 6, 0, 27], knee, 4.4, plate, 3.8, dark),
      cap(knee, foot, 3.8, { c: dark, shine: 0.3 }, 3.6),
      ell([knee[0], knee[1] - 2.4, knee[2]], [3.2, 2.4, 3.2], brass),
      box([foot[0], foot[1] - 2, foot[2] - 0.6], [4.4, 6, 2.2], plate, dark),
      ell([side * 14.5, 0, 42], [5.4, 5.6, 5.6], plate, dark),
      cap([side * 15.5, 0, 39], [side * 15.5, -3, 31], 3.2, dark),
      cap([side * 15.5, -1, 30], [side * 15.5, -8, 29.5], 4, gun),
    );
    // Four barrels round a common axis, each 1.7 units away from it.
    for (const [x, z] of [
      [-1.7, 0],
      [1.7, 0],
      [0, 1.7],
      [0, -1.7],
    ] as const) {
      prims.push(
        cap([side * 15.5 + x, -8, 29.5 + z], [side * 15.5 + x, -18, 29.5 + z], 1.1, { c: hex('#a0a8b4'), shine: 0.5 }),
      );
    }
    // The comparison picks a side: flash 1 makes it true for side -1 and flash 2 for side 1, while
    // the first test drops 0. The flash sits two units ahead of the barrels, which end at y = -18.
    if (flash && (flash === 2) === side > 0) prims.push(...muzzleFlash([side * 15.5, -20, 29.5], 5));
  }
  if (!broken) {
    // Behind the glass sits the one who drives it.
    prims.push(
      ell([0, -10.6, 37.4], [2.1, 0.8, 2.5], hex('#d8a078')),
      ell([0, -10.8, 35.6], [1.9, 0.8, 1.2], hex('#201410')),
    );
    // Like the face, this is set far enough forward to break through the pane, whose front is at y
    // = -11; otherwise the glass would cover it.
    prims.push(ell([0, -10.8, 40], [2.2, 0.8, 0.9], { c: hex('#f0c040'), glow: true }));
  }
  if (broken) {
    for (const [x, z] of [
      [-5, 40],
      [4, 33],
      [7, 43],
      [-8, 34],
    ] as const) {
      prims.push(ell([x, -9.5, z], [2.2, 1.6, 1.8], hex('#100c10')));
      // The ember reaches y = -11.4, just in front of its black hole at -11.1, so part of it stays
      // visible.
      prims.push(ell([x + 1, -10.4, z + 1], [1, 1, 1.4], { c: hex('#ff8020'), glow: true }));
    }
  }
  return { prims, marks: {} };
}

export function muzzleFlash([x, y, z]: Vector, size: number): Primitive[] {
  const glowing = (text: string): Material => ({ c: hex(text), glow: true });
  const prims: Primitive[] = [
    ell([x, y, z], [size * 0.75, size * 0.6, size * 0.75], glowing('#ffc838')),
    ell([x, y - 2, z], [size * 0.42, size * 0.6, size * 0.42], glowing('#fffbe0')),
  ];
  // Six rays, 60 degrees apart, lie in the plane that faces the viewer and taper to a point. At
  // size 5 each is 6.5 units long; the turn of 0.3 keeps them from lying level.
  for (let ray = 0; ray < 6; ray++) {
    const angle = (ray / 6) * 2 * Math.PI + 0.3;
    const end: Vector = [x + Math.cos(angle) * size * 1.3, y, z + Math.sin(angle) * size * 1.3];
    prims.push(cap([x, y, z], end, size * 0.3, glowing('#ff8820'), 0.2));
  }
  return prims;
}
