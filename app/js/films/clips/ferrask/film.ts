/*
 * Puts the film together: shots, song, forms, textures and two places go into one stage object,
 * and the player gets back its warm and render calls. In every frame the over hook adds the rain,
 * if the light mode asks for it, and then the title. The rain follows from the time, so only its
 * builder and mesh are kept between frames.
 */
import type { Film } from '#kits/films/film-player.ts';
import { within } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import { Builder } from '#lib/gpu/builder.ts';
import type { Mesh } from '#lib/gpu/renderer.ts';
import { CastStage } from '../kit/cast/stage.ts';
import { FORMS } from './cast.ts';
import { hall, things } from './hall.ts';
import { TEXTURES } from './paint.ts';
import { bar, DURATION, music, SHOTS, song } from './shots.ts';
import type { World } from './views/view.ts';
import { worldFor } from './world.ts';
import { yard, yardThings } from './yard.ts';

export { music };

const [WIDTH, HEIGHT] = [512, 288];

export interface Streak {
  x: number;
  y: number;
  long: number;
  alpha: number;
}
/** Rain in front of the lens, in a frame of 512 by 288 that counts from the top. None falls on the lowest 20 lines. */
export function rainAt(t: number): Streak[] {
  const streaks: Streak[] = [];
  for (let i = 0; i < 170; i++) {
    const speed = 520 + 260 * hash(i, 1);
    // A drop's path is 328 lines long, from 20 above the frame to 20 below it, and then begins
    // again. One that starts at 100 with speed 600 is at (100 + 300) % 328 - 20 = 52 after half a
    // second.
    const y = ((hash(i, 2) * HEIGHT + t * speed) % (HEIGHT + 40)) - 20;
    if (y < 0 || y > HEIGHT - 20) continue;
    const x = (hash(i, 3) * (WIDTH + 60) + y * 0.12) % WIDTH;
    streaks.push({ x, y, long: Math.min(14 + 22 * hash(i, 4), HEIGHT - 20 - y), alpha: 0.18 + 0.25 * hash(i, 5) });
  }
  return streaks;
}

class Ferrask extends CastStage<World> {
  private readonly streaks = new Builder();
  private rain: Mesh | undefined;

  drawRain(t: number): void {
    const { frame, r, streaks } = this;
    // The builder serves all frames; without this the streaks of earlier ones would pile up.
    streaks.clear();
    for (const { x, y, long, alpha } of rainAt(t)) {
      // The same slant by which rainAt shifts x on the way down, so that a streak lies along its
      // own path.
      const end = x + 0.12 * long;
      const colour = [0.86, 0.92, 1, 1, alpha];
      streaks.quad([x, y, 0], [x + 1, y, 0], [end + 1, y + long, 0], [end, y + long, 0], colour);
    }
    this.rain = r.mesh(streaks, this.rain);
    frame.overlay(WIDTH, HEIGHT);
    r.draw(this.rain, null, { blend: true, glows: true });
  }
}

export const film: Film = {
  duration: DURATION,
  create(r) {
    // over reads clip, so it may run only once the constructor has returned; earlier, reading the
    // constant would throw.
    const clip: Ferrask = new Ferrask(r, {
      duration: DURATION,
      shots: SHOTS,
      song,
      forms: FORMS,
      textures: TEXTURES,
      things: { ...things, ...yardThings },
      places: { hall, yard },
      worldFor,
      fades: [0.4, 0.5],
      over(_stage, { t, world }) {
        if (world.light?.mode === 'rain') clip.drawRain(t);
        const title = within(t, 0.7, bar(2) - 0.1, 0.25);
        if (title > 0) {
          clip.captions.begin();
          const font = 'Arial, sans-serif';
          clip.captions.text(
            'ФЕРРАСК',
            0.06,
            0.7,
            { size: 0.085, font, weight: 900, colour: '#f2e45a', align: 'left', shadow: 0.6 },
            { alpha: title, anchor: [0, 0] },
          );
          clip.captions.text(
            'НЕ ВЫКЛЮЧАЙ',
            0.06,
            0.79,
            { size: 0.12, font, weight: 900, colour: '#ffffff', align: 'left', shadow: 0.7 },
            { alpha: title, anchor: [0, 0] },
          );
        }
      },
    });
    return { warm: () => clip.warm(), render: (t) => clip.render(t) };
  },
};
