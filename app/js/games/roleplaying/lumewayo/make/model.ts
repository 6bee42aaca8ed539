import type { Form } from './form.ts';
import type { Bone } from './rig.ts';

/** What becomes a pair of files. */
export interface Model {
  id: string;
  form: Form;
  bones: readonly Bone[];
  /** The name of its picture. */
  tex: string;
  /** Parts that others wear have no moves of their own. */
  moves: boolean;
  look?: { skin: number[][]; coat: number[][]; cells: number[][]; face: number[] };
}
