/*
 * Describes the pictures of the later shots, one function per shot, from absolute t to a Scene.
 * Poses are built first and solved where the camera, a halo or an umbrella must hang on a body
 * point; walking figures instead hand their position to a camera that travels along. webScene and
 * helmetShot are shared bases that take their start time as an argument, and casingsAt supplies
 * the falling cartridge cases to boots. Several shots contain a hard change at a fixed t, written
 * as a comparison instead of a ramp, so the literals within one function have to be shifted
 * together.
 */
import { onStairs, type ShotAt } from './act1.ts';
import { crystalBurst, petalField, web } from './fx.ts';
import { type Point, solveGuard, solveSabrel, walkPose } from './poses.ts';
import {
  at,
  blank,
  blink,
  blueLasers,
  card,
  ease,
  frac,
  guard,
  type Layer,
  lerp,
  look,
  lyingGuard,
  mix3,
  PI,
  pink,
  pinkLasers,
  running,
  type Scene,
  sabrel,
  seg,
  VOICE_MOUTH,
  walking,
} from './shots.ts';

/**
 * Spread into the two kaleidoscope backdrops and the logo's star, so all three keep the same
 * proportions of 9 to 16.
 */
const square = { w: 0.5625, h: 1 } as const;

// ── From the lift to the web ──

export function webScene(t: number, t0: number): Scene {
  // The web opens within 0.8 of t0. Both callers pass 71.98, although the second shot starts at
  // 73.18, so after the cut the web is already full instead of growing again.
  const grow = ease(seg(t, t0, t0 + 0.8));
  const her = onStairs(
    sabrel(0, -5.6, 0, {
      hL: [0.5, 0.3, 0.25],
      hR: [-0.5, 0.3, 0.25],
      handL: 'open',
      handR: 'open',
      eyes: 'half',
      glow: 0.6,
    }),
    0.1,
  );
  // The solved pose is the one that onStairs returned, so the halos sit on the hands where she
  // actually stands. Solving the pose before that step would ignore whatever onStairs changed.
  const { wristL, wristR } = solveSabrel(her).pts;
  return {
    ...blank('hall', 'bw'),
    bw: true,
    lamps: 0.2,
    floorTint: [0.38, 0.38, 0.38],
    sabrel: her,
    shards: crystalBurst(131, 46, [0, 1.35, -5.4], 3.4, 0.4 + 0.6 * grow, 1.4),
    sprites: [wristL, wristR].map((p) => ({ p, size: 0.25, kind: 'halo', color: [1, 0.3, 0.6], alpha: 1 })),
  };
}

export const liftDoor: ShotAt = (t) => {
  const k = seg(t, 64.98, 67.35);
  const kk = seg(t, 67, 67.58);
  // Two pictures share this shot. Up to 67 the camera watches the needle swing from 1.25 to -1.25
  // while a petal falls; from 67 on it drops from height 2.2 to 1 in front of the doors. The fade
  // goes down by 0.6 between 67 and 67.2 and back up by the same 0.6 between 67.3 and 67.58, so
  // the doors, which start at 67.2, begin to part in the dark.
  const isAtDoors = t >= 67;
  return {
    ...blank('lift', 'lift'),
    needle: lerp(1.25, -1.25, ease(k)),
    doorOpen: ease(seg(t, 67.2, 67.58)),
    camera: isAtDoors
      ? look([0, lerp(2.2, 1, kk), 3.4], [0, lerp(2.2, 0.9, kk), 0], 40)
      : look([0, lerp(3.75, 3.7, k), lerp(3, 2.7, k)], [0, lerp(3.85, 3.75, k), 0], 40),
    petals: [{ p: [0.35, lerp(3.4, 0.4, seg(t, 65, 66.6)), 0.5], rx: 3 * t, ry: 0.5, rz: 2 * t, s: 0.06 }],
    fade: isAtDoors ? 1 - 0.6 * seg(t, 67, 67.2) + 0.6 * seg(t, 67.3, 67.58) : 1,
    // She stands there already when the doors part.
    sabrel: isAtDoors ? sabrel(0, -1.1, 0, { nk: [0.1, 0, 0], propR: 'katana', dirR: [0.35, -0.8, 0.3] }) : null,
  };
};

export const liftTop: ShotAt = (t) => {
  const k = seg(t, 67.58, 69.55);
  // She waits until 68.9, at the depth and with the sword angle that liftDoor left her, so the cut
  // matches. The walking pose is spread in once go is above 0; before that the expression is
  // false, and spreading false adds nothing. It stands last, so its keys override the ones above
  // it.
  const go = seg(t, 68.9, 69.55);
  return {
    ...blank('lift', 'liftIn'),
    noCeiling: true,
    doorOpen: 1,
    sabrel: sabrel(0, -1.1 + 1.4 * go, 0, {
      mouth: 'smile',
      nk: [-0.55 + 0.4 * go, 0, 0],
      propR: 'katana',
      dirR: [0.35, -0.8, 0.3],
      hR: [-0.22, -0.18, 0.12],
      ...(go > 0 && walkPose(0.6 * go, 7, 0.2, 0.06)),
    }),
    camera: look([0, lerp(2.55, 2.7, k), lerp(-0.4, -0.3, k)], [0, 0.75, -1.4], 60),
  };
};

export const legsWalk: ShotAt = (t) => {
  const her = walking(t - 69.55, 1, -3, -PI / 2, 0.75, {}, 6.2);
  // The camera is tied to her x and z so the legs stay in frame. The cast tells the compiler that
  // pos has three entries. The six upright beams are placed relative to x as well, so they travel
  // with her, fading in from 70.9 to 71.4.
  const [x, , z] = her.pos as readonly [number, number, number];
  return {
    ...blank('hall', 'hallRed'),
    lamps: 0.4,
    floorTint: [0.4, 0.35, 0.38],
    sabrel: her,
    camera: look([x - 0.1, 0.2, z + 1], [x - 0.1, 0.32, z], 46),
    lines:
      t >= 70.9
        ? Array.from({ length: 6 }, (_, i) => ({
            a: [x - 2 + 0.7 * i, 0, z - 0.6],
            b: [x - 2 + 0.7 * i, 3, z - 0.6],
            w: 0.03,
            color: [1, 0.25, 0.6],
            alpha: seg(t, 70.9, 71.4),
          }))
        : [],
  };
};

export const bwWebCenter: ShotAt = (t) => {
  // The camera set here replaces the one from webScene. Eight upright beams, from x = -3 to 2.95,
  // fade out until 72.4 and are then left out of the list altogether.
  const k = seg(t, 71.98, 73.18);
  return {
    ...webScene(t, 71.98),
    camera: look([0, 1.4, 1.4 - 0.4 * k], [0, 1.6, -6], 46),
    lines:
      t < 72.4
        ? Array.from({ length: 8 }, (_, i) => ({
            a: [-3 + 0.85 * i, 0, -5.4],
            b: [-3 + 0.85 * i, 4.5, -5.4],
            w: 0.05,
            color: [1, 0.3, 0.65],
            alpha: 1 - seg(t, 71.98, 72.4),
          }))
        : [],
  };
};

export const bwWebGuards: ShotAt = (t) => {
  // The guards get t shifted by different amounts, so that they do not move as one. Chroma and
  // flash come on together for the last 0.2 before 74.78, leading into the next cut.
  const k = seg(t, 73.18, 74.78);
  return {
    ...webScene(t, 71.98),
    fg: [
      guard(-1.6, -1.6, PI + 0.25, 'aim', t),
      // He kneels, or he would stand before what he came to see.
      guard(-0.75, -2.3, PI - 0.12, 'aim', t + 0.3, {
        pos: [-0.75, 0.6, -2.3],
        footL: [0.14, 0, 0.3],
        footR: [-0.14, 0, -0.42],
        kR: [-0.1, -0.6, 1],
      }),
      guard(0.9, -1.9, PI - 0.25, 'aim', t + 0.7),
      guard(2, -1.3, PI - 0.45, 'aim', t + 0.2),
    ],
    camera: look([lerp(-0.4, -0.2, k), 1.05, 0.3], [0, 1.5, -6], 52),
    chroma: t >= 74.58 ? 6 : 0,
    flash: t >= 74.58 ? 0.3 : 0,
  };
};

export const bwKaleido: ShotAt = (t) => {
  // The pattern turns with k by up to 0.8 here and by up to -0.6 in bwTorso, so its direction
  // reverses at the cut.
  const k = seg(t, 74.78, 75.35);
  return {
    ...blank('none', 'bw'),
    bw: true,
    kaleido: 1,
    backdrop: [{ tex: 'kaleido', rot: 0.8 * k, scale: 2.3, ...square }],
    sabrel: sabrel(0, 0, 0, {
      hL: [0.3, -0.25, 0.15],
      hR: [-0.3, -0.25, 0.15],
      propR: 'katana',
      dirR: [0.2, -0.9, 0.3],
      eyes: 'half',
    }),
    camera: look([0, 1.15, 2.2 - 0.3 * k], [0, 1.15, 0], 40),
  };
};

export const bwTorso: ShotAt = (t) => {
  const k = seg(t, 75.35, 75.95);
  const her = sabrel(0, 0, 0.1, { eyes: 'half', hL: [0.22, -0.3, 0.1], hR: [-0.22, -0.3, 0.1] });
  // The chest is the anchor of this close view, and the camera moves in from 0.62 to 0.57.
  const { chest } = solveSabrel(her).pts;
  return {
    ...blank('none', 'bw'),
    bw: true,
    backdrop: [{ tex: 'kaleido', rot: -0.6 * k, scale: 2.4, ...square }],
    sabrel: her,
    camera: look(at(chest, 0.05, 0.02, 0.62 - 0.05 * k), at(chest, 0, -0.02, 0), 44),
  };
};

export const katanaBokeh: ShotAt = (t) => {
  const k = seg(t, 75.95, 76.98);
  // Blade and sheath share this direction, and both slide by -0.13 in x during the shot. The gap
  // of 0.15 between them stays the same, so the sword is shown drifting past, not being drawn.
  const dir = [-1, 0.02, 0.05];
  return {
    ...blank('none', 'psy'),
    backdrop: [{ tex: 'bokeh', scale: 1.1 + 0.1 * k }],
    katana: {
      p: [lerp(0.08, -0.05, k), 0, 0],
      dir,
      up: [0, 1, 0],
      sheath: { p: [lerp(-0.07, -0.2, k), 0, 0], dir },
    },
    camera: look([0.12, 0.08, 0.42], [0.02, 0, 0], 40, -0.12),
    sprites: [{ p: [lerp(-0.3, -0.45, k), 0.005, 0], size: 0.12, kind: 'halo', color: [1, 0.2, 0.4], alpha: 0.8 }],
  };
};

export const redFlares: ShotAt = (t) => {
  const k = seg(t, 76.98, 77.78);
  // The extra values are spread last so that a single call can override the defaults, as the third
  // stage does with the tint.
  const flare = (w: number, h: number, more: Partial<Layer> = {}): Layer => ({
    tex: 'flare',
    w,
    h,
    tint: [1, 0.15, 0.35],
    additive: true,
    ...more,
  });
  const glow = (w: number, h: number, more: Partial<Layer> = {}): Layer => ({
    tex: 'halo',
    w,
    h,
    tint: [1, 0.2, 0.4],
    additive: true,
    ...more,
  });
  // Three stages with hard switches: one flare until k = 0.3 (t = 77.22), a shorter flare with one
  // glow until k = 0.55 (t = 77.42), then two glows side by side above a wide, dim flare.
  const front =
    k < 0.3
      ? [flare(0.55, 0.1)]
      : k < 0.55
        ? [flare(0.35, 0.08), glow(0.06, 0.1)]
        : [
            glow(0.05, 0.09, { x: -0.12, y: 0.02 }),
            glow(0.05, 0.09, { x: 0.12, y: 0.02 }),
            flare(0.8, 0.06, { y: -0.08, tint: [0.9, 0.12, 0.3], alpha: 0.7 }),
          ];
  return { ...card([0.02, 0, 0.02]), front };
};

export const redRun: ShotAt = (t) => {
  const k = seg(t, 77.78, 78.85);
  const her = running(t - 77.78, 3, -4.5, -PI / 2, 2.6, { propR: 'katana', dirR: [-0.3, -0.5, -0.8] });
  // The assertion is for the type checker, which may treat an indexed entry as possibly undefined.
  // Eye and target both follow x, but the target gains on the eye: it starts 0.1 on one side of it
  // (x - 0.1 against x - 0.2) and ends 0.1 on the other (x - 0.9 against x - 0.8), so the view
  // swings slightly as she runs.
  const x = her.pos[0]!;
  return {
    ...blank('hall', 'hallRed'),
    lamps: 0.6,
    floorTint: [0.4, 0.35, 0.38],
    sabrel: her,
    // It runs beside her, and a little ahead at the end.
    camera: look([x - 0.2 - 0.6 * k, 0.9, -1.6], [x - 0.1 - 0.8 * k, 1, -4.5], 46),
    lines: pinkLasers(
      141,
      6,
      t,
      [
        [-6, 6],
        [0.3, 2.4],
        [-7, -3],
      ],
      0.02,
      0.6,
    ),
  };
};

export const crackFace: ShotAt = (t) => {
  const k = seg(t, 79.55, 79.98);
  const her = sabrel(0, 0, -0.6, { eyes: 'half', mouth: 'smirk', nk: [0.15, 0.2, -0.12] });
  // Solved first because the tilted head decides where the camera stands.
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('none', 'side'),
    grade: [1.05, 0.98, 1.06, 0.35],
    backdrop: [{ tex: 'cracks', scale: 1.1 + 0.05 * k }],
    sabrel: her,
    camera: look(at(head, -0.2, -0.04, 0.42 - 0.03 * k), at(head, -0.05, -0.06, 0), 40, 0.08),
  };
};

export const gunRaised: ShotAt = (t) => {
  const k = seg(t, 79.98, 80.75);
  // The arm has its own, shorter window: it is up by 80.3, well before the flash begins to build
  // at 80.55. Using k for it would still have the gun rising into the flash.
  const up = ease(seg(t, 79.98, 80.3));
  return {
    ...blank('hall', 'hallRed'),
    lamps: 0.5,
    sabrel: sabrel(0.4, -3.4, -0.4, {
      hR: mix3([-0.2, -0.2, 0.15], [-0.12, 0.62, 0.12], up),
      eR: [-0.8, 0.2, -0.3],
      propR: 'smg',
      dirR: [0.1, 1, 0.3],
      hL: [0.18, -0.2, 0.1],
      mouth: 'smirk',
      nk: [-0.15, 0.2, 0],
    }),
    guards: [guard(-1.8, -4.8, 0.7, 'aim', t), guard(2.4, -5.6, -0.8, 'aim', t + 0.5), lyingGuard(-0.9, -2, 1.4, true)],
    camera: look([-0.4, 0.55, -0.6 + 0.1 * k], [0.3, 1.6, -3.6], 48, -0.06),
    flash: 0.8 * seg(t, 80.55, 80.75),
    flashColor: [1, 0.75, 0.9],
  };
};

export const laserWeb: ShotAt = (t) => {
  const base = { ...blank('hall', 'hallRed'), lamps: 0.4 };
  // Until 80.95 a single star and a strong flash fill the shot; the web and the figure come after
  // it. Both branches spread the same base, so hall and lamps do not change between them.
  if (t < 80.95)
    return {
      ...base,
      camera: look([0, 1.3, 1], [0, 1.3, -3], 46),
      sprites: [{ p: [0, 1.3, -1], size: 1.6, kind: 'star', color: [1, 0.6, 0.85], alpha: 1, roll: 0.3 }],
      flash: 0.6,
      flashColor: [1, 0.8, 0.95],
    };
  // The web lies in an upright plane facing the camera, and its last argument grows from 0.6 to 1
  // with k. The alpha that web gave each line is overwritten with 1, so the lines appear at full
  // strength however far the web has grown.
  const k = seg(t, 80.95, 81.38);
  return {
    ...base,
    sabrel: sabrel(0, -3.6, 0, {
      hL: [0.5, 0.35, 0.2],
      hR: [-0.5, 0.35, 0.2],
      handL: 'open',
      handR: 'open',
      glow: 0.5,
    }),
    lines: web([0, 1.4, -3.4], [1, 0, 0], [0, 1, 0], 3.2, 14, 6, 0.03, pink, 0.6 + 0.4 * k).map((line) => ({
      ...line,
      alpha: 1,
    })),
    camera: look([0.3, 1.25, -0.3 - 0.2 * k], [0, 1.3, -3.6], 50, 0.05),
  };
};

export const legsGuards: ShotAt = (t) => {
  const her = walking(t - 81.38, -0.6, -2.4, 0.3, 0.6, { propR: 'katana', dirR: [0.2, -0.95, 0.1] }, 5.5);
  const [x, , z] = her.pos as readonly [number, number, number];
  // Blur and chroma switch on together at 82.18 and stay on for the rest of the shot. The camera
  // keeps a fixed offset from her walking position.
  const isBlurred = t >= 82.18;
  return {
    ...blank('hall', 'hallRed'),
    lamps: 0.5,
    sabrel: her,
    guards: [guard(1.5, -4.4, -0.9, 'aim', t), guard(-1.9, -5, 0.6, 'aim', t + 0.6), lyingGuard(0.6, -3.6, 2.2, true)],
    camera: look([x - 0.9, 0.25, z + 1.3], [x + 0.2, 0.75, z - 0.6], 50, 0.22),
    zoomBlur: isBlurred ? 0.3 : 0,
    chroma: isBlurred ? 4 : 0,
  };
};

// ── From the helmets to the logo ──

export function helmetShot(
  t: number,
  t0: number,
  t1: number,
  bgTex: string,
  tint: Point,
  zoom: readonly [number, number],
): Scene {
  const k = seg(t, t0, t1);
  // He has something to say, and a display to say it with.
  const visor = frac((t - t0) * 2.5) < 0.5 && t - t0 > 0.3 ? 'clock' : 'wide';
  const he = guard(0, 0, 0, 'port', t, { rifle: false, visor });
  // zoom gives the camera's first and last distance in front of this solved head; a smaller second
  // number moves in, a larger one moves out.
  const { head } = solveGuard(he).pts;
  return {
    ...blank('none', 'redRoom'),
    backdrop: [{ tex: bgTex, scale: 1.2 + 0.4 * k, rot: 0.3 * k, tint }],
    guards: [he],
    camera: look(at(head, 0, 0.02, lerp(zoom[0], zoom[1], ease(k))), at(head, 0, -0.01, 0), 40),
    zoomBlur: 0.06,
    chroma: 2,
  };
}

/**
 * Flash and zoom blur share the limit of 85.62, which is 0.14 after the walk's clock starts at
 * 85.48.
 */
export const spotlight: ShotAt = (t) => ({
  ...blank('none', 'spot'),
  bg: [0.01, 0.01, 0.015],
  sabrel: walking(t - 85.48, 0, -3.5, 0, 0.35, { hR: [-0.25, -0.1, 0.25], handR: 'open' }),
  cones: [{ p: [0, 0, -3.3], h: 6, r: 0.9, tilt: 0, color: [1, 0.95, 1], alpha: 0.55 }],
  camera: look([0, 1.4, 2.4], [0, 1, -3.4], 40),
  flash: t < 85.62 ? 0.5 : 0,
  flashColor: [0.9, 0.1, 0.2],
  zoomBlur: t < 85.62 ? 0.2 : 0,
});

/**
 * She holds still; the movement is the camera's eased run from z = 0.4 to -0.6.
 */
export const screenSmile: ShotAt = (t) => ({
  ...blank('stage', 'stage'),
  invert: true,
  zoomBlur: 0.12,
  chroma: 3,
  sabrel: sabrel(0, -2.6, 0, {
    hL: [0.55, 0.05, 0.1],
    hR: [-0.55, 0.05, 0.1],
    handL: 'open',
    handR: 'open',
    eyes: 'shut',
  }),
  camera: look([0, 2, lerp(0.4, -0.6, ease(seg(t, 86.38, 87.35)))], [0, 2.35, -6.5], 52),
});

/**
 * The title's alpha is a product of two ramps: it rises from 87.38 to 87.5, holds, and falls from
 * 87.75 to 87.9. Halfway through the fall, at 87.825, it is 1 * 0.5. The flash starts building at
 * 87.6 and so covers the title as it goes.
 */
export const entracte: ShotAt = (t) => ({
  ...card([1, 0.62, 0.66]),
  backdrop: [{ tex: 'blotWhite', scale: 1.4 + seg(t, 87.35, 87.98), alpha: 0.6, tint: [1, 0.85, 0.6] }],
  front: [{ tex: 'entracte', scale: 0.55, alpha: seg(t, 87.38, 87.5) * (1 - seg(t, 87.75, 87.9)) }],
  flash: 0.9 * seg(t, 87.6, 87.98),
  flashColor: [1, 0.97, 0.8],
});

export const blurFace: ShotAt = (t) => {
  // One shot holds two views, cut at 88.58: a close, blurred front and a sharper side. Turn, nk,
  // camera, blur and chroma all depend on this flag, and the head is solved after the turn is
  // chosen, so the camera fits whichever view is showing.
  const isSide = t > 88.58;
  const her = sabrel(0, 0, isSide ? -1.3 : 0.25, { mouth: 'smile', nk: isSide ? [0, 0, 0] : [0, 0, 0.15] });
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('none', 'psy'),
    bg: [0.5, 0.06, 0.3],
    grade: [1.2, 0.7, 1.05, 0.2],
    sabrel: her,
    camera: isSide
      ? look(at(head, -0.05, -0.05, 0.5), at(head, 0, -0.04, 0), 40)
      : look(at(head, 0.05, -0.05, 0.36), at(head, 0, -0.04, 0), 40, -0.25),
    zoomBlur: isSide ? 0 : 0.18,
    chroma: isSide ? 2 : 5,
    flash: t > 88.78 ? 0.85 : 0,
    flashColor: [0.2, 0.85, 1],
  };
};

/** They fall, lie, and fall again: nobody has counted them. */
export const casingsAt = (t: number) =>
  Array.from({ length: 10 }, (_, i) => {
    // Each case loops with a period of 1 / 0.9, about 1.11, and the 0.1 steps spread the ten
    // evenly over that loop. Height is 1.4 - 5 * u * u, held at 0.012 as the floor: u = 0.4 gives
    // 0.6, while u = 0.6 would give -0.4 and is clamped. A case lands at about u = 0.53, lies
    // there for the rest of the loop and then starts again at the top. The index places them in
    // two rows of five.
    const u = frac(0.9 * t + 0.1 * i);
    return {
      p: [-0.5 + 0.25 * (i % 5), Math.max(0.012, 1.4 - 5 * u * u), -0.4 - 0.3 * Math.floor(i / 5)],
      r: 12 * u + i,
    };
  });

export const boots: ShotAt = (t) => {
  // The camera stays almost on the ground and creeps forward by 0.1, while the walk runs on the
  // shot's own clock. The six puffs of smoke have no time in them and stand still.
  const k = seg(t, 91.38, 92.98);
  return {
    ...blank('ruins', 'ruins'),
    sabrel: walking(t - 91.38, 0.05, -1.9, 0.15, 0.24, {}, 4.4),
    camera: look([-0.12, 0.06, 0.25 - 0.1 * k], [0.05, 0.2, -1.2], 52, -0.05),
    casings: casingsAt(t),
    lines: blueLasers(191, t, 5),
    smokes: Array.from({ length: 6 }, (_, i) => ({
      p: [-1.5 + 0.6 * i, 0.15, -1.5],
      size: 0.9,
      kind: 'smoke',
      color: [0.45, 0.5, 0.62],
      alpha: 0.5,
    })),
  };
};

export const glassesAdjust: ShotAt = (t) => {
  const k = seg(t, 92.98, 93.98);
  const her = sabrel(0, -1, 0.15, {
    hR: [-0.12, 0.31, 0.12],
    eR: [-0.3, -1, 0.4],
    handR: 'point',
    wR: [0.4, 0, 0],
    eyes: 'shut',
    mouth: VOICE_MOUTH(t),
    nk: [0.08, 0.1, -0.06],
    glasses: true,
  });
  // The camera aims 0.14 below the solved head, which leaves room for the raised hand in the
  // frame.
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('ruins', 'ruinsFire'),
    sabrel: her,
    camera: look(at(head, -0.08, -0.16, 0.72 - 0.05 * k), at(head, 0, -0.14, 0), 42),
  };
};

export const surprised: ShotAt = (t) => {
  const her = sabrel(0, -1, 0.05, {
    hR: [-0.25, 0.25, 0.3],
    handR: 'open',
    eyes: 'wide',
    mouth: 'o',
    nk: [-0.05, 0, 0],
    glasses: true,
  });
  // The fire is also placed from the head, but more than 1 behind it, on the far side from the
  // camera. The star sits 0.1 nearer than the halo and turns with t.
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('ruins', 'ruinsFire'),
    sabrel: her,
    camera: look(at(head, 0.05, -0.18, 0.75), at(head, 0, -0.16, 0), 42),
    sprites: [
      { p: at(head, -0.7, 0.4, -1.2), size: 0.9, kind: 'halo', color: [1, 0.5, 0.15], alpha: 1 },
      { p: at(head, -0.6, 0.5, -1.1), size: 0.5, kind: 'star', color: [1, 0.8, 0.4], alpha: 1, roll: 4 * t },
    ],
  };
};

/**
 * Chroma and flash mark the first 0.1 of the shot, until 96.7. The fade to black runs from 96.95
 * to 97.35 and ends together with the camera's push.
 */
export const endScreen: ShotAt = (t) => ({
  ...blank('warehouse', 'night'),
  screenTint: [1, 1, 1],
  camera: look([0, 2, 4 - 0.3 * seg(t, 96.6, 97.35)], [0, 2.3, -8], 42),
  fade: 1 - seg(t, 96.95, 97.35),
  chroma: t < 96.7 ? 4 : 0,
  flash: t < 96.7 ? 0.3 : 0,
});

export const redHallWalk: ShotAt = (t) => {
  // The first guard's pos replaces the whole position, so x and z have to be repeated along with
  // the raised height of 0.42. Move him in the arguments alone and he stays where he was.
  const k = seg(t, 98.15, 100.38);
  return {
    ...blank('hall', 'hallRed'),
    lamps: 0.9,
    sabrel: walking(t - 98.15, -2.6, -6.2, PI / 2 - 0.1, 0.6, { hR: [-0.2, -0.28, 0.06] }, 5.6),
    guards: [
      // He has lain down on the first steps.
      lyingGuard(1.4, -5.6, 2.2, true, { pos: [1.4, 0.42, -5.6] }),
      lyingGuard(-4.2, -7.4, 0.8, false),
      lyingGuard(3.6, -7, -1.2, true),
    ],
    camera: look([lerp(-0.6, -0.2, k), 0.45, 2.8], [-0.6, 1.6, -7], 50),
    petals: petalField(62, 60, [-1.5, 0, -3], [9, 5, 9], t, { scale: 0.09 }),
    fade: seg(t, 98.15, 98.75),
  };
};

export const fallenGuard: ShotAt = (t) => {
  const k = seg(t, 100.38, 101.18);
  const he = lyingGuard(0, -3, 0.4, true, { nk: [-0.7, 0.7, 0] });
  // Camera and halo both hang on the solved head, which keeps them on the helmet however the lying
  // pose is adjusted.
  const { head } = solveGuard(he).pts;
  return {
    ...blank('hall', 'hallRed'),
    lamps: 0.6,
    guards: [he],
    camera: look(at(head, 0.42, 0.22, 0.42 - 0.05 * k), at(head, 0, 0.02, 0), 44, 0.3),
    sprites: [{ p: at(head, 0, 0.13, 0.03), size: 0.12, kind: 'halo', color: [1, 0.75, 0.35], alpha: 0.8 }],
  };
};

export const coinClose: ShotAt = (t) => {
  // The coin's rotation is cut at k = 0.45, t = 103.63: rx jumps from 0.47 to about 1.32 and ry
  // from 0 to 0.4, then rx goes on faster. The scale runs through without a break. The halo joins
  // at k = 0.5 with an alpha that starts from 0, so it does not pop in.
  const k = seg(t, 103.18, 104.18);
  return {
    ...blank('none', 'theater'),
    bg: [0.55, 0.02, 0.08],
    backdrop: [{ tex: 'blotRed', alpha: 0.5, scale: 1.3 }],
    coin: {
      p: [0, 0, 0],
      s: lerp(0.8, 1, k),
      rz: 0,
      rx: k < 0.45 ? 0.2 + 0.6 * k : PI / 2 - 0.25 + 2.6 * (k - 0.45),
      ry: k < 0.45 ? 0 : 0.4,
    },
    camera: look([0, 0.05, 1.7], [0, 0, 0], 40),
    sprites: k > 0.5 ? [{ p: [-0.45, 0.02, 0.2], size: 0.4, kind: 'halo', color: [0.9, 0.5, 1], alpha: k - 0.5 }] : [],
  };
};

export const profileSmile: ShotAt = (t) => {
  const k = seg(t, 112.58, 113.95);
  const mouth = VOICE_MOUTH(t);
  // She is placed well above the hall floor, so pos, base and ground are given together; changing
  // one height means changing the others with it.
  const her = sabrel(0.8, -12.4, PI / 2 + 0.55, {
    pos: [0.8, 3.6, -12.4],
    base: [0.8, 2.6, -12.4],
    ground: 2.7,
    eyes: blink(t, 'half'),
    // Whoever says nothing more can smile.
    mouth: mouth === 'flat' ? 'smile' : mouth,
    nk: [0.1, 0.25, 0],
  });
  // The camera stands on the negative z side of the head and the umbrella on the positive side, so
  // it opens behind her face. Both use the solved head.
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('hall', 'hallRed'),
    windowGlow: [1, 0.15, 0.22],
    grade: [1.12, 1.08, 1.1, 0],
    faceLight: 2.6,
    sabrel: her,
    // Over her shoulder, where it belongs.
    umbrellas: [{ p: at(head, -0.16, -0.62, 0.16), turn: [0.5, 0.3, 0.12], open: 1 }],
    camera: look(at(head, 0.1, -0.04, -0.58 + 0.04 * k), at(head, 0.03, -0.06, 0), 40),
  };
};

export const logo: ShotAt = (t) => {
  const k = seg(t, 113.95, 114.5);
  // The star shrinks from 1.5 to 0.3 and dims to 0.4 by 114.5. It does not fade out fully: at
  // 114.6 the list below drops it.
  const star: Layer = {
    tex: 'star',
    scale: 1.2 * (1 - k) + 0.3,
    ...square,
    x: 0.02,
    y: 0.05,
    additive: true,
    tint: [1, 0.4, 0.85],
    alpha: 1 - 0.6 * k,
  };
  // The order in time is star and logo, then the credits from 115.1, and a fade over everything
  // from 118.15 to 118.45. The conditional spread adds an empty list once the star is over, so no
  // invisible layer is left behind.
  return {
    ...card([0, 0, 0]),
    front: [
      { tex: 'lumeway', scale: lerp(0.62, 0.55, ease(k)), y: 0.05, alpha: k },
      ...(t < 114.6 ? [star] : []),
      { tex: 'credits', w: 0.62, h: 0.08, y: -0.33, alpha: seg(t, 115.1, 115.6) },
    ],
    fade: 1 - seg(t, 118.15, 118.45),
  };
};
