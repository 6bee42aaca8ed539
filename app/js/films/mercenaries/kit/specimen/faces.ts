// Heads to begin with: node tools/film.mjs app/js/films/mercenaries/kit/specimen/faces.ts sheet.png --every 1 --columns 6
import type { Film } from '#kits/films/film-player.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { VossikFx } from '../fx.ts';
import { buildHead, drawHead } from '../head.ts';
import { headForms } from '../head-forms.ts';
import type { Env, HeroFace } from '../types.ts';

/**
 * What a face doesn't name is left out altogether, so the empty one shows the head as its form
 * makes it.
 */
const faces: readonly HeroFace[] = [
  {},
  { smile: 0.9, wide: 0.6, jaw: 0.8, lidU: 0.35, lidL: 0.15 },
  { browDown: 1, frown: 0.7, sneer: 0.5, smileL: 0.3, smileR: -0.2 },
];
const env: Env = {
  key: { dir: [-0.5, -0.6, -0.7], col: [0.9, 0.82, 0.72] },
  ambTop: [0.4, 0.43, 0.5],
  ambBot: [0.3, 0.25, 0.22],
  clear: [0.2, 0.22, 0.26],
};
const forms = Object.values(headForms);

/**
 * Every form wears every face for one second.
 */
export const film: Film = {
  duration: faces.length * forms.length,
  create(r) {
    const fx = VossikFx.create(r);
    const heads = forms.map((form) => buildHead(r, form));
    return {
      render(t) {
        // The form changes each second, and the face after a full round of forms. With ten forms,
        // second 12 would show form 2 with face 1.
        const head = heads[Math.floor(t) % heads.length]!;
        fx.begin(env, { eye: [0, 0, 0.95], at: [0, 0, 0], fov: 19 });
        // The same head twice in one picture: from the front on the left, and turned by about 49
        // degrees on the right.
        for (const [x, yaw] of [
          [-0.13, 0],
          [0.13, 0.85],
        ] as const)
          drawHead(fx, head, M4.mul(M4.translate(x, 0, 0), M4.rotY(yaw)), faces[Math.floor(t / heads.length)]);
        return { polys: fx.polys };
      },
    };
  },
};
