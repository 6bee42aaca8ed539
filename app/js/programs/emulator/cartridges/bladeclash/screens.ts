/*
 * Paints the full screens around the fights: title, choice of fighter, versus, defeat and ending.
 * Each painter draws the whole picture anew from the game's state and changes nothing in it;
 * movement comes from frame and phaseTimer alone. Where an arena lies behind, a half-transparent
 * black veil dims it, and globalAlpha has to go back to 1 before anything else is drawn. The logo
 * and the portraits are costly to draw, so they are painted once and kept at module level.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { arenaOf } from './arenas.ts';
import { headPlaces } from './art.ts';
import type { BladeClash } from './bladeclash.ts';
import { type FighterDef, fighters } from './fighters.ts';
import { cell, drawFighter, posing, seen } from './figures.ts';
import { big, blood, edge, gold, white } from './letters.ts';

export function paintTitle(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(4), 0, 0);
  context.globalAlpha = 0.55;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  const stand = posing(14, 122, 'kick');
  drawFighter(context, stand, fighters[1]!, false);
  drawFighter(context, { ...stand, x: 186, pose: 'uppercut' }, fighters[4]!, true);
  context.drawImage(logo(), 24, 22);
  ['1 PLAYER', '2 PLAYERS'].forEach((text, row) => {
    const isChosen = game.players === row + 1;
    write(context, text, 98, 150 + row * 13, isChosen ? gold : '#a8a0b0', { edge: '#100408' });
    // Bit 16 of the frame count makes the arrow blink, 16 frames on and 16 off.
    if (isChosen && game.frame & 16) write(context, '>', 86, 150 + row * 13, white, { edge: '#100408' });
  });
  write(context, '© 1993 HAMMERFALL ARCADE', 128, 208, gold, edge);
}

/**
 * Filled on the first call of logo and shared by all later ones.
 */
let logoPicture: OffscreenCanvas | undefined;
function logo(): OffscreenCanvas {
  logoPicture ??= paintOnce(212, 104, (brush) => {
    const steel = ['#fcfcfc', '#d0d8e8', '#98a8c0', '#586880', '#a8b8d0', '#e8f0fc', '#788898'];
    for (const [word, y] of [
      ['BLADE', 0],
      ['CLASH', 52],
    ] as const) {
      // Leans the letters to the right: row 0 is shifted by 10 pixels, row 6 by only 1.
      const slant = (dy: number) => 10 - dy * 1.5;
      // Three passes over the same dots, each smaller and one pixel further in: a dark rim, a red
      // edge, then steel with a shade for each row. The order matters, as each pass covers the
      // middle of the one before.
      eachDot(word, (dx, dy) => fill(brush, '#300408', dx * 5 + slant(dy), y + dy * 6, 9, 10));
      eachDot(word, (dx, dy) => fill(brush, '#c81010', dx * 5 + 1 + slant(dy), y + dy * 6 + 1, 7, 8));
      eachDot(word, (dx, dy) => fill(brush, steel[dy] ?? white, dx * 5 + 2 + slant(dy), y + dy * 6 + 2, 5, 6));
    }
    // A thin line between the two words that climbs from y 50 to y 47 on its way right; every
    // third pixel is golden, and the middle part is two pixels thick.
    for (let x = 0; x < 204; x++)
      fill(brush, x % 3 ? white : '#f8e8a0', x + 2, 50 - Math.round(x / 60), 1, x > 30 && x < 180 ? 2 : 1);
  });
  return logoPicture;
}

export function paintSelect(context: Brush, game: BladeClash): void {
  // chooser 0 picks the player's own fighter, any other value the rival, so one screen serves both
  // choices.
  const index = game.chooser === 0 ? game.fighterIndex : game.rivalIndex;
  context.drawImage(arenaOf(index), 0, 0);
  context.globalAlpha = 0.4;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  const who = game.players === 2 ? `PLAYER ${game.chooser + 1}: ` : '';
  write(context, `${who}CHOOSE YOUR BLADE`, 128, 14, gold, edge);
  fighters.forEach((def, place) => {
    const x = 10 + place * 48;
    const isChosen = place === index;
    fill(context, isChosen ? (game.frame & 8 ? white : '#f8b030') : '#484050', x, 32, 44, 44);
    fill(context, '#181020', x + 2, 34, 40, 40);
    portrait(context, def, x + 2, 34);
  });
  const def = fighters[index]!;
  const stand = posing(96, 112, 'idle');
  drawFighter(context, seen(stand, game.frame), def, false);
  write(context, def.name, 128, 90, gold, edge);
  write(context, '<', 74, 150, white);
  write(context, '>', 174, 150, white);
}

/**
 * Keyed by the fighter's name, so two definitions of the same name would share one picture.
 */
const portraits = new Map<string, OffscreenCanvas>();
export function portrait(context: Brush, def: FighterDef, x: number, y: number): void {
  let picture = portraits.get(def.name);
  if (!picture) {
    const [headX, headY] = headPlaces.idle!;
    // Moves the whole figure so that the head's cell in the idle pose lands at 20, 24 of the small
    // picture; the rest is cut off by its 40 by 40 edge.
    const near = posing(20 - headX * cell, 24 - headY * cell, 'idle');
    picture = paintOnce(40, 40, (brush) => drawFighter(brush, near, def, false));
    portraits.set(def.name, picture);
  }
  context.drawImage(picture, x, y);
}

export function paintVersus(context: Brush, game: BladeClash): void {
  fill(context, '#100408', 0, 0, 256, 224);
  // Both halves start 120 pixels out and close in by 6 a step, so they meet at phaseTimer 20 and
  // stay there.
  const slide = Math.max(0, 120 - game.phaseTimer * 6);
  for (let y = 40; y < 184; y++) {
    // The seam slants: it lies at x 152 in the top row, y 40, and at 128 in the middle, y 112. Two
    // pixels are left free on either side of it.
    const cut = 128 + (112 - y) / 3;
    fill(context, '#601018', -slide, y, cut - 2, 1);
    fill(context, '#102858', cut + 2 + slide, y, 256 - cut, 1);
  }
  const stand = posing(0, 76, 'block');
  drawFighter(context, { ...stand, x: 34 - slide }, game.playerDef, false);
  drawFighter(context, { ...stand, x: 166 + slide }, game.opponentDef, true);
  write(context, game.playerDef.name, 62, 166, gold, edge);
  write(context, game.opponentDef.name, 194, 166, gold, edge);
  if (slide === 0) big(context, 'VS', 98, blood);
  // Wins go on counting past a full pass through the fighters, so the remainder gives the place
  // within the current pass.
  const match = `MATCH ${(game.player.wins % fighters.length) + 1} / ${fighters.length}`;
  write(context, game.players === 2 ? game.duels.join(' : ') : match, 128, 20, white, edge);
}

export function paintLost(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(game.opponentIndex), 0, 0);
  context.globalAlpha = 0.6;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  // Drawn from a changed copy, so the fighter in the game keeps his own place and pose. Freeze is
  // cleared lest the last fight's ice show here.
  drawFighter(context, { ...game.player, x: 100, y: 130, pose: 'fall', freeze: 0 }, game.playerDef, false);
  big(context, 'ONCE MORE?', 60, blood);
  if (game.frame & 32) write(context, 'PRESS START', 128, 104, white, edge);
}

export function paintEnding(context: Brush, game: BladeClash): void {
  context.drawImage(arenaOf(game.fighterIndex), 0, 0);
  context.globalAlpha = 0.45;
  fill(context, '#000', 0, 0, 256, 224);
  context.globalAlpha = 1;
  drawFighter(context, { ...game.player, x: 100, y: 122, pose: 'win', health: 100, freeze: 0 }, game.playerDef, false);
  const text = inLanguage(game.playerDef.ending);
  // While rollStaff returns true, the story and the score stay hidden.
  if (rollStaff(context, game.id, game.phaseTimer)) return;
  // One more letter every three steps: at phaseTimer 90 the first 30 are shown.
  writeLines(context, text.slice(0, Math.floor(game.phaseTimer / 3)), 128, 22, white, edge, 13);
  write(context, `SCORE ${digits(game.score, 7)}`, 128, 210, gold, edge);
}
