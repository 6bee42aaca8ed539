import type { TarmakPhysics } from './physics.ts';
import { timeText } from './slip.ts';
import { type WeatherName, weathers } from './weather.ts';

/** A whole run, as whoever turns screws wants to remember it. */
interface Run {
  weather: WeatherName;
  /** The car as it was; two runs of the same car differ by the driver. */
  car: string;
  et: number;
  at60: number;
  spin: number;
  soak: number;
  emptyAt: number;
  bottle: number;
}

/** The last two runs side by side: what the screws have done. */
export class RunBook {
  private last: Run | undefined;
  private before: Run | undefined;

  enter({ player, weather, setup }: TarmakPhysics): void {
    const { times, leftAt, spinTime: spin, soak, emptyAt, bottle } = player;
    if (!player.hasFinished) return;
    this.before = this.last;
    const [et, at60] = [times[4]! - leftAt, times[0]! - leftAt];
    this.last = { weather, car: JSON.stringify(setup), et, at60, spin, soak, emptyAt, bottle };
  }

  private get gain(): number | undefined {
    const { last, before } = this;
    return last && before && last.weather === before.weather ? last.et - before.et : undefined;
  }

  /** For the slip, when the car is another one than in the run before. */
  get verdict(): string | undefined {
    const { last, before, gain } = this;
    if (gain === undefined || last!.car === before!.car) return undefined;
    const change = `Винты: ${gain > 0 ? '+' : ''}${timeText(gain, 3)} с.`;
    if (Math.abs(gain) < 0.006) return `${change} Прибор разницы не видит.`;
    return gain < 0 ? `${change} Крутили не зря.` : `${change} Крутите обратно.`;
  }

  /** For the garage: what the car has told in its last run. */
  get lines(): string[] {
    const { last, gain } = this;
    if (!last) return ['Заездов с этими винтами: 0. Замер покажет.'];
    const change = gain === undefined ? '' : ` (${gain > 0 ? '+' : ''}${timeText(gain, 3)})`;
    const gas = last.emptyAt ? `до ${Math.round(last.emptyAt)} футов` : `осталось ${Math.round(last.bottle * 100)} %`;
    return [
      `${weathers[last.weather].name}: ${timeText(last.et, 3)}${change}. 60 футов: ${timeText(last.at60, 3)}.`,
      `Букс: ${timeText(last.spin, 1)} с. Нагрев: ${Math.round(last.soak * 100)} %. Закись: ${gas}.`,
    ];
  }
}
