import { metal } from '../skin/paint.ts';

type Pen = CanvasRenderingContext2D;
export const FONT = '"Trebuchet MS", "Liberation Sans", sans-serif';
export const font = (size: number, style = '') => `${style} ${Math.round(size)}px ${FONT}`.trim();

let skin: HTMLCanvasElement | undefined;

/** Worn metal with an edge, through which one sees a little. */
export function drawPlate(pen: Pen, x: number, y: number, w: number, h: number, opacity = 0.8): void {
  skin ??= metal();
  pen.save();
  pen.globalAlpha *= opacity;
  pen.translate(Math.round(x), Math.round(y));
  const [wide, high] = [Math.round(w), Math.round(h)];
  pen.fillStyle = pen.createPattern(skin, 'repeat')!;
  pen.fillRect(0, 0, wide, high);
  pen.fillStyle = 'rgba(190,180,150,0.42)';
  pen.fillRect(0, 0, wide, 1);
  pen.fillRect(0, 0, 1, high);
  pen.fillStyle = 'rgba(0,0,0,0.75)';
  pen.fillRect(0, high - 1, wide, 1);
  pen.fillRect(wide - 1, 0, 1, high);
  pen.restore();
}

export function drawScope(pen: Pen, W: number, H: number): void {
  const r = 0.46 * Math.min(W, H);
  const [x, y] = [W / 2, H / 2];
  pen.fillStyle = '#000';
  pen.beginPath();
  pen.rect(0, 0, W, H);
  pen.arc(x, y, r, 0, Math.PI * 2, true);
  pen.fill();
  pen.strokeStyle = 'rgba(0,0,0,0.9)';
  pen.lineWidth = 1.5;
  pen.beginPath();
  pen.moveTo(x - r, y);
  pen.lineTo(x + r, y);
  pen.moveTo(x, y);
  pen.lineTo(x, y + r);
  pen.stroke();
  pen.fillStyle = 'rgba(200,40,20,0.9)';
  for (let k = 1; k <= 4; k++) pen.fillRect(x - 1.5, y + k * 0.08 * r - 1.5, 3, 3);
}

/** Which key does what: its name in a light box, the deed beside it. Answers how wide it is. */
export function hudLabel(pen: Pen, text: string, key: string, x: number, y: number, s: number): number {
  pen.font = font(11 * s, 'bold');
  // Keys with long names get a longer box.
  const kw = Math.max(18 * s, pen.measureText(key).width + 8 * s);
  pen.font = font(12 * s);
  const w = pen.measureText(text).width + kw + 22 * s;
  const h = 22 * s;
  const x0 = x - w / 2;
  drawPlate(pen, x0, y, w, h);
  pen.fillStyle = '#e4d08a';
  pen.fillRect(x0 + 6 * s, y + 4 * s, kw, h - 8 * s);
  pen.textBaseline = 'top';
  pen.textAlign = 'left';
  pen.fillStyle = '#e8e2c4';
  pen.fillText(text, x0 + kw + 14 * s, y + 5 * s);
  pen.fillStyle = '#1a1810';
  pen.font = font(11 * s, 'bold');
  pen.textAlign = 'center';
  pen.fillText(key, x0 + 6 * s + kw / 2, y + 5 * s);
  return w;
}

/** A text in lines no wider than `width`; after `maxLines` the rest is dropped. Answers how many were drawn. */
export function wrap(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  width: number,
  lineHeight: number,
  maxLines = 10,
): number {
  let line = '';
  let drawn = 0;
  for (const word of text.split(' ')) {
    const longer = line ? `${line} ${word}` : word;
    if (line && pen.measureText(longer).width > width) {
      pen.fillText(line, x, y + drawn * lineHeight);
      if (++drawn >= maxLines) return drawn;
      line = word;
    } else line = longer;
  }
  if (line) pen.fillText(line, x, y + drawn++ * lineHeight);
  return drawn;
}

/** How many lines a text takes. */
export function countLines(pen: Pen, text: string, width: number): number {
  let [line, lines] = ['', 1];
  for (const word of text.split(' ')) {
    const longer = line ? `${line} ${word}` : word;
    if (line && pen.measureText(longer).width > width) {
      lines++;
      line = word;
    } else line = longer;
  }
  return lines;
}
