import { TitleScene } from '../art/title.ts';
import { FOLK } from '../data/folk.ts';
import type { UI } from '../ui.ts';
import { walkerPicture } from './pictures.ts';
import { colours, type Screen } from './ui-kit.ts';

const lines: Readonly<Record<string, readonly string[]>> = {
  out: ['Вы вышли.', 'Станции не было в расписании.', 'Теперь есть.'],
  on: ['Вы поехали дальше.', 'Никто не спросил, куда.', 'Все подвинулись.'],
  gift: ['Вы отдали место.', 'Поезд впервые ехал молча.', 'Кто-то напевал в седьмом вагоне.'],
};

/** Everybody whom one has met walks by once more. */
export class EndingScreen implements Screen {
  private readonly ui: UI;
  private readonly ending: string;
  private readonly people: readonly string[];
  private time = 0;

  constructor(ui: UI, ending: string) {
    this.ui = ui;
    this.ending = ending;
    this.people = ui.game!.state.met.filter((id) => FOLK[id] && !FOLK[id].foe && !FOLK[id].thing);
  }

  key(code: string): boolean {
    if (!['Enter', 'Space', 'Escape'].includes(code)) return false;
    if (this.time < 4) this.time = 4;
    else this.ui.closeScreen();
    return true;
  }

  draw(seconds: number): void {
    const { blocks } = this.ui;
    const { pen } = blocks;
    this.time += seconds;
    TitleScene.drawJourney(pen, this.time + 10);
    pen.fillStyle = 'rgba(8,4,24,0.5)';
    pen.fillRect(0, 0, 640, 300);
    (lines[this.ending] ?? []).forEach((line, index) => {
      pen.globalAlpha = Math.max(0, Math.min(1, this.time - index * 1.3));
      blocks.text(line, 320, 92 + index * 42, {
        align: 'center',
        serif: true,
        bold: true,
        size: 25,
        colour: colours.gold,
      });
    });
    pen.globalAlpha = 1;
    pen.imageSmoothingEnabled = false;
    this.people.forEach((id, index) => {
      const x = 680 + index * 46 - this.time * 52;
      if (x < -50 || x > 650) return;
      const step = Math.floor(this.time * 6 + index) % 2 ? 1 : 2;
      pen.drawImage(walkerPicture(id, 1, step), x, 226, 40, 60);
    });
    pen.imageSmoothingEnabled = true;
    if (this.time < 4) return;
    const { seconds: passed } = this.ui.game!.state;
    blocks.text(
      `В дороге: ${Math.floor(passed / 3600)} ч ${Math.floor((passed % 3600) / 60)} мин. Знакомых: ${this.people.length}. Можно ехать дальше: двери открыты.`,
      320,
      462,
      { align: 'center', size: 11, most: 620 },
    );
    blocks.button(260, 422, 120, 28, 'Дальше', 'on', { isMain: true, act: () => this.ui.closeScreen() });
  }
}
