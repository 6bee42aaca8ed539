/*
 * Draws one target from its current state and changes nothing in it. `drawEntity` sets place,
 * turn, fading and size on the context, then hands over to the painter for the type. The painters
 * work around the origin at full size, and plane and pigeon face right, so neither layer nor
 * direction concerns their shapes.
 */
import { fillDisc, filler, fillShape } from '#lib/canvas.ts';
import { fadeTime, SCALE, type Target } from './engine.ts';

type Context = CanvasRenderingContext2D;

export function drawEntity(context: Context, target: Target, time: number): void {
  const { type, layer, x, y, dir, alive, fade } = target;
  const scale = SCALE[layer];
  context.save();
  // Kept from going below 0, because a canvas ignores a negative alpha and would go on with the
  // old value.
  context.globalAlpha = alive ? 1 : Math.max(0, 1 - fade / fadeTime);
  // What is hit falls faster and faster: 105 pixels after half a second. The boss stays where he
  // is and tips over.
  context.translate(x, y + (alive || type === 'boss' ? 0 : 420 * fade ** 2));
  // Turned before the boss is shifted up, so he tips about a point near his foot, up to 1.5
  // radians after 0.3 seconds. The others spin about their middle.
  if (!alive) context.rotate((type === 'boss' ? Math.min(1.5, 5 * fade) : 7 * fade) * dir);
  if (type === 'boss') context.translate(0, -36 * scale);
  // A `dir` of -1 mirrors the picture; the size comes from the layer.
  context.scale(scale * dir, scale);
  if (type === 'plane') drawPlane(context, target);
  else if (type === 'pigeon') drawPigeon(context, target);
  else if (type === 'clock') drawClock(context, target, !alive, time);
  else drawBoss(context);
  context.restore();
}

function shape(context: Context, colour: string, ...points: (readonly [number, number])[]): void {
  fillShape(context, colour, points);
}

function drawPlane(context: Context, { age, phase }: Target): void {
  context.rotate(0.2 * Math.cos(3 * age + phase));
  shape(context, '#f4f4ee', [18, 0], [-16, -9], [-10, 0], [-16, 9]);
  shape(context, '#c9c9c0', [18, 0], [-10, 0], [-16, 9]);
  context.strokeStyle = '#8a8a80';
  context.lineWidth = 1;
  context.beginPath();
  context.moveTo(18, 0);
  context.lineTo(-10, 0);
  context.stroke();
}

/** Flaps while it flies; on a desk it sits and nods. */
function drawPigeon(context: Context, { layer, age, stay, alive, phase }: Target): void {
  // A pigeon in layer 0 or one that was hit is drawn flying at any age.
  const isSitting = alive && layer > 0 && age < stay + 0.25;
  const flap = isSitting ? 0 : Math.sin(age * 22 + phase);
  const nod = isSitting ? Math.max(0, Math.sin(age * 9 + phase)) * 2 : 0;
  shape(context, '#6c7484', [-10, -1], [-21, -4], [-22, 3], [-9, 4]);
  context.fillStyle = '#98a2b4';
  context.beginPath();
  context.ellipse(-1, 1, 12, 8, -0.12, 0, 2 * Math.PI);
  context.fill();
  fillDisc(context, '#5c8c80', 9 + nod, -3, 5);
  fillDisc(context, '#7c86a0', 11 + nod, -7, 5);
  fillDisc(context, '#f0a020', 12.5 + nod, -8, 1.6);
  fillDisc(context, '#101018', 12.5 + nod, -8, 0.8);
  shape(context, '#f0c060', [15 + nod, -8], [20 + nod, -6], [15 + nod, -5]);
  if (isSitting) {
    shape(context, '#7c8698', [5, -3], [-13, -2], [-16, 3], [-2, 5]);
    context.fillStyle = '#4a5060';
    context.fillRect(-12, 0, 9, 2);
    context.fillStyle = '#d06850';
    context.fillRect(-3, 8, 2, 5);
    context.fillRect(3, 8, 2, 5);
  } else {
    // The wing tip swings with `flap` between 22 above the middle and 16 below it.
    shape(context, '#b4bccc', [6, -3], [-6, -3], [-12, -3 - 19 * flap], [-2, -3 - 15 * flap]);
    shape(context, '#5a6274', [-8, -3 - 10 * flap], [-12, -3 - 19 * flap], [-2, -3 - 15 * flap]);
  }
}

export function drawClock(context: Context, { phase }: Target, isDying: boolean, time: number): void {
  const box = filler(context);
  // Drawn inside the caller's save and restore, so the shaking does not pass on to other targets.
  if (!isDying) context.rotate(0.08 * Math.sin(time * 40 + phase)); // It rings.
  box('#b8b8b0', -9, 12, 3, 6);
  box('#b8b8b0', 6, 12, 3, 6);
  context.fillStyle = '#d8a82b';
  for (const x of [-9, 9]) {
    context.beginPath();
    // From π to 2π is the upper half of a circle, which makes the two bells.
    context.arc(x, -12, 5, Math.PI, 2 * Math.PI);
    context.fill();
  }
  fillDisc(context, '#c0392b', 0, 0, 15);
  fillDisc(context, '#f6f2e6', 0, 0, 11);
  context.strokeStyle = '#222222';
  context.lineWidth = 2;
  context.beginPath();
  context.moveTo(0, -8);
  context.lineTo(0, 0);
  context.lineTo(6, 2);
  context.stroke();
  if (!isDying) return;
  context.strokeStyle = '#ffd36a';
  context.beginPath();
  context.arc(0, 0, 20, 0, 2 * Math.PI);
  context.stroke();
}

/**
 * The figure reaches from -34 to 38 around its origin, which is why `drawEntity` lifts it by 36 to
 * stand it on its `y`.
 */
export function drawBoss(context: Context): void {
  const box = filler(context);
  box('#6b4a24', -18, 34, 36, 4);
  box('#c9a56a', -19, -34, 38, 70);
  box('#2f3a5a', -17, -10, 34, 44);
  box('#f2f0e8', -5, -10, 10, 18);
  box('#c8322a', -2, -8, 4, 22);
  fillDisc(context, '#e8c49a', 0, -22, 11);
  box('#9a9a9a', -11, -34, 22, 7);
  box('#222222', -5, -23, 3, 3);
  box('#222222', 3, -23, 3, 3);
  box('#222222', -4, -15, 8, 2);
  box('#ffffff', -14, 14, 16, 10);
  box('#c8322a', -12, 16, 12, 3);
  box('#c8322a', -12, 20, 8, 2);
}
