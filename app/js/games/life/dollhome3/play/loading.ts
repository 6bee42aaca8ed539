/*
 * Prepares the game in small slices while a loading screen stays alive. show puts the screen up
 * and creates the generator everything, and step, called again and again with the seconds passed,
 * advances it and moves the bar. The generator paints the surfaces, builds the town, makes the
 * renderer and installs a running game. When it ends the menu opens; when it throws, the error
 * takes the place of the loading line.
 */
import { make } from '#lib/make.ts';
import { DAY, HOUR } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { settle } from '../rules/settle.ts';
import { buildTown } from '../rules/town.ts';
import { LOADING_LINES } from '../tables/socials.ts';
import type { UI } from '../ui.ts';
import { Renderer } from '../view/renderer.ts';
import { Stage } from '../view/stage.ts';
import { paintAtlas } from '../view/surfaces.ts';
import { install } from './living.ts';
import { gem, logo } from './logo.ts';
import { showMenu } from './menus.ts';

/** What is made before the menu opens, and how far it has come. */
export class Loading {
  private readonly ui: UI;
  private work: Generator<number, void> | undefined;
  /**
   * The bar eases from shown towards target, both being shares of 1.
   */
  private target = 0.08;
  private shown = 0;
  private line = 0;
  private lineSince = 0;
  private readonly bar = make('i');
  private readonly text = make('p', 'dhm3-loading-line', LOADING_LINES[0]);

  constructor(ui: UI) {
    this.ui = ui;
  }

  show(): void {
    const screen = make('div', 'dhm3-loading');
    screen.innerHTML = gem;
    screen.append(
      logo(),
      make('b', 'dhm3-year', 'ИЗДАНИЕ 2000 ГОДА'),
      make('span', 'dhm3-progress', this.bar),
      this.text,
    );
    this.ui.mid.replaceChildren(screen);
    // Calling a generator function runs none of its body, so the work begins with the first step.
    this.work = everything(this.ui);
  }

  step(seconds: number): void {
    const { work } = this;
    if (!work) return;
    // Each call works for about 24 ms. The check comes after a piece of work, so at least one is
    // done, and a long one can overrun.
    const until = performance.now() + 24;
    try {
      do {
        const step = work.next();
        if (step.done) {
          this.work = undefined;
          showMenu(this.ui);
          return;
        }
        this.target = step.value;
      } while (performance.now() < until);
    } catch (error) {
      this.fail(error);
      return;
    }
    // Closes part of the gap: a frame of 0.016 s covers 0.1 + 0.128 = 0.228 of it. The cap at 1
    // keeps a long frame from overshooting.
    this.shown += (this.target - this.shown) * Math.min(1, 0.1 + seconds * 8);
    this.bar.style.width = `${Math.round(100 * this.shown)}%`;
    this.lineSince += seconds;
    if (this.lineSince > 1.6) {
      this.lineSince = 0;
      this.text.textContent = LOADING_LINES[++this.line % LOADING_LINES.length]!;
    }
  }

  private fail(error: unknown): void {
    const { text } = this;
    // With no work left, later steps return at once and the message stays.
    this.work = undefined;
    const message = error instanceof Error ? error.message : String(error);
    console.error(error);
    text.classList.add('is-bad');
    text.textContent = /webgl/i.test(message)
      ? 'Не удалось запустить трёхмерную графику. Игре нужна видеокарта с поддержкой WebGL.'
      : `Не удалось загрузить игру: ${message}`;
  }
}

/** On a Saturday afternoon half the town sits by the fountain, over which the menu opens. */
function fillPark(game: Game): void {
  const park = game.lots.find(({ key }) => key === 'park');
  if (!park) return;
  const idle = [...game.dollhome.values()].filter((sim) => sim.isThere && !sim.isBaby && !sim.isToddler);
  // Takes every third idle sim: of ten, those at 0, 3, 6 and 9.
  for (const sim of idle.filter((_, at) => at % 3 === 0)) {
    const [x, y] = [park.x + game.rng.int(3, park.w - 4), park.y + game.rng.int(3, park.h - 4)];
    const tile = game.world.nearestWalkable(x, y, 5);
    // With no walkable tile near the chosen point, the sim stays where he was.
    if (!tile) continue;
    game.agenda.hardStop(sim);
    game.putAt(sim, tile[0], tile[1]);
    sim.flags.cameAt = game.t;
  }
}

/** The town, its surfaces, and an hour of life, so that people are about when the menu opens. */
function* everything(ui: UI): Generator<number, void> {
  const painting = paintAtlas();
  // Stepped by hand, since for...of would lose the return value, which is the atlas needed below.
  let painted = painting.next();
  for (; !painted.done; painted = painting.next()) yield 0.3 * painted.value;
  const building = buildTown();
  let built = building.next();
  // Building takes the bar from 0.3 on: a yielded 0.5 shows as 0.3 + 0.225 = 0.525.
  for (; !built.done; built = building.next()) yield 0.3 + 0.45 * built.value;
  const renderer = new Renderer(ui.canvas, painted.value);
  yield 0.8;
  ui.equip(renderer, new Stage(painted.value));
  yield 0.85;
  const game = settle({ town: built.value, seed: 5, t: 5 * DAY + 15 * HOUR });
  fillPark(game);
  for (let at = 0; at < 12; at++) {
    // Ten steps of half a minute make five minutes, and twelve rounds make the hour, with a yield
    // after each round so the bar can move.
    for (let minute = 0; minute < 5; minute += 0.5) game.step(0.5);
    yield 0.86 + 0.01 * at;
  }
  install(ui, game);
}
