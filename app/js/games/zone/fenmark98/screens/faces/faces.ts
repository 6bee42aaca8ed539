import { buildHuman } from './human.ts';
import { personOf } from './looks.ts';
import { buildMutant, MUTANTS } from './mutants.ts';
import { type Image, paintBust } from './render.ts';
import type { Bust } from './solids.ts';

export { MUTANTS };
export const SIZE = [128, 150] as const;

/** Long work of one picture, done for some milliseconds at a time. */
export interface PictureJob {
  step(ms: number): Image | undefined;
}

export const has = (look: string): boolean => MUTANTS.includes(look) || personOf(look) !== undefined;

function build(look: string): Bust {
  const person = personOf(look);
  return buildMutant(look) ?? buildHuman(person!);
}

/** Does rows until the time is over; the next call goes on from there. */
export function rowsJob(begin: () => Iterator<unknown, Image>, now = () => performance.now()): PictureJob {
  let rows: Iterator<unknown, Image> | undefined;
  return {
    step(ms) {
      const start = now();
      rows ??= begin();
      while (now() - start < ms) {
        const { done, value } = rows.next();
        if (done) return value;
      }
      return undefined;
    },
  };
}

export function job(look: string, w: number = SIZE[0], h: number = SIZE[1], now?: () => number): PictureJob {
  return rowsJob(() => paintBust(build(look), w, h), now);
}
