/**
 * Paints one sheep with plain canvas shapes, from back to front: legs, wool, head, ear and eye.
 * All coordinates are in a space where the sheep is 20 units high, and the context is given back
 * as it was found.
 */
type Context = CanvasRenderingContext2D;

interface SheepPose {
  x: number;
  /** Where its feet are. */
  y: number;
  /** Height of the whole sheep. */
  size: number;
  /** Turns the legs: whole steps from 0 to 1. */
  step: number;
  /** Radians; the head up in a jump, down after it. */
  tilt?: number;
  isBlack?: boolean;
  isAsleep?: boolean;
}

/** A sheep that looks to the left. */
export function drawSheep(context: Context, { x, y, size, step, tilt = 0, isBlack, isAsleep }: SheepPose): void {
  const unit = size / 20;
  const wool = isBlack ? '#4c4c58' : '#f6f4ea';
  const shade = isBlack ? '#34343e' : '#cfd2dc';
  const skin = isBlack ? '#d8c8b4' : '#2c2832';
  context.save();
  // The origin lies 10 units above the feet, so a leg that ends at 10 stands exactly on y.
  context.translate(x, y - 10 * unit);
  context.rotate(tilt);
  context.scale(unit, unit);
  context.lineCap = 'round';
  context.strokeStyle = skin;
  context.lineWidth = 1.8;
  // Steps 0 and 1 give the same pose, and 0.25 the widest stride of 2.6 units. The second number
  // of each leg lets it swing against its neighbour.
  const swing = Math.sin(step * Math.PI * 2) * 2.6;
  for (const [at, way] of [
    [-5, 1],
    [-3, -1],
    [4, -1],
    [6, 1],
  ] as const) {
    context.beginPath();
    context.moveTo(at, 3);
    context.lineTo(at + swing * way, isAsleep ? 6 : 10);
    context.stroke();
  }
  const ball = (bx: number, by: number, radius: number, colour: string) => {
    context.fillStyle = colour;
    context.beginPath();
    // 7 radians are more than a full turn, so the circle closes.
    context.arc(bx, by, radius, 0, 7);
    context.fill();
  };
  const curls: [number, number, number][] = [
    [-6, 1, 4],
    [-2, 3, 4.4],
    [3, 3, 4.4],
    [7, 1, 4],
    [8, -2, 3.6],
    [4, -4, 4.2],
    [-1, -4.4, 4.4],
    [-6, -2.6, 3.8],
  ];
  // All shades come before all wool; done curl by curl, the shade of one would cover the wool of
  // the one before.
  for (const [bx, by, radius] of curls) ball(bx, by + 0.9, radius, shade);
  for (const [bx, by, radius] of curls) ball(bx, by, radius, wool);
  ball(1, -0.5, 5.4, wool);
  ball(10.8, -1.6, 1.7, wool);
  context.fillStyle = skin;
  context.beginPath();
  context.ellipse(-10.4, -3.2, 3.7, 2.9, -0.5, 0, 7);
  context.fill();
  context.beginPath();
  context.ellipse(-7.4, -5, 1.1, 2.5, 1.1, 0, 7);
  context.fill();
  ball(-8.6, -6.2, 2.3, wool);
  if (isAsleep) {
    context.strokeStyle = isBlack ? '#40302c' : '#fff';
    context.lineWidth = 0.6;
    context.beginPath();
    context.arc(-10.8, -4, 0.9, 0.2, 2.9);
    context.stroke();
  } else {
    ball(-11, -3.8, 0.9, '#fff');
    ball(-11.3, -3.7, 0.45, '#000');
  }
  context.restore();
}
