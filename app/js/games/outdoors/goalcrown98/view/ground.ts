/*
 * Paints a stadium into off-screen canvases and draws the goals on any pen it is given.
 * paintGround makes one canvas of all that stands still and two of the same crowd, sitting and
 * with arms up, so that they can be swapped. Pitch places go through projectPoint to become
 * picture places, while sky, stands and boards are given directly in the picture's units, where
 * the stands mostly have negative y. Seeded random numbers make the same stadium and weather come
 * out alike each time.
 */
import { createSurface } from '#lib/canvas.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import { box, circle, goal, PITCH_HALF_H, PITCH_HALF_W, smallBox, spot } from '../rules/pitch.ts';
import type { Stadium } from '../rules/teams.ts';
import { picture, projectPoint } from './projection.ts';

type Pen = CanvasRenderingContext2D;
type Point = readonly [x: number, y: number];

/** How far above the picture stands and sky reach, and how far below it the grass. */
export const above = 150;
export const below = 34;
/**
 * In the picture's units the painted area runs from y = −above to picture.height + below.
 */
export const whole = { width: picture.width, height: picture.height + above + below };

/** Strokes a polygon of places on the pitch. */
function strokeWorld(pen: Pen, points: readonly Point[], isClosed = true): void {
  // Each point is projected by itself and joined by straight strokes, so curves must arrive cut
  // into enough points. The first lineTo of an empty path acts as a moveTo.
  pen.beginPath();
  for (const [x, y] of points) {
    const at = projectPoint(x, y);
    pen.lineTo(at.x, at.y);
  }
  if (isClosed) pen.closePath();
  pen.stroke();
}

/**
 * Gives steps + 1 points, both ends included, in pitch units; projection then flattens the circle
 * as it does the grass.
 */
const arc = (x: number, y: number, radius: number, from = 0, to = 2 * Math.PI, steps = 40): Point[] =>
  Array.from({ length: steps + 1 }, (_, at) => {
    const angle = from + ((to - from) * at) / steps;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
  });

const grass: Readonly<Record<string, readonly [light: string, dark: string, edge: string]>> = {
  clear: ['#5ba347', '#4f943e', '#447f38'],
  rain: ['#478a45', '#3d7c3d', '#356a37'],
  wind: ['#62a34c', '#559443', '#487f3b'],
  heat: ['#82a445', '#75963c', '#668236'],
  snow: ['#dfe8ec', '#d2dde3', '#c2cfd6'],
  sun: ['#76a443', '#68943a', '#587e34'],
};

function paintGrass(pen: Pen, weather: string, random: Random): void {
  // Weather without colours of its own gets those of clear weather.
  const [light, dark, edge] = grass[weather] ?? grass.clear!;
  pen.fillStyle = edge;
  pen.fillRect(0, 44, whole.width, whole.height);
  const stripes = 14;
  // Starting at −1 and ending at 14 adds one stripe behind each goal line. The remainder of −1 is
  // −1, which counts as true, so light and dark still alternate there.
  for (let at = -1; at <= stripes; at++) {
    const width = (2 * PITCH_HALF_W) / stripes;
    const left = at * width - PITCH_HALF_W;
    pen.fillStyle = at % 2 ? light : dark;
    pen.beginPath();
    for (const [x, y] of [
      [left, -PITCH_HALF_H - 12],
      [left + width, -PITCH_HALF_H - 12],
      [left + width, PITCH_HALF_H + 46],
      [left, PITCH_HALF_H + 46],
    ] as const) {
      const place = projectPoint(x, y);
      pen.lineTo(place.x, place.y);
    }
    pen.fill();
  }
  // Every blade takes four random numbers in a fixed order: y, tone, x, height. Changing the order
  // or number of draws changes the whole pattern for a given seed.
  for (let blade = 0; blade < 9000; blade++) {
    const y = 46 + random() * (whole.height - above - 46);
    pen.fillStyle = random() < 0.5 ? 'rgba(255,255,255,0.045)' : 'rgba(0,20,0,0.07)';
    pen.fillRect(random() * whole.width, y, 1, 1 + random() * 2);
  }
  // Where most is run, least grows.
  for (const [x, y, size] of [
    [PITCH_HALF_W - 22, 0, 46],
    [22 - PITCH_HALF_W, 0, 46],
    [0, 0, 30],
  ] as const) {
    const place = projectPoint(x, y);
    // The wear fades to nothing at size, which is also half the square filled below, so no edge
    // shows. These circles are measured on the picture and are not flattened by perspective.
    const worn = pen.createRadialGradient(place.x, place.y, 2, place.x, place.y, size);
    worn.addColorStop(0, weather === 'snow' ? 'rgba(110,120,90,0.35)' : 'rgba(150,140,70,0.28)');
    worn.addColorStop(1, 'rgba(150,140,70,0)');
    pen.fillStyle = worn;
    pen.fillRect(place.x - size, place.y - size, 2 * size, 2 * size);
  }
}

function paintLines(pen: Pen, isSnow: boolean): void {
  // Snow gets red lines, since near-white ones would be lost on its pale grass.
  pen.strokeStyle = isSnow ? 'rgba(205,70,50,0.85)' : 'rgba(244,248,240,0.86)';
  pen.lineWidth = 1.7;
  pen.lineJoin = 'round';
  const [w, h] = [PITCH_HALF_W, PITCH_HALF_H];
  // On the side of −1 left is greater than right, which only reverses the direction of the
  // outline.
  const frame = (left: number, right: number, half: number) =>
    strokeWorld(pen, [
      [left, -half],
      [right, -half],
      [right, half],
      [left, half],
    ]);
  frame(-w, w, h);
  strokeWorld(
    pen,
    [
      [0, -h],
      [0, h],
    ],
    false,
  );
  strokeWorld(pen, arc(0, 0, circle));
  // From 0 to 7 in eight steps goes a little past a full turn, enough for a small closed spot.
  strokeWorld(pen, arc(0, 0, 1.6, 0, 7, 8));
  for (const side of [-1, 1]) {
    frame(side * (w - box.depth), side * w, box.half);
    frame(side * (w - smallBox.depth), side * w, smallBox.half);
    strokeWorld(pen, arc(side * (w - spot), 0, 1.5, 0, 7, 8));
    // Only the part of the circle outside the box is drawn. It leaves the box where the cosine is
    // (box.depth − spot) / circle; with a real pitch's 16.5, 11 and 9.15 metres that is about 53°
    // to each side of the middle. The quotient must stay within −1 and 1, or acos gives NaN.
    const open = Math.acos((box.depth - spot) / circle);
    const middle = side > 0 ? Math.PI : 0;
    strokeWorld(pen, arc(side * (w - spot), 0, circle, middle - open, middle + open, 14), false);
    for (const up of [-1, 1]) {
      // Picks the quarter turn that points into the pitch. At side 1 and up 1 it runs from π to
      // 1.5π, where both cosine and sine are negative, so the arc bends back from the corner.
      const from = side > 0 ? (up > 0 ? Math.PI : Math.PI / 2) : up > 0 ? -Math.PI / 2 : 0;
      strokeWorld(pen, arc(side * w, up * h, 9, from, from + Math.PI / 2, 6), false);
    }
  }
}

const boards: readonly (readonly [text: string, back: string, ink: string])[] = [
  ['МАЙОНЕЗ «ДЕРЖИТСЯ»', '#f0e8c8', '#9a3a20'],
  ['ТЁТЯ ЛЮСЯ · СЕТКИ', '#20466e', '#f4f0e0'],
  ['VITRINE 98', '#b8323a', '#fff4dc'],
  ['ЧАЙНИКИ ОБЖЕКТ', '#2c7a58', '#f2f6e8'],
  ['ЛЕФЕВР: ВОРОТА, КАЛИТКИ', '#e0a02c', '#3a2410'],
  ['BISCUITS GAÉTAN', '#f4f4f0', '#3a4a8a'],
  ['ОБУВЬ «ЛЕВАЯ»', '#46345e', '#f6d88a'],
];

function paintBoards(pen: Pen): void {
  // The boards share the full width equally, so one more entry narrows them all.
  const width = whole.width / boards.length;
  boards.forEach(([text, back, ink], at) => {
    const x = at * width;
    pen.fillStyle = '#1a2028';
    pen.fillRect(x, 31, width, 17);
    pen.fillStyle = back;
    pen.fillRect(x + 1, 32, width - 2, 13);
    pen.fillStyle = 'rgba(255,255,255,0.25)';
    pen.fillRect(x + 1, 32, width - 2, 2);
    pen.fillStyle = ink;
    pen.font = 'bold 8px "Liberation Sans", Arial, sans-serif';
    pen.textAlign = 'center';
    // The last argument squeezes a long text to leave 5 free at each end.
    pen.fillText(text, x + width / 2, 41.5, width - 10);
  });
}

/** Everything of a stadium that stands still: sky, roof, grass, lines, boards. The pen's origin is the picture's. */
function paintStill(pen: Pen, stadium: Stadium, weather: string): void {
  // The seed depends only on the length of the name: ten letters give 970, and two names of equal
  // length get the same blades.
  const random = mulberry32(stadium.name.length * 97);
  const sky = pen.createLinearGradient(0, -above, 0, -60);
  const isGrey = weather === 'rain' || weather === 'snow';
  const [top, low] =
    weather === 'sun' ? ['#c86a3a', '#ffe0a0'] : isGrey && !stadium.isNight ? ['#76808c', '#b4bcc2'] : stadium.sky;
  sky.addColorStop(0, top);
  sky.addColorStop(1, low);
  pen.fillStyle = sky;
  pen.fillRect(0, -above, whole.width, above);
  pen.fillStyle = stadium.seats;
  // The seats end at y = 40 and the grass starts at 44. The boards, from 31 to 48, cover that gap,
  // so they are painted after both.
  pen.fillRect(0, -100, whole.width, 140);
  pen.fillStyle = stadium.roof;
  pen.fillRect(0, -112, whole.width, 13);
  pen.fillStyle = 'rgba(0,0,0,0.35)';
  pen.fillRect(0, -99, whole.width, 7);
  for (let pillar = 30; pillar < whole.width; pillar += 130) {
    pen.fillStyle = 'rgba(20,26,36,0.55)';
    pen.fillRect(pillar, -99, 3, 70);
    pen.fillStyle = stadium.roof;
    pen.fillRect(pillar - 14, -116, 31, 5);
  }
  pen.fillStyle = 'rgba(0,0,0,0.28)';
  pen.fillRect(0, -32, whole.width, 4);
  paintGrass(pen, weather, random);
  paintLines(pen, weather === 'snow');
  paintBoards(pen);
  if (!stadium.isNight) return;
  // The night veil darkens all that is painted so far; the lamps come after it to stay bright.
  pen.fillStyle = 'rgba(10,16,50,0.24)';
  pen.fillRect(0, -above, whole.width, whole.height);
  for (const x of [70, 300, 540, 770]) {
    const glow = pen.createRadialGradient(x, -118, 2, x, -118, 60);
    glow.addColorStop(0, 'rgba(255,255,240,0.95)');
    glow.addColorStop(0.18, 'rgba(230,240,255,0.4)');
    glow.addColorStop(1, 'rgba(200,220,255,0)');
    pen.fillStyle = glow;
    pen.fillRect(x - 60, -above, 120, 110);
  }
}

const coats = ['#c8403c', '#e8e4d8', '#3a5a9a', '#e0b040', '#4a7a50', '#8a5a8a', '#2c3440', '#d88a4a', '#9ab0c0'];
const faces = ['#e8b890', '#d8a078', '#a87450', '#f0c8a4', '#7a5038'];

/** Those who came to see it: sitting, and with their arms up. */
function paintCrowd(pen: Pen, isUp: boolean, colours: readonly string[]): void {
  // A fixed seed gives both crowds the same people in the same seats, so a swap only raises them.
  const random = mulberry32(1998);
  for (let row = 0; row < 11; row++) {
    // From the seventh row on everybody sits 6 lower, which leaves a gangway between two tiers.
    const y = -90 + row * 11 + (row > 5 ? 6 : 0);
    for (let x = 2 + (row % 2) * 3.5; x < whole.width; x += 7) {
      // All four numbers are drawn before an empty seat is skipped, so each seat uses up equally
      // many.
      const [is, coat, face, high] = [random(), random(), random(), random()];
      if (is < 0.05) continue;
      // The left 62% of the width wears the first colour and the rest the second, so colours needs
      // two entries.
      const side = x < whole.width * 0.62 ? colours[0]! : colours[1]!;
      const lift = isUp ? 2 + high * 2 : 0;
      // About 42% wear the side's colour. Others reuse the same number: 0.5 gives 48, and 48 % 9
      // picks coat 3.
      pen.fillStyle = coat < 0.42 ? side : coats[Math.floor(coat * 97) % coats.length]!;
      // The body grows by as much as it rises, so its foot stays at y + 10.
      pen.fillRect(x, y + 3 - lift, 5, 7 + lift);
      pen.fillStyle = faces[Math.floor(face * faces.length)]!;
      pen.fillRect(x + 1, y - lift, 3, 3.5);
      // The arms are filled with the face's colour, still set from the head; about a quarter keep
      // theirs down.
      if (isUp && high > 0.25) {
        pen.fillRect(x - 0.6, y - lift - 2, 1.4, 5);
        pen.fillRect(x + 4.2, y - lift - 2, 1.4, 5);
      }
      pen.fillStyle = 'rgba(20,14,10,0.75)';
      pen.fillRect(x + 1, y - lift - 0.6, 3, 1.3);
    }
  }
}

export interface Ground {
  still: HTMLCanvasElement;
  sitting: HTMLCanvasElement;
  standing: HTMLCanvasElement;
  /** Pixels for each of the picture's. */
  scale: number;
}

/**
 * The strip of the picture that the crowd canvases cover, from −98 to 34. The highest raised arm
 * reaches above −96, so it fits; a higher jump needs a higher top.
 */
export const crowd = { top: -98, height: 132 };

export function paintGround(stadium: Stadium, weather: string, colours: readonly string[], scale: number): Ground {
  const surface = (height: number, lift: number) => {
    const { canvas, context } = createSurface(whole.width * scale, height * scale, { willReadFrequently: true });
    // Scaling before moving keeps the lift in the picture's units: y = −98 lands on the first row
    // of a crowd canvas at any scale.
    context.scale(scale, scale);
    context.translate(0, lift);
    return { canvas, context };
  };
  const still = surface(whole.height, above);
  paintStill(still.context, stadium, weather);
  const [sitting, standing] = [false, true].map((isUp) => {
    const { canvas, context } = surface(crowd.height, -crowd.top);
    paintCrowd(context, isUp, colours);
    if (stadium.isNight) {
      // Tints only pixels that already hold people. Without this the gaps between them would fill
      // too and hide the seats behind.
      context.globalCompositeOperation = 'source-atop';
      context.fillStyle = 'rgba(10,16,50,0.35)';
      context.fillRect(0, crowd.top, whole.width, crowd.height);
    }
    return canvas;
  });
  return { still: still.canvas, sitting: sitting!, standing: standing!, scale };
}

/** Goal frame and net; the near post is drawn after whoever stands behind it. */
export function drawGoal(pen: Pen, side: number, isNearPart: boolean): void {
  const x = PITCH_HALF_W * side;
  // Multiplying by side makes a positive depth lead away from the pitch at both ends, so side must
  // be −1 or 1.
  const point = (deep: number, y: number, height: number) => projectPoint(x + deep * side, y, height);
  const line = (a: { x: number; y: number }, b: { x: number; y: number }) => {
    pen.moveTo(a.x, a.y);
    pen.lineTo(b.x, b.y);
  };
  const { half, height, depth } = goal;
  if (!isNearPart) {
    pen.beginPath();
    // Nine cords climb from the ground at the back to a bend at 0.55 of the depth, then run to the
    // crossbar.
    for (let at = 0; at <= 8; at++) {
      const y = -half + (2 * half * at) / 8;
      line(point(depth, y, 0), point(depth * 0.55, y, height * 0.96));
      line(point(depth * 0.55, y, height * 0.96), point(0, y, height));
    }
    for (let at = 0; at <= 4; at++) {
      const up = (height * 0.96 * at) / 4;
      // The back leans forward as it rises: at 2 it stands at 0.775 of the depth, and at 4 it
      // meets the bend at 0.55.
      const deep = depth - (depth * 0.45 * at) / 4;
      line(point(deep, -half, up), point(deep, half, up));
      line(point(deep, -half, up), point(0, -half, up));
    }
    pen.strokeStyle = 'rgba(240,244,248,0.42)';
    pen.lineWidth = 0.7;
    pen.stroke();
  }
  pen.beginPath();
  if (isNearPart) {
    for (let at = 0; at <= 4; at++) {
      const up = (height * 0.96 * at) / 4;
      line(point(depth - (depth * 0.45 * at) / 4, half, up), point(0, half, up));
    }
    pen.strokeStyle = 'rgba(240,244,248,0.35)';
    pen.lineWidth = 0.7;
    pen.stroke();
    // A fresh path keeps the net's cords out of the thick strokes that follow.
    pen.beginPath();
    line(point(0, half, 0), point(0, half, height));
    line(point(0, half, height), point(0, -half, height));
  } else line(point(0, -half, 0), point(0, -half, height));
  pen.lineCap = 'round';
  pen.strokeStyle = '#1c242c';
  pen.lineWidth = 4;
  // The same path is stroked twice: 4 wide in dark, then 2.5 in white, which leaves a rim of 0.75
  // on each side.
  pen.stroke();
  pen.strokeStyle = '#f8faf8';
  pen.lineWidth = 2.5;
  pen.stroke();
}
