// The infiltrator of both teams, with all his faces: node tools/film.mjs app/js/films/mercenaries/kit/specimen/slinque.ts sheet.png --every 1
import type { Film } from '#kits/films/film-player.ts';
import { recoloured } from '../body.ts';
import { VossikFx } from '../fx.ts';
import { slinqueHeight, tarqColours, VossikSlinque } from '../heroes/slinque.ts';
import { body, cam, freeHand, gestureHands, headPos, heroState } from '../stage.ts';
import type { Env, HeroFace } from '../types.ts';

/**
 * The position also picks the team's colours, and the last face comes with a raised foot.
 */
const faces: readonly HeroFace[] = [
  {},
  { smileL: 0.9, browUp: 0.2, lidU: 0.35 },
  { browDown: 0.9, frown: 0.5, jaw: 0.4, wide: 0.4 },
  { browUp: 1, lidU: 1, lidL: 0.8, jaw: 0.6, round: 0.6 },
];
const env: Env = {
  key: { dir: [-0.5, -0.7, -0.7], col: [1.05, 0.95, 0.82] },
  ambTop: [0.42, 0.46, 0.55],
  ambBot: [0.3, 0.24, 0.2],
  clear: [0.2, 0.22, 0.26],
};

export const film: Film = {
  duration: 16,
  create(r) {
    const fx = VossikFx.create(r);
    // Index 0 has his own colours and index 1 the other team's; both are built once, ahead of the
    // first picture.
    const teams = [VossikSlinque.build(r), recoloured(VossikSlinque, r, tarqColours)];
    return {
      render(t) {
        const [shot, at] = [Math.floor(t) % 4, Math.floor(t / 4) % 4];
        const stance = body({ p: [0, slinqueHeight, 0], yaw: shot === 3 ? 2.6 : 0, height: slinqueHeight });
        // Set between `body`, which would put the foot back on the floor, and the solving below,
        // so both solves see the same raised leg.
        if (at === 3) stance.fLw = [0.1, 0.2, 0.45];
        // This first solve is there for the chest, from which the gesture of the smoking hand is
        // measured.
        const { m } = heroState(VossikSlinque, stance);
        // Turns finger tips and directions seen from the chest into a target in the world, with
        // the wrist set back along the fingers.
        const { hands } = gestureHands(m.chest, {
          R: [[-0.2, 0.42, 0.2], [0.15, 0.9, 0.2], [0.5, 0, 0.6], 'smoke'],
        });
        // Solves the same stance again, now with the right hand in its gesture and the left
        // hanging free. Head and cameras are taken from this result, the one that is drawn.
        const state = heroState(VossikSlinque, stance, { ...hands, L: freeHand([0.3, 0.95, 0.12]) });
        const h = headPos(state);
        const places = [
          cam([h[0], h[1], h[2] + 0.7], h, 28),
          cam([h[0] - 0.55, h[1] + 0.05, h[2] + 0.45], h, 28),
          cam([0.9, 1.2, 2.8], [0, 0.95, 0], 38),
          cam([0.6, 1.2, 2.8], [0, 0.95, 0], 38),
        ] as const;
        fx.begin(env, places[shot]!);
        // Faces 0 and 2 wear the first colours, 1 and 3 the second, so each team is seen with two
        // faces from all four cameras.
        VossikSlinque.draw(fx, teams[at % 2]!, { m: state.m, hands: state.hands, face: faces[at]!, cig: true });
        return { polys: fx.polys };
      },
    };
  },
};
