/*
 * Opens the hero's spell book over the map and carries out the chosen road spell. Control runs
 * from `open` through the book's `pick` to `cast`, which asks the rules for the outcome and then
 * either refuses with a note or hands the resulting events to the map. A spell that needs a town
 * calls `cast` a second time with the answer.
 */
import { BookView } from '../front/book-view.ts';
import * as Adventure from '../rules/adv.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import { SPELLS } from '../tables/spells.ts';
import type { MapView } from './map-view.ts';

/** What a hero casts on the road. */
export class RoadBook {
  private readonly map: MapView;

  constructor(map: MapView) {
    this.map = map;
  }

  open(): void {
    const { hero, ui } = this.map;
    if (!hero || !this.map.isFree) return;
    this.map.plan = null;
    const road = Adventure.roadSpells(hero);
    ui.show(
      new BookView(ui, this.map, {
        hero: { ...Heroes.battleHero(hero), mana: hero.mana },
        known: Heroes.knownSpells(hero),
        road,
        startTab: 'road',
        block: (id) => {
          const spell = SPELLS[id]!;
          if (spell.school !== 'road') return 'Только в бою';
          return hero.mana < spell.mana ? 'Не хватает маны' : '';
        },
        pick: (id) => {
          // The map goes back on screen first, because `cast` may open a modal on it.
          ui.show(this.map);
          this.cast(id);
        },
      }),
    );
  }

  cast(id: string, argument?: number): void {
    const { hero, state, ui } = this.map;
    if (!hero) return;
    // The second call carries a town id as `argument`, so it passes this branch and reaches the
    // casting below.
    if (id === 'moongate' && argument === undefined) {
      const towns = Holdings.list(state, this.map.pid).slice(0, 5);
      if (towns.length === 0) {
        ui.note('Нет своего города', '#ff9080');
        return;
      }
      this.map.openModal(
        'Лунные врата',
        ['Куда отправить героя?'],
        towns.map((town) => [String(town.id), town.name]),
        (town) => this.cast(id, Number(town)),
      );
      return;
    }
    const { ok, why = '', ev } = Adventure.castRoad(state, hero, id, argument);
    if (!ok) {
      ui.note(why, '#ff9080');
      ui.sfx('refuse');
      return;
    }
    ui.sfx(id as 'farsight');
    ui.note(SPELLS[id]!.name, '#a0e0ff');
    this.map.plan = null;
    this.map.ver = -1;
    this.map.take(ev);
    this.map.centre();
  }
}
