/*
 * Draws figures, weapon and status bar into the frame, from places given for a 320 × 200 screen.
 * Names are looked up among the HUD pictures, scaled and written pixel by pixel through a colour
 * map. The weapon goes the same way but stops at the view's lower edge, and can be blurred with
 * what is already in the frame, so the scene has to be there first. The line drawer at the end
 * works in real pixels and serves the map.
 */
import type { Game } from '../rules/game.ts';
import type { Key, Player } from '../rules/records.ts';
import { WEAPONS } from '../rules/weapons/table.ts';
import { faceName } from './face.ts';
import { fuzzed } from './fuzz.ts';
import type { Columns } from './graphics.ts';
import { BAR_HEIGHT, type Renderer } from './renderer.ts';

/**
 * The place in this list is also the number in the picture's name: yellow is STKEYS1.
 */
const KEYS: readonly Key[] = ['blue', 'yellow', 'red'];
const BIG = 'STTNUM';
const SMALL = 'STYSNUM';

/** Draws a picture whose place and size are meant for 320 × 200. */
export function blitHud(
  renderer: Renderer,
  { w, h, cols }: Columns,
  x: number,
  y: number,
  map = 0,
  clip = renderer.H,
  fuzz = false,
): void {
  const { W, scale, fb, cm, leveltime } = renderer;
  const left = Math.round(x * scale);
  const top = Math.round(y * scale);
  const wide = Math.round(w * scale);
  const high = Math.round(h * scale);
  // Starting at -left skips what lies off the screen; otherwise a negative column would land in
  // the row above.
  for (let i = Math.max(0, -left); i < wide && left + i < W; i++) {
    const column = Math.min(w - 1, Math.floor(i / scale)) * h;
    for (let j = Math.max(0, -top); j < high && top + j < clip; j++) {
      const colour = cols[column + Math.min(h - 1, Math.floor(j / scale))]!;
      // Colour 0 is see-through.
      if (!colour) continue;
      const at = (top + j) * W + left + i;
      // The map is an offset into cm, not a map's number, so it is added without multiplying.
      fb[at] = fuzz ? fuzzed(renderer, at, i + j + leveltime) : cm[map + colour]!;
    }
  }
}

function put(renderer: Renderer, name: string, x: number, y: number): void {
  // A name without a picture draws nothing and raises no error.
  const picture = renderer.G.hud.get(name);
  if (picture) blitHud(renderer, picture, x, y);
}

/** A number whose last digit ends at x. */
export function num(
  renderer: Renderer,
  value: number,
  x: number,
  y: number,
  prefix: string,
  width: number,
  percent = false,
): void {
  const digits = String(Math.max(0, Math.floor(value)));
  // Goes from the last digit leftwards: 57 at x 50 and width 14 puts the 7 at 36 and the 5 at 22.
  // The per cent sign then starts at 50.
  [...digits].reverse().forEach((digit, at) => {
    put(renderer, prefix + digit, x - (at + 1) * width, y);
  });
  if (percent) put(renderer, `${prefix}%`, x, y);
}

/** The weapon and its flash. */
export function drawWeapon(renderer: Renderer, game: Game): void {
  const { player, L } = game;
  const { sprite, flash } = WEAPONS[player.ready];
  const { viewH, scale, G } = renderer;
  const { invis } = player.powers;
  // Index 0 is the weapon, a later one its flash; an entry without a state is skipped.
  player.psp.forEach(({ state, sx, sy }, index) => {
    const picture = state && G.hud.get((index ? flash : sprite) + state.frame);
    if (!picture) return;
    const map = renderer.mapInHand(L.sectors[player.mo.sector]!.light, state.bright);
    // An sx of 1 and an sy of 32 are the resting place, where both shifts come to nothing.
    const x = 160 - picture.ox + (sx - 1) + picture.dx;
    const y = viewH / scale - picture.oy + (sy - 32) + picture.dy + 2;
    // Above 128 the blur is steady. Below that bit 3 makes it blink: 12 is blurred, 20 is not. The
    // flash stays sharp.
    const isHidden = index === 0 && (invis > 128 || (invis & 8) !== 0);
    blitHud(renderer, picture, x, y, map, viewH, isHidden);
  });
}

const ammoInHand = ({ ready, ammo }: Player): number | undefined => {
  const type = WEAPONS[ready].ammo;
  return type && ammo[type];
};

/** Only the figures, over the whole view. */
export function drawFullHud(renderer: Renderer, game: Game): void {
  const { player } = game;
  num(renderer, player.health, 50, 180, BIG, 14, true);
  put(renderer, faceName(game), 66, 169); // Clear of the per cent sign.
  if (player.armor) num(renderer, player.armor, 140, 180, BIG, 14, true);
  const ammo = ammoInHand(player);
  // Compared with undefined, so that an ammunition count of 0 is still shown.
  if (ammo !== undefined) num(renderer, ammo, 314, 180, BIG, 14);
  KEYS.forEach((key, at) => {
    if (player.keys[key]) put(renderer, `STKEYS${at}`, 240 + at * 10, 186);
  });
}

/** The bar at the bottom: ammunition, health, weapons, face, armour, keys, stores. */
export function drawBar(renderer: Renderer, game: Game): void {
  const { player } = game;
  const top = 200 - BAR_HEIGHT;
  put(renderer, 'STBAR', 0, top);
  const ammo = ammoInHand(player);
  if (ammo !== undefined) num(renderer, ammo, 44, top + 4, BIG, 14);
  num(renderer, player.health, 92, top + 4, BIG, 14, true);
  // Both shotguns share a slot, so six entries fill the figures 2 to 7 in two rows of three.
  const slots = [
    player.weapons.pistol,
    player.weapons.shotgun || player.weapons.ssg,
    player.weapons.chaingun,
    player.weapons.rocket,
    player.weapons.plasma,
    player.weapons.bfg,
  ];
  slots.forEach((owned, at) => {
    const prefix = owned ? SMALL : 'STGNUM';
    put(renderer, `${prefix}${at + 2}`, 113 + (at % 3) * 11, top + 5 + Math.floor(at / 3) * 11);
  });
  put(renderer, faceName(game), 148, top + 1);
  num(renderer, player.armor, 222, top + 4, BIG, 14, true);
  KEYS.forEach((key, at) => {
    if (player.keys[key]) put(renderer, `STKEYS${at}`, 241, top + 2 + at * 10);
  });
  (['bullets', 'shells', 'rockets', 'cells'] as const).forEach((type, at) => {
    num(renderer, player.ammo[type], 288, top + 4 + at * 6, SMALL, 4);
    num(renderer, player.maxammo[type], 314, top + 4 + at * 6, SMALL, 4);
  });
}

/** A line of the map, in the frame. */
export function line(
  { fb, W }: Pick<Renderer, 'fb' | 'W'>,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  colour: number,
  rows: number,
): void {
  // One step per pixel of the longer axis leaves no gaps.
  const steps = Math.ceil(Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0)));
  // A line this long on the screen is dropped whole, not clipped, which keeps the loop short at a
  // high zoom.
  if (steps > 4000) return;
  for (let step = 0; step <= steps; step++) {
    // A line without length still gets its one pixel; dividing by 0 steps would give NaN.
    const share = steps ? step / steps : 0;
    const x = Math.round(x0 + (x1 - x0) * share);
    const y = Math.round(y0 + (y1 - y0) * share);
    if (x >= 0 && x < W && y >= 0 && y < rows) fb[y * W + x] = colour;
  }
}
