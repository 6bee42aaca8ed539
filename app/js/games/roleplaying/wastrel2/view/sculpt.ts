import { createSurface } from '#lib/canvas.ts';
import { normalize, type Vector } from '#lib/vector.ts';
import { apply, cameraAt, product, put, Relief, turned } from './relief.ts';
import type { Solid } from './solids.ts';

export interface Sprite {
  canvas: HTMLCanvasElement;
  /** Where in the picture the model's origin on the ground is. */
  x: number;
  y: number;
}

/** The ground is seen from 30 degrees above, so a tile is twice as wide as high. */
const usual = Math.PI / 6;
const light = normalize([-0.62, -0.6, 0.52]);
const shine = normalize([light[0], light[1], light[2] + 1]);
const sky = Array.from({ length: 8 }, (_, step) => [Math.cos((step * Math.PI) / 4), Math.sin((step * Math.PI) / 4)]);

/** The eight places around a point that may hide the sky from it, each as steps to the right and down. */
const around = (reach: number): Int32Array =>
  Int32Array.from(sky.flatMap(([aside, down]) => [Math.round(aside! * reach), Math.round(down! * reach)]));

/** How much of the sky a point sees: hollows and joints are darker. */
function openness({ depth, width, height }: Relief, at: number, reach: number, places: Int32Array): number {
  const x = at % width;
  const y = (at - x) / width;
  const own = depth[at]! + 0.6 * reach;
  let hidden = 0;
  for (let place = 0; place < 16; place += 2) {
    const column = x + places[place]!;
    const row = y + places[place + 1]!;
    if (column < 0 || row < 0 || column >= width || row >= height) continue;
    const higher = depth[row * width + column]! - own;
    if (higher > 0) hidden += Math.min(1, higher / (reach * 2));
  }
  return 1 - hidden / 11;
}

/** Adds the colour of one point to a sum. */
function addShade(relief: Relief, at: number, reach: number, places: Int32Array, sum: Float32Array): void {
  const { normal, colour, gloss } = relief;
  const x = normal[at * 3]!;
  const y = normal[at * 3 + 1]!;
  const z = normal[at * 3 + 2]!;
  const polish = gloss[at]!;
  if (polish < 0) {
    for (let channel = 0; channel < 3; channel++) sum[channel]! += colour[at * 3 + channel]! * 1.15;
    return;
  }
  const facing = Math.max(0, x * light[0] + y * light[1] + z * light[2]);
  const bright = (0.3 - 0.13 * y + 0.86 * facing) * openness(relief, at, reach, places);
  const glint = polish && polish * 210 * Math.max(0, x * shine[0] + y * shine[1] + z * shine[2]) ** 22;
  const rim = 26 * Math.max(0, x) * (1 - z) ** 2;
  sum[0]! += colour[at * 3]! * bright + glint + rim * 0.6;
  sum[1]! += colour[at * 3 + 1]! * bright + glint + rim * 0.8;
  sum[2]! += colour[at * 3 + 2]! * bright * (1.04 - 0.1 * facing) + glint + rim;
}

// Neighbouring shades are scattered over pixels, as in pictures of few colours.
const scatter = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5].map((order) => (order + 0.5) / 16 - 0.5);
const fineness = 9;

export interface Frame {
  width: number;
  height: number;
  /** Where the model stands in the picture. */
  x: number;
  y: number;
  /** Which way it looks on the map, in radians from the x axis towards the y axis. */
  angle?: number;
  zoom?: number;
  /** How far the viewer looks down, in radians; as on the map if left out. */
  above?: number;
}

let lastRelief: Relief | undefined;

/** Most pictures are as large as the last one: its arrays serve again. */
function reliefOf(width: number, height: number): Relief {
  if (lastRelief?.width === width && lastRelief.height === height) lastRelief.clear();
  else lastRelief = new Relief(width, height);
  return lastRelief;
}

/** Photographs a model. Every point of the picture is looked at four times. */
export function sculpt(
  solids: readonly Solid[],
  { width, height, x, y, angle = 0, zoom = 1, above = usual }: Frame,
): Sprite {
  const relief = reliefOf(width * 2, height * 2);
  const stand = { view: product(cameraAt(above), turned([angle])), x: x * 2, y: y * 2, scale: zoom * 2 };
  for (const solid of solids) put(relief, stand, solid);

  const { canvas, context } = createSurface(width, height);
  const image = context.createImageData(width, height);
  const sum = new Float32Array(3);
  const reach = 4 * Math.max(1, zoom);
  const places = around(reach);
  for (let row = relief.top >> 1; row <= relief.bottom >> 1; row++) {
    for (let column = relief.left >> 1; column <= relief.right >> 1; column++) {
      sum.fill(0);
      let count = 0;
      for (let part = 0; part < 4; part++) {
        const at = (row * 2 + (part >> 1)) * relief.width + column * 2 + (part & 1);
        if (relief.depth[at] === Number.NEGATIVE_INFINITY) continue;
        addShade(relief, at, reach, places, sum);
        count++;
      }
      if (count < 2) continue;
      const edge = (count === 4 ? 1 : 0.72) / count;
      const grain = scatter[(row & 3) * 4 + (column & 3)]! * fineness;
      const at = (row * width + column) * 4;
      for (let channel = 0; channel < 3; channel++) {
        image.data[at + channel] = Math.round((sum[channel]! * edge + grain) / fineness) * fineness;
      }
      image.data[at + 3] = 255;
    }
  }
  context.putImageData(image, 0, 0);
  return { canvas, x, y };
}

/** The model's shadow on the ground, seen from straight above; the painter lays it onto the floor. */
export function shadowOf(solids: readonly Solid[], size: number, angle = 0): Sprite {
  const { canvas, context } = createSurface(size, size);
  const toMap = turned([angle]);
  const fall = (point: Vector): [number, number] => {
    const [x, y, z] = apply(toMap, point);
    return [size / 2 + x + z * 0.62, size / 2 + y + z * 0.1];
  };
  context.fillStyle = context.strokeStyle = '#000';
  context.lineCap = 'round';
  for (const solid of solids) {
    if (solid.glow) continue;
    const isRod = 'from' in solid;
    const [fromX, fromY] = fall(isRod ? solid.from : solid.at);
    const [toX, toY] = isRod ? fall(solid.to) : [fromX + 0.01, fromY];
    const wide = isRod
      ? (solid.thick + (solid.thin ?? solid.thick)) / 2
      : 'half' in solid
        ? Math.min(solid.half[0], solid.half[1]) * 1.2
        : typeof solid.size === 'number'
          ? solid.size
          : (solid.size[0] + solid.size[1]) / 2;
    context.lineWidth = Math.max(1, wide * 2);
    context.beginPath();
    context.moveTo(fromX, fromY);
    context.lineTo(toX, toY);
    context.stroke();
  }
  return { canvas, x: size / 2, y: size / 2 };
}
