import type { Shot } from '#kits/films/frame.ts';
import type { Camera, Lighting, Texture } from '#lib/gpu/renderer.ts';
import type { Acted } from '../../kit/company.ts';
import type { Built, Tools } from '../../kit/places.ts';

export interface Moment {
  t: number;
  beat: number;
  shot: Shot;
  /** How far the shot has gone, 0 to 1. */
  u: number;
  energy: number;
  camera: Camera;
  people: Readonly<Record<string, Acted>>;
  /** A picture within the picture. */
  feed?: Texture;
}
export interface Place extends Built {
  light(now: Moment, tools: Tools): Lighting;
  /** What moves, before the people are drawn. */
  draw?(now: Moment, tools: Tools): void;
  /** Light in the air, after everything solid. */
  glow?(now: Moment, tools: Tools): void;
  floor: number;
  bloom: number;
}
