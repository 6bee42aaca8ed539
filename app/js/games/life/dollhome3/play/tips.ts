import type { Stage } from '#kits/games/stage.ts';
import { make } from '#lib/make.ts';

/** Milliseconds that a line stays. */
const STAYS = 3200;

/** Words beside the pointer, and the line that tells what has just come of a click. */
export class Tips {
  private readonly frame: Stage;
  private readonly layer: HTMLElement;
  private readonly tip = make('div', 'dhm3-tip dhm3-panel');
  private readonly line = make('div', 'dhm3-hint dhm3-panel');
  /** Who has put the words there: a button never takes away those of a thing. */
  private owner = '';
  private stopWaiting: (() => void) | undefined;

  constructor(frame: Stage, layer: HTMLElement) {
    this.frame = frame;
    this.layer = layer;
    this.tip.hidden = true;
  }

  /** Whatever somebody has typed stays text. */
  show(text: string, x: number, y: number, owner: string): void {
    const { tip, layer } = this;
    if (!tip.parentNode) layer.append(tip);
    this.owner = owner;
    tip.replaceChildren(text);
    tip.hidden = false;
    this.place(x, y);
  }

  hide(owner?: string): void {
    if (!owner || this.owner === owner) this.tip.hidden = true;
  }

  /** What an element tells as long as the pointer is over it. */
  on(element: HTMLElement, content: string | (() => string)): void {
    const { frame, tip } = this;
    const { signal } = frame.life;
    const at = (event: PointerEvent) => frame.pointOf(event, frame.width, frame.height);
    element.addEventListener(
      'pointerenter',
      (event) => {
        const text = typeof content === 'string' ? content : content();
        if (!text) return;
        const { x, y } = at(event);
        this.show(text, x + 14, y - 10, 'element');
      },
      { signal },
    );
    element.addEventListener(
      'pointermove',
      (event) => {
        if (tip.hidden || this.owner !== 'element') return;
        const { x, y } = at(event);
        this.place(x + 14, y - 8 - tip.offsetHeight);
      },
      { signal },
    );
    element.addEventListener('pointerleave', () => this.hide('element'), { signal });
  }

  /** One line over the town, for a moment. */
  say(text: string): void {
    if (!text) return;
    const { line, layer, frame } = this;
    if (!line.parentNode) layer.append(line);
    line.textContent = text;
    line.hidden = false;
    this.stopWaiting?.();
    this.stopWaiting = frame.life.after(STAYS, () => {
      line.hidden = true;
    });
  }

  private place(x: number, y: number): void {
    const { tip, frame } = this;
    const within = (room: number, size: number, at: number) => Math.max(4, Math.min(at, room - size - 4));
    Object.assign(tip.style, {
      left: `${within(frame.width, tip.offsetWidth, x)}px`,
      top: `${within(frame.height, tip.offsetHeight, y)}px`,
    });
  }
}
