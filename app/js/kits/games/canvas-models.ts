import { createSurface } from '#lib/canvas.ts';
import { channelsOf } from '#lib/colour.ts';
import { boxFaces, type Face, type Group, type P3, type Part, type Pose, Poser, prismFaces } from './solids.ts';

export interface Model {
  parts: readonly Part[];
  /** `false` for what needs no dark rim; its glows then shine from behind. */
  outline?: boolean;
}

/** How a model stands in a picture. */
export interface Stand {
  x: number;
  y: number;
  /** Where it looks: π/4 to the right, 3π/4 towards us, 5π/4 to the left. */
  face: number;
  pose?: Pose;
  /** Pixels for a unit of the model. */
  scale?: number;
  /** From how high one looks: 0 from the side, π/2 from above. */
  slant?: number;
}

type Pen = CanvasRenderingContext2D;
/** A place in the picture, and how near to the eye it is. */
type Spot = readonly [x: number, y: number, near: number];

interface Drawn {
  depth: number;
  draw(): void;
}

const light: P3 = [-0.64, -0.14, 0.76];
const dot = (a: P3, b: P3) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];

const tones = new Map<string, string>();
/** A colour lightened above 1 and darkened below. */
export function tone(colour: string, share: number, add = 0): string {
  const key = `${colour}${share.toFixed(2)}${add}`;
  let made = tones.get(key);
  if (!made) {
    const [r, g, b] = channelsOf(colour).map((one) => Math.max(0, Math.min(255, Math.round(one * share + add))));
    made = `rgb(${r},${g},${b})`;
    tones.set(key, made);
  }
  return made;
}

/** More digits would change which of two parts that touch is in front, and so the figures that stand already. */
const rounded = (value: number) => Math.round(value * 1000) / 1000;

/** The land as the picture shows it: its x runs up to the right, its y down to the right. */
class Sight {
  readonly poser: Poser;
  readonly scale: number;
  /** Towards whoever looks. */
  readonly eye: P3;
  private readonly x: number;
  private readonly y: number;
  private readonly rise: number;
  private readonly depth: number;

  constructor({ x, y, face, pose, scale = 1, slant = Math.PI / 6 }: Stand) {
    this.poser = new Poser(face, scale, pose);
    this.scale = scale;
    this.x = x;
    this.y = y;
    this.rise = rounded(Math.cos(slant));
    this.depth = rounded(Math.sin(slant));
    const aside = rounded(this.rise * Math.SQRT1_2);
    this.eye = [-aside, aside, this.depth];
  }

  flat([x, y, z]: P3): [number, number] {
    return [(x + y) * Math.SQRT1_2, (y - x) * Math.SQRT1_2 * this.depth - z * this.rise];
  }

  spot(point: P3): Spot {
    const [x, y] = this.flat(point);
    return [this.x + x, this.y + y, dot(point, this.eye)];
  }

  at(point: P3, group?: Group): Spot {
    return this.spot(this.poser.w(point, group));
  }
}

export function paintModel(pen: Pen, { parts, outline = true }: Model, stand: Stand): void {
  const sight = new Sight(stand);
  if (outline) {
    const own = sameSize(pen.canvas);
    own.setTransform(pen.getTransform());
    paintSolids(own, parts, sight);
    pen.save();
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.drawImage(outlined(own.canvas), 0, 0);
    pen.restore();
  }
  for (const part of parts)
    if (part[0] === 'glow') shine(pen, sight.at(part[1], part[4]), part[2] * sight.scale, part[3]);
  if (!outline) paintSolids(pen, parts, sight);
}

/** What is put together from so many parts must not lie on the graphics card. */
const sameSize = ({ width, height }: HTMLCanvasElement): Pen =>
  createSurface(width, height, { willReadFrequently: true }).context;

/** The same picture with a dark rim of one pixel. */
function outlined(picture: HTMLCanvasElement): HTMLCanvasElement {
  const pen = sameSize(picture);
  for (const [x, y] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const)
    pen.drawImage(picture, x, y);
  pen.globalCompositeOperation = 'source-in';
  pen.fillStyle = 'rgba(14,10,6,0.8)';
  pen.fillRect(0, 0, picture.width, picture.height);
  pen.globalCompositeOperation = 'source-over';
  pen.drawImage(picture, 0, 0);
  return pen.canvas;
}

function paintSolids(pen: Pen, parts: readonly Part[], sight: Sight): void {
  const list = parts.flatMap((part) => drawn(pen, part, sight) ?? []);
  list.sort((a, b) => a.depth - b.depth);
  for (const one of list) one.draw();
}

function drawn(pen: Pen, part: Part, sight: Sight): Drawn | undefined {
  const { poser, scale } = sight;
  switch (part[0]) {
    case 'ball':
      return round(pen, sight, part[1], [part[2], part[2], part[2]], part[3], part[4]);
    case 'ell':
      return round(pen, sight, part[1], part[2], part[3], part[4]);
    case 'cap':
      return limb(pen, sight.at(part[1], part[5]), sight.at(part[2], part[5]), part[3] * scale, part[4]);
    case 'box': {
      const [, centre, size, colour, group, yaw, pitch] = part;
      return solid(pen, sight, boxFaces(poser, centre, size, group, yaw, pitch), colour, sight.at(centre, group));
    }
    case 'cone': {
      const [, centre, r, h, colour, group, n, rTop] = part;
      const middle = sight.at([centre[0], centre[1], centre[2] + h / 2], group);
      return solid(pen, sight, prismFaces(poser, centre, r, h, n, rTop, group), colour, middle);
    }
    case 'poly': {
      const [, points, colour, group, behind = 0] = part;
      const spots = points.map((point) => sight.at(point, group));
      const depth = spots.reduce((sum, [, , near]) => sum + near, 0) / spots.length;
      // A cloth is behind its wearer when he looks at us, and before him when he goes away.
      const isSeenFromBehind = dot(poser.dir([1, 0, 0]), sight.eye) < 0;
      return {
        depth: depth + (isSeenFromBehind ? -behind : behind * 3) * scale,
        draw: () => sheet(pen, spots, colour, behind > 0 ? !isSeenFromBehind : isSeenFromBehind),
      };
    }
  }
}

function shine(pen: Pen, [x, y]: Spot, radius: number, colour: string): void {
  const fill = pen.createRadialGradient(x, y, 0, x, y, radius);
  const [r, g, b] = channelsOf(colour);
  fill.addColorStop(0, `rgba(${r},${g},${b},0.8)`);
  fill.addColorStop(0.4, `rgba(${r},${g},${b},0.3)`);
  fill.addColorStop(1, `rgba(${r},${g},${b},0)`);
  pen.save();
  pen.globalCompositeOperation = 'lighter';
  pen.fillStyle = fill;
  pen.fillRect(x - radius, y - radius, radius * 2, radius * 2);
  pen.restore();
}

/** What a ball becomes that was pulled and turned: an ellipse, found from where its three axes lie in the picture. */
function round(pen: Pen, sight: Sight, centre: P3, radii: P3, colour: string, group?: Group): Drawn {
  const [x, y, depth] = sight.at(centre, group);
  let [xx, xy, yy] = [0, 0, 0];
  for (const [index, radius] of radii.entries()) {
    const axis: [number, number, number] = [0, 0, 0];
    axis[index] = radius;
    const [u, v] = sight.flat(sight.poser.dir(axis, group));
    xx += u * u;
    xy += u * v;
    yy += v * v;
  }
  const middle = (xx + yy) / 2;
  const spread = Math.hypot((xx - yy) / 2, xy);
  const long = Math.sqrt(middle + spread);
  const short = Math.sqrt(Math.max(0.1, middle - spread));
  const angle = 0.5 * Math.atan2(2 * xy, xx - yy);
  return {
    depth,
    draw: () => {
      const fill = pen.createRadialGradient(x - long * 0.3, y - long * 0.45, long * 0.1, x, y, long * 1.12);
      fill.addColorStop(0, tone(colour, 1.3, 26));
      fill.addColorStop(0.45, tone(colour, 1));
      fill.addColorStop(1, tone(colour, 0.5));
      pen.fillStyle = fill;
      pen.beginPath();
      pen.ellipse(x, y, long, short, angle, 0, 2 * Math.PI);
      pen.fill();
    },
  };
}

function limb(pen: Pen, [x0, y0, near0]: Spot, [x1, y1, near1]: Spot, radius: number, colour: string): Drawn {
  return {
    depth: (near0 + near1) / 2,
    draw: () => {
      pen.lineCap = 'round';
      const line = (stroke: string, width: number, dx: number, dy: number) => {
        pen.strokeStyle = stroke;
        pen.lineWidth = Math.max(0.6, width);
        pen.beginPath();
        pen.moveTo(x0 + dx, y0 + dy);
        pen.lineTo(x1 + dx, y1 + dy);
        pen.stroke();
      };
      line(tone(colour, 0.62), radius * 2, 0, 0);
      line(tone(colour, 1), radius * 1.4, -radius * 0.2, -radius * 0.22);
      line(tone(colour, 1.25, 18), radius * 0.5, -radius * 0.38, -radius * 0.42);
    },
  };
}

function solid(pen: Pen, sight: Sight, faces: readonly Face[], colour: string, [, , depth]: Spot): Drawn {
  return {
    depth,
    draw: () => {
      for (const face of faces) {
        const [p, q, r] = face as [P3, P3, P3];
        const [ux, uy, uz] = [q[0] - p[0], q[1] - p[1], q[2] - p[2]];
        const [vx, vy, vz] = [r[0] - p[0], r[1] - p[1], r[2] - p[2]];
        const normal: P3 = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
        if (dot(normal, sight.eye) <= 0) continue;
        const bright = dot(normal, light) / (Math.hypot(...normal) || 1);
        pen.fillStyle = tone(colour, 0.68 + 0.5 * Math.max(-0.3, bright), bright > 0.7 ? 12 : 0);
        pen.beginPath();
        for (const point of face) {
          const [x, y] = sight.spot(point);
          pen.lineTo(x, y);
        }
        pen.closePath();
        pen.fill();
        pen.strokeStyle = pen.fillStyle; // Or the ground shines through between two faces.
        pen.lineWidth = 0.5;
        pen.stroke();
      }
    },
  };
}

function sheet(pen: Pen, spots: readonly Spot[], colour: string, isOutside: boolean): void {
  const ys = spots.map(([, y]) => y);
  const fill = pen.createLinearGradient(0, Math.min(...ys), 0, Math.max(...ys) + 1);
  fill.addColorStop(0, tone(colour, isOutside ? 1.15 : 0.75));
  fill.addColorStop(1, tone(colour, isOutside ? 0.75 : 0.5));
  pen.fillStyle = fill;
  pen.beginPath();
  for (const [x, y] of spots) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
}
