/*
 * Gives the film's places and things their names, so that scenes can ask for them by key.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { pile, pileCards, tvpile } from './sets/heaps.ts';
import { studio, studioThings } from './sets/inside.ts';
import { lab, reelThing, tubeThing } from './sets/lab.ts';
import { night, nightThings } from './sets/meadow.ts';
import { type Place, type Screens, screenMesh } from './sets/pieces.ts';
import { pink, white } from './sets/studios.ts';
import { TVS } from './world.ts';

/**
 * Places that show pictures are built with the given screens; the others are used as they are.
 */
export const placesFor = (screens: Screens): Readonly<Record<string, Place>> => ({
  night: night(screens),
  white,
  lab: lab(screens),
  studio: studio(screens),
  pile,
  tvpile: tvpile(screens),
  pink,
});
/**
 * Later spreads win on equal names. TVS yields screen0, screen1 and so on, so reordering it
 * renames the screens.
 */
export const THINGS: Readonly<Record<string, (b: Builder) => unknown>> = {
  ...nightThings,
  ...studioThings,
  ...pileCards,
  reel: reelThing,
  tube: tubeThing,
  labScreen: (b) => screenMesh(b, 0.68, 0.46),
  ...Object.fromEntries(TVS.map(({ h }, at) => [`screen${at}`, (b: Builder) => screenMesh(b, h * 1.08, h * 0.78)])),
};
