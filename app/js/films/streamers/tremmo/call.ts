/*
 * Paints the textures for a video call: a desktop with a window and a paper of notes, and a call
 * timer. The layout is in fixed units of 960 by 540 and is scaled to the texture, and the exported
 * window measures let other code put a picture into the same place.
 */
import { letters } from '#kits/films/painters.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { said } from './words.ts';

/** The screen of his mother, and where on it he is. */
export const FW = 960;
export const FH = 540;
export const WIN = { x: 336, y: 30, w: 600, h: 474 };
/**
 * Title bar and lower bar are taken off the window to get the view: it starts at y 30 + 22 = 52
 * and is 474 - 22 - 34 = 418 high.
 */
const head = 22;
const foot = 34;
/** What her window shows of him. */
export const view = { x: WIN.x, y: WIN.y + head, w: WIN.w, h: WIN.h - head - foot };

export const callBackTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#8b8b8d';
  pen.fillRect(0, 0, w, h);
  pen.save();
  // From here on everything is in layout units, the notes too, so drawNotes has to run before the
  // restore.
  pen.scale(w / FW, h / FH);
  const { x, y, w: wide, h: high } = WIN;
  pen.fillStyle = 'rgba(0,0,0,0.28)';
  pen.fillRect(x + 2, y + 4, wide, high);
  pen.fillStyle = '#1c1c1e';
  pen.fillRect(x, y, wide, high);
  for (const [at, colour] of ['#ff5f57', '#febc2e', '#28c840'].entries()) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x + 12 + 14 * at, y + 7, 3.7, 0, 2 * Math.PI);
    pen.fill();
  }
  letters(pen, said('Сыночек'), x + wide / 2, y + 11, 14, '#d8d8dc');
  drawNotes(pen);
  pen.restore();
};

/** Nobody has ever read a chat so carefully. */
const notes = [
  ['Нагибатор', 'Миша, вежливый'],
  ['Тёмный Пельмень', 'Саша. Кеды сохнут!'],
  ['Король', 'папа Саши'],
  ['Фарк', '25 лет, не женат'],
  ['изи катка', 'лёгкий поход'],
  ['нуб', 'не обижаться'],
  ['гг', 'спокойной ночи'],
] as const;

function drawNotes(pen: CanvasRenderingContext2D): void {
  pen.save();
  pen.translate(24, 44);
  pen.rotate(-0.02);
  pen.fillStyle = 'rgba(0,0,0,0.25)';
  pen.fillRect(4, 6, 286, 430);
  pen.fillStyle = '#fff6c8';
  pen.fillRect(0, 0, 286, 430);
  pen.fillStyle = 'rgba(90,140,200,0.35)';
  for (let y = 66; y < 420; y += 26) pen.fillRect(12, y, 262, 1.5);
  const hand = '"Comic Sans MS", "Comic Neue", "Segoe Print", Arial, sans-serif';
  letters(pen, said('Кто у него в чате'), 143, 34, 24, '#3a3a8a', { font: hand });
  // Rows are 48 apart: the seventh name stands at 372 and its meaning at 393, still on the paper
  // of 430.
  for (const [at, [name, meaning]] of notes.entries()) {
    letters(pen, said(name), 16, 84 + at * 48, 19, '#a03030', { font: hand, align: 'left', width: 256 });
    letters(pen, said(meaning), 30, 105 + at * 48, 17, '#2a2a50', {
      font: hand,
      align: 'left',
      weight: 'normal',
      width: 246,
    });
  }
  pen.restore();
}

/** It has one digit for the seconds: she only calls for a moment. */
export const timerTex =
  (sec: number): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.font = `${Math.round(0.62 * h)}px Arial, sans-serif`;
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = '#f2f2f2';
    // The zero before the digit is fixed, so the value is held to 0 to 9: 12 shows as 00:00:09. It
    // is not rounded, so whole seconds are expected.
    pen.fillText(`00:00:0${Math.max(0, Math.min(9, sec))}`, w / 2, h / 2);
  };
