import type { Main } from '../data/main.ts';
import type { Id, Material, MeshData } from '../data/types.ts';
import type { Vec3 } from '../math.ts';

/** A source of the field whose surface is shown. */
export interface MetaElem {
  co: Vec3;
  type: 'ball' | 'tubex' | 'tubey' | 'tubez';
  /** Half the length of a tube's core. */
  len: number;
  /** Farther away it has no effect. */
  rad: number;
  s: number;
  negative: boolean;
  sel: boolean;
}

export interface MetaBall extends Id {
  elems: MetaElem[];
  /** The surface lies where the field has this value. */
  threshold: number;
  /** Size of the cells for the screen, and for pictures. */
  wiresize: number;
  rendersize: number;
  update: 'always' | 'half' | 'fast';
  mats: (Material | null)[];
  disp?: MeshData;
  dispKey?: string;
  _rdisp?: MeshData;
  _rdispKey?: string;
}

export const newElem = (co: Vec3): MetaElem => ({ co, type: 'ball', len: 1, rad: 2, s: 1, negative: false, sel: true });

export const newData = (main: Main, name: string): MetaBall =>
  main.add('MB', name, { elems: [], threshold: 0.4, wiresize: 0.25, rendersize: 0.12, update: 'always', mats: [] });

declare module '../data/types.ts' {
  interface Blocks {
    MB: MetaBall;
  }
}
