import { SITES } from '../land/sites.ts';

/** The places that one can find and travel to. */
export const PLACES = SITES.map(({ id, name, x, z, clear }) => ({ id, name, x, z, r: Math.max(30, clear * 0.8) }));
