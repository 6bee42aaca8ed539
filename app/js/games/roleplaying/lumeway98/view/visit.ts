/*
 * Paints a friend's compartment and keeps one current line of speech, which the greeting fills
 * first and the buttons later replace. Each frame draws background, crew, panel and buttons anew,
 * so words changed by a button appear with the next draw. Tea also goes through the rules with the
 * friend's uid and the day, and their answer picks the reply.
 */
import { anyVisit, VISITS } from '../data/visits.ts';
import { drinkTeaWith } from '../rules/stores.ts';
import { itemName } from '../rules/talk.ts';
import type { UI } from '../ui.ts';
import { battleGroundPicture, heroPicture } from './pictures.ts';
import { colours, type Screen } from './ui-kit.ts';

/**
 * Local calendar day; getMonth counts from 0, hence the + 1. Nothing is padded, so March gives 3,
 * not 03: fit for comparing, not for sorting.
 */
const today = (now = new Date()) => `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`;

/** The compartment of a friend from the network: their crew, their things, and tea. */
export class VisitScreen implements Screen {
  private readonly ui: UI;
  private readonly uid: string;
  private readonly name: string;
  private words: string;
  private time = 0;

  constructor(ui: UI, uid: string) {
    this.ui = ui;
    this.uid = uid;
    this.name = window.Orvanet?.friends?.list.find((friend) => friend.uid === uid)?.name ?? 'Попутчик';
    // Must follow the uid, which the getter reads to find the greeting.
    this.words = this.visit.greeting;
  }

  private get visit() {
    return VISITS[this.uid] ?? anyVisit;
  }

  private drinkTea(): void {
    const { gift } = this.visit;
    const isGiven = drinkTeaWith(this.ui.game!, this.uid, today(), gift);
    this.ui.play('tea');
    this.words = isGiven
      ? `И вот, возьмите в дорогу: ${itemName(gift).toLowerCase()}. Не спорьте.`
      : 'Ещё стаканчик? Гостинца больше нет, а чай не кончается.';
  }

  draw(seconds: number): void {
    const { blocks } = this.ui;
    const { pen } = blocks;
    this.time += seconds;
    pen.drawImage(battleGroundPicture('coach'), 0, 0);
    const { crew, things } = this.visit;
    crew.forEach((id, index) => {
      // Each greets for 2.6 seconds in turn: with three aboard, 6 seconds give 2 % 3, the third.
      const isGreeting = Math.floor(this.time / 2.6) % crew.length === index;
      const { canvas, x, y } = heroPicture(id, isGreeting ? 'glad' : 'stand', '', 1.5);
      // Centres the row on 320: three stand at 188, 320 and 452.
      const at = 320 + (index - (crew.length - 1) / 2) * 132;
      pen.drawImage(canvas, at - x, 318 - y + (index % 2) * 16 + Math.sin(this.time * 2 + index) * 1.5);
    });
    blocks.panel(0, 346, 640, 134);
    blocks.text(`В гостях: ${this.name}`, 16, 368, { bold: true, serif: true, size: 16, colour: colours.gold });
    blocks.wrap(this.words, 16, 392, 376, { size: 13 });
    things.forEach(
      ([name, text], index) =>
        void blocks.button(410, 354 + index * 27, 214, 24, name, `thing${index}`, {
          act: () => void (this.words = text),
        }),
    );
    blocks.button(410, 440, 104, 28, 'Выпить чаю', 'tea', { isMain: true, act: () => this.drinkTea() });
    blocks.button(520, 440, 104, 28, 'Домой', 'home', { act: () => this.ui.closeScreen() });
  }
}
