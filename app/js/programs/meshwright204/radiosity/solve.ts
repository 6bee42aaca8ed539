import { cross, dot, length, sub, type Vec3 } from '../math.ts';
import type { Patch } from './patches.ts';

/** A triangle that stops light, prepared for many rays. */
interface Blocker {
  a: Vec3;
  ab: Vec3;
  ac: Vec3;
}

const blockersOf = (patches: readonly Patch[]): Blocker[] =>
  patches.flatMap(({ pts: [a, ...rest] }) =>
    rest.slice(1).map((c, at) => ({ a: a!, ab: sub(rest[at]!, a!), ac: sub(c, a!) })),
  );

/** Whether anything lies between two places; what they themselves lie on does not count. */
function isBlocked(from: Vec3, way: Vec3, blockers: readonly Blocker[]): boolean {
  for (const { a, ab, ac } of blockers) {
    const across = cross(way, ac);
    const slant = dot(ab, across);
    if (Math.abs(slant) < 1e-12) continue;
    const start = sub(from, a);
    const u = dot(start, across) / slant;
    if (u < 0 || u > 1) continue;
    const over = cross(start, ab);
    const v = dot(way, over) / slant;
    if (v < 0 || u + v > 1) continue;
    const far = dot(ac, over) / slant;
    if (far > 0.001 && far < 0.999) return true;
  }
  return false;
}

const sum = ([red, green, blue]: Vec3) => red + green + blue;

/** Sends on what one patch has: the others get their share by distance and by how they face one another. */
function shoot(from: Patch, patches: readonly Patch[], blockers: readonly Blocker[]): void {
  const light = from.unshot;
  from.unshot = [0, 0, 0];
  for (const to of patches) {
    if (to === from || to.ref === 0) continue;
    const way = sub(to.center, from.center);
    const far = length(way);
    const leaving = dot(way, from.n);
    const arriving = -dot(way, to.n);
    if (leaving <= 1e-6 * far || arriving <= 1e-6 * far) continue;
    const square = far * far;
    const share = (leaving * arriving) / (square * (Math.PI * square + to.area));
    if (share * sum(light) < 1e-7 || isBlocked(from.center, way, blockers)) continue;
    for (let part = 0; part < 3; part++) {
      const more = light[part]! * share * to.ref * to.col[part]!;
      to.rad[part]! += more;
      to.unshot[part]! += more * to.area;
    }
  }
}

/**
 * The brightest patch sends its light, then the next one, until no more than a share of `rest` is left or `steps` are done.
 * Gives the share that is still to be sent after each step.
 */
export function* solve(
  patches: readonly Patch[],
  solids: readonly Patch[],
  { rest, steps }: { rest: number; steps: number },
): Generator<number> {
  const blockers = blockersOf(solids);
  const left = () => patches.reduce((total, { unshot }) => total + sum(unshot), 0);
  const start = left();
  for (let step = 0; step < steps && start > 0; step++) {
    const brightest = patches.reduce((best, patch) => (sum(patch.unshot) > sum(best.unshot) ? patch : best));
    shoot(brightest, patches, blockers);
    const share = left() / start;
    yield share;
    if (share <= rest) return;
  }
}
