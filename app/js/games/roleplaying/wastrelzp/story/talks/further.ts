import { deep } from './deep.ts';
import { street } from './street.ts';
import { yard } from './yard.ts';

/** Talks that are offered beside somebody's usual one. */
export const further: string = [yard, street, deep].join('\n');
