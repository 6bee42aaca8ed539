/*
 * Paints the lettering of a page: the star of a hit, the caption box, the speech balloons and the
 * head with health, score, credits and title. Sizes are worked out from the length of the text, at
 * 8 pixels a letter, so a new text brings its own box. What is shown depends on the timer, the
 * turn and the mode of the game, and nothing here changes them.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { fill } from '../../kit/scenery.ts';
import { digits, write, writeLines } from '../../kit/write.ts';
import type { InkPanel } from './inkpanel.ts';
import { pages } from './pages.ts';
import { ink, panelAt, things } from './sheets.ts';

/** A word in a star, as loud as it gets on paper. */
export function paintBurst(context: Brush, text: string, x: number, y: number, age: number): void {
  // The star grows for 5 steps and then stays. At age 0 the size is 0 and no row is drawn.
  const size = Math.min(1, age / 5);
  const wide = text.length * 4 + 9;
  for (let row = -15; row <= 15; row++) {
    const spike = ((row + 40) * 5) % 9;
    // Rows narrow towards top and bottom, and the spike roughens the edge. For POW! wide is 25:
    // the middle row reaches 27 to each side, the lowest one 10.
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
    // The space counts too. With 28 letters, "The last issue. Captain Blot" fills a line exactly,
    // and "objects." goes to the next.
    return last.length + word.length + 1 > letters ? `${lines}\n${word}` : `${lines}${lines ? ' ' : ''}${word}`;
  }, '');
}

export function paintCaption(context: Brush, game: InkPanel): void {
  const text = wrapped(inLanguage(pages[game.page - 1]!.captions[game.panel]!), 28);
  const lines = text.split('\n');
  const width = Math.max(...lines.map((line) => line.length)) * 8 + 8;
  const height = lines.length * 10 + 5;
  // The timer starts again when the last mutant falls, so the caption comes back then.
  if (game.timer < 200 || game.turn > 0) {
    fill(context, ink, panelAt.x - 1, panelAt.y - 1, width + 2, height + 2);
    fill(context, '#fff098', panelAt.x, panelAt.y, width, height);
    writeLines(context, text, panelAt.x + 4, panelAt.y + 3, ink, {}, 10);
  }
  // The shout is heard at the start of a page, after a victory and at a defeat.
  const isSaid =
    (game.timer < 90 && game.panel === 0) || game.mutants.every(({ alive }) => !alive) || game.hero.health <= 0;
  if (isSaid && game.turn === 0) paintBalloon(context, game.shout, game.hero.x + 34, 128);
  // The blinking arrow shows that the way out on the right is open. After the hand there is no
  // such way.
  if (game.mutants.every(({ alive }) => !alive) && !game.isHandFight && game.turn === 0 && game.frame & 16)
    write(context, '►', 238, 150, '#e83040', { edge: ink });
}

function paintBalloon(context: Brush, text: string, wantedX: number, y: number): void {
  const half = text.length * 4 + 7;
  // The balloon is kept on the screen: PAUSE has a half width of 27, so its middle stays between
  // 37 and 219.
  const x = Math.round(Math.max(half + 10, Math.min(246 - half, wantedX)));
  for (let row = -9; row <= 9; row++) {
    const width = Math.round(half * Math.sqrt(1 - (row / 10) ** 4));
    fill(context, ink, x - width - 1, y + row, width * 2 + 2, 1);
    // The outermost rows stay ink and close the outline above and below.
    if (Math.abs(row) < 9) fill(context, '#fff', x - width, y + row, width * 2, 1);
  }
  // The tail is drawn after the body, so its white opens the lower border. It runs down to the
  // left, towards the speaker.
  for (let row = 0; row < 7; row++) {
    fill(context, ink, x - 16 - row, y + 8 + row, 8 - row + 1, 1);
    fill(context, '#fff', x - 15 - row, y + 8 + row, Math.max(0, 6 - row), 1);
  }
  write(context, text, x, y - 4, ink, { align: 'centre' });
}

export function paintHead(context: Brush, game: InkPanel): void {
  write(context, 'CAPTAIN BLOT', 8, 8, '#2c50c8');
  fill(context, ink, 8, 19, 104, 9);
  fill(context, '#fff', 9, 20, 102, 7);
  // One pixel for a point of health: 100 fills the box but for a pixel of white around it.
  fill(context, game.hero.health > 30 ? '#2c50c8' : '#e83040', 10, 21, game.hero.health, 5);
  write(context, digits(game.score, 6), 248, 8, ink, { align: 'right' });
  write(context, `${game.page}/${pages.length}`, 248, 20, '#e83040', { align: 'right' });
  for (let credit = 0; credit < game.credits; credit++)
    context.drawImage(things.picture('pot'), 0, 0, 20, 22, 122 + credit * 12, 17, 10, 11);
  fill(context, ink, 8, 33, 240, 1);
  write(context, inLanguage(pages[game.page - 1]!.title), 128, 42, ink, { align: 'centre' });
  // The balloons of pause and defeat come last and lie over the rest of the page.
  if (game.mode === 'pause') paintBalloon(context, 'PAUSE', 128, 110);
  if (game.mode !== 'lost') return;
  const text =
    game.credits > 0
      ? inLanguage(['ПРОДОЛЖЕНИЕ СЛЕДУЕТ? START', 'TO BE CONTINUED? START'])
      : inLanguage(['КОНЕЦ ВЫПУСКА', 'END OF THE ISSUE']);
  paintBalloon(context, text, 128, 106);
}
