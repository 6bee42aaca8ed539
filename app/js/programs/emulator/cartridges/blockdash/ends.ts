/*
 * Leads the game from one stage to the next, through the death of the hero and the clearing of a
 * course. The step functions run on game.timer, which they compare with fixed counts. A death ends
 * in a new try or in the closing screen, and a cleared course ends with the ride on the hook or,
 * in a hall, with the tool or the ending.
 */
import { screenWidth } from '../../kit/camera.ts';
import { stepFxList } from '../../kit/sprites.ts';
import type { BlockDash } from './blockdash.ts';
import { floor, stageCount, worldCount } from './courses.ts';
import { stepFoe } from './foes.ts';
import { heroHeight } from './hero.ts';

export function beginStage(game: BlockDash): void {
  game.loadCourse(game.world, game.stage);
  game.show('intro');
}

export function nextStage(game: BlockDash): void {
  if (game.stage < stageCount) game.stage++;
  else {
    game.stage = 1;
    game.world++;
  }
  beginStage(game);
}

export function stepDying(game: BlockDash): void {
  const { brindo: hero } = game;
  // He hangs still for 24 steps, then rises and falls with the speed that die gave him.
  if (game.timer > 24) {
    hero.vy += 0.18;
    hero.y += hero.vy;
  }
  if (game.timer < 150) return;
  game.lives--;
  if (game.lives > 0) tryAgain(game);
  else {
    game.lastLostWorld = game.world;
    game.show('over');
  }
}

function tryAgain(game: BlockDash): void {
  // This has to be read before beginStage loads the course again.
  const isFar = game.place !== 'hall' && game.brindo.x > game.width / 2;
  beginStage(game);
  if (isFar) goHalfway(game);
}

/** Who has seen the second half need not walk the first one again. */
function goHalfway(game: BlockDash): void {
  const { brindo: hero } = game;
  hero.x = Math.floor(game.width / 2);
  while (!isFirm(game, hero.x)) hero.x += 16;
  // He stands 80 pixels from the left of the view, unless the view would then run past the end of
  // the course.
  game.scrollX = Math.min(game.width - screenWidth, hero.x - 80);
  // Foes this close could hurt him before the player can act.
  game.foes = game.foes.filter(({ x }) => Math.abs(x - hero.x) > 60);
}

/** Three cells of ground with nothing on them. */
function isFirm(game: BlockDash, x: number): boolean {
  return [0, 1, 2].every((step) => {
    const column = Math.floor(x / 16) + step;
    return game.solidAt(column, floor / 16) !== 0 && game.solidAt(column, floor / 16 - 1) === 0;
  });
}

const hookPoints = [100, 400, 800, 2000, 4000, 5000];

/** The hook of the crane takes him up; the higher he jumped, the more it is worth. */
export function finish(game: BlockDash): void {
  const { brindo: hero } = game;
  // Whole cells between his feet and the ground. A small hero at y 130 has his feet at 145, 47
  // pixels up, which gives 2 cells and 800 points.
  const height = Math.max(0, Math.floor((floor - hero.y - heroHeight(hero)) / 16));
  game.score += hookPoints[Math.min(5, height)]! + game.time * 10;
  game.show('clear');
  game.sound?.sfx('clear');
}

export function stepClear(game: BlockDash): void {
  stepFxList(game.fx);
  // The beaten count goes on falling while the other foes stand still.
  for (const foe of game.foes) if (foe.kind === 'count') stepFoe(game, foe);
  if (game.place !== 'hall') hangOnHook(game);
  else if (game.timer >= 130) game.show(game.world === worldCount ? 'ending' : 'tool');
}

function hangOnHook(game: BlockDash): void {
  const { brindo: hero, hook } = game;
  // Each step closes a fifth of the gap. The 2 centres his 12 pixels in the hook's cell of 16.
  hero.x += (hook.x + 2 - hero.x) * 0.2;
  if (game.timer > 20) hero.y -= 1.2;
  if (game.timer > 150) nextStage(game);
}
