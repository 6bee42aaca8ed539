import type { Entry } from '../rules/records.ts';
import { avenue } from './avenue.ts';
import { canyon } from './canyon.ts';
import { columns } from './columns.ts';
import { court } from './court.ts';
import { foot } from './foot.ts';
import { gates } from './gates.ts';
import { horizon } from './horizon.ts';
import { library } from './library.ts';
import { oasis } from './oasis.ts';
import { quarry } from './quarry.ts';

/** In the order in which they are played. */
export const levels: readonly Entry[] = [court, avenue, canyon, columns, oasis, quarry, foot, gates, library, horizon];
