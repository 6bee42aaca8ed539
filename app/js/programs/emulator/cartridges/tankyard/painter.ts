/*
 * Paints a whole picture from the state of the game, without changing that state. The screen is
 * cleared, then the mode picks the painter, and several modes share one. Blinking comes from
 * single bits of counters such as the frame number, so nothing has to be stored for it. The
 * curtain paints the field first and covers it with two grey halves.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { fill } from '../../kit/scenery.ts';
import { drawExplosionSprite } from '../../kit/sprites.ts';
import { write, writeLines } from '../../kit/write.ts';
import { tankPalettes } from './art.ts';
import { brickQuarter, drawTank, grey, paintCells, sheet, white } from './figures.ts';
import { paintBuilding, paintEnding, paintTally, paintTitle } from './screens.ts';
import type { Enemy } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

export function paintTankyard(context: Brush, game: TankYard): void {
  fill(context, '#000', 0, 0, 256, 224);
  const screens = {
    title: paintTitle,
    build: paintBuilding,
    stage_select: paintCurtain,
    curtain: paintCurtain,
    play: paintField,
    pause: paintField,
    tally: paintTally,
    over: paintField,
    ending: paintEnding,
  };
  screens[game.mode](context, game);
}

// ── The yard ──

function paintField(context: Brush, game: TankYard): void {
  fill(context, grey, 0, 0, 256, 224);
  fill(context, '#000', 16, 8, 208, 208);
  paintCells(context, game, (cell) => cell !== 4);
  // The headquarters stand in column 6 of row 12: 16 + 6 * 16 = 112 and 8 + 12 * 16 = 200.
  sheet.draw(context, game.eagleAlive ? 'eagle' : 'ruin', 112, 200);
  for (const star of game.spawnFx) sheet.draw(context, (star.timer >> 2) % 2 ? 'spark1' : 'spark0', star.x, star.y);
  for (const enemy of game.enemies) if (enemy.spawnFlash === 0) paintEnemy(context, game, enemy);
  // A stunned tank blinks, gone for 8 steps out of 16. At 0 steps the bit is clear, so a tank that
  // is not stunned stays in view.
  const isSeen = (steps: number) => game.lives > 0 && !(steps & 8);
  if (isSeen(game.stunned.player)) drawTank(context, game.player, tankPalettes.yellow, tierSprite(game));
  if (game.ally.active && isSeen(game.stunned.ally)) drawTank(context, game.ally, tankPalettes.green, tierSprite(game));
  for (const { x, y, dir } of game.bullets) paintBullet(context, x, y, dir);
  paintCells(context, game, (cell) => cell === 4);
  paintEffects(context, game);
  // A power-up starts at 900 and is steady for its first 60 steps; then it blinks every 8.
  if (game.powerUp && (game.powerUp.timer & 8 || game.powerUp.timer > 840)) {
    sheet.draw(context, game.powerUp.kind, game.powerUp.x, game.powerUp.y);
  }
  paintSide(context, game);
  if (game.mode === 'pause' && game.frame & 16)
    write(context, 'PAUSE', 120, 108, '#f83800', { align: 'centre', edge: '#000' });
  if (game.mode === 'over') {
    // The words rise 1.5 pixels a step from the lower edge and stop at 100 after 83 steps.
    const y = Math.max(100, 224 - game.curtainTimer * 1.5);
    writeLines(context, 'GAME\nOVER', 120, y, '#f83800', { align: 'centre', edge: '#000' }, 10);
  }
}

const tierSprite = ({ tankTier }: TankYard) => (tankTier > 1 ? `player${tankTier}` : 'player');

function paintEnemy(context: Brush, game: TankYard, enemy: Enemy): void {
  // The colour follows the hp left, so an armor tank goes from moss to gold to silver as it is
  // hit.
  const armour = enemy.hp >= 3 ? tankPalettes.moss : enemy.hp === 2 ? tankPalettes.gold : tankPalettes.silver;
  // A bonus enemy flashes red every 8 frames until its first hit clears the flag.
  const palette = enemy.bonus && game.frame & 8 ? tankPalettes.red : armour;
  drawTank(context, enemy, palette, enemy.kind);
}

function paintBullet(context: Brush, x: number, y: number, direction: number): void {
  const isUpright = direction % 2 === 0;
  const [left, top] = [Math.round(x) - 1, Math.round(y) - 1];
  fill(context, '#b8b8b8', left, top, isUpright ? 3 : 4, isUpright ? 4 : 3);
  fill(context, white, left + 1, top + 1, 1, 2);
}

function paintEffects(context: Brush, { fx }: TankYard): void {
  for (const { kind, x, y, timer = 0, maxTimer = 24, color } of fx) {
    // A blast with a maxTimer below 10 is held at time 0 and so does not grow.
    if (kind === 'blast') drawExplosionSprite(context, x, y, maxTimer < 10 ? 0 : timer);
    else fill(context, color, Math.round(x), Math.round(y), 2, 2);
  }
}

function paintSide(context: Brush, game: TankYard): void {
  for (let place = 0; place < game.enemiesLeft; place++) {
    // One badge for each enemy still to come, in two columns: number 19, the last of twenty, lands
    // at x = 239, y = 101.
    sheet.draw(context, 'badge', 230 + (place % 2) * 9, 20 + (place >> 1) * 9);
  }
  write(context, game.players === 2 ? 'P2' : '1P', 231, 136, '#181818');
  sheet.draw(context, 'badge', 230, 146);
  write(context, String(game.lives), 239, 146, '#181818');
  sheet.draw(context, 'flag', 231, 176);
  // A number of two digits starts 5 pixels further left so that it stays centred.
  write(context, String(game.stage), game.stage > 9 ? 231 : 236, 186, '#181818');
}

function paintCurtain(context: Brush, game: TankYard): void {
  // Height of each half. It grows 6 pixels a step and meets the other at 112 after 19 steps; on
  // the stage choice it is shut from the start.
  const closed = game.mode === 'stage_select' ? 112 : Math.min(112, game.curtainTimer * 6);
  // Opening begins after step 90: at step 100 it is 60, which leaves each half 52 pixels high. By
  // step 109 nothing is left, just before play begins at 110.
  const open = game.mode === 'curtain' ? Math.max(0, game.curtainTimer - 90) * 6 : 0;
  if (open > 0) paintField(context, game);
  fill(context, grey, 0, 0, 256, closed - open);
  fill(context, grey, 0, 224 - closed + open, 256, closed - open);
  if (open === 0 && closed === 112)
    write(context, `STAGE ${String(game.stage).padStart(2)}`, 128, 106, '#000', { align: 'centre' });
  if (game.mode === 'stage_select') {
    write(context, '↑', 152, 92, '#000');
    write(context, '↓', 152, 120, '#000');
  }
}

/**
 * Needs no running game: the tank is a plain object made for the picture, and the bricks at -4 and
 * 36 reach over the edges.
 */
export function paintLabel(context: Brush): void {
  fill(context, '#181818', 0, 0, 40, 27);
  for (const x of [0, 8, 32]) context.drawImage(brickQuarter(), x, 19);
  for (const x of [-4, 36]) context.drawImage(brickQuarter(), x, 11);
  const tank = { x: 16, y: 10, dir: 0, cd: 0, moveTick: 0, shield: 0 };
  drawTank(context, tank, tankPalettes.yellow, 'player');
  fill(context, white, 23, 4, 2, 4);
  drawExplosionSprite(context, 8, 8, 0);
}
