/*
 * Paints the walls, the ceiling and the department signs of the corridor in perspective; the floor
 * is not painted here. `draw` goes from the farthest piece to the nearest and calls back after
 * each one, so that the caller can paint what stands there before nearer walls cover it. Places
 * are turned into screen points by `xAt` and `rowAt`. The sideways bend comes from the shared
 * `Bends`, whose `look` must have run for the same `z` and camera before `draw`, or the walls part
 * from the floor.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { departmentLength } from './course.ts';
import {
  type Bends,
  ceilingHeight,
  factorAt,
  fogAt,
  HALF_ROAD,
  mix,
  rowAt,
  type Triple,
  WALL_X,
  WIDTH,
} from './perspective.ts';

type Context = CanvasRenderingContext2D;

interface Department {
  name: TextPair;
  wall: Triple;
  panel: Triple;
}

/** The way through the house, again and again. */
const departments: readonly Department[] = [
  { name: ['Приёмная', 'Reception'], wall: [206, 198, 172], panel: [150, 112, 76] },
  { name: ['Бухгалтерия', 'Accounts'], wall: [176, 196, 168], panel: [92, 122, 92] },
  { name: ['Отдел кадров', 'Personnel'], wall: [214, 186, 170], panel: [146, 88, 78] },
  { name: ['Склад скрепок', 'Paperclip store'], wall: [196, 196, 200], panel: [108, 114, 126] },
  { name: ['Снабжение', 'Supplies'], wall: [178, 192, 212], panel: [84, 104, 142] },
  { name: ['Архив', 'Archive'], wall: [204, 186, 206], panel: [118, 90, 128] },
  { name: ['Вычислительный центр', 'Computer room'], wall: [170, 200, 200], panel: [72, 116, 120] },
  { name: ['Лифт', 'Lift'], wall: [220, 208, 160], panel: [158, 126, 66] },
];
/**
 * Places before the start count as the first department, since the camera also sees a little
 * behind itself. After the last one the list begins again: 2100 / 250 gives 8, and 8 % 8 is 0,
 * Reception.
 */
const departmentAt = (world: number): Department =>
  departments[Math.max(0, Math.floor(world / departmentLength)) % departments.length]!;

export const departmentName = (world: number): string => inLanguage(departmentAt(world).name);

const piece = 2;
/**
 * Metres ahead. The haze has stopped thickening by then: `fogAt` reaches its limit of 0.8 at 72.
 */
const farthest = 90;

/** Walls and ceiling in pieces of two metres, the farthest first, so that a bend hides what lies behind it. */
export class Corridor {
  private readonly bends: Bends;
  /**
   * Kept from the current `draw` so that `xAt` need not be handed it each time.
   */
  private cameraX = 0;

  constructor(bends: Bends) {
    this.bends = bends;
  }

  /**
   * With `z` 100 the pieces run from index 95 down to 49, that is from 90 metres ahead to just
   * behind the chair. The callback gets distances relative to `z`, and neighbouring ranges meet
   * without a gap.
   */
  draw(context: Context, z: number, cameraX: number, paintBetween: (fromZRel: number, toZRel: number) => void): void {
    this.cameraX = cameraX;
    const first = Math.floor((z - 1.6) / piece);
    for (let index = Math.floor((z + farthest) / piece); index >= first; index--) {
      // The nearest piece is cut off at -1.6, because `factorAt` divides by the distance plus 2.6
      // and would blow up at -2.6. Piece 49 at `z` 100 starts at -2 and is drawn from -1.6 to 0.
      const from = Math.max(index * piece - z, -1.6);
      const to = (index + 1) * piece - z;
      this.drawPiece(context, index, from, to);
      paintBetween(from, to);
    }
  }

  /** The screen x of a place `x` half road widths from the centre line. */
  private xAt(x: number, zRel: number): number {
    // On a straight stretch with the camera in the middle, the right wall 2.6 metres ahead has
    // factor 0.5 and lands at 280 + 1.5 * 285 * 0.5 = 493.75.
    return WIDTH / 2 + (this.bends.at(zRel) - this.cameraX + x) * HALF_ROAD * factorAt(zRel);
  }

  /**
   * A flat patch on one wall, `side` -1 for left and 1 for right, between two distances and two
   * heights in metres. The haze is taken at its near end for the whole patch.
   */
  private wallQuad(
    context: Context,
    side: number,
    [from, to]: readonly [number, number],
    [bottom, top]: readonly [number, number],
    colour: Triple,
    isSeamless = false,
  ): void {
    const near = factorAt(from);
    const far = factorAt(to);
    const nearX = this.xAt(side * WALL_X, from);
    const farX = this.xAt(side * WALL_X, to);
    // Seamless patches are exempt, since leaving out a strip of the wall itself would open a hole.
    if (!isSeamless && Math.abs(farX - nearX) < 0.8) return; // Too far away to be seen.
    context.fillStyle = mix(colour, fogAt(from));
    context.beginPath();
    context.moveTo(nearX, rowAt(near, bottom));
    context.lineTo(farX, rowAt(far, bottom));
    context.lineTo(farX, rowAt(far, top));
    context.lineTo(nearX, rowAt(near, top));
    context.fill();
    if (!isSeamless) return;
    // An outline in the same colour closes the hairlines that smoothed edges leave between
    // neighbouring patches.
    context.strokeStyle = context.fillStyle;
    context.stroke();
  }

  private ceilingQuad(context: Context, [from, to]: readonly [number, number], half: number, colour: Triple): void {
    const near = rowAt(factorAt(from), ceilingHeight);
    const far = rowAt(factorAt(to), ceilingHeight);
    context.fillStyle = mix(colour, fogAt(from));
    context.beginPath();
    context.moveTo(this.xAt(-half, from), near);
    context.lineTo(this.xAt(half, from), near);
    context.lineTo(this.xAt(half, to), far);
    context.lineTo(this.xAt(-half, to), far);
    context.fill();
  }

  private drawPiece(context: Context, index: number, from: number, to: number): void {
    context.lineWidth = 1;
    const whole = [from, to] as const;
    const { wall, panel } = departmentAt(index * piece + 0.01);
    const length = to - from;
    // Turns fractions of this piece into distances: for a piece from 10 to 12, 0.2 to 0.9 becomes
    // 10.4 to 11.8.
    const part = (start: number, end: number) => [from + length * start, from + length * end] as const;
    // Compared with 0 rather than 1, because the remainder of a negative odd index is -1.
    const isOdd = index % 2 !== 0;
    this.ceilingQuad(context, whole, WALL_X, isOdd ? [186, 186, 184] : [176, 176, 174]);
    // A lamp in every third piece, so one every six metres.
    if (index % 3 === 0) this.ceilingQuad(context, part(0.2, 0.9), 0.42, [255, 255, 240]);
    for (const side of [-1, 1]) {
      const light = side < 0 ? 1 : 0.9;
      const lit = (colour: Triple): Triple => [colour[0] * light, colour[1] * light, colour[2] * light];
      const quad = (range: readonly [number, number], heights: readonly [number, number], colour: Triple) =>
        this.wallQuad(context, side, range, heights, lit(colour));
      // Wall and panel meet at 0.95; the rail and the skirting board come after them, as they lie
      // on top.
      this.wallQuad(context, side, whole, [0.95, ceilingHeight], lit(wall), true);
      this.wallQuad(context, side, whole, [0, 0.95], lit(panel), true);
      quad(whole, [0.95, 1.03], [236, 230, 210]);
      quad(whole, [0, 0.14], [58, 50, 46]);
      // The left wall gets even numbers and the right wall odd ones, so the two sides are
      // decorated independently.
      this.decorate(index * 2 + (side > 0 ? 1 : 0), part, quad);
    }
    // The start of the course gets no sign. Elsewhere the remainder picks the one piece in which a
    // department begins, such as index 125 at 250 metres.
    if (index > 0 && (index * piece) % departmentLength < piece) this.drawSign(context, index * piece, from);
  }

  /** Doors, boards, extinguishers: always the same ones at the same place. */
  private decorate(
    place: number,
    part: (start: number, end: number) => readonly [number, number],
    quad: (range: readonly [number, number], heights: readonly [number, number], colour: Triple) => void,
  ): void {
    // Scrambles the place into 0 to 12 without any stored state, so a door stays put from frame to
    // frame. Place 1 gives 3, a door; place 2 gives 10, and 8 to 12 leave the wall bare.
    const kind = ((place * 2654435761) >>> 0) % 13;
    if (kind < 4) {
      // In each decoration the larger patch goes first and stays visible as a frame around the
      // next.
      quad(part(0.14, 0.86), [0, 2.2], [92, 70, 50]);
      quad(part(0.2, 0.8), [0, 2.12], kind % 2 ? [156, 108, 66] : [124, 84, 56]);
      quad(part(0.3, 0.7), [1.2, 1.9], kind === 0 ? [190, 214, 226] : [140, 96, 60]);
      quad(part(0.24, 0.3), [0.98, 1.08], [240, 206, 96]);
      quad(part(0.9, 1), [1.5, 1.68], [250, 250, 244]);
    } else if (kind === 4) {
      quad(part(0.1, 0.9), [1.25, 2.1], [120, 84, 52]);
      quad(part(0.14, 0.86), [1.29, 2.06], [196, 156, 104]);
      quad(part(0.2, 0.4), [1.6, 1.98], [250, 250, 240]);
      quad(part(0.46, 0.62), [1.4, 1.7], [250, 226, 120]);
      quad(part(0.66, 0.8), [1.65, 1.95], [170, 210, 240]);
    } else if (kind === 5) {
      quad(part(0.4, 0.58), [1.05, 1.6], [206, 40, 36]);
      quad(part(0.44, 0.54), [1.6, 1.7], [30, 30, 34]);
    } else if (kind === 6) {
      quad(part(0.1, 0.9), [1.15, 2.2], [240, 238, 228]);
      quad(part(0.15, 0.49), [1.2, 2.14], [124, 176, 220]);
      quad(part(0.52, 0.85), [1.2, 2.14], [124, 176, 220]);
      quad(part(0.15, 0.49), [1.2, 1.5], [106, 150, 92]);
      quad(part(0.52, 0.85), [1.2, 1.42], [106, 150, 92]);
    } else if (kind === 7) {
      quad(part(0.25, 0.75), [1.3, 2.05], [50, 44, 40]);
      quad(part(0.3, 0.7), [1.36, 1.99], [214, 150, 80]);
      quad(part(0.3, 0.7), [1.36, 1.6], [70, 90, 120]);
    }
  }

  /** The board under the ceiling where a department begins. */
  private drawSign(context: Context, world: number, zRel: number): void {
    const t = factorAt(zRel);
    const left = this.xAt(-WALL_X, zRel);
    const width = this.xAt(WALL_X, zRel) - left;
    const top = rowAt(t, ceilingHeight);
    // Rows grow downwards, so the lower height has the larger row. At factor 1 the board is 261 *
    // 0.6 / 2 = 78.3 pixels high.
    const height = rowAt(t, 2.35) - top;
    if (width < 24) return;
    // Half the haze of the walls, so that the board stands out from afar.
    context.fillStyle = mix([28, 96, 62], fogAt(zRel) * 0.5);
    context.fillRect(left, top, width, height);
    context.fillStyle = mix([240, 248, 240], fogAt(zRel) * 0.5);
    context.fillRect(left, top + height * 0.9, width, height * 0.1);
    context.font = `bold ${Math.max(4, height * 0.56)}px Tahoma, "Liberation Sans", sans-serif`;
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    // One metre further on lies surely inside the department that begins here. The last argument
    // squeezes a long name into the board.
    context.fillText(departmentName(world + 1).toUpperCase(), left + width / 2, top + height * 0.48, width * 0.9);
    context.textAlign = 'left';
  }
}
