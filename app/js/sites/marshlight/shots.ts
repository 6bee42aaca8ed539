/*
 * Paints the site's pictures in code and hands them out as image addresses. Each entry of shots
 * has a paint routine that lays shapes over a vertical gradient, later ones covering earlier ones.
 * shotAddress runs the routine on the first request and keeps the encoded result by id. Trees,
 * reeds and arcs take their scatter from fixed seeds, so a picture keeps its composition.
 */
import { fillBox } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';

type Pen = CanvasRenderingContext2D;
const [width, height] = [480, 300];

const ground = (pen: Pen, ...colours: string[]) => {
  const gradient = pen.createLinearGradient(0, 0, 0, height);
  // Stops are spread evenly: four colours land at 0, 1/3, 2/3 and 1. At least two are needed,
  // since one would give 0 / 0 and addColorStop throws on NaN.
  for (const [index, colour] of colours.entries()) gradient.addColorStop(index / (colours.length - 1), colour);
  pen.fillStyle = gradient;
  pen.fillRect(0, 0, width, height);
};
const glow = (pen: Pen, colour: string, x: number, y: number, size: number) => {
  const light = pen.createRadialGradient(x, y, 0, x, y, size);
  light.addColorStop(0, colour);
  light.addColorStop(1, 'transparent');
  pen.fillStyle = light;
  // The square just encloses the circle, and its corners are transparent.
  pen.fillRect(x - size, y - size, size * 2, size * 2);
};
/** Bare trees that fade with their distance. */
function forest(pen: Pen, seed: number, colours: readonly string[]): void {
  // The order of random calls is part of the picture: one added or moved call shifts the values
  // after it.
  const random = mulberry32(seed);
  // Depth 0 is the farthest row: 16 thin trees rooted at 170. Depth 2 has 8 thicker ones rooted at
  // 234, painted last so that they cover the rows behind.
  for (const [depth, colour] of colours.entries()) {
    pen.strokeStyle = colour;
    for (let tree = 0; tree < 16 - depth * 4; tree++) {
      const x = random() * width;
      const foot = 170 + depth * 32;
      const tall = 70 + depth * 46 + random() * 30;
      pen.lineWidth = 2 + depth * 2;
      pen.beginPath();
      pen.moveTo(x, foot);
      pen.lineTo(x + random() * 10 - 5, foot - tall);
      for (let branch = 0; branch < 6; branch++) {
        const y = foot - tall * (0.4 + random() * 0.5);
        pen.moveTo(x, y);
        pen.lineTo(x + (random() - 0.5) * tall * 0.6, y - tall * 0.2);
      }
      pen.stroke();
    }
  }
}
function reeds(pen: Pen, seed: number, colour: string): void {
  const random = mulberry32(seed);
  pen.strokeStyle = colour;
  pen.lineWidth = 2;
  for (let reed = 0; reed < 130; reed++) {
    const x = random() * width;
    pen.beginPath();
    pen.moveTo(x, height);
    // Tips lean right by up to 16 pixels and end between 202 and 236.
    pen.quadraticCurveTo(x, 260, x + random() * 16, 236 - random() * 34);
    pen.stroke();
  }
}
/**
 * Here y is the ground under the feet, and the parts scale with size.
 */
const person = (pen: Pen, x: number, y: number, size: number, colour: string) => {
  fillBox(pen, colour, x - size * 0.16, y - size * 0.72, size * 0.32, size * 0.46);
  fillBox(pen, colour, x - size * 0.09, y - size, size * 0.18, size * 0.24);
  fillBox(pen, colour, x - size * 0.14, y - size * 0.3, size * 0.11, size * 0.3);
  fillBox(pen, colour, x + size * 0.03, y - size * 0.3, size * 0.11, size * 0.3);
};

export const shots: readonly { id: string; title: string; paint(pen: Pen): void }[] = [
  {
    id: 'landing',
    title: 'Mudhaven на рассвете. Вода ещё тёплая, воздух уже нет',
    paint(pen) {
      ground(pen, '#a8b0a0', '#c4c4a8', '#6a7458', '#343c28');
      forest(pen, 4, ['#98a090', '#70786a', '#3c4434']);
      fillBox(pen, '#3a3428', 150, 196, 190, 10);
      for (let pile = 0; pile < 6; pile++) fillBox(pen, '#2a261c', 156 + pile * 34, 200, 7, 60);
      person(pen, 250, 197, 46, '#20241c');
      reeds(pen, 8, '#2c3420');
    },
  },
  {
    id: 'fire',
    title: 'Четверо у костра. Пятую миску не занимать',
    paint(pen) {
      ground(pen, '#080c14', '#141a20', '#201810');
      forest(pen, 9, ['#10161c', '#0c1014', '#06080a']);
      glow(pen, 'rgb(255 140 40 / 75%)', 240, 214, 190);
      for (const x of [150, 190, 296, 336]) person(pen, x, 240, 56, '#120c08');
      // The tallest flame comes first, so the shorter, paler ones stay visible inside it.
      for (const [x, tall, colour] of [
        [240, 54, '#ff7a1c'],
        [228, 36, '#ff9c30'],
        [252, 40, '#ffb040'],
        [240, 28, '#fff0a0'],
      ] as const) {
        pen.fillStyle = colour;
        pen.beginPath();
        pen.moveTo(x - 12, 238);
        pen.quadraticCurveTo(x - 8, 220, x, 238 - tall);
        pen.quadraticCurveTo(x + 10, 220, x + 12, 238);
        pen.fill();
      }
    },
  },
  {
    id: 'electra',
    title: 'Электра. Болт идёт первым',
    paint(pen) {
      ground(pen, '#2c3438', '#3c4844', '#20281c');
      forest(pen, 15, ['#3c4444', '#283030']);
      glow(pen, 'rgb(120 200 255 / 80%)', 250, 210, 120);
      const random = mulberry32(3);
      pen.strokeStyle = '#e0f6ff';
      for (let arc = 0; arc < 15; arc++) {
        pen.lineWidth = 1 + random() * 2;
        pen.beginPath();
        let [x, y] = [250, 214];
        pen.moveTo(x, y);
        for (let step = 0; step < 6; step++) {
          x += (random() - 0.5) * 60;
          // Taking off 0.6 rather than 0.5 makes the mean step -2.6 pixels, so arcs tend to climb.
          y += (random() - 0.6) * 26;
          pen.lineTo(x, y);
        }
        pen.stroke();
      }
      fillBox(pen, '#d0c8b0', 128, 118, 11, 5);
      fillBox(pen, '#a09880', 136, 114, 6, 13);
      reeds(pen, 21, '#182014');
    },
  },
  {
    id: 'emission',
    title: 'Выброс. Снято из подвала через щёлку',
    paint(pen) {
      ground(pen, '#2a0408', '#a01c10', '#f06820', '#2c0c08');
      glow(pen, 'rgb(255 220 120 / 80%)', 320, 150, 200);
      forest(pen, 31, ['#702014', '#380c08', '#140404']);
      fillBox(pen, '#0a0404', 60, 130, 90, 100);
      fillBox(pen, '#0a0404', 100, 84, 12, 50);
      // The two black bands leave a slit 200 pixels high and must come last to cover the scene.
      fillBox(pen, '#000000', 0, 0, width, 46);
      fillBox(pen, '#000000', 0, 246, width, 54);
    },
  },
];

const painted = new Map<string, string>();

export function shotAddress({ id, paint }: (typeof shots)[number]): string {
  let address = painted.get(id);
  if (!address) {
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    const pen = canvas.getContext('2d');
    // Without a context the blank canvas is encoded and kept all the same.
    if (pen) paint(pen);
    address = canvas.toDataURL('image/jpeg', 0.85);
    painted.set(id, address);
  }
  return address;
}
