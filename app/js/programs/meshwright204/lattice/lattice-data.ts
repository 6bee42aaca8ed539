import type { Main } from '../data/main.ts';
import type { Id } from '../data/types.ts';
import type { Vec3 } from '../math.ts';

/** Straight, soft, and softer still: how a lattice bends between its points. */
export type Interpolation = 'lin' | 'card' | 'bspline';

export interface LatticePoint {
  co: Vec3;
  sel: boolean;
}

export interface Lattice extends Id {
  pntsu: number;
  pntsv: number;
  pntsw: number;
  typeu: Interpolation;
  typev: Interpolation;
  typew: Interpolation;
  /** Points outside the box are bent, too, as the nearest cells would go on. */
  outside: boolean;
  def: LatticePoint[];
  stamp: number;
}

type Counts = Pick<Lattice, 'pntsu' | 'pntsv' | 'pntsw'>;

/** Where one of so many points in a row stands at rest. */
export const restPlace = (at: number, count: number): number => (count > 1 ? -0.5 + at / (count - 1) : 0);

/** Where the points of a lattice stand at rest: within a box of side 1, the first axis running fastest. */
export function regularPoints({ pntsu, pntsv, pntsw }: Counts): LatticePoint[] {
  return Array.from({ length: pntsu * pntsv * pntsw }, (_, at): LatticePoint => {
    const u = at % pntsu;
    const v = Math.floor(at / pntsu) % pntsv;
    const w = Math.floor(at / (pntsu * pntsv));
    return { co: [restPlace(u, pntsu), restPlace(v, pntsv), restPlace(w, pntsw)], sel: false };
  });
}

export const newLattice = (main: Main, name: string): Lattice => {
  const counts = { pntsu: 2, pntsv: 2, pntsw: 2 };
  const types = { typeu: 'lin', typev: 'lin', typew: 'lin' } as const;
  return main.add('LT', name, { ...counts, ...types, outside: true, def: regularPoints(counts), stamp: 0 });
};

declare module '../data/types.ts' {
  interface Blocks {
    LT: Lattice;
  }
}
