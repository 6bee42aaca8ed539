/*
 * Moves the four corners of three closed curves and redraws everything on black in each frame.
 * Every 0.045 seconds or so a curve also stores a copy of its points, and these copies are drawn
 * from the oldest to the newest before the curve itself.
 */
import type { Saver } from '../stage.ts';

interface Corner {
  x: number;
  y: number;
  dx: number;
  dy: number;
}

const trail = 26;

/** Curves that bounce through the dark and leave their last places behind, each in a colour that wanders. */
export const ribbons: Saver = ({ context, width, height, random }) => {
  const newCorner = (): Corner => ({
    x: random() * width,
    y: random() * height,
    dx: (0.08 + random() * 0.16) * width * (random() < 0.5 ? -1 : 1),
    dy: (0.08 + random() * 0.16) * width * (random() < 0.5 ? -1 : 1),
  });
  const shapes = Array.from({ length: 3 }, (_, index) => ({
    corners: Array.from({ length: 4 }, newCorner),
    hue: index * 120 + random() * 90,
    past: [] as { points: [number, number][]; hue: number }[],
  }));
  let waited = 0;

  const move = (corner: Corner, seconds: number) => {
    corner.x += corner.dx * seconds;
    corner.y += corner.dy * seconds;
    // The sign is set by the side that was crossed, not flipped. A corner still outside in the
    // next frame would otherwise be turned outwards again and get stuck.
    if (corner.x < 0 || corner.x > width) corner.dx = Math.abs(corner.dx) * (corner.x < 0 ? 1 : -1);
    if (corner.y < 0 || corner.y > height) corner.dy = Math.abs(corner.dy) * (corner.y < 0 ? 1 : -1);
  };
  const drawCurve = (points: readonly [number, number][]) => {
    context.beginPath();
    // The curve runs through the middles of the sides, with the corners as control points, so the
    // pieces join without a kink. The indices wrap round, which closes it.
    const middle = (index: number): [number, number] => {
      const [a, b] = [points[index % points.length]!, points[(index + 1) % points.length]!];
      return [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
    };
    context.moveTo(...middle(0));
    for (let index = 1; index <= points.length; index++) {
      context.quadraticCurveTo(...points[index % points.length]!, ...middle(index));
    }
    context.stroke();
  };

  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    waited += passed;
    const leaves = waited > 0.045;
    if (leaves) waited = 0;
    context.fillStyle = '#000';
    context.fillRect(0, 0, width, height);
    context.lineWidth = Math.max(1, width / 700);
    for (const shape of shapes) {
      shape.hue += passed * 9;
      for (const corner of shape.corners) move(corner, passed);
      // The corners change in place, so the trail needs copies of their coordinates.
      const points = shape.corners.map(({ x, y }): [number, number] => [x, y]);
      if (leaves) shape.past.push({ points, hue: shape.hue });
      if (shape.past.length > trail) shape.past.shift();
      shape.past.forEach((past, index) => {
        // From 6% lightness for the oldest to about 58% for the newest of 26.
        context.strokeStyle = `hsl(${past.hue} 90% ${6 + (index / trail) * 54}%)`;
        drawCurve(past.points);
      });
      context.strokeStyle = `hsl(${shape.hue} 100% 72%)`;
      drawCurve(points);
    }
  };
};
