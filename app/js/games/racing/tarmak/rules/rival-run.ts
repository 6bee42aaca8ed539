import { mix } from '#lib/numbers.ts';
import { beamEnd, stripLength } from './car.ts';

const step = 0.01;
/** Feet and feet a second of a clean run, a hundredth of a second apart. */
const course: [pos: number, speed: number][] = [];
for (let [pos, speed] = [0, 0]; pos < stripLength + 60; ) {
  course.push([pos, speed]);
  speed += (Math.min(72, 9900 / Math.max(1, speed)) - 0.00011 * speed * speed) * step;
  pos += speed * step;
}
const timeAt = (feet: number) => course.findIndex(([pos]) => pos >= feet) * step;
const usualTime = timeAt(stripLength) - timeAt(beamEnd);
export const rollOut = timeAt(beamEnd);

/** Where a car is that wants to be at the finish after `et` seconds, and how fast. */
export function rivalAt(time: number, et: number): { pos: number; speed: number } {
  const pace = usualTime / et;
  const at = Math.max(0, (time * pace) / step);
  const [from, to] = [course[Math.floor(at)], course[Math.floor(at) + 1]];
  if (!from || !to) {
    const [pos, speed] = course.at(-1)!;
    return { pos: pos + (at - course.length + 1) * step * speed, speed: speed * pace };
  }
  return { pos: mix(from[0], to[0], at % 1), speed: mix(from[1], to[1], at % 1) * pace };
}
