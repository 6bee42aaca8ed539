/*
 * Builds the shared picture sheets once, on import; heroes is indexed by power, so 0 and 1 wear
 * the same colours.
 */
import { Sheet } from '../../kit/pictures.ts';
import { fireColours, heroArt, heroColours, starColours, thingArt, thingColours } from './art.ts';

export const things = new Sheet(thingArt, thingColours);
export const heroes = [heroColours, heroColours, fireColours].map((colours) => new Sheet(heroArt, colours));
export const shining = starColours.map((colours) => new Sheet(heroArt, colours));
export const white = '#fcfcfc';
