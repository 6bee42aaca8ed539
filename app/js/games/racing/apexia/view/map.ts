import { clamp } from '../core/math.ts';
import { PARKS, SIGHTS } from '../map/places.ts';
import type { World } from '../world/world.ts';

type Pen = CanvasRenderingContext2D;
/** Metres of a pixel. */
const STEP = 5;

/** The city on paper: small beside the gauges, and whole when one asks for it. */
export class CityMap {
  readonly picture: HTMLCanvasElement;
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    const { b } = world;
    const width = (b.x1 - b.x0) / STEP;
    const height = (b.z1 - b.z0) / STEP;
    this.picture = Object.assign(document.createElement('canvas'), { width, height });
    const pen = this.picture.getContext('2d')!;
    this.land(pen, width, height);
    const at = (x: number, z: number): [number, number] => [(x - b.x0) / STEP, (z - b.z0) / STEP];
    pen.fillStyle = 'rgba(96,134,84,0.75)';
    for (const { poly, plaza } of PARKS) {
      if (plaza) continue;
      pen.beginPath();
      for (const [x, z] of poly) pen.lineTo(...at(x, z));
      pen.fill();
    }
    pen.fillStyle = 'rgba(140,128,112,0.5)';
    for (const { poly, h } of world.buildings) {
      if (h < 6) continue;
      pen.beginPath();
      for (const [x, z] of poly) pen.lineTo(...at(x, z));
      pen.fill();
    }
    pen.lineCap = pen.lineJoin = 'round';
    for (const rank of [0, 1, 2, 3]) {
      for (const [colour, more] of [
        ['#3c4248', 1.6],
        [rank === 3 ? '#f2cf86' : rank ? '#f4f2ea' : '#cabf9f', 0],
      ] as const) {
        pen.strokeStyle = colour;
        for (const { k, pts, hw } of world.edges) {
          if (k.rank !== rank) continue;
          pen.lineWidth = Math.max(1.2, (hw * 2) / STEP) + more;
          pen.beginPath();
          for (const [x, z] of pts) pen.lineTo(...at(x, z));
          pen.stroke();
        }
      }
    }
    pen.strokeStyle = '#50565c';
    pen.lineWidth = 1.4;
    pen.setLineDash([5, 3]);
    pen.beginPath();
    for (const [x, z] of world.rail.pts) pen.lineTo(...at(x, z));
    pen.stroke();
  }

  private land(pen: Pen, width: number, height: number): void {
    const image = pen.createImageData(width, height);
    const { world } = this;
    const { b } = world;
    for (let y = 0, at = 0; y < height; y++) {
      for (let x = 0; x < width; x++, at += 4) {
        const h = world.sample(world.h, b.x0 + x * STEP, b.z0 + y * STEP);
        const isWoods = world.biome[world.gi(b.x0 + x * STEP, b.z0 + y * STEP)] === 3;
        const colour = h < 0 ? [92, 132, 162] : isWoods ? [128, 150, 112] : [186, 184, 168];
        image.data.set([...colour, 255], at);
      }
    }
    pen.putImageData(image, 0, 0);
  }

  /** A round window with the car in its middle, going up. */
  drawMini(
    c: Pen,
    left: number,
    top: number,
    size: number,
    { x, z, yaw }: { x: number; z: number; yaw: number },
    s: number,
  ): void {
    const { b } = this.world;
    const r = size / 2;
    c.save();
    c.beginPath();
    c.arc(left + r, top + r, r, 0, 7);
    c.fillStyle = '#5c84a2';
    c.fill();
    c.clip();
    c.translate(left + r, top + r + r * 0.22);
    c.rotate(-yaw);
    const k = 1.5 * s;
    c.scale(k, k);
    c.drawImage(this.picture, -(x - b.x0) / STEP, -(z - b.z0) / STEP);
    c.restore();
    c.save();
    c.strokeStyle = 'rgba(10,14,18,0.75)';
    c.lineWidth = 3 * s;
    c.beginPath();
    c.arc(left + r, top + r, r, 0, 7);
    c.stroke();
    c.translate(left + r, top + r + r * 0.22);
    arrow(c, 8 * s);
    c.restore();
  }

  /** All of it, for the page of the map. */
  drawWhole(c: Pen, w: number, h: number, { x, z, yaw }: { x: number; z: number; yaw: number }): void {
    const { picture, world } = this;
    const { b } = world;
    const k = Math.min(w / picture.width, h / picture.height);
    const [left, top] = [(w - picture.width * k) / 2, (h - picture.height * k) / 2];
    c.fillStyle = '#5c84a2';
    c.fillRect(0, 0, w, h);
    c.drawImage(picture, left, top, picture.width * k, picture.height * k);
    const at = (px: number, pz: number): [number, number] => [
      left + ((px - b.x0) / STEP) * k,
      top + ((pz - b.z0) / STEP) * k,
    ];
    const size = clamp(h / 44, 9, 17);
    c.textAlign = 'center';
    c.textBaseline = 'middle';
    c.font = `700 ${size}px Arial`;
    c.lineWidth = 3;
    c.strokeStyle = 'rgba(244,242,232,0.85)';
    c.fillStyle = '#24303a';
    for (const { name, poly } of world.districts) {
      const [cx, cz] = [
        poly.reduce((sum, [px]) => sum + px, 0) / poly.length,
        poly.reduce((sum, [, pz]) => sum + pz, 0) / poly.length,
      ];
      c.strokeText(name, ...at(cx, cz));
      c.fillText(name, ...at(cx, cz));
    }
    for (const sight of SIGHTS) {
      c.fillStyle = '#d8401e';
      c.beginPath();
      c.arc(...at(sight.x, sight.z), size * 0.3, 0, 7);
      c.fill();
    }
    c.save();
    c.translate(...at(x, z));
    c.rotate(yaw);
    arrow(c, size * 0.9);
    c.restore();
  }
}

function arrow(c: Pen, r: number): void {
  c.fillStyle = '#e8401e';
  c.strokeStyle = '#fff';
  c.lineWidth = r * 0.2;
  c.beginPath();
  for (const [x, y] of [
    [0, -1.1],
    [0.75, 0.9],
    [0, 0.5],
    [-0.75, 0.9],
  ] as const)
    c.lineTo(x * r, y * r);
  c.closePath();
  c.fill();
  c.stroke();
}
