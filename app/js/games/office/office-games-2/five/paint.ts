/*
 * Holds the measures of the board and paints its parts. The app turns pointer positions into cells
 * with the same measures, so a change here moves the picture and the touch areas together. Each
 * kind of ball is painted once into a sprite and then only stretched, and the table is painted
 * once onto a surface of its own. The drawing functions set the context's styles and do not
 * restore them.
 */
import { createSurface, fillDisc, filler } from '#lib/canvas.ts';
import { uiFont } from '../../kit/game-message.ts';
import type { FiveBall } from './engine.ts';
import { ballColours } from './picture.ts';

type Context = CanvasRenderingContext2D;

export const CELL = 42;
export const BOARD_X = 14;
export const BOARD_Y = 58;
/**
 * 2 * 14 + 9 * 42 = 406; the height is 58 + 378 + 14 = 450.
 */
export const width = 2 * BOARD_X + 9 * CELL;
export const height = BOARD_Y + 9 * CELL + 14;
const goldenColour = '#f0b428';

/**
 * Gold wins over the number: a golden ball still carries a `colour`, which is not shown.
 */
export const colourOf = ({ colour, golden }: FiveBall): string => (golden ? goldenColour : ballColours[colour]!);
export const middleOf = ({ r, c }: { r: number; c: number }) => ({
  x: BOARD_X + c * CELL + CELL / 2,
  y: BOARD_Y + r * CELL + CELL / 2,
});

const radius = 15;
/**
 * The ball's 30 pixels and a margin of 2 on each side, 34 in all.
 */
const spriteSize = 2 * radius + 4;
/**
 * Keyed by the color string alone. This works because gold has a color that no plain ball has; a
 * plain ball of the same color would share its star.
 */
const sprites = new Map<string, HTMLCanvasElement>();

function spriteOf(ball: FiveBall): HTMLCanvasElement {
  const colour = colourOf(ball);
  let sprite = sprites.get(colour);
  if (!sprite) {
    // Twice the size at which it is shown, so that a swelling ball stays sharp. The scale of 2
    // lets `paintBall` go on counting in single pixels.
    const surface = createSurface(2 * spriteSize, 2 * spriteSize);
    surface.context.scale(2, 2);
    paintBall(surface.context, colour, ball.golden === true);
    sprites.set(colour, (sprite = surface.canvas));
  }
  return sprite;
}

/** A polished ball, lit from the upper left, with the light of the table at its lower edge. */
function paintBall(context: Context, colour: string, isGolden: boolean): void {
  const middle = spriteSize / 2;
  const disc = (fill: string | CanvasGradient, r: number) => fillDisc(context, fill, middle, middle, r);
  // The layers build on each other: flat color, shading that darkens towards the rim, then the
  // glow from below.
  disc(colour, radius);
  const body = context.createRadialGradient(middle - 5, middle - 6, 2, middle, middle, radius);
  body.addColorStop(0, 'rgba(255,255,255,0.75)');
  body.addColorStop(0.35, 'rgba(255,255,255,0.12)');
  body.addColorStop(0.7, 'rgba(0,0,0,0.12)');
  body.addColorStop(0.93, 'rgba(0,0,0,0.55)');
  body.addColorStop(1, 'rgba(0,0,0,0.7)');
  disc(body, radius);
  const glow = context.createRadialGradient(middle + 5, middle + 8, 0, middle + 5, middle + 8, 9);
  glow.addColorStop(0, 'rgba(255,255,255,0.35)');
  glow.addColorStop(1, 'rgba(255,255,255,0)');
  disc(glow, radius - 1);
  // The star comes before the highlight, so the shine lies over it as over the ball.
  if (isGolden) paintStar(context, middle, middle + 1);
  context.fillStyle = 'rgba(255,255,255,0.9)';
  context.beginPath();
  context.ellipse(middle - 5, middle - 7, 4, 2.5, -0.6, 0, 2 * Math.PI);
  context.fill();
}

function paintStar(context: Context, x: number, y: number): void {
  context.fillStyle = '#fff8d0';
  context.strokeStyle = '#8a5a00';
  context.lineWidth = 0.8;
  context.beginPath();
  for (let point = 0; point < 10; point++) {
    const reach = point % 2 ? 3.4 : 8;
    // Ten corners, 36 degrees apart, lie in turn far out and close in. With the sine for x and the
    // negative cosine for y, corner 0 points straight up.
    const angle = (point * Math.PI) / 5;
    context.lineTo(x + reach * Math.sin(angle), y - reach * Math.cos(angle));
  }
  context.closePath();
  context.fill();
  context.stroke();
}

/** `scale` 1 is a ball at rest; `squash` below 1 is one that has just landed. */
export function drawBall(context: Context, ball: FiveBall, x: number, y: number, scale = 1, squash = 1): void {
  // What is lost in height is gained in width: a squash of 0.78 makes the ball about 1.13 times as
  // wide.
  const ballWidth = (spriteSize * scale) / Math.sqrt(squash);
  const ballHeight = spriteSize * scale * squash;
  // The lower edge is found from the full size, so a squashed ball stays on the ground instead of
  // shrinking towards its middle.
  const bottom = y + (spriteSize * scale) / 2;
  context.drawImage(spriteOf(ball), x - ballWidth / 2, bottom - ballHeight, ballWidth, ballHeight);
}

export function drawShadow(context: Context, x: number, y: number, scale = 1): void {
  context.fillStyle = 'rgba(0,0,0,0.25)';
  context.beginPath();
  context.ellipse(x + 2, y + 13, 13 * scale, 4 * scale, 0, 0, 2 * Math.PI);
  context.fill();
}

/** The table: all that stands still. */
export function paintTable(): HTMLCanvasElement {
  const { canvas, context } = createSurface(width, height);
  const box = filler(context);
  box('#c0c0c0', 0, 0, width, height);
  // Each box covers all but a thin edge of the one before: white and light grey remain at the
  // lower right, grey and black at the upper left, which looks pressed in. The inside is left
  // black for the caller to fill.
  const sunken = (x: number, y: number, boxWidth: number, boxHeight: number) => {
    box('#fff', x - 2, y - 2, boxWidth + 4, boxHeight + 4);
    box('#808080', x - 2, y - 2, boxWidth + 3, boxHeight + 3);
    box('#dfdfdf', x - 1, y - 1, boxWidth + 2, boxHeight + 2);
    box('#000', x - 1, y - 1, boxWidth + 1, boxHeight + 1);
  };
  sunken(BOARD_X, BOARD_Y, 9 * CELL, 9 * CELL);
  sunken(BOARD_X, 12, 3 * wellSize, wellSize);
  // One pixel narrower than its place, so that the black beneath shows as a line between the
  // wells.
  for (let well = 0; well < 3; well++) box('#a8a8a8', BOARD_X + well * wellSize, 12, wellSize - 1, wellSize);
  sunken(width - BOARD_X - digitsWidth, 12, digitsWidth, wellSize);
  box('#101010', width - BOARD_X - digitsWidth, 12, digitsWidth, wellSize);
  return canvas;
}
export const wellSize = 32;
/**
 * Five digits, 18 pixels apart, and 8 pixels of margin: 98.
 */
const digitsWidth = 5 * 18 + 8;

/** Which of the seven bars each digit lights: top, upper right, lower right, bottom, lower left, upper left, middle. */
const digitBars = [
  0b0111111, 0b0000110, 0b1011011, 0b1001111, 0b1100110, 0b1101101, 0b1111101, 0b0000111, 0b1111111, 0b1101111,
];
/**
 * Left, top, width and height of each bar inside a digit. The order has to follow the bits of
 * `digitBars`, the lowest bit first.
 */
const bars = [
  [2, 0, 8, 3],
  [9, 2, 3, 9],
  [9, 13, 3, 9],
  [2, 21, 8, 3],
  [0, 13, 3, 9],
  [0, 2, 3, 9],
  [2, 11, 8, 2],
] as const;

export function drawDigits(context: Context, value: number): void {
  // There is room for five digits, so larger scores stay at 99999. Shorter ones are filled with
  // spaces, which light no bars: 120 becomes two dark places and three digits.
  const text = String(Math.min(99_999, value)).padStart(5, ' ');
  for (const [index, digit] of [...text].entries()) {
    const lit = digit === ' ' ? 0 : digitBars[Number(digit)]!;
    const x = width - BOARD_X - digitsWidth + 6 + index * 18;
    for (const [bar, [left, top, barWidth, barHeight]] of bars.entries()) {
      // Digit 1 is 0b0000110, so bars 1 and 2, both on the right, are lit. The others are still
      // drawn, in a dark green.
      context.fillStyle = lit & (1 << bar) ? '#50f070' : '#18301c';
      context.fillRect(x + left, 16 + top, barWidth, barHeight);
    }
  }
}

export function drawChain(context: Context, chain: number, time: number): void {
  if (chain < 2) return;
  context.font = uiFont(22, 'bold');
  context.textBaseline = 'alphabetic';
  context.textAlign = 'left';
  // Changes between two reds every 0.3 seconds.
  context.fillStyle = time % 0.6 < 0.3 ? '#c00000' : '#800000';
  context.fillText(`×${chain}`, Math.round(width / 2 - 4), 36);
}
