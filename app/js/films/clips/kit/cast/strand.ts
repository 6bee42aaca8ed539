import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { headNormal, headPoint } from './head.ts';

/** Where a strand of hair lies on the head: from a root to a tip, each with its pitch and its distance from the skin. */
export interface Strand {
  yaw: number;
  /** Half its width, in radians. */
  w: number;
  top: number;
  tip: number;
  kTop: number;
  kTip: number;
  /** How far the tip is turned aside. */
  curl?: number;
}
/** How much the middle of a strand stands off the head, and its width there. */
export interface StrandShape {
  bulge?: number;
  width?: number;
}

/** A pointed strand of hair on the head. Forms of one clip share a shape. */
export function strand(
  b: Builder,
  colour: Colour,
  { yaw, w, top, tip, kTop, kTip, curl = 0 }: Strand,
  { bulge = 0.025, width = 0.62 }: StrandShape = {},
): void {
  const middle = top + (tip - top) * 0.55;
  const kMiddle = (kTop + kTip) / 2 + bulge;
  const aside = yaw + 0.4 * curl;
  const [a, c] = [headPoint(yaw - w, top, kTop), headPoint(yaw + w, top, kTop)];
  const [d, e] = [headPoint(aside + width * w, middle, kMiddle), headPoint(aside - width * w, middle, kMiddle)];
  const end = headPoint(yaw + curl, tip, kTip);
  const [above, along, below] = [headNormal(yaw, top), headNormal(yaw, middle), headNormal(yaw + curl, tip)];
  // From the root downwards a strand turns its face outwards.
  b.quad(e, d, c, a, colour, undefined, [along, along, above, above]);
  b.tri(end, d, e, colour, undefined, [below, along, along]);
}

/** Builds something on the head at a point, facing away from it. */
export function onHead(b: Builder, yaw: number, pitch: number, k: number, make: (b: Builder) => unknown): void {
  const [x, y, z]: V = headPoint(yaw, pitch, k);
  b.push(M4.translate(x, y, z), M4.rotY(yaw), M4.rotX(-pitch));
  make(b);
  b.pop();
}
