/*
 * Shows the results of a finished shift and uncovers them step by step. The UI calls begin when
 * the level is left and then step with the time since that moment; drawTally reads the count and
 * draws that many rows. Once the count is full, the remark, the closing text and the name of the
 * next level follow. complete jumps there at once when the player will not wait.
 */
import type { Game } from '../rules/game.ts';
import { TICRATE } from '../rules/measures.ts';
import { text } from './overlay.ts';
import type { UI } from './ui.ts';

/**
 * One more than the four rows of the table: the fifth step, at 2750 ms, brings the remark and the
 * text below it.
 */
const ROWS = 5;
const ROW_MS = 550;

/** How much of what was done stands on the page. */
export class Tally {
  private shown = 0;

  get rows(): number {
    return this.shown;
  }

  get isComplete(): boolean {
    return this.shown >= ROWS;
  }

  begin(): void {
    this.shown = 0;
  }

  complete(): void {
    this.shown = ROWS;
  }

  /** Answers whether another row has come. */
  step(milliseconds: number): boolean {
    // The time counts from begin, and row n is due at n × 550 ms. One call brings at most one row,
    // so after a long frame the others come with the next calls.
    if (this.isComplete || milliseconds < (this.shown + 1) * ROW_MS) return false;
    this.shown++;
    return true;
  }
}

/** What is shouted at whoever comes out. */
function remark({ player, totals, leveltime, info, maps }: Game, isSpared: boolean): string {
  // A level without monsters counts as thorough, since 0 >= 0.
  const isThorough = player.kills >= totals.kills;
  // Who is thorough is so every time, and should not read the same ten times.
  if (player.secrets === totals.secrets && isThorough) return `remarkAll${maps.indexOf(info) % 4}`;
  // The order of the tests decides. Sparing goes before speed, and so do few kills: of 30, 9 is
  // peace and 10 is not.
  if (isSpared || player.kills < totals.kills / 3) return 'remarkPeace';
  if (leveltime / TICRATE < info.par) return 'remarkFast';
  return isThorough ? 'remarkKills' : 'remarkUsual';
}

const clock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;
/**
 * Rounded down, so 100% means everything: 2 of 3 gives 66%. A dash stands where there was nothing
 * to find, which also avoids a division by zero.
 */
const share = (got: number, all: number): string => (all ? `${Math.floor((100 * got) / all)}%` : '—');

/** What was done in the shift, against the norm. */
export function drawTally(pen: CanvasRenderingContext2D, ui: UI): void {
  const { game, t, tally } = ui;
  if (!game) return;
  const { player, totals, leveltime, info } = game;
  pen.fillStyle = 'rgba(6, 0, 0, 0.78)';
  pen.fillRect(0, 0, 320, 200);
  text(pen, ui.mapName(info), 160, 18, { size: 17, colour: 'red', align: 'center' });
  text(pen, t('done'), 160, 38, { size: 11, colour: '#e8c890', align: 'center' });
  const rows = [
    [t('kills'), share(player.kills, totals.kills)],
    [t('items'), share(player.items, totals.items)],
    [t('secrets'), share(player.secrets, totals.secrets)],
    [t('time'), `${clock(leveltime / TICRATE)}   (${t('par')} ${clock(info.par)})`],
  ] as const;
  rows.slice(0, tally.rows).forEach(([name, value], at) => {
    const y = 56 + at * 16;
    text(pen, name, 70, y, { size: 13, colour: 'red' });
    text(pen, value, 175, y, { size: 13, colour: '#ffd080' });
  });
  const next = ui.nextId && game.maps.find(({ id }) => id === ui.nextId);
  if (!tally.isComplete) return;
  text(pen, t(remark(game, ui.isSpared)), 160, 124, { size: 8, colour: '#e8c890', align: 'center' });
  // Every chapter ends where one has to read on.
  const end = t(`end_${ui.isSpared ? 'spared' : info.id}`).split('\n');
  for (const [at, row] of end.entries())
    text(pen, row, 160, 141 + at * 10, { size: 8, colour: '#c0a080', align: 'center' });
  if (!next) return;
  text(pen, t('nextLevel'), 160, 167, { size: 8, colour: '#c0a080', align: 'center' });
  text(pen, ui.mapName(next), 160, 177, { size: 15, colour: 'red', align: 'center' });
}
