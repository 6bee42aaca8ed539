/*
 * Builds the weapon once and poses it, with both arms, for each frame. Everything is placed in the
 * space of the eye, with the barrel along −z. `place` turns the state into one matrix; the weapon,
 * the thread and whichever hands hold it hang on that matrix and so move together. `draw` returns
 * the end of the barrel, which `drawFlash` needs, so it has to run first.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { basisM } from '#kits/films/rig.ts';
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { rod } from '#kits/films/things/build.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type ArmMeshes, armMeshes, armTo, hand, zCyl } from '../kit/arms.ts';
import { flat } from '../kit/village.ts';
import { Ribbon } from './ribbon.ts';

/** What the player's hands do. All places are seen from his eyes, which look along −z. */
export interface GunState {
  /** `push`: the right hand lies on a gate; `lost`: the wind has the weapon. */
  mode: 'none' | 'rifle' | 'push' | 'lost';
  flash: boolean;
  /** 1 at a shot, 0 before the next. */
  kick: number;
  /**
   * Turns the star of the flash, so two shots in a row do not look alike.
   */
  shotN: number;
  /** How far it is lowered, 0 to 1. */
  low: number;
  /**
   * Only x and y are used; depth belongs to the kick.
   */
  sway: V;
  /** Where the gate is touched. */
  palm?: V;
  /** Seconds since it was torn away. */
  gone?: number;
  wind: number;
  t: number;
}

export interface GunMeshes extends ArmMeshes {
  body: Batches;
  flash: Mesh;
  thread: Ribbon;
}

/**
 * Parts are sorted by surface: what goes on `flat` carries its own colours, what goes on `wood` is
 * white, so that texture and tint show through.
 */
export function gunMeshes(r: Renderer): GunMeshes {
  const body = new Batches();
  const metal = body.on(flat);
  const steel = [0.2, 0.21, 0.23, -0.5];
  const dark = 0x1e2024;
  metal.at(0, 0.004, -0.04, () => metal.box(0.042, 0.062, 0.3, steel));
  metal.at(0, 0.04, -0.02, () => metal.box(0.034, 0.014, 0.25, 0x34363a));
  zCyl(metal, 0.0105, -0.66, -0.18, 0.012, steel, 10);
  zCyl(metal, 0.0075, -0.46, -0.18, 0.038, steel, 8);
  // The barrel ends at −0.71. `draw` reports its muzzle at −0.73 and at the same height, 0.012, so
  // the two must be changed together.
  zCyl(metal, 0.016, -0.71, -0.64, 0.012, dark, 10);
  K.discXY(metal, 0, 0.012, -0.64, 0.016, 10, dark);
  // Sights, and a magazine that bends forward.
  metal.at(0, 0.05, -0.61, () => metal.box(0.007, 0.055, 0.012, dark));
  metal.at(0, 0.058, -0.13, () => metal.box(0.024, 0.022, 0.03, dark));
  K.tube(
    metal,
    [
      [0, -0.02, -0.105],
      [0, -0.1, -0.118],
      [0, -0.17, -0.15],
    ],
    [0.024, 0.023, 0.022],
    6,
    dark,
  );
  rod(
    metal,
    [
      [0.022, 0.018, -0.05],
      [0.05, 0.02, -0.05],
    ],
    0.006,
    steel,
  );
  // A clothes peg holds what the factory did not.
  metal.push(M4.translate(0, 0.04, -0.5), M4.rotX(0.1));
  // Two halves, 0.007 to either side of the barrel's middle. They share the pushed tilt, which has
  // to be popped before other parts follow.
  for (const x of [-0.007, 0.007]) metal.at(x, 0.004, 0, () => metal.box(0.007, 0.05, 0.012, 0xd8a860));
  metal.pop();
  const wood = body.on('wood');
  K.tube(
    wood,
    [
      [0, 0, -0.2],
      [0, -0.004, -0.3],
      [0, 0.002, -0.42],
    ],
    [0.026, 0.03, 0.023],
    10,
    0xffffff,
  );
  wood
    .push(M4.translate(0, -0.068, 0.062), M4.rotX(0.34))
    .box(0.032, 0.1, 0.042, 0xffffff)
    .pop();
  wood
    .push(M4.translate(0, -0.02, 0.2), M4.rotX(-0.1))
    .box(0.036, 0.07, 0.24, 0xffffff)
    .pop();
  return {
    ...armMeshes(r),
    body,
    flash: r.build((b) => b.quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], [1, 1, 1, 1])),
    thread: new Ribbon(r, { length: 0.17, width: 0.011, colour: 0xc83a2c, steps: 7 }),
  };
}

/** Right fingers go around a grip from the right, left ones around a barrel from below. */
const gripR = basisM([0, 0, 0], [0, 1, 0], [1, 0, 0], [0, 0, -1]);
const gripL = basisM([0, 0, 0], [0, 0, 1], [0, -1, 0], [1, 0, 0]);
/** Flat against something ahead. */
const flatR = basisM([0, 0, 0], [-1, 0, 0], [0, 0, 1], [0, 1, 0]);

function place({ low, kick, sway, gone, t }: GunState): Matrix {
  // Without `gone` this is 0 and the weapon stays in hand. Otherwise it reaches full distance
  // after 1.5 seconds, about 0.9 to the right, 0.9 up and 2.1 ahead, and hovers there on the sines
  // while `spin` keeps growing.
  const away = gone === undefined ? 0 : ease(gone / 1.5);
  const spin = (gone ?? 0) * 1.7;
  return M4.chain(
    M4.translate(
      0.215 + sway[0] + (0.9 + 0.2 * Math.sin(t * 0.9)) * away,
      lerp(-0.2, -0.46, low) + sway[1] + away * (0.9 + 0.14 * Math.sin(t * 1.3)),
      -0.5 + 0.035 * kick - away * 2.1,
    ),
    M4.rotY(0.045 + 0.5 * low + spin * away),
    M4.rotX(0.025 + 0.05 * kick - 0.5 * low + 0.6 * spin * away),
    M4.rotZ(0.03 * kick + 0.35 * low),
  );
}

/** Draws weapon and arms; hands back where the barrel ends. */
export function draw(r: Renderer, T: TextureTable, G: GunMeshes, state: GunState): Matrix | null {
  const { mode, palm, wind, t } = state;
  if (mode === 'none') return null;
  const M = place(state);
  G.body.draw(r, T, M, (key) => (key === 'wood' ? { tint: [0.8, 0.72, 0.66], spec: [0.2, 20] } : {}));
  // The tip of the front sight, which is centred at 0.05 and 0.055 tall. The thread is tied there.
  const front = M4.point(M, [0, 0.078, -0.61]);
  G.thread.draw(front, { wind, t, way: [0.8, 0.1, 0.6] });
  // The wrist lies 0.048 behind the hand in the hand's own space, but `elbow` is an offset in the
  // eye's space. Turning a hand therefore bends the wrist and leaves the forearm's direction
  // alone.
  const arm = (side: 'L' | 'R', at: Matrix, curl: number, elbow: V) => {
    hand(r, T, G, at, curl, side);
    const wrist = M4.point(at, [0, 0.002, -0.048]);
    armTo(r, T, G, wrist, V3.add(wrist, elbow), true);
  };
  // The left hand stays on the barrel even while the right one pushes the gate; it lets go only in
  // `lost`.
  if (mode !== 'lost') arm('L', M4.chain(M, M4.translate(-0.02, -0.04, -0.31), gripL), 0.82, [-0.14, -0.22, 0.26]);
  else
    arm(
      'L',
      M4.chain(
        M4.translate(-0.4, -0.3 + 0.03 * Math.sin(3 * t), -0.66),
        M4.rotY(0.5),
        M4.rotX(0.5 + 0.2 * Math.sin(5 * t)),
        flatR,
      ),
      0.1,
      [-0.08, -0.22, 0.24],
    );
  // In `push` without a `palm` the last branch applies and the hand stays on the grip.
  if (mode === 'push' && palm) arm('R', M4.chain(M4.translate(...palm), M4.rotZ(-0.2), flatR), 0.06, [0.1, -0.2, 0.28]);
  else if (mode === 'lost')
    arm(
      'R',
      M4.chain(
        M4.translate(0.42, -0.28 + 0.03 * Math.cos(3.4 * t), -0.68),
        M4.rotY(-0.5),
        M4.rotX(0.5 + 0.2 * Math.sin(4.4 * t)),
        flatR,
      ),
      0.1,
      [0.1, -0.22, 0.24],
    );
  else arm('R', M4.chain(M, M4.translate(0.024, -0.062, 0.094), M4.rotX(0.3), gripR), 0.86, [0.12, -0.2, 0.26]);
  return M4.chain(M, M4.translate(0, 0.012, -0.73));
}

/** A star of light before the barrel, another one for each shot. */
export function drawFlash(r: Renderer, T: TextureTable, G: GunMeshes, muzzle: Matrix, kick: number, n: number): void {
  // From 0.13 across at rest to 0.29 at full kick, with opacity going from 0.3 to 1 alongside.
  const size = 0.13 + 0.16 * clamp(kick);
  const options = { texture: T.get('flash'), additive: true, noFog: true, glows: true, alpha: 0.3 + 0.7 * clamp(kick) };
  // Only the position is taken from the muzzle, so the star keeps facing the eye. The second quad
  // uses the whole matrix and lies along the barrel.
  const at = M4.point(muzzle, [0, 0, 0]);
  r.draw(G.flash, M4.chain(M4.translate(...at), M4.rotZ(n * 2.4), M4.scale(size)), options);
  const along = M4.chain(
    muzzle,
    M4.translate(0, 0, -size * 0.4),
    M4.rotX(Math.PI / 2),
    M4.scale(size * 0.7, size * 1.5, 1),
  );
  r.draw(G.flash, along, options);
}
