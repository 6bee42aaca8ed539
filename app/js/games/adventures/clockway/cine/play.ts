/*
 * Runs a film as a script and paints it as a closeup. play puts the film's name, the shot's index
 * and the starting time into g.closeup; filmCloseup finds the shot again from these and paints it
 * for the time gone by. So the picture follows the game's clock, while the script only times the
 * lines and the cuts.
 */
import type { Buf } from '../../kit/paint/buffer.ts';
import { largeFont } from '../../kit/paint/font.ts';
import type { CloseupPainter, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { C } from '../palette.ts';
import { FILMS, type FilmName, letterbox } from './films.ts';

/** Shows a short film in place of the room; what is said in it stands below. */
export function* play(g: Game, name: FilmName | string): Script {
  const shots = FILMS[name as FilmName]();
  yield g.fadeOut(5);
  for (const [index, { dur, subs = [] }] of shots.entries()) {
    g.closeup = { kind: 'film', t0: g.time, film: name, index };
    if (index === 0) yield g.fadeIn(5);
    let now = 0;
    // For lines at 1.1 and 2.1 in a shot of 4 seconds the waits are 1.1, 1.0 and, after the loop,
    // 1.9; the lines last 1.0 and 1.9.
    for (const [at, { at: from, text, col }] of subs.entries()) {
      if (from > now) yield from - now;
      now = Math.max(now, from);
      g.line('film', text, {
        x: 320,
        y: 474,
        width: 560,
        dur: (subs[at + 1]?.at ?? dur) - from,
        ...(col !== undefined && { color: col }),
      });
    }
    if (dur > now) yield dur - now;
  }
  g.skipLine();
  yield g.fadeOut(5);
  g.closeup = null;
  yield g.fadeIn(5);
}

export const filmCloseup: CloseupPainter = (frame, game, closeup) => {
  const shot = FILMS[closeup.film as FilmName]()[Number(closeup.index)]!;
  shot.art(frame, game.time - closeup.t0, game);
  if (!shot.bare) letterbox(frame);
};
export const cardCloseup: CloseupPainter = (frame: Buf, _game, closeup) => {
  frame.px.fill(C.black);
  if (closeup.title) largeFont.drawCentered(frame, String(closeup.title), 320, 120, C.gold[4]);
};
