/*
 * Paints what grows or lies on the ground, and the wire fence. Grass, dirt and bark fill the whole
 * picture first, then add strokes and a last pass of specks. Twigs, tufts, leaves and wire leave
 * the canvas clear between their strokes, so that things behind them can be seen. The painters
 * with chance in them start their own generator from a fixed seed; the order of its calls is part
 * of the picture.
 */
import { rand } from '#lib/gpu/chance.ts';
import { blobs, disc, fill, noise, type Pen } from './passes.ts';

/**
 * Starts a path of its own, so an earlier line is not stroked again in the present colour and
 * width.
 */
function line(pen: Pen, x0: number, y0: number, x1: number, y1: number): void {
  pen.beginPath();
  pen.moveTo(x0, y0);
  pen.lineTo(x1, y1);
  pen.stroke();
}

export function grass(pen: Pen, w: number, h: number): void {
  const g = rand(11);
  fill(pen, w, h, '#6e5a34');
  blobs(pen, w, h, g, 40, ['92,74,40', '112,92,48', '84,72,44', '120,84,44', '70,66,40'], 10, 40, 0.5);
  pen.lineWidth = 1;
  for (let blade = 0; blade < 2600; blade++) {
    const x = g() * w;
    const y = g() * h;
    const long = 3 + 7 * g();
    // One number picks the colour: 30 in 100 blades get the first, 25 the second, 25 the third and
    // 20 the last.
    const choice = g();
    pen.strokeStyle =
      choice < 0.3
        ? 'rgba(150,118,62,0.7)'
        : choice < 0.55
          ? 'rgba(124,98,52,0.7)'
          : choice < 0.8
            ? 'rgba(78,62,34,0.6)'
            : 'rgba(104,96,56,0.6)';
    // Blades grow upwards, which is towards smaller y, and lean 1.5 pixels at most.
    line(pen, x, y, x + (g() - 0.5) * 3, y - long);
  }
  noise(pen, w, h, g, 0.12, 0.3, 2);
}

export function dirt(pen: Pen, w: number, h: number): void {
  const g = rand(12);
  fill(pen, w, h, '#5a4130');
  blobs(pen, w, h, g, 50, ['76,56,40', '66,48,34', '98,72,50', '58,44,34'], 8, 34, 0.5);
  for (let pebble = 0; pebble < 500; pebble++) {
    // The colour takes its number before place and size do; another order would give other
    // pebbles.
    const colour = g() < 0.5 ? 'rgba(40,30,22,0.5)' : 'rgba(130,104,80,0.45)';
    disc(pen, g() * w, g() * h, 0.6 + 1.6 * g(), colour);
  }
  pen.strokeStyle = 'rgba(150,118,64,0.35)';
  pen.lineWidth = 1;
  for (let straw = 0; straw < 260; straw++) {
    const [x, y] = [g() * w, g() * h];
    line(pen, x, y, x + (g() - 0.5) * 4, y - 3 - 4 * g());
  }
  noise(pen, w, h, g, 0.12, 0.3, 2);
}

/** A bare tree. Each limb grows two children or three, until they are short or many times forked. */
export function branches(pen: Pen, w: number, h: number): void {
  const g = rand(22);
  pen.strokeStyle = '#4a4038';
  pen.lineCap = 'round';
  // Draws one limb, then each child with all its own children before the next child. All share
  // `g`, so a change to one limb alters those drawn later.
  const limb = (x: number, y: number, angle: number, long: number, wide: number, depth: number) => {
    // At a height of 512 the first limb is 164 long. Even if each child keeps only 0.6 of that,
    // the seventh is still 7.6, so there the depth ends the growth; the length matters in smaller
    // pictures.
    if (depth > 6 || long < 4) return;
    const [endX, endY] = [x + long * Math.cos(angle), y + long * Math.sin(angle)];
    pen.lineWidth = wide;
    pen.beginPath();
    pen.moveTo(x, y);
    // The control point lies halfway along but turned by 0.4, which bows each limb to the same
    // side.
    pen.quadraticCurveTo(x + long * 0.5 * Math.cos(angle + 0.4), y + long * 0.5 * Math.sin(angle + 0.4), endX, endY);
    pen.stroke();
    const children = g() < 0.4 ? 3 : 2;
    for (let child = 0; child < children; child++) {
      const way = angle + (g() - 0.5) * 1.4;
      // Widths run 10, 6.2, 3.8, 2.4, 1.5 and then stay at 1, so the last twigs do not vanish.
      limb(endX, endY, way, long * (0.6 + 0.2 * g()), Math.max(1, 0.62 * wide), depth + 1);
    }
  };
  // The trunk starts at the middle of the lower edge; y grows downwards, so minus a quarter turn
  // points up.
  limb(w / 2, h, -Math.PI / 2, 0.32 * h, 10, 0);
}

export function tuft(pen: Pen, w: number, h: number): void {
  const g = rand(23);
  const colours = ['#7a6438', '#8a7040', '#5e4e2e', '#94784a', '#5a5232'];
  for (let blade = 0; blade < 70; blade++) {
    // Roots stand on the lower edge and keep a tenth of the width free at each side, room for tips
    // that swing up to 13 pixels.
    const [x, long] = [w * (0.1 + 0.8 * g()), h * (0.4 + 0.6 * g())];
    pen.strokeStyle = colours[Math.floor(g() * colours.length)]!;
    pen.lineWidth = 1 + 1.5 * g();
    pen.beginPath();
    pen.moveTo(x, h);
    pen.quadraticCurveTo(x + (g() - 0.5) * 10, h - 0.6 * long, x + (g() - 0.5) * 26, h - long);
    pen.stroke();
  }
}

export function bush(pen: Pen, w: number, h: number): void {
  const g = rand(24);
  pen.strokeStyle = '#3c3024';
  // Twigs come first, so that the leaves lie over them.
  for (let twig = 0; twig < 40; twig++) {
    pen.lineWidth = 1 + 2 * g();
    const x = w * (0.3 + 0.4 * g());
    line(pen, x, h, x + (g() - 0.5) * 0.9 * w, h * (0.1 + 0.5 * g()));
  }
  const colours = ['#7a5430', '#8e6236', '#5e4428', '#9a7040', '#6a5a30'];
  for (let leaf = 0; leaf < 1100; leaf++) {
    // Half a turn keeps the leaves above the lower edge. The root spreads them evenly: a quarter
    // of them fall within half the radius, which has a quarter of the area.
    const [angle, far] = [Math.PI * g(), Math.sqrt(g())];
    pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
    const [wide, high] = [2 + 2 * g(), 2 + 2 * g()];
    pen.fillRect(w / 2 + 0.48 * w * far * Math.cos(angle), h - 0.92 * h * far * Math.sin(angle), wide, high);
  }
}

/** A round spray of leaves in the middle of a clear picture. */
export const leaves =
  (colours: readonly string[], seed: number, count = 900) =>
  (pen: Pen, w: number, h: number): void => {
    // The generator starts inside the painter, so painting again with the same seed gives the same
    // spray.
    const g = rand(seed);
    for (let leaf = 0; leaf < count; leaf++) {
      const [angle, far] = [2 * Math.PI * g(), 0.48 * Math.sqrt(g())];
      pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
      const [rx, ry, turn] = [2 + 4 * g(), 1.5 + 3 * g(), 3 * g()];
      pen.beginPath();
      pen.ellipse(
        w * (0.5 + far * Math.cos(angle)),
        h * (0.5 + 0.96 * far * Math.sin(angle)),
        rx,
        ry,
        turn,
        0,
        2 * Math.PI,
      );
      pen.fill();
    }
  };

export function wireFence(pen: Pen, w: number, h: number): void {
  pen.strokeStyle = 'rgba(70,64,58,1)';
  pen.lineWidth = 2;
  for (let wire = 1; wire <= 5; wire++) {
    const y = (wire * h) / 6;
    line(pen, 0, y, w, wire % 2 ? y + 2 : y - 2);
    // Barbs stand 16 apart from 6 on. At a width of 256 the last is at 246, and the first of the
    // next repeat follows at 262, again 16 further.
    for (let x = 6; x < w; x += 16) {
      line(pen, x - 3, y - 3, x + 3, y + 3);
      line(pen, x + 3, y - 3, x - 3, y + 3);
    }
  }
}

export function bark(pen: Pen, w: number, h: number): void {
  const g = rand(25);
  fill(pen, w, h, '#4a4036');
  for (let fibre = 0; fibre < 160; fibre++) {
    pen.strokeStyle = g() < 0.5 ? 'rgba(20,16,12,0.6)' : 'rgba(120,110,96,0.4)';
    pen.lineWidth = 1 + 2 * g();
    const x = g() * w;
    pen.beginPath();
    pen.moveTo(x, 0);
    // The lower end strays at most 3 pixels from the upper one, so fibres nearly meet where the
    // bark repeats upwards.
    const [near, far, end] = [x + (g() - 0.5) * 8, x + (g() - 0.5) * 8, x + (g() - 0.5) * 6];
    pen.bezierCurveTo(near, 0.3 * h, far, 0.6 * h, end, h);
    pen.stroke();
  }
  noise(pen, w, h, g, 0.2, 0.3, 2);
}
