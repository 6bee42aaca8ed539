import { H, W } from '#kits/cards/card-art.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import type { Random } from '#lib/random.ts';

interface Flight {
  picture: CanvasImageSource;
  x: number;
  y: number;
  vx: number;
  vy: number;
}

export interface Leaving {
  picture: CanvasImageSource;
  x: number;
  y: number;
  /** The card that lay below it. */
  below: CanvasImageSource | undefined;
}

const step = 1 / 60;
const pull = 0.7;
const between = 0.28; // Seconds from one card to the next.

/** The cards leap from the table one after the other, and every place they pass keeps their picture. */
export function playVictory(
  context: CanvasRenderingContext2D,
  leaving: readonly Leaving[],
  random: Random,
  life: Lifetime,
  done: () => void,
): void {
  const { width, height } = context.canvas;
  const waiting = [...leaving];
  let flying: Flight[] = [];
  let [behind, pause] = [0, 0];

  const launch = (): void => {
    const next = waiting.shift();
    if (!next) return;
    if (next.below) context.drawImage(next.below, next.x, next.y);
    const speed = 1.5 + random() * 5;
    flying.push({ ...next, vx: random() < 0.6 ? -speed : speed, vy: -random() * 9 });
  };
  const move = (): void => {
    pause -= step;
    if (pause <= 0) {
      launch();
      pause = between;
    }
    for (const card of flying) {
      card.x += card.vx;
      card.y += card.vy;
      card.vy += pull;
      if (card.y + H > height) {
        card.y = height - H;
        card.vy *= -0.82;
      }
      context.drawImage(card.picture, Math.round(card.x), Math.round(card.y));
    }
    flying = flying.filter(({ x }) => x > -W && x < width);
  };
  const stop = life.frames((seconds) => {
    for (behind = Math.min(0.1, behind + seconds); behind >= step; behind -= step) move();
    if (waiting.length > 0 || flying.length > 0) return;
    stop();
    done();
  });
}
