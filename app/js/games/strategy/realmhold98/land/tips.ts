import { estimate } from '../battle/ai.ts';
import { armyValue, slotsOf } from '../rules/armies.ts';
import { heroSide, siegeOf, splitNeutral, townDefenders } from '../rules/fights.ts';
import { grid, heroAt } from '../rules/ground.ts';
import * as Holdings from '../rules/holdings.ts';
import * as MapData from '../rules/map-data.ts';
import { isFoe, Moons, obj } from '../rules/realm.ts';
import type { BattleSide, GameState, Hero, MapObject, SiegePlan } from '../rules/types.ts';
import { OBJ } from '../tables/objects.ts';
import { groundLines, heroLines, placeLines } from './words.ts';

/** Whoever sits at the screen, and what he sees. */
export interface Seat {
  readonly S: GameState;
  readonly pid: number;
  readonly level: number;
  readonly vis: Uint8Array;
  readonly hero: Hero | null;
}

/** Tells what lies somewhere, and how a fight with it would go. */
export class Tips {
  private readonly seat: Seat;
  private readonly forecasts = new Map<string, string>();

  constructor(seat: Seat) {
    this.seat = seat;
  }

  forecastText(side: BattleSide, siege: SiegePlan | null = null): string {
    const { hero, S } = this.seat;
    if (!hero) return '';
    const { win, lost } = estimate([heroSide(S, hero, slotsOf(hero.army)), side], Moons.battle(S), siege);
    return win ? `Оценка боя: победа, потери около ${Math.round(lost[0] * 100)} %` : 'Оценка боя: скорее поражение';
  }
  /** The forecast for whoever stands there; the same question is not reckoned twice. */
  forecastOf(target: MapObject | Hero): string {
    const { S, hero } = this.seat;
    if (!hero) return '';
    const key = `${S.ver} ${hero.id} ${'army' in target ? 'h' : 'o'}${target.id}`;
    let text = this.forecasts.get(key);
    if (text === undefined) {
      if (this.forecasts.size > 50) this.forecasts.clear();
      if ('army' in target) text = this.forecastText(heroSide(S, target, slotsOf(target.army)));
      else if (OBJ[target.t]?.kind === 'monster' && !isFoe(S, this.seat.pid, target.owner)) text = '';
      else if (OBJ[target.t]?.kind === 'monster')
        text = this.forecastText({ hero: null, stacks: splitNeutral(target) });
      else if (Holdings.isTown(target) && isFoe(S, this.seat.pid, target.owner)) {
        const guest = Holdings.visitor(S, target);
        const side = townDefenders(S, target, guest, guest ? slotsOf(guest.army) : [], slotsOf(target.garrison));
        const worth = armyValue(target.garrison) + (guest ? armyValue(guest.army) : 0);
        text = side.stacks.length > 0 ? this.forecastText(side, siegeOf(target, worth)) : 'Ворота открыты';
      } else text = '';
      this.forecasts.set(key, text);
    }
    return text;
  }

  linesAt(c: number, r: number): string[] {
    const { S, level, pid, hero, vis } = this.seat;
    if (!MapData.inside(S.map, c, r) || !S.players[pid]!.seen[level]![MapData.idx(S.map, c, r)])
      return ['Неизвестная земля', 'Здесь ещё никто из ваших не был'];
    const cell = MapData.idx(S.map, c, r);
    const other = vis[cell] ? heroAt(S, level, c, r) : null;
    if (other) return [...heroLines(S, other, pid), ...(isFoe(S, pid, other.owner) ? [this.forecastOf(other)] : [])];
    const { entry, block } = grid(S, level, pid);
    const object = obj(S, entry[cell] || block[cell]);
    if (!object) return groundLines(S, level, c, r);
    const forecast = this.forecastOf(object);
    return [...placeLines(S, object, hero), ...(forecast ? [forecast] : [])];
  }
}
