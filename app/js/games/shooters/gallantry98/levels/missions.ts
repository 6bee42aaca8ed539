import type { Mission } from '../rules/records.ts';
import { bridge } from './bridge.ts';
import { castle } from './castle.ts';
import { forest } from './forest.ts';
import { harbour } from './harbour.ts';
import { landing } from './landing.ts';
import { nordhausen } from './nordhausen.ts';
import { railyard } from './railyard.ts';
import { village } from './village.ts';

/** The campaign, in its order. The first one also runs behind the main menu. */
export const missions: readonly Mission[] = [landing, harbour, railyard, castle, village, forest, nordhausen, bridge];
