import { rayBoxes } from '../front/pick.ts';
import type { Box } from '../rules/records.ts';
import type { Triple } from './mesh.ts';

/** Where the eye looks from: how far behind the hero, and how steeply. */
export interface Stand {
  pitch: number;
  room: number;
}
/** Nearer than this, a hero fills the picture. */
const close = 2.4;
/** Of the head above the belt, which furniture must not hide. */
const belt = 0.8;

export const backFrom = (yaw: number, pitch: number): Triple => [
  -Math.sin(yaw) * Math.cos(pitch),
  Math.sin(pitch),
  Math.cos(yaw) * Math.cos(pitch),
];

/**
 * Behind a counter or in front of a wall the eye rises until the hero is seen from the belt up. Whoever looks upwards
 * means the ceiling, and is left alone.
 */
export function standBehind(boxes: readonly Box[], head: Triple, yaw: number, pitch: number, dist: number): Stand {
  const near = boxes.filter(
    ([x0, , z0, x1, , z1]) =>
      x0 < head[0] + dist + 1 && x1 > head[0] - dist - 1 && z0 < head[2] + dist + 1 && z1 > head[2] - dist - 1,
  );
  const body: Triple = [head[0], head[1] - belt, head[2]];
  const at = (steep: number): Stand & { isWhole: boolean } => {
    const back = backFrom(yaw, steep);
    const room = Math.max(0.5, rayBoxes(near, head, back, dist + 0.3) - 0.3);
    const way = back.map((part, axis) => part * room + head[axis]! - body[axis]!) as unknown as Triple;
    const long = Math.hypot(...way);
    const unit = way.map((part) => part / long) as unknown as Triple;
    return { pitch: steep, room, isWhole: rayBoxes(near, body, unit, long + 0.2) > long };
  };
  const usual = at(pitch);
  if (pitch < 0) return usual;
  for (let steep = pitch; steep < 1.2; steep += 0.08) {
    const stand = at(steep);
    if (stand.isWhole && stand.room >= Math.min(dist, close)) return stand;
  }
  return usual;
}
