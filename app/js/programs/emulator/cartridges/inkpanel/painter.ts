/*
 * Paints the whole screen for the current mode, and a small label for the cartridge. A page is
 * built from back to front: paper, panel, frame, fighters, effects, caption and head, so later
 * layers cover earlier ones. While a panel is being turned, the fighters give way to the hero
 * alone, and the next panel slides in from the right.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { fill } from '../../kit/scenery.ts';
import { panelOf, panelSize } from './backs.ts';
import { paintFighters } from './figures.ts';
import type { InkPanel } from './inkpanel.ts';
import { pages } from './pages.ts';
import { cover, paintEnding, paintTitle } from './screens.ts';
import { frame, hero, paintPaper, panelAt, paper, things } from './sheets.ts';
import { paintBurst, paintCaption, paintHead } from './words.ts';

export function paintInkpanel(context: Brush, game: InkPanel): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else paintPage(context, game);
}

// ── A page ──

function paintPage(context: Brush, game: InkPanel): void {
  paintPaper(context);
  const { width, height } = panelSize;
  // The first 8 steps of a turn are the tearing blow, and the picture stands still. Then it moves
  // 5.4 pixels a step: at step 18 it has gone 54.
  const slide = game.turn > 8 ? (game.turn - 8) * 5.4 : 0;
  context.drawImage(panelOf(game.page, game.panel), panelAt.x - Math.round(slide), panelAt.y);
  if (slide > 0) paintNext(context, game, slide);
  frame(context, panelAt.x, panelAt.y, width, height);
  // The sliding picture runs out over the frame, so both margins are covered with paper again
  // after it.
  fill(context, paper, 0, panelAt.y - 3, 5, height + 6);
  fill(context, paper, 251, panelAt.y - 3, 5, height + 6);
  if (game.turn > 0)
    hero.stand(context, game.turn < 9 ? 'punch' : game.frame & 8 ? 'walk0' : 'walk1', Math.max(54, 230 - slide), 197);
  else paintFighters(context, game);
  paintEffects(context, game);
  paintCaption(context, game);
  paintHead(context, game);
}

/** The border is torn, and the next panel comes in behind it. */
function paintNext(context: Brush, game: InkPanel, slide: number): void {
  const { width, height } = panelSize;
  const left = panelAt.x + width - Math.round(slide);
  const isLast = game.panel === 2;
  // On the last panel of a page the first one of the next page follows. The limit keeps the page
  // number within the list.
  const next = isLast ? panelOf(Math.min(pages.length, game.page + 1), 0) : panelOf(game.page, game.panel + 1);
  for (let row = 0; row < height; row++) {
    const torn = left + ((row * 7) % 11) - 5;
    fill(context, '#ffffff', torn, panelAt.y + row, 14, 1);
    // The next picture begins behind the white torn strip, and no further left than the panel
    // itself.
    const from = Math.max(panelAt.x, torn + 9 + (row % 3));
    const shown = panelAt.x + width - from;
    // Early in the slide some rows have nothing to show yet: with a slide of 5, row 0 has 1 pixel
    // and row 1 comes to -7, so it is skipped.
    if (shown > 0) context.drawImage(next, from - left, row, shown, 1, from, panelAt.y + row, shown, 1);
  }
}

function paintEffects(context: Brush, game: InkPanel): void {
  for (const { x, y, vx } of game.planes) things.draw(context, 'plane', x - 13, y - 7, vx < 0);
  for (const { x, y } of game.blots) things.draw(context, 'blot', x - 9, y - 8);
  for (const { x, y, color } of game.fx) fill(context, color, Math.round(x), Math.round(y), 3, 3);
  if (game.burstTimer > 0) paintBurst(context, game.burstText, game.burstAt.x, game.burstAt.y, 22 - game.burstTimer);
}

export function paintLabel(context: Brush): void {
  context.drawImage(cover(), 0, 60, 120, 81, 0, 0, 40, 27);
  context.drawImage(hero.picture('punch'), -8, -4);
}
