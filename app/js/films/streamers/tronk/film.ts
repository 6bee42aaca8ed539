import { ease, rise } from '#kits/films/frame.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { drawFace, faceKey } from '../kit/reactor/face.ts';
import { reactionFilm } from '../kit/reactor/film.ts';
import * as script from './script.ts';

const lemonade = [0.82, 1, 0.4];

export const film = reactionFilm(script, {
  light: () => lemonade,
  // He has put the lamps out, to see more of the darkness.
  room: (t) => 0.62 - 0.2 * rise(t, 23, 23.3),
  keepsakes: 4,
  viewers: (t) => 318 + Math.floor(t),
  more(r) {
    /** His grin alone, which shines once it is dark. */
    const grin = r.texture(
      256,
      (pen, w, h) => {
        pen.save();
        pen.beginPath();
        pen.rect(w * 0.34, h * 0.57, w * 0.32, h * 0.12);
        pen.clip();
        drawFace(faceKey('open', 'plain', 'teeth', 0, 1))(pen, w, h);
        pen.restore();
        // Only the teeth are left of it.
        pen.globalCompositeOperation = 'destination-in';
        pen.beginPath();
        pen.roundRect(w * 0.368, h * 0.571, w * 0.264, h * 0.092, h * 0.045);
        pen.fill();
        pen.globalCompositeOperation = 'source-over';
      },
      { clamp: true },
    );
    return ({ set, stage: { t }, body: { head } }) => {
      const k = ease((t - 23.12) / 0.2);
      if (k <= 0) return;
      const before = M4.mul(head, M4.scale(1.012));
      r.draw(set.face, before, {
        texture: grin,
        blend: true,
        glows: true,
        tint: [0.8 * k, 1.1 * k, 0.35 * k],
        alpha: k,
      });
    };
  },
});
