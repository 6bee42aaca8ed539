/*
 * Paints a floor tile, a pillar and a trap plate, each onto a new surface of its own that is clear
 * outside the shape. Each is built up in layers, so the order of the steps decides what stays
 * visible. Grain comes from speck, asked with the number of the mark and another fixed number for
 * each trait, so that place, width and tone do not follow one another.
 */
import { speck } from '#lib/noise.ts';
import { createStill } from './still.ts';

/**
 * Sets the path alone; the caller fills, clips or strokes it. The inset counts in full sideways
 * and by half up and down, which keeps the slope of a tile twice as wide as high. With 64 by 32
 * and an inset of -1, the corners lie at x -1 and 65 and at y -0.5 and 32.5.
 */
function traceDiamond(context: CanvasRenderingContext2D, width: number, height: number, inset = 0): void {
  context.beginPath();
  context.moveTo(width / 2, inset / 2);
  context.lineTo(width - inset, height / 2);
  context.lineTo(width / 2, height - inset / 2);
  context.lineTo(inset, height / 2);
  context.closePath();
}

export function drawTile(width: number, height: number, fill: string, edge: string): HTMLCanvasElement {
  const { canvas, context } = createStill(width, height);
  traceDiamond(context, width, height, -1); // A little larger, so that no gap shows between tiles.
  context.fillStyle = fill;
  context.fill();
  context.save();
  // The marks are strewn over the whole rectangle; the clip keeps them off the clear corners.
  context.clip();
  for (let mark = 0; mark < 90; mark++) {
    context.fillStyle = speck(mark, 3) > 0.5 ? 'rgba(255, 236, 200, 0.06)' : 'rgba(0, 0, 0, 0.12)';
    context.fillRect(
      Math.floor(speck(mark, 1) * width),
      Math.floor(speck(mark, 2) * height),
      speck(mark, 4) > 0.7 ? 3 : 1,
      1,
    );
  }
  // Worn upper edges catch the light.
  context.strokeStyle = 'rgba(255, 230, 190, 0.13)';
  context.lineWidth = 1;
  context.beginPath();
  context.moveTo(3, height / 2);
  context.lineTo(width / 2, 1.5);
  context.lineTo(width - 3, height / 2);
  context.stroke();
  context.restore();
  // Traced again because the worn edges replaced the path, and after the restore so that the clip
  // does not cut the line.
  traceDiamond(context, width, height);
  context.strokeStyle = edge;
  context.lineWidth = 1;
  context.stroke();
  return canvas;
}

/** A carved column, round by its shading, on a foot of its own. */
export function drawPillar(width: number, height: number): HTMLCanvasElement {
  const { canvas, context } = createStill(width, height + 56);
  const [left, top] = [width / 2 - 12, 12];
  context.fillStyle = '#554a3e';
  context.fillRect(left, top, 24, 52);
  context.fillStyle = '#bfa77e';
  context.fillRect(width / 2 - 6, 20, 12, 6);
  context.fillRect(width / 2 - 8, 32, 16, 4);
  context.fillRect(width / 2 - 4, 42, 8, 8);
  for (let x = 0; x < 24; x++) {
    const bend = (x - 8) / 16;
    // Light peaks at column 6 with 0.2 and fades to both sides; from column 9 on shadow grows
    // slowly at first, from about 0.01 to 0.68 at column 23.
    const shade = Math.min(1, Math.abs(bend) ** 1.6 * 0.75);
    context.fillStyle = x < 9 ? `rgba(255, 232, 196, ${0.2 * (1 - Math.abs(x - 6) / 8)})` : `rgba(10, 6, 4, ${shade})`;
    context.fillRect(left + x, top, 1, 52);
  }
  for (let mark = 0; mark < 60; mark++) {
    context.fillStyle = speck(mark, 5) > 0.6 ? 'rgba(255, 240, 214, 0.1)' : 'rgba(0, 0, 0, 0.2)';
    // 23 and 51 instead of 24 and 52 keep a mark, two pixels wide and one high, inside the shaft.
    context.fillRect(left + Math.floor(speck(mark, 6) * 23), top + Math.floor(speck(mark, 7) * 51), 2, 1);
  }
  context.strokeStyle = '#2a221a';
  context.lineWidth = 1;
  context.strokeRect(left + 0.5, top + 0.5, 23, 51);
  for (const [y, reach, colour] of [
    [64, 16, '#4a4036'],
    [61, 15, '#6b5e4c'],
    [12, 15, '#4a4036'],
    [9, 15, '#7a6c58'],
  ] as const) {
    context.beginPath();
    context.ellipse(width / 2, y, reach, reach / 2, 0, 0, 2 * Math.PI);
    context.fillStyle = colour;
    if (y > 50) {
      // The foot lies around the column, not over it.
      context.save();
      // Paints beneath what is already there. The restore matters, since the two upper discs must
      // lie over the shaft.
      context.globalCompositeOperation = 'destination-over';
      context.fill();
      context.restore();
    } else context.fill();
  }
  return canvas;
}

export function drawTrapPlate(width: number, height: number): HTMLCanvasElement {
  const { canvas, context } = createStill(width, height);
  context.beginPath();
  context.moveTo(width / 2, 4);
  context.lineTo(width - 8, height / 2);
  context.lineTo(width / 2, height - 4);
  context.lineTo(8, height / 2);
  context.closePath();
  context.fillStyle = '#261f18';
  context.fill();
  context.strokeStyle = '#ff3322';
  context.lineWidth = 1.5;
  context.stroke();
  context.beginPath();
  context.arc(width / 2, height / 2, 3, 0, 2 * Math.PI);
  context.fillStyle = '#ff4433';
  context.fill();
  return canvas;
}
