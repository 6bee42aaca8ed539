/**
 * The cast in a row, arms down, then up, then faces:
 *
 *     node tools/film.mjs app/js/films/clips/kit/cast/fitting.ts sheet.png --at 0,1,2 --height 700 --columns 1
 */
import type { Film } from '#kits/films/film-player.ts';
import { light } from '#kits/films/person/fitting.ts';
import { Cast } from './cast.ts';
import type { CastActor, CastPose } from './types.ts';

const looks = Object.keys(Cast.FORMS).filter((id) => !id.startsWith('crowd'));
const rows: readonly CastPose[] = [
  {},
  { shL: [2.7, 0, 0.25], shR: [2.7, 0, 0.25] },
  {
    shL: [0.2, 0, 1.3],
    shR: [1.3, 0.2, 0.1],
    elR: [1.5, 0, 0],
    hipL: [0.8, 0, 0.1],
    knL: [1.1, 0, 0],
    spine: [0.1, 0.3, 0.1],
  },
];

export const film: Film = {
  duration: 4,
  create(r) {
    const parts = Cast.partsFor(r);
    return {
      warm() {},
      render(time) {
        // Each whole second is one page: 0, 1 and 2 show the three poses from afar, while 3 falls
        // back to the first pose, since 3 % 3 is 0, under a closer camera aimed at the faces.
        const page = Math.floor(time);
        const isNear = page === 3;
        r.begin(
          light,
          isNear
            ? { eye: [0, 1.45, 6], at: [0, 1.42, 0], fov: 11.5 }
            : { eye: [0, 1.5, 14], at: [0, 0.95, 0], fov: 13 },
        );
        const names = Object.keys(Cast.EXPRESSIONS);
        // Index 4 stands at x 0, so the row is centred only with nine looks: they reach from -2.48
        // to 2.48 at the wide spacing and from -1.36 to 1.36 on the close page.
        for (const [at, form] of looks.entries()) {
          const pose: CastPose = {
            ...rows[page % 3],
            x: (at - 4) * (isNear ? 0.34 : 0.62),
            ry: at % 2 ? 0.4 : -0.35,
            face: names[(at * 5 + page * 3) % names.length]!,
          };
          const actor: CastActor = { id: form, form, pose };
          Cast.drawActor(r, parts, actor);
        }
        return { polys: r.polys };
      },
    };
  },
};
