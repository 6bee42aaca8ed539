import type { Journey } from '../rules/journey.ts';
import type { Entity } from '../rules/maps.ts';

interface Place {
  x: number;
  y: number;
}
const steps = [
  [0, 1],
  [-1, 0],
  [1, 0],
  [0, -1],
] as const;
/** Their heads reach into the place above. */
const isTall = ({ type }: Entity) => ['npc', 'foe', 'anchor', 'switch'].includes(type);
const isUnderfoot = ({ type }: Entity) => type === 'spot' || type === 'spawn';

/** Walks to what was pressed with the mouse, and does there what can be done. */
export class Stroll {
  private way: Place[] = [];
  private aim: Entity | undefined;
  /** Where it ends. */
  end: Place | undefined;

  stop(): void {
    this.way = [];
    this.aim = this.end = undefined;
  }

  /** Answers whether there is a way. */
  begin(journey: Journey, x: number, y: number): boolean {
    this.stop();
    if (this.set(journey, x, y)) return true;
    // Where nobody can stand, one comes as near as possible.
    for (let near = 1; near < 9; near++) if (this.set(journey, x, y, near)) return true;
    return this.goUpToFoe(journey, x, y);
  }

  /** Where a foe keeps the only way, one stops in front of it. */
  private goUpToFoe(journey: Journey, x: number, y: number): boolean {
    const isGoal = (px: number, py: number) => Math.abs(px - x) + Math.abs(py - y) <= 2;
    const way = journey.ways().find(journey.game.state, isGoal) ?? [];
    const foe = way.findIndex((place) => journey.at(place.x, place.y)?.type === 'foe');
    if (foe < 1) return false;
    this.way = way.slice(0, foe).map((place) => ({ x: place.x, y: place.y }));
    this.end = this.way.at(-1);
    return true;
  }

  private set(journey: Journey, x: number, y: number, near = 0): boolean {
    const [here, below] = [journey.at(x, y), journey.at(x, y + 1)];
    const aim = here && !isUnderfoot(here) ? here : below && isTall(below) ? below : undefined;
    const isGoal = (px: number, py: number) =>
      aim && near === 0
        ? Math.abs(py - aim.y) + Math.max(aim.x - px, px - aim.x - aim.w + 1, 0) === 1
        : Math.abs(px - x) + Math.abs(py - y) <= near && journey.isOpen(px, py);
    const { state } = journey.game;
    const isBlocked = (px: number, py: number) => {
      const entity = journey.at(px, py);
      return entity !== undefined && entity.type !== 'spawn' && !isGoal(px, py);
    };
    const way = isGoal(state.x, state.y) ? [] : journey.ways().find(state, isGoal, { isBlocked });
    if (!way || (way.length === 0 && (near > 0 || !aim))) return false;
    this.way = way.map((place) => ({ x: place.x, y: place.y }));
    this.aim = near > 0 ? undefined : aim;
    this.end = this.aim ?? this.way.at(-1) ?? { x, y };
    return true;
  }

  /** The next step, as a side to go to; −1 once there is none. */
  next(journey: Journey): number {
    const { state } = journey.game;
    const towards = ({ x, y }: Place) => steps.findIndex(([dx, dy]) => state.x + dx === x && state.y + dy === y);
    const place = this.way.shift();
    if (place) return towards(place);
    const { aim } = this;
    this.stop();
    if (!aim) return -1;
    const at = Math.max(aim.x, Math.min(state.x, aim.x + aim.w - 1));
    const face = towards({ x: at, y: aim.y });
    if (face < 0 || aim.type === 'exit') return face;
    journey.turnTo(face);
    journey.interact();
    return -1;
  }
}
