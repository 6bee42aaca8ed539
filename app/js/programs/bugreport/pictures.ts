import { createSurface } from '#lib/canvas.ts';

/** In pixels of the picture. */
export interface Area {
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface Shot {
  canvas?: HTMLCanvasElement | undefined;
}

export interface Marked {
  shot: Shot;
  /** Pointed at. */
  marks: Area[];
  /** Blacked out. */
  hides: Area[];
}

const grey = '#808080';

function fit(picture: HTMLCanvasElement, width: number, height: number) {
  const scale = Math.min(width / picture.width, height / picture.height);
  const [w, h] = [picture.width * scale, picture.height * scale];
  return { scale, x: (width - w) / 2, y: (height - h) / 2, w, h };
}

/** Draws the picture into the middle of a surface, and black over what is hidden. */
export function drawScaled(surface: HTMLCanvasElement, { shot, marks, hides }: Marked, withMarks: boolean): void {
  const context = surface.getContext('2d');
  if (!context) return;
  context.fillStyle = grey;
  context.fillRect(0, 0, surface.width, surface.height);
  const { canvas } = shot;
  if (!canvas) return;
  const { scale, x, y, w, h } = fit(canvas, surface.width, surface.height);
  context.imageSmoothingEnabled = true;
  context.imageSmoothingQuality = 'high';
  context.drawImage(canvas, x, y, w, h);
  context.fillStyle = '#000';
  for (const area of hides) context.fillRect(x + area.x * scale, y + area.y * scale, area.w * scale, area.h * scale);
  if (!withMarks) return;
  context.strokeStyle = '#f00';
  context.lineWidth = 2;
  for (const area of marks) context.strokeRect(x + area.x * scale, y + area.y * scale, area.w * scale, area.h * scale);
}

/** A small picture for the list of reports, or nothing. */
export function thumbData(marked: Marked): string {
  if (!marked.shot.canvas) return '';
  try {
    const { canvas } = createSurface(96, 72);
    drawScaled(canvas, marked, false);
    return canvas.toDataURL('image/jpeg', 0.6);
  } catch (error) {
    console.warn('The small picture of a report could not be made', error);
    return '';
  }
}

/** The picture that a report takes along. Nothing of what is hidden is left in it. */
export async function pictureForReport(marked: Marked): Promise<Blob | undefined> {
  const { canvas } = marked.shot;
  if (!canvas) return undefined;
  const surface = createSurface(canvas.width, canvas.height);
  drawScaled(surface.canvas, marked, true);
  return new Promise((resolve) => surface.canvas.toBlob((blob) => resolve(blob ?? undefined), 'image/png'));
}
