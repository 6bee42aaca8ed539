import { createSurface } from '#lib/canvas.ts';
import { channelsOf } from '#lib/colour.ts';
import { boxFaces, type Face, type Group, type P3, type Part, type Pose, Poser, prismFaces } from './solids.ts';

export interface Model {
  parts: readonly Part[];
  hid?: string;
  hip?: P3;
  sh?: P3;
  /** Height of the whole figure, for what floats above it. */
  tall?: number;
  size?: number;
  outline?: boolean;
  glows?: boolean;
  /** How it moves: a person, somebody on four legs, or nothing of the kind. */
  walks?: 'person' | 'beast' | 'float';
}
export const MODELS: Record<string, Model> = {};

export function def(id: string, model: Omit<Model, 'glows'>): string {
  MODELS[id] = { ...model, glows: model.parts.some(([kind]) => kind === 'glow') };
  return id;
}

/** Pixels of the picture for a unit of a model, seen aslant from above as the land is. */
const ground = Math.SQRT1_2;
const rise = 0.866;
export const flat = ([x, y, z]: P3): [number, number] => [(x + y) * ground, (y - x) * ground * 0.5 - z * rise];
const view: P3 = [-0.612, 0.612, 0.5];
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

interface Drawn {
  depth: number;
  draw(): void;
}

type Pen = CanvasRenderingContext2D;

export function renderModel(
  pen: Pen,
  model: Model,
  ox: number,
  oy: number,
  face: number,
  pose: Pose = {},
  scale = 1,
  mode?: 'solid' | 'glow',
): void {
  const poser = new Poser(face, scale, pose);
  const list: Drawn[] = [];
  const at = (p: P3, group?: Group): [number, number, number] => {
    const point = poser.w(p, group);
    const [x, y] = flat(point);
    return [ox + x, oy + y, dot(point, view)];
  };
  for (const part of model.parts) {
    if (part[0] === 'glow') {
      if (mode !== 'solid') shine(pen, at(part[1], part[4]), part[2] * scale, part[3]);
      continue;
    }
    if (mode === 'glow') continue;
    switch (part[0]) {
      case 'ball':
        list.push(round(pen, poser, at(part[1], part[4]), [part[2], part[2], part[2]], part[3], part[4]));
        break;
      case 'ell':
        list.push(round(pen, poser, at(part[1], part[4]), part[2], part[3], part[4]));
        break;
      case 'cap':
        list.push(limb(pen, at(part[1], part[5]), at(part[2], part[5]), part[3] * scale, part[4]));
        break;
      case 'box': {
        const [, centre, size, colour, group, yaw, pitch] = part;
        list.push(solid(pen, boxFaces(poser, centre, size, group, yaw, pitch), colour, at(centre, group)[2], ox, oy));
        break;
      }
      case 'cone': {
        const [, centre, r, h, colour, group, n, rTop] = part;
        const middle = at([centre[0], centre[1], centre[2] + h / 2], group)[2];
        list.push(solid(pen, prismFaces(poser, centre, r, h, n, rTop, group), colour, middle, ox, oy));
        break;
      }
      case 'poly': {
        const [, points, colour, group, behind = 0] = part;
        const spots = points.map((point) => at(point, group));
        const depth = spots.reduce((sum, [, , near]) => sum + near, 0) / spots.length;
        // A cloth is behind its wearer when he looks at us, and before him when he goes away.
        const isSeenFromBehind = dot(poser.dir([1, 0, 0]), view) < 0;
        list.push({
          depth: depth + (isSeenFromBehind ? -behind : behind * 3) * scale,
          draw: () => sheet(pen, spots, colour, behind > 0 ? !isSeenFromBehind : isSeenFromBehind),
        });
      }
    }
  }
  list.sort((a, b) => a.depth - b.depth);
  for (const one of list) one.draw();
}

function shine(pen: Pen, [x, y]: readonly number[], radius: number, colour: string): void {
  const fill = pen.createRadialGradient(x!, y!, 0, x!, y!, radius);
  const [r, g, b] = channelsOf(colour);
  fill.addColorStop(0, `rgba(${r},${g},${b},0.8)`);
  fill.addColorStop(0.4, `rgba(${r},${g},${b},0.3)`);
  fill.addColorStop(1, `rgba(${r},${g},${b},0)`);
  pen.save();
  pen.globalCompositeOperation = 'lighter';
  pen.fillStyle = fill;
  pen.fillRect(x! - radius, y! - radius, radius * 2, radius * 2);
  pen.restore();
}

/** What a ball becomes that was pulled and turned: an ellipse, found from where its three axes lie in the picture. */
function round(
  pen: Pen,
  poser: Poser,
  [x, y, depth]: [number, number, number],
  radii: P3,
  colour: string,
  group?: Group,
): Drawn {
  let [xx, xy, yy] = [0, 0, 0];
  for (const [index, radius] of radii.entries()) {
    const axis: [number, number, number] = [0, 0, 0];
    axis[index] = radius;
    const [u, v] = flat(poser.dir(axis, group));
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

function limb(
  pen: Pen,
  [x0, y0, near0]: [number, number, number],
  [x1, y1, near1]: [number, number, number],
  radius: number,
  colour: string,
): Drawn {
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

function solid(pen: Pen, faces: readonly Face[], colour: string, depth: number, ox: number, oy: number): Drawn {
  return {
    depth,
    draw: () => {
      for (const face of faces) {
        const [p, q, r] = face as [P3, P3, P3];
        const [ux, uy, uz] = [q[0] - p[0], q[1] - p[1], q[2] - p[2]];
        const [vx, vy, vz] = [r[0] - p[0], r[1] - p[1], r[2] - p[2]];
        const normal: P3 = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
        if (dot(normal, view) <= 0) continue;
        const bright = dot(normal, light) / (Math.hypot(...normal) || 1);
        pen.fillStyle = tone(colour, 0.68 + 0.5 * Math.max(-0.3, bright), bright > 0.7 ? 12 : 0);
        pen.beginPath();
        for (const point of face) {
          const [x, y] = flat(point);
          pen.lineTo(ox + x, oy + y);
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

function sheet(pen: Pen, spots: readonly (readonly number[])[], colour: string, isOutside: boolean): void {
  const ys = spots.map(([, y]) => y!);
  const fill = pen.createLinearGradient(0, Math.min(...ys), 0, Math.max(...ys) + 1);
  fill.addColorStop(0, tone(colour, isOutside ? 1.15 : 0.75));
  fill.addColorStop(1, tone(colour, isOutside ? 0.75 : 0.5));
  pen.fillStyle = fill;
  pen.beginPath();
  for (const [x, y] of spots) pen.lineTo(x!, y!);
  pen.closePath();
  pen.fill();
}

export const mk = (w: number, h: number): HTMLCanvasElement =>
  createSurface(Math.max(1, Math.ceil(w)), Math.max(1, Math.ceil(h)), { willReadFrequently: true }).canvas;

/** The same picture with a dark rim of one pixel. */
export function outlined(src: HTMLCanvasElement, alpha = 0.8): HTMLCanvasElement {
  const made = mk(src.width, src.height);
  const pen = made.getContext('2d')!;
  for (const [x, y] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const)
    pen.drawImage(src, x, y);
  pen.globalCompositeOperation = 'source-in';
  pen.fillStyle = `rgba(14,10,6,${alpha})`;
  pen.fillRect(0, 0, made.width, made.height);
  pen.globalCompositeOperation = 'source-over';
  pen.drawImage(src, 0, 0);
  return made;
}

export function paintModel(pen: Pen, m: Model, ox: number, oy: number, face: number, pose: Pose = {}, scale = 1): void {
  if (m.outline === false) {
    renderModel(pen, m, ox, oy, face, pose, scale);
    return;
  }
  const scratch = mk(pen.canvas.width, pen.canvas.height);
  const own = scratch.getContext('2d')!;
  own.setTransform(pen.getTransform());
  renderModel(own, m, ox, oy, face, pose, scale, 'solid');
  pen.save();
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.drawImage(outlined(scratch), 0, 0);
  pen.restore();
  if (m.glows) renderModel(pen, m, ox, oy, face, pose, scale, 'glow');
}
