/*
 * Gathers the builders of several modules into one list sorted by name and shows them one a
 * second, each framed to its own size. A thing is built, its corners are measured, and the camera
 * is placed from that.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import type { Renderer } from '#lib/gpu/renderer.ts';
import * as furniture from '../things/furniture.ts';
import * as household from '../things/household.ts';
import * as instruments from '../things/instruments.ts';
import * as nature from '../things/nature.ts';
import { daytimes } from '../things/sky.ts';
import * as street from '../things/street.ts';
import * as vehicles from '../things/vehicles.ts';

/** All things of the kit as they come without options, one a second: `node tools/film.mjs …/things.ts OUT.png --every 1`. */
type Build = (b: Builder) => unknown;
/**
 * `food` is an object of builders, so it is opened up to list its dishes by their own names.
 */
const { food, ...rest } = household;
const parts = ['keys', 'pane', 'doorway', 'grass', 'flowers']; // They need to be told where.
export const things = Object.entries({
  ...furniture,
  ...rest,
  ...food,
  ...instruments,
  ...nature,
  ...street,
  ...vehicles,
})
  .filter((entry): entry is [string, Build] => typeof entry[1] === 'function' && !parts.includes(entry[0]))
  .sort(([one], [other]) => one.localeCompare(other));

/**
 * Half a second short, so that the last whole second is the last thing: 80 things give 79.5.
 */
export const film = {
  duration: things.length - 0.5,
  aspect: 1,
  create(r: Renderer) {
    return {
      render(t: number) {
        const [name, build] = things[Math.min(things.length - 1, Math.floor(t))]!;
        const low = [9, 9, 9];
        const high = [-9, -9, -9];
        const mesh = r.build((b) => {
          build(b);
          // A vertex takes twelve numbers, of which the first three are its place.
          b.vertexData.forEach((value, at) => {
            const axis = at % 12;
            if (axis > 2) return;
            low[axis] = Math.min(low[axis]!, value);
            high[axis] = Math.max(high[axis]!, value);
          });
        });
        const middle = V3.lerp(low, high, 0.5);
        const size = V3.len(V3.sub(high, low));
        // The distance grows with the diagonal, about 1.11 times it, so small and large things
        // fill the picture alike.
        const eye = V3.add(middle, V3.mul([0.5, 0.42, 0.9], size));
        r.polys = 0;
        r.begin({ ...daytimes.noon.light, clear: [0.75, 0.78, 0.8] }, { eye, at: middle, fov: 50, near: size / 50 });
        r.draw(mesh);
        return { polys: r.polys, shot: { scene: name } };
      },
    };
  },
};
