/*
 * Paints the square textures of the maze and hands them over as arrays with one number per pixel.
 * Each texture gets a canvas of its own, is drawn with plain canvas calls and then read back by
 * `pixelsOf`. Bricks, floor and ceiling get their grain from fixed seeds, so they look the same
 * each time. The work is asynchronous only because the flag is an SVG image that has to be decoded
 * first.
 */
import { createSurface } from '#lib/canvas.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import { places } from '#shell/icons/places.ts';
import { layer } from '#shell/icons.ts';
import { drawSheep } from './sheep.ts';

/**
 * The ray caster wraps texture coordinates with `& 63`, so this has to stay 64 unless those masks
 * change too.
 */
export const textureSize = 64;
type Context = CanvasRenderingContext2D;

function speckle(context: Context, random: Random, strength: number): void {
  for (let y = 0; y < textureSize; y++) {
    for (let x = 0; x < textureSize; x++) {
      const light = random() - 0.5;
      // The sign of `light` chooses white or black and its size the opacity: with a strength of
      // 0.2 no grain is stronger than 0.1.
      context.fillStyle = `rgba(${light > 0 ? '255,255,255' : '0,0,0'},${Math.abs(light) * strength})`;
      context.fillRect(x, y, 1, 1);
    }
  }
}

function paintBricks(context: Context, random: Random): void {
  context.fillStyle = '#a89c8c';
  context.fillRect(0, 0, textureSize, textureSize);
  for (let row = 0; row < 8; row++) {
    // Odd rows are shifted by half a brick. Brick -1 then starts at -8 and fills the gap at the
    // left edge, while brick 3 runs out at the right.
    for (let brick = -1; brick < 4; brick++) {
      const x = brick * 16 + (row % 2) * 8;
      const red = 138 + Math.floor(random() * 46);
      context.fillStyle = `rgb(${red} ${red * 0.42} ${red * 0.3})`;
      context.fillRect(x + 1, row * 8 + 1, 15, 7);
      context.fillStyle = 'rgba(255,220,190,.25)';
      context.fillRect(x + 1, row * 8 + 1, 15, 1);
      context.fillStyle = 'rgba(0,0,0,.25)';
      context.fillRect(x + 1, row * 8 + 7, 15, 1);
    }
  }
  speckle(context, random, 0.2);
}

/** A picture in a wooden frame on the bricks. */
function hang(context: Context, paint: (context: Context) => void): void {
  context.fillStyle = 'rgba(0,0,0,.4)';
  // The shadow lies 2 pixels right of the frame and 3 below it, and has to be painted first.
  context.fillRect(13, 15, 42, 36);
  context.fillStyle = '#70481c';
  context.fillRect(11, 12, 42, 36);
  context.fillStyle = '#b8843c';
  context.fillRect(12, 13, 40, 1);
  // The painter gets its own origin and a clip of 36 by 30, which leaves 3 pixels of frame all
  // round. Restoring also undoes its font, alignment and colours.
  context.save();
  context.translate(14, 15);
  context.beginPath();
  context.rect(0, 0, 36, 30);
  context.clip();
  paint(context);
  context.restore();
}

/**
 * The order gives the block numbers: the first picture is block 2, as 1 is the plain wall.
 */
const hangings: readonly ((context: Context) => void)[] = [
  (context) => {
    context.fillStyle = '#9cc8f0';
    context.fillRect(0, 0, 36, 18);
    context.fillStyle = '#58a048';
    context.fillRect(0, 18, 36, 12);
    drawSheep(context, { x: 18, y: 24, size: 17, step: 0 });
  },
  (context) => {
    context.fillStyle = '#187040';
    context.fillRect(0, 0, 36, 30);
    context.fillStyle = '#fff';
    context.font = 'bold 9px Arial, "Liberation Sans", sans-serif';
    context.textAlign = 'center';
    context.fillText('ВЫХОД', 18, 13);
    context.fillRect(6, 19, 18, 3);
    context.beginPath();
    context.moveTo(23, 15);
    context.lineTo(31, 20.5);
    context.lineTo(23, 26);
    context.fill();
  },
  (context) => {
    context.fillStyle = '#0c1030';
    context.fillRect(0, 0, 36, 30);
    context.fillStyle = '#fff6cc';
    context.beginPath();
    context.arc(25, 9, 5, 0, 7);
    context.fill();
    context.fillStyle = '#38446c';
    context.fillRect(0, 20, 36, 10);
    context.fillStyle = 'rgba(255,246,204,.6)';
    context.fillRect(21, 21, 9, 1);
    context.fillRect(23, 24, 6, 1);
  },
];

/**
 * On a little-endian machine the lowest byte is red and the highest is alpha, which the code that
 * dims and tests pixels relies on.
 */
const pixelsOf = (context: Context) =>
  new Uint32Array(context.getImageData(0, 0, textureSize, textureSize).data.buffer.slice(0));

export interface MazeLook {
  /** The plain wall first, then those with a picture. */
  walls: Uint32Array[];
  floor: Uint32Array;
  ceiling: Uint32Array;
  /** Where the walk ends. */
  flag: Uint32Array;
}

export async function paintMazeLook(): Promise<MazeLook> {
  const surface = () => createSurface(textureSize, textureSize).context;
  const wall = (paint?: (context: Context) => void) => {
    const context = surface();
    // Each wall starts from the same seed, so its bricks match those of the neighbouring walls,
    // with or without a picture.
    paintBricks(context, mulberry32(5));
    if (paint) hang(context, paint);
    return pixelsOf(context);
  };
  const floor = surface();
  for (let y = 0; y < 4; y++) {
    for (let x = 0; x < 4; x++) {
      floor.fillStyle = (x + y) % 2 ? '#c8b088' : '#8c6c48';
      floor.fillRect(x * 16, y * 16, 16, 16);
    }
  }
  speckle(floor, mulberry32(2), 0.22);
  const ceiling = surface();
  ceiling.fillStyle = '#b8b8b0';
  ceiling.fillRect(0, 0, textureSize, textureSize);
  ceiling.fillStyle = '#8c8c84';
  // Lines at 0 and 32 divide each block of ceiling into four panels, and the pattern goes on
  // without a seam in the next block.
  for (const line of [0, 32]) {
    ceiling.fillRect(line, 0, 1, textureSize);
    ceiling.fillRect(0, line, textureSize, 1);
  }
  speckle(ceiling, mulberry32(3), 0.28);
  // Nothing is painted behind the flag: its empty pixels stay transparent, and the maze leaves
  // them out when it draws.
  const flag = surface();
  const art = layer(places['start-logo']?.large ?? '', '');
  const picture = new Image();
  // The markup has to be encoded, since a bare '#' of a colour would end the data URL.
  picture.src = `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64" viewBox="0 0 32 32" shape-rendering="crispEdges">${art}</svg>`,
  )}`;
  // Drawing before the image is decoded would leave the flag empty. If decoding fails, the whole
  // promise is rejected.
  await picture.decode();
  flag.drawImage(picture, 0, 0);
  return {
    walls: [wall(), ...hangings.map(wall)],
    floor: pixelsOf(floor),
    ceiling: pixelsOf(ceiling),
    flag: pixelsOf(flag),
  };
}
/**
 * Handed to `digMaze`, so that it gives out only block numbers that have a texture here.
 */
export const pictureCount = hangings.length;
