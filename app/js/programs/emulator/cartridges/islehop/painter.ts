/*
 * Chooses the painter for the game's mode and draws a course from back to front: backdrops, cells,
 * things, foes, hero, water, effects, then the counters and words. Whatever belongs to the course
 * is shifted by one rounded scroll value, while the counters and words keep fixed places on the
 * screen. Poses are worked out afresh from frame counters, timers and speeds, so no animation
 * state is kept here.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { disc, fill, repeat } from '../../kit/scenery.ts';
import { digits, type Ink, write } from '../../kit/write.ts';
import type { heroArt } from './art.ts';
import { paintCells, paintPlanks, paintWater } from './cells.ts';
import { type Stray, tongueOf } from './chameleon.ts';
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

function paintCourse(context: Brush, game: IsleHop): void {
  const { shore } = courses[game.course]!;
  // Rounded once and shared, so cells, foes and hero do not jitter against each other by part of a
  // pixel.
  const scroll = Math.round(game.scrollX);
  context.drawImage(backOf(shore, 'sky'), 0, 0);
  // The backdrops move slower than the ground to give depth: at a scroll of 100 the far one has
  // moved 15 pixels and the near one 40.
  repeat(context, backOf(shore, 'far'), scroll * 0.15, 0, 256);
  repeat(context, backOf(shore, 'near'), scroll * 0.4, 0, 256);
  paintCells(context, game, shore, scroll);
  paintThings(context, game, scroll);
  for (const foe of game.enemies) if (foe.alive) paintFoe(context, game, foe, scroll);
  if (game.stray) paintStray(context, heroSheet(shore), game.stray, game.frame, scroll);
  paintHero(context, game, shore, scroll);
  // Comes after the hero and the foes, so the water lies over them.
  paintWater(context, game, shore, scroll);
  paintEffects(context, game, scroll);
  paintTop(context, game);
  paintWords(context, game);
}

/**
 * The middle picture is used twice, which makes a turn of four steps from three pictures. At eight
 * frames a step it takes 32 frames.
 */
const coinTurns = ['coin0', 'coin1', 'coin2', 'coin1'] as const;

function paintThings(
  context: Brush,
  { planks, flowers, goal, gates, served, coins, frame }: IsleHop,
  scroll: number,
): void {
  for (const { x, y } of planks) paintPlanks(context, Math.round(x - 8 - scroll), Math.round(y), 48);
  for (const { x, y, timer } of flowers)
    things.stand(context, timer > 0 ? 'flower1' : 'flower0', x + 8 - scroll, y + 16);
  // The goal or a gate may also be among the served boxes. The set keeps each place once, and
  // `served` then decides which picture it gets.
  for (const x of new Set([...served, goal.x, ...gates]))
    if (x - scroll < 280) things.stand(context, served.includes(x) ? 'mailboxFull' : 'mailbox', x + 8 - scroll, 169);
  for (const { kind, x, y, taken } of coins) {
    // Measured from the middle of the screen at 128, so coins are drawn from 22 pixels left of the
    // view to 278.
    if (taken || Math.abs(x - scroll - 128) > 150) continue;
    const name = kind === 'coin' ? coinTurns[(frame >> 3) & 3]! : kind;
    things.draw(context, name, x - scroll, y + (kind === 'stamp' ? Math.sin(frame / 14) * 3 - 4 : 0));
  }
}

function paintStray(
  context: Brush,
  sheet: ReturnType<typeof heroSheet>,
  { x, y, vx }: Stray,
  frame: number,
  scroll: number,
): void {
  const pose = vx === 0 ? 'alone' : frame & 8 ? 'alone0' : 'alone1';
  sheet.stand(context, pose, x + 9 - scroll, y + 23, vx < 0);
}

function paintEffects(context: Brush, { fx }: IsleHop, scroll: number): void {
  for (const { kind, x, y, color } of fx) {
    // For anything but debris, `kind` is itself the text to write.
    if (kind === 'debris') fill(context, color, Math.round(x - scroll), Math.round(y), 3, 2);
    else write(context, kind, x - scroll, y, white, edge);
  }
}

function paintWords(context: Brush, game: IsleHop): void {
  const say = (text: string, y: number, colour: Ink) => write(context, text, 128, y, colour, centred);
  if (game.paused) say('PAUSE', 100, gold);
  if (game.mode === 'over') say('GAME OVER', 100, gold);
  if (game.mode === 'clear') {
    say(inLanguage(['ПОЧТА ДОСТАВЛЕНА', 'MAIL DELIVERED']), 70, gold);
    say(`${inLanguage(['ПИСЕМ', 'LETTERS'])}: ${game.letters}`, 86, white);
    if (game.holdsStamp) say(inLanguage(['И ЗОЛОТАЯ МАРКА!', 'AND THE GOLDEN STAMP!']), 102, white);
  } else if (game.timer < 130 && game.scrollX < 60) say(inLanguage(courses[game.course]!.name), 60, white);
}

const pelicanWings = ['pelican0', 'pelican1', 'pelican2', 'pelican1'] as const;

/** `x` is where a foe is seen. */
type FoePainter = (context: Brush, foe: Foe, x: number, game: IsleHop) => void;

const paintFish: FoePainter = (context, { y, vx }, x) => things.draw(context, 'fish', x - 2, y - 1, vx > 0);

const foePainters: Readonly<Record<string, FoePainter | undefined>> = {
  pelican(context, foe, x, { frame, hero }) {
    // Flickers while it cannot be hurt, hidden two ticks in four: at 70 it is hidden, at 69 and 68
    // shown, at 67 hidden again.
    if (foe.safe % 4 > 1) return;
    // The wings are held still for the last 90 ticks of every 330. A counted stomp sets the timer
    // to 0, which puts the bird back to flapping.
    const pose = foe.timer % 330 >= 240 ? 'pelican1' : pelicanWings[(frame >> 2) & 3]!;
    things.draw(context, pose, x - 12, foe.y - 4, hero.x < foe.x);
  },
  // Takes the next of four pictures every four ticks. The cast only tells the checker that the
  // built name exists.
  coconut: (context, { y, vx, timer }, x) =>
    things.draw(context, `coco${(timer >> 2) & 3}` as 'coco0', x - 2, y - 1, vx < 0),
  crab: (context, { y }, x, { frame }) => things.stand(context, frame & 8 ? 'crab1' : 'crab0', x + 8, y + 17),
  gull: (context, { y, vx }, x, { frame }) => things.draw(context, frame & 8 ? 'gull1' : 'gull0', x - 6, y - 5, vx < 0),
  // Shows 'puffer1' for the first 70 of every 130 ticks. The picture makes no difference in
  // `meet`, where landing on a puffer hurts at any time.
  puffer: (context, { y, timer }, x) =>
    things.draw(context, timer % 130 < 70 ? 'puffer1' : 'puffer0', x - 4, y - 4, true),
  /** Only its coconuts are seen. */
  roller() {},
};

function paintFoe(context: Brush, game: IsleHop, foe: Foe, scroll: number): void {
  // A kind without a painter is drawn as a fish. That is why the roller needs an empty painter
  // rather than no entry.
  (foePainters[foe.kind] ?? paintFish)(context, foe, foe.x - scroll, game);
}

/**
 * The first match wins, so the order ranks the poses: a tongue that is out hides gliding and
 * jumping, and being in the air hides walking.
 */
function heroPose(game: IsleHop): keyof typeof heroArt {
  const { hero } = game;
  // `pace` adds up the speed, so the legs keep time with the ground: a new step every 9 pixels, or
  // about every five ticks at a speed of 1.9.
  const step = Math.floor(hero.pace / 9) % 4;
  if (hero.rides) {
    if (game.tongueTimer > 0) return 'rideLick';
    if (hero.gliding) return 'rideGlide';
    if (!hero.ground) return 'rideJump';
    return hero.vx === 0 ? 'ride' : (['ride0', 'ride1', 'ride2', 'ride3'] as const)[step]!;
  }
  if (hero.gliding) return 'glide';
  if (!hero.ground) return hero.flies ? 'jump' : 'plainJump';
  // Without the cape there is one picture on the ground, whether he walks or not.
  if (!hero.flies) return 'plain';
  return hero.vx === 0 ? 'stand' : (['walk0', 'walk1', 'walk2', 'walk1'] as const)[step]!;
}

function paintHero(context: Brush, game: IsleHop, shore: Shore, scroll: number): void {
  const { hero } = game;
  // Hidden two ticks in six while he cannot be hurt. Other modes skip the flicker, so he is not
  // left invisible on a still screen.
  if (hero.safe % 6 > 3 && game.mode === 'play') return;
  if (game.tongueTimer > 0 && hero.rides) {
    const { x, y, length } = tongueOf(game);
    // `x` is the tip, and the root lies `length` behind it. The smaller of the two is the left
    // edge: facing right with the tip at 120 and a length of 30 it is 90, facing left with the tip
    // at 60 it is 60.
    const from = x - hero.dir * length;
    fill(context, '#901838', Math.round(Math.min(from, x) - scroll), y - 1, Math.round(length), 4);
    fill(context, '#f05870', Math.round(Math.min(from, x) - scroll), y, Math.round(length), 2);
    disc(context, '#f05870', x - scroll, y + 1, 4);
  }
  // Placed by the feet, since his height is not fixed: `y` plus the height is the ground line in
  // every pose.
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

/**
 * A small picture of 40 by 27: the sky is shrunk to half size, while the rider is drawn at full
 * size and cut off by the edges.
 */
export function paintLabel(context: Brush): void {
  context.drawImage(backOf('beach', 'sky'), 0, 60, 80, 54, 0, 0, 40, 27);
  context.drawImage(backOf('beach', 'far'), 200, 118, 80, 20, 0, 12, 40, 10);
  fill(context, '#fcf0b0', 0, 21, 40, 6);
  context.drawImage(plain.picture('ride'), -2, -17);
}
