/*
 * Builds a small bird from three meshes and draws it at any moment of the film. Where it is
 * follows from the time and the table of flights alone; nothing is remembered between pictures, so
 * they can be drawn in any order. Each flight starts where the one before it ended, so the table
 * must stay sorted by time, and a changed goal also changes the start of the next flight.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';

/** A guest who has not paid. It sits on the railing, and leaves it when Harnel throws his arms about. */
export interface SparrowMeshes {
  body: Mesh;
  head: Mesh;
  wing: Mesh;
}

export const buildSparrow = (r: Renderer): SparrowMeshes => ({
  body: K.mesh(r, (b: Builder) => {
    // Only the trunk and tail lean; the pop comes before the legs, so these stay upright.
    b.push(M4.translate(0, 0.055, 0), M4.rotX(-0.45));
    b.ellipsoid(0.034, 0.034, 0.055, 12, 8, 0, {
      colorAt: ([, y]) => (y < 0.004 ? [0.86, 0.8, 0.7, 0] : [0.5, 0.34, 0.2, 0]),
    });
    b.at(0, 0.006, -0.075, () => b.box(0.022, 0.006, 0.06, 0x4a3220));
    b.pop();
    for (const side of [-1, 1]) b.at(0.012 * side, 0, 0.004, () => b.box(0.004, 0.03, 0.004, 0xa87850, { base: true }));
  }),
  head: K.mesh(r, (b: Builder) => {
    b.ellipsoid(0.026, 0.025, 0.027, 12, 8, 0, {
      colorAt: ([, y, z]) =>
        y > 0.008 ? [0.42, 0.26, 0.16, 0] : z > 0.012 ? [0.16, 0.13, 0.12, 0] : [0.88, 0.84, 0.78, 0],
    });
    b.at(0, -0.002, 0.032, () => b.ellipsoid(0.006, 0.005, 0.014, 6, 4, 0x3a3028));
    for (const side of [-1, 1])
      b.at(0.021 * side, 0.006, 0.014, () => b.ellipsoid(0.005, 0.005, 0.005, 6, 4, 0x0c0a08));
  }),
  wing: K.mesh(r, (b: Builder) => {
    b.push(M4.translate(0, 0, -0.012));
    b.ellipsoid(0.008, 0.022, 0.05, 10, 6, 0x6a4628);
    b.at(0.002, 0.004, 0.012, () => b.box(0.016, 0.005, 0.03, 0xf0e4d0));
    b.pop();
  }),
});

/**
 * Both seats on the rail share height and depth. The third is the place out of sight from which it
 * comes and to which it goes.
 */
const seats = { left: [-0.78, 1.05, -1.15], right: [0.62, 1.05, -1.15], away: [-3.2, 3.4, -3.5] } as const;
/** From when to when it flies, and where to. */
const flights: readonly (readonly [from: number, to: number, goal: keyof typeof seats])[] = [
  [3.1, 4.4, 'left'],
  [25.1, 26.4, 'away'],
  [40.2, 41.9, 'right'],
  [54.4, 55.2, 'left'],
  [68.3, 69.6, 'away'],
  [73.2, 74.6, 'right'],
];

export function drawSparrow(r: Renderer, { body, head, wing }: SparrowMeshes, t: number): void {
  // Before the first flight this is -1.
  const last = flights.findLastIndex(([from]) => t >= from);
  // At 41 seconds the flight is number 2, so it starts from the goal of number 1, 'away'. The
  // first flight has none before it and falls back to 'away' too.
  const from: readonly number[] = seats[flights[last - 1]?.[2] ?? 'away'];
  const [start, end, goal] = flights[last] ?? [0, 1, 'away' as const];
  // Once it has arrived there it is not drawn until the next flight, for instance from 26.4 to
  // 40.2.
  if (goal === 'away' && t > end) return;
  const k = last < 0 ? 0 : (t - start) / (end - start);
  if (last < 0) return;
  const isFlying = k < 1;
  const way = V3.sub(seats[goal], from);
  // The seat is copied when it sits, because the hops below write into place and would otherwise
  // move the seat itself.
  const place: V = isFlying
    ? V3.add(V3.lerp(from, seats[goal], ease(k)), [0, 0.35 * Math.sin(Math.PI * Math.min(1, k)), 0])
    : [...seats[goal]];
  // It hops along the rail now and then, and never looks anywhere for long.
  const hop = K.frac(t / 2.3);
  // Counts spells of 2.3 seconds. In the last fifth of each it hops to the next of three spots
  // 0.05 apart, and from the third back to the first.
  const steps = Math.floor(t / 2.3);
  if (!isFlying) {
    place[0] += 0.05 * lerp(steps % 3, (steps + 1) % 3, ease((hop - 0.8) * 5));
    place[1] += hop > 0.8 ? 0.03 * Math.sin((hop - 0.8) * 5 * Math.PI) : 0;
  }
  // In the air it faces where it flies, as the beak points along z. Seated, it keeps one angle for
  // a whole spell.
  const turn = isFlying ? Math.atan2(way[0], way[2]) : 0.7 * Math.sin(steps * 2.1);
  const frame = M4.chain(M4.translate(...place), M4.rotY(turn), M4.scale(1.25));
  r.draw(body, frame);
  // The floor makes the head jerk to a new angle about every 0.6 seconds instead of turning
  // smoothly.
  const glance = Math.sin(Math.floor(t * 1.7) * 2.7) * 0.9;
  r.draw(
    head,
    M4.chain(frame, M4.translate(0, 0.098, 0.034), M4.rotY(isFlying ? 0 : glance), M4.rotX(isFlying ? 0 : 0.12)),
  );
  for (const side of [-1, 1]) {
    // The sign of side mirrors the wings. In flight they swing between 0.2 and 2 radians, about
    // twelve times a second.
    const beat = isFlying ? side * (1.1 + 0.9 * Math.sin(t * 75)) : side * 0.12;
    r.draw(wing, M4.chain(frame, M4.translate(0.03 * side, 0.062, -0.004), M4.rotZ(beat), M4.rotX(-0.4)));
  }
}
