/** Breaks a text into lines no wider than `width`; a word that alone is wider is cut. `measure` tells a text's width. */
export function wrapText(text: string, width: number, measure: (text: string) => number): string[] {
  return text.split('\n').flatMap((paragraph) => wrapParagraph(paragraph, width, measure));
}

function wrapParagraph(paragraph: string, width: number, measure: (text: string) => number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of paragraph.split(/\s+/).filter(Boolean)) {
    const longer = line ? `${line} ${word}` : word;
    if (measure(longer) <= width) {
      line = longer;
      continue;
    }
    if (line) lines.push(line);
    line = word;
    while (measure(line) > width && line.length > 1) {
      const fitting = fittingLength(line, width, measure);
      lines.push(line.slice(0, fitting));
      line = line.slice(fitting);
    }
  }
  lines.push(line);
  return lines;
}

function fittingLength(text: string, width: number, measure: (text: string) => number): number {
  let length = 1;
  while (length < text.length && measure(text.slice(0, length + 1)) <= width) length++;
  return length;
}

/** The largest whole factor at which a picture still fits, so that its pixels stay square and sharp. */
export function crispScale(width: number, height: number, roomWidth: number, roomHeight: number): number {
  return Math.max(1, Math.floor(Math.min(roomWidth / width, roomHeight / height)));
}

export interface Surface {
  canvas: HTMLCanvasElement;
  context: CanvasRenderingContext2D;
}

/** A canvas of this many pixels, its context without smoothing. */
export function createSurface(width: number, height: number, settings?: CanvasRenderingContext2DSettings): Surface {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d', settings);
  if (!context) throw new Error('No drawing surface could be made');
  context.imageSmoothingEnabled = false;
  return { canvas, context };
}

type Pen = Pick<CanvasRenderingContext2D, 'fillStyle' | 'fillRect'>;

export function fillBox(pen: Pen, colour: string, x: number, y: number, width: number, height: number): void {
  pen.fillStyle = colour;
  pen.fillRect(x, y, width, height);
}

/** The same for painters that fill many boxes with one pen: `const box = filler(pen)`. */
export const filler = (pen: Pen) => (colour: string, x: number, y: number, width: number, height: number) =>
  fillBox(pen, colour, x, y, width, height);

type RoundPen = Pick<CanvasRenderingContext2D, 'fillStyle' | 'beginPath' | 'arc' | 'fill'>;

export function fillDisc(pen: RoundPen, colour: string | CanvasGradient, x: number, y: number, radius: number): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
}

type ShapePen = Pick<CanvasRenderingContext2D, 'fillStyle' | 'beginPath' | 'lineTo' | 'fill'>;

/** Fills what lies between these points. */
export function fillShape(
  pen: ShapePen,
  colour: string | CanvasGradient,
  points: readonly (readonly [x: number, y: number])[],
): void {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
}
