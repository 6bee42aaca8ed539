/*
 * Builds low-detail bodies out of simple solids and poses them for a picture. The meshes depend on
 * the kind of fighter and the team alone, so they are made on first use and kept in a map;
 * everything that changes from picture to picture goes into matrices. The pose is worked out from
 * one state: a matrix for the whole body comes first, legs and trunk hang from it, and head, arms
 * and weapon hang from the trunk. Nothing is drawn here directly, as each mesh goes with its
 * matrix to a function the caller supplies.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Team, Vec } from '../rules/records.ts';
import { BOTS, type Body, type BotKey } from '../texts/cast.ts';
import { MB, type Mesh } from './mesh.ts';
import { weaponMesh } from './models.ts';

/** How somebody stands or moves in a picture. */
export interface CharState {
  /**
   * The body's own origin, not the ground under it: the hips lie 2 below it and the feet 24 below,
   * before scaling by height.
   */
  pos: Vec;
  yaw: number;
  /** Where his legs go. */
  legYaw: number;
  pitch: number;
  t: number;
  /**
   * Angle of the walk in radians; 2π is one full cycle of both legs.
   */
  phase: number;
  back: boolean;
  moveSpeed: number;
  onGround: boolean;
  crouch: boolean;
  /**
   * Time since touching the ground. The dip it causes is over at 0.2, so it must be larger than
   * that for somebody who has not just landed.
   */
  landT: number;
  dead: boolean;
  deathT: number;
  /**
   * Value 1 tips the body one way and the rest tip it the other; 2 also bends the head the
   * opposite way while falling.
   */
  deathAnim: number;
  attackT: number;
  /**
   * Time since the gesture began. The arm waves while this is below 1.6, so somebody who makes no
   * gesture needs a larger number.
   */
  gestureT: number;
}

interface Parts {
  head: Mesh;
  torso: Mesh;
  thigh: Mesh;
  shin: Mesh;
  arm: Mesh;
}

/**
 * These replace only the main and second colours; skin and light stay the fighter's own, which
 * keeps him recognisable in a team.
 */
const teamColours: Readonly<Record<Team, [main: number, second: number]>> = {
  red: [0xb02018, 0x5a1410],
  blue: [0x2048b8, 0x102458],
};
const black = 0x17181c;

// ── Heads: the neck is at the origin, the face ahead ──

const eyes = (mb: MB, x: number, y: number, z: number, size: number, colour: number) =>
  mb.shine(0.8).box([x, y, z], [0.6, size, size], colour).box([x, -y, z], [0.6, size, size], colour).shine(0);
/**
 * Ends with the shine back at 0, because the shine stays with the builder and would otherwise pass
 * to whatever a head adds next.
 */
const face = (mb: MB, skin: number) => {
  mb.sphere([0.4, 0, 5.6], [4.6, 4.2, 5.4], 8, 6, skin).box([5, 0, 4.8], [1.4, 1.4, 1.8], skin);
  return eyes(mb, 4.7, 1.8, 6.6, 1.1, black);
};

/**
 * A full record, so a new kind of head does not pass the type check until it has an entry here.
 * The entries may leave the shine on, since the builder is finished right afterwards.
 */
const heads: Readonly<Record<Body['head'], (mb: MB, body: Body) => MB>> = {
  cap: (mb, { skin, main, light }) =>
    face(mb, skin)
      .sphere([0, 0, 8.4], [5.2, 4.9, 3.6], 8, 5, main)
      .box([6, 0, 8], [5, 6, 0.7], main)
      .box([4.4, 0, -1.5], [1.4, 1.4, 3], light),
  helmet: (mb, { skin, main, second }) =>
    face(mb, skin)
      .sphere([0, 0, 7.8], [6, 5.8, 5], 8, 5, main)
      .box([3, 0, 1.4], [5.6, 7.6, 4.6], skin)
      .box([0, 0, 2.6], [6, 9.6, 2], 0xe8e0d0) // The scarf around the bad tooth.
      .box([0, 4.8, 6], [4, 1, 3], second),
  // The solids are added while the first argument is evaluated, and the spread tuple then gives
  // the eyes their x, y, z, size and colour.
  beetle: (mb, { skin, main, light }) =>
    eyes(
      mb
        .sphere([0, 0, 5.4], [6, 5, 4.4], 8, 5, main)
        .cyl('z', 0, 9, 0.4, 0.2, 4, skin, [2, 3, 8])
        .cyl('z', 0, 9, 0.4, 0.2, 4, skin, [2, -3, 8])
        .box([6.4, 1.8, 3], [4, 0.8, 1], skin)
        .box([6.4, -1.8, 3], [4, 0.8, 1], skin),
      ...([4.8, 3, 6.6, 2.6, light] as const),
    ),
  diva: (mb, { skin, second, light }) =>
    face(mb, skin)
      .sphere([-1.6, 0, 8], [5.6, 5.8, 5.2], 8, 5, second)
      .box([-4, 0, 1.6], [3, 9, 10], second, 1.2)
      .box([4.9, 0, 6.6], [0.8, 7.4, 1.9], black)
      .shine(0.6)
      .box([5.2, 0, 2.9], [0.6, 2.4, 0.8], light),
  lamp: (mb, { skin, main, light }) =>
    eyes(
      mb
        .sphere([0, 0, 5], [4.8, 4.6, 4.8], 8, 5, skin)
        .cyl('z', 7, 13, 8, 4, 8, main)
        .shine(0.9)
        .sphere([0, 0, 8], [3, 3, 3], 6, 4, light)
        .shine(0),
      ...([4.4, 1.9, 5.4, 1.8, black] as const),
    ),
  diver: (mb, { skin, main, light }) =>
    mb
      .sphere([0, 0, 5.6], [7, 7, 7], 10, 7, main)
      .cyl('z', -2, 0.6, 7, 6, 10, skin)
      .cyl('x', 5.4, 7.4, 3.8, 3.8, 8, skin, [0, 0, 5.8])
      .shine(0.5)
      .cyl('x', 7.3, 7.6, 2.9, 2.9, 8, light, [0, 0, 5.8])
      .shine(0)
      .cyl('y', 6, 7.8, 2.4, 2.4, 7, skin, [0, 0, 6])
      .cyl('y', -7.8, -6, 2.4, 2.4, 7, skin, [0, 0, 6]),
  samovar: (mb, { skin, second, light }) =>
    eyes(
      mb
        .cyl('z', 0, 3, 3.4, 5, 10, second)
        .cyl('z', 3, 10, 6.4, 5.6, 10, skin)
        .cyl('z', 10, 12, 4, 3, 10, second)
        .cyl('z', 12, 15.4, 1.6, 2.4, 8, skin)
        .cyl('x', 5, 9, 0.9, 0.9, 6, second, [0, 0, 3.6])
        .box([8.4, 0, 5], [0.8, 3, 0.8], second)
        .cyl('y', 6, 9, 0.8, 0.8, 5, black, [0, 0, 8])
        .cyl('y', -9, -6, 0.8, 0.8, 5, black, [0, 0, 8]),
      ...([5.8, 2.3, 7.8, 1.7, light] as const),
    ),
  box: (mb, { skin, main, second, light }) =>
    eyes(
      mb
        .box([0, 0, 6], [12, 12, 12], skin)
        .box([0, 0, 11.4], [12.6, 12.6, 1.6], main)
        .box([0, 0, 0.8], [12.6, 12.6, 1.6], main)
        .box([6.1, 0, 6.4], [0.4, 9, 2.6], second),
      ...([6.3, 2.2, 6.4, 1.3, light] as const),
    ),
  bonnet: (mb, { skin, main, second }) =>
    face(mb, skin)
      .sphere([-1.4, 0, 7.4], [5.4, 5.4, 5.4], 8, 5, 0x8a6a4a)
      .cyl('z', 10, 12.4, 5.6, 4.6, 8, second)
      .box([0, 0, 12.8], [2.6, 2.6, 1.4], main),
  // The eyes sit 4 to either side but only 2.2 ahead, so they look sideways as a bird's do.
  pigeon: (mb, { skin, second, light }) =>
    eyes(
      mb
        .sphere([0, 0, 5], [5, 4.2, 4.8], 8, 6, skin)
        .cyl('x', 4.2, 9.6, 1.5, 0, 5, light, [0, 0, 4.6])
        .sphere([0, 0, -1], [5.4, 5.4, 3.4], 8, 4, 0x4a9080)
        .box([4.4, 0, 6], [1.4, 2, 1], second),
      ...([2.2, 4, 6.4, 1.6, 0xff7020] as const),
    ),
  kerchief: (mb, { skin, second, main }) =>
    face(mb, skin)
      .sphere([-1, 0, 7.2], [5.9, 5.7, 5.6], 8, 6, second)
      .box([-5.6, 0, 2], [2.6, 5, 5], second, 0.4)
      .shine(0.2)
      .box([1, 0, 12.4], [4, 3, 0.8], main),
  visor: (mb, { skin, light }) =>
    face(mb, skin)
      .sphere([-0.6, 0, 8.6], [4.8, 4.5, 3], 8, 4, 0x6a5a48)
      .shine(0.4)
      .box([5.6, 0, 8.4], [5, 8.4, 0.6], 0x3aa05a)
      .shine(0.5)
      .box([5, 0, 6.6], [0.5, 7, 2], light),
};

/** What somebody carries on his back. */
const backs: Partial<Record<Body['head'], (mb: MB, body: Body) => MB>> = {
  beetle: (mb, { main, second }) =>
    mb.sphere([-5, 0, 9], [5, 9, 12], 8, 6, main).box([-9.6, 0, 9], [1, 0.6, 18], second),
  // Each wing is laid twice with its corners in reverse order, so that one of the two faces the
  // viewer from either side.
  lamp: (mb, { second, light }) => {
    for (const side of [-1, 1])
      mb.quad([-5, 2 * side, 16], [-9, 17 * side, 20], [-9, 14 * side, -2], [-5, 2 * side, 4], second)
        .quad([-5, 2 * side, 4], [-9, 14 * side, -2], [-9, 17 * side, 20], [-5, 2 * side, 16], second)
        .shine(0.5)
        .box([-9, 12 * side, 11], [0.8, 4, 4], light)
        .shine(0);
    return mb;
  },
  diver: (mb, { skin }) =>
    mb.cyl('z', 1, 17, 3, 3, 7, skin, [-7, 3.4, 0]).cyl('z', 1, 17, 3, 3, 7, skin, [-7, -3.4, 0]),
  samovar: (mb, { skin }) =>
    mb.cyl('z', 2, 22, 1.6, 1.6, 6, skin, [-7, 4, 0]).cyl('z', 22, 24, 2.6, 2.2, 6, black, [-7, 4, 0]),
  pigeon: (mb, { second }) => {
    for (const side of [-1, 1]) mb.box([-6, 7 * side, 9], [4, 5, 15], second, 0.7);
    return mb.box([-8, 0, -1], [9, 7, 2], second);
  },
  kerchief: (mb, { second }) =>
    mb.cyl('z', -16, 30, 0.7, 0.7, 5, 0xa87840, [-8, 5, 0]).box([-8, 5, 32], [6, 7, 6], second, 0.6),
  diva: (mb, { main }) => mb.box([-5.4, 0, 2], [1, 15, 26], main, 0.62),
  // Despite the table it is in, this one lies at positive x, on the chest.
  cap: (mb, { light }) => mb.shine(0.2).cyl('x', 5, 6.4, 1.2, 1.2, 6, light, [0, 0, 8]).shine(0),
};

/**
 * Kept for as long as the module lives. The meshes are shared by everybody of the same kind and
 * team, so they must not be changed after building.
 */
const figures = new Map<string, Parts>();

/** The parts of a body, built once for each kind and team. */
export function partsOf(model: BotKey, team?: Team): Parts {
  const key = `${model} ${team ?? ''}`;
  let parts = figures.get(key);
  if (parts) return parts;
  const own: Body = BOTS[model].body;
  const [main, second] = team ? teamColours[team] : [own.main, own.second];
  // A copy, because the entry in BOTS serves both teams and the teamless look.
  const body = { ...own, main, second };
  // Width is built into the meshes along x and y; height is applied later, as a scale in the pose.
  const w = own.wide;
  const torso = new MB()
    .sphere([0, 0, 1], [5.4 * w, 7 * w, 4.6], 8, 5, second)
    .cyl('z', 1, 8, 5.6 * w, 6.4 * w, 8, main)
    .sphere([0.4, 0, 11], [6.4 * w, 8.8 * w, 7], 10, 6, main)
    .cyl('z', 2.6, 4.6, 6.3 * w, 6.5 * w, 8, black)
    .box([5.9 * w, 0, 3.6], [1.2, 3.4, 2.6], own.light)
    .cyl('z', 15, 19.4, 3.2, 2.7, 7, own.skin);
  for (const side of [1, -1])
    torso
      .sphere([0, 9.2 * w * side, 14], [4.4, 4.2, 4.2], 8, 5, second)
      .box([5.6 * w, 4 * w * side, 12], [2, 4.4 * w, 5.4], second, 0.8)
      .shine(0.7)
      .box([6.8 * w, 4 * w * side, 13.4], [0.5, 2.6, 1], own.light)
      .shine(0);
  // Added to the torso's own mesh, so it follows the trunk without a matrix. Heads with no entry
  // add nothing.
  backs[own.head]?.(torso, body);
  parts = {
    head: heads[own.head](new MB(), body).finish(),
    torso: torso.finish(),
    thigh: new MB()
      .cyl('z', -11.6, 1, 2.9 * w, 3.9 * w, 7, second)
      .sphere([0.4, 0, -11.4], [3.2 * w, 3.2 * w, 3], 7, 4, main)
      .finish(),
    shin: new MB()
      .cyl('z', -8.4, 0, 2.5 * w, 3 * w, 7, main)
      .box([2.6 * w, 0, -1], [1.8, 4 * w, 5], second, 0.8)
      .cyl('z', -10, -5.4, 3.3 * w, 3.1 * w, 7, black)
      .box([2.6, 0, -9.6], [8.4, 5 * w, 3], black, 0.9)
      .finish(),
    arm: new MB()
      .cyl('x', 0, 6, 2.6 * w, 2.3 * w, 7, main)
      .cyl('x', 5.4, 11, 2.5 * w, 2 * w, 7, second)
      .sphere([12.4, 0, 0], [2.4, 2, 2.2], 7, 4, own.skin)
      .finish(),
  };
  figures.set(key, parts);
  return parts;
}

/**
 * Called eight times for a dead body and nine for a living one, the ninth being the weapon. Thigh,
 * shin and arm meshes come twice, each time with another matrix.
 */
type Draw = (mesh: Mesh, matrix: Matrix) => void;
const { chain, translate, rotX, rotY, rotZ, scale } = M4;

/** Puts a body together in its pose and hands each part over with its place. */
export function poseFigure(model: BotKey, team: Team | undefined, weapon: number, state: CharState, draw: Draw): void {
  const parts = partsOf(model, team);
  const { tall } = BOTS[model].body;
  const { pos, phase, moveSpeed, onGround, crouch, t, dead } = state;
  // Full stride is reached at speed 320; 160 gives 0.5, or −0.5 when walking backwards, which
  // reverses the swing of the legs.
  const stride = dead ? 0 : clamp(moveSpeed / 320) * (state.back ? -1 : 1);
  const fall = dead ? clamp(state.deathT * 2.4) : 0;
  // Eases the fall in and out: at deathT 0.2, fall is 0.48 and soft about 0.47. The body is down
  // once deathT passes 0.42.
  const soft = fall * fall * (3 - 2 * fall);
  const landing = clamp(1 - state.landT * 5) * 4;
  // Crouching no longer counts after death, or a body that died crouched would sink by 8 on top of
  // the 13.
  const sunk = (crouch && !dead ? 8 : 0) + landing + (dead ? soft * 13 : 0);
  const way = state.deathAnim === 1 ? 1 : -1;
  const lying = dead ? rotY(soft * 1.45 * way) : M4.ident();
  const breath = Math.sin(t * 2.2) * 0.35;
  // The absolute sine rises twice in a cycle, once for each step.
  const bob = onGround ? Math.abs(Math.sin(phase)) * 1.6 * Math.abs(stride) : 0;
  // Read from right to left: the body tips over about its own origin, is scaled, turned to where
  // the legs go, and then moved. Scaling comes before moving, so the position itself is not
  // stretched.
  const place = chain(translate(pos[0], pos[1], pos[2] - sunk + bob), rotZ(state.legYaw), scale(tall), lying);
  const twist = state.yaw - state.legYaw;
  // The legs: hips at −2, feet at −24.
  for (const side of [1, -1]) {
    // The second leg runs half a cycle behind the first. In the air both hold still, at 0.6 and
    // −0.2.
    const swing = onGround ? Math.sin(phase + (side > 0 ? 0 : Math.PI)) * 0.85 * stride : side * 0.4 + 0.2;
    const bend = crouch ? 1.1 : landing * 0.2;
    // Cut off at 0, so the knee bends one way only.
    const knee = onGround ? Math.max(0, -Math.cos(phase + (side > 0 ? 0 : Math.PI))) * 0.9 * Math.abs(stride) : 0.7;
    const spread = dead ? soft * 0.3 * side : 0;
    const hip = chain(place, translate(0, 3.6 * side, -2), rotX(spread), rotY(-swing - bend));
    draw(parts.thigh, hip);
    // The shin hangs from the lower end of the thigh at −11.4 and inherits its turn; the crouch's
    // bend is undone by slightly more than its own amount.
    draw(parts.shin, chain(hip, translate(0, 0, -11.4), rotY(knee + bend * 1.1)));
  }
  const lean = (crouch ? 0.3 : 0) + 0.1 * stride + state.pitch * 0.25;
  const trunk = chain(place, translate(0, 0, -1 + breath * 0.4), rotZ(dead ? 0 : twist), rotY(dead ? 0 : lean));
  draw(parts.torso, trunk);
  // The trunk already leans, so the lean is taken off again: a living head ends up at 0.6 of the
  // pitch however the body is bent.
  const nod = dead ? (state.deathAnim === 2 ? 0.6 : -0.3) * soft : state.pitch * 0.6 - lean;
  draw(
    parts.head,
    chain(trunk, translate(0.6, 0, 18.4 + breath), rotY(nod), rotZ(Math.sin(t * 0.9) * 0.1 * (1 - Math.abs(stride)))),
  );
  // The arms hold the weapon, unless one of them has something to say.
  const kick = clamp(1 - state.attackT * 6) * 2.6;
  // Lean is removed here as well, leaving the arms and weapon at 0.75 of the pitch.
  const aim = dead ? soft * 1.2 : state.pitch * 0.75 - lean;
  const isWaving = state.gestureT < 1.6 && !dead;
  const grip = chain(trunk, translate(4 - kick, -5, 11), rotY(aim));
  // Swings between −2.3 and −1.5 radians, which replaces the aim for the waving arm.
  const wave = isWaving ? -1.9 + Math.sin(state.gestureT * 14) * 0.4 : 0;
  draw(parts.arm, chain(trunk, translate(1 - kick, -9, 13), rotY(aim + 0.16), rotZ(0.28)));
  draw(
    parts.arm,
    chain(trunk, translate(1 - kick * 0.6, 9, 13), rotY(isWaving ? wave : aim + 0.2), rotZ(isWaving ? 0 : -0.72)),
  );
  // Undoes the body's scale, so that a weapon has the same size in the hands of tall and short
  // fighters; its distance from the grip still grows with the body.
  if (!dead) draw(weaponMesh(weapon), chain(grip, translate(11, 0, 0), scale(1 / tall)));
}
