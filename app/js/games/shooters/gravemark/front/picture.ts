/*
 * Composes each frame from the state of the UI: the world goes to the view canvas, and lettering,
 * tints, menus and the tally go to the sharp canvas above it. The sharp canvas is cleared first
 * and scaled to 320 × 200, so all coordinates here are in that space. The finale replaces
 * everything else, and without a game or a demo the canvas stays empty. The loading page is a
 * separate entry, used while work is still waiting.
 */
import { keyLabel } from '#kits/games/key-label.ts';
import { MAPS } from '../levels/maps.ts';
import type { Game } from '../rules/game.ts';
import { drawAutomap } from '../view/automap.ts';
import { drawBar, drawFullHud, drawWeapon } from '../view/hud.ts';
import { drawSprites } from '../view/things.ts';
import { drawMenu } from './menus.ts';
import { actions } from './options.ts';
import { drawFinale, drawLogo, text } from './overlay.ts';
import { KEY_TURN } from './play.ts';
import { drawTally } from './tally.ts';
import type { UI } from './ui.ts';

/** Rows of 200 that the view has above the bar. */
const ABOVE_BAR = 168;
/**
 * Compared with ui.since, which starts from zero at each level, so the hint goes after twelve
 * seconds.
 */
const HINT_MS = 12_000;
/** Tics from the kept moment in which it may be too late. */
const SOON = 10 * 35;

/**
 * setTransform replaces the old scale instead of multiplying it, so a canvas that has changed its
 * size is right again with the next frame.
 */
function clear({ octx: pen, over }: UI): void {
  pen.setTransform(over.width / 320, 0, 0, over.height / 200, 0, 0);
  pen.clearRect(0, 0, 320, 200);
}

/** One frame of whatever is shown now. */
export function draw(ui: UI): void {
  clear(ui);
  const { octx: pen, game, demo, state, menu, lines } = ui;
  if (state === 'finale') {
    drawFinale(pen, ui.since, ui.finaleT, ui.finaleText, ui.t(ui.isSpared ? 'spared_msg' : 'skull_msg'));
    return;
  }
  // The game goes before the demo. Entering a level drops the demo and the title drops the game,
  // so one of them is normally there.
  const shown = game ?? demo;
  if (!shown) return;
  drawWorld(ui, shown);
  if (state === 'inter') drawTally(pen, ui);
  else if (state === 'play') drawPlay(ui, shown);
  if (menu) drawMenu(pen, ui, menu, performance.now());
  // The logo gives way to menus that have a page.
  if (state === 'title' && menu?.page === undefined) drawLogo(pen, 8);
  if (lines.message) text(pen, lines.message, 4, 4, { size: 8, colour: '#ffd080' });
}

function drawWorld(ui: UI, shown: Game): void {
  const { renderer, state, menu, steps, options } = ui;
  const isPlaying = state === 'play';
  renderer.hud = isPlaying ? options.hud : 'none';
  // An open menu stops the tics during play, so the share is held at 1 and the picture stands
  // still behind it.
  const share = menu && isPlaying ? 1 : steps.share;
  renderer.renderView(shown, share, isPlaying && !shown.player.dead ? lookAhead(ui, share) : undefined);
  drawSprites(renderer, shown);
  if (isPlaying) {
    drawWeapon(renderer, shown);
    if (ui.chart.isOpen) drawAutomap(renderer, shown, ui.chart.zoom);
    if (renderer.hud === 'bar') drawBar(renderer, shown);
    else if (renderer.hud === 'full') drawFullHud(renderer, shown);
  }
  // The image lies over the renderer's own buffer, so what was drawn above is already in it and
  // needs no copying.
  if (ui.img) ui.view.getContext('2d', { alpha: false })!.putImageData(ui.img, 0, 0);
}

/** Turning is shown at once, not with the next tic. */
function lookAhead({ input, controls }: UI, share: number): { turn: number; look: number } {
  // Left counts as positive, as in Controls.command. With turnLeft held and a share of 0.5 the
  // view is 0.0375 radians ahead of the last tic; the mouse turn is added whole.
  const keys = Number(input.isDown('turnLeft')) - Number(input.isDown('turnRight'));
  return { turn: controls.turn + keys * KEY_TURN * share, look: controls.look };
}

/** What the player feels, hears and is told, over the view. */
function drawPlay(ui: UI, { player, info, leveltime }: Game): void {
  const { octx: pen, lines } = ui;
  const tint = (colour: string) => {
    pen.fillStyle = colour;
    // With the bar shown the tint ends at row 168, so the bar keeps its colours.
    pen.fillRect(0, 0, 320, ui.renderer.hud === 'bar' ? ABOVE_BAR : 200);
  };
  if (ui.options.crosshair && !ui.chart.isOpen && !player.dead) drawCrosshair(ui);
  const { ironfeet } = player.powers;
  // Only one tint is laid, and damage comes first. A damagecount of 9 gives 0.18; the cap of 0.6
  // is reached at about 47, so the view is never wholly hidden. The green one is steady above 128
  // and below that follows the bit of 8: shown from 120 to 127, not from 112 to 119.
  if (player.damagecount > 0) tint(`rgba(200, 0, 0, ${Math.min(0.6, 0.08 + player.damagecount / 90)})`);
  else if (player.bonuscount > 0) tint(`rgba(230, 190, 60, ${player.bonuscount / 140})`);
  else if (ironfeet > 128 || ironfeet & 8) tint('rgba(60, 200, 40, 0.12)');
  if (lines.speech) text(pen, lines.speech, 160, 150, { size: 8, colour: '#f0e8d8', align: 'center' });
  if (player.dead && !ui.menu) drawReturn(ui, leveltime);
  // Who begins stands before closed doors.
  if (info === MAPS[0] && ui.since < HINT_MS && !ui.menu && !ui.chart.isOpen && !player.dead)
    text(pen, keysHint(ui), 160, 33, { size: 7.5, colour: '#e8c890', align: 'center' });
}

/** Whoever falls soon after the place where he rises is told of the other way. */
function drawReturn({ octx: pen, t, restart }: UI, leveltime: number): void {
  const lettering = { colour: '#ffe7a0', align: 'center' } as const; // All else is red.
  text(pen, t('reborn'), 160, 70, { ...lettering, size: 10 });
  // A restart at leveltime 0 already means the whole level again, so there is no other way to tell
  // of. Kept at 1000 and fallen at 1300 is 300 tics, under 350, and the line appears.
  if (restart?.leveltime && leveltime - restart.leveltime < SOON)
    text(pen, t('rebornAnew'), 160, 84, { ...lettering, size: 8 });
}

function keysHint({ input, stage }: UI): string {
  const { say } = stage.words;
  return (['use', 'fire'] as const)
    .map((action) => `${say(keyLabel(input.keys[action][0] ?? ''))}: ${say(actions[action]).toLowerCase()}`)
    .join('.   ');
}

/** Four specks around the point where a shot goes. */
function drawCrosshair({ octx: pen, renderer }: UI): void {
  // The middle of the visible view: 84 above the bar, 100 without it.
  const y = (renderer.hud === 'bar' ? ABOVE_BAR : 200) / 2;
  pen.fillStyle = 'rgba(255, 224, 160, 0.55)';
  for (const [dx, dy] of [
    [-3, 0],
    [3, 0],
    [0, -2.5],
    [0, 2.5],
  ] as const)
    pen.fillRect(159.6 + dx, y - 0.4 + dy, 0.8, 0.8);
}

export function drawLoading(ui: UI): void {
  clear(ui);
  const { octx: pen, work } = ui;
  pen.fillStyle = '#0a0202';
  pen.fillRect(0, 0, 320, 200);
  drawLogo(pen, 56);
  text(pen, ui.t('loading'), 160, 118, { size: 8, colour: '#c0a080', align: 'center' });
  pen.fillStyle = '#3a0a04';
  pen.fillRect(80, 134, 160, 5);
  pen.fillStyle = '#d04010';
  // Full at 160 wide, when work.done is 1.
  pen.fillRect(80, 134, 160 * work.done, 5);
}
