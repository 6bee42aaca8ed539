import { clamp } from './core.ts';
import type { Game } from './game.ts';

/** A chapter begins at its hour; a day takes half of one. */
export function weatherOf({ world, chapter }: Game, isOn: boolean): { dusk: number; rain: number } {
  const hour = (chapter.hour + world.time / 75) % 24;
  const sun = Math.sin(((hour - 6.5) / 24) * 2 * Math.PI);
  const wave = Math.sin(world.time / 140 + chapter.hour);
  const rain = isOn ? clamp((wave - 0.62 + chapter.rain) * 3, 0, 1) : 0;
  return { dusk: clamp(0.42 - sun * 1.9, 0, 1) * 0.94 + rain * 0.08, rain };
}
