/*
 * Joins the painters for places, signs and cards into one table, together with the size of each
 * picture. Drawing code asks for a picture by its key, so the keys built here from number lists
 * must match the ones built there.
 */
import { artOf } from '../kit/art.ts';
import { f2p, f2pUrl, quoteCard } from './paint/cards.ts';
import { places } from './paint/places.ts';
import { servings, signs, slipNumbers } from './paint/signs.ts';

const card = [1280, 720] as const;

export const SalvikPaints = artOf(
  { ...places, ...signs, quote1: quoteCard(1), quote2: quoteCard(2), quote3: quoteCard(3), f2p, f2pUrl },
  {
    quote1: card,
    quote2: card,
    quote3: card,
    f2p: card,
    f2pUrl: card,
    meterFace: [352, 224],
    lampOn: [360, 96],
    lampOff: [360, 96],
    redCross: [512, 512],
    doorMetal: [512, 256],
    labTiles: [512, 512],
    floorTiles: [512, 512],
    dusk: [1024, 256],
    day: [1024, 256],
    dirt: [512, 512],
    crack: [1024, 576],
    beam: [64, 8],
    diploma: [512, 384],
    priceList: [512, 440],
    bakery: [768, 192],
    ...Object.fromEntries(servings.map((n) => [`serving${n}`, [384, 128] as const])),
    ...Object.fromEntries(slipNumbers.map((n) => [`slip${n}`, [96, 64] as const])),
  },
  ['labPaint', 'labTiles', 'floorTiles', 'baseWall', 'stone', 'dirt', 'stripes', 'doorMetal', 'dusk', 'day'],
);
/**
 * Taken from the finished table, so a newly added painter is warmed up in film.ts without being
 * listed again.
 */
export const paintKeys: readonly string[] = Object.keys(SalvikPaints.DRAW);
