import type { Flipper } from './ball-table.ts';
import type { PinballGame } from './game.ts';
import { paintBoard, paintJellyfish, paintRamp, porthole } from './paint-parts.ts';
import { type Context, glow, paintSea } from './paint-sea.ts';
import {
  FLIPPER_LEN,
  laneWall,
  type PinballEvent,
  PLUNGER_REST,
  type Point,
  R,
  RANKS,
  sensors,
  spinner,
  tableSize,
  targets,
  targetX,
} from './table.ts';

const levels = ['#ff78c0', '#b080ff', '#50e0ff', '#ffd040'];

function picture(width: number, height: number, paint: (ctx: Context) => void): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  paint(canvas.getContext('2d')!);
  return canvas;
}

/** All that is painted once. */
export class TableArt {
  readonly board = picture(tableSize.width, tableSize.height, (ctx) => paintBoard(ctx, paintSea));
  readonly ramp = picture(tableSize.width, tableSize.height, paintRamp);
  private readonly jellyfish = new Map<string, HTMLCanvasElement>();

  jelly(r: number, level: number, lit: boolean): HTMLCanvasElement {
    const key = `${r} ${level} ${lit}`;
    let drawn = this.jellyfish.get(key);
    if (!drawn) {
      drawn = picture(2 * r + 16, 2 * r + 16, (ctx) => paintJellyfish(ctx, r, levels[level - 1]!, lit));
      this.jellyfish.set(key, drawn);
    }
    return drawn;
  }
}

/** A lamp under the board: a glow when lit, else its dark glass. */
export function lamp(c: Context, x: number, y: number, r: number, on: boolean, col: string): void {
  c.beginPath();
  if (on) {
    const light = c.createRadialGradient(x, y, 0, x, y, 2.2 * r);
    light.addColorStop(0, '#ffffff');
    light.addColorStop(0.35, col);
    light.addColorStop(1, 'transparent');
    c.fillStyle = light;
    c.arc(x, y, 2.2 * r, 0, 2 * Math.PI);
    c.fill();
    return;
  }
  c.arc(x, y, r, 0, 2 * Math.PI);
  c.fillStyle = 'rgba(40,40,70,0.9)';
  c.fill();
  c.strokeStyle = 'rgba(140,140,200,0.5)';
  c.lineWidth = 1;
  c.stroke();
}

export function drawFlipper(c: Context, { p, angle }: Flipper): void {
  const outline = () => {
    c.beginPath();
    c.arc(0, 0, 9, Math.PI / 2, (3 * Math.PI) / 2);
    c.lineTo(FLIPPER_LEN, -5);
    c.arc(FLIPPER_LEN, 0, 5, -Math.PI / 2, Math.PI / 2);
    c.closePath();
  };
  c.save();
  c.translate(p.x + 2, p.y + 4);
  c.rotate(angle);
  outline();
  c.fillStyle = 'rgba(0,0,0,0.5)';
  c.fill();
  c.restore();
  c.save();
  c.translate(p.x, p.y);
  c.rotate(angle);
  outline();
  const metal = c.createLinearGradient(0, -9, 0, 9);
  metal.addColorStop(0, '#ffffff');
  metal.addColorStop(0.6, '#c8ccd8');
  metal.addColorStop(1, '#7c8090');
  c.fillStyle = metal;
  c.fill();
  c.strokeStyle = '#d0242e';
  c.lineWidth = 2.5;
  c.stroke();
  c.beginPath();
  c.arc(0, 0, 3, 0, 2 * Math.PI);
  c.fillStyle = '#555';
  c.fill();
  c.restore();
}

function drawBall(c: Context, { x, y }: Point, isHigh: boolean): void {
  const drop = isHigh ? 8 : 3;
  c.fillStyle = 'rgba(0,0,10,0.45)';
  c.beginPath();
  c.arc(x + drop * 0.6, y + drop, R, 0, 2 * Math.PI);
  c.fill();
  const steel = c.createRadialGradient(x - 2.4, y - 2.8, 0.5, x, y, R);
  steel.addColorStop(0, '#ffffff');
  steel.addColorStop(0.35, '#d4dce8');
  steel.addColorStop(0.8, '#7c8698');
  steel.addColorStop(1, '#3c4454');
  c.fillStyle = steel;
  c.beginPath();
  c.arc(x, y, R, 0, 2 * Math.PI);
  c.fill();
}

/** Where the arrows point that tell what the mission asks for. */
const arrows: Readonly<Record<PinballEvent, readonly (readonly [x: number, y: number, angle: number])[]>> = {
  bumper: [[152, 250, 0]],
  lane: [
    [121, 104, 0],
    [155, 104, 0],
    [189, 104, 0],
  ],
  target: [
    [84, 141, -Math.PI / 2],
    [84, 172, -Math.PI / 2],
    [84, 203, -Math.PI / 2],
  ],
  spinner: [[34, 246, 0]],
  loop: [[34, 246, 0]],
  ramp: [[270, 268, 0]],
  sling: [
    [100, 352, -1.1],
    [252, 352, 1.1],
  ],
};

function drawArrow(c: Context, x: number, y: number, angle: number, on: boolean): void {
  c.save();
  c.translate(x, y);
  c.rotate(angle);
  if (on) glow(c, 0, 0, 13, '#ffb020', 0.8);
  c.beginPath();
  for (const [px, py] of [
    [0, -7],
    [6, 1],
    [2.4, 1],
    [2.4, 7],
    [-2.4, 7],
    [-2.4, 1],
    [-6, 1],
  ] as const) {
    c.lineTo(px, py);
  }
  c.closePath();
  c.fillStyle = on ? '#ffe060' : 'rgba(60,50,40,0.75)';
  c.fill();
  c.strokeStyle = on ? '#ffffff' : 'rgba(220,200,150,0.5)';
  c.lineWidth = 1;
  c.stroke();
  c.restore();
}

function drawArrows(c: Context, game: PinballGame): void {
  const isLit = Math.floor(game.time * 3.3) % 2 === 0 && !game.tilted && game.state !== 'over';
  const wanted = game.mission?.def.ev ?? 'target';
  for (const [event, places] of Object.entries(arrows)) {
    if (event === 'loop' && wanted !== 'loop') continue; // It shares its arrow with the spinner.
    for (const [x, y, angle] of places) drawArrow(c, x, y, angle, isLit && event === wanted);
  }
}

function drawLamps(c: Context, game: PinballGame): void {
  const { time, mission, state } = game;
  const blinks = Math.floor(time * 5) % 2 === 0;
  const plays = state === 'over' ? Math.floor(time * 6) : -1; // Between games the lamps run round.
  sensors.forEach(({ x, y, name, index }, order) => {
    if (name === 'loop') return;
    const on = name === 'lane' && game.lanes[index]!;
    lamp(c, x, y, 5, on || plays % sensors.length === order, name === 'lane' ? '#40e0ff' : '#ffb040');
  });
  RANKS.forEach((_, index) => {
    const angle = Math.PI * (0.75 + (index * 1.5) / (RANKS.length - 1));
    const [x, y] = [porthole.x + 38 * Math.cos(angle), porthole.y + 38 * Math.sin(angle)];
    lamp(c, x, y, 3.4, index <= game.rank || plays % RANKS.length === index, index < 6 ? '#ffc830' : '#ff5040');
  });
  if (mission) {
    c.strokeStyle = '#ffe070';
    c.lineWidth = 3;
    c.beginPath();
    c.arc(porthole.x, porthole.y, 18, -Math.PI / 2, -Math.PI / 2 + (2 * Math.PI * mission.count) / mission.def.need);
    c.stroke();
    c.font = '22px "Orvane Interface"';
    c.textAlign = 'center';
    c.fillStyle = '#ffffff';
    c.fillText(String(mission.def.need - mission.count), porthole.x, porthole.y + 8);
  }
  const saves = time < game.ballSaveUntil && state === 'play';
  const isSafe = (saves && blinks) || (!saves && game.redeployArmed);
  lamp(c, 176, 434, 6, isSafe, '#60ffc0');
  lamp(c, 270, 300, 5, game.extraBalls > 0 || (game.ramps === 2 && blinks), '#ff60a0');
}

function drawTargets(c: Context, game: PinballGame): void {
  targets.forEach(({ y, height }, index) => {
    const isHit = game.time - game.targetHits[index]! < 0.12;
    const x = targetX - (isHit ? 4 : 3);
    c.fillStyle = '#20303c';
    c.fillRect(x - 1, y, 6, height);
    c.fillStyle = game.targets[index] ? '#a0ffd8' : '#f4f8ff';
    c.fillRect(x + 1, y + 1, 3, height - 2);
    lamp(c, 74, y + height / 2, 3, game.targets[index]! || isHit, '#60ffc0');
  });
}

function drawSpinner(c: Context, { spin }: PinballGame): void {
  const { left, right, y } = spinner;
  const open = Math.cos(spin.angle * Math.PI * 2);
  const high = Math.max(1.5, Math.abs(open) * 9);
  c.fillStyle = 'rgba(0,0,10,0.35)';
  c.fillRect(left + 7, y - high / 2 + 5, right - left - 10, high);
  c.fillStyle = open > 0 ? '#ffb040' : '#e05078';
  c.fillRect(left + 4, y - high / 2, right - left - 10, high);
  c.fillStyle = '#fff0c0';
  c.fillRect(left + 4, y - high / 2, right - left - 10, 1);
  c.fillStyle = '#6a4410';
  c.fillRect(left, y - 0.5, right - left, 1);
}

/** The anglerfish never takes its eyes off the ball, until it has it, or until it falls asleep over it. */
function drawEyes(c: Context, { ball, state, isBoring, time }: PinballGame): void {
  for (const x of [104, 248]) {
    const y = 487;
    const peeks = time % 6 > 5.1 && x === (time % 12 < 6 ? 104 : 248); // One eye at a time.
    if (isBoring && !peeks) {
      c.fillStyle = '#3a2650';
      c.beginPath();
      c.arc(x, y, 9, 0, 2 * Math.PI);
      c.fill();
      c.strokeStyle = '#a08cc0';
      c.lineWidth = 2;
      c.beginPath();
      c.arc(x, y - 4, 7, 0.2 * Math.PI, 0.8 * Math.PI);
      c.stroke();
      continue;
    }
    if (state === 'drain') {
      c.fillStyle = '#3a2650';
      c.beginPath();
      c.arc(x, y, 9, 0, 2 * Math.PI);
      c.fill();
      c.strokeStyle = '#e8e070';
      c.lineWidth = 2;
      c.beginPath();
      c.arc(x, y + 4, 6, 1.15 * Math.PI, 1.85 * Math.PI);
      c.stroke();
      continue;
    }
    const away = Math.atan2(ball.y - y, ball.x - x);
    const [px, py] = [x + 3.6 * Math.cos(away), y + 3.6 * Math.sin(away)];
    c.fillStyle = '#180820';
    c.beginPath();
    c.arc(px, py, 3.6, 0, 2 * Math.PI);
    c.fill();
    c.fillStyle = '#ffffff';
    c.fillRect(px - 2, py - 2.5, 1.6, 1.6);
  }
}

/** Bubbles from a sleeping mouth. */
function drawSnore(c: Context, time: number): void {
  c.lineWidth = 1.2;
  for (let bubble = 0; bubble < 4; bubble++) {
    const way = (time / 4 + bubble / 4) % 1;
    c.strokeStyle = `rgba(190,230,255,${0.9 * (1 - way)})`;
    c.beginPath();
    c.arc(176 + 9 * Math.sin(way * 9 + bubble), 470 - 110 * way, 2 + 4 * way, 0, 2 * Math.PI);
    c.stroke();
  }
}

function drawSlings(c: Context, game: PinballGame): void {
  game.slingHits.forEach((hit, index) => {
    if (game.time - hit < 0.12) glow(c, index === 0 ? 82 : 270, 368, 38, '#ff90a0', 0.9);
  });
}

function drawPlunger(c: Context, game: PinballGame): void {
  const pulled = game.ball.inPlunger ? game.plungerPower * 26 : 0;
  const top = PLUNGER_REST.y + R + pulled;
  c.strokeStyle = '#c8ccd8';
  c.lineWidth = 1.5;
  c.beginPath();
  const coils = 9;
  for (let coil = 0; coil <= coils; coil++) {
    const y = top + 6 + ((tableSize.height - top - 6) * coil) / coils;
    c.lineTo(PLUNGER_REST.x + (coil % 2 ? 6 : -6), y);
  }
  c.stroke();
  c.fillStyle = '#d0242e';
  c.fillRect(laneWall.x + 4, top, 16, 5);
  c.fillStyle = '#ff9898';
  c.fillRect(laneWall.x + 4, top, 16, 1);
}

/** Draws the table as it stands; the ball on the ramp is above its wires, any other one below. */
export function drawTable(c: Context, game: PinballGame, art: TableArt): void {
  const { ball, shake } = game;
  c.save();
  if (shake) c.translate(shake.x, shake.y);
  c.drawImage(art.board, 0, 0);
  drawArrows(c, game);
  drawLamps(c, game);
  drawTargets(c, game);
  drawSlings(c, game);
  drawPlunger(c, game);
  drawEyes(c, game);
  if (game.isBoring) drawSnore(c, game.time);
  const isSeen = !ball.lost;
  if (isSeen && !ball.ramp) drawBall(c, ball, false);
  drawSpinner(c, game);
  for (const { x, y, r, hit } of game.bumpers) {
    const lit = game.time - hit < 0.14;
    c.drawImage(art.jelly(r, game.bumperLevel, lit), x - r - 8, y - r - 8);
  }
  for (const flipper of game.flippers) drawFlipper(c, flipper);
  c.drawImage(art.ramp, 0, 0);
  if (isSeen && ball.ramp) drawBall(c, ball, true);
  c.restore();
}
