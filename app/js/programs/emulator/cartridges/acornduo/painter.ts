/*
 * Draws one frame from the game's state and changes none of it. Title, card and ending have their
 * own painters; the other modes share the room, with pause, game over and clear adding their text
 * on top. paintRoom works from back to front: the stored background, door, loose crates, prizes,
 * enemies, the pair, spits, sparks and finally the top bar. Blinking and steps come from counters
 * that the game already keeps, so the same state gives the same picture.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOver } from '../../kit/over.ts';
import { disc, fill } from '../../kit/scenery.ts';
import { drawExplosionSprite } from '../../kit/sprites.ts';
import { digits, write } from '../../kit/write.ts';
import type { AcornDuo } from './acornduo.ts';
import type { Crate } from './crates.ts';
import type { Enemy } from './enemies.ts';
import { floor, roomPicture } from './looks.ts';
import { paintCard, paintEnding, paintTitle } from './screens.ts';
import { sheet, white } from './sheet.ts';
import { roomCount } from './zones.ts';

export function paintAcornduo(context: Brush, game: AcornDuo): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'card') paintCard(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else paintRoom(context, game);
}

function paintRoom(context: Brush, game: AcornDuo): void {
  context.drawImage(roomPicture(game.zone, game.room), 0, 0);
  paintDoor(context, game);
  const held = game.heldCrate;
  // The held crate is left to paintHero, which puts it in front of her.
  for (const crate of game.crates) if (crate.active && crate !== held) paintCrate(context, crate);
  for (const { kind, x, y } of game.prizes) {
    if (kind === 'fizzwing') sheet.draw(context, game.frame & 4 ? 'fizz0' : 'fizz1', x - 4, y - 3);
    else sheet.draw(context, kind, x - 1, y);
  }
  // After a hit the enemy flickers: of each 6 steps it is left out in 2, when the remainder is 4
  // or 5. At 0 it is always shown.
  for (const enemy of game.enemies) if (enemy.alive && enemy.safe % 6 < 4) paintEnemy(context, game, enemy);
  paintPartner(context, game);
  paintHero(context, game, held);
  for (const { x, y } of game.spits) {
    disc(context, '#101010', x, y, 4);
    disc(context, '#f87838', x, y, 2);
  }
  for (const { kind, x, y, color, timer = 0 } of game.fx) {
    if (kind === 'debris') fill(context, color, Math.round(x), Math.round(y), 4, 3);
    else if (timer >= 0) drawExplosionSprite(context, x, y, timer);
  }
  paintTop(context, game);
}

function paintDoor(context: Brush, game: AcornDuo): void {
  fill(context, '#101010', 234, floor - 34, 22, 34);
  fill(context, game.doorOpen ? '#fcf0c0' : '#684020', 236, floor - 32, 20, 32);
  if (game.doorOpen) {
    // Bit 16 of the frame makes the sign show for 16 frames and vanish for 16.
    if (game.frame & 16) write(context, 'GO►', 206, floor - 44, '#fcd848', { edge: '#101010' });
  } else for (const y of [26, 16, 6]) fill(context, '#402008', 236, floor - y, 20, 1);
}

const paintCrate = (context: Brush, { kind, x, y }: Crate): void =>
  sheet.draw(context, kind === 'wood' ? 'crate' : kind, x, y);

function paintEnemy(context: Brush, game: AcornDuo, enemy: Enemy): void {
  const step = (game.frame >> 3) & 1;
  const flip = enemy.pace < 0;
  // The number runs from 0 to 3 and changes every 4 frames. The cast just quiets the type check,
  // so the sheet must really have all four names.
  if (enemy.kind === 'can')
    sheet.draw(context, `can${(game.frame >> 2) & 3}` as 'can0', enemy.x - 1, enemy.y - 1, flip);
  else if (enemy.kind === 'moth') sheet.draw(context, step ? 'moth1' : 'moth0', enemy.x - 3, enemy.y - 2);
  else if (enemy.kind === 'stoat') sheet.stand(context, step ? 'stoat1' : 'stoat0', enemy.x + 9, enemy.y + 23, flip);
  else if (enemy.kind === 'foreman')
    sheet.stand(context, step ? 'foreman1' : 'foreman0', enemy.x + 13, enemy.y + 33, flip);
  else sheet.stand(context, `chief${game.zone}` as 'chief0', enemy.x + 22, enemy.y + 52, flip);
}

function paintPartner(context: Brush, game: AcornDuo): void {
  const { partner } = game;
  const isUp = game.hero.holding === 'partner';
  const pose =
    partner.thrown || isUp
      ? 'badgerBall'
      : partner.vx === 0
        ? 'badger'
        : Math.floor(partner.pace / 8) % 2
          ? 'badger1'
          : 'badger0';
  sheet.stand(context, pose, partner.x + 7, partner.y + (isUp ? 20 : 25), partner.dir < 0);
}

function paintHero(context: Brush, game: AcornDuo, held?: Crate): void {
  const { hero } = game;
  // Limited to play, so she does not vanish from the picture when a pause or her fall comes on a
  // blink.
  const blinks = hero.safe % 6 > 3 && game.mode === 'play';
  const [x, feet] = [hero.x + 7, hero.y + 25];
  const step = Math.floor(hero.pace / 8) % 2;
  if (!blinks && !hero.hiding) {
    // Holding is tested before the air, so with a load she keeps the carrying pose even in a jump.
    const pose =
      hero.holding !== null
        ? hero.vx
          ? step
            ? 'carry1'
            : 'carry0'
          : 'carry'
        : !hero.ground
          ? 'jump'
          : hero.vx
            ? step
              ? 'walk1'
              : 'walk0'
            : 'stand';
    sheet.stand(context, pose, x - 1, feet, hero.dir < 0);
  }
  // Comes after her own picture and before the eyes. While she hides, the crate lies 8 pixels
  // below her top, so the eyes at 14 look out 6 pixels under its edge.
  if (held) paintCrate(context, held);
  if (hero.hiding)
    for (const eye of [4, 10]) fill(context, white, Math.round(hero.x - 1 + eye), Math.round(hero.y + 14), 2, 3);
  // Steady at first; in the last 100 steps it blinks, 4 on and 4 off, to show that the time is
  // running out.
  if (hero.fizzTimer > 0 && (hero.fizzTimer > 100 || hero.fizzTimer & 4)) {
    sheet.draw(
      context,
      game.frame & 2 ? 'fizz0' : 'fizz1',
      x - 12 + Math.cos(game.frame / 9) * 22,
      hero.y - 2 + Math.sin(game.frame / 9) * 12,
      Math.sin(game.frame / 9) > 0,
    );
  }
}

function paintTop(context: Brush, game: AcornDuo): void {
  // Painted after the room, so anything that flies up there is covered by the bar.
  fill(context, '#101010', 0, 0, 256, 26);
  for (let heart = 0; heart < 5; heart++)
    write(context, '♥', 8 + heart * 9, 9, heart < game.hearts ? '#f83800' : '#383838');
  write(context, digits(game.score, 6), 66, 9, white);
  sheet.draw(context, 'acorn', 124, 6);
  write(context, digits(game.acorns, 2), 140, 9, white);
  write(context, `×${game.lives}`, 168, 9, white);
  // Both indexes count from 0 and are shown from 1: zone 0, room 2 reads 1-3.
  write(context, `${game.zone + 1}-${game.room + 1}/${roomCount}`, 204, 9, '#fcd848');
  const style = { align: 'centre', edge: '#101010' } as const;
  if (game.mode === 'pause') write(context, 'PAUSE', 128, 92, white, style);
  if (game.mode === 'over') paintOver(context, 82, game.credits, game.timer);
  if (game.mode === 'clear')
    write(context, inLanguage(['ПОЛКА СНОВА НАША!', 'THE SHELF IS OURS AGAIN!']), 128, 80, '#fcd848', style);
}

export function paintLabel(context: Brush): void {
  // Takes a piece of 80 by 54 from the first room and halves it to 40 by 27.
  context.drawImage(roomPicture(0, 0), 10, 50, 80, 54, 0, 0, 40, 27);
  sheet.stand(context, 'carry', 13, 28);
  sheet.draw(context, 'badgerBall', 13, -4);
}
