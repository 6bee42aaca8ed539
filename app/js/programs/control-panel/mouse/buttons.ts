import { doubleClickTime, type MouseSettings } from './settings.ts';

const rescueAfter = 5; // Clicks that fall on deaf ears before they are switched on again.
const main = 0;
const second = 2;
const swappedMask = (buttons: number) => (buttons & ~3) | ((buttons & 1) << 1) | ((buttons & 2) >> 1);

const copied = [
  'detail clientX clientY screenX screenY movementX movementY ctrlKey shiftKey altKey metaKey relatedTarget button buttons',
  'pointerId pointerType isPrimary pressure',
].flatMap((names) => names.split(' ')) as (keyof PointerEvent)[];

/** The same event again, with some differences, for those who listen to the page. Answers false when one refused it. */
function send(from: MouseEvent, type: string, changes: MouseEventInit): boolean {
  const Kind = type.startsWith('pointer') ? PointerEvent : MouseEvent;
  const same = Object.fromEntries(copied.map((name) => [name, (from as PointerEvent)[name]]));
  const event = new Kind(type, { bubbles: true, cancelable: true, composed: true, view: window, ...same, ...changes });
  return from.target?.dispatchEvent(event) ?? true;
}

/**
 * What the settings do to the buttons of the mouse, before anybody else sees an event: the left-handed have the main
 * button on the right, two clicks are a double click when they come quickly enough, and all clicks may be off.
 */
export class MouseButtons {
  private settings: MouseSettings;
  private readonly onRescue: (blocked: number) => void;
  private blocked = 0;
  private isMouse = true; // A finger or pen has no buttons to swap.
  private lastClick = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };

  constructor(settings: MouseSettings, onRescue: (blocked: number) => void) {
    this.settings = settings;
    this.onRescue = onRescue;
    const kinds =
      'pointerdown pointerup pointermove mousedown mouseup mousemove click auxclick dblclick contextmenu'.split(' ');
    for (const kind of kinds) {
      window.addEventListener(kind, (event) => this.take(event as MouseEvent), { capture: true });
    }
  }

  apply(settings: MouseSettings): void {
    this.settings = settings;
    this.blocked = 0;
  }

  private take(event: MouseEvent): void {
    if (!event.isTrusted) return;
    if (event.type === 'pointerdown') this.isMouse = (event as PointerEvent).pointerType === 'mouse';
    const isByKey = event instanceof PointerEvent && event.pointerType === '';
    if (!this.isMouse || isByKey) return;
    const { clicksEnabled, handedness, doubleClickSpeed } = this.settings;
    if (!clicksEnabled) this.block(event);
    else if (handedness === 'left') this.swap(event);
    else if (doubleClickTime(doubleClickSpeed) !== 500) this.timeClicks(event); // The page's own time is right otherwise.
  }

  private block(event: MouseEvent): void {
    if (event.type.endsWith('move')) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (event.type !== 'pointerup') return;
    this.blocked++;
    if (this.blocked >= rescueAfter) this.onRescue(this.blocked);
  }

  private timeClicks(event: MouseEvent): void {
    if (event.type === 'dblclick') event.stopImmediatePropagation();
    if (event.type !== 'click' || !this.isSecond(event)) return;
    setTimeout(() => send(event, 'dblclick', { detail: 2 })); // Once everybody has seen the click.
  }

  private isSecond({ clientX: x, clientY: y, timeStamp: time }: MouseEvent): boolean {
    const { lastClick } = this;
    const isNear = Math.hypot(x - lastClick.x, y - lastClick.y) <= 4;
    const isSecond = isNear && time - lastClick.time <= doubleClickTime(this.settings.doubleClickSpeed);
    this.lastClick = { time: isSecond ? Number.NEGATIVE_INFINITY : time, x, y };
    return isSecond;
  }

  private swap(event: MouseEvent): void {
    const { type, button, buttons } = event;
    if (type.endsWith('move')) {
      if ((buttons & 3) === 0) return;
      event.stopImmediatePropagation();
      send(event, type, { buttons: swappedMask(buttons) });
      return;
    }
    if (button !== main && button !== second) return;
    event.stopImmediatePropagation();
    const becomes = button === main ? second : main;
    if (type.endsWith('down') || type.endsWith('up')) {
      const goesOn = send(event, type, { button: becomes, buttons: swappedMask(buttons) });
      const wouldMark = type === 'mousedown' && becomes === second; // The left button still marks text by itself.
      if (!goesOn || wouldMark) event.preventDefault();
      return;
    }
    event.preventDefault();
    if (type === 'click') send(event, 'contextmenu', { button: second, buttons: 0 });
    else if (type === 'auxclick') this.click(event);
  }

  private click(event: MouseEvent): void {
    const isSecond = this.isSecond(event);
    send(event, 'click', { button: main, buttons: 0, detail: isSecond ? 2 : 1 });
    if (isSecond) send(event, 'dblclick', { button: main, buttons: 0, detail: 2 });
  }
}
