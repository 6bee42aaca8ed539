/*
 * Keeps the pieces of the city around a moving point on the graphics card. follow, meant to be
 * called once a frame, uploads one arrived piece and asks for at most one more, first a changed
 * one, else the nearest missing one. A piece passes from `asked` through `waiting` to `stored`,
 * and forget gives it back when too many are held. visible picks what the camera can see and adds
 * the far sights, which are uploaded at the start and stay.
 */
import { M4, type Plane } from '../core/matrices.ts';
import { CHUNK, type ChunkMesh, type Group } from '../scene/scene.ts';
import type { Sight } from '../scene/sights.ts';
import type { Gpu, GpuMesh } from './gl.ts';

/**
 * The place in this list is the rank; a name that is not in it gets -1 and so ranks before `surf`.
 */
const order: readonly string[] = [
  'surf',
  'walls',
  'street',
  'dirboards',
  'posters',
  'marks',
  'mkt',
  'water',
  'rocks',
  'trees',
];
/** Which group is drawn first. */
export const rank = (group: string): number => order.indexOf(group);

interface Stored {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
  y0: number;
  y1: number;
  groups: Map<Group, GpuMesh>;
}

/** The pieces of the city that lie on the graphics card: the nearest ones are fetched first, far ones are given back. */
export class ChunkStore {
  /** Changes when a near piece has come, so that its shadows are drawn. */
  version = 0;
  private readonly gpu: Gpu;
  private readonly fetch: (at: number) => Promise<ChunkMesh>;
  private readonly places: readonly { x0: number; z0: number }[];
  private readonly stored = new Map<number, Stored>();
  /**
   * Holds a piece from the request until it is stored, so it also counts those that have arrived
   * and wait for their upload.
   */
  private readonly asked = new Set<number>();
  /**
   * Stored pieces whose content has changed. The old mesh goes on being drawn until the new one
   * replaces it.
   */
  private readonly stale = new Set<number>();
  private readonly sights: (Stored & { at: number })[];
  private readonly waiting: [at: number, mesh: ChunkMesh][] = [];

  constructor(
    gpu: Gpu,
    places: readonly { x0: number; z0: number }[],
    sights: readonly Sight[],
    fetch: (at: number) => Promise<ChunkMesh>,
  ) {
    this.gpu = gpu;
    this.places = places;
    this.fetch = fetch;
    const wide = 320; // Of a bridge with its cables.
    this.sights = sights.map(({ at, x, z, mesh: { y0, y1, groups } }) => ({
      at,
      x0: x - wide,
      x1: x + wide,
      z0: z - wide,
      z1: z + wide,
      y0,
      y1,
      groups: this.uploaded(groups),
    }));
  }

  get ready(): Iterable<Stored> {
    return this.stored.values();
  }

  /**
   * Distance to the nearest edge of the square, 0 inside it. A point 50 beyond the east side is
   * half + 50 from the middle in x, which leaves 50; if z lies within the square, the result is
   * 50.
   */
  private away(at: number, x: number, z: number): number {
    const { x0, z0 } = this.places[at]!;
    const half = CHUNK / 2;
    return Math.hypot(Math.max(0, Math.abs(x - x0 - half) - half), Math.max(0, Math.abs(z - z0 - half) - half));
  }

  /** Fetches what is missing, and uploads one piece a frame. */
  follow(x: number, z: number, draw: number, most = 3): void {
    // Comes before the limit below, because storing a piece takes it out of `asked` and makes room
    // for a request.
    for (let budget = 1; budget > 0 && this.waiting.length; budget--) this.store(...this.waiting.shift()!, x, z);
    if (this.asked.size >= most) return;
    for (const at of this.stale) {
      if (this.asked.has(at)) continue;
      // Taken off the list before the request, so that a change during the fetch can mark the
      // piece again.
      this.stale.delete(at);
      this.ask(at);
      return;
    }
    let best = -1;
    // Asks for pieces up to 60 beyond the drawing distance, so that they can be there before they
    // are needed.
    let least = draw + 60;
    for (let at = 0; at < this.places.length; at++) {
      if (this.stored.has(at) || this.asked.has(at)) continue;
      const away = this.away(at, x, z);
      if (away < least) [best, least] = [at, away];
    }
    if (best >= 0) this.ask(best);
    // Gives back only from 500 beyond the drawing distance, far outside the 60 within which pieces
    // are fetched, so a piece does not come and go at the border.
    if (this.stored.size > 260) this.forget(x, z, draw + 500);
  }

  /** Something has fallen over there, or stands again. */
  refresh(x: number, z: number): void {
    // The far edges are excluded, so a point on a border belongs to one piece. Outside the city
    // the result is -1, which is never stored, and nothing happens.
    const at = this.places.findIndex(({ x0, z0 }) => x >= x0 && x < x0 + CHUNK && z >= z0 && z < z0 + CHUNK);
    if (this.stored.has(at)) this.stale.add(at);
  }

  private ask(at: number): void {
    this.asked.add(at);
    void this.fetch(at).then((mesh) => this.waiting.push([at, mesh]));
  }
  private uploaded(groups: ChunkMesh['groups']): Stored['groups'] {
    return new Map(Object.entries(groups).map(([group, parts]) => [group as Group, this.gpu.upload(parts)]));
  }
  private store(at: number, mesh: ChunkMesh, x: number, z: number): void {
    this.asked.delete(at);
    const { x0, z0 } = this.places[at]!;
    const groups = this.uploaded(mesh.groups);
    // A refreshed piece gives back its old meshes after the new ones are uploaded, in the same
    // call, so no gap shows.
    for (const old of this.stored.get(at)?.groups.values() ?? []) this.gpu.free(old);
    this.stored.set(at, { x0, z0, x1: x0 + CHUNK, z1: z0 + CHUNK, y0: mesh.y0, y1: mesh.y1, groups });
    if (this.away(at, x, z) < 330) this.version++;
  }

  private forget(x: number, z: number, beyond: number): void {
    for (const [at, { groups }] of this.stored) {
      if (this.away(at, x, z) < beyond) continue;
      for (const mesh of groups.values()) this.gpu.free(mesh);
      this.stored.delete(at);
    }
  }

  /** How much of the surroundings is there, 0 to 1. */
  share(x: number, z: number, radius: number): number {
    let [there, all] = [0, 0];
    for (let at = 0; at < this.places.length; at++) {
      if (this.away(at, x, z) > radius) continue;
      all++;
      if (this.stored.has(at)) there++;
    }
    // With no piece within the radius the answer is 1, so that nobody waits for something that
    // will not come; 3 of 4 give 0.75.
    return all ? there / all : 1;
  }

  /** Nearest first. */
  visible({ x, z }: { x: number; z: number }, planes: readonly Plane[], draw: number): Stored[] {
    const seen: [Stored, number][] = [];
    for (const [at, chunk] of this.stored) {
      const d = this.away(at, x, z);
      if (d > draw + 140) continue;
      // The box is widened by 20 sideways and 2 up and down, for things that stick out of their
      // square.
      if (M4.boxVisible(planes, chunk.x0 - 20, chunk.y0 - 2, chunk.z0 - 20, chunk.x1 + 20, chunk.y1 + 2, chunk.z1 + 20))
        seen.push([chunk, d]);
    }
    for (const sight of this.sights) {
      // A sight stands in for its piece while that is not stored or lies too far off. Otherwise it
      // is left out, or it would be drawn twice.
      const isNear = this.stored.has(sight.at) && this.away(sight.at, x, z) <= draw + 140;
      const { x0, x1, y0, y1, z0, z1 } = sight;
      if (!isNear && M4.boxVisible(planes, x0, y0, z0, x1, y1, z1))
        seen.push([sight, Math.hypot((x0 + x1) / 2 - x, (z0 + z1) / 2 - z)]);
    }
    return seen.sort((one, other) => one[1] - other[1]).map(([chunk]) => chunk);
  }
}
