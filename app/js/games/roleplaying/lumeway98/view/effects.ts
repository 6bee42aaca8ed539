/*
 * Plays short bursts, one look for each element, at points of the picture. `strike` adds an effect
 * to a shared list, and `draw` ages them all, paints them through the painter of their element and
 * then drops those that are over. Painters work around 0, 0, because `draw` has already moved,
 * scaled and faded the pen for them. They keep no state: everything comes from the age and the
 * effect's own `turn`.
 */
import { clamp } from '#lib/numbers.ts';
import { ELEMENTS } from '../data/elements.ts';
import type { ElementId } from '../rules/types.ts';

interface Effect {
  elem: ElementId;
  x: number;
  y: number;
  size: number;
  /**
   * The part of its life that is over, from 0 to 1, not seconds.
   */
  age: number;
  /** Makes each one a little different. */
  turn: number;
}
type Pen = CanvasRenderingContext2D;
const lasts = 0.5;

/**
 * Lays the path but does not paint it: the caller fills or strokes afterwards, or does both with
 * one path.
 */
function shape(pen: Pen, points: readonly (readonly [number, number])[], isClosed = true): void {
  pen.beginPath();
  points.forEach(([x, y], index) => void (index === 0 ? pen.moveTo(x, y) : pen.lineTo(x, y)));
  if (isClosed) pen.closePath();
}

/** Each draws around 0, 0 in a space of some 80 pixels; `t` goes from 0 to 1. */
const painters: Readonly<Record<ElementId, (pen: Pen, t: number, turn: number) => void>> = {
  blow(pen, t, turn) {
    const out = 14 + t * 30;
    const points = Array.from({ length: 18 }, (_, index): [number, number] => {
      const angle = turn + (index / 18) * Math.PI * 2;
      // Far and near points take turns, which gives nine spikes; they reach from 14 at the start
      // to 44 at the end.
      const far = index % 2 ? out : out * 0.45;
      return [Math.cos(angle) * far, Math.sin(angle) * far];
    });
    pen.fillStyle = '#fff4d0';
    shape(pen, points);
    pen.fill();
    pen.strokeStyle = '#f0a040';
    pen.lineWidth = 3;
    pen.stroke();
  },
  fire(pen, t, turn) {
    for (const [index, colour] of ['#f04820', '#f89030', '#ffe070'].entries()) {
      // Three flames stand inside one another at 1, 0.73 and 0.46 of the size. Each swells from
      // 0.5 to 1.3 at half time and sinks back.
      const size = (1 - index * 0.27) * (0.5 + Math.sin(Math.PI * t) * 0.8);
      pen.fillStyle = colour;
      pen.beginPath();
      pen.moveTo(-20 * size, 26);
      pen.bezierCurveTo(-34 * size, -4, -8 * size, -14, Math.sin(turn + t * 9) * 8, -52 * size);
      pen.bezierCurveTo(10 * size, -14, 34 * size, -4, 20 * size, 26);
      pen.fill();
    }
  },
  frost(pen, t) {
    const rise = clamp(t * 3);
    for (const [x, high, lean] of [
      [-24, 34, -9],
      [-9, 56, -3],
      [8, 64, 3],
      [22, 42, 8],
      [33, 24, 12],
    ] as const) {
      shape(pen, [
        [x - 7, 30],
        [x + lean, 30 - high * rise],
        [x + 7, 30],
      ]);
      pen.fillStyle = 'rgba(190,240,255,0.85)';
      pen.fill();
      pen.strokeStyle = '#58b0e8';
      pen.lineWidth = 1.5;
      pen.stroke();
    }
  },
  gale(pen, t, turn) {
    pen.lineWidth = 4 * (1 - t) + 1;
    for (let ring = 0; ring < 4; ring++) {
      pen.strokeStyle = ring % 2 ? '#d8ffe4' : '#58d890';
      pen.beginPath();
      const from = turn + t * 9 + ring * 1.6;
      pen.ellipse(0, 24 - ring * 18, 14 + ring * 8, 7 + ring * 2, 0, from, from + 3.6);
      pen.stroke();
    }
  },
  spark(pen, t, turn) {
    const points: [number, number][] = [[Math.sin(turn) * 20, -150]];
    for (let step = 1; step < 8; step++) {
      // The rounded-down `t * 6` makes the bolt jump to a new shape six times instead of gliding.
      const side = Math.sin(turn * 7 + step * 5 + Math.floor(t * 6) * 3);
      points.push([side * 20, -150 + step * 21]);
    }
    points.push([0, 14]);
    for (const [width, colour] of [
      [9, 'rgba(184,120,240,0.55)'],
      [3, '#ffffff'],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      shape(pen, points, false);
      pen.stroke();
    }
  },
  star(pen, t, turn) {
    // The star lands at a `t` of about 0.38; from then on it stays at 0, 0 and grows from 13 to
    // nearly 48.
    const fall = clamp(t * 2.6);
    const [x, y] = [-110 * (1 - fall), -130 * (1 - fall)];
    pen.strokeStyle = 'rgba(255,236,150,0.7)';
    pen.lineWidth = 5 * (1 - t);
    shape(
      pen,
      [
        [x - 46, y - 54],
        [x, y],
      ],
      false,
    );
    pen.stroke();
    const size = fall < 1 ? 13 : 13 + (t - 0.38) * 56;
    pen.fillStyle = '#fff6c8';
    shape(
      pen,
      Array.from({ length: 10 }, (_, index): [number, number] => {
        const angle = turn + (index / 10) * Math.PI * 2;
        const far = index % 2 ? size * 0.42 : size;
        return [x + Math.cos(angle) * far, y + Math.sin(angle) * far];
      }),
    );
    pen.fill();
  },
  dream(pen, t, turn) {
    pen.fillStyle = '#c8d0ff';
    for (let moon = 0; moon < 5; moon++) {
      const angle = turn + moon * 1.26 + t * 2.4;
      const far = 12 + t * 26;
      const [x, y] = [Math.cos(angle) * far, Math.sin(angle) * far * 0.7 - t * 16];
      pen.beginPath();
      pen.arc(x, y, 8, 0.6, 5.4);
      // The second arc runs backwards, which cuts the inner side out of the disc and leaves a
      // crescent.
      pen.arc(x + 4, y, 6, 5.2, 0.8, true);
      pen.fill();
    }
  },
};

/** What an element looks like where it strikes. */
export class Effects {
  private readonly running: Effect[] = [];

  strike(elem: ElementId, x: number, y: number, size = 1): void {
    // With 24 effects running, further strikes are dropped without a word.
    if (this.running.length < 24) this.running.push({ elem, x, y, size, age: 0, turn: Math.random() * 6 });
  }

  draw(pen: Pen, seconds: number): void {
    for (const effect of this.running) {
      effect.age += seconds / lasts;
      const { elem, x, y, size, age, turn } = effect;
      // Finished effects are passed over here and removed below, since taking one out during this
      // loop would make it skip the next.
      if (age >= 1) continue;
      pen.save();
      pen.translate(x, y);
      pen.scale(size, size);
      // Full strength until 0.55, then fading evenly to 0; both halves give 1 at 0.55, so there is
      // no jump.
      pen.globalAlpha = age < 0.55 ? 1 : (1 - age) / 0.45;
      pen.lineJoin = 'round';
      pen.shadowColor = ELEMENTS[elem].col;
      painters[elem](pen, age, turn);
      pen.restore();
    }
    // Backwards, so that a removal does not shift entries still to be looked at.
    for (let index = this.running.length - 1; index >= 0; index--)
      if (this.running[index]!.age >= 1) this.running.splice(index, 1);
  }
}
