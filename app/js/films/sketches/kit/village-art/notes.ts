import { disc, hudText, type Pen } from './passes.ts';

type Painter = (pen: Pen, w: number, h: number) => void;

export const crosshair: Painter = (pen, w, h) => {
  pen.fillStyle = '#f0f0e6';
  const thick = w * 0.09;
  for (const at of [0, 0.68]) {
    pen.fillRect(w * at, h / 2 - thick / 2, w * 0.32, thick);
    pen.fillRect(w / 2 - thick / 2, h * at, thick, h * 0.32);
  }
  disc(pen, w / 2, h / 2, w * 0.06, '#f0f0e6');
};

/** Who stands before the crosshair. */
export const label: Painter = (pen, w, h) => {
  hudText(pen, 10, 6, 'Гена, местный', h * 0.42, '#b8e07a', true);
  hudText(pen, 10, h * 0.54, 'одет не по погоде', h * 0.34, '#e8e6d8', true);
  pen.fillStyle = 'rgba(184,224,122,0.8)';
  pen.fillRect(w - 8, 8, 4, h - 16);
};

/** A line of the little computer on somebody's arm. */
export const pdaStrip =
  (text: string): Painter =>
  (pen, w, h) => {
    pen.fillStyle = 'rgba(14,18,14,0.62)';
    pen.fillRect(0, 0, w, h);
    pen.fillStyle = '#e8b23a';
    pen.fillRect(0, 0, 10, h);
    hudText(pen, 30, h * 0.2, text, h * 0.6, '#f2ead0', true);
  };
export const pda = pdaStrip('Задание: закрыть калитку. Дует.');
