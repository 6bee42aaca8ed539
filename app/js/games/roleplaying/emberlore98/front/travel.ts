/*
 * Shows the map overlay while the game has a journey open, and turns a click on a place into
 * travel. Opening it paints the map on a canvas and lays a button over it for each open
 * destination. A click draws the trail frame by frame, and the game itself moves on when that has
 * ended. Places are fractions of the map, so the same numbers set the buttons in per cent and the
 * dots in pixels.
 */
import { nextArea } from '../rules/ways.ts';
import { WORLD } from '../story/index.ts';
import type { UI } from '../ui.ts';
import { hearEvents } from './events.ts';
import { goals } from './goals.ts';
import { button, make } from './parts.ts';
import { Sheet } from './sheet.ts';
import { paintMap } from './world.ts';

type Place = { x: number; y: number };
const [wide, high] = [820, 500];

/** The map of the land: where to? */
export class LandMap {
  private readonly ui: UI;
  private readonly sheet: Sheet;

  constructor(ui: UI) {
    this.ui = ui;
    this.sheet = new Sheet(ui.layer);
  }
  hide(): void {
    this.sheet.hide();
  }

  show(): void {
    const { g } = this.ui;
    if (!g?.travel) return;
    const canvas = Object.assign(make('canvas', 'ember-land'), { width: wide, height: high });
    const pen = canvas.getContext('2d', { willReadFrequently: true })!;
    paintMap(pen, wide, high);
    const about = make('p', 'ember-about', 'Куда?');
    const spots = make('div', 'ember-spots');
    // An area that is not listed as a place of the land has no entry here, so the trail then
    // starts from the middle.
    const from = Object.values(WORLD).find(({ area }) => area === g.travel!.from) ?? { x: 0.5, y: 0.5 };
    const wanted = new Set(goals(g).flatMap(({ area, isMain }) => (isMain ? [nextArea('map', area)] : [])));
    // Whoever was held up on the road is asked whether he still wants to go there.
    const { encounterDest } = g.flags;
    let onWay: HTMLElement | null = null;
    for (const { id, open } of g.travel.dests) {
      const place = WORLD[id]!;
      if (!open) continue;
      const one = button(place.name, () => {
        // A second click during the walk would start a second trail and a second journey.
        for (const other of spots.querySelectorAll('button')) other.disabled = true;
        this.walk(pen, from, place, () => {
          // The walk takes time; by its end the game may be another one or the map closed, and
          // then nothing must happen.
          if (this.ui.g !== g || !g.travel) return;
          this.hide();
          g.travelTo(id);
          hearEvents(this.ui);
        });
      });
      one.style.left = `${place.x * 100}%`;
      one.style.top = `${place.y * 100}%`;
      one.classList.toggle('is-wanted', wanted.has(place.area));
      one.classList.toggle('is-known', Boolean(g.flags[`visited_${id}`]));
      const isInterrupted = id === encounterDest;
      if (isInterrupted) onWay = one;
      one.addEventListener('focus', () => {
        about.textContent = isInterrupted ? `Вы шли сюда. ${place.about}` : place.about;
      });
      spots.append(one);
    }
    const stay = button('Остаться', () => this.close());
    this.sheet.show(
      make('div', 'ember-world', make('section', '', make('div', 'ember-sheet', canvas, spots), about, stay)),
    );
    // Focus goes to the interrupted destination, else to a wanted one, else to the first button,
    // else to staying.
    (onWay ?? spots.querySelector<HTMLElement>('.is-wanted') ?? spots.querySelector('button') ?? stay).focus({
      preventScroll: true,
    });
  }
  close(): void {
    this.hide();
    this.ui.g?.closeMap();
    this.ui.box.focus({ preventScroll: true });
  }

  /** A trail of blood-red dots, drawn over the untouched map in each frame. */
  private walk(pen: CanvasRenderingContext2D, from: Place, to: Place, done: () => void): void {
    const { life } = this.ui.stage;
    const kept = pen.getImageData(0, 0, wide, high);
    let t = 0;
    const stop = life.frames((seconds) => {
      t += Math.max(0.02, seconds * 1.2); // On a slow machine the journey is no longer than elsewhere.
      pen.putImageData(kept, 0, 0);
      pen.fillStyle = '#7a0a0a';
      // At t = 0.5 this draws dots 0 to 15 of 30; the tiny addend keeps rounding from losing a
      // dot.
      for (let at = 0; at <= Math.min(30, Math.floor(30 * t + 1e-9)); at++) {
        const k = at / 30;
        const x = (from.x + (to.x - from.x) * k) * wide + 30 * Math.sin(Math.PI * k);
        pen.beginPath();
        pen.arc(x, (from.y + (to.y - from.y) * k) * high, 4, 0, Math.PI * 2);
        pen.fill();
      }
      if (t < 1 - 1e-9) return;
      stop();
      life.after(300, done);
    });
  }
}
