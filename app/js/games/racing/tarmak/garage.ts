/*
 * Shows the car's settings as sliders and writes them straight into the physics object, so the
 * garage and the race share one live setup. The constructor loads the kept setup, the HTML is
 * built from it as a string, and once that stands in the page bindEvents finds the elements by the
 * same ids. A drag changes the setup at once; storage is written when the slider is let go.
 */
import { escape } from '#lib/escape.ts';
import { createCarState } from './rules/car.ts';
import type { TarmakPhysics } from './rules/physics.ts';
import { RunBook } from './rules/run-book.ts';
import { factorySetup, keepSetup, loadSetup, type Screw, type Setup, screws } from './rules/setup.ts';
import { weathers } from './rules/weather.ts';
import { drawFromSide } from './view/trackside.ts';

/**
 * Shows a named value by its name, or as nothing if the list lacks it. Otherwise a step below 1
 * gives two decimals, so 4.1 reads 4,10; the trim drops the space before an empty unit.
 */
const valueText = (screw: Screw, setup: Setup): string => {
  const value = screw.get(setup);
  if (screw.names) return screw.names[value] ?? '';
  const digits = screw.step < 1 ? 2 : 0;
  return `${value.toFixed(digits).replace('.', ',')} ${screw.unit}`.trim();
};

/** The nine screws, and what they are set to between races. */
export class TarmakGarage {
  /** What is to be done when the storage takes nothing. */
  onRefused: () => void = () => {};
  readonly book = new RunBook();
  private readonly physics: TarmakPhysics;

  constructor(physics: TarmakPhysics) {
    this.physics = physics;
    physics.setup = loadSetup();
  }

  /**
   * Read anew each time, because a reset puts another object into the physics and a stored
   * reference would go stale.
   */
  get setup(): Setup {
    return this.physics.setup;
  }

  saveTuning(): boolean {
    const isKept = keepSetup(this.setup);
    if (!isKept) this.onRefused();
    return isKept;
  }

  /**
   * The car's name goes back too, as it is part of the setup. Sliders in the page keep their old
   * positions until the HTML is rendered again.
   */
  resetToDefault(): void {
    this.physics.setup = factorySetup();
    this.saveTuning();
  }

  renderGarageHTML(): string {
    const { setup, physics } = this;
    const { name, note } = weathers[physics.weather];
    const rows = screws
      .map(
        (screw) => `
        <label class="tarmak-screw">
          <b>${escape(screw.name)}</b><output id="out_${screw.id}">${escape(valueText(screw, setup))}</output>
          <input type="range" id="rng_${screw.id}" min="${screw.from}" max="${screw.to}" step="${screw.step}" value="${screw.get(setup)}">
          <small>− ${escape(screw.less)}</small><small>+ ${escape(screw.more)}</small>
        </label>`,
      )
      .join('');
    return `
      <div class="tarmak-garage">
        <header>
          <h1>ГАРАЖ</h1>
          <canvas id="tarmak_car" width="520" height="180"></canvas>
          <p><input type="text" id="txt_car_name" maxlength="40" aria-label="Имя машины" value="${escape(setup.carName)}"><br>
          ${escape(name)}. ${escape(note)}</p>
        </header>
        <div class="tarmak-screws">${rows}</div>
        <footer>
          <button type="button" id="btn_garage_test" data-main>Замер</button>
          <button type="button" id="btn_garage_reset">Как с завода</button>
          <button type="button" id="btn_garage_help">Помощь</button>
          <button type="button" id="btn_garage_back">Назад</button>
          <p>${this.book.lines.map(escape).join('<br>')}</p>
        </footer>
      </div>`;
  }

  /** Every turn is kept at once and told on. */
  bindEvents(overlay: HTMLElement, changed: () => void): void {
    for (const screw of screws) {
      const slider = overlay.querySelector<HTMLInputElement>(`#rng_${screw.id}`);
      slider?.addEventListener('input', () => {
        screw.set(this.setup, Number(slider.value));
        overlay.querySelector(`#out_${screw.id}`)!.textContent = valueText(screw, this.setup);
        changed();
      });
      slider?.addEventListener('change', () => this.saveTuning());
    }
    const name = overlay.querySelector<HTMLInputElement>('#txt_car_name');
    name?.addEventListener('change', () => {
      // A blank name becomes the factory one, and the field then shows what was kept.
      this.setup.carName = name.value.trim() || factorySetup().carName;
      name.value = this.setup.carName;
      this.saveTuning();
      changed();
    });
    // The picture gets a fresh car state, so drawing it leaves the race's player alone.
    const picture = overlay.querySelector<HTMLCanvasElement>('#tarmak_car');
    if (picture)
      drawFromSide(picture.getContext('2d')!, createCarState('player', 0), {
        x: 230,
        y: 158,
        size: 1.5,
        colours: ['#c8302a', '#f4efe0'],
        number: '540',
      });
  }
}
