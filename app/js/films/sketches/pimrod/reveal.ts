// Pictures that open like a fan, and a card that says thanks.
import { ease, type FilmFrame, lerp } from '#kits/films/frame.ts';
import type { V } from '#lib/gpu/matrices.ts';
import type { Mesh, Texture } from '#lib/gpu/renderer.ts';
import type { Thanks } from './script.ts';

type Corner = readonly [x: number, y: number];
export type Triangle = readonly [Corner, Corner, Corner];

/** The opening, in shares of the frame. Beyond half a circle it takes two triangles. */
export function wedgeAt(k: number): readonly Triangle[] {
  const apex: Corner = [lerp(0.5, 0.46, k), lerp(0.02, 1.08, ease(1.8 * k))];
  const half = lerp(0.25, 1.7, ease(1.25 * k));
  const far = 4;
  const up: Corner = [apex[0], apex[1] - far];
  return [
    [apex, [apex[0] - far * Math.sin(half), apex[1] - far * Math.cos(half)], up],
    [apex, up, [apex[0] + far * Math.sin(0.96 * half), apex[1] - far * Math.cos(0.96 * half)]],
  ];
}

/** Its edge runs ahead: how far, and how much of the picture is seen there. */
export const passes = [
  [0.03, 0.35],
  [0.015, 0.6],
  [0, 1],
] as const;

/** From the triangle (0, 0), (1, 0), (0, 1) to another one. */
const triangleM = ([a, b, c]: Triangle): Float32Array =>
  new Float32Array([b[0] - a[0], b[1] - a[1], 0, 0, c[0] - a[0], c[1] - a[1], 0, 0, 0, 0, 1, 0, a[0], a[1], 0, 1]);

export const corners: readonly V[] = [
  [0, 0, 0],
  [1, 0, 0],
  [0, 1, 0],
];

export function reveal(frame: FilmFrame, triangle: Mesh, texture: Texture, shapeAt: typeof wedgeAt, k: number): void {
  const { r } = frame;
  for (const [ahead, alpha] of passes) {
    frame.overlay(1, 1);
    r.inside(
      () => {
        for (const shape of shapeAt(Math.min(1, k + ahead))) r.draw(triangle, triangleM(shape), { flat: [1, 1, 1, 1] });
      },
      () => frame.rect(0, 0, 1, 1, alpha < 1 ? { texture, blend: true, alpha } : { texture }),
    );
  }
}

/** Where the two lines stand: left edge, upper edge, width and height in shares of the frame. */
export function thanksAt({ scale }: Thanks, aspect: number): readonly (readonly [number, number, number, number])[] {
  const w = 0.6 * scale;
  const h = w * 0.25 * aspect;
  return [
    [0.5 - w / 2, 0.462 - h / 2 + (1 - scale) * 0.05, w, h],
    [0.5 - w / 2, 0.628 - h / 2 - (1 - scale) * 0.05, w, h],
  ];
}
export function drawThanks(frame: FilmFrame, lines: readonly (Texture | null)[], thanks: Thanks): void {
  const { alpha, shade } = thanks;
  if (alpha <= 0) return;
  frame.overlay(1, 1);
  thanksAt(thanks, frame.aspect).forEach(([x, y, w, h], at) => {
    const texture = lines[at]!;
    // A dark copy behind the letters: they are read over grass, too.
    frame.rect(x + 0.004, y + 0.006, w, h, { texture, blend: true, alpha: alpha * 0.8, tint: [0, 0, 0] });
    frame.rect(x, y, w, h, { texture, blend: true, alpha, tint: [shade, shade, shade] });
  });
}
