/*
 * Paints the textures of this film on a canvas and hands them, with their sizes and two shared
 * sets of paints, to `artOf`, which makes `GrennikArt`. The title and the plan first scale the pen
 * to a fixed grid and then use plain numbers, while the others work in fractions of the size they
 * get. Painters share the helpers for pencil strokes and tilted words, and pick the language while
 * they paint. Chance comes from fixed seeds, so a repaint gives the same picture. `SAFE` is
 * exported in metres and also places a figure on the plan.
 */
import { gradient, type Pen, sheer } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { artOf } from '../kit/art.ts';
import { boomIcon, CARD, GrennikPaints, launcherIcon, SANS, slabWord, smallLogo } from '../kit/grennik-art.ts';
import { MetalArt } from '../kit/tinkrel-art.ts';

const hand = '"Comic Sans MS", "Comic Neue", "Segoe Print", "DejaVu Sans", cursive';

const title: TexturePainter = (pen, w, h) => {
  pen.scale(w / 960, h / 540);
  pen.fillStyle = CARD;
  pen.fillRect(0, 0, 960, 540);
  const g = rand(451);
  for (let ray = 0; ray < 22; ray++) {
    // 22 rays are 2π / 22 = 0.2856 apart and each is 0.285 wide, so they meet edge to edge and
    // only the change of tint parts them. At 1200 long they pass the furthest corner, about 738
    // from the centre.
    const a = (ray / 22) * 2 * Math.PI;
    pen.fillStyle = ray % 2 ? 'rgba(190, 80, 40, 0.2)' : 'rgba(190, 80, 40, 0.07)';
    pen.beginPath();
    pen.moveTo(300, 330);
    pen.lineTo(300 + 1200 * Math.cos(a), 330 + 1200 * Math.sin(a));
    pen.lineTo(300 + 1200 * Math.cos(a + 0.285), 330 + 1200 * Math.sin(a + 0.285));
    pen.fill();
  }
  for (let spot = 0; spot < 500; spot++) {
    pen.fillStyle = `rgba(0, 0, 0, ${0.1 * g()})`;
    pen.fillRect(960 * g(), 540 * g(), 3, 3);
  }
  const name = inLanguage(['ГРЕННИК', 'GRENNIK']);
  // The dark word goes first, 6 to the right and below, and becomes the shadow of the bright one
  // painted over it.
  slabWord(pen, name, 424, 134, 104, 6, '#120e0c', 0.72);
  slabWord(pen, name, 418, 128, 104, 6, '#e8a03c', 0.72);
  pen.fillStyle = '#d8d0c6';
  pen.font = `bold 25px ${SANS}`;
  pen.textAlign = 'left';
  pen.fillText(inLanguage(['ремонт бытовой техники', 'household appliance repairs']), 420, 276);
  launcherIcon(pen, 486, 348, 0.86, '#c05a34');
  boomIcon(pen, 636, 346, 0.9, '#c05a34');
  smallLogo(pen, 424, 462, 38);
};

// ── His plan ──

const pencil = (pen: Pen, colour: string, width: number) => {
  // These settings stay on the pen until the next call, so choose a pencil before each new kind of
  // line. The dash pattern is not touched here.
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
};
/**
 * A stick figure whose feet stand at y. The head's centre is at y - size and its top at y - 1.25 *
 * size, so a figure of 36 at y = 76 reaches up to 31.
 */
function man(pen: Pen, x: number, y: number, size: number, colour: string): void {
  pencil(pen, colour, Math.max(2.5, size * 0.1));
  pen.beginPath();
  // From 0 to 7 radians is more than a full turn of 6.28, so the circle closes. The moveTo after
  // it prevents a line from the circle to the neck.
  pen.arc(x, y - size, size * 0.25, 0, 7);
  pen.moveTo(x, y - size * 0.75);
  pen.lineTo(x, y - size * 0.3);
  pen.lineTo(x - size * 0.22, y);
  pen.moveTo(x, y - size * 0.3);
  pen.lineTo(x + size * 0.22, y);
  pen.moveTo(x - size * 0.32, y - size * 0.72);
  pen.lineTo(x, y - size * 0.6);
  pen.lineTo(x + size * 0.32, y - size * 0.72);
  pen.stroke();
}
function note(pen: Pen, text: TextPair, x: number, y: number, size: number, colour: string, tilt = 0): void {
  // Moving the origin to the anchor first makes the words tilt around their own middle; save and
  // restore keep font, colour and tilt away from the caller.
  pen.save();
  pen.translate(x, y);
  pen.rotate(tilt);
  pen.font = `bold ${size}px ${hand}`;
  pen.textAlign = 'center';
  pen.fillStyle = colour;
  pen.fillText(inLanguage(text), 0, 0);
  pen.restore();
}
/** Where he will stand, in metres around the toaster. On his plan it is safe there. */
export const SAFE = [1.15, 1.75] as const;

/** Seen from above, as it will be: whoever stops the film finds the mistake. */
const plan: TexturePainter = (pen, w, h) => {
  // The blueprint is painted in real pixels, before the scale to 640 by 400 below. The pale sheet
  // over it is not quite opaque, so a trace shows through.
  GrennikPaints.DRAW.blueprint!(pen, w, h);
  pen.scale(w / 640, h / 400);
  pen.fillStyle = 'rgba(226, 224, 202, 0.86)';
  pen.fillRect(0, 0, 640, 400);
  // The toaster is at (300, 196) and a metre is 58 units: a blast of radius 3 is drawn 174 wide
  // from the centre.
  const [cx, cy, metre] = [300, 196, 58];
  const [ink, red, blue] = ['#3a342e', '#c8321e', '#2f6a9a'];
  for (const [x, z, radius] of [
    [0, 0, 3],
    [-1.4, 0.2, 1.7],
    [1.5, 0.2, 1.7],
  ] as const) {
    pencil(pen, red, 4);
    pen.beginPath();
    // Slightly flat and tilted, like a circle drawn by hand. The sweep from 0.1 to 6.5 is 6.4
    // radians, enough to close it.
    pen.ellipse(cx + x * metre, cy + z * metre, radius * metre, radius * metre * 0.96, 0.1, 0.1, 6.5);
    pen.stroke();
  }
  pen.fillStyle = ink;
  pen.fillRect(cx - 24, cy - 15, 48, 30);
  pen.fillStyle = '#e8e2ca';
  pen.fillRect(cx - 17, cy - 8, 34, 5);
  pen.fillRect(cx - 17, cy + 3, 34, 5);
  note(pen, ['дзынь', 'ding'], cx, cy - 24, 17, ink);
  note(pen, ['БАХ', 'BANG'], cx - 108, cy + 26, 27, red, -0.2);
  note(pen, ['БАХ', 'BANG'], cx + 104, cy + 6, 27, red, 0.16);
  note(pen, ['БАХ', 'BANG'], cx - 30, cy + 106, 32, red, 0.04);
  for (const x of [-86, -52, 42, 78]) man(pen, cx + x, 76, 36, blue);
  man(pen, cx - 6, 78, 58, blue);
  note(pen, ['клиенты', 'customers'], 458, 50, 21, blue, 0.05);
  // Toast flies to whom it belongs to.
  const [mx, my] = [cx + SAFE[0] * metre, cy + SAFE[1] * metre + 18];
  pencil(pen, ink, 2.5);
  // Dashes are for the flight of the toast alone. They are cleared right after the stroke, or the
  // figure and the arrow would be dashed too.
  pen.setLineDash([8, 7]);
  pen.beginPath();
  pen.moveTo(cx + 20, cy - 12);
  pen.quadraticCurveTo(cx + 120, cy - 60, mx + 12, my - 54);
  pen.stroke();
  pen.setLineDash([]);
  // He stands √(1.15² + 1.75²) = 2.09 m from the toaster, well inside the red ring of 3 m. That is
  // the mistake.
  man(pen, mx, my, 46, ink);
  note(pen, ['Я (безопасно)', 'ME (safe)'], 512, 346, 23, ink, -0.06);
  pencil(pen, ink, 2.5);
  pen.beginPath();
  pen.moveTo(432, 336);
  pen.lineTo(mx + 24, my - 16);
  pen.lineTo(mx + 34, my - 20);
  pen.moveTo(mx + 24, my - 16);
  pen.lineTo(mx + 30, my - 8);
  pen.stroke();
  note(pen, ['ПЛАН', 'PLAN'], 78, 50, 36, ink, -0.05);
};

// ── Labels ──

const label: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#ead9b4';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#8a2038';
  pen.fillRect(0, 0.08 * h, w, 0.08 * h);
  pen.fillRect(0, 0.84 * h, w, 0.08 * h);
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.font = `900 ${0.34 * h}px ${SANS}`;
  // The last argument is a greatest width: a longer word is squeezed to 0.9 of the label instead
  // of running over its edge.
  pen.fillText(inLanguage(['КИСЕЛЬ', 'PUDDING']), w / 2, 0.44 * h, 0.9 * w);
  pen.font = `bold ${0.13 * h}px ${SANS}`;
  pen.fillText(inLanguage(['густой, клюквенный', 'cranberry, thick']), w / 2, 0.7 * h, 0.9 * w);
};
const tag: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f2e6c4';
  pen.fillRect(0, 0, w, h);
  pencil(pen, '#3a342e', 5);
  pen.strokeRect(7, 7, w - 14, h - 14);
  note(pen, ['ГАРАНТИЯ', 'WARRANTY'], w / 2, 0.4 * h, 0.2 * h, '#3a342e');
  note(pen, ['чуть-чуть', 'a little bit'], w / 2, 0.76 * h, 0.26 * h, '#c8321e', -0.04);
};

/** Four pictures for all that burns: glow, flame, smoke, star. One draw shows them all. */
const sprites: TexturePainter = (pen, w) => {
  // Two by two cells, measured by the width alone, so the canvas has to be square.
  const cell = w / 2;
  const spot = (x: number, y: number, stops: readonly (readonly [number, string, number])[]) => {
    // The radius of 0.48 stops short of the cell's edge at 0.5, so no glow leaks into the
    // neighbouring picture.
    const fill = pen.createRadialGradient(x, y, 0, x, y, cell * 0.48);
    for (const [at, colour, alpha] of stops) fill.addColorStop(at, sheer(colour, alpha));
    pen.fillStyle = fill;
    pen.fillRect(x - cell / 2, y - cell / 2, cell, cell);
  };
  // Centres of the first and second cell, used for both axes: glow top left, flame top right,
  // smoke bottom left, star bottom right.
  const middle = [cell / 2, cell * 1.5] as const;
  spot(middle[0], middle[0], [
    [0, '#ffffff', 1],
    [0.3, '#ffffff', 0.5],
    [1, '#ffffff', 0],
  ]);
  // A flame has lumps, or a ball of fire would be a lamp.
  const g = rand(452);
  for (let lump = 0; lump < 16; lump++) {
    // Steps of 2.4 radians, close to the golden angle, with a distance that grows by the square
    // root spread the lumps evenly over a disc, like seeds in a sunflower. The last is 0.05 * √15
    // = 0.19 of a cell out, and with a radius of at most 0.24 it stays inside.
    const a = 2.4 * lump;
    const far = cell * 0.05 * Math.sqrt(lump);
    const [x, y, radius] = [middle[1] + far * Math.cos(a), middle[0] + far * Math.sin(a), cell * (0.16 + 0.08 * g())];
    const fill = pen.createRadialGradient(x, y, 0, x, y, radius);
    fill.addColorStop(0, lump < 6 ? 'rgba(255, 236, 170, 0.8)' : 'rgba(255, 170, 60, 0.6)');
    fill.addColorStop(1, 'rgba(210, 70, 20, 0)');
    pen.fillStyle = fill;
    pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }
  for (let lump = 0; lump < 22; lump++) {
    const a = 2.4 * lump;
    const far = cell * 0.052 * Math.sqrt(lump);
    const [x, y, radius] = [middle[0] + far * Math.cos(a), middle[1] + far * Math.sin(a), cell * (0.14 + 0.08 * g())];
    const tone = 175 + 80 * g();
    // The bright centre sits 0.2 of the radius higher than the lump, so the smoke seems lit from
    // above.
    const fill = pen.createRadialGradient(x, y - radius * 0.2, 0, x, y, radius);
    fill.addColorStop(0, `rgba(${tone}, ${tone}, ${tone}, 0.6)`);
    fill.addColorStop(1, `rgba(${tone * 0.8}, ${tone * 0.8}, ${tone * 0.8}, 0)`);
    pen.fillStyle = fill;
    pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }
  pen.fillStyle = '#ffd860';
  pen.beginPath();
  // Corners alternate between 0.46 and 0.16 of a cell, so 18 of them make nine points. The first
  // lineTo on an empty path only sets the start.
  for (let corner = 0; corner < 18; corner++) {
    const [radius, a] = [(corner % 2 ? 0.16 : 0.46) * cell, (corner / 18) * 2 * Math.PI];
    pen.lineTo(middle[1] + radius * Math.cos(a), middle[1] + radius * Math.sin(a));
  }
  pen.fill();
};

const sack: TexturePainter = (pen, w, h) => {
  gradient(pen, w, h, [
    [0, '#b8a27a'],
    [1, '#8e7850'],
  ]);
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.font = `900 ${0.3 * h}px ${SANS}`;
  pen.fillStyle = '#2a2018';
  pen.fillText(inLanguage(['ПОРОХ', 'POWDER']), w / 2, h / 2, 0.46 * w);
};

export const GrennikArt = artOf(
  { title, plan, label, tag, sprites, sack },
  { title: [960, 540], plan: [640, 400], label: [256, 128], tag: [256, 128], sack: [512, 128] },
  [],
  GrennikPaints,
  MetalArt,
);
