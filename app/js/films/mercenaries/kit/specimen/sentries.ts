// The mechanic's guns and his wrench: node tools/film.mjs app/js/films/mercenaries/kit/specimen/sentries.ts sheet.png --every 1
import type { Film } from '#kits/films/film-player.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Scene } from '../scene.ts';
import { cam } from '../stage.ts';
import { MetalArt } from '../tinkrel-art.ts';
import { type SentryLevel, TinkrelProps } from '../tinkrel-props.ts';
import type { Env } from '../types.ts';

const env: Env = {
  key: { dir: [-0.5, -0.7, -0.7], col: [1.05, 0.95, 0.82] },
  ambTop: [0.42, 0.46, 0.55],
  ambBot: [0.3, 0.24, 0.2],
  clear: [0.2, 0.22, 0.26],
};

export const film: Film = {
  duration: 4,
  create(r) {
    const { fx, T } = new Scene(r, MetalArt);
    const parts = TinkrelProps.build(r);
    return {
      render(t) {
        // Held for a whole second, so the camera takes four places on a circle of radius 4.4, at
        // 0.4, 1.8, 3.2 and 4.6 radians.
        const turn = Math.floor(t) * 1.4 + 0.4;
        fx.begin(env, cam([4.4 * Math.sin(turn), 1.5, 4.4 * Math.cos(turn)], [0, 0.65, 0], 36));
        for (const level of [1, 2, 3] as SentryLevel[]) {
          // The levels look in slightly different directions: -0.3, 0 and 0.3. Until t passes 2
          // the spread adds nothing and no team is named; at exactly 2 that is still so.
          const state = { yaw: 0.3 * level - 0.6, pitch: 0.12, spin: t, ...(t > 2 && { team: 'tarq' as const }) };
          TinkrelProps.drawSentry(fx, parts, level, M4.translate((level - 2) * 1.5, 0, 0), state, T);
        }
        // The wrench lies between the first two guns, which stand at x = -1.5 and 0, and a little
        // in front of them.
        fx.draw(parts.wrench, M4.translate(-0.75, 0, 0.7), TinkrelProps.METAL);
        return { polys: fx.polys };
      },
    };
  },
};
