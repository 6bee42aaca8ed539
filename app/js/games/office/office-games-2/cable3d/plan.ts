/*
 * Draws the round map in the top right corner of the canvas, with the cable's head at its middle.
 * The cells are painted in floor coordinates under a clip and a transform, which are then undone,
 * so that the pointer and the rim are drawn in plain canvas pixels. Nothing is kept between calls.
 */
import { fillDisc } from '#lib/canvas.ts';
import { floorSize, type Og2Cable3dEngine } from './engine.ts';

const radius = 52;
const scale = 6;

/** The floor from above, turned so that the way ahead is up. */
export function drawPlan(
  context: CanvasRenderingContext2D,
  engine: Og2Cable3dEngine,
  heading: number,
  time: number,
): void {
  const { snake, furniture, letter, coffee } = engine;
  const [head] = snake as [{ x: number; z: number }];
  const middle = { x: context.canvas.width - radius - 10, y: radius + 10 };
  context.save();
  context.beginPath();
  context.arc(middle.x, middle.y, radius, 0, 2 * Math.PI);
  context.fillStyle = 'rgba(12,22,28,0.78)';
  context.fill();
  context.save();
  context.clip();
  // Transforms act on a point in reverse order: first the head moves to the origin, then come
  // scaling, turning and the shift to the middle.
  context.translate(middle.x, middle.y);
  context.rotate(-heading);
  context.scale(scale, -scale); // Up is ahead.
  context.translate(-head.x, -head.z);
  const dot = (colour: string, x: number, z: number, half = 0.5) => {
    context.fillStyle = colour;
    context.fillRect(x - half, z - half, 2 * half, 2 * half);
  };
  context.fillStyle = '#2c4a52';
  // Cells are centred on whole numbers, so the floor begins at -0.5.
  context.fillRect(-0.5, -0.5, floorSize, floorSize);
  for (const { x, z } of furniture) dot('#8a6a44', x, z, 0.46);
  for (const { x, z } of snake) dot('#4a86ff', x, z);
  const isLit = time % 0.6 < 0.4;
  dot(isLit ? '#ffffff' : '#ff6a5a', letter.x, letter.z, 0.6);
  if (coffee) dot(isLit ? '#ffc050' : '#a06820', coffee.x, coffee.z, 0.6);
  dot('#ffe070', head.x, head.z, 0.6);
  context.restore();
  drawPointer(context, middle, heading, engine);
  context.strokeStyle = '#c0c8cc';
  context.lineWidth = 2;
  context.beginPath();
  context.arc(middle.x, middle.y, radius, 0, 2 * Math.PI);
  context.stroke();
  context.restore();
}

/** On the rim, when the letter lies beyond it. */
function drawPointer(
  context: CanvasRenderingContext2D,
  middle: { x: number; y: number },
  heading: number,
  { snake, letter }: Og2Cable3dEngine,
): void {
  const dx = letter.x - snake[0]!.x;
  const dz = letter.z - snake[0]!.z;
  // Within 48 pixels, which is 8 cells, the letter's own dot is on the map.
  if (Math.hypot(dx, dz) * scale < radius - 4) return;
  const angle = Math.atan2(dx, dz) - heading;
  const x = middle.x + Math.sin(angle) * (radius - 6);
  const y = middle.y - Math.cos(angle) * (radius - 6);
  fillDisc(context, '#ffffff', x, y, 4);
}
