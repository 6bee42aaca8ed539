/*
 * Paints a 176 by 150 picture: water, bubbles, a diver's helmet, then the lettering and a frame.
 * Each layer covers the ones before it, so the order of the calls is the depth of the picture. The
 * bubbles come from a generator with a fixed seed, which gives the same picture at every call.
 */
import { mulberry32 } from '#lib/random.ts';
import { type Context, glow, gradient } from './paint-sea.ts';

/** The diver of the back glass, and the table's name. */
export function paintLogo(ctx: Context): void {
  const random = mulberry32(6);
  ctx.fillStyle = gradient(ctx, { x: 0, y: 0 }, { x: 0, y: 150 }, ['#1878a8', '#0c3c78', '#081438']);
  ctx.fillRect(0, 0, 176, 150);
  for (let bubble = 0; bubble < 26; bubble++) {
    ctx.strokeStyle = 'rgba(200,245,255,0.5)';
    ctx.beginPath();
    // An end angle of 7 is more than 2π (about 6.28), so the arc closes to a full circle.
    ctx.arc(random() * 176, random() * 100, 1 + random() * 3, 0, 7);
    ctx.stroke();
  }
  glow(ctx, 88, 58, 70, '#2890c0', 0.7);
  paintHelmet(ctx, 88, 58);
  ctx.textAlign = 'center';
  ctx.font = '900 33px Impact, "Arial Black", "Liberation Sans", Arial, sans-serif';
  ctx.lineJoin = 'round';
  ctx.strokeStyle = '#02060c';
  ctx.lineWidth = 7;
  // The strokes lie centred on the letters' edge: 3.5 pixels of dark stick out, then 1.5 of brass,
  // and the fill hides the inner halves. The last argument squeezes the text to 164 pixels at
  // most.
  ctx.strokeText('THE DEEP', 88, 136, 164);
  ctx.strokeStyle = '#c8923a';
  ctx.lineWidth = 3;
  ctx.strokeText('THE DEEP', 88, 136, 164);
  ctx.fillStyle = gradient(ctx, { x: 0, y: 110 }, { x: 0, y: 138 }, ['#ffffff', '#60f0e0', '#1060b0']);
  ctx.fillText('THE DEEP', 88, 136, 164);
  ctx.strokeStyle = '#c8923a';
  ctx.lineWidth = 2;
  ctx.strokeRect(1, 1, 174, 148);
}

function paintHelmet(ctx: Context, x: number, y: number): void {
  ctx.save();
  ctx.translate(x, y);
  const brass = ctx.createRadialGradient(-14, -20, 4, 0, 0, 46);
  brass.addColorStop(0, '#fff4c0');
  brass.addColorStop(0.4, '#d89838');
  brass.addColorStop(1, '#5c3408');
  ctx.fillStyle = brass;
  ctx.beginPath();
  ctx.ellipse(0, 40, 44, 14, 0, 0, 7);
  ctx.fill();
  ctx.beginPath();
  ctx.arc(0, 0, 38, 0, 7);
  ctx.fill();
  ctx.strokeStyle = '#4a2808';
  ctx.lineWidth = 1.5;
  ctx.stroke();
  for (const [px, py, r] of [
    [0, 2, 21],
    [-31, 2, 8],
    [31, 2, 8],
    [0, -31, 7],
  ] as const) {
    ctx.fillStyle = '#7c4c10';
    ctx.beginPath();
    ctx.arc(px, py, r + 3, 0, 7);
    ctx.fill();
    const glass = ctx.createRadialGradient(px - r / 3, py - r / 3, 1, px, py, r);
    glass.addColorStop(0, '#c8f8ff');
    glass.addColorStop(0.4, '#2878a0');
    glass.addColorStop(1, '#04142c');
    ctx.fillStyle = glass;
    ctx.beginPath();
    ctx.arc(px, py, r, 0, 7);
    ctx.fill();
  }
  // What the diver sees.
  ctx.fillStyle = 'rgba(255,230,120,0.9)';
  ctx.beginPath();
  ctx.arc(7, 9, 3.4, 0, 7);
  ctx.fill();
  glow(ctx, 7, 9, 12, '#ffe060', 0.8);
  for (let bolt = 0; bolt < 10; bolt++) {
    const angle = (bolt * Math.PI) / 5;
    ctx.fillStyle = '#fff0b0';
    // The radius of 24 is the rim of the front window (21 + 3), whose centre is at y 2.
    ctx.fillRect(24 * Math.cos(angle) - 1, 2 + 24 * Math.sin(angle) - 1, 2, 2);
  }
  ctx.restore();
}
