/*
 * Paints the belt, bars, hints and messages on a 2D canvas, from the state of the game and of the
 * notes. Each call of `Hud.draw` first asks `stillKey` for a string that sums up the state, and
 * returns early if that string is already on the canvas. Otherwise `drawHud` wipes the canvas and
 * lays everything down from back to front. The helpers share one pen, so whoever changes its
 * alpha, clip or blending has to put it back before the next one draws.
 */
import { Lettering } from '#lib/lettering.ts';
import { fonts } from '#lib/pixel-font.ts';
import type { Notes } from './notes.ts';
import { BLOCKS, ITEMS } from './rules/blocks.ts';
import { DAY, type Game } from './rules/game.ts';
import { key3 } from './rules/world.ts';
import type { IconCache } from './view/icons.ts';

const small = new Lettering(fonts.small);
type Pen = CanvasRenderingContext2D;

/**
 * Fills pixel by pixel in whatever colour the pen has. Size 8 gives a shape 8 wide and 7 high; any
 * other size gives the small one, 6 by 5, which fits inside it with a rim of one pixel.
 */
function heartShape(pen: Pen, x: number, y: number, size: number): void {
  const rows =
    size === 8
      ? ['.##..##.', '########', '########', '########', '.######.', '..####..', '...##...']
      : ['##..##', '######', '######', '.####.', '..##..'];
  for (const [down, row] of rows.entries())
    for (const [across, letter] of [...row].entries()) if (letter === '#') pen.fillRect(x + across, y + down, 1, 1);
}

/** A heart: 2 is full, 1 half, 0 empty. */
export function heart(pen: Pen, x: number, y: number, state: number, blink: boolean, low: boolean): void {
  const top = low ? y - 1 : y;
  pen.fillStyle = blink ? '#fff' : '#3a1010';
  heartShape(pen, x, top, 8);
  if (state === 0) return;
  // A clip can only be taken off again by `restore`; without the pair, all that is drawn later
  // would be cut to this heart.
  pen.save();
  pen.beginPath();
  // For a half heart the clip is 4 wide, and as the red begins at x + 1, three of its six columns
  // show.
  pen.rect(x, top, state === 1 ? 4 : 8, 8);
  pen.clip();
  pen.fillStyle = '#e02020';
  heartShape(pen, x + 1, top + 1, 6);
  pen.restore();
}

function loaf(pen: Pen, x: number, y: number, state: number): void {
  const rows = ['..####..', '.######.', '########', '########', '.######.'];
  for (const [down, row] of rows.entries())
    for (const [across, letter] of [...row].entries()) {
      if (letter !== '#') continue;
      // The half that is left is the right one, columns 4 to 7, because the row of loaves is
      // filled from the right edge inward.
      const isFull = state === 2 || (state === 1 && across > 3);
      pen.fillStyle = !isFull ? '#33200f' : down < 2 ? '#e0a45c' : '#b87434';
      pen.fillRect(x + across, y + 1 + down, 1, 1);
    }
}

/**
 * Hearts run from `left` to the right and loaves from `right` to the left, both at `top`; air and
 * armour lie in the row above, over the loaves and the hearts.
 */
function drawBars(pen: Pen, game: Game, left: number, right: number, top: number, time: number): void {
  const { player } = game;
  const isLow = player.hp <= 4;
  for (let at = 0; at < 10; at++) {
    // Each heart stands for two points: with 7 hp the fourth one gets 7 - 6 = 1, a half, and the
    // fifth gets -1, held at 0. Rounding up keeps half a heart in sight down to the last fraction
    // of a point.
    const state = Math.max(0, Math.min(2, Math.ceil(player.hp) - at * 2));
    // Below the limit each heart hops for one eighth of a second out of five. The `at * 3` shifts
    // their turns: heart 0 hops in step 0, heart 3 in step 1 and heart 1 in step 2.
    heart(pen, left + at * 8, top, state, player.hurtT > 0.25, isLow && Math.floor(time * 8 + at * 3) % 5 === 0);
    loaf(pen, right - 8 - at * 8, top, Math.max(0, Math.min(2, player.food - at * 2)));
  }
  // Nothing is shown while the air is as good as full. A bubble stands for 1.5 of air, so 4 left
  // gives 2.67, rounded up to 3 bubbles.
  if (player.air < 14.9)
    for (let at = 0; at < Math.ceil(player.air / 1.5); at++) {
      pen.fillStyle = '#bfe4ff';
      pen.fillRect(right - 7 - at * 8, top - 9, 5, 5);
      pen.fillStyle = '#5b9fd8';
      pen.fillRect(right - 6 - at * 8, top - 8, 3, 3);
    }
  const points = game.armorPoints();
  // Two points make a plate: 5 points give three plates, and the last has 5 - 4 = 1 left, so its
  // bright part is 2 wide instead of 5.
  for (let at = 0; at < Math.ceil(points / 2); at++) {
    pen.fillStyle = '#2c3038';
    pen.fillRect(left + at * 8, top - 10, 7, 7);
    pen.fillStyle = '#c9d0da';
    pen.fillRect(left + at * 8 + 1, top - 9, points - at * 2 > 1 ? 5 : 2, 5);
  }
}

function drawHotbar(pen: Pen, game: Game, icons: IconCache, left: number, top: number): void {
  pen.fillStyle = 'rgb(12 14 18 / 62%)';
  // Nine slots of 20 and a pixel at either end make the 182.
  pen.fillRect(left, top, 182, 22);
  pen.fillStyle = 'rgb(255 255 255 / 16%)';
  for (let slot = 0; slot < 9; slot++) pen.fillRect(left + 1 + slot * 20, top + 1, 20, 1);
  pen.strokeStyle = '#fff';
  for (let slot = 0; slot < 9; slot++) {
    const x = left + 1 + slot * 20;
    const stack = game.inventory[slot];
    if (slot === game.selected) {
      // A line one pixel wide is centred on its path, so the half pixels make it fall on whole
      // ones and stay sharp.
      pen.strokeRect(x - 0.5, top - 0.5, 21, 23);
      pen.fillStyle = 'rgb(255 255 255 / 14%)';
      pen.fillRect(x, top, 20, 22);
    }
    if (!stack) continue;
    pen.drawImage(icons.icon(stack.id), x + 2, top + 3, 16, 16);
    drawCount(pen, stack, x + 2, top + 3);
  }
}

/** Which button of the mouse would do something here that nobody has done yet. */
function untried({ target, stats, achievements, held, tickCount }: Game): 'left' | 'right' | undefined {
  // A hint needs a block under the crosshair, not a creature or other entity, and it waits for the
  // first 60 ticks.
  if (!target || 'entity' in target || tickCount < 60) return undefined;
  // Mining comes before all else: until one block is broken, no hint for the right button is
  // given.
  if (stats.mined === 0) return 'left';
  const { key } = BLOCKS[target.id]!;
  const isWaiting =
    (key === 'table' && !achievements.has('pick')) || (key === 'lamp' && !achievements.has('lighthouse'));
  const isFirst = stats.placed === 0 && !!BLOCKS[held()?.id ?? 0]?.solid;
  return isWaiting || isFirst ? 'right' : undefined;
}

/** A mouse with one button pressed, held a little longer than a click. */
function drawMouse(pen: Pen, side: 'left' | 'right', x: number, y: number, time: number): void {
  pen.globalAlpha = 0.85;
  pen.fillStyle = '#1c1a18';
  pen.fillRect(x, y + 1, 11, 13);
  pen.fillRect(x + 1, y, 9, 15);
  pen.fillStyle = '#e9e5da';
  pen.fillRect(x + 1, y + 1, 9, 13);
  pen.fillStyle = '#1c1a18';
  pen.fillRect(x + 1, y + 6, 9, 1);
  pen.fillRect(x + 5, y + 1, 1, 5);
  // The button is lit for 1.1 of every 1.6 seconds.
  if (time % 1.6 < 1.1) {
    pen.fillStyle = '#e0503a';
    // The dividing line is at x + 5, so the left button covers x + 1 to x + 4 and the right one x
    // + 6 to x + 9.
    pen.fillRect(x + (side === 'left' ? 1 : 6), y + 1, 4, 5);
  }
  pen.globalAlpha = 1;
}

/** A bag and a key beside the belt, once there is something to put together. */
function drawPocketKey(pen: Pen, key: string, x: number, y: number, time: number): void {
  // The absolute value turns the wave into hops of up to 3 pixels, a little more than one second
  // apart.
  const lift = Math.abs(Math.sin(time * 3)) * 3;
  pen.fillStyle = '#6b4a2c';
  pen.fillRect(x, y + 6, 12, 10);
  pen.fillStyle = '#97693e';
  pen.fillRect(x, y + 6, 12, 4);
  pen.fillRect(x + 3, y + 3, 6, 1);
  pen.fillStyle = '#e8c35a';
  pen.fillRect(x + 5, y + 9, 2, 3);
  const wide = small.font.measure(key) + 8;
  // Rounded, since letters made of pixels would blur between two rows.
  const top = Math.round(y + 2 - lift);
  pen.fillStyle = '#55524a';
  // The dark plate is two pixels higher than the light one laid over it, which leaves the lower
  // edge of the key in view.
  pen.fillRect(x + 16, top, wide, 15);
  pen.fillStyle = '#f2efe6';
  pen.fillRect(x + 16, top, wide, 13);
  small.draw(pen, key, x + 20, top + 3, '#2a2620');
}

/**
 * Takes the upper left corner of an icon 16 pixels wide, and has to come after the icon, over
 * which it writes.
 */
export function drawCount(
  pen: Pen,
  { id, count, dmg }: { id: number; count: number; dmg: number },
  x: number,
  y: number,
): void {
  if (count > 1) small.draw(pen, String(count), x + 16, y + 10, '#fff', { align: 'right', shadow: '#222' });
  const { durability } = ITEMS[id]!;
  if (!durability || !dmg) return;
  // With 30 of 120 worn off, 0.75 is left: a hue of 82.5, between green at 110 and red at 0, and a
  // bar of 11 pixels out of 14. At least one pixel stays, however worn the thing is.
  const left = 1 - dmg / durability;
  pen.fillStyle = '#000';
  pen.fillRect(x + 1, y + 14, 14, 2);
  pen.fillStyle = `hsl(${left * 110} 80% 50%)`;
  pen.fillRect(x + 1, y + 14, Math.max(1, Math.round(14 * left)), 1);
}

function drawNotes(pen: Pen, width: number, height: number, { toasts, messages }: Notes): void {
  // Two at a time; the others wait without growing older, as `Notes.pass` counts down only the
  // first two.
  for (const [at, { name, desc, t }] of toasts.slice(0, 2).entries()) {
    const wide = Math.max(small.font.measure(name), small.font.measure(desc)) + 16;
    // `t` runs down to 0 and is taken to begin at 5: at 4.9 the plate is out by 0.4 of its width,
    // from 4.75 to 0.25 it stands still, and then it slides back.
    const slide = Math.min(1, t * 4, (5 - t) * 4);
    const [x, y] = [width - wide * slide, 4 + at * 30];
    pen.fillStyle = 'rgb(20 22 28 / 86%)';
    pen.fillRect(x, y, wide, 27);
    pen.fillStyle = '#e8c35a';
    pen.fillRect(x, y, 2, 27);
    small.draw(pen, name, x + 8, y + 5, '#ffe08a');
    small.draw(pen, desc, x + 8, y + 16, '#d8dade');
  }
  for (const [at, { text, t }] of messages.slice(-4).entries()) {
    pen.globalAlpha = Math.min(1, t);
    // The newest stands lowest: of two messages the older is 22 pixels above the base line and the
    // newer 11. With more than four, only the last four are placed.
    small.draw(pen, text, width / 2, height - 74 - (Math.min(4, messages.length) - at) * 11, '#fff', {
      align: 'center',
      shadow: '#111',
    });
    pen.globalAlpha = 1;
  }
}

const clock = (time: number) => {
  // The day begins at six: time 0 gives 6:00, half a `DAY` gives 18:00, and three quarters give
  // 24:00, which the remainder turns into 0:00.
  const minutes = Math.floor((((time % DAY) / DAY) * 24 + 6) * 60) % 1440;
  return `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}`;
};

/** What is written on the sign that one looks at. */
function signAt({ target, world }: Game): string {
  if (!target || 'entity' in target) return '';
  const sign = world.blockEntities.get(key3(target.x, target.y, target.z));
  return sign?.type === 'sign' ? sign.text : '';
}

/** What lies over the picture. */
function drawHud(
  pen: Pen,
  game: Game,
  icons: IconCache,
  notes: Notes,
  /** The key opens the pockets; it is shown as long as nobody has found it. */
  { time, bagKey }: { time: number; bagKey: string },
): void {
  const { width, height } = pen.canvas;
  // Much of what follows is half transparent and would grow denser with each frame if the old
  // picture stayed.
  pen.clearRect(0, 0, width, height);
  const { player } = game;
  if (notes.hurtFlash > 0) {
    pen.fillStyle = `rgb(180 20 10 / ${notes.hurtFlash * 90}%)`;
    pen.fillRect(0, 0, width, height);
  }
  if (game.sleeping || notes.wake > 0) {
    // The dark deepens with `sleeping`, 50 giving 80%, and stops at 94%. A `wake` of 1 begins at
    // the same 94%, so that waking can fade out without a jump.
    pen.fillStyle = `rgb(6 8 20 / ${game.sleeping ? Math.min(94, game.sleeping * 1.6) : notes.wake * 94}%)`;
    pen.fillRect(0, 0, width, height);
  }
  // The red and the dark above are still shown to the dead, but nothing that belongs to playing.
  if (player.dead) return;
  const [middle, center] = [Math.round(width / 2), Math.round(height / 2)];
  pen.globalCompositeOperation = 'difference';
  pen.fillStyle = '#ccc';
  pen.fillRect(middle - 4, center, 9, 1);
  pen.fillRect(middle, center - 4, 1, 9);
  // Has to go back to normal, or everything below would be blended by difference too.
  pen.globalCompositeOperation = 'source-over';
  const button = untried(game);
  if (button) drawMouse(pen, button, middle + 12, center + 6, time);
  const left = middle - 91;
  const top = height - 24;
  drawHotbar(pen, game, icons, left, top);
  if (game.mode !== 'creative') drawBars(pen, game, left, left + 182, top - 11, time);
  if (bagKey && game.inventory.some(Boolean)) drawPocketKey(pen, bagKey, left + 189, top + 2, time);
  const stack = game.held();
  // Leaves room for the bars between belt and name; in creative mode there are none, and the name
  // moves down.
  const above = top - (game.mode === 'creative' ? 12 : 24);
  // The name shows for two seconds after a change and fades in the last half: at 1.75 the alpha is
  // 0.5. Only then does a watch show the time in the same place.
  if (stack && notes.chosen < 2) {
    pen.globalAlpha = Math.min(1, (2 - notes.chosen) * 2);
    small.draw(pen, ITEMS[stack.id]!.name, middle, above, '#fff', { align: 'center', shadow: '#111' });
    pen.globalAlpha = 1;
  } else if (stack && ITEMS[stack.id]!.key === 'watch')
    small.draw(pen, clock(game.time), middle, above, '#ffe08a', { align: 'center', shadow: '#111' });
  const sign = signAt(game);
  if (sign) {
    const wide = small.font.measure(sign) + 12;
    pen.fillStyle = '#8a6236';
    pen.fillRect(middle - wide / 2, center + 14, wide, 15);
    pen.fillStyle = '#b58650';
    pen.fillRect(middle - wide / 2 + 1, center + 15, wide - 2, 13);
    small.draw(pen, sign, middle, center + 18, '#2c1c0c', { align: 'center' });
  }
  drawNotes(pen, width, height, notes);
}

/** All that the letters and bars show while nothing on them moves; nothing while something does. */
function stillKey(game: Game, notes: Notes, bagKey: string): string | undefined {
  const { player, mode, inventory, selected } = game;
  // These change with the clock alone, such as hopping hearts, the blinking mouse and the bouncing
  // key, so no comparison of state could tell when to paint them. Anything new that is animated
  // has to be added here, or it will freeze.
  const isMoving =
    notes.isMoving ||
    game.sleeping > 0 ||
    (player.hp <= 4 && mode === 'survival') ||
    untried(game) !== undefined ||
    (bagKey !== '' && inventory.some(Boolean)) ||
    ITEMS[game.held()?.id ?? 0]?.key === 'watch';
  if (isMoving) return undefined;
  const sign = signAt(game);
  const bars = [
    player.dead,
    player.hp,
    player.food,
    Math.ceil(player.air / 1.5),
    player.hurtT > 0.25,
    game.armorPoints(),
  ];
  // Kind, count and wear of the nine slots in view; a change deeper in the pockets alone costs no
  // new painting.
  const belt = inventory.slice(0, 9).map((stack) => (stack ? `${stack.id}/${stack.count}/${stack.dmg}` : ''));
  return [mode, selected, sign, ...bars, ...belt].join();
}

/** Draws it anew only when something on it has changed: that is dearer than the land. */
export class Hud {
  private readonly canvas: HTMLCanvasElement;
  private readonly icons: IconCache;
  /**
   * The key of what is on the canvas now; undefined after a moving frame or a wipe, and then the
   * next draw always paints.
   */
  private shown: string | undefined;

  constructor(canvas: HTMLCanvasElement, icons: IconCache) {
    this.canvas = canvas;
    this.icons = icons;
  }

  draw(game: Game, notes: Notes, now: { time: number; bagKey: string }): void {
    const still = stillKey(game, notes, now.bagKey);
    const { width, height } = this.canvas;
    // The size belongs to the key because a canvas loses its picture when it is resized.
    const key = still && `${width},${height},${still}`;
    if (key && key === this.shown) return;
    // Storing undefined while something moves makes the first still frame paint once more, which
    // removes the last trace of the movement.
    this.shown = key;
    drawHud(this.canvas.getContext('2d')!, game, this.icons, notes, now);
  }

  clear(): void {
    // Without forgetting the key, the next draw of an unchanged game would return early and leave
    // the canvas empty.
    this.shown = undefined;
    this.canvas.getContext('2d')!.clearRect(0, 0, this.canvas.width, this.canvas.height);
  }
}
