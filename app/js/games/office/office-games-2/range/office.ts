/*
 * Paints the office scenery straight onto a canvas in the game's WIDTH by HEIGHT coordinates.
 * Nothing is kept between calls: what moves is worked out from `time` and `fright`, so equal
 * arguments give an equal picture. Later paint covers earlier paint, so the caller's order makes
 * the depth: wall, posters, colleagues, far desks, then desk strips between the layers of targets.
 */
import { filler } from '#lib/canvas.ts';
import { HEIGHT, WIDTH } from './engine.ts';

type Context = CanvasRenderingContext2D;

export function drawWall(context: Context, time: number): void {
  const box = filler(context);
  box('#cfc9b6', 0, 0, WIDTH, HEIGHT);
  for (const [index, x] of [30, 250, 470].entries()) {
    box('#8c8670', x - 6, 30, 172, 128);
    const sky = context.createLinearGradient(0, 36, 0, 150);
    sky.addColorStop(0, '#6fa8dc');
    sky.addColorStop(1, '#cfe6f7');
    context.save();
    context.beginPath();
    context.rect(x, 36, 160, 116);
    context.clip();
    context.fillStyle = sky;
    context.fillRect(x, 36, 160, 116);
    // Runs from 0 to 80 pixels in about 33 seconds, then starts again; `index` sets the windows
    // apart. At 30 seconds the second one has (180 + 50) % 200 = 30, a drift of 12.
    const drift = 0.4 * ((6 * time + 50 * index) % 200);
    box('#ffffff', x + 20 + drift, 70, 40, 10);
    box('#ffffff', x + 30 + drift, 64, 24, 8);
    context.restore();
    box('#8c8670', x + 78, 36, 4, 116);
    box('#8c8670', x, 92, 160, 4);
  }
  box('#b8b29c', 0, 180, WIDTH, 4);
}

export function drawFarDesks(context: Context): void {
  const box = filler(context);
  box('#8b8470', 0, 296, WIDTH, 40);
  for (let x = 20; x < WIDTH; x += 110) {
    box('#4c4f58', x, 270, 26, 20);
    box('#7da8c8', x + 3, 273, 20, 13);
    box('#4c4f58', x + 10, 290, 6, 6);
    box('#6f6a58', x + 50, 286, 30, 10);
  }
}

export function drawDeskStrip(context: Context, top: number, colour: string, edge: string, scale: number): void {
  const box = filler(context);
  box(colour, 0, top, WIDTH, HEIGHT - top);
  box(edge, 0, top, WIDTH, 3);
  box(edge, 0, top + 8 * scale, WIDTH, 1);
  // A smaller scale draws smaller things closer together: 0.72 starts at about 56 and steps by
  // 122, 1 starts at 40 and steps by 170.
  for (let x = 40 / scale; x < WIDTH; x += 170 * scale) {
    box('#d8d8d0', x, top + 6, 20 * scale, 12 * scale);
    box('#565a66', x + 4 * scale, top + 8 * scale, 12 * scale, 3 * scale);
  }
}

/** What hangs between the windows and the desks: a chart, a plan of the floor, a calendar. */
export function drawPosters(context: Context): void {
  const box = filler(context);
  const frame = (x: number, width: number, paper: string) => {
    box('rgba(0,0,0,0.15)', x + 2, 196, width, 54);
    box('#7a7460', x, 194, width, 54);
    box(paper, x + 2, 196, width - 4, 50);
  };
  frame(70, 80, '#f6f4ea');
  for (const [bar, height] of [12, 18, 15, 26, 22, 36].entries()) {
    box(bar === 5 ? '#c8322a' : '#5c84b4', 80 + bar * 10, 240 - height, 7, height);
  }
  frame(292, 76, '#dfe8ee');
  for (const [x, y, width, height] of [
    [298, 202, 24, 16],
    [324, 202, 36, 16],
    [298, 224, 40, 16],
    [342, 224, 18, 16],
  ] as const) {
    box('#6c8ca8', x, y, width, height);
    box('#dfe8ee', x + 1, y + 1, width - 2, height - 2);
  }
  box('#c8322a', 350, 230, 4, 4);
  frame(520, 60, '#fbfaf2');
  box('#c8322a', 522, 196, 56, 10);
  // Four weeks of seven days, the last two columns in red. Day 13 is column 6 of row 1, at 569,
  // 219.
  for (let day = 0; day < 28; day++) {
    box(day % 7 > 4 ? '#d88078' : '#8c8c84', 527 + (day % 7) * 7, 211 + Math.floor(day / 7) * 8, 4, 4);
  }
}

/** Colleagues look over their screens now and then, and duck when somebody shoots. */
export function drawColleagues(context: Context, time: number, fright: number): void {
  const box = filler(context);
  const hair = ['#5a3a20', '#2c2c34', '#b88840', '#8c8c8c', '#7a3020', '#3c2c1c'];
  for (const [index, colour] of hair.entries()) {
    const x = 24 + index * 110;
    const looks = Math.max(0, Math.sin(time * 0.5 + index * 1.9));
    // At 0 the head is wholly behind the screen that drawFarDesks paints afterwards; at 5 the hair
    // shows, at 18 the eyes do too.
    const rise = Math.round(fright > 0 ? 0 : 5 + 13 * looks);
    box('#e0b890', x + 2, 274 - rise, 14, 14);
    box(colour, x + 1, 270 - rise, 16, 7);
    box('#20202c', x + 5, 278 - rise, 2, 2);
    box('#20202c', x + 11, 278 - rise, 2, 2);
  }
}
