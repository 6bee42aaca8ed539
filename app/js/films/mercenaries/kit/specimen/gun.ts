// The rotary gun from both sides.
import type { Film } from '#kits/films/film-player.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { VossikFx } from '../fx.ts';
import { HulmarProps } from '../rotary-gun.ts';

export const film: Film = {
  duration: 4,
  create(r) {
    const fx = VossikFx.create(r);
    const parts = HulmarProps.build(r);
    return {
      render(t) {
        // Camera and light change to the other side together after two seconds; if the camera went
        // alone, the second view would show the side turned away from the light.
        const side = t < 2 ? 1 : -1;
        fx.begin(
          {
            key: { dir: [-0.3, -0.7, -0.6 * side], col: [1, 0.95, 0.85] },
            ambTop: [0.45, 0.48, 0.55],
            clear: [0.2, 0.22, 0.26],
          },
          { eye: [0.2, 0.45, 1.5 * side], at: [0.1, 0, 0], fov: 42 },
        );
        // The gun gets the running time rather than a whole second, so its state can differ
        // between pictures of the same side.
        HulmarProps.drawGun(fx, parts, M4.ident(), t);
        return { polys: fx.polys };
      },
    };
  },
};
