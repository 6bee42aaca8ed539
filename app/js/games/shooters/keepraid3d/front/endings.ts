import { typeInto } from '#kits/games/field.ts';
import { formatClock } from '#lib/clock-text.ts';
import { type Colour, hex, mix, rgb } from '#lib/pixels.ts';
import { EPISODES } from '../data/episodes.ts';
import type { FloorStats } from '../rules/records.ts';
import type { UI } from '../ui.ts';
import { SH, SW } from '../view/screen.ts';
import { loadScores, type Score, saveScores, withScore } from './scores.ts';
import { COLOURS, PANEL, PANEL_LIGHT, type Stage } from './stage.ts';

const NAME_LENGTH = 14;
const NOBODY = 'BRANNOC';

/** Who was beaten stays as a memory. */
const faded = (colour: Colour): Colour => mix(colour, PANEL, 0.62);

/** What comes after the last floor, or the last life. */
export class Endings {
  private readonly ui: UI;
  private readonly stage: Stage;
  private scores: Score[] = loadScores();
  /** Place of the entry whose name is being typed, or −1. */
  entry = -1;
  private endPage = 0;

  constructor(ui: UI) {
    this.ui = ui;
    this.stage = ui.stage;
  }

  // The end of an episode

  episodeWon(): void {
    const game = this.ui.game!;
    if (game.mode === 'won') game.countFloor(); // A floor that ended with its boss has had no tally.
    this.ui.wishes.unlockPointer();
    this.ui.slots.bookmark.keep();
    this.endPage = 0;
    this.ui.show('epend', 'scores');
  }

  nextEndPage(): void {
    const pages = EPISODES[this.ui.game!.episode]!.end;
    if (++this.endPage < pages.length) this.stage.audio.play('m_move');
    else this.ui.show('victory', 'scores');
  }

  drawEpEnd(): void {
    const { r } = this.stage;
    const { game } = this.ui;
    if (!game) return;
    const { name, end } = EPISODES[game.episode]!;
    this.stage.nightPanel();
    this.stage.breathingHero(18, 20);
    r.blit(r.misc[`foe${game.episode + 1}`]!, 24, 106, { tint: faded });
    r.rect(16, 170, 76, 1, PANEL_LIGHT);
    r.text(name[this.stage.lang], 200, 16, COLOURS.title, 'small', 'center');
    this.stage.paragraph(end[Math.min(this.endPage, end.length - 1)]![this.stage.lang], 96, 40, 206, COLOURS.text, 12);
    if (Math.floor(performance.now() / 500) % 2)
      r.text(this.stage.t('pressKey'), SW / 2, 178, COLOURS.title, 'small', 'center');
  }

  /** The hero runs in from the left and jumps for joy. */
  drawVictory(): void {
    const { r } = this.stage;
    const { game, since } = this.ui;
    if (!game) return;
    this.stage.titleImage();
    r.text(this.stage.t('youWin'), SW / 2, 10, COLOURS.title, 'huge', 'center', hex('#180004'));
    const x = Math.min(40, -60 + since * 0.05);
    const step = Math.floor(since / 110);
    const isRunning = x < 40;
    const name = isRunning ? `run${step % 4}` : ['stand', 'jump1', 'jump2', 'jump1'][Math.floor(since / 220) % 4]!;
    r.blit(r.actorPicture('brannoc', name), x, 70, { scale: 1.5 });
    this.stage.windowBox(152, 62, 150, 104);
    const stats = game.stats;
    const mean = (pick: (floor: FloorStats) => number) =>
      Math.floor(stats.reduce((sum, floor) => sum + pick(floor), 0) / Math.max(1, stats.length));
    const rows = [
      [this.stage.t('totalTime'), formatClock(game.totalTime)],
      [this.stage.t('killRatio'), `${mean(({ kills }) => kills)}%`],
      [this.stage.t('secretRatio'), `${mean(({ secrets }) => secrets)}%`],
      [this.stage.t('treasureRatio'), `${mean(({ treasures }) => treasures)}%`],
      [this.stage.t('scorePoints'), String(game.score)],
    ] as const;
    for (const [index, [label, value]] of rows.entries()) {
      r.text(label, 162, 72 + index * 18, COLOURS.text);
      r.text(value, 292 - r.textWidth(value), 72 + index * 18, COLOURS.selected);
    }
    if (since > 1500) this.stage.blinkingHint(182);
  }

  gameOver(): void {
    this.ui.wishes.unlockPointer();
    this.ui.slots.bookmark.keep();
    this.ui.show('gameover', 'scores');
  }

  drawGameOver(): void {
    const { r } = this.stage;
    r.px.fill(rgb(0, 0, 0));
    r.blit(r.misc.brannocDead!, 124, 30);
    r.text(this.stage.t('gameOver'), SW / 2, 120, rgb(220, 20, 20), 'huge', 'center');
    if (this.ui.since > 1500) this.stage.blinkingHint(172);
  }

  /** Who has lost the last life may begin the floor again; else the score counts. */
  afterGameOver(): void {
    const { game } = this.ui;
    const again = () => {
      game?.beginAgain();
      this.ui.play.beginFloor();
    };
    this.ui.messages.ask('againFloor', again, () => this.afterGame());
  }

  // The best

  /** After victory and defeat: into the table, if the score is worth it. */
  afterGame(): void {
    const { game } = this.ui;
    if (!game || (this.ui.screen === 'victory' && this.ui.since < 1500)) return;
    if (this.ui.screen === 'victory') this.ui.slots.bookmark.finish();
    this.scores = loadScores(); // Another window may have written its own.
    const entry: Score = { name: '', score: game.score, ep: game.episode + 1, floor: game.floor + 1 };
    const table = game.heldCheatUsed ? this.scores : withScore(this.scores, entry);
    this.entry = table.indexOf(entry);
    if (this.entry >= 0) this.scores = table;
    else this.ui.giveUp();
    saveScores(table.map((one) => (one === entry ? { ...one, name: NOBODY } : one))); // He may leave without a name.
    this.ui.show('scores', 'scores');
    if (this.entry >= 0) this.askName(this.scores[this.entry]!);
  }

  private askName(entry: Score): void {
    const place = { x: 38 / SW, y: (57 + this.entry * 15) / SH, width: 140 / SW, height: 13 / SH };
    typeInto(this.stage.place, { ...place, most: NAME_LENGTH }, (name) => {
      entry.name = name || NOBODY;
      this.entry = -1;
      this.ui.giveUp();
      if (!saveScores(this.scores)) this.ui.messages.show(this.stage.t('scoresFailed'));
    });
  }

  drawScores(): void {
    const { r } = this.stage;
    this.stage.redBackground(this.stage.t('highScores'));
    this.stage.windowBox(24, 40, 272, 132);
    const [name, floor, points] = [38, 182, 284];
    const heading = (key: string) => this.stage.t(key).toUpperCase();
    r.text(heading('scoreName'), name, 48, COLOURS.faint, 'tiny');
    r.text(heading('scoreFloor'), floor, 48, COLOURS.faint, 'tiny');
    r.text(heading('scorePoints'), points - r.textWidth(heading('scorePoints'), 'tiny'), 48, COLOURS.faint, 'tiny');
    for (const [index, entry] of this.scores.entries()) {
      const y = 60 + index * 15;
      const isNew = index === this.entry;
      const colour = isNew ? COLOURS.selected : index === 0 ? COLOURS.title : COLOURS.text;
      r.text(entry.name, name, y, colour);
      r.text(`${entry.ep}—${entry.floor}`, floor, y, colour);
      r.text(String(entry.score), points - r.textWidth(String(entry.score)), y, colour);
    }
    if (this.entry >= 0) r.text(this.stage.t('enterName'), SW / 2, 182, COLOURS.selected, 'small', 'center');
  }
}
