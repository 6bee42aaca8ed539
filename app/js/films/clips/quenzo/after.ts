/*
 * Adds to a scene what does not belong to the bodies themselves: shining sticks, loose things,
 * sparkles, a lamp on a forearm and the arms of the viewer. drawAfterCast reads all of it from the
 * world of the moment and draws the sticks first. Sticks and lamp hang on the matrices of the
 * people, so whoever has no matrix yet gets neither. drawGorilla stands apart from this path and
 * takes its place from the caller.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { CastMoment, CastTools } from '../kit/cast/stage.ts';
import { STICKS } from './cast.ts';
import type { World } from './views/view.ts';

/** It follows people with its eyes, and they never notice. */
export function drawGorilla(
  { draw }: Pick<CastTools, 'draw'>,
  place: Matrix,
  look: readonly [number, number],
  blink: number,
): void {
  draw('gorilla', place);
  for (const side of [-1, 1]) {
    // The plush prop in cast.ts has its fixed eyes at these same offsets, so a change to the head
    // must reach both.
    const eye = M4.chain(place, M4.translate(0.025 * side, 0.274, 0.07));
    if (blink > 0.5) draw('lid', eye);
    else {
      draw('eyeBall', eye);
      draw('pupil', M4.chain(eye, M4.translate(0.006 * look[0], 0.006 * look[1], 0.0065)));
    }
  }
}

/** Sticks that shine in the hands of those who dance. */
export function drawSticks({ world }: CastMoment<World>, { lights, draw }: CastTools): void {
  for (const { stick, m, hidden } of world.cast) {
    // Stick 0 is a real colour, hence the test against undefined.
    if (stick === undefined || !m || hidden) continue;
    const colour = STICKS[stick % STICKS.length]!;
    const fore = m.foreR;
    draw('stick', M4.chain(fore, M4.translate(0, -0.24, 0)), { additive: true, glows: true, tint: colour });
    lights.glow(M4.point(fore, [0, -0.24 - 0.32, 0]), 0.18, colour, 0.9);
  }
}

/** What lies over everybody: sparkles, a red light, one's own arms. */
export function drawAfterCast(now: CastMoment<World>, tools: CastTools): void {
  const { world, camera, t } = now;
  const { lights, r, parts, draw, T } = tools;
  const { sparkle, led, pov, things = [] } = world;
  drawSticks(now, tools);
  for (const [thing, place, texture] of things)
    draw(thing, place, texture ? { texture: T.get(texture) } : { spec: [0.4, 20], blend: thing === 'jar' });
  // Size falls more slowly than light: at k 0.5 the widest glow measures 0.425 with alpha 0.25.
  if (sparkle && sparkle.k > 0.01) {
    const colour = sparkle.col ?? [1, 0.55, 0.85];
    for (const [size, alpha] of [
      [0.5, 0.5],
      [0.22, 0.9],
      [0.09, 1],
    ] as const)
      lights.glow(sparkle.pos, size * (0.7 + 0.3 * sparkle.k), colour, alpha * sparkle.k);
    for (let ray = 0; ray < 6; ray++) {
      // Six steps of 1.05 radians come to about one full turn.
      const angle = ray * 1.05 + t;
      const far = 0.16 + 0.1 * Math.sin(t * 9 + ray * 2);
      const [x, y, z] = sparkle.pos;
      lights.glow([x + far * Math.cos(angle), y + far * Math.sin(angle), z], 0.07, colour, sparkle.k);
    }
  }
  const wearer = led?.on ? world.cast.find(({ id }) => id === led.id) : undefined;
  if (wearer?.m) lights.glow(M4.point(wearer.m.foreL, [0.01, -0.14, 0.05]), 0.2, [1, 0.12, 0.12], 1);
  if (pov) Cast.drawPov(r, parts, camera, pov);
}
