/*
 * Turns a moment t into a description of one picture: set, figures, camera and effects. In most
 * shots seg converts t into a progress k over that shot's window, and k drives the moves. Where
 * the camera or a gun flash has to sit on a body, the pose is built first, then solved, and the
 * solved head, chest or wrist gives the anchor. Each scene starts from the defaults of blank or
 * card, so the keys written after that spread win. The code here keeps no state between calls, and
 * its times are absolute: moving a shot means shifting every time literal inside it.
 */
import type { ShotAt } from './act1.ts';
import { burst, crystalBurst, petalField, slashArc } from './fx.ts';
import { type Point, type SabrelPose, solveGuard, solveSabrel } from './poses.ts';
import {
  at,
  blank,
  blink,
  C,
  CORR_Z,
  card,
  ease,
  frac,
  guard,
  lerp,
  look,
  lyingGuard,
  mix3,
  muzzle,
  PI,
  pinkLasers,
  running,
  S,
  type Scene,
  sabrel,
  seg,
  V3,
  walking,
} from './shots.ts';

/**
 * Passed on so that it can be imported from here as well; guardSlash below calls it directly.
 */
export { slashArc };

/**
 * One constant object serves all frames of lyingTop. The motion there comes from the camera, the
 * backdrop and the fade, so changing this object in place would alter every later frame too.
 */
export const lyingPose: SabrelPose = sabrel(0, 0, 0, {
  pos: [0, 0.16, 0],
  lean: -PI / 2,
  fLw: [0.14, 0.08, 0.92],
  fRw: [-0.2, 0.08, 0.78],
  kL: [0.1, 0.4, 1],
  kR: [-0.1, 0.5, 1],
  hL: [0.5, 0.28, 0.06],
  hR: [-0.46, 0.4, 0.04],
  eL: [0.5, 0.2, -0.5],
  eR: [-0.5, 0.2, -0.5],
  handL: 'open',
  handR: 'open',
  eyes: 'half',
});

/** The clock of the palace, from one hour to the next. */
export function clockShot(t: number, t0: number, t1: number, numeral: number, target: Point, eye: Point): Scene {
  const k = seg(t, t0, t1);
  // The dial is turned by numeral twenty-fourths of a circle, and both hands are measured from
  // that rotation. In handAngle the numeral cancels out and 2 * PI * (0.6 - 0.9 * k) / 24 remains:
  // 9 degrees at k = 0, zero at k = 2/3, -4.5 degrees at k = 1. The sweep is therefore the same
  // for whichever numeral the caller passes. The minute hand follows raw t, so it does not restart
  // at t0.
  const clockRot = (2 * PI * numeral) / 24;
  return {
    ...blank('clock', 'clock'),
    clockRot,
    handAngle: clockRot - (2 * PI * (numeral - 0.6 + 0.9 * k)) / 24,
    minuteAngle: clockRot - 0.8 * t,
    camera: look(at(eye, 0.1 * k, 0, -0.15 * k), target, 36, 0.12 - 0.08 * k),
    vignette: 0.35,
  };
}

export const darkFight: ShotAt = (t) => {
  // One eased value moves both the first guard's sp and his hand, which keeps the two in step.
  const swing = ease(seg(t, 37.15, 37.75));
  return {
    ...blank('hall', 'hallDark'),
    guards: [
      guard(0.4, -1.6, -2.4, 'port', t, {
        sp: [0.3, -0.6 + 1.2 * swing, 0.2],
        hR: mix3([-0.3, 0.3, 0.1], [-0.1, -0.1, 0.5], swing),
      }),
      guard(-1.3, -3.4, 0.6, 'aim', t),
    ],
    camera: look([1.05, 1.45, -0.45], [-0.3, 1.35, -2.6], 52, 0.15),
    lines: pinkLasers(
      61,
      12,
      t,
      [
        [-4, 4],
        [0.5, 3],
        [-6, 1],
      ],
      0.03,
    ),
  };
};

/**
 * kind has to come after the card spread, since it replaces the kind that card set. The second
 * burst starts 0.05 later than the first and 1.9 nearer to the camera, which stands at z = 2, so
 * its petals look much larger.
 */
export const pinkPetalFlash: ShotAt = (t) => ({
  ...card([1, 0.78, 0.9]),
  kind: 'scene',
  env: 'studio',
  camera: look([0, 1, 2], [0, 1, -2], 40),
  petals: [
    ...burst(71, 40, [0, 1, -1.4], 2.4, t - 37.45, { scale: 0.08, speed: 3 }),
    // Some of them nearly hit the lens.
    ...burst(72, 34, [0, 0.95, 0.5], 0.95, t - 37.5, { scale: 0.15, speed: 2.2 }),
  ],
  petalFlat: [0.85, 0.06, 0.22, 1],
  flash: 0.35,
  flashColor: [1, 0.9, 1],
});

export const lyingTop: ShotAt = (t) => {
  const k = seg(t, 40.75, 41.8);
  // The camera looks straight down: eye and target share x and z and differ in height alone. A
  // vertical up vector would be parallel to that view and leave the picture's rotation undefined,
  // so up lies in the horizontal plane and turns from 0.6 to 0.85 radians. That is why the camera
  // object is written out by hand.
  const turn = 0.6 + 0.25 * k;
  return {
    ...blank('none', 'redRoom'),
    bg: [0.03, 0, 0.02],
    backdrop: [
      { tex: 'blotSplash', scale: 1.9 + 0.1 * k, rot: 0.5 + 0.25 * k, w: 0.5625, h: 1, tint: [0.55, 0.32, 0.4] },
    ],
    sabrel: lyingPose,
    camera: { eye: [0, 2.6 - 0.3 * k, -0.1], at: [0, 0, -0.1], fov: 40, up: [S(turn), 0, -C(turn)] },
    fade: 0.25 + 0.75 * seg(t, 40.75, 41.1),
  };
};

export const faceSideways: ShotAt = (t) => {
  const k = seg(t, 41.8, 42.98);
  const her = sabrel(0, 0, 0.3, { glow: 0.8, nk: [0.05, 0.2, 0] });
  // Solved before the scene is built, because both the camera's eye and its target are offsets
  // from the head. A change to the pose then keeps the face in frame.
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('none', 'redRoom'),
    bg: [0.06, 0, 0.03],
    backdrop: [{ tex: 'blotSplash', scale: 1.6, rot: 1.2, tint: [0.5, 0.3, 0.36] }],
    sabrel: her,
    camera: look(at(head, 0.15, 0.02, 0.42 - 0.04 * k), at(head, 0.02, -0.02, 0), 40, -1.25),
    fade: seg(t, 41.8, 42.05),
  };
};

export const whiteBlast: ShotAt = (t) => {
  // Star and flash work against each other: while k runs from 0 to 1 the star grows from 1.4 to
  // 2.9 and the flash sinks from 0.3 to 0.
  const k = seg(t, 46, 46.4);
  return {
    ...card([1, 0.97, 0.9]),
    front: [
      { tex: 'star', scale: 1.4 + 1.5 * k, additive: true, tint: [1, 0.85, 0.5], w: 0.5625, h: 1 },
      { tex: 'halo', scale: 2.2, additive: true, tint: [1, 0.6, 0.3], alpha: 0.6, w: 0.5625, h: 1 },
    ],
    flash: 0.3 * (1 - k),
  };
};

export const nightClose: ShotAt = (t) => {
  const k = seg(t, 48.75, 49.48);
  // The nk value eases off from 0.32 to 0.22 during the shot, and as the camera hangs on the
  // solved head, it follows that small movement.
  const her = sabrel(0, 0, 0.2, { eyes: 'half', mouth: 'smile', nk: [0.32 - 0.1 * k, 0.1, 0] });
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('none', 'night'),
    bg: [0.03, 0.02, 0.05],
    sabrel: her,
    camera: look(at(head, -0.08, -0.08, 0.52), at(head, 0, -0.06, 0), 40),
  };
};

export const katanaFace: ShotAt = (t) => {
  const k = seg(t, 49.48, 50.18);
  const her = sabrel(0, CORR_Z, 0, {
    glow: 0.55,
    mouth: 'smirk',
    nk: [-0.05, 0.12, 0.05],
    hR: [-0.24, 0.02, 0.3],
    eR: [-0.6, -0.8, 0.2],
    handR: 'grip',
  });
  // The wrist carries the katana and the halo, the head carries the camera. Both come from the
  // same solved pose, so sword and glow stay with the hand if the pose is edited.
  const { head, wristR } = solveSabrel(her).pts;
  return {
    ...blank('corridor', 'corridor'),
    sabrel: her,
    // Its flat side to the camera: of the edge one would see nothing.
    katana: { p: at(wristR, 0.06, 0.03, 0.03), dir: [0.1, 1, 0.04], up: [1, 0, 0.35] },
    camera: look(at(head, -0.02, -0.08, 0.62 - 0.05 * k), at(head, -0.08, -0.1, 0), 44),
    sprites: [{ p: at(wristR, 0, 0.55, 0.04), size: 0.18, kind: 'halo', color: [0.9, 0.85, 1], alpha: 0.5 }],
  };
};

export const guardClose: ShotAt = (t) => {
  const k = seg(t, 50.18, 51.05);
  const he = guard(0.3, CORR_Z, 0.3, 'aim', t, { hR: [-0.24, -0.02, 0.14], hL: [-0.04, -0.03, 0.41] });
  const { chest } = solveGuard(he).pts;
  // The burst belongs to the last tenth before the window ends at 51.05. The shards get no time
  // argument, so they appear at full spread at once, together with the violet flash.
  const isBursting = t >= 50.95;
  return {
    ...blank('corridor', 'corridor'),
    guards: [he, guard(-0.8, CORR_Z - 2.4, 0.1, 'port', t)],
    camera: look(at(chest, -0.1, 0.25, 1 - 0.1 * k), at(chest, 0.08, 0.02, 0), 48, -0.12),
    shards: isBursting ? crystalBurst(83, 14, at(chest, 0, 0.2, 0.6), 0.6, 1, 2.6) : [],
    flash: isBursting ? 0.6 : 0,
    flashColor: [0.8, 0.4, 1],
  };
};

export const guardFire: ShotAt = (t) => {
  const he = guard(-0.3, CORR_Z, 0.5, 'aim', t);
  const { chest, wristR } = solveGuard(he).pts;
  // The muzzle point lies one aimDir beyond the wrist. The tracer starts there and runs five more,
  // so it ends six aimDirs from the wrist, along the line the guard aims.
  const q = V3.add(wristR, he.aimDir);
  return {
    ...blank('corridor', 'corridor'),
    guards: [he],
    sprites: muzzle(q, t, 18, 0.35, [1, 0.7, 0.3]),
    lines: [{ a: q, b: V3.add(q, V3.mul(he.aimDir, 5)), w: 0.04, color: [1, 0.65, 0.25], alpha: 1 }],
    camera: look(at(chest, 1.2, 0.1, 0.6), at(chest, -0.2, 0.1, 0.4), 48, 0.2),
  };
};

/**
 * The smoke positions depend on the index alone, so the puffs stand still while she walks. Height
 * repeats every three puffs and depth every five; for ten puffs no pair of the two occurs twice,
 * which hides the pattern.
 */
export const smokeWalk: ShotAt = (t) => ({
  ...blank('corridor', 'smokeDark'),
  sabrel: walking(t - 51.98, 0, CORR_Z - 3.6, 0, 0.9, { eyes: 'half', propR: 'smg', hR: [-0.18, -0.25, 0.12] }),
  camera: look([0.2, 1.3, CORR_Z + 2.5], [0, 1.2, CORR_Z - 4], 40),
  smokes: Array.from({ length: 10 }, (_, i) => ({
    p: [1.4 * S(2.1 * i), 0.3 + 0.4 * (i % 3), CORR_Z - 1 - 1.2 * (i % 5)],
    size: 1.4,
    kind: 'smoke',
    color: [0.55, 0.48, 0.62],
    alpha: 0.55,
  })),
});

export const guardSlash: ShotAt = (t) => {
  // The same k lowers the guard's sp from 0.6 to -0.6 and carries the arc along. Both arc angles
  // lose 2.2 * k, so the arc keeps its width of 1.6 while it travels.
  const k = seg(t, 52.42, 52.95);
  return {
    ...blank('corridor', 'corridor'),
    guards: [guard(-0.5, CORR_Z + 1.2, PI - 0.7, 'port', t, { sp: [0.2, 0.6 - 1.2 * k, 0.1] })],
    sabrel: sabrel(0.4, CORR_Z - 1.6, 0.2, { hR: [-0.3, 0.1, 0.35], propR: 'smg' }),
    camera: look([0.9, 1.25, CORR_Z + 3.6], [0, 1.3, CORR_Z - 1], 46),
    lines: slashArc([-0.4, 1.3, CORR_Z + 1.6], 0.9, 2.6 - 2.2 * k, 1 - 2.2 * k, [1, 0.55, 0.15], 0.07),
  };
};

export const guardFront: ShotAt = (t) => {
  // She runs on the clock of the shot, t - 53.35, and drifts a further 0.3 in z through k.
  const k = seg(t, 53.35, 53.88);
  return {
    ...blank('corridor', 'corridor'),
    // A step to the side, or he would hide her.
    guards: [guard(0.98, CORR_Z + 2, PI + 0.25, 'aim', t)],
    sabrel: running(t - 53.35, -0.7, CORR_Z - 1 + 0.3 * k, 0.4 * PI, 1.2),
    lines: [{ a: [0.3, 0.05, CORR_Z + 1.2], b: [-0.3, 0.05, CORR_Z - 2], w: 0.05, color: [1, 0.5, 0.2], alpha: 0.8 }],
    camera: look([1.05, 1.5, CORR_Z + 3.6], [-0.2, 1.2, CORR_Z - 1], 50),
  };
};

export const sabrelJump: ShotAt = (t) => {
  const k = seg(t, 53.88, 54.38);
  const air = 0.45 * S(PI * k);
  // x is used for the body, and the planted foot must keep up with it: lerp(0.4, -0.6, k) is x -
  // 0.5 at every k, and both heights add the same air. Change one end of this path and the foot's
  // path needs the same change, or the leg stretches in flight.
  const x = lerp(0.9, -0.1, k);
  return {
    ...blank('corridor', 'corridor'),
    sabrel: sabrel(x, CORR_Z, -PI / 2, {
      pos: [x, 1 + air, CORR_Z],
      lean: 0.5,
      roll: 0.3,
      fLw: [lerp(0.4, -0.6, k), 1 + air, CORR_Z + 0.1],
      kL: [0, 0.5, 1],
      fR: [-0.1, -0.5, -0.3],
      hR: [-0.3, 0.3, 0.2],
      hL: [0.3, 0.3, 0.1],
    }),
    guards: [guard(-0.9, CORR_Z - 0.3, PI / 2, 'port', t, { roll: 0.25 * k, visor: k > 0.5 ? 'wide' : 'open' })],
    camera: look([0.3, 1.5, CORR_Z + 3], [0, 1.4, CORR_Z], 46, 0.18),
    flash: t > 54.38 ? 0.85 : 0,
    flashColor: [1, 0.85, 0.95],
    zoomBlur: t > 54.38 ? 0.2 : 0,
  };
};

export const smgCorridor: ShotAt = (t) => {
  const her = sabrel(0.3, CORR_Z, -PI / 2 + 0.2, {
    hR: [-0.08, 0.16, 0.52],
    eR: [-0.5, -0.6, -0.2],
    propR: 'smg',
    hL: [0.15, -0.1, 0.25],
    mouth: 'smirk',
  });
  const { wristR, elbowR } = solveSabrel(her).pts;
  // The gun is taken to point along the forearm, from elbow to wrist. Normalising makes the later
  // factors real lengths: the muzzle is 0.32 past the wrist and the tracer 4 long. The tracer
  // blinks 22 times per unit of t, lit in the first half of each cycle: at t = 55.03, 22 * t has
  // the fraction 0.66, so its alpha is 0.
  const d = V3.norm(V3.sub(wristR, elbowR));
  const q = V3.add(wristR, V3.mul(d, 0.32));
  return {
    ...blank('corridor', 'corridor'),
    sabrel: her,
    sprites: muzzle(q, t, 22, 0.15),
    lines: [{ a: q, b: V3.add(q, V3.mul(d, 4)), w: 0.015, color: [1, 0.85, 0.5], alpha: frac(22 * t) < 0.5 ? 0.9 : 0 }],
    camera: look([-0.5, 1.35, CORR_Z + 1.9], [0.1, 1.3, CORR_Z - 0.2], 44),
  };
};

export const closeFight: ShotAt = (t) => {
  // The guard leans further with k, from 0.35 to 0.55, while her own pose is fixed.
  const k = seg(t, 55.75, 56.38);
  return {
    ...blank('corridor', 'corridor'),
    sabrel: sabrel(0.2, CORR_Z, -PI / 2 - 0.3, {
      sp: [0.35, 0.2, 0],
      lean: 0.2,
      hR: [-0.25, 0.2, 0.4],
      hL: [0.2, 0.25, 0.35],
      fL: [0.12, -0.7, 0.4],
    }),
    guards: [guard(-0.55, CORR_Z - 0.1, PI / 2, 'port', t, { lean: 0.35 + 0.2 * k, sp: [0.4, 0, 0], visor: 'wide' })],
    camera: look([0.6, 1.5, CORR_Z + 1.6], [-0.1, 1.15, CORR_Z], 46, -0.1),
    petals: petalField(97, 10, [0, 0.6, CORR_Z], [2, 1.5, 1.5], t, { scale: 0.05 }),
  };
};

export const corridorGun: ShotAt = (t) => {
  // The body's turn is eased but nk runs evenly from 0.2 to -0.2, so the two do not move in
  // lockstep.
  const k = seg(t, 56.38, 57.2);
  return {
    ...blank('corridor', 'corridor'),
    sabrel: sabrel(0, CORR_Z, lerp(0.6, -0.4, ease(k)), {
      hR: [-0.12, 0.05, 0.3],
      propR: 'smg',
      hL: [0.18, -0.2, 0.1],
      eyes: blink(t),
      nk: [0, 0.2 - 0.4 * k, 0],
    }),
    guards: [lyingGuard(0.8, CORR_Z - 2, 0.5, true)],
    camera: look([-0.7, 1.55, CORR_Z + 1.55], [0.1, 1.3, CORR_Z], 44),
    petals: petalField(101, 14, [0, 0.4, CORR_Z + 0.5], [2.6, 2.4, 2.4], t, { scale: 0.05 }),
  };
};

export const backClose: ShotAt = (t) => {
  const k = seg(t, 57.2, 57.75);
  const her = sabrel(0, CORR_Z, PI + 0.3, { hR: [-0.1, 0.05, 0.4], propR: 'smg' });
  // The camera closes in on the solved chest, from 0.72 to 0.62 in depth.
  const { chest } = solveSabrel(her).pts;
  return {
    ...blank('corridor', 'corridor'),
    sabrel: her,
    camera: look(at(chest, 0.2, 0.12, 0.72 - 0.1 * k), at(chest, 0, 0.04, 0), 44, 0.1),
  };
};

export const corridorDark: ShotAt = (t) => ({
  ...blank('corridor', 'night'),
  lampTint: [0.5, 0.4, 0.6],
  sabrel: sabrel(0.1, CORR_Z - 6, 0.2, { propR: 'smg', hR: [-0.2, -0.2, 0.15] }),
  guards: [guard(-0.6, CORR_Z - 4.4, PI + 0.3, 'aim', t)],
  camera: look([0.4, 1.6, CORR_Z + 2], [0, 1.2, CORR_Z - 6], 40),
});

export const smgClose: ShotAt = (t) => {
  const her = sabrel(0.2, CORR_Z, -PI / 2, { hR: [-0.06, 0.15, 0.52], propR: 'smg', mouth: 'smirk' });
  const { wristR: w, elbowR } = solveSabrel(her).pts;
  // The same forearm rule as in smgCorridor, with the flash 0.33 past the wrist.
  const d = V3.norm(V3.sub(w, elbowR));
  return {
    ...blank('corridor', 'corridor'),
    sabrel: her,
    sprites: muzzle(V3.add(w, V3.mul(d, 0.33)), t, 24, 0.12),
    camera: look(at(w, 0.32, 0.12, 0.62), at(w, 0.18, 0.08, -0.05), 44),
  };
};

export const upsideDown: ShotAt = (t) => {
  const k = seg(t, 61.05, 61.62);
  const her = sabrel(0, CORR_Z, 0, {
    hL: [0.45, 0.15, 0.3],
    hR: [-0.45, 0.15, 0.3],
    propL: 'smg',
    propR: 'smg',
    mouth: 'smirk',
  });
  const { pts } = solveSabrel(her);
  // Both guns are handled by one loop that builds the point names from the side. The const
  // assertion keeps side as 'L' or 'R'; as a plain string it would not make a valid key for pts.
  // The left gun's clock runs 0.03 ahead so that the two do not flash in unison.
  const flashes = (['L', 'R'] as const).flatMap((side) => {
    const [wrist, elbow] = [pts[`wrist${side}`], pts[`elbow${side}`]];
    const q = V3.add(wrist, V3.mul(V3.norm(V3.sub(wrist, elbow)), 0.32));
    return muzzle(q, t + (side === 'L' ? 0.03 : 0), 20, 0.14);
  });
  return {
    ...blank('corridor', 'corridor'),
    sabrel: her,
    sprites: flashes,
    camera: look([0.1, 1.15, CORR_Z + 1.5 - 0.2 * k], [0, 1.25, CORR_Z], 48, PI - 0.15),
    petals: petalField(117, 14, [0, 0.4, CORR_Z + 0.4], [2.4, 2.2, 1.6], t, { scale: 0.05 }),
    flash: t > 61.62 ? 0.9 : 0,
    flashColor: [1, 0.95, 1],
  };
};
