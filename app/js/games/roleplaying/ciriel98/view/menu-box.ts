import type { Audio } from './audio.ts';
import { cover, type Pen } from './kit.ts';
import { type Area, drawList, type List } from './screens/menu.ts';

/** The list that lies over everything, while what is under it waits. */
export class MenuBox {
  list: List | null = null;
  index = 0;
  private hits: Area[] = [];
  private readonly sound: Audio;

  constructor(sound: Audio) {
    this.sound = sound;
  }

  open(list: List): void {
    this.list = list;
    const at = list.rows.findIndex(({ isEnabled }) => isEnabled !== false);
    this.index = list.enter ?? Math.max(0, at);
    this.sound.click();
  }

  get acts(): (() => void)[] {
    return this.list?.rows.map(({ fn }) => fn) ?? [];
  }

  pick(index: number): void {
    const count = this.acts.length;
    if (count === 0) return;
    this.index = (index + count) % count;
    this.sound.blip(700);
  }

  key(code: string): void {
    if (code === 'Escape') this.list?.back();
    else if (code === 'ArrowUp' || code === 'KeyW') this.pick(this.index - 1);
    else if (code === 'ArrowDown' || code === 'KeyS') this.pick(this.index + 1);
    else if (code === 'Enter' || code === 'Space') {
      const entry = this.list?.rows[this.index];
      if (entry?.isEnabled === false) this.sound.sfx('no');
      else entry?.fn();
    }
  }

  private at(x: number, y: number): number {
    return this.hits.findIndex((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h);
  }

  click(x: number, y: number, button: number): void {
    if (button === 2) this.list?.back();
    else this.hits[this.at(x, y)]?.fn();
  }

  hover(x: number, y: number): void {
    const at = this.at(x, y);
    if (at >= 0) this.index = at;
  }

  draw(g: Pen): void {
    if (!this.list) return;
    cover(g, 'rgba(52,40,76,0.72)');
    this.hits = drawList(g, this.list, this.index);
  }
}
