// The row alone: node tools/film.mjs app/js/films/mercenaries/kit/specimen/lineup.ts sheet.png --every 0.5
import type { Film } from '#kits/films/film-player.ts';
import { VossikFx } from '../fx.ts';
import { LineUp, lineupAt } from '../lineup.ts';

export const film: Film = {
  duration: 11,
  create(r) {
    const fx = VossikFx.create(r);
    const lineUp = new LineUp(fx);
    return {
      warm: () => lineUp.warm(),
      render(t) {
        // The row keeps the clock of a longer film: second 0 here is its 76, and the eleven
        // seconds run on to 87.
        lineUp.draw(lineupAt(t + 76));
        return { polys: fx.polys };
      },
    };
  },
};
