// The cuts as shots with their times: what is in the picture at a moment, and where its camera waits.
import type { V } from '#lib/gpu/matrices.ts';
import type { Rect } from './camera.ts';
import { solve } from './cast.ts';
import { CUTS } from './cuts.ts';
import { bar, duration } from './score.ts';
import { LAYOUTS, type Shot } from './takes.ts';

/** Takes of a cut share its panels in order; the last one has all that are left. */
export const SHOTS: readonly Shot[] = CUTS.flatMap(({ bar: count, beat, layout, takes }, at) => {
  const next = CUTS[at + 1];
  const start = bar(count, beat * 4);
  const end = next ? bar(next.bar, next.beat * 4) : duration + 1;
  const panels: readonly Rect[] = LAYOUTS[layout];
  return takes.map((each, index) => ({
    ...each,
    start,
    end,
    rects: index < takes.length - 1 ? [panels[index]!] : panels.slice(index),
  }));
});

export const shotsAt = (t: number): readonly Shot[] => SHOTS.filter(({ start, end }) => start <= t && t < end);

const heads = new WeakMap<Shot, V>();
/** Where a head is in the middle of all that it does in a shot: the camera waits there. */
export function headOf(shot: Shot): V {
  let head = heads.get(shot);
  if (!head) {
    const times = [0.1, 0.35, 0.6, 0.85].map((k) => shot.start + (shot.end - shot.start) * k);
    const places = times.map((t) => {
      const { look, pose } = shot.actors(t)[0]!;
      return solve(look, pose).pts.head;
    });
    head = [0, 1, 2].map((axis) => places.reduce((sum, place) => sum + place[axis]!, 0) / places.length) as V;
    heads.set(shot, head);
  }
  return head;
}
