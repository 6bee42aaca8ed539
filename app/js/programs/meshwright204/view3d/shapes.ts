/*
 * Draws the line shapes of a 3D view: boxes, cameras, lamps, circles and axes. Points in space go
 * to the raster, which takes them through the matrix in `r.mvp`, while circlePix works directly in
 * pixels. Whether a point is meant in the object's space or the world's thus depends on the matrix
 * set last, and drawLamp changes it midway. drawBox and drawLoop set none and rely on their
 * caller's.
 */
import type { Camera, Lamp, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { apply, multiply, placeOf, type Vec3 } from '../math.ts';
import type { Raster } from '../raster/raster.ts';
import { C } from './colours.ts';
import type { Box } from './geometry.ts';
import { renderAspect } from './matrices.ts';
import type { View } from './view.ts';

const corners = [0, 1, 2, 3, 4, 5, 6, 7];
/**
 * Pairs of corner numbers: the ring at the lower z, the ring at the upper z, then the four edges
 * between them.
 */
const sides = [0, 1, 1, 2, 2, 3, 3, 0, 4, 5, 5, 6, 6, 7, 7, 4, 0, 4, 1, 5, 2, 6, 3, 7];

export function drawBox(r: Raster, { min, max }: Box, colour: number): void {
  const points = corners.map((n): Vec3 => {
    // Corners 0 to 3 go round the rectangle instead of zigzagging, as `sides` expects; adding 4
    // gives the same corner at the upper z.
    const right = (n & 3) === 1 || (n & 3) === 2;
    return [right ? max[0] : min[0], n & 2 ? max[1] : min[1], n & 4 ? max[2] : min[2]];
  });
  for (let at = 0; at < sides.length; at += 2) r.line3(points[sides[at]!]!, points[sides[at + 1]!]!, colour);
}

export function cameraLines(camera: Camera, inView: boolean): { apex: Vec3; frame: Vec3[]; triangle: Vec3[] } {
  const fac = inView ? camera.clipsta + 0.1 : camera.drawsize;
  // Half the width over the depth is 1.28 * 16 / lens = 20.48 / lens, as in cameraExtents, so the
  // two must change together. With `fac` 1 and lens 32 the frame lies at -2 and reaches 1.28 to
  // each side.
  const depth = (-fac * camera.lens) / 16;
  const [x, y] = [fac * 1.28, fac * 1.024];
  return {
    apex: [0, 0, 0],
    frame: [
      [-x, -y, depth],
      [x, -y, depth],
      [x, y, depth],
      [-x, y, depth],
    ],
    triangle: [
      [-0.7 * x, 1.1 * y, depth],
      [0, 1.7 * y, depth],
      [0.7 * x, 1.1 * y, depth],
    ],
  };
}

export function drawLoop(r: Raster, points: readonly Vec3[], colour: number, stipple = 0): void {
  for (const [at, point] of points.entries()) r.line3(point, points[(at + 1) % points.length]!, colour, stipple);
}

export function drawCamera(ctx: Ctx, r: Raster, view: View, object: SceneObject, colour: number): void {
  const camera = object.data as unknown as Camera;
  const inView = view.persp === 2 && ctx.scene.camera === object;
  const lines = cameraLines(camera, inView);
  const { apex, triangle } = lines;
  // Looking through it, the frame is the picture's.
  const tall = inView ? 1.25 / renderAspect(ctx) : 1;
  // The frame is built for an aspect of 1.25. For a picture of 1.6 `tall` is 0.78125, so 1.024
  // shrinks to 0.8, and 1.28 / 0.8 is 1.6 again.
  const frame = lines.frame.map(([x, y, z]): Vec3 => [x, y * tall, z]);
  r.mvp = multiply(view.persmat, object.obmat);
  drawLoop(r, frame, colour);
  if (!inView) for (const corner of frame) r.line3(apex, corner, colour);
  drawLoop(r, triangle, colour);
  if (ctx.scene.camera === object && !inView) r.polyClip(triangle, colour);
  const reach = (from: number, to: number, line: number) => {
    r.line3([0, 0, -from], [0, 0, -to], line);
    for (const end of [from, to]) r.point3([0, 0, -end], C.WHITE, 3);
  };
  if (camera.showlimits) reach(camera.clipsta, camera.clipend, C.WIRE);
  const { mist } = ctx.scene.world ?? {};
  if (camera.showmist && mist) reach(mist.sta, mist.sta + mist.dist, C.WHITE);
}

/** A circle on the screen, whatever the view. */
export function circlePix(r: Raster, x: number, y: number, radius: number, colour: number, stipple = 0): void {
  // About one step for each pixel of the rim, 42 for a radius of 7, and no fewer than 16.
  const steps = Math.max(16, Math.round(radius * 6));
  const point = (step: number) => {
    const angle = (step / steps) * 2 * Math.PI;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)] as const;
  };
  for (let step = 0; step < steps; step++) {
    // Neighbouring steps fall on neighbouring pixels: the dashes go by the step.
    if (stipple === 0 || (stipple >> (step & 15)) & 1) r.line(...point(step), ...point(step + 1), colour);
  }
}

/** A lamp: a ring that keeps its size, a line down to the ground, and the cone or the rays of its kind. */
export function drawLamp(r: Raster, view: View, object: SceneObject, colour: number): void {
  const lamp = object.data as unknown as Lamp;
  const place = placeOf(object.obmat);
  r.mvp = view.persmat;
  // Drawn in world coordinates, so the line drops to the world's z = 0 however the lamp is turned.
  r.line3(place, [place[0], place[1], 0], colour, 0x3333);
  const screen = r.toScreen(place);
  if (screen) {
    circlePix(r, screen[0], screen[1], 7, colour);
    circlePix(r, screen[0], screen[1], 11, colour, 0x00ff);
  }
  r.mvp = multiply(view.persmat, object.obmat);
  if (lamp.type === 'spot') {
    const far = Math.min(lamp.dist, 3);
    // `spotsize` is the full angle in degrees, hence 360: at 90 half of it is 45 degrees, and the
    // radius equals `far`.
    const radius = far * Math.tan((lamp.spotsize * Math.PI) / 360);
    const rim = ring(lamp.mode.square ? 4 : 32, radius, -far, lamp.mode.square ? Math.PI / 4 : 0);
    drawLoop(r, rim, colour);
    // Fits both rims: points 0, 8, 16 and 24 of 32, or the four corners of the square.
    for (let side = 0; side < 4; side++) r.line3([0, 0, 0], rim[(side * rim.length) / 4]!, colour);
  } else if (lamp.type === 'sun' || lamp.type === 'hemi') {
    r.line3([0, 0, 0], [0, 0, -3], colour);
    if (lamp.type === 'hemi') {
      const dome = ring(16, 1, -0.4);
      drawLoop(r, dome, colour);
    }
  }
}

export const ring = (steps: number, radius: number, z = 0, from = 0): Vec3[] =>
  Array.from({ length: steps }, (_, at): Vec3 => {
    const angle = from + (at / steps) * 2 * Math.PI;
    return [radius * Math.cos(angle), radius * Math.sin(angle), z];
  });

/** Three axes with their letters. */
export function drawAxes(r: Raster, view: View, object: SceneObject, colour: number, size = 1): void {
  r.mvp = view.persmat;
  const centre = placeOf(object.obmat);
  'XYZ'.split('').forEach((letter, axis) => {
    const end = apply(object.obmat, [0, 1, 2].map((i) => (i === axis ? size : 0)) as Vec3);
    r.line3(centre, end, colour);
    const screen = r.toScreen(end);
    // With a size of 0 the three ends fall onto the centre, where the letters would pile up.
    if (screen && size > 0) r.text('helv8', letter, screen[0] + 3, screen[1] - 2, colour);
  });
}
