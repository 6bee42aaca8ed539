/*
 * Draws the parts of the folder game on a canvas, one function for each kind of thing, from the
 * positions that the engine keeps. Nothing here changes the game; the colour shades, worked out
 * once and kept, are the only state. Sizes such as 44 by 18 for a folder and 5 for the ball are
 * written out and have to match the engine's, or hits will look wrong.
 */
import { fillBox } from '#lib/canvas.ts';
import { centred, uiFont } from '../../kit/game-message.ts';
import type { Ball, Bonus, BonusType, Folder, Tray } from './engine.ts';

type Context = CanvasRenderingContext2D;

const rowColours = ['#c8423c', '#d98a2b', '#d8c03a', '#4f9a52', '#3f74b8'];
const twoHitColour = '#8c93a0';
/**
 * Wraps round, so a sixth row would have the colour of the first.
 */
export const rowColour = (row: number): string => rowColours[row % rowColours.length]!;

const bonusLooks: Readonly<Record<BonusType, { colour: string; glyph: string }>> = {
  wide: { colour: '#2f8fd8', glyph: '↔' },
  slow: { colour: '#3f9a4a', glyph: '½' },
  life: { colour: '#c8423c', glyph: '+' },
  multi: { colour: '#8a4fb0', glyph: '3' },
};

/** A colour with so much more of each channel, or less. */
function shade(colour: string, by: number): string {
  // Reads the colour as '#rrggbb', so short forms don't work. '#c8423c' with −50 becomes
  // rgb(150,16,10).
  const channels = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16) + by);
  return `rgb(${channels.map((channel) => Math.min(255, Math.max(0, channel))).join(',')})`;
}
/**
 * Folders are painted again and again in a few colours, so each colour is parsed just once.
 */
const shades = new Map<string, { dark: string; light: string }>();
function shadesOf(colour: string): { dark: string; light: string } {
  let found = shades.get(colour);
  if (!found) shades.set(colour, (found = { dark: shade(colour, -50), light: shade(colour, 45) }));
  return found;
}

export function drawRoom(context: Context, width: number, height: number): void {
  fillBox(context, '#2b2f3a', 0, 0, width, height);
  for (let y = 0; y < height; y += 38) fillBox(context, '#343946', 0, y, width, 2);
}

export function drawFolder(context: Context, { x, y, row, hp, maxHp }: Folder): void {
  // Goes by `maxHp`, so a folder stays gray after its first hit.
  const isTight = maxHp > 1;
  const colour = isTight ? twoHitColour : rowColour(row);
  const { dark, light } = shadesOf(colour);
  fillBox(context, dark, x, y, 44, 18);
  fillBox(context, colour, x + 1, y + 3, 42, 14);
  // The tab at the upper left, which makes the box look like a folder.
  fillBox(context, colour, x + 3, y, 16, 4);
  fillBox(context, light, x + 1, y + 3, 42, 2);
  if (!isTight) return;
  fillBox(context, hp > 1 ? '#5c6270' : '#3c404a', x + 4, y + 9, 36, 3);
  // What follows is the crack, drawn once a two-hit folder has a single hit left.
  if (hp > 1) return;
  context.strokeStyle = '#1c1e24';
  context.lineWidth = 1;
  context.beginPath();
  context.moveTo(x + 12, y + 3);
  context.lineTo(x + 18, y + 10);
  context.lineTo(x + 15, y + 17);
  context.stroke();
}

export function drawTray(context: Context, { x, y, w, h }: Tray): void {
  const left = x - w / 2;
  fillBox(context, '#4b5060', left, y, w, h);
  fillBox(context, '#c0c4cc', left + 1, y + 1, w - 2, 4);
  fillBox(context, '#2f8fd8', left + 6, y + 7, w - 12, 3);
}

export function drawBall(context: Context, { x, y }: Ball): void {
  context.lineWidth = 1;
  context.fillStyle = '#f4f2e8';
  context.strokeStyle = '#9a978a';
  context.beginPath();
  context.arc(x, y, 5, 0, 2 * Math.PI);
  context.fill();
  context.stroke();
  context.strokeStyle = '#b9b6a8';
  context.beginPath();
  context.moveTo(x - 3, y - 1);
  context.lineTo(x + 1, y + 3);
  context.stroke();
}

export function drawBonus(context: Context, { x, y, type }: Bonus, time: number): void {
  const { colour, glyph } = bonusLooks[type];
  // Sways 2 pixels to each side. Adding x to the phase keeps bonuses in different columns from
  // swaying in step.
  const middle = Math.round(x + Math.sin(time * 8 + x) * 2);
  const top = Math.round(y) - 8;
  fillBox(context, colour, middle - 12, top, 24, 16);
  context.strokeStyle = '#fff';
  context.lineWidth = 1;
  // The half pixels put the 1-pixel line on whole pixels, so it stays sharp.
  context.strokeRect(middle - 11.5, top + 0.5, 23, 15);
  context.fillStyle = '#fff';
  context.font = uiFont(12, 'bold');
  context.textBaseline = 'middle';
  centred(context, glyph, middle, top + 9);
}

export function drawTimers(context: Context, wideTimer: number, slowTimer: number): void {
  context.font = uiFont(11);
  context.textAlign = 'left';
  context.textBaseline = 'alphabetic';
  let y = 14;
  const line = (label: string, seconds: number, colour: string) => {
    // A timer that isn't running takes no room, so the other one moves up into its line.
    if (seconds <= 0) return;
    context.fillStyle = colour;
    // Rounded up, so that 0 is never shown while the effect lasts: 0.2 seconds read as 1.
    context.fillText(`${label} ${Math.ceil(seconds)} с`, 8, y);
    y += 14;
  };
  line('Широкий лоток', wideTimer, '#7fc4f4');
  line('Замедление', slowTimer, '#8fd08f');
}
