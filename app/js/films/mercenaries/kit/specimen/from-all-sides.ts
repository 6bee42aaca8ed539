/*
 * Makes an eight-second film out of any hero module, with one still view for each second. Hero and
 * renderer parts are built once; each picture then poses him standing with his arms hanging, finds
 * his head in the solved bones, and chooses camera and face by the whole second. Seconds 0 to 3
 * aim at the head from near, 4 to 7 at the middle of the body from further off. The head must be
 * known before the camera is set, and the camera before he is drawn.
 */
import type { Film } from '#kits/films/film-player.ts';
import { VossikFx } from '../fx.ts';
import { body, cam, freeHand, headPos, heroState } from '../stage.ts';
import type { Env, HeroFace, HeroModule } from '../types.ts';

const faces: readonly HeroFace[] = [
  {},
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

/** Four faces, then the whole of him from four sides; `first` is how he looks when nobody wants anything of him. */
export const fromAllSides = (
  hero: HeroModule,
  height: number,
  { first = {}, far: distance = 2.9, middle = 0.85 }: { first?: HeroFace; far?: number; middle?: number } = {},
): Film => ({
  duration: 8,
  create(r) {
    const fx = VossikFx.create(r);
    const parts = hero.build(r);
    return {
      render(t) {
        const at = Math.floor(t);
        const state = heroState(hero, body({ p: [0, height, 0], height }), {
          L: freeHand([0.36, 0.72, 0.1]),
          R: freeHand([-0.36, 0.72, 0.1]),
        });
        const h = headPos(state);
        // One turn of the camera for each second; 3.1 is nearly half a circle and shows his back.
        // Past the list, at t = 8, it falls back to the front.
        const turn = [0, 0.8, 0, 0.8, 0, 0.7, 1.6, 3.1][at] ?? 0;
        const far = at < 4 ? 0.75 : distance;
        const aim = at < 4 ? h : [0, middle, 0];
        const eye = [Math.sin(turn) * far, aim[1]! + (at < 4 ? 0 : 0.25), Math.cos(turn) * far];
        fx.begin(env, cam(eye, aim, at < 4 ? 28 : 36));
        // The four faces come round again for the whole figure, and `first` takes the place of
        // number 0 in both rounds.
        hero.draw(fx, parts, { m: state.m, hands: state.hands, face: at % 4 ? faces[at % 4]! : first });
        return { polys: fx.polys };
      },
    };
  },
});
