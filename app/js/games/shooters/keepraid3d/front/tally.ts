import { formatClock } from '#lib/clock-text.ts';
import { rgb } from '#lib/pixels.ts';
import type { FloorStats } from '../rules/records.ts';
import { FULL_RATIO, rewardOf, SECRET_BONUS, SECRET_FLOOR, timeBonus } from '../rules/reward.ts';
import type { UI } from '../ui.ts';
import { BLUE, COLOURS, type Stage } from './stage.ts';

const LAST_PHASE = 9;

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

const ratios = ['kill', 'secretR', 'treas'] as const;
const ratioOf = { kill: 'kills', secretR: 'secrets', treas: 'treasures' } as const;

/** The count of time, enemies, secrets and treasure between two floors. */
export class Tally {
  private readonly ui: UI;
  private readonly stage: Stage;
  inter: Intermission | null = null;
  private counted = 0;

  constructor(ui: UI) {
    this.ui = ui;
    this.stage = ui.stage;
  }

  levelExited(): void {
    const game = this.ui.game!;
    const st = game.countFloor();
    this.ui.wishes.unlockPointer();
    this.ui.slots.bookmark.keep();
    const next = game.nextFloor();
    if (next < 0) {
      this.ui.endings.episodeWon();
      return;
    }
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
      timeBonus: timeBonus(st),
      added: false,
      flags: [false, false, false],
    };
    this.counted = 0;
    this.ui.show('inter', 'inter');
  }

  /** Even phases count something up, odd ones are a breath between. */
  updateInter(dt: number): void {
    const { inter } = this;
    if (!inter || inter.phase >= LAST_PHASE) return;
    this.counted += dt;
    if (inter.phase % 2 === 0) {
      if (this.counted < 260) return;
      this.nextPhase(inter);
      return;
    }
    const share = Math.min(1, this.counted / 700);
    if (inter.secret || inter.phase === 1)
      inter.bonus = Math.floor((inter.secret ? SECRET_BONUS : inter.timeBonus) * share);
    else {
      const ratio = ratios[(inter.phase - 3) / 2]!;
      inter[ratio] = Math.floor(inter.st[ratioOf[ratio]] * share);
    }
    if (Math.floor(this.counted / 60) !== Math.floor((this.counted - dt) / 60)) this.stage.audio.play('i_tick');
    if (share === 1) this.endCount(inter);
  }

  private endCount(inter: Intermission): void {
    const ratio = (inter.phase - 3) / 2;
    if (inter.secret) inter.phase = LAST_PHASE - 1;
    else if (ratio >= 0) this.payRatio(inter, ratio);
    this.nextPhase(inter);
  }

  private nextPhase(inter: Intermission): void {
    inter.phase++;
    this.counted = 0;
  }

  private payRatio(inter: Intermission, index: number): void {
    if (inter.flags[index] || inter.st[ratioOf[ratios[index]!]] < 100) return;
    inter.flags[index] = true;
    inter.bonus += FULL_RATIO;
    this.stage.audio.play('i_bonus');
  }

  /** The first key completes the tally, the next one goes on. */
  interKey(): void {
    const { inter } = this;
    const { game } = this.ui;
    if (!inter || !game) return;
    if (inter.phase < LAST_PHASE) {
      for (const ratio of ratios) inter[ratio] = inter.st[ratioOf[ratio]];
      inter.bonus = rewardOf(inter.st);
      if (inter.bonus > inter.timeBonus) this.stage.audio.play('i_bonus');
      inter.phase = LAST_PHASE;
      return;
    }
    if (inter.added) return;
    inter.added = true;
    game.givePoints(Math.floor(inter.bonus));
    game.startLevel(inter.next);
    this.inter = null;
    this.ui.play.beginFloor();
  }

  drawInter(): void {
    const { r } = this.stage;
    const { inter } = this;
    const { game } = this.ui;
    if (!inter || !game) return;
    this.stage.nightPanel();
    this.stage.breathingHero(18, 30);
    const { st, secret } = inter;
    r.text(this.stage.t(secret ? 'secretDone' : 'floorDone'), 200, 16, COLOURS.title, 'big', 'center', BLUE);
    r.text(game.level.name[this.stage.lang === 'en' ? 1 : 0], 200, 38, COLOURS.text, 'small', 'center');
    const line = (label: string, value: string, y: number, colour = COLOURS.text) => {
      r.text(label, 104, y, COLOURS.text);
      r.text(value, 296 - r.textWidth(value), y, colour);
    };
    line(this.stage.t('time'), formatClock(st.time), 58);
    line(this.stage.t('par'), formatClock(st.par), 71);
    line(this.stage.t('bonus'), String(inter.bonus), 84, COLOURS.title);
    if (secret) {
      this.stage.paragraph(this.stage.t('secretBonus'), 104, 110, 190, COLOURS.selected);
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
        line(this.stage.t(key), `${value}%`, y, value >= 100 ? COLOURS.selected : COLOURS.text);
        r.rect(104, y + 10, 192, 3, BLUE);
        r.rect(
          104,
          y + 10,
          Math.round(1.92 * Math.min(100, value)),
          3,
          value >= 100 ? COLOURS.title : rgb(160, 56, 48),
        );
      }
    }
    if (inter.phase === LAST_PHASE) this.stage.blinkingHint(172);
  }
}
