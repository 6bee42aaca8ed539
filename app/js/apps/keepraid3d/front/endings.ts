/*
 * Runs the screens between floors and at the end of a game: the tally, the episode's closing
 * pages, victory, defeat and the table of scores. Leaving a floor books its statistics and fills
 * `inter`, which the update steps through its phases and which a key completes, then turns into
 * points and the next floor. Without a next floor, control goes through the closing pages to
 * victory and then to the table, while defeat joins at the table. The methods that change the
 * screen go through `show`, which restarts `since`, the clock that the victory and defeat pictures
 * rely on.
 */
import { type Colour, hex, mix, rgb } from '../art/colours.ts';
import { EPISODES } from '../data/episodes.ts';
import { type Game, SECRET_FLOOR } from '../rules/game.ts';
import type { FloorStats } from '../rules/records.ts';
import { SW } from '../view/screen.ts';
import { Play } from './play.ts';
import { loadScores, type Score, saveScores, withScore } from './scores.ts';
import { COLOURS } from './stage.ts';

const NAME_LENGTH = 14;
const FULL_RATIO = 10000;
const SECRET_BONUS = 15000;
/**
 * Phase 0 waits, 1 counts the bonus, 3, 5 and 7 count the three ratios, and the even phases
 * between them wait. At 9 the update stops and the next key leads on.
 */
const LAST_PHASE = 9;
const BLUE = rgb(16, 16, 40);
const PANEL = rgb(24, 24, 64);
const PANEL_LIGHT = rgb(80, 80, 160);

/** The tally after a floor. */
interface Intermission {
  st: FloorStats;
  next: number;
  secret: boolean;
  /** 0 to 8 while it counts, 9 when all is told. */
  phase: number;
  kill: number;
  secretR: number;
  treas: number;
  bonus: number;
  timeBonus: number;
  added: boolean;
  /** Full ratios that were paid for. */
  flags: [boolean, boolean, boolean];
}

/**
 * The order matters: phases 3, 5 and 7 pick index 0, 1 and 2 here, and `flags` uses the same
 * index.
 */
const ratios = ['kill', 'secretR', 'treas'] as const;
const ratioOf = { kill: 'kills', secretR: 'secrets', treas: 'treasures' } as const;

/**
 * Expects whole seconds: 125 gives 2:05. A fraction would be printed as it is.
 */
const clock = (seconds: number): string => `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;

/** Who was beaten stays as a memory. */
const faded = (colour: Colour): Colour => mix(colour, PANEL, 0.62);

/** What comes between floors and after the last one. */
export abstract class Endings extends Play {
  /**
   * Null except during a tally; the update, key and drawing methods return at once then.
   */
  inter: Intermission | null = null;
  protected scores: Score[] = loadScores();
  /** Place of the entry whose name is being typed, or −1. */
  protected entry = -1;
  /**
   * Index into the closing texts of the episode. It ends up one past the last when the final page
   * is left.
   */
  private endPage = 0;
  /**
   * Time spent in the current phase, summed from `dt` and zeroed by `nextPhase`.
   */
  private counted = 0;

  // The tally

  protected levelExited(): void {
    const game = this.game!;
    // Booked before the next floor is looked up. This moves the mode away from 'won', so
    // `episodeWon` does not book the same floor twice.
    const st = this.countFloor(game);
    this.unlock();
    const next = game.nextFloor();
    if (next < 0) {
      this.episodeWon();
      return;
    }
    // A par of 90 and a time of 75 give 15 * 500 = 7500. Slower than par gives 0, not a deduction.
    const timeBonus = Math.max(0, st.par - st.time) * 500;
    const secret = game.floor === SECRET_FLOOR;
    this.inter = {
      st,
      next,
      secret,
      phase: 0,
      kill: 0,
      secretR: 0,
      treas: 0,
      bonus: 0,
      timeBonus,
      added: false,
      flags: [false, false, false],
    };
    this.counted = 0;
    this.show('inter', 'inter');
  }

  /**
   * Each call appends to `game.stats` and adds to the total time, so it must run once per floor;
   * the averages on the victory screen are taken from that list.
   */
  private countFloor(game: Game): FloorStats {
    const st = game.levelStats();
    game.mode = 'intermission';
    game.stats.push(st);
    game.totalTime += st.time;
    return st;
  }

  /** Even phases count something up, odd ones are a breath between. */
  protected updateInter(dt: number): void {
    const { inter } = this;
    if (!inter || inter.phase >= LAST_PHASE) return;
    this.counted += dt;
    // An even phase only waits until 260 has passed and then hands over to a counting one.
    if (inter.phase % 2 === 0) {
      if (this.counted < 260) return;
      this.nextPhase(inter);
      return;
    }
    // Runs from 0 to exactly 1 over 700; the cap keeps a long frame from counting past the target
    // and makes the test for 1 below reliable.
    const share = Math.min(1, this.counted / 700);
    if (inter.secret || inter.phase === 1)
      inter.bonus = Math.floor((inter.secret ? SECRET_BONUS : inter.timeBonus) * share);
    else {
      // Phase 3 gives index 0, phase 5 gives 1 and phase 7 gives 2.
      const ratio = ratios[(inter.phase - 3) / 2]!;
      inter[ratio] = Math.floor(inter.st[ratioOf[ratio]] * share);
    }
    // Ticks when the count crosses a multiple of 60: from 55 to 71 the quotient goes from 0 to 1.
    // A frame that crosses several still ticks once.
    if (Math.floor(this.counted / 60) !== Math.floor((this.counted - dt) / 60)) this.audio.play('i_tick');
    if (share === 1) this.endCount(inter);
  }

  private endCount(inter: Intermission): void {
    // For phase 1 this is −1, so the end of the time bonus pays no ratio.
    const ratio = (inter.phase - 3) / 2;
    // A secret floor has no ratios to tell. One below the last phase is right because `nextPhase`
    // adds one straight after.
    if (inter.secret) inter.phase = LAST_PHASE - 1;
    else if (ratio >= 0) this.payRatio(inter, ratio);
    this.nextPhase(inter);
  }

  private nextPhase(inter: Intermission): void {
    inter.phase++;
    this.counted = 0;
  }

  private payRatio(inter: Intermission, index: number): void {
    // Pays a ratio only from 100 up, and only once per flag. It reads the final statistics, not
    // the number still counting on the screen.
    if (inter.flags[index] || inter.st[ratioOf[ratios[index]!]] < 100) return;
    inter.flags[index] = true;
    inter.bonus += FULL_RATIO;
    this.audio.play('i_bonus');
  }

  /** The first key completes the tally, the next one goes on. */
  interKey(): void {
    const { inter, game } = this;
    if (!inter || !game) return;
    if (inter.phase < LAST_PHASE) {
      // Flags and bonus start afresh so that a ratio already paid during the count is not paid
      // twice. With a time bonus of 5000 and kills already paid, 15000 falls back to 5000 and the
      // loop brings it to 15000 again.
      inter.flags = [false, false, false];
      inter.bonus = inter.secret ? SECRET_BONUS : inter.timeBonus;
      for (const [index, ratio] of ratios.entries()) {
        inter[ratio] = inter.st[ratioOf[ratio]];
        if (!inter.secret) this.payRatio(inter, index);
      }
      inter.phase = LAST_PHASE;
      return;
    }
    if (inter.added) return;
    // Marked before the points are given, so one tally cannot pay out a second time.
    inter.added = true;
    game.givePoints(Math.floor(inter.bonus));
    game.startLevel(inter.next);
    // Dropped only after `next` and the bonus have been used; from here on the tally methods do
    // nothing.
    this.inter = null;
    this.startPsyched();
  }

  drawInter(): void {
    const { r, inter, game } = this;
    if (!inter || !game) return;
    this.nightPanel();
    this.breathingHero(18, 30);
    const { st, secret } = inter;
    r.text(this.t(secret ? 'secretDone' : 'floorDone'), 200, 16, COLOURS.title, 'big', 'center', BLUE);
    // The name is a pair with English at index 1 and the other language at 0.
    r.text(game.level.name[this.lang === 'en' ? 1 : 0], 200, 38, COLOURS.text, 'small', 'center');
    // Labels start at x 104 and values end at x 296, whatever their width.
    const line = (label: string, value: string, y: number, colour = COLOURS.text) => {
      r.text(label, 104, y, COLOURS.text);
      r.text(value, 296 - r.textWidth(value), y, colour);
    };
    line(this.t('time'), clock(st.time), 58);
    line(this.t('par'), clock(st.par), 71);
    line(this.t('bonus'), String(inter.bonus), 84, COLOURS.title);
    if (secret) {
      this.paragraph(this.t('secretBonus'), 104, 110, 190, COLOURS.selected);
    } else {
      for (const [index, [key, ratio]] of (
        [
          ['killRatio', 'kill'],
          ['secretRatio', 'secretR'],
          ['treasureRatio', 'treas'],
        ] as const
      ).entries()) {
        const value = inter[ratio];
        const y = 106 + index * 18;
        line(this.t(key), `${value}%`, y, value >= 100 ? COLOURS.selected : COLOURS.text);
        r.fill(104, y + 10, 192, 3, BLUE);
        // The track is 192 wide, so one percent is 1.92: 50 fills 96. The cap keeps the bar inside
        // its track.
        r.fill(
          104,
          y + 10,
          Math.round(1.92 * Math.min(100, value)),
          3,
          value >= 100 ? COLOURS.title : rgb(160, 56, 48),
        );
      }
    }
    if (inter.phase === LAST_PHASE) this.blinkingHint(172);
  }

  private nightPanel(): void {
    // The whole buffer is filled first because the panel leaves a margin of 8 on each side.
    this.r.fb.fill(BLUE);
    this.r.fill(8, 8, 304, 184, PANEL);
    this.r.bevel(8, 8, 304, 184, PANEL_LIGHT, PANEL_LIGHT);
  }

  private breathingHero(x: number, y: number): void {
    const { r } = this;
    r.fill(x - 2, y - 2, 76, 76, BLUE);
    r.bevel(x - 2, y - 2, 76, 76, BLUE, PANEL_LIGHT);
    // Four pictures of 400 ms each, so the cycle lasts 1.6 seconds and needs names ending in 0 to
    // 3.
    r.blit(r.misc[`brannocBust${Math.floor(performance.now() / 400) % 4}`]!, x, y);
  }

  private blinkingHint(y: number): void {
    // Shown for the first half of each second and skipped for the other.
    if (Math.floor(performance.now() / 500) % 2) return;
    this.r.text(this.t('pressKey'), SW / 2, y, COLOURS.title, 'small', 'center');
  }

  // The end of an episode

  protected episodeWon(): void {
    const game = this.game!;
    if (game.mode === 'won') this.countFloor(game); // A floor that ended with its boss has had no tally.
    this.unlock();
    this.endPage = 0;
    this.show('epend', 'scores');
  }

  protected nextEndPage(): void {
    const pages = EPISODES[this.game!.episode]!.end;
    // With three pages the counter goes to 1 and 2 with a sound, and reaching 3 leads to victory.
    if (++this.endPage < pages.length) this.audio.play('m_move');
    else this.show('victory', 'scores');
  }

  drawEpEnd(): void {
    const { r, game } = this;
    if (!game) return;
    const { name, end } = EPISODES[game.episode]!;
    this.nightPanel();
    this.breathingHero(18, 20);
    // Episodes count from 0, the pictures of the foes from 1.
    r.blit(r.misc[`foe${game.episode + 1}`]!, 24, 106, { tint: faded });
    r.fill(16, 170, 76, 1, PANEL_LIGHT);
    r.text(name[this.lang], 200, 16, COLOURS.title, 'small', 'center');
    // The clamp keeps the last page drawable after the counter has run past it.
    this.paragraph(end[Math.min(this.endPage, end.length - 1)]![this.lang], 96, 40, 206, COLOURS.text, 12);
    if (Math.floor(performance.now() / 500) % 2)
      r.text(this.t('pressKey'), SW / 2, 178, COLOURS.title, 'small', 'center');
  }

  /** The hero runs in from the left and jumps for joy. */
  drawVictory(): void {
    const { r, game, since } = this;
    if (!game) return;
    this.titleImage();
    r.text(this.t('youWin'), SW / 2, 10, COLOURS.title, 'huge', 'center', hex('#180004'));
    // From −60 at 0.05 per unit of `since`, he reaches x 40 after 2000 and stays there.
    const x = Math.min(40, -60 + since * 0.05);
    const step = Math.floor(since / 110);
    const isRunning = x < 40;
    // Running changes picture every 110, jumping every 220. At 2200 the quotient is 10, the
    // remainder 2, and so 'jump2' is shown.
    const name = isRunning ? `run${step % 4}` : ['stand', 'jump1', 'jump2', 'jump1'][Math.floor(since / 220) % 4]!;
    r.blit(r.actorPicture('brannoc', name), x, 70, { scale: 1.5 });
    this.windowBox(152, 62, 150, 104);
    const stats = game.stats;
    // Averages over the booked floors, rounded down: 100 and 99 give 99. The divisor is at least
    // 1, so an empty list gives 0 instead of NaN.
    const mean = (pick: (floor: FloorStats) => number) =>
      Math.floor(stats.reduce((sum, floor) => sum + pick(floor), 0) / Math.max(1, stats.length));
    const rows = [
      [this.t('totalTime'), clock(game.totalTime)],
      [this.t('killRatio'), `${mean(({ kills }) => kills)}%`],
      [this.t('secretRatio'), `${mean(({ secrets }) => secrets)}%`],
      [this.t('treasureRatio'), `${mean(({ treasures }) => treasures)}%`],
      [this.t('scorePoints'), String(game.score)],
    ] as const;
    for (const [index, [label, value]] of rows.entries()) {
      r.text(label, 162, 72 + index * 18, COLOURS.text);
      r.text(value, 292 - r.textWidth(value), 72 + index * 18, COLOURS.selected);
    }
    // `afterGame` ignores keys on this screen for the same 1500, so the hint appears when they
    // begin to work.
    if (since > 1500) this.blinkingHint(182);
  }

  protected gameOver(): void {
    this.unlock();
    this.show('gameover', 'scores');
  }

  drawGameOver(): void {
    const { r } = this;
    r.fb.fill(rgb(0, 0, 0));
    r.blit(r.misc.brannocDead!, 124, 30);
    r.text(this.t('gameOver'), SW / 2, 120, rgb(220, 20, 20), 'huge', 'center');
    if (this.since > 1500) this.blinkingHint(172);
  }

  // The best

  /** After victory and defeat: into the table, if the score is worth it. */
  protected afterGame(): void {
    const { game } = this;
    if (!game || (this.screen === 'victory' && this.since < 1500)) return;
    const entry: Score = { name: '', score: game.score, ep: game.episode + 1, floor: game.floor + 1 };
    // With `heldCheatUsed` set the table stays as it was, so the entry cannot be found in it
    // below.
    const table = game.heldCheatUsed ? this.scores : withScore(this.scores, entry);
    // `indexOf` compares by identity: the table must hold this very object, and −1 means it did
    // not get in.
    this.entry = table.indexOf(entry);
    if (this.entry >= 0) this.scores = table;
    else this.game = null;
    this.show('scores', 'scores');
  }

  entryKey(event: KeyboardEvent): void {
    // Call this only while `entry` is 0 or more; at −1 there is no object to write to.
    const entry = this.scores[this.entry]!;
    if (event.code === 'Enter' || event.code === 'NumpadEnter') {
      // The typed name is trimmed, and one of nothing but spaces gets the default.
      entry.name = entry.name.trim() || 'BRANNOC';
      this.entry = -1;
      this.game = null;
      if (!saveScores(this.scores)) this.showMsg(this.t('scoresFailed'));
    } else if (event.code === 'Backspace') {
      entry.name = entry.name.slice(0, -1);
    } else if (event.key.length === 1 && entry.name.length < NAME_LENGTH) {
      // Printable keys have a `key` of one character; names such as Shift or Tab are longer and
      // add nothing.
      entry.name += event.key;
    }
  }

  drawScores(): void {
    const { r } = this;
    this.redBackground(this.t('highScores'));
    this.windowBox(24, 40, 272, 132);
    // The first two are left edges, the last is the right edge that the points are aligned to.
    const [name, floor, points] = [38, 182, 284];
    const heading = (key: string) => this.t(key).toUpperCase();
    r.text(heading('scoreName'), name, 48, COLOURS.faint, 'pix');
    r.text(heading('scoreFloor'), floor, 48, COLOURS.faint, 'pix');
    r.text(heading('scorePoints'), points - r.textWidth(heading('scorePoints'), 'pix'), 48, COLOURS.faint, 'pix');
    for (const [index, entry] of this.scores.entries()) {
      const y = 60 + index * 15;
      const isNew = index === this.entry;
      const colour = isNew ? COLOURS.selected : index === 0 ? COLOURS.title : COLOURS.text;
      const caret = isNew && Math.floor(performance.now() / 300) % 2 ? '_' : '';
      r.text(entry.name + caret, name, y, colour);
      r.text(`${entry.ep}—${entry.floor}`, floor, y, colour);
      r.text(String(entry.score), points - r.textWidth(String(entry.score)), y, colour);
    }
    if (this.entry >= 0) r.text(this.t('enterName'), SW / 2, 182, COLOURS.selected, 'small', 'center');
  }

  /** Shows a screen with its music, over the old picture. */
  protected show(screen: 'inter' | 'epend' | 'victory' | 'gameover' | 'scores', music: string): void {
    this.startFizzle({ time: 500 });
    this.screen = screen;
    // The run of the hero, the late hints and the wait in `afterGame` are all measured from here.
    this.since = 0;
    this.audio.playMusic(music);
  }
}
