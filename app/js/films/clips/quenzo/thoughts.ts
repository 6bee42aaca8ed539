import { ease } from '#kits/films/frame.ts';
import { project } from '#lib/gpu/camera.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { CastMoment, CastStage } from '../kit/cast/stage.ts';
import { bar } from './shots.ts';
import type { World } from './views/view.ts';

type Thought = 'her' | 'him' | 'us' | 'who' | 'jar';
/** Who wants what of whom, for those who do not hear the words: from bar to bar, over whose head, and on which side. */
export const THOUGHTS: readonly (readonly [from: number, to: number, who: string, what: Thought, side?: 1 | -1])[] = [
  [5.1, 6, 'wendrel', 'her'],
  [6.5, 7.5, 'ondrea', 'jar', -1],
  [10.45, 11, 'corvella', 'us'],
  [12.45, 13, 'rissan', 'him'],
  [13.1, 14, 'wendrel', 'who'],
  [20.5, 22, 'corvella', 'us', -1],
  [22.3, 23, 'ondrea', 'jar'],
  [34.2, 36, 'ondrea', 'jar', -1],
  [34.6, 36, 'rissan', 'him'],
  [37, 38, 'ondrea', 'jar', -1],
  [37, 38, 'rissan', 'him'],
  [45.1, 46.4, 'corvella', 'us', -1],
  [45.1, 45.6, 'wendrel', 'who', 1],
  [72.3, 74, 'corvella', 'us', -1],
  [74, 75, 'ondrea', 'jar', -1],
  [93.2, 94.2, 'corvella', 'us'],
];

/** Clouds over heads, as in comics. */
export function drawThoughts({ frame, tools }: CastStage<World>, { t, world, camera }: CastMoment<World>): void {
  for (const [from, to, who, what, wanted] of THOUGHTS) {
    const [start, end] = [bar(from), bar(to)];
    const one = t >= start && t < end ? world.cast.find(({ id }) => id === who) : undefined;
    if (!one?.head || one.hidden) continue;
    const [x, y, far] = project(camera, one.head, frame.aspect);
    if (far <= 0) continue;
    const { aspect } = frame;
    const side = wanted ?? (x < 0.5 ? 1 : -1);
    const radius = 0.15 / (2 * far * Math.tan((world.fov * Math.PI) / 360));
    const size = 0.34 * ease((t - start) / 0.25) * ease((end - t) / 0.12);
    const inside = (place: number, whole: number) => clamp(place, size / 2 + 0.01, whole - size / 2 - 0.01);
    const head = [x * aspect + side * radius * 0.8, y - radius * 0.8, 0];
    const cloud = [
      inside(x * aspect + side * (radius + 0.2), aspect),
      inside(y - radius - 0.14 + 0.008 * Math.sin(2 * t), 1),
      0,
    ];
    frame.overlay(aspect, 1);
    const put = (texture: string, at: readonly number[], wide: number) =>
      frame.rect(at[0]! - wide / 2, at[1]! - wide / 2, wide, wide, { texture: tools.T.get(texture), blend: true });
    for (const [k, wide] of [
      [0.06, 0.07],
      [0.26, 0.11],
    ] as const)
      put('dot', V3.lerp(head, cloud, k), wide * size);
    put(`thought:${what}`, cloud, size);
  }
}
