/*
 * Shows the list of trials beside the page of the chosen one, and starts their battles. fight
 * builds a battle from the trial's setup and hands BattleView callbacks that judge the outcome,
 * record a win, replay, or come back here. The same TrialsView returns after the battle, so the
 * choice that win moved on is seen at once.
 */
import { create } from '../battle/battle.ts';
import type { BattleResult } from '../rules/types.ts';
import { tell } from '../tables/chronicles.ts';
import { FACTIONS } from '../tables/factions.ts';
import { TRIALS, type Trial } from '../tables/trials.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import { putSprite, starMark } from './battle-painter.ts';
import { BattleView } from './battle-view.ts';
import { paintNight } from './night.ts';
import type { Shell } from './shell.ts';
import { Regions, type View } from './views.ts';

/** Which trials were won; kept by the shell. */
export interface Progress {
  won: string[];
  /**
   * The view reads won again in each draw, so set must replace that list as well as store it.
   */
  set(won: string[]): void;
}

/** The list of trial battles, and the page of the chosen one. */
export class TrialsView implements View {
  readonly theme = 'title';
  private readonly ui: Shell;
  private readonly progress: Progress;
  private readonly regions = new Regions();
  private chosen: Trial;
  readonly help = ['Двенадцать коротких боёв. Каждый учит одному.', 'Стрелки и Enter, или мышь. Escape ведёт назад.'];

  constructor(ui: Shell, progress: Progress) {
    this.ui = ui;
    this.progress = progress;
    // Begins with the first trial not yet won, or with the very first when all are won.
    this.chosen = TRIALS.find(({ id }) => !progress.won.includes(id)) ?? TRIALS[0]!;
    this.regions.hot = 'fight';
  }

  draw(g: Surface): void {
    const { regions, progress, chosen } = this;
    // Regions are rebuilt together with the picture, so what can be clicked matches what was drawn
    // last.
    regions.clear();
    paintNight(g.ctx);
    g.text('Пробные бои', 400, 34, { serif: true, size: 28, align: 'center', color: INK.gold });
    g.panel(24, 64, 300, 484);
    const { setup } = chosen;
    TRIALS.forEach((trial, at) => {
      // Rows are 38 apart: the twelfth is marked from 494 to 530, inside the panel that ends at
      // 548.
      const y = 78 + at * 38;
      const isOn = trial === chosen;
      if (isOn || regions.hot === trial.id) {
        g.ctx.fillStyle = isOn ? 'rgba(168,132,60,0.35)' : 'rgba(140,120,200,0.25)';
        g.ctx.fillRect(32, y - 2, 284, 36);
      }
      g.text(at + 1, 52, y + 16, { serif: true, align: 'center', color: isOn ? INK.gold : INK.quiet });
      g.text(trial.name, 72, y + 9, { bold: true, color: isOn ? '#fff4c8' : INK.text });
      g.text(trial.lesson, 72, y + 24, { size: 10, color: INK.quiet });
      if (progress.won.includes(trial.id)) {
        g.ctx.save();
        g.ctx.translate(294, y + 8);
        g.ctx.scale(2.2, 2.2);
        starMark(g.ctx, 0, 0);
        g.ctx.restore();
      }
      regions.add({ id: trial.id, x: 32, y: y - 2, w: 284, h: 36, act: () => this.choose(trial) });
    });
    g.panel(340, 64, 436, 484);
    g.text(chosen.name, 558, 94, { serif: true, size: 20, align: 'center', color: INK.gold });
    g.text(`Говорит ${FACTIONS[chosen.people].name}`, 558, 116, {
      align: 'center',
      size: 10,
      color: FACTIONS[chosen.people].color,
    });
    // Wrapped before the panel is drawn, because the number of lines decides the paper's height:
    // five lines make 5 * 16 + 24 = 104.
    const story = wrap('text', chosen.story, 372);
    g.panel(358, 130, 400, story.length * 16 + 24, 'paper');
    story.forEach((line, at) => {
      g.text(line, 374, 150 + at * 16, { color: '#3a2410', flat: true });
    });
    ([0, 1] as const).forEach((side) => {
      const own = side === chosen.player;
      const x = 360 + side * 204;
      g.text(own ? 'Вы' : 'Они', x + 98, 254, { align: 'center', bold: true, color: own ? '#90b8ff' : '#ff9a88' });
      setup.sides[side].stacks.forEach(({ unit, count }, at) => {
        const sprite = this.ui.figures.get(unit);
        // Three stacks to a row, 64 apart; the fourth starts a second row 78 lower.
        const [px, py] = [x + 34 + (at % 3) * 64, 334 + Math.floor(at / 3) * 78];
        // Shrinks large figures to fit 60 by 62 and never enlarges small ones: a sprite 93 high
        // and narrow enough is drawn at two thirds.
        const scale = Math.min(1, 62 / sprite.picture.height, 60 / sprite.picture.width);
        putSprite(g.ctx, sprite, px, py, side === 1, scale);
        g.text(count, px + 18, py + 6, { align: 'right', size: 10, color: '#ffffff' });
      });
    });
    const goal = chosen.goal?.text ?? 'Победить всех';
    g.text(`Задача: ${goal}`, 558, 482, { align: 'center', size: 10, color: INK.good });
    regions.button(g, 'fight', 'В бой', [560, 504, 198, 32], () => this.fight(chosen));
    regions.button(g, 'back', 'Назад', [358, 504, 110, 32], () => this.ui.showMain());
  }

  private choose(trial: Trial): void {
    // The first click on a trial chooses it, and a click on the one already chosen starts the
    // fight. The comparison must come before chosen is set, or each click would start one.
    if (trial === this.chosen) this.fight(trial);
    else this.ui.sfx('page');
    this.chosen = trial;
  }

  fight(trial: Trial): void {
    const { setup, player, goal, people, foe } = trial;
    const battle = create(setup);
    // A trial's own goal decides alone, even against the winner of the battle; without a goal the
    // player's side has to win. It closes over the running battle, so a goal can look at its state
    // too.
    const isWon = (outcome: BattleResult) => goal?.isMet(outcome, battle) ?? outcome.winner === player;
    const view = new BattleView(this.ui, {
      battle,
      name: trial.name,
      player,
      hints: trial.hints,
      // The number given to tell depends on the setup's seed and the last round alone, so the same
      // ending gets the same number again.
      tale: (outcome) => tell(people, foe, isWon(outcome), setup.seed + outcome.round),
      ...(goal && { goal: { text: goal.text, isMet: isWon } }),
      // Goes through fight again for a new battle from the same setup, as this one has been played
      // on.
      replay: () => this.fight(trial),
      decided: (outcome) => {
        if (isWon(outcome)) this.win(trial);
      },
      done: () => this.ui.show(this),
    });
    this.ui.show(view);
  }

  private win(trial: Trial): void {
    const { progress } = this;
    // A trial won twice is entered once. The list is copied with the new id, not changed in place.
    if (!progress.won.includes(trial.id)) progress.set([...progress.won, trial.id]);
    // Moves on to the next trial; after the last there is none, and the choice stays where it is.
    this.chosen = TRIALS[TRIALS.indexOf(trial) + 1] ?? trial;
    this.regions.hot = 'fight';
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.regions.pointer(this.ui.gfx, type, x, y, button);
  }
  key(code: string): void {
    const at = TRIALS.indexOf(this.chosen);
    // Other keys give undefined here and go to the regions, which handle the walk between buttons.
    const step = { ArrowDown: 1, ArrowUp: -1 }[code];
    if (step) {
      // Adding the length keeps the remainder from going negative: with twelve trials, up from 0
      // gives (0 - 1 + 12) % 12 = 11, the last.
      this.chosen = TRIALS[(at + step + TRIALS.length) % TRIALS.length]!;
      this.regions.hot = 'fight';
      this.ui.sfx('page', 0.6);
    } else this.regions.walk(code);
  }
  back(): boolean {
    this.ui.showMain();
    // Tells the shell that Escape has been dealt with; otherwise it would open its menu over the
    // main screen.
    return true;
  }
}
