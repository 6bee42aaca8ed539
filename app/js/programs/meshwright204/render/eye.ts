import { whereIs } from '../data/data.ts';
import type { Camera, RenderSettings, Scene, SceneObject } from '../data/types.ts';
import { axisOf, fromTurn, invert, type Mat4, multiply, placeOf, scale, turn } from '../math.ts';
import { cameraExtents, EYE, flatReach } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';

export interface RenderOptions {
  /** The camera object; else the scene's. */
  camera?: SceneObject | null;
  /** Renders what a 3D window sees. */
  viewWin?: View | null;
  ortho?: boolean;
  /** How far a view without perspective reaches to the side. */
  orthoScale?: number;
  /** Turns the camera to the side, in parts of its own width: panoramas are put together like that. */
  pan?: number;
}

/** What the renderer looks with. */
export interface Eye {
  W: number;
  H: number;
  viewmat: Mat4;
  viewinv: Mat4;
  /** How far it sees to the side and upwards: at distance 1, or everywhere when it is flat. */
  hx: number;
  hy: number;
  flat: boolean;
  near: number;
  far: number;
}

export function imageSize({ xsch, ysch, size }: RenderSettings): { W: number; H: number } {
  const part = (pixels: number) => Math.max(1, Math.floor((pixels * size) / 100));
  return { W: part(xsch), H: part(ysch) };
}

const aspectOf = ({ xsch, ysch, xasp, yasp }: RenderSettings) => (xsch * xasp) / (ysch * yasp);

/** A matrix that only turns and moves: the sizes of a camera change nothing. */
function unscaled(matrix: Mat4): Mat4 {
  const axes = [0, 1, 2].map((at) => axisOf(matrix, at)).map((axis) => scale(axis, 1 / (Math.hypot(...axis) || 1)));
  return [...axes.flatMap((axis) => [...axis, 0]), ...placeOf(matrix), 1];
}

export function eyeOf(scene: Scene, options: RenderOptions = {}): Eye {
  const { W, H } = imageSize(scene.r);
  const aspect = aspectOf(scene.r);
  const { viewWin, pan = 0 } = options;
  if (viewWin) {
    const { winx, winy, lens, viewmat, viewinv, dist } = viewWin;
    const flat = options.ortho ?? viewWin.persp === 0;
    const wide = (11.5 * winx) / (lens * Math.max(1, Math.min(winx, winy)));
    const hx = flat ? (options.orthoScale ?? wide * dist * EYE) : wide;
    return { W, H, viewmat, viewinv, hx, hy: hx / aspect, flat, near: 0.01, far: Number.POSITIVE_INFINITY };
  }
  const camera = options.camera ?? scene.camera;
  const settings = camera?.data as unknown as Camera | undefined;
  const { xparts, mode } = scene.r;
  const whole = cameraExtents(settings?.lens ?? 35, aspect * (mode.panorama ? xparts : 1));
  const { hx, hy } = mode.panorama ? { hx: whole.hy * aspect, hy: whole.hy } : whole;
  let viewinv = camera ? unscaled(whereIs(camera)) : [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 10, 1];
  if (pan) viewinv = multiply(viewinv, fromTurn(turn([0, 1, 0], -2 * pan * Math.atan(hx))));
  const flat = options.ortho ?? settings?.ortho ?? false;
  const reach = flat ? (options.orthoScale ?? hx * flatReach(viewinv)) / hx : 1;
  return {
    W,
    H,
    viewmat: invert(viewinv),
    viewinv,
    hx: hx * reach,
    hy: hy * reach,
    flat,
    near: Math.max(0.001, settings?.clipsta ?? 0.1),
    far: settings?.clipend ?? 1000,
  };
}
