import type { Game } from './game.ts';

/** Whoever lights a lamp on a tower is answered, once, by somebody far out. */
export class Lighthouse {
  private readonly game: Game;
  /** Ticks until then. */
  private answer = 0;

  constructor(game: Game) {
    this.game = game;
  }

  /** A lamp that burns at night on a tower is a lighthouse. */
  see(x: number, y: number, z: number): void {
    const { game } = this;
    const { world } = game;
    let tall = 0;
    while (tall < 40 && world.kindAt(x, y - 1 - tall, z).solid) tall++;
    if (y - world.gen.heightAt(x, z) < 8 || tall < 1 || game.dayFactor() >= 0.5) return;
    if (!game.achievements.has('lighthouse')) this.answer = 150;
    game.achieve('lighthouse');
  }

  /** Where, from everywhere, that other light is seen. */
  get far(): readonly [x: number, z: number] {
    const angle = (this.game.world.seed % 628) / 100;
    return [Math.cos(angle), Math.sin(angle)];
  }

  tick(): void {
    if (this.answer === 0 || --this.answer > 0) return;
    const { player } = this.game;
    const [x, z] = this.far;
    this.game.sound('horn', player.x + x * 60, player.y, player.z + z * 60);
  }
}
