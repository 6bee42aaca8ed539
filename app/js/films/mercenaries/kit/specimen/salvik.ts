// The healer in both outfits, with all his faces: node tools/film.mjs app/js/films/mercenaries/kit/specimen/salvik.ts sheet.png --every 1
import type { Film } from '#kits/films/film-player.ts';
import { VossikFx } from '../fx.ts';
import { salvikHeight, VossikSalvik } from '../heroes/salvik.ts';
import { body, cam, freeHand, headPos, heroState } from '../stage.ts';
import type { Env, HeroFace } from '../types.ts';

/**
 * The position of a face also decides outfit, blood and stance below, so changing the order
 * changes more than the faces.
 */
const faces: readonly HeroFace[] = [
  {},
  { smile: 0.9, wide: 0.7, jaw: 0.8, lidU: 0.35, lidL: 0.12, browInUp: 0.3 },
  { browDown: 0.9, smileL: 0.9, wide: 0.3, lidU: 0.45 },
  { browUp: 1, lidU: 1, lidL: 0.8, jaw: 0.6, round: 0.6 },
];
const env: Env = {
  key: { dir: [-0.5, -0.7, -0.7], col: [1.05, 0.95, 0.82] },
  ambTop: [0.42, 0.46, 0.55],
  ambBot: [0.3, 0.24, 0.2],
  clear: [0.2, 0.22, 0.26],
};

/**
 * Four faces with four cameras each, a second apiece.
 */
export const film: Film = {
  duration: 16,
  create(r) {
    const fx = VossikFx.create(r);
    const parts = VossikSalvik.build(r);
    return {
      render(t) {
        // The camera changes each second and the face every four: second 6 is shot 2 with face 1.
        const [shot, at] = [Math.floor(t) % 4, Math.floor(t / 4) % 4];
        const outfit = at % 2 ? 'coat' : 'lab';
        // For the last shot he turns by about 149 degrees, so a camera in front of him sees his
        // back.
        const stance = body({ p: [0, salvikHeight, 0], yaw: shot === 3 ? 2.6 : 0, height: salvikHeight });
        // Lifts the left foot for the last face. It has to come after `body`, which sets both feet
        // on the floor, and before `heroState`, which solves the legs.
        if (at === 3) stance.fLw = [0.1, 0.2, 0.45];
        const state = heroState(VossikSalvik, stance, {
          L: freeHand([0.3, 0.95, 0.12]),
          R: freeHand([-0.3, 0.95, 0.12]),
        });
        const h = headPos(state);
        const places = [
          cam([h[0], h[1], h[2] + 0.7], h, 28),
          cam([h[0] - 0.55, h[1] + 0.05, h[2] + 0.45], h, 28),
          cam([0.9, 1.2, 2.8], [0, 0.95, 0], 38),
          cam([0.6, 1.2, 2.8], [0, 0.95, 0], 38),
        ] as const;
        fx.begin(env, places[shot]!);
        const blood = at === 2 ? 2 : 0;
        // The outfit alternates with each face, blood shows with the third face alone, and the
        // flare grows from 0 by 0.2 a face to 0.6.
        VossikSalvik.draw(fx, parts, {
          m: state.m,
          hands: state.hands,
          face: faces[at]!,
          outfit,
          blood,
          flare: at / 5,
        });
        return { polys: fx.polys };
      },
    };
  },
};
