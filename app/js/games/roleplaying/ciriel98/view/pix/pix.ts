/*
 * Gathers the painters of figures and beasts into one object.
 */
import { beast } from './beasts.ts';
import { battle, strand, turn, WEAPONS, walker, weapon } from './figure.ts';

export const Pix = { battle, beast, walker, turn, weapon, strand, WEAPONS };
