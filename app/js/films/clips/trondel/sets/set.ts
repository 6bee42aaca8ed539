import { V3 } from '#lib/gpu/matrices.ts';
import type { Camera, Lighting, Mesh } from '#lib/gpu/renderer.ts';
import type { Acted } from '../../kit/company.ts';
import type { Built, Tools } from '../../kit/places.ts';
import type { DroneMeshes, FruitMeshes } from '../meshes.ts';
import type { View } from '../shots.ts';
import type { Extras, World } from '../world.ts';

/** What several sets draw. */
export interface Shared extends Tools {
  drone: DroneMeshes;
  fruit: FruitMeshes;
  bowls: readonly Mesh[];
  soup: Mesh;
}
export interface Acting extends World {
  extras: Extras;
  /** Her bones and her face. */
  people: readonly Acted[];
}
export interface TrondelSet extends Built {
  envAt(t: number, st: Acting, tools: Shared): Lighting;
  /** May change the camera's copy. */
  look?(t: number, st: Acting, camera: Camera, v: View): void;
  /** Before she is drawn, and after it. */
  draw(tools: Shared, t: number, st: Acting, v: View): void;
  after?(tools: Shared, t: number, st: Acting, v: View): void;
  /** Where her shadow falls. */
  floor?: number;
  bloomAt(st: Acting): number;
}

export const light = (
  sunDir: readonly number[],
  sunColor: readonly number[],
  ambTop: readonly number[],
  ambBottom: readonly number[],
  clear: readonly number[],
  points: Lighting['points'] = [],
): Lighting => ({ sunDir: V3.norm(sunDir), sunColor, ambTop, ambBottom, clear, points });

export const party = [
  [1, 0.25, 0.55],
  [0.2, 0.7, 1],
  [1, 0.75, 0.2],
  [0.45, 1, 0.5],
] as const;
/** Another colour with each second beat. */
export const partyColour = (b: number, shift = 0): readonly number[] => party[(Math.floor(b / 2) + shift) & 3]!;
