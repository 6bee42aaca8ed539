/*
 * Paints the hero by choosing a pose from his state, then a sheet, then an angle. Upright poses go
 * straight from the sheet to the screen, while leaning ones come from a store of turned pictures
 * that fills as angles are first needed. The shield goes on last, over him.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { disc } from '../../kit/scenery.ts';
import type { Hero } from './hero.ts';
import type { ballArt, heroArt } from './hero-art.ts';
import type { RingRush } from './ringrush.ts';
import { slopeAt } from './running.ts';
import { heroes, supers } from './sheets.ts';

/**
 * The first match wins, so the order matters: a hurt or rolled-up hero doesn't reach the running
 * poses. Pace picks the frame, so pace 40 at speed 5 gives floor(40 / 11) % 6, which is run3.
 */
function poseOf(hero: Hero, game: RingRush): keyof typeof heroArt | keyof typeof ballArt {
  if (game.mode === 'tally' && hero.ground) return 'cheer';
  if (hero.hurt) return 'hurt';
  if (hero.ball || hero.charge > 0) return `ball${Math.floor((hero.pace + game.frame * 2) / 9) % 4}` as 'ball0';
  if (hero.loop >= 0) return `run${Math.floor(hero.pace / 9) % 6}` as 'run0';
  if (!hero.ground) return hero.vy < 0 || hero.rise === 2 ? 'rise' : (`run${Math.floor(game.frame / 6) % 6}` as 'run0');
  if (hero.duck) return 'crouch';
  const speed = Math.abs(hero.speed);
  if (speed > 1 && hero.speed * hero.dir < 0) return 'skid';
  if (speed > 3.4) return `run${Math.floor(hero.pace / 11) % 6}` as 'run0';
  if (speed > 0) return `walk${Math.floor(hero.pace / 8) % 4}` as 'walk0';
  if (hero.still > 240) return hero.still % 30 < 15 ? 'tap' : 'stand';
  return hero.still % 120 > 112 ? 'blink' : 'stand';
}

const turnedSize = 96;
const turnedPictures = new Map<string, OffscreenCanvas>();

/** A pose on a slope or in a loop, turned about its feet in sixteenths of a circle. */
function turnedPicture(
  sheet: typeof heroes,
  pose: keyof typeof heroArt | keyof typeof ballArt,
  flipX: boolean,
  turn: number,
) {
  const key = `${sheet === supers}${pose}${flipX}${turn}`;
  let picture = turnedPictures.get(key);
  if (!picture) {
    picture = paintOnce(turnedSize, turnedSize, (brush) => {
      brush.imageSmoothingEnabled = false;
      brush.translate(turnedSize / 2, turnedSize / 2);
      brush.rotate((turn * Math.PI) / 8);
      sheet.stand(brush, pose, 0, 0, flipX);
    });
    turnedPictures.set(key, picture);
  }
  return picture;
}

export function paintHero(context: Brush, game: RingRush, scrollX: number, scrollY: number): void {
  const hero = game.zephro;
  // While he is safe he flickers, hidden for two frames of every four.
  if (hero.safe > 0 && !hero.hurt && game.frame & 2 && game.mode === 'play') return;
  const sheet = game.superZephro ? supers : heroes;
  const pose = poseOf(hero, game);
  const [x, y] = [hero.x - scrollX, hero.y - scrollY + 1];
  const isRunning = hero.ground && Math.abs(hero.speed) > 0.8 && !hero.ball;
  const lean = hero.loop >= 0 ? -hero.turn : isRunning ? slopeAt(game, hero) : 0;
  // Half a circle is 8 steps. A quarter of the way round a loop lean is -π/2 and this is -4, which
  // the remainder below turns into 12, so that equal angles share one stored picture.
  const eighths = Math.round((lean / Math.PI) * 8);
  if (eighths === 0) sheet.stand(context, pose, x, y, hero.dir < 0);
  else {
    const turned = turnedPicture(sheet, pose, hero.dir < 0, ((eighths % 16) + 16) % 16);
    context.drawImage(turned, Math.round(x) - turnedSize / 2, Math.round(y) - turnedSize / 2);
  }
  if (!hero.shield) return;
  context.globalAlpha = game.frame & 4 ? 0.5 : 0.25;
  // The middle lies 18 above his feet along his body, so upside down in a loop it lies 18 below
  // them.
  disc(context, '#60e0fc', x + Math.sin(lean) * 18, y - Math.cos(lean) * 18, 21);
  context.globalAlpha = 1;
}
