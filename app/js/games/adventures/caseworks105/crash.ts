/*
 * Saves, holds the crash picture for four seconds with alarm and shaking, then clears it and hands
 * over to the letters.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { Text15 } from './letters/text15.ts';

/** Everything stops, and only the letters remain. */
export function* crash(g: Game): Script {
  g.keep();
  g.sfx('alarm');
  Object.assign(g.fx, { flash: 1, shake: 1.2 });
  g.closeup = { kind: 'crash5', t0: g.time, dur: 4 };
  yield 4;
  g.closeup = null;
  yield* g.enterMode('text15', () => new Text15(g), { music: 'letters105', fade: 8 });
}
