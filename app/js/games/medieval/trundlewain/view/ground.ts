/*
 * Paints the look of the ground on canvases: one picture of the whole valley and two grey patterns
 * for finer detail. The valley is first coloured point by point from height, slope and noise on a
 * coarse grid, then enlarged, and fields, trodden earth and shadows are drawn over it in that
 * order. From the enlargement on, the pen counts in units of the world. The work is a generator
 * that yields its progress and returns the finished canvas, so the caller decides when the next
 * slice runs.
 */
import { mix, smooth } from '#lib/numbers.ts';
import { FIELDS, HALF, LAKE, PLACES, WATER_Y } from '../places/map.ts';
import type { World } from '../places/world.ts';
import { hash2, noise2 } from '../rules/core.ts';
import { canvas, fill, wrapN } from './tex.ts';

type Colour = [r: number, g: number, b: number];
const over = (a: Colour, b: Colour, share: number): Colour => [
  mix(a[0], b[0], share),
  mix(a[1], b[1], share),
  mix(a[2], b[2], share),
];

const grass: Colour = [116, 140, 62];
const dry: Colour = [158, 152, 78];
const wood: Colour = [78, 98, 48];
const rock: Colour = [132, 124, 116];
const ash: Colour = [104, 92, 92];
const snow: Colour = [232, 236, 242];
const sand: Colour = [196, 178, 128];
const mud: Colour = [74, 84, 66];

/**
 * Lays colours over one another, so a later one wins where both apply: rock covers meadow, snow
 * covers rock, and the lake shore covers them all.
 */
function colourAt(W: World, x: number, z: number): Colour {
  const h = W.height(x, z);
  // The same noise mixes dry grass in and shifts the borders below, which makes them wander
  // instead of running as straight lines.
  const soft = noise2(x / 38, z / 38, 61);
  let colour = over(grass, dry, smooth(0.45, 0.85, soft) * 0.75);
  colour = over(colour, wood, smooth(-196, -246, x + (soft - 0.5) * 40) * 0.85);
  const east = smooth(232, 300, x + (soft - 0.5) * 60);
  colour = over(colour, over(ash, dry, 0.3 + soft * 0.25), east * 0.7);
  const steep = W.slope(x, z);
  colour = over(colour, east > 0.5 ? ash : rock, smooth(0.42, 0.8, steep));
  // The two factors are multiplied, so snow needs both height and a gentle slope; steep faces stay
  // bare.
  colour = over(colour, snow, smooth(92, 108, h + soft * 12) * smooth(1.1, 0.6, steep));
  // Only land close to the lake is asked, or any low hollow elsewhere in the valley would get a
  // beach.
  if (Math.hypot(x - LAKE.x, z - LAKE.z) < LAKE.r + 40) {
    colour = over(colour, sand, smooth(WATER_Y + 1.7, WATER_Y + 0.5, h));
    colour = over(colour, mud, smooth(WATER_Y - 0.3, WATER_Y - 2, h));
  }
  return colour;
}

/** A picture of the whole valley from above, with the shadows that never move. In slices. */
export function* paintLand(W: World, size: number): Generator<number, HTMLCanvasElement> {
  // Height and slope are sampled 160,000 times whatever the final size; a larger picture costs no
  // more here.
  const rough = 400;
  const small = canvas(rough, rough);
  const image = new ImageData(rough, rough);
  for (let j = 0; j < rough; j++) {
    for (let i = 0; i < rough; i++) {
      const k = 0.94 + 0.12 * hash2(i, j, 63);
      // Half a step is added to hit the middle of each pixel: the first column lies HALF / 400
      // inside the western edge.
      const [red, green, blue] = colourAt(
        W,
        ((i + 0.5) / rough) * 2 * HALF - HALF,
        ((j + 0.5) / rough) * 2 * HALF - HALF,
      );
      image.data.set([red * k, green * k, blue * k, 255], (j * rough + i) * 4);
    }
    // Pauses after every twentieth row, twenty times in all, and ends this stage just short of
    // 0.7.
    if (j % 20 === 19) yield (0.7 * j) / rough;
  }
  small.getContext('2d')!.putImageData(image, 0, 0);
  const land = canvas(size, size);
  const pen = land.getContext('2d')!;
  pen.imageSmoothingQuality = 'high';
  // putImageData cannot scale, so the rough picture goes through a canvas of its own, and drawing
  // that one smooths it while it grows.
  pen.drawImage(small, 0, 0, size, size);
  const scale = size / (2 * HALF);
  // Puts the origin in the middle and makes one pen unit one unit of the world, so the painters
  // below can use x and z as they are. It must come after the enlargement, which counts in pixels.
  pen.setTransform(scale, 0, 0, scale, size / 2, size / 2);
  paintFields(pen);
  yield 0.75;
  paintYards(pen, W);
  yield 0.85;
  paintShades(pen, W);
  return land;
}

function paintFields(pen: CanvasRenderingContext2D): void {
  for (const [index, { x, z, w, d, rot }] of FIELDS.entries()) {
    // Saving and restoring keeps the turn of one field from adding to the next.
    pen.save();
    pen.translate(x, z);
    pen.rotate(rot);
    pen.fillStyle = ['#9a7c46', '#c2a850', '#8c9440', '#a88a4c', '#b8a048', '#7c8a3c'][index % 6]!;
    pen.fillRect(-w / 2, -d / 2, w, d);
    pen.fillStyle = 'rgba(60,40,14,0.24)';
    for (let at = -d / 2 + 0.6; at < d / 2; at += 1.7) pen.fillRect(-w / 2, at, w, 0.7);
    pen.restore();
  }
}

const blot = (pen: CanvasRenderingContext2D, x: number, z: number, r: number, colour: string, strength: number) => {
  const soft = pen.createRadialGradient(x, z, 0, x, z, r);
  soft.addColorStop(0, `rgba(${colour},${strength})`);
  soft.addColorStop(0.6, `rgba(${colour},${strength * 0.7})`);
  soft.addColorStop(1, `rgba(${colour},0)`);
  pen.fillStyle = soft;
  pen.fillRect(x - r, z - r, 2 * r, 2 * r);
};

/** Where the grass has been trodden down: how far, and how thoroughly. */
export const yards = [
  ['town', 46, 0.85],
  ['village', 30, 0.5],
  ['palace', 44, 0.7],
  ['fort', 46, 0.8],
  ['upper', 15, 0.7],
  ['stones', 15, 0.7],
  ['smoke', 15, 0.7],
  ['farm', 17, 0.6],
  ['mill', 13, 0.6],
  ['camp', 14, 0.6],
] as const;

/** Earth that many feet have trodden, and the paths between doors. */
function paintYards(pen: CanvasRenderingContext2D, W: World): void {
  for (const [id, r, strength] of yards) {
    const { x, z } = PLACES[id]!;
    // A turn of 2.4 each time, with the root of the count as distance, spreads the blots evenly
    // like seeds in a sunflower. The farthest centre lies about 0.53 r out, and with a radius of
    // 0.6 r the stain ends near 1.13 r, or 52 for the town.
    for (let at = 0; at < 14; at++) {
      const angle = at * 2.4;
      const away = r * 0.55 * Math.sqrt(at / 14);
      blot(
        pen,
        x + Math.cos(angle) * away,
        z + Math.sin(angle) * away,
        r * 0.6,
        id === 'palace' ? '168,158,138' : '150,122,84',
        strength * 0.34,
      );
    }
  }
  pen.lineCap = 'round';
  for (const [id, spot] of Object.entries(W.spots)) {
    // The beginning of a spot's name decides where its path leads; spots with other names get
    // none.
    const place = /^home|^inn|^house/.test(id) ? PLACES.town! : /^grove/.test(id) ? PLACES.village! : undefined;
    if (!place) continue;
    // A wide faint stroke under a narrow stronger one gives the path soft edges.
    for (const [width, strength] of [
      [3.4, 0.22],
      [1.8, 0.34],
    ] as const) {
      pen.strokeStyle = `rgba(146,118,80,${strength})`;
      pen.lineWidth = width;
      pen.beginPath();
      pen.moveTo(spot.x, spot.z);
      // The path stops a fifth of the way out from the place's centre, and the 4 added to the
      // middle point bends it a little.
      pen.quadraticCurveTo(
        (spot.x + place.x) / 2 + 4,
        (spot.z + place.z) / 2,
        place.x + (spot.x - place.x) * 0.2,
        place.z + (spot.z - place.z) * 0.2,
      );
      pen.stroke();
    }
  }
}

/** Trees and walls darken the ground beside them. */
function paintShades(pen: CanvasRenderingContext2D, W: World): void {
  // One soft disc is painted once and stamped for each tree, which spares a new gradient per tree.
  const shade = canvas(32, 32);
  const soft = shade.getContext('2d')!;
  const round = soft.createRadialGradient(16, 16, 0, 16, 16, 16);
  round.addColorStop(0, 'rgba(22,28,18,0.5)');
  round.addColorStop(0.55, 'rgba(22,28,18,0.32)');
  round.addColorStop(1, 'rgba(22,28,18,0)');
  soft.fillStyle = round;
  soft.fillRect(0, 0, 32, 32);
  for (let tree = 0; tree < W.tx.length; tree++) {
    const r = W.th[tree]! * 0.36;
    // The disc's middle lies 0.2 r towards greater x and 0.25 r towards smaller z from the trunk,
    // so the shadows lean one way.
    pen.drawImage(shade, W.tx[tree]! - r * 0.8, W.tz[tree]! - r * 1.25, r * 2, r * 2);
  }
  for (const { x, z, w, d, rot, y, h, s, solid } of W.parts) {
    const ground = W.height(x, z);
    // What is passable, low, a ramp or raised more than 1.2 above the ground leaves no shade at
    // its foot.
    if (!solid || h < 1 || y > ground + 1.2 || s === 'ramp') continue;
    const grow = Math.min(1.6, 0.3 + h * 0.2);
    // Two rounded shapes overlap, so the shade is about 0.36 near the wall and 0.2 farther out.
    // The spread grows with h, from 1.1 at 4 to the limit of 1.6 at 6.5.
    for (const more of [grow, grow * 0.4]) {
      pen.save();
      // Moved before it is turned, so the shade shifts the same way for each wall, however the
      // wall stands.
      pen.translate(x, z - more * 0.3);
      pen.rotate(rot);
      pen.fillStyle = 'rgba(24,22,18,0.2)';
      pen.beginPath();
      pen.roundRect(-w / 2 - more, -d / 2 - more, w + 2 * more, d + 2 * more, more);
      pen.fill();
      pen.restore();
    }
  }
}

/** Blades, crumbs and small shadows around the middle grey. */
export const grainTex = (): HTMLCanvasElement =>
  fill(256, 256, (i, j) => {
    const soft = wrapN(i, j, 256, 256, 11, 3);
    // Tripling both the column and its period makes the pattern narrow in one direction, like
    // blades, and still lets it repeat at the picture's edge.
    const blades = wrapN(i * 3, j, 256 * 3, 256, 48, 5);
    const crumbs = hash2(i, j, 7);
    const k = 90 + soft * 44 + blades * 50 + crumbs * 26 - (crumbs > 0.97 ? 44 : 0);
    return [k, k, k * 0.97];
  });

export const cloudTex = (): HTMLCanvasElement =>
  fill(256, 256, (i, j) => {
    // Four layers from coarse to fine, whose weights add up to 1, so the sum keeps the range of a
    // single layer.
    const k =
      255 *
      (wrapN(i, j, 256, 256, 5, 1) * 0.5 +
        wrapN(i, j, 256, 256, 11, 2) * 0.27 +
        wrapN(i, j, 256, 256, 23, 4) * 0.15 +
        wrapN(i, j, 256, 256, 47, 6) * 0.08);
    return [k, k, k];
  });
