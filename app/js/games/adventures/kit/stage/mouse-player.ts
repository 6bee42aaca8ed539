import type { Verb } from '../records.ts';
import { dialogRows } from './dialog-bar.ts';
import { pick, verbs } from './pointer.ts';
import { Walkthrough } from './walkthrough.ts';

/** Plays like a `Walkthrough`, but with nothing except the mouse: what cannot be clicked on cannot be done. */
export class MousePlayer extends Walkthrough {
  clicks = 0;

  private click(x: number, y: number): void {
    this.clicks++;
    this.game.click(x, y, 0);
  }

  protected override deed(deed: string): boolean {
    const [item = '', on] = deed.split(' > ');
    if (on) return this.useItem(item, on);
    const [verb = '', id = ''] = deed.split(' ');
    if (!['look', 'use', 'talk', 'exit'].includes(verb)) return super.deed(deed);
    this.choose(verb === 'exit' ? 'walk' : (verb as Verb));
    return this.find(id)?.kind === 'item' ? this.useAlone(id) : this.clickOn(id);
  }

  /** Taken into the hand, and clicked on once more. */
  private useAlone(item: string): boolean {
    this.openPockets();
    this.clickOnItem(item);
    if (this.game.held !== item) return true; // It was only looked at.
    this.game.invOpen = true; // The box takes an item back, but a key opens it, too.
    this.clickOnItem(item);
    return true;
  }

  private choose(verb: Verb): void {
    const { VERBS } = this.game;
    if (this.game.invOpen) this.click(1, 60);
    this.click(VERBS.x + (verbs.indexOf(verb) + 0.5) * VERBS.w, VERBS.y + 5);
  }

  private useItem(item: string, on: string): boolean {
    const { game } = this;
    if (!game.has(item)) return false;
    if (game.verb === 'look') this.choose('use');
    this.openPockets();
    this.clickOnItem(item);
    if (this.find(on)?.kind !== 'item') return this.clickOn(on);
    game.invOpen = true; // The box takes an item back, but a key opens it, too.
    this.clickOnItem(on);
    return true;
  }

  private openPockets(): void {
    const { INV, invOpen } = this.game;
    if (!invOpen) this.click(INV.x + 8, INV.y + 8);
  }

  private clickOnItem(id: string): void {
    const { PANEL, inv } = this.game;
    const slot = inv.indexOf(id);
    const [column, row] = [slot % PANEL.cols, Math.floor(slot / PANEL.cols)];
    this.click(PANEL.x0 + (column + 0.5) * PANEL.cw, PANEL.y + 3 + (row + 0.5) * PANEL.ch);
  }

  protected override answer(id: string): boolean {
    const rows = dialogRows(this.game);
    const row =
      id === 'bye' ? (rows.findLast(({ opt }) => opt.end) ?? rows.at(-1)) : rows.find(({ opt }) => opt.id === id);
    if (row) this.click(100, row.y + 3);
    return row !== undefined;
  }

  protected override goTo(room: string): boolean {
    this.leaveTalk();
    for (let doors = 0; this.game.roomId !== room && doors < 8; doors++) {
      const [door, answer] = this.doorTo(room);
      this.choose('walk');
      if (!door || !this.clickOn(door)) return false;
      this.settle();
      this.tell(answer);
    }
    return this.game.roomId === room;
  }

  /** Clicks on a thing, and walks until it comes into view. */
  private clickOn(id: string): boolean {
    for (let steps = 0; steps < 12; steps++) {
      const point = this.pointOf(id);
      if (point) {
        this.click(...point);
        return true;
      }
      if (!this.find(id) || !this.walkTowards(id)) return false;
    }
    return false;
  }

  /** The first of many points at which one hits it. */
  private pointOf(id: string): [number, number] | undefined {
    const { game } = this;
    const { w, h, zoom } = game.look;
    for (let y = h - 6; y > 24 * zoom; y -= 5)
      for (let x = 2; x < w; x += 5) if (pick(game, x, y)?.id === id) return [x, y];
    return undefined;
  }

  private walkTowards(id: string): boolean {
    const { game } = this;
    const actor = game.actors[id];
    const rect = game.room?.hot.find((hot) => hot.id === id)?.rect;
    const goal = actor?.room === game.roomId ? actor.x : rect && rect[0] + rect[2] / 2;
    if (goal === undefined) return false;
    game.walkTo(game.player, goal, game.hero.y);
    this.settle();
    for (let step = 0; step < 80; step++) game.update(0.05); // The picture follows.
    return true;
  }
}
