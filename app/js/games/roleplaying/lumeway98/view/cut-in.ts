/*
 * Draws one frame of a slanted band with one or two faces, a name and a quip, all worked out from
 * `share`, the part of the moment that has passed. Nothing is kept between frames, so the caller
 * moves `share` from 0 to 1. Band and faces are drawn inside a clip, the words after it is lifted.
 */
import type { Blocks } from '#kits/games/blocks.ts';
import { clamp, ease } from '#lib/numbers.ts';
import { portrait } from './pictures.ts';
import { colours } from './ui-kit.ts';

export interface CutIn {
  ids: readonly string[];
  name: string;
  /** What is said with it. */
  quip: string;
  colour: string;
}

const [top, height, lean] = [84, 172, 34];

/** Somebody's great moment crosses the picture: a face as large as a window, and what it is called. */
export function drawCutIn({ blocks, cutIn, share }: { blocks: Blocks; cutIn: CutIn; share: number }): void {
  const { pen } = blocks;
  const { ids, name, quip, colour } = cutIn;
  // Coming in is done at a share of 1/7; going out takes the last 0.16.
  const inward = ease(clamp(share * 7));
  const outward = ease(clamp((share - 0.84) / 0.16));
  const open = inward * (1 - outward);
  if (open <= 0.01) return;
  // The band opens from its middle: half open, it begins at 127 and is 86 tall, so its centre
  // stays at 170.
  const [y, tall] = [top + (height / 2) * (1 - open), height * open];

  pen.save();
  pen.fillStyle = `rgba(8,4,24,${0.5 * open})`;
  pen.fillRect(0, 0, 640, 352);
  pen.beginPath();
  pen.moveTo(0, y + lean * 0.5);
  pen.lineTo(640, y - lean * 0.5);
  pen.lineTo(640, y + tall - lean * 0.5);
  pen.lineTo(0, y + tall + lean * 0.5);
  pen.closePath();
  pen.clip();
  const shade = pen.createLinearGradient(0, 0, 640, 0);
  shade.addColorStop(0, colour);
  shade.addColorStop(0.55, '#2c1c5c');
  shade.addColorStop(1, '#140c34');
  pen.fillStyle = shade;
  pen.fillRect(0, top - lean, 640, height + lean * 2);
  pen.fillStyle = 'rgba(255,255,255,0.16)';
  // Place and length follow from the line's number, so each streak keeps its own from frame to
  // frame. The remainder by 640 + `long` lets it leave the picture wholly before it comes back.
  for (let line = 0; line < 16; line++) {
    const long = 90 + ((line * 53) % 130);
    const x = 640 - ((share * 1500 + line * 171) % (640 + long));
    pen.fillRect(x, top - 10 + ((line * 67) % (height + 20)), long, 2 + (line % 3));
  }
  const slide = (1 - inward) * 160 + outward * 60;
  ids.forEach((id, index) => {
    const isOther = index === 1;
    pen.drawImage(portrait(id), isOther ? 392 + slide : 20 - slide + share * 14, top - 30, 230, 230);
  });
  // The clip must end here: with two faces the name stands at 278, below the band.
  pen.restore();
  pen.globalAlpha = open;
  const at = ids.length > 1 ? 320 : 430;
  const from = ids.length > 1 ? top + height + 22 : top + 92;
  blocks.text(name, at + slide * 0.4, from, {
    align: 'center',
    bold: true,
    serif: true,
    size: name.length > 16 ? 24 : 31,
    colour: colours.gold,
    most: ids.length > 1 ? 330 : 390,
  });
  if (quip)
    blocks.text(`«${quip}»`, at + slide * 0.7, from + 28, { align: 'center', size: 15, colour: '#f4ecff', most: 360 });
  pen.globalAlpha = 1;
}
