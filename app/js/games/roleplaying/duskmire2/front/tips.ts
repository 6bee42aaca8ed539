import type { Pen } from '../picture/shapes.ts';
import type { Line } from '../rules/item-lines.ts';
import { baseOf } from '../rules/items.ts';
import type { Game, Item } from '../rules/types.ts';
import { itemTip, skillTip, tipBox } from './hud.ts';

interface ItemTip {
  item: Item;
  x: number;
  y: number;
  more?: readonly Line[];
  isUnseen?: boolean;
}

/** What the pointer rests on: whoever draws it says so, and it is told after everything else is drawn. */
export class Tips {
  private show: ((c: Pen, game: Game) => void) | undefined;
  /** Of the frame before, until this one has come to its skills. */
  private lastSkill: string | undefined;
  private nowSkill: string | undefined;

  begin(): void {
    this.lastSkill = this.nowSkill;
    this.nowSkill = this.show = undefined;
  }

  /** Things are told first, then skills, then words. */
  item({ item, x, y, more = [], isUnseen }: ItemTip): void {
    this.show = (c, game) => {
      if (isUnseen) tipBox(c, `${baseOf(item).name}. ${more[0]?.t ?? ''}`, x, y - 8);
      else itemTip(c, game, item, x, y, more);
    };
  }

  skill(id: string, x: number, y: number): void {
    this.nowSkill = id;
    this.show = (c, game) => skillTip(c, game, id, x, y);
  }

  say(words: string, x: number, y: number): void {
    this.show ??= (c) => tipBox(c, words, x, y);
  }

  draw(c: Pen, game: Game): void {
    this.show?.(c, game);
  }

  /** The skill whose picture lies under the pointer. */
  get pointedSkill(): string | undefined {
    return this.nowSkill ?? this.lastSkill;
  }
}
