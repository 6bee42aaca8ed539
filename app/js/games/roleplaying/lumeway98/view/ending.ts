/*
 * Tells how a journey ended: first a few words chosen by the ending, then one fate after another,
 * then the words again with the time spent and a button to go on. `at` says which part is shown
 * and `since` how long it has been there; `turnTo` sets both together. Time, a key or a click
 * moves it forward. The people one has met walk by beneath all of it, driven by `time`, which is
 * not set back between parts.
 */
import { TitleScene } from '../art/title.ts';
import { epilogues } from '../data/epilogues.ts';
import { FOLK, speakerName } from '../data/folk.ts';
import { allHold } from '../rules/talk.ts';
import type { UI } from '../ui.ts';
import { bustPicture, walkerPicture } from './pictures.ts';
import { colours, type Screen } from './ui-kit.ts';

const lines: Readonly<Record<string, readonly string[]>> = {
  out: ['Вы вышли.', 'Станции не было в расписании.', 'Теперь есть.'],
  on: ['Вы поехали дальше.', 'Никто не спросил, куда.', 'Все подвинулись.'],
  gift: ['Вы отдали место.', 'Поезд впервые ехал молча.', 'Кто-то напевал в седьмом вагоне.'],
};
/** Seconds that the first words stay. */
const opening = 6.5;

/** What has become of those one helped; everybody else whom one has met walks by below. */
export class EndingScreen implements Screen {
  private readonly ui: UI;
  private readonly ending: string;
  /**
   * Ids of those met who are in `FOLK` and are neither foes nor things.
   */
  private readonly people: readonly string[];
  private readonly fates: readonly { who: string; text: string }[];
  private time = 0;
  /** −1 while the first words are there, then the fate that is told; past the last one, the end. */
  private at = -1;
  private since = 0;

  constructor(ui: UI, ending: string) {
    this.ui = ui;
    this.ending = ending;
    this.people = ui.game!.state.met.filter((id) => FOLK[id] && !FOLK[id].foe && !FOLK[id].thing);
    // The fates are chosen once, here, so their number cannot change while `at` counts through
    // them. Both the game and the journey must exist by now.
    this.fates = epilogues.filter(({ when }) => allHold(ui.journey!.game, when));
  }

  private get isOver(): boolean {
    // With no fates at all, the first turn from −1 to 0 already is the end.
    return this.at >= this.fates.length;
  }
  private turnTo(at: number): void {
    this.at = at;
    this.since = 0;
  }

  close(): void {
    this.ui.journey!.ending = undefined;
  }

  key(code: string): boolean {
    if (!['Enter', 'Space', 'Escape', 'KeyE'].includes(code)) return false;
    if (this.isOver) this.ui.closeScreen();
    else this.turnTo(code === 'Escape' ? this.fates.length : this.at + 1);
    return true;
  }

  draw(seconds: number): void {
    const { blocks } = this.ui;
    const { pen } = blocks;
    this.time += seconds;
    this.since += seconds;
    // Undefined before the first fate and after the last, and both cases show the words.
    const fate = this.fates[this.at];
    // Longer texts stay longer: 100 characters stay 7 seconds.
    if (!this.isOver && this.since > (fate ? 2.2 + fate.text.length * 0.048 : opening)) this.turnTo(this.at + 1);
    TitleScene.drawJourney(pen, this.time + 10);
    pen.fillStyle = fate ? 'rgba(8,4,24,0.74)' : 'rgba(8,4,24,0.5)';
    pen.fillRect(0, 0, 640, 300);
    // The whole picture takes clicks until the end; then this is left out, and the button has
    // them.
    if (!this.isOver)
      blocks.hit({ x: 0, y: 0, width: 640, height: 480 }, 'fates', { act: () => this.turnTo(this.at + 1) });
    if (fate) this.drawFate(fate);
    else this.drawWords();
    this.drawPeople();
    if (this.isOver) this.drawEnd();
  }

  private drawWords(): void {
    const { blocks } = this.ui;
    (lines[this.ending] ?? []).forEach((line, index) => {
      // Each line starts 1.3 seconds after the one above it and takes a second to appear. At the
      // end all stand at full strength at once.
      blocks.pen.globalAlpha = this.isOver ? 1 : Math.max(0, Math.min(1, this.since - index * 1.3));
      blocks.text(line, 320, 82 + index * 42, {
        align: 'center',
        serif: true,
        bold: true,
        size: 25,
        colour: colours.gold,
      });
    });
    blocks.pen.globalAlpha = 1;
  }

  private drawFate({ who, text }: { who: string; text: string }): void {
    const { blocks } = this.ui;
    const { pen } = blocks;
    const size = 148;
    pen.globalAlpha = Math.min(1, this.since * 2.5);
    pen.drawImage(bustPicture(who, size, 'glad'), 48, 40);
    blocks.text(speakerName(who, this.ui.game!.has), 216, 78, {
      bold: true,
      serif: true,
      size: 19,
      colour: colours.gold,
      most: 390,
    });
    blocks.wrap(text, 216, 106, 384, { size: 15 });
    pen.globalAlpha = 1;
  }

  /** Everybody whom one has met walks by once more, and again. */
  private drawPeople(): void {
    const { pen } = this.ui.blocks;
    // At least 760 wide, so that whoever turns round does so outside the picture; with 20 people
    // it is 920, which keeps 46 between them.
    const round = Math.max(760, this.people.length * 46);
    pen.imageSmoothingEnabled = false;
    this.people.forEach((id, index) => {
      // The remainder is taken twice because it is negative for a negative number. The shift by 50
      // lets a figure leave fully at the left before it comes in again.
      const x = ((((680 + index * 46 - this.time * 52 + 50) % round) + round) % round) - 50;
      // On the first round the remainder would put later people in mid-picture: the sixth would
      // start at 150. They stay hidden until their own turn to enter at the right.
      if (x > 650 || (this.time * 52 < index * 46 && x < 600 - this.time * 52)) return;
      const step = Math.floor(this.time * 6 + index) % 2 ? 1 : 2;
      pen.drawImage(walkerPicture(id, 1, step), x, 232, 40, 60);
    });
    pen.imageSmoothingEnabled = true;
  }

  private drawEnd(): void {
    const { blocks, game } = this.ui;
    const { seconds } = game!.state;
    blocks.pen.fillStyle = 'rgba(8,4,24,0.6)';
    blocks.pen.fillRect(0, 452, 640, 18);
    blocks.text(
      `В дороге: ${Math.floor(seconds / 3600)} ч ${Math.floor((seconds % 3600) / 60)} мин. Знакомых: ${this.people.length}. Можно ехать дальше: двери открыты.`,
      320,
      465,
      { align: 'center', size: 11, most: 620 },
    );
    blocks.button(260, 422, 120, 28, 'Дальше', 'on', { isMain: true, act: () => this.ui.closeScreen() });
  }
}
