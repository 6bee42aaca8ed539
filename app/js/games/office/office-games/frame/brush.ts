import { fillBox as box, createSurface, fillDisc, fillShape } from '#lib/canvas.ts';
import { channelsOf, hexOf } from '#lib/colour.ts';

export { box };

export type Context = CanvasRenderingContext2D;

const shades = new Map<string, string>();

/** A colour darker by a factor below 1, or as far towards white as a factor exceeds 1. */
export function shade(colour: string, factor: number): string {
  const key = colour + factor;
  let shaded = shades.get(key);
  if (!shaded) {
    const mix = (channel: number) => (factor < 1 ? channel * factor : channel + (255 - channel) * (factor - 1));
    shaded = hexOf(channelsOf(colour).map(mix));
    shades.set(key, shaded);
  }
  return shaded;
}

/** A block lit from the top left. */
export function block(context: Context, colour: string, x: number, y: number, width: number, height: number): void {
  box(context, shade(colour, 0.55), x, y, width, height);
  box(context, shade(colour, 1.5), x, y, width - 1, height - 1);
  box(context, colour, x + 1, y + 1, width - 2, height - 2);
}

const pictures = new Map<string, HTMLCanvasElement>();

/** What is painted often and always the same is painted once. */
export function keep(
  name: string,
  width: number,
  height: number,
  paint: (context: Context) => void,
): HTMLCanvasElement {
  let picture = pictures.get(name);
  if (!picture) {
    const surface = createSurface(width, height);
    paint(surface.context);
    picture = surface.canvas;
    pictures.set(name, picture);
  }
  return picture;
}

/** A polished ball. */
export function ball(context: Context, colour: string, x: number, y: number, radius: number): void {
  const size = 2 * Math.ceil(radius) + 2;
  const picture = keep(`ball ${colour} ${radius}`, size, size, (own) => {
    const middle = size / 2;
    const light = own.createRadialGradient(middle - radius / 3, middle - radius / 2.5, 0, middle, middle, radius);
    light.addColorStop(0, '#ffffff');
    light.addColorStop(0.25, shade(colour, 1.35));
    light.addColorStop(0.65, colour);
    light.addColorStop(1, shade(colour, 0.45));
    fillDisc(own, light, middle, middle, radius);
  });
  context.drawImage(picture, Math.round(x - size / 2), Math.round(y - size / 2));
}

/** Marks the cell that the keys have chosen. */
export function frameCell(context: Context, x: number, y: number, size: number): void {
  context.strokeStyle = '#fff';
  context.lineWidth = 2;
  context.strokeRect(x + 1, y + 1, size - 2, size - 2);
  context.strokeStyle = '#000';
  context.lineWidth = 1;
  context.strokeRect(x + 2.5, y + 2.5, size - 5, size - 5);
}

/** A box seen over its corner: `left` and `middle` are the left corner of its top, whose halves are so wide and high. */
export function isoBox(
  context: Context,
  left: number,
  middle: number,
  [halfWidth, halfHeight, height]: readonly [number, number, number],
  [top, leftSide, rightSide]: readonly [string, string, string],
): void {
  const [centre, right] = [left + halfWidth, left + 2 * halfWidth];
  const [upper, lower] = [middle - halfHeight, middle + halfHeight];
  fillShape(context, top, [
    [left, middle],
    [centre, upper],
    [right, middle],
    [centre, lower],
  ]);
  fillShape(context, leftSide, [
    [left, middle],
    [centre, lower],
    [centre, lower + height],
    [left, middle + height],
  ]);
  fillShape(context, rightSide, [
    [centre, lower],
    [right, middle],
    [right, middle + height],
    [centre, lower + height],
  ]);
}
