/*
 * Paints the map of the land onto a canvas, layer upon layer: paper, water, roads, peaks, trees,
 * ash, and last the frame and the words. Places are given as fractions of width and height and
 * become pixels when drawn. One seeded run of random numbers goes through the painters, so the
 * same size gives the same picture each time. Whoever adds or drops a draw shifts everything
 * random that is painted after it.
 */
import { mulberry32 } from '#lib/random.ts';

/**
 * What the painters share: the pen, the size in pixels and the one source of random numbers, which
 * moves on with each call.
 */
interface Sheet {
  pen: CanvasRenderingContext2D;
  W: number;
  H: number;
  next: () => number;
}
type Place = readonly [x: number, y: number];

/** Old paper, with the rings of two mugs. */
function paper({ pen, W, H, next }: Sheet): void {
  const tone = pen.createRadialGradient(W / 2, H / 2, H * 0.2, W / 2, H / 2, W * 0.65);
  tone.addColorStop(0, '#ecdcb4');
  tone.addColorStop(1, '#b89868');
  pen.fillStyle = tone;
  pen.fillRect(0, 0, W, H);
  for (let at = 0; at < 900; at++) {
    pen.fillStyle = `rgba(90,60,30,${next() * 0.08})`;
    pen.fillRect(next() * W, next() * H, 1 + next() * 3, 1);
  }
  const ring = (x: number, y: number, r: number) => {
    pen.strokeStyle = 'rgba(120,50,30,0.22)';
    pen.lineWidth = 6;
    pen.beginPath();
    // From 0.3 to 6 radians is not quite a full turn, so a gap stays open in the ring. The radius
    // is in pixels and does not grow with the map.
    pen.arc(x * W, y * H, r, 0.3, 6);
    pen.stroke();
  };
  ring(0.83, 0.2, 38);
  ring(0.16, 0.86, 34);
}

function line({ pen, W, H }: Sheet, colour: string, width: number, ...points: readonly Place[]): void {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.lineJoin = 'round';
  pen.beginPath();
  points.forEach(([x, y], at) => {
    if (at === 0) pen.moveTo(x * W, y * H);
    else {
      // The curve's control point is the middle of the leg, moved by 0.02 to the right and up:
      // from (0.47, 0.5) to (0.77, 0.23) it is (0.64, 0.345).
      const [px, py] = points[at - 1]!;
      pen.quadraticCurveTo((px + (x - px) * 0.5 + 0.02) * W, (py + (y - py) * 0.5 - 0.02) * H, x * W, y * H);
    }
  });
  pen.stroke();
}

function water(sheet: Sheet): void {
  const { pen, W, H } = sheet;
  line(sheet, '#7a98a0', 11, [0.7, 0.14], [0.52, 0.3], [0.47, 0.5], [0.54, 0.72], [0.46, 1]);
  pen.fillStyle = '#8ab0b4';
  pen.beginPath();
  pen.ellipse(0.95 * W, 0.86 * H, 0.12 * W, 0.15 * H, 0, 0, Math.PI * 2);
  pen.fill();
  pen.beginPath();
  pen.ellipse(0.33 * W, 0.3 * H, 0.07 * W, 0.06 * H, 0, 0, Math.PI * 2);
  pen.fill();
}

const roads: readonly (readonly Place[])[] = [
  [
    [0.18, 0.28],
    [0.47, 0.5],
    [0.77, 0.23],
  ],
  [
    [0.47, 0.5],
    [0.63, 0.72],
    [0.86, 0.79],
  ],
  [
    [0.47, 0.5],
    [0.25, 0.77],
  ],
  [
    [0.47, 0.5],
    [0.55, 0.88],
  ],
  [
    [0.33, 0.38],
    [0.47, 0.5],
  ],
];

function peak(pen: CanvasRenderingContext2D, x: number, y: number, s: number): void {
  pen.fillStyle = '#a88a68';
  pen.strokeStyle = '#4a3018';
  pen.lineWidth = 1.6;
  pen.beginPath();
  pen.moveTo(x - s, y + s * 0.7);
  pen.lineTo(x, y - s);
  pen.lineTo(x + s, y + s * 0.7);
  pen.fill();
  pen.stroke();
  pen.fillStyle = '#f4ead0';
  pen.beginPath();
  pen.moveTo(x - s * 0.3, y - s * 0.5);
  pen.lineTo(x, y - s);
  pen.lineTo(x + s * 0.3, y - s * 0.5);
  pen.lineTo(x, y - s * 0.3);
  pen.fill();
}

const peaks: readonly Place[] = [
  [0.64, 0.14],
  [0.69, 0.09],
  [0.74, 0.12],
  [0.79, 0.07],
  [0.85, 0.11],
  [0.9, 0.17],
  [0.7, 0.2],
];

function tree(pen: CanvasRenderingContext2D, x: number, y: number): void {
  pen.fillStyle = '#6a7a3a';
  pen.strokeStyle = '#3a3a1c';
  pen.lineWidth = 1.2;
  pen.beginPath();
  pen.arc(x, y, 7, 0, Math.PI * 2);
  pen.fill();
  pen.stroke();
  pen.fillStyle = '#4a3018';
  pen.fillRect(x - 1, y + 6, 2.5, 7);
}

function forest({ pen, W, H, next }: Sheet): void {
  for (let at = 0; at < 46; at++) {
    // Both numbers are drawn before a tree is refused, so a skipped tree uses up as many as a
    // painted one.
    const [x, y] = [0.03 + next() * 0.27, 0.08 + next() * 0.52];
    if (y < 0.165) continue; // What is written there shall be read.
    // No tree stands near the beginning of the first road or on the water around (0.33, 0.3).
    // Distances are in fractions, so on a wide map the clearings are wider than high.
    if (Math.hypot(x - 0.18, y - 0.28) > 0.06 && Math.hypot(x - 0.33, y - 0.3) > 0.1) tree(pen, x * W, y * H);
  }
}

function frameAndWords({ pen, W, H }: Sheet): void {
  pen.strokeStyle = '#4a3018';
  pen.lineWidth = 5;
  pen.strokeRect(6, 6, W - 12, H - 12);
  pen.lineWidth = 1;
  pen.strokeRect(13, 13, W - 26, H - 26);
  pen.fillStyle = '#4a2a14';
  pen.font = 'italic 27px Georgia, "Liberation Serif", serif';
  pen.fillText('Ардмарш', W * 0.05, H * 0.095);
  pen.font = 'italic 12px Georgia, "Liberation Serif", serif';
  pen.fillText('(на обороте: суп, суп, хлеб, суп. Не уплачено)', W * 0.05, H * 0.135);
  pen.fillText('тут Инга', W * 0.38, H * 0.63);
  pen.fillText('×', W * 0.365, H * 0.63);
}

/** The land as a guest drew it on the back of a tavern bill. */
export function paintMap(pen: CanvasRenderingContext2D, W: number, H: number): void {
  const next = mulberry32(98);
  const sheet: Sheet = { pen, W, H, next };
  paper(sheet);
  // Water first, then roads over it.
  water(sheet);
  pen.setLineDash([9, 6]);
  for (const road of roads) line(sheet, '#7a4a24', 2.5, ...road);
  // Back to solid strokes, or the outlines of peaks, trees and frame would be dashed too.
  pen.setLineDash([]);
  // Sizes run from 19 to just under 27 pixels.
  for (const [x, y] of peaks) peak(pen, x * W, y * H, 19 + next() * 8);
  forest(sheet);
  // The road of ashes.
  for (let at = 0; at < 30; at++) {
    pen.fillStyle = `rgba(70,70,64,${0.2 + next() * 0.3})`;
    pen.fillRect((0.56 + next() * 0.14) * W, (0.64 + next() * 0.14) * H, 3 + next() * 9, 2);
  }
  frameAndWords(sheet);
}
