import type { SceneObject } from '../data/types.ts';
import type { Rect } from '../frame/area.ts';
import type { Mat4, Quat, Vec3 } from '../math.ts';
import type { Raster } from '../raster/raster.ts';

/** What a 3D window remembers, and the matrices it was last drawn with. */
export interface View {
  /** From the world into the view, back, and on to the screen. */
  viewmat: Mat4;
  viewinv: Mat4;
  persmat: Mat4;
  /** The rectangle it draws in, and its size. */
  win: Rect;
  winx: number;
  winy: number;
  /** The point the view turns around, and how far away the eye is. */
  ofs: Vec3;
  dist: number;
  quat: Quat;
  /** 0 without perspective, 1 with it, 2 through the camera. */
  persp: 0 | 1 | 2;
  /** The number of the standard view, 0 for none. */
  view: number;
  lay: number;
  layact: number;
  /** Layers are the scene's: both change together. */
  scenelock: boolean;
  localview: LocalView | null;
  grid: number;
  around: 'bounds' | 'median' | 'cursor' | 'individual';
  lens: number;
  /** What is drawn besides the objects. */
  shows: { grid: boolean; labels: boolean; cursor: boolean };
  /** How large the camera's frame is shown in the camera view. */
  camzoom: number;
  /** Standard views are without perspective, turned ones with it. */
  autoPersp: boolean;
  /** How the view was before it looked through the camera. */
  beforeCamera: 0 | 1;
  /** What a running tool says in the header. */
  readout: string;
  /** What it draws above the objects. */
  _marks?: ((raster: Raster) => void) | null;
  /** Where something was selected last. */
  _picked?: [x: number, y: number];
  /** The most that objects are drawn as. */
  drawtype: SceneObject['dt'];
}

interface LocalView {
  obs: SceneObject[];
  lay: number;
  cursor: Vec3;
  saved: Pick<View, 'ofs' | 'dist' | 'quat' | 'persp' | 'view'>;
}
