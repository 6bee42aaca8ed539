import type { Model as Painted } from '#kits/games/canvas-models.ts';
import type { P3 } from '#kits/games/solids.ts';
import { createSurface } from '#lib/canvas.ts';

export interface Model extends Painted {
  heroId?: string;
  hip?: P3;
  sh?: P3;
  /** Height of the whole figure, for what floats above it. */
  tall?: number;
  size?: number;
  /** How it moves: a person, somebody on four legs, or nothing of the kind. */
  walks?: 'person' | 'beast' | 'float';
}
export const MODELS: Record<string, Model> = {};

export function def(id: string, model: Model): string {
  MODELS[id] = model;
  return id;
}

export const mk = (w: number, h: number): HTMLCanvasElement =>
  createSurface(Math.max(1, Math.ceil(w)), Math.max(1, Math.ceil(h)), { willReadFrequently: true }).canvas;
