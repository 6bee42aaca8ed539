/*
 * Paints the game's current state: title, map and ending go to painters of their own, and the
 * other modes show the course. The course is built from back to front, so the order of calls
 * decides what covers what. World positions lose the scroll to become screen positions, while the
 * top line and the messages stay in place. Blinking and walking are worked out from counters in
 * the game, so no animation state is kept here.
 */
import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { disc, fill, repeat } from '../../kit/scenery.ts';
import { digits, write } from '../../kit/write.ts';
import type { heroArt } from './art.ts';
import { paintCells, paintPlanks, paintWater } from './cells.ts';
import { tongueOf } from './chameleon.ts';
import { courses, type Shore } from './courses.ts';
import type { Foe } from './foes.ts';
import { heroHeight } from './hero.ts';
import type { IsleHop } from './islehop.ts';
import { backOf } from './looks.ts';
import { paintMap } from './map.ts';
import { paintEnding, paintTitle } from './screens.ts';
import { centred, edge, gold, heroSheet, plain, things, white } from './sheets.ts';

export function paintIslehop(context: Brush, game: IsleHop): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'map') paintMap(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else paintCourse(context, game);
}

// ── The course ──

function paintCourse(context: Brush, game: IsleHop): void {
  const { shore, name } = courses[game.course]!;
  // Rounded once and shared, so that cells, things and figures shift by the same whole number of
  // pixels.
  const scroll = Math.round(game.scrollX);
  context.drawImage(backOf(shore, 'sky'), 0, 0);
  // The far layer moves at 0.15 of the scroll and the near one at 0.4: at scroll 100 they have
  // moved 15 and 40 pixels, which gives depth.
  repeat(context, backOf(shore, 'far'), scroll * 0.15, 0, 256);
  repeat(context, backOf(shore, 'near'), scroll * 0.4, 0, 256);
  paintCells(context, game, shore, scroll);
  for (const { x, y } of game.planks) paintPlanks(context, Math.round(x - 8 - scroll), Math.round(y), 48);
  for (const { x, y, timer } of game.flowers)
    things.stand(context, timer > 0 ? 'flower1' : 'flower0', x + 8 - scroll, y + 16);
  for (const x of [game.goal.x, ...game.gates])
    if (x - scroll < 280) things.stand(context, 'mailbox', x + 8 - scroll, 169);
  for (const coin of game.coins) {
    // Keeps coins whose screen x lies between -22 and 278, a little beyond both sides of the
    // picture.
    if (coin.taken || Math.abs(coin.x - scroll - 128) > 150) continue;
    // Each picture lasts 8 frames, so a turn takes 32. This name hides the course's name inside
    // the loop.
    const name =
      coin.kind === 'coin' ? (['coin0', 'coin1', 'coin2', 'coin1'] as const)[(game.frame >> 3) & 3]! : coin.kind;
    // A stamp floats between 7 and 1 pixels above its own y; coins stay still.
    things.draw(
      context,
      name,
      coin.x - scroll,
      coin.y + (coin.kind === 'stamp' ? Math.sin(game.frame / 14) * 3 - 4 : 0),
    );
  }
  // Rollers must be kept out here, because paintFoe draws a fish for any kind it does not name.
  for (const foe of game.enemies) if (foe.alive && foe.kind !== 'roller') paintFoe(context, game, foe, scroll);
  const { stray } = game;
  if (stray)
    heroSheet(shore).stand(
      context,
      stray.vx ? (game.frame & 8 ? 'alone0' : 'alone1') : 'alone',
      stray.x + 9 - scroll,
      stray.y + 23,
      stray.vx < 0,
    );
  paintHero(context, game, shore, scroll);
  // Comes after the hero, so the water covers whoever is in it.
  paintWater(context, game, shore, scroll);
  for (const { kind, x, y, color } of game.fx) {
    // Apart from debris, the kind is itself the text to write.
    if (kind === 'debris') fill(context, color, Math.round(x - scroll), Math.round(y), 3, 2);
    else write(context, kind, x - scroll, y, white, edge);
  }
  paintTop(context, game);
  if (game.paused) write(context, 'PAUSE', 128, 100, gold, centred);
  if (game.mode === 'over') write(context, 'GAME OVER', 128, 100, gold, centred);
  if (game.mode === 'clear') {
    write(context, inLanguage(['ПОЧТА ДОСТАВЛЕНА', 'MAIL DELIVERED']), 128, 70, gold, centred);
    if (game.holdsStamp)
      write(context, inLanguage(['И ЗОЛОТАЯ МАРКА!', 'AND THE GOLDEN STAMP!']), 128, 86, white, centred);
  } else if (game.timer < 130 && game.scrollX < 60) write(context, inLanguage(name), 128, 60, white, centred);
}

function paintFoe(context: Brush, game: IsleHop, foe: Foe, scroll: number): void {
  const beat = (game.frame >> 3) & 1;
  const [x, y] = [foe.x - scroll, foe.y];
  if (foe.kind === 'pelican') {
    // Hidden for two steps of every four while the count runs, which makes it flicker; at 0 it is
    // shown.
    if (foe.safe % 4 > 1) return;
    // For the last 90 of every 330 steps the pose is held; otherwise the wings change every 4
    // frames.
    const pose =
      foe.timer % 330 >= 240
        ? 'pelican1'
        : (['pelican0', 'pelican1', 'pelican2', 'pelican1'] as const)[(game.frame >> 2) & 3]!;
    things.draw(context, pose, x - 12, y - 4, game.hero.x < foe.x);
  } else if (foe.kind === 'coconut')
    things.draw(context, `coco${(foe.timer >> 2) & 3}` as 'coco0', x - 2, y - 1, foe.vx < 0);
  else if (foe.kind === 'crab') things.stand(context, beat ? 'crab1' : 'crab0', x + 8, y + 17);
  else if (foe.kind === 'gull') things.draw(context, beat ? 'gull1' : 'gull0', x - 6, y - 5, foe.vx < 0);
  else if (foe.kind === 'puffer')
    things.draw(context, foe.timer % 130 < 70 ? 'puffer1' : 'puffer0', x - 4, y - 4, true);
  else things.draw(context, 'fish', x - 2, y - 1, foe.vx > 0);
}

function heroPose(game: IsleHop): keyof typeof heroArt {
  const { hero } = game;
  // Advances with the way walked, not with time: a pace of 20 gives step 2.
  const step = Math.floor(hero.pace / 9) % 4;
  if (hero.rides) {
    // The order matters: the tongue wins over gliding, and gliding over the jump.
    if (game.tongueTimer > 0) return 'rideLick';
    if (hero.gliding) return 'rideGlide';
    if (!hero.ground) return 'rideJump';
    return hero.vx === 0 ? 'ride' : (['ride0', 'ride1', 'ride2', 'ride3'] as const)[step]!;
  }
  if (hero.gliding) return 'glide';
  if (!hero.ground) return hero.flies ? 'jump' : 'plainJump';
  if (!hero.flies) return 'plain';
  return hero.vx === 0 ? 'stand' : (['walk0', 'walk1', 'walk2', 'walk1'] as const)[step]!;
}

function paintHero(context: Brush, game: IsleHop, shore: Shore, scroll: number): void {
  const { hero } = game;
  // Flickers only in play, hidden for 2 of 6 steps, so that the other modes show the hero
  // steadily.
  if (hero.safe % 6 > 3 && game.mode === 'play') return;
  if (game.tongueTimer > 0 && hero.rides) {
    const { x, y, length } = tongueOf(game);
    // The mouth's end of the tongue. With the tip at 40, direction -1 and length 30 it is 70, and
    // the smaller of the two is the left edge that fill needs.
    const from = x - hero.dir * length;
    fill(context, '#901838', Math.round(Math.min(from, x) - scroll), y - 1, Math.round(length), 4);
    fill(context, '#f05870', Math.round(Math.min(from, x) - scroll), y, Math.round(length), 2);
    disc(context, '#f05870', x - scroll, y + 1, 4);
  }
  heroSheet(shore).stand(context, heroPose(game), hero.x + 9 - scroll, hero.y + heroHeight(hero) + 1, hero.dir < 0);
}

function paintTop(context: Brush, game: IsleHop): void {
  things.draw(context, 'coin0', 8, 6);
  write(context, digits(game.score, 6), 28, 10, white, edge);
  write(context, `♥×${game.lives}`, 92, 10, white, edge);
  things.draw(context, 'mango', 136, 5);
  write(context, `${game.mangos}/5`, 154, 10, white, edge);
  write(context, `*${game.exits}`, 216, 10, gold, edge);
}

export function paintLabel(context: Brush): void {
  // A cut of 80 by 54 shrinks to 40 by 27, so the label is half size.
  context.drawImage(backOf('beach', 'sky'), 0, 60, 80, 54, 0, 0, 40, 27);
  context.drawImage(backOf('beach', 'far'), 200, 118, 80, 20, 0, 12, 40, 10);
  fill(context, '#fcf0b0', 0, 21, 40, 6);
  context.drawImage(plain.picture('ride'), -2, -17);
}
