import type { Mission } from '../rules/records.ts';
import { castle } from './castle.ts';
import { harbour } from './harbour.ts';
import { landing } from './landing.ts';
import { railyard } from './railyard.ts';

/** The campaign, in its order. The first one also runs behind the main menu. */
export const missions: readonly Mission[] = [landing, harbour, railyard, castle];
