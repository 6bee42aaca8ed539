import type { Camera } from '../types.ts';

/** Where points of the world stand in a picture, or in a part of one. */
export class Lens {
  W = 0;
  H = 0;
  /** The width of the whole picture, and where this part of it begins; others may draw the rest. */
  whole = 0;
  left = 0;

  cx = 0;
  cy = 0;
  cz = 0;
  fx = 1;
  fy = 0;
  rx = 0;
  ry = -1;
  sinP = 0;
  cosP = 1;
  focal = 1;
  halfW = 0;
  halfH = 0;

  setSize(W: number, H: number, left = 0, whole = W): void {
    Object.assign(this, { W, H, left, whole });
  }

  setupCamera(cam: Camera): void {
    const { H, left, whole } = this;
    this.cx = cam.x;
    this.cy = cam.y;
    this.cz = cam.z;
    this.fx = Math.cos(cam.yaw);
    this.fy = Math.sin(cam.yaw);
    this.rx = this.fy;
    this.ry = -this.fx;
    let pitch = Math.min(1.5, Math.max(-1.5, cam.pitch));
    if (Math.abs(pitch) < 0.0001) pitch = -0.0001; // Lines of the ground meet straight under or over the eye.
    this.sinP = Math.sin(pitch);
    this.cosP = Math.cos(pitch);
    this.focal = whole / 2 / Math.tan(cam.fov / 2);
    this.halfW = whole / 2 - left;
    this.halfH = H / 2;
  }

  project(x: number, y: number, z: number): { sx: number; sy: number; z: number } | undefined {
    const [dx, dy, dz] = [x - this.cx, y - this.cy, z - this.cz];
    const ahead = dx * this.fx + dy * this.fy;
    const depth = ahead * this.cosP + dz * this.sinP;
    if (depth < 0.05) return undefined;
    const across = dx * this.rx + dy * this.ry;
    const up = dz * this.cosP - ahead * this.sinP;
    return { sx: this.halfW + (across / depth) * this.focal, sy: this.halfH - (up / depth) * this.focal, z: depth };
  }
}
