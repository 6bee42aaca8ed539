/*
 * Paints the race as seen from beside the strip, where nothing shrinks along the road and each
 * layer has one fixed scale. A smaller scale means further away and also slower movement across
 * the picture, from the crowd at 0.42 to the near fence at 1.35, and this alone gives the depth.
 * Background, cars and near fence are separate calls, because the cars have to be painted between
 * the other two. The view's place in the middle of the picture ties them together.
 */
import type { CarState } from '../rules/car.ts';
import type { Body } from '../rules/rivals.ts';
import { lastWords } from './besides.ts';
import { crowd, drawWheel, sideView } from './cars.ts';
import { chuteShare, drawChuteBeside } from './chute.ts';
import type { Look } from './skies.ts';
import { drawSky } from './strip.ts';

type Pen = CanvasRenderingContext2D;

/** Somebody at the fence, who turns his head: lanes lie behind each other, cars come from the left. */
export interface Fence {
  width: number;
  height: number;
  /** The place in the middle of the picture, and pixels of a foot in the nearer lane. */
  at: number;
  foot: number;
}
/**
 * y is the share of the height at which the tyres stand, s the scale of the lane. The foot of a
 * Fence belongs to scale 1, the player's lane.
 */
export const fenceLanes = { player: { y: 0.8, s: 1 }, rival: { y: 0.665, s: 0.84 } } as const;

export const along = ({ width, at, foot }: Fence, pos: number, s: number): number => width / 2 + (pos - at) * foot * s;

export function drawFence(pen: Pen, view: Fence, look: Look, time: number): void {
  const { width, height, at, foot } = view;
  const horizon = height * 0.4;
  drawSky(pen, width, horizon, look, time, at * 0.4);
  pen.fillStyle = look.grass[0];
  pen.fillRect(0, horizon, width, height);
  const visible = (step: number, s: number) => {
    // Half the picture in feet at this scale: 800 pixels with 16 to the foot show 59.5 feet to
    // either side at 0.42. Places are multiples of step, so things stay put on the strip, and one
    // extra step on the left covers pieces which begin outside and reach in.
    const half = width / 2 / (foot * s);
    const places: number[] = [];
    for (let pos = Math.floor((at - half) / step - 1) * step; pos <= at + half + step; pos += step) places.push(pos);
    return places;
  };
  for (const pos of visible(46, 0.42)) {
    const x = along(view, pos, 0.42);
    // Spectators stand near the start and around the finish, bushes elsewhere. The picture is
    // chosen by place, so a group keeps its look while it passes.
    if (pos < 320 || (pos > 1100 && pos < 1500))
      pen.drawImage(crowd(Math.abs(pos) % 5, look.isNight), x, height * 0.31, 46 * foot * 0.42, height * 0.17);
    else {
      pen.fillStyle = look.hills[1];
      pen.beginPath();
      pen.ellipse(x, height * 0.45, 60, 26 + (Math.abs(pos * 7) % 18), 0, 0, 7);
      pen.fill();
    }
  }
  for (const [pos, words] of lastWords) {
    const x = along(view, pos, 0.6);
    if (x < -160 || x > width + 160) continue;
    pen.fillStyle = '#3a3f46';
    pen.fillRect(x - 90, height * 0.38, 5, height * 0.12);
    pen.fillRect(x + 85, height * 0.38, 5, height * 0.12);
    pen.fillStyle = '#f2d24a';
    pen.fillRect(x - 116, height * 0.36, 232, height * 0.07);
    pen.fillStyle = '#1b1e24';
    pen.font = `bold ${height * 0.034}px Arial, sans-serif`;
    pen.textAlign = 'center';
    pen.fillText(words, x, height * 0.407, 220);
  }
  for (const pos of visible(24, 0.72)) {
    const x = along(view, pos, 0.72);
    // One pixel more than 24 feet, to close the seams between panels.
    const wide = 24 * foot * 0.72 + 1;
    // The lowest bit alternates the colours on both sides of zero; a remainder by 2 would give -1
    // for odd negative panels.
    pen.fillStyle = look.wall[(Math.round(pos / 24) & 1) as 0 | 1];
    pen.fillRect(x, height * 0.485, wide, height * 0.068);
    pen.fillStyle = '#00000028';
    pen.fillRect(x, height * 0.53, wide, height * 0.023);
  }
  const road = pen.createLinearGradient(0, height * 0.55, 0, height);
  road.addColorStop(0, look.road[0]);
  road.addColorStop(1, look.road[1]);
  pen.fillStyle = road;
  pen.fillRect(0, height * 0.55, width, height * 0.36);
  pen.fillStyle = '#17171a48';
  for (const y of [0.63, 0.655, 0.755, 0.79]) pen.fillRect(0, height * y, width, height * 0.016);
  pen.fillStyle = look.line;
  for (const pos of visible(40, 0.91)) pen.fillRect(along(view, pos, 0.91), height * 0.705, 22 * foot * 0.91, 3);
  pen.fillRect(0, height * 0.563, width, 2);
  pen.fillRect(0, height * 0.885, width, 4);
  // The far end uses scale 0.72 and the near end 1.1, so a line across the road leans more the
  // further it is from the middle of the picture.
  const across = (pos: number, thick: number, fill: string) => {
    pen.fillStyle = fill;
    pen.beginPath();
    pen.moveTo(along(view, pos, 0.72), height * 0.55);
    pen.lineTo(along(view, pos + thick, 0.72), height * 0.55);
    pen.lineTo(along(view, pos + thick, 1.1), height * 0.91);
    pen.lineTo(along(view, pos, 1.1), height * 0.91);
    pen.fill();
  };
  across(0.4, 0.8, look.line);
  for (let stripe = 0; stripe < 4; stripe++) across(1320 + stripe * 2, 2, stripe % 2 ? '#17181b' : '#f4f1e6');
  for (const mark of [60, 330, 660, 1000, 1320]) {
    const x = along(view, mark, 0.72);
    if (x < -80 || x > width + 80) continue;
    pen.fillStyle = '#2a2e34';
    pen.fillRect(x - 2, height * 0.34, 4, height * 0.2);
    pen.fillStyle = '#16181c';
    pen.fillRect(x - 34, height * 0.32, 68, 32);
    pen.fillStyle = '#ffc13a';
    pen.font = 'bold 24px Arial, sans-serif';
    pen.textAlign = 'center';
    pen.fillText(String(mark), x, height * 0.32 + 25);
  }
}

/** The fence itself, before everything else: it tells how fast one turns one's head. */
export function drawNearFence(pen: Pen, view: Fence, look: Look): void {
  const { width, height, at, foot } = view;
  pen.fillStyle = look.grass[1];
  pen.fillRect(0, height * 0.91, width, height * 0.1);
  pen.strokeStyle = look.isNight ? '#14161c' : '#5b6168';
  pen.lineWidth = 5;
  const step = 20;
  // Half the picture in feet at the fence's scale; the posts, 20 feet apart, pass 1.35 times as
  // fast as the nearer lane.
  const half = width / 2 / (foot * 1.35);
  pen.beginPath();
  for (let pos = Math.floor((at - half) / step) * step; pos <= at + half + step; pos += step) {
    const x = width / 2 + (pos - at) * foot * 1.35;
    pen.moveTo(x, height * 0.89);
    pen.lineTo(x, height);
  }
  pen.moveTo(0, height * 0.9);
  pen.lineTo(width, height * 0.9);
  pen.stroke();
}

export function drawFromSide(
  pen: Pen,
  car: CarState,
  {
    x,
    y,
    size,
    colours,
    number,
    body,
  }: { x: number; y: number; size: number; colours: readonly [string, string]; number: string; body?: Body },
): void {
  const scale = size * 0.62;
  // Moving, scaling and tilting are undone by the restore at the end; otherwise the next car would
  // be placed inside this one's frame.
  pen.save();
  pen.translate(x, y);
  pen.scale(scale, scale);
  pen.fillStyle = '#00000050';
  pen.beginPath();
  pen.ellipse(0, 2, 240, 12, 0, 0, 7);
  pen.fill();
  // Feet divided by 1.5 give radians, so the wheels follow the road, and spin adds turning beyond
  // it. The front wheel, 33 against 47 in size, turns 1.4 times as fast, close to 47 / 33.
  const turn = (car.pos + car.spin * car.runTime) / 1.5;
  pen.translate(-108, -46); // The rear axle: the nose rises around it.
  pen.rotate(-car.lift * 0.24);
  pen.drawImage(sideView(colours[0], colours[1], number, body), -108, -124);
  drawWheel(pen, 244, 12, 33, turn * 1.4, false);
  // Takes the tilt back, so that the rear wheel and the chute stay level; body and front wheel
  // were drawn tilted.
  pen.rotate(car.lift * 0.24);
  // In a burnout the car hardly moves, so the rear wheel is turned by the clock instead, about 33
  // radians a second.
  drawWheel(pen, 0, 0, 47, turn + (car.lineLock && car.throttle > 0.3 ? performance.now() / 30 : 0), true);
  const open = chuteShare(car);
  // The chute grows and moves back as it opens: half open it is 39 in size at -185, fully open 78
  // at -230.
  if (open > 0) drawChuteBeside(pen, -230 + (1 - open) * 90, -30 + Math.sin(car.coasted * 6) * 5, 78 * open);
  pen.restore();
}
