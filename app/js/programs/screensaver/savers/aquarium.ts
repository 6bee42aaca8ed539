/*
 * Draws a fish tank: swaying weeds, slanting light, fifteen fish and rising bubbles over a painted
 * background. Setting up paints the still scenery once on a canvas of its own and scatters fish
 * and weeds; the returned function then draws one frame for the seconds that have passed. Fish,
 * bubbles and elapsed time live in the closure between frames. Each frame paints from back to
 * front, beginning with the scenery, which also wipes out the frame before.
 */
import { createSurface } from '#lib/canvas.ts';
import { pick, type Random } from '#lib/random.ts';
import type { Saver } from '../stage.ts';

/**
 * Sizes and speeds are shares of the screen's height, so the tank looks alike at any resolution.
 */
interface Kind {
  body: string;
  belly: string;
  /**
   * Left out for a fish without stripes.
   */
  stripes?: string;
  fin: string;
  /** Height for its length. */
  tall: number;
  /**
   * The length: 0.1 on a screen 768 high is about 77 pixels, before each fish varies it by up to a
   * fifth.
   */
  size: number;
  /**
   * Screen heights a second: 0.05 at a height of 768 is about 38 pixels a second.
   */
  speed: number;
}

const kinds: readonly Kind[] = [
  { body: '#ff7a20', belly: '#ffb060', stripes: '#ffffff', fin: '#ff9a40', tall: 0.5, size: 0.09, speed: 0.07 },
  { body: '#ffd428', belly: '#fff0a0', stripes: '#20242c', fin: '#ffc000', tall: 0.82, size: 0.085, speed: 0.05 },
  { body: '#2878e8', belly: '#60b0ff', fin: '#ffd020', tall: 0.62, size: 0.1, speed: 0.06 },
  { body: '#c02848', belly: '#ff7088', fin: '#ff4868', tall: 0.4, size: 0.05, speed: 0.1 },
  { body: '#8050c8', belly: '#ffe050', fin: '#b080f0', tall: 0.5, size: 0.07, speed: 0.07 },
  { body: '#90a8b0', belly: '#d8e8ec', stripes: '#6c8490', fin: '#a8bcc4', tall: 0.46, size: 0.15, speed: 0.035 },
];

interface Fish {
  kind: Kind;
  x: number;
  y: number;
  direction: 1 | -1;
  /**
   * Shifts the sine waves of each fish, so that they do not all wag and drift in step.
   */
  phase: number;
  size: number;
}

/** A tank with fish that mind their own business. */
export const aquarium: Saver = ({ context, width, height, random }) => {
  const ground = height * 0.87;
  const scenery = paintTank(width, height, ground, random);
  const newFish = (): Fish => {
    const kind = pick(random, kinds);
    return {
      kind,
      x: random() * width,
      y: height * (0.1 + random() * 0.66),
      direction: random() < 0.5 ? 1 : -1,
      phase: random() * 10,
      size: kind.size * height * (0.8 + random() * 0.4),
    };
  };
  // Small fish come first and are painted first, so the large ones pass in front as if they were
  // nearer.
  const fish = Array.from({ length: 15 }, newFish).sort((a, b) => a.size - b.size);
  const weeds = Array.from({ length: 22 }, () => ({
    x: random() * width,
    tall: height * (0.1 + random() * 0.28),
    phase: random() * 6,
    colour: pick(random, ['#1c8048', '#2ca060', '#0c6048', '#58a838', '#903858']),
  }));
  const bubbles: { x: number; y: number; size: number; phase: number }[] = [];
  let elapsed = 0;

  return (seconds) => {
    // After a long pause between frames, time moves on by a tenth of a second at most, so nothing
    // leaps across the tank.
    const passed = Math.min(seconds, 0.1);
    elapsed += passed;
    context.drawImage(scenery, 0, 0);
    drawRays(context, width, height, elapsed);
    for (const { x, tall, phase, colour } of weeds)
      drawWeed(context, x, ground + height * 0.03, tall, elapsed + phase, colour);

    for (const each of fish) {
      // The factor swings between 0.7 and 1.3 and never drops below zero, so a fish slows down but
      // does not slide backwards.
      each.x += each.direction * each.kind.speed * height * passed * (1 + 0.3 * Math.sin(elapsed * 0.6 + each.phase));
      // The rise and fall cancel out over a full wave, so a fish strays by no more than about 5%
      // of the height.
      each.y += Math.sin(elapsed * 0.5 + each.phase) * height * 0.012 * passed;
      // Multiplying by the direction lets one comparison serve both ways: going right it means x >
      // width + size, going left x < -size. The fish is then out of sight, so its turn is not
      // seen.
      if (each.x * each.direction > (each.direction > 0 ? width : 0) + each.size)
        each.direction = each.direction > 0 ? -1 : 1;
      drawFish(context, each, elapsed);
    }

    // The chance grows with the time passed, which gives about 3.2 bubbles a second at any frame
    // rate. They start at the cracked monitor painted in the scenery.
    if (random() < passed * 3.2)
      bubbles.push({ x: width * 0.215, y: ground - height * 0.05, size: 2 + random() * 5, phase: random() * 6 });
    if (random() < passed * 0.8) {
      const { x, y, direction, size } = pick(random, fish);
      // Half a length ahead of the middle is the mouth.
      bubbles.push({ x: x + (direction * size) / 2, y, size: 1.5 + random() * 2, phase: random() * 6 });
    }
    for (const bubble of bubbles) {
      // Larger bubbles rise faster: at a height of 768, size 2 makes 58 pixels a second and size 7
      // makes 103.
      bubble.y -= (40 + bubble.size * 9) * passed * (height / 768);
      const x = bubble.x + Math.sin(elapsed * 3 + bubble.phase) * bubble.size;
      const radius = bubble.size * (height / 768);
      context.strokeStyle = 'rgba(220,245,255,.75)';
      context.lineWidth = Math.max(0.5, height / 768);
      context.beginPath();
      // An angle of 7 is more than a full turn, so the circle closes.
      context.arc(x, bubble.y, radius, 0, 7);
      context.stroke();
      context.fillStyle = 'rgba(255,255,255,.8)';
      context.fillRect(x - radius * 0.5, bubble.y - radius * 0.5, radius * 0.35, radius * 0.35);
    }
    // Looks at the oldest bubble only. A fast one that has already left waits unseen above the
    // edge until those before it are gone.
    while (bubbles[0] && bubbles[0].y < 0) bubbles.shift();
  };
};

function drawFish(
  context: CanvasRenderingContext2D,
  { kind, x, y, direction, phase, size }: Fish,
  elapsed: number,
): void {
  // Small fish wag faster: a size of 0.05 gives 11.2 radians a second, 0.15 only about 3.7.
  const wag = Math.sin(elapsed * 7 * (0.08 / kind.size) + phase);
  const tall = kind.tall;
  context.save();
  context.translate(x, y);
  // A fish going right gets a negative horizontal scale, which mirrors the drawing.
  context.scale((-direction * size) / 2, size / 2); // Drawn to the left, from −1 to 1.
  context.fillStyle = kind.fin;
  context.beginPath(); // Tail.
  context.moveTo(0.62, 0);
  context.lineTo(1.05 + wag * 0.06, -tall * 0.72);
  context.quadraticCurveTo(0.88 + wag * 0.05, 0, 1.05 + wag * 0.06, tall * 0.72);
  context.fill();
  context.beginPath(); // Back and belly fins.
  context.moveTo(-0.35, -tall * 0.7);
  context.quadraticCurveTo(0.1, -tall * 1.55, 0.5, -tall * 0.4);
  context.moveTo(-0.1, tall * 0.8);
  context.quadraticCurveTo(0.2, tall * 1.35, 0.42, tall * 0.5);
  context.fill();
  // Kept as a function because the same outline is needed twice, to fill the body and to clip the
  // stripes.
  const body = () => {
    context.beginPath();
    context.moveTo(-1, 0.04);
    context.bezierCurveTo(-0.6, -tall * 1.2, 0.2, -tall * 1.1, 0.74, -0.06);
    context.bezierCurveTo(0.3, tall * 1.1, -0.6, tall * 1.2, -1, 0.04);
  };
  const colours = context.createLinearGradient(0, -tall, 0, tall);
  colours.addColorStop(0.2, kind.body);
  colours.addColorStop(0.95, kind.belly);
  context.fillStyle = colours;
  body();
  context.fill();
  if (kind.stripes) {
    // The inner save and restore confine the clip to the stripes; otherwise it would still hold
    // for the fin and the eye.
    context.save();
    body();
    context.clip();
    context.fillStyle = kind.stripes;
    // The bars are taller than any body, and the clip trims them to its outline.
    for (const at of [-0.52, -0.06, 0.4]) context.fillRect(at, -2, 0.13, 4);
    context.restore();
  }
  context.fillStyle = kind.fin;
  context.beginPath();
  context.moveTo(-0.28, tall * 0.15);
  context.quadraticCurveTo(0.02, tall * (0.5 + wag * 0.12), 0.08, tall * 0.1);
  context.fill();
  for (const [radius, colour] of [
    [0.1, '#fff'],
    [0.055, '#000'],
  ] as const) {
    context.fillStyle = colour;
    context.beginPath();
    context.arc(-0.7, -tall * 0.18, radius, 0, 7);
    context.fill();
  }
  context.restore();
}

function drawWeed(
  context: CanvasRenderingContext2D,
  x: number,
  y: number,
  tall: number,
  time: number,
  colour: string,
): void {
  context.fillStyle = colour;
  context.beginPath();
  context.moveTo(x - tall * 0.03, y);
  // The root stays put while the tip moves by 1.6 times the sway, up to about 22% of the weed's
  // height to either side.
  const sway = Math.sin(time * 0.9) * tall * 0.14;
  context.bezierCurveTo(x - tall * 0.1, y - tall * 0.4, x + sway, y - tall * 0.6, x + sway * 1.6, y - tall);
  context.bezierCurveTo(x + sway + tall * 0.06, y - tall * 0.6, x + tall * 0.02, y - tall * 0.4, x + tall * 0.05, y);
  context.fill();
}

/**
 * Six faint beams, 5% of the width at the top and 12% at the bottom. Their opacity wavers between
 * 0.015 and 0.085, each in its own rhythm.
 */
function drawRays(context: CanvasRenderingContext2D, width: number, height: number, elapsed: number): void {
  for (let ray = 0; ray < 6; ray++) {
    const x = width * (0.1 + ray * 0.17 + 0.03 * Math.sin(elapsed * 0.3 + ray * 2));
    const light = 0.05 + 0.035 * Math.sin(elapsed * 0.7 + ray * 1.7);
    context.fillStyle = `rgba(200,255,255,${light})`;
    context.beginPath();
    context.moveTo(x, 0);
    context.lineTo(x + width * 0.05, 0);
    context.lineTo(x - width * 0.08, height * 0.9);
    context.lineTo(x - width * 0.2, height * 0.9);
    context.fill();
  }
}

/**
 * Paints what stays still, including thousands of grains of sand that would be wasteful to draw
 * for each frame.
 */
function paintTank(width: number, height: number, ground: number, random: Random): HTMLCanvasElement {
  const { canvas, context } = createSurface(width, height);
  const water = context.createLinearGradient(0, 0, 0, height);
  water.addColorStop(0, '#48b8d8');
  water.addColorStop(0.35, '#1878b0');
  water.addColorStop(1, '#082858');
  context.fillStyle = water;
  context.fillRect(0, 0, width, height);
  // The wave is 1 + sin, never below zero, so a crest lies between the ground line and twice the
  // rise above it.
  const hill = (colour: string, rise: number, wave: number) => {
    context.fillStyle = colour;
    context.beginPath();
    context.moveTo(0, height);
    for (let x = 0; x <= width; x += 6)
      context.lineTo(x, ground - height * rise * (1 + Math.sin((x / width) * wave + wave)));
    context.lineTo(width, height);
    context.fill();
  };
  hill('#0c3c6c', 0.09, 9);
  hill('#a88c58', 0.012, 7);
  for (let grain = 0; grain < 2600; grain++) {
    context.fillStyle = pick(random, ['#c8ac70', '#8c7040', '#e0c890', '#987c50']);
    // The power below 1 pushes grains towards the bottom edge: 0.5 becomes about 0.57.
    const y = ground + random() ** 0.8 * (height - ground);
    context.fillRect(random() * width, y, 2, 1);
  }
  for (let stone = 0; stone < 26; stone++) {
    const [x, y, size] = [
      random() * width,
      ground + height * (0.01 + random() * 0.09),
      height * (0.006 + random() * 0.02),
    ];
    context.fillStyle = pick(random, ['#606874', '#7c8490', '#504c58']);
    context.beginPath();
    context.ellipse(x, y, size * 1.5, size, 0, 0, 7);
    context.fill();
  }
  // A monitor that has found its place: the picture tube is cracked, and air comes out of it.
  const [x, y, unit] = [width * 0.2, ground + height * 0.02, height * 0.012];
  context.save();
  context.translate(x, y);
  context.rotate(-0.12);
  // Places are x, y, width and height in units, measured from the middle of the monitor's foot, so
  // negative y goes up.
  const box = (colour: string, ...place: [number, number, number, number]) => {
    context.fillStyle = colour;
    context.fillRect(...(place.map((each) => each * unit) as [number, number, number, number]));
  };
  box('#6c7868', -7, -11, 14, 11);
  box('#8c9884', -7, -11, 14, 1);
  box('#081c28', -5.5, -9.5, 11, 7.5);
  box('#104858', -5.5, -9.5, 11, 1.2);
  box('#28c068', 4.5, -1.4, 0.8, 0.8);
  context.strokeStyle = '#58a0b0';
  context.lineWidth = unit * 0.25;
  context.beginPath();
  context.moveTo(-2 * unit, -9 * unit);
  context.lineTo(0, -6.5 * unit);
  context.lineTo(-1.4 * unit, -5 * unit);
  context.lineTo(2 * unit, -2.4 * unit);
  context.stroke();
  context.restore();
  return canvas;
}
