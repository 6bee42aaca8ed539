// The marksman from all sides: node tools/film.mjs app/js/films/mercenaries/kit/specimen/farsel.ts sheet.png --every 1
import type { Film } from '#kits/films/film-player.ts';
import { VossikFx } from '../fx.ts';
import { farselHeight, VossikFarsel } from '../heroes/farsel.ts';
import { body, cam, freeHand, headPos, heroState } from '../stage.ts';
import type { Env, HeroFace } from '../types.ts';

const faces: readonly HeroFace[] = [
  { lidU: 0.3, lidL: 0.15, browDown: 0.3 },
  { smileL: 1, smileR: 0.45, wide: 0.25, jaw: 0.12 },
  { smile: 0.9, wide: 0.7, jaw: 1 },
  { frown: 0.8, sneer: 0.4 },
];
const env: Env = {
  key: { dir: [-0.5, -0.7, -0.7], col: [1.05, 0.95, 0.82] },
  ambTop: [0.42, 0.46, 0.55],
  ambBot: [0.3, 0.24, 0.2],
  clear: [0.2, 0.22, 0.26],
};

export const film: Film = {
  duration: 8,
  create(r) {
    const fx = VossikFx.create(r);
    const parts = VossikFarsel.build(r);
    return {
      render(t) {
        const at = Math.floor(t);
        const state = heroState(VossikFarsel, body({ p: [0, farselHeight, 0], height: farselHeight }), {
          L: freeHand([0.36, 0.72, 0.1]),
          R: freeHand([-0.36, 0.72, 0.1]),
        });
        const h = headPos(state);
        const turn = [0, 0.8, 0, 0.8, 0, 0.7, 1.6, 3.1][at] ?? 0;
        const far = at < 4 ? 0.75 : 3.3;
        const aim = at < 4 ? h : [0, 1, 0];
        const eye = [Math.sin(turn) * far, aim[1]! + (at < 4 ? 0 : 0.25), Math.cos(turn) * far];
        fx.begin(env, cam(eye, aim, at < 4 ? 28 : 36));
        VossikFarsel.draw(fx, parts, { m: state.m, hands: state.hands, face: faces[at % 4]! });
        return { polys: fx.polys };
      },
    };
  },
};
