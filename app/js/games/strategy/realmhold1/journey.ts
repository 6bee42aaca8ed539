import type { GameUI } from './game-ui.ts';
import { findPath, type Path } from './rules/path.ts';
import type { Hero } from './rules/types.ts';
import { tellStep } from './screens/telling.ts';

const stepFrames = 4;

/** The way that the chosen hero is shown, and his ride along it. */
export class Journey {
  private readonly ui: GameUI;
  private way: Path | null = null;
  private goal: { x: number; y: number } | null = null;
  private rides = false;
  private ticks = 0;

  constructor(ui: GameUI) {
    this.ui = ui;
  }

  get path(): Path | null {
    return this.way;
  }
  get isWalking(): boolean {
    return this.rides;
  }
  /** Whether a second click there sends him off. */
  leadsTo(x: number, y: number): boolean {
    return this.way?.reachable === true && this.goal?.x === x && this.goal.y === y;
  }

  plan(x: number, y: number): void {
    const { world, selectedHero: hero } = this.ui;
    if (!hero || !world) return;
    this.goal = { x, y };
    this.way = findPath(world, hero, x, y);
    hero.goal = this.way.reachable ? { x, y } : undefined;
    if (!this.way.reachable) this.ui.status.tell('Туда пути нет.');
  }
  /** Where he was sent before, if he has not come there yet. */
  resume(): void {
    const goal = this.ui.selectedHero?.goal;
    if (goal) this.plan(goal.x, goal.y);
  }
  forget(): void {
    this.rides = false;
    this.way = null;
    this.goal = null;
  }

  begin(): void {
    const { ui, way } = this;
    const hero = ui.selectedHero;
    if (!hero || !way?.reachable || way.steps.length === 0) return;
    if (hero.move <= 0) {
      ui.status.tell('У героя закончились очки движения на сегодня. Завершите ход (E).');
      return;
    }
    if (ui.isRunning) {
      this.rides = true;
      this.ticks = 0;
      this.ride();
      return;
    }
    while (way.steps.length > 0 && hero.move > 0 && this.ride());
  }
  /** Calls him back where he is; the way stays. */
  halt(): void {
    this.rides = false;
  }
  tick(): void {
    if (!this.rides || ++this.ticks < stepFrames) return;
    this.ticks = 0;
    this.ride();
  }
  /** After a battle on the way: where he stands now needs not be walked to. */
  arrive(hero: Hero | undefined): void {
    const next = this.way?.steps[0];
    if (next && hero?.x === next.x && hero.y === next.y) this.way!.steps.shift();
    this.stop();
  }

  /** One step. Answers whether the ride goes on. */
  private ride(): boolean {
    const { ui, way } = this;
    const { world, selectedHero: hero } = ui;
    const step = way?.steps[0];
    if (!world || !hero || !step) return this.stop();
    const result = world.stepHeroTo(hero, step.x, step.y, way.steps.length === 1);
    if (!result.ok) return this.stop();
    ui.noteChange();
    if (hero.x === step.x && hero.y === step.y) way.steps.shift();
    ui.centerCameraOnSelectedHero();
    ui.audio.card.play(hero.inBoat ? 'splash' : 'hoof');
    tellStep(ui, hero, result);
    const goesOn = !result.stop && way.steps.length > 0 && hero.move > 0 && !world.gameOver;
    return goesOn || this.stop();
  }

  private stop(): false {
    this.rides = false;
    if (this.way?.steps.length !== 0) return false;
    this.forget();
    const hero = this.ui.selectedHero;
    if (hero) hero.goal = undefined;
    return false;
  }
}
