/*
 * Paints surface pictures onto a two-dimensional canvas: masonry, metal, wood, cloth and a few
 * household fronts. Each picture is a function of pen, width and height; some are made by an outer
 * function that first takes colours and a seed. Painting goes from the back forwards: a flat fill,
 * then shapes and stains, and in the weathered ones noise last, over everything. Where chance is
 * used it comes from a generator seeded inside the call, so a repaint at the same size repeats the
 * picture, but adding or moving one draw changes whatever is painted after it.
 */
import { gradient, letters } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import { blobs, disc, fill, noise, type Pen } from './passes.ts';

type Painter = (pen: Pen, w: number, h: number) => void;

export const bricks =
  (mortar: string, colours: readonly string[], seed: number): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, mortar);
    // Six bricks across and sixteen rows. At 600 by 320 a cell is 100 by 20; row 1, column -1
    // starts at -100 + 50 + 1 = -49 and is 98 wide, so its right half fills the gap that the shift
    // leaves at the left edge.
    const [wide, high] = [w / 6, h / 16];
    for (let row = 0; row < 16; row++) {
      const shift = row % 2 ? wide / 2 : 0;
      for (let column = -1; column <= 6; column++) {
        // One pixel is left free on every side, so two pixels of mortar show between neighbours.
        const brick = [column * wide + shift + 1, row * high + 1, wide - 2, high - 2] as const;
        pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
        pen.fillRect(...brick);
        // About three bricks in ten get a second, darkening coat.
        if (g() >= 0.3) continue;
        pen.fillStyle = 'rgba(0,0,0,0.15)';
        pen.fillRect(...brick);
      }
    }
    blobs(pen, w, h, g, 10, ['40,30,26', '210,200,190'], 8, 30, 0.25);
    noise(pen, w, h, g, 0.15, 0.3, 2);
  };

export const plaster: Painter = (pen, w, h) => {
  const g = rand(14);
  fill(pen, w, h, '#c9c4b8');
  blobs(pen, w, h, g, 30, ['150,140,124', '214,210,200', '120,110,96', '170,150,120'], 10, 46, 0.4);
  for (let patch = 0; patch < 18; patch++) {
    // Patches are measured in pixels, not in shares of the canvas: 10 to 40 for rw and 6 to 26 for
    // rh, so a larger canvas shows them smaller.
    const [x, y, rw, rh] = [g() * w, g() * h, 10 + 30 * g(), 6 + 20 * g()];
    pen.fillStyle = 'rgba(150,96,70,0.5)';
    pen.beginPath();
    pen.ellipse(x, y, rw, rh, 0, 0, 2 * Math.PI);
    pen.fill();
    pen.fillStyle = 'rgba(160,104,74,0.6)';
    // A broken row of bare brick. With rw = 30 the marks start at x - 18 and follow every 6
    // pixels, each 4.8 wide.
    for (let mark = 0; mark < 6; mark++) pen.fillRect(x - 0.6 * rw + 0.2 * rw * mark, y - 3, 0.16 * rw, 4);
  }
  gradient(pen, w, h, [
    [0, 'rgba(60,50,40,0.1)'],
    [1, 'rgba(60,46,30,0.45)'],
  ]);
  noise(pen, w, h, g, 0.12, 0.3, 2);
};

export const slate: Painter = (pen, w, h) => {
  const g = rand(15);
  fill(pen, w, h, '#7d8084');
  for (let wave = 0; wave < 16; wave++) {
    const x = (wave * w) / 16;
    // Gradient coordinates belong to the canvas, not to the rectangle, so each strip needs its
    // own, light on the left and dark on the right.
    const round = pen.createLinearGradient(x, 0, x + w / 16, 0);
    round.addColorStop(0, 'rgba(255,255,255,0.18)');
    round.addColorStop(0.5, 'rgba(0,0,0,0.0)');
    round.addColorStop(1, 'rgba(0,0,0,0.25)');
    pen.fillStyle = round;
    pen.fillRect(x, 0, w / 16, h);
  }
  pen.fillStyle = 'rgba(30,30,30,0.35)';
  for (const share of [0.25, 0.5, 0.75]) pen.fillRect(0, h * share, w, 2);
  blobs(pen, w, h, g, 24, ['80,90,60', '60,58,50', '150,150,140'], 8, 30, 0.35);
  noise(pen, w, h, g, 0.12, 0.3, 2);
};

export const rust =
  (base: string, seed: number, hasMoss = false): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    blobs(pen, w, h, g, 40, ['150,70,30', '190,110,60', '110,50,26', '200,140,90', '90,60,40'], 6, 34, 0.5);
    if (hasMoss) blobs(pen, w, h, g, 18, ['96,110,52', '120,128,60', '70,84,40'], 6, 26, 0.55);
    noise(pen, w, h, g, 0.18, 0.4, 2);
  };

/** Painted metal that has stood outside for long. */
export const metal =
  (base: string, seed: number, dirt: readonly string[] = ['80,70,50', '150,140,120', '60,54,44']): Painter =>
  (pen, w, h) => {
    const g = rand(seed);
    fill(pen, w, h, base);
    blobs(pen, w, h, g, 30, dirt, 6, 30, 0.35);
    pen.fillStyle = 'rgba(120,60,30,0.4)';
    for (let streak = 0; streak < 40; streak++) pen.fillRect(g() * w, g() * h, 1 + 3 * g(), 2 + 10 * g());
    noise(pen, w, h, g, 0.15, 0.35, 2);
  };

export const camo: Painter = (pen, w, h) => {
  const g = rand(18);
  const colours = ['#b8a85a', '#4a5a2a', '#8a6a3a', '#a8b060'];
  fill(pen, w, h, '#6d7a3e');
  for (let blotch = 0; blotch < 40; blotch++) {
    const [x, y, r] = [g() * w, g() * h, 8 + 22 * g()];
    // Colours go round in turn, ten blotches each, and later ones cover earlier ones.
    pen.fillStyle = colours[blotch % 4]!;
    pen.beginPath();
    for (let corner = 0; corner < 9; corner++) {
      // Nine corners, 40 degrees apart, at 0.6 to 1.2 times r: for r = 20 between 12 and 24 pixels
      // out, which makes the outline ragged.
      const [angle, far] = [(2 * Math.PI * corner) / 9, r * (0.6 + 0.6 * g())];
      pen.lineTo(x + far * Math.cos(angle), y + far * Math.sin(angle));
    }
    pen.fill();
  }
  noise(pen, w, h, g, 0.15, 0.3, 2);
};

export const wood: Painter = (pen, w, h) => {
  const g = rand(47);
  fill(pen, w, h, '#9a5a26');
  for (let grain = 0; grain < 70; grain++) {
    pen.strokeStyle = g() < 0.5 ? 'rgba(70,34,12,0.5)' : 'rgba(200,130,70,0.35)';
    pen.lineWidth = 1 + 2 * g();
    const y = g() * h;
    const [near, far, end] = [y + (g() - 0.5) * 8, y + (g() - 0.5) * 8, y + (g() - 0.5) * 6];
    pen.beginPath();
    pen.moveTo(0, y);
    pen.bezierCurveTo(0.3 * w, near, 0.7 * w, far, w, end);
    pen.stroke();
  }
  noise(pen, w, h, g, 0.1, 0.2, 2);
};

/** The front of a washing machine. */
export const washer: Painter = (pen, w, h) => {
  fill(pen, w, h, '#f2f2f4');
  // A smaller height makes the same fill paint only the top band.
  fill(pen, w, 0.16 * h, '#d8d8dc');
  pen.fillStyle = '#9a9aa2';
  pen.fillRect(0.08 * w, 0.05 * h, 0.3 * w, 0.06 * h);
  disc(pen, 0.8 * w, 0.08 * h, 0.04 * w, '#9a9aa2');
  disc(pen, 0.5 * w, 0.56 * h, 0.34 * w, '#c4c4ca');
  disc(pen, 0.5 * w, 0.56 * h, 0.26 * w, '#5a6068');
  disc(pen, 0.44 * w, 0.5 * h, 0.1 * w, 'rgba(200,210,220,0.5)');
};

/** The lid of a food tin. */
export const canLid: Painter = (pen, w, h) => {
  fill(pen, w, h, '#9a9c96');
  // Largest first, since each disc covers the middle of the one before; the other way round only
  // ring 10 would be seen.
  for (let ring = 10; ring >= 1; ring--)
    disc(pen, w / 2, h / 2, (ring / 10) * 0.5 * w, ring % 2 ? '#8a8c86' : '#b4b6ae');
  const size = Math.round(0.07 * w);
  letters(pen, 'ГОСТ 5284', w / 2, h / 2 - 0.02 * w, size, '#7a7c74');
  letters(pen, '1999', w / 2, h / 2 + 0.07 * w, size, '#7a7c74');
};

/** The paper around it. */
export const canSide: Painter = (pen, w, h) => {
  fill(pen, w, h, '#c8b48a');
  pen.fillStyle = '#8c2f24';
  pen.fillRect(0, 0.14 * h, w, 0.5 * h);
  pen.fillStyle = '#e8dcb8';
  pen.fillRect(0, 0.6 * h, w, 0.05 * h);
  // Printed twice, half the width apart, so that round a tin the two stand opposite each other.
  for (const x of [0.25, 0.75]) {
    letters(pen, 'КАША', x * w, 0.32 * h, 0.22 * h, '#f4ead0', { width: 0.24 * w });
    letters(pen, 'с характером', x * w, 0.5 * h, 0.09 * h, '#f4ead0', { width: 0.24 * w });
    letters(pen, 'НЕ ВЗБАЛТЫВАТЬ', x * w, 0.78 * h, 0.1 * h, '#6a2a1c', { width: 0.27 * w });
  }
  noise(pen, w, h, rand(49), 0.1, 0.2, 2);
};
