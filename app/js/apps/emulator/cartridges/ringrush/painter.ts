/*
 * Paints a whole picture from the state of the game, which it reads but does not change.
 * `paintRingrush` chooses by mode: the title and the ending have pictures of their own, and all
 * other modes show the zone with the figures on top and perhaps a card, a tally or a word over it.
 * World positions become screen positions by taking off the rounded scroll. Costly pictures, such
 * as the ground, the loops, the tilted hero and the emblem, are painted once and kept in variables
 * outside the functions.
 */
import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOver } from '../../kit/over.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { ball, disc, fill, repeat } from '../../kit/scenery.ts';
import { drawExplosionSprite, type Palette } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, type Ink, write, writeLines } from '../../kit/write.ts';
import { bottleX } from './boss.ts';
import { type Hero, slopeAt } from './hero.ts';
import { ballArt, heroArt } from './hero-art.ts';
import { earthOf, layerOf, looks, skyOf } from './looks.ts';
import type { RingRush } from './ringrush.ts';
import { thingArt } from './thing-art.ts';
import type { Thing } from './things.ts';
import { sample, worldHeight, type Zone } from './zones.ts';

const heroColours: Palette = {
  a: '#fce0a0',
  b: '#f0a848',
  c: '#b86828',
  k: '#3c1c10',
  w: '#fcf8f0',
  t: '#28d0c0',
  T: '#108890',
  r: '#f03858',
  R: '#a01840',
  p: '#f09080',
  e: '#181028',
};
/**
 * Uses the same letters as the normal colours, so one set of drawings serves both; letters not
 * named here keep their normal colour.
 */
const superColours: Palette = {
  ...heroColours,
  a: '#fffff0',
  b: '#fcf080',
  c: '#f0c020',
  k: '#a06808',
  t: '#f8f8ff',
  T: '#c0c0f8',
  e: '#d02020',
};
const heroes = new Sheet({ ...heroArt, ...ballArt }, heroColours);
const supers = new Sheet({ ...heroArt, ...ballArt }, superColours);

const thingColours: Palette = {
  k: '#180c20',
  w: '#ffffff',
  l: '#d8e0f0',
  m: '#98a4c0',
  d: '#505c80',
  n: '#202848',
  r: '#e83838',
  R: '#981030',
  f: '#fc9080',
  Y: '#fff0a0',
  y: '#f8c020',
  o: '#b87008',
  V: '#c890f8',
  v: '#8850d0',
  u: '#502890',
  s: '#f8c098',
  S: '#d08060',
  W: '#fce8d8',
  h: '#c8c8d8',
  H: '#8888a0',
  p: '#88b8a0',
  P: '#508870',
  Q: '#305848',
  c: '#c0f4fc',
  C: '#60c0e0',
  D: '#2070a0',
  g: '#40e078',
  G: '#109048',
};
const things = new Sheet(thingArt, thingColours);
const gemColours = [
  ['#40e078', '#109048'],
  ['#f86060', '#a01828'],
  ['#60a8f8', '#1840b0'],
  ['#f8e048', '#b08008'],
  ['#f0f0f8', '#8888a8'],
  ['#f890e0', '#a02888'],
  ['#60f0f0', '#1080a0'],
] as const;
/**
 * One sheet for each zone, in which only the two greens of the gem are swapped.
 */
const gems = gemColours.map(([g, G]) => things.inColours({ g, G }));

const gold: Ink = ['#fffce0', '#fce878', '#f8c030', '#d88010'];
const white = '#fcfcfc';
const edge = { edge: '#201030' } as const;
const centred = { align: 'centre', ...edge } as const;

/**
 * Later calls cover earlier ones, so the words for a mode come last. While he plays or dies
 * nothing is added.
 */
export function paintRingrush(context: Brush, game: RingRush): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else {
    paintZone(context, game);
    paintTop(context, game);
    if (game.mode === 'card') paintCard(context, game);
    if (game.mode === 'tally') paintTally(context, game);
    if (game.mode === 'pause') write(context, 'PAUSE', 128, 104, gold, centred);
    if (game.mode === 'over') paintOver(context, 84, game.credits, game.timer);
  }
}

// ── The zone ──

function paintBack(context: Brush, zone: number, scrollX: number, scrollY: number): void {
  context.drawImage(skyOf(zone), 0, 0);
  looks[zone]!.layers.forEach(({ speed }, layer) => {
    // Height counts half as much as width: a layer of speed 0.5 at a `scrollY` of 40 sits at 20 -
    // 10 = 10.
    repeat(context, layerOf(zone, layer), scrollX * speed, Math.round(20 - scrollY * speed * 0.5), 256);
  });
}

/**
 * Paints from back to front: loops before the ground that covers their feet, the hero before the
 * loose rings and effects that fly over him.
 */
function paintZone(context: Brush, game: RingRush): void {
  // Rounded once for all, so that ground, things and hero shift together and do not tremble
  // against each other.
  const [x, y] = [Math.round(game.scrollX), Math.round(game.scrollY)];
  paintBack(context, game.zoneIndex, x, y);
  for (const loop of game.zone.loops) {
    // The picture reaches 66 pixels to either side, so beyond 194 from the middle of the screen
    // nothing of it shows. Its row 116 is the lowest point of the inner rim, which thus meets the
    // loop's `y`.
    if (Math.abs(loop.x - x - 128) < 220)
      context.drawImage(loopPicture(game.zoneIndex), loop.x - x - 66, loop.y - y - 116);
  }
  paintGround(context, game, x, y);
  for (const { x: left, y: top, width } of game.zone.platforms)
    paintPlatform(context, game.zoneIndex, left - x, top - y, width);
  if (game.boss)
    things.stand(
      context,
      game.mode === 'tally' ? 'bottleOpen' : 'bottle',
      bottleX(game) - x,
      game.groundAt(bottleX(game)) - y + 1,
    );
  // Four turns of 8 steps each; the narrow picture `ring1` serves on the way there and back.
  const turn = (['ring0', 'ring1', 'ring2', 'ring1'] as const)[(game.frame >> 3) & 3]!;
  for (const ring of game.ringsLeft)
    if (Math.abs(ring.x - x - 128) < 140) things.draw(context, turn, ring.x - x - 8, ring.y - y - 8);
  for (const thing of game.things) if (Math.abs(thing.x - x - 128) < 170) paintThing(context, game, thing, x, y);
  if (game.boss) paintBoss(context, game, x, y);
  paintHero(context, game, x, y);
  // From step 150 on they flicker as a warning, until the game removes them at 220.
  for (const ring of game.scatteredRings)
    if (ring.timer < 150 || ring.timer & 2) things.draw(context, turn, ring.x - x - 8, ring.y - y - 8);
  paintEffects(context, game, x, y);
}

/**
 * As a piece is as wide as the screen, two neighbours always cover it.
 */
const chunkWidth = 256;
/**
 * The zone that the kept pieces belong to, compared as an object. A restart of the same zone keeps
 * that object, and so the pieces as well.
 */
let chunksOf: Zone | undefined;
let chunks: (OffscreenCanvas | undefined)[] = [];

/** The ground is painted in pieces as wide as the screen, when they first come into sight. */
function paintGround(context: Brush, game: RingRush, x: number, y: number): void {
  if (chunksOf !== game.zone) {
    chunksOf = game.zone;
    chunks = [];
  }
  // At a scroll of 300 this is piece 1, drawn at -44, with piece 2 after it at 212.
  const first = Math.floor(x / chunkWidth);
  for (const index of [first, first + 1]) {
    if (index * chunkWidth >= game.zone.width) continue;
    // The painting starts at the piece's left edge in the world, so neighbours join without a
    // seam.
    chunks[index] ??= paintOnce(chunkWidth, worldHeight, (brush) => paintChunk(brush, game, index * chunkWidth));
    context.drawImage(chunks[index]!, index * chunkWidth - x, -y);
  }
}

/**
 * Works column by column, since the height of the ground can change with every pixel.
 */
function paintChunk(brush: Brush, game: RingRush, from: number): void {
  const earth = earthOf(game.zoneIndex);
  const [light, body, dark] = looks[game.zoneIndex]!.edge;
  for (let column = 0; column < chunkWidth; column++) {
    const x = from + column;
    const top = Math.round(game.groundAt(x));
    // Over a pit there is no height; the column stays clear and the sky shows through.
    if (!Number.isFinite(top)) continue;
    // Starts on a multiple of 64, so that the pattern stays in line from column to column. With a
    // top of 200 it starts at 192, and the next loop clears the 8 pixels that stick out.
    for (let y = top - (top % 64); y < worldHeight; y += 64) brush.drawImage(earth, x % 64, 0, 1, 64, column, y, 1, 64);
    for (let y = top - (top % 64); y < top; y++) brush.clearRect(column, y, 1, 1);
    // Gives a fringe of 5 to 13 pixels that looks random but depends only on `x`, so it comes out
    // the same whenever the piece is painted again.
    const hair = 7 + ((x * 5 + (x >> 2) * 3) % 7) - (x % 3);
    // Dark goes first and 2 pixels deeper, so a dark rim is left under the lighter colours laid
    // over it.
    fill(brush, dark, column, top, 1, hair + 2);
    fill(brush, body, column, top, 1, hair);
    fill(brush, light, column, top, 1, 2 + ((x >> 1) % 4 === 0 ? 2 : 0));
    // Columns beside a pit are darkened all the way down, which makes the pit's wall.
    const isBrink = !Number.isFinite(game.groundAt(x + sample)) || !Number.isFinite(game.groundAt(x - sample));
    if (isBrink) fill(brush, dark, column, top + 2, 1, worldHeight - top);
  }
}

function paintPlatform(context: Brush, zone: number, x: number, y: number, width: number): void {
  if (x > 256 || x + width < 0) return;
  const [light, body, dark] = looks[zone]!.edge;
  // Lays the earth in tiles of 32 and cuts the last one: a width of 80 takes 32, 32 and 16.
  for (let at = 0; at < width; at += 32) {
    const size = Math.min(32, width - at);
    context.drawImage(earthOf(zone), 0, 0, size, 14, x + at, y + 2, size, 14);
  }
  // Each bar is thinner than the one before, which leaves 2 rows light, 3 in the middle colour and
  // 2 dark.
  fill(context, dark, x, y, width, 7);
  fill(context, body, x, y, width, 5);
  fill(context, light, x, y, width, 2);
  fill(context, dark, x, y + 15, width, 1);
  for (const side of [x, x + width - 1]) fill(context, dark, side, y + 1, 1, 15);
}

/**
 * Kept by zone, because the colours are the zone's own.
 */
const loopPictures: (OffscreenCanvas | undefined)[] = [];
function loopPicture(zone: number): OffscreenCanvas {
  return (loopPictures[zone] ??= paintOnce(132, 132, (brush) => {
    const [light, body, dark] = looks[zone]!.edge;
    for (let y = 0; y < 132; y++) {
      for (let x = 0; x < 132; x++) {
        const away = Math.hypot(x - 66, y - 66);
        // Only a ring between 50 and 63 pixels from the middle is painted; the rest stays clear.
        if (away < 50 || away > 63) continue;
        // Splits the circle into 24 parts of 15 degrees, which take turns in colour between the
        // two rims.
        const part = Math.floor(((Math.atan2(y - 66, x - 66) + Math.PI) / Math.PI) * 12);
        const colour = away < 52 ? light : away < 54 ? body : away > 61 ? dark : part % 2 ? body : dark;
        fill(brush, colour, x, y, 1, 1);
      }
    }
  }));
}

function paintThing(context: Brush, game: RingRush, thing: Thing, scrollX: number, scrollY: number): void {
  const [x, y] = [thing.x - scrollX, thing.y - scrollY + 1];
  const frame = game.frame;
  // Holds the kinds that move or have names of their own for their pictures. Any other kind is
  // drawn under its own name, or as a broken box once it is used.
  const names: Record<string, () => void> = {
    sweeper: () => things.stand(context, (frame >> 2) & 1 ? 'sweeper1' : 'sweeper0', x, y, thing.dir < 0),
    fan: () =>
      things.stand(context, (['fan0', 'fan1', 'fan2', 'fan1'] as const)[(frame >> 1) & 3]!, x, y, thing.dir < 0),
    // Keeps the first picture for 40 steps out of every 90.
    bellows: () => things.stand(context, thing.timer % 90 < 40 ? 'bellows0' : 'bellows1', x, y),
    spring: () => things.stand(context, thing.used ? 'springUp' : 'spring', x, y),
    vane: () => things.stand(context, thing.used ? 'vaneOn' : 'vane', x, y),
    gem: () => gems[game.zoneIndex]!.stand(context, 'gem', x, y - 6 + Math.sin(frame / 16) * 3),
  };
  if (names[thing.kind]) names[thing.kind]!();
  else things.stand(context, thing.used ? 'boxBroken' : (thing.kind as 'spikes'), x, y);
}

function paintBoss(context: Brush, game: RingRush, scrollX: number, scrollY: number): void {
  const { x, y, dir, safe, hp, shots } = game.boss!;
  // Once beaten he stays in the picture until his timer reaches 400.
  if (hp > 0 || game.boss!.timer < 400) {
    const [left, top] = [x - scrollX - 36, y - scrollY - 30];
    const spin = game.frame & 2 ? 'prop0' : 'prop1';
    // The propellers go in first, behind the body, and keep turning while the body flickers.
    for (const shaft of [10, 61]) things.draw(context, spin, left + shaft - 13, top + 14);
    // After a hit the body shows only while bit 2 of `safe` is set, two steps on and two off.
    if (safe === 0 || safe & 2) things.draw(context, safe > 0 || hp <= 0 ? 'bossHurt' : 'boss', left, top, dir < 0);
  }
  // Outside the test above, so shots still in the air are drawn even when he is gone.
  for (const shot of shots) things.draw(context, shot.kind, shot.x - scrollX - 9, shot.y - scrollY - 9);
}

/**
 * The first match wins, so the order is the rank: being hurt beats the ball, the ball beats the
 * loop, and standing comes last.
 */
function poseOf(hero: Hero, game: RingRush): keyof typeof heroArt | keyof typeof ballArt {
  if (game.mode === 'tally' && hero.ground) return 'cheer';
  if (hero.hurt) return 'hurt';
  // The frame is added so that he spins while winding up, when `pace` stands still. A pace of 20
  // at frame 5 gives 30 / 9, so `ball3`.
  if (hero.ball || hero.charge > 0) return `ball${Math.floor((hero.pace + game.frame * 2) / 9) % 4}` as 'ball0';
  // Must come before the tests for the ground, which would make a slow run through the loop a
  // walk.
  if (hero.loop >= 0) return `run${Math.floor(hero.pace / 9) % 6}` as 'run0';
  if (!hero.ground) return hero.vy < 0 || hero.rise === 2 ? 'rise' : (`run${Math.floor(game.frame / 6) % 6}` as 'run0');
  if (hero.duck) return 'crouch';
  const speed = Math.abs(hero.speed);
  // He moves against the way he faces, as after turning round in the air and landing.
  if (speed > 1 && hero.speed * hero.dir < 0) return 'skid';
  if (speed > 3.4) return `run${Math.floor(hero.pace / 11) % 6}` as 'run0';
  if (speed > 0) return `walk${Math.floor(hero.pace / 8) % 4}` as 'walk0';
  // After four seconds of standing he taps his foot, 15 steps down and 15 up.
  if (hero.still > 240) return hero.still % 30 < 15 ? 'tap' : 'stand';
  // Blinks for the last 7 steps of every 120.
  return hero.still % 120 > 112 ? 'blink' : 'stand';
}

const turnedSize = 96;
/**
 * Filled as poses come up. There are only 16 angles, so it cannot grow without end.
 */
const turnedPictures = new Map<string, OffscreenCanvas>();

/** A pose on a slope or in a loop, turned about its feet in sixteenths of a circle. */
function turnedPicture(
  sheet: typeof heroes,
  pose: keyof typeof heroArt | keyof typeof ballArt,
  flipX: boolean,
  turn: number,
) {
  // Must name everything that changes the picture, or a wrong one would be taken from the map.
  const key = `${sheet === supers}${pose}${flipX}${turn}`;
  let picture = turnedPictures.get(key);
  if (!picture) {
    picture = paintOnce(turnedSize, turnedSize, (brush) => {
      brush.imageSmoothingEnabled = false;
      // Puts the feet in the middle of the square, so he turns about them and fits at any angle.
      brush.translate(turnedSize / 2, turnedSize / 2);
      brush.rotate((turn * Math.PI) / 8);
      sheet.stand(brush, pose, 0, 0, flipX);
    });
    turnedPictures.set(key, picture);
  }
  return picture;
}

function paintHero(context: Brush, game: RingRush, scrollX: number, scrollY: number): void {
  const hero = game.zephro;
  // While he cannot be hurt he flickers, but only in play, so a pause or the tally shows him
  // steadily.
  if (hero.safe > 0 && !hero.hurt && game.frame & 2 && game.mode === 'play') return;
  const sheet = game.superZephro ? supers : heroes;
  const pose = poseOf(hero, game);
  const [x, y] = [hero.x - scrollX, hero.y - scrollY + 1];
  const isRunning = hero.ground && Math.abs(hero.speed) > 0.8 && !hero.ball;
  // In a loop he leans against the canvas's clockwise turn: running right, he tips to the left as
  // he climbs. In the air and rolled up he stays upright.
  const lean = hero.loop >= 0 ? -hero.turn : isRunning ? slopeAt(game, hero) : 0;
  // Counts steps of 22.5 degrees: a slope of 45 degrees gives 2.
  const eighths = Math.round((lean / Math.PI) * 8);
  if (eighths === 0) sheet.stand(context, pose, x, y, hero.dir < 0);
  else {
    // Brings a negative turn into 0 to 15, so -2 becomes 14 and shares its picture.
    const turned = turnedPicture(sheet, pose, hero.dir < 0, ((eighths % 16) + 16) % 16);
    context.drawImage(turned, Math.round(x) - turnedSize / 2, Math.round(y) - turnedSize / 2);
  }
  if (!hero.shield) return;
  context.globalAlpha = game.frame & 4 ? 0.5 : 0.25;
  // Sits 18 pixels from the feet along his own upright, so it stays around him on slopes and in
  // loops.
  disc(context, '#60e0fc', x + Math.sin(lean) * 18, y - Math.cos(lean) * 18, 21);
  // The context is shared, so without this all that is painted later would be pale.
  context.globalAlpha = 1;
}

function paintEffects(context: Brush, game: RingRush, scrollX: number, scrollY: number): void {
  for (const { kind, x, y, timer = 0 } of game.fx) {
    const [left, top] = [Math.round(x - scrollX), Math.round(y - scrollY)];
    if (kind === 'blast') drawExplosionSprite(context, left, top, timer);
    else if (kind === 'glitter') {
      // The cross grows to 7 pixels a side at step 7 and is back to nothing at 14.
      const size = timer < 7 ? timer : 14 - timer;
      fill(context, white, left - size, top, size * 2 + 1, 1);
      fill(context, white, left, top - size, 1, size * 2 + 1);
    } else if (kind === 'breath' || kind === 'gust') {
      // A little whirl of wind on its way.
      for (let dot = 0; dot < 12; dot++) {
        // Each dot lies further out and further round than the last, which makes a spiral, and the
        // timer turns it.
        const angle = dot * 0.55 + timer / 6;
        fill(
          context,
          dot % 3 ? '#c0f4fc' : white,
          left + Math.round(Math.cos(angle) * dot * 0.6),
          top + Math.round(Math.sin(angle) * dot * 0.5),
          2,
          1,
        );
      }
    } else if (things.has(kind)) things.draw(context, kind, left, top);
  }
}

function paintTop(context: Brush, game: RingRush): void {
  // Sixty steps make a second: 4500 steps are 75 seconds and show as 1:15.
  const seconds = Math.floor(game.time / 60);
  write(context, 'SCORE', 12, 8, gold, edge);
  write(context, String(game.score).padStart(7), 60, 8, white, edge);
  write(context, 'TIME', 12, 20, gold, edge);
  write(context, `${Math.floor(seconds / 60)}:${digits(seconds % 60, 2)}`.padStart(7), 60, 20, white, edge);
  // With no rings the word blinks red, since the next hit without a shield costs a life.
  write(context, 'RINGS', 12, 32, game.rings === 0 && game.frame & 16 ? '#f83030' : gold, edge);
  write(context, String(game.rings).padStart(7), 60, 32, white, edge);
  // A cut of 18 by 16 pixels from the standing picture marks the lives.
  context.drawImage(heroes.picture('stand'), 12, 11, 18, 16, 12, 202, 18, 16);
  write(context, `×${game.lives}`, 32, 208, white, edge);
  // The row grows to the left from 232, 9 pixels for each emerald.
  for (let gem = 0; gem < game.emeralds; gem++) fill(context, gemColours[gem]![0], 232 - gem * 9, 210, 6, 5);
}

function paintCard(context: Brush, game: RingRush): void {
  // Falls from 280 to 0 in the first 20 steps, rests until 95 and grows again: 140 at step 10, 70
  // at step 100. Everything on the card takes its place from it.
  const slide = game.timer < 20 ? (20 - game.timer) * 14 : Math.max(0, game.timer - 95) * 14;
  fill(context, '#f0a020', 0, 92 - slide, 256, 3);
  fill(context, '#d84060', 0, 95, 256 - slide, 34);
  fill(context, '#f0a020', slide, 129, 256, 3);
  for (let x = 0; x < 256; x += 16) fill(context, '#b82848', x - slide, 95, 8, 34);
  write(context, game.zone.name, 128 - slide, 102, white, centred);
  write(context, `ZONE ${game.zoneIndex + 1}`, 128 + slide, 116, gold, centred);
}

function paintTally(context: Brush, game: RingRush): void {
  // The lines come in from both sides by turns and meet after 25 steps.
  const slide = Math.max(0, 200 - game.timer * 8);
  write(context, inLanguage(['ВЕТЕР НА СВОБОДЕ', 'THE WIND IS FREE']), 128 - slide, 62, gold, centred);
  write(context, game.zone.name, 128 + slide, 76, white, centred);
  // The score below already holds this bonus, as `finishZone` adds it before the tally begins.
  write(context, `RINGS ${game.rings} × 100`, 128 - slide, 96, white, centred);
  write(context, `SCORE ${game.score}`, 128 + slide, 110, white, centred);
}

// ── Title and ending ──

let emblem: OffscreenCanvas | undefined;
/**
 * Painted on the first call and kept, since the title shows it in every picture.
 */
function emblemPicture(): OffscreenCanvas {
  emblem ??= paintOnce(240, 150, (brush) => {
    // Discs of shrinking size cover one another and leave rings; those set off by a few pixels
    // look like light from the upper left.
    disc(brush, '#201030', 120, 72, 70);
    disc(brush, '#f8c030', 120, 72, 67);
    disc(brush, '#fff0a0', 118, 70, 64);
    disc(brush, '#c87810', 120, 72, 58);
    disc(brush, '#2868c0', 120, 72, 55);
    disc(brush, '#58a8e8', 116, 66, 46);
    for (let wing = 0; wing < 9; wing++)
      for (const side of [-1, 1])
        fill(brush, wing % 2 ? '#fff' : '#c8e0fc', 120 + side * (64 + wing * 5) - 8, 62 + wing * 3, 16 - wing, 3);
    ball(brush, ['#fff', '#e8f4ff', '#a8c8f0'], 92, 104, 12, 0.6);
    ball(brush, ['#fff', '#e8f4ff', '#a8c8f0'], 146, 108, 16, 0.55);
    const picture = heroes.picture('cheer');
    brush.drawImage(picture, 0, 0, 36, 42, 84, 8, 72, 84);
    fill(brush, '#201030', 4, 92, 232, 46);
    fill(brush, '#d84060', 6, 94, 228, 42);
    fill(brush, '#f87890', 6, 94, 228, 3);
    fill(brush, '#981838', 6, 132, 228, 4);
    const tones = ['#fffce0', '#fcf0a0', '#fce060', '#f8c030', '#f0a020', '#e08010', '#c86008'];
    // The shadow must go first, 2 pixels to the right and down, so that the letters lie over it.
    for (const [colour, shift] of [
      ['#401020', 2],
      ['', 0],
    ] as const) {
      eachDot('RING RUSH', (dx, dy) => {
        // Each dot of the writing becomes a block 3 wide and 4 high.
        const x = 13 + dx * 3;
        fill(brush, colour || tones[dy]!, x + shift, 98 + dy * 4 + shift + 1, 3, 4);
      });
    }
  });
  return emblem;
}

function paintTitle(context: Brush, game: RingRush): void {
  // There is no scroll on the title, so the frame counter moves the landscape.
  paintBack(context, 0, game.frame, 40);
  context.drawImage(emblemPicture(), 8, 10);
  // The order and number of rows must match `pressOnTitle`, which acts on the row's number alone.
  const rows = [
    'START',
    `SOUND TEST ${digits(game.soundTest, 2)}`,
    ...(game.levelSelectUnlocked ? [`ZONE ${game.zoneIndex + 1}`] : []),
  ];
  rows.forEach((row, index) => {
    const isChosen = index === game.menuRow;
    write(context, row, 88, 168 + index * 12, isChosen ? gold : white, edge);
    if (isChosen && game.frame & 16) write(context, '►', 74, 168 + index * 12, gold, edge);
  });
  write(context, '© 1992 VELOCITAS', 128, 212, white, centred);
}

function paintEnding(context: Brush, game: RingRush): void {
  paintBack(context, 0, game.frame * 2, 40);
  const isWhole = game.emeralds === 7;
  // Starts between 0 and -60, so the tiles run to the left without a gap as he runs on the spot.
  for (let x = -(game.frame * 4) % 64; x < 256; x += 64) {
    context.drawImage(earthOf(0), x, 196);
    fill(context, looks[0]!.edge[1], x, 192, 64, 6);
    fill(context, looks[0]!.edge[0], x, 192, 64, 2);
  }
  (isWhole ? supers : heroes).stand(context, `run${(game.frame >> 2) % 6}` as 'run0', 128, 193);
  const text = isWhole
    ? inLanguage([
        'СЕМЬ ИЗУМРУДОВ СЛОЖИЛИСЬ\nВ ФЛЮГЕР, И ВЕТЕР БОЛЬШЕ\nНЕ ЗАБЛУДИТСЯ.\n\nГРАФИНЯ ШТИЛЬ ЗАКАЗАЛА\nДВОЙНЫЕ РАМЫ.\nСКВОЗНЯКОВ У НЕЁ НЕТ.',
        'SEVEN EMERALDS MADE\nA WEATHER VANE, AND THE WIND\nWILL NOT LOSE ITS WAY AGAIN.\n\nTHE COUNTESS OF CALM\nORDERED DOUBLE WINDOWS.\nNO MORE DRAUGHTS.',
      ])
    : inLanguage([
        'ВЕТЕР ВЕРНУЛСЯ В СТЕПЬ.\n\nНО ГРАФИНЯ ШТИЛЬ ОПЯТЬ\nЖАЛУЕТСЯ НА СКВОЗНЯК:\nФЛЮГЕР НАДО СОБРАТЬ\nИЗ СЕМИ ИЗУМРУДОВ.',
        'THE WIND IS HOME\nON THE STEPPE.\n\nBUT THE COUNTESS COMPLAINS\nOF A DRAUGHT AGAIN: THE VANE\nNEEDS SEVEN EMERALDS.',
      ]);
  // Once the staff roll reports true it has the screen, and the story and score are left out.
  if (rollStaff(context, game.id, game.timer)) return;
  // Types the story out, one letter every three steps.
  writeLines(context, text.slice(0, Math.floor(game.timer / 3)), 128, 24, white, centred);
  write(context, `SCORE ${game.score}`, 128, 126, gold, centred);
}

/**
 * A small picture of 40 by 27 pixels: a strip of sky shrunk to fit, the emblem's disc and the
 * running hero.
 */
export function paintLabel(context: Brush): void {
  context.drawImage(skyOf(0), 0, 100, 256, 124, 0, 0, 40, 27);
  disc(context, '#f8c030', 20, 15, 15);
  disc(context, '#2868c0', 20, 15, 12);
  context.drawImage(heroes.picture('run0'), 2, -8);
}
