import { lerp } from '#kits/films/frame.ts';
import { type Row, rowAt } from '#kits/films/person/cloth.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';

/** A box of this size without edges, as hands are made of; with `base` it rises from its origin. */
export function softBox(
  b: Builder,
  width: number,
  height: number,
  depth: number,
  colour: Colour,
  { base = false } = {},
): void {
  const round = (value: number) => Math.sign(value) * Math.abs(value) ** 0.42;
  const paint = readColour(colour);
  b.grid(12, 8, (u, v) => {
    const [yaw, pitch] = [u * 2 * Math.PI, (v - 0.5) * Math.PI];
    const [x, y, z] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
    const flat = round(Math.cos(pitch));
    const point = [
      (round(Math.sin(yaw)) * flat * width) / 2,
      (round(y) * height) / 2 + (base ? height / 2 : 0),
      (round(Math.cos(yaw)) * flat * depth) / 2,
    ];
    return b.vertex(point, [x / width, y / height, z / depth], paint, u, v);
  });
}

/** Half the width, half the depth and the middle of a chest at a height. */
export const chestOf =
  (rows: readonly Row[]) =>
  (y: number): { rx: number; rz: number; cz: number } => {
    const [, rx, rz, cz] = rowAt(rows, y);
    return { rx, rz, cz };
  };

export interface PrintPatch {
  /** Heights and angles between which it lies. */
  from: number;
  to: number;
  angle: number;
  cells: readonly [columns: number, rows: number];
  /** How far it stands off, as a share of the chest. */
  off: number;
  colour: Colour;
}

/** A grid that lies on a chest and carries a picture. */
export function printPatch(b: Builder, chestAt: ReturnType<typeof chestOf>, patch: PrintPatch): void {
  const { from, to, angle, cells, off, colour } = patch;
  const paint = readColour(colour);
  b.grid(...cells, (u, v) => {
    const y = lerp(from, to, v);
    const a = lerp(-angle, angle, u);
    const { rx, rz, cz } = chestAt(y);
    return b.vertex(
      [Math.sin(a) * rx * off, y, cz + Math.cos(a) * rz * off],
      [Math.sin(a), 0, Math.cos(a)],
      paint,
      u,
      v,
    );
  });
}

type Pen = CanvasRenderingContext2D;
interface Lettered {
  align?: CanvasTextAlign;
  /** A dark bed for small words on a busy picture. */
  ground?: string;
}
/** A label with its outline under it; its place is the upper edge of the letters. */
export function outlined(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  font: string,
  [fill, outline, width]: readonly [fill: string, outline: string, width: number],
  options: CanvasTextAlign | Lettered = 'left',
): number {
  const { align = 'left', ground }: Lettered = typeof options === 'string' ? { align: options } : options;
  pen.font = font;
  const wide = pen.measureText(text).width;
  if (ground) {
    const high = Number(/(\d+)px/.exec(font)![1]);
    const left = x - { left: 0, start: 0, center: wide / 2, right: wide, end: wide }[align];
    pen.fillStyle = ground;
    pen.fillRect(left - 3, y - 2, wide + 6, 1.2 * high + 3);
  }
  pen.textAlign = align;
  pen.textBaseline = 'top';
  pen.lineJoin = 'round';
  pen.lineWidth = width;
  pen.strokeStyle = outline;
  pen.strokeText(text, x, y);
  pen.fillStyle = fill;
  pen.fillText(text, x, y);
  return wide;
}
