import { level } from '../../rules/stats.ts';
import { BOOK_CAP, LEVEL_XP, SKILLS, TOP } from '../../tables/skills.ts';
import type { UI } from '../../ui.ts';
import type { Board, Tip } from '../board.ts';
import { centered } from '../icons.ts';
import { bar, fit, LIGHT, type Pen, plate, SOFT, write } from '../kit.ts';

const W = 107;
const H = 30;

/** Twelve skills and how far each has come. */
export class SkillsPage {
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, top: number): void {
    const sim = this.ui.shown;
    Object.values(SKILLS).forEach(({ id, name, icon }, at) => {
      const [x, y] = [466 + (at % 3) * 109, top + 7 + Math.floor(at / 3) * 33];
      const now = level(sim, id);
      const xp = sim.skill?.xp[id] ?? 0;
      const isHot = this.board.zone(x, y, W, H, {
        tip: () => this.skillTip(id),
        click: () => this.ui.openJournal(id),
      });
      plate(pen, x, y, W, H, isHot ? 'normal' : 'wellDark', 6);
      centered(pen, icon, xp > 0 ? 'gold' : 'gray', x + 13, y + H / 2);
      write(pen, fit(name, 64), x + 25, y + 6, xp > 0 ? LIGHT : SOFT);
      write(pen, String(now), x + 97, y + 6, '#ffe9a0', { face: 'bold', align: 'center' });
      const [from, to] = [LEVEL_XP[now]!, LEVEL_XP[Math.min(TOP, now + 1)]!];
      bar(pen, x + 25, y + 18, 74, 6, now >= TOP ? 1 : (xp - from) / (to - from), '#4cc8e8');
    });
  }

  private skillTip(id: string): Tip {
    const sim = this.ui.shown;
    const { name, icon, text } = SKILLS[id]!;
    const now = level(sim, id);
    const left = now < TOP ? Math.ceil(LEVEL_XP[now + 1]! - (sim.skill?.xp[id] ?? 0)) : 0;
    return {
      icon,
      title: `${name}, уровень ${now}`,
      text,
      line: now >= TOP ? 'Навык освоен' : `До ${now + 1} уровня: ${left} мин практики`,
      ...(now < BOOK_CAP && { later: 'Книги учат до четвёртого уровня' }),
      keys: 'Щелчок: журнал (J)',
    };
  }
}
