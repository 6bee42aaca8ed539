/*
 * Draws the flat signs of the game on a 2D canvas: medals, weapon outlines, item badges and
 * crosshairs. Each drawing function takes a place and a size, works around that point and leaves
 * the canvas state as it found it. Shapes are given as fractions of the size or on a small grid,
 * so they can be drawn at any scale without image files.
 */
import type { Award } from '../rules/records.ts';
import { WEAPONS, WP } from '../rules/tables.ts';

/** The letters of small signs. */
export const small = "'Arial Black', Verdana, sans-serif";

/**
 * Russian first, English second; whoever reads a name picks it by that index.
 */
export const awardNames: Readonly<Record<Award, readonly [string, string]>> = {
  excellent: ['ДУБЛЬ', 'DOUBLE'],
  impressive: ['С ЦЕНТРА ПОЛЯ', 'FROM HALFWAY'],
  humiliation: ['ПОЗОР', 'SHAME'],
  spree: ['НЕ ОСТАНОВИТЬ', 'UNSTOPPABLE'],
  denied: ['ИЗ-ПОД НОСА', 'DENIED'],
  midair: ['С ЛЁТА', 'ON THE VOLLEY'],
};
/**
 * The light colour fills the face, the dark one the rim and the sign.
 */
const medalColours: Readonly<Record<Award, readonly [string, string]>> = {
  excellent: ['#ffd040', '#a06010'],
  impressive: ['#60e890', '#106838'],
  humiliation: ['#80b0ff', '#183870'],
  spree: ['#ff8040', '#7a2410'],
  denied: ['#e050c0', '#581048'],
  midair: ['#70e0f0', '#105868'],
};

// ── Small pictures, also for menus ──

/** A medal with a sign of what it was given for. */
export function medalIcon(ctx: CanvasRenderingContext2D, award: Award, x: number, y: number, size: number): void {
  const [light, dark] = medalColours[award];
  // With the centre moved down by 0.12 of the size, the disc ends at 0.48, just inside the square.
  // The ribbon starts at -0.5 and is partly covered by the disc, which is why it is drawn first.
  const r = size * 0.36;
  ctx.save();
  ctx.translate(x, y);
  ctx.fillStyle = '#b02020';
  ctx.fillRect(-size * 0.16, -size * 0.5, size * 0.32, size * 0.3);
  ctx.fillStyle = '#f0e0c0';
  ctx.fillRect(-size * 0.05, -size * 0.5, size * 0.1, size * 0.3);
  ctx.translate(0, size * 0.12);
  ctx.fillStyle = dark;
  ctx.beginPath();
  // Any sweep of more than 2π closes the circle, so 7 is simply enough.
  ctx.arc(0, 0, r, 0, 7);
  ctx.fill();
  ctx.fillStyle = light;
  ctx.beginPath();
  ctx.arc(0, 0, r * 0.84, 0, 7);
  ctx.fill();
  ctx.strokeStyle = ctx.fillStyle = dark;
  ctx.lineWidth = size * 0.06;
  ctx.beginPath();
  // These only lay down a path in units of the radius. The `beginPath` before and the single
  // `stroke` after belong to all of them, so a new sign must not begin or stroke a path itself.
  const signs: Readonly<Record<Award, () => void>> = {
    excellent: () => {
      for (const dx of [-0.28, 0.28]) {
        ctx.moveTo((dx - 0.16) * r, 0.4 * r);
        ctx.lineTo(dx * r, -0.45 * r);
        ctx.lineTo((dx + 0.16) * r, 0.4 * r);
      }
    },
    impressive: () => {
      ctx.moveTo(-0.6 * r, 0.3 * r);
      ctx.lineTo(0.6 * r, -0.3 * r);
      ctx.moveTo(-0.5 * r, 0.55 * r);
      ctx.lineTo(0.7 * r, -0.05 * r);
    },
    // Ends at 5.4, short of a full turn, which leaves a gap in the ring.
    humiliation: () => ctx.arc(0, 0, r * 0.45, 0, 5.4),
    spree: () => {
      ctx.moveTo(-0.5 * r, 0.4 * r);
      for (const [px, py] of [
        [-0.2, -0.2],
        [0, 0.1],
        [0.2, -0.5],
        [0.5, 0.4],
      ] as const)
        ctx.lineTo(px * r, py * r);
    },
    denied: () => {
      ctx.moveTo(-0.4 * r, -0.4 * r);
      ctx.lineTo(0.4 * r, 0.4 * r);
      ctx.moveTo(0.4 * r, -0.4 * r);
      ctx.lineTo(-0.4 * r, 0.4 * r);
    },
    midair: () => {
      ctx.moveTo(-0.6 * r, -0.1 * r);
      ctx.quadraticCurveTo(0, -0.7 * r, 0.6 * r, -0.1 * r);
      ctx.moveTo(0, -0.35 * r);
      ctx.lineTo(0, 0.5 * r);
    },
  };
  signs[award]();
  ctx.stroke();
  ctx.restore();
}

/**
 * Colour parts run from 0 to 1 in the tables, while CSS wants 0 to 255: [1, 0.5, 0] becomes
 * rgb(255 127.5 0).
 */
const css = ([r, g, b]: readonly number[]) => `rgb(${r! * 255} ${g! * 255} ${b! * 255})`;

/** The outline of a weapon, for the bar from which one chooses. */
export function weaponIcon(ctx: CanvasRenderingContext2D, wp: number, x: number, y: number, size: number): void {
  ctx.save();
  ctx.translate(x, y);
  // From here on one unit is a 32nd of the size, the grid in which the bars are measured.
  ctx.scale(size / 32, size / 32);
  ctx.fillStyle = css(WEAPONS[wp]!.col);
  // Each bar is left, top, width and height around the centre, with y growing downwards. The
  // muzzle points to the right.
  const bars: Readonly<Record<number, readonly (readonly [number, number, number, number])[]>> = {
    [WP.GAUNTLET]: [
      [-12, -4, 12, 9],
      [0, -8, 10, 16],
    ],
    [WP.MACHINEGUN]: [
      [-10, -3, 14, 6],
      [4, -2, 11, 2],
      [4, 1, 11, 2],
      [-6, 3, 4, 7],
    ],
    [WP.SHOTGUN]: [
      [-13, -1, 8, 6],
      [-6, -4, 20, 3],
      [-6, 0, 20, 3],
    ],
    [WP.GRENADE]: [
      [-12, 0, 7, 5],
      [-7, -5, 9, 10],
      [2, -3, 11, 7],
    ],
    [WP.ROCKET]: [
      [-14, -4, 26, 8],
      [11, -6, 4, 12],
      [-3, 4, 4, 6],
    ],
    [WP.LIGHTNING]: [
      [-12, -4, 10, 8],
      [-2, -5, 15, 2],
      [-2, -1, 12, 2],
      [-2, 3, 15, 2],
    ],
    [WP.RAILGUN]: [
      [-13, -4, 9, 8],
      [-4, -4, 19, 2],
      [-4, 2, 19, 2],
    ],
    [WP.PLASMA]: [
      [-11, -5, 14, 10],
      [3, -3, 8, 6],
      [-6, 5, 4, 5],
    ],
    [WP.BFG]: [
      [-12, -7, 15, 13],
      [3, -5, 11, 9],
      [-8, 6, 4, 5],
    ],
  };
  // A weapon without an entry here gets no outline.
  for (const bar of bars[wp] ?? []) ctx.fillRect(...bar);
  ctx.restore();
}

/** A sign for what somebody carries or has in effect. */
export function itemIcon(
  ctx: CanvasRenderingContext2D,
  key: 'quad' | 'battlesuit' | 'regen' | 'medkit' | 'teleporter',
  x: number,
  y: number,
  size: number,
): void {
  const colours = {
    quad: '#5080ff',
    battlesuit: '#ffc840',
    regen: '#ff5050',
    medkit: '#60c070',
    teleporter: '#a080ff',
  };
  const signs = { quad: '×4', battlesuit: '◙', regen: '♥', medkit: '+', teleporter: '⟳' };
  ctx.save();
  ctx.fillStyle = 'rgb(0 0 0 / 55%)';
  ctx.beginPath();
  ctx.arc(x, y, size / 2, 0, 7);
  ctx.fill();
  ctx.strokeStyle = ctx.fillStyle = colours[key];
  ctx.lineWidth = size / 12;
  // Strokes the same circle that was just filled, since no new path has been begun.
  ctx.stroke();
  ctx.font = `bold ${size * 0.5}px ${small}`;
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  ctx.fillText(signs[key], x, y + size * 0.03);
  ctx.restore();
}

/**
 * Kinds run from 1 to this number, and 0 means none. It has to grow together with the branches in
 * `drawCrosshair`, where the last one also takes any higher number.
 */
export const crosshairs = 6;
export function drawCrosshair(
  ctx: CanvasRenderingContext2D,
  kind: number,
  x: number,
  y: number,
  s: number,
  colour = '#f0f0e0',
): void {
  if (kind <= 0) return;
  ctx.save();
  // Whole pixels keep the centre from shifting by fractions.
  ctx.translate(Math.round(x), Math.round(y));
  ctx.strokeStyle = ctx.fillStyle = colour;
  ctx.shadowColor = '#000';
  ctx.shadowBlur = 2;
  // Thin lines stay at least one unit wide when `s` is small.
  ctx.lineWidth = Math.max(1, 1.4 * s);
  // Four strokes from `from` to `to` away from the centre; a start above 0 leaves the middle open
  // to see the target.
  const arms = (from: number, to: number) => {
    ctx.beginPath();
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      ctx.moveTo(dx * from * s, dy * from * s);
      ctx.lineTo(dx * to * s, dy * to * s);
    }
    ctx.stroke();
  };
  const ring = (r: number) => {
    ctx.beginPath();
    ctx.arc(0, 0, r * s, 0, 7);
    ctx.stroke();
  };
  const dot = () => ctx.fillRect(-s, -s, 2 * s, 2 * s);
  // The arrays below serve only to run two drawings in order within one branch; their values are
  // not used.
  if (kind === 1) arms(3, 9);
  else if (kind === 2) dot();
  else if (kind === 3) [ring(6), dot()];
  else if (kind === 4) arms(0, 7);
  else if (kind === 5) [ring(9), arms(6, 12)];
  else [arms(4, 8), dot()];
  ctx.restore();
}
