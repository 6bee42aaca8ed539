/*
 * Holds the colours and conditions of each weather as plain data. The drawing code takes one entry
 * per frame and reads it without changing it; the record type demands an entry for every weather
 * name.
 */
import type { WeatherName } from '../rules/weather.ts';

export interface Look {
  /**
   * From the top of the sky down to the horizon, at even distances: three colours lie at 0, 0.5
   * and 1. At least two are needed, as drawSky divides by the length less one.
   */
  sky: readonly string[];
  hills: readonly [string, string];
  grass: readonly [string, string];
  /**
   * As with the grass, the first colour is at the far edge and the second at the near one.
   */
  road: readonly [string, string];
  wall: readonly [string, string];
  line: string;
  cloud: string;
  /** Lamps burn; the road shines. */
  isNight: boolean;
  isWet: boolean;
  /** Feet a second that clouds and flags feel. */
  wind: number;
  haze: string;
}

export const looks: Readonly<Record<WeatherName, Look>> = {
  noon: {
    sky: ['#2f7fd0', '#7fb8e6', '#e6f2f2'],
    hills: ['#7f9c9a', '#6b8a55'],
    grass: ['#a9a45c', '#8d9149'],
    road: ['#8b8a88', '#68686a'],
    wall: ['#f2efe4', '#d2402f'],
    line: '#f7f3df',
    cloud: '#ffffffd0',
    isNight: false,
    isWet: false,
    wind: 2,
    haze: '#fff6d800',
  },
  wind: {
    sky: ['#4f6f92', '#93a9ba', '#dcdccb'],
    hills: ['#74868f', '#5f7a52'],
    grass: ['#87965a', '#6f824c'],
    road: ['#7b7c7e', '#5a5b5f'],
    wall: ['#ebe8dc', '#2f66a8'],
    line: '#eeeadb',
    cloud: '#e8ebedc0',
    isNight: false,
    isWet: false,
    wind: 30,
    haze: '#c8b89018',
  },
  morning: {
    sky: ['#7d93ab', '#c3b9bd', '#f6dcc0'],
    hills: ['#a9aeb6', '#7f9488'],
    grass: ['#83a07c', '#66865f'],
    road: ['#85898e', '#54585e'],
    wall: ['#e9ebe6', '#3d8f7a'],
    line: '#eef0ea',
    cloud: '#ffeede90',
    isNight: false,
    isWet: true,
    wind: 1,
    haze: '#f0e6dc50',
  },
  evening: {
    sky: ['#141a40', '#4a3566', '#ef7b48'],
    hills: ['#3b2f55', '#272a44'],
    grass: ['#3c4438', '#2c3430'],
    road: ['#5c5866', '#35343f'],
    wall: ['#cfc9d4', '#b83a4c'],
    line: '#e9dfcf',
    cloud: '#f08a6080',
    isNight: true,
    isWet: false,
    wind: 3,
    haze: '#00000000',
  },
};
