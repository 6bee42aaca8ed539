/*
 * Holds the pieces the panels share: make, passed on from the library, a button, and a portrait
 * painted on a small canvas. The face is drawn in a fixed space of 40 by 40 and scaled to the size
 * asked for. Shapes simply cover one another, so the order of the fills decides what is seen.
 */
import { make } from '#lib/make.ts';
import type { Creature, Look } from '../rules/types.ts';

export { make };

export function button(text: string, act: () => void, className = ''): HTMLButtonElement {
  const made = make('button', className, text);
  made.type = 'button';
  made.addEventListener('click', (event) => {
    // The click ends here, so handlers on the elements around the button do not react to it as
    // well.
    event.stopPropagation();
    act();
  });
  return made;
}

/** A small face, drawn from how the figure looks. */
export function portrait({ model, equip }: Pick<Creature, 'model' | 'equip'>, size = 40): HTMLCanvasElement {
  const canvas = make('canvas');
  canvas.width = canvas.height = size;
  const pen = canvas.getContext('2d')!;
  // A size of 48 scales by 1.2, so the numbers in paintFace hold for any size.
  pen.scale(size / 40, size / 40);
  paintFace(pen, model, Boolean(equip.cloak));
  return canvas;
}

function paintFace(pen: CanvasRenderingContext2D, look: Look, hasCloak: boolean): void {
  const { kind, skin = '#d8a480', hair = '#4a3020', top = '#607080', hat } = look;
  // Each shape starts a new path; without that, the earlier shapes would be filled again in the
  // new colour.
  const fill = (colour: string, draw: () => void) => {
    pen.fillStyle = colour;
    pen.beginPath();
    draw();
    pen.fill();
  };
  const oval = (x: number, y: number, w: number, h: number) => pen.ellipse(x, y, w, h, 0, 0, 7);
  const back = pen.createLinearGradient(0, 0, 0, 40);
  back.addColorStop(0, '#3c5468');
  back.addColorStop(1, '#1c2630');
  pen.fillStyle = back;
  pen.fillRect(0, 0, 40, 40);
  // Machines and large figures return early, so hair, cloak and hat never apply to them.
  if (kind === 'machine') {
    fill(top, () => pen.rect(9, 20, 22, 20));
    fill('#b0b0b8', () => oval(20, 19, 13, 10));
    fill('#40a0ff', () => pen.rect(15, 15, 10, 5));
    fill(look.trim ?? '#c0a040', () => pen.rect(13, 28, 14, 6));
    return;
  }
  if (kind === 'large') {
    fill(skin, () => oval(20, 26, 17, 17));
    for (const x of [13, 27]) fill('#e0a020', () => oval(x, 19, 3, 2.4));
    fill('#4a3020', () => pen.rect(10, 27, 20, 2.4));
    return;
  }
  // The centre lies below the lower edge, so only the shoulders show, from 30 down.
  fill(top, () => oval(20, 42, 17, 12));
  if (hasCloak) fill('#00000044', () => oval(20, 42, 18, 9));
  // Long hair goes on before the skin, so that the face covers its middle.
  if (look.fem) fill(hair, () => oval(20, 20, 12.5, 15));
  fill(skin, () => oval(20, 19, 9, 11));
  // The upper half of an oval, then three points that cut the fringe unevenly across the forehead.
  fill(hair, () => {
    pen.ellipse(20, 13.5, 10, 7.5, 0, Math.PI, 0);
    pen.lineTo(27, 15);
    pen.lineTo(16, 13);
    pen.lineTo(10, 17);
  });
  if (look.beard) fill(hair, () => pen.ellipse(20, 24, 8.5, 8, 0, 0, Math.PI));
  for (const x of [16.5, 23.5]) fill('#18181c', () => oval(x, 19.5, 1.3, 1.6));
  fill('#7a3a34', () => pen.rect(17.5, 25, 5, 1.2));
  // No hat is looked up as 'bun', so there is always a colour; neither case matches a branch
  // below, and nothing more is painted.
  const brim = {
    cap: '#2a3648',
    baker: '#ffffff',
    hood: top,
    helmet: '#5a5a68',
    wide: '#3a2c30',
    visor: '#30c0e0',
    bun: hair,
  }[hat ?? 'bun'];
  if (hat === 'baker') fill(brim, () => oval(20, 6, 12, 6));
  else if (hat === 'wide') {
    fill(brim, () => oval(20, 11, 16, 2.6));
    fill(brim, () => pen.rect(12, 3, 16, 8));
  } else if (hat === 'visor') fill(brim, () => pen.rect(11, 16, 18, 4));
  else if (hat && hat !== 'bun') fill(brim, () => pen.ellipse(20, 12, 11, 8, 0, Math.PI, 0));
}
