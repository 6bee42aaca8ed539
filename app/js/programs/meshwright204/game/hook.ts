import { MW204 } from '../mw204.ts';
import { newActuator, newController, newSensor } from './bricks.ts';
import { gameButtons, linkEvent } from './buttons.ts';
import { captureKey } from './capture-key.ts';
import { start, stop } from './play.ts';
import { staticTris } from './triangles.ts';

/** Logic bricks and the real-time view, as other modules call them. */
export const Game = { newSensor, newController, newActuator, captureKey, staticTris, start, stop };
MW204.Game = Game;
MW204.Buts.fill('game', {
  width: 920,
  draw: (ctx, area, block) => gameButtons(ctx, area, block),
  event: linkEvent,
});
