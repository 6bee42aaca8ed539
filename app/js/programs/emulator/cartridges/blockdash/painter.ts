/*
 * Paints one frame from the game state: the mode picks a full-screen painter, and modes without
 * one show the course. The course is laid down back to front, so the order of calls decides what
 * hides what. World positions become screen positions by subtracting one scroll value that all
 * layers share. Blinking and walking poses are derived from counters in the state at the moment of
 * painting.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { fill, repeat } from '../../kit/scenery.ts';
import { drawExplosionSprite } from '../../kit/sprites.ts';
import { write } from '../../kit/write.ts';
import type { heroArt } from './art.ts';
import type { BlockDash, Mode } from './blockdash.ts';
import { cellPicture, paintGirder } from './cells.ts';
import type { Foe } from './foes.ts';
import { type Hero, heroHeight } from './hero.ts';
import { backOf } from './looks.ts';
import { embersOf } from './machines.ts';
import { paintIntro, paintTitle, paintTool, paintTop } from './screens.ts';
import { heroes, shining, things, white } from './sheets.ts';

const screens: Partial<Record<Mode, typeof paintCourse>> = {
  title: paintTitle,
  intro: paintIntro,
  tool: paintTool,
  ending: paintTool,
};

export function paintBlockdash(context: Brush, game: BlockDash): void {
  (screens[game.mode] ?? paintCourse)(context, game);
}

function paintCourse(context: Brush, game: BlockDash): void {
  // Rounded once for all layers, so neighbouring tiles meet without seams. The backdrop moves at a
  // third of the pace: a scroll of 90 shifts it by 30.
  const scroll = Math.round(game.scrollX);
  repeat(context, backOf(game.place), scroll / 3, 0, 256);
  // Pliers and rising items are painted before the tiles, so the tile they come out of covers the
  // part still inside.
  for (const foe of game.foes) if (foe.kind === 'pliers') paintFoe(context, game, foe, scroll);
  paintItems(context, game, scroll, true);
  paintTiles(context, game, scroll);
  paintMachines(context, game, scroll);
  paintItems(context, game, scroll, false);
  for (const foe of game.foes) if (foe.kind !== 'pliers') paintFoe(context, game, foe, scroll);
  for (const { x, y } of game.rivets) things.draw(context, 'rivet', x - scroll, y);
  for (const { x, y } of game.thrown) things.draw(context, 'brickbat', x - scroll, y, Boolean(game.frame & 8));
  paintHero(context, game, scroll);
  paintEffects(context, game, scroll);
  paintTop(context, game);
  if (game.mode === 'pause') write(context, 'PAUSE', 128, 100, white, { align: 'centre', edge: '#000' });
  if (game.mode === 'over') write(context, 'GAME OVER', 128, 100, white, { align: 'centre', edge: '#000' });
}

function paintTiles(context: Brush, game: BlockDash, scroll: number): void {
  // Seventeen columns are painted because the first is usually cut off. With a scroll of 40 the
  // first is column 2, at x = -8, and the last is column 18, at 248.
  const first = Math.floor(scroll / 16);
  game.tiles.forEach((row, r) => {
    for (let c = first; c <= first + 16; c++) {
      const letter = row[c];
      if (!letter || letter === '.') continue;
      let y = r * 16;
      const { column, row: struck, timer } = game.bumped;
      // A struck block goes up and comes back: a timer of 12 gives 0 pixels, 6 gives the peak of
      // 6, and 1 gives 1.
      if (timer > 0 && column === c && struck === r) y -= Math.min(timer, 12 - timer);
      // For the other letters, the last argument of cellPicture is true when the cell above holds
      // a different letter, and in the top row too.
      if (letter === 'o') things.draw(context, game.frame & 16 ? 'coin1' : 'coin0', c * 16 - scroll, y);
      else context.drawImage(cellPicture(letter, game.place, game.tiles[r - 1]?.[c] !== letter), c * 16 - scroll, y);
    }
  });
}

function paintMachines(context: Brush, game: BlockDash, scroll: number): void {
  for (const { x, y } of game.lifts) paintGirder(context, 32, Math.round(x) - scroll, Math.round(y));
  for (const wheel of game.wheels) {
    for (const { x, y } of embersOf(game, wheel))
      things.draw(context, 'ember', x - 4 - scroll, y - 4, Boolean(game.frame & 4));
  }
  if (game.place === 'hall') return;
  // The crane at the end of the street.
  const x = game.hook.x - scroll;
  // Nothing of the crane lies further left than x - 8, so from here on it is wholly outside the
  // picture.
  if (x > 300) return;
  const lift = game.mode === 'clear' ? Math.max(0, game.timer - 20) * 1.2 : 0;
  // While the stage is being cleared the hook stays 14 above the hero and goes where he goes;
  // before that it sways 4 pixels up and down.
  paintCrane(
    context,
    x,
    game.mode === 'clear' ? game.brindo.y - 14 : game.hook.y + 20 - lift + Math.sin(game.frame / 30) * 4,
  );
}

function paintCrane(context: Brush, x: number, hookY: number): void {
  for (let y = 32; y < 192; y += 10) {
    fill(context, '#b87800', x + 48, y, 14, 10);
    fill(context, '#f8c020', x + 48, y, 2, 10);
    fill(context, '#f8c020', x + 60, y, 2, 10);
    // Half of y grows by 5 with each piece, so odd and even alternate and the diagonals form a
    // zigzag: 32 gives 16, 42 gives 21.
    for (let step = 0; step < 10; step++)
      fill(context, '#fce070', x + 50 + step, y + ((y / 2) % 2 ? step : 9 - step), 1, 1);
  }
  fill(context, '#b87800', x - 8, 24, 88, 8);
  fill(context, '#f8c020', x - 8, 24, 88, 2);
  for (let cross = 0; cross < 80; cross += 8)
    for (let step = 0; step < 5; step++) fill(context, '#fce070', x - 6 + cross + step, 26 + step, 1, 1);
  fill(context, '#505868', x + 68, 30, 14, 16);
  // The rope hangs from y = 32; a hook above that gets a rope of length 0, not a negative one.
  fill(context, '#302820', x + 6, 32, 2, Math.max(0, hookY - 32));
  things.draw(context, 'hook', x, hookY);
}

function paintItems(context: Brush, game: BlockDash, scroll: number, rising: boolean): void {
  const names = { meal: 'mealItem', pepper: 'pepperItem', star: 'starItem', tea: 'teaItem' } as const;
  for (const item of game.items) {
    // The > binds tighter than ===, so this asks whether the item's state matches the pass. Each
    // item is thus painted in exactly one of the two passes.
    if (item.rising > 0 === rising) things.draw(context, names[item.kind], item.x - 1 - scroll, item.y);
  }
}

function paintFoe(context: Brush, game: BlockDash, foe: Foe, scroll: number): void {
  const x = foe.x - scroll;
  if (x < -40 || x > 270) return;
  // The picture changes every 8 frames, in step for all foes.
  const frame = (game.frame >> 3) & 1;
  const flipX = foe.vx > 0;
  const isOver = foe.state === 'flip';
  if (foe.kind === 'count') {
    // While safe is above 0 he is hidden for two values out of every four; at 0 he is always
    // shown.
    if (foe.safe % 4 < 2) things.draw(context, 'count0', x - 2, foe.y, flipX, isOver);
  } else if (foe.kind === 'beetle') {
    // Every state but walking shows the shell, drawn 2 pixels lower.
    const name = foe.state === 'walk' ? (frame ? 'beetle1' : 'beetle0') : 'shell';
    things.draw(context, name, x - 1, foe.y + (name === 'shell' ? 2 : 0), flipX, isOver);
  } else if (foe.kind === 'bucket') {
    things.draw(
      context,
      foe.state === 'flat' ? 'bucketFlat' : frame ? 'bucket1' : 'bucket0',
      x - 1,
      foe.y,
      false,
      isOver,
    );
  } else if (foe.kind === 'spring') {
    things.draw(context, foe.ground ? 'spring0' : 'spring1', x - 1, foe.y, false, isOver);
  } else if (foe.state !== 'flat') {
    // The name is put together from kind and frame, such as pliers1. The cast only quiets the type
    // check, so the sheet must hold both pictures for each kind that gets this far.
    things.draw(context, `${foe.kind}${frame}` as 'screw0', x - 1, foe.y, flipX, isOver);
  }
}

/**
 * The first matching case wins: dying beats everything, ducking beats throwing, and throwing beats
 * jumping. The walk follows distance and not time, with a new pose for every 7 units of pace, so a
 * faster hero moves his legs faster.
 */
function heroPose(hero: Hero, game: BlockDash): keyof typeof heroArt {
  if (game.mode === 'dying') return 'smallDie';
  const step = Math.floor(hero.pace / 7) % 4;
  const isStill = hero.vx === 0;
  if (hero.power === 0) {
    if (!hero.ground) return 'smallJump';
    return isStill ? 'smallStand' : (['smallWalk0', 'smallWalk1', 'smallStand', 'smallWalk1'] as const)[step]!;
  }
  if (hero.duck) return 'duck';
  if (hero.throwTimer > 0) return 'throw';
  if (!hero.ground) return 'jump';
  return isStill ? 'stand' : (['walk0', 'walk1', 'stand', 'walk1'] as const)[step]!;
}

function paintHero(context: Brush, game: BlockDash, scroll: number): void {
  const hero = game.brindo;
  // Hidden when the remainder is 4 or 5, two values in six, and only in play, so he stays visible
  // on other screens.
  if (hero.safe % 6 > 3 && game.mode === 'play') return;
  // The star goes before power: its three colourings change every 4 frames. Without it, power is
  // the index into heroes.
  const sheet = hero.starTimer > 0 ? shining[(game.frame >> 2) % 3]! : heroes[hero.power]!;
  const feet = hero.y + heroHeight(hero) + (hero.ground ? 1 : 0);
  sheet.stand(
    context,
    heroPose(hero, game),
    hero.x + 6 - scroll,
    Math.round(feet) + (hero.ground ? -1 : 0),
    hero.dir < 0,
  );
}

function paintEffects(context: Brush, game: BlockDash, scroll: number): void {
  // A kind other than coin, rubble or blast is itself the text to write, so a misspelt kind would
  // appear on the screen as words.
  for (const { kind, x, y, timer = 0 } of game.fx) {
    if (kind === 'coin') things.draw(context, timer & 4 ? 'coin1' : 'coin0', x - scroll, y);
    else if (kind === 'rubble') things.draw(context, 'rubble', x - scroll, y, Boolean(timer & 4));
    else if (kind === 'blast') drawExplosionSprite(context, x - scroll, y, 0);
    else write(context, kind, x - scroll, y, white, { edge: '#000' });
  }
}

export function paintLabel(context: Brush): void {
  // An 80 by 54 piece of the backdrop is shrunk to half size, 40 by 27; the rest is painted over
  // it at full size.
  context.drawImage(backOf('meadow'), 30, 60, 80, 54, 0, 0, 40, 27);
  for (let x = 0; x < 3; x++) context.drawImage(cellPicture('#', 'meadow', true), x * 16, 20);
  heroes[0]!.draw(context, 'smallJump', 4, 3);
  context.drawImage(cellPicture('?', 'meadow', true), 22, -5);
  things.draw(context, 'bucket0', 24, 5);
}
