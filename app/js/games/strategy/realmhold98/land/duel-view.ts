/*
 * Lets two prepared heroes be chosen and sends them into a battle. The picks, the controllers, the
 * field and the moon live on the view, and draw registers its clickable regions anew from them, so
 * a click changes a field and the next drawing shows it. Starting the fight builds a battle from
 * those choices and hands the screen to a BattleView. When that view reports its outcome, this
 * same object is shown again, with the choices intact and a line about the last result.
 */
import { create } from '../battle/battle.ts';
import { BattleView } from '../front/battle-view.ts';
import { paintNight } from '../front/night.ts';
import type { Shell } from '../front/shell.ts';
import { Regions, type View } from '../front/views.ts';
import type { BattleHero, MoonId } from '../rules/types.ts';
import { tell } from '../tables/chronicles.ts';
import { DUEL_GROUNDS, DUEL_MOONS, DUELLISTS, heroOf } from '../tables/duels.ts';
import { FACTIONS } from '../tables/factions.ts';
import { TERRAINS } from '../tables/grounds.ts';
import { MOONS } from '../tables/moons.ts';
import { drawImageOf } from '../view/art.ts';
import { INK, type Surface } from '../view/surface.ts';
import { drawUnit } from './hands.ts';

/** Two prepared heroes, one battle, no reasons. */
export class DuelView implements View {
  readonly theme = 'title';
  readonly ui: Shell;
  readonly parent: View;
  readonly regions = new Regions();
  readonly mouse = { x: 0, y: 0 };
  readonly picks: [number, number] = [0, 2];
  readonly who: ['human' | 'ai', 'human' | 'ai'] = ['human', 'ai'];
  /**
   * The side that the next portrait click fills. It starts at 1, so the first click replaces the
   * right-hand hero.
   */
  active: 0 | 1 = 1;
  /**
   * Null means that no field has been chosen: fight then uses 'meadow', and draw shows the
   * matching fallback name.
   */
  field: string | null = null;
  moon: MoonId | null = null;
  last = '';
  heroes: [BattleHero, BattleHero];
  readonly help = ['Щелчок выбирает героя то одной стороне, то другой.', 'Enter начинает поединок.'];

  constructor(ui: Shell, parent: View) {
    this.ui = ui;
    this.parent = parent;
    this.heroes = [heroOf(DUELLISTS[0]!), heroOf(DUELLISTS[2]!)];
  }

  /**
   * Has to follow a change in picks, because heroes holds built objects that do not track the
   * indices.
   */
  refresh(side: 0 | 1): void {
    this.heroes[side] = heroOf(DUELLISTS[this.picks[side]]!);
  }
  /**
   * Fills the active side and passes the turn to the other. From picks [0, 2] with side 1 active,
   * clicking portrait 5 gives [0, 5], and the next click goes to side 0. Both sides may hold the
   * same portrait.
   */
  pick(index: number): void {
    const side = this.active;
    this.picks[side] = index;
    this.refresh(side);
    this.active = side === 0 ? 1 : 0;
  }

  fight(): void {
    const { ui, heroes, picks, who, field, moon } = this;
    // Drawn once, outside begin, so a replay creates its battle from the same seed. The range is 0
    // to 2 ** 31 - 1.
    const seed = Math.floor(Math.random() * 2 ** 31);
    // Each call copies the stack plans, so a replay starts from fresh objects and a count changed
    // on a copy does not reach the DUELLISTS table.
    const side = (at: 0 | 1) => ({
      hero: heroes[at],
      stacks: DUELLISTS[picks[at]]!.stacks.map((plan) => ({ ...plan })),
    });
    const begin = () => {
      const battle = create({ seed, sides: [side(0), side(1)], moon: moon && { id: moon }, ground: field ?? 'meadow' });
      // Sides led by a person: ['ai', 'human'] gives [1], so player becomes 1. With two computers
      // the list is empty and player falls back to 0, which still gives the tale a point of view.
      const humans = [0, 1].filter((at) => who[at] === 'human');
      const player = (humans[0] ?? 0) as 0 | 1;
      ui.show(
        new BattleView(ui, {
          battle,
          name: `${heroes[0].name} и ${heroes[1].name}`,
          player,
          humans,
          tale: (outcome) =>
            tell(
              heroes[player].faction!,
              heroes[1 - player]!.faction!,
              outcome.winner === player,
              seed + outcome.round,
            ),
          replay: begin,
          done: (outcome) => {
            this.last = `Прошлый поединок: ${heroes[outcome.winner === 1 ? 1 : 0].name}`;
            ui.show(this);
          },
        }),
      );
    };
    begin();
  }

  draw(g: Surface): void {
    const { regions, picks, active, heroes, who, ui } = this;
    regions.clear();
    paintNight(g.ctx);
    g.text('Поединок', 400, 28, { serif: true, size: 28, align: 'center', color: INK.gold });
    g.panel(14, 54, 772, 172);
    DUELLISTS.forEach(({ hid }, at) => {
      // Portraits stand 75 apart: index 3 gets x = 28 + 225 = 253. The row height is fixed at 66,
      // so the modulo only restarts x and does not open a second row.
      const [x, y] = [28 + (at % 10) * 75, 66];
      // indexOf finds the first match, so a portrait picked by both sides gets the left side's
      // blue.
      const side = picks.indexOf(at);
      g.ctx.fillStyle =
        side === 0 ? '#3f74d8' : side === 1 ? '#d03a30' : regions.hot === `pick${at}` ? '#ffe060' : '#6a5430';
      g.ctx.fillRect(x - 3, y - 3, 74, 74);
      drawImageOf(g.ctx, `hero/${hid}`, x, y, 68);
      regions.add({ id: `pick${at}`, x: x - 3, y: y - 3, w: 74, h: 74, act: () => this.pick(at) });
    });
    // The hovered portrait's index is read back from its region id: 'pick4' gives 4. Any other id,
    // or none, gives -1, which finds no duellist and leaves the prompt on the line.
    const hot = Number(/^pick(\d)$/.exec(regions.hot ?? '')?.[1] ?? -1);
    const shown = DUELLISTS[hot];
    g.text(
      shown ? `${heroOf(shown).name}: «${shown.boast}»` : `Выберите, кто сядет ${active === 0 ? 'слева' : 'справа'}.`,
      400,
      164,
      {
        align: 'center',
        color: INK.text,
      },
    );
    const ground = TERRAINS.find(({ id }) => id === this.field)?.name ?? 'Луг';
    const moonName = MOONS.find(({ id }) => id === this.moon)?.name ?? 'Без луны';
    regions.button(g, 'ground', `Поле: ${ground}`, [180, 186, 200, 28], () => {
      // A null field counts as meadow, so the first click moves to the entry after it; the
      // remainder wraps the last entry round to the first.
      const next = (DUEL_GROUNDS.indexOf((this.field ?? 'meadow') as 'meadow') + 1) % DUEL_GROUNDS.length;
      this.field = DUEL_GROUNDS[next]!;
    });
    regions.button(g, 'moon', moonName, [420, 186, 200, 28], () => {
      this.moon = DUEL_MOONS[(DUEL_MOONS.indexOf(this.moon) + 1) % DUEL_MOONS.length]!;
    });
    for (const side of [0, 1] as const) {
      const x = side ? 406 : 14;
      const hero = heroes[side];
      const { boast, stacks } = DUELLISTS[picks[side]]!;
      g.panel(x, 236, 380, 286);
      drawImageOf(g.ctx, `hero/${hero.hid ?? ''}`, x + 16, 252, 84);
      g.text(hero.name ?? '', x + 112, 264, { serif: true, color: side ? '#ff9a88' : '#90b8ff' });
      g.text(FACTIONS[hero.faction!].name, x + 112, 284, { color: FACTIONS[hero.faction!].color });
      g.text(`«${boast}»`, x + 112, 302, { size: 10, color: INK.quiet });
      g.text(`Атака ${hero.atk}  Защита ${hero.def}  Сила ${hero.power}  Мана ${hero.mana}`, x + 112, 320, {
        size: 10,
      });
      stacks.forEach(({ unit, count }, at) => {
        drawUnit(g, ui, unit, x + 14 + at * 71, 352, 66, 84);
        g.text(count, x + 47 + at * 71, 446, { align: 'center', bold: true, color: '#ffffff' });
      });
      regions.button(
        g,
        `who${side}`,
        who[side] === 'human' ? 'Играет человек' : 'Играет компьютер',
        [x + 100, 474, 180, 28],
        () => {
          who[side] = who[side] === 'human' ? 'ai' : 'human';
        },
      );
    }
    if (this.last) g.text(this.last, 16, 560, { color: INK.quiet });
    regions.button(g, 'back', 'Назад', [460, 540, 150, 34], () => void this.back());
    regions.button(g, 'fight', 'К барьеру', [622, 540, 164, 34], () => this.fight());
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    Object.assign(this.mouse, { x, y });
    const region = this.regions.at(x, y);
    // The region is looked up first so that the click sounds only for a left press on an enabled
    // region with an action.
    if (type === 'down' && button === 0 && region?.act && !region.off) this.ui.sfx('click');
    this.regions.pointer(this.ui.gfx, type, x, y, button);
  }
  key(code: string): void {
    // Enter starts the fight whichever region is highlighted; other keys go to the regions.
    if (code === 'Enter') this.fight();
    else this.regions.walk(code);
  }
  back(): boolean {
    this.ui.show(this.parent);
    return true;
  }
}
