import type { GameMap } from '../rules/records.ts';
import { accounts } from './accounts.ts';
import { canteen } from './canteen.ts';
import { compressors } from './compressors.ts';
import { gallery } from './gallery.ts';
import { gatehouse } from './gatehouse.ts';
import { greatlift } from './greatlift.ts';
import { honours } from './honours.ts';
import { lockers } from './lockers.ts';
import { pumps } from './pumps.ts';
import { seaside } from './seaside.ts';

/** In the order in which one comes through them; the last one is not on any plan. */
export const MAPS: readonly GameMap[] = [
  gatehouse,
  lockers,
  compressors,
  canteen,
  honours,
  gallery,
  pumps,
  accounts,
  greatlift,
  seaside,
];
