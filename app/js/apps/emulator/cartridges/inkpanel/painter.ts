/*
 * Draws every screen of the comic-book game onto a 256 by 224 picture, working from the game
 * object alone and changing nothing in it. The exported painter picks cover, page or ending by
 * mode, and each page is built back to front: paper, panel, frame, fighters, effects, caption,
 * then the head line with its balloons. Because later layers hide the rough edges of earlier ones,
 * the order of the calls matters. Figures come from three sheets that share one palette, while
 * bursts, balloons and torn edges are built from one-pixel rows. The cover is painted once and
 * then reused by the title and the label.
 */
import { inLanguage } from '../../../../shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { disc, fill } from '../../kit/scenery.ts';
import type { Palette } from '../../kit/sprites.ts';
import { rollStaff } from '../../kit/staff.ts';
import { digits, eachDot, write, writeLines } from '../../kit/write.ts';
import { foeArt, heroArt, thingArt } from './art.ts';
import { panelOf, panelSize } from './backs.ts';
import { phaseOf } from './hand.ts';
import type { InkPanel, Mutant } from './inkpanel.ts';
import { pages } from './pages.ts';

const colours: Palette = {
  k: '#14101c',
  K: '#302c48',
  w: '#ffffff',
  l: '#c8ccd8',
  m: '#80849c',
  n: '#343850',
  s: '#fcc8a0',
  S: '#d88c60',
  i: '#2c50c8',
  I: '#182c78',
  j: '#6898f8',
  Y: '#fff098',
  y: '#f8c828',
  o: '#f0a040',
  O: '#c06c28',
  B: '#703c18',
  V: '#c898f0',
  v: '#9050c8',
  u: '#502880',
  G: '#98e058',
  g: '#40a840',
  D: '#206030',
  r: '#e83040',
  R: '#901828',
  c: '#d8ecf8',
  f: '#f8a8a0',
};
const hero = new Sheet(heroArt, colours);
const foes = new Sheet(foeArt, colours);
const things = new Sheet(thingArt, colours);
/**
 * The same value as k in the palette, so lines drawn by code match those in the sprites. Change
 * both together.
 */
const ink = '#14101c';
const paper = '#f4ecd8';
/**
 * Top left corner of the panel picture. The frame, the torn edge and the caption are all measured
 * from it.
 */
const panelAt = { x: 8, y: 62 };

/**
 * Modes without a picture of their own, pause and lost among them, land on the page; paintHead
 * then lays their balloon over it.
 */
export function paintInkpanel(context: Brush, game: InkPanel): void {
  if (game.mode === 'title') paintTitle(context, game);
  else if (game.mode === 'ending') paintEnding(context, game);
  else paintPage(context, game);
}

function paintPaper(context: Brush): void {
  fill(context, paper, 0, 0, 256, 224);
  // The specks are worked out from their index, not drawn by lot, so the paper does not flicker
  // from frame to frame. Speck 3, for example, lies at 291 % 256 = 35 and 183 % 224 = 183.
  for (let speck = 0; speck < 60; speck++) fill(context, '#e4d8bc', (speck * 97) % 256, (speck * 61) % 224, 2, 1);
}

function frame(context: Brush, x: number, y: number, width: number, height: number): void {
  fill(context, ink, x - 3, y - 3, width + 6, 3);
  fill(context, ink, x - 3, y + height, width + 6, 3);
  fill(context, ink, x - 3, y, 3, height);
  fill(context, ink, x + width, y, 3, height);
}

// ── A page ──

function paintPage(context: Brush, game: InkPanel): void {
  paintPaper(context);
  const { width, height } = panelSize;
  // The first eight counts of a turn belong to the punch and nothing moves. After that the panel
  // slides 5.4 pixels per count, so turn 18 gives 54.
  const slide = game.turn > 8 ? (game.turn - 8) * 5.4 : 0;
  context.drawImage(panelOf(game.page, game.panel), panelAt.x - Math.round(slide), panelAt.y);
  if (slide > 0) paintNext(context, game, slide);
  frame(context, panelAt.x, panelAt.y, width, height);
  // The sliding panel sticks out over the left margin, and the torn strip can stick out on either
  // side. Both margins are papered again after the frame, which itself covers only the three
  // pixels next to the panel.
  fill(context, paper, 0, panelAt.y - 3, 5, height + 6);
  fill(context, paper, 251, panelAt.y - 3, 5, height + 6);
  if (game.turn > 0)
    hero.stand(context, game.turn < 9 ? 'punch' : game.frame & 8 ? 'walk0' : 'walk1', Math.max(54, 230 - slide), 197);
  else paintFighters(context, game);
  paintEffects(context, game);
  paintCaption(context, game);
  paintHead(context, game);
}

/** The border is torn, and the next panel comes in behind it. */
function paintNext(context: Brush, game: InkPanel, slide: number): void {
  const { width, height } = panelSize;
  // The right edge of the outgoing panel, which is also where column 0 of the incoming one lies.
  const left = panelAt.x + width - Math.round(slide);
  const isLast = game.panel === 2;
  // Pages count from 1 and panels from 0. After the third panel comes the first of the next page,
  // and the last page stands in for a page beyond the end.
  const next = isLast ? panelOf(Math.min(pages.length, game.page + 1), 0) : panelOf(game.page, game.panel + 1);
  for (let row = 0; row < height; row++) {
    // Shifts the edge by -5 to 5 pixels depending on the row, so the tear keeps its form while it
    // travels.
    const torn = left + ((row * 7) % 11) - 5;
    fill(context, '#ffffff', torn, panelAt.y + row, 14, 1);
    // The new picture starts 9 to 11 pixels right of the tear, which leaves a ragged white rim of
    // paper. Once the tear has passed the left side, the start is held at the panel's edge.
    const from = Math.max(panelAt.x, torn + 9 + (row % 3));
    const shown = panelAt.x + width - from;
    // Subtracting left gives the source column, so the new panel moves along with the tear instead
    // of being uncovered in place.
    if (shown > 0) context.drawImage(next, from - left, row, shown, 1, from, panelAt.y + row, shown, 1);
  }
}

/**
 * Distance from the x of a fighter to the middle of his figure, before the shift of 4 pixels
 * towards where he looks.
 */
const middle = 16;

function paintFighters(context: Brush, game: InkPanel): void {
  for (const mutant of game.mutants) {
    if (game.isHandFight) paintHand(context, mutant);
    else if (game.handTimer > 0) paintSketch(context, game, mutant);
    else paintMutant(context, game, mutant);
  }
  if (game.pot) things.draw(context, 'pot', game.pot.x, game.pot.y - (game.frame & 16 ? 1 : 0) - 3);
  const { x, y, dir, pose, safe } = game.hero;
  // Blinks the hero while he cannot be hurt: he is left out for two frames in six. With no health
  // left he is drawn regardless. The early return skips nobody else, because he is painted last.
  if (safe % 6 > 3 && game.hero.health > 0) return;
  const walk = Math.floor(game.frame / 8) % 2 ? 'walk0' : 'walk1';
  const won = game.mutants.every(({ alive }) => !alive) && pose === 'idle';
  // A pose the sheet lacks falls back to idle, so new poses may be used in the game before they
  // are drawn.
  const name = pose === 'walk' ? walk : won ? 'cheer' : hero.has(pose) ? pose : 'idle';
  hero.stand(context, name as 'idle', x + middle + dir * 4, y + 51, dir < 0);
}

function nameOf(game: InkPanel, pose: string): keyof typeof foeArt {
  // Foe pictures are numbered by page from 0. On page 3 at frame 20 a walking foe gets walk0_2,
  // and a pose with no picture there becomes idle2.
  const kind = game.page - 1;
  const name = pose === 'walk' ? `walk${Math.floor(game.frame / 9) % 2}_${kind}` : `${pose}${kind}`;
  return foes.has(name) ? name : (`idle${kind}` as 'idle0');
}

function paintMutant(context: Brush, game: InkPanel, mutant: Mutant): void {
  // A beaten foe stays solid until the timer passes 50, then flickers four frames on and four off.
  if (!mutant.alive && game.timer > 50 && game.frame & 4) return;
  const picture = foes.picture(nameOf(game, mutant.pose), mutant.dir < 0);
  const size = mutant.isChief ? 1.35 : 1;
  const [width, height] = [Math.round(picture.width * size), Math.round(picture.height * size)];
  const left = Math.round(mutant.x + middle + mutant.dir * 4 - width / 2);
  // Placed by the feet, so the larger chief grows upwards and not into the floor. At y 146 the
  // feet come to 146 + 52 - 1 = 197, the same ground line paintSketch uses. A foe above the
  // picture is held at y 0.
  context.drawImage(
    picture,
    0,
    0,
    picture.width,
    picture.height,
    left,
    Math.round(Math.max(mutant.y, 0) + 52 + (mutant.y < 146 ? 0 : -1) - height),
    width,
    height,
  );
  if (!mutant.alive) return;
  // Health may drop below zero with the last blow; without the limit the bar would get a negative
  // width.
  const share = Math.max(0, mutant.health / mutant.maxHealth);
  const top = Math.round(mutant.y - (mutant.isChief ? 22 : 5));
  fill(context, ink, mutant.x + 1, top, 32, 5);
  fill(context, '#f8c828', mutant.x + 2, top + 1, Math.round(30 * share), 3);
}

/** The hand is still drawing: first the upper part is there. */
function paintSketch(context: Brush, game: InkPanel, mutant: Mutant): void {
  const picture = foes.picture(nameOf(game, 'idle'), true);
  const size = mutant.isChief ? 1.35 : 1;
  // Runs from 0 at handTimer 45 to 1 at 0. With 30 left a third of the rows is there, and at least
  // one row is always shown.
  const done = 1 - game.handTimer / 45;
  const rows = Math.max(1, Math.round(picture.height * done));
  // An offset of 12 is middle minus 4, the place of a foe looking left, so the sketch does not
  // jump when paintMutant takes over.
  const [left, top] = [Math.round(mutant.x + 12 - (picture.width * size) / 2), Math.round(197 - picture.height * size)];
  context.drawImage(
    picture,
    0,
    0,
    picture.width,
    rows,
    left,
    top,
    Math.round(picture.width * size),
    Math.round(rows * size),
  );
  const tipX = mutant.x + 14 + Math.sin(game.frame / 2) * 14;
  // Keeps one point of the hand picture, 9 across and 89 down, on the lowest finished row while it
  // sways 14 pixels to either side.
  things.draw(context, 'hand', tipX - 9, top + rows * size - 89);
}

function paintHand(context: Brush, hand: Mutant): void {
  const phase = phaseOf(hand.rest);
  const isFist = (phase === 'fall' || phase === 'rest') && hand.alive;
  if (phase === 'hover' && hand.alive) {
    context.globalAlpha = 0.25;
    disc(context, '#000', hand.x + 16, 198, 22, 0.16);
    // The context is shared with everything painted afterwards, which would stay faint if this
    // were not set back.
    context.globalAlpha = 1;
  }
  things.draw(context, isFist ? 'fist' : 'hand', hand.x - 32, hand.y - 8);
  fill(context, ink, 78, 66, 102, 7);
  fill(context, '#e83040', 79, 67, Math.round((100 * hand.health) / hand.maxHealth), 5);
}

function paintEffects(context: Brush, game: InkPanel): void {
  for (const { x, y, vx } of game.planes) things.draw(context, 'plane', x - 13, y - 7, vx < 0);
  for (const { x, y } of game.blots) things.draw(context, 'blot', x - 9, y - 8);
  for (const { x, y, color } of game.fx) fill(context, color, Math.round(x), Math.round(y), 3, 3);
  if (game.burstTimer > 0) paintBurst(context, game.burstText, game.burstAt.x, game.burstAt.y, 22 - game.burstTimer);
}

/** A word in a star, as loud as it gets on paper. */
function paintBurst(context: Brush, text: string, x: number, y: number, age: number): void {
  // The star grows to full size within five frames. At age 2 the size is 0.4, so only rows -6 to 6
  // are drawn.
  const size = Math.min(1, age / 5);
  const wide = text.length * 4 + 9;
  for (let row = -15; row <= 15; row++) {
    const spike = ((row + 40) * 5) % 9;
    // Widest in the middle and narrowing to a fifth at the top and bottom, plus 0 to 8 pixels of
    // spike. A word of three letters has wide 21, which gives 23 at row 0 and 9 at row 15.
    const half = Math.round((wide - (row / 15) ** 2 * wide * 0.8 + spike) * size);
    if (half <= 0 || Math.abs(row) > 15 * size) continue;
    fill(context, ink, x - half - 2, y + row, half * 2 + 4, 1);
    fill(context, Math.abs(row) > 9 ? '#f8c828' : '#fff098', x - half, y + row, half * 2, 1);
  }
  if (size === 1) write(context, text, x, y - 4, ['#f86050', '#e83040', '#c01828'], { align: 'centre', edge: ink });
}

/** Breaks a caption into lines of so many letters. */
function wrapped(text: string, letters: number): string {
  return text.split(' ').reduce((lines, word) => {
    const last = lines.slice(lines.lastIndexOf('\n') + 1);
    // The extra 1 is the space before the word. With a limit of 28, a line of 20 letters still
    // takes a word of 7 but sends one of 8 to the next line.
    return last.length + word.length + 1 > letters ? `${lines}\n${word}` : `${lines}${lines ? ' ' : ''}${word}`;
  }, '');
}

function paintCaption(context: Brush, game: InkPanel): void {
  const text = wrapped(inLanguage(pages[game.page - 1]!.captions[game.panel]!), 28);
  const lines = text.split('\n');
  const width = Math.max(...lines.map((line) => line.length)) * 8 + 8;
  const height = lines.length * 10 + 5;
  // The caption goes after 200 steps to free the view of the fight, and comes back while the page
  // is turning.
  if (game.timer < 200 || game.turn > 0) {
    fill(context, ink, panelAt.x - 1, panelAt.y - 1, width + 2, height + 2);
    fill(context, '#fff098', panelAt.x, panelAt.y, width, height);
    writeLines(context, text, panelAt.x + 4, panelAt.y + 3, ink, {}, 10);
  }
  const isSaid =
    (game.timer < 90 && game.panel === 0) || game.mutants.every(({ alive }) => !alive) || game.hero.health <= 0;
  if (isSaid && game.turn === 0) paintBalloon(context, game.shout, game.hero.x + 34, 128);
  if (game.mutants.every(({ alive }) => !alive) && !game.isHandFight && game.turn === 0 && game.frame & 16)
    write(context, '►', 238, 150, '#e83040', { edge: ink });
}

function paintBalloon(context: Brush, text: string, wantedX: number, y: number): void {
  const half = text.length * 4 + 7;
  // Keeps the whole balloon inside the picture. PAUSE has half 27, so its middle may lie between
  // 37 and 219.
  const x = Math.round(Math.max(half + 10, Math.min(246 - half, wantedX)));
  for (let row = -9; row <= 9; row++) {
    // Dividing by 10 and not 9 keeps the outermost rows more than half as wide as the middle,
    // which gives a flat, rounded box.
    const width = Math.round(half * Math.sqrt(1 - (row / 10) ** 4));
    fill(context, ink, x - width - 1, y + row, width * 2 + 2, 1);
    if (Math.abs(row) < 9) fill(context, '#fff', x - width, y + row, width * 2, 1);
  }
  // The tail begins on row 8, inside the balloon, so its white breaks through the lower outline
  // and the two shapes join.
  for (let row = 0; row < 7; row++) {
    fill(context, ink, x - 16 - row, y + 8 + row, 8 - row + 1, 1);
    fill(context, '#fff', x - 15 - row, y + 8 + row, Math.max(0, 6 - row), 1);
  }
  write(context, text, x, y - 4, ink, { align: 'centre' });
}

function paintHead(context: Brush, game: InkPanel): void {
  write(context, 'CAPTAIN BLOT', 8, 8, '#2c50c8');
  fill(context, ink, 8, 19, 104, 9);
  fill(context, '#fff', 9, 20, 102, 7);
  // One point of health is one pixel, and the box has room for 100. The bar turns red at 30 or
  // less.
  fill(context, game.hero.health > 30 ? '#2c50c8' : '#e83040', 10, 21, game.hero.health, 5);
  write(context, digits(game.score, 6), 248, 8, ink, { align: 'right' });
  write(context, `${game.page}/${pages.length}`, 248, 20, '#e83040', { align: 'right' });
  for (let credit = 0; credit < game.credits; credit++)
    context.drawImage(things.picture('pot'), 0, 0, 20, 22, 122 + credit * 12, 17, 10, 11);
  fill(context, ink, 8, 33, 240, 1);
  write(context, inLanguage(pages[game.page - 1]!.title), 128, 42, ink, { align: 'centre' });
  if (game.mode === 'pause') paintBalloon(context, 'PAUSE', 128, 110);
  if (game.mode !== 'lost') return;
  const text =
    game.credits > 0
      ? inLanguage(['ПРОДОЛЖЕНИЕ СЛЕДУЕТ? START', 'TO BE CONTINUED? START'])
      : inLanguage(['КОНЕЦ ВЫПУСКА', 'END OF THE ISSUE']);
  paintBalloon(context, text, 128, 106);
}

// ── Cover and last page ──

let coverPicture: OffscreenCanvas | undefined;
function cover(): OffscreenCanvas {
  // Thousands of small fills, so they run only on the first call; paintTitle asks for the cover in
  // every frame.
  coverPicture ??= paintOnce(256, 224, (brush) => {
    fill(brush, '#f8c828', 0, 0, 256, 224);
    // Rays behind the hero.
    for (let y = 0; y < 224; y++) {
      for (let x = 0; x < 256; x += 2)
        if (Math.floor(((Math.atan2(y - 130, x - 70) + Math.PI) / Math.PI) * 14) % 2)
          fill(brush, '#f0a040', x, y, 2, 1);
    }
    // Printing dots that grow downwards: size 0 at y 130, 1 at 135 and 4 at 220. Every other row
    // is shifted by 3, half the spacing.
    for (let y = 130; y < 224; y += 5)
      for (let x = (y / 5) % 2 ? 3 : 0; x < 256; x += 6)
        fill(brush, '#e87838', x, y, Math.round((y - 120) / 26), Math.round((y - 120) / 26));
    const picture = hero.picture('upper');
    brush.drawImage(picture, 0, 0, picture.width, picture.height, -2, 60, 64 * 2.8, 58 * 2.8);
    // The wide ink goes under the narrower white, and the coloured letters follow last. Both words
    // get each layer before the next begins, so neither outline cuts into the other's letters.
    for (const [colour, grow] of [
      [ink, 3],
      ['#ffffff', 1],
    ] as const) {
      eachDot('INK', (x, y) => fill(brush, colour, 14 + x * 5 - grow, 10 + y * 5 - grow, 5 + grow * 2, 5 + grow * 2));
      eachDot('PANEL', (x, y) => fill(brush, colour, 46 + x * 5 - grow, 50 + y * 5 - grow, 5 + grow * 2, 5 + grow * 2));
    }
    eachDot('INK', (x, y) => fill(brush, y > 3 ? '#901828' : '#e83040', 14 + x * 5, 10 + y * 5, 5, 5));
    eachDot('PANEL', (x, y) => fill(brush, y > 3 ? '#182c78' : '#2c50c8', 46 + x * 5, 50 + y * 5, 5, 5));
    fill(brush, ink, 206, 6, 42, 34);
    fill(brush, '#fff', 207, 7, 40, 32);
    write(brush, '№ 95', 227, 11, ink, { align: 'centre' });
    write(brush, '1995', 227, 25, '#e83040', { align: 'centre' });
  });
  return coverPicture;
}

function paintTitle(context: Brush, game: InkPanel): void {
  context.drawImage(cover(), 0, 0);
  // The order must agree with menuRow, which is compared with the index. The page row appears only
  // after the cheat, and the box grows from 38 to 52 pixels with it.
  const rows = [
    'START',
    `JUKEBOX ${digits(game.jukeboxTrack, 2)}`,
    ...(game.cheatUnlocked ? [`PAGE ${game.page}`] : []),
  ];
  fill(context, ink, 142, 128, 108, rows.length * 14 + 10);
  fill(context, '#fff', 143, 129, 106, rows.length * 14 + 8);
  rows.forEach((row, index) => {
    const isChosen = index === game.menuRow;
    write(context, row, 158, 136 + index * 14, isChosen ? '#e83040' : ink);
    if (isChosen && game.frame & 16) write(context, '►', 146, 136 + index * 14, '#e83040');
  });
  write(context, '© 1995 DEADLINE COMICS', 250, 210, ink, { align: 'right' });
}

function paintEnding(context: Brush, game: InkPanel): void {
  paintPaper(context);
  context.drawImage(panelOf(1, 0), 8, 10);
  frame(context, 8, 10, panelSize.width, panelSize.height);
  hero.stand(context, 'cheer', 90, 145);
  things.draw(context, 'hand', 142, 46);
  const text = inLanguage([
    'РЕДАКТОР ПОЖАЛ ЕМУ ДВА ПАЛЬЦА.\nЖУРНАЛ ВЫХОДИТ ДАЛЬШЕ:\nПИСЕМ БОЛЬШЕ, ЧЕМ БУМАГИ.',
    'THE EDITOR SHOOK HIS HAND\nWITH TWO FINGERS.\nTHE MAGAZINE GOES ON.',
  ]);
  // Once rollStaff reports that it has taken over the screen, the closing text and the score are
  // left out.
  if (rollStaff(context, game.id, game.timer)) return;
  // Types out one letter every two steps: at timer 60 the first 30 are visible.
  writeLines(context, text.slice(0, Math.floor(game.timer / 2)), 128, 172, ink, { align: 'centre' });
  write(context, `SCORE ${digits(game.score, 6)}`, 128, 210, '#e83040', { align: 'centre' });
}

export function paintLabel(context: Brush): void {
  // A cut of 120 by 81 from the cover, shrunk to a third.
  context.drawImage(cover(), 0, 60, 120, 81, 0, 0, 40, 27);
  context.drawImage(hero.picture('punch'), -8, -4);
}
