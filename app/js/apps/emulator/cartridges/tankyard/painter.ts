/*
 * Paints the tank game's picture, 256 by 224 pixels, from the state of a TankYard, which it reads
 * and leaves as it is. paintTankyard blackens the picture and picks a screen painter by the game's
 * mode; play, pause and over share the yard, and an opening curtain paints that yard beneath
 * itself. Movement and blinking come from the game's own counters, such as frame, curtainTimer and
 * the tanks' moveTick, so the same state gives the same picture.
 */
import { filler } from '../../../../lib/canvas.ts';
import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import { drawDirectionalSprite, drawExplosionSprite, type Palette } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { tankPalettes, tankSprites, thingColours, things } from './art.ts';
import { type Enemy, enemyKinds, points, type Tank } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

const sheet = new Sheet(things, thingColours);
const grey = '#686868';
const cyan = '#3cbcfc';
const white = '#fcfcfc';

/**
 * Painted at the first call and kept for the whole module. The two courses are four pixels high,
 * with mortar in rows 3 and 7; their upright joints lie at 7 and at 3, so neighbouring quarters
 * form a staggered wall.
 */
let quarter: OffscreenCanvas | undefined;
function brickQuarter(): OffscreenCanvas {
  quarter ??= paintOnce(8, 8, (brush) => {
    const fill = filler(brush);
    fill('#b84818', 0, 0, 8, 8);
    fill('#fca044', 0, 0, 7, 1);
    fill('#fca044', 0, 4, 7, 1);
    fill('#706860', 0, 3, 8, 1);
    fill('#706860', 0, 7, 8, 1);
    fill('#706860', 7, 0, 1, 4);
    fill('#706860', 3, 4, 1, 4);
  });
  return quarter;
}

/**
 * The four bits of the mask are quarters: 1 top left, 2 top right, 4 bottom left, 8 bottom right.
 * Mask 12 therefore draws the two lower ones, at y + 8, and 15 draws a whole cell.
 */
export function drawBrick(context: Brush, x: number, y: number, mask = 15): void {
  for (let place = 0; place < 4; place++) {
    if (mask & (1 << place)) context.drawImage(brickQuarter(), x + (place % 2) * 8, y + (place >> 1) * 8);
  }
}

/**
 * The tracks change after two counts of moveTick: 0 and 1 give frame 0, 2 and 3 give frame 1. A
 * key is tried with the frame added, then bare; one that is unknown in both forms falls back to
 * the player's tank.
 */
export function drawTank(context: Brush, tank: Tank, palette: Palette, spriteKey: string): void {
  const frame = (tank.moveTick >> 1) & 1;
  const rows = tankSprites[`${spriteKey}${frame}`] ?? tankSprites[spriteKey] ?? tankSprites[`player${frame}`]!;
  drawDirectionalSprite(context, rows, palette, tank.x, tank.y, 1.75, tank.dir);
  if (tank.shield <= 0) return;
  // A driven tank's shield counts down by one a step, so this bit changes the colour of the
  // outline after two steps.
  context.fillStyle = tank.shield & 2 ? white : cyan;
  const [x, y] = [Math.round(tank.x) - 1, Math.round(tank.y) - 1];
  context.fillRect(x, y, 16, 1);
  context.fillRect(x, y + 15, 16, 1);
  context.fillRect(x, y, 1, 16);
  context.fillRect(x + 15, y, 1, 16);
}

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
  // The black square is 13 cells of 16 pixels, with its corner at (16, 8). What is painted later
  // covers what came before: leaves, code 4, are held back until tanks and shots are there, so
  // that these can hide below them.
  fill(context, grey, 0, 0, 256, 224);
  fill(context, '#000', 16, 8, 208, 208);
  paintCells(context, game, (cell) => cell !== 4);
  sheet.draw(context, game.eagleAlive ? 'eagle' : 'ruin', 112, 200);
  for (const star of game.spawnFx) sheet.draw(context, (star.timer >> 2) % 2 ? 'spark1' : 'spark0', star.x, star.y);
  for (const enemy of game.enemies) if (enemy.spawnFlash === 0) paintEnemy(context, game, enemy);
  // A stunned tank blinks in turns of eight steps, as bit 8 of its remaining steps comes and goes;
  // at 0 it is shown steadily. Once the shared lives are gone, neither tank is painted.
  const isSeen = (steps: number) => game.lives > 0 && !(steps & 8);
  if (isSeen(game.stunned.player)) drawTank(context, game.player, tankPalettes.yellow, tierSprite(game));
  if (game.ally.active && isSeen(game.stunned.ally)) drawTank(context, game.ally, tankPalettes.green, tierSprite(game));
  for (const { x, y, dir } of game.bullets) paintBullet(context, x, y, dir);
  paintCells(context, game, (cell) => cell === 4);
  paintEffects(context, game);
  // A power-up starts at 900 and is shown steadily until 840; after that it blinks by bit 8 of its
  // timer.
  if (game.powerUp && (game.powerUp.timer & 8 || game.powerUp.timer > 840)) {
    sheet.draw(context, game.powerUp.kind, game.powerUp.x, game.powerUp.y);
  }
  paintSide(context, game);
  if (game.mode === 'pause' && game.frame & 16)
    write(context, 'PAUSE', 120, 108, '#f83800', { align: 'centre', edge: '#000' });
  if (game.mode === 'over') {
    // The words climb 1.5 pixels a step from the lower edge and stop at 100, which they reach
    // after 83 steps.
    const y = Math.max(100, 224 - game.curtainTimer * 1.5);
    writeLines(context, 'GAME\nOVER', 120, y, '#f83800', { align: 'centre', edge: '#000' }, 10);
  }
}

const tierSprite = ({ tankTier }: TankYard) => (tankTier > 1 ? `player${tankTier}` : 'player');

function paintCells(context: Brush, game: TankYard, wanted: (cell: number) => boolean): void {
  game.grid.forEach((row, r) => {
    row.forEach((cell, c) => {
      // Code 0 is empty ground. Row 12, column 6 lands at (112, 200), the spot where the eagle is
      // drawn.
      if (cell && wanted(cell)) paintCell(context, game, cell, 16 + c * 16, 8 + r * 16, game.brickMask[r]?.[c]);
    });
  });
}

function paintCell(context: Brush, game: TankYard, cell: number, x: number, y: number, mask?: number): void {
  // Code 9, the headquarters, has no branch here: paintField and paintBuilding draw the eagle
  // themselves.
  if (cell === 1) drawBrick(context, x, y, mask);
  else if (cell === 2) paintConcrete(context, x, y);
  else if (cell === 3) sheet.draw(context, 'water0', x, y, Boolean(game.frame & 32));
  else if (cell === 4) sheet.draw(context, 'leaves', x, y);
  else if (cell === 5) sheet.draw(context, 'ice', x, y);
}

function paintConcrete(context: Brush, x: number, y: number): void {
  for (let place = 0; place < 4; place++) {
    const [left, top] = [x + (place % 2) * 8, y + (place >> 1) * 8];
    fill(context, '#6c7480', left, top, 8, 8);
    fill(context, '#d0d8e0', left, top, 7, 7);
    fill(context, '#a4acb8', left + 1, top + 1, 6, 6);
    fill(context, '#fcfcfc', left + 2, top + 2, 3, 3);
  }
}

function paintEnemy(context: Brush, game: TankYard, enemy: Enemy): void {
  // The colour shows how many hits are left: moss for three, gold for two, silver for one. A bonus
  // enemy swaps it for red during eight frames out of sixteen.
  const armour = enemy.hp >= 3 ? tankPalettes.moss : enemy.hp === 2 ? tankPalettes.gold : tankPalettes.silver;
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
    // The 5 step bursts where a shot ends stay at the first picture; blasts of 22 or 30 steps run
    // through theirs by the timer.
    if (kind === 'blast') drawExplosionSprite(context, x, y, maxTimer < 10 ? 0 : timer);
    else fill(context, color, Math.round(x), Math.round(y), 2, 2);
  }
}

function paintSide(context: Brush, game: TankYard): void {
  for (let place = 0; place < game.enemiesLeft; place++) {
    sheet.draw(context, 'badge', 230 + (place % 2) * 9, 20 + (place >> 1) * 9);
  }
  write(context, game.players === 2 ? 'P2' : '1P', 231, 136, '#181818');
  sheet.draw(context, 'badge', 230, 146);
  write(context, String(game.lives), 239, 146, '#181818');
  sheet.draw(context, 'flag', 231, 176);
  write(context, String(game.stage), game.stage > 9 ? 231 : 236, 186, '#181818');
}

// ── Other screens ──

function paintBuilding(context: Brush, game: TankYard): void {
  fill(context, grey, 0, 0, 256, 224);
  fill(context, '#000', 16, 8, 208, 208);
  paintCells(context, game, () => true);
  sheet.draw(context, 'eagle', 112, 200);
  const { row, column } = game.builder;
  const tank = { x: 17 + column * 16, y: 9 + row * 16, dir: 0, cd: 0, moveTick: 0, shield: 0 };
  if (game.frame & 16) drawTank(context, tank, tankPalettes.yellow, 'player');
}

let titlePicture: OffscreenCanvas | undefined;
function titleOfBricks(): OffscreenCanvas {
  titlePicture ??= paintOnce(224, 96, (brush) => {
    const build = (word: string, top: number) =>
      eachDot(word, (x, y) => brush.drawImage(brickQuarter(), 0, 0, 6, 6, 16 + x * 6, top + y * 6, 6, 6));
    build('TANK', 0);
    build('YARD', 50);
  });
  return titlePicture;
}

function paintTitle(context: Brush, game: TankYard): void {
  // The title scrolls in from below, two pixels a step, and stands still after 112 steps. The
  // timer runs on while a yard is built, so coming back from there does not start the scroll
  // again.
  const rise = Math.max(0, 224 - game.curtainTimer * 2);
  write(context, `1P ${digits(game.score, 6)}`, 24, 16 + rise, white);
  write(context, `HI ${digits(game.highScore, 6)}`, 144, 16 + rise, white);
  context.drawImage(titleOfBricks(), 16, 36 + rise);
  write(context, '1 PLAYER', 96, 142 + rise, white);
  write(context, '2 PLAYERS', 96, 158 + rise, white);
  write(context, 'CONSTRUCTION', 96, 174 + rise, white);
  drawTank(
    context,
    { x: 72, y: 138 + game.titleRow * 16 + rise, dir: 1, cd: 0, moveTick: game.frame >> 1, shield: 0 },
    tankPalettes.yellow,
    'player',
  );
  write(context, '© 1988 BOXCAR SOFT', 128, 200 + rise, '#f83800', { align: 'centre' });
}

function paintCurtain(context: Brush, game: TankYard): void {
  // Two halves close by 6 pixels a step until each is 112 high, at step 19, and part again after
  // step 90. At step 100 open is 60, so 52 pixels of each half are left. While a stage is being
  // chosen they stay shut. The yard is painted first, and not before the curtain parts, so the
  // next stage does not show early.
  const closed = game.mode === 'stage_select' ? 112 : Math.min(112, game.curtainTimer * 6);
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

function paintTally(context: Brush, game: TankYard): void {
  write(context, `HI-SCORE ${digits(game.highScore, 6)}`, 128, 20, '#f83800', { align: 'centre' });
  write(context, `STAGE ${game.stage}`, 128, 38, white, { align: 'centre' });
  write(context, digits(game.score, 6), 128, 56, '#fca044', { align: 'centre' });
  let total = 0;
  enemyKinds.forEach((kind, index) => {
    // One row after the other counts up.
    const counted = Math.max(0, Math.min(game.kills[kind], Math.floor((game.curtainTimer - index * 45) / 4)));
    // A row begins 45 steps after the one above and counts one tank in four steps: at step 100 the
    // second row has reached 13, if so many fell. Rows that have not begun add 0 here, because a
    // negative count is cut off above.
    total += counted;
    if (game.curtainTimer < index * 45) return;
    const y = 82 + index * 24;
    write(context, `${String(counted * points[kind]).padStart(4)} PTS`, 32, y, white);
    write(context, `${String(counted).padStart(2)} <`, 112, y, white);
    const tank = { x: 152, y: y - 4, dir: 0, cd: 0, moveTick: 0, shield: 0 };
    drawTank(context, tank, tankPalettes.silver, kind);
  });
  fill(context, white, 96, 174, 64, 2);
  if (game.curtainTimer > 180) write(context, `TOTAL ${String(total).padStart(2)}`, 64, 182, white);
}

function paintEnding(context: Brush, game: TankYard): void {
  const text: readonly [string, string] = [
    'ВСЕ ТРИДЦАТЬ ПЯТЬ ДВОРОВ\nСНОВА НАШИ.\n\nТАНКИ ЕДУТ ДОМОЙ,\nА ВОРОТА МОЖНО НЕ ЗАКРЫВАТЬ.',
    'ALL THIRTY-FIVE YARDS\nARE OURS AGAIN.\n\nTHE TANKS ARE DRIVING HOME,\nAND THE GATE MAY STAY OPEN.',
  ];
  if (rollStaff(context, game.id, game.curtainTimer)) return;
  writeLines(context, inLanguage(text), 128, 36, white, { align: 'centre' });
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 116, '#fca044', { align: 'centre' });
  for (let place = 0; place < 7; place++) {
    // The seven tanks drive 40 pixels apart round a loop of 296, from -20 to 276, so they leave
    // and enter outside the picture.
    const x = ((game.curtainTimer * 0.7 + place * 40) % 296) - 20;
    const tank = { x, y: 160, dir: 1, cd: 0, moveTick: game.frame >> 1, shield: 0 };
    const palette = place % 2 ? tankPalettes.green : tankPalettes.yellow;
    // The first tier's sprites go by the bare name, as in tierSprite, hence the replacement.
    drawTank(context, tank, palette, `player${(place % 3) + 1}`.replace('player1', 'player'));
  }
  for (let x = 0; x < 256; x += 16) drawBrick(context, x, 178);
  write(context, 'THANK YOU FOR DRIVING', 128, 206, '#f83800', { align: 'centre' });
}

export function paintLabel(context: Brush): void {
  fill(context, '#181818', 0, 0, 40, 27);
  // The pieces at -4 and 36 stick out over the 40 pixel wide label, which staggers the upper
  // course against the lower one.
  for (const x of [0, 8, 32]) context.drawImage(brickQuarter(), x, 19);
  for (const x of [-4, 36]) context.drawImage(brickQuarter(), x, 11);
  const tank = { x: 16, y: 10, dir: 0, cd: 0, moveTick: 0, shield: 0 };
  drawTank(context, tank, tankPalettes.yellow, 'player');
  fill(context, white, 23, 4, 2, 4);
  drawExplosionSprite(context, 8, 8, 0);
}
