/*
 * Paints the crosshair and the written panels of a game's display, with sizes taken mostly from
 * the height so that letters and bars keep their proportions.
 */
import { disc, hudText, type Pen } from './passes.ts';

type Painter = (pen: Pen, w: number, h: number) => void;

export const crosshair: Painter = (pen, w, h) => {
  pen.fillStyle = '#f0f0e6';
  const thick = w * 0.09;
  // Each arm is 0.32 long, from 0 and from 0.68, which leaves 0.36 open around the dot.
  for (const at of [0, 0.68]) {
    pen.fillRect(w * at, h / 2 - thick / 2, w * 0.32, thick);
    pen.fillRect(w / 2 - thick / 2, h * at, thick, h * 0.32);
  }
  disc(pen, w / 2, h / 2, w * 0.06, '#f0f0e6');
};

/** Who stands before the crosshair. */
export const label: Painter = (pen, w, h) => {
  pen.fillStyle = 'rgba(14,18,14,0.5)';
  pen.fillRect(0, 0, w, h);
  hudText(pen, 14, 10, 'Гена, местный', h * 0.4, '#c8f08a', true);
  hudText(pen, 14, h * 0.54, 'одет не по погоде', h * 0.32, '#f2efe0', true);
  pen.fillStyle = 'rgba(200,240,138,0.9)';
  pen.fillRect(w - 8, 0, 8, h);
};

/** A line of the little computer on somebody's arm. */
export const pdaStrip =
  (text: string): Painter =>
  (pen, w, h) => {
    pen.fillStyle = 'rgba(14,18,14,0.62)';
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = '#e8b23a';
    pen.fillRect(0, 0, 10, h);
    // A margin of 0.2 above letters of 0.6 leaves 0.2 below. The width is not measured, so a long
    // text needs a wide picture.
    hudText(pen, 30, h * 0.2, text, h * 0.6, '#f2ead0', true);
  };
export const pda = pdaStrip('Задание: закрыть калитку. Дует.');
