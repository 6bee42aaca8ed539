import { M4, type Matrix, type V, V3 } from './matrices.ts';

type Triple = readonly number[];

export interface Camera {
  eye?: Triple;
  at?: Triple;
  up?: Triple;
  /** Vertical, in degrees. */
  fov?: number;
  near?: number;
  far?: number;
  /** Turns the picture around the direction of view, in radians. */
  roll?: number;
  proj?: ArrayLike<number>;
  view?: ArrayLike<number>;
  /** Red, green and blue are multiplied; the fourth number takes the colour out, 0 leaves it. */
  grade?: Triple;
  /** Nine numbers by columns, and what is added afterwards. */
  colorM?: ArrayLike<number>;
  colorAdd?: Triple;
  fx?: { grain?: number; vignette?: number; time?: number };
  vignette?: number;
}

/** Where a camera looks, and what is right and up for it. */
export interface Axes {
  eye: Triple;
  forward: V;
  right: V;
  up: V;
}

export function axesOf({ eye = [0, 0, 0], at = [0, 0, -1], up, roll = 0, view }: Camera): Axes {
  if (view) {
    const row = (at: number): V => [view[at]!, view[at + 4]!, view[at + 8]!];
    return { eye, right: row(0), up: row(1), forward: V3.mul(row(2), -1) };
  }
  const forward = V3.norm(V3.sub(at, eye));
  let right = V3.cross(forward, up ?? [0, 1, 0]);
  // Looking straight up or down, "up" would be nowhere.
  right = V3.len(right) < 1e-4 ? [1, 0, 0] : V3.norm(right);
  const above = V3.cross(right, forward);
  if (!roll) return { eye, forward, right, up: above };
  const [c, s] = [Math.cos(roll), Math.sin(roll)];
  return {
    eye,
    forward,
    right: V3.sub(V3.mul(right, c), V3.mul(above, s)),
    up: V3.add(V3.mul(above, c), V3.mul(right, s)),
  };
}

/** From the world to the picture. */
export function cameraMatrix(shot: Camera, aspect: number): Matrix {
  const { eye = [0, 0, 0], at = [0, 0, -1], fov = 45, near = 0.05, far = 300, roll = 0 } = shot;
  const projection = shot.proj ?? M4.perspective(fov, aspect, near, far);
  if (shot.view) return M4.mul(projection, shot.view);
  const up = roll ? axesOf(shot).up : shot.up;
  return M4.mul(projection, M4.lookAt(eye, at, up));
}

/**
 * Where a point of the world lies in the picture: 0, 0 is the upper left corner and 1, 1 the lower right one; then how far
 * it is before the camera. A point behind the camera has a distance below 0, and no place worth using.
 */
export function project(camera: Camera, [x, y, z]: Triple, aspect = 16 / 9): V {
  const m = cameraMatrix(camera, aspect);
  const part = (row: number) => m[row]! * x! + m[row + 4]! * y! + m[row + 8]! * z! + m[row + 12]!;
  const depth = part(3);
  const by = 0.5 / (Math.abs(depth) < 1e-9 ? 1e-9 : depth);
  return [0.5 + part(0) * by, 0.5 - part(1) * by, depth];
}

/** The direction from the camera through a place of the picture; 0, 0 is its upper left corner. */
export function ray(camera: Camera, across: number, down: number, aspect = 16 / 9): V {
  const { forward, right, up } = axesOf(camera);
  const tangent = Math.tan(((camera.fov ?? 45) * Math.PI) / 360);
  const side = V3.mul(right, (2 * across - 1) * tangent * aspect);
  return V3.norm(V3.add(V3.add(forward, side), V3.mul(up, (1 - 2 * down) * tangent)));
}

/** Tells whether a ball of the world can be seen at all: `const sees = frustum(camera, aspect); if (sees(at, 2)) …` */
export function frustum(camera: Camera, aspect = 16 / 9): (at: Triple, radius: number) => boolean {
  const m = cameraMatrix(camera, aspect);
  const planes = [0, 1, 2].flatMap((row) =>
    [1, -1].map((sign) => {
      const plane = [0, 4, 8, 12].map((column) => m[column + 3]! + sign * m[column + row]!);
      const length = Math.hypot(plane[0]!, plane[1]!, plane[2]!) || 1;
      return plane.map((part) => part / length);
    }),
  );
  return ([x, y, z], radius) => planes.every(([a, b, c, d]) => a! * x! + b! * y! + c! * z! + d! >= -radius);
}

/** Places a square of side 1 around the origin at a point so that it faces the camera, turned by so many radians. */
export function facing(camera: Camera | Axes, at: Triple, width: number, height = width, turn = 0): Matrix {
  const { right, up } = 'forward' in camera ? camera : axesOf(camera);
  const [c, s] = [Math.cos(turn), Math.sin(turn)];
  const x = V3.mul(V3.add(V3.mul(right, c), V3.mul(up, s)), width);
  const y = V3.mul(V3.sub(V3.mul(up, c), V3.mul(right, s)), height);
  const z = V3.cross(right, up);
  return new Float32Array([...x, 0, ...y, 0, ...z, 0, at[0]!, at[1]!, at[2]!, 1]);
}

/** Lays such a square as a strip between two points, turned to the camera; its y runs from the first to the second. */
export function strip(camera: Camera | Axes, from: Triple, to: Triple, width: number): Matrix {
  const axes = 'forward' in camera ? camera : axesOf(camera);
  const along = V3.sub(to, from);
  const middle = V3.lerp(from, to, 0.5);
  const across = V3.cross(along, V3.sub(axes.eye, middle));
  const x = V3.len(across) < 1e-5 ? axes.right : V3.norm(across); // It points at the camera: any side will do.
  const z = V3.norm(V3.cross(x, along));
  return new Float32Array([...V3.mul(x, width), 0, ...along, 0, ...z, 0, ...middle, 1]);
}
