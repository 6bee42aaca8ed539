import type { Blocks } from '#kits/games/blocks.ts';
import { fillBox } from '#lib/canvas.ts';
import { FOLK, speakerName } from '../data/folk.ts';
import type { Journey } from '../rules/journey.ts';
import { bustPicture } from './pictures.ts';
import { colours } from './ui-kit.ts';

const box = { x: 14, y: 336, width: 612, height: 134 };
const portrait = 148;
const lettersASecond = 52;

/** Who speaks is seen, and what is said comes letter by letter. */
export class TalkView {
  private readonly blocks: Blocks;
  private readonly journey: Journey;
  private page: unknown;
  private letters = 0;
  private readonly blip: () => void;

  constructor(blocks: Blocks, journey: Journey, blip: () => void) {
    this.blocks = blocks;
    this.journey = journey;
    this.blip = blip;
  }

  private get text(): string {
    return this.journey.talk?.page.text ?? '';
  }
  private get isWhole(): boolean {
    return this.letters >= this.text.length;
  }

  /** Shows the rest first, then goes on; an answer must be chosen. */
  next(): boolean {
    if (!this.journey.talk) return false;
    if (!this.isWhole) this.letters = this.text.length;
    else if (this.journey.replies.length === 0) this.journey.answer();
    else return false;
    return true;
  }

  /** Lines are broken before they are said: no word jumps to the next one while it appears. */
  private drawText(colour: string): void {
    const { blocks } = this;
    const style = { size: 15, colour };
    let left = Math.ceil(this.letters);
    blocks.lines(this.text, box.width - 36, style).forEach((line, index) => {
      if (left > 0) blocks.text(line.slice(0, left), box.x + 18, box.y + 32 + index * 21, style);
      left -= line.length + 1;
    });
  }

  draw(seconds: number): void {
    const { blocks, journey } = this;
    const { talk } = journey;
    if (!talk) return;
    if (this.page !== talk.page) {
      this.page = talk.page;
      this.letters = 0;
    }
    if (!this.isWhole) {
      const before = Math.floor(this.letters / 3);
      this.letters += seconds * lettersASecond;
      if (Math.floor(this.letters / 3) > before) this.blip();
    }
    const who = talk.page.who === 'self' ? talk.who : talk.page.who;
    const hasFace = FOLK[who] !== undefined;
    blocks.hit({ x: 0, y: 0, width: 640, height: 480 }, 'talk', { act: () => void this.next() });
    if (hasFace) {
      const isLeft = who !== 'trail';
      const x = isLeft ? 18 : 640 - portrait - 18;
      fillBox(blocks.pen, 'rgba(20,14,46,0.55)', x - 4, box.y - portrait - 2, portrait + 8, portrait + 2);
      blocks.bevel(x - 4, box.y - portrait - 2, portrait + 8, portrait + 4, colours.line);
      // In the dark one sees the outline of whoever speaks, and no more.
      const seen = who === 'dark' ? talk.who : who;
      const face = this.isWhole ? 'calm' : faceOf(this.text);
      blocks.pen.drawImage(bustPicture(seen, portrait, face, FOLK[who]!.light), x, box.y - portrait);
    }
    blocks.panel(box.x, box.y, box.width, box.height);
    const name = speakerName(who, journey.game.has);
    if (name) {
      const width = blocks.measure(name, { bold: true, size: 13 }) + 22;
      fillBox(blocks.pen, '#2a2058', box.x + 12, box.y - 11, width, 21);
      blocks.bevel(box.x + 12, box.y - 11, width, 21, '#c8a050');
      blocks.text(name, box.x + 23, box.y + 4, { bold: true, size: 13, colour: colours.gold });
    }
    const replies = this.isWhole ? journey.replies : [];
    const isTold = !hasFace && who !== 'train';
    this.drawText(who === 'train' ? '#a8e0ff' : isTold ? '#e0d4ff' : colours.text);
    if (replies.length === 0) {
      if (this.isWhole && performance.now() % 900 < 600)
        blocks.text('▼', box.x + box.width - 26, box.y + box.height - 12, { colour: colours.gold });
      return;
    }
    // Answers stand above the box, beside whoever is asked, and cover neither face nor words.
    const width = 400;
    const top = box.y - 12 - replies.length * 30;
    replies.forEach((reply, index) => {
      blocks.button(640 - width - 16, top + index * 30, width, 26, reply.text, `reply${index}`, {
        isMain: index === 0,
        act: () => journey.answer(index),
      });
    });
  }
}

/** A loud sentence opens the eyes, a gentle one closes them. */
const faceOf = (text: string) => (text.includes('!') ? 'struck' : text.includes('…') ? 'asleep' : 'calm');
