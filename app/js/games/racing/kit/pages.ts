import { nextTowards } from '#kits/games/focus.ts';
import type { Stage } from '#kits/games/stage.ts';

type Way = readonly [across: number, down: number];
const arrows: Readonly<Record<string, Way>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  PadUp: [0, -1],
  PadDown: [0, 1],
  PadLeft: [-1, 0],
  PadRight: [1, 0],
};

const isSlider = (place?: Element): place is HTMLInputElement =>
  place instanceof HTMLInputElement && place.type === 'range';

function towards(places: readonly HTMLElement[], lit: HTMLElement | undefined, way: Way): HTMLElement | undefined {
  const boxes = places.map((place) => {
    const { x, y, width, height } = place.getBoundingClientRect();
    return { x, y, width, height, place };
  });
  return nextTowards(
    boxes,
    boxes.find(({ place }) => place === lit),
    ...way,
  )?.place;
}

/** As the browser does it for the arrow keys. */
function turn(slider: HTMLInputElement, by: number): void {
  const before = slider.value;
  if (by > 0) slider.stepUp();
  else slider.stepDown();
  if (slider.value === before) return;
  for (const name of ['input', 'change']) slider.dispatchEvent(new Event(name, { bubbles: true }));
}

interface PageOptions {
  /** A button was pressed. */
  choose(button: HTMLButtonElement): void;
  /** Escape and F1, also out of a field. */
  leave(code: string): void;
}

/** Pages of markup over the picture of a race: arrows, Space and the pointer lead through their buttons and fields. */
export class Pages {
  readonly element: HTMLElement;
  private readonly stage: Stage;
  private readonly options: PageOptions;

  constructor(stage: Stage, element: HTMLElement, options: PageOptions) {
    this.stage = stage;
    this.element = element;
    this.options = options;
    element.hidden = true;
    stage.lightOne(element);
    element.addEventListener('click', ({ target }) => {
      const button = (target as Element).closest('button');
      if (button && !button.disabled) options.choose(button);
    });
    element.addEventListener('keydown', (event) => this.fieldKey(event));
  }

  /** An empty page uncovers the picture. What is marked with `data-main` is lit. */
  show(html: string): void {
    const { element, stage } = this;
    element.innerHTML = html;
    element.hidden = !html;
    if (!html) stage.focus();
    else if (stage.isActive) {
      const first = ['[data-main]:not(:disabled)', 'button:not(:disabled)'].map((wanted) =>
        element.querySelector<HTMLElement>(wanted),
      );
      (first[0] ?? first[1])?.focus({ preventScroll: true });
    }
  }

  /** Answers whether the key was of use here. */
  press(code: string): boolean {
    const places = [...this.element.querySelectorAll<HTMLElement>('button:not(:disabled), input')];
    const lit = places.find((place) => place === document.activeElement);
    const way = arrows[code];
    if (way) {
      if (!isSlider(lit)) towards(places, lit, way)?.focus();
      else if (way[0]) turn(lit, way[0]);
      else this.pastSlider(places, lit, way);
      return true;
    }
    if (code !== 'Space' && code !== 'Pad0' && (code !== 'Enter' || lit)) return false;
    (lit ?? places[0])?.click();
    return true;
  }

  /** To the left and right one turns a slider: so its column leads on to the next one, and the last to the buttons. */
  private pastSlider(places: readonly HTMLElement[], lit: HTMLInputElement, way: Way): void {
    const boxOf = new Map(places.map((place) => [place, place.getBoundingClientRect()]));
    const sliders = places
      .filter(isSlider)
      .sort((one, other) => boxOf.get(one)!.x - boxOf.get(other)!.x || boxOf.get(one)!.y - boxOf.get(other)!.y);
    const from = boxOf.get(lit)!;
    const away = (place: HTMLElement) => Math.hypot(boxOf.get(place)!.x - from.x, boxOf.get(place)!.y - from.y);
    const beyond = places
      .filter((place) => !isSlider(place) && (boxOf.get(place)!.y - from.y) * way[1] > 0)
      .sort((one, other) => away(one) - away(other));
    (sliders[sliders.indexOf(lit) + way[1]] ?? beyond[0])?.focus();
  }

  /** Fields keep their keys, except those that lead out of them. */
  private fieldKey(event: KeyboardEvent): void {
    const { target, code } = event;
    if (!(target instanceof HTMLInputElement)) return;
    const isLeaving = code === 'Escape' || code === 'F1';
    if (!isLeaving && code !== 'ArrowUp' && code !== 'ArrowDown') return;
    event.preventDefault();
    event.stopPropagation();
    if (!isLeaving) {
      this.press(code);
      return;
    }
    target.blur(); // What was changed is kept.
    this.options.leave(code);
  }
}
