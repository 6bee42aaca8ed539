// Everybody who walks on two legs, out of tapered limbs.
import type { Npc } from '../rules/records.ts';
import { NPCS } from '../rules/tables.ts';
import { type Batch, type Matrix, part, scaled, trs } from './batch.ts';
import { viewless } from './weapons.ts';

interface Look {
  coat: string;
  legs: string;
  head: string;
  /**
   * Only some hats change how the head is drawn: 'mask' and 'helmet' colour the skull with head,
   * while the other looks show plain skin.
   */
  hat?: 'helmet' | 'mask' | 'beanie' | 'cap' | 'none';
  /** Long coats hang down to the knees. */
  isLong?: boolean;
  /**
   * Texture name for a badge on the chest; without it no badge is drawn.
   */
  sign?: string;
}
/**
 * Keyed by npc.type. A type without an entry here gets one of the rebels instead, so a new kind of
 * person looks like a rebel until it is added.
 */
const looks: Readonly<Record<string, Look>> = {
  patrolhelm: { coat: 'cloth_grey', legs: 'black', head: 'armour_light', hat: 'mask' },
  soldier: { coat: 'armour', legs: 'cloth_grey', head: 'armour', hat: 'helmet' },
  sniper: { coat: 'armour', legs: 'black', head: 'armour', hat: 'helmet' },
  zombie: { coat: 'coat_dirty', legs: 'cloth_brown', head: 'leapmite', hat: 'none', isLong: true },
  fastzombie: { coat: 'skin_dead', legs: 'cloth_brown', head: 'leapmite', hat: 'none' },
  medic: { coat: 'coat', legs: 'cloth_green', head: 'skin', hat: 'cap', sign: 'medic' },
  person: { coat: 'coat', legs: 'cloth_brown', head: 'skin', hat: 'none', isLong: true },
};
const rebels: readonly Look[] = [
  { coat: 'cloth_green', legs: 'cloth_blue', head: 'skin', hat: 'beanie' },
  { coat: 'cloth_brown', legs: 'cloth_grey', head: 'skin', hat: 'cap' },
  { coat: 'cloth_blue', legs: 'cloth_brown', head: 'skin', hat: 'none' },
  { coat: 'cloth_red', legs: 'cloth_blue', head: 'skin', hat: 'beanie' },
];

/** A limb that hangs from its joint and can bend at the middle. */
function limb(b: Batch, m: Matrix, length: number, r: number, bend: number, upper: string, lower: string): Matrix {
  const half = length / 2;
  // The upper half ends with radius 0.82 r and the lower half starts with the same, so the two
  // meet without a step. The lower one also reaches 0.02 above the joint, which hides the gap that
  // opens when it bends.
  b.cyl(m, r * 0.82, r, -half, 0, 5, upper, { caps: false });
  const joint = part(m, 0, -half, 0, 0, bend);
  b.cyl(joint, r * 0.62, r * 0.82, -half, 0.02, 5, lower, { caps: false });
  // The matrix returned sits at the far end, already turned by the bend, so a foot or fist drawn
  // with it follows the limb.
  return part(joint, 0, -half, 0);
}

export function drawPerson(b: Batch, npc: Npc, t: number): void {
  const isFast = npc.type === 'fastzombie';
  const isZombie = npc.cat === 'zombie';
  // The choice hangs on the id alone, so a rebel keeps the same clothes in every frame. An id of
  // "npc7" gives (55 + 4) % 4 = 3, the red coat. The id must not be empty here, or the index
  // becomes NaN and look is undefined.
  const look = looks[npc.type] ?? rebels[(npc.id.charCodeAt(npc.id.length - 1) + npc.id.length) % rebels.length]!;
  const speed = Math.hypot(npc.vel.x, npc.vel.z);
  // The phase of the legs comes from npc.walked and not from the clock, while the width of the
  // swing comes from speed. At speed 0 the swing is 0 and the legs hang straight; from 3.75 up it
  // stays at 0.75.
  const stride = npc.walked * (isFast ? 2.1 : 3.1);
  const swing = Math.min(0.75, speed * 0.2);
  // All measures below are for a figure 1.8 high, and the root matrix scales them to the height in
  // the table.
  const tall = NPCS[npc.type].height / 1.8;
  let root = trs(npc.pos.x, npc.pos.y, npc.pos.z, npc.yaw, 0, 0, tall, tall, tall);
  // The fast kind is asked first because the zombie test may hold for it too. A jump then
  // overrides this, and death sets the lean back to 0, since the whole root tips over instead.
  let lean = isFast ? 0.55 : isZombie ? 0.16 + Math.sin(t * 1.4 + stride) * 0.06 : speed > 3 ? 0.14 : 0.02;
  if (npc.jumping) lean = 0.7;
  if (!npc.alive) {
    // A negative deadT means lying down from the start. Otherwise the fall takes about 0.38
    // seconds: 0.2 seconds after death fall is 0.52, and the body has tipped by 0.78 radians.
    const fall = Math.min(1, npc.deadT < 0 ? 1 : (t - npc.deadT) * 2.6);
    // The sign of deadDir along the way the figure faces decides whether it drops on its face or
    // its back, so it topples the way deadDir points.
    const back = npc.deadDir.x * Math.sin(npc.yaw) + npc.deadDir.z * Math.cos(npc.yaw) > 0 ? 1 : -1;
    root = part(root, 0, 0.13 * fall, 0, 0, back * fall * 1.5);
    lean = 0;
  } else if (npc.knockT > 0) root = part(root, 0, 0, 0, 0, -Math.min(0.7, npc.knockT));
  const crouch = npc.act === 'crouch' ? 0.3 : npc.act === 'reload' ? 0.18 : 0;
  const [left, right] = npc.alive ? [Math.sin(stride) * swing, -Math.sin(stride) * swing] : [0.2, -0.3];
  for (const [side, turn] of [
    [0.1, left],
    [-0.1, right],
  ] as const) {
    // A leg with a positive turn goes forward, and only that one bends its knee: a turn of 0.5
    // bends it by 0.45, while the other leg stays straight. Crouching lowers the hip and bends
    // both.
    const hip = part(root, side, 0.92 - crouch, 0, 0, -turn - crouch * 1.4);
    const foot = limb(b, hip, 0.84, 0.095, Math.max(0, turn) * 0.9 + crouch * 2.6, look.legs, look.legs);
    b.box(foot, -0.055, -0.06, -0.06, 0.055, 0.03, 0.17, 'black');
  }
  const body = part(root, 0, 0.9 - crouch, 0, 0, lean);
  const wide = part(body, 0, 0, 0);
  // The third column is the front-to-back axis, so this flattens the round trunk: radius 0.235
  // becomes about 0.146 deep. Head, arms and chest plates hang from body instead, which must keep
  // its even scale.
  for (let at = 0; at < 4; at++) wide[at + 8]! *= 0.62;
  b.cyl(wide, 0.17, 0.235, 0, 0.54, 8, look.coat, { caps: false });
  b.cyl(wide, 0.235, 0.11, 0.54, 0.64, 8, look.coat, { caps: false });
  if (look.isLong) b.cyl(wide, 0.27, 0.18, -0.42, 0.04, 8, look.coat, { caps: false });
  else b.cyl(wide, 0.185, 0.185, -0.05, 0.05, 8, 'black', { caps: false });
  if (look.sign) b.box(body, -0.09, 0.28, 0.12, 0.09, 0.46, 0.155, look.sign);
  if (look.hat === 'helmet') {
    b.box(body, -0.18, 0.14, 0.08, 0.18, 0.5, 0.19, 'armour');
    b.box(body, -0.14, 0.1, -0.28, 0.14, 0.52, -0.12, 'synth_dark');
    b.box(body, -0.03, 0.38, 0.185, 0.03, 0.42, 0.2, 'light_blue', { flat: true });
  }
  // The head turns back by 0.8 of the lean to keep looking ahead: a lean of 0.55 leaves 0.11.
  // Adding walked to the phase keeps people from turning their heads in step.
  drawHead(b, part(body, 0, 0.66, 0.02, Math.sin(t * 0.7 + npc.walked) * 0.12, -lean * 0.8), look, npc);
  drawArms(b, body, npc, look, t, left);
}

function drawHead(b: Batch, m: Matrix, look: Look, npc: Npc): void {
  const isZombie = npc.cat === 'zombie';
  b.cyl(m, 0.055, 0.05, -0.06, 0.05, 5, look.head === 'leapmite' ? 'skin_dead' : 'skin', { caps: false });
  if (isZombie) {
    if (npc.headless) b.sphere(part(m, 0, 0.12, 0), 0.1, 6, 'skin_dead');
    else {
      // Somebody sits on it.
      b.sphere(trsIn(m, 0, 0.17, 0, 0.15, 0.12, 0.17), 1, 7, 'leapmite');
      // Pitch and roll take their signs from the corner, so the four legs tilt inwards and clasp
      // the head.
      for (const [x, z] of [
        [0.12, 0.1],
        [-0.12, 0.1],
        [0.12, -0.1],
        [-0.12, -0.1],
      ] as const)
        b.box(part(m, x, 0.1, z, 0, z * 2, -x * 3), -0.018, -0.16, -0.018, 0.018, 0.04, 0.018, 'leapmite_dark');
    }
    return;
  }
  b.sphere(
    trsIn(m, 0, 0.16, 0, 0.1, 0.13, 0.115),
    1,
    8,
    look.hat === 'mask' || look.hat === 'helmet' ? look.head : 'skin',
  );
  if (look.hat === 'mask') {
    b.box(m, -0.075, 0.14, 0.085, 0.075, 0.2, 0.125, 'black');
    b.box(m, -0.04, 0.05, 0.08, 0.04, 0.12, 0.15, 'armour_light');
  } else if (look.hat === 'helmet') {
    b.box(m, -0.08, 0.14, 0.08, 0.08, 0.185, 0.128, 'light_blue', { flat: true, col: [0.5, 0.8, 1] });
    b.cyl(part(m, 0, 0.04, 0.1, 0, 1.5), 0.045, 0.035, 0, 0.06, 6, 'synth_dark');
  } else {
    for (const x of [-0.038, 0.038]) b.box(m, x - 0.014, 0.165, 0.098, x + 0.014, 0.185, 0.118, 'black');
    b.box(m, -0.014, 0.12, 0.1, 0.014, 0.16, 0.135, 'skin');
    // Hair colour rests on the length of the id, so it never flickers between frames.
    const isGrey = npc.id.length % 2 === 0;
    if (look.hat === 'beanie') b.sphere(trsIn(m, 0, 0.215, -0.01, 0.112, 0.09, 0.125), 1, 7, 'cloth_red');
    else if (look.hat === 'cap') {
      b.cyl(part(m, 0, 0.2, 0), 0.115, 0.1, 0, 0.09, 7, 'cloth_grey');
      b.box(m, -0.08, 0.2, 0.07, 0.08, 0.22, 0.19, 'cloth_grey');
    } else b.sphere(trsIn(m, 0, 0.21, -0.025, 0.108, 0.09, 0.115), 1, 7, isGrey ? 'cloth_grey' : 'bark');
  }
}

/**
 * The ball it is used with has radius 1, so sx, sy and sz are the half sizes of the resulting egg.
 */
const trsIn = (m: Matrix, x: number, y: number, z: number, sx: number, sy: number, sz: number): Matrix =>
  scaled(part(m, x, y, z), sx, sy, sz);

function drawArms(b: Batch, body: Matrix, npc: Npc, look: Look, t: number, swing: number): void {
  const bare = npc.type === 'fastzombie' ? 'skin_dead' : look.coat;
  const hand = npc.cat === 'zombie' ? 'skin_dead' : look.hat === 'helmet' || look.hat === 'mask' ? 'black' : 'skin';
  const isArmed = npc.alive && npc.weapon && npc.cat === 'soldier';
  const aims = isArmed && (npc.state !== 'idle' || npc.act === 'shoot');
  for (const side of [1, -1] as const) {
    // A negative pitch lifts an arm forward. This is the walking pose, which the branches below
    // replace.
    let pitch = -swing * side * 0.8;
    let bend = -0.25;
    let inward = 0;
    if (npc.cat === 'zombie' && npc.alive) {
      // While actT falls from 0.5 to 0.25 the arms come down from -2.6 to -0.9 and then stay
      // there; at 0.4 they are at -1.92. Outside a blow, side shifts the phase so that the two
      // arms sway apart.
      pitch = npc.act === 'hit' ? -2.6 + Math.min(1, (0.5 - npc.actT) * 4) * 1.7 : -1.2 + Math.sin(t * 2 + side) * 0.15;
      bend = npc.act === 'hit' ? -0.2 : -0.4;
    } else if (aims || npc.act === 'shoot' || npc.cat === 'sniper') {
      // Side -1 is the right arm, which bends more sharply at the elbow while the left one reaches
      // further forward.
      pitch = side === -1 ? -0.75 : -1.15;
      bend = side === -1 ? -1.2 : -0.5;
      inward = side * 0.35;
    } else if (npc.act === 'reload' || npc.act === 'throw') {
      pitch = npc.act === 'throw' && side === -1 ? -2.4 : -0.8;
      bend = -1.1 + Math.sin(t * 9) * 0.3;
      inward = side * 0.3;
    } else if (isArmed) {
      pitch = -0.35;
      bend = -0.9;
      inward = side * 0.45;
    }
    const shoulder = part(body, side * 0.235, 0.52, 0, -inward, pitch, side * 0.1);
    const fist = limb(b, shoulder, 0.58, 0.062, bend, bare, bare);
    b.box(fist, -0.035, -0.08, -0.04, 0.035, 0.02, 0.04, hand);
  }
  if (isArmed || npc.cat === 'sniper') {
    const raised = aims || npc.cat === 'sniper';
    // The weapon hangs from the body and not from a fist, so it doesn't follow the arm angles
    // above. Whoever changes the aiming or carrying pose has to move these offsets along with it.
    const m = raised ? part(body, -0.1, 0.44, 0.38) : part(body, -0.04, 0.2, 0.26, 0.9, 0.5);
    // The fallback serves a sniper without a weapon, as isArmed already demands one.
    viewless(b, m, npc.weapon ?? 'pulsar');
  }
}
