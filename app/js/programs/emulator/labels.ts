import { paintLabel as acornduo } from './cartridges/acornduo/painter.ts';
import { paintLabel as bladeclash } from './cartridges/bladeclash/painter.ts';
import { paintLabel as blockdash } from './cartridges/blockdash/painter.ts';
import { paintLabel as dropstack } from './cartridges/dropstack/painter.ts';
import { paintLabel as inkpanel } from './cartridges/inkpanel/painter.ts';
import { paintLabel as islehop } from './cartridges/islehop/painter.ts';
import { paintLabel as jungleguns } from './cartridges/jungleguns/painter.ts';
import { paintLabel as ringrush } from './cartridges/ringrush/painter.ts';
import { paintLabel as tankyard } from './cartridges/tankyard/painter.ts';
import type { Brush } from './kit/cartridge.ts';

/** The picture on each cartridge, 40 by 27 pixels. */
export const labels: Readonly<Record<string, ((context: Brush) => void) | undefined>> = {
  tankyard,
  blockdash,
  bladeclash,
  dropstack,
  ringrush,
  islehop,
  jungleguns,
  acornduo,
  inkpanel,
};
