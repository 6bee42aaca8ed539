/*
 * Small canvas helpers that turn colour parts into CSS strings and draw polylines, filled shapes
 * and dots.
 */
import { hexOf } from '#lib/colour.ts';
import type { Rgb } from './look.ts';

export type Pen = CanvasRenderingContext2D;
/**
 * Brightens or darkens by `k` and clamps: 0.8 at k 1.5 gives 306, so 255. A fourth part is
 * dropped.
 */
export const css = (colour: Rgb, k = 1) =>
  hexOf(colour.slice(0, 3).map((part) => Math.max(0, Math.min(255, part * k * 255))));

export const lines = (pen: Pen, colour: string, wide: number, points: readonly (readonly [number, number])[]) => {
  pen.strokeStyle = colour;
  pen.lineWidth = wide;
  pen.beginPath();
  // After beginPath the first lineTo only sets the starting point.
  points.forEach(([x, y]) => {
    pen.lineTo(x, y);
  });
  pen.stroke();
};
export const shape = (pen: Pen, colour: string, points: readonly (readonly [number, number])[]) => {
  pen.fillStyle = colour;
  pen.beginPath();
  points.forEach(([x, y]) => {
    pen.lineTo(x, y);
  });
  pen.fill();
};
export const dot = (pen: Pen, colour: string, x: number, y: number, r: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 7);
  pen.fill();
};
