/*
 * Paints a banner onto a canvas: an evening sky, a skyline with stars, a lit office house at the
 * right edge, and the title with a clock time at the left. Everything irregular is drawn from one
 * generator with a fixed seed, so the same canvas size gives the same picture each time. The house
 * goes on drawing from that generator after the skyline and the stars.
 */
import { filler } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { uiFont } from '../../kit/game-message.ts';

/** 17:59 in the evening: the house, seen from the street, and the collection's name. */
export function paintSign(context: CanvasRenderingContext2D, title: string): void {
  const { width, height } = context.canvas;
  const box = filler(context);
  const sky = context.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, '#1c2450');
  sky.addColorStop(0.65, '#a8506c');
  sky.addColorStop(1, '#f0a060');
  context.fillStyle = sky;
  context.fillRect(0, 0, width, height);
  const random = mulberry32(1759);
  // Blocks are 21 wide at steps of 20, so neighbours overlap by a pixel and no sky shows between
  // them. Their tops lie between 40 and 57, below the stars, which stay above 22.
  for (let x = 0; x < width - 240; x += 20) box('#3a2c50', x, 40 + Math.floor(random() * 18), 21, height);
  for (let star = 0; star < 24; star++) {
    box('#c8c8e8', Math.floor(random() * (width - 240)), Math.floor(random() * 22), 1, 1);
  }
  paintHouse(context, random);
  context.font = uiFont(22, 'bold');
  context.textBaseline = 'alphabetic';
  context.textAlign = 'left';
  context.fillStyle = '#101430';
  // The dark copy goes first, two pixels right and down, and so becomes the shadow of the light
  // one.
  context.fillText(title, 16, 37);
  context.fillStyle = '#fff4c8';
  context.fillText(title, 14, 35);
  context.font = uiFont(11);
  context.fillText('17:59', 14, 55);
}

function paintHouse(context: CanvasRenderingContext2D, random: () => number): void {
  const left = context.canvas.width - 244;
  const box = filler(context);
  box('#2a2e40', left, 6, 244, 66);
  box('#444a62', left, 6, 244, 3);
  for (let floor = 0; floor < 3; floor++) {
    for (let window = 0; window < 10; window++) {
      const x = left + 8 + window * 23;
      const y = 14 + floor * 20;
      // A dark window takes one number from `random`, a lit one two. Another draw here would
      // change all the windows after it.
      const isLit = random() < 0.62;
      box('#181a28', x - 1, y - 1, 19, 15);
      box(isLit ? '#ffe08c' : '#39405c', x, y, 17, 13);
      if (!isLit) continue;
      box('#fff4c0', x, y, 17, 3);
      // The value 4 matches no case below and leaves the lit room empty.
      const inside = Math.floor(random() * 5);
      if (inside === 0) {
        box('#5a4030', x + 6, y + 5, 4, 4); // Somebody is still there.
        box('#31456e', x + 4, y + 8, 8, 5);
      } else if (inside === 1) {
        box('#3f7a48', x + 2, y + 6, 5, 4);
        box('#a05a3c', x + 3, y + 10, 3, 3);
      } else if (inside === 2) box('#c89a50', x, y + 3, 17, 5);
      else if (inside === 3) {
        box('#8c93a0', x + 9, y + 6, 6, 7);
        box('#5c6270', x + 10, y + 8, 4, 1);
      }
      box('#181a28', x + 8, y, 1, 13);
    }
  }
}
