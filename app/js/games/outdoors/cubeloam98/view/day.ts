/*
 * Works out the colour of the sky and the way to the sun from the time of day. skyColor lays its
 * layers in order, with day and night first, then dusk, water, lava and the dark of the depths, so
 * a later one covers or tints what came before.
 */
import { DAY } from '../rules/game.ts';

export type Rgb = [red: number, green: number, blue: number];
export const blend = (one: readonly number[], other: readonly number[], share: number): Rgb =>
  [0, 1, 2].map((at) => one[at]! + (other[at]! - one[at]!) * share) as Rgb;

const duskColour = [0.9, 0.45, 0.2];

/** 1 when the evening or the morning is at its reddest. */
export function duskWeight(time: number): number {
  const t = time % DAY;
  // Rises from 0 at 11500 to 1 at 12750 and falls again: 12125 gives 0.5.
  if (t > 11500 && t < 14000) return 1 - Math.abs(t - 12750) / 1250;
  if (t > 22000 && t < 24000) return 1 - Math.abs(t - 23000) / 1000;
  return 0;
}

interface Hours {
  time: number;
  dayFactor(): number;
}

/** The colour behind everything. */
export function skyColor(game: Hours, player: { y: number }, underwater: boolean, inLava: boolean): Rgb {
  const day = game.dayFactor();
  let colour = blend([0.01, 0.01, 0.04], [0.53, 0.7, 1], day);
  const dusk = duskWeight(game.time);
  if (dusk > 0) colour = blend(colour, duskColour, dusk / 2);
  if (underwater) colour = blend([0.02, 0.1, 0.4], [0.1, 0.3, 0.7], day);
  if (inLava) colour = [0.6, 0.15, 0];
  if (player.y >= 24 || underwater) return colour;
  // Darkness sets in below height 24 and is full at 8. Height 16 gives a share of 0.5 and a blend
  // of 0.425.
  const share = Math.min(1, (24 - player.y) / 16);
  return blend(colour, [0.02, 0.02, 0.03], 0.85 * share * share * (3 - 2 * share));
}

/** Where the sun stands: it rises in the east, which is +x, a little before the day begins. */
export function sunWay(time: number): Rgb {
  // The day's half circle takes 13900 steps, from 23300 to 13200; the night's takes 10100, so the
  // angle runs on without a jump.
  const angle = (((time % DAY) + 700) / 13900) * Math.PI;
  const turned =
    time % DAY > 13200 && time % DAY < 23300
      ? Math.PI + (((time % DAY) - 13200) / 10100) * Math.PI
      : angle > Math.PI
        ? angle - (24000 / 13900) * Math.PI
        : angle;
  const [x, y] = [Math.cos(turned), Math.sin(turned)];
  const size = Math.hypot(x, y, 0.18);
  return [x / size, y / size, 0.18 / size];
}
