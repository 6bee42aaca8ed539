/*
 * Turns the hex colours of a look into channels divided by 255 and fills in what the look leaves
 * out, so that whoever draws it has a complete palette. Skin, top and pants are worked out first,
 * because other entries fall back on them.
 */
import { channelsOf } from '#lib/colour.ts';
import { shade } from '#lib/gpu/colours.ts';
import type { Look } from '../rules/definition.ts';

export type Rgb = readonly number[];
export const rgb = (hex: string): Rgb => channelsOf(hex).map((channel) => channel / 255);

export interface Palette {
  skin: Rgb;
  /** None for a bare chest. */
  top: Rgb | undefined;
  pants: Rgb;
  hair: Rgb;
  shoes: Rgb;
  gloves: Rgb;
  belt: Rgb;
  sleeve: Rgb;
  fore: Rgb;
  shin: Rgb;
  eye: Rgb;
  lip: Rgb;
  trim: Rgb;
  accent: Rgb;
}

export function buildLookColors(look: Look): Palette {
  const skin = rgb(look.skin ?? '#c8906c');
  const top = look.top ? rgb(look.top) : undefined;
  const pants = rgb(look.pants ?? '#202020');
  // Shoes set to null are bare feet in the skin colour, while missing ones are dark. Sleeves need
  // a top, and only 'long' covers the forearm too.
  return {
    skin,
    top,
    pants,
    hair: rgb(look.hair ?? '#181410'),
    shoes: look.shoes === null ? skin : rgb(look.shoes ?? '#1a1a1a'),
    gloves: look.gloves ? rgb(look.gloves) : skin,
    belt: look.belt ? rgb(look.belt) : shade(pants, 0.5),
    sleeve: top && look.sleeves ? top : skin,
    fore: top && look.sleeves === 'long' ? top : skin,
    shin: look.shorts ? skin : pants,
    eye: rgb(look.eye ?? '#18120e'),
    lip: look.lip ? rgb(look.lip) : shade(skin, 0.72),
    trim: rgb(look.trim ?? '#d8b040'),
    accent: rgb(look.accent ?? '#b01818'),
  };
}
