// Heroes with all their faces, for whoever makes one: node tools/film.mjs app/js/films/mercenaries/kit/specimen/heads.ts sheet.png --every 1
import type { Film } from '#kits/films/film-player.ts';
import { VossikFx } from '../fx.ts';
import { VossikHulmar } from '../heroes/hulmar.ts';
import { body, cam, freeHand, headPos, heroState } from '../stage.ts';
import type { Env, HeroFace } from '../types.ts';

/**
 * Each face is held for three seconds, one for each camera, so a new entry makes the film three
 * seconds longer by itself.
 */
const faces: readonly HeroFace[] = [
  {},
  { smile: 1, lidL: 0.2 },
  { smile: 0.9, wide: 0.7, jaw: 1, lidU: 0.3, lidL: 0.1 },
  { browDown: 1, frown: 0.8, sneer: 0.4 },
  { browUp: 1, lidU: 1, lidL: 0.8, jaw: 0.5, round: 0.8 },
  { browInUp: 1, frown: 1, lidU: 0.4 },
  { blink: 1, wide: 1 },
  { jaw: 1.15, browDown: 0.8, wide: 0.6, lidU: 0.9 },
];
const env: Env = {
  key: { dir: [-0.5, -0.7, -0.7], col: [1.05, 0.95, 0.82] },
  ambTop: [0.42, 0.46, 0.55],
  ambBot: [0.3, 0.24, 0.2],
  clear: [0.2, 0.22, 0.26],
};

export const film: Film = {
  duration: faces.length * 3,
  create(r) {
    const fx = VossikFx.create(r);
    const parts = VossikHulmar.build(r);
    return {
      render(t) {
        // The camera changes each second, the face every third. Second 7 is shot 1 with face 2.
        const shot = Math.floor(t) % 3;
        const face = faces[Math.floor(t / 3) % faces.length]!;
        // The pelvis is at 1.02, the height that `body` assumes when none is given, so the feet
        // come down on the floor at 0.
        const state = heroState(VossikHulmar, body({ p: [0, 1.02, 0] }), {
          L: freeHand([0.42, 0.95, 0.12]),
          R: freeHand([-0.42, 0.95, 0.12]),
        });
        const h = headPos(state);
        // The two near cameras are measured from the solved head and would follow another pose;
        // the third has a fixed place and takes in the whole body.
        const places = [
          cam([h[0], h[1], h[2] + 0.8], h, 28),
          cam([h[0] - 0.55, h[1] + 0.05, h[2] + 0.55], h, 28),
          cam([1.2, 1.3, 3.2], [0, 1.02, 0], 38),
        ] as const;
        fx.begin(env, places[shot]!);
        VossikHulmar.draw(fx, parts, { m: state.m, hands: state.hands, face });
        return { polys: fx.polys };
      },
    };
  },
};
