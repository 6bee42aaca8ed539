// Hands and weapons of the player, seen from his eyes, which look along −z.
import { K } from '#kits/films/kit.ts';
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { type ArmMeshes, armMeshes, armTo, hand as kitHand, zCyl } from '../kit/arms.ts';
import { flat } from '../kit/village.ts';

/**
 * weaponM tests for the prefix `pistol`, so a new mode whose name begins that way takes the
 * pistol's place before the eyes.
 */
export type GunMode = 'none' | 'pistol' | 'pistolSilver' | 'rifle' | 'tan' | 'smg' | 'bolt';
export interface GunState {
  mode: GunMode;
  /** Lights the world. In this edition nobody has ever seen it. */
  flash: boolean;
  /**
   * Read by drawPistol alone; the smg and the rifle draw both hands regardless.
   */
  twoHand?: boolean;
  sleeve: string;
  /** How far it is lowered, and where it has swung. */
  low: number;
  sway: V;
  t: number;
}

export interface GunMeshes {
  arms: ArmMeshes;
  pistol: Batches;
  smg: Batches;
  rifle: Batches;
  bolt: Mesh;
}

const dark = 0x26282c;

export function gunMeshes(r: Renderer): GunMeshes {
  const [pistol, smg, rifle] = [new Batches(), new Batches(), new Batches()];
  // Each part goes to the builder of its texture key, so that one material can be set per key when
  // drawing. The pop keeps a part's placement from leaking into the next part with the same key.
  const box = (B: Batches, key: string, at: V, size: V, colour = 0xffffff, turn = 0) => {
    const b = B.on(key);
    b.push(M4.translate(...at), M4.rotX(turn));
    b.box(...size, colour).pop();
  };
  box(pistol, 'gunMetal', [0, 0.03, -0.06], [0.03, 0.036, 0.21]);
  box(pistol, 'gunMetal', [0, 0.002, -0.05], [0.026, 0.024, 0.17]);
  box(pistol, 'gunMetal', [0, -0.062, 0.03], [0.028, 0.11, 0.046], 0xb8b8b8, -0.24);
  // The front end, z −0.18 at y 0.03, is the point that drawPistol returns, so the two must move
  // together. The same holds for z −0.49 in the smg and −0.76 in the rifle.
  zCyl(pistol.on('gunMetal'), 0.008, -0.18, -0.15, 0.03, 0x9a9a9a, 8);
  box(pistol, flat, [0, 0.052, -0.15], [0.005, 0.01, 0.008], dark);
  box(pistol, flat, [0, 0.052, 0.03], [0.02, 0.01, 0.008], dark);
  K.tube(
    pistol.on(flat),
    [
      [0, -0.012, -0.03],
      [0, -0.04, -0.034],
      [0, -0.044, -0.002],
    ],
    [0.004, 0.004, 0.004],
    5,
    dark,
  );

  box(smg, 'gunMetal', [0, 0.014, -0.12], [0.042, 0.06, 0.3]);
  box(smg, 'gunMetal', [0, -0.062, 0.03], [0.03, 0.11, 0.046], 0xa8a8a8, -0.3);
  box(smg, 'gunMetal', [0, -0.11, -0.14], [0.026, 0.2, 0.04], 0x9a9a9a, 0.1);
  box(smg, 'gunMetal', [0, -0.05, -0.3], [0.03, 0.09, 0.034], 0x8a8a8a);
  zCyl(smg.on('gunMetal'), 0.012, -0.49, -0.26, 0.01, 0xffffff, 10);
  zCyl(smg.on('gunMetal'), 0.02, -0.4, -0.26, 0.01, 0xc8c8c8, 10);
  box(smg, flat, [0, 0.056, -0.1], [0.016, 0.026, 0.1], dark);
  box(smg, flat, [0, 0.06, -0.38], [0.006, 0.04, 0.01], dark);
  box(smg, 'gunMetal', [0, 0.006, 0.14], [0.014, 0.03, 0.24], 0x8a8a8a);

  box(rifle, 'gunMetal', [0, 0.01, -0.06], [0.042, 0.06, 0.32]);
  zCyl(rifle.on('gunMetal'), 0.01, -0.72, -0.2, 0.02, 0xffffff, 10);
  zCyl(rifle.on('gunMetal'), 0.015, -0.76, -0.7, 0.02, 0xa0a0a0, 10);
  box(rifle, 'gunMetal', [0, -0.1, -0.14], [0.028, 0.18, 0.05], 0xa0a0a0, 0.26);
  box(rifle, flat, [0, 0.056, -0.66], [0.006, 0.05, 0.01], dark);
  box(rifle, flat, [0, 0.054, -0.12], [0.022, 0.02, 0.03], dark);
  K.tube(
    rifle.on('wood'),
    [
      [0, 0.004, -0.2],
      [0, 0, -0.3],
      [0, 0.006, -0.44],
    ],
    [0.027, 0.031, 0.024],
    10,
    0xffffff,
  );
  box(rifle, 'wood', [0, -0.066, 0.05], [0.032, 0.1, 0.042], 0xffffff, -0.3);
  box(rifle, 'wood', [0, -0.02, 0.22], [0.036, 0.08, 0.24], 0xffffff, 0.1);
  return {
    arms: armMeshes(r),
    pistol,
    smg,
    rifle,
    bolt: r.build((b) => {
      // Inside this callback the name hides the module's `steel`, which holds draw options and not
      // a colour.
      const steel = [0.62, 0.64, 0.68, -0.6];
      b.prism(6, 0.052, 0.052, 0.05, 0.052, 0.052, 0.088, steel, { flat: true });
      b.prism(12, 0.024, 0.024, -0.1, 0.024, 0.024, 0.05, steel);
      // The thread is eight tapered rings, 0.014 apart and 0.007 high. The last runs from y 0.003
      // to 0.010, which leaves the shank plain from there up to the head. The narrow end, 0.022,
      // dips below the shank's 0.024, so no step shows.
      for (let turn = 0; turn < 8; turn++)
        b.prism(12, 0.028, 0.028, -0.095 + turn * 0.014, 0.022, 0.022, -0.088 + turn * 0.014, [0.42, 0.44, 0.48, -0.5]);
    }),
  };
}

/** Where a weapon lies before the eyes. */
function weaponM({ mode, low, sway, t }: GunState): Matrix {
  const [x, y, z] = mode.startsWith('pistol') ? [0.13, -0.135, -0.42] : [0.17, -0.175, -0.42];
  // The shift stands first in the chain, so the weapon turns about its own origin and is then
  // moved. With `low` at 1 a pistol's origin sinks from −0.135 to −0.415 while the weapon also
  // turns on all three axes. The two sines run at different rates, which keeps the idle drift from
  // tracing one straight line.
  return M4.chain(
    M4.translate(x + sway[0] + 0.003 * Math.sin(1.3 * t), y + sway[1] - 0.28 * low + 0.003 * Math.sin(2.1 * t), z),
    M4.rotY(0.05 + 0.4 * low),
    M4.rotX(0.03 - 0.6 * low),
    M4.rotZ(0.2 * low),
  );
}

/**
 * Offsets from the wrist to the elbow, used when a caller of `hand` gives no elbow of its own.
 */
const elbows: Readonly<Record<'L' | 'R', V>> = { L: [-0.16, -0.24, 0.2], R: [0.12, -0.24, 0.2] };

/** Fingers lie along −z and close downwards; `curl` 1 is a fist. */
export function hand(
  r: Renderer,
  T: TextureTable,
  G: ArmMeshes,
  M: Matrix,
  curl: number,
  side: 'L' | 'R',
  sleeve: string,
  elbow?: V,
): void {
  // The half turn about Y lets callers pose hands with the fingers along −z, while the kit's hand
  // is drawn the other way round.
  kitHand(r, T, G, M4.mul(M, M4.rotY(Math.PI)), curl, side);
  // The wrist is found in the hand's own space, but the elbow offset is added after the transform.
  // The forearm therefore comes from the same side however far the hand is rolled.
  const wrist = M4.point(M, [0, 0, 0.035]);
  armTo(r, T, G, wrist, elbow ?? V3.add(wrist, elbows[side]), true, sleeve);
}

const steel: DrawOptions = { tint: [1.5, 1.5, 1.6], spec: [0.5, 26] };

type Draw = (r: Renderer, T: TextureTable, G: GunMeshes, st: GunState) => V | null;

export const drawPistol: Draw = (r, T, G, st) => {
  const M = weaponM(st);
  const isSilver = st.mode === 'pistolSilver';
  // Later spreads win: silver replaces the bright steel tint with plain white, and for the dark
  // pistol spreading `false` adds nothing.
  G.pistol.draw(r, T, M, (key) =>
    key ? { ...steel, texture: T.get(isSilver ? 'chrome' : 'gunMetal'), ...(isSilver && { tint: [1, 1, 1] }) } : {},
  );
  // Hands are chained onto the weapon's matrix, so they follow its sway and lowering without any
  // code of their own.
  const right = M4.chain(M, M4.translate(0.026, -0.07, 0.045), M4.rotX(-0.25), M4.rotZ(-Math.PI / 2 - 0.1));
  hand(r, T, G.arms, right, 0.85, 'R', st.sleeve);
  if (st.twoHand) {
    const left = M4.chain(
      M,
      M4.translate(-0.036, -0.075, 0.03),
      M4.rotY(-0.5),
      M4.rotZ(Math.PI / 2 - 0.2),
      M4.rotX(-0.2),
    );
    hand(r, T, G.arms, left, 0.75, 'L', st.sleeve);
  }
  return M4.point(M, [0, 0.03, -0.18]);
};

export const drawSmg: Draw = (r, T, G, st) => {
  const M = weaponM(st);
  G.smg.draw(r, T, M, (key) => (key ? { ...steel, texture: T.get('gunMetal'), tint: [1.5, 1.55, 1.65] } : {}));
  const right = M4.chain(M, M4.translate(0.028, -0.07, 0.045), M4.rotX(-0.35), M4.rotZ(-Math.PI / 2 - 0.1));
  hand(r, T, G.arms, right, 0.85, 'R', st.sleeve);
  const left = M4.chain(M, M4.translate(-0.028, -0.055, -0.28), M4.rotZ(Math.PI / 2 + 0.3), M4.rotX(0.2));
  hand(r, T, G.arms, left, 0.8, 'L', st.sleeve);
  return M4.point(M, [0, 0.01, -0.49]);
};

const drawRifle: Draw = (r, T, G, st) => {
  const M = weaponM(st);
  const isTan = st.mode === 'tan';
  // Wood has to be tested first, because its key is truthy too and would otherwise get the metal's
  // options. The tan rifle is the same mesh with other tints and cloth over the wood.
  G.rifle.draw(r, T, M, (key) =>
    key === 'wood'
      ? {
          tint: isTan ? [1.5, 1.5, 1.2] : [0.8, 0.72, 0.66],
          spec: [0.2, 20],
          ...(isTan && { texture: T.get('tarpaulin') }),
        }
      : key
        ? { ...steel, texture: T.get('gunMetal'), ...(isTan && { tint: [2.4, 2, 1.4] }) }
        : {},
  );
  const right = M4.chain(M, M4.translate(0.028, -0.07, 0.065), M4.rotX(-0.3), M4.rotZ(-Math.PI / 2 - 0.1));
  hand(r, T, G.arms, right, 0.85, 'R', st.sleeve);
  const left = M4.chain(M, M4.translate(-0.018, -0.036, -0.3), M4.rotY(-0.2), M4.rotZ(Math.PI * 0.82));
  hand(r, T, G.arms, left, 0.62, 'L', st.sleeve);
  return M4.point(M, [0, 0.02, -0.76]);
};

/** Held between thumb and fingers, and turned about. */
const drawBolt: Draw = (r, T, G, { low, sway, sleeve, t }) => {
  // The bolt does without weaponM: it has its own place, a deeper drop of 0.34 and no idle drift.
  const M = M4.chain(M4.translate(0.14 + sway[0], -0.12 + sway[1] - 0.34 * low, -0.46), M4.rotY(0.3), M4.rotX(0.25));
  // Only the bolt gets this extra rocking, up to 1.4 radians each way in about seven seconds; the
  // hand below hangs on M and stays still.
  const turn = M4.chain(
    M,
    M4.translate(-0.012, 0.03, -0.03),
    M4.rotZ(0.3),
    M4.rotY(1.4 * Math.sin(0.9 * t)),
    M4.scale(0.62),
  );
  r.draw(G.bolt, turn, { spec: [0.5, 24] });
  hand(r, T, G.arms, M4.chain(M, M4.translate(0.03, -0.03, 0.03), M4.rotX(0.5), M4.rotZ(-1.2)), 0.72, 'R', sleeve);
  return null;
};

/**
 * Leaving out `none` makes the compiler demand an entry for each mode that has something to draw.
 */
const drawn: Readonly<Record<Exclude<GunMode, 'none'>, Draw>> = {
  pistol: drawPistol,
  pistolSilver: drawPistol,
  rifle: drawRifle,
  tan: drawRifle,
  smg: drawSmg,
  bolt: drawBolt,
};

/** Draws what the player holds; hands back where its barrel ends. */
export const draw = (r: Renderer, T: TextureTable, G: GunMeshes, st: GunState): V | null =>
  st.mode === 'none' ? null : drawn[st.mode](r, T, G, st);
