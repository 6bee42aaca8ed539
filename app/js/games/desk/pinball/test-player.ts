import type { Random } from '#lib/random.ts';
import type { PinballGame } from './game.ts';

/** Plays like somebody who has found the keys: pulls the plunger, and flips when the ball comes. */
export function playFrame(game: PinballGame, dt: number, random: Random): void {
  const { ball } = game;
  if (game.state === 'ready') {
    game.charging = true;
    if (game.plungerPower > 0.2 + random() * 0.7) game.releasePlunger();
  }
  game.flippers.forEach(({ p, left, active }, index) => {
    const reach = (ball.x - p.x) * (left ? 1 : -1);
    const isNear = !ball.ramp && reach > 8 && reach < 62 && ball.y > p.y - 20 && ball.y < p.y + 34 && ball.vy > -80;
    const wanted = isNear && (reach > 22 + random() * 30 || active);
    if (wanted !== active) game.setFlipper(index, wanted);
  });
  game.update(dt);
}
