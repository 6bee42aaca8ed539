/*
 * Gathers the scene builders and the installer into one object and hangs it on MW204 as a side
 * effect of being imported. The builders are passed on uncalled, so a scene costs nothing until
 * someone asks for it.
 */
import type { Main } from '../data/main.ts';
import { MW204 } from '../mw204.ts';
import { ballRun } from './ball-run.ts';
import { crookedStreet } from './crooked-street.ts';
import { quicksilver } from './drops.ts';
import { hoppingBall } from './hopping-ball.ts';
import { installSamples } from './install.ts';
import { lampRoom } from './lamp-room.ts';
import { lighthouse } from './lighthouse.ts';
import { namePlate } from './name-plate.ts';
import { stillLife } from './still-life.ts';

/** Finished scenes, each made anew when it is asked for. */
export const Samples = {
  scenes: { stillLife, hoppingBall, lighthouse, namePlate, quicksilver, lampRoom, crookedStreet, ballRun } as Record<
    string,
    () => Main
  >,
  // The scenes are spread in after the texts, so a text under the same name would give way to the
  // scene.
  install: (texts: Readonly<Record<string, string>> = {}) =>
    installSamples({
      ...texts,
      'Still life.mwb': stillLife,
      'Hopping ball.mwb': hoppingBall,
      'Lighthouse.mwb': lighthouse,
      'Ball run.mwb': ballRun,
    }),
};
MW204.Samples = Samples;

declare module '../mw204.ts' {
  interface Suite {
    Samples: typeof Samples;
  }
}
