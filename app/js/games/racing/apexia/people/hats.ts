/*
 * Lays hats over a skull as patches that follow its surface, and writes them into a batch. Heights
 * are angles from the crown down, and each layer has its own distance from the skull, so trims lie
 * over the felt rather than in it. putHat picks a recipe by kind, and the recipes are put together
 * from the strips, domes and brims of one Hatter.
 */
import { lerp } from '../core/math.ts';
import { type Batch, type Colour, col, MAT, shade } from '../scene/batch.ts';
import { blob, headPatch, onHead, type Skull } from './shapes.ts';

/** How far down a hat comes. */
export const HAT_LINE = 1.12;
const ROUND: readonly [number, number] = [-Math.PI, Math.PI];

interface Strip {
  /** From the crown down, as angles. */
  from: number;
  /**
   * May depend on the angle round the head; a helmet uses this to leave the face open.
   */
  to: number | ((side: number) => number);
  /** How far from the skull. */
  out: number;
  round?: readonly [number, number];
  cols?: number;
  rows?: number;
  colour?: Colour;
  mat?: number;
}

/** Puts felt, wool and plastic round one head. */
export class Hatter {
  readonly b: Batch;
  readonly skull: Skull;
  readonly colour: Colour;

  constructor(b: Batch, skull: Skull, colour: Colour) {
    this.b = b;
    this.skull = skull;
    this.colour = colour;
  }

  strip({ from, to, out, round = ROUND, cols = 20, rows = 1, colour = this.colour, mat = 0 }: Strip): void {
    const end = typeof to === 'number' ? () => to : to;
    headPatch(this.b, this.skull, { columns: cols, rows, around: round, from: () => from, to: end }, out, colour, mat);
  }

  dome(to: number, out: number): void {
    // Starts just off the crown, where a ring would shrink to a point.
    this.strip({ from: 0.01, to, out, cols: 24, rows: 7 });
  }

  brim(from: number, to: number, wide: number, dip: number): void {
    const n = 16;
    for (let j = 0; j < n; j++) {
      const at = (share: number, out: number) => {
        const ph = lerp(from, to, share);
        const p = onHead(this.skull, HAT_LINE, ph, 0.013);
        const away = Math.hypot(p[0], p[2]) || 1;
        // A peak narrows towards its ends: with −0.8 to 0.8 it has its full width in the middle,
        // about 0.81 of it a quarter of the way along, and none at the tips. A brim that starts at
        // −π goes right round and keeps an even width.
        const soft = from > -3 ? Math.cos(((ph - (from + to) / 2) / (to - from)) * Math.PI) ** 0.6 : 1;
        return [p[0] * (1 + (out * soft) / away), p[1] - (out ? dip : 0), p[2] * (1 + (out * soft) / away)] as const;
      };
      const [p, q, r, s] = [at(j / n, 0), at((j + 1) / n, 0), at((j + 1) / n, wide), at(j / n, wide)];
      this.b.quad(p, q, r, s, this.colour);
      // The same corners in reverse order give the underside its own face, in a darker shade.
      this.b.quad(s, r, q, p, shade(this.colour, 0.7));
    }
  }
}

function cap(hat: Hatter, isFlat: boolean, id: string): void {
  hat.dome(HAT_LINE, isFlat ? 0.024 : 0.017);
  hat.brim(-0.8, 0.8, isFlat ? 0.04 : 0.07, 0.014);
  if (id === 'captain')
    hat.strip({ from: HAT_LINE - 0.16, to: HAT_LINE, out: 0.019, rows: 2, colour: col('#1a1c22'), mat: MAT.TRIM });
}

function helmet(hat: Hatter, isFull: boolean): void {
  // Angle 0 is the front. Within 1.15 of it the shell stops above the eyes at 1.22; elsewhere it
  // comes down to 2.05, or to 2.75 when full.
  const edge = (side: number) => (Math.abs(side) < 1.15 ? 1.22 : isFull ? 2.75 : 2.05);
  hat.strip({ from: 0.01, to: edge, out: 0.031, cols: 26, rows: 12 });
  if (isFull) {
    // The chin guard and the visor fill the opening. They overlap between 1.95 and 2, where the
    // visor at 0.029 passes beneath the guard at 0.034.
    const front = { round: [-1.2, 1.2], cols: 14, rows: 4 } as const;
    hat.strip({ ...front, from: 1.95, to: 2.75, out: 0.034 });
    hat.strip({ ...front, from: 1.18, to: 2, out: 0.029, colour: col('#1a2028'), mat: MAT.CHROME });
  }
  hat.strip({ from: 0.1, to: 1.2, out: 0.0325, round: [-0.16, 0.16], colour: shade(hat.colour, 0.5) });
}

const hats: Readonly<Record<string, (hat: Hatter, id: string) => void>> = {
  cap: (hat, id) => cap(hat, false, id),
  flat: (hat, id) => cap(hat, true, id),
  brim(hat) {
    hat.dome(HAT_LINE, 0.019);
    hat.brim(-Math.PI, Math.PI, 0.075, 0.016);
    hat.strip({ from: HAT_LINE - 0.2, to: HAT_LINE, out: 0.021, colour: shade(hat.colour, 0.55) });
  },
  beanie(hat) {
    hat.dome(HAT_LINE + 0.12, 0.016);
    const colour = shade(hat.colour, 1.15);
    hat.strip({ from: HAT_LINE - 0.1, to: HAT_LINE + 0.14, out: 0.022, rows: 2, colour });
    blob(hat.b, [0, hat.skull.ry + 0.03, 0], [0.022, 0.022, 0.022], 8, 6, shade(hat.colour, 1.3));
  },
  band: (hat) => hat.strip({ from: HAT_LINE - 0.16, to: HAT_LINE + 0.02, out: 0.022, cols: 24 }),
  wreath({ b, skull, colour }) {
    for (let k = 0; k < 26; k++) {
      // Leaves take turns between two rows 0.14 apart, and their shade repeats every three, so
      // neighbours differ.
      const p = onHead(skull, HAT_LINE - 0.12 + (k % 2) * 0.14, (k / 26) * Math.PI * 2, 0.024);
      blob(b, p, [0.02, 0.012, 0.02], 5, 4, shade(colour, 0.8 + (k % 3) * 0.2));
    }
  },
  helmet: (hat) => helmet(hat, false),
  helmetFull: (hat) => helmet(hat, true),
};
/**
 * A kind without a recipe adds nothing to the batch.
 */
export const putHat = (hat: Hatter, kind: string, id: string): void => hats[kind]?.(hat, id);
