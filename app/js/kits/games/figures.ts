/*
 * Builds jointed people out of simple solids and works out how each part stands at a given moment.
 * A `Look` becomes a list of parts, each with a function that fills a mesh in the part's own
 * space, while the pose is derived anew from the actor's state. `poseMatrices` joins both: it
 * multiplies each part's joint onto its parent's matrix, beginning at a root such as `rootOf`
 * gives. One scratch buffer serves all joints, so a joint must be multiplied before the next one
 * is asked for.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import { clamp, ease, mix } from '#lib/numbers.ts';

/** How somebody is dressed, and how he walks. */
export interface Look {
  /**
   * Colours are plain numbers. Things that are drawn only when given, such as a pack, an apron or
   * a beard, are tested for truth, so 0, which is black, leaves them out; gloves and sleeves use
   * `??` and accept it.
   */
  coat: number;
  trousers: number;
  head?: 'm35' | 'm1' | 'peak' | 'cap' | 'sailor' | 'beret' | 'feather' | 'fur' | 'scarf' | 'hat' | 'hood' | 'none';
  helmet?: number;
  skin?: number;
  hair?: number;
  boots?: number;
  sleeves?: number;
  gloves?: number;
  belt?: number;
  collar?: number;
  pack?: number;
  pouches?: number;
  /** Of a camouflage smock. */
  spots?: number;
  stripes?: number;
  apron?: number;
  sash?: number;
  mask?: number;
  beard?: number;
  moustache?: boolean;
  glasses?: boolean;
  /** A coat down to the knees. */
  skirt?: boolean;
  wide?: number;
  gait?: { sway?: number; hunch?: number; stride?: number };
}

/** What a picture asks of whoever is drawn: his place, what he does, and how long already. */
export interface Figure {
  /**
   * An even or odd number also decides which way a dead human falls.
   */
  uid: number;
  /** Whoever is not `human` lies on his side when he is dead. */
  kind: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  vx: number;
  vz: number;
  /** Metres that he has walked. */
  anim: number;
  /** 0 upright, 1 low. */
  crouch: number;
  /**
   * Anything above 0 gives the same limp; the amount does not matter.
   */
  limp: number;
  hurtT: number;
  /**
   * The weapon is fully raised from 0.25 on, as `arms` multiplies this by 4.
   */
  aimT: number;
  /** Hands up. */
  surrender: number;
  weapon: string | null;
  dead: boolean;
  deadT: number;
  /** On the ground, legs before him. */
  sits?: boolean;
}

/** Rotations about x, y and z, then a move. */
export type Turn = readonly [x: number, y: number, z: number, dx?: number, dy?: number, dz?: number];

/**
 * What `build` draws has the joint at its origin, since the turn of a pose is made about that
 * point.
 */
export interface Part {
  /** Its name, and its parent's. */
  n: string;
  p?: string;
  /** Where it hangs. */
  at: readonly [number, number, number];
  build(m: Meshes): void;
}

export interface Model {
  parts: readonly Part[];
  /**
   * `never` lets models with different kinds of actor share this type; whoever calls it has to
   * cast, as `poseMatrices` does.
   */
  pose?(actor: never): Readonly<Record<string, Turn>>;
}

const none = {};
const straight: Turn = [0, 0, 0];
/**
 * Written over by each call of `jointOf`, which spares an allocation for each part. Places 3, 7
 * and 11 are never written and stay 0.
 */
const joint = new Float32Array(16);

/** Where a part hangs and how it is turned, about z first and about y last: in one step, for crowds ask for thousands. */
function jointOf([x, y, z]: Part['at'], [rx, ry, rz, dx = 0, dy = 0, dz = 0]: Turn): Matrix {
  // The entries are those of Ry · Rx · Rz, column by column. The move is added to the place where
  // the part hangs and is not turned with it, so it counts in the parent's axes.
  const [sx, cx, sy, cy] = [Math.sin(rx), Math.cos(rx), Math.sin(ry), Math.cos(ry)];
  const [sz, cz] = [Math.sin(rz), Math.cos(rz)];
  joint[0] = cy * cz + sy * sx * sz;
  joint[1] = cx * sz;
  joint[2] = cy * sx * sz - sy * cz;
  joint[4] = sy * sx * cz - cy * sz;
  joint[5] = cx * cz;
  joint[6] = sy * sz + cy * sx * cz;
  joint[8] = sy * cx;
  joint[9] = -sx;
  joint[10] = cy * cx;
  joint[12] = x + dx;
  joint[13] = y + dy;
  joint[14] = z + dz;
  joint[15] = 1;
  return joint;
}

/** A matrix for each part; parents come before their children. */
export function poseMatrices(model: Model, root: Matrix, actor: Figure): Record<string, Matrix> {
  // Parts that the pose does not name, and all parts of a model without a pose, hang straight.
  const pose: Readonly<Record<string, Turn>> = model.pose?.(actor as never) ?? none;
  const matrices: Record<string, Matrix> = {};
  for (const { n, p, at } of model.parts)
    matrices[n] = M4.mul(p ? matrices[p]! : root, jointOf(at, pose[n] ?? straight));
  return matrices;
}

// ── Heads ──

export function buildHelmet(m: Meshes, { head, helmet = 0x4e5446 }: Pick<Look, 'head' | 'helmet'>): void {
  // Other values of `head` draw nothing here, so it may be called for a bare head too.
  if (head === 'm35') {
    m.sphere(0, 0.2, -0.005, 0.135, 0.105, 0.145, 10, 5, helmet);
    m.cyl(0, 0.13, -0.005, 0.15, 0.13, 0.05, 10, helmet, false);
    m.cbox(0, 0.13, -0.08, 0.16, 0.05, 0.08, helmet);
  } else if (head === 'm1') {
    m.sphere(0, 0.2, 0, 0.14, 0.11, 0.15, 10, 5, helmet);
    m.cyl(0, 0.15, 0, 0.165, 0.155, 0.015, 10, helmet, false);
    m.cbox(0, 0.05, 0.05, 0.1, 0.006, 0.006, 0x3a3020);
  }
}

/** Hats without a lid are closed above the hair. */
const crown = (m: Meshes, colour: number) => m.sphere(0, 0.2, -0.012, 0.112, 0.077, 0.12, 10, 5, colour);

/**
 * Helmets are missing here on purpose: `buildHead` takes a name that is not found as the sign to
 * call `buildHelmet`.
 */
const hats: Readonly<Record<string, (m: Meshes, colour: number) => void>> = {
  peak(m, colour) {
    crown(m, colour);
    m.cyl(0, 0.19, 0, 0.115, 0.17, 0.07, 10, colour);
    m.cyl(0, 0.15, 0, 0.12, 0.118, 0.045, 10, 0x1c1c1c);
    m.cbox(0, 0.155, 0.13, 0.085, 0.008, 0.045, 0x141414);
    m.cbox(0, 0.205, 0.135, 0.016, 0.014, 0.006, 0xc8b060);
  },
  cap(m, colour) {
    crown(m, colour);
    m.cyl(0, 0.16, -0.005, 0.122, 0.105, 0.075, 10, colour);
    m.cbox(0, 0.165, 0.12, 0.075, 0.007, 0.045, colour);
  },
  sailor(m, colour) {
    crown(m, colour);
    m.cyl(0, 0.17, 0, 0.115, 0.15, 0.05, 10, colour);
    m.cyl(0, 0.155, 0, 0.118, 0.118, 0.025, 10, 0x1c2430);
    m.cbox(0.03, 0.1, -0.135, 0.012, 0.07, 0.004, 0x1c2430);
  },
  beret(m, colour) {
    m.with(M4.chain(M4.translate(-0.02, 0.19, 0), M4.rotZ(0.22)), (hat) =>
      hat.sphere(0, 0, 0, 0.16, 0.045, 0.15, 10, 5, colour),
    );
  },
  feather(m, colour) {
    hats.cap!(m, colour);
    m.with(M4.chain(M4.translate(0.11, 0.2, 0), M4.rotZ(-0.5)), (hat) =>
      hat.cbox(0, 0.06, 0, 0.004, 0.07, 0.014, 0xe4e4dc),
    );
  },
  fur(m, colour) {
    crown(m, colour);
    m.cyl(0, 0.14, 0, 0.135, 0.125, 0.11, 10, colour);
    for (const x of [-0.125, 0.125]) m.cbox(x, 0.09, 0, 0.018, 0.06, 0.05, colour);
  },
  scarf(m, colour) {
    m.sphere(0, 0.15, -0.015, 0.125, 0.12, 0.125, 10, 6, colour);
    m.cbox(0, 0.0, 0.07, 0.03, 0.05, 0.02, colour);
  },
  hat(m, colour) {
    m.cyl(0, 0.185, 0, 0.12, 0.105, 0.09, 10, colour);
    m.cyl(0, 0.18, 0, 0.19, 0.19, 0.01, 12, colour);
  },
  hood(m, colour) {
    m.sphere(0, 0.14, -0.025, 0.14, 0.145, 0.135, 10, 6, colour);
  },
};

/** The face sits lower than a helmet would like: it must be seen. */
function buildHead(m: Meshes, look: Look): void {
  // Hats are drawn inside `buildFace` and sink by 0.058 along with the face. A helmet is built
  // after this shift has ended and so keeps its own height.
  m.with(M4.translate(0, -0.058, 0), () => buildFace(m, look));
  if (!hats[look.head ?? 'none']) buildHelmet(m, look);
}

function buildFace(m: Meshes, look: Look): void {
  // `helmet` is the colour of hats as well. `buildHelmet` gets the look itself and not these
  // defaults, so its own default repeats this one.
  const { skin = 0xd8a888, hair = 0x4a3626, head = 'none', helmet = 0x4e5446 } = look;
  m.cyl(0, -0.05, 0, 0.05, 0.048, 0.09, 7, skin);
  m.sphere(0, 0.13, 0, 0.1, 0.125, 0.115, 10, 8, skin);
  m.cbox(0, 0.115, 0.115, 0.014, 0.026, 0.016, skin);
  for (const x of [-0.04, 0.04]) {
    m.cbox(x, 0.142, 0.106, 0.014, 0.008, 0.006, 0xf0ece4);
    m.cbox(x, 0.142, 0.111, 0.006, 0.007, 0.005, 0x20242c);
    m.cbox(x, 0.162, 0.106, 0.02, 0.005, 0.006, hair);
    // The ears reuse the place of the eyes: 0.04 × 2.5 = 0.1, just the half width of the head.
    m.cbox(x * 2.5, 0.125, 0, 0.01, 0.025, 0.016, skin);
  }
  m.cbox(0, 0.065, 0.1, 0.026, 0.004, 0.006, 0x8a4a40);
  // A hood or a scarf wraps the whole head, and hair would lie within it.
  if (!/hood|scarf/.test(head)) m.sphere(0, 0.155, -0.022, 0.107, 0.115, 0.108, 10, 6, hair);
  if (look.moustache) m.cbox(0, 0.083, 0.112, 0.04, 0.01, 0.008, hair);
  if (look.beard) m.sphere(0, 0.055, 0.055, 0.075, 0.085, 0.065, 8, 5, look.beard);
  if (look.mask) m.cbox(0, 0.08, 0.085, 0.075, 0.04, 0.04, look.mask);
  if (look.glasses) for (const x of [-0.04, 0.04]) m.cyl(x, 0.126, 0.117, 0.021, 0.021, 0.004, 8, 0x1a1a1a);
  hats[head]?.(m, helmet);
}

// ── Bodies ──

function buildTorso(m: Meshes, look: Look): void {
  const { coat, belt = 0x2a1e14, pack, collar, stripes, apron, sash } = look;
  const wide = look.wide ?? 1;
  // Only the trunk and what is worn on it get wider. The arms hang at fixed places in
  // `humanModel`, so a large `wide` brings the trunk closer to them or over them.
  m.with(M4.scale(wide, 1, wide), (b) => {
    b.cyl(0, -0.04, 0, 0.155, 0.19, 0.3, 8, coat);
    b.cyl(0, 0.26, 0, 0.19, 0.12, 0.2, 8, coat);
    b.cbox(0, 0.4, 0, 0.2, 0.05, 0.08, coat);
    b.cyl(0, 0.0, 0, 0.172, 0.172, 0.05, 8, belt);
    b.cbox(0, 0.025, 0.165, 0.022, 0.02, 0.008, 0x9a9a90);
    if (collar) b.cyl(0, 0.42, 0, 0.085, 0.07, 0.05, 8, collar);
    // Four bands at heights 0.08, 0.16, 0.24 and 0.32. Their radius begins at 0.182 and grows by
    // 0.004 each, which keeps them outside the coat as it widens upwards.
    if (stripes)
      for (let at = 0; at < 4; at++)
        b.cyl(0, 0.08 + at * 0.08, 0, 0.182 + at * 0.004, 0.184 + at * 0.004, 0.03, 8, stripes);
    if (apron) b.cbox(0, 0.12, 0.17, 0.12, 0.19, 0.02, apron);
    if (sash) b.with(M4.rotZ(0.62), (s) => s.cbox(0.09, 0.2, 0.0, 0.03, 0.26, 0.2, sash));
    if (pack) {
      b.cbox(0, 0.24, -0.22, 0.13, 0.15, 0.07, pack);
      b.cbox(0, 0.42, -0.2, 0.16, 0.035, 0.045, 0x6a6450);
    }
    if (look.pouches) for (const x of [-0.1, 0.1]) b.cbox(x, 0.02, 0.17, 0.04, 0.035, 0.022, look.pouches);
    if (look.spots) {
      for (const [x, y, z, s] of [
        [0.12, 0.3, 0.13, 0.05],
        [-0.1, 0.16, 0.15, 0.06],
        [0.05, 0.1, -0.17, 0.07],
        [-0.13, 0.32, -0.1, 0.05],
        [0.17, 0.14, 0.02, 0.05],
      ] as const)
        b.sphere(x, y, z, s, s * 1.2, s * 0.7, 6, 4, look.spots);
    }
  });
}

/**
 * The cylinder begins at `-length` and reaches up to the joint, so that a turn swings the limb
 * about its upper end. `end` adds a hand or a boot in the same space.
 */
const limb = (length: number, r0: number, r1: number, colour: number, end?: (m: Meshes) => void) => (m: Meshes) => {
  m.cyl(0, -length, 0, r1, r0, length, 7, colour);
  end?.(m);
};

const sideOf = { L: 1, R: -1 } as const; // Facing +z, the left hand lies at +x.

/** `isShort` tells which weapons are held in one hand. */
export function humanModel(look: Look, isShort: (weapon: string) => boolean): Model {
  const { coat, trousers, skin = 0xd8a888, boots = 0x1e1814 } = look;
  // The lengths depend on each other: the knee stands at 0.93 − 0.03 − 0.44 = 0.46, and the boot,
  // which begins 0.44 below it, at 0.02 above the ground. Whoever changes one must adapt the rest.
  // Parents come first, as `poseMatrices` needs them.
  const parts: Part[] = [
    { n: 'hips', at: [0, 0.93, 0], build: (m) => m.cyl(0, -0.1, 0, 0.14, 0.155, 0.16, 8, trousers) },
    { n: 'torso', p: 'hips', at: [0, 0.08, 0], build: (m) => buildTorso(m, look) },
    { n: 'head', p: 'torso', at: [0, 0.55, 0], build: (m) => buildHead(m, look) },
  ];
  for (const side of ['L', 'R'] as const) {
    const x = sideOf[side];
    const hand = (m: Meshes) => m.sphere(0, -0.28, 0, 0.042, 0.055, 0.045, 7, 5, look.gloves ?? skin);
    const boot = (m: Meshes) => {
      m.cyl(0, -0.44, 0, 0.065, 0.072, 0.24, 7, boots);
      m.cbox(0, -0.42, 0.06, 0.052, 0.045, 0.12, boots);
    };
    parts.push(
      { n: `arm${side}`, p: 'torso', at: [0.215 * x, 0.4, 0], build: limb(0.28, 0.062, 0.052, look.sleeves ?? coat) },
      {
        n: `fore${side}`,
        p: `arm${side}`,
        at: [0, -0.28, 0],
        build: limb(0.25, 0.052, 0.042, look.sleeves ?? coat, hand),
      },
      { n: `leg${side}`, p: 'hips', at: [0.095 * x, -0.03, 0], build: limb(0.44, 0.085, 0.065, trousers) },
      { n: `shin${side}`, p: `leg${side}`, at: [0, -0.44, 0], build: limb(0.3, 0.065, 0.055, trousers, boot) },
    );
  }
  if (look.skirt)
    parts.push({
      n: 'skirt',
      p: 'hips',
      at: [0, 0.04, 0],
      build: (m) => m.cyl(0, -0.52, 0, 0.25, 0.17, 0.54, 9, coat, false),
    });
  // Draws nothing, but gives `poseMatrices` a matrix for the weapon, which `arms` moves along with
  // the hands.
  parts.push({ n: 'gun', p: 'torso', at: [-0.06, 0.2, 0.26], build: () => {} });
  return { parts, pose: (actor: Figure) => humanPose(actor, look, isShort) };
}

/**
 * Replaces the walking pose for the parts named here. The hips sink from 0.93 to 0.21, and a
 * negative turn about x brings the thighs forward.
 */
const seat: Record<string, Turn> = {
  hips: [0, 0, 0, 0, -0.72, 0],
  legL: [-1.35, 0, 0.28],
  legR: [-1.35, 0, -0.28],
  shinL: [1.15, 0, 0],
  shinR: [1.15, 0, 0],
  skirt: [-1.2, 0, 0],
};

/** Walking, aiming, crouching, hands up, fallen: each look has a gait of its own. */
function humanPose(actor: Figure, look: Look, isShort: (weapon: string) => boolean): Record<string, Turn> {
  const { sway = 1, hunch = 0, stride = 1 } = look.gait ?? {};
  const speed = Math.hypot(actor.vx, actor.vz);
  // Rises from 0 at a speed of 2 to 1 at 4.5. At 3.25 it is 0.5, which makes `step` 0.75 for a
  // stride of 1. Standing still makes `step` 0, and all swinging stops.
  const run = clamp((speed - 2) / 2.5);
  const step = clamp(speed / 1.4) * (0.5 + run * 0.5) * stride;
  // One cycle of two steps takes 1.35 metres at a walk and 2.1 at a full run. It follows the
  // distance and not the time, so the legs keep up with the ground.
  const turn = (actor.anim / (1.35 + run * 0.75)) * 2 * Math.PI;
  const swing = Math.sin(turn) * step;
  const low = actor.crouch;
  const breath = Math.sin(actor.anim * 0.01 + actor.uid) * 0.01;
  // A knee bends one way only, hence no value below 0. It bends while its leg swings forward: at
  // `turn` 0 the left one has its full bend and the right one, half a cycle later, none.
  const knee = (phase: number) => Math.max(0, Math.cos(turn + phase)) * step * 1.1;
  // The torso turns against the hips, and the hips rise twice in a cycle, when the legs pass each
  // other. Crouching lowers the hips by up to 0.38 while thighs and knees fold.
  const pose: Record<string, Turn> = {
    hips: [
      0,
      swing * 0.12 * sway,
      Math.cos(turn) * step * 0.06 * sway,
      0,
      -0.38 * low + Math.abs(Math.cos(turn)) * step * 0.035,
      0,
    ],
    torso: [hunch + low * 0.35 + run * 0.16 + breath - actor.hurtT * 0.6, -swing * 0.2 * sway, 0],
    head: [-hunch * 0.6 - low * 0.3, swing * 0.08, 0],
    legL: [-swing * 0.75 - low * 1.25, 0, 0.04],
    legR: [swing * 0.75 - low * 1.0, 0, -0.04],
    shinL: [knee(0) + low * 1.75, 0, 0],
    shinR: [knee(Math.PI) + low * 1.75, 0, 0],
    skirt: [-low * 0.5, 0, 0],
    ...arms(actor, swing, run, isShort),
  };
  // The order of the spreads matters: `seat` must come after `pose` to win. Arms and head keep
  // their movement, and a limp has no effect. The dead skip this, for `rootOf` lays them down.
  if (actor.sits && !actor.dead) return { ...pose, ...seat, torso: [0.1 + hunch + breath * 2, 0, 0] };
  // The hips tilt and drop during one half of the cycle only, so one step looks heavier. Index 4
  // is the height found above, which keeps the crouch and the bobbing.
  if (actor.limp > 0)
    pose.hips = [
      0.06,
      0,
      0.12 * Math.max(0, Math.sin(turn)),
      0,
      (pose.hips![4] ?? 0) - 0.05 * Math.max(0, Math.sin(turn)),
      0,
    ];
  return pose;
}

function arms(actor: Figure, swing: number, run: number, isShort: (weapon: string) => boolean): Record<string, Turn> {
  // The first case that fits wins: dead, then hands up, then unarmed, then armed.
  if (actor.dead) return { armL: [-0.5, 0, 0.9], armR: [-0.2, 0, -1.1], foreL: [-0.4, 0, 0], foreR: [-0.3, 0, 0] };
  if (actor.surrender > 0)
    return { armL: [-2.9, 0, 0.35], armR: [-2.9, 0, -0.35], foreL: [-0.35, 0, 0], foreR: [-0.35, 0, 0] };
  // Each arm swings against the leg of its own side, and running bends the elbows further, from
  // 0.25 to 1.25.
  if (!actor.weapon)
    return {
      armL: [swing * 0.7, 0, 0.1],
      armR: [-swing * 0.7, 0, -0.1],
      foreL: [-0.25 - run, 0, 0],
      foreR: [-0.25 - run, 0, 0],
    };
  const aim = ease(clamp(actor.aimT * 4));
  const isPistol = isShort(actor.weapon);
  const at = (rest: number, aimed: number) => mix(rest, aimed, aim);
  if (isPistol) {
    // The right arm and the weapon are posed separately and must agree. When aimed, the gun lies
    // at −0.06 − 0.14 = −0.2, 0.2 + 0.2 = 0.4 and 0.26 + 0.24 = 0.5: before the shoulder at −0.215
    // and 0.4, near the end of the stretched arm.
    return {
      armR: [at(swing * -0.4, -1.5), 0, at(-0.1, 0.05)],
      foreR: [at(-0.3, -0.05), 0, 0],
      armL: [swing * 0.6, 0, 0.12],
      foreL: [-0.3, 0, 0],
      gun: [at(1.2, 0), 0, 0, at(-0.18, -0.14), at(-0.3, 0.2), at(-0.1, 0.24)],
    };
  }
  // Both hands hold a long weapon, so the arms ignore `swing`; they move with the torso, as the
  // gun does.
  return {
    armR: [at(-0.35, -0.75), 0, at(-0.18, -0.35)],
    foreR: [at(-1.35, -1.25), at(0.5, 0.45), 0],
    armL: [at(-0.65, -1.25), at(-0.35, -0.45), at(0.1, 0)],
    foreL: [at(-1.0, -0.45), at(-0.5, -0.25), 0],
    gun: [at(0.35, 0), at(0.95, 0), at(0.1, 0), at(0.02, -0.05), at(-0.06, 0.19), at(-0.02, 0.1)],
  };
}

/** Where he stands, or lies. */
export function rootOf(actor: Figure): Matrix {
  const place = M4.mul(M4.translate(actor.x, actor.y, actor.z), M4.rotY(actor.yaw));
  if (!actor.dead) return place;
  // The fall is complete when `deadT` reaches 0.55, and he stays down after that.
  const fall = ease(clamp(actor.deadT / 0.55));
  const side = actor.uid % 2 ? 1 : -1;
  if (actor.kind !== 'human') return M4.chain(place, M4.translate(0, 0.14 * fall, 0), M4.rotZ(fall * 1.5));
  // He turns about his feet: an odd `uid` falls on the back, an even one on the face. The lift of
  // 0.13 grows with the fall, so that the body does not sink halfway into the ground.
  return M4.chain(place, M4.translate(0, 0.13 * fall, 0), M4.rotX((-side * fall * Math.PI) / 2));
}
