/*
 * Works out the colours of the light for an hour of the day and for the rooms of the floor being
 * viewed. skyAt blends two neighbouring rows of a table of hours and derives from the result how
 * much it is night and how strong shadows are. Its light and night are of the kind lightRooms
 * takes to fill an array with one colour per room, where burning lamps can only brighten what
 * daylight gives.
 */
import { clamp } from '#lib/numbers.ts';
import { isAsleep } from '../rules/acts.ts';
import { type HouseView, roomAt, rooms } from '../rules/house.ts';
import type { Sim, World } from '../rules/types.ts';

type Colour = readonly [number, number, number];

/** A light for every hour: what falls on things, and what stands behind them. */
const hours: readonly (readonly [hour: number, light: Colour, sky: Colour])[] = [
  [0, [0.27, 0.34, 0.58], [0.06, 0.09, 0.2]],
  [4, [0.28, 0.34, 0.57], [0.08, 0.11, 0.23]],
  [5.5, [0.56, 0.5, 0.62], [0.55, 0.45, 0.5]],
  [6.7, [1.0, 0.84, 0.72], [0.86, 0.74, 0.66]],
  [8, [1.07, 1.0, 0.9], [0.66, 0.82, 0.92]],
  [12, [1.1, 1.08, 1.02], [0.56, 0.8, 0.95]],
  [16, [1.12, 1.04, 0.92], [0.62, 0.8, 0.9]],
  [18.5, [1.14, 0.9, 0.7], [0.9, 0.72, 0.56]],
  [20, [0.92, 0.64, 0.62], [0.62, 0.42, 0.5]],
  [21.3, [0.46, 0.44, 0.64], [0.2, 0.2, 0.36]],
  [22.5, [0.3, 0.36, 0.6], [0.08, 0.11, 0.24]],
  [24, [0.27, 0.34, 0.58], [0.06, 0.09, 0.2]],
];

/**
 * Expects an hour from 0 to 24. The first and last rows of the table are equal, so nothing jumps
 * at midnight.
 */
export function skyAt(hour: number): { light: Colour; sky: Colour; night: number; shadows: number } {
  // Hour 0 matches the very first row, which has none before it, hence the least index of 1. Hour
  // 7 finds the row of 8 and blends from 6.7 with a share of 0.3 / 1.3, about 0.23.
  const at = Math.max(
    1,
    hours.findIndex(([from]) => from >= hour),
  );
  const [a, b] = [hours[at - 1]!, hours[at]!];
  const share = (hour - a[0]) / (b[0] - a[0]);
  const mix = (one: Colour, other: Colour): Colour =>
    [0, 1, 2].map((part) => one[part]! + (other[part]! - one[part]!) * share) as unknown as Colour;
  const light = mix(a[1], b[1]);
  return {
    light,
    sky: mix(a[2], b[2]),
    night: clamp((0.78 - light[1]) * 3.4, 0, 1),
    shadows: clamp(light[1] * 1.4 - 0.3, 0, 1),
  };
}

/** Light outdoors, then in up to thirty-nine rooms of the floor one looks at; answers whether its lamps burn. */
export function lightRooms(
  world: World,
  state: HouseView | null,
  light: Colour,
  night: number,
  into: Float32Array,
): boolean {
  // Slot 0 is outdoors and room n starts at n * 3, so thirty-nine rooms need 120 floats. Slots
  // beyond the highest room keep what they held.
  into.set(light);
  if (!state) return false;
  const { house, floor } = state;
  const numbers = Math.max(0, ...rooms(house, floor));
  const lot = world.lots.find((one) => one.house === house);
  // One Sim of this lot who is awake and not `inside` is enough to keep the lamps on.
  const awake = world.live.some((sim: Sim) => sim.lot === lot && !sim.inside && !isAsleep(sim));
  const burn = night > 0.15 && awake;
  for (let room = 1; room <= Math.min(39, numbers); room++) {
    const lamps = house.lamps.filter((lamp) => lamp.floor === floor && roomAt(house, floor, lamp.x, lamp.z) === room);
    const isLit = burn && lamps.length > 0;
    // One lamp gives 0.82, two or more reach the limit of 1.
    const warm = isLit ? Math.min(1, 0.62 + 0.2 * lamps.length) : 0;
    const day = [
      0.96 * Math.min(1, light[0]) + 0.05,
      0.95 * Math.min(1, light[1]) + 0.05,
      0.95 * Math.min(1, light[2]) + 0.05,
    ];
    into.set([Math.max(day[0]!, 1.08 * warm), Math.max(day[1]!, 0.9 * warm), Math.max(day[2]!, 0.66 * warm)], room * 3);
  }
  return burn;
}
