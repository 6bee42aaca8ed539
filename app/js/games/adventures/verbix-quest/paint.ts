// Three rooms and a hero, 320 by 160, drawn in one night by somebody who had three lamps and a moon to spare.
import { createSurface } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { hasItem, type QuestState } from './quest.ts';

/**
 * All the room code works in this fixed space. Centres and floor tiles use literal values such as
 * 160 and 80, half of these two, so changing a size here leaves them behind.
 */
export const width = 320;
export const height = 160;
type Pen = CanvasRenderingContext2D;

/**
 * Position is rounded and size is not, so callers may pass fractions such as x + lean * 0.5 and
 * still land on whole pixels while the pen is unscaled and unrotated.
 */
const box = (pen: Pen, colour: string, x: number, y: number, w: number, h: number): void => {
  pen.fillStyle = colour;
  pen.fillRect(Math.round(x), Math.round(y), w, h);
};
/**
 * On an empty path the first lineTo acts as a moveTo, and fill closes the outline by itself.
 * Points are not rounded, so slanted edges come out smooth.
 */
const poly = (pen: Pen, colour: string, ...points: readonly (readonly [number, number])[]): void => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
};
/**
 * The flat factor squashes the height alone: r 11 with flat 0.25 is 22 wide and 5.5 high, which is
 * how the shadows on the ground are made.
 */
const disc = (pen: Pen, colour: string, x: number, y: number, r: number, flat = 1): void => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, r, r * flat, 0, 0, Math.PI * 2);
  pen.fill();
};
/** Light that lies over everything: warm from a candle, cold from a screen. */
function glow(pen: Pen, x: number, y: number, r: number, colour: string, strength: number): void {
  // Colour is a bare 'r,g,b' triple, because the two stops need the same colour with different
  // alpha. Alpha reaches zero at r, so the edges of the filled square do not show.
  const light = pen.createRadialGradient(x, y, 0, x, y, r);
  light.addColorStop(0, `rgba(${colour},${strength})`);
  light.addColorStop(1, `rgba(${colour},0)`);
  pen.save();
  // Adds to the pixels already there, so a glow brightens what was painted before it. Without the
  // restore below, later boxes would be added to the picture instead of covering it.
  pen.globalCompositeOperation = 'lighter';
  pen.fillStyle = light;
  pen.fillRect(x - r, y - r, r * 2, r * 2);
  pen.restore();
}
/**
 * Darkens towards the corners: clear within 60 of the centre, full strength at 190. A corner is
 * about 179 away and gets some nine tenths of it. Rooms call this last, since anything painted
 * later escapes the dark.
 */
function shade(pen: Pen, strength: number): void {
  const dark = pen.createRadialGradient(160, 80, 60, 160, 80, 190);
  dark.addColorStop(0, 'rgba(8,4,24,0)');
  dark.addColorStop(1, `rgba(8,4,24,${strength})`);
  pen.fillStyle = dark;
  pen.fillRect(0, 0, width, height);
}

/** Stones in rows, each of its own grey, with light on top and shadow below. */
function wall(pen: Pen, seed: number, hue: number, light: number, to = 120): void {
  // A fresh generator with a fixed seed gives the same stones on every repaint. Adding or removing
  // a random() call below would reshuffle the rest of the wall.
  const random = mulberry32(seed);
  box(pen, `hsl(${hue} 22% ${light - 9}%)`, 0, 0, width, to);
  for (let y = 0; y < to; y += 12)
    for (let x = ((y / 12) % 2) * -11; x < width; ) {
      // Stones are 17 to 30 wide. Odd rows start at -11 so that the joints do not line up, and the
      // last stone of a row may run off the right edge.
      const w = 17 + Math.floor(random() * 14);
      const level = light + random() * 6 - 3;
      box(pen, `hsl(${hue} 18% ${level}%)`, x + 1, y + 1, w - 1, 11);
      box(pen, `hsl(${hue} 20% ${level + 5}%)`, x + 1, y + 1, w - 2, 1);
      box(pen, `hsl(${hue} 24% ${level - 5}%)`, x + 1, y + 11, w - 1, 1);
      // About one stone in five gets a scratch. It starts at most 13 in and is 3 long, so it ends
      // at 16 and fits even the narrowest stone of 17.
      if (random() < 0.2) box(pen, `hsl(${hue} 22% ${level - 5}%)`, x + 5 + random() * 8, y + 5, 3, 1);
      x += w;
    }
}
function floor(pen: Pen, seed: number, hue: number, light: number, from = 120): void {
  const random = mulberry32(seed);
  box(pen, `hsl(${hue} 18% ${light - 7}%)`, 0, from, width, height - from);
  // Rows grow towards the viewer: from 120 they are 5, 9, 13 and 17 high and end at 164, past the
  // bottom edge, so no strip is left bare.
  for (let row = 0, y = from; y < height; row++) {
    const h = 5 + row * 4;
    for (let at = -9; at < 10; at++) {
      // Tile widths at the bottom and top of the row. Row 0 goes from 25 to 34 and row 1 from 34
      // to 43, so rows meet at equal widths and the joints spread from x 160 as in perspective.
      const [near, far] = [34 + row * 9, 34 + (row - 1) * 9];
      const shift = row % 2 ? 0.5 : 0;
      const level = light + random() * 4 - 2 + row * 0.6;
      // Tiles stop at 0.97 of their width and one pixel short of their height; the darker base
      // shows through as the joints.
      poly(
        pen,
        `hsl(${hue} 16% ${level}%)`,
        [160 + (at + shift) * far, y],
        [160 + (at + shift + 0.97) * far, y],
        [160 + (at + shift + 0.97) * near, y + h - 1],
        [160 + (at + shift) * near, y + h - 1],
      );
    }
    y += h;
  }
  box(pen, 'rgba(0,0,0,0.35)', 0, from, width, 2);
}
/**
 * Paints the same shape three times, largest first, so the two frame colours remain as rims. It
 * grows sideways and upwards but not down, which leaves the foot open for a sill or a floor.
 */
function arch(pen: Pen, x: number, y: number, w: number, h: number, inside: string): void {
  for (const [grow, colour] of [
    [4, '#4a4258'],
    [3, '#7d748e'],
    [0, inside],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x + w / 2, y + w / 2, w / 2 + grow, w / 2 + grow, 0, Math.PI, 0);
    // Starts one pixel above the middle of the curve, so no seam shows between the round top and
    // the straight part.
    pen.rect(x - grow, y + w / 2 - 1, w + grow * 2, h - w / 2 + 1);
    pen.fill();
  }
}
function flame(pen: Pen, x: number, y: number, t: number): void {
  // Gives -1, 0 or 1, and 0 when t is 0, which keeps the flame of the pocket icon still.
  const lean = Math.round(Math.sin(t * 7) * 0.8);
  box(pen, '#ff9a1c', x - 1, y - 4, 3, 4);
  box(pen, '#ffe27a', x, y - 5, 1, 4);
  box(pen, '#fff6d0', x + lean * 0.5, y - 7, 1, 3);
}

// ── The lab ──

function drawServer(pen: Pen, t: number, hasPower: boolean): void {
  box(pen, '#1d2633', 192, 32, 66, 90);
  box(pen, '#8d97a5', 194, 34, 62, 86);
  box(pen, '#b8c1cc', 194, 34, 62, 2);
  box(pen, '#5c6674', 254, 36, 2, 84);
  for (const x of [200, 230]) {
    disc(pen, '#2a313c', x + 10, 49, 10);
    disc(pen, '#697382', x + 10, 49, 8);
    // Without power the fans stop at a fixed angle instead of following t.
    const turn = hasPower ? t * 3 : 0.6;
    for (let arm = 0; arm < 3; arm++) {
      const angle = turn + (arm * Math.PI * 2) / 3;
      disc(pen, '#20262f', x + 10 + Math.cos(angle) * 4.5, 49 + Math.sin(angle) * 4.5, 1.8);
    }
  }
  box(pen, '#242b35', 200, 64, 50, 34);
  for (let lamp = 0; lamp < 64; lamp++) {
    const [column, row] = [lamp % 16, Math.floor(lamp / 16)];
    // Seven speeds, from 1.5 to 5.1, and a phase per lamp keep the panel from blinking in step.
    // The 0.1 threshold leaves a lamp lit a little under half the time.
    const isOn = hasPower && Math.sin(t * (1.5 + (lamp % 7) * 0.6) + lamp * 2.4) > 0.1;
    // The remainder runs 0, 1, 2, 3 along a row, and 16 columns divide by four, so a column keeps
    // one colour in all four rows: lamps 1 and 17 both give 1.
    const colour = isOn ? ['#ff5a4a', '#ffd23c', '#54e07a', '#58c4ff'][(lamp * 5) % 4]! : '#3b4450';
    box(pen, colour, 202 + column * 3, 67 + row * 7, 2, 3);
  }
  box(pen, '#10141a', 204, 102, 42, 7);
  box(pen, hasPower ? '#54e07a' : '#39424e', 240, 104, 3, 3);
  for (let slit = 0; slit < 6; slit++) box(pen, '#5c6674', 204 + slit * 7, 113, 5, 1);
  if (hasPower) glow(pen, 225, 80, 70, '90,200,255', 0.16);
}
function drawPip(pen: Pen, t: number, hasPizza: boolean): void {
  const bob = Math.sin(t * 1.7) > 0.6 ? 1 : 0;
  disc(pen, 'rgba(0,0,0,0.35)', 137, 121, 11, 0.25);
  box(pen, '#2b3c6e', 132, 102, 4, 18);
  box(pen, '#23325c', 138, 102, 4, 18);
  box(pen, '#222', 131, 119, 6, 3);
  box(pen, '#222', 138, 119, 6, 3);
  // The height shrinks by the same pixel that the top drops, so the jacket still ends at 103 and
  // meets the legs, which do not bob.
  box(pen, '#d8402c', 130, 86 + bob, 14, 17 - bob);
  box(pen, '#f26a4e', 130, 86 + bob, 3, 15);
  box(pen, '#f0c49c', 132, 75 + bob, 10, 11);
  box(pen, '#b6502a', 131, 76 + bob, 2, 5);
  box(pen, '#d8402c', 131, 72 + bob, 12, 4);
  box(pen, '#f26a4e', 127, 75 + bob, 7, 2);
  // True for about one eighteenth of the sine's cycle, so the eyes shut briefly and at regular
  // intervals.
  const isBlinking = Math.sin(t * 0.9) > 0.985;
  for (const x of [133, 137]) box(pen, isBlinking ? '#c99' : '#222', x, 79 + bob, 1, 2);
  box(pen, '#a35', 134, 83 + bob, 3, 1);
  if (hasPizza) {
    box(pen, '#e9dcc0', 118, 92 + bob, 18, 4);
    box(pen, '#c9b48c', 118, 96 + bob, 18, 1);
    box(pen, '#d8402c', 124, 93 + bob, 6, 1);
  }
  // Drawn after the pizza box so that the hand lies over it.
  box(pen, '#f0c49c', 132, 93 + bob, 4, 3);
}
function drawFicus(pen: Pen): void {
  const random = mulberry32(30);
  box(pen, '#7a4426', 281, 106, 18, 18);
  box(pen, '#a35f36', 279, 104, 22, 4);
  box(pen, '#5d4028', 289, 74, 2, 32);
  for (let leaf = 0; leaf < 46; leaf++) {
    const angle = random() * Math.PI * 2;
    // The square root spreads the leaves evenly over the round crown; a plain random() would crowd
    // them at the stem.
    const far = Math.sqrt(random()) * 19;
    const [x, y] = [290 + Math.cos(angle) * far, 76 + Math.sin(angle) * far * 1.05];
    disc(pen, ['#2f7a3c', '#3f9a4c', '#256632', '#5ab45e'][leaf % 4]!, x, y, 4, 0.6);
    box(pen, '#7ccc74', x - 1, y - 1, 2, 1);
  }
}
/**
 * Repaints the whole room from back to front, with nothing remembered between calls: what is open,
 * taken or lit comes from the state, and movement from t.
 */
export function drawLabBackground(pen: Pen, state: QuestState, t: number): void {
  const hasPower = Boolean(state.done.powered);
  wall(pen, 7, 262, 30);
  floor(pen, 8, 28, 26);
  arch(pen, 20, 20, 40, 40, '#141c46');
  disc(pen, '#f4eccb', 47, 33, 6);
  for (const [x, y] of [
    [27, 30],
    [33, 47],
    [53, 50],
    [38, 26],
  ] as const)
    box(pen, '#fff', x, y, 1, 1);
  if (state.windowOpen) {
    poly(pen, '#6d5a3c', [20, 40], [10, 36], [10, 66], [20, 60]);
    poly(pen, '#6d5a3c', [60, 40], [70, 36], [70, 66], [60, 60]);
  } else {
    box(pen, '#6d5a3c', 39, 20, 2, 40);
    box(pen, '#6d5a3c', 20, 42, 40, 2);
  }
  box(pen, '#9a91ac', 16, 60, 48, 3);
  glow(pen, 44, 60, 60, '90,110,220', 0.25);
  // The done.lit flag decides the door: until it is set the arch is filled with wood and gets
  // planks, hinges and a knob; afterwards it is a dark opening.
  arch(pen, 88, 50, 30, 72, state.done.lit ? '#1a1226' : '#6a4226');
  if (!state.done.lit) {
    for (let plank = 0; plank < 4; plank++) box(pen, '#54331c', 94 + plank * 6, 54, 1, 66);
    for (const y of [74, 104]) box(pen, '#37313e', 88, y, 30, 3);
    box(pen, '#d9b34a', 112, 90, 3, 3);
  }
  box(pen, '#4c2d18', 18, 92, 4, 30);
  box(pen, '#4c2d18', 72, 92, 4, 30);
  box(pen, '#7d4e2a', 14, 88, 66, 5);
  box(pen, '#a36c3e', 14, 88, 66, 1);
  box(pen, '#6a4123', 26, 93, 40, 12);
  if (state.done.coin) box(pen, '#2a190c', 28, 95, 36, 4);
  box(pen, '#d9b34a', 44, 99, 4, 2);
  box(pen, '#b9913a', 33, 85, 9, 3);
  box(pen, '#b9913a', 36, 79, 3, 7);
  if (!state.done.candle) box(pen, '#f4ecd0', 36, 66, 3, 13);
  if (!state.duckTaken) {
    disc(pen, '#ffd21c', 64, 85, 4.5, 0.75);
    disc(pen, '#ffd21c', 66, 80, 2.6);
    box(pen, '#f08020', 68, 80, 3, 1);
    box(pen, '#222', 66, 79, 1, 1);
  }
  box(pen, '#4b515c', 160, 104, 24, 17);
  box(pen, '#cfc9b6', 156, 92, 32, 13);
  box(pen, '#ece7d8', 156, 92, 32, 2);
  box(pen, '#3a3a3a', 160, 96, 24, 2);
  // The sheet stands in the printer from the moment the power is on until done.form is set.
  if (hasPower && !state.done.form) box(pen, '#fff', 162, 82, 20, 14);
  box(pen, hasPower ? '#54e07a' : '#777', 182, 101, 2, 2);
  drawServer(pen, t, hasPower);
  drawPip(pen, t, !state.done.paid);
  drawFicus(pen);
  // Room light goes on before the shade, and the shade itself drops from 0.75 to 0.35, so power
  // changes the room twice over.
  if (hasPower) glow(pen, 160, 0, 190, '255,220,160', 0.2);
  shade(pen, hasPower ? 0.35 : 0.75);
}

// ── Below ──

export function drawBasementBackground(pen: Pen, state: QuestState, t: number): void {
  const hasPower = Boolean(state.done.powered);
  wall(pen, 21, 200, 21);
  floor(pen, 22, 210, 18);
  arch(pen, 4, 34, 42, 90, '#0c0a14');
  for (let step = 0; step < 9; step++)
    box(pen, `hsl(262 14% ${22 + step * 2}%)`, 6 + step * 2, 116 - step * 8, 38 - step * 3, 8);
  box(pen, '#3c4652', 60, 56, 24, 34);
  box(pen, '#67727f', 60, 56, 24, 1);
  box(pen, '#11161c', 64, 61, 16, 24);
  // The outer two fuses are fixed scenery; the middle slot, at 71, stays empty until done.fused.
  for (const y of [63, 71, 79]) if (y !== 71 || state.done.fused) box(pen, '#d8c48a', 66, y, 12, 4);
  box(pen, '#3c4652', 94, 54, 12, 36);
  // The lever and its knob must move together: handle from 76 to 92 with the knob at its lower
  // end, or from 50 to 66 with the knob at the top once powered.
  box(pen, '#d22c22', 98, state.done.powered ? 50 : 76, 4, 16);
  disc(pen, '#ff6a50', 100, state.done.powered ? 50 : 92, 4);
  box(pen, '#d9ceb0', 114, 30, 34, 28);
  pen.strokeStyle = '#b5382a';
  pen.lineWidth = 1;
  // Half-pixel corners put a line of width 1 exactly on one row of pixels; whole numbers would
  // smear it over two.
  pen.strokeRect(118.5, 35.5, 12, 8);
  pen.strokeRect(130.5, 39.5, 13, 12);
  box(pen, '#666', 119, 53, 14, 1);
  // The archive
  box(pen, '#4a3a2a', 190, 44, 58, 78);
  for (let drawer = 0; drawer < 8; drawer++) {
    // Two columns by four rows: drawer 5 is column 1, row 2, at 220, 84.
    const [x, y] = [193 + (drawer % 2) * 27, 48 + Math.floor(drawer / 2) * 18];
    box(pen, '#7c6448', x, y, 25, 15);
    box(pen, '#9a8060', x, y, 25, 1);
    box(pen, '#e8dcc0', x + 7, y + 4, 11, 4);
    box(pen, '#c9a14a', x + 10, y + 10, 5, 2);
  }
  // The open drawer is painted over the left one of the third row, so it has to come after the
  // loop above.
  if (!state.miscClosed) {
    box(pen, '#a08664', 190, 86, 30, 17);
    box(pen, '#e8dcc0', 199, 91, 12, 4);
    for (let paper = 0; paper < 5; paper++) box(pen, '#efe9da', 192 + paper * 5, 81 - (paper % 3), 4, 6);
  }
  // The gate to the tower
  arch(pen, 268, 36, 38, 88, '#0a0c12');
  if (hasPower)
    for (let step = 0; step < 8; step++)
      box(pen, `hsl(220 12% ${18 + step * 2}%)`, 270, 116 - step * 8, 34 - step * 2, 8);
  else for (let bar = 0; bar < 6; bar++) box(pen, '#59616c', 270 + bar * 7, 42, 2, 80);
  // The ghost comes before the lamps and the shade, so both fall on him as on the room.
  drawGhost(pen, t, Boolean(state.done.fed));
  if (hasPower)
    for (const x of [86, 230]) {
      disc(pen, '#fff2c0', x, 12, 4);
      glow(pen, x, 14, 110, '255,220,150', 0.28);
    }
  shade(pen, hasPower ? 0.4 : 0.7);
}
function drawGhost(pen: Pen, t: number, isFed: boolean): void {
  // Floats three pixels either way around 62. The body, face and crown are placed from y and rise
  // together.
  const y = 62 + Math.sin(t * 1.4) * 3;
  pen.save();
  pen.globalAlpha = 0.72;
  disc(pen, '#cfe6f4', 166, y + 10, 11);
  box(pen, '#cfe6f4', 155, y + 10, 22, 32);
  for (let wave = 0; wave < 4; wave++) disc(pen, '#cfe6f4', 158 + wave * 5.4, y + 42 + Math.sin(t * 3 + wave) * 2, 3);
  box(pen, '#9dc0d8', 172, y + 12, 4, 26);
  pen.globalAlpha = 0.95;
  // Once fed, the eyes narrow from three pixels to one.
  for (const x of [161, 168]) box(pen, '#1f3448', x, y + 8, 2, isFed ? 1 : 3);
  box(pen, '#1f3448', 163, y + 14, 5, 1);
  box(pen, '#8aa', 158, y + 17, 14, 2);
  poly(pen, '#e2c04c', [157, y], [159, y - 6], [163, y - 2], [166, y - 7], [169, y - 2], [173, y - 6], [175, y]);
  pen.restore();
  // Comes after the restore, because glow would otherwise inherit the alpha of 0.95 and be dimmed.
  glow(pen, 166, y + 20, 46, '120,190,255', 0.22);
  if (!isFed) return;
  // The plate has fixed coordinates, so it stays on the floor while the ghost floats.
  box(pen, '#e9dcc0', 152, 118, 22, 3);
  box(pen, '#e0a040', 155, 116, 14, 2);
}

// ── Above ──

export function drawRooftopBackground(pen: Pen, state: QuestState, t: number): void {
  const sky = pen.createLinearGradient(0, 0, 0, 110);
  sky.addColorStop(0, '#0b1038');
  sky.addColorStop(1, '#4a3a78');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, width, height);
  const random = mulberry32(404);
  for (let star = 0; star < 90; star++) {
    // Two draws per star, x first, from a fixed seed, so the stars keep their places and just
    // their colour changes with t.
    const [x, y] = [random() * width, random() * 84];
    box(pen, Math.sin(t * 2 + star) > 0.93 ? '#8a90c8' : '#fff', x, y, 1, 1);
  }
  glow(pen, 152, 24, 90, '200,200,255', 0.3);
  // The moon took four hours.
  disc(pen, '#fdf6da', 152, 24, 19);
  for (const [x, y, r] of [
    [145, 18, 4],
    [158, 30, 5],
    [160, 15, 2.5],
    [146, 32, 2.5],
    [153, 23, 1.5],
  ] as const) {
    disc(pen, '#e2d6ae', x, y, r);
    // A lighter, smaller disc set down and to the right leaves a dark rim at the upper left, which
    // makes the crater look sunken.
    disc(pen, '#eee4c2', x + 0.7, y + 0.8, r * 0.75);
  }
  drawTown(pen);
  box(pen, '#2c2640', 0, 112, width, 48);
  floor(pen, 31, 255, 23, 122);
  // Teeth are 11 wide every 17, which leaves gaps of 6. They must follow the town, whose houses
  // end behind them at 112.
  for (let tooth = 0; tooth < 20; tooth++) box(pen, '#514868', tooth * 17, 106, 11, 16);
  box(pen, '#5d5476', 0, 113, width, 9);
  box(pen, '#7d7498', 0, 113, width, 1);
  box(pen, '#6f7c8a', 4, 106, 6, 54);
  box(pen, '#9aa8b6', 5, 106, 1, 54);
  if (!state.cakeTaken) {
    box(pen, '#d9cfb4', 73, 112, 18, 3);
    box(pen, '#f7e4ea', 75, 106, 14, 6);
    box(pen, '#d86a8c', 75, 106, 14, 2);
  }
  // The chimney that holds everything
  for (let row = 0; row < 10; row++)
    for (let brick = 0; brick < 3; brick++)
      box(
        pen,
        ['#84433a', '#94503f', '#743a34'][(row * 2 + brick) % 3]!,
        109 + brick * 10 - (row % 2) * 3,
        52 + row * 8,
        9,
        7,
      );
  box(pen, '#5c2f2a', 105, 46, 36, 7);
  for (let puff = 0; puff < 4; puff++) {
    // Four puffs, 11 apart on a climb of 44, are evenly spaced. At the top the alpha is down to
    // about 0.03, so the jump back to the chimney is hardly seen.
    const up = (t * 6 + puff * 11) % 44;
    disc(pen, `rgba(190,190,210,${0.3 - up / 160})`, 123 + Math.sin(up / 7) * 4, 42 - up, 3 + up / 8);
  }
  drawDish(pen, state);
  if (!state.done.relieved) drawKnight(pen, t);
  arch(pen, 280, 66, 28, 58, '#100c1a');
  shade(pen, 0.35);
}
/** Dark houses, and one with lights left on. */
function drawTown(pen: Pen): void {
  const random = mulberry32(1230);
  for (let house = 0; house < 24; house++) {
    // House heights run from 12 to 30, and y is 112 minus the height, so the roofs differ while
    // the feet share one line.
    const h = 12 + random() * 18;
    box(pen, house % 2 ? '#1b1736' : '#221c40', house * 14 - 4, 112 - h, 15, h);
  }
  box(pen, '#151230', 24, 72, 46, 42);
  const three = ['111', '001', '011', '001', '111'];
  const zero = ['111', '101', '101', '101', '111'];
  for (let row = 0; row < 5; row++)
    for (let column = 0; column < 9; column++) {
      // Windows 1 to 3 take the first digit and 5 to 7 the second. Columns 0, 4 and 8 fall outside
      // both strings, give undefined and stay dark, so the block reads 30.
      const isOn = (three[row]![column - 1] ?? zero[row]![column - 5]) === '1';
      box(pen, isOn ? '#ffd75c' : '#28224c', 27 + column * 4.7, 76 + row * 6, 3, 4);
    }
}
function drawKnight(pen: Pen, t: number): void {
  disc(pen, 'rgba(0,0,0,0.4)', 172, 124, 12, 0.25);
  for (const x of [165, 173]) box(pen, '#8f98a6', x, 104, 6, 19);
  box(pen, '#a9b3c0', 163, 84, 18, 21);
  box(pen, '#c9d2dd', 163, 84, 4, 20);
  box(pen, '#9aa4b2', 165, 71, 14, 13);
  box(pen, '#1c2028', 167, 76, 11, 2);
  // The plume shifts by a whole pixel to either side; the rest of the knight stands still.
  box(pen, '#c83a3a', 170 + Math.round(Math.sin(t * 2)), 63, 4, 8);
  box(pen, '#a9b3c0', 179, 88, 12, 5);
  box(pen, '#22202c', 190, 88, 3, 36);
}
function drawDish(pen: Pen, { isDishTurned, isDishWired }: QuestState): void {
  box(pen, '#4c5664', 226, 84, 8, 40);
  box(pen, '#6d7886', 216, 118, 28, 6);
  pen.save();
  // Moves the origin to the pivot so that the dish turns about its own centre: roughly 36 degrees
  // clockwise when turned, 43 the other way before. The stand above is already painted and does
  // not tilt.
  pen.translate(230, 70);
  pen.rotate(isDishTurned ? 0.62 : -0.75);
  disc(pen, '#5e6978', 0, 2, 29, 0.42);
  disc(pen, '#dfe6ee', 0, 0, 28, 0.38);
  disc(pen, '#b3becb', 0, 1, 20, 0.26);
  box(pen, '#59636f', -1, -22, 2, 22);
  disc(pen, '#ff5a4a', 0, -22, 2.5);
  pen.restore();
  // Painted after the restore, in picture coordinates, or the cable would swing with the dish.
  if (isDishWired) box(pen, '#22202c', 234, 96, 3, 26);
}

// ── The hero ──

export interface Hero {
  /**
   * The point on the ground between the feet, not a corner: the figure is drawn upwards from it.
   */
  x: number;
  y: number;
  isWalking: boolean;
  /**
   * Must be 0, 1, 2 or 3 while walking, as it indexes four strides; any other value gives
   * undefined and spoils the leg positions. It is ignored when standing.
   */
  walkFrame: number;
  direction: 'left' | 'right';
}
/** Gallibrand Bytewick: a coat too large, a hat too tall, and a light, if he has one. */
export function drawGallibrand(
  pen: Pen,
  { x, y, isWalking, walkFrame, direction }: Hero,
  state: QuestState,
  t: number,
): void {
  // Nearer the viewer means larger: 0.92 at y 120 and 1.17 at y 160.
  const scale = 0.92 + (y - 120) / 160;
  pen.save();
  pen.translate(Math.round(x), Math.round(y));
  // He is drawn facing right; a negative horizontal scale mirrors him for the left.
  pen.scale(direction === 'left' ? -scale : scale, scale);
  disc(pen, 'rgba(0,0,0,0.4)', 0, 0, 11, 0.24);
  const stride = isWalking ? [0, 4, 0, -4][walkFrame]! : 0;
  const bob = isWalking && walkFrame % 2 ? 1 : 0;
  box(pen, '#3a2e22', -4 + stride, -12, 4, 11);
  box(pen, '#2e2419', 1 - stride, -12, 4, 11);
  box(pen, '#171310', -4 + stride, -2, 6, 2);
  box(pen, '#171310', 1 - stride, -2, 6, 2);
  // Lifts the body by a pixel on frames 1 and 3. It follows the legs and boots so that these stay
  // on the ground.
  pen.translate(0, -bob);
  poly(pen, '#2f5fa8', [-6, -33], [6, -33], [9, -8], [-9, -8]);
  poly(pen, '#4a7ecb', [-6, -33], [-3, -33], [-5, -8], [-9, -8]);
  box(pen, '#e2c04c', -1, -30, 1, 20);
  box(pen, '#d8b04a', -8, -21, 17, 2);
  box(pen, '#f2c9a2', -5, -45, 11, 12);
  box(pen, '#8a4a22', -6, -45, 3, 9);
  box(pen, '#f2c9a2', 6, -40, 2, 3);
  box(pen, '#222', 2, -41, 2, Math.sin(t * 1.1) > 0.985 ? 1 : 2);
  box(pen, '#a8583a', 2, -36, 3, 1);
  box(pen, '#26407a', -8, -47, 18, 3);
  poly(pen, '#2f5fa8', [-5, -47], [7, -47], [4, -62], [-3, -56]);
  box(pen, '#e2c04c', -5, -49, 12, 2);
  // The arm goes against the stride at half its reach: a stride of 4 moves it by -2.
  const swing = isWalking ? -stride / 2 : 0;
  box(pen, '#26407a', 3 + swing, -31, 4, 13);
  box(pen, '#f2c9a2', 4 + swing, -19, 4, 4);
  if (hasItem(state, 'lit')) {
    box(pen, '#f4ecd0', 6, -27, 3, 9);
    flame(pen, 7, -27, t);
  }
  pen.restore();
  // Outside the transform, so the mirroring has to be repeated by hand as 7 to either side. The
  // glow adds light to what is already there, so the room must be painted, shade included, before
  // the hero.
  if (hasItem(state, 'lit'))
    glow(pen, x + (direction === 'left' ? -7 : 7), y - 28, 74 + Math.sin(t * 9) * 2, '255,170,80', 0.42);
}

/** What lies in the pockets, 20 by 20. */
export function drawItem(id: string): HTMLCanvasElement {
  // A new surface on each call, so the caller may keep or alter the canvas without touching
  // another icon.
  const { canvas, context: pen } = createSurface(20, 20);
  const art: Record<string, () => void> = {
    candle: () => box(pen, '#f4ecd0', 8, 4, 4, 13),
    lit: () => {
      box(pen, '#f4ecd0', 8, 8, 4, 10);
      flame(pen, 9, 8, 0);
    },
    coin: () => {
      disc(pen, '#a87a1c', 10, 11, 7);
      disc(pen, '#ffd24a', 10, 10, 7);
      box(pen, '#a87a1c', 9, 6, 2, 8);
    },
    matches: () => {
      box(pen, '#c83a2a', 3, 7, 14, 8);
      box(pen, '#ffd24a', 5, 9, 10, 3);
      box(pen, '#e8d8b0', 14, 3, 1, 5);
    },
    pizza: () => {
      poly(pen, '#d89a3c', [2, 5], [18, 5], [10, 18]);
      poly(pen, '#ffd86a', [4, 7], [16, 7], [10, 16]);
      for (const [x, y] of [
        [8, 8],
        [12, 9],
        [9, 12],
      ] as const)
        box(pen, '#d03a2a', x, y, 2, 2);
    },
    fuse: () => {
      box(pen, '#d8c48a', 3, 8, 14, 5);
      box(pen, '#8a8f98', 2, 7, 3, 7);
      box(pen, '#8a8f98', 15, 7, 3, 7);
    },
    form: () => paper(pen),
    signed: () => {
      paper(pen);
      box(pen, '#2a6ad0', 8, 14, 6, 1);
      box(pen, '#2a6ad0', 10, 12, 2, 3);
    },
    cable: () => {
      pen.strokeStyle = '#33303c';
      pen.lineWidth = 2;
      for (const r of [6, 3]) {
        // A new path for each ring; otherwise a line would join the two circles.
        pen.beginPath();
        pen.arc(10, 10, r, 0, Math.PI * 2);
        pen.stroke();
      }
      box(pen, '#e8e0c8', 14, 13, 4, 4);
    },
    disk: () => {
      box(pen, '#27448a', 3, 3, 14, 14);
      box(pen, '#e8e4d8', 5, 10, 10, 7);
      box(pen, '#b8bec8', 6, 3, 8, 5);
    },
    duck: () => {
      disc(pen, '#ffd21c', 9, 13, 6, 0.75);
      disc(pen, '#ffd21c', 12, 7, 4);
      box(pen, '#f08020', 15, 7, 4, 2);
      box(pen, '#222', 12, 6, 1, 1);
    },
    cake: () => {
      box(pen, '#f7e4ea', 3, 9, 14, 7);
      box(pen, '#d86a8c', 3, 8, 14, 3);
      box(pen, '#fff', 2, 16, 16, 2);
    },
  };
  // An id without a drawing leaves the canvas blank instead of throwing.
  art[id]?.();
  return canvas;
}
function paper(pen: Pen): void {
  box(pen, '#fffdf2', 4, 2, 12, 16);
  // The lines end at y 11, which leaves the foot of the sheet free for the blue strokes of the
  // signed form.
  for (let line = 0; line < 4; line++) box(pen, '#8a8a96', 6, 5 + line * 2, 8, 1);
}
