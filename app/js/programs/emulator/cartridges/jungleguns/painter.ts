/*
 * Draws the whole picture of the game from its state and changes nothing in that state. The title,
 * briefing and ending have painters of their own; in other modes the front is drawn from back to
 * front: backdrop, tiles, boss, enemies, capsules, runners, shots, explosions, helicopter and
 * finally the score line. World positions become screen positions by taking off one rounded scroll
 * value, which is handed down so that all layers move together. The frame counter and the objects'
 * own timers choose the animation pictures.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOver } from '../../kit/over.ts';
import { disc, fill, repeat } from '../../kit/scenery.ts';
import { drawExplosionSprite } from '../../kit/sprites.ts';
import { digits, write } from '../../kit/write.ts';
import type { heroArt } from './art.ts';
import { weakSpot } from './bosses.ts';
import { cellPicture } from './cells.ts';
import type { Enemy } from './enemies.ts';
import { fronts } from './fronts.ts';
import type { JungleGuns } from './jungleguns.ts';
import { backOf } from './looks.ts';
import { heightOf, type Player } from './runners.ts';
import { paintBriefing, paintEnding, paintHelicopter, paintTitle } from './screens.ts';
import { bosses, foes, hero, mate, white } from './sheets.ts';
import type { Shot } from './shots.ts';

export function paintJungleguns(context: Brush, game: JungleGuns): void {
  const screens = { title: paintTitle, briefing: paintBriefing, ending: paintEnding };
  // The cast only quiets the type checker: modes such as 'play' or 'pause' give undefined here and
  // fall through to the front.
  const other = screens[game.mode as 'title'];
  if (other) other(context, game);
  else paintFront(context, game);
}

function paintFront(context: Brush, game: JungleGuns): void {
  const { land } = fronts[game.stage]!;
  const scroll = Math.round(game.scrollX);
  // The backdrop moves at half the speed of the ground, which gives depth.
  repeat(context, backOf(land), scroll / 2, 0, 256);
  const first = Math.floor(scroll / 16);
  game.tiles.forEach((row, r) => {
    // Seventeen columns are needed for sixteen columns of width: at scroll 40 the first is column
    // 2, drawn at -8, and the last is column 18, drawn at 248.
    for (let c = first; c <= first + 16; c++) {
      const letter = row[c] ?? '.';
      if ('#X='.includes(letter))
        context.drawImage(
          cellPicture(letter, land, game.tiles[r - 1]?.[c] !== letter),
          c * 16 - scroll,
          r * 16 + game.top,
        );
    }
  });
  paintBoss(context, game, scroll);
  for (const enemy of game.enemies) paintEnemy(context, game, enemy, scroll);
  for (const { x, y, open, weapon, timer } of game.capsules) {
    if (open) foes.draw(context, weapon as 'S', x - scroll, y);
    else foes.draw(context, timer & 8 ? 'capsule0' : 'capsule1', x - scroll, y);
  }
  if (game.mate) paintRunner(context, game, game.mate, scroll);
  paintRunner(context, game, game.player, scroll);
  for (const shot of game.bullets) paintShot(context, game, shot, scroll);
  // An effect with a negative timer is not drawn yet, and one without a timer counts as 0.
  for (const { x, y, timer = 0 } of game.fx) if (timer >= 0) drawExplosionSprite(context, x - scroll, y, timer);
  if (game.escape > 0 || game.mode === 'clear') {
    // The helicopter hovers until the timer passes 60, then climbs a pixel for each count: at 100
    // it has risen 40.
    const rise = game.mode === 'clear' ? Math.max(0, game.timer - 60) : 0;
    paintHelicopter(context, game.width - 52 - scroll, 40 - rise, game.frame);
  }
  paintTop(context, game);
}

function paintBoss(context: Brush, game: JungleGuns, scroll: number): void {
  const { boss, stage } = game;
  // A beaten boss is gone from the picture at once, and one still beyond the right edge is not
  // drawn.
  if (boss.health <= 0 || boss.x - scroll > 260) return;
  // Below half its health the weak spot lights up for 3 frames out of 16.
  const flashes = boss.health < boss.maxHealth / 2 && game.frame % 16 < 3;
  const sway = stage === 0 || stage === 2 || stage === 4 ? 0 : Math.round(Math.sin(game.frame / 20) * 2);
  bosses.draw(context, `boss${stage}` as 'boss0', boss.x - 4 - scroll, boss.y - 4 + sway);
  if (!flashes) return;
  const { x, y, width } = weakSpot(stage, boss);
  // The same sway goes into the spot as into the boss, or the light would slide over its body. The
  // spot's width serves for both directions.
  disc(context, white, x + width / 2 - scroll, y + width / 2 + sway, 6);
}

function paintEnemy(context: Brush, game: JungleGuns, enemy: Enemy, scroll: number): void {
  const [x, y] = [enemy.x + 8 - scroll, enemy.y + 25];
  const isLeft = game.player.x < enemy.x;
  if (enemy.kind === 'turret') {
    const angle = Math.atan2(game.player.y - enemy.y, game.player.x - enemy.x);
    // Eight directions, with 0 for left, 2 for up, 4 for right and 6 for down. A player straight
    // above gives -2, and (-2 + 12) % 8 is 2; adding 12 keeps the remainder from going negative. A
    // direction without a picture falls back to turret0.
    const eighth = ((Math.round(angle / 0.785) + 12) % 8) as 0;
    foes.stand(context, foes.has(`turret${eighth}`) ? (`turret${eighth}` as 'turret0') : 'turret0', x, y);
  } else if (enemy.kind === 'mortar') foes.stand(context, 'mortar', x, y, !isLeft);
  else if (enemy.kind === 'drone')
    foes.draw(context, game.frame & 2 ? 'drone0' : 'drone1', enemy.x - 2 - scroll, enemy.y - 2, !isLeft);
  else {
    // Each of the four walking pictures lasts 8 counts of the timer, so 20 shows guard2.
    const pose = enemy.vx === 0 ? 'guard' : (`guard${(enemy.timer >> 3) & 3}` as 'guard0');
    foes.stand(context, pose, x + (isLeft ? -3 : 3), y, isLeft);
  }
}

function poseOf(player: Player, game: JungleGuns): keyof typeof heroArt {
  // Only the first commando has a dying pose; the mate keeps her usual one meanwhile.
  if (game.mode === 'dying' && player === game.player) return game.timer > 40 ? 'prone' : 'ball1';
  if (player.rolls) return `ball${(game.frame >> 2) & 3}` as 'ball0';
  if (!player.upright) return 'prone';
  const aim = player.aimY < 0 ? (player.aimX === 0 ? 'Up' : 'High') : player.aimY > 0 ? 'Low' : 'Ahead';
  // The legs follow the distance run, not the clock: a new picture comes every 8 pixels, so a pace
  // of 20 gives run2.
  return player.vx === 0 ? `stand${aim}` : (`run${Math.floor(player.pace / 8) % 4}${aim}` as 'run0Up');
}

function paintRunner(context: Brush, game: JungleGuns, player: Player, scroll: number): void {
  // Blinks while invulnerable: remainders 4 and 5 are skipped, two steps of every six. Outside
  // play she is drawn steadily, since a counter that stands still could otherwise leave her
  // unseen.
  if (player.invulnerable % 6 > 3 && game.mode === 'play') return;
  const pose = poseOf(player, game);
  const isBall = pose.startsWith('ball');
  // The feet come from the top of the body plus its height, so an upright runner at y 124 stands
  // at 149. A ball is drawn 4 pixels higher.
  const feet = player.y + heightOf(player) + 1 - (isBall ? 4 : 0);
  const look = player === game.player ? hero : mate;
  look.stand(context, pose, player.x + 7 + (isBall ? 0 : player.dir * 3) - scroll, feet, player.dir < 0);
}

function paintShot(context: Brush, game: JungleGuns, shot: Shot, scroll: number): void {
  // A copy, so that rounding for the screen doesn't touch the flight of the real shot.
  const place = { ...shot, x: Math.round(shot.x) - scroll, y: Math.round(shot.y) };
  const colour = shot.kind === 'S' || (shot.kind === 'ball' && game.frame & 4) ? '#f83800' : white;
  // Kinds without an entry in the table, such as N, S, M and ball, are drawn as a plain dot.
  (shots[shot.kind] ?? paintBall)(context, place, colour);
}

type ShotPainter = (context: Brush, shot: Shot, colour: string) => void;

const paintBall: ShotPainter = (context, { kind, x, y }, colour) => disc(context, colour, x, y, kind === 'M' ? 1 : 2);

const shots: Partial<Record<Shot['kind'], ShotPainter>> = {
  /** A ray with a tail. */
  L(context, { x, y, vx, vy }) {
    for (let part = 0; part < 5; part++) {
      // Each part lies 0.6 of a step further back along the flight. With vx 6 the last of the five
      // is 14.4 pixels behind the head.
      const [left, top] = [Math.round(x - vx * part * 0.6), Math.round(y - vy * part * 0.6) - 1];
      fill(context, part % 2 ? '#3cbcfc' : white, left, top, 3, 3);
    }
  },
  /** A flame that turns. */
  F(context, { x, y, timer }) {
    // The flame circles the shot's position at a distance of 5, so the picture is never exactly on
    // it.
    const [left, top] = [x + Math.cos(timer / 3) * 5, y + Math.sin(timer / 3) * 5];
    disc(context, '#f85800', left, top, 4);
    disc(context, '#fcd848', left, top, 2);
  },
  roll(context, { x, y, timer }) {
    disc(context, '#787c88', x, y, 7);
    disc(context, '#404858', x, y, 4);
    fill(context, white, Math.round(x + Math.cos(timer / 4) * 4), Math.round(y + Math.sin(timer / 4) * 4), 2, 2);
  },
  seed(context, { x, y }) {
    disc(context, '#58b838', x, y, 3);
    fill(context, white, x - 1, y - 2, 1, 1);
  },
};

function paintTop(context: Brush, game: JungleGuns): void {
  const style = { shadow: '#000' };
  write(context, digits(game.score, 6), 12, 10, white, style);
  // At most six lives are drawn as figures; with 8 lives the text beside them says +2.
  for (let life = 0; life < Math.min(6, game.lives); life++) {
    fill(context, '#d82800', 84 + life * 9, 11, 6, 2);
    fill(context, '#3cbcfc', 84 + life * 9, 13, 6, 5);
  }
  if (game.lives > 6) write(context, `+${game.lives - 6}`, 140, 10, white, style);
  write(context, `GUN ${game.weapon}`, 200, 10, '#fcd848', style);
  const centred = { align: 'centre', edge: '#000' } as const;
  if (game.escape > 0)
    write(
      context,
      `${inLanguage(['БЕГИ', 'RUN'])} ${Math.ceil(game.escape / 60)}`,
      128,
      26,
      game.frame & 16 ? '#f83800' : white,
      centred,
    );
  if (game.mode === 'pause') write(context, 'PAUSE', 128, 100, white, centred);
  if (game.mode === 'over') paintOver(context, 84, game.credits, game.timer);
  if (game.mode === 'clear')
    write(context, inLanguage(['ФРОНТ ПРОЙДЕН', 'FRONT CLEARED']), 128, 80, '#fcd848', centred);
}

export function paintLabel(context: Brush): void {
  context.drawImage(backOf('jungle'), 20, 70, 80, 54, 0, 0, 40, 27);
  for (let x = 0; x < 40; x += 16) context.drawImage(cellPicture('#', 'jungle', true), x, 22);
  hero.stand(context, 'run0High', 12, 23);
  foes.draw(context, 'turret1', 18, 2);
}
