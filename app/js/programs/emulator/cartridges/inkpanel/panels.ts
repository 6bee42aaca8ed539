/*
 * Leads the hero through the panels of a page and on to the next page. enterPanel sets up a fight,
 * watchPanel waits for its outcome, and turnPanel counts the turn that watchPanel has begun by
 * setting turn to 1.
 */
import { floor, newMutant, room } from './fighters.ts';
import type { InkPanel } from './inkpanel.ts';
import { pages, panelCount } from './pages.ts';

const chiefPanel = panelCount - 1;

export function enterPanel(game: InkPanel, panel: number): void {
  game.panel = panel;
  game.planes = [];
  game.blots = [];
  game.fx = [];
  game.pot = null;
  game.turn = 0;
  game.timer = 0;
  game.chain = 0;
  // Planes cut nobody until this has run down.
  game.handTimer = 45;
  drawMutants(game);
  Object.assign(game.hero, { x: 38, y: floor, vx: 0, vy: 0, dir: 1, pose: 'idle', poseTimer: 0 });
}

/** One, then two weaker ones, then their chief, who on the last page is the hand. */
function drawMutants(game: InkPanel): void {
  const { page, panel } = game;
  // On page 1 the strength is 50: the first mutant gets 50, the two weaker ones 30 each and the
  // chief 85.
  const strength = 40 + 10 * page;
  const share = [1, 0.6, page === pages.length ? 1 : 1.7][panel]!;
  game.mutant = newMutant(174, strength * share, panel === chiefPanel);
  game.others = panel === 1 ? [newMutant(206, strength * share)] : [];
}

/** Once all are beaten, the way leads out on the right. */
export function watchPanel(game: InkPanel): void {
  if (game.hero.health <= 0) {
    if (game.timer > 130) game.show('lost');
  } else if (game.mutants.some(({ alive }) => alive)) return;
  else if (game.isHandFight) {
    if (game.timer > 150) game.show('ending');
  } else if (game.hero.x >= room.right - 6) {
    game.turn = 1;
    game.sound?.sfx('tear');
  }
}

export function turnPanel(game: InkPanel): void {
  if (++game.turn < 56) return;
  if (game.panel < chiefPanel) enterPanel(game, game.panel + 1);
  else turnPage(game);
}

function turnPage(game: InkPanel): void {
  // Read before initPage sets up the new page, so that the old health carries over: 30 becomes 70,
  // and 80 stops at 100.
  const { health } = game.hero;
  game.score += 2000;
  game.initPage(game.page + 1);
  game.hero.health = Math.min(100, health + 40);
}
