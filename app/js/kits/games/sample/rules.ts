import { between, type Random } from '#lib/random.ts';
import { Words } from '../words.ts';
import { english } from './english.ts';

export const words = new Words(english);
const { say } = words;

export const field = { width: 320, height: 200, floor: 184 };
const lamps = 12;

/** Lamps fall from the lighthouse; a net catches them. */
export class Lamps {
  x = 160;
  lamp = { x: 160, y: 0, speed: 60 };
  caught = 0;
  broken = 0;
  message = say('Лампы падают с маяка. Ловите.');
  /** What was heard in the last step. */
  sounds: ('caught' | 'broken')[] = [];
  private readonly random: Random;

  constructor(random: Random = Math.random, saved?: Pick<Lamps, 'caught' | 'broken'>) {
    this.random = random;
    Object.assign(this, saved);
  }

  get isOver(): boolean {
    return this.caught + this.broken >= lamps;
  }

  step(seconds: number, direction: number): void {
    if (this.isOver) return;
    this.sounds = [];
    this.x = Math.min(field.width - 20, Math.max(20, this.x + direction * 170 * seconds));
    this.lamp.y += this.lamp.speed * seconds;
    if (this.lamp.y < field.floor) return;
    const isCaught = Math.abs(this.lamp.x - this.x) < 22;
    if (isCaught) this.caught++;
    else this.broken++;
    this.sounds.push(isCaught ? 'caught' : 'broken');
    this.message = isCaught ? say`Цела: ${this.caught}.` : say`Разбита: ${this.broken}.`;
    this.lamp = { x: between(this.random, 20, field.width - 20), y: 0, speed: 60 + 8 * this.caught };
  }
}
