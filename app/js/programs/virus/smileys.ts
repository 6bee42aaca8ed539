/*
 * Makes, moves and paints the faces, without knowing about windows or buttons. The caller owns the
 * list: newSmiley fills it, move changes its faces in place once a frame, and the two drawing
 * functions only read them. Chance comes in as an argument, so that a test can repeat a run.
 */
import { clamp } from '#lib/numbers.ts';
import { between, pick, type Random } from '#lib/random.ts';

/**
 * The place is the middle of the face and r its radius, both in canvas pixels.
 */
export interface Smiley {
  x: number;
  y: number;
  /** Pixels a frame. */
  vx: number;
  vy: number;
  r: number;
  quote: string;
  /** Frames for which the slogan still shows. */
  quoteTimer: number;
  /** Its own colour in the disco. */
  hue: number;
}

export const slogans = [
  'I AM 100% FRIENDLY! 😊',
  'DOWNLOADING MORE RAM (99%)... 💾',
  'HELLO ORVANE USER! 👋',
  'OPTIMIZING 33.6k MODEM... 📞',
  'NO VIRUSES HERE, JUST VIBES! ✨',
  'CLICK ME FOR FREE SMILES! ⭐',
  'DEFRAGGING BRAIN... 🧠',
  'ORVANE FOREVER! 💻',
  'WATERING YOUR MOUSE MAT... 🌱',
  'I READ THE LICENSE AGREEMENT! 📜',
] as const;

export function newSmiley(width: number, height: number, isTurbo: boolean, random: Random = Math.random): Smiley {
  const r = between(random, 20, 31);
  // Gives 2 to 3.5 pixels a frame, or 4.8 to 8.4 with turbo.
  const speed = (isTurbo ? 6 : 2.5) * (0.8 + 0.6 * random());
  const angle = random() * Math.PI * 2;
  return {
    r,
    vx: Math.cos(angle) * speed,
    vy: Math.sin(angle) * speed,
    x: clamp(random() * width, r, width - r),
    y: clamp(random() * height, r, height - r),
    quote: pick(random, slogans),
    quoteTimer: random() < 0.5 ? between(random, 60, 179) : 0,
    hue: random() * 360,
  };
}

/** One frame: the faces move, turn back at the edges, and speak now and then. */
export function move(smileys: readonly Smiley[], width: number, height: number, random: Random = Math.random): void {
  for (const smiley of smileys) {
    const { r } = smiley;
    smiley.x += smiley.vx;
    smiley.y += smiley.vy;
    // The sign is set by the edge that was crossed and not merely flipped, so a face still outside
    // after a resize cannot turn back outwards. At x = 10 with r = 20, vx = -3 becomes 3.
    if (smiley.x < r || smiley.x > width - r) smiley.vx = Math.abs(smiley.vx) * (smiley.x < r ? 1 : -1);
    if (smiley.y < r || smiley.y > height - r) smiley.vy = Math.abs(smiley.vy) * (smiley.y < r ? 1 : -1);
    // In a picture narrower than the face the upper limit would fall below the lower one: width 30
    // and r 20 give 10, so 20 is used.
    smiley.x = clamp(smiley.x, r, Math.max(r, width - r));
    smiley.y = clamp(smiley.y, r, Math.max(r, height - r));
    // A silent face speaks about once in 500 frames. The new slogan then lasts 140 frames.
    if (smiley.quoteTimer > 0) smiley.quoteTimer--;
    else if (random() < 0.002) Object.assign(smiley, { quote: pick(random, slogans), quoteTimer: 140 });
  }
}

export function drawSmiley(context: CanvasRenderingContext2D, smiley: Smiley, isDisco: boolean, time: number): void {
  const { x, y, r } = smiley;
  const hue = isDisco ? (smiley.hue + time * 0.2) % 360 : 50;
  const face = context.createRadialGradient(x - r * 0.35, y - r * 0.4, r * 0.1, x, y, r);
  face.addColorStop(0, `hsl(${hue} 100% 88%)`);
  face.addColorStop(0.55, `hsl(${hue} 100% 55%)`);
  face.addColorStop(1, `hsl(${hue - 12} 95% 40%)`);
  context.fillStyle = face;
  context.strokeStyle = '#503000';
  context.lineWidth = 1.5;
  context.beginPath();
  // An angle of 7 is more than a full turn of about 6.28, so the circle closes.
  context.arc(x, y, r, 0, 7);
  context.fill();
  context.stroke();
  context.fillStyle = '#201000';
  // The time is the same for all faces, so they blink together.
  const isBlinking = time % 3100 < 120;
  for (const side of [-1, 1]) {
    context.beginPath();
    context.ellipse(x + side * r * 0.33, y - r * 0.22, r * 0.1, r * (isBlinking ? 0.02 : 0.19), 0, 0, 7);
    context.fill();
  }
  context.strokeStyle = '#201000';
  context.lineWidth = r * 0.09;
  context.beginPath();
  // Canvas angles grow downwards from the right, so this arc is the lower half and smiles.
  context.arc(x, y + r * 0.05, r * 0.58, 0.35, Math.PI - 0.35);
  context.stroke();
}

/** The slogan in a bubble above the face, always within the picture. */
export function drawQuote(context: CanvasRenderingContext2D, { x, y, r, quote, quoteTimer }: Smiley): void {
  if (quoteTimer <= 0) return;
  context.font = '11px "Orvane Interface", Arial, sans-serif';
  const width = Math.ceil(context.measureText(quote).width) + 14;
  // Keeps 2 pixels free at both sides: a bubble 100 wide over x = 290 in a picture of 300 starts
  // at 198 and not at 240.
  const left = Math.round(clamp(x - width / 2, 2, Math.max(2, context.canvas.width - width - 2)));
  // Near the top there is no room above: y = 40 and r = 20 give -8, so the bubble goes below, at
  // 68.
  const isBelow = y - r - 28 < 2;
  const top = Math.round(isBelow ? y + r + 8 : y - r - 28);
  // Fades during the last 20 frames; with 10 left it is half visible.
  context.globalAlpha = Math.min(1, quoteTimer / 20);
  context.fillStyle = '#ffffe1';
  context.strokeStyle = '#000';
  context.lineWidth = 1;
  context.beginPath();
  // Half a pixel puts the thin outline on whole pixels and keeps it sharp.
  context.roundRect(left + 0.5, top + 0.5, width, 19, 6);
  context.fill();
  context.stroke();
  context.fillStyle = '#000';
  context.textBaseline = 'middle';
  context.fillText(quote, left + 7, top + 11);
  // The context is shared, so later drawing would stay faint without this.
  context.globalAlpha = 1;
}
