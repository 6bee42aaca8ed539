import type { FighterDef } from '../rules/definition.ts';
import { gate } from './gate.ts';
import { guests } from './guests.ts';
import { hall } from './hall.ts';
import { street } from './street.ts';

/** Ten who are there from the start, nine who are won one by one, and the one who sweeps. */
export const ROSTER: readonly FighterDef[] = [...street, ...hall, ...guests, ...gate];
/** As they stand on the wall. */
export const rosterOrder = ROSTER;
