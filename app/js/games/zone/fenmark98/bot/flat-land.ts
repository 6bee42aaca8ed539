import { places } from '../land/layout.ts';
import type { Land, Marker } from '../types.ts';

/** The same places on an empty plain: for rules that need no hills. Markers may be added. */
export function flatLand(markers: Record<string, Marker> = {}): Land {
  return {
    seed: 7,
    size: 1024,
    markers,
    places,
    zones: [],
    lights: [],
    heightAt: () => 0,
    waterAt: () => 0,
    surfaceAt: () => 'grass',
    groundAt: () => ({ h: 0 }),
    zoneAt: () => undefined,
    walkable: () => true,
    nearestWalkable: (x, y) => [x, y],
    blockedByStructure: () => false,
    lineOfSight: () => true,
    ray: () => undefined,
    move: (walker, dx, dy) => {
      walker.x += dx;
      walker.y += dy;
    },
    path: () => [],
    treesNear: () => [],
  };
}
