/*
 * Turns somebody's age, build, job and clothes into the measures and colours from which a body is
 * drawn. figureOf asks dims for the build and outfitOf for the clothes, then blends the two into
 * one flat record, since widths depend on both. Nothing is kept between calls, so a change of
 * outfit or age shows as soon as the figure is made again.
 */
import { col } from '../../kit/geo.ts';
import type { Sim } from '../rules/sim.ts';
import { CAREERS } from '../tables/careers.ts';
import type { Outfit } from '../tables/looks.ts';

export const HIP = 0.9;
export const THIGH = 0.43;
export const SHIN = 0.41;
export const NECK = 0.56;

const plain: Outfit = { top: 'tshirt', tc: '#3a6ab8', bottom: 'jeans', bc: '#2c3a5a', shoes: '#3a2a1a', sleeves: 0 };
const bare: Outfit = { top: 'none', tc: 'skin', bottom: 'none', bc: 'skin', shoes: 'skin', sleeves: 0 };

/**
 * Undressed comes first, then the clothes of the career when dressed for work, then the named
 * outfit from the look, everyday wear and last the plain set. Somebody dressed for work without a
 * job, or whose career names no outfit, falls through to the look's own clothes.
 */
function outfitOf(sim: Sim): Outfit {
  if (sim.outfit === 'none') return bare;
  const career = sim.outfit === 'work' && sim.job ? CAREERS[sim.job.c]?.outfit : undefined;
  if (career) {
    const { top, c, bottom, b } = career;
    return {
      top,
      tc: c,
      bottom,
      bc: b,
      shoes: '#1c1c20',
      sleeves: top === 'tshirt' ? 0 : 1,
      ...(top === 'jacket' && { tie: '#8a2a2a' }),
    };
  }
  const { outfits } = sim.look;
  return outfits[sim.outfit as 'work'] ?? outfits.everyday ?? plain;
}

const stages: Readonly<Record<string, readonly [k: number, head: number]>> = {
  baby: [0.34, 1.9],
  toddler: [0.5, 1.5],
  child: [0.68, 1.28],
  teen: [0.93, 1.04],
  ya: [1, 1],
  adult: [1, 1],
  elder: [0.97, 1],
};

/**
 * Only preg depends on now: 1080 after preg.t it is 0.25, and from 4320 on it stays at 1. A fat or
 * fit of 0 counts as missing and takes the default; an unknown age gets the measures of an adult.
 */
export function dims(sim: Sim, now = 0) {
  const [k, head] = stages[sim.age] ?? [1, 1];
  const preg = sim.preg ? Math.min(1, (now - sim.preg.t) / 4320) : 0;
  return { k, head, fat: sim.look.fat || 0.3, fit: sim.look.fit || 0.4, f: sim.gender === 'f', preg };
}

/** Measures and colours from which all parts of somebody are made. */
export function figureOf(sim: Sim, now: number) {
  const { look } = sim;
  const { fat, fit, f, preg, head: big } = dims(sim, now);
  const outfit = outfitOf(sim);
  const skin = col(look.skin);
  // 'skin' is a marker and not a colour, so it has to be caught here before col gets it.
  const tone = (colour: string) => (colour === 'skin' ? skin : col(colour));
  const small = sim.isKid;
  const top = tone(outfit.tc);
  const bottom = tone(outfit.bc);
  const shoes = tone(outfit.shoes);
  const isBare = outfit.top === 'none';
  const isLong = outfit.sleeves > 0;
  const cloth =
    outfit.top === 'sweater' || outfit.top === 'vest'
      ? 'fabric'
      : outfit.top === 'blouse' || outfit.top === 'robe'
        ? 'floral'
        : outfit.top === 'pyjamas'
          ? 'stripes'
          : 'white';
  const loose =
    outfit.top === 'hoodie' || outfit.top === 'robe' || outfit.top === 'jacket' ? 0.014 : isBare ? -0.004 : 0;
  // With fat 0.3, fit 0.4 and a plain top, wide is 0.1679 for f and 0.1879 otherwise. A hoodie
  // adds 0.014 to each of these four measures, so that it hangs clear of the body.
  const wide = (f ? 0.148 : 0.168) + 0.045 * fat + 0.016 * fit + loose;
  const waist = (f ? 0.112 : 0.138) + 0.085 * fat + loose;
  const hips = (f ? 0.152 : 0.138) + 0.06 * fat + loose;
  const deep = 0.092 + 0.055 * fat + loose;
  const isDress = outfit.top === 'dress' || outfit.top === 'gown' || outfit.top === 'robe';
  const isSkirt = isDress || outfit.bottom.startsWith('skirt');
  const skirt = isDress ? top : bottom;
  const isLongSkirt = outfit.top === 'gown' || outfit.top === 'robe' || outfit.bottom === 'skirt_long';
  const legs = outfit.bottom;
  // A dress or skirt bares the legs whatever else is named as bottom, except pyjamas.
  const isBareLeg = legs === 'none' || legs === 'shorts' || legs === 'trunks' || (isSkirt && legs !== 'pyjamas');

  const belly = 0.03 * fat + 0.13 * preg;
  const thick = 0.068 + 0.028 * fat + 0.008 * fit;
  const upper = 0.046 + 0.014 * fat + 0.014 * fit * (f ? 0.4 : 1);
  const sleeve = isBare || outfit.top === 'tank' || outfit.top === 'swimsuit' || outfit.top === 'gown' ? skin : top;
  const old = sim.age === 'elder';
  const jaw = 0.074 + 0.018 * look.jaw + 0.012 * fat;
  const face = 0.1;
  return {
    look,
    fat,
    fit,
    f,
    preg,
    big,
    outfit,
    skin,
    small,
    top,
    bottom,
    shoes,
    isLong,
    cloth,
    wide,
    waist,
    hips,
    deep,
    isDress,
    isSkirt,
    skirt,
    isLongSkirt,
    legs,
    isBareLeg,
    belly,
    thick,
    upper,
    sleeve,
    old,
    jaw,
    face,
  };
}
export type Figure = ReturnType<typeof figureOf>;
