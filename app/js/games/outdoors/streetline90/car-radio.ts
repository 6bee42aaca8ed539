import { RADIO } from './radio.ts';
import { STEP } from './rules/core.ts';
import type { Game } from './rules/game.ts';
import type { Car } from './rules/records.ts';

export class CarRadio {
  station = 1;
  /** Seconds until somebody speaks again. */
  private announced = 40;
  private lastCar: Car | null = null;

  get name(): string {
    return RADIO[this.station]!.name;
  }

  /** First one hears music. */
  begin(): void {
    this.announced = 40;
  }

  /** In every car somebody else's station is on. Whoever has switched the radio off has peace. */
  getIn(car: Car | null): void {
    if (car === this.lastCar) return;
    this.lastCar = car;
    if (!car || this.station === 0) return;
    this.station = 1 + ((car.id * 7) % (RADIO.length - 1));
    this.announced = 9;
  }

  tune(game: Game | undefined): void {
    this.station = (this.station + 1) % RADIO.length;
    this.announced = 12;
    game?.msg(RADIO[this.station]!.name || 'Радио выключено. Слышно, как думает мотор.', 'info', 2);
  }

  announce(game: Game): void {
    const { says } = RADIO[this.station]!;
    if (!game.world.player.car || !says.length || game.mission?.cur.do === 'wait') return;
    this.announced -= STEP;
    if (this.announced > 0) return;
    this.announced = 50;
    game.msg(`♪ ${says[Math.floor(game.world.time / 50) % says.length]!}`, 'info', 6);
  }
}
