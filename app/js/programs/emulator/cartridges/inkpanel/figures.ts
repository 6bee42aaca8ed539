/*
 * Draws the fighters over the panel from the state of the game, without changing it. Each mutant
 * is shown in one of three ways: as the editor's hand in the last fight, as a half-finished sketch
 * while the hand still draws, or as a full figure with its health bar. The hero comes last and so
 * stands in front.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { disc, fill } from '../../kit/scenery.ts';
import type { foeArt } from './art.ts';
import type { Mutant } from './fighters.ts';
import { phaseOf } from './hand.ts';
import type { InkPanel } from './inkpanel.ts';
import { foes, hero, ink, things } from './sheets.ts';

const middle = 16;

export function paintFighters(context: Brush, game: InkPanel): void {
  for (const mutant of game.mutants) {
    if (game.isHandFight) paintHand(context, mutant);
    else if (game.handTimer > 0) paintSketch(context, game, mutant);
    else paintMutant(context, game, mutant);
  }
  if (game.pot) things.draw(context, 'pot', game.pot.x, game.pot.y - (game.frame & 16 ? 1 : 0) - 3);
  const { x, y, dir, pose, safe } = game.hero;
  // After a blow the hero flickers, missing for two of every six steps. Once beaten he is always
  // drawn.
  if (safe % 6 > 3 && game.hero.health > 0) return;
  const walk = Math.floor(game.frame / 8) % 2 ? 'walk0' : 'walk1';
  const won = game.mutants.every(({ alive }) => !alive) && pose === 'idle';
  const name = pose === 'walk' ? walk : won ? 'cheer' : hero.has(pose) ? pose : 'idle';
  hero.stand(context, name as 'idle', x + middle + dir * 4, y + 51, dir < 0);
}

function nameOf(game: InkPanel, pose: string): keyof typeof foeArt {
  const kind = game.page - 1;
  // Pictures are numbered from 0: on page 2 a punch is punch1 and a step walk0_1. A pose without a
  // picture falls back to idle1.
  const name = pose === 'walk' ? `walk${Math.floor(game.frame / 9) % 2}_${kind}` : `${pose}${kind}`;
  return foes.has(name) ? name : (`idle${kind}` as 'idle0');
}

function paintMutant(context: Brush, game: InkPanel, mutant: Mutant): void {
  // A beaten mutant blinks, four frames on and four off, once the timer has passed 50.
  if (!mutant.alive && game.timer > 50 && game.frame & 4) return;
  const picture = foes.picture(nameOf(game, mutant.pose), mutant.dir < 0);
  const size = mutant.isChief ? 1.35 : 1;
  const [width, height] = [Math.round(picture.width * size), Math.round(picture.height * size)];
  const left = Math.round(mutant.x + middle + mutant.dir * 4 - width / 2);
  context.drawImage(
    picture,
    0,
    0,
    picture.width,
    picture.height,
    left,
    Math.round(Math.max(mutant.y, 0) + 52 + (mutant.y < 146 ? 0 : -1) - height),
    width,
    height,
  );
  if (!mutant.alive) return;
  // Health may drop below 0, so the share is cut off there. At 25 of 50 the bar is 15 wide.
  const share = Math.max(0, mutant.health / mutant.maxHealth);
  const top = Math.round(mutant.y - (mutant.isChief ? 22 : 5));
  fill(context, ink, mutant.x + 1, top, 32, 5);
  fill(context, '#f8c828', mutant.x + 2, top + 1, Math.round(30 * share), 3);
}

/** The hand is still drawing: first the upper part is there. */
function paintSketch(context: Brush, game: InkPanel, mutant: Mutant): void {
  const picture = foes.picture(nameOf(game, 'idle'), true);
  const size = mutant.isChief ? 1.35 : 1;
  // With 30 of 45 steps left a third of the rows is visible, counted from the head down.
  const done = 1 - game.handTimer / 45;
  const rows = Math.max(1, Math.round(picture.height * done));
  // The lower edge at 197 is where paintMutant puts a figure standing on the floor, 146 + 51, and
  // x + 12 is its centre when it faces left.
  const [left, top] = [Math.round(mutant.x + 12 - (picture.width * size) / 2), Math.round(197 - picture.height * size)];
  context.drawImage(
    picture,
    0,
    0,
    picture.width,
    rows,
    left,
    top,
    Math.round(picture.width * size),
    Math.round(rows * size),
  );
  const tipX = mutant.x + 14 + Math.sin(game.frame / 2) * 14;
  things.draw(context, 'hand', tipX - 9, top + rows * size - 89);
}

function paintHand(context: Brush, hand: Mutant): void {
  const phase = phaseOf(hand.rest);
  const isFist = (phase === 'fall' || phase === 'rest') && hand.alive;
  if (phase === 'hover' && hand.alive) {
    context.globalAlpha = 0.25;
    disc(context, '#000', hand.x + 16, 198, 22, 0.16);
    // Put back to full, or everything drawn after the shadow would be faint.
    context.globalAlpha = 1;
  }
  things.draw(context, isFist ? 'fist' : 'hand', hand.x - 32, hand.y - 8);
  fill(context, ink, 78, 66, 102, 7);
  fill(context, '#e83040', 79, 67, Math.round((100 * hand.health) / hand.maxHealth), 5);
}
