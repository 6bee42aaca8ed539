/*
 * Builds the text for one cell of the map, with a forecast of the fight where there is someone to
 * fight. The seat gives the state, the player, what he sees and his chosen hero. A request goes
 * from the cell to a hero, an object or bare ground; the first two may ask for a forecast, which
 * simulates the battle and is remembered by a key.
 */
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
  readonly state: GameState;
  readonly pid: number;
  readonly level: number;
  /**
   * Cells in sight now, by cell index. The player's own seen record also holds cells he has left.
   */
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
    const { hero, state } = this.seat;
    if (!hero) return '';
    // The chosen hero is side 0, so lost[0] is his share of losses: 0.23 reads as 23 %.
    const { win, lost } = estimate([heroSide(state, hero, slotsOf(hero.army)), side], Moons.battle(state), siege);
    return win ? `Оценка боя: победа, потери около ${Math.round(lost[0] * 100)} %` : 'Оценка боя: скорее поражение';
  }
  /** The forecast for whoever stands there; the same question is not reckoned twice. */
  forecastOf(target: MapObject | Hero): string {
    const { state, hero } = this.seat;
    if (!hero) return '';
    // The state's version makes old answers unreachable after a change. The letter keeps a hero
    // and an object with the same number apart, as in "7 2 h5" and "7 2 o5".
    const key = `${state.ver} ${hero.id} ${'army' in target ? 'h' : 'o'}${target.id}`;
    let text = this.forecasts.get(key);
    // Compared with undefined because an empty text is a valid answer and is kept too.
    if (text === undefined) {
      if (this.forecasts.size > 50) this.forecasts.clear();
      if ('army' in target) text = this.forecastText(heroSide(state, target, slotsOf(target.army)));
      else if (OBJ[target.t]?.kind === 'monster' && !isFoe(state, this.seat.pid, target.owner)) text = '';
      else if (OBJ[target.t]?.kind === 'monster')
        text = this.forecastText({ hero: null, stacks: splitNeutral(target) });
      else if (Holdings.isTown(target) && isFoe(state, this.seat.pid, target.owner)) {
        // A visiting hero defends together with the garrison, so both armies count in the fight
        // and in the worth given to the siege.
        const guest = Holdings.visitor(state, target);
        const side = townDefenders(state, target, guest, guest ? slotsOf(guest.army) : [], slotsOf(target.garrison));
        const worth = armyValue(target.garrison) + (guest ? armyValue(guest.army) : 0);
        text = side.stacks.length > 0 ? this.forecastText(side, siegeOf(target, worth)) : 'Ворота открыты';
      } else text = '';
      this.forecasts.set(key, text);
    }
    return text;
  }

  linesAt(c: number, r: number): string[] {
    const { state, level, pid, hero, vis } = this.seat;
    // The map bounds come first, so the seen record is not read with an index from outside the
    // map.
    if (!MapData.inside(state.map, c, r) || !state.players[pid]!.seen[level]![MapData.idx(state.map, c, r)])
      return ['Неизвестная земля', 'Здесь ещё никто из ваших не был'];
    const cell = MapData.idx(state.map, c, r);
    // A hero shows only where there is sight now; on remembered ground the tip falls through to
    // the place itself.
    const other = vis[cell] ? heroAt(state, level, c, r) : null;
    if (other)
      return [...heroLines(state, other, pid), ...(isFoe(state, pid, other.owner) ? [this.forecastOf(other)] : [])];
    const { entry, block } = grid(state, level, pid);
    // An entry wins over a blocked cell, and 0 in both means that nothing stands here.
    const object = obj(state, entry[cell] || block[cell]);
    if (!object) return groundLines(state, level, c, r);
    const forecast = this.forecastOf(object);
    return [...placeLines(state, object, hero), ...(forecast ? [forecast] : [])];
  }
}
