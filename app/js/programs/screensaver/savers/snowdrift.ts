/*
 * Lets 420 flakes fall, and keeps the depth of the snow on the ground in an array of narrow
 * columns. A flake that reaches the snow adds to its column through lie and starts again at the
 * top; the drift is then drawn as one filled outline.
 */
import type { Saver } from '../stage.ts';

/** It snows until somebody comes back. The drift grows, levels itself and, when the screen is full, is cleared at night. */
export const snowdrift: Saver = ({ context, width, height, random }) => {
  const step = Math.max(1, Math.round(width / 320));
  const drift = new Float32Array(Math.ceil(width / step) + 1);
  const newFlake = (y = -random() * height) => {
    const size = (0.4 + random() * 1.5) * step;
    return { x: random() * width, y, size, speed: size * 26, sway: random() * 7 };
  };
  const flakes = Array.from({ length: 420 }, () => newFlake(random() * height));
  const sky = context.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, '#050a1e');
  sky.addColorStop(1, '#2a3c66');
  let time = 0;
  let isClearing = false;

  // Snow slides to a neighbour that is at least 1.5 steps lower. With a step of 4, a depth of 10
  // beside 1 gives away 3, leaving 7 and 4. The second side is compared with what is left, and at
  // the ends of the array nothing slides off.
  const lie = (x: number, amount: number) => {
    const at = Math.min(drift.length - 1, Math.max(0, Math.floor(x / step)));
    let depth = (drift[at] ?? 0) + amount;
    for (const side of [at - 1, at + 1]) {
      const beside = drift[side];
      if (beside === undefined || depth - beside < step * 1.5) continue;
      const slides = (depth - beside) / 3;
      depth -= slides;
      drift[side] = beside + slides;
    }
    drift[at] = depth;
  };

  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    time += passed;
    context.fillStyle = sky;
    context.fillRect(0, 0, width, height);
    const wind = Math.sin(time * 0.21) * 24 * step;
    context.fillStyle = '#fff';
    for (const flake of flakes) {
      flake.y += flake.speed * passed;
      // Width is added before the remainder, since a flake blown out on the left would otherwise
      // keep a negative x.
      flake.x = (flake.x + (wind * 0.3 + Math.sin(time + flake.sway) * 9 * step) * passed + width) % width;
      if (flake.y > height - (drift[Math.floor(flake.x / step)] ?? 0)) {
        lie(flake.x, flake.size * 0.9);
        Object.assign(flake, newFlake(-flake.size));
      }
      context.fillRect(flake.x, flake.y, flake.size, flake.size);
    }
    context.fillStyle = '#e8f0ff';
    context.beginPath();
    context.moveTo(0, height);
    let highest = 0;
    for (const [at, depth] of drift.entries()) {
      context.lineTo(at * step, height - depth);
      highest = Math.max(highest, depth);
    }
    context.lineTo(width, height);
    context.fill();
    // Two limits far apart keep the clearing going from 60% of the height down to 3%; with one
    // limit it would stop as soon as it had begun.
    if (highest > height * 0.6) isClearing = true;
    else if (highest < height * 0.03) isClearing = false;
    if (isClearing) for (const [at, depth] of drift.entries()) drift[at] = depth * (1 - 0.6 * passed);
  };
};
