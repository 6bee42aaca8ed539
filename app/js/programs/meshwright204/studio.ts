/*
 * Supplies pictures and files of the sample scenes, and the splash picture, to users outside the
 * suite. Scenes are looked up by name, and an unknown name gives null. Finished pictures are kept
 * by name and size, the splash in the suite itself.
 */
import { ownValue } from '#lib/records.ts';
import type { MeshwrightStudio } from '#shell/neighbours/meshwright.ts';
import { fileText } from './files/format.ts';
import { imageDataURL } from './files/pictures.ts';
import { MW204 } from './mw204.ts';
import { splashPicture } from './raster/splash.ts';
import { pictureOf } from './render/picture-of.ts';
import './suite.ts';

/** The frames at which moving scenes look best. */
const frames: Record<string, number> = { hoppingBall: 19 };
/** A picture that was made once is shown again at once. */
const made = new Map<string, string>();

export const studio: MeshwrightStudio = {
  async picture(scene, w, h, isWanted) {
    const key = `${scene} ${w}x${h}`;
    const make = ownValue(MW204.Samples.scenes, scene);
    if (!make) return null;
    const picture =
      made.get(key) ?? (await pictureOf(make(), w, h, { frame: frames[scene] ?? 1, ...(isWanted && { isWanted }) }));
    // An empty result is not kept, so a later call tries again.
    if (picture) made.set(key, picture);
    return picture;
  },
  file(scene) {
    const make = ownValue(MW204.Samples.scenes, scene);
    return make ? fileText(make(), null) : null;
  },
  async splash(isWanted = () => true) {
    if (MW204.ASSETS?.splash) return MW204.ASSETS.splash;
    const { image, work } = splashPicture();
    // Works in slices with a deadline 14 milliseconds ahead. The timeout between them lets the
    // page respond, and a picture no longer wanted is dropped there unfinished.
    while (work(performance.now() + 14)) {
      await new Promise((resolve) => setTimeout(resolve));
      if (!isWanted()) return null;
    }
    MW204.ASSETS = { splash: imageDataURL(image) };
    return MW204.ASSETS.splash;
  },
};

declare module './mw204.ts' {
  interface Suite {
    /** Pictures of the suite that others show. */
    ASSETS?: { splash: string };
  }
}
