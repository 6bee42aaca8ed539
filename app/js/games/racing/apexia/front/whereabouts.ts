/*
 * Polls the car's position about every 0.7 of dt's units and keeps the last district and street
 * for display. A new district restarts the timer t; a new street alone does not.
 */
import type { Game } from '../drive/game.ts';

/** Which district and which street; a new district is told for a while. */
export class Whereabouts {
  private name = '';
  private sub = '';
  private t = 0;
  private check = 0;

  get told(): { name: string; sub: string; t: number } {
    return { name: this.name, sub: this.sub, t: this.t };
  }

  forget(): void {
    this.name = this.sub = '';
    this.t = this.check = 0;
  }

  update(dt: number, { world, veh }: Game): void {
    // Runs at half speed, so 2.5 lasts 5 units of dt.
    this.t = Math.max(0, this.t - 0.5 * dt);
    this.check -= dt;
    if (this.check > 0) return;
    this.check = 0.7;
    const name = world.districtAt(veh.x, veh.z)?.name ?? 'Рига';
    // Called for its effect: lastEdge is read straight after.
    world.ground(veh.x, veh.z, veh.y + 1);
    const sub = world.lastEdge?.name ?? '';
    if (name !== this.name) {
      this.name = name;
      this.sub = sub;
      this.t = 2.5;
    } else if (sub && sub !== this.sub) this.sub = sub;
  }
}
